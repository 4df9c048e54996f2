"""Landmarks of the meadow: things about three ants long that have fallen, grown or been lost there, each in a colour of
its own. `growth` spreads them over the meadow. To add one, write a function and add it to FIELDS."""
from burrow import coin, feather, marble
from earth import cushion, stone
from pictures import on_map
from plants import *


# --- Fallen from above -----------------------------------------------------------------------------------------------


def oak_leaf():
    """An oak leaf of last autumn, 290 long."""
    edge, fill, light = "#7a3d0e", "#dd8a24", "#ffc55a"
    upper, lower = "", ""
    for i in range(5):
        x, out = 20 + i * 46, (44, 62, 66, 52, 30)[i]
        upper += f"C{x + 2},{-out - 4} {x + 34},{-out - 12} {x + 40},{-out * .5:.0f} "
        upper += f"Q{x + 42},{-out * .34:.0f} {x + 46},{-out * .36:.0f} "
    for i in range(5)[::-1]:
        x, out = 20 + i * 46, (44, 62, 66, 52, 30)[i]
        lower += f"Q{x + 42},{out * .34:.0f} {x + 40},{out * .5:.0f} "
        lower += f"C{x + 34},{out + 12} {x + 2},{out + 4} {x},{out * .34:.0f} "
    whole = f"M0,-4 L20,-12 {upper} Q282,-8 276,4 L266,11 {lower} L0,4 Z"
    shape = path(whole, fill, edge, 4) + path(f"M0,-2 L20,-12 {upper} Q282,-8 272,0 Z", light, opacity=0.62)
    for i in range(5):
        x, out = 34 + i * 46, (40, 58, 62, 48, 26)[i]
        shape += path(
            f"M{x - 10},0 Q{x + 8},{-out * .5:.0f} {x + 20},{-out * .86:.0f} "
            f"M{x - 10},0 Q{x + 8},{out * .5:.0f} {x + 20},{out * .86:.0f}",
            stroke=edge,
            width=2.8,
            opacity=0.75,
        )
    shape += path("M-46,16 Q-20,4 0,0 H268", stroke=edge, width=8) + path(
        "M-45,15 Q-20,3 0,-1 H262", stroke="#ffe0a0", width=3
    )
    holes = "".join(
        oval(x, y, r, r * 0.8, "#5f8f3a") + oval(x, y, r, r * 0.8, edge, 0.35)
        for x, y, r in ((96, 26, 8), (112, 34, 5), (190, -26, 7))
    )
    return place(shape + holes + place(dew("oak", 7, 80), 130, 0), -140, 0)


def cherries():
    """Two cherries on one stalk, 260 across."""
    stalk = "M-58,6 Q-20,-70 22,-118 M66,28 Q60,-50 22,-118 M22,-118 l14,-16"
    shape = path(stalk, stroke="#3d5a22", width=10) + path(stalk, stroke="#9dbf5a", width=5)
    for x, y, r in ((-62, 30, 62), (66, 50, 56)):
        one = oval(0, 0, r, r * 0.97, "#3d0714") + oval(0, -1, r - 4.5, r - 6, "#8f1230")
        one += oval(-r * 0.1, -r * 0.12, r * 0.72, r * 0.66, "#b81e3f") + oval(
            -r * 0.2, -r * 0.24, r * 0.42, r * 0.36, "#dd4560"
        )
        one += oval(-r * 0.34, -r * 0.42, r * 0.2, r * 0.12, "#fff", 0.92, -35) + oval(
            r * 0.4, r * 0.5, r * 0.26, r * 0.09, "#f48a98", 0.5, -40
        )
        shape += place(
            one + path(f"M{-r * .1:.0f},{-r * .72:.0f} q{r * .14:.0f},8 {r * .3:.0f},0", stroke="#3d0714", width=4),
            x,
            y,
        )
    return shape + place(leaf("#a5dc66", "#4f9a3c", LEAF_EDGE, 1.6), 34, -126, 1.5, 12)


