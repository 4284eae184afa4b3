"""The cats' paradise: a town square on a hill, its facilities, the train, and what hangs and stands about.

Things that stand: (0,0) is the middle of their footprint, y down. All have the light and the ink of `solid`."""
import math
from . import cat as C, furniture, goods
from .blocks import toy
from .draw import INK, Picture, centred, fill, line, oval, place, rect, solid
from .furniture import CREAM, SERIES, WOOD_R, motif
from .icons import STAR, clock, lock, paw
from .iso import disc, post, shadow
from .items import bloom
from .screens import bush, cloud, tree
from .tube import f

WIDE, HIGH = 2720, 1880  # the whole place


MIDDLE = (WIDE / 2, 1180)  # the square's middle in it


HALF = (948, 480)  # the square itself: a diamond


def ring(rx, w, colours, n):
    """A band of stones round (0,0), half as high as wide."""

    o = ""
    for i in range(n):
        a, b = 2 * math.pi * i / n, 2 * math.pi * (i + 1) / n
        p = [(r * math.cos(t), r * math.sin(t) / 2) for r, t in ((rx, a), (rx, b), (rx - w, b), (rx - w, a))]
        o += (
            f'<path d="M{f(p[0][0])} {f(p[0][1])}A{rx} {rx/2} 0 0 1'
            f' {f(p[1][0])} {f(p[1][1])}L{f(p[2][0])} {f(p[2][1])}A{rx-w} {(rx-w)/2} 0 0 0 {f(p[3][0])} {f(p[3][1])}Z"'
            f' fill="{colours[i % len(colours)]}"/>'
        )
    return o


