"""Pictures in windows and on signs for the rooms in which friends fight together.

    room/card_{termites,crab,christmas,frog}             the boss that waits there; room/termites is taller
    room/won_{resin,parts,honeydew,xcrab}, room/lost     how the fight ended
"""
import beach_crab
import great_frog
from beasts import dragonfly
from burrow import mushroom
from cards import sparkle, star
from earth import stone
from goods import DEW, drop, part, resin
from icons import INK, KIND, ant, icon, line
from pictures import on_screen
from plants import lily, pad, reeds
from royals import king, queen
from shapes import *
from strongholds import banner

SHEET = "room windows"

# --- Signs -----------------------------------------------------------------------------------------------------------


def marks():
    crown = path("M2,5 L8,11 L13,2 L18,11 L24,5 L21.5,19 H4.5 Z", "#ffc93c", "#6a3a08", 2.6)
    crown += path("M5.5,15.6 H20.5", stroke="#fff0a8", width=2) + oval(13, 11.4, 2.2, 2.4, "#e4572e")
    on_screen("ui/crown", crown, 26, 22, sheet="interface", sharp=3)
    tick = "M6.5,12.4 L10.6,16.6 L17.6,8"
    ready = (
        oval(12, 12, 11.4, 11.4, "#1f4a1c") + oval(12, 12, 9.6, 9.6, "#5fb54a") + oval(9.6, 8, 5, 2.6, "#b6ec94", 0.7)
    )
    on_screen(
        "ui/ready",
        ready + path(tick, stroke="#1f4a1c", width=5.4) + path(tick, stroke="#fff", width=3),
        24,
        24,
        sharp=3,
    )
    waits = '<circle cx="12" cy="12" r="9.6" fill="#1d120a" fill-opacity="0.35" stroke="#d9c3a0" stroke-width="2" stroke-dasharray="4.2 3.4"/>'
    on_screen("ui/not_ready", waits, 24, 24, sharp=3)


def friends():
    """Two ants, head to head."""
    two = place(ant(KIND["ant"]), -15, 8, 0.5, -38) + place(ant(KIND["red_ant"]), 15, 8, 0.5, -142)
    heart = path("M0,-10 C-6,-20 -18,-16 -14,-7 C-12,-2 -4,2 0,7 C4,2 12,-2 14,-7 C18,-16 6,-20 0,-10", ALARM, INK, 3)
    icon("social", two + place(heart, 0, -15, 0.86))


def name_signs():
    """An ant under its name."""
    tag = place(ant(KIND["player"]), -1, 11, 0.66) + box(-27, -30, 54, 21, 6, INK) + box(-23, -26, 46, 13, 3, PAPER)
    tag += line("M-16,-19.5 H16", 4.6)
    icon("names", tag)
    icon("names_off", tag + line("M-22,-24 L22,22", 9, PAPER) + line("M-22,-24 L22,22", 5, ALARM))


def share_signs():
    """Each player's share of the damage to the boss, as bars; the longest one is on top."""
    bars = (-19, 1, "#e4572e"), (0, 0.66, "#4fa6d8"), (19, 0.4, "#5fb54a")
    out = ""
    for y, share, colour in bars:
        out += oval(-23, y, 6.6, 6.6, INK) + oval(-23, y, 3.6, 3.6, colour)
        out += box(-12, y - 6.6, 40 * share, 13.2, 5, INK) + box(-9, y - 3.6, 40 * share - 6, 7.2, 3, colour)
    icon("shares", out)


def rush(length=1.0):
    """The lines behind a fast ant."""
    return path(
        f"M-29,-10 h{14 * length:.0f} M-31,1 h{12 * length:.0f} M-29,12 h{14 * length:.0f}", stroke="#fff6e2", width=7
    ) + path(
        f"M-29,-10 h{14 * length:.0f} M-31,1 h{12 * length:.0f} M-29,12 h{14 * length:.0f}", stroke="#2f86b8", width=4
    )


