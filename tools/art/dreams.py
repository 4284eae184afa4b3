"""The lavender series goes to sleep early and dreams of fish."""
from .blocks import toy
from .draw import INK, fill, line, oval, place, solid, spark
from .icons import STAR
from .iso import at, block, disc, left, post, rope, shadow
from .series import SERIES, motif

LILAC, PALE, DEEP, _ = SERIES["lavender"]
CREAM, WOOD, WOOD_L, WOOD_R, GOLD = "#fff6e3", "#f0cb98", "#e2b27a", "#cf9a62", "#ffd75e"
MOON = "M8 -30C-16 -30 -32 -14 -32 3C-32 21 -16 34 4 34C18 34 28 27 32 17C12 22 -8 12 -8 -7C-8 -17 -2 -26 8 -30Z"


def star(x, y, k=0.5, colour=GOLD, ink=False):
    return place(solid(STAR, colour, "", 3 / k * 0.8, shade=0.3) if ink else fill(STAR, colour), x, y, k)


def moon_rug():
    """Who lies down here has already begun to dream."""
    night = oval(0, 0, 104, 52, LILAC) + oval(0, 0, 95, 47, "#8767c4") + oval(0, 0, 95, 47, "#7a66b8", 0.6)
    moon = f'<g transform="scale(1.300 .66) rotate(-12)">{fill(MOON, "#ffe9a6")}{line("M-22 -4C-19 0 -15 0 -12 -4M-16 8C-14 10 -11 10 -9 8", "#b98a3a", 2.6)}</g>'
    stars = "".join(f'<g transform="translate({x} {y}) scale({k} {k*.6})">{fill(STAR, "#fff3c8")}</g>' for x, y, k in ((46, -14, 0.8), (24, -30, 0.5), (66, 8, 0.5), (44, 26, 0.5), (-66, -12, 0.5), (-52, 24, 0.45)))
    edge = "".join(f'<circle cx="{x}" cy="{y}" r="4" fill="{PALE}"/>' for x, y in ((-100, 0), (100, 0), (0, -50), (0, 50), (-72, -36), (72, -36), (-72, 36), (72, 36)))
    return night + moon + stars + edge


def tea_table():
    """Warm milk, a candle and one more page."""
    cloth = "M-62 -28C-60 -4 -52 6 -44 2C-36 -2 -32 12 -22 10C-12 8 -10 16 0 16C10 16 12 8 22 10C32 12 36 -2 44 2C52 6 60 -4 62 -28Z"
    mug = solid("M-10 -8C-10 -11 10 -11 10 -8L9 8C8 11 -8 11 -9 8Z", CREAM, oval(0, -8, 8, 2.8, "#fffdf8") + motif("lavender", 0, 2, 0.5, LILAC), 2.8, shade=0.25)
    steam = line("M-4 -16C-8 -20 -1 -23 -5 -28M4 -16C0 -20 7 -23 3 -28", "#fff", 2.6, 0.95)
    book = solid("M-19 -4C-12 -9 -5 -8 0 -5C5 -8 12 -9 19 -4L19 6C12 2 5 2 0 5C-5 2 -12 2 -19 6Z", CREAM, line("M0 -5L0 5M-14 -2L-5 -3M5 -3L14 -2M-14 1L-5 0", "#b9a2da", 1.6), 2.8, shade=0.2)
    candle = solid("M-5 -16L5 -16L5 2L-5 2Z", "#fffaf0", "", 2.8, shade=0.3) + solid("M0 -34C5 -28 6 -24 4 -20C2 -17 -2 -17 -4 -20C-6 -24 -5 -28 0 -34Z", "#ffcf5c", fill("M0 -27C2 -24 2 -20 0 -19C-2 -20 -2 -24 0 -27Z", "#fff3c8"), 2.6, shade=0.3)
    return (
        shadow(64, 30, 0, 6)
        + "".join(post(x, -10, y, 5, WOOD_L, "") for x, y in ((-30, 14), (30, 14)))
        + disc(0, -28, 62, 7, PALE, LILAC, "")
        + solid(cloth, PALE, line("M-60 -16C-30 16 30 16 60 -16", LILAC, 3) + "".join(motif("lavender", x, y, 0.42, "#fff") for x, y in ((-38, -6), (0, 5), (38, -6))), 3.2, shade=0.25, shadecolour=DEEP)
        + oval(0, -29, 60, 29, PALE)
        + oval(0, -29, 50, 24, "#f6f0fe")
        + place(candle, 2, -42)
        + place(steam + mug, -30, -36)
        + place(book, 24, -24)
    )


