"""What the seasons bring to the map, as a source to gather from and as an icon."""
from goods import acorn
from icons import icon, line
from pictures import on_map
from shapes import *


def rib(x, wide, colour):
    return oval(x, 4, wide, 19, "#8f3d0e") + oval(x, 4, wide - 2.4, 16.6, colour)


THINGS = {
    "pumpkin": rib(-15, 13, "#e97a24")
    + rib(15, 13, "#e97a24")
    + rib(-7, 13, "#f28d35")
    + rib(8, 13, "#f28d35")
    + rib(0, 11, "#f7a04c")
    + path("M-4,-14 Q-3,-23 5,-27 L9,-23 Q4,-20 4,-13 Z", LEAF, LEAF_EDGE, 2.2),
    "cane": line("M-9,27 V-9 Q-9,-23 4,-23 Q17,-23 17,-9", 13, "#7d1a16")
    + line("M-9,27 V-9 Q-9,-23 4,-23 Q17,-23 17,-9", 9, "#fff")
    + path(
        "M-13,22 l8,-7 M-13,9 l8,-7 M-13,-4 l8,-7 M-6,-21 l5,8 M6,-27 l-1,9 M18,-19 l-8,5", stroke="#dc3b33", width=5
    ),
    "cake": path("M-25,-3 L3,-18 L26,-3 V18 H-25 Z", "#f8dfa8", "#7a4a1c", 3.2)
    + path("M-25,-3 L3,-18 L26,-3 Z", "#fff3f6", "#7a4a1c", 2.6)
    + path("M-23,7 H24", stroke="#d0566f", width=4.4)
    + oval(3, -18, 6.4, 6.4, "#8f1c24")
    + oval(3, -18, 4.8, 4.8, "#e2434d"),
    "easter_egg": path("M0,-28 Q22,-12 20,9 Q17,27 0,27 Q-17,27 -20,9 Q-22,-12 0,-28", "#8fd0ef", "#2f5d86", 3.4)
    + path("M-15,-3 l5,-6 l5,6 l5,-6 l5,6 l5,-6 l5,6", stroke="#fff", width=4)
    + path("M-16,9 Q0,15 16,9", stroke="#f7a8c4", width=6)
    + path("M-10,19.5 Q0,23 10,19.5", stroke=HONEY, width=4),
    "birthday_cake": path("M-25,2 H25 V24 H-25 Z", "#b3703c", "#5a3214", 3.2)
    + path("M-25,2 H25 V10 Q19,16 13,10 Q6,17 0,10 Q-7,17 -13,10 Q-19,16 -25,10 Z", "#ffe9f0", "#5a3214", 2.2)
    + "".join(
        line(f"M{x},1 V-11", 5, c) + path(f"M{x},-25 Q{x + 6},-16 {x},-13 Q{x - 6},-16 {x},-25", HONEY, "#c25b14", 1.8)
        for x, c in ((-13, "#63a9d8"), (0, "#e06a8f"), (13, "#6fb94f"))
    ),
    "pinecone": path("M0,-27 Q20,-10 17,11 Q11,26 0,27 Q-11,26 -17,11 Q-20,-10 0,-27", "#8a5a30", "#452a12", 3)
    + "".join(
        path(f"M{x - 6},{y} q6,8 12,0", "#b98352", "#452a12", 2)
        for y, xs in ((-15, (0,)), (-7, (-7, 7)), (1, (-12, 0, 12)), (9, (-7, 7)), (17, (0,)))
        for x in xs
    ),
}

for name, thing in THINGS.items():
    icon(name, thing)
    on_map(f"source/{name}", place(oval(3, 21, 27, 9, "#000", 0.2) + thing, 0, 0, 2.4), 90, "meadow", sharp=100)

# The day's acorn lies beside what the season brings.
for name in ("pumpkin", "cane", "cake", "birthday_cake", "pinecone"):
    gift = place(oval(3, 21, 27, 9, "#000", 0.2) + THINGS[name], 52, 30, 1.1)
    on_map(f"thing/acorn_{name}", place(acorn(), 0, 0, 3.2, -18) + gift, 100, "meadow", sharp=95)
