"""The first minutes: the wordless story of how the cats came to live here, told by five pictures as large as the largest window that
fade in over one another, and by small ones on them; and who explains the game."""
import math
from . import cat as C
from .draw import INK, Picture, centred, fill, line, oval, part, paths, place, rect, solid, spark
from .icons import HEART, heart, paw
from .room import garden
from .toys import slippers
from .yarnwheel import ball as yarn_ball
from .screens import all_round, cat, cloud, fence, house, lawn, paws, tree, yard

ME = "plain"  # the cat that comes first


def glow(name, x, y, rx, ry, colour, strength=0.8, mode="screen"):
    """Soft light: it brightens what it falls on."""
    return (
        f'<radialGradient id="{name}"><stop stop-color="{colour}" stop-opacity="{strength}"/><stop offset=".45"'
        f' stop-color="{colour}" stop-opacity="{strength*.45:.2f}"/><stop offset="1" stop-color="{colour}"'
        f' stop-opacity="0"/></radialGradient><ellipse cx="{x}" cy="{y}" rx="{rx}" ry="{ry}" fill="url(#{name})"'
        f' style="mix-blend-mode:{mode}"/>'
    )


def rain(n, x0, y0, x1, y1, o=0.5, long=26, w=2.4, but=lambda x, y: False):
    drops = ""
    for k in range(n):
        x, y = x0 + (k * 0.6180339) % 1 * (x1 - x0), y0 + (k * 0.7548776) % 1 * (y1 - y0)
        d = long * (0.7 + k % 4 * 0.2)
        if not but(x, y) and not but(x - d * 0.2, y + d):
            drops += f"M{x:.0f} {y:.0f}l{-d*.2:.1f} {d:.1f}"
    return line(drops, "#dcecff", w, o)


def night(body, colour="#7d93d6"):
    """The same things by night: all colours sink into blue."""
    return (
        f'<g style="isolation:isolate">{body}<rect x="-80" y="-160" width="640" height="1120" fill="{colour}"'
        ' style="mix-blend-mode:multiply"/></g>'
    )


def puddle(x, y, k=1):
    return place(
        oval(0, 0, 46, 9, "#a9c3ee", 0.55)
        + line("M-18 -1C-8 -5 8 -5 18 -1M-30 3C-26 1 -22 0 -18 0", "#e2eeff", 2, 0.7),
        x,
        y,
        k,
    )


# ---- things ----
def carton(front=True, wet=False):
    """The box in which everything began. (0,0): the middle of its lower edge; 132 wide."""
    if not front:
        return (
            solid("M-66 -58L-88 -72L-80 -82L-52 -64Z", "#d9a970", "", 3, box=140)
            + solid("M66 -58L88 -72L80 -82L52 -64Z", "#d9a970", "", 3, box=140)
            + solid("M-64 -60C-50 -74 50 -74 64 -60L60 -30H-60Z", "#a9774c", "", 3, box=140)
        )
    marks = fill("M-10 -60H10V0H-10Z", "#f3d3a2", 0.7) + place(f'<path d="{HEART}" fill="#ff8f7a"/>', 34, -24, 0.72, 8)
    if wet:
        marks += fill("M-70 0V-16C-50 -24 -40 -10 -20 -16C0 -22 20 -10 40 -17C52 -20 60 -14 70 -16V0Z", "#b98553", 0.6)
    return solid(
        "M-66 -60C-30 -56 30 -56 66 -60L60 -4C59 0 56 1 52 1H-52C-56 1 -59 0 -60 -4Z",
        "#e8bd88",
        marks,
        3.4,
        shade=0.25,
        box=140,
    )


def boxed(eyes="wide", k=0.8, shelter=True, wet=True):
    """The first cat in its box."""
    face = C.portrait(ME, eyes, mouth="flat" if shelter else "smile")
    o = (
        oval(0, 0, 84, 9, INK, 0.2)
        + carton(False)
        + place(face, 0, -84, k)
        + carton(True, wet)
        + paws(ME, 0, -60, 30, 1.05)
    )
    return o + (place(leaf(), -2, -136) if shelter else "")


