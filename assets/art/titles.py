"""Whole screens: the colony from the side, above and below ground. Drawn 2560 by 1180; the middle 1574 always shows."""
from dataclasses import dataclass

from feasts import pumpkin
from goods import DEW, RESIN, drop
from ants import BLACK, KINDS, ant
from ground import pebble
from meadow import blade
from pictures import Picture, add
from shapes import *

# The walls of a tunnel from the outside in: how much wider than its floor, colour.
RIMS = [(17, "#1d130c"), (11, "#6a4a31"), (5, "#8f6746"), (-7, "#9d7450")]

WIDE, TALL, GROUND = 2560, 1180, 640
# How far each letter moves the next, in heights of the type.
LETTERS = (
    ("B", 0.72),
    ("u", 0.68),
    ("r", 0.48),
    ("r", 0.47),
    ("o", 0.67),
    ("w", 0.73),
    ("i", 0.31),
    ("c", 0.6),
    ("k", 0.57),
)


@dataclass
class Season:
    sky: list
    sun: tuple  # disc, glow
    hills: list
    grass: list
    cloud: str = "#ffffff"
    letters: tuple = (HONEY, "#ee9a2b")


SEASONS = {
    "normal": Season(
        ["#7cc6ee", "#bfe6f5", "#f3f3d4"], ("#fff3b8", "#fff3b8"), ["#b7d98c", "#98c76b", "#7fb552"], GRASS
    ),
    "winter": Season(
        ["#8fb6dc", "#c9dff0", "#f6eef0"],
        ("#fffbe6", "#ffffff"),
        ["#e3edf5", "#d3e2ef", "#eaf2f8"],
        ["#c9dcea", "#f3f8fb", "#ffffff"],
        letters=("#d6f1ff", "#63b7e4"),
    ),
    "halloween": Season(
        ["#2d2350", "#7a3f72", "#f0883c"],
        ("#ffe9b0", "#ffb35c"),
        ["#6b4068", "#54355c", "#3f2c4f"],
        ["#3f5a34", "#55753d", "#7d9a4c"],
        cloud="#8a5a86",
        letters=("#ffb04a", "#e0601c"),
    ),
}


def marching_ant(burden="", step=0.0):
    """From the side, its feet on y = 0."""
    edge, fill, light = BLACK
    legs = ["", ""]
    for i, x in enumerate((9, 3, -4)):
        for near in (0, 1):
            swing = 6 * math.sin(2 * math.pi * step + math.pi * (i + near))
            out, foot = (13, -1, -13)[i], (24, -2, -25)[i] + 4 * near
            legs[near] += limb(
                [(x, -22), (x + out + swing * 0.4, -35 - 2 * near), (x + foot + swing, -3 * (1 - near))],
                3.2 + 0.6 * near,
                edge if near else "#0f0c0a",
            )
    body = blob(-29, -27, 23, 16, BLACK, 2, -10) + path(
        "M-37,-40 Q-42,-28 -37,-14 M-26,-43 Q-31,-28 -25,-13", stroke=edge, width=1.6, opacity=0.6
    )
    body += oval(-7, -23, 5, 5, edge) + blob(4, -26, 13, 9, BLACK, 1.8, -8)
    head = (
        path("M36,-27 q10,2 9,9 M34,-24 q6,5 3,10", stroke=edge, width=3.8)
        + limb([(30, -44), (40, -58), (54, -55)], 2.8, edge)
        + limb([(25, -45), (30, -61), (43, -64)], 2.6, edge)
    )
    head += (
        blob(26, -34, 15, 13.4, BLACK, 2)
        + oval(31, -37, 5, 5.4, CREAM)
        + oval(32.6, -36.4, 2.5, 2.9, "#1d1713")
        + oval(33.4, -38, 0.9, 0.9, "#fff")
        + path("M33,-27.6 Q37,-26 39.6,-29", stroke=light, width=1.6)
    )
    return oval(-2, 1, 44, 5, "#000", 0.2) + legs[0] + body + legs[1] + head + burden


