"""The great frog, 6 units long, who rules the pond at dusk: older, darker and more scarred than the one of the meadow.

    great_frog      clips idle, walking, dead; it faces right. "seat" is its leaf, 8.5 units wide
"""
from pictures import clip, on_map
from plants import pad
from shapes import *

EDGE, DEEP, FILL, LIGHT, BELLY = "#14301f", "#2f6b3a", "#56963c", "#a9d65a", "#e8d98a"


def toes(wrist, ends, wide, pad):
    out = "".join(limb([wrist, end], wide + 6, EDGE) for end in ends)
    out += "".join(oval(*end, pad + 3, pad + 3, EDGE) for end in ends)
    out += "".join(limb([wrist, end], wide, DEEP) for end in ends)
    return out + "".join(
        oval(*end, pad, pad, FILL) + oval(end[0] - 2, end[1] - 3, pad * 0.45, pad * 0.35, LIGHT) for end in ends
    )


def web(wrist, ends):
    """Skin between the toes of the hind feet."""
    points = [wrist]
    for a, b in zip(ends, ends[1:]):
        points += [a, ((a[0] + b[0]) / 2 * 0.8 + wrist[0] * 0.2, (a[1] + b[1]) / 2 * 0.8 + wrist[1] * 0.2)]
    points.append(ends[-1])
    return path("M" + " L".join(f"{x:.0f},{y:.0f}" for x, y in points) + " Z", "#7db04a", EDGE, 3.4)


def hind_leg(step):
    knee, foot = (28 - 10 * step, 172 + 8 * step), (-150 - 46 * step, 176)
    ends = [(foot[0] - x - 10 * step, foot[1] + y) for x, y in ((68, 2), (60, 30), (36, 48), (6, 50))]
    out = web(foot, ends) + toes(foot, ends, 9, 8)
    for points, wide in (([knee, foot], 42), ([(-124, 62), knee], 74)):
        out += limb(points, wide + 10, EDGE) + limb(points, wide, FILL)
        (ax, ay), (bx, by) = points
        out += limb(
            [
                (ax * 0.8 + bx * 0.2 - 2, ay * 0.8 + by * 0.2 - wide * 0.24),
                (ax * 0.2 + bx * 0.8 - 2, ay * 0.2 + by * 0.8 - wide * 0.24),
            ],
            wide * 0.2,
            LIGHT,
            0.6,
        )
        for share in (0.25, 0.5, 0.76):  # bands
            x, y = ax + (bx - ax) * share, ay + (by - ay) * share
            out += place(
                path(f"M0,{-wide * 0.42:.0f} Q9,0 0,{wide * 0.42:.0f}", stroke=DEEP, width=12, opacity=0.8),
                x,
                y,
                1,
                math.degrees(math.atan2(by - ay, bx - ax)),
            )
    return out


def fore_leg():
    elbow, hand = (92, 148), (152, 146)
    ends = [(hand[0] + x, hand[1] + y) for x, y in ((46, -14), (48, 14), (28, 36), (-2, 38))]
    out = toes(hand, ends, 8, 8.6)
    bones = [(62, 84), elbow, hand]
    return out + limb(bones, 48, EDGE) + limb(bones, 38, FILL) + limb([(x - 2, y - 9) for x, y in bones], 8, LIGHT, 0.6)


def face(looks, shut, throat, dead):
    """Its eyes stand out at the sides of the head and follow whoever comes."""
    mouth = path("M214,-62 Q236,0 214,62", stroke=EDGE, width=6)
    nose = mirrored(oval(222, 18, 5, 4, EDGE))
    out = mouth + nose
    for side in (1, -1):
        x, y = 136, 74 * side
        out += oval(x, y, 43, 39, EDGE) + oval(x, y, 37, 33, FILL) + oval(x - 8, y - 12, 18, 9, LIGHT, 0.7)
        if dead:
            out += path(f"M{x - 14},{y - 14} l28,28 m0,-28 l-28,28", stroke=EDGE, width=8)
        elif shut:
            out += path(f"M{x + 24},{y - 22} Q{x + 6},{y} {x + 24},{y + 22}", stroke=EDGE, width=7)
        else:
            out += oval(x + 9, y, 26, 25, EDGE) + oval(x + 9, y, 22, 21, shaded("#fff3a0", "#ffb52c", "#d9661c"))
            out += oval(x + 13 + looks, y, 7.4, 15, INK) + oval(x + 7, y - 8, 5.4, 4, "#fff", 0.95)
            out += path(
                f"M{x - 14},{y + 32 * side} Q{x + 20},{y + 30 * side} {x + 36},{y + 4 * side}", stroke=EDGE, width=9
            )
    return out


