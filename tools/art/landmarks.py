"""What stands on the world map: small scenes, stages, gates. A landmark is drawn round the middle of its foot."""
from . import countries, items
from .blocks import toy
from .draw import INK, Picture, centred, fill, line, oval, part, place, rect, silhouette, solid, text
from .icons import STAR, catface, paw
from .screens import bush, cat, cloud, fence, head, house, tree


def yarn_tree(k=1, balls=("#ff8f7a", "#ffcf5c", "#8fcaee", "#c9aef0", "#ff9cb4")):
    """A tree that carries balls of yarn."""

    def ball(x, y, c, r=9):
        return place(
            f'<circle r="{r}" fill="{c}" stroke="#fffaf0" stroke-width="1.6"/>'
            + line("M-6 -3C-2 -7 4 -6 7 -1M-7 2C-2 -3 4 -2 7 4M-4 7C-1 3 3 3 5 6", "#fff", 1.6, 0.8),
            x,
            y,
            r / 9,
        )

    o = oval(0, 2, 40, 8, "#7fb56f", 0.45)
    o += fill("M-9 2C-5 -14 -6 -30 -8 -44L10 -44C7 -30 6 -14 11 2Z", "#c59a74") + fill(
        "M0 -20C8 -26 14 -32 18 -40L22 -36C18 -28 10 -20 2 -14Z", "#c59a74"
    )
    o += fill(
        (
            "M-44 -50C-62 -64 -50 -92 -32 -90C-32 -116 14 -124 24 -100C46 -106 62 -80 46 -62C48 -44 20 -38 8 -44C-6 -36"
            " -34 -36 -44 -50Z"
        ),
        "#9fd39a",
    )
    o += fill(
        "M-36 -62C-44 -78 -30 -86 -20 -82C-20 -102 8 -108 14 -94C0 -92 -10 -82 -12 -68C-22 -62 -30 -58 -36 -62Z",
        "#b7e0ad",
    )
    at = ((-34, -62), (-12, -92), (14, -64), (36, -84), (-8, -54))
    return place(o + "".join(ball(x, y, c) for (x, y), c in zip(at, balls)), 0, 0, k)


def windmill():
    o = oval(0, 2, 56, 10, "#7fb56f", 0.45)
    o += part("M-34 0L-23 -92C-22 -98 22 -98 23 -92L34 0C20 5 -20 5 -34 0Z", "#fff6e3")
    o += "".join(
        line(f"M{x} {y}h{w}", "#f1ddba", 2.6)
        for x, y, w in ((-24, -12, 12), (12, -22, 13), (-20, -44, 10), (9, -70, 10), (-16, -78, 9), (16, -6, 10))
    )
    o += part(
        "M-24 -98L-31 -124C-31 -128 -27 -129 -24 -127L-9 -116M24 -98L31 -124C31 -128 27 -129 24 -127L9 -116",
        "#ff9c88",
        edge="#b5604e",
    )
    o += part("M-29 -91C-32 -122 32 -122 29 -91C16 -86 -16 -86 -29 -91Z", "#ff9c88", edge="#b5604e")
    o += line("M-17 -94L-13 -112M0 -92V-114M17 -94L13 -112", "#e87c68", 2)
    o += part("M-11 1V-20C-11 -34 11 -34 11 -20V1Z", "#8fcfb0", edge="#5c9c7c") + place(paw("#fff6e3"), 0, -13, 0.6)
    o += '<circle cx="0" cy="-54" r="13" fill="#ffe6a8" stroke="#b98a62" stroke-width="2.4"/>'
    o += (
        '<clipPath id="wm"><circle cx="0" cy="-54" r="12"/></clipPath><g'
        f' clip-path="url(#wm)">{head("purr-a", "smoke", 1, -50, .17)}</g>'
    )
    return o


