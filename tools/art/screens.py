"""Full screens: title, delivery, the puzzle's backdrop; and the sign that carries the game's name."""
from . import cat as C
from .draw import fill, INK, line, oval, part, Picture, place, rect, solid
from .icons import HEART, paw
from .room import garden
from .series import motif
from .tube import f


def cat(pose, coat, x, y, k, flip=False):
    """Its feet at (x, y)."""
    p = C.POSES[pose]
    sx, r = p.get("shadow", [112, 72]) if p.get("shadow", True) else (112, 60)
    return (
        f'<g transform="translate({f(x)} {f(y)}) scale({-k if flip else k} {k}) translate(-108 -180)">'
        f'{oval(sx, 181, r, 8, INK, .13)}{C.cat(pose, coat)}</g>'
    )


def head(pose, coat, x, y, k, flip=False):
    return f'<g transform="translate({x} {y}) scale({-k if flip else k} {k})">{C.head(pose, coat)}</g>'


def paws(coat, x, y, gap, k=1):
    """Two paws over an edge."""
    c, d = C.COATS[coat], "M-9.5 4C-10.5 -7 10.5 -7 9.5 4C9.5 11 -9.5 11 -9.5 4Z"
    fur = C.tint(c, c.get("socks", "white")) if "socks" in c.get("legs", []) else c["fur"]
    return "".join(
        place(
            solid(d, fur, "", 2.8 / k, shade=0.2) + line("M-3 4v4.5M3 4v4.5", INK, 1.8),
            x + s * gap,
            y,
            k,
        )
        for s in (-1, 1)
    )


def cloud(x, y, k, o=0.85):
    return (
        f'<path transform="translate({x} {y}) scale({k})" d="M-30 16C-42 16 -44 0 -30 -2C-28 -18 -4 -20 2 -6C16 -11 28'
        f' 2 18 14C16 18 -22 18 -30 16Z" fill="#fff" opacity="{o}"/>'
    )


def tree(x, y, k, c="#9fd39a", c2="#b7e0ad"):
    return place(
        fill("M-6 0L-4 -40L5 -40L7 0Z", "#c59a74")
        + fill(
            "M-30 -44C-46 -56 -38 -82 -22 -82C-20 -104 18 -106 22 -84C40 -82 46 -56 30 -44C18 -34 -18 -34 -30 -44Z", c
        )
        + fill("M-24 -60C-28 -72 -14 -80 -6 -74C-8 -86 10 -90 14 -80C4 -76 -6 -66 -8 -56C-14 -54 -20 -54 -24 -60Z", c2),
        x,
        y,
        k,
    )


def bush(x, y, k=1, c="#8fcf97", c2="#a9dcae", berries=None):
    return place(
        oval(0, 1, 30, 6, "#7fb56f", 0.4)
        + fill("M-28 0C-38 -12 -26 -26 -14 -22C-8 -34 12 -34 16 -22C30 -24 36 -8 26 0C14 5 -16 5 -28 0Z", c)
        + fill("M-20 -8C-22 -18 -12 -20 -6 -16C-2 -26 10 -24 10 -18C0 -16 -6 -10 -8 -4C-14 -4 -18 -4 -20 -8Z", c2)
        + "".join(
            f'<circle cx="{a}" cy="{b}" r="3" fill="{berries}"/>'
            for a, b in ((-16, -7), (2, -10), (17, -12), (8, -2))
            if berries
        ),
        x,
        y,
        k,
    )


def fence(y, x0, x1):
    o = rect(x0, y - 24, x1 - x0, 5, 2, "#fffaf0") + rect(x0, y - 12, x1 - x0, 5, 2, "#fffaf0")
    return o + "".join(
        f'<path d="M{x} {y}V{y-30}L{x+6} {y-37}L{x+12} {y-30}V{y}Z" fill="#fffdf8" stroke="#e3cfae" stroke-width="1.6"'
        ' stroke-linejoin="round"/>'
        for x in range(x0 + 4, x1 - 12, 20)
    )


