"""What grows in the garden: each flower and plant in full bloom on its plot, as an icon, and as a seed. PLANTS lists
them by the names of the game's garden kinds.

Each has a function that draws its blossom 130 across, true to nature: players must recognise it by outline and colours
alone."""
from garden import sprout
from pictures import on_map, on_screen
from plants import *

# --- Petals, pointing up ----------------------------------------------------------------------------------------------


def petal(long, wide, tip="round"):
    """`tip`: round, pointed, toothed or heart."""
    foot = f"M-{wide * .16:.1f},-4 C-{wide:.1f},-{long * .3:.1f}"
    if tip == "pointed":
        return f"M0,-3 Q-{wide * 1.05:.1f},-{long * .5:.1f} 0,-{long} Q{wide * 1.05:.1f},-{long * .5:.1f} 0,-3"
    if tip == "toothed":
        a, b, c = wide * 0.82, wide * 0.42, long * 0.9
        teeth = f"L-{b:.1f},-{long} L-{b * .6:.1f},-{c:.1f} L0,-{long * 1.02:.1f} L{b * .6:.1f},-{c:.1f} L{b:.1f},-{long}"
        return f"{foot} -{a:.1f},-{c * .8:.1f} -{a:.1f},-{c:.1f} {teeth} L{a:.1f},-{c:.1f} C{a:.1f},-{c * .8:.1f} {wide},-{long * .3:.1f} {wide * .16:.1f},-4 Z"
    if tip == "heart":
        return (
            f"M0,-2 C-{wide * .5:.1f},-{long * .2:.1f} -{wide * 1.3:.1f},-{long * .6:.1f} -{wide * .82:.1f},-{long * .95:.1f} "
            f"Q-{wide * .36:.1f},-{long * 1.1:.1f} 0,-{long * .8:.1f} Q{wide * .36:.1f},-{long * 1.1:.1f} {wide * .82:.1f},-{long * .95:.1f} "
            f"C{wide * 1.3:.1f},-{long * .6:.1f} {wide * .5:.1f},-{long * .2:.1f} 0,-2 Z"
        )
    return f"{foot} -{wide:.1f},-{long} 0,-{long} C{wide:.1f},-{long} {wide:.1f},-{long * .3:.1f} {wide * .16:.1f},-4 Z"


def wheel(amount, shape, colours, start=0.0, vein=""):
    edge, dark, light = colours
    return petals(amount, shape, dark, light, edge, start, vein)


def heart(size, colours, grains=18):
    """The middle of a flower, made up of many tiny ones."""
    edge, fill, light = colours
    disc = oval(size * 0.1, size * 0.22, size * 1.08, size, INK, 0.3) + oval(0, 0, size, size * 0.95, edge)
    disc += oval(0, -size * 0.04, size * 0.88, size * 0.83, fill)
    return disc + "".join(
        oval(x, y, size * 0.11, size * 0.1, edge if i % 2 else light) for i, (x, y) in enumerate(spiral(grains, size * 0.76, 0.93))
    )


def stalk(way, width=5.0, colours=("#24502a", "#6fae4c")):
    return path(way, stroke=colours[0], width=width + 3.4) + path(way, stroke=colours[1], width=width)


def stamens(amount, long, thread, tip, size=3.0, start=0.0):
    one = path(f"M0,-3 V-{long}", stroke=thread, width=2) + oval(0, -long, size, size * 1.2, tip)
    return each([(one, 0, 0, 1, start + 360 / amount * i) for i in range(amount)])


# --- The flowers ------------------------------------------------------------------------------------------------------


def marigold_of_gardens():
    """Ruffled, each petal red with a golden rim."""
    flower = ""
    for ring_, (amount, long) in enumerate(((11, 61), (10, 48), (8, 35), (6, 22))):
        start = ring_ * 17
        flower += wheel(amount, petal(long, long * 0.36, "toothed"), ("#8f2c08", "#f0941c", "#ffd04a"), start)
        flower += wheel(amount, petal(long * 0.9, long * 0.27), ("#7d1e08", "#b8340c", "#e8641c"), start)
    return flower + heart(9, ("#b8500e", "#ffb01c", "#ffe97a"), 9)


def hollyhock():
    """Nearly black, with a bright yellow middle."""
    colours = ("#0e0510", "#2c1230", "#64335e")
    veins = "M0,-14 V-50 M-5,-16 L-15,-46 M5,-16 L15,-46"
    flower = wheel(5, petal(62, 36), colours, 0) + wheel(5, petal(52, 30), ("#150818", "#3a1a3c", "#7d4474"), 36, veins)
    return flower + wheel(5, petal(20, 7, "pointed"), ("#7a9a2c", "#b8d44a", "#e6f07a"), 0) + heart(9, ("#b8861c", "#ffe27a", "#fffbe0"), 8)


def zinnia():
    """Green petals in many rings, a red heart with a wreath of stars."""
    flower = ""
    for ring_, (amount, long) in enumerate(((15, 62), (14, 51), (12, 39), (10, 28))):
        tone = ("#3a6a10", mix("#86bc1c", "#b8e040", ring_ / 3), mix("#c8ee50", "#f0ff9a", ring_ / 3))
        flower += wheel(amount, petal(long, 10.5), tone, ring_ * 13)
    star = wheel(5, petal(7, 3, "pointed"), ("#b8860c", "#ffd02c", "#fff08a"))
    return flower + oval(0, 0, 15, 14, "#8f1e2c") + oval(0, -1, 12, 11, "#d8405a") + each([(star, *spot, 0.8) for spot in ring(14, 8, 0, "z")])


