#!/usr/bin/env python3
"""Makes the sounds that names.txt lists: sounds.py FOLDER [NAME...]. With names, it makes only these, and prints how
long and how loud each is, and its highest peak."""
import os
import re
import subprocess
import sys
from concurrent.futures import ProcessPoolExecutor
from importlib import import_module
from pathlib import Path
from typing import NamedTuple

import numpy as np

from mixing import decibels, loudness, moments, room, true_peak
from orchestra import RATE

HERE = Path(__file__).parent


class Row(NamedTuple):
    """A row of names.txt. Music has no loudness there, since each tune sets its own."""

    loud: int = 0
    takes: int = 1
    loops: bool = False


def listed():
    rows = {}
    for line in (HERE / "names.txt").read_text().splitlines():
        name, loud, how = re.match(r"([\w/]*) *(-\d+)? *(x\d|loop)?", line).groups()
        if name:
            rows[name] = Row(int(loud or 0), int(how[1:]) if how and how != "loop" else 1, how == "loop")
    return rows


def makers(folder):
    """The functions of a folder's scripts, by their names."""
    found = {}
    for file in sorted((HERE / folder).glob("*.py")):
        module = import_module(f"{folder}.{file.stem}")
        own = (made for made in vars(module).values() if getattr(made, "__module__", "") == module.__name__)
        found |= {made.__name__: made for made in own}
    return found


NAMES, EFFECTS, TUNES = listed(), makers("effects"), makers("music")


def with_overtones(samples, around, missing=3, lowest=400, highest=2500):
    """Makes low sounds audible on phones and laptops, which play little below 400 Hz. If a sound would lose more than
    3 dB there, it gets overtones of its low part, from which the ear infers the low tone. Other sounds don't change.
    `around`: after how many samples the sound repeats."""
    pitch = np.fft.rfftfreq(around, 1 / RATE)
    through = lambda heard, band: np.fft.irfft(np.fft.rfft(heard, around) * band, around)[:, : samples.shape[1]]
    misses = lambda whole, phone: moments(whole).max() - moments(phone).max() > missing
    phone = through(samples, pitch >= lowest)
    if not misses(samples, phone):
        return samples
    high = 1 / (1 + (lowest / (pitch + 1)) ** 16)
    deep = through(samples, 1 - high)
    loudest = np.abs(deep).max()
    bent, folded = np.tanh(4 * deep / loudest), np.abs(deep) / loudest  # the odd overtones, and the even ones
    overtones = loudest * through(bent + folded, high / (1 + (pitch / highest) ** 4))
    phones_overtones = through(overtones, pitch >= lowest)
    few, many = 0.01, 4.0
    for _ in range(8):
        share = (few * many) ** 0.5
        if misses(samples + share * overtones, phone + share * phones_overtones):
            few = share
        else:
            many = share
    return samples + many * overtones


def effect(name, take, ceiling=-6):
    """One take of an effect, with a little echo, cut off where it can't be heard any more."""
    row = NAMES[name]
    dry = np.atleast_2d(EFFECTS[name](np.random.default_rng([take, *name.encode()])))
    count = dry.shape[1] if row.loops else 4096 * (dry.shape[1] // 4096 + 4)
    spectrum = np.fft.rfft(np.pad(dry, ((0, 0), (0, count - dry.shape[1]))))
    samples = np.fft.irfft(spectrum * (1 + 0.13 * room(count, 0.35)), count)
    samples = with_overtones(samples, count if row.loops else count + 4096)
    samples *= decibels(row.loud - moments(samples).max())
    samples *= min(1, decibels(ceiling) / np.abs(samples).max())
    if row.loops:
        return samples
    heard = np.flatnonzero(np.abs(samples).max(axis=0) > 0.0008)[-1]
    return samples[:, : heard + 1] * np.minimum(1, np.arange(heard + 1, 0, -1) / (0.03 * RATE))


def write(file, samples):
    file.parent.mkdir(parents=True, exist_ok=True)
    raw = np.round(samples.T * 32767).astype("<i2").tobytes()
    # The serial number is fixed (-s1), so that the same samples always make the same file.
    encoder = ["oggenc", "-Q", "-r", "-B16", "-C2", f"-R{RATE}", "-q5", "-s1", "-o", str(file), "-"]
    subprocess.run(encoder, input=raw, check=True)


def make(folder, name, take, tell):
    tune = name.startswith("music/")
    samples = TUNES[name[6:]]() if tune else effect(name, take)
    if isinstance(samples, tuple):
        opening, samples = samples
        write(folder / f"{name}_opening.ogg", opening)
    file = name if take == 1 else f"{name}_take{take}"
    write(folder / f"{file}.ogg", samples)
    if tell:
        loud = loudness(samples) if tune else moments(samples).max()
        print(f"{file:24}{samples.shape[1] / RATE:7.2f} s{loud:7.1f} LUFS{true_peak(samples):7.1f} dB", flush=True)


if __name__ == "__main__":
    folder, *wanted = sys.argv[1:]
    names = sorted(wanted or NAMES, key=lambda name: not name.startswith("music/"))  # music takes longest
    with ProcessPoolExecutor(int(os.environ.get("WORKERS") or os.cpu_count())) as workers:
        takes = [(name, take + 1) for name in names for take in range(NAMES[name].takes)]
        for made in [workers.submit(make, Path(folder), *take, bool(wanted)) for take in takes]:
            made.result()
