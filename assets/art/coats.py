"""Parts of costumes that an ant wears on its back: cloth, shells, fruit, wings. hats.py has those for the head.

Drawn as if the ant faced us: its head is below, the tip of its abdomen above, and the light comes from the upper right.
A coat lies around the middle of the abdomen, which is 25 wide and 36 long. The queen's is longer: `stretch` adapts
coats to it, and can't deal with paths that contain H, V or A.
"""
import re
import xml.etree.ElementTree as xml
from dataclasses import dataclass

from shapes import *

BLACK, WHITE, GOLD, STEEL = "#2f2a33", "#fbf6ea", "#f5bd3c", "#b4c2cf"
RED, ORANGE, YELLOW, GREEN = "#d93a30", "#f08a2c", "#ffd23f", "#5fae3f"
PINK, BROWN, GREY = "#f58fb4", "#8a5a34", "#8b95a3"


@dataclass
class Costume:
    name: str
    back: str  # around the middle of the abdomen
    head: str
    breast: str = ""
    wings: str = ""  # from the breast, below everything else


def edge(fill):
    return mix(fill, "#2a1220", 0.64)


def piece(d, fill, width=1.7):
    return path(d, fill, edge(fill), width)


def line(d, colour, width=1.6, opacity=1.0):
    return path(d, stroke=colour, width=width, opacity=opacity)


def ball(x, y, r, fill, tall=1.0, rim=1.3):
    out = oval(x, y, r + rim / 2, r * tall + rim / 2, edge(fill)) + oval(x, y, r - rim / 2, r * tall - rim / 2, fill)
    return out + oval(x + r * 0.3, y - r * tall * 0.35, r * 0.3, r * 0.24, "#ffffff", 0.7)


def twins(shape):
    """The shape and its mirror image, left and right."""
    return f'{shape}<g transform="scale(-1,1)">{shape}</g>'


def around(shape, amount, reach=0.0, tall=1.0, start=0.0, span=360.0):
    """Copies in a circle or a part (`span`) of one, each with its top pointing outwards."""
    out = ""
    for i in range(amount):
        turn = start + span * i / amount
        a = math.radians(turn)
        out += place(shape, round(reach * math.sin(a), 2), round(-reach * tall * math.cos(a), 2), 1, turn)
    return out


def put(shape, spots, scale=1.0):
    """Copies of a shape at many places: (x, y) or (x, y, turn)."""
    return "".join(place(shape, spot[0], spot[1], scale, *spot[2:]) for spot in spots)


def dots(colour, spots, r=2.6):
    return "".join(oval(x, y, r, r, colour) for x, y in spots)


def star(points=5, out=5.0, inner=0.45):
    corners = [(out * (1, inner)[i % 2], math.pi * i / points) for i in range(2 * points)]
    steps = (f"{r * math.sin(a):.1f},{-r * math.cos(a):.1f}" for r, a in corners)
    return "M" + " L".join(steps) + " Z"


def stretch(svg, wide, long):
    """Adapts a coat to a larger abdomen: its large areas stretch, while small ornaments keep their proportions."""
    more = math.sqrt(wide * long)

    def pairs(text):
        scaled = lambda m: f"{float(m[1]) * wide:.4g},{float(m[2]) * long:.4g}"
        return re.sub(r"(-?[\d.]+)[ ,]+(-?[\d.]+)", scaled, text)

    def walk(node):
        for part in node:
            turned = part.get("transform", "")
            if "stroke-width" in part.attrib:
                part.set("stroke-width", f"{float(part.get('stroke-width')) * more:.3g}")
            if part.tag == "path":
                part.set("d", pairs(part.get("d")))
            elif part.tag == "ellipse":
                large = float(part.get("ry")) > 9  # at least half as long as the abdomen, so no ornament
                part.set("cx", f"{float(part.get('cx')) * wide:.4g}")
                part.set("cy", f"{float(part.get('cy')) * long:.4g}")
                part.set("rx", f"{float(part.get('rx')) * (wide if large else more):.4g}")
                part.set("ry", f"{float(part.get('ry')) * (long if large else more):.4g}")
                if turned:
                    part.set("transform", re.sub(r" .*", f" {part.get('cx')} {part.get('cy')})", turned))
            elif turned.startswith("translate"):
                moved = re.sub(r"translate\(([^)]*)\)", lambda m: f"translate({pairs(m[1])})", turned)
                part.set("transform", f"{moved} scale({more:.4g})")
            else:
                walk(part)

    root = xml.fromstring(f"<g>{svg}</g>")
    walk(root)
    return "".join(xml.tostring(part, encoding="unicode") for part in root)


