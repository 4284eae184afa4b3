"""What grows and stands in the home and in the town round it."""
import math
from .draw import INK, Picture, centred, fill, line, oval, place, solid
from .icons import HEART, catface
from .iso import at, poly
from .screens import tree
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


def way():
    """Points where a thing in hand may go."""
    return solid("M-11 8L0 -12L11 8C6 11 -6 11 -11 8Z", "#ffffff", "", 2.6, shade=0.12)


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


def pictures():
    o = {"crop_1": crop(seedling), "crop_2": crop(shoot)}
    o |= {f"steam_{i+1}": centred((48, 56), steam(i)) for i in (0, 1)}
    o |= {f"bush_{i+1}": centred((130, 110), place(flowering(i), 0, 24)) for i in (0, 1)}
    o |= {f"tree_{i+1}": centred((130, 290), round_tree(i)) for i in (0, 1)}
    o |= {f"stone_{i+1}": centred((52, 30), stone(i)) for i in (0, 1)}
    return o | {
        "tile_free": centred((84, 46), tile("#7fd1a6", "#ffffff", 0.85)),
        "tile_taken": centred((84, 46), tile("#ff7f76", "#ffffff", 0.85)),
        "way": centred((34, 34), way()),
        "sale_sign": centred((190, 330), place(sale_sign(), 0, 60)),
        "letter_box": centred((100, 190), letter_box()),
        "gate": Picture(160, 160, place(garden_gate(), 80, 146)),
    }
