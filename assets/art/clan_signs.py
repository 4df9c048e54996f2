"""Icons for the clan windows: ranks, ways to join, the merits of members, sort orders, and notices on buttons."""
from banners import cell
from cards import star
from icons import icon, line
from pictures import on_screen, pictures
from shapes import *


def badge(edge, metal, light, sign):
    """A rank: a cell of a honeycomb. The richer its metal, the higher the rank."""
    return path(cell(0, 0, 30), edge) + path(cell(0, 0, 26.5), light) + path(cell(0, 1.6, 24.5), metal) + sign


def chevrons(amount, fill="#fff6e2"):
    one = "M-13,5 L0,-5 L13,5 L13,-1.6 L0,-11.6 L-13,-1.6 Z"
    top = 3.2 - 5.2 * (amount - 1)
    return "".join(place(path(one, fill, INK, 3), 0, top + 10.4 * i) for i in range(amount))


CROWN = "M-17,12 L-19,-9 L-9,0 L0,-15 L9,0 L19,-9 L17,12 Z"
QUEEN = path(CROWN, "#ffe08a", INK, 3.6) + "".join(oval(x, 5.5, 2.6, 2.6, ALARM) for x in (-8, 0, 8))
GRUB = path("M13,-9 Q20,10 1,14 Q-19,14 -16,-3 Q-12,-12 -4,-7 Q-7,4 1,4 Q7,2 3,-10 Q8,-17 13,-9 Z", "#fff6e2", INK, 3.4)
GRUB += path("M12,1 L5,0 M8,10 L3,5 M-4,13 L-3,5 M-14,6 L-7,2", stroke="#b59b74", width=2.2)
GRUB += oval(8.4, -9, 1.9, 1.9, INK)
ranks = {
    "queen": ("#7a4308", "#f0a52e", "#ffdf8a", QUEEN),
    "supermajor": ("#6d1c10", "#d8492a", "#ff9b78", chevrons(3)),
    "major": ("#1f4a6b", "#4a94c6", "#a5d8f4", chevrons(2)),
    "worker": ("#2c5a22", "#6aa846", "#b4de86", chevrons(1)),
    "larva": ("#7d5f3c", "#cda877", "#efd9b4", GRUB),
}
for name, look in ranks.items():
    icon(f"rank_{name}", badge(*look))

ARROW = "M-15,-5 H1 V-14 L17,0 L1,14 V5 H-15 Z"
doorway = path("M-24,25 V-6 Q-24,-27 0,-27 Q24,-27 24,-6 V25 Z", "#b98352", INK, 4)
doorway += path("M-14,25 V-4 Q-14,-17 0,-17 Q14,-17 14,-4 V25 Z", "#2a170c")
icon("join_free", doorway + place(path(ARROW, "#8ccb5a", INK, 4), -9, 9, 0.95))
letter = path("M-27,-19 H19 V13 H-27 Z", PAPER, INK, 4) + line("M-26,-17 L-4,1 L18,-17", 3.6)
letter += oval(16, 12, 15, 15, INK) + oval(16, 12, 12, 12, HONEY)
question = line("M-5,-6 Q-5,-12 1,-12 Q7,-12 6.4,-6.4 Q6,-2.6 1,-0.6 V3", 4.4) + oval(1, 9.4, 2.7, 2.7, INK)
icon("join_request", letter + place(question, 15.3, 12.8, 0.76))

for name, way in (("accept", "M-19,2 L-6,15 L20,-14"), ("reject", "M-15,-15 L15,15 M15,-15 L-15,15")):
    icon(name, line(way, 15) + line(way, 8.4, PAPER))

# What a member has given to others, and the points they have won for the clan
ribbon = path("M-3,-9 Q-20,-29 -21,-14 Q-20,-7 -3,-9 M3,-9 Q20,-29 21,-14 Q20,-7 3,-9", ALARM, INK, 3.6)
parcel = path("M-22,-3 H22 V25 H-22 Z M-26,-11 H26 V0 H-26 Z", "#86c957", INK, 3.8)
icon("given", parcel + path("M-5,-11 H5 V25 H-5 Z", ALARM, INK, 2.6) + ribbon)
icon("clan_points", path("M-17,-26 H17 V27 L0,15 L-17,27 Z", "#5aa7dc", INK, 4) + star(0.8, 0, -5))

pencil = path("M-4,-27 H8 V15 L2,27 L-4,15 Z", HONEY, INK, 4) + path("M-4,-27 H8 V-18 H-4 Z", ALARM, INK, 3.4)
icon("edit", place(pencil + path("M-4,15 H8 L2,27 Z", "#f6ddb0", INK, 3) + path("M0,23 H4 L2,27 Z", INK), 0, 0, 1, 42))
icon(
    "search",
    line("M9,9 L24,24", 10)
    + f'<circle cx="-5" cy="-5" r="18" fill="#c9e9fa" stroke="{INK}" stroke-width="5"/>'
    + line("M-14,-8 Q-12,-14 -6,-15", 4, "#fff"),
)
icon("clan_bonus", place(path("M0,-28 L22,-4 H10 V25 H-10 V-4 H-22 Z", "#8ccb5a", INK, 4)) + star(0.7, 0, 4))


# --- Orders of the members' list, numbered as the game's settings keep them ------------------------------------------


def sorted_by(number, sign):
    """A sign, and lines that get shorter from top to bottom."""
    falling = line("M9,-19 H27 M9,-6 H22 M9,7 H17 M9,20 H12", 6)
    icon(f"clan_order{number}", falling + place(sign, -13, 1, 0.62))


def drawn(name):
    return place(pictures[f"icon/{name}"].svg, -32, -32)


tag = path("M-21,-21 H21 V21 H-21 Z", PAPER, INK, 5.4) + line("M-11,13 L0,-13 L11,13 M-7,4 H7", 5.4)
merits = [drawn(name) for name in ("trophy", "given", "clan_points", "chamber_queen", "clock")]
for number, sign in enumerate(["", tag, *merits, place(QUEEN, scale=1.3)]):
    sorted_by(number, sign)


# --- Notices on buttons, in three colours ----------------------------------------------------------------------------

for name, fill, light in (("red", ALARM, "#f7977c"), ("green", "#4f9a3c", "#9bd577"), ("blue", "#2f86bd", "#93cdf0")):
    plate = box(1.5, 3, 25, 25, 12.5, "#1d120a", 0.3) + box(0, 0, 25, 25, 12.5, "#fff") + box(2, 2, 21, 21, 10.5, fill)
    on_screen(f"ui/notice_{name}", plate + path("M9,5 H16", stroke=light, width=2.4), 27, 28, 12.4)
