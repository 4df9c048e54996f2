"""Inside the hive: a maze of wax, cell by cell, around the ways that areas/hive.xml lays.

One walks on worn wax. Beside the ways the comb stands up, farther off it rises by a second storey, so that it is a
building and no wallpaper: brood near the queen, then pollen and honey, and empty cells in the corners.
"""
from pictures import on_map, plans
from tones import ways
from wax import *

SHEET, SCENE = "hive", 1.6  # cells are drawn for 50 to a unit, and 80 are one here
WIDE, HIGH = HEX * math.sqrt(3) / 50, HEX * 1.5 / 50  # from one cell to the next, in units
QUEEN = (165, -156)
STOREYS = {"low": 52, "high": 36}  # how deep the face of each is, as drawn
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
    """On every fifth lid: a crack, pollen that fell from somebody's legs, a seam of honey."""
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
    show("fall", honey_fall(0, 0), 300)
    show("seat", royal_seat(), 330)
    for number, r in enumerate((54, 34), 1):
        outline = ragged(r, 11, 0.16, number + 1, 0.6)
        puddle = place(path(outline, "#a85e10", opacity=0.55), 2, 4) + path(outline, "#ffb42e", "#b5680f", 2.4)
        puddle += path(ragged(r * 0.7, 9, 0.14, number + 1, 0.5), "#ffd15e", opacity=0.8)
        show(f"puddle{number}", puddle + oval(-r * 0.35, -r * 0.26, r * 0.3, r * 0.09, "#fff", 0.95, -12), 120)


POINTS = [point for way in ways("hive") for point in way[::6]]  # half a unit apart


def to_way(x, y):
    """How far it is to where one walks."""
    return min(math.hypot(x - a, y - b) - half for a, b, half in POINTS)


def borders():
    """Where the ways end and the wax begins, as (x, y, turn); y down, about RIM_STEP apart."""
    places = []
    for way in ways("hive"):
        line = way[::2]
        for (a, b, half), (c, d, _) in zip(line, line[1:]):
            along = math.atan2(d - b, c - a)
            for out in (along + math.pi / 2, along - math.pi / 2):
                places.append((a + half * math.cos(out), b + half * math.sin(out), along))
        for (a, b, half), (c, d, _) in ((line[0], line[1]), (line[-1], line[-2])):  # both ends are round
            steps = round(4 * half * math.pi / RIM_STEP)
            for i in range(steps + 1):
                out = math.atan2(b - d, a - c) + math.pi * (i / steps - 0.5)
                places.append((a + half * math.cos(out), b + half * math.sin(out), out + math.pi / 2))
    found = []
    for x, y, turn in places:
        if to_way(x, y) < -0.06 or any(math.hypot(x - a, y - b) < RIM_STEP * 0.85 for a, b, _ in found):
            continue
        dx, dy = math.cos(turn) * RIM_STEP / 2, math.sin(turn) * RIM_STEP / 2
        for end in (1, -1):  # where ways meet, it must not reach into the other one
            if to_way(x + end * dx, y + end * dy) < -0.12:
                x, y = x - end * dx * 0.6, y - end * dy * 0.6
        found.append((x, y, turn))
    return found


def walls():
    """One list, to be drawn in its order."""
    chance = random.Random("wall")
    lumps = [(x, y, -math.degrees(turn), chance.uniform(0.9, 1.12)) for x, y, turn in borders()]
    plan = plans["comb_wall"] = []
    for layer, (_, _, dx, dy) in RIM.items():
        on_map(f"comb/wall_{layer}", rim(layer), 60, SHEET, sharp=90)
        plan += [f"comb/wall_{layer} {x + dx:.3f} {-y - dy:.3f} {size:.2f} {turn:.0f}" for x, y, turn, size in lumps]
    on_map("comb/wall_gleam", rim_gleam(), 20, SHEET, sharp=110)
    on_map("comb/wall_cell", rim_cell(False), 20, SHEET, sharp=110)
    on_map("comb/wall_honey", rim_cell(True), 20, SHEET, sharp=110)
    for x, y, _, size in lumps:
        what = chance.choices(("gleam", "cell", "honey", ""), (9, 1, 1.6, 9))[0]
        aside = 0.09 if what == "gleam" else 0.02
        if what:
            plan.append(f"comb/wall_{what} {x - aside:.3f} {-y + 1.6 * aside:.3f} {size:.2f}")


def content(x, y, chance):
    far = math.hypot((x - QUEEN[0]) / 1.3, y - QUEEN[1]) + chance.uniform(-1.4, 1.4)
    if far < 9:
        return "brood" if far < 7.4 else "pollen"
    if far < 26 or chance.random() < 0.4:
        return "honey" if chance.random() < 0.7 else chance.choice(("lid", "lid", "pollen"))
    return "lid" if chance.random() < 0.6 else "empty"


def comb():
    """What stands where, from the far rows to the near ones; y of a layout points up."""
    chance = random.Random("comb")
    storey = {}
    for row in range(-200, -130):
        for column in range(104, 161):
            x, y = (column + 0.5 * (row % 2)) * WIDE, row * HIGH
            far = to_way(x, y)
            open_ = far < 0.25 or to_way(x, y + 1.15) < 0.1  # a wall to the north ends where its face meets the floor
            storey[column, row] = 0 if open_ else 1 if far < 2.6 + 0.8 * math.sin(x / 2.2) else 2
    lists = {name: [] for name in ("floor", "flat", "low_edge", "low", "high_edge", "high", "glow")}
    for (column, row), level in storey.items():
        x, y = (column + 0.5 * (row % 2)) * WIDE, row * HIGH
        spot = f"{x:.3f} {-y:.3f}"
        kind = content(x, y, chance)
        number = chance.randint(1, VARIANTS.get(kind, 1))
        if level == 0:
            far = to_way(x, y)
            covered = 0 if to_way(x, y + 0.5) < far else 0.3  # a wall hides more of what lies north of it
            if far > covered:  # beside the ways, where there is no room for a storey
                lists["flat"].append(f"comb/{kind}{number} {spot}")
            else:
                more = 3 * ((7 * column + 13 * row) % 5 == 0)
                lists["floor"].append(f"comb/floor{chance.choice((1, 2, 3)) + more} {spot}")
            continue
        # The two cells that touch it from the south
        left = column - 1 + row % 2
        edge = any(storey.get((below, row + 1), level) < level for below in (left, left + 1))
        name = ("low", "high")[level - 1]
        if edge:
            drip = chance.choice((0, 0, 1, 2, 3)) if kind == "honey" else 0
            lists[f"{name}_edge"].append(f"comb/face_{name}{drip} {spot}")
        lists[f"{name}_edge" if edge else name].append(f"comb/{kind}{number} {spot}")
        if kind == "honey":
            lists["glow"].append(f"light/glow {spot} 0.6")
    for name, things in lists.items():
        plans[f"comb_{name}"] = things


cells()
comb()
walls()
