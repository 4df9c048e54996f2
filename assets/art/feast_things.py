"""Small things for one seasonal event each: they lie around its item on the map and decorate its window.

These functions only draw; other modules add the pictures. Each thing has its own origin, and a map unit (80) is about
as long as an ant.
"""
from feasts import HEART, bow, pumpkin
from light import soft
from shapes import *

# --- Valentine -------------------------------------------------------------------------------------------------------

ROSE = ("#7a1230", "#d8335a", "#ff8fa8")
BLUSH = ("#a04462", "#f48aa8", "#ffd3de")


def petal(colours=ROSE):
    """Fallen off a rose; 46 high, its base pointing down."""
    edge, fill, light = colours
    shape = "M0,24 C-26,14 -30,-12 -16,-22 Q-7,-25 0,-16 Q9,-26 18,-20 C30,-8 24,14 0,24"
    out = path(shape, fill, edge, 3) + path("M-3,19 C-22,9 -24,-10 -14,-18 Q-6,-18 -1,-8 Q-4,6 -3,19", light)
    return out + path("M1,17 Q3,2 10,-13", stroke=edge, width=1.8, opacity=0.5)


# Colours: outline, side, top, highlight, sugar on top.
CHOCOLATES = {
    "milk": ("#3a170a", "#6d3a20", "#a0643a", "#d99a66", "#fff0dc"),
    "dark": ("#220d06", "#452012", "#6b3a22", "#a46a48", "#ff9db6"),
    "rose": ("#7d2444", "#c25478", "#f59ab4", "#ffd0dc", "#8f2c4a"),
}


def chocolate_heart(kind="milk"):
    """84 across, with a line of sugar over it."""
    edge, side, top, light, sugar = CHOCOLATES[kind]
    out = place(path(HEART, side, edge, 9), 0, 9, 0.43) + place(path(HEART, side), -0.5, 5, 0.42)
    out += place(path(HEART, top), 0, 0, 0.42) + place(path(HEART, mix(top, light, 0.35)), -2, -3, 0.33)
    line = "M-30,-15 L-15,-28 L-17,0 L3,-18 L0,16 L17,-27 L15,3 L31,-15"
    out += path(line, stroke=edge, width=5, opacity=0.25) + place(path(line, stroke=sugar, width=4), -1, -2)
    return out + path("M-33,-14 Q-34,-28 -23,-33", stroke="#fff", width=4, opacity=0.75)


# --- Easter ----------------------------------------------------------------------------------------------------------

SHELL = "M0,-42 C21,-42 33,-11 33,9 C33,30 18,41 0,41 C-18,41 -33,30 -33,9 C-33,-11 -21,-42 0,-42 Z"

# Colour of the shell, two colours of its pattern, and the pattern.
EGGS = {
    "red": ("#ee5a4c", "#ffe9a8", "#fff6e2", "zigzag"),
    "blue": ("#58a8e0", "#fff6e2", "#ffd257", "dots"),
    "yellow": ("#ffcb45", "#e8604c", "#fff6e2", "stripes"),
    "violet": ("#a67ad8", "#ffd9ec", "#ffe07a", "flowers"),
    "green": ("#7cc260", "#fffbe0", "#f78aa8", "zigzag"),
}


def painted_egg(look="red"):
    """84 high."""
    fill, paint, second, pattern = EGGS[look]
    if pattern == "zigzag":
        line = " ".join(f"L{x},{(-5, 8)[i % 2]}" for i, x in enumerate(range(-36, 45, 9)))
        art = path(f"M-44,8 {line}", stroke=paint, width=6.5) + path(
            "M-40,-15 H40 M-40,21 H40", stroke=second, width=4.5
        )
    elif pattern == "dots":
        spots = ((0, -27), (-19, -13), (19, -13), (0, 0), (-23, 12), (23, 12), (0, 27), (-18, 32), (18, 32))
        art = "".join(oval(x, y, 5.4, 5.4, (paint, second)[i % 2]) for i, (x, y) in enumerate(spots))
    elif pattern == "stripes":
        art = path("M-40,-14 Q0,-4 40,-14 M-40,19 Q0,31 40,19", stroke=paint, width=8)
        art += path("M-40,2 Q0,14 40,2", stroke=second, width=5)
    else:
        flower = "".join(place(oval(6, 0, 5, 3.6, paint), turn=t) for t in range(0, 360, 72)) + oval(0, 0, 3, 3, second)
        art = each([(flower, x, y) for x, y in ((0, -22), (-17, -1), (17, 3), (-4, 22), (23, 25), (-26, 24))])
    inside = path(SHELL, fill) + art + path("M33,-6 C38,30 14,46 -18,37 C12,36 26,18 25,-16 Z", INK, opacity=0.2)
    inside += oval(-13, -18, 6, 12, "#fff", 0.75, 24)
    clip = f'<defs><clipPath id="painted"><path d="{SHELL}"/></clipPath></defs>'
    return clip + path(SHELL, stroke=mix(fill, INK, 0.62), width=7) + f'<g clip-path="url(#painted)">{inside}</g>'