def columbine():
    """Blue stars around white cups."""
    flower = wheel(5, petal(64, 25, "pointed"), ("#1f3f94", "#3f6ed8", "#86b0ff"), 0, "M0,-14 V-54")
    flower += wheel(5, petal(41, 20), ("#7088b8", "#dfe8fa", "#ffffff"), 36, "M0,-10 V-28")
    return flower + stamens(12, 17, "#c8a01c", "#ffd83a", 3.2) + oval(0, 0, 6, 6, "#fff08a")


def spike(floret, rows, long, first=1.0, last=0.45, aside=15.0):
    """Florets up a stalk, the youngest at its top; it stands on the origin."""
    shape = ""
    for i in range(rows):
        share = i / (rows - 1)
        size, y = first + (last - first) * share, -long * (0.16 + 0.84 * share)
        shape += each([(floret, -aside * size, y, size, -52 + 34 * share), (floret, aside * size, y, size, 52 - 34 * share)])
        shape += place(floret, 0, y - 5 * size, size * 0.92)
    return shape


def sage():
    """Red spikes like flames."""
    floret = path("M-5,5 C-8,-8 -9,-20 -3,-25 Q0,-20 3,-25 C9,-20 8,-8 5,5 Z", "#e01e26", "#7d0a14", 2.4)
    floret += path("M-3,-3 Q-5,-14 -2,-19", stroke="#ff8a74", width=3.2)
    one = stalk("M0,20 V-76", 4, ("#4a0a14", "#a8202c")) + spike(floret, 6, 84)
    return each([(one, -28, 46, 0.8, -17), (one, 29, 46, 0.8, 17), (one, 0, 52, 1.06)])


def coneflower():
    """Petals that hang from a spiny cone."""
    flower = wheel(14, petal(64, 9.5), ("#7a2268", "#c04aa8", "#f294dc"), 0, "M-2,-26 V-56 M3,-26 V-54")
    cone = oval(3, 6, 27, 26, "#3a1210", 0.4) + oval(0, 0, 26, 25, "#6b2410") + oval(-1, -2, 23, 22, "#b8481c")
    for i, (x, y) in enumerate(spiral(34, 22, 0.96)):
        cone += path(f"M{x:.1f},{y:.1f} l{x * .17:.1f},{y * .17 - 2:.1f}", stroke="#ffb03a" if i % 3 else "#ffe08a", width=3)
    return flower + cone


def snakeroot():
    """Clouds of white threads."""
    tuft = oval(2, 5, 16, 14, "#2c4a34", 0.35) + wheel(15, petal(18, 3.2, "pointed"), ("#9ab0a4", "#eef4ee", "#ffffff"))
    tuft += wheel(11, petal(12, 3, "pointed"), ("#c2d2c4", "#ffffff", "#ffffff"), 9) + oval(0, 0, 3.4, 3.2, "#e2eebc")
    shape = "".join(stalk(f"M0,54 Q{x * .3:.0f},{y * .3 + 20:.0f} {x:.0f},{y:.0f}", 3) for x, y in spiral(13, 46, 0.86))
    return shape + each([(tuft, x, y - 6, 0.98) for x, y in list(spiral(13, 47, 0.86))[::-1]])


def tickseed():
    """Toothed yellow petals around a dark red ring."""
    flower = wheel(8, petal(63, 25, "toothed"), ("#a86a08", "#ffc81c", "#fff07a"), 0, "M0,-30 V-52 M-8,-30 L-11,-50 M8,-30 L11,-50")
    flower += wheel(8, petal(30, 14, "toothed"), ("#5a1008", "#8f1e10", "#b8381c"), 0)
    return flower + heart(12, ("#7a3a08", "#f2a01c", "#ffe27a"), 14)


def lunaria():
    """Silvery pods like coins, with the seeds showing through."""
    coin = oval(2, 4, 22, 25, "#2b3a34", 0.28) + oval(0, 0, 22, 25, "#7d7f92") + oval(0, 0, 19.8, 22.8, "#dcdcea")
    coin += oval(-2, -3, 16.4, 18.6, "#f4f4fb") + path("M-15,-7 Q-9,-18 4,-19", stroke="#ffffff", width=4.6)
    coin += path("M0,24 V34 M0,-25 l0,-8", stroke="#7d7f92", width=3) + path("M0,21 V-20", stroke="#b8b8cc", width=1.6)
    coin += "".join(oval(x, y, 4.6, 3.4, "#b0a4b8", 0.9, 30) + oval(x - 1, y - 1, 2, 1.3, "#e6dcec") for x, y in ((8, -9), (-8, 2), (9, 5), (-5, 13)))
    twigs = "M0,62 Q-4,20 0,-34 M0,34 Q-26,22 -38,0 M0,28 Q26,16 38,-8 M0,0 Q-16,-18 -24,-36 M0,-4 Q18,-20 28,-42"
    spots = ((-40, 12, 0.9, -24), (40, 6, 0.9, 24), (0, 34, 0.86, 6), (-24, -34, 0.88, -14), (27, -40, 0.8, 16), (0, -4, 0.96, -4))
    return stalk(twigs, 3, ("#4a4030", "#a8987a")) + each([(coin, x, y, size, turn) for x, y, size, turn in spots])


def goldenrod():
    """Plumes of gold dust that bow to all sides."""
    chance, shape = random.Random("goldenrod"), ""
    for turn, long in ((-74, 64), (74, 64), (-40, 88), (40, 88), (0, 102)):
        bow, dust = turn * 0.4, []
        for i in range(64):
            t = 0.22 + 0.78 * i / 63
            wide = 15 * (1.06 - t) ** 0.7 + 1.5
            dust.append((bow * t * t + chance.uniform(-1, 1) * wide, -long * t + chance.uniform(-3, 3), chance.uniform(2.2, 4.4)))
        plume = stalk(f"M0,0 Q0,-{long * .6:.0f} {bow:.0f},-{long}", 2.6)
        plume += "".join(oval(x + 0.6, y + 1.2, r + 1.9, r + 1.7, "#8f6a0c") for x, y, r in dust)
        plume += "".join(oval(x, y, r, r * 0.92, chance.choice(("#ffc81c", "#ffdc3a", "#fff07a"))) for x, y, r in dust)
        shape += place(plume, 0, 52, 1, turn * 0.72)
    return shape


