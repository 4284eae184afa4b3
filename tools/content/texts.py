"""Joins the tables of content/texts/ into texts.csv, and sees that no language is missing."""
import csv, io, os, re

from .sources import ReadTable
from .steps import TOP, Files, Mistakes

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


def Build(output):
    from . import master
    texts = Read()
    hints = master.Hints(master.Read(), texts)
    table = io.StringIO()
    writer = csv.writer(table, lineterminator="\n")
    writer.writerow(HEAD)
    writer.writerows([row[name] for name in HEAD] for row in texts.values())
    writer.writerows([key, *row] for key, row in hints.items())
    output.Write("texts.csv", table.getvalue())
