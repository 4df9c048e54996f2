"""How tunes are composed and written down.

All tunes are based on the colony's call: fifth, root, second, third, three short notes and a long one (A D E F#). They
last 75 to 95 s, the one at home twice as long. Most have four bars of opening and then the form A A B A, with different
instruments each time A returns. One instrument has the melody, and at most one other a melody of its own; the
accompaniment is 5 to 11 dB softer. Melody and bass never move in parallel fifths or octaves, and on a strong beat no
other note is a half step away from the melody.

A melody is written as text, bar by bar: "D5:1 G5:1 A5:2 B5:4 | -:8". The number after the colon is the length in
eighths, "-" is a rest, and "G3+B3" sound together. A ' after the length makes the note short, a ! makes it strong.
Chords are written as "G Am7 D/F#"; the notes of their upper voices are chosen so that each moves as little as possible.
Loudness goes from 0 to 1; a pair of numbers is the loudness at the beginning and at the end."""
import re
from itertools import combinations

import numpy as np

from orchestra import PLAYERS, RATE

STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}
CHORDS = {
    "": (0, 4, 7), "m": (0, 3, 7), "5": (0, 7), "6": (0, 4, 7, 9), "m6": (0, 3, 7, 9), "7": (0, 4, 7, 10),
    "maj7": (0, 4, 7, 11), "m7": (0, 3, 7, 10), "add9": (0, 2, 4, 7), "madd9": (0, 2, 3, 7), "m9": (0, 2, 3, 7, 10),
    "maj9": (0, 2, 4, 7, 11), "sus": (0, 5, 7), "sus2": (0, 2, 7), "7sus": (0, 5, 7, 10), "7b9": (0, 1, 4, 7, 10),
    "m7b5": (0, 3, 6, 10), "dim7": (0, 3, 6, 9), "aug": (0, 4, 8), "maj7#11": (0, 4, 6, 11),
}  # fmt: skip
QUICK = [2**a * 3**b * 5**c for a in range(12) for b in range(7) for c in range(5)]


def tone(name):
    return (STEPS[name[0]] + name.count("#") - name[1:].count("b")) % 12


def key(note):
    name, octave = re.fullmatch(r"([A-G][#b]?)(\d)", note).groups()
    return 12 * (int(octave) + 1) + STEPS[name[0]] + name.count("#") - name[1:].count("b")


def chord(name):
    """The tone of the bass, and the tones of the chord above it."""
    root, kind, bass = re.fullmatch(r"([A-G][#b]?)([^/]*)(?:/([A-G][#b]?))?", name).groups()
    return tone(bass or root), [(tone(root) + step) % 12 for step in CHORDS[kind]]


def voices(chords, amount, low, high):
    """The keys for each chord, lowest first: as near as possible to the previous ones, without parallel fifths and
    octaves."""
    found, middle = [], (low + high) / 2
    for name in chords:
        _, tones = chord(name)
        # A major seventh sounds harsh beside the root, so the root is left to the bass.
        tones = tones[(tones[0] - 1) % 12 in tones :]
        needed = set(tones)
        best = None
        for keys in combinations([k for k in range(low, high + 1) if k % 12 in tones], amount):
            cost = 9 * len(needed - {k % 12 for k in keys}) + 0.25 * abs(sum(keys) / amount - middle)
            cost += sum(4 * (b - a < 2) + 2 * (b - a > 9) for a, b in zip(keys, keys[1:]))
            if found:
                before = found[-1]
                cost += sum(abs(a - b) for a, b in zip(keys, before)) * 0.8
                cost += 5 * sum(
                    (b - a) % 12 in (0, 7) and (b - a) % 12 == (d - c) % 12 and a != c
                    for (a, c), (b, d) in combinations(list(zip(keys, before)), 2)
                )
            if best is None or cost < best[0]:
                best = cost, keys
        found.append(best[1])
    return found


