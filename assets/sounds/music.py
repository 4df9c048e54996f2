"""The tunes. A part is written bar by bar: notes with their length in eighths, "-" is a rest: "E5.1 G5.1 C6.2 -.4"."""
import re

import numpy as np

from instruments import *

STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}
CHORDS = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 10), "m7": (0, 3, 10), "maj7": (0, 4, 11), "sus": (0, 5, 7)}


def hertz(note):
    name, sign, octave = re.fullmatch(r"([A-G])([#b]?)(\d)", note).groups()
    return 440 * 2 ** ((STEPS[name] + (sign == "#") - (sign == "b") + 12 * (int(octave) - 4) - 9) / 12)


def chord(name, octave):
    """The pitches of "Am7", "Bb" and the like."""
    root, kind = re.fullmatch(r"([A-G][#b]?)(.*)", name).groups()
    return [hertz(f"{root}{octave}") * 2 ** (step / 12) for step in CHORDS[kind]]


class Tune:
    """Adds notes to a loop; what rings past its end sounds on at its beginning."""

    def __init__(self, bars, beats_a_minute, eighths=8):
        whole = (
            round(bars * eighths * 30 / beats_a_minute * RATE / 4096) * 4096
        )  # lengths like this are quick to work on
        self.samples, self.eighth, self.bar = np.zeros(whole), whole / RATE / bars / eighths, eighths

    def note(self, instrument, pitch, at, long, loud):
        sound = instrument(pitch, long * self.eighth) * loud
        start = round(at * self.eighth * RATE)
        np.add.at(self.samples, (start + np.arange(len(sound))) % len(self.samples), sound)

    def line(self, instrument, loud, bars, start=0, lift=1.0):
        for i, bar in enumerate(bars):
            at = (start + i) * self.bar
            for token in bar.split():
                name, long = token.split(".")
                if name != "-":
                    accent = 1.0 if at % self.bar == 0 else 0.82 + 0.1 * (at % 2 == 0)
                    self.note(instrument, hertz(name) * lift, at, int(long), loud * accent)
                at += int(long)
            assert (
                at == (start + i + 1) * self.bar
            ), f"bar {i + 1} of this part is {at - (start + i) * self.bar} long: {bar}"

    def harmony(self, chords, pads=0.05, basses=0.3, strums=0.0, pattern=(), start=0, low=2):
        """Under each bar its chord: held, a bass that steps between root and fifth, and plucked on the given eighths."""
        for i, name in enumerate(chords):
            at, pitches = (start + i) * self.bar, chord(name, 4)
            for pitch in pitches:
                self.note(pad, pitch / 2, at, self.bar, pads)
            root = chord(name, low)
            self.note(bass, root[0], at, self.bar / 2, basses)
            self.note(bass, root[2] if i % 2 else root[0], at + self.bar / 2, self.bar / 2, basses * 0.7)
            for k, eighth in enumerate(pattern):
                self.note(kalimba, pitches[k % 3] * (2 if k % 4 == 3 else 1), at + eighth, 1, strums)

    def beat(self, instrument, loud, eighths, bars, start=0, pitch=900):
        for bar in range(start, start + bars):
            for eighth in eighths:
                self.note(instrument, pitch, bar * self.bar + eighth, 1, loud * (1 if eighth % 4 == 0 else 0.7))

    def finished(self, room=0.22):
        return hall(self.samples, 1.8, room, loops=True)


MARCH = [
    "E5.1 G5.1 C6.2 B5.1 G5.1 E5.2",
    "D5.1 G5.1 B5.2 A5.1 G5.1 D5.2",
    "C5.1 E5.1 A5.2 G5.1 E5.1 C5.2",
    "F5.1 E5.1 D5.1 C5.1 A4.2 C5.2",
    "E5.1 G5.1 C6.2 D6.1 C6.1 G5.2",
    "A5.1 C6.1 A5.1 F5.1 G5.2 A5.2",
    "F5.1 A5.1 D6.1 C6.1 A5.1 F5.1 D5.2",
    "G5.3 F5.1 E5.1 D5.1 B4.2",
]
TRIO = [
    "C6.2 B5.1 A5.1 E5.2 A5.2",
    "B5.2 A5.1 G5.1 E5.2 G5.2",
    "A5.2 G5.1 F5.1 C5.2 F5.2",
    "G5.2 E5.1 D5.1 C5.4",
    "D5.1 F5.1 A5.1 F5.1 D6.2 C6.2",
    "B5.1 G5.1 D5.1 G5.1 B5.2 D6.2",
    "C6.2 G5.1 E5.1 C5.1 E5.1 G5.2",
    "F5.1 E5.1 D5.1 G5.1 F5.1 D5.1 B4.2",
]
ABOVE = ["G5.4 E5.4", "G5.4 D5.4", "E5.4 C5.4", "A5.4 F5.4", "G5.4 E5.4", "F5.4 A5.4", "A5.4 F5.4", "D5.4 G5.4"]
MARCH_CHORDS, TRIO_CHORDS = ["C", "G", "Am", "F", "C", "F", "Dm7", "G"], ["Am", "Em", "F", "C", "Dm", "G", "C", "G7"]


