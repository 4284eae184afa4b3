"""The lemon series: one long summer afternoon with lemonade."""
import math
from .draw import INK, fill, line, oval, place, solid
from .icons import paw
from .iso import at, block, disc, left, poly, post, rope, shadow
from .series import SERIES, motif
from .tube import f

SUN, PALE, DEEP, _ = SERIES["lemon"]
CREAM, WOOD, WOOD_L, WOOD_R, LEAF = "#fff6e3", "#f0cb98", "#e2b27a", "#cf9a62", "#74c68b"
LEMON = "M-15 0C-14 -11 10 -13 14 -3L19 0L14 4C10 13 -14 11 -15 0Z"


def slice_(r, ry=None):
    """A slice of lemon from above: rind, white, eight pieces."""
    ry = ry or r
    o = oval(0, 0, r, ry, SUN) + oval(0, 0, r * 0.9, ry * 0.9, "#fffbe6")
    for i in range(8):
        a, b = (i + 0.1) * math.pi / 4, (i + 0.9) * math.pi / 4
        c = (a + b) / 2
        p, q, m = ((r * k * math.cos(t), ry * k * math.sin(t)) for k, t in ((0.8, a), (0.8, b), (0.92, c)))
        n = (r * 0.12 * math.cos(c), ry * 0.12 * math.sin(c))
        o += f'<path d="M{f(n[0])} {f(n[1])}L{f(p[0])} {f(p[1])}Q{f(m[0])} {f(m[1])} {f(q[0])} {f(q[1])}Z" fill="#ffe27a"/>'
    return o


def lemon(x, y, k=1, turn=0, colour="#ffd94a"):
    return place(solid(LEMON, colour, oval(-3, -4, 5, 2.4, "#fff", 0.7), 2.8 / k, shade=0.35, shadecolour=DEEP), x, y, k, turn)


def slice_rug():
    """Cats sit on one piece each, until there are nine cats."""
    return slice_(104, 52)


def stand():
    """Lemonade for a coin, for cats for nothing."""
    jug = solid("M-13 -24L13 -24L11 6C10 12 -10 12 -11 6Z", "#eef9fd", fill("M-16 -14L16 -14L14 14L-14 14Z", "#ffe27a") + place(slice_(7), 1, -4), 3, shade=0.2)
    glasses = "".join(
        place(solid("M-7 -9L7 -9L5 7C4 9 -4 9 -5 7Z", "#eef9fd", fill("M-9 -4L9 -4L7 10L-7 10Z", "#ffe27a"), 2.8, shade=0.2), x, y)
        for x, y in ((20, -42), (36, -50))
    )
    awning = (
        "M-54 -132L54 -132L66 -106C66 -94 44 -94 42 -103C40 -94 22 -94 20 -103C18 -94 2 -94 0 -103C-2 -94 -18 -94 -20"
        " -103C-22 -94 -40 -94 -42 -103C-44 -94 -66 -94 -66 -106Z"
    )
    bands = "".join(
        fill(f"M{x} -132L{x+17} -132L{x*1.18+20} -106L{x*1.18+20} -90L{x*1.18} -90L{x*1.18} -106Z", c)
        for x, c in zip(range(-51, 51, 17), (SUN, CREAM) * 3)
    )
    sign = left(-0.8, 0.8, 40) + '<rect x="12" y="8" width="38" height="24" rx="5" fill="#fff6e3"/>' + place(paw("#e0951f"), 31, 20, 1) + "</g>"
    return (
        shadow(72)
        + post(-56, -114, -6, 4, WOOD, "")
        + post(56, -114, -6, 4, WOOD, "")
        + block(0, 0, 1.6, 1.6, 40, WOOD, PALE, SUN)
        + sign
        + place(jug, -14, -54)
        + glasses
        + lemon(2, -34, 0.7, -20)
        + solid(awning, CREAM, bands, 3.2, shade=0.2, box=200)
    )