def paradise():
    """Ground and sky of the whole place, without ink."""
    mx, my = MIDDLE
    horizon = my - 830
    o = (
        '<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#aadcf5"/><stop offset="1"'
        f' stop-color="#eefaf3"/></linearGradient><rect width="{WIDE}" height="{horizon+120}" fill="url(#sky)"/>'
    )
    # the far hills have ears, too
    far = f"M0 {horizon+80}"
    for x, h in ((200, 60), (520, 96), (860, 70), (1210, 84), (1560, 112), (1900, 72), (2240, 96), (2560, 60)):
        far += (
            f"L{x-150} {horizon+30}C{x-120} {horizon-h*.4:.0f} {x-96} {horizon-h*.7:.0f} {x-84} {horizon-h*.78:.0f}L{x-74} {horizon-h-34}"
            f"C{x-60} {horizon-h-34} {x-44} {horizon-h-12} {x-34} {horizon-h}C{x-12} {horizon-h-5} {x+12} {horizon-h-5} {x+34} {horizon-h}"
            f"C{x+44} {horizon-h-12} {x+60} {horizon-h-34} {x+74} {horizon-h-34}L{x+84} {horizon-h*.78:.0f}"
            f"C{x+96} {horizon-h*.7:.0f} {x+120} {horizon-h*.4:.0f} {x+150} {horizon+30}"
        )
    o += fill(far + f"L{WIDE} {horizon+60}V{horizon+200}H0Z", "#c3e6dd")
    o += fill(
        (
            f"M0 {horizon+60}C400 {horizon-10} 760 {horizon-4} 1100 {horizon+46}C1420 {horizon-20} 1900"
            f" {horizon-22} 2240 {horizon+40}C2440 {horizon+4} 2600 {horizon+6} {WIDE} {horizon+30}V{HIGH}H0Z"
        ),
        "#cfecc2",
    )
    o += fill(
        (
            f"M0 {horizon+150}C500 {horizon+80} 900 {horizon+150} 1360 {horizon+112}C1800 {horizon+84} 2300"
            f" {horizon+160} {WIDE} {horizon+110}V{HIGH}H0Z"
        ),
        "#bfe3ac",
    )
    for k in range(26):
        x = (k * 0.6180339) % 1 * WIDE
        o += tree(
            x,
            horizon + 92 + (k * 37 % 40),
            0.62 + 0.1 * (k % 3),
            *(("#a6d8a0", "#bce5b4"), ("#f3b9c6", "#f9d2da"), ("#a6d8a0", "#bce5b4"))[k % 3],
        )
    # the railway
    y = my - 690
    o += rect(-20, y - 15, WIDE + 40, 34, 10, "#ecd9b4") + "".join(
        rect(x, y - 11, 12, 24, 4, "#cfa377") for x in range(8, WIDE, 34)
    )
    o += rect(0, y - 8, WIDE, 5, 2, "#a9aab4") + rect(0, y + 5, WIDE, 5, 2, "#a9aab4")
    # ways to the facilities, and the square
    sx, sy = HALF

    def diamond(k, grow=0):
        return f"M{-sx*k-grow*2} 0L0 {-sy*k-grow}L{sx*k+grow*2} 0L0 {sy*k+grow}Z"

    square = f'<clipPath id="sq"><path d="{diamond(1)}"/></clipPath>'
    square += f'<path d="{diamond(1, 26)}" fill="#a5d390" stroke="#a5d390" stroke-width="40" stroke-linejoin="round"/>'
    square += f'<path d="{diamond(1, 12)}" fill="#f3dcb0" stroke="#f3dcb0" stroke-width="34" stroke-linejoin="round"/>'
    square += f'<path d="{diamond(1)}" fill="#fbeed2" stroke="#fff8e6" stroke-width="12" stroke-linejoin="round"/>'
    stones, n = "", 24
    for i in range(n):
        for j in range(n):
            if (i + j) % 2:
                u, v = (i - n / 2) / n, (j - n / 2) / n
                x, y0 = (u - v) * sx, (u + v) * sy
                stones += f"M{f(x)} {f(y0)}l{f(sx/n)} {f(sy/n)}l{f(-sx/n)} {f(sy/n)}l{f(-sx/n)} {f(-sy/n)}Z"
    square += '<g clip-path="url(#sq)">' + fill(stones, "#f7e5c2")
    for rx, w, colours, m in (
        (860, 46, ("#ffd0c0", "#ffdccf"), 64),
        (800, 14, ("#fff8e6",), 8),
        (600, 40, ("#cdebd6", "#dbf2e1"), 52),
        (548, 12, ("#fff8e6",), 8),
        (360, 34, ("#ffe6a6", "#ffeebf"), 40),
        (316, 316, ("#fff4dc",), 8),
    ):
        square += ring(rx, w, colours, m)
    square += f'<g transform="scale(11 5.5)">{paw("#ffcfc0")}</g></g>'
    o += place(square, mx, my)
    # tufts and little flowers on the green
    for k in range(420):
        x, y = (k * 0.6180339) % 1 * WIDE, horizon + 170 + (k * 0.7548776) % 1 * (HIGH - horizon - 180)
        if abs(x - mx) / (sx + 70) + abs(y - my) / (sy + 36) > 1 and abs(y - my + 690) > 34:
            o += (
                line(f"M{f(x-5)} {f(y)}q-1 -5 -3 -7m6 7q0 -7 1 -9m3 9q1 -4 4 -6", "#9fd08c", 2.6)
                if k % 3
                else "".join(
                    f'<circle cx="{f(x+dx)}" cy="{f(y+dy)}" r="3.2"'
                    f' fill="{("#fffaf0", "#ffe9a0", "#ffd3cc")[k % 9//3]}"/>'
                    for dx, dy in ((-4, 0), (4, 0), (0, -3.4), (0, 3.4))
                )
                + f'<circle cx="{f(x)}" cy="{f(y)}" r="2.4" fill="#f5b83c"/>'
            )
    return Picture(WIDE, HIGH, o, zoom=0.75)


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


