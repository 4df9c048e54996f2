from mixing import mixed
from score import Tune


def meadow():
    """Home: warm, light, curious. D major with a raised fourth now and then. The day has the form A A' B A, each eight
    bars. The evening is softer and has a theme of its own: C C' B C, and then some bars without a melody."""
    tune = Tune(96, 74)
    opening, song = "Dadd9 G/D Dadd9 A7sus", "D E/D G/D A/C# Bm7 E7 A7 D"
    varied, middle = "D E/D G/D A/C# Bm7 E7 A7 D7", "Gmaj7 F#m7 Em7 D/F# G6 Gm6 D/A A7"

    theme = """A4:1 D5:1 E5:1 F#5:3 E5:1 F#5:1 | G#5:2 F#5:1 E5:1 B4:4 |
        B4:1 D5:1 E5:1 F#5:3 E5:1 D5:1 | E5:2 D5:1 C#5:1 A4:4 |
        D5:1 F#5:1 A5:1 B5:3 A5:2 | G#5:2 A5:1 G#5:1 E5:4 | G5:2 F#5:1 E5:3 C#5:2 | D5:5 -:3"""
    bars = theme.split("|")
    tune.line("celesta", 0, "-:8 | -:4 A5:1 D6:1 B5:2 | -:8 | A5:1 D6:1 E6:1 A5:5", 0.45)
    tune.line("clarinet", 4, theme, 0.6, -1)
    tune.line(
        "flute",
        12,
        """A4:1 D5:1 E5:1 F#5:2 G5:.5 F#5:.5 E5:1 D5:1 | G#5:1 B5:1 G#5:1 E5:1 B4:4 |
        D5:1 E5:1 F#5:1 B5:3 A5:1 F#5:1 | E5:2 A5:1 G5:1 E5:3 -:1 | D5:1 F#5:1 A5:1 B5:2 C#6:1 B5:1 A5:1 |
        G#5:2 B5:1 G#5:1 E5:2 D5:2 | C#5:1 E5:1 G5:1 B5:2 A5:1 G5:1 E5:1 | F#5:5 -:3""",
        0.6,
    )
    tune.line(
        "clarinet",
        12,
        """F#4:3 E4:1 D4:4 | E4:3 F#4:1 G#4:4 | G4:3 F#4:1 D4:4 | C#4:4 E4:2 C#4:2 | D4:3 E4:1 F#4:4 |
        B4:3 G#4:1 E4:4 | E4:4 G4:4 | F#4:2 A4:2 C5:4""",
        0.4,
    )
    tune.line(
        "oboe",
        20,
        """B4:3 C#5:1 D5:4 | C#5:3 B4:1 A4:4 | G4:2 B4:2 D5:3 E5:1 | A5:3 G5:1 F#5:4 |
        B4:3 D5:1 G5:4 | E5:3 D5:1 Bb4:4 | A4:2 D5:2 F#5:2 D5:2 | E5:4 C#5:2 -:2""",
        0.55,
    )
    tune.line(
        "celesta",
        20,
        """-:8 | -:4 A5:1 C#6:1 E6:2 | -:8 | -:4 A5:1 D6:1 F#6:2 | -:8 | -:4 D6:1 Bb5:1 G5:2 | -:8 |
        -:4 A5:1 B5:1 C#6:1 E6:1""",
        0.4,
    )
    # The last time, clarinet and flute take turns.
    tune.line("clarinet", 28, "|".join(bars[:2]), 0.6, -1)
    tune.line("flute", 30, "|".join(bars[2:]), 0.62)
    tune.line("clarinet", 32, "|".join(bars[4:]), 0.5, -1)
    tune.line(
        "bassoon",
        28,
        """D2:1' -:1 A2:1' -:1 F#2:1' A2:1' D3:2' | D2:1' -:1 B2:1' -:1 G#2:1' B2:1' E3:2' |
        D2:1' -:1 B2:1' -:1 G2:1' B2:1' D3:2' | C#2:1' -:1 A2:1' -:1 E2:1' A2:1' C#3:2' |
        B1:1' -:1 F#2:1' -:1 D2:1' F#2:1' B2:2' |
        E2:1' -:1 B2:1' -:1 G#2:1' B2:1' D3:2' | A2:1' -:1 E3:1' -:1 C#3:1' B2:1' A2:1' G2:1' |
        F#2:2' A2:2' D2:2 -:2""",
        0.5,
    )

    tune.plucked("guitar", 0, opening, "0 2 1 3 2 1 3 2", 0.7, 4, 47, 64)
    tune.plucked("guitar", 4, f"{song} {varied} {middle} {song}", "0 2 1 3 2 1 3 2 | 0 2 3 1 2 3 1 2", 0.5, 4, 47, 64)
    tune.held("strings", 0, opening, (0.2, 0.35), 3, 55, 71)
    tune.ground("bass", 0, opening, "1:8", 0.6)
    tune.ground("bass", 4, f"{song} {varied}", "1:3 5:1 5:2 >:2 | 1:3 5:1 1:2 >:2", 0.6)
    tune.ground("bass", 20, middle, "1:6 >:2", 0.5)
    tune.ground("bass", 28, song, "1:3 5:1 5:2 >:2", 0.6)
    tune.held("strings", 12, varied, (0.2, 0.35), 3, 55, 71)
    tune.held("strings", 20, middle, (0.45, 0.5), 4, 52, 74)
    tune.held("strings", 28, song, (0.4, 0.2), 3, 55, 71)
    tune.plucked("pizzicato", 12, varied, "- 12 - 12 - 12 - 02", 0.4, 3, 59, 76, short=True)
    tune.plucked("pizzicato", 28, song, "- 12 - 12 - 12 0 12", 0.45, 3, 59, 76, short=True)
    tune.plucked("marimba", 4, song, "- - 0 - 1 - 2 - - - 2 - 1 - - -", 0.35, 3, 66, 83)
    tune.plucked("marimba", 28, song, "0 - 2 - 1 - 2 - 0 - 2 1 2 - 1 -", 0.4, 3, 66, 83)
    tune.plucked("harp", 20, middle, "0 1 2 3 4 - - -", 0.4, 5, 48, 79)
    tune.line("harp", 3, "-:4 A3:.5 B3:.5 D4:.5 E4:.5 G4:.5 A4:.5 B4:.5 E5:.5", 0.4)
    tune.beat("shaker", 4, 16, k70="3.5.3.52")
    tune.beat("shaker", 28, 8, k70="3253325232533253")
    tune.beat("blocks", 12, 8, k76="......4.|...4..4.", k77="...3....|........")
    tune.beat("blocks", 28, 8, k76="..4...4.", k77="...3...3")
    for bar in (4, 12, 20, 28, 44):
        tune.beat("drums", bar, 1, k81="5.......")

    dusk, dark = "Bm7 Gadd9 D/F# E/G# G6 D/F# Em7 A7sus", "Bm7 Gadd9 D/F# E/G# G6 D/F# A7 D"
    longing = """F#4:1 B4:1 C#5:1 D5:3 C#5:1 B4:1 | B4:1 A4:1 G4:2 D5:4 | A4:1 D5:1 E5:1 F#5:3 E5:1 D5:1 |
        C#5:1 B4:1 G#4:2 E5:4 | D5:1 F#5:1 G5:1 B5:3 A5:2 | A5:1 F#5:1 E5:2 D5:4 |"""
    asks, rests = "G5:2 F#5:1 E5:3 D5:1 B4:1 | E5:5 -:3", "G5:2 F#5:1 E5:3 C#5:2 | D5:5 -:3"
    tune.line("vibraphone", 36, longing + asks, (0.5, 0.65))
    tune.line("horns", 44, longing + rests, 0.45, -1)
    tune.line(
        "flute",
        44,
        """-:8 | -:4 B5:1 A5:1 G5:2 | -:8 | -:4 G#5:1 B5:1 G#5:2 | -:8 | -:4 F#5:1 A5:1 D6:2 | -:8 |
        -:4 A5:1 F#5:1 D5:2""",
        0.35,
    )
    tune.line(
        "violins",
        52,
        """D5:3 E5:1 B5:4 | A5:3 F#5:1 E5:4 | G5:3 F#5:1 E5:2 B4:2 | A4:4 D5:4 | E5:3 D5:1 B4:4 | Bb4:4 D5:2 E5:2 |
        F#5:6 E5:1 D5:1 | C#5:4 E5:2 -:2""",
        (0.4, 0.55),
    )
    bars = (longing + rests).split("|")  # the evening's theme once more, softer
    tune.line("vibraphone", 60, "|".join(bars[:4]), 0.45)
    tune.line("clarinet", 64, "|".join(bars[4:]), 0.4, -1)

    tune.plucked("guitar", 36, f"{dusk} {dark} {middle}", "0 - 1 2 - 3 2 1 | 0 2 1 - 3 - 2 -", 0.4, 4, 47, 64)
    tune.plucked("guitar", 60, f"{dark} {opening}", "0 - 2 - 3 - 1 -", 0.35, 4, 47, 64)
    tune.plucked("harp", 36, dusk, "0 1 2 3 4 - - -", 0.35, 5, 48, 79)
    tune.plucked("harp", 52, middle, "0 1 2 3 4 - - -", 0.4, 5, 48, 79)
    tune.held("strings", 44, dark, (0.2, 0.35), 3, 55, 71)
    tune.held("strings", 52, middle, (0.35, 0.2), 4, 52, 72)
    tune.ground("bass", 36, f"{dusk} {dark} {middle}", "1:8 | 1:5 >:3", 0.5)
    tune.ground("bass", 60, f"{dark} {opening}", "1:8", 0.4)
    tune.beat("shaker", 44, 16, k70="3...3.2.")
    levels = {
        "clarinet": 0, "flute": 0, "oboe": 0, "vibraphone": 0, "horns": -1, "violins": -1,
        "bassoon": -8, "celesta": -7, "guitar": -5, "bass": -5, "strings": -8, "pizzicato": -11, "marimba": -11,
        "harp": -9, "shaker": -19, "blocks": -17, "drums": -18,
    }  # fmt: skip
    return mixed(tune, levels, hall=1.3, wet=-9, air=5, loud=-19)  # so the day by itself is as loud as other tunes
