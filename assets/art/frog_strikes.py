"""The great frog's attacks: the warnings before each, and the attacks themselves. The frog is at the origin and faces
right, except in pictures that cover the whole arena.

    frogfight/{spokes,croak}             warning marks on the ground; with `_fill` the glow that grows in them
    frogfight/{bend,aim,poisoned}        which way it will turn; signs over the ant that it has chosen
    frogfight/bubble, effect/angry       the frog's speech bubbles: it will spray; it is angry
    frogfight/{drop,wave,lick}           its spray, its croak and its tongue, which kill
    frogfight/{row,stain,stain_live}     a row that its tongue will sweep; poison, first harmless and then deadly
    frogfight/way                        the path of balls from a launcher
    frogfight/{dark,flood,wipe}          darkness, water and poison over the whole arena, 34 by 22 units
    frogfight/{film,ring}                its shield, and the rings that a hit makes in it
    frogfight/{pop,shard,husk}           a bubble, and bits of rocks and seeds
    great_frog/{sac,tongue}              its vocal sac, and the tip of its tongue
"""
import hashlib
from pathlib import Path

from fields import *
from pictures import UNIT, on_map
from shapes import *
from tones import single

HERE = Path(__file__)
SHEET = "frogfight"
RIM, EDGE, GLOW, PALE = "#ff5a36", "#5a0f08", "#ff4a22", "#ffb08a"  # the colours of all dangers in this game


def at(far, turn):
    """A place `far` map units from the frog, `turn` degrees to the left of straight ahead."""
    return far * UNIT * math.cos(math.radians(turn)), -far * UNIT * math.sin(math.radians(turn))


def outlined(shape, width=5.0):
    return path(shape, stroke=EDGE, width=width + 5, opacity=0.5) + path(shape, stroke=RIM, width=width)


# --- Marks -----------------------------------------------------------------------------------------------------------


def spokes(ways=12, first=2.4, far=17.0):
    """Twelve lanes, one for each drop that will fly. There is room for ants between them."""
    lane = f"M{first * UNIT},-20 L{(far - 0.6) * UNIT},-40 A40,40 0 0 1 {(far - 0.6) * UNIT},40 L{first * UNIT},20 A20,20 0 0 1 {first * UNIT},-20"
    beads = "".join(oval((first + 1.1 * i + 0.8) * UNIT, 0, 9 + 0.5 * i, 7 + 0.4 * i, PALE, 0.75) for i in range(13))
    one = path(lane, "#ff3a1c", opacity=0.24) + outlined(lane, 7) + beads
    grows = path(lane, GLOW, opacity=0.5) + path(lane, stroke=PALE, width=6, opacity=0.85)
    for name, shape in (("spokes", one), ("spokes_fill", grows)):
        around = "".join(place(shape, 0, 0, 1, 360 * i / ways) for i in range(ways))
        on_map(f"frogfight/{name}", around, far * UNIT + 12, SHEET, sharp=30)


def croak(far=20.0, half=15):
    (ax, ay), (bx, by), r = at(far, half), at(far, -half), far * UNIT
    wedge = f"M0,0 L{ax:.0f},{ay:.0f} A{r},{r} 0 0 1 {bx:.0f},{by:.0f} Z"
    sound = ""
    for i in range(5, 19, 2):
        (ax, ay), (bx, by), r = at(i, half - 3), at(i, 3 - half), i * UNIT
        sound += path(f"M{ax:.0f},{ay:.0f} A{r},{r} 0 0 1 {bx:.0f},{by:.0f}", stroke=PALE, width=9, opacity=0.55)
    box_ = (-10, -430, far * UNIT + 24, 860)
    on_map("frogfight/croak", path(wedge, "#ff3a1c", opacity=0.22) + sound + outlined(wedge, 8), box_, SHEET, sharp=36)
    fill = path(wedge, GLOW, opacity=0.42) + path(wedge, stroke=PALE, width=7, opacity=0.8)
    on_map("frogfight/croak_fill", fill, box_, SHEET, sharp=36)


