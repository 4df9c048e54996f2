"""Plants that fight in raids, from above: four of the garden's and a puffball that shoot, the flytrap, and the
chrysanthemum that paralyses. Their heads face right, and the game turns them without their leaves."""
import re

from blossoms import blossom, heart, leaves, petal, wheel
from pictures import clip, on_map
from plants import *
from wares import shut, trap

SHEET = "fighting plants"

# --- Those that shoot -------------------------------------------------------------------------------------------------


def puffball():
    """A ruff of pale lobes."""
    ruff = wheel(9, petal(58, 25), ("#4c3566", "#a98cc8", "#e2d2f4"), 0)
    return ruff + wheel(9, petal(44, 17), ("#5a4078", "#c4aae0", "#f4ecfc"), 20)


GUNS = {  # the plant whose blossom is its ruff; the pod's edge, fill and highlight; colour of its lips; how fat it is
    "flower": ("sorrel", ("#1f4a12", "#6fb32c", "#d8f58a"), "#f4a0cc", 0.95),
    "flower2": ("bittercress", ("#43240c", "#b8562e", "#ffc08a"), "#f2f7ee", 0.66),
    "flower3": ("firecracker", ("#5a1206", "#d83a1c", "#ffa45a"), "#ffe86a", 1.4),
    "flower4": ("jewelweed", ("#6d3205", "#f7b01c", "#fff3a8"), "#d8301c", 0.56),
    "flower5": ("", ("#38244e", "#8a66b4", "#dcc6f4"), "#f4ecfc", 1.25),
}


def pod(colours, lips, fat, full, gape):
    """It swells (`full`) before it shoots, and shoots with an open mouth (`gape`)."""
    edge, fill, light = colours
    w, mouth = fat * (20 + 13 * full), 9 + 4 * fat + 5 * gape
    form = f"M-26,0 C-28,{-w:.1f} 26,{-w * 1.1:.1f} 50,{-mouth * 0.72:.1f} L64,{-mouth:.1f} Q70,0 64,{mouth:.1f} L50,{mouth * 0.72:.1f} C26,{w * 1.1:.1f} -28,{w:.1f} -26,0 Z"
    out = path(form, fill, edge, 4.4)
    out += path(f"M-14,{-w * 0.46:.1f} Q14,{-w * 0.82:.1f} 46,{-mouth * 0.42:.1f}", stroke=light, width=5 + 2 * full)
    seams = f"M-22,{w * 0.16:.1f} Q14,{w * 0.36:.1f} 52,{mouth * 0.3:.1f} M-18,{w * 0.5:.1f} Q10,{w * 0.82:.1f} 46,{mouth * 0.56:.1f}"
    out += path(seams, stroke=mix(fill, edge, 0.55), width=2.6)
    out += oval(64, 0, 8 + 2 * gape, mouth + 3, edge) + oval(64, 0, 5.4 + 2 * gape, mouth, lips)
    return out + oval(65.5, 0, 3.4 + 2.4 * gape, mouth * 0.66, "#2a0d10")


def gun(kind, full=0.0, gape=0.0, back=0.0):
    word, colours, lips, fat = GUNS[kind]
    ruff = place(blossom(word) if word else puffball(), -14, 0, 0.86 + 0.05 * full, -90)
    return ruff + place(pod(colours, lips, fat, full, gape), -back, 0, 1.04)


def withered(shape):
    """The shape in greys."""

    def grey(found):
        red, green, blue = rgb(found.group())
        tone = 0.3 * red + 0.59 * green + 0.11 * blue
        return mix("#3a3834", "#cdc8be", min(1, tone / 0.88))

    return re.sub("#[0-9a-f]{6}", grey, shape)


BALLS = (
    oval(0, 0, 12, 12, "#5a2440") + oval(-1, -1, 9.4, 9.4, "#f294c4") + oval(-4, -4, 3.4, 3, "#fff"),
    path("M-15,0 Q0,-8 17,0 Q0,8 -15,0", "#b8562e", "#43240c", 3) + path("M-8,-1 H8", stroke="#ffd8b0", width=2.4),
    oval(0, 0, 22, 22, "#5a1206")
    + oval(-1, -1, 18.4, 18.4, "#e8481c")
    + path("M-12,6 Q0,14 12,5 M-13,-4 Q0,4 14,-5", stroke="#8f1e08", width=3)
    + oval(-6, -8, 6.4, 5, "#ffd27a"),
    path("M-20,-7 L-8,0 L-20,7 L-3,5 L22,0 L-3,-5 Z", "#ffc02c", "#6d3205", 3) + path("M-4,-1 H14", stroke="#fff6c0", width=2.6),
    path(ragged(14, 11, 0.12, "puff"), "#a98cc8", "#38244e", 3) + oval(-4, -4, 4.4, 3.6, "#f4ecfc"),
)

