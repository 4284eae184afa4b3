"""Icons of 40 x 40, each round (0,0): what stands on buttons, in counters and in lists."""
import math
from . import cat as C
from .draw import fill, INK, line, place, rect, solid, text
from .tube import loop

PAW = (
    '<path d="M-6 5 C-6 1 -3 -1 0 -1 C3 -1 6 1 6 5 C6 8 3 8.5 0 7.5 C-3 8.5 -6 8 -6 5Z"/><circle cx="-7" cy="-1.5"'
    ' r="2.1"/><circle cx="-2.8" cy="-5" r="2.2"/><circle cx="2.8" cy="-5" r="2.2"/><circle cx="7" cy="-1.5" r="2.1"/>'
)


def paw(colour):
    return f'<g fill="{colour}">{PAW}</g>'


HEART = "M0 15 C-11 7 -17 0 -16 -7 C-15 -15 -4 -16 0 -7.5 C4 -16 15 -15 16 -7 C17 0 11 7 0 15Z"
DISC = "M0 -16 C9 -16 16 -9 16 0 C16 9 9 16 0 16 C-9 16 -16 9 -16 0 C-16 -9 -9 -16 0 -16Z"
GEM = (
    "M-10 -13 L10 -13 C11 -13 12 -12.5 12.6 -11.8 L17 -5 C17.6 -4 17.5 -3 16.8 -2.2 L1.5 15 C.7 15.9 -.7 15.9 -1.5 15 "
    "L-16.8 -2.2 C-17.5 -3 -17.6 -4 -17 -5 L-12.6 -11.8 C-12 -12.5 -11 -13 -10 -13Z"
)
STAR = (
    "M0 -16 C1.8 -16 3 -10.5 5 -6.5 C9.5 -6 15.5 -6 16 -4 C16.5 -2 11.5 1.5 8.5 4.5 C9.5 9 11.5 14.5 10 15.7 C8.5 16.8"
    " 4 13 0 11 C-4 13 -8.5 16.8 -10 15.7 C-11.5 14.5 -9.5 9 -8.5 4.5 C-11.5 1.5 -16.5 -2 -16 -4 C-15.5 -6 -9.5 -6 -5"
    " -6.5 C-3 -10.5 -1.8 -16 0 -16Z"
)


def heart(on=True):
    if not on:
        return solid(HEART, "#e3d3bb", "", 2.6, shade=0.25, shadecolour="#b9a58a")
    return solid(
        HEART,
        "#ff7f76",
        line("M-10.5 -7 C-9.5 -9.5 -8 -10 -6.5 -9.7", "#fff", 3.4),
        2.6,
        shade=0.5,
        shadecolour="#d94f52",
    )


def love():
    """A cat's: two, so that nobody takes it for a heart to play with."""
    return place(heart(), 7, -6, 0.68, 14) + place(heart(), -3, 3, 0.86, -8)


def coin():
    return solid(
        DISC,
        "#ffcb45",
        '<circle r="11.5" fill="#ffdd7d"/>' + paw("#d98a1f"),
        2.6,
        shade=0.55,
        shadecolour="#e0951f",
        light=0.6,
    )


def diamond():
    return solid(
        GEM,
        "#7fd3f2",
        fill("M-18 -4 L-7 -4 L0 16Z", "#57b8e4")
        + fill("M18 -4 L7 -4 L0 16Z", "#3d9fd2")
        + fill("M-7 -4 L7 -4 L0 16Z", "#8fdcf7")
        + fill("M-7 -4 L0 -14 L7 -4Z", "#c9f1fd"),
        2.6,
        shade=0,
        light=0.5,
    )


def star(on=True, colour="#ffcf4d", shade="#e0951f"):
    return solid(
        STAR,
        colour if on else "#e3d3bb",
        line("M-6.5 -3 C-5 -3.5 -4 -4 -3 -6", "#fff", 2.8) if on else "",
        2.6,
        shade=0.5 if on else 0.25,
        shadecolour=shade if on else "#b9a58a",
    )


def catface(coat="tabby", eyes="happy"):
    return f'<g transform="translate(.3 4) scale(.275)">{C.portrait(coat, eyes, 9)}</g>'


