"""The great frog, 6 units long, who rules the pond at dusk: older, darker and more scarred than the frog of the meadow.

    great_frog            clips dead, jump, croak, spray, laughs, walking, idle; it faces right. "seat" is its leaf,
                          8.5 units wide
    great_frog_afloat     the same frog in deep water, dim below the surface. great_frog/rings lies around it

Its eyes are holes. Below each lies great_frog/eye, and on that great_frog/pupil, which the game moves to let it look
around.
"""
from pictures import clip, on_map
from plants import pad
from shapes import *

EDGE, DEEP, FILL, LIGHT, BELLY = "#14301f", "#2f6b3a", "#56963c", "#a9d65a", "#e8d98a"


def toes(wrist, ends, wide, pad):
    out = "".join(limb([wrist, end], wide + 6, EDGE) for end in ends)
    out += "".join(oval(*end, pad + 3, pad + 3, EDGE) for end in ends)
    out += "".join(limb([wrist, end], wide, DEEP) for end in ends)
    return out + "".join(
        oval(*end, pad, pad, FILL) + oval(end[0] - 2, end[1] - 3, pad * 0.45, pad * 0.35, LIGHT) for end in ends
    )


def web(wrist, ends):
    """Skin between the toes of the hind feet."""
    points = [wrist]
    for a, b in zip(ends, ends[1:]):
        points += [a, ((a[0] + b[0]) / 2 * 0.8 + wrist[0] * 0.2, (a[1] + b[1]) / 2 * 0.8 + wrist[1] * 0.2)]
    points.append(ends[-1])
    return path("M" + " L".join(f"{x:.0f},{y:.0f}" for x, y in points) + " Z", "#7db04a", EDGE, 3.4)


def hind_leg(step, leap=0.0):
    """`leap`: it has pushed itself off, and both trail behind."""
    knee = (28 - 10 * step - 150 * leap, 172 + 8 * step - 40 * leap)
    foot = (-150 - 46 * step - 96 * leap, 176 - 62 * leap)
    ends = [(foot[0] - x - 10 * step, foot[1] + y) for x, y in ((68, 2), (60, 30), (36, 48), (6, 50))]
    out = web(foot, ends) + toes(foot, ends, 9, 8)
    for points, wide in (([knee, foot], 42), ([(-124, 62), knee], 74)):
        out += limb(points, wide + 10, EDGE) + limb(points, wide, FILL)
        (ax, ay), (bx, by) = points
        out += limb(
            [
                (ax * 0.8 + bx * 0.2 - 2, ay * 0.8 + by * 0.2 - wide * 0.24),
                (ax * 0.2 + bx * 0.8 - 2, ay * 0.2 + by * 0.8 - wide * 0.24),
            ],
            wide * 0.2,
            LIGHT,
            0.6,
        )
        for share in (0.25, 0.5, 0.76):  # bands
            x, y = ax + (bx - ax) * share, ay + (by - ay) * share
            out += place(
                path(f"M0,{-wide * 0.42:.0f} Q9,0 0,{wide * 0.42:.0f}", stroke=DEEP, width=12, opacity=0.8),
                x,
                y,
                1,
                math.degrees(math.atan2(by - ay, bx - ax)),
            )
    return out


def fore_leg(leap=0.0):
    elbow, hand = (92 - 30 * leap, 148 - 10 * leap), (152 - 120 * leap, 146 - 4 * leap)
    ends = [(hand[0] + x, hand[1] + y) for x, y in ((46, -14), (48, 14), (28, 36), (-2, 38))]
    out = toes(hand, ends, 8, 8.6)
    bones = [(62, 84), elbow, hand]
    return out + limb(bones, 48, EDGE) + limb(bones, 38, FILL) + limb([(x - 2, y - 9) for x, y in bones], 8, LIGHT, 0.6)


def maw(gape):
    """The open mouth: the lower jaw comes out below the upper one."""
    far = 232 + 62 * gape
    out = path(f"M186,-96 C{far - 10:.0f},-92 {far},-40 {far},0 C{far},40 {far - 10:.0f},92 186,96 Z", BELLY, EDGE, 8)
    out += path(
        f"M190,-78 C{far - 28:.0f},-74 {far - 17:.0f},-32 {far - 17:.0f},0 C{far - 17:.0f},32 {far - 28:.0f},74 190,78 Z",
        "#7d1f2c",
    )
    return out + oval(far - 50, 0, 26, 44, "#d8586e") + oval(far - 44, -14, 9, 16, "#ffb0ba", 0.8)


