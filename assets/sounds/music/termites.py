"""The fight against the termites: wood, earth, and heads that drum on both, in a rhythm of three, three and two."""
from mixing import leads_to, mixed
from score import Tune

LEVELS = {
    "trombones": 0, "horns": -1, "violins": -1, "tuba": -6, "bassoon": -2, "clarinet": -5, "xylophone": -8,
    "marimba": -10, "cellos": -4, "tremolo": -7, "basses": -8, "taiko": -7, "drums": -9, "blocks": -13, "timpani": -11,
}  # fmt: skip


def opening():
    """Heads drum in the dark, and the king appears."""
    tune = Tune(156, 4, seed=8)
    tune.beat("blocks", 0, 2, k76="3.3.4.4.5.5.6.6.|7.7.8.8.88889999", k77="................|8...8...8.8.9.9.")
    tune.beat("taiko", 0, 2, k45="9...............|6...6...77889999")
    tune.beat("drums", 0, 1, k36="9...............", k49="6...............")
    tune.line("trombones", 0, "D3+A3:7! -:1 | Eb3+Bb3:6! -:2", (0.7, 0.9))
    tune.line("horns", 1, "A3:1! D4:1! E4:1! F4:5!", 0.9)
    tune.held("tremolo", 0, "Dm Eb", (0.3, 0.9), 4, 57, 79)
    return mixed(tune, {player: LEVELS[player] for player in tune.parts}, hall=1.7, wet=-10, air=6)[:, : tune.until(2)]


