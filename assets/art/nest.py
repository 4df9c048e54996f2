"""The things in the rooms of a nest, and those buried in the soil around. `rooms` draws the rooms themselves.

An empty store shows the place that is prepared for its goods, "nest/place_*". The growing heap lies on top of it.
"""
from burrow import *
from earth import stone
from goods import DEW, drop, heap, part, resin, seed
from light import soft
from pictures import on_map
from shapes import *
from strongholds import banner, cloth, gallery, thorn
from wax import HEX, hexagon, wax_cell

SHEET = "nest"
SCENE = 1.6  # `burrow` draws at 50 to a map unit; here it is 80
WOOD_TONES = ("#2a180d", "#7d5636", "#b58a5c")
STRAW = ("#7a5a26", "#d9b262", "#f0d48e")


def thing(name, shape, reach, sharp=90):
    on_map(f"nest/{name}", place(shape, 0, 0, SCENE), reach, SHEET, sharp=sharp)


# --- Stores ----------------------------------------------------------------------------------------------------------


def straw(amount, wide, tall, seed, hollow=0.0):
    """Stalks laid in a ring, as in a bird's nest."""
    chance, out = random.Random(seed), ""
    for i in range(amount):
        a, r = chance.uniform(0, 6.3), math.sqrt(chance.uniform(hollow, 1))
        x, y, long = r * wide * math.cos(a), r * tall * math.sin(a), chance.uniform(12, 26)
        turn = math.degrees(math.atan2(tall * math.cos(a), -wide * math.sin(a))) + chance.uniform(-24, 24)
        line = f"M{-long:.0f},0 Q0,{chance.uniform(-6, 6):.0f} {long:.0f},0"
        stalk = path(line, stroke=STRAW[0], width=4.6) + path(line, stroke=chance.choice(STRAW[1:]), width=2.6)
        out += place(stalk, x, y, 1, turn)
    return out


def stones_around(wide, tall, amount, seed, largest=12):
    chance, spots = random.Random(seed), []
    for i in range(amount):
        a = 2 * math.pi * (i + chance.uniform(-0.2, 0.2)) / amount
        spots.append((wide * math.cos(a), tall * math.sin(a), chance.uniform(0.62, 1) * largest))
    colours = ("#5d5048", "#7d6f62", "#a09080", "#c6b8a2")
    return each([(stone(f"{seed}{x:.0f}", r, colours=colours), x, y) for x, y, r in sorted(spots, key=lambda s: s[1])])


def plate(leaves=9):
    """Large leaves on which smaller ones are stored."""
    green = (("#7fae4e", "#55853a", "#2c4d20"), ("#93bd5c", "#638f42", "#2c4d20"))
    return each(
        [
            (
                leaf(*green[i % 2]),
                52 * math.cos(a),
                24 * math.sin(a),
                0.72,
                math.degrees(math.atan2(math.sin(a) * 0.6, math.cos(a))),
            )
            for i, a in enumerate(2 * math.pi * i / leaves + 0.2 for i in range(leaves))
        ]
    ) + path(ragged(58, 13, 0.08, "plate", 0.44), "#5c8a3e", "#2c4d20", 2)


COMB = [
    ((column + abs(row) / 2 - 2) * 27.7, row * 19.2, abs(column + abs(row) / 2 - 2) + abs(row) * 0.9)
    for row in range(-2, 3)
    for column in range(5 - abs(row))
]


def flat(shape, x, y, size):
    """A shape that lies on the ground, which is seen slightly from the south."""
    return f'<g transform="translate({x:.1f},{y:.1f}) scale({size:.3f},{size * 0.8:.3f})">{shape}</g>'


def cups(filled, size=0.444):
    """Cups of wax. As many as are `filled` hold honey, from the middle outwards."""
    order = sorted(COMB, key=lambda cup: cup[2])
    chance, out = random.Random("cups"), ""
    for cup in sorted(COMB, key=lambda cup: cup[1]):
        kind = "honey" if order.index(cup) < filled else "empty"
        out += flat(wax_cell(kind, chance), cup[0], cup[1], size)
    return out


def cups_edge():
    return "".join(flat(path(hexagon(HEX + 4), "#7a4512", "#4a2208", 4), x, y + 8, 0.46) for x, y, _ in COMB)


