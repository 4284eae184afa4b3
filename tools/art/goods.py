"""The common atlas: rewards, tickets, boosters, orders, stage frames, results. Most are drawn at 40, shown at 56."""
from . import cat as C, gimmicks, hamster, icons
from .blocks import GLOW, rainbow, special, star, toy
from .draw import INK, PAINT, centred, fill, line, oval, place, rect, solid, spark, text
from .icons import HEART, catface, paw

W = 2.6


def small(body, x=11, y=11, k=0.5):
    """Something in the lower right corner of an icon."""
    return place(body, x, y, k)


def mark(colour, sign):
    """A round sign for a corner."""
    face, _, deep, _ = PAINT[colour]
    return (
        f'<circle r="10" fill="{INK}"/><circle r="7.4" fill="{deep}"/><circle cy="-.8" r="6.6" fill="{face}"/>'
        + place(icons.SIGNS[sign](), 0, -0.6, 0.72)
    )


# ---- boosters ----
def cat_paw():
    arm = "M-9 18 L-10 2 C-15 -1 -15 -9 -11 -12 C-10 -17 -4 -18 -1 -15 C3 -18 9 -17 11 -12 C15 -9 15 -1 10 2 L9 18Z"
    pads = (
        '<g fill="#ff8f7a"><path d="M-6 0 C-6 -4 -3 -6 0 -6 C3 -6 6 -4 6 0 C6 3 3 3.5 0 2.5 C-3 3.5 -6 3 -6'
        ' 0Z"/><circle cx="-8.2" cy="-6.5" r="2.3"/><circle cx="-3" cy="-10.5" r="2.4"/><circle cx="3.6" cy="-10.5"'
        ' r="2.4"/><circle cx="8.6" cy="-6.5" r="2.3"/></g>'
    )
    return solid(arm, "#fff3e0", pads + fill("M-12 12 L12 12 L12 20 L-12 20Z", "#f3ad63"), W, shade=0.22)


def wand(colours=("#5dbcf2", "#ffcd47", "#ff8473")):
    def feather(a, c, k=1):
        return place(
            solid(
                "M0 0 C-8 -4 -9 -13 -3 -19 C3 -14 6 -5 0 0Z",
                c,
                line("M0 -2 C-2 -7 -3 -11 -3 -15", "#fff", 1.6, 0.8),
                W / k,
                shade=0.3,
            ),
            -4,
            -3,
            k,
            a,
        )

    stick = "M15 17 C10 4 4 0 -4 -3"
    return place(
        line(stick, INK, 7.4)
        + line(stick, "#e0b07c", 2.6)
        + feather(-58, colours[0])
        + feather(48, colours[1], 0.9)
        + feather(-6, colours[2], 1.05),
        1,
        2,
        0.88,
    )


TEASERS = {1: "feathers", 2: "fish", 3: "star"}


def teaser(kind):
    """Toys on a stick that cats chase."""
    if kind == "feathers":
        return wand()
    stick, string = "M17 17L-4 -12", "M-4 -12C-14 -16 -16 -6 -10 -1"
    end = place(toy("fish"), -9, 6, 0.44) if kind == "fish" else place(icons.star(), -9, 6, 0.62)
    return line(stick, INK, 7.2) + line(stick, "#e0b07c", 2.6) + line(string, INK, 2) + end


def mix():
    o = ""
    for k, c in ((1, "#ff8f7a"), (-1, "#74c9a0")):
        way, tip = f"M-15 {-8*k} L-9 {-8*k} C-1 {-8*k} 0 {8*k} 8 {8*k}", f"M7 {8*k-6} L15 {8*k} L7 {8*k+6}Z"
        o += (
            line(way, INK, 10)
            + f'<path d="{tip}" fill="{INK}" stroke="{INK}" stroke-width="6.4" stroke-linejoin="round"/>'
            + line(way, c, 4.8)
            + f'<path d="{tip}" fill="{c}" stroke="{c}" stroke-width="1.2" stroke-linejoin="round"/>'
        )
    return o


