"""The game of the yarn wheel: balls are thrown at a wheel in which a cat runs."""
import math
from .draw import INK, Picture, centred, line, oval, place, solid
from .icons import paw

# ---- the wheel game ----
YARN = {"coral": "#ff8f7a", "sun": "#ffcf5c", "sky": "#7fc4ec", "mint": "#7fd1a6", "violet": "#c9aef0"}


SHADES = {"coral": "#c64f42", "sun": "#c98a1f", "sky": "#3f86b3", "mint": "#3f946c", "violet": "#8767c4"}


def ball(c):
    """A ball of yarn, 40 wide."""
    d = "M0 -19C11 -19 19 -11 19 0C19 11 11 19 0 19C-11 19 -19 11 -19 0C-19 -11 -11 -19 0 -19Z"
    threads = line("M-19 -4C-8 -14 8 -14 19 -4M-18 5C-8 -4 8 -4 18 5M-13 14C-5 7 5 7 13 14", SHADES[c], 2.2, 0.75)
    return solid(d, YARN[c], place(threads, 0, 0, 1, -24), 3, shade=0.35, shadecolour=SHADES[c])


def thread(c):
    """Ties a ball to the wheel; 12 x 44."""
    return centred((16, 48), line("M0 -20V20", INK, 9) + line("M0 -20V20", YARN[c], 4))


def big_wheel():
    """Its ring, 300 x 300; turns round its middle."""
    o = "".join(
        f'<circle r="{r}" fill="none" stroke="{c}" stroke-width="{w}"/>'
        for r, c, w in ((130, INK, 32), (130, "#7fc4ec", 25), (135, "#a8daf6", 7))
    )
    o += "".join(
        place(paw("#fffaf0"), 130 * math.cos(math.radians(a)), 130 * math.sin(math.radians(a)), 1.05, a + 90)
        for a in range(0, 360, 30)
    )
    return centred(300, o)


def spokes():
    """Behind the runner, 250 x 250; turns with the ring."""
    o = '<circle r="118" fill="#fff8e8"/>' + "".join(
        f'<g transform="rotate({a})"><path d="M0 0L-17 -118H17Z" fill="#ffecc8"/>'
        + line("M0 -10V-118", "#e0b07c", 5)
        + "</g>"
        for a in range(0, 360, 45)
    )
    return centred(250, o + '<circle r="17" fill="#e0b07c"/><circle r="11" fill="#ffcf5c"/>')


def stand():
    """The wheel's feet, 330 x 220, hub at the upper edge's middle."""
    o = "".join(
        f'<g transform="scale({s} 1)">'
        + solid("M-8 0L92 196L126 196L14 0Z", "#d9a873", line("M8 10L108 192", "#efc995", 5), 3.6, box=240)
        + "</g>"
        for s in (1, -1)
    )
    return Picture(330, 220, oval(165, 206, 150, 11, INK, 0.14) + place(o, 165, 8))


def pictures():
    o = {f"yarn_{c}": centred(48, ball(c)) for c in YARN} | {f"thread_{c}": thread(c) for c in YARN}
    return o | {"wheel_ring": big_wheel(), "wheel_spokes": spokes(), "wheel_stand": stand()}