def basin(wide, tall, colours=("#1f5f86", "#3f93bf", "#7cc6e6", "#d6f3ff")):
    deep, water, light, shine = colours
    out = path(ragged(wide, 15, 0.05, "basin", tall / wide), deep)
    out += place(path(ragged(wide * 0.93, 15, 0.05, "basin", tall / wide), water), 0, 2)
    out += place(path(ragged(wide * 0.6, 11, 0.09, "basin2", tall / wide), light, opacity=0.55), -wide * 0.1, 0)
    for x, y, turn in ((-0.26, -0.5, -8), (0.42, 0.34, 172)):
        out += place(
            path("M-20,6 Q-8,-5 20,-4", stroke=shine, width=2.6, opacity=0.9), x * wide, y * tall, wide / 78, turn
        )
    return out


def places():
    moss = ("#5a6f38", "#7f9a4c", "#b3c977")
    empty = {
        "fungus": garden(88, 38, 0, 3),
        "leaf": plate(),
        "seed": oval(0, 0, 84, 38, "#6a4d22", 0.75) + straw(150, 92, 42, "nest", 0.35),
        "parts": path(ragged(90, 13, 0.08, "slab", 0.46), "#4c4350", "#221b26", 2.4)
        + place(path(ragged(84, 13, 0.08, "slab", 0.44), "#7b6f80"), -1, -5)
        + place(path(ragged(56, 9, 0.12, "slab2", 0.4), "#92869a", opacity=0.8), -12, -9),
        "honeydew": cups_edge() + cups(0),
        "resin": path(ragged(88, 15, 0.06, "bark", 0.46), WOOD_TONES[1], WOOD_TONES[0], 3)
        + path(ragged(76, 15, 0.06, "bark", 0.44), "#5a3a22")
        + place(path(ragged(66, 11, 0.1, "stuck", 0.42), "#b86a14", opacity=0.5), 0, 3),
        "water": stones_around(88, 40, 17, "pool", 15)
        + path(ragged(80, 15, 0.05, "basin", 0.42), "#6b5744")
        + place(path(ragged(60, 11, 0.08, "damp", 0.42), "#54504c", opacity=0.8), 0, 3),
        "creatures": oval(0, 0, 84, 40, "#5d4320", 0.7) + straw(190, 96, 46, "stable"),
        "eggs": moss_bed(84, 36, 4, 0, moss),
    }
    shade = shaded("#150b06/0.5", "#150b06/0.42", "#150b06/0")
    for name, shape in empty.items():
        thing(f"place_{name}", oval(5, 8, 106, 52, shade) + shape, (230, 150))


def heaps():
    """All sizes of each heap. In a store that is more than half full, the heap is larger than the place below it."""
    amounts, wide, water = (3, 7, 13, 38, 60), (26, 38, 52, 92, 109), drop(("#2f7ba8", "#63b7e4", "#c9ecfb"))
    for size, (amount, half) in enumerate(zip(amounts, wide), 1):
        low, risen = half * 0.42, size > 3
        comb = cups((1, 4, 8, 13, 19)[size - 1]) + (heap(drop(DEW), 7, 40, 14, 0.6, 1, "dew", 0, True) if size == 5 else "")
        pool = basin(half * 1.02, low) + heap(water, size * 2, half * 0.5, low * 0.5, 0.5, 0.9, f"drops{size}", 0, True)
        piled = {
            "fungus": garden(half, low, amount, 3) + (place(garden(46, 20, 13, 8), 84, -30) if size == 5 else ""),
            "leaf": leaf_store(half, half * 0.46, amount, 5),
            "seed": heap(seed(), int(amount * 1.5), half * 0.9, low, 0.62, 0.86, f"seed{size}", 70),
            "parts": heap(part(), amount, half * 0.9, low, 0.7, 1.0, f"parts{size}", 70),
            "honeydew": place(cups_edge() + comb, 0, 0, 1.4) if risen else comb,
            "water": (stones_around(123, 56, 21, "pool", 17) if risen else "") + pool,
            "resin": heap(resin(), amount, half * 0.88, low, 0.7, 1.15, f"resin{size}", 40),
        }
        for kind, shape in piled.items():
            on_map(f"heap/{kind}{size}", place(shape, 0, 0, SCENE / 1.4), (240, 190), SHEET, sharp=96)