def umbrella():
    """(0,0): the middle of its rim; 300 wide. It is held from the right."""
    top = (
        "M-150 0C-146 -84 -70 -128 0 -128C70 -128 146 -84 150 0C132 -16 116 -16 100 0C82 -18 66 -18 50 0C32 -18 16 -18"
        " 0 0C-16 -18 -32 -18 -50 0C-66 -18 -82 -18 -100 0C-116 -16 -132 -16 -150 0Z"
    )
    seams = (
        "M0 -128C-40 -90 -50 -40 -50 0M0 -128C40 -90 50 -40 50 0M0 -128C-84 -100 -102 -40 -100 0M0 -128C84 -100 102 -40"
        " 100 0M0 -128V0"
    )
    tint = fill(
        (
            "M0 -128C-40 -90 -50 -40 -50 2H0Z M0 -128C84 -100 102 -40 100 2H50C50 -40 40 -90 0 -128Z M0 -128C-84 -100"
            " -102 -40 -100 2H-150C-146 -84 -70 -128 0 -128Z"
        ),
        "#ffb3a0",
    )
    hearts = "".join(
        place(f'<path d="{HEART}" fill="#fff6e3"/>', x, y, k, a)
        for x, y, k, a in ((-72, -52, 0.8, -14), (26, -56, 0.95, 4), (114, -40, 0.7, 24))
    )
    return solid("M-4 -140C-4 -146 4 -146 4 -140V-126H-4Z", "#e0b07c", "", 3) + solid(
        top, "#ff8f7a", tint + line(seams, "#e87c68", 2.4) + hearts, 4, shade=0.3, depth=(-4, -5), box=200
    )


def mitten():
    """Who lives here: we only ever see a mitten. (0,0): where it holds something; the arm leads to the right."""
    arm = solid(
        "M26 -24C70 -34 130 -26 220 4L210 78C130 46 80 32 28 26Z",
        "#7fc4ec",
        line("M72 -32L66 40M108 -32L100 50M144 -26L134 62M180 -16L170 74", "#a8daf6", 6),
        4,
        box=260,
    )
    cuff = solid(
        "M18 -30C30 -36 42 -34 44 -26L42 28C40 34 26 34 18 30Z",
        "#fff6e3",
        line("M27 -28V28M35 -28V28", "#e7cfa8", 2.4),
        3.6,
    )
    hand = solid(
        "M20 -27C0 -38 -32 -30 -34 -2C-36 26 -4 36 20 27Z",
        "#ff8f7a",
        line("M-26 10C-18 14 -10 14 -2 12", "#dd6452", 2.8),
        3.8,
    )
    thumb = solid("M8 -14C0 -26 -22 -26 -28 -14C-32 -4 -22 4 -12 1C-4 -1 4 -2 10 0Z", "#ff9c88", "", 3.4, shade=0.25)
    return arm + hand + thumb + cuff


def leaf():
    """No umbrella is too small. (0,0): its middle."""
    return solid(
        "M-48 10C-42 -24 8 -34 48 -10C38 -2 32 2 18 6C-2 14 -32 20 -48 10Z",
        "#7fc98f",
        line("M-42 8C-12 -6 18 -12 44 -10M-16 -1L-12 -14M6 -7L12 -18M-4 -4L-4 8", "#5aa873", 2.4),
        3,
        shade=0.3,
    )


def lamp(y=150, on=True):
    return (
        line(f"M0 0V{y-30}", "#8a6a52", 3)
        + solid(f"M-9 {y-34}H9L30 {y}H-30Z", "#8fcfb0", "", 3, box=260)
        + f'<circle cx="0" cy="{y+6}" r="9" fill="#fff3b8" stroke="{INK}" stroke-width="2.4"/>'
    )


