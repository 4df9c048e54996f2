"""Two large creatures, the frog of the pond and the vinegaroon that comes at weekends, and the effects of their
attacks."""
from beasts import frog, spike
from blows import slash, sparks
from pictures import clip, on_map
from shapes import *

SHELL = ("#1c0d12", "#643642", "#c07f88")  # outline, fill, highlight
ACID = shaded("#fbffd0", "#e2f266", "#9fbe2a", "#4e6414")  # what glows between its plates


# --- The vinegaroon, 210 long with claws and whip ---------------------------------------------------------------------


def walking_legs(pose):
    edge, shell, light = SHELL
    legs = ""
    for i, (hip, knee, foot) in enumerate(
        (((9, 10), (24, 33), (41, 45)), ((0, 12), (2, 38), (-6, 55)), ((-9, 11), (-25, 34), (-46, 46)))
    ):
        for side in (1, -1):
            swing = 0 if pose.dead else 7 * pose.swing(i, side)
            a, b, c = (
                (hip[0], hip[1] * side),
                (knee[0] + swing * 0.6, knee[1] * side),
                (foot[0] + swing, foot[1] * side),
            )
            if pose.dead:
                b, c = (knee[0] * 0.8, knee[1] * 0.8 * side), (foot[0] * 0.5, foot[1] * 0.45 * side)
            turn = math.degrees(math.atan2(c[1] - b[1], c[0] - b[0]))
            legs += pose.limb(
                limb([a, b], 7.6, edge)
                + limb([b, c], 5.6, edge)
                + limb([a, b], 4.4, shell)
                + limb([b, c], 2.8, shell)
                + limb([(a[0], a[1] - 1), (b[0] - 1, b[1] - 1)], 1.2, light, 0.8)
                + spike(*c, 8, 2, turn, "#2c1218", light, edge)
                + oval(*b, 4.2, 4.2, edge)
                + oval(*b, 2.8, 2.8, ACID)
            )
    return legs


def claws(pose):
    """They stand open. A blow stretches them forward and opens them wider."""
    edge, shell, light = SHELL
    out = ""
    for side in (1, -1):
        reach = 9 * pose.strike
        elbow, hand = (48, 27 * side), (64 + reach, (19 - 0.5 * reach) * side)
        if pose.dead:
            elbow, hand = (42, 22 * side), (52, 11 * side)
        arm = (
            limb([(30, 10 * side), elbow, hand], 12, edge)
            + limb([(30, 10 * side), elbow, hand], 8, shell)
            + limb([(31, 10 * side - 2), (elbow[0] - 1, elbow[1] - 2)], 2, light, 0.8)
        )
        arm += spike(*elbow, 13, 3.6, 62 * side, "#7d3c40", "#ffc9b0", edge)
        gape = 7 + 7 * pose.strike - 8 * pose.dead
        upper = f"M4,-5 Q16,{-12 - gape * .5:g} 36,{-gape * .55:g} Q24,{-3 - gape * .2:g} 8,3 Z"
        lower = f"M4,5 Q15,{11 + gape * .5:g} 31,{gape * .7:g} Q20,{3 + gape * .2:g} 8,-1 Z"
        teeth = "".join(
            path(f"M{x},{y} l2,{4 * (1 if y < 0 else -1)} l3,{-3.4 * (1 if y < 0 else -1)} Z", "#ffe9c0", edge, 0.8)
            for x, y in ((15, -gape * 0.42 - 1), (22, -gape * 0.44 - 0.4), (17, gape * 0.46 + 1))
        )
        pincer = path(upper, shell, edge, 2.6) + path(lower, shell, edge, 2.6) + teeth
        pincer += path(f"M8,-5 Q18,{-9 - gape * .4:g} 30,{-gape * .6 - 1:g}", stroke=light, width=1.8, opacity=0.9)
        pincer += blob(2, 0, 12.5, 10, SHELL, 2.6)
        out += arm + place(pincer, *hand, 1, -12 * side)
    return out


def vinegaroon(look, pose):
    edge, shell, light = SHELL
    lift = 20 * pose.strike  # of the whip
    whip = [(-60, 0), (-76, 3 + lift * 0.4), (-90, -2 + lift), (-105, -7 + lift * 0.6)]
    if pose.dead:
        whip = [(-60, 0), (-74, 6), (-88, 5), (-103, 10)]
    bend = smooth_way(whip)
    tail = path(bend, stroke=edge, width=6.4) + path(bend, stroke=shell, width=3)
    tail += path(bend, stroke=light, width=1, opacity=0.7)
    sway = 0 if pose.dead else 5 * math.sin(2 * math.pi * pose.step)
    feelers = "".join(
        limb([(34, 8 * s), (52, (44 + sway * s) * s), (88, (54 + 1.6 * sway * s) * s)], 3.6, edge)
        + limb([(34, 8 * s), (52, (44 + sway * s) * s), (88, (54 + 1.6 * sway * s) * s)], 1.3, light)
        for s in (1, -1)
    )
    back = path("M-4,0 C-8,-21 -26,-28 -42,-24 Q-60,-17 -64,0 Q-60,17 -42,24 C-26,28 -8,21 -4,0", ACID, edge, 3)
    back += oval(-63, 0, 5.6, 7, edge) + oval(-64, 0, 3.6, 4.8, ACID)
    for x, r in ((-56, 12), (-47, 18), (-37, 21.5), (-27, 22), (-17, 18.5), (-8, 12)):
        plate = f"M{x + 4},{-r} Q{x + 9},0 {x + 4},{r} L{x - 2.5},{r * .96:.1f} Q{x + 2},0 {x - 2.5},{-r * .96:.1f} Z"
        back += path(plate, shell, edge, 2.2)
        back += path(f"M{x + 2.6},{-r * .74:.1f} Q{x + 5.6},{-r * .3:.1f} {x + 5.4},0", stroke=light, width=1.6)
        back += mirrored(spike(x, r * 0.93, 8.5, 2.3, 108 - x * 0.3, "#7d3c40", "#ffc9b0", edge))
    chest = path("M-6,0 Q-6,-15 8,-17 Q32,-18 43,-7 Q46,0 43,7 Q32,18 8,17 Q-6,15 -6,0", shell, edge, 3.2)
    chest += path("M2,-12 Q12,-15 26,-12", stroke=light, width=3.4, opacity=0.85)
    chest += path("M6,0 H26 M14,-8 Q19,0 14,8", stroke=edge, width=1.8, opacity=0.6)
    chest += mirrored(path("M22,15 L30,7 M12,16 L17,10", stroke=edge, width=1.6, opacity=0.55))
    if pose.dead:
        face = mirrored(path("M29,5 l7,7 m0,-7 l-7,7", stroke=CREAM, width=2.2))
    else:
        face = mirrored(
            oval(34, 9, 7.4, 6.6, edge)
            + oval(34, 9, 5.8, 5, "#fdffd8")
            + oval(36.2, 8.6, 2.7, 2.7, "#a4bb1c")
            + oval(36.5, 8.6, 1.3, 1.3, INK)
            + path("M25,15 L39,2.8", stroke=edge, width=4.6)
        )
    legs, arms = walking_legs(pose), pose.limb(claws(pose))
    return place(shadow(50, 24, -6, 3) + legs + feelers + tail + arms + back + chest + face, 2, 0, 0.93)


