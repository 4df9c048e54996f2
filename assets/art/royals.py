"""The king and the queen of the termites, drawn at the size they have in the fight: he is 4 units long, she is 7.

    termite_king, termite_queen     clips idle, walking, move, swing, dead; his also shoot and spray, hers inflate

Both face right. The origin is the middle of his body, and her head.
"""
from beasts import spike
from pictures import clip, on_map
from shapes import *

EDGE, SHELL, LIGHT = "#1f0d08", "#6b3219", "#c9793f"
EMBER = shaded("#fff6c4", "#ffc24a", "#f07a1c", "#a83a10")  # the skin between his plates
ASHES = shaded("#a88a70", "#8a6a52", "#6a4a38", "#4a3026")
JOINT = shaded("#fff6c4", "#ffb53c", "#e0641a")


def angle(a, b):
    return math.degrees(math.atan2(b[1] - a[1], b[0] - a[0]))


def leg(hip, knee, foot, thick=1.0, dead=False):
    """Two pieces with thorns, and a joint that glows."""
    thigh, shin = 15 * thick, 9.5 * thick
    out = limb([hip, knee], thigh + 6, EDGE) + limb([knee, foot], shin + 5.5, EDGE)
    out += limb([hip, knee], thigh, SHELL) + limb([knee, foot], shin, SHELL)
    out += limb([(hip[0], hip[1] - 2), (knee[0] - 2, knee[1] - 3)], 3.6, LIGHT, 0.8)
    out += limb([(knee[0], knee[1] - 2), (foot[0], foot[1] - 3)], 2.6, LIGHT, 0.7)
    a, b = angle(hip, knee), angle(knee, foot)
    out += spike(*knee, 30 * thick, 7 * thick, a + 6)
    out += oval(*knee, 9 * thick, 9 * thick, EDGE) + oval(*knee, 7 * thick, 7 * thick, ASHES if dead else JOINT)
    out += spike(*foot, 26 * thick, 6, b - 26, "#2c130c") + spike(*foot, 24 * thick, 6, b + 22, "#2c130c")
    return out + spike((knee[0] + foot[0]) / 2, (knee[1] + foot[1]) / 2, 18 * thick, 4.6, a + 40)


# --- The king --------------------------------------------------------------------------------------------------------

HIPS = (((30, 24), (70, 84), (116, 104)), ((4, 28), (2, 100), (-22, 136)), ((-22, 26), (-66, 88), (-120, 112)))


def kings_legs(step, rear, crouch, dead):
    """Three legs on each side. When he rears, he lifts the first pair; when he crouches, he digs all of them in."""
    out = ""
    for side in (1, -1):
        for i, (hip, knee, foot) in enumerate(HIPS):
            swing = 0 if step is None else 20 * math.sin(2 * math.pi * (step + (i + (side > 0)) % 2 / 2))
            knee, foot = (knee[0] + swing * 0.6, knee[1]), (foot[0] + swing, foot[1])
            if i == 0 and rear:
                knee, foot = (70 + 34 * rear, 84 - 16 * rear), (116 + 62 * rear, 104 - 52 * rear)
            if crouch:
                knee, foot = (knee[0] - 26 * crouch, knee[1] - 6 * crouch), (
                    foot[0] - 52 * crouch,
                    foot[1] - 14 * crouch,
                )
            if dead:
                knee, foot = (knee[0] * 0.8, 74 + 4 * i), (knee[0] * 0.5 + 8, 34 + 6 * i)
            turned = [(x, side * y) for x, y in (hip, knee, foot)]
            out += leg(*turned, 1 + 0.16 * rear * (i == 0), dead)
    return out