# ---- the house ----
def round_window(inside, light="#ffe6a8", k=1):
    """The loft's window; replaces the one that the house has."""
    return (
        '<circle cx="0" cy="-192" r="40.6" fill="#fffaf0" stroke="#b98a62" stroke-width="3.4"/><clipPath'
        f' id="l2"><circle cx="0" cy="-192" r="33"/></clipPath><circle cx="0" cy="-192" r="33" fill="{light}"/><g'
        f' clip-path="url(#l2)">{inside}</g>'
        + part("M-45 -160C-47 -160 -47 -149 -45 -149H45C47 -149 47 -160 45 -160Z", "#e0b07c", 2.6)
    )


def alone():
    """1: Night and rain. One window is lit. There is a lot of room in this house."""
    o = night(lawn(430) + yard() + place(house() + round_window(""), 240, 586, 0.98), "#6478c4")
    o += "".join(
        place(cloud(0, 0, 1, 1).replace("#fff", c), x, y, k)
        for x, y, k, c in (
            (60, -130, 5.6, "#4d5d9c"), (400, -140, 6, "#4d5d9c"), (-50, -44, 4, "#5566a6"), (540, -50, 4.4, "#5566a6"),
            (250, 18, 4.6, "#5566a6"), (60, 34, 3.4, "#5f71b2"), (436, 44, 3.6, "#5f71b2"),
        )
    )
    o += glow("g1", 240, 398, 230, 230, "#d98a4a", 0.85) + glow("g1b", 240, 690, 190, 90, "#c98a52", 0.7)
    o += place(round_window(place(lamp(), 0, -236, 0.3), "#ffe9ad"), 240, 586, 0.98)
    o += "".join(puddle(x, y, k) for x, y, k in ((84, 724, 1.2), (392, 662, 0.8), (424, 764, 1.1), (50, 646, 0.7), (130, 860, 1.5), (384, 892, 1.2)))
    return all_round(o + rain(250, -80, -170, 590, 960, 0.4))


def kitten_in_rain():
    """1, a moment later: somebody has seen the light."""
    return Picture(220, 210, place(boxed("wide", 0.8), 110, 192, 1.02))


def umbrella_picture():
    """2: Somebody came out."""
    o = night(
        lawn(300) + fence(470, -90, 570) + fill("M-80 582C80 514 400 514 560 582V960H-80Z", "#f3e0bd"),
        "#6478c4",
    )
    o += puddle(64, 742, 1.4) + puddle(424, 700, 1) + puddle(350, 872, 1.7) + puddle(60, 896, 1)
    # it rains everywhere but here
    x0, y0, size, lean = 284, 312, 1.24, math.radians(16)
    rain_free = (
        lambda x, y: y > 250
        and 84 < x + (y - 300) * 0.12 < 428
        and y < 740
        or math.hypot((x - x0 + 34) / 190, (y - y0 + 10) / 172) < 1
    )
    o += rain(310, -80, -180, 600, 960, 0.45, 34, 3, rain_free)
    o += glow("g3", 220, 600, 270, 230, "#d98f4e", 0.95)
    stick = "M0 -20V196C0 216 26 216 26 198"
    splash = "M-8 -4l-7 -9M0 -7l0 -12M8 -4l8 -8"
    rim = ((-139, -52, -52), (-104, -92, -38), (-52, -120, -16), (46, -122, 14), (98, -97, 36), (137, -56, 52))
    drops = "".join(place(line(splash, "#e6f0ff", 2.6, 0.95), x, y, 1, a) for x, y, a in rim)
    o += place(line(stick, INK, 12) + line(stick, "#e0b07c", 6) + umbrella() + drops, x0, y0, size, -16)
    o += place(boxed("open", 0.9, False, False), 188, 716, 1.6)
    o += place(mitten(), x0 + 150 * size * math.sin(lean), y0 + 150 * size * math.cos(lean), 1.1, 2)
    return all_round(o + place(leaf(), 388, 752, 1.05, 8))


