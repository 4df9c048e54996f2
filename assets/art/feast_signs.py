"""Icons for the crab of the Christmas event: its token, and its snowy beach."""
import beach_crab
from icons import icon
from pictures import on_screen
from shapes import *


def token():
    """A golden coin with a crab on it."""
    edge, fill, light = "#7a430a", "#ffe07a", "#fff8d6"
    coin = oval(1.4, 3, 29, 28.6, INK, 0.32) + oval(0, 0, 29.6, 29.6, "#5f3306")
    coin += oval(0, 0, 26.8, 26.8, shaded("#ffe89a", "#ffc93c", "#cf7f10", upright=True))
    coin += "".join(place(path("M0,-26 V-23.8", stroke="#a3620c", width=2), turn=turn) for turn in range(0, 360, 20))
    coin += oval(0, 0, 22, 22, "#8f5209") + oval(0, 1, 20.6, 20, "#efa522") + oval(-4, -4, 13, 12, "#ffc44a", 0.6)
    legs = "M7,6 L15,3 L18,6.6 M7.4,8.6 L14.6,9 L16.6,13 M6,11 L11,14 L11.4,17.4 M7,2 L13.4,-3 L12,-8"
    half = path(legs, stroke=edge, width=5.2) + path(legs, stroke=fill, width=2.2)
    half += path("M10.6,-5.6 C4.6,-8 5,-15.6 10,-17 L10.6,-11.6 L15.4,-16.4 C19,-12 17,-5 10.6,-5.6 Z", fill, edge, 2)
    half += path("M4,0 V-5", stroke=edge, width=3.4) + oval(4, -5.6, 3.2, 3.2, edge) + oval(4, -5.8, 1.7, 1.7, "#fff")
    shell = path(
        "M0,-2.6 C8,-2.6 12,1.4 11.4,6 C10.6,11.6 5,14 0,14 C-5,14 -10.6,11.6 -11.4,6 C-12,1.4 -8,-2.6 0,-2.6",
        fill,
        edge,
        2.2,
    )
    shell += path("M-7.6,3.4 Q-5,0 1,0.2", stroke=light, width=2.6) + path("M-4,9 Q0,11.4 4,9", stroke=edge, width=1.6)
    crab = f'<g transform="scale(-1,1)">{half}</g>{half}{shell}'
    return (
        coin + place(crab, 0, 0.6, 0.98) + path("M-23.4,-8 Q-19,-20 -8,-23.4", stroke="#fff", width=2.8, opacity=0.85)
    )


def beach():
    """The crab in its winter hat, waiting on a snowy beach."""
    out = box(0, 0, 64, 64, 0, shaded("#ffffff", "#e4eff8", "#c3d8ea", upright=True))
    out += path("M0,0 H64 V18 Q50,26 36,19 Q18,11 0,23 Z", "#3f9cc8") + path(
        "M0,0 H64 V9 Q46,15 30,9 Q14,5 0,12 Z", "#1f6a9c"
    )
    out += path("M0,23 Q18,11 36,19 Q50,26 64,18", stroke="#fff", width=3.4)
    out += oval(34.5, 38, 25, 16, "#5f86ac", 0.5)
    crab = beach_crab.crab(beach_crab.COATS["snow_crab"], left=0.7, right=0.5)
    out += place(crab, 32, 29, 0.102, 90)
    flakes = ((9, 31, 1.8), (55, 29, 1.7), (18, 9, 1.8), (46, 7, 1.6), (8, 52, 1.6), (31, 6, 1.2))
    out += "".join(oval(x, y, r, r, "#fff") for x, y, r in flakes)
    window = '<clipPath id="beach"><rect x="3" y="3" width="58" height="58" rx="13"/></clipPath>'
    return window + box(1, 1, 62, 62, 15, INK) + f'<g clip-path="url(#beach)">{out}</g>'


icon("crab_token", token())
on_screen("icon/crab_beach", beach(), 64, 64)
