"""The item of each seasonal event: as a source on the map, beside the day's acorn, and as an icon.

`rim` is the width of outlines, which are thicker in icons.
"""
from goods import acorn
from icons import icon
from pictures import on_map
from shapes import *

EDGE = "#3f1a0a"


def drops(points, colour, size, shine="#ffffff"):
    """Small round decorations at `points`: cream, sugar, beads."""
    return "".join(
        oval(x + size * 0.2, y + size * 0.35, size, size * 0.9, mix(colour, INK, 0.45), 0.6)
        + oval(x, y, size, size * 0.9, colour)
        + oval(x - size * 0.3, y - size * 0.35, size * 0.36, size * 0.26, shine, 0.9)
        for x, y in points
    )


GRIN = (
    "M-54,-2 L-24,-30 L-12,4 Z M54,-2 L24,-30 L12,4 Z M-7,24 L0,8 L7,24 Z "
    "M-62,26 Q-40,40 -30,36 L-25,48 L-14,40 Q0,44 12,40 L20,50 L28,36 Q42,38 62,26 Q46,72 0,74 Q-46,72 -62,26 Z"
)


def carved(face):
    """The face of a pumpkin, with light shining out of it."""
    return path(face, "#5c1d04", "#5c1d04", 9) + place(path(face, shaded("#fffbd0", "#ffdf5a", "#ff9c1a")), 1.5, 2)


def pumpkin(rim, face=GRIN):
    """A carved one with a light inside."""
    ribs = ((-64, 34, 58), (64, 34, 58), (-38, 42, 68), (38, 42, 68), (0, 40, 74))
    body = "".join(oval(x, 14, wide + rim / 2, high + rim / 2, "#6b2607") for x, wide, high in ribs)
    for x, wide, high in ribs:
        bright = 0.5 - x / 190
        body += oval(x, 14, wide, high, mix("#cf5b12", "#ee8526", bright))
        body += oval(x - wide * 0.16, 6, wide * 0.66, high * 0.82, mix("#e87c22", "#ffab4a", bright))
        body += oval(x - wide * 0.3, -22, wide * 0.24, high * 0.34, "#ffd591", 0.55 * bright + 0.15)
    body += carved(face)
    stalk = "M-16,-52 Q-14,-82 14,-98 L34,-86 Q16,-72 17,-50 Q0,-42 -16,-52"
    body += path(stalk, "#5f8a35", "#2c4a1c", rim) + path("M-7,-54 Q-5,-78 18,-90", stroke="#b3d56c", width=6)
    vine = "M18,-56 Q58,-92 82,-66 Q92,-48 76,-46 Q64,-48 72,-60"
    return body + path(vine, stroke="#2c4a1c", width=rim + 4) + path(vine, stroke="#7fb04a", width=4)


def bow(fill, light, edge, rim):
    """110 across, its knot at the origin."""
    loops = "M0,0 C-22,-34 -58,-30 -54,-2 C-52,24 -20,22 0,0 C20,-28 56,-32 56,-2 C54,26 22,20 0,0 Z"
    shine = path("M-44,-8 Q-30,-18 -12,-4 M44,-8 Q32,-18 12,-6", stroke=light, width=5)
    return path(loops, fill, edge, rim) + shine + oval(0, 1, 12, 11, edge) + oval(-1, 0, 9, 8, mix(fill, light, 0.4))


def cane(rim):
    """A candy cane, tied to fir twigs."""
    way = "M38,104 L-22,-18 Q-48,-78 6,-98 Q62,-112 78,-52"
    fir = ""
    for turn, long in ((150, 100), (208, 84), (28, 92)):
        needles = "".join(
            limb([(x, 0), (x + 17, side * (21 - x * 0.1))], 5, ("#2f6b45", "#4d9456")[side > 0])
            for x in range(6, long, 8)
            for side in (-1, 1)
        )
        fir += place(path(f"M0,0 H{long}", stroke="#5c3d22", width=6) + needles, -4, 22, 1, turn)
    stick = path(way, stroke="#6d1210", width=36 + rim * 2) + path(way, stroke="#fff8f2", width=36)
    stripes = (
        path(way, stroke="#d92f2c", width=36)
        .replace("<path", '<path stroke-dasharray="17 21"')
        .replace("round", "butt", 1)
    )
    stick += stripes + place(path(way, stroke="#5a1630", width=9, opacity=0.2), 11, 5)
    stick += place(path(way, stroke="#ffffff", width=6, opacity=0.85), -9, -4)
    ends = path("M-4,4 L-30,50 L-12,46 L-4,58 L6,8 Z M4,4 L36,44 L18,46 L16,60 L-2,8 Z", "#2f8a4a", "#123f22", rim)
    tied = ends + bow("#3fa65a", "#a4e2a0", "#123f22", rim)
    return fir + stick + place(tied, -6, 24, 0.86, 8)


