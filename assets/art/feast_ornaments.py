"""The windows of the seasonal events, each painted in a style of its own, with decorations around its frame.

    EvtHalloween/window                        the whole window, its middle at the origin
    EvtHalloween/{door,door_today,door_open}   doors of its calendar, 83 by 90 points

All other events have the same pictures under their own names. Decorations must not cover the title (x -245 to 245), the
button that closes the window at (441, -227), or the paper.
"""
from earth import cobweb
from feast_finery import *
from feast_things import (
    PARTY,
    bauble,
    carved_pumpkin,
    chocolate_heart,
    fir_twig,
    nest,
    painted_egg,
    petal,
    pineapple_slice,
    present,
    sunshade,
)
from feasts import HEART, birthday_cake, bow, cane, pineapple
from pictures import on_screen
from plants import daisy, mushrooms
from shapes import *
from shells import COLOURS as SHELLS
from shells import conch, scallop, starfish, weed
from window_frames import *


def halloween(paint):
    """By moonlight."""
    star = path("M0,-9 L2.4,-2.4 L9,0 L2.4,2.4 L0,9 L-2.4,2.4 L-9,0 L-2.4,-2.4 Z", "#7a4fa0")
    pale = printed([place(bat("#7a4fa0", "#7a4fa0"), scale=0.6), place(carved_pumpkin(), scale=0.2), star], 0.075)
    moon = oval(0, 0, 44, 30, shaded("#fff2b0/0.7", "#ffd070/0.25", "#ffd070/0")) + oval(0, 0, 17, 17, "#ffe9a0")
    moon += oval(-2, -2, 14, 14, "#fff8d8") + oval(5, 4, 4, 3.4, "#f0d48a") + oval(-5, -6, 2.6, 2.2, "#f0d48a")
    sky = grain("#1f0f2e", 0.5) + place(cobweb(96), LEFT + 10, TOP + 8) + place(moon, 334, TOP + 25)
    out = frame(paint, sky, pale)
    legs = [limb([(0, 0), (s * 11, y - 5), (s * 14, y + 5)], 2, INK) for s in (-1, 1) for y in (-6, -1, 4, 8)]
    spider = path("M0,-24 V-8", stroke="#fff", width=1.6, opacity=0.8) + "".join(legs) + oval(0, 3, 7.4, 8.4, INK)
    spider += oval(0, -6, 5, 4.6, INK) + oval(-2, -6.4, 1.4, 1.6, "#ffd84a") + oval(2, -6.4, 1.4, 1.6, "#ffd84a")
    bats = ((352, -234, 0.6, -12), (294, -222, 0.46, 10), (392, -216, 0.36, -4), (-280, -232, 0.44, 8))
    out += place(spider, -322, TOP + 28) + each([(bat(), *spot) for spot in bats])
    glow = oval(0, 10, 140, 112, shaded("#ffb03c/0.75", "#ff8a2c/0.3", "#ff8a2c/0"))
    grim, glad = glow + carved_pumpkin("cross"), glow + carved_pumpkin("glad")
    out += heap(-440, [(candle(24), -384, 286, 0.8), (grim, -462, 258, 0.5), (glad, -420, 278, 0.3)])
    caps = mushrooms(3, ("#5a2c86", "#a56bd6", "#e6c6ff"))
    lights = [(caps, 374, 282, 0.36), (candle(24), 408, 286, 0.8), (glow + carved_pumpkin("amazed"), 468, 262, 0.46)]
    return out + heap(440, lights)


def snow_on(left, right, y, deep=9):
    """Snow along an upper edge, hanging over it."""
    chance, waves = random.Random(left), int((right - left) / 32)
    top = f"M{left},{y} " + " ".join(f"q16,{-chance.uniform(5, deep):.1f} 32,0" for _ in range(waves))
    low = " ".join(f"q-8,{chance.uniform(4, 11):.1f} -16,0" for _ in range(waves * 2))
    return place(path(top + " v5 " + low + " Z", "#9db8d2"), 0, 2.4) + path(top + " v4 " + low + " Z", "#fff")


