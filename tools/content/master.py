"""Writes the shipped master database out of the tables in content/master/, and the empty one for the server's rows."""
import glob, os, re, sqlite3

from .sources import ReadTable
from .steps import TOP, Mistake, Mistakes

FOLDER = os.path.join(TOP, "content/master")

# Columns of each table, in the order in which the game's records declare them. * = text, else a whole number.
TABLES = {
    "mst_cat": "id name* image_id need_star like_recipe_id eating_exp purchase atlas name_en* pattern_id need_stroke "
               "need_eat skill_id skill_score_id skill_value stage_no condition_patterns1 condition_patterns1_value "
               "condition_patterns2 condition_patterns2_value condition_patterns3 condition_patterns3_value description*",
    "mst_level": "id star item_type item_num",
    "mst_user_level": "id exp cate_2* cate_3* num* coin extended_lv",
    "mst_building": "id category type color name* item_id money create_item_id create_num create_time cool_time entry "
                    "bottom reverce money_type size1 size2 release_lv anim_type new_flag sound_id atlas sound_name*",
    "mst_item": "id category type name* item_id time sum_time atlas event_id",
    "mst_recipe": "id name* item_id money time need_item_id_1 need_item_num_1 need_item_id_2 need_item_num_2 "
                  "need_item_id_3 need_item_num_3 need_item_id_4 need_item_num_4 condition_id condition_num hide_flag",
    "mst_stage_item": "id stage recipe recipe_id",
    "mst_feather_toy": "id name* love",
    "mst_race_rival": "id difficult cpu_level head_item clothes_item face_item speed gluttonous stamina guts",
    "mst_accessory": "type id level speed gluttonous stamina guts",
    "mst_skill": "id type change block power time description* description_en*",
    "mst_mix": "id probability1 probability2 probability3 probability4 probability5 "
               "born_id1 born_id2 born_id3 born_id4 born_id5",
    "mst_stage_coin": "id star1 star2 star3",
    "mst_training": "id exp stamina item_type item_num",
    "mst_collection": "id condition condition_value description*",
}
SERVER_TABLES = ("mst_asset mst_localize mst_building mst_item mst_recipe mst_cat mst_cat_effect mst_baby_care "
                 "mst_puzzle_stage mst_stage_item").split()

# What stands in a new home, and what its guided first minutes ask for: category, type.
BUILDINGS = {
    1: (0, 1), 2: (0, 2), 3: (0, 3), 6: (0, 6), 97: (1, 1), 98: (1, 2), 233: (3, 1), 234: (3, 2), 235: (3, 3),
}
ACCESSORY_LEVELS = 10
WISHES = 5  # kinds of wishes: the table kNatures in src/town/Orders.cpp
STAR_WORLD = 2000  # the stages of the star world stand behind that number in mst_cat


def Read():
    """All tables, filled up: {table: rows}."""
    tables = {}
    for table, columns in TABLES.items():
        path = os.path.join(FOLDER, table + ".csv")
        names = [c.rstrip("*") for c in columns.split()]
        if not os.path.exists(path):
            raise Mistake(path, 1, "is missing; a table without rows has a head only")
        rows = tables[table] = ReadTable(path, names + ["#"])
        for row in rows:
            row.pop("#", None)
            for column in columns.split():
                name, text = column.rstrip("*"), column.endswith("*")
                value = row.setdefault(name, "" if text else "0")
                if not text:
                    if not re.fullmatch(r"-?\d+", value):
                        raise row.Wrong(f"{name} is {value!r}, which is no whole number")
                    row[name] = int(value)
    for path in glob.glob(FOLDER + "/*.csv"):
        if os.path.basename(path)[:-4] not in TABLES:
            raise Mistake(path, 1, "no table has this name")
    FillUp(tables)
    return tables


