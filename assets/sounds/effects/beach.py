"""The crab's beach: shell, foam and sand."""
import numpy as np

from craft import SHELL, noise, scattered, slide, struck, swell, times, together, wash, played
from orchestra import RATE


def warning_crab(chance):
    """Two pincers, one after the other, ever faster."""
    clicks = [(0.34 * (1 - 0.8**i), 0.5 + 0.07 * i, struck((392, 466)[i % 2], 0.12, SHELL)) for i in range(8)]
    return together(*clicks, (0.3, 0.8, played(0.9, bassoon="G2:0 Ab2:.16")))


def foam(chance):
    """The crab spits a ball of foam."""
    pops = scattered(chance, 14, 0.26, (0.1, 0.3), lambda: slide(chance.uniform(500, 1100), 1900, 0.03, 50))
    return together((0, 1, slide(196, 523, 0.14, 9, 0.6)), (0.02, 0.5, noise(chance, 0.2, 700, 3600, 16)), *pops)


def sand(chance):
    """The crab comes down; then the sand shoots up and rains back."""
    t = times(3.9)
    jet = wash(chance, 3.9, 900, 5200) * np.minimum(1, 12 * t) * np.minimum(1, 1.4 * (3.9 - t))
    rain = scattered(chance, 60, 3.6, (0.03, 0.1), lambda: noise(chance, 0.014, 1800, 6400, 260), 0.2)
    return together(
        (0, 1, slide(311, 82, 0.34, 9, 0.45)), (0, 0.7, noise(chance, 0.2, 260, 1600, 22)), (0.04, 0.3, jet), *rain
    )


def jet(chance):
    """A jet of water that swings to one side and back."""
    t = times(3.9)
    swing = 0.75 + 0.25 * np.sin(2 * np.pi * t / 3.9 - 1)
    water = wash(chance, 3.9, 500, 3400) * swing * np.minimum(1, 9 * t) * np.minimum(1, 2 * (3.9 - t))
    drops = scattered(chance, 40, 3.6, (0.04, 0.12), lambda: slide(chance.uniform(700, 1500), 2300, 0.025, 60), 0.1)
    return together((0, 0.8, slide(262, 523, 0.2, 8, 0.6)), (0, 0.6, water), *drops)


def whirl(chance):
    """The crab spins, brushing over the sand with each turn, faster and faster."""
    parts, at, gap = [], 0.0, 0.34
    while at < 3.1:
        parts.append((at, 0.5 + 0.16 * at, swell(noise(chance, 0.16, 500 + 260 * at, 2400 + 900 * at), 0.4)))
        at, gap = at + gap, max(0.07, gap * 0.9)
    t = times(3.2)
    hum = (
        np.sin(2 * np.pi * np.cumsum(82 * 2 ** (t / 1.9)) / RATE)
        * np.minimum(1, t / 1.5)
        * np.minimum(1, 4 * (3.2 - t))
    )
    return together((0, 0.5, hum), *parts)
