"""The things that eight players use against the great frog, and those that it sends. All of them face right.

    seed_cannon        a hollow seed pod on a forked twig. Clips idle, charge, shot; it shoots frogfight/ball
    color_frog         the small frogs. Clips idle (light) and black
    frog_fly           the flies that they eat. Clips idle (light) and black
    venom_launcher     a pitcher plant. Clips idle, charge, shot; it shoots frogfight/{venom,rock}
    frogfight/{leaf,log,rocks,rubble}      a leaf bears one ant, a log stops the tongue, rocks close the way
    dusk/{stone,puddle}{1..3}, dusk/{print,weed,boat}      other things around the pond in the evening
"""
import re

from ants import KINDS, ant
from beasts import bee_wings, frog
from earth import cushion, stone
from pictures import clip, on_map
from plants import pad
from shapes import *

SHEET = "frogfight"
OURS, OURS_DARK = "#8fdcff", "#1c4a6a"  # whatever helps an ant is blue
TWIG, TWIG_EDGE, TWIG_LIGHT = "#6b4a34", "#24150e", "#a98560"


def thing(name, shape, reach, sharp=100, family=""):
    on_map(name, shape, reach, SHEET, sharp=sharp, family=family)


# --- The cannon ------------------------------------------------------------------------------------------------------


def branch(points, wide):
    light = [(x - 1, y - wide * 0.22) for x, y in points]
    return limb(points, wide, TWIG_EDGE) + limb(points, wide - 7, TWIG) + limb(light, wide * 0.16, TWIG_LIGHT, 0.9)


def cut_end(x, y, r):
    return oval(x, y, r, r, TWIG_EDGE) + oval(x, y, r - 3, r - 3, "#e2bf8c") + oval(x, y, r * 0.4, r * 0.4, "#b98a58")


def fork():
    """The forked twig stands upright: its two ends are nearer to the viewer than the pod that hangs between them."""
    foot = branch([(-112, 6), (-74, -3), (-46, 0)], 26) + each(
        [(stone("heel", 17), -112, 14), (stone("heel2", 11), -94, 24)]
    )
    return foot + branch([(-48, 0), (-22, 42), (20, 58)], 22) + branch([(-48, 0), (-22, -42), (20, -58)], 22)


def capsule(full, gape, back, glow):
    """The seed pod, ripe and dry, with a crown around its mouth. As it charges, its seams `glow`."""
    w = 40 + 9 * full
    out = (
        oval(-8, 0, 104, 80, shaded(f"{OURS}/{0.75 * glow:.2f}", f"{OURS}/{0.4 * glow:.2f}", f"{OURS}/0"))
        if glow
        else ""
    )
    form = f"M-78,0 C-76,{-w * 0.9:.0f} -34,{-w * 1.12:.0f} 8,{-w:.0f} C34,{-w * 0.84:.0f} 42,-27 56,-25 L56,25 C42,27 34,{w * 0.84:.0f} 8,{w:.0f} C-34,{w * 1.12:.0f} -76,{w * 0.9:.0f} -78,0"
    out += path(form, shaded("#e9c98c", "#c99a5c", "#c08e50", "#8d5f34", upright=True), "#3a2113", 6.5)
    seam = mix("#7a4f2a", OURS, glow)
    for share in (-0.72, -0.28, 0.2, 0.64):
        way = f"M-70,{w * share * 0.3:.0f} C-46,{w * share * 1.1:.0f} 4,{w * share * 1.2:.0f} 52,{24 * share:.0f}"
        out += (path(way, stroke=OURS, width=10, opacity=0.45 * glow) if glow else "") + path(way, stroke=seam, width=4)
    out += path(
        f"M-56,{-w * 0.54:.0f} C-40,{-w * 0.88:.0f} -8,{-w * 0.9:.0f} 14,{-w * 0.76:.0f}",
        stroke="#fff0c4",
        width=8,
        opacity=0.85,
    )
    teeth = ""
    for i in range(7):
        y = -33 + 11 * i
        lean = 1 + gape
        teeth += path(
            f"M52,{y - 6:.0f} Q{68 + 6 * gape:.0f},{y * lean - 7:.0f} {80 + 3 * gape:.0f},{y * lean * 1.16:.0f} Q{66:.0f},{y * lean + 7:.0f} 52,{y + 6:.0f} Z",
            "#d9a866",
            "#3a2113",
            4,
        )
    out += teeth + oval(57, 0, 13, 31, "#3a2113") + oval(58, 0, 9, 26 + 2 * gape, "#1a0d08")
    if not gape:  # a seed lies ready
        out += oval(57, 0, 7.5, 14 + 3 * full, mix("#8a5a30", OURS, 0.7 * glow)) + oval(56, -5, 3, 5, "#fff", 0.5)
    return place(out, -back, 0)


