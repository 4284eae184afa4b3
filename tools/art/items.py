"""What grows in the planters and comes out of the kitchens: twenty flowers, twenty dishes. 40 x 40, shown at 56."""
from .draw import INK, centred, fill, line, oval, place, solid, spark
from .tube import f

W = 2.6
PETAL = {  # each stands on the flower's middle and points up
    "round": "M0 0C-8 -3 -9 -14 0 -15C9 -14 8 -3 0 0Z",
    "wide": "M0 0C-13 -3 -12 -16 0 -16C12 -16 13 -3 0 0Z",
    "thin": "M0 0C-4.5 -4 -4.5 -13 0 -17C4.5 -13 4.5 -4 0 0Z",
    "notch": "M0 0C-10 -4 -11 -14 -5 -16L0 -13L5 -16C11 -14 10 -4 0 0Z",
    "point": "M0 0C-8 -4 -8 -10 0 -18C8 -10 8 -4 0 0Z",
    "frill": "M0 0C-6 -3 -9 -9 -9 -15L-5 -13L-3 -17L0 -14L3 -17L5 -13L9 -15C9 -9 6 -3 0 0Z",
}
LEAF = "M0 0C-3 -8 -12 -10 -17 -7C-15 1 -7 4 0 0Z"


def happy(k=1, colour=INK, blush="#ff8f7a"):
    """A small face: things that grow here are glad."""
    return place(
        f'<circle cx="-3.4" r="1.3" fill="{colour}"/><circle cx="3.4" r="1.3" fill="{colour}"/>'
        + line("M-1.6 2C-.8 3.3 .8 3.3 1.6 2", colour, 1.4)
        + f'<circle cx="-5.5" cy="2.2" r="1.3" fill="{blush}" opacity=".7"/><circle cx="5.5" cy="2.2" r="1.3"'
        f' fill="{blush}" opacity=".7"/>',
        0,
        0,
        k,
    )


def stalk(y=-2, leaves="#8bd69c"):
    return (
        line(f"M0 {y}C1 8 -1 13 0 19", INK, 7.4)
        + line(f"M0 {y}C1 8 -1 13 0 19", "#5fb57c", 2.4)
        + solid(
            [(LEAF, "translate(0 18)"), (LEAF, "translate(0 18) scale(-1 1)")],
            leaves,
            "",
            W,
            shade=0.3,
            shadecolour="#2f8a58",
        )
    )


def bloom(petal, n, colour, shade, middle="#ffd75e", r=6.4, inner=None, turn=0, k=0.86, y=-5, apart=False):
    """From the front: n petals (apart: each with its own line), a second ring if `inner` has a colour, its face."""
    d = PETAL[petal]
    petals = [(d, f"rotate({f(360/n*i+turn)})") for i in range(n)]
    o = solid(petals, colour, "", W / k, shade=0.35, shadecolour=shade)
    if apart:
        o += "".join(
            f'<path d="{d}" transform="{t}" fill="none" stroke="{shade}" stroke-width="1.8"/>' for _, t in petals
        )
    o += "".join(
        f'<path d="{d}" transform="rotate({f(360/n*i+turn)}) scale(.45 .5)" fill="{shade}" opacity=".35"/>'
        for i in range(n)
    )
    if inner:
        o += "".join(
            f'<path d="{d}" transform="rotate({f(360/n*(i+.5)+turn)}) scale(.72)" fill="{inner}" stroke="{shade}"'
            ' stroke-width="1.4"/>'
            for i in range(n)
        )
    return place(o + f'<circle r="{r+2}" fill="{shade}"/><circle r="{r}" fill="{middle}"/>' + happy(0.86), 0, y, k)


def pansy():
    """Two dark petals over three yellow ones with a blotch each: from afar, too, no violet."""
    d, shade = PETAL["wide"], "#7a52b8"

    def petals(turns, colour, k=1, edge=f' stroke="{shade}" stroke-width="1.8"'):
        return "".join(f'<path d="{d}" transform="rotate({a}) scale({k})" fill="{colour}"{edge}/>' for a in turns)

    low = (108, -108, 180)
    painted = petals((36, -36), "#b48be6") + petals(low, "#ffd75e") + petals(low, shade, 0.58, "")
    shape = [(d, f"rotate({a})") for a in (36, -36, *low)]
    o = solid(shape, "#b48be6", painted, W / 0.86, shade=0.35, shadecolour=shade)
    return stalk() + place(o + '<circle r="6" fill="#ffe98a"/>' + happy(0.86), 0, -5, 0.86)


