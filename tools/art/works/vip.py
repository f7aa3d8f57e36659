"""The VIP panel: the level's badges and bar, the privileges, and the gift bags."""

from studio import symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.palette import BLUE, CREAM, GOLD, INK, LIME, NAVY, NIGHT, ORANGE, PLUM, PURPLE, SILVER, SKY, WHITE
from studio.palette import YELLOW, dark, fade, light, mix
from studio.shapes import box, star
from studio.widgets import bar, panel, plate, round_button, well, write

# By the first level of each badge.
BADGES = {"13": SILVER, "46": GOLD, "79": PURPLE}
# Each kind of bonus with the percentages that the levels bring.
BONUSES = {"exp": (15, 25, 35, 45, 55, 65, 75, 10, 20, 30, 40, 50, 60), "gold": (15, 25, 35, 45, 55, 65, 75)}


def badge(metal):
    c = Canvas(130, centred=True)
    c.put(symbols.shield, 0, 8, 118, colour=dark(metal, 1.2), rim=light(metal, 0.3))
    c.put(symbols.crown, 0, -44, 50)
    return write(c, "VIP", 0, -10, 22, CREAM)


def percent(number):
    c = Canvas(130, centred=True)
    return write(c, f"+{number}%", 18, 44, 32, YELLOW)


def bonus(symbol, limit=False):
    c = Canvas(130, centred=True)
    c.glow(0, -4, 62, fade(SKY, 0.5)).put(symbol, 0, -6, 92)
    return c.put(symbols.arrow, 42, -34, 36, colour=LIME) if limit else c


def card():
    c = Canvas(130).solid(box(3, 3, 124, 123, 18), light(PLUM, 0.25), 5)
    return c.flat(box(10, 10, 110, 108, 13), gradient(0, 0, 0, 130, mix(PURPLE, NAVY, 0.35), dark(NAVY, 0.7)))


def season():
    return bonus(lambda c: c.solid(star(0, 0, 42, 0.55, 5, round_by=4), ORANGE, 6))


def make(out):
    sheet = out.sheet("ui_vip")
    sheet["main_vip_inner"] = panel(120, 96, dark(NAVY, 0.5), mix(PLUM, NAVY, 0.4), 18)
    sheet["vip_panel"] = panel(120, 120, NIGHT, PLUM, 26)
    for levels, metal in BADGES.items():
        sheet[f"vip_level{levels}"] = badge(metal)
    sheet["vip_progress_bg"] = well(420, 34, NIGHT, 15)
    sheet["vip_progress_top"] = bar(408, 22, GOLD)
    sheet["vip_exp_add_icon"] = bonus(things.experience)
    sheet["vip_exp_max_icon"] = bonus(things.experience, limit=True)
    sheet["vip_gold_add_icon"] = bonus(things.coins)
    sheet["vip_gold_max_icon"] = bonus(things.coins, limit=True)
    sheet["vip_s_exp_addition"] = season()
    for kind, steps in BONUSES.items():
        for step in steps:
            sheet[f"vip_{kind}_{step}"] = percent(step)
    sheet["vip_card"] = card()
    sheet["vip_strip"] = plate(60, 40, INK, 0.55, 12)
    sheet["vip_bags"] = panel(120, 120, mix(BLUE, NAVY, 0.7), mix(SKY, NAVY, 0.5), 18)
    sheet["main_arrow"] = icon(symbols.chevron, 84, heading=270)
    sheet["main_question"] = round_button(52, BLUE, symbols.question)
    sheet["ui_task_tips_bg"] = panel(120, 120, CREAM, light(GOLD, 0.2), 18)
    sheet["ui_top_rounded_white"] = Canvas(60, 44).flat(box(0, 0, 60, 60, 14), WHITE)
