"""The paints that colour a colony, in half nutshells. `icon/paint0` is the ants' natural black."""
from ants import BLACK, COATS
from icons import icon
from shapes import *


def shell(paint):
    edge, fill, light = paint
    out = path(ragged(27, 13, 0.045, 3), "#8a5a2e", "#4d2f16", 2.6)
    out += path("M-19,-15 Q-12,-23 1,-23.6", stroke="#d9a566", width=3, opacity=0.9)
    out += oval(0, 0, 20.4, 20, edge) + oval(0.6, 1, 18.6, 18, fill)
    out += path("M-12,3 Q-13,-11 1,-13 Q-6,-8 -7,2 Q-9.4,5.6 -12,3", light, opacity=0.85)
    return out + oval(7.5, 8.5, 2.6, 2.2, light, 0.7)


for number, paint in enumerate([BLACK, *COATS]):
    icon(f"paint{number}", shell(paint))
