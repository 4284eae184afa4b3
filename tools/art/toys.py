"""Things that nobody needs, cats excepted: the goods that the shop sells."""
from . import cat
from .blocks import toy
from .draw import INK, fill, line, oval, place, rect, solid, spark
from .icons import HEART, paw
from .iso import block, disc, left, rope, shadow

CREAM, WOOD, WOOD_L, WOOD_R = "#fff6e3", "#f0cb98", "#e2b27a", "#cf9a62"
BALL = "M0 -20C12 -20 20 -12 20 0C20 12 12 20 0 20C-12 20 -20 12 -20 0C-20 -12 -12 -20 0 -20Z"


def mouse():
    """Wound up. So is the cat."""
    tail = "M24 2C40 8 48 -2 42 -12"
    key = rope("M10 -20L10 -34", "#ffcf5c", 3) + solid("M10 -34C2 -34 0 -46 7 -46C10 -46 10 -42 10 -40C10 -42 10 -46 13 -46C20 -46 18 -34 10 -34Z", "#ffcf5c", "", 2.8, shade=0.3)
    body = solid("M-32 6C-34 0 -14 -24 6 -24C24 -24 32 -8 30 4C28 12 -26 12 -32 6Z", "#b9bccb", fill("M-40 4C-10 12 20 10 34 2L34 20L-40 20Z", "#8a8e9e", 0.4), 3.2, shade=0.3)
    ear = solid("M0 -9C6 -9 9 -5 9 0C9 6 5 9 0 9C-6 9 -9 5 -9 0C-9 -5 -6 -9 0 -9Z", "#b9bccb", oval(0, 1, 5, 5, "#ffb9c8"), 3, shade=0.2)
    wheels = "".join(f'<circle cx="{x}" cy="9" r="6" fill="{INK}"/><circle cx="{x}" cy="9" r="2.600" fill="#ffcf5c"/>' for x in (-12, 16))
    return shadow(40, 14, 2, 12) + line(tail, INK, 8) + line(tail, "#ffb9c8", 3) + key + wheels + body + place(ear, -6, -20) + f'<circle cx="-20" cy="-6" r="2.400" fill="{INK}"/><circle cx="-32" cy="3" r="3" fill="#ff8f7a"/>'


def paper_bag():
    """It rustles, and it is not empty."""
    bag = "M-24 -62L-18 -58L-12 -63L-6 -58L0 -63L6 -58L12 -63L18 -58L24 -62L28 4C28 10 -28 10 -28 4Z"
    tail = "M26 4C44 6 52 -8 44 -20C40 -26 34 -20 39 -16"
    eyes = '<ellipse cy="-30" rx="15" ry="9" fill="#6b4a32"/><circle cx="-6" cy="-30" r="4" fill="#ffe27a"/><circle cx="6" cy="-30" r="4" fill="#ffe27a"/><ellipse cx="-6" cy="-30" rx="1.600" ry="3.200" fill="#4a3426"/><ellipse cx="6" cy="-30" rx="1.600" ry="3.200" fill="#4a3426"/>'
    return shadow(38, 16, 2, 6) + line(tail, INK, 13) + line(tail, "#74636c", 7.4) + solid(bag, "#e2b27a", line("M-20 -54L-22 2M8 -54L10 4", "#cf9a62", 2.4) + eyes + place(fill(HEART, "#ff8f7a"), 14, -8, 0.4), 3.2, shade=0.3)


def alarm():
    """Set to five in the morning. Not by you."""
    bell = solid("M-11 2C-11 -12 11 -12 11 2Z", "#ffcf5c", "", 3, shade=0.3)
    face = (
        oval(0, 0, 22, 22, CREAM)
        + "".join(f'<path d="M0 -19L0 -16" stroke="#b98350" stroke-width="3" transform="rotate({a})"/>' for a in range(0, 360, 30))
        + line("M0 0L-11 5M0 0L0 -14", INK, 3.4)
        + f'<circle r="3" fill="{INK}"/>'
    )
    ring = "M0 -30C18 -30 30 -18 30 0C30 18 18 30 0 30C-18 30 -30 18 -30 0C-30 -18 -18 -30 0 -30Z"
    lines = line("M-42 -50L-49 -56M-46 -40L-55 -42M42 -50L49 -56M46 -40L55 -42", "#fff6e3", 3.4)
    return shadow(36, 15, 0, 6) + rope("M-14 -8L-24 8M14 -8L24 8", "#ffcf5c", 5) + place(bell, -20, -56, 1, -32) + place(bell, 20, -56, 1, 32) + rope("M0 -62L0 -70", "#ffcf5c", 4) + place(solid(ring, "#ff8f7a", face, 3.2, shade=0.35, shadecolour="#b0463a"), 0, -30) + lines


