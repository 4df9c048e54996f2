"""The sounds of fights. Each boss has a strike that can't be mistaken for another's."""
import numpy as np

from craft import GLASS, SHELL, WOOD, edges, firm, noise, played, scattered, slide, struck, swell, times, together
from orchestra import RATE


def bite(chance):
    """Two hard edges meet with something between them: now a nip, now a crunch."""
    pitch, closes = chance.uniform(0.8, 1.25), chance.uniform(0.01, 0.03)
    crumb = lambda: noise(chance, 0.04, 1500, 5000, 110)
    return together(
        (0, 0.6, struck(1180 * pitch, 0.045, SHELL)),
        (closes, 0.9, struck(870 * pitch, chance.uniform(0.045, 0.08), SHELL)),
        (closes, 0.7, noise(chance, 0.08, 700, 3600, 62)),
        (closes, 0.4, slide(260, 130, 0.08, 36)),
        *scattered(chance, chance.integers(1, 5), 0.08, (0.15, 0.35), crumb, 0.04),
    )


def bitten(chance):
    """One of the player's ants is bitten: darker than `bite`, and the shell splinters."""
    pitch = chance.uniform(0.9, 1.1)
    return together(
        (0, 0.5, struck(700 * pitch, 0.05, SHELL)),
        (0.02, 0.9, struck(523 * pitch, 0.08, SHELL)),
        (0.018, 0.6, noise(chance, 0.08, 450, 2200, 55)),
        *scattered(chance, 4, 0.07, (0.1, 0.3), lambda: struck(chance.uniform(1400, 2300), 0.02, SHELL), 0.045),
    )


def gnaw(chance):
    """Small jaws on thick armour: they slip, scrape, and find a seam."""
    pitch = chance.uniform(0.9, 1.1)
    return together(
        (0, 0.6, struck(1397 * pitch, 0.035, WOOD)),
        (0.01, 0.4, swell(noise(chance, 0.1, 1600, 5600)) * (0.6 + 0.4 * np.sin(2 * np.pi * 83 * times(0.1)))),
        (0.1, 0.9, struck(932 * pitch, 0.06, WOOD)),
        (0.1, 0.5, noise(chance, 0.05, 700, 3000, 80)),
    )


def hit(chance):
    """A blow on a shell: more body than edge."""
    pitch = chance.uniform(0.93, 1.07)
    return together(
        (0, 0.8, slide(330 * pitch, 105, 0.15, 22, 0.5)),
        (0, 0.8, struck(466 * pitch, 0.11, SHELL)),
        (0, 0.8, noise(chance, 0.05, 400, 2600, 90)),
        (0.03, 0.2, noise(chance, 0.12, 900, 3000, 40)),
    )


def strike(chance):
    """One big creature's jaws in another's armour: a swing, a crack, and the weight behind it."""
    pitch = chance.uniform(0.93, 1.07)
    return firm(together(
        (0, 0.3, swell(noise(chance, 0.09, 600, 2800), 0.8)),
        (0.07, 0.9, struck(349 * pitch, 0.13, SHELL)),
        (0.078, 0.7, struck(784 * pitch, 0.07, SHELL)),
        (0.07, 0.8, slide(240 * pitch, 92, 0.17, 18, 0.5)),
        (0.07, 0.7, noise(chance, 0.09, 500, 3400, 64)),
        (0.12, 0.3, noise(chance, 0.05, 1600, 5200, 100)),
    ))


def fall(chance):
    """A big creature loses its feet, hits the ground, and its legs follow."""
    voice = slide(470, 120, 0.42, 2.2, 1.4, 0.03)
    legs = [
        (0.5 + 0.07 * i + chance.uniform(0, 0.02), 0.3 - 0.05 * i, struck(chance.uniform(600, 1000), 0.04, SHELL))
        for i in range(4)
    ]
    return together(
        (0, 0.34, np.tanh(2.5 * voice)),
        (0.4, 0.9, slide(190, 62, 0.35, 10, 0.5)),
        (0.4, 0.9, noise(chance, 0.3, 200, 1400, 16)),
        (0.42, 0.25, noise(chance, 0.5, 900, 4000, 8)),
        *legs,
    )


