"""The pictures of a dungeon run besides its rooms and fighters: the exit's light, drops, shadows and health bars."""

import math

from studio import effects, symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.palette import BLUE, CREAM, GOLD, GREEN, INK, LIME, NIGHT, ORANGE, PURPLE, QUALITY, RED
from studio.palette import SILVER, SKY, STEEL, WHITE, YELLOW, dark, fade, light
from studio.shapes import box, circle, line, oval, poly, ring
from studio.widgets import bar, bubble, lettering, plate, well


def exit_gate():
    """A ring of stones around the dark in which the exit's light turns."""
    c = Canvas(174, 168, centred=True)
    c.solid(box(-74, 10, 38, 66, 7).mirrored(), dark(STEEL), 6).solid(circle(0, 0, 72), STEEL, 6)
    c.flat(line(0, -52, 0, -72, width=2.5).around(10, 18), INK).solid(circle(0, 0, 52), NIGHT, 0)
    c.flat(circle(0, 0, 52) - circle(0, 10, 50), dark(NIGHT, 2)).flat(circle(0, -62, 3.5).around(10), SKY)
    c.solid(box(-52, 52, 104, 16, 5), SILVER, 4).solid(box(-64, 66, 128, 15, 5), SILVER, 4)
    c.solid(poly(-16, -78, 16, -78, 11, -52, -11, -52, r=2), GOLD, 4).put(things.gem, 0, -65, 20)
    return c.solid(oval(-70, 72, 13, 8).mirrored(), GREEN, 3)


def exit_light(sheet):
    sheet["game_portal_eff_0"] = effects.swirl(Canvas(112, centred=True), 0, 56, dark(BLUE))
    sheet.run("game_portal_eff_", 1, 10, lambda t: effects.twinkles(Canvas(120, centred=True), t, 44, 36, SKY, rise=26))
    for letter, colour in (("b", RED), ("c", GOLD)):
        sheet.run(f"game_portal_eff_{letter}", 0, 19, lambda t: effects.swirl(Canvas(112, centred=True), t, 56, colour))


def beam(t, colour):
    """A pillar of light whose foot is 140 below its center."""
    c = Canvas(84, 330, centred=True)
    for half in (30, 20, 9):
        width = half * (1 + 0.1 * math.sin(t * math.tau))
        c.flat(
            box(-width, -165, 2 * width, 325, width),
            gradient(0, -165, 0, 150, fade(colour, 0), fade(light(colour, 0.8 - half / 40), 0.45)),
        )
    return c


def drop_lights(out):
    for quality in range(2, 6):
        sheet, colour = out.sheet("equip_effect1" if quality < 4 else "equip_effect2"), QUALITY[quality]
        sheet.run(
            f"equip_eff{quality}_1_",
            1,
            7,
            lambda t: effects.twinkles(Canvas(84, centred=True), t, 30, 22, colour, 5, 20),
        )
        if quality < 4:
            sheet.run(
                f"equip_eff{quality}_2_",
                1,
                7,
                lambda t: effects.rays(Canvas(110, centred=True).glow(0, 0, 44, colour), 55, light(colour), 14, t * 26),
            )
        else:
            sheet.run(f"equip_eff{quality}_2_", 1, 7, lambda t: beam(t, colour))
            sheet.run(
                f"equip_eff{quality}_3_", 1, 6, lambda t: effects.starburst(Canvas(150, centred=True), t, 75, colour)
            )


def health_bars(sheet):
    sheet["game_hp_b4"] = plate(86, 14, INK, r=7)
    sheet["game_hp_b3"] = bar(80, 9, LIME)
    sheet["game_hp_b5"] = bar(80, 9, GOLD)
    sheet["game_hp_b1"] = plate(66, 12, INK, r=6)
    sheet["game_hp_b2"] = bar(61, 7, RED)
    sheet["game_hp_c1"] = well(60, 41, r=6)
    sheet["game_boss_icon"] = Canvas(70, centred=True).solid(circle(0, 0, 31), RED, 5).put(symbols.skull, size=46)
    sheet["battle_hp_b4"] = plate(15, 12, INK, r=4)
    sheet["battle_hp_b3"] = bar(91, 8, LIME, 2)
    sheet["battle_hp_b2"] = bar(79, 6, RED, 2)
    sheet["battle_hp_b5"] = bar(91, 8, GOLD, 2)
    sheet["clipBar_2"] = plate(2, 7, INK, r=0)
    sheet["lv_bg"] = Canvas(28, 24).solid(box(2, 2, 24, 20, 7), BLUE, 3, 2)


