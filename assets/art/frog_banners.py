"""Banners that cross the screen when the great frog sets all players a task. They explain it without words.

    room/frog_banner{1..3}      620 by 170 points, one for each task: one ant on each leaf; lead flies to frogs of their
                                shade; each ant stops one ball
    room/aim                    the arrow that runs along a cannon's bar, 26 by 30 points
"""
import frog_things as things
from ants import KINDS, ant
from beasts import frog
from pictures import on_screen
from plants import pad
from shapes import *

WIDE, HIGH = 620, 170
PLAYER = next(kind for kind in KINDS if kind.name == "player")


def plate(colour):
    """A ribbon with notched ends."""
    dark, light = mix(colour, "#0c1420", 0.55), mix(colour, "#ffffff", 0.34)
    form = f"M12,24 H{WIDE - 12} L{WIDE - 40},{HIGH / 2} L{WIDE - 12},{HIGH - 24} H12 L40,{HIGH / 2} Z"
    out = path(form, shaded(light, colour, mix(colour, dark, 0.5), upright=True), dark, 9)
    out += path(
        f"M30,37 H{WIDE - 32} M30,{HIGH - 37} H{WIDE - 32}", stroke=mix(light, "#ffffff", 0.3), width=3, opacity=0.7
    )
    return out


def well(x, colour, r=62):
    """A round window in the banner."""
    return oval(x, HIGH / 2, r + 8, r + 8, mix(colour, "#0c1420", 0.6)) + oval(
        x, HIGH / 2, r, r, mix(colour, "#0c1420", 0.35)
    )


def points_to(x):
    return place(path("M-22,-8 H2 V-20 L26,0 L2,20 V8 H-22 Z", "#fff6e2", "#1a1410", 5), x, HIGH / 2)


def rain():
    return "".join(
        path(f"M{x},{y} l-9,24", stroke="#bfe6ff", width=5, opacity=0.9)
        for x, y in ((-42, -44), (-14, -54), (16, -46), (40, -30), (-50, 2), (50, 10), (-22, 24), (28, 22), (2, -10))
    )


def banner(number, colour, scenes):
    out = plate(colour)
    spots = (150, WIDE / 2, WIDE - 150)
    out += "".join(well(x, colour) + place(scene, x, HIGH / 2) for x, scene in zip(spots, scenes))
    out += points_to((spots[0] + spots[1]) / 2) + points_to((spots[1] + spots[2]) / 2)
    on_screen(f"room/frog_banner{number}", out, WIDE, HIGH, sheet="frog banners", sharp=2)


def draw():
    me = ant(PLAYER)
    drowned = oval(0, 0, 61, 61, "#3f8fbe") + path("M-44,6 q14,-12 28,0 t28,0 t28,0", stroke="#d8f6ff", width=6)
    on_leaf = place(pad(54, 12), 0, 0) + place(me, 2, 0, 0.86, -30)
    both = each([(on_leaf, -24, -22, 0.66), (on_leaf, 26, 24, 0.66)])
    safe = drowned + both
    banner(1, "#586c8c", (rain(), on_leaf, safe))
    flies = place(things.fly(True, 1), -4, -24, 0.62, 14) + place(things.fly(False, 1), 6, 26, 0.62, -14)
    frogs = place(frog(*things.DARK_FROG), 0, -28, 0.72) + place(frog(*things.LIGHT_FROG), 0, 28, 0.72)
    leads = place(me, 26, 0, 0.8) + place(things.fly(True, 1), -30, 0, 0.6)
    banner(2, "#8a8a8a", (leads, flies, frogs))
    balls = place(things.venom(24), 6, -24) + place(things.rock(24), 0, 30)
    stops = place(things.venom(21), -14, 0) + place(me, 30, 0, 0.8, 180)
    frog_hit = place(frog(("#14301f", "#56963c", "#a9d65a"), "#c9e06a"), 0, 0, 1)
    banner(3, "#688258", (balls, stops, frog_hit))


def aim():
    arrow = path("M13,27 L3,11 H8.6 V3 H17.4 V11 H23 Z", "#fff6e2", "#2b1d14", 3.4)
    on_screen("room/aim", arrow + path("M10.6,5.4 V13", stroke="#ffffff", width=2), 26, 30, sheet="interface", sharp=3)


draw()
aim()
