"""The places by the water where friends fight together: the crab's beach and the frog's pond. There is ground where
players walk, and water everywhere else.

    beach/{ground,snow}, pond_at_dusk/ground      shown by areas/crabbeach.xml and areas/frogpond.xml

If you change a place here, change its walls in the layout, too. Lengths are map units, y points down.
"""
import hashlib
from pathlib import Path

from fields import *
from shapes import curve, mix
from tones import area, crumbs

HERE = Path(__file__)
MADE_FROM = hashlib.sha1(b"".join(HERE.with_name(f"{n}.py").read_bytes() for n in ("shores", "fields"))).hexdigest()
PER_UNIT = 36


class Shore:
    """Its land consists of rounds (x, y, half width, half height), boxes (left, top, right, bottom) and ways (points,
    width)."""

    ground = ("#c79c62", "#d5ad75", "#e0bd88", "#ebcc9b")  # from hollows to crests
    wet = ("#8f7448", "#ab8c5a")
    water = ((-99, "#8fd6d2"), (0.5, "#69c2d6"), (1.3, "#4aa6d0"), (2.6, "#348abf"), (4.4, "#2672a8"), (7, "#1d5c90"))
    foam = ((0.02, 0.075, 0.95), (0.62, 0.05, 0.5), (1.5, 0.05, 0.28))  # how far out, how wide, how white
    net = "#cdf8ff"
    moss = ()  # colours, from the edge of the trodden middle outwards
    lights = ()  # x, y, half width, half height, colour, strength
    dim = "#ffffff"
    ripples = 0.5
    crumbs = True

    def __init__(self, rounds, boxes, ways, **look):
        self.rounds, self.boxes, self.ways = rounds, boxes, ways
        vars(self).update(look)

    def depth(self, field):
        """How far inside the land every pixel lies."""
        x, y = field.places(4)
        deepest = np.full(x.shape, -99.0, np.float32)

        def join(one):
            near = np.clip(1 - np.abs(deepest - one) / 2.2, 0, 1)
            np.maximum(deepest, one, out=deepest)
            deepest[...] += near * near * 0.55

        for middle_x, middle_y, wide, high in self.rounds:
            far = np.hypot((x - middle_x) / wide, (y - middle_y) / high)
            join((1 - far) * min(wide, high))
        for left, top, right, bottom in self.boxes:  # round at the corners
            out_x = np.abs(x - (left + right) / 2) - (right - left) / 2 + 3
            out_y = np.abs(y - (top + bottom) / 2) - (bottom - top) / 2 + 3
            join(3 - np.hypot(np.maximum(out_x, 0), np.maximum(out_y, 0)) - np.minimum(np.maximum(out_x, out_y), 0))
        for points, width in self.ways:
            line = curve(points, 1)
            near = np.full(x.shape, 99.0, np.float32)
            for at_x, at_y in line:
                near = np.minimum(near, np.hypot(x - at_x, y - at_y))
            join(width / 2 - near)
        whole = np.asarray(Image.fromarray(deepest).resize(field.size, Image.BICUBIC))
        # The uneven coast makes the land larger, not smaller, since players walk there.
        return whole + np.maximum(0, field.noise("bays", 7.5, 2)) * 2.2 + field.noise("coast", 2.8, 3) * 0.3

    def land(self, field, depth):
        """The ground, with ripples from wind and waves, and darker where it is wet."""
        x, y = field.places()
        bend = field.noise("bend", 5, 2)
        waves = np.sin((y * 0.9 + x * 0.22 + bend * 2.4) * 6.4 + field.noise("drawn", 0.9, 2) * 0.7)
        high = 0.5 + 0.3 * field.noise("dunes", 4.2, 3)
        tones = flats(high, self.ground, 0.16)
        windy = np.clip((field.noise("calm", 4.4, 2) + 0.1) * 5, 0, 1) * self.ripples  # elsewhere the sand is smooth
        tones = tones * (1 + 0.09 * windy * np.clip(waves * 2.4 - 0.9, -0.5, 1))[..., None]
        if self.moss:
            thick = 1.5 - depth * 0.42 + field.noise("moss", 3.4, 3) * 0.8  # the middle is trodden bare
            tones = paint(thick, [(0.4 * i, colour) for i, colour in enumerate(self.moss)], 0.06, tones)
        damp = depth + field.noise("damp", 1.6, 2) * 0.16
        tones = blend(
            tones, tones * np.array(rgb(self.wet[1]), np.float32) * 1.25, np.clip((1.15 - damp) / 0.2, 0, 1) * 0.55
        )
        return blend(tones, np.array(rgb(self.wet[0]), np.float32), np.clip((0.34 - damp) / 0.12, 0, 1) * 0.75)

    def sea(self, field, depth):
        out = -depth
        blue = paint(out + field.noise("deep", 2.6, 3) * 0.55, self.water, 0.3)
        net = np.clip(1 - field.cells("net", 1.6, 1.25, 0.6) / (0.06 + 0.06 * field.noise("thread", 1, 1)), 0, 1)
        net *= np.clip(1.15 - out / 6, 0.18, 1) * 0.24
        return np.minimum(1, blue + net[..., None] * np.array(rgb(self.net), np.float32))

    def light(self, field):
        x, y = field.places(8)
        light = np.zeros((*x.shape, 3), np.float32) + np.array(rgb(self.dim), np.float32)
        for at_x, at_y, wide, high, colour, strength in self.lights:
            far = ((x - at_x) / wide) ** 2 + ((y - at_y) / high) ** 2
            light += (np.exp(-1.5 * far) * strength)[..., None] * np.array(rgb(colour), np.float32)
        parts = [np.asarray(Image.fromarray(light[..., i]).resize(field.size, Image.BICUBIC)) for i in range(3)]
        return np.stack(parts, -1)

    def look(self, field):
        depth = self.depth(field)
        if depth.max() < -17:
            return None

        def made():
            whole = blend(self.sea(field, depth), self.land(field, depth), np.clip(depth / 0.04 + 0.5, 0, 1))
            cast = np.clip(1 - np.abs(depth + 0.16) / 0.3, 0, 1) * (depth < 0)  # the bank stands a little higher
            whole = whole * (1 - 0.25 * cast)[..., None]
            broken = field.noise("broken", 1.1, 2)
            for out, wide, white in self.foam:
                line = np.clip(1.5 - np.abs(-depth - out + broken * (0.05 + out * 0.16)) / wide, 0, 1)
                line *= np.clip(0.75 + broken * (0.4 + out), 0, 1) * white
                whole = blend(whole, np.array(rgb("#f4fdff"), np.float32), line)
            picture = pixels(whole)
            if self.crumbs:
                picture.alpha_composite(drawn(crumbs(field, depth - 0.3), field.size))
            lit = np.asarray(picture, np.float32)[..., :3] / 255 * self.light(field)
            return pixels(np.minimum(lit, 1))

        return made


