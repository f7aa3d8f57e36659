"""The results of the first generation's match."""

from studio import effects, symbols, things
from studio.canvas import Canvas, icon
from studio.palette import BLUE, GOLD, NAVY, PURPLE, RED, WHITE, YELLOW, fade
from studio.shapes import box, line, sparkle
from studio.widgets import panel, plate


def victory(t):
    c = Canvas(150, 120, centred=True)
    effects.rays(c, 56, fade(YELLOW, 0.5), turn=t * 30)
    c.put(things.trophy, 0, 4, 84)
    return effects.twinkles(c, t, 48, 40, WHITE, 7)


def over():
    return Canvas(200, 120, centred=True).put(things.swords, 0, -8, 90).put(symbols.shield, 0, 10, 54, colour=BLUE)


def edge_line():
    c = Canvas(780, 10, centred=True)
    for reach, alpha in ((380, 0.25), (290, 0.45), (190, 0.9)):
        c.flat(line(-reach, 0, reach, 0, width=4), fade(GOLD, alpha))
    return c


def sharing_tip():
    c = Canvas(150, 70, centred=True).solid(box(-70, -28, 140, 50, r=14), RED, 4)
    return c.put(things.coins, -36, -2, 44).put(lambda d: symbols.letter(d, "x2", YELLOW), 26, -4, 52)


def shared_ground():
    c = Canvas(960, 620, centred=True).solid(box(-470, -300, 940, 600, r=30), NAVY, 8)
    with c.layer(within=box(-460, -290, 920, 580, r=24)):
        effects.rays(c, 700, fade(BLUE, 0.5), count=16)
    return c


def make(out):
    out.picture("bg_share", shared_ground())
    fight = out.sheet("ui_fight")
    fight.run("result_title_1_", 1, 12, victory)
    fight["result_title_2"] = over()
    fight["game_result_add_bg"] = panel(190, 110, NAVY, rim=GOLD)
    fight["game_result_double_bg"] = plate(330, 84, PURPLE, 0.9, r=20)
    fight["game_result_doubleler"] = icon(things.puzzle, 140, colour=GOLD)
    fight["game_result_fragment_gold"] = icon(things.puzzle, 46, colour=GOLD)
    fight["game_result_cup"] = icon(things.trophy, 46)
    fight["game_result_start"] = Canvas(100, centred=True).glow(0, 0, 48, fade(YELLOW, 0.6)).flat(sparkle(0, 0, 44), WHITE)
    fight["result_battle_line"] = edge_line()
    fight["result_battle_no1_icon"] = Canvas(150, centred=True).put(things.trophy, 0, 0, 130)
    fight["result_battle_die_icon"] = Canvas(150, centred=True).put(symbols.skull, 0, 0, 120)
    fight["result_first_share_tips"] = sharing_tip()
    fight["pb_save_local"] = icon(symbols.phone, 44)
    fight["pb_share_wechat_1"] = icon(symbols.speech, 44)
    fight["pb_share_wechat_2"] = icon(symbols.people, 44)