def house():
    """Home, with a loft. Its lines are brown, so that the cats before it stand out. (0,0): middle of the doorstep."""

    o = part("M86 -200V-322H118V-180Z", "#f0b49c", 3.4) + part("M80 -334H124V-318H80Z", "#fff3da", 3.4)
    o += "".join(
        f'<path d="{HEART}" transform="translate({x} {y}) scale({k})" fill="#fff" opacity="{a}"/>'
        for x, y, k, a in ((104, -356, 0.8, 0.95), (120, -386, 1.05, 0.8), (110, -424, 1.35, 0.55))
    )
    o += part("M-138 0V-178L0 -296L138 -178V0Z", "#fff6e3", 3.4)
    o += "".join(
        line(f"M{x} {y}h{w}", "#f1ddba", 3)
        for x, y, w in (
            (-126, -30, 22),
            (-118, -58, 14),
            (98, -40, 26),
            (-60, -196, 18),
            (56, -176, 20),
            (108, -96, 18),
            (-126, -150, 14),
        )
    )
    # the roof's scales
    o += '<clipPath id="roof"><path d="M-172 -166L0 -318L172 -166L146 -142L0 -270L-146 -142Z"/></clipPath>'
    o += part(
        (
            "M-172 -166C-176 -162 -176 -158 -172 -154L-160 -141C-156 -137 -150 -137 -146 -141L0 -268L146 -141C150 -137"
            " 156 -137 160 -141L172 -154C176 -158 176 -162 172 -166L8 -317C3 -321 -3 -321 -8 -317Z"
        ),
        "#ff9c88", 3.4,
        edge="#b5604e",
    )
    o += (
        '<g clip-path="url(#roof)">'
        + "".join(line(f"M{s*(i*21+10)} {-312+i*18.6}l{s*-2} 46", "#e87c68", 2.6) for s in (1, -1) for i in range(8))
        + "</g>"
    )
    # the loft's window, and who lives there
    o += (
        '<circle cx="0" cy="-192" r="40" fill="#fffaf0" stroke="#b98a62" stroke-width="3.4"/><clipPath'
        ' id="loft"><circle cx="0" cy="-192" r="33"/></clipPath><circle cx="0" cy="-192" r="33" fill="#ffe6a8"/>'
    )
    o += f'<g clip-path="url(#loft)">{head("purr-a", "tuxedo", 2, -184, .5)}</g>'
    o += part("M-44 -158C-46 -158 -46 -150 -44 -150H44C46 -150 46 -158 44 -158Z", "#e0b07c", 2.6) + paws(
        "tuxedo", 2, -160, 17, 0.72
    )
    # door, windows, flowers
    o += part("M-34 0V-76C-34 -112 34 -112 34 -76V0Z", "#8fcfb0", 3.4, edge="#5c9c7c") + part(
        "M-22 -56V-74C-22 -96 22 -96 22 -74V-56Z", "#fff3c8", 2.6, "#5c9c7c"
    )
    o += (
        '<circle cx="23" cy="-38" r="4" fill="#ffcf5c" stroke="#b98a62" stroke-width="1.6"/>'
        + rect(-17, -26, 34, 22, 9, "#6fb592")
        + place(paw("#fff6e3"), 0, -14, 0.95)
    )
    for x in (-86, 86):
        o += (
            rect(x - 28, -106, 56, 52, 7, "#fffaf0", 'stroke="#b98a62" stroke-width="3"')
            + rect(x - 22, -100, 44, 40, 4, "#bfe6f7")
            + line(f"M{x} -100V-60M{x-22} -80H{x+22}", "#fffaf0", 4)
        )
        o += fill(f"M{x-22} -100H{x-3}C{x-6} -88 {x-14} -80 {x-22} -76Z", "#ffc4b4") + fill(
            f"M{x+22} -100H{x+3}C{x+6} -88 {x+14} -80 {x+22} -76Z", "#ffc4b4"
        )
        o += "".join(fill(f"M{x+q} -48c-7 -6 -7 -14 0 -16c7 2 7 10 0 16Z", "#8fcf97") for q in range(-24, 30, 8))
        o += "".join(
            f'<circle cx="{x+q}" cy="{-60-(i % 2)*5}" r="5" fill="{("#ff9f98", "#ffd15c", "#fff")[i % 3]}"/><circle'
            f' cx="{x+q}" cy="{-60-(i % 2)*5}" r="1.8" fill="#d98a1f"/>'
            for i, q in enumerate((-22, -11, 0, 11, 22))
        )
        o += part(f"M{x-32} -50H{x+32}L{x+28} -34H{x-28}Z", "#e0b07c", 2.8)
    return o + part("M-48 0H48V10H-48Z", "#e9cfa4", 2.8)


def all_round(body):
    """As large as the largest window, 640 x 1120, with a screen in its middle: (0,0) is the screen's upper left corner.
    Its backdrop says so with `covers`, and is never enlarged: what stands on the screen keeps its place and stays whole."""
    return Picture(640, 1120, place(body, 80, 160))


def lawn(horizon):
    """A garden for `all_round`."""
    return place(garden(640, 1120, horizon + 160), -80, -160)


def yard():
    """Trees, fences and the path that leads to the house."""
    o = tree(-52, 548, 1.5) + tree(36, 540, 1.25) + tree(452, 530, 1.1) + tree(530, 552, 1.5)
    o += fence(584, -90, 130) + fence(584, 350, 570)
    o += fill("M206 590C214 640 150 700 60 800C0 868 -40 916 -64 960H544C520 916 480 868 420 800C350 700 268 640 274 590Z", "#f3e0bd")
    return o + fill("M214 590C222 650 190 720 140 800C104 858 78 912 62 960H418C402 912 376 858 340 800C300 720 262 650 266 590Z", "#f9ebcf")


