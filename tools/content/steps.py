"""Runs the steps of the content build: only those whose sources changed, each with a record of the files it wrote."""
import fcntl, hashlib, importlib, json, os, threading, time
from concurrent.futures import ProcessPoolExecutor
from multiprocessing import parent_process

TOP = os.path.dirname(os.path.dirname(os.path.dirname(os.path.abspath(__file__))))


class Mistake(Exception):
    """What is wrong in a source. The text begins with file and line, so that an editor can jump there."""

    def __init__(self, file, line, text):
        super().__init__(f"{os.path.relpath(file, TOP)}:{line}: {text}")


class Mistakes(Mistake):
    """Several at once: who mends a table wants to see them all."""

    def __init__(self, mistakes):
        Exception.__init__(self, "\n".join(map(str, mistakes)))


class Workers(ProcessPoolExecutor):
    """As many processes as may run at once. Python may start them as copies of this one or anew: they know only what their
    modules say and what they are given."""

    def __init__(self):
        super().__init__(int(os.environ.get("JOBS") or len(os.sched_getaffinity(0))), initializer=EndWithBuild)

    def __exit__(self, wrong, *_):
        self.shutdown(cancel_futures=wrong is not None)


def EndWithBuild():
    """However the build ends: a worker that outlived it would keep its lock, and the next build would wait for ever."""
    threading.Thread(target=lambda: (parent_process().join(), os._exit(1)), daemon=True).start()


def Files(path):
    """All files under a folder (or the file itself), in a fixed order, without what editors and Python leave behind."""
    path = os.path.join(TOP, path)
    if os.path.isfile(path):
        return [path]
    found = []
    for folder, folders, names in os.walk(path):
        folders[:] = sorted(f for f in folders if f != "__pycache__" and not f.startswith("."))
        found += [os.path.join(folder, n) for n in sorted(names) if not n.startswith(".") and not n.endswith("~")]
    return found


class Output:
    """Where one step writes. Files that it wrote last time and doesn't write again are removed."""

    def __init__(self, folder):
        self.folder = folder
        self.written = []

    def Path(self, name):
        """For what another program or library writes: the place of a file that this step makes."""
        self.written.append(name)
        path = os.path.join(self.folder, name)
        os.makedirs(os.path.dirname(path), exist_ok=True)
        return path

    def Write(self, name, data):
        """Written beside and renamed, and left alone when nothing changed: the game may be running."""
        if isinstance(data, str):
            data = data.encode()
        path = self.Path(name)
        if os.path.exists(path):
            with open(path, "rb") as file:
                if file.read() == data:
                    return
        with open(path + ".new", "wb") as file:
            file.write(data)
        os.replace(path + ".new", path)


class Builder:
    def __init__(self, folder):
        self.folder = os.path.abspath(folder)
        os.makedirs(self.folder, exist_ok=True)
        self.lock = open(os.path.join(self.folder, ".lock"), "w")
        fcntl.flock(self.lock, fcntl.LOCK_EX)  # two builds may share the folder
        self.recordFile = os.path.join(self.folder, ".built.json")
        try:
            with open(self.recordFile) as file:
                record = json.load(file)
        except (OSError, ValueError):
            record = {}
        self.steps = record.get("steps", {})
        self.known = record.get("files", {})  # path -> [size, time, hash]: unchanged files aren't read again
        self.seen = {}

    def __enter__(self):
        return self

    def __exit__(self, *_):
        record = json.dumps({"steps": self.steps, "files": self.seen})
        with open(self.recordFile + ".new", "w") as file:
            file.write(record)
        os.replace(self.recordFile + ".new", self.recordFile)
        self.lock.close()

    def HashOf(self, path):
        name = os.path.relpath(path, TOP)
        if name not in self.seen:
            state = os.stat(path)
            size, when, value = self.known.get(name, (0, 0, ""))
            if not value or (size, when) != (state.st_size, state.st_mtime_ns):
                with open(path, "rb") as file:
                    value = hashlib.sha256(file.read()).hexdigest()
            self.seen[name] = (state.st_size, state.st_mtime_ns, value)
        return self.seen[name][2]

    def Run(self, name, module, sources, after):
        code = [] if "." in module else ["tools/content"]
        files = [f for source in code + sources for f in Files(source)]
        state = hashlib.sha256("\n".join([os.path.relpath(f, TOP) + self.HashOf(f) for f in files]
                                         + [self.steps.get(s, {}).get("result", "") for s in after]).encode()).hexdigest()
        before = self.steps.get(name, {"files": []})
        if before.get("state") == state and all(os.path.exists(os.path.join(self.folder, f)) for f in before["files"]):
            return
        began = time.time()
        self.steps[name] = {"files": before["files"]}  # a step that fails must run again
        output = Output(self.folder)
        importlib.import_module(module if "." in module else "content." + module).Build(output)
        for old in set(before["files"]) - set(output.written):
            if os.path.exists(os.path.join(self.folder, old)):
                os.remove(os.path.join(self.folder, old))
        result = hashlib.sha256("".join(f + self.HashOf(os.path.join(self.folder, f))
                                        for f in sorted(output.written)).encode()).hexdigest() if output.written else ""
        self.steps[name] = {"state": state, "result": result, "files": output.written}
        print(f"content: {name} ({time.time() - began:.1f} s)", flush=True)
