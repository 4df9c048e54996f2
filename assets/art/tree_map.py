"""The tree for the map window: the wood between the leaves, as far up as the branch that leads to the hive."""
import hashlib
from pathlib import Path

import trunk
from fields import *
from shapes import oval
from small_map import crown
from tones import single

WHOLE = Field(-36, -256, 128, 108, 4)
HOLE, HIVE = (-11, -205), (34, -232)  # the termites' hole, the bees' hive


def leaves(chance):
    """Where boughs sprout: along both sides of the trunk, above the branch and below it."""
    spots = [(side + chance.uniform(-2.4, 1), y) for side in (-14.5, 6) for y in np.arange(-222, -146, 2.6)]
    spots += [(-15 + chance.uniform(-2, 1), y) for y in np.arange(-250, -222, 2.6)]
    spots += [(x, side + chance.uniform(-1.5, 1.5)) for side in (-248.5, -222.5) for x in np.arange(8, 94, 2.6)]
    spots += [(x, -248.5 + chance.uniform(-1.5, 1)) for x in np.arange(-14, 8, 2.6)]
    return "".join(crown(x, y, chance.uniform(1.7, 3.1), chance) for x, y in sorted(spots, key=lambda spot: spot[1]))


def homes():
    (x, y), (over, up) = HOLE, HIVE
    hole = oval(x, y, 2.3, 2.6, "#a97b52") + oval(x, y, 1.6, 1.9, "#1d130c")
    steps = ((3.4, "#7a4a12"), (3, "#f2a93b"), (1.9, "#ffd97a"), (0.9, "#5a3410"))
    return hole + "".join(oval(over, up, r, r * 0.92, colour) for r, colour in steps)


def painted():
    chance = np.random.default_rng(12)
    greens = [(-99, "#1c4640"), (-0.2, "#265848"), (0.25, "#34704c")]
    whole = pixels(paint(WHOLE.noise("wood", 7, 3), greens, 0.3))
    sharp = Field(WHOLE.left, WHOLE.top, WHOLE.width, WHOLE.height, 8)
    whole.alpha_composite(trunk.wood(sharp)().resize(WHOLE.size, Image.LANCZOS))
    seat = f'<g transform="scale({WHOLE.per_unit}) translate({-WHOLE.left},{-WHOLE.top})">'
    whole.alpha_composite(drawn(seat + leaves(chance) + homes() + "</g>", WHOLE.size))
    return whole


made_from = trunk.MADE_FROM + hashlib.sha1(Path(__file__).read_bytes()).hexdigest()
single("tones/small_tree", WHOLE, painted, "small map", made_from)
