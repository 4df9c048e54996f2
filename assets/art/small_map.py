"""The whole meadow for the map window: 250 units on as many points, so that only large or bright things can be seen.

It is drawn from the same plans as the meadow itself. Paths and water stand out, while plants are close to the colours
of the ground. The game adds the marks for the nest, the sources and creatures.
"""
import hashlib
from pathlib import Path

from fields import *
from growth import HIGH, LEFT, LOW, RIGHT
from pictures import plans
from pond import SHORE, X, Y
from shapes import mix, oval, path
from tones import MADE_FROM, WAYS, single

WHOLE = Field(-94, -142, 250, 204, 4)
GRASS = [(-99, "#74a849"), (-0.15, "#82b452"), (0.3, "#90c05c")]
SNOW = [(-99, "#86b36a"), (-0.62, "#bcd4c4"), (-0.5, "#dbe7f1"), (0.25, "#edf4fa")]
GROWTH = {  # the plants that growth.py has planned: size and colours of their dots
    "carpets": (2.2, "#6b9f45", "#79ad4e"), "grasses": (1.5, "#679c44", "#77ab4d"), "leaves": (1.8, "#5f9541", "#72a74b"),
}  # fmt: skip
FROZEN = {  # what replaces each colour at Christmas, for ice and for snow on the bushes
    "#62bbe0": "#cfe8f4", "#3f97cd": "#a8d0ea", "#2a78b4": "#84b9dc", "#2c6a3a": "#a9cfe4", "#6cb552": "#e4f2fa",
    "#57994a": "#9fc0b4", "#7fbd5c": "#f4f9fd", "#3c6a38": "#9db8c8",
}  # fmt: skip
FROZEN |= {green: mix(green, "#eef5fb", 0.62) for _, *greens in GROWTH.values() for green in greens}
PETALS = {"white": "#fffdf4", "yellow": "#ffd84a", "blue": "#8fb4ff", "pink": "#ffb3cc", "red": "#f0604a", "violet": "#bd9cf0"}


def planned(name):
    for thing in plans[f"meadow-{name}"]:
        picture, x, y, scale, _ = thing.split()
        yield picture, float(x), -float(y), float(scale)


def dots():
    low, high = "", ""
    for name, (size, edge, fill) in GROWTH.items():
        for picture, x, y, scale in planned(name):
            if "moss" in picture or "small" in picture or scale < 1.02:  # only the largest, or there are too many dots
                continue
            r = size * scale
            low += oval(x, y, r, r * 0.8, edge)
            high += oval(x - 0.25, y - 0.3, r * 0.65, r * 0.5, fill)
    for picture, x, y, scale in list(planned("flowers"))[::3]:
        high += oval(x, y, 0.8 * scale, 0.7 * scale, PETALS[picture.split("/")[1][:-1]], 0.5)
    return low + high


def water():
    """The pond, drawn larger than it is, since players look for it first."""
    rounds = [(X + x, Y + y, r) for x, y, r in SHORE]
    steps = ((1.5, "#a98655"), (1.1, "#ecd29c"), (0.2, "#d8f6fb"), (-0.1, "#62bbe0"), (-1.9, "#3f97cd"), (-3.6, "#2a78b4"))
    pond = "".join(oval(x, y, r + more, r + more, c) for more, c in steps for x, y, r in rounds if r + more > 0.3)
    pads = ((0.2, 0, 1.8), (2.9, -2.3, 1.1), (-2.8, -2.6, 1), (3.6, 2.6, 0.9), (-3.4, 2.2, 1))
    return pond + "".join(oval(X + x, Y + y, r, r * 0.9, "#2c6a3a") + oval(X + x - 0.2, Y + y - 0.2, r * 0.8, r * 0.7, "#6cb552") for x, y, r in pads)


