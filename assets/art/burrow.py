"""What lies in a nest, grows there and is buried in its soil. Tall things stand on their origin."""
from shapes import *


def mushroom(tall=16, wide=13, cap="#f6e6c6", glow=False):
    edge = "#4a3324" if not glow else "#1d5a5c"
    stalk = path(
        f"M-3.4,2 Q-2,{-tall * .5:.0f} -2.6,{-tall} H2.6 Q2.4,{-tall * .5:.0f} 3.6,2 Q0,4 -3.4,2",
        "#e9d9bb" if not glow else "#c9f2e6",
        edge,
        1.5,
    )
    dome = f"M{-wide},{-tall + 2} Q{-wide},{-tall - wide * .95:.1f} 0,{-tall - wide * .98:.1f} Q{wide},{-tall - wide * .95:.1f} {wide},{-tall + 2} Q0,{-tall + 8} {-wide},{-tall + 2}"
    low = f"M{-wide},{-tall + 2} Q0,{-tall - 4} {wide},{-tall + 2} Q0,{-tall + 8} {-wide},{-tall + 2}"
    return (
        stalk
        + path(dome, cap, edge, 1.7)
        + path(low, mix(cap, edge, 0.32))
        + oval(-wide * 0.36, -tall - wide * 0.5, wide * 0.32, wide * 0.2, "#fff", 0.85, -18)
        + oval(wide * 0.4, -tall - wide * 0.35, wide * 0.13, wide * 0.1, "#fff", 0.5)
    )


def garden(wide, tall, amount, seed):
    """A fungus garden: mushrooms on a bed of chewed leaves, the larger ones at the back."""
    chance = random.Random(seed)
    bed = path(ragged(wide * 1.04, 17, 0.07, seed, tall / wide), "#39402c")
    bed += place(path(ragged(wide, 17, 0.07, seed, tall / wide), "#66724a", "#2c3020", 2), 0, -5)
    for _ in range(int(wide * 1.2)):
        a, r = chance.uniform(0, 7), math.sqrt(chance.random()) * 0.92
        bed += oval(
            r * wide * math.cos(a),
            r * tall * math.sin(a) - 5,
            chance.uniform(3, 7),
            chance.uniform(2, 4),
            chance.choice(("#7f8c5a", "#566140", "#95a36a", "#4a5436")),
            0.8,
        )
    spots = []
    for i in range(amount):
        a, r = i * 2.39996, math.sqrt((i + 0.4) / amount) * 0.93
        spots.append((r * wide * math.cos(a) + chance.uniform(-4, 4), r * tall * math.sin(a) + chance.uniform(-3, 3)))
    for x, y in sorted(spots, key=lambda s: s[1]):
        k = 0.62 + 0.42 * chance.random() + 0.22 * (y < 0)
        cap = chance.choice(("#f8ead0", "#f3deb8", "#fff4dd"))
        bed += oval(x + 4, y - 2, 11 * k, 4.4 * k, "#20281a", 0.45)
        bed += place(mushroom(chance.uniform(8, 17), chance.uniform(9, 13), cap), x, y - 3, k)
    return bed


FOLIAGE = (
    ("#a8da6c", "#5aa644", "#245423"),
    ("#8cc957", "#438a36", "#1f4a20"),
    ("#c9e58a", "#86b84a", "#3d6424"),
    ("#e8d98a", "#c2a23e", "#6a5218"),
)


def cut_leaf(number=0):
    """A half moon as workers cut it, 30 wide."""
    light, fill, edge = FOLIAGE[number % 4]
    return (
        path("M-15,6 Q-15,-14 2,-14 Q17,-12 16,4 Q2,12 -15,6", fill, edge, 2.2)
        + path("M-12,3 Q-11,-11 2,-11 Q0,-3 -12,3", light, opacity=0.8)
        + path("M-13,5 Q2,0 12,-8 M-2,1 l-2,-9 M5,-3 l5,6", stroke=edge, width=1.4, opacity=0.7)
    )