def wave(far=10.0, half=15):
    """Sound waves 10 map units away, which get thinner at both ends. They travel outwards as the game enlarges them."""

    def crest(r, thick):
        turns = [half * (i / 12 - 1) for i in range(25)]
        outer = [at(r, turn) for turn in turns]
        inner = [at(r - thick * (1 - (turn / half) ** 4), turn) for turn in turns]
        return "M" + " L".join(f"{x:.0f},{y:.0f}" for x, y in outer + inner[::-1]) + " Z"

    out = path(crest(far, 2.6), "#ff6a2c", opacity=0.22)
    for r, thick, colour, opacity in (
        (far, 0.3, "#fff6dc", 0.9),
        (far - 0.7, 0.22, "#ffd08a", 0.75),
        (far - 1.3, 0.15, "#ff9a4c", 0.6),
        (far - 1.8, 0.09, "#ff7a3c", 0.5),
    ):
        out += path(crest(r + 0.06, thick + 0.12), "#b8401c", opacity=0.5 * opacity)
        out += path(crest(r, thick), colour, opacity=opacity)
    on_map("frogfight/wave", out, (7 * UNIT, -250, 3.2 * UNIT, 500), SHEET, sharp=50)


def bend(far=4.5):
    """An arrow that bends to the left, for when the frog will turn that way. The game flips it for the right."""
    (ax, ay), (bx, by), r = at(far, 14), at(far, 122), far * UNIT
    bow = f"M{ax:.0f},{ay:.0f} A{r},{r} 0 0 0 {bx:.0f},{by:.0f}"
    tip = place(path("M-44,-44 L44,0 L-44,44 L-22,0 Z", RIM, EDGE, 8), bx, by, 1.15, -122 - 90 - 6)
    dashes = f'<path d="{bow}" fill="none" stroke="{PALE}" stroke-width="11" stroke-dasharray="34 26"/>'
    out = path(bow, stroke=EDGE, width=42, opacity=0.5) + path(bow, stroke=RIM, width=30) + dashes + tip
    on_map("frogfight/bend", out, (far + 1) * UNIT, SHEET, sharp=60)


def above():
    """Signs that hang over an ant and point down at it: the tongue will come for it, or it will get a puddle of
    poison."""
    tongue = path("M-13,-46 C-20,-10 -16,10 0,22 C16,10 20,-10 13,-46 Z", "#ff8aa0", EDGE, 6) + path(
        "M0,-38 V4", stroke="#c43a5c", width=4
    )
    arrow = path("M-44,-20 L-20,-20 L-20,-54 L20,-54 L20,-20 L44,-20 L0,40 Z", RIM, EDGE, 8) + path(
        "M-30,-13 H-12 V-46 H8", stroke="#ffc0a0", width=6, opacity=0.9
    )
    on_map("frogfight/aim", arrow + place(tongue, 0, -4, 0.66), 62, SHEET, sharp=110)
    drop = "M0,44 C-30,14 -44,-4 -40,-24 C-36,-48 -14,-56 0,-56 C14,-56 36,-48 40,-24 C44,-4 30,14 0,44"
    out = path(drop, shaded("#f0ff9a", "#a8e02c", "#5fa01c"), EDGE, 9) + path(drop, stroke=RIM, width=4)
    skull = path(
        "M-21,-25 C-21,-48 21,-48 21,-25 C21,-14 14,-12 13,-3 H-13 C-14,-12 -21,-14 -21,-25", "#fffbe6", "#1c2c0c", 4
    )
    skull += mirrored_x(oval(8.6, -25, 6, 7, "#1c2c0c")) + path("M-5,-4 V-10 M5,-4 V-10", stroke="#1c2c0c", width=3)
    on_map("frogfight/poisoned", out + skull, 64, SHEET, sharp=110)


def speech():
    bubble = "M-56,-128 Q-56,-150 0,-150 Q56,-150 56,-128 V-62 Q56,-38 24,-38 L0,0 L-16,-38 Q-56,-38 -56,-62 Z"
    paper = path(bubble, "#ffffff", INK, 8)
    # Drops in a whirl: it will spray while it turns.
    turn = path("M-34,-78 A34,30 0 1 1 0,-62", stroke=RIM, width=11) + path("M-2,-80 L-20,-62 L2,-46 Z", RIM, RIM, 4)
    drops = "".join(
        place(path("M0,-12 C9,0 8,9 0,9 C-8,9 -9,0 0,-12", "#ff9a4a", EDGE, 3), x, y, s, t)
        for x, y, s, t in ((0, -94, 1.1, 0), (36, -66, 0.8, 120), (32, -122, 0.8, 40))
    )
    on_map("frogfight/bubble", paper + turn + drops, 156, SHEET, sharp=90)
    puff = "M-26,-100 q-14,-22 10,-28 q16,-18 32,0 q26,2 16,26 q8,24 -18,24 q-18,14 -30,-2 q-20,-2 -10,-20"
    cross = path(puff, "#ff8a6a", EDGE, 6) + path(
        "M-18,-118 L-4,-108 M26,-118 L12,-108 M-8,-88 Q4,-98 16,-88", stroke=EDGE, width=7
    )
    on_map("effect/angry", paper + place(cross, -4, 4), 156, SHEET, sharp=90)