def waterline():
    """Lies over a cat that sits in the water, so that only its upper half can be seen."""
    return fill(
        "M-64 0C-50 -8 -34 6 -16 0C0 -6 16 6 32 0C46 -6 56 2 64 0C62 26 36 40 0 40C-36 40 -62 26 -64 0Z", WATER
    ) + line("M-60 1C-48 -6 -34 6 -16 0C0 -6 16 6 32 0C44 -6 54 2 60 0", "#e9f9ff", 4)


def steam():
    return "".join(
        f'<path d="{d}" fill="none" stroke="#fff" stroke-width="9" stroke-linecap="round" opacity="{o}"/>'
        for d, o in (
            ("M-34 20C-48 0 -20 -10 -34 -32", 0.75),
            ("M0 10C-14 -12 14 -22 0 -48", 0.85),
            ("M34 22C20 4 48 -8 34 -28", 0.7),
        )
    )


def duck():
    return (
        solid(
            [
                "M-20 2C-22 18 20 20 22 2C24 -8 14 -8 10 -2C4 -6 -12 -6 -20 2Z",
                "M-22 -10C-22 -26 2 -26 2 -10C2 2 -22 2 -22 -10Z",
            ],
            "#ffd75e",
            fill("M2 4C8 0 16 2 18 8C12 14 4 12 2 4Z", "#f0b43c"),
            3,
            shade=0.3,
            shadecolour="#e0951f",
        )
        + solid("M-22 -10L-32 -6L-22 -3Z", "#ff9a5c", "", 2.6)
        + f'<circle cx="-13" cy="-13" r="2.6" fill="{INK}"/>'
    )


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


