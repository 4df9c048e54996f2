"""Landmarks of the meadow: at the nest's doorstep, the sources, the pond, the spider's lair and the path to the cave.
The layouts place them."""
from beasts import butterfly, dragonfly
from burrow import bone, root
from earth import cobweb, cushion, stone, strawberry
from pictures import on_map
from plants import *

BROWN = ("#3b2616", "#8a6240", "#c49a68")


def branch(points, width, seed, colours=BROWN, thorns=0):
    """Drawn like a root, but without its hairs, and with as many `thorns`."""
    chance, way, spikes = random.Random(seed), curve(points), ""
    for i in range(thorns):
        at = int(len(way) * (0.12 + 0.84 * i / thorns))
        (x, y), (to_x, to_y) = way[at - 1], way[at]
        turn = math.degrees(math.atan2(to_y - y, to_x - x)) + chance.choice((-1, 1)) * chance.uniform(48, 76)
        size = (1 - 0.6 * at / len(way)) * width / 24
        spikes += place(
            path("M0,-8 Q22,-5 46,4 Q20,7 0,8 Z", colours[1], colours[0], 3)
            + path("M4,-3 L34,2", stroke=colours[2], width=2.4),
            x,
            y,
            size,
            turn,
        )
    return spikes + root(points, width, seed, 0, colours)


def strawberry_plant():
    """The plant without its ripe fruit: `thing/strawberry` lies on the ground in front of it."""
    runner = "M-62,-60 Q-30,-110 40,-118 M-62,-60 Q10,-66 60,-84"
    shape = path(runner, stroke="#2c5c2b", width=9) + path(runner, stroke="#9bc462", width=4.5)
    saw = (
        "M0,0 C-14,-14 -34,-20 -36,-38 L-31,-42 L-38,-52 L-30,-56 L-32,-68 L-22,-70 L-20,-82 L-9,-81 L0,-92 "
        "L9,-81 L20,-82 L22,-70 L32,-68 L30,-56 L38,-52 L31,-42 L36,-38 C34,-20 14,-14 0,0"
    )
    for x, y, size, start in ((66, -112, 0.9, 10), (-80, -84, 0.8, -30)):
        for turn in (-78, 0, 78):
            one = path(saw, mix("#3f8a3f", "#86c257", lit(start + turn - 90)), "#2a5c30", 3)
            one += path(
                "M0,-4 V-78 M0,-22 l-22,-16 M0,-22 l22,-16 M0,-42 l-20,-15 M0,-42 l20,-15 M0,-60 l-12,-10 M0,-60 l12,-10",
                stroke="#d3ec9a",
                width=2,
                opacity=0.7,
            )
            shape += place(one, x, y, size, start + turn)
    small = (
        petals(5, "M0,-3 C-16,-8 -17,-27 0,-28 C17,-27 16,-8 0,-3", "#d7dfe0", "#ffffff", "#94a39c")
        + oval(0, 0, 8.5, 8, "#d18a1c")
        + oval(-1, -2, 6, 5, "#ffd55e")
    )
    return shape + place(small, 4, -122, 0.95) + place(small, -136, -62, 0.75)


def fallen_bough():
    """A broken bough, 460 long. The leaves that ants gather lie at its lower left."""
    wood = branch([(236, -196), (150, -150), (40, -92), (-70, -66), (-190, -52)], 44, "bough")
    twigs = branch([(90, -122), (112, -60), (170, -24), (214, -20)], 19, "t1") + branch(
        [(-20, -80), (-60, -132), (-126, -160)], 17, "t2"
    )
    greens = (("#2f6a33", "#4f9c42", "#86c757"), ("#2f6a33", "#62ad45", "#b0dc68"))
    spots = (
        (206, -22, 6),
        (176, -26, 62),
        (160, -30, -34),
        (-118, -158, 190),
        (-96, -148, 250),
        (-74, -134, 130),
        (-176, -54, 160),
        (-150, -62, 230),
    )
    leaves = "".join(
        place(path(LEAF_SHAPE, "#0f2a1c", opacity=0.3), x + 5, y + 9, 1, turn)
        + place(leaf(*greens[i % 2][::-1], 1.6), x, y, 1, turn)
        for i, (x, y, turn) in enumerate(spots)
    )
    broken = path(
        "M222,-214 L240,-226 L238,-212 L258,-214 L246,-202 L264,-192 L244,-190 L250,-178 L230,-176 Q214,-192 222,-214",
        "#e8c795",
        "#3b2616",
        3.4,
    ) + path("M228,-206 L244,-204 M230,-190 L246,-194", stroke="#a87548", width=2.4)
    return (
        twigs + wood + broken + leaves + place(cushion("bough", 30), 60, -108) + place(cushion("bough2", 20), 126, -146)
    )


