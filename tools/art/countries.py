"""Landmarks of the map's further countries: snow, cherry trees, mushrooms, autumn, reeds and stars. Each is drawn round the middle
of its foot, like those of the first two."""
import math
from .blocks import toy
from .draw import INK, fill, line, oval, part, place, solid, spark
from .guests import snail
from .icons import HEART, STAR, paw
from .screens import cat, cloud, head, tree

SOFT = "#8fa9bd"  # the line of what is made of snow


def water(rx, ry, rim, colour, light):
    d = (
        f"M{-rx} 2C{-rx} {-ry*.9:.0f} {-rx*.3:.0f} {-ry*1.1:.0f} {rx*.2:.0f} {-ry}C{rx*.8:.0f} {-ry*.9:.0f} {rx*1.05:.0f}"
        f" {-ry*.4:.0f} {rx} 4C{rx*.9:.0f} {ry} {rx*.2:.0f} {ry*1.05:.0f} {-rx*.3:.0f} {ry}C{-rx*.8:.0f} {ry*.9:.0f} {-rx} {ry*.6:.0f} {-rx} 2Z"
    )
    return place(fill(d, rim), 0, 0, 1.09) + fill(d, colour) + place(fill(d, light), -3, -2, 0.78)


# ---- snow ----
def fir(k=1):
    o = oval(0, 1, 24, 6, "#a9c9da", 0.6) + fill("M-5 1V-14H5V1Z", "#b98a62")
    for y, w in ((0, 30), (-22, 25), (-42, 18)):
        o += fill(
            (
                f"M0 {y-44}C6"
                f" {y-30} {w*.7:.0f} {y-18} {w} {y-9}C{w*.4:.0f} {y-4} {-w*.4:.0f} {y-4} {-w} {y-9}C{-w*.7:.0f} {y-18} -6"
                f" {y-30} 0 {y-44}Z"
            ),
            "#8fc4ba",
        )
        o += fill(
            (
                f"M0 {y-44}C6 {y-32} {w*.5:.0f} {y-24} {w*.62:.0f} {y-20}C{w*.3:.0f} {y-26} {w*.1:.0f} {y-16} 0"
                f" {y-21}C{-w*.2:.0f} {y-15} {-w*.3:.0f} {y-25} {-w*.62:.0f} {y-20}C{-w*.5:.0f} {y-24} -6 {y-32} 0"
                f" {y-44}Z"
            ),
            "#ffffff",
        )
    return place(o, 0, 0, k)


def snowman():
    """Somebody gave it ears."""
    o = oval(0, 2, 40, 9, "#a9c9da", 0.6)
    o += part("M-30 -14C-32 -42 32 -42 30 -14C28 4 -28 4 -30 -14Z", "#ffffff", 2.6, SOFT)
    o += part(
        "M-18 -74L-20 -92C-20 -95 -17 -95 -15 -93L-4 -82M18 -74L20 -92C20 -95 17 -95 15 -93L4 -82", "#ffffff", 2.6, SOFT
    )
    o += part("M-23 -58C-25 -86 25 -86 23 -58C21 -38 -21 -38 -23 -58Z", "#ffffff", 2.6, SOFT)
    o += line("M-28 -28L-50 -44M-44 -40L-52 -38M28 -28L50 -42M44 -38L46 -48", "#a9774c", 3.4)
    o += f'<circle cx="-8" cy="-63" r="2.8" fill="{INK}"/><circle cx="8" cy="-63" r="2.8" fill="{INK}"/>' + line(
        "M-6 -53Q-3 -50 0 -53Q3 -50 6 -53", INK, 2.2
    )
    o += (
        fill("M-3 -58H3L0 -55Z", "#ff8f7a")
        + '<circle cy="-22" r="2.6" fill="#8a6f5c"/><circle cy="-10" r="2.6" fill="#8a6f5c"/>'
    )
    return o + part(
        "M-22 -44C-10 -36 10 -36 22 -44L23 -36C10 -28 -10 -28 -23 -36ZM8 -34L18 -36L22 -14L11 -12Z",
        "#ff9c88",
        2.2,
        "#b5604e",
    )


