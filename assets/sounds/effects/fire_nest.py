"""Sounds of the fire ants' nest."""
import numpy as np

from craft import SHELL, WOOD, firm, noise, played, scattered, slide, struck, swell, times, together


def strike_ember(chance):
    """The queen hisses and comes down with both forelegs; then the ground cracks and embers spit."""
    t = times(0.55)
    return firm(
        together(
            (0, 0.4, swell(noise(chance, 0.16, 1800, 6200), 0.9)),
            (0.15, 1, slide(330, 73, 0.4, 8, 0.45)),
            (0.15, 0.8, struck(247, 0.2, SHELL)),
            (0.175, 0.7, struck(220, 0.2, SHELL)),
            (0.15, 0.8, noise(chance, 0.2, 250, 2600, 24)),
            (0.2, 0.45, noise(chance, 0.55, 900, 4200, 7) * (0.5 + 0.5 * np.sin(2 * np.pi * 31 * t) ** 2)),
            *scattered(chance, 16, 0.5, (0.08, 0.25), lambda: noise(chance, 0.014, 1500, 6500, 260), 0.22),
        )
    )


def gate(chance):
    """Stones roll aside, one after the other, and warm light comes up from below."""
    roll = lambda: struck(chance.uniform(150, 330), 0.09, WOOD)
    return together(
        (0, 0.6, swell(noise(chance, 0.7, 180, 1100), 0.3)),
        (0, 0.5, slide(98, 147, 0.7, 3, 1, 0.03)),
        *scattered(chance, 11, 0.6, (0.3, 0.7), roll),
        *scattered(chance, 18, 0.8, (0.05, 0.2), lambda: noise(chance, 0.012, 900, 3600, 300), 0.1),
        (0.45, 0.5, played(1.3, marimba="D4:0 A4:.09 D5:.18", celesta="F#5:.27")),
    )
