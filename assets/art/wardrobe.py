"""All costumes by number, and how they sit on worker, soldier and queen. A colony is saved with these numbers.

To look at them: tools/art/pack.py --sheet FILE costume/
"""
from ants import BLACK_KINDS
from feast_costumes import FEASTS
from hats import *
from pictures import on_map
from shop_costumes import SHOP

WARDROBE = dict(sorted((SHOP | FEASTS).items()))
WEARERS = {"ant": "worker", "soldier": "soldier", "queen": "queen"}  # the player's ant wears the worker's, scaled


def worn(costume, kind):
    """A costume to lay over an ant of this kind that faces right. It has holes for the eyes, since a dead ant's eyes
    look different."""
    more = kind.belly - 1  # how much the abdomen and the breast have grown, as in ants.py
    back = stretch(costume.back, 1 + 0.25 * more, kind.belly) if more else costume.back
    out = place(costume.wings, 0, 2, 1 + 0.6 * more) + place(back, 0, -24 - 15 * more)
    out += place(costume.breast, 0, 2, 1 + 0.18 * more)
    area = 'maskUnits="userSpaceOnUse" x="-60" y="-60" width="120" height="120"'
    sight = box(-60, -60, 120, 120, 0, "#fff") + oval(-5.4, 22, 3.5, 3.3, "#000") + oval(5.4, 22, 3.5, 3.3, "#000")
    out += f'<defs><mask id="eyes" {area}>{sight}</mask></defs>'
    out += f'<g mask="url(#eyes)">{place(costume.head, 0, 19, kind.jaws**0.45)}</g>'
    return place(out, 0, 0, kind.size, -90)


for kind in BLACK_KINDS:
    if kind.name not in WEARERS:
        continue
    reach = (100 * kind.size, 48 * kind.size) if kind.belly > 1 else (66 * kind.size, 40 * kind.size)
    for number, costume in WARDROBE.items():
        # The shop lists many costumes on workers, so these share sheets. Soldiers and queens only wear the one costume
        # that the colony has, so each costume has a sheet of its own for them, and the others needn't be loaded.
        sheet = f"costumes {number // 8}" if kind.name == "ant" else f"costume {number}"
        on_map(
            f"costume/{number}/{WEARERS[kind.name]}",
            worn(costume, kind),
            reach,
            sheet,
            sharp=160 if kind.belly == 1 else 95,
        )
