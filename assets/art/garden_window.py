"""What the garden's windows show besides plants: a cross-section of the ground in front of the nest, and empty
places."""
from burrow import root
from earth import stone
from pictures import on_screen
from shapes import *

WIDE, TALL, SURFACE = 460, 168, 86
PLACES = (59, 173, 287, 401)  # x of the plants that defend the nest


def tufts(seed, x, width, tall, colours):
    """Grass from the side, growing from a line."""
    chance, blades = random.Random(seed), ""
    for i in range(int(width / 3.4)):
        foot = x + width * (i + chance.random()) / (width / 3.4)
        high, lean = tall * chance.uniform(0.45, 1), chance.uniform(-6, 6)
        blade = f"M{foot - 2:.1f},2 Q{foot - 1:.1f},{-high / 2:.1f} {foot + lean:.1f},{-high:.1f} Q{foot + 2:.1f},{-high / 2:.1f} {foot + 2:.1f},2 Z"
        blades += path(blade, chance.choice(colours))
    return blades


def soil():
    """Layers, stones and roots, darker the deeper."""
    ground = path(f"M0,{SURFACE} H{WIDE} V{TALL} H0 Z", shaded("#9a6f48", "#7a5234", "#513621", upright=True))
    for y, colour in ((108, "#8a6040"), (134, "#5f4029")):
        ground += path(f"M0,{y} Q60,{y - 9} 120,{y} T240,{y} T360,{y} T480,{y}", stroke=colour, width=5, opacity=0.55)
    chance = random.Random("doorstep")
    for _ in range(46):
        x, y, r = chance.uniform(6, WIDE - 6), chance.uniform(SURFACE + 12, TALL - 6), chance.uniform(1, 3)
        ground += oval(x, y, r, r * 0.8, chance.choice(("#c49a6a", "#3b2617", "#a87c50")), 0.6)
    for x, y, size in ((18, 150, 0.13), (118, 140, 0.17), (344, 146, 0.18), (446, 126, 0.12)):
        ground += place(stone(f"cut{x}", 70), x, y, size)
    return ground


def nest():
    """The mound, its shaft, and the light of a room far below."""
    shaft = "M219,70 Q225,98 219,114 Q196,118 192,139 Q192,158 208,159 H252 Q269,157 268,139 Q264,118 241,114 Q235,98 241,70 Z"
    inside = path(shaft, "#1f130b") + path(shaft, stroke="#3a2416", width=5)
    lamp = oval(230, 142, 36, 21, shaded("#ffcf7a/0.85", "#ffb04a/0"))
    eggs = "".join(
        oval(x, y, 5.4, 7, "#c9a878", turn=t) + oval(x - 0.6, y - 0.8, 4.4, 6, CREAM, turn=t)
        for x, y, t in ((215, 150, -20), (226, 152, 8), (246, 151, 24))
    )
    mound = path(
        "M186,88 Q204,62 220,60 Q230,66 240,60 Q258,64 274,88 Z",
        shaded("#ecd0a0", "#c99b66", upright=True),
        "#8a5f3a",
        2.4,
    )
    grains = "".join(oval(x, y, 2, 1.6, "#a87a4c") for x, y in ((203, 80), (212, 72), (252, 76), (262, 82), (246, 69)))
    return inside + lamp + eggs + mound + grains + oval(230, 64, 11, 4.4, "#2a190e")


