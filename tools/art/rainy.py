"""The sky series: all that makes a rainy day a good day."""
from . import cat
from .draw import INK, fill, line, oval, place, solid, spark
from .iso import disc, post, rope, shadow
from .series import SERIES, motif

BLUE, PALE, DEEP, _ = SERIES["sky"]
CREAM, WOOD, WOOD_R = "#fff6e3", "#f0cb98", "#cf9a62"
CLOUD = "M-34 12C-50 12 -52 -8 -36 -11C-38 -30 -12 -36 -4 -22C8 -36 34 -28 30 -10C48 -10 48 12 32 12Z"
RAINBOW = ("#ff9f98", "#ffcf5c", "#93d8b8", "#8fcaee", "#bda4ea")


def cloud_rug():
    """A cloud to lie on, in its own puddle."""
    puddle = "M-104 4C-112 -26 -64 -34 -40 -44C0 -58 60 -50 84 -30C112 -18 112 18 84 28C52 52 -20 54 -58 42C-92 38 -104 22 -104 4Z"
    body = "M-66 18C-88 16 -86 -8 -66 -9C-66 -30 -34 -36 -20 -22C-6 -40 38 -38 42 -16C64 -24 88 -8 74 8C78 20 60 24 46 20C30 28 -46 28 -66 18Z"
    body = fill(body, "#fff") + fill("M-66 18C-46 28 30 28 46 20C60 24 78 20 74 8C60 14 44 10 34 14C10 20 -30 16 -48 12C-58 12 -66 8 -70 4C-78 6 -76 16 -66 18Z", "#dcebf6")
    face = line("M-24 0C-20 5 -14 5 -10 0M14 0C18 5 24 5 28 0M-2 7C0 10 4 10 6 7", DEEP, 3, 0.7)
    drops = "".join(
        place(motif("sky", 0, 0, 0.6, "#fff"), x, y).replace('fill="#fff"', 'fill="#fff" opacity=".8"')
        for x, y in ((-76, 22), (-30, 36), (30, 36), (78, 16), (-70, -20), (66, -26))
    )
    return fill(puddle, BLUE) + place(fill(puddle, PALE), 0, 0, 0.9) + drops + body + face


def parasol_table():
    """A table under an umbrella, for inside. One never knows."""
    canopy = (
        "M0 -150C44 -150 74 -126 78 -100C70 -108 58 -108 52 -98C44 -108 34 -108 26 -96C18 -106 8 -106 0 -95C-8 -106 -18"
        " -106 -26 -96C-34 -108 -44 -108 -52 -98C-58 -108 -70 -108 -78 -100C-74 -126 -44 -150 0 -150Z"
    )
    panels = fill("M0 -152C-20 -140 -28 -118 -26 -90L26 -90C28 -118 20 -140 0 -152Z", PALE) + "".join(
        fill(f"M0 -152C{s*44} -142 {s*56} -118 {s*52} -90L{s*84} -90L{s*84} -130Z", PALE) for s in (1, -1)
    )
    cups = "".join(
        place(solid("M-8 -6C-8 -9 8 -9 8 -6L6 6C4 9 -4 9 -6 6Z", c, oval(0, -6, 6, 2.2, "#c98a5a"), 2.8, shade=0.3), x, y)
        for x, y, c in ((-28, -34, CREAM), (26, -28, BLUE))
    )
    legs = "".join(post(x, -24, y, 5, WOOD, "") for x, y in ((-34, 8), (34, 8), (0, 22)))
    return (
        shadow(64, 30)
        + legs
        + disc(0, -30, 58, 7, CREAM, BLUE, oval(0, -30, 46, 22, PALE))
        + post(0, -140, -30, 3, WOOD, "")
        + cups
        + solid(canopy, BLUE, panels, 3.2, shade=0.35, shadecolour=DEEP, box=200)
        + place(f'<circle r="6" fill="{INK}"/><circle r="3.200" fill="#ffcf5c"/>', 0, -153)
    )


