"""What is drawn: every atlas and every folder of single pictures, with who draws it."""
from functools import partial
from . import blocks, cat, furniture, gimmicks, kit, room, screens

ATLASES = {"kit": kit.pictures, "blocks": lambda: blocks.pictures() | gimmicks.pictures(), "shopAtlas": lambda: furniture.pictures() | room.icons(), "care": furniture.fronts, "title": screens.parts,
           **{f"chara_{i}": partial(cat.pictures, i) for i in range(1, len(cat.COATS)+1)}}
RESOURCES = {"interiors": room.interiors, "rooms": room.rooms, "screens": screens.pictures}
