"""The rooms below ground. `walls` paints them.

    nest/ways                        the shaft, with the openings of all rooms
    nest/queen                       the queen's room
    nest/fungus, nest/leaf, ...      a room, once it is dug: it covers its opening
    rednest/ways, ...                the same in red earth
    cave/hall                        where the shrine stands
    below/soil, cave/rock            the soil and the rock around them

`<tones picture="nest/leaf"/>` shows a room at its place. If you change a wall here, change its collider in the layout,
too.
"""
from tones import area
from walls import *

ROCK = dict(DARK_HALL, floor=("#6e6a80", "#797590", "#85819c"), face=("#262238", "#352f4a", "#464060", "#5a5478"))
COOL = "#6a6a8a"  # what is left of the light in the cave
RED_SOIL = dict(
    soil=("#2a1212", "#381816", "#4a211b", "#5c2c22"),
    lip=("#66301f", "#d08a62"),
    face=("#5c2a1e", "#7e3a27", "#9a4c32", "#b4623f"),
    floor=("#b8724e", "#c57f59", "#d08c64"),
)


# --- The colony's nest ---

QUEEN = (9, 115.3, 4.5, 3.95)  # a little higher than its collider, since the upper wall shows its face
SHAFT = ([(0, 80), (-0.1, 90), (0.12, 100), (-0.1, 112), (0.1, 124), (-0.1, 136), (0, 147.6)], 4.1)
WARM = "#ffeacb"
ROOMS = {  # side, row, light
    "leaf": (-1, 0, "#f4f8cc"),
    "fungus": (1, 0, "#eefbe6"),
    "creatures": (-1, 1, WARM),
    "seed": (-1, 2, "#fff0b8"),
    "egg": (1, 2, "#ffe4d0"),
    "parts": (-1, 3, "#eadcf8"),
    "honey": (1, 3, "#ffdc98"),
    "resin": (-1, 4, "#ffd59a"),
    "water": (1, 4, "#cfeaff"),
}
TO_QUEEN = {"fungus": [([(9, 107), (9, 113)], 3)], "egg": [([(9, 118), (9, 124)], 3)]}


def mouth(side, row, far):
    """The passage between the shaft and a room, up to `far` from the shaft's middle."""
    y = 105.3 + 10 * row
    return [(0, y), (side * 2, y), (side * far, y)], 3.3


def pool(side, row, light, strength=0.78):
    """The light of a room."""
    return (side * 9, 105.5 + 10 * row, 5.5, 4.3, light, strength)


def nest():
    mouths = [mouth(side, row, 2.8) for side, row, _ in ROOMS.values()] + [mouth(1, 1, 6)]
    queens_ways = [([(9, 113.4), (9, 112.3)], 3), ([(9, 117), (9, 118.6)], 3)]
    down_the_shaft = [
        (0, 88, 3.6, 12, "#fff3d2", 0.4),
        *((0, 104 + 9 * i, 3.2, 6, "#ffe6bd", 0.42 - 0.04 * i) for i in range(6)),
    ]
    queens_light = pool(1, 1, "#ffe2a4", 0.86)
    start = Burrow([QUEEN], [SHAFT, *mouths, *queens_ways], [*down_the_shaft, queens_light])
    show("nest/ways", start, (-5.6, 82, 5.6, 151))
    show("nest/queen", start, (3.4, 109.6, 15, 121.4), ([QUEEN], [mouth(1, 1, 6), *queens_ways]))
    for name, (side, row, light) in ROOMS.items():
        room = (side * 9, 105.3 + 10 * row, 4.5, 3.95)
        to_queen = TO_QUEEN.get(name, [])
        left, right = sorted((side * 1.1, side * 15))
        top, bottom = 99.9 + 10 * row, 110.9 + 10 * row
        if to_queen:
            top, bottom = min(top, to_queen[0][0][0][1] - 0.6), max(bottom, to_queen[0][0][-1][1] + 0.6)
        others = [way for way in mouths if way != mouth(side, row, 2.8)]
        ways = [SHAFT, *others, *queens_ways, mouth(side, row, 6), *to_queen]
        dug = Burrow([QUEEN, room], ways, [*down_the_shaft, queens_light, pool(side, row, light)])
        # The part that it covers begins inside its opening, where both pictures look the same.
        points, width = mouth(side, row, 6)
        covered = [([(side * 3.9, points[0][1]), points[-1]], width), *to_queen]
        show(f"nest/{name}", dug, (left, top, right, bottom), ([room], covered))


