"""What grows and lies on the meadow, and the anthills on it."""
from pictures import on_map
from shapes import *

SHEET = "meadow"


def blade(x, tall, lean, colour, width=3.4):
    """Wide at the foot, pointed at the tip."""
    return path(
        f"M{x - width:.1f},0 Q{x - width * .4 + lean * .3:.1f},{-tall * .6:.1f} {x + lean:.1f},{-tall:.1f} Q{x + width * .8 + lean * .2:.1f},{-tall * .5:.1f} {x + width:.1f},0 Z",
        colour,
    )


def grass():
    shades = ["#5f8f3a", "#86b74c", "#a3cc62", "#74a642"]
    for kind, amount, tall, wide in (
        ("tuft1", 5, 26, 12),
        ("tuft2", 4, 20, 9),
        ("tuft3", 7, 30, 17),
        ("tall1", 9, 58, 20),
        ("tall2", 7, 48, 26),
    ):
        chance = random.Random(kind)
        blades = []
        for i in range(amount):
            share = (i + 0.5) / amount * 2 - 1
            blades.append(
                blade(
                    share * wide,
                    tall * chance.uniform(0.65, 1) * (1 - 0.3 * abs(share)),
                    share * tall * 0.6,
                    shades[i % 4],
                    2.6 + tall / 25,
                )
            )
        chance.shuffle(blades)
        on_map(f"grass/{kind}", oval(3, 1, wide + 10, 5, "#000", 0.13) + "".join(blades), (60, 64), SHEET)


def clover():
    for number, petals in (("1", 3), ("2", 4)):
        leafy = ""
        for x, y, k in ((0, -8, 1), (-19, 3, 0.75), (17, 5, 0.8), (2, 13, 0.6)):
            whole = "".join(
                place(
                    path("M0,0 Q-13,-8 -8,-18 Q0,-21 0,-14 Q0,-21 8,-18 Q13,-8 0,0", "#5da344", "#38702c", 1.5)
                    + path("M-6,-12 Q0,-9 6,-12", stroke="#a8d67b", width=1.8, opacity=0.8),
                    0,
                    0,
                    1,
                    360 / petals * i + 20 * k,
                )
                for i in range(petals)
            )
            leafy += place(whole, x, y, k * 0.85)
        on_map(f"grass/clover{number}", oval(3, 6, 34, 18, "#000", 0.1) + leafy, 50, SHEET)


def flowers():
    colours = {
        "white": ("#b9a98a", "#fffdf5", "#e9dfc8"),
        "yellow": ("#a3701a", "#ffd04a", "#f2a93b"),
        "blue": ("#34568f", "#7fb0ea", "#5688ca"),
        "pink": ("#a4476a", "#f7a8c4", "#e37da4"),
        "red": ("#8f2418", "#ee6a4f", "#cf4630"),
        "violet": ("#553384", "#b391e0", "#8d65c4"),
    }
    for name, (edge, light, dark) in colours.items():
        for number, petals, long, wide, size in ((1, 8, 20, 6.4, 1.0), (2, 5, 17, 9.5, 0.85)):
            crown = "".join(
                place(
                    path(
                        f"M0,-3 Q{-wide * 1.5},{-long * .7} 0,{-long} Q{wide * 1.5},{-long * .7} 0,-3",
                        light if i % 2 or number == 2 else dark,
                        edge,
                        1.7,
                    )
                    + path(f"M0,-7 V{-long * .62:g}", stroke=dark if number == 2 else edge, width=1.4, opacity=0.5),
                    0,
                    0,
                    1,
                    360 / petals * i + 8,
                )
                for i in range(petals)
            )
            centre = (
                oval(0, 0, 6.6, 6.6, "#8d5a15")
                + oval(0, 0, 5.2, 5.2, HONEY if name != "yellow" else "#b5701f")
                + oval(-1.5, -1.8, 2, 1.4, "#fff", 0.6)
            )
            leaves = "".join(
                place(leaf("#8fc963", "#5a9c40", "#38702c"), 0, 0, 0.36, a)
                for a in ((25, 150) if number == 1 else (100, 215, 330))
            )
            on_map(
                f"flower/{name}{number}",
                oval(5, 8, 22, 17, "#000", 0.13) + place(leaves + crown + centre, 0, 0, size),
                44,
                SHEET,
            )


def bushes():
    for number, blossom, seed in ((1, ("#a4476a", "#f7a8c4"), "a"), (2, ("#b9a98a", "#fffdf5"), "b")):
        chance, parts = random.Random(seed), [oval(6, 12, 84, 64, "#000", 0.16)]
        for i in range(46):
            r, a = 74 * math.sqrt(1 - i / 46), i * 2.4
            parts.append(
                place(
                    leaf(*(("#86c957", "#4f9a3c", "#2f6a2a"), ("#76b64c", "#417f33", "#285a25"))[i % 2]),
                    r * math.cos(a) * 0.8,
                    r * math.sin(a) * 0.62,
                    0.5,
                    math.degrees(a) + chance.uniform(-25, 25),
                )
            )
        for i in range(13):
            r, a = 58 * math.sqrt(i / 13), i * 2.4 + 1
            parts.append(
                place(
                    "".join(place(oval(0, -6, 4.4, 5.6, blossom[1]), 0, 0, 1, 72 * k) for k in range(5))
                    + oval(0, 0, 3, 3, AMBER),
                    r * math.cos(a),
                    r * math.sin(a) * 0.8,
                    chance.uniform(0.9, 1.3),
                )
            )
        on_map(f"flower/bush{number}", "".join(parts), 130, SHEET, sharp=110)