def word_mark(colours, size):
    """The game's name; its middle at the origin."""
    x, parts, total = 0, [], sum(w for _, w in LETTERS) * size
    for i, (letter, wide) in enumerate(LETTERS):
        y, turn = size * 0.035 * math.sin(i * 1.9), 3.5 * math.sin(i * 2.3 + 1)
        parts.append((letter, x - total / 2 + wide * size / 2, y, turn))
        x += wide * size

    def write(more, dx=0, dy=0):
        return "".join(
            f'<text transform="translate({x + dx:.1f},{y + dy:.1f}) rotate({turn:.2f})" text-anchor="middle" font-family="Comfortaa" font-weight="700" font-size="{size}" {more}>{letter}</text>'
            for letter, x, y, turn in parts
        )

    outline = (
        lambda colour, width: f'fill="{colour}" stroke="{colour}" stroke-width="{size * width:.1f}" stroke-linejoin="round"'
    )
    gloss = fade("letters", [colours[0], colours[0], colours[1]])
    return (
        gloss
        + write(outline("#1d120a", 0.2) + ' opacity=".28"', size * 0.02, size * 0.07)
        + write(outline(SOIL[0], 0.19), 0, size * 0.02)
        + write(outline(PAPER, 0.105))
        + write(outline("#8d5215", 0.05), 0, size * 0.012)
        + write(f'fill="url(#letters)" stroke="{colours[0]}" stroke-width="{size * .012:.1f}"')
    )


def name_sign(colours, size):
    """The name with a leaf growing from it and an ant on top."""
    return (
        place(leaf(), size * 2.42, -size * 0.62, size / 190, -38)
        + word_mark(colours, size)
        + place(marching_ant(), size * 0.62, -size * 0.63, size / 190)
    )


def sky(season, chance):
    x, y = 560, 250
    rays = "".join(
        place(path("M-26,-150 L-60,-900 H60 L26,-150 Z", season.sun[1], opacity=0.1), x, y, 1, a)
        for a in range(0, 360, 30)
    )
    clouds = ""
    for cx, cy, k in (
        (300, 120, 1),
        (1120, 90, 0.6),
        (1980, 190, 1.15),
        (2380, 90, 0.8),
        (1560, 60, 0.7),
        (60, 330, 0.8),
    ):
        clouds += place(
            "".join(
                oval(a, b, r, r * 0.72, season.cloud)
                for a, b, r in ((-95, 12, 58), (-40, -16, 74), (36, -8, 84), (104, 14, 56), (0, 22, 110))
            ),
            cx,
            cy,
            k,
        ).replace("<g ", '<g opacity=".8" ', 1)
    return (
        fade("sky", season.sky)
        + f'<rect width="{WIDE}" height="{GROUND + 60}" fill="url(#sky)"/>'
        + oval(x, y, 190, 190, season.sun[1], 0.25)
        + rays
        + oval(x, y, 104, 104, season.sun[0])
        + clouds
    )


def hills(season):
    return "".join(
        path(
            f"M0,{y} "
            + " ".join(
                f"Q{x + 160},{y - high * (1 + .4 * math.sin(x * seed)):.0f} {x + 320},{y + 12 * math.sin(x * .7):.0f}"
                for x in range(0, WIDE, 320)
            )
            + f" V{GROUND + 80} H0 Z",
            colour,
        )
        for y, high, seed, colour in (
            (520, 150, 0.013, season.hills[0]),
            (570, 110, 0.021, season.hills[1]),
            (615, 60, 0.017, season.hills[2]),
        )
    )


def meadow_edge(season, chance):
    """The strip of grass that the ants walk on, and blades along it."""
    line = lambda x: GROUND + 14 * math.sin(x / 210) + 6 * math.sin(x / 67)
    top = " ".join(f"L{x},{line(x):.1f}" for x in range(0, WIDE + 20, 20))
    turf = path(
        f"M0,{GROUND} {top} V{GROUND + 66} "
        + " ".join(
            f"Q{x - 20},{GROUND + 66 + chance.uniform(8, 36):.0f} {x - 40},{GROUND + 60 + chance.uniform(-8, 8):.0f}"
            for x in range(WIDE, 0, -40)
        )
        + " Z",
        season.grass[0],
    )
    turf += path(
        f"M0,{GROUND} {top} V{GROUND + 30} "
        + " ".join(
            f"Q{x - 20},{GROUND + 30 + chance.uniform(4, 20):.0f} {x - 40},{GROUND + 28:.0f}"
            for x in range(WIDE, 0, -40)
        )
        + " Z",
        season.grass[1],
    )
    blades = "".join(
        place(
            blade(0, chance.uniform(26, 74), chance.uniform(-18, 18), chance.choice(season.grass), 4.5), x, line(x) + 8
        )
        for x in (chance.uniform(0, WIDE) for _ in range(420))
    )
    return blades + turf, line


