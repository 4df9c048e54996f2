from mixing import mixed
from score import Tune


def dungeon():
    """Below ground: slow and dark, with a bass that goes down by small steps."""
    tune = Tune(72, 28, seed=3)
    opening, song = "Em7 Esus2 Cmaj7#11 Cmaj7#11", "Em7 G/D C#m7b5 Cmaj7 Am7 Em/G F#m7b5 B7sus"
    deep = "Cmaj7 Cmaj7 Ebmaj7 Ebmaj7 Am7 F#m7b5 B7sus B7"
    theme = """B4:1 E5:1 F#5:1 G5:5 | -:2 D5:2 B4:4 | B4:1 E5:1 G5:1 B5:5 | A5:2 G5:2 E5:4 | C5:1 E5:1 G5:1 B5:5 |
        A5:2 G5:1 F#5:1 E5:4 | C5:2 E5:2 A5:4 | F#5:4 E5:2 -:2"""
    tune.line("kalimba", 4, theme, 0.55)
    tune.line("vibraphone", 20, theme, 0.5)
    tune.line("celesta", 0, "-:8 | -:3 B5:1 F#6:4 | -:8 | -:2 E6:1 F#6:1 B5:4", 0.35)
    tune.line("celesta", 4, "-:8 | -:8 | -:8 | -:5 B5:1 E6:2 | -:8 | -:8 | -:8 | -:4 A5:1 B5:1 E6:2", 0.35)
    tune.line("celesta", 20, "-:5 B5:1 E6:1 F#6:1 | G6:8 | -:8 | -:4 G6:2 E6:2 | -:8 | -:5 B5:1 E6:2 | -:8 | -:8", 0.35)
    tune.line(
        "flute",
        12,
        """E4:6 G4:2 | B4:6 -:2 | Bb4:6 G4:2 | D5:6 -:2 | C5:3 B4:1 A4:2 E4:2 | C5:4 E5:4 | E5:6 F#5:2 |
        D#5:6 -:2""",
        0.5,
    )
    tune.line(
        "clarinet",
        20,
        """-:4 G3:4 | B3:6 A3:2 | G3:8 | E3:4 G3:4 | C4:6 B3:2 | B3:4 G3:4 | A3:4 C4:4 | B3:6 -:2""",
        0.35,
    )
    whole = f"{opening} {song} {deep} {song}"
    tune.plucked("harp", 0, whole, "0 1 2 3 2 1 - - | 0 2 1 3 - 2 - -", 0.4, 4, 45, 67)
    tune.held("strings", 0, f"{opening} {song}", (0.15, 0.3), 3, 50, 67)
    tune.held("strings", 12, f"{deep} {song}", (0.35, 0.15), 3, 50, 67)
    tune.held("voices", 12, deep, (0.25, 0.5), 3, 57, 72)
    tune.ground("bass", 0, whole, "1:8 | 1:5 5:3", 0.45)
    tune.beat("taiko", 0, 28, k41="4.......|........|4...3...|........")
    levels = {
        "kalimba": 0, "vibraphone": 0, "flute": -1, "clarinet": -6, "celesta": -7, "harp": -5, "strings": -8,
        "voices": -8, "bass": -5, "taiko": -10,
    }  # fmt: skip
    return mixed(tune, levels, hall=3.2, wet=-5, air=6)
