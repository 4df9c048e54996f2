"""The bee costume as an ant would make it: felt with a seam, paper wings on a string, and two bobbles on wires.

It is drawn over the player's ant frame by frame, so its pictures have the same names as the ant's. The ant's own legs
and jaws stay visible.
"""
from ants import BLACK_KINDS, BROWN, ant, legs
from icons import icon
from pictures import clips, on_map
from shapes import *

FELT = ("#6b3f0c", "#ffc62e", "#fff0a8")
STRIPE, THREAD = "#33231a", "#fff4d2"
WEARER = next(kind for kind in BLACK_KINDS if kind.name == "player")


def coat():
    """Around the abdomen, with a stuffed sting."""
    out = path("M-40,-4.4 Q-50,-1.5 -52,0 Q-50,1.5 -40,4.4 Z", "#9aa0a6", STRIPE, 1.6)
    out += blob(-24, 0, 19.4, 14, FELT, 1.8)
    for x in (-35.5, -26, -16):
        r = 13 * math.sqrt(1 - ((x + 24) / 19.4) ** 2)
        out += path(f"M{x},{-r:.1f} Q{x - 4},0 {x},{r:.1f}", stroke=STRIPE, width=4.6)
    seam = "".join(f"M{x},{y} l-2,2.6 " for x, y in ((-30, 7), (-31.2, 0), (-30, -9), (-20, 8), (-21.4, 0), (-20, -10)))
    return out + path(seam, stroke=THREAD, width=1.3)


def wings(flutter):
    """Cut out of paper, creased, and tied on."""
    one = path("M0,0 Q-3,-19 -15,-27 Q-26,-30 -29,-20 Q-28,-9 0,0 Z", "#f7fbff", "#74828c", 1.5, 0.94)
    one += path("M-3,-3 L-21,-22 M-9,-9 L-22,-13 M-12,-13 L-14,-23", stroke="#a9bac6", width=1.1)
    two = path("M0,0 Q-10,-13 -24,-13 Q-31,-9 -27,-4 Q-18,1 0,0 Z", "#e6f1f8", "#74828c", 1.4, 0.94)
    return mirrored(place(two, -1, -6, 0.86, 24 + 4 * flutter) + place(one, 3, -6, 0.94, 16 - 6 * flutter))


def collar():
    fluff = path(ragged(10.6, 15, 0.12, 8, 0.86), "#fff1cf", "#7a5a2c", 1.5) + oval(-1, -3, 5.4, 2.6, "#fff", 0.7)
    string = path("M1,-8 Q3.5,0 1,8", stroke="#a8482a", width=1.7)
    return fluff + string + path("M2.4,0 l-4,-3 v6 Z M2.4,0 l4,-3 v6 Z", "#d9633a", "#7a2a12", 1)


def hood(feel, dead):
    """Open in front, where the jaws are."""
    bobbles = ""
    for side in (1, -1):
        x, y = 31 - feel, (17.5 + feel * side) * side
        bobbles += path(f"M18,{7 * side} Q{22 - feel},{15 * side} {x},{y:.1f}", stroke=STRIPE, width=1.6)
        bobbles += blob(x, y, 3.9, 3.9, (FELT[0], "#ff9a3c", "#ffe9d0"), 1.2)
    outline = "M27.5,-7.4 Q22,-11.6 16,-10.6 Q7.6,-8.6 7.6,0 Q7.6,8.6 16,10.6 Q22,11.6 27.5,7.4 Q25,0 27.5,-7.4"
    felt = path(outline, FELT[1], FELT[0], 1.7)
    felt += path("M10.4,-3 Q12,-8.4 19,-8.8", stroke=FELT[2], width=2.2, opacity=0.9)
    felt += path("M13.4,-9.6 Q10.6,0 13.4,9.6", stroke=STRIPE, width=3)
    if dead:
        return bobbles + felt + path("M20,-7 l4,4 m0,-4 l-4,4 M20,3 l4,4 m0,-4 l-4,4", stroke=STRIPE, width=1.5)
    return bobbles + felt + eyes(22, 5.4, 2.9)


def costume(flutter=0.0, feel=0.0, dead=False):
    out = coat() + wings(flutter) + collar() + hood(feel, dead)
    return place(out + (legs(BROWN[0], None, True) if dead else ""), 0, 0, WEARER.size)


POSES = {f"walk{i + 1}": (math.sin(2 * math.pi * i / 6), 2 * math.sin(2 * math.pi * i / 6)) for i in range(6)}
POSES |= {"idle1": (0, 0), "idle2": (0.4, 1), "clean1": (0, 0.5), "clean2": (0.3, -1)}
POSES |= {"bite1": (1, -2), "bite2": (-0.6, 1.5)}
for pose, (flutter, feel) in POSES.items():
    on_map(f"bee_costume/{pose}", costume(flutter, feel), 60, "costume", sharp=160, family="bee_costume")
on_map("bee_costume/dead", costume(dead=True), 60, "costume", sharp=160, family="bee_costume")
for line in [line for line in clips if line.startswith("clip player/")]:
    clips.append(line.replace("player/", "bee_costume/"))
icon("disguise", ant(WEARER, step=0) + costume(), 0.68, -25, x=3)