# --- What makes each room its own ------------------------------------------------------------------------------------


def ear():
    """Half an ear of grass, leaning on the wall."""
    stalk = "M0,0 Q-4,-30 4,-62"
    out = path(stalk, stroke=STRAW[0], width=5) + path(stalk, stroke=STRAW[1], width=3)
    grain = path("M0,0 Q-8,-9 0,-22 Q8,-9 0,0", "#dcb25c", "#7a5220", 1.8) + path(
        "M-1,-5 Q-3,-10 0,-17", stroke="#f7e0a0", width=2
    )
    for i in range(6):
        for side in (-1, 1):
            out += place(grain, 2 + i * 0.8, -46 - i * 9, 0.82, side * 32)
    return out + place(grain, 7, -100, 0.8)


def sprout():
    """A seed that has sprouted in the store."""
    green = ("#b9e276", "#6fae3e", "#2c5c22")
    return (
        place(seed(), 0, 0, 0.9, -10)
        + path("M2,-4 Q-3,-20 4,-34", stroke="#2c5c22", width=5)
        + path("M2,-4 Q-3,-20 4,-34", stroke="#8fc95a", width=3)
        + place(leaf(*green), 4, -33, 0.3, -28)
        + place(leaf(*green), 4, -33, 0.3, -150)
    )


def trophy():
    """The jaws of a stag beetle, which the colony is proud of."""
    jaw = "M5,0 Q34,-8 40,-40 Q42,-52 34,-60 Q36,-44 26,-34 L20,-40 L20,-28 Q10,-20 3,-14 Z"
    half = path(jaw, "#7a3a2c", "#2a0f0c", 2.4) + path("M10,-7 Q32,-16 36,-40", stroke="#c98268", width=3, opacity=0.85)
    return (
        half
        + f'<g transform="scale(-1,1)">{half}</g>'
        + path("M-16,4 Q-18,-16 0,-18 Q18,-16 16,4 Q0,14 -16,4", "#5a2a4a", "#22101e", 2.4)
        + path("M-9,-5 Q-2,-13 8,-11", stroke="#b47aa6", width=3.4)
    )


def shell():
    """A beetle's blue wing cases."""
    half = path("M2,-34 Q30,-26 26,8 Q22,32 2,38 Z", "#4a5fb8", "#161d44", 2.4) + path(
        "M8,-26 Q22,-18 20,4", stroke="#a9bcf5", width=4, opacity=0.9
    )
    return half + f'<g transform="scale(-1,1)">{half}</g>'


def jar():
    """A pot of wax, its lid half open."""
    return (
        path(
            "M-20,-20 Q-28,8 -16,18 Q0,24 16,18 Q28,8 20,-20 Z",
            shaded("#f0bd62", "#d9943a", "#9a5a1c", upright=True),
            "#5a300c",
            2.4,
        )
        + oval(0, -20, 20, 8, "#7a4512")
        + oval(0, -19, 16, 5.6, "#ffb52e")
        + oval(-5, -20.5, 5, 1.8, "#fff3c0")
        + path("M8,-16 V2", stroke="#8a4206", width=8)
        + path("M8,-17 V1", stroke="#ffb22a", width=5.4)
        + path("M-15,-8 Q-18,6 -12,12", stroke="#ffe2a4", width=3.4, opacity=0.8)
    )


def amber():
    """A piece of amber with a gnat inside."""
    gnat = (
        oval(0, 0, 8, 3.2, "#5c2c08")
        + oval(9, 0, 3.4, 3, "#5c2c08")
        + mirrored(path("M2,0 L-9,12 L-14,7 Z", "#7a3f0c", opacity=0.55))
    )
    shape = "M-26,16 Q-36,-8 -20,-28 Q-2,-46 18,-34 Q36,-20 30,6 Q24,26 0,26 Q-16,28 -26,16"
    return (
        path(shape, shaded("#ffe08a", "#f6a62c", "#c9680f"), "#5a2c06", 2.6)
        + place(gnat, 2, -4, 1, -35)
        + path("M-20,-4 Q-20,-22 -4,-30", stroke="#fff6d8", width=5, opacity=0.95)
        + oval(14, 14, 7, 3, "#ffe9b8", 0.7, -24)
    )


