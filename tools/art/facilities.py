"""What the cats' paradise builds: baths, gardens, stalls and towers, each in three sizes, and their signs.

(0,0) is the middle of the footprint, y down."""
import math
from functools import partial
from . import cat as C, furniture, goods
from .blocks import toy
from .draw import INK, Picture, centred, fill, line, oval, place, rect, resized, solid
from .furniture import CREAM, SERIES, WOOD_R, motif
from .icons import paw
from .iso import disc, post, shadow
from .items import bloom

# ---- hot spring: round, cats sit in rings ----
WATER = "#a4dcf2"


def spring(part="all"):
    """170 x 84 of water. The front rim lies over the cats."""
    o = ""
    if part == "all":
        o = shadow(212, 104, 4, 16)
        o += disc(
            0,
            -4,
            194,
            20,
            "#f2e3cb",
            "#d3bb98",
            oval(0, -4, 172, 84, "#7fc1dd")
            + oval(0, 4, 168, 78, WATER)
            + "".join(
                line(d, "#d3f1fb", 4)
                for d in (
                    "M-120 -16c14 -6 34 -6 48 0",
                    "M40 -34c16 -6 40 -6 56 0",
                    "M70 34c14 -6 34 -6 48 0",
                    "M-96 40c16 -6 36 -6 52 0",
                    "M-20 2c10 -4 26 -4 36 0",
                )
            ),
            ry=98,
            shade=0.2,
        )
        stones = ((-176, -34, 1), (-150, -58, 0.8), (176, -34, 0.9), (148, -60, 1.05), (-184, 4, 0.8), (186, 6, 0.9))
        for x, y, k in stones:
            o += place(
                solid(
                    "M-20 8C-26 -4 -14 -18 2 -16C18 -16 26 -4 20 8C10 13 -12 13 -20 8Z",
                    "#c9c3c6",
                    fill("M-14 -4C-10 -12 0 -13 4 -11C-2 -8 -8 -6 -10 0Z", "#e6e2e4"),
                    3.2,
                    shade=0.3,
                ),
                x,
                y,
                k,
            )
        return o
    d = "M-194 -4C-194 2 -172 2 -172 -2C-172 102 172 102 172 -2C172 2 194 2 194 -4L194 16C194 146 -194 146 -194 16Z"
    o += solid(
        d,
        "#f2e3cb",
        fill("M-200 12C-196 126 196 126 200 12V160H-200Z", "#d9c3a0")
        + "".join(
            line(f"M{x} {y}v26", "#c4a982", 2.6)
            for x, y in ((-150, 58), (-104, 78), (-54, 90), (0, 94), (54, 90), (104, 78), (150, 58))
        )
        + line("M-176 22C-160 108 160 108 176 22", "#fff8e8", 4, 0.8),
        3.2,
        shade=0,
        light=0,
        box=400,
    )
    for x, y, k, t in ((-140, 86, 0.95, 0), (-112, 100, 0.7, 0), (150, 84, 0.9, 0)):
        o += place(
            solid(
                "M-20 8C-26 -4 -14 -18 2 -16C18 -16 26 -4 20 8C10 13 -12 13 -20 8Z",
                "#c9c3c6",
                fill("M-14 -4C-10 -12 0 -13 4 -11C-2 -8 -8 -6 -10 0Z", "#e6e2e4"),
                3.2,
                shade=0.3,
            ),
            x,
            y,
            k,
        )
    return o


# ---- the tower to climb ----
def climb():
    """Boards under the cats' feet: (-62,-64), (58,-112), (-44,-168), (26,-232)."""

    def board(x, y, s, rx):
        face, light, deep, _ = SERIES[s]
        return disc(x, y, rx, 11, light, face, oval(x, y, rx * 0.7, rx * 0.34, CREAM, 0.8)) + motif(
            s, x, y + rx * 0.5 - 2, 0.5
        )

    o = shadow(140, 66, 0, 12) + disc(0, 6, 118, 14, "#ffe3ae", WOOD_R, oval(0, 6, 96, 45, "#ffedc8"))
    o += post(-66, -60, 4, 10) + post(62, -110, 6, 10) + board(-62, -60, "strawberry", 58) + post(-14, -230, 0, 12)
    o += (
        board(60, -110, "sky", 54)
        + board(-50, -168, "lemon", 50)
        + post(-14, -230, -176, 12)
        + post(24, -228, -112, 9)
        + board(10, -232, "mint", 62)
    )
    o += line("M104 -108V-62", INK, 6) + line("M104 -108V-62", "#fff6e3", 2.4) + place(toy("yarn"), 104, -50, 0.62)
    return o


