"""Plans where plants, stones and landmarks stand on the meadow. It is done here, at build time, so that the meadow is
the same on every device.

Each list is drawn by one `<scatter list="NAME"/>` of the layout, which gives it its layer, shadow and wind. Things near
the nest are placed by hand in the layout; HAND keeps that area free. An object with `clears` hides planned things
around it, also while it moves.
"""
import random

from fields import *
from landmarks import FIELDS
from pictures import plans
from tones import WAYS

LEFT, RIGHT, LOW, HIGH = -60, 122, -28, 108
HAND = [((51, 36), (10.5, 6.2)), ((33, 40), (8, 4.5))]  # middle, half the size
BUILT = [  # where the game has something of its own: middle, radius
    ((76, 96), 9.5), ((76, 86), 7.2), ((87, 104), 9), ((68, 89), 2.5), ((88, 83), 1.6), ((30, 104), 9), ((84, 60), 4.5),
    ((56, 50), 2.4), ((50, 51), 2.4), ((-54, 20), 6), ((86, -21), 6),
]  # fmt: skip
GARDEN = (53, 12), 11
TENDED = [((30, 94), 12), GARDEN]  # the same, but grass may grow along the paths there
FLOWERS = ("white", "blue", "yellow", "violet", "pink", "red")  # each has regions of its own

points = np.array([(x, -y, half) for way in WAYS for x, y, half in way[::3]], np.float32)


def depth(x, y):
    """How far inside the sand of the paths a place lies, as in tones.py."""
    return float((points[:, 2] - np.hypot(points[:, 0] - x, points[:, 1] - y)).max())


def by_hand(x, y, larger=1.0):
    return any(((x - at[0]) / size[0]) ** 2 + ((y - at[1]) / size[1]) ** 2 < larger**2 for at, size in HAND)


def built(x, y, reach=0.0, places=(*BUILT, *TENDED)):
    return any(math.hypot(x - at[0], y - at[1]) < size + reach for at, size in places)


class Plan:
    """Pictures with their places, y up. Those farther down on the map stand in front."""

    def __init__(self, name):
        self.name, self.things = name, []

    def put(self, picture, x, y, scale=1.0, turn=0.0):
        self.things.append((y, f"{picture} {x:.2f} {y:.2f} {scale:.2f} {turn:.0f}"))

    def close(self):
        plans[self.name] = [thing for _, thing in sorted(self.things, reverse=True)]


carpets, tufts, stones, landmarks, grasses, leaves, flowers = plans_of_meadow = [
    Plan(f"meadow-{name}") for name in ("carpets", "tufts", "stones", "landmarks", "grasses", "leaves", "flowers")
]
marked = []  # where landmarks lie


def verges(chance):
    """Groups of tufts and a few pebbles along the edges of the sand, so that it seems to lie in the grass and not on
    top of it."""
    for way in WAYS:
        for side in (-1, 1):
            at = chance.randint(0, 12)
            while at < len(way) - 9:
                amount, reach = chance.choices((1, 2, 3, 5, 7), (2, 3, 4, 3, 2))[0], chance.uniform(0.16, 0.3)
                for i in range(amount):
                    here = min(len(way) - 2, at + round(i * reach / 0.08))
                    (x, y, half), (next_x, next_y, _) = way[here], way[here + 1]
                    along = math.atan2(next_y - y, next_x - x)
                    off = side * (half + chance.uniform(0.05, 0.3))
                    place = x - math.sin(along) * off, -(y + math.cos(along) * off)
                    if not -0.34 < depth(*place) < -0.03 or built(*place, places=BUILT):
                        continue
                    middle = 1 - abs(2 * i / max(1, amount - 1) - 1)  # the largest tufts stand in the middle
                    if amount == 1 and chance.random() < 0.7:
                        stones.put(f"stone/small{chance.randint(1, 3)}", *place, chance.uniform(0.6, 1.1))
                    else:
                        tuft = f"grass/tuft{1 + round(2 * middle * chance.random() ** 0.5)}"
                        tufts.put(tuft, *place, 0.75 + 0.55 * middle + chance.uniform(-0.1, 0.15), chance.uniform(-24, 24))
                at += round((amount * reach + chance.choice((0.3, 0.8, 1.6, 2.8))) / 0.08)