def fish_bowl():
    """The fish has practised this face for visitors."""
    water = fill("M-40 -10C-20 -5 20 -15 40 -10L40 40L-40 40Z", "#a9dcf3") + fill("M-40 20C-20 14 20 14 40 20L40 40L-40 40Z", "#ffe3ae")
    weed = line("M-18 24C-24 12 -14 6 -20 -4M-12 24C-8 14 -14 10 -10 4", "#5fb57c", 3.4)
    bubbles = '<circle cx="-4" cy="-4" r="2.600" fill="#fff"/><circle cx="0" cy="-11" r="1.800" fill="#fff"/>'
    bowl = "M-20 -28L20 -28C34 -20 36 -8 36 2C36 18 24 29 0 29C-24 29 -36 18 -36 2C-36 -8 -34 -20 -20 -28Z"
    tongue = '<ellipse cx="-7.500" cy="12.500" rx="3" ry="4.400" fill="#ff8f9c" stroke="#4a3426" stroke-width="1.600"/>'
    return shadow(40, 17, 0, 6) + place(solid(bowl, "#eef8fd", water + weed + place(toy("fish"), 10, 6, 0.72) + tongue + bubbles + line("M-28 -4C-27 -12 -24 -17 -20 -20", "#fff", 4, 0.9), 3.2, shade=0.2, shadecolour="#4f93c4") + solid("M-23 -27C-23 -33 23 -33 23 -27C23 -23 -23 -23 -23 -27Z", "#f4fbff", "", 3), 0, -22)


def paper_roll():
    """Yesterday it was a whole one."""
    tail = "M20 -20C34 -16 30 6 44 8C56 10 56 20 66 16L60 32C46 34 44 22 32 20C18 16 22 -2 12 -2Z"
    d = "M-24 -46C-24 -58 24 -58 24 -46L24 -6C24 6 -24 6 -24 -6Z"
    prints = place(paw("#ffb9ae"), 34, 12, 0.5, 40) + place(paw("#ffb9ae"), 50, 21, 0.5, 70)
    return place(
        shadow(44, 17, 8, 8)
        + solid(tail, "#fffdf8", prints + line("M26 10L38 0M44 25L50 11", "#e7cfa8", 1.8), 3.2, shade=0.15)
        + solid(d, "#fffdf8", "", 3.2, shade=0.2)
        + oval(0, -46, 24, 9, "#fff")
        + f'<ellipse cy="-46" rx="24" ry="9" fill="#fffaf0" stroke="{INK}" stroke-width="3"/><ellipse cy="-46" rx="10" ry="3.800" fill="#cf9a62" stroke="{INK}" stroke-width="2.400"/>'
        + line("M-16 -30C-10 -27 -2 -26 4 -27M-18 -14C-10 -11 0 -10 8 -11", "#efe2c8", 2.4),
        -12,
        0,
        0.94,
    )


def slippers():
    """The other one is under the sofa, and wet."""
    def shoe(colour, deep, chewed):
        sole = solid("M-34 6C-38 -6 -22 -12 -8 -10L22 -10C36 -10 38 8 26 11L-22 12C-28 12 -33 11 -34 6Z", CREAM, "", 3, shade=0.2)
        top = "M-34 4C-36 -20 -10 -24 4 -14C8 -8 6 2 0 6C-10 10 -30 10 -34 4Z"
        face = line("M-27 -5L-24 -3M-17 -6L-14 -4", INK, 2.4) + oval(-22, 0, 2, 1.4, "#ff8f7a")
        ears = solid("M-30 -12L-28 -24L-18 -17Z M-12 -19L-4 -28L0 -15Z", colour, "", 2.8, shade=0.2)
        return sole + ears + solid(top, colour, face, 3, shade=0.35, shadecolour=deep) + (line("M30 -6L42 -12M32 0L46 0M30 6L42 12", "#ffab98", 2.6) if chewed else "")

    return shadow(48, 20, 0, 4) + place(shoe("#ff9f98", "#a8443c", False), 8, -14, 0.9) + place(shoe("#ff9f98", "#a8443c", True), -8, 8, 0.9)


