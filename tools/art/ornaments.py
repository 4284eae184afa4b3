"""What the later series hang on their toys and set on their tables. Each is about 40 units high, round (0,0)."""
from .draw import INK, fill, line, oval, place, solid
from .icons import STAR, paw

W = 2.8


def bee():
    wings = solid(["M0 -8C-16 -26 -20 -6 -4 -6Z", "M4 -8C8 -28 24 -14 8 -6Z"], "#eef8fd", "", W, shade=0)
    return wings + solid("M-17 2C-17 -11 17 -11 18 2C17 14 -17 14 -17 2Z", "#ffd75e", line("M-1 -11L-1 14M9 -10L9 13", INK, 4.4) + f'<circle cx="-10" cy="0" r="2" fill="{INK}"/>', W, shade=0.3)


def branch():
    flower = "".join(f'<path transform="rotate({a})" d="M0 0C-8 -4 -8 -10 -3 -12L0 -9L3 -12C8 -10 8 -4 0 0Z"/>' for a in range(0, 360, 72))
    one = f'<g fill="{INK}" stroke="{INK}" stroke-width="5" stroke-linejoin="round">{flower}</g><g fill="#ffd3e0">{flower}</g><circle r="2.600" fill="#f08aaa"/>'
    return place(one, -8, -6, 0.86) + place(one, 9, -1, 0.8, 20) + place(one, -2, 11, 0.8, 40)


def mushroom():
    dots = oval(-9, -7, 4, 3.4, "#fff6e3") + oval(5, -11, 4.4, 3.4, "#fff6e3") + oval(13, -3, 3, 2.6, "#fff6e3")
    return solid("M-7 -2L7 -2L9 14C8 19 -8 19 -9 14Z", "#fff3df", line("M-4 7L-3 8M4 7L3 8M-1 10L1 10", INK, 1.8), W, shade=0.25) + solid("M-20 0C-22 -24 22 -24 20 0C12 5 -12 5 -20 0Z", "#e8705e", dots, W, shade=0.35)


def crab():
    legs = line("M-14 6L-22 13M-12 10L-17 18M14 6L22 13M12 10L17 18", INK, 5.4) + line("M-14 6L-22 13M-12 10L-17 18M14 6L22 13M12 10L17 18", "#ff8f7a", 1.8)
    claws = solid(["M-15 -4C-28 -6 -26 -20 -17 -19L-18 -12L-12 -16C-8 -10 -10 -5 -15 -4Z", "M15 -4C28 -6 26 -20 17 -19L18 -12L12 -16C8 -10 10 -5 15 -4Z"], "#ff9f88", "", W, shade=0.3)
    eyes = f'<circle cx="-5" cy="1" r="2.200" fill="{INK}"/><circle cx="5" cy="1" r="2.200" fill="{INK}"/>' + line("M-3 6C-1 8 1 8 3 6", INK, 1.8)
    return legs + claws + solid("M-16 4C-16 -8 16 -8 16 4C16 14 -16 14 -16 4Z", "#ff8f7a", eyes, W, shade=0.3)


def rocket():
    flame = solid("M-6 12C-8 20 -2 22 0 27C2 22 8 20 6 12Z", "#ffcf5c", "", W, shade=0.2)
    fins = solid(["M-8 2L-17 12L-8 12Z", "M8 2L17 12L8 12Z"], "#ff8f7a", "", W, shade=0.2)
    return flame + fins + solid("M0 -24C12 -12 12 4 9 13L-9 13C-12 4 -12 -12 0 -24Z", "#f4f6fc", fill("M-14 -12L14 -12L14 -26L-14 -26Z", "#8b97d8") + f'<circle cy="-2" r="4.600" fill="#a9dcf3" stroke="{INK}" stroke-width="2"/>', W, shade=0.3)


def mitten():
    return solid("M-12 12L-13 -8C-13 -22 9 -22 9 -8L9 -4C14 -12 22 -6 17 2L10 12Z", "#ff9f98", line("M-12 -6L8 -6M-12 0L8 0", "#fff", 2.6, 0.8) + place(fill(STAR, "#fff"), -2, -12, 0.3), W, shade=0.3) + solid("M-15 10L12 10L12 18L-15 18Z", "#fffaf4", "", W, shade=0.2)


