"""The hamster, and what it wears: fifteen hats, coats and glasses.

All have one box of 120 x 160 and lie over one another. (0,0), the hamster's middle, is 60 above the lower edge. Where a
frame moves or tilts the head, HEAD says how far: (x, y, turn) of hats and glasses. A coat's second part are the resting
hands, which lie over it."""
from .blocks import star, toy
from .draw import INK, Picture, fill, line, oval, place, rect, solid, spark
from .icons import HEART, STAR, paw

W = 3.2
BODY = (
    "M0 -40C26 -40 38 -24 39 -4C44 4 46 14 44 24C41 39 24 46 0 46C-24 46 -41 39 -44 24C-46 14 -44 4 -39 -4C-38 -24 -26"
    " -40 0 -40Z"
)
EAR = "M0 9C-11 8 -14 -4 -8 -11C-2 -16 10 -13 11 -4C12 4 8 9 0 9Z"
COLOURS = (
    ("#f6c58c", "#fff6e6"),
    ("#fffaf1", "#fff0e0"),
    ("#c9b8a8", "#fff6ee"),
    ("#a9acb8", "#f8f8fb"),
    ("#e8a2b4", "#fff0f4"),
)
FRAMES = {  # eyes, mouth, arms, feet, lean, what else
    1: ("open", "smile", "rest", (0, 0), (0, 0, 0)),
    2: ("happy", "open", "up", (0, 0), (0, -3, 0)),
    3: ("open", "smile", "rest", (0, -5), (0, -1, 3)),
    4: ("wink", "smile", "heart", (0, 0), (0, 0, 5)),
    5: ("open", "chew", "seed", (0, 0), (0, 0, 0)),
    6: ("happy", "open", "up", (-4, -4), (0, -8, -4)),
    7: ("open", "smile", "rest", (-5, 0), (0, -1, -3)),
    8: ("closed", "smile", "rest", (0, 0), (0, 5, 0)),
    9: ("angry", "flat", "down", (0, 0), (0, 0, 0)),
    10: ("wide", "flat", "up", (3, 3), (0, -2, 0)),
    11: ("dizzy", "open", "down", (0, 0), (0, 2, 7)),
    12: ("open", "open", "run", (-8, 0), (0, -3, -8)),
    13: ("open", "open", "rest", (0, -8), (0, -5, -5)),
}
HEAD = {n: row[4] for n, row in FRAMES.items()}


def eyes(kind):
    if kind in ("open", "wide"):
        r = 5.6 if kind == "open" else 6.4
        return "".join(
            f'<ellipse cx="{x}" cy="-8" rx="{r-.6}" ry="{r+.6}" fill="{INK}"/><circle cx="{x-1.8}" cy="-10.4" r="2"'
            ' fill="#fff"/>'
            for x in (-16, 16)
        )
    if kind == "wink":
        return (
            f'<ellipse cx="-16" cy="-8" rx="5" ry="6.2" fill="{INK}"/><circle cx="-17.8" cy="-10.4" r="2" fill="#fff"/>'
            + line("M10 -7C13 -11 19 -11 22 -7", INK, 3)
        )
    if kind == "dizzy":
        return "".join(line(f"M{x-5} -12L{x+5} -4M{x+5} -12L{x-5} -4", INK, 3) for x in (-16, 16))
    if kind == "angry":
        return line("M-22 -14L-11 -10M22 -14L11 -10", INK, 3) + "".join(
            f'<circle cx="{x}" cy="-5" r="4.4" fill="{INK}"/>' for x in (-15, 15)
        )
    d = (
        "M-21 -6C-19 -11 -13 -11 -11 -6M11 -6C13 -11 19 -11 21 -6"
        if kind == "happy"
        else "M-21 -9C-19 -5 -13 -5 -11 -9M11 -9C13 -5 19 -5 21 -9"
    )
    return line(d, INK, 3)


def hands(*at):
    return "".join(
        place(solid("M-7 0C-7 -8 7 -8 7 0C7 7 -7 7 -7 0Z", "#ffd0c0", "", W, shade=0.2), x, y, 1, a) for x, y, a in at
    )