def sofa():
    back = "M-13 -12 C-13 -16 13 -16 13 -12 L14 6 L-14 6Z"
    seat = (
        "M-17 -3 C-17 -7 -10 -7 -10 -2 L-10 2 L10 2 L10 -2 C10 -7 17 -7 17 -3 L16.5 11 C16.5 12.5 -16.5 12.5 -16.5 11Z"
    )
    legs = "M-13 11 L-9 11 L-10 16 L-12.5 16Z M13 11 L9 11 L10 16 L12.5 16Z"
    return (
        solid(legs, "#b97f52", "", 2.6, shade=0, light=0)
        + solid(back, "#8fd6b4", "", 2.6, shade=0.5, shadecolour="#4fa97c")
        + solid(seat, "#a7e2c5", fill("M-10 2 L10 2 L10 7 L-10 7Z", "#fff3da"), 2.6, shade=0.5, shadecolour="#5fb78c")
    )


def shop():
    house = "M-13 -4 L13 -4 L13 13 C13 14.5 12 15 11 15 L-11 15 C-12 15 -13 14.5 -13 13Z"
    roof = "M-13 -15 L13 -15 L17 -4 C17 1 10 1 8.5 -2.5 C7 1 1.5 1 0 -2.5 C-1.5 1 -7 1 -8.5 -2.5 C-10 1 -17 1 -17 -4Z"
    return solid(
        house, "#fff3da", fill("M-9 4 L0 4 L0 16 L-9 16Z", "#c98d5e") + fill("M3 4 L10 4 L10 10 L3 10Z", "#9fd8f5"), 2.6
    ) + solid(roof, "#ff8f7a", fill("M-8 -16 L-2 -16 L-1 2 L-9 2Z M4.5 -16 L10 -16 L17 2 L8 2Z", "#fff3da"), 2.6)


def play():
    return solid(
        "M-9 -13 C-9 -16 -6.5 -17 -4 -15.5 L13 -3.5 C16 -1.5 16 1.5 13 3.5 L-4 15.5 C-6.5 17 -9 16 -9 13Z",
        "#fff",
        "",
        2.6,
    )


def home():
    house = (
        "M-15 -1 C-16 -3 -15 -5 -13 -6.5 L-2 -15.5 C-1 -16.3 1 -16.3 2 -15.5 L13 -6.5 C15 -5 16 -3 15 -1 C14 0 13 0 12"
        " -.5 L12 12 C12 14 11 15 9 15 L-9 15 C-11 15 -12 14 -12 12 L-12 -.5 C-13 0 -14 0 -15 -1Z"
    )
    return solid(
        house,
        "#fff3da",
        fill("M-18 -3 L0 -18 L18 -3 L13 1 L0 -9 L-13 1Z", "#ff8f7a")
        + fill("M-4 16 L-4 7 C-4 2 4 2 4 7 L4 16Z", "#c98d5e"),
        2.6,
    )


def gear():
    r = [15.5 if i % 4 in (1, 2) else 11.5 for i in range(32)]
    d = loop(
        [(r[i] * math.cos((i - 1.5) * math.pi / 16), r[i] * math.sin((i - 1.5) * math.pi / 16)) for i in range(32)]
    )
    return solid(d, "#e8d8c2", f'<circle r="5" fill="{INK}"/>', 2.6)


def mail():
    return (
        solid(
            (
                "M-16 -9 C-16 -11 -15 -12 -13 -12 L13 -12 C15 -12 16 -11 16 -9 L16 10 C16 12 15 13 13 13 L-13 13 C-15"
                " 13 -16 12 -16 10Z"
            ),
            "#fffaf0",
            line("M-16 12 L-5 1 M16 12 L5 1", "#d9bd95", 2.2)
            + fill("M-18 -14 L18 -14 L2 3 C1 4 -1 4 -2 3Z", "#ffe3cf")
            + line("M-16 -11 L-2 3 C-1 4 1 4 2 3 L16 -11", "#e0a98c", 2.2),
            2.6,
        )
        + f'<g transform="translate(0 4) scale(.36)">{heart()}</g>'
    )


def bell():
    d = (
        "M0 -14 C8 -14 11 -8 11.5 -1 C12 4 13 6 15 8.5 C16 10 15 12 13 12 L-13 12 C-15 12 -16 10 -15 8.5 C-13 6 -12 4"
        " -11.5 -1 C-11 -8 -8 -14 0 -14Z"
    )
    return solid("M-4 11 C-4 17 4 17 4 11Z", "#e0951f", "", 2.6, shade=0, light=0) + solid(
        d, "#ffcf4d", line("M-6 -6 C-7 -4 -7 -2 -7 1", "#fff", 3), 2.6, shade=0.5, shadecolour="#e0951f"
    )