def seed_head():
    """A dry flower, 260 across, that has burst and spilled its seeds to the lower left."""
    husk = ("#4a3414", "#b08c42", "#e6cc86")
    stalk = branch([(70, -20), (150, -40), (206, -92), (226, -160)], 30, "stalk", husk)
    petal = path("M0,-15 Q40,-34 88,-6 Q56,2 44,17 Q18,20 0,15 Z", "#d8ac4c", "#5c3f14", 3.4)
    petal += path("M4,-10 Q40,-26 80,-6 Q40,-10 6,0", "#f6dc92", opacity=0.8)
    turns = [turn for turn in range(0, 360, 20) if not 110 < turn < 165]
    shape = "".join(
        place(
            petal,
            78 * math.cos(math.radians(t)),
            72 * math.sin(math.radians(t)),
            0.74 + 0.1 * (t % 3),
            t + 9 * (t % 7 - 3),
        )
        for t in turns
    )
    shape += path(ragged(102, 21, 0.04, "head", 0.94), "#c29a52", "#5c3f14", 5) + path(
        ragged(88, 21, 0.03, "head", 0.94), "#e2c27c"
    )
    shape += path("M-48,40 L-26,52 L-22,74 L-40,96 L-68,110 L-92,88 L-96,64 L-74,58 Z", "#8a6428", "#5c3f14", 4)
    kernel = (
        oval(0, 0, 8.4, 6.6, "#3a2810") + oval(-0.6, -0.7, 6.6, 4.8, "#c98a3a") + oval(-2, -1.8, 2.8, 1.6, "#f2cf8a")
    )
    for x, y in spiral(96, 82, 0.94):
        if y - x < 66:
            shape += (
                place(kernel, x, y, 1, math.degrees(math.atan2(y, x)))
                if (x * 7 + y * 3) % 5 > 3.2
                else oval(x, y, 6.4, 5.4, "#a9803a") + oval(x + 1, y + 1.4, 4.8, 3.8, "#c9a258")
            )
    spilled = ((-52, 74), (-74, 88), (-58, 100), (-92, 108), (-112, 92), (-82, 124), (-124, 122), (-104, 142))
    return stalk + place(shape + "".join(place(kernel, x, y, 1.5, 40 * i) for i, (x, y) in enumerate(spilled)), 30, -10)


