"""Copies the system's fonts that content/fonts/fonts.jsonc names, and the list itself as fonts.json."""
import glob, json, os, shutil

from .sources import ReadJson
from .steps import TOP, Mistake

LIST = os.path.join(TOP, "content/fonts/fonts.jsonc")


def Build(output):
    fonts = ReadJson(LIST)
    for font in fonts:
        font.setdefault("face", 0)
        if missing := {"family", "weight", "languages", "file"} - font.keys():
            raise Mistake(LIST, 1, f"{font} lacks {', '.join(sorted(missing))}")
    for name in sorted({font["file"] for font in fonts}):
        found = glob.glob(f"/usr/share/fonts/**/{name}", recursive=True)
        if not found:
            raise Mistake(LIST, 1, f"no font file {name} on this system; tools/packages.txt lists the packages")
        shutil.copyfile(found[0], output.Path("fonts/" + name))
    output.Write("fonts/fonts.json", json.dumps(fonts, ensure_ascii=False, indent=1))
