"""The garden: plots of four by four map units, weeds and seedlings, and the gardener's scarecrow, bowl and fence."""
from earth import cushion, stone
from goods import PIECES
from meadow import toadstool
from pictures import on_map
from plants import *

SHORE = ("#6b6258", "#8f857a", "#b5aa9b", "#ddd3c2")  # stones from the water's edge


def border(seed, mossy):
    """Stones all around a plot. `mossy` is the share of them that has moss."""
    chance, stones = random.Random(seed), []
    for side in range(4):
        at = -138
        while at < 128:
            size = chance.uniform(13, 23)
            at += size * 0.95
            x, y = ((at, -146), (146, at), (-at, 146), (-146, -at))[side]
            one = oval(size * 0.2, size * 0.5, size, size * 0.8, "#1d140c", 0.35)
            one += place(stone(f"{seed}{side}{at:.0f}", size, colours=SHORE), 0, 0, 1, 0)
            if chance.random() < mossy:
                one += place(cushion(f"{seed}{at:.0f}", size * 0.7), size * 0.3, size * 0.3)
            stones.append((y, place(one, x + chance.uniform(-4, 4), y + chance.uniform(-4, 4))))
            at += size * 0.95
    return "".join(one for _, one in sorted(stones))


def ridges(dark, soil, light, seed):
    """The soil of a plot, raked into five ridges of crumbs that are brightest at the upper edge."""
    chance = random.Random(seed)
    ground = path(
        "M-142,-130 Q-142,-142 -130,-142 H130 Q142,-142 142,-130 V130 Q142,142 130,142 H-130 Q-142,142 -142,130 Z", dark
    )
    for y in range(-106, 115, 53):
        wave = f"M-122,{y} q30,-7 61,0 t61,0 t61,0 t61,0"
        ground += path(wave, stroke=mix(dark, INK, 0.35), width=42) + path(
            f"M-122,{y - 3} q30,-7 61,0 t61,0 t61,0 t61,0", stroke=soil, width=31
        )
        ground += path(f"M-122,{y - 10} q30,-7 61,0 t61,0 t61,0 t61,0", stroke=mix(soil, light, 0.45), width=10)
        for _ in range(46):
            x, aside, r = chance.uniform(-130, 130), chance.gauss(0, 9), chance.uniform(2, 5.4)
            tone = mix(soil, light, min(1, max(0, 0.35 - aside / 22 + chance.uniform(-0.2, 0.3))))
            ground += oval(x + 1, y + aside + 1.6, r, r * 0.8, dark, 0.7) + oval(x, y + aside, r, r * 0.8, tone)
    return ground


def plot(seed, *colours, mossy=0.12):
    return ridges(*colours, seed) + border(seed, mossy)


WEEDS = {  # what has overgrown a plot: shares of clover, grass and plantain; blossoms; turn of the ivy in degrees
    "weeds": ((5, 3, 2), ((marigold(2), -70, -62, 0.62), (marigold(2), 64, 36, 0.7), (daisy("w1"), -34, 84, 0.34), (daisy("w2"), 92, -90, 0.3)), 0),
    "meadow": ((1, 7, 2), ((bluet(1), -84, 20, 1.2), (bluet(2), -58, 52, 0.95), (bluet(3), 70, -84, 1.3), (bluet(4), 96, -52, 0.9), (mushrooms("gm"), 54, 72, 0.62)), 180),
    "clover": ((9, 1, 1), ((daisy("c1"), 62, -54, 0.46), (daisy("c2"), 96, -20, 0.34), (daisy("c3"), -88, 72, 0.4), (toadstool("gt"), -62, -66, 0.62)), 90),
}  # fmt: skip


