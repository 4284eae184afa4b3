"""Care furniture and decoration that every series has in its own colours, and what all pictures of furniture share."""
from .blocks import toy
from .draw import INK, Picture, fill, line, oval, place, solid
from .iso import at, block, disc, poly, post, rope, shadow
from .makers import kitchen, planter
from .ornaments import ORNAMENTS
from .series import SERIES, motif
from .tube import f

WOOD, WOOD_L, WOOD_R, CREAM = "#f0cb98", "#e2b27a", "#cf9a62", "#fff6e3"


# ---- care: bed, toy, bowl, tower, scratching post, bath ----
def bed(s, part="all"):
    face, light, deep, _ = SERIES[s]
    k, o = 1.06, ""
    if part == "all":
        d = "M-72 2 C-74 -30 -44 -44 0 -44 C44 -44 74 -30 72 2 C72 28 44 40 0 40 C-44 40 -72 28 -72 2Z"
        o = solid(
            d,
            face,
            oval(0, -6, 52, 24, deep) + oval(0, -1, 50, 21, CREAM) + oval(0, 2, 42, 15, "#fffdf6"),
            3,
            shade=0.3,
            shadecolour=deep,
        )
    d = "M-72 2 C-70 8 -56 10 -50 4 C-36 22 36 22 50 4 C56 10 70 8 72 2 C72 28 44 40 0 40 C-44 40 -72 28 -72 2Z"
    o += solid(
        d,
        face,
        motif(s, 0, 29, 0.78) + motif(s, -36, 23, 0.6, light) + motif(s, 36, 23, 0.6, light),
        3,
        shade=0.45,
        shadecolour=deep,
        light=0.55,
    )
    return (shadow(84, 28, 0, 24) if part == "all" else "") + place(o, 0, 0, k)


def toy_stand(s):
    """A bird of feathers on a springy wire: the cat lies to the right of it."""
    face, light, deep, _ = SERIES[s]
    wire = "M-4 2 C-8 -40 -2 -92 26 -104 C40 -109 48 -100 47 -86"
    bird = "".join(
        place(
            solid(
                "M0 0 C-9 6 -10 20 -2 29 C7 22 9 9 0 0Z",
                c,
                line("M0 4 C-2 12 -2 18 -2 24", "#fff", 1.8, 0.8),
                2.8,
                shade=0.3,
            ),
            0,
            0,
            1,
            a,
        )
        for a, c in ((34, "#ffcf5c"), (-36, face), (0, "#ff8f7a"))
    )
    bell = place(
        solid(
            "M0 -8 C5 -8 8 -4 8 0 C8 5 5 8 0 8 C-5 8 -8 5 -8 0 C-8 -4 -5 -8 0 -8Z",
            "#ffcf5c",
            line("M-6 2 L6 2", "#b97a1e", 2),
            2.6,
            shade=0.4,
            shadecolour="#e0951f",
        ),
        0,
        0,
    )
    return (
        shadow(40)
        + disc(0, -4, 32, 8, light, face, oval(0, -4, 20, 9, face))
        + rope(wire, "#fff6e3", 3.4)
        + (place(ORNAMENTS[s](), 47, -62) if s in ORNAMENTS else place(bird, 47, -80, 1.08) + place(bell, 47, -81))
    )


def bowl(s, food=True):
    face, light, deep, _ = SERIES[s]
    d = "M-33 -16 C-33 -20 33 -20 33 -16 L27 8 C26 16 -26 16 -27 8Z"
    rim = oval(0, -15, 31, 11, deep)
    heap = ""
    if food:
        heap = solid(
            "M-25 -15 C-22 -28 -8 -31 2 -29 C14 -31 25 -24 26 -14 C16 -6 -16 -6 -25 -15Z",
            "#c98a5a",
            "".join(
                f'<ellipse cx="{x}" cy="{y}" rx="5" ry="3.4" fill="{c}"/>'
                for x, y, c in (
                    (-13, -18, "#e0a674"),
                    (-2, -24, "#e0a674"),
                    (10, -19, "#b07246"),
                    (18, -16, "#e0a674"),
                    (-4, -14, "#b07246"),
                )
            ),
            3,
            shade=0.25,
        )
    front = "M-33 -16 C-26 -4 26 -4 33 -16 L27 8 C26 16 -26 16 -27 8Z"
    return (
        shadow(38, 16, 0, 6)
        + solid(d, face, rim, 3.2, shade=0, light=0)
        + heap
        + solid(
            front,
            face,
            line("M-31 -9 C-20 1 20 1 31 -9", light, 3) + motif(s, 0, 5, 0.62),
            3.2,
            shade=0.4,
            shadecolour=deep,
            light=0.4,
        )
    )


