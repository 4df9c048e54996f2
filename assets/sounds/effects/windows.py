"""The sounds of windows and of the colony's news: seeds, leaves, wood and glass."""
import numpy as np

from craft import GLASS, SHELL, WOOD, noise, played, slide, struck, swell, times, together, wash


def press(chance):
    """A fingertip on a seed."""
    return together(
        (0, 0.6, struck(880, 0.16, WOOD)),
        (0.004, 0.25, struck(2349, 0.07)),
        (0, 0.3, struck(220, 0.06)),
        (0, 0.12, noise(chance, 0.012, 1500, 6000, 300)),
    )


def open(chance):
    """A leaf turns over, with two notes."""
    flutter = 0.6 + 0.4 * np.sin(2 * np.pi * 31 * times(0.22))
    return together(
        (0, 0.25, swell(noise(chance, 0.22, 900, 5200)) * flutter),
        (0.05, 0.7, played(0.9, kalimba="A4:0 D5:.075", celesta="D5:.075")),
    )


def tick(chance):
    """A letter appears. Many letters in a row sound like murmuring."""
    return together(
        (0, 0.6, struck(1175 * chance.uniform(0.86, 1.16), 0.035, WOOD)),
        (0, 0.2, noise(chance, 0.008, 2000, 6000, 400)),
    )


def notice(chance):
    """A small doorbell."""
    return together(
        (0, 0.12, struck(1480, 0.3, GLASS)),
        (0, 0.6, played(1.2, celesta="F#5:0 B5:.1", vibraphone="F#5:0 B5:.1", glockenspiel="B5:.1")),
    )


def secret(chance):
    """Falling dust and rising notes, as when an old door opens and light comes through."""
    rising = "D4:0 A4:.1 E5:.2 G#5:.3 A5:.4 C#6:.5 E6:.6 G#6:.72"
    return together(
        (0, 0.1, swell(noise(chance, 1.2, 2500, 8000), 0.35)),
        (0, 0.5, played(2.6, harp=rising, celesta="E6:.6 G#6:.72")),
        (0.3, 0.3, played(2.2, voices="D4:0 A4:0 E5:0", vibraphone="G#5:.4")),
    )


def spin(chance):
    """Something spins faster and faster."""
    t = times(0.8)
    turns = 0.5 - 0.5 * np.cos(2 * np.pi * (5 * t + 7.5 * t**2))
    return together(
        (0, 0.6, swell(noise(chance, 0.8, 600, 3800), 0.6) * turns),
        (0, 0.3, swell(slide(294, 1175, 0.8, 0, 1.4), 0.6) * (0.4 + 0.6 * turns)),
    )


def build_start(chance):
    """Three small hammer blows."""
    knocks = [
        (at, loud, together((0, 0.7, struck(pitch, 0.09, WOOD)), (0, 0.4, noise(chance, 0.04, 400, 2400, 90))))
        for at, loud, pitch in ((0, 0.5, 587), (0.13, 0.55, 587), (0.26, 0.75, 740))
    ]
    return together(*knocks, (0.26, 0.4, played(0.9, marimba="D4:0 A4:0 D5:.02", pizzicato="D4:0 A4:0")))


def build_done(chance):
    """The colony's call as a small fanfare."""
    call, higher = "A4:0 D5:.11 E5:.22 F#5:.33 A5:.55", "A5:0 D6:.11 E6:.22 F#6:.33 A6:.55"
    chord = "D3:.55 A3:.55 D4:.56 F#4:.57"
    return together(
        (0, 0.5, played(2.4, marimba=call, glockenspiel=higher, clarinet="F#4:.55 A4:.55")),
        (0, 0.4, played(2.4, harp=chord, horns="D3:.55 A3:.55", pizzicato="D3:0 D3:.33 D2:.55")),
    )


def gem(chance):
    """Three clinking coins."""
    coins = [
        (at, loud, struck(pitch, 0.42, GLASS))
        for at, loud, pitch in ((0, 0.3, 1760), (0.06, 0.34, 2349), (0.125, 0.4, 2960))
    ]
    return together(*coins, (0, 0.5, played(1.1, glockenspiel="A5:0 D6:.06 F#6:.125", celesta="F#5:.125")))


def fuse_ok(chance):
    """Two tones slide towards each other and become one."""
    return together(
        (0, 0.3, slide(440, 587, 0.5, 0, 1.6, 0.01)),
        (0, 0.3, slide(784, 587, 0.5, 0, 1.6, 0.01)),
        (0, 0.12, swell(noise(chance, 0.6, 1500, 7000), 0.8)),
        (0.5, 0.7, played(1.9, celesta="D5:0 A5:.05 D6:.1 F#6:.15", glockenspiel="D6:.1 F#6:.15", harp="D4:0 A4:.03")),
    )


def fuse_fail(chance):
    """Two tones slide towards each other, but don't meet, and something breaks."""
    pieces = [(0.62 + 0.09 * i, 0.3 - 0.06 * i, struck(chance.uniform(500, 900), 0.05, SHELL)) for i in range(4)]
    return together(
        (0, 0.3, slide(440, 554, 0.5, 0, 1.6, 0.01)),
        (0, 0.3, slide(784, 587, 0.5, 0, 1.6, 0.01)),
        (0.5, 0.35, noise(chance, 0.25, 300, 1800, 18)),
        (0.5, 0.6, played(1.1, bassoon="Bb2:.04 A2:.3", marimba="Bb3:.04 E4:.04 A3:.3")),
        *pieces,
    )


def ready(chance):
    """A soldier knocks twice on a shield."""
    return together(
        (0, 0.5, struck(587, 0.08, SHELL)),
        (0.09, 0.6, struck(880, 0.12, SHELL)),
        (0.09, 0.6, played(1, horns="D4:0 A4:0", marimba="D5:0 A5:0")),
    )


def victory(chance):
    """The colony's call, played by the whole orchestra, with cheers."""
    call = "A4:0 D5:.13 E5:.26 F#5:.39 E5:.85 F#5:.98 A5:1.11"
    above = "A5:0 D6:.13 E6:.26 F#6:.39 E6:.85 F#6:.98 A6:1.11"
    brass = "D4:.39 A4:.39 C#4:.85 D4:1.11 F#4:1.11 A4:1.11"
    cheer = swell(wash(chance, 2.2, 700, 3200) * (0.7 + 0.3 * wash(chance, 2.2, 4, 30)), 0.35)
    return together(
        (0, 0.5, played(3.6, violins=call, glockenspiel=above, xylophone=call)),
        (0, 0.55, played(3.6, horns=brass, trombones="D3:.39 A2:.85 D3:1.11", timpani="A2:0 D3:.39 A2:.85 D3:1.11")),
        (1.1, 0.1, cheer),
    )


def logo(chance):
    """A gleam passes over the emblem."""
    gleam = "D5:0 E5:.07 F#5:.14 A5:.21 B5:.28 D6:.35 E6:.42 F#6:.5 A6:.6"
    return together(
        (0, 0.08, swell(noise(chance, 1.4, 3000, 9000), 0.45)),
        (0, 0.4, played(3, celesta=gleam, harp=gleam)),
        (0.3, 0.4, played(2.7, voices="D4:0 A4:0 F#5:0", strings="D3:0 A3:0 D4:0", glockenspiel="A5:.35")),
    )
