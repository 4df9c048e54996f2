"""Particles, signs over heads and marks on the small map."""
from blows import burst, slash
from pictures import on_map
from shapes import *

SHEET = "ants"


def show(name, shape, reach=30, sharp=120):
    on_map(name, shape, reach, SHEET, sharp=sharp)


def particles():
    show(
        "effect/dust",
        fade("d", ["#e6cfa6/0.9", "#d9b98a/0.55", "#d9b98a/0"], upright=False) + '<circle r="20" fill="url(#d)"/>',
        22,
        100,
    )
    show(
        "effect/smoke",
        fade("d", ["#fff/0.7", "#e9e4dc/0.45", "#e9e4dc/0"], upright=False) + '<circle r="28" fill="url(#d)"/>',
        30,
        80,
    )
    show(
        "effect/blood",
        path(ragged(5.5, 7, 0.2, 3), "#d9942f", "#94561a", 1.2),
        9,
        200,
    )
    show(
        "effect/sparkle",
        path("M0,-17 Q1.6,-1.6 17,0 Q1.6,1.6 0,17 Q-1.6,1.6 -17,0 Q-1.6,-1.6 0,-17", "#fff6c9", "#ffd257", 1.5),
        20,
        200,
    )
    show(
        "effect/rain",
        fade("r", ["#cfeafc/0", "#cfeafc/0.85"])
        + '<rect x="-1.5" y="-26" width="3" height="52" rx="1.5" fill="url(#r)"/>',
        28,
        120,
    )
    show(
        "effect/snow",
        fade("s", ["#fff", "#fff/0.95", "#fff/0.5", "#fff/0"], upright=False) + '<circle r="11" fill="url(#s)"/>',
        12,
        120,
    )
    show(
        "effect/splash",
        '<ellipse rx="15" ry="9" fill="none" stroke="#d5f0fd" stroke-width="2.4" opacity=".85"/>'
        + "".join(oval(x, y, 2, 3, "#d5f0fd", 0.9) for x, y in ((-9, -9), (0, -13), (9, -9))),
        20,
        140,
    )
    cloud = fade("c", ["#17301a/0.30", "#17301a/0.22", "#17301a/0"], upright=False)
    show(
        "effect/cloud",
        cloud
        + "".join(
            f'<ellipse cx="{x}" cy="{y}" rx="{r}" ry="{r * .7}" fill="url(#c)"/>'
            for x, y, r in ((-190, 20, 190), (0, -30, 260), (190, 30, 200))
        ),
        (400, 240),
        24,
    )
    show("effect/heal", path("M-4,-13 h8 v9 h9 v8 h-9 v9 h-8 v-9 h-9 v-8 h9 Z", "#8fe06a", "#2f7a2a", 2), 18, 160)
    show("effect/ring", '<ellipse rx="36" ry="36" fill="none" stroke="#fff" stroke-width="5"/>', 42, 120)
    show(
        "effect/bite",
        "".join(place(path("M-3,-12 L0,-26 L3,-12 Z", "#fff6c9", AMBER, 1.8), 0, 0, 1, 45 * i) for i in range(8))
        + oval(0, 0, 9, 9, "#fff"),
        30,
        140,
    )


def hits():
    """Effects where a blow lands. They face right, in the direction of the blow. Thrown earth and dust are in
    weapons.py."""
    on_map("effect/burst", burst(44, 4), 64, "effects", sharp=130)
    on_map("effect/sickle", slash(100, -75, 70, 34), 110, "effects", sharp=90)
    streak = path("M-17,0 Q4,-3.4 15,-2 Q19,0 15,2 Q4,3.4 -17,0 Z", "#ffe08a") + oval(9, 0, 6, 1.5, "#fff")
    on_map("effect/spark", streak, 22, "effects", sharp=130)


def sides():
    """Marks on the ground under a fighter, white so that the game can tint them: a ring for ants, one with an equally
    thin line for large creatures, and a filled one for dark places."""
    for name, r, pad in (("side/ring", 40, 0.16), ("side/ring_large", 120, 0.12), ("side/disc", 40, 0.45)):
        ring = f'<circle r="{r - 1.4}" fill="#fff" fill-opacity="{pad}" stroke="#fff" stroke-width="2.6" stroke-opacity=".9"/>'
        on_map(name, ring, r, "effects", sharp=110 if r < 100 else 90, whole=True)


def crumbs():
    """Bits that fly about when something is cut off, cracked open or dug."""
    show("effect/shell", path("M-9,2 Q-7,-8 2,-8 L5,-4 L9,-5 Q9,4 1,7 L-2,3 Z", "#fdf3dc", "#b89a6c", 1.8), 12, 170)
    show("effect/scrap", path("M-8,3 Q-5,-7 8,-5 Q7,5 -8,3 Z", "#b9e37c", "#3f7a2c", 1.6) + path("M-6,2 L5,-3", stroke="#eefac8", width=1.2), 11, 170)


