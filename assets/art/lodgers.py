"""The things that show who lives in each chamber of the fire ants' nest, such as webs for spiders.

`LODGERS` lists for each kind of inhabitant the large things, which stand against the wall, the small ones beside them,
and what is spread on the ground. Each of their chambers is arranged differently: "dungeon-NAME1" and "dungeon-NAME2",
which the layout shows with `<scatter list="dungeon-webs2"/>`, and "dungeon-NAME1-ground" for the flat things.
"""
from typing import NamedTuple

from blows import cloud, plates, sparks
from burrow import *
from dungeon import HALF, MIDDLE, thing
from earth import cobweb, cushion, stone
from growth import Plan
from shapes import *

STRAW = ("#5c4424", "#a8874e", "#d6b878")


def shade(wide, tall, much=0.4):
    return oval(5, 8, wide, tall, shaded(f"#0d0608/{much}", f"#0d0608/{much * 0.8:.2f}", "#0d0608/0"))


# --- Fire ants and their brood ---------------------------------------------------------------------------------------


def eggs(amount, wide, seed):
    """A heap of eggs, the upper ones on top of the lower."""
    chance, out = random.Random(seed), shade(wide * 1.35, wide * 0.8)
    colours = ("#b07a52", "#ffe6c8", "#ffffff")
    spots = [(x, y) for x, y in spiral(amount, wide, 0.5)]
    for x, y in sorted(spots, key=lambda s: s[1]):
        lift = (1 - math.hypot(x / wide, y / wide / 0.5)) * wide * 0.45
        out += place(blob(0, 0, 11, 8.4, colours, 1.4), x, y - lift, chance.uniform(0.85, 1.1), chance.uniform(-35, 35))
    return out


def nursery():
    """Three larvae on a leaf."""
    bed = place(leaf("#b7c47a", "#8a9a52", "#3f4a22"), -58, 4, 1.45, -4)
    return (
        shade(76, 34)
        + bed
        + each([(larva(), -26, -4, 0.8, -12), (larva(True), 8, -12, 0.8), (larva(), 22, 12, 0.75, 20)])
    )


def gnawed(tints, seed):
    """What is left of a leaf: veins, and some green between them."""
    chance = random.Random(seed)
    bites = ""
    for _ in range(7):
        x, r = chance.uniform(14, 66), chance.uniform(4, 8)
        y = chance.uniform(-11, 11)
        bites += f"M{x - r:.0f},{y:.0f} a{r:.0f},{r * 0.8:.0f} 0 1 0 {2 * r:.0f},0 a{r:.0f},{r * 0.8:.0f} 0 1 0 {-2 * r:.0f},0 Z "
    light, fill, edge = tints
    whole = f'<path d="M0,0 Q32,-36 80,0 Q36,32 0,0 Z {bites}" fill="{fill}" fill-rule="evenodd" stroke="{edge}" stroke-width="2.4"/>'
    return whole + path(
        "M-10,2 Q30,-2 74,0 M20,-1 l12,-14 M38,-1 l12,-12 M24,0 l14,12 M42,0 l12,9", stroke=light, width=2.2
    )


# --- Spiders ---------------------------------------------------------------------------------------------------------


def web(seed, wide):
    """A cobweb with dew on it."""
    out = place(cobweb(wide), 0, 0)
    chance = random.Random(seed)
    for _ in range(9):
        a, far = chance.uniform(0, 6.28), chance.uniform(0.3, 0.9) * wide
        out += oval(far * math.cos(a), far * math.sin(a), 2.6, 2.6, "#ffffff", 0.85)  # dew
    return out