def lock():
    return (
        line("M-6.5 -2 L-6.5 -7 C-6.5 -15 6.5 -15 6.5 -7 L6.5 -2", INK, 9)
        + line("M-6.5 -2 L-6.5 -7 C-6.5 -15 6.5 -15 6.5 -7 L6.5 -2", "#e6d7c0", 4)
        + solid(
            (
                "M-11 -3 L11 -3 C12 -3 13 -2 13 -1 L13 12 C13 14 12 15 10 15 L-10 15 C-12 15 -13 14 -13 12 L-13 -1 C-13"
                " -2 -12 -3 -11 -3Z"
            ),
            "#ffcf4d",
            f'<circle cy="4" r="2.8" fill="{INK}"/>' + line("M0 5 L0 9", INK, 2.6),
            2.6,
            shade=0.5,
            shadecolour="#e0951f",
        )
    )


def speaker(on=True):
    body = solid(
        (
            "M-14 -5 L-8 -5 L0 -12 C1 -13 2.5 -12 2.5 -10.5 L2.5 10.5 C2.5 12 1 13 0 12 L-8 5 L-14 5 C-15.5 5 -16 4 -16"
            " 3 L-16 -3 C-16 -4 -15.5 -5 -14 -5Z"
        ),
        "#8cc8ec" if on else "#ddd4c8",
        "",
        2.6,
    )
    sign = "M7.5 -5 C10 -2 10 2 7.5 5 M12 -9 C17 -4 17 4 12 9" if on else "M8 -4.5 L16 4.5 M16 -4.5 L8 4.5"
    return body + line(sign, INK if on else "#dd6452", 3.2)


def note(on=True):
    d = "M-6 8 L-6 -11 L12 -14 L12 5"
    c = "#ff8f7a" if on else "#ddd4c8"
    heads = "".join(
        solid(f"M{x} {y-4} C{x+6} {y-5} {x+6} {y+4} {x} {y+4} C{x-6} {y+5} {x-6} {y-3} {x} {y-4}Z", c, "", 2.6)
        for x, y in ((-10, 9), (8, 6))
    )
    return (
        line(d, INK, 8.4)
        + heads
        + line(d, c, 3.4)
        + ("" if on else line("M-15 -13 L15 15", INK, 7) + line("M-15 -13 L15 15", "#ff8f7a", 2.8))
    )


def clock():
    return solid(
        DISC,
        "#fffaf0",
        '<circle r="12.5" fill="none" stroke="#a8daf6" stroke-width="3.4"/>' + line("M0 -7.5 L0 0 L5.5 3.5", INK, 3),
        2.6,
    )


def gift():
    box = "M-13 -1 L13 -1 L12 13 C12 14.5 11 15 10 15 L-10 15 C-11 15 -12 14.5 -12 13Z"
    lid = (
        "M-15 -7 L15 -7 C16 -7 16 -6 16 -6 L16 -1 C16 0 15 0 15 0 L-15 0 C-16 0 -16 -1 -16 -1 L-16 -6 C-16 -7 -15 -7"
        " -15 -7Z"
    )
    bow = "M0 -7 C-4 -15 -12 -15 -11 -9.5 C-10.5 -7 -4 -6 0 -7 C4 -6 10.5 -7 11 -9.5 C12 -15 4 -15 0 -7Z"
    band = '<rect x="-3" y="-10" width="6" height="28" fill="#ff8f7a"/>'
    return (
        solid(box, "#a8daf6", band, 2.6, shade=0.3)
        + solid(lid, "#c3e6f9", band, 2.6, shade=0.25)
        + solid(bow, "#ff8f7a", "", 2.6)
    )


def pencil():
    return (
        '<g transform="rotate(45)">'
        + solid(
            "M-5 -15 C-5 -17 5 -17 5 -15 L5 8 L0 17 L-5 8Z",
            "#ffcf4d",
            '<rect x="-6" y="-18" width="12" height="7" fill="#ff9c88"/><rect x="-6" y="-11" width="12" height="3"'
            ' fill="#e8e1d8"/><rect x="-6" y="7.5" width="12" height="12" fill="#fff0d8"/>'
            + fill("M-2 13 L2 13 L0 18Z", INK),
            2.6,
        )
        + '</g>'
    )


