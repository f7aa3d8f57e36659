"""Watching a match of the first generation: the cards of the running ones, and the display over the one that is watched."""

from studio import symbols
from studio.canvas import Canvas, icon
from studio.palette import BLUE, GOLD, NAVY, NIGHT, WHITE, dark, fade, light
from studio.shapes import box
from studio.widgets import bar, panel, plate, well


def card():
    c = panel(261, 387, dark(BLUE, 1.1), BLUE, 20)
    return c.flat(box(12, 12, 237, 34, 10), fade(NIGHT, 0.45)).flat(box(12, 232, 237, 72, 10), fade(NIGHT, 0.3))


def make(out):
    lobby, match = out.sheet("ui_main"), out.sheet("ui_fight")
    lobby["spectate_card"] = card()
    lobby["spectate_eye"] = icon(symbols.eye, 32)
    match["equip_bg"] = Canvas(60).solid(box(2, 2, 56, 56, 12), fade(NIGHT, 0.6), 0, 2)
    match["spectate_arrow"] = icon(symbols.chevron, 64, colour=GOLD)
    match["spectate_plate"] = plate(36, 36, WHITE, r=12)
    match["spectate_wave_bg"] = well(262, 28, r=12)
    match["spectate_wave"] = bar(254, 20, GOLD)
    out.picture("bg_cn/respawn_dialog", panel(560, 330, NAVY, light(BLUE), 24))
