"""The great frog's pond: a deep throat, water, seeds and poison."""
import numpy as np

from craft import GLASS, WOOD, edges, firm, noise, played, scattered, slide, struck, swell, times, together, wash
from orchestra import RATE


def throat(pitch, seconds, rises=1.2, wet=700):
    """One push of air through the skin of the frog's throat."""
    t = times(seconds)
    pulses = (np.cumsum(np.linspace(1, rises, len(t))) * pitch / RATE) % 1
    skin = np.exp(-5 * pulses) * np.sin(2 * np.pi * (260 + wet * t / seconds * 0.4) * t)
    return swell(
        edges(
            np.tanh(3 * skin + 0.8 * np.sin(2 * np.pi * np.cumsum(np.linspace(pitch, pitch * rises, len(t))) / RATE)),
            0.015,
            0.05,
        ),
        0.35,
    )


def drip(chance, low=420, high=900):
    pitch = chance.uniform(low, high)
    return slide(pitch, pitch * 1.7, 0.035, 45)


def warning_frog(chance):
    """The frog swallows twice, and something gurgles up its throat."""
    gulp = lambda pitch: together(
        (0, 0.8, slide(pitch, pitch * 0.5, 0.13, 14, 0.6)), (0.1, 0.5, slide(pitch * 0.6, pitch * 1.5, 0.09, 20))
    )
    bubbles = scattered(chance, 16, 0.6, (0.1, 0.3), lambda: drip(chance, 160, 420), 0.5)
    return together((0, 0.8, gulp(196)), (0.27, 0.9, gulp(165)), (0.5, 0.5, throat(46, 0.6, 1.7)), *bubbles)


def croak_frog(chance):
    """A croak so deep that the water trembles."""
    lower = chance.uniform(0.95, 1.05)
    push = swell(noise(chance, 0.9, 90, 900), 0.15)
    return firm(
        together(
            (0, 0.6, throat(34 * lower, 0.26)),
            (0.28, 1, throat(41 * lower, 0.72, 0.8, 900)),
            (0.28, 0.8, slide(98, 41, 0.8, 3, 0.6)),
            (0.3, 0.5, push),
            *scattered(chance, 18, 0.7, (0.05, 0.16), lambda: drip(chance), 0.5),
        )
    )


def tongue_frog(chance):
    """The frog's long tongue shoots out and cracks like a whip."""
    return together(
        (0, 0.6, swell(slide(147, 880, 0.3, 0, 0.7), 0.8)),
        (0, 0.6, swell(noise(chance, 0.32, 400, 3400), 0.85)),
        (0.3, 1, noise(chance, 0.07, 260, 3600, 60)),
        (0.3, 0.8, slide(262, 82, 0.16, 18, 0.5)),
        (0.42, 0.35, slide(520, 220, 0.14, 14, 0.6)),
    )


def cannon(chance):
    """A dry pod bursts open, and the seed whirrs off."""
    t = times(0.5)
    whirr = noise(chance, 0.5, 900, 3000) * (0.5 + 0.5 * np.sin(2 * np.pi * 46 * t)) * np.exp(-6 * t)
    return together(
        (0, 1, slide(392, 98, 0.13, 22, 0.4)),
        (0, 0.8, struck(233, 0.14, WOOD)),
        (0, 0.7, noise(chance, 0.05, 300, 4200, 80)),
        (0.03, 0.5, whirr),
        *scattered(chance, 6, 0.2, (0.05, 0.14), lambda: struck(chance.uniform(500, 900), 0.04, WOOD), 0.05),
    )


def cannon_charge(chance):
    """The seams of the cannon creak, and it hums higher and higher."""
    seconds = 1.1
    t = times(seconds)
    hum = np.sin(2 * np.pi * np.cumsum(147 * 2 ** (t / seconds * 1.2)) / RATE) * (t / seconds) ** 0.7
    creaks = scattered(chance, 9, seconds - 0.2, (0.1, 0.26), lambda: struck(chance.uniform(300, 560), 0.04, WOOD))
    return together((0, 0.5, edges(hum, 0.05, 0.06)), *creaks)


def launcher(chance):
    """A plant spits with all its force."""
    return together(
        (0, 1, slide(131, 330, 0.09, 6, 0.6)),
        (0.08, 0.9, noise(chance, 0.12, 240, 2400, 26)),
        (0.08, 0.7, slide(294, 110, 0.2, 12, 0.5)),
        *scattered(chance, 7, 0.25, (0.06, 0.18), lambda: drip(chance), 0.12),
    )


def banner(chance):
    """A sign flies over the screen."""
    return together(
        (0, 0.8, swell(noise(chance, 0.5, 500, 3600), 0.5)),
        (0, 0.5, swell(slide(196, 587, 0.36, 0, 0.7), 0.6)),
        (0.22, 0.5, played(1, marimba="D5:0 A5:.1", bassoon="D3:0")),
    )


def flood(chance):
    """The pond comes in from all sides."""
    seconds = 3
    t = times(seconds)
    water = wash(chance, seconds, 180, 2600) * np.minimum(1, 5 * t) * np.minimum(1, 0.7 * (seconds - t))
    drops = scattered(chance, 44, 2.4, (0.04, 0.14), lambda: drip(chance, 300, 1100), 0.1)
    return together((0, 0.7, slide(65, 131, 0.9, 2, 0.6)), (0, 1, water), *drops)


def wipe(chance):
    """Boiling poison spreads over everything."""
    boil = scattered(chance, 60, 1.7, (0.08, 0.24), lambda: drip(chance, 110, 420), 0.1)
    return together(
        (0, 0.8, slide(196, 49, 1.5, 1.6, 0.7)),
        (0, 0.7, swell(noise(chance, 1.8, 300, 3800), 0.25)),
        (0.1, 0.4, played(1.8, bassoon="Bb2:0 A2:.5 F2:1")),
        *boil,
    )


def leap(chance):
    """The frog pushes off, flies through the air and lands in the water."""
    splash = noise(chance, 0.5, 300, 4200, 7)
    return together(
        (0, 0.9, slide(98, 247, 0.18, 5, 0.6)),
        (0.05, 0.4, swell(noise(chance, 0.5, 400, 2400), 0.4)),
        (0.55, 0.9, splash),
        (0.55, 0.8, slide(196, 65, 0.3, 9, 0.5)),
        *scattered(chance, 16, 0.5, (0.06, 0.2), lambda: drip(chance), 0.65),
    )


def ring(chance):
    """The frog's shield rings when it is hit."""
    pitch = chance.uniform(0.97, 1.03)
    return together(
        (0, 0.6, struck(311 * pitch, 0.7, GLASS)),
        (0, 0.4, struck(466 * pitch, 0.5, GLASS)),
        (0, 0.3, noise(chance, 0.03, 700, 4000, 110)),
    )