def kings_back(fill, dead):
    outline = "M-24,0 C-34,-58 -92,-82 -146,-66 Q-196,-46 -202,0 Q-196,46 -146,66 C-92,82 -34,58 -24,0"
    row = ((-58, 58, 40, 74), (-92, 68, 46, 88), (-128, 67, 46, 102), (-162, 55, 42, 124), (-188, 32, 36, 148))
    out = mirrored("".join(spike(x, y, long, 9, a) for x, y, long, a in row)) + spike(-198, 0, 38, 9, 180)
    out += path(outline, fill, EDGE, 5)
    folds = ((-48, 48), (-72, 57), (-98, 61), (-124, 60), (-150, 54), (-174, 40))
    if not dead:
        out += mirrored(
            "".join(path(f"M{x},{y} q-7,-10 -5,-22", stroke="#fff3b8", width=3, opacity=0.75) for x, y in folds)
        )
    for x, r, wide in ((-178, 27, 24), (-150, 40, 30), (-118, 48, 32), (-85, 48, 32), (-52, 40, 30)):
        # The front ones lie over the others.
        plate = (
            f"M{x + wide / 2:.0f},{-r * 0.7:.0f} Q{x + wide * 0.8:.0f},0 {x + wide / 2:.0f},{r * 0.7:.0f} "
            f"L{x - wide * 0.3:.0f},{r} L{x - wide * 0.5:.0f},{r * 0.45:.0f} L{x - wide * 0.86:.0f},0 "
            f"L{x - wide * 0.5:.0f},{-r * 0.45:.0f} L{x - wide * 0.3:.0f},{-r} Z"
        )
        shine = f"M{x + wide * 0.3:.0f},{-r * 0.56:.0f} Q{x + wide * 0.5:.0f},0 {x + wide * 0.3:.0f},{r * 0.56:.0f}"
        out += "" if dead else path(plate, stroke="#ffd257", width=7, opacity=0.8)
        out += path(plate, "#56260f", EDGE, 3.4) + path(shine, stroke=LIGHT, width=4, opacity=0.8)
        out += mirrored(spike(x - 3, r * 0.5, 26, 6.5, 166)) + spike(x, 0, 38, 8.5, 180, "#8a4722")
    return out


def kings_chest(dead):
    out = mirrored(spike(-8, 32, 62, 12, 118) + spike(14, 36, 54, 11, 84))
    out += path("M-34,0 Q-34,-36 -8,-42 Q22,-46 34,-28 Q42,0 34,28 Q22,46 -8,42 Q-34,36 -34,0", SHELL, EDGE, 4)
    seam = "M-2,-40 Q-14,0 -2,40"
    out += path(seam, stroke="#4a2616" if dead else "#ffab3a", width=5)
    out += "" if dead else path(seam, stroke="#fff0b0", width=1.8)
    return (
        out
        + oval(14, 0, 12, 24, LIGHT, 0.35)
        + mirrored(path("M6,-30 q12,-4 20,6", stroke=LIGHT, width=4, opacity=0.7))
    )


def kings_head(gape, dead):
    """Drawn around the middle of his body, like all his parts."""
    thorns = ((52, 36, 44, 100), (38, 27, 50, 128), (32, 13, 50, 154))
    crown = mirrored("".join(spike(x, y, long, 8.5, a, "#b5641f", "#ffe9a8") for x, y, long, a in thorns))
    crown += spike(30, 0, 50, 9, 180, "#b5641f", "#ffe9a8")
    jaw = f"M96,14 C{122 + 4 * gape:.0f},{26 + 14 * gape:.0f} {150 + 6 * gape:.0f},{22 + 14 * gape:.0f} 160,{-2 + 16 * gape:.0f} C148,{10 + 10 * gape:.0f} 128,{6 + 8 * gape:.0f} 100,2 Z"
    shine = f"M104,13 C126,{22 + 12 * gape:.0f} 146,{18 + 12 * gape:.0f} 154,{4 + 15 * gape:.0f}"
    teeth = "".join(
        path(f"M{x},{y + 8 * gape:.0f} l4,-9 l5,8 Z", "#ffe9c0", EDGE, 1.6) for x, y in ((118, 7), (132, 6))
    )
    jaws = mirrored(path(jaw, "#3a1a10", EDGE, 4) + path(shine, stroke="#b9673a", width=4) + teeth)
    if gape > 1 and not dead:  # it boils in his throat
        jaws = oval(112, 0, 26, 15, shaded("#fff8d0", "#ffb43c/0.9", "#f0641c/0")) + jaws
    skull = path("M36,0 Q36,-36 62,-42 Q94,-44 108,-20 Q114,0 108,20 Q94,44 62,42 Q36,36 36,0", "#c9792c", EDGE, 4.6)
    skull += path("M46,0 Q48,-26 66,-30 Q84,-30 90,-14 Q94,0 90,14 Q84,30 66,30 Q48,26 46,0", "#eda646", opacity=0.8)
    skull += oval(62, -12, 13, 5, "#fff3cc", 0.75, -14) + path(
        "M52,0 H78 M60,-14 Q70,0 60,14", stroke="#8a4a14", width=3, opacity=0.7
    )
    if dead:
        eye = oval(90, 24, 11, 9.4, EDGE) + path("M84,19 l12,10 m0,-10 l-12,10", stroke="#fff6d0", width=3)
    else:
        eye = oval(90, 24, 11, 9.4, EDGE) + oval(90, 24, 8.6, 7.2, "#fff6d0") + oval(93.6, 23, 3.8, 3.8, "#c2220e")
        eye += oval(94, 23, 1.7, 1.7, INK) + path("M76,33 L97,11", stroke=EDGE, width=8)
    feelers = mirrored(
        limb([(98, 30), (126, 56), (164, 62)], 5, EDGE) + limb([(98, 30), (126, 56), (164, 62)], 2, LIGHT)
    )
    return feelers + jaws + crown + skull + mirrored(eye)


