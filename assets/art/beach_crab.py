"""The crab of the beach, at the size that it has in its fight: 5 units from leg to leg. It faces right.

    beach_crab, snow_crab      clips dead, walking and idle, and for each attack a warning and a blow: foams and spits,
                               atkpinz and snaps (each with l, r or both), stomp and stamps; contract before it rolls
"""
from pictures import clip, on_map
from shapes import *


class Coat:
    """The colours of a crab. The one of the winter event (`winter`) also wears a hat."""

    def __init__(self, edge, deep, fill, light, tip, spot, winter=False):
        self.edge, self.deep, self.fill, self.light, self.tip, self.spot = edge, deep, fill, light, tip, spot
        self.winter = winter


COATS = {
    "beach_crab": Coat("#3c0f0a", "#a8321a", "#d9562c", "#ffab84", "#fff0d8", "#ffcf9a"),
    "snow_crab": Coat("#0c2a1e", "#1f6a44", "#2f9a58", "#a6ecc0", "#f4fbff", "#e8fff0", winter=True),
}
# Hip, knee, foot of the legs on one side, from the front
LEGS = (
    ((34, 90), (64, 164), (96, 206)),
    ((8, 100), (18, 184), (22, 232)),
    ((-20, 96), (-36, 180), (-62, 222)),
    ((-44, 82), (-90, 150), (-134, 184)),
)


def joint(points, wide, coat):
    """A leg through hip, knee and foot: thick at the hip, pointed at the end."""
    a, b, c = points
    out = limb([a, b], wide + 6, coat.edge) + limb([a, b], wide, coat.fill)
    x, y = c[0] - b[0], c[1] - b[1]
    far = math.hypot(x, y)
    x, y = x / far, y / far
    side = wide * 0.56
    shin = f"M{b[0] - y * side:.0f},{b[1] + x * side:.0f} Q{b[0] + x * far * 0.5 - y * side:.0f},{b[1] + y * far * 0.5 + x * side:.0f} {c[0]:.0f},{c[1]:.0f} Q{b[0] + x * far * 0.4 + y * side:.0f},{b[1] + y * far * 0.4 - x * side:.0f} {b[0] + y * side:.0f},{b[1] - x * side:.0f} Z"
    out += path(shin, coat.deep, coat.edge, 4)
    out += path(
        f"M{(b[0] + 2 * c[0]) / 3:.0f},{(b[1] + 2 * c[1]) / 3:.0f} L{c[0]:.0f},{c[1]:.0f}",
        stroke=coat.tip,
        width=4,
        opacity=0.75,
    )
    out += oval(*b, wide * 0.62, wide * 0.62, coat.edge) + oval(*b, wide * 0.44, wide * 0.44, coat.light)
    return out + limb([(a[0] - 3, a[1] - 2), (b[0] - 3, b[1] - 3)], wide * 0.24, coat.light, 0.75)


def claw(open_, coat, glows):
    """150 long, its wrist at the origin. `open_` spreads its two fingers; `glows` puts a fiery glow around it."""
    gape = 8 + 42 * open_
    upper = f"M22,-40 C70,-74 126,{-60 - gape * 0.4:.0f} 158,{-14 - gape * 0.62:.0f} C128,{-26 - gape * 0.2:.0f} 104,{-18 - gape * 0.16:.0f} 66,-2 Z"
    lower = f"M18,34 C58,66 112,{50 + gape * 0.3:.0f} 142,{6 + gape * 0.5:.0f} C112,{14 + gape * 0.12:.0f} 92,{10 + gape * 0.08:.0f} 60,0 Z"
    heat = oval(96, 0, 118, 84, shaded("#fff6c0", "#ffb03c/0.9", "#ff5a1c/0.6", "#ff4a1c/0")) if glows else ""
    out = heat + path(upper, coat.fill, coat.edge, 6) + path(lower, coat.deep, coat.edge, 6)
    teeth = ((0.3, 9), (0.5, 11), (0.7, 9), (0.86, 7))
    for share, size in teeth:  # along both inner edges
        x = 62 + 90 * share
        y = -2 - (12 + gape * 0.6) * share**1.3
        out += path(
            f"M{x - 6:.0f},{y - 2:.0f} L{x:.0f},{y + size:.0f} L{x + 6:.0f},{y - 4:.0f} Z", coat.tip, coat.edge, 2
        )
        x, y = 58 + 80 * share, 2 + (6 + gape * 0.48) * share**1.3
        out += path(
            f"M{x - 6:.0f},{y + 3:.0f} L{x:.0f},{y - size:.0f} L{x + 6:.0f},{y + 5:.0f} Z", coat.tip, coat.edge, 2
        )
    palm = "M-22,0 C-24,-34 8,-54 40,-46 C66,-38 74,-16 68,0 C74,18 60,40 34,42 C4,46 -22,28 -22,0"
    out += path(palm, coat.fill, coat.edge, 6) + path(
        "M-8,-16 C4,-36 30,-40 50,-28", stroke=coat.light, width=11, opacity=0.85
    )
    out += "".join(
        oval(x, y, r, r * 0.85, coat.spot, 0.8)
        for x, y, r in ((20, 6, 6), (38, -8, 4.6), (34, 20, 5), (2, 12, 4), (54, 8, 3.4))
    )
    return out + path(
        f"M84,{-44 - gape * 0.24:.0f} Q116,{-46 - gape * 0.4:.0f} 140,{-26 - gape * 0.5:.0f}",
        stroke=coat.light,
        width=7,
        opacity=0.8,
    )