def mushrooms():
    for number, cap, edge, dots in ((1, "#d8452f", "#7d1e12", "#fff6e2"), (2, "#c98a4e", "#6b4120", "#e6b98a")):
        spots = ((-9, -7, 4.6), (7, -9, 3.4), (11, 4, 4.2), (-3, 6, 4.8), (-14, 5, 2.8), (3, 15, 2.6))
        one = oval(4, 7, 27, 21, "#000", 0.17) + oval(0, 0, 26, 24, edge) + oval(0, 0, 23.6, 21.6, cap)
        one += oval(-5, -8, 11, 6, "#fff", 0.25, -20) + "".join(oval(x, y, r, r * 0.85, dots) for x, y, r in spots)
        on_map(f"flower/mushroom{number}", place(one, 24, 14, 0.6) + place(one, -22, 17, 0.45) + one, 60, SHEET)


def stones():
    for name, size, seeds in (
        ("small1", 13, "k"),
        ("small2", 17, "l"),
        ("small3", 10, "m"),
        ("big1", 46, "n"),
        ("big2", 60, "o"),
        ("big3", 38, "p"),
    ):
        chance = random.Random(seeds)
        sides = 8 if size > 20 else 7
        corners = [
            (
                size * chance.uniform(0.86, 1.1) * math.cos(2 * math.pi * i / sides),
                size * 0.76 * chance.uniform(0.86, 1.1) * math.sin(2 * math.pi * i / sides),
            )
            for i in range(sides)
        ]
        outline = "M" + " L".join(f"{x:.1f},{y:.1f}" for x, y in corners) + " Z"
        top = "M" + " L".join(f"{x * .66 - size * .1:.1f},{y * .62 - size * .16:.1f}" for x, y in corners) + " Z"
        moss = oval(size * 0.35, size * 0.32, size * 0.3, size * 0.16, "#7ca34d", 0.75, -20) if size > 40 else ""
        on_map(
            f"stone/{name}",
            place(path(outline, "#000", opacity=0.17), size * 0.1, size * 0.17)
            + path(outline, "#8d8375", "#5a5045", max(2, size / 13))
            + path(top, "#ada290", "#ada290", size / 8)
            + moss,
            76,
            SHEET,
        )


def anthills():
    for name, (dark, middle, light, bright) in {
        "black": (SOIL[1], SOIL[2], SOIL[3], SAND),
        "red": ("#4e2415", "#7d3c24", "#a3573a", "#dd9a72"),
        "fire": ("#3d2320", "#5f3630", "#80504a", "#f29a5c"),
    }.items():
        chance = random.Random(name)
        crumbs = []
        for _ in range(64):
            a, r = chance.uniform(0, 2 * math.pi), chance.uniform(0.78, 1.1)
            x, y, size, colour = (
                140 * r * math.cos(a),
                98 * r * math.sin(a),
                chance.uniform(3.5, 10),
                chance.choice([middle, light, light, bright]),
            )
            crumbs.append(
                (
                    y,
                    oval(x + 1, y + 2.5, size, size * 0.8, "#000", 0.15)
                    + oval(x, y, size, size * 0.8, colour)
                    + oval(x - size * 0.25, y - size * 0.25, size * 0.4, size * 0.25, "#fff", 0.22),
                )
            )
        rings = (
            place(path(ragged(150, 17, 0.05, name, (1, 0.7)), "#000", opacity=0.17), 4, 13)
            + path(ragged(146, 17, 0.05, name, (1, 0.69)), middle)
            + place(path(ragged(122, 17, 0.05, name, (1, 0.66)), light), -2, -6)
            + place(path(ragged(92, 15, 0.06, name, (1, 0.64)), middle, opacity=0.5), 0, -4)
        )
        hole = (
            oval(0, -2, 62, 40, middle)
            + oval(0, 0, 56, 35, dark)
            + oval(0, 4, 46, 27, SOIL[0])
            + oval(0, 8, 36, 18, "#140c07")
        )
        paths = "".join(
            path(
                f"M{58 * math.cos(a):.0f},{36 * math.sin(a):.0f} L{112 * math.cos(a):.0f},{74 * math.sin(a):.0f}",
                stroke=bright,
                width=9,
                opacity=0.16,
            )
            for a in (0.5, 1.7, 3.3, 5.2)
        )
        on_map(
            f"anthill/{name}",
            rings + paths + "".join(c for _, c in sorted(crumbs)) + hole,
            (180, 135),
            SHEET,
            sharp=105,
        )


grass()
clover()
flowers()
bushes()
mushrooms()
stones()
anthills()
