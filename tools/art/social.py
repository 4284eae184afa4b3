"""Friends, post, guilds, photos, television."""
from . import cat as C
from .blocks import toy
from .draw import INK, PAINT, Picture, centred, fill, line, oval, place, rect, solid
from .icons import HEART, exclamation, heart, note, paw, question, star
from .machines import stamp

# ---- portraits and stamps ----
def face(coat):
    return place(C.portrait(coat, "happy", 5.4), -1, 3, 0.44)


STAMPS = (  # pose, coat, ground, sign
    ("purr-a", "tabby", "#ffd9d2", lambda: heart()),
    ("held", "calico", "#d4ecfa", lambda: exclamation()),
    ("sleep-a", "smoke", "#e8ddfb", lambda: place(C.P["fx-zzz"], 0, 0, 1)),
    ("play-a", "peach", "#fff1bd", lambda: place(toy("yarn"), 0, 0, 0.62)),
    ("angry", "tuxedo", "#ffe9cf", lambda: C.P["fx-anger"]),
    ("knead-a", "pointed", "#d3f3e3", lambda: note()),
    ("full", "latte", "#dff3fb", lambda: place(toy("fish"), 0, 0, 0.66)),
    ("look-a", "snow", "#ffe4ec", lambda: question()),
    ("run-a", "dusk", "#e3f5d8", lambda: star()),
    ("soak-a", "gingercap", "#d4ecfa", lambda: heart()),
    ("wake", "marmalade", "#fff1bd", lambda: place(toy("bell"), 0, 0, 0.62)),
    ("climb-up", "chestnut", "#d3f3e3", lambda: star()),
)


def sticker(pose, coat, ground, sign):
    """A stamp that friends send one another."""
    body = f'<g transform="translate(-34 -36) scale(.34)">{C.cat(pose, coat)}</g>' + place(sign(), 21, -21, 0.52)
    return place(stamp(body, ground), 0, 0, 1.16)


def sleeper():
    """Stands where a list is empty."""
    asleep = f'<g transform="translate(-72 -92) scale(.72)">{C.cat("sleep-a", "marmalade")}</g>'
    return oval(0, 34, 64, 13, "#7a4a30", 0.13) + asleep + place(C.P["fx-zzz"], 52, -38, 0.8)


def floor(open_):
    """A room from above, in the picture of votes."""
    top = "M0 -25L48 0L0 25L-48 0Z"
    if not open_:
        return solid(top, "#e9dfd0", "", 2.6, shade=0)
    return solid("M0 -25L48 0V6L0 31L-48 6V0Z", "#d9a873", "", 3, shade=0) + solid(top, "#ffe7bd", line("M-24 -12L24 13M-12 -19L36 6", "#f3d29c", 2.4), 3, shade=0, light=0.2)


# ---- the post box ----
def mailbox(waiting=True):
    """Stands in the garden; its flag is up when something waits."""
    o = oval(4, 62, 46, 12, "#7a4a30", 0.14) + solid("M-7 10H7V62H-7Z", "#e0b07c", "", 3.2, shade=0.3)
    ears = [
        "M-36 -30C-42 -52 -38 -62 -32 -66C-22 -62 -12 -52 -8 -44Z",
        "M36 -30C42 -52 38 -62 32 -66C22 -62 12 -52 8 -44Z",
    ]
    o += solid(
        ["M-44 -20C-44 -56 44 -56 44 -20V20C44 26 40 28 36 28H-36C-40 28 -44 26 -44 20Z", *ears],
        "#ff8f7a",
        rect(-30, -6, 60, 12, 6, "#b0463a")
        + fill(
            (
                "M-31 -40C-34 -48 -33 -54 -30 -57C-25 -54 -20 -49 -18 -46Z M31 -40C34 -48 33 -54 30 -57C25 -54 20 -49"
                " 18 -46Z"
            ),
            "#ffc9b8",
        )
        + line("M-16 -22C-13 -27 -7 -27 -4 -22M4 -22C7 -27 13 -27 16 -22", INK, 3),
        3.4,
        shade=0.25,
    )
    if waiting:
        o += place(
            solid(
                "M-20 -13H20V13H-20Z",
                "#fffaf0",
                line("M-20 -13L0 3L20 -13", "#e3cfae", 2.6) + place(fill(HEART, "#ff6f66"), 0, 3, 0.42),
                2.8,
                shade=0.12,
            ),
            4,
            -8,
            1,
            -8,
        )
    a = 0 if waiting else 90
    return o + place(
        line("M0 0V-30", INK, 8)
        + line("M0 0V-30", "#fff6e3", 3)
        + solid("M-2 -44H22L16 -35L22 -26H-2Z", "#ffcf5c", "", 3, shade=0.25),
        44,
        0,
        1,
        a,
    )


