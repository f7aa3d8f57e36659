"""Watching a match of the first generation: the cards of the running ones, and the display over the one that is watched."""

from studio import symbols
from studio.canvas import Canvas, icon
from studio.palette import BLUE, NAVY, NIGHT, dark, fade, light
from studio.shapes import box
from studio.widgets import panel


def card():
    c = panel(261, 387, dark(BLUE, 1.1), BLUE, 20)
    return c.flat(box(12, 12, 237, 34, 10), fade(NIGHT, 0.45)).flat(box(12, 232, 237, 72, 10), fade(NIGHT, 0.3))


def make(out):
    lobby, match = out.sheet("ui_main"), out.sheet("ui_fight")
    lobby["spectate_card"] = card()
    lobby["spectate_eye"] = icon(symbols.eye, 32)
    match["equip_bg"] = Canvas(60).solid(box(2, 2, 56, 56, 12), fade(NIGHT, 0.6), 0, 2)
    out.picture("bg_cn/respawn_dialog", panel(560, 330, NAVY, light(BLUE), 24))
