"""The chat panel of the first generation's match."""

from studio import symbols
from studio.canvas import Canvas, gradient, icon
from studio.palette import BLUE, NAVY, NIGHT, SLATE, WHITE, light, rgb
from studio.shapes import box, poly
from studio.widgets import button, well


def input_ground():
    return Canvas(60, 88).flat(box(0, 0, 60, 88), gradient(0, 0, 0, 88, light(NAVY), NAVY)).flat(box(0, 0, 60, 4), NIGHT)


def bubble():
    """White, since the game tints it. The tail points at the head on its left."""
    return Canvas(46, 40).flat(box(8, 0, 38, 40, 10) + poly(12, 6, 0, 9, 12, 18), WHITE)


def make(out):
    sheet = out.sheet("ui_prepare")
    sheet["pb_chat_bg_1"] = input_ground()
    sheet["pb_chat_input_box"] = well(90, 46, NIGHT)
    sheet["pb_chat_btn_1"] = button(115, 71, BLUE)
    sheet["pb_chat_btn_2"] = button(142, 39, SLATE)
    sheet["pb_chat_quick_btn"] = icon(symbols.speech, 40)
    sheet["pb_chat_quick_bg"] = Canvas(60, 60).solid(box(3, 3, 54, 54, 14), rgb("d0e1f3"), 3, 3)
    sheet["pb_chat_bubble_bg"] = bubble()
