"""What is drawn: every atlas and every folder of single pictures, with who draws it."""
from functools import partial
from . import blocks, cat, furniture, kit, room

ATLASES = {"kit": kit.pictures, "blocks": blocks.pictures, "shopAtlas": lambda: furniture.pictures() | room.icons(), "care": furniture.fronts,
           **{f"chara_{i}": partial(cat.pictures, i) for i in range(1, len(cat.COATS)+1)}}
RESOURCES = {"interiors": room.interiors, "rooms": room.rooms}