def sails():
    """The windmill's sails, to be turned round their middle. Their cloths have the toys' colours."""
    o = ""
    for i, c in enumerate(("#ffb3a0", "#ffe08f", "#a9dcc0", "#a8d8f2")):
        o += (
            f'<g transform="rotate({i*90+20})">'
            + part("M4 -12L23 -17C25 -34 25 -48 22 -66L4 -62Z", c, 2, "#b98a62")
            + line("M4 -29L24 -33M4 -46L24 -50", "#fffaf0", 2)
            + line("M0 0V-70", "#b98a62", 4.4)
            + "</g>"
        )
    return o + '<circle r="7" fill="#ffcf5c" stroke="#b98a62" stroke-width="2.4"/>'


def pond():
    """A cat fishes. The fish has its own ideas."""
    o = fill(
        "M-106 4C-112 -34 -40 -52 20 -46C78 -44 116 -24 108 10C100 42 24 46 -26 44C-72 42 -102 34 -106 4Z", "#eadfb0"
    )
    o += fill("M-98 4C-102 -28 -38 -44 20 -39C72 -37 106 -20 99 9C92 35 22 38 -26 36C-68 34 -94 28 -98 4Z", "#94d3ee")
    o += fill("M-80 0C-80 -22 -30 -33 20 -29C62 -27 88 -14 82 6C76 24 20 28 -22 26C-56 25 -78 18 -80 0Z", "#aee0f4")
    for x, y, w in ((-40, 14, 22), (20, -16, 18), (52, 12, 16), (-10, -24, 14)):
        o += line(f"M{x-w} {y}C{x-w/2} {y-4} {x} {y+4} {x+w} {y}", "#d9f2fb", 2.6)
    for x, y, k, b in ((66, -12, 1, 1), (-56, 20, 0.8, 0), (46, 24, 0.66, 0)):
        o += place(
            fill("M0 0L14 -5C18 3 6 9 -4 8C-16 7 -20 -2 -12 -7C-6 -10 6 -10 12 -7Z", "#84c98a")
            + (place(items.bloom("round", 6, "#ffc4d6", "#e08aa6"), 0, -10, 0.34) if b else ""),
            x,
            y,
            k,
        )
    # the pier
    o += line("M-66 12V24M-30 18V30", "#a97a52", 5)
    o += (
        part("M-104 -8L-96 -20L-20 0L-30 13Z", "#e2b886")
        + part("M-104 -8L-30 13V18L-104 -3Z", "#c99a68")
        + line("M-84 -16L-92 -5M-66 -12L-74 0M-48 -7L-56 5", "#c08e5c", 1.8)
    )
    o += cat("look-a", "tuxedo", -54, 2, 0.34, True)
    o += line("M-42 -18C-20 -44 4 -54 26 -56", "#b07a4a", 2.8) + line("M26 -56C27 -36 26 -18 26 2", "#fffdf6", 1.4)
    o += (
        '<ellipse cx="26" cy="5" rx="12" ry="4" fill="none" stroke="#fff" stroke-width="2"/><circle cx="26" cy="2"'
        ' r="4" fill="#ff8f7a" stroke="#fff" stroke-width="1.4"/>'
    )
    return o


def balloon():
    """A ball of yarn flies over the meadow with a cat below it."""
    o = '<clipPath id="ba"><circle cy="-58" r="42"/></clipPath>'
    o += f'<circle cy="-58" r="42" fill="#ff9c88" stroke="{INK}" stroke-width="3"/><g clip-path="url(#ba)">'
    o += (
        '<circle cx="10" cy="-48" r="44" fill="#f0806c" opacity=".55"/><circle cx="-5" cy="-64" r="40" fill="#ff9c88"/>'
    )
    o += (
        line(
            (
                "M-44 -66C-20 -92 20 -92 44 -64M-44 -52C-18 -80 22 -78 44 -48M-40 -36C-16 -64 20 -62 40 -34M-28 -22C-10"
                " -46 14 -46 28 -22"
            ),
            "#ffc4b4",
            4,
        )
        + "</g>"
    )
    o += line("M-18 -18L-11 2M18 -18L11 2M0 -16V2", "#b98a62", 2)
    o += place(head("look-a", "snow", 0, -3, 0.2), 0, 0)
    return o + solid(
        "M-15 2H15L12 20C12 22 -12 22 -12 20Z", "#e2b27a", line("M-14 9H14M-13 15H13", "#c08e5c", 2), 2.6, shade=0.2
    )