def bluebells():
    """Bells that hang from a bent stalk."""
    bell = path("M-6,0 C-13,8 -12,22 -17,29 Q-11,33 -8,27 Q-3,36 0,28 Q3,36 8,27 Q11,33 17,29 C12,22 13,8 6,0 Q0,-5 -6,0", "#4a62e0", "#1c2c80", 2.6)
    bell += path("M-5,5 Q-8,14 -8,22", stroke="#a8b8ff", width=4) + path("M3,4 V24", stroke="#2f42ac", width=2, opacity=0.6)
    way = "M-26,66 C-34,10 -22,-50 18,-52 Q44,-50 52,-26"
    shape = stalk(way, 4.6)
    spots = ((-30, 14, 0.8, 34), (-26, -14, 0.94, 26), (-12, -38, 1.02, 14), (12, -50, 1.06, 2), (34, -44, 0.98, -10), (52, -26, 0.84, -20))
    for x, y, size, turn in spots:
        shape += place(path("M0,-6 V2", stroke="#2c5a3a", width=3) + bell, x, y, size, turn)
    return shape


def myrrh():
    """Thorns, and tears of resin that shine."""
    wood = "M-52,52 Q-20,10 6,-6 T54,-54 M-14,14 Q-34,-12 -36,-46 M10,-8 Q34,14 56,18"
    shape = path(wood, stroke="#33200f", width=13) + path(wood, stroke="#9a6f48", width=8) + path(wood, stroke="#d8b088", width=2.4)
    thorns = "M-32,30 l-16,-4 M-4,0 l-6,-18 M28,-24 l-3,-18 M-34,-22 l-16,-2 M36,12 l6,-16 M44,-40 l16,4"
    shape += path(thorns, stroke="#33200f", width=5) + path(thorns, stroke="#e6cfa8", width=2)
    three = each([(leaf("#b0d87a", "#6f9c4a", "#33582c", 1.6), 0, 0, 0.27, turn) for turn in (-140, -90, -40)])
    shape += each([(three, -36, -48, 1.1, -10), (three, 56, -54, 1.1, 20), (three, 58, 18, 1, 90), (three, -8, -22, 0.8, -20)])
    tear = path("M0,-17 C7,-6 12,2 12,9 A12,12 0 0 1 -12,9 C-12,2 -7,-6 0,-17", "#e8821c", "#7a3208", 2.6)
    tear += path("M4,16 Q9,13 8,6", stroke="#ffd27a", width=3.4) + oval(-4.4, 4, 3.2, 5.4, "#fff2c0")
    return shape + each([(tear, -24, 36, 1.2), (tear, 6, 12, 1.3), (tear, 34, -16, 1.05), (tear, -33, -6, 0.9), (tear, 42, 34, 0.95)])


def oak():
    """Leaves with round lobes, and acorns."""
    half = [(0, 4), (13, -4), (17, -16), (11, -25), (22, -32), (25, -45), (14, -52), (22, -62), (17, -75), (6, -78), (0, -86)]
    outline = smooth(half + [(-x, y) for x, y in half[-2:0:-1]])
    one = path(outline, "#6aa238", "#2c5216", 3) + path("M0,0 V-74 M0,-18 l12,-9 M0,-18 l-12,-9 M0,-40 l15,-10 M0,-40 l-15,-10 M0,-58 l11,-9 M0,-58 l-11,-9", stroke="#c6e08a", width=2.2)
    acorn = path("M-12,0 Q-13,24 0,31 Q13,24 12,0 Z", "#d8964a", "#5a3010", 2.6) + path("M-5,5 Q-6,16 -1,23", stroke="#ffdca0", width=4)
    acorn += path("M-16,2 Q-16,-15 0,-16 Q16,-15 16,2 Q0,8 -16,2", "#8a5a2c", "#43260c", 2.6) + path("M0,-16 V-23", stroke="#43260c", width=5)
    acorn += path("M-9,-4 l4,-4 M-1,-2 l4,-4 M7,-5 l3,-3", stroke="#d0a06a", width=2.6)
    return each([(one, 0, 12, 0.88, -88), (one, 0, 12, 0.88, 88), (one, 0, 8, 0.86, -36), (one, 0, 8, 0.86, 36), (acorn, -17, 22, 1.02, 20), (acorn, 18, 24, 1.02, -18)])


def batflower():
    """Wings, and whiskers down to the ground."""
    whiskers = "".join(path(f"M{x * .3:.0f},12 C{x * .7:.0f},30 {x:.0f},26 {x * 1.25:.0f},62", stroke=c, width=w) for c, w in (("#1a0c20", 4), ("#a884b8", 1.5)) for x in (-44, -30, -17, -6, 6, 17, 30, 44))
    wing = path("M0,6 C-16,-34 -44,-58 -50,-56 Q-50,-44 -64,-38 Q-58,-26 -66,-14 Q-52,-12 -52,2 Q-26,12 0,6", "#3c2048", "#12061a", 3.2)
    wing += path("M-6,0 Q-30,-34 -48,-50 M-6,2 Q-36,-20 -60,-34 M-6,4 Q-36,-6 -60,-12", stroke="#8a62a0", width=2.2)
    buds = each([(oval(0, 0, 8.5, 10, "#160820") + oval(-0.6, -1, 6.6, 8, "#5a3268") + oval(-2.4, -4, 2.2, 2.8, "#c8a0dc"), x, y) for x, y in ((-15, 6), (15, 6), (-8, -6), (8, -6), (0, 12), (0, 0))])
    return whiskers + wing + f'<g transform="scale(-1,1)">{wing}</g>' + buds