def king(step=None, gape=0.6, rear=0.0, crouch=0.0, breath=0.0, dead=False):
    """390 long. The parts that he lifts are drawn larger, since they come nearer to the viewer above him."""
    back = place(kings_back(ASHES if dead else EMBER, dead), -24, 0, 1 + breath - 0.1 * rear)
    back = place(back, 24, 0)
    head = place(kings_head(gape, dead), (18 - 30 * crouch) * (rear - crouch * 0.5), 0, 1 + 0.2 * rear)
    return kings_legs(step, rear, crouch, dead) + back + place(kings_chest(dead), 0, 0, 1 + 0.1 * rear) + head


def draw(name, pose, shape, reach, sharp):
    on_map(f"{name}/{pose}", shape, reach, name, sharp=sharp, family="" if pose == "dead" else name)


def draw_king():
    size = 0.82
    poses = {f"walk{i + 1}": dict(step=i / 6) for i in range(6)}
    poses |= {"idle1": {}, "idle2": dict(breath=0.018, gape=0.7), "idle3": dict(breath=0.032, gape=0.8)}
    poses |= {"spit1": dict(gape=1.1, breath=0.05), "spit2": dict(gape=1.6, breath=0.08)}  # before and while he spins
    poses |= {"scrape1": dict(crouch=0.6, gape=0.2), "scrape2": dict(crouch=1, gape=0.1)}  # before a rush
    poses |= {f"rear{i + 1}": dict(rear=(i + 1) / 3, gape=0.6 + 0.25 * i) for i in range(3)}
    poses |= {f"spray{i + 1}": dict(step=i / 4, gape=1.5 + 0.2 * (i % 2), breath=0.05) for i in range(4)}
    poses["dead"] = dict(dead=True, gape=1)
    for pose, looks in poses.items():
        draw("termite_king", pose, place(king(**looks), 14, 0, size), (205, 150), 96)
    for pose, looks, turn, larger in (
        ("topple1", dict(rear=0.7, gape=1.4), 9, 1.05),
        ("topple2", dict(crouch=0.4, gape=1.6), -7, 1),
    ):
        draw("termite_king", pose, place(king(**looks), 14, 0, size * larger, turn), (205, 175), 96)
    clip("termite_king/dead", ["rear2", "rear3", "rear3", "topple1", "topple2", "dead"], 9, loops=False)
    clip("termite_king/shoot", ["spit1", "spit2", "spit2", "spit1"], 8)
    clip("termite_king/spray", [f"spray{i + 1}" for i in range(4)], 10)
    clip("termite_king/move", ["scrape1", "scrape2"], 5)
    clip("termite_king/swing", ["rear1", "rear2", "rear3", "rear3"], 8, loops=False)
    clip("termite_king/walking", [f"walk{i + 1}" for i in range(6)], 10)
    clip("termite_king/idle", ["idle1", "idle2", "idle3", "idle2"], 4)


# --- The queen -------------------------------------------------------------------------------------------------------

SKIN = shaded("#fff2d0", "#f6cf98", "#dd9a64", "#a85c3c")
PALE = shaded("#e6d6c0", "#c4aa90", "#9a7c68", "#6a4c40")
RINGS = ((-112, 66), (-158, 84), (-208, 93), (-260, 96), (-312, 92), (-362, 81), (-408, 62))  # x, half the width there


