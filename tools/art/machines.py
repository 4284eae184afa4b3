"""Machines and books that hold prizes: the capsule cat, the wheel, the calendar, the album."""
import math
from . import cat as C, icons, items
from .blocks import COLOURS, star as burst, toy
from .draw import INK, PAINT, Picture, centred, fill, line, oval, place, rect, resized, solid
from .hamster import hamster
from .icons import catface, paw
from .screens import head, paws

BALLS = (
    ("#8fcaee", "#4c9aca"),
    ("#ffcf5c", "#e0a22e"),
    ("#ff9c90", "#dd6452"),
    ("#8fdcb2", "#4fa97c"),
    ("#c9aef0", "#8767c4"),
)


def ball(x, y, i, turn, k=1.0):
    """A capsule in the machine, 40 wide."""
    c, d = BALLS[i % 5]
    body = "M0 -19C11 -19 19 -11 19 0C19 11 11 19 0 19C-11 19 -19 11 -19 0C-19 -11 -11 -19 0 -19Z"
    inside = (
        fill("M-22 0C-10 5 10 5 22 0V22H-22Z", c)
        + line("M-22 0C-10 5 10 5 22 0", "#fffaf0", 2.4)
        + place(paw("#fffaf0"), 0, 10, 0.62)
    )
    return place(solid(body, "#f4fbff", inside, 2.4, shade=0.22, shadecolour=d, light=0.6), x, y, k, turn)


def capsule_cat():
    """The machine is a cat that hugs its capsules. 330 x 446; the yellow knob (`turner`) is a picture of its own."""
    o = oval(165, 414, 132, 13, INK, 0.15)
    # the cat behind the glass
    o += head("purr-a", "marmalade", 165, 72, 1.28)
    # glass
    glass = "M165 116C232 116 284 160 284 222C284 262 268 286 250 302H80C62 286 46 262 46 222C46 160 98 116 165 116Z"
    inner = rect(0, 100, 330, 230, 0, "#dff3fb")
    spots = (
        (78, 278, 0, -20),
        (118, 284, 1, 14),
        (160, 286, 2, -8),
        (202, 284, 3, 24),
        (246, 276, 4, -14),
        (92, 242, 3, 30),
        (136, 248, 4, -24),
        (180, 250, 0, 10),
        (224, 246, 1, -32),
        (70, 240, 2, 44),
        (262, 240, 2, 20),
        (112, 210, 2, 12),
        (156, 214, 1, -40),
        (202, 212, 4, 18),
        (242, 208, 3, -10),
        (134, 180, 0, -16),
        (182, 180, 3, 36),
    )
    inner += "".join(ball(x, y, i, t) for x, y, i, t in spots)
    inner += fill("M70 210C70 168 104 136 146 130C112 150 92 178 88 216C86 232 70 228 70 210Z", "#fff", 0.75) + fill(
        "M262 190C268 206 268 226 262 242C258 246 254 242 256 236C260 222 260 206 256 194C254 188 260 186 262 190Z",
        "#fff",
        0.6,
    )
    o += solid(glass, "#dff3fb", inner, 4.4, shade=0.18, shadecolour="#4c9aca", light=0.5, depth=(-4, -6), box=440)
    o += paws("marmalade", 165, 140, 78, 1.7)
    # the box below
    box = (
        "M58 300H272C280 300 284 304 285 312L294 396C295 406 290 412 280 412H50C40 412 35 406 36 396L45 312C46 304 50"
        " 300 58 300Z"
    )
    front = (
        rect(0, 300, 330, 12, 0, "#ffab98")
        + fill("M66 322H264L272 400H58Z", "#ff9c88")
        + rect(0, 398, 330, 20, 0, "#dd6452")
    )
    o += solid(box, "#ff8f7a", front, 4.4, shade=0.35, shadecolour="#dd6452", light=0.4, depth=(-3, -5), box=440)
    # a collar with its bell: turn it
    o += solid(
        "M52 294H278C286 294 286 316 278 316H52C44 316 44 294 52 294Z",
        "#7fc4ec",
        "".join(f'<circle cx="{x}" cy="305" r="3.4" fill="#fffaf0"/>' for x in range(70, 270, 22)),
        3.4,
        shade=0.3,
        shadecolour="#2d6f9c",
        box=440,
    )
    # the mouth where a capsule comes out, and the slot for coins
    o += solid(
        (
            "M196 340H252C258 340 260 344 260 350V384C260 392 256 396 250 396H198C192 396 188 392 188 384V350C188 344"
            " 190 340 196 340Z"
        ),
        "#7a4a44",
        fill("M186 336H262V352C240 360 208 360 186 352Z", "#fffaf0") + place(paw("#ffb9aa"), 224, 345, 0.7),
        3.4,
        shade=0,
        light=0,
    )
    o += solid(
        "M70 352H94C97 352 98 354 98 357V384C98 387 97 389 94 389H70C67 389 66 387 66 384V357C66 354 67 352 70 352Z",
        "#fffaf0",
        line("M82 360V381", INK, 4),
        3,
        shade=0.2,
    )
    return Picture(330, 446, place(o, 0, 16))


