"""What stands in the home and in the town round it, and the furniture of their windows: the board of wishes, shelves, the door."""
import math
import random
from . import icons
from .draw import INK, PAINT, Picture, centred, fill, line, oval, place, rect, silhouette, solid, text
from .icons import HEART, catface, paw
from .iso import at, block, disc, poly
from .screens import cloud, tree
from .tube import f

# ---- what grows in a planter: drawn over its soil, whose middle is (0, 0) ----
PLACES = ((0, -14), (-28, 0), (28, 0), (0, 14))


def seedling():
    """Two leaves that have just come up."""
    d = "M0 0C-2 -7 -8 -10 -14 -8C-13 -1 -6 3 0 0Z"
    return (
        oval(0, 1, 9, 4, "#6f4a36")
        + line("M0 1L0 -5", INK, 6.4)
        + line("M0 1L0 -5", "#6cc487", 2.2)
        + solid(
            [(d, "translate(0 -4)"), (d, "translate(0 -4) scale(-1 1)")],
            "#a5e3a9",
            "",
            2.2,
            shade=0.25,
            shadecolour="#2f8a58",
        )
    )


def shoot():
    """Leaves and a bud that is still shut, and asleep."""
    d = "M0 0C-3 -9 -11 -12 -17 -9C-15 0 -8 4 0 0Z"
    bud = "M0 4C-9 3 -9 -9 0 -14C9 -9 9 3 0 4Z"
    return (
        oval(0, 1, 11, 4.6, "#6f4a36")
        + line("M0 1L0 -16", INK, 6.8)
        + line("M0 1L0 -16", "#5fb57c", 2.4)
        + solid(
            [(d, "translate(0 0)"), (d, "translate(0 0) scale(-1 1)")],
            "#8bd69c",
            "",
            2.4,
            shade=0.3,
            shadecolour="#2f8a58",
        )
        + place(
            solid(
                bud,
                "#c8efb4",
                fill("M-10 6L-10 -2C-4 2 4 2 10 -2L10 6Z", "#8bd69c"),
                2.4,
                shade=0.25,
                shadecolour="#2f8a58",
            )
            + line("M-3.8 -3.4q1.2 1.2 2.4 0M1.4 -3.4q1.2 1.2 2.4 0", INK, 1.3),
            0,
            -19,
        )
    )


def crop(draw):
    return centred((110, 96), "".join(place(draw(), x, y) for x, y in PLACES))


def steam(n):
    """Three curls that rise from a pot: two frames, or one that moves up and fades."""
    s = (1, -1)[n]
    return "".join(
        line(f"M{x} 18C{x-s*7*k} 8 {x+s*9*k} 2 {x} -8C{x-s*6*k} -14 {x+s*4*k} -18 {x+s*k} -22", "#ffffff", w, o)
        for x, k, w, o in ((-14, 1, 5, 0.75), (1, -1.1, 6.4, 0.9), (15, 1, 4.6, 0.7))
    )


# ---- the lattice that shows while something is placed ----
def tile(face, edge, o):
    d = poly(at(-0.46, -0.46), at(0.46, -0.46), at(0.46, 0.46), at(-0.46, 0.46))
    return (
        f'<path d="{d}" fill="{face}" fill-opacity="{o}" stroke="{edge}" stroke-width="2.6" stroke-linejoin="round"/>'
    )


# ---- the garden: no ink, so that cats and furniture stand out ----
def flowering(k):
    c, c2 = (("#8fcd97", "#a9dfab"), ("#9fd39a", "#bde5b2"))[k % 2]
    dots = "".join(
        "".join(
            f'<circle cx="{f(x+3.4*math.cos(t*1.257))}" cy="{f(y+3.4*math.sin(t*1.257))}" r="2.7" fill="{p}"/>'
            for t in range(5)
        )
        + f'<circle cx="{x}" cy="{y}" r="2.2" fill="#f5b83c"/>'
        for x, y, p in (
            (-26, -16, "#ffc3b8"),
            (-4, -30, "#fffaf0"),
            (20, -20, "#ffe08f"),
            (6, -9, "#ffc3b8"),
            (36, -8, "#fffaf0"),
            (-40, -4, "#ffe08f"),
        )
    )
    return (
        oval(0, 4, 56, 12, "#6fae6c", 0.28)
        + fill(
            (
                "M-50 6C-62 -6 -52 -24 -38 -22C-36 -40 -12 -46 -2 -36C10 -46 32 -38 32 -24C50 -28 60 -8 48 6C30 12 -32"
                " 12 -50 6Z"
            ),
            c,
        )
        + fill("M-40 -8C-44 -18 -32 -24 -26 -18C-24 -32 -6 -36 0 -28C-10 -26 -16 -18 -18 -8C-26 -4 -34 -4 -40 -8Z", c2)
        + dots
    )