def loft(outside, sky, warm=True):
    """The room under the roof: a round window, boards, and boxes nobody has opened yet."""
    o = rect(-80, -160, 640, 1120, 0, "#f7e3c0") + "".join(rect(-80, y, 640, 2.4, 0, "#ecd2a6") for y in range(40, 560, 46))
    # the window
    o += (
        '<circle cx="240" cy="318" r="128" fill="#fffaf0" stroke="#b98a62" stroke-width="4"/><clipPath id="rw"><circle'
        f' cx="240" cy="318" r="110"/></clipPath><circle cx="240" cy="318" r="110" fill="{sky}"/>'
    )
    o += (
        f'<g clip-path="url(#rw)">{outside}</g><circle cx="240" cy="318" r="110" fill="none" stroke="#b98a62"'
        ' stroke-width="3"/>'
    )
    # the roof's slopes and beams
    o += (
        fill("M-90 -170H570V418L240 -69L-90 418Z", "#e6bd8b")
        + "".join(
            line(f"M{240+s*i*55} {i*81-69}l{s*i*220} {i*324-1548}", "#d8aa76", 2.4) for s in (1, -1) for i in range(1, 7)
        )
        + part("M224 -64L206 -180H274L256 -64Z", "#d79c69", 3, "#a06b45")
        + part("M240 -95L-90 395V453L240 -37L570 453V395Z", "#c98d5e", 3, "#a06b45")
    )
    o += part("M96 108H384V136H96Z", "#d79c69", 3, "#a06b45") + line(
        "M120 122H180M214 118H300M322 125H360", "#bd8253", 2.4
    )
    # floor
    o += rect(-80, 560, 640, 20, 0, "#fffaf0") + rect(-80, 576, 640, 5, 0, "#e3d3b4")
    top = 580
    for i, h in enumerate((26, 34, 44, 54, 64, 76, 90)):
        o += (
            rect(-80, top, 640, h, 0, ("#f4d8aa", "#eecb96")[i % 2])
            + line(f"M-80 {top+h}H560", "#ddb27a", 2)
            + "".join(line(f"M{x} {top+1}V{top+h-1}", "#ddb27a", 2) for x in range((-100, -20, 30, -60, 60, -40, 100)[i], 560, 170))
        )
        top += h
    return o


def wet(coat, x, y, k, turn=0, eyes="wide"):
    """Somebody outside at the pane."""
    return place(C.portrait(coat, eyes, mouth="flat"), x, y, k, turn)


def guests_at_window():
    """3: Warm, dry, fed. And then there is a knock."""
    out = (
        rain(60, 110, 190, 370, 430, 0.5, 24)
        + wet("tuxedo", 176, 372, 0.66, -6)
        + wet("calico", 308, 370, 0.66, 6)
        + wet("smoke", 242, 344, 0.72)
    )
    out += paws("smoke", 242, 396, 30, 1.1) + paws("calico", 318, 416, 18, 0.9) + paws("tuxedo", 168, 418, 18, 0.9)
    out += place(leaf(), 244, 302, 0.95, -4)
    o = loft(out, "#5a6cab") + glow("g4", 62, 392, 190, 190, "#ffe08a", 0.75, "normal") + place(lamp(150), 62, 232)
    o += oval(394, 642, 74, 9, INK, 0.14) + oval(84, 646, 66, 8, INK, 0.12)
    o += place(carton(False) + carton(), 394, 640, 0.95) + place(carton(), 386, 584, 0.7, -3)
    # the umbrella dries in the corner
    o += place(
        place(line("M0 0V56C0 70 18 70 18 58", INK, 11) + line("M0 0V56C0 70 18 70 18 58", "#e0b07c", 5.4), 0, 0)
        + umbrella(),
        74,
        590,
        0.5,
        -28,
    )
    # the cat on a cushion, in a towel
    o += oval(226, 748, 170, 20, INK, 0.12)
    o += solid(
        "M60 706C56 676 120 676 226 676C332 676 396 676 392 706C396 752 332 748 226 748C120 748 56 752 60 706Z",
        "#bda4ea",
        line("M84 716C140 730 310 730 368 716", "#d9c9f6", 4),
        4,
        shade=0.35,
        shadecolour="#8767c4",
        box=800,
    )
    o += solid(
        "M116 704C92 640 140 590 226 590C312 590 360 640 336 704C304 724 148 724 116 704Z",
        "#fffaf0",
        "".join(line(f"M{x} 590V730", "#a8daf6", 8) for x in (146, 306))
        + line("M226 650C210 668 206 694 212 720M226 650C246 660 262 664 276 660", "#e7cfa8", 3.6),
        4,
        shade=0.22,
        box=800,
    )
    o += place(in_towel("happy"), 226, 576, 1.0)
    o += place(bowl(), 392, 730, 1)
    o += line("M140 878C190 902 214 850 262 874C300 892 330 868 352 880", "#dd6452", 3.4) + oval(112, 890, 44, 8, INK, 0.12)
    return all_round(o + place(yarn_ball("coral"), 112, 858, 1.7))


