"""The creatures of the map, the army and the arenas, a row for each species; families.py draws them."""
from families import *
from pictures import clip, on_map, on_screen

TAN, NIGHT = ("#2a1710", "#6d4029", "#9a6244"), ("#17151c", "#34313f", "#6d6a80")
SPECIES = {
    "spider": (spider, 1.55, Look(TAN, ("#2a1710", "#5b3422", "#9a6244"), "#3b2218", "#c9793f")),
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
    "mantis": (mantis, 1.7, Look(("#2f5a1e", "#6fae3e", "#b8e07f"), mark="#8cc957")),
    "ghost": (mantis, 1.7, Look(("#4a3a2c", "#937a60", "#cbb49a"), mark="#7a634c", more={"petals": "#a98f72"})),
    "orchid": (mantis, 1.7, Look(("#9c4a72", "#f7cfe0", "#ffffff"), mark="#f3a9c8", more={"petals": "#fde6ef"})),
    "flowerm": (mantis, 1.75, Look(("#4b6b2a", "#c6df92", "#f4fbdc"), mark="#f6c552", more={"petals": "#b391e0"})),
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
        beetle,
        1.6,
        Look(
            ("#33180d", "#7e3c1c", "#c97a44"),
            ("#33180d", "#a3541f", "#e09a5c"),
            "#33180d",
            HONEY,
            {"wide": 24, "head": 7, "plates": True, "jaws": 5},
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
            {"wide": 21, "jaws": 7},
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
            {"wide": 21, "jaws": 6, "feel": 15, "club": 5},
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
            {"wide": 21, "stripes": 3, "jaws": 7},
        ),
    ),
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
    "scorpion": (scorpion, 1.55, Look(("#4a2c10", "#c08a3c", "#ecc886"), mark="#7a3a12")),
    "emp": (scorpion, 1.65, Look(("#0f1418", "#2b3a44", "#6f8a9a"), mark="#d8672a", more={"claws": 1.25})),
    "junc": (scorpion, 1.55, Look(("#5c1a0c", "#c8482a", "#f49a78"), mark="#2a1408")),
    "dragon": (flyer, 1.6, Look(("#14423f", "#2a8c84", "#86dccd"), ("#123a52", "#2f86b8", "#9adcf6"), mark="#123a52")),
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
    "cbutter": (
        butterfly,
        1.5,
        Look(("#2b1d14", "#5a4030", "#947560"), ("#7a2f0a", "#f08a24", "#ffc46a"), mark="#fff6e2"),
    ),
    "butter": (
        butterfly,
        1.5,
        Look(("#1d2436", "#3c4a6a", "#8093bd"), ("#143a78", "#3f86dc", "#9ac8fb"), mark="#fff6e2"),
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
    "cent": (
        centipede,
        1.75,
        Look(("#3a1408", "#8c3a1c", "#cf7a50"), ("#3a1408", "#a54a24", "#e08f62"), "#d98a2c", "#d9662c"),
    ),
    "pink": (
        centipede,
        1.6,
        Look(
            ("#7a1f4a", "#e8629a", "#ffb4d2"),
            ("#7a1f4a", "#f07fae", "#ffd0e2"),
            "#7a1f4a",
            "#ffe6f0",
            {"many": True, "dots": True, "plain": True},
        ),
    ),
    "cyanide": (
        centipede,
        1.6,
        Look(
            ("#101418", "#2b343c", "#6c7a86"),
            ("#101418", "#38444e", "#7f909e"),
            "#d9b52c",
            "#f2d23c",
            {"many": True, "dots": True, "plain": True},
        ),
    ),
    "crab": (crab, 1.6, Look(("#5c1a0c", "#d9562c", "#ffab84"), mark="#a8381c")),
    "xcrab": (crab, 1.6, Look(("#124a2a", "#2f9a58", "#94e0ac"), mark="#f6efe0", more={"hat": True})),
    "frog": (frog, 2.0, Look(("#28501c", "#69a83a", "#b8e07f"), mark="#a8d65c")),
    "aphid": (aphid, 1.0, Look(("#3f6b24", "#9fce5c", "#dcf3ac"))),
    "bee": (bee, 1.15, Look(("#5a3a10", "#f0b63c", "#ffe39a"), ("#3a2408", "#ffc83d", "#fff0b0"), mark="#3a2a1a")),
    "vine": (
        scorpion,
        1.8,
        Look(("#1a0f0c", "#4a2a22", "#8f6052"), mark="#8f6052", more={"whip": True, "claws": 1.35}),
    ),
}
SHARP = 100


def draw(word, family, size, look):
    flies, hops = family in (flyer, butterfly, bee), family is frog
    poses = {f"walk{i + 1}": Pose(step=i / 4) for i in range(4)} | {
        "attack1": Pose(strike=0.6),
        "attack2": Pose(strike=1),
        "dead": Pose(dead=True),
    }
    reach = 105 * size
    for pose, state in poses.items():
        on_map(
            f"{word}/{pose}",
            place(family(look, state), 0, 0, size),
            reach,
            "creatures",
            sharp=SHARP,
            family="" if pose == "dead" else word,
        )
    clip(f"{word}/dead", ["dead"], 1, loops=False)
    clip(f"{word}/attack", ["attack1", "attack2", "attack2", "attack1"], 10, loops=False)
    clip(f"{word}/walking", [f"walk{i}" for i in range(1, 5)], 24 if flies else 7 if hops else 12)
    clip(f"{word}/idle", [f"walk{i}" for i in range(1, 5)] if flies else ["walk1"], 16 if flies else 1)
    if family is centipede:
        # Where it winds along its way, the body is put together from pieces.
        for piece, shape in (
            ("head", crawler_head(look, Pose(), 0, 0)),
            ("segment1", segment(look, Pose(), 0, 0, 1)),
            ("segment2", segment(look, Pose(step=0.25), 0, 0, 2)),
            ("tail", segment(look, Pose(), 0, 0, 1, 0.8)),
        ):
            on_map(f"{word}/{piece}", place(shape, 0, 0, size), 45 * size, "creatures", sharp=SHARP)


def icon(word, family, size, look):
    scale, x, y = {
        spider: (0.56, 31, 32),
        mantis: (0.5, 30, 33),
        beetle: (0.58, 31, 32),
        scorpion: (0.42, 33, 28),
        flyer: (0.5, 38, 30),
        aphid: (0.85, 31, 32),
        bee: (0.68, 35, 30),
        butterfly: (0.53, 35, 32),
        centipede: (0.46, 36, 30),
        crab: (0.5, 29, 32),
        frog: (0.52, 31, 32),
    }[family]
    on_screen(
        f"icon/{word}",
        place(family(look, Pose(step=0)), x, y, scale, -25 if family is not crab else -90),
        64,
        64,
        sharp=1.5,
    )


for word, (family, size, look) in SPECIES.items():
    draw(word, family, size, look)
    icon(word, family, size, look)
tongue = (
    path("M0,0 H150", stroke="#8f2430", width=15)
    + path("M0,0 H150", stroke="#ef8a98", width=10)
    + oval(156, 0, 15, 13, "#8f2430")
    + oval(156, 0, 12, 10, "#ef8a98")
    + oval(152, -4, 5, 3, "#fff", 0.6)
)
on_map("frog/tongue", tongue, (0, -16, 176, 32), "creatures", sharp=SHARP)