bush = place(leaves("broad", "guns"), 0, 0, 0.74)
on_map("flower/leaves", bush, 110, SHEET, sharp=84)
on_map("flower/leaves_grey", withered(bush), 110, SHEET, sharp=84)
for kind in GUNS:
    frames = {"idle1": (), "idle2": (0.08,), "shot1": (-0.25, 1, 9), "shot2": (-0.1, 0.5, 4)}
    frames |= {f"charge{i}": (0.25 * i, 0, 1.5 * i) for i in (1, 2, 3, 4)}
    for frame, how in frames.items():
        on_map(f"{kind}/{frame}", gun(kind, *how), 100, SHEET, sharp=100, family=kind)
    on_map(f"{kind}/grey", withered(gun(kind)), 100, SHEET, sharp=100, family=kind)
    clip(f"{kind}/shot", ["shot1", "shot1", "shot2", "idle1"], 14, loops=False)
    clip(f"{kind}/charge", ["charge1", "charge2", "charge3", "charge4"], 4, loops=False)
    clip(f"{kind}/idle", ["idle1", "idle1", "idle2"], 2)
for number, ball in enumerate(BALLS, 1):
    on_map(f"flower/ball{number}", ball, 26, SHEET, sharp=120)


# --- The flytrap ------------------------------------------------------------------------------------------------------


def jaw(skin, flesh, tooth):
    """The upper half of its mouth, from the hinge at the origin to the tip; lashes hang from it."""
    edge, fill, light = skin
    lashes = ""
    for i, x in enumerate(range(16, 86, 9)):
        long = tooth * (1, 0.78)[i % 2]
        lash = f"M{x - 3.4},-3 Q{x - 1},{long * 0.5:.0f} {x + 5},{long:.0f} Q{x + 4},{long * 0.4:.0f} {x + 3.4},-3 Z"
        lashes += path(lash, "#eefab8", edge, 2)
    out = lashes + path("M-6,2 C-4,-50 64,-60 90,-8 Q92,2 82,1 Q40,-9 -6,2 Z", fill, edge, 4.4)
    out += path("M8,-4 C14,-26 62,-30 80,-6 Q44,-14 8,-4 Z", flesh, mix(flesh, INK, 0.5), 2.2)
    return out + path("M10,-30 Q34,-47 62,-34", stroke=light, width=5.4)


def mouth(gape, skin=("#24502a", "#7fc047", "#d4f093"), flesh="#d83a4c", tooth=17):
    """The flytrap's mouth around the origin. `gape`: by how many degrees each jaw is open."""
    upper = place(jaw(skin, flesh, tooth), 0, 0, 1, -gape)
    out = ""
    if gape > 8:
        out += path(f"M2,0 L{58 * math.cos(math.radians(gape)):.0f},{-50 * math.sin(math.radians(gape)):.0f} Q66,0 {58 * math.cos(math.radians(gape)):.0f},{50 * math.sin(math.radians(gape)):.0f} Z", "#5a1020", opacity=0.85)
    out += upper + f'<g transform="scale(1,-1)">{upper}</g>' + oval(-4, 0, 11, 13, skin[0]) + oval(-5, -1, 7.4, 9.4, skin[1])
    return place(out, -34, 0)


def trap_leaves():
    """What the mouth grows from: leaves, and small traps on stalks."""
    out = each([(leaf(), 0, 0, 1.28, turn) for turn in (-8, 62, 108, 172, 236, 292)])
    for i, turn in enumerate((28, 140, 205, 325)):
        stalk = path("M0,-8 C26,-17 56,-14 84,-5 L84,5 C56,14 26,17 0,8 Z", "#6dae46", LEAF_EDGE, 3)
        out += place(stalk + place(shut() if i == 2 else trap(12), 92, 0, 0.72, 90), 0, 0, 1, turn)
    return out


on_map("trap/leaves", trap_leaves(), 150, SHEET, sharp=84)
WITHERED = ("#2e2416", "#7d6a3c", "#b8a468")
for frame, how in {
    "open1": (24,),
    "open2": (28,),
    "wide1": (42,),
    "wide2": (37,),
    "shut1": (0,),
    "shut2": (5,),
    "dead": (9, WITHERED, "#6a3a34", 12),
}.items():
    on_map(f"trap/{frame}", mouth(*how), 120, SHEET, sharp=100, family="trap")
clip("trap/dead", ["dead"], 1, loops=False)
clip("trap/bite", ["shut1", "shut1", "shut2"], 6)
clip("trap/detect", ["wide1", "wide2"], 7)
clip("trap/idle", ["open1", "open1", "open2"], 2)

# --- The chrysanthemum ------------------------------------------------------------------------------------------------


def chrysanthemum():
    flower = ""
    for ring_, (amount, long) in enumerate(((22, 66), (19, 54), (15, 41), (11, 28))):
        tone = ("#a8741c", mix("#f2e6b8", "#ffd23a", ring_ / 3), mix("#ffffff", "#fff08a", ring_ / 3))
        flower += wheel(amount, petal(long, 8.4), tone, ring_ * 8)
    return flower + heart(11, ("#a8641c", "#ffb01c", "#fff08a"), 12)


on_map("flower/chrysanthemum", place(leaves("broad", "chrysanthemum"), 0, 0, 0.7) + chrysanthemum(), 110, SHEET, sharp=90)
