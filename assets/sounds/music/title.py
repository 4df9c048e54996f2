"""The march of the title screen, and its variations for winter and Halloween."""
from mixing import mixed
from score import Tune

MARCH = """A4:1 D5:1 E5:1 F#5:2 A5:1 F#5:2 | B5:3 A5:1 F#5:4 | G5:1 F#5:1 E5:1 D5:2 B4:3 | E5:3 F#5:1 G5:4 |
    A4:1 D5:1 E5:1 F#5:2 A5:1 D6:2 | B5:3 D6:1 B5:4 | A5:2 F#5:1 G5:1 E5:2 C#5:2 | D5:5 -:3"""
HARMONY = "D Bm G A7 D G A7 D"


def title():
    """One ant whistles, others join in, and at the end the whole colony marches past."""
    tune = Tune(108, 36, seed=4)
    opening, trio = "D G/D D A7sus", "G D/F# Em7 A7 G Gm6 D/F# A7"
    answer = "D Bm G A7 D G A7 D7"

    tune.line("glockenspiel", 0, "A5:1 D6:1 E6:1 F#6:5 | -:8 | A5:1 D6:1 E6:1 F#6:2 E6:1 D6:2 | E6:4 -:4", 0.5)
    tune.line("clarinet", 0, "-:8 | B4:3 A4:1 G4:4 | -:8 | E4:2 G4:2 A4:4", 0.45)
    tune.line("whistle", 4, MARCH, 0.55)
    tune.line("clarinet", 12, MARCH, 0.62, -1)
    # The flute answers while the clarinet's melody rests on a long note.
    tune.line("flute", 12, """-:8 | -:4 D6:1 C#6:1 B5:2 | -:8 | -:4 E6:1 D6:1 C#6:2 | -:8 | -:4 D6:1 E6:1 D6:2 |
        -:8 | -:3 A5:1 D6:1 C6:1 A5:2""", 0.5)  # fmt: skip
    tune.line("horns", 20, """B4:3 A4:1 G4:4 | A4:3 G4:1 F#4:4 | G4:2 B4:2 D5:3 B4:1 | C#5:3 B4:1 A4:4 |
        B4:2 D5:2 E5:2 D5:2 | Bb4:3 D5:1 E5:4 | D5:3 A4:1 F#4:4 | E4:2 A4:2 C#5:4""", (0.6, 0.75))  # fmt: skip
    tune.line("violins", 28, MARCH, 0.75)
    tune.line("whistle", 28, MARCH, 0.5)
    tune.line("horns", 28, """F#4:4 D4:4 | D4:4 F#4:4 | B4:4 G4:4 | C#5:4 A4:4 | F#4:4 A4:4 | G4:4 B4:4 |
        C#5:4 G4:4 | F#4:1 A4:1 F#4:1 D4:2 -:3""", 0.5)  # fmt: skip

    whole = f"{HARMONY} {answer}"
    tune.plucked("ukulele", 0, opening, "- 123 - 123 - 123 - 123", 0.45, 4, 60, 74, short=True)
    tune.plucked("ukulele", 4, whole, "0 123 - 123 0 123 123 123 | 0 123 - 123 0 123 - 123", 0.5, 4, 60, 74, short=True)
    tune.plucked("ukulele", 28, HARMONY, "0 123 - 123 0 123 123 123", 0.5, 4, 60, 74, short=True)
    tune.plucked("harp", 0, opening, "0 1 2 3 4 3 2 1", 0.45, 5, 47, 76)
    tune.plucked("harp", 20, trio, "0 1 2 3 4 3 2 1", 0.45, 5, 47, 76)
    tune.held("strings", 0, opening, (0.4, 0.5), 4, 52, 71)
    tune.held("strings", 12, answer, (0.2, 0.4), 3, 55, 71)
    tune.held("strings", 20, trio, (0.45, 0.6), 4, 52, 74)
    tune.held("strings", 28, HARMONY, 0.45, 4, 52, 71)
    tune.ground("bass", 0, opening, "1:8", 0.55)
    tune.ground("pizzicato", 4, whole, "1:2 -:2 5:2 -:2 | 1:2 -:2 5:2 >:2", 0.6, 38, short=True)
    tune.ground("bass", 20, trio, "1:6 >:2", 0.5)
    tune.ground("bass", 28, HARMONY, "1:2 5:2 1:2 >:2", 0.6)
    tune.ground("bassoon", 12, answer, "1:1 -:1 5:1 -:1 1:1 -:1 5:2", 0.5, 38, short=True)
    tune.plucked("xylophone", 28, HARMONY, "- - 2 - 1 - 2 - - - 2 1 2 - 1 -", 0.4, 3, 73, 90)

    tune.beat("shaker", 4, 16, k70="4.3.4.33")
    tune.beat("shaker", 28, 8, k70="4.3.4.33")
    tune.beat("drums", 12, 8, k38="....2.......2.22")
    tune.beat("drums", 20, 8, k38="................|............2.22")
    tune.beat("drums", 28, 8, k38="3..23.222..23.32", k36="5.......4.......")
    for bar in (4, 12, 20, 28):
        tune.beat("drums", bar, 1, k81="5.......")
    levels = {
        "whistle": -1, "clarinet": 0, "violins": 0, "horns": -3, "flute": -6, "glockenspiel": -5, "ukulele": -7,
        "harp": -8, "strings": -9, "pizzicato": -7, "bassoon": -9, "bass": -6, "xylophone": -12, "shaker": -19,
        "drums": -13,
    }  # fmt: skip
    return mixed(tune, levels, hall=1.4, wet=-9, air=5)