SAND = (
    [(0, -49, 13.4, 10.4), (0, 2, 15.2, 15.2), (-30, -74, 27, 21), (4, -72, 24, 14), (34, -78, 22, 16)],
    [],
    [([(0, -44), (0.6, -30), (-0.5, -20), (0, -8)], 7)],
)
BEACH = Shore(
    *SAND,
    lights=[(0, -49, 12, 9, "#ffe6b0", 0.1), (0, 2, 13, 13, "#ffe6b0", 0.1)],
    dim="#f2f0ee",
)
SNOW = Shore(
    *SAND,
    ground=("#d3ccba", "#c9d5e4", "#dce6f1", "#eef4fa"),  # the sand shows through in the hollows
    wet=("#8494aa", "#a9bace"),
    water=((-99, "#c4e6f0"), (0.5, "#93c4da"), (1.3, "#66a0c4"), (2.6, "#4a84ae"), (4.4, "#386c96"), (7, "#2c587e")),
    foam=((0.05, 0.2, 1), (0.8, 0.09, 0.8), (1.7, 0.07, 0.5)),  # ice
    lights=[(0, -49, 12, 9, "#ffd9a0", 0.1), (0, 2, 13, 13, "#fff0d0", 0.06)],
    dim="#e4ebf6",
    ripples=0.2,
    crumbs=False,
)
POND = Shore(
    [(0, -49, 13.4, 10.4), (-28, -76, 26, 18), (12, -74, 30, 16)],
    [(6.6, -33, 41.4, -10.2), (6.6, 12.8, 41.4, 35.4)],
    [([(0, -44), (4, -36), (15, -32), (24, -26)], 7), ([(40, -21), (46, 0), (38, 18)], 6)],
    ground=("#8f7454", "#9c8060", "#ab8e6a", "#b99d78"),
    wet=("#43382f", "#7c6a5c"),
    moss=("#7d8a48", "#6f9146", "#5f8a42", "#4f7a3c"),
    water=((-99, "#7fb3a8"), (0.4, "#5a99a4"), (1.2, "#40809a"), (2.4, "#2f6688"), (4.4, "#254f74"), (7, "#1e3f62")),
    foam=((0.02, 0.05, 0.6), (0.7, 0.03, 0.25)),
    net="#ffcfa0",
    ripples=0.1,
    lights=[
        (-2, -49, 11, 8, "#ffc890", 0.42),
        (24, -21.4, 15, 9, "#ffc08a", 0.42),
        (24, 24, 15, 9, "#ffb488", 0.4),
        (-14, 24, 16, 10, "#ff9a70", 0.3),
    ],
    dim="#b4aac0",  # the sun has just set
)

area("beach/ground", -30, -72, 30, 26, PER_UNIT, BEACH.look, MADE_FROM)
area("beach/snow", -30, -72, 30, 26, 24, SNOW.look, MADE_FROM)
area("pond_at_dusk/ground", -30, -72, 58, 46, PER_UNIT, POND.look, MADE_FROM)
