"""Parts for windows with a design of their own: frame, paper, and things that hang along it or stand in front of it.

The title in the middle of the band, the close button at its right end, and the paper have to stay readable.
"""
from pictures import Picture, add
from shapes import *

LEFT, TOP, RIGHT, BOTTOM = -472, -252, 472, 248  # the frame without its shadow
SIDE, BAND, SILL = 18, 46, 13  # thickness of its sides, top and bottom
CORNER = LEFT + 12  # things that hang here don't reach the buttons beside the window


class Paint:
    """The colours of a frame's edge and wood, of the line around its paper, and of the paper. Wood and paper have
    several, from top to bottom."""

    def __init__(self, edge, wood, trim, paper):
        self.edge, self.wood, self.trim, self.paper = edge, wood, trim, paper


def frame(paint, on_wood="", on_paper="", right=RIGHT):
    """A frame with its paper. Shapes `on_wood` and `on_paper` are cut off at the edges of the wood and the paper."""

    def plate(grown, radius, fill):
        low, wide = TOP + BAND - grown, 2 * (right - SIDE + grown)
        return box(-wide / 2, low, wide, BOTTOM - SILL - TOP - BAND + 2 * grown, radius, fill)

    beam = lambda fill: box(3.5 - right, TOP + 3.5, 2 * right - 7, BOTTOM - TOP - 7, 18, fill)
    out = f'<defs><clipPath id="wood">{beam("#000")}</clipPath><clipPath id="sheet">{plate(0, 12, "#000")}</clipPath></defs>'
    out += box(3 - right, TOP + 6, 2 * right + 1, BOTTOM - TOP + 1, 24, "#1d120a", 0.3)
    out += box(-right, TOP, 2 * right, BOTTOM - TOP, 22, paint.edge) + beam(shaded(*paint.wood, upright=True))
    out += f'<g clip-path="url(#wood)">{on_wood}</g>'
    out += path(f"M{22 - right},{TOP + 6.4} H{right - 22}", stroke="#fff", width=2.2, opacity=0.4)
    out += plate(4.4, 15.4, paint.edge) + plate(2.8, 14, paint.trim) + plate(0, 12, shaded(*paint.paper, upright=True))
    shade = path(f"M{-right},{TOP + BAND + 1} H{right}", stroke=paint.edge, width=5, opacity=0.16)
    return out + f'<g clip-path="url(#sheet)">{on_paper}{shade}</g>'


def printed(shapes, much):
    """A pale pattern of shapes in uneven rows."""
    chance, out = random.Random("printed"), ""
    for row in range(6):
        for column in range(11):
            x = -470 + 96 * (column + row % 2 / 2) + chance.uniform(-14, 14)
            y = -176 + 80 * row + chance.uniform(-12, 12)
            shape = shapes[(column * 2 + row * 3) % len(shapes)]
            out += place(shape, x, y, chance.uniform(0.85, 1.1), chance.uniform(-24, 24))
    return f'<g opacity="{much}">{out}</g>'


def grain(colour, much=0.4, right=RIGHT):
    """Long fibres along the beams."""
    chance, out = random.Random("grain"), ""
    for _ in range(34):
        x, y, long = chance.uniform(-right, right), chance.uniform(TOP + 5, TOP + BAND - 6), chance.uniform(60, 230)
        way = f"M{x:.0f},{y:.0f} q{long / 2:.0f},{chance.uniform(-3, 3):.1f} {long:.0f},0"
        out += path(way, stroke=colour, width=chance.uniform(0.9, 1.8))
    for side in (9 - right, right - 9):
        for _ in range(16):
            x, y, long = side + chance.uniform(-6, 6), chance.uniform(TOP + 40, BOTTOM - 60), chance.uniform(30, 90)
            out += path(f"M{x:.0f},{y:.0f} v{long:.0f}", stroke=colour, width=1.2)
    return f'<g opacity="{much}">{out}</g>'


def along(thing, apart, inset=8.0):
    """Copies of a thing down both sides and along the bottom."""
    sides = [(x, y) for x in (LEFT + inset, RIGHT - inset) for y in range(TOP + 62, BOTTOM - 20, apart)]
    return each([(thing, x, y) for x, y in sides + [(x, BOTTOM - 6) for x in range(LEFT + 24, RIGHT - 16, apart)]])


def strung(nails, things, apart, sag=5.0, string="#5a3a20"):
    """Things, one after the other, on a string that hangs from nail to nail."""
    out, number = "", 0
    hanging = ""
    for (x, y), (to_x, to_y) in zip(nails, nails[1:]):
        out += path(
            f"M{x},{y} Q{(x + to_x) / 2:.1f},{(y + to_y) / 2 + 2 * sag:.1f} {to_x},{to_y}", stroke=string, width=2
        )
        amount = round((to_x - x) / apart)
        for i in range(amount):
            t = (i + 0.5) / amount
            turn = math.degrees(math.atan2(to_y - y + 4 * sag * (1 - 2 * t), to_x - x))
            down = y + (to_y - y) * t + 4 * sag * t * (1 - t)
            hanging += place(things[number % len(things)], x + (to_x - x) * t, down, 1, turn)
            number += 1
    return out + hanging


def heap(x, things, y=288):
    """Things that stand in front of a lower corner, and the shade below them."""
    return oval(x, y, 108, 24, shaded("#1d120a/0.4", "#1d120a/0.28", "#1d120a/0")) + each(things)


def window(name, svg, right=RIGHT):
    """Adds the picture of a window, large enough for the frame and the things in front of it."""
    add(Picture(name, svg, (-right - 66, -320, 2 * right + 132, 640), 1.55, 1.55, name, whole=True))
