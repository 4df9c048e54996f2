"""Banners of clans: an emblem in one colour on a cloth in another, both chosen by players.

Cloth and emblem are drawn in white, and the game tints them. The emblem has a dark edge and a light spot behind it, so
that it can be seen even on a cloth of the same colour.
"""
import re

from pictures import on_screen
from shapes import *

WHITE, SHADE, DARK = "#ffffff", "#cfcfcf", "#3a3230"


def round_of(x, y, rx, ry=0.0, turn=0.0):
    """An oval as a path, so that it can be one of an emblem's parts."""
    ry, a = ry or rx, math.radians(turn)
    dx, dy = rx * math.cos(a), rx * math.sin(a)
    arc = f"A{rx:g},{ry:g} {turn:g} 1 1"
    return f"M{x - dx:.2f},{y - dy:.2f} {arc} {x + dx:.2f},{y + dy:.2f} {arc} {x - dx:.2f},{y - dy:.2f} Z"


def both(d):
    """An SVG path and its mirror image, left and right. `d` may only contain x,y pairs: no arcs, no H and no V."""
    return d + " " + re.sub(r"(-?[\d.]+),", lambda x: f"{-float(x[1]):g},", d)


def emblem(full="", lines="", shade="", details="", cuts="", width=5.0):
    """`full` are areas and `lines` strokes of the emblem's colour; `shade` lies darker on them; `details` are dark
    areas and `cuts` dark strokes. All are SVG paths that reach up to 27 from the middle."""
    # One SVG path for each area: within a single path, areas drawn in opposite directions would cut holes.
    areas = full.replace("Z ", "Z|").split("|")
    out = "".join(path(area, DARK, DARK, 6.5) for area in areas) + path(lines, stroke=DARK, width=width + 6.5)
    out += path(lines, stroke=WHITE, width=width) + "".join(path(area, WHITE) for area in areas)
    return out + path(shade, SHADE) + path(details, DARK) + path(cuts, stroke=DARK, width=3.4)


def spikes(points, outer, inner, turn=-90.0):
    corners = []
    for i in range(2 * points):
        r, a = (inner if i % 2 else outer), math.radians(turn + 180 * i / points)
        corners.append(f"{r * math.cos(a):.1f},{r * math.sin(a):.1f}")
    return "M" + " L".join(corners) + " Z"


def cell(x, y, r):
    corners = ((x + r * math.cos(math.radians(a)), y + r * math.sin(math.radians(a))) for a in range(30, 390, 60))
    return "M" + " L".join(f"{a:.1f},{b:.1f}" for a, b in corners) + " Z"


def around(shape, amount, r):
    """`amount` copies in a ring of radius `r`; `shape(x, y, turn)` gives the path of one."""
    turns = (math.radians(360 * i / amount - 90) for i in range(amount))
    return " ".join(shape(r * math.cos(a), r * math.sin(a), math.degrees(a)) for a in turns)


THORN = "M-21,-27 L-12,-23 L13,10 L18,5 L22,9 L17,14 L25,22 L21,26 L13,18 L8,23 L4,19 L9,14 L-19,-15 Z"

