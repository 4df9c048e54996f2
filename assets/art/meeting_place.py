"""The places where friends wait for each other: a fire of amber to stand around, and the door to the boss.

    gathering/{hearth,mat}               the fire, and a leaf to wait on
    gathering/water                      a water hole, near every boss
    gathering/door_{shut,open}           3 units wide; it leads down, away from the viewer
"""
from earth import stone
from pictures import UNIT, on_map
from shapes import *
from strongholds import thorn

SCENE = UNIT / 50  # this module draws at 50 to a map unit
SHEET = "gathering"
TWIG = ("#2a160c", "#7a5434", "#b58a5a")


def thing(name, shape, reach):
    on_map(f"gathering/{name}", place(shape, 0, 0, SCENE), tuple(SCENE * r for r in reach), SHEET, sharp=84)


def twig(ax, ay, bx, by, wide=11):
    ends = [(ax, ay), ((ax + bx) / 2 + 3, (ay + by) / 2 - 3), (bx, by)]
    out = limb(ends, wide, TWIG[0]) + limb(ends, wide - 4.6, TWIG[1])
    return out + limb([(x - 1, y - 1.6) for x, y in ends], wide * 0.2, TWIG[2], 0.9)


def hearth():
    """Lumps of glowing amber in a ring of stones."""
    out = (
        oval(0, 4, 62, 46, shaded("#3a2010/0.5", "#3a2010/0.3", "#3a2010/0"))
        + oval(0, 2, 40, 29, "#5a3a22")
        + oval(0, 4, 34, 23, "#3a2012")
    )
    out += oval(0, 2, 36, 26, shaded("#fff0a8", "#ffa92c/0.9", "#e0601c/0"))
    lumps = ((-13, 3, 13), (13, 4, 12), (0, -7, 14), (1, 8, 12))
    for x, y, r in lumps:
        out += path(ragged(r + 2, 8, 0.12, f"amber{x}", 0.82), "#8a4208").replace(
            "<path ", f'<path transform="translate({x},{y})" '
        )
        out += path(ragged(r, 8, 0.12, f"amber{x}", 0.82), shaded("#fff4b0", "#ffc23c", "#f08a1c")).replace(
            "<path ", f'<path transform="translate({x},{y})" '
        )
        out += oval(x - r * 0.3, y - r * 0.3, r * 0.34, r * 0.2, "#fffbe0", 0.95)
    ring = [(46 * math.cos(a), 3 + 33 * math.sin(a)) for a in (2 * math.pi * i / 13 for i in range(13))]
    stones = sorted(ring, key=lambda spot: spot[1])
    return out + each([(stone(f"hearth{i}", 10 + 2.4 * (i % 3)), x, y) for i, (x, y) in enumerate(stones)])


def mat():
    """A round piece of leaf to wait on. It is paler than growing leaves, so that the ants on it are easy to see."""
    shape = ragged(37, 15, 0.035, "mat", 0.8)
    veins = "M-33,3 Q0,-3 34,1"
    for x, far in ((-22, 15), (-8, 22), (7, 22), (20, 15)):
        veins += f" M{x},0 q{far * 0.5:.0f},-5 {far * 0.62:.0f},{-far} M{x},1 q{far * 0.5:.0f},5 {far * 0.62:.0f},{far}"
    return (
        place(path(shape, "#1d120a", opacity=0.32), 2.4, 3.6)
        + path(shape, "#7f9a52", "#46592c", 2.4)
        + place(path(shape, "#a3ba6c"), -1, -1.4, 0.9)
        + path("M-31,-3 Q-24,-24 2,-26 Q22,-25 29,-9 Q4,-13 -31,-3", "#c3d68c", opacity=0.75)
        + path(veins, stroke="#5f7a3a", width=2, opacity=0.85)
        + path("M-31,1.2 Q0,-5 32,-1", stroke="#dbe8ae", width=1.4, opacity=0.9)
    )