def cannon(full=0.0, gape=0.0, back=0.0, glow=0.0):
    ends = each([(cut_end(0, 0, 15), 24, y) for y in (-60, 60)])
    rope = path("M16,-52 Q30,0 16,52", stroke="#24150e", width=11) + path(
        "M16,-52 Q30,0 16,52", stroke="#9fbf5c", width=6
    )
    return fork() + capsule(full, gape, back, glow) + rope + ends


def draw_cannon():
    poses = {"idle": {}, "shot1": dict(gape=1, back=24, glow=0.5, full=-0.5), "shot2": dict(gape=0.5, back=12)}
    poses |= {f"charge{i}": dict(full=0.25 * i, glow=0.25 * i, back=2 * i) for i in (1, 2, 3, 4)}
    poses["charge5"] = dict(full=1.15, glow=0.8, back=9)
    for pose, looks in poses.items():
        thing(f"seed_cannon/{pose}", cannon(**looks), (-150, -100, 290, 200), 100, "seed_cannon")
    clip("seed_cannon/shot", ["shot1", "shot1", "shot2", "idle"], 12, loops=False)
    clip("seed_cannon/charge", ["charge1", "charge2", "charge3", "charge4", "charge5", "charge4"], 6)
    clip("seed_cannon/idle", ["idle"], 1)


def ball():
    """A winged seed. It spins."""
    glow = oval(0, 0, 62, 62, shaded("#eafcff", f"{OURS}/0.95", f"{OURS}/0.4", f"{OURS}/0"))
    seed = path("M-27,0 C-24,-19 6,-25 29,0 C6,25 -24,19 -27,0", "#5a3418", "#1f0f08", 5)
    seed += path("M-19,0 C-14,-11 6,-15 22,0", "#c98f4c") + path(
        "M-20,1 H22 M-12,9 Q4,13 16,5", stroke="#2b160b", width=3
    )
    thing("frogfight/ball", glow + place(seed + oval(-6, -8, 8, 3.4, "#fff2cc"), 0, 0, 1.25), 64, 110)


# --- Frogs and flies, dark and light ---------------------------------------------------------------------------------

LIGHT_FROG = (("#8a5a1c", "#fff0b4", "#ffffff"), "#ffd257")
DARK_FROG = (("#07060f", "#2c2448", "#5b4f8c"), "#7d6cc4")


def sun(r, rays=12):
    """The bright halo of pale frogs and flies."""
    out = oval(0, 0, r, r, shaded("#fff6c8/0.95", "#ffe48a/0.75", "#ffe48a/0"))
    spoke = path(f"M{r * 0.72:.0f},0 L{r * 0.95:.0f},0", stroke="#fffbe0", width=7)
    return out + "".join(place(spoke, 0, 0, 1, 360 * i / rays) for i in range(rays))


def night(r):
    """The dark halo of dark ones."""
    return oval(0, 0, r, r, shaded("#0a0818/0.95", "#0a0818/0.85", "#120e28/0.6", "#120e28/0"))


def draw_frogs():
    for word, (colours, mark), round_ in (("light", LIGHT_FROG, sun(118)), ("dark", DARK_FROG, night(118))):
        for pose, long in ((1, 1), (2, 1.05)):
            sits = f'<g transform="scale(1.55,{1.55 * long:.3f})">{frog(colours, mark)}</g>'
            thing(f"color_frog/{word}{pose}", round_ + sits, 122, 100, "color_frog")
    clip("color_frog/black", ["dark1", "dark2"], 2)
    clip("color_frog/idle", ["light1", "light2"], 2)


