"""The cats' paradise: a town square on a hill, its facilities, the train, and what hangs and stands about.

Things that stand: (0,0) is the middle of their footprint, y down. All have the light and the ink of `solid`."""
import math
from . import cat as C
from .draw import INK, Picture, centred, fill, line, oval, place, rect, solid
from .facilities import WATER
from .furniture import SERIES, motif
from .icons import clock, lock, paw
from .iso import shadow
from .screens import bush, cloud, tree
from .tube import f

WIDE, HIGH = 3040, 1880  # the whole place; a wide window looks 160 beyond what the view keeps to, at each side


MIDDLE = (WIDE / 2, 1180)  # the square's middle in it


HALF = (948, 480)  # the square itself: a diamond


def ring(rx, w, colours, n):
    """A band of stones round (0,0), half as high as wide."""

    o = ""
    for i in range(n):
        a, b = 2 * math.pi * i / n, 2 * math.pi * (i + 1) / n
        p = [(r * math.cos(t), r * math.sin(t) / 2) for r, t in ((rx, a), (rx, b), (rx - w, b), (rx - w, a))]
        o += (
            f'<path d="M{f(p[0][0])} {f(p[0][1])}A{rx} {rx/2} 0 0 1'
            f' {f(p[1][0])} {f(p[1][1])}L{f(p[2][0])} {f(p[2][1])}A{rx-w} {(rx-w)/2} 0 0 0 {f(p[3][0])} {f(p[3][1])}Z"'
            f' fill="{colours[i % len(colours)]}"/>'
        )
    return o


