"""What is drawn: every atlas and every folder of single pictures, with who draws it."""
from functools import partial
from . import blocks, cat, kit

ATLASES = {"kit": kit.pictures, "blocks": blocks.pictures,
           **{f"chara_{i}": partial(cat.pictures, i) for i in range(1, len(cat.COATS)+1)}}
RESOURCES = {}
