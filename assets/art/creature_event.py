"""The window of an event about a single creature, and the heap of gems for which the player can fill its bar at
once."""
from burrow import feather
from cards import BEETLE, sparkle
from earth import stone
from icons import gem
from pictures import on_screen
from plants import clovers, daisy, mushrooms
from shapes import *
from window_frames import *

PLAIN = Paint(WOOD_EDGE, (WOOD_LIGHT, WOOD, "#a9744a"), HONEY, (PAPER, PAPER, CREAM))


def field_book(paint):
    """Decorated like a naturalist's notebook: beetles, feathers, flowers and a magnifying glass."""
    right = 376
    beetle = place(BEETLE, scale=0.6)
    quill = place(feather(), -26, 0, 0.32, -30)
    out = frame(
        paint,
        grain("#7a4c28", 0.4, right),
        printed([beetle, quill, place(path(LEAF_SHAPE, "#5f8f3a"), -22, 0, 0.55)], 0.075),
        right,
    )
    green = leaf()
    out += each([(green, 8 - right, TOP + 14, 0.8, turn) for turn in (96, 34, -6)])
    out += each([(green, right - 70, TOP + 12, 0.6, turn) for turn in (200, 164)])
    out += each(
        [
            (daisy(1), 14 - right, TOP + 16, 0.4),
            (daisy(2), 44 - right, TOP + 22, 0.24),
            (daisy(3), right - 72, TOP + 14, 0.26),
        ]
    )
    glass = (
        limb([(30, 30), (74, 74)], 19, "#3a2012")
        + limb([(36, 36), (73, 73)], 12, "#b9783f")
        + limb([(38, 34), (68, 64)], 3, "#f0c08a")
    )
    glass += (
        oval(0, 0, 46, 46, "#6a430c")
        + oval(0, 0, 42, 42, "#f2b83c")
        + oval(0, 0, 36, 36, "#6a430c")
        + oval(0, 0, 33.4, 33.4, "#e8f6ea")
    )
    glass += place(BEETLE, 0, 0, 0.9, 24) + path("M-25,-8 Q-20,-24 -4,-27", stroke="#fff", width=6, opacity=0.9)
    left = [
        (clovers("book", 7, 50), 64 - right, 276, 0.62),
        (stone("book", 30, True), -right - 26, 276),
        (glass, 8 - right, 256, 0.76),
    ]
    out += heap(10 - right, left)
    near = [
        (clovers("near", 7, 50), right - 54, 274, 0.62),
        (mushrooms(5), right + 6, 262, 0.62),
        (daisy(4), right - 40, 284, 0.36),
    ]
    return out + heap(right - 14, [*near, (place(feather(), turn=-150), right + 46, 292, 0.42)])


def treasure():
    """A heap of gems, 220 by 150 points."""
    ray = path("M0,0 L-8,-116 H8 Z", shaded("#7fe6da/0", "#7fe6da/0.4", "#7fe6da/0.6", upright=True))
    out = f'<g transform="translate(110 84) scale(1 0.66)">{each([(ray, 0, 0, 1, turn) for turn in range(0, 360, 24)])}</g>'
    out += oval(110, 84, 92, 66, shaded("#f4fffc/0.95", "#9ff0e4/0.6", "#7fe6da/0"))
    out += oval(112, 130, 84, 15, shaded("#1d120a/0.45", "#1d120a/0.3", "#1d120a/0"))
    chance = random.Random("treasure")
    for y, many, size in ((62, 1, 1.0), (84, 3, 0.84), (102, 4, 0.86), (118, 5, 0.9)):
        for x in range(many):
            at = 110 + (x - (many - 1) / 2) * 33
            out += place(gem(), at + chance.uniform(-3, 3), y + chance.uniform(-3, 3), size, chance.uniform(-24, 24))
    return out + each(
        [
            (sparkle(0, 0, 1), x, y, size)
            for x, y, size in ((34, 40, 1.5), (186, 52, 1.2), (150, 24, 0.9), (70, 20, 0.8))
        ]
    )


window("ui/creature_event", field_book(PLAIN), 376)
on_screen("ui/gem_heap", treasure(), 220, 150, sheet="ui/creature_event")