def jar(n):
    """More moves or seconds out of a bottle."""
    return (
        solid(
            "M-10 -9 C-10 -13 10 -13 10 -9 L13 10 C13 17 -13 17 -13 10Z",
            "#fffaf0",
            fill("M-14 -2 L14 -2 L14 10 L-14 10Z", "#8cc8ec"),
            W,
            shade=0.2,
        )
        + solid("M-9 -16 L9 -16 C11 -16 11 -9 9 -9 L-9 -9 C-11 -9 -11 -16 -9 -16Z", "#ff8f7a", "", W)
        + text(0, 8.5, f"+{n}", 12 if n < 10 else 10, "#fff", 800, edge="#2d6f9c", ew=3)
    )


def medicine():
    return solid(
        "M-9 -6C-9 -9 9 -9 9 -6L10 13C10 16 -10 16 -10 13Z",
        "#bfe9f7",
        fill("M-11 0L11 0L11 9L-11 9Z", "#fffaf0")
        + fill("M-2 1.5L2 1.5L2 3L3.5 3L3.5 6L2 6L2 7.5L-2 7.5L-2 6L-3.5 6L-3.5 3L-2 3Z", "#ff6f66"),
        W,
        shade=0.25,
    ) + solid("M-7 -16L7 -16L7 -8L-7 -8Z", "#fff6e3", line("M-3 -17L-3 -7M3 -17L3 -7", "#e3c9a0", 2), W)


def bow():
    return (
        solid("M-3 3L-12 16L-6 15L-3 19L2 5L5 18L9 14L15 14L4 3Z", "#ff7f9c", "", W, shade=0.2)
        + solid(
            "M0 0C-6 -13 -20 -12 -18 -2C-18 8 -6 8 0 1C6 8 18 8 18 -2C20 -12 6 -13 0 0Z",
            "#ff9cb4",
            line("M-12 -3C-9 -1 -6 0 -4 0M12 -3C9 -1 6 0 4 0", "#e2607f", 2),
            W,
            shade=0.35,
            shadecolour="#c9405f",
        )
        + f'<circle r="6" fill="{INK}"/><circle r="3.6" fill="#ffc1cf"/>'
    )


def ticket(colour, sign):
    d = "M-17 -10L17 -10L17 -3C13 -3 13 3 17 3L17 10L-17 10L-17 3C-13 3 -13 -3 -17 -3Z"
    return (
        '<g transform="rotate(-12)">'
        + solid(
            d,
            colour,
            rect(-12, -7, 24, 14, 2, "#fff", 'opacity=".45"') + line("M9 -8L9 8", "#fff", 1.8, 0.9),
            W,
            shade=0.3,
        )
        + place(sign, -2, 0, 0.42)
        + "</g>"
    )


# ---- what is won, bought and ordered ----
def recipe():
    return (
        solid(
            "M-13 -16L11 -16C13 -16 14 -15 14 -13L14 14C14 16 13 17 11 17L-13 17Z",
            "#ffb9aa",
            fill("M-14 -17L-8 -17L-8 18L-14 18Z", "#ff8f7a"),
            W,
            shade=0.25,
        )
        + rect(-4, -11, 14, 11, 3, "#fff6e3")
        + place(bowl_of(), 3, -4, 0.42)
        + line("M-3 6L9 6M-3 11L5 11", "#fff6e3", 2.4)
    )


def bowl_of(colour="#8fcaee", heap="#e0915a"):
    return solid("M-12 -3C-11 -12 11 -12 12 -3Z", heap, "", W, shade=0.2) + solid(
        "M-16 -4L16 -4C15 8 9 12 0 12C-9 12 -15 8 -16 -4Z",
        colour,
        fill("M-17 -5L17 -5L17 0L-17 0Z", "#fff", 0.5),
        W,
        shade=0.3,
    )


def cushion():
    return place(toy("cushion"), 0, 4, 0.62) + place(catface("plain"), 0, -4, 0.74)