def face(looks, shut, dead, holes=False, laughs=False):
    """Its eyes stand out at the sides of the head."""
    mouth = path("M214,-62 Q236,0 214,62", stroke=EDGE, width=6)
    nose = mirrored(oval(222, 18, 5, 4, EDGE))
    out = mouth + nose
    for side in (1, -1):
        x, y = 136, 74 * side
        out += oval(x, y, 43, 39, EDGE) + oval(x, y, 37, 33, FILL) + oval(x - 8, y - 12, 18, 9, LIGHT, 0.7)
        if dead:
            out += path(f"M{x - 14},{y - 14} l28,28 m0,-28 l-28,28", stroke=EDGE, width=8)
        elif laughs:
            out += path(f"M{x + 2},{y - 20} Q{x + 30},{y} {x + 2},{y + 20}", stroke=EDGE, width=9)
        elif shut:
            out += path(f"M{x + 24},{y - 22} Q{x + 6},{y} {x + 24},{y + 22}", stroke=EDGE, width=7)
        else:
            out += oval(x + 9, y, 26, 25, EDGE)
            if not holes:
                out += place(eyeball(), x + 9, y) + place(pupil(), x + 13 + looks, y)
            out += path(
                f"M{x - 14},{y + 32 * side} Q{x + 20},{y + 30 * side} {x + 36},{y + 4 * side}", stroke=EDGE, width=9
            )
    return out


def eyeball():
    return oval(0, 0, 23, 22, shaded("#fff3a0", "#ffb52c", "#d9661c"))


def pupil():
    return oval(0, 0, 7.4, 15, INK) + oval(-6, -8, 5.4, 4, "#fff", 0.95)


def seen_through(shape):
    """The shape with holes where the eyes are."""
    eyes_ = mirrored(oval(145, 74, 22, 21, "#000"))
    hole = f'<mask id="eyes" maskUnits="userSpaceOnUse" x="-400" y="-400" width="800" height="800">{box(-400, -400, 800, 800, 0, "#fff")}{eyes_}</mask>'
    return f'{hole}<g mask="url(#eyes)">{shape}</g>'


def sunk(shape):
    """The shape as it looks under water."""
    return f'<g opacity="0.5">{shape}</g>'


def frog(
    breath=0.0, step=0.0, looks=0.0, shut=False, dead=False, gape=0.0, leap=0.0, laughs=False, afloat=False, holes=False
):
    """480 from its mouth to its hind toes."""
    wide = 1 + breath
    b = lambda y: f"{y * wide:.0f}"
    body = f"M238,0 C238,{b(-52)} 216,{b(-84)} 168,{b(-98)} C96,{b(-120)} 10,{b(-140)} -74,{b(-116)} C-140,{b(-94)} -168,{b(-46)} -172,0 C-168,{b(46)} -140,{b(94)} -74,{b(116)} C10,{b(140)} 96,{b(120)} 168,{b(98)} C216,{b(84)} 238,{b(52)} 238,0"
    out = mirrored(hind_leg(step, leap) + fore_leg(leap))
    if afloat:
        out = sunk(out) + place(path(body, "#bfeaf2", "#eafcff", 9, 0.4), -4, 0, 1.07)
    if gape:
        out += maw(gape)
    if breath > 0.03:  # the throat comes out on both sides
        out += mirrored(oval(178, 92, 46, 22 + 300 * breath, EDGE) + oval(178, 92, 41, 17 + 300 * breath, BELLY))
    out += path(body, shaded("#8fc24c", FILL, FILL, DEEP), EDGE, 8)
    ridge = f"M-146,{b(-40)} Q-20,{b(-74)} 118,{b(-50)}"
    out += mirrored(path(ridge, stroke=EDGE, width=16, opacity=0.4) + path(ridge, stroke="#c9e06a", width=9))
    out += path(f"M-110,{b(-88)} Q-30,{b(-126)} 92,{b(-100)}", stroke="#e6f7a8", width=13, opacity=0.5)
    spots = (
        (-96, 8, 26),
        (-42, -22, 20),
        (0, 18, 24),
        (56, -14, 18),
        (96, 18, 13),
        (-128, -16, 14),
        (-70, 82, 18),
        (-10, 98, 16),
        (54, 88, 14),
        (-60, -94, 14),
        (12, -104, 12),
        (-118, 52, 13),
    )
    for x, y, r in spots:
        out += (
            oval(x, y * wide, r + 3, r * 0.82 + 3, EDGE, 0.5)
            + oval(x, y * wide, r, r * 0.82, DEEP)
            + oval(x - r * 0.2, y * wide - r * 0.3, r * 0.4, r * 0.2, LIGHT, 0.55)
        )
    chance = random.Random("warts")
    for _ in range(46):
        x, y = chance.uniform(-150, 110), chance.uniform(-100, 100)
        if (x / 160) ** 2 + (y / 112) ** 2 < 0.9:
            r = chance.uniform(2.6, 5.4)
            out += oval(x + 1, y + 2, r, r * 0.8, EDGE, 0.5) + oval(x, y, r, r * 0.8, LIGHT, 0.75)
    scar = path("M-30,-74 L34,-36", stroke="#e9efb0", width=7, opacity=0.8) + "".join(
        path(f"M{-20 + 16 * i},{-78 + 10 * i} l-8,16", stroke="#e9efb0", width=4, opacity=0.8) for i in range(4)
    )
    # Duckweed has stayed on its back.
    weed = each(
        [
            (oval(0, 0, 9, 7, "#2f6a2a") + oval(-1, -1, 6.6, 4.8, "#a6dc5c"), x, y, s)
            for x, y, s in ((-134, 24, 1), (-120, 34, 0.8), (-142, 38, 0.7), (-92, -52, 0.9), (-78, -46, 0.7))
        ]
    )
    whole = out + scar + weed + face(looks, shut, dead, holes, laughs)
    return seen_through(whole) if holes and not (shut or dead or laughs) else whole