def sheep(x, y, k=1, flip=False):
    """It is made of yarn, of course."""
    o = oval(0, 1, 22, 5, "#7fb56f", 0.45) + line("M-9 -4V0M9 -4V0", INK, 4)
    o += solid(
        "M-18 -8C-26 -16 -18 -28 -9 -25C-6 -33 9 -33 11 -25C21 -27 26 -14 18 -7C12 -1 -12 -1 -18 -8Z",
        "#fffaf0",
        line("M-14 -16C-8 -22 0 -22 4 -16M-8 -9C-2 -15 8 -15 13 -9", "#ecd9bd", 2),
        2.2,
        shade=0.15,
    )
    o += solid(
        "M-28 -18C-29 -26 -14 -27 -14 -18C-14 -10 -26 -9 -28 -18Z",
        "#f3cdb0",
        f'<circle cx="-23" cy="-18" r="1.6" fill="{INK}"/>',
        2.2,
    )
    return place(f'<g transform="scale({-1 if flip else 1} 1)">{o}</g>', x, y, k)


# ---- landmarks of the bay ----
def palm(k=1, flip=False):
    leaf = "M0 0C-14 -16 -38 -18 -52 -2C-36 -6 -18 -2 0 4Z"
    o = oval(4, 1, 26, 6, "#dcbf85", 0.7)
    o += fill("M-5 1C-4 -26 2 -52 14 -74L22 -71C12 -50 8 -26 8 1Z", "#d0a273") + "".join(
        line(f"M{-4+i*2.6:.0f} {-12-i*13}q5 3 11 1", "#b98a5c", 2.2) for i in range(5)
    )
    for a, c in (
        (18, "#7cc492"),
        (70, "#8fd0a0"),
        (122, "#7cc492"),
        (-28, "#a2dbae"),
        (165, "#a2dbae"),
        (205, "#8fd0a0"),
    ):
        o += f'<path d="{leaf}" transform="translate(18 -74) rotate({a}) scale(.95)" fill="{c}"/>'
    o += '<circle cx="12" cy="-68" r="6" fill="#b07a4a"/><circle cx="23" cy="-66" r="6" fill="#c48d5a"/>'
    return f'<g transform="scale({-k if flip else k} {k})">{o}</g>'


def lighthouse():
    o = oval(0, 2, 62, 12, "#8fc4d8", 0.5)
    o += part(
        "M-58 4C-64 -10 -44 -20 -32 -16C-24 -26 24 -26 32 -16C46 -20 62 -8 56 4C30 14 -30 14 -58 4Z",
        "#d8cfc4",
        edge="#a99a8a",
    ) + line("M-40 -4q8 -6 16 -2M14 0q10 -6 20 -1", "#bfb3a5", 2.4)
    o += part("M-28 -14L-19 -118H19L28 -14C14 -8 -14 -8 -28 -14Z", "#fffaf0")
    o += (
        '<clipPath id="lh"><path d="M-28 -14L-19 -118H19L28 -14C14 -8 -14 -8 -28 -14Z"/></clipPath><g'
        ' clip-path="url(#lh)">'
    )
    o += (
        "".join(
            fill(f"M-40 {y}C-14 {y+7} 14 {y+7} 40 {y}V{y-20}C14 {y-13} -14 {y-13} -40 {y-20}Z", "#ff9c88")
            for y in (-24, -64, -104)
        )
        + rect(12, -130, 20, 130, 0, "#8a4a52", 'opacity=".12"')
        + "</g>"
    )
    o += part("M-28 -14L-19 -118H19L28 -14C14 -8 -14 -8 -28 -14Z", "none")
    o += part("M-9 -11V-28C-9 -40 9 -40 9 -28V-11Z", "#7fc4ec", edge="#4c88ab")
    o += (
        part("M-16 -122V-146H16V-122Z", "#fff3b8")
        + line("M-6 -122V-146M6 -122V-146", "#e0b060", 2)
        + part("M-26 -122C-26 -128 26 -128 26 -122C26 -116 -26 -116 -26 -122Z", "#e8d3b0")
    )
    o += part(
        "M-20 -148L-24 -172C-24 -176 -20 -176 -17 -174L-6 -164M20 -148L24 -172C24 -176 20 -176 17 -174L6 -164",
        "#ff9c88",
        edge="#b5604e",
    )
    o += part("M-23 -145C-24 -170 24 -170 23 -145C12 -141 -12 -141 -23 -145Z", "#ff9c88", edge="#b5604e")
    return o


