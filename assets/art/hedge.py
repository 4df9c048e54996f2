"""The ferns and brambles along the edge of the meadow, in front of dark leaves."""
from pictures import on_map
from plants import *

SHEET = "hedge"
FERN = ("#255a35", "#3f8a45", "#7cc060")


def frond(long, leaning, tones=FERN):
    """A fern leaf along the x axis, whose tip is `leaning` to the side. Its leaflets get shorter towards the tip."""
    edge, fill, light = tones
    pairs, low, high = 15, "", ""
    way = [(long * t, leaning * t * t) for t in (i / pairs for i in range(pairs + 1))]
    for i, (x, y) in enumerate(way[1:], 1):
        t = i / pairs
        size = 0.34 * long * math.sin(math.pi * (0.12 + 0.86 * t)) ** 0.8 * (1 - 0.35 * t)
        turn = math.degrees(math.atan2(2 * leaning * t, long))
        for side in (-1, 1):
            one = f"M0,0 Q{size * .5:.0f},{-size * .17:.1f} {size:.0f},{size * .04 * side:.0f} Q{size * .5:.0f},{size * .17:.1f} 0,0"
            low += place(path(one, edge, edge, 4.4), x, y, 1, turn + side * (66 - 22 * t))
            high += place(path(one, mix(fill, light, 0.75 if side < 0 else 0.1)), x, y, 1, turn + side * (66 - 22 * t))
    stem = "M" + " L".join(f"{x:.0f},{y:.0f}" for x, y in way)
    return low + high + path(stem, stroke=edge, width=6) + path(stem, stroke="#a6d67c", width=2.4)


def fern(seed, amount, long):
    chance, turns = random.Random(seed), []
    for i in range(amount):
        turns.append((360 * i / amount + chance.uniform(-14, 14), long * chance.uniform(0.78, 1.05), chance.uniform(-34, 34)))
    turns.sort(key=lambda one: -one[1])
    return "".join(place(frond(far, aside), 0, 0, 1, turn) for turn, far, aside in turns)


def berry(ripe):
    edge, fill, light = ("#2a1236", "#57296e", "#b98ad6") if ripe else ("#6e1420", "#c5364a", "#ffa0a6")
    grains = [(9.5 * math.cos(a), 8.5 * math.sin(a)) for a in (i * 0.9 for i in range(7))] + [(0, 0)]
    under = "".join(oval(x, y, 7.2, 7, edge) for x, y in grains)
    return under + "".join(oval(x, y, 5.4, 5.2, fill) + oval(x - 1.6, y - 2, 1.9, 1.5, light) for x, y in grains)


def bramble(seed, long=150):
    """Arching canes with leaves in threes; some of its fruit is still red."""
    chance, canes, leaves, fruit = random.Random(seed), "", [], []
    tones = (("#8cc25a", "#4c8a3a", "#21502a"), ("#a5cf68", "#62993f", "#21502a"), ("#c9b65a", "#8a9440", "#3d4a20"))
    for i in range(5):
        a, bend = math.radians(72 * i + chance.uniform(-20, 20)), chance.uniform(-0.7, 0.7)
        points = [(t * long * math.cos(a + bend * t), t * long * math.sin(a + bend * t)) for t in (0, 0.35, 0.7, 1)]
        way = curve(points, 9)
        line = "M" + " L".join(f"{x:.0f},{y:.0f}" for x, y in way)
        canes += path(line, stroke="#4a2430", width=9) + path(line, stroke="#9c5a5e", width=4.4)
        for share in (0.3, 0.62, 1):
            x, y = way[int(share * (len(way) - 1))]
            for turn in (-52, 52, 0):
                tilt = math.degrees(a + bend * share) + turn + chance.uniform(-12, 12)
                leaves.append(place(leaf(*chance.choices(tones, (5, 4, 1))[0], 1.8), x, y, 0.62 if turn else 0.72, tilt))
        x, y = way[int(0.48 * (len(way) - 1))]
        for _ in range(chance.randint(1, 3)):
            fruit.append((berry(chance.random() < 0.6), x + chance.uniform(-17, 17), y + chance.uniform(-15, 15), chance.uniform(1, 1.35)))
    return canes + "".join(leaves) + each(fruit)


def hedge():
    for number, (amount, long) in enumerate(((9, 165), (7, 125)), 1):
        on_map(f"hedge/fern{number}", fern(f"fern{number}", amount, long), 190, SHEET, sharp=66)
    for number in (1, 2):
        on_map(f"hedge/bramble{number}", bramble(f"bramble{number}"), 230, SHEET, sharp=70)


hedge()