def arms(left, right, strikes, dead, coat, lunges=(0, 0), folded=0.0):
    """`left` and `right`: how far each claw is open; `lunges`: which of them has just snapped shut, stretched far
    ahead; `folded`: how far both are drawn in front of the face."""
    out = ""
    for side, open_, large, lunge in ((-1, left, 0.96, lunges[0]), (1, right, 0.8, lunges[1])):
        reach = 26 * max(0.0, open_ - 0.2)
        elbow, hand, turn = (92 + 26 * lunge, 138 - 10 * lunge), (134 + reach + 66 * lunge, 112 - 42 * lunge), -13
        if folded:
            elbow, hand, turn = (
                (92 - 12 * folded, 138 - 24 * folded),
                (134 - 22 * folded, 112 - 18 * folded),
                -13 - 45 * folded,
            )
        if dead:
            elbow, hand, turn, open_ = (76, 122), (110, 92), -48, 0.1
        shoulder, elbow, hand = (44, 80 * side), (elbow[0], elbow[1] * side), (hand[0], hand[1] * side)
        out += limb([shoulder, elbow, hand], 40, coat.edge) + limb([shoulder, elbow, hand], 31, coat.deep)
        out += limb([(shoulder[0], shoulder[1] - 6), (elbow[0] - 2, elbow[1] - 8)], 7, coat.light, 0.7) + oval(
            *elbow, 17, 17, coat.fill
        )
        shape = claw(open_, coat, (strikes and open_ > 0.5) or lunge)
        out += f'<g transform="translate({hand[0]:.0f},{hand[1]:.0f}) rotate({turn * side}) scale({large},{-large * side})">{shape}</g>'
    return out


def mouthful(much, hot):
    """Foam in front of its mouth. It burns (`hot`) while the crab spits."""
    chance, out = random.Random(f"{much}{hot}"), ""
    heat = oval(126, 0, 62, 62, shaded("#fff0b0", "#ffa03c/0.85", "#ff4a1c/0")) if hot else ""
    for i in range(round(15 * much)):
        r = chance.uniform(7, 13)
        x, y = 104 + chance.uniform(0, 38) * much, chance.uniform(-42, 42) * (0.5 + 0.5 * much)
        fill, edge = ("#ffe6c4", "#8a2410") if hot else ("#eef8fb", "#6a7c88")
        out += (
            oval(x, y, r, r, edge) + oval(x, y, r - 2.4, r - 2.4, fill) + oval(x - 3, y - 3, r * 0.3, r * 0.24, "#fff")
        )
    return heat + out


