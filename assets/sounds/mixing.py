"""Mixes the music. Each part is brought to a given loudness, and so is the whole; no peak exceeds the ceiling. Samples
are two rows, left and right, and are processed as a circle, so that loops have no seam."""
from functools import cache

import numpy as np

from orchestra import PLAYERS, RATE, play

DEEP = ("bass", "basses", "cellos", "tuba", "taiko", "timpani", "drums")
MOMENT = RATE * 4 // 10


def decibels(gain):
    return 10 ** (gain / 20)


@cache
def ear():
    """How sensitive the ear is to each frequency of a MOMENT (ITU-R BS.1770), as power."""
    turn, response = np.exp(-2j * np.pi * np.fft.rfftfreq(MOMENT)), 1
    for pitch, q, gain in ((1681.974, 0.7071752, 3.999843), (38.13547, 0.5003270, 0)):
        k, high = np.tan(np.pi * pitch / RATE), decibels(gain)
        if gain:
            band = high**0.4996668
            top = high + band * k / q + k * k, 2 * (k * k - high), high - band * k / q + k * k
        else:
            top = np.array((1, -2, 1)) * (1 + k / q + k * k)
        bottom = 1 + k / q + k * k, 2 * (k * k - 1), 1 - k / q + k * k
        response = response * np.polyval(top[::-1], turn) / np.polyval(bottom[::-1], turn)
    return 2 * np.abs(response) ** 2 / MOMENT**2


def moments(samples, times=4):
    """The loudness of overlapping pieces of 0.4 s. `times`: how many of them begin within 0.4 s."""
    samples = np.atleast_2d(samples)
    samples = np.pad(samples, ((0, 0), (0, max(0, MOMENT - samples.shape[1]))))
    power = []
    for start in range(0, MOMENT, MOMENT // times):
        part = samples[:, start : start + (samples.shape[1] - start) // MOMENT * MOMENT]
        heard = np.fft.rfft(part.reshape(len(samples), -1, MOMENT))
        power.append(((heard.real**2 + heard.imag**2) * ear()).sum(axis=(0, 2)))
    return -0.691 + 10 * np.log10(np.concatenate(power) + 1e-12)


def loudness(samples, times=4):
    """In LUFS, as broadcasters measure it: pauses do not count."""
    mean = lambda each: 10 * np.log10(np.mean(10 ** (each / 10))) if len(each) else -70
    each = moments(samples, times)
    each = each[each > -70]
    return mean(each[each > mean(each) - 10])


def true_peak(samples):
    """The highest peak in dB, including peaks between the samples."""
    blocks = np.lib.stride_tricks.sliding_window_view(np.pad(samples, ((0, 0), (256, 4096))), 4096, axis=1)[:, ::3584]
    between = np.fft.irfft(np.fft.rfft(blocks * np.hanning(4096) ** 0.01), 4 * 4096)[..., 1024:-1024]
    return 20 * np.log10(np.abs(between).max() * 4 + 1e-9)


def limited(samples, ceiling, width=1024):
    """Turns the sound down for about 60 ms around each peak above the ceiling, with smooth transitions."""
    need = np.minimum(1, decibels(ceiling) / (np.abs(samples).max(axis=0) + 1e-9))
    if need.min() == 1:
        return samples
    need = np.concatenate([need[-2 * width :], need, need[: 2 * width]])
    for step in (2**i for i in range(11)):
        need[step:] = np.minimum(need[step:], need[:-step])
    for _ in range(2):
        whole = np.cumsum(need)
        need = (whole[width:] - whole[:-width]) / width
    return samples * need[2 * width : 2 * width + samples.shape[1]]


def mastered(samples, loud, ceiling):
    for _ in range(2):
        samples = limited(samples * decibels(loud - loudness(samples)), ceiling)
    return samples


@cache
def room(count, seconds, seed=3):
    """The echo of a room (its impulse response): some early reflections, then a tail that gets duller. Returned as a
    spectrum for each ear."""
    t = np.arange(min(count, 4096 * int(seconds * 1.3 * RATE / 4096))) / RATE
    pitch, answer = np.fft.rfftfreq(len(t), 1 / RATE), np.zeros((2, count))
    chance = np.random.default_rng(seed)
    for heard in answer:
        spectrum = np.fft.rfft(chance.standard_normal(len(t)))
        for low, high, share in ((120, 500, 1.1), (500, 2000, 1.0), (2000, 5000, 0.65), (5000, 12000, 0.35)):
            band = np.fft.irfft(spectrum * (pitch >= low) * (pitch < high), len(t))
            heard[: len(t)] += band * np.exp(-6.9 * t / (seconds * share)) * np.clip((t - 0.018) / 0.03, 0, 1)
        for at in chance.uniform(0.007, 0.055, 9):
            heard[int(at * RATE)] += chance.choice((-1, 1)) * 2.2 * np.exp(-at * 25)
    return np.fft.rfft(answer / np.sqrt((answer**2).sum(axis=1, keepdims=True)))


def leads_to(opening, loop):
    """Returns both, but the opening ends exactly like the loop, so that the loop can follow it without a click."""
    share = np.linspace(0, 1, int(0.02 * RATE))
    last = slice(-len(share), None)
    opening[:, last] += share * (loop[:, last] - opening[:, last])
    return opening, loop


def mixed(tune, levels, hall=1.5, wet=-11, air=0, loud=-18, ceiling=-4):
    """`levels`: how loud each player is while playing, in dB relative to the leading one. `hall`: how many seconds the
    echo of the room lasts; `wet`: how loud it is; `air`: how much is added above 3 kHz; both in dB."""
    count, early = tune.samples, int(0.1 * RATE)
    whole = play({player: tune.parts[player] for player in levels}, count / RATE + 5)
    parts, after = whole[:, early : early + count], whole[:, early + count :]
    parts[:, : after.shape[1]] += after
    parts[:, -early:] += whole[:, :early]  # notes that begin just before the loop are heard at its end

    gain = [decibels(level - 20 - loudness(part, 1)) for part, level in zip(parts, levels.values())]
    angle = (np.array([PLAYERS[player].seat for player in levels]) * 0.75 + 1) * np.pi / 4
    placed = np.stack((np.cos(angle), np.sin(angle))) * gain
    sent = placed * [PLAYERS[player].room for player in levels]
    deep = np.isin(list(levels), DEEP)

    groups = [(np.concatenate((placed, sent)) * group).astype(np.float32) @ parts for group in (deep, ~deep)]
    del whole, parts, after  # they take as much memory as everything below
    pitch, heard = np.fft.rfftfreq(count, 1 / RATE), 0
    for group, rumble in zip(groups, (30, 110)):  # removes rumble below the lowest notes
        dry, wetter = np.fft.rfft(group).reshape(2, 2, -1)
        heard = heard + (dry + wetter * room(count, hall) * decibels(wet)) / (1 + (rumble / (pitch + 1)) ** 4)
    heard *= 1 + (decibels(air) - 1) / (1 + (3000 / (pitch + 1)) ** 2)
    return mastered(np.fft.irfft(heard, count), loud, ceiling)
