"""The list of all pictures. The modules of this folder draw them, and tools/art/pack.py packs them into atlases.

To add a picture, draw it in the module of its subject and add it there with `on_map`, `tile` or `on_screen`. If the
game asks for it by name, list it in names.txt, too. Look at it with `tools/art/pack.py --sheet FILE NAME`. Functions to
draw with:

    shapes      colours, outlines, leaves        beasts        creatures at their largest
    plants      all plants                       burrow, wax   things in a nest, in a hive
    earth       stones, moss, mounds             strongholds   gates, thorns, banners
    light       glows, shade, blurred leaves     blows         how a hit looks

The ground is computed pixel by pixel, with `fields`, by `tones` (the meadow and its paths), `digs` (burrows and hills),
`bark` and `trunk`. `growth` plans what stands where on the meadow, `landmarks` and `spots` draw its landmarks, `mounds`
the hills of other colonies. `hive` plans the comb; `rooms` and `walls` paint everything below ground, `cutaway` does so
for whole screens.

A picture is SVG around its own origin, which is put at the object's place. Map pictures are drawn with UNIT to a map
unit, interface pictures with 1 to a point of the canvas. Here y points down, and creatures face right.
"""
from dataclasses import dataclass

UNIT = 80


@dataclass
class Picture:
    name: str
    svg: str
    box: tuple  # left, top, width, height of what is drawn
    per_unit: float  # pixels per map unit, or per point of the canvas
    scale: float  # pixels per drawn length
    sheet: str  # pictures of one sheet share pages, which are loaded when the first of them is shown
    border: tuple = ()  # left, right, top, bottom that keep their size when the picture is stretched
    family: str = ""  # frames of one family keep one size, so that they do not jump
    whole: bool = False  # keeps its box even where nothing is drawn
    centred: bool = False  # its middle is put at the object's place, not its origin
    endless: bool = False  # repeats without a seam, and needs a page of its own for that
    paint: object = None  # instead of `svg`: a function that makes the image...
    made_from: str = ""  # ...and all that it depends on, so that it is painted again only when that has changed


pictures: dict[str, Picture] = {}
clips: list[str] = []
plans: dict[str, list[str]] = {}  # what `<scatter list="NAME"/>` reads: picture, x, y, scale, turn


def add(picture):
    assert picture.name not in pictures, f"{picture.name} is drawn twice"
    pictures[picture.name] = picture


def on_map(name, svg, reach, sheet, sharp=200, family="", whole=False, endless=False, border=()):
    """`reach`: how far the picture extends from its origin, as one number, (x, y), or a box. Empty edges are cut off
    later.

    `border` as in Picture, in drawn lengths."""
    if isinstance(reach, (int, float)):
        reach = (reach, reach)
    box = reach if len(reach) == 4 else (-reach[0], -reach[1], 2 * reach[0], 2 * reach[1])
    scale = sharp / UNIT
    edges = tuple(b * scale for b in border)
    add(Picture(name, svg, box, sharp, scale, sheet, edges, family, whole or endless, endless=endless))


def tile(name, svg, units, sheet, sharp=62):
    """A square that repeats without seams. What crosses an edge has to be drawn on the other side too."""
    side = units * UNIT
    add(Picture(name, svg, (0, 0, side, side), sharp, sharp / UNIT, sheet, whole=True, endless=True))


# Pictures that only windows show. While no window is open, their pages needn't be loaded.
IN_WINDOWS = tuple(
    "guide/ ui/paper ui/card ui/tab ui/field ui/speech ui/scroll ui/slider ui/toggle ui/map_frame ui/close ui/button_".split()
)


def on_screen(name, svg, width, height, border=(), sheet="interface", sharp=2):
    """The origin of `svg` is its upper left corner. `border` as in Picture, in points, or one number for all sides."""
    if name.startswith(IN_WINDOWS):
        sheet = "windows"
    if isinstance(border, (int, float)):
        border = (border,) * 4
    add(
        Picture(
            name,
            svg,
            (0, 0, width, height),
            sharp,
            sharp,
            sheet,
            tuple(b * sharp for b in border),
            whole=True,
            centred=True,
        )
    )


def clip(name, frames, per_second, loops=True):
    kind = name.split("/")[0]
    clips.append(
        f"clip {name} {','.join(f'{kind}/{frame}' for frame in frames)} {per_second:g} {'loop' if loops else 'once'}"
    )
