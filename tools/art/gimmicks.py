"""What else lies on the puzzle's board: boxes, mice, plates, locks, flowers, keys. Cells of 52 x 52 round (0,0)."""
import math
from .blocks import COLOURS, GLOW, TIP, locked, rainbow, star, stone, toy
from .draw import INK, SPARK, Picture, centred, fill, line, paths, place, rect, solid, spark
from .guests import big_guest, cloud, cracker, hole, mouse, mouse_hole, ninja, snail
from .icons import HEART, STAR, catface, clock, paw

TOY = list(COLOURS)  # colour 1 to 5
WOOD = dict(w=2.8, shade=0.3, light=0.4)


# ---- things in the way ----
def carton(taped=False):
    """A cardboard box; somebody is inside."""
    box = "M-20 -11L20 -11L18.5 17C18.5 19 17.5 20 15.5 20L-15.5 20C-17.5 20 -18.5 19 -18.5 17Z"
    if taped:
        band = "M-4 -24L4 -24L4 24L-4 24Z"
        return solid(
            "M-19 -19L19 -19C21 -19 21 -9 19 -9L-19 -9C-21 -9 -21 -19 -19 -19Z",
            "#edc895",
            fill(band, "#ff9c88"),
            **WOOD,
        ) + solid(
            box,
            "#deb077",
            fill(band, "#ff9c88") + fill("M-24 2L24 2L24 9L-24 9Z", "#ff9c88") + fill("M-4 2L4 2L4 9L-4 9Z", "#e87c68"),
            **WOOD,
        )
    ears = "M-15 -10L-13 -20C-12.5 -22 -11 -22 -9.5 -21L-2 -16L2 -16L9.5 -21C11 -22 12.5 -22 13 -20L15 -10Z"
    eyes = "".join(
        f'<ellipse cx="{x}" cy="-11.5" rx="2.6" ry="3" fill="{INK}"/><circle cx="{x-.8}" cy="-12.6" r="1" fill="#fff"/>'
        for x in (-6, 6)
    )
    return (
        solid(
            ears,
            "#74636c",
            fill("M-12 -12L-11.5 -18L-6 -14Z M12 -12L11.5 -18L6 -14Z", "#f79c8f"),
            2.8,
            shade=0,
            light=0.2,
        )
        + eyes.replace(INK, "#ffd95c")
        + solid("M-20 -9L-25 -3L-22 0L-18 -5Z M20 -9L25 -3L22 0L18 -5Z", "#edc895", "", 2.6, shade=0.2)
        + solid(
            "M-20 -9L20 -9L18.5 17C18.5 19 17.5 20 15.5 20L-15.5 20C-17.5 20 -18.5 19 -18.5 17Z",
            "#deb077",
            line("M-9 -4L9 -4", "#c2925a", 2) + place(paw("#c2925a"), 0, 8, 1.05),
            **WOOD,
        )
    )


def cracked_stone():
    return (
        stone()
        + line("M2 -15L-2 -7L5 -1L-3 6L3 12L-1 19", "#4c4553", 3)
        + line("M5 -1L12 2M-3 6L-11 9", "#4c4553", 2.6)
    )


def crate():
    """A cage of slats round the lucky cat (it lies under this)."""
    o = line("M-16.5 -19L-16.5 19M0 -19L0 19M16.5 -19L16.5 19", INK, 10) + line(
        "M-16.5 -19L-16.5 19M0 -19L0 19M16.5 -19L16.5 19", "#e2b27a", 4.8
    )
    for y in (-19, 19):
        o += solid(
            f"M-23 {y-4.5}L23 {y-4.5}L23 {y+4.5}L-23 {y+4.5}Z",
            "#f0cb98",
            f'<circle cx="-18" cy="{y}" r="1.5" fill="#9a6a42"/><circle cx="18" cy="{y}" r="1.5" fill="#9a6a42"/>',
            2.6,
            shade=0.2,
        )
    return o


