"""The posts where a colony defends itself, for the battle window: the meadow in front of the nest, the nest, and the
queen's chamber, in a cross-section from the grass down."""
from burrow import blossom, moss_bed, root
from earth import stone
from garden_window import tufts
from pictures import on_screen
from shapes import *

WIDE, TALL, SURFACE = 348, 356, 116
POSTS = ((132, 100), (248, 100))  # top and height of the two rooms
ROOM_END, SHAFT = 286, 312


def room(top, tall):
    """A room's ragged outline, with a passage to the shaft at its right end."""
    low, mouth = top + tall, top + tall * 0.62
    return (
        f"M24,{top + 3} Q90,{top - 4} 156,{top + 2} T{ROOM_END - 12},{top + 4} Q{ROOM_END + 4},{top + 10} {ROOM_END + 4},{mouth - 15} "
        f"H{SHAFT} V{mouth + 15} H{ROOM_END + 2} Q{ROOM_END + 2},{low - 6} {ROOM_END - 18},{low - 2} "
        f"Q220,{low + 4} 150,{low - 1} T26,{low - 3} Q8,{low - 6} 9,{low - 30} Q3,{top + tall / 2} 9,{top + 26} Q8,{top + 6} 24,{top + 3} Z"
    )


def soil():
    ground = path(f"M0,{SURFACE} H{WIDE} V{TALL} H0 Z", shaded("#6d4a30", "#4a3222", "#2b1d14", upright=True))
    chance = random.Random("posts")
    for _ in range(60):
        x, y, r = chance.uniform(4, WIDE - 4), chance.uniform(SURFACE + 8, TALL - 5), chance.uniform(0.9, 2.6)
        ground += oval(x, y, r, r * 0.8, chance.choice(("#8a6242", "#1d120b", "#7a5538")), 0.6)
    return ground


def rooms():
    """Shaft and rooms are one hollow: a dark rim, the wall's lit face, and the floor."""
    shaft = f"M{SHAFT - 15},96 Q{SHAFT - 19},160 {SHAFT - 14},210 T{SHAFT - 14},318 Q{SHAFT},334 {SHAFT + 13},318 Q{SHAFT + 18},250 {SHAFT + 13},200 T{SHAFT + 15},96 Z"
    throne = f"M{SHAFT - 25},312 a25,23 0 1,1 50,0 a25,23 0 1,1 -50,0 Z"
    hollows = [room(*post) for post in POSTS] + [shaft + throne]
    rims = "".join(path(d, "#1b110a", "#1b110a", 7) for d in hollows)
    faces = "".join(path(d, "#8a6242", "#8a6242", 2) for d in hollows)
    tones = (("#c28e5e", "#a06f46"), ("#b98352", "#8d5f3c"))
    floors = "".join(place(path(d, shaded(*tone, upright=True)), 0, 5) for d, tone in zip(hollows, tones))
    way = shaded("#d9ab78", "#a06f46", upright=True)
    clip = f'<clipPath id="hollow">{"".join(path(d) for d in hollows[:-1])}</clipPath>'
    return (
        clip + rims + faces + f'<g clip-path="url(#hollow)">{floors}</g>' + path(shaft, way) + path(throne, "#ab764a")
    )


def meadow():
    """The meadow, drawn deep enough for all creatures that may stand on it."""
    sky = box(0, 0, WIDE, 40, 0, shaded("#bfe3ee", "#e9f3d2", upright=True))
    far = path(f"M0,17 Q60,3 130,14 T270,10 T{WIDE},13 V60 H0 Z", "#b5d58a")
    near = path(f"M0,25 Q80,16 170,23 T{WIDE},21 V{SURFACE + 2} H0 Z", shaded("#a3cc62", "#7cae48", upright=True))
    patches = "".join(
        oval(x, y, rx, ry, tone, 0.45)
        for x, y, rx, ry, tone in (
            (70, 50, 56, 9, "#8fbe55"),
            (210, 44, 62, 8, "#b4d876"),
            (150, 82, 84, 11, "#6d9f3f"),
            (40, 98, 44, 8, "#93c159"),
        )
    )
    grass = place(tufts("posts", 0, 292, 12, ("#5f8f3a", "#7cae48", "#a3cc62")), 0, SURFACE + 1)
    flowers = "".join(
        place(blossom(colour), x, y, size)
        for x, y, size, colour in ((10, 104, 0.5, "#f6b7cf"), (290, 44, 0.36, "#fff6e2"), (332, 64, 0.42, "#f6b7cf"))
    )
    return sky + far + near + patches + grass + flowers


def mound():
    hill = path(
        f"M272,{SURFACE + 3} Q290,92 301,88 Q{SHAFT},93 323,88 Q334,92 {WIDE + 3},{SURFACE + 3} Z",
        shaded("#ecd0a0", "#c99b66", upright=True),
        "#8a5f3a",
        2.4,
    )
    grains = "".join(
        oval(x, y, 2, 1.6, "#a87a4c") for x, y in ((286, 110), (296, 101), (330, 104), (338, 111), (324, 112))
    )
    return hill + grains + oval(SHAFT, 93, 13, 5, "#2a190e")


def posts():
    frame = f'<clipPath id="posts"><rect x="2" y="2" width="{WIDE - 4}" height="{TALL - 4}" rx="13"/></clipPath>'
    top, tall = POSTS[1]
    bed = place(moss_bed(46, 34, "throne"), SHAFT, 313, 0.47)
    lamp = oval(150, top + tall / 2, 150, 60, shaded("#ffcf7a/0.5", "#ffb04a/0"))
    roots = place(root([(0, 0), (-8, 14), (4, 26)], 4, 3), 60, SURFACE + 3, 0.7) + place(
        root([(0, 0), (9, 12), (2, 24)], 4, 5), 226, SURFACE + 3, 0.7
    )
    stones = "".join(
        place(stone(f"post{x}", 70), x, y, size) for x, y, size in ((40, 240, 0.12), (196, 239, 0.1), (338, 340, 0.13))
    )
    everything = soil() + rooms() + lamp + bed + roots + stones + meadow() + mound()
    edge = f'<rect x="1.5" y="1.5" width="{WIDE - 3}" height="{TALL - 3}" rx="13.5" fill="none" stroke="{WOOD_EDGE}" stroke-width="3"/>'
    return f'{frame}<g clip-path="url(#posts)">{everything}</g>{edge}'


def free():
    """An empty place for a creature: a pale dashed frame that shows on any ground."""
    return box(2, 2, 40, 42, 8, "#1d120a", 0.2) + (
        '<rect x="2" y="2" width="40" height="42" rx="8" fill="none" stroke="#fff6e2" stroke-width="1.8" '
        'stroke-dasharray="5 4.4" stroke-linecap="round" opacity="0.62"/>'
    )


on_screen("raid/posts", posts(), WIDE, TALL, sheet="windows")
on_screen("raid/post_free", free(), 44, 46, sheet="windows")
on_screen("raid/percent", box(0, 0, 40, 32, 10, "#3a271a"), 40, 32, 12, sheet="windows")
