"""Copies the system's fonts that content/fonts/fonts.jsonc names, each package's licence text beside them, and the list
itself as fonts.json."""
import glob, json, os, shutil, subprocess

from .sources import ReadJson
from .steps import TOP, Mistake

LIST = os.path.join(TOP, "content/fonts/fonts.jsonc")


def CopyLicence(font, output):
    """The text that allows us to hand the font on, as its package brought it."""
    try:
        package = subprocess.run(["dpkg", "-S", font], capture_output=True, text=True, check=True).stdout.split(":")[0]
        with open(f"/usr/share/doc/{package}/copyright", "rb") as licence:
            output.Write(f"fonts/{package}.txt", licence.read())
    except (OSError, subprocess.CalledProcessError):
        print(f"content: no licence text is found for {font}. Add it before you hand the game on", flush=True)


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
        CopyLicence(found[0], output)
    output.Write("fonts/fonts.json", json.dumps(fonts, ensure_ascii=False, indent=1))