def coins(n):
    """A growing heap of coins, in a bag, a jar and a chest at last."""
    c = icons.coin()
    if n <= 2:
        at = ((0, 2, 1),) if n == 1 else ((-7, 5, 0.76), (7, 6, 0.76), (0, -6, 0.76))
        return "".join(place(c, *p) for p in at)
    if n == 3:
        bag = solid(
            "M-6 -10C-18 -2 -19 16 -8 17L8 17C19 16 18 -2 6 -10L10 -17C4 -14 -4 -14 -10 -17Z",
            "#f0cb98",
            "",
            W,
            shade=0.3,
        ) + line("M-8 -9L8 -9", "#ff8f7a", 4)
        return bag + place(paw("#c98d5e"), 0, 5, 1.1)
    if n == 4:
        return solid(
            "M-12 -10C-17 -4 -17 14 -12 17L12 17C17 14 17 -4 12 -10Z",
            "#dff3fb",
            "".join(place(c, x, y, 0.5) for x, y in ((-8, 12), (0, 13), (8, 12), (-5, 5), (5, 5), (0, -1))),
            W,
            shade=0.15,
        ) + solid("M-11 -17L11 -17L11 -10L-11 -10Z", "#ff8f7a", "", W)
    lid = "M-16 -6C-16 -16 -10 -18 0 -18C10 -18 16 -16 16 -6Z"
    full = "".join(place(c, x, y, 0.46) for x, y in ((-9, -4), (0, -7), (9, -4))) if n == 6 else ""
    box = solid(
        "M-17 -4L17 -4L16 15C16 17 -16 17 -16 15Z",
        "#d98f5e" if n == 5 else "#ba98ee",
        fill("M-18 2L18 2L18 6L-18 6Z", "#ffcd47"),
        W,
        shade=0.3,
    )
    return (
        solid(lid, "#e2a877" if n == 5 else "#d3bbf7", "", W, shade=0.25)
        + full
        + box
        + f'<circle cy="4" r="5.6" fill="{INK}"/><circle cy="4" r="3.2" fill="#ffdd7d"/>'
    )


def gems(n):
    g = icons.diamond()
    at = {1: ((0, 1, 1),), 2: ((-7, 3, 0.7), (8, 3, 0.7)), 3: ((-9, 6, 0.6), (9, 6, 0.6), (0, -6, 0.7))}[n]
    return "".join(place(g, *p) for p in at)


def door():
    return solid(
        "M-12 18L-12 -8C-12 -20 12 -20 12 -8L12 18Z",
        "#8fcfb0",
        rect(-6, -9, 12, 10, 5, "#fff3c8") + '<circle cx="7" cy="6" r="2" fill="#ffcf5c"/>',
        W,
        shade=0.3,
    )


def rattle(small_one=False):
    """Marks a young cat: a dummy; one that is small for good has a bow."""
    if small_one:
        return place(bow(), 0, 0, 0.9)
    return (
        line("M0 -4C-9 -4 -9 -18 0 -18C9 -18 9 -4 0 -4", INK, 7.4)
        + line("M0 -4C-9 -4 -9 -18 0 -18C9 -18 9 -4 0 -4", "#8fcaee", 2.8)
        + solid("M-15 0C-15 -7 15 -7 15 0C15 7 -15 7 -15 0Z", "#ffb9c8", "", W, shade=0.3)
        + solid("M-5 5C-8 17 8 17 5 5Z", "#fff0d8", "", W)
    )


def badge(n="#ffcf5c", face=paw("#e0951f")):
    d = star(10, 16, 13)
    return solid("M-8 5L-12 17L-6 15L-2 18L0 7L2 18L6 15L12 17L8 5Z", "#ff8f7a", "", W) + place(
        solid(d, n, '<circle r="9" fill="#fff3c8"/>' + place(face, 0, -0.5, 0.9) if face else "", W, shade=0.3), 0, -4, 0.94
    )


def calendar():
    return solid(
        "M-15 -12L15 -12L15 14C15 16 14 17 12 17L-12 17C-14 17 -15 16 -15 14Z",
        "#fffaf0",
        fill("M-16 -13L16 -13L16 -5L-16 -5Z", "#ff8f7a") + place(fill(HEART, "#ff8f7a"), 0, 6, 0.46),
        W,
        shade=0.2,
    ) + "".join(line(f"M{x} -16L{x} -10", INK, 4.4) for x in (-8, 8))