def ice():
    """Four paws, no brakes."""
    o = water(96, 36, "#c2dcea", "#bfe3f4", "#dcf2fb") + line(
        "M-70 8C-40 -10 10 -8 40 10M-50 18C-20 26 20 26 54 -2M-20 -20C0 -26 30 -26 56 -18", "#ffffff", 2.6
    )
    return o + cat("run-a", "snow", 0, 8, 0.42) + line("M40 -6h16M44 2h20", "#ffffff", 3)


def cocoa():
    """A hut with something warm."""
    o = (
        oval(0, 2, 62, 11, "#a9c9da", 0.6)
        + part("M-46 2V-54H46V2Z", "#e6b98a")
        + "".join(line(f"M-45 {y}H45", "#d2a070", 2) for y in (-42, -12))
    )
    o += (
        part("M-28 -12V-44H28V-12Z", "#fff0c4")
        + '<clipPath id="co"><path d="M-27 -13V-43H27V-13Z"/></clipPath>'
        + f'<g clip-path="url(#co)">{head("purr-a", "latte", 0, -21, .34)}</g>'
    )
    o += part("M-34 -12H34V-5H-34Z", "#fff6e3", 2)
    o += part(
        (
            "M-60 -50L-40 -82H40L60 -50C56 -44 50 -52 44 -46C38 -40 30 -52 22 -46C14 -40 8 -50 0 -46C-8 -42 -14 -50 -22"
            " -46C-30 -40 -38 -52 -44 -46C-50 -42 -56 -46 -60 -50Z"
        ),
        "#ffffff",
        2.4,
        SOFT,
    )
    cup = (
        part("M-13 -8H13L10 12H-10Z", "#ff9c88", 2.4, "#b5604e")
        + part("M12 -4C22 -6 22 8 11 7", "none", 3, "#b5604e")
        + line("M-5 -13C-9 -19 -1 -21 -5 -27M5 -13C1 -19 9 -21 5 -27", "#ffffff", 3.4)
    )
    return o + place(cup, 0, -94, 1.05)


def igloo():
    o = oval(0, 2, 58, 11, "#a9c9da", 0.6) + part("M-52 0C-54 -66 54 -66 52 0C36 6 -36 6 -52 0Z", "#f4fafd", 2.6, SOFT)
    o += line(
        "M-50 -18C-30 -14 30 -14 50 -18M-42 -36C-20 -32 20 -32 42 -36M-14 -50V-34M16 -50V-34M-30 -34V-17M32 -34V-17",
        "#cfe0ea",
        2.4,
    )
    o += (
        part("M-24 3V-18C-24 -38 24 -38 24 -18V3Z", "#7d93b8", 2.6, SOFT)
        + '<clipPath id="ig"><path d="M-23 2V-18C-23 -36 23 -36 23 -18V2Z"/></clipPath>'
    )
    return o + f'<g clip-path="url(#ig)">{head("look-a", "pointed", 0, -8, .34)}</g>'


# ---- cherry trees ----
def cherry(k=1):
    o = oval(4, 2, 56, 10, "#eab4bf", 0.6) + "".join(
        fill(f"M{x} {y}c3 -3 6 0 3 3c-2 2 -5 0 -3 -3Z", "#ffdfe6")
        for x, y in ((-40, 0), (-20, 6), (16, 5), (40, -1), (2, 9))
    )
    o += fill(
        "M-7 2C-3 -14 -12 -30 -24 -42L-18 -46C-8 -38 -2 -30 2 -24C6 -34 14 -42 24 -46L28 -41C16 -34 8 -20 10 2Z",
        "#b07f62",
    )
    o += fill(
        (
            "M-50 -44C-68 -58 -52 -82 -34 -78C-34 -104 4 -112 14 -92C36 -100 60 -78 46 -58C52 -40 28 -32 14 -40C0 -30"
            " -20 -32 -26 -38C-36 -34 -46 -38 -50 -44Z"
        ),
        "#f6b3c5",
    )
    o += fill(
        "M-42 -56C-48 -70 -34 -76 -24 -72C-22 -90 2 -96 10 -84C-4 -82 -14 -74 -16 -60C-26 -52 -36 -50 -42 -56Z",
        "#fbd0db",
    )
    return place(
        o
        + "".join(
            f'<circle cx="{x}" cy="{y}" r="3.4" fill="#ffeaf0"/>'
            for x, y in ((-30, -62), (-4, -82), (24, -74), (34, -54), (4, -52), (-16, -46))
        ),
        0,
        0,
        k,
    )


