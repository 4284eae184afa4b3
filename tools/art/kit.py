"""The kit's pictures: every window and screen is put together from these.

A picture with borders keeps its corners when it stretches. The outline lies inside the picture's box."""
from .draw import CARD, INK, LINE, PAINT, PAPER, SAND, Picture, centred, fill, place, rect, solid
from .icons import ICONS, SIGNS, crown, hand, paw


def pill(colour, pressed=False, h=54):
    """A button: 54 high with its outline and 4 of shadow. All of it is border, so a smaller one keeps its form."""
    f, l, d, _ = PAINT[colour]
    w, x, y, r = 78, 3, 3, h - 10  # r: height of the coloured part
    o = rect(0, 5, w, h - 5, 99, INK, 'opacity=".14"') if not pressed else ""
    if pressed:
        o += rect(0, 3, w, h - 7, 99, INK) + rect(x, 6, w - 6, r - 3, 99, d) + rect(x, 8, w - 6, r - 5, 99, f)
    else:
        o += (
            rect(0, 0, w, h - 4, 99, INK)
            + rect(x, y, w - 6, r, 99, d)
            + rect(x, y, w - 6, r - 5, 99, f)
            + rect(x + r * 0.2, y + 3.5, w - 6 - r * 0.4, (r - 5) * 0.38, 99, l)
        )
    return Picture(w, h, o, (30, 27, 30, 26))


def disc(colour, sign="", pressed=False):
    """A round button, 44 x 44."""
    f, l, d, _ = PAINT[colour]
    o = f'<circle cx="22" cy="22" r="21" fill="{INK}"/><circle cx="22" cy="22" r="18" fill="{d}"/>'
    o += (
        f'<ellipse cx="22" cy="23" rx="18" ry="16.5" fill="{f}"/>'
        if pressed
        else f'<ellipse cx="22" cy="20.4" rx="18" ry="16.4" fill="{f}"/>'
        + fill("M8 15 C13 4.5 31 4.5 36 15 C30 11 14 11 8 15Z", l)
    )
    return Picture(44, 44, o + place(SIGNS[sign]() if sign else "", 22, 22 if pressed else 20.5, 1.12))


def tile(colour, pressed=False):
    """A large button for a picture with a word below, as in the home screen's footer."""
    f, l, d, _ = PAINT[colour]
    top = 3 if pressed else 0
    o = (
        rect(0, top, 76, 76 - top, 19, INK)
        + rect(3, 3 + top, 70, 70 - top, 16, d)
        + rect(3, (5 if pressed else 3) + top, 70, 65 - top, 16, f)
    )
    return Picture(76, 76, o + ("" if pressed else rect(10, 7, 56, 14, 8, l, 'opacity=".8"')), (24, 24, 24, 26))


def plate(colour):
    """A round plate for a number that must not be missed, as for the moves that are left. 88 x 92."""
    f, l, d, _ = PAINT[colour]
    return Picture(
        88,
        92,
        f'<circle cx="44" cy="50" r="41" fill="{INK}" opacity=".16"/><circle cx="44" cy="44" r="42" fill="{INK}"/>'
        f'<circle cx="44" cy="44" r="39" fill="{d}"/><ellipse cx="44" cy="42" rx="39" ry="37" fill="{f}"/>'
        + fill("M15 27C23 9 65 9 73 27C63 21 25 21 15 27Z", l),
    )


def clock_ring():
    """Runs round a plate while time passes."""
    return Picture(80, 80, '<circle cx="40" cy="40" r="35.5" fill="none" stroke="#ffe08f" stroke-width="6"/>')


def window():
    o = (
        rect(0, 8, 96, 92, 29, INK, 'opacity=".2"')
        + rect(0, 0, 96, 94, 29, INK)
        + rect(3, 3, 90, 88, 26, SAND)
        + rect(3, 3, 90, 81, 26, PAPER)
    )
    return Picture(96, 100, o, (34, 42, 34, 34))


def card(colour=CARD, edge=LINE, r=17):
    return Picture(48, 48, rect(1, 1, 46, 46, r, colour, f'stroke="{edge}" stroke-width="2"'), (20, 20, 20, 20))


def row(colour="#fff", lip=LINE):
    return Picture(
        48,
        51,
        rect(1, 4, 46, 46, 16, lip) + rect(1, 1, 46, 46, 16, colour, f'stroke="{LINE}" stroke-width="2"'),
        (19, 22, 19, 19),
    )


