"""What battles, stories and lessons put round the puzzle's board."""
from . import cat as C
from .draw import INK, Picture, centred, fill, line, oval, place, rect, solid
from .guests import big_guest
from .icons import catface
from .screens import cat


def dozing():
    """Sleeps in front of the toy box where the board leaves room."""
    return Picture(150, 96, cat("sleep-a", "marmalade", 78, 84, 0.62, True))


def mouse_toy():
    o = (
        oval(0, 12, 24, 5, INK, 0.12)
        + line("M18 6C28 10 32 0 40 4", INK, 5)
        + line("M18 6C28 10 32 0 40 4", "#ff9cb4", 2)
    )
    o += solid(
        "M-22 8C-20 -8 0 -14 12 -8C22 -4 22 10 14 11H-18C-21 11 -22 10 -22 8Z",
        "#bfe2f7",
        f'<circle cx="-12" cy="0" r="2" fill="{INK}"/>' + line("M2 -4L10 4M10 -4L2 4", "#7fc4ec", 2.4),
        2.6,
    )
    return centred(
        (90, 40), place(o, -6, 4) + place(solid("M-7 2C-9 -7 1 -10 4 -3C4 2 -2 5 -7 2Z", "#ffb9aa", "", 2.4), -4, -4)
    )


def cushion():
    """The seat of the cat that helps."""
    o = oval(0, 18, 56, 8, INK, 0.14)
    return centred(
        (130, 50),
        o
        + solid(
            "M-52 2C-56 -14 -30 -12 0 -12C30 -12 56 -14 52 2C56 18 30 16 0 16C-30 16 -56 18 -52 2Z",
            "#bda4ea",
            line("M-40 6C-20 12 20 12 40 6", "#d9c9f6", 2.6),
            3,
            shade=0.35,
            shadecolour="#8767c4",
        ),
    )


def lit():
    """The bright frame round a cell that may be moved in a lesson."""
    return Picture(
        64,
        64,
        rect(2, 2, 60, 60, 15, "none", 'stroke="#fffbe0" stroke-width="4"')
        + rect(5, 5, 54, 54, 12, "#fffbe0", 'opacity=".3"'),
        (20, 20, 20, 20),
    )


def teacher():
    """Explains things. She sits behind the screen's lower edge."""
    return Picture(230, 192, place(C.cat("look-a", "calico"), -6, 4, 1.1))


def versus():
    """Two corners of a ring: the player's is blue. A plank below, on which both cats stand. As wide as tablets show."""
    o = rect(-80, 0, 640, 230, 0, "#ffc9bd") + fill("M-80 0H282L198 230H-80Z", "#bfe2f7")
    o += "".join(
        fill(f"M{240+s*30} 96L{240+s*420} {y}L{240+s*420} {y+46}Z", c, 0.5)
        for s, c in ((-1, "#dff1fb"), (1, "#ffe3dc"))
        for y in (-150, -50, 50, 150, 250)
    )
    o += fill("M277 0H289L205 230H193Z", "#fffaf0")
    o += (
        rect(-84, 204, 648, 30, 0, "#a9774c")
        + rect(-84, 204, 648, 22, 0, "#e8c396")
        + rect(-84, 204, 648, 5, 0, "#f6dcb6")
        + line("M-20 212V226M96 212V226M210 212V226M330 212V226M430 212V226M520 212V226", "#cfa474", 2)
        + rect(-84, 201, 648, 3, 0, INK)
        + rect(-84, 227, 648, 3, 0, INK)
    )
    return Picture(640, 230, place(o, 80, 0))


def guest(colour, hat):
    """A guest of the story, large."""
    return Picture(170, 190, oval(85, 176, 60, 9, INK, 0.13) + place(big_guest(colour, hat), 85, 112, 2.9))


def hero():
    return Picture(200, 190, cat("look-a", "tabby", 100, 178, 0.98, True))


def beaten():
    """It was a long match, and the other one was better."""
    return Picture(250, 164, cat("sleep-a", "tabby", 130, 146, 1.03, True))


def pictures():
    return {
        "dozing": dozing(),
        "mouse": mouse_toy(),
        "cushion": cushion(),
        "lit": lit(),
        "teacher": teacher(),
        "versus": versus(),
        "guest": guest("fish", "top"),
        "hero": hero(),
        "beaten": beaten(),
        "face": centred((76, 66), place(catface("tabby"), 0, 0, 1.75)),
    }