def tea_time():
    """Under the red umbrella."""
    o = oval(0, 4, 74, 13, "#eab4bf", 0.6) + line("M-2 0V-78", "#b98a62", 4.4)
    o += part(
        "M-64 -66C-40 -104 36 -104 60 -66C40 -74 20 -74 -2 -70C-24 -74 -44 -74 -64 -66Z", "#f0806c", 2.6, "#a8503f"
    ) + line("M-2 -94V-70M-2 -94C-20 -88 -32 -78 -36 -71M-2 -94C16 -88 28 -78 32 -71", "#ffb3a2", 2.4)
    o += part("M-50 -6L-4 -18L50 -4L4 10Z", "#f0806c", 2.4, "#a8503f") + part(
        "M-50 -6V-1L4 15L50 1V-4L4 10Z", "#d0604e", 2, "#a8503f"
    )
    o += cat("purr-a", "calico", -32, 2, 0.36, True) + cat("purr-a", "soot", 40, 4, 0.36)
    cup = part("M-6 -5H6L4 4H-4Z", "#a9dcc0", 1.8, "#5c9c7c")
    return o + place(cup, 0, -6) + place(cup, 10, 0)


def bridge():
    """Over the carps."""
    o = water(92, 34, "#e8c4bc", "#9fd8ec", "#bce6f4")
    fish = "M-12 0C-6 -7 4 -6 8 -1L14 -6V6L8 1C4 6 -6 6 -12 0Z"
    o += "".join(
        f'<path d="{fish}" fill="{c}" transform="translate({x} {y}) rotate({a})"/>'
        for x, y, a, c in ((-54, 14, 14, "#ff8f7a"), (50, 18, 190, "#fff6e3"), (-10, 24, -8, "#ffb35c"))
    )
    o += part("M-74 4C-44 -46 44 -46 74 4L62 8C36 -28 -36 -28 -62 8Z", "#f0806c", 2.4, "#a8503f")
    o += "".join(
        line(f"M{x} {y}V{y-22}", "#a8503f", 5.4) + line(f"M{x} {y}V{y-22}", "#f0806c", 2.6)
        for x, y in ((-66, 0), (-36, -23), (0, -32), (36, -23), (66, 0))
    )
    return (
        o
        + line("M-68 -20C-40 -58 40 -58 68 -20", "#a8503f", 6)
        + line("M-68 -20C-40 -58 40 -58 68 -20", "#ff9c88", 3)
        + cat("stand", "peach", 4, -29, 0.32)
    )


def carps():
    """Streamers in the wind."""
    o = (
        oval(0, 2, 20, 5, "#eab4bf", 0.6)
        + line("M0 0V-118", "#b98a62", 4.4)
        + '<circle cy="-120" r="5" fill="#ffcf5c" stroke="#b98a62" stroke-width="2"/>'
    )
    d = "M0 -9C20 -16 44 -12 56 -8L70 -14L66 0L70 13L56 7C44 12 20 16 0 9Z"
    for y, c, l, k in (
        (-104, "#7fa9d8", "#c9dff5", 1),
        (-78, "#ff9c88", "#ffd9cf", 0.86),
        (-56, "#a9dcc0", "#e2f5ea", 0.7),
    ):
        body = (
            part(d, c, 2.4, "#7a6a72")
            + "".join(line(f"M{x} -9q7 9 0 18", l, 3) for x in (22, 32, 42))
            + f'<circle cx="9" cy="-1" r="5" fill="#fff"/><circle cx="9" cy="-1" r="2.4" fill="{INK}"/>'
        )
        o += place(body, 2, y, k, 6)
    return o


def stone_lamp():
    """Its roof has ears, too."""
    s, e = "#d5cdd0", "#9a8f96"
    o = (
        oval(0, 2, 24, 6, "#eab4bf", 0.6)
        + part("M-16 2L-12 -6H12L16 2Z", s, 2.2, e)
        + part("M-6 -6V-26H6V-6Z", s, 2.2, e)
        + part("M-14 -26H14V-46H-14Z", "#fff0b8", 2.2, e)
    )
    return (
        o
        + place(f'<path d="{HEART}" fill="#ff9c88"/>', 0, -35, 0.46)
        + part("M-24 -44C-18 -50 -16 -58 -18 -68L-6 -58H6L18 -68C16 -58 18 -50 24 -44Z", s, 2.2, e)
    )


