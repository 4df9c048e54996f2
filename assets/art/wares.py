"""Pictures for the shops: icons of 64 points for goods and battle tokens, which differ in form and colour, badges of
the leagues, and the flytrap."""
from dataclasses import replace

from ants import BLACK_KINDS, ant, head
from army import BLUE, small_flag
from beasts import bee_back, bee_fur, bee_skull, bee_wings
from cards import BEETLE, sparkle, star
from creatures import SPECIES
from families import Pose
from goods import DEW, drop
from icons import icon, line
from pictures import on_map, on_screen
from plants import petals
from shapes import *

KIND = {kind.name: kind for kind in BLACK_KINDS}
SOLDIER, LEADER = replace(KIND["soldier"], jaws=2.1, size=1), replace(KIND["player"], size=1)


def ware(name, shape, size=64):
    """`shape` reaches 30 from its origin."""
    on_screen(f"icon/{name}", place(shape, size / 2, size / 2, size / 64), size, size, sheet="windows", sharp=1.8)


def sunlit(shape):
    """`shape` on a bright spot: ants are dark, and so are the cards of goods that have been bought often."""
    return oval(0, 0, 31, 31, shaded("#fff6e2/0.85", "#fff6e2/0.8", "#fff6e2/0.6", "#fff6e2/0")) + shape


def corner(sign, size=1.0, x=16, y=16):
    """A small sign over the lower right of an icon."""
    return place(sign, x, y, size)


def clock():
    face = f'<circle r="13" fill="{PAPER}" stroke="{INK}" stroke-width="3.6"/>'
    return face + line("M0,-7.4 V0 L5,3.6", 3.4, "#c2402a")


def heart():
    shape = "M0,13 Q-16,2 -14,-6 Q-11,-14 -4,-11.6 Q-1,-10.6 0,-7 Q1,-10.6 4,-11.6 Q11,-14 14,-6 Q16,2 0,13"
    return path(shape, "#f0524a", "#6d1411", 3.4) + line("M-9,-4.6 Q-8.6,-8 -5,-8", 2.6, "#ffc8c0")


def plus():
    return path("M-4,-12 H4 V-4 H12 V4 H4 V12 H-4 V4 H-12 V-4 H-4 Z", "#79c34a", "#23451a", 3.6) + line(
        "M-1,-8.6 V-1 H-8.6", 2, "#d8f5b4"
    )


def streaks(colour, edge):
    """The streaks behind an ant that runs to the right."""
    ways = "M-2,-17 H-23 M-22,-5.4 H-31 M-22,5.4 H-28 M2,17 H-21"
    return line(ways, 6.4, edge) + line(ways, 2.8, colour)


def runners():
    worker = place(ant(KIND["ant"], step=0.2), 8, 0, 0.56) + place(leaf(), 27, -2, 0.25, -22)
    ware("shop_workers_speed", sunlit(place(streaks("#ffffff", "#4f7d3c") + worker, turn=-25)))
    soldier = place(ant(SOLDIER, step=0.2, gape=0.7), 7, 0, 0.57)
    ware("shop_soldiers_speed", sunlit(place(streaks("#ff7a4a", "#7d2413") + soldier, turn=-25)))
    chevrons = "M-33,-19 L-19,0 L-33,19 H-21 L-7,0 L-21,-19 Z M-14,-19 L0,0 L-14,19 H-2 L12,0 L-2,-19 Z"
    player = place(ant(LEADER, step=0.2), 9, 0, 0.54)
    ware("shop_player_speed", sunlit(place(path(chevrons, "#ffb52e", "#7d4a10", 2.6) + player, turn=-25)))


