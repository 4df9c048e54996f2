"""Whole screens: the colony from the side, above and below ground. They are 2560 by 1180, of which every screen shows
at least the middle 1574."""
import hashlib
from dataclasses import dataclass
from pathlib import Path

from ants import BLACK, KINDS, ant
from burrow import *
from cutaway import TALL, WIDE, Nest
from feasts import pumpkin
from fields import drawn
from meadow import blade
from nest import cups, cups_edge
from pictures import Picture, add
from shapes import *

GROUND = 640
# The letters of the game's name and their widths, as shares of the font size.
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
    blooms: bool = True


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
        blooms=False,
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
    """An ant from the side, with its feet at y = 0."""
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
    ray = path("M-12,-70 L-70,-1100 H70 L12,-70 Z", shaded(f"{season.sun[1]}/0", f"{season.sun[1]}/0.26", upright=True))
    rays = each([(ray, x, y, 1, a + 6 * math.sin(a)) for a in range(0, 360, 24)])
    clouds = each(
        [
            (cloud(season, i), cx, cy, k, 0, 0.94)
            for i, (cx, cy, k) in enumerate(
                ((250, 130, 1), (1120, 90, 0.6), (1990, 200, 1.15), (2400, 96, 0.8), (1560, 66, 0.7), (60, 350, 0.8))
            )
        ]
    )
    glow = shaded(f"{season.sun[1]}/0.75", f"{season.sun[1]}/0.3", f"{season.sun[1]}/0")
    return (
        fade("sky", season.sky)
        + f'<rect width="{WIDE}" height="{GROUND + 60}" fill="url(#sky)"/>'
        + rays
        + oval(x, y, 300, 300, glow)
        + oval(x, y, 104, 104, season.sun[0])
        + oval(x - 16, y - 18, 74, 72, "#ffffff", 0.4)
        + clouds
    )


def cloud(season, seed):
    """Three tones, each smaller and nearer to the light; flat below."""
    chance = random.Random(f"cloud{seed}")
    puffs = [(-118, 10, 50), (-60, -18, 68), (14, -34, 84), (84, -8, 64), (136, 16, 42)]
    puffs = [(x, y + chance.uniform(-10, 10), r * chance.uniform(0.88, 1.12)) for x, y, r in puffs]
    whole = box(-166, -14, 340, 58, 29, "{}") + "".join(oval(x, y, r, r * 0.8, "{}") for x, y, r in puffs)
    shade = mix(season.cloud, season.sky[0], 0.42)
    tops = "".join(oval(x - r * 0.1, y - r * 0.13, r * 0.84, r * 0.62, season.cloud) for x, y, r in puffs)
    shine = "".join(oval(x - r * 0.28, y - r * 0.42, r * 0.34, r * 0.16, "#ffffff", 0.55, -18) for x, y, r in puffs)
    return whole.replace("{}", shade) + tops + shine