def round_tree(k):
    c, c2 = (("#93d09a", "#b4e4b3"), ("#a6d99b", "#c5eab9"))[k % 2]
    fruit = (
        "".join(
            f'<circle cx="{x}" cy="{y}" r="4.4" fill="#ff9c88"/><circle cx="{x-1.4}" cy="{y-1.4}" r="1.3"'
            ' fill="#fff" opacity=".7"/>'
            for x, y in ((-18, -70), (12, -88), (24, -62), (-4, -56))
        )
        if k
        else ""
    )
    return oval(0, 2, 34, 9, "#6fae6c", 0.3) + tree(0, 0, 1.3, c, c2) + place(fruit, 0, 0, 1.12)


def stone(k):
    return oval(0, 1.6, 23, 11, "#9cb88c") + oval(0, 0, 22, 10, ("#efe6d2", "#e6dcc6")[k % 2])


def letter_box():
    """Where parcels arrive. A tail sticks out: somebody has moved in."""
    return (
        oval(2, 2, 22, 8, "#6fae6c", 0.3)
        + solid("M-4 0L-4 -40L4 -40L4 0Z", "#d9a873", "", 3, shade=0.3)
        + line("M20 -60C32 -62 30 -76 38 -78", INK, 11)
        + line("M20 -60C32 -62 30 -76 38 -78", "#ffa24d", 5.4)
        + solid(
            "M-26 -38L-26 -58C-26 -74 -4 -74 -4 -74L14 -74C26 -74 28 -64 28 -56L28 -38Z",
            "#ff9c88",
            fill("M-27 -37L-27 -58C-27 -74 -4 -74 -4 -58L-4 -37Z", "#ffc4b4")
            + fill(HEART, "#fff").replace("<path", '<path transform="translate(-15 -52) scale(.42)"'),
            3,
            shade=0.3,
        )
        + solid("M12 -74L12 -90L26 -85L15 -80L15 -74Z", "#ffcf5c", "", 2.4, shade=0.2)
    )


def garden_gate():
    """Friends come in here."""
    o = oval(0, 2, 74, 13, "#6fae6c", 0.3)
    o += solid(
        "M-58 0V-84C-58 -142 58 -142 58 -84V0H46V-82C46 -126 -46 -126 -46 -82V0Z", "#fffaf0", "", 3, shade=0.25, box=160
    )
    spots = [(52 * math.cos(a), -84 - 44 * math.sin(a)) for a in (0.1 + 0.37 * i for i in range(9))]
    leaves = "M-13 4C-12 -12 12 -12 13 4C6 10 -6 10 -13 4Z"
    o += "".join(place(fill(leaves, "#8fcd97"), x, y) for x, y in spots)
    for i, (x, y) in enumerate(spots):
        petal = ("#ff9c90", "#ffd15c", "#fffaf0")[i % 3]
        o += place(f'<circle r="6.4" fill="{petal}"/><circle r="2.4" fill="#e08a35"/>', x, y - 2)
    posts = "".join(f"M{x} -6V{abs(x) / 3 - 62:.0f}" for x in (-36, -22, -8, 8, 22, 36))
    o += line(posts, INK, 13) + line("M-42 -18H42M-42 -38H42", INK, 12) + line("M-42 -18H42M-42 -38H42", "#8fcfb0", 6)
    return o + line(posts, "#a9dcc0", 7) + place(solid(HEART, "#ff7f76", "", 3), 0, -30, 0.72)


