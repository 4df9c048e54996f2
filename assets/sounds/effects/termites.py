"""Sounds of the termites' halls."""
import numpy as np

from craft import SHELL, WOOD, edges, firm, noise, scattered, slide, struck, swell, times, together


def warning_king(chance):
    """The king drums with his head, faster and faster, and growls."""
    beats, at = [], 0.0
    for i in range(9):
        loud = 0.45 + 0.06 * i
        beats += [(at, loud, struck(196 + 9 * i, 0.13, WOOD)), (at, 0.6 * loud, slide(165, 82, 0.12, 24, 0.5))]
        at += 0.19 * 0.85**i
    t = times(at)
    growl = np.tanh(3 * (slide(98, 147, at) + slide(104, 155, at))) * (t / at) ** 1.5
    return firm(together((0, 0.3, edges(growl, 0.02, 0.04)), *beats, (at, 0.5, noise(chance, 0.12, 700, 3400, 40))))


def warning_queen(chance):
    """The queen draws in air until her skin creaks."""
    t = times(1.1)
    breath = noise(chance, 1.1, 500, 3200) * (t / 1.1) ** 1.2 * (0.7 + 0.3 * np.sin(2 * np.pi * (5 + 9 * t) * t))
    moan = np.tanh(2 * slide(147, 311, 1.1, 0, 1.4, 0.012)) * (t / 1.1)
    creak = lambda: struck(chance.uniform(380, 640), 0.04, SHELL)
    return together(
        (0, 0.7, edges(breath, 0.05, 0.03)),
        (0, 0.35, edges(moan, 0.05, 0.03)),
        *scattered(chance, 16, 0.5, (0.1, 0.34), creak, 0.55),
    )


def spray_king(chance):
    """The long, boiling spray of the king."""
    seconds = 2.4
    t = times(seconds)
    roar = noise(chance, seconds, 260, 3800) * (0.8 + 0.2 * np.sin(2 * np.pi * 11 * t)) * np.exp(-0.8 * t)
    drip = lambda: slide(chance.uniform(260, 620), 900, 0.05, 40)
    return together(
        (0, 0.8, slide(311, 73, 0.4, 8, 0.5)),
        (0, 0.9, edges(roar, 0.02, 0.6)),
        (0, 0.3, swell(noise(chance, 1.2, 2400, 7000), 0.15)),
        *scattered(chance, 26, seconds - 0.3, (0.06, 0.2), drip, 0.05),
    )


def burrow(chance):
    """Something large digs towards you."""
    seconds = 1.6
    t = times(seconds)
    pushes = 0.45 + 0.55 * np.sin(2 * np.pi * 3.1 * t) ** 2
    stones = lambda: struck(chance.uniform(180, 420), 0.05, WOOD)
    return together(
        (0, 0.9, swell(noise(chance, seconds, 120, 1100) * pushes, 0.3)),
        (0, 0.4, swell(slide(73, 98, seconds, 0, 1, 0.05), 0.4)),
        *scattered(chance, 24, seconds - 0.2, (0.14, 0.4), stones),
    )