def paradise():
    """Ground and sky of the whole place, without ink."""
    mx, my = MIDDLE
    horizon = my - 830
    o = (
        '<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#aadcf5"/><stop offset="1"'
        f' stop-color="#eefaf3"/></linearGradient><rect width="{WIDE}" height="{horizon+120}" fill="url(#sky)"/>'
    )
    # the far hills have ears, too
    far = f"M0 {horizon+80}"
    for x, h in ((200, 60), (520, 96), (860, 70), (1210, 84), (1560, 112), (1900, 72), (2240, 96), (2560, 60), (2880, 84)):
        far += (
            f"L{x-150} {horizon+30}C{x-120} {horizon-h*.4:.0f} {x-96} {horizon-h*.7:.0f} {x-84} {horizon-h*.78:.0f}L{x-74} {horizon-h-34}"
            f"C{x-60} {horizon-h-34} {x-44} {horizon-h-12} {x-34} {horizon-h}C{x-12} {horizon-h-5} {x+12} {horizon-h-5} {x+34} {horizon-h}"
            f"C{x+44} {horizon-h-12} {x+60} {horizon-h-34} {x+74} {horizon-h-34}L{x+84} {horizon-h*.78:.0f}"
            f"C{x+96} {horizon-h*.7:.0f} {x+120} {horizon-h*.4:.0f} {x+150} {horizon+30}"
        )
    o += fill(far + f"L{WIDE} {horizon+60}V{horizon+200}H0Z", "#c3e6dd")
    o += fill(
        (
            f"M0 {horizon+60}C400 {horizon-10} 760 {horizon-4} 1100 {horizon+46}C1420 {horizon-20} 1900"
            f" {horizon-22} 2240 {horizon+40}C2440 {horizon+4} 2600 {horizon+6} {WIDE} {horizon+30}V{HIGH}H0Z"
        ),
        "#cfecc2",
    )
    o += fill(
        (
            f"M0 {horizon+150}C500 {horizon+80} 900 {horizon+150} 1360 {horizon+112}C1800 {horizon+84} 2300"
            f" {horizon+160} {WIDE} {horizon+110}V{HIGH}H0Z"
        ),
        "#bfe3ac",
    )
    for k in range(26):
        x = (k * 0.6180339) % 1 * WIDE
        o += tree(
            x,
            horizon + 92 + (k * 37 % 40),
            0.62 + 0.1 * (k % 3),
            *(("#a6d8a0", "#bce5b4"), ("#f3b9c6", "#f9d2da"), ("#a6d8a0", "#bce5b4"))[k % 3],
        )
    # the railway
    y = my - 690
    o += rect(-20, y - 15, WIDE + 40, 34, 10, "#ecd9b4") + "".join(
        rect(x, y - 11, 12, 24, 4, "#cfa377") for x in range(8, WIDE, 34)
    )
    o += rect(0, y - 8, WIDE, 5, 2, "#a9aab4") + rect(0, y + 5, WIDE, 5, 2, "#a9aab4")
    # ways to the facilities, and the square
    sx, sy = HALF

    def diamond(k, grow=0):
        return f"M{-sx*k-grow*2} 0L0 {-sy*k-grow}L{sx*k+grow*2} 0L0 {sy*k+grow}Z"

    square = f'<clipPath id="sq"><path d="{diamond(1)}"/></clipPath>'
    square += f'<path d="{diamond(1, 26)}" fill="#a5d390" stroke="#a5d390" stroke-width="40" stroke-linejoin="round"/>'
    square += f'<path d="{diamond(1, 12)}" fill="#f3dcb0" stroke="#f3dcb0" stroke-width="34" stroke-linejoin="round"/>'
    square += f'<path d="{diamond(1)}" fill="#fbeed2" stroke="#fff8e6" stroke-width="12" stroke-linejoin="round"/>'
    stones, n = "", 24
    for i in range(n):
        for j in range(n):
            if (i + j) % 2:
                u, v = (i - n / 2) / n, (j - n / 2) / n
                x, y0 = (u - v) * sx, (u + v) * sy
                stones += f"M{f(x)} {f(y0)}l{f(sx/n)} {f(sy/n)}l{f(-sx/n)} {f(sy/n)}l{f(-sx/n)} {f(-sy/n)}Z"
    square += '<g clip-path="url(#sq)">' + fill(stones, "#f7e5c2")
    for rx, w, colours, m in (
        (860, 46, ("#ffd0c0", "#ffdccf"), 64),
        (800, 14, ("#fff8e6",), 8),
        (600, 40, ("#cdebd6", "#dbf2e1"), 52),
        (548, 12, ("#fff8e6",), 8),
        (360, 34, ("#ffe6a6", "#ffeebf"), 40),
        (316, 316, ("#fff4dc",), 8),
    ):
        square += ring(rx, w, colours, m)
    square += f'<g transform="scale(11 5.5)">{paw("#ffcfc0")}</g></g>'
    o += place(square, mx, my)
    # tufts and little flowers on the green
    for k in range(420):
        x, y = (k * 0.6180339) % 1 * WIDE, horizon + 170 + (k * 0.7548776) % 1 * (HIGH - horizon - 180)
        if abs(x - mx) / (sx + 70) + abs(y - my) / (sy + 36) > 1 and abs(y - my + 690) > 34:
            o += (
                line(f"M{f(x-5)} {f(y)}q-1 -5 -3 -7m6 7q0 -7 1 -9m3 9q1 -4 4 -6", "#9fd08c", 2.6)
                if k % 3
                else "".join(
                    f'<circle cx="{f(x+dx)}" cy="{f(y+dy)}" r="3.2"'
                    f' fill="{("#fffaf0", "#ffe9a0", "#ffd3cc")[k % 9//3]}"/>'
                    for dx, dy in ((-4, 0), (4, 0), (0, -3.4), (0, 3.4))
                )
                + f'<circle cx="{f(x)}" cy="{f(y)}" r="2.4" fill="#f5b83c"/>'
            )
    return Picture(WIDE, HIGH, o, zoom=0.75)


def waterline():
    """The water's edge round a cat that sits in it; what is below doesn't show."""
    return fill(
        "M-64 0C-50 -8 -34 6 -16 0C0 -6 16 6 32 0C46 -6 56 2 64 0C50 9 30 12 0 12C-30 12 -50 9 -64 0Z", WATER
    ) + line("M-60 1C-48 -6 -34 6 -16 0C0 -6 16 6 32 0C44 -6 54 2 60 0", "#e9f9ff", 4)


