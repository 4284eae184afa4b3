"""Pictures that bring news: messages, the rules of an event, the gifts' banner, and the game's own adverts with their films."""
from . import cat as C, icons, season
from .blocks import COLOURS, toy
from .draw import INK, Picture, centred, fill, line, oval, place, rect, solid, spark
from .help import also, kitten, page, wide
from .icons import HEART, catface
from .items import DISHES
from .facilities import stall
from .plaza import helmet
from .room import garden
from .screens import cat, cloud, fence, head, house, paws, parcel, tree

W, H = 400, 220


def framed(body, w=W, h=H):
    return Picture(
        w,
        h,
        f'<clipPath id="n"><rect x="2" y="2" width="{w-4}" height="{h-4}" rx="20"/></clipPath><g'
        f' clip-path="url(#n)">{body}</g>'
        + rect(2, 2, w - 4, h - 4, 20, "none", f'stroke="{INK}" stroke-width="3.4"'),
    )


def room(wall="#dff0dc", stripe="#eaf6e6", floor="#f9e6c6", w=W, h=H):
    y = h * 0.66
    return (
        rect(0, 0, w, h, 0, wall)
        + "".join(rect(x, 0, 22, h, 0, stripe) for x in range(0, w, 44))
        + rect(0, y, w, h - y, 0, floor)
        + rect(0, y, w, 8, 0, "#fffaf0")
        + "".join(line(f"M0 {y+k}H{w}", "#ecce9f", 2) for k in (28, 56))
    )


# ---- messages ----
def newspaper():
    """For all that has no picture of its own: somebody reads the paper."""
    lines = "".join(line(f"M{x} {y}h{w}", "#cbb89c", 3) for x, w in ((-58, 46), (12, 46)) for y in (10, 20, 30, 40))
    paper = solid(
        "M-68 -34C-40 -42 -16 -40 0 -32C16 -40 40 -42 68 -34V50C40 42 16 44 0 52C-16 44 -40 42 -68 50Z",
        "#fffaf0",
        line("M0 -34V54", "#e7d6b8", 3)
        + rect(-58, -24, 46, 24, 4, "#ffd9d2")
        + place(fill(HEART, "#ff7f76"), -35, -12, 0.6)
        + rect(12, -24, 46, 7, 3, "#8a6f5c")
        + rect(12, -12, 30, 7, 3, "#8a6f5c")
        + lines,
        3.4,
        shade=0.15,
    )
    o = room("#d9ecf8", "#e6f3fb") + head("look-a", "marmalade", 200, 92, 0.86)
    return framed(o + place(paper, 200, 154, 1.15) + paws("marmalade", 200, 160, 78, 1.1))


def opening():
    """Everybody is glad that somebody came."""
    o = garden(W, H, 110) + cloud(70, 40, 0.9) + cloud(330, 54, 0.7) + tree(28, 150, 0.7) + tree(372, 148, 0.8)
    o += place(house(), 200, 156, 0.36) + fence(168, 0, 120) + fence(168, 280, W)
    for pose, coat, x, flip in (
        ("purr-a", "calico", 80, False),
        ("stand", "tabby", 146, False),
        ("purr-a", "smoke", 256, True),
        ("play-a", "plain", 326, True),
    ):
        o += cat(pose, coat, x, 208, 0.5, flip)
    return framed(o + "".join(spark(x, y, 1.2, "#fff6c8") for x, y in ((120, 60), (286, 40), (250, 84))))


def new_things():
    """Something new has come."""
    o = room() + oval(200, 186, 130, 20, "#ffcfc4") + oval(200, 184, 112, 15, "#ffe6df")
    o += (
        place(parcel("#8fcaee"), 150, 152, 2.5)
        + place(parcel(), 232, 158, 2.1, 4)
        + place(parcel("#ffcf5c"), 186, 104, 1.5, -6)
    )
    o += cat("look-a", "tuxedo", 80, 200, 0.62, True) + cat("play-a", "peach", 326, 202, 0.58)
    return framed(o + "".join(spark(x, y, k, "#fff") for x, y, k in ((120, 60, 1.6), (262, 78, 1.3), (226, 50, 0.9))))


def at_work():
    """The game is being mended; helmets are a duty."""
    o = room("#fff0c9", "#fff6de") + cat("stand", "gingercap", 116, 206, 0.74, True) + place(helmet(), 136, 95, 1.06, 8)
    o += cat("purr-a", "latte", 300, 206, 0.72) + place(helmet(), 280, 96, 1.04, -6)
    wrench = "M-6 -46C-20 -42 -22 -24 -10 -18L-8 30C-8 40 8 40 8 30L10 -18C22 -24 20 -42 6 -46L6 -32L-6 -32Z"
    return framed(o + place(solid(wrench, "#c9d6de", "", 3.4, shade=0.3, shadecolour="#7d97a8"), 208, 150, 1.05, 24))


