#!/usr/bin/env python3
"""Makes every sound of the game: sounds.py FOLDER. Short ones here, tunes in music.py."""
import sys
import wave
from concurrent.futures import ProcessPoolExecutor
from pathlib import Path

import numpy as np

from instruments import *
from music import TUNES, hertz


def glide(start, end, seconds, decay=8.0, body=0.0):
    """A tone that slides; `body` adds overtones."""
    t = times(seconds)
    turn = 2 * np.pi * np.cumsum(start * (end / start) ** (t / seconds)) / RATE
    return faded((np.sin(turn) + body * np.sin(2 * turn) + body * 0.5 * np.sin(3 * turn)) * np.exp(-decay * t))


def puff(seconds, low, high, decay, seed=1, attack=0.004):
    """A breath of noise."""
    return faded(noise(seconds, low, high, seed) * np.exp(-decay * times(seconds)), attack)


def together(*parts):
    """(seconds from the beginning, loudness, samples)..."""
    whole = np.zeros(max(int(at * RATE) + len(samples) for at, _, samples in parts))
    for at, loud, samples in parts:
        whole[int(at * RATE) : int(at * RATE) + len(samples)] += loud * samples
    return whole


def run(instrument, notes, gap, loud=0.5):
    return together(*((i * gap, loud, instrument(hertz(note))) for i, note in enumerate(notes.split())))


def crunches(amount, seed, low=700, high=3200):
    chance = np.random.default_rng(seed)
    return together(
        *(
            (i * 0.085 + chance.uniform(0, 0.02), chance.uniform(0.3, 0.6), puff(0.07, low, high, 55, seed + i))
            for i in range(amount)
        )
    )


def thunder():
    t = times(3.2)
    roll = noise(3.2, 25, 170, 5) * np.exp(-1.3 * t) * (0.6 + 0.4 * np.sin(2 * np.pi * 2.3 * t + np.sin(5 * t)))
    return together((0, 0.8, faded(roll, 0.05, 0.6)), (0, 0.22, puff(0.5, 200, 1600, 9, 8)))


def rain():
    drops = noise(4, 900, 5200, 11) * 0.16 + noise(4, 300, 900, 12) * 0.06
    chance = np.random.default_rng(4)
    for _ in range(240):
        drop, at = puff(0.03, 1800, 6000, 130, int(chance.integers(99))), chance.integers(len(drops))
        np.add.at(drops, (at + np.arange(len(drop))) % len(drops), drop * chance.uniform(0.05, 0.2))
    return drops


def bees():
    t = times(4)
    hum = sum(
        np.sin(2 * np.pi * pitch * t + 1.5 * np.sin(2 * np.pi * sway * t)) * (1 + 0.4 * np.sin(2 * np.pi * beat * t))
        for pitch, sway, beat in ((196, 0.5, 0.75), (207, 0.75, 1), (221, 0.25, 0.5))
    )
    return 0.1 * hum + 0.05 * np.sign(hum) * np.abs(hum) ** 0.5


def applause():
    chance = np.random.default_rng(9)
    claps = [
        (chance.beta(1.6, 2.2) * 2.2, chance.uniform(0.08, 0.3), puff(0.05, chance.uniform(700, 1500), 4200, 80, i))
        for i in range(170)
    ]
    return together(*claps)


