"""How each family of creatures is drawn: one function for all its species, given a Look and a Pose.

A drawing is about 110 long, without its shadow. Long species are put together from a head and pieces.
"""
from dataclasses import dataclass, field

import beasts
from shapes import *


@dataclass
class Look:
    body: tuple  # outline, fill, highlight
    back: tuple = ()  # wing cases, abdomen; else as the body
    legs: str = ""  # else the outline's colour
    mark: str = HONEY  # bands, spots, patterns
    more: dict = field(default_factory=dict)

    def __post_init__(self):
        self.back = self.back or self.body
        self.legs = self.legs or self.body[0]


@dataclass
class Pose:
    step: float = 0  # 0 to 1 is one stride, or one beat of the wings
    strike: float = 0  # 0 to 1
    sting: float = 0  # 0 to 1, for a scorpion's tail
    wind: float = 0  # 0 to 1, before a blow: a horned beetle lifts its wing cases, a frog closes its eyes
    spread: float = 0  # 0 to 1, for the wings of a mantis
    landed: bool = False  # a flyer on the ground
    dead: bool = False
    # Only for a carcass: collects its legs, wings or segments, which get pictures of their own because ants carry them
    # away one by one.
    limbs: list = None

    def swing(self, number, side):
        return math.sin(2 * math.pi * self.step + math.pi * (number + (side < 0)))

    def limb(self, drawn):
        if self.limbs is None:
            return drawn
        self.limbs.append(drawn)
        return ""


def leg(look, hip, knee, foot, pose, width=4.0, band=""):
    if pose.dead:  # folded, but those of a carcass stick out, so that each can be seen
        out = 0.6 if pose.limbs is None else 1.35
        knee = (hip[0] + (knee[0] - hip[0]) * 0.5, hip[1] + (knee[1] - hip[1]) * out)
        foot = (hip[0] + 2, hip[1] * 0.3) if pose.limbs is None else (knee[0] + 11, knee[1] * 0.7)
    drawn = limb([hip, knee], width, look.legs) + limb([knee, foot], width * 0.72, look.legs)
    shine = mix(look.legs, look.body[2], 0.6)
    near = tuple(h + (k - h) * 0.35 for h, k in zip(hip, knee))
    drawn += limb([near, knee], width * 0.34, shine, 0.75) + oval(*knee, width * 0.42, width * 0.42, look.legs)
    toe = 3 if foot[0] >= knee[0] else -3
    drawn += limb([foot, (foot[0] + toe, foot[1] + (1 if foot[1] > 0 else -1))], width * 0.6, look.legs)
    if band:
        drawn += limb(
            [
                tuple(0.75 * k + 0.25 * f for k, f in zip(knee, foot)),
                tuple(0.45 * k + 0.55 * f for k, f in zip(knee, foot)),
            ],
            width * 0.42,
            band,
        )
    return pose.limb(drawn)


def six_legs(look, pose, hips, reach, spread=1.0, width=4.0, band=""):
    parts = []
    for i, x in enumerate(hips):
        for side in (1, -1):
            swing = 6 * pose.swing(i, side)
            out = (1 - i) * 16
            parts.append(
                leg(
                    look,
                    (x, 6 * side),
                    (x + out * 0.6 + swing * 0.5, side * reach * 0.62),
                    (x + out * spread + swing, side * reach),
                    pose,
                    width,
                    band,
                )
            )
    return "".join(parts)


def face(look, pose, x, y, size, jaw=0.0, width=3.4):
    """Eyes, crossed out when dead, and jaws that open with a strike."""
    parts = []
    for s in (1, -1):
        if jaw:
            open_ = pose.strike
            parts.append(
                path(
                    f"M{x + 4},{(y - 1) * s} q{jaw * .8:.3g},{s * (2 + 5 * open_):.3g} {jaw:.3g},{s * (-y * .8 + 9 * open_):.3g}",
                    stroke=look.body[0],
                    width=width,
                )
            )
    if pose.dead:
        parts += [path(f"M{x - 2},{y * s - 2} l4,4 m0,-4 l-4,4", stroke=CREAM, width=1.5) for s in (1, -1)]
    else:
        parts.append(eyes(x, y, size, angry=max(pose.strike, pose.sting, pose.wind) > 0))
    return "".join(parts)


def feelers(look, x, y, long, spread, width=2.2):
    return "".join(
        limb([(x, y * s), (x + long * 0.5, (y + spread * 0.8) * s), (x + long, (y + spread) * s)], width, look.legs)
        for s in (1, -1)
    )