def doorstep():
    """The ground before the nest from the side: a bed of loose earth for each plant, and the nest that they defend."""
    frame = f'<clipPath id="cut"><rect x="2" y="2" width="{WIDE - 4}" height="{TALL - 4}" rx="13"/></clipPath>'
    sky = box(0, 0, WIDE, SURFACE + 4, 0, shaded("#bfe3ee", "#e9f3d2", upright=True)) + oval(
        64, 12, 120, 56, shaded("#fff6c8/0.9", "#fff6c8/0")
    )
    far = path("M0,62 Q60,36 132,56 T272,50 T400,54 T520,44 V92 H0 Z", "#b5d58a") + path(
        "M0,74 Q90,54 190,70 T380,66 T520,62 V92 H0 Z", "#98c468"
    )
    beds = ""
    for i, x in enumerate(PLACES):
        beds += path(
            f"M{x - 36},{SURFACE - 1} Q{x},{SURFACE - 12} {x + 36},{SURFACE - 1} Q{x + 27},{SURFACE + 19} {x},{SURFACE + 20} Q{x - 27},{SURFACE + 19} {x - 36},{SURFACE - 1} Z",
            "#4a301d",
            "#33200f",
            2,
        )
        beds += "".join(
            oval(x + d, SURFACE + 2 + abs(d) / 9 + (d * 7 + i) % 9, 3.4, 2.4, "#7a5536") for d in (-23, -11, 2, 14, 24)
        )
    grass = "".join(
        place(tufts(f"g{a}", a, b - a, 13, ("#5f8f3a", "#7cae48", "#a3cc62")), 0, SURFACE)
        for a, b in ((0, 18), (99, 133), (136, 140), (318, 360), (442, 460))
    )
    roots = place(root([(0, 0), (-8, 18), (4, 38), (-6, 60)], 5, 3), 116, SURFACE + 4, 0.8) + place(
        root([(0, 0), (10, 20), (0, 46)], 5, 5), 344, SURFACE + 4, 0.8
    )
    everything = sky + far + soil() + roots + nest() + beds + grass
    edge = f'<rect x="1.5" y="1.5" width="{WIDE - 3}" height="{TALL - 3}" rx="13.5" fill="none" stroke="{WOOD_EDGE}" stroke-width="3"/>'
    return f'{frame}<g clip-path="url(#cut)">{everything}</g>{edge}'


def stalk():
    """The stalk for a blossom that is drawn from above, as if it faced the player; 70 by 44 points."""
    stem = path("M35,0 Q31,20 35,42", stroke="#2f6a2a", width=8) + path(
        "M35,0 Q31,20 35,42", stroke="#6fb04a", width=4.4
    )
    leaf = "M0,0 Q10,-15 30,-10 Q22,6 0,0 Z"
    green = path(leaf, "#63ac46", "#2f6a2a", 2.4) + path("M3,-1 Q14,-8 25,-8", stroke="#a6d877", width=1.8)
    return stem + place(green, 35, 32) + f'<g transform="translate(34,38) scale(-1,1)">{green}</g>'


def flower_print(ground, edge, petals_, heart):
    """An empty place for a plant: the print of a flower, 64 points."""
    ring_ = (
        f'<circle cx="32" cy="32" r="29" fill="{ground}" opacity="0.42"/><circle cx="32" cy="32" r="29" fill="none" '
    )
    ring_ += f'stroke="{edge}" stroke-width="2.2" stroke-dasharray="6 5.4" stroke-linecap="round" opacity="0.8"/>'
    petal = path("M0,-4 C-9,-7 -9,-20 0,-20 C9,-20 9,-7 0,-4", petals_)
    return ring_ + place(
        "".join(place(petal, turn=60 * i) for i in range(6)) + oval(0, 0, 4.6, 4.6, heart), 32, 32, opacity=0.7
    )


def better():
    """An arrow. One to three of them show how good a plant is at something."""
    return path("M2,12 L9,4 L16,12", stroke="#2f6a2a", width=6) + path("M2,12 L9,4 L16,12", stroke="#7fc24e", width=3)


on_screen("garden/doorstep", doorstep(), WIDE, TALL, sheet="windows")
on_screen("garden/stalk", stalk(), 70, 44, sheet="windows")
on_screen("garden/print", flower_print("#e9d7b4", "#c4a675", "#cdb387", "#ead9b8"), 64, 64, sheet="windows")
on_screen("garden/free", flower_print("#5f8f3a", "#ffffff", "#ffffff", "#98c468"), 64, 64, sheet="windows")
on_screen("ui/better", better(), 18, 16, sheet="windows")