def mystery():
    """A present: nobody knows what is in it."""
    mark = line("M-5 -1C-5 -8 6 -8 6 -1C6 4 0 4 0 8", "#fff6e3", 4.4) + '<circle cy="14" r="2.6" fill="#fff6e3"/>'
    return (
        solid(
            "M-19 -8L19 -8L17.5 17C17.5 19 16.5 20 14.5 20L-14.5 20C-16.5 20 -17.5 19 -17.5 17Z",
            "#ba98ee",
            mark,
            2.8,
            shade=0.4,
            shadecolour="#8f66d0",
        )
        + solid(
            "M-20 -14C-22 -14 -22 -5 -20 -5L20 -5C22 -5 22 -14 20 -14Z",
            "#d3bbf7",
            "",
            2.8,
            shade=0.3,
            shadecolour="#8f66d0",
        )
        + solid(
            "M0 -14C-4 -23 -15 -23 -13 -16C-12 -13 -5 -12 0 -14C5 -12 12 -13 13 -16C15 -23 4 -23 0 -14Z",
            "#ffcd47",
            "",
            2.6,
            shade=0.3,
        )
    )


# ---- treats that must reach the lower edge ----
def milk():
    d = "M-8 -14C-14 -9 -15 -4 -15 2L-15 17C-15 20 -14 21 -11 21L11 21C14 21 15 20 15 17L15 2C15 -4 14 -9 8 -14Z"
    return solid(
        d, "#fffaf0", fill("M-18 -1L18 -1L18 13L-18 13Z", "#8fcaee") + place(paw("#fff"), 0, 6, 1.15), **WOOD
    ) + solid("M-9 -21L9 -21C12 -21 12 -13 9 -13L-9 -13C-12 -13 -12 -21 -9 -21Z", "#ff8f7a", "", **WOOD)


def cupcake():
    cream = "M-19 2C-24 -5 -17 -11 -12 -10C-12 -18 -2 -21 2 -16C9 -20 15 -13 12 -9C19 -10 23 -4 19 2C10 6 -10 6 -19 2Z"
    return (
        solid(
            "M-16 0L16 0L12 19C11.5 20.5 10.5 21 9 21L-9 21C-10.5 21 -11.5 20.5 -12 19Z",
            "#8fcaee",
            line("M-8 -2L-6 23M0 -2L0 23M8 -2L6 23", "#cfe9f8", 2.6),
            **WOOD,
        )
        + solid(cream, "#ffd3cc", line("M-12 -2C-6 2 -2 -1 2 -4M4 0C8 1 12 0 14 -2", "#ffb0a6", 2.4), **WOOD)
        + f'<circle cy="-18" r="7" fill="{INK}"/><circle cy="-18" r="4.4" fill="#ff5f5a"/><circle cx="-1.5" cy="-19.5"'
        ' r="1.3" fill="#fff"/>'
    )


def roast():
    bone = "M8 8L15 15C14 19 18 22 20.5 19.5C24 20 24 15 21 14C23 11 18 8 15 12L9 5Z"
    return solid(bone, "#fffaf0", "", **WOOD) + solid(
        "M-20 -6C-21 -19 -3 -24 7 -15C17 -7 14 6 7 11C-2 16 -19 10 -20 -6Z",
        "#e0915a",
        line("M-12 -8C-9 -14 -3 -15 2 -13", "#f7c79a", 3.6) + line("M-8 5C-3 8 3 7 7 3", "#c06f3c", 2.4),
        **WOOD,
    )


# ---- locks over a toy: its colour stays readable ----
def carrier():
    """The bars of a carrier, without the toy."""
    whole = locked(TOY[0])
    return whole[: whole.index("<g transform=\"scale(.82)\">")] + whole[whole.index('<path d="M-8 -21') :]


def bar():
    """A rod across the cell: the toy can only move along the column."""
    d = "M-24 0L24 0"
    ends = "".join(f'<circle cx="{x}" r="6.8" fill="{INK}"/><circle cx="{x}" r="4" fill="#ffcd47"/>' for x in (-23, 23))
    return line(d, INK, 10) + line(d, "#f0cb98", 4.6) + line("M-16 -1.2L16 -1.2", "#fff6e3", 1.4) + ends


def tangle(n):
    """Wool round a toy: loose ends, half wound, caught."""
    threads = (
        "M-24 -10C-18 -22 -8 -25 0 -24M24 12C19 22 10 25 2 24",
        "M-24 -4C-10 -16 10 -18 24 -8M-22 14C-6 2 10 4 23 16",
        "M-14 -23C-2 -8 0 10 -8 24M12 -24C18 -8 16 10 8 24",
    )
    o = ""
    for d in threads[:n]:
        o += line(d, "#7d4f2c", 7.4) + line(d, "#f2b56b", 3.4)
    if n == 3:
        o += place(solid(HEART, "#f2b56b", "", 3.4, ink="#7d4f2c", shade=0.3), 0, 1, 0.62)
    return o


