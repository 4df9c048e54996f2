"""Decorations on the floors of the termites' halls. They lie flat and let the ground show through.

    termites/{seal,circle}       a carving on the king's dais; the pavement around it, 18 by 15 units
    termites/slabs{1,2,3}        remains of older pavements
    termites/threads{1,2}        threads of their fungus
    termites/cell{1,2,3}         hollows for the brood: empty, with eggs, with a sleeping larva
    termites/slime               dried slime where the queen has lain
"""
from earth import stone
from pictures import UNIT, on_map
from royal_weapons import FLOOR
from shapes import *

DARK, PALE, RESIN = "#140a12", "#f2d8d0", ("#6a2c10", "#c8702c", "#ffc878")
SHEET = "termites"


def plate(corners, chance, wear=0.0):
    """One stamped slab: its upper left edge catches the light."""
    middle = (sum(x for x, _ in corners) / len(corners), sum(y for _, y in corners) / len(corners))
    shrink = lambda share: [
        (middle[0] + (x - middle[0]) * share, middle[1] + (y - middle[1]) * share) for x, y in corners
    ]
    line = lambda points: "M" + " L".join(f"{x:.1f},{y:.1f}" for x, y in points) + " Z"
    out = path(line(shrink(1)), DARK, DARK, 3, 0.32 - wear)
    fill = chance.choice((PALE, DARK, PALE))
    out += path(line(shrink(0.9)), fill, opacity=chance.uniform(0.05, 0.13))
    out += place(path(line(shrink(0.88)), stroke=PALE, width=2, opacity=0.2 - wear / 2), -1.2, -1.4)
    if chance.random() < 0.22:
        a, b = chance.sample(corners, 2)
        out += path(
            f"M{a[0]:.0f},{a[1]:.0f} Q{middle[0] + 6:.0f},{middle[1] - 5:.0f} {b[0]:.0f},{b[1]:.0f}",
            stroke=DARK,
            width=2.2,
            opacity=0.4,
        )
    return out


def sector(inner, outer, start, end, tall, rough, chance):
    """The corners of a piece of a ring, from `start` to `end` in degrees."""
    at = lambda r, turn: (r * math.cos(math.radians(turn)), r * tall * math.sin(math.radians(turn)))
    jitter = lambda: chance.uniform(-rough, rough)
    middle = (start + end) / 2
    turns = ((outer, start), (outer, middle), (outer, end), (inner, end), (inner, middle), (inner, start))
    return [at(r + jitter(), turn + jitter() * 0.12) for r, turn in turns]


def circle():
    chance, out, tall = random.Random("circle"), "", 0.83
    for row, (inner, outer, amount) in enumerate(((6.75, 7.45, 38), (7.5, 8.05, 30), (8.1, 8.95, 34))):
        for i in range(amount):
            gone = 0.1 + 0.12 * row + 0.25 * (math.sin(i * 0.7 + row) > 0.8)
            if chance.random() < gone:
                continue
            a, b = 360 * i / amount + 0.6, 360 * (i + 1) / amount - 0.6
            corners = sector(inner * UNIT, outer * UNIT, a, b, tall, 3, chance)
            out += plate(corners, chance)
            if row == 1 and i % 3 == 0:  # a square of hard resin
                x, y = sum(p[0] for p in corners) / 6, sum(p[1] for p in corners) / 6
                turn = math.degrees(math.atan2(y, x)) + 45
                for size, colour in zip((15, 12, 5), RESIN):
                    gem = path(f"M{-size},{-size} H{size} V{size} H{-size} Z", colour)
                    out += place(gem, x - (size == 5) * 3, y - (size == 5) * 3, 1, turn)
    for i in range(26):
        a, r = chance.uniform(0, 2 * math.pi), chance.uniform(6.6, 9.2) * UNIT
        out += place(stone(f"loose{i}", chance.uniform(4, 10), colours=FLOOR), r * math.cos(a), r * tall * math.sin(a))
    on_map("termites/circle", out, (9.3 * UNIT, 7.9 * UNIT), SHEET, sharp=50)


def seal():
    """A carved spiral in a ring of spikes."""
    out = ""
    for colour, width, opacity, off in ((PALE, 5, 0.34, 2.4), (DARK, 7, 0.6, 0)):
        line = lambda d, more=0.0: path(d, stroke=colour, width=width + more, opacity=opacity)
        shape = "".join(place(line("M150,-9 L186,0 L150,9"), turn=i * 20) for i in range(18)) + line(
            "M-140,0 A140,140 0 1 1 140,0 A140,140 0 1 1 -140,0"
        )
        winds = [((14 + 5.1 * i) * math.cos(i * 0.42), (14 + 5.1 * i) * math.sin(i * 0.42)) for i in range(21)]
        shape += line("M" + " L".join(f"{x:.0f},{y:.0f}" for x, y in winds), 3)
        out += place(shape, off, off, 1)
    on_map("termites/seal", f'<g transform="scale(1,.8)">{out}</g>', 200, SHEET, sharp=64)


