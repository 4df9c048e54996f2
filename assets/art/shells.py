"""What the sea has left on the crab's beach."""
from pictures import on_map
from shapes import *

COLOURS = {
    "rose": ("#7a2f3a", "#f0a0a0", "#ffe0d8"),
    "cream": ("#7a5a34", "#f2dcb0", "#fffaf0"),
    "blue": ("#2f4a78", "#8fb0e0", "#e6f0ff"),
}


def scallop(colours):
    edge, fill, light = colours
    fan = "M-9,26 Q-40,8 -36,-14 Q-30,-26 -22,-26 Q-16,-36 -8,-33 Q0,-40 8,-33 Q16,-36 22,-26 Q30,-26 36,-14 Q40,8 9,26 L14,34 H-14 Z"
    out = path(fan, shaded(light, fill, upright=True), edge, 3.4)
    for x in (-28, -15, 0, 15, 28):
        out += path(
            f"M{x * 0.2:.0f},24 Q{x * 0.9:.0f},2 {x},{-24 + abs(x) * 0.24:.0f}", stroke=edge, width=2.2, opacity=0.55
        )
    return out + path("M-27,-12 Q-22,-20 -14,-22", stroke="#fff", width=5, opacity=0.8)


def conch():
    edge = "#6a3a20"
    out = path(
        "M-52,6 Q-30,-26 6,-28 Q44,-26 46,4 Q42,30 8,28 Q-20,26 -52,6",
        shaded("#fff0d0", "#eebf88", "#c07a4a"),
        edge,
        3.6,
    )
    out += path("M10,-24 Q44,-14 40,8 Q30,24 6,20 Q24,4 10,-24", "#f7b0a0", edge, 2.8) + path(
        "M-38,0 Q-34,8 -32,14 M-24,-12 Q-14,4 -14,22 M-8,-22 Q4,0 2,24", stroke=edge, width=2.8, opacity=0.6
    )
    return out + path("M-34,-4 Q-14,-20 6,-21", stroke="#fff", width=4.6, opacity=0.75)


def starfish():
    arms = "".join(
        place(path("M-13,4 Q-9,-30 0,-48 Q9,-30 13,4 Z", "#f0843c", "#7a2a10", 4.4), turn=72 * i) for i in range(5)
    )
    top = "".join(
        place(
            path("M-9,6 Q-6,-28 0,-42 Q6,-28 9,6 Z", "#f0843c")
            + "".join(oval(0, -y, 2.6, 2.6, "#ffd9a0") for y in (12, 21, 30, 38)),
            turn=72 * i,
        )
        for i in range(5)
    )
    return arms + top + oval(0, 0, 9, 9, "#ffa860") + oval(-2, -3, 4, 2.4, "#fff0d0", 0.8)


def driftwood():
    out = limb([(-120, 14), (-40, -4), (50, 2), (128, -20)], 34, "#4a3c30") + limb(
        [(-118, 12), (-40, -6), (50, 0), (124, -21)], 26, "#a89680"
    )
    out += limb([(20, -4), (54, -46)], 16, "#4a3c30") + limb([(20, -4), (53, -44)], 10, "#a89680")
    return (
        out
        + path("M-108,6 Q-40,-14 50,-7 L112,-24 M-96,16 Q-30,0 60,7", stroke="#d8cab4", width=4, opacity=0.8)
        + oval(-118, 12, 9, 11, "#d0bfa4")
        + oval(-118, 12, 4, 5, "#8a7660")
    )


def weed():
    strands = ((-30, 16, 40), (-12, -10, 52), (14, 12, 46), (30, -12, 34))
    return "".join(
        path(f"M{-x},{y} q{long * 0.4:.0f},-18 {long * 0.8:.0f},0 t{long * 0.8:.0f},{y * 0.4:.0f}", stroke=c, width=w)
        for x, y, long in strands
        for c, w in (("#1f4226", 10), ("#4f8a3c", 6), ("#8fc25c", 1.6))
    )


def tracks():
    """The crab's tracks: it walks sideways and drags its belly."""
    out = ""
    for i in range(15):
        x, y = -210 + 30 * i, 26 * math.sin(i / 4)
        for side in (-1, 1):
            for far in (26, 40):
                dent = path("M-4,0 Q0,-7 5,0 Q0,5 -4,0", "#8a6638")
                out += place(dent, x + far * 0.3 * side, y + side * far, 1.1, 30 * side + 9 * (i % 2))
    return f'<g opacity="0.55">{out}</g>'


def bottle():
    """A bottle with a letter in it, half sunk in the sand. It is longer than the crab."""
    glass = "M-236,-46 Q-250,0 -236,46 Q-228,66 -196,66 H66 Q108,64 130,34 L206,26 V-26 L130,-34 Q108,-64 66,-66 H-196 Q-228,-66 -236,-46"
    out = path(ragged(112, 21, 0.07, "bank", 1), "#b08a58", opacity=0.55).replace(
        "<path ", '<path transform="translate(-30,34) scale(1.9,0.6)" '
    )
    out += path(glass, shaded("#d8f4c8", "#8fd09a", "#4fa07a", "#2f7a5e", upright=True), "#123f34", 7)
    letter = "M-170,-30 Q-60,-44 60,-30 V30 Q-60,18 -170,32 Z"
    out += path(letter, "#f6e6c4", "#a88a58", 4, 0.95)
    out += "".join(
        path(f"M{-146 + 6 * i},{-14 + 13 * i} q46,-8 {150 - 22 * (i % 2)},-2", stroke="#8a6a48", width=4)
        for i in range(3)
    )
    out += oval(40, 2, 13, 13, "#8a1c14") + oval(39, 0, 10, 10, "#e04a34")
    out += path(glass, "#7fd0a0", opacity=0.22) + path(
        "M-214,-38 Q-100,-56 60,-48 L112,-30", stroke="#f4fff0", width=10, opacity=0.85
    )
    out += path("M-206,44 Q-60,52 70,48", stroke="#123f34", width=8, opacity=0.35)
    out += path("M204,-32 h16 V32 h-16 Z", "#6ab892", "#123f34", 6) + path(
        "M220,-21 h42 v42 h-42 Z", "#c89a62", "#5a3a1c", 6
    )
    out += path("M226,-13 h28", stroke="#f0cf9c", width=6)
    sand = "M-262,58 Q-200,34 -120,52 T40,50 T160,38 T250,52 Q230,92 60,94 Q-150,98 -262,58 Z"
    return (
        out
        + path(sand, "#d9b277", "#a67c48", 4)
        + path("M-226,60 Q-150,48 -96,62 M0,62 Q70,52 130,58", stroke="#f4dcae", width=6)
    )


for name, colours in COLOURS.items():
    on_map(f"beach/scallop_{name}", scallop(colours), 50, "beach", sharp=84)
on_map("beach/conch", conch(), 60, "beach", sharp=84)
on_map("beach/starfish", starfish(), 56, "beach", sharp=84)
on_map("beach/driftwood", driftwood(), (150, 70), "beach", sharp=84)
on_map("beach/weed", weed(), (110, 60), "beach", sharp=84)
on_map("beach/tracks", tracks(), (230, 80), "beach", sharp=60)
on_map("beach/bottle", bottle(), (280, 110), "beach", sharp=84)
