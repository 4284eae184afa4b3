"""Flowers and a dish of the season: not part of the game, but of an atlas that the file server hands out."""
from .draw import INK, centred, line, solid
from .icons import HEART, STAR

LEAVES = "M0 14 C-6 8 -15 9 -18 15 C-11 20 -4 19 0 14Z M0 14 C6 8 15 9 18 15 C11 20 4 19 0 14Z"
FACE = (
    f'<circle cx="-4" cy="-6" r="1.7" fill="{INK}"/><circle cx="4" cy="-6" r="1.7" fill="{INK}"/>'
    + line("M-1.8 -3.5 C-1 -2 1 -2 1.8 -3.5", INK, 1.5)
    + '<circle cx="-7.5" cy="-3" r="1.9" fill="#ff8f7a" opacity=".6"/><circle cx="7.5" cy="-3" r="1.9" fill="#ff8f7a"'
    ' opacity=".6"/>'
)


def flower(head, colour, deep):
    stem = line("M0 4 C1 10 0 16 0 21", INK, 8) + line("M0 4 C1 10 0 16 0 21", "#6fbf84", 3)
    return (
        stem
        + solid(LEAVES, "#8fd6a0", line("M-13 15 L-4 14.5 M13 15 L4 14.5", "#5fae78", 1.6), 2.6)
        + solid([(head, "translate(0 -7) scale(1.12)")], colour, FACE, 2.4, shade=0.45, shadecolour=deep)
    )


def dumplings():
    ball = "M0 -8 C6 -8 9 -4 9 0 C9 6 6 8 0 8 C-6 8 -9 6 -9 0 C-9 -4 -6 -8 0 -8Z"
    dish = "M-20 9 L20 9 C19 15 14 19 8 19 L-8 19 C-14 19 -19 15 -20 9Z"
    balls = "".join(
        solid([(ball, f"translate({x} {y})")], c, "", 2.4)
        for x, y, c in ((0, -10, "#ffd3cc"), (-9, 2, "#fff6e3"), (9, 2, "#d8efb8"))
    )
    return balls + solid(dish, "#a8daf6", line("M-14 13 L14 13", "#fff", 2), 2.6, shade=0.4, shadecolour="#4c9aca")


FLOWERS = {41: lambda: flower(STAR, "#ffcf4d", "#e0951f"), 42: lambda: flower(HEART, "#ff9aa8", "#d94f6a")}
DISHES = {43: dumplings}


def pictures():
    return {f"item_{n}": centred(56, draw()) for n, draw in (FLOWERS | DISHES).items()}