def christmas(paint):
    """Candy stripes and fir twigs in the snow."""
    ray = path("M0,0 V-13 M0,-8 L-4,-12 M0,-8 L4,-12", stroke="#5f9ac0", width=2)
    flake = each([(ray, 0, 0, 1, turn) for turn in range(0, 360, 60)])
    tree = path("M0,-18 L10,-4 H5 L13,9 H3 V14 H-3 V9 H-13 L-5,-4 H-10 Z", "#2f7a50")
    pale = printed(
        [flake, place(flake, scale=0.6), tree, place(flake, scale=1.3)],
        0.12,
    )
    sugar = "".join(
        path(f"M{x - 4},{y} l28,-28", stroke=paint.trim, width=9)
        for x in (LEFT, RIGHT - SIDE - 2)
        for y in range(TOP + 84, BOTTOM + 30, 26)
    )
    sugar += "".join(
        path(f"M{x},{BOTTOM + 6} l26,-26", stroke=paint.trim, width=9) for x in range(LEFT + 18, RIGHT - 20, 26)
    )
    band = each([(flake.replace("#5f9ac0", "#ffb4a8"), x, TOP + 27, 0.7, x) for x in range(-440, 460, 62)])
    out = frame(paint, sugar + f'<g opacity="0.4">{band}</g>', pale) + snow_on(LEFT + 8, RIGHT - 8, TOP + 2)
    green = [fir_twig(seed, long) for seed, long in (("a", 170), ("b", 120), ("c", 100))]
    out += each(
        [
            (green[1], CORNER + 6, TOP + 18, 0.6, 84),
            (green[0], CORNER + 14, TOP + 16, 0.68, 5),
            (green[2], 402, TOP + 14, 0.64, 176),
        ]
    )
    balls = (
        ("red", CORNER + 50, TOP + 44, 0.56),
        ("gold", CORNER + 14, TOP + 66, 0.5),
        ("blue", CORNER + 92, TOP + 38, 0.44),
    )
    balls += (("gold", 378, TOP + 36, 0.46), ("red", 346, TOP + 32, 0.36))
    out += each([(bauble(look), x, y, size) for look, x, y, size in balls])
    out += place(bow("#e8343a", "#ff9a8a", "#5e1018", 5), CORNER + 16, TOP + 14, 0.5, -20)
    out += heap(-440, [(present("blue"), -462, 294, 0.8), (present("red"), -404, 298, 0.62)]) + snow_on(
        -510, -366, 300, 12
    )
    sweets = [(green[1], 492, 280, 0.7, 192), (cane(9), 470, 250, 0.46, 8), (bauble("blue"), 412, 280, 0.72)]
    return out + heap(440, [*sweets, (bauble("gold"), 440, 286, 0.5)]) + snow_on(386, 514, 300, 12)


def valentine(paint):
    """Roses, lace and chocolate."""
    plain = path(HEART, "#e8506c")
    pale = printed([place(plain, scale=0.13), place(petal(), scale=0.7), place(plain, scale=0.2)], 0.08)
    lace = oval(0, 0, 8, 7, paint.trim) + oval(0, -1, 2.4, 2.2, paint.wood[1])
    band = each([(lace, x, TOP + BAND - 2) for x in range(LEFT + 22, RIGHT - 12, 15)])
    out = frame(paint, band + along(lace, 15, SIDE - 3), pale)
    hearts = [place(path(HEART, fill, "#6d1630", 12), 0, 8, 0.085) for fill in ("#ffd0da", "#e8304c", "#ffffff")]
    out += strung(((-440, -250), (-346, -249), (-252, -251)), hearts, 21, 4, "#fff4f0")
    out += strung(((252, -251), (330, -249), (408, -251)), hearts, 21, 4, "#fff4f0")
    red, pink, white = rose(), rose("#d0486c", "#ffb0c2", "#7a1e3c"), rose("#d9a8a0", "#fffaf0", "#8a5a54")
    out += each(
        [
            (pink, CORNER + 46, TOP + 20, 0.4, 40),
            (white, CORNER + 10, TOP + 54, 0.36, 200),
            (red, CORNER + 14, TOP + 16, 0.62),
        ]
    )
    out += heap(-440, [(white, -404, 266, 0.52, 80), (red, -462, 250, 0.84, 20), (pink, -430, 276, 0.64, 140)])
    out += heap(
        440,
        [
            (chocolate_heart("dark"), 404, 274, 0.62, -16),
            (pink, 498, 274, 0.48, 60),
            (chocolate_heart("milk"), 456, 260, 1.1, 8),
        ],
    )
    fallen = ((-368, 280, 30), (-346, 266, 100), (-324, 284, 200), (350, 280, 60), (326, 270, 10))
    return out + each([(petal(), x, y, 0.5, turn) for x, y, turn in fallen])


