"""Where raids are fought: a meadow trampled bare before the mound of another colony. Lengths are map units; y points
down in fields, and up in plans and in the layout."""
import hashlib
import random
from pathlib import Path

from digs import relief
from fields import *
from growth import Plan
from mounds import horns, on
from shapes import place
from strongholds import banner, gallery, gate, thorn
from tones import area, bulges, joined, sandy, single, ways

LEFT, RIGHT, LOW, HIGH = 36, 124, -40, 44  # y up, as in the layout
WAYS = ways("arena")
HERE = Path(__file__)
MADE_FROM = hashlib.sha1(
    b"".join(HERE.with_name(f"{name}.py").read_bytes() for name in ("arena", "tones", "digs", "fields", "strongholds"))
    + repr(WAYS).encode()
).hexdigest()

# --- The ground ------------------------------------------------------------------------------------------------------


def bare(field):
    """How far inside the bare ground every pixel lies. Islands of grass remain between the paths."""
    depths = [depth for depth in (field.inside(way, 1.8) for way in WAYS) if depth is not None]
    if not depths or max(depth.max() for depth in depths) < -1:
        return None
    islands = np.clip(field.noise("islands", 4.2, 3) - 0.12, 0, 1) * 5
    return joined(depths, 1.4) + bulges(field) * 2 + field.noise("trodden", 2.6, 3) * 0.6 - islands


def trampled(field):
    if bare(field) is None:
        return None
    # Dark where the earth is turned up, light where it is trodden hard.
    return lambda: sandy(field, np.minimum(bare(field), np.maximum(0.25, 0.3 + 0.3 * field.noise("hard", 3.4, 3))))


area("tones/arena", LEFT, -HIGH, RIGHT, -LOW, 40, trampled, MADE_FROM)


def foreign_mound():
    """Broad and dark, three horns on each side, and a gate through which an army fits."""
    field = Field(-7, -8, 14, 11.6, 60)

    def look():
        x, y = field.places()
        turn = np.arctan2((y + 2) * 1.8, x)
        far = np.hypot(x / 6.1, (y + 2) / 3.3) * (1 + 0.05 * np.sin(turn * 6 + 2) + 0.03 * np.sin(turn * 17))
        hill = 1.35 * np.clip(1 - far**2.2, 0, 1) ** 0.8
        hill += (
            0.15
            * np.sin(turn * 21 + 4 * field.hills("terraces", 1.9, 1.9))
            * np.clip(1 - np.abs(far - 0.6) * 2.2, 0, 1)
        )
        spots = ((1.95, -2.5, 1.25, 2.5), (3.2, -2.1, 1.15, 1.9), (4.5, -1.5, 0.95, 1.3), (3, -0.7, 0.7, 0.5))
        hill += horns(x, y, [(side * a, b + 0.1 * side, r, h) for side in (-1, 1) for a, b, r, h in spots])
        saddle = np.exp(-((x / 1.05) ** 4)) * np.clip((0.4 - y) * 2, 0, 1)
        earth = ("#231c2b", "#3b3040", "#574852", "#776363", "#9c8478", "#cab096")
        colours, cover = relief(field, hill * (1 - 0.74 * saddle), earth, edge="#100b14")
        holes = ((1.65, -2.7, 1.05), (2.95, -2.2, 0.9), (4.2, -1.3, 0.8))
        watched = [(side * a * 80, b * 80, size) for side in (-1, 1) for a, b, size in holes]
        svg = "".join(gallery(*hole) + gallery(*hole, 1, -2) for hole in watched)
        svg += place(gate(0, 0), 0, -4, 1.75)
        fence = ((5.9, -0.3, 13), (5.5, 0.35, 8), (4.9, 0.8, 11), (4.1, 1.1, 5), (3.2, 1.3, 6))
        svg += "".join(thorn(side * a * 80, b * 80, 1.3, side * lean) for side in (-1, 1) for a, b, lean in fence)
        flags = place(banner(0, 0, "#3f7be0", -6), -186, 100, 1.35) + place(banner(0, 0, "#3f7be0"), 180, 100, 1.35)
        return on(field, colours, cover, svg + flags)

    single("mound/foreign", field, look, "foreign mound", MADE_FROM)


foreign_mound()

# --- What grows and lies there ---------------------------------------------------------------------------------------

WHOLE = Field(LEFT, -HIGH, RIGHT - LEFT, HIGH - LOW, 4)
WORN = bare(WHOLE)
LOST = ("oak_leaf", "feather", "egg_shell", "snail", "cherries", "stump", "marble", "coin")
low, stones, lost, high, flowers = plans = [
    Plan(f"arena-{name}") for name in ("low", "stones", "lost", "high", "flowers")
]