def overgrown(kind):
    """The weeds on a plot that the player hasn't bought yet."""
    shares, blossoms, turn = WEEDS[kind]
    chance, grown = random.Random(kind), ""
    for x, y in spiral(34, 128):
        x, y = x * 0.98 + chance.uniform(-12, 12), y * 0.98 + chance.uniform(-12, 12)
        plant = chance.choices(("clover", "grass", "plantain"), shares)[0]
        if plant == "clover":
            grown += place(clover(f"{kind}{x}"), x, y, chance.uniform(0.8, 1.15))
        elif plant == "grass":
            blades = grass(f"{kind}{x}", 5, 30, ("cool", "fresh", "sunny"), -90, 70)
            grown += place(blades, x, y, chance.uniform(1, 1.5))
        else:
            grown += place(plantain(f"{kind}{x}", 42, 6), x, y)
    ivy = "M-150,120 Q-170,30 -140,-30 T-110,-150 Q-40,-164 10,-140"
    vine = path(ivy, stroke="#2c4a22", width=8) + path(ivy, stroke="#7a8f4a", width=3.6)
    leaves = (
        (-154, 96, 200),
        (-160, 50, 160),
        (-148, 0, 20),
        (-136, -44, 190),
        (-122, -96, 10),
        (-112, -142, 230),
        (-66, -154, 60),
        (-24, -152, 280),
        (8, -140, 30),
    )
    vine += "".join(place(leaf("#6fae4c", "#3f7f3a", "#24502a", 1.6), x, y, 0.55, turned) for x, y, turned in leaves)
    return grown + each(blossoms) + place(vine, 0, 0, 1, turn)


def sprout(tall, leaves):
    """`leaves`: height on the stalk, size; one on each side."""
    stalk = oval(2, 4, 12 + tall / 4, 5 + tall / 9, SOIL[0], 0.4) + path(
        f"M0,4 V{-tall}", stroke="#2f6a2a", width=7 + tall / 30
    )
    stalk += path(f"M0,4 V{-tall}", stroke="#7ab84e", width=3.4 + tall / 30)
    return stalk + "".join(
        place(leaf(), 0, -y, size, turn) for y, size in leaves for turn in (-10 - y * 0.8, -170 + y * 0.8)
    )


def scarecrow():
    """Two twigs in a coat of petals, an acorn's cup for a hat; 190 across."""
    wood = "M-92,-8 Q0,-26 92,-4 M0,-70 Q8,20 -4,128"
    shape = path(wood, stroke="#3b2616", width=15) + path(wood, stroke="#a87a4c", width=8)
    for x, y, turn, colour in (
        (-44, 4, 128, "#f2722c"),
        (44, 6, 52, "#f2722c"),
        (-20, 16, 108, "#ff9440"),
        (22, 16, 72, "#ff9440"),
        (0, 12, 90, "#ffb45e"),
    ):
        petal = path("M0,0 C26,-30 74,-26 96,-4 C78,26 26,28 0,0", colour, "#7d2f0c", 3.4) + path(
            "M8,0 H74 M20,6 L60,12 M20,-6 L60,-12", stroke="#7d2f0c", width=2, opacity=0.5
        )
        shape += place(petal, x, y - 14, 1, turn)
    for side in (-1, 1):
        shape += "".join(
            limb([(side * 88, -6), (side * (108 + 4 * i), -18 + 12 * i)], 4.6, "#e6c670") for i in range(3)
        )
    shape += (
        oval(0, -58, 31, 29, "#7d5420")
        + oval(-1, -60, 27, 25, "#f0d08a")
        + path("M-12,-42 Q0,-33 13,-43", stroke="#5c3814", width=3.6)
    )
    shape += oval(-10, -52, 4.4, 5.4, "#2b1a0e") + oval(11, -52, 4.4, 5.4, "#2b1a0e")
    hat = path("M-46,-74 Q-40,-120 0,-122 Q42,-120 47,-73 Q0,-60 -46,-74", "#7b522a", "#3a230e", 4)
    hat += "".join(
        path(f"M{x - 9},{y} l9,-8 l9,8", stroke="#b98652", width=3)
        for x, y in ((-24, -78), (0, -74), (24, -78), (-13, -92), (12, -92), (0, -106))
    )
    return shape + hat + path("M0,-120 l5,-16", stroke="#3a230e", width=8)