def tower(s):
    """Boards under the cat's two places: 25 to the left and 30 up, 20 to the right and 100 up."""
    face, light, deep, _ = SERIES[s]
    ball = place(ORNAMENTS[s](), 52, -56, 0.8) if s in ORNAMENTS else place(toy("yarn"), 52, -57, 0.5)
    ball = rope("M52 -96 L52 -66", "#fff6e3", 2) + ball
    return (
        shadow(78, 38, 0, 6)
        + disc(0, 4, 66, 9, "#ffe3ae", WOOD_R)
        + post(30, -98, 8)
        + post(-24, -30, 8)
        + ball
        + disc(-25, -30, 42, 9, light, face, oval(-25, -30, 30, 14, CREAM, 0.7))
        + post(30, -98, -40)
        + disc(20, -100, 46, 10, light, face, oval(20, -100, 34, 16, CREAM, 0.7))
        + motif(s, 20, -84, 0.42)
    )


def scratching_post(s):
    """A board wound with rope, leaning on a fish: the cat sharpens its claws on it."""
    face, light, deep, _ = SERIES[s]
    mat = poly(at(-0.62, 0.42), at(-0.3, -0.62), at(0.62, -0.42), at(0.34, 0.62))
    ropes = "".join(
        line(
            "M{} {}L{} {}".format(*map(f, (*at(-0.62 + i * 0.115, 0.44), *at(-0.3 + i * 0.115, -0.64)))), "#cfa468", 2.6
        )
        for i in range(9)
    )
    return (
        shadow(40)
        + place(solid(mat, "#f1d7a8", ropes, 3.2, shade=0.15, box=200), 0, 2)
        + place(
            solid(
                "M-9 -64 L9 -64 L9 2 C9 7 -9 7 -9 2Z",
                "#f1d7a8",
                "".join(line(f"M-10 {k}L10 {k+4}", "#cfa468", 2.4) for k in range(-64, 6, 7)),
                3.2,
                shade=0.25,
            ),
            24,
            -8,
        )
        + place(
            solid(
                "M-17 0 C-17 -13 17 -13 17 0 C17 11 -17 11 -17 0Z",
                face,
                motif(s, 0, 1, 0.55),
                3.2,
                shade=0.35,
                shadecolour=deep,
            ),
            24,
            -74,
        )
    )


def bath(s, part="all"):
    face, light, deep, _ = SERIES[s]
    o = ""
    if part == "all":
        o = shadow(80, 36, 0, 22)
        o += "".join(
            place(
                solid("M-7 -8 L7 -8 L5 6 C3 10 -3 10 -5 6Z", "#ffcf5c", "", 3, shade=0.4, shadecolour="#e0951f"), x, 34
            )
            for x in (-42, 42)
        )
        o += solid(
            "M-72 -18 C-72 -52 72 -52 72 -18 C72 12 50 36 0 36 C-50 36 -72 12 -72 -18Z",
            face,
            oval(0, -18, 62, 23, deep) + oval(0, -14, 60, 20, "#a9dcf3") + oval(0, -10, 52, 15, "#c4e9f8"),
            3.2,
            shade=0,
            light=0,
        )
        foam = (
            "M-56 -20 C-62 -30 -48 -36 -42 -30 C-38 -42 -20 -40 -18 -32 C-10 -40 4 -38 6 -31 C14 -40 32 -38 34 -30 C44"
            " -36 60 -28 54 -19 C40 -8 -42 -8 -56 -20Z"
        )
        o += fill(foam, "#fff", 0.92) + "".join(
            f'<circle cx="{x}" cy="{y}" r="{r}" fill="#e4f5fc"/>'
            for x, y, r in ((-34, -24, 5), (-8, -28, 6), (22, -24, 5.5), (40, -22, 3.5))
        )
    front = (
        "M-72 -18 C-72 -12 -66 -8 -60 -10 C-46 10 46 10 60 -10 C66 -8 72 -12 72 -18 C72 12 50 36 0 36 C-50 36 -72 12"
        " -72 -18Z"
    )
    return o + solid(
        front,
        face,
        line("M-68 -10 C-50 16 50 16 68 -10", light, 4) + motif(s, 0, 20, 0.85),
        3.2,
        shade=0.4,
        shadecolour=deep,
        light=0.5,
    )