def in_towel(eyes):
    """The face looks out of a towel; two ears show under it."""
    c = C.COATS[ME]
    left, right = C.ears({})
    hood = solid(
        [(C.P["ear"], left), (C.P["ear2"], right), C.P["head"]],
        "#fffaf0",
        line("M-80 -26C-40 -58 40 -58 80 -26", "#a8daf6", 5.4),
        2.8,
        shade=0.2,
        depth=(-3, -4),
    )
    face = solid(C.P["head"], c["fur"], "", 3.4, shade=0.16, depth=(-4, -5)) + C.recolour(C.face({"eyes": eyes}, c), c)
    return place(hood, 0, -10, 1.5) + place(face, 0, 4, 1.16)


def bowl():
    return (
        oval(0, 14, 46, 7, INK, 0.14)
        + solid(
            "M-40 -10H40L32 12C31 15 28 16 25 16H-25C-28 16 -31 15 -32 12Z",
            "#8fcaee",
            place(f'<path d="{HEART}" fill="#fff"/>', 0, 5, 0.5),
            3.2,
            shade=0.3,
        )
        + oval(0, -11, 40, 9, INK)
        + oval(0, -11, 36, 6.4, "#fffdf6")
    )


def knock():
    """3: Knock, knock, knock. It lies round the window."""
    rays = ""
    for a, more in (
        (-52, 0),
        (-40, 10),
        (-28, 0),
        (-152, 0),
        (-140, 10),
        (-128, 0),
        (24, 0),
        (36, 8),
        (144, 8),
        (156, 0),
    ):
        x, y = math.cos(math.radians(a)), math.sin(math.radians(a))
        rays += f"M{x*142:.1f} {y*142:.1f}L{x*(158+more):.1f} {y*(158+more):.1f}"
    return centred((350, 300), place(line(rays, INK, 12) + line(rays, "#ffcf5c", 6), 0, 10))


def sock(colour="#ff8f7a", stripe="#fff6e3", hole=False):
    """A foot that found no room under the blanket. (0,0): where it comes out, it points down."""
    o = solid(
        "M-22 -30V26C-24 54 -8 62 6 60C22 58 24 44 22 26V-30Z",
        colour,
        line("M-30 -6H30M-30 12H30", stripe, 7) + fill("M-30 36C-10 26 14 28 30 38V70H-30Z", stripe),
        3.8,
        shade=0.25,
    )
    return o + (solid("M-8 58C-14 44 4 40 8 50C10 60 -4 66 -8 58Z", "#ffd9bd", "", 2.6) if hole else "")