def friends():
    return (
        f'<g transform="translate(5 -6) scale(.58)">{catface("smoke")}</g><g transform="translate(-4 5)'
        f' scale(.66)">{catface("plain")}</g>'
    )


def town():
    roof = "M-17 -1 L-7 -11 L3 -1Z"
    return (
        solid("M2 -13 C6 -17 14 -14 13 -8 C17 -5 15 2 9 1 L2 1Z", "#8bd69c", "", 2.6, shade=0.3)
        + solid("M6 0 L10 0 L10 13 L6 13Z", "#b97f52", "", 2.6, shade=0, light=0)
        + solid("M-14 -2 L0 -2 L0 13 L-14 13Z", "#fff3da", fill("M-10 4 L-4 4 L-4 14 L-10 14Z", "#c98d5e"), 2.6)
        + solid(roof, "#ff8f7a", "", 2.6)
    )


def book():
    return solid(
        "M0 -9 C-5 -13 -12 -13 -16 -11 L-16 10 C-12 8 -5 8 0 12 C5 8 12 8 16 10 L16 -11 C12 -13 5 -13 0 -9Z",
        "#fffaf0",
        line("M0 -9 L0 12", "#d9bd95", 2.4)
        + line(
            "M-12 -6 C-9 -7 -6 -6 -4 -5 M-12 -1 C-9 -2 -6 -1 -4 0 M4 -5 C6 -6 9 -7 12 -6 M4 0 C6 -1 9 -2 12 -1",
            "#e2b895",
            2.2,
        ),
        2.6,
    )


def photo():
    return (
        solid(
            (
                "M-15 -8 L-7 -8 L-4 -12 L4 -12 L7 -8 L15 -8 C16 -8 17 -7 17 -6 L17 10 C17 12 16 13 15 13 L-15 13 C-16"
                " 13 -17 12 -17 10 L-17 -6 C-17 -7 -16 -8 -15 -8Z"
            ),
            "#ffb9aa",
            '<rect x="-18" y="5" width="36" height="10" fill="#ff8f7a"/>',
            2.6,
        )
        + f'<circle cy="2" r="8.5" fill="{INK}"/><circle cy="2" r="6.2" fill="#a8daf6"/><circle cx="-2" cy="0" r="2"'
        ' fill="#fff"/>'
    )


def trash():
    return solid(
        "M-10 -7 L10 -7 L8.5 13 C8.5 14.5 7.5 15 6 15 L-6 15 C-7.5 15 -8.5 14.5 -8.5 13Z",
        "#a8daf6",
        line("M-3.5 -2 L-3 10 M3.5 -2 L3 10", "#4c9aca", 2.4),
        2.6,
    ) + solid(
        "M-13 -11 L-4 -11 L-3 -14 L3 -14 L4 -11 L13 -11 C14 -11 14 -6.5 13 -6.5 L-13 -6.5 C-14 -6.5 -14 -11 -13 -11Z",
        "#7fc4ec",
        "",
        2.6,
    )


def hand():
    """A cat's arm that reaches up to the left: shows where to touch. The middle of the paw is at (-6, -6)."""
    arm = (
        "M-17 -3 C-20 -8 -18 -14 -13 -14 C-13 -19 -6 -21 -3 -17 C3 -19 8 -15 7 -9 C9 -5 8 -1 7 1 L22 16 L16 24 L0 9 C-5"
        " 9 -13 5 -17 -3Z"
    )
    toes = line(
        "M-13 -14 C-12 -12 -11 -11 -10 -10 M-3 -17 C-3 -15 -2.5 -13 -2 -12 M6 -11 C4 -10 3.5 -9 3 -8", "#c99a7c", 2.2
    )
    return solid(
        arm,
        "#fff3e0",
        '<path d="M30 10 L10 32 L40 40Z" fill="#f3ad63"/><path d="M12 4 L2 14 L5 17 L16 8Z" fill="#f3ad63"'
        ' opacity=".55"/>'
        + toes,
        2.8,
        shade=0.22,
    )


def question():
    return text(0, 10, "?", 29, "#fff", 800, edge="#2d6f9c", ew=5)


