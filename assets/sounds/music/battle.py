from mixing import mixed
from score import Tune


def battle():
    """Raids: the colony's call in D minor over a rhythm of three, three and two eighths. It gets quiet in the middle
    and comes back louder."""
    tune = Tune(148, 48, seed=2)
    song, rising = "Dm Dm Bb C Dm Eb Gm A7", "Dm Dm Fm Fm Abm Abm A7 A7"
    hope, close = "Bb F/A Gm7 Dm Bb C A7/C# A7", "Dm Eb Dm A7b9"

    theme = """A3:1 D4:1 E4:1 F4:3! E4:1 D4:1 | A4:5! G4:1 F4:1 E4:1 | F4:1 D4:1 F4:1 Bb4:3! A4:1 G4:1 |
        G4:3 E4:1 C4:2 E4:2 |
        A3:1 D4:1 E4:1 F4:3! E4:1 D4:1 | Bb4:4! G4:2 Eb4:2 | D4:1 G4:1 A4:1 Bb4:3! A4:1 Bb4:1 | A4:3 C#5:5!"""
    tune.line("trombones", 0, "D3+A3:5! -:3 | -:8 | D3+A3:3! Eb3+Bb3:3! D3+A3:2! | D3+A3:6! -:2", 0.75)
    tune.line("horns", 4, theme, 0.7)
    tune.line("horns", 12, theme, 0.75)
    tune.line("violins", 12, theme, 0.7, 1)
    hymn = """F5:4 D5:2 F5:2 | C6:6 A5:2 | Bb5:3 A5:1 G5:4 | A5:6 F5:2 | D5:2 F5:2 G5:4 | G5:2 C6:2 E6:4 | E6:6 F6:2 |
        G6:2 E6:2 C#6:2 A5:2"""
    tune.line("violins", 28, hymn, (0.7, 0.85))
    tune.line("horns", 28, hymn, (0.65, 0.85), -2)
    tune.line("violins", 36, theme, 0.8, 1)
    tune.line("horns", 36, theme, 0.85)
    # The quiet middle, in short notes.
    creep = """A3:1' D4:1' E4:1' F4:1' -:4 | -:4 F4:1' E4:1' D4:1' A3:1' | C4:1' F4:1' G4:1' Ab4:1' -:4 |
        -:4 Ab4:1' G4:1' F4:1' C4:1' | Eb4:1' Ab4:1' Bb4:1' B4:1' -:4 | -:2 B4:1' Bb4:1' Ab4:1' Bb4:1' B4:1' Eb5:1' |
        E4:1' A4:1' B4:1' C#5:1' E4:1' A4:1' B4:1' C#5:1' | E4:1' A4:1' B4:1' C#5:1' D5:1' E5:1' F5:1' G5:1'"""
    tune.line("bassoon", 20, creep, (0.5, 0.75), -1)
    tune.line("clarinet", 20, creep, (0.4, 0.75))
    tune.line(
        "xylophone",
        44,
        """A5:1 F5:1 D5:1 A5:1 F5:1 D5:1 A5:1 D6:1 | Bb5:1 G5:1 Eb5:1 Bb5:1 G5:1 Eb5:1 Bb5:1 Eb6:1 |
        A5:1 F5:1 D5:1 A5:1 F5:1 D5:1 A5:1 D6:1 | C#5:1 E5:1 G5:1 Bb5:1 C#6:1 E6:1 G6:1 -:1""",
        0.6,
    )

    whole = f"Dm Dm Dm Dm {song} {song} {rising} {hope} {song} {close}"
    loud = f"{song} {song}"
    tune.plucked("cellos", 0, f"Dm Dm Dm Dm {loud}", "0 0 1 0 0 1 0 2", 0.8, 3, 38, 57, short=True)
    tune.plucked("cellos", 28, f"{hope} {song} {close}", "0 0 1 0 0 1 0 2", 0.85, 3, 38, 57, short=True)
    tune.plucked("pizzicato", 20, rising, "0 - 1 - 2 1 0 1 | 0 1 2 - 1 2 0 1", 0.6, 3, 50, 67, short=True)
    tune.plucked("marimba", 12, song, "0 1 2 1 0 1 2 1 0 1 2 1 0 2 1 2", 0.5, 3, 57, 76)
    tune.plucked("marimba", 28, f"{hope} {song}", "0 1 2 1 0 1 2 1 0 1 2 1 0 2 1 2", 0.55, 3, 57, 76)
    tune.ground("basses", 0, f"Dm Dm Dm Dm {loud}", "1:3 1:3 1:2", 0.8)
    tune.ground("basses", 20, rising, "1:8", 0.5)
    tune.ground("basses", 28, f"{hope} {song} {close}", "1:3 1:3 1:1 >:1", 0.85)
    tune.held("trombones", 12, song, 0.6, 3, 46, 62)
    tune.held("trombones", 28, f"{hope} {song}", 0.65, 3, 46, 62)
    tune.held("tremolo", 0, "Dm Dm Dm Dm", (0.3, 0.7), 3, 57, 74)
    tune.held("tremolo", 20, rising, (0.15, 0.8), 4, 55, 79)
    tune.held("tremolo", 44, close, (0.4, 0.8), 4, 57, 79)

    tune.beat("taiko", 0, 20, k45="9..4..8..4..7.4.|9..4..8..4..7.66")
    tune.beat("taiko", 20, 6, k45="6...............")
    tune.beat("taiko", 26, 2, k45="5...5...6...6...|6.6.7.7.77888899")
    tune.beat("taiko", 28, 16, k45="9..4..8..4..7.4.|9..4..8..4..7.66")
    tune.beat("taiko", 44, 4, k45="9..9..9.4444....|9..9..9.55556677")
    tune.beat("drums", 12, 8, k38="2.2.6.222.2.6.23")
    tune.beat("drums", 28, 16, k38="2.226.222.226.34")
    for bar in (0, 4, 12, 28, 36, 44):
        tune.beat("drums", bar, 1, k49="7...............", k36="9...............")
    for bar, length in ((0, 20), (28, 20)):
        chords = whole.split()[bar : bar + length]
        tune.ground("timpani", bar, " ".join(chords), "1:6 -:2 | 1:3 1:3 1:2", 0.7, 38)
    levels = {
        "horns": 0, "violins": -2, "trombones": -7, "cellos": -4, "basses": -8, "tremolo": -6, "pizzicato": -5,
        "bassoon": -4, "clarinet": -5, "marimba": -11, "xylophone": -8, "taiko": -7, "drums": -9, "timpani": -11,
    }  # fmt: skip
    return mixed(tune, levels, hall=1.7, wet=-10, air=6)
