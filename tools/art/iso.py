"""Solid things on the rooms' floor, seen at 2:1. x to the right, y down, (0,0) is the middle of the footprint.

One floor tile is a diamond of 79 x 40 units. Lengths along the floor's two axes are given in tiles."""
from .draw import INK, line, oval, solid
from .tube import f

TW, TH = 39.5, 20  # half a tile


def at(u, v, up=0):
    """A point on the floor: u tiles to the lower right, v tiles to the lower left, `up` units above it."""
    return (u - v) * TW, (u + v) * TH - up


def poly(*points):
    return "M" + "L".join(f"{f(x)} {f(y)}" for x, y in points) + "Z"


def shadow(rx, ry=None, x=0, y=0, o=0.13):
    return oval(x, y, rx, ry or rx * 0.48, "#7a4a30", o)


def block(u, v, a, b, h, top, left, right, up=0, inside="", w=3.2, r=0):
    """A box with its middle at (u, v), a x b tiles wide and h high. `inside` is painted on it."""
    a, b = a / 2, b / 2
    n, e, s, o = ((u - a, v - b), (u + a, v - b), (u + a, v + b), (u - a, v + b))  # far, right, near, left corner
    outline = poly(at(*o, up), at(*o, up + h), at(*n, up + h), at(*e, up + h), at(*e, up), at(*s, up))
    faces = (
        f'<path d="{poly(at(*o, up+h), at(*n, up+h), at(*e, up+h), at(*s, up+h))}" fill="{top}"/>'
        f'<path d="{poly(at(*o, up+h), at(*s, up+h), at(*s, up-9), at(*o, up-9))}" fill="{left}"/>'
        f'<path d="{poly(at(*s, up+h), at(*e, up+h), at(*e, up-9), at(*s, up-9))}" fill="{right}"/>'
    )
    edge = line(
        "M"
        + "L".join(f"{f(x)} {f(y)}" for x, y in (at(*o, up + h), at(*s, up + h), at(*e, up + h)))
        + "M{} {}L{} {}".format(*map(f, (*at(*s, up + h), *at(*s, up)))),
        "#fff",
        1.8,
        0.45,
    )
    return solid(outline, left, faces + inside + edge, w, shade=0, light=0, box=400)


def disc(x, y, rx, h, top, side, inside="", w=3.2, ry=None, shade=0.25):
    """A round board or tub: its top's middle at (x, y), h high."""
    ry = ry or rx * 0.5
    k = ry * 1.333
    d = (
        f"M{f(x-rx)} {f(y)}C{f(x-rx)} {f(y-k)} {f(x+rx)} {f(y-k)} {f(x+rx)} {f(y)}L{f(x+rx)} {f(y+h)}C{f(x+rx)}"
        f" {f(y+h+k)} {f(x-rx)} {f(y+h+k)} {f(x-rx)} {f(y+h)}Z"
    )
    light = (
        f'<path d="M{f(x+rx*.35)} {f(y+h+ry+9)}L{f(x+rx*.35)} {f(y-9)}L{f(x+rx+9)} {f(y-9)}L{f(x+rx+9)} {f(y+h+ry+9)}Z"'
        f' fill="#8a4a52" opacity="{shade*.7}"/>'
    )
    return solid(d, side, light + oval(x, y, rx, ry, top) + inside, w, shade=0, light=0, box=400)


def post(x, y0, y1, r=8, colour="#f1d7a8", rope="#d3ac72"):
    """A pole wound with rope, from y0 (top) to y1."""
    turns = "".join(line(f"M{x-r-1} {k}L{x+r+1} {k+4}", rope, 2.2) for k in range(int(y0), int(y1), 7)) if rope else ""
    turns += f'<rect x="{x+r*.3}" y="{y0}" width="{r}" height="{y1-y0}" fill="#8a4a52" opacity=".14"/>'
    return solid(f"M{x-r} {y0}L{x+r} {y0}L{x+r} {y1}L{x-r} {y1}Z", colour, turns, 3.2, shade=0, light=0, box=400)


def rope(d, colour, w):
    """A cord or a rod with its outline."""
    return line(d, INK, w + 6) + line(d, colour, w)


def left(u, v, up=0):
    """Opens a drawing on a box's left side, which goes down to the right: (0,0) is its upper left corner."""
    x, y = at(u, v, up)
    return f'<g transform="matrix(1 .5063 0 1 {f(x)} {f(y)})">'


def right(u, v, up=0):
    """The same on the right side, which goes up from the near corner."""
    x, y = at(u, v, up)
    return f'<g transform="matrix(1 -.5063 0 1 {f(x)} {f(y)})">'