def spider(look, pose):
    parts = []
    for i, angle in enumerate((-62, -25, 14, 52)):
        for side in (1, -1):
            a = math.radians(angle + 8 * pose.swing(i, side))
            reach = 8 * pose.strike * (i == 0)
            knee = (8 - 30 * math.sin(a) + reach, side * (20 + 10 * math.cos(a) - reach * 0.5))
            foot = (8 - 50 * math.sin(a) + reach * 1.6, side * (30 + 14 * math.cos(a) - reach * 1.6))
            parts.append(leg(look, (8, 6 * side), knee, foot, pose, 6, look.mark))
    parts.append(blob(-20, 0, 25, 21, look.back, 2))
    pattern = look.more.get("pattern", "leaf")
    if pattern == "leaf":
        parts.append(path("M-38,0 q18,-12 34,0 q-18,12 -34,0", look.mark, opacity=0.75))
    elif pattern == "skull":
        parts.append(
            path(
                "M-33,-7 Q-31,-14 -20,-13 Q-8,-12 -7,0 Q-8,12 -20,13 Q-31,14 -33,7 L-38,6 V-6 Z",
                "#f3ead6",
                look.back[0],
                1.6,
            )
            + oval(-18, -5.5, 4, 3.6, look.back[0])
            + oval(-18, 5.5, 4, 3.6, look.back[0])
            + path("M-38,-2 H-34 M-38,2 H-34", stroke=look.back[0], width=1.4)
        )
    else:
        parts.append(
            "".join(
                oval(x, y, r, r, c) + oval(x - r * 0.3, y - r * 0.3, r * 0.4, r * 0.3, "#fff", 0.8)
                for x, y, r, c in (
                    (-30, -8, 4, look.mark),
                    (-30, 8, 4, HONEY),
                    (-18, 0, 5, look.mark),
                    (-12, -11, 3.6, HONEY),
                    (-12, 11, 3.6, look.mark),
                )
            )
        )
    parts.append(blob(12, 0, 15, 13, look.body, 1.8))
    parts.append(face(look, pose, 20, 4.4, 2.6, 9, 4.6) + ("" if pose.dead else eyes(15.5, 7.6, 1.7)))
    return "".join(parts)


def mantis(look, pose):
    petals = look.more.get("petals", "")
    drawn = beasts.mantis(
        look.body,
        (-0.5, -0.5) if pose.dead else (2 * pose.strike - 1, 1.2 * pose.strike - 1),
        look.mark,
        petals,
        pose.spread,
        lambda pair, side: 12 * pose.swing(pair, side) * (not pose.dead),
        lambda leg: leg if pose.limbs is None else pose.limb(place(leg, -6, 0, 0.62)),
        pose.dead,
    )
    return place(drawn, -6, 0, 0.62)


def beetle(look, pose):
    """Attack beetles, bombardiers, chafers and horned beetles. `look.more` has `wide` (half the width of the wing
    cases), `horn`, `gland`, `spots`, `stripes`, `club` and the sizes of head, eyes, jaws and legs."""
    wide, horn, more = look.more.get("wide", 20), look.more.get("horn", 0), look.more
    parts = [six_legs(look, pose, (14, 2, -14), wide + 19, 1.0, more.get("leg", 4.4))]
    edge, fill, light = look.back
    if more.get("gland"):  # bombardiers: it glows where the cloud leaves
        hot = pose.strike
        parts.append(
            oval(-46, 0, 7 + 2 * hot, 7 + 2 * hot, edge) + oval(-48, 0, 4 + 3 * hot, 4.6 + 2.4 * hot, "#ffd257")
        )
        parts.append(oval(-49, 0, 2 + 2.6 * hot, 2 + 2.6 * hot, "#fffbe0"))
    case = path(f"M17,0 Q14,{wide * 1.02:.1f} -12,{wide} Q-44,{wide * .9:.1f} -46,1 Z", fill, edge, 2.4)
    case += path(f"M12,3 Q8,{wide * .8:.1f} -14,{wide * .8:.1f} Q-36,{wide * .72:.1f} -41,4 Z", mix(fill, light, 0.2))
    if not more.get("spots"):
        ridges = "".join(
            f"M9,{wide * k * .8:.1f} Q-14,{wide * k * 1.2:.1f} {-43 + 9 * k:.1f},{wide * k * .62:.1f} "
            for k in (0.3, 0.58)
        )
        case += path(ridges, stroke=edge, width=1.3, opacity=0.55)
    if pose.wind:  # it lifts its wing cases
        parts.append(
            mirrored(path(f"M10,2 Q-20,{wide * .8:.0f} -56,{wide * .5:.0f} Q-40,4 10,2", "#fff3d0", edge, 1.6, 0.85))
        )
    parts.append(mirrored(place(case, 0, 0, 1, -13 * pose.wind)))
    for i in range(more.get("stripes", 0)):
        x = 4 - 15 * i
        r = (wide - 3) * math.sqrt(max(0, 1 - ((x + 14) / 31) ** 2))
        parts.append(path(f"M{x},{-r:.1f} Q{x - 6},0 {x},{r:.1f}", stroke=look.mark, width=5, opacity=0.92))
    if more.get("stripes"):
        parts.append(path("M16,0 H-45", stroke=edge, width=2.4))
    parts += [
        oval(x, y * s * wide, r, r * 0.8, look.mark)
        for s in (1, -1)
        for x, y, r in ((4, 0.45, 3.8), (-10, 0.68, 4.2), (-12, 0.26, 3), (-28, 0.5, 4.4))[: more.get("spots", 0)]
    ]
    parts.append(
        oval(-20, -wide * 0.56, 14, wide * 0.15, light, 0.7, -4) + oval(-4, -wide * 0.6, 3, wide * 0.1, "#fff", 0.6)
    )
    parts.append(
        blob(18, 0, 11, wide * 0.78, look.body, 2.2)
        + path(f"M13,{wide * .5:.1f} Q20,0 13,{-wide * .5:.1f}", stroke=look.body[0], width=1.3, opacity=0.5)
    )
    size = more.get("head", 9)
    if horn:
        rise = pose.strike * 9 - pose.wind * 5
        parts.append(
            path(
                f"M34,-4 Q{44 + rise},-3 {34 + horn + rise},-6 Q{30 + horn + rise},0 {34 + horn + rise},6 Q{44 + rise},3 34,4 Z",
                look.body[1],
                look.body[0],
                2.4,
            )
            + path(f"M38,-1.5 Q{44 + rise},-1 {30 + horn + rise},-2.5", stroke=look.body[2], width=1.8, opacity=0.8)
        )
        parts.append(path("M22,-5 Q32,-3 36,0 Q32,3 22,5 Z", look.body[1], look.body[0], 2))
    parts.append(feelers(look, 36, 5, more.get("feel", 16), 11, more.get("club", 2.2)))
    if more.get("club"):
        parts += [
            oval(36 + more["feel"], 16 * s, 6, 4.4, look.body[0], turn=20 * s)
            + oval(36 + more["feel"], 16 * s, 4.4, 2.8, look.body[1], turn=20 * s)
            for s in (1, -1)
        ]
    parts.append(blob(32, 0, size, size * 0.98, look.body, 1.7))
    return "".join(parts) + face(
        look, pose, 35, size * 0.68, more.get("big_eyes", 3.3), more.get("jaws", 0 if horn else 10), 3.6
    )


