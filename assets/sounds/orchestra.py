"""The orchestra. A synthesizer plays all parts at once from a sound font, but returns each by itself, so that each can
be measured, placed between left and right, and given its own amount of echo."""
import ctypes
from pathlib import Path
from typing import NamedTuple

import numpy as np

RATE = 32000  # of all files
FONT = Path("/usr/share/sounds/sf3/MuseScore_General_Lite.sf3")


class Player(NamedTuple):
    bank: int  # in the sound font; those of the bank EXPRESSIVE swell and fade while a note lasts
    program: int
    seat: float  # -1 left, 1 right
    room: float  # how much of its echo is heard
    lead: int = 0  # milliseconds until a note is fully heard; it begins that much earlier


EXPRESSIVE, DRUMS = 17, 128

PLAYERS = {
    "flute": Player(17, 73, 0.2, 0.9, 60),
    "piccolo": Player(17, 72, 0.25, 0.9, 40),
    "whistle": Player(17, 78, 0.1, 1.0, 40),
    "oboe": Player(17, 68, -0.15, 0.9, 50),
    "clarinet": Player(17, 71, -0.25, 0.8, 30),
    "bassoon": Player(17, 70, 0.25, 0.8, 15),
    "horns": Player(17, 60, -0.4, 1.3, 45),
    "trombones": Player(17, 57, 0.45, 1.1, 35),
    "tuba": Player(17, 58, 0.2, 0.8, 35),
    "strings": Player(17, 49, 0.0, 1.2, 90),
    "violins": Player(17, 48, -0.3, 1.1, 60),
    "tremolo": Player(17, 44, -0.1, 1.1, 40),
    "cellos": Player(0, 42, 0.3, 0.7, 30),
    "basses": Player(0, 43, 0.2, 0.6, 30),
    "pizzicato": Player(0, 45, 0.3, 0.9, 30),
    "voices": Player(17, 53, 0.0, 1.6, 70),
    "accordion": Player(17, 21, -0.3, 0.7, 25),
    "guitar": Player(0, 24, -0.4, 0.5),
    "ukulele": Player(8, 24, 0.4, 0.5),
    "harp": Player(0, 46, -0.45, 1.0),
    "celesta": Player(0, 8, 0.35, 1.1),
    "glockenspiel": Player(0, 9, 0.4, 1.0),
    "marimba": Player(0, 12, 0.35, 0.7),
    "xylophone": Player(0, 13, 0.4, 0.8),
    "kalimba": Player(0, 108, -0.3, 0.9),
    "vibraphone": Player(0, 11, 0.3, 1.0),
    "bass": Player(0, 32, 0.0, 0.25, 10),
    "timpani": Player(0, 47, 0.15, 0.9),
    "taiko": Player(0, 116, -0.1, 0.7),
    "drums": Player(DRUMS, 48, 0.1, 0.6),
    "shaker": Player(DRUMS, 0, -0.5, 0.5),
    "blocks": Player(DRUMS, 0, 0.5, 0.8),
}


def library():
    fluid = ctypes.CDLL("libfluidsynth.so.3")
    fluid.new_fluid_settings.restype = fluid.new_fluid_synth.restype = ctypes.c_void_p
    for level in (2, 3, 4):  # silences warnings that don't matter for this font
        fluid.fluid_set_log_function(level, None, None)
    return fluid


def play(parts, seconds):
    """{player: events} -> a row of samples for each player. Events are (seconds, "on", key, force), (seconds, "off",
    key) and (seconds, "swell", 0..127)."""
    fluid, amount = library(), len(parts)
    settings = ctypes.c_void_p(fluid.new_fluid_settings())
    for name, value in {"sample-rate": RATE, "gain": 0.5}.items():
        fluid.fluid_settings_setnum(settings, f"synth.{name}".encode(), ctypes.c_double(value))
    for name, value in {
        "reverb.active": 0, "chorus.active": 0, "dynamic-sample-loading": 1,
        "audio-channels": amount, "audio-groups": amount, "midi-channels": 32, "polyphony": 512,
    }.items():  # fmt: skip
        fluid.fluid_settings_setint(settings, f"synth.{name}".encode(), value)
    synth = ctypes.c_void_p(fluid.new_fluid_synth(settings))
    font = fluid.fluid_synth_sfload(synth, str(FONT).encode(), 0)

    events = []
    for channel, (player, notes) in enumerate(parts.items()):
        bank, program, _, _, lead = PLAYERS[player]
        fluid.fluid_synth_set_channel_type(synth, channel, int(bank == DRUMS))
        assert fluid.fluid_synth_program_select(synth, channel, font, bank, program) == 0, player
        events += [(max(0, at - lead / 1000), what == "on", channel, what, *values) for at, what, *values in notes]

    heard, done = np.zeros((amount, int(seconds * RATE)), np.float32), 0
    places = [row.ctypes.data for row in heard for _ in ("left", "right")]  # both go into one row; `mixed` places it

    def play_until(frame):
        nonlocal done
        if frame > done:
            at = (ctypes.c_void_p * len(places))(*(place + 4 * done for place in places))
            fluid.fluid_synth_process(synth, frame - done, 0, None, len(places), at)
            done = frame

    for at, _, channel, what, *values in sorted(events):
        play_until(min(int(at * RATE), heard.shape[1]))
        if what == "on":
            fluid.fluid_synth_noteon(synth, channel, *values)
        elif what == "off":
            fluid.fluid_synth_noteoff(synth, channel, *values)
        else:
            fluid.fluid_synth_cc(synth, channel, 2, *values)
    play_until(heard.shape[1])
    fluid.delete_fluid_synth(synth)
    fluid.delete_fluid_settings(settings)
    return heard