def smooth_way(points):
    """A path along four points, without a corner."""
    (ax, ay), (bx, by), (cx, cy), (dx, dy) = points
    return f"M{ax},{ay:g} Q{bx},{by:g} {(bx + cx) / 2:g},{(by + cy) / 2:g} Q{cx},{cy:g} {dx},{dy:g}"


# --- The frog, on its pad ---------------------------------------------------------------------------------------------

EDGE, SKIN = "#234a18", "#8cc63e"


def pond_frog():
    size, reach = 1.95, 130
    shut = oval(27, 17, 9.6, 9, EDGE) + oval(27, 17, 7.6, 7, SKIN) + path("M23,13 Q30,17 23,22", stroke=EDGE, width=2.4)
    dizzy = oval(27, 17, 9.6, 9, EDGE) + oval(27, 17, 7.6, 7, CREAM)
    dizzy += path("M27,17 q3,-2 3,1 q-1,4 -5,2 q-4,-4 1,-7 q7,-1 7,5", stroke="#1d1713", width=1.5)
    maw = path("M38,-18 Q66,0 38,18 Q47,0 38,-18", "#7d1f2c", EDGE, 2.6) + oval(49, 0, 4.4, 8, "#ef8a98")
    sits = frog()
    poses = {"sit": sits, "blink": sits + mirrored(shut), "gape": maw + sits + maw, "beaten": sits + mirrored(dizzy)}
    for pose, drawn in poses.items():
        on_map(f"pondfrog/{pose}", place(drawn, 0, 0, size), reach, "creatures", family="pondfrog")
    clip("pondfrog/dead", ["beaten"], 1, loops=False)
    clip("pondfrog/attack", ["gape"], 1, loops=False)
    clip("pondfrog/idle", ["sit"] * 22 + ["blink"], 7)
    end = oval(0, 0, 22, 20, "#7d1f2c") + oval(0, 0, 18.4, 16.4, "#ef8a98") + oval(5, 0, 9, 8, "#f7aab4")
    on_map("pondfrog/tongue", end + oval(-5, -8, 6, 3.4, "#fff", 0.7, -20), 26, "creatures")


# --- What the vinegaroon does to the ground and the air ---------------------------------------------------------------


def danger(name, reach, sharp):
    """A ring as wide as a blow will `reach`, in map units. The game enlarges the `disc` until it fills the ring."""
    r = reach * 80
    ring, rim = oval(0, 0, r, r, "#ff3a1c", 0.22), f'<circle r="{r - 2}" fill="none"'
    ring += f'{rim} stroke="#5a0f08" stroke-width="{4 + reach * .8}" opacity=".55"/>'
    ring += f'{rim} stroke="#ff5a36" stroke-width="{2.4 + reach * .4}"/>'
    amount, tooth = 12 + 2 * int(reach), 4.4 + 0.6 * reach
    for i in range(amount):
        point = f"M{r + 1.9 * tooth},{-tooth} L{r + 2},0 L{r + 1.9 * tooth},{tooth} Z"
        ring += place(path(point, "#ff7a4a", "#5a0f08", tooth / 5), turn=360 / amount * i)
    on_map(name, ring, r + 3 * tooth, "effects", sharp=sharp)


def disc():
    r = 80
    shape = oval(0, 0, r, r, "#ff4a22", 0.42)
    shape += f'<circle r="{r - 1.5}" fill="none" stroke="#ffb08a" stroke-width="2" opacity=".9"/>'
    on_map("danger/disc", shape, 82, "effects", sharp=120)


def whip_blow():
    """The trail of light that the whip leaves all around, with sparks."""
    blow = slash(228, -150, 20, 46, "#fbffe6", "#c9dc5a") + slash(228, 30, 200, 46, "#fbffe6", "#c9dc5a")
    on_map("vine/swing", blow + sparks(250, 26, 4, "#e9f7a0"), 262, "effects", sharp=80)


pond_frog()
danger("danger/ring", 1, 200)
danger("danger/wide", 7.5, 50)
disc()
whip_blow()
