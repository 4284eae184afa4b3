"""The strawberry series is a cake shop, and somebody has already been at the cream."""
from . import cat
from .draw import INK, fill, line, oval, place, solid
from .icons import paw
from .iso import at, block, disc, post, rope, shadow
from .series import SERIES, motif

RED, PINK, DEEP, _ = SERIES["strawberry"]
CREAM, SPONGE, LEAF = "#fff6e3", "#f3c88c", "#74c68b"
BERRY = "M0 11C-8 8 -12 0 -10 -5C-8 -10 8 -10 10 -5C12 0 8 8 0 11Z"


def berry(x, y, k=1, turn=0):
    seeds = "".join(oval(a, b, 1, 1.5, "#ffe9a6") for a, b in ((-5, -2), (0, 1), (5, -2), (-2, 6), (3, 5)))
    return place(
        solid(BERRY, "#ff6f66", seeds, 3 / k * 0.8, shade=0.35, shadecolour="#b8303a")
        + fill("M-8 -7C-4 -12 -2 -8 0 -13C2 -8 4 -12 8 -7C3 -4 -3 -4 -8 -7Z", LEAF),
        x,
        y,
        k,
        turn,
    )


def cake():
    """A round cushion like a cake; a paw has tasted it."""
    icing = (
        "M-38 -30C-38 -18 -33 -10 -29 -10C-25 -10 -25 -18 -21 -16C-16 -14 -17 -2 -11 -2C-5 -2 -7 -13 -1 -13C5 -13 3 0"
        " 10 -1C16 -2 14 -14 20 -15C25 -16 25 -8 30 -10C35 -12 38 -20 38 -30Z"
    )
    layers = line("M-40 2C-22 22 22 22 40 2", RED, 4) + f'<g clip-path="none">{fill(icing, PINK)}</g>'
    return (
        shadow(50, 24, 0, 4)
        + disc(0, 4, 46, 5, CREAM, "#e7cfa8")
        + disc(0, -30, 37, 30, PINK, SPONGE, layers + oval(0, -30, 37, 18.5, PINK) + place(paw("#fff"), 10, -28, 1.3))
        + berry(-20, -37, 0.8, -8)
        + berry(-7, -44, 0.8, 6)
        + berry(-12, -31, 0.72)
    )


def trolley():
    """Cakes on wheels, two tiles wide. A tail hangs from the lower board."""
    wheels = "".join(
        place(f'<circle r="8" fill="{INK}"/><circle r="4.600" fill="#ffcf5c"/>', x, y)
        for x, y in (at(-0.7, 0.25, -3), at(0.7, 0.25, -3), at(0.7, -0.2, -3))
    )
    legs = [at(-0.78, 0.28), at(0.78, 0.28), at(0.78, -0.28), at(-0.78, -0.28)]
    poles = [post(x, y - 62, y - 8, 2.4, "#ffe08f", "") for x, y in legs]
    x, y = at(-0.2, 0.1, 12)
    tail = "M0 0C12 2 20 10 16 22C14 28 22 30 24 25"
    tail = place(line(tail, INK, 13) + line(tail, "#ee9148", 7.4), x - 6, y + 8)
    sleeper = place(cat.portrait("marmalade", "closed", 8), x - 2, y - 6, 0.32)
    x, y = at(-0.42, 0, 68)
    glass = "M-18 6C-20 -24 20 -24 18 6Z"
    dome = place(
        fill(glass, "#e6f6fd", 0.8) + berry(0, -3, 1.05) + line(glass, INK, 3) + line("M-11 0C-12 -9 -8 -13 -4 -14", "#fff", 3)
        + f'<circle cy="-20" r="5" fill="{INK}"/><circle cy="-20" r="2.400" fill="#ffcf5c"/>',
        x,
        y,
    )
    x, y = at(0.42, 0, 70)
    buns = "".join(
        place(
            solid("M-10 4C-12 -8 12 -8 10 4C6 7 -6 7 -10 4Z", c, line("M-11 1C-4 4 4 4 11 1", "#fff6e3", 3), 2.8, shade=0.3),
            x + a,
            y + b,
            0.95,
        )
        for a, b, c in ((-11, -3, "#a9dcc0"), (11, 2, "#ffcf5c"), (0, -13, RED))
    )
    return (
        shadow(64, 26)
        + poles[3]
        + wheels
        + block(0, 0, 1.7, 0.7, 6, CREAM, PINK, RED, up=6)
        + sleeper
        + "".join(poles[:3])
        + tail
        + block(0, 0, 1.75, 0.75, 6, CREAM, PINK, RED, up=60)
        + dome
        + buns
    )


