"""The costumes that aren't always available, by number, put together from the parts in coats.py and hats.py."""
from hats import *


def night_wings():
    """Dusk at the rim, dawn at the root; gold veins, stars, and an eyespot on each."""
    fore = "M2,5 C8,14 24,16 35,7 C39,0 35,-5 32,-10 C26,-15 12,-14 2,-5 Z"
    hind = (
        "M2,-4 C14,-9 27,-13 28,-25 C28,-32 22,-31 21,-37 "
        "C20,-43 17,-46 13,-49 C15,-41 11,-36 8,-30 C4,-24 2,-14 2,-4 Z"
    )
    dusk = shaded("#ffe3d8", "#f7a8dc", "#8a6af0", "#3546b8", "#252560", upright=None)
    back = path(hind, dusk, "#f6d27e", 1.7) + line("M4,-9 Q15,-16 23,-25 M4,-11 Q11,-23 13.6,-42", "#ffe9b0", 1.1, 0.85)
    front = path(fore, dusk, "#f6d27e", 1.7) + line(
        "M4,1 Q18,3 34,4 M4,-1 Q18,-5 30,-8 M4,3 Q14,9 26,11", "#ffe9b0", 1.1, 0.85
    )
    eye = (
        oval(0, 0, 4.4, 4.4, "#fff0b0")
        + oval(0, 0, 3.3, 3.3, "#2fd0d8")
        + oval(0, 0, 1.9, 1.9, "#252560")
        + oval(0.9, -0.9, 0.8, 0.8, "#ffffff")
    )
    back += place(eye, 19, -31, 0.8) + dots("#ffffff", ((25, -20), (24.6, -28), (17, -39), (15, -33)), 0.9)
    front += place(eye, 24, 1) + dots("#ffffff", ((32, 8), (34, -2), (28, -10.6), (20, -10), (19, 11)), 0.9)
    return twins(place(back, 0, 0, 1, -2) + place(front, 1, 1, 0.96, -37))


def night_crown():
    """A hood with the same night sky as the wings, and a moon on it."""
    moon = path("M-9,-6 C-9,-18 9,-18 9,-6 C6,-12 -6,-12 -9,-6 Z", "#ffe9a0", "#a8742a", 1.4)
    return (
        hood("#3a3a9c", dots("#ffffff", ((-8.6, -3), (8.6, -3), (-9.4, 1), (9.4, 1)), 0.9))
        + moon
        + place(path(star(4, 5, 0.34), "#ffffff", "#a8742a", 1), 0, -16)
    )


