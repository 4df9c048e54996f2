"""The comb of bees. Its cells stand on a corner and are seen slightly from the south."""
from burrow import larva
from shapes import *


HEX = 36  # from the middle of a cell to its corner


def hexagon(r, dy=0.0):
    return (
        "M"
        + " L".join(
            f"{r * math.cos(math.radians(a)):.1f},{r * math.sin(math.radians(a)) + dy:.1f}"
            for a in (-90, -30, 30, 90, 150, 210)
        )
        + " Z"
    )


def wax_cell(kind, chance):
    """A cell of the raised comb with its content. `kind`: "lid" (closed), "honey", "pollen", "brood", or else empty."""
    shape = path(hexagon(HEX + 0.6), "#d99b42", "#7a4512", 2)
    shape += path(
        f"M{-HEX * .82:.1f},{HEX * .42:.1f} V{-HEX * .46:.1f} L0,{-HEX * .93:.1f} L{HEX * .8:.1f},{-HEX * .47:.1f}",
        stroke="#ffdf9c",
        width=2.6,
        opacity=0.85,
    )
    if kind == "lid":
        shape += (
            path(hexagon(HEX * 0.8), "#c98a38")
            + path(hexagon(HEX * 0.74, -1.5), "#e6b266")
            + path(ragged(HEX * 0.42, 7, 0.1, chance.random()), "#f4cd8c")
            + oval(-9, -12, 8, 3.6, "#fff3cf", 0.9, -28)
        )
        return shape
    shape += path(hexagon(HEX * 0.8), "#4a2208")
    shape += path(
        f"M{-HEX * .69:.1f},{-HEX * .4:.1f} L0,{-HEX * .8:.1f} L{HEX * .69:.1f},{-HEX * .4:.1f} L{HEX * .62:.1f},{-HEX * .05:.1f} L0,{-HEX * .42:.1f} L{-HEX * .62:.1f},{-HEX * .05:.1f} Z",
        "#9a5a18",
    )
    if kind == "honey":
        shape += (
            path(hexagon(HEX * 0.66, 3), shaded("#ffdc6a", "#ffb020", "#d9720e"))
            + path("M-16,1 Q-14,-10 -2,-14", stroke="#fffbe0", width=4.4, opacity=0.95)
            + oval(9, 12, 5, 2.2, "#fff1b0", 0.8, -24)
        )
    elif kind == "pollen":
        tint = chance.choice(
            (("#e8742a", "#ffa860"), ("#e0b02a", "#ffe487"), ("#b65a9a", "#f0a3d4"), ("#d9572e", "#ff9a72"))
        )
        shape += path(ragged(HEX * 0.58, 9, 0.08, chance.random()), tint[0], "#4a2208", 1.5)
        shape += "".join(
            oval(chance.uniform(-12, 12), chance.uniform(-11, 11), 3.4, 2.8, tint[1], 0.9) for _ in range(8)
        )
    elif kind == "brood":
        shape += path(hexagon(HEX * 0.64, 3), "#f2e3c4") + place(larva(True), -1, 4, 0.92, chance.uniform(-60, 60))
    else:
        shape += path(hexagon(HEX * 0.56, 5), "#2e1305")
    return shape


def wax_face(high, drip):
    """The front below a cell at the edge of the comb: two sides of a prism. `drip`: how many runs of honey it has."""
    w, h = HEX * math.cos(math.radians(30)), HEX / 2
    left = f"M{-w:.1f},{h} L0,{HEX} V{HEX + high} L{-w:.1f},{h + high} Z"
    right = f"M{w:.1f},{h} L0,{HEX} V{HEX + high} L{w:.1f},{h + high} Z"
    shape = path(left, shaded("#dfa04a", "#b06c20", "#7a4211", upright=True), "#6b3a0e", 1.6)
    shape += path(right, shaded("#b87728", "#8c5016", "#5a2d0a", upright=True), "#6b3a0e", 1.6)
    shape += path(f"M{-w + 4:.1f},{h + 7} L-2,{HEX + 4}", stroke="#ffdf9c", width=2.4, opacity=0.7)
    if drip:
        for x, long, thick in ((-15, 0.55, 8), (4, 1.0, 10), (17, 0.4, 7))[:drip]:
            top = HEX - abs(x) * 0.57 - 3
            run = f"M{x},{top:.0f} V{top + high * long:.0f}"
            shape += (
                path(run, stroke="#8a4206", width=thick + 3)
                + path(run, stroke="#ffae22", width=thick)
                + path(
                    f"M{x - 2},{top + 3:.0f} V{top + high * long * .8:.0f}", stroke="#fff0b0", width=2.4, opacity=0.95
                )
            )
    return shape


def royal_seat():
    """Two steps of wax with six lids around them, and in the middle white jelly, the lightest spot of the picture."""
    seat, pool = "", ragged(94, 17, 0.05, 4, 0.84)  # the queen has room on it in any direction
    steps = (
        (176, 18, "#7a4512", "#b0742e"),
        (176, 6, "#7a4512", "#dda550"),
        (142, 0, "#a86a24", "#c98a3a"),
        (142, -9, "#a86a24", "#f0c47a"),
    )
    for r, up, edge, fill in steps:
        seat += f'<g transform="translate(0,{up}) scale(1,.64)">{path(hexagon(r), fill, edge, 3)}</g>'
    jelly = path(pool, "#d9d0cc", "#b98a48", 2.4) + path(ragged(78, 13, 0.08, 5, 0.82), "#ebe6e4")
    seat += place(path(pool, "#b98038"), 0, -8) + place(jelly, 0, -4)
    lid = (
        wax_face(16, 0)
        + path(hexagon(HEX), "#e6b266", "#7a4512", 2)
        + path(hexagon(HEX * 0.72), "#fff0c8", "#c98a38", 2)
    )
    for i in range(6):
        a = math.radians(60 * i + 30)
        seat += place(
            lid + path("M-20,8 V-12 L0,-24", stroke="#fff6da", width=3), 170 * math.cos(a), 111 * math.sin(a) - 6, 0.62
        )
    return seat