def wrapped(seed, long, legs=3):
    """A spider's prey, wrapped in silk. Some of its legs stick out."""
    chance = random.Random(seed)
    out = shade(long * 1.3, long * 0.7)
    for i in range(legs):
        x, side = chance.uniform(-0.6, 0.6) * long, (-1, 1)[i % 2]
        out += limb([(x, side * long * 0.3), (x + 7, side * long * 0.66), (x + 15, side * long * 0.6)], 3, "#2a1f22")
    body = f"M{-long},0 Q{-long * 0.8:.0f},{-long * 0.5:.0f} 0,{-long * 0.46:.0f} Q{long * 0.84:.0f},{-long * 0.44:.0f} {long},2 Q{long * 0.8:.0f},{long * 0.48:.0f} 0,{long * 0.46:.0f} Q{-long * 0.84:.0f},{long * 0.44:.0f} {-long},0 Z"
    out += path(body, shaded("#ffffff", "#e4e0e8", "#a8a2b4"), "#5c5668", 2.4)
    for i in range(9):
        x = long * (-0.8 + 0.2 * i)
        high = long * 0.44 * math.sqrt(max(0.06, 1 - (x / long) ** 2))
        lean = chance.uniform(-9, 9)
        out += path(
            f"M{x - lean:.0f},{-high:.0f} Q{x + 6:.0f},0 {x + lean:.0f},{high:.0f}",
            stroke="#8f88a0",
            width=1.6,
            opacity=0.75,
        )
    return out + path(
        f"M{-long * 0.6:.0f},{-long * 0.2:.0f} Q0,{-long * 0.42:.0f} {long * 0.5:.0f},{-long * 0.24:.0f}",
        stroke="#fff",
        width=4,
        opacity=0.8,
    )


# --- Mantises --------------------------------------------------------------------------------------------------------


def stalks(seed, amount, long):
    """Dead grass that leans on the wall, its leaves curled."""
    chance, out = random.Random(seed), shade(long * 0.5, 15)
    for i in range(amount):
        x, lean, high = (i - amount / 2) * 11, chance.uniform(-0.3, 0.3) * long, long * chance.uniform(0.7, 1)
        line = f"M{x:.0f},2 Q{x + lean * 0.2:.0f},{-high * 0.6:.0f} {x + lean:.0f},{-high:.0f}"
        out += (
            path(line, stroke=STRAW[0], width=8)
            + path(line, stroke=STRAW[1], width=5)
            + path(line, stroke=STRAW[2], width=1.8)
        )
        for share, side in ((0.35, 1), (0.6, -1)):
            blade = path("M0,0 Q18,-20 44,-12 Q60,-4 54,12 Q44,-2 28,2 Q12,6 0,0", STRAW[1 + i % 2], STRAW[0], 2)
            out += place(
                f'<g transform="scale({side},1)">{blade}</g>',
                x + lean * share * share,
                -high * share,
                0.8 * long / 120,
                chance.uniform(-24, 10) * side,
            )
    return out


def egg_case(size):
    """A mantis's egg case: hardened foam on the stump of a stalk."""
    out = shade(44, 17) + path("M0,10 V-66", stroke=STRAW[0], width=10) + path("M0,9 V-65", stroke=STRAW[1], width=6)
    out += path(
        "M-24,-8 Q-32,-34 -17,-54 Q0,-68 18,-54 Q32,-34 25,-8 Q0,8 -24,-8",
        shaded("#f6e6bc", "#d8b980", "#9c7844"),
        "#4a3418",
        2.6,
    )
    for i in range(5):
        y, half = -12 - 9.5 * i, 24 - 2.2 * abs(i - 1.4)
        out += path(f"M{-half:.0f},{y:.0f} Q0,{y + 8:.0f} {half:.0f},{y:.0f}", stroke="#8a6838", width=2.2, opacity=0.8)
        out += path(
            f"M{3 - half:.0f},{y - 3:.0f} Q-6,{y + 3:.0f} 0,{y + 3:.0f}", stroke="#fff6d8", width=2.2, opacity=0.8
        )
    return place(out, 0, 0, size)


# --- Tiger beetles ---------------------------------------------------------------------------------------------------


def drift(seed, wide):
    """Sand that many feet have driven against the wall, in ripples."""
    tall, out, chance = 0.5, "", random.Random(seed)
    for share, colour, much in (
        (1.1, "#a8938a", 0.4),
        (0.96, "#b5a090", 0.7),
        (0.78, "#c2ad96", 0.8),
        (0.5, "#cdb99e", 0.7),
    ):
        out += place(
            path(ragged(wide * share, 23, 0.16, f"{seed}{share}", tall), colour, opacity=much),
            -(1 - share) * wide * 0.16,
            -(1 - share) * wide * 0.1,
        )
    for i in range(9):
        y = wide * tall * (-0.66 + 0.16 * i)
        half = wide * chance.uniform(0.5, 0.85) * math.sqrt(max(0.05, 1 - (y / wide / tall) ** 2))
        start, bend = -half + chance.uniform(-0.1, 0.2) * wide, chance.uniform(5, 11)
        line = f"M{start:.0f},{y:.0f} q{half * 0.45:.0f},{-bend:.0f} {half * 0.9:.0f},0 t{half * 0.8:.0f},{chance.uniform(-4, 4):.0f}"
        out += path(line, stroke="#8f7a70", width=2.2, opacity=0.5) + place(
            path(line, stroke="#ecdcc2", width=1.8, opacity=0.5), 0, -2.6
        )
    return out