def exclamation():
    d = "M-4 -14L4 -14L2.5 3L-2.5 3Z M0 8C3.5 8 3.5 14 0 14C-3.5 14 -3.5 8 0 8Z"
    return f'<path d="{d}" fill="#ffcf4d" stroke="{INK}" stroke-width="7" stroke-linejoin="round"/>' + fill(
        d, "#ffcf4d"
    )


AGAIN = "M6.5 -2 C5 -8 -4 -9 -6.5 -2.5 C-9 4 -1 10 5 5 M7 -8 L7 -1.5 L.5 -2"


def again():
    return place(line(AGAIN, INK, 6.6) + line(AGAIN, "#fff", 3.6), 0, 0, 1.7)


def wishes():
    return solid(
        "M-12 -13L12 -13C14 -13 15 -12 15 -10L15 14C15 16 14 17 12 17L-12 17C-14 17 -15 16 -15 14L-15 -10C-15 -12 -14 -13 -12 -13Z",
        "#e6b27d",
        rect(-11, -8, 22, 21, 2, "#fffdf6") + place(fill(HEART, "#ff7f76"), 0, 3, 0.44),
        2.6,
        shade=0.3,
    ) + solid("M-7 -10C-7 -15 -4 -18 0 -18C4 -18 7 -15 7 -10Z", "#ffcf5c", "", 2.6, shade=0.3, shadecolour="#b87a20")


def missions():
    """A leaf of a calendar with a day to look forward to."""
    return solid(
        "M-14 -12L14 -12C15.5 -12 16.5 -11 16.5 -9.5L16.5 13C16.5 14.5 15.5 15.5 14 15.5L-14 15.5C-15.5 15.5 -16.5 14.5 -16.5 13L-16.5 -9.5C-16.5 -11 -15.5 -12 -14 -12Z",
        "#fffdf6",
        rect(-17, -13, 34, 9, 0, "#ff8f7a") + place(fill(HEART, "#ff7f76"), 0, 5.4, 0.5),
        2.6,
        shade=0.25,
    ) + "".join(solid(f"M{x - 1.6} -15L{x + 1.6} -15L{x + 1.6} -9L{x - 1.6} -9Z", "#fff6e3", "", 2.2) for x in (-8, 8))


def box():
    """Where furniture waits: an open box."""
    return solid(
        "M-14 -2L14 -2L12.5 14C12.4 15 12 15.4 11 15.4L-11 15.4C-12 15.4 -12.4 15 -12.5 14Z",
        "#e3ac6f",
        rect(-3.4, -3, 6.8, 8, 1, "#f6d9a8"),
        2.6,
        shade=0.35,
    ) + solid(["M-14 -2L-2 -2L-7 -10L-18.5 -9Z", "M14 -2L2 -2L7 -10L18.5 -9Z"], "#f2c58c", "", 2.6, shade=0.2)


def mirrored():
    """The same thing, mirrored."""
    d = "M-3.4 -13L-3.4 11L-17 11Z"
    return (
        solid([d], "#fff", "", 2.6, shade=0.15)
        + solid([(d, "scale(-1 1)")], "#ffe08f", "", 2.6, shade=0.3, shadecolour="#b87a20")
        + line("M0 -17L0 -14M0 -9L0 -6M0 -1L0 2M0 7L0 10M0 15L0 16", INK, 2.2)
    )


def film():
    """A short film pays with a heart."""
    return solid(
        "M-15 -11L15 -11C17 -11 18 -10 18 -8L18 9C18 11 17 12 15 12L-15 12C-17 12 -18 11 -18 9L-18 -8C-18 -10 -17 -11 -15 -11Z",
        "#7fc4ec",
        "".join(rect(x, y, 4, 3.4, 1, "#fffaf0") for x in (-15, -8.2, -1.4, 5.4, 12.2) for y in (-9, 7)),
        2.6,
        shade=0.3,
        shadecolour="#2d6f9c",
    ) + place(fill("M-5 -6L6 0L-5 6Z", "#fffaf0"), 0, 0.6, 0.72)


