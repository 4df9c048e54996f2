"""Icons of 64 points, readable down to 24. Things are drawn in their own colours, actions and places in dark ones, for
honey-coloured buttons."""
from ants import KINDS, ant
from goods import DEW, DROP, acorn, drop, part, resin, seed, strawberry
from pictures import on_screen
from shapes import *

KIND = {kind.name: kind for kind in KINDS}


def icon(name, shape, scale=1.0, turn=0, x=0, y=0):
    """`shape` reaches 30 from its origin at scale 1."""
    on_screen(f"icon/{name}", place(shape, 32 + x, 32 + y, scale, turn), 64, 64, sharp=1.5)


def bold(d, fill=INK, width=3.0):
    return path(d, fill, INK, width)


def line(d, width=5.0, colour=INK):
    return path(d, stroke=colour, width=width)


def gem():
    return (
        path("M-17,-16 H17 L26,-3 L0,26 L-26,-3 Z", "#45c4b8", "#175e5c", 3.4)
        + path("M-17,-16 L-9,-3 L0,-16 L9,-3 L17,-16 Z", "#a3f0e4")
        + path("M-26,-3 H-9 L0,26 Z", "#35a89f")
        + path("M9,-3 H26 L0,26 Z", "#2b8f89")
        + path("M-17,-16 H17 L26,-3 L0,26 L-26,-3 Z M-26,-3 H26 M-9,-3 L0,26 L9,-3", stroke="#175e5c", width=1.8)
        + oval(-10, -12, 4, 1.8, "#fff", 0.9)
    )


def goods():
    fungus_icon, leaf_icon = place(fungus(), 0, 8, 2.1), place(leaf(), -25, 10, 0.66, -22)
    things = {
        "fungus": fungus_icon,
        "leaf": leaf_icon,
        "seed": place(seed(), 0, 0, 1.5, -25),
        "parts": place(part(), -2, -1, 1.3, -12),
        "honeydew": place(drop(DEW), 0, -1, 1.9),
        "water": path("M0,-28 Q22,0 20,11 Q17,27 0,27 Q-17,27 -20,11 Q-22,0 0,-28", "#63b7e4", WATER_EDGE, 3)
        + path("M-11,8 Q-11,18 -1,20", stroke="#e3f6fe", width=4.5),
        "resin": place(resin(), 0, 0, 1.65),
        "gem": gem(),
        "pheromone": "".join(
            oval(x, y, r, r, "#6b3d9c")
            + oval(x, y, r - 2.4, r - 2.4, "#b48be6")
            + oval(x - r * 0.3, y - r * 0.35, r * 0.3, r * 0.2, "#fff", 0.8)
            for x, y, r in ((-8, 8, 17), (14, -6, 12), (-6, -19, 8))
        ),
        "acorn": place(acorn(), -1, 0, 1.35, -25),
        "strawberry": place(strawberry(), 0, 0, 1.35, 20),
        "egg": place(egg(), 0, 0, 1.75, -25),
    }
    for name, shape in things.items():
        icon(name, shape)
    rooms = {
        "fungus": place(fungus(), -9, 5, 1.1) + place(fungus(), 9, 7, 1.0) + place(fungus(), 0, 0, 1.25),
        "queen": place(ant(KIND["queen"]), 7, 1, 0.185),
        "nursery": "".join(place(egg(), x, y, 0.62, t) for x, y, t in ((-10, -4, -15), (9, -6, 20), (0, 8, 0))),
        "leaf": place(leaf(), -15, -1, 0.42, -30) + place(leaf(), -14, 10, 0.42, 5),
        "seed": "".join(place(seed(), x, y, 0.62, t) for x, y, t in ((-9, -5, -30), (9, -3, 30), (0, 8, 5))),
        "parts": place(part(), -5, -3, 0.8, -20) + place(part(), 6, 7, 0.7, 15),
        "honeydew": "".join(place(drop(DEW), x, y, 0.62) for x, y in ((-9, -3), (8, -5), (0, 7))),
        "water": "".join(place(drop(DROP), x, y, 0.62) for x, y in ((-9, -3), (8, -5), (0, 7))),
        "resin": place(resin(), -6, -3, 0.72) + place(resin(), 7, 5, 0.8),
        "creatures": "",
    }
    for name, inside in rooms.items():
        hollow = (
            path(ragged(29, 15, 0.02, "room", 0.84), "#1d130c")
            + path(ragged(26.5, 15, 0.02, "room", 0.83), "#6a4a31")
            + path(ragged(23.5, 15, 0.02, "room", 0.81), "#a87a52")
        )
        if name == "creatures":
            inside = place(paw(), 0, 1, 0.62)
        icon(f"chamber_{name}", hollow + inside)