def spike(colour, shade, light):
    """Lavender: little bells round a stem."""
    bells = "".join(
        place(solid("M0 5C-6 4 -6 -4 0 -6C6 -4 6 4 0 5Z", c, "", 2.4, shade=0.3, shadecolour=shade), x, y)
        for x, y, c in (
            (-6, 3, colour),
            (6, 3, colour),
            (-6.5, -5, light),
            (6.5, -5, light),
            (-4.5, -12, colour),
            (4.5, -12, colour),
            (0, -15, light),
            (0, -1, light),
        )
    )
    return (
        line("M0 -10L0 19", INK, 7)
        + line("M0 -10L0 19", "#5fb57c", 2.4)
        + bells
        + solid(
            [(LEAF, "translate(0 19) scale(.9)"), (LEAF, "translate(0 19) scale(-.9 .9)")], "#8bd69c", "", W, shade=0.3
        )
        + place(happy(0.8), 0, -1)
    )


def cup_flower(colour, shade, light, open_=False):
    """Magnolia and lotus: petals that stand in a cup."""
    side = "M0 8C-16 6 -20 -6 -18 -13C-8 -11 -1 -3 0 8Z"
    mid = "M0 9C-10 4 -9 -12 0 -18C9 -12 10 4 0 9Z"
    o = ""
    if open_:
        low = "M0 10C-14 14 -22 8 -23 1C-12 -1 -3 3 0 10Z"
        o += solid([low, (low, "scale(-1 1)")], light, "", W, shade=0.3, shadecolour=shade)
    return (
        o
        + solid([side, (side, "scale(-1 1)")], colour, "", W, shade=0.3, shadecolour=shade)
        + solid(
            mid, light, line("M0 6L0 -12", shade, 1.6, 0.5) + place(happy(0.8), 0, 1), W, shade=0.3, shadecolour=shade
        )
    )


def cluster(colour, shade):
    """Osmanthus: many small flowers between leaves."""
    small = "".join(
        place(
            solid(
                [("M0 0C-5 -2 -5 -7 0 -8C5 -7 5 -2 0 0Z", f"rotate({a})") for a in (0, 90, 180, 270)],
                colour,
                "",
                3,
                shade=0.2,
            )
            + f'<circle r="2.4" fill="{shade}"/>',
            x,
            y,
            k,
            a,
        )
        for x, y, k, a in ((-8, 0, 0.8, 10), (8, 1, 0.8, 40), (0, -9, 0.86, 25), (-1, 6, 0.86, 70))
    )
    leaves = solid(
        [
            ("M0 2C-14 2 -20 -8 -19 -15C-8 -16 0 -8 0 2Z", ""),
            ("M0 2C-14 2 -20 -8 -19 -15C-8 -16 0 -8 0 2Z", "scale(-1 1)"),
        ],
        "#74c68b",
        "",
        W,
        shade=0.3,
    )
    return line("M0 0L0 19", INK, 7.4) + line("M0 0L0 19", "#b97f52", 2.6) + leaves + small


def rose():
    swirl = line("M-1 -5C4 -9 9 -3 5 1C0 5 -7 1 -5 -5C-3 -12 9 -13 12 -5M-11 -3C-11 5 -4 9 2 8", "#c9405f", 2.2)
    return (
        stalk()
        + solid(
            "M0 12C-13 12 -17 1 -14 -7C-12 -16 12 -16 14 -7C17 1 13 12 0 12Z",
            "#ff7f92",
            swirl,
            W,
            shade=0.35,
            shadecolour="#c9405f",
        )
        + place(happy(0.8), 0, 7)
    )


def mint_leaves():
    leaf = "M0 0C-11 -1 -14 -10 -11 -17C-2 -17 5 -9 0 0Z"
    o = line("M0 -8L0 19", INK, 7.4) + line("M0 -8L0 19", "#4fa97c", 2.6)
    for y, k, s in ((16, 1.05, 1), (16, 1.05, -1), (4, 0.95, 1), (4, 0.95, -1)):
        o += (
            f'<g transform="translate(0 {y}) scale({k*s} {k}) rotate(-28)">'
            + solid(
                leaf,
                "#8bdcb0",
                line("M-1 -2C-5 -7 -8 -11 -9 -14", "#d3f3e3", 1.8),
                W,
                shade=0.35,
                shadecolour="#3f9a70",
            )
            + "</g>"
        )
    return o + place(
        solid("M0 3C-9 0 -9 -12 0 -17C9 -12 9 0 0 3Z", "#a9e8c6", happy(0.8), W, shade=0.3, shadecolour="#3f9a70"),
        0,
        -4,
    )


