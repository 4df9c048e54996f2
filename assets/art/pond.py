"""The pond and what floats and stands in it."""
from goods import rock
from meadow import SHEET, blade
from pictures import UNIT, on_map
from shapes import *


def pond():
    """Seven units to the shore."""
    r, chance = 7 * UNIT, random.Random("pond")
    rings = ((r + 34, "#5d8338", 0), (r + 18, "#b79a68", 0), (r, WATER_EDGE, 0), (r - 20, "#479cce", 8))
    water = "".join(place(path(ragged(far, 21, 0.025, "pond"), colour), 0, down) for far, colour, down in rings)
    water += place(path(ragged(r * 0.78, 17, 0.04, "deep"), "#4091c4"), 0, 20) + place(
        path(ragged(r * 0.5, 13, 0.05, "deeper"), "#3b89bc"), 10, 30
    )
    for _ in range(16):
        wide = chance.uniform(60, 150)
        glint = path(
            f"M0,0 q{wide / 2:.0f},{-wide / 5:.0f} {wide:.0f},{-wide / 18:.0f}", stroke="#a8dcf5", width=9, opacity=0.6
        )
        water += place(glint, chance.uniform(-380, 260), chance.uniform(-380, 380))
    for _ in range(34):
        a = chance.uniform(0, 2 * math.pi)
        water += place(
            rock(), (r + 14) * math.cos(a), (r + 14) * math.sin(a), chance.uniform(0.9, 2.1), chance.uniform(-20, 20)
        )
    on_map("pond/water", water, 650, SHEET, sharp=50)


def lilies():
    pad = (
        path("M0,0 L42,-22 A48,48 0 1 0 48,-4 Z", "#4f9a3c", "#2f6a2a", 3.4)
        + "".join(
            path(f"M0,0 L{40 * math.cos(a):.0f},{40 * math.sin(a):.0f}", stroke="#86c957", width=2.4, opacity=0.7)
            for a in (0.5, 1.3, 2.2, 3.1, 4.0, 4.8)
        )
        + oval(-17, -20, 13, 7, "#a8dc7c", 0.6, -35)
    )
    for number, turn, size in ((1, 0, 1.25), (2, 130, 0.9)):
        on_map(
            f"pond/lily{number}",
            oval(5, 8, 50 * size, 48 * size, "#1b4f75", 0.35) + place(pad, 0, 0, size, turn),
            80,
            SHEET,
            sharp=95,
        )
    crown = "".join(
        place(
            path("M0,0 Q-12,-17 0,-34 Q12,-17 0,0", "#fbd3e2" if i % 2 else "#fff0f5", "#b0607f", 1.8), 0, 0, 1, 36 * i
        )
        for i in range(10)
    ) + oval(0, 0, 8, 8, HONEY, 1)
    on_map(
        "pond/lily_flower",
        oval(5, 8, 62, 60, "#1b4f75", 0.35) + place(pad, 0, 0, 1.25, 60) + crown,
        80,
        SHEET,
        sharp=95,
    )


def reeds():
    for number in (1, 2):
        stalks, chance = [], random.Random(number)
        for i in range(11):
            x, tall, lean = -50 + i * 10, chance.uniform(90, 170), chance.uniform(-24, 24)
            stalks.append(blade(x, tall, lean, ["#4c7f35", "#6fa544", "#8fbd55"][i % 3], 4.5))
            if i % 4 == 1:
                stalks.append(
                    path(
                        f"M{x},0 Q{x},{-tall * .6:.0f} {x + lean * .7:.0f},{-tall * 1.08:.0f}",
                        stroke="#6b8f42",
                        width=3.4,
                    )
                    + place(
                        path("M0,-16 V14", stroke="#4b2e18", width=14) + path("M-2,-14 V8", stroke="#8f5f38", width=5),
                        x + lean * 0.7,
                        -tall * 1.08,
                        1,
                        lean * 0.4,
                    )
                )
        on_map(f"pond/reeds{number}", oval(0, 2, 62, 13, "#1d3d1b", 0.3) + "".join(stalks), (90, 210), SHEET, sharp=80)


def ripples():
    for number in (1, 2, 3):
        on_map(
            f"pond/ripple{number}",
            "".join(
                f'<ellipse rx="{r}" ry="{r * .8:g}" fill="none" stroke="#c5ebfb" stroke-width="{4 - number * .8:g}" opacity="{.8 - number * .18:g}"/>'
                for r in (14 * number + 4, 9 * number - 4)
            ),
            60,
            SHEET,
            sharp=80,
        )


pond()
lilies()
reeds()
ripples()
