"""What was dug below ground: floors, the faces of their walls and what sticks out of them, with the light of each place.

    nest/ways                        the shaft, the queen's room, and the mouths of rooms that come later
    nest/fungus, nest/leaf, ...      a room, once it is dug: it covers its mouth
    rednest/ways                     the same in red earth
    cave/hall                        where the shrine stands
    below/soil                       what all of them were dug into

`<tones picture="nest/leaf"/>` shows one at its place. Change a wall here and its collider in the layout together.
"""
import hashlib
from pathlib import Path

from burrow import mushroom
from digs import *
from earth import stone
from pictures import UNIT, Picture, add
from shapes import *
from tones import area

SHARP = 64  # pixels a unit; they are painted twice as fine and then made smaller
SCENE = UNIT / 50  # things of `burrow` are drawn for 50 to a unit
MADE_FROM = hashlib.sha1(
    b"".join(Path(__file__).with_name(f"{name}.py").read_bytes() for name in ("rooms", "digs", "fields", "burrow"))
).hexdigest()

ROCK = dict(
    DARK_HALL, floor=("#6e6a80", "#797590", "#85819c"), face=("#262238", "#352f4a", "#464060", "#5a5478")
)
COOL = "#6a6a8a"  # what is left of the light in the cave
DIM = "#a596a2"  # ...and between rooms
RED_SOIL = dict(
    soil=("#2a1212", "#381816", "#4a211b", "#5c2c22"),
    lip=("#66301f", "#d08a62"),
    face=("#5c2a1e", "#7e3a27", "#9a4c32", "#b4623f"),
    floor=("#b8724e", "#c57f59", "#d08c64"),
)


