"""Up in the tree: the wood to walk on as one large picture, and the blurred boughs behind it.

The game's walls stand at x -13 and 4 along the trunk, and at y 225 and 246 along the branch (layouts/areas/tree.xml);
the wood reaches a little farther. Here y points down.
"""
import hashlib
from pathlib import Path

from bark import *
from light import soft as blurred
from pictures import UNIT, Picture, add
from plants import bough
from shapes import place
from tones import area

TRUNK = -4.5, 8.9  # middle and half the width
LIMB = [(-10, 235.4), (16, 235.7), (34, 235.4), (52, 236.4), (80, 240.5)]  # the middle of the branch
LIMB_HALF = 10.9
KNOTS = [  # holes: the first is the termites' door
    (-11, 205, 0.85), (-8.6, 180.4, 0.62), (1.4, 172.2, 0.5), (0.6, 213.4, 0.66), (-9.2, 222, 0.5), (-2, 241.5, 0.7),
    (12.4, 231.2, 0.56), (22.6, 241.2, 0.8), (44, 229.4, 0.6), (57, 239, 0.7),
]  # fmt: skip
# The wood is round: brightest at a third of its width from the lit side, cool and dark towards both edges.
ROUND = [0, 0.05, 0.3, 0.6, 0.9, 1], [0.55, 0.85, 1.08, 1, 0.68, 0.4]


def smaller_of(one, other, soft):
    """The smaller of two numbers, with a soft transition where they are nearly equal."""
    share = np.clip(0.5 + (other - one) / (2 * soft), 0, 1)
    return one * share + other * (1 - share) - soft * share * (1 - share)


def wood(field):
    x, y = field.places()
    rough = field.noise("edge", 2.1, 2) * 0.2
    middle, half = TRUNK
    inside = half + rough - np.abs(x - middle)
    aside = np.interp(x, *zip(*LIMB)) + y  # below the middle of the branch
    along = LIMB_HALF + rough - np.abs(aside) - np.maximum(0, 5 - x) * 1.2
    depth = -smaller_of(-inside, -along, 2.2)
    if depth.max() < -0.1:
        return None

    def made():
        share = along - inside + field.noise("collar", 1.6) * 1.6
        bark = Bark(field, "trunk")
        if share.max() > -1:
            bark.joined(Bark(field, "limb", 3.6, 1.05), share)
        mossy = 0.17 + field.hills("damp", 9, 7) * 0.34
        tones = bark.painted([(x, -y, r) for x, y, r in KNOTS], mossy)
        light = blend(
            np.interp((x - middle + half) / (2 * half), *ROUND)[..., None],
            np.interp((aside + LIMB_HALF) / (2 * LIMB_HALF), *ROUND)[..., None],
            np.clip(share / 3 + 0.5, 0, 1),
        )
        light = np.minimum(light, np.interp(depth, [0, 0.5, 2.2], [0.42, 0.72, 1.1])[..., None])
        tones = tones * (light * [1, 1, 0.9] + (1 - np.minimum(light, 1)) * [0, 0.06, 0.3])
        return pixels(tones.astype(np.float32), np.clip(depth * field.per_unit / 2 + 0.5, 0, 1))

    return made


FAR = [  # distant boughs: x, y, turn, colour
    (3 + i * 13 % 58, 4 + i * 23 % 56, i * 77 % 360, ("#17403c", "#2f6b4c", "#1d4d42", "#5a9a5c")[i % 4])
    for i in range(26)
]


def depth():
    """The boughs that are seen past the trunk and the branch, out of focus."""
    field = Field(-32, -32, 64, 64, 8)
    greens = [(-99, "#1f4a44"), (-0.2, "#2c6350"), (0.2, "#3f8058"), (0.5, "#6fae68")]
    green = paint(field.noise("wood", 3.2, 2), greens, 0.4)
    far = "".join(
        place(bough(f"far{i}", 420, 13, 2.4, shadow=colour), x * 8, y * 8, 0.16, turn)
        for i, (x, y, turn, colour) in enumerate(FAR)
    )
    return Image.alpha_composite(pixels(green), drawn(blurred(far, 2.2), field.size))


MADE_FROM = hashlib.sha1(
    b"".join(Path(__file__).with_name(f"{name}.py").read_bytes() for name in ("trunk", "bark", "fields"))
).hexdigest()
area("tones/tree", -16, -262, 76, -146, 60, wood, MADE_FROM)
BEHIND = (-32 * UNIT, -32 * UNIT, 64 * UNIT, 64 * UNIT)
add(Picture("tree/depth", "", BEHIND, 8, 8 / UNIT, "tones", paint=depth, made_from=MADE_FROM, whole=True))