def no(body):
    """Take something away."""
    return f'<g opacity=".85">{body}</g>' + line("M-14 14L14 -14", INK, 9) + line("M-14 14L14 -14", "#ff6f66", 4)


def medal(colour, edge, n):
    return (
        solid("M-9 -4L-14 -18L-5 -18L0 -8L5 -18L14 -18L9 -4Z", "#8fcaee", "", W, shade=0.2)
        + solid(
            "M0 -8C8 -8 14 -2 14 5C14 12 8 18 0 18C-8 18 -14 12 -14 5C-14 -2 -8 -8 0 -8Z",
            colour,
            "",
            W,
            shade=0.4,
            shadecolour=edge,
            light=0.6,
        )
        + text(0, 11, n, 15, "#fff", 800, edge=edge, ew=3.6)
    )


def trophy(colour, edge):
    return (
        line("M-9 -10C-19 -12 -18 1 -8 1M9 -10C19 -12 18 1 8 1", INK, 7.4)
        + line("M-9 -10C-19 -12 -18 1 -8 1M9 -10C19 -12 18 1 8 1", colour, 2.8)
        + solid("M-4 4L4 4L5 12L9 12C11 12 11 17 9 17L-9 17C-11 17 -11 12 -9 12L-5 12Z", edge, "", W, shade=0.1)
        + solid(
            "M-12 -16L12 -16C13 -4 9 6 0 7C-9 6 -13 -4 -12 -16Z",
            colour,
            place(paw("#fff"), 0, -6, 0.9),
            W,
            shade=0.4,
            shadecolour=edge,
            light=0.6,
        )
    )


# ---- stages on the map ----
def stage_disc(colour, inner=""):
    """A cushion for a stage's number, 110 x 120."""
    face, light, deep = colour
    body = "M0 -42C30 -42 46 -26 46 -2C46 24 30 38 0 38C-30 38 -46 24 -46 -2C-46 -26 -30 -42 0 -42Z"
    return (
        oval(0, 46, 42, 9, INK, 0.14)
        + solid("M-34 -28C-40 -48 -34 -54 -26 -50L-8 -40L8 -40L26 -50C34 -54 40 -48 34 -28Z", face, "", 4.4, shade=0)
        + solid(
            body, face, oval(0, -4, 36, 31, light) + inner, 4.4, shade=0.5, shadecolour=deep, light=0.5, depth=(-3, -5)
        )
    )


DISCS = {
    1: ("#ff9c90", "#ffc0b5", "#dd6452"),
    2: ("#ffcf5c", "#ffe39a", "#e0a22e"),
    3: ("#8fdcb2", "#bcecd0", "#4fa97c"),
    4: ("#8fcaee", "#bfe2f7", "#4c9aca"),
    5: ("#bda4ea", "#d9c9f6", "#8767c4"),
    6: ("#8a7a9c", "#aa9bbb", "#5f4f72"),
    7: ("#e2b27a", "#f3d6ac", "#b98350"),
    8: ("#f3a9c4", "#f9cbdc", "#c96a90"),
}


def gate():
    stones = "".join(
        line(f"M{x} {y}h14", "#cbb79a", 3) for x, y in ((-50, -20), (-48, 14), (36, -34), (34, 4), (-44, 36), (38, 32))
    )
    return (
        oval(0, 62, 62, 10, INK, 0.14)
        + solid("M-58 58L-58 -18C-58 -70 58 -70 58 -18L58 58Z", "#f3e2c6", stones, 4.4, shade=0.3, depth=(-3, -4))
        + solid(
            "M-34 58L-34 -12C-34 -46 34 -46 34 -12L34 58Z",
            "#c98d5e",
            line("M-17 -50L-17 60M0 -50L0 60M17 -50L17 60", "#a86f44", 3),
            4,
            shade=0.2,
        )
        + place(icons.lock(), 0, 10, 1.3)
    )


