"""Detailed drawings of creatures that are seen large; families.py draws all the others. They face right. Parameters
such as `reach` and `beat` change their pose."""
from ants import BLACK
from shapes import *


def frog(colours=("#234a18", "#8cc63e", "#dcf59a"), mark="#d4ee74"):
    """110 long, sitting."""
    edge, fill, light = colours

    def toes(x, y, ends, wide):
        return "".join(limb([(x, y), end], wide, edge) + oval(*end, wide * 0.76, wide * 0.76, edge) for end in ends)

    shin, thigh, arm = [(2, 37), (-36, 40)], [(-28, 12), (2, 37)], [(14, 18), (22, 32), (36, 33)]
    side = toes(-36, 40, ((-50, 47), (-46, 55), (-36, 58)), 4.6) + limb(shin, 13, edge) + limb(shin, 8.6, fill)
    side += limb(thigh, 20, edge) + limb(thigh, 15.4, fill) + toes(36, 33, ((46, 30), (46, 37), (40, 42)), 3.6)
    side += limb(arm, 10, edge) + limb(arm, 6.4, fill)
    shape = "M52,0 Q50,20 28,24 Q4,33 -24,24 Q-42,12 -42,0 Q-42,-12 -24,-24 Q4,-33 28,-24 Q50,-20 52,0"
    body = path(shape, fill, edge, 2.8) + path("M-34,-6 Q-6,-14 24,-12 M-34,6 Q-6,14 24,12", stroke=mark, width=4.4)
    body += path("M-36,-8 Q-34,-18 -22,-21 Q4,-29 28,-20 Q10,-14 -8,-15 Q-26,-14 -36,-8", light, opacity=0.6)
    spots = ((-20, 0, 5), (-4, 3, 4), (8, -3, 5), (-30, -2, 3), (-14, 19, 3.4), (2, 20, 2.6))
    body += "".join(oval(x, y, r, r * 0.8, edge, 0.5) for x, y, r in spots)
    eye = oval(27, 17, 9.6, 9, edge) + oval(27, 17, 7.6, 7, HONEY) + oval(29, 17, 4.6, 2.8, "#1d1713")
    return mirrored(side) + body + mirrored(eye + oval(26, 15, 2.2, 1.6, "#fff", 0.95))


def dragonfly(colours=("#123a52", "#2f86b8", "#9adcf6")):
    wings = ""
    for x, turn, long in ((10, 78, 1.0), (-2, 104, 0.9)):
        wing = path("M0,-4 C20,-13 60,-13 66,-3 C66,7 26,8 0,4 Z", "#e6f7ff", "#6fa3b8", 1.4, 0.78)
        wing += path("M2,0 H60 M20,-6 L33,5 M36,-8 L50,5", stroke="#6fa3b8", width=1, opacity=0.6)
        wings += place(wing + box(52, -7, 9, 4, 1.5, colours[0]), x, 3, long, turn)
    tail = "".join(blob(-14 - 11 * i, 0, 7.4, 4.6 - 0.25 * i, colours, 1.3) for i in range(6)[::-1])
    eye = oval(23, 5, 4.6, 4, "#7a2f1a") + oval(22, 4, 1.6, 1.2, "#fff", 0.9)
    return mirrored(wings) + tail + blob(3, 0, 14, 9, colours) + blob(20, 0, 8, 8, colours) + mirrored(eye)


def butterfly(colours=("#6b2a0c", "#f0862a", "#ffc870")):
    edge, fill, light = colours
    hind = "M-2,3 C-10,16 -40,18 -46,34 C-48,50 -26,56 -12,44 C-2,34 2,18 2,4 Z"
    fore = "M6,3 C14,20 40,32 42,52 C42,68 18,68 2,56 C-10,46 -8,20 0,4 Z"
    wing = path(hind, mix(fill, edge, 0.15), edge, 4.5) + path(fore, fill, edge, 4.5)
    wing += path("M7,12 C14,26 30,36 31,50 C20,56 4,46 2,34 Z", light, opacity=0.85)
    wing += path("M5,8 L34,56 M3,8 L10,60 M-2,8 L-34,40 M-1,10 L-18,46", stroke=edge, width=1.6, opacity=0.6)
    dots = ((36, 54, 2.6), (27, 62, 2.2), (14, 61, 2), (-40, 40, 2.4), (-30, 48, 2.2))
    wing += "".join(oval(x, y, r, r, PAPER) for x, y, r in dots) + limb([(14, 2), (30, 12)], 1.6, INK)
    return mirrored(wing) + blob(-6, 0, 16, 4.6, BLACK) + blob(10, 0, 7, 5.6, BLACK)