def full_bed():
    """4: One bed is enough for everybody. Nearly."""
    sky = "".join(
        spark(x, y, k, "#fff3c4")
        for x, y, k in ((170, 270, 1.6), (214, 238, 1), (318, 318, 1.2), (180, 344, 0.9), (326, 262, 0.9))
    )
    sky += fill(
        "M262 246C286 250 304 272 300 298C296 324 270 340 244 332C266 330 282 314 284 292C286 274 278 256 262 246Z",
        "#ffe9a0",
    )
    o = (
        night(loft("", "#7f8fd6"), "#b3b4f0")
        + rect(-80, -160, 640, 1120, 0, "#4a56b4", 'opacity=".3"')
        + '<circle cx="240" cy="318" r="108" fill="#4a5ca6"/>'
        + sky
    )
    o += glow("g5", 240, 600, 330, 290, "#8a5a3a", 0.9)
    o += oval(240, 776, 226, 18, INK, 0.16)
    # bed: head, pillow, blanket
    o += solid(
        "M60 470C60 400 120 392 240 392C360 392 420 400 420 470V560H60Z",
        "#d79c69",
        line("M84 470C84 424 130 414 240 414C350 414 396 424 396 470", "#e8b988", 5),
        4,
        shade=0.25,
        box=800,
    )
    o += solid(
        "M88 486C80 448 120 446 240 446C360 446 400 448 392 486C396 530 350 528 240 528C130 528 84 530 88 486Z",
        "#dde6fb",
        line("M110 500C130 510 160 512 180 510", "#c3cfee", 3),
        4,
        shade=0.2,
        box=800,
    )
    # a night cap says who is under there
    cap = "M178 502C180 452 214 424 262 424C316 424 352 440 366 470C340 462 318 466 302 502Z"
    o += solid(
        cap, "#7fd1a6", "".join(line(f"M{x} 410L{x-14} 510", "#b5e8cd", 9) for x in (216, 254, 292, 330)), 3.8, box=800
    )
    o += solid("M352 474C350 456 380 454 382 472C384 490 354 492 352 474Z", "#ffcf5c", "", 3.6, box=800)
    o += solid(
        (
            "M170 504C160 484 176 478 190 484C206 474 226 476 240 482C256 474 276 476 290 484C306 478 320 486 310"
            " 504C300 520 180 520 170 504Z"
        ),
        "#fff6e3",
        "",
        3.6,
        box=800,
    )
    blanket = (
        "M50 552C44 514 110 506 240 506C370 506 436 514 430 552L444 700C446 728 420 726 240 726C60 726 34 728 36 700Z"
    )
    patch = "".join(
        rect(
            34 + i * 69,
            500 + j * 62,
            69,
            62,
            0,
            ("#ff9c88", "#ffe08f", "#a9dcc0", "#a8d8f2", "#d9c9f6")[(i * 2 + j * 3) % 5],
        )
        for i in range(6)
        for j in range(4)
    )
    patch += "".join(line(f"M{34+i*69} 500V750", "#fffaf0", 3, 0.8) for i in range(7)) + "".join(
        line(f"M30 {500+j*62}H450", "#fffaf0", 3, 0.8) for j in range(5)
    )
    o += place(sock(), 208, 728, 1.02, 5) + place(sock(hole=True), 274, 728, 1.02, -7)
    o += solid(
        blanket, "#ff9c88", patch + fill("M40 500H440V528C380 540 100 540 40 528Z", "#fffaf0"), 4, shade=0.22, box=800
    )
    for pose, coat, x, y, k, flip in (
        ("sleep-a", "smoke", 116, 588, 0.74, False),
        ("sleep-b", "calico", 360, 588, 0.76, True),
        ("sleep-a", "marmalade", 98, 670, 0.8, True),
        ("sleep-b", "tuxedo", 382, 672, 0.8, False),
        ("play-a", "spotted", 240, 710, 0.7, False),
    ):
        o += cat(pose, coat, x, y, k, flip)
    return all_round(o + cat("sleep-a", ME, 238, 628, 1.0) + place(slippers(), 128, 868, 1.15))


def big_heart():
    """4: grows over the bed."""
    return centred((120, 110), place(heart(), 0, 0, 2.7, -8) + spark(44, -34, 1.6, "#fff6c8"))


def snore():
    """4: and so does this."""
    z = lambda x, y, k, a: place(
        line("M-9 -10H9L-9 10H9", INK, 12) + line("M-9 -10H9L-9 10H9", "#a8daf6", 6), x, y, k, a
    )
    return centred((130, 124), z(-30, 30, 0.8, -8) + z(0, 2, 1.1, 6) + z(34, -30, 1.4, -4))