def pocket():
    """The envelope's front: the letter comes out of it."""
    d = (
        "M-196 -78C-196 -84 -190 -88 -184 -84L0 14L184 -84C190 -88 196 -84 196 -78V78C196 86 192 90 184 90H-184C-192 90"
        " -196 86 -196 78Z"
    )
    folds = fill("M-200 96L0 -4L200 96Z", "#ffc0b0") + line("M-196 92L-22 2M196 92L22 2", "#f08a76", 3)
    seal = place(
        solid(
            "M0 -26C18 -26 27 -14 27 0C27 16 16 26 0 26C-16 26 -27 16 -27 0C-27 -14 -18 -26 0 -26Z",
            "#ff6f66",
            place(paw("#ffd9d2"), 0, 0, 1.5),
            3.2,
            shade=0.3,
        ),
        0,
        0,
    )
    return solid(d, "#ffab9a", folds, 3.4, shade=0.12, box=260) + seal


def helping():
    """Two paws and a heart: how often somebody helped."""
    return (
        place(fill(HEART, INK), 0, -3, 1.34)
        + place(solid(HEART, "#ff8f7a", "", 0, shade=0.2), 0, -3, 1)
        + place(paw("#fff6e3"), 0, -4, 0.8)
    )


# ---- guilds ----
def crest(colour, sign):
    face_, light, deep, _ = PAINT[colour]
    d = "M0 -44C14 -36 28 -36 38 -38C42 0 30 30 0 46C-30 30 -42 0 -38 -38C-28 -36 -14 -36 0 -44Z"
    ears = [
        "M-36 -28C-42 -48 -38 -58 -33 -61C-24 -56 -14 -48 -11 -40Z",
        "M36 -28C42 -48 38 -58 33 -61C24 -56 14 -48 11 -40Z",
    ]
    return solid(
        [d, *ears],
        face_,
        place(fill(d, light), 0, 1, 0.8) + place(fill(d, "#fffaf0"), 0, 1, 0.7),
        3.4,
        shade=0.25,
        shadecolour=deep,
    ) + place(sign, 0, 0, 0.9)


# ---- photos ----
def frame(n):
    """A square photo's frame: 440 outside, the picture shows through 388 x 388; below is room for face, name and date."""
    a, b, dots = (("#ff9f8c", "#ffc9b8", "#fff6e8"), ("#8fd8b0", "#c9eeda", "#fff6e8"))[n - 1]
    hole = (
        "M-194 -206H194C200 -206 204 -202 204 -196V164C204 170 200 174 194 174H-194C-200 174 -204 170 -204"
        " 164V-196C-204 -202 -200 -206 -194 -206Z"
    )
    outer = (
        "M-206 -230H206C220 -230 230 -220 230 -206V206C230 220 220 230 206 230H-206C-220 230 -230 220 -230"
        " 206V-206C-230 -220 -220 -230 -206 -230Z"
    )
    cells = "".join(
        f'<rect x="{x}" y="{y}" width="23" height="23" fill="{b}" opacity="{0.9 if (i+j) % 2 else 0.45}"/>'
        for i, x in enumerate(range(-230, 230, 23))
        for j, y in enumerate(range(-230, 230, 23))
        if (i + j) % 2 or i % 2
    )
    o = (
        f'<mask id="h"><rect x="-260" y="-260" width="520" height="520" fill="#fff"/><path d="{hole}"'
        ' fill="#000"/></mask>'
    )
    o += (
        f'<g mask="url(#h)"><path d="{outer}" fill="{a}"/><clipPath id="o"><path d="{outer}"/></clipPath><g'
        f' clip-path="url(#o)">{cells}</g><path d="{outer}" fill="none" stroke="{INK}" stroke-width="6"/></g>'
    )
    o += (
        f'<path d="{hole}" fill="none" stroke="#fffaf0" stroke-width="9"/><path d="{hole}" fill="none" stroke="{INK}"'
        ' stroke-width="3"/>'
    )
    o += solid(
        (
            "M-170 182H170C182 182 188 190 188 200C188 212 182 218 170 218H-170C-182 218 -188 212 -188 200C-188 190"
            " -182 182 -170 182Z"
        ),
        "#fffaf0",
        "",
        3,
        shade=0.12,
        box=260,
    )
    for x, y, t in ((-212, -212, -30), (212, -212, 30)):
        o += place(
            solid(
                "M0 0C-10 -16 -34 -18 -32 0C-34 18 -10 16 0 0C10 16 34 18 32 0C34 -18 10 -16 0 0Z",
                "#ffcf5c" if n == 1 else "#ff9f98",
                "",
                3.2,
                shade=0.25,
            )
            + '<circle r="7" fill="#fffaf0" stroke="#4a3426" stroke-width="3"/>',
            x,
            y,
            0.95,
            t,
        )
    return o


def tape(colour):
    return (
        f'<path d="M-34 -9L-30 -5L-34 0L-30 5L-34 9H34L30 5L34 0L30 -5L34 -9Z" fill="{colour}" opacity=".9"/>'
        + line("M-22 -9L-14 9M-6 -9L2 9M10 -9L18 9", "#fff", 3, 0.5)
    )


