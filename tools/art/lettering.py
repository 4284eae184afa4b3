"""The game's name as drawn letters."""
from . import cat as C
from .draw import Picture, fill, paths, place
from .screens import sign
from .tube import limb

# ---- the name ----
LETTERS = (  # where, turn, strokes. Base line y = 0, capitals 60 high, small letters 40
    (0, -4, "M0 0V-56M0 -57H12C36 -57 36 -25 12 -25H2"),
    (44, 3, "M0 -36V-15C0 3 25 3 25 -15V-36M25 -14V0"),
    (88, -2, "M0 -36V0M0 -17C2 -29 9 -36 19 -34"),
    (121, 3, "M0 -36V0M0 -17C2 -29 9 -36 19 -34"),
    (156, 0, "M0 -60V-11C0 -3 4 1 11 -1"),
    (250, 0, "M20 -55C8 -63 3 -54 3 -43V0"),
    (283, 1, "M0 -52V-13C0 -1 9 3 18 -3"),
)


TAIL = [
    [230, -30, 13],
    [250, -36, 13.4],
    [269, -36, 13.4],
    [287, -35, 13.4],
    [305, -36, 13.2],
    [320, -42, 13],
    [328, -54, 12.6],
    [326, -67, 12],
]


O = 207, -19


def lettering():
    """Purrloft. The o is a cat, and its tail runs through the last two letters. About 340 x 90, (0,0): its middle."""
    c = C.COATS["plain"]
    left, right = C.ears({})
    k = 0.42
    face = place(paths([(C.P["ear"], left), (C.P["ear2"], right), C.P["head"]]), *O, k)
    name = "".join(place(f'<path d="{d}"/>', x, 0, 1, a) for x, a, d in LETTERS)
    tail = f'<path d="{limb(TAIL)}"/>'

    def under(colour, more, dy=0):
        """What lies round all letters, `more` wider than they are."""
        look = f'stroke="{colour}" stroke-linecap="round" stroke-linejoin="round"'
        return (
            f'<g transform="translate(0 {dy})" {look}><g fill="none" stroke-width="{12+2*more}">{name}</g><g'
            f' fill="{colour}"><g stroke-width="{2*more}">{tail}</g><g'
            f' stroke-width="{(9.4+2*more)/k:.1f}">{face}</g></g></g>'
        )

    o = under("#8f3a30", 5.6, 3.6) + under("#b0463a", 5.4) + under("#f3cdb4", 0.4) + under("#fffdf8", 0, -1.3)
    # the cat in its white line
    thin = [[x, y, w - 6.6] for x, y, w in TAIL]
    o += fill(limb(thin), c["fur"]) + fill(limb(thin[-3:]), "#fff1dc")
    return place(o + place(C.portrait("plain", "happy", 3.4), O[0], O[1] - 1, k), -164, 28)


def named_sign():
    """The board with the name on it, held by two cats."""
    s = sign()
    return Picture(s.w, s.h, s.body + place(lettering(), 190, 133, 0.87))
