"""The two boxes that stand in the first generation's lobby."""

from studio import things
from studio.canvas import Canvas, gradient, icon
from studio.palette import BLUE, GOLD, GREEN, INK, NIGHT, PINK, PURPLE, SILVER, SKY, TEAL, WHITE, fade, light, mix
from studio.shapes import box, oval
from studio.widgets import round_button, well


def lobby_box(colour, trim, gem, size):
    def draw(c):
        c.flat(oval(0, 38, 46, 9), fade(INK, 0.35)).put(things.chest, 0, 0, size, colour=colour, trim=trim)
        c.put(things.gem, 0, 6, 20, colour=gem)

    return icon(draw, 150, 140)


def box_bar(colour):
    c = Canvas(128, 26)
    return c.flat(box(3, 3, 122, 20, 10), gradient(0, 3, 0, 23, light(colour, 0.4), colour)).flat(
        box(12, 6, 104, 4, 2), fade(WHITE, 0.45)
    )


def make(out):
    lobby = out.sheet("ui_main")
    lobby["main_map_box"] = lobby_box(mix(BLUE, SKY, 0.25), SILVER, SKY, 82)
    lobby["main_map_big_box"] = lobby_box(PURPLE, GOLD, PINK, 92)
    lobby["main_box_p1"] = well(128, 26, NIGHT, 12)
    lobby["main_box_p2"] = box_bar(TEAL)
    lobby["main_box_p3"] = box_bar(GOLD)
    lobby["main_tipbg_green"] = round_button(36, GREEN)