SOUNDS = {
    "press": lambda: together((0, 0.5, block(620)), (0.012, 0.35, glide(520, 760, 0.09, 30))),
    "press_soft": lambda: together((0, 0.3, block(430)), (0, 0.2, glide(380, 420, 0.08, 34))),
    "open": lambda: together(
        (0, 0.3, puff(0.2, 500, 2600, 14, attack=0.05)),
        (0.03, 0.4, kalimba(hertz("G5"))),
        (0.09, 0.4, kalimba(hertz("C6"))),
    ),
    "close": lambda: together(
        (0, 0.25, puff(0.16, 400, 1800, 18, attack=0.03)),
        (0.02, 0.38, kalimba(hertz("C6"))),
        (0.08, 0.34, kalimba(hertz("G5"))),
    ),
    "tick": lambda: 0.22 * block(1250),
    "notice": lambda: run(kalimba, "E6 B6", 0.11, 0.4),
    "secret": lambda: run(kalimba, "G5 F#5 D#5 A4 G#4 E5 G#5 C6", 0.12, 0.42),
    "spin": lambda: together((0, 0.3, puff(0.45, 500, 3400, 5, attack=0.2)), (0, 0.3, glide(300, 1100, 0.42, 3))),
    "pick_up": lambda: together((0, 0.4, glide(420, 880, 0.12, 16, 0.1)), (0, 0.15, puff(0.05, 1500, 4000, 60))),
    "drop": lambda: together((0, 0.45, glide(520, 230, 0.13, 18, 0.1)), (0.03, 0.2, puff(0.07, 200, 900, 50))),
    "store": lambda: together(
        (0, 0.3, puff(0.08, 250, 1200, 40)), (0.03, 0.4, marimba(hertz("C5"))), (0.1, 0.4, marimba(hertz("G5")))
    ),
    "eat": lambda: crunches(3, 21),
    "chew": lambda: 0.7 * crunches(2, 31, 400, 1900),
    "lay": lambda: together((0, 0.5, glide(260, 620, 0.16, 12, 0.15)), (0.1, 0.2, glide(700, 900, 0.09, 25))),
    "egg_crack": lambda: together(
        (0, 0.55, puff(0.05, 1400, 5000, 70, 3)),
        (0.09, 0.4, puff(0.04, 1600, 5600, 90, 4)),
        (0.13, 0.5, puff(0.06, 1200, 4800, 60, 5)),
    ),
    "hatch": lambda: together(
        (0, 0.5, puff(0.06, 1400, 5000, 60, 6)), (0.07, 1, run(marimba, "C5 E5 G5 C6", 0.07, 0.4))
    ),
    "build_start": lambda: together(
        *(
            (i * 0.16, 0.5, together((0, 0.7, block(360 + 40 * i)), (0, 0.5, puff(0.06, 200, 1400, 50, i))))
            for i in range(3)
        )
    ),
    "build_done": lambda: run(marimba, "G4 C5 E5 G5 - C6".replace("- ", ""), 0.1, 0.45),
    "level_up": lambda: together(
        (0, 1, run(marimba, "C5 E5 G5 C6 E6", 0.09, 0.4)),
        (0.36, 0.2, flute(hertz("C6"), 0.5)),
        (0.36, 0.2, flute(hertz("E6"), 0.5)),
    ),
    "coin": lambda: together((0, 0.35, kalimba(hertz("B5"))), (0.07, 0.45, kalimba(hertz("E6")))),
    "gem": lambda: together((0, 1, run(kalimba, "E6 G#6 B6 E7", 0.055, 0.3)), (0.1, 0.06, puff(0.5, 5000, 11000, 7))),
    "error": lambda: together((0, 0.4, marimba(hertz("Eb4"))), (0.13, 0.45, marimba(hertz("A3")))),
    "step": lambda: 0.16 * puff(0.04, 600, 2400, 90, 2),
    "bite": lambda: together(
        (0, 0.5, puff(0.06, 500, 2600, 50, 7)), (0.01, 0.5, block(300)), (0.05, 0.3, puff(0.05, 900, 3600, 70, 8))
    ),
    "hit": lambda: together((0, 0.7, drum()), (0, 0.4, puff(0.08, 300, 1800, 40, 9))),
    "dig": lambda: together(*((i * 0.13, 0.5, puff(0.12, 250, 1700, 24, 40 + i, 0.02)) for i in range(3))),
    "splash": lambda: together(
        (0, 0.45, puff(0.4, 500, 3400, 10, 13, 0.01)),
        (0.04, 0.3, glide(320, 900, 0.14, 14)),
        (0.16, 0.22, glide(500, 1300, 0.1, 18)),
    ),
    "fuse_ok": lambda: together(
        (0, 0.18, puff(0.7, 900, 6000, 3, 14, 0.4)),
        (0, 0.2, glide(220, 880, 0.7, 1)),
        (0.66, 1, run(kalimba, "C6 E6 G6 C7", 0.05, 0.36)),
    ),
    "fuse_fail": lambda: together(
        (0, 0.2, glide(440, 150, 0.6, 2, 0.2)), (0.5, 0.4, marimba(hertz("D4"))), (0.62, 0.4, marimba(hertz("Ab3")))
    ),
    "grow": lambda: together((0, 0.3, glide(240, 620, 0.5, 2.5, 0.1)), (0.12, 1, run(kalimba, "D5 F#5 A5", 0.1, 0.3))),
    "thunder": thunder,
    "applause": applause,
    "rain": rain,
    "bees": bees,
}
LOOPS = ("rain", "bees")
# How loud each may become; what is not named here reaches 0.5.
LOUDNESS = {"tick": 0.2, "step": 0.12, "press_soft": 0.25, "chew": 0.3, "thunder": 0.8, "rain": 0.3, "bees": 0.3}


def save(file, samples, loudest):
    samples = samples / np.max(np.abs(samples)) * loudest
    file.parent.mkdir(parents=True, exist_ok=True)
    with wave.open(str(file), "wb") as out:
        out.setnchannels(samples.ndim)
        out.setsampwidth(2)
        out.setframerate(RATE)
        out.writeframes((samples * 32767).astype("<i2").tobytes())


def make(folder, name):
    if name.startswith("music/"):
        return save(folder / f"{name}.wav", TUNES[name[6:]](), 0.6)
    samples = SOUNDS[name]()
    if name not in LOOPS:
        samples = ended(hall(samples, 0.5, 0.12))
    save(folder / f"{name}.wav", samples, LOUDNESS.get(name, 0.5))


if __name__ == "__main__":
    names = [f"music/{tune}" for tune in TUNES] + list(SOUNDS)
    with ProcessPoolExecutor() as workers:
        list(workers.map(make, [Path(sys.argv[1])] * len(names), names))
