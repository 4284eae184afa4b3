"""The hamsters' race: runners, the course, and the guests who watch."""
from . import cat as C
from .draw import INK, Picture, centred, fill, line, oval, place, rect, solid
from .hamster import BODY, COLOURS, EAR, W as HW, eyes
from .screens import cloud, tree

# ---- the race ----
RISE = (2, 7)  # how high the body is while the feet are apart, and together


def runner(k, colour):
    """Runs to the right: the face looks ahead, the feet stride. k: 0 apart, 1 together. It is drawn upright and leans
    forward by 7 degrees in the race, so that what it wears can be put on it first."""
    fur, white = COLOURS[colour]

    def foot(x, y, a):
        return place(solid("M-12 0C-12 -7 12 -7 12 0C12 6 -12 6 -12 0Z", "#ffc0b0", "", HW), x, y, 1, a)

    tail = solid("M-42 22C-54 20 -58 28 -52 33C-46 36 -40 32 -38 28Z", "#ffc0b0", "", HW)
    feet = foot(-30, 42, 42) + foot(30, 44, -24) if k == 0 else foot(-12, 48, 8) + foot(10, 46, -6)
    ears = "".join(
        f'<g transform="translate({x} -34)'
        f' scale({s} 1)">{solid(EAR, fur, place(fill(EAR, "#f79c8f"), -1, 2, .55), HW, shade=.25)}</g>'
        for x, s in ((-24, 1), (28, -1))
    )
    belly = place(
        fill(
            (
                "M0 -12C8 -18 30 -12 36 4C42 18 30 26 20 26C24 34 22 50 0 50C-22 50 -24 34 -20 26C-30 26 -42 18 -36"
                " 4C-30 -12 -8 -18 0 -12Z"
            ),
            white,
        ),
        11,
        0,
    )
    stripe = place(fill("M-7 -42C-8 -32 -3 -26 0 -22C3 -26 8 -32 7 -42Z", "#8a5f4d", 0.35), 7, 0)
    o = ears + solid(BODY, fur, belly + stripe, HW, shade=0.28, light=0.4, depth=(-3, -3.5))
    look = (
        eyes("open")
        + oval(-25, 4, 6.6, 4.6, "#ff8f7a", 0.55)
        + oval(24, 4, 6, 4.6, "#ff8f7a", 0.55)
        + oval(2, -1, 3.6, 2.6, "#e2705f")
    )
    look += fill("M-5 4C-2 6 4 6 7 4C8 12 5 15 1 15C-3 15 -6 12 -5 4Z", INK) + fill(
        "M-2.5 11C-1 9 3 9 4.5 11C3.5 14 -1.5 14 -2.5 11Z", "#f58f7c"
    )
    o += place(look, 12, 0)
    return f'<g transform="rotate(-7) translate(0 {RISE[k]})">{tail}{feet}</g>{o}'


def hands(k):
    """They lie over a coat."""
    return "".join(
        place(solid("M-7 0C-7 -8 7 -8 7 0C7 7 -7 7 -7 0Z", "#ffd0c0", "", HW, shade=0.2), x, y)
        for x, y in (((-20, 20), (40, 12)) if k == 0 else ((-6, 24), (30, 20)))
    )


def hurdle():
    o = oval(0, 2, 22, 7, "#7a4a30", 0.14)
    for x, y in ((-12, -6), (12, 4)):
        o += solid(f"M{x-4} {y-46}H{x+4}V{y}H{x-4}Z", "#fffaf0", "", 3, shade=0.25)
    return o + solid(
        "M-19 -60L19 -50V-36L-19 -46Z",
        "#ff8f7a",
        fill("M-10 -60L0 -56V-38L-10 -42Z M10 -54L20 -50V-34L10 -38Z", "#fffaf0"),
        3,
        shade=0.2,
    )


def dust():
    return "".join(
        place(
            solid(
                "M-14 6C-20 6 -20 -4 -12 -5C-10 -13 6 -13 8 -5C18 -6 20 6 12 6Z",
                "#fff4dc",
                "",
                2.6,
                ink="#d9bd8c",
                shade=0.15,
            ),
            x,
            y,
            k,
        )
        for x, y, k in ((10, 4, 0.8), (-16, -2, 1), (-40, -12, 0.6))
    )