def easter(paint):
    """Painted eggs, catkins and spring flowers."""
    egg = path("M0,-17 C8,-17 14,-4 14,4 C14,12 8,17 0,17 C-8,17 -14,12 -14,4 C-14,-4 -8,-17 0,-17", "#4f9ad0")
    bloom = each([(oval(0, -9, 5, 7, "#e0a81c"), 0, 0, 1, turn) for turn in range(0, 360, 72)])
    pale = printed([egg, bloom, place(egg.replace("#4f9ad0", "#e0a81c"), scale=0.8)], 0.09)
    line = " ".join(f"L{x},{TOP + (35, 42)[i % 2]}" for i, x in enumerate(range(LEFT + 9, RIGHT + 9, 9)))
    band = path(f"M{LEFT},{TOP + 39} {line}", stroke=paint.trim, width=2.6, opacity=0.9)
    out = frame(paint, band + along(oval(0, 0, 3.4, 3.4, "#fffdf2"), 20), pale)
    way = "M-10,6 Q60,-8 128,2 T214,-4"
    twig = path(way, stroke="#4a2c16", width=8) + path(way, stroke="#9c6a3c", width=4.4)
    catkin = oval(0, 0, 11, 7, "#6a6458") + oval(-0.6, -0.8, 9, 5.4, "#dcd6c8") + oval(-3, -2.6, 4, 1.8, "#fff")
    spots = ((28, -8, -40), (66, 7, 30), (92, -12, -30), (122, 10, 40), (150, -8, -36), (182, 9, 24), (214, -6, -10))
    twig += each([(catkin, x, y, 1, turn) for x, y, turn in spots])
    hung = (("red", -438), ("yellow", -388), ("violet", -336)), (("blue", 374), ("green", 326))
    for x, side, eggs in ((CORNER, 1, hung[0]), (404, -1, hung[1])):
        out += f'<g transform="translate({x},{TOP + 2}) scale({0.86 * side},0.86)">{twig}</g>'
        for look, at in eggs:
            out += path(f"M{at},{TOP + 2} v10", stroke="#fffdf2", width=1.8) + place(
                painted_egg(look), at, TOP + 23, 0.31, 6
            )
    white, yellow = daisy(3), daffodil()
    out += heap(
        -440,
        [(yellow, -492, 246, 0.54), (nest(("red", "violet", "yellow")), -442, 262, 0.7), (yellow, -366, 284, 0.4, 30)],
    )
    loose = [
        (white, 484, 252, 0.46),
        (painted_egg("blue"), 446, 262, 0.72, 12),
        (painted_egg("green"), 402, 272, 0.6, -18),
    ]
    return out + heap(436, [*loose, (white, 366, 284, 0.28), (yellow, 496, 282, 0.42, 20)])