# ---- the train ----
def wheels(*xs):
    return "".join(
        place(
            solid(
                "M-13 0C-13 -17 13 -17 13 0C13 17 -13 17 -13 0Z",
                "#8a7a86",
                '<circle r="6" fill="#f3e9dc"/><circle r="2.4" fill="#8a7a86"/>',
                3.2,
                shade=0.25,
            ),
            x,
            0,
        )
        for x in xs
    )


def engine():
    """Pulls to the left; (0,0) is on the rail below its middle. It is a cat, too."""
    o = oval(0, 14, 78, 9, "#7a4a30", 0.14)
    cabin = solid(
        "M18 -20V-104C18 -108 22 -110 26 -110H62C66 -110 68 -108 68 -104V-20Z",
        "#7fd1a6",
        rect(28, -96, 30, 30, 7, "#fffaf0") + rect(32, -92, 22, 22, 5, "#bfe9f8"),
        3.4,
        shade=0.25,
        box=200,
    )
    roof = solid("M8 -108H76C82 -108 82 -120 76 -120H8C2 -120 2 -108 8 -108Z", "#ff8f7a", "", 3.4, shade=0.25, box=200)
    pipe = solid(
        "M-34 -84L-38 -112C-38 -117 -10 -117 -10 -112L-14 -84Z",
        "#ffcf5c",
        fill("M-40 -108H-8V-100H-40Z", "#ffe8a8"),
        3.4,
        shade=0.3,
        shadecolour="#e0951f",
        box=200,
    )
    body = solid(
        "M-58 -20C-74 -24 -74 -82 -54 -86H20V-18H-50Z",
        "#8fdcb6",
        fill("M-80 -34H30V-14H-80Z", "#5fb98c") + line("M-4 -90V-14", "#d3f3e3", 4),
        3.4,
        shade=0.2,
        box=200,
    )
    face = place(C.portrait("plain", "happy", 5.6, "open"), -50, -50, 0.58)
    return (
        o
        + wheels(-42, -8, 44)
        + cabin
        + roof
        + pipe
        + body
        + line("M-60 -14H66", INK, 8)
        + line("M-60 -14H66", "#c98a5a", 3)
        + face
    )


def wagon(s):
    """An open tub; who rides looks over its edge, 56 above the rail."""
    face, light, deep, _ = SERIES[s]
    o = (
        oval(0, 14, 52, 8, "#7a4a30", 0.14)
        + line("M-58 -18H58", INK, 8)
        + line("M-58 -18H58", "#c98a5a", 3)
        + wheels(-26, 26)
    )
    o += solid(
        (
            "M-48 -56C-48 -61 -44 -62 -40 -62H40C44 -62 48 -61 48 -56L42 -16C41 -11 38 -10 34 -10H-34C-38 -10 -41 -11"
            " -42 -16Z"
        ),
        face,
        fill("M-52 -66H52V-50H-52Z", light) + motif(s, 0, -30, 1),
        3.4,
        shade=0.3,
        shadecolour=deep,
        box=200,
    )
    return o


def smoke():
    return "".join(
        f'<g transform="translate({x} {y}) scale({k})">{cloud(0, 0, 1, o)}</g>'
        for x, y, k, o in ((0, 0, 0.5, 0.95), (26, -18, 0.66, 0.85), (62, -30, 0.86, 0.7))
    )