def slabs(number):
    chance, out, size = random.Random(f"slabs{number}"), "", 42 + 6 * number
    for row in range(-4, 5):
        for column in range(-4, 5):
            x, y = (column + row % 2 / 2) * size * 1.16, row * size * 0.86
            if math.hypot(x, y * 1.2) > size * chance.uniform(2, 3.6):
                continue
            corners = [
                (
                    x + size * 0.56 * math.cos(a) + chance.uniform(-4, 4),
                    y + size * 0.47 * math.sin(a) + chance.uniform(-4, 4),
                )
                for a in (math.radians(30 + 60 * i) for i in range(6))
            ]
            out += plate(corners, chance, 0.05)
    on_map(f"termites/slabs{number}", out, 4.6 * size, SHEET, sharp=56)


def threads(number):
    chance, out = random.Random(f"threads{number}"), ""

    def grow(x, y, turn, wide, long):
        nonlocal out
        line = [(x, y)]
        for _ in range(int(long)):
            turn += chance.uniform(-0.34, 0.34)
            x, y = x + 11 * math.cos(turn), y + 9 * math.sin(turn)
            line.append((x, y))
            if wide > 1.6 and chance.random() < 0.24:
                grow(x, y, turn + chance.choice((-0.8, 0.8)), wide * 0.6, long * 0.55)
        out += limb(line, wide + 2.4, DARK, 0.2) + limb(line, wide, "#fff2dc", 0.5)

    for i in range(9):
        grow(0, 0, 0.7 * i + chance.uniform(-0.2, 0.2), 4.6, chance.uniform(12, 20))
    on_map(f"termites/threads{number}", out, 3.4 * UNIT, SHEET, sharp=56)


def cell(number):
    r = 0.82 * UNIT
    out = path(ragged(r * 1.2, 15, 0.06, f"rim{number}", 0.84), "#b07a66", DARK, 3) + place(
        path(ragged(r * 1.1, 15, 0.06, f"rim{number}", 0.84), stroke="#f0c0a4", width=3, opacity=0.6), -2, -2
    )
    out += path(ragged(r, 15, 0.06, f"rim{number}", 0.84), shaded("#6a4240", "#4a2c30", "#221218"), DARK, 3)
    if number == 2:
        for x, y in spiral(9, r * 0.62, 0.8):
            out += (
                oval(x + 2, y + 4, 14, 11, DARK, 0.5)
                + oval(x, y, 13, 10, "#c9a888")
                + oval(x - 1, y - 1, 11.4, 8.6, "#fff4dc")
            )
            out += oval(x - 4, y - 3, 4, 2.4, "#ffffff")
    if number == 3:
        body = [(-34, 8), (-20, -16), (6, -22), (28, -8), (32, 12)]
        out += (
            limb([(x + 3, y + 7) for x, y in body], 34, DARK, 0.5)
            + limb(body, 34, "#a87c62")
            + limb(body, 29, "#ffeccc")
        )
        for x, y in body[1:-1]:
            out += path(f"M{x - 5},{y - 13} Q{x + 4},{y} {x - 3},{y + 13}", stroke="#d8a888", width=2.6)
        out += (
            oval(36, 16, 11, 10, "#a8642c")
            + oval(36, 16, 9, 8, "#eeb060")
            + path("M33,15 q3,3 6,0", stroke=DARK, width=2.4)
        )
    on_map(f"termites/cell{number}", out, r * 1.4, SHEET, sharp=84)


def slime():
    """Slime that has dried in layers."""
    out = ""
    for i, (r, fill, opacity) in enumerate(
        ((3.9, DARK, 0.16), (3.5, "#ffd8b0", 0.1), (2.9, DARK, 0.13), (2.2, "#ffe8c8", 0.12))
    ):
        out += path(ragged(r * UNIT, 19, 0.08, f"slime{i}", 0.52), fill, opacity=opacity)
    for x, y in spiral(16, 3.3 * UNIT, 0.5):
        out += oval(x, y, 10, 5, "#fff6e2", 0.28, -14)
    on_map("termites/slime", out, (4.4 * UNIT, 2.5 * UNIT), SHEET, sharp=44)


circle()
seal()
slime()
for number in (1, 2, 3):
    slabs(number)
    cell(number)
for number in (1, 2):
    threads(number)