def scorpion(look, pose):
    more, parts = look.more, []
    for i, x in enumerate((12, 4, -4, -12)):
        for side in (1, -1):
            swing, out = 5 * pose.swing(i, side), (14, 4, -8, -20)[i]
            parts.append(
                leg(
                    look,
                    (x, 7 * side),
                    (x + out * 0.6 + swing * 0.5, 24 * side),
                    (x + out + swing, 37 * side),
                    pose,
                    3.8,
                )
            )
    for s in (1, -1):
        reach = 7 * pose.strike
        elbow, hand = (36, 22 * s), (52 + reach, (20 - reach * 0.6) * s)
        if pose.dead:
            elbow, hand = (32, 16 * s), (36, 8 * s)
        parts.append(
            limb([(22, 8 * s), elbow, hand], 6.4, look.body[0]) + limb([(22, 8 * s), elbow, hand], 3, look.body[1])
        )
        gape = 6 + 7 * pose.strike
        upper = f"M6,-3 Q18,{-8 - gape * .3:g} 28,{-gape * .5:g} Q18,{-2 - gape * .1:g} 8,2 Z"
        lower = f"M6,3 Q16,{7 + gape * .3:g} 25,{gape * .6:g} Q16,{2 + gape * .1:g} 8,-1 Z"
        claw = "".join(path(finger, look.body[1], look.body[0], 2) for finger in (upper, lower))
        parts.append(place(claw + blob(4, 0, 11, 8.4, look.body, 1.7), *hand, more.get("claws", 1.0), -14 * s))
    rings = ((-26, 9), (-19, 12), (-11, 14), (-3, 15), (5, 15.5))
    body = "".join(blob(x, 0, 9, r, look.back, 1.6) for x, r in rings) + blob(18, 0, 14, 14, look.body, 1.8)
    if more.get("whip"):
        tail = path(
            f"M-32,0 Q-52,{4 + 8 * pose.strike:g} -66,-6 T-92,{-4 - 14 * pose.strike:g}", stroke=look.body[0], width=4
        )
        return "".join(parts) + tail + body + face(look, pose, 26, 4.6, 2.6)
    bend = [(-36, 0), (-48, 2), (-59, 8), (-66, 18), (-66, 30), (-58, 39)]
    if pose.sting:  # over its back, and so nearer to the viewer and larger
        reach = pose.sting
        bend = [(-34, 0), (-30, -8), (-17, -13), (-1 + 3 * reach, -14), (14 + 10 * reach, -13), (26 + 20 * reach, -9)]
    high = 1.25 if pose.sting else 1
    links = "".join(
        blob(x, y, (8 - i * 0.4) * high, (7 - i * 0.3) * high, look.back, 1.7) for i, (x, y) in enumerate(bend)
    )
    x, y = bend[-1]
    sting = place(
        path("M-2,-5 Q11,-7 22,4 Q9,3 -2,6 Z", look.mark, look.body[0], 2), x + 3, y, high, 16 if pose.sting else 12
    )
    looks = face(look, pose, 26, 4.6, 2.6)
    return "".join(parts) + (body + looks + links + sting if pose.sting else links + sting + body + looks)


