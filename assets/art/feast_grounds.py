"""Grounds of the seasonal events, which pass below a creature that is shown walking. All repeat without seams."""
from feast_things import PARTY, petal
from ground import crumb, patch, pebble, strewn
from pictures import UNIT, tile
from shapes import *

SIDE = 8 * UNIT


def fallen_leaf(chance):
    fill = chance.choice(("#c9661c", "#a8421c", "#d99a2c"))
    shape = path(LEAF_SHAPE, fill, mix(fill, INK, 0.55), 4) + path("M4,0 H66", stroke=mix(fill, INK, 0.4), width=3)
    return place(shape, 0, 0, chance.uniform(0.3, 0.5), chance.uniform(0, 360))


def fallen_petal(chance):
    return place(petal(), 0, 0, chance.uniform(0.4, 0.7), chance.uniform(0, 360), 0.75)


def scrap(chance):
    return place(box(-5, -3, 10, 6, 1.4, chance.choice(PARTY)), 0, 0, chance.uniform(0.8, 1.3), chance.uniform(0, 180))


def glint(chance):
    r = chance.uniform(3, 6)
    return path(f"M0,{-r} L1.2,-1.2 L{r},0 L1.2,1.2 L0,{r} L-1.2,1.2 L{-r},0 L-1.2,-1.2 Z", "#ffffff")


def cloth(colour, stripe, band, across):
    """Woven cloth with stripes along x; `across` adds others along y, which makes it chequered."""
    out = box(-9, -9, SIDE + 18, SIDE + 18, 0, colour)
    for at in range(0, SIDE, 2 * band):
        out += box(-9, at, SIDE + 18, band, 0, stripe, 0.6)
        out += box(at, -9, band, SIDE + 18, 0, stripe, 0.6) if across else ""
    threads = "".join(path(f"M-9,{y} H{SIDE + 9}", stroke=INK, width=1, opacity=0.05) for y in range(2, SIDE, 5))
    return (
        out
        + threads
        + "".join(path(f"M{x},-9 V{SIDE + 9}", stroke="#fff", width=1, opacity=0.1) for x in range(2, SIDE, 5))
    )


dusk = [
    (50, 90, patch("#33254a", 0.22, 24, 80)),
    (40, 90, patch("#8a74b4", 0.18, 20, 70)),
    (50, 6, crumb(["#2c2040", "#8a70b0"], 1.5, 4)),
]
dusk += [(8, 14, pebble(4, 9, "#4a3c60", "#8a7aa8")), (16, 50, fallen_leaf)]
snow = [(40, 90, patch("#bfd4e8", 0.22, 24, 80)), (40, 90, patch("#ffffff", 0.4, 20, 70)), (40, 8, glint)]
rose = [(40, 90, patch("#e8b0b0", 0.3, 24, 80)), (40, 90, patch("#fff2e6", 0.4, 20, 70)), (34, 30, fallen_petal)]

tile("ground/dusk", strewn(8, "dusk", "#64508a", dusk), 8, "ground")
tile("ground/snow", strewn(8, "snow", "#e4eef7", snow), 8, "ground")
tile("ground/rose", strewn(8, "rose", "#f4d3cc", rose), 8, "ground")
tile("ground/party", cloth("#fff4d8", "#f6c65c", 40, True) + strewn(8, "party", "", [(60, 10, scrap)]), 8, "ground")
tile("ground/towel", cloth("#fff3c8", "#56c4c0", 64, False), 8, "ground")
