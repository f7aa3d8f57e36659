"""The views over the rooms of a dungeon run: the bars, the grow-up cards, the revive and result panels."""

from studio import symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.effects import rays
from studio.palette import (
    BLUE, CREAM, GOLD, GREEN, INK, NAVY, NIGHT, PURPLE, RED, SILVER, SKY, SLATE, WHITE, dark, fade, light,
)  # fmt: skip
from studio.shapes import box, circle, ring, star
from studio.widgets import bar, panel, ribbon, round_button, strip, well


def card():
    c = Canvas(270, 380).solid(box(4, 4, 262, 372, 26), GOLD, 7)
    face = box(14, 14, 242, 348, 18)
    c.solid(face, CREAM, 0, 2, dark(GOLD, 1.6))
    with c.layer(within=face):
        c.flat(circle(135, -130, 310), NAVY).glow(135, 100, 120, light(BLUE, 0.3))
    return c


def hurt():
    """Red edges, stretched over the screen."""
    c = Canvas(160, 90)
    for edge in ((0, 0, 16, 0), (160, 0, 144, 0), (0, 0, 0, 11), (0, 90, 0, 79)):
        c.flat(box(0, 0, 160, 90), gradient(*edge, fade(RED, 0.5), fade(RED, 0)))
    return c


def wheel():
    c = Canvas(360, centred=True)
    rays(c, 178, WHITE, 14)
    return c


def make(out):
    sheet = out.sheet("ui_game")
    sheet["game_leave"] = round_button(72, BLUE, symbols.door, opened=0.6)
    sheet["game_exp_bg"] = well(368, 30, r=13)
    sheet["game_exp_fill"] = bar(358, 20, SKY)
    sheet["game_level_badge"] = Canvas(72, centred=True).solid(star(0, 0, 30, 0.84, 8), GOLD, 4)
    sheet["game_boss_bg"] = well(488, 34, r=15)
    sheet["game_boss_fill"] = bar(478, 24, RED)
    sheet["game_boss_trail"] = bar(478, 24, CREAM)
    sheet["game_head_bg"] = well(128, 20, r=8)
    sheet["game_head_fill"] = bar(120, 12, GREEN)
    sheet["game_head_down"] = bar(120, 12, RED)
    sheet["game_strip"] = strip(760, 96)
    sheet["game_hurt"] = hurt()
    sheet["game_rays"] = wheel()

    sheet["game_card"] = card()
    sheet["game_card_glow"] = Canvas(294, 404).flat(box(2, 2, 290, 400, 36), WHITE)
    sheet["game_panel"] = panel(120, 120, r=26)
    sheet["game_well"] = well(60, 60, NIGHT, 14)
    for name, colour in (("won", GOLD), ("lost", SLATE), ("offer", PURPLE), ("down", RED)):
        sheet[f"game_ribbon_{name}"] = ribbon(520, 104, colour)
    sheet["game_revive_bg"] = Canvas(170, centred=True).solid(circle(0, 0, 80), NIGHT, 0, 3, INK)
    sheet["game_revive_ring"] = Canvas(170, centred=True).flat(ring(0, 0, 69, 12), GOLD)
    sheet["game_heart"] = icon(symbols.heart, 100)
    sheet["game_stat_kills"] = icon(symbols.skull, 40)
    sheet["game_stat_damage"] = icon(things.sword, 40, colour=SILVER)
    sheet["game_stat_time"] = icon(symbols.clock, 40)
