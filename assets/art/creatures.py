"""The creatures of the map, the army and the arenas, a row for each species; families.py draws them."""
from dataclasses import replace

from families import *
from giants import SHELL, vinegaroon
from pictures import clip, on_map, on_screen

TAN, NIGHT = ("#2a1710", "#6d4029", "#9a6244"), ("#17151c", "#34313f", "#6d6a80")
MILLIPEDE = {
    "pieces": (15, 17, 18, 18, 18, 18, 18, 18, 17, 15, 12),
    "pairs": True,
    "far": 17,
    "head": 16,
    "plain": True,
    "keels": True,
}
# Species that live in the meadow. Rare ones are golden, so each species has all of its pictures in gold too.
MEADOW = {
    "spider": (spider, 1.55, Look(TAN, ("#2a1710", "#5b3422", "#9a6244"), "#3b2218", "#c9793f")),
    "mantis": (mantis, 1.7, Look(("#2f5a1e", "#6fae3e", "#b8e07f"), mark="#8cc957")),
    "beetle": (
        beetle,
        1.5,
        Look(
            ("#123f3a", "#1f7a68", "#6fd0b4"),
            ("#123f3a", "#2a9c7c", "#8fe6c8"),
            "#2b3a33",
            "#f6efd0",
            {"wide": 17, "head": 10.4, "big_eyes": 3.8, "spots": 4, "jaws": 14},
        ),
    ),
    "bombardier": (
        beetle,
        1.4,
        Look(
            ("#6b2c0c", "#e0762a", "#ffb878"),
            ("#14223d", "#2f4f86", "#7d9fd8"),
            "#7a3a12",
            "#e0762a",
            {"wide": 21, "jaws": 7, "gland": True},
        ),
    ),
    "scorpion": (scorpion, 1.55, Look(("#4a2c10", "#c08a3c", "#ecc886"), mark="#7a3a12")),
    "rbeetle": (
        beetle,
        1.75,
        Look(
            ("#2a1008", "#6b2c16", "#b8663f"),
            ("#2a1008", "#83381c", "#cf8052"),
            "#2a1008",
            HONEY,
            {"wide": 25, "horn": 26, "leg": 5},
        ),
    ),
    "dragon": (flyer, 1.6, Look(("#14423f", "#2a8c84", "#86dccd"), ("#123a52", "#2f86b8", "#9adcf6"), mark="#123a52")),
    "hornet": (
        flyer,
        1.5,
        Look(
            ("#4a2608", "#b8651c", "#f0ac5c"),
            ("#3a1c06", "#f0a52c", "#ffdf94"),
            "#4a2608",
            "#4a2608",
            {"wasp": True, "wing": "#f4e3c2", "vein": "#8a6a3c"},
        ),
    ),
    "cbutter": (
        butterfly,
        1.5,
        Look(("#1d2436", "#3c4a6a", "#8093bd"), ("#143a78", "#3f86dc", "#9ac8fb"), mark="#fff6e2"),
    ),
    "cent": (
        centipede,
        3.2,
        Look(
            ("#3a1408", "#8c3a1c", "#cf7a50"),
            ("#3a1408", "#a54a24", "#e08f62"),
            "#d98a2c",
            "#d9662c",
            {"pieces": (18, 20, 21, 21, 21, 21, 20, 19, 17, 14)},
        ),
    ),
}
# Species that friends win in fights together. They never live in the wild, so they need no golden carcass.
WON = {
    "crab": (crab, 1.6, Look(("#5c1a0c", "#d9562c", "#ffab84"), mark="#a8381c")),
    "frog": (frog, 2.0, Look(("#28501c", "#69a83a", "#b8e07f"), mark="#a8d65c")),
}
# Species that come with seasonal events.
GUESTS = {
    "jewel": (
        spider,
        1.55,
        Look(
            ("#17401f", "#2f8040", "#7cc98a"),
            ("#5c1214", "#c22f32", "#f08a80"),
            "#17401f",
            "#f6efe0",
            {"pattern": "beads"},
        ),
    ),
    "skull": (spider, 1.6, Look(NIGHT, ("#15131b", "#2b2935", "#6d6a80"), "#1d1b26", "#d8672a", {"pattern": "skull"})),
    "ghost": (mantis, 1.7, Look(("#4a3a2c", "#937a60", "#cbb49a"), mark="#7a634c", more={"petals": "#a98f72"})),
    "orchid": (mantis, 1.7, Look(("#9c4a72", "#f7cfe0", "#ffffff"), mark="#f3a9c8", more={"petals": "#fde6ef"})),
    "flowerm": (mantis, 1.75, Look(("#4b6b2a", "#c6df92", "#f4fbdc"), mark="#f6c552", more={"petals": "#b391e0"})),
    "festive": (
        beetle,
        1.5,
        Look(
            ("#3b1230", "#a0306a", "#ee86b6"),
            ("#26124a", "#5b36a8", "#a98af0"),
            "#2a1a3a",
            HONEY,
            {"wide": 17, "head": 10.4, "big_eyes": 3.8, "spots": 4, "jaws": 14},
        ),
    ),
    "manticore": (
        beetle,
        1.6,
        Look(
            ("#1d1611", "#40332a", "#8a7664"),
            ("#1d1611", "#54443a", "#a08c78"),
            "#1d1611",
            "#d9a45c",
            {"wide": 18, "head": 13, "big_eyes": 3.4, "jaws": 19},
        ),
    ),
    "trilo": (
        centipede,
        3.2,
        Look(
            ("#33180d", "#8a421e", "#d98a52"),
            ("#33180d", "#a3541f", "#e8a468"),
            "#33180d",
            "#ffb03c",
            {
                "pieces": (46, 52, 48, 36, 33, 30, 26, 21, 15),
                "long": 23,
                "far": 17,
                "head": 12,
                "plain": True,
                "knobs": True,
            },
        ),
    ),
    "flang": (
        beetle,
        1.4,
        Look(
            ("#4a1a0c", "#a8482a", "#e08c66"),
            ("#3a1408", "#7b2f1a", "#c46a4a"),
            "#4a1a0c",
            HONEY,
            {"wide": 21, "jaws": 6, "feel": 15, "club": 5, "gland": True},
        ),
    ),
    "lugu": (
        beetle,
        1.4,
        Look(
            ("#2a1c0d", "#6b4a24", "#b58c54"),
            ("#20160c", "#3b2c1c", "#7d6547"),
            "#2a1c0d",
            "#f2c14a",
            {"wide": 21, "stripes": 3, "jaws": 7, "gland": True},
        ),
    ),
    "xbeetle": (
        beetle,
        1.65,
        Look(
            ("#5a4210", "#c79a2c", "#ffe59a"),
            ("#4f4a10", "#a8a032", "#eef09a"),
            "#5a4210",
            "#e8625a",
            {"wide": 24, "horn": 18, "leg": 5},
        ),
    ),
    "chaufer": (
        beetle,
        1.6,
        Look(
            ("#123d16", "#2f8a3a", "#8fe08a"),
            ("#123d16", "#3fae4a", "#b6f2a0"),
            "#1a3a1a",
            "#fff8e0",
            {"wide": 24, "horn": 16, "leg": 5, "spots": 4},
        ),
    ),
    "emp": (scorpion, 1.65, Look(("#0f1418", "#2b3a44", "#6f8a9a"), mark="#d8672a", more={"claws": 1.25})),
    "junc": (scorpion, 1.55, Look(("#5c1a0c", "#c8482a", "#f49a78"), mark="#2a1408")),
    "pennant": (
        flyer,
        1.6,
        Look(
            ("#3d1c08", "#b85c1c", "#f6a860"),
            ("#1d1410", "#3a2a22", "#8a7260"),
            mark="#f2803c",
            more={"wing": "#ffd9a8", "vein": "#8a5220", "eye": "#d9562c"},
        ),
    ),
    "skimmer": (
        flyer,
        1.6,
        Look(
            ("#5a1430", "#c43a66", "#f79ab8"),
            ("#5a1430", "#e0567e", "#ffc0d2"),
            mark="#8a1f44",
            more={"wing": "#fde6ee", "vein": "#b06a86", "eye": "#f08a5c"},
        ),
    ),
    "emerald": (
        flyer,
        1.5,
        Look(
            ("#0c3a34", "#17907c", "#7ce8d0"), ("#0c3a34", "#1fa88e", "#9af2dc"), "#8a2f1c", "#0c5a4e", {"wasp": True}
        ),
    ),
    "antler": (
        flyer,
        1.5,
        Look(
            ("#3a0f18", "#9c2436", "#ec7a88"),
            ("#2b1a12", "#e8dcc4", "#ffffff"),
            "#3a0f18",
            "#9c2436",
            {"wasp": True, "wing": "#f2e6ea", "vein": "#8a5a66"},
        ),
    ),
    "butter": (
        butterfly,
        1.5,
        Look(("#17110e", "#2e2420", "#6e6058"), ("#24130c", "#ee7a1a", "#ffa94a"), mark="#fff6e2"),
    ),
    "xmoth": (
        butterfly,
        1.55,
        Look(
            ("#6a5a4a", "#efe2cc", "#ffffff"),
            ("#6b5138", "#d8bf98", "#f6e8cc"),
            mark="#a03a2c",
            more={"moth": True, "eyespots": True},
        ),
    ),
    "pink": (
        centipede,
        3.2,
        Look(
            ("#7a1f4a", "#e8629a", "#ffb4d2"),
            ("#7a1f4a", "#f07fae", "#ffd0e2"),
            "#7a1f4a",
            "#ffe6f0",
            MILLIPEDE,
        ),
    ),
    "cyanide": (
        centipede,
        3.2,
        Look(
            ("#101418", "#2b343c", "#6c7a86"),
            ("#101418", "#38444e", "#7f909e"),
            "#d9b52c",
            "#f2d23c",
            MILLIPEDE,
        ),
    ),
    "xcrab": (crab, 1.6, Look(("#124a2a", "#2f9a58", "#94e0ac"), mark="#f6efe0", more={"hat": (-2, 0)})),
}
SPECIES = MEADOW | WON | GUESTS | {
    "aphid": (aphid, 1.0, Look(("#3f6b24", "#9fce5c", "#dcf3ac"))),
    "bee": (bee, 1.15, Look(("#5a3a10", "#f0b63c", "#ffe39a"), ("#3a2408", "#ffc83d", "#fff0b0"), mark="#3a2a1a")),
    "vine": (vinegaroon, 2.25, Look(SHELL)),
}
SHARP = 100


