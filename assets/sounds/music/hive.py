from mixing import mixed
from score import Tune


def hive():
    """The hive: a busy waltz that begins with the colony's call. Between its phrases a bee buzzes past."""
    tune = Tune(138, 68, beats=3, seed=7)
    opening, song = "G G G D7", "G G Am7 D7 D7 D7 G G G G7/B C Cm6 G/D D7 G D7"
    amber = "Em Em Am Am D7 D7 Gmaj7 G6 C Am F#m7b5 B7 Em A7 D7sus D7"
    theme = """D5:2 G5:2 A5:2 | B5:4 A5:1 B5:1 | C6:4 A5:2 | A5:4 F#5:2 | D5:2 F#5:2 A5:2 | C6:4 B5:1 A5:1 |
        B5:4 A5:2 | D5:5 -:1 | D5:2 G5:2 A5:2 | B5:2 D6:4 | E6:4 C6:2 | Eb6:4 C6:2 | B5:2 D6:2 B5:2 |
        A5:2 C6:2 F#5:2 | G5:5 -:1 | -:6"""
    passing = """D6:.5 C#6:.5 C6:.5 B5:.5 Bb5:.5 A5:.5 Ab5:.5 G5:.5 F#5:.5 G5:.5 Ab5:.5 A5:.5"""
    rising = """F#5:.5 G5:.5 Ab5:.5 A5:.5 Bb5:.5 B5:.5 C6:.5 C#6:.5 D6:.5 Eb6:.5 E6:.5 F#6:.5"""

    tune.line("celesta", 0, "D6:2 G6:2 A6:2 | B6:6 | -:6 | -:6", 0.4)
    for bar, player, run in ((3, "flute", rising), (11, "flute", passing), (19, "flute", rising),
                             (27, "clarinet", passing), (35, "clarinet", passing), (67, "flute", rising)):  # fmt: skip
        tune.line(player, bar, run, 0.35)
    tune.line("clarinet", 4, theme, 0.62, -1)
    tune.line("flute", 20, theme, 0.6)
    tune.line("bassoon", 20, """G3:6 | D4:4 G3:2 | E4:6 | C4:4 A3:2 | F#3:6 | A3:4 C4:2 | D4:6 | B3:4 G3:2 | B3:6 |
        F4:4 D4:2 | C4:4 G4:2 | G4:4 Eb4:2 | D4:6 | C4:4 A3:2 | B3:4 D4:2 | C4:4 A3:2""", 0.45)  # fmt: skip
    tune.line("oboe", 36, """B4:4 E5:2 | G5:6 | E5:4 C5:2 | A4:5 -:1 | A4:4 D5:2 | F#5:6 | D5:4 B4:2 |
        E5:4 D5:2 | E5:4 G5:2 | A5:4 E5:2 | E5:4 C5:2 | D#5:4 F#5:2 | G5:4 E5:2 | C#5:2 E5:2 G5:2 | G5:4 A5:2 |
        F#5:4 -:2""", (0.5, 0.65))  # fmt: skip
    tune.line("violins", 52, theme, 0.7)
    tune.line("clarinet", 52, theme, 0.5, -1)
    tune.line("glockenspiel", 52, "|".join(["-:6 | -:2 D6:2 B5:2"] * 8), 0.35)

    whole = f"{opening} {song} {song}"
    tune.plucked("guitar", 0, whole, "0 - 123 - 123 -", 0.5, 4, 47, 67, short=True)
    tune.plucked("harp", 36, amber, "0 1 2 3 2 1", 0.45, 4, 47, 71)
    tune.plucked("guitar", 52, song, "0 - 123 - 123 -", 0.5, 4, 47, 67, short=True)
    tune.plucked("marimba", 20, song, "0 1 2 1 0 1 2 1 0 1 2 1", 0.35, 3, 62, 79)
    tune.plucked("marimba", 52, song, "0 1 2 1 0 1 2 1 0 1 2 1", 0.4, 3, 62, 79)
    tune.held("tremolo", 0, f"{opening} {song}", (0.2, 0.3), 3, 59, 74)
    tune.held("strings", 36, amber, (0.35, 0.5), 4, 52, 72)
    tune.held("tremolo", 52, song, 0.35, 3, 59, 74)
    tune.ground("pizzicato", 4, f"{song} {song}", "1:2 -:4 | 5:2 -:4", 0.6, 38, short=True)
    tune.ground("bass", 20, song, "1:2 -:4 | 1:2 -:2 >:2", 0.5)
    tune.ground("bass", 36, amber, "1:6 | 1:4 >:2", 0.5)
    tune.ground("bass", 52, song, "1:2 -:4 | 1:2 -:2 >:2", 0.6)
    tune.beat("shaker", 4, 32, k70="4.3.3.|4.3.33")
    tune.beat("shaker", 52, 16, k70="4.3.3.|4.3.33")
    for bar in (4, 20, 36, 52):
        tune.beat("drums", bar, 1, k81="5.....")
    levels = {
        "clarinet": 0, "flute": 0, "oboe": 0, "violins": -1, "bassoon": -7, "celesta": -4, "glockenspiel": -11,
        "guitar": -7, "harp": -7, "marimba": -11, "tremolo": -11, "strings": -8, "pizzicato": -7, "bass": -6,
        "shaker": -19, "drums": -18,
    }  # fmt: skip
    return mixed(tune, levels, hall=1.2, wet=-9, air=5)