def mound(season):
    """The way in: a heap of soil above the shaft."""
    heap = path("M-330,30 Q-210,10 -130,-110 Q-70,-196 0,-196 Q74,-196 134,-106 Q214,12 340,30 Z", SOIL[2]) + path(
        "M-262,18 Q-180,0 -112,-104 Q-62,-172 -8,-176 Q30,-170 6,-120 Q-60,-10 -140,22 Z", SOIL[3], opacity=0.9
    )
    chance = random.Random("mound")
    crumbs = "".join(
        oval(
            x,
            -max(0, 190 - abs(x) * 0.92) * chance.uniform(0.05, 0.98) + 14,
            s,
            s * 0.8,
            chance.choice([SOIL[3], "#a17a55", SAND, SOIL[1]]),
        )
        for x, s in ((chance.uniform(-250, 250), chance.uniform(4, 11)) for _ in range(120))
    )
    return heap + crumbs + oval(0, -194, 66, 20, SOIL[3]) + oval(0, -193, 50, 13, SOIL[0])


def below(rooms, tunnels, chance, top=GROUND):
    """Soil from the side, cut open: the same rims as in the nest."""
    soil = (
        fade("deep", [SOIL[1], "#38251a", SOIL[0]])
        + f'<rect y="{top + 30}" width="{WIDE}" height="{TALL - top}" fill="url(#deep)"/>'
    )
    soil += "".join(
        oval(
            chance.uniform(0, WIDE),
            chance.uniform(top + 90, TALL),
            chance.uniform(50, 150),
            chance.uniform(16, 44),
            chance.choice(["#5a3d2a", "#23170f"]),
            0.28,
        )
        for _ in range((TALL - top) // 5)
    )
    soil += "".join(
        place(pebble(6, 20)(chance), chance.uniform(0, WIDE), chance.uniform(top + 110, TALL))
        for _ in range((TALL - top) // 6)
    )
    for more, colour in RIMS:
        more *= 1.5
        soil += path(tunnels, stroke=colour, width=74 + 2 * more) + "".join(
            place(path(ragged(w + more, 17, 0.03, f"{x}", (h + more) / (w + more)), colour), x, y)
            for x, y, w, h in rooms
        )
    return soil + "".join(
        place(path(ragged(w - 22, 17, 0.03, f"{x}", (h - 18) / (w - 22)), "#a87d55"), x, y) for x, y, w, h in rooms
    )


def pile(shape, x, y, base, scale, gap=22.0):
    """Things heaped on the floor of a room, seen from the side; `base` lie in the lowest row."""
    chance, parts = random.Random(f"{x}{y}"), []
    for row in range(math.ceil(base * 0.6)):
        count = base - row - (row > 1) * (row - 1)
        parts += [
            place(
                shape,
                x + ((i - (count - 1) / 2) * gap + chance.uniform(-2, 2)) * scale,
                y - row * gap * 0.72 * scale,
                scale,
                chance.uniform(-8, 8),
            )
            for i in range(max(0, count))
        ]
    return "".join(reversed(parts))


def life_below(rooms, walkers):
    """What the rooms hold, and ants on their way: x, y, turn, carrying a leaf or not."""
    fungus_room, nursery, queen_room, dew_room = rooms[:4]
    queen = next(kind for kind in KINDS if kind.name == "queen")
    carried = place(leaf(), 36, -4, 0.45, -20)
    return (
        pile(fungus(), fungus_room[0], fungus_room[1] + 56, 7, 2.1)
        + pile(egg(), nursery[0], nursery[1] + 52, 6, 1.75, 30)
        + place(ant(queen), queen_room[0] + 10, queen_room[1], 1.3, 180)
        + pile(drop(DEW), dew_room[0], dew_room[1] + 50, 6, 1.8, 25)
        + "".join(
            place(ant(KINDS[0], step=x / 97 % 1) + carried * loaded, x, y, 1.5, turn) for x, y, turn, loaded in walkers
        )
    )


def corners(season):
    """Large blades and flowers close to the eye, at both ends."""
    chance, parts = random.Random("corners"), []
    for side in (0, 1):
        for i in range(26):
            x = (i * 15 - 30) if side == 0 else WIDE - (i * 15 - 30)
            parts.append(
                (
                    chance.random(),
                    place(
                        blade(
                            0,
                            chance.uniform(180, 520) * (1 - i / 40),
                            (60 - i * 2) * (1 if side == 0 else -1) + chance.uniform(-50, 50),
                            season.grass[i % 3],
                            15,
                        ),
                        x,
                        TALL + 10,
                    ),
                )
            )
    for x, y, k, colour in (
        (120, 905, 2.6, "#fffdf5"),
        (252, 1010, 2.0, "#f7a8c4"),
        (WIDE - 130, 900, 2.5, "#ffd04a"),
        (WIDE - 270, 1020, 2.0, "#b391e0"),
    ):
        bloom = (
            path(f"M0,0 Q{-10},{(TALL - y) / k * .6:.0f} 0,{(TALL - y) / k:.0f}", stroke="#4c7f35", width=7)
            + "".join(
                place(path("M0,-4 Q-14,-22 0,-40 Q14,-22 0,-4", colour, "#6b4a5a", 1.6), 0, 0, 1, 45 * i)
                for i in range(8)
            )
            + oval(0, 0, 11, 11, "#8d5a15")
            + oval(0, 0, 9, 9, AMBER)
            + oval(-3, -3, 3, 2, "#fff", 0.6)
        )
        parts.append((0.5 + x / 9999, place(bloom, x, y, k)))
    return "".join(shape for _, shape in sorted(parts))


# Middle and half width and height of each room; the ways between them.
ROOMS = [
    (820, 850, 210, 104),
    (1640, 830, 196, 100),
    (1760, 1060, 236, 108),
    (800, 1075, 200, 96),
    (330, 930, 170, 90),
    (2230, 900, 180, 94),
]
TUNNELS = (
    "M1280,560 C1250,700 1310,800 1280,900 S1250,1100 1290,1260 "
    "M1280,830 C1150,800 1000,870 820,850 M1275,810 C1400,760 1500,850 1640,830 "
    "M1270,1060 C1100,1110 960,1040 800,1075 M1275,1020 C1420,1000 1560,1080 1760,1060 "
    "M820,850 C640,860 520,930 330,930 M1640,830 C1860,800 2040,880 2230,900"
)
WALKERS = (
    (1292, 800, 90, 0),
    (1270, 1010, -90, 1),
    (930, 905, 170, 1),
    (1580, 880, 10, 0),
    (1480, 1035, 200, 0),
    (870, 1100, -12, 0),
)


def march(line):
    """Two columns of ants that carry things home, and two that have reached the mound."""
    loads = (
        place(leaf(), 34, -52, 1.0, -38),
        place(leaf("#d4f2a0", "#93c75a", "#4f8032"), 34, -52, 0.9, -30),
        place(fungus(), 48, -34, 1.3),
        "",
    )
    walkers = [
        (x, line(x) + 10, 0, loads[i % 4] if x < 1280 or i % 2 else "")
        for i, x in enumerate((430, 590, 740, 900, 1690, 1850, 2030, 2200))
    ]
    walkers += [(1122, GROUND - 56, -48, loads[0]), (1452, GROUND - 36, 46, "")]
    return "".join(
        f'<g transform="translate({x},{y:.0f}) rotate({turn}) scale({1.5 if x < 1280 else -1.5},1.5)">{marching_ant(load, x * .0023)}</g>'
        for x, y, turn, load in walkers
    )


def pumpkins_and_bats(line):
    bat = path(
        "M0,0 Q-14,-16 -34,-8 Q-28,-2 -24,8 Q-14,2 -8,10 L0,4 L8,10 Q14,2 24,8 Q28,-2 34,-8 Q14,-16 0,0", "#1d1433"
    )
    return "".join(
        place(pumpkin(5), x, line(x) - 18, size) for x, size in ((180, 0.66), (330, 0.4), (2380, 0.6), (1960, 0.36))
    ) + "".join(
        place(bat, x, y, size) for x, y, size in ((820, 130, 1.6), (1950, 110, 1.2), (2150, 250, 1.9), (380, 420, 1.1))
    )


def painting(name, season):
    chance = random.Random("title")
    grass, line = meadow_edge(season, chance)
    scene = sky(season, chance) + hills(season) + below(ROOMS, TUNNELS, chance) + life_below(ROOMS, WALKERS)
    scene += pile(place(leaf(), -37, 0, 1, -12), 340, 975, 4, 1.15, 46) + pile(drop(RESIN), 2220, 945, 5, 1.8, 25)
    scene += grass + place(mound(season), 1280, GROUND + 4) + march(line)
    if name == "halloween":
        scene += pumpkins_and_bats(line)
    if name == "winter":
        flakes = [chance.uniform(2.5, 8) for _ in range(150)]
        scene += "".join(oval(chance.uniform(0, WIDE), chance.uniform(0, GROUND), r, r, "#fff", 0.85) for r in flakes)
    return scene + corners(season)


def loading():
    """Deep in the nest, quiet in the middle, where the bar and the hints stand."""
    chance = random.Random("loading")
    rooms = [(560, 330, 260, 130), (2010, 340, 260, 130), (1900, 880, 300, 140), (600, 900, 260, 130)]
    tunnels = (
        "M1280,-60 C1240,160 1320,300 1280,420 S1260,700 1280,1300 "
        "M1280,300 C1060,260 860,350 560,330 M1280,280 C1500,250 1780,360 2010,340 "
        "M1280,840 C1020,900 860,880 600,900 M1280,870 C1500,830 1660,900 1900,880"
    )
    walkers = (
        (1290, 600, 90, 0),
        (1270, 1040, -90, 1),
        (1010, 320, 170, 1),
        (1560, 300, 10, 0),
        (1540, 870, 200, 0),
        (980, 880, -12, 0),
    )
    dim = fade("dim", ["#120a05/0", "#120a05/0", "#120a05/0.6"], upright=False) + box(0, 0, WIDE, TALL, 0, "url(#dim)")
    return below(rooms, tunnels, chance, -120) + life_below(rooms, walkers) + dim


def emblem():
    """An ant on a honey disc inside a ring of leaves."""
    ring = "".join(
        place(leaf(), 168 * math.cos(a), 168 * math.sin(a), 0.8, math.degrees(a) + 72)
        for a in (2 * math.pi * i / 14 for i in range(14))
    )
    disc = (
        fade("disc", ["#ffd98a", HONEY, AMBER])
        + oval(5, 10, 168, 168, "#1d120a", 0.25)
        + oval(0, 0, 166, 166, WOOD_EDGE)
        + oval(0, 0, 152, 152, "url(#disc)")
        + oval(-40, -82, 70, 26, "#fff", 0.3, -22)
    )
    return ring + disc + place(marching_ant(place(leaf(), 34, -52, 1.0, -38)), -8, 70, 2.3)


def whole(name, svg, left, top, width, height, per_point=TALL / 720):
    add(
        Picture(
            f"title/{name}", svg, (left, top, width, height), per_point, 1, f"title {name}", whole=True, centred=True
        )
    )


for name, season in SEASONS.items():
    whole(name, painting(name, season), 0, 0, WIDE, TALL)
    whole("word" if name == "normal" else f"word_{name}", name_sign(season.letters, 250), -717, -333, 1434, 450)
whole("loading", loading(), 0, 0, WIDE, TALL)
whole("logo", emblem(), -250, -250, 500, 500, 2)
