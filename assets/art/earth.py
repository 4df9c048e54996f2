"""Things on the ground: stones, moss, the mound of an ant nest, sources of resin and leaves, a lost strawberry."""
from shapes import *


def stone(seed, size, mossy=False, colours=("#6f6a6b", "#8f8a86", "#b3ada3", "#d6d0c2")):
    """Painted in four tones, each on a smaller area nearer to the light."""
    corners = ring(size, 9, 0.12, seed, 0.78)
    shape = path(smooth(corners), colours[0], mix(colours[0], INK, 0.5), max(1.6, size / 22))
    for colour, share, aside in zip(colours[1:], (0.84, 0.56, 0.2), (0.08, 0.17, 0.31)):
        shape += path(smooth([(x * share - aside * size, y * share - aside * size) for x, y in corners]), colour)
    return shape + (place(cushion(f"{seed}m", size * 0.55), size * 0.34, size * 0.24) if mossy else "")


def cushion(seed, size, colours=("#3c6634", "#55853c", "#6f9c45", "#91b855")):
    """Moss, painted like a stone but frayed and with bright tips."""
    chance, shape = random.Random(seed), ""
    for share, colour in zip((1, 0.9, 0.7, 0.42), colours):
        layer = path(ragged(size * share, int(14 + size * 0.3), 0.11, f"{seed}{share}", 0.72), colour)
        shape += place(layer, -(1 - share) * size * 0.32, -(1 - share) * size * 0.3)
    for x, y in spiral(int(size * 0.9), size * 0.9, 0.7):
        bright = x + y * 1.3 < size * chance.uniform(-0.5, 0.6)
        x, y = x + chance.uniform(-4, 4), y + chance.uniform(-3, 3)
        shape += oval(x, y, 1.9, 1.6, colours[3] if bright else colours[0], 0.7)
    return shape


def anthill(colours=("#5e3b24", "#e9c592")):
    """Crumbs upon crumbs, 300 across: pale, so that ants stand out on it."""
    chance, grains, ridge = random.Random("hill"), [], 0.7
    shape = path(ragged(146, 23, 0.035, "hill", 0.75), mix(*colours, 0.22)) + path(
        ragged(112, 17, 0.03, "hill3", 0.72), mix(*colours, 0.32)
    )
    for i in range(560):
        r, a = 0.42 + 0.62 * math.sqrt((i + 0.5) / 560) + chance.uniform(-0.03, 0.03), i * 2.399963
        x, y = 146 * r * math.cos(a), 109 * r * math.sin(a)
        # The outer slope is bright on the side towards the light, the inner one on the side away from it.
        slope = (2 * lit(math.degrees(a)) - 1) * max(-1, min(1, (r - ridge) * 7))
        colour = mix(*colours, min(1, max(0, 0.52 + 0.42 * slope + chance.uniform(-0.16, 0.16))))
        size = chance.choice((3.8, 4.6, 5.4, 6.2, 7.2)) * (1 if r < 0.97 else 0.75)
        one = oval(x + 1, y + 2, size, size * 0.86, "#3a2415", 0.45) + oval(x, y, size, size * 0.84, colour)
        one += oval(x - size * 0.25, y - size * 0.3, size * 0.45, size * 0.3, "#fff2d0", 0.3)
        grains.append((-abs(r - ridge), one))
    return shape + "".join(one for _, one in sorted(grains))


def entrance():
    """The hole of the anthill. It lies above the hill and its light, so that it stays the darkest spot by day."""
    rings = ((67, "#5d3c25", 0, 0), (59, "#3f2717", 1, 2), (50, "#28180e", 3, 5), (39, "#150c06", 5, 8))
    return each([(path(ragged(r, 15, 0.045, "hole", 0.7), colour), x, y) for r, colour, x, y in rings])


def cobweb(size):
    """As it hangs between blades of grass. `size` is about its radius."""
    turns = [(1 + 0.18 * math.sin(i * 5), i * math.pi / 5) for i in range(11)]
    ends = [(size * far * math.cos(a), size * math.sin(a)) for far, a in turns]
    threads = "".join(limb([(0, 0), (x * 1.15, y * 1.15)], 1.8, "#fff") for x, y in ends[:10])
    for share in (0.16, 0.3, 0.44, 0.58, 0.72, 0.86, 1):
        knots = [(x * share, y * share) for x, y in ends]
        sags = [((a[0] + b[0]) * 0.43, (a[1] + b[1]) * 0.43) for a, b in zip(knots, knots[1:])]
        way = " ".join(f"Q{sag[0]:.0f},{sag[1]:.0f} {x:.0f},{y:.0f}" for sag, (x, y) in zip(sags, knots[1:]))
        threads += path(f"M{knots[0][0]:.0f},{knots[0][1]:.0f} {way}", stroke="#fff", width=1.5)
    return f'<g opacity=".55">{threads}</g>'


