"""Decorations for the windows of seasonal events, seen from the front and about 100 across. Small things that also lie
on the map are in feast_things."""
from shapes import *


def bat(fill="#2c1a44", edge="#120820"):
    wings = "M0,4 Q-16,-18 -46,-16 Q-40,-6 -42,8 Q-32,2 -25,12 Q-16,4 -8,14 L0,10 L8,14 Q16,4 25,12 Q32,2 42,8 Q40,-6 46,-16 Q16,-18 0,4"
    head = path("M-8,-2 L-9,-15 L-3,-9 H3 L9,-15 L8,-2 Q0,8 -8,-2", fill, edge, 2)
    ribs = path("M-42,-13 Q-26,-10 -18,4 M42,-13 Q26,-10 18,4", stroke=mix(fill, "#b48be6", 0.45), width=2)
    return (
        path(wings, fill, edge, 2.4)
        + ribs
        + oval(0, 4, 7, 9, fill)
        + head
        + oval(-3.4, -5, 2, 2.2, "#ffd84a")
        + oval(3.4, -5, 2, 2.2, "#ffd84a")
    )


def candle(tall=60):
    """It burns, and wax has run down it. It is `tall` without its flame."""
    wax = path(
        f"M-13,0 V{-tall} Q-6,{-tall - 5} 0,{-tall - 2} Q8,{-tall - 6} 13,{-tall} V0 Q0,6 -13,0",
        shaded("#fffbe8", "#f0dcb0", "#c8a070", upright=None),
        "#5a3a20",
        2.6,
    )
    wax += path(
        f"M-13,{-tall + 2} V{-tall + 24} q3,5 6,0 V{-tall + 12} q3,-4 5,0 V{-tall + 34} q3,5 6,0 V{-tall + 8} q4,-3 9,0 V{-tall} Z",
        "#fffaf0",
    )
    flame = oval(0, -tall - 18, 34, 36, shaded("#fff2a0/0.9", "#ffb03c/0.4", "#ff9a2c/0"))
    flame += path(
        f"M0,{-tall - 36} Q12,{-tall - 16} 0,{-tall - 6} Q-12,{-tall - 16} 0,{-tall - 36}", "#ff9a24", "#b8500c", 1.8
    )
    return wax + path(f"M0,{-tall - 2} v-6", stroke=INK, width=2.4) + flame + oval(0, -tall - 14, 4, 7, "#fff8c8")


def rose(dark="#9c1030", light="#f2526c", edge="#520818"):
    """From above, with its leaves."""
    leaves = each(
        [
            (
                leaf("#8fd07a", "#3f8f4a", "#1c4a28"),
                10 * math.cos(math.radians(t)),
                10 * math.sin(math.radians(t)),
                0.62,
                t,
            )
            for t in (18, 150, 262)
        ]
    )
    whorls = ((1, 0, 5), (0.82, 36, 5), (0.62, 10, 4), (0.4, 50, 3))
    shape = "M0,0 C-26,-8 -34,-38 -6,-46 Q0,-49 6,-46 C34,-38 26,-8 0,0"
    out = oval(3, 5, 44, 43, "#1d0a10", 0.28)
    for size, start, many in whorls:
        turns = [start + 360 / many * i for i in range(many)]
        out += "".join(
            place(
                path(shape, mix(dark, light, 0.2 + 0.8 * lit(t - 90)), edge, 2.6)
                + path("M-13,-36 Q0,-45 13,-36", stroke=mix(light, "#ffffff", 0.5), width=2.6, opacity=0.75),
                0,
                0,
                size,
                t,
            )
            for t in turns
        )
    return leaves + out + oval(0, 0, 7, 7, edge) + path("M-4,1 Q0,-6 5,0", stroke=light, width=2.6)