# --- Outlines. All of them cover the abdomen ---
ROUND = "M0,-19.2 C9.6,-19.2 13.8,-9 13.8,0 C13.8,9 9.6,19 0,19 C-9.6,19 -13.8,9 -13.8,0 C-13.8,-9 -9.6,-19.2 0,-19.2 Z"
BERRY = "M0,-24 C6,-24 16,-7 16,5 C16,15 9,19 0,19 C-9,19 -16,15 -16,5 C-16,-7 -6,-24 0,-24 Z"
EGG = "M0,-22 C9,-22 15,-7 15,3 C15,13 9,19.5 0,19.5 C-9,19.5 -15,13 -15,3 C-15,-7 -9,-22 0,-22 Z"
WIDE = "M0,-19 C13,-19 18,-9 18,0 C18,10 12,19 0,19 C-12,19 -18,10 -18,0 C-18,-9 -13,-19 0,-19 Z"
HEART = "M0,22 C-27,4 -23,-23 -10,-22 Q-2,-21 0,-14 Q2,-21 10,-22 C23,-23 27,4 0,22 Z"
BOX = "M-13,-20 Q-15,-20 -15,-18 L-15,17 Q-15,19 -13,19 L13,19 Q15,19 15,17 L15,-18 Q15,-20 13,-20 Z"
BELL = "M0,-21 C12,-21 13,-8 14,2 Q15,12 18,18 Q9,21 0,19 Q-9,21 -18,18 Q-15,12 -14,2 C-13,-8 -12,-21 0,-21 Z"
DROP = "M0,-30 C3,-20 15,-12 15,2 C15,13 9,19 0,19 C-9,19 -15,13 -15,2 C-15,-12 -3,-20 0,-30 Z"
LONG = "M0,-26 C8,-26 13.6,-13 13.6,-1 C13.6,10 9,19 0,19 C-9,19 -13.6,10 -13.6,-1 C-13.6,-13 -8,-26 0,-26 Z"


def frayed(points, out=18.0, inner=14.0, tall=1.35):
    """An outline with points all around: spines, rays, ice."""
    corners = [((out, inner)[i % 2], math.pi * i / points) for i in range(2 * points)]
    return "M" + " L".join(f"{r * math.sin(a):.1f},{-r * tall * math.cos(a):.1f}" for r, a in corners) + " Z"


def scalloped(waves, reach=15.5, deep=3.4, tall=1.28):
    """An outline of small arcs: clouds, wool, petals."""
    step, out = 2 * math.pi / waves, f"M0,{-reach * tall:.1f} "
    for i in range(waves):
        bow, end = step * (i + 0.5), step * (i + 1)
        far = reach + 2 * deep
        out += f"Q{far * math.sin(bow):.1f},{-far * tall * math.cos(bow):.1f} "
        out += f"{reach * math.sin(end):.1f},{-reach * tall * math.cos(end):.1f} "
    return out + "Z"


def coat(fill, pattern="", outline=ROUND, shine=0.6, shade=0.26, rim=1.9):
    """A flat colour, its pattern, shade on the side away from the light, one highlight and a darker outline."""
    name = "c" + hashlib.sha1(outline.encode()).hexdigest()[:8]
    pairs = r"(-?[\d.]+),(-?[\d.]+)"
    lit_part = re.sub(pairs, lambda m: f"{float(m[1]) + 3.4:.1f},{float(m[2]) - 3.2:.1f}", outline)
    away = path(f"M-70,-70 L70,-70 L70,70 L-70,70 Z {lit_part}", edge(fill), opacity=shade)
    inside = pattern + away.replace("<path", '<path fill-rule="evenodd"')
    if shine:
        inside += oval(6.6, -8.6, 1.8, 4.6, "#ffffff", shine, -24)
    clip = f'<defs><clipPath id="{name}">{path(outline)}</clipPath></defs>'
    inside = f'<g clip-path="url(#{name})">{inside}</g>'
    return clip + path(outline, fill) + inside + path(outline, stroke=edge(fill), width=rim)