def boosters():
    """What gems buy for a room. Signs tell the kind of help: a green plus for larger numbers, blue streaks for speed,
    an amber bolt for damage."""
    soldier, own = ant(KIND["soldier"]), ant(KIND["player"])
    plus = path("M-4,-12 H4 V-4 H12 V4 H4 V12 H-4 V4 H-12 V-4 H-4 Z", "#6fc04a", "#1f4a1c", 3)
    bolt = path("M3,-17 L-10,3 H-2 L-5,17 L10,-5 H2 Z", "#ffe14a", "#6a3a08", 3)
    pod = path("M-24,11 L14,-15 L22,-2 L-14,21 Q-26,22 -24,11", "#9a7040", INK, 3.6) + oval(
        18, -8.6, 5, 9, "#2b1709", turn=-34
    )
    pod += path("M-16,8 L10,-9", stroke="#d9b078", width=4) + line("M-10,19 L-16,28 M2,12 L8,27", 5, "#5a3a20")
    green = ("#2f5a1c", "#8fc850", "#e6f7b0")
    aphid = "".join(
        limb([(s * x, y), (s * (x + 9), y + 5)], 3, green[0]) for s in (-1, 1) for x, y in ((11, -8), (14, 1), (12, 10))
    )
    aphid += blob(0, 4, 15, 18, green, 2.4) + blob(0, -14, 9, 7.6, green, 2.2)
    aphid += "".join(oval(x, -16, 2.6, 2.8, INK) + oval(x - 0.7, -17, 0.9, 0.9, "#fff") for x in (-4, 4))
    twice = path("M-6,-7 L6,7 M6,-7 L-6,7", stroke=INK, width=7) + path(
        "M-6,-7 L6,7 M6,-7 L-6,7", stroke="#fff6e2", width=3.6
    )
    two = "M-6,-6 Q-6,-12 0,-12 Q7,-12 6,-5 Q5,0 -6,9 H7"
    twice += place(path(two, stroke=INK, width=7.6) + path(two, stroke="#fff6e2", width=4), 17, 0)
    gem = path("M-12,-10 H12 L18,-1 L0,17 L-18,-1 Z", "#45c4b8", "#175e5c", 3) + path(
        "M-12,-10 L-6,-1 L0,-10 L6,-1 L12,-10 Z", "#c4fbf2"
    )
    door = path("M-22,27 V-6 Q-22,-28 0,-28 Q22,-28 22,-6 V27 Z", "#8a5c3a", INK, 4) + path(
        "M-14,27 V-5 Q-14,-20 0,-20 Q14,-20 14,-5 V27 Z", "#ffd67a"
    )
    spit = path("M20,0 C10,-17 -8,-16 -14,-8 C-28,-10 -30,8 -14,9 C-8,17 10,15 20,0", "#4fb6ea", "#164a6a", 3.4) + path(
        "M-12,-4 Q-2,-11 8,-6", stroke="#d4f4ff", width=4
    )
    signs = {
        "soldiers": place(soldier, -6, 5, 0.56, -28) + place(plus, 17, -16, 0.96),
        "speed": rush(1.2) + place(ant(KIND["ant"]), 4, -13, 0.42) + place(soldier, 7, 11, 0.44),
        "spit": place(spit, 4, -2, 1.05)
        + "".join(
            oval(x, y, r + 1.6, r + 1.6, "#164a6a") + oval(x, y, r, r, "#7fd4f8")
            for x, y, r in ((25, 15, 4), (14, 22, 3), (27, -14, 3.4))
        ),
        "ant": rush(1.1) + place(own, 7, 0, 0.6),
        "cannon": place(pod, 0, 0, 1.04) + place(bolt, 15, 13, 0.8),
        "aphid": place(aphid, -11, 4, 1.1) + place(twice, 9, -17, 0.78),
        "gems": door + place(gem, 0, 8, 0.86),
    }
    for name, shape in signs.items():
        icon(f"boost_{name}", shape)


# --- Cards -----------------------------------------------------------------------------------------------------------

WIDE, HIGH, TALL = 264, 132, 250


def card(name, scene, high=HIGH):
    window = f'<clipPath id="card"><rect width="{WIDE}" height="{high}" rx="10"/></clipPath><g clip-path="url(#card)">{scene}</g>'
    rim = f'<rect x="1.5" y="1.5" width="{WIDE - 3}" height="{high - 3}" rx="9" fill="none" stroke="#3a2012" stroke-width="3"/>'
    on_screen(f"room/{name}", window + rim, WIDE, high, sheet=SHEET)


def horn(x, y, size, dark="#2b1620", light="#6a3c3c"):
    return place(
        path("M-30,10 Q-12,-40 2,-96 Q18,-34 32,10 Z", dark)
        + path("M-12,8 Q-2,-40 3,-84 L11,-36 Q6,-10 10,8 Z", light, opacity=0.8),
        x,
        y,
        size,
    )


def shade(x, y, rx, ry, much=0.5):
    return oval(x, y, rx, ry, shaded(f"#0a0406/{much}", f"#0a0406/{much * 0.7:.2f}", "#0a0406/0"))


