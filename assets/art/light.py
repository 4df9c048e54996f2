"""Light and shade on the ground, and blurred plants in the foreground. All of it is soft, so low resolution is enough.

`light/` pictures belong on the layer "light": glows are added (`adds="yes"`, or `<light>`), boughs cover.
`foreground/` pictures belong to the screen (`<foreground>`), which can tint them.
"""
from fields import Image, np
from pictures import on_map
from plants import *

# Half transparent, this colour darkens grass and sand as a cool shadow would.
SHADE = "#003a1c"


def soft(shape, radius):
    blur = f'<feGaussianBlur stdDeviation="{radius}"/>'
    room = '<filter id="soft" x="-40%" y="-40%" width="180%" height="180%">'
    return f'<defs>{room}{blur}</filter></defs><g filter="url(#soft)">{shape}</g>'


def show(name, svg, reach, sharp=24):
    on_map(name, svg, reach, "light", sharp=sharp)


stops = "".join(
    f'<stop offset="{at}" stop-color="#fff" stop-opacity="{much}"/>' for at, much in ((0, 1), (0.45, 0.42), (1, 0))
)
glow = f'<defs><radialGradient id="glow">{stops}</radialGradient></defs>' + oval(0, 0, 80, 64, "url(#glow)")
show("light/glow", glow, 80, 48)
show("light/plain", box(-20, -20, 40, 40, 0, "#fff"), 20)

core = oval(0, 0, 4, 4, "#fbffd0") + oval(0, 0, 2.6, 2.6, "#fff")
show("light/firefly", place(glow.replace("#fff", "#8fb02c"), 0, 0, 0.6) + core, 48, 60)

for number, (long, leaves) in enumerate(((420, 13), (300, 9), (360, 11)), 1):
    shadow = place(bough(f"b{number}", long, leaves, shadow=SHADE), -long / 2, 0)
    show(f"light/bough{number}", f'<g opacity=".42">{soft(shadow, 11)}</g>', 340)

for number, (long, spread, blades) in enumerate(((230, 26, 9), (200, 20, 9), (250, 30, 9)), 1):
    near = place(grass(f"n{number}", blades, long, ("deep", "cool"), -90, spread), 0, 0, 1.5)
    show(f"foreground/grass{number}", soft(near, 6), 420, 20)
show("foreground/leaves", soft(place(bough("b5", 260, 6, 2.6), -130, 0), 7), 330, 20)


def seamless(chance, side, octaves):
    """A height map on a square that repeats. `octaves`: how many hills and hollows across, how many down, how high."""
    field = np.zeros((side, side), np.float32)
    for across, down, much in octaves:
        hills = np.tile(chance.uniform(-1, 1, (down, across)).astype(np.float32), (3, 3))
        larger = np.asarray(Image.fromarray(hills).resize((3 * side, 3 * side), Image.BICUBIC))
        field += larger[side:-side, side:-side] * much
    return field
