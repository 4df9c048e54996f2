"""Plants seen from straight above. The more a part faces the light, the brighter it is. Other modules call these
functions with their own colours and sizes; this one adds no pictures itself."""
from shapes import *

GREENS = {  # foot, tip, outline: from the ground up
    "deep": ("#2f6b45", "#4a8f4b", "#24563a"),
    "cool": ("#3d7d46", "#62a552", "#2c6339"),
    "fresh": ("#4b8f3f", "#86c257", "#34702f"),
    "sunny": ("#5d9c3e", "#b4d96a", "#41792f"),
}

def along(foot, tip):
    """A gradient along a leaf, which reaches the colour of the tip at three quarters of the length."""
    return shaded(foot, mix(foot, tip, 1 / 3), mix(foot, tip, 2 / 3), tip, tip, upright=None)


def blade(long, wide, bend, green, turn):
    """A leaf of grass that arches away from the origin."""
    tip, rib = f"{long:.1f},{bend:.1f}", f"{long * .5:.1f},{-bend * .12:.1f}"
    one, other = (f"{long * .45:.1f},{-bend * .12 + side * wide:.1f}" for side in (-1, 1))
    halves = [f"M0,{-wide * .4:.1f} Q{one} {tip} Q{rib} 0,0 Z", f"M0,{wide * .4:.1f} Q{other} {tip} Q{rib} 0,0 Z"]
    bright, dark = halves if lit(turn - 90) > 0.5 else halves[::-1]
    foot, tips, edge = GREENS[green]
    shape = path(f"M0,{-wide * .4:.1f} Q{one} {tip} Q{other} 0,{wide * .4:.1f} Z", stroke=edge, width=2.4)
    shape += path(bright, along(foot, tips)) + path(dark, along(mix(foot, edge, 0.38), mix(tips, edge, 0.38)))
    return place(shape, 0, 0, 1, turn)


def grass(seed, amount=22, long=150, greens=("deep", "cool", "fresh"), towards=90, spread=180):
    """A tuft that falls to all sides, or within `spread` degrees of `towards`. The longest leaves are the lowest and
    darkest."""
    chance, leaves = random.Random(seed), []
    for i in range(amount):
        share = i / amount
        turn = towards + spread * (2 * ((i * 0.618034) % 1) - 1) + chance.uniform(-9, 9)
        size = long * (1.05 - 0.5 * share) * chance.uniform(0.75, 1.1)
        bend = chance.choice((-1, 1)) * chance.uniform(0.12, 0.42) * size
        one = blade(size, size * 0.03 + 3.6, bend, greens[int(share * len(greens))], turn)
        leaves.append(place(one, chance.gauss(0, long * 0.09), chance.gauss(0, long * 0.09)))
    return "".join(leaves)


def plantain(seed, size=150, amount=7):
    """A rosette of broad ribbed leaves."""
    chance, parts = random.Random(seed), []
    start = chance.uniform(0, 360)
    for i in range(amount):
        turn, long = start + i * 137.5, size * (1.05 - 0.5 * i / amount)
        foot, tip, edge = GREENS["cool" if i * 2 < amount else "fresh"]
        fill, wide = mix(mix(foot, tip, 0.35), tip, lit(turn)), long * 0.33
        upper = f"M0,-4 C{long * .2:.0f},{-wide:.0f} {long * .72:.0f},{-wide:.0f} {long:.0f},0 "
        whole = upper + f"C{long * .72:.0f},{wide:.0f} {long * .2:.0f},{wide:.0f} 0,4 Z"
        one = place(path(whole, "#0d2a20", opacity=0.25), 3, 7) + path(whole, fill, edge, 2.6)
        one += path(upper + "L0,0 Z", mix(fill, "#d8f08c" if lit(turn - 90) > 0.5 else edge, 0.22))
        for k in (-0.62, -0.3, 0.3, 0.62):
            bend = f"{long * .3:.0f},{wide * k:.0f} {long * .7:.0f},{wide * k:.0f} {long * .93:.0f},{k * 3:.0f}"
            one += path(f"M{long * .1:.0f},{k * 6:.0f} C{bend}", stroke=edge, width=1.6, opacity=0.5)
        one += path(f"M0,0 H{long * .95:.0f}", stroke=mix(tip, "#f2f7c0", 0.5), width=2.6, opacity=0.8)
        parts.append(place(one, 0, 0, 1, turn))
    return "".join(parts)


