"""Headwear for ants. A costume is made of these parts and those in coats.py.

As in coats.py, the ant faces the viewer. The origin is the middle of the head, which is 19 wide and 21 long. The eyes
are at (±5.4, 3) and are cut out of everything that covers them. A hat sits on the brow, at -1, and may reach up to -20.
"""
from coats import *


def hood(fill, pattern=""):
    """A hood that leaves the face free."""
    d = (
        "M10.8,6 C12.2,-4 9.4,-11.8 0,-11.8 C-9.4,-11.8 -12.2,-4 -10.8,6 "
        "Q-9.6,8 -8.8,5 C-7.8,-1 -3.4,-1.4 0,-1.4 C3.4,-1.4 7.8,-1 8.8,5 Q9.6,8 10.8,6 Z"
    )
    return piece(d, fill, 1.6) + pattern + line("M4,-9.4 Q7.6,-8 8.8,-4", "#ffffff", 1.6, 0.5)


def mask(fill, muzzle="", pattern=""):
    """Covers the whole head. `muzzle`: the colour around the mouth."""
    out = oval(0, 0, 11, 11.8, edge(fill)) + oval(0, 0, 9.5, 10.3, fill)
    out += oval(0, 6.8, 6, 3.4, muzzle) if muzzle else ""
    return out + pattern + line("M4,-8.4 Q7,-7 8,-3.6", "#ffffff", 1.6, 0.5)


def ears(fill, inside, kind="round"):
    """At the back of the head, to both sides."""
    shapes = {
        "round": ball(9, -8, 4.8, fill, rim=1.5) + oval(9.2, -7.8, 2.4, 2.4, inside),
        "pointed": piece("M3,-9.6 L12.4,-17 L12,-3.4 Z", fill, 1.7) + path("M6.4,-9 L10.8,-13 L10.4,-5.6 Z", inside),
        "long": place(
            piece("M-3.6,0 Q-6,-14 0,-20 Q6,-14 3.6,0 Z", fill, 1.6)
            + path("M-1.6,-1 Q-3,-12 0,-16 Q3,-12 1.6,-1 Z", inside),
            5,
            -8,
            1,
            16,
        ),
        "drooping": piece("M6,-9 Q15,-12 17,-2 Q17,5 12.6,4 Q10,1 9,-4 Z", fill, 1.6)
        + path("M11,-6 Q14.6,-5 14.4,0 Q12.6,0 11,-6 Z", inside),
        "side": piece("M8,-7 Q16,-14 18.6,-7 Q15,-2 9,-3.4 Z", fill, 1.6)
        + path("M11,-6.6 Q15,-10 16.4,-7 Q14,-5 11,-6.6 Z", inside),
    }
    return twins(shapes[kind])


def horns(fill, way="M6,-8 Q14,-9 13,-18 Q7,-16 3,-10 Z"):
    return twins(piece(way, fill, 1.6))


def antlers(fill):
    way = "M4,-8 Q9,-13 9,-21 M7.4,-13 Q13,-13 15,-18 M8.8,-17 Q5,-19 4.6,-22"
    return twins(line(way, edge(fill), 4.4) + line(way, fill, 2.3))


def bobbles(fill, stalk, out=11.0, up=16.0, r=3.2):
    """Two balls on wires."""
    return twins(line(f"M4,-8 Q5,-{up - 2} {out},-{up}", stalk, 1.7) + ball(out, -up, r, fill))


def cone(fill, pattern="", wide=8.6, tall=20.0, brim=None, tip=""):
    """A pointed hat, for a party or, with a `brim`, for a wizard. `tip` is drawn on its point."""
    d = f"M-{wide},-1.6 Q0,-5 {wide},-1.6 L1.4,-{tall} Q0,-{tall + 1.6} -1.4,-{tall} Z"
    under = piece("M-15,0 Q-13,-6 0,-6 Q13,-6 15,0 Q8,-1.6 0,-1.6 Q-8,-1.6 -15,0 Z", brim, 1.6) if brim else ""
    return under + piece(d, fill, 1.7) + pattern + (place(tip, 0, -tall) if tip else "")


def stocking(fill, fur, bobble, pattern=""):
    """A stocking cap whose tip hangs to one side."""
    d = "M-9.6,-2 C-10,-12 -4,-19 5,-19 Q13,-18 16,-10 Q10,-12 8,-9 Q10,-5 9.6,-2 Z"
    rim = piece("M-11,-4.6 Q0,-8 11,-4.6 Q12.4,-2 11,0 Q0,-3.4 -11,0 Q-12.4,-2 -11,-4.6 Z", fur, 1.5)
    return (
        piece(d, fill, 1.7)
        + pattern
        + line("M0,-15.6 Q6,-17 10,-14", "#ffffff", 1.4, 0.4)
        + rim
        + ball(16, -8.6, 3.5, bobble)
    )