# ---- mushrooms ----
def mushroom(k=1, cap="#b394dd", dot="#f3ecfc", glow=False):
    o = oval(0, 1, 26, 6, "#a894cf", 0.5) + (oval(0, -22, 44, 34, "#ffffff", 0.4) if glow else "")
    o += fill("M-8 1C-11 -12 -7 -22 -7 -26H7C7 -22 11 -12 8 1C4 4 -4 4 -8 1Z", "#fff6e8")
    o += fill("M-28 -22C-30 -54 30 -54 28 -22C16 -16 -16 -16 -28 -22Z", cap) + fill(
        "M-22 -27C-20 -44 -6 -46 2 -45C-8 -40 -14 -34 -14 -25C-18 -24 -21 -25 -22 -27Z", "#ffffff", 0.35
    )
    return place(
        o
        + "".join(
            f'<ellipse cx="{x}" cy="{y}" rx="{r}" ry="{r*.8:.1f}" fill="{dot}"/>'
            for x, y, r in ((-14, -28, 4), (3, -37, 5), (17, -27, 3.6))
        ),
        0,
        0,
        k,
    )


def cap_house():
    """Somebody lives in it, upstairs."""
    o = oval(0, 3, 60, 11, "#a894cf", 0.5) + part(
        "M-36 2C-44 -22 -30 -44 -30 -60H30C30 -44 44 -22 36 2C20 8 -20 8 -36 2Z", "#fff6e8"
    )
    o += part("M-13 5V-18C-13 -34 13 -34 13 -18V5Z", "#8fcfb0", edge="#5c9c7c") + place(paw("#fff6e3"), 0, -10, 0.7)
    o += part("M-78 -54C-84 -132 84 -132 78 -54C48 -38 -48 -38 -78 -54Z", "#f0806c", 2.8, "#a8503f")
    o += "".join(
        oval(x, y, rx, ry, "#fff1dc")
        for x, y, rx, ry in ((-50, -68, 10, 8), (48, -66, 9, 7), (-24, -100, 8, 6), (34, -98, 10, 7.5))
    )
    o += (
        '<circle cy="-74" r="17" fill="#ffe6a8" stroke="#b98a62" stroke-width="2.6"/><clipPath id="mh"><circle cy="-74"'
        ' r="15.500"/></clipPath>'.replace("500", "5")
    )
    return (
        o
        + f'<g clip-path="url(#mh)">{head("look-a", "calico", 0, -70, .24)}</g>'
        + part("M30 -112V-130H42V-106", "#e0b07c", 2.2)
    )


def lamps():
    """They shine at night, and also by day."""
    return (
        mushroom(0.9, "#ffcf7a", "#fff6d8", True)
        + place(mushroom(0.6, "#8fd6c4", "#effaf6", True), -40, 6)
        + place(mushroom(0.7, "#f6a8c0", "#ffeef3", True), 38, 5)
    )


def snail_post():
    """It will arrive. Some day."""
    letter = solid(
        "M-13 -9H13V9H-13Z",
        "#fffaf0",
        line("M-13 -9L0 2L13 -9", "#d9c3a0", 2.2) + place(fill(HEART, "#ff6f66"), 0, 3, 0.3),
        2.4,
        shade=0.1,
    )
    return (
        oval(0, 1, 32, 6, "#a894cf", 0.5)
        + place(snail(), 0, -21, 1.05)
        + place(letter, 8, -50, 1, -8)
        + line("M-42 2h-12M-46 -6h-14", "#ffffff", 2.6, 0.8)
    )


def cap_bed():
    """The softest of all."""
    return place(mushroom(1.7, "#a9a2e6", "#eceafc"), 0, 0) + cat("sleep-a", "dusk", 4, -70, 0.42)


# ---- autumn ----
def maple(k=1, c="#ee9a5c", c2="#f7ba84"):
    return place(
        tree(0, 0, 0.98, c, c2)
        + "".join(place(leaf_shape("#e27a4a"), x, y, 0.5, a) for x, y, a in ((-30, 2, 20), (26, 4, -30), (10, -1, 80))),
        0,
        0,
        k,
    )