def fly(dark, beat):
    """Its red eyes warn that its touch is deadly. `beat`: how far the wings are spread."""
    edge, fill, light = ("#05040a", "#241d3a", "#6a5ca0") if dark else ("#7a5a2c", "#fff4cf", "#ffffff")
    out = place(night(66) if dark else sun(66, 0), -4, 0)
    legs = "".join(limb([(x, 8), (x * 1.7 + 2, 22), (x * 2.3, 32)], 3.2, edge) for x in (-9, 2, 13))
    wings = place(bee_wings(beat), 2, 0, 1.02)
    if dark:
        wings = wings.replace("#f4fbff", "#4a4468").replace("#8fa3ae", "#8c82b8").replace("#7a8a94", "#0e0b1c")
    body = path("M-40,0 C-38,-17 -18,-20 -2,-12 L-2,12 C-18,20 -38,17 -40,0", fill, edge, 4)
    body += path("M-27,-14 Q-31,0 -27,14 M-15,-15 Q-18,0 -15,15", stroke=edge, width=3.4, opacity=0.8)
    body += oval(5, 0, 15, 14, edge) + oval(5, 0, 11.6, 10.6, fill) + oval(1, -4, 6, 3, light, 0.9)
    eyes_ = mirrored(
        oval(24, 9, 10.4, 9.6, "#3a0804") + oval(24, 9, 7.8, 7, "#f0432a") + oval(22, 6.4, 2.6, 2, "#ffd0b8")
    )
    return out + mirrored(legs) + body + wings + oval(20, 0, 10, 9, edge) + eyes_


def draw_flies():
    for word, dark in (("light", False), ("dark", True)):
        for pose, beat in ((1, 1), (2, 0.45), (3, 0.75)):
            thing(f"frog_fly/{word}{pose}", fly(dark, beat), 70, 110, "frog_fly")
    clip("frog_fly/black", ["dark1", "dark2", "dark3"], 24)
    clip("frog_fly/idle", ["light1", "light2", "light3"], 24)


# --- What stands around ----------------------------------------------------------------------------------------------


def leaf():
    """A floating leaf with a marked place for a single ant."""
    seat = f'<ellipse rx="50" ry="50" fill="{OURS}" fill-opacity="0.22" stroke="{OURS_DARK}" stroke-width="9" stroke-opacity="0.5"/>'
    seat += f'<ellipse rx="50" ry="50" fill="none" stroke="{OURS}" stroke-width="5" stroke-dasharray="17 9"/>'
    print_ = re_tinted(place(ant(KINDS[0]), 3, 0, 0.78), "#123a2a")
    thing("frogfight/leaf", pad(100, 12) + seat + f'<g opacity="0.55">{print_}</g>', 112, 84)


def re_tinted(shape, colour):
    """The shape in a single colour."""
    return re.sub("#[0-9a-f]{6}", colour, shape)


def log():
    """A wet log with moss on it."""
    chance = random.Random("frog log")
    form = "M-104,-30 C-60,-37 40,-33 100,-32 Q112,0 100,33 C40,36 -50,38 -104,31 Q-116,0 -104,-30"
    out = path(form, shaded("#a07a58", "#7a5540", "#5f4032", "#452c24", upright=True), "#1f120d", 7)
    for y, a, b in ((-20, -82, 20), (-9, -40, 76), (4, -88, -10), (9, 14, 84), (20, -60, 40), (-26, 40, 86)):
        out += path(
            f"M{a},{y} Q{(a + b) / 2},{y + chance.uniform(-5, 5):.0f} {b},{y}", stroke="#2f1c14", width=4, opacity=0.7
        )
    out += path("M-84,-24 Q-20,-29 64,-25", stroke="#e8c8a4", width=5, opacity=0.6)
    out += (
        oval(100, 0, 19, 32, "#1f120d")
        + oval(101, 0, 14, 26, "#d8b184")
        + oval(102, 0, 9, 17, "#b98a5e")
        + oval(102, 0, 4, 8, "#8a6040")
    )
    stump = (
        limb([(-22, -28), (-32, -48)], 19, "#1f120d")
        + limb([(-22, -28), (-31, -46)], 12, "#7a5540")
        + oval(-32, -49, 7, 5, "#d8b184")
    )
    moss = each(
        [
            (cushion("l1", 20), -66, -16),
            (cushion("l2", 14), -42, -24),
            (cushion("l3", 16), 40, 18),
            (cushion("l4", 10), 60, 24),
        ]
    )
    thing("frogfight/log", stump + out + moss, (-124, -62, 250, 106), 100)


WET = ("#3c4250", "#5c6472", "#838b98", "#c2ccd6")