def at_home():
    """5: Morning. The house is full, the rain is over. Only one thing is missing: a name on the board."""
    bow = "".join(
        f'<path d="M-40 {430+i*11}C60 {150+i*11} 420 {150+i*11} 520 {430+i*11}" fill="none" stroke="{c}"'
        ' stroke-width="11.6" opacity=".62"/>'
        for i, c in enumerate(("#ffb3a0", "#ffe08f", "#b5e3c6", "#a8d8f2", "#d9c9f6"))
    )
    ground = lawn(430)
    cut = ground.index('<path d="M0 590')  # the bow stands behind the hills
    o = ground[:cut] + place(bow + place(cat_cloud(), 120, 128), 80, 160) + ground[cut:] + yard()
    h = house()
    h += place(C.portrait("soot", "wide"), 102, -350, 0.36) + part(
        "M80 -334H124V-318H80Z", "#fff3da", 3.4
    )  # somebody had to look where the smoke comes from
    for x, coat in ((-86, "smoke"), (86, "calico")):
        h += (
            f'<clipPath id="w{x}"><rect x="{x-21}" y="-99" width="42" height="38"/></clipPath><g'
            f' clip-path="url(#w{x})">{place(C.portrait(coat, "happy"), x, -76, .32)}</g>'
        )
    h += cat("look-a", "pointed", -2, -312, 0.42)
    o += place(h, 240, 586, 0.98)
    o += place(flower_box(), 402, 652, 0.86) + cat("purr-a", "snow", 60, 652, 0.56)
    # the board, and who is to write on it
    o += cat("stand", "marmalade", 76, 762, 0.8, True) + cat("stand", "spotted", 406, 762, 0.8)
    o += place(board(), 240, 704)
    o += place(C.portrait(ME, "open", mouth="open"), 240, 641, 0.86) + paws(ME, 240, 668, 40, 1.15)
    o += place(paint(), 246, 778)
    o += "".join(place(paw("#ff8f7a"), x, y, k, turn) for x, y, k, turn in ((280, 832, 1.1, 14), (236, 862, 1.2, -4), (272, 900, 1.3, 10), (222, 934, 1.4, -8)))
    return all_round(o)


def cat_cloud():
    """Even the weather."""
    left, right = C.ears({})
    o = fill(
        (
            "M-84 30C-110 30 -112 2 -88 0C-84 -20 -60 -18 -54 -8H54C62 -20 88 -14 88 2C112 2 110 30 86 30C60 40 -60 40"
            " -84 30Z"
        ),
        "#fff",
    )
    o += f'<g fill="#fff">{paths([(C.P["ear"], left), (C.P["ear2"], right), C.P["head"]])}</g>'
    return (
        f'<g opacity=".92">{o}{line("M-34 2Q-24 -9 -14 2M14 2Q24 -9 34 2M-7 15Q-3.500 20 0 15Q3.500 20 7 15", "#a9d3ea", 4.4)}</g>'
    )


def board():
    d = (
        "M-112 -34C-40 -42 40 -42 112 -34C118 -33 121 -30 121 -24L118 26C117 32 114 35 108 36C40 42 -40 42 -108 36C-114"
        " 35 -117 32 -118 26L-121 -24C-121 -30 -118 -33 -112 -34Z"
    )
    return solid(
        d,
        "#fff3da",
        line("M-104 -22C-40 -30 40 -30 104 -22M-102 25C-40 31 40 31 102 25", "#e7cfa8", 2.6)
        + place(paw("#ff8f7a"), -84, 2, 1.9, -14),
        4,
        shade=0.25,
        box=160,
    )


def paint():
    """Coral paint and a brush; one paw was faster."""
    return (
        oval(0, 14, 40, 7, INK, 0.14)
        + solid("M-24 -14H24L21 12C20 16 17 17 14 17H-14C-17 17 -20 16 -21 12Z", "#d5e3ea", "", 3.2, shade=0.3)
        + oval(0, -14, 25, 8, INK)
        + oval(0, -14, 21.5, 5.4, "#ff8f7a")
        + place(
            solid("M-4 0V-38C-4 -43 4 -43 4 -38V0Z", "#e0b07c", "", 2.6)
            + solid("M-7 0H7V12C7 17 -7 17 -7 12Z", "#ff8f7a", "", 2.6),
            6,
            -22,
            1,
            24,
        )
    )


