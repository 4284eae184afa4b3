"""The world map, the plaza's signs and feelings, effects that cats wear, and the stamps of the collection."""
import math
from . import cat as C, furniture, gimmicks, goods, icons, items
from .blocks import COLOURS, GLOW, rainbow, toy
from .draw import INK, SPARK, Picture, centred, fill, line, oval, place, rect, solid, spark
from .hamster import hamster
from .icons import STAR, catface, paw
from .screens import cloud, tree
from .tube import limb

# ---- the map: sixteen pages of 480 x 800 that stand on one another ----
PLACES = 25  # stages on a page
LANDS = (  # ground, its light and dark, and what stands there
    ("#c5e5ae", "#d3edc0", "#aed596", "tree"),
    ("#f6e2b4", "#fbedca", "#e6cb92", "palm"),
    ("#d3ecf4", "#e6f6fb", "#b2d7e6", "snow"),
    ("#f7d3d9", "#fce4e8", "#e8b3bd", "cherry"),
    ("#d9cdf0", "#e8dff8", "#bfafe0", "mushroom"),
    ("#f9d9b0", "#fde8cc", "#e9bd86", "maple"),
    ("#bfe6da", "#d4f1e8", "#9cd0c0", "reed"),
    ("#c9d0ee", "#dbe0f7", "#a9b3dd", "star"),
)


def stage_place(k):
    """Where stage k (0 to 24) stands on its page: from the left and from the lower edge."""
    return 240 + 150 * math.sin(2 * math.pi * k / 12.5), 16 + 32 * k


def growth(kind):
    if kind == "tree":
        return tree(0, 0, 0.5)
    if kind == "palm":
        return place(
            fill("M-3 0C-1 -14 0 -24 3 -36L8 -35C6 -22 5 -12 5 0Z", "#c59a74")
            + "".join(
                f'<path d="M5 -36C-4 -46 -18 -44 -24 -34C-14 -36 -4 -34 5 -36Z" transform="rotate({a} 5 -36)"'
                f' fill="{c}"/>'
                for a, c in ((0, "#8fcf97"), (40, "#9fd9a4"), (100, "#8fcf97"), (150, "#9fd9a4"), (-50, "#b0e2b0"))
            ),
            0,
            0,
            0.9,
        )
    if kind == "snow":
        return fill("M0 -46L16 -20H9L20 0H-20L-9 -20H-16Z", "#a9cfd9") + fill(
            "M0 -46L9 -31C4 -28 -4 -28 -9 -31Z M-12 -16C-4 -12 4 -12 12 -16L9 -20H-9Z", "#fff"
        )
    if kind == "cherry":
        return tree(0, 0, 0.5, "#f3a9bd", "#f9c8d5")
    if kind == "mushroom":
        return (
            fill("M-6 0C-8 -10 -5 -16 -5 -18H5C5 -16 8 -10 6 0Z", "#fff6e8")
            + fill("M-20 -16C-20 -36 20 -36 20 -16C12 -12 -12 -12 -20 -16Z", "#b394dd")
            + "".join(f'<circle cx="{x}" cy="{y}" r="3" fill="#f3ecfc"/>' for x, y in ((-10, -20), (1, -25), (11, -19)))
        )
    if kind == "maple":
        return tree(0, 0, 0.5, "#ee9a5c", "#f6b57e")
    if kind == "reed":
        return "".join(
            line(f"M{x} 0C{x} -14 {x+2} -24 {x+4} -32", "#7fb9a2", 3) + oval(x + 4, -34, 3, 8, "#b98350")
            for x in (-9, 0, 8)
        )
    return place(fill(STAR, "#fff3b8"), 0, -18, 0.8)


def map_page(n):
    ground, light, dark, kind = LANDS[(n - 1) % len(LANDS)]
    night = n > len(LANDS)
    o = rect(0, 0, 480, 800, 0, ground)
    for k in range(7):
        o += (
            f'<ellipse cx="{(k*197+60) % 480}" cy="{k*124+30}" rx="{110+k*17 % 50}" ry="42" fill="{light}"'
            ' opacity=".7"/>'
        )
    way = [(x, 800 - y, 34) for x, y in (stage_place(k / 2) for k in range(-2, 2 * PLACES + 3))]
    o += (
        fill(limb([(x, y + 5, 42) for x, y, _ in way]), dark)
        + fill(limb(way), "#fbefd4" if not night else "#e6e0f2")
        + fill(limb([(x, y, 20) for x, y, _ in way]), "#fff9ea" if not night else "#f3f0fa")
    )
    for k in range(26):
        x, y = (k * 0.6180339 + 0.07 * n) % 1 * 440 + 20, 30 + k * 30
        if all(math.hypot(x - a, y - 18 - b) > 52 for a, b, _ in way):
            o += oval(x, y, 17, 5, dark, 0.6) + place(growth(kind), x, y, 1.05 + 0.18 * (k % 3))
    if night:
        o += rect(0, 0, 480, 800, 0, "#39406f", 'opacity=".28"') + "".join(
            place(f'<path d="{SPARK}" fill="#fff6c8"/>', (k * 173 + n * 31) % 480, (k * 97) % 800, 0.5 + 0.3 * (k % 3))
            for k in range(30)
        )
    return Picture(480, 800, o, zoom=1)