def queens_belly(full, wave, lash, dead):
    """Most of her is belly. `full`: how swollen it is. `wave` runs from waist to tail, `lash` bends the tail."""
    bend = lambda x: lash * ((-70 - x) / 380) ** 2 * 120
    sides = []
    for i, (x, r) in enumerate([(-66, 34), *RINGS, (-440, 34)]):
        r *= full * (1 + 0.035 * math.sin(2 * math.pi * (wave - i / 4)))
        sides.append((x, r, bend(x)))
    tail = (-452 - 40 * (full - 1), bend(-452))
    corners = [(x, b - r) for x, r, b in sides] + [tail] + [(x, b + r) for x, r, b in reversed(sides)]
    outline = smooth(corners)
    out = path(outline, PALE if dead else SKIN, "#3c160e", 6)
    for x, r, b in sides[1:-1]:  # skin folds between the rings
        fold = f"M{x + 24:.0f},{b - r * 0.95:.0f} Q{x + 6:.0f},{b:.0f} {x + 24:.0f},{b + r * 0.95:.0f}"
        out += path(fold, stroke="#8a4a34", width=3.4, opacity=0.5)
        out += path(fold, stroke="#fff4dc", width=3, opacity=0.55).replace(
            "<path ", '<path transform="translate(-5,0)" '
        )
    chance = random.Random("eggs")
    for x, r, b in sides[1:-1]:  # her eggs shimmer through the skin
        for _ in range(0 if dead else 7):
            y = chance.uniform(-0.78, 0.78) * r
            if abs(y) > 0.3 * r:
                out += oval(x - 6 + chance.uniform(-14, 14), b + y, 8, 5.4, "#fff8e0", 0.5, chance.uniform(-40, 40))
    for x, r, b in reversed(sides[1:-1]):  # the plates on her back, which are far apart
        wide, half = 15, r * 0.44
        plate = f"M{x + wide},{b - half * 0.7:.0f} Q{x + wide + 7},{b:.0f} {x + wide},{b + half * 0.7:.0f} L{x - wide},{b + half:.0f} Q{x - wide - 10},{b:.0f} {x - wide},{b - half:.0f} Z"
        out += path(plate, "#5c2414", EDGE, 3.4)
        out += path(
            f"M{x + 5},{b - half * 0.6:.0f} Q{x + 11},{b:.0f} {x + 5},{b + half * 0.6:.0f}",
            stroke="#c9793f",
            width=4.4,
            opacity=0.85,
        )
        out += (
            mirrored(spike(x - 4, half * 0.86, 24, 6, 128, "#8a4722"))
            if not b
            else spike(x - 4, b, 22, 6, 180, "#8a4722")
        )
    shine = [(x + 4, b - r * 0.72) for x, r, b in sides[1:-1]]
    return out + path(
        "M" + " L".join(f"{x:.0f},{y:.0f}" for x, y in curve(shine, 14)), stroke="#ffffff", width=11, opacity=0.34
    )


