"""What lies under everything: grounds that repeat without seams, a spot on them, a trail."""
from pictures import UNIT, add, Picture, on_map, tile
from shapes import *


def strewn(units, seed, colour, layers):
    """A square full of things. Those that cross an edge continue on the opposite side, so that the square can repeat.

    A layer is (amount, how far one of its things reaches at most, function that draws a random one).
    """
    side, chance, parts = units * UNIT, random.Random(seed), []
    for amount, reach, thing in layers:
        cells = math.ceil(math.sqrt(amount))
        spots = [(i % cells, i // cells) for i in range(cells * cells)]
        chance.shuffle(spots)
        for spot in spots[:amount]:
            x, y = ((cell + chance.uniform(0.05, 0.95)) * side / cells for cell in spot)
            shape = thing(chance)
            parts += [
                place(shape, x + dx, y + dy)
                for dx in (-side, 0, side)
                for dy in (-side, 0, side)
                if -reach < x + dx < side + reach and -reach < y + dy < side + reach
            ]
    below = box(-9, -9, side + 18, side + 18, 0, colour) if colour else ""
    return below + "".join(parts)


def patch(colour, opacity, smallest, largest, flat=0.6):
    def draw(chance):
        r = chance.uniform(smallest, largest)
        return oval(0, 0, r, r * chance.uniform(flat, 0.95), colour, opacity, chance.uniform(-30, 30))

    return draw


def crumb(colours, smallest, largest):
    def draw(chance):
        r, colour = chance.uniform(smallest, largest), chance.choice(colours)
        return oval(0, 0, r, r * 0.76, colour)

    return draw


def pebble(smallest, largest, dark="#7d6a57", light="#a18c74"):
    def draw(chance):
        r = chance.uniform(smallest, largest)
        return (
            oval(0.6, 1.6, r, r * 0.76, "#000", 0.18)
            + oval(0, 0, r, r * 0.76, dark)
            + oval(-r * 0.2, -r * 0.25, r * 0.5, r * 0.3, light)
        )

    return draw


def crack(colour, opacity):
    def draw(chance):
        x, y, points = 0, 0, ["M0,0"]
        for _ in range(chance.randint(2, 4)):
            x, y = x + chance.uniform(10, 28), y + chance.uniform(-12, 12)
            points.append(f"L{x:.0f},{y:.0f}")
        return place(path(" ".join(points), stroke=colour, width=2.4, opacity=opacity), 0, 0, 1, chance.uniform(0, 360))

    return draw


def foliage(*colours):
    return lambda chance: place(leaf(*colours), 0, 0, chance.uniform(0.65, 1.1), chance.uniform(0, 360))


# Size in map units, colour below everything, what lies on it.
GROUNDS = {
    "ground/earth": (
        8,
        SOIL[3],
        [
            (50, 90, patch(SOIL[2], 0.3, 24, 80)),
            (40, 90, patch("#9b7350", 0.28, 20, 70)),
            (60, 6, crumb([SOIL[2], "#a17a55"], 1.5, 4)),
            (9, 14, pebble(4, 9)),
        ],
    ),
    "ground/sand": (
        8,
        "#d6b584",
        [
            (45, 90, patch("#c29f6d", 0.3, 24, 80)),
            (40, 90, patch("#e8cfa5", 0.35, 20, 70)),
            (110, 5, crumb(["#b8935f", "#f0ddb8"], 1, 3)),
        ],
    ),
    "ground/cave": (
        8,
        "#3f3b47",
        [
            (50, 90, patch("#2a2730", 0.4, 24, 80)),
            (40, 90, patch("#57525f", 0.3, 20, 70)),
            (22, 90, crack("#211e27", 0.7)),
            (16, 16, pebble(4, 11, "#615c69", "#85808d")),
        ],
    ),
    "ground/canopy": (8, "#2c5a2a", [(80, 100, foliage("#5d9a45", "#3f7a33", "#2a5726")), (40, 100, foliage())]),
}


def short_grass():
    """Strokes a little brighter or darker than whatever tone they stand on."""
    dark, light = "#16380c", "#e2ff8c"
    looks = ((dark, 0.1), (dark, 0.07), (light, 0.1), (light, 0.13), (light, 0.13))

    def stroke(chance):
        colour, much = chance.choice(looks)
        long, lean, width = 15 * chance.uniform(0.6, 1.2), chance.uniform(-0.7, 0.7), chance.uniform(1.6, 3.2)
        bend = f"M0,0 q{lean * long * .2:.1f},{-long * .6:.1f} {lean * long:.1f},{-long:.1f}"
        return path(bend, "none", colour, width, much)

    tile("ground/blades", strewn(8, "blades", "", [(2300, 24, stroke)]), 8, "ground", sharp=80)


def spot():
    dark, size = GRASS[0], 3.4 * UNIT
    soft = fade("soft", [f"{dark}/0.34", f"{dark}/0.26", f"{dark}/0"], upright=False)
    on_map("ground/patch", soft + path(ragged(size, 11, 0.18, 1, 0.7), "url(#soft)"), size * 1.2, "meadow", sharp=40)


LONG = 8 * UNIT


def ribbon(half, colour, opacity, phase):
    """A band along x with uneven edges, whose end fits its beginning."""

    def edge(side):
        waves = ((5, 3), (3, 7))
        return [
            f"{x},{side * half + sum(high * math.sin(2 * math.pi * x / LONG * times + phase + side) for high, times in waves):.1f}"
            for x in range(0, LONG + 1, 10)
        ]

    return f'<polygon points="{" ".join(edge(-1) + edge(1)[::-1])}" fill="{colour}" opacity="{opacity}"/>'


def trail():
    """Sand that the game repeats along a trail."""
    chance, crumbs = random.Random("trail"), ""
    for _ in range(90):
        x, y, shape = (
            chance.uniform(0, LONG),
            chance.uniform(-70, 70),
            crumb(["#b08a58", "#e6cfa6", "#a17b4b"], 1.4, 4)(chance),
        )
        crumbs += "".join(place(shape, x + again, y) for again in (-LONG, 0, LONG))
    sand = ribbon(104, "#7d7a3c", 0.5, 1) + ribbon(94, "#b8925c", 0.9, 1) + ribbon(80, "#cda976", 1, 3) + crumbs
    add(Picture("trail/sand", sand, (0, -120, LONG, 240), 62, 62 / UNIT, "ground", whole=True, endless=True))


for name, (units, colour, layers) in GROUNDS.items():
    tile(name, strewn(units, name, colour, layers), units, "ground")
short_grass()
spot()
trail()
