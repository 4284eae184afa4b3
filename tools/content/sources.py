"""Reads the sources that people write: JSON with comments, and plain tables. Mistakes name file and line."""
import csv, json, re

from .steps import Mistake

COMMENTS = re.compile(r'("(?:\\.|[^"\\\n])*")|//[^\n]*|/\*.*?\*/', re.S)


def ReadText(path):
    with open(path, "rb") as file:
        data = file.read()
    try:
        return data.decode("utf-8-sig")
    except UnicodeDecodeError as error:
        raise Mistake(path, data.count(b"\n", 0, error.start) + 1, "is not UTF-8")


def ReadJson(path):
    text = COMMENTS.sub(lambda m: m[1] or re.sub(r"[^\n]", " ", m[0]), ReadText(path))
    try:
        return json.loads(text)
    except json.JSONDecodeError as error:
        raise Mistake(path, error.lineno, error.msg)
