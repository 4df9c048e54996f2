"""Colours and shapes that all pictures share.

Every function returns a piece of SVG around its own origin; creatures face right (+x). Soft flat colours, light from
the upper left, one shadow below, one darker outline, one highlight.
"""
import hashlib
import math
import random

SOIL = ["#2b1d14", "#4a3222", "#6d4a30", "#8a6242"]  # dark to light
GRASS = ["#5f8f3a", "#7cae48", "#a3cc62"]
SAND, CREAM, PAPER = "#d9b98a", "#f6ead2", "#fff6e2"
WOOD, WOOD_EDGE, WOOD_LIGHT = "#b98352", "#8f5f38", "#cc9a68"
HONEY, AMBER, HONEY_EDGE, ALARM = "#ffc857", "#f2a93b", "#a86a1c", "#e4572e"
LEAF, LEAF_EDGE = "#4f9a3c", "#2f6a2a"
WATER, WATER_EDGE = "#4fa6d8", "#3b82b3"
INK = "#2b1d14"
LIGHT = 233  # the light comes from the upper left; degrees as SVG turns, clockwise from the right


def place(shape, x=0.0, y=0.0, scale=1.0, turn=0.0, opacity=1.0):
    more = f' opacity="{opacity:.3g}"' if opacity < 1 else ""
    return f'<g transform="translate({x:.4g},{y:.4g}) rotate({turn:.4g}) scale({scale:.4g})"{more}>{shape}</g>'


def mirrored(shape):
    """The shape, and its mirror image on the other side of the x axis."""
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
    """A gradient to fill with url(#name). `upright`: from top to bottom if True, from the middle outwards if False,
    from left to right if None."""
    stops = "".join(
        f'<stop offset="{i / (len(colours) - 1):g}" stop-color="{c.split("/")[0]}"'
        + (f' stop-opacity="{c.split("/")[1]}"' if "/" in c else "")
        + "/>"
        for i, c in enumerate(colours)
    )
    if upright is None:
        return f'<defs><linearGradient id="{name}">{stops}</linearGradient></defs>'
    if upright:
        return f'<defs><linearGradient id="{name}" x1="0" y1="0" x2="0" y2="1">{stops}</linearGradient></defs>'
    return f'<defs><radialGradient id="{name}">{stops}</radialGradient></defs>'


FILLS = {}


def shaded(*stops, upright=False):
    """A gradient to use as a fill colour; its definition is added when the picture is drawn. A stop is "colour" or
    "colour/opacity"."""
    name = "f" + hashlib.sha1(repr((stops, upright)).encode()).hexdigest()[:10]
    FILLS[name] = fade(name, stops, upright)
    return f"url(#{name})"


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


def limb(points, width, colour, opacity=1.0):
    return path("M" + " L".join(f"{x:.4g},{y:.4g}" for x, y in points), "none", colour, width, opacity)


def eyes(x, y, size=2.5, looks=0.3, angry=False):
    one = oval(x, y, size, size * 0.8, CREAM) + oval(x + size * looks, y, size * 0.48, size * 0.48, "#1d1713")
    if angry:
        brow = f"M{x - size * 1.1:.1f},{y + size * .7:.1f} L{x + size * .5:.1f},{y - size * 1.1:.1f}"
        one += path(brow, stroke="#1d1713", width=size * 0.62)
    return mirrored(one)


def rgb(colour):
    return [int(colour[i : i + 2], 16) / 255 for i in (1, 3, 5)]


def mix(one, other, share):
    """A colour between two; `share` of the other."""
    mixed = (a * (1 - share) + b * share for a, b in zip(rgb(one), rgb(other)))
    return "#" + "".join(f"{round(255 * min(1, max(0, v))):02x}" for v in mixed)


def lit(turn):
    """How much something that points to `turn` faces the light, from 0 to 1."""
    return 0.5 + 0.5 * math.cos(math.radians(turn - LIGHT))


def each(shapes):
    """Places several shapes, each given as (shape, x, y, scale, turn). The last two may be left out."""
    return "".join(place(*shape) for shape in shapes)


def ring(radius, points, rough, seed, tall=1.0):
    """The corners of an irregular round shape."""
    chance, corners = random.Random(seed), []
    for i in range(points):
        a, r = 2 * math.pi * i / points, radius * (1 + chance.uniform(-rough, rough))
        corners.append((r * math.cos(a), r * math.sin(a) * tall))
    return corners


def smooth(corners):
    """A closed soft outline along corners."""
    after = corners[1:] + corners[:1]
    middle = [((a[0] + b[0]) / 2, (a[1] + b[1]) / 2) for a, b in zip(corners, after)]
    curves = "".join(f"Q{p[0]:.1f},{p[1]:.1f} {m[0]:.1f},{m[1]:.1f} " for p, m in zip(after, middle[1:] + middle[:1]))
    return f"M{middle[0][0]:.1f},{middle[0][1]:.1f} {curves}Z"


def ragged(radius, points, rough, seed, tall=1.0):
    return smooth(ring(radius, points, rough, seed, tall))


def curve(points, apart=6.0):
    """A smooth curve through points of any dimension, as a list of points that are about `apart` from each other."""
    points, way = [points[0], *points, points[-1]], []
    for a, b, c, d in zip(points, points[1:], points[2:], points[3:]):
        steps = max(2, int(math.dist(b[:2], c[:2]) / apart))
        for t in (i / steps for i in range(steps)):
            way.append(
                tuple(
                    0.5 * (2 * q + (r - p) * t + (2 * p - 5 * q + 4 * r - s) * t**2 + (3 * q - p - 3 * r + s) * t**3)
                    for p, q, r, s in zip(a, b, c, d)
                )
            )
    return way + [points[-1]]


def spiral(amount, reach, tall=1.0):
    """Places that fill a circle evenly, from the middle outwards."""
    for i in range(amount):
        r, a = reach * math.sqrt((i + 0.5) / amount), i * 2.399963
        yield r * math.cos(a), r * math.sin(a) * tall


LEAF_SHAPE = "M0,0 Q32,-36 80,0 Q36,32 0,0"


def leaf(light="#a5dc66", fill="#5aa83f", edge=LEAF_EDGE, vein=2.2):
    """A leaf, 84 long, with its stalk at the origin."""
    veins = "M-10,2 Q30,-2 74,0 M24,-1 l12,-13 M40,-1 l12,-10 M26,0 l14,11 M42,0 l12,8"
    shape = path(LEAF_SHAPE, fill, edge, 3.4) + path("M3,0 Q33,-32 76,0 Q40,-6 3,0", light, opacity=0.85)
    return shape + path(veins, stroke=edge, width=vein, opacity=0.85)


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
