"""The costumes that the shop always sells, made of the parts in coats.py and hats.py."""
from hats import *

SEEDS = ((0, -16), (-6, -9), (5, -8), (-10, 0), (0, -2), (10, 1), (-5, 6), (5.4, 7), (-10, 11), (0, 13), (10, 12))
SPOTS = ((-6, -10), (6, -10), (-8, 1), (8, 1), (-5.4, 11), (5.4, 11))

SHOP = {
    # The game's own: animals, plants and trades
    0: Costume(
        "ladybird",
        coat(RED, line("M0,-22 L0,22", BLACK, 2.2) + dots(BLACK, SPOTS, 3.3), WIDE),
        hood(BLACK, twins(oval(8, -6, 2.2, 2.2, WHITE))) + bobbles(BLACK, BLACK),
        vest(BLACK),
    ),
    1: Costume(
        "strawberry",
        coat("#e8394a", put(oval(0, 0, 1, 1.7, "#ffe08a"), SEEDS), BERRY)
        + put(sprig(GREEN, 12), ((0, 14, 180), (-5, 14, 225), (5, 14, 135), (-5, 15, 270), (5, 15, 90))),
        hood("#f2606c") + leaves(GREEN, 5, 12, 130),
        vest(GREEN),
    ),
    2: Costume(
        "tiger",
        tail(ORANGE)
        + line("M19,-26 L17,-21", BLACK, 4.4)
        + coat(ORANGE, oval(0, 4, 5, 15, "#ffd9a0") + wedges(BLACK, -12, -4, 4, 12)),
        ears(ORANGE, BLACK) + mask(ORANGE, WHITE, line("M0,-10 L0,-4 M-3.4,-9 L-2.6,-5 M3.4,-9 L2.6,-5", BLACK, 1.8)),
        vest(ORANGE, wedges(BLACK, 0)),
    ),
    3: Costume(
        "panda",
        coat(WHITE, path("M-20,6 Q0,0 20,6 L20,24 L-20,24 Z", BLACK), WIDE) + ball(0, -18, 3.4, BLACK),
        ears(BLACK, "#4a4350")
        + mask(WHITE, "", twins(oval(5.6, 3.2, 4.9, 5.6, BLACK, turn=-20)) + oval(0, 7.6, 2, 1.4, BLACK)),
        vest(BLACK),
    ),
    4: Costume(
        "turtle",
        put(
            piece("M-3,2 Q-4,-7 0,-8 Q4,-7 3,2 Z", "#8fc65a", 1.5),
            ((-13, -12, -50), (13, -12, 50), (-14, 11, -120), (14, 11, 120), (0, -19, 0)),
        )
        + coat(
            "#3f7d46",
            put(
                piece("M0,-6 L5.4,-3 L5.4,3 L0,6 L-5.4,3 L-5.4,-3 Z", "#77b255", 1.2),
                ((0, -13), (0, 0), (0, 13), (-11, -6.6), (11, -6.6), (-11, 6.6), (11, 6.6)),
            ),
            WIDE,
        ),
        mask("#8fc65a", "#b6e07c"),
        vest("#8fc65a"),
    ),
    5: Costume(
        "snail",
        coat("#d98b4a", swirl("#7d4020", 2.6, 15, 3) + swirl("#f5c183", 2.6, 12.6, 1.6), WIDE),
        mask("#e9cf9b", "#f8e8c4") + bobbles("#e9cf9b", "#a9814a", 9, 15, 3.4),
        vest("#e9cf9b"),
    ),
    6: Costume(
        "fox",
        coat("#e2662a", path("M-20,-15 L-6,-10 L-2,-14 L2,-9 L6,-13 L20,-9 L20,-40 L-20,-40 Z", WHITE), DROP),
        ears("#e2662a", BLACK, "pointed") + mask("#e2662a", WHITE, twins(path("M10,2 Q8,9 2,9.4 Q4,6 10,2 Z", WHITE))),
        vest(WHITE),
    ),
    7: Costume(
        "sailor",
        coat(WHITE, bands("#2f5fa8", -14, -6, 2, 10, 18, width=3.6)),
        hood(WHITE) + sailor_cap(WHITE, "#2f5fa8"),
        kerchief("#2f5fa8", WHITE) + line("M-7,5 L0,-5 L7,5", WHITE, 1.3),
    ),
    8: Costume(
        "knight",
        coat(
            STEEL,
            "".join(
                path(f"M-24,{y} Q0,{y - 11} 24,{y} L24,{y + 3} Q0,{y - 8} -24,{y + 3} Z", "#76869a")
                for y in (-13, 0, 13)
            ),
        )
        + piece("M-9,-10 Q0,-13 9,-10 L9,1 Q8,9 0,13 Q-8,9 -9,1 Z", "#3f7fd0", 1.7)
        + path("M0,-11.4 Q5,-11.4 8.2,-9.8 L8.2,0.6 L0,0.6 Z M0,0.6 L0,12 Q-7,8.6 -8.2,0.6 Z", "#f4ead0"),
        mask(STEEL, "", line("M-9,-1 Q0,-4 9,-1 M-3,8 L-3,10 M0,8 L0,10.6 M3,8 L3,10", "#65758a", 1.8))
        + mane([RED, "#f2665a", RED, "#f2665a"], -2),
        plates("#9fb0c0", 2),
    ),
    9: Costume(
        "pirate",
        coat(WHITE, bands("#c8322c", -14, -5, 4, width=4.6) + path("M-20,8 Q0,1 20,8 L20,30 L-20,30 Z", "#3d3a4a"))
        + piece("M-13,6 Q0,0 13,6 L12.4,11 Q0,5 -12.4,11 Z", BROWN, 1.3)
        + piece("M-4,2 L4,2 L4,9 L-4,9 Z", GOLD, 1.4),
        hood("#c8322c") + tricorne("#35303f", GOLD),
        vest("#35303f"),
    ),
    10: Costume(
        "cook",
        twins(piece("M13,-7 L20,-7 Q23,-1 20,6 L13,6 Z", "#a85a2c", 1.7))
        + coat("#d9824a", "", WIDE, 0.6)
        + piece(
            "M0,-14.6 C9,-14.6 13.4,-7 13.4,0 C13.4,8 9,14.6 0,14.6 "
            "C-9,14.6 -13.4,8 -13.4,0 C-13.4,-7 -9,-14.6 0,-14.6 Z",
            "#f2b23a",
            1.4,
        )
        + ball(-6, -5, 2.8, "#e8562a", rim=1)
        + ball(4, 7, 2.8, "#e8562a", rim=1)
        + put(sprig(GREEN, 7), ((-4, 9, 40), (8, -3, -30)))
        + place(
            line("M0,4 L0,-24", "#6a4424", 4.4) + line("M0,4 L0,-24", "#d9a868", 2.4) + ball(0, 5, 4, "#d9a868", 1.2),
            4,
            -6,
            1,
            24,
        ),
        hood(WHITE) + chef(),
        scarf("#e0433a", "#e0433a", WHITE),
    ),
    11: Costume(
        "road works",
        coat(
            "#ff6a1f",
            lengthways("#e8ff5a", -7, 7, width=3.6)
            + bands("#e8ff5a", 1, 13, width=4.4)
            + bands("#ffffff", 1, 13, width=1.5),
            BELL,
        ),
        hood("#4c5a6a") + helmet(YELLOW, "#fff3b0"),
        vest("#ff6a1f", line("M-4,-12 L-4,12 M4,-12 L4,12", "#e8ff5a", 2.4)),
    ),
    12: Costume(
        "miner",
        coat("#4a7fb8", lengthways("#2f5680", -8, 8, width=3.6) + bands("#2f5680", 12, width=3))
        + place(
            line("M0,17 L0,-14", "#4a2a14", 5.6)
            + line("M0,17 L0,-14", "#d99a55", 3.2)
            + piece("M-17,-6 Q-8,-19 0,-18 Q8,-19 17,-6 Q8,-12 0,-11.4 Q-8,-12 -17,-6 Z", "#dfe6ee", 1.8),
            0,
            -1,
            1,
            24,
        ),
        hood("#f2b93a") + helmet("#f2b93a", "", "#fffbe0"),
        vest("#b9683a"),
    ),
    13: Costume(
        "wizard",
        coat(
            "#34409a",
            put(path(star(5, 4), YELLOW), ((-7, -8, 10), (6, -13, -8), (7, 3), (-6, 8, 14), (3, 14)))
            + path("M-1,-6 Q5,-1 -1,4 Q1,-1 -1,-6 Z", YELLOW),
            BELL,
        ),
        hood("#34409a")
        + cone("#34409a", put(path(star(5, 2.6), YELLOW), ((2, -7), (-3, -11), (1, -15))), 8, 21, "#27307a"),
        vest("#5a68cc"),
    ),
    14: Costume(
        "zebra",
        coat(WHITE, wedges(BLACK, -14, -7, 0, 7, 14, long=14)) + line("M0,-18 L0,-26", BLACK, 3.4),
        ears(WHITE, BLACK, "side")
        + mask(WHITE, BLACK, twins(line("M9,-4 L4,-3 M8,-8 L4,-7", BLACK, 2)))
        + mane([BLACK, WHITE, BLACK, WHITE], -6),
        vest(WHITE, wedges(BLACK, -3, 4)),
    ),
    15: Costume(
        "dragonfly",
        coat("#21a5b5", bands("#0d5f78", -18, -10, -2, 6, 14, width=2.6) + lengthways("#7ff0e4", 0, width=3), LONG),
        mask("#21a5b5", "", twins(ball(8, -3, 5.4, "#56e0b8", 1.3))),
        vest("#1b8a9e"),
        gauze("#d8fbff", "#2b7f96", 30),
    ),
    22: Costume(
        "cactus",
        coat(
            "#4f9f4a",
            lengthways("#2f7038", -8, 0, 8, width=1.8)
            + put(
                line("M-1.8,-1.8 L1.8,1.8 M1.8,-1.8 L-1.8,1.8", "#f3f8c8", 1.1),
                ((-4, -11), (4, -11), (-9, -3), (9, -3), (-4, 1), (4, 1), (-9, 9), (9, 9), (-4, 12), (4, 12)),
            ),
        )
        + twins(piece("M12,5 Q20,5 20,-2 L20,-7 Q17.6,-10 15.4,-7 L15.4,-2 Q15,0 12,0 Z", "#4f9f4a", 1.6))
        + place(blossom("#ff6fa5", YELLOW, 6, 5), 0, -18),
        hood("#4f9f4a", line("M-4,-10 Q-6,-6 -5,-2 M4,-10 Q6,-6 5,-2", "#2f7038", 1.4))
        + place(blossom("#ff6fa5", YELLOW, 6, 5), 0, -9),
        vest("#b9693c"),
    ),
    23: Costume(
        "rose",
        coat("#c4213f", "", scalloped(7, 15.4, 3))
        + around(piece("M-7,0 Q-8,-9 0,-10 Q8,-9 7,0 Q0,4 -7,0 Z", "#e23d58", 1.3), 5, 7, 1.25)
        + around(piece("M-5,0 Q-6,-6 0,-7 Q6,-6 5,0 Q0,3 -5,0 Z", "#f2637a", 1.2), 4, 3, 1.2, 40)
        + line("M-2.4,1 Q0,-4 2.6,-0.6 Q1,3 -1,1", "#8a1028", 1.3),
        hood("#3f8a3c")
        + place(
            around(path("M0,0 C-6,-3 -5,-9 0,-8.6 C5,-9 6,-3 0,0 Z", "#e23d58", "#7a1228", 1.1), 5)
            + oval(0, 0, 2.4, 2.4, "#ff8a9c"),
            0,
            -9,
        ),
        put(sprig("#3f8a3c", 14), ((0, -2, 110), (0, -2, -110), (0, 0, 70), (0, 0, -70))) + vest("#3f8a3c"),
    ),
    24: Costume(
        "sunflower",
        around(piece("M-4.4,2 Q-5,-8 0,-12 Q5,-8 4.4,2 Z", "#ffc21f", 1.3), 13, 11, 1.3)
        + coat(
            "#6b3d1c",
            rows(oval(0, 0, 1.4, 1.4, "#a8692f"), (5, 4)),
            "M0,-15 C8,-15 11.4,-7 11.4,0 C11.4,7 8,15 0,15 C-8,15 -11.4,7 -11.4,0 C-11.4,-7 -8,-15 0,-15 Z",
            0,
        ),
        around(piece("M-3.4,0 Q-4,-6 0,-8.4 Q4,-6 3.4,0 Z", "#ffc21f", 1.2), 9, 8.4, 1, -100, 225) + hood("#8a5426"),
        vest(GREEN) + put(sprig(GREEN, 12), ((4, 0, 80), (-4, 0, -80))),
    ),
    25: Costume(
        "toadstool",
        coat(
            "#dc2f2a",
            put(
                oval(0, 0, 3.4, 3, WHITE), ((0, -13), (-9, -6), (9, -7), (0, -1), (-12, 6), (12, 5), (-4, 10), (6, 11))
            ),
            BELL,
        ),
        hood("#f5e8cc") + cap_of_mushroom("#dc2f2a", WHITE),
        vest("#f5e8cc", line("M-5,-5 L-5,5 M0,-7 L0,7 M5,-5 L5,5", "#d0b98e", 1.2)),
    ),
    42: Costume(
        "melon",
        coat(
            "#3f9a48",
            "".join(
                line(f"M{x * .4},-26 Q{x * 1.5 - 3},-10 {x * 1.6},0 Q{x * 1.5 + 3},10 {x * .4},26", "#1f6a34", 3.4)
                for x in (-9, -3.4, 3.4, 9)
            ),
            WIDE,
        ),
        hood("#3f9a48")
        + piece("M-14,-3 Q0,-7 14,-3 Q12,-20 0,-20 Q-12,-20 -14,-3 Z", "#2f8a40", 1.6)
        + path("M-11,-5 Q0,-8.6 11,-5 Q9,-17 0,-17 Q-9,-17 -11,-5 Z", "#f2465a")
        + put(oval(0, 0, 0.9, 1.5, BLACK), ((-6, -8), (0, -10), (6, -8), (-3, -13), (3, -13))),
        vest("#f2465a"),
    ),
    45: Costume(
        "cow",
        line("M0,-18 Q-10,-22 -8,-30", WHITE, 2.6)
        + coat(WHITE, patches("#3a3038", 8, ((-9, -9, 7), (9, 0, 7.6), (-6, 12, 6.6), (6, -17, 4.4))), WIDE),
        horns("#e8d3a0", "M5,-8 Q11,-10 13,-17 Q17,-9 9,-4 Z")
        + ears("#3a3038", PINK, "side")
        + mask(WHITE, "#f5a9b4", patches("#3a3038", 4, ((6, -6, 4.6),)))
        + dots("#a85a68", ((-2, 7.4), (2, 7.4)), 0.9),
        vest(WHITE) + ball(0, 7, 3.6, GOLD),
    ),
    46: Costume(
        "hedgehog",
        piece(frayed(15, 21, 14.6, 1.22), "#5a3d2b", 1.6)
        + piece(frayed(13, 16, 11, 1.2), "#8a6242", 1.2)
        + piece(frayed(9, 10.4, 6, 1.25), "#b98a5e", 1.1)
        + place(
            ball(0, 0, 5.4, "#e03a34")
            + line("M0,-4 Q1,-8 3,-8.6", "#4a2a14", 1.5)
            + place(sprig(GREEN, 6), 0.6, -5, 1, 70),
            5,
            -6,
            1,
            10,
        ),
        piece(
            "M-11,2 L-14,-3 L-10,-4 L-12,-10 L-7,-9 L-6,-15 L-2,-11 L0,-17 L2,-11 "
            "L6,-15 L7,-9 L12,-10 L10,-4 L14,-3 L11,2 Q6,-3 0,-3 Q-6,-3 -11,2 Z",
            "#5a3d2b",
            1.5,
        )
        + nose("#2f2a33", 2),
        vest("#ecd2a4"),
    ),
    47: Costume(
        "rainbow",
        coat(
            "#e8483f",
            bands("#ff9a2f", -12.4, width=7)
            + bands("#ffe04a", -5.6, width=7)
            + bands("#58b84a", 1.2, width=7)
            + bands("#3f8fe0", 8, width=7)
            + bands("#7a52c0", 15, width=8),
        ),
        hood("#8fd0f5")
        + piece(
            "M-11,-3 C-17,-5 -14,-12 -9,-11 C-8,-17 2,-18 4,-13 "
            "C9,-17 15,-12 12,-8 C15,-5 12,-2 10,-3 Q0,-6 -11,-3 Z",
            WHITE,
            1.5,
        ),
        ruff(WHITE),
    ),
    # Sent in by players
    26: Costume(
        "fried egg",
        coat(WHITE, "", smooth(ring(19.5, 9, 0.13, 4, 1.16))) + ball(1, -1, 9.8, "#ffb81f", 1.05),
        hood(WHITE)
        + piece("M-8,-3 Q-13,-10 -6,-14 Q0,-19 7,-14 Q14,-10 8,-3 Q0,-6 -8,-3 Z", WHITE, 1.5)
        + ball(0, -9, 4, "#ffb81f"),
        vest(WHITE),
    ),
    27: Costume(
        "lost sock",
        coat(
            "#e8564e",
            bands("#f8e6c0", -8, 4, width=5) + path("M-20,-11 Q0,-20 20,-11 L20,-34 L-20,-34 Z", "#3fa0a8"),
            LONG,
        )
        + stitched("#ffffff", "M-4,9 L4,9 M-4,13 L4,13")
        + piece("M-13,12 Q0,8 13,12 L13,20 Q0,16 -13,20 Z", "#3fa0a8", 1.5)
        + line("M-8,11.6 L-8,18 M-3,10.6 L-3,17 M3,10.6 L3,17 M8,11.6 L8,18", "#bfecec", 1.2),
        hood("#e8564e", line("M-8,-8 Q0,-12 8,-8", "#f8e6c0", 2.6)) + oval(0, -6, 2.6, 2, BLACK),
        vest("#f8e6c0"),
    ),
    28: Costume(
        "toast",
        coat(
            "#e8b468",
            path("M-11,-13 L11,-13 L11,15 L-11,15 Z", "#f7d79a") + patches("#c43a4f", 3, ((-2, -3, 8), (4, 6, 6))),
            "M-12,-18 Q0,-23 12,-18 C19,-15 17,-8 14.6,-6 L14.6,16 Q14,19 11,19 "
            "L-11,19 Q-14,19 -14.6,16 L-14.6,-6 C-17,-8 -19,-15 -12,-18 Z",
            0.4,
        )
        + place(box(-4.4, -4, 8.8, 8, 1.4, edge(YELLOW)) + box(-3.4, -3, 6.8, 6, 1, "#ffe98a"), 1, -7, 1, 12),
        hood("#b97a3a")
        + piece("M-9,-2 L-9,-9 Q-13,-14 -7,-16 Q0,-18 7,-16 Q13,-14 9,-9 L9,-2 Q0,-5 -9,-2 Z", "#f0c680", 2),
        vest("#b97a3a"),
    ),
    29: Costume(
        "slice of pizza",
        coat(
            "#ffcf5a",
            put(ball(0, 0, 3.4, "#cf3a2a", 1, 1), ((-8, 9), (5, 6), (-2, -3), (9, 13), (1, -15)))
            + put(sprig("#4f9a3c", 5), ((-4, 4, 40), (8, -4, -60), (-1, 15, 80))),
            "M0,-31 L19,12 Q20,19 12,19 L-12,19 Q-20,19 -19,12 Z",
        )
        + piece("M-20,13 Q0,20 20,13 Q21,20 14,22 Q0,25 -14,22 Q-21,20 -20,13 Z", "#c98238", 1.7),
        hood("#c98238")
        + piece("M-9.6,-3 Q-10,-12 0,-13 Q10,-12 9.6,-3 Q7,0 4,-4 Q1,-1 -2,-4.6 Q-6,-1 -9.6,-3 Z", "#ffcf5a", 1.3)
        + ball(-4, -8, 2.5, "#cf3a2a", rim=1)
        + ball(4.6, -7.4, 2.5, "#cf3a2a", rim=1),
        vest("#ffcf5a"),
    ),
    30: Costume(
        "bath duck",
        coat(
            YELLOW,
            "",
            "M-3,-27 Q3,-29 6,-21 C15,-17 17,-6 16,3 C15,13 9,19 0,19 C-9,19 -15,13 -16,3 C-17,-9 -11,-17 -3,-27 Z",
        )
        + twins(
            piece("M5,12 C2,2 4,-6 9,-16 Q9,-11 12,-11 Q12,-6 15,-5 Q15,0 17,2 C18,9 11,16 5,12 Z", "#ffe680", 1.6)
        ),
        mask(YELLOW) + bill("#f0762a") + piece("M-2,-9 Q-4,-16 3,-17 Q1,-13 4,-9 Z", YELLOW, 1.3),
        ball(0, 0, 11.4, WHITE, 0.94, 1.6)
        + path(
            "M0,0 L-11,-5 Q-7,-10 -4,-10 Z M0,0 L11,-5 Q7,-10 4,-10 "
            "Z M0,0 L-11,5 Q-7,10 -4,10 Z M0,0 L11,5 Q7,10 4,10 Z",
            "#e8453f",
        )
        + ball(0, 0, 6, YELLOW, 1.1, 1.4),
    ),
    31: Costume(
        "parcel",
        coat("#c99a62", line("M0,-22 L0,22", "#ecd3a0", 6) + line("M-22,0 L22,0", "#b2824c", 1.2), BOX, 0)
        + line("M-10,12 L-10,5 M-12,7.6 L-10,4.6 L-8,7.6 M-5,12 L-5,5 M-7,7.6 L-5,4.6 L-3,7.6", "#5a3a20", 1.4)
        + piece("M3,-13 L12,-13 L12,-6 L3,-6 Z", WHITE, 1)
        + line("M5,-10.6 L10,-10.6 M5,-8.4 L8,-8.4", "#4a4a55", 0.9),
        piece("M-10,-1 L-12,-14 L12,-14 L10,-1 Q0,-4 -10,-1 Z", "#c99a62", 1.7)
        + piece("M-12,-14 L-16,-20 L-2,-17 L0,-14 Z M12,-14 L16,-20 L2,-17 L0,-14 Z", "#e0b680", 1.4),
        vest("#b2824c"),
    ),
    32: Costume(
        "light bulb",
        oval(0, -3, 23, 26, "#fff3a0", 0.45)
        + coat("#ffe873", line("M-3,19 L-5,-2 L-2,2 L0,-3 L2,2 L5,-2 L3,19", "#d9731a", 1.6), EGG)
        + "".join(piece(f"M-7.6,{y} L7.6,{y} L7,{y + 3.4} L-7,{y + 3.4} Z", "#a7b0bb", 1.2) for y in (15, 19, 23)),
        hood("#a7b0bb") + line("M-6,-6 L-9,-12 M0,-9 L0,-15 M6,-6 L9,-12", "#ffd23f", 2.4),
    ),
    33: Costume(
        "cheese",
        coat(
            "#ffc93c",
            put(
                oval(0, 0, 3.6, 3.2, "#d98f14") + oval(-0.5, 0.6, 2.8, 2.4, "#b8700c"),
                ((-6, -9), (7, -4), (-7, 4), (3, 10), (2, -15)),
            )
            + dots("#d98f14", ((-1, -2), (10, 6), (-10, 12)), 1.6),
            "M0,-25 L17,14 Q17,19 12,19 L-12,19 Q-17,19 -17,14 Z",
        ),
        ears(GREY, PINK) + mask(GREY, "#d4dae2") + nose(PINK, 1.8),
        vest("#ffc93c"),
    ),
    34: Costume(
        "bandages",
        coat(
            "#efe6cf",
            line("M-18,-14 L18,-7 M-18,-2 L18,-10 M-18,-1 L18,7 M-18,10 L18,2 M-18,12 L18,17", "#b3a27c", 1.7),
        )
        + place(piece("M-2,0 Q-6,-8 2,-13 L5,-11 Q0,-7 2,0 Z", "#efe6cf", 1.4), 8, -13, 1, 30),
        mask("#efe6cf", "", line("M-10,-4 L10,-8 M-10,-6 L4,0 M-8,8 L9,9", "#b3a27c", 1.6)),
        vest("#efe6cf", line("M-8,-4 L8,1 M-8,4 L8,-4", "#b3a27c", 1.5)),
    ),
    35: Costume(
        "traffic cone",
        piece("M-18,14 L18,14 L18,20 L-18,20 Z", "#d9541c", 1.7)
        + coat(
            "#ff7a2c",
            path("M-20,-12 L20,-12 L20,-4 L-20,-4 Z M-20,4 L20,4 L20,11 L-20,11 Z", WHITE),
            "M-4,-27 Q0,-29 4,-27 L15,18 L-15,18 Z",
        ),
        hood("#ff7a2c") + cone("#ff7a2c", path("M-5.6,-9 L5.6,-9 L4,-13.6 L-4,-13.6 Z", WHITE), 7, 20, "#d9541c"),
        vest(WHITE),
    ),
    36: Costume(
        "doughnut",
        coat("#d99a55", "", WIDE, 0)
        + coat(
            "#ff8fbf",
            put(line("M-1.6,0 L1.6,0", "#ffffff", 1.7), ((-6, -12, 30), (10, 2, 80), (-3, 13, 10)))
            + put(line("M-1.6,0 L1.6,0", "#ffe14a", 1.7), ((6, -11, -40), (-10, 3, 70), (7, 10, 40)))
            + put(line("M-1.6,0 L1.6,0", "#4fb8e8", 1.7), ((-11, -5, -20), (11, -5, 20), (-8, 10, -50), (0, -14, 0))),
            "M0,-16.4 C10,-17 15.6,-8 15,0 C16,8 10,17 0,16 C-9,18 -16,8 -15,0 C-16,-9 -10,-16 0,-16.4 Z",
        )
        + oval(0, 0, 5.6, 6.6, edge("#d99a55"))
        + oval(0.6, -0.8, 4.4, 5.2, "#3a2f2b"),
        hood("#ff8fbf") + put(line("M-1.4,0 L1.4,0", "#ffe14a", 1.6), ((-6, -7, 30), (0, -9, -20), (6, -6, 60))),
        vest("#d99a55"),
    ),
    43: Costume(
        "pencil",
        coat(
            "#ffc52f",
            lengthways("#d9921a", -4.4, 4.4, width=1.8),
            "M-12.5,-14 L12.5,-14 L14,0 L13.4,13 Q10,19 0,19 Q-10,19 -13.4,13 L-14,0 Z",
            0.4,
        )
        + piece("M-13,-13 L13,-13 L3,-29 L-3,-29 Z", "#f3d6a4", 1.7)
        + path("M-4,-27 L4,-27 L0,-34 Z", "#3a3a48", "#1d1713", 1.4),
        hood("#ff8fa0")
        + piece("M-10,-3 Q0,-6 10,-3 L10,-10 Q0,-13 -10,-10 Z", "#c3ccd6", 1.5)
        + line("M-9,-6.4 Q0,-9.4 9,-6.4", "#7d8a98", 1.3),
        vest("#ffc52f"),
    ),
    44: Costume(
        "die",
        coat(
            WHITE, put(ball(0, 0, 3.2, "#c8322c", rim=0.6), ((-8, -12), (8, -12), (0, -0.5), (-8, 11), (8, 11))), BOX, 0
        ),
        piece("M-11,-1 L-11,-13 Q-11,-15 -9,-15 L9,-15 Q11,-15 11,-13 L11,-1 Q0,-4 -11,-1 Z", WHITE, 1.7)
        + dots("#34323e", ((-6, -6), (6, -11)), 2.3),
        vest("#c8322c"),
    ),
    51: Costume(
        "banana",
        coat(
            "#ffdd3c",
            lengthways("#e0a81a", -5, 5, width=1.8) + dots("#a8701c", ((-3, -6), (6, 4), (-8, 6), (1, 11)), 1.1),
            "M-2,-29 L4,-29 C4,-23 14,-12 14.4,1 C14,13 9,19 0,19 C-9,19 -14.6,12 -14,0 C-13,-12 -4,-20 -2,-29 Z",
        )
        + path("M-2.4,-30 L4.4,-30 L4,-26 L-2,-26 Z", "#6a4a1c"),
        twins(piece("M4,-6 Q14,-12 18,-4 Q14,3 10,2 Q10,-2 4,-3 Z", "#ffe873", 1.5))
        + hood("#fff3c0")
        + piece("M-4,-5 Q-5,-17 0,-19 Q5,-17 4,-5 Z", "#fff3c0", 1.5),
        vest("#fff3c0"),
    ),
    52: Costume(
        "ball of wool",
        coat(
            "#d9598a",
            "".join(line(f"M-20,{y} Q0,{y - 16} 20,{y + 4}", "#9a2f5c", 1.5) for y in (-2, 3, 8))
            + "".join(line(f"M{x},-22 Q{x + 14},0 {x - 4},22", "#f59aba", 1.7) for x in (-12, -7, -2)),
            WIDE,
        )
        + line("M10,14 Q22,16 19,24 Q14,30 22,32", "#d9598a", 2)
        + twins(
            place(
                line("M0,6 L0,-22", "#6b4a2a", 3.6) + line("M0,6 L0,-22", "#e6c48e", 1.8) + ball(0, -23, 2.6, GOLD),
                6,
                -12,
                1,
                28,
            )
        ),
        hood("#f59aba", line("M-8,-6 Q0,-11 8,-6 M-9,-2 Q0,-8 9,-2", "#9a2f5c", 1.2)) + ball(0, -12, 4.6, "#d9598a"),
        vest("#f59aba"),
    ),
    53: Costume(
        "tin robot",
        coat("#a8b6c0", "", BOX, 0)
        + piece("M-9,-12 L9,-12 L9,0 L-9,0 Z", "#3a4a58", 1.3)
        + line("M-7,-6 L-3,-6 L-1,-10 L1,-2 L3,-6 L7,-6", "#6cf08a", 1.7)
        + ball(-7, 7, 2.2, RED)
        + ball(0, 7, 2.2, YELLOW)
        + ball(7, 7, 2.2, "#4fb8e8")
        + dots("#5f6f7c", ((-11.5, -16), (11.5, -16), (-11.5, 15), (11.5, 15)), 1.4),
        line("M0,-12 L0,-19", "#4a5864", 2)
        + ball(0, -19.6, 2.8, RED)
        + piece("M-11,-12 L11,-12 L11,10 Q0,13 -11,10 Z", "#a8b6c0", 1.7)
        + twins(piece("M11,-3 L14,-3 L14,4 L11,4 Z", "#6f7f8c", 1.3))
        + line("M-5,-7 L5,-7", "#5f6f7c", 1.6),
        vest("#6f7f8c"),
    ),
    54: Costume(
        "rain cloud",
        put(piece("M0,-5 Q4,1 0,3.4 Q-4,1 0,-5 Z", "#3f9fe8", 1.1), ((-16, -19), (-6, -26), (6, -25), (16, -18)))
        + coat("#8d9db4", line("M-8,4 Q-2,-2 4,4", "#5f708a", 1.7), scalloped(8, 15.6, 3.8, 1.15))
        + piece("M2,-12 L-6,2 L0,2 L-3,13 L7,-2 L1,-2 L6,-12 Z", YELLOW, 1.5),
        hood("#8d9db4")
        + piece(
            "M-13,-3 Q-12,-17 0,-18 Q12,-17 13,-3 Q9,-7 6.5,-4 Q3,-7 0,-4 Q-3,-7 -6.5,-4 Q-9,-7 -13,-3 Z",
            "#3f6fd0",
            1.6,
        )
        + line("M0,-17 L0,-5 M0,-17 Q-6,-12 -6.5,-5 M0,-17 Q6,-12 6.5,-5", "#1f3f86", 1.1),
        vest("#8d9db4"),
    ),
    55: Costume(
        "burger",
        coat("#e0983f", "", "M0,19 C-10,19 -16,13 -16,6 L16,6 C16,13 10,19 0,19 Z", 0)
        + piece("M-17,3 Q-13,9 -9,5 Q-4,10 0,5 Q5,10 9,5 Q13,9 17,3 L17,0 L-17,0 Z", "#7cc83f", 1.3)
        + piece("M-16,-3 Q0,-5 16,-3 L16,2 Q0,4 -16,2 Z", "#6a3a20", 1.4)
        + path("M-16,-4 L16,-4 L9,1 L4,-3 L-3,2 L-8,-3 Z", "#ffc52f")
        + piece("M-16.4,-4 C-17,-24 17,-24 16.4,-4 Q0,-7 -16.4,-4 Z", "#e8a54a", 1.8)
        + put(oval(0, 0, 1, 1.7, "#fff0c8"), ((-8, -11, 30), (0, -15, 0), (8, -11, -30), (-3, -9, 10), (4, -8, -10))),
        hood("#e0983f")
        + piece("M-12,-3 Q-9,0 -6,-4 Q-3,-1 0,-5 Q3,-1 6,-4 Q9,0 12,-3 Q0,-11 -12,-3 Z", "#7cc83f", 1.2)
        + piece("M-10.6,-5 C-11,-18 11,-18 10.6,-5 Q0,-9 -10.6,-5 Z", "#e8a54a", 1.5)
        + put(oval(0, 0, 0.8, 1.4, "#fff0c8"), ((-4, -10), (0, -12.6), (4, -10))),
        vest("#d8392c"),
    ),
    56: Costume(
        "teapot",
        tail("#5f8fd0", "M-13,-4 Q-26,-6 -24,4 Q-22,12 -12,9", width=3.4)
        + piece("M11,6 Q22,4 22,-10 L27,-11 Q28,9 12,14 Z", "#5f8fd0", 1.7)
        + coat(
            "#5f8fd0",
            put(blossom(WHITE, YELLOW, 5, 4), ((0, 2),)) + bands(WHITE, -13, width=1.8) + bands(WHITE, 17, width=1.8),
            WIDE,
        )
        + ball(0, -20, 3.4, GOLD),
        hood("#5f8fd0")
        + piece("M-9,-3 C-9,-12 9,-12 9,-3 Q0,-6 -9,-3 Z", "#8fb4e8", 1.4)
        + ball(0, -11.6, 2.6, GOLD)
        + line("M-6,-14 q-3,-3 0,-6 M6,-14 q-3,-3 0,-6", "#ffffff", 1.7, 0.8),
        vest("#5f8fd0"),
    ),
    57: Costume(
        "rice and salmon",
        coat(
            "#faf7ee",
            put(oval(0, 0, 1.2, 2.2, "#dcd6c4"), ((-12, -9, 20), (12, -8, -20), (-13, 9, 10), (13, 10, 30))),
            "M-12,-21 Q0,-23 12,-21 Q17,-19 17,-12 L17,11 Q17,19 11,19.6 "
            "Q0,21 -11,19.6 Q-17,19 -17,11 L-17,-12 Q-17,-19 -12,-21 Z",
            0,
        )
        + coat(
            "#ff8a5c",
            line(
                "M-14,-12 L0,-18 L14,-12 M-14,-5 L0,-11 L14,-5 M-14,15 L0,9 L14,15 M-14,21 L0,15 L14,21", "#ffd6bd", 2.4
            ),
            "M0,-19 C8,-19 12.4,-14 12.4,-8 L12.4,8 C12.4,15 8,19 0,19 "
            "C-8,19 -12.4,15 -12.4,8 L-12.4,-8 C-12.4,-14 -8,-19 0,-19 Z",
        )
        + piece("M-17.6,-4 Q0,-8 17.6,-4 L17.6,6 Q0,2 -17.6,6 Z", "#234a3a", 1.2),
        hood("#234a3a")
        + put(
            ball(0, 0, 2.3, "#ff7a1f", rim=0.9),
            ((-6, -7), (-2, -9), (2.4, -9), (6.4, -7), (-4, -11.4), (0, -12.6), (4.4, -11.4)),
        ),
        vest("#faf7ee"),
    ),
    58: Costume(
        "letter",
        coat(
            "#fbf3df",
            line("M-16,-20 L0,2 L16,-20 M-16,20 L-3,-1 M16,20 L3,-1", "#c2ae86", 1.6)
            + "".join(
                path(
                    f"M-16,{y} L-12.6,{y + 3} L-12.6,{y + 6} L-16,{y + 3} "
                    f"Z M16,{y} L12.6,{y + 3} L12.6,{y + 6} L16,{y + 3} Z",
                    ("#d8392c", "#3f7fd0")[i % 2],
                )
                for i, y in enumerate(range(-22, 20, 6))
            ),
            BOX,
            0,
        )
        + ball(0, 1, 5, "#c4242c")
        + place(heart("#ff8a8a", 0.45), 0, 1),
        hood("#3f6fb8") + peaked("#3f6fb8", "#24457a"),
        vest("#3f6fb8"),
    ),
    59: Costume(
        "piano",
        coat(
            "#faf7ef",
            line(
                "M-20,-13.5 L20,-13.5 M-20,-7 L20,-7 M-20,-0.5 L20,-0.5 M-20,6 L20,6 M-20,12.5 L20,12.5", "#9a94a0", 1.2
            )
            + path(
                "M-20,-16 L1,-16 L1,-11 L-20,-11 Z M-20,-9.4 L1,-9.4 L1,-4.4 L-20,-4.4 "
                "Z M-20,3.6 L1,3.6 L1,8.6 L-20,8.6 Z M-20,10 L1,10 L1,15 L-20,15 Z",
                "#26222c",
            ),
            BOX,
            0,
        ),
        hood("#26222c") + top_hat("#26222c", WHITE, 14),
        vest(WHITE) + place(bow("#26222c", 0.8), 0, 5),
    ),
    60: Costume(
        "chess",
        coat("#f0d9ae", chequers("#7a4a2a", 6.6), "M-13.2,-19.8 L13.2,-19.8 L13.2,19.8 L-13.2,19.8 Z", 0, 0.18),
        hood("#7a4a2a")
        + piece(
            "M-9,-2 L-8,-9 L-10,-11 L-10,-17 L-6,-17 L-6,-14 L-2.4,-14 L-2.4,-17 "
            "L2.4,-17 L2.4,-14 L6,-14 L6,-17 L10,-17 L10,-11 L8,-9 L9,-2 Q0,-5 -9,-2 Z",
            "#f0d9ae",
            1.7,
        ),
        vest("#f0d9ae"),
    ),
    61: Costume(
        "eaten by a fish",
        piece("M0,-16 L13,-32 Q14,-24 9,-20 Q3,-18 0,-12 Q-3,-18 -9,-20 Q-14,-24 -13,-32 Z", "#2f7fc0", 1.8)
        + twins(piece("M12,0 Q24,-3 23,-12 Q15,-10 11,-8 Z", "#2f7fc0", 1.6))
        + coat("#4fa8e0", scales("#4fa8e0", "#b0e0fa") + path("M-20,12 Q0,4 20,12 L20,24 L-20,24 Z", "#4fa8e0")),
        piece("M-13,4 C-15,-16 15,-16 13,4 L10,0 L7.6,4 L9,-1 Q0,-5 -9,-1 L-7.6,4 L-10,0 Z", "#4fa8e0", 1.7)
        + twins(ball(7, -8, 3.4, WHITE) + oval(7.4, -7.6, 1.5, 1.5, BLACK)),
        vest("#4fa8e0"),
    ),
    89: Costume(
        "popcorn",
        put(
            ball(0, 0, 4.6, "#fff0b4", rim=1.2),
            ((-11, -16), (11, -16), (-4, -21), (5, -21), (0, -16), (-7, -13), (7, -13)),
        )
        + coat(
            WHITE,
            lengthways(RED, -12, -4, 4, 12, width=4.4),
            "M-17,-12 Q-13,-15 -9,-12 Q-4,-15 0,-12 Q4,-15 9,-12 Q13,-15 17,-12 L12,19 L-12,19 Z",
            0,
        ),
        hood(WHITE, line("M-6,-10 L-7,-2 M0,-11 L0,-3 M6,-10 L7,-2", RED, 3))
        + put(ball(0, 0, 3.4, "#fff0b4", rim=1.1), ((-6, -12), (6, -12), (0, -15), (0, -11))),
        vest(RED),
    ),
    90: Costume(
        "alarm clock",
        twins(
            line("M7,-14 L11,-21", "#5a6674", 3)
            + place(piece("M-7,2 Q-6,-6 0,-6 Q6,-6 7,2 Z", "#f5bd3c", 1.6), 11, -19, 1, 32)
        )
        + line("M0,-18 L0,-24", "#5a6674", 3)
        + coat("#2fa7a0", "", WIDE, 0)
        + oval(0, 0, 13.4, 14.6, edge("#2fa7a0"))
        + oval(0, 0, 12.2, 13.4, WHITE)
        + around(line("M0,-10 L0,-11.4", BLACK, 1.7), 12, 0.3, 1.1)
        + line("M0,0 L0,-8 M0,0 L6,3", BLACK, 2.2)
        + oval(0, 0, 1.8, 1.8, RED),
        hood("#2fa7a0") + ears("#f5bd3c", "#ffe49a") + line("M-4,-15 L4,-15 M0,-15 L0,-10", "#5a6674", 2.4),
        vest("#2fa7a0"),
    ),
    91: Costume(
        "broccoli",
        coat(
            "#3f8f3f",
            put(
                line("M-2.6,0 Q-2.4,-3 0,-3 Q2.4,-3 2.6,0", "#7fc862", 1.6),
                (
                    (-8, -11),
                    (0, -14),
                    (8, -11),
                    (-11, -3),
                    (-3, -5),
                    (6, -4),
                    (12, -2),
                    (-7, 4),
                    (2, 3),
                    (9, 6),
                    (-3, 11),
                    (5, 13),
                ),
            ),
            scalloped(9, 16, 4, 1.14),
            0,
        ),
        hood("#a9d87a")
        + piece(
            "M-10,-3 C-17,-5 -15,-13 -9,-12 C-9,-18 -1,-19 1,-15 "
            "C5,-19 12,-16 10,-11 C16,-11 15,-4 10,-3 Q0,-7 -10,-3 Z",
            "#3f8f3f",
            1.6,
        )
        + line("M-7,-8 q2,-3 4,0 M0,-11 q2,-3 4,0 M4,-6 q2,-3 4,0", "#7fc862", 1.5),
        vest("#a9d87a", line("M-3,-6 L-3,6 M3,-6 L3,6", "#6fa84a", 1.3)),
    ),
    92: Costume(
        "ice cream",
        coat(
            "#e0a45a",
            line(" ".join(f"M{x},-40 L{x + 40},20 M{x + 40},-40 L{x},20" for x in range(-60, 24, 8)), "#a86a2a", 1.5),
            "M0,-35 L16,4 Q12,14 0,14 Q-12,14 -16,4 Z",
            0,
        )
        + piece(
            "M-17,4 Q-19,-5 -12,-6 Q-7,-12 0,-9 Q7,-12 12,-6 Q19,-5 17,4 C17,15 9,20 0,20 C-9,20 -17,15 -17,4 Z",
            "#ff9fb8",
            1.8,
        )
        + oval(7, -1, 3, 1.8, "#ffffff", 0.6, 20),
        mask("#9fe3c4", "", dots("#6a3a24", ((-6, -5), (0, -8), (6, -6), (-8, 0), (0, 8)), 1.3))
        + ball(0, -12, 3.8, "#d8213c")
        + line("M0.6,-15 Q2,-19 5,-20", "#4a2a14", 1.4),
        vest("#fff0c8"),
    ),
    93: Costume(
        "walking bush",
        coat("#2f7a3a")
        + put(
            sprig("#2f7a3a", 17),
            [(9 * math.sin(a), -13 * math.cos(a), math.degrees(a)) for a in (i * math.pi / 5 for i in range(10))],
        )
        + put(
            sprig("#5aa845", 15),
            [(4 * math.sin(a), -7 * math.cos(a), math.degrees(a)) for a in (0.3 + i * math.pi / 4 for i in range(8))],
        )
        + put(sprig("#8fcf5a", 11), [(0, 0, 45 + 72 * i) for i in range(5)])
        + put(ball(0, 0, 1.9, "#e0343a", rim=0.8), ((-7, -6), (8, 4), (-4, 11))),
        put(sprig("#2f7a3a", 14), ((-7, -4, -66), (7, -4, 66), (-5, -6, -38), (5, -6, 38)))
        + hood("#5aa845")
        + put(sprig("#8fcf5a", 13), ((-3, -6, -16), (3, -6, 16))),
        put(sprig("#5aa845", 12), ((0, 2, 100), (0, 2, -100))) + vest("#2f7a3a"),
    ),
    94: Costume(
        "diver",
        twins(
            piece("M2,-14 L5,-17 L16,-33 Q8,-36 3,-30 Z", "#ffcf2f", 1.7)
            + line("M5,-19 L11,-31 M4,-19 L7,-32", "#c9921a", 1.2)
        )
        + coat("#27406e", lengthways("#ff8f2a", -8, 8, width=2.6))
        + twins(
            piece("M1,-11 Q5,-15 9,-11 L9,11 Q5,14 1,11 Z", "#e0453a", 1.5)
            + line("M6.6,-8 L6.6,4", "#ffffff", 1.4, 0.6)
        )
        + line("M-9,2 L9,2", "#27406e", 2.4),
        hood("#27406e")
        + piece("M-11,-2 Q0,-5 11,-2 L11,8 Q6,10 2,8.4 L0,6 L-2,8.4 Q-6,10 -11,8 Z", "#ffcf2f", 1.5)
        + twins(oval(5.6, 3, 4.3, 3.9, "#8fd8f0"))
        + line("M11,6 Q15,4 14,-10", "#e0453a", 3),
        vest("#27406e"),
    ),
    95: Costume(
        "mixtape",
        coat(
            "#3a3644",
            path("M-12,-16 L12,-16 L12,8 L-12,8 Z", "#f3e6c8")
            + path("M-12,-16 L12,-16 L12,-12 L-12,-12 Z", "#ff6f4a")
            + path("M-12,-12 L12,-12 L12,-9 L-12,-9 Z", "#ffc23f")
            + path("M-12,-9 L12,-9 L12,-6 L-12,-6 Z", "#2fb0a8"),
            BOX,
            0,
        )
        + put(ball(0, 0, 3.8, "#3a3644", rim=1) + around(line("M0,-1.6 L0,-3", WHITE, 1.2), 6), ((-6, 1), (6, 1)))
        + piece("M-8,12 L8,12 L10,18.4 L-10,18.4 Z", "#6a6478", 1.2),
        hood("#3a3644") + muffs("#ff6f4a", "#e8e2f0"),
        vest("#ffc23f"),
    ),
    96: Costume(
        "pocket game",
        coat("#6f5fd0", "", BOX, 0)
        + piece("M-11,-16 L11,-16 L11,1 L-11,1 Z", "#2a2a40", 1.3)
        + path("M-9,-14 L9,-14 L9,-1 L-9,-1 Z", "#b8e07a")
        + path(
            "M-4,-11 l3,0 l0,2 l2,0 l0,-2 l3,0 l0,2 l2,0 l0,3 l-2,0 "
            "l0,2 l-2,0 l0,2 l-4,0 l0,-2 l-2,0 l0,-2 l-2,0 l0,-3 l2,0 "
            "Z",
            "#3a6a34",
        )
        + path("M-10,8 l3,0 l0,-3 l3,0 l0,3 l3,0 l0,3 l-3,0 l0,3 l-3,0 l0,-3 l-3,0 Z", "#2a2a40")
        + put(ball(0, 0, 2.3, "#ff5f7a", rim=0.9), ((4.6, 12), (10, 8))),
        hood("#6f5fd0")
        + path(
            "M-9,-3 L-9,-7 L-6,-7 L-6,-11 L-3,-11 L-3,-14 L3,-14 L3,-11 L6,-11 L6,-7 L9,-7 L9,-3 Z",
            "#ff5f7a",
            "#7a1f3a",
            1.6,
        )
        + path("M1,-12 L3,-12 L3,-9 L1,-9 Z", "#ffffff"),
        vest("#b8e07a"),
    ),
    97: Costume(
        "sheep",
        coat(
            "#f6eedd",
            put(
                line("M2.6,0 Q2.6,-3 0,-3 Q-2.8,-3 -2.6,0 Q-2,2.4 0.4,1", "#cbb995", 1.5),
                ((-8, -10), (1, -13), (9, -8), (-10, 0), (0, -3), (9, 3), (-6, 9), (3, 9), (0, 17)),
            ),
            scalloped(11, 16, 3.2, 1.2),
            0,
        ),
        ears("#3a3340", "#6f5a68", "drooping")
        + mask("#3a3340", "#5a4f60")
        + put(ball(0, 0, 4, "#f6eedd", rim=1.2), ((-5, -9), (5, -9), (0, -11.4), (0, -7))),
        ruff("#f6eedd"),
    ),
    98: Costume(
        "shark",
        piece("M0,-13 Q3,-21 15,-30 Q10,-21 6,-17 L0,-12 L-6,-17 Q-10,-21 -15,-30 Q-3,-21 0,-13 Z", "#5f7f9a", 1.8)
        + twins(piece("M12,2 Q20,-3 25,-12 Q14,-11 10,-8 Z", "#5f7f9a", 1.7))
        + coat("#6f8fa8", twins(line("M13,10 L8,9 M13,13.6 L8,12.6 M13,6.4 L8,5.4", "#3f5a70", 1.5)))
        + piece("M-2.6,8 L2.6,8 Q4,-6 -1,-14 Q-3.4,-4 -2.6,8 Z", "#47647c", 1.5),
        piece("M-12.4,8 C-15,-17 15,-17 12.4,8 L9.4,8 Q10,-3 0,-3.4 Q-10,-3 -9.4,8 Z", "#6f8fa8", 1.7)
        + path(
            "M-9,5 L-6.4,2 L-8.4,0.6 L-4.8,0 L-5.6,-3 L-2.4,-0.6 L-1.2,-3.6 L0,-1 L1.2,-3.6 "
            "L2.4,-0.6 L5.6,-3 L4.8,0 L8.4,0.6 L6.4,2 L9,5 Q10,-3 0,-3.6 Q-10,-3 -9,5 Z",
            "#ffffff",
        )
        + twins(oval(6, -8, 1.5, 1.7, BLACK)),
        vest("#d8e4ec"),
    ),
    99: Costume(
        "hot dog",
        coat(
            "#e3a95a",
            "",
            "M0,-25 C12,-25 16,-16 16,-2 C16,12 11,20 0,20 C-11,20 -16,12 -16,-2 C-16,-16 -12,-25 0,-25 Z",
        )
        + coat(
            "#c2452f",
            line("M0,-25 Q7,-21 0,-17 Q-7,-13 0,-9 Q7,-5 0,-1 Q-7,3 0,7 Q7,11 0,15 Q-5,18 0,22", "#ffd23f", 3),
            "M0,-31 C6,-31 7.6,-25 7.6,-16 L7.6,12 C7.6,20 5,23 0,23 "
            "C-5,23 -7.6,20 -7.6,12 L-7.6,-16 C-7.6,-25 -6,-31 0,-31 Z",
            0,
        ),
        hood("#e3a95a")
        + piece("M-4,-3 L-4,-13 Q0,-18 4,-13 L4,-3 Q0,-5 -4,-3 Z", "#c2452f", 1.5)
        + line("M0,-14 Q3,-12 0,-10 Q-3,-8 0,-6", "#ffd23f", 1.9),
        vest("#c2452f"),
    ),
    100: Costume(
        "candle",
        oval(0, -24, 13, 13, "#ffd86a", 0.4)
        + place(flame(1.05, ("#f0701c", "#ffb02c", "#fff3b0")), 0, -19)
        + coat("#b9a0e8", "", "M-13,-15 Q0,-21 13,-15 L14,4 L14,15 Q10,20 0,20 Q-10,20 -14,15 L-14,4 Z")
        + piece(
            "M-14,-14 Q0,-22 14,-14 L14.6,-2 Q12,3 9.6,-2 L8.6,-6 Q6,-7 5.4,-3 L5,5 "
            "Q2.6,9 0.6,5 L0,-4 Q-3,-8 -5,-3 L-5.6,1 Q-8,4 -10,0 L-11,-3 Q-14,-2 -14.4,-6 Z",
            "#e2d4fb",
            1.4,
        ),
        hood("#b9a0e8") + place(flame(0.72, ("#f0701c", "#ffb02c", "#fff3b0")), 0, -8),
        vest(GOLD),
    ),
    101: Costume(
        "carrot",
        coat(
            "#ff8a2a",
            line("M-14,8 L-6,7 M14,2 L5,1 M-12,-5 L-6,-6 M10,-10 L4,-11 M-6,-17 L-2,-18 M13,13 L8,12", "#c9550f", 1.8),
            "M0,-37 C3,-24 15.6,-8 15.6,5 C15.6,15 9,19.6 0,19.6 C-9,19.6 -15.6,15 -15.6,5 C-15.6,-8 -3,-24 0,-37 Z",
        ),
        hood("#ff8a2a", line("M-7,-7 L-3,-6 M7,-5 L4,-5", "#c9550f", 1.4)) + leaves("#5fb84a", 7, 14, 170, -6),
        vest("#5fb84a"),
    ),
    102: Costume(
        "mirror ball",
        coat(
            "#c8cfe2",
            "".join(
                path(
                    f"M{x},{y} l4.2,0 l0,4.2 l-4.2,0 Z",
                    ("#ff9fd8", "#8fe8ff", "#ffffff", "#98a4c4", "#fff0a0", "#b8a0f5", "#98a4c4")[(i * 5 + j * 3) % 7],
                )
                for i, x in enumerate(range(-18, 18, 5))
                for j, y in enumerate(range(-21, 20, 5))
            ),
            WIDE,
        )
        + put(path(star(4, 6.4, 0.2), "#ffffff"), ((9, -14), (-11, 6))),
        hood("#d0408f")
        + piece(
            "M-12,-2 C-19,-4 -18,-14 -11,-13 C-11,-20 -1,-21 0,-18 "
            "C1,-21 11,-20 11,-13 C18,-14 19,-4 12,-2 Q0,-7 -12,-2 Z",
            "#4a2f3a",
            1.6,
        )
        + line("M-10,-6 Q0,-10.6 10,-6", "#ffd23f", 2.6),
        vest("#d0408f") + place(path(star(5, 4), "#ffd23f"), 0, 2),
    ),
    103: Costume(
        "under the quilt",
        coat(
            "#8fb8e8",
            path("M-20,-24 L-5,-24 L-5,-8 L-20,-8 Z M5,-8 L20,-8 L20,6 L5,6 Z", "#f5c86a")
            + path("M-5,-24 L5,-24 L5,-8 L-5,-8 Z M-20,6 L-5,6 L-5,24 L-20,24 Z", "#f2a0a8")
            + path("M-5,-8 L5,-8 L5,6 L-5,6 Z M5,6 L20,6 L20,24 L5,24 Z", "#9fd09a")
            + put(heart(WHITE, 0.6), ((0, -1),))
            + put(path(star(5, 3), WHITE), ((-10, -14), (10, 13))),
            BOX,
            0,
        )
        + stitched("#ffffff", "M-5,-18 L-5,18", "M5,-18 L5,18", "M-14,-8 L14,-8", "M-14,6 L14,6")
        + piece("M-15,11 Q0,7 15,11 L15,19 Q0,15 -15,19 Z", WHITE, 1.4),
        hood("#6f8fd0")
        + stocking("#6f8fd0", WHITE, "#f5c86a", put(path(star(5, 2.2), "#fff0a0"), ((-4, -9), (3, -12)))),
        vest(WHITE),
    ),
    104: Costume(
        "denim",
        coat("#4f86c6", line("M0,-22 L0,20", "#2f5a94", 1.6))
        + stitched("#f0a840", "M-2,-17 L-2,8", "M2,-17 L2,8")
        + twins(
            piece("M3.4,-10 L11,-10 L10.6,0 L7,3 L3.4,0 Z", "#82b0e2", 1.3) + stitched("#f0a840", "M5,-5 L7,-3 L9.4,-5")
        )
        + piece("M-14,9 Q0,4 14,9 L12.6,14 Q0,9 -12.6,14 Z", "#6a4024", 1.4)
        + piece("M-3.4,5.6 L3.4,5.6 L3.4,12 L-3.4,12 Z", STEEL, 1.3),
        hood("#d8452f") + peaked("#d8452f", "#f3e6c8"),
        vest("#d8452f", line("M-3,-8 L-3,8 M3,-8 L3,8 M-8,-3 L8,-3 M-8,3 L8,3", "#7a1f18", 1.2)),
    ),
    105: Costume(
        "painter",
        coat(
            "#f3ead6",
            patches("#e23f4a", 2, ((-7, -9, 5.4),))
            + patches("#3f9fe0", 5, ((7, -2, 5.6),))
            + patches("#ffcb2f", 9, ((-6, 4, 5),))
            + patches("#58b84a", 6, ((5, 12, 5),))
            + patches("#9a5fd0", 7, ((4, -15, 3.8),))
            + dots("#e23f4a", ((-1, 9), (11, 7)), 1.3)
            + dots("#3f9fe0", ((-11, 12), (0, -4)), 1.3),
            BELL,
        )
        + place(
            line("M0,14 L0,-8", "#8a4a1c", 3)
            + piece("M-2.4,-8 L2.4,-8 L2,-12 L-2,-12 Z", STEEL, 1)
            + piece("M-2.4,-12 Q-3,-17 0.6,-20 Q3,-16 2.4,-12 Z", "#e23f4a", 1.1),
            13,
            -9,
            1,
            24,
        ),
        hood("#f3ead6")
        + piece("M-11,-4 C-17,-13 -4,-19 6,-16 C15,-14 14,-6 9,-3 Q0,-7 -11,-4 Z", "#34406e", 1.7)
        + line("M2,-17 L3,-20", "#34406e", 2.4),
        scarf("#e23f4a", "#ffd0c0", "#f3ead6"),
    ),
}
