"""What cats eat out of, how much is left in it, and the wheel that they run in."""
from . import goods, icons, items, season
from .draw import INK, Picture, centred, line, oval, place, solid
from .furniture import WOOD, WOOD_R, bowl, standing

LEFT = {  # full, half, the last bites
    1: "M-25 -15C-22 -28 -8 -31 2 -29C14 -31 25 -24 26 -14C16 -6 -16 -6 -25 -15Z",
    2: "M-24 -14C-16 -22 -4 -23 2 -22C12 -23 20 -19 24 -14C16 -6 -16 -6 -24 -14Z",
    3: "M-16 -11C-12 -17 -3 -16 0 -13C4 -17 11 -16 14 -11C8 -7 -10 -7 -16 -11Z",
}


def portion(n):
    """Lies in a bowl that is drawn with food=False."""
    bites = "".join(oval(x, y, 4, 2.6, "#e0a674") for x, y in ((-12, -15), (0, -21), (12, -15), (2, -12)))
    return solid(LEFT[n], "#c98a5a", bites, 2.4, shade=0.25)


def wheel(turn):
    """A running wheel, from the side, on two feet."""
    feet = solid("M-52 84L-30 20L-18 20L-30 84ZM52 84L30 20L18 20L30 84Z", WOOD, "", 3.4)
    ring = "".join(
        f'<circle r="72" fill="none" stroke="{c}" stroke-width="{w}"/>' for c, w in ((INK, 20), ("#8fcaee", 13))
    )
    steps = "".join(
        f'<g transform="rotate({turn + a})">{line("M0 -66L0 -12", WOOD_R, 4)}</g>' for a in range(0, 360, 60)
    )
    hub = solid("M-13 0C-13 -17 13 -17 13 0C13 17 -13 17 -13 0Z", "#ffcf5c", place(icons.paw("#fff6e3"), 0, 1, 0.62), 3)
    return centred((180, 190), place(feet + steps + ring + hub, 0, -8))


def running():
    o = {f"wheel_1_{n}": wheel(20 * n) for n in (1, 2, 3)}
    o["bowl_1"] = standing(bowl("sky", food=False))
    return o | {f"food_1_{n}": standing(portion(n)) for n in LEFT}


def in_rooms():
    """Pictures that are asked for by path: the same portions, dishes on their stove, what a cat plays with, signs of kittens."""
    o = {f"Sprite/Interior/food_{n}": Picture(70, 80, place(portion(n), 35, 40)) for n in LEFT}
    dishes = items.DISHES | season.DISHES
    o |= {f"Sprite/Building/food_{n}": centred(60, draw(), 1.12) for n, draw in dishes.items()}
    o |= {f"Sprite/Feeling/feather_toy_{n}": centred(56, goods.teaser(kind), 1.24) for n, kind in goods.TEASERS.items()}
    return o | {f"Sprite/Babyroom/icon_{n}": centred(56, goods.rattle(n == 1), 1.24) for n in (1, 2)}
