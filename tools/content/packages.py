"""Packs the asset packages that the file server hands out: one archive a cat, a sound or a downloaded atlas.

The same contents give the same bytes. packages/index.json lists them all with their checksums."""
import hashlib, io, json, os, re, zipfile

from .master import Read

CATS, OTHERS = 6, 1  # versions that the game asks for


def Pack(files):
    """An archive of {name: bytes}, stored as they are: pictures and sounds are packed already."""
    data = io.BytesIO()
    with zipfile.ZipFile(data, "w", zipfile.ZIP_STORED) as archive:
        for name, content in files.items():
            archive.writestr(zipfile.ZipInfo(name), content)
    return data.getvalue()


def Build(output):
    def Load(name):
        with open(os.path.join(output.folder, name), "rb") as file:
            return file.read()

    def Inside(name, file):
        """A single picture is named like its package."""
        return name + ".png" if file.startswith("resources/") else os.path.basename(file)

    def Atlas(name):
        apart = os.path.exists(os.path.join(output.folder, f"atlases/{name}.pictures"))
        return [f"atlases/{name}{ending}" for ending in ((".json", ".pictures") if apart else (".json", ".webp", ".half.webp"))]

    packages = {}  # name -> (version, files)
    for cat in Read()["mst_cat"]:
        if cat["id"] != 1:  # the first cat's pictures are the game's own
            name = f"chara_{cat['id']}"
            packages[name] = CATS, Atlas(name)
    for file in sorted(os.listdir(os.path.join(output.folder, "sounds"))):
        if not file.startswith("Bgm"):
            packages["se_" + file[:-4].lower()] = OTHERS, [f"sounds/{file}"]
    for file in sorted(os.listdir(os.path.join(output.folder, "atlases"))):
        if re.fullmatch(r"(item|building|effect|cat)atlas_\d+\.json", file):
            packages[file[:-5]] = OTHERS, Atlas(file[:-5])
    rules = os.path.join(output.folder, "resources/Sprite/Rules")
    for file in sorted(os.listdir(rules)):  # of events, without words: the same for all languages
        for language in ("jp", "en"):
            packages[file[:-4].replace("event_", f"event_{language}_")] = OTHERS, [f"resources/Sprite/Rules/{file}"]

    index = {}
    for name, (version, files) in packages.items():
        # Older programs refuse what they can't read. Those that read atlases only as PNG look for a "name", those that know only sheets
        # for that or an "atlas"; since then a number says how a package is made (kForm in Package.cpp).
        apart = files[-1].endswith(".pictures")
        about = {"package": name, "form": 3} if apart else {"atlas" if files[0].startswith("atlases/") else "name": name}
        data = Pack({"package.json": json.dumps(about), **{Inside(name, file): Load(file) for file in files}})
        file = f"{name}.{version}.zip"
        output.Write("packages/" + file, data)
        index[name] = {"version": version, "file": file, "size": len(data), "sha256": hashlib.sha256(data).hexdigest()}
    output.Write("packages/index.json", json.dumps(index, indent=1))