def title_winter():
    """The march in winter: slower, on celesta and bells."""
    tune = Tune(84, 28, seed=5)
    opening, song, trio = "Dadd9 Gmaj7 Dadd9 A7sus", "Dadd9 Bm7 Gadd9 A7sus D/F# G6 A7 D", "G D/F# Em7 A7 G Gm6 D/F# A7"
    tune.line("celesta", 0, "A5:1 D6:1 E6:1 F#6:5 | -:8 | A5:1 D6:1 E6:1 F#6:2 D6:3 | E6:6 -:2", 0.45)
    tune.line("celesta", 4, MARCH, 0.6)
    tune.line("flute", 4, "-:8 | -:4 D5:4 | -:8 | -:4 E5:2 D5:2 | -:8 | -:4 G4:4 | -:8 | -:3 F#4:1 A4:4", 0.35)
    tune.line("clarinet", 12, """B4:3 A4:1 G4:4 | A4:3 G4:1 F#4:4 | G4:2 B4:2 D5:3 B4:1 | C#5:3 B4:1 A4:4 |
        B4:2 D5:2 E5:2 D5:2 | Bb4:3 D5:1 E5:4 | D5:3 A4:1 F#4:4 | E4:2 A4:2 C#5:4""", (0.45, 0.6))  # fmt: skip
    tune.line("vibraphone", 12, "-:8 | -:4 A5:2 D6:2 | -:8 | -:4 G5:2 E5:2 | -:8 | -:4 G5:2 Bb5:2 | -:8 | -:8", 0.4)
    tune.line("celesta", 20, MARCH, 0.6)
    tune.line("violins", 20, MARCH, (0.4, 0.55))
    tune.line("glockenspiel", 20, """-:8 | -:4 F#6:2 D6:2 | -:8 | -:4 E6:2 A5:2 | -:8 | -:4 D6:2 G5:2 | -:8 |
        -:4 A5:1 D6:1 F#6:2""", 0.4)  # fmt: skip

    whole = f"{opening} {song} {trio} {song}"
    tune.plucked("harp", 0, whole, "0 1 2 3 4 3 2 1 | 0 2 1 3 4 - 3 -", 0.45, 5, 47, 74)
    tune.held("strings", 0, f"{opening} {song}", (0.15, 0.35), 4, 52, 72)
    tune.held("strings", 12, f"{trio} {song}", (0.35, 0.45), 4, 52, 72)
    tune.held("voices", 20, song, (0.2, 0.45), 3, 57, 74)
    tune.ground("bass", 4, f"{song} {trio} {song}", "1:8 | 1:5 >:3", 0.45)
    tune.beat("shaker", 4, 8, k83="3...3...")
    tune.beat("shaker", 20, 8, k83="4.2.3.2.")
    for bar in (4, 12, 20):
        tune.beat("drums", bar, 1, k81="5.......")
    levels = {
        "celesta": 0, "clarinet": -1, "violins": -5, "flute": -8, "vibraphone": -8, "glockenspiel": -9, "harp": -6,
        "strings": -8, "voices": -9, "bass": -7, "shaker": -18, "drums": -18,
    }  # fmt: skip
    return mixed(tune, levels, hall=2.4, wet=-7, air=5)


