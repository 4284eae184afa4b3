"""What flies about for a moment: bits of burst blocks, rings and glows, and the little signs beside a cat."""
from . import cat as C, hamster, items, season
from .blocks import COLOURS, GLOW, star
from .draw import INK, SPARK, Picture, centred, fill, line, place, rect, solid
from .icons import HEART, SIGNS, STAR, coin, exclamation, paw
from .kit import soft
from .screens import paws
from .tube import loop

W = 2


def bit(d, colour, ink=INK, inside=""):
    """A small piece with a thin line: many of them fly at once."""
    return solid(d, colour, inside, W, ink=ink, shade=0.35, light=0.4)


SHARD = "M-7 -5L2 -8L8 -1L4 7L-6 5Z"
PIECES = {  # one for each colour of toy: a curl of wool, a scale, a leaf, a drop of gold, a feather
    "yarn": (
        "M-8 4C-9 -7 6 -10 8 -1C9 6 0 8 -1 3C-2 0 2 -1 3 1L5 0C4 -5 -4 -4 -4 2C-4 9 10 9 11 -1C12 -13 -12 -12 -12 4Z"
    ),
    "fish": "M-7 -6C-2 -9 6 -8 9 0C6 8 -2 9 -7 6C-4 2 -4 -2 -7 -6Z",
    "leaf": "M9 -9C10 3 4 9 -8 8C-9 -3 -3 -9 9 -9Z",
    "bell": "M0 -9C5 -3 7 0 7 3C7 7 4 9 0 9C-4 9 -7 7 -7 3C-7 0 -5 -3 0 -9Z",
    "cushion": "M0 10C-8 3 -7 -6 0 -11C7 -6 8 3 0 10Z",
}