# --- Patterns ---
def bands(colour, *places, width=4.0, bow=5.0):
    """Stripes across the abdomen, curved like its rings. `places` are their y."""
    return "".join(line(f"M-24,{y} Q0,{y - 2 * bow} 24,{y}", colour, width) for y in places)


def lengthways(colour, *places, width=3.0):
    return "".join(line(f"M{x * 0.4},-30 Q{x * 1.7},0 {x * 0.4},30", colour, width) for x in places)


def wedges(colour, *places, long=11):
    """Stripes from both sides, as big cats have them."""
    return twins(
        "".join(
            path(f"M17,{y - 2.4} Q{17 - long},{y - 1} {15 - long},{y - 3} Q{17 - long},{y + 2} 17,{y + 2.4} Z", colour)
            for y in places
        )
    )


def rows(shape, apart=(8, 7), reach=(16, 24)):
    """Copies of a shape all over the coat, every other row shifted by half a step."""
    out = ""
    for j, y in enumerate(range(-reach[1], reach[1] + 1, apart[1])):
        for i in range(-3, 4):
            x = (i + 0.5 * (j % 2)) * apart[0]
            if abs(x) < reach[0]:
                out += place(shape, x, y)
    return out


def scales(fill, light, apart=(8, 6)):
    one = path("M-4.4,3 Q-4.6,-4.4 0,-4.8 Q4.6,-4.4 4.4,3 Z", fill, edge(fill), 1.1) + line(
        "M1,-2.8 Q2.8,-2 2.8,0.4", light, 1.2
    )
    return "".join(reversed(re.findall(r"<g.*?</g>", rows(one, apart))))


def chequers(colour, side=6.5):
    squares = (
        f"M{i * side:.1f},{j * side:.1f} l{side},0 l0,{side} l-{side},0 Z"
        for i in range(-3, 3)
        for j in range(-4, 4)
        if (i + j) % 2
    )
    return path(" ".join(squares), colour)


def diamonds(colour, wide=5.0, tall=7.0):
    return path(
        " ".join(
            f"M{i * 2 * wide},{j * 2 * tall - tall} l{wide},{tall} l-{wide},{tall} l-{wide},-{tall} Z"
            for i in range(-2, 3)
            for j in range(-2, 3)
        ),
        colour,
    )


def zigzag(colour, *places, width=2.6, high=4.0):
    steps = [(x, i % 2) for i, x in enumerate(range(-20, 21, 5))]
    return "".join(
        line("M" + " L".join(f"{x},{y + high * (s - 0.5):.1f}" for x, s in steps), colour, width) for y in places
    )


def patches(colour, seed, spots):
    return "".join(place(path(ragged(r, 7, 0.3, seed + i), colour), x, y) for i, (x, y, r) in enumerate(spots))


def swirl(colour, turns=2.4, reach=13.0, width=2.4, tall=1.2):
    steps = [(t / 24 * 2 * math.pi, reach * t / (24 * turns)) for t in range(int(24 * turns) + 1)]
    return line("M" + " L".join(f"{r * math.cos(a):.1f},{r * tall * math.sin(a):.1f}" for a, r in steps), colour, width)


def blossom(fill, heart, petals=5, size=4.0):
    one = path(
        f"M0,0 C{-size},-{size * 0.5} {-size * 0.7},-{size * 1.5} 0,-{size * 1.4} "
        f"C{size * 0.7},-{size * 1.5} {size},-{size * 0.5} 0,0 Z",
        fill,
        edge(fill),
        0.9,
    )
    return around(one, petals) + oval(0, 0, size * 0.36, size * 0.36, heart)


def sprig(fill=LEAF, long=12.0):
    """One leaf, its stalk at the origin, pointing up."""
    return piece(f"M0,0 Q{-long * 0.45},{-long * 0.5} 0,{-long} Q{long * 0.45},{-long * 0.5} 0,0 Z", fill, 1.3) + line(
        f"M0,-1.5 L0,{-long * 0.72}", edge(fill), 0.9, 0.6
    )