def turner():
    """The bell that is turned, 96 x 96: one turn, one capsule."""
    o = f'<circle cy="3" r="40" fill="{INK}" opacity=".16"/>'
    o += solid(
        "M0 -38C22 -38 38 -22 38 0C38 22 22 38 0 38C-22 38 -38 22 -38 0C-38 -22 -22 -38 0 -38Z",
        "#ffcf5c",
        '<circle r="28" fill="#ffe08f"/>',
        4,
        shade=0.5,
        shadecolour="#e0951f",
        light=0.6,
        depth=(-3, -4),
    )
    o += solid(
        "M-30 -8C-34 -8 -34 8 -30 8H30C34 8 34 -8 30 -8Z",
        "#ff8f7a",
        line("M-24 -3H24", "#ffc4b4", 3),
        3.2,
        shade=0.4,
        shadecolour="#b0463a",
    )
    return centred(96, o)


def halves():
    """An open capsule: the lid flies to the left, the cup stays below. 200 x 90 each."""
    lid = solid(
        "M-52 0C-52 -36 -28 -58 0 -58C28 -58 52 -36 52 0C30 10 -30 10 -52 0Z",
        "#eef9fe",
        fill("M-38 -10C-38 -30 -24 -44 -10 -46C-20 -36 -26 -24 -26 -8Z", "#fff"),
        4,
        shade=0.25,
        shadecolour="#7fc4ec",
        depth=(-4, -3),
    )
    cup = solid(
        "M-52 0C-30 10 30 10 52 0C52 36 28 56 0 56C-28 56 -52 36 -52 0Z",
        "#ffcf5c",
        fill("M-56 -4C-30 12 30 12 56 -4V8C30 18 -30 18 -56 8Z", "#ffe08f") + place(paw("#fffaf0"), 0, 30, 1.9),
        4,
        shade=0.45,
        shadecolour="#e0a22e",
        depth=(-4, -5),
    )
    return {"capsule_lid": centred((124, 84), place(lid, 0, 26)), "capsule_cup": centred((124, 84), place(cup, 0, -24))}


SLICES = ("#ffb9aa", "#fff3da", "#a9dcc0", "#fffaf0", "#ffe08f", "#fff3da", "#a8d8f2", "#fffaf0")


def rim():
    """The wheel's frame with its lamps; the slices lie under it, 300 across."""
    o = "".join(
        f'<circle cy="{y}" r="{r}" fill="none" stroke="{c}" stroke-width="{w}" opacity="{a}"/>'
        for y, r, c, w, a in (
            (8, 163, INK, 22, 0.14),
            (0, 162, INK, 24, 1),
            (0, 162, "#c98d5e", 15, 1),
            (-2, 161.5, "#e2b27a", 12, 1),
        )
    )
    for k in range(16):
        a = math.radians(k * 22.5)
        o += (
            f'<circle cx="{161.5*math.cos(a):.1f}" cy="{161.5*math.sin(a):.1f}" r="6.2"'
            f' fill="{("#fff6d0", "#ff8f7a")[k%2]}" stroke="{INK}" stroke-width="2"/>'
        )
    return o