# ---- results: no words, everybody understands a cat's face ----
def result(coat, eyes, mouth, ground="", front="", k=0.86):
    return ground + place(C.portrait(coat, eyes, 5.2, mouth), 2, 12, k) + front


def rays(colour, light, r=84):
    d = star(14, r, r * 0.82)
    return (
        f'<path d="{d}" fill="{colour}" stroke="{INK}" stroke-width="7" stroke-linejoin="round"/><path d="{d}"'
        f' fill="{colour}"/><path d="{star(14, r*.8, r*.66)}" fill="{light}"/>'
    )


def results():
    crown = place(
        solid(
            "M-22 8L-25 -14L-11 -4L0 -20L11 -4L25 -14L22 8Z",
            "#ffcd47",
            fill("M-24 2L24 2L24 9L-24 9Z", "#ffe08f"),
            4,
            shade=0.4,
            shadecolour="#e0951f",
        ),
        0,
        -38,
    )
    drops = "".join(place(C.P["fx-sweat"], x, y, k) for x, y, k in ((66, -14, 1.1), (-64, 2, 0.9)))
    rain = "".join(
        line(f"M{x} {y}l-5 13", "#8fcaee", 4.4)
        for x, y in ((-62, -34), (-30, -52), (32, -50), (64, -30), (78, 10), (-78, 12))
    )
    cloud = place(
        solid(
            "M-28 12C-44 12 -44 -8 -29 -10C-28 -28 -4 -32 4 -20C18 -28 32 -16 27 -4C40 0 36 12 24 12Z",
            "#b8c3da",
            "",
            4,
            shade=0.3,
            shadecolour="#5b6b9b",
        ),
        0,
        -56,
    )
    stars = "".join(
        place(icons.star(), x, y, k, a) for x, y, k, a in ((-60, 36, 1.1, -14), (62, 36, 1.1, 14), (0, 62, 1.35, 0))
    )
    clock = place(icons.clock(), 54, 44, 1.5)
    o = {
        "efect_4": result("plain", "happy", "open", rays("#ffcf5c", "#ffe9a6"), crown + stars),
        "efect_5": result("plain", "closed", "flat", rays("#b8c3da", "#d6dded"), cloud + rain + drops),
        "efect_6": result(
            "tabby",
            "happy",
            "open",
            rays("#ff9c90", "#ffd0c8"),
            stars + "".join(spark(x, y, s) for x, y, s in ((-70, -40, 2.4), (72, -44, 2), (-44, -72, 1.6))),
        ),
        # Both also end a battle that was won: the cat is surprised, not sad.
        "efect_12": result("calico", "wide", "open", rays("#8fcaee", "#cfe9f8"), clock),
        "efect_9": result("tuxedo", "wide", "open", rays("#a9dcc0", "#d5efe0"), place(cat_paw(), 54, 44, 1.35)),
        "new_record": result("smoke", "happy", "open", rays("#bda4ea", "#e3d6fa"), place(badge(), 54, 40, 1.5)),
    }
    o = {n: centred((210, 200), body) for n, body in o.items()}
    o |= {
        "star_1": centred(40, icons.star(False)),  # marks of the gauge: to reach, reached
        "star_2": centred(40, icons.star()),
        "new_star": centred(110, icons.star(colour="#8fdcf8", shade="#4c9aca"), 2.9),
    }
    return o | combos() | {f"flower_box_{n}": centred((110, 80), flower_box(n)) for n in (1, 2, 3)}