def leaf_shape(c):
    return fill("M0 12L-2 4L-10 6L-8 0L-14 -5L-7 -6L-6 -13L0 -8L6 -13L7 -6L14 -5L8 0L10 6L2 4Z", c)


def heap():
    """A heap of leaves, with a tail."""
    o = oval(0, 4, 62, 11, "#dba873", 0.6) + fill(
        "M-58 4C-56 -16 -34 -42 0 -44C34 -42 56 -16 58 4C36 12 -36 12 -58 4Z", "#e58a52"
    )
    o += (
        line("M34 -30C46 -44 40 -58 50 -70", INK, 14)
        + line("M34 -30C46 -44 40 -58 50 -70", "#ffa24d", 8)
        + line("M47 -62L50 -70", "#fff1dc", 8)
    )
    colours = ("#f0a45e", "#ffcf7a", "#d96c46", "#f7ba84", "#e8924f")
    for i in range(26):
        t = i / 26
        x, y = 104 * t - 52, -4 - (i * 0.618 % 1) * 36 * math.sin(math.pi * t)
        o += place(leaf_shape(colours[i % 5]), x, y, 0.72, i * 47)
    return o + place(head("look-a", "marmalade", 0, 0, 0.3), -22, -34) + place(leaf_shape("#ffcf7a"), -30, -54, 0.6, 20)


def pumpkins():
    def one(x, y, k, face=True):
        o = part(
            "M-30 -2C-38 -30 -18 -40 0 -36C18 -40 38 -30 30 -2C20 6 -20 6 -30 -2Z", "#f5a04e", 2.6, "#b5683a"
        ) + line("M-14 -34C-22 -22 -20 -6 -14 1M14 -34C22 -22 20 -6 14 1", "#dd8338", 2.4)
        o += part("M-3 -36C-4 -44 2 -48 8 -48L9 -43C5 -42 4 -40 4 -36Z", "#7fb56f", 2, "#5a8a52")
        if face:
            o += part("M-22 -32L-24 -46L-10 -37ZM22 -32L24 -46L10 -37Z", "#f5a04e", 2.2, "#b5683a") + line(
                "M-13 -18Q-9 -23 -5 -18M5 -18Q9 -23 13 -18M-5 -9Q-2.500 -6 0 -9Q2.500 -6 5 -9".replace("500", "5"),
                INK,
                2.4,
            )
        return place(o, x, y, k)

    return oval(0, 4, 66, 10, "#dba873", 0.6) + one(34, -4, 0.8, False) + one(-24, 0, 1) + one(18, 5, 0.56)


def campfire():
    """Sausages for two."""
    o = oval(0, 6, 78, 13, "#dba873", 0.6) + oval(0, -12, 50, 34, "#ffe08a", 0.45)
    o += line("M-20 4L20 -4M-20 -4L20 4", "#7a5238", 9) + line("M-20 4L20 -4M-20 -4L20 4", "#a9774c", 5)
    o += fill(
        "M0 -46C14 -30 22 -18 14 -4C8 4 -8 4 -14 -4C-22 -18 -10 -24 -8 -32C-4 -28 -2 -36 0 -46Z", "#ff8f5a"
    ) + fill("M1 -28C8 -18 10 -10 6 -3C3 1 -5 1 -7 -4C-10 -12 -2 -16 1 -28Z", "#ffe08a")
    o += cat("purr-a", "tuxedo", -50, 6, 0.42, True) + cat("look-a", "toast", 52, 6, 0.42)
    return (
        o
        + line("M-34 -18L-12 -32M34 -18L14 -32", "#a9774c", 2.6)
        + "".join(
            place(solid("M-8 0C-8 -5 8 -5 8 0C8 5 -8 5 -8 0Z", "#e07a5a", "", 2), x, -35, 0.9, a)
            for x, a in ((-8, -32), (10, 32))
        )
    )


