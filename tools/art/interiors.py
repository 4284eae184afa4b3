"""What rooms are made of: floors of 12 x 12 tiles, wallpapers, fences and paintings, whole and as the shop shows them.

Walls, floors and fences have no ink and stay pale, so that cats and goods stand out. (0,0): the middle of the floor."""
import math
from .blocks import toy
from .draw import Picture, centred, fill, line, oval, place, rect, solid
from .icons import HEART, STAR, catface, paw
from .iso import TH, TW, at, poly
from .series import motif
from .summer import lemon, slice_
from .tube import f

N, HIGH = 12, 190
SLOPE = TH / TW
WIDE, DEEP = 2 * N * TW, 2 * N * TH  # 948 x 480


# ---- floors ----
def diamond(u0=0, v0=0, u1=N, v1=N):
    return poly(*(at(u - N / 2, v - N / 2) for u, v in ((u0, v0), (u1, v0), (u1, v1), (u0, v1))))


def planks(light, dark, seam):
    o = fill(diamond(), light)
    for i in range(N):
        if i % 2:
            o += fill(diamond(0, i, N, i + 1), dark)
        for k in range(4):
            u = k * 3.4 + (i * 1.7) % 3.4
            if u < N:
                (x0, y0), (x1, y1) = at(u - N / 2, i - N / 2), at(u - N / 2, i + 1 - N / 2)
                o += line(f"M{f(x0)} {f(y0)}L{f(x1)} {f(y1)}", seam, 1.8)
    return o