def title_halloween():
    """The march at Halloween: in minor, on tiptoe, with a xylophone like rattling bones."""
    tune = Tune(92, 36, seed=6)
    sneaking = """A4:1' D5:1' E5:1' F5:2 A5:1' F5:2 | Bb5:3 A5:1' F5:4 | G5:1' F5:1' E5:1' D5:2 Bb4:3 |
        E5:3 F5:1' G5:4 | A4:1' D5:1' E5:1' F5:2 A5:1' D6:2 | Bb5:3 G5:1' Eb5:4 | E5:2 G5:1' E5:1' C#5:2 Bb4:2 |
        D5:5 -:3"""
    opening, song = "Dm Dm G#dim7 A7b9", "Dm Bb Gm A7 Dm Eb A7 Dm"
    wind = "Gm Dm Gm A7 Bb Gm6 Em7b5 A7b9"
    tune.line("vibraphone", 0, "A5:1 D6:1 E6:1 F6:5 | -:8 | B5:1 D6:1 F6:1 G#6:5 | -:4 A6:1 E6:1 Bb5:2", 0.4)
    tune.line("bassoon", 4, sneaking, 0.65, -2)
    tune.line("clarinet", 12, sneaking, 0.6, -1)
    tune.line("xylophone", 12, """-:8 | -:4 F6:1 D6:1 Bb5:2 | -:8 | -:4 G6:1 E6:1 C#6:2 | -:8 | -:4 Bb5:1 G5:1 Eb6:2 |
        -:8 | -:3 D6:1 A5:1 F5:1 D6:2""", 0.5)  # fmt: skip
    tune.line("flute", 20, """D5:3 C5:1 Bb4:4 | A4:3 Bb4:1 A4:4 | G4:2 Bb4:2 D5:3 F5:1 | E5:3 D5:1 C#5:4 |
        D5:2 F5:2 Bb5:3 A5:1 | G5:3 E5:1 D5:4 | Bb4:2 D5:2 G5:2 E5:2 | C#5:6 -:2""", (0.5, 0.7))  # fmt: skip
    tune.line("bassoon", 28, sneaking, 0.7, -2)
    tune.line("clarinet", 28, sneaking, 0.55, -1)
    tune.line("violins", 28, """A5:8 | F5:4 D5:4 | Bb5:8 | G5:4 C#5:4 | A5:8 | G5:4 Bb5:4 | G5:4 E5:4 | F5:5 -:3""",
              (0.2, 0.5))  # fmt: skip

    tune.plucked("pizzicato", 0, opening, "0 - - - 12 - - - | 0 - - - 12 - 12 -", 0.5, 3, 53, 70, short=True)
    tune.plucked("pizzicato", 4, f"{song} {song}", "- 12 - 12 - 12 - 02", 0.5, 3, 57, 74, short=True)
    tune.plucked("pizzicato", 28, song, "- 12 - 12 0 12 - 02", 0.55, 3, 57, 74, short=True)
    tune.plucked("harp", 20, wind, "0 1 2 3 4 3 2 1", 0.4, 5, 46, 74)
    tune.held("tremolo", 20, wind, (0.2, 0.45), 4, 53, 74)
    tune.held("voices", 20, wind, (0.3, 0.5), 3, 57, 74)
    tune.ground("bass", 0, f"{opening} {song} {song}", "1:3 -:1 5:2 -:2 | 1:3 -:1 5:2 >:2", 0.6, short=True)
    tune.ground("bass", 20, wind, "1:8", 0.5)
    tune.ground("bass", 28, song, "1:2 -:2 5:2 >:2", 0.65, short=True)
    tune.beat("blocks", 0, 4, k76="5.......", k77="....4...")
    tune.beat("blocks", 4, 16, k76="..3...3.", k77="...3....|...3..33")
    tune.beat("blocks", 28, 8, k76="3.3.3.33", k77="...3....|...3..33")
    tune.beat("taiko", 20, 16, k41="5...........4...")
    levels = {
        "bassoon": 0, "clarinet": -2, "flute": -1, "violins": -9, "vibraphone": -5, "xylophone": -9, "pizzicato": -7,
        "harp": -9, "tremolo": -9, "voices": -8, "bass": -6, "blocks": -15, "taiko": -11,
    }  # fmt: skip
    return mixed(tune, levels, hall=2.2, wet=-8, air=5)