def bowl():
    """Half a walnut with rain in it, and a leaf to pour with; 150 across."""
    shape = path(ragged(74, 17, 0.04, "nut", 0.8), "#a87142", "#4a2c12", 5) + path(
        ragged(60, 17, 0.04, "nut", 0.78), "#6b4420"
    )
    shape += "".join(
        path(
            f"M{58 * math.cos(a):.0f},{46 * math.sin(a):.0f} L{71 * math.cos(a + .1):.0f},{57 * math.sin(a + .1):.0f}",
            stroke="#e0b07c",
            width=3,
            opacity=0.7,
        )
        for a in (i * 0.42 for i in range(15))
    )
    water = (
        oval(0, 2, 53, 40, "#2f7fb0")
        + oval(-3, -1, 46, 33, "#5cb4dc")
        + path("M-32,-8 Q-14,-26 12,-24 M-20,16 q18,8 40,-2", stroke="#dff6ff", width=4, opacity=0.9)
    )
    return shape + water + place(leaf("#8fd05a", "#4f9a3c", LEAF_EDGE, 1.6), 6, 4, 0.62, 20)


def stick(way, width):
    return (
        path(way, stroke="#3b2616", width=width + 6)
        + path(way, stroke="#a67a4c", width=width)
        + path(way, stroke="#d2a878", width=width * 0.3)
    )


def stake(x, y, lean):
    """A stake of the fence, with the string that holds the rails."""
    string = path(f"M{x - 9},{y - 18} l18,8 M{x - 9},{y - 10} l18,-8", stroke="#f2e2b4", width=3.6)
    return stick(f"M{x},{y + 36} L{x + lean},{y - 48}", 10.5) + string


def fence():
    """300 long."""
    rails = stick("M-150,-14 Q0,-8 150,-17", 6.5) + stick("M-150,12 Q0,7 150,9", 6.5)
    return rails + "".join(stake(x, 0, lean) for x, lean in zip(range(-126, 140, 63), (-4, 5, -2, 4, -5)))


def fence_post():
    """A thicker post for where two fences meet, cut off straight."""
    bark = path("M-15,-6 L-13,24 Q0,32 13,24 L15,-6 Z", "#8a6240", "#3b2616", 3.4)
    bark += path("M-8,2 L-7,22 M1,5 V26 M8,2 L7,21", stroke="#5f3f26", width=2.4)
    string = path("M-15,13 Q0,21 15,12 M-15,18 Q0,26 14,17", stroke="#f2e2b4", width=3.6)
    cut = oval(0, -8, 16, 12, "#e0b98a", 1) + oval(0, -8, 10, 7, "#c4935f") + oval(0, -8, 4.5, 3, "#9a6a3e")
    return bark + string + oval(0, -8, 18, 14, "#3b2616") + cut


EARTH = ("#4a301e", "#6f4a2e", "#a87a50")
on_map("garden/plot", plot("p", *EARTH), 180, "garden", sharp=70)
on_map("garden/plot_dry", plot("p", "#94734c", "#b89468", "#e6cb9c"), 180, "garden", sharp=70)
for number, kind in enumerate(WEEDS, 1):
    bed = plot("p", "#4f5a30", "#66703c", "#8f9a55", mossy=0.4) + overgrown(kind)
    on_map(f"garden/plot_locked{number}", bed, 210, "garden", sharp=70)
on_map("garden/scarecrow", scarecrow(), 150, "garden", sharp=80)
on_map(
    "garden/bowl",
    bowl() + place(PIECES["water"], 92, 34) + place(PIECES["seed"], -92, 40, 0.9),
    130,
    "garden",
    sharp=80,
)
on_map("garden/fence", fence(), 170, "garden", sharp=70)
on_map("garden/fence_post", fence_post(), 60, "garden", sharp=70)
on_map("thing/barrier", fence(), 170, "rocks", sharp=80)
