"""What the home's windows hold: the board of wishes, shelves, the front door, an evening, and more that is seen once opened."""
import math
import random
from . import icons
from .draw import INK, PAINT, Picture, centred, fill, line, oval, place, rect, silhouette, solid, text
from .icons import HEART, paw
from .iso import block, disc
from .screens import cloud, tree
from .tube import f

# ---- the board of wishes ----
def cork():
    o = (
        '<rect x="3" y="5" width="154" height="152" rx="20" fill="#7a4a30" opacity=".18"/>'
        + f'<rect x="1.6" y="1.6" width="156.8" height="152.8" rx="20" fill="{INK}"/>'
        + rect(4.8, 4.8, 150.4, 146.4, 17, "#c98d5e")
        + rect(4.8, 4.8, 150.4, 140.4, 17, "#e6b27d")
        + rect(16, 16, 128, 122, 9, "#b97f52")
        + rect(18, 19, 124, 119, 8, "#e3b988")
    )
    return Picture(160, 160, o, (40, 40, 40, 40))


def paper(colour):
    """A note on the board; it hangs from a pin at its upper edge."""
    o = (
        '<path d="M7 8L95 8L97 96L5 97Z" fill="#7a4a30" opacity=".22"/>'
        + '<path d="M6 4L94 4C95 4 96 5 96 6L96 92C96 93 95 94 94 94L6 94C5 94 4 93 4 92L4 6C4 5 5 4 6 4Z"'
        f' fill="{colour}" stroke="#d9bd8f" stroke-width="2"/>'
    )
    return Picture(100, 100, o, (14, 14, 14, 14))


def pin(colour, shade):
    return centred(
        28,
        oval(2, 5, 7, 4, "#7a4a30", 0.3)
        + solid(
            "M0 -8C6 -8 9 -4 9 0C9 5 5 8 0 8C-5 8 -9 5 -9 0C-9 -4 -6 -8 0 -8Z",
            colour,
            '<circle cx="-3" cy="-3" r="2.6" fill="#fff" opacity=".8"/>',
            2.4,
            shade=0.4,
            shadecolour=shade,
        ),
    )


def stamp_done():
    """Pressed over a wish that has come true."""
    ring = (
        '<circle r="25" fill="none" stroke="#ff7f76" stroke-width="4.4"/><circle r="19.5" fill="none" stroke="#ff7f76"'
        ' stroke-width="1.8"/>'
    )
    return place(ring + f'<g transform="scale(1.7)">{paw("#ff7f76")}</g>', 0, 0, 1, -14)


def fan():
    """The menu that opens round the gear: a paper fan. (0, 0) is the gear."""

    def sheet(r, top, right=46):
        y = math.sqrt(r * r - right * right)
        x = math.sqrt(r * r - top * top)
        return (
            f"M{f(-x+14)} {-top}L{right} {-top}L{right} {f(y)}A{r} {r} 0 0 1"
            f" {f(-x)} {-top+14}C{f(-x)} {-top+4} {f(-x+6)} {-top} {f(-x+14)} {-top}Z"
        )

    folds = "".join(
        line(f"M{f(70*math.cos(a))} {f(70*math.sin(a))}L{f(360*math.cos(a))} {f(360*math.sin(a))}", "#f6e3c0", 3)
        for a in (math.pi * (0.5 + 0.1 * k) for k in range(0, 7))
    )
    seams = "".join(
        f'<circle r="{r}" fill="none" stroke="#efd3a6" stroke-width="3" stroke-dasharray="11 8" stroke-linecap="round"/>'
        for r in (156, 238)
    )
    edge = '<circle r="334" fill="none" stroke="#ffab98" stroke-width="12"/>'
    return solid(sheet(340, 36), "#fff6e3", folds + seams + edge, 3, shade=0.12, box=420)


def cloud_rug():
    d = (
        "M-92 8C-104 -14 -76 -30 -56 -24C-46 -44 -6 -46 6 -30C30 -46 74 -36 74 -16C102 -18 108 10 84 18C60 34 -66 34"
        " -92 8Z"
    )
    return fill(d, "#ffffff", 0.95) + fill(
        "M-78 6C-82 -8 -62 -18 -48 -12C-38 -30 -8 -32 4 -18C26 -32 60 -24 60 -8C78 -8 82 8 66 12C46 22 -56 22 -78 6Z",
        "#e9f4fb",
    )