def depth(x, y):
    column, row = int((x - LEFT) * WHOLE.per_unit), int((HIGH - y) * WHOLE.per_unit)
    return float(WORN[min(max(row, 0), WORN.shape[0] - 1), min(max(column, 0), WORN.shape[1] - 1)])


def taken(x, y):
    """Whether nothing may be put there: on the mound, which has its own things, or near the leaf and seed sources."""
    return math.hypot((x - 80) / 8, (y - 13.5) / 6) < 1 or any(math.hypot(x - a, y - 20) < 3 for a in (60, 100))


def verges(chance):
    """Grass stands upright along every border of the bare ground, a few blades together."""
    for _ in range(60000):
        x, y = chance.uniform(LEFT, RIGHT), chance.uniform(LOW, HIGH)
        if -0.34 < depth(x, y) < -0.06 and not taken(x, y) and chance.random() < 0.3:
            low.put(f"grass/tuft{chance.randint(1, 3)}", x, y, chance.uniform(0.75, 1.3), chance.uniform(-24, 24))


def remembered(chance):
    """Landmarks on the bare ground: things that armies have lost or couldn't carry off."""
    for column in range(5):
        for row in range(4):
            for _ in range(30):
                x = 52 + (column + chance.uniform(0.1, 0.9)) * 11.2
                y = -23 + (row + chance.uniform(0.1, 0.9)) * 12.5
                if not taken(x, y) and depth(x, y) > 0.7 and abs(x - 80) > 4:
                    thing = LOST[(3 * column + 5 * row) % len(LOST)]
                    lost.put(f"landmark/{thing}", x, y, chance.uniform(0.85, 1.1), chance.uniform(0, 360))
                    break


def strew(chance):
    """Flowers, clover and tall grass where nobody has fought; stones, bones and bent tufts on the bare ground."""
    for row in range(int((HIGH - LOW) / 2.1)):
        for column in range(int((RIGHT - LEFT) / 2.6)):
            x = LEFT + (column + chance.uniform(0.1, 0.9) + 0.5 * (row % 2)) * 2.6
            y = LOW + (row + chance.uniform(0.1, 0.9)) * 2.1
            inside, kind = depth(x, y), chance.random()
            colour = "violet" if math.sin(x / 9) + math.cos(y / 7) > 0 else "white"

            def near(far):
                return x + chance.uniform(-far, far), y + chance.uniform(-far, far) * 0.7

            if taken(x, y):
                continue
            if inside > 0.5:
                if kind < 0.22:
                    for _ in range(chance.randint(2, 4)):
                        stones.put(f"stone/small{chance.randint(1, 3)}", *near(0.6), chance.uniform(0.6, 1.2))
                elif kind < 0.3:
                    stones.put(f"stone/big{chance.randint(1, 3)}", x, y, chance.uniform(0.5, 0.9))
                    stones.put(f"stone/small{chance.randint(1, 3)}", x + 0.5, y - 0.3)
                elif kind < 0.34:
                    stones.put("thing/bones", x, y, chance.uniform(0.45, 0.7), chance.uniform(0, 360))
                elif kind < 0.52:
                    for _ in range(chance.randint(1, 3)):
                        low.put("grass/tuft1", *near(0.5), chance.uniform(0.6, 0.9), chance.uniform(-70, 70))
            elif inside < -0.5:
                if kind < 0.3:
                    low.put(f"grass/clover{chance.randint(1, 3)}", x, y, chance.uniform(0.7, 1))
                    for _ in range(chance.randint(1, 3)):
                        low.put(f"flower/{colour}2", *near(1.2), chance.uniform(0.6, 0.9), chance.uniform(0, 70))
                elif kind < 0.5 and inside < -1.2:
                    high.put(
                        f"grass/tall{chance.randint(1, 2)}", x, y, chance.uniform(0.8, 1.05), chance.uniform(0, 360)
                    )
                elif kind < 0.66:
                    for _ in range(chance.randint(1, 3)):
                        flowers.put(f"flower/{colour}1", *near(0.9), chance.uniform(0.6, 1))
                elif kind < 0.76 and inside < -1.2:
                    high.put(
                        f"grass/broad{chance.randint(1, 3)}", x, y, chance.uniform(0.7, 0.95), chance.uniform(0, 360)
                    )
                elif kind < 0.86:
                    stones.put(f"stone/moss{chance.randint(1, 2)}", x - 0.4, y - 0.2)
                    stones.put(f"stone/big{chance.randint(1, 3)}", x, y, chance.uniform(0.6, 1.1))


verges(random.Random("verge"))
remembered(random.Random("lost"))
strew(random.Random("arena"))
for plan in plans:
    plan.close()
