"""Rooms in which whole screens take place: the nursery, the dressing room, the shop of the machines, the puzzle's playroom."""
import math
from .draw import Picture, fill, line, oval, place, rect, spark
from .icons import HEART, STAR, paw
from .iso import at
from .room import DEEP, FLOORS, HIGH, N, SLOPE, WIDE, diamond, flat_wall, slab
from .screens import all_round, cloud
from .series import motif
from .tube import f


def lattice():
    """All tiles of a floor, 948 x 480."""
    o = ""
    for i in range(N + 1):
        k = i - N / 2
        o += "".join(
            line("M{} {}L{} {}".format(*map(f, (*at(*a), *at(*b)))), "#d9b98c", 2, 0.55)
            for a, b in (((k, -N / 2), (k, N / 2)), ((-N / 2, k), (N / 2, k)))
        )
    return Picture(WIDE, DEEP, place(fill(diamond(), "#fffaf0", 0.25) + o, WIDE / 2, DEEP / 2))


# ---- ground that can be bought ----
def plot():
    """A floor that is still meadow, half its size: 474 x 240 stand for 948 x 480."""
    o = fill(diamond(), "#b3d9a2") + fill(diamond(0.35, 0.35, N - 0.35, N - 0.35), "#c6e6b4")
    for k in range(60):
        a, b = (k * 0.7549) % 1 * (N - 2) + 1, (k * 0.5698 + 0.13) % 1 * (N - 2) + 1
        x, y = at(a - N / 2, b - N / 2)
        o += line(f"M{f(x-8)} {f(y)}q-2 -8 -5 -11m10 11q0 -11 2 -14m5 14q2 -6 6 -9", "#9acb86", 3.4)
    d = diamond(0.35, 0.35, N - 0.35, N - 0.35)
    o += (
        f'<path d="{d}" fill="none" stroke="#fffaf0" stroke-width="8" stroke-dasharray="30 20" stroke-linecap="round"/>'
    )
    return Picture(WIDE / 2, DEEP / 2, place(o, WIDE / 4, DEEP / 4, 0.5))


# ---- on the walls of a home ----
def wall_shelf(x, y, things):
    """A board on a wall, drawn flat."""
    return rect(x - 42, y, 84, 7, 3, "#e0b07c", 'stroke="#c08d5a" stroke-width="2"') + place(things, x, y - 1)


def pot(x, colour, leaves="#8fcf97"):
    return place(
        "".join(
            f'<path d="M0 -10C-4 -18 -12 -22 -17 -19C-16 -11 -8 -7 0 -10Z" fill="{leaves}" stroke="#6fb37c"'
            f' stroke-width="1.6" transform="rotate({a} 0 -10)"/>'
            for a in (-14, 40, 82, 118)
        )
        + f'<path d="M-9 -12L9 -12L7 0L-7 0Z" fill="{colour}" stroke="#c98d6e" stroke-width="1.8"'
        ' stroke-linejoin="round"/>',
        x,
        0,
    )


def books(x):
    return "".join(
        f'<rect x="{x+i*8.4}" y="{-h}" width="8" height="{h}" rx="1.6" fill="{c}" stroke="#b98a62" stroke-width="1.4"/>'
        for i, (h, c) in enumerate(((24, "#a8d8f2"), (20, "#ffc4b4"), (26, "#ffe08f"), (22, "#b9e3c8")))
    )


def hanging_plant(x):
    return (
        line(f"M{x} -190L{x} -142", "#c9a078", 2)
        + "".join(
            line(f"M{x+q} -132C{x+q*2} -124 {x+q*1.6} -112 {x+q*2.1} -102", "#7fc48c", 2.6)
            + "".join(
                oval(x + q * (1.4 + i * 0.22), -126 + i * 8, 4.6, 3.4, ("#9bd9a2", "#86cc92")[i % 2]) for i in range(4)
            )
            for q in (-10, -4, 5, 11)
        )
        + f'<path d="M{x-15} -142L{x+15} -142C{x+13} -126 {x-13} -126 {x-15} -142Z" fill="#fff3da" stroke="#d9ab78"'
        ' stroke-width="2"/>'
    )


def lights(x0, x1, y=-176):
    """A string of small lamps."""
    n, o = 7, ""
    span = x1 - x0
    o += line(f"M{x0} {y}C{x0+span*.3} {y+20} {x0+span*.7} {y+20} {x1} {y}", "#a99a80", 1.8)
    for i in range(1, n):
        t = i / n
        x, yy = x0 + span * t, y + 60 * t * (1 - t)
        o += (
            f'<circle cx="{f(x)}" cy="{f(yy+5)}" r="8.5" fill="#ffe9a0" opacity=".45"/><circle cx="{f(x)}"'
            f' cy="{f(yy+5)}" r="4.2" fill="#ffdf7a" stroke="#e6b45c" stroke-width="1.4"/>'
        )
    return o


