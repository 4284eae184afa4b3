"""Kitchens and planters."""
from .draw import INK, fill, line, oval, place, solid
from .icons import HEART
from .iso import at, block, disc, poly, post, rope, shadow
from .series import motif
from .tube import f

WOOD, WOOD_L, WOOD_R = "#f0cb98", "#e2b27a", "#cf9a62"


def planter(kind):
    """Flowers grow in them: a box, a raised bed, a tub. What grows is drawn by the game on top."""
    if kind == "box":
        return (
            shadow(70)
            + block(0, 0, 1.5, 1.5, 22, "#8d6248", "#fff3da", "#f0dcb8", inside=soil(1.5, 22, "#fff8ea"))
            + brand(-29.6, 6, "#ff8f7a")
        )
    if kind == "bed":
        return shadow(70) + block(
            0, 0, 1.6, 1.6, 16, "#8d6248", WOOD_L, WOOD_R, inside=soil(1.6, 16, WOOD) + planks(1.6, 16)
        )
    o = disc(
        0,
        -26,
        52,
        30,
        "#c98d5e",
        "#b97f52",
        "".join(line(f"M{x} -20L{x*.98} 40", "#9c6640", 2) for x in range(-45, 50, 15))
        + line("M-54 2 C-40 34 40 34 54 2", "#8d97a8", 6),
        shade=0.3,
    )
    return shadow(62, 30, 0, 6) + o + oval(0, -25, 43, 20, "#8d6248") + oval(0, -22, 38, 16, "#7a523b")


def soil(n, h, edge):
    a = n / 2 - 0.12
    return (
        f'<path d="{poly(at(-n/2, n/2, h), at(-n/2, -n/2, h), at(n/2, -n/2, h), at(n/2, n/2, h))}" fill="{edge}"/>'
        f'<path d="{poly(at(-a, a, h), at(-a, -a, h), at(a, -a, h), at(a, a, h))}" fill="#8d6248"/>'
        + "".join(
            line("M{} {}L{} {}".format(*map(f, (*at(-a + 0.1, q, h - 1), *at(a - 0.1, q, h - 1)))), "#6f4a36", 3)
            for q in (-a * 0.55, 0, a * 0.55)
        )
    )


def planks(n, h):
    a = n / 2
    return "".join(
        line("M{} {}L{} {}".format(*map(f, (*at(*p, h / 2), *at(*q, h / 2)))), "#b98350", 2, 0.6)
        for p, q in (((-a, a), (a, a)), ((a, a), (a, -a)))
    )


def brand(x, y, colour):
    """A heart painted on the left side of a box."""
    return f'<g transform="matrix(1 .5 0 1 {x} {y})">{place(fill(HEART, colour), 0, -2, .5)}</g>'


