"""Grids of numbers that grounds are painted from: hills, cells, distances to paths.

A Field covers an area of the map at a certain resolution. The same place has the same value in every field, whatever
area it covers, so neighbouring pages fit together without a seam. Lengths are map units, y points down as in pictures.

    field = Field(left, top, width, height, per_unit)          an area of 512 by 512 pixels, say
    tones = paint(field.noise("grass", 3.75), [(-9, "#5a9648"), (0.05, "#78ae4b")], 0.07)
"""
import math
import zlib

import numpy as np
from PIL import Image, ImageFilter

from shapes import FILLS, rgb
from svg import rendered


def chances(seed, left, top, wide, high):
    """A number between -1 and 1 for each whole x and y. It looks random, but is always the same for a `seed`."""
    y, x = np.mgrid[top : top + high, left : left + wide].astype(np.uint64)
    mixed = x * np.uint64(0x9E3779B97F4A7C15) ^ y * np.uint64(0xC2B2AE3D27D4EB4F)
    mixed ^= np.uint64(zlib.crc32(str(seed).encode()))
    for shift, factor in ((30, 0xBF58476D1CE4E5B9), (27, 0x94D049BB133111EB)):
        mixed = (mixed ^ (mixed >> np.uint64(shift))) * np.uint64(factor)
    return ((mixed >> np.uint64(40)).astype(np.float32) / 2**23) - 1


class Field:
    def __init__(self, left, top, width, height, per_unit):
        self.left, self.top, self.width, self.height, self.per_unit = left, top, width, height, per_unit
        self.size = round(width * per_unit), round(height * per_unit)

    def hills(self, seed, wide, high):
        """Soft hills and hollows between about -1 and 1, `wide` and `high` units apart."""
        x, y, columns, rows = self.left / wide, self.top / high, self.width / wide, self.height / high
        first_x, first_y = math.floor(x) - 3, math.floor(y) - 3
        grid = chances(seed, first_x, first_y, math.ceil(columns) + 8, math.ceil(rows) + 8)
        box = (x - first_x, y - first_y, x - first_x + columns, y - first_y + rows)
        return np.asarray(Image.fromarray(grid).resize(self.size, Image.BICUBIC, box=box))

    def noise(self, seed, cell, octaves=3):
        """Hills and hollows between about -1 and 1, `cell` units apart, with smaller ones on top."""
        field, much = np.zeros(self.size[::-1], np.float32), 0.8
        for octave in range(octaves):
            field += self.hills(f"{seed}{octave}", cell, cell) * much
            cell, much = cell / 2.1, much * 0.5
        return field

    def wider(self, margin):
        """The same area with `margin` units more on each side, for painting that depends on its surroundings. `cropped`
        cuts the margin off a finished picture."""
        pixels = math.ceil(margin * self.per_unit)
        more = pixels / self.per_unit
        whole = Field(self.left - more, self.top - more, self.width + 2 * more, self.height + 2 * more, self.per_unit)
        whole.margin = pixels
        return whole

    def cropped(self, picture):
        return picture[self.margin : -self.margin, self.margin : -self.margin]

    def places(self, coarser=1):
        """Where each pixel lies: x and y."""
        wide, high = self.size[0] // coarser, self.size[1] // coarser
        y, x = np.mgrid[0:high, 0:wide].astype(np.float32)
        return self.left + (x + 0.5) * self.width / wide, self.top + (y + 0.5) * self.height / high

    def cells(self, seed, wide, high, warp):
        """Irregular cells, such as plates of bark or meshes of light: 0 at the border between two, growing inwards."""
        x, y = self.places()
        x, y = x + self.noise(seed, 1.9) * warp, y + self.noise(f"{seed}y", 2.5, 2) * warp
        nearest, next_ = np.full(x.shape, 9.0, np.float32), np.full(x.shape, 9.0, np.float32)
        first = math.floor(self.left / wide) - 2, math.floor(self.top / high) - 2
        columns, rows = math.ceil(self.width / wide) + 4, math.ceil(self.height / high) + 4
        aside, down = chances(f"{seed}x", *first, columns, rows), chances(f"{seed}z", *first, columns, rows)
        for column in range(columns):
            for row in range(rows):
                middle_x = (first[0] + column + 0.5 + 0.4 * aside[row, column]) * wide
                middle_y = (first[1] + row + 0.5 * ((first[0] + column) % 2) + 0.3 * down[row, column]) * high
                far = np.sqrt(((x - middle_x) / wide) ** 2 + ((y - middle_y) / high) ** 2)
                next_ = np.minimum(next_, np.maximum(nearest, far))
                nearest = np.minimum(nearest, far)
        return next_ - nearest

    def inside(self, way, reach):
        """How far every pixel lies inside the path `way`, whose points are (x, y, half the width); negative outside.
        None if the whole field is `reach` or farther away from it."""
        near = [
            (x, y, half)
            for x, y, half in way
            if self.left - reach - half < x < self.left + self.width + reach + half
            and self.top - reach - half < y < self.top + self.height + reach + half
        ]
        if not near:
            return None
        x, y = self.places(4)
        deepest = np.full(x.shape, -99.0, np.float32)
        for way_x, way_y, half in near:
            deepest = np.maximum(deepest, half - np.hypot(x - way_x, y - way_y))
        return np.asarray(Image.fromarray(deepest).resize(self.size, Image.BICUBIC))