def beam():
    """The lighthouse's light, from its lamp to both sides."""
    return "".join(
        f'<linearGradient id="b{i}" x1="{0 if s > 0 else 1}" x2="{1 if s > 0 else 0}"><stop stop-color="#fff6c0"'
        ' stop-opacity=".85"/><stop offset="1" stop-color="#fff6c0" stop-opacity="0"/></linearGradient><path d="M0'
        f' -6L{s*118} -30V26L0 6Z" fill="url(#b{i})"/>'
        for i, s in enumerate((1, -1))
    )


def boat():
    """A sardine that sails."""
    o = solid(
        "M2 -74L2 -22L44 -24C42 -46 26 -66 2 -74Z", "#fffaf0", place(paw("#ff9c88"), 18, -38, 1.5), 2.6, shade=0.15
    )
    o += (
        solid("M-4 -66L-4 -22L-30 -24C-28 -42 -18 -58 -4 -66Z", "#ffe08f", "", 2.6, shade=0.15)
        + line("M-1 -78V-16", INK, 7)
        + line("M-1 -78V-16", "#d0a273", 2.6)
    )
    o += cat("look-a", "gingercap", -26, -8, 0.3)
    o += solid(
        (
            "M-56 -12C-40 -18 30 -18 44 -12L66 -26C70 -28 72 -24 70 -20L64 -4L70 10C71 14 68 16 65 14L46 4C30 18 -34 20"
            " -50 4C-58 -2 -60 -8 -56 -12Z"
        ),
        "#7cc0ea",
        fill("M-60 4C-30 12 20 12 50 2L50 24H-60Z", "#d9effa")
        + f'<circle cx="-40" cy="-3" r="3.4" fill="{INK}"/>'
        + line("M-26 -10C-22 -4 -22 2 -26 8M-6 -4q5 5 0 10M12 -5q5 5 0 10", "#4c9aca", 2.4),
        3,
        shade=0.25,
    )
    return o


def parasol():
    o = oval(6, 2, 58, 12, "#dcbf85", 0.7)
    o += (
        fill("M-46 0L10 -14L58 0L2 15Z", "#8fcaee")
        + fill("M-32 -4L24 11L13 13L-44 0Z", "#fffaf0")
        + fill("M-4 -11L50 3L40 6L-15 -8Z", "#fffaf0")
    )
    o += cat("sleep-a", "peach", 14, 6, 0.38, True)
    o += line("M-20 0L-8 -66", "#b98a62", 4)
    o += part(
        (
            "M-66 -44C-58 -84 20 -102 48 -66C40 -66 34 -64 30 -60C20 -66 8 -66 0 -58C-10 -62 -22 -60 -28 -52C-40 -56"
            " -56 -52 -66 -44Z"
        ),
        "#ff9c88",
        edge="#b5604e",
    )
    o += (
        fill("M-28 -53C-30 -66 -22 -80 -8 -84C-2 -76 0 -66 0 -59C-10 -62 -21 -60 -28 -53Z", "#fffaf0")
        + fill("M30 -61C30 -70 24 -78 14 -84C32 -84 42 -74 47 -67C40 -66 34 -64 30 -61Z", "#fffaf0")
        + fill("M-64 -46C-58 -62 -46 -74 -32 -79C-40 -70 -44 -62 -45 -53C-52 -52 -58 -49 -64 -46Z", "#fffaf0")
    )
    return o