def ribbon(n):
    """One or two bands with a bow."""
    band = "M-24 0L24 0" if n == 1 else "M-24 0L24 0M0 -24L0 24"
    o = line(band, "#a83a56", 10) + line(band, "#ff7f9c", 5.2) + line(band, "#ffc1cf", 1.4)
    bow = "M0 0C-6 -12 -19 -11 -18 -2C-18 7 -6 8 0 0C6 8 18 7 18 -2C19 -11 6 -12 0 0Z"
    return o + place(
        solid(bow, "#ff7f9c", "", 3, ink="#a83a56", shade=0.35, shadecolour="#c9405f")
        + '<circle r="4.6" fill="#ffc1cf" stroke="#a83a56" stroke-width="2.4"/>',
        0,
        1,
        0.66 if n == 1 else 0.8,
    )


def hide():
    """A cloth over the cell: toys fall past behind it."""
    folds = line("M-14 -30L-16 30M0 -30L0 30M14 -30L16 30", "#c98fa6", 2, 0.6)
    return (
        rect(-26, -26, 52, 52, 8, "#e3b3c4")
        + '<clipPath id="h"><rect x="-26" y="-26" width="52" height="52" rx="8"/></clipPath><g'
        f' clip-path="url(#h)">{folds}'
        + "".join(
            place(fill(HEART, "#f3d3de"), x, y, 0.34) for x, y in ((-13, -13), (13, -13), (0, 0), (-13, 13), (13, 13))
        )
        + "</g>"
        + rect(-26, 20, 52, 6, 3, "#c98fa6")
    )


def little_clock():
    return place(f'<g transform="scale(.62)">{clock()}</g>', 15, 15)


# ---- countdowns: a toy with an alarm's bells; the number lies in its middle ----
def alarm(k):
    _, light, deep, ink = COLOURS[k]
    bells = "".join(
        solid(
            f"M{x-7} -13C{x-8} -24 {x+8} -24 {x+7} -13Z", "#ffcd47", "", 2.6, ink=ink, shade=0.4, shadecolour="#ee9f26"
        )
        for x in (-13, 13)
    )
    return (
        bells
        + place(toy(k), 0, 2, 0.93)
        + f'<circle cy="2" r="12.6" fill="{ink}"/><circle cy="2" r="10.2" fill="#fffaf0"/>'
    )


# ---- under the toys ----
def cell(colour):
    return rect(-24.5, -24.5, 49, 49, 9, colour)


def plate(n):
    """A pink cushion under the toy: no toy is pink, so it is found at once. The first of two has a frill all round."""
    if n == 1:
        return (
            rect(-25.5, -25.5, 51, 51, 10, "#d9407f")
            + rect(-23, -23, 46, 44, 8, "#ffc9de")
            + place(paw("#fff0f6"), 0, -1, 1.7)
        )
    frill = "".join(
        f'<circle cx="{x}" cy="{y}" r="5.2"/>'
        for k in range(-20, 21, 10)
        for x, y in ((k, -20), (k, 20), (-20, k), (20, k))
    )
    return (
        f'<g fill="#a82a63" stroke="#a82a63" stroke-width="2.4">{frill}</g><g fill="#fff6fa">{frill}</g>'
        + rect(-19, -19, 38, 38, 7, "#f0649f")
        + place(paw("#ff9dc4"), 0, 0, 1.5)
    )


def loop_plate(i):
    """A tile with a sun and a moon, seen while it turns: 1 shows the sun, 5 the moon. Its rays and stars reach the
    edge, so that both sides are known while a toy lies on them."""
    k = abs(math.cos((i - 1) * math.pi / 4)) if i not in (3, 7) else 0.1
    if k < 0.2:
        return rect(-3, -24, 6, 48, 3, "#d9407f")
    if i in (1, 2, 8):
        rays = "".join(f'<path d="M0 0L-6.5 -36L6.5 -36Z" transform="rotate({a})"/>' for a in range(0, 360, 45))
        face = rect(-25, -25, 50, 50, 10, "#d9407f") + (
            '<clipPath id="day"><rect x="-22.5" y="-22.5" width="45" height="43.5" rx="8"/></clipPath>'
            f'<g clip-path="url(#day)">{rect(-24, -24, 48, 48, 0, "#ff8fbb")}<g fill="#ffe6f0">{rays}</g></g>'
            f'<path d="{star(8, 15, 11)}" fill="#fff6d0" stroke="#d9407f" stroke-width="2"/>'
        )
    else:
        face = (
            rect(-25, -25, 50, 50, 10, "#37436f")
            + rect(-22.5, -22.5, 45, 43.5, 8, "#7f8fc4")
            + fill("M6 -13C-9 -11 -11 11 7 13C-18 18 -22 -16 6 -13Z", "#dfe6fb")
            + "".join(spark(x, y, 0.75, "#fff6d0") for x, y in ((-17, -17), (17, -17), (17, 15), (-17, 15)))
        )
    return f'<g transform="scale({k:.3f} 1)">{face}</g>'


