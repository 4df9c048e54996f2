"""The pond at Christmas: ice with things frozen into it, and a second picture of its cracks that lies over the frog."""
import hashlib
from pathlib import Path

import pond
from fields import *
from pictures import UNIT
from plants import pad
from shapes import each
from tones import area

ICE = [(-99, "#b4d8e6"), (0.5, "#90c2da"), (1.1, "#70a9cb"), (2, "#5592ba"), (3.2, "#427ca5"), (4.6, "#356a92")]
PADS = ((-2.8, -2.6, 74, 300), (-1.5, -3.9, 50, 130), (3.9, -0.2, 46, 70), (-2.3, 3.1, 42, 160), (2.9, 3.2, 64, 90))


def locked_in(field):
    """Lily pads, stones and fish that are frozen into the ice, out of focus."""
    size = field.per_unit / UNIT
    x, y = (pond.X - field.left) * field.per_unit, (pond.Y - field.top) * field.per_unit
    pads = each([(pad(r, notch), at * UNIT, down * UNIT) for at, down, r, notch in PADS])
    seat = f'<g transform="translate({x:.1f},{y:.1f}) scale({size})">{pads}</g>'
    below = pond.under_water(field)
    below.alpha_composite(drawn(seat, field.size))
    return below.filter(ImageFilter.GaussianBlur(field.per_unit / 26))


def cracks(field):
    """Long cracks with a few branches, from 0 to 1, and their shadows."""
    large = field.cells("crack", 4.6, 3.9, 0.9)
    small = field.cells("split", 1.9, 1.7, 0.7) + np.clip(field.noise("whole", 3.1, 1) * 0.9 + 0.32, 0, 1)
    lines = np.maximum(np.clip(1 - large / 0.013, 0, 1), np.clip(1 - small / 0.02, 0, 1) * 0.7)
    return lines, moved(lines, 2, 3)


def ice(field):
    x, y = field.places()
    depth = field.inside([(pond.X + x, pond.Y + y, half) for x, y, half in pond.SHORE], 9)
    depth = depth + field.noise("pond", 0.9, 2) * 0.12
    shallow = np.interp(y - pond.Y, [4.5, 8.5], [1, 0.55])
    whole = paint(depth * shallow + field.noise("frozen", 1.7, 2) * 0.4, ICE, 0.34)
    below = np.asarray(locked_in(field), np.float32) / 255
    whole = blend(whole, below[..., :3] * 0.62 + np.array(rgb("#a9d2e6"), np.float32) * 0.38, below[..., 3] * 0.42)
    # Clouds of air in the ice, and cracks.
    milk = np.clip(field.noise("milk", 2.2) * 1.5 - 0.2, 0, 1)
    whole = blend(whole, np.array(rgb("#e6f4fa"), np.float32), milk * 0.36)
    lines, shade = cracks(field)
    whole = blend(whole, np.array(rgb("#2f6790"), np.float32), shade * 0.4)
    whole = blend(whole, np.array(rgb("#f6fcff"), np.float32), lines * 0.92)
    # Snow has blown over it from the banks, and lies in tongues.
    snow = field.noise("blown", 2.6, 3) * 0.75 - depth * 0.5 + 0.12
    over = np.clip(snow / 0.05 + 0.5, 0, 1)
    whole = blend(whole, whole * np.array([0.66, 0.78, 0.9], np.float32), moved(soft(over, 3), 4, 7) * 0.8)
    tones = paint(snow, [(-99, "#d3e4f1"), (0.05, "#e9f2f9"), (0.17, "#f8fbfe")], 0.05)
    whole = blend(whole, tones, over)
    return pixels(whole, np.clip((depth + 0.24 + field.noise("bank", 0.6, 2) * 0.1) / 0.06 + 0.5, 0, 1))


MADE_FROM = hashlib.sha1(
    b"".join(Path(__file__).with_name(f"{name}.py").read_bytes() for name in ("frozen_pond", "pond", "fields"))
).hexdigest()
LEFT, TOP, RIGHT, LOW = pond.X - 8.5, pond.Y - 8.7, pond.X + 8.5, pond.Y + 14.6
area("tones/ice", LEFT, TOP, RIGHT, LOW, 60, lambda field: lambda: ice(field), MADE_FROM)


def window(field):
    """The same cracks once more, over the frog."""
    lines, shade = cracks(field)
    x, y = field.places()
    near = np.clip((2.9 - np.hypot(x - pond.X, y - pond.Y)) / 0.7, 0, 1)
    tones = blend(np.zeros((*lines.shape, 3), np.float32) + rgb("#2f6790"), np.ones(3, np.float32), lines)
    return pixels(tones, np.maximum(lines * 0.92, shade * 0.3) * near)


area(
    "tones/icewindow",
    pond.X - 3,
    pond.Y - 3,
    pond.X + 3,
    pond.Y + 3,
    60,
    lambda field: lambda: window(field),
    MADE_FROM,
)
