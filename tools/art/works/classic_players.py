"""The signs over the players of the first generation's match, and the pictures of the scene itself."""

from studio import effects, symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.palette import CREAM, GOLD, GREEN, INK, LIME, NAVY, NIGHT, PURPLE, RED, SILVER, SKY, WHITE, fade, light
from studio.shapes import box, circle, poly
from studio.widgets import panel


def bars(sheet):
    sheet["hp_down"] = Canvas(104, 14).flat(box(0, 0, 104, 14, 5), INK).flat(box(2, 2, 100, 10, 3), fade(NIGHT, 0.9))
    # White, since the game tints it.
    sheet["hp_up"] = Canvas(104, 14).flat(box(2, 2, 100, 10, 3), gradient(0, 2, 0, 12, WHITE, WHITE, SILVER))
    sheet["hp_line"] = Canvas(2, 9).flat(box(0, 0, 2, 9), fade(INK, 0.75))
    sheet["power_bg"] = Canvas(30, 10).flat(box(0, 0, 30, 10, 3), fade(INK, 0.8))
    sheet["level_bg"] = Canvas(30, 30).solid(poly(15, 2, 28, 9, 28, 21, 15, 28, 2, 21, 2, 9, r=3), PURPLE, 2, 2)
    sheet["pb_location_icon"] = Canvas(18, 22, centred=True).solid(circle(0, -3, 7) + poly(-6, 0, 6, 0, 0, 10, r=1), RED, 1.5, 1.5).flat(circle(0, -3, 2.6), WHITE)


def puff(c, t):
    for x, y, r in ((-12, 4, 9), (2, 0, 12), (13, 5, 7)):
        c.flat(circle(x - 14 * t, y - 10 * t, r * (0.5 + t)), fade(CREAM, 0.75 * (1 - t)))
    return c


def splash(c, t):
    spread = min(1, t * 3)
    for x, y, r in ((0, 0, 34), (-34, 18, 15), (30, 24, 18), (26, -30, 13), (-28, -26, 16), (4, 44, 11)):
        c.solid(circle(x * spread, y * spread, r * spread + 1) + box(x * spread - 4, y * spread, 8, 30 * t + r, 4),
                fade(GREEN, 1 - max(0, t - 0.6) * 2.2), 3, 0)
    return c


def make(out):
    sheet = out.sheet("ui_fight")
    bars(sheet)
    sheet.run("runSmoke_", 1, 8, lambda t: puff(Canvas(60, 44, centred=True), t))
    sheet.run("effect_heal_", 1, 12, lambda t: effects.twinkles(Canvas(110, 130, centred=True), t, 40, 45, LIME, 9, 60))
    sheet.run("buff_effect_7_3_", 1, 12, lambda t: splash(Canvas(150, centred=True), t))
    bubble = Canvas(366, 100)
    sheet["ui_dead_qp"] = bubble.solid(box(4, 4, 358, 76, 24) + poly(40, 70, 76, 70, 34, 96, r=3), CREAM, 5)
    corner = Canvas(340, 190)
    corner.flat(box(0, 0, 340, 190), gradient(340, 0, 0, 190, fade(WHITE, 0), fade(WHITE, 0), fade(NIGHT, 0.5)))
    sheet["ui_light"] = corner
    sheet["flashbang_bg"] = Canvas(190, 110).flat(box(0, 0, 190, 110), WHITE)
    sheet["flashbang_center"] = Canvas(160, centred=True).glow(0, 0, 78, fade(light(SKY), 0.9), core=0.4)
    sheet["event_chicken"] = panel(420, 200, NAVY, GOLD).put(symbols.exclamation, 360, 100, 64, colour=GOLD)
    sheet["pb_chat_fold_btn"] = Canvas(50, 104).solid(box(-20, 3, 66, 96, 16), NAVY, 4)
    sheet["pb_chat_fold_arrow"] = icon(symbols.arrow, 30, heading=270)
    sheet["ui_tips_box_d"] = Canvas(44, centred=True).solid(poly(-10, -14, 16, 0, -10, 14, r=3), GOLD, 3)
    sheet["ui_tips_box_p"] = icon(things.chest, 46)