def mirrored_x(shape):
    return shape + f'<g transform="scale(-1,1)">{shape}</g>'


def row():
    """A row of the arena that the tongue will sweep from left to right."""
    wide, high = 16 * UNIT, 2.2 * UNIT
    band = f"M{-wide},{-high} H{wide} V{high} H{-wide} Z"
    out = path(band, shaded("#ff4a22/0.25", "#ff4a22/0.85", "#ff4a22/0.85", "#ff4a22/0.25", upright=True))
    for y in (-high + 8, high - 8):
        out += path(f"M{-wide},{y} H{wide}", stroke=EDGE, width=16, opacity=0.6) + path(
            f"M{-wide},{y} H{wide}", stroke="#ffd0b0", width=8
        )
    arrow = path("M-60,-90 L30,0 L-60,90", stroke="#ffe6d0", width=30)
    out += "".join(place(arrow, -wide + 200 + 360 * i, 0) for i in range(7))
    on_map("frogfight/row", out, (wide, high + 4), SHEET, sharp=24)


def way():
    """The path of a launcher's balls, 35 map units long, with drips of earlier ones. The path itself is harmless."""
    chance, long = random.Random("way"), 17.5 * UNIT
    out = ""
    for y in (-44, 44):
        out += f'<path d="M{-long},{y} H{long}" stroke="#f0ffd0" stroke-width="6" stroke-dasharray="46 34" stroke-linecap="round" opacity="0.5"/>'
    x = -long + 30
    while x < long - 20:
        r = chance.uniform(7, 17)
        y = chance.uniform(-24, 24)
        out += oval(x + 2, y + 3, r, r * 0.76, "#3c4a24", 0.35) + oval(x, y, r, r * 0.76, "#dcf0a0", 0.55)
        out += oval(x - r * 0.3, y - r * 0.25, r * 0.3, r * 0.2, "#fff", 0.8)
        x += chance.uniform(34, 86)
    on_map("frogfight/way", out, (long, 50), SHEET, sharp=40)


# --- Blows -----------------------------------------------------------------------------------------------------------


def drop():
    out = oval(0, 0, 50, 50, shaded("#ffb06a/0.8", "#ff6a2c/0.4", "#ff4a1c/0"))
    form = "M34,0 C34,-22 12,-28 -4,-23 C-20,-18 -36,-6 -62,0 C-36,6 -20,18 -4,23 C12,28 34,22 34,0"
    out += path(form, shaded("#fff6c4", "#ffc45a", "#f0722c"), "#6a1c08", 6) + oval(6, -9, 11, 5, "#fff", 0.9)
    on_map("frogfight/drop", out, (-66, -52, 120, 104), SHEET, sharp=110)


def tongue():
    end = oval(0, 0, 46, 41, "#5a0f1c") + oval(0, 0, 39, 34, shaded("#ffb8c0", "#f0788c", "#c8425c"))
    end += oval(-12, -13, 13, 7, "#fff", 0.75, -20) + oval(13, 4, 12, 17, "#ffc8d0", 0.55)
    on_map("great_frog/tongue", end, 50, SHEET, sharp=100)
    # It stretches between its root and its tip, which keep their shapes.
    long, half = 8 * UNIT, 2.2 * UNIT
    form = f"M{-long},{-half * 0.72} H{long - 300} C{long - 220},{-half * 0.72} {long - 200},{-half} {long - 120},{-half} A{half * 0.7},{half} 0 0 1 {long - 120},{half} C{long - 200},{half} {long - 220},{half * 0.72} {long - 300},{half * 0.72} H{-long}"
    shape = path(form, shaded("#ffc0c8", "#f28498", "#e0647c", "#a83450", upright=True), "#5a0f1c", 18)
    shape += path(f"M{-long},0 H{long - 190}", stroke="#b03c58", width=16, opacity=0.8)
    shape += path(f"M{-long},{-half * 0.44} H{long - 250}", stroke="#fff0f0", width=15, opacity=0.75)
    shape += oval(long - 130, -half * 0.5, 62, 22, "#fff", 0.7, 8) + oval(long - 96, 34, 58, 82, "#ffc8d0", 0.4)
    on_map(
        "frogfight/lick",
        shape,
        (-long, -half - 9, 2 * long + 14, 2 * half + 18),
        SHEET,
        sharp=40,
        whole=True,
        border=(20, 340, 40, 40),
    )