def signs():
    stone = (
        path("M-17,18 V-8 Q-17,-25 0,-25 Q17,-25 17,-8 V18 Z", "#b3ab9d", "#5a5045", 2.6)
        + path("M0,-17 V3 M-7,-10 H7", stroke="#6b6155", width=4)
        + path("M-12,12 V-7 Q-12,-18 -3,-20", stroke="#fff", width=2.4, opacity=0.45)
    )
    show(
        "effect/grave",
        oval(0, 18, 26, 8, "#4f7a32")
        + oval(0, 16, 22, 6, "#6fa242")
        + stone
        + path("M-16,19 q-3,-6 -7,-7 M-15,19 q1,-6 4,-8 M14,19 q2,-7 7,-9", stroke="#8fc456", width=2.6),
        34,
        200,
    )
    outline = "M-16,-20 Q-16,-26 0,-26 Q16,-26 16,-20 V-2 Q16,4 6,4 L0,12 L-5,4 Q-16,4 -16,-2 Z"
    bubble = path(outline, "#fff", SOIL[1], 2.4)
    mark = path("M0,-20 V-9", stroke=ALARM, width=5.5) + oval(0, -2, 2.9, 2.9, ALARM)
    show("effect/exclaim", bubble + mark, 32, 200)
    z = lambda x, y, k: place(
        path("M-6,-7 H6 L-6,7 H6", stroke="#2d4a6b", width=6.5) + path("M-6,-7 H6 L-6,7 H6", stroke="#e3f1fd", width=3),
        x,
        y,
        k,
    )
    show("effect/zzz", z(-10, 9, 0.7) + z(1, -3, 0.9) + z(14, -18, 1.15), 32, 160)


def pin(fill, inner):
    """A map pin: its tip marks the place."""
    return (
        oval(0, 24, 12, 4, "#000", 0.25)
        + path("M0,24 Q-22,-2 -20,-12 Q-17,-30 0,-30 Q17,-30 20,-12 Q22,-2 0,24 Z", fill, "#fff", 3.4)
        + inner
    )


PLUM = "#9a55c4"


def marks():
    """Markers for the small map, and arrows and badges that stand around the player's ant and point to far places."""
    show("marker/nest", pin(SOIL[3], path("M-10,-6 Q0,-24 10,-6 Z", SAND) + oval(0, -8, 4, 3, SOIL[0])), 36, 120)
    sprig = path("M-10,-1 Q-13,-21 12,-23 Q13,-2 -5,-2 Q-8,1 -10,5 Z", "#e8f8d4") + path("M-9,2 Q-4,-9 6,-17", stroke="#3f8a30", width=2.2)
    show("marker/source", pin("#4f9a3c", sprig), 36, 120)
    show(
        "marker/creature",
        pin(
            ALARM,
            oval(0, -10, 7, 6, "#fff")
            + path(
                "M-6,-13 L-13,-19 M6,-13 L13,-19 M-7,-9 H-14 M7,-9 H14 M-6,-6 L-12,0 M6,-6 L12,0",
                stroke="#fff",
                width=2.4,
            ),
        ),
        36,
        120,
    )
    vine = oval(0, -8, 5, 8, "#fff") + path(
        "M-3,-16 L-11,-17 L-8,-24 M3,-16 L11,-17 L8,-24 M-5,-10 L-13,-12 M5,-10 L13,-12 M-5,-6 L-13,-3 M5,-6 L13,-3 M0,0 V9",
        stroke="#fff",
        width=2.4,
    )
    show("marker/vine", pin(PLUM, vine), 36, 120)
    aphid = path(
        "M-6,-15 L-13,-19 M6,-15 L13,-19 M-7,-9 H-15 M7,-9 H15 M-6,-3 L-13,2 M6,-3 L13,2 M-3,-19 L-7,-25 M3,-19 L7,-25",
        stroke="#3f6b24",
        width=2.4,
    )
    show("marker/aphid", pin("#ffd257", aphid + path("M0,-21 Q9,-12 7,-3 Q0,6 -7,-3 Q-9,-12 0,-21 Z", "#5c9a2c")), 36, 120)
    show(
        "marker/player",
        path("M22,0 L-15,-17 L-7,0 L-15,17 Z", HONEY, "#5b3613", 4)
        + path("M14,-1 L-9,-12 L-5,-1 Z", "#fff2c8", opacity=0.8),
        30,
        160,
    )
    show(
        "marker/target",
        "".join(
            place(path("M-8,-34 L0,-22 L8,-34 Q0,-30 -8,-34 Z", HONEY, "#8d5a15", 2.4), 0, 0, 1, 90 * i)
            for i in range(4)
        )
        + '<circle r="20" fill="none" stroke="#ffc857" stroke-width="4" stroke-dasharray="18 13.4"/>',
        40,
        160,
    )
    badge = oval(0, 0, 26, 26, "#8d5a15") + oval(0, 0, 23, 23, "#fff6e2")
    show("marker/badge", oval(2, 4, 26, 26, "#000", 0.25) + badge, 32, 120)
    for name, fill, edge, shine in (("arrow", AMBER, "#7d4a10", "#ffe3a3"), ("arrow_vine", PLUM, "#3d1d57", "#e3c2f5")):
        arrow = path("M-18,-9 H2 V-20 L24,0 L2,20 V9 H-18 Q-22,0 -18,-9 Z", fill, edge, 4)
        show(f"marker/{name}", arrow + path("M-15,-5 H6 V-11 L17,-1 Z", shine, opacity=0.8), 32, 160)


particles()
hits()
sides()
crumbs()
signs()
marks()