def FillUp(tables):
    """What follows from the rest isn't written in the tables: names, pictures, levels."""
    for row in tables["mst_cat"]:
        row["image_id"] = row["id"]
        row["name"], row["description"] = f"cat{row['id']}", f"cat{row['id']}hint"
    for row in tables["mst_item"]:
        row["item_id"], row["name"] = row["id"], f"item{row['id']}"
    for row in tables["mst_recipe"]:
        row["name"] = f"item{row['item_id']}"
    for row in tables["mst_building"]:
        row["name"] = f"building{row['id']}"
    for row in tables["mst_skill"]:
        row["description"] = f"skill{row['id']}"
    for row in tables["mst_feather_toy"]:
        row["name"] = f"toy{row['id']}"
    levels = []
    for row in tables["mst_accessory"]:
        for level in range(1, ACCESSORY_LEVELS + 1):
            filled = type(row)(row, level=level, **{n: row[n] * level for n in ("speed", "gluttonous", "stamina", "guts")})
            filled.file, filled.line = row.file, row.line
            levels.append(filled)
    tables["mst_accessory"] = levels


def Hints(tables, texts):
    """{key: four texts}: for each cat, how the player gets it, with the numbers of its row."""
    hints = {}
    for row in tables["mst_cat"]:
        stage, condition, value = row["stage_no"], row["condition_patterns1"], row["condition_patterns1_value"]
        if stage > STAR_WORLD:
            kind, stage = "star world", stage - STAR_WORLD
        elif stage > 0:
            kind = "stage moves" if condition == 2 else "stage stars" if value > 1 else "stage"
        else:
            kind = {0: "star", -3: "pair", -4: "helper", -5: "helper", -10: "gacha", -11: "album"}.get(stage)
        template = texts.get(f"cathint {kind}")
        if not template:
            raise row.Wrong(f"no text 'cathint …' tells how to get a cat of stage_no {stage}")
        hints[row["description"]] = [template[language].format(row["need_star"] if kind == "star" else stage, value)
                                     for language in list(template)[1:]]
    return hints


def TextKeys(tables):
    """Keys that the tables use, with the row that does."""
    for table, column in (("mst_cat", "name"), ("mst_cat", "description"), ("mst_item", "name"), ("mst_building", "name"),
                          ("mst_feather_toy", "name"), ("mst_collection", "description"), ("mst_skill", "description")):
        for row in tables[table]:
            yield row[column], row
    for row in tables["mst_cat"]:
        yield from ((f"{about} cat{row['id']}", row) for about in ("about", "taste"))


