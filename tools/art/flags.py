"""Flags of the countries that players come from, named by their code. Simplified: they are 26 x 18 units small."""
from .draw import INK, centred, fill, line, place, rect
from .icons import STAR, paw

RED, BLUE, SUN, GREEN, WHITE, DARK = "#ef6a5f", "#5b86d6", "#ffcf5c", "#5fb88a", "#ffffff", "#4a4048"
ACROSS = {  # stripes from above
    "DE": (DARK, RED, SUN),
    "RU": (WHITE, BLUE, RED),
    "NL": (RED, WHITE, BLUE),
    "AT": (RED, WHITE, RED),
    "PL": (WHITE, RED),
    "ID": (RED, WHITE),
    "UA": (BLUE, SUN),
    "HU": (RED, WHITE, GREEN),
    "TH": (RED, WHITE, BLUE, BLUE, WHITE, RED),
    "ES": (RED, SUN, SUN, RED),
    "IN": ("#ff9f5c", WHITE, GREEN),
    "AR": ("#8fcaee", WHITE, "#8fcaee"),
    "CO": (SUN, SUN, BLUE, RED),
}
DOWN = {  # stripes from the left
    "FR": (BLUE, WHITE, RED),
    "IT": (GREEN, WHITE, RED),
    "BE": (DARK, SUN, RED),
    "IE": (GREEN, WHITE, "#ff9f5c"),
    "PT": (GREEN, GREEN, RED, RED, RED),
    "PE": (RED, WHITE, RED),
    "RO": (BLUE, SUN, RED),
}
CROSSES = {"SE": (BLUE, SUN), "DK": (RED, WHITE), "FI": (WHITE, BLUE), "NO": (RED, BLUE)}


def star(x, y, k, colour=SUN):
    return place(fill(STAR, colour), x, y, k)


def disc(x, y, r, colour):
    return f'<circle cx="{x}" cy="{y}" r="{r}" fill="{colour}"/>'


def union(k=1):
    """The crosses of GB, in its corner elsewhere."""
    o = (
        rect(-13, -9, 26, 18, 0, BLUE)
        + line("M-13 -9L13 9M-13 9L13 -9", WHITE, 4)
        + line("M-13 -9L13 9M-13 9L13 -9", RED, 1.4)
    )
    return place(o + line("M0 -9V9M-13 0H13", WHITE, 6) + line("M0 -9V9M-13 0H13", RED, 3.4), 0, 0, k)


def field(colour):
    return rect(-13, -9, 26, 18, 0, colour)


def moon(x, y, ground, colour=WHITE):
    return disc(x, y, 3.2, colour) + disc(x + 1.3, y, 2.6, ground)


SINGLE = {
    "JP": lambda: field(WHITE) + disc(0, 0, 5.2, RED),
    "CN": (
        lambda: field(RED)
        + star(-7, -3, 0.26)
        + "".join(star(x, y, 0.09) for x, y in ((-1, -7), (1.5, -4.5), (1.5, -1.5), (-1, 1)))
    ),
    "TW": lambda: field(RED) + rect(-13, -9, 13, 9, 0, BLUE) + disc(-6.5, -4.5, 2.6, WHITE),
    "HK": lambda: field(RED) + star(0, 0, 0.34, WHITE),
    "KR": (
        lambda: field(WHITE)
        + disc(0, 0, 5, BLUE)
        + '<path d="M-5 0a5 5 0 0 1 10 0Z" fill="#ef6a5f"/>'
        + line("M-10 -6l2 3M10 -6l-2 3M-10 6l2 -3M10 6l-2 -3", DARK, 1.6)
    ),
    "US": (
        lambda: field(WHITE)
        + "".join(rect(-13, y, 26, 2.6, 0, RED) for y in (-9, -3.8, 1.4, 6.6))
        + rect(-13, -9, 12, 10.4, 0, BLUE)
        + star(-7, -4, 0.24, WHITE)
    ),
    "CH": lambda: field(RED) + line("M0 -4.5V4.5M-4.5 0H4.5", WHITE, 3.4),
    "GB": union,
    "AU": lambda: field(BLUE) + place(union(0.5), -6.5, -4.5) + star(6, 1, 0.22, WHITE),
    "NZ": lambda: field(BLUE) + place(union(0.5), -6.5, -4.5) + star(6, -3, 0.14, RED) + star(7, 4, 0.14, RED),
    "CA": lambda: field(WHITE) + rect(-13, -9, 6, 18, 0, RED) + rect(7, -9, 6, 18, 0, RED) + star(0, 0, 0.36, RED),
    "BR": lambda: field(GREEN) + fill("M0 -7L11 0L0 7L-11 0Z", SUN) + disc(0, 0, 3.6, BLUE),
    "VN": lambda: field(RED) + star(0, 0, 0.42),
    "TR": lambda: field(RED) + disc(-2, 0, 5, WHITE) + disc(-0.6, 0, 4, RED) + star(5, 0, 0.16, WHITE),
    "PH": (
        lambda: rect(-13, -9, 26, 9, 0, BLUE)
        + rect(-13, 0, 26, 9, 0, RED)
        + fill("M-13 -9L0 0L-13 9Z", WHITE)
        + star(-9, 0, 0.15)
    ),
    "CL": (
        lambda: rect(-13, -9, 26, 9, 0, WHITE)
        + rect(-13, 0, 26, 9, 0, RED)
        + rect(-13, -9, 9, 9, 0, BLUE)
        + star(-8.5, -4.5, 0.18, WHITE)
    ),
    "MX": lambda: stripes((GREEN, WHITE, RED), True) + disc(0, 0, 2.6, "#b98350"),
    "SG": lambda: rect(-13, -9, 26, 9, 0, RED) + rect(-13, 0, 26, 9, 0, WHITE) + moon(-7, -4.5, RED),
    "MY": lambda: stripes((RED, WHITE) * 3, False) + rect(-13, -9, 12, 9, 0, BLUE) + moon(-7, -4.5, BLUE, SUN),
    "none": lambda: field("#a9dcc0") + place(paw(WHITE), 0, 0, 0.9),  # for all others
}


def stripes(colours, down):
    n = len(colours)
    return "".join(
        (
            rect(-13 + i * 26 / n, -9, 26 / n + 0.2, 18, 0, c)
            if down
            else rect(-13, -9 + i * 18 / n, 26, 18 / n + 0.2, 0, c)
        )
        for i, c in enumerate(colours)
    )


def cross(ground, colour):
    return field(ground) + line("M-4 -9V9M-13 0H13", colour, 4)


def flag(inside):
    return centred(
        (32, 24),
        (
            '<clipPath id="f"><rect x="-13" y="-9" width="26" height="18" rx="5"/></clipPath><rect x="-15.2" y="-11.2"'
            f' width="30.4" height="22.4" rx="7" fill="{INK}"/><g clip-path="url(#f)">{inside}</g>'
        ),
    )


def pictures():
    o = {code: stripes(colours, False) for code, colours in ACROSS.items()}
    o |= {code: stripes(colours, True) for code, colours in DOWN.items()}
    o |= {code: cross(*colours) for code, colours in CROSSES.items()}
    o |= {code: draw() for code, draw in SINGLE.items()}
    return {code: flag(o[code]) for code in sorted(o)}
