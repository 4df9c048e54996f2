"""The colony in pictures that fill the screen: dug and lit like the rooms of the map, with ants in it.

    picture = Nest(rooms, ways, lights, things, walkers)       all lengths in pixels of the picture
    picture.painted(top)                                       the part below `top`

A walker is an ant: (x, y, turn, what it carries), the last one a key of `BURDENS`.
"""
import hashlib
from inspect import getsource

from ants import KINDS, ant
from burrow import cocoon, cut_leaf
from fields import Image, ImageFilter, drawn, pixels
from shapes import *
from walls import DIM, MADE_FROM, OWN_SOIL, SHARP, Burrow, Field, np, untouched

WIDE, TALL = 2560, 1180
PART = 640  # painted at once; the whole would need gigabytes
BURDENS = {
    "": "",
    "leaf": place(cut_leaf(0), 50, -2, 1.35, 80),
    "fresh": place(cut_leaf(2), 50, 2, 1.35, 110),
    "egg": place(egg(), 49, 0, 0.9, 80),
    "fungus": place(fungus(), 49, 2, 1.1),
    "cocoon": place(cocoon(), 50, 0, 0.9, 84),
}


def lay(image, svg, far=7):
    """Draws things over the image, with their shadow. `far` is how far it falls: more for things that stand higher."""
    layer = drawn(svg, image.size)
    shade = Image.new("RGBA", image.size, "#0d0705")
    shade.putalpha(layer.getchannel("A").filter(ImageFilter.GaussianBlur(far * 0.35)).point(lambda a: a // 2))
    image.alpha_composite(shade, (round(far * 0.7), far))
    image.alpha_composite(layer)


class Nest:
    """`over` is drawn above the ants: the queen, and roots that cross the tunnels."""

    def __init__(self, rooms, ways, lights, things, walkers, over=""):
        units = lambda lengths: tuple(length / SHARP for length in lengths)
        self.burrow = Burrow(
            [units(room) for room in rooms],
            [([units(point) for point in points], width / SHARP) for points, width in ways],
            [(*units(light[:4]), *light[4:]) for light in lights],
        )
        self.things, self.over = things, over
        self.ants = "".join(
            place(ant(KINDS[0], step=x / 97 % 1) + BURDENS[burden], x, y, 0.95, turn) for x, y, turn, burden in walkers
        )
        made_from = (MADE_FROM, rooms, ways, lights, things, over, self.ants, getsource(Nest), getsource(lay))
        self.made_from = hashlib.sha1(repr(made_from).encode()).hexdigest()

    def painted(self, top=0):
        image = Image.new("RGBA", (WIDE, TALL - top))
        for left in range(0, WIDE, PART):
            box = [length / SHARP for length in (left, top, left + PART, TALL)]
            field = Field(box[0], box[1], box[2] - box[0], box[3] - box[1], SHARP)
            part = pixels(untouched(field, OWN_SOIL["soil"]) * np.array(rgb(DIM), np.float32))
            part.alpha_composite(self.burrow.paint(box))
            image.paste(part, (left, 0))
        for svg, far in ((self.things, 8), (self.ants, 9), (self.over, 14)):
            if svg:
                lay(image, place(svg, 0, -top), far)
        return image