def shell(coat, dead):
    """The old, scarred shell."""
    brim = "M92,0 C92,-30 86,-52 74,-70 L80,-84 L60,-82 L58,-100 L38,-92 L30,-110 L12,-100 C-40,-112 -96,-74 -104,0 C-96,74 -40,112 12,100 L30,110 L38,92 L58,100 L60,82 L80,84 L74,70 C86,52 92,30 92,0"
    out = path(brim, shaded(coat.light, coat.fill, coat.fill, coat.deep), coat.edge, 7)
    out += path(
        "M70,0 C70,-44 50,-74 6,-82 C-46,-84 -82,-50 -86,0 C-82,50 -46,84 6,82 C50,74 70,44 70,0",
        coat.fill,
        opacity=0.55,
    )
    out += path("M-66,-30 C-52,-66 -14,-80 26,-70", stroke=coat.light, width=15, opacity=0.8) + path(
        "M-74,-4 l1,-8", stroke="#fff", width=8, opacity=0.7
    )
    furrows = "M30,-40 Q2,-26 4,0 Q2,26 30,40 M4,0 H-46 M-24,-46 Q-34,-20 -24,-8 M-24,46 Q-34,20 -24,8"
    out += path(furrows, stroke=coat.deep, width=6, opacity=0.75)
    spots = (
        (-52, -30, 8),
        (-58, 22, 10),
        (-10, 62, 9),
        (12, -56, 8),
        (48, -20, 7),
        (46, 28, 8),
        (-34, 52, 6),
        (-6, -34, 5),
        (26, 58, 5),
    )
    out += "".join(oval(x, y, r, r * 0.86, coat.spot, 0.75) for x, y, r in spots)
    scar = path("M-30,-58 L4,-22", stroke=coat.edge, width=5, opacity=0.8) + "".join(
        path(f"M{-22 + 9 * i},{-58 + 10 * i} l-8,9", stroke=coat.edge, width=3.4, opacity=0.8) for i in range(4)
    )
    return out + scar


def passengers(coat):
    """What sits on the shell: barnacles and seaweed, or the hat in winter."""
    if coat.winter:
        hat = path("M14,-52 Q-74,-40 -104,26 Q-62,6 14,52 Z", "#d8362e", "#7d1612", 6) + path(
            "M4,-34 Q-50,-26 -78,4", stroke="#ff8a78", width=8, opacity=0.8
        )
        brim = path("M14,-56 V56", stroke="#b9ad9d", width=34) + path("M14,-56 V56", stroke="#fff", width=26)
        return hat + brim + oval(-106, 28, 21, 21, "#b9ad9d") + oval(-107, 27, 17, 17, "#fff")
    out = ""
    for x, y, r in ((-66, 44, 15), (-46, 60, 11), (-72, 20, 9)):
        out += (
            oval(x, y, r, r * 0.9, "#6a5c50")
            + oval(x, y, r - 2.6, r * 0.9 - 2.6, "#d8cbb6")
            + oval(x - 1, y - 1, r * 0.42, r * 0.4, "#4a3c34")
        )
        out += "".join(
            limb(
                [
                    (x + r * 0.5 * math.cos(a), y + r * 0.45 * math.sin(a)),
                    (x + r * 0.8 * math.cos(a), y + r * 0.7 * math.sin(a)),
                ],
                1.8,
                "#8f7f70",
            )
            for a in range(0, 7)
        )
    weed = "".join(
        path(f"M-84,-34 q{-16 - 6 * i},{-14 + 12 * i} {-44 + 5 * i},{-16 + 15 * i}", stroke=c, width=w)
        for i in range(4)
        for c, w in (("#1f4a24", 10), ("#5f9a3c", 5.4))
    )
    return out + weed