def leaf_store(wide, tall, amount, seed):
    chance, spots, heap = random.Random(seed), [], ""
    for i in range(amount):
        a, r = i * 2.39996, math.sqrt((i + 0.3) / amount)
        spots.append((r * wide * math.cos(a), r * tall * math.sin(a) - (1 - r) * tall * 0.8, r))
    for i, (x, y, r) in enumerate(sorted(spots, key=lambda s: s[1])):
        tint = FOLIAGE[chance.choices((0, 1, 2, 3), (5, 6, 3, 1))[0]]
        shape = place(leaf(*tint), -40, 0)
        turn = chance.uniform(-180, 180)
        heap += place(path("M-40,0 Q-8,-36 42,0 Q-4,32 -40,0", "#12260f", opacity=0.35), x + 4, y + 6, 0.7, turn)
        heap += place(shape, x, y, chance.uniform(0.58, 0.8), turn)
    return heap


def larva(curled=False):
    """A fat grub, 36 long."""
    bend, shine = (
        ("M-14,3 Q-2,-7 11,2", "M-14,0 Q-2,-10 9,-2")
        if not curled
        else ("M-10,5 Q-12,-7 1,-7 Q11,-6 12,2", "M-12,2 Q-13,-9 1,-10 Q8,-10 12,-5")
    )
    wide = 22 if curled else 18
    body = (
        path(bend, stroke="#7d5a34", width=wide)
        + path(bend, stroke="#f4dab0", width=wide - 3.4)
        + path(shine, stroke="#fffdf2", width=wide * 0.36)
    )
    rings = (
        ((-19, 2, 11, 1), (-14, -11, 8, 8), (1, -16, 0, 12), (14, -11, -6, 8))
        if curled
        else ((-15, -5, -1, 13), (-8, -9, 0, 13), (0, -10, 1, 13), (8, -8, 2, 13))
    )
    for x, y, dx, dy in rings:
        body += path(f"M{x},{y} q{dx * .5 + 2:.1f},{dy * .5:.1f} {dx},{dy}", stroke="#c9a06c", width=1.6, opacity=0.85)
    x, y = (11, 6) if curled else (17, 5)
    return (
        body
        + oval(x, y, 5.6, 5.2, "#7d5a34")
        + oval(x, y, 4.2, 3.8, "#e0a055")
        + oval(x - 1.2, y - 1.2, 1.8, 1.2, "#fff", 0.9)
    )


def feather():
    """A blue one from above ground, 160 long."""
    half = lambda x: 21 * math.sin(math.pi * min(1, max(0, (x - 8) / 156))) ** 0.62
    ends = [(x, -half(x)) for x in range(8, 165, 6)] + [(x, half(x) * 0.82) for x in range(164, 7, -6)]
    vane = "M" + " L".join(f"{x},{y:.1f}" for x, y in ends) + " Z"
    bars = "".join(
        path(
            f"M{x},-2 L{x + 9},{-half(x + 9) + 3.5:.1f} M{x},3 L{x + 8},{half(x + 8) * .82 - 3.5:.1f}",
            stroke="#1c4272",
            width=4.2,
            opacity=0.8,
        )
        for x in range(34, 138, 14)
    )
    light = "M" + " L".join(f"{x},{y * .9:.1f}" for x, y in ends[:27]) + " Z"
    return (
        path(vane, "#5f9fd6", "#173a66", 2.6)
        + path(light, "#a8d3f4", opacity=0.7)
        + bars
        + path("M-20,3 Q60,-4 158,0", stroke="#fffaf0", width=2.8)
    )


def cocoon():
    return (
        path("M-17,0 Q-14,-9 0,-9 Q14,-9 17,0 Q14,9 0,9 Q-14,9 -17,0", "#ead2a0", "#8a6238", 1.8)
        + path("M-8,-8 Q-11,0 -8,8 M0,-9 Q-3,0 0,9 M8,-8 Q5,0 8,8", stroke="#b48d58", width=1.3, opacity=0.7)
        + oval(-4, -4, 7, 2, "#fff", 0.75)
    )