def rocks():
    """Rocks that close the way, from y -2 to 2, and the rubble that leaves it open."""
    heap = (
        (-6, -128, 52),
        (34, -84, 40),
        (-22, -66, 62),
        (26, -16, 66),
        (-34, 16, 50),
        (14, 58, 62),
        (-30, 92, 48),
        (30, 118, 50),
        (-6, 150, 40),
    )
    out = each([(stone(f"wall{i}", size, i in (2, 5), WET), x, y) for i, (x, y, size) in enumerate(heap)])
    thing("frogfight/rocks", out, (-130, -200, 260, 420), 84)
    chance, out = random.Random("rubble"), ""
    for i in range(34):
        y = chance.uniform(-150, 160)
        far = 92 + abs(y) * 0.15 if abs(y) < 110 else 40
        side = chance.choice((-1, 1))
        x = side * chance.uniform(0.5, 1.1) * far
        if abs(y) > 100 or i % 3 == 0:
            out += place(
                stone(f"bit{i}", chance.uniform(8, 20) if abs(y) < 110 else chance.uniform(24, 44), colours=WET),
                x,
                y * 1.1,
            )
    out += each(
        [
            (stone(f"split{i}", size, False, WET), x, y)
            for i, (x, y, size) in enumerate(((-30, -170, 48), (24, -158, 40), (-12, 172, 50), (36, 160, 34)))
        ]
    )
    thing("frogfight/rubble", out, (-140, -240, 280, 480), 84)


# --- The pond in the evening -----------------------------------------------------------------------------------------

EVENING = ("#f4c8ac", "#c08c98", "#7c6a92")  # the sky as the water reflects it


def dusk(name, shape, reach):
    on_map(f"dusk/{name}", shape, reach, "dusk", sharp=84)


def wet_stones():
    """They shine where they reflect the sky."""
    for number, size, mossy in ((1, 62, True), (2, 44, False), (3, 30, False)):
        shine = path(
            f"M{-size * 0.62:.0f},{-size * 0.2:.0f} Q{-size * 0.4:.0f},{-size * 0.6:.0f} {size * 0.16:.0f},{-size * 0.58:.0f}",
            stroke="#ffd8b4",
            width=size * 0.13,
            opacity=0.9,
        )
        water = oval(3, size * 0.2, size * 1.3, size * 0.96, "#231c28", 0.4) + oval(
            0, size * 0.16, size * 1.18, size * 0.86, EVENING[2], 0.5
        )
        dusk(f"stone{number}", water + stone(f"wet{number}", size, mossy, WET) + shine, size * 1.5)


def puddles():
    """Puddles of rain that reflect the sky."""
    for number, size, tall in ((1, 120, 0.62), (2, 84, 0.7), (3, 56, 0.6)):
        form = lambda share: ragged(size * share, 15, 0.13, f"puddle{number}", tall)
        out = path(form(1.1), "#4a3830", opacity=0.75) + path(form(1), "#55607e", "#33283a", 4)
        out += (
            place(path(form(0.84), "#7c6c94"), -3, -3)
            + place(path(form(0.58), EVENING[1], opacity=0.85), -8, -6)
            + place(path(form(0.3), EVENING[0]), -14, -9)
        )
        out += path(
            f"M{-size * 0.6:.0f},{-size * 0.26:.0f} q{size * 0.2:.0f},{-size * 0.16:.0f} {size * 0.46:.0f},{-size * 0.17:.0f}",
            stroke="#fff0dc",
            width=5,
            opacity=0.8,
        )
        dusk(f"puddle{number}", out, size * 1.3)


def print_of_a_frog():
    """The print of a foot in the mud, larger than an ant."""
    toes = [(62, -44), (84, -14), (80, 22), (50, 48)]
    dark = "".join(limb([(0, 0), toe], 19, "#3f2f28") + oval(*toe, 15, 14, "#3f2f28") for toe in toes) + oval(
        -4, 0, 30, 26, "#3f2f28"
    )
    light = "".join(
        limb([(3, 4), (x + 3, y + 4)], 9, "#6b5a58") + oval(x + 2, y + 3, 8, 7, "#7a6c78") for x, y in toes
    ) + oval(0, 3, 19, 16, "#7a6c78")
    dusk("print", f'<g opacity="0.62">{dark}{light}</g>', (-50, -80, 160, 160))