def nest(eggs=("red", "blue", "yellow")):
    """Of grass, 190 across, with three eggs in it."""
    chance, back, front = random.Random(str(eggs)), "", ""
    greens = ("#4d7f36", "#7fae48", "#a9c95c", "#d9cf80", "#c2ab58")
    for i in range(150):
        a = i * 2.399963
        share = chance.uniform(0.74, 1.08)
        x, y = 78 * share * math.cos(a), 50 * share * math.sin(a) + 8
        long, turn = chance.uniform(24, 44), math.degrees(math.atan2(0.64 * math.cos(a), -math.sin(a)))
        bend = chance.uniform(-9, 9)
        fill = mix(chance.choice(greens), "#2f4f24", max(0, 0.5 - lit(math.degrees(a)) * 0.7))
        straw = path(f"M{-long:.0f},0 Q0,{bend - 7:.0f} {long:.0f},{bend:.0f}", stroke="#2f4a20", width=6.4)
        straw += path(f"M{-long:.0f},0 Q0,{bend - 7:.0f} {long:.0f},{bend:.0f}", stroke=fill, width=4)
        one = place(straw, x, y, 1, turn + chance.uniform(-22, 22))
        if math.sin(a) > 0.35:
            front += one
        else:
            back += one
    bowl = oval(0, 10, 72, 44, "#2c4420") + oval(0, 14, 62, 35, "#41602c")
    spots = ((-31, -2, 0.86, -16), (31, 0, 0.86, 15), (0, 12, 0.94, 3))
    return bowl + back + each([(painted_egg(egg), *spot) for egg, spot in zip(eggs, spots)]) + front


# --- Anniversary -----------------------------------------------------------------------------------------------------

PARTY = ("#ee5a5a", "#4fb0e4", "#ffcb45", "#7cc260", "#b083dc")


# Paper, ribbon, half width, height of the side.
PRESENTS = {
    "red": ("#e8504a", "#ffe07a", 46, 52),
    "blue": ("#4a9fdc", "#fff6e2", 56, 38),
    "violet": ("#a274d4", "#ffb0cc", 36, 40),
}


def present(look="red"):
    """Tied up: its lid and its front can be seen. It stands on the origin."""
    paper, ribbon, wide, high = PRESENTS[look]
    edge, dark, light = mix(paper, INK, 0.62), mix(paper, INK, 0.16), mix(paper, "#ffffff", 0.3)
    deep, band = wide * 0.72, wide * 0.17
    top = -high - deep
    out = path(
        f"M{-wide},{-high} H{wide} V-4 Q{wide},0 {wide - 5},0 H{5 - wide} Q{-wide},0 {-wide},-4 Z", dark, edge, 4
    )
    out += path(f"M{wide * .45:.0f},{-high} H{wide - 1} V-3 H{wide * .3:.0f} Z", INK, opacity=0.14)
    spots = [(x * wide, -high * y) for x, y in ((-0.72, 0.68), (-0.42, 0.3), (0.42, 0.66), (0.72, 0.3))]
    out += "".join(oval(x, y, 4, 4, light, 0.85) for x, y in spots)
    out += path(f"M{-band:.1f},{-high} H{band:.1f} V-1.5 H{-band:.1f} Z", mix(ribbon, INK, 0.13))
    lid = f"M{-wide - 5},{-high + 12} V{top + 6:.0f} Q{-wide - 4},{top:.0f} {-wide},{top:.0f} H{wide} Q{wide + 4},{top:.0f} {wide + 5},{top + 6:.0f} V{-high + 12} Z"
    out += path(lid, mix(paper, INK, 0.07), edge, 4)
    out += path(
        f"M{-wide - 3},{-high} V{top + 6:.0f} Q{-wide - 3},{top + 2:.0f} {-wide},{top + 2:.0f} H{wide} Q{wide + 3},{top + 2:.0f} {wide + 3},{top + 6:.0f} V{-high} Z",
        mix(paper, light, 0.45),
    )
    out += path(f"M{-band:.1f},{-high + 10} V{top + 2:.0f} H{band:.1f} V{-high + 10} Z", ribbon)
    middle = -high - deep / 2
    out += path(f"M{-wide - 3},{middle - band * .6:.1f} H{wide + 3} V{middle + band * .6:.1f} H{-wide - 3} Z", ribbon)
    out += path(f"M{-wide + 3},{top + 7:.0f} H{-wide * .4:.0f}", stroke="#fff", width=4, opacity=0.7)
    return out + place(bow(ribbon, "#ffffff", mix(ribbon, INK, 0.6), 4), 0, middle - 3, wide / 58)