def paw():
    """A beetle from above: the sign for all tamed creatures."""
    legs = "".join(
        limb([(s * 8, y), (s * 20, y - 4 + i * 4), (s * 25, y + 3 + i * 5)], 4, INK)
        for s in (-1, 1)
        for i, y in enumerate((-8, 3, 13))
    )
    return (
        legs
        + oval(0, -15, 10, 9, INK)
        + oval(0, 6, 17, 20, INK)
        + oval(0, 6, 14, 17, "#d0622c")
        + path("M0,-10 V23", stroke=INK, width=3)
        + oval(-6, -2, 4, 6, "#f7a873", 0.8)
        + "".join(oval(x, y, 2.6, 2.6, INK) for x, y in ((-7, 10), (7, 10), (7, 0)))
    )


def colony():
    worker, soldier = ant(KIND["ant"]), ant(KIND["soldier"])
    icon("ant", worker, 0.74, -25, x=1)
    icon("worker", worker + place(leaf(), 34, -4, 0.4, -30), 0.62, -20, x=-3, y=2)
    icon("soldier", soldier, 0.66, -25, x=1)
    icon("player", ant(KIND["player"]), 0.7, -25, x=1)
    icon("army", place(worker, -8, 13, 0.44, -20) + place(worker, -8, -14, 0.44, -20) + place(soldier, 9, 0, 0.5, -20))
    icon("red_queen", ant(KIND["red_queen"]), 0.255, -25, x=8, y=-4)
    icon("termite", ant(KIND["termite"]), 0.72, -25, x=1)
    stone = path("M-17,22 V-8 Q-17,-26 0,-26 Q17,-26 17,-8 V22 Z", "#b3ab9d", "#4f463b", 3) + line(
        "M0,-17 V4 M-7,-9 H7", 4.4, "#6b6155"
    )
    icon("grave", stone + oval(0, 23, 25, 6, "#5f8f3a"))