# ---- decoration ----
def rug(s):
    import math

    face, light, deep, _ = SERIES[s]
    edge = "".join(
        f'<circle cx="{f(104*math.cos(a*math.pi/15))}" cy="{f(52*math.sin(a*math.pi/15))}" r="8"/>' for a in range(30)
    )
    return (
        f'<g fill="{face}">{edge}</g>'
        + oval(0, 0, 104, 52, face)
        + oval(0, 0, 92, 46, CREAM)
        + oval(0, 0, 74, 37, light)
        + oval(0, 0, 50, 25, CREAM)
        + f'<g transform="scale(1.7 .85)">{motif(s, 0, 0, 1, face)}</g>'
    )


def table(s):
    face, light, deep, _ = SERIES[s]
    legs = "".join(post(x, -24, y, 5, WOOD_L, "") for x, y in ((-34, 8), (34, 8), (0, 22)))
    cup = place(
        solid("M-9 -6 C-9 -9 9 -9 9 -6 L7 6 C5 9 -5 9 -7 6Z", light, oval(0, -6, 7, 2.4, "#c98a5a"), 2.8, shade=0.3),
        -18,
        -36,
    )
    cake = place(
        solid(
            "M-12 2 C-12 -10 12 -10 12 2 C12 8 -12 8 -12 2Z",
            "#fff6e3",
            fill("M-14 -12 L14 -12 L14 -1 C8 4 4 -3 0 1 C-5 4 -8 -3 -14 0Z", face),
            2.8,
            shade=0.2,
        )
        + f'<circle cy="-8" r="6" fill="{INK}"/><circle cy="-8" r="3.4" fill="#ff6f66"/>',
        20,
        -33,
    )
    return (
        shadow(62, 30)
        + legs
        + disc(0, -30, 62, 7, WOOD, WOOD_R, oval(0, -30, 50, 24, light) + oval(0, -30, 43, 20, CREAM))
        + (place(ORNAMENTS[s](), 2, -44, 1.1) if s in ORNAMENTS else cup + cake)
    )


def plant(s):
    face, light, deep, _ = SERIES[s]
    leaf, o = "M0 0 C-16 -8 -22 -30 -8 -52 C10 -38 14 -14 0 0Z", ""
    for a, k, c in (
        (-62, 0.8, "#5fb57c"),
        (62, 0.82, "#5fb57c"),
        (-34, 1.02, "#74c68b"),
        (38, 1, "#74c68b"),
        (4, 1.2, "#8bd69c"),
    ):
        o += place(
            solid(
                leaf, c, line("M0 -2 C-5 -18 -7 -32 -8 -46", "#c9efc6", 2.4), 3 / k, shade=0.4, shadecolour="#2f8a58"
            ),
            0,
            -30,
            k,
            a,
        )
    pot = "M-21 -37 L21 -37 C24 -37 25 -35 24.5 -32 L19 -4 C18 2 -18 2 -19 -4 L-24.5 -32 C-25 -35 -24 -37 -21 -37Z"
    return (
        shadow(32, 14, 0, 4)
        + o
        + place(
            solid(
                pot,
                CREAM,
                fill("M-26 -25 L26 -25 L25 -15 L-25 -15Z", face) + motif(s, 0, -8, 0.38, face),
                3.2,
                shade=0.3,
            ),
            0,
            8,
        )
    )