# ---- moving to another phone ----
def phone(colour, inside=""):
    return solid(
        "M-34 -64H34C41 -64 46 -59 46 -52V52C46 59 41 64 34 64H-34C-41 64 -46 59 -46 52V-52C-46 -59 -41 -64 -34 -64Z",
        colour,
        rect(-36, -50, 72, 96, 8, "#fff6e3") + rect(-10, -58, 20, 4, 2, "#4a3426", 'opacity=".35"') + inside,
        3.4,
        shade=0.2,
    )


def moving():
    """From the old phone to the new one, in a box."""
    room = rect(-36, 18, 72, 28, 0, "#fbe1b8") + rect(-36, -50, 72, 68, 0, "#dff0dc")
    old = phone("#b8aeb6", room + line("M-14 -16h28M-14 -4h18", "#c9dcc3", 4))
    new = phone("#8fcaee", room + place(fill(HEART, "#ff8f7a"), 0, -14, 1))
    carton = solid(
        "M-36 -22H36L32 26C32 29 -32 29 -32 26Z",
        "#dba871",
        fill("M-40 -24H40V-12H-40Z", "#eac08f") + place(paw("#b98350"), 0, 10, 1.3),
        3.4,
        shade=0.25,
    )
    cat_ = f'<g transform="translate(0 -44) scale(.5)">{C.head("purr-a", "tabby")}</g>'
    hop = (
        '<path d="M-104 -52C-70 -104 70 -104 104 -58" fill="none" stroke="#ff8f7a" stroke-width="5" stroke-dasharray="2'
        ' 12" stroke-linecap="round"/>'
    )
    return (
        place(old, -132, 6, 1, -6)
        + place(new, 132, 6, 1, 6)
        + oval(0, 46, 44, 8, "#7a4a30", 0.14)
        + hop
        + place(cat_ + carton, 0, 14)
    )


# ---- the television ----
def television(on=True):
    screen = "M-44 -74L30 -46V10L-44 -18Z"
    back = solid("M-52 -84L38 -50V20L-52 -14Z", "#e2a96c", "", 3.4, shade=0.2, box=160)
    picture = (
        fill("M-60 -90L50 -40V30H-60Z", "#9fdcf2")
        + fill("M-60 -30L50 0V40H-60Z", "#a9dcc0")
        + place(C.portrait("tabby", "happy", 6, "open"), -8, -30, 0.3)
        if on
        else fill("M-60 -90L50 -40V30H-60Z", "#6d6470") + line("M-34 -58L-18 -22", "#fff", 7, 0.18)
    )
    legs = (
        solid("M-40 -12L-44 14M-40 -12", "#8a5f4d", "")
        + line("M-40 -8L-46 18M26 18L32 40", INK, 9)
        + line("M-40 -8L-46 18M26 18L32 40", "#c98d5e", 3.4)
    )
    aerial = (
        line("M-10 -70L-34 -112M-10 -70L16 -108", INK, 7)
        + line("M-10 -70L-34 -112M-10 -70L16 -108", "#fff6e3", 2.6)
        + '<circle cx="-34" cy="-114" r="6" fill="#ff8f7a" stroke="#4a3426" stroke-width="3"/><circle cx="16" cy="-110"'
        ' r="6" fill="#ff8f7a" stroke="#4a3426" stroke-width="3"/>'
    )
    return (
        oval(-4, 30, 62, 18, "#7a4a30", 0.13)
        + legs
        + aerial
        + back
        + solid(screen, "#6d6470", picture, 3, shade=0, light=0.3, box=160)
    )


def pictures():
    o = {f"face_{i}": centred((62, 56), face(c)) for i, c in enumerate(C.COATS, 1)}
    o |= {f"stamp_{i}": centred((104, 104), sticker(*row)) for i, row in enumerate(STAMPS, 1)}
    o |= {
        "sleeper": centred((170, 130), sleeper()),
        "floor_open": centred((102, 64), place(floor(True), 0, -2)),
        "floor_closed": centred((102, 64), place(floor(False), 0, -2)),
        "pocket": centred((410, 190), pocket()),
        "helping": centred(48, helping()),
        "mailbox": Picture(130, 160, place(mailbox(), 60, 78)),
        "mailbox_2": Picture(160, 160, place(mailbox(False), 60, 78)),
        "crest_1": Picture(90, 122, place(crest("coral", place(face("tabby"), 0, 0, 1)), 45, 68)),
        "crest_2": Picture(90, 122, place(crest("sky", place(toy("fish"), 0, 0, 0.9)), 45, 68)),
        "crest_3": Picture(90, 122, place(crest("mint", place(toy("leaf"), 0, 0, 0.9)), 45, 68)),
        "crest_4": Picture(90, 122, place(crest("sun", place(toy("bell"), 0, 0, 0.9)), 45, 68)),
        "tape_1": centred((72, 22), tape("#ffb3a0")),
        "tape_2": centred((72, 22), tape("#a9dcc0")),
        "moving": centred((400, 190), moving()),
        "tv_on": Picture(130, 180, place(television(), 68, 130)),
        "tv_off": Picture(130, 180, place(television(False), 68, 130)),
    }
    return o


def frames():
    return {f"frame_album_{n}": centred((500, 500), frame(n)) for n in (1, 2)}