def moss_bed(wide, tall, seed, petals=0, colours=("#7c9a4a", "#9dbb62", "#c0d88a")):
    dark, fill, light = colours
    chance, bed = random.Random(seed), ""
    for i in range(petals):
        a = 2 * math.pi * i / petals
        bed += place(leaf(*FOLIAGE[i % 3]), wide * 0.74 * math.cos(a), tall * 0.74 * math.sin(a), 0.62, math.degrees(a))
    bed += path(ragged(wide, 19, 0.06, seed, tall / wide), dark, mix(dark, "#101008", 0.55), 2.4)
    bed += place(path(ragged(wide * 0.9, 17, 0.06, seed, tall / wide), fill), -2, -3)
    cushions = []
    for i in range(int(wide * 0.85)):
        a, r = i * 2.39996, math.sqrt((i + 0.5) / int(wide * 0.85)) * 0.86
        at = r * wide * math.cos(a) + chance.uniform(-4, 4), r * tall * math.sin(a) + chance.uniform(-3, 3)
        cushions.append((at[1], at[0], chance.uniform(4.5, 9.5)))
    for y, x, r in sorted(cushions):  # each is round, and lit from the upper left
        tone = mix(fill, chance.choice((dark, light)), chance.uniform(0, 0.45))
        bed += oval(x + 1.4, y + 2.4, r, r * 0.66, dark, 0.75) + oval(x, y, r, r * 0.68, tone)
        bed += oval(x - r * 0.25, y - r * 0.24, r * 0.5, r * 0.26, light, 0.7)
    return bed


def blossom(petal="#f6b7cf", middle=HONEY):
    edge = mix(petal, "#5a2038", 0.6)
    return "".join(
        place(path("M0,0 Q5,-7 0,-13 Q-5,-7 0,0", petal, edge, 1.2), 0, 0, 1, 72 * i) for i in range(5)
    ) + oval(0, 0, 3.4, 3.4, middle)


def root(points, width, seed=0, hairs=7, colours=("#1b100a", "#7a5538", "#b98c5e")):
    """A root through `points`, thinner towards its end and lit on one side. Its `hairs` are side roots, which get
    thinner too; some have side roots of their own."""
    edge, body, light = colours
    chance, layers = random.Random(seed), ["", "", ""]

    def grow(way, width, starts):
        n = len(way)
        for i, (a, b) in enumerate(zip(way, way[1:])):
            w = width * min(1, starts + 6 * i / n) * (1 - 0.92 * i / n) + 0.4
            layers[0] += limb([a, b], w + 1 + min(2.2, 0.45 * w), edge)
            layers[1] += limb([a, b], w, body)
            layers[2] += limb([(a[0] - w * 0.2, a[1] - w * 0.2), (b[0] - w * 0.2, b[1] - w * 0.2)], w * 0.3, light, 0.8)

    def branch(way, width, amount):
        for k in range(amount):
            i = round((0.22 + 0.7 * (k + chance.uniform(0, 0.9)) / amount) * (len(way) - 2))
            (x, y), (next_x, next_y) = way[i], way[i + 1]
            turn = math.atan2(next_y - y, next_x - x) + chance.choice((-1, 1)) * chance.uniform(0.5, 1)
            long, bend = (width * 3.4 + 12) * chance.uniform(0.6, 1.3) * (1.15 - 0.6 * i / len(way)), chance.uniform(-0.6, 0.6)
            steps = (0, 0.3, 0.65, 1)
            hair = curve([(x + long * t * math.cos(turn + bend * t), y + long * t * math.sin(turn + bend * t)) for t in steps])
            grow(hair, width * 0.4 * (1 - 0.5 * i / len(way)), 1)
            if long > 4 * width and amount > 3:
                branch(hair, width * 0.4, 2)

    way = curve(points)
    branch(way, width, hairs)
    grow(way, width, 0.2)  # thin at first, where it comes out of the soil
    return "".join(layers)


def fossil():
    """A snail of stone, 60 across."""
    spiral = "M" + " L".join(
        f"{(4 + 2.05 * a) * math.cos(a):.1f},{(4 + 2.05 * a) * math.sin(a):.1f}" for a in (i * 0.25 for i in range(51))
    )
    ribs = "".join(
        limb(
            [
                ((2 + 2.05 * a) * math.cos(a) * 0.78, (2 + 2.05 * a) * math.sin(a) * 0.78),
                ((4 + 2.05 * a) * math.cos(a), (4 + 2.05 * a) * math.sin(a)),
            ],
            1.8,
            "#5a4836",
        )
        for a in (5 + i * 0.36 for i in range(22))
    )
    return (
        oval(0, 0, 31, 29, "#120b07", 0.6)
        + oval(-1, -1, 29, 27, "#b39a78")
        + oval(-5, -6, 19, 16, "#d3bd98", 0.6)
        + ribs
        + path(spiral, stroke="#4b3a2a", width=2.6)
    )


