"""Single things that lie or stand about on the map."""
from earth import cushion, stone
from goods import acorn
from meadow import SHEET
from pictures import on_map
from shapes import *
from wax import HEX, wax_cell


def ball():
    """The ball that a beetle has rolled, 126 across."""
    chance = random.Random("ball")
    shape = path(ragged(63, 19, 0.03, "ball"), "#3a2415") + place(path(ragged(58, 17, 0.04, "ball2"), "#6b4a2e"), 0, -1)
    shape += place(path(ragged(47, 15, 0.05, "ball3"), "#85603d"), -7, -8) + place(
        path(ragged(27, 13, 0.06, "ball4"), "#a37c52"), -15, -18
    )
    for i, (x, y) in enumerate(spiral(46, 56)):
        turn, long = chance.uniform(0, 180), chance.uniform(7, 17)
        colour = mix("#4a2f1b", "#d8b27c", min(1, max(0, 0.45 - (x + y) / 150 + chance.uniform(-0.2, 0.2))))
        shape += place(limb([(-long / 2, 0), (long / 2, chance.uniform(-3, 3))], 3.4, colour, 0.9), x, y, 1, turn)
    return shape + place(leaf(), 14, 20, 0.34, 200) + oval(-22, -28, 13, 7, "#e8c796", 0.45, -35)


def slab(x, y, wide, high, colours=("#3c3748", "#7b7489", "#a8a1b6")):
    """A worn step: its top, and the face below."""
    edge, face, top = colours
    shape = path(
        f"M{x},{y + 8} Q{x},{y} {x + 9},{y} H{x + wide - 9} Q{x + wide},{y} {x + wide},{y + 8} "
        f"V{y + high} Q{x + wide / 2},{y + high + 7} {x},{y + high} Z",
        face,
        edge,
        4.5,
    )
    shape += path(
        f"M{x + 3},{y + 8} Q{x + 4},{y + 3} {x + 10},{y + 3} H{x + wide - 10} "
        f"Q{x + wide - 4},{y + 3} {x + wide - 3},{y + 9} Q{x + wide / 2},{y + 16} {x + 3},{y + 8}",
        top,
    )
    return shape + path(
        f"M{x + wide * .7:.0f},{y + 13} l-5,8 l6,7 M{x + wide * .24:.0f},{y + 12} l4,9",
        stroke=edge,
        width=2.2,
        opacity=0.7,
    )


def shrine():
    """The ancient shrine: a hewn stone on steps, with a glowing star."""
    edge, dark, fill, light = "#3c3748", "#69627a", "#8b849b", "#b9b3c6"
    shape = slab(-114, 64, 228, 36) + slab(-84, 34, 168, 34)
    stone = "M-56,38 L-58,-58 Q-56,-92 -30,-108 Q-4,-122 26,-111 Q54,-96 57,-62 L55,38 Q0,48 -56,38"
    shape += path(stone, dark, edge, 5) + path(
        "M-53,34 L-54,-58 Q-50,-90 -28,-103 Q0,-115 22,-107 L34,-96 L38,36 Q-10,42 -53,34", fill
    )
    shape += path("M-48,26 L-49,-58 Q-45,-84 -26,-97 Q-8,-106 8,-105 Q-30,-92 -36,-56 L-37,28 Z", light, opacity=0.75)
    shape += path("M40,-84 l-9,13 l6,9 l-8,12 M-46,8 l10,7 l-2,10", stroke=edge, width=2.6, opacity=0.75)
    ring = "".join(
        place(path("M0,-50 l4,-7 l-4,-6 l-4,6 Z", "#4f485f"), 0, -36, 1, turn)
        for turn in range(0, 360, 30)
        if turn % 180 not in (60, 90, 120)
    )
    star = " ".join(
        f"{'ML'[i > 0]}{r * math.sin(a):.1f},{-r * math.cos(a):.1f}"
        for i in range(10)
        for r, a in ((38 if i % 2 == 0 else 15, i * math.pi / 5),)
    )
    shape += oval(0, -36, 47, 47, "#575067") + oval(1, -35, 43, 43, "#3b3550") + ring
    shape += oval(0, -36, 42, 42, shaded("#a8fff0/0.9", "#4fd8c8/0.45", "#2c8f86/0.05"))
    shape += place(
        path(star + " Z", "#7ff0dc", "#1f6f6a", 4.5)
        + path(star + " Z", "#e9fffa", opacity=0.55).replace("<path", '<path transform="scale(.5)"'),
        0,
        -36,
    )
    # Two kneeling ants, carved into the foot of the stone.
    kneeling = (
        oval(0, 0, 8, 5.4, "#4f485f", turn=-24) + oval(9, -5, 4.4, 4, "#4f485f") + oval(16, -9, 4.6, 4.2, "#4f485f")
    )
    kneeling += path("M9,-3 l-2,9 M11,-3 l5,9 M18,-12 l7,-6 M3,2 l-2,6", stroke="#4f485f", width=2.4)
    shape += place(kneeling, -32, 24) + f'<g transform="translate(32,24) scale(-1,1)">{kneeling}</g>'
    moss = (
        place(cushion("shrine1", 26), -42, 60, 0.8)
        + place(cushion("shrine2", 30), 78, 92, 0.8)
        + place(cushion("shrine3", 18), 38, -104, 0.7)
    )
    for x, y, high in ((-98, 62, 22), (-82, 64, 15), (96, 62, 19), (66, 32, 16), (-70, 32, 20)):
        shape += box(x - 6, y - high, 12, high + 2, 4, "#5a4a38") + box(x - 4.4, y - high + 1, 8.8, high, 3, "#f2e2bc")
        shape += oval(x, y - high - 8, 13, 15, "#ffd98a", 0.32) + path(
            f"M{x},{y - high - 17} q6,9 0,15 q-6,-6 0,-15", "#ffc04a", "#c9701c", 1.4
        )
    return shape + moss


