"""Panels, buttons and everything else that lies over the map. Measured in points of the canvas."""
from pictures import on_screen
from shapes import *

# (edge and lip, upper colour, lower colour)
BUTTONS = {
    "": (HONEY_EDGE, HONEY, AMBER),
    "_green": ("#2f6b24", "#65a742", "#3f862c"),
    "_red": ("#8f2c12", "#ea7049", "#cf481f"),
    "_quiet": ("#b79a6e", "#fffaf0", "#f3e5c6"),
}
FRAME = f'{box(7, 10, 146, 146, 21, "#1d120a", .28)}{box(4, 4, 152, 148, 22, WOOD_EDGE)}{box(8, 8, 144, 140, 18, "url(#wood)")}'
WOODEN = fade("wood", [WOOD_LIGHT, WOOD, "#a9744a"])
PAPERY = fade("paper", [PAPER, PAPER, CREAM])


def panels():
    grain = path("M26,20 H134 M30,42 H96 M112,42 H130", stroke=WOOD_EDGE, width=1.2, opacity=0.35)
    shine = path("M24,10.5 H136", stroke="#f0c999", width=2, opacity=0.6)
    paper = box(15, 50, 130, 92, 13, WOOD_EDGE, 0.55) + box(16, 52, 128, 90, 12, "url(#paper)")
    on_screen("ui/paper", WOODEN + PAPERY + FRAME + grain + shine + paper, 160, 160, (34, 34, 66, 34))
    on_screen(
        "ui/wood",
        WOODEN
        + box(3, 5, 74, 52, 15, "#1d120a", 0.28)
        + box(1, 1, 76, 52, 15, WOOD_EDGE)
        + box(4, 4, 70, 46, 12, "url(#wood)")
        + path("M16,6.5 H62", stroke="#f0c999", width=2, opacity=0.6),
        80,
        58,
        20,
    )
    cards = (("", "#dcc39a", "#fffaf0"), ("_selected", AMBER, "#ffeec2"), ("_off", "#cfc0a4", "#e6dac2"))
    for name, edge, fill in cards:
        thick = 3 if name == "_selected" else 1.6
        on_screen(
            "ui/card" + name,
            box(1, 2.5, 58, 57, 12, "#5b3d22", 0.18)
            + box(0, 0, 60, 57.5, 12, edge)
            + box(thick, thick, 60 - 2 * thick, 57.5 - 2 * thick, 12 - thick, fill),
            60,
            60,
            16,
        )
    on_screen(
        "ui/speech",
        PAPERY
        + WOODEN
        + box(6, 10, 150, 104, 20, "#1d120a", 0.28)
        + box(2, 2, 156, 106, 20, WOOD_EDGE)
        + box(4, 4, 152, 102, 18, "url(#wood)")
        + box(8, 8, 144, 94, 15, "url(#paper)"),
        160,
        116,
        30,
    )
    on_screen(
        "ui/pill",
        PAPERY
        + box(3, 4.5, 77, 36, 14, "#1d120a", 0.3)
        + box(0, 0, 80, 38, 14, WOOD_EDGE)
        + box(3, 3, 74, 32, 11.5, "url(#paper)"),
        80,
        42,
        (18, 18, 18, 18),
    )
    on_screen(
        "ui/toast",
        fade("ribbon", [f"{INK}/0.9", f"{SOIL[1]}/0.9"])
        + box(0, 0, 80, 44, 22, "url(#ribbon)")
        + box(2, 2, 76, 40, 20, SOIL[3], 0.25),
        80,
        44,
        (24, 24, 20, 20),
    )
    # Very dark, so that coloured words on it are easy to read.
    on_screen(
        "ui/ribbon",
        box(0, 0, 80, 44, 22, WOOD_EDGE) + box(2, 2, 76, 40, 20, "#1a100a"),
        80,
        44,
        (24, 24, 20, 20),
    )
    on_screen(
        "ui/tooltip",
        box(1, 3, 60, 40, 11, "#000", 0.2) + box(0, 0, 60, 40, 11, WOOD_EDGE) + box(2, 2, 56, 36, 9, PAPER),
        62,
        44,
        16,
    )
    for name, fill, edge in (("", "#a5774c", "#7d5231"), ("_selected", "#fffaf0", "#8f5f38")):
        on_screen(
            "ui/tab" + name,
            path("M1,46 V15 Q1,1 15,1 H65 Q79,1 79,15 V46 Z", edge)
            + path("M3.5,46 V15 Q3.5,3.5 15,3.5 H65 Q76.5,3.5 76.5,15 V46 Z", fill)
            + path("M16,6 H64", stroke="#fff", width=2, opacity=0.35),
            80,
            46,
            (20, 20, 20, 6),
        )
    on_screen(
        "ui/map_frame",
        path("M20,7 H80 Q96,7 96,23 V81 Q96,97 80,97 H20 Q4,97 4,81 V23 Q4,7 20,7 Z", stroke="#000", width=6, opacity=0.2)
        + path(
            "M20,1 H80 Q99,1 99,20 V78 Q99,97 80,97 H20 Q1,97 1,78 V20 Q1,1 20,1 Z M20,7 Q7,7 7,20 V78 Q7,91 20,91 H80 Q93,91 93,78 V20 Q93,7 80,7 Z",
            WOOD_EDGE,
        )
        + path("M20,4 H80 Q96,4 96,20 V78 Q96,94 80,94 H20 Q4,94 4,78 V20 Q4,4 20,4 Z", stroke=WOOD, width=3),
        100,
        100,
        28,
    )
    edges = fade("edges", ["#fff/0", "#fff/0", "#fff/0.75"], upright=False)
    on_screen("ui/shade", edges + '<rect width="160" height="160" fill="url(#edges)"/>', 160, 160, 76, sharp=1)