def kite():
    """Held by nobody knows whom."""
    o = line("M0 26C-10 50 14 66 -4 92", "#b98a62", 1.8) + "".join(
        place(solid("M0 0L-9 -5V5ZM0 0L9 -5V5Z", c, "", 2), x, y, 0.9, a)
        for x, y, c, a in ((-4, 44, "#ffcf5c", 30), (3, 62, "#8fcaee", -20), (-1, 80, "#ff9c88", 26))
    )
    ears = "M-20 -16L-24 -36L-6 -28ZM20 -16L24 -36L6 -28Z"
    return o + solid(
        ["M0 -34L28 -4L0 28L-28 -4Z", ears],
        "#ff9c88",
        fill("M0 -40V40H40V-40Z", "#ffb9aa")
        + line("M-12 -6Q-8 -11 -4 -6M4 -6Q8 -11 12 -6M-4 3Q-2 6 0 3Q2 6 4 3", INK, 2.4),
        2.6,
        shade=0.2,
    )


# ---- reeds ----
def reeds(k=1):
    o = oval(0, 1, 24, 5, "#8cc4b2", 0.7)
    o += "".join(
        line(f"M{x} 0C{x+a} -16 {x+a*2} -30 {x+a*3} -{h}", c, 3.4)
        for x, a, h, c in (
            (-14, -2, 44, "#7fb9a2"),
            (-6, 1, 58, "#8cc9a8"),
            (4, 2, 50, "#7fb9a2"),
            (12, 3, 38, "#8cc9a8"),
        )
    )
    return place(
        o
        + "".join(
            part(
                f"M{x-3.4} {y}C{x-3.4} {y-14} {x+3.4} {y-14} {x+3.4} {y}C{x+3.4} {y+5} {x-3.4} {y+5} {x-3.4} {y}Z",
                "#b98350",
                1.8,
                "#8a5f3c",
            )
            for x, y in ((-20, -42), (-3, -56), (10, -48))
        ),
        0,
        0,
        k,
    )


def mill():
    """The wheel is a picture of its own."""
    o = (
        oval(0, 3, 72, 11, "#8cc4b2", 0.7)
        + part("M-40 2V-56L0 -94L40 -56V2Z", "#fff6e3")
        + "".join(
            line(f"M{x} {y}h{w}", "#f1ddba", 2.6)
            for x, y, w in ((-34, -12, 14), (14, -26, 16), (-30, -44, 12), (18, -52, 14))
        )
    )
    o += (
        part("M-52 -58L0 -104L52 -58L42 -50L0 -88L-42 -50Z", "#8fb8e0", 2.6, "#5a7fa5")
        + part("M-11 2V-20C-11 -34 11 -34 11 -20V2Z", "#e0b07c")
        + '<circle cy="-56" r="12" fill="#ffe6a8" stroke="#b98a62" stroke-width="2.4"/>'
    )
    return (
        o
        + '<clipPath id="ml"><circle cy="-56" r="11"/></clipPath><g'
        f' clip-path="url(#ml)">{head("purr-a", "spotted", 1, -52, .17)}</g>'
    )


def mill_wheel():
    """Turns round its middle."""
    o = "".join(
        f'<g transform="rotate({a})">{part("M-6 -46H6V-30H-6Z", "#d9a873", 2.2)}{line("M0 0V-32", "#b98a62", 4.4)}</g>'
        for a in range(0, 360, 45)
    )
    ring = "".join(
        f'<circle r="{r}" fill="none" stroke="{c}" stroke-width="{w}"/>'
        for r, c, w in ((32, "#b98a62", 9), (32, "#e6bd88", 5))
    )
    return o + ring + '<circle r="7" fill="#ffcf5c" stroke="#b98a62" stroke-width="2.4"/>'


def raft():
    """Nobody asked the frogs."""
    o = water(96, 36, "#a3d3c0", "#8fd0e0", "#b0e0ec")
    o += "".join(line(f"M{x} {y}q8 -4 16 0", "#e2f6fa", 2.6) for x, y in ((-74, 10), (56, 16), (40, -20), (-30, 24)))
    o += "".join(
        part(
            f"M{x} {y}L{x+58} {y-10}C{x+63} {y-10} {x+63} {y-3} {x+58} {y-2}L{x} {y+8}C{x-5} {y+8} {x-5} {y} {x} {y}Z",
            "#d9a873",
            2.2,
        )
        for x, y in ((-40, -4), (-34, 4), (-28, 12))
    )

    def frog(x, y, k):
        eyes = "".join(
            f'<circle cx="{a}" cy="-13" r="4.6" fill="#8bd08c" stroke="#4f8a5c" stroke-width="2"/><circle cx="{a}"'
            f' cy="-13" r="2" fill="{INK}"/>'
            for a in (-6, 6)
        )
        return place(
            part("M-12 0C-15 -14 15 -14 12 0C8 4 -8 4 -12 0Z", "#8bd08c", 2.2, "#4f8a5c")
            + eyes
            + line("M-5 -5Q0 -1 5 -5", "#4f8a5c", 2),
            x,
            y,
            k,
        )

    return (
        o
        + cat("look-a", "smoke", 4, 4, 0.4, True)
        + frog(-26, 2, 0.9)
        + frog(28, -2, 0.74)
        + line("M58 -44V-6", "#b98a62", 2.6)
        + part("M59 -44L78 -38L59 -31Z", "#ff9c88", 1.8, "#b5604e")
    )