def heart(fill, size=1.0):
    return place(
        piece("M0,5.4 C-8,0 -6,-6 -2.6,-5 Q-0.6,-4.4 0,-2.4 Q0.6,-4.4 2.6,-5 C6,-6 8,0 0,5.4 Z", fill, 1.1), 0, 0, size
    )


def flame(size=1.0, colours=("#e0421c", "#ff8f1f", "#ffe067")):
    """Three tongues of fire, one inside the other; the foot is at the origin."""
    d = "M0,3 C-7,1 -7,-5 -3.4,-9 Q-3,-6 -1.4,-6 Q-2.6,-12 2.4,-17 Q2,-11 4.6,-8 C7.4,-4 6,1.4 0,3 Z"
    return place(
        piece(d, colours[0], 1.3) + place(path(d, colours[1]), 0, 0, 0.72) + place(path(d, colours[2]), 0, 0.6, 0.42),
        0,
        0,
        size,
    )


def crystal(fill, long=16.0, wide=4.4):
    """It stands on the origin."""
    light, dim = mix(fill, "#ffffff", 0.55), mix(fill, "#2a1250", 0.28)
    out = piece(f"M{-wide},0 L{-wide},{-long * 0.68} L0,{-long} L{wide},{-long * 0.68} L{wide},0 Z", fill, 1.5)
    out += path(f"M{wide * 0.2},0 L{wide * 0.2},{-long * 0.6} L0,{-long} L{wide},{-long * 0.68} L{wide},0 Z", light)
    return out + path(f"M{-wide},0 L{-wide},{-long * 0.68} L{-wide * 0.3},{-long * 0.6} L{-wide * 0.3},0 Z", dim)


def bow(fill, size=1.0):
    loop = piece("M0,0 C3,-7 11,-7 10.4,0 C11,6 3,5 0,0 Z", fill, 1.2) + line("M3,-0.6 L7,-1", edge(fill), 1, 0.6)
    return place(twins(loop) + ball(0, 0, 2.2, fill, rim=1), 0, 0, size)


def cog(fill, size=8.0, teeth=8):
    tooth = piece(f"M-1.6,0 L-1.2,{-size * 0.32} L1.2,{-size * 0.32} L1.6,0 Z", fill, 1.1)
    return (
        around(tooth, teeth, size * 0.86)
        + ball(0, 0, size * 0.9, fill, rim=1.2)
        + oval(0, 0, size * 0.3, size * 0.3, edge(fill))
    )


def stitched(colour, *seams):
    return "".join(line(seam, colour, 1.3).replace("<path", '<path stroke-dasharray="2.4 2.6"') for seam in seams)


# --- Around the middle of the breast, which is 15 wide and 21 long ---
BREAST = "M0,-11.8 C5,-11.8 8.8,-6 8.8,0 C8.8,6 5,11.8 0,11.8 C-5,11.8 -8.8,6 -8.8,0 C-8.8,-6 -5,-11.8 0,-11.8 Z"


def vest(fill, pattern=""):
    return coat(fill, pattern, BREAST, 0, 0.2, 1.7) + oval(3.2, -3.6, 1.9, 2.6, "#ffffff", 0.5, -24)


def ruff(fill, shirt=""):
    """A ring of fluff around the neck."""
    return vest(shirt or fill) + place(
        around(ball(0, 0, 3.6, fill, rim=1.2), 9, 6.8, 0.6) + oval(0, 0, 6.8, 4, fill), 0, 5
    )


def scarf(fill, stripe, shirt, y=5.0):
    ends = piece("M4,0 L15,-10 L19.6,-5 L8,5 Z", fill, 1.4) + line("M12,-6.6 L16.6,-2", stripe, 1.9)
    band = piece("M-10,-3 Q0,-6.6 10,-3 L10,3.4 Q0,0 -10,3.4 Z", fill, 1.5)
    return vest(shirt) + place(ends + band + line("M-5,-4 L-5,1.4 M0,-4.6 L0,0.8 M5,-4 L5,1.4", stripe, 2), 0, y)


