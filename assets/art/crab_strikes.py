"""The crab's attacks: marks on the ground that warn of each, and the attacks themselves. The crab is at the origin and
faces right.

    crabblow/{volley,sweep,quarter,jet}          warning marks; with `_fill` the glow that grows in them
    crabblow/{ball,bubble,whirl,snap}            foam that it spits, its spinning legs, the snap of a pincer
    crabblow/{crater,rolled}                     traces that it leaves in the sand
"""
from earth import stone
from pictures import on_map
from shapes import *

SHEET = "crabblow"
UNIT = 80
RIM, DARK, GLOW, PALE = "#ff5a36", "#5a0f08", "#ff4a22", "#ffb08a"


def point(far, turn):
    """A place `far` map units from the crab, `turn` degrees to the left of straight ahead."""
    return far * UNIT * math.cos(math.radians(turn)), -far * UNIT * math.sin(math.radians(turn))


def sector(far, first, last):
    (ax, ay), (bx, by), r = point(far, first), point(far, last), far * UNIT
    return f"M0,0 L{ax:.1f},{ay:.1f} A{r:.1f},{r:.1f} 0 0 0 {bx:.1f},{by:.1f} Z"


def lane(long, near, far):
    """A strip `long` map units ahead, round at its end. Half its width grows from `near` to `far`."""
    x, a, b = (long - far) * UNIT, near * UNIT, far * UNIT
    return f"M0,{-a:.1f} L{x:.1f},{-b:.1f} A{b:.1f},{b:.1f} 0 0 1 {x:.1f},{b:.1f} L0,{a:.1f} Z"


def mark(name, shape, box, on_it="", sharp=60):
    """Adds a warning mark, with a hint of the attack drawn `on_it`, and the glow that grows in it."""
    edge = path(shape, "#ff3a1c", opacity=0.2) + on_it
    edge += path(shape, stroke=DARK, width=9, opacity=0.5) + path(shape, stroke=RIM, width=5)
    on_map(f"crabblow/{name}", edge, box, SHEET, sharp=sharp)
    fill = path(shape, GLOW, opacity=0.42) + path(shape, stroke=PALE, width=4, opacity=0.8)
    on_map(f"crabblow/{name}_fill", fill, box, SHEET, sharp=sharp)


def bubble(x, y, r):
    return (
        oval(x, y, r, r, "#7a8c98")
        + oval(x, y, r - 1.8, r - 1.8, "#eef8fb")
        + oval(x + r * 0.16, y + r * 0.2, r * 0.6, r * 0.56, "#cfe4ea")
        + oval(x - r * 0.3, y - r * 0.34, r * 0.26, r * 0.2, "#fff")
    )


def foam(places, seed, much=6):
    """Heaps of bubbles, the large ones in the middle."""
    chance, out = random.Random(seed), []
    for x, y in places:
        for i in range(much):
            far, turn = 7 * i**0.8 * chance.uniform(0.7, 1.3), chance.uniform(0, 6.3)
            out.append((x + far * math.cos(turn), y + far * math.sin(turn), chance.uniform(10, 15) - 1.3 * i))
    return "".join(bubble(*one) for one in sorted(out, key=lambda one: one[2]))


def grains(places, seed):
    chance, out = random.Random(seed), ""
    for x, y, wide in places:
        for _ in range(7):
            gx, gy, r = x + chance.uniform(-22, 22), y + chance.uniform(-wide, wide), chance.uniform(2.5, 6)
            out += oval(gx + 1.5, gy + 2.5, r, r * 0.8, "#6d4a30", 0.6) + oval(gx, gy, r, r * 0.8, "#fff0cc")
    return out


def marks():
    chance = random.Random("volley")
    line = [(150 + 62 * i, chance.uniform(-26, 26)) for i in range(20)]
    mark("volley", lane(17.6, 0.8, 0.8), (-20, -90, 1450, 180), foam(line, 1))
    cloud = [
        point(far, turn) for far, turn in ((4, 48), (5.2, 38), (6.4, 50), (7.6, 42), (8.8, 52), (6.9, 30), (8.9, 32))
    ]
    mark("sweep", sector(10, -7, 61), (-20, -740, 860, 860), foam(cloud, 2))
    mark("quarter", sector(4.5, 0, 90), (-20, -380, 400, 400), sharp=84)
    mark("jet", lane(9, 0.4, 1.1), (-20, -110, 760, 220), grains([(200 + 52 * i, 0, 14 + 4 * i) for i in range(9)], 3))