# ---- an event's rules: flowers, a dish, whom it is for ----
def rules():
    """Three pages. A dish of the season is cooked, visitors like it, and each one counts."""
    star, heart = wide(season.FLOWERS[41](), 44), wide(season.FLOWERS[42](), 44)
    dish, pan = wide(season.dumplings(), 44), wide(place(DISHES[33](), 0, 0), 44)
    gift = icons.gift()
    return (
        page(
            [(icons.garden(), 1.9), (also(star, heart, 30, 6, 0.9), 1.6)],
            [(also(star, heart, 30, 6, 0.9), 1.4), (icons.clock(), 1.6), (dish, 1.9)],
            [(dish, 1.9), (gift, 1.9)],
        ),
        page(
            [(kitten("look-a", "snow"), 0.85), (also(icons.talk(), dish, 24, -16, 0.7), 1.7)],
            [(dish, 1.8), (kitten("eat-b", "snow"), 0.85)],
            [(kitten("purr-a", "snow"), 0.85), (also(icons.star(), icons.star(), 28, 0, 0.9), 1.5)],
        ),
        page(
            [(icons.gift(), 1.8), (also(star, heart, 30, 6, 0.9), 1.6), (dish, 1.8)],
            [(also(dish, dish, 30, -10, 0.9), 1.5), (gift, 1.8), (pan, 1.6)],
            [(also(icons.friends(), icons.star(), 26, -18, 0.7), 2), (icons.crown(), 1.7)],
        ),
    )


# ---- gifts for a day of the cats ----
def banner():
    """Three cats over a ribbon stand in for a headline."""
    ribbon = "M-150 -16L-128 -20C-50 -8 50 -8 128 -20L150 -16L140 4L152 24C60 40 -60 40 -152 24L-140 4Z"
    o = "".join(
        place(catface(c), x, y, 2.1, a)
        for c, x, y, a in (("tabby", 84, 46, -8), ("snow", 170, 42, 0), ("tuxedo", 256, 46, 8))
    )
    o += place(
        solid(
            ribbon,
            "#ff8f7a",
            line("M-134 -8C-50 4 50 4 134 -8M-136 20C-50 32 50 32 136 20", "#ffc9b8", 2.4),
            3.4,
            shade=0.3,
            shadecolour="#b0463a",
            box=170,
        ),
        170,
        78,
    )
    return Picture(
        340,
        118,
        o + "".join(place(icons.heart(), x, y, k) for x, y, k in ((110, 84, 0.8), (170, 89, 1), (230, 84, 0.8))),
    )


# ---- adverts: what cats would buy ----
def tea(n):
    o = room("#e8ddfb", "#f1eafd", "#f7dfb6", 376, 214)
    o += place(
        solid(
            "M-40 -6H40L34 30C33 36 28 38 22 38H-22C-28 38 -33 36 -34 30Z",
            "#8fcaee",
            place(fill(HEART, "#fff"), 0, 16, 0.9),
            3.4,
            shade=0.3,
        ),
        188,
        148,
        1.1,
    )
    o += (
        place(solid("M38 2C58 0 58 26 34 24L36 16C46 18 46 8 37 10Z", "#8fcaee", "", 3.2), 188, 148, 1.1)
        + oval(188, 140, 40, 8, INK)
        + oval(188, 140, 36, 5.6, "#d99a5c")
    )
    for x, k in ((170, 1), (190, -1), (208, 1)):
        s = k * (1 if n == 1 else -1)
        o += line(f"M{x} 124C{x-8*s} 112 {x+8*s} 104 {x} 90", "#fff", 5, 0.85)
    return framed(
        o
        + cat(("sleep-a", "sleep-b")[n - 1], "marmalade", 84, 196, 0.7)
        + cat(("purr-a", "purr-b")[n - 1], "calico", 298, 196, 0.66),
        376,
        214,
    )


def yarn(n):
    o = room("#ffe0d8", "#ffebe5", "#f9e6c6", 376, 214)
    spots = ((210, 172, 1.4), (262, 168, 1.1), (236, 132, 1.2), (310, 178, 0.9))
    o += "".join(
        place(
            toy("yarn").replace("#ff8473", c).replace("#e4594f", d).replace("#ffb9aa", l),
            x,
            y,
            k,
            30 * n * (i % 2 * 2 - 1),
        )
        for i, ((x, y, k), (c, l, d, _)) in enumerate(zip(spots, COLOURS.values()))
    )
    return framed(o + cat(("play-a", "play-b")[n - 1], "tuxedo", 104, 196, 0.86, True), 376, 214)


def bakery(n):
    o = garden(376, 214, 90) + tree(30, 130, 0.7) + tree(350, 126, 0.6)
    o += place(stall(), 250, 176, 0.9)
    return framed(o + cat(("run-a", "run-b")[n - 1], "plain", 96 if n == 1 else 112, 200, 0.74, True), 376, 214)


ADVERTS = {"tea": (tea, "marmalade"), "yarn": (yarn, "tuxedo"), "bakery": (bakery, "plain")}


def actors():
    """Cats that act in adverts, two pictures each."""
    parts = (("tabby", "play"), ("snow", "purr"), ("calico", "eat"), ("soot", "run"), ("peach", "knead"))
    return {
        f"ad_cat{i}_{4 + k}": Picture(140, 140, f'<g transform="scale(.7)">{C.cat(f"{pose}-{end}", coat)}</g>')
        for i, (coat, pose) in enumerate(parts, 1)
        for k, end in enumerate("ab")
    }


def pictures():
    o = {f"news_{i}": draw() for i, draw in enumerate((newspaper, opening, new_things, at_work))}
    o |= {f"event_{language}_1_{i}": p for i, p in enumerate(rules(), 1) for language in ("jp", "en")}
    for name, (film, coat) in ADVERTS.items():
        o |= {f"Sprite/Advert/{name}_{n}": film(n) for n in (1, 2)}
        o[f"Sprite/Advert/{name}_icon"] = centred(
            72,
            rect(-34, -34, 68, 68, 18, "#ffe0d8", f'stroke="{INK}" stroke-width="3"') + place(catface(coat), 0, 0, 1.4),
        )
    return o | {"cat_bonus_tx": banner()}
