"""The shop's catalogue: a page for each collection, furnished with its own pieces."""
from . import cat, interiors, presents
from .draw import Picture, place
from .interiors import DEEP, HIGH, N, SLOPE, clipped, flat_wall, frame, slab
from .iso import at

W, H = 400, 440
PAGES = {  # wallpaper, floor, painting; the rug, then what stands in PLACES; a cat on the rug and one beside it
    1: (236, 238, 242, (101, 105, 104, 108, 103, 102, 107, 106), ("tabby", "sleep-a"), ("snow", "purr-a")),
    2: (602, 603, 605, (111, 116, 114, 118, 117, 112, 115, 113), ("plain", "lie"), ("calico", "stand")),
    3: (607, 608, 610, (121, 125, 124, 122, 123, 126, 127, 128), ("smoke", "sleep-a"), ("tuxedo", "purr-a")),
    4: (611, 612, 614, (131, 138, 134, 132, 133, 135, 137, 136), ("marmalade", "lie"), ("peach", "stand")),
    5: (616, 617, 619, (141, 145, 144, 142, 148, 146, 147, 143), ("dusk", "sleep-a"), ("soot", "purr-a")),
}
PLACES = (5.4, 5.4), (3, 0.9), (0.9, 2.6), (7.4, 1.5), (0.9, 5), (1.6, 8), (5.4, 9), (9.4, 4.8)  # in tiles from the back corner


def page(wallpaper, floor, painting, pieces, sleeper, guest):
    def spot(u, v):
        return at(u - N / 2, v - N / 2)

    back = -DEEP / 2
    o = slab() + interiors.FLOORS[floor]()
    for side in (-1, 1):
        hung = place(clipped(interiors.PAINTINGS[painting]()) + frame(2), 190, -120, 1.1) if side > 0 else ""
        o += f'<g transform="matrix({side} {SLOPE:.5f} 0 1 0 {back})">{flat_wall(wallpaper)}{hung}</g>'
    drawings = presents.pieces()
    o += place(drawings[pieces[0]][0], *spot(*PLACES[0]))
    standing = [(u + v, place(drawings[n][0], *spot(u, v))) for n, (u, v) in zip(pieces[1:], PLACES[1:])]
    for (coat, pose), u, v in ((sleeper, 5.2, 5.6), (guest, 8.8, 9.2)):
        x, y = spot(u, v)
        standing.append((u + v, place(cat.cat(pose, coat), x - 70, y - 122, cat.SIZE)))
    o += "".join(body for _, body in sorted(standing))
    return Picture(W, H, place(o, W / 2, 0.62 * (HIGH - back) + 14, 0.62))


def pictures():
    return {f"Sprite/Catalog/catalog_{n}": page(*row) for n, row in PAGES.items()}
