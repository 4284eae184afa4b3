"""What cats show in the plaza: feelings, and the effects that they wear."""
from . import cat as C, gimmicks, icons, items
from .blocks import GLOW, rainbow, toy
from .draw import Picture, centred, place, solid, spark
from .icons import paw

# ---- the plaza ----
EMOTIONS = (  # coat, eyes, mouth, sign
    ("plain", "happy", "open", None),
    ("plain", "open", "smile", "heart"),
    ("tabby", "wide", "open", "exclamation"),
    ("tabby", "closed", "smile", "zzz"),
    ("calico", "angry", "hiss", "anger"),
    ("calico", "squeeze", "flat", "sweat"),
    ("tuxedo", "half", "flat", None),
    ("tuxedo", ["squeeze", "happy"], "lick", None),
    ("pointed", "happy", "smile", "note"),
    ("pointed", "wide", "flat", "question"),
    ("spotted", "open", "lick", "fish"),
    ("snow", "closed", "flat", "drop"),
    ("soot", "happy", "open", "star"),
    ("smoke", "half", "smile", "sweat"),
    ("marmalade", "squeeze", "yawn", None),
    ("peach", "happy", "smile", "flower"),
    ("dusk", "open", "open", "yarn"),
    ("leopard", "happy", "lick", "cake"),
)


def emotion(coat, eyes, mouth, sign):
    signs = {
        "heart": icons.heart,
        "exclamation": icons.exclamation,
        "zzz": lambda: place(C.P["fx-zzz"], 0, 0, 0.9),
        "anger": lambda: C.P["fx-anger"],
        "sweat": lambda: C.P["fx-sweat"],
        "note": icons.note,
        "question": icons.question,
        "fish": lambda: place(toy("fish"), 0, 0, 0.62),
        "drop": lambda: place(C.P["fx-sweat"], 0, 0, 1.2),
        "star": icons.star,
        "flower": lambda: place(items.bloom("round", 5, "#ff9cb4", "#c9608a"), 0, 4, 0.8),
        "yarn": lambda: place(toy("yarn"), 0, 0, 0.62),
        "cake": lambda: place(gimmicks.cupcake(), 0, 0, 0.66),
    }
    return place(C.portrait(coat, eyes, 6, mouth), -2, 8, 0.5) + (place(signs[sign](), 27, -24, 0.72) if sign else "")


def effects():
    """What a cat can wear: sixteen kinds of things that float round it, in the cat's own box."""
    petal = place(
        solid(
            [("M0 0C-9 -4 -9 -15 0 -16C9 -15 9 -4 0 0Z", f"rotate({a})") for a in range(0, 360, 72)],
            "#ffc4d6",
            "",
            3,
            shade=0.2,
        )
        + '<circle r="4.6" fill="#ffd75e"/>',
        0,
        0,
        0.9,
    )
    leaf, snow = place(toy("leaf"), 0, 0, 0.6), "".join(
        f'<path d="M0 -13L0 13M-4 -10L0 -7L4 -10M-4 10L0 7L4 10" transform="rotate({a})" fill="none" stroke="#fff"'
        ' stroke-width="3" stroke-linecap="round"/>'
        for a in (0, 60, 120)
    )
    bubble = (
        '<circle r="12" fill="#dff3fb" opacity=".55"/><circle r="12" fill="none" stroke="#fff"'
        ' stroke-width="2.4"/><circle cx="-4" cy="-5" r="3" fill="#fff"/>'
    )
    things = [
        spark(0, 0, 2.2, GLOW),
        place(icons.heart(), 0, 0, 0.74),
        petal,
        place(icons.star(), 0, 0, 0.74),
        place(icons.note(), 0, 0, 0.74),
        bubble,
        snow,
        leaf,
        place(toy("fish"), 0, 0, 0.56),
        place(toy("yarn"), 0, 0, 0.56),
        place(toy("bell"), 0, 0, 0.56),
        place(paw("#ffb4c6"), 0, 0, 1.5),
        place(icons.coin(), 0, 0, 0.7),
        place(icons.diamond(), 0, 0, 0.7),
        place(gimmicks.clover(), 0, 0, 0.56),
        place(rainbow(), 0, 0, 0.5),
    ]
    at = (
        (20, 34, 0.8, -12),
        (62, 14, 0.62, 8),
        (112, 24, 0.9, 14),
        (128, 70, 0.7, -8),
        (14, 84, 0.66, 10),
        (116, 112, 0.56, 0),
    )
    o = {f"worn_{i}": centred(48, body) for i, body in enumerate(things, 1)}
    return o | {
        f"Cat_Effect_{i}": Picture(140, 140, "".join(place(body, *p) for p in at)) for i, body in enumerate(things, 1)
    }


def pictures():
    return {f"Emotion_{i}": centred(84, emotion(*row)) for i, row in enumerate(EMOTIONS, 1)} | effects()