FLOWERS = {
    1: pansy,
    2: lambda: stalk() + bloom("thin", 11, "#fffaf0", "#d9c49c", "#ffcf4d", 7),
    3: lambda: stalk() + bloom("thin", 13, "#ffd84a", "#e0951f", "#ffe98a", 5.6, "#ffe27a"),
    4: lambda: stalk() + bloom("round", 5, "#8d7fe0", "#5a4aa8", "#fff3c4", 5.4),
    5: lambda: stalk() + bloom("frill", 7, "#ffa23c", "#d9701c", "#ffd08a", 5.6, "#ffb95e"),
    6: rose,
    7: lambda: spike("#a98fe0", "#6f52b0", "#c9b5f2"),
    8: mint_leaves,
    9: lambda: stalk() + bloom("frill", 8, "#6f9cf0", "#3a62b8", "#b9a0f0", 5.6),
    10: lambda: stalk() + bloom("point", 13, "#ffcb2e", "#d98a1a", "#c98d5e", 8.4),
    11: (
        lambda: stalk()
        + bloom("notch", 5, "#ff6f66", "#c23a44", "#ffd0b8", 5.2, apart=True)
        + line("M3 -9L11 -19", INK, 5.4)
        + line("M3 -9L11 -19", "#ffd75e", 2.2)
        + '<circle cx="11.5" cy="-19.5" r="2.2" fill="#ffd75e"/>'
    ),
    12: lambda: stalk() + bloom("point", 5, "#fffdf6", "#cdbb98", "#ffe98a", 5),
    13: lambda: stalk() + bloom("thin", 15, "#f7a8c6", "#c9608a", "#ffe0ec", 5.4, "#fbc4d8"),
    14: (
        lambda: stalk()
        + bloom("point", 5, "#ffb838", "#d97f1a", "#fff0b0", 6.4, turn=36)
        + place(
            solid(
                "M0 -4C5 -7 9 -3 9 2C9 7 5 9 0 9C-5 9 -9 7 -9 2C-9 -3 -5 -7 0 -4Z",
                "#ff9a4a",
                line("M-3 -3L-3 8M3 -3L3 8", "#d9701c", 1.6),
                W,
                shade=0.3,
            ),
            13,
            14,
            0.7,
        )
    ),
    15: lambda: stalk() + bloom("notch", 5, "#ffc4d6", "#e08aa6", "#fff0f4", 5.2, apart=True),
    16: lambda: stalk() + bloom("round", 5, "#f27a9c", "#b83a66", "#ffe9a0", 5.6),
    17: (
        lambda: stalk()
        + bloom("point", 5, "#fffaf0", "#dcb888", "#ffd75e", 5)
        + place(
            solid(
                "M0 -9C7 -9 9 -4 9 0C9 6 5 9 0 9C-5 9 -9 6 -9 0C-9 -4 -7 -9 0 -9Z",
                "#ffa23c",
                spark(-3, -3, 0.5),
                W,
                shade=0.35,
            ),
            13,
            12,
            0.7,
        )
    ),
    18: lambda: cluster("#ffb84a", "#d9801c"),
    19: lambda: stalk(2, "#b97f52").replace("#b97f52", "#8bd69c") + place(
        cup_flower("#f7c4dc", "#c97aa2", "#fde3ee"), 0, -2, 0.92
    ),
    20: (
        lambda: fill("M-22 15C-14 7 14 7 22 15C14 22 -14 22 -22 15Z", INK)
        + fill("M-19 15C-12 9.5 12 9.5 19 15C12 19.5 -12 19.5 -19 15Z", "#74c68b")
        + place(cup_flower("#ff9cb4", "#d0607f", "#ffc9d6", True), 0, 0, 0.9)
    ),
}


# ---- dishes ----
def plate(food, colour="#fffaf0", edge="#8fcaee"):
    return (
        solid(
            "M-20 6C-20 0 20 0 20 6C20 13 12 16 0 16C-12 16 -20 13 -20 6Z",
            colour,
            line("M-17 8C-9 13 9 13 17 8", edge, 2),
            W,
            shade=0.25,
        )
        + food
    )


