"""Weather, water and doors. Rain and bees are loops."""
import numpy as np

from craft import around, edges, noise, scattered, slide, struck, swell, times, together, wash
from orchestra import RATE


def rain(chance):
    """Rain as an ant hears it: a soft hiss far away, drops on leaves, and now and then one in a puddle."""
    seconds = 12.288
    leaf = lambda: noise(chance, 0.03, chance.uniform(500, 1500), 4500, chance.uniform(130, 260))
    pool = lambda: slide(chance.uniform(420, 900), chance.uniform(900, 1700), 0.045, 55)
    ears = []
    for _ in range(2):
        hiss = 0.1 * wash(chance, seconds, 700, 5200) + 0.08 * wash(chance, seconds, 250, 900)
        drops = [(chance.uniform(0, seconds), 0.5 * chance.beta(1, 4), leaf()) for _ in range(650)]
        drops += [(chance.uniform(0, seconds), 0.16 * chance.beta(2, 4), pool()) for _ in range(40)]
        ears.append(around(hiss, drops))
    return np.stack(ears)


def bees(chance):
    """Two dozen pairs of wings that come and go."""
    seconds = 8.192
    t = times(seconds)
    rounds = lambda low, high: round(chance.uniform(low, high) * seconds) / seconds  # no seam in the loop
    ears = np.zeros((2, len(t)))
    for _ in range(24):
        turn = 2 * np.pi * rounds(190, 262) * t
        turn += chance.uniform(1, 5) * np.sin(2 * np.pi * rounds(0.2, 0.9) * t + chance.uniform(0, 6))
        wings = sum(np.sin(k * turn) / k**0.5 for k in range(1, 12))
        near = (0.5 + 0.5 * np.sin(2 * np.pi * rounds(0.12, 0.5) * t + chance.uniform(0, 6))) ** 3
        side = chance.uniform(0.1, 0.9)
        ears += np.outer((np.sqrt(side), np.sqrt(1 - side)), wings * (0.15 + near))
    return ears


def thunder(chance):
    """A crack, and thunder that rolls away."""
    seconds = 4.5
    rolls = [
        (0.15 + 2.6 * chance.beta(1, 1.4), chance.uniform(0.25, 0.7),
         swell(noise(chance, chance.uniform(0.5, 1.3), 90, chance.uniform(260, 600)), 0.2))
        for _ in range(9)
    ]  # fmt: skip
    return together(
        (0, 0.7, noise(chance, 0.5, 300, 3800, 12)),
        *scattered(chance, 9, 0.25, (0.2, 0.6), lambda: noise(chance, 0.05, 500, 5000, 90)),
        (0.04, 0.9, noise(chance, seconds - 0.5, 70, 420, 1.5)),
        *rolls,
    )


def splash(chance):
    """Something moves through water."""
    drops = lambda: slide(chance.uniform(420, 800), chance.uniform(1000, 1700), 0.05, 42)
    return together(
        (0, 0.7, noise(chance, 0.35, 450, 3400, 14)),
        (0.01, 0.5, slide(240, 620, 0.13, 13, 0.8)),
        *scattered(chance, 9, 0.35, (0.1, 0.3), drops, 0.06),
    )


def door(chance):
    """The player enters or leaves a place below ground: a breath of air, and a little soil trickles down."""
    return together(
        (0, 0.7, swell(noise(chance, 0.5, 250, 1300), 0.35)),
        (0.05, 0.5, slide(262, 131, 0.22, 11, 0.6)),
        *scattered(chance, 14, 0.4, (0.05, 0.2), lambda: noise(chance, 0.012, 900, 3600, 300), 0.1),
    )
