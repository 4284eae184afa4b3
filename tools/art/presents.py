"""Goods: small things for the rooms, most of them presents. Many of them play a sound when they are tapped."""
from . import cat, dreams, furniture, interiors, playground, rainy, strawberry, summer, toys
from .blocks import COLOURS, toy
from .draw import INK, fill, line, oval, place, solid, spark
from .furniture import CREAM, SERIES, WOOD, WOOD_L, WOOD_R, motif, standing
from .icons import STAR, paw
from .iso import at, block, disc, left, poly, rope, shadow
from .tube import f

GOLD = {"#f8c98f": "#ffd15c", "#e9a462": "#e9a62e", "#fff4e2": "#fff1bd"}
TUNE = ("#ff8f7a", "#ffb35c", "#ffcf5c", "#a5dd8a", "#7fd1a6", "#7fc4ec", "#a99df0", "#f59ac8")   # do to the high do


def music_box():
    body = block(0, 0, .9, .9, 24, "#ffd9d2", "#ff9f98", "#ee827a", inside=oval(0, -24, 24, 11, CREAM))
    crank = rope("M36 -14 L46 -18 L46 -28", "#ffcf5c", 3)+place(solid("M0 -6 C4 -6 6 -3 6 0 C6 4 4 6 0 6 C-4 6 -6 4 -6 0 C-6 -3 -4 -6 0 -6Z", "#fff6e3", "", 2.8), 46, -31)
    dancer = f'<g transform="translate(-31 -78) scale(.27)">{cat.cat("stand", "snow")}</g>'
    notes = "".join(rope(f"M{x} {y} L{x} {y-16} L{x+8} {y-19}", "#ffcf5c", 2)+place(solid("M0 -4 C4 -4 6 -2 6 0 C6 3 4 4 0 4 C-4 4 -6 3 -6 0 C-6 -2 -4 -4 0 -4Z", "#ffcf5c", "", 2.4), x-4, y)
                    for x, y in ((-46, -46), (36, -66)))
    return shadow(46)+crank+body+disc(0, -28, 18, 4, "#fff6e3", "#e7cfa8")+dancer+notes


def piano():
    body = block(0, 0, 1.8, .75, 62, "#ffd9d2", "#ff9f98", "#ee827a")
    keys = left(-.9, .375, 34)+'<rect x="3" y="-2" width="65" height="15" rx="2" fill="#fffaf0"/>'
    keys += "".join(f'<rect x="{3+i*8.1:.1f}" y="-2" width="1.500" height="15" fill="#d9c3a0"/>' for i in range(1, 8))
    keys += "".join(f'<rect x="{8.6+i*8.1:.1f}" y="-2" width="5" height="9" rx="1" fill="{INK}"/>' for i in (0, 1, 3, 4, 5))+"</g>"
    x, y = at(-.9, .375, 34)
    lid = f'<path d="M{f(x)} {f(y-4)} l71 36" stroke="{INK}" stroke-width="4" fill="none" stroke-linecap="round"/>'
    sign = left(-.9, .375, 58)+place(paw("#fff1ec"), 35, 9, 1.1)+"</g>"
    return shadow(64, 28)+body+lid+keys+sign


def clock():
    body = block(0, 0, .72, .72, 92, WOOD, WOOD_L, WOOD_R)
    door = left(-.36, .36, 44)+'<rect x="6" y="0" width="16" height="32" rx="5" fill="#8d6248"/><path d="M14 2 L14 20" stroke="#ffcf5c" stroke-width="2.4"/><circle cx="14" cy="22" r="5" fill="#ffcf5c"/></g>'
    face = place(solid("M0 -25 C16 -25 25 -15 25 0 C25 16 16 25 0 25 C-16 25 -25 16 -25 0 C-25 -15 -16 -25 0 -25Z", "#fffaf0",
                       "".join(line("M0 -19 L0 -16", "#b98350", 3).replace("<path", f'<path transform="rotate({a})"') for a in range(0, 360, 30))
                       + line("M0 0 L0 -12 M0 0 L9 5", INK, 3.4)+f'<circle r="3" fill="{INK}"/>', 3.2, shade=.2), 0, -92)
    ears = place(solid(["M-24 -12 L-22 -34 L-4 -24Z", "M24 -12 L22 -34 L4 -24Z"], WOOD, "", 3.2, shade=.3), 0, -92)
    return shadow(34)+body+door+ears+face