def wheel():
    """Eight slices and the frame, 360 x 360; what stands on them is put there by the game and stays upright."""
    r, o = 151, ""
    for k in range(8):
        a, b = math.radians(k * 45 - 112.5), math.radians(k * 45 - 67.5)
        d = f"M0 0L{r*math.cos(a):.1f} {r*math.sin(a):.1f}A{r} {r} 0 0 1 {r*math.cos(b):.1f} {r*math.sin(b):.1f}Z"
        o += f'<path d="{d}" fill="{SLICES[k]}" stroke="{INK}" stroke-width="2.6"/>'
    return centred(364, o + f'<circle r="{r-5}" fill="none" stroke="#fff" stroke-width="5" opacity=".5"/>' + rim())


def hub():
    return centred(
        96,
        f'<circle r="44" fill="{INK}"/><circle r="40" fill="#dd6452"/><circle cy="-2.5" r="37.5" fill="#ff8f7a"/>'
        + fill("M-28 -16C-18 -38 18 -38 28 -16C14 -24 -14 -24 -28 -16Z", "#ffab98")
        + place(catface("tabby"), 0, 1, 1.4),
    )


def pointer():
    """A paw that wants the prize, too: it reaches down from above the screen's upper edge and flicks at every slice."""
    stripes = "".join(line(f"M-18 {y}H18", "#d47c3c", 6) for y in range(-40, -280, -22))
    o = solid(
        "M-17 -280H17L15 -6C19 8 12 20 0 20C-12 20 -19 8 -15 -6Z",
        "#f3ad63",
        stripes + fill("M-24 -16C-10 -22 10 -22 24 -16V30H-24Z", "#fff1dc") + line("M-5 12v7M5 12v7", INK, 2.2),
        3.6,
        shade=0.25,
        depth=(-3, -3),
        box=330,
    )
    return Picture(60, 290, place(o, 30, 262))


def calendar(w=120, h=170):
    """A sheet of the wall calendar, two more below it. It stretches to any size."""
    o = rect(6, 16, w - 12, h - 12, 28, INK, 'opacity=".18"')
    for k, c in ((10, "#e6cfa4"), (5, "#f3e2c2")):
        o += rect(k * 0.6, 6 + k, w - k * 1.2, h - 20, 26, INK) + rect(
            k * 0.6 + 3.5, 9.5 + k, w - k * 1.2 - 7, h - 27, 23, c
        )
    o += rect(0, 0, w, h - 14, 26, INK) + rect(3.5, 3.5, w - 7, h - 21, 23, "#fffaf0")
    o += fill(f"M3.5 62V26C3.5 12 12 3.5 26 3.5H{w-26}C{w-12} 3.5 {w-3.5} 12 {w-3.5} 26V62Z", "#ffb9aa") + line(
        f"M3.5 62H{w-3.5}", "#fff", 2.4
    )
    return Picture(w, h, o, (36, 52, 36, 70))


def ring():
    """The calendar hangs on these."""
    return centred(
        (20, 44), line("M0 -14V12", INK, 12) + line("M0 -14V12", "#c9d6de", 6) + line("M-1.4 -13V4", "#fff", 1.8)
    )


def stamp_paw():
    """A day that is done: somebody stepped into the ink."""
    return centred(
        72,
        '<g opacity=".9" transform="rotate(-12)"><circle r="31" fill="none" stroke="#f2695f"'
        ' stroke-width="4.4"/><circle r="25" fill="none" stroke="#f2695f" stroke-width="1.8" stroke-dasharray="4 3"/>'
        + place(paw("#f2695f"), 0, -3, 1.9)
        + "</g>",
    )


def seal(colour="coral"):
    """A star of paper for a number that must be seen: 120 x 120."""
    f, l, d, e = PAINT[colour]
    s = burst(16, 56, 48)
    return centred(
        124,
        (
            f'<path d="{s}" fill="{INK}" stroke="{INK}" stroke-width="7" stroke-linejoin="round"/><path d="{s}"'
            f' fill="{f}"/><circle r="40" fill="none" stroke="#fff" stroke-width="2.6"'
            ' stroke-dasharray="8 7" stroke-linecap="round" opacity=".8"/>'
        ),
    )


