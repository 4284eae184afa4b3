"""Who else lives on the puzzle's board: mice, a cloud in a bad mood, a snail, holes that wander, guests with hats."""
import math
from .blocks import COLOURS, toy
from .draw import INK, fill, line, oval, place, solid
from .tube import f, loop

MOUSE = (
    "M-19 -15C-25 -23 -8 -27 -6 -17C-2 -18.5 2 -18.5 6 -17C8 -27 25 -23 19 -15C23 -7 22 8 17 14C11 21 -11 21 -17 14C-22"
    " 8 -23 -7 -19 -15Z"
)


def mouse(fur="#d5cdd6", ear="#ffb9aa", ink=INK, eyes="open", extra=""):
    inner = "".join(f'<ellipse cx="{x}" cy="-17" rx="5" ry="4.6" fill="{ear}"/>' for x in (-13.5, 13.5)) + oval(
        0, 15, 12, 9, "#fff6f0", 0.85
    )
    if eyes == "open":
        look = "".join(
            f'<circle cx="{x}" cy="-1" r="3.4" fill="{ink}"/><circle cx="{x-1}" cy="-2.3" r="1.2" fill="#fff"/>'
            for x in (-8.5, 8.5)
        )
    elif eyes == "sly":
        look = line("M-12.5 -4.5L-5 -2M12.5 -4.5L5 -2", ink, 2.6) + "".join(
            f'<circle cx="{x}" cy="1" r="2.8" fill="{ink}"/>' for x in (-8, 8)
        )
    else:
        look = line("M-12 0C-10 -3.5 -7 -3.5 -5 0M5 0C7 -3.5 10 -3.5 12 0", ink, 2.5)
    face = (
        look
        + oval(0, 5, 3, 2.2, "#f07f74")
        + line("M-4 9.5C-2 11.5 2 11.5 4 9.5M-13 6L-20 4.5M-13 9L-19.5 10M13 6L20 4.5M13 9L19.5 10", ink, 1.7)
    )
    tail = "M14 16C20 20 25 17 24 11"
    return (
        line(tail, ink, 7.6)
        + solid(MOUSE, fur, inner, w=2.8, ink=ink, shade=0.35, light=0.4)
        + line(tail, ear, 2.4)
        + face
        + extra
    )


def ninja():
    """Jumps anywhere: the mouse with the scarf."""
    band = solid("M-21 -9C-8 -13 8 -13 21 -9L21.5 -3C8 -7 -8 -7 -21.5 -3Z", "#e4594f", "", 2.4, shade=0.2)
    knot = solid("M18 -8C23 -14 26 -10 24 -6L20 -5Z", "#ff8473", "", 2.4, shade=0)
    return mouse("#7d7488", "#c9a5b4", eyes="sly", extra=knot + band)


def mouse_hole():
    """Where the mice come from: a piece of cheese."""
    holes = "".join(
        f'<ellipse cx="{x}" cy="{y}" rx="{r}" ry="{r*.85}" fill="#eea83a"/>'
        for x, y, r in ((-14, -12, 4), (13, -14, 3), (16, 4, 3.4), (-17, 9, 3))
    )
    door = (
        f'<path d="M-10 22L-10 4C-10 -9 10 -9 10 4L10 22Z" fill="{INK}"/><circle cx="-3.5" cy="5" r="2.2"'
        ' fill="#fff6c8"/><circle cx="3.5" cy="5" r="2.2" fill="#fff6c8"/>'
    )
    return solid(
        "M-20 -18C-8 -22 12 -22 20 -17C23 -6 22 8 20 19C8 22 -10 22 -20 19C-22 8 -23 -6 -20 -18Z",
        "#ffd75e",
        holes + door,
        2.8,
        shade=0.45,
        shadecolour="#e0951f",
        light=0.5,
    )


def cloud():
    """Turns special toys into boxes: a cloud in a bad mood."""
    d = "M-15 13C-25 13 -25 -1 -16 -3C-17 -15 -3 -20 3 -12C12 -18 22 -10 18 -2C26 2 23 13 14 13Z"
    bolt = solid("M-1 10L9 10L4 16L10 16L-3 26L1 18L-5 18Z", "#ffcd47", "", 2.4, shade=0, light=0)
    return (
        bolt
        + solid(d, "#9aa6c4", "", 2.8, shade=0.35, shadecolour="#5b6b9b", light=0.5)
        + line("M-11 -4L-5 -2M9 -4L3 -2", INK, 2.4)
        + f'<circle cx="-7" cy="1.5" r="2.2" fill="{INK}"/><circle cx="5" cy="1.5" r="2.2" fill="{INK}"/>'
        + line("M-4 8C-2 5.5 0 5.5 2 8", INK, 2.2)
    )