def draw(kind, **always):
    poses = {f"idle{i + 1}": dict(breath=0.0225 * i) for i in range(3)} | {"blink": dict(breath=0.02, shut=True)}
    poses |= {f"walk{i + 1}": dict(step=step) for i, step in enumerate((0, 0.6, 1, 0.4))}
    poses |= {"dead": dict(dead=True, gape=0.5)}
    poses |= {f"croak{i + 1}": dict(breath=0.07 + 0.05 * i, shut=i == 2) for i in range(3)}
    poses |= {"spray1": dict(gape=0.8), "spray2": dict(gape=1, breath=0.03)}
    poses |= {f"laugh{i + 1}": dict(laughs=True, gape=0.7 + 0.3 * i, breath=0.04 * i) for i in range(2)}
    poses |= {"leap1": dict(step=-0.5, breath=0.05), "leap2": dict(leap=0.6), "leap3": dict(leap=1)}
    for pose, looks in poses.items():
        size = {"leap2": 1.06, "leap3": 1.12}.get(pose, 0.98)  # nearer to the viewer, and so larger
        shape = place(frog(**looks, **always, holes=not looks.get("leap")), 0, 0, size)
        on_map(f"{kind}/{pose}", shape, (-390, -280, 690, 560), kind, sharp=84, family=kind)
    clip(f"{kind}/dead", ["spray1", "blink", "dead"], 5, loops=False)
    clip(f"{kind}/jump", ["leap1", "leap2"] + ["leap3"] * 8 + ["leap2", "leap1"], 8, loops=False)
    clip(f"{kind}/croak", ["croak1", "croak2", "croak3"], 3, loops=False)
    clip(f"{kind}/spray", ["spray1", "spray2"], 8)
    clip(f"{kind}/laughs", ["laugh1", "laugh2"], 5)
    clip(f"{kind}/walking", [f"walk{i + 1}" for i in range(4)], 8)
    breathes = ["idle1", "idle2", "idle3", "idle3", "idle2", "idle1", "idle1"]
    clip(f"{kind}/idle", breathes + ["blink"] + breathes[:5], 4)


def rings():
    """Rings in the water around the frog, for when it stands in deep water."""
    out = oval(0, 0, 330, 300, shaded("#0c2438/0.55", "#0c2438/0.35", "#0c2438/0"))
    for r, width, opacity in ((216, 9, 0.75), (262, 6, 0.5), (314, 4, 0.3)):
        dashes = f"{r * 1.1:.0f} {r * 0.16:.0f} {r * 0.5:.0f} {r * 0.1:.0f}"
        out += f'<ellipse rx="{r}" ry="{r * 0.9:.0f}" fill="none" stroke="#e4f8ff" stroke-width="{width}" stroke-linecap="round" stroke-dasharray="{dashes}" opacity="{opacity}"/>'
    on_map("great_frog/rings", out, 334, "great_frog_afloat", sharp=50)


draw("great_frog")
draw("great_frog_afloat", afloat=True)
rings()
on_map("great_frog/eye", eyeball(), 26, "great_frog", sharp=100)
on_map("great_frog/pupil", pupil(), 20, "great_frog", sharp=100)
on_map("great_frog/seat", pad(340, 100), 356, "great_frog", sharp=60)