def den(at_home):
    """The round shaft of a tiger beetle's larva. If it is `at_home`, it closes the hole with its head."""
    out = path(ragged(44, 15, 0.05, "den", 0.74), "#d8bd92", "#8a6c4a", 2) + place(
        path(ragged(35, 15, 0.04, "den2", 0.74), "#b4946c"), 1, 2
    )
    out += oval(1, 2, 27, 20, "#5a3c2c") + oval(2, 4, 23, 16, "#150a0a")
    if at_home:
        out += oval(2, 5, 19, 13.5, "#2a4a3c") + oval(-1, 2, 13, 8, "#4f8a64") + oval(-4, -1, 5, 2.6, "#c0f0c8", 0.85)
        out += path("M-8,14 Q-16,24 -4,25 M12,14 Q20,24 8,25", stroke="#2a0f0c", width=4.4)
        out += "".join(oval(x, 7, 3.4, 3.2, CREAM) + oval(x, 7.6, 1.6, 1.7, INK) for x in (-5, 9))
    return out


# --- Scorpions -------------------------------------------------------------------------------------------------------


def slab(seed, wide):
    """A flat stone with a dark gap below it, where a scorpion could hide."""
    shape = ragged(wide, 9, 0.12, seed, 0.58)
    out = place(path(shape, "#0d0608", opacity=0.6), 6, 13) + place(path(shape, "#4b4450", "#1c161e", 2.6), 0, 7)
    out += path(shape, "#8a8490", "#2c2630", 2.4) + place(
        path(ragged(wide * 0.8, 9, 0.12, seed, 0.56), "#a39daa"), -wide * 0.06, -wide * 0.04
    )
    out += place(
        path(ragged(wide * 0.42, 8, 0.16, f"{seed}l", 0.5), "#c0bac6", opacity=0.8), -wide * 0.26, -wide * 0.16
    )
    return out + path(
        f"M{wide * 0.1:.0f},{-wide * 0.5:.0f} l{wide * 0.12:.0f},{wide * 0.3:.0f} l{-wide * 0.1:.0f},{wide * 0.24:.0f}",
        stroke="#5c5664",
        width=2.2,
    )


def cast_skin():
    """The skin that a scorpion has shed: empty, thin as paper, split along the back."""
    edge, fill, light = "#7a5a34", "#e6cc98", "#fff6dc"
    out = shade(84, 40, 0.25)
    for i, (x, r) in enumerate(((-44, 12), (-30, 16), (-14, 19), (3, 20), (20, 18))):
        for side in (-1, 1):
            out += (
                limb([(x, side * r * 0.7), (x - 6 + 5 * i, side * 34), (x - 14 + 9 * i, side * 45)], 4.4, edge)
                + limb([(x, side * r * 0.7), (x - 6 + 5 * i, side * 34), (x - 14 + 9 * i, side * 45)], 2.2, fill)
                if i < 4
                else ""
            )
    for side in (-1, 1):
        out += limb([(30, 10 * side), (48, 28 * side), (66, 22 * side)], 8.6, edge) + limb(
            [(30, 10 * side), (48, 28 * side), (66, 22 * side)], 5, fill
        )
        claw = path("M0,0 Q4,-16 24,-12 L34,-6 L22,-4 L32,4 Q14,12 0,0", fill, edge, 2.2)
        out += place(claw if side < 0 else f'<g transform="scale(1,-1)">{claw}</g>', 64, 22 * side, 1, -8 * side)
    tail = [(-48, 0), (-66, -5), (-81, -18), (-87, -35), (-80, -51)]
    for x, y in tail:
        out += oval(x, y, 9.6, 8.6, edge) + oval(x, y, 7.6, 6.6, fill) + oval(x - 2, y - 2.4, 3, 2, light, 0.8)
    out += path("M-82,-56 Q-72,-70 -58,-62 Q-68,-60 -74,-50 Z", fill, edge, 2.2)
    for x, r in ((-44, 13), (-30, 17), (-14, 20), (3, 21), (20, 19)):
        out += (
            oval(x, 0, 11, r, edge) + oval(x, 0, 8.8, r - 2.2, fill) + oval(x - 1, -r * 0.4, 4.4, r * 0.3, light, 0.8)
        )
    return out + path("M-36,0 Q-10,-5 24,0 Q-8,5 -36,0", "#4a3420", "#2c1c10", 1.4)


