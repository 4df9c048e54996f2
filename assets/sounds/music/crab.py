from mixing import mixed
from score import Tune


def crab():
    """The crab's fight: a tango, with clicking pincers."""
    tune = Tune(126, 44, seed=10)
    opening, song = "Gm Gm Ab D7", "Gm Eb Cm D7 Gm Eb D7b9 Gm"
    sea, stamping = "Bb F/A Gm Dm/F Eb Bb/D Cm6 D7", "Gm Gm Ab Ab Gm/Bb Cm6 D7 D7b9"
    theme = """D5:1 G5:1 A5:1 Bb5:2 A5:1 G5:2 | G5:1' F#5:1' G5:1' Bb5:3! G5:2 | Eb5:1' D5:1' Eb5:1' G5:3! Eb5:2 |
        F#5:3! G5:1 A5:4 | D5:1 G5:1 A5:1 Bb5:2 C6:1 D6:2 | Bb5:1' A5:1' Bb5:1' Eb6:3! Bb5:2 |
        C6:2 A5:1 F#5:1 Eb5:2 F#5:2 | G5:4 -:4"""
    tune.line("xylophone", 0, """G5:1' F#5:1' G5:1' Bb5:1' -:4 | -:4 Bb5:1' A5:1' Bb5:1' D6:1' |
        C6:1' B5:1' C6:1' Eb6:1' -:4 | -:2 D6:1' C6:1' A5:1' F#5:1' Eb5:1' D5:1'""", 0.6)  # fmt: skip
    tune.line("accordion", 4, theme, 0.7)
    tune.line("violins", 12, theme, 0.8)
    tune.line("clarinet", 12, """-:8 | -:8 | -:8 | -:4 D5:1' C5:1' A4:1' F#4:1' | -:8 | -:8 | -:8 |
        -:3 G4:1' Bb4:1' A4:1' G4:1' F#4:1'""", 0.6)  # fmt: skip
    tune.line("oboe", 20, """D5:3 F5:1 Bb5:4 | A5:3 G5:1 F5:4 | D5:3 G5:1 Bb5:3 A5:1 | A5:4 F5:4 |
        G5:3 Bb5:1 Eb6:4 | D6:3 Bb5:1 F5:4 | Eb5:2 G5:2 A5:2 C6:2 | A5:4 F#5:2 -:2""", (0.55, 0.75))  # fmt: skip
    tune.line("violins", 28, theme, 0.85)
    tune.line("accordion", 28, theme, 0.65, -1)
    tune.line("horns", 28, """D4:4 G4:4 | G4:4 Eb4:4 | G4:4 C4:4 | A4:4 F#4:4 | D4:4 G4:4 | G4:4 Bb4:4 |
        F#4:4 A4:4 | G4:3 D4:1 G3:4""", 0.6)  # fmt: skip
    tune.line("trombones", 36, """G3:1! D4:1' -:1 Bb3:1! D4:1' -:1 G3:2! | G3:1! D4:1' -:1 Bb3:1! D4:1' -:1 G3:2! |
        Ab3:1! Eb4:1' -:1 C4:1! Eb4:1' -:1 Ab3:2! | Ab3:1! Eb4:1' -:1 C4:1! Eb4:1' -:1 Eb4:2! |
        D4:1! G4:1' -:1 D4:1! G4:1' -:1 Bb3:2! | C4:1! G4:1' -:1 Eb4:1! G4:1' -:1 A3:2! |
        A3:1! D4:1' -:1 C4:1! F#4:1' -:1 D4:2! | C4:3! A3:3! F#3:2!""", (0.75, 0.9))  # fmt: skip
    tune.line("violins", 36, """Bb5:8 | D6:6 Bb5:2 | C6:8 | Eb6:6 C6:2 | D6:4 G5:4 | Eb6:4 A5:4 | F#5:2 A5:2 C6:2 D6:2 |
        Eb6:3! C6:3! A5:2!""", (0.45, 0.8))  # fmt: skip

    whole = f"{song} {song}"
    tune.plucked("guitar", 0, f"{opening} {whole}", "0 - - 123 - - 123 -", 0.6, 4, 47, 67, short=True)
    tune.plucked("guitar", 28, f"{song} {stamping}", "0 - - 123 - - 123 -", 0.6, 4, 47, 67, short=True)
    tune.plucked("harp", 20, sea, "0 1 2 3 4 3 2 1", 0.5, 5, 46, 74)
    tune.plucked("pizzicato", 12, song, "- 12 - - 12 - 12 -", 0.5, 3, 59, 76, short=True)
    tune.plucked("cellos", 28, f"{song} {stamping}", "0 - - 0 1 - 2 -", 0.75, 3, 43, 60, short=True)
    tune.held("strings", 20, sea, (0.4, 0.6), 4, 52, 72)
    tune.held("tremolo", 28, f"{song} {stamping}", (0.4, 0.7), 4, 55, 74)
    tune.ground("basses", 0, f"{opening} {whole}", "1:3 5:1 1:2 5:2 | 1:3 5:1 1:2 >:2", 0.75)
    tune.ground("basses", 20, sea, "1:6 >:2", 0.6)
    tune.ground("basses", 28, f"{song} {stamping}", "1:3 5:1 1:2 5:2 | 1:3 5:1 1:2 >:2", 0.85)
    tune.ground("timpani", 28, f"{song} {stamping}", "1:3 1:3 1:2 | 1:6 -:2", 0.7, 38)

    pincers = "5..5..5.5...5.44|5..5..5.5.445555"
    tune.beat("blocks", 0, 20, k85=pincers)
    tune.beat("blocks", 28, 16, k85=pincers)
    tune.beat("taiko", 0, 20, k45="8.....6.7...5...")
    tune.beat("taiko", 20, 7, k45="5...............")
    tune.beat("taiko", 27, 1, k45="5...5...66778899")
    tune.beat("taiko", 28, 8, k45="9.....7.8...6.55")
    tune.beat("taiko", 36, 8, k45="9..7..9..7..9.7.|9..7..9..7..9.88")
    tune.beat("drums", 12, 8, k38="2.....6.2...6.22")
    tune.beat("drums", 28, 16, k38="2..2..6.2.226.22")
    for bar in (0, 4, 12, 28, 36):
        tune.beat("drums", bar, 1, k49="6...............", k36="8...............")
    levels = {
        "accordion": 0, "violins": 0, "oboe": 0, "xylophone": -4, "trombones": -4, "horns": -7, "clarinet": -6,
        "guitar": -7, "harp": -7, "pizzicato": -9, "cellos": -6, "strings": -8, "tremolo": -10, "basses": -6,
        "timpani": -12, "blocks": -14, "taiko": -8, "drums": -11,
    }  # fmt: skip
    return mixed(tune, levels, hall=1.5, wet=-10, air=6)