def rainflower():
    """A white star that opens after rain, with the rain still on it."""
    flower = wheel(3, petal(62, 21, "pointed"), ("#7a94b4", "#d8e6f6", "#ffffff"), 0, "M0,-12 V-50")
    flower += wheel(3, petal(60, 21, "pointed"), ("#7a94b4", "#e6f0fa", "#ffffff"), 60, "M0,-12 V-50")
    flower += oval(0, 0, 11, 10, "#b8d84a") + stamens(6, 21, "#f2e2a0", "#ffa81c", 4.2, 30)
    drop_ = oval(1, 2, 6.4, 6.4, "#28527a", 0.4) + oval(0, 0, 6, 6, "#6abcf0") + oval(-1.8, -2, 2, 1.8, "#fff")
    return flower + each([(drop_, 5, -44, 1), (drop_, -36, 18, 1.2), (drop_, 34, 26, 0.9), (drop_, 36, -14, 0.8)])


def waterlily():
    return place(pad(60, 62), 3, 6) + place(lily(), 0, -2, 0.84)


def sunflower():
    flower = wheel(18, petal(65, 11, "pointed"), ("#a85a08", "#f2a40c", "#ffd02c"), 10) + wheel(17, petal(58, 10.5, "pointed"), ("#b8700c", "#ffbe14", "#ffe862"), 0, "M0,-34 V-50")
    disc = oval(2, 5, 31, 30, "#5a2c08", 0.5) + oval(0, 0, 30, 29, "#33180a") + oval(0, -1, 27, 26, "#5c3014")
    for i, (x, y) in enumerate(spiral(70, 26, 0.96)):
        disc += oval(x, y, 1.9, 1.8, ("#2b1408", "#8a5424")[i % 2] if i < 44 else ("#d8861c", "#ffc03a")[i % 2])
    return flower + disc


def nestorchid():
    """Brown all over: it has no leaf of its own."""
    floret = path("M-4,4 C-14,-2 -15,-14 -8,-19 Q0,-25 8,-19 C15,-14 14,-2 4,4 L9,15 Q3,15 0,8 Q-3,15 -9,15 Z", "#c8924a", "#573414", 2.4)
    floret += path("M-6,-12 Q0,-18 6,-12", stroke="#ffe0a0", width=3.4) + oval(0, -3, 3, 3.8, "#7d4a1c")
    roots = "".join(path(f"M0,0 Q{x * .6:.0f},{y - 8} {x},{y}", stroke=c, width=w) for c, w in (("#4a2c12", 7), ("#c89a62", 3.6)) for x, y in ((-34, 8), (-22, 16), (-8, 19), (8, 19), (22, 16), (34, 8)))
    one = roots + stalk("M0,4 V-96", 7, ("#573414", "#b88a4c")) + spike(floret, 6, 100, 0.98, 0.5, 17)
    return place(one, 0, 45, 1.02)


def guarana():
    """Fruits that look like eyes."""
    eye = oval(2, 5, 20, 20, INK, 0.3) + oval(0, 0, 20, 19.4, "#7a0c0a") + oval(0, 0, 17.6, 17, "#e8301c") + path("M-12,-7 Q-7,-14 1,-14", stroke="#ffb08a", width=3.4)
    eye += oval(0, 3, 11.4, 10.6, "#7a0c0a") + oval(0, 3, 10, 9.4, "#ffffff") + oval(0.6, 4, 6, 6, "#1a0d08") + oval(-1.6, 1.6, 2, 2, "#fff")
    leaves = each([(leaf("#8fcf5a", "#3f8f3a", LEAF_EDGE, 1.8), 0, 0, 0.84, turn) for turn in (-158, -112, -66, -22, 25, 155)])
    spots = ((-24, -30, 0.86), (22, -32, 0.92), (-40, 4, 0.92), (40, 2, 0.88), (0, -8, 1.08), (-20, 30, 0.98), (23, 31, 1.02), (2, 52, 0.74))
    return leaves + each([(eye, x, y, size) for x, y, size in spots])


def eucalyptus():
    """Round leaves like silver, and blossoms that are nothing but threads."""
    twig = "M-40,58 Q-8,16 0,-10 T26,-62"
    shape = stalk(twig, 4, ("#5a3a30", "#b0826a"))
    coin = oval(0, -18, 17, 18, "#33625e") + oval(0, -18, 14.6, 15.6, "#8fc4b8") + oval(-4, -23, 7, 6.4, "#d4f0e6") + path("M0,0 V-30", stroke="#33625e", width=1.8)
    for x, y, turn, size in ((-30, 42, -78, 1.1), (-30, 42, 100, 1.1), (-12, 16, -64, 1.1), (-12, 16, 112, 1.1), (3, -22, -72, 1), (8, -28, 104, 1), (20, -50, -50, 0.86), (22, -54, 72, 0.86), (27, -62, 14, 0.7)):
        shape += place(coin, x, y, size, turn)
    puff = oval(2, 4, 21, 20, "#4a0c24", 0.4) + stamens(22, 25, "#e0305a", "#ffd84a", 2.3) + stamens(16, 17, "#ff6a8a", "#fff0a0", 2, 8) + oval(0, 0, 7, 7, "#b8d88a") + oval(-1, -1, 4, 4, "#e6f4c0")
    return shape + each([(puff, -26, -26, 1.12), (puff, 32, 14, 1.18)])


def haresear():
    """Pointed green ears around gold dust."""
    one = wheel(6, petal(33, 15, "pointed"), ("#5f7a0c", "#a8c41c", "#e4f25a"), 0, "M0,-8 V-26")
    for x, y in spiral(9, 10.5):
        one += oval(x, y + 0.8, 3.8, 3.6, "#8f6a08") + oval(x, y, 3.1, 2.9, "#ffd414")
    shape = "".join(stalk(f"M0,60 Q0,20 {x},{y}", 3.4) for x, y in ((-30, -8), (31, -6), (0, -34), (2, 24)))
    return shape + each([(one, 0, -33, 0.94, 10), (one, -31, -2, 0.98, 30), (one, 32, 0, 0.96, 0), (one, 1, 32, 1, 20)])