def egg_shell():
    """The blue shell of a hatched thrush's egg."""
    edge, fill, light = "#1d6a78", "#5cc2c8", "#aef0ea"
    back = path("M-96,-4 Q-92,-60 -8,-70 Q84,-66 96,2 Q60,44 0,46 Q-70,44 -96,-4", "#f4efe0", edge, 4)
    back += path("M-80,2 Q-70,-44 -6,-54 Q66,-50 80,4 Q40,34 0,34 Q-54,32 -80,2", "#cfd6cb")
    rim = "M-96,-4 L-74,14 L-58,2 L-36,28 L-14,12 L8,32 L30,12 L50,28 L72,6 L96,2 "
    front = path(rim + "Q92,70 4,82 Q-84,74 -96,-4", fill, edge, 4)
    front += path("M-88,12 L-74,20 L-58,9 L-36,34 L-14,19 L0,30 Q-10,60 -48,58 Q-80,44 -88,12", light, opacity=0.75)
    chance = random.Random("egg")
    for _ in range(26):
        x, y = chance.uniform(-74, 74), chance.uniform(30, 70)
        if (x / 88) ** 2 + ((y - 10) / 66) ** 2 < 0.86:
            front += oval(x, y, chance.uniform(1.6, 4.6), chance.uniform(1.4, 3.6), "#4a3a34", 0.75)
    piece = path("M-24,-8 L4,-20 L26,-4 L12,16 L-14,18 Z", fill, edge, 3) + path(
        "M-18,-6 L4,-15 L8,2 L-10,8 Z", light, opacity=0.8
    )
    return back + front + place(piece, 112, 52, 1, 20) + place(piece, -104, 70, 0.7, 120)


# --- Grown there -----------------------------------------------------------------------------------------------------


def dandelion():
    """A dandelion clock, 250 across: each seed hangs on a parasol of its own."""
    chance, shape = random.Random("clock"), oval(0, 0, 104, 100, "#f4fbff", 0.32)
    spots = [(x, y) for x, y in spiral(74, 108, 0.96)]
    for x, y in sorted(spots, key=lambda at: -math.hypot(*at)):
        shape += limb([(x * 0.16, y * 0.16), (x * 0.9, y * 0.9)], 1.5, "#b9b49a", 0.8)
        size = 17 * chance.uniform(0.85, 1.15)
        rays = "".join(
            f"M0,0 L{size * math.cos(a):.1f},{size * math.sin(a):.1f} " for a in (i * math.pi / 4.5 for i in range(9))
        )
        one = oval(0, 0, size * 0.94, size * 0.9, "#fff", 0.3) + path(rays, stroke="#ffffff", width=1.7, opacity=0.95)
        shape += place(one + oval(0, 0, 1.9, 1.9, "#8a7a52"), x, y, 1, chance.uniform(0, 40))
    shape += oval(0, 0, 16, 15, "#6b5a34") + oval(-3, -4, 8, 6, "#b79f62")
    parasol = path(
        "M0,0 V-34 M0,-34 l-12,-11 M0,-34 l-5,-15 M0,-34 l5,-15 M0,-34 l12,-11", stroke="#fff", width=2.4
    ) + oval(0, 4, 2.6, 6, "#6b5a34")
    leaves = "".join(place(blade(150, 17, 10, "fresh", turn), 0, 0) for turn in (25, 150, 205, 320, 88))
    return leaves + shape + place(parasol, 136, -96, 1, 40) + place(parasol, 166, -58, 0.85, 62)


def poppy():
    """260 across."""
    chance, shape = random.Random("poppy"), ""
    for size, start, dark, light in ((1.0, 20, "#b3200f", "#e8402a"), (0.86, 65, "#cc2c18", "#ff6a48")):
        for i in range(4):
            turn = start + 90 * i
            petal = (
                "M0,4 C-62,-14 -96,-76 -62,-112 C-40,-130 -22,-118 0,-126 C22,-118 44,-132 64,-110 C94,-76 60,-14 0,4"
            )
            one = path(petal, mix(dark, light, lit(turn - 90)), "#5f0d08", 3.6)
            for x in (-52, -30, -10, 12, 32, 52):
                one += path(
                    f"M{x * .2:.0f},-22 Q{x * .7:.0f},-60 {x},{-104 + abs(x) * .2:.0f}",
                    stroke="#6d100a",
                    width=2,
                    opacity=0.4,
                )
            shape += place(
                one + path("M0,-6 Q-22,-22 -16,-44 Q0,-52 16,-44 Q22,-22 0,-6", "#1d0d12", opacity=0.85),
                0,
                0,
                size,
                turn,
            )
    for i in range(30):
        a, r = i * 2.4, 26 + 9 * chance.random()
        shape += limb([(0, 0), (r * math.cos(a), r * math.sin(a))], 1.6, "#1d0d12") + oval(
            r * math.cos(a), r * math.sin(a), 3, 2.6, "#4a3550"
        )
    return (
        shape
        + oval(0, 0, 17, 16, "#3d5a2c")
        + oval(-2, -3, 13, 11, "#8fb05a")
        + path("M-12,0 H10 M-1,-11 V9 M-9,-8 L7,7 M7,-8 L-9,7", stroke="#3d5a2c", width=2.4)
    )