# --- Rhinoceros beetles ----------------------------------------------------------------------------------------------


def rotten_wood(seed, long):
    """Soft and brown, gnawed hollow, with moss and small fungi on it."""
    half, out = long * 0.3, shade(long * 1.1, long * 0.45)
    body = f"M{-long},{-half:.0f} Q{-long * 0.3:.0f},{-half * 1.3:.0f} {long * 0.8:.0f},{-half:.0f} Q{long * 1.1:.0f},0 {long * 0.8:.0f},{half:.0f} Q0,{half * 1.24:.0f} {-long},{half:.0f} Q{-long * 0.86:.0f},{half * 0.3:.0f} {-long * 1.06:.0f},0 Z"
    out += path(body, "#5c3826", "#1d0f0a", 3)
    for i, colour in enumerate(("#7a4e34", "#94643f", "#a9784e")):
        y = half * (-0.1 - 0.26 * i)
        out += path(
            f"M{-long * 0.9:.0f},{y:.0f} Q0,{y - 7:.0f} {long * (0.8 - 0.14 * i):.0f},{y:.0f}",
            stroke=colour,
            width=half * (0.5 - 0.1 * i),
        )
    out += oval(long * 0.84, 0, half * 0.52, half * 0.9, "#2a160e") + oval(
        long * 0.84, 0, half * 0.42, half * 0.78, "#c09464"
    )
    out += oval(long * 0.86, 2, half * 0.26, half * 0.5, "#3a2014")
    for x, y, r in ((-0.5, 0.2, 9), (-0.1, -0.4, 6), (0.36, 0.34, 8)):
        out += oval(x * long, y * half, r * 1.2, r, "#1a0d08") + path(
            f"M{x * long - r:.0f},{y * half + r * 0.6:.0f} q{r:.0f},{r * 0.7:.0f} {2 * r:.0f},0",
            stroke="#c09464",
            width=2,
        )
    out += place(cushion(seed, long * 0.3, ("#2f4a2c", "#47683a", "#648848", "#8cab5c")), -long * 0.66, -half * 0.7)
    return out + each(
        [(mushroom(9, 9, "#e0a070"), long * 0.1, -half * 0.8), (mushroom(6, 6, "#f0bc8c"), long * 0.26, -half * 0.72)]
    )


def shavings(seed, wide):
    """Wood shavings that beetles have left."""
    chance = random.Random(seed)
    out = path(ragged(wide, 17, 0.14, seed, 0.55), "#b98a5a", opacity=0.5) + path(
        ragged(wide * 0.7, 13, 0.14, f"{seed}b", 0.55), "#cda070", opacity=0.6
    )
    for x, y in spiral(int(wide * 0.34), wide * 0.95, 0.55):
        curl = path("M-9,3 Q-8,-8 1,-8 Q9,-7 8,0 Q6,5 1,3 Q-2,0 1,-3", stroke="#6a4428", width=6.4) + path(
            "M-9,3 Q-8,-8 1,-8 Q9,-7 8,0 Q6,5 1,3 Q-2,0 1,-3",
            stroke=chance.choice(("#e8c08c", "#d8a870", "#f3d6a8")),
            width=3.8,
        )
        out += place(
            curl,
            x + chance.uniform(-7, 7),
            y + chance.uniform(-5, 5),
            chance.uniform(0.6, 1.15),
            chance.uniform(0, 360),
        )
    return out


# --- Bombardiers -----------------------------------------------------------------------------------------------------