# ---- the nursery ----
def night_window():
    """Round, with a moon that naps."""
    return (
        '<circle cx="136" cy="-122" r="44" fill="#fffaf0" stroke="#d9ab78" stroke-width="3"/><clipPath id="nw"><circle'
        ' cx="136" cy="-122" r="36"/></clipPath><g clip-path="url(#nw)"><rect x="90" y="-170" width="92" height="92"'
        ' fill="#8fa7de"/><circle cx="146" cy="-128" r="17" fill="#fff0b8"/><path d="M138 -128q3 3 6 0M149 -128q3 3 6'
        ' 0" stroke="#c99a4a" stroke-width="1.8" fill="none" stroke-linecap="round"/>'
        + fill("M92 -92C104 -106 118 -100 128 -94C140 -104 160 -102 182 -90L182 -70L92 -70Z", "#b9c8ee")
        + "".join(spark(x, y, 0.7, "#fff6cf") for x, y in ((112, -140), (122, -154), (108, -118), (168, -150)))
        + "</g>"
        + line("M136 -158V-86M100 -122H172", "#fffaf0", 4)
    )


def chart():
    """How tall is the kitten? Paws mark the months."""
    o = rect(262, -168, 34, 150, 6, "#fffaf0", 'stroke="#d9ab78" stroke-width="2.2"')
    for i in range(9):
        o += line(f"M264 {-30-i*15}h{14 if i % 2 == 0 else 8}", "#e0b07c", 2)
    return o + "".join(place(paw(c), 286, y, 0.62) for y, c in ((-42, "#ffb3a0"), (-72, "#8fd6b4"), (-102, "#8fcaee")))


def star_garland():
    o = ""
    for k in range(3):
        x = 6 + k * 130
        o += line(f"M{x} -178C{x+30} -152 {x+98} -152 {x+130} -178", "#c9b8a0", 2)
        for i, t in enumerate((0.2, 0.4, 0.6, 0.8)):
            o += place(
                fill(STAR, ("#ffd9a0", "#ffc4d0", "#bfe3f5", "#cfeccf")[(i + k) % 4]),
                x + 130 * t,
                -166 + 84 * t * (1 - t),
                0.66,
                (i * 17) % 30 - 12,
            )
    return o


def nursery_door():
    """The way outside, for walks."""
    return (
        rect(210, -132, 74, 132, 12, "#fffaf0", 'stroke="#d9ab78" stroke-width="3"')
        + rect(218, -124, 58, 124, 9, "#a9dcc0", 'stroke="#7fb99a" stroke-width="2"')
        + '<circle cx="247" cy="-90" r="15" fill="#d9f0fb" stroke="#fffaf0" stroke-width="4"/><circle cx="266" cy="-54"'
        ' r="4.4" fill="#ffcf5c" stroke="#c98d3a" stroke-width="1.6"/>'
        + rect(232, -26, 30, 22, 8, "#8fcbaa", 'stroke="#6fae8c" stroke-width="2"')
        + place(paw("#fffaf0"), 247, -15, 0.7)
    )


def nursery():
    back = (0, -DEEP / 2)
    o = slab() + FLOORS[633]() + fill(diamond(), "#fff6e3", 0.45)
    o += (
        f'<g transform="matrix(-1 {SLOPE:.5f} 0 1 0 {back[1]})">{flat_wall(237)}'
        + rect(0, -HIGH - 9, WIDE / 2, HIGH + 9, 0, "#7a5a6a", 'opacity=".05"')
        + star_garland()
        + nursery_door()
        + "</g>"
    )
    o += (
        f'<g transform="matrix(1 {SLOPE:.5f} 0 1 0'
        f' {back[1]})">{flat_wall(237)}{night_window()}{chart()}{lights(196, 250)}</g>'
    )
    o += line(f"M0 {back[1]}v{-HIGH}", "#b9c3de", 2) + fill(
        diamond(0, 0, N, 0.5) + diamond(0, 0, 0.5, N), "#b47a48", 0.1
    )
    return Picture(964, 720, place(o, 482, 455))