def tower(n):
    """A tower for n x n cats: the middles of its boards are boards(n)."""
    o = shadow(n * 66, n * 25, 0, 12) + disc(
        0, 6, n * 62, 14, "#ffe3ae", WOOD_R, oval(0, 6, n * 50, n * 19, "#ffedc8"), ry=n * 24
    )
    places = boards(n)
    for x in sorted({x for x, _ in places}):
        o += post(x, min(y for a, y in places if a == x) - 6, 2, 11)
    for k, (x, y) in enumerate(places):
        s = tuple(SERIES)[k % len(SERIES)]
        face, light, _, _ = SERIES[s]
        o += disc(x, y, 54, 11, light, face, oval(x, y, 38, 18, CREAM, 0.8)) + motif(s, x, y + 25, 0.5)
    return o


def boards(n):
    return [((i - (n - 1) / 2) * 122, -58 - 98 * k - 46 * (i % 2)) for k in reversed(range(n)) for i in range(n)]


# ---- the food stall ----
def stall(awning="#ff8f7a", sign=None, cook="snow"):
    """A hatch with the cook, a counter, an awning; 190 wide."""
    o = shadow(124, 40, 0, 6)
    walls = "M-88 -112H88V0C88 4 84 6 80 6H-80C-84 6 -88 4 -88 0Z"
    planks = "".join(line(f"M{x} -34V6", "#e6bd88", 2.6) for x in range(-66, 88, 22))
    o += solid(
        walls,
        "#f5d9ac",
        rect(-70, -104, 140, 66, 6, "#8a5f4d") + rect(-64, -98, 128, 66, 4, "#ffe9bd") + planks,
        3.4,
        shade=0.2,
        box=200,
    )
    o += '<clipPath id="hatch"><path d="M-64 -98H64V-38H-64Z"/></clipPath><g clip-path="url(#hatch)">'
    o += line("M-60 -82H60", "#e0b480", 4) + place(C.head("purr-a", cook), -8, -52, 0.52) + "</g>"
    o += place(
        solid(
            "M-24 2C-30 -12 -22 -24 -12 -20C-8 -32 8 -32 12 -20C22 -24 30 -12 24 2Z",
            "#fffaf0",
            line("M-8 -2L-9 -12M8 -2L9 -12", "#dccbb0", 2.4),
            3,
            shade=0.2,
        ),
        -9,
        -82,
        0.7,
    )
    o += solid(
        "M-98 -40H98C100 -40 100 -28 98 -28H-98C-100 -28 -100 -40 -98 -40Z",
        "#e2a96c",
        line("M-94 -37H94", "#f3c890", 2.4),
        3.2,
        shade=0.15,
        box=200,
    )
    for x, c in ((-64, "#ff9f98"), (46, "#8fcaee"), (72, "#ffd15c")):
        o += place(
            solid("M-13 -8H13L9 3C8 6 -8 6 -9 3Z", c, line("M-10 -4H10", "#fff", 2, 0.6), 2.8, shade=0.25)
            + solid("M-10 -8C-8 -16 8 -16 10 -8Z", "#c98a5a", "", 2.8, shade=0.2),
            x,
            -44,
        )
    cloth = (
        "M-92 -142H92L112 -100C112 -86 90 -86 88 -98C86 -86 62 -86 60 -98C58 -86 36 -86 33 -98C31 -86 9 -86 7 -98C4 -86"
        " -18 -86 -20 -98C-22 -86 -44 -86 -47 -98C-49 -86 -72 -86 -74 -98C-78 -84 -112 -86 -112 -100Z"
    )
    stripes = "".join(
        fill(f"M{a} -146H{b}L{c} -82H{d}Z", "#fff6e8")
        for a, b, c, d in ((-66, -40, -47, -76), (-13, 13, 8, -20), (40, 66, 61, 33), (88, 110, 124, 88))
    )
    for s in (-1, 1):
        o += place(
            solid(
                "M-20 6C-20 -14 -10 -30 -2 -34C10 -28 20 -12 22 6Z",
                awning,
                fill("M-9 6C-9 -8 -4 -16 0 -19C7 -14 11 -4 12 6Z", "#ffc9b8"),
                3.4,
                shade=0.2,
            ),
            s * 58,
            -142,
            1,
        )
    o += solid(cloth, awning, stripes, 3.4, shade=0.25, box=200)
    o += place(
        solid("M-34 0C-34 -22 34 -22 34 0C34 22 -34 22 -34 0Z", "#fffaf0", "", 3.2, shade=0.15)
        + place(sign or toy("fish"), 0, 0, 0.62),
        0,
        -140,
    )
    return o


