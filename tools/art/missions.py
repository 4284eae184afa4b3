"""The picture that the nine missions hide, whole and in pieces."""
import math
from . import icons, items
from .draw import INK, centred, fill, line, oval, place, solid
from .screens import cat, cloud, house, tree

# ---- the secret picture behind the nine missions ----
SIDE, STEP = 126, 132  # a piece, and from one piece to the next


def secret():
    """Everybody before the house: 396 x 396. One piece shows one thing that is worth turning a card for."""
    o = (
        '<linearGradient id="sk" x2="0" y2="1"><stop stop-color="#8fd0f2"/><stop offset=".7"'
        ' stop-color="#e6f6fb"/></linearGradient>'
    )
    o += '<rect x="-10" y="-10" width="420" height="420" fill="url(#sk)"/>'
    # a sun that smiles
    o += (
        '<circle cx="64" cy="62" r="46" fill="#fff3b8" opacity=".6"/><circle cx="64" cy="62" r="33" fill="#ffd863"'
        ' stroke="#e6a93a" stroke-width="3"/>'
    )
    o += line("M49 57q5 -7 10 0M69 57q5 -7 10 0", INK, 3) + line("M58 69q6 7 12 0", INK, 3)
    o += oval(46, 68, 5, 3.4, "#ff9f7a") + oval(82, 68, 5, 3.4, "#ff9f7a")
    o += cloud(120, 24, 0.7) + cloud(300, 92, 0.8) + cloud(376, 30, 0.9)
    # a balloon with a passenger
    o += place(
        solid(
            "M0 34C-40 10 -38 -40 0 -42C38 -40 40 10 0 34Z",
            "#ff9c90",
            fill("M-13 -50C-24 -14 -18 20 0 36C18 20 24 -14 13 -50Z", "#fff6e3"),
            3,
            box=90,
        )
        + line("M-11 30L-9 42M11 30L9 42", INK, 2.4)
        + place(icons.catface("snow"), 0, 42, 0.62)
        + solid("M-13 46H13L10 62H-10Z", "#d9a873", line("M-12 52H12", "#b98055", 2), 2.8),
        332,
        46,
        0.98,
    )
    o += fill("M-10 190C80 150 150 170 210 160C280 148 340 160 410 150V420H-10Z", "#b9e3ad")
    o += tree(30, 196, 0.9) + tree(384, 190, 0.8, "#8fcf97", "#a9dcae")
    o += place(house(), 198, 190, 0.53)
    o += fill("M-10 232C90 206 300 206 410 230V420H-10Z", "#9fd79b")
    for x, coat, pose, k, flip in ((92, "marmalade", "purr-a", 1.06, False), (308, "tuxedo", "purr-a", 1.06, True)):
        o += cat(pose, coat, x, 330, k, flip)
    o += cat("sit", "calico", 216, 334, 1.1)
    o += cat("play-a", "smoke", 84, 388, 0.8) + cat("sleep-a", "toast", 206, 388, 0.72)
    o += place(icons.heart(), 128, 138, 0.7, -12) + place(icons.heart(), 268, 142, 0.55, 14)
    # what there is to eat
    o += place(
        solid(
            "M-44 0H44L36 34H-36Z",
            "#e0b07c",
            line("M-42 10H42M-39 21H39M-22 0L-18 34M0 0V34M22 0L18 34", "#b98055", 2),
            3,
        )
        + "".join(
            place(d(), x, -14, 0.9, t)
            for x, t, d in (
                (-22, -14, list(items.FLOWERS.values())[0]),
                (4, 4, list(items.FLOWERS.values())[3]),
                (26, 16, list(items.FLOWERS.values())[1]),
            )
        ),
        336,
        350,
        0.95,
    )
    for x, y, c in (
        (20, 300, "#fff"),
        (150, 380, "#ffd15c"),
        (268, 378, "#fff"),
        (384, 300, "#ffb3a0"),
        (256, 392, "#ffb3a0"),
        (18, 388, "#ffd15c"),
    ):
        o += (
            "".join(
                f'<circle cx="{x+5*math.cos(a):.1f}" cy="{y+5*math.sin(a):.1f}" r="3.6" fill="{c}"/>'
                for a in (0.3, 1.56, 2.8, 4.1, 5.3)
            )
            + f'<circle cx="{x}" cy="{y}" r="2.6" fill="#e08a35"/>'
        )
    return o


def piece(n, whole):
    """Piece n, 1 to 9: the back of its card."""
    c, r = (n - 1) % 3, (n - 1) // 3
    q = SIDE / 2
    d = (
        f"M{-q+16} {-q}H{q-16}Q{q} {-q} {q} {-q+16}V{q-16}Q{q} {q} {q-16} {q}H{-q+16}Q{-q} {q} {-q} {q-16}V{-q+16}Q{-q} {-q} {-q+16} {-q}Z"
    )
    return centred(134, solid(d, "#fff", place(whole, -66 - c * STEP, -66 - r * STEP), 2.6, shade=0.12, light=0.5))


def polaroid():
    """The whole picture, once it is complete."""
    d = "M-190 -198H190Q198 -198 198 -190V190Q198 198 190 198H-190Q-198 198 -198 190V-190Q-198 -198 -190 -198Z"
    return centred(410, solid(d, "#fff", place(secret(), -198, -198), 3, shade=0, light=0, box=220))


def pictures():
    whole = secret()
    return {f"piece_{n}": piece(n, whole) for n in range(1, 10)}


def whole():
    return {"Sprite/Screen/together": polaroid()}
