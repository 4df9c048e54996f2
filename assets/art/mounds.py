"""The hills of other colonies, and the foot of the tree. Coordinates are relative to the object, y down."""
import hashlib
from pathlib import Path

from bark import Bark
from digs import relief
from fields import *
from pictures import on_map
from shapes import curve, place
from strongholds import banner, gallery, gate, thorn
from tones import area, single

HERE = Path(__file__)
MADE_FROM = hashlib.sha1(
    b"".join(HERE.with_name(f"{n}.py").read_bytes() for n in ("mounds", "digs", "bark", "fields", "strongholds"))
).hexdigest()


def on(field, colours, cover, svg):
    """A painted hill with `svg` on it, which is drawn at 80 to a map unit, from the object's place."""
    whole, fine = pixels(colours, cover), field.per_unit / 80
    seat = (
        f'<g transform="translate({-field.left * field.per_unit:.1f},{-field.top * field.per_unit:.1f}) scale({fine})">'
    )
    whole.alpha_composite(drawn(seat + svg + "</g>", field.size))
    return whole


def horns(x, y, spots):
    """The height that peaks add to a hill. `spots`: x, y, radius and height of each."""
    high = np.zeros_like(x)
    for at_x, at_y, radius, peak in spots:
        high += peak * np.clip(1 - np.hypot(x - at_x, (y - at_y) * 1.25) / radius, 0, 1) ** 1.25
    return high


def red_mound():
    """The red ants' hill, with peaks on both sides of its gate. Ants come and go through the gate and over the saddle
    behind it."""
    field = Field(-5.4, -6, 10.8, 8, 60)

    def look():
        x, y = field.places()
        turn = np.arctan2((y + 1.6) * 1.9, x)
        far = np.hypot(x / 4.7, (y + 1.6) / 2.5) * (1 + 0.05 * np.sin(turn * 7 + 1) + 0.03 * np.sin(turn * 15))
        hill = 1.15 * np.clip(1 - far**2.2, 0, 1) ** 0.8
        hill += (
            0.13 * np.sin(turn * 17 + 4 * field.hills("folds", 1.6, 1.6)) * np.clip(1 - np.abs(far - 0.62) * 2.4, 0, 1)
        )
        hill += horns(
            x,
            y,
            (
                (-3.1, -1.4, 0.95, 1.4),
                (-1.8, -2, 1.1, 2),
                (1.8, -2.1, 1.05, 1.8),
                (3.1, -1.5, 0.9, 1.3),
                (-2.3, -0.6, 0.6, 0.5),
                (2.5, -0.5, 0.6, 0.45),
            ),
        )
        saddle = np.exp(-((x / 0.75) ** 4)) * np.clip((0.4 - y) * 2, 0, 1)
        colours, cover = relief(
            field, hill * (1 - 0.72 * saddle), ("#3d1610", "#64281b", "#8a402a", "#ad5c3c", "#cf8054", "#efac7c")
        )
        fence = (
            (-4.5, -0.2, -14),
            (-4.1, 0.3, -8),
            (-3.5, 0.65, -10),
            (-2.8, 0.85, -4),
            (-2, 1, 4),
            (2, 1, 6),
            (2.7, 0.9, 12),
            (3.4, 0.65, 4),
            (4, 0.35, 14),
            (4.5, -0.1, 8),
        )
        holes = (
            (-2.6, -1.5, 0.8),
            (-1.45, -2.1, 1),
            (1.6, -2.2, 1),
            (2.85, -1.5, 0.8),
            (-3.5, -0.7, 0.75),
            (3.55, -0.75, 0.75),
        )
        svg = "".join(gallery(a * 80, b * 80, size) + gallery(a * 80, b * 80, size, 1, -2) for a, b, size in holes)
        svg += place(gate(0, 0), 0, -8, 1.25) + "".join(thorn(a * 80, b * 80, 1.15, lean) for a, b, lean in fence)
        return on(
            field,
            colours,
            cover,
            svg + place(banner(0, 0, lean=-6), -122, 92, 1.15) + place(banner(0, 0), 116, 92, 1.15),
        )

    single("mound/red", field, look, "red mound", MADE_FROM)