def goal(tile):
    """A tile as a thing of its own, to show what a stage asks for."""
    return rect(-28, -28, 56, 57, 13, INK) + tile


def belt():
    return (
        rect(-26, -26, 52, 52, 0, "#4a598a")
        + rect(-26, -23, 52, 46, 0, "#8797c6")
        + "".join(line(f"M{x} -20L{x} 20", "#7484b6", 3) for x in (-19.5, -6.5, 6.5, 19.5))
    )


def arrow():
    return line("M-8 -12L5 0L-8 12", "#43527f", 9) + line("M-8 -12L5 0L-8 12", "#fff6c8", 4.4)


# ---- flowers ----
def pot(colour="#ff9c88"):
    return solid(
        "M-13 7L13 7L10 20C9.5 21.5 8.5 22 7 22L-7 22C-8.5 22 -9.5 21.5 -10 20Z",
        "#fff3da",
        fill("M-14 12L14 12L14 17L-14 17Z", colour),
        2.6,
        shade=0.25,
    ) + solid("M-16 2L16 2C17.5 2 17.5 9 16 9L-16 9C-17.5 9 -17.5 2 -16 2Z", colour, "", 2.6, shade=0.25)


def growing(stage, colour="#ff9c88", petals="#ff9cb4"):
    if stage == 1:
        plant = solid(
            "M0 -4C-7 -4 -10 -12 -4 -18C3 -18 8 -10 0 -4Z",
            "#c98d5e",
            line("M-3 -9C-3 -12 -2 -14 0 -15", "#ecc79c", 2.2),
            2.6,
            shade=0.3,
        )
    elif stage == 2:
        leaf = "M0 0C-4 -10 -14 -12 -19 -9C-17 -1 -8 3 0 0Z"
        plant = (
            line("M0 3L0 -8", INK, 7.6)
            + line("M0 3L0 -8", "#5fb57c", 2.6)
            + solid(
                [(leaf, "translate(0 -8)"), (leaf, "translate(0 -8) scale(-1 1)")],
                "#8bd69c",
                "",
                2.6,
                shade=0.3,
                shadecolour="#2f8a58",
            )
        )
    else:
        d = "M0 0C-9 -4 -9 -15 0 -16C9 -15 9 -4 0 0Z"
        plant = (
            line("M0 3L0 -8", INK, 7.6)
            + line("M0 3L0 -8", "#5fb57c", 2.6)
            + place(
                solid([(d, f"rotate({a})") for a in range(0, 360, 60)], petals, "", 2.8, shade=0.3)
                + f'<circle r="7" fill="{INK}"/><circle r="4.6" fill="#ffd75e"/>',
                0,
                -9,
                0.84,
            )
        )
    return plant + pot(colour)


# ---- doors, keys, clovers, holes ----
def door():
    """A cat flap."""
    flap = (
        '<path d="M-11 20L-11 -4C-11 -18 11 -18 11 -4L11 20Z" fill="#9a6a42"/><path d="M-7.5 17L-7.5 -3C-7.5 -13 7.5'
        ' -13 7.5 -3L7.5 17Z" fill="#cfe9f8"/>'
        + place(paw("#8fcaee"), 0, 4, 0.7)
    )
    lock = f'<circle cx="14.5" cy="3" r="5.4" fill="{INK}"/><circle cx="14.5" cy="3" r="3" fill="#ffcd47"/>'
    return (
        solid(
            "M-22 -22L22 -22L22 22L-22 22Z",
            "#e2b27a",
            line("M-14.5 -26L-14.5 26M15 -26L15 26", "#c99a62", 2) + flap,
            2.8,
            shade=0.2,
        )
        + lock
    )