def pennants(x=226, y=0, sag=34, first=0):
    """Flags on a string that hangs from the origin to another place."""
    flags, amount = "", round(math.hypot(x, y) / 44)
    for i in range(amount):
        t = (i + 0.75) / (amount + 0.5)
        slope = 0.7 * math.degrees(math.atan2(y + 4 * sag * (1 - 2 * t), x))
        fill = PARTY[(i + first) % len(PARTY)]
        flag = path("M-17,0 H17 L0,40 Z", fill, mix(fill, INK, 0.6), 3.6) + path(
            "M-13,2 H-2 L-2,28 Z", "#fff", opacity=0.32
        )
        flags += place(flag, x * t, y * t + 4 * sag * t * (1 - t), 1, slope)
    string = f"M0,0 Q{x / 2},{y / 2 + 2 * sag} {x},{y}"
    return flags + path(string, stroke="#5a3a24", width=5) + path(string, stroke="#fff6e2", width=2.6)


def pole():
    """A twig, stuck in the ground at the origin; 90 high."""
    out = path("M0,0 Q5,-40 0,-92 M2,-44 L15,-60", stroke="#3b2616", width=12) + path(
        "M0,-2 Q5,-40 0,-90 M2,-44 L14,-59", stroke="#9a6f46", width=7
    )
    return out + path("M-1,-8 Q3,-40 -2,-86", stroke="#d0a070", width=2.4)


def confetti(seed, amount=16, reach=70):
    chance, out = random.Random(seed), ""
    for x, y in spiral(amount, reach, 0.8):
        fill = chance.choice(PARTY)
        one = box(-5, -3.4, 10, 6.8, 1.6, mix(fill, INK, 0.45)) + box(-4.2, -3, 7.8, 4.8, 1.2, fill)
        out += place(
            one, x + chance.uniform(-9, 9), y + chance.uniform(-9, 9), chance.uniform(0.8, 1.25), chance.uniform(0, 180)
        )
    return out


# --- The two summers -------------------------------------------------------------------------------------------------


def sunshade(colours=("#2fb8b4", "#ffe07a")):
    """A paper sunshade as in a cocktail, 220 across. Its stick points to the lower right."""
    out = path("M8,6 L92,112", stroke="#5c3a1c", width=11) + path("M8,6 L92,112", stroke="#e0b27a", width=6)
    edge, ribs, amount = "#17595c", "", 12
    for i in range(amount):
        a, b = (2 * math.pi * (i + k) / amount for k in (0, 1))
        tall = 0.86
        p, q = ((106 * math.cos(t), 106 * tall * math.sin(t)) for t in (a, b))
        m = (99 * math.cos((a + b) / 2), 99 * tall * math.sin((a + b) / 2))
        bright = lit(math.degrees((a + b) / 2))
        fill = mix(mix(colours[i % 2], INK, 0.2), mix(colours[i % 2], "#ffffff", 0.22), bright)
        out += path(f"M-8,-10 L{p[0]:.1f},{p[1]:.1f} Q{m[0]:.1f},{m[1]:.1f} {q[0]:.1f},{q[1]:.1f} Z", fill, edge, 3.4)
        flower = "".join(place(oval(6, 0, 4.6, 3.4, "#ff8fa8"), turn=t) for t in range(0, 360, 72)) + oval(
            0, 0, 2.8, 2.8, "#fff6c8"
        )
        if i % 2:
            ribs += place(flower, m[0] * 0.72 - 2, m[1] * 0.72 - 3, 1.05)
        ribs += path(f"M-8,-10 L{p[0] * .98:.1f},{p[1] * .98:.1f}", stroke=edge, width=2, opacity=0.35)
    cap = oval(-8, -9, 13, 12, edge) + oval(-9, -11, 10, 9, "#ff9a4a") + oval(-12, -14, 4, 3, "#fff", 0.8)
    return out + ribs + path("M-84,-38 Q-64,-72 -26,-82", stroke="#fff", width=6, opacity=0.6) + cap


