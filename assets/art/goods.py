"""What the colony lives on: single pieces to carry, sources to gather from, heaps in the chambers."""
from earth import leaf_source
from pictures import on_map
from shapes import *

SEED = ("#6b4314", "#c98a3a", "#edc27d")
RESIN = ("#9a5208", "#f0a02c", "#ffd98a")
DEW = ("#a87514", "#ffd257", "#fff0b8")
DROP = (WATER_EDGE, "#63b7e4", "#c9ecfb")
SHELL = ("#3b1c3d", "#7a4a80", "#b688bb")


def seed():
    return (
        shadow(15, 7, 2, 6)
        + path("M-17,0 Q-8,-12 6,-10 Q17,-7 18,0 Q17,7 6,10 Q-8,12 -17,0", SEED[1], SEED[0], 2.2)
        + path("M-10,-3 Q0,-8 11,-5", stroke=SEED[2], width=3.4, opacity=0.9)
        + path("M-12,2 Q2,6 14,2", stroke=SEED[0], width=1.4, opacity=0.6)
    )


def drop(colours):
    """A round drop of water or honeydew."""
    edge, fill, light = colours
    return (
        shadow(12, 7, 2, 7)
        + oval(0, 0, 13, 12, edge)
        + oval(0, 0, 11.2, 10.2, fill)
        + oval(2.5, 4, 7, 4.5, light, 0.55)
        + oval(-4, -4.5, 4, 2.8, "#fff", 0.9, -25)
    )


def resin():
    return (
        shadow(15, 8, 2, 7)
        + path("M-15,3 Q-14,-9 -4,-10 Q2,-15 8,-9 Q17,-6 15,3 Q12,11 0,10 Q-12,12 -15,3", RESIN[1], RESIN[0], 2.2)
        + path("M-9,3 Q-2,8 9,4 Q4,-2 -9,3", RESIN[2], opacity=0.7)
        + oval(-5, -4, 4.5, 2.6, "#fff", 0.85, -25)
    )


def part():
    """A piece of a carcass: a beetle's wing case with a leg."""
    return (
        shadow(15, 7, 2, 7)
        + limb([(2, 4), (12, 12), (20, 9)], 3.2, SHELL[0])
        + path("M-17,2 Q-12,-12 4,-11 Q16,-9 17,1 Q2,8 -17,2", SHELL[1], SHELL[0], 2.2)
        + path("M-9,-3 Q-2,-8 8,-7", stroke=SHELL[2], width=3.2, opacity=0.9)
        + path("M-13,2 Q2,2 15,0", stroke=SHELL[0], width=1.2, opacity=0.5)
    )


def comb():
    cells = "".join(
        path(f"M{x},{y - 7} l6,3.5 v7 l-6,3.5 l-6,-3.5 v-7 Z", "#ffd257" if lit else "#e09a24", "#8d5a15", 2)
        for x, y, lit in ((-6, -5.5, 1), (6, -5.5, 0), (-12, 5, 0), (0, 5, 1), (12, 5, 1))
    )
    return shadow(19, 8, 2, 10) + cells


def acorn():
    nut = "M-2,-10.5 Q13,-12 19,-2 L22,0 L19,2 Q13,12 -2,10.5 Z"
    cup = "M-1,-13.4 Q-13,-13.4 -14.4,0 Q-13,13.4 -1,13.4 Q4.4,0 -1,-13.4"
    scales = "".join(
        path(f"M{x - 2.2:.1f},{y - 1.9:.1f} q-3,1.9 0,3.8", stroke="#4a2e13", width=1)
        + path(f"M{x - 1.4:.1f},{y - 1.3:.1f} q-1.6,1 0,1.8", stroke="#c39a62", width=0.9, opacity=0.8)
        for x, reach, shift in ((-0.2, 10, 0), (-3.4, 10, 2), (-6.6, 8, 0), (-9.6, 5, 2))
        for y in range(-reach + shift, reach + 1, 4)
    )
    return (
        path(nut, "#b97732", "#4e2c0e", 2)
        + path("M-1,-9.4 Q12,-10.6 18,-2 L20,-0.4 Q8,1.6 0,1 Z", "#d99c50")
        + path("M4,-6.2 Q11,-7 15,-2.6", stroke="#ffe2ac", width=2.6, opacity=0.95)
        + path("M5,7 Q12,6.6 16,3", stroke="#7d4818", width=1.6, opacity=0.6)
        + path("M-13,-1 Q-17,-1 -20,-4", stroke="#40270e", width=4.4)
        + path("M-14,-1.6 Q-17,-2 -19,-4", stroke="#9a7040", width=1.6)
        + path(cup, "#7b522a", "#40270e", 2)
        + path("M-2,-11.6 Q-11.6,-11.6 -12.6,-1 Q-6,-4 0.6,-4 Z", "#97693a")
        + scales
    )


