"""What grows in the garden: each flower and plant in full bloom on its plot, as an icon, and as a seed. The words are
those of the garden's kinds. Every one is a row of BLOSSOMS; who needs a shape of its own gets a function."""
from pictures import on_map, on_screen
from plants import *

# How a petal is shaped, pointing up: as long and as wide as it is told.
SHAPES = {
    "round": "M0,-4 C-{w},-{m} -{w},-{l} 0,-{l} C{w},-{l} {w},-{m} 0,-4",
    "pointed": "M0,-4 Q-{w},-{m} 0,-{l} Q{w},-{m} 0,-4",
    "notched": "M0,-4 C-{w},-{m} -{w},-{l} -4,-{l} L0,-{n} L4,-{l} C{w},-{l} {w},-{m} 0,-4",
}
BLOSSOMS = {  # petals: shape, amount, length, width; outline, dark, light; heart; rings; how many blossoms
    "marigold": ("notched", 11, 50, 15, ("#8a3a08", "#e8701c", "#ffb03a"), "#b8500e", 3, 1),
    "hollyhock": ("round", 6, 52, 34, ("#120810", "#3a1a34", "#6d3a62"), "#f4d35a", 1, 1),
    "zinnia": ("round", 14, 48, 11, ("#3d6a1c", "#8fc83e", "#d6f07a"), "#d94a3a", 3, 1),
    "columbine": ("pointed", 5, 54, 24, ("#274a94", "#5a86dc", "#a8c8ff"), "#fffbe8", 2, 1),
    "sage": ("pointed", 4, 26, 12, ("#7d0f14", "#d8262c", "#ff6a58"), "#7d0f14", 1, 7),
    "coneflower": ("pointed", 12, 56, 11, ("#6e2a6a", "#c060b4", "#f0a6e0"), "#b85a1c", 1, 1),
    "snakeroot": ("pointed", 7, 17, 6, ("#9aa69a", "#e2e8e0", "#ffffff"), "#e8efc8", 2, 12),
    "tickseed": ("notched", 8, 46, 19, ("#a3701a", "#f6c42c", "#ffe97a"), "#7a3a10", 1, 1),
    "lunaria": ("round", 3, 26, 22, ("#8d8f80", "#d6d9cc", "#fafbf2"), "#b4b8a4", 1, 5),
    "goldenrod": ("round", 6, 12, 7, ("#a3701a", "#f2b81c", "#fff08a"), "#d18a1c", 1, 18),
    "bluebells": ("round", 6, 20, 10, ("#2c3f96", "#5570e0", "#98aaff"), "#dfe6ff", 1, 7),
    "myrrh": ("round", 5, 15, 10, ("#8a5a2c", "#e0b070", "#ffe6b8"), "#a83c1a", 1, 8),
    "oak": ("notched", 5, 34, 20, ("#365a20", "#6f9c3a", "#a8cc5e"), "#8a5a2c", 1, 3),
    "batflower": ("pointed", 2, 62, 56, ("#160c1c", "#43284e", "#7a5288"), "#120a16", 2, 1),
    "rainflower": ("pointed", 6, 48, 22, ("#8aa0b4", "#dceaf6", "#ffffff"), "#ffd55e", 1, 2),
    "waterlily": ("pointed", 9, 54, 20, ("#a8547a", "#f3a8c8", "#ffe6ee"), "#ffd257", 3, 1),
    "sunflower": ("pointed", 18, 60, 11, ("#a8701a", "#f8bc1e", "#ffe45a"), "#5a3416", 2, 1),
    "nestorchid": ("pointed", 5, 22, 13, ("#6b4a22", "#b88a4c", "#e6c48a"), "#8a5a2c", 1, 6),
    "guarana": ("round", 3, 22, 20, ("#7d120c", "#d8341c", "#ff7a50"), "#ffffff", 1, 6),
    "eucalyptus": ("pointed", 26, 34, 3, ("#a83a5a", "#f0708e", "#ffc0cc"), "#cfe6c0", 2, 3),
    "haresear": ("pointed", 6, 30, 18, ("#5a7a1c", "#b4cc3a", "#e6f07a"), "#e8c81c", 1, 4),
    "fuchsia": ("pointed", 4, 50, 22, ("#7a0f4a", "#e0287e", "#ff7ab4"), "#6a2a9c", 1, 2),
    "firelily": ("pointed", 6, 60, 24, ("#8f1e08", "#f0501c", "#ffa03a"), "#ffd257", 1, 1),
    "clover": ("notched", 4, 44, 34, ("#1f5a2c", "#4aa04e", "#8fd070"), "#d6f0a0", 1, 1),
    "sorrel": ("notched", 3, 48, 36, ("#2f6a24", "#7ac04a", "#c4ec7a"), "#fff0f6", 1, 1),
    "bittercress": ("round", 4, 20, 13, ("#8f9f9a", "#eaf2ee", "#ffffff"), "#b8d84a", 1, 7),
    "firecracker": ("round", 5, 38, 24, ("#a33a08", "#ff7a2c", "#ffc07a"), "#fff08a", 1, 3),
    "jewelweed": ("round", 3, 36, 26, ("#a3500a", "#ffa02c", "#ffd87a"), "#c8341c", 1, 3),
}