def fuchsia():
    """Blossoms that hang like dancers in purple skirts."""
    threads = "".join(path(f"M0,10 L{x},{y}", stroke="#ff5aa0", width=2.2) + oval(x, y, 2.8, 3.4, "#fff0c0") for x, y in ((-9, 46), (-3, 52), (4, 58), (10, 46)))
    one = threads + path("M-17,4 Q-24,24 -15,33 Q-7,27 -2,34 Q5,27 13,33 Q24,24 17,4 Z", "#6a2cb8", "#2c0f5a", 2.6) + path("M-9,8 Q-13,20 -10,27 M3,8 Q4,18 3,27", stroke="#b084f0", width=3.2)
    sepal = "M0,0 C-20,2 -36,-6 -46,-24 C-28,-24 -10,-22 0,-12 Z"
    for turn, flip in ((0, 1), (0, -1), (-34, 1), (34, -1)):
        one += f'<g transform="rotate({turn}) scale({flip},1)">{path(sepal, "#ee2a80", "#780a3c", 2.6)}{path("M-8,-8 Q-22,-10 -34,-18", stroke="#ff9cc8", width=3)}</g>'
    one += path("M-7,2 Q-9,-18 0,-24 Q9,-18 7,2 Z", "#d81e6a", "#780a3c", 2.6) + path("M0,-24 V-38", stroke="#4f8a3c", width=3.6)
    return stalk("M-56,-46 Q-6,-70 56,-40", 4) + each([(one, -25, -22, 0.9, 8), (one, 30, -4, 0.96, -6)])


def firelily():
    """Petals like flames, with dark freckles."""
    tongue = "M0,-2 C-22,-16 -20,-44 0,-66 C20,-44 22,-16 0,-2"
    flower = ""
    for start in (0, 60):
        flower += wheel(3, tongue, ("#7d1204", "#e0300c", "#ff6a1c"), start) + wheel(3, petal(47, 11, "pointed"), ("#f08a1c", "#ff9c1c", "#ffd84a"), start)
    spots = ((-5, -20), (5, -23), (0, -30), (-6, -34), (7, -35))
    freckles = "".join(oval(x, y, 1.9, 2.4, "#5a0f04") for x, y in spots)
    flower += each([(freckles, 0, 0, 1, 60 * i) for i in range(6)])
    return flower + stamens(6, 28, "#ffd87a", "#5a1a08", 4.4, 30) + oval(0, 0, 6, 6, "#c8e05a")


def lucky_clover():
    """A single large one, so that its four leaves show at a glance."""
    fill = ("#17502a", "#3c9c48", "#86d86a")
    shape = stalk("M0,0 Q14,36 8,66", 5) + wheel(4, petal(60, 30, "heart"), fill, 45)
    chevron = path("M-24,-34 Q0,-12 24,-34", stroke="#e2ffc0", width=7, opacity=0.75) + path("M0,-6 V-42", stroke="#17502a", width=2, opacity=0.6)
    return shape + each([(chevron, 0, 0, 1, 45 + 90 * i) for i in range(4)])


# --- The plants that defend the nest ----------------------------------------------------------------------------------


def sorrel():
    """Three hearts and a white cup with pink veins."""
    leaves = wheel(3, petal(62, 34, "heart"), ("#2f6a14", "#74bc2c", "#c0f062"), 0, "M0,-8 V-46")
    cup = oval(3, 5, 25, 24, "#173c14", 0.35)
    cup += wheel(5, petal(30, 14), ("#a85a8a", "#f6e2ee", "#ffffff"), 36, "M0,-6 V-24 M-4,-8 L-7,-22 M4,-8 L7,-22")
    return leaves + cup + oval(0, 0, 6, 6, "#ffd02c") + oval(0, 0, 2.6, 2.6, "#fff6c0")


def bittercress():
    """Pods like quills, ready to burst, and small white crosses."""
    pods = ""
    for turn in (-72, -48, -26, -8, 12, 32, 54, 76):
        pods += place(path("M0,-8 L0,-64", stroke="#43240c", width=8.4) + path("M0,-8 L0,-63", stroke="#b0502c", width=5) + path("M-1,-18 V-56", stroke="#ffb07a", width=1.6), 0, 16, 1, turn)
    cross = oval(1, 3, 14, 13, INK, 0.25) + wheel(4, petal(16, 8.4), ("#7a948a", "#e6f0ea", "#ffffff"), 0) + oval(0, 0, 3.6, 3.6, "#c8dc3a")
    leaflet = oval(0, 0, 9.5, 8.5, "#24502a") + oval(-0.6, -1, 7.6, 6.6, "#5fa83f") + oval(-2.5, -3, 3, 2.2, "#b0e07a")
    frond = stalk("M0,0 V46", 2.4) + each([(leaflet, side * 10, y, size) for y, size in ((14, 0.7), (28, 0.9)) for side in (-1, 1)] + [(leaflet, 0, 44, 1.2)])
    return pods + each([(frond, 0, 10, 1.06, turn) for turn in (-96, -52, -16, 20, 56, 98)]) + each([(cross, x, y, size) for x, y, size in ((-19, 6, 1), (19, 8, 1), (0, -12, 1.1), (0, 22, 1.1))])