def capsules():
    """The machine with the cat, as one sees it from afar."""
    balls = ((-9, 3.2, "#ffcf5c"), (0, 3.6, "#7fc4ec"), (9, 3.2, "#ff8f7a"), (-4.6, -3.8, "#8fdcb2"), (4.6, -3.8, "#c9aef0"))
    ear = "M-12 -7 L-11.5 -17.5 C-11.5 -18.5 -10.5 -19 -9.6 -18.4 L-2 -12Z"
    return (
        solid(ear, "#f5a04b", "", 2.6)
        + f'<g transform="scale(-1 1)">{solid(ear, "#f5a04b", "", 2.6)}</g>'
        + solid(
            "M0 -14 C9 -14 15 -8 15 -1 C15 4 13 7 10 9 L-10 9 C-13 7 -15 4 -15 -1 C-15 -8 -9 -14 0 -14Z",
            "#e9f7fd",
            "".join(f'<circle cx="{x}" cy="{y}" r="4.3" fill="{c}"/>' for x, y, c in balls),
            2.6,
            shade=0.15,
            light=0.6,
        )
        + solid(
            "M-12 7 L12 7 L14 16 C14 17.5 13 18 12 18 L-12 18 C-13 18 -14 17.5 -14 16Z",
            "#ff8f7a",
            rect(-4, 10, 8, 5, 1.6, "#fffaf0"),
            2.6,
        )
    )


def bolt():
    """Speed."""
    return solid("M4 -17L-11 3L-2.5 3L-6 17L11 -5L2 -5L7 -17Z", "#ffcf5c", "", 2.6, shade=0.35, shadecolour="#b87a20")


def dress():
    return (
        line("M0 -6C0 -9 5 -9 5 -13C5 -17 -3 -18 -4 -13.6", INK, 7)
        + line("M0 -6C0 -9 5 -9 5 -13C5 -17 -3 -18 -4 -13.6", "#fffaf0", 2.4)
        + solid(
            "M-6 -7C-3 -3 3 -3 6 -7L13 -4L18 4L12 8L10 5L10 15C10 16 9 16.5 8 16.5L-8 16.5C-9 16.5 -10 16 -10 15L-10 5L-12 8L-18 4L-13 -4Z",
            "#ff9fb8",
            place(fill(STAR, "#fff3c4"), 0, 7, 0.36),
            2.6,
            shade=0.3,
        )
    )


def showroom():
    """Where visitors vote: the showroom."""
    return solid(
        "M-15 -15L15 -15L15 10L-15 10Z",
        "#e0b07c",
        rect(-11, -11, 22, 17, 1, "#d9f0fb") + fill("M-11 4C-4 -3 3 4 11 -1L11 6L-11 6Z", "#a6d79a"),
        2.6,
        shade=0.25,
    ) + place(solid(HEART, "#ff7f76", "", 3.6, shade=0.4, shadecolour="#d94f52"), 9, 10, 0.62)


def eye():
    return solid(
        "M-17 0C-11 -11 11 -11 17 0C11 11 -11 11 -17 0Z",
        "#fffaf0",
        '<circle r="7.5" fill="#a8daf6"/><circle r="4.2" fill="#4a3426"/><circle cx="-2" cy="-2.4" r="1.7" fill="#fff"/>',
        2.6,
    )


def garden():
    return place(
        solid(
            "M-9 4L9 4L7 16C6.8 17 -6.8 17 -7 16Z", "#ff9c88", fill("M-10 3L10 3L10 7L-10 7Z", "#ffc4b4"), 2.6, shade=0.3
        )
        + line("M0 4L0 -4", INK, 7)
        + line("M0 4L0 -4", "#5fb57c", 2.4)
        + solid(
            [("M0 0C-6 -2 -7 -9 0 -11C7 -9 6 -2 0 0Z", f"translate(0 -6) rotate({a})") for a in range(0, 360, 72)],
            "#ffcf5c",
            "",
            2.6,
            shade=0.25,
        )
        + '<circle cy="-6" r="4" fill="#e08a35"/>',
        0,
        0,
    )


def talk():
    """A balloon with three dots: the sign for phrases."""
    return solid(
        "M-17 -4C-17 -20 17 -20 17 -4C17 9 4 11 -1 10L-11 16L-9 8C-14 6 -17 2 -17 -4Z",
        "#fffaf0",
        "".join(f'<circle cx="{x}" cy="-4" r="2.6" fill="#ff8f7a"/>' for x in (-8, 0, 8)),
        2.6,
        shade=0.15,
    )


def stamp():
    return solid(
        "M-15 -15H15V15H-15Z",
        "#fffaf0",
        rect(-10.5, -10.5, 21, 21, 3, "#ffd9d2") + place(fill(HEART, "#ff6f66"), 0, 0, 0.62),
        2.6,
        shade=0.12,
    )