def draw_carcass(word, family, size, look, sheet="carcasses"):
    """The body, and its limbs in eight pictures that lie under it: ants carry them away one by one. With fewer than
    eight limbs, some of these pictures are empty."""
    pose = Pose(dead=True, limbs=[])
    body = family(look, pose)
    on_map(f"{word}/carcass", place(body, 0, 0, size), 105 * size, sheet, sharp=SHARP)
    for part in range(8):
        limbs = [limb for i, limb in enumerate(pose.limbs) if i * 8 // len(pose.limbs) == part]
        on_map(f"{word}/carcass{part + 1}", place("".join(limbs), 0, 0, size), 105 * size, sheet, sharp=SHARP)


def golden(look):
    """The same look in gold, for a rare creature."""
    deep, gold, light = "#7a4408", "#f2b21e", "#fff2a8"
    return Look(
        (deep, gold, light), (deep, mix(gold, light, 0.3), "#ffffff"), mix(deep, gold, 0.35), "#fff6cf", look.more
    )


SKINS = {f"{word}_gold": golden(look) for word, (_, _, look) in (MEADOW | WON).items()} | {
    "bee_guard": Look(("#3d1206", "#e2632a", "#ffb27a"), ("#3a1406", "#f58a22", "#ffd08a"), mark="#2a0f0a"),
    "aphid_pale": Look(("#4a4a4a", "#c6c6c6", "#ffffff")),  # a pet's, to be tinted
    "emp_glow": Look(("#06454e", "#28c9c0", "#c8fff2"), mark="#f2ffd0", more=SPECIES["emp"][2].more),
    "cyanide_glow": Look(
        ("#063a3e", "#169a92", "#8ff5e4"),
        ("#063a3e", "#1fb0a2", "#a8fff0"),
        "#b7f25c",
        "#d9ff6a",
        SPECIES["cyanide"][2].more,
    ),
}


def poses_of(word, family, look):
    """The poses of a species, by the names of its frames."""
    poses = {f"walk{i + 1}": Pose(step=i / 4) for i in range(3 if family is frog else 4)}  # frogs only leap
    poses |= {"attack1": Pose(strike=0.6), "attack2": Pose(strike=1), "dead": Pose(dead=True)}
    if family in (flyer, butterfly):
        poses |= {f"landed{i + 1}": Pose(step=i / 4, landed=True) for i in range(4)}
    if family is flyer:
        poses |= {"nip1": Pose(strike=0.6, landed=True), "nip2": Pose(strike=1, landed=True)}
    if family is scorpion:
        poses |= {"sting1": Pose(sting=0.4), "sting2": Pose(sting=1)}
    if look.more.get("horn"):
        poses |= {"windup1": Pose(wind=0.6), "windup2": Pose(wind=1, step=0.12)}
    if family is frog:
        poses["windup"] = Pose(wind=1)
    if word == "flowerm":
        poses |= {"flap1": Pose(spread=0.5), "flap2": Pose(spread=1)}
    return poses


def draw(word, family, size, look):
    """Adds the frames of a species. Long ones consist of a head and pieces, and each piece has four steps."""
    long = family is centipede
    for pose, state in poses_of(word, family, look).items():
        drawn = crawler_head(look, state) if long else place(family(look, state), 0, 0, size)
        shared = "" if pose == "dead" else word
        on_map(f"{word}/{pose}", drawn, 70 if long else 115 * size, "creatures", sharp=SHARP, family=shared)
    for number in range(len(look.more["pieces"]) if long else 0):
        for i in range(4):
            name = f"{word}/piece{number + 1}"
            on_map(f"{name}_{i + 1}", piece(look, Pose(step=i / 4), number), 90, "creatures", sharp=SHARP, family=name)


def clips(word, family, look):
    """Adds the clips of a species. The game plays the first one whose flag is on, so their order matters."""
    flies, poses = family in (flyer, butterfly, bee), poses_of(word, family, look)
    clip(f"{word}/dead", ["dead"], 1, loops=False)
    if "landed1" in poses:  # see the game's class Wings
        if "nip1" in poses:
            clip(f"{word}/landed_attack", ["nip1", "nip2", "nip2", "nip1"], 10, loops=False)
        clip(f"{word}/landed_walking", [f"landed{i}" for i in range(1, 5)], 12)
        clip(f"{word}/landed", ["landed1"], 1)
    if "windup" in poses:
        clip(f"{word}/windup", ["windup"], 1)
    if "windup1" in poses:
        clip(f"{word}/windup", ["windup1", "windup2"], 14)
    if "sting1" in poses:
        clip(f"{word}/sting", ["sting1", "sting2", "sting2", "sting1"], 10, loops=False)
    if "flap1" in poses:
        clip(f"{word}/flap", ["flap1", "flap2"] * 4, 12, loops=False)
    clip(f"{word}/attack", ["attack1", "attack2", "attack2", "attack1"], 10, loops=False)
    if family is frog:  # see the game's class Hops
        clip(f"{word}/leap", ["walk2", "walk3", "walk3", "walk2"], 10, loops=False)
    clip(f"{word}/walking", [f"walk{i}" for i in range(1, 5)] if family is not frog else ["walk1"], 24 if flies else 12)
    clip(f"{word}/idle", [f"walk{i}" for i in range(1, 5)] if flies else ["walk1"], 16 if flies else 1)
    for number in range(1, len(look.more.get("pieces", ())) + 1):
        clip(f"{word}/piece{number}", [f"piece{number}_{i}" for i in range(1, 5)], 10)


def rolled_up(look):
    """A long species as an icon, curled up with its head at the upper right. Stretched out it would be a mere line."""
    widths = look.more["pieces"]
    stout = max(widths) > 30
    start, bend = (-40, 60) if stout else (-118, 285)
    heading, x, y, spots = start, 0.0, 0.0, [(0.0, 0.0, start)]
    for i in range(len(widths)):
        heading += bend / len(widths) * (0.6 + 0.8 * i / len(widths))
        x, y = x - SPACING * math.cos(math.radians(heading)), y - SPACING * math.sin(math.radians(heading))
        spots.append((x, y, heading))
    middle, half = zip(*(((min(way) + max(way)) / 2, (max(way) - min(way)) / 2) for way in list(zip(*spots))[:2]))
    scale = 30 / (max(half) + max(widths) * (0.7 if stout else 1) + look.more.get("far", 25) * 0.9)
    pieces = [place(piece(look, Pose(step=i % 4 / 4), i), x, y, 1, turn) for i, (x, y, turn) in enumerate(spots[1:])]
    crawler = "".join(reversed(pieces)) + place(crawler_head(look, Pose()), 0, 0, 1.1, start)
    return place(crawler, -scale * middle[0], -scale * middle[1], scale)


def icon(word, family, size, look):
    scale, x, y = {
        spider: (0.52, 27.5, 34),
        mantis: (0.47, 34.4, 28.2),
        beetle: (0.55, 31, 32),
        scorpion: (0.42, 27.5, 29),
        flyer: (0.46, 37, 33),
        aphid: (0.7, 26.6, 32),
        bee: (0.6, 34, 31),
        butterfly: (0.49, 36, 32),
        centipede: (0.95, 32, 34.8),
        crab: (0.45, 32, 42),
        frog: (0.52, 31, 32),
        vinegaroon: (0.32, 31, 35.4),
    }[family]
    if "hat" in look.more:  # so that it is upright although the crab faces up
        look = replace(look, more={"hat": (8, 0, 0.8, 176)})
    drawn = rolled_up(look) if family is centipede else family(look, Pose(step=0))
    on_screen(
        f"icon/{word}",
        place(drawn, x, y, scale, {crab: -90, centipede: 0}.get(family, -25)),
        64,
        64,
        sheet="windows",
        sharp=1.5,
    )


for word, (family, size, look) in SPECIES.items():
    draw(word, family, size, look)
    draw_carcass(word, family, size, look)
    clips(word, family, look)
    icon(word, family, size, look)
for word, look in SKINS.items():
    family, size, _ = SPECIES[word.split("_")[0]]
    draw(word, family, size, look)
    if word.endswith(("_gold", "_pale")):
        icon(word, family, size, look)
    if word.removesuffix("_gold") in MEADOW:
        draw_carcass(word, family, size, look, "golden carcasses")
for word, look in ("frog", SPECIES["frog"][2]), ("frog_gold", SKINS["frog_gold"]):
    on_map(f"{word}/throat", place(throat(look), 0, 0, 2), 70, "creatures", sharp=SHARP)
tongue = (
    path("M0,0 H150", stroke="#8f2430", width=15)
    + path("M0,0 H150", stroke="#ef8a98", width=10)
    + oval(156, 0, 15, 13, "#8f2430")
    + oval(156, 0, 12, 10, "#ef8a98")
    + oval(152, -4, 5, 3, "#fff", 0.6)
)
on_map(
    "frog/tongue", tongue, (0, -16, 176, 32), "creatures", sharp=SHARP, border=(8, 36, 0, 0)
)  # only the middle stretches, not the round tip