def tree():
    """One of the lemons is a tail."""
    crown = "M0 -116C30 -118 44 -96 38 -76C48 -54 26 -36 0 -38C-26 -36 -48 -54 -38 -76C-44 -96 -30 -118 0 -116Z"
    dabs = "".join(
        fill(f"M{x} {y}c-4 -6 0 -12 5 -13c2 6 2 11 -5 13Z", "#a9dfab") for x, y in ((-22, -84), (-4, -96), (18, -90), (-14, -56), (10, -62), (28, -66))
    )
    tail = "M30 -52C44 -48 50 -36 44 -28C40 -22 34 -26 37 -30"
    return (
        shadow(34, 15, 0, 5)
        + post(0, -50, -20, 5, "#c98d5e", "")
        + solid(crown, "#74c68b", dabs, 3.2, shade=0.35, shadecolour="#2f8a58")
        + line(tail, INK, 13)
        + line(tail, "#f3ad63", 7.4)
        + lemon(-20, -68, 0.68, 70)
        + lemon(4, -78, 0.72, 80)
        + lemon(22, -98, 0.6, 60)
        + lemon(8, -48, 0.62, 96)
        + solid("M-22 -26L22 -26L18 4C17 10 -17 10 -18 4Z", CREAM, fill("M-24 -17L24 -17L23 -8L-23 -8Z", SUN) + motif("lemon", 0, 0, 0.36, SUN), 3.2, shade=0.3)
    )


def sun_lamp():
    """Too bright even for itself."""
    rays = "".join(f'<path d="M-7 -24L0 -38L7 -24Z" transform="rotate({a})"/>' for a in range(0, 360, 36))
    body = (
        f'<g fill="{INK}" stroke="{INK}" stroke-width="6.400" stroke-linejoin="round">{rays}</g><g fill="#ffab5c">{rays}</g>'
        + solid("M0 -25C16 -25 25 -15 25 0C25 16 16 25 0 25C-16 25 -25 16 -25 0C-25 -15 -16 -25 0 -25Z", "#ffd95e", line("M-6 12C-3 16 3 16 6 12", INK, 2.8) + oval(-16, 9, 4, 2.8, "#ff8f7a", 0.6) + oval(16, 9, 4, 2.8, "#ff8f7a", 0.6), 3.2, shade=0.3, shadecolour=DEEP)
        + line("M-22 -5L22 -5", INK, 3.4)
        + fill("M-19 -6L-3 -6C-3 3 -6 6 -11 6C-16 6 -19 2 -19 -6Z M3 -6L19 -6C19 2 16 6 11 6C6 6 3 3 3 -6Z", INK)
        + line("M-15 -3L-12 0M7 -3L10 0", "#fff", 2.2, 0.8)
    )
    return shadow(32) + disc(0, -2, 24, 7, WOOD, WOOD_R) + post(0, -96, -2, 4, WOOD, "") + place(body, 0, -108)


def deck_chair():
    """Made for two, or for one cat that lies across."""
    def bar(a, b, colour=WOOD):
        return rope(f"M{f(a[0])} {f(a[1])}L{f(b[0])} {f(b[1])}", colour, 4.4)

    low, high = (at(-0.9, 0.3, 84), at(-0.9, -0.45, 84)), (at(0.55, 0.3, 22), at(0.55, -0.45, 22))
    cloth = f"M{f(low[0][0])} {f(low[0][1])}Q{f((low[0][0]+high[0][0])/2-4)} {f((low[0][1]+high[0][1])/2+34)} {f(high[0][0])} {f(high[0][1])}L{f(high[1][0])} {f(high[1][1])}Q{f((low[1][0]+high[1][0])/2-4)} {f((low[1][1]+high[1][1])/2+34)} {f(low[1][0])} {f(low[1][1])}Z"
    stripes = ""
    for i, t in enumerate((0.1, 0.3, 0.5, 0.7, 0.9)):
        a = tuple(low[0][k] + (low[1][k] - low[0][k]) * t for k in (0, 1))
        b = tuple(high[0][k] + (high[1][k] - high[0][k]) * t for k in (0, 1))
        if i % 2 == 0:
            stripes += line(f"M{f(a[0])} {f(a[1])}Q{f((a[0]+b[0])/2-4)} {f((a[1]+b[1])/2+34)} {f(b[0])} {f(b[1])}", SUN, 6)
    o = shadow(62, 26, 0, 4)
    o += bar(at(-0.5, -0.45), at(0.55, -0.45, 24)) + bar(low[1], at(0.75, -0.45))
    o += solid(cloth, CREAM, stripes, 3.2, shade=0.15, box=200)
    o += bar(at(-0.5, 0.3), at(0.55, 0.3, 24)) + bar(low[0], at(0.75, 0.3))
    o += bar(low[0], low[1]) + bar(high[0], high[1])
    x, y = at(-0.66, -0.07, 82)
    return o + place(solid("M-17 -6C-20 -12 14 -14 19 -7C22 0 18 8 14 7C4 10 -12 10 -17 6C-21 2 -20 -2 -17 -6Z", SUN, motif("lemon", 0, 0, 0.42), 3, shade=0.3, shadecolour=DEEP), x + 10, y + 12, 0.9, 26)