def flower_box():
    """The box from the first picture has work now."""
    o = carton(False)
    for x, y, c in ((-40, -92, "#ff9f98"), (-14, -106, "#ffd15c"), (14, -98, "#c9b5f2"), (40, -90, "#ff9f98")):
        o += line(f"M{x*.8} -50L{x} {y}", "#6fb57f", 5) + solid(
            f"M{x} -58C{x-16} -62 {x-18} -76 {x-8} -78C{x} -74 {x+2} -66 {x} -58Z", "#8fcf97", "", 2.4, box=160
        )
        petals = "".join(
            f"M{x+11*math.cos(t):.1f} {y+11*math.sin(t)-8:.1f}a8 8 0 1 1 .1 0Z"
            for t in (i * math.tau / 5 - 1.57 for i in range(5))
        )
        o += solid(petals, c, "", 2.6, box=160) + f'<circle cx="{x}" cy="{y-1}" r="6" fill="#fff3c4"/>'
    return oval(0, 0, 80, 9, INK, 0.13) + o + carton(True)


# ---- naming, and the tour ----
def nameplate():
    """The house gets its name: the label stands on the board, whose middle is 84 below the picture's. 400 x 290."""
    o = '<clipPath id="np"><rect x="3" y="3" width="394" height="284" rx="22"/></clipPath><g clip-path="url(#np)">'
    o += garden(400, 290, 150) + tree(40, 220, 0.9) + tree(364, 214, 0.8) + fence(232, -6, 410)
    o += place(house(), 200, 258, 0.62) + "</g>" + rect(3, 3, 394, 284, 22, "none", 'stroke="#cfe3d6" stroke-width="3"')
    o += place(C.portrait("marmalade", "open"), 74, 172, 0.72, -6) + place(
        C.portrait("spotted", "open"), 326, 172, 0.72, 6
    )
    d = (
        "M-176 -38C-60 -46 60 -46 176 -38C182 -37 185 -34 185 -28L182 30C181 37 178 40 172 41C60 47 -60 47 -172 41C-178"
        " 40 -181 37 -182 30L-185 -28C-185 -34 -182 -37 -176 -38Z"
    )
    plate = solid(
        d,
        "#fff3da",
        line("M-168 -26C-60 -33 60 -33 168 -26M-164 29C-60 35 60 35 164 29", "#e7cfa8", 2.6),
        4,
        shade=0.25,
        box=230,
    )
    return Picture(
        400,
        290,
        o + place(plate, 200, 229) + paws("marmalade", 74, 190, 26, 1.05) + paws("spotted", 326, 190, 26, 1.05),
    )


def guide():
    """Explains the home from the left edge of the screen: she leans in, at any height. Its left edge is the screen's."""
    return Picture(
        150,
        170,
        place(C.portrait("calico", "open"), 56, 84, 1.02, 13) + place(paws("calico", 0, 0, 50, 1.2), 9, 92, 1, 90),
    )


def guide_below():
    """The same one when she speaks at the lower edge."""
    return Picture(230, 192, place(C.cat("look-a", "calico"), -6, 4, 1.1))


def pictures():
    return {
        "Sprite/Intro/" + name: p
        for name, p in {
            "1": alone(),
            "1_cat": kitten_in_rain(),
            "2": umbrella_picture(),
            "3": guests_at_window(),
            "3_knock": knock(),
            "4": full_bed(),
            "4_heart": big_heart(),
            "4_snore": snore(),
            "5": at_home(),
        }.items()
    } | {
        "Sprite/Tour/nameplate": nameplate(),
        "Sprite/Tour/guide": guide(),
        "Sprite/Tour/guide_below": guide_below(),
    }