# ---- flowers, sun and a second bath ----
def blossoms(spots, k=0.94):
    """Flowers on stalks; those further back first."""

    kinds = [
        ("round", 5, "#ff9cb4", "#c9608a"),
        ("round", 5, "#ffd15c", "#dfa032"),
        ("thin", 9, "#fffaf0", "#d9c49c"),
        ("round", 6, "#c5aef0", "#8767c4"),
        ("round", 5, "#8fcaee", "#4f93c4"),
    ]
    o = ""
    for i, (x, y) in enumerate(sorted(spots, key=lambda q: q[1])):
        leaf = solid(
            "M0 2C-10 4 -20 -2 -20 -9C-10 -11 -3 -6 0 2C3 -6 10 -11 20 -9C20 -2 10 4 0 2Z",
            "#8bd69c",
            "",
            2.8,
            shade=0.2,
        )
        o += place(leaf, x, y + 4, 0.9) + place(bloom(*kinds[i % 5]), x, y - 12, k)
    return o


def garden(part="all"):
    """A round lawn of 170 x 85 where cats run; its front flowers lie over them."""

    back = [(186 * math.cos(t), 93 * math.sin(t)) for t in (math.pi * (1 + i / 9) for i in range(10))]
    front = [(186 * math.cos(t), 93 * math.sin(t)) for t in (math.pi * (i + 0.5) / 9 for i in range(9))]
    if part == "front":
        return blossoms(front)
    o = shadow(216, 110, 0, 8) + disc(
        0,
        0,
        204,
        12,
        "#a9d88f",
        "#8fc07a",
        oval(0, 0, 168, 82, "#c3e8ac") + oval(-30, -12, 104, 44, "#d3f0be", 0.7),
        ry=104,
        shade=0.12,
    )
    o += "".join(
        line(f"M{x-5} {y}q-1 -5 -3 -7m6 7q0 -7 1 -9m3 9q1 -4 4 -6", "#9ccb83", 2.6)
        for x, y in ((-90, -20), (-20, 30), (60, -30), (100, 20), (-60, 44), (20, -4))
    )
    return o + blossoms(back)


def bower(part="all"):
    """A lawn of 400 x 200 with a hedge of flowers round it."""

    def edge(a, b, n):
        return [(a[0] + (b[0] - a[0]) * (i + 0.5) / n, a[1] + (b[1] - a[1]) * (i + 0.5) / n) for i in range(n)]

    l, t, r, b = (-216, 0), (0, -108), (216, 0), (0, 108)
    if part == "front":
        return blossoms(edge(l, b, 5) + edge(b, r, 5))
    top = "M-240 0L0 -120L240 0L0 120Z"
    o = fill("M-250 20L0 -104L250 20L0 146Z", "#7a4a30", 0.13) + solid(
        "M-240 0L0 -120L240 0V12L0 132L-240 12Z",
        "#8fc07a",
        fill(top, "#a9d88f")
        + fill("M-196 0L0 -98L196 0L0 98Z", "#c3e8ac")
        + fill("M-100 0L0 -50L100 0L0 50Z", "#d3f0be", 0.8),
        3.2,
        shade=0,
        light=0,
        box=300,
    )
    return o + blossoms(edge(l, t, 5) + edge(t, r, 5))


