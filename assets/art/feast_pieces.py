"""The pieces that ants carry home from the item of each seasonal event. The event's window shows them too, among the
ways to fill its bar."""
from feast_things import chocolate_heart, pineapple_slice
from icons import icon
from shapes import *

CHOCOLATE = ("#2e1208", "#6d3a20", "#99603c", "#d09468")


def pumpkin_wedge():
    """A wedge of pumpkin, with the rind below and seeds in the flesh."""
    edge = "#5c1d04"
    out = path("M-29,-9 Q-25,25 2,26 Q28,24 29,-11 Q25,-15 21,-10 Q0,4 -21,-9 Q-26,-14 -29,-9 Z", "#d9640f", edge, 4)
    out += path("M-24,-6 Q-19,18 1,19 Q22,17 24,-7 Q0,9 -24,-6 Z", "#ffab45")
    out += path("M-21,-3 Q-16,9 1,10 Q17,9 21,-4 Q0,11 -21,-3 Z", "#ffd07a")
    seed = path("M0,-6 Q6,1 0,6 Q-6,1 0,-6 Z", "#fff4cf", "#a5661c", 1.8)
    out += each([(seed, -11, 8, 1, 24), (seed, 1, 12, 1.1, 4), (seed, 13, 8, 1, -20)])
    return out + path("M-22,9 Q-15,21 -5,22", stroke="#ffd9a0", width=2.6, opacity=0.8)


def candy():
    """A piece of the candy cane."""
    way = "M-17,11 L17,-9"
    out = path(way, stroke="#6d1210", width=27) + path(way, stroke="#fff8f2", width=20)
    red = path(way, stroke="#d92f2c", width=20).replace("<path", '<path stroke-dasharray="7.5 8"')
    out += red.replace("round", "butt") + path("M-19,4 L12,-15", stroke="#ffffff", width=3.4, opacity=0.9)
    return out + place(oval(0, 0, 6.5, 10, "#6d1210") + oval(0.4, 0, 4.4, 8, "#ffe9e4"), 19, -10, 1, -30)


def egg_shard():
    """Chocolate all through, painted on the outside."""
    edge, deep, fill, light = CHOCOLATE
    shell = "M-25,9 Q-22,-22 5,-27 Q25,-25 28,0 L20,-3 L15,7 L6,2 L0,13 L-9,8 L-15,18 Z"
    out = place(path(shell, deep, edge, 4.4), 1, 6) + path(shell, fill, edge, 3)
    out += path("M-22,0 Q-13,-9 -1,-7 T26,-10 L23,-17 Q10,-20 0,-16 T-18,-11 Z", "#f6a6bd")
    out += path("M-19,-11 Q-8,-19 1,-17 T23,-18", stroke="#ffe08a", width=2.8)
    return out + path("M-14,-16 Q-8,-23 2,-24", stroke="#fff", width=3, opacity=0.75)


def cake_slice():
    """Chocolate with a layer of cream, and icing that runs down."""
    edge, deep, fill, light = CHOCOLATE
    out = path("M-29,-5 L17,-21 Q28,-16 29,-6 V13 L-3,25 L-29,12 Z", deep, edge, 4)
    out += path("M-28,-4 L-2,7 V24 L-28,12 Z", fill) + path("M-28,3 L-2,14 V18 L-28,7 Z", "#ffe7b8")
    out += path("M-2,14 L28,2 V6 L-2,18 Z", "#e9c48c")
    out += path("M-29,-5 L17,-21 Q28,-16 29,-6 V-2 Q25,3 22,-1 Q17,-1 15,5 Q10,9 8,4 L-2,9 Q-6,13 -9,6 Q-16,6 -18,1 Z",
                "#ffb938", "#8a4a0a", 2)  # fmt: skip
    out += path("M-18,-6 L14,-17 Q20,-14 21,-9 L-2,0 Z", "#ffd98a")
    out += oval(15, -16, 7, 7, "#8c1c30") + oval(14.4, -16.8, 5.4, 5.2, "#ea4456")
    return out + oval(12.6, -18.6, 1.8, 1.5, "#fff")


icon("pumpkin_piece", pumpkin_wedge())
icon("cane_piece", candy())
icon("cake_piece", chocolate_heart("milk"), 0.64)
icon("easter_egg_piece", egg_shard())
icon("birthday_cake_piece", cake_slice())
icon("pineapple_piece", pineapple_slice(), 0.58)