def ball():
    """A ball of burning foam, 1.6 map units across, and a single bubble."""
    chance = random.Random("ball")
    heat = oval(0, 0, 96, 96, shaded("#ffe08a", "#ff8a2c/0.95", "#ff4a1c/0.7", "#ff4a1c/0"))
    places = [(46 * math.cos(i * 0.9), 46 * math.sin(i * 0.9), chance.uniform(15, 21)) for i in range(7)]
    places += [(24 * math.cos(i * 1.3), 24 * math.sin(i * 1.3), chance.uniform(17, 23)) for i in range(5)] + [
        (0, 0, 24)
    ]
    core = "".join(oval(x, y, r + 3.4, r + 3.4, "#8a2410") for x, y, r in places)
    core += "".join(
        oval(x, y, r, r, "#ffd9b0") + oval(x - 4, y - 5, r * 0.62, r * 0.56, "#fff8ec") for x, y, r in places
    )
    on_map("crabblow/bubble", bubble(0, 0, 13), 15, SHEET, sharp=150)
    on_map("crabblow/ball", heat + core, 98, SHEET, sharp=110)


def whirl():
    """Legs and sand that spin so fast that they blur."""
    out = oval(0, 0, 205, 205, shaded("#ff8a2c/0", "#ff8a2c/0.1", "#ff6a24/0.42", "#ff4a1c/0"))
    for i in range(12):
        far, turn, long = 132 + 24 * (i % 3), 30 * i + 9 * (i % 2), 46 + 14 * (i % 4)
        (ax, ay), (bx, by) = point(far / UNIT, turn), point(far / UNIT, turn + long)
        way = f"M{ax:.0f},{ay:.0f} A{far},{far} 0 0 0 {bx:.0f},{by:.0f}"
        wide = 15 - 3 * (i % 3)
        out += path(way, stroke="#7a2410", width=wide + 5, opacity=0.5)
        out += path(way, stroke=("#ffe2b0", "#ffb46a", "#fff4dc")[i % 3], width=wide, opacity=0.85)
    on_map("crabblow/whirl", out, 210, SHEET, sharp=60)


def snap():
    """The trail of light behind the left pincer as it snaps shut, from the crab's side to the front; broadest at two
    thirds of its length."""
    far, points = 4.1, range(88, 7, -8)
    wide = [math.sin(math.pi * ((88 - turn) / 80) ** 1.7) for turn in points]
    outer = [point(far + 0.3 * w, turn) for turn, w in zip(points, wide)]
    inner = [point(far - 0.75 * w, turn) for turn, w in zip(points, wide)]
    shape = "M" + " L".join(f"{x:.0f},{y:.0f}" for x, y in outer + inner[::-1]) + " Z"
    out = path(shape, "#ffb04a", "#ff6a24", 11, 0.7) + path(shape, "#fff6d8", "#ffc46a", 4)
    on_map("crabblow/snap", out, (-10, -390, 410, 410), SHEET, sharp=84)


def rolled():
    """Sand after something large has rolled over it."""
    chance = random.Random("rolled")
    out = path(ragged(128, 17, 0.1, "rolled", 0.9), "#a97f4c", opacity=0.5)
    for i in range(9):
        x, y = chance.uniform(-90, 90), chance.uniform(-80, 80)
        bow = f"M{x - 34:.0f},{y:.0f} q34,{chance.uniform(-26, 26):.0f} 68,0"
        out += path(bow, stroke="#86602f", width=7, opacity=0.5) + path(bow, stroke="#f0d3a0", width=3, opacity=0.6)
    on_map("crabblow/rolled", out, 150, SHEET, sharp=50)


def crater():
    """A crater with a rim of thrown sand, 3 map units in radius. Its wall is lit where it faces the upper left."""
    bowl = lambda radius, seed, dark, light: place(
        path(ragged(radius, 23, 0.03, seed, 0.96), shaded(dark, light, upright=True)), turn=-45
    )
    spray = shaded("#f6dfb2/0.9", "#f6dfb2/0.9", "#f0d3a0/0.85", "#f0d3a0/0")
    out = path(ragged(262, 31, 0.05, "thrown"), spray)
    out += bowl(206, "wall", "#7a5428/0.95", "#f0cf96/0.9") + bowl(168, "slope", "#8a6232/0.9", "#dcb678/0.9")
    out += bowl(118, "pit", "#6c4820/0.9", "#c89c5e/0.9") + bowl(62, "deep", "#523414/0.9", "#9c7040/0.9")
    chance = random.Random("slides")
    for i in range(26):  # sand slides down to the middle
        turn, far = 360 / 26 * i + chance.uniform(-5, 5), chance.uniform(1.5, 2.2)
        (x, y), (to_x, to_y) = point(far, turn), point(far - chance.uniform(0.3, 0.7), turn + chance.uniform(-6, 6))
        way = f"M{x:.0f},{y:.0f} L{to_x:.0f},{to_y:.0f}"
        out += path(way, stroke="#fff0cc", width=chance.uniform(2, 5), opacity=0.34)
    out += each([(stone(f"thrown{i}", 8 + 4 * (i % 3)), *point(2.5 + 0.2 * (i % 4), 40 * i)) for i in range(9)])
    on_map("crabblow/crater", out, 270, SHEET, sharp=60)


marks()
ball()
whirl()
snap()
rolled()
crater()