def buttons():
    for name, (edge, upper, lower) in BUTTONS.items():
        face = fade("face", [upper, lower])
        on_screen(
            "ui/button" + name,
            face
            + box(1, 6, 78, 42, 14, "#2b1d14", 0.2)
            + box(0, 3, 80, 43, 14, edge)
            + box(0, 0, 80, 42, 14, "url(#face)")
            + path("M14,3.5 H66", stroke="#fff", width=2.2, opacity=0.45),
            80,
            48,
            (18, 18, 18, 20),
        )
        on_screen(
            f"ui/button{name}_pressed",
            face
            + box(0, 3, 80, 43, 14, edge)
            + box(0, 3.5, 80, 41, 14, "url(#face)")
            + box(0, 3.5, 80, 41, 14, edge, 0.18),
            80,
            48,
            (18, 18, 18, 20),
        )
    on_screen(
        "ui/button_off", box(0, 3, 80, 43, 14, "#a3937a") + box(0, 0, 80, 42, 14, "#d3c6ae"), 80, 48, (18, 18, 18, 20)
    )
    faces = (
        ("", WOOD_EDGE, HONEY, AMBER, 0),
        ("_pressed", WOOD_EDGE, AMBER, "#dd9126", 2),
        ("_off", "#8d7c66", "#d3c6ae", "#c0b296", 0),
    )
    for name, rim, upper, lower, down in faces:
        face = fade("face", [upper, lower])
        low = "" if down else box(2.5, 5, 60, 59, 17, "#1d120a", 0.3)
        shine = path("M18,5.2 H42", stroke="#fff", width=2.2, opacity=0.5) if not down else ""
        on_screen(
            "ui/square" + name,
            face + low + box(0, down, 60, 60, 16, rim) + box(3, 3 + down, 54, 54, 13, "url(#face)") + shine,
            64,
            64,
            22,
        )
        ball = f'<circle cx="30" cy="{30 + down}" r="30" fill="{rim}"/><circle cx="30" cy="{30 + down}" r="27" fill="url(#face)"/>'
        low = "" if down else oval(32.5, 34, 30, 29.5, "#1d120a", 0.3)
        shine = path("M15,13 Q22,6.5 32,6.3", stroke="#fff", width=2.4, opacity=0.5) if not down else ""
        on_screen("ui/round" + name, face + low + ball + shine, 64, 64)
    cross = path("M14,14 L30,30 M30,14 L14,30", stroke=PAPER, width=5.5)
    on_screen(
        "ui/close",
        fade("face", ["#f28460", "#dd4f27"])
        + oval(23.5, 25, 20, 20, "#1d120a", 0.3)
        + oval(22, 22, 22, 22, "#9c3216")
        + oval(22, 22, 19, 19, "url(#face)")
        + path("M11,12 Q15,7 22,6.4", stroke="#fff", width=2, opacity=0.5)
        + cross,
        46,
        46,
    )