def fighters():
    face = place(head(SOLDIER, 0.5, 2, False), -22, 0)
    plate = "M0,-15 Q9,-10 20,-11 Q21,11 0,23 Q-21,11 -20,-11 Q-9,-10 0,-15"
    shield = path(plate, "#d9503a", INK, 3.8) + path("M0,-11 V18.4 Q-16,9 -16.4,-7.6 Q-7,-7 0,-11", "#f58b6a")
    shield += place(star(0.55), 0, 2)
    ware("shop_soldiers_strength", place(face, 0, -4, 1.04, -90) + place(shield, 0, 13, 0.76))
    spark = "".join(place(path("M-3,-8 L0,-17 L3,-8 Z", "#ffe27a", "#a8481a", 1.6), 0, 0, 1, 45 * i) for i in range(8))
    spark += oval(0, 0, 8, 8, "#ff9a3c") + oval(0, 0, 5, 5, "#fff6c8")
    bite = place(spark, 42, 0, 0.56) + place(head(replace(LEADER, jaws=1.9), 0.9, -2, False), 0, 0)
    ware("shop_player_attack", place(place(bite, -28, 0), -2, 2, 1.36, -40))
    ware("shop_soldiers_most", sunlit(place(ant(SOLDIER), -3, -5, 0.62, -25)) + corner(plus(), 0.94, 17, 17))


def companies():
    soldier, leader = ant(replace(SOLDIER, jaws=1.6)), ant(LEADER)
    rows = ((-13, 5, 0.3), (13, 5, 0.3), (-21, 20, 0.28), (0, 20, 0.28), (21, 20, 0.28))
    wedge = each([(soldier, x, y, size, -90) for x, y, size in rows]) + place(leader, 0, -13, 0.42, -90)
    ware("shop_army", sunlit(wedge))
    ring = ((-20, -2, -165), (21, 0, -15), (18, 19, 35), (-17, 19, 145))
    guards = each([(soldier, x, y, 0.32, turn) for x, y, turn in ring])
    ware("shop_garrison", sunlit(guards) + oval(-5, 19, 9, 5, "#b98a5a") + small_flag(BLUE, -5, -6, 1.15))


def home():
    aphid, _, look = SPECIES["aphid"]
    ware("shop_honeydew", place(drop(DEW), 8, -7, 1.72) + place(aphid(look, Pose(step=0)), -6, 11, 0.56, -20))
    crack = path("M-3,-9 L0,-4 L4,-6 L5,0 L10,-1", stroke="#8d6f45", width=1.8)
    ware("shop_hatching", place(egg() + crack, -3, -4, 1.72, -35) + corner(clock()))
    ghosts = BEETLE.replace("#d0622c", "#7fb9dc").replace("#f7a873", "#d6eefb")
    pair = place(ghosts, -15, 9, 0.62, -32, 0.75) + place(ghosts, 15, 9, 0.62, 32, 0.75)
    gold = BEETLE.replace("#d0622c", "#f2a93b").replace("#f7a873", "#ffe9a8")
    ware("shop_fusion", pair + place(gold, 0, 7, 0.82) + star(0.62, 0, -19))


def flowers():
    """The chrysanthemum that paralyses creatures, and the lavender that shields an ant."""
    shape = "M-1,-4 C-5,-14 -6,-27 0,-29 C6,-27 5,-14 1,-4 Z"
    flower = each([(leaf(), 0, 0, 0.37, turn) for turn in (28, 152, 268)])
    rings = (17, 1, "#e09a12", "#ffd23c"), (14, 0.74, "#f0b31c", "#ffe05a"), (10, 0.48, "#f7c52c", "#fff0a0")
    for amount, size, dark, light in rings:
        flower += place(petals(amount, shape, dark, light, "#94590a", 9 * amount), 0, 0, size)
    ware("chrysanthemum", flower + oval(0, 0, 4.4, 4.2, "#c7780f") + oval(-1, -1, 2, 1.7, "#ffe58a"))
    ware("lavender", each([(spike(), -2, 27, 0.86, -24), (spike(), 2, 27, 0.86, 24), (spike(), 0, 28, 1.04)]))


def wreath():
    """Lavender around an ant, shown as long as the ant is protected by it."""
    blossom = place(spike(), 74, 6, 0.8, 26) + place(spike(), 72, 0, 0.98, -6)
    on_map("effect/lavender", each([(blossom, 0, 0, 1, turn) for turn in range(0, 360, 36)]), 112, "effects", sharp=120)


