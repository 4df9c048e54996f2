"""The weapons of bosses, and the marks that warn of them on the ground. Everything deadly glows amber red.

    danger/{lane,lane_fill,goal}      the path that an attack will take: 1 unit to each side, any length
    danger/{beam,beam_fill,bend}      where the king will spray, and in which direction he will turn
    danger/{scar,turned}              the broken ground where a boss came down, or where something dug its way
    danger/{molten,furrow}            burst ground: a circle with a radius of 3.5 units, and a furrow of 8 by 2
    termites/{mound,bile,bubble}      the queen's attacks: a moving heap of earth, and what she spits
    termites/crumb                    what other termites carry
"""
from blows import clods, plates
from earth import stone
from pictures import UNIT, on_map
from shapes import *
from weapons import fan

EDGE, RED, PALE, FILL = "#5a0f08", "#ff5a36", "#ffb08a", "#ff4a22"
HOT = ("#8a1c08", "#f0501c", "#ffb040", "#fff4c0")  # from the edge of a crack to its heart
FLOOR = ("#3a2630", "#55394a", "#745164", "#9a7684")  # colours of broken pieces of the floor
SHEET = "effects"


def lane():
    r = UNIT
    ends = (r - 2,) * 4  # the ends stay round at any length
    rim = lambda colour, width, opacity: path(
        f"M{-r + 3},0 A{r - 3},{r - 3} 0 1 1 {r - 3},0 A{r - 3},{r - 3} 0 1 1 {-r + 3},0 Z",
        stroke=colour,
        width=width,
        opacity=opacity,
    )
    edge = oval(0, 0, r - 2, r - 2, "#ff3a1c", 0.2) + rim(EDGE, 6, 0.55) + rim(RED, 3.4, 1)
    on_map("danger/lane", edge, r, SHEET, sharp=120, whole=True, border=ends)
    fill = oval(0, 0, r - 4, r - 4, FILL, 0.42) + rim(PALE, 2, 0.8)
    on_map("danger/lane_fill", fill, r, SHEET, sharp=120, whole=True, border=ends)
    heads = "".join(
        path(f"M{x},-34 L{x + 30},0 L{x},34 L{x + 13},0 Z", "#ff7a4a", EDGE, 3, o)
        for x, o in ((-62, 0.4), (-30, 0.7), (2, 1))
    )
    on_map("danger/goal", heads, 70, SHEET, sharp=120)


def bend(r=4.6 * UNIT, start=13, end=62, wide=30):
    """An arrow around the king that shows in which direction his spray will turn."""
    at = lambda turn, far: (far * math.cos(math.radians(turn)), -far * math.sin(math.radians(turn)))
    turns = [start + (end - start) * i / 16 for i in range(17)]
    half = lambda i: wide / 2 * (0.35 + 0.65 * i / 16)
    edge = [at(t, r + half(i)) for i, t in enumerate(turns)]
    edge += [at(end - 1, r + wide * 1.15), at(end + 13, r), at(end - 1, r - wide * 1.15)]
    edge += [at(t, r - half(i)) for i, t in reversed(list(enumerate(turns)))]
    shape = "M" + " L".join(f"{x:.1f},{y:.1f}" for x, y in edge) + " Z"
    arrow = path(shape, "#ff7a4a", EDGE, 7) + path(shape, "#ff7a4a", "#ffc8a0", 2.4)
    on_map("danger/bend", arrow, (0, -r - 60, r + 60, r + 120), SHEET, sharp=70)


def turned():
    """What is left where something heavy has ploughed through."""
    chance = random.Random("turned")
    out = path(ragged(UNIT * 0.92, 13, 0.16, "turned"), "#1a0e12", opacity=0.34)
    out += path(ragged(UNIT * 0.66, 11, 0.2, "deeper"), "#120a0e", opacity=0.4)
    for x, y in spiral(13, UNIT * 0.86):
        out += place(stone(f"t{x:.0f}", chance.uniform(4, 11), colours=FLOOR), x, y)
    on_map("danger/turned", out, UNIT * 1.2, SHEET, sharp=64)