def fish(water="#3f97c4"):
    """170 long. Its colours are mixed with that of the water above it."""
    white, gold, dark = mix("#fff4e6", water, 0.3), mix("#f07a2c", water, 0.24), mix("#7a3a1a", water, 0.5)
    fin = path("M30,14 Q22,40 -2,44 Q4,26 8,17 Z M-24,10 Q-34,24 -46,24 Q-40,12 -36,8 Z", white, dark, 2, 0.85)
    tail = path("M-58,0 Q-84,-20 -106,-26 Q-96,-8 -88,0 Q-98,14 -100,30 Q-80,20 -58,0", white, dark, 2, 0.9)
    body = path(
        "M72,0 C66,-18 36,-24 6,-20 C-26,-16 -48,-7 -62,0 C-48,7 -26,16 6,20 C36,24 66,18 72,0", white, dark, 2.4
    )
    body += path("M66,-8 C54,-20 36,-22 24,-20 C18,-6 30,8 44,8 C56,8 66,2 66,-8", gold)
    body += path("M4,-19 C-14,-18 -22,-14 -30,-11 C-26,6 -6,14 8,8 C16,0 14,-14 4,-19", gold)
    return mirrored(fin) + tail + body + path("M-38,-4 L-58,2 L-34,8 Z", gold) + mirrored(oval(56, 11, 2.8, 2.4, dark))


BEE, QUEEN_BEE = ("#3a2108", "#ffc93c", "#fff2b8"), ("#3a1c08", "#f2a230", "#ffe2a0")


def bee_back(colours=BEE, royal=False, sting=0.0, full=1.0, stripe="#3a2414"):
    """The abdomen, behind the origin. `full` goes from 0.9 to 1.1 as the bee breathes; `sting` is how far the sting is
    out."""
    edge, gold, light = colours
    long, wide = (1.9, 19 * full) if royal else (1.0, 17 * full)
    end = -14 - 38 * long * (0.5 + 0.5 * full)
    outline = f"M-4,0 Q-8,{-wide:.1f} {-16 - 8 * long:.0f},{-wide:.1f} Q{end + 8:.1f},{-wide * .8:.1f} {end:.1f},0 Q{end + 8:.1f},{wide * .8:.1f} {-16 - 8 * long:.0f},{wide:.1f} Q-8,{wide:.1f} -4,0"
    back = path(outline, gold, edge, 2.6)
    rings = 6 if royal else 3
    for i in range(rings):
        x = -15 - (38 * long - 12) * (i + 0.35) / rings
        along = (x + 4) / (end + 4)  # 0 at the waist, 1 at the tip
        r = wide * min(1, 4 * along + 0.3) * min(1, 1.42 * (1 - along) ** 0.62) * 0.9
        back += path(f"M{x:.0f},{-r:.1f} Q{x - 6:.0f},0 {x:.0f},{r:.1f}", stroke=stripe, width=5 if royal else 6.4)
    back += oval(-16 - 10 * long, -wide * 0.42, 12 * long, 2.6, "#fff", 0.45)
    if not sting:
        return back
    tip = end - 4 - 9 * sting
    return limb([(end + 4, 0), (tip, 0)], 4.4, edge) + limb([(end + 4, 0), (tip + 2, 0)], 1.7, "#fff2cf") + back


def bee_wings(beat=1.0, folded=0.0):
    """Two on each side. `beat`: how far they are spread; `folded` lays them along the back."""
    wings = ""
    for x, far, lean in ((4, 46, 26), (-3, 34, 34)):
        lean, far = lean + 30 * folded, far * (1 - 0.45 * folded)
        tip = (x - lean - (1 - beat) * 20, far * (0.35 + 0.65 * beat))
        blade = f"M{x},6 C{x + 10},{tip[1] * .5:.1f} {tip[0] + 20:.1f},{tip[1] + 5:.1f} {tip[0]:.1f},{tip[1]:.1f} C{tip[0] - 14:.1f},{tip[1] - 6:.1f} {x - 14},{tip[1] * .4:.1f} {x - 4},5"
        veins = f"M{x},8 L{tip[0] + 2:.1f},{tip[1] - 3:.1f} M{x - 2},9 L{tip[0] - 4:.1f},{tip[1] - 9:.1f}"
        wings += path(blade, "#f4fbff", "#7a8a94", 1.6, 0.82) + path(veins, stroke="#8fa3ae", width=1.1, opacity=0.8)
    return mirrored(wings)


def bee_fur(colours=BEE, royal=False):
    collar = "#fff3d9" if royal else colours[1]
    fur = (
        path(ragged(14.5, 22, 0.1, 5), collar, colours[0], 2.2)
        + oval(0, 0, 8.5, 7.6, mix(collar, "#7a4a14", 0.38))
        + oval(-1, -4, 6, 2.6, "#fff", 0.6)
    )
    for a in (i * 0.785 for i in range(8 * royal)):
        c, s = math.cos(a), math.sin(a)
        fur += limb([(11 * c, 11 * s), (13 * c, 13 * s)], 2.6, INK)
    return place(fur, 2, 0)