def combos():
    """What pops up over the board when a chain grows: one paw, two hearts, three stars and a happy crowd."""
    glow = f'<path d="{star(12, 56, 42)}" fill="{GLOW}" stroke="#fff" stroke-width="5" stroke-linejoin="round"/>'
    return {
        "combo_1": centred(
            130, place(cat_paw(), 0, 2, 2.1) + spark(-40, -26, 2.2) + spark(40, -30, 2.6) + spark(36, 26, 1.6)
        ),
        "combo_2": centred(130, glow + place(icons.heart(), -15, 6, 1.5, -12) + place(icons.heart(), 20, -4, 1.25, 12)),
        "combo_3": centred(
            130,
            glow
            + place(catface("tabby"), 0, 2, 2.3)
            + place(icons.star(), -36, -28, 0.9, -14)
            + place(icons.star(), 36, -28, 0.9, 14),
        ),
        "combo_4": centred(
            150,
            place(glow, 0, 0, 1.15)
            + place(catface("plain"), -30, 10, 1.7)
            + place(catface("tuxedo"), 32, 10, 1.7)
            + place(catface("calico"), 0, -12, 2.1)
            + place(icons.star(), 0, -54, 1),
        ),
        "combo_5": centred(150, place(glow, 0, 0, 1.15) + place(rainbow(), 0, 0, 2.1)),
    }


def flower_box(n):
    """Collects the flowers of a stage: empty, full, full in all colours."""
    o = ""
    if n > 1:
        for i, (x, y) in enumerate(((-30, -8), (-10, -16), (12, -14), (32, -8), (0, -4))):
            c = (
                ("#ff9cb4", "#fffaf0", "#ff9cb4", "#fffaf0", "#ffd75e")
                if n == 2
                else ("#ff8473", "#5dbcf2", "#74d08c", "#ffcd47", "#ba98ee")
            )
            d = "M0 0C-9 -4 -9 -15 0 -16C9 -15 9 -4 0 0Z"
            o += place(
                solid([(d, f"rotate({a})") for a in range(0, 360, 60)], c[i], "", 3, shade=0.25)
                + '<circle r="5" fill="#e0951f"/>',
                x,
                y,
                0.8,
            )
    return o + solid(
        "M-46 0L46 0L40 26C39 29 37 30 34 30L-34 30C-37 30 -39 29 -40 26Z",
        "#e2b27a",
        fill("M-48 8L48 8L48 13L-48 13Z", "#cf9a62") + place(fill(HEART, "#fff6e3"), 0, 21, 0.36),
        3.4,
        shade=0.3,
    )


ORDERS = {
    1: lambda: place(gimmicks.growing(3), 0, 0, 0.74),
    2: lambda: icons.heart(),
    4: lambda: icons.sofa(),
    5: lambda: place(toy("yarn"), 0, 0, 0.76),
}