def hamster(frame=1, colour=0):
    fur, white = COLOURS[colour]
    look, mouth, arms, (left, right), (dx, dy, turn) = FRAMES[frame]
    feet = "".join(
        place(solid("M-10 0C-10 -6 10 -6 10 0C10 5 -10 5 -10 0Z", "#ffc0b0", "", W), x, 45 + y)
        for x, y in ((-17, left), (17, right))
    )
    ears = "".join(
        f'<g transform="translate({x} -34)'
        f' scale({k} 1)">{solid(EAR, fur, place(fill(EAR, "#f79c8f"), -1, 2, .55), W, shade=.25)}</g>'
        for x, k in ((-27, 1), (27, -1))
    )
    white_face = fill(
        (
            "M0 -12C8 -18 30 -12 36 4C42 18 30 26 20 26C24 34 22 50 0 50C-22 50 -24 34 -20 26C-30 26 -42 18 -36 4C-30"
            " -12 -8 -18 0 -12Z"
        ),
        white,
    )
    stripe = fill("M-7 -42C-8 -32 -3 -26 0 -22C3 -26 8 -32 7 -42Z", "#8a5f4d", 0.35)
    o = ears + solid(BODY, fur, white_face + stripe, W, shade=0.28, light=0.4, depth=(-3, -3.5))
    face = (
        eyes(look)
        + oval(-27, 4, 6.6, 4.6, "#ff8f7a", 0.55)
        + oval(27, 4, 6.6, 4.6, "#ff8f7a", 0.55)
        + oval(0, -1, 3.6, 2.6, "#e2705f")
    )
    face += {
        "smile": line("M0 2C0 6 -5 7 -7 5M0 2C0 6 5 7 7 5", INK, 2.4),
        "flat": line("M-5 8C-3 5 3 5 5 8", INK, 2.4),
        "open": fill("M-6 4C-3 6 3 6 6 4C7 12 4 15 0 15C-4 15 -7 12 -6 4Z", INK) + fill(
            "M-3.5 11C-2 9 2 9 3.5 11C2.5 14 -2.5 14 -3.5 11Z", "#f58f7c"
        ),
        "chew": line("M0 2C0 5 -3 6 -5 5M0 2C0 5 3 6 5 5", INK, 2.4),
    }[mouth]
    seed = place(
        solid(
            "M0 -12C8 -4 8 6 0 11C-8 6 -8 -4 0 -12Z",
            "#6d5e68",
            line("M0 -8L0 7M-4 -3L-4 4M4 -3L4 4", "#fff6e3", 2),
            2.6,
        ),
        0,
        17,
    )
    front = {
        "rest": hands((-13, 20, 20), (13, 20, -20)),
        "up": hands((-38, -6, -40), (38, -6, 40)),
        "down": hands((-30, 26, 30), (30, 26, -30)),
        "heart": place(
            (
                f'<path d="{HEART}" fill="#ff8f7a" stroke="{INK}" stroke-width="4" stroke-linejoin="round"/><path'
                f' d="{HEART}" fill="#ff8f7a"/>'
            ),
            0,
            20,
            0.8,
        ) + hands((-14, 21, 20), (14, 21, -20)),
        "seed": seed + hands((-10, 21, 30), (10, 21, -30)),
        "run": hands((-24, 16, 0), (22, 24, 0)),
    }[arms]
    return (
        feet
        + f'<g transform="translate({dx} {dy}) rotate({turn})">{o}{face}</g>'
        + f'<g transform="translate({dx} {dy})">{front}</g>'
    )


# ---- hats: they sit on y = -34 ----
def cap(colour, light, sign=""):
    return solid(
        "M-26 0C-26 -26 26 -26 26 0C34 0 38 4 36 7L-26 5Z",
        colour,
        fill("M-28 -3L38 -3L38 9L-28 9Z", light) + place(sign, 0, -11, 0.5),
        W,
        shade=0.3,
    )


def brim(colour, band, top="M-18 0L-16 -26C-15 -30 15 -30 16 -26L18 0Z", wide=34):
    return solid(top, colour, fill("M-22 -8L22 -8L22 1L-22 1Z", band), W, shade=0.25) + solid(
        f"M-{wide} 1C-{wide} -5 {wide} -5 {wide} 1C{wide} 8 -{wide} 8 -{wide} 1Z", colour, "", W, shade=0.3
    )


def ring_of(flowers):
    leaves = line("M-30 3C-20 -7 20 -7 30 3", INK, 10) + line("M-30 3C-20 -7 20 -7 30 3", "#74c68b", 4)
    petal = "M0 0C-8 -3 -9 -14 0 -15C9 -14 8 -3 0 0Z"
    return leaves + "".join(
        place(
            solid([(petal, f"rotate({a})") for a in range(0, 360, 72)], c, "", 4.6, shade=0.2)
            + '<circle r="6" fill="#ffd75e"/>',
            x,
            y,
            0.62,
        )
        for x, y, c in flowers
    )


