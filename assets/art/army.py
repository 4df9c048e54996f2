"""Markers of armies and of the defence: flags, pennants on ants, rings around targets, map pins and buttons."""
from ants import BLACK_KINDS, ant
from effects import pin
from icons import icon, line
from pictures import clip, on_map
from shapes import *

BLUE = ("#17415f", "#3fa6dc", "#a9e6ff")  # outline, cloth, light: the colour of the player's side in a fight
GOLD = ("#7d4a10", HONEY, "#fff2c0")
SOLDIER = next(kind for kind in BLACK_KINDS if kind.name == "soldier")


def emblem(fill=PAPER, thick=2.6):
    """An ant from above, its head at the top; 44 high."""
    limbs = "M4,0 L-3,-12 L-10,-17 M4,0 L6,-13 L12,-19 M6,0 L14,-9 L23,-9 M17,-3 Q29,-9 27,-1.5"
    body = "".join(oval(x, 0, rx, ry, fill) for x, rx, ry in ((-12, 10.5, 7.6), (4, 5.6, 4.6), (14, 7, 6.4)))
    return place(mirrored(path(limbs, stroke=fill, width=thick)) + body, 0, 3, 1, -90)


def cloth(wave, long, tall, colours, lift=3.2):
    """A flag that is fixed on the left and waves to the right, with a notched end. `wave` from 0 to 1 is the phase.
    Returns the shape, and how far down the wave shifts the emblem on it."""

    def bend(x):
        return lift * (x / long) * math.sin(2 * math.pi * (1.15 * x / long - wave))

    steps = [long * i / 9 for i in range(10)]
    upper = [(x, bend(x) - 0.03 * x) for x in steps]
    lower = [(x, tall + bend(x) - 0.1 * x) for x in reversed(steps)]
    notch = (long - 0.22 * long, tall * 0.46 + bend(long * 0.78))
    corners = " L".join(f"{x:.1f},{y:.1f}" for x, y in upper + [notch] + lower)
    out = path(f"M{corners} Z", colours[1], colours[0], 2.8)
    for x in steps[1:8]:  # lighter and darker where the cloth turns
        slope = (bend(x + 1) - bend(x - 1)) / (0.1 * lift + 0.2)
        shade, most = (colours[0], 0.32) if slope > 0 else (colours[2], 0.42)
        fold = f"M{x - 1:.1f},{bend(x) + 2:.1f} V{tall + bend(x) - 0.1 * x - 2:.1f}"
        out += path(fold, stroke=shade, width=long / 9.5, opacity=round(most * min(1, abs(slope)), 2))
    return out, bend(long * 0.36)


def flag(wave):
    """The defence point: a bellflower's petal on a twig, wedged between pebbles. The origin is the twig's foot."""
    stones = ((-13, 0, 8, "#8a8178"), (12, 1, 9, "#9c9388"), (-4, 6, 7.4, "#a69d92"), (6, 7, 5.6, "#8f867c"))
    foot = oval(1, 4, 25, 10, "#5a3f28", 0.5)
    heap = ""
    for x, y, r, fill in stones:
        heap += oval(x, y, r, r * 0.78, "#3c332c") + oval(x, y, r - 1.7, r * 0.78 - 1.7, fill)
        heap += oval(x - r * 0.22, y - r * 0.26, r * 0.42, r * 0.2, "#fff", 0.45)
    twig = limb([(0, 4), (1, -50), (-1, -98)], 6.6, "#2a160c") + limb([(0, 3), (1, -50), (-1, -97)], 3.2, "#96653c")
    twig += limb([(0.4, -52), (7, -60)], 5, "#2a160c") + limb([(0.4, -52), (7, -60)], 2.2, "#96653c")
    petal, sign = cloth(wave, 62, 40, BLUE)
    petal += place(emblem("#f4fcff"), 23, 19 + sign, 0.72, 6)
    bud = oval(-1, -99, 5.4, 5.4, GOLD[0]) + oval(-1, -99, 3.7, 3.7, HONEY) + oval(-2.2, -100.4, 1.4, 1, "#fff", 0.9)
    return foot + twig + place(petal, 0, -93) + bud + heap


def pennant(colours, wave):
    """Tied to the back of an ant, which faces right; its forked end swings behind. Kept small, as there may be fifty of
    them."""
    sway, bend = 2.6 * math.sin(2 * math.pi * wave), 2 * math.cos(2 * math.pi * wave)
    upper = f"M1,-2.6 C-6,{-4.6 + bend:.1f} -14,{-4.6 - bend:.1f} -25,{sway - 5.6:.1f} L-19,{sway * 0.8:.1f}"
    lower = f"L-25,{sway + 5.6:.1f} C-14,{4.6 - bend:.1f} -6,{4.6 + bend:.1f} 1,2.6 Z"
    light = f"M-3,-1.6 C-7,{-2.6 + bend:.1f} -13,{-2.6 - bend:.1f} -20,{sway - 3:.1f}"
    cloth = path(f"{upper} {lower}", colours[1], colours[0], 2)
    return cloth + path(light, stroke=colours[2], width=1.6) + blob(0, 0, 3.8, 4.6, colours, 1.6)


