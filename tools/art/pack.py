#!/usr/bin/env python3
"""Draws every picture of assets/art and packs them into atlases.

    pack.py OUT            writes OUT/atlas-N.png, OUT/pictures.txt, OUT/clips.txt and OUT/*.list
    pack.py --sheet FILE BEGINNING...   one PNG with all pictures whose names begin like this, to look at

Drawn pictures are kept in OUT/../drawn, named by a hash of their SVG, so that only changed ones are drawn again.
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

PAGE = 512  # largest page with unrelated pictures: to show one of them, the whole page must be in memory
LARGEST = 2048  # largest page with pictures that belong together, such as all frames of a creature
WORKERS = int(os.environ.get("WORKERS") or os.cpu_count())  # how many pictures are drawn at once
GAP = 8  # around each picture, or neighbours mix in smaller copies of a page. `whole` ones fill it with their edge


def all_pictures():
    book = importlib.import_module("pictures")
    for module in sorted(ART.glob("*.py")):
        importlib.import_module(module.stem)
    return book


def kept(folder, made_from):
    return folder / (hashlib.sha1(made_from.encode()).hexdigest() + ".png")


def paint(name, folder):
    """Makes a picture that is calculated, not drawn as SVG. Runs in a process of its own."""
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


def measure(file):
    """The size of a picture, and the part of it that isn't transparent: left, top, right, bottom."""
    image = Image.open(file).convert("RGBA")
    return image.size, image.getchannel("A").point(lambda a: 255 if a > 2 else 0).getbbox() or (0, 0, 1, 1)


def cut(pictures, files):
    """The part of each picture without its transparent edges: left, top, right, bottom. All frames of a family get the
    same part."""
    with ProcessPoolExecutor(WORKERS) as workers:
        measures = dict(zip(files, workers.map(measure, files.values(), chunksize=32)))
    common = {}
    for name, picture in pictures.items():
        size, box = measures[name]
        if picture.whole:
            box = (0, 0, *size)
        key = picture.family or name
        old = common.get(key, box)
        common[key] = (min(old[0], box[0]), min(old[1], box[1]), max(old[2], box[2]), max(old[3], box[3]))
    return {name: common[picture.family or name] for name, picture in pictures.items()}


def place(sizes, width, height):
    """Lays boxes on a page, each as near to the top as it fits. Returns their places, and the boxes that didn't fit."""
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


