"""Draws all of the game's pictures into OUT/atlases and OUT/resources, only those that changed.

Generators give SVG text; it is drawn once, OUT/.cache keeps what was drawn under the text's hash."""
import hashlib
import json
from concurrent.futures import as_completed
from pathlib import Path
from PIL import Image
from content.steps import Workers
from . import pack
from .contents import ATLASES, RESOURCES, TABLES
from .render import render

TOOLS = Path(__file__).parent


def drawn(svg, zoom, cache):
    """The picture as an image, and its key in the cache."""
    key = hashlib.sha1(f"{zoom}{svg}".encode()).hexdigest()
    file = cache / f"{key}.png"
    if not file.exists():
        render(svg, zoom, file)
    return file, key


def draw_all(pictures, cache):
    """name -> (file, key)"""
    files = {}
    for name, picture in pictures.items():
        try:
            files[name] = drawn(picture.svg(), picture.zoom, cache)
        except ValueError as error:
            raise SystemExit(f"{name} can't be drawn: {error}\n{picture.svg()[:400]}")
    return files


def atlas(name, out):
    """Draws one atlas if a picture of it changed. Gives the cached pictures used, the files, what to say about it."""
    cache, folder = out / ".cache/art", out / "atlases"
    pictures = ATLASES[name]()
    drawings = draw_all(pictures, cache)
    keys = [key for _, key in drawings.values()]
    state = hashlib.sha1(
        json.dumps([[n, key, pictures[n].cut, pictures[n].fit] for n, (_, key) in drawings.items()]).encode()
        + (TOOLS / "pack.py").read_bytes()
    ).hexdigest()
    stamp = cache / f"{name}.atlas"
    before, *files = stamp.read_text().split("\n") if stamp.exists() else [""]
    if before == state and all((out / f).exists() for f in files):
        return keys, files, None
    images = {n: (Image.open(f).convert("RGBA"), pictures[n]) for n, (f, _) in drawings.items()}
    endings, size = pack.pack(name, images, folder)
    files = [f"atlases/{name}{ending}" for ending in endings]
    stamp.write_text("\n".join([state, *files]))
    return keys, files, f"atlas {name}: {len(images)} pictures, {size}"


def single(name, out):
    """Pictures that the game asks for by path."""
    keys, files, changed = [], [], 0
    for path, (file, key) in draw_all(RESOURCES[name](), out / ".cache/art").items():
        files.append(f"resources/{path}.png")
        keys.append(key)
        target, data = out / files[-1], file.read_bytes()
        target.parent.mkdir(parents=True, exist_ok=True)
        if not target.exists() or target.read_bytes() != data:
            target.write_bytes(data)
            changed += 1
    return keys, files, f"pictures {name}: {changed}" if changed else None


def Build(output):
    out = Path(output.folder)
    cache = out / ".cache/art"
    for d in (cache, out / "atlases", out / "resources"):
        d.mkdir(parents=True, exist_ok=True)
    used = set()
    with Workers() as pool:
        jobs = [pool.submit(single, n, out) for n in RESOURCES]              # the longest first
        jobs += [pool.submit(atlas, n, out) for n in ATLASES]
        for job in as_completed(jobs):
            keys, files, said = job.result()
            used.update(keys)
            output.written += files
            if said:
                print(said, flush=True)
    for name, table in TABLES.items():
        output.Write(name, json.dumps(table()).encode())
    for old in cache.glob("*.png"):
        if old.stem not in used:
            old.unlink()
