"""Places that are dug into the soil, seen from above and a little from the south, and hills that rise from the ground.

    whole = field.wider(1.5)                                  # a margin, as walls and light depend on what is around
    far = hollow(whole, rooms=[(9, 105.5, 4.4, 3.6)], ways=[([(0, 90), (0, 148)], 3.8)])
    colours, inside = dig(whole, far, 0.72, **OWN_SOIL)
    picture = pixels(whole.cropped(colours))

Lengths are map units, y points down. Upper walls show their face, lower ones only a rim, which is lit where it faces
the upper left.
"""
from fields import *
from shapes import curve

OWN_SOIL = dict(
    soil=("#231618", "#2d1d1c", "#3a2822", "#4a342a"),
    lip=("#543a27", "#b98c60"),
    face=("#553724", "#704b32", "#87603f", "#9d7350"),
    floor=("#b08359", "#bd9066", "#c99d71"),
)
DARK_HALL = dict(
    soil=("#120d16", "#1a131e", "#241a28", "#2f2231"),
    lip=("#3a2a38", "#7a5f6a"),
    face=("#2b1e2c", "#3d2b3b", "#503a49", "#664b57"),
    floor=("#7a6470", "#86707a", "#937c84"),
    edge="#08050a",
)


def hollow(field, rooms, ways, rough=0.18):
    """How far each pixel is from the wall, negative inside. A room is (x, y, half width, half height), and each of
    `ways` is a tunnel (points, width). Where they meet, they merge softly."""
    x, y = field.places(4)
    near = np.full(x.shape, 8.0, np.float32)

    def join(a, b, round_=0.68):
        share = np.clip(0.5 + 0.5 * (b - a) / round_, 0, 1)
        return b * (1 - share) + a * share - round_ * share * (1 - share)

    for middle_x, middle_y, half_wide, half_high in rooms:
        far = np.hypot((x - middle_x) / half_wide, (y - middle_y) / half_high)
        near = join(near, (far - 1) * min(half_wide, half_high))
    for points, width in ways:
        line, tube = curve(points, 0.4), np.full(x.shape, 8.0, np.float32)
        for (ax, ay), (bx, by) in zip(line, line[1:]):
            dx, dy = bx - ax, by - ay
            along = np.clip(((x - ax) * dx + (y - ay) * dy) / (dx * dx + dy * dy + 1e-6), 0, 1)
            tube = np.minimum(tube, np.hypot(x - ax - along * dx, y - ay - along * dy) - width / 2)
        near = join(near, tube)
    far = np.asarray(Image.fromarray(near).resize(field.size, Image.BICUBIC))
    far = far + field.hills("swell", 3.7, 3.1) * rough * 0.9  # so that no wall is straight
    return far + field.hills("wall", 1.68, 1.4) * rough * 0.95 + field.hills("walls", 0.6, 0.52) * rough * 0.22


def untouched(field, soil):
    """Soil in which nobody has dug."""
    hills = 0.5 + 0.25 * field.hills("e1", 3, 1.7) + 0.16 * field.hills("e2", 1.3, 0.7)
    return flats((hills + 0.09 * field.hills("e3", 0.5, 0.3) - 0.24) * 1.9, soil)


def dig(field, far, wall, soil, lip, face, floor, edge="#120a06", glow=0.34):
    """Paints what `hollow` has measured (`far`). `wall` is the height of a wall's face; `soil`, `face` and `floor` are
    colours from dark to light; `lip` is the crumbly rim: its colour away from the light, and towards it. Returns the
    colours, and a mask of the hole with a soft edge."""
    one = field.per_unit / 50  # lengths below are fiftieths of a unit
    inside, rows = far < 0, np.arange(far.shape[0])[:, None]
    down = (rows - np.maximum.accumulate(np.where(inside, -far.shape[0], rows), axis=0)) / field.per_unit
    high = wall * (1.02 + 0.12 * field.hills("high", 0.92, 8))
    is_face = inside & (down < high)
    is_floor = inside & ~is_face

    earth = untouched(field, soil) * (1 + glow * np.exp(-np.maximum(far, 0) / 0.52))[..., None]

    slope_y, slope_x = np.gradient(far)
    towards = (slope_x * 0.55 + slope_y * 0.83) / (np.hypot(slope_x, slope_y) + 1e-6)  # 1 where the rim faces the light
    rim = flats(soft(0.5 + 0.499 * towards, 5 * one), lip, 0.9)
    wide = 0.18 + 0.06 * field.hills("rim", 0.36, 0.36)
    earth = blend(earth, rim, np.clip((wide - far) * 45, 0, 1))

    below = np.clip(down / high, 0, 1)
    layers = flats(below * 0.8 + 0.06 + 0.15 * field.hills("face", 1.8, 0.28), face[::-1])
    layers = layers * (1.08 - 0.5 * below**1.6)[..., None]

    mottled = 0.5 + 0.25 * field.hills("f1", 2.4, 1.6) + 0.17 * field.hills("f2", 0.9, 0.6)
    mottled += 0.08 * field.hills("f3", 0.3, 0.22)
    solid = 1 - is_floor.astype(np.float32)
    cast = soft(moved(solid, round(9 * one), round(15 * one)), 7 * one)
    ground = flats((mottled - 0.22) * 1.8, floor, 0.25) * (1 - 0.34 * soft(solid, 9 * one) - 0.4 * cast)[..., None]

    colours = np.where(is_floor[..., None], ground, np.where(is_face[..., None], layers, earth))
    line = np.clip(1.7 - np.abs(far - 0.008) * 45, 0, 1)
    return blend(colours, np.array(rgb(edge), np.float32), line), soft(inside, 4 * one)