def fence(points, leans=0.0):
    """Twigs that stand side by side, tied with grass. `points`: where each one stands."""
    chance, out, tips = random.Random("fence"), "", []
    for x, y in points:
        aside, tall = leans + chance.uniform(-4, 4), chance.uniform(34, 46)
        tip = x + aside, y - tall
        out += oval(x + 6, y + 2, 9, 4, "#0d0705", 0.4)
        out += limb([(x, y), tip], 11.5, WOOD_TONES[0]) + limb([(x, y), tip], 8, WOOD_TONES[1])
        out += limb([(x - 2, y - 3), (tip[0] - 2, tip[1] + 3)], 2.4, WOOD_TONES[2], 0.9) + oval(
            *tip, 3.6, 2.6, "#d9b384"
        )
        tips.append(tip)
    for share in (0.32, 0.66):
        tied = [(x + (to_x - x) * share, y + (to_y - y) * share) for (x, y), (to_x, to_y) in zip(points, tips)]
        out += limb(tied, 5, "#3f4a1c") + limb(tied, 2.6, "#a3b45a")
    return out


def barriers():
    """They close the way to a room that isn't dug yet: loose earth and a fence."""
    chance = random.Random("earth")
    lumps = sorted(((chance.uniform(4, 40), chance.uniform(-62, 74)) for _ in range(70)), key=lambda s: s[1])
    earth = path("M10,-72 Q46,-60 52,0 Q50,66 12,84 Z", "#3a2618")
    for x, y in lumps:
        r = chance.uniform(4, 10)
        earth += oval(x + 1, y + 2, r, r * 0.8, "#1d110a", 0.6) + oval(
            x, y, r, r * 0.78, chance.choice(("#5d4028", "#6f4d32", "#81603f", "#4f3522"))
        )
        earth += oval(x - r * 0.3, y - r * 0.3, r * 0.4, r * 0.25, "#b08c62", 0.5)
    side = earth + fence([(4, -44 + 17 * i) for i in range(8)], -30)
    thing("barrier", side, (130, 190))
    thing("barrier_wide", fence([(-66 + 16.5 * i, 14 + (i % 3)) for i in range(9)]), (150, 90))


def furniture():
    mint = "#7fe3cf"
    thing(
        "glowcap1",
        place(mushroom(20, 11, mint, True), 0, 0, 1.15) + place(mushroom(11, 8, mint, True), 17, 5, 0.9),
        (70, 80),
    )
    thing("glowcap2", place(mushroom(17, 11, mint, True)), (50, 70))
    thing("bed1", garden(42, 19, 9, 8), 110)
    thing("leaf1", place(cut_leaf(0)), 40)
    thing("leaf2", place(cut_leaf(3)), 40)
    thing("leaf3", place(cut_leaf(2)), 40)
    bundle = "".join(
        place(leaf(*FOLIAGE[i % 3]), 0, 4, 0.72, -90 + turn) for i, turn in enumerate((-26, 24, -12, 12, 0))
    )
    thing(
        "bundle",
        bundle
        + path("M-9,-5 Q0,0 9,-5", stroke="#4a3018", width=7)
        + path("M-9,-6 Q0,-1 9,-6", stroke="#d9b262", width=4),
        (80, 130),
    )
    for name, shape in {
        "ear": ear,
        "sprout": sprout,
        "trophy": trophy,
        "shell": shell,
        "jar": jar,
        "amber": amber,
        "lantern": lantern,
    }.items():
        thing(name, shape(), (110, 190))
    chance = random.Random("pebbles")
    small = [
        (
            stone(f"p{i}", r, colours=("#57483c", "#7a6654", "#9d8770", "#c4ad92")),
            chance.uniform(-18, 18),
            chance.uniform(-10, 10),
        )
        for i, r in enumerate((8, 5, 6, 3.4))
    ]
    thing("pebbles", each(small), 50)
    thing("feather", feather(), (0 - 60, -60, 340, 120))
    thing("cocoon", cocoon(), 40)
    thing("moss", moss_bed(40, 18, 6, 0, ("#4d6130", "#718a45", "#9db767")), (90, 60))
    thing("pen", fence([(-62 + 15 * i, -18 + abs(i - 4) ** 1.5 * 1.6) for i in range(9)]), (140, 100))
    thing(
        "berry",
        oval(2, 5, 24, 14, "#0d0705", 0.4)
        + path("M-22,0 Q-20,15 0,16 Q20,15 22,0 Z", "#8a5a34", "#3a2010", 2.4)
        + oval(0, 0, 22, 8, "#5a1c34")
        + "".join(
            oval(x, y, 7, 6, "#c23a5e") + oval(x - 2, y - 2, 2.4, 1.6, "#ffc0d0", 0.9)
            for x, y in ((-10, -3), (8, -4), (-1, 0), (0, -8))
        ),
        60,
    )
    thing(
        "dew",
        path("M0,-30 Q3,-12 0,-2", stroke="#2a190f", width=4)
        + path("M0,-30 Q3,-12 0,-2", stroke="#b98c60", width=2)
        + place(drop(("#2f7ba8", "#63b7e4", "#d6f3ff")), 0, 8, 0.8),
        (40, 70),
    )
    thing("crystal1", crystal(), 120)
    thing("crystal2", crystal(("#4a1d4e", "#b565b8", "#f3cdf5"), 0.85, 4), 120)