def clover(seed, leaves=3):
    """60 across."""
    chance, parts = random.Random(seed), []
    start = chance.uniform(0, 360)
    for i in range(leaves):
        turn = start + 360 / leaves * i + chance.uniform(-5, 5)
        fill = mix("#43904a", "#72b552", lit(turn - 90))
        one = path("M0,0 C-17,-6 -22,-27 -10,-33 Q-1,-36 0,-28 Q1,-36 10,-33 C22,-27 17,-6 0,0", fill, "#2f6e3c", 1.7)
        one += path("M-13,-18 Q0,-7 13,-18", stroke="#cfe8a0", width=3.2, opacity=0.4)
        parts.append(place(one + path("M0,-3 V-25", stroke="#2a6236", width=1.3, opacity=0.5), 0, 0, 1, turn))
    return "".join(parts)


def clovers(seed, amount=13, reach=100):
    """A low carpet to walk over, with dew on it. A large one has a four-leaved clover."""
    chance, parts = random.Random(seed), []
    for i, (x, y) in enumerate(list(spiral(amount, reach, 0.7))[::-1]):
        size = chance.uniform(0.7, 1.15)
        parts.append(oval(x + 5, y + 8, 30 * size, 28 * size, "#173b2b", 0.28))
        parts.append(place(clover(f"{seed}{i}", 4 if i == 5 else 3), x, y, size))
    return "".join(parts) + dew(seed, 7, reach * 0.7)


def dew(seed, amount, reach):
    chance, parts = random.Random(seed), []
    for _ in range(amount):
        x, y, r = chance.uniform(-reach, reach), chance.uniform(-reach, reach) * 0.7, chance.uniform(2.6, 5.2)
        parts.append(
            oval(x + r * 0.3, y + r * 0.5, r, r * 0.92, "#14402c", 0.4) + oval(x, y, r, r * 0.94, "#d2f2d6", 0.6)
        )
        parts.append(oval(x - r * 0.3, y - r * 0.35, r * 0.42, r * 0.34, "#fff"))
    return "".join(parts)


def petals(amount, shape, dark, light, edge, start=0.0, vein=""):
    """A ring of petals; `shape` is one that points up."""
    turns = [start + 360 / amount * i for i in range(amount)]
    veins = path(vein, stroke=edge, width=1.2, opacity=0.45) if vein else ""
    return "".join(place(path(shape, mix(dark, light, lit(t - 90)), edge, 1.6) + veins, 0, 0, 1, t) for t in turns)


def daisy(seed, colours=("#98a59b", "#dfe4e4", "#fffdf4")):
    """120 across."""
    edge, dark, light = colours
    start, shape = random.Random(seed).uniform(0, 24), "M-3,-8 C-10,-30 -9,-58 0,-58 C9,-58 10,-30 3,-8 Z"
    flower = petals(15, shape, dark, mix(dark, light, 0.6), edge, start, "M0,-18 V-40")
    flower += place(petals(15, shape, mix(dark, light, 0.5), light, edge, start + 12, "M0,-18 V-40"), 0, 0, 0.93)
    flower += (
        oval(2, 4, 20, 19, "#54612f", 0.35) + oval(0, 0, 18.5, 17.5, "#a8651a") + oval(0, -1, 16.5, 15.5, "#f4ad2f")
    )
    flower += oval(-3.5, -4.5, 11, 9.5, "#ffd55e")
    grains = enumerate(spiral(26, 15))
    return flower + "".join(oval(x, y, 1.3, 1.2, "#b9731c" if i > 8 else "#fff0a8", 0.75) for i, (x, y) in grains)