def relief(field, heights, colours, tilt=0.85, edge="#1d0d08"):
    """A hill. `heights` are map units above the ground, `colours` go from shadow to light. Returns the hill's colours
    and a mask of where it is. It is painted at twice the size and then reduced, so that its single rows don't show."""
    field = Field(field.left, field.top, field.width, field.height, 2 * field.per_unit)
    field.size = heights.shape[1] * 2, heights.shape[0] * 2
    heights = np.asarray(Image.fromarray(heights.astype(np.float32)).resize(field.size, Image.BICUBIC))
    slope_y, slope_x = np.gradient(heights * field.per_unit)
    towards = (0.5 * slope_x + 0.62 * slope_y + 0.6) / np.sqrt(slope_x**2 + slope_y**2 + 1)
    rough = 0.3 * field.hills("r1", 0.52, 0.36) + 0.2 * field.hills("r2", 0.18, 0.14)
    colour = flats(towards * 0.62 + 0.3 + rough * 0.34, colours, 0.16)
    colour = colour * (0.72 + 0.28 * np.clip(heights / 0.8, 0, 1))[..., None]
    shape, last = heights.shape, heights.shape[0] - 1
    out, covered = np.zeros((*shape, 3), np.float32), np.zeros(shape, bool)
    source = np.tile(np.arange(shape[0], dtype=np.float32)[:, None], (1, shape[1]))
    seen = (np.arange(shape[0])[:, None] - tilt * field.per_unit * heights).astype(int)
    for row in range(1, shape[0]):  # from far to near, so that the near covers the far
        columns = np.flatnonzero(heights[row] > 0.008)
        steep = np.clip(seen[row, columns] - seen[row - 1, columns], 1, 12)  # how many rows this one fills
        for more in range(steep.max(initial=0)):
            there = columns[steep > more]
            rows = np.clip(seen[row, there] - more, 0, last)
            out[rows, there], covered[rows, there], source[rows, there] = colour[row, there], True, row
    jump, leap = np.zeros(shape, np.float32), 0.32 * field.per_unit
    jump[1:] = np.abs(source[1:] - source[:-1]) > leap
    jump[:, 1:] = np.maximum(jump[:, 1:], np.abs(source[:, 1:] - source[:, :-1]) > leap)
    near = soft(covered, 0.028 * field.per_unit)
    line = np.clip(np.maximum(soft(jump, 0.026 * field.per_unit) * 2.6, 1.5 - np.abs(near - 0.5) * 4), 0, 1)
    colours = blend(out, np.array(rgb(edge), np.float32), line)
    return half_size(colours), half_size(np.clip((near - 0.28) * 5, 0, 1))


def half_size(picture):
    high, wide = picture.shape[0] // 2 * 2, picture.shape[1] // 2 * 2
    rows = picture[0:high:2] + picture[1:high:2]
    return (rows[:, 0:wide:2] + rows[:, 1:wide:2]) / 4


def ledges(field, far, apart, seed):
    """Places (x, y) on the upper rims for things that hang down or stick out. A rim has the same places in every
    picture that shows it."""
    inside, spots = far < 0, []
    for number in range(math.ceil(field.left / apart), math.ceil((field.left + field.width) / apart)):
        column = min(round((number * apart - field.left) * field.per_unit), far.shape[1] - 1)
        for row in np.flatnonzero(inside[1:, column] & ~inside[:-1, column]):
            y = field.top + (row + 1) / field.per_unit
            spots.append((number * apart + chances(seed, number, round(y), 1, 1)[0, 0] * apart / 3, y))
    return spots
