"""Below ground: what lies in rooms and passages. These themselves are strung along their ways when the game draws them."""
from ground import pebble
from pictures import on_map
from shapes import *

# The walls of a tunnel from the outside in: how much wider than its floor, colour.
RIMS = [(17, "#1d130c"), (11, "#6a4a31"), (5, "#8f6746"), (-7, "#9d7450")]
SHEET = "nest"


def crumbs():
    """Specks on the floors."""
    for number in (1, 2, 3):
        chance = random.Random(f"crumbs{number}")
        dots = "".join(
            oval(
                chance.uniform(-50, 50),
                chance.uniform(-36, 36),
                r,
                r * 0.8,
                chance.choice(["#6f4d33", "#6f4d33", "#b98a5f"]),
                0.7,
            )
            for r in (chance.uniform(1.3, 3.6) for _ in range(12))
        )
        on_map(f"nest/crumbs{number}", dots, 60, SHEET, sharp=90)


def rooms():
    planks = "".join(
        place(
            box(-14, -150, 28, 300, 8, "#4f3119")
            + box(-10, -146, 20, 292, 6, "#8f6340")
            + path("M-4,-130 V60 M4,-60 V120", stroke="#6b4526", width=3),
            x,
            y,
            1,
            turn,
        )
        for x, y, turn in ((-26, 0, -4), (4, 6, 3), (32, -3, -2))
    )
    beams = "".join(
        place(
            box(-62, -12, 124, 24, 8, "#4f3119")
            + box(-58, -8, 116, 16, 5, "#a9744a")
            + oval(-44, 0, 4, 4, "#4f3119")
            + oval(44, 0, 4, 4, "#4f3119"),
            2,
            y,
            1,
            turn,
        )
        for y, turn in ((-84, 4), (80, -5))
    )
    stones = "".join(
        place(pebble(14, 26)(random.Random(i)), x, y)
        for i, (x, y) in enumerate(((-50, -112), (-56, 30), (56, -40), (50, 112), (-44, 116), (58, 52)))
    )
    on_map("nest/barrier", oval(8, 8, 70, 150, "#000", 0.25) + stones + planks + beams, (95, 165), SHEET, sharp=90)
    petals = "".join(
        place(
            leaf(*(("#a6c46a", "#7f9f4a", "#56702f"), ("#c2d68a", "#95b25c", "#56702f"))[i % 2]),
            66 * math.cos(a),
            42 * math.sin(a),
            0.95,
            math.degrees(a),
        )
        for i, a in enumerate(2 * math.pi * i / 13 for i in range(13))
    )
    moss = (
        path(ragged(104, 15, 0.07, "bed", 0.66), "#8aa653")
        + path(ragged(84, 13, 0.08, "bed", 0.6), "#a5bf6c")
        + "".join(
            oval(x, y, 13, 6, "#c5d993", 0.7, t)
            for x, y, t in ((-40, -18, -20), (10, -28, 10), (44, 4, 25), (-12, 16, -8), (-52, 16, 30))
        )
    )
    on_map("nest/bed", oval(4, 10, 146, 98, "#2b1d14", 0.18) + petals + moss, (180, 130), SHEET, sharp=70)


def scenery():
    for number, size in ((1, 16), (2, 26), (3, 38)):
        outline = ragged(size, 9, 0.12, number, 0.76)
        on_map(
            f"nest/stone{number}",
            place(path(outline, "#000", opacity=0.25), 2, size * 0.2)
            + path(outline, "#7d6a57")
            + place(path(ragged(size * 0.6, 7, 0.14, number, 0.6)), -size * 0.16, -size * 0.2).replace(
                'fill="none"', 'fill="#a18c74"'
            ),
            55,
            SHEET,
            sharp=90,
        )
    for number, line in (
        (1, "M0,-150 Q20,-90 -6,-40 T18,60 M8,-92 Q40,-50 62,0 M-6,-40 Q-46,0 -54,60 M-13,8 Q6,50 -8,100"),
        (2, "M0,-150 Q-24,-100 6,-50 T-20,70 M-10,-100 Q-46,-70 -66,-10 M14,5 Q42,30 44,80"),
    ):
        on_map(
            f"nest/root{number}",
            path(line, stroke="#2b1a0e", width=15)
            + path(line, stroke="#7d5a3c", width=9)
            + path(line, stroke="#a9815b", width=3, opacity=0.7),
            165,
            SHEET,
            sharp=70,
        )


def eggs():
    kinds = {
        "worker": ("#b59b74", "#fdf3dc", "#ffffff"),
        "soldier": ("#a8632c", "#f3c48e", "#fde6c8"),
        "player": ("#9c7a1e", "#ffe08a", "#fff6d2"),
    }
    cracks = ("", "M-3,-9.5 L0,-4", "M-3,-9.5 L0,-4 L-4,0 L1,4", "M-3,-9.5 L0,-4 L-4,0 L1,4 L-2,9.4 M0,-4 L6,-2")
    for kind, colours in kinds.items():
        for size, k in enumerate((0.62, 0.85, 1.1, 1.35) if kind != "player" else (1.9,) * 4, 1):
            ant_within = (
                path("M-6,3 q4,-6 9,-2 M3,0 q5,-3 7,2", stroke=colours[0], width=2.2, opacity=0.45)
                if size > 2 or kind == "player"
                else ""
            )
            crack = path(cracks[size - 1], stroke=colours[0], width=1.5) if kind == "player" else ""
            on_map(
                f"egg/{kind}{size}",
                place(shadow(14, 9, 2, 5) + blob(0, 0, 14, 10, colours, 1.4) + ant_within + crack, 0, 0, k),
                44,
                SHEET,
                sharp=200,
                family=f"egg/{kind}",
            )


crumbs()
rooms()
scenery()
eggs()