def bells():
    """A bellflower that has lain down, 270 long."""
    edge, dark, light = "#3f2a7a", "#7a5cc4", "#b9a2f0"
    stalk = "M-150,40 Q-40,40 140,-30"
    shape = path(stalk, stroke="#2c5c2b", width=12) + path(stalk, stroke="#86b552", width=6)
    shape += "".join(
        place(leaf("#8fd05a", "#4f9a3c", LEAF_EDGE, 1.6), x, y, 1.05, turn)
        for x, y, turn in ((-120, 40, 50), (-70, 38, -70), (10, 18, 60))
    )
    bell = path(
        "M0,-9 C26,-34 58,-32 84,-46 Q80,-30 92,-18 Q82,-6 92,10 Q80,16 86,34 C58,28 28,32 0,9 Z", dark, edge, 3.4
    )
    bell += path("M4,-8 C28,-28 54,-28 76,-38 Q72,-20 82,-14 Q40,-12 4,-8", light) + path(
        "M6,0 H86 M14,10 Q44,18 80,26", stroke=edge, width=2, opacity=0.6
    )
    for x, y, size, turn in (
        (-60, 30, 0.9, -66),
        (-20, 26, 1.0, 62),
        (40, 8, 1.05, -58),
        (84, -8, 0.95, 48),
        (138, -32, 1.1, -20),
    ):
        shape += place(bell, x, y, size, turn)
    return shape


def stump():
    """A tree stump with growth rings, and fungi on it like a staircase; 330 across."""
    bark_ = ring(158, 29, 0.07, "stump", 0.9)
    shape = path(smooth(bark_), "#4f3320", "#2b1a0e", 5)
    for i in range(46):
        a = i * 2 * math.pi / 46
        shape += limb(
            [(128 * math.cos(a), 114 * math.sin(a)), (151 * math.cos(a), 136 * math.sin(a))],
            4.5,
            mix("#6b4630", "#b98c5e", lit(math.degrees(a))),
            0.85,
        )
    shape += path(ragged(130, 21, 0.03, "cut", 0.88), "#7d5130") + place(
        path(ragged(124, 21, 0.03, "cut", 0.88), "#e3bd88"), -1, -1
    )
    for i, share in enumerate((0.9, 0.78, 0.69, 0.57, 0.49, 0.38, 0.27, 0.19, 0.1)):
        shape += place(
            path(ragged(122 * share, 17, 0.04, "cut", 0.88), ("#d6a971", "#e8c795")[i % 2], "#b8854f", 2),
            6 * (1 - share),
            -8 * (1 - share),
        )
    shape += path("M6,-8 L-88,44 L-70,28 Z M6,-8 L70,-62 L52,-54 Z M6,-8 L64,70 L66,56 Z", "#7d5130")
    shape += (
        place(cushion("stump1", 52), 88, 84)
        + place(cushion("stump2", 38), -120, 62)
        + place(cushion("stump3", 30), 142, 36)
    )
    shelf = (
        path("M-34,0 Q-34,-26 0,-28 Q34,-26 34,0 Q0,10 -34,0", "#fbe3b0", "#7d4a1c", 3)
        + path("M-26,-4 Q-22,-19 0,-20 Q22,-19 26,-4 Q0,2 -26,-4", "#e8963c")
        + path("M-16,-8 Q-10,-14 2,-14 Q12,-14 16,-8", "#c4641c")
    )
    steps = ((-98, -104, 1.1, -42), (-58, -124, 0.9, -22), (-130, -68, 0.8, -60))
    return shape + "".join(place(shelf, *step) for step in steps) + place(mushrooms("st", VIOLET), 52, 6, 0.42)


