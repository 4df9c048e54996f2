"""Things that lie around the item of each seasonal event on the meadow (areas/treats.xml)."""
import hashlib
from pathlib import Path

import fields
from earth import cobweb
from feast_things import *
from feasts import carved
from fields import Field, Image, joined, moved, np, paint, pixels
from pictures import on_map
from shells import COLOURS, conch, scallop, starfish
from spots import branch
from tones import sandy, single


def show(name, svg, reach):
    on_map(f"feast/{name}", svg, reach, "feasts", sharp=95)


def petals_lying(seed, amount):
    chance, out = random.Random(seed), ""
    for i, (x, y) in enumerate(spiral(amount, 62, 0.8)):
        x, y = x + chance.uniform(-14, 14), y + chance.uniform(-12, 12)
        out += place(petal((ROSE, ROSE, BLUSH)[i % 3]), x, y, chance.uniform(0.5, 0.78), chance.uniform(0, 360))
    return out


for number, amount in enumerate((7, 5, 3), 1):
    show(f"petals{number}", petals_lying(f"rose{number}", amount), 120)
for kind in CHOCOLATES:
    show(f"chocolate_{kind}", chocolate_heart(kind), 60)

for number, eggs in enumerate((("red", "blue", "yellow"), ("violet", "green", "red"), ("yellow", "violet", "blue")), 1):
    show(f"nest{number}", nest(eggs), 140)
for look in ("red", "blue", "yellow", "violet"):
    show(f"egg_{look}", painted_egg(look), 60)

for look in PRESENTS:
    show(f"present_{look}", present(look), 140)
show("pennants1", pennants(208, -88), 260)
show("pennants2", pennants(208, 88, first=2), 260)
show("pole", pole(), 110)
show("confetti", confetti("party"), 100)

show("sunshade", sunshade(), 130)
show("pineapple_slice", pineapple_slice(), 60)
for colour, colours in COLOURS.items():
    show(f"scallop_{colour}", place(scallop(colours), 0, 0, 0.9), 60)
show("conch", conch(), 70)
show("starfish", starfish(), 70)
show("castle", castle(), 160)

for face in FACES:
    show(f"pumpkin_{face}", place(carved_pumpkin(face), 0, 0, 0.5), 80)
    show(f"pumpkin_{face}_lit", place(carved(FACES[face]), 0, 0, 0.5), 80)


def web():
    """A cobweb between two dead twigs, with its spider."""
    grey = ("#1d1a24", "#6a6078", "#b4a8c2")
    twigs = branch([(-96, 92), (-80, 10), (-88, -60), (-58, -112)], 17, "web1", grey, 3)
    twigs += branch([(-90, 92), (-10, 74), (70, 84), (124, 52)], 16, "web2", grey, 3)
    spider = "".join(
        limb([(0, 0), (side * 13, y * 0.6 - 6), (side * 20, y)], 2.6, "#1d1420")
        for side in (-1, 1)
        for y in (-14, -5, 6, 15)
    )
    spider += blob(0, 4, 9, 11, ("#1d1420", "#4a3450", "#9a7aa4"), 1.6) + oval(0, -9, 6, 5.4, "#1d1420")
    spider += oval(-2.4, -10, 1.7, 1.7, "#ffe07a") + oval(2.4, -10, 1.7, 1.7, "#ffe07a")
    threads = cobweb(96).replace('opacity=".55"', 'opacity=".9"')
    return twigs + place(threads, 6, -10) + place(spider, 30, 12, 1, 20)


show("cobweb", web(), 160)

for look in BAUBLES:
    show(f"bauble_{look}", bauble(look), 50)
for number, long in enumerate((150, 110), 1):
    show(f"fir{number}", fir_twig(f"fir{number}", long), 170)

# --- What the ground is covered with ---------------------------------------------------------------------------------

MADE_FROM = hashlib.sha1(Path(__file__).read_bytes() + Path(fields.__file__).read_bytes()).hexdigest()
SNOW = [(-9, "#a9c6e2"), (-0.05, "#cfe0f0"), (-0.012, "#e9f2fa"), (0.02, "#ffffff")]
SAND = [(-9, "#d6b27a"), (-0.035, "#e6c891"), (-0.006, "#f0d8a8"), (0.03, "#f8e6bf")]


def blown(name, rounds, tones, relief, ripples=0.0, under=None):
    """Snow or sand in drifts. Each of `rounds` is a patch of it: x, y (up) and radius."""
    field = Field(-3.7, -3.7, 7.4, 7.4, 56)

    def look():
        x, y = field.places()
        depth = joined([field.inside([(x, -y, half)], 9) for x, y, half in rounds], 0.8)
        depth = depth + field.noise(name, 0.7, 3) * 0.2
        waves = np.sin((y * 1.1 - x * 0.3 + field.noise("bend", 1.6, 2) * 0.5) * 13) * ripples
        high = np.clip(depth, 0, 0.5) * 0.9 + field.noise("drifts", 0.9, 2) * 0.16 + waves * np.clip(depth * 2, 0, 1)
        slope = (high - moved(high, 4, 5)) * relief
        cover = np.clip((depth - (0.2 if under else 0)) / 0.09 + 0.5, 0, 1)
        drifts = pixels(paint(slope, tones, 0.03), cover)
        return Image.alpha_composite(under(field, depth), drifts) if under else drifts

    single(name, field, look, "feasts", MADE_FROM)


blown("feast/snow", ((0.2, 0.1, 1.7), (1.9, 0.9, 1.2), (2.1, -0.9, 0.7), (0.3, 2.1, 1), (-1.6, 1.7, 0.8)), SNOW, 1)
blown(
    "feast/sand",
    ((0.2, 0.1, 1.7), (2, 0.7, 1.2), (1.8, -1, 0.8), (0.5, 2, 1.1), (-1.5, 1.7, 0.8)),
    SAND,
    0.5,
    0.035,
    sandy,
)