def blossom(word):
    """One flower or a cluster of small ones, 130 across."""
    shape, amount, long, wide, (edge, dark, light), heart, rings, many = BLOSSOMS[word]
    petal = SHAPES[shape].format(w=wide, l=long, m=long * 0.4, n=long * 0.82)
    one = "".join(
        place(petals(amount, petal, dark, mix(dark, light, (ring_ + 1) / rings), edge, 180 / amount * ring_), scale=0.72**ring_)
        for ring_ in range(rings)
    )
    middle = long * (0.34 if word in ("sunflower", "coneflower") else 0.2)
    one += oval(0, 1, middle + 1.6, middle + 1, edge) + oval(0, 0, middle, middle * 0.94, heart)
    one += oval(-middle * 0.3, -middle * 0.35, middle * 0.4, middle * 0.3, "#ffffff", 0.45)
    if many == 1:
        return one
    spots = spiral(many, 64 - long * 0.8)
    return "".join(place(one, x, y, 1, 40 * i) for i, (x, y) in enumerate(spots))


def bush(word):
    """The blossom on its leaves."""
    green = "".join(place(leaf(), 0, 0, 1.25, turn) for turn in range(15, 375, 45))
    return green + place(blossom(word), 0, -6)


def kernel(word):
    """In the colours of what will grow from it."""
    edge, dark, light = BLOSSOMS[word][4]
    body = path("M0,-25 C19,-18 22,14 0,24 C-22,14 -19,-18 0,-25", mix("#c99a5a", dark, 0.3), "#4a2c12", 3)
    return place(body + path("M-9,-10 Q-12,6 -2,16", stroke=light, width=4.5), -5, 4, 0.9, -25) + place(blossom(word), 14, -13, 0.24)


def spade(metal, shine):
    shape = path("M0,-4 V26", stroke="#3b2616", width=9) + path("M0,-4 V25", stroke="#b98352", width=4.6)
    shape += path("M-9,26 H9", stroke="#3b2616", width=8) + path("M-8,26 H8", stroke="#b98352", width=3.6)
    blade_ = path("M-13,-2 V-16 Q-10,-26 0,-30 Q10,-26 13,-16 V-2 Z", metal, "#3b2616", 3)
    return place(shape + blade_ + path("M-7,-7 V-17", stroke=shine, width=4), turn=205)


def token(fill, shine, sign):
    coin = oval(0, 1, 27, 27, "#4a2c12") + oval(0, 0, 24, 24, fill) + oval(0, 0, 19, 19, shine)
    return coin + sign


def thistle():
    """Gnawed all over: the aphids' home, seven units wide."""
    chance, plant = random.Random("farm"), ""
    for i in range(11):
        turn = 360 / 11 * i + chance.uniform(-8, 8)
        long = chance.uniform(200, 262)
        edge = " ".join(f"L{long * s:.0f},{-w} L{long * (s + 0.05):.0f},{-w * .4:.0f}" for s, w in ((0.25, 44), (0.45, 52), (0.65, 40), (0.82, 26)))
        back = " ".join(f"L{long * s:.0f},{w} L{long * (s - 0.05):.0f},{w * .4:.0f}" for s, w in ((0.82, 24), (0.65, 42), (0.45, 50), (0.25, 40)))
        one = path(f"M0,-8 {edge} L{long:.0f},0 {back} L0,8 Z", mix("#4a7a52", "#8ab87a", lit(turn)), "#264a34", 5)
        one += path(f"M0,0 H{long * .94:.0f}", stroke="#cfe6b0", width=6)
        one += "".join(oval(long * chance.uniform(0.3, 0.8), chance.uniform(-22, 22), 9, 7, "#3d5a2c") for _ in range(3))
        plant += place(one, turn=turn)
    head = petals(30, "M0,-10 L-5,-60 L0,-76 L5,-60 Z", "#7a2f94", "#d88af0", "#4a1a5c")
    return plant + head + oval(0, 0, 34, 33, "#4a1a5c") + oval(-2, -3, 29, 27, "#b45ad0") + oval(-9, -11, 12, 8, "#f0c0ff", 0.7)


def dig_spot():
    """Loose earth with something in it, two and a half units wide."""
    chance = random.Random("dig")
    ground = path(ragged(100, 19, 0.1, "dig", 0.8), "#4a301e") + path(ragged(86, 19, 0.1, "dig", 0.78), "#6f4a2e")
    for x, y in spiral(46, 82, 0.78):
        r = chance.uniform(4, 11)
        ground += oval(x + 2, y + 3, r, r * 0.8, "#3a2414", 0.7) + oval(x, y, r, r * 0.8, mix("#7d5532", "#b98a5a", chance.random()))
    return ground + place(kernel("oak"), -20, -8, 0.9) + place(kernel("rainflower"), 30, 16, 0.7, 60)


def small(name, shape, scale=1.0):
    on_screen(name, place(shape, 32, 32, scale), 64, 64, sheet="windows", sharp=1.5)


for word in BLOSSOMS:
    on_map(f"garden/{word}", bush(word), 130, "garden", sharp=96)
    small(f"bloom/{word}", blossom(word), 0.46)
    small(f"seed/{word}", kernel(word))
for metal, colours in {"": ("#9a6a44", "#d8ab80"), "_silver": ("#b8c4cc", "#ffffff"), "_gold": ("#f2b41e", "#fff3a0")}.items():
    small(f"icon/spade{metal}", spade(*colours))
small("icon/seed_token", token("#8a6242", "#d9b98a", place(kernel("sunflower"), 0, 0, 0.6)))
small("icon/flower_token", token("#a4476a", "#ffd6e2", place(blossom("rainflower"), 0, 0, 0.24)))
on_map("garden/dig_spot", dig_spot(), 110, "garden", sharp=96)
on_map("farm/thistle", thistle(), 290, "farm", sharp=80)