def smouldering(wide, seed):
    """Cracks that branch, thin to their ends, with embers where they are deep."""
    chance, layers = random.Random(f"crack{seed}"), ["", "", ""]

    def run(x, y, turn, long, thick):
        for step in range(5):
            w = thick * (1 - step / 5.5)
            turn += chance.uniform(-0.5, 0.5)
            end = x + long / 5 * math.cos(turn), y + long / 5 * 0.62 * math.sin(turn)
            layers[0] += limb([(x, y), end], w + 2.6, "#12090c")
            if w > 2.4:
                layers[1] += limb([(x, y), end], w * 0.72, "#f0781c")
                layers[2] += limb([(x, y), end], w * 0.34, "#ffe48a")
            if step in (1, 2) and thick > 4:
                run(*end, turn + chance.choice((-0.9, 0.9)), long * 0.4, w * 0.6)
            x, y = end

    for i in range(5):
        run(0, 0, 2 * math.pi * (i + chance.uniform(-0.3, 0.3)) / 5, wide * chance.uniform(0.6, 0.95), 6)
    return "".join(layers)


def scorched(seed, wide):
    """Ground that bombardier beetles have burnt: black in the middle, with cracks that still smoulder."""
    out = ""
    for share, colour, much in (
        (1, "#5a4444", 0.35),
        (0.82, "#463234", 0.6),
        (0.6, "#33222a", 0.75),
        (0.32, "#22151c", 0.8),
    ):
        out += path(ragged(wide * share, 19, 0.13, f"{seed}{share}", 0.62), colour, opacity=much)
    return out + smouldering(wide, seed)


def sulphur(seed, size):
    return (
        shade(34 * size, 15 * size)
        + crystal(("#6a5208", "#e6c42a", "#fffbc0"), size, seed)
        + place(crystal(("#6a5208", "#f3d84a", "#fffbc0"), size * 0.5, seed + 1), 30 * size, 6)
    )


# --- The queen -------------------------------------------------------------------------------------------------------


def throne():
    """The queen's throne: layers of resin, 8 units wide and flat enough to walk on."""
    chance = random.Random("throne")
    out = oval(8, 16, 226, 146, shaded("#0d0608/0.6", "#0d0608/0.5", "#0d0608/0"))
    for share, fill, edge in (
        (1, "#4a200c", "#1d0c06"),
        (0.95, "#8a4614", "#5a260a"),
        (0.85, "#5c2a10", "#d9851f"),
        (0.66, "#48200e", "#8a4614"),
    ):
        out += place(path(ragged(190 * share, 27, 0.07, f"throne{share}", 0.62), fill, edge, 4), 0, -(1 - share) * 16)
    for i in range(27):  # resin that has run down between the layers, to different lengths
        a, start, end = (
            2 * math.pi * (i + chance.uniform(0.2, 0.8)) / 27,
            chance.uniform(112, 128),
            chance.uniform(146, 178),
        )
        x, y = math.cos(a), 0.62 * math.sin(a)
        for k, (colour, wide) in enumerate((("#2c1208", 11), ("#b8661a", 6.4), ("#ffc766", 1.8))):
            for step in range(5):
                t, next_ = step / 5, (step + 1) / 5
                far = [start + (end - start) * share for share in (t, next_)]
                out += limb([(x * r - k, y * r - 6 - k) for r in far], wide * (0.35 + 0.65 * next_), colour)
    out += place(path(ragged(88, 19, 0.08, "seat", 0.62), "#3a1a0e", "#a4581a", 3), 0, -6)
    out += place(path(ragged(62, 15, 0.1, "seat2", 0.6), "#4a2210"), -6, -10)
    for i in range(19):  # drops along its rim
        a = 2 * math.pi * (i + chance.uniform(-0.3, 0.3)) / 19
        r = chance.uniform(6, 16)
        x, y = 186 * math.cos(a), 186 * 0.62 * math.sin(a) + 4
        out += oval(x + 3, y + 5, r, r * 0.8, "#240e06", 0.5) + blob(
            x, y, r, r * 0.84, ("#4a200a", "#c9781f", "#ffe0a0"), 2
        )
    return out


