"""Paints places below ground: the floor, the face of the walls and what sticks out of them, and the light.

    burrow = Burrow(rooms, ways, lights)        rooms and ways as `hollow` takes them; examples are in `rooms`
    show("nest/ways", burrow, (left, top, right, bottom))

Lengths are map units, y points down.
"""
import hashlib
from inspect import getsource
from pathlib import Path

from burrow import mushroom
from digs import *
from earth import stone
from pictures import UNIT, Picture, add
from shapes import *

SHARP = 64  # pixels per map unit; painted at twice that resolution and then scaled down
SCENE = UNIT / 50  # `burrow` draws at 50 to a map unit
DIM = "#a596a2"  # the light between rooms
MODULES = ("walls", "rooms", "digs", "fields", "earth", "shapes")
MADE_FROM = hashlib.sha1(
    b"".join(Path(__file__).with_name(f"{name}.py").read_bytes() for name in MODULES) + getsource(mushroom).encode()
).hexdigest()


class Burrow:
    """Rooms and ways that belong together. A light is (x, y, half width, half height, colour, strength)."""

    look = OWN_SOIL
    wall = 0.8  # height
    dim = DIM
    sticks_out = ("stone", "stone", "stone", "root", "root", "", "shelf")  # of the walls; each entry is equally likely

    def __init__(self, rooms, ways, lights, **other):
        self.rooms, self.ways, self.lights = rooms, ways, lights
        vars(self).update(other)

    def paint(self, box, own=None):
        """The picture of a box (left, top, right, bottom), which fades out in the soil around its rooms and ways. With
        `own`, it fades out around these rooms and ways only, since other pictures show the rest."""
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

    @staticmethod
    def lay(field, picture, svg, shadow=0.0, blur=0.0):
        """Draws `svg` over the picture. If it is blurred, all of it gets one colour."""
        if not svg:
            return picture
        # Blur and shadows also need the things just beyond the edge, or there would be a seam to the next page.
        whole = field.wider(max(0.3, 3 * blur))
        k = whole.per_unit / UNIT
        shape = f'<g transform="scale({k:g}) translate({-whole.left * UNIT:g},{-whole.top * UNIT:g})">{svg}</g>'
        rgba = np.asarray(drawn(shape, whole.size), np.float32) / 255
        colour, alpha = rgba[..., :3], rgba[..., 3]
        if blur:
            colour = np.broadcast_to(colour.reshape(-1, 3)[alpha.argmax()], colour.shape)
            alpha = soft(alpha, blur * whole.per_unit)
        if shadow:
            cast = soft(moved(alpha, round(0.08 * whole.per_unit), round(0.1 * whole.per_unit)), 0.03 * whole.per_unit)
            picture = blend(picture, np.array(rgb("#0d0705"), np.float32), whole.cropped(cast) * shadow)
        colour, alpha = whole.cropped(colour), whole.cropped(alpha)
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
        dark, bright = mix(self.look["floor"][0], "#1a0f08", 0.5), mix(self.look["floor"][-1], "#fff0d8", 0.3)
        gravel = [mix(dark, bright, share) for share in (0.1, 0.35, 0.6, 0.9)]
        for row, column in zip(*np.nonzero((there > 0.3) | (there < -0.66))):
            x = (left + column + 0.5 + aside[row, column] / 2) / cells
            y = (top + row + 0.5 + down[row, column] / 2) / cells
            at_x, at_y = int((x - field.left) * field.per_unit), int((y - field.top) * field.per_unit)
            if not (0 <= at_x < wall.shape[1] and 0 <= at_y < wall.shape[0]) or wall[at_y, at_x] > 0:
                continue
            kind = there[row, column]
            if kind > 0.3:
                r = 2.4 + 1.6 * size[row, column]
                colour = ("#8a6242", "#e2bb8e", "#7a5538")[int(kind * 9999) % 3]
                parts += oval(x * UNIT, y * UNIT, r, r * 0.75, colour, 0.8)
            elif wall[at_y, at_x] > -0.55:  # larger stones lie along the walls
                r = 8 + 4.5 * size[row, column]
                parts += oval(x * UNIT + 2.5, y * UNIT + 4, r * 1.05, r * 0.8, dark, 0.6)
                parts += place(stone(f"{kind:.4f}", r, colours=gravel), x * UNIT, y * UNIT)
            elif kind < -0.88:  # marks of jaws
                bend = path("M-13,3 Q-2,-6 12,-2", stroke=dark, width=3, opacity=0.3)
                light = path("M-12,6 Q-2,-3 12,1", stroke=bright, width=2, opacity=0.45)
                parts += place(bend + light, x * UNIT, y * UNIT, 1, 80 * aside[row, column])
        return parts

    def hanging(self, field, far):
        """What sticks out of the upper walls: stones cut through, root hairs, small fungi."""
        out = ""
        for x, y in ledges(field, far, 0.6, "ledge"):
            chance = random.Random(f"{x:.2f} {y:.0f}")
            kind, shape = chance.choice(self.sticks_out), ""
            if kind == "stone":
                r = chance.choice((4, 5, 7, 11))
                colours = ("#4d3d32", "#6d5a49", "#8d7763", "#b09a80")
                shape = place(stone(f"{x:.2f}", r, colours=colours), 0, chance.uniform(14, 24))
            elif kind == "root":
                for _ in range(chance.randint(1, 3)):
                    aside, long = chance.uniform(-12, 12), chance.uniform(16, 44)
                    half, end = (chance.uniform(-6, 6), long / 2), (chance.uniform(-5, 5), long)
                    bend = f"M{aside:.0f},-2 q{half[0]:.0f},{half[1]:.0f} {end[0]:.0f},{end[1]:.0f}"
                    shape += path(bend, stroke="#2a190f", width=3.4) + path(bend, stroke="#b98c60", width=1.5)
            elif kind == "shelf":
                shape = place(mushroom(6, 8, "#e8b98a"), 0, 18, 0.8) + place(mushroom(5, 6, "#f0cfa4"), 11, 21, 0.7)
            elif kind == "thorn":
                shape = path("M-5,-3 Q-3,20 3,34 Q7,18 6,-3 Z", "#5a2a1c", "#1d0c08", 2)
                shape += path("M-1,0 Q0,14 3,24", stroke="#b9674a", width=2)
            out += place(shape, x * UNIT, y * UNIT, SCENE)
        return out


def show(name, burrow, box, own=None):
    """Adds the pictures of a box, in pages of about 11 units to a side; `<tones picture="NAME"/>` shows them. `own`:
    see Burrow.paint."""
    left, top, right, bottom = box
    columns, rows = math.ceil((right - left) / 11.1), math.ceil((bottom - top) / 11.1)
    wide, high = (round(long * SHARP) / SHARP for long in ((right - left) / columns, (bottom - top) / rows))
    for row, column in ((row, column) for row in range(rows) for column in range(columns)):
        # Neighbouring pages share their outermost pixels.
        x, y = left + column * (wide - 1 / SHARP), top + row * (high - 1 / SHARP)
        paint = lambda part=(x, y, x + wide, y + high): burrow.paint(part, own)
        place = (x * UNIT, y * UNIT, wide * UNIT, high * UNIT)
        page = dict(paint=paint, made_from=MADE_FROM, whole=True, endless=True)
        add(Picture(f"{name}/{column},{row}", "", place, SHARP, SHARP / UNIT, "tones", **page))