def slices():
    """A pile of round cushions."""
    def one(x, y, colour, side):
        return disc(x, y, 34, 10, colour, side, place(slice_(33, 16.5), x, y), 3.2, ry=17)

    return shadow(44, 20, 0, 6) + one(-2, -4, SUN, SUN) + one(5, -20, SUN, "#ffc23a") + one(-1, -37, SUN, SUN)


def dispenser():
    """The tap drips. Somebody has put a bowl there, and waits."""
    glass = "M-28 -92C-30 -98 30 -98 28 -92L30 -42C30 -36 -30 -36 -30 -42Z"
    inside = fill("M-34 -78C-14 -74 10 -84 34 -78L34 -30L-34 -30Z", "#ffe88e") + "".join(place(slice_(8.5), x, y) for x, y in ((-15, -58), (9, -52), (20, -68), (-2, -70)))
    return (
        shadow(42, 20, 0, 6)
        + "".join(post(x, -26, y, 4, WOOD, "") for x, y in ((-24, 0), (24, 0), (0, 8)))
        + disc(0, -34, 36, 6, WOOD, WOOD_R)
        + solid(glass, "#f1fafd", inside + line("M-22 -86L-23 -52", "#fff", 4, 0.8), 3.2, shade=0.2, shadecolour=DEEP)
        + solid("M-31 -94C-31 -104 31 -104 31 -94C31 -90 -31 -90 -31 -94Z", SUN, "", 3.2, shade=0.3)
        + place(f'<circle r="6" fill="{INK}"/><circle r="3.200" fill="#ff9f98"/>', 0, -105)
        + rope("M0 -42L0 -34L0 -30", "#b9c4d0", 4)
        + place(solid("M0 -6C3 -2 4 0 4 2C4 5 2 6 0 6C-2 6 -4 5 -4 2C-4 0 -3 -2 0 -6Z", "#ffe27a", "", 2.2), 0, -14)
        + place(solid("M-15 -5C-13 -10 13 -10 15 -5L11 6C9 9 -9 9 -11 6Z", "#93d8b8", oval(0, -6, 12, 3.4, "#ffe27a"), 3, shade=0.3), 0, 6)
    )


def sandbox():
    """For building castles. Only for castles."""
    a = 0.78
    sand = f'<path d="{poly(at(-a, .38, 13), at(-a, -.38, 13), at(a, -.38, 13), at(a, .38, 13))}" fill="#ffe9b8"/>'
    prints = "".join(f'<g transform="translate({x} {y}) scale(.8 .45)">{paw("#e2bf80")}</g>' for x, y in ((-22, -20), (14, 2), (32, 8)))
    castle = "M-24 10L-24 -14L-18 -14L-18 -9L-12 -9L-12 -14L-6 -14L-6 -26L0 -26L0 -21L6 -21L6 -26L12 -26L12 -14L18 -14L18 -9L22 -9L22 -14L26 -14L26 10C14 16 -12 16 -24 10Z"
    flag = rope("M3 -26L3 -44", WOOD, 2) + solid("M5 -45L20 -40L5 -34Z", "#ff9f98", "", 2.6)
    return (
        shadow(66, 28)
        + block(0, 0, 1.8, 0.95, 13, WOOD, WOOD_L, WOOD_R, inside=sand + prints)
        + place(flag + solid(castle, "#f5cf8a", fill("M-3 14L-3 2C-3 -4 9 -4 9 2L9 14Z", "#b98350") + "".join(f'<circle cx="{x}" cy="{y}" r="1.600" fill="#cf9a55"/>' for x, y in ((-16, -2), (18, 0), (4, -12), (-9, 4))), 3, shade=0.3), 4, -22, 0.9)
        + place(rope("M0 0L14 -22", "#ff9f98", 3) + solid("M-8 -4L6 4L0 16C-8 16 -14 8 -14 2Z", "#8fcaee", "", 3, shade=0.3), -38, -14, 0.72)
    )


PIECES = {
    131: (slice_rug, 3, 3),
    132: (stand, 2, 2),
    133: (tree, 1, 1),
    134: (sun_lamp, 1, 1),
    135: (deck_chair, 2, 1),
    136: (slices, 1, 1),
    137: (dispenser, 1, 1),
    138: (sandbox, 2, 1),
}