def lilies():
    o = water(60, 24, "#a3d3c0", "#8fd0e0", "#b0e0ec")
    for x, y, k in ((-24, 2, 1), (18, -8, 0.8), (22, 10, 0.9)):
        o += place(fill("M0 0L16 -6C20 4 6 11 -5 9C-18 8 -22 -2 -13 -8C-6 -11 8 -11 14 -9Z", "#84c98a"), x, y, k)
    flower = "".join(
        f'<path d="M0 0C-5 -6 -4 -13 0 -16C4 -13 5 -6 0 0Z" transform="rotate({a})" fill="{c}"/>'
        for a, c in ((-64, "#f7a8c0"), (64, "#f7a8c0"), (-32, "#fbc6d5"), (32, "#fbc6d5"), (0, "#ffe0e9"))
    )
    return o + place(flower, -24, 0) + place(flower, 20, -10, 0.8)


def canoe():
    """It is half a walnut, in fact."""
    o = place(water(86, 28, "#a3d3c0", "#8fd0e0", "#b0e0ec"), 0, 8) + cat("look-a", "chestnut", 0, 4, 0.36)
    return (
        o
        + solid(
            "M-44 -12C-26 -6 26 -6 44 -12C42 10 22 16 0 16C-22 16 -42 10 -44 -12Z",
            "#d9a873",
            line("M-34 -2C-16 6 16 6 34 -2M-20 8C-8 12 8 12 20 8", "#b98055", 2.6),
            2.8,
            shade=0.25,
        )
        + line("M22 -34L40 18", INK, 6.4)
        + line("M22 -34L40 18", "#f0cb98", 2.8)
    )


# ---- stars ----
def moon():
    """A good place to sleep."""
    o = oval(0, 4, 40, 8, "#8f96d6", 0.4) + '<circle cy="-44" r="56" fill="#ffffff" opacity=".3"/>'
    d = "M-6 -92C-44 -88 -58 -46 -38 -18C-18 10 26 10 46 -20C22 -10 -4 -20 -12 -42C-18 -60 -14 -80 -6 -92Z"
    return (
        o
        + part(d, "#ffe38a", 2.8, "#c99a3c")
        + line("M-38 -40C-34 -24 -24 -12 -10 -6", "#fff6d0", 4)
        + cat("sleep-a", "snow", 10, -13, 0.4)
    )


def telescope():
    """Is there anybody? Are they cats?"""
    o = (
        oval(0, 3, 56, 10, "#8f96d6", 0.4)
        + line("M10 -38L-6 2M10 -38L28 2M10 -38L12 4", "#8a5f4d", 5.4)
        + line("M10 -38L-6 2M10 -38L28 2M10 -38L12 4", "#d9a873", 2.4)
    )
    tube = solid(
        "M-24 -9L30 -13V13L-24 9Z",
        "#7fc4ec",
        fill("M16 -20H40V20H16Z", "#ffcf5c") + line("M-6 -14V14", "#d9effa", 4),
        2.8,
        shade=0.25,
    )
    return o + place(tube, 14, -46, 1, -28) + cat("look-a", "tuxedo", -36, 4, 0.46, True)


def planet():
    """A ball of yarn with a ring."""
    ring = "M-52 8C-40 26 40 10 52 -8"
    return (
        line("M-52 8C-56 -4 -30 -16 -20 -16M52 -8C56 -18 34 -20 24 -18", "#f7d98a", 7)
        + place(toy("yarn"), 0, 0, 1.3)
        + line(ring, "#b98a3c", 11)
        + line(ring, "#ffe39a", 6.6)
    )