def calls_for_help(sheet):
    # The rescue circle, as large as it is on the map.
    area = Canvas(356, centred=True).flat(circle(0, 0, 175), fade(LIME, 0.2)).flat(ring(0, 0, 166, 16), fade(INK, 0.3))
    area.flat(ring(0, 0, 175, 3), WHITE)
    for mode in ("game", "battle"):
        sheet[f"{mode}_help_bg_1"] = area
        sheet[f"{mode}_help_bg_2"] = Canvas(356, centred=True).flat(ring(0, 0, 166, 16), LIME)
        sheet[f"{mode}_help_3"] = bubble(170, 96, WHITE)
        sheet[f"{mode}_help_4"] = bubble(170, 96, CREAM)
    sheet.localised("battle_help_5", lettering("Help!", 36, RED))
    sheet.localised("battle_help_6", lettering("Thanks!", 32, ORANGE))


def reach(radius, colour, alpha):
    c = Canvas(2 * radius, centred=True).flat(circle(0, 0, radius - 1), fade(colour, alpha))
    return c.flat(ring(0, 0, radius - 2.5, 3), fade(light(colour), 0.85))


def smoke_puff(t):
    c = Canvas(130, centred=True)
    spread, r = 14 + 30 * (1 - (1 - t) ** 2), 21 * math.sin(math.pi * (0.25 + 0.75 * t))
    with c.layer(min(1, 2.5 * (1 - t))):
        c.solid(
            circle(0, -spread, r).around(7, t * 30) + circle(0, 0, max(0, 26 - 70 * t)),
            WHITE,
            r * 0.3,
            2,
            light(PURPLE, 0.2),
        )
    return c


def summoning_ring(t):
    c = Canvas(130, 64, centred=True)
    with c.at(scale=0.46, squash=1 / 0.46):
        c.glow(0, 0, 62, fade(PURPLE, 0.8), 0.5).flat(
            ring(0, 0, 56, 4) + ring(0, 0, 34, 3) + circle(0, -45, 5).around(6, t * 60), light(PURPLE, 0.7)
        )
    return c


def arrivals(game, flash):
    game.run("dead_effect_", 1, 10, smoke_puff)
    game.run("show_effect_a_", 1, 8, summoning_ring)
    game["show_effect_a2"] = beam(0, PURPLE)
    flash.run(
        "respawn_effect_",
        0,
        6,
        lambda t: effects.twinkles(
            Canvas(130, 160, centred=True).glow(0, 0, 64, fade(GREEN, 1 - t)), t, 44, 40, LIME, 10, 56, 12
        ),
    )
    flash.run(
        "effect_flash_start_", 1, 4, lambda t: effects.starburst(Canvas(180, centred=True), 0.8 - t * 0.8, 90, SKY)
    )
    flash.run("effect_flash_end_", 1, 7, lambda t: effects.starburst(Canvas(180, centred=True), 0.1 + t * 0.9, 90, SKY))


def make(out):
    game, public = out.sheet("ui_game"), out.sheet("ui_public")
    out.sheet("map/map_img_unit2_1")["game_portal_door"] = exit_gate()
    exit_light(out.sheet("ui_game_effect"))
    arrivals(out.sheet("ui_game_effect"), out.sheet("effect_flash"))
    drop_lights(out)
    health_bars(public)
    calls_for_help(public)
    public["game_shadow"] = Canvas(273, 110, centred=True).flat(oval(0, 0, 135, 53), fade(INK, 0.28))
    public["skill_range"] = public["prop_range"] = reach(161, WHITE, 0.12)
    public["skill_sight"] = public["prop_sight"] = reach(81, YELLOW, 0.3)
    game["game_exp_icon"] = (
        Canvas(56, centred=True).glow(0, 0, 28, SKY, 0.3).solid(circle(0, 0, 13), SKY).flat(circle(-4, -4, 4), WHITE)
    )
    game["game_label_bg"] = plate(30, 24, WHITE, r=9)
    public["barrage_label_bg"] = plate(48, 36, WHITE, r=16)
    game["main_targer_3"] = icon(symbols.arrow, 64, colour=GOLD, heading=180)
    game.localised("game_god_word", lettering("Invincible!", 30, GOLD))