# ---- the food stall ----
def stall():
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
    o += line("M-60 -82H60", "#e0b480", 4) + place(C.head("purr-a", "snow"), -8, -52, 0.52) + "</g>"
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
    awning = (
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
                "#ff8f7a",
                fill("M-9 6C-9 -8 -4 -16 0 -19C7 -14 11 -4 12 6Z", "#ffc9b8"),
                3.4,
                shade=0.2,
            ),
            s * 58,
            -142,
            1,
        )
    o += solid(awning, "#ff8f7a", stripes, 3.4, shade=0.25, box=200)
    o += place(
        solid("M-34 0C-34 -22 34 -22 34 0C34 22 -34 22 -34 0Z", "#fffaf0", "", 3.2, shade=0.15)
        + place(toy("fish"), 0, 0, 0.62),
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


def sunny():
    """Cushions in rings round a parasol: a place for naps."""

    o = (
        shadow(230, 114, 0, 6)
        + oval(0, 0, 222, 108, "#fff1c8")
        + oval(0, 0, 206, 99, "#ffe39a")
        + oval(0, 0, 190, 91, "#fff3cf")
    )
    colours = ("strawberry", "sky", "mint", "lavender", "lemon")
    spots = [(150 * math.cos(t), 73 * math.sin(t)) for t in (2 * math.pi * i / 9 + 0.2 for i in range(9))]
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


# ---- the train ----
def wheels(*xs):
    return "".join(
        place(
            solid(
                "M-13 0C-13 -17 13 -17 13 0C13 17 -13 17 -13 0Z",
                "#8a7a86",
                '<circle r="6" fill="#f3e9dc"/><circle r="2.4" fill="#8a7a86"/>',
                3.2,
                shade=0.25,
            ),
            x,
            0,
        )
        for x in xs
    )


def engine():
    """Pulls to the left; (0,0) is on the rail below its middle. It is a cat, too."""
    o = oval(0, 14, 78, 9, "#7a4a30", 0.14)
    cabin = solid(
        "M18 -20V-104C18 -108 22 -110 26 -110H62C66 -110 68 -108 68 -104V-20Z",
        "#7fd1a6",
        rect(28, -96, 30, 30, 7, "#fffaf0") + rect(32, -92, 22, 22, 5, "#bfe9f8"),
        3.4,
        shade=0.25,
        box=200,
    )
    roof = solid("M8 -108H76C82 -108 82 -120 76 -120H8C2 -120 2 -108 8 -108Z", "#ff8f7a", "", 3.4, shade=0.25, box=200)
    pipe = solid(
        "M-34 -84L-38 -112C-38 -117 -10 -117 -10 -112L-14 -84Z",
        "#ffcf5c",
        fill("M-40 -108H-8V-100H-40Z", "#ffe8a8"),
        3.4,
        shade=0.3,
        shadecolour="#e0951f",
        box=200,
    )
    body = solid(
        "M-58 -20C-74 -24 -74 -82 -54 -86H20V-18H-50Z",
        "#8fdcb6",
        fill("M-80 -34H30V-14H-80Z", "#5fb98c") + line("M-4 -90V-14", "#d3f3e3", 4),
        3.4,
        shade=0.2,
        box=200,
    )
    face = place(C.portrait("plain", "happy", 5.6, "open"), -50, -50, 0.58)
    return (
        o
        + wheels(-42, -8, 44)
        + cabin
        + roof
        + pipe
        + body
        + line("M-60 -14H66", INK, 8)
        + line("M-60 -14H66", "#c98a5a", 3)
        + face
    )


def wagon(s):
    """An open tub; who rides looks over its edge, 56 above the rail."""
    face, light, deep, _ = SERIES[s]
    o = (
        oval(0, 14, 52, 8, "#7a4a30", 0.14)
        + line("M-58 -18H58", INK, 8)
        + line("M-58 -18H58", "#c98a5a", 3)
        + wheels(-26, 26)
    )
    o += solid(
        (
            "M-48 -56C-48 -61 -44 -62 -40 -62H40C44 -62 48 -61 48 -56L42 -16C41 -11 38 -10 34 -10H-34C-38 -10 -41 -11"
            " -42 -16Z"
        ),
        face,
        fill("M-52 -66H52V-50H-52Z", light) + motif(s, 0, -30, 1),
        3.4,
        shade=0.3,
        shadecolour=deep,
        box=200,
    )
    return o


def smoke():
    return "".join(
        f'<g transform="translate({x} {y}) scale({k})">{cloud(0, 0, 1, o)}</g>'
        for x, y, k, o in ((0, 0, 0.5, 0.95), (26, -18, 0.66, 0.85), (62, -30, 0.86, 0.7))
    )


# ---- about the square ----
def balloon():
    """A cat that flies, with a basket."""
    o = line("M-22 42L-12 74M22 42L12 74", "#8a5f4d", 2.6)
    o += solid("M-16 72H16L13 92C12 96 -12 96 -13 92Z", "#e0a86c", line("M-18 80H18", "#f3c890", 3), 3, shade=0.25)
    ears = [
        "M-46 -18C-52 -46 -46 -62 -40 -66C-28 -62 -14 -50 -8 -42Z",
        "M46 -18C52 -46 46 -62 40 -66C28 -62 14 -50 8 -42Z",
    ]
    return (
        o
        + solid(
            ["M0 -50C34 -50 54 -28 54 -2C54 24 30 40 18 50H-18C-30 40 -54 24 -54 -2C-54 -28 -34 -50 0 -50Z", *ears],
            "#ff9f8c",
            fill("M-16 -60C-30 -20 -26 20 -10 56H10C26 20 30 -20 16 -60Z", "#fff0dc")
            + fill("M-70 -80H-30C-50 -20 -44 20 -24 56H-70Z", "#ff8f7a", 0.5),
            3.2,
            shade=0.25,
            box=160,
        )
        + line("M-20 2C-17 -4 -11 -4 -8 2M8 2C11 -4 17 -4 20 2M0 10C0 15 -6 16 -8 13M0 10C0 15 6 16 8 13", INK, 3)
    )


def tub():
    """A tub with flowers."""

    o = shadow(34, 14, 0, 4)
    o += "".join(
        place(bloom("round", 5, c, d), x, y, 0.8)
        for x, y, c, d in (
            (-18, -34, "#ff9cb4", "#c9608a"),
            (18, -34, "#ffd15c", "#dfa032"),
            (0, -44, "#fffaf0", "#d9c49c"),
        )
    )
    return o + solid(
        "M-32 -24H32L25 4C24 8 -24 8 -25 4Z",
        "#f0cb98",
        fill("M-36 -26H36V-17H-36Z", "#ffe3b8") + line("M-12 -16L-10 8M12 -16L10 8", "#d9a76c", 2.4),
        3.2,
        shade=0.3,
    )


def plot(kind):
    """A facility that is not there yet: locked, or being built."""
    o = shadow(150, 72, 0, 8)
    mound = "M-140 6C-144 -30 -70 -56 0 -56C70 -56 144 -30 140 6C136 40 66 58 0 58C-66 58 -136 40 -140 6Z"
    if kind == "lock":
        o += fill(mound, "#b5dba0") + "".join(bush(x, y, k) for x, y, k in ((-80, 0, 1), (70, -12, 1.1), (20, 40, 0.8)))
    else:
        o += fill(mound, "#ead2a8") + "".join(
            oval(x, y, 9, 3, "#d3b585") for x, y in ((-60, 36), (40, 44), (100, 18), (-104, 16))
        )
        for x in (-104, -52, 52, 104):  # the frame of something great
            o += solid(f"M{x-5} -104H{x+5}V-12H{x-5}Z", "#f0cb98", "", 3, shade=0.3, box=200)
        for y in (-92, -50):
            o += solid(
                f"M-116 {y}H116V{y+10}H-116Z",
                "#e2a96c",
                line(f"M-114 {y+2}H114", "#f3c890", 2.4),
                3,
                shade=0.2,
                box=200,
            )
        o += line("M-100 -44L-56 -86M56 -44L100 -86", INK, 9) + line("M-100 -44L-56 -86M56 -44L100 -86", "#e2a96c", 3.4)
        for x, y, c in ((84, 22, "#e2a96c"), (88, 10, "#f0cb98"), (80, -2, "#e2a96c")):
            o += place(solid("M-36 -5H36V6H-36Z", c, "", 3, shade=0.25), x, y)
        o += place(
            solid(
                "M-15 -12H15L11 12C10 15 -10 15 -11 12Z",
                "#8fcaee",
                fill("M-17 -14H17V-7H-17Z", "#d4ecfa"),
                3,
                shade=0.25,
            ),
            -84,
            24,
        )
    o += solid("M-5 -60H5V12H-5Z", "#e0b07c", "", 3.2, shade=0.3) + solid(
        (
            "M-52 -118H52C56 -118 58 -116 58 -112V-64C58 -60 56 -58 52 -58H-52C-56 -58 -58 -60 -58 -64V-112C-58 -116"
            " -56 -118 -52 -118Z"
        ),
        "#fff3da",
        rect(-50, -110, 100, 44, 6, "#fffcf4"),
        3.4,
        shade=0.2,
        box=160,
    )

    return o + place(lock() if kind == "lock" else clock(), 0, -88, 1.15)


def helmet():
    """Who builds wears one."""
    return solid(
        ["M-27 4C-28 -26 28 -26 27 4Z", "M-34 4C-34 -3 34 -3 34 4C34 10 -34 10 -34 4Z"],
        "#ffcf5c",
        line("M-34 -1H34", "#e0a22e", 2.4) + line("M0 -20V-2", "#fff0b8", 6) + place(paw("#fff6e3"), -14, -8, 0.5),
        3.2,
        shade=0.3,
        shadecolour="#e0951f",
    )


# ---- flags of the players' countries ----
def flag(code):
    w, h = 26, 18
    inside = {
        "JP": rect(-13, -9, w, h, 0, "#fff") + '<circle r="5.2" fill="#ef5a5a"/>',
        "FR": rect(-13, -9, 9, h, 0, "#5b86d6") + rect(-4, -9, 8, h, 0, "#fff") + rect(4, -9, 9, h, 0, "#ef6a6a"),
        "DE": rect(-13, -9, w, 6, 0, "#4a4048") + rect(-13, -3, w, 6, 0, "#ef6a5a") + rect(-13, 3, w, 6, 0, "#ffcf5c"),
        "ES": rect(-13, -9, w, 5, 0, "#ef6a5a") + rect(-13, -4, w, 8, 0, "#ffcf5c") + rect(-13, 4, w, 5, 0, "#ef6a5a"),
        "RU": rect(-13, -9, w, 6, 0, "#fff") + rect(-13, -3, w, 6, 0, "#5b86d6") + rect(-13, 3, w, 6, 0, "#ef6a6a"),
        "US": (
            rect(-13, -9, w, h, 0, "#fff")
            + "".join(rect(-13, y, w, 2.6, 0, "#ef6a6a") for y in (-9, -3.8, 1.4, 6.6))
            + rect(-13, -9, 12, 10.4, 0, "#5b86d6")
            + place(fill(STAR, "#fff"), -7, -4, 0.24)
        ),
    }[code]
    return (
        '<clipPath id="f"><rect x="-13" y="-9" width="26" height="18" rx="5"/></clipPath><rect x="-15.2" y="-11.2"'
        f' width="30.4" height="22.4" rx="7" fill="{INK}"/><g clip-path="url(#f)">{inside}</g>'
    )


def marker():
    return solid(
        "M0 16L-15 -4C-18 -9 -14 -13 -9 -12C-4 -10 4 -10 9 -12C14 -13 18 -9 15 -4Z",
        "#ff8f7a",
        fill("M-12 -9C-5 -6 5 -6 12 -9L10 -13H-10Z", "#ffc0b0"),
        3,
        shade=0.3,
    )


def here():
    """Lies under the player's own cat."""
    return (
        oval(0, 0, 84, 40, "#ffcf5c", 0.28)
        + '<ellipse rx="80" ry="37" fill="none" stroke="#fffdf2" stroke-width="7"/><ellipse rx="80" ry="37"'
        ' fill="none" stroke="#ff9f8c" stroke-width="4" stroke-dasharray="16 11" stroke-linecap="round"/>'
    )


def pictures():
    o = {f"flag_{c}": centred((32, 24), flag(c)) for c in ("JP", "FR", "DE", "ES", "RU", "US")}
    o |= {
        "spring": centred((430, 260), spring()),
        "spring_front": centred((430, 290), spring("front")),
        "waterline": centred((136, 90), waterline()),
        "steam": centred((110, 110), steam()),
        "duck": centred((70, 60), duck()),
        "climb": Picture(290, 360, place(climb(), 145, 270)),
        "stall": Picture(250, 230, place(stall(), 125, 206)),
        "engine": Picture(186, 160, place(engine(), 98, 134)),
        **{f"wagon_{s}": Picture(124, 90, place(wagon(s), 62, 64)) for s in SERIES},
        "smoke": Picture(150, 90, place(smoke(), 30, 66)),
        "balloon": centred((130, 190), place(balloon(), 0, -14)),
        "tub": Picture(90, 90, place(tub(), 45, 72)),
        "plot_lock": Picture(310, 220, place(plot("lock"), 155, 132)),
        "plot_build": Picture(310, 220, place(plot("build"), 155, 132)),
        "helmet": centred((80, 50), place(helmet(), 0, 6)),
        "marker": centred(44, marker()),
        "here": centred((180, 92), here()),
    }
    return o


def gardens():
    """What does not fit into the first atlas."""
    return {
        "garden": Picture(430, 290, place(garden(), 215, 160)),
        "garden_front": Picture(430, 290, place(garden("front"), 215, 160)),
        "pool": Picture(480, 280, place(pool(), 240, 132)),
        "pool_front": Picture(480, 280, place(pool("front"), 240, 132)),
        "bower": Picture(500, 320, place(bower(), 250, 170)),
        "bower_front": Picture(500, 320, place(bower("front"), 250, 170)),
        "sunny": Picture(470, 370, place(sunny(), 235, 245)),
    }