def bowl(food, colour="#8fcaee", light="#cfe9f8"):
    return food + solid(
        "M-18 0L18 0C18 10 11 17 0 17C-11 17 -18 10 -18 0Z",
        colour,
        line("M-17 5C-8 9 8 9 17 5", light, 2.6) + place(happy(1), 0, 10),
        W,
        shade=0.35,
    )


def cup(liquid, colour="#fffaf0", on=""):
    handle = "M11 -2C20 -3 20 9 10 9"
    steam = line("M-6 -14C-9 -16 -3 -18 -6 -21M4 -14C1 -16 7 -18 4 -21", "#fff", 2.6, 0.95)
    return (
        line(handle, INK, 8.4)
        + line(handle, colour, 3.4)
        + steam
        + solid(
            "M-14 -7C-14 -12 14 -12 14 -7L12 12C10 18 -10 18 -12 12Z",
            colour,
            oval(0, -7, 12, 3.6, liquid) + place(happy(1), 0, 6),
            W,
            shade=0.25,
        )
        + on
    )


def glass(layers, top):
    body = "M-12 -10L12 -10L9 13C8 17 -8 17 -9 13Z"
    return top + solid(
        body,
        "#e6f5fc",
        "".join(fill(f"M-14 {y0}L14 {y0}L14 {y1}L-14 {y1}Z", c) for y0, y1, c in layers)
        + line("M-7 -7L-5 10", "#fff", 2.2, 0.8),
        W,
        shade=0.2,
    )


def tiny(petal, n, colour, shade, x, y, k=0.36):
    o = solid([(PETAL[petal], f"rotate({360/n*i})") for i in range(n)], colour, "", W / k * 0.72, shade=0, light=0)
    return place(o + '<circle r="5" fill="#ffd75e"/>', x, y, k)


def lump(d, colour, inside="", shade="#8a4a52", k=0.3):
    return solid(d, colour, inside, W, shade=k, shadecolour=shade)


MOUND = "M-16 5C-18 -9 -8 -14 0 -13C8 -14 18 -9 16 5C8 8 -8 8 -16 5Z"
ROUND = "M0 -9C7 -9 10 -5 10 0C10 6 6 9 0 9C-6 9 -10 6 -10 0C-10 -5 -7 -9 0 -9Z"


def pie(colour, filling):
    lattice = "".join(line(f"M{x} -12L{x+8} 8M{x+8} -12L{x} 8", "#e8b878", 3) for x in (-14, -4, 6))
    return plate(
        lump(
            "M-17 3C-17 -8 -8 -12 0 -12C8 -12 17 -8 17 3C10 8 -10 8 -17 3Z",
            colour,
            oval(0, -3, 13, 6.4, filling) + f'<g clip-path="none">{lattice}</g>',
        )
    )


