"""Writes the stage lists: NAME.txt in content/stages/ becomes stages/NAME.csv, one stage a line."""
import functools, os, re

from .sources import ReadText
from .steps import TOP, Files, Mistake, Mistakes

MAIN = os.path.join(TOP, "content/stages/StageDataExtra.txt")
WIDTH, HEIGHT = 9, 11

# What the settings line may say: place among the seventeen fields, how many numbers.
SETTINGS = {"colors": (0, 1), "moves": (1, 1), "score": (2, 1), "stars": (3, 2), "time": (5, 1), "at once": (6, 1),
            "targets": (7, 3), "collect": (10, 6), "star world": (17, 3)}
BOARD = set(" 012345678defabcghijklmnopqrstuvwxyz!#$%&*=([←↑→↓■□◆◇▲△▼▽①②③④⑤⑥⑦⑧しシクくすス扉鍵りリ一二三四回障堅鎖石岩種芽花色")
# Characters that are a goal by themselves: plates, toys, rascals and bosses, flowers, ribbons, clovers.
GOALS = set("124578efabcinopqrstuvw([岩回障堅鎖種芽花色りリ一二三四")
SQUARE, CROSS = ("11", "11"), ("10101", "01110", "11111", "01110", "10101")
MOST_OF_THREE = 54      # measured: chains on larger boards go on for minutes
DOORS = {"し": SQUARE, "す": SQUARE, "シ": ("111",) * 3, "ク": ("010", "111", "010"), "く": CROSS, "ス": CROSS}  # from its corner


def Read(path=MAIN):
    """The stages of a list, each as its seventeen fields. More follow where the star world has limits of its own (three),
    or where an event's players get another stage than the table names (seventeen)."""
    return Parsed(path, ReadText(path))


@functools.cache
def Parsed(path, text):
    if path != MAIN:
        Read()  # a mistake there is told once, not by each stage that is like one of its own
    lines = text.split("\n")
    stages, mistakes, at = [], [], 0
    while at < len(lines):
        text = lines[at].strip()
        if not text or text.startswith("#"):
            at += 1
            continue
        try:
            fields = Settings(path, at + 1, text, len(stages) + 1)
            fields[16] = fields[16] or Board(path, at + 2, lines[at + 1:at + 1 + HEIGHT])
            Check(path, at + 1, fields)
            played = at + 1
            while played < len(lines) and lines[played].strip() and not lines[played].startswith(("stage", "played:")):
                played += 1
            if played < len(lines) and lines[played].startswith("played:"):
                fields += Played(path, played + 1, lines[played:played + 1 + HEIGHT], fields)
            stages.append(fields)
        except Mistake as mistake:
            mistakes.append(mistake)
            stages.append(None)
        at += 1
        while at < len(lines) and lines[at].strip() and not lines[at].startswith("stage"):
            at += 1
    if mistakes:
        raise Mistakes(mistakes)
    return stages


def Settings(path, line, text, number):
    found = re.fullmatch(r"stage (\d+): *(.*?)(?: +--.*)?", text)
    if not found:
        raise Mistake(path, line, "a stage begins with 'stage NUMBER: settings'")
    if int(found[1]) != number:
        raise Mistake(path, line, f"stage {found[1]} stands in place {number}")
    fields = ["0"] * 16 + [""]
    parts = list(filter(None, map(str.strip, found[2].split(","))))
    if parts and (like := re.fullmatch(r"like (\d+)", parts[0])):
        fields = Mirrored(path, line, int(like[1]))
        del parts[0]
    return Set(path, line, fields, parts)


def Played(path, line, lines, record):
    """What players get in place of the record: other settings, and another board if one follows."""
    if path == MAIN:
        raise Mistake(path, line, "'played:' belongs into the lists of events")
    fields = Set(path, line, record[:17], [part.strip() for part in lines[0].removeprefix("played:").split(",")])
    if len(lines) > 1 and lines[1].strip() and not lines[1].startswith("stage"):
        fields[16] = Board(path, line + 1, lines[1:])
    Check(path, line, fields)
    return fields


def Set(path, line, fields, parts):
    for part in parts:
        name, numbers = re.match(r"\D*", part)[0].strip(), re.findall(r"\S+", part[re.match(r"\D*", part).end():])
        place, most = SETTINGS.get(name, (0, 0))
        if not 1 <= len(numbers) <= most or not all(map(str.isdecimal, numbers)):
            raise Mistake(path, line, f"{part!r} is no setting; there are "
                          + ", ".join(f"{n} ({c})" if c > 1 else n for n, (_, c) in SETTINGS.items()))
        fields[place:place + len(numbers)] = numbers
        if name == "star world" and path != MAIN:
            raise Mistake(path, line, f"{name!r} belongs into the main list")
        if place == 17 and len(numbers) != most:
            raise Mistake(path, line, f"{part!r} lacks something: moves, and the scores for two and three stars")
    return fields


def Mirrored(path, line, number):
    """A stage of the main map with its board seen in a mirror: as hard, but not the same."""
    stages = Read()
    if path == MAIN or not 1 <= number <= len(stages):
        raise Mistake(path, line, f"the main map has no stage {number} for another list")
    fields = list(stages[number - 1][:17])
    if not set(DOORS) & set(fields[16]):  # a door area reaches to the right of its corner
        rows = [fields[16][y:y + WIDTH][::-1] for y in range(0, WIDTH * HEIGHT, WIDTH)]
        fields[16] = "".join(rows).translate(str.maketrans("←→", "→←"))
    return fields


def Board(path, line, rows):
    board = ""
    for y in range(HEIGHT):
        row = rows[y].rstrip("\r") if y < len(rows) else ""
        if len(row) != WIDTH:
            raise Mistake(path, line + y, f"row {y + 1} of the board has {len(row)} characters in place of {WIDTH}")
        board += row.replace(".", " ")
    for place, character in enumerate(board):
        if character not in BOARD:
            raise Mistake(path, line + place // WIDTH, f"{character!r} stands for nothing on a board")
    return board


def Check(path, line, fields):
    colors, moves, score, stars2, stars3, time = map(int, fields[:6])
    board = fields[16]

    def Must(holds, text):
        if not holds:
            raise Mistake(path, line, text)

    Must(3 <= colors <= 5, "colors must be 3 to 5")
    Must(colors > 3 or sum(c not in "g *" for c in board) <= MOST_OF_THREE,
         f"with 3 colors a board of more than {MOST_OF_THREE} cells never comes to rest")
    Must(moves or time, "needs moves, time, or both")
    Must(score <= stars2 < stars3, "stars must rise: score to reach, two stars, three stars")
    Must(score or any(map(int, fields[7:16])) or GOALS & set(board), "has no goal: it would be won at once")
    Must(not any(map(int, fields[10 + colors:16])), f"collects a colour that {colors} colors don't have")
    areas = {place + WIDTH * y + x for place, character in enumerate(board) for y, row in enumerate(DOORS.get(character, ()))
             for x, inside in enumerate(row) if inside == "1" and place % WIDTH + x < WIDTH}
    Must(all(place in areas for place, character in enumerate(board) if character == "扉"), "has a door outside every door area")
    Must(not set("しシクく") & set(board) or {"扉", "鍵"} <= set(board), "has a door area that needs a door (扉) and a key (鍵)")


def Build(output):
    for path in Files("content/stages"):
        if not path.endswith(".txt"):
            raise Mistake(path, 1, "stage lists are .txt files")
        name = os.path.basename(path)[:-4]
        output.Write(f"stages/{name}.csv", "".join(",".join(fields) + "\n" for fields in Read(path)))