def flyers_legs(look, pose, reach):
    """Thin legs below the chest. They hang down in the air; once it has landed, it walks on them."""
    far = reach if pose.landed else 17
    return "".join(
        leg(
            look,
            (9 - 5 * i, 5 * s),
            (12 - 10 * i + 3 * pose.landed * pose.swing(i, s), 0.66 * far * s),
            (12 - 15 * i + 6 * pose.landed * pose.swing(i, s), far * s),
            pose,
            2.8,
        )
        for i in range(3)
        for s in (1, -1)
    )


def flyer(look, pose):
    """Dragonflies; with `wasp` hornets and wasps."""
    beat, more = 1 - 0.5 * (1 - math.cos(2 * math.pi * pose.step)) / 2, look.more
    wing, vein = more.get("wing", "#e4f4fb"), more.get("vein", "#6f8fa3")
    wasp, parts = more.get("wasp"), []
    pairs = ((12, 58, 15, -14), (0, 52, 16, 16)) if not wasp else ((8, 46, 12, 22), (0, 34, 9, 40))
    if pose.dead:  # the wings have sunk back over its tail
        beat, pairs = 0.8, [(x, long, wide * 0.8, back + 26) for x, long, wide, back in pairs]
    if pose.landed:
        beat, pairs = 1, ((10, 27, 13, 46), (2, 19, 13, 50)) if not wasp else ((6, 17, 9, 42), (0, 11, 7, 38))
    for x, long, wide, back in pairs:
        for s in (1, -1):
            tip = (x - back, s * long * beat)
            blade = path(
                f"M{x},{4 * s} C{x + wide * .9},{s * long * .35 * beat:.1f} {tip[0] + wide},{tip[1] * .9:.1f} {tip[0]:.1f},{tip[1]:.1f} C{tip[0] - wide * .8:.1f},{tip[1] * .92:.1f} {x - wide * .9:.1f},{s * long * .4 * beat:.1f} {x - 3},{4 * s}",
                wing,
                vein,
                1.6,
                0.82,
            )
            parts.append(
                pose.limb(
                    blade
                    + path(
                        f"M{x},{5 * s} L{tip[0] + 1:.1f},{tip[1] * .88:.1f} M{x - 2},{8 * s} L{tip[0] - wide * .4:.1f},{tip[1] * .7:.1f}",
                        stroke=vein,
                        width=1.1,
                        opacity=0.65,
                    )
                    + oval(tip[0] + wide * 0.2, tip[1] * 0.88, 3.4, 2, look.mark, 0.95)
                )
            )
    if wasp:
        tail = path(
            "M-10,-4 Q-22,-15 -38,-11 Q-52,-6 -62,0 Q-52,6 -38,11 Q-22,15 -10,4 Z", look.back[1], look.back[0], 2
        )
        tail += "".join(
            path(f"M{x},{-r} Q{x - 5},0 {x},{r}", stroke=look.mark, width=4.6)
            for x, r in ((-21, 10), (-31, 10), (-41, 7.4), (-50, 3.6))
        )
        tail += path(f"M-60,0 h{-7 - 8 * pose.strike:g}", stroke=look.back[0], width=2.8) + oval(
            -28, -5, 11, 2.6, "#fff", 0.35
        )
        return (
            flyers_legs(look, pose, 27)
            + tail
            + "".join(parts)
            + blob(2, 0, 13, 10, look.body, 1.7)
            + feelers(look, 26, 4, 17, 10, 2)
            + blob(21, 0, 9, 9.6, look.body, 1.7)
            + face(look, pose, 24, 6, 3, 8, 3)
        )
    tail = (
        limb([(-4, 0), (-68, 0)], 9.4, look.back[0])
        + limb([(-4, 0), (-68, 0)], 6, look.back[1])
        + "".join(path(f"M{x},-2.6 V2.6", stroke=look.mark, width=3) for x in range(-64, -8, 11))
        + path("M-6,-1.8 H-62", stroke=look.back[2], width=1.6, opacity=0.7)
    )
    tail += path("M-70,-2 l-7,-3 M-70,2 l-7,3", stroke=look.back[0], width=2.4)
    head = blob(8, 0, 14, 10.4, look.body, 1.8) + "".join(
        oval(25, 6.4 * s, 8.4, 7.4, look.body[0])
        + oval(25, 6.4 * s, 6.8, 5.8, more.get("eye", "#7ad0c0"))
        + oval(23, 6.4 * s - 2.4, 2.8, 1.7, "#fff", 0.8)
        for s in (1, -1)
    )
    pupils = "".join(
        (
            path(f"M25,{6.4 * s - 2} l4,4 m0,-4 l-4,4", stroke="#1d1713", width=1.5)
            if pose.dead
            else oval(28, 6.4 * s, 2.2, 2.4, "#1d1713")
        )
        for s in (1, -1)
    )
    jaws = "".join(
        path(
            f"M30,{2 * s} q5,{(1 + 4 * pose.strike) * s:g} 8,{(-1 + 4 * pose.strike) * s:g}",
            stroke=look.body[0],
            width=3,
        )
        for s in (1, -1)
    )
    legs = flyers_legs(look, pose, 30) if pose.landed else ""
    return legs + tail + "".join(parts) + jaws + head + pupils