def hills(season):
    """Three rows, the farther the paler, with hedges and trees that grow smaller into the distance."""
    out, chance = "", random.Random("hills")
    rows = ((520, 150, 0.013, 0.5), (570, 110, 0.021, 0.75), (615, 60, 0.017, 1.1))
    for (y, high, seed, size), colour in zip(rows, season.hills):
        ends = [(x, y + 12 * math.sin((x - 320) * 0.7) if x else y) for x in range(0, WIDE + 320, 320)]
        tops = [y - high * (1 + 0.4 * math.sin(x * seed)) for x, _ in ends]
        curves = " ".join(f"Q{x + 160},{top:.0f} {to[0]},{to[1]:.0f}" for (x, _), top, to in zip(ends, tops, ends[1:]))
        dark, light = mix(colour, season.hills[2], 0.75), mix(colour, "#fffbe0", 0.3)
        trees = []
        for (x, start), top, (_, end) in zip(ends, tops, ends[1:]):
            for share in sorted(chance.uniform(0.12, 0.88) for _ in range(3)):
                on = (1 - share) ** 2 * start + 2 * share * (1 - share) * top + share**2 * end
                trees.append((x + 320 * share, on, size * chance.uniform(0.7, 1.2)))
        for x, on, k in trees:
            crown = [(-17, -22, 17), (15, -24, 18), (-2, -40, 20)]
            tree = oval(0, 0, 34, 6, dark, 0.5) + "".join(
                oval(a, b, r, r, mix(dark, "#24401f", 0.16)) for a, b, r in crown
            )
            tree += "".join(oval(a - r * 0.2, b - r * 0.25, r * 0.7, r * 0.62, dark) for a, b, r in crown)
            out += place(tree + oval(-9, -48, 9, 6, light, 0.7, -20), x, on + 4, k)
        out += path(f"M0,{ends[0][1]} {curves} V{GROUND + 80} H0 Z", shaded(light, colour, dark, upright=True))
    return out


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
    """The anthill above the shaft: a heap of crumbs, brighter on the sunny side."""
    chance, crumbs = random.Random("mound"), ""
    heap = path("M-330,34 Q-210,12 -130,-110 Q-70,-196 0,-196 Q74,-196 134,-106 Q214,14 340,34 Z", SOIL[2])
    for share in sorted(chance.random() for _ in range(620)):  # from the top down
        half = 56 + 250 * share**1.08
        x, y, size = chance.uniform(-half, half), -176 + 200 * share, chance.uniform(5, 11)
        crumbs += oval(x + 1.5, y + 2.5, size, size * 0.8, "#2b1a10", 0.5)
        crumbs += oval(
            x,
            y,
            size,
            size * 0.8,
            mix("#5e3b24", "#e9c592", min(1, max(0, 0.45 - x / 420 + chance.uniform(-0.2, 0.2)))),
        )
        crumbs += oval(x - size * 0.3, y - size * 0.3, size * 0.4, size * 0.26, "#fff2d0", 0.35)
    return (
        heap
        + crumbs
        + oval(0, -186, 76, 24, "#4a2f1d")
        + oval(-3, -191, 72, 21, "#c79a6a")
        + oval(0, -188, 54, 14, "#1a0f08")
    )