def resin_spires():
    """Stalagmites of resin."""
    return each([(resin_spire(), -30, -6, 0.62, -7), (resin_spire(), 26, -4, 0.46, 10), (resin_spire(), 2, 4, 0.95)])


def resin_spire():
    shape = "M-34,8 Q-26,-40 -12,-84 Q-4,-128 4,-150 Q12,-110 18,-74 Q34,-30 36,8 Q0,22 -34,8"
    out = shade(54, 18, 0.5) + path(shape, shaded("#ffd68a", "#c9741c", "#5a260c", upright=True), "#2a1006", 3)
    out += path("M4,-140 Q12,-70 28,6 Q16,13 6,14 Q6,-50 4,-140", "#7a340c", opacity=0.55)
    return (
        out
        + path("M-2,-112 Q-12,-50 -22,-4", stroke="#fff2c0", width=5, opacity=0.85)
        + oval(-2, -34, 7, 4, "#5a260a", 0.8, 40)
    )


def strike():
    """The queen's blow: the ground breaks, and dust spreads to 4 units around her."""
    chance, puffs = random.Random("strike"), []
    for i in range(74):
        a, far = 2 * math.pi * i / 74, chance.uniform(166, 196)
        r = 6 + 15 * abs(math.sin(a * 2.5 + 1)) * chance.uniform(0.6, 1)
        puffs.append((far * math.cos(a), far * 0.94 * math.sin(a), r, chance.choice(("#d8b9a8", "#c9a898", "#e6cdb8"))))
    broken = plates(66, "strike", ("#ffe48a", "#ffb040", "#f0781c", "#a8481c"))
    return broken + cloud(sorted(puffs, key=lambda puff: puff[1]), 0.86) + sparks(196, 30, "queen", "#ffc46a")


# --- What each kind of inhabitant has --------------------------------------------------------------------------------

GREEN = (("#dfe8a8", "#8fa04e", "#4a5424"), ("#f0dca0", "#b8984a", "#5a4420"))
SHAPES = {  # name: shape, how far it reaches, pixels per map unit
    "eggs1": (eggs(26, 46, 1), 120, 110),
    "eggs2": (eggs(13, 30, 2), 90, 110),
    "eggs3": (eggs(52, 74, 3), 180, 100),
    "nursery": (nursery(), (160, 90), 110),
    "gnawed1": (place(gnawed(GREEN[0], 1), -36, 0), 90, 100),
    "gnawed2": (place(gnawed(GREEN[1], 2), -36, 0), 90, 100),
    "web1": (web(1, 96), (260, 210), 70),
    "web2": (web(2, 64), (190, 150), 80),
    "wrapped1": (wrapped(1, 40, 4), (100, 80), 100),
    "wrapped2": (wrapped(2, 24, 3), (80, 60), 110),
    "stalks1": (stalks(1, 6, 150), (230, 290), 80),
    "stalks2": (stalks(2, 4, 96), (160, 200), 90),
    "egg_case1": (egg_case(1), (90, 140), 100),
    "egg_case2": (egg_case(0.7), (70, 100), 110),
    "drift1": (drift(1, 130), (250, 150), 50),
    "drift2": (drift(2, 84), (170, 110), 60),
    "den1": (den(False), 90, 100),
    "den2": (den(True), 90, 110),
    "slab1": (slab(1, 76), (170, 130), 80),
    "slab2": (slab(2, 46), (110, 90), 90),
    "skin": (cast_skin(), (180, 130), 100),
    "wood1": (rotten_wood(1, 92), (200, 120), 80),
    "wood2": (rotten_wood(2, 58), (140, 90), 90),
    "shavings1": (shavings(1, 84), (180, 110), 80),
    "shavings2": (shavings(2, 46), (110, 80), 90),
    "scorched1": (scorched(1, 112), (230, 150), 60),
    "scorched2": (scorched(2, 66), (140, 90), 70),
    "sulphur1": (sulphur(3, 1), 130, 100),
    "sulphur2": (sulphur(8, 0.62), 90, 110),
    "throne": (throne(), (400, 280), 80),
    "spire": (resin_spires(), (160, 280), 80),
    "strike": (strike(), (400, 330), 60),
}


