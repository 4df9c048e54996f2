"""Bark, as a landscape of heights lit from the upper left and painted in few soft tones: plates between furrows, knots
with a swollen rim, and moss, which keeps to the furrows and spreads from there.

    colours = trunk(field, knots=[(3.7, -7, 0.8)])            # x, y, radius of the hole
"""
from fields import *

WOOD = [
    (-99, "#694931"), (-0.75, "#7d583a"), (-0.3, "#946b48"), (0.22, "#a87d55"), (0.7, "#c39868"), (1.4, "#d9b283")
]  # fmt: skip
MOSS = [(-99, "#3f6838"), (-0.45, "#4f7c3d"), (-0.05, "#638f44"), (0.35, "#7ba34d"), (0.9, "#9abb5d")]
HOLE = [(-0.02, "#5a3b26"), (0.06, "#3a2517"), (0.22, "#21140b"), (0.42, "#130b06")]


def trunk(field, knots=(), wide=1.0, high=3.4, seed="bark", mossy=0.0):
    """`mossy` from -0.4 (none) to 0.4 (nearly all)."""
    plate = np.clip(field.cells(seed, wide, high, 0.58) / 0.3, 0, 1)
    x, y = field.places()
    swelling, hole = np.zeros_like(x), np.full_like(x, -9)
    for knot_x, knot_y, radius in knots:
        far = np.hypot(x - knot_x, (y - knot_y) * 0.8) / radius + field.noise(f"{seed}k", 0.75, 2) * 0.07
        plate = np.maximum(plate, np.clip((1.75 - far) * 2.5, 0, 1))
        swelling += np.exp(-(((far - 1.12) / 0.2) ** 2)) * radius * 24 + np.exp(-(((far - 1.5) / 0.07) ** 2)) * 3
        hole = np.maximum(hole, 1 - far)
    grain = field.hills(f"{seed}g", 0.15, 0.75) + 0.5 * field.hills(f"{seed}h", 0.07, 0.36)
    height = plate * plate * (3 - 2 * plate) * 16 + swelling
    height += (grain * 1.8 + field.noise(f"{seed}b", 0.88, 2) * 6) * plate

    moss = field.noise(f"{seed}m", 2.6, 2) - plate * 0.2 - 0.44 + mossy
    moss -= np.abs(field.noise(f"{seed}n", 0.43, 1)) * 0.22
    cover = np.clip(moss / 0.05, 0, 1)
    height = height * (1 - cover * 0.7) + cover**0.5 * 7 + cover * field.noise(f"{seed}o", 0.55, 2) * 7

    down, across = np.gradient(height)
    light = (across * 0.62 + down * 0.5) * field.per_unit / 80
    tones = paint(-plate, [(-0.3, "#6a4a32"), (-0.14, "#4f3524")], 0.12, paint(light, WOOD, 0.25))
    shade = np.clip((moss + 0.05) / 0.05, 0, 1) * 0.5
    tones = tones * (1 - shade[..., None] * (1 - np.array(rgb("#54502f"), np.float32)))
    tones = blend(tones, paint(light, MOSS, 0.25), np.clip(moss / 0.02 + 0.5, 0, 1))
    return paint(hole, HOLE, 0.04, tones)