def pineapple_slice():
    """94 across, with its hole."""
    edge, out = "#5f4310", ""
    for size, fill in ((6.4, edge), (4.2, "#b98a22")):
        out += "".join(place(oval(41.5, 0, size, size, fill), turn=t) for t in range(0, 360, 15))
    for reach, fill in ((42, "#fff3b0"), (38.5, "#ffd23f")):
        ring = "".join(f"M{-r},0 a{r},{r} 0 1,0 {2 * r},0 a{r},{r} 0 1,0 {-2 * r},0 " for r in (reach, 12))
        out += path(ring, fill).replace("<path", '<path fill-rule="evenodd"')
    for t in range(0, 360, 12):
        out += place(
            path("M16,0 L37,-3.2 V3.2 Z", "#f2ac1c" if t % 24 else "#ffe680", opacity=0.55 + 0.35 * lit(t)), turn=t
        )
    hole = "M-12,0 a12,12 0 1,0 24,0 a12,12 0 1,0 -24,0"
    out += path(hole, stroke="#fff0a0", width=8) + path(hole, stroke=edge, width=2.6)
    return out + path("M-30,-12 Q-25,-25 -12,-30", stroke="#fffdf0", width=5, opacity=0.9)


BEACH = ("#a67c48", "#e3bf88", "#f2d8a8", "#fff0cc")


def castle():
    """A sandcastle, 150 across. It stands on the origin."""
    edge, dark, fill, light = "#7a5428", "#c2935a", *BEACH[1:3]

    def tower(x, y, wide, high):
        body = path(
            f"M{x - wide},{y} L{x - wide * .84:.1f},{y - high} H{x + wide * .84:.1f} L{x + wide},{y} Q{x},{y + wide * .5:.1f} {x - wide},{y}",
            fill,
            edge,
            4,
        )
        body += path(
            f"M{x + wide * .3:.1f},{y - high} H{x + wide * .8:.1f} L{x + wide * .94:.1f},{y - 2} Q{x + wide * .6:.1f},{y + wide * .2:.1f} {x + wide * .3:.1f},{y + wide * .2:.1f} Z",
            dark,
            opacity=0.7,
        )
        body += path(
            f"M{x - wide * .66:.1f},{y - high + 6} L{x - wide * .74:.1f},{y - 8}", stroke=BEACH[3], width=5, opacity=0.9
        )
        body += oval(x, y - high, wide * 0.86, wide * 0.4, edge) + oval(x, y - high, wide * 0.74, wide * 0.3, light)
        for k in (-0.62, 0, 0.62):
            body += box(x + wide * k - 5, y - high - 9 + wide * 0.22 * (k == 0), 10, 12, 2, edge) + box(
                x + wide * k - 3, y - high - 7 + wide * 0.22 * (k == 0), 6, 8, 1.4, light
            )
        return body

    out = place(heap("castle", 88, BEACH[:3], 0.06, 0.42), 0, -4)
    flag = path("M0,-104 V-140", stroke=edge, width=4) + path("M2,-140 L32,-130 L2,-119 Z", "#ee5a4c", "#7a1f18", 3)
    out += flag + tower(0, -34, 27, 66) + tower(-44, -14, 21, 40) + tower(44, -12, 21, 42)
    return out + path("M-9,-22 V-38 Q0,-50 9,-38 V-20 Q0,-17 -9,-22", "#5c3a1c")


# --- Halloween -------------------------------------------------------------------------------------------------------

FACES = {
    "glad": "M-54,-4 Q-38,-34 -20,-6 Q-38,2 -54,-4 Z M54,-4 Q38,-34 20,-6 Q38,2 54,-4 Z M-6,18 L0,6 L6,18 Z "
    "M-56,24 Q0,52 56,24 Q48,70 14,74 L12,60 L-4,60 L-6,75 Q-46,70 -56,24 Z",
    "cross": "M-58,-24 L-18,-4 Q-22,12 -38,12 Q-54,8 -58,-24 Z M58,-24 L18,-4 Q22,12 38,12 Q54,8 58,-24 Z "
    "M-56,54 L-44,34 L-30,48 L-15,32 L0,48 L15,32 L30,48 L44,34 L56,54 L40,68 L28,58 L14,72 L0,60 L-14,72 L-28,58 L-40,68 Z",
    "amazed": "M-50,-8 a15,17 0 1,0 30,0 a15,17 0 1,0 -30,0 M20,-8 a15,17 0 1,0 30,0 a15,17 0 1,0 -30,0 "
    "M-20,46 a20,22 0 1,0 40,0 a20,22 0 1,0 -40,0",
}