def queens_front(step, gape, dead):
    out = ""
    hips = (((-8, 20), (26, 62), (62, 70)), ((-30, 24), (-34, 76), (-54, 96)), ((-50, 22), (-82, 62), (-116, 84)))
    for side in (1, -1):
        for i, (hip, knee, foot) in enumerate(hips):
            swing = 10 * math.sin(2 * math.pi * (step + (i + (side > 0)) % 2 / 2))
            if dead:
                knee, foot = (knee[0] * 0.8, 52), (knee[0] * 0.5, 22 + 4 * i)
            out += leg(
                *[(x, side * y) for x, y in (hip, (knee[0] + swing * 0.6, knee[1]), (foot[0] + swing, foot[1]))],
                0.66,
                dead,
            )
    chest = mirrored(spike(-44, 30, 44, 9, 122) + spike(-22, 32, 40, 9, 92))
    chest += path("M-76,0 Q-74,-34 -44,-38 Q-8,-38 2,-22 Q8,0 2,22 Q-8,38 -44,38 Q-74,34 -76,0", SHELL, EDGE, 4)
    chest += path("M-38,-36 Q-48,0 -38,36", stroke="#4a2616" if dead else "#ff9a6a", width=4.6) + oval(
        -22, -6, 14, 20, LIGHT, 0.35
    )
    jaw = f"M48,12 C{70 + 3 * gape:.0f},{20 + 12 * gape:.0f} 88,{14 + 12 * gape:.0f} 94,{-2 + 13 * gape:.0f} C82,{8 + 8 * gape:.0f} 66,{4 + 6 * gape:.0f} 52,2 Z"
    jaws = mirrored(path(jaw, "#3a1a10", EDGE, 3.4))
    # Five tall thorns and a jewel of resin tell her apart from her daughters.
    high = ((20, 28, 46, 112), (8, 20, 58, 136))
    crown = mirrored("".join(spike(x, y, long, 8, a, "#d98a2c", "#fff0b8") for x, y, long, a in high)) + spike(
        2, 0, 66, 9, 180, "#e59a34", "#fff4c4"
    )
    skull = path("M0,0 Q0,-32 24,-36 Q50,-36 60,-16 Q64,0 60,16 Q50,36 24,36 Q0,32 0,0", "#a8481f", EDGE, 4.2)
    skull += path("M8,0 Q10,-22 26,-26 Q42,-24 46,-10 Q48,0 46,10 Q42,24 26,26 Q10,22 8,0", "#d9763a", opacity=0.8)
    skull += (
        oval(22, 0, 10, 9, "#3c1408")
        + oval(22, 0, 7.6, 6.8, shaded("#ffe0f0", "#ff6a9a", "#b81c54"))
        + oval(19.6, -2.4, 2.6, 1.8, "#fff", 0.95)
    )
    if dead:
        eye = oval(46, 20, 9.4, 8, EDGE) + path("M41,16 l10,8 m0,-8 l-10,8", stroke="#fff6d0", width=2.6)
    else:
        eye = (
            oval(46, 20, 9.4, 8, EDGE)
            + oval(46, 20, 7.4, 6.2, "#fff6d0")
            + oval(49, 19, 3.3, 3.3, "#a8164a")
            + oval(49.4, 19, 1.5, 1.5, INK)
        )
        eye += path("M34,27 L53,10", stroke=EDGE, width=6) + path("M38,31 l-7,5 M43,32 l-4,7", stroke=EDGE, width=2.6)
    feelers = mirrored(
        limb([(52, 24), (78, 46), (112, 50)], 4.4, EDGE) + limb([(52, 24), (78, 46), (112, 50)], 1.8, LIGHT)
    )
    return out + chest + feelers + jaws + crown + skull + mirrored(eye)


def queen(step=0.0, gape=0.5, full=1.0, wave=0.0, lash=0.0, dead=False):
    """560 long from her jaws to her tail."""
    return queens_belly(full, wave, lash, dead) + queens_front(step, gape, dead)


def draw_queen():
    poses = {f"idle{i + 1}": dict(wave=i / 4) for i in range(4)}
    poses |= {f"walk{i + 1}": dict(step=i / 4, wave=i / 4) for i in range(4)}
    poses |= {f"swell{i + 1}": dict(full=1.1 + 0.1 * i, gape=0.6 + 0.4 * i) for i in range(3)}  # before she bursts
    poses |= {"lash1": dict(lash=0.5), "lash2": dict(lash=-0.5), "spit": dict(gape=1.8, wave=0.5)}
    poses["dead"] = dict(dead=True, gape=1.4, full=0.94)
    for pose, looks in poses.items():
        draw("termite_queen", pose, queen(**looks), (-490, -150, 620, 300), 84)
    clip("termite_queen/dead", ["swell1", "swell2", "lash1", "lash2", "spit", "dead"], 8, loops=False)
    clip("termite_queen/inflate", ["swell1", "swell2", "swell3", "swell3"], 3, loops=False)
    clip("termite_queen/swing", ["lash1", "idle1", "lash2", "idle3"], 6)  # her tail, before she sends a heap from it
    clip("termite_queen/move", ["idle1", "spit"], 5)  # before she spits
    clip("termite_queen/walking", [f"walk{i + 1}" for i in range(4)], 8)
    clip("termite_queen/idle", [f"idle{i + 1}" for i in range(4)], 4)


draw_king()
draw_queen()
