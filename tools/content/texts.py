"""Joins the tables of content/texts/ into texts.csv, and sees that no text is missing: none of the four languages, and none
that the code or a scene asks for."""
import csv, io, os, re

from .sources import COMMENTS, ReadJson, ReadTable, ReadText
from .steps import TOP, Files, Mistake, Mistakes

LANGUAGES = ["Japanese", "English", "Chinese", "Taiwan"]
HEAD = ["Key"] + LANGUAGES
IDEOGRAPH, KANA = re.compile("[㐀-鿿]"), re.compile("[ぁ-ゖァ-ヺ]")
SETS = {"Japanese": ("shift_jis", "is no Japanese character"), "Chinese": ("gb2312", "is no simplified character"),
        "Taiwan": ("big5", "is no traditional character")}


def Read():
    """{key: row} of all tables. Blanks at the ends of a cell count: some texts are put together in code."""
    texts, mistakes = {}, []
    for path in Files("content/texts"):
        for row in ReadTable(path, HEAD, exact=True):
            key = row["Key"]
            if key in texts:
                first = texts[key]
                mistakes.append(row.Wrong(f"{key!r} stands in {os.path.relpath(first.file, TOP)}:{first.line} too"))
            texts[key] = row
            mistakes += [row.Wrong(f"{key!r}: {wrong}") for wrong in Check(row)]
    if mistakes:
        raise Mistakes(mistakes)
    return texts


def Check(row):
    places = {tuple(sorted(re.findall(r"{\d}", row[language]))) for language in LANGUAGES}
    if len(places) > 1:
        yield "the languages don't hold the same {0}, {1} …"
    for language in LANGUAGES:
        text = row[language]
        if not text:
            yield f"{language} is missing"
        if language == "English" and (IDEOGRAPH.search(text) or KANA.search(text)):
            yield "the English text isn't English"
        if language in ("Chinese", "Taiwan") and KANA.search(text):
            yield f"the {language} text holds Japanese letters"
        for character in IDEOGRAPH.findall(text) if language in SETS else ():
            try:
                character.encode(SETS[language][0])
            except UnicodeEncodeError:
                yield f"{character} {SETS[language][1]}"


# --- who asks for which key

CALLS = re.compile(r'Localization(?:Custom|Srv)::(?:Get|Text|Localize|Format|Exists)\(\s*"([^"]*)"(\s*\+)?')


def CodeKeys():
    """(key, whether only its beginning, file, line) of each look-up that names its key: Get("288"), Get("o" + type)."""
    for path in Files("src"):
        if path.endswith((".cpp", ".h")):
            text = ReadText(path)
            for call in CALLS.finditer(text):
                yield call[1], bool(call[2]), path, text.count("\n", 0, call.start()) + 1


def Objects(value):
    """Every object of a scene file, the inner ones too."""
    if isinstance(value, dict):
        yield value
        value = list(value.values())
    for inner in value if isinstance(value, list) else ():
        yield from Objects(inner)


def SceneKeys():
    """The same for scenes and templates: the field `key` of a UILocalizeCustom, also through parameters of templates."""
    files = {path: ReadJson(path) for folder in ("scenes", "templates") for path in Files("content/" + folder)
             if path.endswith(".jsonc")}
    template = {path: os.path.basename(path)[:-6] for path in files if "/templates/" in path}
    found, parameters = set(), {}  # template -> parameters that are text keys
    while True:
        before = len(found)
        for path, scene in files.items():
            for thing in Objects(scene):
                labels = thing.get("UILocalizeCustom", [])
                uses = [("key", label.get("key")) for label in (labels if isinstance(labels, list) else [labels])]
                uses += [(name, thing.get(name)) for name in parameters.get(thing.get("use"), ())]
                for name, key in uses:
                    if isinstance(key, str) and key.startswith("$"):
                        parameters.setdefault(template.get(path), set()).add(key.strip("${}"))
                    if isinstance(key, str) and key:
                        found.add((path, name, key))
        for path, name in template.items():
            for parameter in parameters.get(name, ()):
                key = files[path].get("parameters", {}).get(parameter) if isinstance(files[path], dict) else None
                if isinstance(key, str) and key:
                    found.add((path, parameter, key))
        if len(found) == before:
            break
    for path, name, key in sorted(found):
        if "$" not in key:
            text = COMMENTS.sub(lambda m: m[1] or re.sub(r"[^\n]", " ", m[0]), ReadText(path))
            place = re.search(rf'"{re.escape(name)}"\s*:\s*"{re.escape(key)}"', text)
            yield key, False, path, text.count("\n", 0, place.start()) + 1 if place else 1


def Build(output):
    from . import master
    texts = Read()
    hints = master.Hints(master.Read(), texts)
    keys = set(texts) | set(hints)
    mistakes = [Mistake(path, line, f"no text {'begins with' if start else 'has the key'} {key!r}")
                for key, start, path, line in [*CodeKeys(), *SceneKeys()]
                if key not in keys and not (start and any(k.startswith(key) for k in keys))]
    if mistakes:
        raise Mistakes(mistakes)
    table = io.StringIO()
    writer = csv.writer(table, lineterminator="\n")
    writer.writerow(HEAD)
    writer.writerows([row[name] for name in HEAD] for row in texts.values())
    writer.writerows([key, *row] for key, row in hints.items())
    output.Write("texts.csv", table.getvalue())
