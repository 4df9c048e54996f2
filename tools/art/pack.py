#!/usr/bin/env python3
"""Draws every picture of assets/art and packs them into atlases.

    pack.py OUT            writes OUT/atlas-N.png, OUT/pictures.txt, OUT/clips.txt and OUT/*.list
    pack.py --sheet FILE BEGINNING...   one PNG with all pictures whose names begin so, to look at

Drawn pictures are kept in OUT/../drawn by what their SVG says, so that only changed ones are drawn again.
pictures.txt: name page x y width height pivotX pivotY pixelsPerUnit left right top bottom
"""
import hashlib
import importlib
import os
import re
import sys
import threading
from concurrent.futures import ProcessPoolExecutor, ThreadPoolExecutor
from pathlib import Path

import numpy
from PIL import Image

ART = Path(__file__).resolve().parents[2] / "assets/art"
sys.path.insert(0, str(ART))
sys.dont_write_bytecode = True
import shapes
import svg

PAGE = 2048
SMALL = 1024  # for creatures, of which few are needed at a time: all frames of one are on one page
GAP = 8  # around every picture: smaller copies of a page must not mix neighbours. Whole ones fill it with their edge


def all_pictures():
    book = importlib.import_module("pictures")
    for module in sorted(ART.glob("*.py")):
        importlib.import_module(module.stem)
    return book


def kept(folder, made_from):
    return folder / (hashlib.sha1(made_from.encode()).hexdigest() + ".png")


def paint(name, folder):
    """What is made of numbers; runs in a process of its own."""
    picture = all_pictures().pictures[name]
    file = kept(folder, name + picture.made_from)
    if not file.exists():
        picture.paint().save(f"{file}.new", "PNG", compress_level=3)
        os.replace(f"{file}.new", file)
    return file


def draw(picture, folder):
    used = sorted(set(re.findall(r"url\(#(f[0-9a-f]{10})\)", picture.svg)))
    fills = "".join(shapes.FILLS[name] for name in used)
    x, y, width, height = picture.box
    pixels = round(width * picture.scale), round(height * picture.scale)
    text = (
        f'<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" width="{pixels[0]}" '
        f'height="{pixels[1]}" viewBox="{x:g} {y:g} {width:g} {height:g}" preserveAspectRatio="none">{fills}{picture.svg}</svg>'
    )
    file = kept(folder, text)
    if not file.exists():
        new = f"{file}.{threading.get_ident()}"
        fault = svg.draw(text, *pixels, new)
        if fault:
            raise SystemExit(f"{picture.name} cannot be drawn: {fault}")
        os.replace(new, file)
    return file


def bounds(image):
    """What is not empty: left, top, right, bottom."""
    return image.getchannel("A").point(lambda a: 255 if a > 2 else 0).getbbox() or (0, 0, 1, 1)


def cut(pictures, images):
    """Takes the empty edges off, the same ones for all frames of a family. Gives images and their upper left corners."""
    common = {}
    for name, picture in pictures.items():
        box = (0, 0, *images[name].size) if picture.whole else bounds(images[name])
        key = picture.family or name
        old = common.get(key, box)
        common[key] = (min(old[0], box[0]), min(old[1], box[1]), max(old[2], box[2]), max(old[3], box[3]))
    corners = {}
    for name, picture in pictures.items():
        box = common[picture.family or name]
        images[name] = images[name].crop(box)
        corners[name] = box[:2]
    return corners


def place(sizes, width, height):
    """Lays boxes on a page, each as low as it fits. Gives their places and what is left over."""
    skyline = [(0, width, 0)]  # from, to, height so far
    places, left = {}, []
    for name, (w, h) in sorted(sizes, key=lambda item: (-item[1][1], -item[1][0], item[0])):
        best = None
        for i, (start, _, _) in enumerate(skyline):
            if start + w > width:
                break
            top = max(level for a, b, level in skyline[i:] if a < start + w)
            if top + h <= height and (best is None or top < best[1]):
                best = (start, top)
        if best is None:
            left.append((name, (w, h)))
            continue
        places[name] = best
        x, y = best
        line = [(x, x + w, y + h)]
        for a, b, level in skyline:
            if a < x:
                line.append((a, min(b, x), level))
            if b > x + w:
                line.append((max(a, x + w), b, level))
        skyline = sorted(line)
    return places, left