def pool(part="all"):
    """The bath on the hill: a diamond of 340 x 170 water with a wooden rim."""
    if part == "front":
        d = "M-226 0H-184L0 92L184 0H226V18L0 131L-226 18Z"
        boards = "".join(line(f"M{x} {113-abs(x)*.5:.0f}v18", "#c98d5e", 2.4) for x in range(-200, 220, 36)) + line(
            "M-222 2L0 113L222 2", "#fbe0b4", 3
        )
        return solid(
            d,
            "#f0cb98",
            fill("M-230 0L0 113L230 0V40L0 150L-230 40Z", "#dba871") + boards,
            3.2,
            shade=0,
            light=0,
            box=300,
        )
    o = fill("M-238 24L0 -94L238 24L0 144Z", "#7a4a30", 0.13) + solid(
        "M-226 0L0 -113L226 0V18L0 131L-226 18Z",
        "#dba871",
        fill("M-226 0L0 -113L226 0L0 113Z", "#f0cb98")
        + fill("M-184 0L0 -92L184 0L0 92Z", "#7fc1dd")
        + fill("M-184 8L0 -84L184 8L0 100Z", WATER)
        + "".join(
            line(d, "#d3f1fb", 4)
            for d in (
                "M-60 -20c14 -6 34 -6 48 0",
                "M30 10c16 -6 40 -6 56 0",
                "M-90 16c14 -6 34 -6 48 0",
                "M-14 48c10 -4 26 -4 36 0",
            )
        ),
        3.2,
        shade=0,
        light=0,
        box=300,
    )
    return o


def sunny(n):
    """Cushions in rings round a parasol: a place for naps."""

    o = (
        shadow(230, 114, 0, 6)
        + oval(0, 0, 222, 108, "#fff1c8")
        + oval(0, 0, 206, 99, "#ffe39a")
        + oval(0, 0, 190, 91, "#fff3cf")
    )
    colours = ("strawberry", "sky", "mint", "lavender", "lemon")
    rings = ((10, 166), (6, 84)) if n > 9 else ((n, 150),)
    spots = [
        (r * math.cos(t), r * 0.49 * math.sin(t))
        for m, r in rings
        for t in (2 * math.pi * i / m + 0.2 for i in range(m))
    ]
    for i, (x, y) in enumerate(sorted(spots, key=lambda q: q[1])):
        face, light, deep, _ = SERIES[colours[i % 5]]
        o += place(
            solid(
                "M-40 0C-44 -20 44 -20 40 0C44 18 -44 18 -40 0Z",
                face,
                oval(0, -3, 28, 8, light),
                3,
                shade=0.3,
                shadecolour=deep,
            ),
            x,
            y,
        )
    o += solid("M-5 -190H5V6C5 12 -5 12 -5 6Z", "#e0b07c", "", 3.2, shade=0.3, box=240)
    top = (
        "M0 -226C60 -222 100 -190 110 -158C96 -150 84 -150 72 -160C60 -148 46 -148 36 -160C24 -148 10 -146 0 -160C-10"
        " -146 -24 -148 -36 -160C-46 -148 -60 -148 -72 -160C-84 -150 -96 -150 -110 -158C-100 -190 -60 -222 0 -226Z"
    )
    return o + solid(
        top,
        "#ff9f8c",
        fill(
            (
                "M0 -230C-14 -200 -30 -180 -36 -150H0Z M0 -230C20 -200 34 -180 36 -150H74C66 -184 40 -214 0 -230Z M0"
                " -230C-40 -214 -66 -184 -74 -150H-114V-230Z"
            ),
            "#fff3dc",
        ),
        3.4,
        shade=0.25,
        box=260,
    )