def bone(long=70):
    """`long` is the length between its two ends."""
    shape = f"M0,-5 H{long} Q{long + 2},-15 {long + 11},-12 Q{long + 17},-7 {long + 12},0 Q{long + 17},7 {long + 11},12 Q{long + 2},15 {long},5 H0 Q-2,15 -11,12 Q-17,7 -12,0 Q-17,-7 -11,-12 Q-2,-15 0,-5"
    return (
        place(path(shape, "#0d0805", opacity=0.5), 2, 4)
        + path(shape, "#d8c6a4", "#4a3828", 2.2)
        + path(f"M2,-2 H{long - 4} M-9,-8 Q-5,-10 -3,-6", stroke="#f7ecd4", width=3, opacity=0.9)
    )


def coin():
    """An old gold coin with a star and a notched rim, 44 across."""
    star = " L".join(
        f"{r * math.sin(a):.1f},{-r * math.cos(a):.1f}"
        for r, a in ((9.4 if i % 2 == 0 else 4.3, math.pi * i / 5) for i in range(10))
    )
    notches = "".join(
        oval(17.4 * math.cos(a), 17.4 * math.sin(a), 1, 1, "#7a5210", 0.8)
        for a in (2 * math.pi * i / 26 for i in range(26))
    )
    return (
        oval(2, 4, 21, 21, "#0d0805", 0.5)
        + oval(0, 0, 22, 22, "#5a3a0c")
        + oval(0, 0, 20.2, 20.2, "#c48a26")
        + oval(-0.8, -0.9, 19, 19, "#eab84a")
        + notches
        + oval(0.5, 0.7, 15, 15, "#8a5d14")
        + oval(0, 0, 14.2, 14.2, "#cf962e")
        + place(path(f"M{star} Z", "#7a5210"), 0.7, 1)
        + path(f"M{star} Z", "#f6d272", "#a87420", 0.8)
        + path("M-17,-8 A19,19 0 0 1 -4,-18", stroke="#fff3c0", width=2.4, opacity=0.95)
        + path("M-11,-5 A12,12 0 0 1 -3,-11.6", stroke="#f9dc8c", width=1.6, opacity=0.8)
    )


def crystal(colours=("#1d4a5e", "#4fb6c9", "#c9f6fb"), size=1.0, seed=1):
    chance, out = random.Random(seed), ""
    edge, fill, light = colours
    for a in (-48, 34, -16, 12):
        long, w = chance.uniform(26, 44), chance.uniform(6, 9)
        out += place(
            path(f"M{-w},4 L{-w},{-long} L0,{-long - w * 1.3:.0f} L{w},{-long} L{w},4 Z", fill, edge, 2)
            + path(f"M{-w + 1.6},2 L{-w + 1.6},{-long + 1:.0f} L-1,{-long - w:.0f} L-1,2 Z", light, opacity=0.75),
            0,
            0,
            1,
            a,
        )
    return place(out, 0, 0, size)


def marble():
    """Glass with ribbons in it, 40 across. The light that falls through it brightens its lower right."""
    ribbon = "M-14,8 C-12,-6 -2,-2 1,-13 C8,-12 12,-8 13,-4 C6,0 6,10 -3,14 C-8,14 -12,12 -14,8"
    return (
        oval(2, 4, 20, 19, "#0d0805", 0.5)
        + oval(0, 0, 20, 20, "#0f2f42")
        + oval(0, 0, 18.4, 18.4, shaded("#a4e6f0", "#55b2cf", "#2b7a9f"))
        + path(ribbon, "#b4531c")
        + place(path(ribbon, "#f2a93b"), -0.6, -1, 0.9)
        + path("M-9,8 C-7,-2 1,0 4,-10", stroke="#ffe08a", width=2.4)
        + path("M-3,11 C2,6 1,1 9,-4", stroke="#e4572e", width=3)
        + path("M-15,6 A16.4,16.4 0 0 0 14,9", stroke="#0f4a68", width=2.6, opacity=0.45)
        + path("M7,14 A16,16 0 0 0 15,4", stroke="#e2fbff", width=2.2, opacity=0.85)
        + oval(-7.5, -10, 5.6, 3.2, "#fff", 0.95, -34)
        + oval(-13, -3.4, 1.4, 2.2, "#fff", 0.8, 14)
    )