HEART = "M0,89 C-135,-5 -104,-102 -48,-89 Q-10,-83 0,-44 Q10,-83 48,-89 C104,-102 135,-5 0,89 Z"


def cake(rim):
    """A heart-shaped chocolate cake under rose cream."""
    side = place(path(HEART, "#6d3a22", "#35150b", rim), 0, 22) + place(path(HEART, "#8f5433"), -2, 15)
    side += place(path(HEART, "#f7d7b0"), -1, 10) + place(path(HEART, "#8f5433"), 0, 5)
    top = path(HEART, "#e884a2", "#8c2c4c", rim * 0.7) + place(path(HEART, "#f7a9be"), -2, -3, 0.88)
    top += place(path(HEART, "#ffc9d6", opacity=0.8), -10, -13, 0.63)
    around = [(x * 0.9, y) for x, y in (
        (0, 76), (-25, 57), (-49, 35), (-72, 10), (-88, -18), (-88, -48), (-68, -70), (-40, -72), (-16, -58),
        (25, 57), (49, 35), (72, 10), (88, -18), (88, -48), (68, -70), (40, -72), (16, -58), (0, -36),
    )]  # fmt: skip
    top += drops(around, "#fff4f0", 13)
    rose = "".join(
        place(
            path(
                "M0,0 C-20,-6 -22,-30 0,-34 C22,-30 20,-6 0,0", mix("#a3132f", "#ee4a5e", lit(t - 90)), "#5f0a1c", 2.4
            ),
            0,
            0,
            size,
            t,
        )
        for size, start in ((1, 0), (0.74, 30), (0.48, 10))
        for t in range(start, 360 + start, 60)
    )
    return side + top + place(leaf(), 14, 6, 0.62, 24) + place(leaf(), -14, 8, 0.56, 160) + place(rose, 0, 0, 0.92)


def easter_egg(rim):
    """White with a pattern, so that it looks painted in whatever colour the game tints it."""
    shell = "M0,-104 C52,-104 84,-26 84,22 C84,74 46,102 0,102 C-46,102 -84,74 -84,22 C-84,-26 -52,-104 0,-104 Z"
    clip = f'<clipPath id="shell"><path d="{shell}"/></clipPath>'
    zigzag = "M-96,-34 " + " ".join(f"L{-80 + i * 20},{(-52, -26)[i % 2]}" for i in range(9))
    bands = path("M-92,8 Q0,36 92,8 V44 Q0,72 -92,44 Z", "#f6a6bd") + path(zigzag, stroke="#6fbfe6", width=13)
    bands += path("M-92,8 Q0,36 92,8 M-92,44 Q0,72 92,44", stroke="#ffd257", width=7)
    flowers = "".join(
        place(oval(9, 0, 7, 5, "#fff"), x, 42 - (x / 34) ** 2 * 3, 1, turn)
        for x in (-54, -18, 18, 54)
        for turn in range(0, 360, 72)
    ) + "".join(oval(x, 42 - (x / 34) ** 2 * 3, 4.6, 4.6, "#ffc23a") for x in (-54, -18, 18, 54))
    dots = "".join(
        oval(x, y, 6.4, 6.2, "#9ad07a")
        for x, y in ((-26, -74), (0, -80), (26, -74), (-38, 80), (-13, 86), (13, 86), (38, 80))
    )
    shade = path("M84,-8 C92,74 40,112 -40,94 C30,92 66,54 66,-34 Z", "#4a5a88", opacity=0.22)
    inside = path(shell, "#fdfbf4") + bands + flowers + dots + shade + oval(-34, -46, 15, 32, "#fff", 0.75, 24)
    return f'<defs>{clip}</defs>{path(shell, stroke="#5d5a70", width=rim * 2)}<g clip-path="url(#shell)">{inside}</g>'


CANDLES = (
    (-44, -30, "#63b4e4"),
    (-16, -40, "#ef7ea2"),
    (16, -40, "#84cc62"),
    (44, -30, "#b48be0"),
    (0, -16, "#ef7ea2"),
)


def flames():
    """On the candles of the cake."""
    one = path("M0,-86 Q14,-66 0,-54 Q-14,-66 0,-86", "#ff9a24", "#b8500c", 2.4)
    one += path("M0,-76 Q6,-65 0,-58 Q-6,-65 0,-76", "#fff6b8")
    return "".join(place(one, x, y) for x, y, _ in CANDLES)