def round_sign(body, colour="#8fdcb2", deep="#4fa97c"):
    return (
        f'<circle r="34" fill="{INK}"/><circle r="30.5" fill="{deep}"/><circle cy="-2" r="28.5"'
        f' fill="{colour}"/><circle cy="-1" r="22" fill="#fffaf0"/>'
        + place(body, 0, -1, 0.92)
    )


def signs():
    """What the town builds next: one sign for each facility, in the order of their numbers."""

    steam_ = line("M-9 -13C-13 -18 -5 -20 -9 -25M0 -13C-4 -18 4 -20 0 -25M9 -13C5 -18 13 -20 9 -25", "#8fcaee", 3)
    parasol = place(
        solid("M-3 -20H3V20C3 23 -3 23 -3 20Z", "#e0b07c", "", 2.6)
        + solid(
            "M0 -24C16 -23 25 -13 27 -4C20 0 14 0 9 -5C5 0 -5 0 -9 -5C-14 0 -20 0 -27 -4C-25 -13 -16 -23 0 -24Z",
            "#ff9f8c",
            fill("M0 -26C-7 -16 -9 -10 -9 -3H9C9 -10 7 -16 0 -26Z", "#fff3dc"),
            2.8,
            shade=0.2,
        ),
        0,
        1,
        0.86,
    )
    rows = (
        (place(furniture.bath("sky"), 0, 7, 0.22) + steam_, "#8fcaee", "#4f93c4"),
        (bloom("thin", 11, "#fffaf0", "#d9c49c", "#ffcf4d", 7, y=0, k=1), "#ff9f98", "#dd6a60"),
        (place(toy("fish"), 0, 0, 0.78), "#ffd15c", "#dfa032"),
        (bloom("round", 5, "#c5aef0", "#8767c4", y=0, k=1), "#8fdcb2", "#4fa97c"),
        (place(furniture.tower("sky"), 0, 14, 0.2), "#bda4ea", "#8767c4"),
        (place(furniture.bath("lemon"), 0, 7, 0.22) + steam_, "#8fdcb2", "#4fa97c"),
        (parasol, "#ffd15c", "#dfa032"),
        (goods.bowl_of(), "#ff9f98", "#dd6a60"),
    )
    return {f"paradise_building_icon_{i}": centred(72, round_sign(*row)) for i, row in enumerate(rows, 1)}


FACILITIES = (
    {  # by their numbers: how wide and high, where the footprint's middle lies, what is behind the cats and before them
        1: ((430, 290), (215, 130), spring, partial(spring, "front")),
        2: ((430, 290), (215, 160), garden, partial(garden, "front")),
        3: ((250, 230), (125, 206), stall, None),
        4: ((500, 320), (250, 170), bower, partial(bower, "front")),
        6: ((480, 280), (240, 132), pool, partial(pool, "front")),
        8: ((250, 230), (125, 206), partial(stall, "#8fcaee", paw("#ff8f7a"), "calico"), None),
    }
)


SIZES = (0.76, 1, 1.26)  # of the levels 1 to 3, for 4, 9 and 16 cats


def pictures(level):
    k, zoom, o = SIZES[level - 1], (2, 1.5, 1.25)[level - 1], {}
    for number, ((w, h), (x, y), behind, before) in FACILITIES.items():
        for end, draw in (("", behind), ("_front", before)):
            if draw:
                o[f"facility_{number}{end}"] = Picture(w * k, h * k, place(resized(draw(), k), x * k, y * k), zoom=zoom)
    n = level + 1
    o["facility_7"] = Picture(470 * k, 370 * k, place(resized(sunny(n * n), k), 235 * k, 245 * k), zoom=zoom)
    if level == 1:
        o["facility_5"] = Picture(290, 360, place(climb(), 145, 270), zoom=zoom)
    else:
        o["facility_5"] = Picture(n * 140, n * 124 + 110, place(tower(n), n * 70, n * 98 + 70), zoom=zoom)
    return o