def top_hat(fill, band, tall=16.0, wide=8.0):
    brim = piece("M-14,-2 Q-13,-5.4 0,-5.4 Q13,-5.4 14,-2 Q7,0.4 0,-1.4 Q-7,0.4 -14,-2 Z", fill, 1.6)
    d = (
        f"M-{wide - 1},-3.6 L-{wide + 0.6},-{tall} Q0,-{tall + 3.6} "
        f"{wide + 0.6},-{tall} L{wide - 1},-3.6 Q0,-6 -{wide - 1},-3.6 Z"
    )
    ribbon = path(
        f"M-{wide - 1.2},-4.2 L-{wide - 0.7},-8 Q0,-10.4 "
        f"{wide - 0.7},-8 L{wide - 1.2},-4.2 Q0,-6.8 -{wide - 1.2},-4.2 Z",
        band,
    )
    return (
        brim + piece(d, fill, 1.7) + ribbon + line(f"M{wide - 2.6},-10 L{wide - 1.8},-{tall - 1}", "#ffffff", 1.5, 0.45)
    )


def crown(fill, gems, tall=12.0):
    d = (
        f"M-8.6,-1.6 L-11,-{tall} L-5.4,-{tall * 0.6} L0,-{tall + 3.4} "
        f"L5.4,-{tall * 0.6} L11,-{tall} L8.6,-1.6 Q0,-4.8 -8.6,-1.6 Z"
    )
    pearls = dots(gems, ((-11, -tall - 0.4), (0, -tall - 3.8), (11, -tall - 0.4)), 1.9)
    return (
        piece(d, fill, 1.7) + line("M-7.6,-4 Q0,-7 7.6,-4", "#fff3b8", 1.3, 0.9) + pearls + oval(0, -7.6, 1.6, 2, gems)
    )


def helmet(fill, ridge="", lamp=""):
    """A hard hat, with a lamp if `lamp` is a colour."""
    out = piece("M-10.6,-2 C-11,-16 11,-16 10.6,-2 Q0,-5.4 -10.6,-2 Z", fill, 1.7)
    out += line("M0,-12 L0,-5", ridge or edge(fill), 3.4) + line(
        "M-5,-11 L-5.6,-4.4 M5,-11 L5.6,-4.4", ridge or edge(fill), 1.6
    )
    out += piece("M-12.4,-2.6 Q0,-7 12.4,-2.6 Q12.6,0 11,0.4 Q0,-3.6 -11,0.4 Q-12.6,0 -12.4,-2.6 Z", fill, 1.5)
    return out + (ball(0, -5.4, 3.8, lamp) + oval(0, -5.4, 7, 7, lamp, 0.3) if lamp else "")


def brimmed(fill, band, wide=16.0):
    """A wide straw hat."""
    out = piece(
        f"M-{wide},-3 C-{wide},-12 {wide},-12 {wide},-3 C{wide},2 8,-1.6 0,-1.6 C-8,-1.6 -{wide},2 -{wide},-3 Z",
        fill,
        1.7,
    )
    out += piece("M-8,-6 C-8,-18 8,-18 8,-6 Q0,-8.6 -8,-6 Z", fill, 1.5) + line("M-7.4,-7.4 Q0,-10 7.4,-7.4", band, 3)
    return out + line(
        f"M-{wide - 3},-4 Q-12,-6.4 -9,-7 M{wide - 3},-4 Q12,-6.4 9,-7 M3,-13.4 Q5.6,-12.4 6,-10", "#ffffff", 1.2, 0.55
    )


def chef(fill=WHITE):
    puffs = piece("M-7,-5 C-15,-6 -14,-16 -7.6,-15.4 C-6,-21 6,-21 7.6,-15.4 C14,-16 15,-6 7,-5 Z", fill, 1.7)
    return (
        puffs
        + line("M-3,-8 L-3.6,-13 M3,-8 L3.6,-13", edge(fill), 1.1, 0.5)
        + piece("M-8,-6.4 Q0,-9 8,-6.4 L8,-1.4 Q0,-4 -8,-1.4 Z", fill, 1.5)
    )


def sailor_cap(fill, band):
    top = piece("M-12,-8 C-12,-16 12,-16 12,-8 Q0,-11 -12,-8 Z", fill, 1.6)
    return (
        line("M8,-4 L14,-9 M8,-3 L15,-5", band, 2)
        + top
        + piece("M-9,-8.4 Q0,-11.4 9,-8.4 L9,-1.6 Q0,-4.6 -9,-1.6 Z", band, 1.4)
        + oval(0, -6.6, 1.7, 1.7, GOLD)
    )