def queens_bed():
    bed = moss_bed(100, 52, 9, 18, ("#4d6130", "#718a45", "#9db767"))
    chance = random.Random(3)
    for i in range(9):
        a = math.radians(20 + 40 * i)
        petal = ("#f6b7cf", "#fff1d0", "#c9b4f2")[i % 3]
        bed += place(
            blossom(petal), 90 * math.cos(a), 44 * math.sin(a), chance.uniform(0.9, 1.15), chance.uniform(0, 70)
        )
    bed += oval(4, -3, 70, 32, shaded("#e2ecae/0.75", "#c9dc8a/0.4", "#c9dc8a/0"))
    for _ in range(22):
        a, r = chance.uniform(0, 6.3), math.sqrt(chance.random())
        colour = chance.choice(("#ffd3e2", "#fff6dc", "#e2d0ff"))
        bed += oval(80 * r * math.cos(a), 38 * r * math.sin(a), 3.6, 2.2, colour, 0.95, chance.uniform(0, 180))
    thing("bed", oval(6, 9, 112, 60, "#150b06", 0.35) + bed, (230, 150))


# --- In the soil -----------------------------------------------------------------------------------------------------


def buried():
    for number, size in ((1, 9), (2, 14), (3, 20)):
        thing(
            f"stone{number}", stone(f"soil{number}", size, colours=("#2e2522", "#40342f", "#54463e", "#6d5c50")), 60, 80
        )
    dim = lambda shape: f'<g opacity=".92">{shape}</g>'
    thing("fossil", dim(fossil()), 60)
    thing("bone", dim(bone(64)), (-50, -40, 220, 80))
    thing("coin", dim(coin()), 50)
    thing("key", dim(key()), 130)
    thing("die", dim(die()), 50)
    thing("ring", dim(lost_ring()), 60)
    thing("thimble", dim(thimble()), 60)
    thing("marble", dim(marble()), 45)
    thing("worm", worm([(-70, 0), (-32, -12), (6, 4), (44, -6), (70, 12)]), (150, 60))
    thing("sleeper", sleeper(), 80)
    thing("bulb", bulb(), (130, 190))
    thing("shard", dim(shard()), 80)
    roots = {
        1: ([(0, -150), (-18, -80), (-62, -44), (-76, 10)], 13),
        2: ([(0, -150), (10, -80), (84, -52), (110, -20)], 12),
        3: ([(0, -150), (22, -80), (34, -10), (66, 40)], 8),
        4: ([(-130, 22), (-74, 6), (-30, -16), (22, -10), (70, -32), (120, -16)], 11),
        5: ([(0, -70), (14, -30), (6, 20), (22, 64)], 8),
    }
    for number, (points, width) in roots.items():
        thing(f"root{number}", root(points, width, number), (240, 270), 80)