def warning(chance):
    """A creature rattles before it strikes: faster, higher, then nothing."""
    seconds = 0.85
    t = times(seconds)
    rate = np.cumsum(13 + 34 * (t / seconds) ** 1.6) / RATE
    pulse = np.exp(-5 * (rate % 1)) * (0.25 + 0.75 * (t / seconds) ** 1.3)
    rattle = noise(chance, seconds, 1300, 3600) + 0.4 * np.sin(2.5 * slide(880, 1480, seconds, 0, 1.6))
    growl = np.tanh(3 * (slide(294, 415, seconds) + slide(311, 440, seconds))) * (t / seconds) ** 1.5
    return edges(0.9 * rattle * pulse + 0.1 * growl, 0.01, 0.02)


def blast(chance):
    """The bombardier fires: a crack, a boom, and boiling spray in five hundred pulses a second."""
    t = times(0.75)
    pulses = 0.55 + 0.45 * np.sign(np.sin(2 * np.pi * (520 * t - 180 * t * t)))
    drip = lambda: slide(chance.uniform(500, 900), 1500, 0.03, 60)
    return together(
        (0, 0.9, noise(chance, 0.03, 300, 9000, 170)),
        (0.002, 0.5, np.tanh(1.8 * slide(240, 58, 0.5, 7, 0.45))),
        (0.004, 0.9, noise(chance, 0.35, 150, 1500, 14)),
        (0.015, 1.1, edges(noise(chance, 0.75, 900, 7500) * np.exp(-6.5 * t) * pulses, 0.01)),
        *scattered(chance, 12, 0.5, (0.05, 0.14), drip, 0.25),
    )


def shot(chance):
    """A plant spits a seed."""
    pitch = chance.uniform(0.93, 1.07)
    return together(
        (0, 0.9, slide(880 * pitch, 262, 0.07, 30, 0.5)),
        (0, 0.4, noise(chance, 0.03, 800, 5000, 140)),
        (0.02, 0.2, swell(noise(chance, 0.18, 1800, 5200), 0.25)),
    )


def burst(chance):
    """The seed that a plant has spat bursts: husk, juice and crumbs."""
    return together(
        (0, 0.8, noise(chance, 0.04, 400, 7000, 110)),
        (0, 0.6, slide(320, 110, 0.2, 16, 0.5)),
        (0.01, 0.5, noise(chance, 0.2, 500, 2400, 22)),
        *scattered(chance, 14, 0.32, (0.06, 0.24), lambda: struck(chance.uniform(900, 2200), 0.025, WOOD), 0.04),
    )


def claw(chance):
    """Two heavy pincers: a swing, and a clack."""
    pitch = chance.uniform(0.95, 1.05)
    return firm(together(
        (0, 0.35, swell(noise(chance, 0.2, 700, 3200), 0.7)),
        (0.17, 0.9, struck(392 * pitch, 0.12, WOOD)),
        (0.185, 0.8, struck(587 * pitch, 0.1, SHELL)),
        (0.17, 0.5, noise(chance, 0.05, 900, 5200, 90)),
        (0.17, 0.4, slide(240, 120, 0.1, 24)),
    ))


def heal(chance):
    """Wounds close: rising notes over a soft breath."""
    return together(
        (0, 0.1, swell(noise(chance, 0.9, 1800, 6500), 0.4)),
        (0, 0.6, played(1.6, harp="D4:0 F#4:.08 A4:.16 D5:.24 F#5:.32", celesta="A5:.32", flute="F#5:.1")),
    )


def croak(chance):
    """A frog of some size: two syllables out of a wide throat."""

    def syllable(pitch, seconds):
        t = times(seconds)
        throat = np.exp(-6 * ((np.cumsum(np.linspace(1, 1.25, len(t))) * pitch / RATE) % 1))
        return swell(edges(np.tanh(2 * throat * np.sin(2 * np.pi * (520 + 160 * t / seconds) * t)), 0.01, 0.03), 0.4)

    lower = chance.uniform(0.94, 1.06)
    return together(
        (0, 0.6, syllable(52 * lower, 0.2)),
        (0.23, 0.9, syllable(64 * lower, 0.34)),
        (0.23, 0.2, swell(noise(chance, 0.34, 300, 1500), 0.4)),
    )


