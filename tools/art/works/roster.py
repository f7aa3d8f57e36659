"""The heroes' tent: its stage, the list of heroes, the panel about one of them, and the dialogs over it."""

import math
from functools import partial

from studio import symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.effects import twinkles
from studio.palette import (
    BLUE, BROWN, CREAM, GOLD, GREEN, INK, LIME, NAVY, NIGHT, ORANGE, PINK, PLUM, PURPLE, RED, SAND, SKY,
    SLATE, TEAL, WHITE, WOOD, YELLOW, dark, fade, mix,
)  # fmt: skip
from studio.shapes import box, circle, line, oval, path, poly
from studio.widgets import bar, button, panel, plate, ribbon, round_button, well, write

CANVAS_STRIPES = (mix(PLUM, NIGHT, 0.45), mix(PURPLE, NIGHT, 0.55))
TENT_WIDTH, TENT_HEIGHT = 960, 620
RATINGS = (RED, SKY, LIME)


def tent():
    """The tent's inner wall, which hangs in folds from its ridge and is lit from the stage."""
    c = Canvas(TENT_WIDTH, TENT_HEIGHT).flat(box(0, 0, TENT_WIDTH, TENT_HEIGHT), dark(CANVAS_STRIPES[0], 2))
    folds = 12
    for i in range(folds):
        left, right = (TENT_WIDTH * (i + step) / folds for step in (0, 1))
        ridge = TENT_WIDTH / 2
        top = [ridge + (x - ridge) * 0.45 for x in (left, right)]
        c.flat(poly(top[0], -4, top[1], -4, right, TENT_HEIGHT + 4, left, TENT_HEIGHT + 4), CANVAS_STRIPES[i % 2])
        c.flat(line(top[0], 0, left, TENT_HEIGHT, width=3), fade(INK, 0.35))
    c.flat(box(0, 0, TENT_WIDTH, TENT_HEIGHT), gradient(0, 0, 0, TENT_HEIGHT, fade(INK, 0.7), fade(INK, 0), fade(INK, 0.1)))
    return c.glow(TENT_WIDTH / 2, 420, 420, fade(GOLD, 0.45))


def floor():
    c = Canvas(960, 180).flat(box(0, 0, 960, 180), gradient(0, 0, 0, 180, dark(BROWN, 1.2), dark(BROWN, 2.6)))
    for row in range(4):
        y = 8 + row * row * 11 + row * 14
        c.flat(line(0, y, 960, y, width=3), fade(INK, 0.5))
        for k in range(-1, 9):
            x = 480 + (k * 120 + row % 2 * 60 - 420) * (1 + row * 0.12)
            c.flat(line(x, y, x + (x - 480) * 0.05, y + 14 + row * 22, width=3), fade(INK, 0.35))
    return c


def valance():
    """The scalloped cloth along the top, which repeats when it is stretched."""
    c = Canvas(960, 96)
    for i in range(12):
        colour = (RED, CREAM)[i % 2]
        c.solid(box(i * 80 + 2, -20, 76, 90, 34), colour, 6)
    return c.solid(box(-10, -10, 980, 32, 6), GOLD, 5)


def stage():
    """The round platform that the hero stands on."""
    c = Canvas(420, 150, centred=True)
    c.solid(oval(0, 22, 200, 44), BROWN, 0).solid(oval(0, 4, 200, 46), WOOD, 6)
    c.flat(oval(0, -2, 178, 36), dark(RED)).flat(oval(0, -2, 162, 31), RED)
    c.flat(oval(0, -4, 120, 20), fade(YELLOW, 0.35))
    for i in range(9):
        angle = math.radians(18 + i * 18)
        x, y = 200 * math.cos(angle), 22 + 34 * math.sin(angle)
        c.glow(x, y + 6, 20, YELLOW).solid(circle(x, y + 6, 6), CREAM, 2, 2)
    return c


def lamps():
    """A string of pennants and lights."""
    c = Canvas(720, 110)
    rope = path("M10 14 Q360 110 710 14", 4)
    c.flat(rope.grown(1.5), INK).flat(rope, SAND)
    for i, colour in enumerate((RED, GOLD, TEAL, PINK, SKY, LIME, ORANGE, PURPLE, GREEN)):
        t = (i + 1) / 10
        x, y = 10 + 700 * t, 14 + 192 * t * (1 - t)
        c.solid(poly(x - 17, y, x + 17, y, x, y + 34), colour, 3)
    return c


def cell(colour):
    return panel(140, 140, colour, r=24)


def selection():
    c = Canvas(160, centred=True).glow(0, 0, 80, GOLD, 0.5)
    frame = box(-71, -71, 142, 142, 28)
    hole = box(-61, -61, 122, 122, 20)
    c.erase(hole)
    return c.solid(frame - hole, GOLD, 4)


def tag(words, colour):
    c = Canvas(96, 44).solid(box(4, 4, 88, 32, 12), colour, 4)
    return write(c, words, 48, 19, 19, fit=78)