class Tune:
    """A loop. Notes that ring on past its end are heard at its beginning."""

    def __init__(self, tempo, bars, beats=4, seed=1):
        self.bar, self.bars = 2 * beats, bars
        # A length for which Fourier transforms are fast. It changes the tempo by less than 1 %.
        self.samples = 4096 * min(QUICK, key=lambda blocks: abs(blocks * 4096 / RATE - bars * self.bar * 30 / tempo))
        self.eighth = self.samples / RATE / bars / self.bar
        self.parts, self.chance = {}, np.random.default_rng(seed)

    def until(self, bar):
        """How many samples are heard before this bar."""
        return round(bar * self.bar * self.eighth * RATE)

    def note(self, player, at, long, keys, loud, short=False, loose=0.007, alone=True):
        """Adds a note as a person would play it: never quite on time, and never twice with the same force."""
        events = self.parts.setdefault(player, [])
        bank = PLAYERS[player][0]
        start = at * self.eighth + 0.1 + self.chance.normal(0, loose)
        end = start + long * self.eighth * (0.45 if short else 0.97)
        force = int(np.clip(25 + 100 * loud + self.chance.normal(0, 3), 10, 127))
        for i, one in enumerate(keys):
            events.append((start + i * 0.012 * (bank != 128), "on", one, force))
            events.append((end, "off", one))
        if bank == 17 and alone:
            self.swell(player, start, end, loud, 0.2 if end - start > 0.45 else 0)

    def swell(self, player, start, end, loud, bloom):
        """Makes a note grow louder and softer again, by `bloom`. It affects all notes that this player plays then."""
        for part in np.arange(0, 1, min(1, 0.04 / (end - start))):
            force = (30 + 88 * loud) * (1 - 0.7 * bloom + bloom * np.sin(np.pi * min(1, part * 1.25) ** 0.8))
            self.parts[player].append((start + part * (end - start), "swell", int(np.clip(force, 5, 127))))

    def line(self, player, bar, text, loud=0.6, octave=0):
        bars = [part.split() for part in text.strip().strip("|").split("|")]
        first, last = loud if isinstance(loud, tuple) else (loud, loud)
        for i, tokens in enumerate(bars):
            at = 0
            for token in tokens:
                names, long, mark = re.fullmatch(r"([^:]+):([\d.]+)(['!]*)", token).groups()
                if names != "-":
                    now = first + (last - first) * (i + at / self.bar) / len(bars)
                    accent = 0.06 * (at == 0) + 0.03 * (at == self.bar / 2) - 0.05 * (at % 1 > 0) + 0.2 * ("!" in mark)
                    keys = [key(name) + 12 * octave for name in names.split("+")]
                    self.note(player, (bar + i) * self.bar + at, float(long), keys, now + accent, "'" in mark)
                at += float(long)
            assert abs(at - self.bar) < 0.01, f"{player}, bar {bar + i}, is {at} eighths long: {' '.join(tokens)}"
        return self

    def held(self, player, bar, chords, loud=0.4, amount=4, low=50, high=72):
        """Each voice holds its tone as long as the chords share it."""
        chords = chords.split()
        first, last = loud if isinstance(loud, tuple) else (loud, loud)
        found = voices(chords, amount, low, high)
        for i, keys in enumerate(found):
            now = first + (last - first) * i / len(found)
            for one in keys:
                if i and one in found[i - 1]:
                    continue
                long = 1
                while i + long < len(found) and one in found[i + long]:
                    long += 1
                self.note(
                    player, (bar + i) * self.bar, long * self.bar / 0.97 + 0.15, [one], now, loose=0.015, alone=False
                )
            start = (bar + i) * self.bar * self.eighth + 0.05
            self.swell(player, start, start + self.bar * self.eighth, now, 0.08)

    def plucked(self, player, bar, chords, pattern, loud=0.5, amount=4, low=50, high=72, short=False):
        """Plays the voices of each chord one by one, evenly through the bar. "0 2 1 3" are their numbers from the
        lowest voice up, "-" is a rest, and "123" sound together."""
        chords, patterns = chords.split(), [part.split() for part in pattern.split("|")]
        for i, keys in enumerate(voices(chords, amount, low, high)):
            steps = patterns[i % len(patterns)]
            step = self.bar / len(steps)
            for k, which in enumerate(steps):
                if which != "-":
                    now = loud + 0.07 * (k == 0) - 0.05 * (k % 2)
                    long = step if short else min(4 * step, self.bar - k * step)
                    self.note(player, (bar + i) * self.bar + k * step, long, [keys[int(n)] for n in which], now, short)

    def ground(self, player, bar, chords, pattern, loud=0.6, low=31, short=False):
        """The bass: 1 the root, 5 the fifth above, 8 the octave, > a step that leads to the next root."""
        chords, patterns = chords.split(), [part.split() for part in pattern.split("|")]
        roots, last = [], low + 6
        for name in chords:
            last = min((k for k in range(low, low + 17) if k % 12 == chord(name)[0]), key=lambda k: abs(k - last))
            roots.append(last)
        for i, (name, root) in enumerate(zip(chords, roots)):
            after, at = roots[(i + 1) % len(roots)], 0
            fifth = next(
                root + step for step in (7, 9, 8, 3, 5, 12) if (root + step) % 12 in chord(name)[1] + [chord(name)[0]]
            )
            for token in patterns[i % len(patterns)]:
                what, long = token.split(":")
                one = {"1": root, "5": fifth, "8": root + 12, ">": after + (-1 if 0 < after - root < 5 else 2)}.get(
                    what
                )
                if one is not None:
                    now = loud + 0.06 * (at == 0)
                    self.note(player, (bar + i) * self.bar + at, float(long), [one], now, short)
                at += float(long)

    def beat(self, player, bar, bars, **hits):
        """{k36="9...5..."}: how strongly key 36 is struck, evenly through a bar. "|" separates bars that take turns."""
        for name, text in hits.items():
            lines = text.replace(" ", "").split("|")
            for i in range(bars):
                line = lines[i % len(lines)]
                for k, force in enumerate(line):
                    if force != ".":
                        at = (bar + i) * self.bar + k * self.bar / len(line)
                        self.note(player, at, 1, [int(name[1:])], int(force) / 9, loose=0.004)