def hive():
    """The entrance of the hive: burst bark, with the comb showing behind it. 330 across, the hole in the middle."""
    chance, cells = random.Random("hive"), ""
    wide, high = HEX * 0.64 * math.sqrt(3), HEX * 0.96
    for row in range(-5, 6):
        for column in range(-6, 7):
            x, y = (column + row % 2 / 2) * wide, row * high
            far = math.hypot(x / 128, y / 104)
            if 0.5 < far < 1:
                kind = "lid" if far > 0.86 else chance.choice(("honey", "honey", "open", "lid", "pollen"))
                cells += place(wax_cell(kind, chance), x, y, 0.64)
    rim = ragged(164, 21, 0.07, "burst", 0.84)
    shape = path(rim, "#3b2415") + place(path(rim, "#c79a68"), 1, 2, 0.96) + place(path(rim, "#e5bd88"), -3, -4, 0.93)
    shape += place(path(rim, "#2a150a"), 4, 5, 0.88) + cells
    shape += path(ragged(66, 13, 0.05, "door", 0.9), "#6d3a0e") + path(ragged(58, 13, 0.05, "door", 0.9), "#1b0d05")
    for x, top, long, thick in ((-70, 66, 62, 17), (-46, 78, 34, 11), (62, 70, 84, 19), (88, 54, 40, 11)):
        run = f"M{x},{top} v{long}"
        shape += path(run, stroke="#8a4a0a", width=thick + 6) + path(run, stroke="#ffb22a", width=thick)
        shape += path(
            f"M{x - thick * .2:.0f},{top + 4} v{long - 8}", stroke="#fff3bd", width=thick * 0.24, opacity=0.95
        )
    return shape


def door():
    """The entrance of the cave: stones that lean on each other, and darkness behind them."""
    grey = "#4d475a", "#6d6679", "#8f889a", "#b6afbf"
    shape = path("M-66,84 V0 Q-62,-60 0,-64 Q62,-60 66,0 V84 Z", "#120e18") + oval(0, 64, 46, 22, "#2c6f70", 0.35)
    for i in range(11):
        turn = math.pi * (1.06 + 0.88 * (i - 0.6) / 8.8) if 0 < i < 10 else 0
        x, y = (64 * math.cos(turn), 2 + 68 * math.sin(turn)) if turn else ((-70, 52) if i == 0 else (70, 52))
        shape += place(stone(f"gate{i}", 25 if turn else 31, i in (0, 3, 8), grey), x, y)
    shape += place(stone("gateleft", 20, False, grey), -70, 17) + place(stone("gateright", 20, True, grey), 71, 16)
    return shape + place(cushion("door1", 26), 60, 82) + place(cushion("door2", 20), -58, 84)


# Shape, how far it reaches, pixels per map unit.
THINGS = {
    "acorn": (place(acorn(), 0, 0, 3.2, -18), 100, 95),
    "ball": (ball(), 90, 110),
    "shrine": (shrine(), (135, 145), 90),
    "hive": (hive(), 190, 80),
    "door": (door(), 110, 90),
}
for name, (thing, reach, sharp) in THINGS.items():
    on_map(f"thing/{name}", thing, reach, SHEET, sharp=sharp)