def album(w=120, h=140):
    """An open page of the album in its cover. It stretches to any size."""
    o = (
        rect(4, 14, w - 8, h - 14, 30, INK, 'opacity=".2"')
        + rect(0, 0, w, h - 6, 28, INK)
        + rect(3.5, 3.5, w - 7, h - 13, 25, "#8767c4")
        + rect(3.5, 3.5, w - 7, h - 22, 25, "#bda4ea")
    )
    o += (
        rect(13, 12, w - 24, h - 38, 16, "#e2cfa9")
        + rect(13, 12, w - 28, h - 42, 16, "#f1e4cb")
        + rect(13, 12, w - 32, h - 46, 16, "#fffaf0")
    )
    return Picture(w, h, o, (44, 52, 44, 44))


def place_for_stamp():
    """Where a piece is missing."""
    return centred(
        84,
        rect(
            -37,
            -37,
            74,
            74,
            9,
            "#f3ead8",
            'stroke="#dcc9a6" stroke-width="2.4" stroke-dasharray="7 6" stroke-linecap="round"',
        ),
    )


# ---- stamps: eleven sheets of four ----
def stamp(body, colour):
    """Perforated paper with a thin edge, so that it also stands out on white; 84 x 84."""

    def paper(grow, paint):
        holes = "".join(
            f'<circle cx="{x}" cy="{y}" r="{3.5-grow}"/>'
            for k in range(-35, 36, 10)
            for x, y in ((k, -41), (k, 41), (-41, k), (41, k))
        )
        return (
            f'<mask id="m{grow}"><rect x="-50" y="-50" width="100" height="100" fill="#fff"/><g'
            f' fill="#000">{holes}</g></mask><g'
            f' mask="url(#m{grow})">{rect(-40.5-grow, -40.5-grow, 81+2*grow, 81+2*grow, 2, paint)}</g>'
        )

    return place(paper(1.4, "#d9bd90"), 0, 0.6) + paper(0, "#fffcf4") + rect(-32, -32, 64, 64, 6, colour) + body


def collection():
    """What the eleven sheets of the album hold: name -> (drawing, its ground)."""
    coats, ham = list(C.COATS), lambda i: place(hamster((1, 2, 4, 5)[i], i), 0, 0, 0.52)
    flowers, dishes = list(items.FLOWERS.values()), list(items.DISHES.values())
    sheets = [[catface(coats[s * 4 + i]) for i in range(4)] for s in range(5)]
    sheets += [
        [d() for d in flowers[1:9:2]],
        [d() for d in flowers[9:17:2]],
        [d() for d in dishes[1:9:2]],
        [d() for d in dishes[10:18:2]],
        [place(toy(k), 0, 0, 0.72) for k in list(COLOURS)[:4]],
        [ham(i) for i in range(4)],
    ]
    tints = (
        "#ffd9d2",
        "#d3f3e3",
        "#d4ecfa",
        "#fff1bd",
        "#e8ddfb",
        "#ffe4ec",
        "#e3f5d8",
        "#ffe9cf",
        "#dff3fb",
        "#cfd6ee",
        "#fdebd0",
    )
    return {
        f"c_{s}_{i}": (place(body, 0, 0, 1.45 if s != 11 else 1.05), tint)
        for s, (row, tint) in enumerate(zip(sheets, tints), 1)
        for i, body in enumerate(row, 1)
    } | {"c_roulette_icon": (place(icons.question(), 0, 0, 1.3), "#e8ddfb")}


def stamps():
    return {name: centred(88, stamp(*row)) for name, row in collection().items()}


def prizes():
    """The same, as large as they come out of a capsule."""
    return {f"Sprite/Prize/{name}": centred(228, resized(stamp(*row), 2.6)) for name, row in collection().items()}


def pictures():
    return {
        "capsule_cat": capsule_cat(),
        "turner": turner(),
        **halves(),
        "wheel": wheel(),
        "hub": hub(),
        "pointer": pointer(),
        "calendar": calendar(),
        "ring": ring(),
        "stamp_paw": stamp_paw(),
        "seal_coral": seal(),
        "seal_sun": seal("sun"),
        "album": album(),
        "stamp_place": place_for_stamp(),
    }
