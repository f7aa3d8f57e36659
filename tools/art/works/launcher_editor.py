"""The developers' launcher editor and debug menu."""

from cast.shots import friendly, streak, wake
from studio.canvas import Canvas
from studio.palette import BLUE, CREAM, GOLD, GREEN, INK, ORANGE, PURPLE, RED, SKY, SLATE, TEAL, WHITE
from studio.shapes import box, circle, poly, star
from studio.widgets import plate, well

COLOURS = [RED, ORANGE, GOLD, GREEN, TEAL, SKY, BLUE, PURPLE]


def shot(shape, colour):
    c = Canvas(120, 90, centred=True)
    wake(c, 10, 18, 62, colour)
    return friendly(c, shape, colour)


def make(out):
    sheet = out.sheet("ui_public")
    sheet["pb_bg_06"] = plate(60, 40, CREAM, r=9)
    sheet["pb_bg_07"] = Canvas(60, 40).solid(box(1, 1, 58, 38, 9), SLATE, 0, 2, INK)
    sheet["pb_ui_dialog_bottom"] = well(60, 41, INK, 9)

    drops = [streak(24, 17, 46), star(14, 0, 25, 0.55, 5)]
    for number in range(1, 17):
        out.picture(f"danmu/dm_{number}", shot(drops[(number - 1) // 8], COLOURS[(number - 1) % 8]))
    empty = plate(120, 90, SLATE, r=14).flat(circle(60, 45, 26), INK)
    out.picture("danmu/selectPng", empty.flat(poly(50, 28, 78, 45, 50, 62, r=3), WHITE))
