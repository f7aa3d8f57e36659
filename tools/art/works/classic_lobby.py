"""The first generation's lobby: the plates of its purse, its search for a match and the rows of its invitations."""

from studio import symbols, things
from studio.canvas import Canvas, icon
from studio.palette import BLUE, GOLD, NAVY, NIGHT, WHITE, fade
from studio.shapes import box, circle
from studio.widgets import lettering, panel


def purse():
    """Slanted ends would cut the coin off, so it is a pill."""
    shape = box(3, 3, 182, 38, 19)
    return Canvas(188, 46).solid(shape, NIGHT, 4).flat(box(14, 8, 160, 5, 2.5), fade(WHITE, 0.16))


def make(out):
    sheet = out.sheet("ui_main")
    sheet["main_top_bg"] = purse()
    sheet["main_matching"] = lettering("Searching", 42, GOLD)
    sheet["main_btn_events"] = icon(things.gift, 56)
    sheet["main_btn_share"] = icon(symbols.megaphone, 56)
    sheet["match_point"] = Canvas(14, centred=True).solid(circle(0, 0, 5), GOLD, 2)
    sheet["dialog_cell_bg"] = panel(90, 90, NAVY, BLUE, 16)