def title():
    """A march for very small feet."""
    tune = Tune(24, 108)
    for start, chords in ((0, MARCH_CHORDS), (8, TRIO_CHORDS), (16, MARCH_CHORDS)):
        tune.harmony(chords, 0.045, 0.3, 0.1, (1, 2, 3, 5, 6, 7), start)
    tune.line(marimba, 0.34, MARCH)
    tune.line(flute, 0.085, TRIO, 8)
    tune.line(marimba, 0.2, TRIO, 8, 0.5)
    tune.line(marimba, 0.34, MARCH, 16)
    tune.line(flute, 0.06, ABOVE, 16)
    tune.beat(shaker, 0.05, range(8), 24)
    tune.beat(drum, 0.34, (0, 4), 16, 8)
    tune.beat(block, 0.05, (3, 6), 16, 8)
    return tune.finished()


def title_winter():
    """The same through snow: slower, on glass, with a sleigh."""
    tune = Tune(24, 88)
    for start, chords in ((0, MARCH_CHORDS), (8, TRIO_CHORDS), (16, MARCH_CHORDS)):
        tune.harmony(chords, 0.065, 0.22, 0.06, (2, 3, 6, 7), start)
    tune.line(kalimba, 0.2, MARCH, lift=2)
    tune.line(kalimba, 0.2, TRIO, 8)
    tune.line(flute, 0.05, ABOVE, 8)
    tune.line(kalimba, 0.2, MARCH, 16, 2)
    tune.line(flute, 0.05, ABOVE, 16)
    tune.beat(sleigh, 0.035, (0, 2, 4, 6), 16)
    tune.beat(sleigh, 0.035, range(8), 8, 16)
    return tune.finished(0.4)


def title_halloween():
    """The same by moonlight: in minor, on tiptoe."""
    minor = lambda bars: [re.sub("([EA])(?=[0-9])", r"\1b", bar) for bar in bars]
    march, trio = ["Cm", "G", "Ab", "Fm", "Cm", "Fm", "Fm", "G7"], ["Ab", "G", "Fm", "Cm", "Fm", "G", "Cm", "G7"]
    tune = Tune(24, 96)
    for start, chords in ((0, march), (8, trio), (16, march)):
        tune.harmony(chords, 0.085, 0.32, start=start)
    tune.line(marimba, 0.34, minor(MARCH), lift=0.5)
    tune.line(flute, 0.09, minor(TRIO), 8, 0.5)
    tune.line(marimba, 0.34, minor(MARCH), 16, 0.5)
    tune.line(flute, 0.05, minor(ABOVE), 16)
    tune.beat(drum, 0.3, (0, 3, 4), 24)
    tune.beat(block, 0.06, (2, 6, 7), 16, 8, 420)
    return tune.finished(0.45)


def meadow():
    """Slow and open, to play to for hours: more air than notes."""
    song = [
        "A5.3 C6.1 A5.4",
        "G5.3 E5.1 C5.4",
        "D5.2 F5.2 A5.4",
        "G5.2 A5.2 F5.4",
        "D5.3 F5.1 Bb5.4",
        "A5.2 G5.2 E5.4",
        "F5.2 G5.2 A5.2 C6.2",
        "G5.6 -.2",
        "D6.3 C6.1 A5.4",
        "F5.3 D5.1 F5.4",
        "A5.2 C6.2 A5.2 F5.2",
        "G5.6 E5.2",
        "D5.2 F5.2 Bb5.2 A5.2",
        "G5.2 E5.2 C5.4",
        "F5.6 -.2",
        "-.4 C5.2 G5.2",
    ]
    chords = ["F", "Am", "Bb", "F", "Gm7", "C", "F", "Csus", "Dm", "Bb", "F", "C", "Bb", "C", "F", "C7"]
    tune = Tune(16, 80)
    tune.harmony(chords, 0.06, 0.2, 0.07, (0, 2, 3, 5, 6))
    tune.line(kalimba, 0.26, song)
    tune.line(flute, 0.032, ["-.8"] * 8 + ["F5.8", "D5.8", "C5.8", "E5.8", "F5.8", "E5.8", "F5.8", "-.8"])
    return tune.finished(0.34)


