"""The building blocks of the short sounds: shells, leaves, earth and small instruments."""
import numpy as np

from orchestra import PLAYERS, RATE, play
from score import key

# The partials of materials that are struck: (factor of the pitch, loudness).
SHELL = ((1, 1), (1.83, 0.7), (2.71, 0.6), (4.17, 0.4))
WOOD = ((1, 1), (2.57, 0.45), (4.9, 0.2))
GLASS = ((1, 1), (2.32, 0.5), (3.86, 0.35), (5.1, 0.15))


def times(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def edges(samples, attack=0.0008, release=0.006):
    """Fades both ends, so that neither clicks."""
    count = len(samples)
    rise = np.minimum(1, np.arange(count) / (attack * RATE + 1))
    return samples * rise * np.minimum(1, np.arange(count, 0, -1) / (release * RATE))


def wash(chance, seconds, low, high):
    """Noise between two pitches, which can be looped."""
    count = int(seconds * RATE)
    pitch = np.fft.rfftfreq(count, 1 / RATE)
    band = 1 / (1 + (low / (pitch + 1)) ** 6) / (1 + (pitch / high) ** 6)
    samples = np.fft.irfft(np.fft.rfft(chance.standard_normal(count)) * band, count)
    return samples / np.abs(samples).max()


def noise(chance, seconds, low, high, decay=0.0):
    """A puff of noise between two pitches, which dies away within about 7 / decay seconds."""
    samples = wash(chance, seconds, low, high) * np.exp(-decay * times(seconds))
    return edges(samples / np.abs(samples).max())


def struck(pitch, ring, partials=((1, 1), (2.76, 0.5), (5.4, 0.25)), seconds=0.0):
    """Something hard that rings for `ring` seconds, its higher partials shorter."""
    t = times(seconds or ring * 1.4)
    return edges(
        sum(loud * np.sin(2 * np.pi * pitch * p * t) * np.exp(-6.9 * t * p**0.7 / ring) for p, loud in partials)
    )


def slide(start, end, seconds, decay=0.0, bend=1.0, wobble=0.0):
    """A tone that slides from one pitch to another, mostly early (`bend` below 1) or late (above 1)."""
    t = times(seconds)
    pitch = start * (end / start) ** ((t / seconds) ** bend) * (1 + wobble * np.sin(2 * np.pi * 17 * t))
    return edges(np.sin(2 * np.pi * np.cumsum(pitch) / RATE) * np.exp(-decay * t), 0.003, seconds * 0.4)


def firm(samples):
    """Lowers the peaks, so that the rest can be louder."""
    return np.tanh(2.5 * samples / np.abs(samples).max())


def swell(samples, peak=0.5):
    """Fades in and out. `peak`: after which share of its time it is loudest."""
    along = np.linspace(0, 1, len(samples))
    return samples * np.sin(np.pi * along ** (np.log(0.5) / np.log(peak))) ** 2


def together(*parts):
    """Adds up parts, each given as (seconds from the beginning, loudness, samples)."""
    whole = np.zeros(max(int(at * RATE) + len(samples) for at, _, samples in parts))
    for at, loud, samples in parts:
        whole[int(at * RATE) : int(at * RATE) + len(samples)] += loud * samples
    return whole


def scattered(chance, amount, seconds, loud, make, start=0.0):
    """Many small sounds, most of them early, as parts for `together`."""
    return [(start + chance.beta(1, 1.8) * seconds, chance.uniform(*loud), make()) for _ in range(amount)]


def around(samples, parts):
    """Adds parts to a loop. Those that ring on past its end are heard at its beginning."""
    for at, loud, part in parts:
        np.add.at(samples, (int(at * RATE) + np.arange(len(part))) % len(samples), loud * part)
    return samples


def played(seconds, **parts):
    """Notes played by the orchestra. marimba="D5:0 G5:.1" gives each note and the second at which it begins. All parts
    are equally loud."""
    events = {}
    for player, notes in parts.items():
        events[player] = [(0, "swell", 95)]
        for name, at in (note.split(":") for note in notes.split()):
            start = PLAYERS[player].lead / 1000 + float(at)
            events[player] += [(start, "on", key(name), 92), (seconds * 0.75, "off", key(name))]
    return edges(sum(samples / np.abs(samples).max() for samples in play(events, seconds)), 0, seconds * 0.5)