def menus():
    icon("quests", bold("M-18,-26 H18 V26 H-18 Z", PAPER, 5) + line("M-9,-13 H9 M-9,-2 H9 M-9,9 H3", 4.6))
    teeth = "".join(
        place(f'<rect x="-6" y="-29" width="12" height="14" rx="3" fill="{INK}"/>', 0, 0, 1, 45 * i) for i in range(8)
    )
    icon("settings", teeth + f'<circle r="16" fill="none" stroke="{INK}" stroke-width="11"/>')
    icon(
        "home",
        bold("M-25,0 L0,-25 L25,0 V24 H-25 Z", INK, 4) + oval(0, 9, 8.5, 8.5, HONEY) + box(-8.5, 9, 17, 17, 0, HONEY),
    )
    icon(
        "map",
        path("M-27,-17 L-9,-23 L9,-17 L27,-23 V17 L9,23 L-9,17 L-27,23 Z", PAPER, INK, 4.4)
        + line("M-9,-23 V17 M9,-17 V23", 2.6)
        + line("M-20,8 Q-12,0 -4,6", 3.4, "#4f9a3c")
        + path("M13,-7 l10,10 m0,-10 l-10,10", stroke=ALARM, width=4.4),
    )
    icon(
        "shop",
        path("M-22,-4 H22 V24 H-22 Z", PAPER, INK, 4.4)
        + "".join(
            path(f"M{x},-24 H{x + 11} V-3 Q{x + 5.5},5 {x},-3 Z", c, INK, 2.6)
            for x, c in ((-27.5, ALARM), (-16.5, PAPER), (-5.5, ALARM), (5.5, PAPER), (16.5, ALARM))
        )
        + box(-5, 8, 12, 16, 2, INK),
    )
    icon(
        "garden",
        path("M-16,4 H16 L12,26 H-12 Z", "#d0703c", INK, 3.6)
        + box(-20, 0, 40, 8, 3, INK)
        + box(-17.5, 2.2, 35, 3.6, 1.5, "#f0a273")
        + line("M0,0 V-12", 4, LEAF_EDGE)
        + place(leaf(), 0, -9, 0.33, -35)
        + place(leaf(), 0, -9, 0.33, -145),
    )
    icon(
        "tree",
        path("M-6,27 Q-4,12 -5,0 H5 Q4,12 6,27 Z", "#8d5f3a", INK, 3.6)
        + path(
            "M-10,9 Q-27,10 -26,-4 Q-25,-14 -16,-14 Q-13,-28 1,-27 Q15,-27 17,-14 Q27,-12 26,-2 Q25,10 10,9 Q0,14 -10,9 Z",
            "#5f9f3f",
            INK,
            4,
        )
        + path("M-15,-5 Q-13,-17 0,-19", stroke="#a3cc62", width=4.6),
    )
    flag = path("M-12,-24 H22 L14,-12 L22,0 H-12 Z", ALARM, INK, 4)
    icon("clan", flag + line("M-15,-27 V27", 6) + oval(1, -12, 5, 5, PAPER))
    icon(
        "events",
        path("M-22,-17 H22 V25 H-22 Z", PAPER, INK, 4.4)
        + path("M-22,-17 H22 V-6 H-22 Z", ALARM, INK, 3)
        + line("M-11,-25 V-14 M11,-25 V-14", 5.4)
        + place(
            path(
                "M0,-11 L3.2,-3.6 L11,-3 L5,2.4 L7,10 L0,6 L-7,10 L-5,2.4 L-11,-3 L-3.2,-3.6 Z", AMBER, "#8d5a15", 1.6
            ),
            0,
            9,
            0.95,
        ),
    )
    sword = (
        path("M-4,12 V-20 L0,-28 L4,-20 V12 Z", "#e9edf0", INK, 3)
        + line("M-10,12 H10", 5.4)
        + line("M0,13 V25", 5.6, "#8d5a15")
    )
    icon("attack", place(sword, 0, 0, 1, 42) + place(sword, 0, 0, 1, -42))
    padlock = path("M-19,-4 H19 V24 H-19 Z", HONEY, INK, 4.4) + oval(0, 7, 4.4, 4.4, INK) + line("M0,8 V15", 4.6)
    icon("locked", line("M-11,-5 V-13 Q-11,-25 0,-25 Q11,-25 11,-13 V-5", 5.6) + padlock)
    icon("unlocked", place(line("M-11,-5 V-13 Q-11,-25 0,-25 Q11,-25 11,-13 V-9", 5.6), 16, -2) + place(padlock, -6, 0))
    arrow = path("M0,-29 L9,-17 H3.4 V-6 H-3.4 V-17 H-9 Z", PAPER, INK, 3.6)
    icon("move", each([(arrow, 0, 0, 1, turn) for turn in (0, 90, 180, 270)]))
    icon(
        "shield",
        path("M0,-27 Q12,-20 24,-20 Q25,12 0,27 Q-25,12 -24,-20 Q-12,-20 0,-27", "#63a9d8", INK, 4.4)
        + path("M0,-22 V22 Q-20,9 -20,-16 Q-9,-16 0,-22", "#a9d8f4", opacity=0.75),
    )
    icon(
        "collection",
        path("M0,-17 Q-13,-25 -28,-20 V18 Q-13,13 0,21 Q13,13 28,18 V-20 Q13,-25 0,-17 V21", PAPER, INK, 4.2)
        + place(paw(), -14, -2, 0.32)
        + line("M8,-9 L21,-12 M8,0 L21,-3 M8,9 L17,7", 3),
    )
    icon(
        "lab",
        path("M-7,-26 H7 M-5,-26 V-9 L-22,21 Q-23,26 -18,26 H18 Q23,26 22,21 L5,-9 V-26", PAPER, INK, 4.4)
        + path("M-11,6 H11 L18,21 Q18,22.5 16,22.5 H-16 Q-18,22.5 -18,21 Z", "#a56bd6")
        + oval(-5, 14, 3, 3, "#e2c6fa")
        + oval(6, 17, 2.2, 2.2, "#e2c6fa"),
    )
    icon(
        "trophy",
        line("M-14,-17 H-25 Q-25,0 -11,1 M14,-17 H25 Q25,0 11,1", 4.6)
        + path("M-15,-25 H15 Q16,5 0,8 Q-16,5 -15,-25 Z", HONEY, INK, 3.8)
        + line("M0,8 V17", 6)
        + path("M-12,17 H12 V25 H-12 Z", "#b3773c", INK, 3.4)
        + line("M-8,-18 Q-9,-6 -5,0", 3.6, "#fff2c8"),
    )