class Lodger(NamedTuple):
    large: tuple  # one in each group, against the wall
    small: tuple  # some beside the large one
    ground: tuple  # flat things below them, which may lie farther from the wall
    turns: bool = False  # small things may be turned in any direction
    chambers: int = 2
    free: tuple = ()  # the part of the wall that stays empty, from and to in degrees


LODGERS = {
    "brood": Lodger(
        ("dungeon/eggs1", "dungeon/nursery"),
        ("dungeon/eggs2", "nest/cocoon", "egg/worker2"),
        ("dungeon/gnawed1", "dungeon/gnawed2"),
    ),
    "webs": Lodger(
        ("dungeon/wrapped1",), ("dungeon/wrapped2", "nest/bone", "nest/pebbles"), ("dungeon/web1", "dungeon/web2"), True
    ),
    "stalks": Lodger(
        ("dungeon/stalks1", "dungeon/stalks2"), ("dungeon/egg_case1", "dungeon/egg_case2"), ("dungeon/gnawed2",)
    ),
    "sand": Lodger(
        ("dungeon/den2", "dungeon/den1"), ("dungeon/den1", "nest/pebbles"), ("dungeon/drift1", "dungeon/drift2")
    ),
    "stones": Lodger(("dungeon/slab1", "dungeon/skin"), ("dungeon/slab2", "nest/pebbles"), ("dungeon/slab2",)),
    "wood": Lodger(
        ("dungeon/wood1", "dungeon/wood2"),
        ("dungeon/wood2", "dungeon/shavings2"),
        ("dungeon/shavings1", "dungeon/shavings2"),
    ),
    "fire": Lodger(
        ("dungeon/sulphur1",), ("dungeon/sulphur2", "nest/pebbles"), ("dungeon/scorched1", "dungeon/scorched2")
    ),
    "throne": Lodger(
        ("dungeon/eggs3", "dungeon/eggs1"),
        ("nest/glowcap1", "dungeon/eggs2", "nest/glowcap2"),
        ("dungeon/gnawed1",),
        chambers=1,
        free=(184, 356),
    ),
}
GROUPS = (34, 62, 118, 146, 176, 206, 238, 302, 334, 4)  # degrees around the hall; both doors stay free


def beside_wall(turn, inwards):
    """The place `inwards` from the wall in the direction `turn`. The upper wall shows its face, so there it is farther
    from the wall's edge."""
    a = math.radians(turn)
    high = HALF[1] - inwards - (2.1 if math.sin(a) > 0 else 0.2) * abs(math.sin(a))
    return MIDDLE[0] + (HALF[0] - inwards) * math.cos(a), -MIDDLE[1] + high * math.sin(a)


def arrange(name, lodger, number):
    things, ground = Plan(f"dungeon-{name}{number}"), Plan(f"dungeon-{name}{number}-ground")
    chance = random.Random(f"{name}{number}")
    shift = chance.uniform(-7, 7) + 9 * (number - 1)
    for i, turn in enumerate(GROUPS):
        turn += shift * (1 if abs(math.cos(math.radians(turn))) > 0.6 else 0.3)
        if (i + number) % 4 == 3 or (lodger.free and lodger.free[0] < turn < lodger.free[1]):
            continue  # every fourth group is left out
        large = lodger.large[(i + number) % len(lodger.large)]
        things.put(large, *beside_wall(turn, 0.95), chance.uniform(0.9, 1.1), chance.uniform(-8, 8))
        for k in range(chance.randint(1, 3)):
            x, y = beside_wall(turn + (-1) ** k * chance.uniform(9, 14), chance.uniform(0.6, 1.5))
            tilt = chance.uniform(0, 360) if lodger.turns else chance.uniform(-14, 14)
            things.put(lodger.small[(i + k) % len(lodger.small)], x, y, chance.uniform(0.8, 1.05), tilt)
        spread = lodger.ground[(i + number) % len(lodger.ground)]
        x, y = beside_wall(turn + chance.uniform(-8, 8), chance.uniform(1.6, 2.6))
        ground.put(spread, x, y, chance.uniform(0.85, 1.15), chance.uniform(-30, 30))
    things.close()
    ground.close()


for name, (shape, reach, sharp) in SHAPES.items():
    thing(name, shape, reach, sharp)
for name, lodger in LODGERS.items():
    for number in range(1, lodger.chambers + 1):
        arrange(name, lodger, number)
