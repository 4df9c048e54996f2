"""Things on the hills and in the nests of other colonies."""
from earth import stone
from shapes import *


def thorn(x, y, size=1.0, lean=0.0):
    """One thorn of a fence."""
    return place(
        path("M-7,4 Q-5,-26 6,-46 Q9,-20 7,4 Q0,8 -7,4", "#5a2a1c", "#1d0c08", 2.2)
        + path("M-3,0 Q-1,-22 5,-38", stroke="#b9674a", width=2.6),
        x,
        y,
        size,
        lean,
    )


def gallery(x, y, size, watched=0.0, looks=0.0):
    """A hole in the wall; with `watched` only the eyes in it, which shine in the dark."""
    if watched:
        return place(
            "".join(
                oval(s * 4.8 + looks, 0, 3.3, 3, "#ffe7a8") + oval(s * 4.8 + looks * 1.5, 0.4, 1.4, 1.6, "#3a1208")
                for s in (-1, 1)
            ),
            x,
            y,
            size,
        )
    return place(
        path("M-13,15 V-2 Q-13,-18 0,-18 Q13,-18 13,-2 V15 Q0,20 -13,15", "#060309", "#0d080f", 2.4)
        + path("M-14,2 Q-14,-19 2,-19", stroke="#9a7c84", width=2.4, opacity=0.8),
        x,
        y,
        size,
    )


def gate(x, y):
    """The entrance of a hill. The trodden path begins inside it."""
    out = path(f"M{x - 60},{y + 40} Q{x - 66},{y - 46} {x},{y - 52} Q{x + 66},{y - 46} {x + 60},{y + 40} Z", "#3a160e")
    out += path(
        f"M{x - 46},{y + 46} Q{x - 50},{y - 32} {x},{y - 38} Q{x + 50},{y - 32} {x + 46},{y + 46} Z",
        shaded("#12050a", "#2a0c0a", "#8a3418", "#c9744a", upright=True),
    )
    out += path(
        f"M{x - 46},{y + 44} Q{x - 70},{y + 80} {x - 104},{y + 112} Q{x - 20},{y + 134} {x + 62},{y + 108} Q{x + 50},{y + 74} {x + 46},{y + 44} Z",
        shaded("#c9744a", "#cf9468/0.8", "#d9b384/0", upright=True),
    )
    for i in range(11):
        a = math.radians(170 + 20 * i)
        out += place(stone(i, 11 + 3 * (i % 3), colours=("#7a4a38", "#94604a", "#b07a5e", "#d09c80")), x + 58 * math.cos(a), y + 16 + 62 * math.sin(a))
    return out


def cloth(colour, shine="#ffb59a"):
    """The cloth of a banner: a petal."""
    edge = mix(colour, "#300808", 0.6)
    return path("M2,-84 Q34,-92 54,-68 Q34,-64 38,-46 Q18,-44 2,-52 Z", colour, edge, 2.6) + path(
        "M6,-78 Q28,-82 42,-69", stroke=shine, width=3.4, opacity=0.8
    )


def banner(x, y, colour="#e0452c", lean=6):
    """A petal on a twig, which marks a colony's ground."""
    twig = path("M0,6 L2,-84", stroke="#2a160c", width=6.4) + path("M0,5 L2,-83", stroke="#8a5c3a", width=3)
    return place(twig + cloth(colour), x, y, 1, lean)
