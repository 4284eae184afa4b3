"""The sixteen series of furniture: their colours and their signs, in the order of the master table's colours."""
from .draw import fill, line, oval, place
from .icons import HEART, STAR

#                 face       light      deep       line
SERIES = {
    "mint": ("#93d8b8", "#d3f3e3", "#57ad85", "#37805c"),
    "strawberry": ("#ff9f98", "#ffd9d2", "#dd6a60", "#a8443c"),
    "sky": ("#8fcaee", "#d4ecfa", "#4f93c4", "#2d6f9c"),
    "lemon": ("#ffd15c", "#fff1bd", "#dfa032", "#9c6412"),
    "lavender": ("#bda4ea", "#e8ddfb", "#8767c4", "#5a3f92"),
    "honey": ("#f2b35a", "#ffe2ae", "#c9812c", "#8f5612"),
    "blossom": ("#f8b4cc", "#fde2ec", "#d67a9c", "#a04a6c"),
    "forest": ("#8fbf7f", "#d8ebcb", "#5c9150", "#3c6a34"),
    "seaside": ("#7fd3d6", "#d0f1f0", "#459fa4", "#2a7478"),
    "starry": ("#8b97d8", "#d3d9f6", "#5a66ae", "#3a4684"),
    "snow": ("#c3dcec", "#f1f8fc", "#8fb2c9", "#5a8199"),
    "sweets": ("#d9a57c", "#f8e3cc", "#a9724a", "#78482a"),
    "festival": ("#f58a6a", "#fdd5c4", "#c65a3c", "#923820"),
    "library": ("#a8b27c", "#e3e7c9", "#7a8452", "#525c30"),
    "circus": ("#ef8aa8", "#fff1bd", "#c4577c", "#8c3254"),
    "castle": ("#c2b6d4", "#efe9f6", "#8f80a8", "#5e5078"),
}


def petals(n, width=4.6, length=6, middle="#ffe08f"):
    ring = "".join(f'<ellipse cy="-7" rx="{width}" ry="{length}" transform="rotate({360*i/n:g})"/>' for i in range(n))
    return lambda c: f'<g fill="{c}">{ring}</g><circle r="3" fill="{middle}"/>'


def path(d, k=1):
    return lambda c: place(fill(d, c), 0, 0, k)


def flake(c):
    arms = "M0 -12L0 12M-3.500 -10L0 -7L3.500 -10M-3.500 10L0 7L3.500 10"
    return "".join(f'<g transform="rotate({a})">{line(arms, c, 2.6)}</g>' for a in (0, 60, 120))


SIGNS = {
    "mint": path("M9 -11 C11 2 4 10 -4 10 L-9 13 L-8 7 C-12 -2 -4 -11 9 -11Z"),
    "strawberry": path(HEART, 0.8),
    "sky": path("M0 -13 C6 -5 9 -1 9 4 C9 9 5 12 0 12 C-5 12 -9 9 -9 4 C-9 -1 -6 -5 0 -13Z"),
    "lemon": path(STAR, 0.85),
    "lavender": petals(5),
    "honey": path("M0 -12L10.400 -6L10.400 6L0 12L-10.400 6L-10.400 -6Z"),
    "blossom": lambda c: "".join(
        f'<path transform="rotate({a})" d="M0 0C-8 -4 -8 -11 -3 -13L0 -10L3 -13C8 -11 8 -4 0 0Z" fill="{c}"/>'
        for a in range(0, 360, 72)
    ) + '<circle r="2.600" fill="#f08aaa"/>',
    "forest": path("M0 -14L8 -3L5 -3L11 6L3 6L3 12L-3 12L-3 6L-11 6L-5 -3L-8 -3Z"),
    "seaside": lambda c: fill("M0 11C-5 9 -14 2 -11 -5C-9 -12 9 -12 11 -5C14 2 5 9 0 11Z", c)
    + line("M0 8L0 -8M-2 8L-6 -6M2 8L6 -6", "#459fa4", 1.6, 0.5),
    "starry": path("M4 -12C-4 -12 -11 -6 -11 1C-11 8 -5 13 2 13C7 13 11 10 12 6C4 8 -3 4 -3 -3C-3 -7 0 -10 4 -12Z"),
    "snow": flake,
    "sweets": lambda c: fill("M-10 -1C-11 -11 11 -11 10 -1Z", c) + fill("M-9 1L9 1L6 12L-6 12Z", c, 0.75)
    + '<circle cy="-10" r="3" fill="#ff6f66"/>',
    "festival": lambda c: oval(0, 0, 10, 9, c) + fill("M-5 -13L5 -13L5 -10L-5 -10Z M-5 10L5 10L5 13L-5 13Z", c)
    + line("M-9 -3L9 -3M-9 3L9 3", "#c65a3c", 1.6, 0.5),
    "library": path("M0 -7C-4 -10 -9 -10 -12 -8L-12 8C-9 6 -4 6 0 9C4 6 9 6 12 8L12 -8C9 -10 4 -10 0 -7Z"),
    "circus": path("M0 -13L12 -1L9 0L9 11L3 11L3 4C3 1 -3 1 -3 4L-3 11L-9 11L-9 0L-12 -1Z"),
    "castle": path("M-11 8L-12 -8L-5 -1L0 -11L5 -1L12 -8L11 8Z"),
}


def motif(s, x, y, k=1, colour="#fff"):
    """The sign of a series, about 24 units high."""
    return place(SIGNS[s](colour), x, y, k)