def boot():
    """A rubber boot that has been left out, and has taken root."""
    shape = (
        "M-20 -52C-20 -56 10 -56 10 -52L11 -22C20 -18 34 -16 36 -4C37 6 34 10 28 10L-16 10C-20 10 -22 8 -22 4Z"
    )
    leaf = "M0 0C-12 -8 -16 -26 -6 -44C8 -32 10 -12 0 0Z"
    leaves = "".join(
        place(solid(leaf, c, line("M0 -2C-4 -16 -5 -26 -6 -38", "#c9efc6", 2.2), 3 / k, shade=0.35, shadecolour="#2f8a58"), -5, -46, k, a)
        for a, k, c in ((-50, 0.8, "#5fb57c"), (50, 0.8, "#5fb57c"), (-20, 1, "#74c68b"), (24, 1.05, "#8bd69c"))
    )
    return (
        shadow(36, 15, 6, 6)
        + leaves
        + solid(
            shape,
            BLUE,
            fill("M-24 -56L14 -56L14 -44L-24 -44Z", PALE)
            + fill("M-26 3L40 3L40 12L-26 12Z", CREAM)
            + motif("sky", -5, -26, 0.7)
            + line("M22 -10C27 -9 30 -6 31 -2", "#fff", 3.4, 0.8),
            3.2,
            shade=0.35,
            shadecolour=DEEP,
        )
    )


def cloud_lamp():
    """Its rain is made of small lights."""
    strings = "".join(
        line(f"M{x} -106L{x} {y}", "#cfe0ec", 2) + place(solid("M0 -9C4 -3 6 0 6 3C6 7 3 9 0 9C-3 9 -6 7 -6 3C-6 0 -4 -3 0 -9Z", "#ffe793", "", 2.6, shade=0.2, shadecolour="#e0951f"), x, y + 4)
        for x, y in ((-24, -84), (-8, -66), (12, -80), (27, -70))
    )
    return (
        shadow(30)
        + disc(0, -2, 24, 7, PALE, BLUE)
        + post(0, -110, -2, 3.6, WOOD, "")
        + strings
        + place(
            solid(CLOUD, "#fbfdff", line("M-16 -4C-13 0 -9 0 -6 -4M8 -4C11 0 15 0 18 -4M-1 2C1 4 3 4 5 2", INK, 2.4) + oval(-18, 3, 4, 2.6, "#ff8f7a", 0.5) + oval(21, 3, 4, 2.6, "#ff8f7a", 0.5), 3.2, shade=0.3, shadecolour=DEEP),
            0,
            -114,
            1.06,
        )
    )


def paper_boat():
    """Folded out of yesterday's paper, with its captain."""
    words = "".join(line(f"M{x} {y}h{w}", "#c9bda8", 2.4) for x, y, w in ((-46, -6, 26), (-42, 2, 30), (16, -8, 28), (14, 0, 28), (12, 8, 20), (-34, 10, 22)))
    sailor = f'<g transform="translate(0 -40) scale(.46)">{cat.portrait("tuxedo", "happy", 7)}</g>'
    hat = place(solid("M-17 2L0 -20L17 2C8 6 -8 6 -17 2Z", CREAM, line("M-8 -4L8 -4", "#c9bda8", 2.2), 3, shade=0.2), -1, -66)
    return (
        shadow(66, 24, 0, 12)
        + solid("M0 -50L36 -10L-36 -10Z", "#f6ead2", "", 3.2, shade=0.3)
        + sailor
        + hat
        + solid("M-68 -26L-22 -14L0 -18L22 -14L68 -26L44 22C30 30 -30 30 -44 22Z", CREAM, words + fill("M0 -20L22 -14L0 34Z", "#e9d8b8", 0.6), 3.2, shade=0.25)
    )


