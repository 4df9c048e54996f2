"""The ground of whole areas, each painted as one large picture: grass in several tones, and sand where ants walk.

The paths come from the layout, `<way points="x y, ..." width="1.3 0.8"/>`. If you change them there, the sand follows
when the game is built. To paint another area, write a function that paints a Field and pass it to `area`.
"""
import hashlib
import xml.etree.ElementTree as xml
from functools import partial
from pathlib import Path

from fields import *
from pictures import UNIT, Picture, add
from shapes import curve, oval

AREAS = Path(__file__).resolve().parents[1] / "layouts/areas"
PAGE = 512  # pixels; neighbouring pages share their outermost ones


def page(look, field):
    """What `look` paints on this field. That may turn out to be nothing, since `area` only tested a coarser field."""
    made = look(field)
    return made() if made else Image.new("RGBA", field.size)


def area(name, left, top, right, bottom, per_unit, look, made_from=""):
    """Adds `NAME/x,y` for every page on which `look(field)` paints something; `<tones picture="NAME"/>` shows them.
    Other modules have to say what their pictures are `made_from` (see Picture)."""
    step = (PAGE - 1) / per_unit
    for row in range(math.ceil((bottom - top) / step)):
        for column in range(math.ceil((right - left) / step)):
            x, y = left + column * step, top + row * step
            field = Field(x, y, PAGE / per_unit, PAGE / per_unit, per_unit)
            if look(Field(x, y, field.width, field.height, per_unit / 2)) is None:  # a coarser field is enough to tell
                continue
            box = (x * UNIT, y * UNIT, field.width * UNIT, field.height * UNIT)
            paint = partial(page, look, field)
            look_there = dict(paint=paint, made_from=made_from or MADE_FROM, whole=True, endless=True)
            add(Picture(f"{name}/{column},{row}", "", box, per_unit, per_unit / UNIT, "tones", **look_there))


# --- The meadow ------------------------------------------------------------------------------------------------------


def ways(layout):
    """All ways of an area as points of (x, y, half the width), y down."""
    found = []
    for way in xml.parse(AREAS / f"{layout}.xml").iter("way"):
        points = [tuple(map(float, pair.split())) for pair in way.get("points").split(",")]
        widths = [float(width) for width in way.get("width").split()]
        last = max(1, len(points) - 1)
        halves = [(widths[0] + (widths[-1] - widths[0]) * i / last) / 2 for i in range(len(points))]
        found.append(curve([(x, -y, half) for (x, y), half in zip(points, halves)], 0.08))
    return found


WAYS = ways("outside")
MADE_FROM = hashlib.sha1(
    Path(__file__).read_bytes() + Path(__file__).with_name("fields.py").read_bytes() + repr(WAYS).encode()
).hexdigest()
MEET = 0.55  # how softly paths merge
GRASS_TONES = [(-99, "#5a9648"), (-0.28, "#68a348"), (0.05, "#78ae4b"), (0.38, "#8abb53")]


def grass(field):
    return lambda: pixels(paint(field.noise("grass", 3.75), GRASS_TONES, 0.07))


def crumbs(field, sand):
    """Grains of sand, the same ones on every page that shows their place."""
    fine, chance = field.per_unit / UNIT, np.random.default_rng(0)
    cells = 10  # per map unit; about every tenth has a grain
    left, top = math.floor(field.left * cells) - 1, math.floor(field.top * cells) - 1
    wide, high = math.ceil(field.width * cells) + 3, math.ceil(field.height * cells) + 3
    there, aside, down, size = (chances(f"crumb{i}", left, top, wide, high) for i in range(4))
    parts = []
    for row, column in zip(*np.nonzero(there > 0.8)):
        x = ((left + column + 0.5 + aside[row, column] / 2) / cells - field.left) * field.per_unit
        y = ((top + row + 0.5 + down[row, column] / 2) / cells - field.top) * field.per_unit
        if sand[min(sand.shape[0] - 1, max(0, int(y))), min(sand.shape[1] - 1, max(0, int(x)))] < 0.05:
            continue
        r = (1.9 + 0.9 * size[row, column]) * fine
        colour = ("#b08a58", "#f0dcb2", "#a17b4b", "#c9a46c")[int(there[row, column] * 9999) % 4]
        parts.append(oval(x + 0.6 * fine, y + 1.2 * fine, r, r * 0.8, "#6d4a30", 0.35) + oval(x, y, r, r * 0.8, colour))
    return "".join(parts)


def sandy(field, depth):
    """Sand where `depth` is above 0, and trodden grass along its border."""
    depth = depth + field.noise("rough", 0.575, 2) * 0.11
    tones = paint(depth, [(-99, "#6d8f40"), (-0.063, "#8f8a48")], 0.063)
    tones = paint(depth, [(0, "#b48f59"), (0.113, "#cfab74"), (0.3, "#dcbc86")], 0.031, tones)
    light = np.where(depth > 0.325, field.noise("light", 0.75, 2), -9)
    whole = pixels(paint(light, [(0.3, "#e6cb98")], 0.06, tones), np.clip((depth + 0.19) / 0.063 + 0.5, 0, 1))
    whole.alpha_composite(drawn(crumbs(field, depth), field.size))
    return whole


def depths_of_ways(field):
    """The depths of all paths that are near enough to matter for this field."""
    return [depth for depth in (field.inside(way, 0.5 + MEET) for way in WAYS) if depth is not None]


def bulges(field):
    """Makes the paths uneven in width."""
    return field.noise("bulge", 2.3, 2) * 0.2


def sand(field):
    """The sand on the paths."""
    depths = depths_of_ways(field)
    if not depths or max(depth.max() for depth in depths) < -0.35:
        return None
    return lambda: sandy(field, joined(depths, MEET) + bulges(field))


area("tones/grass", -100, -146, 162, 68, 10, grass)
area("tones/sand", -62, -110, 124, 30, 60, sand)


def single(name, field, made, sheet="meadow", made_from=""):
    """One picture that is no page of an area. Pictures of one sheet are loaded together."""
    box = (field.left * UNIT, field.top * UNIT, field.width * UNIT, field.height * UNIT)
    per_unit = field.per_unit
    look = dict(paint=made, made_from=made_from or MADE_FROM, whole=True)
    add(Picture(name, "", box, per_unit, per_unit / UNIT, sheet, **look))


def clearing(half):
    """A round patch of sand that lies below a source and moves with it. Its border is drawn below the paths and its
    floor above them, so that they merge."""
    field = Field(-half - 0.5, -half - 0.5, 2 * half + 1, 2 * half + 1, 60)

    def border():
        return sandy(field, field.inside([(0, 0, half)], 9))

    def floor():
        whole, depth = border(), field.inside([(0, 0, half)], 9)
        whole.putalpha(Image.fromarray((np.clip((depth - 0.14) / 0.14, 0, 1) * 255).astype(np.uint8)))
        return whole

    single("ground/clearing_border", field, border)
    single("ground/clearing_floor", field, floor)


clearing(1.62)