def firecracker():
    """Fans of orange around a green fuse."""
    fan = path("M-3,-4 L-6,-24 C-30,-26 -36,-44 -22,-52 Q-16,-62 -8,-56 Q0,-66 8,-56 Q16,-62 22,-52 C36,-44 30,-26 6,-24 L3,-4 Z", "#ff7a2c", "#9a2c08", 2.8)
    fan += path("M0,-22 V-44 M-7,-26 L-16,-42 M7,-26 L16,-42", stroke="#ffd08a", width=3.4) + oval(0, -23, 5, 4, "#ffe86a")
    shape = each([(fan, 0, 0, 1, turn) for turn in (0, 120, 240)]) + each([(fan, 0, 0, 0.8, turn) for turn in (60, 180, 300)])
    bud = path("M0,-16 Q-9,-6 0,3 Q9,-6 0,-16", "#8fc84a", "#2f5a1c", 2)
    return shape + each([(bud, 0, 0, 1.15, turn) for turn in range(0, 360, 60)]) + oval(0, 0, 5, 5, "#e6f4a0")


def jewelweed():
    """Golden slippers with a curled heel, on a thread."""
    one = path("M22,-2 Q44,-8 42,8 Q38,16 31,9", stroke="#8f3a08", width=7.4) + path("M22,-2 Q44,-8 42,8 Q38,16 31,9", stroke="#ff9c1c", width=3.4)
    one += path("M26,0 C20,-19 -6,-24 -21,-16 C-29,-11 -29,11 -21,17 C-6,24 20,18 26,0", "#ff9c14", "#8f3a08", 2.8)
    one += path("M-20,-14 C-40,-26 -48,-6 -38,2 C-50,10 -40,30 -20,15 Q-13,0 -20,-14", "#ffc02c", "#8f3a08", 2.8) + oval(-19, 1, 5.4, 11, "#a82a08")
    one += "".join(oval(x, y, 2.5, 2.1, "#c8281c") for x, y in ((-31, -7), (-34, 11), (-7, 9), (2, 4), (-6, -1), (10, 6))) + path("M-8,-14 Q6,-15 14,-8", stroke="#fff0a0", width=4)
    threads = stalk("M0,-64 Q-22,-52 -18,-38 M0,-64 Q30,-40 24,0 M0,-64 Q-20,-10 -10,34", 2.8)
    return threads + each([(one, -8, -28, 0.84, -8), (one, 16, 8, 0.88, 8), (one, -10, 43, 0.84, -6)])


# --- Their seeds ------------------------------------------------------------------------------------------------------

GRAINS = {  # outline, and the marks on it
    "round": ("M0,-10 A10,10 0 1 1 -0.1,-10 Z", "M-5,-3 Q-3,-7 1,-7"),
    "flat": ("M0,-8 C15,-9 15,9 0,8 C-15,9 -15,-9 0,-8", "M-8,0 Q0,-7 8,0"),
    "long": ("M0,-17 C8,-8 8,8 0,17 C-8,8 -8,-8 0,-17", "M-2,-10 V6"),
    "drop": ("M0,-14 C6,-6 10,0 10,5 A10,9 0 0 1 -10,5 C-10,0 -6,-6 0,-14", "M-5,4 Q-5,-1 -1,-6"),
    "striped": ("M0,-17 C9,-6 11,4 7,12 Q0,17 -7,12 C-11,4 -9,-6 0,-17", "M0,-12 V12 M-5,-2 V9 M5,-2 V9"),
    "needle": ("M-5,16 L-3,-8 L3,-8 L5,16 Q0,20 -5,16 Z", "M0,-10 L-7,-19 M0,-10 V-21 M0,-10 L7,-19"),
    "winged": ("M0,-13 C7,-6 7,8 0,13 C-7,8 -7,-6 0,-13", "M8,-9 Q15,0 8,10 M-8,-9 Q-15,0 -8,10"),
    "dust": ("M0,-5 A5,5 0 1 1 -0.1,-5 Z M11,3 A4,4 0 1 1 10.9,3 Z M-10,4 A4,4 0 1 1 -10.1,4 Z", "M-2,-1 h1"),
}


def grain(word):
    _, kind, dark, light = PLANTS[word][:4]
    outline, mark = GRAINS[kind]
    below = place(path(outline, "#10180c", "#10180c", 5, 0.3), 1.5, 3)
    return below + path(outline, dark, mix(dark, INK, 0.65), 2.6) + path(mark, stroke=light, width=2.6)


def seeds(word):
    """Three grains in front of a small picture of the plant."""
    one = grain(word)
    return place(blossom(word), 8, -8, 0.385) + each([(one, -20, 6, 0.78, -28), (one, 0, 21, 0.78, 64), (one, -16, 21, 0.86, 12)])


# --- The beds ---------------------------------------------------------------------------------------------------------


def leaves(kind, seed):
    """The leaves that a plot's flowers stand in, 250 across."""
    chance = random.Random(seed)
    if kind == "grass":
        return grass(seed, 34, 116, ("deep", "cool", "fresh", "sunny"))
    if kind == "clover":
        return clovers(seed, 24, 112)
    if kind == "pond":
        water = path(ragged(124, 19, 0.05, seed, 0.94), "#8a6d45") + path(ragged(117, 19, 0.05, seed, 0.93), "#cba873")
        water += path(ragged(110, 19, 0.05, seed, 0.93), WATER_EDGE)
        water += path(ragged(103, 19, 0.05, seed, 0.92), WATER) + path("M-80,-40 Q-50,-78 -8,-84 M40,78 Q70,66 84,40", stroke="#dff6ff", width=5, opacity=0.8)
        return water + each([(pad(30, 200), -70, 44, 1, 20), (pad(26, 10), 74, -44), (pad(20, 100), 60, 62)])
    rings = ((12, 108, "deep"), (10, 88, "cool"), (8, 64, "fresh"))
    shape = ""
    for ring_, (amount_, long, green) in enumerate(rings):
        foot, tip, edge = GREENS[green]
        for i in range(amount_):
            turn = 360 / amount_ * i + ring_ * 19 + chance.uniform(-7, 7)
            bright = mix(foot, tip, 0.25 + 0.75 * lit(turn))
            size = long / 84 * chance.uniform(0.86, 1.06)
            if kind == "feather":
                one = path("M0,0 Q40,-5 84,0" + "".join(f" M{x},-1 l13,-{h} M{x},1 l13,{h}" for x, h in ((10, 12), (22, 17), (34, 18), (46, 16), (58, 12), (68, 8))), stroke=edge, width=8)
                one += path("M0,0 Q40,-5 84,0" + "".join(f" M{x},-1 l13,-{h} M{x},1 l13,{h}" for x, h in ((10, 12), (22, 17), (34, 18), (46, 16), (58, 12), (68, 8))), stroke=bright, width=4.4)
            elif kind == "round":
                one = path("M0,0 H50", stroke=edge, width=6) + oval(60, 0, 25, 23, edge) + oval(60, -1, 22, 20, bright)
                one += path("M42,0 H78 M52,0 l12,-13 M52,0 l12,13", stroke=mix(bright, "#f2f7c0", 0.45), width=2.2)
            else:
                one = leaf(mix(bright, "#d8f08c", 0.35), bright, edge, 1.8)
            shape += place(one, 0, 0, size, turn)
    return shape