def anniversary(paint):
    """A birthday party in the colours of honey."""
    cell = "M0,{0} L{1},{2} V-{2} L0,-{0} L-{1},-{2} V{2} Z"
    small, large = path(cell.format(9, 7.8, 4.5), stroke="#ffe2a0", width=1.6), path(
        cell.format(17, 14.7, 8.5), stroke="#c98214", width=3
    )
    pale = printed([large, large + place(large, 29.4), large + place(large, 14.7, 25.5)], 0.1)
    spots = [
        (column, row) for row in range(38) for column in range(61) if row < 4 or row > 35 or column < 2 or column > 58
    ]
    comb = each([(small, LEFT + 8 + 15.6 * column + row % 2 * 7.8, TOP + 3 + 13.5 * row) for column, row in spots])
    out = frame(paint, f'<g opacity="0.3">{comb}</g>', pale)
    flags = [
        path("M-9,0 H9 L0,19 Z", fill, mix(fill, INK, 0.55), 2)
        + path("M-5.6,2.2 H5.6", stroke="#fff", width=2, opacity=0.5)
        for fill in PARTY
    ]
    nails = (
        (-440, -252),
        (-345, -252),
        (-250, -256),
        (-125, -262),
        (0, -262),
        (125, -262),
        (250, -256),
        (330, -252),
        (410, -252),
    )
    out += strung(nails, flags, 24, 3, "#6a3606")
    out += each(
        [(balloon("#4fa6d8"), CORNER + 36, TOP + 42, 0.56, 10), (balloon("#ef5a5a"), CORNER + 8, TOP + 58, 0.66, -8)]
    )
    out += heap(-440, [(present("blue"), -464, 296, 0.84), (present("red"), -398, 300, 0.66)])
    hat = path("M-24,0 L0,-62 L24,0 Q0,10 -24,0", "#7cc260", "#1f4a20", 3.4) + oval(0, -64, 8, 8, "#a3620c")
    hat += path("M-17,-18 Q0,-10 17,-18 M-10,-36 Q0,-31 10,-36", stroke="#ffe27a", width=5) + oval(
        0, -64, 6, 6, "#ffd04a"
    )
    out += heap(440, [(hat, 388, 290, 0.74, -12), (birthday_cake(7), 458, 258, 0.48)])
    return out + scraps()


def scraps():
    """Confetti that has fallen around the edges."""
    paper = [
        (side * x, y) for side in (-1, 1) for x, y in ((447, -188), (449, -104), (446, -16), (449, 74), (447, 160))
    ]
    paper += [(-346, 286), (-322, 272), (-336, 298), (346, 286), (322, 296), (-508, 230), (508, 234), (504, 298)]
    chance, out = random.Random("scraps"), ""
    for i, (x, y) in enumerate(paper):
        fill = PARTY[i % len(PARTY)]
        curl = path("M-7,0 q3.5,-5 7,0 t7,0", stroke=fill, width=2.6)
        one = (box(-4, -2.4, 8, 4.8, 1, fill), oval(0, 0, 3.2, 3.2, fill), curl)[i % 3]
        out += place(one, x, y, chance.uniform(0.8, 1.2), chance.uniform(0, 180))
    return out


def summer(paint):
    """Palms, fruit and a paper sunshade."""
    sun = oval(0, 0, 8, 8, "#d99a0c") + each(
        [(path("M0,-11 V-17", stroke="#d99a0c", width=3), 0, 0, 1, 45 * i) for i in range(8)]
    )
    wheel = '<circle r="12" fill="none" stroke="#1f9c9e" stroke-width="7"/>'
    pale = printed([sun, wheel, place(path(LEAF_SHAPE, "#1f9c9e"), -20, 0, 0.5)], 0.09)
    awning = "".join(path(f"M{x},{TOP} h26 v42 q-13,9 -26,0 Z", "#fff", opacity=0.1) for x in range(LEFT, RIGHT, 52))
    stripes = "".join(
        box(x, y, SIDE, 17, 0, paint.trim, 0.85)
        for x in (LEFT + 2, RIGHT - SIDE - 1)
        for y in range(TOP + 60, BOTTOM - 20, 34)
    )
    stripes += "".join(box(x, BOTTOM - SILL, 17, SILL, 0, paint.trim, 0.85) for x in range(LEFT + 20, RIGHT - 20, 34))
    red, orange = hibiscus(), hibiscus("#e87a1c", "#ffd070", "#7a3606")
    out = frame(paint, awning + stripes, pale)
    out += each(
        [
            (frond(), CORNER + 4, TOP + 16, 0.46, 82),
            (frond(), CORNER + 6, TOP + 12, 0.6, -8),
            (frond(), 398, TOP + 14, 0.5, 176),
        ]
    )
    out += each(
        [(red, CORNER + 16, TOP + 14, 0.5), (orange, CORNER + 54, TOP + 20, 0.34, 30), (red, 392, TOP + 16, 0.34, 60)]
    )
    out += heap(
        -440, [(frond(), -420, 290, 0.5, 182), (frond(), -404, 282, 0.44, -12), (sunshade(), -462, 262, 0.46, 20)]
    )
    out += each([(pineapple_slice(), -396, 280, 0.5), (red, -364, 288, 0.36, 20)])
    fruit = [
        (frond(), 446, 288, 0.36, -16),
        (pineapple(8), 470, 240, 0.5, 8),
        (sunshade(("#ee5a4c", "#fff6e2")), 412, 272, 0.3),
    ]
    return out + heap(440, [*fruit, (pineapple_slice(), 446, 290, 0.42)])


