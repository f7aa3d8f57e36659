"""The trophy road with the cards of its rewards, and the two boxes that stand in the first generation's lobby."""

import random

from studio import symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.effects import rays
from studio.palette import BLUE, CREAM, GOLD, GREEN, ICE, INK, NAVY, NIGHT, ORANGE, PINK, PLUM, PURPLE, SILVER, SKY
from studio.palette import TEAL, WHITE, YELLOW, dark, fade, light, mix
from studio.shapes import box, circle, line, oval, polar, poly, sparkle
from studio.widgets import lettering, round_button, well

WIDTH, HEIGHT = 1624, 750


def ridge(chance, base, height, step):
    """Peaks from edge to edge, as points of one outline."""
    points = [-20, HEIGHT + 20]
    for x in range(-20, WIDTH + step, step):
        points += [x, base - chance.uniform(0.2, 1) * height, x + step * 0.5, base]
    return poly(*points, WIDTH + 60, HEIGHT + 20, r=8)


def summit(c, x, y):
    """Where the road leads: the cup on its mountain, in the last light."""
    c.glow(x, y - 60, 250, fade(YELLOW, 0.55)).glow(x, y - 70, 120, fade(CREAM, 0.6))
    with c.at(x, y - 70):
        rays(c, 330, YELLOW, 14, 8, 0.13)
    peak = poly(x - 250, y + 260, x - 26, y, x + 26, y, x + 250, y + 260, r=12)
    c.flat(peak, mix(PLUM, PURPLE, 0.5)).flat(peak & peak.moved(60, 14), dark(PLUM, 0.6))
    snow = poly(x - 90, y + 92, x - 44, y + 62, x - 12, y + 88, x + 30, y + 58, x + 84, y + 94, x + 30, y - 20, x - 30, y - 20)
    c.flat(peak & snow, light(mix(PINK, ICE, 0.6), 0.5))
    c.put(things.trophy, x, y - 42, 96)


def backdrop():
    chance = random.Random(12)
    c = Canvas(WIDTH, HEIGHT)
    c.flat(box(0, 0, WIDTH, HEIGHT), gradient(0, 0, 0, 560, NIGHT, mix(NIGHT, PURPLE, 0.55), mix(PLUM, ORANGE, 0.5)))
    for _ in range(110):
        x, y = chance.uniform(0, WIDTH), chance.uniform(0, 330)
        c.flat(circle(x, y, chance.uniform(0.6, 1.9)), fade(chance.choice((CREAM, SKY, WHITE)), 0.6))
    for _ in range(9):
        c.flat(sparkle(chance.uniform(40, WIDTH - 40), chance.uniform(90, 280), 7), fade(WHITE, 0.7))
    c.flat(ridge(chance, 480, 150, 190), mix(PLUM, PURPLE, 0.45))
    summit(c, 812, 290)
    c.flat(ridge(chance, 540, 90, 140), dark(PLUM, 0.7)).flat(ridge(chance, 590, 60, 110), mix(NIGHT, PLUM, 0.4))
    c.flat(box(0, 430, WIDTH, 320), gradient(0, 430, 0, 640, fade(NIGHT, 0), fade(NIGHT, 0.92)))
    return c


def board(face, rim):
    c = Canvas(90, 90).solid(box(3, 3, 84, 82, 18), rim, 6)
    return c.flat(box(9, 8, 72, 66, 13), gradient(0, 8, 0, 74, light(face, 0.12), face))


def halo():
    """Turns behind a reward that can be claimed."""
    c = Canvas(250, centred=True).glow(0, 0, 122, fade(YELLOW, 0.6))
    return rays(c, 120, CREAM, 12, 0, 0.5)


def tag(c):
    c.solid(circle(0, 0, 42), GREEN, 6).put(symbols.tick, 0, 0, 58, colour=WHITE)


def fill(colour):
    c = Canvas(36, 26).flat(box(0, 0, 36, 26, 13), gradient(0, 0, 0, 26, light(colour, 0.45), colour, dark(colour, 0.6)))
    return c.flat(box(8, 4, 20, 5, 2.5), fade(WHITE, 0.5))


def banner():
    """The upper one; the lower one is its mirror image."""
    c = Canvas(900, 130)
    c.flat(box(0, 0, 900, 130), gradient(0, 0, 0, 130, mix(NAVY, PURPLE, 0.5), mix(PLUM, PURPLE, 0.4)))
    for x in range(-100, 1000, 90):
        c.flat(poly(x, 130, x + 45, 130, x + 105, 0, x + 60, 0, r=0), fade(WHITE, 0.05))
    return c.flat(box(0, 0, 900, 6), GOLD).flat(box(0, 9, 900, 2), fade(GOLD, 0.5))


def flash(t):
    """Light that runs outwards from the title."""
    c = Canvas(520, 150, centred=True)
    reach = 40 + 215 * t
    c.glow(-reach, 0, 60, fade(YELLOW, 0.9 * (1 - t))).glow(reach, 0, 60, fade(YELLOW, 0.9 * (1 - t)))
    for index in range(10):
        x, y = polar(30 + reach * 0.8, index * 36 + 12)
        c.flat(sparkle(x, y * 0.32, 15 * (1 - t) + 2), fade(WHITE, 1 - 0.6 * t))
    return c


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
    out.picture("bg/honor_bg", backdrop())
    sheet = out.sheet("ui_honor")
    sheet["honor_btn_1"] = board(mix(NAVY, BLUE, 0.3), mix(NAVY, SKY, 0.35))
    sheet["honor_btn_2"] = board(mix(ORANGE, GOLD, 0.35), YELLOW)
    sheet["honor_effect_1"] = halo()
    sheet["honor_effect_2"] = Canvas(400, centred=True).glow(0, 0, 198, SKY)
    sheet["honor_complete_tag"] = icon(tag, 58)
    sheet["honor_tip_tag"] = round_button(44, SKY, symbols.question)
    sheet["honor_scale"] = Canvas(16, 50, centred=True).solid(box(-4, -22, 8, 44, 4), CREAM, 3, 0)
    sheet["honor_box_1"] = Canvas(60, 60).solid(box(3, 3, 54, 54, 14), mix(NAVY, NIGHT, 0.4), 0, 3, GOLD)
    sheet["honor_bar"] = well(48, 38, NIGHT, 17)
    sheet["honor_fill"] = fill(GOLD)
    sheet["honor_fill_high"] = fill(SKY)

    sheet["ui_activity_bg"] = banner()
    sheet["main_conver_item_bar"] = Canvas(700, 56).flat(
        box(0, 0, 700, 56), gradient(0, 0, 700, 0, fade(INK, 0), fade(INK, 0.7), fade(INK, 0.7), fade(INK, 0))
    )
    sheet["receive_success_title"] = lettering("Well done!", 64, YELLOW)
    sheet.run("receive_success_title_effect_", 1, 10, flash)

    lobby = out.sheet("ui_main")
    lobby["main_map_box"] = lobby_box(mix(BLUE, SKY, 0.25), SILVER, SKY, 82)
    lobby["main_map_big_box"] = lobby_box(PURPLE, GOLD, PINK, 92)
    lobby["main_box_p1"] = well(128, 26, NIGHT, 12)
    lobby["main_box_p2"] = box_bar(TEAL)
    lobby["main_box_p3"] = box_bar(GOLD)
    lobby["main_tipbg_green"] = round_button(36, GREEN)
    lobby["box_info_bg"] = Canvas(60, 36).flat(box(0, 0, 60, 36, 12), fade(INK, 0.7)).flat(line(14, 34, 46, 34, width=2), GOLD)