def sale_sign():
    """Stands on ground for sale; the price is written on it, 64 above its foot. The buyer is already there."""
    return (
        oval(0, 0, 62, 15, "#6fae6c", 0.35)
        + "".join(solid(f"M{x-6} 0L{x-6} -60L{x+6} -60L{x+6} 0Z", "#d9a873", "", 3.4, shade=0.3) for x in (-40, 40))
        + place(catface("tabby", "open"), 20, -128, 2.2, 5)
        + solid(
            (
                "M-74 -96C-74 -102 -70 -104 -66 -104L66 -102C72 -102 74 -98 74 -94L72 -40C72 -34 68 -32 64 -32L-66"
                " -34C-72 -34 -74 -38 -74 -42Z"
            ),
            "#f1cf9a",
            line("M-72 -68L72 -66", "#e0b57c", 2.6)
            + line("M-60 -90C-30 -92 -10 -88 20 -91M-20 -46C10 -48 30 -44 58 -47", "#e6c08a", 2.4),
            3.6,
            shade=0.3,
            box=160,
        )
        + "".join(
            f'<circle cx="{x}" cy="{y}" r="3.2" fill="{INK}" opacity=".55"/>'
            for x, y in ((-65, -94), (65, -92), (-65, -43), (64, -41))
        )
        + "".join(
            place(
                solid(
                    "M-8 4C-11 -6 11 -6 8 4C6 8 -6 8 -8 4Z",
                    "#ffb257",
                    line("M-2.6 -2L-2.6 3M2.6 -2L2.6 3", "#e08a35", 1.4),
                    3,
                    shade=0.2,
                ),
                x,
                -103,
            )
            for x in (-2, 46)
        )
    )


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
    seam = (
        '<circle r="192" fill="none" stroke="#efd3a6" stroke-width="3" stroke-dasharray="11 8" stroke-linecap="round"/>'
    )
    edge = '<circle r="334" fill="none" stroke="#ffab98" stroke-width="12"/>'
    return solid(sheet(340, 36), "#fff6e3", folds + seam + edge, 3, shade=0.12, box=420)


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


def bundle():
    """All that a visitor needs."""
    dots = "".join(
        f'<circle cx="{x}" cy="{y}" r="3" fill="#fff6e3"/>'
        for x, y in ((-9, 4), (4, 0), (12, 10), (-2, 14), (-15, 14), (0, -9))
    )
    return centred(
        (90, 92),
        line("M-30 34L22 -30", INK, 11)
        + line("M-30 34L22 -30", "#d9a873", 5)
        + place(
            solid(
                [
                    "M-19 6C-22 -12 -8 -18 0 -20C8 -18 22 -12 19 6C17 20 -17 20 -19 6Z",
                    "M0 -18C-10 -20 -14 -30 -10 -32C-4 -32 0 -26 0 -20C0 -26 4 -32 10 -32C14 -30 10 -20 0 -18Z",
                ],
                "#ff8f7a",
                dots,
                3,
            ),
            18,
            0,
            1.12,
        ),
    )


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
    o = {"crop_1": crop(seedling), "crop_2": crop(shoot)}
    o |= {f"steam_{i+1}": centred((48, 56), steam(i)) for i in (0, 1)}
    o |= {f"bush_{i+1}": centred((130, 110), place(flowering(i), 0, 24)) for i in (0, 1)}
    o |= {f"tree_{i+1}": centred((130, 290), round_tree(i)) for i in (0, 1)}
    o |= {f"stone_{i+1}": centred((52, 30), stone(i)) for i in (0, 1)}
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
        "tile_free": centred((84, 46), tile("#7fd1a6", "#ffffff", 0.85)),
        "tile_taken": centred((84, 46), tile("#ff7f76", "#ffffff", 0.85)),
        "sale_sign": centred((190, 330), place(sale_sign(), 0, 60)),
        "letter_box": centred((100, 190), letter_box()),
        "gate": Picture(160, 160, place(garden_gate(), 80, 146)),
        "cork": cork(),
        "stamp": centred(66, stamp_done()),
        "cloud_rug": centred((220, 90), cloud_rug()),
        "toy_blocks": centred((90, 110), blocks_toy()),
        "podium": centred((150, 110), podium()),
        "fan": Picture(400, 400, place(fan(), 348, 52)),
        "closet": closet(),
        "plank": plank(),
        "porch": porch(),
        "bundle": bundle(),
        "dusk": dusk(),
        "card_dusk": evening(),
        "level_house": level_house(),
        "heart_full": big_heart(True),
        "heart_empty": big_heart(False),
    }
