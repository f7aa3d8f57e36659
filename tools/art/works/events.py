"""The events page: posters, tabs and rows; and the dialog of the first top-up."""

from random import Random

from cast.heroes import figure
from studio import symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.effects import rays
from studio.palette import (
    BLUE, CREAM, FOREST, GOLD, INK, LIME, NAVY, ORANGE, PINK, PLUM, PURPLE, RED, SKY, TEAL,
    WHITE, YELLOW, dark, fade, light, mix,
)  # fmt: skip
from studio.shapes import box, circle, oval, path, poly
from studio.widgets import button, panel, ribbon, write

POSTER = (975, 150)


def poster(words, top, bottom, draw, colour=YELLOW):
    """A banner with its words in the middle; `draw` fills the ends."""
    w, h = POSTER
    c = Canvas(w, h)
    frame = box(3, 3, w - 6, h - 8, 22)
    c.solid(frame, dark(bottom, 1.4), 5)
    with c.layer(within=frame.grown(-4)):
        c.flat(box(0, 0, w, h), gradient(0, 0, 0, h, top, bottom))
        with c.at(w / 2, h / 2):
            rays(c, 620, light(top, 0.5), 18, alpha=0.28)
        draw(c, w, h)
        c.glow(w / 2, h / 2, 260, fade(INK, 0.35))
    return write(c, words, w / 2, h / 2 - 4, 50, colour, fit=410)


def confetti(c, w, h, seed, colours=(YELLOW, SKY, PINK, LIME, WHITE)):
    chance = Random(seed)
    for _ in range(70):
        x, y = chance.uniform(8, w - 8), chance.uniform(6, h - 10)
        with c.at(x, y, turn=chance.uniform(0, 180)):
            c.flat(box(-5, -2, 10, 4, 1), fade(chance.choice(colours), 0.85))


def first_days(c, w, h):
    confetti(c, w, h, 1)
    c.put(figure, 96, 84, 136, hero=3).put(things.gift, 196, 96, 86, -8).put(things.coin, 250, 44, 42, 14)
    c.put(figure, w - 96, 84, 136, hero=2).put(things.chest, w - 200, 98, 92).put(things.gem, w - 256, 42, 42, -12)


def week(c, w, h):
    c.put(symbols.sun, 66, 46, 76).put(figure, 160, 88, 124, hero=5).put(things.coins, 240, 104, 60)
    for x, size in ((w - 236, 56), (w - 174, 74), (w - 94, 100)):
        c.put(things.gift, x, h - 18 - size / 2, size, colour=(TEAL, PURPLE, RED)[int(size) % 3])
    c.put(symbols.moon, w - 40, 36, 46)


def top_up(c, w, h):
    confetti(c, w, h, 4, (YELLOW, GOLD, WHITE))
    for x, y, size, turn in ((70, 90, 110, -8), (150, 50, 60, 16), (190, 108, 70, 0), (245, 70, 44, -20)):
        c.put(things.gem, x, y, size, turn)
    c.put(things.chest, w - 100, 84, 122).put(things.coins, w - 206, 96, 84).put(things.gem, w - 262, 50, 46, 12)


def pumpkin(c, colour=ORANGE):
    """A lantern with a grin."""
    c.solid(path("M-4 -30 Q-6 -46 8 -50", 8), FOREST, 0)
    c.solid(oval(0, 4, 44, 36), colour, 7)
    for x in (-24, 24):
        c.flat(oval(x, 4, 14, 33), dark(colour, 0.5))
    c.flat(oval(0, 4, 15, 34), light(colour, 0.15))
    c.flat(poly(-22, -2, -12, -18, -4, -2).mirrored(0), YELLOW)
    c.flat(poly(-28, 10, -16, 14, -10, 9, -3, 15, 3, 15, 10, 9, 16, 14, 28, 10, 16, 28, -16, 28), YELLOW)