def tiles(colours, size=1, sign=None):
    o = fill(diamond(), colours[0])
    for i in range(N // size):
        for j in range(N // size):
            c = colours[(i + j) % len(colours)]
            o += fill(diamond(i * size, j * size, (i + 1) * size, (j + 1) * size), c)
            if sign and (i + j) % 2:
                x, y = at((i + 0.5) * size - N / 2, (j + 0.5) * size - N / 2)
                o += f'<g transform="matrix(1 0 0 .5 {f(x)} {f(y)})">{sign}</g>'
    return o


def meadow():
    o = tiles(("#c5e5ae", "#bcdfa4"), 2)
    for k in range(64):
        a, b = (k * 0.618) % 1 * N, (k * 0.381 + 0.17 * (k % 5)) % 1 * N
        x, y = at(a - N / 2, b - N / 2)
        if 0.6 < a < N - 0.6 and 0.6 < b < N - 0.6:
            o += (
                line(f"M{f(x-5)} {f(y)}q-1 -5 -3 -7m6 7q0 -7 1 -9m3 9q1 -4 4 -6", "#9ccb83", 2.2)
                if k % 3
                else "".join(
                    f'<circle cx="{f(x+4*math.cos(t))}" cy="{f(y+3*math.sin(t))}" r="2.6"'
                    f' fill="{("#fffaf0", "#ffe9a0", "#ffd3cc")[k % 9//3]}"/>'
                    for t in range(0, 6)
                )
                + f'<circle cx="{f(x)}" cy="{f(y)}" r="2" fill="#f5b83c"/>'
            )
    return o


def wet_paint():
    """Somebody has walked over it before it was dry."""
    o = planks("#fdf1dc", "#faead0", "#ecd7b4")
    for k in range(26):
        t = k / 25
        u, v = -5.2 + 10.4 * t, -2.6 + 4.4 * t + 1.6 * math.sin(t * 9)
        x, y = at(u, v + (0.22 if k % 2 else -0.22))
        turn = 112 + 40 * math.cos(t * 9)
        o += f'<g transform="matrix(1.500 0 0 .75 {f(x)} {f(y)}) rotate({f(turn)})">{paw(("#a9dcc0", "#ffb9ae", "#a8d8f2")[k // 9])}</g>'
    return o


FLOORS = {
    234: lambda: planks("#fbe9cb", "#f8e2bf", "#edd2a8"),
    238: lambda: tiles(("#fdf3e0", "#dcefe3"), 1),
    239: meadow,
    603: lambda: tiles(("#fff3ec", "#ffe3da"), 2, place(fill(HEART, "#ffcbc0"), 0, 0, 2.2)),
    608: lambda: tiles(("#e9f4fb", "#dbebf7"), 2, motif("sky", 0, 0, 2.2, "#c5def0")),
    612: lambda: tiles(("#fff8e2", "#fff0c4"), 2, slice_(22)),
    617: lambda: planks("#ece4f8", "#e5daf4", "#d2c4ea"),
    606: wet_paint,
    633: lambda: tiles(("#ffe0da", "#ffeccb", "#fff6cf", "#dff2d8", "#d8edf8", "#e9dff8"), 1),
}


def floor(number):
    """A whole floor, 948 x 480, without its edge."""
    return Picture(
        WIDE,
        DEEP,
        place(FLOORS[number]() + line(diamond(0.12, 0.12, N - 0.12, N - 0.12), "#b47a48", 3, 0.12), WIDE / 2, DEEP / 2),
    )


def slab():
    """The floor's thickness, seen at its two near sides: lies under the floor."""
    west, south, east = at(-N / 2, N / 2), at(N / 2, N / 2), at(N / 2, -N / 2)
    return fill(poly(west, south, (south[0], south[1] + 17), (west[0], west[1] + 17)), "#c99a6b") + fill(
        poly(south, east, (east[0], east[1] + 17), (south[0], south[1] + 17)), "#b98657"
    )


# ---- walls, drawn flat: x along the wall from the back corner, y up is negative ----
def stripes(a, b, sign=""):
    o = rect(0, -HIGH, WIDE / 2, HIGH, 0, a)
    for i in range(15):
        if i % 2:
            o += rect(i * 32, -HIGH, 32, HIGH, 0, b)
        elif sign:
            o += "".join(place(sign, i * 32 + 16, -HIGH + 30 + k * 38, 0.5) for k in range(3))
    return o


def dots(ground, sign, step=30):
    return rect(0, -HIGH, WIDE / 2, HIGH, 0, ground) + "".join(
        place(sign, x + (step / 2 if k % 2 else 0), -HIGH + 22 + k * 21) for k in range(6) for x in range(8, 480, step)
    )


def gingham(light, colour):
    o = rect(0, -HIGH, WIDE / 2, HIGH, 0, light)
    o += "".join(rect(x, -HIGH, 16, HIGH, 0, colour, 'opacity=".5"') for x in range(0, 480, 32))
    return o + "".join(rect(0, y, WIDE / 2, 16, 0, colour, 'opacity=".5"') for y in range(-186, 0, 32))


def bone(colour):
    """What is left of the fish."""
    ribs = line("M-10 0L10 0M-5 -5L-5 5M0 -6L0 6M5 -5L5 5", colour, 2.4)
    return ribs + fill("M-10 0L-17 -6L-15 0L-17 6Z M10 -6C17 -6 19 -2 20 0C19 2 17 6 10 6Z", colour)


CLOUD = '<path d="M-16 7C-25 7 -25 -3 -17 -4C-17 -13 -4 -15 -1 -8C6 -14 16 -9 14 -2C22 -2 22 7 15 7Z" fill="#fff" opacity=".8"/>'
MOON = '<path d="M4 -10C-5 -10 -11 -5 -11 1C-11 8 -5 12 2 12C7 12 11 10 12 6C4 8 -3 3 -3 -3C-3 -6 0 -9 4 -10Z" fill="#fff6d2"/>'
WALLS = {
    233: lambda: stripes("#eef3df", "#f6f7e9", fill(HEART, "#dfe9cd")),
    236: lambda: stripes("#dcefe2", "#eaf6ee", motif("mint", 0, 0, 0.9, "#c4e3d0")),
    237: lambda: dots("#c9d3ee", fill(STAR, "#fff3c4"), 52).replace(
        '<path d="M0 -16', '<path transform="scale(.42)" d="M0 -16'
    ),
    240: lambda: dots("#ffe6dc", '<circle r="5" fill="#ffd2c4"/>'),
    602: lambda: gingham("#fff4ee", "#ffcfc4"),
    607: lambda: dots("#d9ebf7", CLOUD, 62),
    611: lambda: dots("#fff5d0", f'<g opacity=".6">{slice_(11)}</g>', 52),
    616: lambda: dots("#dcd2f0", MOON, 56),
    601: lambda: dots("#f5eedd", bone("#e6d7b8"), 62),
}


def flat_wall(number):
    o = WALLS[number]()
    o += (
        rect(0, -54, WIDE / 2, 54, 0, "#fffaf0")
        + rect(0, -58, WIDE / 2, 6, 0, "#f3ddb9")
        + rect(0, -9, WIDE / 2, 9, 0, "#f0d6ab")
    )
    o += "".join(rect(i * 32 + 4, -46, 24, 31, 5, "#f9ecd3") for i in range(15))
    return o + rect(0, -HIGH - 9, WIDE / 2, 10, 0, "#fffaf0")


def wall(number):
    """The right wall, with its back corner at the left; the left one is the same picture mirrored."""
    h = HIGH + 12 + DEEP / 2
    return Picture(WIDE / 2, h, f'<g transform="matrix(1 {SLOPE:.5f} 0 1 0 {HIGH+12})">{flat_wall(number)}</g>')


# ---- fences along a near side, from the left corner to the near one ----
def picket():
    o = rect(0, -26, WIDE / 2, 5, 0, "#f3e2c6") + rect(0, -13, WIDE / 2, 5, 0, "#f3e2c6")
    for i in range(26):
        x = i * 18.2 + 3
        o += (
            f'<path d="M{f(x)} 2L{f(x)} -32L{f(x+5.5)} -39L{f(x+11)} -32L{f(x+11)} 2Z" fill="#fffdf8" stroke="#dcc5a0"'
            ' stroke-width="1.6" stroke-linejoin="round"/>'
        )
    return o


def hedge():
    top = (
        "M0 4 L0 -26" + "".join(f"c2 -9 {16 if i % 2 else 18} -9 {f(WIDE/2/26)} 0" for i in range(26)) + f"L{WIDE/2} 4Z"
    )
    o = fill(top, "#8fcf97") + rect(0, -10, WIDE / 2, 14, 0, "#79bf86")
    for i in range(38):
        x, y = i * 12.4 + 6, -8 - (i * 7) % 17
        o += (
            "".join(
                f'<circle cx="{f(x+3*math.cos(t*1.257))}" cy="{f(y+3*math.sin(t*1.257))}" r="2.3"'
                f' fill="{("#ffc3b8", "#fff6dc", "#ffe08f")[i % 3]}"/>'
                for t in range(5)
            )
            if i % 2
            else fill(f"M{f(x)} {f(y)}c-3 -4 0 -8 3 -9c1 4 1 7 -3 9Z", "#a9dfab")
        )
    return o


def posts(draw, step, rails=("#f3e2c6", "#f3e2c6")):
    """Rails with something standing in front of them, from one end to the other."""
    o = rect(0, -26, WIDE / 2, 5, 0, rails[0]) + rect(0, -12, WIDE / 2, 5, 0, rails[1])
    count = round(WIDE / 2 / step)
    return o + "".join(place(draw(i), (i + 0.5) * WIDE / 2 / count, 0) for i in range(count))


def candy_cane(i):
    cane = f"M{4 if i % 2 else -4} 2L{4 if i % 2 else -4} -26C{4 if i % 2 else -4} -37 {-8 if i % 2 else 8} -37 {-8 if i % 2 else 8} -28"
    stripes = line(cane, "#ff9f98", 7).replace("stroke-linecap", 'stroke-dasharray="6 7" stroke-linecap').replace("round", "butt", 1)
    return line(cane, "#e2b8a8", 9.4) + line(cane, "#fffaf4", 7) + stripes


def cloud_post(i):
    cloud = CLOUD.replace('opacity=".8"', 'stroke="#bcd6e8" stroke-width="2"')
    return place(cloud, 0, -14 - 6 * (i % 2), 1.1)


def sunflower(i):
    y = -30 - 5 * (i % 2)
    petals = "".join(f'<ellipse cy="-7" rx="2.800" ry="5" transform="rotate({a})"/>' for a in range(0, 360, 36))
    leaves = fill("M0 -8C-4 -14 -10 -14 -12 -12C-10 -6 -4 -4 0 -8Z M0 -12C4 -18 10 -18 12 -16C10 -10 4 -8 0 -12Z", "#8fcf97")
    return line(f"M0 2L0 {y}", "#79bf86", 3.4) + leaves + place(f'<g fill="#ffd15c">{petals}</g><circle r="5" fill="#b9824e"/>', 0, y)


def lavender_bush(i):
    o = fill("M-15 4C-18 -12 -8 -18 0 -17C8 -18 18 -12 15 4Z", "#9fce9f")
    for x, y in ((-10, -20), (-4, -27), (3, -30), (9, -22)):
        o += line(f"M{x*.6:.1f} -10L{x} {y+4}", "#79bf86", 2) + oval(x, y, 2.8, 6.4, ("#bda4ea", "#a98fe0")[i % 2])
    return o


def fish_bone(i):
    """A picket fence, if one has cats and much fish."""
    return f'<g transform="translate(0 -18) rotate(-90) scale(1.100)">{bone("#dcc5a0")}</g><g transform="translate(0 -18) rotate(-90)">{bone("#fffdf6")}</g>'


FENCES = {
    235: picket,
    241: hedge,
    604: lambda: posts(candy_cane, 24),
    609: lambda: posts(cloud_post, 34, ("#dcecf6", "#dcecf6")),
    613: lambda: posts(sunflower, 23),
    618: lambda: posts(lavender_bush, 26, ("#e6dcf6", "#e6dcf6")),
    615: lambda: posts(fish_bone, 19),
}


def fence(number):
    h = 46 + DEEP / 2
    return Picture(WIDE / 2, h, f'<g transform="matrix(1 {SLOPE:.5f} 0 1 0 42)">{FENCES[number]()}</g>')


# ---- paintings: 84 x 66 with their frame, drawn flat round (0,0) ----
def fish_painting():
    return rect(-32, -23, 64, 46, 2, "#fff3da") + rect(-32, 8, 64, 15, 0, "#d9eefa") + place(toy("fish"), 0, 0, 0.86)


def sea_painting():
    return (
        rect(-32, -23, 64, 46, 2, "#d9f0fb")
        + '<circle cx="16" cy="-11" r="7" fill="#ffe08f"/>'
        + fill("M-32 2C-20 -4 -12 6 0 1C12 -4 20 6 32 1L32 23L-32 23Z", "#8fcdee")
        + fill("M-32 12C-20 6 -12 16 0 11C12 6 20 16 32 11L32 23L-32 23Z", "#6fb9e2")
        + solid("M-20 2L4 2L0 9L-16 9Z", "#ff9c88", "", 2)
        + solid("M-7 -2L-7 -18L6 -2Z", "#fffaf0", "", 2)
    )


def canvas(colour):
    return rect(-32, -23, 64, 46, 2, colour)


def cake_painting():
    """One slice is missing. It was missing before the painter came."""
    cake = solid("M-18 -4C-18 -12 18 -12 18 -4L18 10C18 16 -18 16 -18 10Z", "#f3c88c", fill("M-20 -12L20 -12L20 0C14 5 10 -2 5 2C0 6 -5 -2 -10 2C-14 5 -18 0 -20 0Z", "#ffb9ae"), 2)
    gap = fill("M2 -7L17 -9L19 -1L19 9L8 14Z", "#fff3e4") + line("M2 -7L8 14", "#d99a5c", 2)
    crumbs = "".join(f'<circle cx="{x}" cy="{y}" r="1.600" fill="#d99a5c"/>' for x, y in ((23, 13), (27, 10), (20, 16)))
    return canvas("#fff3e4") + rect(-32, 8, 64, 15, 0, "#e6f1dc") + cake + gap + place(fill(HEART, "#ff6f66"), -6, -11, 0.4) + crumbs


def balloon_painting():
    stripes = fill("M-4 -24C-8 -12 -6 0 -3 6L3 6C6 0 8 -12 4 -24Z", "#fff6e3")
    ball = solid("M0 -19C12 -19 15 -9 12 -2C9 4 5 6 4 8L-4 8C-5 6 -9 4 -12 -2C-15 -9 -12 -19 0 -19Z", "#8fcaee", stripes, 2)
    basket = line("M-4 8L-3 13M4 8L3 13", "#9a6a42", 1.4) + solid("M-4 13L4 13L3 19L-3 19Z", "#e0b07c", "", 1.8)
    return canvas("#e6f4fb") + place(CLOUD, -20, 8, 0.6) + place(CLOUD, 21, -8, 0.5) + ball + basket + '<path d="M-3 13L-3.500 9.500L-.8 11.500L.8 11.500L3.500 9.500L3 13Z" fill="#5b4a50"/>'


def lemon_painting():
    """A still life that did not stay still."""
    bowl = solid("M-18 3L12 3C11 12 6 16 -3 16C-12 16 -17 12 -18 3Z", "#93d8b8", "", 2)
    arm = "M34 -4C24 -8 20 -6 14 -2"
    return (
        canvas("#fdeedd")
        + rect(-32, 10, 64, 13, 0, "#e8c9a0")
        + lemon(-9, 0, 0.62, -10)
        + lemon(2, -1, 0.62, 20)
        + lemon(-4, -8, 0.62, 0)
        + bowl
        + line(arm, "#4a3426", 11)
        + line(arm, "#f3ad63", 7)
        + '<circle cx="13" cy="-2" r="4.600" fill="#fff3e0" stroke="#4a3426" stroke-width="2"/>'
    )


def night_painting():
    """By a cat that never slept a night in its life."""
    swirls = line("M-30 -8C-20 -20 -8 -2 2 -12C12 -22 20 -8 32 -14M-30 2C-18 -8 -6 8 8 -2C16 -8 24 2 32 -2", "#a9b7ee", 2.6)
    hills = fill("M-32 12C-18 2 -6 10 4 8C16 5 24 12 32 8L32 23L-32 23Z", "#5a66ae")
    return canvas("#7f8bd0") + swirls + place(MOON, 18, -11, 0.8) + "".join(place(fill(STAR, "#fff3c8"), x, y, 0.34) for x, y in ((-22, -14), (-6, -16), (-14, -3), (4, -5))) + hills + f'<g transform="translate(-14 9)">{fill("M-7 6C-7 -2 -5 -6 -6 -11L-3 -8L1 -8L4 -11C4 -6 5 0 5 6Z", "#4a4484")}</g>'


def lady_painting():
    """Her smile is a riddle. The tin was open."""
    robe = solid("M-20 26C-20 10 -10 6 0 6C10 6 20 10 20 26Z", "#8767c4", fill("M-6 4L0 14L6 4Z", "#fff6e3"), 2)
    veil = fill("M-19 10C-22 -22 22 -22 19 10L12 12L-12 12Z", "#7a5a44", 0.9)
    return canvas("#dfe3c0") + fill("M-32 4C-18 -6 -8 2 4 -2C16 -8 24 0 32 -4L32 23L-32 23Z", "#b9c493") + veil + robe + place(catface("calico"), 0, -3, 0.92)


def snow_painting():
    """Three strokes of the brush, forty thousand coins."""
    eyes = '<circle cx="-9" cy="-2" r="3" fill="#4a3426"/><circle cx="9" cy="-2" r="3" fill="#4a3426"/>'
    return canvas("#ffffff") + eyes + fill("M-3 5L3 5L0 8Z", "#ff8f7a") + line("M0 8C-1 11 -5 11 -6 9M0 8C1 11 5 11 6 9", "#4a3426", 1.6)


PAINTINGS = {
    242: fish_painting,
    243: sea_painting,
    605: cake_painting,
    610: balloon_painting,
    614: lemon_painting,
    619: night_painting,
    620: lady_painting,
    621: snow_painting,
}
FRAMES = {1: ("#e0b07c", "#b98350"), 2: ("#fffaf0", "#d9ab78"), 3: ("#a9dcc0", "#6fb592")}


def frame(number, hole=True):
    """A frame round a painting; on the wall it lies over the painting and leaves its middle free."""
    face, edge = FRAMES[number]
    outer = (
        "M-38 -33L38 -33C41 -33 42 -32 42 -29L42 29C42 32 41 33 38 33L-38 33C-41 33 -42 32 -42 29L-42 -29C-42 -32 -41"
        " -33 -38 -33Z"
    )
    inner = "M-32 -23L-32 23L32 23L32 -23Z"
    return (
        f'<path fill-rule="evenodd" d="{outer}{inner if hole else ""}" fill="{face}" stroke="{edge}" stroke-width="2.4"'
        ' stroke-linejoin="round"/>'
    )


def clipped(painting):
    """Nothing is painted over the frame."""
    return f'<clipPath id="p"><rect x="-32" y="-23" width="64" height="46"/></clipPath><g clip-path="url(#p)">{painting}</g>'


def hung(body):
    """On the right wall; mirrored on the left one."""
    return Picture(88, 114, f'<g transform="matrix(1 {SLOPE:.5f} 0 1 44 57)">{body}</g>')


# ---- the shop's pictures of all these ----
def roll(number):
    c = (
        '<clipPath id="r"><path d="M-30 -34L24 -34L24 26C24 32 -30 32 -30 26Z"/></clipPath><g clip-path="url(#r)"><g'
        f' transform="translate(-34 {HIGH-36}) scale(.9)">{WALLS[number]()}</g></g>'
    )
    return (
        solid("M-30 -34L24 -34L24 26C24 32 -30 32 -30 26Z", "#fff", "", 3.2, shade=0, light=0)
        + c
        + solid(
            "M-34 -40C-40 -40 -40 -26 -34 -26L28 -26C34 -26 34 -40 28 -40Z",
            "#fffaf0",
            line("M-34 -36L28 -36", "#efdfc4", 3) + oval(29, -33, 3.4, 6, "#e7cfa8"),
            3.2,
            shade=0.25,
        )
    )


SHOWN = {603: (1, -1), 608: (1, -1), 612: (1, -1), 606: (-1.25, -1.3)}  # the part of a floor that tells most


def sample(number):
    """A piece of floor, two tiles wide."""
    x, y = at(*SHOWN.get(number, (0, 0)))
    d = poly(at(-1, -1), at(1, -1), at(1, 1), at(-1, 1))
    outline = poly(at(-1, 1), at(-1, -1), at(1, -1), at(1, -1, -9), at(1, 1, -9), at(-1, 1, -9))
    body = f'<clipPath id="f"><path d="{d}"/></clipPath><g clip-path="url(#f)">{place(FLOORS[number](), -x, -y)}</g>'
    return f'<g transform="scale(.62)">{solid(outline, "#c99a6b", "", 5.2, shade=0, light=0, box=300)}{body}</g>'


def short_fence(number):
    return (
        '<clipPath id="q"><rect x="-38" y="-44" width="75" height="50"/></clipPath><g clip-path="url(#q)"'
        f' transform="translate(0 16)"><g transform="translate(-40 0)">{FENCES[number]()}</g></g>'
    )


def icons():
    o = {f"building_{n}": centred(92, roll(n)) for n in WALLS}
    o |= {f"building_{n}": Picture(110, 70, place(sample(n), 55, 32)) for n in FLOORS}
    o |= {f"building_{n}": centred((84, 60), short_fence(n)) for n in FENCES}
    return o | {
        f"building_{n}": centred((92, 74), clipped(draw()) + frame(1 + i % 3)) for i, (n, draw) in enumerate(PAINTINGS.items())
    }


def pictures():
    o = {f"Sprite/Interior/building_{n}": floor(n) for n in FLOORS}
    o |= {f"Sprite/Interior/building_{n}": wall(n) for n in WALLS}
    o |= {f"Sprite/Interior/building_{n}": fence(n) for n in FENCES}
    o |= {f"Sprite/Interior/building_{n}": hung(clipped(draw())) for n, draw in PAINTINGS.items()}
    return o | {f"Sprite/Interior/painting_{n}": hung(frame(n)) for n in FRAMES}