def ribbon(colour, w):
    """Somebody's ears show behind it. The stitches are cut for this width: take the nearest of the three."""
    f, l, d, e = PAINT[colour]
    h, x, y, cx = 42, 30, 3, w / 2 + 30

    def tail(s):
        return (
            f"M{cx+s*(w/2-14)} {y+10} L{cx+s*(w/2+24)} {y+10} L{cx+s*(w/2+13)} {y+29} L{cx+s*(w/2+24)} {y+h+6} "
            f"L{cx+s*(w/2-14)} {y+h+6}Z"
        )

    o = "".join(
        f'<path d="{tail(s)}" fill="{d}" stroke="{INK}" stroke-width="6" stroke-linejoin="round"/>' + fill(tail(s), d)
        for s in (-1, 1)
    )
    o += "".join(fill(f"M{cx+s*(w/2-14)} {y+h} L{cx+s*w/2} {y+h} L{cx+s*(w/2-14)} {y+h+6}Z", e) for s in (-1, 1))
    o += (
        rect(x - 3, y - 3, w + 6, h + 6, 10, INK)
        + rect(x, y, w, h, 7, f)
        + rect(x, y + h - 5, w, 5, 3, d, 'opacity=".6"')
    )
    o += (
        f'<path d="M{x+9} {y+6} L{x+w-9} {y+6} M{x+9} {y+h-9} L{x+w-9} {y+h-9}" stroke="#fff" stroke-width="1.8" '
        'stroke-dasharray="7 5" stroke-linecap="round" opacity=".75"/>'
    )
    return Picture(w + 60, 56, o, (52, 26, 52, 26))


def ears(coat="tabby"):
    fur = {"tabby": "#f3ad63", "soot": "#6d5e68", "snow": "#fffaf1", "smoke": "#a9acb8"}[coat]

    def ear(x, a):
        return (
            f'<g transform="translate({x} 33) rotate({a})">'
            + solid(
                "M-19 14 C-20 -4 -15 -20 -5 -27 C-2 -29 2 -28.5 5 -26 C13 -18 19 -4 20 14Z",
                fur,
                fill("M-10 14 C-11 0 -7 -12 -1 -18 C6 -11 11 0 12 14Z", "#f79c8f"),
                3,
            )
            + "</g>"
        )

    return Picture(132, 40, ear(22, -16) + ear(110, 16))


def tab(on):
    up, f = (0, CARD) if on else (6, "#f3d6a8")
    a, w, h = 1.5, 61, 46
    d = (
        f"M{a} {h+4} L{a} {up+15.5} C{a} {up+5.5} {a+4} {up+1.5} {a+14} {up+1.5} L{a+w-14} {up+1.5} C{a+w-4}"
        f" {up+1.5} {a+w} {up+5.5} {a+w} {up+15.5} L{a+w} {h+4}Z"
    )
    return Picture(
        64,
        h,
        f'<path d="{d}" fill="{f}" stroke="{INK}" stroke-width="3"/>'
        + (rect(a + 12, up + 6, w - 24, 5, 3, "#ff8f7a") if on else ""),
        (20, 4, 20, 24),
    )


def tag(colour):
    """A price tag: the string's hole at the left, then room for a coin and a number."""
    x, y, w = 4.5, 3, 72
    d = (
        f"M{x+13} {y} L{x+w-5} {y} C{x+w} {y} {x+w} {y} {x+w} {y+5} L{x+w} {y+25} C{x+w} {y+30} {x+w} {y+30} {x+w-5}"
        f" {y+30} L{x+13} {y+30} "
        f"C{x+10} {y+30} {x+9} {y+29} {x+7} {y+26} L{x} {y+18} C{x-1.5} {y+16} {x-1.5} {y+14} {x} {y+12} L{x+7}"
        f" {y+4} C{x+9} {y+1} {x+10} {y} {x+13} {y}Z"
    )
    o = (
        f'<path d="{d}" fill="{INK}" stroke="{INK}" stroke-width="6" stroke-linejoin="round"/>'
        + fill(d, colour)
        + f'<circle cx="{x+9}" cy="{y+15}" r="3.2" fill="{INK}"/>'
    )
    return Picture(80, 36, o, (26, 17, 12, 17))