def settings():
    icon(
        "music",
        line("M-11,17 V-19 L18,-25 V11", 5.4)
        + oval(-17, 18, 9, 7.4, INK, turn=-18)
        + oval(12, 12, 9, 7.4, INK, turn=-18)
        + line("M-11,-10 L18,-16", 5),
    )
    speaker = bold("M-25,-8 H-14 L0,-21 V21 L-14,8 H-25 Z", INK, 4)
    icon("sound", speaker + line("M8,-8 Q14,0 8,8 M16,-16 Q27,0 16,16", 4.8))
    icon(
        "language",
        f'<circle r="25" fill="#8fcdf0" stroke="{INK}" stroke-width="4.2"/>'
        + line("M0,-25 Q-17,0 0,25 M0,-25 Q17,0 0,25 M-25,0 H25 M-21,-13 H21 M-21,13 H21", 2.8),
    )
    icon(
        "joystick",
        f'<circle r="25" fill="{PAPER}" stroke="{INK}" stroke-width="4.4"/>'
        + "".join(place(path("M-5,-15 L0,-20.5 L5,-15 Z", INK), 0, 0, 1, 90 * i) for i in range(4))
        + oval(7, -5, 13, 13, INK)
        + oval(7, -5, 9.6, 9.6, HONEY)
        + oval(4, -9, 3.4, 2.4, "#fff", 0.8),
    )
    icon(
        "zoom",
        line("M9,9 L24,24", 10)
        + f'<circle cx="-5" cy="-5" r="18" fill="#c9e9fa" stroke="{INK}" stroke-width="5"/>'
        + line("M-13,-5 H3 M-5,-13 V3", 4.6),
    )
    icon(
        "bell",
        bold("M-20,14 Q-14,8 -14,-5 Q-13,-20 0,-21 Q13,-20 14,-5 Q14,8 20,14 Z", HONEY, 4)
        + oval(0, -23, 4, 4, INK)
        + path("M-6,19 Q0,27 6,19 Z", INK, INK, 3),
    )
    person = oval(0, -11, 11.5, 12.5, INK) + path("M-22,25 Q-21,5 0,5 Q21,5 22,25 Z", INK, INK, 2)
    icon("guest", person)
    icon(
        "account",
        person
        + path("M4,17 l7,8 l15,-17", stroke=PAPER, width=10)
        + path("M4,17 l7,8 l15,-17", stroke="#4f9a3c", width=6),
    )
    icon("clock", f'<circle r="24" fill="{PAPER}" stroke="{INK}" stroke-width="5"/>' + line("M0,-14 V0 L10,7", 4.8))
    icon(
        "info",
        f'<circle r="24" fill="#63a9d8" stroke="{INK}" stroke-width="4.4"/>'
        + line("M0,-1 V12", 6.4, "#fff")
        + oval(0, -11, 4, 4, "#fff"),
    )
    icon(
        "news",
        path("M-25,-20 H17 V20 Q17,23 20,23 H-21 Q-25,23 -25,18 Z", PAPER, INK, 4)
        + path("M17,-10 H25 V18 Q25,23 20,23 Q17,23 17,19 Z", "#e3d3b2", INK, 3.6)
        + box(-18, -13, 14, 12, 2, "#63a9d8")
        + line("M1,-11 H10 M1,-3 H10 M-17,6 H10 M-17,14 H10", 3),
    )
    icon("mail", path("M-26,-17 H26 V19 H-26 Z", PAPER, INK, 4.4) + line("M-25,-15 L0,6 L25,-15", 4))
    icon(
        "chat",
        path(
            "M-24,-21 H24 Q27,-21 27,-17 V9 Q27,13 23,13 H2 L-11,25 V13 H-23 Q-27,13 -27,9 V-17 Q-27,-21 -24,-21 Z",
            PAPER,
            INK,
            4.2,
        )
        + "".join(oval(x, -4, 3.6, 3.6, INK) for x in (-12, 0, 12)),
    )
    icon(
        "skin",
        path("M4,-26 Q28,-23 26,0 Q24,10 13,8 Q5,7 8,15 Q9,26 -3,26 Q-27,22 -26,-2 Q-22,-26 4,-26", "#e9cfa0", INK, 4)
        + "".join(
            oval(x, y, 4.6, 4.6, c)
            for x, y, c in ((-13, -8, ALARM), (0, -16, HONEY), (14, -9, "#4f9a3c"), (-14, 7, "#5688ca"))
        ),
    )
    waves = "M-26,-8 Q0,-30 26,-8 M-17,3 Q0,-12 17,3 M-8.5,12 Q0,5 8.5,12"
    icon("online", line(waves, 5.4) + oval(0, 20, 4.4, 4.4, INK))
    icon(
        "offline",
        line(waves, 5.4)
        + oval(0, 20, 4.4, 4.4, INK)
        + line("M-21,-23 L21,23", 9, PAPER)
        + line("M-21,-23 L21,23", 5.4, ALARM),
    )
    icon(
        "key",
        f'<circle cx="-13" cy="-8" r="11" fill="none" stroke="{INK}" stroke-width="7"/>'
        + line("M-5,0 L22,22 M14,15 L20,8 M21,21 L27,15", 6),
    )
    icon(
        "seal",
        "".join(
            place(f'<rect x="-20" y="-20" width="40" height="40" rx="5" fill="{INK}"/>', 0, 0, 1, 30 * i)
            for i in range(3)
        )
        + oval(0, 0, 15, 15, HONEY)
        + line("M-7,0 L-2,6 L8,-6", 4.8),
    )
    icon(
        "card",
        path("M-26,-18 H26 V18 H-26 Z", PAPER, INK, 4.4)
        + oval(-13, -5, 5.4, 5.4, INK)
        + path("M-22,10 Q-20,2 -13,2 Q-6,2 -4,10 Z", INK)
        + line("M4,-7 H18 M4,1 H18 M4,9 H12", 3.4),
    )