def weed():
    """Duckweed that the last flood has left."""
    chance = random.Random("duckweed")
    out = ""
    for x, y in spiral(44, 92, 0.7):
        r = chance.uniform(6, 11)
        x, y = x + chance.uniform(-13, 13), y + chance.uniform(-10, 10)
        out += (
            oval(x + 1.5, y + 2.5, r, r * 0.8, "#1f2c1c", 0.5)
            + oval(x, y, r, r * 0.78, "#5c8a3c")
            + oval(x - 1.5, y - 1.6, r * 0.55, r * 0.36, "#b4d86c")
        )
    dusk("weed", out, (120, 90))


def boat():
    """A paper boat, folded out of a written page. It serves as a landmark."""
    edge, lit_, dim, hollow = "#4a3244", "#fff1dc", "#dcb4a4", "#a87c84"
    out = path(
        "M-232,30 Q-120,104 6,108 M60,106 Q160,94 236,26 M-236,-20 Q-190,-64 -130,-86",
        stroke="#eafcff",
        width=5,
        opacity=0.6,
    )
    out += path("M-222,0 L-120,-62 Q0,-94 120,-62 L222,0 L120,62 Q0,94 -120,62 Z", dim, edge, 8)
    out += path("M-222,0 L-120,-62 Q0,-94 120,-62 L222,0 Z", lit_)
    out += path("M-158,0 L-84,-34 Q0,-50 84,-34 L158,0 L84,34 Q0,50 -84,34 Z", hollow, edge, 6)
    for x, y, long in ((-112, -50, 60), (-40, -66, 76), (48, -64, 58), (-96, 46, 70), (-8, 64, 84), (84, 46, 44)):
        out += path(
            f"M{x},{y} h{long} M{x + 6},{y + (9 if y < 0 else -9)} h{long * 0.7:.0f}",
            stroke="#8c6c78",
            width=4,
            opacity=0.6,
        )
    # Its peak stands up in the middle.
    out += path("M-112,0 L0,-30 L112,0 L0,30 Z", dim, edge, 6) + path("M-112,0 L0,-30 L112,0 Z", "#ffffff")
    out += path("M-112,0 H112", stroke=edge, width=6) + path(
        "M-58,-9 H-6 M8,-13 H50", stroke="#8c6c78", width=4, opacity=0.6
    )
    flag = path("M-20,0 L96,-58 L84,-8 Z", "#e0452c", "#4a1416", 6) + path("M4,-9 L84,-48", stroke="#ff9a7c", width=6)
    dusk("boat", out + flag, 240)


# --- The launchers of the last task ----------------------------------------------------------------------------------


def pitcher(full=0.0, gape=0.0, back=0.0):
    """The pitcher plant: it fills up (`full`), opens its mouth (`gape`) and is thrown `back` by the shot."""
    w = 34 + 12 * full
    leaves = "".join(
        place(
            path("M0,0 Q30,-26 104,-8 Q40,20 0,0", "#4d7a44", "#16281c", 5)
            + path("M8,-2 Q44,-14 88,-7", stroke="#94c46c", width=4),
            -70,
            0,
            s,
            t,
        )
        for t, s in ((128, 0.8), (-128, 0.8), (168, 0.9), (-168, 0.74), (96, 0.6), (-96, 0.6))
    )
    form = f"M-84,0 C-78,{-w:.0f} -30,{-w * 1.25:.0f} 12,{-w:.0f} Q40,{-w * 0.8:.0f} 66,{-36 - 6 * gape:.0f} L66,{36 + 6 * gape:.0f} Q40,{w * 0.8:.0f} 12,{w:.0f} C-30,{w * 1.25:.0f} -78,{w:.0f} -84,0"
    out = path(form, shaded("#d8e07a", "#a5b84a", "#7d8f3a", "#5a5f34", upright=True), "#1c2414", 6.5)
    for i in range(5):
        y = (-0.7 + 0.35 * i) * w
        out += path(f"M-66,{y * 0.4:.0f} Q-20,{y * 1.2:.0f} 56,{y * 0.9:.0f}", stroke="#a8324a", width=4, opacity=0.75)
    out += path(
        f"M-54,{-w * 0.62:.0f} Q-20,{-w * 0.98:.0f} 20,{-w * 0.76:.0f}", stroke="#fbffc8", width=7, opacity=0.75
    )
    lip = 40 + 8 * gape
    out += (
        oval(68, 0, 21, lip, "#3a0c18")
        + oval(69, 0, 17, lip - 5, "#c8364e")
        + oval(67, -lip * 0.5, 6, 12, "#ff9aa0", 0.8)
    )
    out += oval(72, 0, 11, lip - 14, "#1c0710")
    if full:
        out += oval(72, 0, 9 * full, (lip - 18) * full, "#c8f04a", 0.8)
    return leaves + place(out, -back, 0)