def badge():
    return Picture(
        28,
        28,
        f'<circle cx="14" cy="14" r="13.6" fill="{INK}"/><circle cx="14" cy="14" r="11" fill="#ff5f5a"/>'
        + fill("M6 10 C9 3.5 19 3.5 22 10 C18 7.5 10 7.5 6 10Z", "#ff9a92"),
        (13, 13, 13, 13),
    )


def meter_back(h=24):
    return Picture(
        48,
        h,
        rect(0, 0, 48, h, 99, INK)
        + rect(3, 3, 42, h - 6, 99, "#e9d6b8")
        + rect(3, 3, 42, (h - 6) * 0.4, 99, "#cdb48f", 'opacity=".5"'),
        (12, 12, 12, 11),
    )


def meter_fill(colour, h=18):
    """What fills a meter: 6 narrower and lower than its back."""
    f, l, d, _ = PAINT[colour]
    return Picture(
        42, h, rect(0, 0, 42, h, 99, d) + rect(0, 0, 42, h - 3, 99, f) + rect(7, 3, 28, h * 0.24, 99, l), (12, 9, 12, 8)
    )


def counter():
    return Picture(64, 34, rect(0, 0, 64, 34, 99, INK) + rect(3, 3, 58, 28, 99, CARD), (17, 17, 17, 16))


def note():
    return Picture(36, 20, rect(0, 0, 36, 20, 10, INK) + rect(2, 2, 32, 16, 8, CARD), (10, 10, 10, 9))


def bubble(tail=True):
    x, y, w, h, r = 3, 3, 84, 48, 18
    b, tx = y + h, x + 26
    tip = (
        f"L{tx+14} {b} C{tx+10} {b+6} {tx+2} {b+12} {tx-8} {b+15} C{tx-3} {b+9} {tx-3} {b+5} {tx-4} {b} "
        if tail
        else ""
    )
    d = (
        f"M{x+r} {y} L{x+w-r} {y} C{x+w-4} {y} {x+w} {y+4} {x+w} {y+r} L{x+w} {b-r} C{x+w} {b-4} {x+w-4} {b} {x+w-r}"
        f" {b} {tip}L{x+r} {b} "
        f"C{x+4} {b} {x} {b-4} {x} {b-r} L{x} {y+r} C{x} {y+4} {x+4} {y} {x+r} {y}Z"
    )
    o = f'<path d="{d}" fill="#fff" stroke="{INK}" stroke-width="6" stroke-linejoin="round"/>' + fill(d, "#fffdf8")
    return Picture(90, 69 if tail else 54, o, (46 if tail else 22, 37 if tail else 22, 22, 22))


def toggle(on):
    f, l, d, _ = PAINT["mint" if on else "grey"]
    x = 46 if on else 20
    return Picture(
        66,
        40,
        rect(0, 3, 66, 34, 99, INK)
        + rect(3, 6, 60, 28, 99, d)
        + rect(3, 9, 60, 25, 99, f)
        + f'<circle cx="{x}" cy="20" r="19" fill="{INK}"/><circle cx="{x}" cy="20" r="16" fill="#e3c9a0"/><circle'
        f' cx="{x}" cy="18.5" r="14.5" fill="#fffaf0"/>'
        + (place(paw("#7fd1a6"), x, 17.5, 0.9) if on else place(paw("#d5c8b5"), x, 17.5, 0.9)),
    )


def knob():
    return Picture(
        40,
        40,
        f'<circle cx="20" cy="20" r="19" fill="{INK}"/><circle cx="20" cy="20" r="16" fill="#e0a22e"/>'
        '<circle cx="20" cy="18.5" r="14.5" fill="#ffcf5c"/>'
        + place(paw("#fff6d8"), 20, 17.5, 1.05),
    )


def field():
    return Picture(
        48,
        40,
        rect(0, 0, 48, 40, 14, INK)
        + rect(2.5, 2.5, 43, 35, 11.5, "#f4ebdc")
        + rect(2.5, 6, 43, 31.5, 11.5, "#fff"),
        (16, 16, 16, 18),
    )


def bar():
    """The panel along the lower edge of a screen: its sides and its foot lie outside the screen."""
    return Picture(
        60,
        60,
        (
            f'<path d="M1.5 70 L1.5 24 C1.5 8 8 1.5 24 1.5 L36 1.5 C52 1.5 58.5 8 58.5 24 L58.5 70Z" fill="{PAPER}"'
            f' stroke="{INK}" stroke-width="3"/>'
        ),
        (26, 10, 26, 26),
    )


