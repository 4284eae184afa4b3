"""The ground of the home: sky, hills and lawn that go on to all sides, and what the floors are put together from."""
import math
from .chambers import books, hanging_plant, lights, pot, wall_shelf
from .draw import Picture, fill, line, place, rect, solid
from .interiors import DEEP, HIGH, N, SLOPE, WIDE, diamond, slab
from .room import bunting, pictures_on_wall, window
from .tube import f

LAWN = "#bfe0b0"


# ---- the garden: its pieces repeat from left to right ----
def ridge(w, y, waves):
    """The outline of hills, which ends as high as it begins."""
    points = (
        (x, y - sum(a * math.sin(2 * math.pi * (n * x / w + p)) for n, a, p in waves)) for x in range(0, w + 1, 20)
    )
    return "L".join(f"{f(x)} {f(at)}" for x, at in points)


def hills(w=1600, h=220):
    """Ends below in the lawn's colour. It is soft, so that half its size will do."""
    far = ridge(w, 84, ((1, 26, 0.1), (3, 22, 0.4), (5, 7, 0.2)))
    near = ridge(w, 150, ((2, 22, 0.6), (3, 10, 0.1)))
    return Picture(w, h, fill(f"M{far}L{w} {h}L0 {h}Z", "#cfe9c4") + fill(f"M{near}L{w} {h}L0 {h}Z", LAWN), zoom=1)


def sky(h=600):
    """One column of it."""
    return Picture(
        4,
        h,
        '<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#b4dff5"/><stop offset=".55" stop-color="#cdebf7"/><stop'
        f' offset="1" stop-color="#f1faf2"/></linearGradient><rect width="4" height="{h}" fill="url(#sky)"/>',
        zoom=1,
    )


def grass(w=900, h=520):
    """Tufts and flowers on a clear ground."""
    o = ""
    for k in range(64):
        x, y = 16 + (k * 0.7548777) % 1 * (w - 32), 16 + (k * 0.5698403) % 1 * (h - 32)
        if k * 13 % 37 > 8:
            o += line(f"M{f(x-5)} {f(y)}q-1 -5 -3 -7m6 7q0 -7 1 -9m3 9q1 -4 4 -6", "#a4d195", 2.4)
            continue
        petal = ("#fffaf0", "#ffe9a0", "#ffd3cc")[k % 3]
        o += "".join(
            f'<circle cx="{f(x+4*math.cos(t))}" cy="{f(y+3.4*math.sin(t))}" r="2.8" fill="{petal}"/>' for t in range(6)
        )
        o += f'<circle cx="{f(x)}" cy="{f(y)}" r="2.2" fill="#f5b83c"/>'
    return Picture(w, h, o)


# ---- the first floor's walls, without their paper ----
def teapot():
    return solid(
        "M-9 0C-14 -10 -8 -20 0 -20C8 -20 14 -10 9 0Z",
        "#cfe9f8",
        fill("M-12 0L-12 -9C-6 -12 6 -6 12 -9L12 0Z", "#8fcaee"),
        1.8,
        ink="#7fa9c4",
        shade=0,
    )


def furnished():
    """What hangs there, and the light that falls on the floor. A painting of the player's own hides a picture below it."""
    back = -DEEP / 2
    o = (
        f'<g transform="matrix(-1 {SLOPE:.5f} 0 1 0 {back})">'
        + rect(0, -HIGH - 9, WIDE / 2, HIGH + 9, 0, "#7a5a6a", 'opacity=".06"')
        + bunting()
        + pictures_on_wall()
        + wall_shelf(304, -98, pot(-24, "#ffc4b4") + books(-4))
        + "</g>"
        + f'<g transform="matrix(1 {SLOPE:.5f} 0 1 0 {back})">{window()}{hanging_plant(32)}{lights(228, 460)}'
        + wall_shelf(274, -100, pot(-18, "#ffe08f", "#9bd9a2") + place(teapot(), 16, 0))
        + "</g>"
    )
    o += line(f"M0 {back}v{-HIGH}", "#c9dcc3", 2)
    o += fill(diamond(0, 0, N, 0.5) + diamond(0, 0, 0.5, N), "#b47a48", 0.12)
    return o + fill(diamond(2.4, 0.9, 5.6, 6), "#fffbe0", 0.55) + fill(diamond(3.85, 0.9, 4.1, 6), "#f8e2bf", 0.9)


def pictures():
    return {
        "Sprite/Room/hills": hills(),
        "Sprite/Room/sky": sky(),
        "Sprite/Room/grass": grass(),
        "Sprite/Room/slab": Picture(964, 270, place(slab(), 482, 5)),
        "Sprite/Room/furnished": Picture(964, 720, place(furnished(), 482, 455)),
    }