def night():
    """The meadow asleep: a few notes, crickets."""
    song = [
        "D5.4 A5.4",
        "F5.6 E5.2",
        "D5.4 Bb4.4",
        "A4.8",
        "D5.2 E5.2 F5.4",
        "G5.4 F5.2 E5.2",
        "F5.4 D5.4",
        "E5.6 -.2",
        "A5.4 F5.4",
        "G5.4 E5.4",
        "F5.2 E5.2 D5.4",
        "-.8",
    ]
    tune = Tune(12, 66)
    tune.harmony(["Dm", "F", "Bb", "Am", "Dm", "C", "Bb", "A", "Dm", "C", "Bb", "Asus"], 0.075, 0.18, 0.05, (0, 3, 6))
    tune.line(kalimba, 0.2, song)
    chirp = lambda pitch, seconds: faded(
        np.sin(2 * np.pi * 4300 * times(0.34)) * np.maximum(0, np.sin(2 * np.pi * 26 * times(0.34))) ** 2, 0.08, 0.1
    )
    for bar in range(12):
        tune.note(chirp, 0, bar * 8 + (bar * 5) % 7, 1, 0.012)
        tune.note(chirp, 0, bar * 8 + (bar * 3 + 4) % 8, 1, 0.007)
    return tune.finished(0.42)


def dungeon():
    """Deep, and something moves."""
    steps = (
        ["D3.1 A3.1 D4.1 A3.1 Eb4.1 A3.1 D4.1 A3.1"] * 2
        + ["Bb2.1 F3.1 Bb3.1 F3.1 D4.1 F3.1 Bb3.1 F3.1"]
        + ["A2.1 E3.1 A3.1 E3.1 C#4.1 E3.1 Bb3.1 E3.1"]
    )
    song = [
        "D5.6 Eb5.2",
        "D5.4 A4.4",
        "F5.4 D5.2 Bb4.2",
        "A4.6 -.2",
        "A5.6 Bb5.2",
        "A5.4 F5.4",
        "D5.2 F5.2 Bb5.4",
        "A5.4 C#5.4",
        "-.8",
        "D5.2 -.2 Eb5.2 -.2",
        "-.8",
        "E5.2 -.2 C#5.2 -.2",
    ]
    tune = Tune(12, 92)
    tune.harmony(["Dm", "Dm", "Bb", "A"] * 3, 0.09, 0.3, low=2)
    tune.line(marimba, 0.2, steps * 3)
    tune.line(flute, 0.055, song, lift=0.5)
    tune.beat(drum, 0.42, (0, 3, 6), 12)
    tune.beat(block, 0.04, (5,), 12, pitch=420)
    return tune.finished(0.45)


def hive():
    """A busy waltz."""
    song = [
        "D5.2 G5.2 B5.2",
        "A5.2 F#5.2 D5.2",
        "E5.2 G5.2 C6.2",
        "B5.4 -.2",
        "B5.1 C6.1 D6.2 B5.2",
        "A5.1 B5.1 C6.2 A5.2",
        "G5.1 A5.1 B5.1 A5.1 F#5.2",
        "G5.4 -.2",
        "E5.2 B5.2 G5.2",
        "C6.2 A5.2 E5.2",
        "D5.2 A5.2 F#5.2",
        "B5.2 G5.2 D5.2",
        "C6.1 B5.1 A5.2 E5.2",
        "D5.1 E5.1 F#5.2 A5.2",
        "G5.1 B5.1 D6.2 B5.2",
        "A5.1 G5.1 F#5.1 E5.1 D5.2",
    ]
    tune = Tune(32, 138, 6)
    for start in (0, 16):
        tune.harmony(
            ["G", "D", "C", "G", "G", "Am", "D7", "G", "Em", "Am", "D", "G", "Am", "D", "G", "D7"],
            0.04,
            0.28,
            0.11,
            (2, 3, 4, 5),
            start,
        )
        tune.line(marimba if start == 0 else kalimba, 0.32, song, start)
    tune.line(flute, 0.06, song, 16)
    tune.beat(shaker, 0.05, (0, 2, 3, 4), 32)
    return tune.finished()


TUNES = {
    tune.__name__: tune for tune in (title, title_winter, title_halloween, meadow, night, dungeon, hive)
}