def teddy():
    fur, deep, pale = "#d9a26b", "#a9713f", "#f8dfb8"
    def part(d, c=fur, inside="", x=0, y=0, turn=0):
        return place(solid(d, c, inside, 3.4, shade=.35, shadecolour=deep), x, y, 1, turn)
    round_ = "M0 -16 C11 -16 17 -9 17 0 C17 11 11 16 0 16 C-11 16 -17 11 -17 0 C-17 -9 -11 -16 0 -16Z"
    legs = "".join(part(round_, fur, oval(0, 2, 10, 10, pale), x, 8) for x in (-36, 36))
    body = part("M0 -34 C26 -34 38 -14 38 6 C38 26 20 30 0 30 C-20 30 -38 26 -38 6 C-38 -14 -26 -34 0 -34Z", fur, oval(0, 4, 24, 22, pale), 0, -18)
    arms = "".join(part("M0 -20 C8 -20 12 -12 11 0 C10 14 6 18 0 18 C-6 18 -10 14 -11 0 C-12 -12 -8 -20 0 -20Z", fur, "", x, -28, a) for x, a in ((-38, 24), (38, -24)))
    ears = "".join(part(round_, fur, oval(0, 2, 9, 9, "#f0b9a0"), x, -104) for x in (-28, 28))
    face = (oval(0, 12, 17, 13, pale)+oval(0, 5, 6, 4.4, INK)+line("M0 9 L0 14 M-7 15 C-4 19 -1 18 0 14 C1 18 4 19 7 15", INK, 2.6)
            + "".join(f'<circle cx="{x}" cy="-4" r="4.200" fill="{INK}"/><circle cx="{x-1.3}" cy="-5.600" r="1.500" fill="#fff"/>' for x in (-16, 16))
            + oval(-25, 7, 5.5, 3.8, "#ff8f7a", .5)+oval(25, 7, 5.5, 3.8, "#ff8f7a", .5))
    head = part("M0 -32 C24 -32 37 -18 37 0 C37 20 22 30 0 30 C-22 30 -37 20 -37 0 C-37 -18 -24 -32 0 -32Z", fur, face, 0, -78)
    bow = place(solid(["M0 0 C-8 -10 -18 -10 -19 -2 C-20 9 -8 9 0 0Z", "M0 0 C8 -10 18 -10 19 -2 C20 9 8 9 0 0Z"], "#ff8f7a", "", 3, shade=.3)+'<circle r="5" fill="#dd6452"/>', 0, -46)
    return shadow(68, 30)+arms+body+legs+ears+head+bow


def yarn_basket():
    d = "M-32 -18 C-32 -22 32 -22 32 -18 L26 10 C24 17 -24 17 -26 10Z"
    weave = "".join(line(f"M-33 {y} C-14 {y+9} 14 {y+9} 33 {y}", "#cf9a62", 2.6) for y in (-12, -4, 4))+"".join(line(f"M{x} -20 L{x*.84:.1f} 16", "#cf9a62", 2) for x in range(-28, 32, 8))
    blue = toy("yarn")
    for one, other in zip(COLOURS["yarn"], COLOURS["fish"]):
        blue = blue.replace(one, other)
    balls = place(toy("yarn"), -14, -30, .72)+place(blue, 15, -30, .72)
    return shadow(36, 16, 0, 4)+balls+solid(d, WOOD, weave, 3.2, shade=.35)


def box():
    """Open, with a pair of ears looking out: where else would a cat be?"""
    ears = f'<g transform="translate(2 -36) scale(.34)">{cat.portrait("tabby", "open", 9)}</g>'
    flaps = (solid(poly(at(-.6, -.6, 34), at(.6, -.6, 34), at(.75, -1, 46), at(-.45, -1, 46)), "#f0cb98", "", 3, shade=.2, box=200)
             + solid(poly(at(-.6, -.6, 34), at(-.6, .6, 34), at(-1, .75, 46), at(-1, -.45, 46)), "#e8bd84", "", 3, shade=.2, box=200))
    a, b, c = at(-.6, .6), at(.6, .6), at(.6, -.6)
    up = lambda p: (p[0], p[1]-34)
    front = solid(poly(up(a), up(b), up(c), c, b, a), "#e2b27a", f'<path d="{poly(up(b), up(c), c, b)}" fill="#cf9a62"/>'
                  + left(-.6, .6, 34)+place(paw("#b97f52"), 24, 18, 1.2)+"</g>", 3.2, shade=0, light=0, box=200)
    return shadow(52)+flaps+solid(poly(up(a), up(at(-.6, -.6)), up(c), up(b)), "#a9713f", "", 3.2, shade=0, light=0, box=200)+ears+front