def kerchief(fill, shirt):
    return vest(shirt) + piece("M-10,8 Q0,4 10,8 L1.4,-8 Q0,-10 -1.4,-8 Z", fill, 1.6)


def plates(fill, amount=3):
    """Armour, one plate over the next."""
    return "".join(
        piece(f"M-9.4,{y - 5} Q0,{y - 9} 9.4,{y - 5} L8.6,{y + 1} Q0,{y - 3} -8.6,{y + 1} Z", fill, 1.4)
        for y in range(-3, -3 + 6 * amount, 6)
    )


# --- Wings and tails, which lie under the coat ---
def gauze(fill, veins, long=27.0, opacity=0.86):
    """Four long clear wings."""
    one = path(
        f"M0,0 Q{long * 0.4},-9 {long},-6 Q{long * 1.1},0 {long * 0.9},2.6 Q{long * 0.4},4 0,0 Z",
        fill,
        veins,
        1.3,
        opacity,
    )
    one += line(
        f"M3,-0.6 Q{long * 0.5},-3.4 {long * 0.94},-2 M{long * 0.4},-4 "
        f"L{long * 0.5},2 M{long * 0.65},-5 L{long * 0.74},2",
        veins,
        0.9,
        0.8,
    )
    return twins(place(one, 3, -3, 1, -30) + place(one, 3, 1, 1, -6))


def butterfly(rim, light, spots):
    """Two pairs, laid back so far that the legs stay free."""
    hind = "M3,-6 C12,-9 27,-12 28,-25 C27,-38 10,-38 4,-26 Z"
    fore = "M2,4 C8,14 27,15 34,5 C37,-4 28,-13 17,-13 C9,-13 2,-6 2,4 Z"
    hind = (
        piece(hind, rim, 2)
        + place(path(hind, light), 2.6, -3.6, 0.8)
        + line("M4,-10 L24,-25 M4,-12 L17,-33 M4,-14 L8,-31", rim, 1.5)
    )
    fore = (
        piece(fore, rim, 2)
        + place(path(fore, light), 2.4, 0.2, 0.82)
        + line("M3,2 L30,4 M4,0 L28,-5 M4,-2 L18,-11", rim, 1.5)
    )
    edge_spots = dots(spots, ((32, 6), (33.6, 0), (31, -6), (26, -10)), 1.1)
    return twins(
        place(hind + dots(spots, ((26, -21), (26, -28), (20, -34)), 1.1), 0, 0, 1, -6)
        + place(fore + edge_spots, 0, 0, 1, -36)
    )


def feathered(fill, tip, long=28.0):
    """Wings of a bird, half open."""
    d = (
        f"M3,5 C10,10 {long - 5},6 {long},-3 Q{long + 2},-9 {long - 3},-13 "
        f"Q{long - 5},-10 {long - 7},-12 Q{long - 8},-19 {long - 13},-17.6 "
        f"L{long - 15},-15 Q{long - 17},-20 {long - 22},-17 L3,-10 Z"
    )
    barbs = line(f"M{long - 6.6},-11.6 L{long - 10},-4 M{long - 14.6},-15 L{long - 16},-6", edge(tip), 1.3, 0.7)
    return twins(
        place(
            piece(d, tip, 1.7)
            + barbs
            + path(
                f"M3,4 C9,8 {long - 10},5 {long - 6},-1 Q{long - 11},-3 "
                f"{long - 12},-6 Q{long - 16},-4 {long - 18},-9 Q6,-6 3,-7 Z",
                fill,
            ),
            0,
            0,
            1,
            -16,
        )
    )


def leather(fill, skin):
    """Wings of a bat."""
    d = "M3,3 Q14,8 30,2 Q27,-5 28,-12 Q22,-10 19,-17 Q14,-13 10,-18 Q8,-11 3,-10 Z"
    return twins(piece(d, skin, 1.9) + line("M4,2 L30,2 M5,1 L27,-11 M5,0 L19,-16", edge(fill), 1.4))


def tail(fill, way="M0,-16 Q2,-30 12,-30 Q20,-28 17,-21", width=4.2):
    """A tail behind the abdomen, along the path `way`."""
    return line(way, edge(fill), width + 2.4) + line(way, fill, width)