def boards(colour="#e2b27a", dark="#c99a62", sign=""):
    """A closed part of the board."""
    return (
        rect(-26, -26, 52, 52, 3, dark)
        + "".join(rect(-25, y, 50, 15, 3, colour) for y in (-25, -8, 9))
        + "".join(f'<circle cx="{x}" cy="{y}" r="1.6" fill="{dark}"/>' for x in (-20, 20) for y in (-17, 0, 17))
        + sign
    )


def key():
    d = (
        "M-4 -22C8 -22 11 -8 2 -3L2 3L8 3L8 8L2 8L2 12L9 12L9 17L2 17L2 20C2 22 -10 22 -10 20L-10 -3C-19 -8 -16 -22 -4"
        " -22Z"
    )
    return place(
        solid(
            d,
            "#ffcd47",
            f'<circle cx="-4" cy="-12" r="4.2" fill="{INK}"/>' + line("M-7 0L-7 17", "#fff0b0", 2.4),
            2.8,
            shade=0.5,
            shadecolour="#ee9f26",
            light=0.6,
        ),
        3,
        1,
        0.98,
        14,
    )


PETAL = "M0 -2C-6 -4 -17 -10 -14 -19C-11 -26 -3 -23 0 -18C3 -23 11 -26 14 -19C17 -10 6 -4 0 -2Z"


def petal(k):
    """One leaf of a clover, standing on the middle of the cell: the game turns it into its place."""
    if not k:
        return fill(PETAL, "#8797c6", 0.55) + line(PETAL, "#c9d3f2", 2, 0.9)
    fill_, light, deep, ink = COLOURS[k]
    return solid(PETAL, fill_, line("M0 -5L0 -14", light, 2.4), 2.6, ink=ink, shade=0.45, shadecolour=deep)


def clover():
    return (
        solid(
            [(PETAL, f"scale(.98) rotate({a})") for a in (0, 90, 180, 270)],
            "#74d08c",
            line("M0 -14L0 14M-14 0L14 0", "#bdf0c0", 2.6),
            2.8,
            ink="#1f5c3d",
            shade=0.4,
            shadecolour="#3fa868",
        )
        + '<circle r="5.4" fill="#1f5c3d"/><circle r="3" fill="#ffe98a"/>'
        + spark(17, -19, 1)
    )


# ---- what the board is made of, and what flies about ----
def tray():
    """A piece of the board's tray, which the game colours and puts together."""
    return Picture(40, 40, rect(0, 0, 40, 40, 13, "#fff"), (15, 15, 15, 15))


def number(n):
    from .draw import text

    return centred((26, 30), text(0, 9.5, n, 27, "#fff", 800, edge=INK, ew=6))


def sweep():
    """The flash that runs along a row."""
    o = (
        '<linearGradient id="w"><stop stop-color="#fff" stop-opacity="0"/><stop offset=".2" stop-color="#fff6c8"/><stop'
        ' offset=".5" stop-color="#fff"/><stop offset=".8" stop-color="#fff6c8"/><stop offset="1" stop-color="#fff"'
        ' stop-opacity="0"/></linearGradient>'
    )
    return Picture(
        96,
        40,
        o
        + '<path d="M0 20C24 4 72 4 96 20C72 36 24 36 0 20Z" fill="url(#w)" opacity=".8"/><path d="M8 20C30 14 66 14 88'
        ' 20C66 26 30 26 8 20Z" fill="#fff"/>',
    )