def sky():
    sun = (
        "".join(place(path("M-4,-19 L0,-28 L4,-19 Z", AMBER, HONEY_EDGE, 1.8), 0, 0, 1, 45 * i) for i in range(8))
        + oval(0, 0, 15, 15, HONEY_EDGE)
        + oval(0, 0, 13, 13, HONEY)
        + oval(-4, -5, 4.6, 3, "#fff", 0.7, -30)
    )
    icon("day", sun)
    ground = path("M-28,10 H28", stroke="#7d5231", width=5) + path("M-16,19 H16", stroke="#7d5231", width=4)
    half = f'<clipPath id="h"><rect x="-32" y="-32" width="64" height="38"/></clipPath><g clip-path="url(#h)">{place(sun, 0, 5, .95)}</g>'
    icon("dawn", half + ground)
    icon("dusk", half.replace(HONEY, "#f2803c").replace(AMBER, "#d9562c") + ground)
    icon(
        "night",
        path("M9,-25 Q-24,-22 -22,6 Q-17,28 10,25 Q24,22 26,10 Q8,14 2,0 Q-2,-14 9,-25", "#dfe9ff", "#3c4f86", 3.4)
        + "".join(
            place(
                path("M0,-6 L1.6,-1.6 L6,0 L1.6,1.6 L0,6 L-1.6,1.6 L-6,0 L-1.6,-1.6 Z", "#fff", "#3c4f86", 1.2), x, y, k
            )
            for x, y, k in ((17, -15, 1), (21, -1, 0.7))
        ),
    )
    cloud = path(
        "M-17,6 Q-29,5 -27,-7 Q-24,-16 -14,-14 Q-9,-27 5,-24 Q16,-21 16,-11 Q28,-11 27,-1 Q26,6 16,6 Z",
        "#e4edf3",
        "#56708a",
        3.4,
    )
    icon("rain", cloud + line("M-13,13 L-17,23 M0,13 L-4,25 M13,13 L9,23", 4.4, "#4fa6d8"))
    icon(
        "snow",
        cloud
        + "".join(
            place(line("M0,-5 V5 M-4.3,-2.5 L4.3,2.5 M-4.3,2.5 L4.3,-2.5", 2.2, "#6ea7cf"), x, y)
            for x, y in ((-13, 16), (1, 21), (14, 15))
        ),
    )


