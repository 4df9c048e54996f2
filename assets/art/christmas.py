"""The meadow at Christmas (layouts/areas/christmas.xml): snow, the frog asleep under the ice, a block of ice as the
water source, lights for the tree, and the wintry wood behind it. The ice of the pond is in frozen_pond."""
import hashlib
from pathlib import Path

import growth
import trunk
from beasts import frog
from feast_things import snow
from fields import *
from light import seamless
from light import soft as blurred
from pictures import UNIT, Picture, add, on_map
from plants import bough
from shapes import *

SHEET = "christmas"
MADE_FROM = hashlib.sha1(
    b"".join(Path(__file__).with_name(f"{name}.py").read_bytes() for name in ("christmas", "fields"))
).hexdigest()

# --- The frog under the ice ------------------------------------------------------------------------------------------


def under_ice():
    """The pond's frog, asleep with its eyes open. It faces south, down the screen."""
    sleeper = frog(("#1f4a5c", "#5f9f86", "#a5d2b4"), "#86bfa0")
    on_map("christmas/frog", blurred(place(sleeper, 0, 0, 2.7, 90), 4), 190, SHEET, 50)
    eye = oval(3, 5, 33, 32, "#123447", 0.45) + oval(0, 0, 32, 31, "#20485a") + oval(0, 0, 28, 27, "#f3f7df")
    on_map("christmas/eye", eye + path("M-19,-12 Q-10,-23 4,-22", stroke="#ffffff", width=5), 40, SHEET, 100)
    on_map("christmas/pupil", oval(0, 0, 13.5, 13.5, "#16202a") + oval(-4.5, -5, 4.2, 3.8, "#ffffff"), 20, SHEET, 100)


# --- The block of ice ------------------------------------------------------------------------------------------------


def block():
    """A block of ice that was cut out of the pond, 210 across."""
    top = [(-78, -56), (-6, -76), (72, -52), (84, 6), (12, 36), (-70, 14)]
    low = [(x + 6, y + 46) for x, y in top]

    def face(corners, fill):
        return path("M" + " L".join(f"{x},{y}" for x, y in corners) + " Z", fill, fill, 12)

    outline = face([*top[:4], *low[3:]], "#2c6f9c")
    shape = place(outline, 0, 0, 1.045) + face([top[5], top[4], low[4], low[5]], "#7dbfe0")
    shape += face([top[4], top[3], low[3], low[4]], "#4f9dca") + face(top, "#cdeefb")
    shape += place(face(top, "#e9f9ff"), -5, -6, 0.84) + place(face(top, "#bfe6f7"), 2, -2, 0.66)
    leaf_in_it = place(leaf("#b7d98f", "#86b98a", "#5a9a92"), -34, -8, 0.72, -22, 0.75)
    air = ((44, -26, 5), (54, -12, 3), (36, -40, 3), (-48, -34, 4), (20, 14, 3.4))
    bubbles = "".join(oval(x, y, r, r, "#ffffff", 0.85) for x, y, r in air)
    lines = "M-58,-48 L-22,-58 M-64,-32 L-60,-2 M18,-60 L30,-30 L22,-12 M30,-30 L52,-36"
    shine = path(lines, stroke="#ffffff", width=4, opacity=0.9)
    drips = "M-50,30 V50 M-20,38 V54 M44,40 V56 M66,30 V46"
    return shape + leaf_in_it + bubbles + shine + path(drips, stroke="#d8f3fd", width=6, opacity=0.8)


def water():
    on_map("source/ice", block(), 130, SHEET, 100)
    puddle = path(ragged(150, 17, 0.09, "melt", 0.74), "#e8f4fa") + path(ragged(140, 17, 0.09, "melt", 0.74), "#5fa9cf")
    puddle += place(path(ragged(124, 15, 0.1, "melt2", 0.72), "#7cc0de"), -4, -4)
    puddle += place(path("M-92,-30 Q-60,-66 -8,-74 M84,34 Q70,58 36,68", stroke="#e6f8ff", width=5, opacity=0.8), 0, 0)
    on_map("christmas/puddle", puddle, 170, SHEET, 62)


# --- Lights for the tree ---------------------------------------------------------------------------------------------

GLASS = ("#9fb4bd", "#f0442f", "#ffb62e", "#46c24c", "#3f9cf5", "#cf62ee")  # the first is a bulb that is off


def lights():
    """Bulbs, 34 long. They hang down from the cap, which is the origin."""
    drop = "M-5,4 C-14,12 -13,30 0,34 C13,30 14,12 5,4 Z"
    for number, colour in enumerate(GLASS):
        glass = path(drop, colour, mix(colour, INK, 0.5), 4) + path(drop, colour)
        glass += oval(0, 20, 6.5, 8, mix(colour, "#ffffff", 0.75 if number else 0.35), 0.95)
        glass += oval(-4.5, 13, 2.4, 3.6, "#ffffff", 0.95)
        cap = box(-6, -4, 12, 10, 3, "#23452f") + box(-4.6, -3, 5, 7, 2, "#4f8a5e")
        on_map(f"christmas/light{number}", glass + cap, 44, SHEET, 100)