def crab(
    coat,
    step=None,
    left=0.25,
    right=0.25,
    strikes=False,
    rise=0.0,
    pulled=0.0,
    dead=False,
    lunges=(0, 0),
    foam=0.0,
    hot=False,
):
    """`rise`: how high it stands on its legs, which makes it nearer and larger; below 0 it lies flat. `pulled`: how far
    its legs are drawn in."""
    out = ""
    for side in (1, -1):
        for i, (hip, knee, foot) in enumerate(LEGS):
            swing = 0 if step is None else math.sin(2 * math.pi * (step + (i + (side > 0)) % 2 / 2))
            long = (1 + 0.1 * swing) * (1 - 0.3 * pulled) * (1 - 0.08 * rise)
            knee = (knee[0] * (1 - 0.2 * pulled) + 5 * swing, hip[1] + (knee[1] - hip[1]) * long)
            foot = (foot[0] * (1 - 0.4 * pulled) + 8 * swing, hip[1] + (foot[1] - hip[1]) * long * (1 - 0.42 * pulled))
            if dead:
                knee, foot = (knee[0] * 0.9, 126 - 5 * i), (knee[0] * 0.5, 84 - 4 * i)
            out += joint([(x, y * side) for x, y in (hip, knee, foot)], 21, coat)
    stalks = ""
    for s in (1, -1):
        eye = oval(112, 30 * s, 21, 20, coat.edge) + oval(112, 30 * s, 17, 16, CREAM)
        if dead:
            eye += path(f"M105,{30 * s - 7} l14,14 m0,-14 l-14,14", stroke=INK, width=4)
        else:
            eye += oval(118, 29 * s, 8, 8, INK) + oval(115, 29 * s - 3, 2.8, 2.8, "#fff")
            eye += path(f"M92,{46 * s} L122,{10 * s}", stroke=coat.edge, width=9)
        stalks += (
            limb([(70, 22 * s), (106, 30 * s)], 14, coat.edge) + limb([(70, 22 * s), (106, 30 * s)], 8, coat.fill) + eye
        )
    mouth = path("M84,-18 Q104,0 84,18", coat.deep, coat.edge, 5) + path(
        "M92,-10 l10,-3 M94,0 h11 M92,10 l10,3", stroke=coat.edge, width=3.4
    )
    back = f'<g transform="scale(0.94,1.14)">{shell(coat, dead)}</g>'  # broader than long
    body = place(mouth + stalks + back + passengers(coat), 0, 0, 1 + 0.15 * rise)
    return out + arms(left, right, strikes, dead, coat, lunges, pulled) + body + (mouthful(foam, hot) if foam else "")


def draw(kind, coat):
    poses = {f"walk{i + 1}": dict(step=i / 6) for i in range(6)}
    poses |= {"idle1": {}, "idle2": dict(left=0.4, right=0.15), "idle3": dict(left=0.15, right=0.4)}
    for name, which in (("left", (1, 0)), ("right", (0, 1)), ("both", (1, 1))):
        opened = dict(left=1.3 if which[0] else 0.1, right=1.3 if which[1] else 0.1)
        poses |= {name: dict(strikes=True, **opened), f"snap_{name}": dict(left=0, right=0, lunges=which)}
    poses |= {"pulled1": dict(pulled=0.5, left=0.1, right=0.1), "pulled2": dict(pulled=1, left=0, right=0)}
    poses |= {
        "high1": dict(rise=0.6),
        "high2": dict(rise=1.4, left=0.7, right=0.7),
        "flat": dict(rise=-0.7, left=0, right=0),
    }
    poses |= {f"foam{i + 1}": dict(foam=0.4 + 0.3 * i, left=0.5, right=0.5) for i in range(3)}
    poses |= {f"spit{i + 1}": dict(foam=0.7 + 0.2 * i, hot=True, left=0.8, right=0.8, rise=0.2) for i in range(2)}
    poses["dead"] = dict(dead=True)
    for pose, looks in poses.items():
        shape = place(crab(coat, **looks), -14, 0, 0.86)
        on_map(f"{kind}/{pose}", shape, (-190, -260, 520, 520), kind, sharp=84, family="" if pose == "dead" else kind)
    clip(f"{kind}/dead", ["high1", "high2", "high2", "flat", "dead"], 6, loops=False)
    for end, pose in (("l", "left"), ("r", "right"), ("both", "both")):
        clip(f"{kind}/snaps{end}", [f"snap_{pose}"], 1, loops=False)
        clip(f"{kind}/atkpinz{end}", ["idle1", pose], 4, loops=False)
    clip(f"{kind}/spits", ["spit1", "spit2"], 8)
    clip(f"{kind}/foams", ["foam1", "foam2", "foam3"], 2, loops=False)
    clip(f"{kind}/stamps", ["flat"], 1, loops=False)
    clip(f"{kind}/stomp", ["high1", "high2"], 3, loops=False)
    clip(f"{kind}/contract", ["pulled1", "pulled2"], 6, loops=False)
    clip(f"{kind}/walking", [f"walk{i + 1}" for i in range(6)], 12)
    clip(f"{kind}/idle", ["idle1"] * 4 + ["idle2", "idle1", "idle3"], 4)


for kind, coat in COATS.items():
    draw(kind, coat)
