"""The sounds of the colony's work: jaws, leaves, earth and eggs."""
from craft import SHELL, noise, played, scattered, slide, struck, swell, together


def cut(chance):
    """Mandibles close, fibres tear."""
    fibre = lambda: noise(chance, 0.009, chance.uniform(1100, 2600), 7000, 380)
    return together(
        (0, 0.7, struck(1750 * chance.uniform(0.94, 1.06), 0.03, SHELL)),
        (0, 0.4, noise(chance, 0.14, 500, 1500, 32)),
        *scattered(chance, 26, 0.11, (0.15, 0.5), fibre, 0.012),
        (0.125, 0.45, struck(2100 * chance.uniform(0.94, 1.06), 0.025, SHELL)),
    )


def pick_up(chance):
    """Jaws close around a piece and lift it."""
    return together(
        (0, 0.5, struck(1320 * chance.uniform(0.95, 1.05), 0.03, SHELL)),
        (0.01, 0.5, slide(294 * chance.uniform(0.95, 1.05), 587, 0.11, 14, 0.7)),
        (0.01, 0.35, noise(chance, 0.07, 1200, 4500, 70)),
    )


def drop(chance):
    """A piece of leaf lands on the heap and settles."""
    return together(
        (0, 0.6, slide(390 * chance.uniform(0.92, 1.08), 210, 0.08, 38)),
        (0, 0.8, noise(chance, 0.09, 350, 1900, 55)),
        *scattered(chance, 7, 0.13, (0.08, 0.26), lambda: noise(chance, 0.02, 1500, 5000, 200), 0.05),
    )


def store(chance):
    """A piece lands in its chamber, with two friendly notes."""
    piece, higher = drop(chance), chance.choice(("A4", "F#5", "D5"))
    return together((0, 0.5, piece), (0.07, 0.5, played(0.8, marimba=f"D4:0 {higher}:.08", kalimba=f"{higher}:.08")))


def eat(chance):
    """Three good bites of fungus."""
    crumbs = lambda: noise(chance, 0.02, 900, 3800, 220)
    mouthful = lambda: together(
        (0, 0.5, noise(chance, 0.07, 350, 1700, 60)),
        (0, 0.25, struck(chance.uniform(600, 760), 0.03, SHELL)),
        *scattered(chance, 6, 0.06, (0.1, 0.35), crumbs),
    )
    return together(*((0.15 * i + chance.uniform(0, 0.03), chance.uniform(0.6, 0.9), mouthful()) for i in range(3)))


def lay(chance):
    """The queen lays an egg: round and soft."""
    return together(
        (0, 0.6, slide(220, 523, 0.13, 12, 0.6)),
        (0.1, 0.4, slide(660, 420, 0.09, 26)),
        (0.02, 0.15, noise(chance, 0.08, 500, 2200, 50)),
        (0.14, 0.4, played(0.9, marimba="F#4:0", kalimba="F#5:0")),
    )


def hatch(chance):
    """An egg cracks, and the new ant makes the colony's call."""
    crack = lambda: together(
        (0, 1, struck(chance.uniform(1900, 3100), 0.035, SHELL)), (0, 0.7, noise(chance, 0.049, 1800, 6500, 120))
    )
    call = played(1.5, marimba="A4:0 D5:.085 E5:.17 F#5:.255", celesta="A5:0 D6:.085 E6:.17 F#6:.255")
    return together(
        (0, 0.35, crack()),
        (0.11, 0.28, crack()),
        (0.17, 0.5, crack()),
        (0.2, 0.4, slide(320, 980, 0.07, 12)),
        (0.29, 0.42, call),
    )


def dig(chance):
    """Two strokes through earth, and falling crumbs."""
    grain = lambda: noise(chance, 0.012, 700, 3600, 320)
    stroke = lambda: swell(noise(chance, 0.15, 280, chance.uniform(1300, 1900)), 0.35)
    return together((0, 0.9, stroke()), (0.17, 0.7, stroke()), *scattered(chance, 16, 0.3, (0.06, 0.3), grain, 0.06))


def step(chance):
    """Six small feet."""
    foot = lambda: together(
        (0, 0.5, noise(chance, 0.012, 900, 3400, 330)), (0, 0.3, struck(chance.uniform(420, 640), 0.02, SHELL))
    )
    return together(*((0.034 * i + chance.uniform(0, 0.012), chance.uniform(0.4, 1), foot()) for i in range(6)))