def garland():
    """The visible part of a garland around the trunk. Its middle hangs 1.4 units below its ends; the places of the
    lights in layouts/parts/garland.xml match that."""
    half, sags, chance, needles, white = 9.1 * UNIT, 1.4 * UNIT, random.Random("garland"), "", ""
    spots = [(x, sags * (1 - (x / half) ** 2)) for x in range(int(-half), int(half) + 1, 6)]
    for (x, y), (next_x, next_y) in zip(spots, spots[1:]):
        heading = math.degrees(math.atan2(next_y - y, next_x - x))
        for side in (-1, 1):
            a, far = math.radians(heading + side * chance.uniform(28, 66)), chance.uniform(17, 27)
            colour = mix("#2c6a44" if side > 0 else "#4f9d5c", "#8fd07a", chance.uniform(0, 0.25))
            needles += limb([(x, y), (x + far * math.cos(a), y + far * math.sin(a))], 4.2, colour)
        if chance.random() < 0.07:
            size = chance.uniform(8, 17)
            white += oval(x + 1, y - 5, size, size * 0.62, "#a9c4de") + oval(x, y - 8, size, size * 0.6, "#ffffff")
    way = "M" + " L".join(f"{x},{y:.0f}" for x, y in spots)
    below = path(way, stroke="#12301f", width=30, opacity=0.55) + path(way, stroke="#1d4a30", width=20)
    on_map("christmas/garland", below + needles + white, (half + 40, sags + 60), SHEET, 62)


# --- Snow on the ground, and the wood far behind ---------------------------------------------------------------------


def lying():
    """A thin cover of snow, with the highest tufts showing through. It repeats without a seam."""
    chance = np.random.default_rng(12)
    field = seamless(
        chance, 1024, ((7, 7, 0.75), (15, 15, 0.5), (35, 35, 0.22), (190, 95, 0.13))
    )  # the last and finest ones are blades of grass
    thick = field - 0.12
    over = np.clip(thick / 0.04 + 0.5, 0, 1)
    shade = np.roll(over, (5, 3), (0, 1)) * (1 - over)  # its shadow, as it lies a little higher than the grass
    breath = np.clip(thick / 0.5 + 0.9, 0, 1) * 0.42  # a hint of snow where hardly any lies
    tones = paint(thick, [(-99, "#b9cfe2"), (0.09, "#cddeeb"), (0.26, "#dbe7f1"), (0.6, "#e8f0f7")], 0.1)
    tones = blend(tones, np.array(rgb("#7299ad"), np.float32), shade)
    return pixels(tones, np.maximum(over, np.maximum(breath, shade * 0.5)))


def heaps():
    """Heaps of snow along the paths, which somebody has cleared."""
    for number, reach in enumerate((26, 38, 54), 1):
        on_map(f"christmas/heap{number}", snow(f"heap{number}", reach), reach * 1.5, SHEET, 80)
    chance, plan = random.Random("heaps"), growth.Plan("christmas-heaps")
    for way in growth.WAYS:
        at = chance.randint(0, 30)
        while at < len(way) - 9:
            side, far = chance.choice((-1, 1)), 0
            for _ in range(chance.choice((1, 1, 2, 3))):
                (x, y, half), (next_x, next_y, _) = (
                    way[min(at + far, len(way) - 2)],
                    way[min(at + far, len(way) - 2) + 1],
                )
                along, off = math.atan2(next_y - y, next_x - x), side * (half + chance.uniform(0.4, 0.6))
                spot = x - math.sin(along) * off, -(y + math.cos(along) * off)
                if growth.depth(*spot) < -0.28 and not growth.built(*spot, places=growth.BUILT):
                    plan.put(f"christmas/heap{chance.choice((1, 2, 2, 3))}", *spot, chance.uniform(0.8, 1.1))
                far += 9
            at += far + chance.randint(20, 70)
    plan.close()


def winter():
    """The wood behind the tree in winter. trunk.depth paints it for the rest of the year."""
    field = Field(-32, -32, 64, 64, 8)
    blues = [(-99, "#35566a"), (-0.2, "#486f84"), (0.2, "#6c93a6"), (0.5, "#a3c2d0")]
    far = ""
    for i, (x, y, turn, _) in enumerate(trunk.FAR):
        colour = ("#2d4f5f", "#7d9fae", "#3e6272", "#9dbcc9")[i % 4]
        far += place(bough(f"far{i}", 420, 13, 2.4, shadow=colour), x * 8, y * 8, 0.16, turn)
        far += place(bough(f"far{i}", 420, 13, 2.4, shadow="#f1f7fb"), x * 8 - 1.6, y * 8 - 3, 0.15, turn, 0.85)
    wood = pixels(paint(field.noise("wood", 3.2, 2), blues, 0.4))
    return Image.alpha_composite(wood, drawn(blurred(far, 1.6), field.size))


SNOW = 1024 / 50  # units to a side
thin = dict(paint=lying, made_from=MADE_FROM, whole=True, endless=True)
add(Picture("christmas/snow", "", (0, 0, SNOW * UNIT, SNOW * UNIT), 50, 50 / UNIT, SHEET, **thin))
under_ice()
water()
lights()
garland()
heaps()
far_away = dict(paint=winter, made_from=trunk.MADE_FROM + MADE_FROM, whole=True)
add(Picture("tree/winter", "", trunk.BEHIND, 8, 8 / UNIT, "tones", **far_away))