def bee_skull(colours=BEE):
    """The head, from the neck at x 12, without eyes and feelers: callers draw those."""
    skull = path("M12,0 Q12,-11 20,-12 Q30,-11 32,0 Q30,11 20,12 Q12,11 12,0", colours[1], colours[0], 2.3)
    return skull + oval(19, 0, 4.4, 6, colours[2], 0.7)


# Elbow, wrist and tip of a mantis's arm: folded, drawn up, struck out.
ARM = (((42, 24), (80, 31), (56, 12)), ((46, 34), (90, 44), (112, 4)), ((58, 27), (108, 32), (150, 4)))


def mantis(
    colours=("#1f4418", "#7cc142", "#dcf8a4"),
    reach=(1, 0),
    wing="",
    petals="",
    spread=0.0,
    swing=lambda pair, side: 0,
    apart=lambda leg: leg,
    dead=False,
):
    """220 long. `reach` of its two arms: -1 folded, 0 drawn up, 1 struck out. `spread` opens the wings, `petals` is the
    colour of petals on its limbs. `swing` gives the step of a leg. Each drawn leg is passed through `apart`, which may
    keep it for a picture of its own and return ""."""
    edge, body, light = colours
    legs = ""
    for side, ((k1, f1), (k2, f2)) in (
        (1, (((12, 40), (32, 62)), ((-36, 44), (-70, 62)))),
        (-1, (((6, 42), (20, 66)), ((-40, 40), (-78, 54)))),
    ):
        for hip, knee, foot in (((-2, 6), k1, f1), ((-17, 6), k2, f2)):
            if dead:  # folded
                foot = knee[0] * 0.3 - 14, 17
            step = swing(hip[0] < -9, side)
            a, b, c = ((x + step * k, y * side) for (x, y), k in ((hip, 0), (knee, 0.5), (foot, 1)))
            drawn = (
                limb([a, b, c, (c[0] + (6 if c[0] > 0 else -6), c[1] + 2 * side)], 5.4, edge)
                + limb([a, b], 2.4, body)
                + limb([b, c], 1.6, light, 0.8)
            )
            if petals:
                at = (a[0] + 2 * b[0]) / 3, (a[1] + 2 * b[1]) / 3
                turn = math.degrees(math.atan2(b[1] - a[1], b[0] - a[0]))
                drawn += oval(*at, 15, 9, edge, turn=turn) + oval(*at, 12.6, 6.8, petals, turn=turn)
            legs += apart(drawn)
    back = path("M0,0 Q-12,-19 -44,-19 Q-84,-16 -96,0 Q-84,16 -44,19 Q-12,19 0,0", mix(body, "#e8d04a", 0.35), edge, 3)
    back += "".join(
        path(f"M{x},{-r} Q{x - 6},0 {x},{r}", stroke=edge, width=1.8, opacity=0.7)
        for x, r in ((-66, 17), (-78, 14), (-88, 9))
    )
    case = path("M0,1 Q-14,20 -50,17 Q-76,13 -84,4 Q-50,0 0,1", wing or mix(body, "#1f6a2c", 0.4), edge, 2.6)
    case += path("M-8,5 Q-40,11 -76,6 M-14,9 Q-40,16 -62,12", stroke=light, width=1.7, opacity=0.8)
    if spread:
        under = path("M-4,2 Q-10,46 -52,52 Q-82,40 -84,8 Q-44,2 -4,2", mix(light, "#ffffff", 0.5), edge, 1.8, 0.85)
        under += path("M-8,6 L-44,48 M-8,6 L-66,38 M-8,6 L-78,22", stroke=edge, width=1.2, opacity=0.5)
        back += mirrored(place(under, 0, 0, 1, 20 * spread))
    back += mirrored(place(case, 0, 0, 1, 48 * spread))
    neck = (
        path("M-10,-8 Q6,-13 24,-8 Q38,-7 46,-5 Q50,0 46,5 Q38,7 24,8 Q6,13 -10,8 Z", body, edge, 3)
        + path("M-4,-3 Q16,-6 38,-2", stroke=light, width=4, opacity=0.9)
        + path("M4,-9 Q0,0 4,9", stroke=edge, width=1.8, opacity=0.6)
    )

    def arm(side, elbow, hand, tip, bulge):
        at = lambda p: (p[0], p[1] * side)
        upper = limb([(34, 5 * side), at(elbow)], 10, edge) + limb([(34, 5 * side), at(elbow)], 5.6, body)
        (ex, ey), (hx, hy) = at(elbow), at(hand)
        dx, dy = hx - ex, hy - ey
        long = math.hypot(dx, dy)
        nx, ny = -dy / long, dx / long
        inner = -side * bulge  # the toothed side faces the prey
        teeth = "".join(
            path(
                f"M{ex + dx * k - dx * .05 + nx * 5 * inner:.1f},{ey + dy * k - dy * .05 + ny * 5 * inner:.1f} L{ex + dx * k + nx * 14 * inner:.1f},{ey + dy * k + ny * 14 * inner:.1f} L{ex + dx * k + dx * .06 + nx * 5 * inner:.1f},{ey + dy * k + dy * .06 + ny * 5 * inner:.1f} Z",
                "#fff3d0",
                edge,
                1.4,
            )
            for k in (0.2, 0.38, 0.56, 0.74)
        )
        leafy = ""
        if petals:
            spot = (ex + hx) / 2 + nx * side * 7, (ey + hy) / 2 + ny * side * 7
            turn = math.degrees(math.atan2(dy, dx))
            leafy = oval(*spot, 20, 11, edge, turn=turn) + oval(*spot, 17.4, 8.6, petals, turn=turn)
        femur = f"M{ex},{ey} Q{ex + dx * .4 + nx * 11:.1f},{ey + dy * .4 + ny * 11:.1f} {hx:.1f},{hy:.1f} Q{ex + dx * .4 - nx * 11:.1f},{ey + dy * .4 - ny * 11:.1f} {ex},{ey} Z"
        blade_to = at(tip)
        bx, by = blade_to[0] - hx, blade_to[1] - hy
        far = math.hypot(bx, by)
        px, py = -by / far * inner, bx / far * inner  # bent towards the prey
        mid = (hx + bx * 0.5 - px * far * 0.3, hy + by * 0.5 - py * far * 0.3)
        blade = f"M{hx - px * 7:.1f},{hy - py * 7:.1f} Q{mid[0] - px * 5:.1f},{mid[1] - py * 5:.1f} {blade_to[0]},{blade_to[1]} Q{mid[0] + px * 7:.1f},{mid[1] + py * 7:.1f} {hx + px * 5:.1f},{hy + py * 5:.1f} Z"
        return (
            upper
            + leafy
            + teeth
            + path(femur, body, edge, 3)
            + path(
                f"M{ex + dx * .14:.1f},{ey + dy * .14:.1f} L{ex + dx * .8:.1f},{ey + dy * .8:.1f}",
                stroke=light,
                width=3.4,
                opacity=0.9,
            )
            + path(blade, "#fff3d0", edge, 2.8)
            + oval(hx, hy, 5, 5, edge)
            + oval(hx, hy, 3, 3, "#f08a5a")
        )

    def bent(far):
        low, high = ARM[:2] if far < 0 else ARM[1:]
        share = far + 1 if far < 0 else far
        return [tuple(a + (b - a) * share for a, b in zip(p, q)) for p, q in zip(low, high)]

    arms = arm(1, *bent(reach[0]), 1) + arm(-1, *bent(reach[1]), 1)
    skull = path("M44,-13 Q56,-15 68,-4 Q71,0 68,4 Q56,15 44,13 Q40,0 44,-13", body, edge, 3) + path(
        "M50,-6 Q56,0 50,6", stroke=light, width=3.4, opacity=0.9
    )
    look = (
        oval(50, 14, 8.6, 8, edge)
        + oval(50, 14, 6.6, 6, CREAM)
        + oval(52.6, 13.4, 3, 3, "#1d1713")
        + oval(51.6, 12, 1, 1, "#fff")
        + path("M43,8 L60,10", stroke=edge, width=3.6)
    )
    if dead:
        look = oval(50, 14, 8.6, 8, edge) + oval(50, 14, 6.6, 6, CREAM)
        look += path("M47,11 l7,7 m0,-7 l-7,7", stroke="#1d1713", width=2.6)
    return legs + back + neck + arms + mirrored(limb([(64, 4), (84, 12), (112, 10)], 2, edge)) + skull + mirrored(look)


def spike(x, y, long, wide, turn, fill="#7a3a1c", light="#ffcf8a", edge="#1f0d08"):
    """A thorn that grows to the right, bent a little."""
    shape = path(
        f"M0,{-wide} Q{long * .55:.0f},{-wide * .8:.1f} {long},{wide * .5:.1f} Q{long * .5:.0f},{wide * .9:.1f} 0,{wide} Z",
        fill,
        edge,
        2.4,
    )
    return place(
        shape
        + path(
            f"M2,{-wide * .4:.1f} Q{long * .5:.0f},{-wide * .4:.1f} {long * .86:.0f},{wide * .3:.1f}",
            stroke=light,
            width=wide * 0.32,
            opacity=0.85,
        ),
        x,
        y,
        1,
        turn,
    )