def scar():
    on_map("danger/scar", plates(UNIT, "scar"), UNIT * 3.1, SHEET, sharp=64)


def glowing(line, wide, share=1.0):
    """A crack with fire below it, along the points of `line`. It narrows towards the end."""
    out = ""
    for colour, times, opacity in zip(HOT, (1.9, 1, 0.56, 0.22), (0.6, 1, 1, 1)):
        one, other = [], []
        for i, (x, y) in enumerate(line):
            a, b = line[max(i - 1, 0)], line[min(i + 1, len(line) - 1)]
            long = math.dist(a, b) or 1
            w = wide * times * share * (1 - i / len(line)) ** 0.7 / 2
            aside = (-(b[1] - a[1]) / long * w, (b[0] - a[0]) / long * w)
            one.append((x + aside[0], y + aside[1]))
            other.append((x - aside[0], y - aside[1]))
        out += path("M" + " L".join(f"{x:.1f},{y:.1f}" for x, y in one + other[::-1]) + " Z", colour, opacity=opacity)
    return out


def broken(middle, reach, amount, wide, seed):
    """Forking cracks that run outwards from `middle`."""
    chance, out = random.Random(seed), ""
    for i in range(amount):
        turn = 2 * math.pi * (i + chance.uniform(-0.3, 0.3)) / amount
        line, branches, x, y = [middle], [], *middle
        far = reach * chance.uniform(0.72, 1)
        while math.dist((x, y), middle) < far:
            turn += chance.uniform(-0.42, 0.42)
            step = far / 6
            x, y = x + step * math.cos(turn), y + step * math.sin(turn)
            line.append((x, y))
            outwards = math.atan2(y - middle[1], x - middle[0])
            turn += math.remainder(outwards - turn, 2 * math.pi) * 0.5
            if len(line) in (3, 4) and chance.random() < 0.75:
                side, bx, by, branch = turn + chance.choice((-0.8, 0.8)), x, y, [(x, y)]
                for _ in range(3):
                    bx, by = bx + step * 0.55 * math.cos(side), by + step * 0.55 * math.sin(side)
                    if math.dist((bx, by), middle) < reach:
                        branch.append((bx, by))
                branches.append(branch)
        out += "".join(glowing(branch, wide * 0.5) for branch in branches if len(branch) > 1) + glowing(line, wide)
    return out


def slabs(reach, amount, seed, tall=1.0):
    """Pieces of the floor that stand on edge around the hole."""
    chance, out = random.Random(seed), ""
    for i in range(amount):
        a = 2 * math.pi * (i + chance.uniform(-0.25, 0.25)) / amount
        r, size = reach * chance.uniform(0.9, 1), chance.uniform(11, 24)
        out += place(stone(f"{seed}{i}", size, colours=FLOOR), r * math.cos(a), r * tall * math.sin(a))
    return out