def under_ground():
    out = box(0, 0, WIDE, HIGH, 0, shaded("#8a4a2c", "#4a2626", "#22141e"))
    out += each(
        [
            (horn(0, 0, 1), x, y, s)
            for x, y, s in ((26, 62, 0.7), (66, 44, 0.8), (206, 46, 0.84), (244, 66, 0.74), (134, 30, 0.9))
        ]
    )
    out += path("M-10,140 Q0,70 66,64 Q132,48 204,64 Q266,74 276,140 Z", "#80503c") + path(
        "M14,140 Q36,84 130,76 Q226,84 252,140 Z", "#9a6648"
    )
    out += oval(132, 62, 120, 66, shaded("#ff9a3c/0.6", "#ff7a2c/0.25", "#ff7a2c/0"))
    out += each(
        [(mushroom(20, 12, "#7fe3cf", True), x, y, s) for x, y, s in ((14, 100, 1), (30, 110, 0.7), (252, 104, 1))]
    )
    out += shade(186, 76, 66, 40) + place(queen(), 178, 96, 0.19, 68)
    return out + shade(92, 78, 62, 52) + place(king(gape=0.9), 88, 62, 0.31, 92)


def two_halls():
    """The king's hall and, below it, the queen's."""
    out = box(0, 0, WIDE, TALL, 0, shaded("#7a4029", "#452424", "#20131c", upright=True))
    halls = (64, "#ff9a3c"), (186, "#ffb45c")
    out += "".join(oval(132, floor, 124, 58, "#6a4234") for floor, _ in halls)
    out += path("M104,100 Q122,126 104,152 H160 Q142,126 160,100 Z", "#8c5c44")
    for floor, glow in halls:
        out += oval(132, floor + 3, 112, 48, "#8c5c44")
        out += oval(132, floor, 110, 50, shaded(f"{glow}/0.55", f"{glow}/0.22", f"{glow}/0"))
    out += each(
        [(horn(0, 0, 1), x, y, s) for x, y, s in ((14, 132, 0.5), (44, 138, 0.34), (222, 138, 0.4), (250, 132, 0.54))]
    )
    glowing = ((26, 92, 0.9), (40, 100, 0.6), (240, 88, 0.8), (22, 214, 0.7), (238, 220, 1), (222, 228, 0.6))
    out += each([(mushroom(20, 12, "#7fe3cf", True), x, y, s) for x, y, s in glowing])
    out += shade(132, 70, 70, 44) + place(king(gape=0.9), 132, 66, 0.25, 90)
    return out + shade(136, 196, 104, 40) + place(queen(), 182, 190, 0.24, 4)


def at_the_sea(winter=False):
    out = box(0, 0, WIDE, HIGH, 0, "#e4eef6" if winter else "#e0c08c") + path(
        "M0,0 H264 V30 Q220,50 176,36 Q128,22 84,42 Q38,56 0,38 Z", "#3f9cc8"
    )
    out += path("M0,0 H264 V18 Q214,34 170,22 Q120,10 76,26 Q34,38 0,24 Z", "#2b7fb4")
    for down, wide, much in ((0, 6, 1), (7, 3, 0.6)):
        out += path(
            f"M0,{38 + down} Q38,{56 + down} 84,{42 + down} Q128,{22 + down} 176,{36 + down} Q220,{50 + down} 264,{30 + down}",
            stroke="#f4fdff",
            width=wide,
            opacity=much,
        )
    chance = random.Random("sand")
    if winter:
        out += drifts(chance)
    else:
        out += "".join(
            oval(chance.uniform(4, 260), chance.uniform(58, 130), 1.6, 1.2, "#a8834e", 0.7) for _ in range(60)
        )
    out += each([(stone(str(x), 15), x, y, s) for x, y, s in ((22, 76, 1), (44, 84, 0.6), (244, 72, 1.1))])
    if winter:
        out += "".join(oval(x, y, w, w * 0.4, "#fff") for x, y, w in ((20, 67, 11), (43, 78, 7), (241, 62, 12)))
    coat = beach_crab.COATS["snow_crab" if winter else "beach_crab"]
    out += shade(138, 70, 84, 50, 0.55) + place(beach_crab.crab(coat, left=0.5, right=0.3), 132, 50, 0.25, 90)
    return out + (falling(chance) if winter else "")


def drifts(chance):
    """Floes on the water, and hollows in the snow that lies on the sand."""
    out = "".join(
        place(path("M-17,0 L-8,-7 L9,-6 L17,1 L6,7 L-11,6 Z", "#f4fbff", "#a9cfe6", 1.6), x, y, s)
        for x, y, s in ((30, 20, 1), (62, 12, 0.6), (206, 18, 0.9), (240, 34, 0.6), (120, 10, 0.5))
    )
    return out + "".join(
        oval(chance.uniform(0, 264), y, chance.uniform(24, 44), 5, "#c3d6e6", 0.5) for y in range(66, 132, 7)
    )


