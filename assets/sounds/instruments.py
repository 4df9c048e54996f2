"""The orchestra: every function gives samples of one note or noise."""
from functools import cache

import numpy as np

RATE = 32000


def times(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def faded(samples, attack=0.002, release=0.01):
    """No click at either end."""
    up, down = int(attack * RATE), int(release * RATE)
    shape = np.ones(len(samples))
    shape[:up] = np.linspace(0, 1, up)
    shape[len(shape) - down :] *= np.linspace(1, 0, down)
    return samples * shape


@cache
def noise(seconds, low, high, seed=1):
    """Between two frequencies; loops by itself."""
    count = int(seconds * RATE)
    spectrum = np.fft.rfft(np.random.default_rng(seed).standard_normal(count))
    pitch = np.fft.rfftfreq(count, 1 / RATE)
    spectrum *= (pitch > low) * np.exp(-np.maximum(0, pitch - high) / (high * 0.3))
    samples = np.fft.irfft(spectrum, count)
    return samples / np.max(np.abs(samples))


def marimba(pitch, seconds=1.0):
    t = times(1.6)
    low = 3 + pitch / 160
    return faded(
        np.sin(2 * np.pi * pitch * t) * np.exp(-low * t)
        + 0.32 * np.sin(2 * np.pi * 3.93 * pitch * t) * np.exp(-low * 2.6 * t)
        + 0.09 * np.sin(2 * np.pi * 9.6 * pitch * t) * np.exp(-45 * t)
    )


def kalimba(pitch, seconds=1.0):
    t = times(2.6)
    ring = np.sin(2 * np.pi * pitch * t) + 0.16 * np.sin(2 * np.pi * 2.001 * pitch * t)
    return faded(
        ring * np.exp(-2.1 * t)
        + 0.2 * np.sin(2 * np.pi * 5.6 * pitch * t) * np.exp(-26 * t)
        + 0.12 * np.sin(2 * np.pi * 118 * t) * np.exp(-50 * t),
        0.003,
        0.2,
    )


def pad(pitch, seconds=1.0):
    t = times(seconds + 0.9)
    sound = sum(
        np.sin(2 * np.pi * pitch * k * detune * t + k * voice) / k**2.1
        for voice, detune in enumerate((0.9975, 1, 1.0028))
        for k in (1, 2, 3, 4)
    )
    return faded(sound / 3 * (1 + 0.1 * np.sin(2 * np.pi * 0.43 * t)), min(0.7, seconds / 2), 0.9)


def flute(pitch, seconds=1.0):
    t = times(seconds + 0.12)
    bend = 0.004 * np.sin(2 * np.pi * 4.8 * t) * np.minimum(1, t * 2.5) / 4.8 * pitch
    sound = (
        np.sin(2 * np.pi * (pitch * t + bend))
        + 0.22 * np.sin(4 * np.pi * (pitch * t + bend))
        + 0.07 * np.sin(6 * np.pi * (pitch * t + bend))
    )
    return faded(sound + 0.03 * noise(8, 500, 3000)[: len(t)], 0.07, 0.13)


def bass(pitch, seconds=1.0):
    t = times(min(seconds, 1.4) + 0.15)
    return faded(
        (np.sin(2 * np.pi * pitch * t) + 0.35 * np.sin(4 * np.pi * pitch * t) * np.exp(-5 * t)) * np.exp(-1.5 * t),
        0.006,
        0.12,
    )


def shaker(pitch=0, seconds=0.1):
    return faded(noise(0.08, 4500, 9000) * np.exp(-55 * times(0.08)), 0.008, 0.02)


def sleigh(pitch=0, seconds=0.1):
    t = times(0.22)
    bells = sum(np.sin(2 * np.pi * bell * t) for bell in (3150, 4270, 5330, 6710))
    return faded(bells * np.exp(-20 * t) * (1 + 0.5 * np.sin(2 * np.pi * 31 * t)), 0.004, 0.05)


def block(pitch=900, seconds=0.1):
    t = times(0.12)
    return faded((np.sin(2 * np.pi * pitch * t) + 0.5 * np.sin(2 * np.pi * pitch * 1.51 * t)) * np.exp(-48 * t))


def drum(pitch=0, seconds=0.1):
    t = times(0.3)
    return faded(np.sin(2 * np.pi * (52 * t - 42 / 24 * np.exp(-24 * t))) * np.exp(-11 * t))


def hall(samples, seconds=1.6, share=0.2, seed=3, loops=False):
    """The room around it, on both ears. What loops keeps its tail: it rings on into the beginning."""
    if not loops:
        samples = np.concatenate([samples, np.zeros(int(seconds * RATE))])
    count, t, ears = len(samples), times(seconds), []
    for ear in (0, 1):
        echo = np.zeros(count)
        echo[: len(t)] = (
            np.random.default_rng(seed + ear).standard_normal(len(t))
            * np.exp(-4.6 * t / seconds)
            * np.minimum(1, t * 60)
        )
        smooth = np.fft.rfft(echo) * np.exp(-np.fft.rfftfreq(count, 1 / RATE) / 3200)
        wet = np.fft.irfft(np.fft.rfft(samples) * smooth, count)
        ears.append(samples + wet * share * np.sqrt(np.mean(samples**2) / (np.mean(wet**2) + 1e-12)))
    return np.stack(ears, axis=1)


def ended(samples):
    """Without the part that nobody hears any more."""
    loud = np.abs(samples).max(axis=1) > np.abs(samples).max() * 0.002
    last = min(len(samples), len(loud) - np.argmax(loud[::-1]) + int(0.02 * RATE))
    return samples[:last] * np.minimum(1, np.arange(last, 0, -1) / (0.02 * RATE))[:, None]