def Check(tables, stages):
    """What the game relies on without saying so. Gives a mistake for each row that breaks a rule."""
    cats, items, recipes, buildings = (tables["mst_" + t] for t in ("cat", "item", "recipe", "building"))
    item = {row["id"]: row for row in items}
    skills = {row["id"] for row in tables["mst_skill"]}
    makers = {(row["type"], row["color"]): row for row in buildings if row["category"] == 1}

    for table in TABLES:
        key = (lambda row: (row["type"], row["id"], row["level"])) if table == "mst_accessory" else lambda row: row["id"]
        for one, two in zip(tables[table], tables[table][1:]):
            if key(one) >= key(two):
                yield two.Wrong(f"id {two['id']} after {one['id']}: ids must rise")
    for table in ("mst_cat", "mst_recipe", "mst_level", "mst_user_level", "mst_feather_toy", "mst_skill", "mst_training",
                  "mst_collection"):
        for place, row in enumerate(tables[table], 1):
            if row["id"] != place:
                yield row.Wrong(f"id {row['id']} stands in place {place}: ids must run 1, 2, 3 without gaps")
                break
    for table, column in (("mst_level", "star"), ("mst_user_level", "exp"), ("mst_training", "exp")):
        rows = tables[table]
        if table != "mst_training" and rows and rows[0][column]:
            yield rows[0].Wrong(f"{column} of the first level must be 0")
        for one, two in zip(rows, rows[1:]):
            if one[column] >= two[column]:
                yield two.Wrong(f"{column} must rise from level to level")

    for row in cats:
        if row["like_recipe_id"] not in item or item[row["like_recipe_id"]]["category"] != 2:
            yield row.Wrong(f"like_recipe_id {row['like_recipe_id']} is no dish of mst_item")
        for column in ("skill_id", "skill_score_id"):
            if row[column] and row[column] not in skills:
                yield row.Wrong(f"{column} {row[column]} is no row of mst_skill")
        if row["stage_no"] > 0:
            if row["condition_patterns1"] not in (1, 2):
                yield row.Wrong("condition_patterns1 must be 1 (stars) or 2 (moves left), or the cat is never won")
            elif row["condition_patterns1"] == 2 and [s for s in stages[(row["stage_no"] - 1) % STAR_WORLD:][:1] if s[1] == "0"]:
                yield row.Wrong("its stage counts no moves, so none can be left, and the cat is never won")

    flowers = [row for row in items if row["category"] == 1]
    if len(flowers) < 2 or flowers[1]["id"] != 2:
        yield flowers[min(1, len(flowers) - 1)].Wrong("the second flower must have id 2: new players are given it")
    for row in items:
        if row["category"] not in (1, 2):
            continue
        maker = makers.get((2 if row["category"] == 1 else 1, row["type"]))
        if not maker:
            yield row.Wrong(f"no {'planter' if row['category'] == 1 else 'kitchen'} of color {row['type']} makes it")
        elif row["category"] == 1 and maker["create_num"] < 1:
            yield maker.Wrong("a planter's create_num must be 1 or more")
        if row["category"] == 2 and not any(r["item_id"] == row["id"] for r in recipes):
            yield row.Wrong("no recipe makes this dish")

    won = {row["recipe_id"]: row for row in tables["mst_stage_item"] if row["recipe"] == 1}
    for row in recipes:
        if row["item_id"] not in item or item[row["item_id"]]["category"] != 2:
            yield row.Wrong(f"item_id {row['item_id']} is no dish of mst_item")
        for n in range(1, 5):
            material, count = row[f"need_item_id_{n}"], row[f"need_item_num_{n}"]
            if material and (material not in item or item[material]["category"] != 1 or count < 1):
                yield row.Wrong(f"material {n} must be a flower of mst_item and its number 1 or more")
        if (row["condition_id"] == -1) != (row["id"] <= 2):
            yield row.Wrong("recipes 1 and 2 are known from the start (condition_id -1), and no others")
        if (row["condition_id"] == 1) != (row["id"] in won):
            yield row.Wrong("condition_id 1 and a row of mst_stage_item belong together")
    for row in tables["mst_stage_item"]:
        if row["recipe"] == 1 and not 1 <= row["recipe_id"] <= len(recipes):
            yield row.Wrong(f"there is no recipe {row['recipe_id']}")

    kinds = {0: range(1, 7), 1: (1, 2), 2: range(1, 9), 3: range(1, 5), 4: range(1, 9)}
    known = {row["id"]: row for row in buildings}
    for row in buildings:
        if row["category"] not in kinds or row["type"] not in kinds[row["category"]]:
            yield row.Wrong(f"there is no type {row['type']} of category {row['category']}")
        if row["category"] == 0 and row["create_item_id"] != 1000 and row["create_item_id"] not in item:
            yield row.Wrong("create_item_id must be 1000 (coins) or an id of mst_item")
        if row["category"] == 0 and row["create_time"] < 1:
            yield row.Wrong("care takes some time: create_time must be 1 or more")
        if row["size1"] < 1 or row["size2"] < 1:
            yield row.Wrong("size1 and size2 must be 1 or more")
    for number, (category, kind) in BUILDINGS.items():
        row = known.get(number)
        if not row:
            yield buildings[-1].Wrong(f"building {number} is missing: a new home has it")
        elif (row["category"], row["type"]) != (category, kind):
            yield row.Wrong(f"building {number} must be of category {category}, type {kind}")
    for kind in kinds[0]:
        if not any(row["category"] == 0 and row["type"] == kind for row in buildings):
            yield buildings[0].Wrong(f"no care furniture of type {kind}, but cats ask for it")

    for shelf, categories in (("care", (0,)), ("decoration", (1, 2)), ("walls and floors", (3,)), ("goods", (4,))):
        first = sum(row["category"] in categories and row["money"] > 0 and row["money_type"] < 2
                    and 0 <= row["release_lv"] <= 1 for row in buildings)
        if first < 8:
            yield buildings[-1].Wrong(f"the shop's shelf for {shelf} shows a new player {first} things, not 8 or more")

    levels = tables["mst_user_level"]
    for row in levels:
        for column in ("cate_2", "cate_3", "num"):
            if not re.fullmatch(r"\d+_\d+(,\d+_\d+)*", row[column]):
                yield row.Wrong(f"{column} must be a list of value_weight")
                break
        else:
            for column in ("cate_2", "cate_3"):
                wishes = {int(part.split("_")[0]) for part in row[column].split(",") if not part.endswith("_0")} - {0}
                if len(wishes) < 2 or not wishes <= set(range(1, WISHES + 1)):
                    yield row.Wrong(f"{column} must offer two kinds of wishes or more, out of 1 to {WISHES}")
    if len(levels) > 60:
        yield levels[60].Wrong("orders give no exp above level 60")
    if tables["mst_training"] and tables["mst_training"][-1]["exp"] <= levels[-1]["exp"]:
        yield tables["mst_training"][-1].Wrong("exp of the last training level must lie above the highest exp of "
                                               "mst_user_level, else the best players fall back to level 1")
    for row, level in zip(tables["mst_training"], levels[1:]):
        if row["exp"] != level["exp"]:
            yield row.Wrong(f"exp must be {level['exp']}, where the home's level {level['id']} begins: both are one level")
    rivals = tables["mst_race_rival"]
    for difficult in (1, 2, 3):
        if sum(row["difficult"] == difficult for row in rivals) < 3:
            yield rivals[-1].Wrong(f"a race needs three rivals of difficulty {difficult}")
    for row in tables["mst_skill"]:
        if row["type"] not in (1, 2, 3) or row["block"] not in range(1, 6):
            yield row.Wrong("type must be 1 to 3 and block 1 to 5")
    if len(tables["mst_collection"]) != 44:
        yield tables["mst_collection"][-1].Wrong("the collection has 44 pieces")