def jam():
    """A jar as big as a cat."""
    jar = "M-30 -62C-36 -58 -38 -52 -38 -44L-36 2C-35 12 35 12 36 2L38 -44C38 -52 36 -58 30 -62Z"
    inside = (
        fill("M-40 -46C-20 -38 16 -54 40 -44L40 20L-40 20Z", "#e8505a")
        + fill("M-40 -46C-20 -38 16 -54 40 -44L40 -39C16 -49 -20 -33 -40 -41Z", "#ff8f92")
        + "".join(oval(x, y, 2, 2.6, "#ffd98a") for x, y in ((-24, -20), (-12, -4), (22, -26), (12, 2), (28, -8), (-28, 0)))
        + rectangle(-17, -32, 34, 26)
        + place(motif("strawberry", 0, 0, 0.8, RED), 0, -19)
        + line("M-29 -36L-28 -10", "#fff", 4, 0.7)
    )
    lid = "M-36 -64C-38 -76 -30 -82 0 -82C30 -82 38 -76 36 -64C30 -58 24 -62 18 -60C12 -57 6 -61 0 -59C-6 -57 -12 -61 -18 -60C-24 -58 -30 -60 -36 -64Z"
    checks = "".join(line(f"M{x} -84L{x} -54", "#fff", 5, 0.65) for x in range(-30, 36, 12)) + "".join(
        line(f"M-40 {y}L40 {y}", "#fff", 4, 0.65) for y in (-78, -68)
    )
    return (
        shadow(44, 19, 0, 6)
        + solid(jar, "#f4fbff", inside, 3.2, shade=0.25, shadecolour="#7a2030")
        + solid(lid, RED, checks, 3.2, shade=0.25)
        + rope("M-31 -62C-12 -56 12 -56 31 -62", "#ffe08f", 2)
    )


def rectangle(x, y, w, h, colour=CREAM):
    return f'<rect x="{x}" y="{y}" width="{w}" height="{h}" rx="6" fill="{colour}"/>'


def armchair():
    """You sit in a strawberry. Cats say it is theirs."""
    back = "M0 -4C-44 -8 -60 -46 -46 -72C-34 -90 34 -90 46 -72C60 -46 44 -8 0 -4Z"
    seeds = "".join(
        f'<ellipse cx="{x}" cy="{y}" rx="2.400" ry="3.600" fill="#ffe9a6"/>'
        for x, y in ((-32, -62), (-12, -66), (10, -62), (32, -64), (-38, -44), (-20, -46), (22, -44), (40, -42))
    )
    leaves = "M-34 -80C-24 -98 -14 -84 0 -100C14 -84 24 -98 34 -80C24 -66 14 -78 0 -66C-14 -78 -24 -66 -34 -80Z"
    arm = "M-12 -18C-12 -28 12 -28 12 -18L11 12C10 20 -10 20 -11 12Z"
    seat = "M-36 -14C-36 -26 36 -26 36 -14L36 12C30 24 -30 24 -36 12Z"
    return (
        shadow(66, 30, 0, 4)
        + solid(back, "#ff7f78", seeds, 3.4, shade=0.35, shadecolour="#b8303a", box=200)
        + solid(leaves, LEAF, line("M0 -94L0 -74", "#c9efc6", 2.6), 3.2, shade=0.3, shadecolour="#2f8a58")
        + place(solid(seat, CREAM, fill("M-40 0C-20 10 20 10 40 0L40 30L-40 30Z", PINK) + motif("strawberry", 0, 13, 0.5), 3.2, shade=0.3), 0, 0)
        + place(solid(arm, "#ff7f78", oval(0, -18, 11, 6, "#ffab9f"), 3.2, shade=0.3, shadecolour="#b8303a"), -46, 2)
        + place(solid(arm, "#ff7f78", oval(0, -18, 11, 6, "#ffab9f"), 3.2, shade=0.3, shadecolour="#b8303a"), 46, 2)
    )


PIECES = {115: (cake, 1, 1), 116: (trolley, 2, 1), 117: (jam, 1, 1), 118: (armchair, 2, 2)}