def key():
    """An old key with spots of rust, 90 long."""
    shape = "M18,0 H66 M52,0 V13 M64,0 V16"
    bow = '<circle cx="2" r="15" fill="none" stroke="{}" stroke-width="{}"/>'
    return (
        place(bow.format("#0d0805", 11) + path(shape, stroke="#0d0805", width=11), 2, 4)
        + bow.format("#3f2a18", 11)
        + path(shape, stroke="#3f2a18", width=11)
        + bow.format("#a87a48", 6.4)
        + path(shape, stroke="#a87a48", width=6.4)
        + path("M-9,-8 Q-4,-15 4,-14 M20,-2 H62", stroke="#e6bd84", width=2.4)
        + oval(34, 2, 5, 2, "#8c4a24", 0.9)
        + oval(12, 9, 4, 2.4, "#8c4a24", 0.9, 40)
    )


def die():
    """A die with the five on top, 50 across."""
    top = "M-20,-16 Q-21,-22 -14,-22 H14 Q21,-22 20,-16 L22,6 Q22,12 15,12 H-15 Q-22,12 -22,6 Z"
    side = "M-22,4 L-20,20 Q-19,25 -13,25 H13 Q19,25 20,20 L22,4 Q22,12 15,12 H-15 Q-22,12 -22,4 Z"
    pips = ((0, -5), (-10, -14), (10, -14), (-12, 4), (12, 4))
    return (
        oval(3, 20, 24, 10, "#0d0805", 0.5)
        + path(side, "#a8977c", "#4a3828", 2.4)
        + path(top, "#f3e8cf", "#4a3828", 2.4)
        + "".join(oval(x, y, 4, 3.4, "#a8322a") for x, y in pips)
        + "".join(oval(x, 18.5, 3.2, 2.2, "#6a241e") for x in (-9, 9))
        + path("M-15,-19 H12", stroke="#fff", width=2.4, opacity=0.9)
    )


def lost_ring():
    """Gold, with a stone; 56 across."""
    band = '<ellipse rx="20" ry="17" fill="none" stroke="{}" stroke-width="{}"/>'
    stone = path("M-9,-22 L0,-31 L9,-22 L0,-12 Z", shaded("#ffb0c4", "#e0416c", "#8a1838"), "#4a0f20", 2)
    return (
        place(band.format("#0d0805", 9), 2, 4)
        + band.format("#6b430e", 9)
        + band.format("#eab84a", 5.4)
        + path("M-19,3 A20,17 0 0 0 -6,16", stroke="#fff3c0", width=2.4)
        + stone
        + path("M-5,-22 L0,-27 L4,-23", stroke="#fff", width=1.8, opacity=0.9)
    )


def thimble():
    """Large enough for an ant to sleep in; 64 long."""
    dents = "".join(oval(x, y, 1.8, 1.8, "#6c7684") for x in range(-20, 14, 7) for y in range(-12 + x % 2 * 3, 14, 6))
    shape, silver = "M-24,-15 Q-34,0 -24,15 L22,20 V-20 Z", shaded("#eef3f8", "#aab4c0", "#6f7a88", upright=True)
    return (
        place(path(shape, "#0d0805", opacity=0.5), 2, 5)
        + path(shape, silver, "#3a424e", 2.4)
        + dents
        + oval(22, 0, 9, 21, "#3a424e")
        + oval(22.6, 0, 6.6, 18, "#1d222a")
        + path("M-20,-12 L16,-16", stroke="#fff", width=3, opacity=0.9)
    )


