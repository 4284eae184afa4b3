"""The furniture shop's tabs, big and small, and what a capsule machine and a sale need. A chosen tab has "_on"."""
from . import furniture, gimmicks, goods, icons, interiors
from .blocks import toy
from .draw import INK, PAINT, centred, fill, line, place, solid, text
from .furniture import SERIES, motif
from .icons import paw


def thing(draw, k, y=0):
    """A piece of furniture as an icon."""
    return place(draw("mint"), 0, y, k)


KINDS = {  # the shop's shelves
    "dog": icons.catface,
    "bed": lambda: thing(furniture.bed, 0.24, 2),
    "pool": lambda: place(furniture.kitchen("stove"), 0, 8, 0.24),
    "decoration": lambda: thing(furniture.plant, 0.4, 14),
    "toy": lambda: place(interiors.fish_painting() + interiors.frame(1), 0, 0, 0.44),
    "bowl": lambda: thing(furniture.bowl, 0.5, 3),
    "flooring": icons.mail,
    "food": goods.bowl_of,
    "garden": icons.shop,
    "fence": icons.book,
    "hurdle": lambda: place(furniture.scratching_post("sky"), 0, 10, 0.32),
    "wheel": lambda: place(toy("yarn"), 0, 0, 0.74),
    "attraction": lambda: thing(furniture.tower, 0.2, 12),
    "swing": lambda: thing(furniture.toy_stand, 0.26, 14),
}
MAKERS = [
    lambda: place(furniture.kitchen("stove"), 0, 8, 0.24),
    lambda: place(furniture.planter("box"), 0, 2, 0.24),
]
SHELVES = {  # category, then the kinds of things that stand in it; makers stand among the decoration
    0: MAKERS,
    1: [
        lambda d=d, k=k, y=y: thing(d, k, y)
        for d, k, y in zip(furniture.CARE, (0.24, 0.26, 0.5, 0.2, 0.36, 0.24), (2, 14, 3, 12, 11, 3))
    ]
    + [goods.wand],
    2: MAKERS
    + [lambda d=d, k=k, y=y: thing(d, k, y) for d, k, y in zip(furniture.DECORATION, (0.16, 0.27, 0.4), (0, 4, 14))],
    3: [
        lambda: place(interiors.roll(236), 0, 2, 0.44),
        lambda: place(interiors.sample(234), 0, 1, 0.34),
        lambda: place(interiors.short_fence(235), 0, 2, 0.5),
        KINDS["toy"],
    ],
    4: [icons.note, icons.gift, lambda: icons.catface("plain")],
    5: [goods.ORDERS[1], goods.bowl_of],  # what grows, what is cooked
}
MISSIONS = [  # of a day: care, strokes, shopping, flowers, dishes, the roulette, letters, visitors, coming back
    lambda: icons.heart() + goods.small(icons.coin(), 10, 9),
    lambda: icons.catface() + goods.small(icons.heart(), 11, 9),
    icons.shop,
    goods.ORDERS[1],
    goods.bowl_of,
    lambda: place(gimmicks.mystery(), 0, 0, 0.84),
    icons.mail,
    icons.friends,
    goods.calendar,
]


def tab(body, on):
    """A round cushion for an icon: bright when it is chosen."""
    face, light, deep, _ = PAINT["sun" if on else "cream"]
    ground = f'<circle r="25" fill="{INK}"/><circle r="22" fill="{deep}"/><circle cy="-1.5" r="20.5" fill="{face}"/>'
    return centred(
        56, ground + fill("M-15 -10C-9 -19 9 -19 15 -10C9 -13 -9 -13 -15 -10Z", light) + place(body, 0, -1, 0.8)
    )


def capsule(colour, shade):
    ball = "M0 -22C14 -22 22 -13 22 0C22 14 14 22 0 22C-14 22 -22 14 -22 0C-22 -13 -14 -22 0 -22Z"
    lower = fill("M-30 1C-16 8 16 8 30 1L30 30L-30 30Z", colour) + line("M-24 1C-14 8 14 8 24 1", INK, 3)
    return centred(
        60, solid(ball, "#f4fbff", lower + place(paw("#fff6e3"), 0, 12, 0.8), 3, shade=0.35, shadecolour=shade)
    )


def sale(colour):
    """A sale: the sign of a price that fell."""
    face, _, deep, edge = PAINT[colour]
    tag = "M-24 -14L8 -14L24 0L8 14L-24 14C-26 14 -26 -14 -24 -14Z"
    arrow = line("M-12 -6L-12 7M-18 1L-12 7L-6 1", "#fff", 4)
    return centred((64, 44), solid(tag, face, arrow + place(icons.coin(), 5, 0, 0.5), 3, shade=0.4, shadecolour=deep))


def pictures():
    o = {}
    for name, draw in KINDS.items():
        o |= {f"s_bt_{name}": tab(draw(), False), f"s_bt_{name}_on": tab(draw(), True)}
    faces = {f"{c}_{i}": draw for c, row in SHELVES.items() for i, draw in enumerate(row, 1)}
    for name, draw in (faces | {"use": icons.home, "all": icons.star}).items():
        for on, end in ((False, ""), (True, "_on")):
            o[f"bt_detail_tab_{name}{end}"] = tab(draw(), on)
            if name in ("use", "all"):  # the same in every language
                o[f"bt_detail_tab_{name}{end}_en"] = o[f"bt_detail_tab_{name}{end}"]
    for i, (series, colours) in enumerate(SERIES.items(), 1):
        disc = (
            f'<circle r="25" fill="{INK}"/><circle r="22" fill="{colours[2]}"/><circle cy="-1.5" r="20.5"'
            f' fill="{colours[0]}"/>'
        )
        o[f"Furniture_Icon_{i}"] = centred(56, disc + motif(series, 0, -1, 1.12))
    balls = (
        ("", "#8fcaee", "#4c9aca"),
        ("_1", "#ffcf5c", "#e0a22e"),
        ("_2", "#ff9c90", "#dd6452"),
        ("_3", "#8fdcb2", "#4fa97c"),
    )
    o |= {f"gacha_4{end}": capsule(c, shade) for end, c, shade in balls}
    o |= {f"bt_sale{end}": sale(c) for end, c in (("", "coral"), ("_2", "sun"), ("_3", "mint"), ("_4", "sky"))}
    o |= {f"tx_race_{n}": centred(100, text(0, 30, n, 84, "#fff", 800, edge="#b0463a", ew=16)) for n in (1, 2, 3)}
    o |= {f"icon_mission_{n}": centred(56, draw(), 1.24) for n, draw in enumerate(MISSIONS, 1)}
    o |= {f"bt_mix_{state}": tab(icons.heart(state == "on"), state == "on") for state in ("on", "off")}
    return o | {n: centred(56, gimmicks.carton(), 1) for n in ("tx_item", "tx_item_jp")}