def blocks_toy():
    """Building blocks, as kittens leave them."""
    return (
        block(0.16, -0.12, 0.34, 0.34, 17, "#bfe3f5", "#8fcaee", "#6fb4de", w=2.8)
        + block(-0.24, 0.16, 0.34, 0.34, 17, "#ffe9b0", "#ffcf5c", "#edb53e", w=2.8)
        + block(0.0, 0.0, 0.3, 0.3, 15, "#ffd0c4", "#ff9c88", "#ee806c", up=17, w=2.8)
    )


def podium():
    return disc(0, 0, 66, 13, "#fffaf0", "#ffcf5c", oval(0, 0, 52, 24, "#fff0cf"))


WOOD, DARK = "#e6b27d", "#c98d5e"


# ---- the wardrobe: planks with things on them ----
def closet():
    """Its back; stretches."""
    o = rect(3, 6, 94, 92, 20, "#7a4a30", 'opacity=".16"') + rect(1.6, 1.6, 96.8, 92.8, 20, INK)
    o += rect(4.8, 4.8, 90.4, 86.4, 17, DARK) + rect(4.8, 4.8, 90.4, 81.4, 17, WOOD)
    o += rect(14, 14, 72, 68, 9, "#c9946a") + rect(16, 18, 68, 64, 8, "#f3dcb8")
    return Picture(100, 100, o, (30, 30, 30, 30))


def plank():
    """A shelf, seen a little from above; stretches sideways."""
    o = fill("M4 26H96V34C70 40 30 40 4 34Z", "#a8764f", 0.25) + rect(0, 0, 100, 28, 4, "#b98055")
    o += rect(0, 0, 100, 14, 3, "#efc995") + rect(0, 12, 100, 14, 3, "#dba574") + rect(0, 12, 100, 2.4, 0, "#f8dcb0")
    return Picture(100, 40, o, (20, 8, 20, 8))