def pictures():
    o = {}
    for i, (k, d) in enumerate(PIECES.items(), 1):
        face, _, _, ink = COLOURS[k]
        o[f"bit_{i}"] = centred(30, bit(d, face, ink))
    o["bit_6"] = centred(30, bit(SHARD, "#d5cdd6"))  # mice: fur
    for name, colour, dark in (
        ("carton", "#deb077", "#b98350"),
        ("wood", "#f0cb98", "#c99a62"),
        ("stone", "#bdb8c2", "#837d8c"),
        ("iron", "#cfd6e2", "#7e8a9a"),
        ("glass", "#cfeefb", "#7fc4ec"),
    ):
        o[f"bit_{name}"] = centred(26, bit(SHARD, colour, inside=line("M-4 -1L3 1", dark, 2)))
    o |= {
        "bit_star": centred(30, place(bit(STAR, "#ffcf4d"), 0, 0, 0.72)),
        "bit_heart": centred(30, place(bit(HEART, "#ff8f7a"), 0, 0, 0.72)),
        "bit_petal": centred(26, bit("M0 9C-9 3 -8 -6 -3 -9L0 -6L3 -9C8 -6 9 3 0 9Z", "#ffc4d6")),
        "bit_feather": centred(
            30, bit("M0 12C-7 4 -6 -7 0 -12C6 -7 7 4 0 12Z", "#fffaf0", inside=line("M0 9L0 -7", "#d9c8ae", 1.6))
        ),
        "bit_note": centred(
            30,
            bit(
                "M-8 7C-8 2 -3 2 -2 3L-2 -10L9 -12L9 4C9 9 3 9 3 5C3 2 6 1 7 2L7 -6L0 -5L0 7C0 12 -8 12 -8 7Z",
                "#8fcaee",
            ),
        ),
        "bit_drop": centred(24, bit("M0 -9C5 -3 7 0 7 3C7 7 4 9 0 9C-4 9 -7 7 -7 3C-7 0 -5 -3 0 -9Z", "#a9dbf5")),
        "bit_confetti": centred(16, rect(-5, -3.5, 10, 7, 2, "#fff")),
        "bit_paw": centred(24, paw("#ffd2c4")),
        "spark": centred(28, place(f'<path d="{SPARK}" fill="#fff"/>', 0, 0, 2.1)),
        "spark_gold": centred(28, place(f'<path d="{SPARK}" fill="{GLOW}"/>', 0, 0, 2.1)),
        "puff": centred(
            44,
            (
                '<path d="M15 5C20 2 20 -8 11 -9C8 -18 -7 -17 -9 -9C-19 -9 -20 4 -12 7C-7 14 10 13 15 5Z"'
                ' fill="#fffaf0" opacity=".92"/>'
            ),
        ),
        "ring": centred(
            96,
            (
                '<circle r="40" fill="none" stroke="#fff" stroke-width="7"/><circle r="40" fill="none" stroke="#fff6c8"'
                ' stroke-width="3"/>'
            ),
        ),
        "flash": centred(
            110,
            (
                f'<path d="{star(12, 52, 26)}" fill="#fff6c8" opacity=".75"/><path d="{star(12, 38, 21, .13)}"'
                ' fill="#fff"/>'
            ),
        ),
        "rays": centred(
            240,
            '<radialGradient id="r" gradientUnits="userSpaceOnUse" cx="0" cy="0" r="118"><stop stop-color="#ffdf8a"'
            ' stop-opacity=".9"/><stop offset="1" stop-color="#ffdf8a" stop-opacity="0"/></radialGradient>'
            + "".join(
                f'<path d="M0 0L-15 -118L15 -118Z" transform="rotate({a})" fill="url(#r)"/>' for a in range(0, 360, 30)
            ),
        ),
        "soft": soft("#ffffff", 64, 64),
        "soft_gold": soft("#ffe08f", 96, 96),
        "trail": Picture(
            24,
            24,
            (
                '<radialGradient id="t"><stop stop-color="#fff"/><stop offset=".4" stop-color="#ffe9a6"'
                ' stop-opacity=".9"/><stop offset="1" stop-color="#ffcf5c" stop-opacity="0"/></radialGradient><circle'
                ' cx="12" cy="12" r="12" fill="url(#t)"/>'
            ),
        ),
    }
    # Beside a cat.
    fx = {"heart": (36, 1.1), "zzz": (44, 1), "anger": (40, 1), "scratch": (34, 1), "sweat": (34, 1)}
    o |= {f"cat_{n}": centred(size, C.P["fx-" + n], k) for n, (size, k) in fx.items()}
    o["cat_bowl"] = centred((80, 44), C.P["fx-bowl"], 0.95)
    o["cat_exclamation"] = centred(44, exclamation(), 1.1)
    bubble = "M-20 -4C-20 -18 20 -18 20 -4C20 8 8 10 3 10C1 15 -4 18 -9 18C-6 15 -5 12 -5 10C-14 9 -20 4 -20 -4Z"
    o["cat_bubble"] = centred((92, 84), solid(bubble, "#fffdf8", "", 1.7, shade=0, light=0), 1.95)
    o["rain"] = centred((12, 40), line("M0 -14V10", "#dff0fb", 3, 0.6) + line("M0 4V13", "#ffffff", 5, 0.8))
    o["dust"] = centred(
        (72, 48),
        solid(
            [
                loop(
                    [
                        (x + r * 1.15 * k, y + r * j)
                        for k, j in ((-1, 0.1), (-0.6, -0.8), (0.2, -1), (0.9, -0.5), (1, 0.4), (0.2, 0.8), (-0.7, 0.8))
                    ]
                )
                for x, y, r in ((-14, 4, 12), (12, 5, 11), (0, -6, 11))
            ],
            "#d9cfc2",
            "",
            2.6,
            shade=0.3,
        )
        + f'<circle cx="-6" cy="0" r="2" fill="{INK}"/><circle cx="6" cy="0" r="2" fill="{INK}"/>'
        + line("M-2 5C-1 6.5 1 6.5 2 5", INK, 1.8),
    )
    return o