def seaside(paint):
    """The sea above, sand below."""
    shell = place(scallop(("#9c7a44", "#d9b98a", "#d9b98a")), scale=0.46)
    star = each([(path("M-4,0 L0,-15 L4,0 Z", "#c98a4a"), 0, 0, 1, turn) for turn in range(0, 360, 72)])
    wave = path("M-22,0 q5.5,-8 11,0 t11,0 t11,0 t11,0", stroke="#3f8fd0", width=3.4)
    sea = box(LEFT, TOP, RIGHT - LEFT, BAND, 0, shaded("#1f6aa8", "#2f86c4", "#4fa6d8", upright=True))
    for y, shift, much in ((12, 0, 0.22), (21, 9, 0.2), (30, 3, 0.26)):
        swell = " ".join("q10,-7 20,0 t20,0" for _ in range(26))
        sea += path(f"M{LEFT - 20 + shift},{TOP + y} {swell}", stroke="#bfe6fa", width=1.8, opacity=much)
    sea += path(f"M{LEFT},{TOP + 38} " + " ".join("q12,7 24,0" for _ in range(40)), stroke="#f4fdff", width=3.4)
    chance = random.Random("grains")
    grains = [
        (x + chance.uniform(-7, 7), chance.uniform(TOP + 60, BOTTOM)) for x in (LEFT + 9, RIGHT - 9) for _ in range(70)
    ]
    grains += [(chance.uniform(LEFT, RIGHT), BOTTOM - chance.uniform(0, 12)) for _ in range(160)]
    sand = "".join(oval(x, y, 1.5, 1.2, "#a8834e", 0.7) for x, y in grains)
    out = frame(paint, sea + sand, printed([shell, wave, star], 0.11))
    pink, cream, blue = (scallop(SHELLS[name]) for name in ("rose", "cream", "blue"))
    out += each(
        [
            (weed(), CORNER + 40, TOP + 20, 0.42, 10),
            (starfish(), CORNER + 16, TOP + 18, 0.6, 12),
            (pink, CORNER + 58, TOP + 22, 0.44, -14),
        ]
    )
    out += each(
        [
            (blue, CORNER + 12, TOP + 60, 0.36, 20),
            (cream, 388, TOP + 20, 0.42, 16),
            (starfish(), 350, TOP + 24, 0.32, -20),
        ]
    )
    bank = path(
        "M-94,16 Q-80,-22 -30,-20 Q20,-30 56,-12 Q86,-8 96,14 Q56,30 -10,26 Q-70,30 -94,16", "#d9b070", "#8a6230", 3
    )
    bank += path("M-70,0 Q-40,-16 20,-14 T70,2", stroke="#f4dcaa", width=6, opacity=0.8)
    finds = [(bank, -438, 282), (weed(), -410, 272, 0.5), (conch(), -466, 258, 0.86, -8), (pink, -408, 266, 0.62, 14)]
    out += heap(-440, [*finds, (blue, -374, 284, 0.4, -20), (starfish(), -438, 288, 0.42, 30)])
    finds = [
        (bank, 438, 282),
        (starfish(), 472, 250, 0.86, 10),
        (cream, 428, 262, 0.72, -10),
        (conch(), 392, 282, 0.5, 6),
    ]
    return out + heap(440, [*finds, (blue, 464, 288, 0.44, 24)])