# ---- the dressing room ----
def dressing():
    """Behind the hamster: curtains, a mirror with lamps, a rail of costumes."""
    o = wall("#ffeadf", "#ffe2d6")
    o += "".join(
        place(fill(HEART, "#ffd6c8"), x + 15 + (30 if (y // 66) % 2 else 0), y, 0.5)
        for x in range(-120, 560, 60)
        for y in range(-158, 330, 66)
    )
    o += (
        '<radialGradient id="dl"><stop stop-color="#fff" stop-opacity=".95"/><stop offset="1" stop-color="#fff"'
        ' stop-opacity="0"/></radialGradient><ellipse cx="240" cy="190" rx="230" ry="190" fill="url(#dl)"/>'
    )

    # rail of costumes
    def dress(x, c, d, long=0):
        return (
            line(f"M{x} 96q5 -7 0 -10", "#b98a62", 2.2)
            + "<path"
            f' d="M{x-6} 98L{x+6} 98L{x+15} 106L{x+11} 118L{x+13} {152+long}L{x-13} {152+long}L{x-11} 118L{x-15} 106Z"'
            f' fill="{c}" stroke="{d}" stroke-width="2.2" stroke-linejoin="round"/>'
        )

    for side in (0, 1):
        rail = (
            rect(30, 84, 112, 5, 2.5, "#d9a873")
            + rect(34, 84, 5, 156, 2.5, "#d9a873")
            + rect(133, 84, 5, 156, 2.5, "#d9a873")
        )
        rail += (
            dress(56, *(("#a8d8f2", "#7fb4d4"), ("#cdb9ee", "#a58fd0"))[side], 12)
            + dress(86, *(("#ffe08f", "#dcb75c"), ("#b9e3c8", "#86c09c"))[side])
            + dress(116, *(("#ffc4b4", "#e39a86"), ("#ffd9a0", "#e0b070"))[side], 20)
        )
        o += place(rail, 6, 34) if not side else f'<g transform="translate(474 34) scale(-1 1)">{rail}</g>'
    # the mirror
    o += (
        '<path d="M160 290L160 130C160 74 196 52 240 52C284 52 320 74 320 130L320 290Z" fill="#fffaf0" stroke="#e0b07c"'
        ' stroke-width="4"/><path d="M176 290L176 134C176 88 206 68 240 68C274 68 304 88 304 134L304 290Z"'
        ' fill="#dff1fa"/>'
        + fill("M190 270L262 86L284 98L212 282Z", "#ffffff", 0.5)
    )
    for i in range(9):
        a = math.pi * (1 - i / 8)
        x, y = 240 + 72 * math.cos(a), 128 - 68 * math.sin(a)
        o += (
            f'<circle cx="{f(x)}" cy="{f(y)}" r="10" fill="#fff0b8" opacity=".7"/><circle cx="{f(x)}" cy="{f(y)}"'
            ' r="5.4" fill="#ffe08f" stroke="#e6b45c" stroke-width="1.6"/>'
        )
    # floor and curtains
    o += (
        fill("M-80 290C80 268 400 268 560 290V960H-80Z", "#f8dfc0")
        + oval(240, 318, 150, 34, "#ffc4b4")
        + oval(240, 316, 128, 27, "#ffe2d6")
    )
    for k in (1, -1):
        o += (
            f'<g transform="translate({0 if k == 1 else 480} 0) scale({k} 1)">'
            '<path d="M-84 -4H-2V318H-84Z" fill="#ff9c88"/>'
            '<path d="M-4 -4L54 -4C56 90 40 190 10 246C16 262 20 290 18 318L-4 318Z" fill="#ff9c88"/>'
            + line("M-66 0V316M-44 0V316M-22 0V316M14 0C18 90 10 170 -2 220M34 0C34 100 22 180 4 236M4 262C8 280 8 300 6 316", "#e57f6c", 3)
            + '<path d="M-4 232C6 232 16 238 20 246C14 256 4 258 -4 256Z" fill="#ffe08f" stroke="#d9a548"'
            ' stroke-width="2"/></g>'
        )
    o += "".join(
        f'<path d="M{x} -4L{x+60} -4L{x+60} 18C{x+52} 34 {x+8} 34 {x} 18Z" fill="{("#ff9c88", "#ffb4a3")[i % 2]}"'
        ' stroke="#e57f6c" stroke-width="1.6"/>'
        for i, x in enumerate(range(-120, 560, 60))
    )
    return all_round(o + rect(-80, -12, 640, 10, 0, "#e0b07c") + rect(-80, -4, 640, 3, 0, "#c98d5e"))


FLAGS = ("#ffb3a0", "#ffe08f", "#a9dcc0", "#a8d8f2", "#d9c9f6")


def garland(x0, x1, y, sag, n, turn=0):
    """Flags on a string between two nails."""
    o = line(f"M{x0} {y}C{x0+(x1-x0)*.3} {y+sag*1.35} {x0+(x1-x0)*.7} {y+sag*1.35} {x1} {y}", "#c9a078", 2)
    for k in range(n):
        t = (k + 0.5) / n
        x, h = x0 + (x1 - x0) * t, y + 4 * sag * t * (1 - t)
        a = math.degrees(math.atan2(4 * sag * (1 - 2 * t), x1 - x0))
        o += (
            f'<path d="M-11 0L11 0L0 21Z" transform="translate({x:.1f} {h:.1f}) rotate({a:.1f})"'
            f' fill="{FLAGS[(k+turn)%5]}" stroke="#fffaf0" stroke-width="1.6" stroke-linejoin="round"/>'
        )
    return o


def wall(colour, stripe, opacity=1.0):
    """Striped paper, as large as the largest window."""
    return rect(-80, -160, 640, 1120, 0, colour) + "".join(
        rect(x, -160, 30, 1120, 0, stripe, f'opacity="{opacity}"') for x in range(-120, 560, 60)
    )


def floor(y):
    """The skirting, which ends at y, and boards of wood from there on."""
    o = rect(-80, y - 34, 640, 34, 0, "#fffaf0") + rect(-80, y - 6, 640, 6, 0, "#e3d3b4")
    o += "".join(rect(x, y - 23, 44, 11, 4, "#f3ead8") for x in range(-104, 560, 58))
    top = y
    for i, h in enumerate((20, 26, 32, 40, 50, 60, 72, 84, 98)):
        o += rect(-80, top, 640, h, 0, ("#f9e6c6", "#f4dbb1")[i % 2]) + line(f"M-80 {top+h}H560", "#e6c592", 1.8)
        first = (-100, -20, -140, -60, -110, -30, 30, -80, 0)[i]
        o += "".join(line(f"M{x} {top+1}V{top+h-1}", "#e6c592", 1.8) for x in range(first, 560, 170))
        top += h
    return o


def playroom():
    """The wall behind the header, a garland above the board, and the floor on which the toy box stands."""
    o = wall("#e6f2de", "#fff", 0.4) + "".join(
        place(motif("mint", 0, 0, 1, "#d6e8cc"), i % 6 * 120 - 75, i // 6 * 96 - 132, 0.9, 20 if i % 2 else -12)
        for i in range(48)
    )
    o += garland(-100, 580, 104, 34, 19) + floor(600)
    # a rug, and toys that rolled away
    return all_round(o + oval(240, 690, 236, 62, "#ffcfc4") + oval(240, 688, 214, 53, "#ffe2da") + oval(240, 687, 186, 43, "#fff3ec"))


def parlour():
    """A warm corner of the shop for machines."""
    o = wall("#ffe9d2", "#fff4e4", 0.8) + "".join(
        place(paw("#ffdcbd"), i % 6 * 120 - 75, i // 6 * 96 - 122, 1.5, 16 if i % 2 else -14) for i in range(42)
    )
    o += floor(516) + garland(-100, 580, 76, 30, 19, 2)
    return all_round(o + oval(240, 576, 220, 56, "#bfe2d0") + oval(240, 574, 200, 48, "#dcf2e6"))


def heaven(w=960, h=1600):
    """Where the rooms of the gallery float."""
    o = (
        '<linearGradient id="h" x2="0" y2="1"><stop stop-color="#a9d8f5"/><stop offset=".55"'
        f' stop-color="#d9effa"/><stop offset="1" stop-color="#fdeee4"/></linearGradient><rect width="{w}" height="{h}"'
        ' fill="url(#h)"/>'
    )
    for k in range(34):
        x, y = (k * 0.6180339) % 1 * w, (k * 0.7548776) % 1 * h
        o += cloud(x, y, 1.6 + 0.9 * (k % 3), 0.55 + 0.15 * (k % 3))
    return Picture(w, h, o, zoom=1)


def pictures():
    return {
        "Sprite/Room/lattice": lattice(),
        "Sprite/Room/plot": plot(),
        "Sprite/Room/nursery": nursery(),
        "Sprite/Screen/dressing": dressing(),
        "Sprite/Screen/parlour": parlour(),
        "Sprite/Screen/playroom": playroom(),
        "Sprite/Screen/heaven": heaven(),
    }
