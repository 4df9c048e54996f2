"""The inside of the hive: a maze of wax cells around the paths (`<way>`) in areas/hive.xml.

The floor of the paths is worn wax. Beside them the comb rises by one storey, and farther away by a second one, so that
it looks like a building and not like wallpaper. There is brood near the queen, then pollen and honey, and empty cells
in the corners.
"""
import numpy as np
from PIL import Image, ImageDraw, ImageFilter

from pictures import on_map, plans
from tones import ways
from wax import *

SHEET, SCENE = "hive", 1.6  # `wax` draws cells at 50 to a map unit; here it is 80
WIDE, HIGH = HEX * math.sqrt(3) / 50, HEX * 1.5 / 50  # from one cell to the next, in units
QUEEN = (165, -156)
STOREYS = {"low": 52, "high": 36}  # height of each storey's front face, in drawn lengths
KINDS = ("honey", "lid", "pollen", "brood", "empty")
VARIANTS = {"pollen": 4, "brood": 3}


def worn(colour, seed):
    """Feet have polished the middle of a lid and left scratches on it."""
    chance = random.Random(f"worn{seed}")
    out = path(ragged(HEX * 0.62, 9, 0.16, f"worn{seed}", 0.8), mix(colour, "#fff0c8", 0.28), opacity=0.7)
    for _ in range(5):
        x, y = chance.uniform(-0.5, 0.5) * HEX, chance.uniform(-0.5, 0.5) * HEX
        line = f"M{x:.0f},{y:.0f} q{chance.uniform(3, 7):.0f},{chance.uniform(-4, 4):.0f} {chance.uniform(8, 14):.0f},0"
        out += path(line, stroke="#a8722e", width=1.3, opacity=0.4)
    return out


def left_behind(number):
    """What lies on every fifth floor cell: a crack, pollen that fell from a bee's legs, or a trickle of honey."""
    if number == 1:
        crack = f"M{-HEX * 0.7:.0f},-4 L-9,2 L-2,-6 L8,3 L{HEX * 0.6:.0f},{HEX * 0.4:.0f} M-2,-6 L3,{-HEX * 0.7:.0f}"
        return path(crack, stroke="#8a5a20", width=2, opacity=0.7) + place(
            path(crack, stroke="#ffe9bc", width=1.2, opacity=0.7), 1, 1.6
        )
    chance, out = random.Random(f"left{number}"), ""
    if number == 2:
        for _ in range(9):
            x, y, r = chance.gauss(0, 8), chance.gauss(0, 6), chance.uniform(1.4, 3)
            out += oval(x + 0.8, y + 1.2, r, r * 0.8, "#8a5a20", 0.5) + oval(x, y, r, r * 0.85, "#ffd23c")
        return out
    seam = f"M{-HEX * 0.8:.0f},{HEX * 0.44:.0f} L0,{HEX * 0.9:.0f} L{HEX * 0.8:.0f},{HEX * 0.44:.0f}"
    return path(seam, stroke="#c9781a", width=5, opacity=0.7) + path(seam, stroke="#ffc24a", width=2.6, opacity=0.9)


def cells():
    def show(name, shape, reach=80):
        on_map(f"comb/{name}", place(shape, 0, 0, SCENE), reach, SHEET, sharp=90)

    for kind in KINDS:
        for number in range(1, VARIANTS.get(kind, 1) + 1):
            show(f"{kind}{number}", wax_cell(kind, random.Random(f"{kind}{number * 3}")))
    for storey, high in STOREYS.items():
        for drip in range(4):
            show(f"face_{storey}{drip}", wax_face(high, drip), 160)
    for number, colour in enumerate(("#ecc888", "#dcae62", "#e4ba74"), 1):
        tile = path(hexagon(HEX + 0.8), "#c08f4c") + path(hexagon(HEX - 1.2), colour)
        edge = f"M{-HEX * .78:.0f},{HEX * .36:.0f} V{-HEX * .42:.0f} L0,{-HEX * .86:.0f}"
        tile += path(edge, stroke="#ffe7b8", width=2, opacity=0.4)
        show(f"floor{number}", tile + worn(colour, number))
        show(f"floor{number + 3}", tile + worn(colour, number) + left_behind(number))
    show("seat", royal_seat(), 330)
    for number, r in enumerate((54, 34), 1):
        outline = ragged(r, 11, 0.16, number + 1, 0.6)
        puddle = place(path(outline, "#a85e10", opacity=0.55), 2, 4) + path(outline, "#ffb42e", "#b5680f", 2.4)
        puddle += path(ragged(r * 0.7, 9, 0.14, number + 1, 0.5), "#ffd15e", opacity=0.8)
        show(f"puddle{number}", puddle + oval(-r * 0.35, -r * 0.26, r * 0.3, r * 0.09, "#fff", 0.95, -12), 120)


POINTS = [point for way in ways("hive") for point in way[::6]]  # half a unit apart


def middle(column, row):
    return (column + 0.5 * (row % 2)) * WIDE, row * HIGH


def south_of(column, row):
    """The two cells that touch this one on its south side."""
    left = column - 1 + row % 2
    return (left, row + 1), (left + 1, row + 1)