def arena():
    """The course from the side: hills, a stand with its guests, and four lanes of 74. 960 wide, it repeats."""
    w = 960
    o = (
        '<linearGradient id="a" x2="0" y2="1"><stop stop-color="#aadcf5"/><stop offset="1"'
        f' stop-color="#e9f8f3"/></linearGradient><rect width="{w}" height="330" fill="url(#a)"/>'
    )
    for x, y, k in ((110, 70, 1.2), (420, 44, 0.9), (700, 84, 1.3), (880, 50, 0.8)):
        o += cloud(x, y, k, 0.9)
    o += fill(f"M0 200C120 150 300 150 420 190C560 140 780 136 {w} 200V340H0Z", "#cfecc2") + "".join(
        tree(x, 222, 0.7, *c)
        for x, c in ((60, ()), (330, ("#f3b9c6", "#f9d2da")), (560, ()), (820, ("#f3b9c6", "#f9d2da")))
    )
    # the stand: guests over a fence with coloured cloth
    o += rect(0, 186, w, 70, 0, "#f3dcb0") + rect(0, 186, w, 8, 0, "#fff4dc")
    coats = list(C.COATS)
    for row, (y, k, shift) in enumerate(((224, 0.29, 0), (252, 0.33, 30))):
        for i in range(17):  # the last of them is the first again
            j = i % 16
            o += (
                f'<g transform="translate({i * 60 + shift} {y + (j * 7 + row * 3) % 5})'
                f' scale({k})">{C.portrait(coats[(j * 7 + row * 11) % 30], "happy", 7, ("smile", "open")[(j + row) % 2])}</g>'
            )
    cloth = ("#ff9f8c", "#ffd566", "#8fd8b0", "#8cc9f0", "#c5aef0", "#fff6e8")
    o += (
        "".join(
            f'<path d="M{i*40} 262H{i*40+40}V296C{i*40+30} 302 {i*40+10} 302 {i*40} 296Z" fill="{cloth[i % 6]}"/>'
            for i in range(24)
        )
        + rect(0, 256, w, 9, 0, "#fffaf0")
        + rect(0, 262, w, 3, 0, "#e3cfae")
    )
    o += rect(0, 300, w, 34, 0, "#b9dfa5") + "".join(fill(f"M0 {y}H{w}V{y+2}H0Z", "#a5d390") for y in (300,))
    for i in range(4):
        o += rect(0, 330 + i * 74, w, 74, 0, ("#f9e2b6", "#f5d8a4")[i % 2])
        o += "".join(
            oval(20 + (k * 137 + i * 53) % (w - 40), 344 + i * 74 + (k * 29) % 52, 7, 2.4, "#e6c48c", 0.7) for k in range(16)
        )
    o += "".join(rect(0, 328 + i * 74, w, 4, 0, "#fffaf0") for i in range(5))
    return Picture(w, 700, o + rect(0, 628, w, 72, 0, "#b9dfa5"), zoom=2)


def finish():
    """The goal in the small view of the course."""
    cells = "".join(
        rect(-2 + i * 6, -34 + j * 6, 6, 6, 0, ("#fffaf0", "#6d5e68")[(i + j) % 2]) for i in range(5) for j in range(3)
    )
    return (
        line("M-4 16V-34", INK, 7)
        + line("M-4 16V-34", "#fff6e3", 2.4)
        + solid("M-2 -34H28V-16H-2Z", "#fffaf0", cells, 2.8, shade=0.1)
    )


def pictures():
    o = {"hurdle": Picture(64, 90, place(hurdle(), 32, 76)), "race_dust": centred((100, 50), dust())}
    o["finish"] = centred((70, 84), place(finish(), -8, 8))
    for k in (0, 1):
        o |= {f"runner_{i+1}_{k+1}": Picture(140, 168, place(runner(k, i), 70, 100)) for i in range(len(COLOURS))}
        o[f"runner_hands_{k+1}"] = Picture(140, 168, place(hands(k), 70, 100))
    return o
