"""The honey that has run from a cell near the hive's door, and the piece of comb that drifts in it with a sleeping bee.

The piece keeps turning. So nothing on it may be lit from one side: the game adds its shadow and the light on its edge.
"""
from beasts import BEE, bee_back, bee_fur, bee_skull, bee_wings
from pictures import clip, on_map
from shapes import *
from wax import HEX, hexagon

SCENE = 1.6  # as in `hive`
CELL = 0.71  # the piece's cells are a little smaller than those of the hive
LATTICE = ((0, 0, "lid"), (1, 0, "honey"), (-0.5, 1, "lid"), (0.5, 1, "empty"))


def pool():
    """The honey on the floor, 4.6 units wide."""
    outline = ragged(114, 21, 0.07, "pool", 0.7)
    out = place(path(outline, "#7a3f08", opacity=0.5), 3, 7) + path(outline, "#c9720f", "#7a3f08", 3)
    out += place(path(outline, shaded("#ffc545", "#ffb22a", "#f59a18")), 0, -3, 0.965)
    for r, seen in ((0.78, 0.55), (0.6, 0.4)):
        ripple = ragged(114 * r, 21, 0.05, f"pool{r}", 0.7)
        out += path(ripple, stroke="#ffe08a", width=2.4, opacity=seen)
    return out + oval(-93, -6, 13, 4, "#fffbe6", 0.95, -66) + oval(-94, 17, 4, 3, "#fffbe6", 0.9, -100)


def fall():
    """A cell has overflowed, and honey runs down the wall below it into a pool."""
    dark, fill, light, foot = "#8a4a0a", "#ffb22a", "#fff3bd", 111
    out = ""
    for r, seen in ((46, 0.5), (28, 0.9)):
        ripple = f"M{-r},{foot} A{r},{r * 0.42:.0f} 0 1 1 {r},{foot} A{r},{r * 0.42:.0f} 0 1 1 {-r},{foot}"
        out += path(ripple, stroke="#fff3c0", width=2.4, opacity=seen)
    full = hexagon(HEX * 0.72)
    main = f"M-14,14 Q-14,36 -9,52 L-8,{foot - 26} Q-9,{foot - 7} -20,{foot} Q0,{foot + 9} 20,{foot} "
    main += f"Q9,{foot - 7} 8,{foot - 26} L9,52 Q14,36 14,14 Z"
    runs = ((-19, 17, 52, 6), (19, 17, 70, 7))
    for edge in (5, 0):  # one outline around everything
        colour = dark if edge else fill
        out += "".join(path(f"M{x},{top} V{low}", stroke=colour, width=wide + edge) for x, top, low, wide in runs)
        out += path(main, colour, colour, edge) + path(full, colour, colour, edge)
    out += path(full, shaded("#ffdc6a", "#ffc240", fill)) + oval(0, foot + 1, 17, 5, "#ffd05a")
    out += "".join(path(f"M{x - 1},{top + 8} V{low - 6}", stroke=light, width=2) for x, top, low, _ in runs)
    out += path(f"M-7,30 Q-4,44 -4,56 L-3,{foot - 22}", stroke=light, width=3.8)
    return out + path("M-15,0 Q-13,-10 -2,-14", stroke="#fffbe0", width=4.4, opacity=0.95)


def cell(kind):
    """A cell of wax that looks the same from every side."""
    out = path(hexagon(HEX), "#e3a850") + path(hexagon(HEX * 0.9), stroke="#ffdf9c", width=2.4, opacity=0.8)
    if kind == "lid":
        out += path(hexagon(HEX * 0.76), "#e9b86e", "#c98a38", 2)
        return out + path(ragged(HEX * 0.42, 7, 0.1, "lid"), "#f6d398")
    if kind == "empty":
        return out + path(hexagon(HEX * 0.77), "#8a4f18") + path(hexagon(HEX * 0.52), "#3a1a08")
    out += path(hexagon(HEX * 0.77), "#4a2208")
    return out + path(hexagon(HEX * 0.69), shaded("#ffe27a", "#ffb626", "#e07c10")) + oval(0, 0, 7, 7, "#fff3bd", 0.9)


def piece():
    """Some cells that have broken off together."""
    spots = [(x * HEX * math.sqrt(3), y * HEX * 1.5, kind) for x, y, kind in LATTICE]
    middle = [sum(spot[i] for spot in spots) / len(spots) for i in (0, 1)]
    spots = [(x - middle[0], y - middle[1], kind) for x, y, kind in spots]
    edge = "".join(place(path(hexagon(HEX + 1), "#6b3a0e", "#6b3a0e", 7), x, y) for x, y, _ in spots)
    return place(edge + "".join(place(cell(kind), x, y) for x, y, kind in spots), 0, 0, CELL)


def sleeper(breath):
    """A bee that has eaten too much: it sleeps on its belly, and a bubble of honey grows at its mouth. `breath`: 0 to
    1."""
    edge = BEE[0]
    leg = limb([(9, 8), (16, 19), (27, 21)], 2.8, edge)
    lids = path("M22,8.4 Q25,4.8 28.4,8", stroke=edge, width=2)
    feelers = limb([(29, 4), (36, 9), (35, 16)], 2, edge)
    head = mirrored(feelers) + bee_skull() + mirrored(lids)
    r = 2.5 + 7 * breath
    bubble = oval(32 + r, 0, r, r, "#a8600c") + oval(32 + r, 0, r - 1.3, r - 1.3, "#ffc03a")
    bubble += oval(32 + r, 0, r * 0.45, r * 0.45, "#fff3bd", 0.9)
    back, fur = bee_back(full=0.98 + 0.1 * breath), bee_fur()
    back += oval(-26, 7.1, 10, 2.6, "#fff", 0.45)  # as on the other side
    fur += oval(1, 4, 6, 2.6, "#fff", 0.6)
    return mirrored(leg) + back + bee_wings(folded=0.4) + fur + head + bubble


on_map("comb/pool", place(pool(), 0, 0, SCENE), 260, "hive", sharp=90)
on_map("comb/fall", place(fall(), 0, 0, SCENE), 240, "hive", sharp=90)
on_map("comb/raft", place(piece(), 0, 0, SCENE), 200, "hive", sharp=110)
for number, breath in enumerate((0, 0.3, 0.7, 1), 1):
    on_map(f"dozing_bee/sleep{number}", sleeper(breath), 70, "hive", sharp=130, family="dozing_bee")
clip("dozing_bee/idle", [f"sleep{i}" for i in (1, 1, 2, 3, 4, 4, 3, 2)], 3)