def doughnut():
    sprinkles = "".join(line(f"M{x} {y}l{a} {b}", c, 2.8) for x, y, a, b, c in ((-12, -8, 3, 3, "#ffe27a"), (-2, -14, 4, 0, "#a9dcf3"), (9, -9, 2, 4, "#fff"), (12, 3, -3, 3, "#ffe27a"), (-13, 4, 2, 4, "#fff"), (0, 13, 4, -1, "#a9e8c6")))
    return solid("M0 -20C13 -20 20 -12 20 0C20 12 13 20 0 20C-13 20 -20 12 -20 0C-20 -12 -13 -20 0 -20Z", "#e2b27a", fill("M0 -17C11 -17 17 -10 17 0C18 8 12 11 9 15C4 13 -2 19 -8 15C-13 14 -18 7 -17 0C-17 -10 -11 -17 0 -17Z", "#ff9cb4") + sprinkles, W, shade=0.25) + f'<circle r="6.600" fill="{INK}"/><circle r="4" fill="#f6e2c8"/>'


def lantern():
    ribs = "".join(line(f"M-18 {y}C-8 {y+3} 8 {y+3} 18 {y}", "#c65a3c", 1.8, 0.6) for y in (-8, -2, 4))
    return solid("M-6 -20L6 -20L6 -14L-6 -14Z M-6 12L6 12L6 17L-6 17Z", "#6d5e68", "", W) + solid("M0 -16C14 -16 18 -8 18 -1C18 7 14 14 0 14C-14 14 -18 7 -18 -1C-18 -8 -14 -16 0 -16Z", "#ff8f6a", ribs + place(paw("#fff3c8"), 0, -2, 0.9), W, shade=0.3) + line("M0 18L0 26", "#ffcf5c", 3)


def owl():
    eyes = "".join(f'<circle cx="{x}" cy="-5" r="6.400" fill="#fff6e3"/><circle cx="{x}" cy="-5" r="2.600" fill="{INK}"/>' for x in (-6.4, 6.4))
    glasses = f'<circle cx="-6.400" cy="-5" r="6.400" fill="none" stroke="{INK}" stroke-width="1.800"/><circle cx="6.400" cy="-5" r="6.400" fill="none" stroke="{INK}" stroke-width="1.800"/>'
    return solid("M-15 -20L-8 -15L8 -15L15 -20C18 -4 18 18 0 18C-18 18 -18 -4 -15 -20Z", "#b98a5e", oval(0, 9, 9, 8, "#f3dcb8") + eyes + glasses + fill("M-2.600 -1L2.600 -1L0 4Z", "#ffb84a"), W, shade=0.3)


def ball():
    return solid("M0 -19C12 -19 19 -11 19 0C19 12 12 19 0 19C-12 19 -19 12 -19 0C-19 -11 -12 -19 0 -19Z", "#fff6e3", fill("M0 -20C-10 -10 -10 10 0 20L-24 20L-24 -20Z", "#ff8fae") + fill("M0 -20C10 -10 10 10 0 20L24 20L24 -20Z", "#8fcaee") + place(fill(STAR, "#ffcf5c"), 0, 0, 0.5), W, shade=0.3)


def crown():
    gems = '<circle cx="-10" cy="9" r="2.600" fill="#ff8f7a"/><circle cy="9" r="2.600" fill="#8fcaee"/><circle cx="10" cy="9" r="2.600" fill="#a9dcc0"/>'
    return solid("M-19 14L-21 -10L-10 0L0 -16L10 0L21 -10L19 14Z", "#ffd35e", fill("M-24 4L24 4L24 16L-24 16Z", "#ffe08f") + gems, W, shade=0.35, shadecolour="#b97a1e")


ORNAMENTS = {
    "honey": bee,
    "blossom": branch,
    "forest": mushroom,
    "seaside": crab,
    "starry": rocket,
    "snow": mitten,
    "sweets": doughnut,
    "festival": lantern,
    "library": owl,
    "circus": ball,
    "castle": crown,
}