def butterfly(look, pose):
    beat, more = 1 - 0.62 * (1 - math.cos(2 * math.pi * pose.step)) / 2, look.more
    if pose.landed:
        beat = 0.24 if not more.get("moth") else 0.5
    dark, fill, light = look.back
    wings = ""
    for s in (1, -1):
        hind = (
            path("M-4,3 C-14,34 -38,42 -44,30 C-52,14 -30,4 -4,2 Z", fill, dark, 2.6)
            + path("M-12,10 C-18,24 -32,32 -37,25 C-40,16 -26,9 -12,9 Z", light, opacity=0.75)
            + oval(-34, 24, 4.4, 4, look.mark)
            + oval(-24, 27, 2.6, 2.4, CREAM)
        )
        fore = (
            path("M6,3 C18,28 30,58 20,60 C2,62 -18,36 -6,3 Z", fill, dark, 2.6)
            + path("M6,12 C14,30 22,46 17,50 C6,48 -6,30 0,12 Z", light, opacity=0.75)
            + "".join(oval(x, y, r, r, look.mark) for x, y, r in ((16, 50, 4), (8, 53, 3), (17, 40, 3)))
        )
        fore += path("M4,8 L14,38 M0,10 L4,40", stroke=dark, width=1.4, opacity=0.6)
        if more.get("eyespots"):
            fore += oval(7, 32, 7, 7, dark) + oval(7, 32, 5, 5, HONEY) + oval(7, 32, 2.4, 2.4, dark)
        open_ = (0.8 if s > 0 else 0.36) if pose.dead else beat  # it has fallen on its side
        wings += "".join(pose.limb(f'<g transform="scale(1,{s * open_:.3g})">{wing}</g>') for wing in (hind, fore))
    furry = more.get("moth")
    body = blob(-12, 0, 20, 5.6 if not furry else 8, look.body, 1.5) + "".join(
        path(f"M{x},-4 Q{x - 2},0 {x},4", stroke=look.body[0], width=1.4, opacity=0.7) for x in (-8, -15, -22)
    )
    body += blob(8, 0, 8.4, 7 if not furry else 9, look.body, 1.5)
    comb = (
        "".join(
            path(
                f"M{x},{(6 + (x - 24) * .7) * s:.1f} l3,{4 * s} M{x},{(6 + (x - 24) * .7) * s:.1f} l5,{-s}",
                stroke=look.body[0],
                width=1.6,
            )
            for x in (27, 31, 35)
            for s in (1, -1)
        )
        if furry
        else "".join(oval(40, 15 * s, 2.4, 2.4, look.body[0]) for s in (1, -1))
    )
    return (
        (flyers_legs(look, pose, 25) if pose.landed else "")
        + wings
        + body
        + feelers(look, 20, 3, 20, 12, 1.7)
        + comb
        + blob(19, 0, 7, 7, look.body, 1.5)
        + face(look, pose, 21, 4.4, 2.6)
    )


# --- Long species: their pieces follow the head along its path ---

SPACING = 32  # from piece to piece