def actions():
    palm = path(
        "M-18,4 Q-24,-2 -20,-6 Q-16,-9 -11,-3 L-11,-18 Q-11,-23 -7,-23 Q-3,-23 -3,-18 V-25 Q-3,-29 1,-29 Q5,-29 5,-25 V-19 Q5,-23 9,-23 Q13,-22 13,-17 V-9 Q14,-13 18,-12 Q21,-11 21,-6 Q21,14 12,26 H-8 Q-12,14 -18,4 Z",
        PAPER,
        INK,
        3.6,
    )
    icon("hand", palm + line("M-3,-18 V-6 M5,-19 V-6 M13,-11 V-5", 2.4))
    icon(
        "pickaxe",
        line("M-17,23 L10,-10", 9)
        + line("M-17,23 L10,-10", 4.6, "#b98352")
        + path("M-14,-23 Q14,-26 25,14 Q12,-6 -14,-23", "#c5ccd1", INK, 3.8),
    )
    icon(
        "jaws",
        "".join(
            path(
                f"M{3 * s},20 Q{8 * s},27 {15 * s},21 Q{31 * s},2 {21 * s},-16 Q{15 * s},-26 {3 * s},-25 Q{14 * s},-14 {14 * s},-5 L{7 * s},-6 L{14 * s},2 L{6 * s},3 Q{12 * s},10 {3 * s},20 Z",
                "#a9744a",
                INK,
                3.4,
            )
            for s in (1, -1)
        ),
    )
    down = "M-8,-26 H8 V-6 H19 L0,14 L-19,-6 H-8 Z"
    icon("drop", path(down, HONEY, INK, 3.8) + line("M-21,23 H21", 5.4))
    icon("carry", path("M-8,14 H8 V-6 H19 L0,-26 L-19,-6 H-8 Z", HONEY, INK, 3.8) + line("M-21,23 H21", 5.4))
    icon(
        "gather",
        place(leaf(), -17, -6, 0.5, -15)
        + line("M-23,6 Q-21,23 0,24 Q21,23 23,6", 5.4)
        + line("M-23,6 l-4,7 M23,6 l4,7", 4),
    )
    icon(
        "eat",
        place(fungus(), -9, 12, 1.45)
        + "".join(path(f"M9,{-2 * s} q12,{s * 2} 16,{-13 * s}", stroke=INK, width=5.4) for s in (1, -1)),
    )
    icon(
        "dig",
        line("M-2,-2 L15,-23 M9,-28 L21,-18", 6) + path("M-11,-9 L6,5 Q0,24 -22,25 Q-23,3 -11,-9", "#c5ccd1", INK, 3.6),
    )
    ring = f'<circle r="20" fill="none" stroke="{INK}" stroke-width="5"/>'
    icon("target", ring + oval(0, 0, 7, 7, ALARM) + line("M0,-29 V-15 M0,29 V15 M-29,0 H-15 M29,0 H15", 5))
    icon("retreat", line("M14,21 Q26,-14 -8,-12", 7) + path("M-4,-27 L-25,-12 L-4,3 Z", INK, INK, 3))
    icon("dismiss", line("M-18,-18 L18,18 M18,-18 L-18,18", 8))
    icon("speed", path("M-22,-17 L-3,0 L-22,17 Z M2,-17 L21,0 L2,17 Z", HONEY, INK, 4))
    icon(
        "heart",
        path(
            "M0,24 Q-28,4 -25,-10 Q-20,-26 -7,-21 Q-2,-19 0,-13 Q2,-19 7,-21 Q20,-26 25,-10 Q28,4 0,24",
            "#e9534a",
            "#7d1a16",
            3.6,
        )
        + line("M-17,-9 Q-16,-16 -9,-16", 4, "#ffc0b8"),
    )
    icon(
        "strength",
        place(
            line("M-14,0 H14", 7)
            + "".join(
                box(s * 17 - 5, -17, 10, 34, 4, INK)
                + box(s * 25 - 4, -11, 8, 22, 3, INK)
                + box(s * 17 - 2, -13, 4, 26, 2, "#9aa3a9")
                for s in (1, -1)
            ),
            0,
            0,
            1,
            -35,
        ),
    )
    icon(
        "work",
        line("M-18,22 L8,-8", 9)
        + line("M-18,22 L8,-8", 4.6, "#b98352")
        + path("M-6,-17 L7,-27 L26,-8 L18,1 Z", "#9aa3a9", INK, 3.8),
    )
    icon(
        "eye",
        path("M-27,0 Q0,-27 27,0 Q0,27 -27,0 Z", "#fff", INK, 4.2)
        + oval(0, 0, 10, 10, "#5a9c40")
        + oval(0, 0, 5, 5, INK)
        + oval(-3, -4, 2.6, 2, "#fff"),
    )


goods()
colony()
menus()
settings()
sky()
actions()