def corners(season):
    """Large blades and flowers in the foreground, at both ends."""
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
    for x, y, k, colour in season.blooms * (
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


def under_the_meadow():
    """One row of rooms below the grass. The title screen's button covers the shaft."""
    rooms = [(790, 935, 270, 138), (1790, 935, 315, 150), (250, 955, 205, 118), (2360, 950, 190, 114)]
    ways = [
        ([(1280, 560), (1292, 760), (1268, 940), (1286, 1260)], 150),
        ([(1280, 900), (1080, 940), (820, 960)], 112),
        ([(1280, 890), (1480, 935), (1780, 960)], 112),
        ([(790, 965), (520, 1000), (250, 985)], 96),
        ([(1790, 975), (2100, 1000), (2360, 980)], 96),
    ]
    warm = (
        (790, 925, "#eefbe6", 0.85),
        (1790, 925, "#ffe2a4", 0.95),
        (250, 950, "#f8f8cf", 0.8),
        (2360, 945, "#ffdc98", 0.85),
    )
    lights = [(1284, 700, 200, 420, "#fff3d2", 0.6)] + [(x, y, 380, 220, colour, much) for x, y, colour, much in warm]
    things = each(
        [
            (larder(0, 0), 790, 930, 1.55),
            (queens_bed(0, 0), 1790, 945, 1.4),
            (leaf_store(86, 40, 34, 5), 240, 960, 1.4),
            (cups_edge() + cups(16), 2360, 952, 1.9),
            (fossil(), 800, 1126, 1.3),
            (crystal(), 1010, 820, 1.3),
            (marble(), 1520, 1120, 1.2),
            (worm([(-70, 0), (-32, -12), (6, 4), (44, -6), (70, 12)]), 2080, 1130, 1.5),
            (crystal(("#4a1d4e", "#b565b8", "#f3cdf5"), 0.85, 4), 2110, 850, 1.4),
            (root([(0, 0), (-18, 50), (-62, 84), (-76, 120)], 11, 1), 1090, 690, 1.3),
            (root([(0, 0), (10, 50), (74, 78), (100, 100)], 10, 2), 1440, 690, 1.3),
            (root([(0, 0), (22, 50), (30, 90), (56, 140)], 9, 3), 480, 690, 1.2),
        ]
    )
    queen = next(kind for kind in KINDS if kind.name == "queen")
    return Nest(rooms, ways, lights, things, UNDER_THE_MEADOW, place(ant(queen), 1830, 935, 1.35, 172))


# The ants on their way there: x, y, turn, load.
UNDER_THE_MEADOW = (
    (1262, 780, 92, "leaf"),
    (1318, 850, -86, ""),
    (1150, 930, 168, "fresh"),
    (960, 975, 10, ""),
    (590, 985, 190, "leaf"),
    (500, 985, 6, ""),
    (700, 1030, -70, ""),
    (1440, 915, 14, "fungus"),
    (1560, 985, 186, "egg"),
    (1690, 1046, -70, ""),
    (1830, 1054, -96, ""),
    (2090, 985, 8, ""),
    (2230, 1000, -30, ""),
    (130, 1000, -20, ""),
    (1262, 1130, -88, "leaf"),
)


def flower(petal, tall, lean=0.0):
    """From the side, its root on the origin."""
    stalk = f"M0,4 Q{lean * 0.2:.0f},{-tall * 0.6:.0f} {lean:.0f},{-tall}"
    return (
        path(stalk, stroke="#3f7a30", width=6)
        + place(leaf(), lean * 0.2, -tall * 0.35, 0.4, -35)
        + place(blossom(petal), lean, -tall, 2.5, lean)
    )


def growing(line):
    """Groups of flowers and mushrooms behind the ants. Half of the meadow stays empty."""
    chance, parts = random.Random("growing"), ""
    for middle, petal in (
        (330, "#ffffff"),
        (690, "#f7a8c4"),
        (985, "#8fb0ff"),
        (1640, "#ffffff"),
        (1950, "#ffd04a"),
        (2290, "#b391e0"),
    ):
        for aside in (-54, 50, -4):
            x = middle + aside + chance.uniform(-14, 14)
            parts += place(flower(petal, chance.uniform(74, 128), chance.uniform(-14, 14)), x, line(x) + 6)
    for x, size in ((510, 4.4), (546, 3), (1772, 4), (1738, 2.8)):
        parts += place(mushroom(20, 15, "#e4572e"), x, line(x) + 4, size)
    return parts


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


@dataclass
class Title:
    """A season above the ground, the nest below it."""

    name: str
    season: Season
    nest: Nest

    def drawings(self):
        """What is drawn behind the nest, and what in front of it."""
        chance = random.Random("title")
        grass, line = meadow_edge(self.season, chance)
        before = (
            growing(line) * (self.season is SEASONS["normal"])
            + grass
            + place(mound(self.season), 1280, GROUND + 4)
            + march(line)
        )
        if self.name == "halloween":
            before += pumpkins_and_bats(line)
        if self.name == "winter":
            flakes = [chance.uniform(2.5, 8) for _ in range(150)]
            before += "".join(
                oval(chance.uniform(0, WIDE), chance.uniform(0, GROUND), r, r, "#fff", 0.85) for r in flakes
            )
        return sky(self.season, chance) + hills(self.season), before + corners(self.season)

    @property
    def made_from(self):
        return self.nest.made_from + hashlib.sha1(Path(__file__).read_bytes()).hexdigest()

    def painted(self):
        behind, before = self.drawings()
        image = drawn(behind, (WIDE, TALL))
        image.paste(self.nest.painted(GROUND + 20), (0, GROUND + 20))
        image.alpha_composite(drawn(before, image.size))
        return image


def loading():
    """Deep in the nest. The game's name is shown at the top of the shaft and the loading bar at the bottom, so that the
    four rooms stay visible."""
    k, aside = 1.64, 230  # coordinates below are points of the 1280 that every screen shows
    at = lambda x, y: (aside + k * x, k * y)
    rooms = [
        (*at(x, y), k * w, k * h)
        for x, y, w, h in ((252, 214, 158, 86), (1006, 210, 162, 84), (262, 520, 164, 96), (976, 512, 212, 112))
    ]
    ways = [
        ([at(*point) for point in points], k * width)
        for points, width in (
            ([(610, -40), (618, 120), (650, 300), (630, 460), (618, 780)], 118),
            ([(650, 290), (500, 262), (300, 236)], 74),
            ([(640, 280), (780, 252), (960, 232)], 74),
            ([(630, 470), (480, 516), (300, 540)], 74),
            ([(630, 460), (780, 500), (940, 530)], 80),
        )
    ]
    lights = [
        (*at(x, y), k * w, k * h, colour, much)
        for x, y, w, h, colour, much in (
            (612, 40, 150, 330, "#fff3d2", 0.62),
            (640, 330, 150, 170, "#ffe6bd", 0.42),
            (620, 640, 120, 170, "#ffdcb0", 0.25),
            (262, 214, 230, 135, "#eefbe6", 0.8),
            (1000, 208, 230, 130, "#f8f8cf", 0.78),
            (270, 520, 235, 150, "#ffe4d0", 0.8),
            (970, 506, 300, 185, "#ffe2a4", 0.9),
        )
    ]
    things = buried_things() + larder(252, 222) + place(leaf_store(86, 40, 38, 5), 1010, 214) + nursery(262, 520)
    things += "".join(
        place(cut_leaf(i), x, y, 0.9, turn)
        for i, (x, y, turn) in enumerate(((902, 250, 10), (884, 226, 80), (1124, 236, 140)))
    )
    things += queens_bed(976, 524)
    walkers = [(*at(x, y), turn, burden) for x, y, turn, burden in BELOW]
    queen = next(kind for kind in KINDS if kind.name == "queen")
    over = place(ant(queen), *at(1004, 516), 1.42, 172) + place(
        root([(452, 590), (508, 574), (552, 552), (604, 558), (652, 536), (702, 552)], 11, 12, 5)
        + root([(742, 186), (756, 226), (748, 276), (764, 320)], 8, 13, 3),
        aside,
        0,
        k,
    )
    return Nest(rooms, ways, lights, place(things, aside, 0, k), walkers, over)


# The ants on their way in the loading picture: x, y, turn, load.
BELOW = (
    (590, 172, 76, "leaf"),
    (632, 240, 72, "fresh"),
    (716, 268, -12, "leaf"),
    (806, 246, -16, "fresh"),
    (890, 214, 12, ""),
    (664, 330, -84, ""),
    (618, 400, 100, "fungus"),
    (722, 482, 18, "fungus"),
    (540, 270, 188, ""),
    (440, 250, 192, "leaf"),
    (352, 262, 205, ""),
    (150, 250, -24, ""),
    (532, 498, 160, "egg"),
    (436, 534, 176, ""),
    (128, 540, -20, ""),
    (350, 580, -110, "cocoon"),
    (596, 610, -86, ""),
    (646, 676, 96, ""),
    (1120, 262, 205, ""),
    (800, 540, 4, "fungus"),
    (846, 594, -38, ""),
    (928, 612, -80, ""),
    (1030, 612, -100, ""),
    (1120, 584, 222, "egg"),
)


def larder(x, y):
    out = place(garden(84, 34, 26, 3), x - 22, y + 6) + place(garden(42, 19, 9, 8), x + 84, y - 18)
    return out + each(
        [
            (mushroom(20, 11, "#7fe3cf", True), x + dx, y + dy, size)
            for dx, dy, size in ((-118, -20, 0.9), (-102, -36, 1.15), (126, -24, 1.0), (22, -50, 0.85))
        ]
    )


def nursery(x, y):
    """Eggs, grubs, and the pupae on a feather from the world above."""
    down, chance = ("#46522c", "#66773e", "#93a55c"), random.Random(8)
    out = place(moss_bed(64, 32, 4, 0, down), x - 62, y - 12) + place(moss_bed(70, 34, 6, 0, down), x + 78, y - 8)
    for dx, dy in sorted(spiral(18, 48, 0.54), key=lambda spot: spot[1]):
        out += place(egg(), x - 63 + dx, y - 17 + dy, 0.92, chance.uniform(-40, 40))
    for dx, dy in sorted(spiral(8, 46, 0.5), key=lambda spot: spot[1]):
        out += place(larva(), x + 78 + dx, y - 13 + dy, 0.86, chance.uniform(-24, 24))
    out += place(feather(), x - 92, y + 56, 0.95, -3)
    return out + each(
        [(cocoon(), x + dx, y + dy, 1, turn) for dx, dy, turn in ((-40, 50, 6), (-8, 56, -10), (24, 50, 14))]
    )


def queens_bed(x, y):
    bed, chance = place(moss_bed(142, 66, 9, 20, ("#4d6130", "#718a45", "#9db767")), x, y), random.Random(3)
    for i in range(9):
        a, petal = math.radians(20 + 40 * i), ("#f6b7cf", "#fff1d0", "#c9b4f2")[i % 3]
        bed += place(
            blossom(petal),
            x + 128 * math.cos(a),
            y + 58 * math.sin(a),
            chance.uniform(0.9, 1.15),
            chance.uniform(0, 70),
        )
    bed += oval(x + 6, y - 4, 96, 40, shaded("#e2ecae/0.75", "#c9dc8a/0.4", "#c9dc8a/0"))
    return bed + each(
        [(lantern(size), x + dx, y - 108 + dy) for dx, dy, size in ((-84, 12, 1), (20, -6, 1.2), (128, 14, 1))]
    )


def buried_things():
    """What shimmers in the soil between the rooms."""
    return place(
        worm([(250, 372), (290, 362), (330, 376), (372, 366), (398, 384)])
        + each(
            [
                (fossil(), 470, 372, 0.95),
                (marble(), 140, 372, 0.9),
                (bone(64), 776, 376, 1, 14),
                (coin(), 1110, 366, 0.9),
                (crystal(), 470, 664, 1),
                (crystal(("#4a1d4e", "#b565b8", "#f3cdf5"), 0.85, 4), 752, 110, 1, 10),
                (shard(), 930, 374, 0.7),
                (root([(0, 0), (-18, 60), (-62, 96), (-76, 150)], 13, 1), 500, -10),
                (root([(0, 0), (10, 70), (84, 98), (110, 130)], 12, 2), 716, -10),
                (root([(0, 0), (36, 18), (92, 22), (152, 40)], 8, 6), 60, 330),
            ]
        )
    )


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


def painted(name, nest):
    add(
        Picture(
            f"title/{name}",
            "",
            (0, 0, WIDE, TALL),
            TALL / 720,
            1,
            f"title {name}",
            whole=True,
            centred=True,
            paint=nest.painted,
            made_from=nest.made_from,
        )
    )


for name, season in SEASONS.items():
    painted(name, Title(name, season, under_the_meadow()))
    whole("word" if name == "normal" else f"word_{name}", name_sign(season.letters, 250), -717, -333, 1434, 450)
painted("loading", loading())
whole("logo", emblem(), -250, -250, 500, 500, 2)