def piece(look, pose, number):
    """Piece `number` behind the head, from 0, with its legs. `look.more["pieces"]` has half the width of each piece."""
    more, wide = look.more, look.more["pieces"][number]
    long, far, last = more.get("long", 21), more.get("far", 25), number == len(more["pieces"]) - 1
    edge, fill, light = look.back if number % 2 else look.body
    alone, drawn = Pose(step=pose.step, dead=pose.dead, limbs=[] if pose.dead else None), []
    for s in (1, -1):
        swing = 8 * pose.swing(0, s) * (not pose.dead)
        for x in (-8, 7) if more.get("pairs") else (0,):
            trails = 26 if last and not more.get("pairs") else 5  # the last pair of legs serves as feelers
            knee, foot = (x + 2 + swing * 0.5, (wide + far * 0.5) * s), (x - trails + swing, (wide + far) * s)
            drawn.append(leg(look, (x, wide * 0.6 * s), knee, foot, alone, 5 if not more.get("pairs") else 3.6))
    drawn += alone.limbs or []
    if more.get("keels"):
        wing = f"M{long * .7:.1f},{wide * .6:.1f} Q{long * .3:.1f},{wide + 9:.1f} {-long * .95:.1f},{wide + 12:.1f} L{-long * .7:.1f},{wide * .6:.1f} Z"
        drawn.append(mirrored(path(wing, look.mark, edge, 2.2)))
    front, back = f"{long * .9:.1f}", f"{-long * .85:.1f}"
    plate = (
        f"M{front},{-wide * .7:.1f} Q{long * 1.2:.1f},0 {front},{wide * .7:.1f} "
        f"Q{long * .4:.1f},{wide * 1.08:.1f} {back},{wide} Q{-long * 1.15:.1f},0 {back},{-wide} "
        f"Q{long * .4:.1f},{-wide * 1.08:.1f} {front},{-wide * .7:.1f} Z"
    )
    drawn.append(path(plate, fill, edge, 2.8))
    drawn.append(
        path(
            f"M{-long * .6:.1f},{wide * .86:.1f} Q{-long * .86:.1f},0 {-long * .6:.1f},{-wide * .86:.1f}",
            stroke=edge,
            width=2,
            opacity=0.5,
        )
    )
    drawn.append(
        path(
            f"M{long * .5:.1f},{wide * .8:.1f} Q0,{wide * .96:.1f} {-long * .7:.1f},{wide * .84:.1f} Q0,{wide * .6:.1f} {long * .5:.1f},{wide * .8:.1f}",
            edge,
            opacity=0.3,
        )
    )
    drawn.append(
        oval(long * 0.06, -wide * 0.52, long * 0.5, wide * 0.2, light, 0.75)
        + oval(long * 0.3, -wide * 0.58, 3, 2, "#fff", 0.7)
    )
    if more.get("knobs"):  # three rows of thorns, bright at their ends
        thorn = lambda x, y, turn: place(path("M0,-4.6 Q9,-4 15,0 Q9,4 0,4.6 Z", look.mark, edge, 2), x, y, 1, turn)
        drawn.insert(0, mirrored(thorn(-long * 0.5, wide * 0.92, 118) + thorn(long * 0.3, wide * 0.9, 96)))
        drawn.append(
            mirrored(oval(-long * 0.3, wide * 0.42, 4.4, 4, edge) + oval(-long * 0.3, wide * 0.42, 2.8, 2.4, look.mark))
        )
    return "".join(drawn)


def crawler_head(look, pose):
    more, r = look.more, look.more.get("head", 18)
    edge, fill, light = look.body if more.get("plain") else (look.body[0], look.mark, look.body[2])
    fangs = (
        ""
        if more.get("plain")
        else mirrored(
            path(
                f"M{r * .3:.0f},{r * .8:.0f} q{r},{r * (.2 + .5 * pose.strike):.1f} {r * 1.35:.1f},{r * (-.5 + .7 * pose.strike):.1f}",
                stroke=look.body[0],
                width=8,
            )
            + path(
                f"M{r * .3:.0f},{r * .8:.0f} q{r},{r * (.2 + .5 * pose.strike):.1f} {r * 1.3:.1f},{r * (-.46 + .7 * pose.strike):.1f}",
                stroke=light,
                width=2.6,
                opacity=0.7,
            )
        )
    )
    feel = ""
    for s in (1, -1):
        sway, far = 5 * pose.swing(0, s) * (not pose.dead), r * (1.6 if more.get("plain") else 2.4)
        feel += limb(
            [(r * 0.5, r * 0.4 * s), (r + far * 0.4, (r * 0.9 + sway * 0.4) * s), (r + far, (r * 1.1 + sway) * s)],
            3.6,
            look.legs,
        )
    looks = place(face(look, pose, 4, 5, 2.7), r * 0.1, 0, r / 10.6)
    return fangs + feel + blob(0, 0, r, r * 0.96, (edge, fill, light), 2.6) + looks


def centipede(look, pose):
    """The whole animal: winding, or curled up when dead."""
    amount, spots = len(look.more["pieces"]), []
    x = y = turn = 0.0
    for i in range(amount):
        turn += -23 if pose.dead else 13 * math.sin(i * 0.9 + 0.6)
        x, y = x - SPACING * math.cos(math.radians(turn)), y - SPACING * math.sin(math.radians(turn))
        spots.append((x, y, turn))
    middle = [sum(spot[k] for spot in spots) / amount for k in (0, 1)]
    at = lambda shape, x, y, turn: place(shape, 0.31 * (x - middle[0]), 0.31 * (y - middle[1]), 0.31, turn)
    step = lambda i: Pose(step=(pose.step + i / 4) % 1, dead=pose.dead)
    body = "".join(pose.limb(at(piece(look, step(i), i), *spots[i])) for i in reversed(range(amount)))
    return body + at(crawler_head(look, pose), 0, 0, 0)