DISHES = {
    21: lambda: bowl(
        "".join(
            lump(f"M{x} {y}c-8 -2 -9 -11 -2 -13c7 -1 11 8 2 13Z", c, k=0.2)
            for x, y, c in ((-10, 2, "#8bd69c"), (10, 2, "#a9dfab"), (-2, 0, "#74c68b"))
        )
        + tiny("wide", 5, "#b48be6", "#7a52b8", -6, -6, 0.44)
        + tiny("wide", 5, "#ffd75e", "#d98a1a", 7, -7, 0.4)
    ),
    22: lambda: bowl(
        lump("M-17 1C-16 -7 16 -7 17 1Z", "#ffe9a6", k=0)
        + tiny("thin", 9, "#fffaf0", "#cdbb98", -5, -4, 0.4)
        + tiny("thin", 9, "#fffaf0", "#cdbb98", 7, -3, 0.32)
        + line("M-4 -13C-7 -16 -1 -18 -4 -22M5 -13C2 -16 8 -18 5 -22", "#fff", 2.4),
        "#ffb9aa",
        "#ffe0d8",
    ),
    23: lambda: plate(
        lump(
            "M-17 4C-19 -7 -6 -13 4 -12C14 -12 20 -4 16 3C8 9 -10 9 -17 4Z",
            "#ffd75e",
            line("M-8 -4C-2 -8 4 2 11 -4", "#ff6f66", 3),
            "#e0951f",
            0.35,
        )
        + tiny("thin", 11, "#ffc23a", "#d98a1a", 13, -9, 0.34)
    ),
    24: lambda: bowl(
        lump(
            "M-16 2C-17 -10 -8 -14 0 -13C8 -14 17 -10 16 2Z",
            "#fffdf6",
            "".join(
                f'<circle cx="{x}" cy="{y}" r="1.8" fill="#ff9c3c"/>'
                for x, y in ((-8, -4), (-2, -9), (4, -5), (9, -2), (-4, -1))
            ),
            k=0.15,
        )
        + tiny("frill", 7, "#ffa23c", "#d9701c", 3, -12, 0.36),
        "#ff8f7a",
        "#ffc0b4",
    ),
    25: lambda: plate(
        lump(
            "M-15 4L-2 -15C-1 -17 2 -17 3 -15L16 4Z",
            "#f7dcae",
            fill("M-18 -1L18 -1L18 2.5L-18 2.5Z", "#8bd69c")
            + fill("M-18 -4L18 -4L18 -1L-18 -1Z", "#ffd75e")
            + place(happy(0.9), 0, -7),
            k=0.2,
        )
        + tiny("round", 5, "#8d7fe0", "#5a4aa8", -12, 4, 0.3)
    ),
    26: lambda: plate(
        lump(
            "M-17 -2C-10 -12 4 -12 10 -5L17 -10C18 -5 18 0 17 5L10 0C3 7 -11 6 -17 -2Z",
            "#ffc08a",
            line("M-5 -7C-2 -4 -2 0 -5 3M1 -8C4 -4 4 0 1 4", "#e0915a", 2)
            + f'<circle cx="-11" cy="-3" r="1.6" fill="{INK}"/>',
        )
        + tiny("thin", 13, "#f7a8c6", "#c9608a", 5, 8, 0.32)
    ),
    27: lambda: plate(
        "".join(
            place(lump(ROUND, "#f2b04a", line("M-4 -3L-1 -1M3 -4L5 -1M-2 4L2 3", "#cf8428", 1.8)), x, y, 0.8)
            for x, y in ((-8, -1), (8, -1), (0, -9))
        )
    ),
    28: lambda: plate(
        "".join(
            place(
                lump(
                    ROUND,
                    "#f0cb98",
                    place(f'<path d="{PETAL["wide"]}" fill="#ff9cb4"/>', 0, 4, 0.5)
                    + '<circle cy="-1" r="2" fill="#ff7f92"/>',
                    k=0.25,
                ),
                x,
                y,
                0.84,
            )
            for x, y in ((-9, 0), (9, 0), (0, -8))
        )
    ),
    29: lambda: plate(
        lump(
            "M-14 4C-17 -1 -14 -4 -12 -5C-14 -12 -6 -14 0 -14C6 -14 14 -12 12 -5C14 -4 17 -1 14 4C8 7 -8 7 -14 4Z",
            "#f0c78a",
            fill("M-18 -6C-8 -2 8 -2 18 -6L18 -3C8 1 -8 1 -18 -3Z", "#fffaf0")
            + fill("M-18 -3.5C-8 .5 8 .5 18 -3.5L18 -1.5C8 3 -8 3 -18 -1.5Z", "#b99be6"),
        )
        + place(spike("#a98fe0", "#6f52b0", "#c9b5f2"), 15, -6, 0.34, 24)
    ),
    30: lambda: lump(
        "M-19 8C-22 0 -18 -4 -14 -5C-15 -13 -5 -15 0 -14C5 -15 15 -13 14 -5C18 -4 22 0 19 8C10 14 -10 14 -19 8Z",
        "#e8b06a",
        line("M-8 -10L-3 -2M0 -11L4 -3M8 -9L11 -2", "#fff0d0", 2.8)
        + "".join(
            f'<ellipse cx="{x}" cy="{y}" rx="1.8" ry="1.2" fill="#8a5f3c"/>'
            for x, y in ((-12, 1), (14, 1), (-10, 7), (11, 7))
        )
        + place(happy(1.1), 0, 5),
    ),
    31: lambda: plate(
        lump("M-17 4L-15 -3L15 -3L17 4C9 9 -9 9 -17 4Z", "#e8b878")
        + lump("M-15 -4C-15 -11 15 -11 15 -4C15 1 -15 1 -15 -4Z", "#fff0c8", k=0.15)
        + "".join(
            f'<circle cx="{x}" cy="{y}" r="3.4" fill="#5f7fd8" stroke="{INK}" stroke-width="1.6"/>'
            for x, y in ((-9, -6), (-3, -3), (3, -7), (9, -4))
        )
        + tiny("frill", 8, "#6f9cf0", "#3a62b8", 0, -11, 0.32)
    ),
    32: lambda: pie("#f0c78a", "#ff6f66"),
    33: lambda: plate(
        lump("M-14 6L-14 -8L14 -8L14 6C8 9 -8 9 -14 6Z", "#fff0d0", fill("M-16 -2L16 -2L16 1L-16 1Z", "#ffb84a"))
        + lump("M-14 -7C-14 -13 14 -13 14 -7C14 -3 -14 -3 -14 -7Z", "#fffaf0", k=0.15)
        + place(lump(ROUND, "#ffa23c", k=0.3), -5, -13, 0.44)
        + tiny("point", 5, "#fffaf0", "#dcb888", 6, -12, 0.34)
    ),
    34: lambda: plate(
        lump(
            "M-16 -6C-6 -14 8 -13 17 -7L1 12C0 13 -1 13 -2 12Z",
            "#ffdf8a",
            fill("M-18 -8C-6 -17 8 -16 19 -9L17 -4C8 -10 -6 -11 -15 -4Z", "#e2a45e")
            + '<circle cx="-3" cy="-2" r="3" fill="#ff6f66"/><circle cx="6" cy="-3" r="2.6" fill="#ff6f66"/><circle'
            ' cx="0" cy="5" r="2.2" fill="#ff6f66"/>',
            k=0.2,
        )
        + tiny("round", 5, "#ff9cb4", "#c9608a", -11, 6, 0.3)
    ),
    35: lambda: cup("#a9dfab", "#fffaf0", place(mint_leaves(), 6, -11, 0.34, 20)),
    36: lambda: cup("#f3dcb8", "#ffd3cc", tiny("point", 5, "#fffdf6", "#cdbb98", -3, -9, 0.36)),
    37: lambda: plate(
        fill("M-16 6C-12 -4 12 -4 16 6C8 12 -8 12 -16 6Z", "#74c68b")
        + lump("M-14 4C-16 -8 -7 -13 0 -13C7 -13 16 -8 14 4C8 8 -8 8 -14 4Z", "#ffc4d6", place(happy(1), 0, -2), k=0.25)
        + tiny("notch", 5, "#fff0f4", "#e08aa6", 8, -12, 0.32)
    ),
    38: lambda: plate(
        lump(
            "M-12 6L-10 -11C-9 -14 9 -14 10 -11L12 6C8 9 -8 9 -12 6Z",
            "#f27a9c",
            line("M-6 -9L-7 3", "#ffc9d6", 2.8) + place(happy(0.9), 1, -1),
            "#b83a66",
            0.35,
        )
        + tiny("round", 5, "#ffe0ea", "#b83a66", 0, -14, 0.34)
    ),
    39: (
        lambda: place(lump(ROUND, "#ffd9a0", k=0.25), -6, -7, 0.96)
        + place(lump(ROUND, "#fffaf0", k=0.2), 7, -7, 0.96)
        + cluster_dots()
        + solid("M-16 0L16 0L10 9L3 10L4 15L9 17L-9 17L-4 15L-3 10L-10 9Z", "#cfe9f8", "", W, shade=0.25)
    ),
    40: lambda: glass(
        ((7, 18, "#ff9cb4"), (1, 7, "#fffaf0"), (-5, 1, "#a9dfab"), (-11, -5, "#ffe9a6")),
        lump("M-11 -9C-14 -15 -6 -17 -4 -16C-3 -21 4 -21 5 -16C9 -18 14 -14 11 -9Z", "#fffaf0", k=0.15)
        + place(cup_flower("#ff9cb4", "#d0607f", "#ffc9d6"), 0, -16, 0.42),
    ),
}


def cluster_dots():
    return "".join(
        f'<circle cx="{x}" cy="{y}" r="2" fill="#ffb84a" stroke="#d9801c" stroke-width="1"/>'
        for x, y in ((-9, -11), (-4, -13), (6, -12), (10, -9), (2, -8))
    )


def pictures():
    from .goods import medicine
    from .gimmicks import mystery

    o = {f"item_{n}": centred(56, draw(), 1.12) for n, draw in (FLOWERS | DISHES).items()}
    return o | {"c_roulette_icon": centred(56, mystery(), 1.04), "syringe": centred(56, medicine(), 1.24)}