FEASTS = {
    "EvtHalloween": (halloween, Paint("#1f0f2e", ("#7a4fa0", "#553276", "#3a2056"), "#f2892c", ("#fff3df", "#fde6c4"))),
    "EvtXmas": (christmas, Paint("#5e1018", ("#cf3c36", "#b8262c", "#8f1a24"), "#fff8f0", ("#ffffff", "#eef5f3"))),
    "EvtValentine": (valentine, Paint("#6d1630", ("#d9607e", "#cf4f70", "#a83454"), "#fff4f0", ("#fffaf3", "#ffe9e8"))),
    "EvtEaster": (easter, Paint("#1f4a70", ("#5aa6d8", "#4f9ad0", "#3a7fb4"), "#ffe27a", ("#fffdf2", "#fff4cf"))),
    "EvtAnniv": (anniversary, Paint("#6a3606", ("#d98c1c", "#cc7d14", "#a05c0a"), "#fff0b8", ("#fffbee", "#ffeec6"))),
    "Summer": (summer, Paint("#0b4a50", ("#2aa8a8", "#1f9c9e", "#127a80"), "#ffdf5a", ("#fffdec", "#fff3c2"))),
    "Summer2": (
        seaside,
        Paint("#17406a", ("#3f8fd0", "#5fb4e0", "#e6c88e", "#d9b070"), "#fff6dc", ("#fffdf4", "#f9ecd0")),
    ),
}

# --- The doors of the calendar ---------------------------------------------------------------------------------------


def door(paint, state):
    """`state` is "" for a shut door with a round window, "today" for one with light behind that, or "open"."""
    edge, light, dark = paint.edge, paint.wood[0], paint.wood[1]
    arch = "M4,87 V25 Q4,3 26,3 H57 Q79,3 79,25 V87 Z"
    out = path(arch, "#1d120a", "#1d120a", 3, 0.2).replace("<path", '<path transform="translate(1.4,2)"')
    if state == "open":
        out += path(arch, edge, edge, 3) + path(
            "M7,86 V26 Q7,6 27,6 H56 Q76,6 76,26 V86 Z",
            shaded("#fffdf2", "#fff3cf", mix(paint.paper[-1], light, 0.3), upright=True),
        )
        out += path("M5,86 V24 Q6,8 17,4 L17,86 Z", dark, edge, 2) + path(
            "M9,80 V26 Q9,16 13,12 V80", stroke=mix(light, "#ffffff", 0.3), width=1.8, opacity=0.7
        )
        return out + oval(14, 50, 2, 2.4, "#ffd25a")
    rim = AMBER if state == "today" else edge
    if state == "today":
        out += path(arch, "#ffe07a", "#ffe07a", 7, 0.55)
    out += path(arch, dark, rim, 3.4)
    out += "".join(
        path(f"M{x},7 H{x + 15} V85 H{x} Z", mix(light, dark, share)) for x, share in ((20, 0.1), (37, 0.3), (54, 0.55))
    )
    out += path("M6.6,85 V26 Q6.6,8 19,6 V85 Z", light) + path(
        "M70,8 Q76.6,13 76.6,26 V85 H70 Z", mix(light, dark, 0.8)
    )
    out += path("M19.4,6 V85 M36.6,5 V85 M53.6,5 V85 M70,8 V85", stroke=edge, width=1.2, opacity=0.55)
    out += path("M9,24 Q10,9 26,8 H50", stroke="#fff", width=2, opacity=0.5)
    glass = shaded("#fffef4", "#fff0b0", "#ffd25a") if state == "today" else shaded("#fffdf4", "#fff6de", "#ecdcb8")
    out += oval(41.5, 39, 27.4, 26.4, edge) + oval(41.5, 39, 25.6, 24.6, paint.trim) + oval(41.5, 39, 23.4, 22.4, glass)
    return out + box(5.6, 66, 71.8, 18.4, 5, edge) + box(7.2, 67.6, 68.6, 15.2, 4, "#fffaf0")


for name, (draw, paint) in FEASTS.items():
    window(f"{name}/window", draw(paint))
    for state in ("", "_today", "_open"):
        on_screen(f"{name}/door{state}", door(paint, state[1:]), 83, 90, sheet=f"{name}/window")