def lantern(size=1.0):
    """A lump of resin that glows in the wall."""
    shape = "M-12,4 Q-13,-12 -2,-15 Q11,-15 12,-2 Q12,11 0,12 Q-10,12 -12,4"
    return place(
        path(shape, shaded("#fff6cf", "#ffc34a", "#d97f1c"), "#6b3408", 2.2) + oval(-4, -7, 3.6, 2.4, "#fff", 0.95, -25),
        0,
        0,
        size,
    )


def hollow_of(wide, tall, seed):
    """A small animal's own burrow, cut open: dark, with a rim that catches the light at the bottom."""
    shape = ragged(wide, 13, 0.06, seed, tall / wide)
    return path(shape, "#8a6242", "#120a06", 3) + place(path(shape, "#1a0f0a"), -1, -3.4, 0.93)


def sleeper():
    """A cockchafer's grub in its chamber, until spring; 84 across."""
    return hollow_of(42, 31, "sleeper") + oval(3, 13, 27, 8, "#0a0503", 0.6) + place(larva(True), 0, -1, 1.45, -8)


def bulb():
    """A flower bulb that has begun to sprout, 150 high."""
    hairs = "".join(place(root([(0, 0), (3, 22), (-2, 46 + 9 * (i % 2))], 4.4, i, 2), 0, 36, 1, turn) for i, turn in enumerate((46, 22, 0, -24, -48)))
    coat = "M0,-44 Q10,-24 30,-8 Q46,14 26,34 Q0,46 -26,34 Q-46,14 -30,-8 Q-10,-24 0,-44"
    shape = path("M-3,-34 Q-10,-66 -3,-92 Q9,-66 6,-34 Z", "#9ccf5c", "#2c4a1c", 2.4) + path("M2,-34 Q10,-60 20,-70 Q20,-48 8,-30 Z", "#6fae45", "#2c4a1c", 2.4)
    shape += path(coat, "#a8602e", "#33170a", 3) + path("M-6,-30 Q-40,2 -20,30 M4,-34 Q2,4 2,37 M10,-26 Q38,6 20,32", stroke="#6d3616", width=2.4, opacity=0.8)
    return hairs + shape + path("M-20,-6 Q-31,8 -24,22", stroke="#f0b478", width=6, opacity=0.85)


def shard():
    """A piece of a white plate with blue leaves, 80 across."""
    edge = "M-36,-14 L-8,-32 L30,-24 L38,6 L10,28 L-24,22 Z"
    leaves = "".join(place(path("M0,0 Q8,-8 20,0 Q8,8 0,0", "#3f6fc0"), x, y, 1, turn) for x, y, turn in ((-16, -4, -50), (-14, 0, 18), (4, -8, -44), (8, -4, 24)))
    shape = place(path(edge, "#0d0805", opacity=0.5), 3, 6) + path(edge, "#e9ecec", "#3a3a48", 2.6)
    shape += path("M-28,12 Q0,8 28,-10", stroke="#3f6fc0", width=3) + leaves
    return shape + path("M-31,-13 L-8,-27 L26,-20", stroke="#ffffff", width=3, opacity=0.9)


def worm(points):
    """An earthworm in its burrow along `points`; its head is at the first one."""
    way = curve(points, 5)
    line = "M" + " L".join(f"{x:.0f},{y:.0f}" for x, y in way)
    out = (
        path(line, stroke="#120a08", width=25)
        + path(line, stroke="#5a2c2c", width=15)
        + path(line, stroke="#d98a86", width=12)
        + path("M" + " L".join(f"{x - 1:.0f},{y - 3:.0f}" for x, y in way), stroke="#f7c0b4", width=3, opacity=0.9)
    )
    for a, b in list(zip(way, way[1:]))[1::2]:
        dx, dy = b[0] - a[0], b[1] - a[1]
        k = 5.4 / math.hypot(dx, dy)
        out += limb([(a[0] - dy * k, a[1] + dx * k), (a[0] + dy * k, a[1] - dx * k)], 1.3, "#a85a5c", 0.7)
    x, y = way[0]
    return out + oval(x + 1, y - 1, 2.6, 2.4, CREAM) + oval(x + 0.4, y - 1, 1.2, 1.3, INK)
