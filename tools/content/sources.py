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


class Row(dict):
    """A row of a table, which knows where it stands."""

    def Wrong(self, text):
        return Mistake(self.file, self.line, text)


def ReadTable(path, columns, exact=False):
    """The rows of a CSV file as texts. Lines that begin with # are comments. Blanks around cells don't count, unless
    `exact` is set."""
    rows, head = [], None
    reader = csv.reader((text + "\n" for text in ReadText(path).split("\n")), skipinitialspace=not exact)
    while True:
        line = reader.line_num + 1
        try:
            cells = [cell if exact else cell.strip() for cell in next(reader)]
        except StopIteration:
            return rows
        except csv.Error as error:
            raise Mistake(path, line, str(error))
        if not any(cells) or cells[0].startswith("#"):
            continue
        if head is None:
            head = cells
            for name in head:
                if name not in columns:
                    raise Mistake(path, line, f"no column is named {name!r}; there are {', '.join(columns)}")
            continue
        if len(cells) != len(head):
            raise Mistake(path, line, f"has {len(cells)} cells, the head has {len(head)}")
        row = Row(zip(head, cells))
        row.file, row.line = path, line
        rows.append(row)
