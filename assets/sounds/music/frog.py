"""The great frog: mud, leaps of an octave, and a guiro that sounds like his throat."""
from mixing import leads_to, mixed
from score import Tune

LEVELS = {
    "bassoon": 0, "clarinet": -1, "violins": 0, "flute": -1, "horns": -4, "trombones": -5, "tuba": -5, "marimba": -8,
    "xylophone": -9, "pizzicato": -8, "cellos": -6, "strings": -8, "tremolo": -9, "basses": -6, "timpani": -9,
    "shaker": -13, "taiko": -8, "drums": -11,
}  # fmt: skip


def opening():
    """Bubbles; the frog breathes in and jumps."""
    tune = Tune(130, 5, seed=11)
    tune.line("marimba", 0, """D4:.5 A4:.5 F4:.5 D5:.5 -:6 | E4:.5 Bb4:.5 G4:.5 E5:.5 -:2 F4:.5 B4:.5 G#4:.5 F5:.5 -:2 |
        -:8""", 0.6)  # fmt: skip
    tune.line("bassoon", 0, "-:2 D2:1' D3:1 -:4 | -:2 D2:1' D3:1 -:2 Eb2:1' Eb3:1 | -:8", 0.8)
    tune.line("trombones", 1, "-:4 Eb3+Bb3:4 | E3+Bb3:3! F3+B3:3! G3+C#4:2!", (0.6, 0.95))
    tune.held("tremolo", 0, "Dm Em7b5 A7b9", (0.15, 0.95), 4, 53, 79)
    tune.beat("shaker", 0, 3, k74="6.......|6...6...|6..6..66")
    tune.beat("timpani", 0, 1, k38="7.......")
    tune.beat("taiko", 1, 2, k45="5.......5...5...|5.5.6.6.77778899")
    return mixed(tune, {player: LEVELS[player] for player in tune.parts}, hall=1.9, wet=-9, air=6)[:, : tune.until(3)]