def pages_for(names, images, largest=PAGE):
    """Shares pictures out over pages, each as small as it may be. Sides are powers of two, as older phones ask."""
    sizes = [(name, (images[name].width + 2 * GAP, images[name].height + 2 * GAP)) for name in names]
    steps = [128, 256, 512, 1024, 2048]
    choices = sorted(
        ((w, h) for w in steps for h in steps if max(w, h) <= largest), key=lambda s: (s[0] * s[1], abs(s[0] - s[1]))
    )
    while sizes:
        if max(sizes[0][1]) > PAGE:  # a whole screen
            yield sizes[0][1], {sizes[0][0]: (0, 0)}
            sizes = sizes[1:]
            continue
        best = None
        for size in choices:
            places, left = place(sizes, *size)
            # The rest needs another page, which will not be full either; and every page is one more to change to.
            memory = size[0] * size[1] + (sum(w * h for _, (w, h) in left) * 1.2 + 2**20 if left else 0)
            if places and (best is None or memory < best[0]):
                best = memory, size, places, left
        if best is None:
            raise SystemExit(f"{sizes[0][0]} is larger than a page")
        yield best[1:3]
        sizes = best[3]


def small_pages(names, images):
    """Pages that hold whole kinds, as many as fit."""
    kinds, page = {}, []
    for name in names:
        kinds.setdefault(name.split("/")[0], []).append(name)
    for kind in sorted(kinds.values(), key=lambda frames: -max(images[name].height for name in frames)):
        sizes = [(name, (images[name].width + 2 * GAP, images[name].height + 2 * GAP)) for name in page + kind]
        if page and place(sizes, SMALL, SMALL)[1]:
            yield from pages_for(page, images, SMALL)
            page = []
        page += kind
    yield from pages_for(page, images, SMALL)


def pages_of(sheet, pictures, images):
    """Sizes of pages, the gap around the pictures on them, and where each stands."""
    names = [name for name, picture in pictures.items() if picture.sheet == sheet]
    for name in names:
        if pictures[name].endless:
            yield images[name].size, 0, {name: (0, 0)}
    shared = [name for name in names if not pictures[name].endless]
    for size, places in small_pages(shared, images) if sheet == "creatures" else pages_for(shared, images):
        yield size, GAP, places


def save_page(file, size, gap, parts):
    page = numpy.zeros((size[1], size[0], 4), numpy.uint8)
    for (x, y), image, whole in parts:
        pixels = numpy.pad(numpy.asarray(image), ((gap, gap), (gap, gap), (0, 0)), mode="edge" if whole else "constant")
        page[y : y + pixels.shape[0], x : x + pixels.shape[1]] = pixels
    Image.fromarray(page).save(f"{file}.new", "PNG", compress_level=3)
    os.replace(f"{file}.new", file)


def expand(text):
    """a{b,c}d{1..3} as all the names it stands for."""
    found = re.search(r"\{([^{}]*)\}", text)
    if not found:
        return [text]
    span = re.fullmatch(r"(\d+)\.\.(\d+)", found[1])
    choices = [str(n) for n in range(int(span[1]), int(span[2]) + 1)] if span else found[1].split(",")
    return [name for choice in choices for name in expand(text[: found.start()] + choice + text[found.end() :])]


def check_names(pictures):
    lines = (line.split() for line in (ART / "names.txt").read_text().splitlines())
    promised = {
        name for words in lines if words and "/" in words[0] and words[0][0] != "#" for name in expand(words[0])
    }
    missing = sorted(promised - pictures.keys())
    if missing:
        raise SystemExit(f"names.txt promises pictures that nobody draws: {' '.join(missing)}")