def lavender_pot():
    """The bee has brought its nightcap."""
    stalks = ""
    for x, y, a in ((-18, -66, -14), (18, -68, 14), (-8, -78, -5), (9, -80, 6), (0, -70, 0)):
        stalks += rope(f"M{x*.3:.1f} -26L{x} {y+14}", "#74c68b", 2.2)
        bells = "".join(f'<path d="M0 4C-6 3 -5 -4 0 -5C5 -4 6 3 0 4Z" transform="translate({bx} {by})"/>' for bx, by in ((-4, 8), (4, 8), (-4.5, 0), (4.5, 0), (-3, -7), (3, -7), (0, -12)))
        stalks += place(f'<g fill="{INK}" stroke="{INK}" stroke-width="5" stroke-linejoin="round">{bells}</g><g fill="#a98fe0">{bells}</g>', x, y, 1, a)
    bee = (
        solid("M-6 -8C-14 -18 -2 -22 2 -9Z M4 -9C4 -22 16 -18 8 -7Z", "#eef8fd", "", 2.4, shade=0)
        + solid("M-11 0C-11 -9 11 -9 12 0C11 9 -11 9 -11 0Z", GOLD, line("M1 -9L1 9M7 -8L7 8", INK, 3), 2.6, shade=0.3)
        + line("M-8 0C-7 1.500 -5 1.500 -4 0", INK, 1.8)
        + solid("M-13 -4C-14 -12 -8 -14 -3 -8Z", "#8fcaee", "", 2.2)
        + f'<circle cx="-15" cy="-8" r="2.600" fill="#fff" stroke="{INK}" stroke-width="1.500"/>'
    )
    return (
        shadow(34, 15, 0, 5)
        + stalks
        + solid("M-24 -30L24 -30C26 -30 26 -24 24 -24L19 2C18 9 -18 9 -19 2L-24 -24C-26 -24 -26 -30 -24 -30Z", LILAC, fill("M-28 -31L28 -31L28 -23L-28 -23Z", PALE) + motif("lavender", 0, -9, 0.62), 3.2, shade=0.35, shadecolour=DEEP)
        + place(bee, 34, -92, 0.9, -8)
    )


def moon_lamp():
    """It nods off first."""
    face = line("M-20 0C-17 4 -13 4 -10 0M-16 10C-14 12 -11 12 -9 10", INK, 2.6) + oval(-22, 7, 4, 2.8, "#ff8f7a", 0.5)
    return (
        shadow(32)
        + disc(0, -2, 24, 7, PALE, LILAC)
        + rope("M14 -4L14 -112C14 -140 -22 -140 -22 -122", WOOD, 3.6)
        + line("M-22 -122L-22 -108", "#cbb8ea", 2.4)
        + place(solid(MOON, "#ffe793", face, 3.4, shade=0.35, shadecolour=DEEP, light=0.6), -20, -82, 0.84, -8)
        + line("M4 -128L4 -102", "#cbb8ea", 2)
        + star(4, -94, 0.5, GOLD, True)
    )


def wardrobe():
    """There is no monster in it. There are two cats."""
    a, b = 1.8, 0.8
    gap = left(-a / 2, b / 2, 96) + '<path d="M30 8L44 8L44 90L30 90Z" fill="#4a3a68"/>'
    gap += "".join(f'<ellipse cx="{x}" cy="{y}" rx="2.800" ry="4" fill="{c}"/>' for x, y, c in ((34, 34, "#ffe27a"), (40, 34, "#ffe27a"), (34, 62, "#a9f0c8"), (40, 62, "#a9f0c8"))) + "</g>"
    doors = left(-a / 2, b / 2, 96) + "".join(f'<rect x="{x}" y="8" width="{w}" height="82" rx="4" fill="#d9c9f6" stroke="{DEEP}" stroke-width="2"/>' for x, w in ((5, 25), (44, 22)))
    doors += place(motif("lavender", 0, 0, 0.6, "#fff"), 17, 30) + place(motif("lavender", 0, 0, 0.6, "#fff"), 55, 30) + f'<circle cx="27" cy="52" r="2.400" fill="{GOLD}"/><circle cx="47" cy="52" r="2.400" fill="{GOLD}"/></g>'
    x, y = at(-0.1, 0, 108)
    hat_box = disc(x, y - 18, 22, 17, "#ffd9d2", "#ff9f98", line(f"M{x-3} {y-28}L{x-3} {y+14}", "#fff6e3", 4))
    return shadow(64, 26) + block(0, 0, a, b, 108, PALE, LILAC, DEEP) + gap + doors + hat_box


