"""The weapons of creatures, and the marks that warn of them on the ground."""
from blows import clods, cracks
from pictures import on_map
from shapes import *

SHEET = "effects"


def puff():
    """White, so that it can be tinted. Many puffs together form a cloud. The lower right is in the shade."""
    shape = oval(0, 0, 30, 30, "#e4dcd8") + oval(-1.6, -2, 27.6, 27, "#f1edeb") + oval(-5, -6, 19, 17, "#fff", 0.55)
    on_map("effect/puff", shape, 31, SHEET, sharp=110)


def fan(name="danger/fan", reach=7.5, half=15):
    """The area that a cloud will cover: `reach` units long, `half` degrees to each side. Its "_fill" grows in it,
    starting at the creature."""

    def wedge(r, turn):
        x, y = r * math.cos(math.radians(turn)), r * math.sin(math.radians(turn))
        return f"M0,0 L{x:.1f},{-y:.1f} A{r:.1f},{r:.1f} 0 0 1 {x:.1f},{y:.1f} Z"

    r, box = reach * 80, (-20, -200, reach * 80 + 40, 400)
    edge = path(wedge(r, half), "#ff3a1c", opacity=0.2)
    edge += path(wedge(r - 4, half - 0.4), stroke="#5a0f08", width=9, opacity=0.5)
    edge += path(wedge(r - 4, half - 0.4), stroke="#ff5a36", width=5)
    on_map(name, edge, box, SHEET, sharp=60)
    fill = path(wedge(r - 8, half - 0.8), "#ff4a22", opacity=0.42)
    fill += path(wedge(r - 8, half - 0.8), stroke="#ffb08a", width=4, opacity=0.8)
    on_map(f"{name}_fill", fill, box, SHEET, sharp=60)


def broken_ground():
    on_map("effect/cracks", cracks(190, 13, 5), 230, SHEET, sharp=75)
    on_map("effect/clod", clods(0, 1, 3), 24, SHEET, sharp=130)


puff()
fan()
fan("danger/jet", 5.5, 5)
broken_ground()