def check(on):
    o = (
        rect(0, 0, 34, 34, 10, INK)
        + rect(3, 3, 28, 28, 7, "#4fa97c" if on else "#e3c9a0")
        + rect(3, 3, 28, 25, 7, "#7fd1a6" if on else "#fffaf0")
    )
    return Picture(34, 34, o + (place(SIGNS["check"](), 17, 16, 1.15) if on else ""))


def soft(colour, w, h, strength=1):
    """A blurred spot: a shadow on the ground, a glow behind a prize."""
    stops = "".join(
        f'<stop offset="{t}" stop-color="{colour}" stop-opacity="{strength*(1-t)**2*(1+2*t):.3f}"/>'
        for t in (0, 0.15, 0.3, 0.45, 0.6, 0.75, 0.9, 1)
    )
    return Picture(
        w,
        h,
        (
            f'<radialGradient id="s">{stops}</radialGradient><ellipse cx="{w/2}" cy="{h/2}" rx="{w/2}" ry="{h/2}"'
            ' fill="url(#s)"/>'
        ),
    )


def loading():
    """A ball of yarn to be turned while the game waits."""
    from .blocks import toy

    return centred(56, toy("yarn"))


def pictures():
    o = {}
    for c in PAINT:
        o[f"button_{c}"], o[f"button_{c}_pressed"] = pill(c), pill(c, True)
        o[f"round_{c}"], o[f"round_{c}_pressed"] = disc(c), disc(c, pressed=True)
        o[f"tile_{c}"], o[f"tile_{c}_pressed"] = tile(c), tile(c, True)
        if c not in ("cream", "grey"):
            o[f"plate_{c}"] = plate(c)
            o[f"meter_{c}"] = meter_fill(c)
            for size, w in (("small", 150), ("", 222), ("wide", 306)):
                o[f"ribbon_{c}" + (f"_{size}" if size else "")] = ribbon(c, w)
    for n, c, s in (
        ("close", "coral", "cross"),
        ("plus", "mint", "add"),
        ("minus", "mint", "less"),
        ("pause", "sky", "pause"),
        ("back", "sky", "left"),
        ("next", "sky", "right"),
        ("done", "mint", "check"),
        ("again", "sun", "again"),
        ("search", "sky", "search"),
        ("menu", "sun", "list"),
    ):
        o[n], o[f"{n}_pressed"], o[f"{n}_grey"] = disc(c, s), disc(c, s, True), disc("grey", s)
    o |= {
        "clock_ring": clock_ring(),
        "window": window(),
        "card": card(),
        "card_sand": card("#f6e3c3"),
        "card_mint": card("#d8f1e4", "#b9e0cb"),
        "card_coral": card("#ffe0d8", "#f6c4b8"),
        "card_sky": card("#dff1fb", "#bddff0"),
        "card_sun": card("#fff0c9", "#f0d79a"),
        "row": row(),
        "row_sun": row("#fff3cf", "#eccf8a"),
        "row_grey": row("#f1ebe2", "#d8cdbd"),
        "ears": ears(),
        "ears_soot": ears("soot"),
        "ears_snow": ears("snow"),
        "ears_smoke": ears("smoke"),
        "tab_on": tab(True),
        "tab_off": tab(False),
        "tag": tag("#ffe08f"),
        "tag_grey": tag("#ddd4c8"),
        "badge": badge(),
        "meter_back": meter_back(),
        "counter": counter(),
        "note": note(),
        "bubble": bubble(),
        "bubble_plain": bubble(False),
        "toggle_on": toggle(True),
        "toggle_off": toggle(False),
        "check_on": check(True),
        "check_off": check(False),
        "slider_knob": knob(),
        "field": field(),
        "bar": bar(),
        "shadow": soft(INK, 80, 34, 0.3),
        "glow": soft("#fff6c8", 160, 160),
        "loading": loading(),
        "white": Picture(8, 8, rect(0, 0, 8, 8, 0, "#fff"), (2, 2, 2, 2)),
        "hand": centred(54, hand()),
        "crown": centred((66, 50), crown()),
    }
    o |= {"bt_1": o["button_coral"], "bt_2": o["button_sun"], "bt_3": o["button_grey"]}
    o |= {"frame_3": o["card"], "frame_10": o["card_sun"]}  # a cat that may be chosen, and one that is
    o |= {n: centred(40, draw(), 0.96) for n, draw in ICONS.items()}
    return o | {f"sign_{n}": centred(24, draw()) for n, draw in SIGNS.items()}