def pillows():
    """A moon, a star, and a mask against both."""
    cushion = "M-36 0C-44 -12 -36 -16 -29 -15C-12 -20 12 -20 29 -15C36 -16 44 -12 36 0C44 11 36 16 29 13C12 18 -12 18 -29 13C-36 16 -44 11 -36 0Z"
    mask = solid("M-20 -6C-12 -10 12 -10 20 -6C22 4 14 8 6 5C2 3 -2 3 -6 5C-14 8 -22 4 -20 -6Z", "#8767c4", line("M-13 -1C-10 2 -7 2 -5 -1M5 -1C7 2 10 2 13 -1", "#fff", 2.2), 2.8, shade=0.25)
    return (
        shadow(46, 20, 0, 4)
        + solid(cushion, LILAC, line("M-38 -4C-12 4 12 4 38 -4", PALE, 3), 3.2, shade=0.35, shadecolour=DEEP)
        + place(solid(MOON, "#ffe9a6", "", 4.4, shade=0.35, shadecolour=DEEP), -10, -36, 0.72, 70)
        + place(solid(STAR, "#ffd9e6", line("M-4 -1C-3 1 -1 1 0 -1M3 -1C4 1 6 1 7 -1", INK, 1.4), 2.2, shade=0.35, shadecolour="#c9608a"), 14, -42, 1.7, 10)
        + place(mask, -6, -12, 0.86, -6)
    )


def crystal_ball():
    """It sees your future: there will be fish."""
    ball = "M0 -33C20 -33 33 -20 33 0C33 20 20 33 0 33C-20 33 -33 20 -33 0C-33 -20 -20 -33 0 -33Z"
    swirl = fill("M-36 12C-18 0 4 22 36 8L36 36L-36 36Z", "#c9b5f2", 0.8) + fill("M-36 -14C-18 -24 6 -8 36 -22L36 -36L-36 -36Z", "#f3e8ff", 0.8)
    return (
        shadow(38, 17, 0, 6)
        + disc(0, -6, 30, 11, "#8767c4", "#6f52b0", "")
        + solid("M-26 -12C-30 -20 30 -20 26 -12C20 -2 -20 -2 -26 -12Z", GOLD, "", 3, shade=0.35, shadecolour="#b97a1e")
        + place(solid(ball, "#dfd0fa", swirl + place(toy("fish"), 0, 2, 0.74) + line("M-22 -8C-21 -17 -15 -23 -8 -25", "#fff", 4.6, 0.9), 3.2, shade=0.3, shadecolour=DEEP), 0, -48)
        + spark(26, -80, 1.2)
        + spark(-36, -62, 0.8)
    )


def telescope():
    """Has found the fish bones behind the moon."""
    tube = (
        solid("M-34 -9L12 -12L12 12L-34 9Z", LILAC, fill("M-36 -12L-24 -12L-24 12L-36 12Z", GOLD) + fill("M2 -14L8 -14L8 14L2 14Z", GOLD), 3, shade=0.35, shadecolour=DEEP)
        + solid("M12 -15L40 -18L40 18L12 15Z", PALE, place(fill(STAR, "#fff"), 24, 0, 0.6), 3, shade=0.3, shadecolour=DEEP)
        + place(solid("M0 -18C6 -18 6 18 0 18C-6 18 -6 -18 0 -18Z", "#a9dcf3", "", 3), 40, 0)
        + solid("M-44 -6L-34 -6L-34 6L-44 6Z", "#8767c4", "", 3)
    )
    legs = rope("M0 -52L-24 6", WOOD, 4) + rope("M0 -52L26 4", WOOD, 4) + rope("M0 -52L2 14", WOOD, 4)
    return shadow(38, 17, 0, 4) + legs + place(tube, 2, -64, 0.94, -28) + place(f'<circle r="7" fill="{INK}"/><circle r="4" fill="{GOLD}"/>', 1, -56)


PIECES = {
    141: (moon_rug, 3, 3),
    142: (tea_table, 2, 2),
    143: (lavender_pot, 1, 1),
    144: (moon_lamp, 1, 1),
    145: (wardrobe, 2, 1),
    146: (pillows, 1, 1),
    147: (crystal_ball, 1, 1),
    148: (telescope, 1, 1),
}