def spike():
    """A spike of lavender, with its foot at the origin."""
    out = line("M0,0 V-28", 4.4, "#3f5f3c") + line("M0,0 V-28", 2, "#86a874")
    out += path("M0,-4 Q-9,-9 -9,-19 Q-1,-14 0,-4 M0,-7 Q8,-11 9,-20 Q1,-15 0,-7", "#86a874", "#3f5f3c", 1.8)
    for i in range(6):
        y, r = -21 - 5.6 * i, 6.4 - 0.72 * i
        for side in (-1, 1):
            out += oval(side * r * 0.72, y, r * 0.86 + 1.3, 5, "#43256f", turn=-side * 28)
            out += oval(side * r * 0.72, y, r * 0.86, 3.8, "#8a5fd0", turn=-side * 28)
            out += oval(side * r * 0.72 - 1, y - 1, r * 0.4, 1.5, "#cdb2f7", turn=-side * 28)
    return out


def phial():
    glass = "M-7,-19 V-13 Q-19,-8 -19,5 V19 Q-19,27 -11,27 H11 Q19,27 19,19 V5 Q19,-8 7,-13 V-19 Z"
    full = "M-15.4,-2 Q-7,-6 0,-3 Q8,0 15.4,-3 V18 Q15,23.4 10,23.4 H-10 Q-15,23.4 -15,18 Z"
    bee = place(bee_back() + bee_wings(1) + bee_fur() + bee_skull(), 0, 0, 0.27, -28)
    out = path(glass, "#fff1cc", INK, 3.6) + path(full, "#f29a1f")
    out += path("M-15,-2 Q-7,-6 0,-3 Q8,0 15,-3", stroke="#ffd76a", width=3)
    out += path("M-8,-28 H8 V-18 H-8 Z", "#b3773c", INK, 3.2) + line("M-4,-25 V-22", 2.4, "#e0ae74")
    out += f'<circle cy="12" r="9.4" fill="{PAPER}" stroke="#8d5213" stroke-width="1.8"/>'
    return out + place(bee, 0, 12) + line("M-13.4,4 Q-13.4,-4 -9,-7", 2.8, "#fff")


def lobe(tooth):
    """One half of a flytrap's leaf, its hinge along the x axis, opened upwards."""
    lashes = ""
    for i in range(9):
        a = math.radians(188 + 20.5 * i)
        x, y, long = 31 * math.cos(a), -9 + 25 * math.sin(a), tooth * (0.75, 1)[i % 2 or 1 < i < 7]
        lash = f"M-2.7,3 Q-2,{-long * 0.6:.1f} {0.9 * (4 - i):.1f},{-long} Q2.4,{-long * 0.5:.1f} 2.7,3 Z"
        lashes += place(path(lash, "#dff59a", LEAF_EDGE, 1.7), x, y, 1, 90 + math.degrees(a))
    rim = "M-19,1 C-33,-1 -38,-17 -28,-28 C-18,-36 18,-36 28,-28 C38,-17 33,-1 19,1 Z"
    deep = "M-17,0 C-28,-3 -31,-16 -23,-23 C-14,-29 14,-29 23,-23 C31,-16 28,-3 17,0 Z"
    flesh = shaded("#7d1228", "#d83a4c", "#ff8a72", upright=False)
    out = lashes + path(rim, "#9bd354", LEAF_EDGE, 3) + path(deep, flesh, "#8f1f30", 1.6)
    return out + path("M-20,-12 Q-19,-21 -8,-24 Q-14,-18 -20,-12", "#ffc9b8", opacity=0.9)


def trap(tooth=15):
    """Open, seen from above: two halves as red as meat, with lashes."""
    halves = place(lobe(tooth), 0, -1) + place(lobe(tooth), 0, 1, 1, 180)
    return halves + line("M-19,0 H19", 6, LEAF_EDGE) + line("M-18,0 H18", 2.8, "#b9e56e")


