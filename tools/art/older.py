"""Presents from the time before the town had shops: small pictures of what stood in the first rooms, each in five colours."""
from . import interiors
from .draw import INK, centred, fill, line, oval, place, solid
from .iso import shadow
from .series import SERIES, motif

WOOD = "#f0cb98"
COLOURS = list(SERIES)[:5]


def legs(*places):
    return "".join(line(d, INK, 10) + line(d, WOOD, 4.6) for d in places)


def hurdle(s):
    face, light, _, _ = SERIES[s]
    stripes = fill("M-24 -8H-12V8H-24ZM0 -8H12V8H0ZM24 -8H36V8H24Z", light)
    bar = solid("M-38 -7H38V7H-38Z", face, stripes, 3, shade=0.2)
    return shadow(40, 9, 0, 30) + legs("M-30 -22V28", "M30 -22V28") + place(bar, 0, -10) + place(bar, 0, 12)


def wheel(s):
    face, light, deep, _ = SERIES[s]
    spokes = "".join(f'<g transform="rotate({a})">{line("M-28 0H28", light, 4)}</g>' for a in (0, 45, 90, 135))
    ring = f'<circle r="30" fill="none" stroke="{INK}" stroke-width="13"/><circle r="30" fill="none" stroke="{face}" stroke-width="7"/>'
    hub = f'<circle r="7" fill="{INK}"/><circle r="4" fill="{deep}"/>'
    return shadow(38, 9, 0, 34) + legs("M0 -4L-24 32", "M0 -4L24 32") + place(spokes + ring + hub, 0, -6)


def slide(s):
    face, light, deep, _ = SERIES[s]
    chute = solid("M-14 -32C2 -32 2 22 38 22V32C-10 32 -8 -18 -22 -20Z", face, line("M-14 -26C4 -22 2 24 36 27", light, 3), 3, shadecolour=deep)
    steps = "".join(line(f"M-36 {y}H-18", INK, 8) + line(f"M-36 {y}H-18", WOOD, 3.4) for y in (-8, 6, 20))
    return shadow(42, 9, 0, 34) + legs("M-20 -28V32", "M-36 -28V32") + steps + chute + place(motif(s, 0, 0, 0.5), 12, 16)


def swing(s):
    face, light, deep, _ = SERIES[s]
    seat = solid("M-20 -5C-20 -11 20 -11 20 -5V3C20 9 -20 9 -20 3Z", face, oval(0, -5, 15, 3, light), 3, shadecolour=deep)
    ropes = line("M-14 -32V8M14 -32V8", INK, 5) + line("M-14 -32V8M14 -32V8", "#fff6e3", 1.8)
    return shadow(42, 9, 0, 34) + legs("M-34 32L-24 -32", "M34 32L24 -32", "M-28 -32H28") + ropes + place(seat, 0, 12)


def pictures():
    drawn = {"hurdle_{}": hurdle, "wheel_{}_1": wheel, "attraction_{}": slide, "swing_{}_1": swing}
    o = {name.format(i): centred((100, 96), draw(s)) for name, draw in drawn.items() for i, s in enumerate(COLOURS, 1)}
    for name, things, draw in (
        ("flooring_{}", interiors.FLOORS, interiors.sample),
        ("back_ground_{}", interiors.WALLS, interiors.roll),
        ("fence_{}", interiors.FENCES, interiors.short_fence),
    ):
        o |= {name.format(i): centred((110, 96), draw(n)) for i, n in enumerate(list(things)[: len(COLOURS)], 1)}
    return {f"shop_icon_{name}": picture for name, picture in o.items()}
