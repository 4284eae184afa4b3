"""The first home, its window and flags, and the garden outside."""
import math
from .draw import Picture, fill, line, place, rect
from .icons import catface
from .interiors import DEEP, FLOORS, HIGH, N, SLOPE, WIDE, diamond, fish_painting, flat_wall, frame, slab
from .tube import f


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


def rooms():
    return {
        "Sprite/Room/living_room": living_room(),
    }
