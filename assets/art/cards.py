"""Creature cards, and the icons and effects of the army's window. Lengths are points of the canvas."""
from icons import icon, line, paw
from pictures import on_screen
from shapes import *

STAR = "M0,-19 L5.6,-6.8 L19,-5.2 L9.1,3.9 L11.8,17.1 L0,10.5 L-11.8,17.1 L-9.1,3.9 L-19,-5.2 L-5.6,-6.8 Z"


def star(size=1.0, x=0.0, y=0.0, turn=0.0):
    return place(path(STAR, AMBER, "#8d5213", 5) + path("M0,-13 L4,-4 L13,-3 L4,2 L0,8 Z", "#ffe9a8"), x, y, size, turn)


def sparkle(x, y, size, fill="#fffbe0", edge=""):
    d = "M0,-8 Q1.2,-1.2 8,0 Q1.2,1.2 0,8 Q-1.2,1.2 -8,0 Q-1.2,-1.2 0,-8 Z"
    return place(path(d, fill, edge, 1.6), x, y, size)


def card(name, edge, paper, ground, thick=2.0):
    """An empty card: a window onto sunlit sand for the creature, and paper for stars and a name below it. Only the
    window part stretches."""
    frame = box(1, 3, 98, 101, 13, "#4a2f18", 0.24) + box(0, 0, 100, 101, 13, edge)
    frame += box(thick, thick, 100 - 2 * thick, 101 - 2 * thick, 13 - thick, paper)
    inner = 3.4 + thick * 0.6
    window = box(inner, inner, 100 - 2 * inner, 65, 9.5, mix(edge, "#5b3d22", 0.25), 0.75)
    window += fade("ground", ground) + box(inner + 1, inner + 1.4, 98 - 2 * inner, 63, 8.6, "url(#ground)")
    on_screen(name, frame + window, 100, 104, (18, 18, 30, 40), sheet="windows")


def gold_window():
    """Behind a golden creature: the dark velvet of a treasure chest, with golden rays."""
    glow = fade("treasure", ["#ffd25e", "#c9761d", "#5f2a12"], upright=False)
    ray = path("M0,0 L-6,-70 H6 Z", "#ffe79a", opacity=0.34)
    burst = "".join(place(ray, 46, 33, 1, turn) for turn in range(15, 375, 30))
    clip = '<clipPath id="w"><rect x="2.4" y="2.4" width="87.2" height="60.2" rx="7.6"/></clipPath>'
    out = clip + box(0, 0, 92, 65, 9.5, "#8a4d0c") + box(1, 1, 90, 63, 8.8, "#ffcf4d")
    out += glow + f'<g clip-path="url(#w)">{box(2, 2, 88, 61, 8, "url(#treasure)")}{burst}</g>'
    out += "".join(sparkle(x, y, size) for x, y, size in ((11, 12, 0.8), (80, 52, 0.75), (81, 11, 0.5), (12, 53, 0.45)))
    on_screen("ui/creature_gold", out, 92, 65, sheet="windows")


def free_place():
    """An empty place for a creature: the print of a beetle on paper. Also the print alone."""
    ring = '<rect x="3" y="3" width="94" height="97" rx="12" fill="#e9d7b4" opacity="0.42"/>'
    ring += '<rect x="3" y="3" width="94" height="97" rx="12" fill="none" stroke="#c4a675" stroke-width="2.4" '
    ring += 'stroke-dasharray="7 6.2" stroke-linecap="round" opacity="0.75"/>'
    dark = "#cdb387"
    legs = "".join(
        limb([(s * 8, y), (s * 20, y - 4 + i * 4), (s * 25, y + 3 + i * 5)], 4.4, dark)
        for s in (-1, 1)
        for i, y in enumerate((-8, 3, 13))
    )
    feelers = path("M-4,-22 Q-6,-29 -12,-30 M4,-22 Q6,-29 12,-30", stroke=dark, width=3)
    beetle = legs + feelers + oval(0, -15, 9, 8, dark) + oval(0, 6, 16, 19, dark)
    beetle += path("M0,-9 V24", stroke="#ead9b8", width=2.4)
    on_screen("ui/creature_place", ring + place(beetle, 50, 51, 0.94, opacity=0.62), 100, 104, sheet="windows")
    on_screen("ui/creature_print", place(beetle, 32, 33, 0.94, opacity=0.62), 64, 64, sheet="windows")


BEETLE = paw()
BLUE_BEETLE = BEETLE.replace("#d0622c", "#3f8fc4").replace("#f7a873", "#a9dcf7")


def burrow():
    """Seen from the front: the door of the creatures' chamber."""
    mound = path("M-24,20 Q-25,-21 0,-22 Q25,-21 24,20 Z", "#b98352", INK, 3.6)
    crumbs = ((-14, -9, 3.4), (-4, -16, 2.6), (15, -8, 3), (7, -15.4, 2))
    stones = "".join(oval(x, y, r, r * 0.8, "#e0b585") for x, y, r in crumbs)
    return mound + stones + path("M-15,19 Q-16,-8 0,-9 Q16,-8 15,19 Z", "#2a170c")