def lamp(s):
    face, light, deep, _ = SERIES[s]
    shade = "M-17 -34 C-17 -38 17 -38 17 -34 L30 0 C30 8 -30 8 -30 0Z"
    return (
        shadow(32)
        + disc(0, -2, 24, 7, WOOD, WOOD_R)
        + post(0, -100, -2, 4, WOOD, "")
        + place(
            solid(
                shade,
                light,
                oval(0, 0, 27, 5, "#fff8d8")
                + line("M-8 -36 L-14 2 M8 -36 L14 2", face, 2.4)
                + motif(s, 0, -16, 0.6, face),
                3.2,
                shade=0.35,
                shadecolour=deep,
            ),
            0,
            -104,
        )
        + place(rope("M0 0 L0 14", "#fff6e3", 1.6), 16, -98)
    )


def shelf(s):
    """Books and a sleeping toy on three boards, two tiles wide."""
    face, light, deep, _ = SERIES[s]
    body = block(0, 0, 1.8, 0.7, 104, WOOD, WOOD_L, WOOD_R)
    x, y = at(-0.9, 0.35)  # the front's lower left corner; its plane goes down to the right
    o = f'<g transform="matrix(1 .5063 0 1 {f(x)} {f(y)})">'
    colours = (face, "#ffcf5c", light, "#ff9f98", deep, "#fff6e3")
    for j, up in enumerate((96, 64, 32)):
        o += f'<rect x="6" y="{-up}" width="59" height="26" rx="2" fill="#9a6a42"/>'
        q = 8
        for i in range(5 if j != 1 else 3):
            w, h = (9, 7, 10, 8, 9)[(i + j) % 5], (21, 18, 23, 19, 22)[(i * 2 + j) % 5]
            o += (
                f'<rect x="{q}" y="{-up+26-h}" width="{w}" height="{h}" rx="1.5" fill="{colours[(i+j*2) % 6]}"'
                f' stroke="{INK}" stroke-width="1.6"/>'
            )
            q += w + 1.4
        if j == 1:
            o += place(ORNAMENTS[s](), 50, -up + 15, 0.5) if s in ORNAMENTS else place(toy("fish"), 50, -up + 15, 0.44)
    return shadow(64, 26) + body + o + "</g>"


def cushions(s):
    face, light, deep, _ = SERIES[s]
    d = (
        "M-30 0 C-36 -10 -30 -14 -24 -13 C-10 -17 10 -17 24 -13 C30 -14 36 -10 30 0 C36 9 30 13 24 11 C10 15 -10 15 -24"
        " 11 C-30 13 -36 9 -30 0Z"
    )

    def one(c, sh, y, k, a, inside=""):
        return place(solid(d, c, inside, 3.2 / k, shade=0.4, shadecolour=sh), 0, y, k, a)

    return (
        shadow(40)
        + one(face, deep, -2, 1.06, 0)
        + one(
            "#fff3da", "#d9b98a", -23, 0.98, -3, line("M-30 -4 C-10 -10 10 -10 30 -4 M-30 4 C-10 0 10 0 30 4", light, 3)
        )
        + one(light, deep, -43, 0.9, 4, motif(s, 0, -1, 0.62, face))
    )


def vase(s):
    face, light, deep, _ = SERIES[s]
    flowers = "".join(
        rope(f"M0 -34 C{x*.3} -50 {x} {y+16} {x} {y}", "#74c68b", 2.4) for x, y in ((-20, -74), (2, -90), (22, -72))
    )
    for x, y, c in ((-20, -76, "#ffcf5c"), (22, -74, "#ff9f98"), (2, -92, "#fffaf0")):
        petals = ["M0 0 C-9 -5 -8 -16 0 -17 C8 -16 9 -5 0 0Z"] * 6
        flowers += place(
            solid([(p, f"rotate({i*60})") for i, p in enumerate(petals)], c, "", 3, shade=0.2)
            + '<circle r="5" fill="#e0951f"/>',
            x,
            y,
            0.86,
        )
    return (
        shadow(28)
        + flowers
        + solid(
            (
                "M-10 -40 C-13 -40 -13 -34 -10 -32 C-26 -24 -28 4 -14 9 C-6 12 6 12 14 9 C28 4 26 -24 10 -32 C13 -34 13"
                " -40 10 -40Z"
            ),
            face,
            line("M-26 -8 C-12 0 12 0 26 -8", light, 4) + motif(s, 0, -15, 0.5),
            3.2,
            shade=0.4,
            shadecolour=deep,
            light=0.5,
        )
    )