def bark_log(long=235, half=52, seed="log"):
    """A dead branch with a sawn end, mossy on top."""
    chance, edge = random.Random(seed), "#3a2415"
    body = (
        f"M{-long},{-half} Q{-long * .4:.0f},{-half - 9} 0,{-half + 3} T{long},{-half * .82:.0f} "
        f"Q{long + 26},{-half * .2:.0f} {long + 6},{half * .2:.0f} "
        f"L{long + 22},{half * .55:.0f} L{long - 8},{half * .86:.0f} "
        f"Q{long * .4:.0f},{half + 7} 0,{half - 2} T{-long},{half} Z"
    )
    shape = path(body, shaded("#b48758", "#94683f", "#6f4a2e", "#4f3320", upright=True), edge, 5)
    for i in range(26):
        y, x = half * (-0.82 + 1.6 * (i * 0.618 % 1)), -long + 30 + chance.uniform(0, 1.55) * long
        far = chance.uniform(40, 130)
        bend = f"M{x:.0f},{y:.0f} q{far / 2:.0f},{chance.uniform(-7, 7):.0f} {far:.0f},{chance.uniform(-3, 3):.0f}"
        shape += path(bend, stroke="#4a2f1d", width=chance.uniform(2, 4.6), opacity=0.7)
        shape += path(bend, stroke="#d9ae7c", width=1.6, opacity=0.5) if y < 0 else ""
    for x, size in ((-70, 1.0), (95, 0.8)):
        knot = oval(0, 0, 23, 15, "#4a2f1d") + oval(0, 1, 16, 9, "#8a6240") + oval(1, 2, 8, 4.4, "#2b1a0e")
        shape += place(knot, x, half * 0.1, size)
    end = oval(-long, 0, half * 0.56, half + 2, edge) + oval(-long, 0, half * 0.48, half - 4, "#e0b884")
    for share in (0.76, 0.54, 0.33, 0.14):
        ring_ = f'<ellipse cx="{-long + 1.5}" cy="1" rx="{half * .48 * share:.1f}" ry="{(half - 4) * share:.1f}"'
        end += f'{ring_} fill="none" stroke="#a87548" stroke-width="2.6"/>'
    end += path(f"M{-long},0 l-9,-34 M{-long},0 l13,26", stroke="#7d5130", width=2.4)
    moss = "".join(
        place(cushion(f"{seed}{x}", size), x, y)
        for x, y, size in ((40, -46, 40), (92, -40, 30), (-6, -48, 24), (170, -34, 22), (-150, 40, 20))
    )
    return shape + end + moss + place(mushrooms(seed, ("#a4632c", "#eba55a", "#ffe0a8")), -120, -40, 0.55)


def lair():
    """The spider's web in a dead bush, 560 across, with wrapped-up prey in it."""
    grey = ("#1d1a24", "#6a6078", "#b4a8c2")
    boughs = (
        ([(-262, 196), (-252, 70), (-262, -40), (-214, -150), (-236, -236)], 34),
        ([(-256, 196), (-190, 60), (-150, -60), (-60, -170), (-30, -250)], 32),
        ([(-250, 200), (-110, 120), (10, 40), (130, -110), (212, -190)], 34),
        ([(-246, 204), (-60, 176), (110, 150), (210, 60), (296, 30)], 32),
        ([(-240, 208), (-90, 214), (60, 196), (180, 208), (262, 176)], 28),
        ([(-196, 78), (-150, 10), (-158, -86), (-116, -190)], 15),
        ([(96, -66), (160, -60), (220, -96), (282, -88)], 16),
        ([(120, 148), (150, 100), (140, 40), (176, -20)], 14),
    )
    thorns = "".join(branch(points, width, f"lair{i}", grey, 8) for i, (points, width) in enumerate(boughs))
    web = cobweb(186).replace('opacity=".55"', 'opacity=".85"')
    bundle = path("M-32,0 Q-28,-19 0,-20 Q30,-18 34,0 Q28,18 0,19 Q-28,18 -32,0", "#e9e4ee", "#8a809c", 3)
    bundle += path(
        "M-20,-14 Q-10,0 -18,14 M-4,-18 Q8,0 -2,18 M14,-16 Q24,0 16,15 M-28,4 Q0,-8 30,4", stroke="#b3a9c2", width=2.4
    ) + oval(-8, -9, 12, 4, "#fff", 0.9)
    caught = ((96, 74, 1.1, 30), (-112, 40, 0.9, -40), (40, -118, 0.8, 75), (-60, 118, 0.7, 10))
    return thorns + place(web, 14, -10) + "".join(place(bundle, *at) for at in caught) + dew("lair", 16, 150)