def bunting():
    """Flags over the wagons."""
    o = line("M-220 -70C-120 -40 -60 -40 0 -66C60 -40 120 -40 220 -70", "#b98a62", 2.6)
    for i in range(16):
        t = (i % 8 + 0.5) / 8
        x, y = (i // 8 - 1) * 220 + t * 220, -68 + 88 * t * (1 - t)
        c = ("#ffb3a0", "#ffe08f", "#a9dcc0", "#a8d8f2")[i % 4]
        o += (
            f'<path d="M-10 0H10L0 19Z" transform="translate({x:.0f} {y:.0f})" fill="{c}" stroke="{INK}"'
            ' stroke-width="2.4" stroke-linejoin="round"/>'
        )
    return o


def balloons():
    o = ""
    for i, x in enumerate((-196, -170, -84, -58, 30, 56, 140, 166)):
        c = ("#ff9c90", "#ffcf5c", "#8fcaee", "#c9aef0")[i % 4]
        o += line(f"M{x} -44C{x+5} -26 {x-5} -14 {x} 0", "#b98a62", 2.4)
        o += place(
            solid(
                "M0 18C-20 4 -18 -20 0 -21C18 -20 20 4 0 18Z",
                c,
                line("M-8 -9C-7 -13 -5 -14 -2 -15", "#fff", 3, 0.8),
                3,
                shade=0.25,
            ),
            x,
            -62 - i % 3 * 12,
        )
    return o


def confetti():
    o = ""
    for i in range(46):
        x, y = (i * 0.6180339) % 1 * 440 - 220, -100 + (i * 0.7548776) % 1 * 84
        c = ("#ff8f7a", "#ffcf5c", "#7fd1a6", "#7fc4ec", "#c9a0f0")[i % 5]
        o += (
            f'<rect x="-4.500" y="-3" width="9" height="6" rx="1.500" transform="translate({x:.0f} {y:.0f})'
            f' rotate({i*47})" fill="{c}"/>'.replace("500", "5")
        )
    return o


def ears():
    """On the day of the cats each wagon has ears."""
    ear = "M-12 4L-9 -22C-8 -26 -4 -26 -1 -23L14 4Z"
    return "".join(
        f'<g transform="translate({x + s * 22} -52)'
        f' scale({s} 1)">{solid(ear, "#ffb257", fill("M-6 2L-5 -13L6 2Z", "#ffc4b4"), 3)}</g>'
        for x in (-165, -55, 55, 165)
        for s in (1, -1)
    )


DECORATIONS = {"anniversary": bunting, "balloons": balloons, "confetti": confetti, "cats": ears}


# ---- about the square ----
def balloon():
    """A cat that flies, with a basket."""
    o = line("M-22 42L-12 74M22 42L12 74", "#8a5f4d", 2.6)
    o += solid("M-16 72H16L13 92C12 96 -12 96 -13 92Z", "#e0a86c", line("M-18 80H18", "#f3c890", 3), 3, shade=0.25)
    ears = [
        "M-46 -18C-52 -46 -46 -62 -40 -66C-28 -62 -14 -50 -8 -42Z",
        "M46 -18C52 -46 46 -62 40 -66C28 -62 14 -50 8 -42Z",
    ]
    return (
        o
        + solid(
            ["M0 -50C34 -50 54 -28 54 -2C54 24 30 40 18 50H-18C-30 40 -54 24 -54 -2C-54 -28 -34 -50 0 -50Z", *ears],
            "#ff9f8c",
            fill("M-16 -60C-30 -20 -26 20 -10 56H10C26 20 30 -20 16 -60Z", "#fff0dc")
            + fill("M-70 -80H-30C-50 -20 -44 20 -24 56H-70Z", "#ff8f7a", 0.5),
            3.2,
            shade=0.25,
            box=160,
        )
        + line("M-20 2C-17 -4 -11 -4 -8 2M8 2C11 -4 17 -4 20 2M0 10C0 15 -6 16 -8 13M0 10C0 15 6 16 8 13", INK, 3)
    )


def plot(kind):
    """A facility that is not there yet: locked, or being built."""
    o = shadow(150, 72, 0, 8)
    mound = "M-140 6C-144 -30 -70 -56 0 -56C70 -56 144 -30 140 6C136 40 66 58 0 58C-66 58 -136 40 -140 6Z"
    if kind == "lock":
        o += fill(mound, "#b5dba0") + "".join(bush(x, y, k) for x, y, k in ((-80, 0, 1), (70, -12, 1.1), (20, 40, 0.8)))
    else:
        o += fill(mound, "#ead2a8") + "".join(
            oval(x, y, 9, 3, "#d3b585") for x, y in ((-60, 36), (40, 44), (100, 18), (-104, 16))
        )
        for x in (-104, -52, 52, 104):  # the frame of something great
            o += solid(f"M{x-5} -104H{x+5}V-12H{x-5}Z", "#f0cb98", "", 3, shade=0.3, box=200)
        for y in (-92, -50):
            o += solid(
                f"M-116 {y}H116V{y+10}H-116Z",
                "#e2a96c",
                line(f"M-114 {y+2}H114", "#f3c890", 2.4),
                3,
                shade=0.2,
                box=200,
            )
        o += line("M-100 -44L-56 -86M56 -44L100 -86", INK, 9) + line("M-100 -44L-56 -86M56 -44L100 -86", "#e2a96c", 3.4)
        for x, y, c in ((84, 22, "#e2a96c"), (88, 10, "#f0cb98"), (80, -2, "#e2a96c")):
            o += place(solid("M-36 -5H36V6H-36Z", c, "", 3, shade=0.25), x, y)
        o += place(
            solid(
                "M-15 -12H15L11 12C10 15 -10 15 -11 12Z",
                "#8fcaee",
                fill("M-17 -14H17V-7H-17Z", "#d4ecfa"),
                3,
                shade=0.25,
            ),
            -84,
            24,
        )
    o += solid("M-5 -60H5V12H-5Z", "#e0b07c", "", 3.2, shade=0.3) + solid(
        (
            "M-52 -118H52C56 -118 58 -116 58 -112V-64C58 -60 56 -58 52 -58H-52C-56 -58 -58 -60 -58 -64V-112C-58 -116"
            " -56 -118 -52 -118Z"
        ),
        "#fff3da",
        rect(-50, -110, 100, 44, 6, "#fffcf4"),
        3.4,
        shade=0.2,
        box=160,
    )

    return o + place(lock() if kind == "lock" else clock(), 0, -88, 1.15)


def helmet():
    """Who builds wears one."""
    return solid(
        ["M-27 4C-28 -26 28 -26 27 4Z", "M-34 4C-34 -3 34 -3 34 4C34 10 -34 10 -34 4Z"],
        "#ffcf5c",
        line("M-34 -1H34", "#e0a22e", 2.4) + line("M0 -20V-2", "#fff0b8", 6) + place(paw("#fff6e3"), -14, -8, 0.5),
        3.2,
        shade=0.3,
        shadecolour="#e0951f",
    )


def marker():
    return solid(
        "M0 16L-15 -4C-18 -9 -14 -13 -9 -12C-4 -10 4 -10 9 -12C14 -13 18 -9 15 -4Z",
        "#ff8f7a",
        fill("M-12 -9C-5 -6 5 -6 12 -9L10 -13H-10Z", "#ffc0b0"),
        3,
        shade=0.3,
    )


def here():
    """Lies under the player's own cat."""
    return (
        oval(0, 0, 84, 40, "#ffcf5c", 0.28)
        + '<ellipse rx="80" ry="37" fill="none" stroke="#fffdf2" stroke-width="7"/><ellipse rx="80" ry="37"'
        ' fill="none" stroke="#ff9f8c" stroke-width="4" stroke-dasharray="16 11" stroke-linecap="round"/>'
    )


def pictures():
    return {
        "waterline": centred((136, 90), waterline()),
        "engine": Picture(186, 160, place(engine(), 98, 134)),
        **{f"wagon_{s}": Picture(124, 90, place(wagon(s), 62, 64)) for s in SERIES},
        "smoke": Picture(150, 90, place(smoke(), 30, 66)),
        "balloon": centred((130, 190), place(balloon(), 0, -14)),
        "plot_lock": Picture(310, 220, place(plot("lock"), 155, 132)),
        "plot_build": Picture(310, 220, place(plot("build"), 155, 132)),
        "marker": centred(44, marker()),
        "here": centred((180, 92), here()),
        **{f"train_{n}": Picture(480, 130, place(draw(), 240, 110)) for n, draw in DECORATIONS.items()},
    }
