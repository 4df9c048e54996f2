"""How fights look: hits, slashes, sparks and broken ground."""
from shapes import *


def burst(r, seed=1, inner="#ffffff", outer="#ffd257", edge="#e8801c"):
    """The flash of a hit."""
    chance = random.Random(seed)

    def star(size, rough):
        points = []
        for i in range(20):
            a = math.pi * i / 10
            d = size * (chance.uniform(1 - rough, 1.25) if i % 2 == 0 else 0.46)
            points.append(f"{d * math.cos(a):.1f},{d * math.sin(a):.1f}")
        return "M" + " L".join(points) + " Z"

    return path(star(r, 0.35), outer, edge, 2.4) + path(star(r * 0.6, 0.2), inner)


def cloud(puffs, opacity=1.0):
    """Puffs (x, y, r, fill) that run together: one outline around all of them, light on the upper left."""
    out = "".join(oval(x, y, r + 2, r + 2, mix(fill, "#3a1c10", 0.42)) for x, y, r, fill in puffs)
    out += "".join(oval(x, y, r, r, mix(fill, "#6a3a2a", 0.14)) for x, y, r, fill in puffs)
    out += "".join(oval(x - r * 0.14, y - r * 0.18, r * 0.84, r * 0.82, fill) for x, y, r, fill in puffs)
    out += "".join(oval(x - r * 0.26, y - r * 0.32, r * 0.5, r * 0.42, "#fff", 0.09) for x, y, r, _ in puffs)
    return place(out, opacity=opacity)


def cracks(r, amount, seed, dark="#4a2f1c", light="#f0d3a4"):
    """Cracks in the ground under a heavy blow."""
    chance, out = random.Random(seed), ""
    for i in range(amount):
        a = 2 * math.pi * i / amount + chance.uniform(-0.25, 0.25)
        far, w, line = r * chance.uniform(0.6, 1.1), r * 0.075, []
        for k in range(5):
            d, bend = far * k / 4, chance.uniform(-0.13, 0.13) * (k > 0)
            line.append((d * math.cos(a + bend), d * 0.8 * math.sin(a + bend)))
        n = (-math.sin(a), math.cos(a))
        one = [(x + n[0] * w * (1 - k / 4), y + n[1] * w * (1 - k / 4)) for k, (x, y) in enumerate(line)]
        other = [(x - n[0] * w * (1 - k / 4), y - n[1] * w * (1 - k / 4)) for k, (x, y) in enumerate(line)]
        d = "M" + " L".join(f"{x:.1f},{y:.1f}" for x, y in one + other[::-1]) + " Z"
        out += place(path(d, light, opacity=0.7), 2, 2.4) + path(d, dark)
    return out


def plates(unit, seed, glows=()):
    """A floor that something heavy has broken into plates, up to 2.6 map units from the middle (`unit`: drawn length of
    one). The plates lie in rings, because cracks that run outwards would look like the legs of a creature that stands
    there. They are transparent, and so fit any floor. `glows`: for each ring, the colour that shines through its
    gaps."""
    chance, out = random.Random(seed), ""
    outline = lambda corners: "M" + " L".join(f"{x:.0f},{y:.0f}" for x, y in corners) + " Z"
    rings = (0, 0.62, 1.28, 1.98, 2.6)
    for i, (amount, there) in enumerate(((3, 1), (7, 1), (11, 0.85), (15, 0.4))):
        inner, outer = rings[i : i + 2]
        turns = [2 * math.pi * (n + chance.uniform(-0.22, 0.22)) / amount for n in range(amount)]
        for first, last in zip(turns, turns[1:] + [turns[0] + 2 * math.pi]):
            if chance.random() > there:
                continue
            bulge = outer + chance.uniform(-0.06, 0.14)
            ways = ((inner, first), (outer, first), (bulge, (first + last) / 2), (outer, last), (inner, last))
            hole = [(r * unit * math.cos(turn), 0.86 * r * unit * math.sin(turn)) for r, turn in ways]
            middle = [sum(side) / len(hole) + chance.uniform(-3, 3) for side in zip(*hole)]
            share = chance.uniform(0.84, 0.92)  # smaller than its hole, and moved
            piece = outline([[m + (c - m) * share for m, c in zip(middle, corner)] for corner in hole])
            gap = f'<path d="{outline(hole)} {piece}" fill-rule="evenodd" fill='
            out += f'{gap}"#140a10" opacity="0.62"/>'
            if glows:
                out += f'{gap}"{glows[i]}"/>'
            colour, strong = chance.choice((("#ffffff", 0.1), ("#140a10", 0.1), ("#140a10", 0.2)))
            out += path(piece, colour, opacity=strong)
            out += path(piece, stroke="#140a10", width=1.8, opacity=0.6)
            out += place(path(piece, stroke="#ffe6d0", width=2, opacity=0.3), 2, 2.4)
    return out


def clods(r, amount, seed, colours=("#6d4a30", "#9a7048")):
    """Lumps of earth that a blow throws up."""
    chance, out = random.Random(seed), ""
    for _ in range(amount):
        a, d, s = chance.uniform(0, 6.3), r * chance.uniform(0.5, 1.25), chance.uniform(3, 9)
        out += place(
            path(ragged(s, 6, 0.22, chance.random(), 0.8), colours[0], "#2a190f", 1.6)
            + oval(-s * 0.25, -s * 0.25, s * 0.45, s * 0.3, colours[1]),
            d * math.cos(a),
            d * 0.8 * math.sin(a) - 14,
        )
    return out


def sparks(r, amount, seed, colour="#ffe08a"):
    chance, out = random.Random(seed), ""
    for _ in range(amount):
        a, d, long = chance.uniform(0, 6.3), r * chance.uniform(0.45, 1), r * chance.uniform(0.14, 0.4)
        out += path(
            f"M{d * math.cos(a):.1f},{d * math.sin(a):.1f} l{long * math.cos(a):.1f},{long * math.sin(a):.1f}",
            stroke=colour,
            width=chance.uniform(1.4, 3.4),
        )
    return out


def slash(r, start, end, wide, colour="#fbffe6", edge="#b8e07a"):
    """The trail of a blade: a sickle, widest at three quarters of its length."""
    outer, inner, steps = [], [], 22
    for i in range(steps + 1):
        t = i / steps
        a = math.radians(start + (end - start) * t)
        w = wide * (t**1.4 * (1 - t) ** 0.5) * 2.1
        outer.append((r * math.cos(a), r * math.sin(a)))
        inner.append(((r - w) * math.cos(a), (r - w) * math.sin(a)))
    d = "M" + " L".join(f"{x:.1f},{y:.1f}" for x, y in outer + inner[::-1]) + " Z"
    return path(d, edge, edge, 4, 0.5) + path(d, colour, opacity=0.92)
