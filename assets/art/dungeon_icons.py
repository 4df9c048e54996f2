"""Pictures of the fire ants' nest for windows, and the one that fills the screen between two chambers."""
from earth import stone
from icons import KIND, ant, icon
from pictures import on_screen
from shapes import *
from wardrobe import WARDROBE, worn

CLODS = ("#1d1114", "#38262a", "#4e3638", "#6d4d4a")
FIRE_COSTUME = 16  # the prize for defeating their queen

icon("fire_costume", ant(KIND["ant"]) + worn(WARDROBE[FIRE_COSTUME], KIND["ant"]), 0.56, -45, 3, -2)
# Their queen, for the window in which the player decides whether to go in.
on_screen("dungeon/portrait", place(ant(KIND["fire_queen"]), 85, 96, 0.5, 90), 170, 170, sheet="dungeon window")


def descent():
    """The hole that leads from one chamber to the next, seen from above. The game shows text over it."""
    chance = random.Random("descent")
    middle = 640, 360
    out = box(0, 0, 1280, 720, 0, "#1a0f12")
    for i, colour in enumerate(("#21141a", "#2b1a1f", "#382226", "#47292a")):  # it gets lighter towards the glow
        out += place(path(ragged(820 - 140 * i, 19, 0.1, f"depth{i}", 0.56), colour), *middle)
    for _ in range(90):
        turn, far = chance.uniform(0, 2 * math.pi), chance.uniform(400, 760)
        x, y = middle[0] + far * math.cos(turn), middle[1] + 0.6 * far * math.sin(turn)
        size = chance.uniform(7, 26) * (1.3 - far / 1000)
        out += place(stone(f"{x}{y}", size, colours=CLODS), x, y)
    for turn, long in ((-150, 330), (-28, 300), (24, 360), (160, 380), (205, 260)):
        root = curve([(0, 0), (long * 0.3, 16), (long * 0.7, -20), (long, 6)])
        for width, colour in ((15, "#120a0c"), (9, "#5b3a30")):
            away = 470 * math.cos(math.radians(turn)), 290 * math.sin(math.radians(turn))
            out += place(limb(root, width, colour), middle[0] + away[0], middle[1] + away[1], 1, turn)
    rings = ((410, "#6d4238"), (380, "#8f5a45"), (352, "#5a2c26"), (330, "#32171a"), (310, "#170a0d"))
    for i, (r, colour) in enumerate(rings):
        out += place(path(ragged(r, 17, 0.06, f"rim{i}", 0.5), colour), middle[0], middle[1] + 4 * i)
    out += oval(640, 440, 300, 130, shaded("#ffb45c/0.95", "#f07a34/0.75", "#a83a20/0.4", "#8a2c1c/0"))
    for i in range(44):  # pushed up from below
        turn = 2 * math.pi * (i + chance.uniform(-0.3, 0.3)) / 44
        x, y = middle[0] + 392 * math.cos(turn), middle[1] + 8 + 196 * math.sin(turn)
        tones = [mix(tone, "#ffb070", 0.24 * lit(math.degrees(turn) + 180)) for tone in CLODS]
        out += place(stone(f"rim{i}", chance.uniform(13, 32), colours=tones), x, y)
    for _ in range(240):
        turn, far = chance.uniform(0, 2 * math.pi), chance.uniform(430, 780)
        x, y, r = middle[0] + far * math.cos(turn), middle[1] + 0.6 * far * math.sin(turn), chance.uniform(1.5, 4.5)
        out += oval(x, y, r, r * 0.8, chance.choice(("#4a3032", "#2a1a1d", "#5f423f")))
    return out + oval(*middle, 800, 500, shaded("#000/0", "#000/0", "#0a0507/0.7"))


on_screen("dungeon/descent", descent(), 1280, 720, sheet="descent", sharp=0.6)