def daylight():
    """Rays of light that fall through the entrance, and on the shrine."""
    chance, rays = random.Random("rays"), ""
    for i in range(7):
        lean, wide, far = math.radians(68 + 3.4 * i), math.radians(chance.uniform(1.6, 4.6)), chance.uniform(620, 900)
        (x1, y1), (x2, y2) = ((far * math.cos(lean + s * wide), far * math.sin(lean + s * wide)) for s in (-1, 1))
        start = chance.uniform(-60, 60)
        fill = shaded(f"#ffffff/{chance.uniform(0.5, 0.95):.2f}", "#ffffff/0.3", "#ffffff/0", upright=True)
        ends = f"L{start + x2:.0f},{y2:.0f} L{start + x1:.0f},{y1:.0f}"
        rays += path(f"M{start - 26:.0f},0 {ends} L{start + 26:.0f},0 Z", fill)
    on_map("light/rays", soft(rays, 7), (-260, -20, 620, 940), "light", sharp=24)


def before_the_eye():
    """Roots in the foreground, dark and blurred, at the edges of the screen."""
    near = ("#0b0604", "#25160d", "#4a3020")
    ways = {
        1: [(-190, 60), (-96, 10), (8, 22), (110, -14), (210, 50)],
        2: [(120, -150), (60, -60), (20, 0), (-70, 60)],
    }
    for number, points in ways.items():
        on_map(
            f"foreground/root{number}",
            soft(place(root(points, 34, number + 2, 1, near), 0, 0, SCENE), 8),
            420,
            "light",
            sharp=20,
        )


def strangers():
    """Things in the red ants' nest and in the cave, and holes in the wall from which eyes look out."""
    thing("thorns", thorn(-30, 4, 0.9, -8) + thorn(0, 0, 1.15, 4) + thorn(26, 5, 0.8, 12), (100, 130))
    thing("banner", banner(0, 0), (130, 190))
    thing("banner_cloth", place(cloth("#dcdcdc", "#ffffff"), turn=6), (130, 190))  # to be tinted, over the red one
    thing("hole", gallery(0, 0, 1) + gallery(0, -2, 0.9, 1, 1), 50)
    spire = path("M-30,8 Q-14,-60 2,-128 Q14,-60 32,8 Q0,20 -30,8", "#4a4468", "#14101f", 3)
    spire += path("M2,-120 Q12,-58 28,6 Q14,13 6,13 Q8,-50 2,-120", "#2b2640") + path(
        "M-2,-104 Q-12,-50 -21,2", stroke="#8d88b8", width=4, opacity=0.8
    )
    thing("spire", oval(8, 8, 34, 12, "#05030a", 0.5) + spire, (90, 240), 80)


def eggs():
    kinds = {
        "worker": ("#b59b74", "#fdf3dc", "#ffffff"),
        "soldier": ("#a8632c", "#f3c48e", "#fde6c8"),
        "player": ("#9c7a1e", "#ffe08a", "#fff6d2"),
    }
    cracks = ("", "M-3,-9.5 L0,-4", "M-3,-9.5 L0,-4 L-4,0 L1,4", "M-3,-9.5 L0,-4 L-4,0 L1,4 L-2,9.4 M0,-4 L6,-2")
    for kind, colours in kinds.items():
        for size, k in enumerate((0.62, 0.85, 1.1, 1.35) if kind != "player" else (1.9,) * 4, 1):
            ant_within = (
                path("M-6,3 q4,-6 9,-2 M3,0 q5,-3 7,2", stroke=colours[0], width=2.2, opacity=0.45)
                if size > 2 or kind == "player"
                else ""
            )
            crack = path(cracks[size - 1], stroke=colours[0], width=1.5) if kind == "player" else ""
            on_map(
                f"egg/{kind}{size}",
                place(shadow(14, 9, 2, 5) + blob(0, 0, 14, 10, colours, 1.4) + ant_within + crack, 0, 0, k),
                44,
                SHEET,
                sharp=200,
                family=f"egg/{kind}",
            )


places()
heaps()
barriers()
furniture()
queens_bed()
buried()
daylight()
before_the_eye()
strangers()
eggs()