def remembered(chance):
    """A landmark every one and a half screens, no two neighbours alike."""
    wide, high, kinds = 20, 13, (*FIELDS, "toadstool")
    for row in range(int((HIGH - LOW) / high) + 1):
        for column in range(int((RIGHT - LEFT) / wide) + 1):
            for _ in range(20):
                x = LEFT + (column + 0.5 * (row % 2) + chance.uniform(0.15, 0.75)) * wide
                y = LOW + (row + chance.uniform(0.2, 0.8)) * high
                if (
                    LEFT + 3 < x < RIGHT - 3
                    and y < HIGH - 3
                    and not by_hand(x, y, 1.25)
                    and not built(x, y, 3)
                    and depth(x, y) < -2.2
                ):
                    break
            else:
                continue
            kind = kinds[(5 * column + 3 * row) % len(kinds)]
            picture = "flower/mushroom1" if kind == "toadstool" else f"landmark/{kind}"
            landmarks.put(picture, x, y, chance.uniform(0.9, 1.1), chance.uniform(-25, 25))
            marked.append((x, y))
            for _ in range(4):  # grass has grown around it
                a, far = chance.uniform(0, 6.3), chance.uniform(1.9, 2.6)
                tufts.put(
                    f"grass/tuft{chance.randint(1, 3)}",
                    x + far * math.cos(a),
                    y + far * math.sin(a) * 0.7,
                    chance.uniform(0.9, 1.3),
                    chance.uniform(-14, 14),
                )


def near_landmark(x, y, reach):
    return any(math.hypot(x - at[0], y - at[1]) < reach for at in marked)


def group(chance, x, y, colour):
    """A random group, such as flowers or stones: mostly a large one, a smaller one and a few loose ones."""

    def near(far):
        return x + chance.uniform(-far, far), y + chance.uniform(-far, far) * 0.7

    kind = chance.choices(("carpet", "flowers", "stones", "grass", "leaves", "fungi"), (24, 30, 14, 20, 9, 5))[0]
    if kind == "carpet":
        carpets.put(f"grass/clover{chance.choice((1, 1, 2))}", x, y, chance.uniform(0.8, 1.1))
        carpets.put("grass/clover3", *near(1.9), chance.uniform(0.8, 1.1))
        for _ in range(chance.randint(1, 4)):
            tufts.put(f"flower/{colour}2", *near(2), chance.uniform(0.6, 0.9), chance.uniform(0, 70))
    elif kind == "flowers":
        leaves.put(f"grass/broad{chance.choice((2, 3))}", x, y, 1, chance.uniform(0, 360))
        for _ in range(chance.randint(2, 4)):
            flowers.put(f"flower/{colour}1", *near(1.2), chance.uniform(0.6, 1.05))
        for _ in range(chance.randint(1, 4)):
            small = f"flower/{chance.choice((colour, 'blue'))}2"
            tufts.put(small, *near(1.8), chance.uniform(0.6, 0.9), chance.uniform(0, 70))
    elif kind == "stones":
        stones.put(f"stone/moss{chance.randint(1, 2)}", x - 0.4, y - 0.25)
        stones.put(f"stone/big{chance.randint(1, 3)}", x, y, chance.uniform(0.6, 1.1))
        stones.put(f"stone/small{chance.randint(1, 3)}", x + chance.uniform(0.5, 0.8), y - 0.2)
    elif kind == "grass":
        grasses.put(f"grass/tall{chance.randint(1, 2)}", x, y, chance.uniform(0.85, 1.1), chance.uniform(0, 360))
        if chance.random() < 0.4:
            grasses.put("grass/tall2", *near(2.2), chance.uniform(0.6, 0.9), chance.uniform(0, 360))
    elif kind == "leaves":
        leaves.put("grass/broad1", x, y, chance.uniform(0.8, 1), chance.uniform(0, 360))
    else:
        stones.put("flower/mushroom2", x, y, chance.uniform(0.7, 1))


