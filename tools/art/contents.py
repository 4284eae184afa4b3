"""What is drawn: every atlas and every folder of single pictures, with who draws it."""
from functools import partial
from . import (
    blocks,
    cat,
    effects,
    furniture,
    gimmicks,
    goods,
    hamster,
    help,
    items,
    kit,
    presents,
    room,
    screens,
    season,
    world,
)

ATLASES = {
    "kit": kit.pictures,
    "blocks": lambda: blocks.pictures() | gimmicks.pictures(),
    "normal": goods.pictures,
    "result": goods.results,
    "effects": effects.pictures,
    "hamster": hamster.pictures,
    "backgroundAtlas": effects.background,
    "title": screens.parts,
    "shopAtlas": partial(presents.atlas, 1, 300),
    "shop2Atlas": partial(presents.atlas, 301, 726),
    "care": furniture.fronts,
    "itemAtlas": items.pictures,
    "collectionAtlas": world.stamps,
    "paradiseAtlas": world.plaza,
    "map": partial(world.map_, 1),
    "map2": partial(world.map_, 9),
    "itematlas_1": season.pictures,
    **{f"chara_{i}": partial(cat.pictures, i) for i in range(1, len(cat.COATS) + 1)},
}
RESOURCES = {
    "interiors": room.interiors,
    "rooms": room.rooms,
    "screens": screens.pictures,
    "feelings": effects.feelings,
    "flags": effects.flags,
    "help": help.pictures,
}