def measures():
    """Bars, sliders, switches and fields."""
    on_screen("ui/bar", box(0, 0, 40, 18, 9, "#a98255") + box(1.5, 2.5, 37, 14, 7, "#d2b083"), 40, 18, (10, 10, 8, 8))
    for name, light, fill in (
        ("", "#86c957", LEAF),
        ("_red", "#f28460", "#d94c25"),
        ("_honey", HONEY, AMBER),
        ("_blue", "#83c8ec", "#4598cb"),
    ):
        on_screen(
            "ui/bar_fill" + name,
            box(1.5, 1.5, 37, 15, 7.5, fill) + box(5, 4, 30, 4.6, 2.3, light),
            40,
            18,
            (10, 10, 8, 8),
        )
    on_screen(
        "ui/slider", box(0, 0, 30, 12, 6, "#a98255") + box(1.3, 1.8, 27.4, 8.9, 4.5, "#d2b083"), 30, 12, (8, 8, 5, 5)
    )
    on_screen(
        "ui/slider_fill",
        box(0, 0, 30, 12, 6, HONEY_EDGE)
        + box(1.3, 1.3, 27.4, 9.4, 4.7, AMBER)
        + box(4, 2.6, 22, 3, 1.5, "#ffe0a0", 0.8),
        30,
        12,
        (8, 8, 5, 5),
    )
    knob = (
        fade("face", ["#fffaf0", "#f0dfbf"])
        + oval(18, 20, 16, 16, "#1d120a", 0.28)
        + oval(17, 17, 17, 17, WOOD_EDGE)
        + oval(17, 17, 14.5, 14.5, "url(#face)")
    )
    on_screen("ui/knob", knob + oval(17, 17, 5, 5, AMBER), 36, 37)
    for name, fill, light, x in (("off", "#b59d7d", "#c9b497", 17), ("on", "#4f9a3c", "#6fb94f", 47)):
        on_screen(
            "ui/toggle_" + name,
            box(0, 1, 64, 34, 17, SOIL[2] if name == "off" else "#2f6a2a")
            + box(2, 3, 60, 30, 15, fill)
            + box(4, 15, 56, 16, 8, light, 0.6)
            + place(knob, x - 17, 0, 0.98),
            66,
            37,
        )
    for name, edge, thick in (("", "#c1a377", 1.6), ("_active", AMBER, 2.6)):
        on_screen(
            "ui/field" + name,
            box(0, 0, 60, 44, 11, edge)
            + box(thick, thick, 60 - 2 * thick, 44 - 2 * thick, 11 - thick, "#fffdf6")
            + path("M12,5 H48", stroke="#cdb48c", width=2, opacity=0.5),
            60,
            44,
            14,
        )
    on_screen("ui/scroll", box(0, 0, 12, 40, 6, "#cdb083", 0.55), 12, 40, (5, 5, 8, 8))
    on_screen(
        "ui/scroll_knob",
        box(0, 0, 12, 40, 6, WOOD_EDGE) + box(1.6, 1.6, 8.8, 36.8, 4.4, WOOD) + box(3, 4, 2.4, 32, 1.2, "#f0c999", 0.6),
        12,
        40,
        (5, 5, 8, 8),
    )
    on_screen(
        "ui/joystick",
        oval(72, 72, 71, 71, "#1d120a", 0.35)
        + oval(72, 72, 68, 68, CREAM, 0.28)
        + oval(72, 72, 50, 50, "#1d120a", 0.1)
        + "".join(
            place(
                path("M-7,4 L0,-4 L7,4", stroke=CREAM, width=4, opacity=0.75),
                72 + 58 * math.sin(math.radians(a)),
                72 - 58 * math.cos(math.radians(a)),
                1,
                a,
            )
            for a in (0, 90, 180, 270)
        ),
        144,
        144,
    )
    on_screen(
        "ui/joystick_knob",
        fade("face", ["#fffaf0", "#e3d3b2"])
        + oval(31, 34, 29, 29, "#1d120a", 0.3)
        + oval(30, 30, 30, 30, "#c9b48c")
        + oval(30, 30, 27.5, 27.5, "url(#face)")
        + oval(22, 18, 9, 5, "#fff", 0.7, -30),
        62,
        64,
    )


def picker():
    """The colour picker: two layers over a field of any hue, which make it paler to the left and darker downwards, and
    a strip of all hues, which starts with red at the bottom."""
    hues = ("#f00", "#f0f", "#00f", "#0ff", "#0f0", "#ff0", "#f00")
    for name, fill in (
        ("pale", shaded("#fff/1", "#fff/0", upright=None)),
        ("dark", shaded("#000/0", "#000/1", upright=True)),
        ("hues", shaded(*hues, upright=True)),
    ):
        on_screen("ui/picker_" + name, box(0, 0, 96, 96, 0, fill), 96, 96)
    # Its inner edge is round too, and hides the corners of what it frames.
    ring = "M10,0 H30 A10,10 0 0 1 40,10 V30 A10,10 0 0 1 30,40 H10 A10,10 0 0 1 0,30 V10 A10,10 0 0 1 10,0 Z"
    hole = "M11,4 A7,7 0 0 0 4,11 V29 A7,7 0 0 0 11,36 H29 A7,7 0 0 0 36,29 V11 A7,7 0 0 0 29,4 Z"
    on_screen("ui/picker_frame", path(ring + hole, WOOD_EDGE), 40, 40, 13)
    on_screen(
        "ui/picker_knob",
        oval(14, 15.5, 13, 13, "#1d120a", 0.3) + oval(14, 14, 13, 13, WOOD_EDGE) + oval(14, 14, 11.4, 11.4, "#fffaf0"),
        28,
        29,
    )