def prey_ring(r, thick):
    """Lies under the army's target: a ring with fangs pointing in from four sides. The game may rotate it."""

    def circle(r, colour, width, opacity=1.0):
        return f'<circle r="{r:.1f}" fill="none" stroke="{colour}" stroke-width="{width:.1f}" opacity="{opacity}"/>'

    out = oval(0, 0, r, r, "#ff3a1c", 0.13) + circle(r, "#4a0d06", thick + 3.4, 0.55) + circle(r, "#ff5a36", thick)
    out += circle(r - thick * 1.5, "#ffd0a8", thick * 0.34, 0.8)
    fang = path("M6,-12 Q-2,-9 -21,0 Q-2,9 6,12 Q1,0 6,-12 Z", "#fff0da", "#5a1208", 2.6)
    fang = place(fang + path("M1,-7 Q-4,-5 -13,-0.6", stroke="#fff", width=2), r, 0, thick / 5)
    return out + "".join(place(fang, turn=turn) for turn in (45, 135, 225, 315))


def on_the_ground():
    for i in range(4):
        on_map(f"def_flag/wave{i + 1}", flag(i / 4), (80, 120), "ants", sharp=130, family="def_flag")
        for name, colours in (("army_pennant", GOLD), ("guard_pennant", BLUE)):
            on_map(f"{name}/wave{i + 1}", pennant(colours, i / 4), 52, "ants", sharp=140, family=name)
    for name in ("def_flag", "army_pennant", "guard_pennant"):
        clip(f"{name}/idle", [f"wave{i}" for i in range(1, 5)], 6)
    on_map("side/prey", prey_ring(56, 4.6), 80, "effects", sharp=110, whole=True)
    on_map("side/prey_large", prey_ring(132, 6.4), 160, "effects", sharp=90, whole=True)


def small_flag(colours, x=0, y=0, size=1.0, pole=INK):
    shape = path("M0,-13 Q8,-17 14,-12 Q19,-9 23,-12 L21,2 Q16,5 11,1.5 Q6,-2 0,1 Z", colours[1], colours[0], 3.2)
    shape += path("M4,-11 Q9,-13 13,-9.6", stroke=colours[2], width=2.4)
    return place(shape + line("M0,-17 V22", 4.6, pole), x, y, size)


def pins():
    """Markers over heads and on the small map."""
    on_map("marker/army", pin("#c98518", place(emblem("#fff", thick=3.4), 0, -10, 0.56)), 36, "ants", sharp=120)
    white = small_flag(("#fff", "#fff", "#fff"), -7, -10, 0.62, pole="#fff")
    on_map("marker/defence", pin("#2f86ba", white), 36, "ants", sharp=120)
    blade = limb([(0, 11), (0, -12)], 3.4, "#fff") + limb([(-4.6, 5.4), (4.6, 5.4)], 2.8, "#fff")
    swords = place(blade, 0, -9, 1, 45) + place(blade, 0, -9, 1, -45)
    on_map("marker/attack", pin(ALARM, swords), 36, "ants", sharp=120)


def buttons():
    """Icons for the commands to an army. `attack` is in icons.py."""
    outline = "M-23,13 Q-29,7 -23,2 Q-4,1 4,-21 Q8,-27 14,-22 Q24,-12 25,2 Q26,9 19,8 Q-5,6 -17,14 Q-20,15 -23,13 Z"
    horn = path(outline, HONEY, INK, 3.8)
    horn += path("M-17,6 Q-1,3 7,-14", stroke="#fff2c0", width=3.4) + oval(15.4, -7.4, 5.4, 14, "#8d5a15", turn=-28)
    horn += path("M-11,1 L-7.6,11.6 M-1,-6 L5.6,6.6", stroke=INK, width=3)
    icon("call", place(horn, -4, 6, 0.94) + line("M21,-27 L24,-30 M27,-18 L31,-19 M12,-28 L12,-31", 4))
    soldier = ant(SOLDIER)
    back = line("M27,13 Q24,24 -6,19", 6.6) + path("M-4,8 L-25,18 L-6,29 Z", INK, INK, 3)
    icon("fall_back", place(soldier, 6, -9, 0.46, 200) + back)
    mound = path("M-16,28 Q-8,4 11,4 Q26,4 31,28 Z", "#c39a6a", INK, 3.6) + oval(10, 17, 8.4, 6.4, INK)
    icon("send_home", mound + place(soldier, -7, -9, 0.48, 48))
    icon("defence", small_flag(BLUE, -9, -6, 1.3) + path("M-27,24 Q-9,15 9,24 Z", "#9aa19a", INK, 3.4))
    spot = f'<ellipse cy="18" rx="26" ry="10" fill="none" stroke="{INK}" stroke-width="4.6" stroke-dasharray="11 6.6"/>'
    icon("defence_place", spot + place(small_flag((INK, PAPER, "#ffffff")), -1, -6, 1.08))
    up = path("M9,28 V16 H0 L14.5,0 L29,16 H20 V28 Z", ALARM, INK, 3.4)
    icon("defence_lift", small_flag(BLUE, -22, -3, 1.2) + up)


on_the_ground()
pins()
buttons()