def termites():
    """The king marches, and his termites drum with their heads, which stand out in the quiet middle."""
    tune = Tune(156, 52, seed=9)
    song, heads = "Dm Eb Dm C Dm Eb Gm A7", "Dm Dm Bbm Bbm F#m F#m A7 A7"
    hope, close = "Bb C Dm F/A Gm Dm/F Em7b5 A7", "Dm Eb Dm C Bb Gm Em7b5 A7b9"
    theme = """A3:1 D4:1 E4:1 F4:3! D4:2 | G4:3! F4:1 Eb4:4 | A3:1 D4:1 E4:1 F4:3! D4:2 | G4:3! F4:1 E4:4 |
        D4:1 F4:1 A4:1 D5:3! A4:1 F4:1 | Bb4:3! G4:1 Eb4:4 | D4:1 G4:1 A4:1 Bb4:5! | A4:3! G4:1 E4:2 C#4:2"""
    tune.line("trombones", 4, theme, 0.75)
    tune.line("trombones", 12, theme, 0.7)
    tune.line("horns", 12, theme, 0.8)
    tune.line("bassoon", 20, """A3:1' D4:1' E4:1' F4:1' -:4 | -:4 F4:1' E4:1' D4:1' A3:1' |
        F3:1' Bb3:1' C4:1' Db4:1' -:4 | -:4 Db4:1' C4:1' Bb3:1' F3:1' |
        C#4:1' F#4:1' G#4:1' A4:1' -:4 | -:4 A4:1' G#4:1' F#4:1' C#4:1' |
        E4:1' A4:1' B4:1' C#5:1' E4:1' A4:1' B4:1' C#5:1' | C#4:1' E4:1' G4:1' A4:1' Bb4:1' C#5:1' E5:1' G5:1'""",
              (0.5, 0.8), -1)  # fmt: skip
    hymn = """F5:4 D5:2 F5:2 | G5:6 E5:2 | F5:3 E5:1 D5:4 | C5:4 F5:2 A5:2 | Bb5:6 A5:2 | A5:4 F5:4 |
        G5:3 F5:1 E5:2 Bb5:2 | A5:4 C#6:4"""
    tune.line("violins", 28, hymn, (0.7, 0.85))
    tune.line("horns", 28, hymn, (0.6, 0.8), -2)
    tune.line("violins", 36, theme, 0.85, 1)
    tune.line("trombones", 36, theme, 0.8)
    tune.line("horns", 44, """F4:6! D4:2 | G4:6! Eb4:2 | F4:6! D4:2 | G4:6! E4:2 | D5:6! Bb4:2 | Bb4:6! G4:2 |
        Bb4:3 G4:3 E4:2 | C#5:3! Bb4:3! G4:2!""", (0.8, 0.95))  # fmt: skip
    tune.line("violins", 44, """A5:1 F5:1 D5:1 A5:1 F5:1 D5:1 A5:1 F5:1 | Bb5:1 G5:1 Eb5:1 Bb5:1 G5:1 Eb5:1 Bb5:1 G5:1 |
        A5:1 F5:1 D5:1 A5:1 F5:1 D5:1 A5:1 F5:1 | G5:1 E5:1 C5:1 G5:1 E5:1 C5:1 G5:1 E5:1 |
        Bb5:1 F5:1 D5:1 Bb5:1 F5:1 D5:1 Bb5:1 F5:1 | Bb5:1 G5:1 D5:1 Bb5:1 G5:1 D5:1 Bb5:1 G5:1 |
        Bb5:1 G5:1 E5:1 Bb5:1 G5:1 E5:1 G5:1 Bb5:1 | C#6:1 Bb5:1 G5:1 E5:1 G5:1 Bb5:1 C#6:1 E6:1""", 0.55)  # fmt: skip

    tune.plucked("cellos", 0, f"Dm Dm Dm Dm {song} {song}", "0 0 1 0 0 1 0 2", 0.8, 3, 38, 57, short=True)
    tune.plucked("cellos", 28, f"{hope} {song} {close}", "0 0 1 0 0 1 0 2", 0.85, 3, 38, 57, short=True)
    tune.plucked("xylophone", 4, f"{song} {song}", "2 - - 2 - - 2 - 1 - - 1 - - 1 1", 0.5, 3, 69, 88, short=True)
    tune.plucked("xylophone", 36, song, "2 - 2 2 - 2 2 - 1 - 1 1 - 1 1 1", 0.55, 3, 69, 88, short=True)
    tune.plucked("marimba", 20, heads, "0 1 2 1 0 1 2 1 0 1 2 1 0 2 1 2", 0.5, 3, 57, 76)
    tune.plucked("marimba", 28, hope, "0 1 2 1 0 1 2 1 0 1 2 1 0 2 1 2", 0.5, 3, 57, 76)
    tune.ground("basses", 0, f"Dm Dm Dm Dm {song} {song}", "1:3 1:3 1:2", 0.8)
    tune.ground("basses", 20, heads, "1:8", 0.5)
    tune.ground("basses", 28, f"{hope} {song} {close}", "1:3 1:3 1:1 >:1", 0.85)
    tune.ground("tuba", 12, song, "1:3 5:3 1:2", 0.7)
    tune.ground("tuba", 36, f"{song} {close}", "1:3 5:3 1:2", 0.75)
    tune.held("tremolo", 20, heads, (0.2, 0.85), 4, 55, 79)
    tune.held("tremolo", 28, hope, 0.5, 4, 55, 74)
    tune.held("tremolo", 44, close, (0.5, 0.85), 4, 57, 79)

    tune.beat("blocks", 0, 20, k76="5..5..5.5..5..55", k77="........|......4.|........|....4.44")
    tune.beat("blocks", 20, 8, k76="6.4.4.6.4.4.6.44|6.4.4.6.4.446464", k77="..3..3..|.3..3.33")
    tune.beat("blocks", 36, 16, k76="5..5..5.5..5..55")
    tune.beat("taiko", 0, 20, k45="9..5..8..5..7.5.|9..5..8..5..7.77")
    tune.beat("taiko", 20, 7, k45="6...............")
    tune.beat("taiko", 27, 1, k45="5.5.6.6.77778899")
    tune.beat("taiko", 28, 23, k45="9..5..8..5..7.5.|9..5..8..5..7.77")
    tune.beat("taiko", 51, 1, k45="9..9..9.55667788")
    tune.beat("drums", 12, 8, k38="2.2.6.222.2.6.23")
    tune.beat("drums", 28, 24, k38="2.226.222.226.34")
    for bar in (0, 4, 12, 28, 36, 44):
        tune.beat("drums", bar, 1, k49="7...............", k36="9...............")
    tune.ground("timpani", 4, f"{song} {song}", "1:6 -:2 | 1:3 1:3 1:2", 0.7, 38)
    tune.ground("timpani", 28, f"{hope} {song} {close}", "1:6 -:2 | 1:3 1:3 1:2", 0.75, 38)
    loop = mixed(tune, {player: LEVELS[player] for player in tune.parts}, hall=1.7, wet=-10, air=6)
    return leads_to(opening(), loop)