def ears_on(d, colour, inner):
    return (
        line("M-30 6C-20 -6 20 -6 30 6", INK, 9)
        + line("M-30 6C-20 -6 20 -6 30 6", colour, 3.4)
        + "".join(
            f'<g transform="translate({s*17} -3) scale({s} 1) rotate(12)">{solid(d, colour, inner, W, shade=.25)}</g>'
            for s in (-1, 1)
        )
    )


HATS = [
    lambda: cap("#ff8f7a", "#ffb3a0", paw("#fff6e3")),
    lambda: brim("#f0d08a", "#ff8f7a"),
    lambda: ring_of(((-22, -1, "#ff9cb4"), (-8, -6, "#fffaf0"), (8, -6, "#ffd75e"), (22, -1, "#ff9cb4"))),
    lambda: solid(
        "M-26 2L-22 -14L-11 -4L0 -22L11 -4L22 -14L26 2Z",
        "#ffcd47",
        fill("M-28 -4L28 -4L28 4L-28 4Z", "#ffe08f"),
        W,
        shade=0.4,
        shadecolour="#e0951f",
    ),
    lambda: solid("M-22 4C-16 -14 -6 -26 14 -30C24 -26 14 -14 22 4Z", "#ff6f66", "", W, shade=0.35)
    + solid("M-28 2C-28 -6 28 -6 28 2C28 9 -28 9 -28 2Z", "#fffaf0", "", W)
    + place(solid("M0 -6C5 -6 7 -2 7 1C7 5 4 7 0 7C-4 7 -7 5 -7 1C-7 -2 -5 -6 0 -6Z", "#fffaf0", "", W), 18, -27),
    lambda: ears_on(
        "M0 4C-8 0 -9 -26 0 -32C9 -26 8 0 0 4Z", "#fffaf1", fill("M0 0C-4 -4 -4 -20 0 -25C4 -20 4 -4 0 0Z", "#ffc0cf")
    ),
    lambda: ears_on(
        "M-9 4C-10 -8 -4 -18 2 -20C8 -14 11 -4 10 4Z",
        "#f3ad63",
        fill("M-4 4C-4 -4 0 -10 2 -12C5 -8 6 -2 6 4Z", "#f79c8f"),
    ),
    lambda: brim("#6d5e68", "#ff8f7a"),
    lambda: solid(
        "M-24 2C-30 -12 -22 -24 -12 -20C-8 -32 8 -32 12 -20C22 -24 30 -12 24 2Z",
        "#fffaf0",
        line("M-8 -2L-9 -12M8 -2L9 -12", "#dccbb0", 2.4),
        W,
        shade=0.2,
    ),
    lambda: solid("M-18 4L0 -34L18 4Z", "#8fcaee", line("M-18 -6L8 -22M-12 4L16 -12", "#fffaf0", 4), W, shade=0.25)
    + place(toy("yarn"), 0, -33, 0.3),
    lambda: solid("M-28 4C-28 -26 28 -26 28 4Z", "#7fd1a6", "", W, shade=0.3)
    + solid("M-6 -20C-14 -30 -4 -34 0 -24C4 -34 14 -30 6 -20Z", "#74c68b", "", W),
    lambda: solid(
        "M-28 5C-30 -20 -12 -28 0 -28C12 -28 30 -20 28 5Z",
        "#bda4ea",
        line("M-14 -22L-14 4M0 -27L0 4M14 -22L14 4", "#d9c9f6", 3),
        W,
        shade=0.3,
    )
    + solid("M-31 4C-31 -3 31 -3 31 4C31 10 -31 10 -31 4Z", "#e3d6fa", "", W),
    lambda: place(
        solid(
            "M0 0C-8 -14 -26 -14 -24 -2C-24 10 -8 10 0 2C8 10 24 10 24 -2C26 -14 8 -14 0 0Z",
            "#ff7f9c",
            "",
            W,
            shade=0.3,
        )
        + '<circle r="6" fill="#ffc1cf" stroke="#4a3426" stroke-width="3"/>',
        12,
        -5,
        0.9,
        12,
    ),
    lambda: solid("M-26 2C-34 -20 30 -36 34 -14C36 -4 28 4 26 2Z", "#5f7fd8", "", W, shade=0.3)
    + fill("M-26 3C-16 -2 16 -2 26 3L25 6L-25 6Z", INK),
    lambda: place(
        solid(star(8, 20, 13), "#ffd75e", '<circle r="9" fill="#fff3c8"/>', W, shade=0.3) + spark(14, -14, 1), 0, -12
    ),
]