# --- Lost there ------------------------------------------------------------------------------------------------------


def button():
    """A lost coat button, 190 across."""
    edge, fill, light = "#123a5c", "#2f7fc0", "#7cc0ee"
    shape = (
        oval(0, 0, 95, 90, edge)
        + oval(0, -2, 90, 84, fill)
        + oval(-8, -10, 78, 70, mix(fill, light, 0.4))
        + oval(0, 0, 66, 62, edge, 0.6)
    )
    shape += oval(1, 2, 64, 59, fill) + path("M-74,-26 Q-56,-70 -4,-76", stroke="#e2f6ff", width=7, opacity=0.9)
    for x, y in ((-20, -18), (20, -18), (-20, 20), (20, 20)):
        shape += oval(x, y, 12, 11, edge) + oval(x + 1, y + 2, 8, 7, "#4f7a2c")
    thread = "M-20,-18 L20,20 M20,-18 Q60,-50 92,-30 T150,-44"
    return shape + path(thread, stroke="#7a2418", width=8) + path(thread, stroke="#e8644a", width=4.6)


def snail_shell():
    """An empty snail shell, 230 across."""
    edge, dark, light = "#5c2a34", "#d07a78", "#ffe3d0"
    shape = path("M52,-40 Q132,10 118,74 Q96,104 44,88 Z", dark, edge, 5) + path(
        "M72,34 Q110,40 104,74 Q84,90 58,76 Z", "#3a1a22"
    )
    steps = 84
    for i in range(steps):  # from the mouth to the tip: the inner turns lie upon the outer ones
        a, r = 0.35 - i * 0.2, 62 * math.exp(-i * 0.031)
        x, y = -8 + r * 0.92 * math.cos(a), -4 + r * 0.88 * math.sin(a)
        fill = mix(mix(dark, light, 0.25 + 0.6 * lit(math.degrees(a))), "#b4505c", 0.5 if i % 7 == 0 else 0)
        shape += (
            oval(x, y, r * 0.82, r * 0.78, edge)
            if i < 2
            else oval(x + r * 0.05, y + r * 0.07, r * 0.81, r * 0.77, edge, 0.16)
        ) + oval(x, y, r * 0.76, r * 0.72, fill)
    return (
        shape
        + path("M-70,-34 Q-52,-72 -10,-78", stroke="#fff", width=7, opacity=0.8)
        + place(cushion("snail", 26), -78, 66)
    )


def cairn():
    """A heap of piled-up stones."""
    pale = ("#75665a", "#9c8c7a", "#c4b59c", "#ebdfc6")
    spots = ((-78, 34, 60), (70, 40, 66), (-10, -50, 58), (-4, 58, 44), (0, 6, 62), (4, -8, 40), (8, -18, 24))
    shape = "".join(
        oval(x + 7, y + 13, r, r * 0.8, "#10242a", 0.35) + place(stone(f"c{x}", r, colours=pale), x, y)
        for x, y, r in spots
    )
    return shape + place(cushion("cairn", 30), 102, 68) + place(cushion("cairn2", 24), -116, 54)


# The landmarks that `growth` spreads over the meadow: shape, how far it reaches.
FIELDS = {
    "oak_leaf": (oak_leaf(), (200, 100)),
    "cherries": (cherries(), 190),
    "egg_shell": (egg_shell(), 160),
    "dandelion": (dandelion(), 210),
    "poppy": (poppy(), 150),
    "bells": (bells(), 270),
    "stump": (stump(), 190),
    "feather": (place(feather(), -110, 10, 1.6, -14), 190),
    "marble": (place(marble(), 0, 0, 4), 100),
    "coin": (place(coin(), 0, 0, 4, 14), 120),
    "button": (button(), 170),
    "snail": (snail_shell(), 150),
    "cairn": (cairn(), 180),
}
for name, (thing, reach) in FIELDS.items():
    on_map(f"landmark/{name}", thing, reach, name, sharp=80)  # each on a page of its own, loaded when it is near