def shut():
    """A shut trap from above: the lashes of both halves lie across each other."""
    out = path("M-33,0 Q-27,-20 0,-21 Q27,-20 33,0 Q27,20 0,21 Q-27,20 -33,0", "#7fc047", LEAF_EDGE, 3)
    out += path("M-26,-6 Q-18,-16 0,-17 Q13,-17 20,-12 Q0,-14 -26,-6", "#d4f093")
    out += path("M-30,0 Q0,-9 30,0 Q0,9 -30,0", "#a5243a", "#5a1020", 2)
    lash = path("M-2.4,8 Q-2,-4 1,-13 Q2.6,-4 2.4,8 Z", "#eefab8", LEAF_EDGE, 1.6)
    return out + each([(lash, -21 + 7 * i, (4, -4)[i % 2], 1, 180 * (i % 2)) for i in range(7)])


def flytraps():
    ware("flytrap_health", place(trap(), -3, -4, 0.6, -25) + corner(heart()))
    ends = (-17, -27), (0, -30), (17, -27), (-17, 27), (0, 30), (17, 27)
    snap = "".join(line(f"M{x * 0.8},{y * 0.8} L{x},{y}", 4, ALARM) for x, y in ends)
    ware("flytrap_speed", place(place(shut(), 0, 0, 0.82) + snap, turn=-25, scale=0.98))
    ring = f'<circle r="27.6" fill="#fff" fill-opacity="0.35" stroke="{INK}" stroke-width="5"/>'
    ring += '<circle r="27.6" fill="none" stroke="#4fc3e8" stroke-width="2.6" stroke-dasharray="10 4.45"/>'
    ware("flytrap_range", ring + place(trap(), 0, 0, 0.42, -25))


def pheromones():
    """Like the violet pheromones, but in the colours of the higher leagues. Each league has one more spark."""
    spheres = ((-8, 8, 17), (14, -6, 12), (-6, -19, 8))
    grades = {
        "gold": ("#8a5608", "#f7bf2f", "#fff0a8"),
        "platinum": ("#34516f", "#9fb9d3", "#f2f8fd"),
        "diamond": ("#0f6570", "#3fcdd3", "#d3fbf7"),
    }
    for amount, (name, (edge, fill, light)) in enumerate(grades.items(), 1):
        out = ""
        for x, y, r in spheres:
            out += oval(x, y, r, r, edge) + oval(x, y, r - 2.4, r - 2.4, fill)
            out += oval(x + r * 0.12, y + r * 0.42, r * 0.56, r * 0.3, light, 0.5)
            out += oval(x - r * 0.3, y - r * 0.35, r * 0.3, r * 0.2, "#fff", 0.95)
        out += "".join(sparkle(x, y, 0.95, "#fff", edge) for x, y in ((20, 17), (11, -24), (-25, -13))[:amount])
        icon(f"pheromone_{name}", out)


def crossed(colours):
    """Two jaws, crossed like swords."""
    edge, fill, light = colours
    way, teeth = "M-17,25 Q4,10 13,-6 Q20,-20 8,-28", "M11,-3 L1,-6 M15,-14 L5,-14"
    one = line(way, 11, edge) + line(teeth, 7, edge) + line(way, 5, fill) + line(teeth, 2, fill)
    one += oval(-17, 25, 7.4, 7.4, edge) + oval(-17, 25, 4.2, 4.2, light) + line("M13,-8 Q17,-18 10,-25", 1.8, light)
    return f'<g transform="scale(-1,1)">{one}</g>{one}'


def battle_token():
    coin = oval(1, 3, 28, 27.4, "#2b1d14", 0.3) + oval(0, 0, 28, 28, "#4b2c12") + oval(0, 0, 25, 25, "#c98b50")
    coin += path("M-17.6,-17.6 A25,25 0 0 1 17.6,-17.6 A30,30 0 0 0 -17.6,-17.6", "#f0c48c")
    coin += oval(0, 0, 20.6, 20.6, "#7d4d22") + oval(0, 1, 19.4, 19.2, "#dfa968")
    coin += line("M-15,-8 Q-2,-11 14,-9 M-17,2 Q0,-1 18,2 M-14,11 Q0,8 15,10", 1.4, "#b57a40")
    return coin + place(crossed(("#3a1d0c", "#a8532a", "#f0b070")), 0, 1, 0.56)