def doll():
    patch = solid("M-9 -9 L9 -9 L9 9 L-9 9Z", "#7fc4ec", line("M-6 -6 L6 6 M-6 6 L6 -6", "#fff", 2), 2, shade=0)
    body = f'<g transform="translate(-44 -74) scale(.44)">{cat.cat("stand", "marmalade")}</g>'
    stitches = line("M14 -27 l0 7 M20 -29 l0 7 M26 -29 l0 7", INK, 1.8)
    return shadow(38, 14, 2, 3)+body+place(patch, 27, -16, .62, 12)+stitches


def globe():
    glass = "M0 -34 C23 -34 34 -18 34 0 C34 13 28 22 20 27 L-20 27 C-28 22 -34 13 -34 0 C-34 -18 -23 -34 0 -34Z"
    house = (fill("M-13 4 L0 -9 L13 4 L13 22 L-13 22Z", "#ffb9aa")+line("M-17 6 L0 -11 L17 6", "#fff", 6)+fill("M-4 22 L-4 11 C-4 7 4 7 4 11 L4 22Z", "#a9713f"))
    snow = "".join(f'<circle cx="{x}" cy="{y}" r="{r}" fill="#fff"/>' for x, y, r in ((-20, -8, 2.4), (-9, -20, 2), (8, -24, 2.6), (20, -10, 2), (24, 6, 2.4), (-25, 8, 2), (1, -15, 1.6)))
    ground = fill("M-36 18 C-18 10 18 10 36 18 L36 30 L-36 30Z", "#fff")
    base = disc(0, -6, 29, 14, "#ffab98", "#ff8f7a", shade=.3)
    return shadow(34, 16, 0, 6)+base+place(solid(glass, "#bfe6f7", house+ground+snow+line("M-24 -6 C-23 -16 -17 -23 -10 -25", "#fff", 4, .85), 3.2, shade=.2, shadecolour="#4f93c4"), 0, -34)


def bell(note):
    """Eight handbells, from red to pink, the lowest the largest."""
    colour, k = TUNE[note], 1.12-note*.045
    cup = "M0 -26 C14 -26 20 -15 21 -4 C22 4 24 8 28 12 C30 17 27 21 22 21 L-22 21 C-27 21 -30 17 -28 12 C-24 8 -22 4 -21 -4 C-20 -15 -14 -26 0 -26Z"
    grip = solid("M-5 -50 C-5 -56 5 -56 5 -50 L6 -24 L-6 -24Z", WOOD, "", 3.2, shade=.3)
    clapper = place(solid("M0 -5 C4 -5 6 -2 6 0 C6 4 4 6 0 6 C-4 6 -6 4 -6 0 C-6 -2 -4 -5 0 -5Z", "#fff1bd", "", 3), 0, 25)
    return shadow(30, 11, 0, 6)+place(clapper+grip+solid(cup, colour, fill("M-32 9 C-12 12 12 12 32 9 L32 24 L-32 24Z", "#8a4a52", .18)+line("M-12 -12 C-14 -7 -14 -3 -14 1", "#fff", 4, .9)
                                                          + place(fill(STAR, "#fff"), 3, 0, .42), 3.2, shade=.4), 0, -20, k)


def golden_cat(series):
    face, light, deep, _ = SERIES[series]
    body = cat.cat("purr-a", "plain")
    for colour, gold in GOLD.items():
        body = body.replace(colour, gold)
    base = disc(0, -8, 40, 12, light, face, shade=.3)+motif(series, 0, 14, .42)
    return shadow(48, 22, 0, 6)+base+f'<g transform="translate(-52 -94) scale(.48)">{body}</g>'+spark(34, -74, .8)+spark(-38, -50, .5)


# Number: drawing, footprint in tiles.
GOODS = {281: (music_box, 1, 1), 289: (piano, 2, 1), 300: (clock, 1, 1), 305: (teddy, 2, 2), 322: (yarn_basket, 1, 1), 324: (box, 1, 1),
         391: (doll, 1, 1), 405: (globe, 1, 1)}


def pieces():
    """Everything that stands in a room: number, drawing, footprint in tiles."""
    o = furniture.pieces() | {341 + n: (bell(n), (1, 1)) for n in range(8)}
    o |= {502 + i: (golden_cat(s), (1, 1)) for i, s in enumerate(SERIES)}
    for some in (GOODS, strawberry.PIECES, rainy.PIECES, summer.PIECES, dreams.PIECES, toys.PIECES, playground.PIECES):
        o |= {n: (draw(), (a, b)) for n, (draw, a, b) in some.items()}
    return o


def atlas(first, last):
    """The shop keeps its pictures in several atlases, by number."""
    pictures = {f"building_{n}": standing(*piece) for n, piece in pieces().items()} | interiors.icons()
    return {name: picture for name, picture in pictures.items() if first <= int(name[9:]) <= last}