def aquarium(s):
    face, light, deep, _ = SERIES[s]
    stand = block(0, 0, 1.8, 0.8, 26, CREAM, face, deep)
    tank = block(0, 0, 1.7, 0.7, 46, "#e6f6fd", "#a9dcf3", "#8ccbe9", up=26)
    x, y = at(-0.85, 0.35, 26)
    fish = (
        f'<g transform="matrix(1 .5063 0 1 {f(x)} {f(y)})"><path d="M2 -2 L2 -8 C20 -14 40 -2 66 -8 L66 -2Z"'
        ' fill="#ffe3ae"/>'
        + line("M14 -7 C10 -16 18 -20 13 -30 M20 -7 C24 -14 17 -20 22 -26", "#5fb57c", 3)
        + place(toy("fish"), 44, -26, 0.42)
        + '<circle cx="30" cy="-34" r="2.4" fill="#fff"/><circle cx="33" cy="-39" r="1.6" fill="#fff"/></g>'
    )
    return shadow(64, 26) + stand + tank + fish


CARE = (bed, toy_stand, bowl, tower, scratching_post, bath)
DECORATION = (rug, table, plant, lamp, shelf, cushions, vase, aquarium)
PLAIN = {  # series of these shapes: their care furniture and their decoration begin at these numbers
    "mint": (1, 101),
    "strawberry": (7, 111),
    "sky": (13, 0),
    "lemon": (19, 0),
    "lavender": (25, 0),
    "honey": (551, 557),
    **{s: (634 + 14 * i, 640 + 14 * i) for i, s in enumerate(list(SERIES)[6:9])},
    **{s: (727 + 14 * i, 733 + 14 * i) for i, s in enumerate(list(SERIES)[9:])},
}
FEW = {"strawberry": 4}  # how much of the decoration a series has, when it has more of its own
SIZE = {bed: (2, 2), tower: (2, 2), bath: (2, 2), rug: (3, 3), table: (2, 2), shelf: (2, 1), aquarium: (2, 1)}
MAKERS = {
    97: (kitchen, "stove"),
    98: (planter, "box"),
    99: (kitchen, "oven"),
    100: (planter, "bed"),
    109: (planter, "tub"),
    110: (kitchen, "tea"),
}


def standing(body, size=(1, 1)):
    """Its middle line is the footprint's, its lower edge lies 20 below the footprint's near corner."""
    w, h, down = 300, 330, sum(size) * 10 + 20
    return Picture(w, h, place(body, w / 2, h - down), fit=True)


def pieces():
    """Number: drawing, footprint in tiles."""
    o = {}
    for s, (care, decoration) in PLAIN.items():
        things = [(care + i, draw) for i, draw in enumerate(CARE)]
        if decoration:
            things += [(decoration + i, draw) for i, draw in enumerate(DECORATION[: FEW.get(s)])]
        o |= {n: (draw(s), SIZE.get(draw, (1, 1))) for n, draw in things}
    return o | {n: (draw(kind), (2, 2)) for n, (draw, kind) in MAKERS.items()}


def fronts():
    """The near rims of beds and baths, drawn over the cat inside, and bowls without food. They stand where the whole picture stands."""
    empty = {f"building_{care+2}_empty": standing(bowl(s, food=False)) for s, (care, _) in PLAIN.items()}
    return empty | {
        f"building_{care+i}_front": standing(draw(s, "front"), (2, 2))
        for s, (care, _) in PLAIN.items()
        for i, draw in ((0, bed), (5, bath))
    }