def native(x, y):
    """The colour of the flowers that grow there."""
    region = chances("flowers", int(x // 17), int(y // 13), 1, 1)[0, 0]
    return FLOWERS[int((region + 1) / 2 * len(FLOWERS)) % len(FLOWERS)]


def drifts(chance):
    """Low growth in bands, as the wind has sown it: they lead from one group to the next."""
    wide, high = 8.5, 6
    for row in range(int((HIGH - LOW) / high)):
        for column in range(int((RIGHT - LEFT) / wide)):
            x = LEFT + (column + chance.uniform(0.05, 0.95) + 0.5 * (row % 2)) * wide
            y = LOW + (row + chance.uniform(0.05, 0.95)) * high
            heading, amount = chance.uniform(-0.9, 0.7), chance.randint(9, 19)
            small = f"flower/{native(x, y)}2"
            for i in range(amount):
                heading += chance.gauss(0, 0.14)
                x, y = x + 0.34 * math.cos(heading), y + 0.34 * math.sin(heading)
                middle = 1 - abs(2 * i / (amount - 1) - 1)  # the band is wide and tall there, and thin at its ends
                at = x + chance.gauss(0, 0.12 + 0.45 * middle), y + chance.gauss(0, 0.1 + 0.35 * middle)
                if depth(*at) > -0.5 or built(*at, places=(*BUILT, GARDEN)) or by_hand(*at) or near_landmark(*at, 1.9):
                    continue
                kind = chance.random()
                if kind < 0.16:
                    carpets.put("grass/clover3", *at, chance.uniform(0.45, 0.6 + 0.3 * middle), chance.uniform(0, 360))
                elif kind < 0.42:
                    tufts.put(small, *at, chance.uniform(0.45, 0.8), chance.uniform(0, 70))
                elif kind < 0.47:
                    stones.put(f"stone/small{chance.randint(1, 3)}", *at, chance.uniform(0.6, 1))
                else:
                    tuft = f"grass/tuft{1 + round(2 * middle * chance.random())}"
                    tufts.put(tuft, *at, 0.7 + 0.45 * middle, chance.uniform(-22, 22))


def fields(chance):
    """Groups all over the meadow, with half of the ground left free, and loose tufts."""
    wide, high = 4.3, 3.5
    for row in range(int((HIGH - LOW) / high)):
        for column in range(int((RIGHT - LEFT) / wide)):
            x = LEFT + (column + chance.uniform(0.1, 0.9) + 0.5 * (row % 2)) * wide
            y = LOW + (row + chance.uniform(0.1, 0.9)) * high
            if (
                chance.random() > 0.68
                or by_hand(x, y)
                or built(x, y, 1)
                or near_landmark(x, y, 3.4)
                or depth(x, y) > -1.3
            ):
                continue
            group(chance, x, y, native(x, y))
    for _ in range(760):  # loose tufts, a few together
        middle = chance.uniform(LEFT, RIGHT), chance.uniform(LOW, HIGH)
        for i in range(chance.choices((1, 3, 4, 6), (4, 3, 3, 2))[0]):
            x, y = middle[0] + chance.gauss(0, 0.75) * (i > 0), middle[1] + chance.gauss(0, 0.5) * (i > 0)
            if depth(x, y) < -0.4 and not built(x, y) and not by_hand(x, y) and not near_landmark(x, y, 1.9):
                tuft = f"grass/tuft{3 if i == 0 else chance.randint(1, 2)}"
                tufts.put(tuft, x, y, chance.uniform(0.75, 1.25), chance.uniform(-20, 20))


verges(random.Random("verge"))
remembered(random.Random("landmarks"))
fields(random.Random("fields"))
drifts(random.Random("drifts"))
for plan in plans_of_meadow:
    plan.close()
