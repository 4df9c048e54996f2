"""The termites' nest: the gathering place under the roots, the dark hall of the king and the queen's warm one.

    termites/soil                             the soil around these places
    termites/{gathering,king,queen}           the places, shown by areas/termites.xml; `walls` paints them
    termites/{dais,horn1,horn2,horn3}         the king's dais, and the horns of earth around it
    termites/{comb,eggs}                      the fungus that termites eat, and their brood
"""
import hashlib
from pathlib import Path

from digs import DARK_HALL, relief
from lodgers import eggs
from pictures import on_map, pictures
from tones import area, single
from walls import *

HERE = Path(__file__).read_bytes()
CLAY = dict(
    soil=("#2b1a12", "#39241a", "#4b3122", "#60402b"),
    lip=("#7a5232", "#e0b27a"),
    face=("#5e3f28", "#82593a", "#a0744c", "#bd9062"),
    floor=("#b48a5e", "#c29a6c", "#cfa97b"),
)
ROYAL = dict(
    soil=("#1d1014", "#2a171b", "#3b2126", "#4e2e30"),
    lip=("#6a3a34", "#d08a70"),
    face=("#4c2626", "#6c3834", "#8c4c42", "#ac6654"),
    floor=("#a47468", "#b08074", "#bc8e80"),
    edge="#12070a",
)
EARTH = ("#1f111c", "#331d28", "#4b2c33", "#66403f", "#85594c", "#b07f60")


def places():
    ways = [([(0, -45), (0, -38.8)], 3.6), ([(0, -53), (0, -59.4)], 4)]
    lights = [(0, -49, 10, 7, "#ffe2b0", 0.62), (0, -41, 3, 3, "#ffc070", 0.5)]
    clay = dict(look=CLAY, wall=1.3, dim="#9a8a86", sticks_out=("root", "root", "stone", "shelf", "", "root"))
    show("termites/gathering", Burrow([(0, -49, 12.1, 9.1)], ways, lights, **clay), (-14.4, -62, 14.4, -36.4))

    # Cool and dark at the walls, so that the king stands out.
    lights = [
        (0, 11.5, 13, 7, "#ffd8b8", 0.6),
        (1.5, 4, 8, 5, "#ffb070", 0.42),
        (-15, 9, 4, 4, "#7fe6dc", 0.2),
        (15, 9, 4, 4, "#7fe6dc", 0.2),
        (-13, 6, 4, 4, "#ffe2c4", 0.26),
    ]
    dark = dict(look=DARK_HALL, wall=1.4, dim="#8a80a4", sticks_out=("stone", "thorn", "stone", "", "thorn", "root"))
    ways = [([(0, 17), (0, 24)], 4), ([(-13, 6), (-13.6, -2)], 4)]
    show("termites/king", Burrow([(0, 10.75, 17.6, 11.85)], ways, lights, **dark), (-20, -4, 20, 26))

    lights = [(63, 9, 11, 8, "#ffd8b8", 0.56), (70, 10, 5, 6, "#ff9a7a", 0.3), (51, -1, 4, 4, "#ffe2c4", 0.34)]
    warm = dict(look=ROYAL, wall=1.4, dim="#988694", sticks_out=("shelf", "root", "shelf", "stone", "", "root"))
    show(
        "termites/queen",
        Burrow([(60, 8, 14.6, 12.6)], [([(51, 1), (50.6, -6.6)], 4)], lights, **warm),
        (43, -8.4, 77, 23.4),
    )


def soil(field):
    return lambda: pixels(untouched(field, CLAY["soil"]) * rgb(DIM))