def frog(breath=0.0, step=0.0, looks=0.0, shut=False, dead=False):
    """480 from its mouth to its hind toes."""
    wide = 1 + breath
    b = lambda y: f"{y * wide:.0f}"
    body = f"M238,0 C238,{b(-52)} 216,{b(-84)} 168,{b(-98)} C96,{b(-120)} 10,{b(-140)} -74,{b(-116)} C-140,{b(-94)} -168,{b(-46)} -172,0 C-168,{b(46)} -140,{b(94)} -74,{b(116)} C10,{b(140)} 96,{b(120)} 168,{b(98)} C216,{b(84)} 238,{b(52)} 238,0"
    out = mirrored(hind_leg(step) + fore_leg())
    if breath > 0.03:  # the throat comes out on both sides
        out += mirrored(oval(178, 92, 46, 22 + 300 * breath, EDGE) + oval(178, 92, 41, 17 + 300 * breath, BELLY))
    out += path(body, shaded("#8fc24c", FILL, FILL, DEEP), EDGE, 8)
    ridge = f"M-146,{b(-40)} Q-20,{b(-74)} 118,{b(-50)}"
    out += mirrored(path(ridge, stroke=EDGE, width=16, opacity=0.4) + path(ridge, stroke="#c9e06a", width=9))
    out += path(f"M-110,{b(-88)} Q-30,{b(-126)} 92,{b(-100)}", stroke="#e6f7a8", width=13, opacity=0.5)
    spots = (
        (-96, 8, 26),
        (-42, -22, 20),
        (0, 18, 24),
        (56, -14, 18),
        (96, 18, 13),
        (-128, -16, 14),
        (-70, 82, 18),
        (-10, 98, 16),
        (54, 88, 14),
        (-60, -94, 14),
        (12, -104, 12),
        (-118, 52, 13),
    )
    for x, y, r in spots:
        out += (
            oval(x, y * wide, r + 3, r * 0.82 + 3, EDGE, 0.5)
            + oval(x, y * wide, r, r * 0.82, DEEP)
            + oval(x - r * 0.2, y * wide - r * 0.3, r * 0.4, r * 0.2, LIGHT, 0.55)
        )
    chance = random.Random("warts")
    for _ in range(46):
        x, y = chance.uniform(-150, 110), chance.uniform(-100, 100)
        if (x / 160) ** 2 + (y / 112) ** 2 < 0.9:
            r = chance.uniform(2.6, 5.4)
            out += oval(x + 1, y + 2, r, r * 0.8, EDGE, 0.5) + oval(x, y, r, r * 0.8, LIGHT, 0.75)
    scar = path("M-30,-74 L34,-36", stroke="#e9efb0", width=7, opacity=0.8) + "".join(
        path(f"M{-20 + 16 * i},{-78 + 10 * i} l-8,16", stroke="#e9efb0", width=4, opacity=0.8) for i in range(4)
    )
    # Duckweed has stayed on its back.
    weed = each(
        [
            (oval(0, 0, 9, 7, "#2f6a2a") + oval(-1, -1, 6.6, 4.8, "#a6dc5c"), x, y, s)
            for x, y, s in ((-134, 24, 1), (-120, 34, 0.8), (-142, 38, 0.7), (-92, -52, 0.9), (-78, -46, 0.7))
        ]
    )
    return out + scar + weed + face(looks, shut, breath, dead)


def draw():
    poses = {
        "idle1": {},
        "idle2": dict(breath=0.02, looks=2),
        "idle3": dict(breath=0.045, looks=4),
        "blink": dict(breath=0.02, shut=True),
    }
    poses |= {
        "walk1": {},
        "walk2": dict(step=0.6),
        "walk3": dict(step=1),
        "walk4": dict(step=0.4),
        "dead": dict(dead=True),
    }
    for pose, looks in poses.items():
        on_map(
            f"great_frog/{pose}",
            place(frog(**looks), 0, 0, 0.98),
            (-300, -260, 580, 520),
            "great_frog",
            sharp=84,
            family="great_frog",
        )
    on_map("great_frog/seat", pad(340, 100), 356, "great_frog", sharp=60)
    clip(
        "great_frog/idle",
        ["idle1", "idle2", "idle3", "idle3", "idle2", "idle1", "idle1", "blink", "idle1", "idle2", "idle3", "idle2"],
        4,
    )
    clip("great_frog/walking", [f"walk{i + 1}" for i in range(4)], 8)
    clip("great_frog/dead", ["dead"], 1, loops=False)


draw()
