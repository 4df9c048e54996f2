"""Dr. Quorril, who shows new players around: one face, several moods."""
from pictures import on_screen
from shapes import *

SKIN, SKIN_EDGE, HAIR, HAIR_EDGE = "#f3c9a0", "#8f5a36", "#c9bfae", "#8f8573"


def coat():
    collar = path("M-16,20 L0,44 L16,20 L8,16 H-8 Z", "#fffaf0", "#8a7350", 1.8)
    tie = path("M-4,30 L0,27 L4,30 L2,48 H-2 Z", ALARM, "#8f2c12", 1.4)
    return path("M-44,50 Q-40,24 -16,20 L0,34 L16,20 Q40,24 44,50 Z", "#efe3cd", "#8a7350", 2.4) + collar + tie


def head():
    sides = ""
    for s in (-1, 1):
        sides += oval(s * 24, 0, 5.5, 7.5, SKIN) + path(f"M{s * 24},-6 q{s * 6},6 0,13", stroke=SKIN_EDGE, width=1.8)
        sides += path(f"M{s * 22},-16 Q{s * 30},-6 {s * 25},4 L{s * 20},-6 Z", HAIR, HAIR_EDGE, 1.6)
    cheeks = oval(-14, 8, 5, 3, "#ef9a7d", 0.5) + oval(14, 8, 5, 3, "#ef9a7d", 0.5)
    return sides + path("M-23,-14 Q-25,24 0,26 Q25,24 23,-14 Z", SKIN, SKIN_EDGE, 2) + cheeks


def look(brow, pupils):
    """Eyes behind glasses. `brow`: how far the brows rise, and how far they tilt inwards."""
    (lift, tilt), (right, down), parts = brow, pupils, ""
    for s in (-1, 1):
        x = s * 10
        parts += oval(x, -1, 9.2, 9.2, "#5b3d22") + oval(x, -1, 7.2, 7.2, "#fff")
        parts += oval(x + right, -1 + down, 3, 3.2, INK) + oval(x + right - 1, -2.2 + down, 1, 1, "#fff")
        brow_line = f"M{s * 4.5},{-13 - lift + tilt} Q{s * 11},{-17 - lift} {s * 18},{-12.5 - lift - tilt * .4}"
        parts += path(brow_line, stroke="#9d9280", width=3.8)
    return parts + path("M-1.5,-2 Q0,-4 1.5,-2", stroke="#5b3d22", width=2.4)


def hat():
    brim = path("M-41,-14 Q-22,-24 0,-24 Q22,-24 41,-14 Q36,-7 0,-12 Q-36,-7 -41,-14", "#e3c07f", "#8a6230", 2.4)
    crown = path("M-22,-18 Q-24,-44 0,-44 Q24,-44 22,-18 Q0,-24 -22,-18", "#edd09a", "#8a6230", 2.4)
    band = path("M-22.5,-20 Q0,-27 22.5,-20 L22,-26 Q0,-33 -22,-26 Z", "#a8643a")
    return (
        brim
        + crown
        + band
        + path("M-14,-36 Q-8,-41 2,-41", stroke="#fff3d6", width=3, opacity=0.8)
        + place(leaf(), 15, -26, 0.2, -55)
    )


def face(brow, mouth, pupils=(0, 0)):
    nose = path("M-3.5,7 Q0,11 3.5,7", stroke=SKIN_EDGE, width=2)
    whiskers = path("M0,11 Q-8,9 -15,15 Q-10,19 0,15.5 Q10,19 15,15 Q8,9 0,11", HAIR, HAIR_EDGE, 1.6)
    return coat() + head() + nose + mouth + whiskers + look(brow, pupils) + hat()


MOODS = {
    "calm": face((0, 0), path("M-5,19 Q0,22 5,19", stroke=SKIN_EDGE, width=2)),
    "glad": face(
        (3, 0),
        path("M-8,17 Q0,28 8,17 Z", "#8f2c1c", SKIN_EDGE, 1.6) + path("M-5,18.4 H5", stroke="#fff", width=2.2),
    ),
    "worried": face((2, -4), path("M-5,22 Q0,18 5,22", stroke=SKIN_EDGE, width=2.2), (0, 1.5)),
}
for mood, looks in MOODS.items():
    ring = oval(46, 46, 46, 46, WOOD_EDGE) + oval(46, 46, 42.5, 42.5, "#5ba545") + oval(46, 40, 33, 30, "#7cc25d", 0.6)
    on_screen(
        f"guide/{mood}",
        f'<clipPath id="ring"><circle cx="46" cy="46" r="42.5"/></clipPath>{ring}<g clip-path="url(#ring)">{place(looks, 46, 50, .96)}</g>',
        92,
        92,
    )