def water():
    """A water hole with a rim of wet pebbles."""
    out = path(ragged(76, 19, 0.07, "water", 0.66), shaded("#1d120a/0.7", "#1d120a/0.5", "#1d120a/0")) + path(
        ragged(63, 19, 0.08, "water", 0.66), "#2a4a5a"
    )
    for size, colour in ((59, "#3a7fa0"), (49, "#4fa0c4"), (36, "#6cbcd8")):
        out += place(path(ragged(size, 19, 0.08, "water", 0.66), colour), (59 - size) * 0.14, (59 - size) * 0.2)
    out += path("M-40,-12 Q-24,-30 4,-31 M20,22 Q34,18 41,6", stroke="#e8fbff", width=4, opacity=0.85)
    out += "".join(
        f'<ellipse cx="8" cy="4" rx="{r}" ry="{r * 0.6:g}" fill="none" stroke="#d4f4ff" stroke-width="1.8" opacity="{0.7 - r / 50:g}"/>'
        for r in (9, 19)
    )
    rim = sorted(
        (
            (66 * math.cos(a), 44 * math.sin(a))
            for a in (2 * math.pi * i / 17 + 0.1 * (i % 3) for i in range(17) if i % 6 != 4)
        ),
        key=lambda spot: spot[1],
    )
    return out + each([(stone(f"rim{i}", 6.5 + 2.6 * (i % 4)), x, y) for i, (x, y) in enumerate(rim)])


WAY = "M-74,-34 Q-70,-50 0,-54 Q70,-50 74,-34 Q82,14 70,58 Q0,74 -70,58 Q-82,14 -74,-34 Z"


def door(is_open):
    """If open, steps into the light; if shut, a lattice of thorny twigs under a seal."""
    if is_open:
        out = path(WAY, shaded("#c28a4c", "#ffb84a", "#ffdc7c", "#fffbd8", upright=True), "#3a1a08", 4)
        for i, tone in enumerate(("#e8a04a", "#f8b858", "#ffd074", "#ffe69c", "#fff6c8")):
            y, half = -30 + 18 * i, 68 - 3.4 * i
            step = f"M{-half:.0f},{y} Q0,{y - 9} {half:.0f},{y} L{half - 3:.0f},{y + 14} Q0,{y + 6} {3 - half:.0f},{y + 14} Z"
            out += path(step, tone, "#a8581c", 2, 0.9)
        out += place(twig(0, 0, -8, -62), -84, 34) + place(twig(0, 0, 8, -62), 84, 34)  # its wings stand open
    else:
        out = path(WAY, "#21120f", "#0d0605", 4) + oval(0, 34, 60, 22, "#3c1c14", 0.7)
        for x in range(-60, 61, 20):
            out += twig(x, -46 + abs(x) * 0.1, x + 4, 60 - abs(x) * 0.08)
        for y, lean in ((-26, 5), (6, -4), (38, 4)):
            out += twig(-76, y + lean, 76, y - lean, 12)
        out += each(
            [
                (thorn(0, 0), x, y, 0.6, turn)
                for x, y, turn in (
                    (-50, -22, -20),
                    (-20, 10, 14),
                    (22, -24, 10),
                    (52, 10, 24),
                    (-46, 42, -10),
                    (38, 42, 12),
                )
            ]
        )
        seal = path(ragged(27, 13, 0.07, "seal", 0.94), "#7a160c") + path(ragged(23, 13, 0.07, "seal", 0.94), "#d8402a")
        seal += (
            oval(0, 0, 15, 14, "#a8261a")
            + path("M-7,-7 L7,7 M7,-7 L-7,7", stroke="#ffe9d0", width=5.6)
            + oval(-9, -13, 8, 4, "#ff9a80", 0.8, -24)
        )
        out += place(seal, 2, 6)
    posts = [(side * (84 + 4 * (i % 2)), -40 + 19 * i) for side in (-1, 1) for i in range(6)]
    out += each(
        [
            (stone(f"post{i}", 15 + 2 * (i % 3), colours=("#5a4a44", "#7c6a60", "#a08c7c", "#c8b49e")), x, y)
            for i, (x, y) in enumerate(posts)
        ]
    )
    for side in (-1, 1):  # a lantern on each side
        glow = shaded("#fffbd0", "#ffc84a", "#e88a1c") if is_open else shaded("#c87a6a", "#8a2c1c", "#4a120c")
        out += (
            oval(side * 88, -58, 14, 14, "#2a160c")
            + oval(side * 88, -58, 10.6, 10.6, glow)
            + path(f"M{side * 88 - 9},-70 q9,-9 18,0", stroke="#2a160c", width=4.4)
        )
    return out


thing("hearth", hearth(), (70, 56))
thing("mat", mat(), (46, 40))
thing("water", water(), (90, 66))
thing("door_shut", door(False), (125, 95))
thing("door_open", door(True), (125, 95))
