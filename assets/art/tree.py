"""What grows and lives on the trunk and the branch of the tree (trunk.py), and the leaves at the edges of the map."""
from earth import resin
from meadow import SHEET
from pictures import on_map
from plants import *


def foliage():
    shades = (("#86c957", "#4f9a3c", "#2f6a2a"), ("#6fae4a", "#3d7a31", "#245222"), ("#a3d873", "#62ab47", "#2f6a2a"))
    for number, amount, r in ((1, 34, 170), (2, 22, 130), (3, 12, 90)):
        chance, leaves = random.Random(f"leaves{number}"), ""
        for i in range(amount):
            far, a = 0.42 * r * math.sqrt(1 - i / amount), i * 2.4
            leaves += place(
                leaf(*shades[i % 3]),
                far * math.cos(a),
                far * math.sin(a),
                1.1,
                math.degrees(a) + chance.uniform(-20, 20),
            )
        on_map(f"tree/leaves{number}", leaves, 260, SHEET, sharp=65)


def hanging():
    """Boughs that sprout from the bark and reach over the ants."""
    knob = oval(-16, 8, 24, 20, "#20120c", 0.4) + oval(-19, 3, 21, 18, "#3b2616") + oval(-20, 2, 17, 14, "#7d583a")
    knob += oval(-23, -1, 9, 7, "#c39868")
    for number, (long, leaves, size) in enumerate(((470, 13, 1.9), (330, 9, 1.7), (400, 11, 1.9)), 1):
        on_map(
            f"tree/bough{number}",
            knob + bough(f"t{number}", long, leaves, size),
            (-180, -260, long + 360, 520),
            "tree",
            90,
        )


def shelf(seed, size, colours=("#8a4a26", "#d98a4a", "#f7d9a0")):
    """A bracket of wood fungus, in rings."""
    shape = ragged(size, 13, 0.07, seed, 0.72)
    rings = enumerate((1, 0.84, 0.66, 0.46, 0.26))
    tones = (colours[2], mix(*colours[1:], 0.5), colours[1], mix(*colours[:2], 0.5), colours[0])
    grown = "".join(place(path(shape, tones[i]), 0, -size * 0.34 * (1 - r), r) for i, r in rings)
    return (
        oval(4, size * 0.2, size * 1.02, size * 0.76, "#20120c", 0.35) + path(shape, stroke=colours[0], width=5) + grown
    )


def snail():
    """150 long."""
    body = "M-64,6 C-50,-18 10,-24 48,-18 C70,-16 82,-8 80,2 C78,12 60,16 40,16 C6,20 -44,20 -64,6"
    horns = "".join(
        limb([(70, side * 7), (94, side * 16)], 4, "#6b5238") + oval(96, side * 17, 4, 4, "#3a2a1c") for side in (-1, 1)
    )
    shell = oval(0, 0, 44, 41, "#5c2f1e") + oval(0, 0, 40, 37, "#c8714a") + oval(-4, -5, 33, 29, "#e2946a")
    turns = [(k * 0.24, 37 - k * 1.25) for k in range(28)]
    spiral_line = " L".join(f"{r * math.cos(a):.1f},{r * 0.92 * math.sin(a):.1f}" for a, r in turns)
    shell += path("M" + spiral_line, stroke="#7a3d26", width=5, opacity=0.85) + oval(-16, -18, 9, 6, "#ffe6c8", 0.8)
    return (
        horns
        + path(body, "#c9ad7e", "#6b5238", 4)
        + path("M-40,4 Q10,-8 66,-3", stroke="#ecd9ae", width=6)
        + place(shell, -12, -2)
    )


def ladybird():
    """44 long."""
    body = oval(15, 0, 9, 10, "#1d1512") + oval(0, 0, 19, 17, "#4d0f0c") + oval(-1, -1, 17, 15, "#d8342a")
    spots = "".join(oval(x, y, 3.4, 3.2, "#1d1512") for x, y in ((-7, -8), (-7, 8), (5, -7), (5, 7), (12, 0)))
    return body + path("M-18,0 H17", stroke="#4d0f0c", width=2) + spots + oval(-6, -9, 5, 3, "#ffc2b0", 0.8)