def cracker():
    """Bursts over the whole board."""
    bits = "".join(
        place(
            f'<rect x="-2.5" y="-2.5" width="5" height="5" rx="1.2" fill="{c}" stroke="{INK}" stroke-width="1.6"/>',
            x,
            y,
            1,
            a,
        )
        for x, y, a, c in (
            (1, -21, 20, "#5dbcf2"),
            (12, -19, 50, "#ff8473"),
            (21, -10, 10, "#74d08c"),
            (20, 2, 70, "#ffcd47"),
            (-8, -17, 30, "#ba98ee"),
        )
    )
    rays = line("M6 -9L9 -16M12 -5L19 -7", "#fff", 2.6)
    return (
        bits
        + rays
        + solid(
            "M-22 17L-6 -12C0 -13 12 -2 13 6L-16 22C-19 23.5 -23 20 -22 17Z",
            "#ff8f7a",
            fill("M-15 5L0 22L-8 26L-20 14Z M-8 -8L10 10L14 7L-4 -14Z", "#fff3c8"),
            2.8,
            shade=0.35,
        )
    )


def snail():
    """Makes time go slowly."""
    body = (
        "M-23 17C-25 4 -24 -6 -20 -9C-16 -10 -13 -6 -12 0C-11 6 -6 10 0 11L21 15C25 17 24 20 20 20L-19 20C-22 20 -23 19"
        " -23 17Z"
    )
    horns = "M-21 -8L-24 -16M-16 -8L-14 -16"
    shell = place(toy("yarn"), 5, -2, 0.84)
    return (
        line(horns, INK, 6)
        + line(horns, "#f8d9b4", 2)
        + solid(body, "#f8d9b4", "", 2.8, shade=0.3)
        + shell
        + f'<circle cx="-18" cy="-1" r="2" fill="{INK}"/>'
        + line("M-21 5C-19 7 -17 7 -16 5", INK, 1.8)
    )


def hole(sign, colour, dark):
    """A hole that wanders about and changes what it swallows."""
    arms = [((9 + k * 1.05) * math.cos(k * 0.42), (9 + k * 1.05) * math.sin(k * 0.42)) for k in range(15)]
    whirl = "M" + "L".join(f"{f(x)} {f(y)}" for x, y in arms)
    edge = loop(
        [
            ((23.5 + 1.8 * (i % 2)) * math.cos(i * math.pi / 9), (23.5 + 1.8 * (i % 2)) * math.sin(i * math.pi / 9))
            for i in range(18)
        ]
    )
    return (
        solid(
            edge,
            colour,
            "".join(f'<g transform="rotate({a})">{line(whirl, dark, 4, .5)}</g>' for a in (0, 120, 240)),
            2.6,
            ink="#2d2148",
            shade=0.3,
            shadecolour="#2d2148",
        )
        + '<circle r="13.5" fill="#2d2148"/>'
        + sign
    )


def big_guest(k, hat):
    """A guest who stays long: the mouse of a colour, with a hat."""
    face, light, deep, ink = COLOURS[k]
    hats = {
        "crown": solid(
            "M-12 0L-14 -11L-6 -6L0 -14L6 -6L14 -11L12 0Z", "#ffcd47", "", 2.6, shade=0.4, shadecolour="#ee9f26"
        ),
        "top": solid(
            "M-9 -1L-8 -14L8 -14L9 -1L15 -1C16 -1 16 3 15 3L-15 3C-16 3 -16 -1 -15 -1Z",
            "#6d5e68",
            fill("M-10 -6L10 -6L10 -1L-10 -1Z", "#ff8f7a"),
            2.6,
            shade=0.2,
        ),
        "party": (
            solid("M-9 2L0 -17L9 2Z", "#fff3da", line("M-10 -2L6 -12M-6 4L10 -6", "#ff8f7a", 3), 2.6, shade=0.2)
            + f'<circle cy="-17" r="5" fill="{INK}"/><circle cy="-17" r="2.8" fill="#ffcd47"/>'
        ),
        "bow": solid(
            "M0 -4C-5 -13 -16 -13 -15 -5C-15 3 -5 3 0 -4C5 3 15 3 15 -5C16 -13 5 -13 0 -4Z",
            "#ff7f9c",
            "",
            2.6,
            shade=0.3,
        ),
        "cook": solid(
            "M-9 2L-10 -5C-18 -7 -14 -17 -7 -14C-5 -21 5 -21 7 -14C14 -17 18 -7 10 -5L9 2Z",
            "#fffaf0",
            "",
            2.6,
            shade=0.2,
        ),
    }
    return place(mouse(face, light, ink, "sly"), 0, 6, 0.86) + place(hats[hat], 0, -9, 0.86)