def molten():
    r = 3.5 * UNIT
    ground = shaded("#ffb23c/0.85", "#f0561c/0.75", "#c22c10/0.62", "#8c1a0c/0.5")
    out = path(ragged(r * 0.97, 34, 0.025, "molten"), ground, "#ff6a30", 7) + path(
        ragged(r * 0.97, 34, 0.025, "molten"), stroke="#ffd08a", width=2.4, opacity=0.9
    )
    out += broken((0, 0), r * 0.96, 11, 30, "crater") + slabs(r, 22, "slab")
    on_map("danger/molten", out, r + 30, SHEET, sharp=64)

    long, half = 4 * UNIT, UNIT
    outline = [(-long + 8, -20), (-long * 0.6, -half * 0.9), (0, -half * 0.96), (long * 0.7, -half * 0.92)]
    outline += [(long - 6, -half * 0.4), (long - 2, half * 0.3), (long * 0.72, half * 0.94), (0, half * 0.95)]
    outline += [(-long * 0.6, half * 0.92), (-long + 8, 20)]
    out = path(smooth(outline), shaded("#ffb23c/0.8", "#f0561c/0.72", "#b8280e/0.6"), "#ff6a30", 6)
    out += path(smooth(outline), stroke="#ffd08a", width=2.2, opacity=0.9)
    chance = random.Random("furrow")
    line = [(-long + 12 + i * (2 * long - 30) / 14, chance.uniform(-16, 16)) for i in range(15)]
    for x, y in line[2:-1:2]:
        side = chance.choice((-1, 1))
        out += glowing([(x, y), (x + 24, y + side * 22), (x + 40, y + side * 48)], 13)
    out += glowing(line, 34)
    for i in range(18):
        x = -long + 40 + (2 * long - 60) * (i // 2) / 8 + chance.uniform(-14, 14)
        out += place(stone(f"bank{i}", chance.uniform(9, 18), colours=FLOOR), x, (half + 2) * (1 if i % 2 else -1))
    on_map("danger/furrow", out, (long + 30, half + 30), SHEET, sharp=64)


def mound():
    """A heap of earth that something throws up as it digs its way below the floor. It moves to the right."""
    r = 1.2 * UNIT
    out = oval(-10, 10, r * 1.12, r * 0.98, shaded("#0d0608/0.6", "#0d0608/0.4", "#0d0608/0"))
    out += path(ragged(r, 22, 0.07, "mound"), "#2c171a", "#160a0d", 5)
    out += path(ragged(r * 0.95, 22, 0.07, "mound"), shaded("#c08a6c", "#94604c", "#643c36", "#43262a"))
    chance = random.Random("heap")
    for x, y in spiral(26, r * 0.84):
        colours = ("#5a3632", "#7c5044", "#a2705a", "#cc9a7c")
        out += place(stone(f"{x:.0f}", chance.uniform(9, 17), colours=colours), x, y)
    out += glowing([(r * 0.9, 0), (r * 0.5, 9), (r * 0.1, -8), (-r * 0.4, 5), (-r * 0.8, -3)], 26)
    for side in (1, -1):
        out += glowing([(r * 0.62, 4 * side), (r * 0.3, 34 * side), (-r * 0.2, 56 * side)], 17)
    out += path(
        f"M{r * 0.5:.0f},{-r * 0.82:.0f} Q{r * 1.16:.0f},0 {r * 0.5:.0f},{r * 0.82:.0f}", stroke="#ffb040", width=6
    )
    on_map("termites/mound", out + clods(r * 1.1, 9, "flies"), r + 60, SHEET, sharp=100)


def crumb():
    """A piece of fungus, which termites carry through their halls."""
    out = path(ragged(19, 9, 0.14, "crumb"), "#f0d29a", "#5a3a24", 3.4)
    for x, y in spiral(7, 13):
        out += oval(x, y, 4, 3.8, "#fffdf0")
    on_map("termites/crumb", out, 26, SHEET, sharp=130)


def bile():
    """The boiling cloud that the queen spits, and a single bubble."""
    r, out = 0.9 * UNIT, ""
    chance = random.Random("bile")
    balls = [(x, y, chance.uniform(19, 27)) for x, y in spiral(15, r * 0.72)]
    for grown, colour in ((5, "#6a1208"), (0, "#f0561c")):
        out += "".join(oval(x, y, s + grown, s + grown, colour) for x, y, s in balls)
    for x, y, s in balls:
        out += oval(x - s * 0.14, y - s * 0.16, s * 0.74, s * 0.72, "#ff9a34") + oval(
            x - s * 0.26, y - s * 0.3, s * 0.34, s * 0.28, "#fff0b0"
        )
    on_map("termites/bile", out, r + 20, SHEET, sharp=130)
    ball = oval(0, 0, 30, 30, "#7a1808", 0.9) + oval(0, 0, 26, 26, shaded("#ffd890/0.7", "#ff9a3a/0.8", "#ee4c18"))
    ball += oval(-9, -10, 8, 6, "#fffbe6", 0.95, -36) + path(
        "M-4,19 Q13,17 18,2", stroke="#ffd890", width=3.4, opacity=0.8
    )
    on_map("termites/bubble", ball, 32, SHEET, sharp=110)


lane()
bend()
scar()
turned()
fan("danger/beam", 7, 10)
molten()
mound()
crumb()
bile()