def signs():
    star = "M22,3 L27.6,15.2 L41,16.8 L31.1,25.9 L33.8,39.1 L22,32.5 L10.2,39.1 L12.9,25.9 L3,16.8 L16.4,15.2 Z"
    for name, size in (("", 1.0), ("_small", 0.5)):
        on_screen(
            "ui/star" + name,
            place(
                path(star, AMBER, "#a3651a", 4.5)
                + path(star, AMBER)
                + path("M22,7 L26,16.5 L37,18 Q25,20 14,33 L16.2,25 L8,17.8 L17.6,16.8 Z", "#ffd97f"),
                0,
                0,
                size,
            ),
            44 * size,
            44 * size,
        )
        on_screen(
            f"ui/star{name}_empty",
            place(path(star, "#cbb48d", "#a58a60", 3.5) + path(star, "#d9c5a1"), 0, 0, size),
            44 * size,
            44 * size,
        )
    on_screen(
        "ui/check",
        path("M7,18 L15,27 L30,8", stroke="#2f6a2a", width=9) + path("M7,18 L15,27 L30,8", stroke="#6fc04a", width=5),
        37,
        35,
    )
    on_screen(
        "ui/cross",
        path("M8,8 L28,28 M28,8 L8,28", stroke="#8f2c12", width=9)
        + path("M8,8 L28,28 M28,8 L8,28", stroke=ALARM, width=5),
        36,
        36,
    )
    on_screen(
        "ui/lock",
        path("M13,20 V13 Q13,4 22,4 Q31,4 31,13 V20", stroke=SOIL[1], width=8)
        + path("M13,20 V13 Q13,4 22,4 Q31,4 31,13 V20", stroke="#c9ccd0", width=4)
        + box(5, 18, 34, 25, 7, "#8d5a15")
        + box(7, 20, 30, 21, 5, AMBER)
        + box(9, 21.5, 26, 6, 3, "#ffdf94")
        + oval(22, 29.5, 3.6, 3.6, SOIL[1])
        + path("M22,30 V36", stroke=SOIL[1], width=3.4),
        44,
        46,
    )
    on_screen(
        "ui/mark",
        path("M9,3 Q15,0 21,3 L18,26 Q15,29 12,26 Z", ALARM, "#8f2c12", 3)
        + oval(15, 36, 6.2, 6.2, "#8f2c12")
        + oval(15, 36, 4.6, 4.6, ALARM)
        + path("M12.5,5 L14,20", stroke="#fff", width=2.2, opacity=0.5),
        30,
        44,
    )
    arrow = "M4,17 H23 V7 L42,22 L23,37 V27 H4 Q2,22 4,17 Z"
    on_screen(
        "ui/arrow",
        path(arrow, AMBER, "#8d5a15", 4) + path(arrow, AMBER) + path("M6,19 H26 V12 L37,21 Z", "#ffdf94", opacity=0.8),
        46,
        44,
    )
    on_screen("ui/arrow_small", path("M8,5 L18,14 L8,23", stroke=SOIL[2], width=5), 26, 28)
    on_screen("ui/plus", path("M16,5 V27 M5,16 H27", stroke=SOIL[1], width=6.5), 32, 32)
    on_screen("ui/minus", path("M5,16 H27", stroke=SOIL[1], width=6.5), 32, 32)
    finger = "M20,42 Q8,34 4,24 Q6,19 12,22 L16,26 V7 Q16,2 20,2 Q24,2 24,7 V18 Q27,15 30,18 Q33,15 36,19 Q39,17 41,21 Q43,34 36,42 Z"
    on_screen(
        "ui/pointer",
        place(path(finger, "#000", opacity=0.22), 3, 4)
        + path(finger, "#fffaf0", SOIL[1], 3)
        + path("M30,19 V26 M36,20 V27", stroke="#cdb48c", width=2),
        48,
        50,
    )
    on_screen("ui/dots", "".join(oval(x, 8, 5, 5, SOIL[2]) for x in (8, 24, 40)), 48, 16)
    on_screen(
        "ui/badge",
        oval(13, 14.5, 12, 12, "#1d120a", 0.3)
        + oval(12, 12, 12, 12, "#fff")
        + oval(12, 12, 10, 10, ALARM)
        + oval(9.5, 7.5, 4.5, 2.5, "#fff", 0.4),
        26,
        27,
    )
    on_screen("ui/ring", '<circle cx="30" cy="30" r="27" fill="none" stroke="#fff" stroke-width="5"/>', 60, 60)
    on_screen(
        "ui/glow",
        fade("glow", ["#fff/0.9", "#fff/0.35", "#fff/0"], upright=False)
        + '<circle cx="64" cy="64" r="64" fill="url(#glow)"/>',
        128,
        128,
        sharp=1,
    )


panels()
buttons()
measures()
picker()
signs()