EMBLEMS = (
    dict(  # an ant
        full=" ".join((round_of(0, -17, 7.5, 6.5), round_of(0, -4, 5, 7.5), round_of(0, 15, 9.5, 11.5))),
        lines=both("M4,-7 L15,-12 L21,-21 M4,-3 L16,-1 L24,4 M4,1 L14,8 L20,20 M3,-21 L10,-27"),
        shade="M-6,21 Q0,27 6,21 Q4,25 0,25 Q-4,25 -6,21 Z",
        width=3.8,
    ),
    dict(  # a soldier's head
        full="M0,-6 Q12,-12 18,-2 Q22,16 0,26 Q-22,16 -18,-2 Q-12,-12 0,-6 Z "
        + both("M4,-5 Q22,-10 17,-27 Q28,-15 22,-1 Q16,6 6,2 Z"),
        details=round_of(-8, 6, 3.8) + round_of(8, 6, 3.8),
        cuts="M-4,17 Q0,20 4,17",
    ),
    dict(  # a crown
        full="M-22,18 L-26,-12 L-12,0 L0,-21 L12,0 L26,-12 L22,18 Z "
        + " ".join(round_of(x, y, 4.6) for x, y in ((-25, -14), (0, -23), (25, -14))),
        details=" ".join(round_of(x, 9, 3) for x in (-12, 0, 12)),
        shade="M-22,18 L-22.6,14 L22.6,14 L22,18 Z",
    ),
    dict(  # a leaf
        full="M-20,21 Q-30,-20 24,-24 Q28,26 -16,17 L-23,26 Z",
        shade="M-16,17 Q8,0 24,-24 Q28,26 -16,17 Z",
        cuts="M-17,18 Q4,0 17,-17 M-6,9 L-8,-6 M-3,6 L12,8 M5,-2 L4,-13 M7,-4 L17,-4",
    ),
    dict(  # a mushroom
        full="M-26,1 Q-25,-25 0,-25 Q25,-25 26,1 Q14,7 8,6 L11,22 Q0,27 -11,22 L-8,6 Q-14,7 -26,1 Z",
        details=" ".join((round_of(-11, -9, 4.6), round_of(5, -15, 5), round_of(15, -4, 3.6))),
        cuts="M-9,5 Q0,9 9,5",
    ),
    dict(  # an acorn
        full="M-22,-5 Q-22,-19 0,-19 Q22,-19 22,-5 Q20,0 17,0 Q16,17 0,26 Q-16,17 -17,0 Q-20,0 -22,-5 Z",
        lines="M0,-19 L3,-26",
        shade="M3,1 L17,1 Q16,17 0,26 Q9,14 3,1 Z",
        cuts="M-19,-1 L19,-1 M-8,-17 L-13,-3 M4,-17 L0,-3 M14,-14 L12,-3",
    ),
    dict(  # a stag beetle
        full=round_of(0, 11, 13, 15) + " " + round_of(0, -8, 9.5, 6.5),
        lines=both("M5,-14 Q15,-18 6,-27 M10,3 L20,-3 L22,-10 M12,11 L24,12 M10,18 L19,26"),
        cuts="M0,-1 L0,25 M-11,-1 Q0,-5 11,-1",
        width=4.4,
    ),
    dict(  # a spider
        full=round_of(0, 9, 10.5, 12) + " " + round_of(0, -7, 6.5, 6),
        lines=both("M5,-9 L14,-19 L11,-27 M6,-6 L18,-10 L24,-20 M6,-3 L18,3 L26,12 M6,0 L14,10 L18,26"),
        details="M-4,4 L4,4 L-4,15 L4,15 Z",
        width=3.6,
    ),
    dict(  # a butterfly
        full=both("M2,-4 Q9,-26 24,-23 Q29,-8 14,1 Q25,6 19,20 Q9,27 2,8 Z"),
        lines="M0,-10 L0,17 " + both("M0,-11 L7,-25"),
        details=round_of(-17, -13, 4) + round_of(17, -13, 4),
        cuts="M0,-10 L0,16",
        width=3.4,
    ),
    dict(  # a bee
        full=" ".join((round_of(0, 9, 11, 17), round_of(0, -14, 7.5, 6.5), both("M7,-4 Q14,-22 26,-14 Q28,2 8,4 Z"))),
        lines=both("M3,-18 L9,-26"),
        shade=both("M9,-1 Q17,-14 25,-9 Q26,2 9,2 Z"),
        details="M-10.6,3 Q0,6 10.6,3 L11,9 Q0,12 -11,9 Z M-10,15 Q0,18 10,15 L7,21 Q0,23 -7,21 Z",
        width=3.4,
    ),
    dict(  # a crab's claw
        full="M-8,27 L-11,15 Q-27,7 -24,-11 Q-20,-25 -1,-28 Q-13,-13 -5,-2 L-2,-5 L1,1 L5,-2 L6,3 Q13,-8 12,-24 "
        "Q29,-8 21,7 Q17,14 10,16 L9,27 Z",
        shade="M9,27 L10,16 Q17,14 21,7 Q26,-4 20,-15 Q20,4 2,12 L3,27 Z",
        cuts="M-12,15 Q-1,20 10,16",
    ),
    dict(  # a snail
        full=round_of(-3, -3, 19) + " M-26,23 Q-24,12 -10,15 L8,15 Q17,13 15,-4 Q20,-12 25,-3 Q27,23 8,24 Z",
        lines="M18,-6 L15,-19 M22,-6 L26,-18",
        cuts="M14,1 Q8,-17 -8,-14 Q-18,-8 -13,3 Q-5,11 3,3 Q5,-6 -3,-6",
        width=3.2,
    ),
    dict(  # a flame
        full="M1,-27 Q21,-12 21,7 Q20,26 0,26 Q-21,25 -21,6 Q-20,-5 -13,-12 Q-11,-4 -6,-3 Q-9,-17 1,-27 Z",
        details="M1,0 Q11,8 9,16 Q6,22 0,22 Q-8,21 -9,14 Q-8,10 -5,7 Q-3,10 0,10 Q-2,5 1,0 Z",
    ),
    dict(  # a drop
        full="M0,-27 Q21,0 20,10 Q17,26 0,26 Q-17,26 -20,10 Q-21,0 0,-27 Z",
        shade="M20,10 Q17,26 0,26 Q-9,26 -14,22 Q10,20 15,-5 Q20,5 20,10 Z",
        cuts="M-11,9 Q-10,16 -4,18",
    ),
    dict(full=spikes(5, 27, 12.5), shade="M0,0 L15.9,21.8 L0,12.5 L-15.9,21.8 Z"),  # a star
    dict(  # the moon
        full="M8,-26 Q-24,-24 -23,3 Q-19,27 8,25 Q21,22 25,11 Q5,15 0,0 Q-3,-16 8,-26 Z "
        + "M17,-19 L19.4,-10.4 L28,-8 L19.4,-5.6 L17,3 L14.6,-5.6 L6,-8 L14.6,-10.4 Z",
    ),
    dict(full=spikes(10, 27, 18), cuts=round_of(0, 0, 11.5)),  # the sun
    dict(  # a flower
        full=around(lambda x, y, turn: round_of(x, y, 11, 8.4, turn), 6, 15.5),
        details=round_of(0, 0, 7.5),
    ),
    dict(  # a comb
        full=" ".join(cell(x, y, 12.4) for x, y in ((-11.6, -10), (11.6, -10), (0, 10.4))),
        cuts=" ".join(cell(x, y, 12.4) for x, y in ((-11.6, -10), (11.6, -10), (0, 10.4))),
        details=cell(0, 10.4, 6.6),
    ),
    dict(  # a skull
        full="M0,-25 Q24,-25 24,-2 Q23,8 14,11 L13,24 L-13,24 L-14,11 Q-23,8 -24,-2 Q-24,-25 0,-25 Z",
        details=round_of(-9.5, -3, 6.2, 6.8) + round_of(9.5, -3, 6.2, 6.8) + " M0,5 L3.4,12 L-3.4,12 Z",
        cuts="M-4.6,18 L-4.6,24 M4.6,18 L4.6,24",
    ),
    dict(full=both(THORN), cuts="M7,16 L16,7 M-7,16 L-16,7"),  # crossed blades
    dict(  # a heart
        full="M0,25 Q-28,5 -25,-9 Q-20,-25 -7,-20 Q-2,-18 0,-12 Q2,-18 7,-20 Q20,-25 25,-9 Q28,5 0,25 Z",
        shade="M0,25 Q18,8 17,-21 Q23,-18 25,-9 Q28,5 0,25 Z",
    ),
    dict(  # an anthill
        full="M-27,24 Q-14,16 -8,-9 Q0,-14 8,-9 Q14,16 27,24 Z "
        + " ".join(round_of(x, y, 3.4) for x, y in ((-9, -19), (2, -24), (11, -17))),
        details="M-7,24 Q-7,11 0,11 Q7,11 7,24 Z",
        cuts="M-6,-6 Q0,-2 6,-6",
    ),
    dict(full="M6,-27 L-19,5 L-4,5 L-9,27 L20,-8 L3,-8 L15,-27 Z"),  # lightning
)