def to_way(x, y):
    """The distance to the nearest path, below 0 on the path itself."""
    return min(math.hypot(x - a, y - b) - half for a, b, half in POINTS)


def content(x, y, chance):
    far = math.hypot((x - QUEEN[0]) / 1.3, y - QUEEN[1]) + chance.uniform(-1.4, 1.4)
    if far < 9:
        return "brood" if far < 7.4 else "pollen"
    if far < 26 or chance.random() < 0.4:
        return "honey" if chance.random() < 0.7 else chance.choice(("lid", "lid", "pollen"))
    return "lid" if chance.random() < 0.6 else "empty"


def storeys():
    """How high each cell stands, by column and row: 0 is floor, 1 a cell without a face, 2 and 3 are the storeys."""
    level = {}
    for row in range(-200, -130):
        for column in range(104, 161):
            x, y = middle(column, row)
            far = to_way(x, y)
            if far < 0.35:
                level[column, row] = 0
            elif to_way(x, y + 1.5) < 0:  # its face would cover the path south of it
                level[column, row] = 1
            else:
                level[column, row] = 2 if far < 2.6 + 0.8 * math.sin(x / 2.2) else 3
    return level


def comb():
    """Plans which picture stands where, from the far rows to the near ones. In a layout, y points up."""
    chance = random.Random("comb")
    storey = storeys()
    lists = {name: [] for name in ("floor", "flat", "low_edge", "low", "high_edge", "high", "glow")}
    for (column, row), level in storey.items():
        x, y = middle(column, row)
        spot = f"{x:.3f} {-y:.3f}"
        kind = content(x, y, chance)
        number = chance.randint(1, VARIANTS.get(kind, 1))
        if level == 0:
            more = 3 * ((7 * column + 13 * row) % 5 == 0)
            lists["floor"].append(f"comb/floor{chance.choice((1, 2, 3)) + more} {spot}")
            continue
        if level == 1:
            lists["flat"].append(f"comb/{kind}{number} {spot}")
            continue
        edge = any(storey.get(below, level) < level for below in south_of(column, row))
        name = ("low", "high")[level - 2]
        if edge:
            drip = chance.choice((0, 0, 1, 2, 3)) if kind == "honey" else 0
            lists[f"{name}_edge"].append(f"comb/face_{name}{drip} {spot}")
        lists[f"{name}_edge" if edge else name].append(f"comb/{kind}{number} {spot}")
        if kind == "honey":
            lists["glow"].append(f"light/glow {spot} 0.6")
    for name, things in lists.items():
        plans[f"comb_{name}"] = things


def maze():
    """Prints the outline of everything that looks like floor. After changing the comb, paste it into areas/hive.xml, as
    the `chain` of the object "maze".

    PYTHONPATH=tools/art:assets/art python3 -c "import hive; hive.maze()"
    """
    per_unit, left, top = 20, 138, -206
    picture = Image.new("L", (54 * per_unit, 58 * per_unit))
    corners = [(HEX / 49 * math.cos(a), HEX / 49 * math.sin(a)) for a in (math.radians(60 * i + 30) for i in range(6))]
    storey = storeys()

    def fill(cell, colour, below=0.0):
        x, y = middle(*cell)
        outline = [((x + a - left) * per_unit, (y + b + below - top) * per_unit) for a, b in corners]
        ImageDraw.Draw(picture).polygon(outline, colour)

    for cell in (cell for cell, level in storey.items() if level == 0):
        fill(cell, 255)
    for cell, level in storey.items():
        for step in range(5 if level > 1 else 1 if level else 0):  # with its face
            fill(cell, 0, STOREYS["low"] / 50 * step / 4)
    soft = np.asarray(picture.filter(ImageFilter.GaussianBlur(0.35 * per_unit))) > 110
    inside, onward = {(x, y) for y, x in zip(*map(list, np.nonzero(soft)))}, {}
    for x, y in inside:  # each outer side of a pixel leads to the next side, with the floor on the right
        sides = (((x, y - 1), (0, 0), (1, 0)), ((x + 1, y), (1, 0), (1, 1)), ((x, y + 1), (1, 1), (0, 1)))
        for beside, (a, b), (c, d) in (*sides, ((x - 1, y), (0, 1), (0, 0))):
            if beside not in inside:
                onward[x + a, y + b] = (x + c, y + d)
    edge = [min(onward)]
    while (after := onward[edge[-1]]) != edge[0]:
        edge.append(after)
    smooth = sum(np.roll(np.array(edge, float), i, 0) for i in range(-6, 7)) / 13
    chain = [smooth[0]]
    for before, here, after in zip(smooth[::12], smooth[12::12], smooth[24::12]):
        way, out = here - chain[-1], after - here
        if abs(way[0] * out[1] - way[1] * out[0]) > 0.15 * np.hypot(*way) * np.hypot(*out):  # it bends
            chain.append(here)
    points = [f"{x / per_unit + left:.1f} {-y / per_unit - top:.1f}" for x, y in (*chain, chain[0])]
    print(", ".join(points))


cells()
comb()