def badges():
    """The higher the league, the more there is to its badge: a disc, a shield, a comb's cell with leaves, a star with
    wings, a cut stone with a crown."""
    face = place(place(head(replace(SOLDIER, jaws=1.7), 0.5, 1, False), -24, 0), 0, 2, 0.74, -90)
    turns = [(r, math.pi * i / 8) for i, r in enumerate((26, 18.6) * 8)]
    points = " L".join(f"{r * math.sin(turn):.1f},{-r * math.cos(turn):.1f}" for r, turn in turns)
    plates = {
        "bronze": ("#4c2413", "#b9703f", "#eab084", "M0,-23 A23,23 0 0 1 0,23 A23,23 0 0 1 0,-23"),
        "silver": ("#3d454d", "#a9b4bd", "#eef3f6", "M0,-27 Q12,-21 23,-21 Q25,12 0,28 Q-25,12 -23,-21 Q-12,-21 0,-27"),
        "gold": ("#6d3d05", "#f2b226", "#fff0a0", "M0,-25 L21.6,-12.5 V12.5 L0,25 L-21.6,12.5 V-12.5 Z"),
        "platinum": ("#1f3a57", "#6f9cc8", "#d9ecfb", f"M{points} Z"),
        "diamond": ("#0b4f58", "#36c2cb", "#cbfaf5", "M-13,-17 H13 L24,-4 L0,27 L-24,-4 Z"),
    }
    for name, (edge, fill, light, form) in plates.items():
        inner = place(path(form, mix(fill, light, 0.35), mix(fill, edge, 0.45), 2), 0, 0, 0.74)
        plate = path(form, fill, edge, 3.4) + place(path(form, stroke=light, width=1.8), 0, 0, 0.89) + inner
        shape = behind(name, edge, light) + plate + place(face, 0, 3 * (name == "diamond")) + before(name)
        ware(f"league_{name}", place(shape, scale=0.95), 96)


def behind(name, edge, light):
    """What reaches out from under a badge's plate."""
    if name == "bronze":
        tails = "M-13,12 L-19,30 L-10,27 L-4,31 L-2,14 Z M13,12 L19,30 L10,27 L4,31 L2,14 Z"
        return path(tails, "#c2402a", "#5a150c", 2.6)
    if name == "gold":
        one, turns = path(LEAF_SHAPE, "#5aa83f", LEAF_EDGE, 9), (1.25, 0.8, 0.35, -0.1, -0.55)
        sprig = each([(one, 21 * math.cos(a), 21 * math.sin(a), 0.17, math.degrees(a) - 38) for a in turns])
        return sprig + f'<g transform="scale(-1,1)">{sprig}</g>'
    if name == "platinum":
        feathers = "M12,-6 Q22,-22 31,-20 Q31,-13 28,-9 Q31,-7 29,-1 Q27,2 25,3 Q26,8 22,10 Q16,12 10,8 Z"
        wing = path(feathers, "#f4f9fd", edge, 2.6)
        wing += line("M17,-4 L27,-10 M17,1 L25,2", 1.8, "#9fb9d3")
        return wing + f'<g transform="scale(-1,1)">{wing}</g>'
    if name == "diamond":
        ray = path("M-3.6,-20 L0,-31 L3.6,-20 Z", "#fff3b0", "#b97a12", 1.8)
        return "".join(place(ray, 0, 1, 1, turn) for turn in range(60, 301, 24))
    return ""


def before(name):
    if name != "diamond":
        return ""
    crown = path("M-14,-14 L-17,-29 L-8,-22 L0,-31 L8,-22 L17,-29 L14,-14 Z", HONEY, "#6d3d05", 3)
    return crown + "".join(oval(x, -18, 2.2, 2.2, colour) for x, colour in ((-7, ALARM), (0, "#36c2cb"), (7, ALARM)))


def fly():
    """A fly that has come too close to the trap."""
    wings = mirrored(path("M2,-2 Q-8,-15 -19,-12 Q-20,-4 2,-2", "#e8f4fb", "#56708a", 1.4, 0.92))
    limbs = mirrored(limb([(3, 3), (9, 10), (14, 9)], 1.8, INK) + limb([(-2, 4), (-4, 12), (-9, 13)], 1.8, INK))
    body = blob(-5, 0, 10, 6.4, ("#1f2a2e", "#4c6a72", "#a9ccd2"))
    skull = blob(8, 0, 5, 5, ("#1f2a2e", "#3d545b", "#8fb4bb")) + mirrored(oval(10, 3, 2.6, 2.4, "#c2402a"))
    return limbs + body + wings + skull