def load(pictures, folder):
    folder.mkdir(parents=True, exist_ok=True)
    painted = [name for name, picture in pictures.items() if picture.paint]
    with ProcessPoolExecutor(os.cpu_count()) as workers:  # they find the pictures as they are here
        files = dict(zip(painted, workers.map(paint, painted, [folder] * len(painted))))
    drawn = {name: picture for name, picture in pictures.items() if not picture.paint}
    with ThreadPoolExecutor(os.cpu_count()) as workers:
        files |= zip(drawn, workers.map(lambda picture: draw(picture, folder), drawn.values()))
        images = dict(zip(files, workers.map(lambda file: Image.open(file).convert("RGBA"), files.values())))
    for file in set(folder.glob("*.png")) - set(files.values()):
        file.unlink()
    return images


def pack(out):
    book = all_pictures()
    pictures = book.pictures
    check_names(pictures)
    images = load(pictures, out.parent / "drawn")
    corners = cut(pictures, images)
    lines, jobs = [], []
    for sheet in dict.fromkeys(picture.sheet for picture in pictures.values()):
        for size, gap, places in pages_of(sheet, pictures, images):
            number = len(jobs)
            parts = [(place, images[name], pictures[name].whole) for name, place in places.items()]
            jobs.append((out / f"atlas-{number}.png", size, gap, parts))
            for name, (x, y) in places.items():
                picture, (w, h), corner = pictures[name], images[name].size, corners[name]
                pivot = (
                    (-picture.box[0] * picture.scale - corner[0]) / w,
                    1 - (-picture.box[1] * picture.scale - corner[1]) / h,
                )
                if picture.centred:
                    pivot = (0.5, 0.5)
                border = picture.border or (0, 0, 0, 0)
                lines.append(
                    f"{name} {number} {x + gap} {y + gap} {w} {h} {pivot[0]:.6f} {pivot[1]:.6f} {picture.per_unit:g} "
                    + " ".join(f"{b:g}" for b in border)
                )
    out.mkdir(parents=True, exist_ok=True)
    with ProcessPoolExecutor(os.cpu_count()) as workers:
        list(workers.map(save_page, *zip(*jobs)))
    for old in out.glob("atlas-*.png"):
        if int(old.stem[6:]) >= len(jobs):
            old.unlink()
    for name, things in book.plans.items():
        (out / f"{name}.list").write_text("\n".join(things) + "\n")
    (out / "clips.txt").write_text("\n".join(book.clips) + "\n")
    (out / "pictures.txt").write_text("\n".join(sorted(lines)) + "\n")
    memory = sum(size[0] * size[1] * 4 for _, size, *_ in jobs) / 2**20
    print(f"{len(lines)} pictures on {len(jobs)} pages, {memory:.0f} MB")


def show(file, beginnings):
    """All pictures that begin so, side by side on green, at half size."""
    pictures = {n: p for n, p in all_pictures().pictures.items() if n.startswith(tuple(beginnings))}
    folder = Path("/tmp/drawn-for-" + "-".join(beginnings).replace("/", "_")[:80])
    images = load(pictures, folder)
    cut(pictures, images)
    x = y = tall = 0
    sheet = Image.new("RGBA", (1600, 3000), "#7cae48")
    for name, image in images.items():
        if max(image.size) > 1500:
            image.thumbnail((1500, 1500))
        if x + image.width > sheet.width:
            x, y, tall = 0, y + tall + 8, 0
        sheet.alpha_composite(image, (x, min(y, 2999)))
        x, tall = x + image.width + 8, max(tall, image.height)
    sheet.crop((0, 0, 1600, min(3000, y + tall + 8))).convert("RGB").save(file)


if __name__ == "__main__":
    if sys.argv[1] == "--sheet":
        show(sys.argv[2], sys.argv[3:])
    else:
        pack(Path(sys.argv[1]))
