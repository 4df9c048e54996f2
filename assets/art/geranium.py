"""The geranium, whose scent puts the queen bee to sleep."""
from pictures import on_map
from shapes import *

PINK = (("#8c1f4e", "#e0447e", "#ff9dc0"), ("#8c1f4e", "#ee5f93", "#ffb9d2"), ("#7a1842", "#c93470", "#f286ae"))


def blossom(colours, turn):
    """Five petals, the upper two with dark veins."""
    edge, fill, light = colours
    petal = path("M0,0 Q-9,-9 -6,-17 Q0,-22 6,-17 Q9,-9 0,0 Z", fill, edge, 1.9)
    petal += path("M-3.4,-15.5 Q0,-18.5 3.4,-15.5", stroke=light, width=2.6)
    veins = path("M-1.6,-4 L-2.8,-11 M1.6,-4 L2.8,-11", stroke=edge, width=1.3, opacity=0.8)
    out = "".join(place(petal + (veins if i in (0, 4) else ""), 0, 0, 1, 72 * i) for i in range(5))
    return place(out + oval(0, 0, 3.4, 3.4, "#fff2c4") + oval(0, 0, 1.5, 1.5, "#d98a1c"), turn=turn)


def round_leaf():
    """Scalloped, with the dark ring that only this plant has."""
    r, corners = 25, []
    for i in range(40):
        a = math.radians(18 + 324 * i / 39)
        corners.append((r * (1 + 0.08 * math.cos(9 * a)) * math.cos(a), r * (1 + 0.08 * math.cos(9 * a)) * math.sin(a)))
    edge = "M3,0 L" + " L".join(f"{x:.1f},{y:.1f}" for x, y in corners) + " Z"
    out = path(edge, "#5fa845", "#245a2a", 2.4) + place(path(edge, "none", "#2f6f3a", 6, 0.6), 0, 0, 0.62)
    veins = "M2,0 L-21,0 M2,0 L-15,-14 M2,0 L-15,14 M2,0 L2,-20 M2,0 L2,20"
    out += path(veins, stroke="#bfe79a", width=1.5, opacity=0.85)
    return out + path("M-18,-12 Q-10,-21 1,-22", stroke="#c4ee9c", width=2.6, opacity=0.9)


def geranium():
    """A cut sprig: a ball of blossoms at the right, stalk and leaves at the left."""
    stem = [(-50, 13), (-20, 4), (14, -2)]
    stalk = limb(stem, 7, "#245a2a") + limb(stem, 3.6, "#8cc463")
    leaves = place(round_leaf(), -27, -14, 0.84, 40) + place(round_leaf(), -22, 25, 0.72, -62)
    buds = "".join(
        limb([(8, 0), (x, y)], 2.6, "#3a7a34") + blob(x, y, 4.6, 3.7, PINK[2], 1.4, t)
        for x, y, t in ((1, -25, 70), (6, 26, -70))
    )
    ring = [(27 + 21 * math.cos(a), 20 * math.sin(a), a) for a in (math.radians(36 + 72 * i) for i in range(5))]
    head = each((blossom(PINK[2 * (y > 0)], math.degrees(a)), x, y, 0.92) for x, y, a in ring)
    head += place(blossom(PINK[1], 18), 25.5, -1.5, 1.12)
    return stalk + leaves + buds + oval(27, 1, 30, 28, "#5c1234") + head


on_map("thing/geranium", geranium(), 70, "hive", sharp=150)
