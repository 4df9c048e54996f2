"""Colours and shapes that all pictures share.

Every function returns a piece of SVG around its own origin; creatures face right (+x). Soft flat colours, light from the
upper left, one shadow below, one darker outline, one highlight.
"""
import math
import random

SOIL = ["#2b1d14", "#4a3222", "#6d4a30", "#8a6242"]  # dark to light
GRASS = ["#5f8f3a", "#7cae48", "#a3cc62"]
SAND, CREAM, PAPER = "#d9b98a", "#f6ead2", "#fff6e2"
WOOD, WOOD_EDGE, WOOD_LIGHT = "#b98352", "#8f5f38", "#cc9a68"
HONEY, AMBER, HONEY_EDGE, ALARM = "#ffc857", "#f2a93b", "#a86a1c", "#e4572e"
LEAF, LEAF_LIGHT, LEAF_EDGE = "#4f9a3c", "#86c957", "#2f6a2a"
WATER, WATER_LIGHT, WATER_EDGE = "#4fa6d8", "#9fd6f2", "#3b82b3"
INK = "#2b1d14"


def place(shape, x, y, scale=1.0, turn=0.0):
    return f'<g transform="translate({x:.4g},{y:.4g}) rotate({turn:.4g}) scale({scale:.4g})">{shape}</g>'


def mirrored(shape):
    """The same once more on the other side of the x axis."""
    return f'{shape}<g transform="scale(1,-1)">{shape}</g>'


def oval(x, y, rx, ry, fill, opacity=1.0, turn=0.0):
    more = f' opacity="{opacity:g}"' if opacity < 1 else ""
    if turn:
        more += f' transform="rotate({turn:.4g} {x:.4g} {y:.4g})"'
    return f'<ellipse cx="{x:.4g}" cy="{y:.4g}" rx="{rx:.4g}" ry="{ry:.4g}" fill="{fill}"{more}/>'


def path(d, fill="none", stroke="", width=2.0, opacity=1.0):
    more = f' opacity="{opacity:g}"' if opacity < 1 else ""
    if stroke:
        more += f' stroke="{stroke}" stroke-width="{width:.4g}" stroke-linecap="round" stroke-linejoin="round"'
    return f'<path d="{d}" fill="{fill}"{more}/>'


def box(x, y, width, height, radius, fill, opacity=1.0):
    more = f' opacity="{opacity:g}"' if opacity < 1 else ""
    return f'<rect x="{x:g}" y="{y:g}" width="{width:g}" height="{height:g}" rx="{radius:g}" fill="{fill}"{more}/>'


def fade(name, colours, upright=True):
    """A gradient to fill with url(#name): from top to bottom, or from the middle out."""
    stops = "".join(
        f'<stop offset="{i / (len(colours) - 1):g}" stop-color="{c.split("/")[0]}"'
        + (f' stop-opacity="{c.split("/")[1]}"' if "/" in c else "")
        + "/>"
        for i, c in enumerate(colours)
    )
    if upright:
        return f'<defs><linearGradient id="{name}" x1="0" y1="0" x2="0" y2="1">{stops}</linearGradient></defs>'
    return f'<defs><radialGradient id="{name}">{stops}</radialGradient></defs>'


def shadow(rx, ry, x=3.0, y=5.0):
    return oval(x, y, rx, ry, "#000", 0.16)


def blob(x, y, rx, ry, colours, rim=1.6, turn=0.0):
    """A body part: outline, fill, and one highlight towards the light (upper left)."""
    edge, fill, light = colours
    return (
        oval(x, y, rx, ry, edge, turn=turn)
        + oval(x, y, rx - rim, ry - rim, fill, turn=turn)
        + oval(x - rx * 0.15, y - ry * 0.4, rx * 0.45, ry * 0.25, light, 0.7, turn)
    )


def limb(points, width, colour):
    line = " ".join(f"{x:.4g},{y:.4g}" for x, y in points)
    return (
        f'<polyline points="{line}" fill="none" stroke="{colour}" stroke-width="{width:.3g}" '
        'stroke-linecap="round" stroke-linejoin="round"/>'
    )


def eyes(x, y, size=2.5, looks=0.3):
    return "".join(
        oval(x, s * y, size, size * 0.8, CREAM)
        + f'<circle cx="{x + size * looks:.4g}" cy="{s * y:.4g}" r="{size * .48:.3g}" fill="#1d1713"/>'
        for s in (1, -1)
    )


def ragged(radius, points, rough, seed, stretch=(1.0, 1.0)):
    """The outline of something that grew: a closed, smooth, uneven ring."""
    chance = random.Random(seed)
    ring = []
    for i in range(points):
        a, r = 2 * math.pi * i / points, radius * (1 + chance.uniform(-rough, rough))
        ring.append((r * math.cos(a) * stretch[0], r * math.sin(a) * stretch[1]))
    middle = [((a[0] + b[0]) / 2, (a[1] + b[1]) / 2) for a, b in zip(ring, ring[1:] + ring[:1])]
    curves = "".join(
        f"Q{p[0]:.1f},{p[1]:.1f} {m[0]:.1f},{m[1]:.1f} " for p, m in zip(ring[1:] + ring[:1], middle[1:] + middle[:1])
    )
    return f"M{middle[0][0]:.1f},{middle[0][1]:.1f} {curves}Z"


def leaf(light=LEAF_LIGHT, fill=LEAF, edge=LEAF_EDGE):
    """Its stalk at the origin, 84 long."""
    return (
        path("M4,8 Q36,-30 84,6 Q40,36 4,8", "#000", opacity=0.15)
        + path("M0,0 Q32,-36 80,0 Q36,32 0,0", edge)
        + path("M3,0 Q33,-32 76,0 Q36,28 3,0", fill)
        + path("M3,0 Q33,-32 76,0 Q40,-6 3,0", light, opacity=0.75)
        + path("M-10,2 Q30,-2 74,0 M24,-1 l12,-13 M40,-1 l12,-10 M26,0 l14,11 M42,0 l12,8", stroke=edge, width=2.4)
    )


def fungus():
    return (
        shadow(10, 4, 1, 9)
        + path("M-4,8 L-3,-2 L3,-2 L4,8 Z", "#efe3cd", "#3f2a1c", 1.4)
        + path("M-12,0 Q-11,-14 0,-14 Q11,-14 12,0 Q0,5 -12,0", "#3f2a1c")
        + path("M-10.5,-1 Q-10,-12.5 0,-12.5 Q10,-12.5 10.5,-1 Q0,3 -10.5,-1", "#f3e2c0")
        + oval(-4, -7, 3.4, 2, "#fff", 0.8)
    )


def egg(colours=("#b59b74", "#fdf3dc", "#ffffff")):
    return shadow(14, 9, 2, 5) + blob(0, 0, 14, 10, colours, 1.4)