def kitchen(kind):
    if kind == "stove":
        body = block(0, 0, 1.6, 1.6, 46, "#fff6e3", "#ffb9aa", "#ff9c88")
        door = (
            '<g transform="matrix(1 .5 0 1 -31 -6)"><rect x="-17" y="-9" width="34" height="27" rx="5"'
            f' fill="{INK}"/><rect x="-13" y="-5" width="26" height="17" rx="3" fill="#ffcf5c"/><path d="M-10 12 C-8 2'
            ' -4 4 -2 -1 C3 3 8 4 9 12Z" fill="#ff8f5a"/></g>'
        )
        knobs = (
            '<g transform="matrix(1 -.5 0 1 31 -10)">'
            + "".join(
                f'<circle cx="{x}" cy="0" r="4.6" fill="{INK}"/><circle cx="{x}" cy="-.5" r="2.6" fill="#fff6e3"/>'
                for x in (-13, 0, 13)
            )
            + "</g>"
        )
        pot = (
            place(
                solid(
                    "M-25 -14 C-25 -20 25 -20 25 -14 L22 8 C20 16 -20 16 -22 8Z",
                    "#8fcaee",
                    line("M-24 -6 C-14 2 14 2 24 -6", "#cfe9f8", 3),
                    3.2,
                    shade=0.4,
                    shadecolour="#4f93c4",
                ),
                0,
                -66,
            )
            + place(solid("M-25 0 C-22 -13 22 -13 25 0 C16 6 -16 6 -25 0Z", "#cfe9f8", "", 3.2, shade=0.3), 0, -82)
            + place(solid("M-5 0 C-5 -7 5 -7 5 0 C5 4 -5 4 -5 0Z", "#ff8f7a", "", 2.8), 0, -95)
        )
        return shadow(72) + body + door + knobs + oval(0, -55, 30, 12, "#e3c79c") + pot
    if kind == "oven":
        d = "M-62 8 C-66 -66 -34 -84 0 -84 C34 -84 66 -66 62 8 C46 32 -46 32 -62 8Z"
        bricks = "".join(
            line(f"M{x} {y}q10 5 20 0", "#e3b48a", 2.4)
            for x, y in ((-48, -34), (-30, -58), (10, -66), (32, -44), (38, -14), (-56, -8))
        )
        mouth = (
            f'<path d="M-26 14 L-26 -14 C-26 -40 26 -40 26 -14 L26 14 C14 20 -14 20 -26 14Z" fill="{INK}"/><path'
            ' d="M-19 12 L-19 -13 C-19 -32 19 -32 19 -13 L19 12 C10 17 -10 17 -19 12Z" fill="#8a4a32"/><path d="M-15'
            ' 14 C-13 -6 -6 -2 -3 -14 C4 -4 12 -4 14 14Z" fill="#ff8f5a"/><path d="M-7 15 C-6 4 -2 4 0 -2 C3 4 6 6 7'
            ' 15Z" fill="#ffdf7a"/>'
        )
        return (
            shadow(76, 34, 0, 8)
            + place(
                solid(
                    "M-11 -24 L11 -24 L11 10 L-11 10Z",
                    "#e3a98c",
                    line("M-12 -12 L12 -12 M-12 -1 L12 -1", "#c98467", 2),
                    3.2,
                    shade=0.3,
                ),
                24,
                -82,
            )
            + solid(d, "#fbe0c0", bricks + mouth, 3.2, shade=0.3, box=200)
        )
    counter = block(0, 0, 1.6, 1.6, 40, "#fff6e3", "#d4ecda", "#b4dcc2")
    roof = "".join(
        f'<path d="M{x} -128 L{x+17} -128 L{x*1.18+20} -104 C{x*1.18+20} -94 {x*1.18} -94 {x*1.18} -104Z" fill="{c}"/>'
        for x, c in zip(range(-51, 51, 17), ("#7fd1a6", "#fff6e3") * 3)
    )
    pots = (
        place(
            solid(
                "M-15 -8 C-15 -14 15 -14 15 -8 C18 4 12 12 0 12 C-12 12 -18 4 -15 -8Z",
                "#fff6e3",
                motif("mint", 0, 1, 0.6, "#7fd1a6"),
                3,
                shade=0.25,
            ),
            -12,
            -52,
        )
        + place(rope("M0 0 C7 0 7 9 0 9", "#fff6e3", 2), 4, -56)
        + place(solid("M-8 -6 L8 -6 L6 6 C4 9 -4 9 -6 6Z", "#ffb9aa", "", 3, shade=0.3), 24, -46)
    )
    return (
        shadow(72)
        + post(-56, -112, -6, 4, WOOD, "")
        + post(56, -112, -6, 4, WOOD, "")
        + counter
        + brand(-31, -2, "#7fd1a6")
        + pots
        + solid(
            (
                "M-54 -128 L54 -128 L66 -104 C66 -92 44 -92 42 -101 C40 -92 22 -92 20 -101 C18 -92 2 -92 0 -101 C-2 -92"
                " -18 -92 -20 -101 C-22 -92 -40 -92 -42 -101 C-44 -92 -66 -92 -66 -104Z"
            ),
            "#fff6e3",
            roof,
            3.2,
            shade=0.2,
            box=200,
        )
    )