def birthday_cake(rim):
    """With icing and burning candles."""
    plate = oval(0, 52, 122, 48, "#6b7f92") + oval(0, 48, 118, 44, "#dfeaf2") + oval(0, 46, 104, 36, "#bccddb")
    side = "M-92,-18 V42 Q-84,78 0,80 Q84,78 92,42 V-18 Z"
    body = path(side, "#a9653a", "#4a2410", rim) + path("M-90,18 Q0,58 90,18 V34 Q0,74 -90,34 Z", "#ffe7b8")
    body += path("M50,-10 H91 V42 Q86,68 40,77 Z", "#3a1408", opacity=0.22)
    icing = (
        "M-94,-20 Q-94,-62 0,-64 Q94,-62 94,-20 V-2 Q86,18 74,4 Q66,-4 58,14 Q46,44 34,18 Q24,6 12,24 "
        "Q0,48 -14,24 Q-24,10 -36,26 Q-50,46 -60,14 Q-68,0 -78,10 Q-92,14 -94,-6 Z"
    )
    body += (
        path(icing, "#ffb938", "#8a4a0a", rim * 0.7)
        + oval(-2, -24, 86, 34, "#ffd168")
        + oval(-18, -32, 52, 17, "#ffeaa6", 0.85)
    )
    body += drops(
        [(82 * math.cos(a), -22 + 33 * math.sin(a)) for a in (i * math.pi / 9 for i in range(18))], "#fff7ea", 10
    )
    for x, y, colour in CANDLES:
        wax = (
            box(-7, -50, 14, 54, 5, "#4a2410") + box(-5, -48, 10, 50, 4, colour) + box(-4, -46, 3, 46, 1.5, "#fff", 0.7)
        )
        body += place(wax, x, y)
    return plate + body + flames()


def pineapple(rim):
    """For the summer events."""
    crown = ""
    for turn, long in (
        (-52, 66),
        (52, 66),
        (-34, 84),
        (34, 84),
        (-64, 46),
        (64, 46),
        (-15, 94),
        (15, 94),
        (0, 84),
        (-24, 58),
        (24, 58),
        (0, 54),
    ):
        blade = f"M-14,4 Q-17,{-long * .55:.0f} 0,{-long} Q17,{-long * .55:.0f} 14,4 Z"
        half = f"M0,4 Q-13,{-long * .5:.0f} 0,{-long + 6} Z"
        fill = mix("#2f7a45", "#7cc257", lit(turn - 90))
        crown += place(path(blade, fill, "#1c4a2b", rim * 0.7) + path(half, "#c4e88a", opacity=0.45), 0, -24, 1, turn)
    fruit = "M0,-38 C54,-38 72,0 70,38 C68,84 40,106 0,106 C-40,106 -68,84 -70,38 C-72,0 -54,-38 0,-38 Z"
    scales = ""
    for row in range(8):
        for column in range(-3, 5):
            x, y = (column - row % 2 / 2) * 27, -28 + row * 18
            bright = 0.62 - x / 190 - (y - 34) / 330
            tile = path("M0,-19 L14.5,0 L0,19 L-14.5,0 Z", mix("#e0901a", "#ffdc5c", bright), "#a85f12", 2)
            scales += place(
                tile
                + path("M-8,-2 L0,-12", stroke="#fff0a4", width=3.4, opacity=0.8)
                + oval(1, 3, 2.6, 2.6, "#7a3c0a"),
                x,
                y,
            )
    body = f'<defs><clipPath id="fruit"><path d="{fruit}"/></clipPath></defs>' + path(fruit, stroke=EDGE, width=rim * 2)
    return crown + body + f'<g clip-path="url(#fruit)">{path(fruit, "#e09a1e")}{scales}</g>'


# Each is drawn for the map, and with a thicker outline as an icon.
THINGS = {
    "pumpkin": pumpkin,
    "cane": cane,
    "cake": cake,
    "easter_egg": easter_egg,
    "birthday_cake": birthday_cake,
    "pineapple": pineapple,
}
for name, thing in THINGS.items():
    icon(name, place(thing(9), 0, 1, 0.245))
    on_map(f"source/{name}", thing(4.5), 150, "feasts", sharp=90)

# The parts that shine at night.
on_map("source/pumpkin_lit", carved(GRIN), 150, "feasts", sharp=90)
on_map("source/birthday_cake_lit", flames(), 150, "feasts", sharp=90)

# The day's acorn, beside the item of the current event.
for name in ("pumpkin", "cane", "cake", "birthday_cake", "pineapple"):
    on_map(
        f"thing/acorn_{name}",
        place(acorn(), 0, 0, 3.2, -18) + place(THINGS[name](6), 56, 32, 0.36),
        110,
        "feasts",
        sharp=95,
    )
