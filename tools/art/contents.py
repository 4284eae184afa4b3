"""What is drawn: every atlas and every folder of single pictures, with who draws it."""
from . import blocks, kit

ATLASES = {"kit": kit.pictures, "blocks": blocks.pictures}
RESOURCES = {}