def daffodil():
    shape = "M0,-6 C-18,-16 -16,-44 0,-54 C16,-44 18,-16 0,-6"
    out = oval(3, 5, 44, 42, "#2a2408", 0.24)
    out += "".join(
        place(
            path(shape, mix("#f2c22c", "#fff2a0", lit(t - 90)), "#9c6a0c", 2.4)
            + path("M0,-14 V-42", stroke="#d9a01c", width=1.8),
            0,
            0,
            1,
            t,
        )
        for t in range(0, 360, 60)
    )
    frill = " ".join(
        f"{'M' if not i else 'L'}{r * math.cos(i * math.pi / 12):.1f},{r * math.sin(i * math.pi / 12):.1f}"
        for i in range(24)
        for r in ((22, 18)[i % 2],)
    )
    return (
        out
        + path(frill + " Z", "#f59a1c", "#8f4a08", 3)
        + oval(0, 0, 12, 12, "#c9660c")
        + "".join(oval(4 * math.cos(a), 4 * math.sin(a), 2.4, 2.4, "#ffe07a") for a in (0.4, 2.5, 4.6))
    )


def balloon(colour, lean=8):
    """The origin is its knot, from which the string hangs down."""
    edge, light = mix(colour, INK, 0.55), mix(colour, "#ffffff", 0.6)
    string = path(f"M0,2 q-7,18 {-lean},36 t{lean},36", stroke="#6a5038", width=2)
    skin = path(
        "M0,-4 C-30,-22 -42,-48 -38,-70 C-34,-100 34,-100 38,-70 C42,-48 30,-22 0,-4",
        shaded(light, colour, colour, mix(colour, INK, 0.25)),
        edge,
        3.4,
    )
    return (
        string
        + path("M-6,4 L0,-6 L6,4 Z", colour, edge, 2.4)
        + skin
        + path("M-26,-62 Q-24,-82 -10,-87", stroke="#fff", width=6, opacity=0.85)
    )


def frond(long=190, dark="#14603c", light="#5fbf6a", edge="#0c3a26"):
    """A leaf of a palm along +x, that bends down."""
    out, many = "", 17
    for i in range(many):
        t = i / (many - 1)
        x, y = long * t, 34 * t * t
        for side in (-1, 1):
            reach = 66 * math.sin(math.pi * (0.14 + 0.8 * t)) + 10
            turn = math.degrees(math.atan2(68 * t, long)) + side * (62 - 40 * t)
            blade = path(
                f"M0,-4 Q{reach * 0.6:.0f},-9 {reach:.0f},3 Q{reach * 0.5:.0f},6 0,4 Z",
                mix(dark, light, 0.25 + 0.7 * lit(turn)),
                edge,
                1.8,
            )
            out += place(blade, x, y, 1, turn)
    return (
        out
        + path(f"M-4,0 Q{long * 0.55:.0f},0 {long},34", stroke=edge, width=6)
        + path(f"M-4,0 Q{long * 0.55:.0f},0 {long},34", stroke="#b9d86a", width=3)
    )


def hibiscus(dark="#d0305c", light="#ff8fa6", edge="#6a1030"):
    shape = "M0,-4 C-34,-20 -30,-56 -8,-56 Q0,-50 8,-56 C30,-56 34,-20 0,-4"
    out = oval(4, 6, 46, 44, "#200a10", 0.26)
    out += "".join(
        place(
            path(shape, mix(dark, light, lit(t - 90)), edge, 2.4)
            + path("M0,-14 V-44 M-4,-14 L-13,-38 M4,-14 L13,-38", stroke=edge, width=1.6, opacity=0.5),
            0,
            0,
            1,
            t,
        )
        for t in range(0, 360, 72)
    )
    pistil = path("M0,0 Q16,-8 30,-26", stroke="#8f4a08", width=6) + path(
        "M0,0 Q16,-8 30,-26", stroke="#ffe07a", width=3.4
    )
    return (
        out
        + oval(0, 0, 11, 11, "#8a0c30")
        + pistil
        + "".join(oval(x, y, 3, 3, "#ffd23c") for x, y in ((30, -27), (34, -21), (25, -30), (28, -18), (20, -22)))
    )
