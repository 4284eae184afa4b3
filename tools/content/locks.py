"""Sees that every lock has its key: whatever asks for a level, for stars or for a stage names one that a player can reach,
and a way leads to every cat."""
import re

from . import master, references, stages
from .sources import ReadJson, ReadText
from .steps import Files, Mistake, Mistakes

NEEDS = re.compile(r"\b(StarLevel|HomeLevel|Stage)\((\d+)\)")  # src/data/Need.h
STARS = 3  # of a stage
HELPERS = (-4, -5)  # stage_no of cats that come along in a stage


class Reach:
    """How far a player can come."""

    def __init__(self, tables, stages):
        self.most = {"Stage": stages, "StarLevel": len(tables["mst_level"]), "HomeLevel": len(tables["mst_user_level"])}

    def Beyond(self, kind, number, wrong):
        if number > self.most[kind]:
            name = {"Stage": "stage", "StarLevel": "star level", "HomeLevel": "home level"}[kind]
            yield wrong(f"there is no {name} {number}: the last one is {self.most[kind]}")


def InTables(tables, reach):
    stars, spent = reach.most["Stage"] * STARS, 0
    for row in tables["mst_level"]:
        if row["star"] > stars:
            yield row.Wrong(f"nobody has {row['star']} stars: the map gives {stars}")
    for row in tables["mst_cat"]:
        spent += row["need_star"]
        if row["need_star"] and spent > stars:
            yield row.Wrong(f"the cats down to this one cost {spent} stars: the map gives {stars}")
        at = row["stage_no"]
        if at == 0 and not row["need_star"] and row["id"] > 1:
            yield row.Wrong("no way leads to this cat")
        at = row["condition_patterns1"] if at in HELPERS else at - master.STAR_WORLD if at > master.STAR_WORLD else at
        yield from reach.Beyond("Stage", at, row.Wrong)
    for row in tables["mst_stage_item"]:
        yield from reach.Beyond("Stage", row["stage"], row.Wrong)
        if row["stage"] == reach.most["Stage"]:
            yield row.Wrong("the last stage brings nothing of this kind")
    for row in tables["mst_building"]:
        yield from reach.Beyond("HomeLevel", row["release_lv"], row.Wrong)


def InTemplates(tables, reach):
    last = tables["mst_user_level"][-1]
    for path in Files("content/templates"):
        for thing in references.Objects(ReadJson(path)) if path.endswith(".jsonc") else ():
            for news in thing.get("levelUnlockList", ()):
                line = ReadText(path).partition(f'"level": {news["level"]},')[0].count("\n") + 1
                yield from reach.Beyond("StarLevel", news["level"], lambda text: Mistake(path, line, text))
            if len(thing.get("floorManagers", ())) > last["extended_lv"] + 1:
                yield last.Wrong(f"extended_lv {last['extended_lv']} leaves some of the {len(thing['floorManagers'])} gardens unsold")


def InCode(reach):
    for path in Files("src"):
        text = ReadText(path) if path.endswith((".cpp", ".h")) else ""
        for need in NEEDS.finditer(text):
            line = text.count("\n", 0, need.start()) + 1
            yield from reach.Beyond(need[1], int(need[2]), lambda wrong: Mistake(path, line, wrong))


def InReplies(reach):
    """What the stand-in server asks for, and the maps of its events."""
    def Reply(name):
        path = next(iter(Files(f"server/replies/{name}.json")))
        return ReadJson(path), lambda wrong: Mistake(path, 1, wrong)

    sales, wrong = Reply("user/loadMstSale2")
    for sale in sales["mstSaleList"]:
        for number in (1, 2, 3):
            kind = {4: "HomeLevel", 5: "Stage"}.get(sale[f"conditions_{number}"])
            if kind:
                yield from reach.Beyond(kind, sale[f"conditions_{number}_num"], wrong)
    event, wrong = Reply("battle/LoadCurrentEvent")
    maps = [len(stages.Read(path)) for path in Files("content/stages") if "Event1Data" in path]
    if event["maps"] != maps:
        yield wrong(f"the maps of events have {maps} stages")
    treasures, wrong = Reply("battle/LoadEventRewards")
    for treasure in treasures["EventRewardBeanList"]:
        if treasure["ptNeededEnd"] > max(maps):
            yield wrong(f"no event's map has a stage {treasure['ptNeededEnd']}")


def Build(output):
    tables = master.Read()
    reach = Reach(tables, len(stages.Read()))
    mistakes = [*InTables(tables, reach), *InTemplates(tables, reach), *InCode(reach), *InReplies(reach)]
    if mistakes:
        raise Mistakes(mistakes)