def rocket():
    """Ready since Tuesday."""
    o = oval(0, 4, 44, 9, "#8f96d6", 0.4) + place(cloud(0, 0, 0.7, 1), -16, 0) + place(cloud(0, 0, 0.6, 1), 24, 2)
    o += solid("M-16 -22L-34 -2L-32 -34ZM16 -22L34 -2L32 -34Z", "#ff8f7a", "", 2.8, shade=0.25) + solid(
        "M-18 -10C-26 -50 -16 -88 0 -104C16 -88 26 -50 18 -10Z",
        "#fffaf0",
        fill("M-30 -80H30V-110H-30Z", "#ff8f7a") + fill("M-30 -20H30V0H-30Z", "#a8d8f2"),
        3,
        shade=0.22,
        box=140,
    )
    o += (
        '<circle cy="-56" r="13.500" fill="#8fcaee" stroke="#4a3426" stroke-width="3"/><clipPath id="rk"><circle'
        ' cy="-56" r="12"/></clipPath>'.replace("500", "5")
    )
    return (
        o
        + f'<g clip-path="url(#rk)">{head("purr-a", "gingercap", 1, -52, .2)}</g>'
        + solid("M-15 -78L-22 -102L-5 -93ZM15 -78L22 -102L5 -93Z", "#ff8f7a", "", 2.4)
    )


def star_tree(k=1):
    """It carries what others wish on."""
    o = oval(0, 2, 34, 7, "#8f96d6", 0.4) + tree(0, 0, 0.98, "#a5a8e0", "#c0c3ee")
    return place(
        o
        + "".join(
            place(fill(STAR, "#ffe38a"), x, y, s, a)
            for x, y, s, a in ((-18, -62, 0.44, -10), (10, -84, 0.5, 8), (22, -56, 0.4, 20), (-4, -48, 0.36, 0))
        ),
        0,
        0,
        k,
    )


def comet():
    tail = "".join(
        line(f"M{6+i*2} {-4+i*5}C40 {-20+i*4} 66 {-30+i*5} {92-i*6} {-44+i*9}", c, 5, 0.8)
        for i, c in enumerate(("#fff6d0", "#ffd9a0", "#ffc4d0"))
    )
    return (
        tail
        + solid(
            STAR,
            "#ffd863",
            line("M-6 1Q-4 -2 -2 1M3 1Q5 -2 7 1M-1.500 5Q0.500 7 2.500 5".replace(".500", ".5"), INK, 1.8),
            2.4,
            shade=0.3,
        )
        + spark(-22, -16, 0.8)
    )


THINGS = {  # name: half width, height above the foot, below it, drawing
    "fir": (36, 92, 10, fir),
    "snowman": (58, 100, 14, snowman),
    "ice": (108, 74, 44, ice),
    "cocoa": (66, 130, 16, cocoa),
    "igloo": (62, 58, 16, igloo),
    "cherry": (66, 112, 16, cherry),
    "tea time": (78, 104, 22, tea_time),
    "bridge": (104, 92, 42, bridge),
    "carps": (80, 130, 10, carps),
    "stone lamp": (28, 74, 12, stone_lamp),
    "mushroom": (32, 52, 10, mushroom),
    "cap house": (84, 136, 16, cap_house),
    "lamps": (66, 62, 14, lamps),
    "snail post": (66, 66, 12, snail_post),
    "cap bed": (58, 116, 14, cap_bed),
    "maple": (46, 108, 14, maple),
    "heap": (66, 80, 18, heap),
    "pumpkins": (70, 54, 18, pumpkins),
    "campfire": (96, 78, 22, campfire),
    "kite": (34, 42, 98, kite),
    "reeds": (34, 72, 8, reeds),
    "mill": (76, 110, 16, mill),
    "mill wheel": (50, 50, 50, mill_wheel),
    "raft": (108, 76, 44, raft),
    "lilies": (68, 34, 30, lilies),
    "canoe": (96, 66, 42, canoe),
    "moon": (62, 104, 14, moon),
    "telescope": (70, 84, 16, telescope),
    "planet": (62, 36, 36, planet),
    "rocket": (58, 126, 20, rocket),
    "star tree": (46, 108, 12, star_tree),
    "comet": (96, 56, 28, comet),
}