# ---- the visitor ----
def porch():
    """The open front door, 404 x 190."""
    d = "M-184 -95H184Q202 -95 202 -77V77Q202 95 184 95H-184Q-202 95 -202 77V-77Q-202 -95 -184 -95Z"
    o = rect(-210, -100, 420, 210, 0, "#dff0dd") + "".join(
        rect(x, -100, 15, 200, 0, "#eaf6e6") for x in range(-210, 210, 30)
    )
    o += (
        rect(-210, 34, 420, 10, 0, "#fffaf0")
        + rect(-210, 44, 420, 60, 0, "#f7dfb6")
        + line("M-210 46H210", "#d9b88a", 2)
    )
    o += "".join(line(f"M{x} 46L{x*1.25} 100", "#ecce9f", 2) for x in range(-200, 201, 40))
    # outside
    hole = "M-96 46V-42C-96 -84 22 -84 22 -42V46Z"
    view = (
        rect(-100, -90, 130, 140, 0, "#a9def6")
        + cloud(-70, -52, 0.6)
        + cloud(0, -40, 0.5)
        + fill("M-100 8C-60 -8 -10 -6 30 4V60H-100Z", "#a6d79a")
    )
    view += (
        tree(-6, 12, 0.6)
        + fill("M-46 50C-40 30 -34 18 -40 4L-30 4C-22 20 -20 34 -14 50Z", "#f7ead0")
        + tree(-92, 16, 0.5, "#8fcf97", "#a9dcae")
    )
    o += fill("M-110 46V-44C-110 -102 36 -102 36 -44V46Z", "#fffaf0") + line(
        "M-110 46V-44C-110 -102 36 -102 36 -44V46", "#d9ab78", 3
    )
    o += f'<clipPath id="pd"><path d="{hole}"/></clipPath><g clip-path="url(#pd)">{view}</g>' + line(
        hole, "#d9ab78", 2.6
    )
    # the door stands open to the right
    o += (
        '<path d="M22 46V-42C24 -58 44 -68 70 -72V60Z" fill="#8fcfb0" stroke="#5c9c7c" stroke-width="3"'
        ' stroke-linejoin="round"/>'
    )
    o += (
        fill("M32 -38C36 -48 48 -54 60 -57V-14L32 -10Z", "#fff3c8")
        + line("M46 -53V-12M32 -26L60 -32", "#5c9c7c", 2.4)
        + rect(33, 4, 26, 34, 6, "#6fb592")
        + place(paw("#fff6e3"), 46, 22, 0.9)
    )
    # a picture, a coat rack, a plant
    o += rect(-176, -50, 44, 40, 5, "#fffaf0", 'stroke="#d9ab78" stroke-width="3"') + place(
        icons.heart(), -154, -30, 0.62
    )
    o += rect(96, -54, 88, 9, 4, "#e0b07c", 'stroke="#c08d5a" stroke-width="2"')
    o += "".join(f'<circle cx="{x}" cy="-42" r="4" fill="#c08d5a"/>' for x in (112, 140, 168))
    o += (
        '<path d="M132 -40C118 -34 118 -8 116 8H164C162 -8 162 -34 148 -40C144 -34 136 -34 132 -40Z" fill="#ffc4b4"'
        ' stroke="#dd917c" stroke-width="2.4" stroke-linejoin="round"/>'
        + line("M140 -34V8", "#dd917c", 2)
    )
    o += place(solid("M-15 0H15L11 26H-11Z", "#fffaf0", fill("M-20 8H20V14H-20Z", "#8fcaee"), 2.6), -166, 34) + "".join(
        place(
            solid("M0 2C-9 -8 -8 -30 0 -38C8 -30 9 -8 0 2Z", "#8fcf97", line("M0 0V-26", "#5fb57c", 2), 2.6),
            -166 + x,
            34,
            0.9,
            t,
        )
        for x, t in ((-6, -32), (6, 32), (0, 0))
    )
    # the mat
    o += (
        '<ellipse cx="-37" cy="72" rx="92" ry="17" fill="#e58a76"/><ellipse cx="-37" cy="70" rx="92" ry="17"'
        ' fill="#ff9c88"/><ellipse cx="-37" cy="70" rx="80" ry="12.6" fill="none" stroke="#fff3da" stroke-width="2.6"'
        ' stroke-dasharray="7 6"/>'
    )
    return centred((408, 194), solid(d, "#dff0dd", o, 2, ink="#d9ab78", shade=0, light=0, box=210))


# ---- where effects shine ----
def dusk(w=408, h=164):
    """An evening in the garden: pale and bright effects both show on it."""
    d = (
        f"M{-w/2+18} {-h/2}H{w/2-18}Q{w/2} {-h/2} {w/2} {-h/2+18}V{h/2-18}Q{w/2} {h/2} {w/2-18} {h/2}H{-w/2+18}Q{-w/2} {h/2} {-w/2} {h/2-18}V{-h/2+18}Q{-w/2} {-h/2} {-w/2+18} {-h/2}Z"
    )
    o = (
        '<linearGradient id="du" x2="0" y2="1"><stop stop-color="#7f86c8"/><stop offset=".75"'
        ' stop-color="#c4a9dc"/><stop offset="1" stop-color="#f0bfc8"/></linearGradient>'
    )
    o += f'<rect x="{-w/2}" y="{-h/2}" width="{w}" height="{h}" fill="url(#du)"/>'
    rnd = random.Random(4)
    o += "".join(
        f'<circle cx="{rnd.uniform(-w/2, w/2):.0f}" cy="{rnd.uniform(-h/2, 10):.0f}" r="{rnd.choice((1.2, 1.6, 2.2))}"'
        ' fill="#fff6d0" opacity=".8"/>'
        for _ in range(26)
    )
    o += '<path d="M150 -64a22 22 0 1 0 20 32a19 19 0 0 1 -20 -32Z" fill="#fff0b8"/>'
    o += (
        fill(f"M{-w/2} 32C-120 6 -40 20 20 24C90 28 150 6 {w/2} 20V{h}H{-w/2}Z", "#8d8fc0")
        + tree(-150, 36, 0.8, "#7d86b8", "#9097c6")
        + tree(160, 32, 0.7, "#7d86b8", "#9097c6")
    )
    o += (
        fill(f"M{-w/2} 46C-100 32 100 32 {w/2} 44V{h}H{-w/2}Z", "#7f9aa8")
        + '<ellipse cx="0" cy="59" rx="84" ry="15" fill="#a9c0b8" opacity=".8"/>'
    )
    return centred((w + 4, h + 4), solid(d, "#a99bd8", o, 2, ink="#6f6aa0", shade=0, light=0, box=210))


