"""Builds a small copy of the content, breaks one thing at a time, and looks at what the builder says."""
import contextlib, glob, io, json, os, shutil, subprocess, sys, tempfile

sys.dont_write_bytecode = True
TOP = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../..")
HERE = tempfile.mkdtemp()
OUT = os.path.join(HERE, "out")
for folder in ("tools/content", "tools/art", "content/art", "content/texts", "content/master", "content/stages", "server/replies"):
    shutil.copytree(os.path.join(TOP, folder), os.path.join(HERE, folder))
shutil.copy(os.path.join(TOP, "tools/build_content.py"), os.path.join(HERE, "tools"))
sys.path.insert(0, os.path.join(HERE, "tools"))
from art.render import render
from content import references, stages
from content.steps import Builder, Mistake

FIRST_TEXT = "Key,Japanese,English,Chinese,Taiwan\n"
BROKEN = [  # file, what is replaced ("" = a new file), by what, what the builder must say; {line}: where that stood
    ("content/texts/new.csv", "", FIRST_TEXT + "hello,こんにちは,Hello,,你好\n", "content/texts/new.csv:2: 'hello': Chinese is missing"),
    ("content/texts/new.csv", "", FIRST_TEXT + "\nyes,はい,Yes,是,是\n", "content/texts/new.csv:3: 'yes' stands in content/texts/app.csv:"),
    ("content/texts/new.csv", "", FIRST_TEXT + "cat,ねこ,Cat,猫,猫\n", "content/texts/new.csv:2: 'cat': 猫 is no traditional character"),
    ("content/texts/new.csv", "", FIRST_TEXT + 'a,"{0}と\n{1}",{0},{0},{0}\n', "content/texts/new.csv:2: 'a': the languages don't hold"),
    ("content/master/mst_level.csv", "id, star,", "id, stars,", "content/master/mst_level.csv:{line}: no column is named 'stars'"),
    ("content/master/mst_item.csv", "\n 2, chamomile", "\n41, chamomile", "the second flower must have id 2"),
    ("content/master/mst_feather_toy.csv", " 1, feather", " 7, feather", "mst_feather_toy.csv:{line}: id 7 stands in place 1"),
    ("content/texts/cats.csv", "taste cat52,", "taste cat152,", "no text has the key 'taste cat52'"),
    ("content/texts/sprites.csv", "Sprite44,set_heart", "Sprite44,set_hart", "no picture is called 'set_hart'"),
    ("content/master/mst_training.csv", " 3,        35,", " 3,        36,", "mst_training.csv:{line}: exp must be 35, where the home's level 4 begins"),
    ("content/master/mst_stage_item.csv", "    3,      1,         3", "  333,      1,         3", "mst_stage_item.csv:{line}: there is no stage 333"),
    ("content/master/mst_level.csv", "27,  300,", "27, 9999,", "mst_level.csv:{line}: nobody has 9999 stars: the map gives "),
    ("content/master/mst_cat.csv", "45, popcorn    ,        25,", "45, popcorn    ,       999,", "mst_cat.csv:{line}: the cats down to this one cost "),
    ("content/master/mst_cat.csv", "45, popcorn    ,        25,", "45, popcorn    ,         0,", "mst_cat.csv:{line}: no way leads to this cat"),
    ("content/templates/New.jsonc", "", '[{ "levelUnlockList": [ { "level": 3, "text": "3" },\n{ "level": 999, "text": "28" } ] }]',
     "content/templates/New.jsonc:2: there is no star level 999: the last one is "),
    ("content/templates/New.jsonc", "", f'{{ "floorManagers": {[*range(99)]} }}', " leaves some of the 99 gardens unsold"),
    ("server/replies/user/loadMstSale2.json", '"conditions_1": 5, "conditions_1_num": 10', '"conditions_1": 5, "conditions_1_num": 1100', "there is no stage 1100"),
    ("server/replies/battle/LoadCurrentEvent.json", "[30, ", "[50, ", "LoadCurrentEvent.json:1: the maps of events have [30, "),
    ("src/app/New.cpp", "", "\nconstexpr int kLevel = Need::HomeLevel(310), kStage = Need::Stage(1);", "src/app/New.cpp:2: there is no home level 310"),
    ("content/stages/StageDataExtra.txt", "g0110110g", "g011011g", "StageDataExtra.txt:{line}: row 4 of the board has 8 characters"),
    ("content/stages/StageDataExtra.txt", "stage 2: colors 4", "stage 2: colors 6", "colors must be 3 to 5"),
    ("src/app/New.cpp", "", '\nauto a = LocalizationCustom::Get("288", Normal), b = LocalizationCustom::Get("no such", Normal);\n',
     "src/app/New.cpp:2: no text is called 'no such'"),
    ("src/app/New.cpp", "", 'SoundManager::PlaySE("Do" + note); SoundManager::PlaySE("Moo");', "src/app/New.cpp:1: no sound is called 'Moo'"),
    ("src/app/New.cpp", "", "Gift gifts[] = {{Goods, 289, 1},\n{RewardCategory::Goods, 9, 1}};",
     "src/app/New.cpp:2: Goods 9 is given, but mst_building has no such piece"),
    ("content/scenes/New.jsonc", "", '// a comment\n[{ "use": "Row",\n "words": "yes" }, { "use": "Row", "words": "nothing" }]',
     "content/scenes/New.jsonc:3: no text is called 'nothing'"),
]
CATS = [  # the same for the cats, whose tables are read when their pictures are drawn
    ("content/art/cats/coats.jsonc", '"head":["tabby","muzzle"]', '"head":["taby"]', 'coats.jsonc:{line}: coat "tabby": unknown head marking "taby"'),
    ("content/art/cats/coats.jsonc", "#f3ad63", "#f3ad6", 'coats.jsonc:{line}: coat "tabby": "#f3ad6" is neither a colour'),
    ("content/art/cats/poses.jsonc", '"wake", "look-a"', '"awake", "look-a"', 'poses.jsonc:{line}: frame 12: there is no pose "awake"'),
    ("content/art/cats/poses.jsonc", '"angry": {"move":[6,0]', '"angry": {"move":[66,0]', 'pose "angry" leaves its box'),
]
STARTS = """import multiprocessing, runpy, sys
multiprocessing.set_start_method(sys.argv.pop(1))
runpy.run_path("tools/build_content.py", run_name="__main__")"""