def joined(depths, round_):
    """Combines what `inside` gives for several paths. Where they meet, their borders merge softly."""
    whole = depths[0]
    for depth in depths[1:]:
        near = np.clip(1 - np.abs(whole - depth) / round_, 0, 1)
        whole = np.maximum(whole, depth) + near * near * round_ / 4
    return whole


def soft(values, pixels):
    """The values, limited to 0 to 1 and then blurred by `pixels`."""
    image = Image.fromarray(np.uint8(np.clip(values, 0, 1) * 255))
    return np.asarray(image.filter(ImageFilter.GaussianBlur(pixels)), np.float32) / 255


def moved(values, x, y):
    """Shifted right and down by whole pixels; the values at the edge are repeated."""
    high, wide = values.shape
    return np.pad(values, ((y, 0), (x, 0)), "edge")[:high, :wide]


def flats(value, colours, passage=0.1):
    """Flat areas as if cut from paper: the colours divide the range from 0 to 1 evenly, with a short transition
    (`passage`) between two."""
    fine = 2**14  # to look colours up is several times faster than to mix them for each pixel
    at = np.linspace(0, 0.9999, fine, dtype=np.float32) * len(colours)
    step = at.astype(int)
    share = np.clip((at - step - (1 - passage)) / passage, 0, 1)
    table = np.array([rgb(colour) for colour in (*colours, colours[-1])], np.float32)
    return blend(table[step], table[step + 1], share).take((np.clip(value, 0, 1) * (fine - 1)).astype(int), axis=0)


def blend(under, over, share):
    mixed = (over - under) * share[..., None]
    mixed += under
    return mixed


def paint(field, steps, soft, under=None):
    """Flat colours with borders `soft` wide: each begins where the field passes its value."""
    picture = np.zeros((*field.shape, 3), np.float32) if under is None else under
    for value, colour in steps:
        picture = blend(picture, np.array(rgb(colour), np.float32), np.clip((field - value) / soft + 0.5, 0, 1))
    return picture


def drawn(svg, size):
    """Renders SVG whose lengths are pixels of the field."""
    fills = "".join(fill for name, fill in FILLS.items() if name in svg)
    whole = f'<svg xmlns="http://www.w3.org/2000/svg" width="{size[0]}" height="{size[1]}">{fills}{svg}</svg>'
    return rendered(whole, *size)


def pixels(colours, cover=None):
    """An image made of colours and their opacity (`cover`), both from 0 to 1."""
    cover = np.ones(colours.shape[:2], np.float32) if cover is None else cover
    whole = np.concatenate([colours, cover[..., None]], axis=2)
    return Image.fromarray((np.clip(whole, 0, 1) * 255 + 0.5).astype(np.uint8), "RGBA")