def castle():
    """Built by a paw."""
    s, e = "#f0cf94", "#c99a5c"
    o = oval(0, 3, 52, 10, "#dcbf85", 0.8)
    o += part("M-44 2V-30H-38V-24H-32V-30H-24V-24H-18V-30H-12V2Z", s, edge=e) + part(
        "M12 2V-30H18V-24H24V-30H32V-24H38V-30H44V2Z", s, edge=e
    )
    o += part("M-20 4V-46H-14V-40H-7V-46H7V-40H14V-46H20V4Z", "#f7dba6", edge=e) + fill(
        "M-8 4V-10C-8 -20 8 -20 8 -10V4Z", "#c99a5c"
    )
    o += (
        line("M0 -46V-72", "#b98a62", 2.6)
        + part("M1 -72L24 -65L1 -57Z", "#ff9c88", 2, "#b5604e")
        + place(paw("#d8b070"), 0, -30, 0.9)
    )
    return o


def crab(k=1):
    o = line("M-13 3L-20 8M-8 6L-13 12M13 3L20 8M8 6L13 12", INK, 5) + line(
        "M-13 3L-20 8M-8 6L-13 12M13 3L20 8M8 6L13 12", "#ff8f7a", 2
    )
    o += solid("M-14 -2L-24 -10C-30 -18 -18 -22 -16 -14M14 -2L24 -10C30 -18 18 -22 16 -14", "#ff8f7a", "", 2.4)
    o += solid(
        "M-16 0C-16 -12 16 -12 16 0C14 9 -14 9 -16 0Z",
        "#ff9c88",
        f'<circle cx="-5" cy="-2" r="1.9" fill="{INK}"/><circle cx="5" cy="-2" r="1.9" fill="{INK}"/>'
        + line("M-3 2Q0 5 3 2", INK, 1.6),
        2.6,
    )
    return place(o, 0, 0, k)


def shell(x, y, c="#ffc4b4", k=1):
    return place(
        fill("M0 4C-10 2 -11 -8 -6 -9C-4 -13 4 -13 6 -9C11 -8 10 2 0 4Z", c)
        + line("M0 3V-9M-2 3L-6 -6M2 3L6 -6", "#fffaf0", 1.4),
        x,
        y,
        k,
    )


def starfish(x, y, k=0.5, turn=12):
    return place(
        fill(STAR, "#ffb58a")
        + "".join(
            f'<circle cx="{a}" cy="{b}" r="1.6" fill="#fff0dc"/>'
            for a, b in ((0, -9), (9, -2), (-9, -2), (5, 8), (-5, 8), (0, 0))
        ),
        x,
        y,
        k,
        turn,
    )


def swimmer():
    """Not every cat is afraid of water."""
    o = (
        oval(0, 10, 48, 11, "#b4e6f2", 0.8)
        + solid("M-34 0C-34 -14 34 -14 34 0L30 2C24 -8 -24 -8 -30 2Z", "#f0806c", "", 2.6)
        + head("purr-a", "redpoint", 1, -20, 0.42)
    )
    o += solid(
        "M-34 0C-34 14 34 14 34 0C38 22 -38 22 -34 0Z",
        "#ff9c88",
        fill("M-22 4L-10 8L-12 22L-28 18Z M10 8L22 4L28 18L12 22Z", "#fffaf0"),
        2.6,
        shade=0.2,
    )
    return o


