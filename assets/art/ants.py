"""Ants and termites of every colony: one drawing for all, in different colours and proportions."""
from dataclasses import dataclass, replace

from pictures import clip, on_map
from shapes import *


@dataclass
class Kind:
    name: str
    colours: tuple  # outline, body, highlight
    head: tuple = ()  # other colours for the head, else those of the body
    gaster: tuple = ()
    size: float = 1.0
    jaws: float = 1.0
    belly: float = 1.0  # length of the gaster
    bands: str = ""  # colour of the bands on it
    waist: bool = True  # termites have none
    crown: bool = False
    sabres: bool = False  # a termite soldier's long head, with jaws of the same length
    rears: bool = False  # attacks by rearing up and dropping on the enemy
    sheet: str = "rivals"


BLACK = ("#1d1713", "#3a2f2b", "#6b5850")
BROWN = ("#241a14", "#574438", "#927867")
RED = ("#330c08", "#98291b", "#ef7a58")
DARK_RED = ("#2a0906", "#641812", "#c2503a")
FIRE = ("#5a200a", "#d0602a", "#f29a5c")
EMBER = ("#3a120a", "#7c2a1a", "#b55535")
AMBER_HEAD = ("#6e430f", "#d08a2c", "#f2bb66")
DEEP_AMBER = ("#4d2306", "#c8701a", "#ffc46e")
CREAMY = ("#8a6a45", "#ecd4a8", "#fff2d6")
TAWNY = ("#6b4320", "#e9c48a", "#fff0cf")
PALE = ("#6a6a6a", "#efefef", "#ffffff")
# The colours that the shop sells for a colony, from colour 1 on. Legs and outlines stay dark enough to be seen on sand
# and grass.
COATS = [
    ("#6b5306", "#fff200", "#fffcc0"),
    ("#3d052d", "#b3007f", "#ee6cc6"),
    ("#43140b", "#c1492f", "#f2a184"),
    ("#050507", "#17161c", "#7c86a3"),
    ("#756d64", "#ffffff", "#ffffff"),
    ("#0d3b60", "#37bbff", "#c2ecff"),
    ("#07503a", "#1aff89", "#c9ffe1"),
    ("#0b4216", "#27d233", "#a9f29c"),
    ("#661a40", "#ff51ad", "#ffc3e2"),
    ("#150d36", "#432f93", "#9a86e6"),
    ("#0b1c4a", "#2c5cc4", "#9cc2ff"),  # not sold: worn in raids by defenders without a colour of their own
]

BLACK_KINDS = [
    Kind("ant", BLACK, sheet="ants"),
    Kind("soldier", BLACK, size=1.13, jaws=1.5, sheet="ants"),
    Kind("player", BROWN, size=1.06, bands=HONEY, sheet="ants"),
    Kind("queen", BLACK, size=2.2, belly=1.9, bands="#8d8068", sheet="ants"),
]
KINDS = (
    BLACK_KINDS
    + [Kind("pale_ant", PALE, sheet="pale ants")]
    + [
        replace(kind, name=f"coat{i + 1}_{kind.name}", colours=coat, bands=coat[2], sheet=f"coat {i + 1}")
        for i, coat in enumerate(COATS)
        for kind in BLACK_KINDS
    ]
    + [
        Kind("red_ant", RED),
        Kind("red_soldier", RED, head=DARK_RED, size=1.13, jaws=1.5),
        Kind("red_queen", RED, size=2.2, belly=1.9, bands="#e39a72"),
        Kind("fire_ant", FIRE, gaster=EMBER, jaws=1.2, sheet="fire ants"),
        Kind(
            "fire_queen",
            FIRE,
            gaster=EMBER,
            size=2.3,
            belly=1.8,
            bands="#e08a50",
            crown=True,
            rears=True,
            sheet="fire ants",
        ),
        Kind("termite", CREAMY, head=AMBER_HEAD, waist=False, jaws=1.2),
        Kind("termite_soldier", TAWNY, head=DEEP_AMBER, waist=False, size=1.16, sabres=True, bands="#b06a2a"),
    ]
)


def legs(edge, step, curled):
    parts = []
    for i, (hip, foot_x, foot_y) in enumerate([(7, 22, 25), (0, -2, 29), (-7, -24, 26)]):
        for side in (1, -1):
            swing = 0 if step is None else 5 * math.sin(2 * math.pi * step + math.pi * (i + (side < 0)))
            knee = hip + (foot_x - hip) * 0.45 + swing * 0.5, side * foot_y * 0.62
            foot = foot_x + swing, side * foot_y
            if curled:
                knee, foot = (hip + (foot_x - hip) * 0.35, side * 17), (hip - 3 + i, side * (6 + 3 * (i == 1)))
            parts.append(limb([(hip, 4 * side), knee], 3.5, edge) + limb([knee, foot], 2.7, edge))
    return "".join(parts)


