"""Bark, as a landscape of heights lit from the upper left and painted in few soft tones: plates between furrows, knots
with a swollen rim, and moss, which keeps to the furrows and spreads from there.

    upright = Bark(field, "trunk")
    lying = Bark(field, "branch", wide=3.4, high=1.0)
    picture = upright.joined(lying, depth_in_branch).painted(knots=[(3.7, -7, 0.8)])        # x, y, radius of the hole
"""
from fields import *

WOOD = [
    (-99, "#694931"), (-0.75, "#7d583a"), (-0.3, "#946b48"), (0.22, "#a87d55"), (0.7, "#c39868"), (1.4, "#d9b283")
]  # fmt: skip
MOSS = [(-99, "#3f6838"), (-0.45, "#4f7c3d"), (-0.05, "#638f44"), (0.35, "#7ba34d"), (0.9, "#9abb5d")]
HOLE = [(-0.02, "#5a3b26"), (0.06, "#3a2517"), (0.22, "#21140b"), (0.42, "#130b06")]


def fringed(field, tones, mossy):
    """Adds short strokes of moss, a little brighter or darker than the moss below them. Neighbouring pages get the same
    strokes, so that no seam shows."""
    if not mossy.any():
        return tones
    dense, fine = 11, field.per_unit / 80
    left, top = math.floor(field.left * dense) - 2, math.floor(field.top * dense) - 2
    wide, high = math.ceil(field.width * dense) + 4, math.ceil(field.height * dense) + 4
    across, down, long, lean, shade = (chances(f"moss{i}", left, top, wide, high) for i in range(5))
    y, x = np.mgrid[0:high, 0:wide]
    x = ((left + x + 0.5 + across / 2) / dense - field.left) * field.per_unit
    y = ((top + y + 0.5 + down / 2) / dense - field.top) * field.per_unit
    pixel_x, pixel_y = (np.clip(at, 0, side - 1).astype(int) for at, side in zip((x, y), field.size))
    parts = []
    for row, column in zip(*np.nonzero(mossy[pixel_y, pixel_x])):
        strength = 1 + 0.2 * (-0.8, -0.5, 0.7, 1, 1)[int((shade[row, column] + 1) * 2.499)]
        colour = np.clip(tones[pixel_y[row, column], pixel_x[row, column]] * strength * 255, 0, 255).astype(int)
        size = (6.3 + 2.1 * long[row, column]) * fine
        aside = lean[row, column] * 0.7 * size
        parts.append(
            f'<path d="M{x[row, column]:.1f},{y[row, column]:.1f} q{aside * 0.2:.1f},{-size * 0.6:.1f} {aside:.1f},{-size:.1f}" '
            f'stroke="rgb({colour[0]},{colour[1]},{colour[2]})"/>'
        )
    strokes = f'<g fill="none" stroke-width="{2.4 * fine:.1f}" stroke-linecap="round">{"".join(parts)}</g>'
    layer = np.asarray(drawn(strokes, field.size), np.float32) / 255
    return blend(tones, layer[..., :3], layer[..., 3])


class Bark:
    """`plate` is 0 in the furrows and 1 on the plates. A plate is about `wide` by `high` map units."""

    def __init__(self, field, seed, wide=1.0, high=3.4):
        self.field, self.seed = field, seed
        self.plate = np.clip(field.cells(seed, wide, high, 0.58) / 0.3, 0, 1)
        fine = [0.15, 0.75] if high > wide else [0.75, 0.15]
        self.grain = field.hills(f"{seed}g", *fine) + 0.5 * field.hills(f"{seed}h", fine[0] / 2.1, fine[1] / 2.1)

    def joined(self, other, share):
        """Lets the bark of a branch grow out of this one. `share` is how far each pixel lies inside `other`, in map
        units; a furrow runs where it passes 0."""
        self.grain = np.where(share > 0, other.grain, self.grain)
        self.plate = np.where(share > 0, other.plate, self.plate) * np.clip(np.abs(share) / 0.3, 0, 1)
        return self

    def painted(self, knots=(), mossy=0.0):
        """`mossy` from -0.4 (none) to 0.4 (nearly all); a number, or one for each pixel."""
        field, seed, plate = self.field, self.seed, self.plate
        x, y = field.places()
        swelling, hole = np.zeros_like(x), np.full_like(x, -9)
        for knot_x, knot_y, radius in knots:
            if not (field.left - 3 < knot_x < field.left + field.width + 3):
                continue
            far = np.hypot(x - knot_x, (y - knot_y) * 0.8) / radius + field.noise(f"{seed}k", 0.75, 2) * 0.07
            plate = np.maximum(plate, np.clip((1.75 - far) * 2.5, 0, 1))
            swelling += np.exp(-(((far - 1.12) / 0.2) ** 2)) * radius * 24 + np.exp(-(((far - 1.5) / 0.07) ** 2)) * 3
            hole = np.maximum(hole, 1 - far)
        height = plate * plate * (3 - 2 * plate) * 16 + swelling
        height += (self.grain * 1.8 + field.noise(f"{seed}b", 0.88, 2) * 6) * plate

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
        return paint(hole, HOLE, 0.04, fringed(field, tones, moss > 0.004))