STANDS = {  # from the back to the front
    "one": ((-66, -58, 0.62), (68, -50, 0.56), (-2, 8, 1.42)),
    "three": ((-50, -42, 0.98), (52, -34, 0.92), (0, 42, 1.12)),
    "pair": ((-46, -22, 1.2), (50, 26, 1.16)),
}

PLANTS = {  # drawing function; outline and two colours of its seeds; leaves around it; how many (STANDS); buds' colour
    "marigold": (marigold_of_gardens, "needle", "#2b1d14", "#d89a3c", "feather", "three", "#f0761c"),
    "hollyhock": (hollyhock, "flat", "#4a2a3c", "#b88aa0", "round", "three", "#4a2344"),
    "zinnia": (zinnia, "long", "#7d9a2c", "#e2f29a", "broad", "three", "#b8e040"),
    "columbine": (columbine, "drop", "#1c2030", "#8fa8e6", "round", "three", "#4f7ee0"),
    "sage": (sage, "round", "#7d2a1c", "#ffb09a", "broad", "three", "#e01e26"),
    "coneflower": (coneflower, "striped", "#b88a6a", "#6e2a6a", "broad", "three", "#c04aa8"),
    "snakeroot": (snakeroot, "needle", "#5a564e", "#a8bccc", "broad", "three", "#f2f7f0"),
    "tickseed": (tickseed, "winged", "#33180c", "#ffc81c", "feather", "three", "#ffc81c"),
    "lunaria": (lunaria, "flat", "#8a7080", "#e6dcec", "broad", "pair", "#dcdcea"),
    "goldenrod": (goldenrod, "needle", "#9a7a2c", "#e8b83c", "grass", "three", "#ffd02c"),
    "bluebells": (bluebells, "round", "#1a1c2c", "#98aaff", "grass", "three", "#4a62e0"),
    "myrrh": (myrrh, "drop", "#d8741c", "#ffe0a0", "broad", "pair", "#e8821c"),
    "oak": (oak, "striped", "#c8823c", "#ffdca0", "broad", "pair", "#b0722c"),
    "batflower": (batflower, "long", "#2c1636", "#a884b8", "broad", "pair", "#3c2048"),
    "rainflower": (rainflower, "flat", "#1a1c20", "#a8d8ff", "grass", "three", "#f2f7ff"),
    "waterlily": (waterlily, "round", "#3f7a4c", "#f9d3e0", "pond", "one", "#f3a8c8"),
    "sunflower": (sunflower, "striped", "#2b2320", "#f6ead2", "broad", "one", "#ffbe14"),
    "nestorchid": (nestorchid, "dust", "#c8924a", "#ffe0a0", "none", "three", "#c8924a"),
    "guarana": (guarana, "round", "#1a0d08", "#ffffff", "broad", "pair", "#e8301c"),
    "eucalyptus": (eucalyptus, "dust", "#5a3a30", "#ff9cb0", "round", "pair", "#e0305a"),
    "haresear": (haresear, "long", "#5a4a1c", "#e4f25a", "round", "three", "#c8dc3a"),
    "fuchsia": (fuchsia, "dust", "#6a2c4a", "#ff9cc8", "broad", "three", "#ee2a80"),
    "firelily": (firelily, "flat", "#a8541c", "#ffd08a", "grass", "three", "#f0501c"),
    "clover": (lucky_clover, "round", "#8a6a1c", "#e2ffc0", "clover", "three", "#8fd070"),
    "sorrel": (sorrel, "long", "#8a4a2c", "#ffd8ec", "clover", "three", "#f6e2ee"),
    "bittercress": (bittercress, "flat", "#a8642c", "#ffd0a0", "broad", "three", "#eef4f0"),
    "firecracker": (firecracker, "flat", "#43240c", "#ffa05a", "broad", "three", "#ff7a2c"),
    "jewelweed": (jewelweed, "drop", "#5a5a1c", "#ffc02c", "broad", "three", "#ff9c14"),
}  # fmt: skip


def blossom(word):
    return PLANTS[word][0]()


def bed(word):
    """The plot in full bloom."""
    greens, stand = PLANTS[word][4:6]
    shape = leaves(greens, word)
    for x, y, size in STANDS[stand]:
        shape += oval(x + 6, y + 11, 46 * size, 43 * size, "#10281c", 0.26) + place(blossom(word), x, y, size)
    return shape