def tongue(chance):
    """A frog's tongue: out, slap, and back with a smack."""
    return together(
        (0, 0.5, swell(slide(330, 1320, 0.11, 0, 0.8), 0.7)),
        (0, 0.3, swell(noise(chance, 0.12, 900, 4200), 0.7)),
        (0.11, 0.9, noise(chance, 0.045, 500, 3800, 90)),
        (0.11, 0.5, slide(420, 180, 0.07, 34)),
        (0.21, 0.45, slide(760, 300, 0.1, 18, 0.6)),
        (0.3, 0.5, noise(chance, 0.03, 400, 2200, 130)),
    )


def stomp(chance):
    """Something large puts down a foot."""
    return together(
        (0, 0.8, slide(330, 117, 0.22, 13, 0.5)),
        (0, 0.9, noise(chance, 0.14, 260, 1300, 28)),
        *scattered(chance, 10, 0.22, (0.04, 0.16), lambda: noise(chance, 0.012, 900, 3600, 320), 0.03),
    )


def strike_king(chance):
    """The termites' king: his whole head as a hammer."""
    return firm(together(
        (0, 0.9, slide(392, 98, 0.28, 11, 0.45)),
        (0, 0.9, struck(294, 0.22, WOOD)),
        (0.006, 0.7, struck(440, 0.16, WOOD)),
        (0, 0.7, noise(chance, 0.1, 300, 3200, 46)),
        (0.09, 0.35, struck(294, 0.16, WOOD)),
        (0.17, 0.2, struck(294, 0.14, WOOD)),
    ))


def strike_queen(chance):
    """The termites' queen throws all her weight: wet, deep and long."""
    t = times(0.5)
    return together(
        (0, 0.9, np.tanh(2 * slide(440, 139, 0.5, 6, 0.6, 0.05))),
        (0, 0.8, noise(chance, 0.5, 350, 2200, 8) * (0.6 + 0.4 * np.sin(2 * np.pi * 23 * t))),
        *scattered(chance, 10, 0.4, (0.1, 0.25), lambda: slide(chance.uniform(300, 600), 900, 0.04, 40), 0.08),
    )


def strike_crab(chance):
    """Both pincers at once, and sand."""
    return firm(together(
        (0, 1, struck(330, 0.18, SHELL)),
        (0.012, 0.9, struck(494, 0.15, SHELL)),
        (0.03, 0.5, struck(740, 0.1, WOOD)),
        (0, 0.5, slide(262, 105, 0.18, 16, 0.5)),
        (0.02, 0.5, noise(chance, 0.45, 1400, 5600, 11)),
    ))


def strike_frog(chance):
    """The great frog lands on its belly."""
    return together(
        (0, 0.5, swell(slide(784, 196, 0.2, 0, 1.4), 0.75)),
        (0.2, 1, slide(294, 82, 0.34, 9, 0.45)),
        (0.2, 0.9, noise(chance, 0.16, 300, 2600, 26)),
        (0.26, 0.4, slide(330, 147, 0.2, 12, 0.7, 0.06)),
        *scattered(chance, 12, 0.4, (0.08, 0.22), lambda: slide(chance.uniform(500, 900), 1400, 0.03, 60), 0.26),
    )


def match(chance):
    """A frog got the right fly."""
    return together(
        (0, 0.2, struck(1760, 0.25, GLASS)), (0, 0.7, played(1.1, marimba="F#5:0 A5:.07 D6:.14", celesta="D6:.14"))
    )


def miss(chance):
    """A frog got the wrong fly."""
    return together(
        (0, 0.5, slide(330, 247, 0.14, 10)),
        (0.13, 0.6, slide(262, 165, 0.24, 8)),
        (0, 0.4, played(0.8, bassoon="E3:0 Bb2:.13", marimba="E4:0 Bb3:.13")),
    )