def gaster(kind):
    colours, long = kind.gaster or kind.colours, kind.belly
    middle, half = -24 - 15 * (long - 1), 18 * long
    tall = 12.5 * (1 + 0.25 * (long - 1))
    bands = []
    for i in range(3 if long == 1 else 5):
        share = (0.42 - 0.42 * i) if long == 1 else (0.62 - 0.3 * i)
        x, r = middle + half * share, tall * math.sqrt(1 - share**2) * 0.93
        thick, colour, opacity = 1.3, colours[0], 0.55
        if kind.bands and (long > 1 or i == 1):
            thick, colour, opacity = 2.6 * min(long, 1.5), kind.bands, 0.8
        bands.append(
            path(f"M{x:.1f},{-r:.1f} Q{x - 4:.1f},0 {x:.1f},{r:.1f}", stroke=colour, width=thick, opacity=opacity)
        )
    return blob(middle, 0, half, tall, colours) + "".join(bands)


def long_head(kind, gape, feel, dead):
    """A termite soldier's head: half as long as the whole animal, with two crossing jaws like sabres in front."""
    edge, fill, light = kind.head
    parts = []
    for side in (1, -1):
        feeler = [(27, 9 * side), (36, (15 + feel * side) * side), (43, (18 + 2 * feel * side) * side)]
        parts.append(limb(feeler, 1.9, kind.colours[0]))
        sabre = "M-3,-4.5 Q12,-11 25,-5 Q31,-1 33,5 Q24,-1 15,-1.5 L13,1.5 L10,-1 Q4,0 -1,3.5 Z"
        sabre = path(sabre, "#4a1e0a", "#220c04", 1.6) + path("M2,-5 Q13,-9 24,-3.5", stroke="#b8622a", width=1.7)
        turned = place(sabre, 37, -5.5, 1, -26 * gape)
        parts.append(turned if side < 0 else f'<g transform="scale(1,-1)">{turned}</g>')
    skull = "M6,0 Q6,-12.5 19,-13.5 Q33,-14 39,-8 Q42,0 39,8 Q33,14 19,13.5 Q6,12.5 6,0"
    parts.append(path(skull, fill, edge, 2.2))
    parts.append(path("M11,-4 Q12,-10 21,-11 Q30,-11.4 34,-8.4 Q24,-7.4 11,-4", light, opacity=0.75))
    parts.append(path("M10,0 H26 M31,-4 Q34,0 31,4", stroke=edge, width=1.5, opacity=0.5))
    if dead:
        return "".join(parts) + "".join(path(f"M28,{y - 2} l4,4 m0,-4 l-4,4", stroke=CREAM, width=1.5) for y in (-7, 7))
    return "".join(parts) + eyes(31, 7.4, 2.7, angry=True)


def head(kind, gape, feel, dead, cleans=None):
    if kind.sabres:
        return long_head(kind, gape, feel if cleans is None else 3 - 5 * cleans, dead)
    colours = kind.head or kind.colours
    edge, jaws, parts = colours[0], kind.jaws, []
    for side in (1, -1):
        jaw = path(
            f"M26,{4 * side} q{7 * jaws:.3g},{side * (1 + 4 * gape):.3g} {9 * jaws:.3g},{side * (-3.4 + 8 * gape):.3g}",
            stroke=edge,
            width=3.2 * jaws,
        )
        tip = (42 - abs(feel), (15 + 2 * feel * side) * side)
        if cleans is not None and side < 0:
            tip = (39 - 5 * cleans, -6 + 5 * cleans)  # this feeler is drawn through the jaws
        parts.append(
            jaw
            + limb(
                [(23, 5 * side), (31, (12 + feel * side) * side), tip],
                1.9,
                kind.colours[0],
            )
        )
    parts.append(blob(19, 0, 10.4 * jaws**0.4, 9.4 * jaws**0.5, colours))
    if dead:
        parts += [path(f"M20,{y - 2} l4,4 m0,-4 l-4,4", stroke=CREAM, width=1.3) for y in (-5, 5)]
    else:
        parts.append(eyes(22, 5.4))
    if kind.crown:
        parts.append(path("M10,-5 L17,-3.5 L15,0 L17,3.5 L10,5 Z", HONEY, HONEY_EDGE, 1))
    return "".join(parts)


def ant(kind, step=None, gape=0.0, feel=0.0, dead=False, cleans=None):
    """`step` from 0 to 1 is one stride, in which three legs move at a time; `gape` opens the jaws; `feel` turns the
    feelers; `cleans` from 0 to 1 draws one of them through the jaws."""
    edge, wide = kind.colours[0], 1 + 0.18 * (kind.belly - 1)
    waist = f'<circle cx="-7" cy="0" r="4.2" fill="{edge}"/>' if kind.waist else blob(-8, 0, 9, 9, kind.colours)
    body = (
        (legs(edge, step, False) if not dead else "")
        + gaster(kind)
        + waist
        + blob(2, 0, 10.5 * wide, 7.4 * wide, kind.colours)
    )
    body += head(kind, gape, feel, dead, cleans) + (legs(edge, None, True) if dead else "")
    return place(body, 0, 0, kind.size)