# ---- what stands on a page: name, from the left, from the upper edge (its foot), size, mirrored ----
THINGS = {  # name: half width, height above the foot, below it, drawing
    "bush": (34, 32, 8, lambda: bush(0, 0, berries="#ff8f7a")),
    "home": (
        130,
        172,
        18,
        lambda: place(tree(0, 0, 0.66), -100, -12)
        + place(house(), 4, 0, 0.37)
        + fence(10, -104, -40)
        + fence(10, 46, 116)
        + cat("stand", "tabby", -58, 15, 0.3, True),
    ),
    "pond": (122, 74, 56, pond),
    "windmill": (62, 136, 14, windmill),
    "sails": (74, 74, 74, sails),
    "sheep": (32, 34, 8, lambda: sheep(0, 0)),
    "yarn tree": (66, 116, 12, yarn_tree),
    "kitten": (56, 52, 12, lambda: cat("play-a", "plain", 0, 0, 0.38) + place(toy("yarn"), -36, -6, 0.3)),
    "balloon": (50, 106, 28, balloon),
    "palm": (66, 132, 10, palm),
    "lighthouse": (70, 180, 18, lighthouse),
    "beam": (122, 34, 34, beam),
    "boat": (76, 84, 20, boat),
    "parasol": (74, 92, 18, parasol),
    "castle": (56, 78, 16, castle),
    "crab": (32, 26, 16, crab),
    "swimmer": (50, 66, 24, swimmer),
}


ALL = THINGS | countries.THINGS


# ---- stages on the road ----
BODY = "M0 -42C30 -42 46 -26 46 -2C46 24 30 38 0 38C-30 38 -46 24 -46 -2C-46 -26 -30 -42 0 -42Z"


EARS = "M-34 -28C-40 -48 -34 -54 -26 -50L-8 -40L8 -40L26 -50C34 -54 40 -48 34 -28Z"


def closed():
    """A stage that is still to come: pale, so that the eye goes to the open ones."""
    edge = "#b59c80"
    return (
        oval(0, 44, 38, 8, INK, 0.1)
        + solid(EARS, "#efe5d5", "", 4, ink=edge, shade=0)
        + solid(
            BODY,
            "#efe5d5",
            oval(0, -4, 35, 30, "#f8f2e8") + place(paw("#d9c8b0"), 0, -5, 2.5),
            4,
            ink=edge,
            shade=0.3,
            shadecolour="#b59c80",
            light=0.6,
            depth=(-3, -5),
        )
    )


def here():
    """The stage that waits to be played: gold, with a bright ring."""
    return (
        oval(0, 46, 44, 9, INK, 0.14)
        + solid(EARS, "#ff8f7a", "", 4.4, shade=0, halo="#fff3b0")
        + solid(
            BODY,
            "#ff8f7a",
            oval(0, -4, 36, 31, "#ffb3a2"),
            4.4,
            shade=0.5,
            shadecolour="#dd6452",
            light=0.5,
            depth=(-3, -5),
            halo="#fff3b0",
        )
        + solid(EARS, "#ff8f7a", "", 0, shade=0, light=0)
    )


def secret(coat="tuxedo"):
    """A stage where a new cat waits. Who may it be?"""
    return (
        oval(0, 46, 42, 9, INK, 0.14)
        + solid(EARS, "#ffcf5c", "", 4.4, shade=0)
        + solid(
            BODY,
            "#ffcf5c",
            oval(0, -4, 36, 31, "#fff0c0"),
            4.4,
            shade=0.5,
            shadecolour="#e0a22e",
            light=0.5,
            depth=(-3, -5),
        )
        + place(silhouette(catface(coat)), 0, -5, 1.9)
        + text(0, 8, "?", 30, "#ffcf5c", 800)
    )