def moves():
    """Icons for moving creatures, 96 by 48: the army on the left, the storage on the right, and arrows that show
    which way they move."""
    to_right = path("M-10,-3.4 H1 V-10 L12,0 L1,10 V3.4 H-10 Z", "#fff6e2", INK, 3.2)
    hollow = f'<circle r="15" fill="{PAPER}" fill-opacity="0.45" stroke="{INK}" stroke-width="3" '
    hollow += 'stroke-dasharray="6 5.8"/>'
    door = burrow()
    signs = {
        "store": (BEETLE, 0.7, "", to_right),
        "take_out": (hollow, 1, BEETLE, place(to_right, turn=180)),
        "swap": (BEETLE, 0.7, BLUE_BEETLE, place(to_right, 0, -9, 0.84) + place(to_right, 0, 10, 0.84, 180)),
    }
    for name, (left, size, inside, arrow) in signs.items():
        shape = place(left, 21, 24, size) + place(door, 74, 25, 0.92)
        shape += place(inside, 74, 31, 0.54) + place(arrow, 45, 24, 0.9)
        on_screen(f"icon/{name}", shape, 96, 48, sheet="windows", sharp=1.8)
    idle = place(hollow, 20, 24) + place(door, 74, 25, 0.92) + "".join(oval(x, 24, 2.6, 2.6, INK) for x in (41, 48))
    on_screen("icon/store_none", f'<g opacity="0.42">{idle}</g>', 96, 48, sheet="windows", sharp=1.8)


def fuse():
    """Two beetles run into each other, and a star jumps out."""
    pair = place(BEETLE, -13, 12, 0.64, 62) + place(BLUE_BEETLE, 13, 12, 0.64, -62)
    icon("fuse", pair + star(0.9, 0, -12))


def goldenrod(petal, heart, light, green, stem):
    """A plume of tiny blossoms that leans over, with narrow leaves."""
    out = path("M-13,28 Q-9,4 3,-17", stroke=stem, width=6) + path("M-13,28 Q-9,4 3,-17", stroke=green, width=2.8)
    for x, y, turn, size in ((-10, 14, -165, 0.25), (-9, 18, -20, 0.3), (-7, 7, -5, 0.22)):
        out += place(path(LEAF_SHAPE, green, stem, 8), x, y, size, turn)
    blossoms = []
    right = ((2, -16, 24, -16, 5), (0, -8, 25, -4, 6), (-3, 0, 19, 8, 5), (2, -18, 9, -26, 3))
    for x, y, to_x, to_y, many in right + ((1, -13, -17, -15, 4), (-3, -4, -21, -4, 4)):
        for i in range(many):
            t = i / (many - 1)
            droop = 5 * t * t
            blossoms.append((x + (to_x - x) * t, y + (to_y - y) * t + droop - 3 * math.sin(math.pi * t), 5.2 - 1.9 * t))
    out += "".join(oval(x, y, r + 1.7, r + 1.7, heart) for x, y, r in blossoms)
    for x, y, r in sorted(blossoms, key=lambda one: one[1]):
        out += oval(x, y, r, r, petal) + oval(x - r * 0.25, y - r * 0.3, r * 0.5, r * 0.42, light)
    return out


def burst():
    """Rays and sparks behind a creature that has just won a star. The flying stars are not part of it."""
    beams = ""
    for i in range(16):
        wide, long = (7.5, 122) if i % 2 else (10.5, 104)
        beam = path(f"M-2,-20 L-{wide},-{long} Q0,-{long + 8} {wide},-{long} L2,-20 Z", "url(#beam)")
        beams += place(beam, turn=22.5 * i)
    out = fade("heart", ["#fffbe0/0.95", "#ffd04d/0.75", "#ffb52e/0"], upright=False)
    out += fade("beam", ["#ffe27a/0", "#ffe27a/0.85"]) + beams + '<circle r="92" fill="url(#heart)"/>'
    for i in range(20):
        a, far, size = math.radians(18 * i + 9), (74, 106)[i % 2], (0.6, 1.1)[i % 2]
        out += sparkle(far * math.cos(a), far * math.sin(a), size)
    on_screen("effect/stars", place(out, 130, 130), 260, 260, sheet="windows", sharp=1.6)


card("ui/creature_card", "#b98a52", "#fff9ec", ["#f4e3b4", "#dcc085"])
card("ui/creature_card_selected", "#2f8fa8", "#bad9dd", ["#e4f6f4", "#9fcdd2"], 4)
gold_window()
free_place()
moves()
fuse()
icon("goldenrod", goldenrod("#ffc51f", "#9a5c0c", "#fff3a0", "#5aa83f", LEAF_EDGE))
icon("goldenrod_off", goldenrod("#cfc6b6", "#8b8272", "#ece6da", "#a9a698", "#77746a"))
on_screen(
    "ui/bar_fill_pale",
    box(1.5, 1.5, 37, 15, 7.5, "#dcdcdc") + box(5, 4, 30, 4.6, 2.3, "#ffffff"),
    40,
    18,
    (10, 10, 8, 8),
    sheet="windows",
)
burst()