def smallest_page(sizes):
    """The smallest page for as many of these as fit: its size, their places, and the boxes that didn't fit."""
    if max(sizes[0][1]) > LARGEST:  # a picture for a whole screen
        return sizes[0][1], {sizes[0][0]: (0, 0)}, sizes[1:]
    steps = [128, 256, 512, 1024, 2048]
    best = None
    for width, height in ((w, h) for w in steps for h in steps):
        places, left = place(sizes, width, height)
        if not places:
            continue
        # Sides are multiples of 16, so that smaller copies of the page match it exactly. Powers of two would take half
        # as much memory again; only phones without OpenGL ES 3 need them, and there endless pictures fail anyway.
        ends = [(x + w, y + h) for name, (w, h) in sizes if name in places for x, y in [places[name]]]
        size = tuple(-(-max(side) // 16) * 16 for side in zip(*ends))
        # The rest needs another page, which won't be full either; and switching between pages costs time.
        memory = size[0] * size[1] + (sum(w * h for _, (w, h) in left) * 1.2 + 2**20 if left else 0)
        if best is None or memory < best[0]:
            best = memory, size, places, left
    return best[1:]


def together(groups):
    """Joins groups as long as they fit on a common page. A larger one stays alone, on as many pages as it needs."""
    joined = []
    for group in groups:
        if joined and place(joined + group, PAGE, PAGE)[1]:
            yield joined
            joined = []
        joined = joined + group
    if joined:
        yield joined


def pages_of(sheet, pictures, boxes):
    """Yields each page of a sheet: its size, the gap around its pictures, and their places."""
    groups = {}  # pictures that belong together, such as the frames of an animation
    for name, picture in pictures.items():
        if picture.sheet != sheet:
            continue
        left, top, right, bottom = boxes[name]
        if picture.endless:
            yield (right - left, bottom - top), 0, {name: (0, 0)}
            continue
        group = name.split("/")[0] if sheet == "creatures" else picture.family or name
        groups.setdefault(group, []).append((name, (right - left + 2 * GAP, bottom - top + 2 * GAP)))
    for sizes in together(groups.values()):
        while sizes:
            size, places, sizes = smallest_page(sizes)
            yield size, GAP, places


def save_page(file, size, gap, parts):
    page = numpy.zeros((size[1], size[0], 4), numpy.uint8)
    for (x, y), source, box, whole in parts:
        image = numpy.asarray(Image.open(source).convert("RGBA").crop(box))
        pixels = numpy.pad(image, ((gap, gap), (gap, gap), (0, 0)), mode="edge" if whole else "constant")
        page[y : y + pixels.shape[0], x : x + pixels.shape[1]] = pixels
    Image.fromarray(page).save(f"{file}.new", "PNG", compress_level=3)
    os.replace(f"{file}.new", file)


def expand(text):
    """All names that a pattern such as a{b,c}d{1..3} stands for."""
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
        raise SystemExit(f"names.txt lists pictures that are not drawn: {' '.join(missing)}")


def load(pictures, folder):
    folder.mkdir(parents=True, exist_ok=True)
    painted = [name for name, picture in pictures.items() if picture.paint]
    with ProcessPoolExecutor(WORKERS) as workers:  # as copies of this process, they have the pictures already
        files = dict(zip(painted, workers.map(paint, painted, [folder] * len(painted))))
    drawn = {name: picture for name, picture in pictures.items() if not picture.paint}
    with ThreadPoolExecutor(WORKERS) as workers:
        files |= zip(drawn, workers.map(lambda picture: draw(picture, folder), drawn.values()))
    for file in set(folder.glob("*.png")) - set(files.values()):
        file.unlink()
    return files


def pack(out):
    book = all_pictures()
    pictures = book.pictures
    check_names(pictures)
    files = load(pictures, out.parent / "drawn")
    boxes = cut(pictures, files)
    lines, jobs = [], []
    for sheet in dict.fromkeys(picture.sheet for picture in pictures.values()):
        for size, gap, places in pages_of(sheet, pictures, boxes):
            number = len(jobs)
            parts = [(place, files[name], boxes[name], pictures[name].whole) for name, place in places.items()]
            jobs.append((out / f"atlas-{number}.png", size, gap, parts))
            for name, (x, y) in places.items():
                picture, box = pictures[name], boxes[name]
                w, h = box[2] - box[0], box[3] - box[1]
                pivot = (
                    (-picture.box[0] * picture.scale - box[0]) / w,
                    1 - (-picture.box[1] * picture.scale - box[1]) / h,
                )
                if picture.centred:
                    pivot = (0.5, 0.5)
                border = picture.border or (0, 0, 0, 0)
                lines.append(
                    f"{name} {number} {x + gap} {y + gap} {w} {h} {pivot[0]:.6f} {pivot[1]:.6f} {picture.per_unit:g} "
                    + " ".join(f"{b:g}" for b in border)
                )
    out.mkdir(parents=True, exist_ok=True)
    with ProcessPoolExecutor(WORKERS) as workers:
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
    """Saves all pictures whose names begin like this, side by side on green."""
    pictures = {n: p for n, p in all_pictures().pictures.items() if n.startswith(tuple(beginnings))}
    folder = Path("/tmp/drawn-for-" + "-".join(beginnings).replace("/", "_")[:80])
    files = load(pictures, folder)
    boxes = cut(pictures, files)
    x = y = tall = 0
    sheet = Image.new("RGBA", (1600, 3000), "#7cae48")
    for name, drawn in files.items():
        image = Image.open(drawn).convert("RGBA").crop(boxes[name])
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