def drop_seat():
    """A bean bag like a raindrop, fast asleep."""
    shape = "M2 -76C10 -56 40 -36 42 -8C43 10 26 18 0 18C-26 18 -43 10 -42 -8C-40 -36 -10 -52 2 -76Z"
    face = (
        line("M-19 -16C-15 -11 -9 -11 -5 -16M7 -16C11 -11 17 -11 21 -16M-1 -7C1 -4 4 -4 6 -7", INK, 2.8)
        + oval(-23, -8, 5, 3.2, "#ff8f7a", 0.5)
        + oval(25, -8, 5, 3.2, "#ff8f7a", 0.5)
    )
    return shadow(48, 21, 0, 6) + solid(
        shape, BLUE, fill("M-44 0C-20 16 20 16 44 0L44 24L-44 24Z", DEEP, 0.25) + line("M-27 -22C-25 -32 -19 -39 -13 -44", "#fff", 4.4, 0.85) + face, 3.2, shade=0.35, shadecolour=DEEP, light=0.5
    )


def rainbow_can():
    """Pours a rainbow. Nobody knows where one fills it up."""
    arcs = "".join(line(f"M38 -62C{66+i*3} {-72-i*5} {62+i*7} {-14} {58+i*5.4} 10", c, 6) for i, c in enumerate(reversed(RAINBOW)))
    spout = "M18 -22L40 -62"
    return place(
        shadow(34, 15, -8, 6)
        + shadow(18, 7, 68, 10)
        + arcs
        + line(spout, INK, 15)
        + line(spout, BLUE, 8.6)
        + rope("M-24 -46C-54 -48 -50 -2 -30 -6", PALE, 5)
        + rope("M-22 -48C-14 -74 12 -72 14 -46", PALE, 5)
        + solid("M-30 -46C-30 -52 22 -52 22 -46L24 4C22 12 -30 12 -32 4Z", BLUE, line("M-32 -36C-16 -30 8 -30 24 -36", PALE, 4) + motif("sky", -4, -12, 1), 3.2, shade=0.35, shadecolour=DEEP)
        + place(solid("M-10 -5L10 -5L8 5L-8 5Z", CREAM, "", 3), 40, -65, 1, 28),
        -18,
        0,
        0.9,
    )


def weather_cat():
    """Turns where the wind comes from, or where it smells of fish."""
    figure = "".join(
        (
            "M-28 0C-30 -16 -20 -20 -6 -18L10 -18C18 -18 20 -10 20 0L14 0L12 -8L-12 -8L-14 0Z",
            "M12 -12C8 -20 10 -30 14 -34L18 -28L26 -28L30 -34C34 -28 34 -16 28 -12C22 -8 16 -8 12 -12Z",
            "M-24 -8C-38 -12 -42 -28 -34 -38C-30 -42 -25 -38 -28 -34C-32 -26 -28 -18 -20 -14Z",
        )
    )
    arrow = rope("M-40 0L40 0", "#ffcf5c", 3) + solid("M36 -9L54 0L36 9Z", "#ffcf5c", "", 3, shade=0.3) + solid("M-52 -9L-38 -9L-32 0L-38 9L-52 9L-46 0Z", "#ff9f98", "", 3, shade=0.3)
    return (
        shadow(30)
        + disc(0, -2, 24, 9, PALE, BLUE)
        + post(0, -96, -4, 3.4, WOOD, "")
        + place(arrow, 0, -84, 0.86, -6)
        + place(solid(figure, "#6d5e68", "", 3, shade=0.3) + '<circle cx="25" cy="-22" r="1.800" fill="#ffe08f"/>', 0, -90, 0.95, -6)
        + spark(40, -128, 1)
    )


PIECES = {
    121: (cloud_rug, 3, 3),
    122: (parasol_table, 2, 2),
    123: (boot, 1, 1),
    124: (cloud_lamp, 1, 1),
    125: (paper_boat, 2, 1),
    126: (drop_seat, 1, 1),
    127: (rainbow_can, 1, 1),
    128: (weather_cat, 1, 1),
}