def sac():
    """The vocal sac, full of air. The game lets it grow out of the throat."""
    out = path(ragged(92, 19, 0.012, "sac", 1.12), shaded("#fff8d0", "#f2dc8a", "#d8b050"), "#4a3a14", 7)
    veins = "M-76,-20 Q-30,-46 20,-70 M-84,6 Q-20,0 74,-12 M-74,34 Q-20,50 34,74 M-40,-34 q10,20 4,34 M0,-2 q14,24 8,48"
    out += path(veins, stroke="#c87a4a", width=4, opacity=0.6) + oval(-22, -46, 34, 17, "#fff", 0.85, -24)
    on_map("great_frog/sac", out, 112, SHEET, sharp=84)


def shield():
    """A film of slime around the frog, with light along its edge, and the rings that a hit makes in it."""
    out = oval(0, 0, 268, 236, shaded("#d8fff0/0", "#d8fff0/0", "#c4fff0/0.1", "#a8f4ff/0.55"))
    out += f'<ellipse rx="264" ry="232" fill="none" stroke="#eafffb" stroke-width="7" opacity="0.85"/>'
    out += path("M-214,-92 C-176,-176 -90,-206 6,-208 C-70,-184 -150,-150 -190,-82 Z", "#ffffff", opacity=0.7)
    out += path("M-228,-52 q-8,20 -6,34", stroke="#ffffff", width=15, opacity=0.7)
    out += path("M120,186 Q200,150 232,78", stroke="#ffffff", width=9, opacity=0.5)
    on_map("frogfight/film", out, 276, SHEET, sharp=50)
    rings = ""
    for r, width, opacity in ((262, 15, 1), (236, 8, 0.7), (214, 5, 0.45)):
        rings += f'<ellipse rx="{r}" ry="{r * 0.88:.0f}" fill="none" stroke="#eafffb" stroke-width="{width}" opacity="{opacity}"/>'
    on_map("frogfight/ring", rings, 276, SHEET, sharp=50)


def crumbs():
    pop = (
        oval(0, 0, 17, 17, "#2c5a70", 0.55) + oval(0, 0, 14.6, 14.6, "#a8e4f4", 0.8) + oval(2, 3, 9, 8, "#e4faff", 0.7)
    )
    on_map("frogfight/pop", pop + oval(-5, -6, 4.4, 3.4, "#fff"), 19, SHEET, sharp=110)
    shard = path("M-12,-8 L4,-13 L14,0 L3,11 L-11,7 Z", "#6c6a74", "#17161c", 3.4) + path(
        "M-7,-5 L3,-8 L7,-1 Z", "#c9c6cc"
    )
    on_map("frogfight/shard", shard, 18, SHEET, sharp=110)
    husk = path("M-15,0 Q-4,-11 15,-3 Q4,-1 -15,0", "#c98f4c", "#2b160b", 3.2)
    on_map("frogfight/husk", husk, 18, SHEET, sharp=110)


# --- Ground that kills -----------------------------------------------------------------------------------------------