def title():
    o = lawn(430) + cloud(70, 236, 1.1) + cloud(420, 190, 0.9) + yard()
    o += place(house(), 240, 586, 0.98)
    o += (
        cat("stand", "tabby", 94, 690, 0.82)
        + cat("purr-a", "plain", 246, 724, 1.0)
        + cat("look-a", "calico", 392, 688, 0.82, True)
    )
    return all_round(o + place(f'<path d="{HEART}" fill="#ff8f7a"/>', 330, 566, 0.8, 12))


def sign():
    """The sign for the game's name: a board that two cats hold. 34 below its middle is room for it."""
    o = head("look-a", "smoke", 108, 66, 0.62) + head("stand", "gingercap", 272, 64, 0.62, True)
    board = (
        "M26 84C160 70 220 70 354 84C366 85 372 92 372 102L368 158C367 168 360 174 350 174C250 184 130 184 30 174C20"
        " 174 13 168 12 158L8 102C8 92 14 85 26 84Z"
    )
    inner = fill("M24 96C160 82 220 82 356 96L352 160C250 170 130 170 28 160Z", "#ffab98") + line(
        "M30 102C160 90 220 90 350 102M34 156C130 165 250 165 346 156", "#fff", 2.2, 0.8
    )
    o += solid(board, "#ff8f7a", inner, 4.4, shade=0.45, shadecolour="#dd6452", light=0.5, depth=(-3, -5), box=400)
    return Picture(380, 190, o + paws("smoke", 108, 84, 26, 1.05) + paws("gingercap", 272, 84, 26, 1.05))


def delivery():
    """The game's things are on their way: behind the gauge."""
    o = lawn(380) + cloud(96, 150, 1.4) + cloud(380, 236, 1.1) + cloud(240, 70, 0.8)
    o += tree(60, 470, 1.3) + tree(430, 462, 1.5, "#94cb96") + tree(360, 452, 0.8)
    o += fill("M-80 574C80 524 390 524 560 584V668C390 612 80 612 -80 660Z", "#f3e0bd") + fill(
        "M-80 588C80 540 390 540 560 598V654C390 600 80 600 -80 646Z", "#f9ebcf"
    )
    o += place(post_box(), 410, 556, 1.15) + cat("look-a", "tuxedo", 318, 566, 0.66, True)
    o += (
        place(parcel(), 62, 548, 1.5)
        + place(parcel("#8fcaee"), 104, 556, 1.15, -4)
        + place(parcel("#ffcf5c"), 66, 506, 1.1, 5)
        + cat("sleep-a", "marmalade", 176, 562, 0.66)
    )
    return all_round(o)


def post_box():
    return (
        solid("M-5 -40L5 -40L5 4L-5 4Z", "#c98d5e", "", 3, shade=0.2)
        + solid(
            "M-26 -70C-26 -92 26 -92 26 -70L26 -36L-26 -36Z",
            "#ff9c88",
            rect(-30, -50, 60, 16, 0, "#ff8070") + rect(-13, -66, 26, 6, 3, INK),
            3,
            shade=0.3,
        )
        + solid("M26 -66L40 -66L40 -54L32 -54L32 -46L26 -46Z", "#ffcf5c", "", 3)
    )


def stage():
    """The living room's wallpaper behind the puzzle."""
    o = '<rect width="480" height="800" fill="#e6f2de"/>' + "".join(
        rect(i * 60, 0, 30, 800, 0, "#fff", 'opacity=".4"') for i in range(8)
    )
    o += "".join(
        place(motif("mint", 0, 0, 1, "#d6e8cc"), 45 + i % 4 * 120, 60 + i // 4 * 96, 0.9, 20 if i % 2 else -12)
        for i in range(36)
    )
    return Picture(480, 800, o)


def icon():
    """The window's own, on the desktop's bars."""
    return Picture(128, 128, rect(4, 4, 120, 120, 30, "#ff9c90") + place(C.portrait("plain"), 64, 68, 0.8), zoom=1)


def pictures():
    return {
        "Sprite/Screen/title": title(),
        "Sprite/Screen/delivery": delivery(),
        "Sprite/Screen/stage": stage(),
        "Sprite/Screen/icon": icon(),
    }


def parcel(ribbon="#ff9c88"):
    return solid(
        "M-17 -12L17 -12L16 14C16 15 15 16 14 16L-14 16C-15 16 -16 15 -16 14Z",
        "#e8bd88",
        fill("M-4 -14L4 -14L4 18L-4 18Z", ribbon) + place(f'<path d="{HEART}" fill="#fff6e3"/>', 10, 6, 0.3),
        2.8,
        shade=0.25,
    )


def parts():
    runs = {f"courier_{i}": Picture(92, 92, place(C.cat(pose, "plain"), 0, 0, 0.46)) for i, pose in ((1, "run-a"), (2, "run-b"))}
    return {"logo": sign(), "parcel": Picture(42, 38, place(parcel(), 21, 18)), **runs}