# ---- coats: cut off at the hamster's edge ----
def coat(colour, inside="", top=8):
    c = "M-60 {0}C-30 {1} 30 {1} 60 {0}L60 60L-60 60Z".format(top, top + 13)
    return (
        f'<clipPath id="b"><path d="{BODY}"/></clipPath><g clip-path="url(#b)">{fill(c, colour)}{inside}'
        + line("M-60 {0}C-30 {1} 30 {1} 60 {0}".format(top, top + 13), INK, W)
        + "</g>"
    )


def buttons(colour):
    return "".join(f'<circle cy="{y}" r="2.8" fill="{colour}" stroke="{INK}" stroke-width="1.6"/>' for y in (27, 37))


STRIPES = "".join(
    fill(f"M-60 {y}C-30 {y+11} 30 {y+11} 60 {y}L60 {y+6}C30 {y+17} -30 {y+17} -60 {y+6}Z", "#fffaf0")
    for y in (14, 26, 38)
)
DOTS = "".join(
    f'<circle cx="{x}" cy="{y}" r="3.4" fill="#fffaf0"/>'
    for x, y in ((-30, 24), (-14, 30), (2, 32), (18, 29), (33, 22), (-22, 38), (-5, 42), (12, 40), (27, 34))
)
COATS = [
    lambda: coat("#ff8f7a", buttons("#fff6e3")),
    lambda: coat("#8fcaee", STRIPES),
    lambda: coat("#ffcf5c", DOTS),
    lambda: coat("#7fd1a6", place(fill(HEART, "#fff6e3"), 0, 32, 0.6)),
    lambda: coat(
        "#6d5e68",
        fill("M-12 14L0 46L12 14C6 18 -6 18 -12 14Z", "#fffaf0")
        + place(
            solid("M0 0C-6 -7 -14 -6 -13 0C-14 6 -6 7 0 0C6 7 14 6 13 0C14 -6 6 -7 0 0Z", "#ff6f66", "", 2.4), 0, 21
        ),
    ),
    lambda: coat("#ff6f66", fill("M-60 40L60 40L60 60L-60 60Z", "#fffaf0") + buttons("#ffcd47")),
    lambda: coat("#bda4ea", place(fill(STAR, "#fff3c4"), 0, 32, 0.62) + spark(-24, 28, 0.8) + spark(24, 28, 0.8)),
    lambda: coat("#5f7fd8", line("M-16 16L-16 50M16 16L16 50", "#3a57a8", 5) + buttons("#ffcd47")),
    lambda: coat("#fffaf0", place(paw("#8fcaee"), 0, 31, 1.1)),
    lambda: coat(
        "#ffb4c6",
        "".join(
            place(fill(HEART, "#fff0f4"), x, y, 0.26)
            for x, y in ((-28, 25), (-10, 32), (10, 32), (28, 25), (0, 42), (-20, 39), (20, 39))
        ),
    ),
    lambda: coat("#f0cb98", line("M-50 24L50 44M-50 40L50 60M50 24L-50 44M50 40L-50 60", "#c98d5e", 2.4)),
    lambda: coat("#8fdcb2", fill("M-60 20L60 20L60 28L-60 28Z", "#5fb57c") + buttons("#fffaf0")),
    lambda: place(
        solid(
            "M-34 0C-20 12 20 12 34 0L36 9C20 22 -20 22 -36 9Z",
            "#ff8f7a",
            line("M-22 6L-24 18M-8 9L-9 22M8 9L9 22M22 6L24 18", "#fff6e3", 3),
            W,
            shade=0.25,
        )
        + solid("M12 14L26 11L30 32L18 34Z", "#ff8f7a", line("M16 22L28 20", "#fff6e3", 3), W, shade=0.25),
        0,
        8,
    ),
    lambda: place(
        solid("M-30 0C-16 10 16 10 30 0L28 5C16 15 -16 15 -28 5Z", "#7fc4ec", "", W) + place(toy("bell"), 0, 17, 0.36),
        0,
        9,
    ),
    lambda: coat("#ffe08f", "".join(line(f"M{x} 10L{x*1.1:.0f} 50", "#f0a24a", 4) for x in (-36, -18, 0, 18, 36))),
]


# ---- glasses and such: the eyes are at (-16, -8) and (16, -8) ----
def glasses(frame_, glass="#dff3fb", shape=None, o=0.55):
    d = shape or "M0 -11C8 -11 11 -6 11 0C11 7 7 11 0 11C-7 11 -11 7 -11 0C-11 -6 -8 -11 0 -11Z"
    lens = "".join(
        f'<g transform="translate({x} -8) scale({k} 1)"><path d="{d}" fill="{glass}" fill-opacity="{o}"/>'
        + line(d, INK, 6.6)
        + line(d, frame_, 2.6)
        + "</g>"
        for x, k in ((-16, 1), (16, -1))
    )
    return line("M-5 -10C-3 -13 3 -13 5 -10M-27 -10L-38 -13M27 -10L38 -13", INK, 3.4) + lens