def feelings():
    """What a cat wishes for, shown in its bubble; and what everybody can ask for by path."""
    from .blocks import toy
    from .goods import bowl_of, coins, medicine

    drop = solid(
        "M0 -16C8 -6 12 0 12 5C12 12 7 16 0 16C-7 16 -12 12 -12 5C-12 0 -8 -6 0 -16Z",
        "#8fd3f5",
        line("M-6 5C-6 8 -4 10 -2 11", "#fff", 3),
        2.6,
        shade=0.4,
        shadecolour="#4c9aca",
    )
    pictures_ = {
        "ham_feeling_1": medicine(),
        "ham_feeling_2": place(toy("yarn"), 0, 0, 0.6),
        "ham_feeling_3": bowl_of(),
        "ham_feeling_4": drop,
        "coin_omedeto": coins(1),
    }
    o = {f"Sprite/Feeling/{n}": centred(48, body, 1.15) for n, body in pictures_.items()}
    return o | {
        "Sprite/Utility/empty": Picture(2, 2, ""),
        "icon_app": app_icon(),
        "icon_0": Picture(48, 48, place(fill(silhouette(), "#fff"), 24, 27, 0.33)),
    }


def app_icon():
    """For the window and the task bar."""
    ground = rect(4, 4, 120, 120, 30, INK) + rect(9, 9, 110, 110, 25, "#dd6452") + rect(9, 9, 110, 104, 25, "#ff8f7a")
    return Picture(128, 128, ground + place(C.portrait("plain", "open", 7), 65, 72, 0.74))


def flags():
    """What waits over a piece of furniture: coins, a flower, a dish, or the sign that it is done."""
    things = {"coin": coin(), "completion": place(SIGNS["check"](), 0, 0, 1.6).replace("#fff", "#4fa97c")}
    things |= {
        f"item_{n}": place(draw(), 0, 1, 0.82)
        for n, draw in (items.FLOWERS | items.DISHES | season.FLOWERS | season.DISHES).items()
    }
    bubble = "M0 -23C15 -23 24 -14 24 -1C24 12 15 20 6 21L0 29L-6 21C-15 20 -24 12 -24 -1C-24 -14 -15 -23 0 -23Z"
    return {
        f"Sprite/Flag/flag_{n}": centred((60, 66), place(solid(bubble, "#fffdf8", "", 3, shade=0.15), 0, -2) + body)
        for n, body in things.items()
    }


def peek(coat):
    """A cat that looks over an edge, which lies 14 above the picture's lower edge."""
    head_ = f'<g transform="translate(52 42) scale(.58)">{C.head("stand", coat)}</g>'
    return Picture(104, 84, head_ + paws(coat, 50, 69, 25))


def silhouette():
    """A cat's head in one shape, for where only the outline counts."""
    return (
        "M-3 -38C8 -39 18 -37 27 -32L40 -52C43 -55 47 -54 48 -50L53 -14C57 -5 59 8 62 15C58 18 55 20 53 24C42 36 17 39"
        " -3 39C-23 39 -45 37 -56 25C-58 21 -61 18 -65 17C-60 10 -60 0 -57 -12L-54 -49C-53 -53 -49 -54 -46 -51L-32"
        " -32C-23 -36 -13 -38 -3 -38Z"
    )


def background():
    """Portraits of cats, hamsters and dishes, for lists and rewards."""
    o = {
        f"chara_{i}_1": Picture(140, 140, f'<g transform="scale({C.SIZE})">{C.cat(C.FRAMES[0], coat)}</g>')
        for i, coat in enumerate(C.COATS, 1)
    }
    o |= {f"peek_{i}": peek(coat) for i, coat in enumerate(C.COATS, 1)}
    dishes = items.DISHES | season.DISHES
    return o | hamster.portraits() | {f"type_food_{n}": centred(56, draw(), 1.12) for n, draw in dishes.items()}