# The winter hat of a crab. Its tip hangs to the left.
CAP = (
    path("M0,-15 Q-24,-10 -32,6 Q-18,2 0,15 Z", "#d8362e", "#7d1612", 2.2)
    + path("M0,-16 V16", stroke="#b9ad9d", width=10)
    + path("M0,-16 V16", stroke="#fff", width=7)
    + oval(-32, 6, 6, 6, "#b9ad9d")
    + oval(-32, 6, 4.6, 4.6, "#fff")
)


def crab(look, pose):
    parts = []
    for i, x in enumerate((10, 0, -10, -19)):
        for side in (1, -1):
            swing, out = 5 * pose.swing(i, side), (12, 2, -8, -18)[i]
            parts.append(
                leg(
                    look,
                    (x, 26 * side),
                    (x + out * 0.6 + swing * 0.5, 44 * side),
                    (x + out + swing, 55 * side),
                    pose,
                    5.4,
                )
            )
    for s in (1, -1):
        reach = 8 * pose.strike
        elbow, hand = (32, 33 * s), (46 + reach, 22 * s)
        if pose.dead:
            elbow, hand = (26, 28 * s), (32, 15 * s)
        parts.append(
            limb([(14, 24 * s), elbow, hand], 8.4, look.body[0]) + limb([(14, 24 * s), elbow, hand], 4.6, look.body[1])
        )
        gape = 4 + 8 * pose.strike
        claw = path(
            f"M4,-9 Q20,{-16 - gape * .4:g} 31,{-4 - gape * .5:g} Q22,{-5 - gape * .2:g} 12,0 Z",
            look.body[1],
            look.body[0],
            2.4,
        ) + path(
            f"M4,8 Q18,{11 + gape * .3:g} 27,{2 + gape * .4:g} Q18,{1 + gape * .2:g} 11,-1 Z",
            look.body[1],
            look.body[0],
            2.4,
        )
        parts.append(place(claw + blob(4, 0, 13, 11, look.body, 2), hand[0], hand[1], 1.05 if s > 0 else 1.2, -10 * s))
    shell = path(
        "M22,-16 Q26,0 22,16 Q12,35 -8,34 Q-27,24 -29,0 Q-27,-24 -8,-34 Q12,-35 22,-16", look.back[1], look.back[0], 2.6
    ) + path("M-18,-12 Q-4,-25 12,-20", stroke=look.back[2], width=6, opacity=0.65)
    shell += "".join(
        oval(x, y, r, r * 0.85, look.mark, 0.85)
        for x, y, r in ((-10, -8, 4), (-10, 8, 4), (2, 0, 4.6), (-19, 0, 3), (8, 14, 3), (8, -14, 3))
    )
    hat = place(CAP, *look.more["hat"]) if "hat" in look.more else ""
    stalks = "".join(
        limb([(20, 8 * s), (29, 9 * s)], 4, look.body[0])
        + oval(31, 9 * s, 5.4, 5, look.body[0])
        + oval(31, 9 * s, 4.2, 3.8, CREAM)
        + (
            path(f"M29,{9 * s - 2} l4,4 m0,-4 l-4,4", stroke="#1d1713", width=1.4)
            if pose.dead
            else oval(32.4, 9 * s, 2, 2, "#1d1713")
        )
        for s in (1, -1)
    )
    return "".join(parts) + stalks + shell + hat


