"""What the buttons of a raid show."""
from cards import BEETLE
from icons import icon
from shapes import *


def all_out():
    """The whole army, down onto the field."""
    beetles = each([(BEETLE, -17, -9, 0.5, -16), (BEETLE, 17, -9, 0.5, 16), (BEETLE, 0, -13, 0.6)])
    return beetles + path("M-6,7 H6 V15 H14 L0,29 L-14,15 H-6 Z", "#fff6e2", INK, 3.6)


icon("deploy_all", all_out())