def Database(path, tables):
    """Writes {name: (columns, rows)}. The same rows give the same bytes."""
    if os.path.exists(path + ".new"):
        os.remove(path + ".new")
    database = sqlite3.connect(path + ".new", isolation_level=None)
    database.execute("PRAGMA journal_mode = OFF")
    database.execute("BEGIN")
    for table, (columns, rows) in tables.items():
        names = [c.rstrip("*") for c in columns.split()]
        fields = [f"{c.rstrip('*')} {'TEXT' if c.endswith('*') else 'INTEGER'} NOT NULL" for c in columns.split()]
        key = "type, id, level" if "level" in names else "id"
        database.execute(f"CREATE TABLE {table} ({', '.join(fields)}, PRIMARY KEY ({key}))")
        database.executemany(f"INSERT INTO {table} VALUES ({', '.join('?' * len(names))})",
                             [[row[name] for name in names] for row in rows])
    database.execute("COMMIT")
    database.close()
    os.replace(path + ".new", path)


def Build(output):
    from . import stages, texts
    tables = Read()
    words = texts.Read()
    keys = {*words, *Hints(tables, words)}
    mistakes = list(Check(tables, stages.Read()))
    mistakes += [row.Wrong(f"no text has the key {key!r}") for key, row in TextKeys(tables) if key not in keys]
    if mistakes:
        raise Mistakes(mistakes)
    Database(output.Path("databases/master.db"), {name: (TABLES[name], rows) for name, rows in tables.items()})
    Database(output.Path("databases/server_master.db"), {
        "mst_version": ("id version", []), **{name: ("id data* version need_ver", []) for name in SERVER_TABLES}})