def share():
    return solid(
        "M-15 -2H-9V12H9V-2H15V15C15 17 14 18 12 18H-12C-14 18 -15 17 -15 15Z", "#fffaf0", "", 2.6, shade=0.15
    ) + solid("M0 -18L11 -6H4V6H-4V-6H-11Z", "#ffcf5c", "", 2.6, shade=0.25)


def where():
    """Where is my cat?"""
    return solid(
        "M0 18C-8 8 -15 2 -15 -6C-15 -24 15 -24 15 -6C15 2 8 8 0 18Z",
        "#ff8f7a",
        place(paw("#fff6e3"), 0, -6, 1),
        2.6,
        shade=0.25,
    )


def friend_coin():
    """What friendship pays: rosy, with a heart, so that nobody takes it for money."""
    return solid(
        "M0 -17C10 -17 17 -10 17 0C17 10 10 17 0 17C-10 17 -17 10 -17 0C-17 -10 -10 -17 0 -17Z",
        "#ff9fb4",
        '<circle r="12.4" fill="#ffc6d2"/>' + place(fill(HEART, "#f06a86"), 0, 0.6, 0.68),
        2.6,
        shade=0.3,
    )


def crown():
    return solid(
        "M-26 12L-22 -8L-11 3L0 -16L11 3L22 -8L26 12C18 16 -18 16 -26 12Z",
        "#ffcd47",
        fill("M-28 6H28V16H-28Z", "#ffe08f") + '<circle cy="-1" r="3.4" fill="#ff6f66"/>',
        3.2,
        shade=0.35,
        shadecolour="#e0951f",
    )


def sign(d, w=4.6, colour="#fff"):
    return lambda: line(d, colour, w)


SIGNS = {  # white, for round buttons
    "cross": sign("M-6 -6 L6 6 M6 -6 L-6 6"),
    "add": sign("M-5.5 0 L5.5 0 M0 -5.5 L0 5.5", 4.2),
    "less": sign("M-5.5 0 L5.5 0", 4.2),
    "check": sign("M-7 .5 L-2 5.5 L7 -5"),
    "pause": sign("M-4 -5 L-4 5 M4 -5 L4 5", 4.4),
    "left": sign("M3 -7 L-4 0 L3 7", 4.8),
    "right": sign("M-3 -7 L4 0 L-3 7", 4.8),
    "up": sign("M-7 3 L0 -4 L7 3", 4.8),
    "down": sign("M-7 -3 L0 4 L7 -3", 4.8),
    "again": sign(AGAIN, 3.6),
    "search": sign("M-2 -7 C5 -7 5 3 -2 3 C-9 3 -9 -7 -2 -7 M2.5 2 L7 7", 3.8),
    "list": sign("M-6 -5 L6 -5 M-6 0 L6 0 M-6 5 L6 5", 3.4),
}
ICONS = {
    "heart": heart,
    "heart_off": lambda: heart(False),
    "coin": coin,
    "diamond": diamond,
    "star": star,
    "star_off": lambda: star(False),
    "icon_cat": catface,
    "icon_sofa": sofa,
    "icon_shop": shop,
    "icon_play": play,
    "icon_home": home,
    "icon_gear": gear,
    "icon_mail": mail,
    "icon_bell": bell,
    "icon_lock": lock,
    "icon_sound": speaker,
    "icon_sound_off": lambda: speaker(False),
    "icon_music": note,
    "icon_music_off": lambda: note(False),
    "icon_clock": clock,
    "icon_gift": gift,
    "icon_pencil": pencil,
    "icon_friends": friends,
    "icon_town": town,
    "icon_book": book,
    "icon_photo": photo,
    "icon_trash": trash,
    "icon_question": question,
    "icon_missions": lambda: place(missions(), 0, 0.5, 0.94),
    "icon_wishes": lambda: place(wishes(), 0, 0.5, 0.94),
    "icon_box": box,
    "icon_turn": mirrored,
    "icon_film": film,
    "icon_capsules": capsules,
    "icon_speed": bolt,
    "icon_dress": dress,
    "icon_show": lambda: place(showroom(), -1, -0.5, 0.92),
    "icon_eye": eye,
    "icon_garden": garden,
    "icon_talk": talk,
    "icon_stamp": stamp,
    "icon_share": share,
    "icon_where": lambda: place(where(), 0, 1.2, 0.92),
    "friend_coin": friend_coin,
}
