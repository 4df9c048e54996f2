"""Single things that lie or stand about on the map."""
from goods import acorn, comb
from meadow import SHEET
from pictures import on_map
from shapes import *


def ball():
    """Rolled by a beetle."""
    streaks = (
        (-40, -12, "#a17a55"),
        (-8, -34, "#a17a55"),
        (4, 4, "#5a3d27"),
        (-30, 26, "#5a3d27"),
        (12, 32, "#a17a55"),
        (-14, 8, "#a17a55"),
    )
    return (
        oval(9, 14, 62, 58, "#000", 0.18)
        + oval(0, 0, 62, 62, "#3f2a1b")
        + oval(0, 0, 57, 57, "#7a5638")
        + "".join(path(f"M{x},{y} q14,-10 30,-2", stroke=colour, width=5, opacity=0.75) for x, y, colour in streaks)
        + oval(-20, -28, 18, 10, "#d0a67c", 0.5, -35)
    )


def dig_spot():
    cross = "M-30,-16 L30,18 M30,-18 L-30,18"
    hollow = path(ragged(96, 13, 0.1, "dig", 0.72), "#8a6242") + path(
        ragged(78, 13, 0.12, "dig", 0.68), SOIL[2]
    )
    clods = (
        (0.3, 11, SOIL[3]),
        (0.6, 7, "#a98259"),
        (2.2, 12, SOIL[2]),
        (2.6, 8, SOIL[3]),
        (4.0, 9, "#a98259"),
        (5.3, 12, SOIL[3]),
    )
    return (
        oval(4, 10, 100, 74, "#000", 0.12)
        + hollow
        + path(cross, stroke="#e9c68f", width=11)
        + path(cross, stroke="#fff0d0", width=4, opacity=0.7)
        + "".join(oval(92 * math.cos(a), 66 * math.sin(a), size, size * 0.75, colour) for a, size, colour in clods)
    )


def shrine():
    steps = box(-105, 62, 210, 38, 10, "#4d4757") + box(-100, 62, 200, 26, 8, "#8b8597")
    steps += box(-74, 30, 148, 38, 8, "#4d4757") + box(-70, 32, 140, 28, 6, "#a19bac")
    stone = path("M-52,32 V-66 Q-52,-112 0,-116 Q52,-112 52,-66 V32 Z", "#8b8597", "#4d4757", 6)
    stone += path("M-40,24 V-62 Q-38,-98 -4,-102", stroke="#c0bbc9", width=7, opacity=0.7)
    star = path("M0,-34 L9,-11 L33,-9 L14,6 L21,30 L0,16 L-21,30 L-14,6 L-33,-9 L-9,-11 Z", "#7ff0dc", "#2c8f86", 4)
    moss = oval(-34, 52, 20, 8, "#7ca34d", 0.8) + oval(66, 84, 26, 9, "#7ca34d", 0.8)
    return (
        oval(8, 98, 120, 36, "#000", 0.25)
        + steps
        + stone
        + place(star, 0, -42)
        + oval(0, -42, 46, 46, "#7ff0dc", 0.16)
        + moss
    )


def hive():
    rings = (
        (-96, 74, "#f2b243"),
        (-46, 112, "#e9a233"),
        (10, 128, "#f2b243"),
        (64, 108, "#e9a233"),
        (106, 66, "#d8902a"),
    )
    return (
        oval(14, 30, 130, 128, "#000", 0.15)
        + path("M-20,-170 H20 V-120 H-20 Z", "#5c3f28")
        + "".join(oval(0, y, wide, 44, "#8d5215") + oval(0, y - 3, wide - 6, 37, colour) for y, wide, colour in rings)
        + oval(0, 34, 38, 31, "#8d5215")
        + oval(0, 37, 31, 24, "#331c06")
        + oval(-56, -20, 26, 60, "#ffe39c", 0.4, 12)
    )


def door():
    """Into the cave."""
    return (
        oval(6, 84, 92, 18, "#000", 0.22)
        + path("M-74,84 V-10 Q-70,-78 0,-84 Q70,-78 74,-10 V84 Z", "#5f5768", "#2a2730", 7)
        + path("M-50,84 V-6 Q-46,-52 0,-56 Q46,-52 50,-6 V84 Z", "#120e18")
        + path("M-62,60 V-6 Q-58,-62 -8,-70", stroke="#918b9b", width=6, opacity=0.7)
        + oval(60, 78, 26, 12, "#7ca34d")
        + oval(-66, 80, 20, 10, "#5d8338")
    )


def glowing_mushrooms():
    one = (
        oval(0, 3, 30, 24, "#5fe0c8", 0.16)
        + path("M-5,12 L-4,-4 H4 L5,12 Z", "#cfeee6", "#2a5d5a", 2)
        + path("M-17,-2 Q-15,-21 0,-21 Q15,-21 17,-2 Q0,5 -17,-2", "#4cc5b4", "#1d5852", 2.4)
        + oval(-5, -12, 5, 3, "#d8fff7", 0.8)
    )
    return "".join(
        place(one, x, y, size) for x, y, size in ((-26, -8, 1), (16, -14, 1.35), (30, 18, 0.9), (-10, 20, 1.2))
    )


# Shape, how far it reaches, pixels a unit.
THINGS = {
    "acorn": (place(acorn(), 0, 0, 3.2, -18), 100, 95),
    "comb": (place(comb(), 0, 0, 2), 60, 110),
    "ball": (ball(), 90, 110),
    "dig": (dig_spot(), 125, 80),
    "shrine": (shrine(), (135, 145), 90),
    "hive": (hive(), (165, 190), 80),
    "door": (door(), 110, 90),
    "mushrooms": (glowing_mushrooms(), 70, 105),
}
for name, (thing, reach, sharp) in THINGS.items():
    on_map(f"thing/{name}", thing, reach, SHEET, sharp=sharp)
