"""The eggs that are hidden at Easter. The shell takes any colour; what is painted on it stays as it is."""
from icons import icon
from pictures import on_map
from shapes import *

SHELL = "M0,-62 C28,-62 46,-14 46,15 C46,44 26,60 0,60 C-26,60 -46,44 -46,15 C-46,-14 -28,-62 0,-62 Z"
WAX, RIM = "#fff8e4", "#3c2a2a"


def flower(x, y):
    petals = "".join(place(oval(6.4, 0, 5, 3.4, WAX), turn=turn) for turn in range(0, 360, 60))
    return place(petals + oval(0, 0, 2.6, 2.6, "#ffc23a"), x, y)


def around(x, high):
    """The y, at `x`, of a line painted around the egg at `high`. It sags in the middle, since the egg is round."""
    return high + 9 * (1 - (x / 54) ** 2)


def painting(turn):
    """The pale pattern on an egg that is turned by `turn` degrees. The light and shade on it don't turn with it."""
    lines = "".join(path(f"M-54,{y} Q0,{y + 18} 54,{y}", stroke=WAX, width=wide) for y, wide in ((-33, 3), (-11, 4.4), (16, 4.4), (34, 3)))
    wave = [(x, around(x, -22) + 5 * math.sin(x * 0.36)) for x in range(-52, 53, 2)]
    dots = ((-14, -42), (0, -40), (14, -42), (-27, 42), (-10, 48), (8, 48), (25, 43))
    painted = lines + limb(wave, 2.8, WAX) + "".join(oval(x, y, 2.6, 2.6, WAX) for x, y in dots)
    painted += "".join(flower(x, around(x, 5)) for x in (-37, -13, 12, 36))
    shade = path("M70,-44 Q44,44 -52,40 L-40,90 H90 Z", "#1d1738", opacity=0.24)
    light = oval(-19, -27, 15, 6.6, "#fff", 0.8, -35) + oval(-35, -9, 5, 3.2, "#fff", 0.65, -60)
    clip = f'<defs><clipPath id="egg"><path d="{SHELL}"/></clipPath></defs>'
    return clip + f'<g clip-path="url(#egg)">{painted}{place(shade + light, turn=-turn)}</g>'


def tuft(blades):
    """Grass from one root: how far each blade leans, and how high it is."""
    out = ""
    for i, (lean, high) in enumerate(blades):
        blade = f"M-3.5,0 Q{lean * 0.2 - 5:.1f},{-high * 0.6:.1f} {lean},{-high} Q{lean * 0.3 + 5:.1f},{-high * 0.55:.1f} 3.5,0 Z"
        out += path(blade, ("#6b9f3c", "#94c455", "#7fb047")[i % 3], "#3f6a26", 2.2)
    return out


def grass():
    """Tufts of grass that hide the egg a little."""
    left = tuft(((-34, 26), (24, 27), (-20, 40), (10, 44), (-4, 52)))
    right = tuft(((-22, 28), (32, 25), (-9, 42), (20, 42), (6, 50)))
    return place(left, -42, 50) + place(right, 40, 52) + place(tuft(((-16, 16), (15, 18), (-1, 24))), 0, 60)


LIES = 62  # degrees from upright
on_map("thing/egg_shell", place(path(SHELL, "#ffffff"), turn=LIES), 70, "feasts", sharp=105)
egg = place(path(SHELL, stroke=RIM, width=5) + painting(LIES), turn=LIES)
on_map("thing/egg_painting", egg + grass(), 85, "feasts", sharp=105)


def dyed(colour, turn):
    return path(SHELL, colour, RIM, 11) + path(SHELL, colour) + painting(turn)


icon("painted_eggs", place(dyed("#4db4e2", 24), 11, -3, 0.42, 24) + place(dyed("#ee6a98", -16), -11, 3, 0.44, -16))