def stain(name, colours, rim, bubbles, glow="", cover=1.0):
    """A puddle of poison, 2 map units in radius, with splashes around it. `cover` is its opacity."""
    chance = random.Random("stain")
    corners = [
        (x * r, y * r)
        for i, (x, y) in enumerate(ring(150, 26, 0.02, "stain"))
        for r in (chance.uniform(0.96, 1.07) if i % 2 else chance.uniform(0.84, 0.93),)
    ]
    form = smooth(corners)
    splashes = ""
    for i in range(9):
        turn, far, r = i * 0.7 + chance.uniform(-0.2, 0.2), chance.uniform(168, 186), chance.uniform(5, 13)
        x, y = far * math.cos(turn), far * math.sin(turn)
        splashes += oval(x, y, r, r * 0.9, rim) + oval(x, y, max(2, r - 3.4), max(2, r * 0.9 - 3.4), colours[0])
    out = splashes + path(form, colours[0], rim, 8)
    out += place(path(form, colours[1]), -4, -5, 0.84) + place(path(form, colours[2]), -9, -10, 0.5)
    for x, y in spiral(15, 122):
        x, y, r = x + chance.uniform(-12, 12), y + chance.uniform(-12, 12), chance.uniform(6, 17)
        out += (
            oval(x, y, r + 3, r + 3, bubbles[0])
            + oval(x, y, r, r, bubbles[1])
            + oval(x - r * 0.3, y - r * 0.35, r * 0.3, r * 0.24, bubbles[2])
        )
    light = oval(0, 0, 214, 214, glow) if glow else ""
    on_map(f"frogfight/{name}", light + f'<g opacity="{cover}">{out}</g>', 216, SHEET, sharp=70)


def stains():
    stain("stain", ("#3c4224", "#4a5230", "#5a643a"), "#262a18", ("#333a20", "#6a7444", "#98a268"), cover=0.72)
    light = shaded("#d6ff5a/0.9", "#c8f03a/0.8", "#ff8a2c/0.5", "#ff5a1c/0")
    stain("stain_live", ("#5f9a14", "#8ed022", "#c8f850"), RIM, ("#3c7012", "#e6ff8a", "#ffffff"), light)


# --- The whole arena -------------------------------------------------------------------------------------------------

ARENA = Field(-17, -11, 34, 22, 24)
MADE_FROM = hashlib.sha1(
    b"".join(HERE.with_name(f"{n}.py").read_bytes() for n in ("frog_strikes", "fields"))
).hexdigest()


def inside(field):
    """How far each pixel lies inside the arena, whose edge is uneven."""
    x, y = field.places()
    out_x, out_y = np.maximum(np.abs(x) - 11.6, 0), np.maximum(np.abs(y) - 5.8, 0)
    return 4.6 - np.hypot(out_x, out_y) + field.noise("bays", 2.6, 3) * 0.5


def pool(name, tones, net, foam, much):
    """A liquid that covers the whole arena: its `tones` from the edge inwards, the colours of the light in it (`net`)
    and of its border (`foam`), and its opacity (`much`)."""

    def made():
        field, depth = ARENA, inside(ARENA)
        whole = paint(depth * 0.5 + field.noise("deep", 3.2, 3) * 0.6, tones, 0.3)
        threads = np.clip(1 - field.cells("net", 1.7, 1.3, 0.6) / (0.07 + 0.07 * field.noise("thread", 1, 1)), 0, 1)
        whole = np.minimum(1, whole + threads[..., None] * np.array(rgb(net), np.float32) * 0.34)
        broken = field.noise("broken", 1.1, 2)
        for far, wide, white in ((0.12, 0.12, 1), (0.6, 0.05, 0.6), (1.4, 0.05, 0.35)):
            line = np.clip(1.5 - np.abs(depth - far + broken * (0.05 + far * 0.2)) / wide, 0, 1) * white
            whole = blend(whole, np.array(rgb(foam), np.float32), line)
        return pixels(whole, np.clip(depth / 0.12, 0, 1) * much)

    single(f"frogfight/{name}", ARENA, made, SHEET, MADE_FROM)


def shade():
    """The darkness that warns of the flood."""

    def made():
        depth = inside(ARENA)
        whole = np.zeros((*depth.shape, 3), np.float32) + np.array(rgb("#0e1c30"), np.float32)
        return pixels(whole, np.clip(depth / 3, 0, 1) * 0.62)

    single("frogfight/dark", ARENA, made, SHEET, MADE_FROM)


spokes()
croak()
wave()
bend()
above()
speech()
row()
way()
drop()
tongue()
sac()
shield()
crumbs()
stains()
shade()
pool("flood", [(-99, "#6fc0cc"), (0.3, "#4fa3c0"), (1.1, "#3a86b0"), (2, "#2c6c98")], "#c8f6ff", "#f4feff", 0.9)
pool("wipe", [(-99, "#c8e84a"), (0.3, "#8ec02c"), (1.1, "#6a9a1c"), (2, "#4c7a18")], "#e8ff8a", "#f4ffc0", 0.92)
