"""The hall of the fire ants' nest. All fifteen chambers use it, each a little darker and with other things in it.

    dungeon/hall, dungeon/rock     the oval hall, and the rock around it
    dungeon/door_{light,dark}      where the player comes in: from the meadow, from the chamber above
    dungeon/gate_{shut,open}       the way down, in the lower wall
    dungeon/hole                   where fire ants climb out

The things that show who lives in a chamber are drawn and placed in `lodgers`. If you change the wall here, also change
its collider in the layout.
"""
from burrow import crystal
from earth import stone
from pictures import on_map
from shapes import *
from strongholds import thorn
from tones import area
from walls import *

SHEET = "dungeon"
MIDDLE, HALF = (210, -20.4), (10.25, 12.7)  # its upper wall shows its face, so it is a little higher than its collider
ASH = dict(
    soil=("#1a0f12", "#24151a", "#311d20", "#412728"),
    lip=("#4c2a22", "#b0714f"),
    face=("#3d1e1c", "#562a24", "#70382c", "#8a4a38"),
    floor=("#a08f92", "#ab9a9b", "#b7a6a4"),
    edge="#0d0608",
)
DIM_ASH = "#a39ba5"


def hall():
    x, y = MIDDLE
    ember, pale = "#ffb98a", "#fff0e4"
    lights = [
        (x, y - 8.6, 6.5, 5, pale, 0.34),  # so that the player is seen coming in
        (x, y + 1.5, 8, 7, pale, 0.36),
        (x, y + 9.5, 5, 4, ember, 0.3),
        *((x + side * 8.4, y + down, 3, 3, ember, 0.2) for side, down in ((-1, -4), (1, -2), (-1, 5), (1, 6))),
    ]
    sticks_out = ("stone", "thorn", "stone", "root", "", "thorn", "stone")
    passage = ([(x, y + 11), (x, y + 14.4)], 3)
    oval_room = Burrow([(*MIDDLE, *HALF)], [passage], lights, look=ASH, wall=1.5, dim=DIM_ASH, sticks_out=sticks_out)
    show("dungeon/hall", oval_room, (x - 12.4, y - 14.6, x + 12.4, y + 16.2))


def rock():
    area(
        "dungeon/rock",
        180,
        -54,
        240,
        14,
        20,
        lambda field: lambda: pixels(untouched(field, ASH["soil"]) * rgb(DIM_ASH)),
        MADE_FROM + Path(__file__).read_text(),
    )


def thing(name, shape, reach, sharp=90):
    """`shape` is drawn with 50 to a map unit."""
    on_map(f"dungeon/{name}", place(shape, 0, 0, SCENE), reach, SHEET, sharp=sharp)


# --- Doors -----------------------------------------------------------------------------------------------------------


def boulders(points, seed, largest=15):
    colours = ("#4a2f30", "#6a4543", "#8a605a", "#b48a7c")
    chance = random.Random(seed)
    return each(
        [
            (stone(f"{seed}{i}", largest * chance.uniform(0.6, 1), colours=colours), x, y)
            for i, (x, y) in enumerate(points)
        ]
    )


def top_door(inside, floor):
    """An arch in the upper wall, out of which the floor runs; its threshold is the origin."""
    out = path("M-76,4 Q-84,-83 0,-92 Q84,-83 76,4", stroke="#1d0c0e", width=22)
    out += path("M-66,12 Q-74,-74 0,-82 Q74,-74 66,12 Z", shaded(*inside, f"{inside[-1]}/0", upright=True))
    out += path(
        "M-62,-24 Q0,-34 62,-24 Q62,14 74,36 Q0,56 -74,36 Q-62,14 -62,-24 Z",
        shaded(f"{floor}/0", f"{floor}/0.7", f"{floor}/0.16", f"{floor}/0", upright=True),
    )
    arch = [(86 * math.cos(math.radians(a)), 4 + 92 * math.sin(math.radians(a))) for a in range(182, 360, 16)]
    return out + boulders(arch, "arch", 17) + thorn(-92, 12, 0.9, -10) + thorn(93, 12, 0.9, 12)


def gate(open_):
    """A notch in the lower rim that leads down. The origin is where the ant stands in it."""
    way = "M-62,-34 Q-58,-46 0,-48 Q58,-46 62,-34 Q70,12 58,62 Q0,76 -58,62 Q-70,12 -62,-34 Z"
    if open_:
        out = path(way, shaded("#b7927c", "#e89a4c", "#ffc85a", "#fff0b0", upright=True), "#3a1408", 3)
        for i, tone in enumerate(("#f3a64e", "#ffbe55", "#ffd676", "#ffe9a4")):  # steps
            y, half = -22 + 20 * i, 56 - 3 * i
            out += path(
                f"M{-half},{y} Q0,{y - 9} {half},{y} L{half - 3},{y + 16} Q0,{y + 8} {3 - half},{y + 16} Z",
                tone,
                "#a4501c",
                2,
                0.85,
            )
    else:
        out = path(way, "#2c1618", "#0d0608", 3)
        rows = [(x, y) for y in range(-26, 62, 17) for x in range(-48 + (y + 26) // 17 % 2 * 10, 56, 20)]
        out += boulders(rows, "shut", 17)
        for x, y, turn in ((-34, -8, 24), (4, 14, -16), (36, 34, 30)):  # held together by roots
            out += place(
                path("M-34,0 Q0,-12 36,4", stroke="#1d0c0a", width=8)
                + path("M-34,0 Q0,-12 36,4", stroke="#8a5a40", width=4.4),
                x,
                y,
                1,
                turn,
            )
    posts = [(side * (68 + (i % 2) * 5), -32 + 17 * i) for side in (-1, 1) for i in range(6)]
    return out + boulders(posts, "posts", 17) + thorn(-74, -26, 1, -14) + thorn(74, -26, 1, 14)


def hole():
    """A hole with a rim of trodden earth, which was pushed up from below; 2 map units wide."""
    chance, crumbs = random.Random("hole"), ""
    rings = ((64, "#7d6664", 0.5), (52, "#8f7470", 1), (43, "#5a3a38", 1), (36, "#33191a", 1), (28, "#160a0c", 1))
    out = "".join(
        place(path(ragged(r, 15, 0.06, f"hole{r}", 0.72), colour, opacity=much), 0, (64 - r) * 0.1)
        for r, colour, much in rings
    )
    for i in range(60):
        a, far = i * 2.399963, chance.uniform(42, 66)
        x, y, r = far * math.cos(a), far * 0.72 * math.sin(a), chance.uniform(2.4, 5.6)
        tone = chance.choice(("#b79a92", "#9a7b74", "#cbb0a4", "#7c5c58"))
        crumbs += oval(x + 1, y + 2, r, r * 0.8, "#2a1414", 0.45) + oval(x, y, r, r * 0.8, tone)
    glow = oval(0, 6, 25, 15, shaded("#ff8a3c/0.75", "#d0602a/0.4", "#d0602a/0"))  # the fire ants' embers, far below
    return out + glow + crumbs


def doors():
    thing("door_light", top_door(("#fff7d2", "#fdf0b8", "#ffe9a8"), "#fff0c4"), (190, 190))
    thing("door_dark", top_door(("#0d0608", "#12080b", "#1d0e12"), "#2a181c"), (190, 190))
    thing("gate_shut", gate(False), (170, 150))
    thing("gate_open", gate(True), (170, 150))
    thing("hole", hole(), 120)


hall()
rock()
doors()
