"""Things that cats use by themselves. What moves of one, or stands before the cat, is a part in the atlas "care"."""
import math
from .draw import INK, Picture, fill, line, oval, place, solid, uid
from .furniture import CREAM, WOOD, WOOD_L, WOOD_R, standing
from .icons import HEART, paw
from .iso import at, disc, post, rope, shadow
from .tube import f

BEAM, HUB, R = 172, 98, 88  # how high the swing hangs and the wheel turns; the wheel's size


def circle(r, colour, w):
    return f'<circle r="{r}" fill="none" stroke="{colour}" stroke-width="{w}"/>'


def band(extra=""):
    return circle(R, INK, 21) + circle(R, "#7fc4ec", 14.6) + circle(R + 4, "#a8daf6", 3.6) + extra


def paws():
    return "".join(place(paw("#fffaf0"), R * math.cos(a), R * math.sin(a), 0.62, math.degrees(a) + 90) for a in (k * math.pi / 6 for k in range(12)))


def wheel():
    feet = solid("M-8 -96L8 -96L74 10L52 14L0 -66L-52 14L-74 10Z", WOOD, line("M0 -86L58 10", "#f8e0b8", 4), 3.2, shade=0.3, box=200)
    back = f'<circle r="{R}" fill="#fff8e8"/>' + "".join(line(f"M0 0L{f(R*math.cos(a))} {f(R*math.sin(a))}", "#f1dcb6", 5) for a in (k * math.pi / 4 for k in range(8)))
    return shadow(86, 24, 0, 10) + feet + place(back + band(paws()), 0, -HUB)


def wheel_front():
    """The near half of the rim, and its feet."""
    def arc(r, colour, w):
        return f'<path d="M{-r} 0A{r} {r} 0 0 0 {r} 0" fill="none" stroke="{colour}" stroke-width="{w}"/>'

    ends = "".join(solid(f"M{x-15} 8C{x-15} 0 {x+15} 0 {x+15} 8L{x+15} 15L{x-15} 15Z", WOOD_L, "", 3, shade=0.3) for x in (-62, 62))
    return ends + place(arc(R, INK, 21) + arc(R, "#7fc4ec", 14.6) + arc(R + 4, "#a8daf6", 3.6), 0, -HUB)


def turning():
    return Picture(2 * R + 16, 2 * R + 16, place(band(paws()), R + 8, R + 8))


def swing_frame():
    legs = "".join(rope(f"M{s*70} {-BEAM}L{s*98} 10", WOOD_L, 7) + rope(f"M{s*70} {-BEAM}L{s*60} -14", WOOD_R, 6) for s in (-1, 1))
    return shadow(104, 26, 0, 6) + legs + rope(f"M-84 {-BEAM}L84 {-BEAM}", WOOD, 9) + place(fill(HEART, "#ff8f7a"), 0, -BEAM, 0.5)


def seat():
    """Hangs from (0, 0)."""
    low = BEAM - 24
    board = solid(f"M-58 {low-5}L58 {low-5}C64 {low-5} 64 {low+9} 58 {low+9}L-58 {low+9}C-64 {low+9} -64 {low-5} -58 {low-5}Z", "#ff9f98", line(f"M-54 {low-1}L54 {low-1}", "#ffd9d2", 3), 3.2, shade=0.35, box=240)
    return "".join(rope(f"M{s*50} 0L{s*50} {low-4}", CREAM, 2.6) for s in (-1, 1)) + board


def swing():
    return swing_frame() + place(seat(), 0, -BEAM)


def hurdle():
    """To be taken from the right, or walked round."""
    (x0, y0), (x1, y1) = at(-0.72, 0), at(0.72, 0)
    bar = f"M{f(x0)} {f(y0-38)}L{f(x1)} {f(y1-38)}"
    stripes = "".join(line(f"M{f(x0+(x1-x0)*t)} {f(y0-38+(y1-y0)*t)}l6 3", "#ff8f7a", 7) for t in (0.12, 0.36, 0.6, 0.84))
    flag = solid("M0 0L20 -7L0 -15Z", "#ffcf5c", "", 2.6, shade=0.2)
    return (
        shadow(46, 25, 0, 2)
        + post(x0, y0 - 50, y0, 5, "#7fd1a6", None)
        + rope(bar, CREAM, 7)
        + stripes
        + post(x1, y1 - 50, y1, 5, "#7fd1a6", None)
        + place(flag, x0, y0 - 50)
    )