def plant():
    """The whole flytrap from above: the large trap, a few smaller ones on stalks, and leaves below them."""
    wing = path("M20,-14 Q31,-27 37,-20 Q36,-13 24,-9 Z", "#e8f4fb", "#56708a", 1.6)
    for name, mouth in (
        ("open", trap() + place(fly(), 3, -14, 0.66, 30)),
        ("snap", place(shut(), 0, 0, 1.16) + wing),
    ):
        out = oval(8, 16, 112, 104, shaded("#10180a/0.6", "#10180a/0.5", "#10180a/0"))
        out += each([(leaf(), 0, 0, 1.45, turn) for turn in (-8, 62, 108, 172, 236, 292)])
        for i, turn in enumerate((28, 140, 205, 325)):
            small = place(shut() if i == 2 else trap(12), 102, 0, 0.82, 90)
            stalk = path("M0,-9 C26,-20 60,-17 92,-6 L92,6 C60,17 26,20 0,9 Z", "#6dae46", LEAF_EDGE, 3)
            out += place(stalk + small, 0, 0, 1, turn)
        out += oval(9, 14, 84, 70, shaded("#10180a/0.75", "#10180a/0.55", "#10180a/0")) + place(mouth, 0, 0, 2.1, -20)
        on_screen(f"flytrap/{name}", place(out, 150, 150), 300, 300, sheet="windows", sharp=1.2)


def niche():
    """The frame around goods in a shop: a sunny hollow, with or without a paper label at the bottom."""
    for name, label in (("", 22), ("_open", 0)):
        out = fade("sun", ["#fff3cf", "#f3dcaa"]) + box(0, 0, 60, 60, 11, "#cfae7c")
        out += box(1.6, 1.6, 56.8, 56.8, 9.6, "url(#sun)") + box(4, 3.2, 52, 3, 1.5, "#b98f57", 0.28)
        if label:
            out += path("M1.6,38 H58.4 V48.8 Q58.4,58.4 48.8,58.4 H11.2 Q1.6,58.4 1.6,48.8 Z", "#fffaf0")
            out += path("M1.6,38 H58.4", stroke="#cfae7c", width=1.4)
        on_screen(f"ui/niche{name}", out, 60, 60, (13, 13, 13, 13 + label * 0.5), sheet="windows")


def story():
    """A sheet of paper with a list of tasks, some of them done."""
    sheet = path("M-20,-27 H15 L23,-19 V27 H-20 Z", PAPER, "#5b3d22", 3.4)
    sheet += path("M15,-27 V-19 H23 Z", "#e3c88f", "#5b3d22", 2.4)
    sheet += line("M-1,-10 H13 M-1,4 H16 M-1,18 H12", 3.6, "#b08a5a") + oval(-10, 18, 3.4, 3.4, "#e0b060")
    return sheet + line("M-14,-11 l4,4 l7,-9 M-14,3 l4,4 l7,-9", 4.2, "#4f9a3c")


def golden_creature():
    """A golden creature, of the kind that pheromones attract."""
    gold = BEETLE.replace("#d0622c", "#f7b52b").replace("#f7a873", "#fff0a8").replace(INK, "#5a3208")
    sparks = sparkle(22, -20, 1.1, "#fff", "#8d5213") + sparkle(-22, 17, 0.8, "#fff", "#8d5213")
    ware("golden_creature", place(gold, 0, 1, 0.9) + sparks)


niche()
golden_creature()
runners()
fighters()
companies()
home()
flowers()
wreath()
ware("essence", phial())
ware("shop_disguise_time", place(phial(), -5, -3, 0.9) + corner(clock(), 1.05, 15, 16))
flytraps()
pheromones()
ware("battle_token", battle_token())
ware("story", story())
badges()
plant()