SQUARE_ = "M-10 -9L10 -9C12 -9 12 9 10 9L-10 9C-12 9 -12 -9 -10 -9Z"
HEART_ = "M0 12C-9 6 -14 0 -13 -6C-12 -12 -3 -13 0 -7C3 -13 12 -12 13 -6C14 0 9 6 0 12Z"
DARK = dict(glass="#4a4560", o=0.9)
FACES = [
    lambda: glasses("#ff8f7a"),
    lambda: glasses("#8fcaee", shape=SQUARE_),
    lambda: glasses("#6d5e68", **DARK),
    lambda: glasses("#ff7f9c", "#ffb4c6", HEART_, 0.8),
    lambda: glasses(
        "#ffcd47",
        "#ffe9a6",
        (
            "M0 -13C2 -13 3 -8 4 -5C8 -5 13 -5 13 -3C13 -1 9 2 7 4C8 8 9 12 8 13C6 14 3 11 0 9C-3 11 -6 14 -8 13C-9 12"
            " -8 8 -7 4C-9 2 -13 -1 -13 -3C-13 -5 -8 -5 -4 -5C-3 -8 -2 -13 0 -13Z"
        ),
        0.8,
    ),
    lambda: solid(
        "M-30 -14C-10 -20 10 -20 30 -14C30 -2 22 2 14 0C8 -2 4 -6 0 -6C-4 -6 -8 -2 -14 0C-22 2 -30 -2 -30 -14Z",
        "#6d5e68",
        line("M-22 -12L-12 -12M10 -12L20 -12", "#fff", 2.4, 0.7),
        W,
        shade=0.2,
    ),
    lambda: solid(
        "M0 3C-4 -1 -16 0 -22 6C-26 10 -20 12 -16 10C-10 14 -3 12 0 7C3 12 10 14 16 10C20 12 26 10 22 6C16 0 4 -1 0 3Z",
        "#8a5f4d",
        "",
        2.6,
    ),
    lambda: "".join(place(fill(HEART, "#ff6f8e"), x, 4, 0.42) for x in (-28, 28)),
    lambda: "".join(place(fill(STAR, "#ffcd47"), x, 3, 0.42) for x in (-28, 28)),
    lambda: place(
        solid(
            "M0 -8C6 -8 9 -4 9 0C9 5 5 8 0 8C-5 8 -9 5 -9 0C-9 -4 -6 -8 0 -8Z",
            "#ff5f5a",
            '<circle cx="-3" cy="-3" r="2" fill="#fff"/>',
            W,
        ),
        0,
        -1,
    ),
    lambda: line("M-40 -18L38 2", INK, 5)
    + solid("M6 -16C14 -20 26 -16 27 -7C26 2 12 4 7 -2C3 -7 3 -13 6 -16Z", "#4a3426", "", 0, light=0.2),
    lambda: line("M-36 8L-20 6M-36 14L-20 12M36 8L20 6M36 14L20 12", INK, 2.4)
    + place(fill("M-4 -3C-2 -4 2 -4 4 -3C4 0 2 2 0 2C-2 2 -4 0 -4 -3Z", "#4a3426"), 0, -1),
    lambda: rect(-20, 1, 40, 19, 8, "#fffaf0", f'stroke="{INK}" stroke-width="3.2"')
    + line("M-20 6L-36 0M20 6L36 0", INK, 2.4)
    + line("M-12 8L12 8M-12 13L12 13", "#cfe0ea", 2),
    lambda: glasses("#7fd1a6", "#c8f0dc", SQUARE_, 0.7),
    lambda: glasses("#ffcd47") + place(spark(0, 0, 1.2), 22, -16),
]


def pictures():
    def box(body, y=0):
        return Picture(120, 160, place(body, 60, 100 + y))

    o = {f"hamster_{n}": box(hamster(n)) for n in FRAMES}
    for kind, things, y in (("head", HATS, -32), ("clothes", COATS, 0), ("face", FACES, 0)):
        o |= {f"{kind}_{i}_1": box(draw(), y) for i, draw in enumerate(things, 1)}
    return o | {f"clothes_{i}_2": box(hands((-13, 20, 20), (13, 20, -20))) for i in range(1, len(COATS) + 1)}


def portraits():
    """The hamster in its five colours."""
    return {f"hamster_{i}_1": Picture(120, 120, place(hamster(1, i - 1), 60, 64)) for i in range(1, len(COLOURS) + 1)}