def rearing(kind, up, down=0.0, sway=0.0):
    """A queen that rears up, seen from above. `up` (0 to 1) is how far she has risen: the raised parts are nearer to
    the viewer and so drawn larger, and her forelegs leave the ground. `down` (0 to 1) is how far she has dropped
    again."""
    edge, wide = kind.colours[0], 1 + 0.18 * (kind.belly - 1)
    behind, before = "", ""
    for side in (1, -1):
        for hip, knee, foot in (((-7, 4), (-16, 18), (-27, 28)), ((0, 4), (-2, 20), (-8, 32))):
            points = [(x, side * y) for x, y in (hip, knee, foot)]
            behind += limb(points[:2], 4, edge) + limb(points[1:], 3.1, edge)
        shoulder, elbow, claw = (
            (6 - 5 * up, 6),
            (15 + 4 * up + 10 * down, 21 + 5 * up - 7 * down),
            (30 - 4 * up + 24 * down, 26 + 9 * up - 13 * down),
        )
        points = [(x, side * y + sway) for x, y in (shoulder, elbow, claw)]
        thick = 1 + 0.5 * up
        before += limb(points[:2], 4.4 * thick, edge) + limb(points[1:], 3.4 * thick, edge)
        before += limb([(x, y) for x, y in points[:2]], 1.9 * thick, kind.colours[1])
        before += path(
            f"M{points[2][0]:.1f},{points[2][1]:.1f} q6,{-side * 1} 8,{-side * 6}", stroke=edge, width=2.6 * thick
        )
    breast = place(blob(0, 0, 10.5 * wide, 7.4 * wide, kind.colours), 2 - 4 * up + 6 * down, sway * 0.5, 1 + 0.22 * up)
    face = place(
        head(kind, 1.1 * up - 0.15 * down, 1.5 + sway, False), -7 * up + 9 * down, sway, 1 + 0.42 * up + 0.1 * down
    )
    dark = oval(4, 0, 24, 17, "#2a0a06", 0.34 * up)  # the raised part casts a shadow on the rest
    return place(
        behind + gaster(kind) + f'<circle cx="-7" cy="0" r="4.6" fill="{edge}"/>' + dark + breast + before + face,
        0,
        0,
        kind.size,
    )


def draw_rearing(kind, reach):
    """It takes her 2.2 s to rise, then she strikes and stays down for 1 s."""
    poses = {
        "rear1": (0.35,),
        "rear2": (0.75,),
        "rear3": (1, 0, 1.4),
        "rear4": (1, 0, -1.4),
        "strike1": (0.5, 0.9),
        "strike2": (0.05, 1),
    }
    for pose, looks in poses.items():
        on_map(f"{kind.name}/{pose}", rearing(kind, *looks), reach, kind.sheet, sharp=95, family=kind.name)
    rises = ["rear1"] * 3 + ["rear2"] * 3 + (["rear3"] * 2 + ["rear4"] * 2) * 4
    clip(f"{kind.name}/attack", rises + ["strike1"] + ["strike2"] * 9, 10, loops=False)


def draw(kind):
    poses = {f"walk{i + 1}": dict(step=i / 6, feel=2.5 * math.sin(2 * math.pi * i / 6)) for i in range(6)}
    poses |= {
        "idle1": {},
        "idle2": dict(feel=4),
        "clean1": dict(cleans=0, gape=0.3),
        "clean2": dict(cleans=1, gape=0.1),
        "dead": dict(dead=True),
    }
    if not kind.rears:
        poses |= {"bite1": dict(gape=0.9, feel=-2), "bite2": dict(gape=-0.1, feel=1)}
    reach = (90, 45) if kind.belly > 1 else (76, 36) if kind.sabres else (48, 36)
    for pose, looks in poses.items():
        on_map(
            f"{kind.name}/{pose}",
            ant(kind, **looks),
            (reach[0] * kind.size, reach[1] * kind.size),
            kind.sheet,
            sharp=160 if kind.belly == 1 else 95,
            family=kind.name,
        )
    if kind.sheet.startswith("coat"):
        return  # a coat is a skin of the black ants and uses their clips
    clip(f"{kind.name}/dead", ["dead"], 1, loops=False)
    if kind.rears:
        draw_rearing(kind, (reach[0] * kind.size, reach[1] * kind.size))
    else:
        clip(f"{kind.name}/attack", ["bite1", "bite2"], 8)
    clip(f"{kind.name}/walking", [f"walk{i + 1}" for i in range(6)], 18)
    clip(f"{kind.name}/idle", ["idle1"] * 5 + ["idle2", "idle1", "idle2"] + ["idle1"] * 6 + ["clean1", "clean2"] * 3, 4)


for kind in KINDS:
    draw(kind)