def marigold(seed, colours=("#a3701a", "#f2b02c", "#ffe066")):
    """A marsh marigold, 84 across."""
    shape = "M0,-3 C-22,-12 -24,-40 0,-42 C24,-40 22,-12 0,-3"
    flower = petals(6, shape, *colours[1:], colours[0], seed * 17, "M0,-12 V-30 M-5,-14 L-8,-27 M5,-14 L8,-27")
    grains = enumerate(spiral(12, 8.5))
    flower += oval(0, 0, 10.5, 10, "#c07a1a")
    return flower + "".join(oval(x, y, 1.8, 1.7, ("#fff2a8", "#b9731c")[i % 2]) for i, (x, y) in grains)


def bluet(seed, colours=("#3f5fae", "#6f95e6", "#a9c6ff")):
    """44 across."""
    shape = "M0,-2 C-12,-7 -11,-22 0,-21 C11,-22 12,-7 0,-2"
    flower = petals(5, shape, *colours[1:], colours[0], seed * 23)
    return flower + oval(0, 0, 4.6, 4.4, "#fff6c8") + oval(0, 0, 2.5, 2.4, "#e79a2c")


def lily():
    """124 across."""
    flower = ""
    for amount, long, wide, light, dark in (
        (9, 62, 15, "#fbd0e0", "#e59ab8"),
        (8, 48, 13, "#ffe6ee", "#f3b4cb"),
        (6, 32, 10, "#fff8fa", "#f9d3e0"),
    ):
        half = f"C{-wide * 1.2:.0f},{-long * .4:.0f} {-wide * .8:.0f},{-long * .85:.0f} 0,{-long}"
        shape = f"M0,-2 {half} C{wide * .8:.0f},{-long * .85:.0f} {wide * 1.2:.0f},{-long * .4:.0f} 0,-2"
        flower += petals(amount, shape, dark, light, "#a8547a", amount * 7)
    stamen = path("M0,-2 V-12", stroke="#f7b733", width=3.4) + oval(0, -13, 2.4, 2.4, "#ffe08a")
    return flower + each([(stamen, 0, 0, 1, 36 * i) for i in range(10)]) + oval(0, 0, 5, 5, "#ffd257")


def pad(size, notch):
    """A water lily's leaf. `notch`: where it is notched, in degrees."""

    def at(turn, share):
        return f"{math.cos(turn) * size * share:.1f},{math.sin(turn) * size * share:.1f}"

    a = math.radians(notch)
    b = a + 0.45
    rim = f"M0,0 L{at(b, 1)} A{size},{size} 0 1 1 {at(a, 1)} Z"
    shape = path(rim, "#2f7a4c", "#1c4c38", 4) + place(path(rim, "#43935a"), -size * 0.025, -size * 0.03, 0.94)
    shape += place(path(rim, "#57a661", opacity=0.8), -size * 0.07, -size * 0.08, 0.74)
    for t in (b + (2 * math.pi - 0.45) * (i + 0.5) / 11 for i in range(11)):
        vein = f"M{at(t, .08)} L{at(t, .64)} M{at(t, .6)} L{at(t + .13, .88)} M{at(t, .6)} L{at(t - .13, .88)}"
        shape += path(vein, stroke="#9fd39a", width=max(1.4, size / 60), opacity=0.55)
    gloss = f"M{at(3.36, .92)} A{size * .92:.1f},{size * .92:.1f} 0 0 1 {at(4.49, .92)}"
    return shape + path(gloss, stroke="#d9f2a0", width=size / 22, opacity=0.75)


