"""Over the hub: the bullet comments and their input bar, the emote picker, and the notice of a risen power."""

from functools import partial

from cast.heroes import figure
from studio import effects, symbols
from studio.canvas import Canvas, icon
from studio.palette import CREAM, GOLD, GREEN, NIGHT, ORANGE, PINK, RED, YELLOW
from studio.shapes import box, line, path
from studio.widgets import button, lettering, panel, strip


def tapping_hand(c):
    c.solid(path("M-14 40 L-14 -30 C-14 -44 4 -44 4 -30 L4 -4 L24 2 C34 6 34 14 32 24 L26 40 Z").grown(1), CREAM, 6)
    for heading in (-60, 0, 60):
        with c.at(-5, -24, turn=heading):
            c.solid(line(0, -22, 0, -32, width=7), GOLD, 0, 3)


def comments(sheet):
    sheet["barrage_system"] = icon(symbols.megaphone, 34)
    sheet["barrage_label_box"] = Canvas(48, 36).flat(box(0, 0, 48, 36, 16) - box(3, 3, 42, 30, 13), GOLD)
    sheet["oneself_boy_icon"] = icon(symbols.male, 30)
    sheet["oneself_girl_icon"] = icon(symbols.female, 30)
    sheet["clickicon"] = icon(tapping_hand, 38)
    sheet["barragebtn_bg"] = button(65, 65, GREEN)
    sheet["barragebtn_off"] = Canvas(65).solid(line(14, 50, 51, 13, width=7), RED, 0, 2)


def flat_flash(t):
    c = Canvas(110, 36, centred=True)
    with c.at(scale=0.39, squash=3):
        return effects.starburst(c, t, 46, YELLOW)


def power(sheet):
    sheet["main_force_bg2"] = strip(460, 62, NIGHT, 0.85)
    sheet.localised("main_force_w2", lettering("Power", 30, GOLD))
    sheet.run("main_force_eff_", 1, 13, flat_flash)


def celebration(sheet):
    sheet["main_bg1"] = strip(392, 84, NIGHT, 0.9)
    sheet.localised("main_w1", lettering("Team up!", 40, GOLD))
    sheet["main_start1"] = icon(symbols.star, 52)


def make(out):
    sheet = out.sheet("ui_main")
    comments(sheet)
    power(sheet)
    celebration(sheet)
    sheet["double_buff_icon"] = icon(symbols.star, 62, colour=ORANGE)
    sheet["main_propinfo_bg"] = panel(250, 110, CREAM)
    for dance in range(9002, 9007):
        sheet[f"emoji_{dance}"] = icon(partial(figure, hero=1, animation=f"dance_{dance}", t=0.2), 84)
    sheet["emoji_9007"] = icon(symbols.note, 72, colour=PINK)