def falling(chance):
    return "".join(oval(chance.uniform(4, 260), chance.uniform(4, 128), r, r, "#fff", 0.95) for r in (1.3, 1.9, 2.6) * 14)


def at_the_pond():
    out = box(0, 0, WIDE, HIGH, 0, shaded("#3f7f9a", "#265a7c", "#183a58", upright=True))
    out += "".join(
        path(f"M{x},{y} q16,-7 32,0 t32,0", stroke="#a9d8e6", width=2, opacity=0.4)
        for x, y in ((8, 30), (180, 22), (196, 92), (20, 104))
    )
    out += place(reeds("card", 0, 14, 190, 44), 16, 134, 0.56) + place(reeds("card2", 180, 14, 190, 44), 250, 134, 0.5)
    out += (
        shade(140, 76, 100, 56, 0.6)
        + place(pad(90, 210), 132, 68, 1.04)
        + place(pad(40, 300), 232, 104, 0.8)
        + place(lily(), 34, 46, 0.56)
    )
    out += place(great_frog.frog(looks=3), 132, 54, 0.25, 90) + place(dragonfly(), 222, 36, 0.5, 150)
    return out + box(0, 0, WIDE, HIGH, 0, "#f2803c", 0.1)


# --- How it ended ----------------------------------------------------------------------------------------------------


HEAP = ((118, 5, 30, 1.0), (98, 4, 30, 1.04), (76, 3, 30, 1.08), (54, 1, 0, 1.2))


def won(name, piece, size, glow, rows=HEAP):
    """A shining heap of what the players have won."""
    ray = path("M0,0 L-9,-132 H9 Z", shaded(f"{glow}/0", f"{glow}/0.5", f"{glow}/0.7", upright=True))
    rays = "".join(place(ray, 0, 0, 1, turn) for turn in range(0, 360, 24))
    out = f'<g transform="translate(150 86) scale(1 .62)">{rays}</g>'
    out += oval(150, 92, 104, 76, shaded("#fffbe0/0.95", f"{glow}/0.6", f"{glow}/0")) + shade(150, 136, 96, 22, 0.5)
    chance = random.Random(name)
    heap = [(150 + (i - (many - 1) / 2) * apart, y, s) for y, many, apart, s in reversed(rows) for i in range(many)]
    out += each([(piece, x, y, size * s, chance.uniform(-22, 22)) for x, y, s in heap])
    out += each(
        [
            (star(0.9), 52, 64, 1, -14),
            (star(0.9), 248, 64, 1, 14),
            (star(0.62), 74, 28, 1, -8),
            (star(0.62), 226, 28, 1, 8),
        ]
    )
    out += "".join(sparkle(x, y, s) for x, y, s in ((30, 106, 1.1), (272, 108, 1.1), (116, 26, 0.9), (190, 38, 0.8)))
    on_screen(f"room/won_{name}", out, 300, 170, sheet=SHEET)


def lost():
    """The flag of the friends, in the rain."""
    out = shade(150, 140, 110, 22, 0.4) + path(
        "M56,146 Q100,116 150,118 Q206,116 246,146 Q150,162 56,146", "#8a6242", "#4a3222", 3.4
    )
    out += path(
        "M132,42 Q110,44 112,28 Q114,14 132,16 Q140,2 164,6 Q186,2 194,16 Q218,12 222,28 Q224,44 200,42 Z",
        "#9fb0c0",
        "#4a5a6a",
        3.4,
    )
    drops = ((134, 50), (158, 58), (184, 48), (208, 56), (146, 80), (218, 82), (196, 84), (172, 92))
    out += "".join(path(f"M{x},{y} l-5,13", stroke="#4f9ad0", width=3.6, opacity=0.9) for x, y in drops)
    out += place(banner(0, 0, "#5f9ad8", 0), 96, 130, 1.14, -12) + place(ant(KIND["ant"], dead=True), 184, 126, 0.8, -8)
    on_screen("room/lost", out, 300, 170, sheet=SHEET)


marks()
friends()
name_signs()
share_signs()
boosters()
card("card_termites", under_ground())
card("card_crab", at_the_sea())
card("card_christmas", at_the_sea(winter=True))
card("card_frog", at_the_pond())
card("termites", two_halls(), TALL)
won("resin", resin(), 1.15, "#ffb52c")
won("parts", part(), 0.95, "#e8a06a")
won("honeydew", drop(DEW), 1.4, "#ffd84a")
green = place(beach_crab.crab(beach_crab.COATS["snow_crab"], left=0.5), 0, 0, 1, 90)
won("xcrab", green, 0.28, "#9fd8f2", ((80, 1, 0, 1),))
lost()