FEASTS = {
    # For a season or a seasonal event
    17: Costume(
        "pumpkin",
        coat(
            ORANGE,
            lengthways("#b9540f", -9, -4, 4, 9, width=2)
            + path(
                "M-11,0 L-4,-7 L-3,2 Z M11,0 L4,-7 L3,2 Z M-11,6 "
                "Q0,10 11,6 L8,13 L5,10 L2,15 L-2,11 L-5,14 L-8,10 Z",
                "#ffe45a",
                "#6b2607",
                1.6,
            ),
            WIDE,
        )
        + piece("M-2.6,-16 Q-4,-22 3,-25 L6,-21 Q3,-20 3,-16 Z", "#5f8a35", 1.6),
        hood(ORANGE, line("M-4,-11 Q-6,-6 -5,-2 M4,-11 Q6,-6 5,-2", "#b9540f", 1.4))
        + piece("M-2.4,-9 Q-3,-16 4,-18 L6,-14 Q3,-13 3,-9 Z", "#5f8a35", 1.5)
        + put(sprig("#5f8a35", 9), ((0, -9, 80), (0, -9, -80))),
        vest("#5f8a35"),
    ),
    18: Costume(
        "bones",
        coat(
            "#2a2633",
            line("M0,-16 L0,18", WHITE, 3.4)
            + "".join(
                line(f"M-{w},{y + 2} Q0,{y - 5} {w},{y + 2}", WHITE, 2.8)
                for w, y in ((6, -11), (9, -4), (10, 3), (8, 10))
            ),
            ROUND,
        ),
        hood("#2a2633")
        + piece("M-9.6,0 C-12,-14 12,-14 9.6,0 Q5,-2.6 0,-1 Q-5,-2.6 -9.6,0 Z", WHITE, 1.5)
        + twins(oval(4, -6, 2.2, 2.6, "#2a2633"))
        + path("M0,-4.6 L-1.2,-2.4 L1.2,-2.4 Z", "#2a2633"),
        vest("#2a2633", line("M-5,0 L5,0 M0,-8 L0,8", WHITE, 2.6)),
    ),
    20: Costume(
        "winter coat",
        coat("#cf2b2b", path("M-20,-14 Q0,-22 20,-14 L20,-30 L-20,-30 Z", WHITE) + line("M0,-20 L0,22", WHITE, 4.6))
        + piece("M-13.6,3 Q0,-3 13.6,3 L13.4,8 Q0,2 -13.4,8 Z", BLACK, 1)
        + piece("M-4,-1 L4,-1 L4,6 L-4,6 Z", GOLD, 1.4),
        hood("#cf2b2b") + stocking("#cf2b2b", WHITE, WHITE),
        ruff(WHITE),
    ),
    21: Costume(
        "snowman",
        coat("#f4f8fc", dots("#30303a", ((0, -10), (0, -1), (0, 8)), 2.4), WIDE)
        + twins(line("M13,-4 L25,-13 M20,-9 L21,-15 M20,-9 L26,-8", "#6b4528", 2.2)),
        mask("#f4f8fc") + piece("M-1.8,6 L1.8,6 L0.6,15 Z", ORANGE, 1.2) + top_hat("#34323e", RED, 15),
        scarf("#2f9a5a", "#d8f4c8", "#f4f8fc"),
    ),
    37: Costume(
        "reindeer",
        coat(
            "#8f5a34",
            path("M-20,-13 Q0,-20 20,-13 L20,-30 L-20,-30 Z", "#f1dfc0")
            + dots("#f1dfc0", ((-7, -6), (7, -6), (-9, 2), (9, 2)), 1.7),
        )
        + piece("M-13.6,6 Q0,0 13.6,6 L13,12 Q0,6 -13,12 Z", RED, 1.4)
        + put(ball(0, 0, 2.2, GOLD), ((-8, 9), (0, 6.6), (8, 9))),
        antlers("#c99a66") + ears("#8f5a34", "#f1dfc0", "side") + mask("#8f5a34", "#d0a070") + nose("#ff3b30", 3),
        ruff("#f1dfc0"),
    ),
    38: Costume(
        "fir tree",
        "".join(
            piece(f"M0,{y - 17} L{w},{y + 3} Q{w * 0.5},{y + 1} 0,{y + 5} Q-{w * 0.5},{y + 1} -{w},{y + 3} Z", c, 1.7)
            for y, w, c in ((15, 18, "#1f6b46"), (5, 16, "#2a8354"), (-6, 13, "#389a62"))
        )
        + put(ball(0, 0, 2.4, RED), ((-9, 13), (8, 3), (-4, -9)))
        + put(ball(0, 0, 2.4, GOLD), ((7, 14), (-7, 3), (5, -8)))
        + place(piece(star(5, 6), "#ffdf4a", 1.3), 0, -23),
        hood("#2a8354")
        + cone(
            "#389a62",
            put(ball(0, 0, 1.7, RED), ((-3, -5), (3, -9))),
            10,
            17,
            tip=path(star(5, 4.6), "#ffdf4a", "#9a6a10", 1),
        ),
        vest("#7a4a28"),
    ),
    39: Costume(
        "present",
        coat(
            "#3f9fd8",
            rows(oval(0, 0, 1.3, 1.3, "#bfe6ff"), (6, 6)) + line("M0,-24 L0,24 M-20,0 L20,0", "#e0364a", 6),
            BOX,
            0.3,
        )
        + place(bow("#f2566a", 1.15), 0, 0),
        hood("#3f9fd8", line("M0,-11 L0,-2", "#e0364a", 4)) + place(bow("#f2566a", 1), 0, -11),
        vest("#e0364a"),
    ),
    40: Costume(
        "gingerbread",
        coat(
            "#b8733a",
            line(
                "M-15,-10 Q-11,-14 -7,-11 Q-3,-15 0,-12 Q3,-15 7,-11 Q11,-14 15,-10 "
                "M-15,14 Q-11,10 -7,13 Q-3,9 0,12 Q3,9 7,13 Q11,10 15,14",
                "#fff8ea",
                2.2,
            ),
        )
        + ball(0, -5, 2.6, RED)
        + ball(0, 4, 2.6, GREEN),
        mask("#b8733a", "", line("M-8,-5 Q-4,-9 0,-6 Q4,-9 8,-5", "#fff8ea", 2))
        + line("M-4,8 Q0,10.6 4,8", "#fff8ea", 1.5),
        vest("#b8733a", line("M-6,-2 Q0,-6 6,-2", "#fff8ea", 2)),
    ),
    48: Costume(
        "painted egg",
        coat(
            "#fdf6e4",
            path("M-20,-8 Q0,-13 20,-8 L20,-1 Q0,-6 -20,-1 Z", "#8fd0ee")
            + zigzag("#f0729a", -13, 11, width=2.8, high=5)
            + dots("#ffcb3d", ((-9, 3.4), (-3, 2), (3, 2), (9, 3.4)), 1.8)
            + dots("#7cc45a", ((-6, 16), (0, 16), (6, 16), (0, -19)), 1.8),
            EGG,
        ),
        ears("#fdf6e4", "#f0a0bc", "long") + hood("#fdf6e4", line("M-8,-7 Q0,-11 8,-7", "#8fd0ee", 2.6)),
        vest("#8fd0ee") + place(bow("#f0729a", 0.95), 0, 2),
    ),
    49: Costume(
        "fresh chick",
        coat(
            "#ffe169",
            put(line("M-2,0 Q0,3 2,0", "#e0a81f", 1.4), ((-6, -8), (6, -8), (0, -14), (0, -4))),
            scalloped(9, 14, 2, 1.34),
        )
        + piece("M-15,2 L-10,7 L-6,0 L-1,7 L4,0 L9,7 L15,2 C16,14 9,21 0,21 C-9,21 -16,14 -15,2 Z", "#f8f4ea", 1.8),
        mask("#ffe169")
        + bill("#f08a2c")
        + piece("M-10,-4 C-10,-18 10,-18 10,-4 L6,-8 L3,-3 L0,-8 L-3,-3 L-6,-8 Z", "#f8f4ea", 1.6),
        vest("#ffe169"),
    ),
    50: Costume(
        "rabbit",
        ball(0, -20, 6, WHITE) + coat("#b79a86", oval(0, 5, 7, 12, "#eadccd")),
        ears("#b79a86", "#f2b3b8", "long")
        + mask("#b79a86", WHITE)
        + path("M-1.8,6.4 L1.8,6.4 L0,8.4 Z", "#e0708a")
        + box(-1.5, 9.4, 3, 3.4, 0.6, WHITE),
        vest("#b79a86") + place(bow("#5aa8e0", 0.95), 0, 4),
    ),
    62: Costume(
        "valentine",
        coat(
            "#f2557f",
            put(
                oval(0, 0, 1.5, 1.5, "#ffd3df"),
                ((-13, -9), (-9, 1), (-4, 10), (13, -9), (9, 1), (4, 10), (-8, -16), (8, -16), (0, 17)),
            )
            + place(heart("#c4214f", 1.15), 0, -1),
            HEART,
        ),
        hood("#f2557f") + twins(line("M4,-8 Q5,-11 9,-13", "#a02048", 1.7) + place(heart("#ff8fb0", 0.85), 9, -14)),
        vest(WHITE) + place(heart("#f2557f", 0.6), 0, 2),
    ),
    63: Costume(
        "cupid",
        coat("#fdf3ea", bands("#f3c2cc", 17, width=3))
        + put(
            line("M0,6 L0,-9", "#8a5426", 1.8) + place(heart("#f0436a", 0.8), 0, -11),
            ((-5, -5, -20), (5, -5, 20), (0, -8)),
        )
        + piece("M-6.6,-1 L6.6,-1 L5,13 L-5,13 Z", "#c07a44", 1.6)
        + line("M-6,2.4 L6,2.4 M-5,10 L5,10", GOLD, 2),
        mask("#f7d08a", "#fde6d6", line("M-8,-4 Q-4,-8 0,-5 Q4,-8 8,-4", "#c98f35", 1.6)) + halo(),
        vest("#fdf3ea"),
        feathered(WHITE, "#d4e4f7", 27),
    ),
    64: Costume(
        "lucky clover",
        around(
            piece("M0,2 C-13,-4 -11,-17 -4.6,-16 Q-1,-15.6 0,-12 Q1,-15.6 4.6,-16 C11,-17 13,-4 0,2 Z", "#4fae45", 1.8)
            + line("M0,0 L0,-8 M0,-4 Q-4,-7 -6,-11 M0,-4 Q4,-7 6,-11", "#a9e08a", 1.3),
            4,
            2,
            1.25,
            45,
        )
        + place(
            ball(0, 0, 3.8, RED, 1.15, 1)
            + line("M0,-4 L0,4", BLACK, 1)
            + dots(BLACK, ((-1.8, -1), (1.8, -1), (-1.6, 2), (1.6, 2)), 0.8)
            + ball(0, 4, 1.8, BLACK, 0.8, 0.6),
            8,
            -9,
            1,
            30,
        ),
        hood("#3a8a3c") + place(blossom("#f3e3f5", "#a5d86a", 9, 6), 0, -9),
        vest("#3a8a3c"),
    ),
    65: Costume(
        "cherry blossom",
        coat("#fbd5de", line("M-15,16 Q-4,6 0,-6 Q2,-12 9,-18 M-2,1 Q6,0 11,4", "#6b4238", 2.6))
        + put(blossom("#ff9fba", "#fff0a0", 5, 4.2), ((-6, 9), (2, -7), (9, 3), (8, -17), (-7, -6, 30))),
        hood("#6b4238") + wreath(blossom("#ffb4c8", "#fff0a0", 5, 3.6), 4),
        vest("#f7a8bd") + piece("M-8.4,-1 L8.4,-1 L8.4,4 L-8.4,4 Z", "#8f3f68", 1.2),
    ),
    66: Costume(
        "witch",
        place(
            line("M0,20 L0,-14", "#4a2a14", 3.6)
            + line("M0,20 L0,-14", "#a8703c", 1.8)
            + piece("M-3,-12 L3,-12 L8,-28 Q0,-25 -8,-28 Z", "#e0a840", 1.6)
            + line("M-2,-14 L-4,-25 M0,-14 L0,-25 M2,-14 L4,-25", "#9a6a1c", 1.1),
            -9,
            -8,
            1,
            -26,
        )
        + coat("#5b3a8f", bands("#8fd646", -12, -2, 8, 18, width=3.4)),
        hood("#e06f26", line("M-9,2 L-9,-5 M9,2 L9,-5", "#a8440f", 1.4))
        + cone("#40305a", "", 8, 22, "#40305a")
        + path("M-7.6,-3 Q0,-6.6 7.6,-3 L6.6,-7 Q0,-10 -6.6,-7 Z", "#8fd646")
        + box(-2, -8.6, 4, 4, 0.6, GOLD)
        + box(-0.9, -7.5, 1.8, 1.8, 0, "#40305a"),
        vest("#40305a"),
    ),
    67: Costume(
        "bat",
        coat(
            "#4a3a63",
            oval(0, 4, 7, 11, "#6f5a90") + line("M-3,0 l2,2 l2,-2 M-4,7 l2,2 l2,-2 M2,5 l2,2 l2,-2", "#4a3a63", 1.2),
        ),
        ears("#4a3a63", "#e0708f", "pointed")
        + mask("#4a3a63", "#7d6aa0")
        + path("M-3.4,9 L-1.4,9 L-2.4,12.6 Z M3.4,9 L1.4,9 L2.4,12.6 Z", "#ffffff"),
        ruff("#6f5a90"),
        place(leather("#4a3a63", "#8f4a78"), 0, -4, 1.05),
    ),
    68: Costume(
        "ghost",
        oval(0, -4, 20, 24, "#bfe8ff", 0.35)
        + coat(
            "#eef6fb",
            twins(oval(5, 1, 3, 4.4, "#34405a")) + oval(0, 11, 2.8, 3.6, "#34405a"),
            "M-15,-24 Q-12,-18 -9,-21 Q-6,-27 -3,-21 Q0,-16 3,-21 Q6,-27 9,-21 "
            "Q12,-18 15,-24 C17,-8 17,19 0,20 C-17,19 -17,-8 -15,-24 Z",
        ),
        hood("#eef6fb", twins(line("M5,-10 Q4,-6 5.6,-3", "#a8c4d6", 1.3)))
        + piece("M-2,-11 Q-4,-17 2,-19 Q1,-14 5,-11 Z", "#eef6fb", 1.4),
        vest("#d8e8f2"),
    ),
    69: Costume(
        "spider web",
        coat(
            "#3b2c52",
            line(
                "M0,0 L0,-22 M0,0 L13,-15 M0,0 L16,2 M0,0 L11,18 M0,0 L0,22 M0,0 L-11,18 M0,0 L-16,2 M0,0 L-13,-15",
                "#d8dcec",
                1.2,
            )
            + "".join(
                line(
                    f"M0,{-s * 1.3} Q{s * .4},{-s * .8} {s * .72},{-s * .86} Q{s * .66},{-s * .3} "
                    f"{s},{s * .1} Q{s * .62},{s * .4} {s * .62},{s} Q{s * .3},{s * .8} 0,{s * 1.3} "
                    f"Q{-s * .3},{s * .8} {-s * .62},{s} Q{-s * .62},{s * .4} {-s},{s * .1} "
                    f"Q{-s * .66},{-s * .3} {-s * .72},{-s * .86} Q{-s * .4},{-s * .8} 0,{-s * 1.3} Z",
                    "#d8dcec",
                    1.2,
                )
                for s in (4.6, 8.6, 12.6)
            ),
            WIDE,
        ),
        hood("#3b2c52")
        + twins(line("M2,-8 L9,-14 L15,-10 M2,-7 L10,-10 L16,-4 M2,-9 L6,-17 L12,-18", "#241a30", 1.8))
        + ball(0, -9.6, 5, "#e0453a", 1.1)
        + oval(0, -9, 1.5, 2.2, BLACK),
        vest("#5a4678"),
    ),
    70: Costume(
        "ice crystals",
        put(crystal("#6fc4ee", 20), ((-9, 0, -52), (9, 0, 52), (-10, 10, -92), (10, 10, 92)))
        + put(crystal("#8fd6f5", 25, 5), ((-5, -2, -22), (5, -2, 22)))
        + coat(
            "#9fdcf6",
            path("M0,-19 L-6,-4 L0,6 L7,-5 Z", "#e4f7ff")
            + path("M-14,2 L-6,-4 L0,6 L-5,20 Z", "#6fbfe8")
            + path("M14,2 L7,-5 L0,6 L5,20 Z", "#c8eefc"),
        ),
        put(crystal("#8fd6f5", 11, 3), ((-7, -6, -26), (7, -6, 26)))
        + place(crystal("#c8eefc", 14, 3.4), 0, -7)
        + hood("#6fbfe8"),
        vest("#c8eefc"),
    ),
    71: Costume(
        "snowflake",
        coat(
            "#2d5fb0",
            around(line("M0,0 L0,-13 M0,-6 L-4,-10 M0,-6 L4,-10", WHITE, 2.2), 6)
            + dots("#a8d0f5", ((-10, 13), (10, 13), (0, 17), (-9, -14), (9, -14)), 1.2),
            WIDE,
        ),
        hood("#2d5fb0") + muffs(WHITE, "#8fc0ee"),
        scarf(WHITE, "#5a9ae0", "#2d5fb0"),
    ),
    72: Costume(
        "knitted jumper",
        coat(
            "#c43a3f",
            path("M-20,-3 L20,-3 L20,9 L-20,9 Z", "#f5ead2")
            + path("M-12,3 l3,-4 l3,4 l-3,4 Z M-3,3 l3,-4 l3,4 l-3,4 Z M6,3 l3,-4 l3,4 l-3,4 Z", "#2f6a56")
            + zigzag("#f5ead2", -9, 14, width=1.9, high=3)
            + dots("#f5ead2", ((-5, -14.4), (0, -15), (5, -14.4)), 1.2),
        ),
        hood("#2f6a56")
        + piece("M-10,-4 C-10,-18 10,-18 10,-4 Z", "#2f6a56", 1.6)
        + path(
            "M-7,-9 l2.4,-3 l2.4,3 l-2.4,3 Z M-2.4,-9 l2.4,-3 l2.4,3 l-2.4,3 Z M2.2,-9 l2.4,-3 l2.4,3 l-2.4,3 Z",
            "#f5ead2",
        )
        + piece("M-11,-5 Q0,-9 11,-5 L11,-1 Q0,-4.4 -11,-1 Z", "#f5ead2", 1.4)
        + ball(0, -17, 4, "#c43a3f"),
        vest("#c43a3f", line("M-7,-1 Q0,-4 7,-1", "#f5ead2", 2.4)),
    ),
    73: Costume(
        "fireworks",
        coat(
            "#27264f",
            put(around(line("M0,-2 L0,-7", "#ff5a7a", 1.8) + oval(0, -8.6, 1, 1, "#ffd0da"), 8), ((-5, -7),))
            + put(around(line("M0,-1.6 L0,-5.6", "#ffd23f", 1.7) + oval(0, -7, 0.9, 0.9, "#fff4c0"), 8), ((6, 3),))
            + put(around(line("M0,-1.2 L0,-4", "#5fe0d0", 1.6), 8), ((-6, 11),)),
            WIDE,
        ),
        hood("#27264f")
        + piece("M-5,-2 L-5,-13 Q0,-22 5,-13 L5,-2 Q0,-4 -5,-2 Z", "#f04a4a", 1.6)
        + path("M-4,-6 L4,-9 L4,-12 L-4,-9 Z", WHITE)
        + twins(piece("M5,-8 L10,-1 L5,-2.4 Z", "#ffd23f", 1.3)),
        vest("#ffd23f"),
    ),
    74: Costume(
        "paper lantern",
        oval(0, -2, 24, 24, "#ffb04a", 0.3)
        + line("M0,-20 L0,-30 M-2.4,-24 L-3.4,-31 M2.4,-24 L3.4,-31", "#e8a01c", 1.8)
        + coat(
            "#e23a2c", lengthways("#a81c1c", -9.4, -3.4, 3.4, 9.4, width=1.5) + oval(0, 0, 6, 8, "#ffb84a", 0.55), WIDE
        )
        + put(piece("M-8,-2 L8,-2 L7,2.4 L-7,2.4 Z", GOLD, 1.5), ((0, -18.4), (0, 17.6)))
        + place(blossom("#ffd86a", "#e23a2c", 5, 4), 0, 0),
        hood("#e23a2c", line("M-8,-7 Q0,-11 8,-7", GOLD, 2.2))
        + piece("M-5,-9 L-3.6,-14 L3.6,-14 L5,-9 Q0,-11 -5,-9 Z", GOLD, 1.4),
        vest(GOLD),
    ),
    75: Costume(
        "feast dragon",
        tail("#2f9a6a", "M0,-14 Q-3,-26 7,-27 Q15,-26 13,-33", width=6)
        + place(flame(0.8, ("#c8321f", "#ff7a2a", "#ffd23f")), 13, -31)
        + coat("#2f9a6a", scales("#2f9a6a", "#8fe0a0", (8, 6)))
        + put(piece("M-3,3 L0,-5 L3,3 Z", GOLD, 1.3), ((0, -14), (0, -6), (0, 2), (0, 10))),
        around(piece("M-3,0 Q-4,-7 1,-11 Q4,-6 3,0 Z", "#e8452c", 1.3), 7, 8, 1, -100, 233)
        + horns(GOLD, "M3,-7 Q8,-10 7,-19 Q14,-12 8,-4 Z")
        + mask("#2f9a6a", GOLD)
        + dots("#7a4a10", ((-2, 6), (2, 6)), 0.9)
        + twins(line("M5,8 Q12,10 14,16", GOLD, 1.7)),
        vest(GOLD, line("M-6,-4 L6,-4 M-7,0 L7,0 M-6,4 L6,4", "#a8701c", 1.3)),
    ),
    76: Costume(
        "masked ball",
        coat(
            "#5a2f78",
            diamonds("#2fb0a8", 5, 7)
            + dots(GOLD, ((-10, 0), (0, 0), (10, 0), (-5, -7), (5, -7), (-5, 7), (5, 7), (0, -14), (0, 14)), 1.4),
        ),
        plume("#f07ab0", "#ffd0e4", 3, 15)
        + hood("#5a2f78")
        + piece("M-12,-1 Q-6,-4.6 0,-1 Q6,-4.6 12,-1 Q13,8 6,8.4 Q2,8 0,4.4 Q-2,8 -6,8.4 Q-13,8 -12,-1 Z", GOLD, 1.5)
        + ball(0, -2, 1.8, "#2fb0a8", rim=0.8),
        ruff(WHITE, "#5a2f78"),
    ),
    77: Costume(
        "jester",
        coat("#e23a4a", path("M0,-30 L20,-30 L20,0 L0,0 Z M0,0 L-20,0 L-20,30 L0,30 Z", "#ffcb2f"))
        + put(ball(0, 0, 2.4, WHITE), ((0, -9), (0, 0), (0, 9))),
        piece("M-10,-2 C-11,-10 -14,-14 -20,-9 C-18,-19 -4,-22 0,-8 Q0,-4 0,-3.6 Z", "#ffcb2f", 1.6)
        + piece("M10,-2 C11,-10 14,-14 20,-9 C18,-19 4,-22 0,-8 Q0,-4 0,-3.6 Z", "#e23a4a", 1.6)
        + ball(-20, -8, 3, WHITE)
        + ball(20, -8, 3, WHITE)
        + hood("#7a3fa0"),
        around(piece("M-3,0 L0,-7 L3,0 Z", "#ffcb2f", 1.2), 8, 6, 1) + vest("#7a3fa0"),
    ),
    78: Costume(
        "autumn leaf",
        coat(
            "#e8692a",
            line("M0,22 L0,-24 M0,8 L-15,2 M0,8 L15,2 M0,0 L-12,-14 M0,0 L12,-14", "#9a2f14", 1.8),
            "M0,-32 L4,-22 L9,-24 L9,-16 L18,-19 L16,-10 L23,-5 L17,0 L20,7 L12,9 L10,15 L5,17 L0,20 "
            "L-5,17 L-10,15 L-12,9 L-20,7 L-17,0 L-23,-5 L-16,-10 L-18,-19 L-9,-16 L-9,-24 L-4,-22 Z",
        ),
        hood("#d9a05a")
        + line("M0,-14 L1,-19", "#5a3418", 2.6)
        + piece("M-11,-3 C-11,-17 11,-17 11,-3 Q0,-7 -11,-3 Z", "#8a5a30", 1.7)
        + line("M-8,-6 L4,-13 M-4,-5 L8,-11 M8,-6 L-4,-13 M4,-5 L-8,-11", "#5a3418", 1.1),
        vest("#b03a1c"),
    ),
    79: Costume(
        "harvest",
        put(
            line("M0,16 L0,-12", "#c98f2a", 2.6)
            + "".join(
                piece(f"M0,{y} Q{s * 5},{y - 2} {s * 4},{y - 7} Q{s * 0.4},{y - 5} 0,{y} Z", "#f5c84a", 1.1)
                for y in (-8, -13, -18)
                for s in (-1, 1)
            )
            + piece("M0,-20 Q-2.6,-24 0,-28 Q2.6,-24 0,-20 Z", "#f5c84a", 1.1),
            ((-9, 0, -20), (9, 0, 20), (-5, 0, -9), (5, 0, 9), (0, 0, 0)),
            1,
        )
        + coat(
            "#e3a838",
            lengthways("#a8701c", -9, -5, -1, 3, 7, 11, width=1.5),
            "M-12,-6 L12,-6 C15,0 14,6 11,9 L14,19 Q0,23 -14,19 L-11,9 C-14,6 -15,0 -12,-6 Z",
            0.3,
        )
        + piece("M-12.4,4 Q0,0 12.4,4 L12,9 Q0,5 -12,9 Z", "#d8392c", 1.3)
        + place(bow("#d8392c", 0.85), 0, 5),
        hood("#b8843a") + brimmed("#f0cf7a", "#d8392c"),
        vest("#5a7fb0", line("M-5,-6 L-5,6 M0,-8 L0,8 M5,-6 L5,6 M-7,-3 L7,-3 M-7,3 L7,3", "#c8dcf0", 1)),
    ),
    80: Costume(
        "parasol",
        coat(
            "#27b3b8",
            "".join(
                path(
                    f"M0,0 L{30 * math.sin(a):.1f},{-36 * math.cos(a):.1f} "
                    f"L{30 * math.sin(a + .785 / 1):.1f},{-36 * math.cos(a + .785):.1f} Z",
                    "#fff3dc",
                )
                for a in (i * math.pi / 2 for i in range(4))
            ),
            scalloped(8, 16.4, 2.2, 1.16),
        )
        + ball(0, 0, 2.6, "#ff7f5a"),
        hood("#ff7f5a") + brimmed("#fbe3b0", "#27b3b8"),
        vest("#ff7f5a", dots(WHITE, ((-4, -4), (4, -4), (0, 1), (-4, 5), (4, 5)), 1.2)),
    ),
    81: Costume(
        "pineapple",
        put(sprig("#3f9a4a", 17), ((-5, -15, -48), (5, -15, 48), (-3, -16, -24), (3, -16, 24), (0, -16)))
        + coat(
            "#f2b02c",
            line(" ".join(f"M{x},-24 L{x + 30},24 M{x + 30},-24 L{x},24" for x in range(-44, 24, 8)), "#a8661a", 1.6)
            + rows(oval(0, 0, 0.9, 0.9, "#7a4410"), (8, 6)),
        ),
        hood("#f2b02c", line("M-8,-9 L-4,-3 M-3,-11 L2,-3 M8,-9 L4,-3 M3,-11 L-2,-3", "#a8661a", 1.3))
        + leaves("#3f9a4a", 5, 13, 110, -7),
        vest("#3f9a4a"),
    ),
    82: Costume(
        "surfer",
        coat(
            "#fdf3d8",
            line("M0,-40 L0,30", "#e8533f", 5)
            + path("M-20,8 Q-10,-1 0,6 Q10,13 20,4 L20,30 L-20,30 Z", "#2f9fd8")
            + path("M-20,12 Q-10,3 0,10 Q10,17 20,8 L20,11 Q10,20 0,13 Q-10,6 -20,15 Z", "#c8f0ff"),
            "M0,-34 C8,-24 14,-10 14,0 C14,11 9,19 0,19 C-9,19 -14,11 -14,0 C-14,-10 -8,-24 0,-34 Z",
        )
        + place(blossom("#ff6f8f", YELLOW, 5, 5), 0, -10),
        hood("#e0b25a", line("M-7,-9 Q-5,-4 -8,0 M0,-11 L0,-3 M7,-9 Q5,-4 8,0", "#a87a24", 1.4))
        + place(blossom("#ff6f8f", YELLOW, 5, 4.4), -8, -6),
        vest("#c98a5a")
        + wreath(blossom("#ffb84a", "#ff6f8f", 5, 2.8), 4)
        + place(wreath(blossom("#ff8fb0", YELLOW, 5, 2.8), 4), 0, 9),
    ),
    83: Costume(
        "pearl",
        coat(
            "#f4a7a0",
            "".join(line(f"M0,20 L{x},-30", "#c96a70", 1.6) for x in (-34, -20, -9, 0, 9, 20, 34))
            + line("M-20,-3 Q0,-17 20,-3", "#ffd9cf", 2.4),
            "M-6,20 L-6,16 C-17,12 -22,0 -19,-9 Q-18,-14 -13,-14 Q-12,-20 -6,-19 "
            "Q0,-24 6,-19 Q12,-20 13,-14 Q18,-14 19,-9 C22,0 17,12 6,16 L6,20 Z",
        )
        + ball(0, 12, 5.4, "#fffaf4"),
        hood("#f4a7a0")
        + put(ball(0, 0, 2.5, "#fffaf4", rim=1), ((-8.6, -3.6), (-5, -6.6), (0, -8), (5, -6.6), (8.6, -3.6))),
        vest("#f4a7a0") + put(ball(0, 0, 2, "#fffaf4", rim=0.9), ((-6, 4), (-3, 6), (0, 7), (3, 6), (6, 4))),
    ),
    84: Costume(
        "mermaid",
        piece(
            "M0,-14 C4,-22 14,-21 18,-32 C8,-34 2,-30 0,-24 C-2,-30 -8,-34 -18,-32 C-14,-21 -4,-22 0,-14 Z",
            "#7a5fd0",
            1.8,
        )
        + line("M2,-20 Q8,-26 14,-29 M-2,-20 Q-8,-26 -14,-29", "#c4b2f5", 1.4)
        + coat("#1fa598", scales("#1fa598", "#9ff0d8"))
        + piece("M-13.4,10 Q0,3 13.4,10 L12,15 Q0,9 -12,15 Z", "#7a5fd0", 1.4),
        hood("#e0503f", line("M-9,1 Q-5,-4 -8,-8 M0,-3 Q3,-7 0,-11 M9,1 Q5,-4 8,-8", "#a02a24", 1.5))
        + place(piece(star(5, 6.4, 0.5), "#ffc84a", 1.3), 7, -8),
        vest("#f3c9a5") + twins(ball(4, 1, 3.4, "#7a5fd0")),
    ),
    85: Costume(
        "jellyfish",
        "".join(
            line(f"M{x},-15 Q{x - 4},-21 {x},-26 Q{x + 4},-31 {x},-36", c, 2.6, 0.9)
            for x, c in ((-10, "#a880e8"), (-5, "#e8a0e8"), (0, "#a880e8"), (5, "#e8a0e8"), (10, "#a880e8"))
        )
        + coat(
            "#c9a4f2",
            oval(0, 7, 9, 9.4, "#e6d0ff", 0.9)
            + put(oval(0, 0, 2.4, 3.4, "#f58fd0"), ((0, 2), (0, 12), (-5, 7, 90), (5, 7, 90))),
            "M0,20 C-14,20 -19,4 -17,-16 Q-14,-22 -11,-17.6 Q-8,-23 -5.4,-19 "
            "Q-3,-24 0,-19.4 Q3,-24 5.4,-19 Q8,-23 11,-17.6 Q14,-22 17,-16 C19,4 14,20 0,20 Z",
        ),
        hood("#c9a4f2", dots("#f58fd0", ((-6, -7), (0, -8.6), (6, -7)), 1.6))
        + line("M-6,-11 Q-9,-14 -6,-18 M0,-12 Q-3,-15 0,-19 M6,-11 Q3,-14 6,-18", "#e8a0e8", 2.2),
        vest("#a880e8"),
    ),
    86: Costume(
        "ringed planet",
        coat(
            "#8a4fd0",
            bands("#e06fc8", -10, width=4)
            + bands("#5a2fa0", -1, width=5)
            + bands("#f5a0d0", 7, width=3)
            + bands("#5fa0f0", 15, width=5),
            "M0,-19 C11,-19 16.4,-9 16.4,0 C16.4,10 11,19 0,19 C-11,19 -16.4,10 -16.4,0 C-16.4,-9 -11,-19 0,-19 Z",
        )
        + line("M-15,-5 C-30,0 -27,9 0,6 C27,3 30,-8 15,-7", edge(GOLD), 5.4)
        + line("M-15,-5 C-30,0 -27,9 0,6 C27,3 30,-8 15,-7", "#ffd97a", 3),
        hood("#2a2256", dots(WHITE, ((-7, -6), (-2, -9), (5, -5), (8, -2), (-9, 0)), 0.9))
        + line("M0,-11 L0,-16", GOLD, 2)
        + place(path(star(5, 5), "#ffe67a", "#9a6a10", 1.2), 0, -17),
        vest("#2a2256", dots(WHITE, ((-3, -3), (3, 1), (-2, 5)), 0.9)),
    ),
    87: Costume(
        "midsummer sun",
        piece(frayed(12, 23, 15.6, 1.1), "#ff9a1f", 1.8)
        + coat(
            "#ffd63a",
            twins(line("M3.6,-1 Q6,-4 8.4,-1", "#a85a0a", 1.9) + oval(9, 5, 2.4, 1.7, "#ff9a5a"))
            + line("M-5,7 Q0,12 5,7", "#a85a0a", 1.9),
            "M0,-18.6 C9,-18.6 14,-9 14,0 C14,9 9,18.6 0,18.6 C-9,18.6 -14,9 -14,0 C-14,-9 -9,-18.6 0,-18.6 Z",
        ),
        around(piece("M-3,0 L0,-8 L3,0 Z", "#ff9a1f", 1.3), 9, 9.4, 1, -100, 225) + hood("#ffd63a"),
        vest("#ff9a1f"),
    ),
    88: Costume(
        "moonlight",
        coat(
            "#2a3a6e",
            path(
                "M3,-15 C-13,-14 -16,11 2,15 C12,16 15,7 13,3 C9,9 -2,8 -3,-1 C-4,-8 0,-13 3,-15 Z",
                "#fdf0b8",
                "#c9a95a",
                1.3,
            )
            + oval(-6, 4, 1.6, 1.6, "#e3cf8a")
            + oval(2, 11.6, 1.3, 1.3, "#e3cf8a")
            + put(path(star(4, 3.4, 0.35), WHITE), ((6, -6), (11, -12), (-11, -13))),
            WIDE,
        ),
        piece(
            "M-13,-1 Q-16,-9 -9,-15 L-6,-10 Q0,-13 6,-10 L9,-15 Q16,-9 13,-1 Q8,-3 0,-3 Q-8,-3 -13,-1 Z", "#6a5a86", 1.6
        )
        + twins(oval(5.4, 2.4, 5.6, 5.8, "#c8bce0") + oval(5.4, 2.4, 4.2, 4.4, "#f6efd8"))
        + piece("M-1.8,5 L1.8,5 L0,9.6 Z", ORANGE, 1.1),
        vest("#6a5a86", line("M-4,-3 q2,3 4,0 q2,3 4,0 M-5,2 q2.5,3 5,0 q2.5,3 5,0", "#c8bce0", 1.4)),
    ),
    106: Costume(
        "phoenix",
        put(
            piece("M0,0 C-6,-9 -4,-18 0,-24 C4,-18 6,-9 0,0 Z", "#f2602a", 1.5)
            + piece("M0,-12 C-3,-16 -2,-20 0,-23 C2,-20 3,-16 0,-12 Z", "#ffe04a", 1),
            ((-6, -8, -32), (6, -8, 32), (-3, -10, -14), (3, -10, 14), (0, -12)),
        )
        + coat("#f28a1f", scales("#f28a1f", "#ffe27a")),
        plume("#ffcb2f", "#f2602a", 5, 13) + mask("#e2452a", "#ffb03a") + bill("#ffd23f"),
        vest("#e2452a", line("M-5,-3 Q0,1 5,-3 M-5,2 Q0,6 5,2", "#ffcb2f", 1.6)),
        feathered("#ffb02a", "#e0402a", 29),
    ),
    107: Costume(
        "peacock",
        "".join(
            place(
                piece("M0,0 C-7,-16 -7,-26 0,-29 C7,-26 7,-16 0,0 Z", "#1f8f78", 1.4)
                + oval(0, -22, 3.8, 4.4, "#f2c33a")
                + oval(0, -21.6, 2.7, 3.3, "#2fc0d0")
                + oval(0, -21, 1.5, 2, "#27307a"),
                0,
                -3,
                1,
                t,
            )
            for t in (-84, 84, -63, 63, -42, 42, -21, 21, 0)
        )
        + coat(
            "#2459b8",
            scales("#2459b8", "#6fc8f0", (7, 5)),
            "M0,-14 C8,-14 12.8,-6 12.8,2 C12.8,12 9,19 0,19 C-9,19 -12.8,12 -12.8,2 C-12.8,-6 -8,-14 0,-14 Z",
        ),
        twins(line("M1,-9 L6,-18", "#1f6a78", 1.4) + ball(6, -18, 2.2, "#2fc0d0", rim=0.9))
        + line("M0,-9 L0,-19", "#1f6a78", 1.4)
        + ball(0, -19.4, 2.2, "#2fc0d0", rim=0.9)
        + mask("#2459b8", "", twins(line("M2,-1 Q6,-3 9,0", WHITE, 1.8)))
        + piece("M-2,7 L2,7 L0,12 Z", "#e8c88a", 1.1),
        vest("#2f6fd0"),
    ),
    108: Costume(
        "swan",
        coat(
            WHITE,
            line(
                "M-6,-12 Q-1,-9 0,-14 Q1,-9 6,-12 M-9,-3 Q-3,1 0,-5 Q3,1 9,-3 M-8,6 Q-3,10 0,4 Q3,10 8,6",
                "#b8c8dc",
                1.7,
            ),
            DROP,
        )
        + twins(
            piece("M4,14 C18,12 20,-4 13,-21 Q12,-14 9,-13 Q10,-8 7,-6 Q8,-1 5,1 Z", "#ffffff", 1.6)
            + line("M11,7 Q15,0 13,-11", "#b8c8dc", 1.5)
        ),
        mask(WHITE)
        + twins(path("M1,6 Q3,9.6 6,7 Q4,5 1,6 Z", BLACK))
        + bill("#ff8a2a")
        + place(crown(GOLD, "#e8453f", 10), 0, -4, 0.95),
        vest(WHITE),
    ),
    109: Costume(
        "royal robe",
        coat(
            "#b3202f",
            rows(path("M0,-3 L1.4,0 L0,3 L-1.4,0 Z", GOLD), (9, 9)),
            "M-9,19 Q0,22 9,19 C13,8 20,-12 20,-23 Q0,-30 -20,-23 C-20,-12 -13,8 -9,19 Z",
        )
        + piece("M-20,-23 Q0,-30 20,-23 L20,-17 Q0,-24 -20,-17 Z", WHITE, 1.5)
        + dots(BLACK, ((-15, -21.6), (-8, -23.4), (0, -24), (8, -23.4), (15, -21.6)), 1.2),
        hood("#b3202f") + crown(GOLD, "#3f8fe0"),
        ruff(WHITE, "#b3202f") + dots(BLACK, ((-6, 3), (0, 5), (6, 3), (0, 0)), 1),
    ),
    110: Costume(
        "tomb of gold",
        coat(
            GOLD,
            bands("#2450a8", -14, -6, 2, 10, width=3.4),
            "M0,-25 C7,-25 10,-20 11,-14 C15,-8 15.4,6 13,14 Q9,20 0,20 "
            "Q-9,20 -13,14 C-15.4,6 -15,-8 -11,-14 C-10,-20 -7,-25 0,-25 Z",
        )
        + twins(piece("M2,2 Q12,-8 14,2 Q10,8 2,7 Z", "#2fb0a0", 1.4))
        + ball(0, 4, 4, "#d8392c"),
        twins(
            piece("M4,-10 Q15,-8 16,11 L10.6,11 L9.6,0 Z", GOLD, 1.6)
            + line("M9,-6 L14,-5 M10,-1 L15.6,0 M10.6,5 L15.8,6", "#2450a8", 2)
        )
        + hood(GOLD, line("M-6,-10 L-8,-2 M0,-11 L0,-3 M6,-10 L8,-2", "#2450a8", 2.2))
        + ball(0, -4, 2.2, "#d8392c"),
        vest("#2fb0a0", line("M-7,0 Q0,5 7,0 M-7,4 Q0,9 7,4", GOLD, 2)),
    ),
    111: Costume(
        "lacquer armour",
        "".join(
            piece(f"M-{w},{y} Q0,{y - 6} {w},{y} L{w + 0.6},{y + 7} Q0,{y + 1} -{w + 0.6},{y + 7} Z", "#2f2b3d", 1.6)
            + line(f"M-{w - 2},{y + 3.6} Q0,{y - 2.4} {w - 2},{y + 3.6}", "#e0432f", 2.2).replace(
                "<path", '<path stroke-dasharray="1.4 3.4"'
            )
            for y, w in ((-18, 8), (-12, 12), (-6, 14.4), (0, 15), (6, 14.4), (12, 12))
        ),
        twins(piece("M2,-8 Q13,-8 15,-21 Q20,-8 5,-3 Z", GOLD, 1.5))
        + piece("M-14,3 C-14,-16 14,-16 14,3 L10,0 Q0,-6 -10,0 Z", "#b32a24", 1.8)
        + line("M-12,-1 Q0,-9 12,-1", "#2f2b3d", 2)
        + ball(0, -7, 2.8, GOLD),
        vest("#b32a24")
        + twins(piece("M6,-5 L15,-7 L16,4 L7,5 Z", "#2f2b3d", 1.5) + line("M8,-1 L15,-2", "#e0432f", 1.8)),
    ),
    114: Costume(
        "clockwork",
        place(
            line("M0,4 L0,-6", "#6a4a1c", 3) + twins(ball(5, -9, 4.4, GOLD) + oval(5, -9, 1.8, 1.8, "#5a3a1c")), 0, -19
        )
        + coat("#a8703c", dots("#e8c07a", ((-10, -9), (10, -9), (-12, 3), (12, 3), (-8, 14), (8, 14)), 1.1))
        + place(cog("#e0b04a", 8.6, 10), -1, -5)
        + place(cog("#b9c4ca", 5.6, 8), 6.4, 7)
        + place(cog("#d0803c", 4.6, 7), -6.4, 9),
        hood("#6a4428")
        + top_hat("#6a4428", "#d0803c", 16)
        + twins(ball(4.4, -6.4, 3.4, GOLD) + oval(4.4, -6.4, 2, 2, "#8fe0d0")),
        vest("#6a4428", line("M-4,-5 L-4,6 M4,-5 L4,6", "#e0b04a", 1.6)),
    ),
    115: Costume(
        "astronaut",
        twins(place(flame(0.75, ("#3f7fe8", "#7fd0ff", "#ffffff")), 6, -16))
        + coat("#f4f6fa", bands("#ff7a2a", 14, width=3))
        + piece("M-10,-15 Q0,-19 10,-15 L11,8 Q0,11 -11,8 Z", "#c3ccda", 1.6)
        + twins(piece("M2.6,-12 L8,-12 L8,-2 L2.6,-2 Z", "#8fa0b8", 1.1))
        + ball(-6, 3, 1.9, RED, rim=0.8)
        + ball(0, 3, 1.9, "#58d06a", rim=0.8)
        + ball(6, 3, 1.9, "#3f9fe8", rim=0.8),
        glass(),
        vest("#f4f6fa", line("M-7,-2 Q0,-5 7,-2", "#ff7a2a", 2.4)),
    ),
    116: Costume(
        "amethyst",
        put(crystal("#9a5fe0", 17, 4.6), ((-8, -6, -44), (8, -6, 44)))
        + coat("#6a6478", "", smooth(ring(16.4, 9, 0.09, 12, 1.2)), 0)
        + piece(smooth(ring(12.4, 11, 0.1, 5, 1.24)), "#4a2486", 1.3)
        + put(crystal("#b47af5", 14, 4), ((-3, 10, -30), (5, 10, 28), (0, 12), (-4, 1, -14), (5, 0, 18)))
        + place(crystal("#d8b0ff", 16, 4.4), 0, 2),
        hood("#6a6478")
        + put(crystal("#b47af5", 12, 3.4), ((-5, -4, -30), (5, -4, 30)))
        + place(crystal("#d8b0ff", 15, 3.8), 0, -4),
        vest("#4a2486"),
    ),
    117: Costume(
        "church window",
        coat(
            "#2f2a3a",
            "".join(
                path(
                    f"M0,0 L{r * math.sin(a):.1f},{-1.2 * r * math.cos(a):.1f} "
                    f"L{r * math.sin(a + .7):.1f},{-1.2 * r * math.cos(a + .7):.1f} Z",
                    c,
                    "#2f2a3a",
                    1.7,
                )
                for r, cs in (
                    (
                        26,
                        (
                            "#e8503f",
                            "#ffb52f",
                            "#3fa85a",
                            "#3f7fe0",
                            "#8a4fd0",
                            "#e8503f",
                            "#ffb52f",
                            "#2fb8c8",
                            "#3f7fe0",
                        ),
                    ),
                    (
                        8.6,
                        (
                            "#ffe27a",
                            "#7fd0f0",
                            "#ffe27a",
                            "#f59ac0",
                            "#ffe27a",
                            "#7fd0f0",
                            "#ffe27a",
                            "#f59ac0",
                            "#ffe27a",
                        ),
                    ),
                )
                for a, c in zip((i * 0.698 for i in range(9)), cs)
            ),
            "M0,-27 Q14,-16 14,-2 L14,14 Q10,20 0,20 Q-10,20 -14,14 L-14,-2 Q-14,-16 0,-27 Z",
        ),
        hood("#3f7fe0", line("M0,-12 L0,-2 M-6,-10 L-4,-3 M6,-10 L4,-3 M-10,-4 Q0,-10 10,-4", "#2f2a3a", 1.5))
        + ball(0, -7, 2.6, "#ffb52f"),
        vest("#3fa85a", line("M0,-10 L0,10 M-8,0 L8,0", "#2f2a3a", 1.7)),
    ),
    118: Costume(
        "porcelain",
        coat(
            "#fbfcff",
            line("M-8,14 Q0,4 -3,-4 Q-5,-10 3,-15", "#2f5fc0", 1.7)
            + put(blossom("#4f7fe0", "#fbfcff", 6, 4.4), ((-4, 1), (5, -11)))
            + put(sprig("#2f5fc0", 7), ((-2, 8, 70), (-3, -4, 50), (-4, 9, -70), (-2, -9, -60))),
            "M-7,-24 L7,-24 Q5,-18 10,-13 C17,-5 16,9 8,19 L-8,19 C-16,9 -17,-5 -10,-13 Q-5,-18 -7,-24 Z",
        )
        + line("M-7,-24 L7,-24", GOLD, 2.8)
        + line("M-8,18.6 L8,18.6", GOLD, 2.8),
        hood("#fbfcff")
        + put(blossom("#4f7fe0", WHITE, 6, 4), ((0, -8),))
        + line("M-10,-1 Q-9,-7 -5,-9 M10,-1 Q9,-7 5,-9", "#2f5fc0", 1.7),
        vest("#fbfcff", line("M-7,0 Q0,4 7,0", GOLD, 1.8)),
    ),
    119: Costume(
        "monarch",
        coat(
            "#34283a",
            bands("#ff9a2a", -12, -2, 8, width=2.6)
            + dots(WHITE, ((-8, -3), (8, -3), (-8, 7), (8, 7), (-6, -13), (6, -13)), 1.2),
        ),
        hood("#34283a", dots(WHITE, ((-6, -7), (6, -7), (0, -9)), 1.3)) + bobbles("#ff9a2a", "#34283a", 9, 16, 2.4),
        vest("#34283a", dots(WHITE, ((-3, -3), (3, -3), (-3, 3), (3, 3)), 1.2)),
        butterfly("#34283a", "#ff8f1f", WHITE),
    ),
    120: Costume(
        "unicorn",
        "".join(
            line(f"M0,-15 Q{x - 5},-24 {x},-29 Q{x + 4},-33 {x + 2},-37", c, 4)
            for x, c in ((-8, "#f58fc0"), (-3, "#ffcf6a"), (2, "#8fe0b0"), (7, "#8fc0f5"))
        )
        + coat("#fdf8ff", put(path(star(5, 3.4), "#f5b8dc"), ((-6, -4), (6, 3), (-4, 11))), ROUND),
        ears("#fdf8ff", "#f5b8dc", "side")
        + mask("#fdf8ff", "#f8d8ea")
        + mane(["#f58fc0", "#ffcf6a", "#8fe0b0", "#8fc0f5", "#c0a0f0"], -6)
        + piece("M-3.6,0 L0,-19 L3.6,0 Q0,-2 -3.6,0 Z", "#ffd24a", 1.6)
        + line("M-2.2,-4 L2.2,-6 M-1.6,-8 L1.6,-9.8 M-0.8,-12 L0.8,-13", "#a8701c", 1.2),
        vest("#fdf8ff"),
    ),
    121: Costume(
        "mended bowl",
        coat(
            "#27455a",
            line(
                "M-16,-6 L-7,-3 L-2,-10 L5,-20 M-7,-3 L-5,6 L3,9 L15,4 "
                "M-5,6 L-10,18 M3,9 L5,20 M-2,-10 L9,-6 L16,-9 M9,-6 L3,9",
                GOLD,
                2.3,
            ),
            WIDE,
        ),
        hood("#27455a", line("M-10,-2 L-5,-6 L-6,-11 M-5,-6 L2,-4 L6,-10 M2,-4 L3,-1.6", GOLD, 1.8))
        + twins(put(sprig(GOLD, 6), ((9, -5, 60), (6.4, -8.6, 40), (2.6, -11, 16)))),
        vest("#27455a", line("M-7,-3 L0,0 L2,8 M0,0 L7,-4", GOLD, 1.8)),
    ),
    122: Costume(
        "scarab",
        coat(
            "#12a58a",
            path("M0,-24 L24,-24 L24,24 L0,24 Z", "#6a4fd0", opacity=0.55)
            + line("M0,-22 L0,22", GOLD, 2.4)
            + twins(dots(GOLD, ((6, -11), (8.4, -2), (7, 7)), 1.5)),
            WIDE,
        )
        + line("M-15.6,9 Q-8,2 0,7 Q8,2 15.6,9", GOLD, 2.4),
        mask("#12a58a")
        + piece("M-3.4,-1 Q-4,-9 -10,-14 Q-3,-17 0,-11 Q3,-17 10,-14 Q4,-9 3.4,-1 Q0,-3 -3.4,-1 Z", GOLD, 1.6),
        vest("#6a4fd0", line("M0,-12 L0,12", GOLD, 1.6)) + line("M-8,5 Q0,9 8,5", GOLD, 2),
    ),
    # For the colony's birthday
    123: Costume(
        "birthday cake",
        coat("#a9653a", "", WIDE, 0)
        + piece(scalloped(11, 14, 1.8, 1.14), "#ff9fc0", 1.4)
        + put(
            ball(0, 0, 2.9, "#e0283c", rim=1),
            [
                (round(11.4 * math.sin(a), 1), round(-13 * math.cos(a), 1))
                for a in (i * math.pi / 4 + 0.39 for i in range(8))
            ],
        )
        + oval(0, 0, 7.6, 8.8, "#ffe3ec")
        + put(
            piece("M-1.8,5 L-1.8,-6 L1.8,-6 L1.8,5 Z", "#3f9fe8", 1.2)
            + place(flame(0.42, ("#f0701c", "#ffb02c", "#fff3b0")), 0, -7),
            ((-4.6, 1), (4.6, 1), (0, 4)),
        ),
        hood("#ff9fc0")
        + piece("M-10,-2 C-11,-13 11,-13 10,-2 Q8,2 5.4,-3 Q3,0 0,-4 Q-3,0 -5.4,-3 Q-8,2 -10,-2 Z", "#fff4e0", 1.5)
        + piece("M-2.2,-8 L-2.2,-15 L2.2,-15 L2.2,-8 Z", "#3f9fe8", 1.2)
        + place(flame(0.55, ("#f0701c", "#ffb02c", "#fff3b0")), 0, -16),
        vest("#a9653a", line("M-9,-2 Q0,2 9,-2", "#fff4e0", 3)),
    ),
    124: Costume(
        "balloons",
        coat("#fff0d0")
        + line("M0,20 L-12,-2 M0,20 L12,-2 M0,20 L0,-6", "#5a4a5a", 1.2)
        + put(ball(0, 0, 8, "#ffcb2f", 1.2, 1.6), ((-9, -18, -16),))
        + put(ball(0, 0, 8, "#58b84a", 1.2, 1.6), ((9, -18, 16),))
        + put(ball(0, 0, 8.6, "#e8453f", 1.2, 1.6), ((-11, 0, -10),))
        + put(ball(0, 0, 8.6, "#3f9fe8", 1.2, 1.6), ((11, 0, 10),))
        + ball(0, 7, 9, "#c060d8", 1.2, 1.6),
        hood("#3f9fe8")
        + cone("#e8453f", dots("#ffe27a", ((-4, -6), (3, -8), (-1, -13)), 1.5), 8, 20, tip=ball(0, 0, 3.2, "#ffcb2f")),
        vest(WHITE) + place(bow("#e8453f", 0.9), 0, 4),
    ),
    125: Costume(
        "golden jubilee",
        put(line("M-1.6,0 L1.6,0", "#e8453f", 2.4), ((-20, -14, 30), (17, 9, 70)))
        + put(line("M-1.6,0 L1.6,0", "#3f9fe8", 2.4), ((19, -15, -40), (-19, 10, 10)))
        + put(line("M-1.6,0 L1.6,0", "#58c04a", 2.4), ((-10, -25, 80), (21, -3, 20)))
        + put(line("M-1.6,0 L1.6,0", "#e070c8", 2.4), ((9, -26, -20), (-21, -2, -60)))
        + coat("#ffc62e", bands("#e09a14", -11, 11, width=3) + line("M-9,-16 Q-14,0 -8,14", "#fff3b0", 2))
        + place(piece(star(5, 10.4, 0.5), "#fff0a0", 1.7) + path(star(5, 5.4, 0.5), "#f5a81c"), 0, -0.5),
        twins(put(sprig("#ffd84a", 7.4), ((9.6, -3, 70), (8, -7, 46), (4.6, -10, 22))))
        + hood("#ffc62e")
        + ball(0, -9, 2.8, "#e8453f"),
        piece("M-8,8 L-2,-4 L2,-4 L8,8 L3,8 L0,2 L-3,8 Z", "#e8453f", 1.3) + ball(0, -3, 4, "#ffc62e"),
    ),
    # Prizes for defeating the fire ants, the termites, the crab and the frog. Each looks like the defeated enemy
    16: Costume(
        "fire ants",
        put(flame(1), ((-12, -7, -38), (12, -7, 38), (-13, 5, -70), (13, 5, 70), (-7, -15, -18), (7, -15, 18)), 1.05)
        + place(flame(1.35), 0, -14)
        + coat(
            "#451512",
            line(
                "M-14,-8 L-6,-5 L-3,-11 L4,-7 L14,-12 M-6,-5 L-8,4 "
                "L-1,8 L6,3 L4,-7 M-8,4 L-15,8 M-1,8 L-3,20 M6,3 L15,6",
                "#ff7a1c",
                3,
            )
            + line(
                "M-14,-8 L-6,-5 L-3,-11 L4,-7 L14,-12 M-6,-5 L-8,4 "
                "L-1,8 L6,3 L4,-7 M-8,4 L-15,8 M-1,8 L-3,20 M6,3 L15,6",
                "#ffe27a",
                1.1,
            ),
        ),
        put(flame(0.9), ((-7, -7, -24), (7, -7, 24)))
        + place(flame(1.05), 0, -8)
        + mask("#d0602a", "#7c2a1a", piece("M-5,-9 L0,-4 L5,-9 L3,-11 L-3,-11 Z", GOLD, 1)),
        vest("#7c2a1a") + line("M-5,3 Q0,-1 5,3", "#ff9a3c", 2),
    ),
    19: Costume(
        "termites",
        piece(
            "M-15,12 L-13,-4 L-9,-3 L-9,-17 L-4,-14 L-1,-30 L4,-16 "
            "L9,-20 L9,-6 L14,-7 L15,12 Q9,20 0,19 Q-9,20 -15,12 Z",
            "#c58a55",
            2,
        )
        + path("M4,-16 L9,-20 L9,-6 L14,-7 L15,12 Q12,17 6,18 Q9,2 4,-16 Z", "#e5b27c")
        + dots("#5a3218", ((-7, -5), (3, -11), (-2, 2), (8, 5), (-8, 10)), 2.1)
        + piece("M-4,19 Q-5,9 0,9 Q5,9 4,19 Z", "#4a2814", 1.2),
        twins(piece("M2,8 Q9,8 9.6,15 Q9,22 2,25 Q5.6,19 4,15 Q3,13 1,12 Z", "#5a2410", 1.2))
        + mask("#e0902c", "#f7bd66", line("M0,-10 L0,-3 M-4,-2 L0,-4 L4,-2", "#8a4a10", 1.4)),
        vest("#f3ddb0", line("M-7,-3 Q0,-6 7,-3 M-7,3 Q0,0 7,3", "#c9a36a", 1.6)),
    ),
    41: Costume(
        "crab",
        coat(
            "#e2502f",
            put(ball(0, 0, 2.4, "#ffa07a", rim=0.8), ((-7, -8), (7, -8), (0, -12), (-10, 2), (10, 2)))
            + line("M-9,12 Q0,6 9,12", "#a32c14", 2.2)
            + oval(0, 14, 8, 7, "#ffc49a", 0.4),
            "M0,-18.8 C12,-21 21,-9 20,1 C19,12 10,19 0,19 C-10,19 -19,12 -20,1 C-21,-9 -12,-21 0,-18.8 Z",
        )
        + twins(line("M18,-6 L24,-12 M18,0 L26,-3", "#8a2410", 2.6)),
        twins(line("M5,-8 L7,-15", "#8a2410", 3) + ball(7.4, -16.4, 3.4, WHITE) + oval(7.4, -15.6, 1.4, 1.6, BLACK))
        + mask("#e2502f", "#ff9a70"),
        twins(
            line("M7,2 Q16,0 19,8", "#8a2410", 5)
            + line("M7,2 Q16,0 19,8", "#e2502f", 2.8)
            + place(piece("M0,2 C-8,-1 -9,-12 -2,-15 L0,-8 L4,-14 C9,-9 7,0 0,2 Z", "#f2633c", 1.7), 19, 8, 0.95, 160)
        )
        + vest("#e2502f"),
    ),
    112: Costume(
        "frog",
        twins(piece("M9,8 C20,10 24,-2 17,-9 L22,-15 L17,-14 L15,-18 L13,-12 Q12,-4 8,0 Z", "#4f9f35", 1.7))
        + coat(
            "#6cc043",
            put(oval(0, 0, 3, 2.5, "#3f8a2c"), ((-8, -8), (8, -9), (-10, 3), (10, 4), (0, -15)))
            + oval(0, 4, 1, 1, "#3f8a2c"),
            WIDE,
        )
        + place(
            around(piece("M0,2 Q-5,-5 0,-11 Q5,-5 0,2 Z", "#f49ac4", 1.1), 8)
            + around(path("M0,0 Q-3,-3 0,-7 Q3,-3 0,0 Z", "#ffd7e8"), 6)
            + oval(0, 0, 2, 2, YELLOW),
            0,
            3,
        ),
        mask("#6cc043", "#d9f0a0", line("M-6,8 Q0,11 6,8", "#2f6a24", 1.4))
        + twins(ball(7, -9, 5.6, "#6cc043") + ball(7, -9.4, 3.8, "#ffe27a", rim=0.9) + oval(7, -9.4, 2.6, 1.2, BLACK)),
        vest("#6cc043", oval(0, 2, 5, 6, "#d9f0a0")),
    ),
    # The secret costume, which the shrine gives: a moth of the night sky
    113: Costume(
        "night sky",
        put(path(star(4, 4.6, 0.3), "#fff3b8", "#c99a4a", 0.8), ((0, -25), (-7, -21, 20), (7, -21, -20)), 0.8)
        + coat(
            "#8f7ae8",
            oval(0, 6, 20, 26, shaded("#fff6d8", "#ffc4e4", "#a98bf5", "#4a5fe0"))
            + bands("#fff8e8", -11, -3, 5, 13, width=1.5)
            + put(path(star(4, 3, 0.3), "#ffffff"), ((-5, -7), (5, 1), (-4, 9))),
        ),
        night_crown(),
        ruff("#fdf1ff", "#f7a8dc"),
        night_wings(),
    ),
}