def Run():
    """What the builder printed, or the mistake."""
    stages.Parsed.cache_clear()                         # each build is a process of its own
    said = io.StringIO()
    with contextlib.redirect_stdout(said):
        try:
            with Builder(OUT) as builder:
                builder.Run("scenes", "copies", ["content/scenes", "content/templates"], [])
                builder.Run("texts", "texts", ["content/texts", "content/master"], [])
                builder.Run("stages", "stages", ["content/stages"], [])
                builder.Run("master", "master", ["content/master", "content/texts", "content/stages"], [])
                builder.Run("locks", "locks", ["src", "content/templates", "content/master", "content/stages", "server/replies"], [])
                builder.Run("names", "references", ["src", "content/scenes", "content/templates"], ["texts"])
        except Mistake as mistake:
            return str(mistake)
    return said.getvalue()


def Write(name, text):
    path = os.path.join(HERE, name)
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with open(path, "w") as file:
        file.write(text)


def Said(message, before, old):
    return message.replace("{line}", str(before.count("\n", 0, before.index(old)) + 1)) if old else message


def Expect(holds, text):
    if not holds:
        print(text)
        sys.exit(1)


try:
    os.makedirs(os.path.join(OUT, "sounds"))
    os.makedirs(os.path.join(OUT, "atlases"))
    with open(os.path.join(OUT, "atlases/all.json"), "w") as file:
        json.dump({"sprites": {name: {} for name, _ in references.Pictures()}}, file)
    open(os.path.join(OUT, "sounds/Do.ogg"), "w").close()
    Write("content/templates/Row.jsonc", '{ "parameters": { "words": null }, "children": [{ "UILocalizeCustom": { "key": "$words" } }] }')
    Write("content/scenes/Old.jsonc", "[]")
    first = Run()
    Expect("content: names" in first, "the first build: " + first)
    Expect(Run() == "", "a build without changes did something")
    os.remove(os.path.join(HERE, "content/scenes/Old.jsonc"))
    Run()
    Expect(not os.path.exists(os.path.join(OUT, "scenes/Old.jsonc")), "a scene that is gone is still there")
    for file, old, new, message in BROKEN:
        path = os.path.join(HERE, file)
        before = open(path).read() if old else None
        Expect(not old or old in before, f"{file} no longer holds {old!r}: mend this test")
        message = Said(message, before, old)
        Write(file, before.replace(old, new, 1) if old else new)
        said = Run()
        Expect(message in said, f"expected: {message}\nthe builder said: {said}")
        Expect(len(set(said.splitlines())) == len(said.splitlines()), f"a mistake is told more than once: {said}")
        Write(file, before) if old else os.remove(path)
    Expect(not Run().startswith("content/"), "a mended mistake is still reported")
    for file, old, new, message in CATS:
        path = os.path.join(HERE, file)
        before = open(path).read()
        Expect(old in before, f"{file} no longer holds {old!r}: mend this test")
        message = Said(message, before, old)
        Write(file, before.replace(old, new, 1))
        said = subprocess.run([sys.executable, "-c", "import art.cat"], cwd=os.path.join(HERE, "tools"), capture_output=True, text=True).stderr
        Expect(message in said, f"expected: {message}\nthe builder said: {said}")
        Write(file, before)
    for svg, message in (("<svg>", "XML parse error"), ('<svg xmlns="http://www.w3.org/2000/svg"/>', "how large")):
        try:
            render(svg, 2, os.path.join(HERE, "picture.png"))
            Expect(False, f"{svg} was drawn")
        except ValueError as error:
            Expect(message in str(error), f"expected: {message}\nwhat was said: {error}")
        Expect(not glob.glob(os.path.join(HERE, "picture.png*")), "what can't be drawn leaves a file")
    Write("tools/art/contents.py", """import os
ATLASES = TABLES = {}
RESOURCES = {"one": lambda: print("it draws", flush=True) or os._exit(1)}""")
    for way in ("fork", "spawn", "forkserver"):         # how Python starts processes differs between its releases
        said = subprocess.run([sys.executable, "-B", "-c", STARTS, way, os.path.join(HERE, way)], cwd=HERE, timeout=60,
                              stdout=subprocess.PIPE, stderr=subprocess.STDOUT, text=True).stdout
        Expect(said.startswith("it draws\ncontent: a process"), f"a worker that dies ({way}): {said}")
finally:
    shutil.rmtree(HERE)