def dais():
    """Three steps of stamped earth, low enough to walk over."""
    field = Field(-6.4, -5.2, 12.8, 9.8, 60)

    def look():
        x, y = field.places()
        turn = np.arctan2(y * 1.4, x)
        far = np.hypot(x / 5.7, y / 4.1) * (1 + 0.03 * np.sin(turn * 9) + 0.02 * np.sin(turn * 21 + 2))
        steps = np.clip((1 - far) * 4.6, 0, 2.6)
        whole = np.floor(steps)
        high = 0.3 * (whole + np.clip((steps - whole) * 7, 0, 1)) * (far < 1)
        return pixels(
            *relief(field, high, ("#4b2c33", "#66403f", "#7c5149", "#93665a", "#a87a68", "#c39478"), edge="#1d0f14")
        )

    single("termites/dais", field, look, "termites", OWN)


def horn(name, seed, wide, tall):
    """A horn of earth, with two smaller ones that lean on it."""
    field = Field(-wide - 0.5, -tall - 0.6, 2 * wide + 1, tall + wide + 1.1, 56)

    def look():
        x, y = field.places()
        turn = np.arctan2(y, x)
        far = np.hypot(x, y * 1.2) / wide * (1 + 0.09 * np.sin(7 * turn + seed) + 0.05 * np.sin(15 * turn + 2 * seed))
        high = tall * np.clip(1 - far, 0, 1) ** 1.2
        for aside, down, share in ((-0.62, 0.2, 0.4), (0.6, 0.28, 0.5)):  # the smaller ones
            near = np.hypot(x - aside * wide, (y - down * wide) * 1.2) / (0.52 * wide)
            high = np.maximum(high, share * tall * np.clip(1 - near, 0, 1) ** 1.15)
        return pixels(*relief(field, high, EARTH, edge="#0d0609"))

    single(f"termites/{name}", field, look, "termites", OWN)


def comb():
    """Chewed wood, folded like a brain, on which their fungus grows white."""
    chance = random.Random("comb")
    out = oval(8, 14, 62, 34, shaded("#0d0608/0.5", "#0d0608/0.35", "#0d0608/0")) + path(
        ragged(56, 17, 0.06, "comb", 0.72), "#4a2a1c"
    )
    out += path(ragged(52, 17, 0.06, "comb", 0.72), shaded("#f0d29a", "#d0a068", "#94643c"))
    for i in range(26):
        a, far = i * 2.4, 44 * math.sqrt((i + 0.5) / 26)
        x, y = far * math.cos(a), 0.7 * far * math.sin(a)
        fold = f"M{x - 9:.0f},{y:.0f} q5,-9 9,-1 t9,{chance.uniform(-5, 5):.0f}"
        out += path(fold, stroke="#7a4e2c", width=4.4) + path(fold, stroke="#f6dfae", width=1.6, opacity=0.8).replace(
            "<path ", '<path transform="translate(-1,-3)" '
        )
    for _ in range(24):
        x, y = chance.uniform(-40, 40), chance.uniform(-27, 24)
        if (x / 44) ** 2 + (y / 30) ** 2 < 1:
            out += oval(x + 1, y + 2, 4, 3.6, "#7a5a44", 0.6) + oval(x, y, 3.6, 3.4, "#fffdf0")
    return out


def things():
    for name, shape, reach in (
        ("comb", comb(), (75, 60)),
        ("eggs", eggs(26, 44, "royal"), (80, 60)),
    ):
        on_map(f"termites/{name}", place(shape, 0, 0, SCENE), tuple(SCENE * r for r in reach), "termites", sharp=84)


OWN = hashlib.sha1(HERE + Path(__file__).with_name("digs.py").read_bytes()).hexdigest()
places()
area("termites/soil", -34, -72, 94, 38, 16, soil, MADE_FROM)
dais()
horn("horn1", 1, 1.5, 4.4)
horn("horn2", 4, 1.2, 3.3)
horn("horn3", 6, 0.9, 2.3)
things()
for name, picture in pictures.items():  # `walls` has filled in `made_from`, but these pictures also depend on this file
    if name.startswith("termites/") and picture.paint:
        picture.made_from += OWN