def pictures():
    things = {
        "6_1": plate(1),
        "6_2": plate(2),
        "7_1": hide(),
        "8_1": milk(),
        "9_1": cupcake(),
        "10_1": roast(),
        "11_1": carton(),
        "12_1": carrier(),
        "14_1": crossing(),
        "15_1": little_clock(),
        "16_1": burst(),
        "19_1": rainbow(),
        "20_1": carton(True),
        "21_1": snail(),
        "22_1": crate(),
        "23_1": mouse(),
        "24_1": mystery(),
        "25_1": cloud(),
        "26_1": ninja(),
        "27_1": bar(),
        "30_1": cracker(),
        "31_1": mouse_hole(),
        "32_1": belt(),
        "33_1": hole(place(f'<path d="{SPARK}" fill="#fff6c8"/>', 0, 0, 1.5), "#a58be0", "#5a3f92"),
        "33_2": hole(place(mouse(), 0, 1, 0.42), "#c9b8a8", "#7d6a58"),
        "33_3": hole(place(clock(), 0, 0, 0.5), "#f29a8c", "#a8443c"),
        "33_4": hole(place(carton(True), 0, 0, 0.42), "#e2b27a", "#8f6234"),
        "34_1": tangle(3),
        "34_2": tangle(2),
        "34_3": tangle(1),
        "35_1": growing(1),
        "35_2": growing(2),
        "35_3": growing(3),
        "36_1": ribbon(1),
        "36_2": ribbon(2),
        "38_1": boards(),
        "38_2": door(),
        "38_3": key(),
        "39_1": boards(
            "#f0c76a",
            "#c9973a",
            place(f'<path d="{STAR}" fill="#fff3c4" stroke="#c9973a" stroke-width="2"/>', 0, 0, 0.86),
        ),
        "40_1": stone(),
        "40_2": cracked_stone(),
        "41_1": plus_sign(),
        "42_6": petal(None),
        "42_7": clover(),
    }
    things |= {f"29_{i}": alarm(k) for i, k in enumerate(TOY, 1)}
    things |= {f"37_{i}": loop_plate(i) for i in range(1, 9)}
    things |= {f"42_{i}": petal(k) for i, k in enumerate(TOY, 1)}
    for i, k in enumerate(TOY, 1):
        things |= {f"41_{s}_{i}": growing(s, COLOURS[k][0], COLOURS[k][0]) for s in (1, 2, 3)}
    o = {f"block_{n}": centred(60, body) for n, body in things.items()}
    o |= {
        "bg_block": centred(52, cell("#6272a3")),
        "bg_block_2": centred(52, cell("#6879aa")),
        "direction_2": centred(36, arrow()),
        "goal_plate": centred(60, goal(plate(1))),
        "goal_light": centred(60, goal(loop_plate(1))),
        "tray": tray(),
        "sweep": sweep(),
    }
    o |= {f"num_{n}": number(n) for n in range(10)}
    for i, k in enumerate(TOY, 1):
        o[f"chara_normal_{i}"] = centred(60, mouse(COLOURS[k][0], COLOURS[k][1], COLOURS[k][3]))
    # The guests' numbers follow their colours in this order: yarn 3, fish 1, leaf 2, bell 5, cushion 4.
    for n, k, hat in (
        (3, "yarn", "crown"),
        (1, "fish", "top"),
        (2, "leaf", "party"),
        (5, "bell", "cook"),
        (4, "cushion", "bow"),
    ):
        o[f"chara_{n}"] = centred(64, big_guest(k, hat))
    captain = centred(64, place(catface("tabby"), 0, 0, 1.4))
    return o | {"chara_normal2_1": centred(64, big_guest("bell", "crown")), "chara_user": captain}


def crossing():
    """The sign of a toy that clears its row and its column."""
    tips = paths([(TIP, f"rotate({a})") for a in (0, 90, 180, 270)])
    return (
        f'<circle r="15" fill="#8a4a12"/><circle r="12.2" fill="{GLOW}"/><g fill="#8a4a12" stroke="#8a4a12"'
        f' stroke-width="5" stroke-linejoin="round">{tips}</g><g fill="#fff">{tips}</g>'
        + place(paw("#ee9f26"), 0, -1.5, 1.15)
    )


def burst():
    """The sign of a toy that bursts."""
    return (
        f'<path d="{star(9, 25.5, 19, .17)}" fill="#ff8473" stroke="#8c2f2f" stroke-width="3"'
        f' stroke-linejoin="round"/><path d="{star(9, 17, 12.5, .17)}" fill="{GLOW}"/>'
        + place(paw("#e4594f"), 0, -1.5, 1.2)
    )


def plus_sign():
    """Lies over a toy that clears a plus round itself."""
    d = "M-4 -25L4 -25L4 -17L-4 -17Z M-4 17L4 17L4 25L-4 25Z M-25 -4L-17 -4L-17 4L-25 4Z M17 -4L25 -4L25 4L17 4Z"
    return (
        f'<path d="{d}" fill="#fff" stroke="{INK}" stroke-width="5" stroke-linejoin="round"/>'
        + fill(d, "#fff")
        + "".join(spark(x, y, 0.8, "#fff6c8") for x in (-17, 17) for y in (-17, 17))
    )