def fountain():
    """Fresh water all day. Some will still drink out of your glass."""
    water = oval(0, -15, 34, 15, "#a9dcf3") + oval(0, -12, 25, 10, "#c4e9f8")
    jet = line("M0 -56C-16 -62 -24 -40 -26 -18M0 -56C16 -62 24 -40 26 -18", "#8cc8ec", 7) + line("M0 -56C-16 -62 -24 -40 -26 -18M0 -56C16 -62 24 -40 26 -18", "#e6f6fd", 3)
    head = place(
        solid("M-13 -3L-12 -16L-4 -11L4 -11L12 -16L13 -3C14 8 7 12 0 12C-7 12 -14 8 -13 -3Z", "#fff6e3", f'<circle cx="-5" r="1.800" fill="{INK}"/><circle cx="5" r="1.800" fill="{INK}"/>' + oval(0, 5, 2.2, 1.6, "#ff8f7a"), 2.8, shade=0.25),
        0,
        -58,
    )
    return shadow(48, 21, 0, 6) + disc(0, -16, 40, 16, "#8fd0f0", "#7fc4ec", water, shade=0.3, ry=19) + post(0, -48, -12, 7, "#d9dde6", None) + jet + head


def house(door="#6b4a3c"):
    """Two ears and a door. With a door that is open, the one who sleeps inside is seen."""
    dome = "M-80 6C-84 -44 -60 -86 -44 -92L-52 -124L-18 -104C-6 -107 6 -107 18 -104L52 -124L44 -92C60 -86 84 -44 80 6C60 24 -60 24 -80 6Z"
    seams = line("M-44 -92C-20 -104 20 -104 44 -92", "#c9a2ee", 3) + "".join(place(fill(HEART, "#efe4fb"), x, y, 0.44) for x, y in ((-60, -30), (60, -30), (0, -86)))
    body = solid(dome, "#d9c2f5", seams + fill("M-90 2C-50 16 50 16 90 2L90 40L-90 40Z", "#b996e4"), 3.2, shade=0.3, shadecolour="#7a55b0", box=200)
    hole = "M-46 0C-50 -36 -28 -62 0 -62C28 -62 50 -36 46 0C30 8 -30 8 -46 0Z"
    rim = line(hole, INK, 10) + line(hole, CREAM, 4.4)
    if door:
        return shadow(92, 30, 0, 8) + body + fill(hole, door) + rim
    name = uid(hole)
    cut = f'<mask id="{name}" maskUnits="userSpaceOnUse" x="-120" y="-200" width="240" height="280"><rect x="-120" y="-200" width="240" height="280" fill="#fff"/><path d="{hole}" fill="#000"/></mask>'
    return f'{cut}<g mask="url(#{name})">{body}</g>{rim}'


def slide():
    """Up on the right, down on the left."""
    steps = "".join(rope(f"M{74-y*0.16:.0f} {-y}L{96-y*0.16:.0f} {-y+6}", WOOD_L, 5) for y in (8, 34, 60))
    ladder = rope("M72 2L58 -92", WOOD_R, 6) + steps + rope("M96 10L82 -88", WOOD, 6)
    board = solid("M14 -100L86 -100C92 -100 92 -86 86 -86L14 -86C8 -86 8 -100 14 -100Z", WOOD, line("M16 -96L84 -96", "#f8e0b8", 3), 3.2, shade=0.3, box=200)
    run = "M30 -96C6 -96 -8 -70 -26 -44C-44 -18 -66 -6 -98 -6"
    chute = line(run, INK, 44) + line(run, "#ffcf5c", 37) + line(run, "#ffe08f", 22)
    feet = rope("M18 -70L18 8", WOOD_R, 6)
    return shadow(108, 28, 0, 8) + feet + ladder + chute + board + place(fill(HEART, "#ff8f7a"), 50, -93, 0.4)


def slide_front():
    """Its near edge."""
    edge = "M34 -78C14 -76 4 -56 -12 -32C-32 -4 -58 12 -98 12"
    return line(edge, INK, 13) + line(edge, "#f3b93a", 6.6)


PIECES = {331: (wheel, 2, 2), 332: (swing, 2, 2), 333: (hurdle, 2, 1), 334: (fountain, 1, 1), 335: (house, 2, 2), 336: (slide, 2, 2)}


def parts():
    return {
        "wheel_front": standing(wheel_front(), (2, 2)),
        "wheel_turning": turning(),
        "swing_frame": standing(swing_frame(), (2, 2)),
        "swing_seat": Picture(140, 172, place(seat(), 70, 6)),
        "slide_front": standing(slide_front(), (2, 2)),
        "house_front": standing(house(None), (2, 2)),
    }