def banner():
    """A pennant of 60 by 68 points, in two pictures: the cloth, which is tinted, and the pole and hem, which keep their
    colours. An emblem of 40 points goes 2 above its middle. Also a dab of paint, for choosing a colour."""
    cloth = "M7,6 H53 V52 L30,65 L7,52 Z"
    folds = path("M7,6 H53 V12 Q30,17 7,12 Z", "#000", opacity=0.16)
    folds += path("M53,6 V52 L30,65 V62 L46,50 V6 Z", "#000", opacity=0.12)
    hem = path("M10.5,8 V50 L30,61 L49.5,50 V8", stroke="#fff", width=1.6, opacity=0.5)
    on_screen("clan/banner", path(cloth, WHITE, "#6f6a66", 3) + folds, 60, 68, sheet="clans")
    light = shaded("#fff/0.42", "#fff/0.2", "#fff/0")
    pole = box(1, 3, 58, 7.4, 3.7, SOIL[1]) + box(2.4, 4.4, 55.2, 4.4, 2.2, WOOD)
    pole += box(6, 5, 46, 1.4, 0.7, "#f0c999", 0.8)
    knobs = "".join(oval(x, 6.7, 4.4, 4.4, SOIL[1]) + oval(x, 6.7, 3, 3, HONEY) for x in (4.4, 55.6))
    on_screen("clan/banner_pole", hem + oval(30, 32, 24, 25, light) + pole + knobs, 60, 68, sheet="clans")
    dab = path("M20,3 Q33,3 36,14 Q39,29 26,35 Q11,39 5,28 Q-1,13 8,6 Q13,3 20,3 Z", WHITE, "#6f6a66", 3)
    dab += path("M10,17 Q11,10 18,9", stroke="#fff", width=3.4, opacity=0.6)
    on_screen("clan/colour", dab, 40, 40, sheet="clans")


banner()
for number, parts in enumerate(EMBLEMS):
    on_screen(f"clan/emblem{number}", place(emblem(**parts), 32, 32), 64, 64, sheet="clans")