def map_(first):
    o = {f"map_{n}": map_page(n) for n in range(first, first + 8)}
    if first == 1:
        for i, tint in (("", "#ffffff"), ("_2", "#e3dcf4"), ("_3", "#ffe9d6")):
            o |= {
                f"object_1{i}": Picture(150, 70, cloud(76, 38, 1.7, 0.95).replace("#fff", tint), zoom=1),
                f"object_2{i}": Picture(100, 50, cloud(52, 27, 1.1, 0.9).replace("#fff", tint), zoom=1),
            }
    return o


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


FACILITIES = (
    lambda: items.bloom("thin", 11, "#fffaf0", "#d9c49c", "#ffcf4d", 7, y=0, k=1),
    lambda: goods.bowl_of(),
    lambda: place(furniture.tower("sky"), 0, 14, 0.2),
    lambda: place(furniture.bath("sky"), 0, 4, 0.24),
    lambda: place(furniture.bed("strawberry"), 0, 0, 0.24),
    lambda: place(toy("yarn"), 0, 0, 0.76),
    icons.photo,
    icons.shop,
)


def round_sign(body, colour="#8fdcb2", deep="#4fa97c"):
    return (
        f'<circle r="34" fill="{INK}"/><circle r="30.5" fill="{deep}"/><circle cy="-2" r="28.5"'
        f' fill="{colour}"/><circle cy="-1" r="22" fill="#fffaf0"/>'
        + place(body, 0, -1, 0.92)
    )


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
    return {
        f"Cat_Effect_{i}": Picture(140, 140, "".join(place(body, *p) for p in at)) for i, body in enumerate(things, 1)
    }


def plaza():
    o = {f"Emotion_{i}": centred(84, emotion(*row)) for i, row in enumerate(EMOTIONS, 1)}
    o |= {f"paradise_building_icon_{i}": centred(72, round_sign(draw())) for i, draw in enumerate(FACILITIES, 1)}
    return o | effects()


# ---- stamps: eleven sheets of four ----
def stamp(body, colour):
    holes = "".join(
        f'<circle cx="{x}" cy="{y}" r="3.6"/>'
        for x, y in [(i * 10 - 35, s * 40) for i in range(8) for s in (-1, 1)]
        + [(s * 40, i * 10 - 35) for i in range(8) for s in (-1, 1)]
    )
    return (
        f'<mask id="m"><rect x="-50" y="-50" width="100" height="100" fill="#fff"/><g fill="#000">{holes}</g></mask><g'
        f' mask="url(#m)">{rect(-40, -37, 80, 80, 3, "#d9c3a0")}{rect(-40, -40, 80, 80, 3, "#fffaf0")}</g>'
        + rect(-31, -31, 62, 62, 6, colour)
        + place(body, 0, 0)
    )


def stamps():
    coats, ham = list(C.COATS), lambda i: place(hamster((1, 2, 4, 5)[i], i), 0, 0, 0.52)
    flowers, dishes = list(items.FLOWERS.values()), list(items.DISHES.values())
    sheets = [[catface(coats[s * 4 + i]) for i in range(4)] for s in range(5)]
    sheets += [
        [d() for d in flowers[1:9:2]],
        [d() for d in flowers[9:17:2]],
        [d() for d in dishes[1:9:2]],
        [d() for d in dishes[10:18:2]],
        [place(toy(k), 0, 0, 0.72) for k in list(COLOURS)[:4]],
        [ham(i) for i in range(4)],
    ]
    tints = (
        "#ffd9d2",
        "#d3f3e3",
        "#d4ecfa",
        "#fff1bd",
        "#e8ddfb",
        "#ffe4ec",
        "#e3f5d8",
        "#ffe9cf",
        "#dff3fb",
        "#cfd6ee",
        "#fdebd0",
    )
    o = {}
    for s, (row, tint) in enumerate(zip(sheets, tints), 1):
        o |= {
            f"c_{s}_{i}": centred(88, stamp(place(body, 0, 0, 1.45 if s != 11 else 1.05), tint))
            for i, body in enumerate(row, 1)
        }
    return o | {"c_roulette_icon": centred(88, stamp(place(icons.question(), 0, 0, 1.3), "#e8ddfb"))}