def peaked(fill, peak):
    """A cap with a peak over the eyes."""
    return (
        piece("M-9.8,-3 C-10,-15 10,-15 9.8,-3 Z", fill, 1.7)
        + line("M0,-12.6 L0,-4", edge(fill), 1.1, 0.6)
        + oval(0, -12, 1.6, 1.3, peak)
        + piece("M-9.8,-3.4 Q0,-8 9.8,-3.4 Q10,1.4 0,0.4 Q-10,1.4 -9.8,-3.4 Z", peak, 1.5)
    )


def tricorne(fill, trim):
    d = "M-16,-2 Q-9,-6 -8,-13 Q0,-20 8,-13 Q9,-6 16,-2 Q8,-1 0,-3.4 Q-8,-1 -16,-2 Z"
    skull = (
        oval(0, -10.4, 3, 2.7, WHITE)
        + box(-1.6, -9.4, 3.2, 3, 0.8, WHITE)
        + dots(fill, ((-1.2, -10.2), (1.2, -10.2)), 0.8)
    )
    return piece(d, fill, 1.7) + line("M-14,-2.8 Q-7,-5 0,-5 Q7,-5 14,-2.8", trim, 1.6) + skull


def cap_of_mushroom(fill, spot, wide=14.0):
    out = piece(f"M-{wide},-2 C-{wide},-22 {wide},-22 {wide},-2 Q0,2 -{wide},-2 Z", fill, 1.8)
    return (
        out
        + dots(spot, ((-7.4, -6), (0, -12), (7.6, -7.4), (0.6, -4)), 2.2)
        + oval(6, -13, 2.6, 1.4, "#ffffff", 0.6, 30)
    )


def leaves(fill=LEAF, amount=5, long=11.0, spread=100, y=-5):
    """A tuft of leaves, as on top of a fruit."""
    return place(
        "".join(
            place(sprig(fill, long), 0, 0, 1, -spread / 2 + spread * i / (amount - 1))
            for i in sorted(range(amount), key=lambda i: -abs(i - (amount - 1) / 2))
        ),
        0,
        y,
    )


def wreath(shape, amount=5, scale=1.0):
    """Copies of `shape` side by side over the brow."""
    spots = [(-9.4 + 18.8 * i / (amount - 1), -3 - 5.6 * math.sin(math.pi * i / (amount - 1))) for i in range(amount)]
    return put(shape, spots, scale)


def plume(fill, tip, amount=3, long=16.0):
    one = piece(
        f"M0,0 C7,-{long * 0.4} 5,-{long * 0.9} 0,-{long} C-5,-{long * 0.9} -7,-{long * 0.4} 0,0 Z", fill, 1.3
    ) + line(f"M0,-2 L0,-{long * 0.8}", tip, 1.3)
    return "".join(
        place(one, 0, -6, 1, 34 * (i - (amount - 1) / 2))
        for i in sorted(range(amount), key=lambda i: -abs(i - (amount - 1) / 2))
    )


def mane(colours, y=-3):
    """Locks from the brow to the neck."""
    lock = "M-3,0 Q-8,-6 -2,-10 Q-2,-6 3,-5 Q7,-2 3,1 Z"
    return "".join(
        place(piece(lock, colour, 1.2), (i % 2) * 2 - 1, y - 4.4 * i, 0.9)
        for i, colour in reversed(list(enumerate(colours)))
    )


def glass(fill="#bfe8ff", rim="#e8eef4"):
    """A round helmet of clear glass."""
    return (
        oval(0, 0, 14, 14, fill, 0.34)
        + f'<ellipse cx="0" cy="0" rx="14" ry="14" fill="none" stroke="{edge(rim)}" stroke-width="3.4"/>'
        + f'<ellipse cx="0" cy="0" rx="14" ry="14" fill="none" stroke="{rim}" stroke-width="1.6"/>'
        + line("M5,-10 Q10,-8 11,-3", "#ffffff", 2.6, 0.9)
    )


def halo(fill=GOLD):
    ring = '<ellipse cx="0" cy="-14" rx="8.6" ry="3.6" fill="none" stroke="{}" stroke-width="{}"/>'
    return ring.format(edge(fill), 4) + ring.format(fill, 2.2)


def muffs(fill, arch):
    return (
        line("M-10,-2 C-10,-15 10,-15 10,-2", edge(arch), 4.4)
        + line("M-10,-2 C-10,-15 10,-15 10,-2", arch, 2.4)
        + twins(ball(11, 0, 4.4, fill, 1.2))
    )


def bill(fill):
    """A duck's bill, between the jaws."""
    return piece("M-4.6,7.4 Q0,5 4.6,7.4 Q6.4,13.6 0,14 Q-6.4,13.6 -4.6,7.4 Z", fill, 1.4) + dots(
        edge(fill), ((-1.3, 9), (1.3, 9)), 0.6
    )


def nose(fill, r=2.4):
    return ball(0, 8.4, r, fill)