def frog(look, pose):
    hop = math.sin(math.pi * pose.step)
    parts = []
    for s in (1, -1):
        knee, foot = (-8 - 14 * hop, (38 - 6 * hop) * s), (-26 - 30 * hop, (34 - 8 * hop) * s)
        toes = "".join(
            limb([foot, (foot[0] + dx + 3, foot[1] + dy * s)], 4.6, look.body[0])
            + oval(foot[0] + dx + 3, foot[1] + dy * s, 3.4, 3.4, look.body[0])
            for dx, dy in ((11, 7), (5, 12), (-5, 12))
        )
        parts.append(
            toes
            + limb([(-26, 14 * s), knee, foot], 17, look.body[0])
            + limb([(-26, 14 * s), knee, foot], 12.6, look.body[1])
        )
        hand = (36 + 12 * hop, (33 - 6 * hop) * s)
        fingers = "".join(
            limb([hand, (hand[0] + dx, hand[1] + dy * s)], 3.6, look.body[0])
            + oval(hand[0] + dx, hand[1] + dy * s, 2.8, 2.8, look.body[0])
            for dx, dy in ((10, -3), (10, 4), (4, 9))
        )
        parts.append(
            fingers
            + limb([(14, 18 * s), (22, 32 * s), hand], 10, look.body[0])
            + limb([(14, 18 * s), (22, 32 * s), hand], 6.4, look.body[1])
        )
    body = path(
        "M52,0 Q50,20 28,24 Q4,33 -24,24 Q-42,12 -42,0 Q-42,-12 -24,-24 Q4,-33 28,-24 Q50,-20 52,0",
        look.body[1],
        look.body[0],
        2.8,
    )
    body += (
        path("M-34,-6 Q-6,-14 24,-12 M-34,6 Q-6,14 24,12", stroke=look.mark, width=4.4, opacity=0.85)
        + oval(-14, -16, 15, 4, look.body[2], 0.6, 8)
        + "".join(
            oval(x, y, r, r * 0.8, look.back[0], 0.5) for x, y, r in ((-20, 0, 5), (-4, 3, 4), (8, -3, 5), (-30, -2, 3))
        )
    )
    mouth = path("M44,-14 Q53,0 44,14", stroke=look.body[0], width=2.4)
    if pose.strike:
        mouth = path("M40,-17 Q58,0 40,17 Q46,0 40,-17", "#8f2430", look.body[0], 2.4) + oval(48, 0, 3.6, 7, "#f08a96")
    balls = "".join(
        oval(27, 17 * s, 9.6, 9, look.body[0])
        + oval(27, 17 * s, 7.6, 7, HONEY)
        + (
            path(f"M24,{17 * s - 3} l6,6 m0,-6 l-6,6", stroke="#1d1713", width=2)
            if pose.dead
            else oval(27, 17 * s, 7.6, 7, look.body[1])
            + path(f"M27,{17 * s - 6} Q31,{17 * s} 27,{17 * s + 6}", stroke=look.body[0], width=2.2)
            if pose.wind
            else oval(29, 17 * s, 4.6, 2.8, "#1d1713") + oval(27, 17 * s - 3, 2, 1.4, "#fff", 0.9)
        )
        for s in (1, -1)
    )
    return "".join(parts) + body + mouth + balls


def throat(look):
    """The throat of a frog that croaks: blown up, it shows all around its mouth."""
    skin = mix(look.body[2], "#ffffff", 0.35)
    folds = "".join(
        path(f"M{x},{-r} Q{x + 9},0 {x},{r}", stroke=look.body[1], width=1.6, opacity=0.5)
        for x, r in ((-2, 24), (10, 21), (21, 13))
    )
    return (
        oval(0, 0, 33, 30, look.body[0])
        + oval(0, 0, 30.4, 27.4, skin)
        + folds
        + oval(-2, -14, 13, 6, "#fff", 0.75, -12)
    )


def aphid(look, pose):
    parts = [six_legs(look, pose, (12, 4, -8), 24, 0.8, 2.8)]
    parts += [limb([(-22, 7 * s), (-33, 12 * s)], 3.6, look.body[0]) for s in (1, -1)]
    shape = "M-33,0 Q-27,-20 -5,-19 Q17,-17 26,0 Q17,17 -5,19 Q-27,20 -33,0"
    shade, shine = mix(look.body[1], look.body[0], 0.38), mix(look.body[1], look.body[2], 0.6)
    body = path(shape, shade, look.body[0], 2.4) + place(path(shape, look.body[1]), -1, -2.6, 0.88)
    body += path("M-26,-4 Q-18,-16 -3,-15 Q10,-14 17,-5 Q-4,-9 -26,-4", shine)
    body += "".join(
        path(f"M{x},{-r} Q{x - 5},0 {x},{r}", stroke=look.body[0], width=1.5, opacity=0.5)
        for x, r in ((5, 15), (-7, 17), (-18, 14))
    )
    body += oval(-11, -11.5, 7, 2.6, "#ffffff", 0.85, -8) + oval(1, -11.4, 2.4, 1.6, "#ffffff", 0.85)
    if not pose.dead:
        body += mirrored(oval(17, 6.4, 5.4, 5, look.body[0]))
    return "".join(parts) + feelers(look, 22, 4, 26, 12, 1.8) + body + face(look, pose, 17, 6.4, 4.4)


def bee(look, pose):
    beat = 1 - 0.5 * (1 - math.cos(2 * math.pi * pose.step)) / 2
    legs = "".join(
        leg(look, (7 - 8 * i, 9 * s), (18 - 16 * i, 21 * s), (20 - 20 * i, 26 * s), pose, 3.2)
        for i in range(3)
        for s in (1, -1)
    )
    return (
        legs
        + beasts.bee_back(look.back, sting=pose.strike, stripe=look.mark)
        + beasts.bee_wings(beat, folded=0.7 if pose.dead else 0)
        + beasts.bee_fur(look.body)
        + feelers(look, 27, 4, 15, 8, 2.2)
        + beasts.bee_skull(look.back)
        + face(look, pose, 25, 6.6, 3.6)
    )