def draw_launchers():
    poses = {"idle": {}, "shot1": dict(gape=1.2, back=22, full=-0.4), "shot2": dict(gape=0.5, back=10)}
    poses |= {f"charge{i}": dict(full=0.33 * i, back=3 * i) for i in (1, 2, 3)}
    for pose, looks in poses.items():
        thing(f"venom_launcher/{pose}", pitcher(**looks), (-190, -120, 300, 240), 90, "venom_launcher")
    clip("venom_launcher/shot", ["shot1", "shot1", "shot2", "idle"], 12, loops=False)
    clip("venom_launcher/charge", ["charge1", "charge2", "charge3", "charge2"], 6)
    clip("venom_launcher/idle", ["idle"], 1)


def venom(r=50):
    """A ball of venom: round and dripping, with bubbles."""
    out = oval(0, 0, r * 1.36, r * 1.36, shaded("#d6ff5a/0.7", "#a8f03a/0.4", "#a8f03a/0"))
    form = f"M{r},0 C{r},{-r * 0.7} {r * 0.5},{-r} 0,{-r} C{-r * 0.6},{-r} {-r},{-r * 0.7} {-r * 1.7},{-r * 0.86} Q{-r * 1.02},{-r * 0.4} {-r * 1.1},{-r * 0.2} Q{-r * 1.6},{-r * 0.1} {-r * 2},{r * 0.06} Q{-r * 1.5},{r * 0.2} {-r * 1.06},{r * 0.26} Q{-r * 1.2},{r * 0.6} {-r * 1.6},{r * 0.9} C{-r},{r * 0.76} {-r * 0.6},{r} 0,{r} C{r * 0.5},{r} {r},{r * 0.7} {r},0"
    out += path(form, shaded("#f0ff9a", "#a8e02c", "#5fa01c"), "#17300c", 7)
    for x, y, s in ((0.3, -0.34, 0.24), (-0.36, -0.2, 0.17), (0.1, 0.4, 0.2), (0.56, 0.2, 0.13), (-0.5, 0.36, 0.14)):
        out += oval(x * r, y * r, s * r + 3, s * r + 3, "#3c7012") + oval(x * r, y * r, s * r, s * r, "#e6ff8a")
        out += oval((x - 0.06) * r, (y - 0.07) * r, s * r * 0.36, s * r * 0.3, "#fff")
    return out


def rock(r=50):
    """A ball of rock, with many edges so that players can tell it from venom."""
    points = [(r * 1.08 * math.cos(a), r * 1.08 * math.sin(a)) for a in (0.1, 1.0, 1.75, 2.7, 3.6, 4.3, 5.4)]
    form = (
        lambda share, x=0, y=0: "M"
        + " L".join(f"{px * share + x:.1f},{py * share + y:.1f}" for px, py in points)
        + " Z"
    )
    out = (
        path(form(1), "#5c5a62", "#17161c", 8)
        + path(form(0.7, -7, -8), "#8d8b94")
        + path(form(0.36, -13, -15), "#c9c6cc")
    )
    for px, py in points:
        out += path(
            f"M{px * 0.94:.0f},{py * 0.94:.0f} L{px * 0.7 - 7:.0f},{py * 0.7 - 8:.0f}", stroke="#35343c", width=4
        )
    return out


def signs():
    for name, shape, ring_ in (("venom", venom(35), "#c8f04a"), ("rock", rock(44), "#d8d4dc")):
        plate = oval(0, 0, 76, 76, "#14101c", 0.85) + f'<circle r="70" fill="none" stroke="{ring_}" stroke-width="7"/>'
        thing(f"frogfight/sign_{name}", plate + place(shape, 14 if name == "venom" else 0, 0), 80, 84)
    thing("frogfight/venom", venom(), (-112, -76, 190, 152), 100)
    thing("frogfight/rock", rock(), 62, 100)


draw_cannon()
ball()
draw_frogs()
draw_flies()
leaf()
log()
rocks()
wet_stones()
puddles()
print_of_a_frog()
weed()
boat()
draw_launchers()
signs()