def vacuum():
    """Cleans the floor. Carries the management."""
    driver = f'<g transform="translate(-46 -104) scale(.46)">{cat.cat("purr-a", "tuxedo")}</g>'
    lights = '<circle cx="-18" cy="4" r="2.600" fill="#a9f0c8"/><circle cx="-10" cy="7" r="2.600" fill="#ffe27a"/>'
    return shadow(56, 27, 0, 4) + disc(0, -6, 46, 13, "#d9dde6", "#a9b2c0", oval(0, -6, 34, 16, "#eef1f5") + lights + line("M-47 2C-30 26 30 26 47 2", "#ff8f7a", 4)) + driver + line("M56 -8L66 -10M56 2L70 3M54 12L64 15", "#fff6e3", 3.4)


def drum():
    """The neighbours gave you a book about silence."""
    side = "".join(line(f"M{x} -26L{x+9} 8L{x+18} -26", CREAM, 2.6) for x in (-36, -18, 0, 18))
    sticks = rope("M-22 -44L14 -34", WOOD, 3.4) + rope("M26 -50L-6 -32", WOOD, 3.4)
    ends = "".join(f'<circle cx="{x}" cy="{y}" r="6.400" fill="{INK}"/><circle cx="{x}" cy="{y}" r="3.600" fill="#ffe08f"/>' for x, y in ((15, -33), (-8, -31)))
    return shadow(44, 20, 0, 6) + disc(0, -30, 36, 32, CREAM, "#ff8f7a", side + line("M-38 -24C-20 -2 20 -2 38 -24M-38 -2C-20 20 20 20 38 -2", "#ffcf5c", 5) + oval(0, -30, 36, 18, "#fffaf0") + place(paw("#f3dcb8"), 0, -30, 1.2)) + sticks + ends


def radio():
    """Plays the weather, the news and, at six, the tin opener."""
    a, b = 1.3, 0.7
    face = left(-a / 2, b / 2, 44) + rect(5, 7, 24, 28, 5, "#fff6e3") + "".join(line(f"M{x} 12L{x} 30", "#cf9a62", 2.4) for x in (10, 15, 20, 25)) + rect(32, 8, 16, 9, 3, "#d4ecfa") + '<circle cx="40" cy="27" r="5.600" fill="#ffcf5c" stroke="#4a3426" stroke-width="2"/></g>'
    notes = place(solid("M-3 8C-7 8 -8 2 -3 2L-1 2L-1 -14L10 -17L10 3C10 8 3 8 3 3C3 1 5 0 7 0L7 -10L2 -8L2 4C2 7 0 8 -3 8Z", "#ffcf5c", "", 2.6), 34, -82, 0.9, 8)
    return shadow(48, 21) + block(0, 0, a, b, 44, "#a9dcc0", "#93d8b8", "#57ad85") + rope("M14 -42L40 -92", "#b9c4d0", 2) + face + place(notes, -56, -4)


def chest():
    """A pirate's whole fortune, salted."""
    a, b = 1.3, 0.85
    fish = place(toy("fish"), -18, -54, 0.66, -38) + place(toy("fish"), 16, -56, 0.62, 30) + place(toy("fish"), 0, -48, 0.7, 90)
    lid = solid("M-46 -46C-52 -74 -14 -104 8 -92L50 -70C54 -62 44 -44 38 -42Z", WOOD, line("M-30 -92L-24 -50M26 -86L24 -44", "#ffcf5c", 6), 3.2, shade=0.35)
    bands = left(-a / 2, b / 2, 32) + rect(8, 0, 7, 34, 0, "#ffcf5c") + rect(36, 0, 7, 34, 0, "#ffcf5c") + '<rect x="20" y="-4" width="12" height="14" rx="3" fill="#ffcf5c" stroke="#4a3426" stroke-width="2.400"/><circle cx="26" cy="3" r="2" fill="#4a3426"/></g>'
    return shadow(52, 24) + place(lid, 2, 6) + block(0, 0, a, b, 32, "#7a523b", WOOD_L, WOOD_R) + fish + spark(40, -84, 1) + bands


