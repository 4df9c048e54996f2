"""The plants and stones of the meadow, and the colony's anthill. The game draws their shadows (`shadow` in layouts)."""
from earth import *
from pictures import on_map
from plants import *

SHEET = "meadow"
SHARP = 96


def blade(x, tall, lean, colour, width=3.4):
    """A blade of grass seen from the side: wide at the foot, pointed at the tip."""
    return path(
        f"M{x - width:.1f},0 Q{x - width * .4 + lean * .3:.1f},{-tall * .6:.1f} {x + lean:.1f},{-tall:.1f} Q{x + width * .8 + lean * .2:.1f},{-tall * .5:.1f} {x + width:.1f},0 Z",
        colour,
    )


def show(name, svg, reach, sharp=SHARP):
    on_map(name, svg, reach, SHEET, sharp=sharp)


def grasses():
    """Small tufts stand along every border of the sand, tall ones fall to all sides, fans lean out of a corner."""
    fresh = ("cool", "fresh", "sunny")
    for number, (blades, long) in enumerate(((5, 26), (6, 34), (8, 42)), 1):
        show(f"grass/tuft{number}", grass(f"tuft{number}", blades, long, fresh, -90, 70), 60)
    for number, (blades, long) in enumerate(((30, 140), (26, 108)), 1):
        show(f"grass/tall{number}", grass(f"tall{number}", blades, long), 170)
    for number, (blades, long, spread) in enumerate(((30, 165, 60), (26, 150, 85)), 1):
        show(f"grass/fan{number}", grass(f"fan{number}", blades, long, towards=-90, spread=spread), 200)


def carpets():
    show("grass/clover1", clovers("c1", 15, 100), 150)
    show("grass/clover2", clovers("c2", 9, 68), 115)
    show("grass/clover3", clovers("c3", 5, 40), 90)
    for number, size in enumerate((150, 100, 68), 1):
        dewy = dew(f"p{number}", 8, size * 0.46) if number == 1 else ""
        show(f"grass/broad{number}", plantain(f"p{number}", size) + dewy, size * 1.2)


# Outline, middle of a petal, its tip.
COLOURS = {
    "white": ("#98a59b", "#dfe4e4", "#fffdf4"),
    "yellow": ("#a3701a", "#f2b02c", "#ffe066"),
    "blue": ("#3f5fae", "#6f95e6", "#a9c6ff"),
    "pink": ("#a4476a", "#ea8fb0", "#ffd0e0"),
    "red": ("#8f2418", "#d8452f", "#ff8a6a"),
    "violet": ("#5a3a92", "#9a76d2", "#cdb4f4"),
}


def flowers():
    """Number 1 has many petals and stands high, number 2 has few and stands among the grass."""
    for name, colours in COLOURS.items():
        show(f"flower/{name}1", daisy(name, colours), 64)
        show(f"flower/{name}2", marigold(1, colours) if name in ("yellow", "red") else bluet(1, colours), 46)
    for number, flower in enumerate((marigold(1, COLOURS["pink"]), place(daisy("b"), 0, 0, 0.6)), 1):
        blossoms = ((-34, -22, 0.9), (30, -34, 0.75), (6, 30, 1.0), (48, 18, 0.6))
        bush = plantain(f"bush{number}", 110, 9) + each([(flower, x, y, size) for x, y, size in blossoms])
        show(f"flower/bush{number}", bush, 140)


def toadstool(seed, colours=("#7d1e12", "#c93a28", "#ec6a4c"), dots="#fff1da"):
    """From above, leaning a little; 120 across."""
    chance, (edge, fill, light) = random.Random(seed), colours
    cap = oval(9, 15, 60, 54, "#10282a", 0.3) + path(ragged(60, 17, 0.02, seed, 0.92), edge)
    cap += place(path(ragged(55.5, 17, 0.02, seed, 0.92), fill), -0.6, -1)
    cap += place(path(ragged(40, 13, 0.03, seed, 0.88), mix(fill, light, 0.55)), -8, -9)
    cap += place(path(ragged(19, 11, 0.04, seed, 0.8), light, opacity=0.8), -18, -19)
    for i, (x, y) in enumerate(spiral(21, 52, 0.9)):
        size = (7.6 - 0.09 * math.hypot(x, y)) * chance.uniform(0.7, 1.25)
        dot = ragged(size, 7, 0.18, f"{seed}{i}", 0.86)
        cap += place(path(dot, edge, opacity=0.5), x + 1.2, y + 2) + place(path(dot, dots), x, y)
    return cap


def fungi():
    group = ((-100, 34, 0.56), (78, 66, 0.5), (104, 10, 0.34), (0, 0, 1.4))
    show("flower/mushroom1", each([(toadstool(f"t{i}"), *spot) for i, spot in enumerate(group)]), 150)
    show("flower/mushroom2", mushrooms("i"), 80)
    show("flower/mushroom3", mushrooms("i", GLOWING), 80)


def stones():
    sizes = (("small1", 13), ("small2", 17), ("small3", 10), ("big1", 46), ("big2", 60), ("big3", 38))
    for name, size in sizes:
        show(f"stone/{name}", stone(name, size, size > 40), 90)
    for number, size in enumerate((34, 24), 1):
        show(f"stone/moss{number}", cushion(f"moss{number}", size), 60)


def own_anthill():
    """The mound and its hole are separate pictures: the mound is lit like the ground, the hole stays dark."""
    show("anthill/black", anthill(), 180)
    show("anthill/hole", entrance(), 80)


grasses()
carpets()
flowers()
fungi()
stones()
own_anthill()