def frog():
    """The frog sits, leaps and lands. In the middle, a fly circles above him (the flute)."""
    tune = Tune(130, 44, seed=12)
    swamp, song = "Dm Dm Dm Dm", "Dm Dm Gm6 A7 Dm Bb7 A7 Dm"
    fly, leaps = "Gm7 C7 F Bb Em7b5 A7 Dm D7", "Dm Ebdim7 Em7b5 Fdim7 Gm6 Bb7 A7 A7b9"
    theme = """A4:1' A5:1 -:1 G5:1 F5:2 D5:2 | A4:1' D5:1' E5:1' F5:3 -:2 | Bb4:1' Bb5:1 -:1 A5:1 G5:2 D5:2 |
        E5:2 G5:1 E5:1 C#5:4 | A4:1' A5:1 -:1 G5:1 F5:2 A5:2 | Ab5:3! F5:1 D5:2 Bb4:2 | G5:2 F5:1 G5:1 E5:2 C#5:2 |
        D5:4 -:4"""
    tune.line("bassoon", 4, theme, 0.75, -2)
    tune.line("clarinet", 12, theme, 0.7, -1)
    tune.line("bassoon", 12, theme, 0.65, -2)
    tune.line("flute", 20, """D5:2 F5:2 Bb5:4 | G5:3 E5:1 C5:4 | A5:2 G5:1 A5:1 C6:3 A5:1 | F5:3 G5:1 D5:4 |
        G5:2 Bb5:2 D6:3 Bb5:1 | A5:3 G5:1 C#5:4 | F5:2 E5:1 F5:1 A5:4 | F#5:2 A5:2 C6:4""", (0.55, 0.75))  # fmt: skip
    tune.line("violins", 28, theme, 0.85)
    tune.line("clarinet", 28, theme, 0.6, -1)
    tune.line("horns", 28, """D4:4 F4:4 | A4:4 F4:4 | Bb4:4 G4:4 | C#4:4 G4:4 | F4:4 A4:4 | Ab4:4 F4:4 | G4:4 E4:4 |
        F4:3 D4:1 A3:4""", 0.6)  # fmt: skip
    tune.line("trombones", 36, """D3:1! D4:1! -:6 | Eb3:1! Eb4:1! -:6 | E3:1! E4:1! -:6 | F3:1! F4:1! -:6 |
        G3:1! G4:1! -:2 G3:1! G4:1! -:2 | Bb3:1! F4:1! -:2 Ab3:1! F4:1! -:2 |
        A3:1! E4:1! G3:1! E4:1! A3:1! E4:1! G3:1! E4:1! | Bb3+C#4:3! G3+Bb3:3! E3+G3:2!""", (0.75, 0.95))  # fmt: skip
    tune.line("violins", 36, """-:2 A5:2 F5:2 D5:2 | -:2 C6:2 A5:2 Gb5:2 | -:2 Bb5:2 G5:2 E5:2 | -:2 D6:2 B5:2 G#5:2 |
        Bb5:4 E6:4 | D6:4 Ab5:4 | G5:2 C#6:2 E6:2 C#6:2 | Bb5:3! C#6:3! E6:2!""", (0.55, 0.85))  # fmt: skip

    mud = "0 - 1 - 0 - 2 1 0 - 1 - 2 - 1 -"
    tune.plucked("marimba", 0, f"{swamp} {song} {song}", mud, 0.55, 3, 57, 74, short=True)
    tune.plucked("marimba", 28, f"{song} {leaps}", mud, 0.55, 3, 57, 74, short=True)
    tune.plucked("pizzicato", 4, f"{song} {song}", "- 12 - 12 - 12 - 02", 0.5, 3, 57, 74, short=True)
    tune.plucked("xylophone", 28, song, "- - 2 - - 2 - - - - 2 - 1 - 2 -", 0.5, 3, 74, 91, short=True)
    tune.plucked("cellos", 28, f"{song} {leaps}", "0 0 1 0 0 1 0 2", 0.75, 3, 38, 57, short=True)
    tune.held("strings", 20, fly, (0.4, 0.6), 4, 52, 72)
    tune.held("tremolo", 12, song, 0.35, 3, 57, 74)
    tune.held("tremolo", 28, f"{song} {leaps}", (0.4, 0.8), 4, 57, 79)
    tune.ground("basses", 0, f"{swamp} {song} {song}", "1:3 1:1 -:2 5:2 | 1:3 1:1 -:2 >:2", 0.75)
    tune.ground("basses", 20, fly, "1:6 >:2", 0.6)
    tune.ground("basses", 28, f"{song} {leaps}", "1:3 1:1 5:2 >:2", 0.85)
    tune.ground("tuba", 0, f"{swamp} {song} {song}", "1:1 -:3 5:1 -:3", 0.7, short=True)
    tune.ground("tuba", 28, f"{song} {leaps}", "1:1 -:3 5:1 -:3", 0.75, short=True)
    tune.ground("timpani", 28, f"{song} {leaps}", "1:1 8:1 -:6 | 1:3 1:3 1:2", 0.75, 38)

    tune.beat("shaker", 0, 20, k74="........5.......|........5...5...", k70="3.2.3.2.3.2.3.22")
    tune.beat("shaker", 20, 8, k70="3.2.3.2.")
    tune.beat("shaker", 28, 16, k74="........5.......|........5...5...", k70="3.223.223.223.22")
    tune.beat("taiko", 0, 20, k45="8.....5.6.......|8.....5.6...4.4.")
    tune.beat("taiko", 20, 7, k45="5...............")
    tune.beat("taiko", 27, 1, k45="5...5...66778899")
    tune.beat("taiko", 28, 16, k45="9..5..7.8..5..6.|9..5..7.8..5.667")
    tune.beat("drums", 12, 8, k38="....5.......5.22")
    tune.beat("drums", 28, 16, k38="2.2.6.222.2.6.23")
    for bar in (0, 4, 12, 28, 36):
        tune.beat("drums", bar, 1, k49="6...............", k36="8...............")
    loop = mixed(tune, {player: LEVELS[player] for player in tune.parts}, hall=1.7, wet=-9, air=6)
    return leads_to(opening(), loop)