def halloween(c, w, h):
    c.glow(w - 330, 34, 70, fade(YELLOW, 0.5)).flat(circle(w - 330, 34, 24), CREAM)
    chance = Random(31)
    for _ in range(40):
        c.flat(circle(chance.uniform(0, w), chance.uniform(0, h * 0.6), chance.uniform(0.8, 2)), fade(WHITE, 0.7))
    c.flat(oval(w / 2, h + 40, w * 0.6, 72), dark(PLUM, 2))
    for x, y, size in ((88, 84, 126), (196, 104, 76), (w - 92, 82, 130), (w - 206, 106, 74)):
        c.glow(x, y, size * 0.8, fade(ORANGE, 0.5)).put(pumpkin, x, y, size)
    for x, y, size, turn in ((258, 84, 46, 20), (150, 34, 40, -16), (w - 262, 86, 48, -24), (w - 160, 30, 38, 12)):
        c.put(things.candy, x, y, size, turn)
    for x, y in ((300, 34), (w - 300, 112)):
        c.put(things.bat, x, y, 44)


def row_ground():
    c = Canvas(160, 155).solid(box(3, 3, 154, 147, 18), light(SKY, 0.3), 5)  # under a black title
    return c.flat(box(9, 52, 142, 90, 12), mix(BLUE, NAVY, 0.7))


def tile():
    c = Canvas(80).solid(box(2, 2, 76, 76, 14), light(NAVY, 0.4), 3)
    return c.flat(box(7, 7, 66, 64, 10), gradient(0, 0, 0, 80, dark(BLUE, 1.7), dark(BLUE, 0.8)))


def tag():
    return Canvas(84, 33).solid(path("M3 3 L66 3 Q81 3 81 16 Q81 28 66 28 L10 28 Q3 28 3 20 Z"), RED, 3)


def trade():
    c = Canvas(64, 44)
    return c.solid(poly(4, 14, 34, 14, 34, 4, 60, 22, 34, 40, 34, 30, 4, 30, r=3), GOLD, 4)


def treasure():
    """The first top-up's offer: a hero at the left, the rewards at the right above the button."""
    w, h = 880, 560
    c = Canvas(w, h)
    frame = box(24, 50, w - 48, h - 62, 34)
    c.solid(frame, GOLD, 8)
    with c.layer(within=frame.grown(-9)):
        c.flat(box(0, 0, w, h), gradient(0, 60, 0, h, PURPLE, dark(NAVY)))
        with c.at(580, 290):
            rays(c, 720, light(PURPLE, 0.45), 18, alpha=0.4)
        confetti(c, w, h, 8)
        c.glow(580, 280, 210, fade(YELLOW, 0.7))
        c.flat(oval(250, h - 78, 160, 30), fade(INK, 0.45))
    c.put(things.chest, 580, 310, 230)
    for x, y, size, turn in ((470, 214, 74, -14), (580, 174, 92, 0), (692, 216, 74, 14), (440, 342, 60, 12)):
        c.put(things.gem, x, y, size, turn)
    for x, y, size in ((716, 344, 72), (520, 196, 50), (642, 190, 50), (760, 300, 46)):
        c.put(things.coin, x, y, size)
    banner = ribbon(620, 112, RED, "First Top-up Rewards")
    c.ctx.set_source_surface(banner.surface, (w - 620) / 2, 4)
    c.ctx.paint()
    return c


def make(out):
    sheet = out.sheet("ui_promotion")
    sheet["ui_promotion_7day_title"] = poster("Seven Days of Gifts", SKY, BLUE, first_days)
    sheet["ui_promotion_week_title"] = poster("A Gift Every Day", TEAL, FOREST, week)
    sheet["ui_promotion_firstpay_title"] = poster("First Top-up Rewards", PINK, PURPLE, top_up)
    sheet["ui_promotion_title"] = poster("Event", ORANGE, RED, lambda c, w, h: confetti(c, w, h, 6))
    sheet["all_saints_day_banner"] = poster("Candy Carnival", PLUM, dark(PURPLE, 1.5), halloween, ORANGE)
    sheet["ui_promotion_pane"] = panel(96, 96, dark(NAVY, 0.6), NAVY, 18)
    sheet["ui_promotion_item_bg"] = row_ground()
    sheet["ui_promotion_reward_bg"] = tile()
    sheet["ui_promotion_info_bg"] = panel(120, 120, mix(BLUE, NAVY, 0.5), SKY, 18)
    sheet["ui_promotion_exchange"] = trade()
    sheet["ui_promotion_tag"] = tag()
    sheet["ui_promotion_info"] = icon(symbols.megaphone, 48)
    sheet["ui_promotion_box"] = icon(things.gift, 48)
    sheet["scale_btn_1"] = button(270, 96, BLUE)
    sheet["scale_btn_2"] = button(270, 96, ORANGE)
    out.picture("bg_en/bg_first_pay", treasure())
