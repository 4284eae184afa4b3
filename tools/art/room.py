"""Rooms: floors of 12 x 12 tiles, two walls behind them, what hangs there, fences, and the garden outside.

Walls, floors and fences have no ink and stay pale, so that cats and goods stand out. (0,0): the middle of the floor."""
import math
from .blocks import toy
from .draw import Picture, centred, fill, line, oval, place, rect, solid
from .furniture import motif
from .icons import HEART, STAR, catface
from .iso import TH, TW, at, poly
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


FLOORS = {
    234: lambda: planks("#fbe9cb", "#f8e2bf", "#edd2a8"),
    238: lambda: tiles(("#fdf3e0", "#dcefe3"), 1),
    239: meadow,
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


WALLS = {
    233: lambda: stripes("#eef3df", "#f6f7e9", fill(HEART, "#dfe9cd")),
    236: lambda: stripes("#dcefe2", "#eaf6ee", motif("mint", 0, 0, 0.9, "#c4e3d0")),
    237: lambda: dots("#c9d3ee", fill(STAR, "#fff3c4"), 52).replace(
        '<path d="M0 -16', '<path transform="scale(.42)" d="M0 -16'
    ),
    240: lambda: dots("#ffe6dc", '<circle r="5" fill="#ffd2c4"/>'),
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


FENCES = {235: picket, 241: hedge}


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


PAINTINGS = {242: fish_painting, 243: sea_painting}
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


def sample(number):
    """A piece of floor, two tiles wide."""
    d = poly(at(-1, -1), at(1, -1), at(1, 1), at(-1, 1))
    outline = poly(at(-1, 1), at(-1, -1), at(1, -1), at(1, -1, -9), at(1, 1, -9), at(-1, 1, -9))
    body = f'<clipPath id="f"><path d="{d}"/></clipPath><g clip-path="url(#f)">{FLOORS[number]()}</g>'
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
        f"building_{n}": centred((92, 74), draw() + frame(1 + i % 3)) for i, (n, draw) in enumerate(PAINTINGS.items())
    }


def interiors():
    o = {f"Sprite/Interior/building_{n}": floor(n) for n in FLOORS}
    o |= {f"Sprite/Interior/building_{n}": wall(n) for n in WALLS}
    o |= {f"Sprite/Interior/building_{n}": fence(n) for n in FENCES}
    o |= {f"Sprite/Interior/building_{n}": hung(draw()) for n, draw in PAINTINGS.items()}
    return o | {f"Sprite/Interior/painting_{n}": hung(frame(n)) for n in FRAMES}


# ---- the living room in one picture ----
def window():
    """On the right wall, drawn flat."""
    o = rect(76, -160, 121, 93, 8, "#fffaf0", 'stroke="#d9ab78" stroke-width="3"') + rect(
        84, -152, 105, 77, 4, "#a9def6"
    )
    o += fill("M84 -95C100 -108 118 -100 130 -98C148 -112 170 -106 189 -93L189 -75L84 -75Z", "#a6d79a") + fill(
        "M100 -128c-6 0 -6 -9 1 -9c2 -8 14 -7 15 0c8 -2 10 9 2 9Z", "#fff"
    )
    o += '<circle cx="169" cy="-132" r="8.5" fill="#fff0a8"/>' + line("M136.5 -152V-75M84 -115H189", "#fffaf0", 5)
    cloth = "M-8 -164L32 -164C32 -136 19 -117 4 -106C11 -93 13 -76 12 -58C9 -55 5 -58 2 -56C-1 -54 -4 -58 -8 -56Z"
    for k in (1, -1):
        o += (
            f'<g transform="translate({136.5-k*71} 0) scale({k} 1)"><path d="{cloth}" fill="#ffc4b4" stroke="#dd917c"'
            ' stroke-width="2.4" stroke-linejoin="round"/>'
            + line("M2 -162C2 -140 0 -121 -3 -108M15 -162C14 -141 9 -123 0 -109M2 -101C4 -88 4 -73 3 -60", "#eea18d", 2)
            + '<path d="M-9 -110C-3 -112 2 -110 6 -106C2 -102 -4 -101 -9 -103Z" fill="#ffe08f" stroke="#d9a548"'
            ' stroke-width="2"/></g>'
        )
    return (
        o
        + rect(48, -172, 177, 9, 4, "#e0b07c", 'stroke="#c08d5a" stroke-width="2"')
        + rect(69, -71, 134, 10, 3, "#fffaf0", 'stroke="#d9ab78" stroke-width="2.4"')
    )


def bunting():
    """Little flags along the top of the left wall; x runs to the left, away from the corner."""
    flags, o = ("#ffb3a0", "#ffe08f", "#a9dcc0", "#a8d8f2"), ""
    for k in range(3):
        x = 4 + k * 128
        o += line(f"M{x} -178C{x+30} -154 {x+98} -154 {x+128} -178", "#c9a078", 2)
        for i, t in enumerate((0.14, 0.32, 0.5, 0.68, 0.86)):
            q, y = x + 128 * t, -178 + 72 * t * (1 - t)
            o += (
                f'<path d="M{f(q-10)} {f(y)}L{f(q+10)} {f(y)}L{f(q)} {f(y+18)}Z" fill="{flags[(i+k) % 4]}"'
                ' stroke="#fffaf0" stroke-width="1.6" stroke-linejoin="round"/>'
            )
    return o


def pictures_on_wall():
    def hang(x, y, body, n, k):
        return f'<g transform="translate({x} {y}) scale({-k} {k})">{body}{frame(n)}</g>'

    cat = rect(-32, -23, 64, 46, 2, "#fff3da") + place(catface("tuxedo"), 0, 1, 1.3)
    return hang(96, -112, cat, 1, 0.86) + hang(206, -108, fish_painting(), 2, 0.72)


def garden(w, h, horizon):
    """Morning sky, soft hills and a lawn."""
    o = (
        '<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#bfe6f7"/><stop offset="1"'
        f' stop-color="#ecf8f2"/></linearGradient><rect width="{w}" height="{horizon+60}" fill="url(#sky)"/>'
    )
    for x, y, k in ((0.08, 0.16, 1.3), (0.3, 0.05, 0.8), (0.7, 0.08, 1), (0.93, 0.22, 1.2)):
        o += (
            f'<path transform="translate({f(w*x)} {f(horizon*(.2+y*2))}) scale({k})" d="M-30 16C-42 16 -44 0 -30 -2C-28'
            ' -18 -4 -20 2 -6C16 -11 28 2 18 14C16 18 -22 18 -30 16Z" fill="#fff" opacity=".8"/>'
        )
    o += fill(
        (
            f"M0 {horizon}C{w*.12} {horizon-50} {w*.3} {horizon-46} {w*.42} {horizon-8}C{w*.55} {horizon-60} {w*.8}"
            f" {horizon-64} {w} {horizon-14}L{w} {h}L0"
            f" {h}Z"
        ),
        "#cfe9c4",
    )
    o += fill(f"M0 {horizon+52}C{w*.25} {horizon+8} {w*.6} {horizon+70} {w} {horizon+30}L{w} {h}L0 {h}Z", "#bfe0b0")
    for k in range(150):
        x, y = (k * 0.6180339) % 1 * w, horizon + 74 + (k * 0.7548776) % 1 * (h - horizon - 84)
        o += (
            line(f"M{f(x-5)} {f(y)}q-1 -5 -3 -7m6 7q0 -7 1 -9m3 9q1 -4 4 -6", "#a4d195", 2.4)
            if k * 13 % 37 > 8
            else "".join(
                f'<circle cx="{f(x+4*math.cos(t))}" cy="{f(y+3.4*math.sin(t))}" r="2.8"'
                f' fill="{("#fffaf0", "#ffe9a0", "#ffd3cc")[k % 3]}"/>'
                for t in range(6)
            )
            + f'<circle cx="{f(x)}" cy="{f(y)}" r="2.2" fill="#f5b83c"/>'
        )
    return o


def house(wallpaper=236):
    """Floor and walls of the first home, with what cannot be moved, round the floor's middle."""
    back = (0, -DEEP / 2)
    o = slab() + FLOORS[234]()
    o += (
        f'<g transform="matrix(-1 {SLOPE:.5f} 0 1 0 {back[1]})">{flat_wall(wallpaper)}'
        + rect(0, -HIGH - 9, WIDE / 2, HIGH + 9, 0, "#7a5a6a", 'opacity=".06"')
        + bunting()
        + pictures_on_wall()
        + "</g>"
    )
    o += f'<g transform="matrix(1 {SLOPE:.5f} 0 1 0 {back[1]})">{flat_wall(wallpaper)}{window()}</g>'
    o += line(f"M0 {back[1]}v{-HIGH}", "#c9dcc3", 2) + fill(
        diamond(0, 0, N, 0.5) + diamond(0, 0, 0.5, N), "#b47a48", 0.12
    )
    return o + fill(diamond(2.4, 0.9, 5.6, 6), "#fffbe0", 0.5) + fill(diamond(3.85, 0.9, 4.1, 6), "#f8e2bf", 0.9)


def living_room(w=1024, h=1000):
    """The first home in its garden, in one picture. The floor's middle is 60 below the picture's."""
    return Picture(w, h, garden(w, h, h / 2 - 110) + place(house(), w / 2, h / 2 + 60))


def surroundings(w=1600, h=1580):
    """All that a camera can see round the first home, at half its size. The floor's middle is 90 below the picture's."""
    return Picture(w / 2, h / 2, place(garden(w, h, h / 2 - 80), 0, 0, 0.5))


def rooms():
    return {
        "Sprite/Room/living_room": living_room(),
        "Sprite/Room/house": Picture(964, 720, place(house(), 482, 455)),
        "Sprite/Room/garden": surroundings(),
    }
