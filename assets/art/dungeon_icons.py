"""What a window shows of the fire ants' nest."""
from icons import KIND, ant, icon
from pictures import on_screen
from shapes import *
from wardrobe import WARDROBE, worn

FIRE_COSTUME = 16  # whoever defeats their queen may wear it

icon("fire_costume", ant(KIND["ant"]) + worn(WARDROBE[FIRE_COSTUME], KIND["ant"]), 0.56, -45, 3, -2)
# She looks at whoever thinks of going in.
on_screen("dungeon/portrait", place(ant(KIND["fire_queen"]), 85, 96, 0.5, 90), 170, 170, sheet="dungeon window")
