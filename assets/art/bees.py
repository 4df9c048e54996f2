"""The queen bee. Her head is a picture of its own, as the game turns it towards the player's ant."""
from beasts import QUEEN_BEE, bee_back, bee_fur, bee_skull, bee_wings
from pictures import clip, on_map
from shapes import *

SIZE = 1.75  # nearly three ants long
EDGE = QUEEN_BEE[0]
LEGS = (((10, 9), (23, 21), (35, 23)), ((2, 11), (3, 26), (-5, 37)), ((-6, 9), (-19, 23), (-33, 28)))  # hip, knee, foot
NECK = 12  # before scaling; 0.26 map units in front of the middle of the body. The head turns around it


def body(full, beat, asleep=False):
    drawn_in = 5 * asleep
    legs = ""
    for hip, knee, foot in LEGS:
        knee, foot = (knee[0], knee[1] - drawn_in), (foot[0] - drawn_in, foot[1] - 2 * drawn_in)
        toe = (foot[0] + (3 if foot[0] > 0 else -3), foot[1] + 0.6)
        legs += limb([hip, knee], 4.2, EDGE) + limb([knee, foot], 2.9, EDGE) + limb([foot, toe], 1.9, EDGE)
        legs += limb([hip, knee], 1.3, "#a8652a")
    legs = mirrored(legs)
    back = bee_back(QUEEN_BEE, royal=True, full=full, stripe="#6b2f10")
    return legs + back + bee_wings(beat, folded=0.5 + 0.35 * asleep) + bee_fur(QUEEN_BEE, royal=True)


def head(feel=0.0, lids=0.0):
    """The head, its neck at the origin. `feel` spreads the feelers; `lids` from 0 to 1 closes the eyes."""
    long = 1 - 0.25 * (lids == 1)
    feelers = mirrored(limb([(26, 4), (26 + 9 * long, 12 + feel), (26 + 20 * long, 13 + 2 * feel)], 2.5, EDGE))
    pearl = oval(0, 0, 2.1, 2.1, "#fff6dc") + oval(0, 0, 1.1, 1.1, HONEY)
    crown = each(((pearl, 16, -5), (pearl, 15, 0), (pearl, 16, 5)))
    if lids == 1:
        look = mirrored(path("M21.4,8.6 Q25,4.4 28.6,8", stroke=EDGE, width=2.1))
    else:
        look = eyes(25, 7, 4.3)
        if lids:
            look += mirrored(path("M20.6,7.4 Q21,3.2 25.4,3.4 Q29.4,4 29.4,7 Z", QUEEN_BEE[1], EDGE, 1.2))
    return place(feelers + bee_skull(QUEEN_BEE) + crown + look, -NECK * SIZE, 0, SIZE)


def show(name, shape, reach):
    on_map(name, shape, reach, "hive", sharp=130, family=name.split("/")[0])


for number in range(4):
    breath = math.sin(math.pi * number / 2)
    awake, asleep = body(1 + 0.02 * breath, 0.96 + 0.04 * breath), body(1 + 0.05 * breath, 0.8, asleep=True)
    show(f"queen_bee/awake{number + 1}", place(awake, scale=SIZE), (165, 90))
    show(f"queen_bee/asleep{number + 1}", place(asleep, scale=SIZE), (165, 90))
for name, shape in (
    ("awake", head()),
    ("listens", head(feel=4)),
    ("blinks", head(lids=0.5)),
    ("asleep", head(feel=2, lids=1)),
    ("snores", head(feel=3.5, lids=1)),
):
    show(f"queen_bee_head/{name}", shape, 75)

clip("queen_bee/sleep", [f"asleep{number}" for number in (1, 2, 3, 4)], 2)
clip("queen_bee/idle", [f"awake{number}" for number in (1, 2, 3, 4)], 5)
clip("queen_bee_head/sleep", ["asleep", "asleep", "snores", "snores"], 2)
clip("queen_bee_head/idle", ["awake"] * 8 + ["listens", "awake"] * 2 + ["awake"] * 6 + ["blinks"], 6)