def evening(colour="#a79ddb", edge="#7f76b6"):
    """A small card for one effect; stretches."""
    return Picture(48, 48, rect(1, 1, 46, 46, 17, colour, f'stroke="{edge}" stroke-width="2"'), (20, 20, 20, 20))


# ---- a new level ----
def level_house():
    """The number of the new level stands on its front: its middle is 34 below the picture's."""
    roof = (
        "M-118 4C-124 -4 -122 -12 -114 -18L-10 -98C-4 -102 4 -102 10 -98L114 -18C122 -12 124 -4 118 4C112 10 106 10 100"
        " 6L0 -66L-100 6C-106 10 -112 10 -118 4Z"
    )
    o = solid("M46 -110H74V-50H46Z", "#f0b49c", "", 4) + solid("M40 -118H80V-104H40Z", "#fff3da", "", 4)
    o += place(icons.heart(), 62, -142, 0.72, 8) + place(icons.heart(), 88, -166, 0.46, -10)
    ear = "M-24 18L-18 -24C-16 -30 -11 -30 -7 -26L26 8Z"
    for s in (1, -1):
        o += (
            f'<g transform="translate({-s*62} -70) scale({s} 1) rotate(-20)">'
            + solid(ear, "#ffb257", fill("M-12 12L-10 -12L12 8Z", "#ffc4b4"), 4)
            + "</g>"
        )
    o += solid(
        "M-88 -6L0 -72L88 -6V82C88 92 82 96 74 96H-74C-82 96 -88 92 -88 82Z",
        "#fff6e3",
        rect(-90, 76, 180, 30, 0, "#f1ddba"),
        4.4,
        box=130,
    )
    o += solid(
        roof,
        "#ff8f7a",
        "".join(line(f"M{s*(i*20+6)} {-96+i*15.4}l{s*-2} 40", "#e87c68", 3) for s in (1, -1) for i in range(6)),
        4.4,
        box=140,
        shade=0.3,
        shadecolour="#b0463a",
    )
    return centred((270, 360), place(o, 0, 34))


# ---- a pair ----
def big_heart(on):
    """200 x 180; a kitten that nobody knows yet waits in it."""
    inside = place(silhouette(icons.catface("plain"), "#ffffff" if on else "#fffaf0"), 0, 0, 0.5)
    inside += text(0, 3.6, "?", 9.5, "#ff8f94" if on else "#e3c3ae", 800)
    o = solid(
        HEART,
        "#ff8f94" if on else "#f4dccb",
        inside + line("M-11 -7C-10 -10 -8 -10.6 -6.5 -10.2", "#fff", 2.2, 0.8),
        0.7,
        shade=0.35,
        shadecolour="#d94f52" if on else "#c9a58a",
        depth=(-1, -1.2),
    )
    return centred((210, 190), o, 6)


def pictures():
    o = {}
    for colour, note in (
        ("", "#fffdf6"),
        ("_sun", "#fff0c4"),
        ("_mint", "#e2f6e6"),
        ("_sky", "#e2f2fb"),
        ("_coral", "#ffe6df"),
    ):
        o[f"paper{colour}"] = paper(note)
    for colour in ("coral", "sky", "mint", "sun"):
        o[f"pin_{colour}"] = pin(PAINT[colour][0], PAINT[colour][3])
    return o | {
        "cork": cork(),
        "stamp": centred(66, stamp_done()),
        "cloud_rug": centred((220, 90), cloud_rug()),
        "toy_blocks": centred((90, 110), blocks_toy()),
        "podium": centred((150, 110), podium()),
        "fan": Picture(400, 400, place(fan(), 348, 52)),
        "closet": closet(),
        "plank": plank(),
        "porch": porch(),
        "dusk": dusk(),
        "card_dusk": evening(),
        "level_house": level_house(),
        "heart_full": big_heart(True),
        "heart_empty": big_heart(False),
    }