def crown(x, y, r, chance):
    """A tree or bush from far above: round heaps of leaves, lighter towards the sun."""
    out = oval(x + r * 0.14, y + r * 0.22, r * 1.04, r, "#1d4030", 0.5) + oval(x, y, r, r * 0.95, "#2c6237")
    for size, tone in ((0.42, "#3f7f3c"), (0.3, "#57994a"), (0.17, "#7fbd5c")):
        for _ in range(7):
            a, far = chance.uniform(0, 6.3), r * (0.7 - size) * chance.uniform(0.5, 1)
            out += oval(x + far * math.cos(a) - r * 0.1, y + far * math.sin(a) - r * 0.14, r * size, r * size * 0.9, tone)
    return out


def rim():
    """The undergrowth around the meadow, with an uneven edge."""
    chance, bushes = np.random.default_rng(4), []
    ground = f"M{LEFT - 40},{-HIGH - 40} H{RIGHT + 40} V{-LOW + 40} H{LEFT - 40} Z M{LEFT - 4},{-HIGH - 4} V{-LOW + 4} H{RIGHT + 4} V{-HIGH - 4} Z"
    for _ in range(1500):
        x, y = chance.uniform(LEFT - 34, RIGHT + 34), chance.uniform(-HIGH - 34, -LOW + 34)
        deep = max(LEFT - x, x - RIGHT, -HIGH - y, y + LOW)
        if deep > 8:
            bushes.append((x, y, chance.uniform(2, 3.6) + min(3, deep * 0.22)))
    wide, high = RIGHT - LEFT, HIGH - LOW
    for i in range(420):  # close together along the edge
        far, deep = i / 420 * 2 * (wide + high), chance.uniform(-1.5, 7)
        x, y = (far, -deep) if far < wide else (wide + deep, far - wide)
        if far > wide + high:
            far -= wide + high
            x, y = (wide - far, high + deep) if far < wide else (-deep, high + wide - far)
        bushes.append((LEFT + x, y - HIGH, chance.uniform(2.2, 3.8)))
    return path(ground, "#2c6237") + "".join(crown(*bush, chance) for bush in sorted(bushes, key=lambda bush: bush[1]))


def tree():
    """The tree. Its roots reach into the meadow, where players climb it."""
    chance = np.random.default_rng(9)
    wood = "M22,-116 Q23,-98 15,-88 Q24,-91 26,-94 Q27,-91 28,-88 Q30,-93 33,-94 Q36,-91 45,-87 Q37,-98 38,-116 Z"
    trunk = path(wood, "#8a5c38", "#4a2d1a", 1.2) + path("M26,-114 Q27,-101 23,-94 M31,-114 V-97 M35,-114 Q34,-100 38,-93", stroke="#c08a58", width=0.9)
    leaves = ((15, -113, 8), (46, -113, 8), (24, -119, 9), (38, -119, 9), (31, -112, 7.5))
    return trunk + "".join(crown(*bush, chance) for bush in leaves)


def painted(grass=GRASS, others=()):
    depths = [depth for depth in (WHOLE.inside(way, 9) for way in WAYS) if depth is not None]
    tones = paint(WHOLE.noise("grass", 17, 2), grass, 0.16)
    tones = paint(np.maximum.reduce(depths), [(-1.3, "#6f8a3f"), (-0.95, "#b58d57"), (-0.55, "#f3dfb0")], 0.3, tones)
    whole = pixels(tones)
    size = WHOLE.per_unit
    seat = f'<g transform="scale({size}) translate({-WHOLE.left},{-WHOLE.top})">'
    things = dots() + water() + rim() + tree()
    for colour in others:
        things = things.replace(colour, others[colour])
    whole.alpha_composite(drawn(seat + things + "</g>", WHOLE.size))
    return whole


made_from = hashlib.sha1(MADE_FROM.encode() + Path(__file__).read_bytes() + repr(sorted(plans.items())).encode()).hexdigest()
single("tones/small", WHOLE, painted, "small map", made_from)
single("tones/small_snow", WHOLE, lambda: painted(SNOW, FROZEN), "small map", made_from)