def snow_cat():
    """Does not melt. Has been asked not to."""
    body = "M0 -36C24 -36 34 -18 34 -4C34 12 20 18 0 18C-20 18 -34 12 -34 -4C-34 -18 -24 -36 0 -36Z"
    head = "M-24 -14L-22 -34L-8 -24C-3 -26 3 -26 8 -24L22 -34L24 -14C30 2 18 14 0 14C-18 14 -30 2 -24 -14Z"
    face = f'<circle cx="-9" cy="-6" r="3" fill="{INK}"/><circle cx="9" cy="-6" r="3" fill="{INK}"/>' + solid("M-3 -1L16 4L-3 6Z", "#ffa23c", "", 2, shade=0.2)
    scarf = solid("M-23 -4C-10 4 10 4 23 -4L25 5C10 13 -10 13 -25 5Z M10 4L20 4L23 26L11 26Z", "#ff8f7a", line("M12 18L23 18", "#fff6e3", 3), 3, shade=0.3)
    arms = line("M-30 -16L-50 -32M-42 -26L-44 -36M30 -16L50 -30M43 -25L52 -22", INK, 7) + line("M-30 -16L-50 -32M-42 -26L-44 -36M30 -16L50 -30M43 -25L52 -22", "#b97f52", 2.6)
    buttons = "".join(f'<circle cx="0" cy="{y}" r="3" fill="{INK}"/>' for y in (-10, 2))
    return shadow(46, 20, 0, 6) + arms + solid(body, "#fbfdff", buttons, 3.2, shade=0.3, shadecolour="#8fb2c9") + place(solid(head, "#fbfdff", face, 3.2, shade=0.3, shadecolour="#8fb2c9"), 0, -50) + place(scarf, 0, -38)


def giant_yarn():
    """Delivered on Monday. The cat has not been seen since."""
    ball = "M0 -54C32 -54 54 -32 54 0C54 32 32 54 0 54C-32 54 -54 32 -54 0C-54 -32 -32 -54 0 -54Z"
    turns = line("M-52 -14C-20 -34 24 -34 52 -12M-54 4C-20 -16 24 -16 54 6M-50 24C-16 4 24 6 48 26M-38 42C-14 28 16 28 34 42", "#dd6452", 5.6)
    turns += line("M-30 40C-34 8 -22 -26 4 -46M-8 50C-12 18 0 -16 24 -40", "#ffb9aa", 6.4)
    end = "M30 20C58 34 78 12 94 22"
    peek = place(cat.portrait("calico", "open", 8), -6, -94, 0.42)
    body = solid(ball, "#ff8f7a", turns, 3.4, shade=0.35, shadecolour="#b0463a")
    return shadow(74, 34, 0, 8) + peek + place(body, 0, -36) + line(end, INK, 12) + line(end, "#ff8f7a", 5.6)


def laptop():
    """Your report is ready. It says: jjjjjjjjjj."""
    screen = solid("M-32 -66L32 -66C35 -66 36 -64 36 -62L34 -22L-34 -22L-36 -62C-36 -64 -35 -66 -32 -66Z", "#b9bccb", rect(-30, -60, 60, 33, 3, "#e6f4fb") + "".join(line(f"M-25 {y}h{w}", "#8fb2c9", 2.6) for y, w in ((-53, 34), (-46, 46), (-39, 28))), 3.2, shade=0.25)
    base = solid("M-36 -24L36 -24L46 0C46 6 -46 6 -46 0Z", "#d9dde6", fill("M-32 -20L32 -20L37 -8L-37 -8Z", "#8a8e9e"), 3.2, shade=0.2)
    sleeper = f'<g transform="translate(-44 -74) scale(.44)">{cat.cat("sleep-a", "tabby")}</g>'
    return shadow(52, 22, 0, 2) + place(screen, 0, -4) + base + sleeper


def gramophone():
    """Plays one song: the one with the tin opener."""
    horn = "M0 0C4 -22 -6 -30 -34 -40C-42 -62 -14 -84 14 -72C34 -62 34 -40 16 -24C12 -16 12 -8 12 0Z"
    petals = line("M4 -20C-4 -34 -16 -40 -32 -44M8 -22C4 -40 -2 -56 -12 -74M12 -24C18 -40 22 -52 24 -64", "#d08f1c", 2.6)
    return (
        shadow(42, 19)
        + block(0, 0, 1, 1, 26, WOOD, WOOD_L, WOOD_R)
        + disc(-4, -30, 26, 4, "#6d5e68", "#4a3f48", oval(-4, -30, 17, 8, "#8a7a86") + oval(-4, -30, 7, 3.4, "#ff8f7a"))
        + rope("M34 -14L44 -18L44 -28", "#ffcf5c", 3)
        + place(solid(horn, "#ffd35e", petals, 3.2, shade=0.4, shadecolour="#b97a1e"), 16, -38, 0.94)
    )


PIECES = {
    306: (mouse, 1, 1),
    307: (paper_bag, 1, 1),
    308: (alarm, 1, 1),
    309: (fish_bowl, 1, 1),
    310: (paper_roll, 1, 1),
    311: (slippers, 1, 1),
    312: (drum, 1, 1),
    313: (radio, 1, 1),
    314: (laptop, 1, 1),
    315: (vacuum, 1, 1),
    316: (chest, 1, 1),
    317: (gramophone, 1, 1),
    318: (snow_cat, 1, 1),
    319: (giant_yarn, 2, 2),
}