def young(word):
    """The same plot before it blooms: a bud where each flower will be, in its leaves."""
    greens, stand, colour = PLANTS[word][4:7]
    bud_ = path("M0,16 V4", stroke="#24502a", width=7) + path("M0,6 C-15,2 -15,-14 0,-27 C15,-14 15,2 0,6", colour, mix(colour, INK, 0.6), 2.8)
    bud_ += path("M-5,-4 Q-5,-13 -1,-19", stroke=mix(colour, "#ffffff", 0.6), width=3.4)
    bud_ += path("M-13,-5 Q-10,9 0,10 Q10,9 13,-5 Q6,1 0,-7 Q-6,1 -13,-5", "#5fa83f", "#24502a", 2.4)
    tuft = leaves("broad" if greens == "none" else greens, word)
    apart = 0.75 if greens == "pond" else 1.1
    stands = [(x * apart, y * apart, size) for x, y, size in STANDS[stand]]
    shape = place(tuft, 0, 0, 0.87) if greens == "pond" else each([(tuft, x, y, 0.3 + size * 0.28, x) for x, y, size in stands])
    return shape + each([(bud_, x, y, 0.7 + size * 0.5) for x, y, size in stands])


def seedlings(number):
    """A newly sown plot, with rows of seedlings; they grow from `number` 1 to 4."""
    spots = ((-72, -54), (8, -60), (78, -50), (-40, 2), (44, 0), (-80, 56), (0, 54), (74, 58))
    grown = ((9, [(7, 0.17)]), (16, [(14, 0.27)]), (26, [(8, 0.28), (24, 0.31)]), (38, [(9, 0.38), (35, 0.36)]))[number - 1]
    chance = random.Random("seedlings")
    return each([(sprout(*grown), x, y, 1.25 * chance.uniform(0.82, 1.12)) for x, y in spots])


def spade(metal, shine, edge):
    wood = "M0,-6 V-27 M-9,-28 H9"
    shape = path(wood, stroke="#3b2616", width=10) + path(wood, stroke="#b98352", width=5.4) + path("M-1.4,-7 V-25", stroke="#e6c090", width=1.8)
    blade_ = "M-15,-6 H15 V9 Q12,24 0,31 Q-12,24 -15,9 Z"
    shape += path(blade_, metal, edge, 3.4) + path("M1,-3 H12 V9 Q10,20 1,27 Z", mix(metal, edge, 0.25)) + path("M-9,0 V10 Q-7,17 -4,20", stroke=shine, width=4)
    return place(shape, 0, 0, 0.92, 38)


def token(fill, shine, sign):
    coin = oval(0, 1, 27, 27, "#4a2c12") + oval(0, 0, 24, 24, fill) + oval(0, 0, 19, 19, shine)
    return coin + sign


def dig_spot():
    """Loose earth with seeds in it, two and a half units wide."""
    chance = random.Random("dig")
    ground = path(ragged(106, 31, 0.07, "trodden", 0.8), "#4c6a2c", opacity=0.45)
    ground += path(ragged(97, 31, 0.07, "dug", 0.78), "#5d3f28") + place(path(ragged(74, 19, 0.07, "hollow", 0.76), "#472d1b"), 4, 4)
    crumbs = []
    for x, y in spiral(330, 100, 0.78):  # a low wall around a hollow, bright where it faces the light
        far = math.hypot(x, y / 0.78) / 100
        slope = (2 * lit(math.degrees(math.atan2(y, x))) - 1) * max(-1, min(1, (far - 0.74) * 6))
        colour = mix("#55371f", "#d3a673", min(1, max(0, 0.4 + 0.36 * slope + chance.uniform(-0.16, 0.16))))
        r, x, y = chance.uniform(3.4, 8) * (1.1 - 0.3 * far), x + chance.uniform(-4, 4), y + chance.uniform(-4, 4)
        one = oval(x + 1.4, y + 2.4, r, r * 0.82, "#2c190d", 0.55) + oval(x, y, r, r * 0.8, colour)
        crumbs.append((-abs(far - 0.74), one + oval(x - r * 0.3, y - r * 0.3, r * 0.4, r * 0.26, "#fff0d0", 0.35)))
    ground += "".join(one for _, one in sorted(crumbs))
    for word, x, y, size, turn in (("sunflower", -30, -6, 1.15, -30), ("oak", 26, 14, 1.1, 50), ("rainflower", 6, -30, 0.9, 0), ("guarana", -4, 30, 0.8, 0)):
        ground += place(grain(word), x, y, size, turn)
    tip = path("M0,6 Q-2,-8 2,-16", stroke="#24502a", width=7) + path("M0,6 Q-2,-8 2,-16", stroke="#a3dc62", width=3.4)
    return ground + place(tip + each([(leaf(), 2, -15, 0.24, -20), (leaf(), 2, -15, 0.24, -150)]), 50, -18, 1.2)


def small(name, shape, scale=1.0):
    on_screen(name, place(shape, 32, 32, scale), 64, 64, sheet="windows", sharp=1.5)


for word in PLANTS:
    on_map(f"garden/{word}", bed(word), 140, "garden", sharp=84)
    on_map(f"garden/{word}_young", young(word), 140, "garden", sharp=70)
    small(f"bloom/{word}", blossom(word), 0.47)
    small(f"seed/{word}", seeds(word))
for number in (1, 2, 3, 4):
    on_map(f"garden/seedlings{number}", seedlings(number), 140, "garden", sharp=84)
for metal, colours in {"": ("#b06a3c", "#f0b088", "#4a2412"), "_silver": ("#c2d0da", "#ffffff", "#46525c"), "_gold": ("#ffc42c", "#fff8c0", "#8a5208")}.items():
    small(f"icon/spade{metal}", spade(*colours))
small("icon/seed_token", token("#8a6242", "#d9b98a", place(grain("sunflower"), 0, 0, 0.95, 24)))
small("icon/flower_token", token("#a4476a", "#ffd6e2", place(blossom("rainflower"), 0, 0, 0.24)))
on_map("garden/dig_spot", dig_spot(), 110, "garden", sharp=96)