def gate(shut=True):
    """Nobody passes without a permission of the guard. Who is asleep."""
    stones = "".join(
        line(f"M{x} {y}h{w}", "#d9c3a0", 3)
        for x, y, w in (
            (-66, -14, 14),
            (-62, -44, 12),
            (-60, -76, 12),
            (50, -26, 16),
            (50, -58, 12),
            (48, -4, 14),
            (-30, -108, 14),
            (20, -110, 12),
        )
    )
    o = oval(0, 3, 84, 13, INK, 0.14)
    o += solid(
        "M-72 2V-62C-72 -134 72 -134 72 -62V2H42V-54C42 -94 -42 -94 -42 -54V2Z",
        "#f6e6ca",
        stones,
        4,
        shade=0.3,
        depth=(-3, -4),
        box=160,
    )
    inner = "M-40 2V-54C-40 -92 40 -92 40 -54V2Z"
    if shut:
        o += solid(
            inner,
            "#ff9c88",
            line("M-20 -90V4M20 -90V4", "#e87c68", 3)
            + line("M0 -90V4", INK, 3.4)
            + line("M-40 -58H40M-40 -14H40", "#ffcf5c", 5),
            3.4,
            shade=0.2,
        )
        o += place(fill(STAR, INK), 0, -35, 1.9) + place(
            solid(
                STAR,
                "#ffcf5c",
                line("M-6.5 -3 C-5 -3.5 -4 -4 -3 -6", "#fff", 2.8),
                1.6,
                shade=0.5,
                shadecolour="#e0951f",
            ),
            0,
            -35,
            1.5,
        )
    else:
        o += solid(
            "M-40 2V-54C-40 -68 -34 -78 -24 -83L-50 -72V14Z",
            "#ff9c88",
            line("M-40 -58L-50 -54M-40 -14L-50 -8", "#ffcf5c", 5),
            3.4,
        ) + solid(
            "M40 2V-54C40 -68 34 -78 24 -83L50 -72V14Z",
            "#ff9c88",
            line("M40 -58L50 -54M40 -14L50 -8", "#ffcf5c", 5),
            3.4,
        )
    return o + cat("sleep-a", "mackerel", 6, -106, 0.5)


def clouds():
    """Lies over what nobody has seen yet, 480 x 340: sky above, clouds below. Somebody is too curious."""

    def bank(colour, y, lobes):
        return rect(-1, 200, 482, y - 200, 0, colour) + "".join(
            f'<circle cx="{x}" cy="{y+dy}" r="{r}" fill="{colour}"/>' for x, dy, r in lobes
        )

    high = (
        (20, -66, 44),
        (96, -84, 50),
        (180, -74, 46),
        (252, -94, 54),
        (340, -76, 48),
        (414, -90, 50),
        (476, -70, 40),
    )
    low = ((14, -8, 44), (84, 4, 48), (158, -4, 42), (230, 6, 50), (402, 2, 48), (470, -10, 44))
    front = ((282, 290, 24), (318, 298, 26), (356, 290, 25))
    o = (
        '<linearGradient id="heaven" x2="0" y2="1"><stop stop-color="#bfe6f7"/><stop offset="1" stop-color="#e6f5fb"/>'
        '</linearGradient><rect width="480" height="230" fill="url(#heaven)"/>'
    )
    o += cloud(90, 118, 0.9, 0.7) + cloud(250, 96, 0.6, 0.6) + bank("#cfe8f3", 282, low) + bank("#fff", 274, high + low)
    o += head("look-a", "soot", 318, 262, 0.46)
    for colour, down in (("#cfe8f3", 8), ("#fff", 0)):
        o += "".join(f'<circle cx="{x}" cy="{y+down}" r="{r}" fill="{colour}"/>' for x, y, r in front)
    return Picture(
        480,
        340,
        o
        + "".join(
            line(f"M{x} {y}C{x+8} {y+14} {x+30} {y+14} {x+38} {y}", "#dcf0f8", 5)
            for x, y in ((60, 236), (160, 252), (400, 246), (70, 286), (190, 290), (400, 290))
        ),
    )


def standing(things):
    return {
        name.replace(" ", "_"): Picture(2 * w, up + down, place(draw(), w, up))
        for name, (w, up, down, draw) in things.items()
    }


def pictures():
    o = standing(THINGS)
    for i, tint in (("", "#ffffff"), ("_2", "#e3dcf4"), ("_3", "#ffe9d6")):
        o |= {
            f"object_1{i}": Picture(150, 70, cloud(76, 38, 1.7, 0.95).replace("#fff", tint)),
            f"object_2{i}": Picture(100, 50, cloud(52, 27, 1.1, 0.9).replace("#fff", tint)),
        }
    return o | {
        "stage_closed": centred((110, 120), closed()),
        "stage_here": centred((120, 128), here()),
        "stage_secret": centred((110, 120), secret()),
        "gate_shut": Picture(180, 210, place(gate(), 90, 192)),
        "gate_open": Picture(180, 210, place(gate(False), 90, 192)),
        "clouds": clouds(),
    }
