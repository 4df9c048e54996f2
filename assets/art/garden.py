"""Plots of four by four units and what comes up in them."""
from goods import rock
from meadow import SHEET, blade
from pictures import on_map
from shapes import *


def plot(soil, furrow, edge):
    rows = ""
    for y in range(-92, 105, 37):
        rows += path(f"M-118,{y} Q-60,{y - 8} 0,{y} T118,{y}", stroke=furrow, width=15)
        rows += path(f"M-116,{y - 5} Q-60,{y - 13} 0,{y - 5} T116,{y - 5}", stroke="#fff", width=3, opacity=0.08)
    border = [(s * 146, t) for s in (-1, 1) for t in range(-128, 140, 42)] + [
        (t, s * 146) for s in (-1, 1) for t in range(-105, 120, 42)
    ]
    stones = "".join(place(rock(), x, y, 0.9 + 0.25 * (i * 7 % 3), i * 40) for i, (x, y) in enumerate(border))
    return (
        oval(6, 16, 168, 160, "#000", 0.1)
        + box(-142, -142, 284, 284, 34, edge)
        + box(-133, -133, 266, 266, 28, soil)
        + rows
        + stones
    )


def sprout(tall, leaves):
    """`leaves`: height on the stalk, size; one on each side."""
    stalk = oval(2, 4, 12 + tall / 4, 5 + tall / 9, SOIL[0], 0.4) + path(
        f"M0,4 V{-tall}", stroke="#5a9c40", width=4 + tall / 30
    )
    return stalk + "".join(
        place(leaf(), 0, -y, size, turn) for y, size in leaves for turn in (-10 - y * 0.8, -170 + y * 0.8)
    )


weed = blade(-9, 34, -14, "#5f8f3a") + blade(0, 44, 2, "#86b74c") + blade(9, 32, 13, "#74a642")
weeds = "".join(
    place(weed, x, y, 1.2)
    for x, y in ((-80, -40), (-20, -70), (60, -50), (90, 30), (10, 20), (-60, 60), (40, 100), (-100, 110))
)
bud = path("M-10,-52 Q-13,-72 0,-80 Q13,-72 10,-52 Q0,-46 -10,-52", "#f7a8c4", "#a4476a", 2.4) + path(
    "M0,-50 V-74", stroke="#a4476a", width=1.8, opacity=0.6
)

on_map("garden/plot", plot(SOIL[2], SOIL[1], SOIL[1]), 180, SHEET, sharp=70)
on_map("garden/plot_dry", plot("#b08d62", "#94734c", "#7b5c3a"), 180, SHEET, sharp=70)
on_map("garden/plot_locked", plot("#7d8a4a", "#6c7a3e", "#5b6a35") + weeds, 180, SHEET, sharp=70)
on_map("garden/sprout1", sprout(14, [(12, 0.22)]), 50, SHEET)
on_map("garden/sprout2", sprout(34, [(10, 0.32), (32, 0.26)]), 60, SHEET)
on_map("garden/sprout3", sprout(52, [(8, 0.45), (29, 0.4)]) + bud, (70, 90), SHEET)