def reeds(seed, towards, amount=18, long=260, spread=38):
    """Out of the water, leaning `towards`; their heads are foreshortened."""
    chance, heads = random.Random(seed), ""
    for _ in range(4):
        far, turn = long * chance.uniform(0.62, 0.95), towards + chance.uniform(-spread, spread) * 0.8
        stalk = path(f"M0,0 H{far + 72:.0f}", stroke="#3f6a33", width=6)
        stalk += path(f"M0,-1 H{far + 70:.0f}", stroke="#8fb85a", width=2.6)
        head = box(-4, -9, 62, 18, 9, "#3f2413") + box(-1, -7, 56, 13, 6.5, "#7d4a26")
        head += box(6, -5.4, 38, 4, 2, "#c08850", 0.85)
        heads += place(stalk + place(head, far, 0), 0, 0, 1, turn)
    low = grass(seed, amount, long, towards=towards, spread=spread)
    return low + heads + grass(f"{seed}b", 7, long * 0.6, ("fresh", "sunny"), towards, spread * 1.3)


def bough(seed, long=420, leaves=13, size=2.0, shadow=""):
    """A leafy twig along the x axis, or only its shadow, if `shadow` is a colour."""
    chance, parts = random.Random(seed), []
    greens = (("#245a33", "#3f8a41", "#63ad4c"), ("#2b6636", "#4f9c42", "#86c757"), ("#2f6a33", "#62ad45", "#b0dc68"))
    for i in range(leaves):
        x, grown = long * (i + 0.6) / leaves, size * chance.uniform(0.7, 1.1)
        turn, y = (-1, 1)[i % 2] * chance.uniform(30, 70), -28 * math.sin(math.pi * (i + 0.6) / leaves)
        below = "" if shadow else place(path(LEAF_SHAPE, "#0d2a24", opacity=0.3), x + 8, y + 14, grown, turn)
        one = path(LEAF_SHAPE, shadow) if shadow else leaf(*chance.choice(greens)[::-1], 1.4)
        parts.append(below + place(one, x, y, grown, turn))
    twig = f"M-20,4 Q{long * .5:.0f},-62 {long},4"
    wood = [(shadow, 12)] if shadow else [("#3b2616", 15), ("#8a6240", 9), ("#c49a68", 2.6)]
    return "".join(parts[::2]) + "".join(path(twig, stroke=c, width=w) for c, w in wood) + "".join(parts[1::2])


GLOWING, VIOLET = ("#2f8f8a", "#7fe6d2", "#e2fff4"), ("#63457e", "#a284c6", "#e6d6f6")


def mushrooms(seed, colours=("#9c5f30", "#dd9f60", "#ffdca6")):
    """A group of caps, 120 across. With the colours GLOWING they give light at night."""
    chance, parts = random.Random(seed), []
    for x, y, size in ((0, 0, 36), (44, 24, 25), (-38, 28, 21), (12, 46, 17), (50, -16, 15), (-30, -22, 13)):
        cap = oval(size * 0.16, size * 0.26, size, size * 0.96, "#10282a", 0.35)
        cap += oval(0, 0, size, size * 0.96, mix(colours[0], INK, 0.35)) + oval(
            0, 0, size * 0.94, size * 0.9, colours[0]
        )
        cap += oval(-size * 0.03, -size * 0.04, size * 0.88, size * 0.84, colours[1])
        cap += oval(-size * 0.08, -size * 0.1, size * 0.6, size * 0.56, mix(colours[1], colours[2], 0.4))
        for turn in range(0, 360, 22):
            rib = path(f"M{size * .68:.1f},0 H{size * .86:.1f}", stroke=colours[0], width=1.6, opacity=0.5)
            cap += place(rib, 0, 0, 1, turn + chance.uniform(-5, 5))
        parts.append(place(cap + oval(-size * 0.16, -size * 0.2, size * 0.4, size * 0.34, colours[2], 0.7), x, y))
    return "".join(parts[::-1])