# --- The soil around all of them ---


def soil():
    """The soil around both nests, which turns red between them, and the rock around the cave."""

    def earth(field):
        def made():
            ours, red = (untouched(field, look["soil"]) * rgb(DIM) for look in (OWN_SOIL, RED_SOIL))
            return pixels(blend(ours, red, np.clip((field.places()[0] - 40) / 8, 0, 1)))

        return made

    def rock(field):
        return lambda: pixels(untouched(field, ROCK["soil"]) * rgb(COOL))

    area("below/soil", -48, 66, 112, 174, 20, earth, MADE_FROM)
    area("cave/rock", -173, -55, -107, -3, 20, rock, MADE_FROM)


# --- Foreign and hidden places ---


def red_nest():
    """The home nest's walls in red earth, with thorns in them."""
    stores = [(80 + side * 11, 111.8, 4.5, 3.95) for side in (-1, 1)]
    throne = (80, 134.3, 6.2, 4.6)
    shaft = ([(80, 80), (79.9, 95), (80.1, 110), (80, 126)], 6)
    neck = ([(80, 124), (80, 132)], 3.3)
    doors = [([(80, 111.8), (80 + side * 8, 111.8)], 3.3) for side in (-1, 1)]
    embers = "#ffc8a0"
    lights = [(80, 88, 4.4, 12, "#ffe2c4", 0.35), *((80, 104 + 9 * i, 4.4, 6, embers, 0.3) for i in range(3))]
    lights += [(x, y, wide + 1, high + 0.6, embers, 0.48) for x, y, wide, high in stores]
    lights.append((80, 134, 7.4, 5, "#ffc090", 0.6))
    red = dict(look=RED_SOIL, dim="#86707a", sticks_out=("stone", "thorn", "thorn", "root", "", "thorn"))
    burrow = Burrow([*stores, throne], [shaft, neck, *doors], lights, **red)
    show("rednest/ways", burrow, (74.6, 82, 85.4, 131), ([], [shaft, neck]))
    show("rednest/throne", burrow, (72.4, 128, 87.6, 140.4), ([throne], [neck]))
    for name, store, door, left in (("left", stores[0], doors[0], 63), ("right", stores[1], doors[1], 82.8)):
        short = ([(door[0][1][0] - (door[0][1][0] - 80) * 0.38, 111.8), door[0][1]], 3.3)
        show(f"rednest/{name}", burrow, (left, 106.4, left + 14.2, 117.2), ([store], [short]))


def cave():
    """High, dark and cool; what light there is falls on the shrine."""
    hall, out = (-140, -30.3, 9.2, 9.6), ([(-140, -24), (-140, -18.6)], 3.8)
    lights = [
        (-140, -34, 6.5, 5, "#c8fff2", 0.62),
        (-140, -24, 5, 5, "#a9b4ff", 0.3),
        (-147, -29, 4, 4, "#7fe3cf", 0.22),
        (-133, -29, 4, 4, "#7fe3cf", 0.22),
    ]
    high = dict(look=ROCK, wall=1.5, dim=COOL, sticks_out=("stone", "stone", "", "root", ""))
    burrow = Burrow([hall], [out], lights, **high)
    show("cave/hall", burrow, (-150.8, -41.6, -129.2, -16))


nest()
red_nest()
cave()
soil()
