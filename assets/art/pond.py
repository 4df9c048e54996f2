"""The pond with its bay, and the plants in it. Coordinates are relative to the pond's middle, y down."""
import hashlib
from pathlib import Path

from beasts import fish
from earth import stone
from fields import *
from pictures import UNIT, on_map
from plants import lily, pad, reeds
from shapes import place
from tones import MADE_FROM, MEET, area, bulges, depths_of_ways, sandy

X, Y = 76, -96  # its middle on the meadow, whose sandy path runs into its beach
SHORE = [
    (0, 0, 6.9),
    (-1.2, 2.6, 5.6),
    (1, 2.4, 5.7),
    (-0.2, 6.4, 3.6),
    (-0.3, 8.6, 2.7),
    (0, 10.4, 2.3),
    (0.2, 11.8, 1.7),
]
BLUES = [(-99, "#86d0cf"), (0.34, "#66bdd3"), (0.9, "#4ea6cf"), (1.8, "#3a8cbf"), (3, "#2b74ab"), (4.4, "#215f95")]
SUNK = ("#3f7f95", "#5597a6", "#74b3b8", "#93c9c6")


def under_water(field):
    """Stones and fish in the colours of the water, softened by it; their shadows lie on the bottom."""
    stones = ((-1.4, 9.4, 22), (1.3, 7.8, 30), (-2.6, 6.5, 26), (4.3, 4.4, 30), (5.6, -1.7, 24), (-5.4, 2.8, 34))
    things = [place(stone(f"sunk{x}", size, colours=SUNK), x * UNIT, y * UNIT) for x, y, size in stones]
    things.append(place(fish(), -2.9 * UNIT, 4.3 * UNIT, 0.8, 200))
    things.append(place(fish("#2f7fb4"), 4.1 * UNIT, 1.4 * UNIT, 0.66, 120))
    things.append(place(fish("#2f7fb4"), -3.3 * UNIT, -3.9 * UNIT, 0.6, 20))
    size = field.per_unit / UNIT
    svg = "".join(things)
    x, y = (X - field.left) * field.per_unit, (Y - field.top) * field.per_unit
    seat = f'<g transform="translate({x:.1f},{y:.1f}) scale({size})">'
    return drawn(seat + svg + "</g>", field.size).filter(ImageFilter.GaussianBlur(0.8))


def water(field):
    depth = field.inside([(X + x, Y + y, half) for x, y, half in SHORE], 9) + field.noise("pond", 0.9, 2) * 0.12
    ways = [way + bulges(field) for way in depths_of_ways(field)]
    beach = sandy(field, joined([depth + 0.85, *ways], MEET))
    wet = paint(depth, [(-0.2, "#c09d66"), (-0.07, "#a08657")], 0.04, np.asarray(beach, np.float32)[..., :3] / 255)
    shallow = np.interp(field.places()[1] - Y, [4.5, 8.5], [1, 0.42])  # ants wade in the bay
    deep = depth * shallow + field.noise("deep", 1.5) * 0.33
    blue = paint(deep, BLUES, 0.18)
    sunk = under_water(field)
    shade = np.asarray(sunk.getchannel("A"), np.float32) / 255
    blue = blend(blue, blue * 0.62, moved(soft(shade, 3), 8, 14) * 0.6)
    blue = blend(blue, np.asarray(sunk, np.float32)[..., :3] / 255, shade)
    net = np.clip(1 - field.cells("net", 1.2, 1.0, 0.5) / (0.05 + 0.05 * field.noise("thread", 0.75, 1)), 0, 1)
    net *= np.clip(depth / 0.5, 0, 1) * np.clip(1.1 - deep / 3.8, 0.14, 1) * 0.26
    blue = np.minimum(1, blue + net[..., None] * np.array(rgb("#bff4ff"), np.float32))
    foam = np.clip(1 - np.abs(depth - 0.09 + field.noise("foam", 0.5, 2) * 0.05) / 0.035, 0, 1) * 0.8
    whole = blend(blend(wet, blue, np.clip(depth / 0.03 + 0.5, 0, 1)), np.array(rgb("#eafcff"), np.float32), foam)
    return pixels(whole, np.asarray(beach.getchannel("A"), np.float32) / 255)


def moonless(field):
    """A dark layer over the water at night. Moonlight alone would leave the pond the brightest blue on the meadow."""
    depth = field.inside([(X + x, Y + y, half) for x, y, half in SHORE], 9)
    shade = np.zeros((*depth.shape, 3), np.float32) + np.array(rgb("#06242e"), np.float32)
    return pixels(shade, np.clip(depth / 0.7, 0, 1) * 0.74)


def pond():
    made_from = MADE_FROM + hashlib.sha1(Path(__file__).read_bytes()).hexdigest()
    area("tones/pondnight", X - 8.5, Y - 8.7, X + 8.5, Y + 14.6, 20, lambda field: lambda: moonless(field), made_from)
    area("tones/pond", X - 8.5, Y - 8.7, X + 8.5, Y + 14.6, 60, lambda field: lambda: water(field), made_from)


def floating():
    """The largest pad is the frog's."""
    for name, size, notch, flower in (
        ("pad", 138, 100, 0),
        ("lily1", 74, 300, 0),
        ("lily2", 50, 130, 0),
        ("lily_flower", 92, 60, 1.1),
    ):
        drawn_pad = pad(size, notch) + (place(lily(), 12, -10, flower) if flower else "")
        on_map(f"pond/{name}", drawn_pad, size + 12, "pond", sharp=85)


def standing():
    """Reeds. Seen from above, they lean to the right of their foot."""
    for number, amount in ((1, 16), (2, 20)):
        on_map(f"pond/reeds{number}", reeds(f"reeds{number}", 0, amount, 190, 44), 290, "pond", sharp=80)


def ripples():
    for number, radii, width, seen in ((1, (32, 14), 2.4, 0.44), (2, (46, 23), 1.6, 0.26)):
        rings = "".join(
            f'<ellipse rx="{r}" ry="{r * .8:g}" fill="none" stroke="#d9f6ff" stroke-width="{width}" opacity="{seen}"/>'
            for r in radii
        )
        on_map(f"pond/ripple{number}", rings, 60, "pond", sharp=80)


pond()
floating()
standing()
ripples()