def heart():
    """A heart with an arrow, cut into the bark long ago; 250 across."""
    shape = "M0,92 C-126,14 -112,-92 -46,-86 C-18,-84 -4,-64 0,-44 C4,-64 18,-84 46,-86 C112,-92 126,14 0,92 Z"
    arrow = "M-128,62 L-74,32 M62,-42 L126,-78 M126,-78 l-27,1 M126,-78 l-13,24 "
    arrow += "M-128,62 l-2,-20 M-128,62 l17,11 M-111,52 l-2,-20 M-111,52 l17,11"
    cuts = (("#3c2415", 27, 0, 0), ("#e6bd88", 17, 2.5, 4), ("#f8dfb2", 7, 4, 7))
    return each([(path(shape, stroke=c, width=w) + path(arrow, stroke=c, width=w * 0.8), x, y) for c, w, x, y in cuts])


def caterpillar():
    """A sleeping caterpillar, 290 long."""
    rings = [(-118 + i * 25, 15 * math.sin(i * 0.75), 33 - abs(i - 4.4) * 1.5) for i in range(10)]
    tufts = "".join(
        limb([(x, y), (x + 9 * side - 4, y + side * (r + 15))], 3, "#f8e7a4")
        + oval(x + 9 * side - 4, y + side * (r + 15), 3, 3, "#fffbe0")
        for x, y, r in rings
        for side in (-1, 1)
    )
    body = "".join(oval(x, y, r, r, "#2b5a2f") for x, y, r in rings)
    for i, (x, y, r) in enumerate(rings):
        body += oval(x, y, r - 4, r - 4, ("#8fd043", "#b6e35c")[i % 2]) + oval(
            x - 5, y - 11, r * 0.5, r * 0.24, "#f0ffae", 0.8
        )
        body += "".join(
            oval(x, y + side * r * 0.42, 5.5, 5.5, "#e7482f") + oval(x - 1, y + side * r * 0.42 - 2, 2, 1.6, "#ffc0a0")
            for side in (-1, 1)
        )
    x, y, r = rings[-1]
    lids = mirrored(path("M0,10 q7,5 12,-2", stroke="#3a1a12", width=3.4))
    face = oval(0, 0, 27, 25, "#5d2016") + oval(-1, -1, 23, 21, "#e0613a") + oval(-8, -10, 8, 5, "#ffc09a", 0.85) + lids
    return tufts + body + place(face, x + 24, y + 1)


def galleries():
    """Tunnels of beetle larvae, where the bark has come off; 250 high."""
    main, ways = "M0,-98 Q7,0 -3,98", ""
    for i in range(15):
        y, long = -88 + i * 12.5, 16 + 68 * math.sin(math.pi * (i + 0.7) / 15.4)
        for side in (-1, 1):
            ways += f"M0,{y:.0f} q{side * long * .5:.0f},{(i - 7) * 1.1:.0f} {side * long:.0f},{(i - 7) * 4.5:.0f} "
    bare = ragged(122, 17, 0.06, "bare", 1.05)
    return (
        path(bare, "#3f2818")
        + place(path(bare, "#d2a471"), 2, 3, 0.94)
        + place(path(bare, "#e3ba88", opacity=0.7), -5, -7, 0.78)
        + path(ways, stroke="#8b5c36", width=7)
        + path(main, stroke="#6a4226", width=12)
        + place(path(ways, stroke="#f3d3a4", width=1.8, opacity=0.7), 2.5, 3.5)
    )


def dwellers():
    """Landmarks on the trunk, by which players can tell how high they are."""
    on_map("tree/heart", heart(), 150, "tree", 80)
    on_map("tree/caterpillar", caterpillar(), (180, 80), "tree", 90)
    on_map("tree/galleries", galleries(), 145, "tree", 80)
    on_map("tree/violet1", place(mushrooms("v1", VIOLET), 0, 0, 1.3, 20), 130, "tree", 90)
    on_map("tree/violet2", mushrooms("v2", VIOLET), 100, "tree", 80)
    steps = ((-60, -34, 40), (36, -58, 34), (-20, 4, 56), (62, 26, 42), (-50, 62, 32))
    on_map("tree/shelf", each([(shelf(f"s{i}", r), x, y) for i, (x, y, r) in enumerate(steps)]), 150, "tree", 90)
    on_map("tree/snail", snail(), 110, "tree", 90)
    on_map("tree/ladybird", ladybird(), 40, "tree", 90)
    for size, left in enumerate((1, 0.82, 0.62, 0.42), 1):
        on_map(f"source/resin{size}", resin(left), 160, "tree", 90)


foliage()
hanging()
dwellers()