def strawberry():
    seeds = "".join(
        oval(x, y, 1.3, 1.9, "#ffe38f") for x, y in ((-2, -6), (7, -5), (-4, 2), (4, 3), (12, 0), (2, 9), (-5, 8))
    )
    return (
        shadow(17, 9, 2, 8)
        + path("M-10,-12 Q5,-17 16,-6 Q24,2 17,8 Q6,18 -8,13 Q-16,0 -10,-12", "#dd3b33", "#7d1612", 2.2)
        + path("M-4,-9 Q4,-13 12,-6", stroke="#ff9184", width=3.4, opacity=0.8)
        + seeds
        + path("M-9,0 L-20,-9 L-13,-1 L-22,1 L-13,3 L-19,11 Z", LEAF, LEAF_EDGE, 1.8)
    )


PIECES = {
    "leaf": place(leaf(), -17, 3, 0.45, -12),
    "seed": place(seed(), 0, 0, 0.85),
    "resin": place(resin(), 0, 0, 0.8),
    "fungus": place(fungus(), 0, 1, 1.15),
    "honeydew": place(drop(DEW), 0, 0, 0.85),
    "parts": place(part(), 0, 0, 0.85),
    "water": place(drop(DROP), 0, 0, 0.85),
    "comb": place(comb(), 0, 0, 0.8),
    "strawberry": strawberry(),
}


def heap(shape, amount, wide, tall, smallest, largest, seed, turns=25, upright=False):
    """A pile seen from above: the fullest in the middle, lower ones in front."""
    chance = random.Random(seed)
    spots = []
    for i in range(amount):
        a, r = i * 2.39996, math.sqrt((i + 0.3) / amount)
        spots.append(
            (
                r * wide * math.cos(a) * chance.uniform(0.9, 1.1),
                r * tall * math.sin(a) * chance.uniform(0.9, 1.1) - (1 - r) * tall * 0.45,
                r,
            )
        )
    spots.sort(key=lambda s: s[1])
    return "".join(
        place(
            shape,
            x,
            y,
            chance.uniform(smallest, largest),
            0 if upright else chance.uniform(-turns, turns) + (chance.random() < 0.5) * 180 * (turns > 80),
        )
        for x, y, r in spots
    )


def seed_source(size, amount, wide):
    """Seeds that have fallen out of an ear, among its husks."""
    husk = path("M0,0 Q-9,-30 0,-58 Q9,-30 0,0", "#e6cf93", "#a5874a", 2)
    husks = "".join(place(husk, 0, 0, wide / 90, 72 * i + 15) for i in range(5))
    return husks + heap(seed(), amount, wide * 0.9, wide * 0.6, 1.0, 1.45, f"seed{size}", 80)


def sources():
    """Sources of seeds and leaves in four sizes, from full to nearly gone."""
    kinds = (("seed", seed_source, (46, 30, 17, 7)),)
    for name, draw, amounts in kinds:
        for size, (amount, wide) in enumerate(zip(amounts, (118, 98, 74, 44)), 1):
            ground = oval(4, 11, wide * 1.12, wide * 0.72, "#000", 0.14)
            on_map(f"source/{name}{size}", ground + draw(size, amount, wide), (200, 150), "meadow", sharp=90)
    for size, (amount, reach) in enumerate(((24, 104), (16, 88), (10, 68), (4, 44)), 1):
        on_map(f"source/leaf{size}", leaf_source(amount, reach), (190, 150), "meadow", sharp=96)


for name, shape in PIECES.items():
    on_map(f"piece/{name}", shape, 40, "ants")
sources()