def half_size(picture):
    high, wide = picture.shape[0] // 2 * 2, picture.shape[1] // 2 * 2
    quarters = picture[:high, :wide].reshape(high // 2, 2, wide // 2, 2, *picture.shape[2:])
    return quarters.mean(axis=(1, 3))


class Burrow:
    """Rooms and ways that belong together. A light is (x, y, half width, half height, colour, strength)."""

    def __init__(self, rooms, ways, lights, look=OWN_SOIL, wall=0.8, dim=DIM, plain=("stone", "stone", "stone", "root", "root", "", "shelf")):
        self.rooms, self.ways, self.lights = rooms, ways, lights
        self.look, self.wall, self.dim, self.plain = look, wall, dim, plain

    def paint(self, box, own=None):
        """What lies in a box (left, top, right, bottom), fading into the soil around it; or around `own` rooms and ways
        alone, when the rest is there already."""
        left, top, right, bottom = box
        field = Field(left, top, right - left, bottom - top, 2 * SHARP)
        whole = field.wider(1.5)
        far = hollow(whole, self.rooms, self.ways)
        colours, _ = dig(whole, far, self.wall, **self.look)
        near = far if own is None else hollow(whole, *own)
        cover = whole.cropped(np.clip((1 - near) / 0.5, 0, 1))
        picture = whole.cropped(colours)
        picture = self.lay(field, picture, self.worn(), blur=0.4)
        below_wall = moved(far, 0, round(self.wall * 1.15 * whole.per_unit))
        picture = self.lay(field, picture, self.crumbs(field, whole.cropped(np.maximum(far + 0.25, below_wall))))
        picture = self.lay(field, picture, self.hanging(whole, far), shadow=0.4)
        picture = half_size(picture * self.light(field))
        return pixels(np.clip(picture, 0, 1), half_size(cover))

    def lay(self, field, picture, svg, shadow=0.0, blur=0.0):
        if not svg:
            return picture
        k = field.per_unit / UNIT
        shape = f'<g transform="scale({k:g}) translate({-field.left * UNIT:g},{-field.top * UNIT:g})">{svg}</g>'
        rgba = np.asarray(drawn(shape, field.size), np.float32) / 255
        colour, alpha = rgba[..., :3], rgba[..., 3]
        if blur:
            alpha = soft(alpha, blur * field.per_unit)
            colour = np.broadcast_to(rgba[..., :3].reshape(-1, 3)[rgba[..., 3].argmax()], colour.shape)
        if shadow:
            cast = soft(moved(alpha, round(0.08 * field.per_unit), round(0.1 * field.per_unit)), 0.03 * field.per_unit)
            picture = blend(picture, np.array(rgb("#0d0705"), np.float32), cast * shadow)
        return blend(picture, colour, alpha)

    def light(self, field):
        """Cool and dim, with a warm pool in each room."""
        x, y = field.places(8)
        light = np.zeros((*x.shape, 3), np.float32) + np.array(rgb(self.dim), np.float32)
        for middle_x, middle_y, wide, high, colour, strength in self.lights:
            far = ((x - middle_x) / wide) ** 2 + ((y - middle_y) / high) ** 2
            light += (np.exp(-1.5 * far) * strength)[..., None] * np.array(rgb(colour), np.float32)
        parts = [np.asarray(Image.fromarray(light[..., i]).resize(field.size, Image.BICUBIC)) for i in range(3)]
        return np.minimum(np.stack(parts, -1), 1.45)

    def worn(self):
        """Many feet have polished the middle of each way."""
        lines, colour = "", mix(self.look["floor"][-1], "#fff0d8", 0.4)
        for points, width in self.ways:
            line = " L".join(f"{x * UNIT:.0f},{(y + 0.2) * UNIT:.0f}" for x, y in curve(points, 0.3))
            lines += path(f"M{line}", stroke=colour, width=width * 0.36 * UNIT)
        return f'<g opacity=".3">{lines}</g>' if lines else ""

    def crumbs(self, field, wall):
        """Specks on the floors, where `wall` is below 0: the same ones in every picture that shows their place."""
        cells, parts = 4, ""
        left, top = math.floor(field.left * cells), math.floor(field.top * cells)
        wide, high = math.ceil(field.width * cells) + 1, math.ceil(field.height * cells) + 1
        there, aside, down, size = (chances(f"speck{i}", left, top, wide, high) for i in range(4))
        for row, column in zip(*np.nonzero(there > 0.3)):
            x = (left + column + 0.5 + aside[row, column] / 2) / cells
            y = (top + row + 0.5 + down[row, column] / 2) / cells
            at_x, at_y = int((x - field.left) * field.per_unit), int((y - field.top) * field.per_unit)
            if not (0 <= at_x < wall.shape[1] and 0 <= at_y < wall.shape[0]) or wall[at_y, at_x] > 0:
                continue
            r = 2.4 + 1.6 * size[row, column]
            colour = ("#8a6242", "#e2bb8e", "#7a5538")[int(there[row, column] * 9999) % 3]
            parts += oval(x * UNIT, y * UNIT, r, r * 0.75, colour, 0.8)
        return parts

    def hanging(self, field, far):
        """What sticks out of the upper walls: stones cut through, root hairs, small fungi."""
        out = ""
        for x, y in ledges(field, far, 0.6, "ledge"):
            chance = random.Random(f"{x:.2f} {y:.0f}")
            kind, shape = chance.choice(self.plain), ""
            if kind == "stone":
                r = chance.choice((4, 5, 7, 11))
                colours = ("#4d3d32", "#6d5a49", "#8d7763", "#b09a80")
                shape = place(stone(f"{x:.2f}", r, colours=colours), 0, chance.uniform(14, 24))
            elif kind == "root":
                for _ in range(chance.randint(1, 3)):
                    aside, long = chance.uniform(-12, 12), chance.uniform(16, 44)
                    bend = f"M{aside:.0f},-2 q{chance.uniform(-6, 6):.0f},{long / 2:.0f} {chance.uniform(-5, 5):.0f},{long:.0f}"
                    shape += path(bend, stroke="#2a190f", width=3.4) + path(bend, stroke="#b98c60", width=1.5)
            elif kind == "shelf":
                shape = place(mushroom(6, 8, "#e8b98a"), 0, 18, 0.8) + place(mushroom(5, 6, "#f0cfa4"), 11, 21, 0.7)
            elif kind == "thorn":
                shape = path("M-5,-3 Q-3,20 3,34 Q7,18 6,-3 Z", "#5a2a1c", "#1d0c08", 2) + path("M-1,0 Q0,14 3,24", stroke="#b9674a", width=2)
            out += place(shape, x * UNIT, y * UNIT, SCENE)
        return out


def show(name, burrow, box, own=None):
    """Pages of their own, none larger than 11 units to a side."""
    left, top, right, bottom = box
    columns, rows = math.ceil((right - left) / 11.1), math.ceil((bottom - top) / 11.1)
    wide, high = (round(long * SHARP) / SHARP for long in ((right - left) / columns, (bottom - top) / rows))
    for row, column in ((row, column) for row in range(rows) for column in range(columns)):
        # Neighbours have their outermost pixels in common.
        x, y = left + column * (wide - 1 / SHARP), top + row * (high - 1 / SHARP)
        paint = lambda part=(x, y, x + wide, y + high): burrow.paint(part, own)
        place = (x * UNIT, y * UNIT, wide * UNIT, high * UNIT)
        page = dict(paint=paint, made_from=MADE_FROM, whole=True, endless=True)
        add(Picture(f"{name}/{column},{row}", "", place, SHARP, SHARP / UNIT, "tones", **page))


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


def mouth(side, row, far):
    y = 105.3 + 10 * row
    return [(0, y), (side * 2, y), (side * far, y)], 3.3


def pool(side, row, light, strength=0.78):
    return (side * 9, 105.5 + 10 * row, 5.5, 4.3, light, strength)


def nest():
    mouths = [mouth(side, row, 2.8) for side, row, _ in ROOMS.values()] + [mouth(1, 1, 6)]
    queens_ways = [([(9, 113.4), (9, 112.3)], 3), ([(9, 117), (9, 118.6)], 3)]
    down_the_shaft = [(0, 88, 3.6, 12, "#fff3d2", 0.4), *((0, 104 + 9 * i, 3.2, 6, "#ffe6bd", 0.42 - 0.04 * i) for i in range(6))]
    queens_light = pool(1, 1, "#ffe2a4", 0.86)
    start = Burrow([QUEEN], [SHAFT, *mouths, *queens_ways], [*down_the_shaft, queens_light])
    show("nest/ways", start, (-5.6, 82, 5.6, 151))
    show("nest/queen", start, (3.4, 109.6, 15, 121.4), ([QUEEN], [mouth(1, 1, 6), *queens_ways]))
    for name, (side, row, light) in ROOMS.items():
        room = (side * 9, 105.3 + 10 * row, 4.5, 3.95)
        ways, box = [mouth(side, row, 6)], [1.1, 99.9 + 10 * row, 15, 110.9 + 10 * row]
        if name == "fungus":
            ways.append(([(9, 107), (9, 113)], 3))
            box[3] = 113.6
        if name == "egg":
            ways.append(([(9, 118), (9, 124)], 3))
            box[1] = 117.4
        others = [way for way in mouths if way != mouth(side, row, 2.8)]
        dug = Burrow([QUEEN, room], [SHAFT, *others, *queens_ways, *ways], [*down_the_shaft, queens_light, pool(side, row, light)])
        if side < 0:
            box[0], box[2] = -box[2], -box[0]
        start_of_room = [([(side * 3.9, ways[0][0][0][1]), ways[0][0][-1]], 3.3), *ways[1:]]
        show(f"nest/{name}", dug, box, ([room], start_of_room))


# --- The soil around all of them ---


def soil():
    """One for both nests; it turns red on the way from the one to the other."""

    def earth(field):
        def made():
            ours, red = (untouched(field, look["soil"]) * rgb(DIM) for look in (OWN_SOIL, RED_SOIL))
            return pixels(blend(ours, red, np.clip((field.places()[0] - 40) / 8, 0, 1)))

        return made

    area("below/soil", -48, 66, 112, 174, 20, earth, MADE_FROM)
    area("cave/rock", -173, -55, -107, -3, 20, lambda field: lambda: pixels(untouched(field, ROCK["soil"]) * rgb(COOL)), MADE_FROM)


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
    lights += [(x, y, wide + 1, high + 0.6, embers, 0.48) for x, y, wide, high in stores] + [(80, 134, 7.4, 5, "#ffc090", 0.6)]
    plain = ("stone", "thorn", "thorn", "root", "", "thorn")
    burrow = Burrow([*stores, throne], [shaft, neck, *doors], lights, RED_SOIL, dim="#86707a", plain=plain)
    show("rednest/ways", burrow, (74.6, 82, 85.4, 131), ([], [shaft, neck]))
    show("rednest/throne", burrow, (72.4, 128, 87.6, 140.4), ([throne], [neck]))
    for name, store, door, left in (("left", stores[0], doors[0], 63), ("right", stores[1], doors[1], 83.4)):
        short = ([(door[0][1][0] - (door[0][1][0] - 80) * 0.38, 111.8), door[0][1]], 3.3)
        show(f"rednest/{name}", burrow, (left, 106.4, left + 13.6, 117.2), ([store], [short]))


def cave():
    """High, dark and cool; what light there is falls on the shrine."""
    hall, out = (-140, -30.3, 9.2, 9.6), ([(-140, -24), (-140, -18.6)], 3.8)
    lights = [(-140, -34, 6.5, 5, "#c8fff2", 0.62), (-140, -24, 5, 5, "#a9b4ff", 0.3), (-147, -29, 4, 4, "#7fe3cf", 0.22), (-133, -29, 4, 4, "#7fe3cf", 0.22)]
    burrow = Burrow([hall], [out], lights, ROCK, 1.5, COOL, ("stone", "stone", "", "root", ""))
    show("cave/hall", burrow, (-150.8, -41.6, -129.2, -16))


nest()
red_nest()
cave()
soil()
