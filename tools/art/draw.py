"""What every picture shares: ink, the outline, the one soft light from above left, and the colours of the kit."""
import re
import zlib

INK, SHADE = "#4a3426", "#8a4a52"
PAPER, CARD, SAND, LINE, SOFT = "#fff6e3", "#fffcf4", "#efd3a6", "#e7cfa8", "#8a6f5c"
PAINT = {  # face, highlight, lower edge, edge of the text
    "coral": ("#ff8f7a", "#ffab98", "#dd6452", "#b0463a"),
    "mint": ("#7fd1a6", "#a5e2c0", "#4fa97c", "#2f7d58"),
    "sky": ("#7fc4ec", "#a8daf6", "#4c9aca", "#2d6f9c"),
    "sun": ("#ffcf5c", "#ffe08f", "#e0a22e", "#a36a12"),
    "cream": ("#fff3da", "#fffaf0", "#e3c9a0", None),
    "grey": ("#ddd4c8", "#e8e1d8", "#c2b7a8", None),
}


class Picture:
    """A picture of w x h units. `cut` (left, bottom, right, top) marks what keeps its size when the rest stretches.

    fit: w and h are only the most that it may take; it ends where the drawing ends, with its middle and its lower edge
    where they were."""

    def __init__(self, w, h, body, cut=None, zoom=2, fit=False):
        self.w, self.h, self.body, self.cut, self.zoom, self.fit = w, h, body, cut, zoom, fit

    def svg(self):
        return (
            f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {self.w:g} {self.h:g}" width="{self.w:g}" '
            f'height="{self.h:g}" font-family="\'M PLUS 1\'">{self.body}</svg>'
        )


def centred(size, body, scale=1):
    """A picture of something that is drawn round (0,0). size: one number or (w, h)."""
    w, h = size if isinstance(size, tuple) else (size, size)
    return Picture(w, h, place(body, w / 2, h / 2, scale))


def place(body, x, y, scale=1, turn=0):
    return (
        f'<g transform="translate({x:g} {y:g})'
        + (f' rotate({turn:g})' if turn else "")
        + (f' scale({scale:g})' if scale != 1 else "")
        + f'">{body}</g>'
    )


def uid(text):
    """An id made from what it stands for: equal text gives equal ids, so a drawing never depends on its neighbours."""
    return f"i{zlib.crc32(text.encode()):08x}"


def paths(shapes):
    """A shape is a path's d, or (d, transform)."""
    if isinstance(shapes, str):
        shapes = [shapes]
    return "".join(
        f'<path d="{s}"/>' if isinstance(s, str) else f'<path d="{s[0]}" transform="{s[1]}"/>' for s in shapes
    )


def solid(
    shapes,
    fill,
    inside="",
    w=3,
    ink=INK,
    shade=0.2,
    light=0.35,
    depth=(-2.2, -2.8),
    box=120,
    shadecolour=SHADE,
    halo=None,
):
    """Shapes that share one outline; `inside` is painted on them and cut off at the edge."""
    s = paths(shapes)
    area = f'x="{-box}" y="{-box}" width="{2*box}" height="{2*box}"'
    dx, dy = depth
    o = f'<g fill="{halo}" stroke="{halo}" stroke-width="{2*w+5.4:g}" stroke-linejoin="round">{s}</g>' if halo else ""
    if w:
        o += f'<g fill="{ink}" stroke="{ink}" stroke-width="{2*w:g}" stroke-linejoin="round">{s}</g>'
    o += f'<g fill="{fill}">{s}</g>'
    edge = ""
    for amount, colour, x, y in ((shade, shadecolour, dx, dy), (light, "#fff", -dx * 0.6, -dy * 0.6)):
        if amount:
            m = uid(f"{s}{x}{y}{box}")
            edge += (
                f'<mask id="{m}" maskUnits="userSpaceOnUse" {area}><g fill="#fff">{s}</g><g fill="#000" '
                f'transform="translate({x:g} {y:g})">{s}</g></mask>'
                f'<rect {area} fill="{colour}" opacity="{amount}" mask="url(#{m})"/>'
            )
    if not inside and not edge:
        return o
    c = uid(s)
    return o + f'<clipPath id="{c}">{s}</clipPath><g clip-path="url(#{c})">{inside}{edge}</g>'


def line(d, colour, w=2.4, o=1):
    return (
        f'<path d="{d}" fill="none" stroke="{colour}" stroke-width="{w:g}" stroke-linecap="round"'
        ' stroke-linejoin="round"'
        + (f' opacity="{o}"' if o != 1 else "")
        + '/>'
    )


def fill(d, colour, o=1):
    return f'<path d="{d}" fill="{colour}"' + (f' opacity="{o}"' if o != 1 else "") + '/>'


def part(d, colour, w=2.2, edge="#b98a62"):
    """A piece of a building: its line is brown, so that cats before it stand out."""
    return (
        f'<path d="{d}" fill="{colour}" stroke="{edge}" stroke-width="{w}" stroke-linejoin="round"'
        ' stroke-linecap="round"/>'
    )


def resized(body, k):
    """Larger or smaller, with lines as thick as before."""
    thinner = re.sub(r'stroke-width="([0-9.]+)"', lambda m: f'stroke-width="{float(m[1]) / k:.2f}"', body)
    return f'<g transform="scale({k})">{thinner}</g>'


def silhouette(body, colour="#7d6350"):
    """Somebody whom the player has not met yet."""
    return re.sub(r'(fill|stroke)="#[0-9a-fA-F]{3,6}"', rf'\1="{colour}"', re.sub(r' opacity="[.0-9]+"', "", body))


def rect(x, y, w, h, r, colour, extra=""):
    return f'<rect x="{x:g}" y="{y:g}" width="{w:g}" height="{h:g}" rx="{min(r, h/2, w/2):g}" fill="{colour}" {extra}/>'


def oval(x, y, rx, ry, colour, o=1):
    return (
        f'<ellipse cx="{x:g}" cy="{y:g}" rx="{rx:g}" ry="{ry:g}" fill="{colour}"'
        + (f' opacity="{o}"' if o != 1 else "")
        + '/>'
    )


def text(x, y, s, size=18, colour=INK, weight=700, anchor="middle", edge=None, ew=None):
    a = f'x="{x:g}" y="{y:g}" font-size="{size:g}" font-weight="{weight}" text-anchor="{anchor}"'
    o = (
        f'<text {a} fill="{edge}" stroke="{edge}" stroke-width="{ew or max(3, size*.2):.1f}"'
        f' stroke-linejoin="round">{s}</text>'
        if edge
        else ""
    )
    return o + f'<text {a} fill="{colour}">{s}</text>'


SPARK = "M0 -6 C.8 -1.8 1.8 -.8 6 0 C1.8 .8 .8 1.8 0 6 C-.8 1.8 -1.8 .8 -6 0 C-1.8 -.8 -.8 -1.8 0 -6Z"


def spark(x, y, s=1, colour="#fff"):
    return f'<path d="{SPARK}" transform="translate({x:g} {y:g}) scale({s:g})" fill="{colour}"/>'