def carved_pumpkin(face="glad"):
    return pumpkin(7, FACES[face])


# --- Christmas -------------------------------------------------------------------------------------------------------

BAUBLES = {
    "red": ("#6d1210", "#d92f2c", "#ff9a8a"),
    "gold": ("#7d5210", "#f2b02c", "#fff0a8"),
    "blue": ("#1d3f78", "#3f86d8", "#b6dcff"),
}


def bauble(look="red"):
    """58 across; its cap points up."""
    edge, fill, light = BAUBLES[look]
    out = path("M0,-38 a6,6 0 1,1 0.1,0", stroke="#6d4a10", width=4) + box(-9, -36, 18, 13, 3, "#6d4a10")
    out += box(-6.6, -34, 13, 9, 2, "#ffd257") + oval(0, 0, 30, 29, edge) + oval(0, 0, 26.6, 25.6, fill)
    out += path("M-26,4 Q0,16 26,4 L24,11 Q0,23 -24,11 Z", light, opacity=0.85)
    out += path("M25,-6 Q28,20 0,25 Q-12,25 -18,20 Q16,20 18,-16 Z", edge, opacity=0.35)
    return out + oval(-9, -11, 8, 6, "#fff", 0.85, -35) + oval(13, 15, 5, 3, light, 0.5, -35)


def fir_twig(seed="fir", long=130, snowy=True):
    """Grows to the right, with shoots to both sides."""
    chance = random.Random(seed)

    def shoot(reach, size):
        needles = ""
        for x in range(8, int(reach), 7):
            for side in (-1, 1):
                far = size * (1 - 0.45 * x / reach) * chance.uniform(0.85, 1.1)
                colour = ("#255c3c", "#4a9a58")[side < 0]
                needles += limb([(x, 0), (x + far * 0.75, side * far)], 6, mix(colour, INK, 0.45))
                needles += limb(
                    [(x, 0), (x + far * 0.75, side * far)], 4, mix(colour, "#8fd07a", chance.uniform(0, 0.3))
                )
        return (
            path(f"M0,0 H{reach}", stroke="#3b2616", width=8)
            + needles
            + path(f"M0,0 H{reach * .9:.0f}", stroke="#8a6240", width=4)
        )

    out = place(shoot(long * 0.55, 19), long * 0.22, 0, 1, -38) + place(shoot(long * 0.5, 19), long * 0.34, 0, 1, 36)
    out += shoot(long, 23)
    if snowy:
        lying = ((long * 0.3, -22, 15), (long * 0.62, -5, 17), (long * 0.52, 25, 12), (long * 0.9, -3, 10))
        for x, y, size in lying:
            out += place(path(ragged(size, 9, 0.16, f"{seed}{x}", 0.62), "#9fbcd8"), x + 1, y + 3)
            out += place(path(ragged(size, 9, 0.16, f"{seed}{x}", 0.62), "#ffffff"), x, y)
    return out


def heap(seed, reach, tones, rough=0.12, tall=0.66):
    """A heap of something loose. Each of `tones` covers a smaller area than the last, and lies nearer to the light."""
    corners, out = ring(reach, 19, rough, seed, tall), ""
    for i, tone in enumerate(tones):
        share, aside = 1 - 0.17 * i - 0.02 * (i > 0), -reach * 0.035 * i
        out += place(path(smooth(corners), tone), aside, aside, share)
    return out


def snow(seed="snow", reach=120):
    """A patch of snow. Things that lie in it are drawn over it."""
    chance, crumbs = random.Random(seed), ""
    for _ in range(int(reach / 4)):
        a, r = chance.uniform(0, 2 * math.pi), reach * chance.uniform(0.9, 1.22)
        size = chance.uniform(2, 7) * (1.5 - r / reach * 0.6)
        x, y = r * math.cos(a), 0.66 * r * math.sin(a)
        crumbs += oval(x + 1, y + 2, size, size * 0.8, "#a9c4de") + oval(x, y, size, size * 0.8, "#ffffff")
    out = (
        soft(heap(seed, reach, ("#b4cde4",)), 4) + crumbs + heap(seed, reach * 0.97, ("#d3e4f3", "#eaf3fb", "#ffffff"))
    )
    for x, y in spiral(5, reach * 0.62, 0.6):
        size = reach * chance.uniform(0.1, 0.2)
        out += path(
            f"M{x - size:.0f},{y:.0f} Q{x:.0f},{y + size * .5:.0f} {x + size:.0f},{y - 3:.0f}",
            stroke="#d9e8f5",
            width=5,
        )
    return out
