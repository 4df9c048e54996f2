"""The icons on the buttons of a raid, and marks on the creatures that fight in it."""
from blows import slash
from cards import BEETLE
from effects import show
from icons import icon
from pictures import on_map
from shapes import *


def all_out():
    """Deploys the whole army: three creatures and an arrow that points down."""
    beetles = each([(BEETLE, -17, -9, 0.5, -16), (BEETLE, 17, -9, 0.5, 16), (BEETLE, 0, -13, 0.6)])
    return beetles + path("M-6,7 H6 V15 H14 L0,29 L-14,15 H-6 Z", "#fff6e2", INK, 3.6)


icon("deploy_all", all_out())


def lab_badge(dark, metal, light, points):
    """A flask on metal: the better the lab, the more the badge shines."""
    rim = []
    for i in range(4 * points):
        r = 30 if i % 4 in (0, 1) else 25
        a = 2 * math.pi * (i - 0.5) / (4 * points) - math.pi / 2
        rim.append(f"{r * math.cos(a):.1f},{r * math.sin(a):.1f}")
    flask = "M-5,-15 H5 M-3.5,-15 V-5 L-13,12 Q-14,16 -10,16 H10 Q14,16 13,12 L3.5,-5 V-15"
    return (
        path("M" + " L".join(rim) + " Z", metal, dark, 3.6)
        + oval(-1, -1, 21, 21, light)
        + path(flask, "#fff", INK, 4)
        + path("M-7,4 H7 L11.5,12.5 Q11.5,14 10,14 H-10 Q-11.5,14 -11.5,12.5 Z", "#9a4fd0")
    )


for level, look in enumerate(
    (("#4c2413", "#b9703f", "#eab084", 4), ("#3d454d", "#a9b4bd", "#eef3f6", 6), ("#7a4a08", "#ffb92e", "#fff0a6", 8)), 1
):
    icon(f"labp{level}", lab_badge(*look))


def held():
    """A ring of stars over a creature that can't move."""
    star = "M0,-9 L2.6,-3 L9,-2.6 L4,1.6 L5.6,8 L0,4.4 L-5.6,8 L-4,1.6 L-9,-2.6 L-2.6,-3 Z"
    ring = '<ellipse rx="25" ry="10" fill="none" stroke="{}" stroke-width="{}"/>'
    stars = ((-21, 5, 0.9, -14), (21, 5, 0.9, 12), (0, 11, 1.25, 0), (-11, -9, 0.62, 8), (12, -9, 0.62, -10))
    return (
        ring.format("#5a3a10", 6)
        + ring.format("#ffe9a0", 2.6)
        + each([(path(star, "#ffd23c", "#5a3a10", 2.6), x, y, size, turn) for x, y, size, turn in stars])
    )


show("effect/held", held(), 34, 200)

# The snap of a left claw. For the right one, the picture is mirrored.
snap = slash(66, -118, 24, 26, "#fffbe6", "#f2a45c") + place(slash(46, -104, 12, 12, "#fff", "#f7c48e"), 4, 6)
on_map("effect/snap", snap, 80, "effects", sharp=110)