def resin(left=1.0):
    """Resin that has run out of a crack and set in drops, with a gnat caught in it. `left` is the share that hasn't
    been gathered yet; the whole is 260 high."""
    crack = path("M-14,-128 Q4,-150 16,-118 Q30,-84 16,-56 Q0,-44 -14,-58 Q-30,-90 -14,-128", "#3a2114", "#7a5233", 5)
    flow = (
        "M-12,-98 C-2,-108 12,-104 14,-92 C18,-70 40,-66 46,-40 C54,-30 74,-28 76,-4 C78,14 70,22 70,40 "
        "C70,62 50,64 48,44 C46,24 34,22 32,40 C30,60 34,84 28,102 C22,122 -6,120 -8,98 C-10,78 -6,56 -14,46 "
        "C-24,38 -28,52 -30,66 C-34,84 -58,82 -58,60 C-58,40 -66,26 -62,2 C-58,-24 -34,-30 -30,-50 "
        "C-26,-70 -24,-88 -12,-98"
    )
    drops = path(flow, "#c9680f", "#6d3406", 5) + place(path(flow, "#e88a1c"), -3, -4, 0.9)
    drops += place(path(flow, "#f9ab38"), -6, -7, 0.72) + place(path(flow, "#ffc95e", opacity=0.85), -10, -10, 0.44)
    gnat = mirrored(path("M3,0 L-10,15 L-16,9 Z", "#7a3f0c", opacity=0.55) + limb([(4, 0), (11, 12)], 1.5, "#5c2c08"))
    gnat += oval(0, 0, 9, 3.4, "#5c2c08") + oval(11, 0, 4, 3.6, "#5c2c08")
    shine = path("M-46,6 Q-44,-16 -26,-26 M-12,-62 Q-8,-76 -2,-82", stroke="#fff6d8", width=8, opacity=0.95)
    shine += path("M-44,58 q0,-8 2,-14 M4,96 q-2,-10 0,-20 M57,42 q0,-8 2,-14", stroke="#ffe9b8", width=5, opacity=0.9)
    flown = f'{drops}<g opacity=".7">{place(gnat, 14, -14, 1.05, 50)}</g>{shine}'
    return crack + place(flown, 0, -92 * (1 - left), left)


def leaf_source(amount=24, reach=104):
    """A fallen twig under its leaves, 260 across."""
    chance = random.Random("source")
    twig = "M-128,34 Q-20,2 132,-34 M-24,8 Q20,40 92,56 M10,-2 Q30,-40 74,-62"
    parts = [path(twig, stroke=c, width=w) for c, w in (("#3b2616", 13), ("#8f6340", 8), ("#c0905f", 2.5))]
    greens = (("#2f6a2a", "#4f9f3c", "#8fd05a"), ("#2f6a2a", "#62b043", "#b7e572"), ("#2f6a2a", "#57a63f", "#a0da62"))
    for i, (x, y) in enumerate(list(spiral(amount, reach, 0.62))[::-1]):
        turn, size = math.degrees(math.atan2(y / 0.62, x)) + chance.uniform(-50, 50), chance.uniform(0.85, 1.1)
        x, y = x - 24 * math.cos(math.radians(turn)), y - 24 * math.sin(math.radians(turn))
        parts.append(place(path(LEAF_SHAPE, "#0f2a1c", opacity=0.3), x + 4, y + 8, size, turn))
        parts.append(place(leaf(*greens[i % 3][::-1]), x, y, size, turn))
    return "".join(parts)


def strawberry():
    """A landmark, 230 long: it lies on its side."""
    body = "M-70,-72 C-20,-104 62,-74 104,-22 C126,6 122,32 92,46 C34,74 -26,92 -72,70 C-104,50 -106,-46 -70,-72"
    berry = path(body, "#b3261f", "#5c100f", 5)
    for d, colour in (
        ("M-66,-64 C-18,-94 56,-66 96,-18 C108,0 96,16 70,26 C20,46 -30,58 -70,48 C-94,34 -94,-42 -66,-64", "#dc3d31"),
        ("M-52,-58 C-16,-80 36,-60 68,-26 C60,-4 10,12 -46,14 C-70,0 -72,-44 -52,-58", "#ec5947"),
        ("M-34,-58 C-8,-68 22,-58 44,-38 C20,-40 -10,-42 -40,-44 C-46,-50 -42,-56 -34,-58", "#f9a08a"),
    ):
        berry += path(d, colour)
    for row in range(6):
        for i in range(7):
            x, y = -72 + i * 25 + row % 2 * 12, -62 + row * 23 + (i - 2) ** 2 * (0.54 if row < 3 else -0.54)
            if (x / 112) ** 2 + (y / 70) ** 2 < 0.86:
                berry += oval(x + 1.5, y + 1.5, 5, 3.6, "#8f1a16", 0.7) + oval(
                    x, y, 3.8, 2.5, "#ffd98a" if y < 10 else "#e8a85a"
                )
    for i, turn in enumerate((95, 140, 172, 205, 248, 285, 60)):
        tip = path("M0,-9 Q34,-17 62,2 Q34,17 0,9 Z", ("#5f9c3f", "#79b64c")[i % 2], "#2c5c2b", 3)
        berry += place(tip + path("M2,0 Q30,-4 54,2", stroke="#2c5c2b", width=1.6, opacity=0.6), -78, 0, 0.92, turn)
    stalk = "M-80,0 Q-104,-6 -120,-26"
    return berry + path(stalk, stroke="#2c5c2b", width=12) + path(stalk, stroke="#86b552", width=6.5)
