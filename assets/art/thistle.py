"""The aphids' home: a thistle that they have gnawed, sticky with honeydew."""
from pictures import on_map
from plants import *

SPINE, DARK, HONEYDEW = "#e9f2c8", "#1f4a3a", ("#b9781a", "#ffc94f", "#fff6d0")


def lobes(long, wide, chance, gnawed):
    """One edge of a leaf, from its foot to its tip, as pairs of a hollow and a spine. The `gnawed` ones are shorter."""
    points, amount = [], 5
    for i in range(amount):
        share = (i + 0.55) / (amount + 0.4)
        reach = wide * math.sin(math.pi * (share * 0.94 + 0.06)) ** 0.7 * chance.uniform(0.86, 1.12)
        if i in gnawed:
            reach *= 0.52
        points.append((long * (share - 0.07), reach * 0.42))
        points.append((long * (share + 0.055), reach))
    return points


def edge(points, side):
    """Round hollows between pointed lobes."""
    way = ""
    for (hx, hy), (sx, sy) in zip(points[::2], points[1::2]):
        way += f"Q{hx - 7:.1f},{side * hy * 1.15:.1f} {hx:.1f},{side * hy:.1f} Q{hx + 4:.1f},{side * sy * .95:.1f} {sx:.1f},{side * sy:.1f} "
    return way


def thorny_leaf(long, wide, turn, seed, light):
    chance = random.Random(seed)
    sides = [lobes(long, wide, chance, chance.sample(range(1, 5), 2)) for _ in range(2)]
    fill = mix(mix("#2f6b50", "#7fb57c", light), "#a9cf8a", lit(turn) * 0.45)
    halves = [f"M0,{s * 5} {edge(points, s)} L{long},0 L0,0 Z" for s, points in zip((-1, 1), sides)]
    whole = "".join(path(half, DARK, DARK, 6) for half in halves)
    shape = place(whole, 0, 0, 1) + "".join(
        path(half, mix(fill, "#e2f2a8", 0.2) if lit(turn + 90 * s) > 0.5 else mix(fill, DARK, 0.22))
        for s, half in zip((-1, 1), halves)
    )
    for s, points in zip((-1, 1), sides):
        for x, y in points[1::2]:
            shape += path(
                f"M{x - long * .13:.1f},0 Q{x - 8:.1f},{s * y * .3:.1f} {x - 1:.1f},{s * y * .86:.1f}",
                stroke=SPINE,
                width=2.2,
                opacity=0.5,
            )
            shape += path(f"M{x - 1:.1f},{s * (y - 3):.1f} l4,{s * 9}", stroke=SPINE, width=2.4)
    shape += path(f"M6,0 Q{long * .5:.0f},-3 {long - 4},0", stroke=mix(fill, SPINE, 0.75), width=6) + path(
        f"M{long - 4},0 h11", stroke=SPINE, width=2.6
    )
    for _ in range(2):  # holes, with the ground behind them
        x, y, r = (
            long * chance.uniform(0.35, 0.72),
            chance.choice((-1, 1)) * wide * chance.uniform(0.24, 0.36),
            chance.uniform(5, 8.5),
        )
        hole = path(ragged(r + 2.4, 8, 0.16, f"{seed}{x}"), "#c7b56a") + path(
            ragged(r, 8, 0.16, f"{seed}{x}"), "#33502a"
        )
        shape += place(hole, x, y)
    shadow_ = place(whole, 0, 0, 1, 0, 0.28)
    return place(shadow_, 5, 9, 1, turn) + place(shape, 0, 0, 1, turn)


def drop(x, y, size):
    dark, fill, shine = HONEYDEW
    return (
        oval(x + size * 0.3, y + size * 0.5, size * 1.05, size, "#173b2b", 0.4)
        + oval(x, y, size, size * 0.94, dark)
        + oval(x, y, size * 0.82, size * 0.76, fill)
        + oval(x + size * 0.2, y + size * 0.32, size * 0.42, size * 0.26, "#ffe9a0", 0.8)
        + oval(x - size * 0.3, y - size * 0.36, size * 0.26, size * 0.2, shine)
    )


def flower_head(size):
    """From above: a brush of purple threads in a cup of thorns."""
    cup = "".join(
        place(
            path("M-7,0 L0,-16 L7,0 Z", "#5f9a58", DARK, 2.6),
            size * 0.86 * math.cos(a),
            size * 0.86 * math.sin(a),
            1,
            math.degrees(a) + 90,
        )
        for a in (2 * math.pi * i / 18 for i in range(18))
    )
    shape = oval(5, 10, size * 1.02, size, "#12301f", 0.4) + cup + oval(0, 0, size * 0.95, size * 0.93, DARK)
    for amount, reach, dark, light in (
        (34, 0.97, "#6d2690", "#b455d4"),
        (28, 0.76, "#8a35ac", "#d378ee"),
        (20, 0.52, "#a24ac6", "#eb9dff"),
        (12, 0.3, "#b860da", "#fbc8ff"),
    ):
        for i in range(amount):
            turn = 360 / amount * i + reach * 50
            thread = mix(dark, light, lit(turn))
            shape += place(
                path(f"M0,0 L{size * reach - 4:.1f},0", stroke=mix(dark, "#3a1250", 0.45), width=7)
                + path(f"M0,0 L{size * reach - 4:.1f},0", stroke=thread, width=4.2),
                0,
                0,
                1,
                turn,
            )
            shape += place(oval(size * reach - 3, 0, 2.6, 2.6, mix(light, "#ffffff", 0.4)), 0, 0, 1, turn)
    return shape


def thistle():
    chance, plant = random.Random("aphids"), ""
    for ring_, (amount, long, light) in enumerate(((9, 270, 0.15), (7, 212, 0.5), (5, 142, 0.85))):
        for i in range(amount):
            turn = 360 / amount * i + ring_ * 23 + chance.uniform(-7, 7)
            size = long * chance.uniform(0.9, 1.04)
            plant += thorny_leaf(size, 38 + size * 0.11, turn, f"{ring_}{i}", light)
    for x, y, r in (
        (-128, 46, 10),
        (-104, 66, 6),
        (96, 118, 11),
        (168, -38, 9),
        (150, -20, 5.5),
        (34, -172, 10),
        (-66, -136, 7.5),
        (-190, -60, 8),
        (22, 186, 7),
        (84, -76, 6.5),
    ):
        plant += drop(x, y, r)
    return plant + place(flower_head(46), 118, -112, 0.62) + place(flower_head(46), -92, 104, 0.5) + flower_head(66)


on_map("farm/thistle", thistle(), 300, "farm", sharp=120)