def pictures():
    small_icons = {
        "coin": icons.coin(),
        "diamond": icons.diamond(),
        "heart": icons.love(),
        "life": icons.heart(),
        "life_0": icons.heart() + small(icons.SIGNS["again"](), 0, -2, 0.95),
        "add_life": icons.heart() + small(mark("mint", "add"), 11, 9, 0.9),
        "continue": ticket("#ffcf5c", icons.play()),
        "continue_event": ticket("#bda4ea", icons.play()),
        "moves_up": jar(5),
        "time_up": jar(15),
        "move_plus": jar(3),
        "sword": cat_paw(),
        "item_puzzle_1": cat_paw(),
        "item_puzzle_2": mix(),
        "shuffle": mix(),
        "item_puzzle_3": wand(),
        "cat_face": catface(),
        "syringe": medicine(),
        "ribbon": bow(),
        "event_badge": badge(),
        "pict_3": recipe(),
        "pict_5": cushion(),
        "ticket_collection": ticket("#8fdcb2", icons.book()),
        "ticket_dress": ticket("#ffb4c6", bow()),
        "ham_level_star": badge("#8fdcb2"),
        "star_level": badge("#bda4ea", ""),
        "level_star": icons.star(),
        "door": door(),
        "BabyRoom_Icon": rattle(True),
        "BabyRoom_Icon2": rattle(),
        "order_shop": icons.shop(),
        "order_puzzle": place(toy("yarn"), 0, 0, 0.76),
        "shop_icon_diamond_1": gems(1),
        "shop_icon_diamond_2": gems(2),
        "shop_icon_diamond_3": gems(3),
        "login_bonus_frame_2": calendar(),
        "remove_furniture": no(icons.sofa()),
        "remove_fence": no(place(icons.home(), 0, 0)),
        "remove_painting": no(icons.photo()),
        "race_item_1": jar(1),
        "race_item_2": wand(),
        "coin_omedeto": icons.friend_coin(),
        "bt_bgm": icons.note(),
        "bt_bgm_off": icons.note(False),
        "bt_se": icons.speaker(),
        "bt_se_off": icons.speaker(False),
    }
    # Settings, and what to do after a stage.
    globe = solid(
        icons.DISC,
        "#8fcaee",
        fill(
            "M-14 -6C-8 -14 2 -12 1 -6C0 0 -6 -2 -8 3C-10 7 -14 2 -14 -6Z M4 2C9 -2 14 0 13 5C11 11 6 12 4 9Z",
            "#8fdcb2",
        ),
        W,
        shade=0.3,
    )
    small_icons |= {
        "set_language": globe,
        "set_button_language": globe + small(mark("sun", "check")),
        "set_notification": icons.bell(),
        "set_baby": icons.bell() + small(rattle()),
        "set_heart": icons.bell() + small(icons.heart(), 10, 9),
        "set_name": icons.pencil(),
        "set_cat_name": icons.pencil() + small(catface(), 9, 9, 0.62),
        "set_help": icons.question(),
        "set_privacy": icons.lock(),
        "set_text": icons.book(),
        "retry_again": icons.again(),
        "retry_next": icons.play(),
        "logo_20_jp": icons.pencil(),
    }
    small_icons |= {f"pict_order_{n}": draw() for n, draw in ORDERS.items()}
    small_icons |= {f"feather_toy_{i}": teaser(kind) for i, kind in TEASERS.items()}
    small_icons |= {f"shop_icon_coin_{n}": coins(n) for n in range(1, 7)}
    small_icons |= {
        f"race_ranking_{i}": medal(c, e, i)
        for i, (c, e) in enumerate(
            (("#ffcf5c", "#b97a1e"), ("#d6dce4", "#7e8a9a"), ("#e2a877", "#9a6238"), ("#cfe0c4", "#6f9462")), 1
        )
    }
    small_icons |= {
        f"trophy_{n}": trophy(c, e)
        for n, c, e in (
            ("wood", "#d9a677", "#9a6a42"),
            ("iron", "#a9b2c0", "#66728a"),
            ("copper", "#f0a277", "#b0603a"),
            ("silver", "#dfe5ec", "#8a96a6"),
            ("gold", "#ffd35e", "#d08f1c"),
        )
    }
    o = {n: centred(56, body, 1.24) for n, body in small_icons.items()}
    # Big enough to stand on their own: results, stars, stage frames.
    o |= {
        "result_star_1": centred(110, icons.star(), 2.9),
        "result_star_2": centred(110, icons.star(False), 2.9),
        "star_1": centred(40, icons.star()),
        "star_2": centred(40, icons.star(False)),
    }
    o |= {f"frame_6_{n}": centred((110, 120), stage_disc(c)) for n, c in DISCS.items()}
    o |= {
        "frame_6_9": centred((110, 120), place(hamster.hamster(), 0, 6, 0.98)),  # shows where the player is
        "frame_6_lock": centred(
            (110, 120), stage_disc(("#cfc4b4", "#e2d9cb", "#9f9282")) + place(icons.lock(), 0, -4, 1.25)
        ),
        "frame_6_stage_lock": centred((136, 140), gate(), 1),
    }
    o |= {
        f"world_{n}": centred((88, 92), stage_disc(DISCS[d]) + place(sign, 0, -4, 1.7), 0.78)
        for n, d, sign in (("normal", 3, icons.home()), ("difficult", 6, icons.star()))
    }
    blocks = gimmicks.pictures()
    o |= {
        n: blocks[n]
        for n in (
            "block_14_1",
            "block_16_1",
            "block_19_1",
            "block_21_1",
            "block_24_1",
            *(f"num_{i}" for i in range(10)),
        )
    }
    o |= {"block_1_2": centred(60, special("yarn", "bomb")), "block_1_5": centred(60, special("yarn", "cross"))}
    return o