def crystals():
    """Crystals beside the path to the cave, 200 across."""
    colours, shape = (("#3a1a6a", "#8f5ae0", "#e0c8ff"), ("#2c1a5c", "#6f48c4", "#c0a4fa")), ""
    for i, (x, y, long, wide, turn) in enumerate(
        (
            (-46, 16, 92, 17, -34),
            (50, 14, 100, 18, 32),
            (-14, 6, 140, 23, -8),
            (24, 22, 84, 16, 12),
            (-66, 34, 50, 12, -58),
            (2, 36, 58, 15, -14),
            (72, 36, 46, 11, 56),
        )
    ):
        edge, fill, light = colours[i % 2]
        one = path(
            f"M{-wide},6 L{-wide},{-long} L{-wide * .2:.0f},{-long - wide * 1.5:.0f} "
            f"L{wide},{-long + 6} L{wide},6 Q0,14 {-wide},6",
            fill,
            edge,
            4,
        )
        one += path(
            f"M{-wide + 3},3 L{-wide + 3},{-long + 2} L{-wide * .2:.0f},{-long - wide * 1.2:.0f} L{-wide * .1:.0f},5 Z",
            light,
            opacity=0.85,
        )
        shape += place(
            one + path(f"M{wide * .45:.0f},{-long * .8:.0f} V{-long * .2:.0f}", stroke="#fff", width=2.6, opacity=0.5),
            x,
            y,
            1,
            turn,
        )
    return (
        shape
        + place(stone("crystal", 30), -58, 48)
        + place(stone("crystal2", 24), 56, 50)
        + place(cushion("crystal", 26), 4, 54)
    )


def boulder(seed):
    """340 across: slate, with a cushion of moss in its lee."""
    slate = ("#4a4a5c", "#66687a", "#878a9a", "#b0b4be")
    shape, chance = stone(seed, 168, colours=slate), random.Random(seed)
    x, y = chance.uniform(-60, 0), chance.uniform(-100, -70)
    crack = f"M{x:.0f},{y:.0f}"
    for _ in range(5):
        crack += f" l{chance.uniform(4, 34):.0f},{chance.uniform(12, 30):.0f}"
    shape += place(path(crack, stroke="#d2d6e0", width=3, opacity=0.5), 4, 2) + path(
        crack, stroke="#3a3a4c", width=4.4, opacity=0.8
    )
    for i in range(4):
        shape += place(
            path(ragged(9 + 5 * i, 11, 0.22, f"{seed}{i}", 0.8), "#b4b88a", opacity=0.38),
            chance.uniform(-100, 90),
            chance.uniform(-70, 60),
        )
    return shape + place(cushion(f"{seed}m", 56), 78, 78) + place(cushion(f"{seed}n", 32), 16, 104)


PLACES = {  # by sheet: pictures that are seen together are loaded together
    "doorstep": {
        "strawberry_plant": (strawberry_plant(), 230),
        "butterfly": (place(butterfly(), 0, 0, 1.25, -62), 110),
        "web": (cobweb(140), 190),
    },
    "sources": {"bough": (fallen_bough(), 300), "seed_head": (seed_head(), 260)},
    "lair": {"lair": (place(lair(), 0, 0, 0.88), 300)},
    "violet": {"violet": (place(mushrooms("violet", VIOLET), 0, 0, 1.5), 130)},
    "pond": {"dragonfly": (place(dragonfly(), 0, 0, 1.25, -38), 150)},
    "rocks": {"crystals": (crystals(), 190)},
}
for sheet, things in PLACES.items():
    for name, (thing, reach) in things.items():
        on_map(f"landmark/{name}", thing, reach, sheet, sharp=80)

bones = place(bone(66), -30, 22, 1, -22) + place(bone(58), -34, -18, 0.9, 28)
on_map("thing/log", bark_log(), (290, 140), "pond", sharp=72)
on_map("thing/rock", boulder("r"), 210, "rocks", sharp=70)
on_map("thing/rock2", boulder("s"), 210, "rocks", sharp=70)
on_map("thing/strawberry", strawberry(), 170, "doorstep", sharp=80)
on_map("thing/bones", bones, 90, "meadow", sharp=80)