def fire_mound():
    """The fire ants' hill: burnt earth around a glowing hole, with cracks that glow, too."""
    field, coarse = (Field(-4.6, -5, 9.2, 8.4, per_unit) for per_unit in (60, 40))

    def hill_and_embers(field):
        x, y = field.places()
        turn = np.arctan2(y * 1.25, x)
        far = np.hypot(x / 3.9, y / 3) * (1 + 0.05 * np.sin(turn * 5 + 2) + 0.03 * np.sin(turn * 13))
        hill = 1.5 * np.clip(1 - far**1.7, 0, 1) + 0.14 * np.sin(
            turn * 19 + 3 * field.hills("ash", 1.2, 1.2)
        ) * np.clip(1 - np.abs(far - 0.66) * 3, 0, 1)
        hill += horns(
            x,
            y,
            (
                (-2.3, -1.1, 0.9, 1.3),
                (-1.1, -1.9, 0.95, 1.5),
                (0.5, -2.1, 0.9, 1.25),
                (1.9, -1.5, 0.95, 1.45),
                (2.9, -0.3, 0.7, 0.8),
                (-3, 0.2, 0.7, 0.8),
            ),
        )
        crater = np.clip((0.4 - far) / 0.14, 0, 1)
        colours, cover = relief(
            field,
            hill * (1 - crater) + 0.5 * crater,
            ("#221820", "#3c2e36", "#5a484e", "#7a6668", "#9c8684", "#c4aea6"),
            0.8,
            "#08050a",
        )
        veins = (
            np.clip(1 - field.cells("ember", 1.15, 0.9, 0.5) / 0.045, 0, 1)
            * np.clip((0.95 - far) * 4, 0, 1)
            * np.clip((far - 0.3) * 5, 0, 1)
            * np.clip((field.noise("hot", 1.6, 2) + 0.16) * 4, 0, 1)
        )
        glow = soft(veins, field.per_unit / 12) * 1.5
        colours = np.minimum(1, colours + glow[..., None] * np.array([1, 0.32, 0.06], np.float32))
        colours = blend(colours, np.array(rgb("#ffd27a"), np.float32), veins * 0.9)
        pit = np.hypot(x, (y + 0.42) * 1.35) + field.noise("pit", 0.6, 2) * 0.05  # on the hilltop
        colours = paint(
            -pit,
            [(-1.22, "#5a1d10"), (-1.1, "#b8421a"), (-0.92, "#f08a2c"), (-0.74, "#7a2410"), (-0.58, "#1d0a0a")],
            0.05,
            colours,
        )
        return colours, cover, np.maximum(np.clip(glow + veins, 0, 1), np.clip((1.24 - pit) / 0.1, 0, 1))

    def look():
        colours, cover, _ = hill_and_embers(field)
        return pixels(colours, cover)

    def embers():
        colours, cover, hot = hill_and_embers(coarse)
        return pixels(colours, cover * hot)

    single("mound/fire", field, look, "fire mound", MADE_FROM)
    single("mound/embers", coarse, embers, "fire mound", MADE_FROM)


# --- The tree --------------------------------------------------------------------------------------------------------

TREE = (30, -95)  # where its trunk meets the ground
ROOTS = [  # from the trunk outwards: x, y, half the width
    [(-2, 0.4, 2.4), (-4.6, 1.7, 1.6), (-7, 1.5, 1.15), (-9.4, 3.2, 0.74), (-12, 3.2, 0.36), (-13.4, 4.2, 0.1)],
    [(-2.4, 0, 2), (-3.6, 2.6, 1.35), (-4.4, 4.8, 0.86), (-6.2, 6.7, 0.5), (-6.6, 8.6, 0.1)],
    [(-1, 1, 2), (-1.2, 2.8, 0.9), (-1.9, 4.4, 0.46), (-1.6, 6, 0.1)],
    [(2, 0.4, 2.4), (4.7, 1.6, 1.6), (6.8, 1, 1.1), (9, 2.4, 0.78), (11.4, 1.8, 0.4), (13, 2.4, 0.1)],
    [(2.4, 0, 2), (3.5, 2.7, 1.3), (4.7, 4.6, 0.84), (5.5, 6.6, 0.46), (7.2, 7.9, 0.1)],
    [(-3, -2, 2), (-6, -1.8, 1.1), (-8.4, -3.4, 0.7), (-11, -3, 0.2)],
    [(3, -2, 2), (6, -2.4, 1.1), (8.6, -1.9, 0.66), (10.8, -3.4, 0.2)],
    [(0, 0.6, 2.8), (0, -3, 3.9), (0.2, -8, 3.75), (0, -16, 3.7), (0, -28, 3.7)],
]


def treefoot(page):
    field = page.wider(0.8)
    parts = [
        field.inside([(TREE[0] + x, TREE[1] + y, half) for x, y, half in curve(root, 0.15)], 1.2) for root in ROOTS
    ]
    parts = [part for part in parts if part is not None]
    if not parts or max(part.max() for part in parts) < -1:
        return None

    def look():
        depth = joined(parts, 0.9) + field.noise("treefoot", 0.8, 2) * 0.1
        colours = Bark(field, "bark", 1.15, 3.2).painted(knots=[(TREE[0] - 1.5, TREE[1] - 6.4, 0.85)], mossy=0.02)
        slope_y, slope_x = np.gradient(np.minimum(soft(np.clip(depth / 3, 0, 1), 6) * 3, 1.6) * field.per_unit)
        light = (slope_x * 0.62 + slope_y * 0.5) / np.sqrt(
            slope_x**2 + slope_y**2 + 1
        )  # round, lit from the upper left
        colours = colours * (0.94 + 0.42 * light - 0.25 * np.exp(-np.maximum(depth, 0) / 0.16))[..., None]
        colours = blend(
            np.broadcast_to(np.array(rgb("#2b1a10"), np.float32), colours.shape),
            colours,
            np.clip(depth / 0.03 - 1.6, 0, 1),
        )
        cast = (
            np.clip((moved(depth, round(0.3 * field.per_unit), round(0.42 * field.per_unit)) + 0.25) / 0.5, 0, 1) * 0.5
        )
        cover = np.clip(depth / 0.04 + 0.5, 0, 1)
        colours = blend(np.broadcast_to(np.array(rgb("#081c1a"), np.float32), colours.shape), colours, cover)
        return pixels(field.cropped(colours), field.cropped(np.maximum(cover, cast)))

    return look


red_mound()
fire_mound()
on_map("mound/eyes", gallery(0, 0, 1, 1, -2), 20, "red mound", sharp=80)
area("tones/treefoot", 14, -128, 46, -88, 40, treefoot, MADE_FROM)