def wheel(c):
    """A lucky wheel."""
    c.solid(circle(0, 0, 44), GOLD, 5)
    for i, colour in enumerate((RED, SKY, LIME, PURPLE, ORANGE, TEAL)):
        a, b = (math.radians(60 * k) for k in (i, i + 1))
        c.flat(poly(0, 0, 34 * math.cos(a), 34 * math.sin(a), 38 * math.cos((a + b) / 2), 38 * math.sin((a + b) / 2),
                    34 * math.cos(b), 34 * math.sin(b), r=0), colour)  # fmt: skip
    return c.solid(circle(0, 0, 10), CREAM, 3).solid(poly(-9, -50, 9, -50, 0, -30), RED, 3)


def free_wheel(c):
    return c.put(wheel, -6, -4, 84).put(symbols.video, 24, 28, 46)


def map_sign(c):
    """An adventure: a map with a path to its cross."""
    c.solid(poly(-42, -30, -14, -38, 14, -30, 42, -38, 42, 28, 14, 36, -14, 28, -42, 36), SAND, 5)
    c.flat(path("M-30 20 Q-10 -10 4 8 Q14 20 24 -8", 5), dark(BROWN))
    return c.put(symbols.cross, 26, -16, 30, colour=RED)


def newcomer(c):
    return c.put(symbols.person, 0, 0, 92, colour=SLATE).put(symbols.question, 0, 14, 52, colour=CREAM)


def sources(sheet):
    """The dialog that says where fragments are found."""
    sheet["skin_turnTable"] = panel(467, 99, BLUE, r=20)
    sheet.localised("skin_maoxian", icon(map_sign, 80))
    sheet.localised("skin_zhuanpan", icon(wheel, 80))
    sheet["skin_triangle"] = icon(symbols.play, 44, colour=CREAM)
    sheet["skin_equip_top2"] = ribbon(420, 92, RED)
    sheet["skin_equip_start"] = icon(symbols.star, 44)


def ratings(sheet):
    for number, colour in enumerate(RATINGS, 1):
        sheet[f"skin_line_{number}"] = plate(150, 26, dark(colour, 2.4), r=8)
        sheet[f"skin_square_{number}"] = Canvas(24, 20).solid(box(3, 3, 18, 14, 4), colour, 3, 1.5)
    sheet["skin_get_Info"] = round_button(40, BLUE, symbols.letter, words="i")
    sheet["skin_attribute_bg"] = well(60, 44, r=10)
    sheet["skin_dialog_arrows1"] = Canvas(90, 40, centred=True).flat(
        poly(-40, -16, 6, -16, 36, 0, 6, 16, -40, 16, -14, 0), WHITE
    )
    sheet["skin_dialog_arrows2"] = icon(symbols.chevron, 34, colour=GOLD, heading=90)


def fragments(sheet):
    sheet["skin_chip_Sliderbg"] = well(194, 34, r=15)
    sheet["skin_chip_SliderIn1"] = bar(186, 26, SKY)
    sheet["skin_chip_SliderIn2"] = bar(186, 26, LIME)


def skills(sheet):
    sheet["skin_level_bg"] = plate(92, 24, INK, 0.75, 10)
    sheet["skin_skill_slot"] = panel(108, 111, NAVY, r=20)
    sheet["skin_skill_title_bg"] = ribbon(130, 44, BLUE)


def make(out):
    backdrop = out.sheet("ui_skins_bg")
    backdrop["skin_bg7"] = tent()
    backdrop["skin_bg2"] = floor()
    backdrop["skin_bg5"] = valance()
    backdrop["skin_bg3"] = stage()
    backdrop["skin_bg4"] = lamps()
    backdrop.localised("skin_bg6", ribbon(300, 78, PURPLE, "WEAPON TENT"))

    sheet = out.sheet("ui_skins")
    sheet["skin_cell_bg"] = cell(NAVY)
    sheet["skin_select"] = selection()
    sheet["skin_add"] = icon(symbols.plus, 120)
    sheet["skin_icon_100009"] = icon(newcomer, 130)
    sheet["skin_icon_1"] = icon(wheel, 50)
    sheet["skin_icon_2"] = icon(free_wheel, 50)
    sheet["skin_icon_3"] = icon(things.gem, 50)
    sheet.localised("skin_using", tag("IN USE", GREEN))
    sheet["skin_using_icon"] = round_button(77, GREEN, partial(symbols.tick, colour=WHITE))
    sheet["skin_use_icon"] = round_button(77, GOLD, partial(symbols.person, colour=CREAM))
    sheet["skin_gun_shadow"] = Canvas(240, 60, centred=True).flat(oval(0, 0, 116, 26), fade(INK, 0.45))
    ratings(sheet)
    fragments(sheet)
    skills(sheet)
    sources(sheet)
    sheet["button_normal"] = button(128, 69, NAVY)
    sheet["button_selected"] = button(128, 69, BLUE)

    sparkle = out.sheet("frameAni_10001")
    for frame in range(20):
        c = Canvas(230, 70, centred=True)
        twinkles(c, frame / 20, 100, 20, YELLOW, count=9, rise=14, size=9, seed=4)
        sparkle[f"frameAni_10001_{frame}"] = c
