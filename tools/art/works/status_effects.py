"""The effects of buffs and hero skills on a brawler, who is about 100 tall."""

import math
import random

from cast.landscape import tree
from studio import effects, symbols, things
from studio.canvas import Canvas, icon
from studio.palette import BLUE, CREAM, FOREST, GOLD, GREEN, ICE, ORANGE, PINK, PURPLE, RED, SKY, STEEL, TEAL, WHITE, YELLOW
from studio.palette import fade, light
from studio.shapes import arc, circle, line, oval, polar, poly, ring, union
from studio.widgets import lettering
from works.dungeon import smoke_puff


def frozen(t):
    """Like the other statuses, centered on the feet. The brawler is only slowed, so its face stays free."""
    c = Canvas(110, 130, centred=True)
    shards = poly(-36, 6, -42, -26, -22, -10, -12, -34, 2, -12, 18, -38, 24, -10, 42, -24, 36, 6, 0, 12, r=2)
    with c.layer(0.7):
        c.solid(shards, ICE, 6, 2, BLUE)
    with c.at(0, -24):
        return effects.twinkles(c, t, 36, 26, WHITE, 3)


def shield_gust(t):
    """A third of the wind shield, whose middle lies 175 to the left."""
    c = Canvas(176, 360, centred=True)
    c.flat(arc(-175, 0, 194, -58, 58, 14), fade(SKY, 0.35)).flat(arc(-175, 0, 199, -58, 58, 3), fade(WHITE, 0.8))
    for r, phase in ((192, 0), (182, 0.5)):
        start = -56 + 90 * ((t + phase) % 1)
        c.flat(arc(-175, 0, r, start, start + 22, 4), fade(WHITE, 0.7))
    return c


def cobweb(t):
    c = Canvas(100, centred=True)
    with c.layer(0.65):
        return c.put(symbols.web, size=80 + 4 * math.sin(t * math.tau))


def burning(t):
    c = Canvas(100, 150, centred=True)
    for i, x in enumerate((-26, 24, 0)):
        life = (t + i / 3) % 1
        c.put(symbols.flame, x, -12 - 34 * life, 16 + 26 * math.sin(math.pi * (0.2 + 0.7 * life)))
    return c


def jagged(chance, x0, y0, x1, y1, width):
    points = [
        (x0 + (x1 - x0) * i / 5 + chance.uniform(-9, 9), y0 + (y1 - y0) * i / 5 + chance.uniform(-7, 7))
        for i in range(6)
    ]
    return line(*(number for point in points for number in point), width=width)


def electrified(t):
    chance = random.Random(round(t * 100))
    sparks = union(
        jagged(chance, *polar(44, angle), *polar(44, angle + 75), 3) for angle in chance.sample(range(360), 3)
    )
    return Canvas(116, 190, centred=True).solid(sparks.moved(0, -36), YELLOW, 0, 2.5, fade(SKY, 0.7))


def lightning(t):
    c = Canvas(90, 240, centred=True)
    with c.layer(min(1, 2 * (1 - t))):
        c.solid(jagged(random.Random(round(t * 100)), 10, -108, -26, 100, 7), WHITE, 0, 4, fade(YELLOW, 0.8))
    return c


def rising(t, symbol, **options):
    c = Canvas(100, 110, centred=True)
    for i, x in enumerate((-30, 28, -4)):
        life = (t + i / 3) % 1
        c.put(symbol, x, 34 - 68 * life, 4 + 22 * math.sin(math.pi * life), **options)
    return c


def ground_wind(t):
    c = Canvas(90, 44, centred=True)
    with c.at(scale=0.45, squash=1 / 0.45):
        c.flat(arc(0, 0, 40, 0, 70, 5).around(3, t * 120), WHITE).flat(
            arc(0, 0, 28, 0, 60, 4).around(3, 50 + t * 120), SKY
        )
    return c


def bubble_shield(colour, alpha):
    c = Canvas(130, centred=True).flat(circle(0, 0, 62), fade(colour, alpha))
    return c.flat(ring(0, 0, 61, 4), light(colour)).flat(arc(0, 0, 50, 200, 250, 6), WHITE)


def flapping_bat(t):
    c = Canvas(70, 60, centred=True)
    with c.at(0, 3 * math.sin(t * math.tau), squash=0.85 + 0.15 * math.cos(t * math.tau)):
        c.put(things.bat, size=64, colour=PURPLE)
    return c


def blood_orb(t, grown=1):
    """Flies to the right, with its head 120 from the picture's middle."""
    c = Canvas(300, 60, centred=True)
    for i in range(8):
        c.flat(
            circle(120 - 13 * i * grown, 4 * math.sin(i - t * math.tau) * min(1, i), (13 - 1.4 * i) * grown + 0.5),
            fade(RED, 1 - i / 9),
        )
    return c.glow(120, 0, 26 * grown, PINK)


def disguises(sheet):
    bush = Canvas(110, 100)
    tree(bush, 55, 122, 1.1, GREEN)
    rock = Canvas(100, 80).solid(poly(10, 70, 16, 28, 44, 10, 78, 18, 92, 70, r=4), STEEL, 10)
    pine = Canvas(110, 130)
    tree(pine, 55, 122, 1.1, FOREST)
    for number, picture in enumerate([bush, icon(things.crate, 96), rock, pine], 1):
        sheet[f"battle_change{number}"] = picture


def burst(size, colour):
    return lambda t: effects.starburst(Canvas(size, centred=True), 0.1 + 0.9 * t, size / 2, colour)


def elemental_blast(colour, symbol, **options):
    """A burst that throws four of the symbol outwards."""

    def draw(t):
        c = effects.starburst(Canvas(150, centred=True), 0.1 + 0.9 * t, 70, colour, 8)
        for angle in (45, 135, 225, 315):
            x, y = polar(14 + 42 * (1 - (1 - t) ** 2), angle)
            c.put(symbol, x, y, 6 + 30 * (1 - t), **options)
        return c

    return draw


def explosions(sheet):
    sheet.run("explosion_cyclone_", 1, 9, elemental_blast(TEAL, symbols.wind))
    sheet.run("explosion_firing_", 1, 9, elemental_blast(ORANGE, symbols.flame))
    sheet.run("explosion_frozen_", 1, 7, elemental_blast(SKY, symbols.snowflake))
    sheet.run("explosion_electric_", 1, 8, elemental_blast(YELLOW, symbols.bolt))


def dungeon_effects(sheet):
    explosions(sheet)
    sheet.run("frozen_effect_", 0, 6, frozen)
    sheet.run("firing_efect_", 1, 4, burning)
    sheet.run("electric_effect_", 0, 8, electrified)
    sheet.run("bullet_10064b_", 1, 10, cobweb)
    sheet["skill_21_0"] = icon(symbols.shield, 52, colour=SKY)
    sheet.run("skill_21_", 1, 10, shield_gust)
    sheet.run(
        "skill_6_",
        0,
        9,
        lambda t: effects.twinkles(Canvas(50, centred=True).glow(0, 0, 22, ORANGE), t, 15, 12, YELLOW, 4, size=6),
    )
    sheet.run("effect_skill3_a", 0, 12, flapping_bat)
    sheet.run("effect_skill3_b", 0, 11, lambda t: blood_orb(t, min(1, 0.2 + t * 1.3)))
    sheet.run("effect_skill3_d", 17, 26, blood_orb)
    sheet.run("effect_skill3_c", 0, 8, burst(110, RED))
    sheet["effect_skill3_f0"] = Canvas(180, centred=True).glow(0, 0, 90, fade(PURPLE, 0.5), 0.4)
    sheet["effect_skill4_0"] = icon(things.fist, 60)
    sheet.localised("effect_skill4_1", lettering("Serious Punch", 38, CREAM))


def battle_effects(first, second):
    first.run(
        "battle_buf1_",
        1,
        10,
        lambda t: Canvas(84, centred=True).put(things.trap, size=76, turn=3 * math.sin(t * math.tau)),
    )
    first.run(
        "battle_buf2_", 1, 10, lambda t: effects.twinkles(Canvas(90, 50, centred=True), t, 34, 12, YELLOW, 5, size=11)
    )
    first.run("battle_buf3_", 1, 8, lightning)
    first["battle_buf3_b"] = Canvas(160, 90, centred=True).flat(oval(0, 0, 78, 43), fade(YELLOW, 0.45))
    second.run("battle_buf4_", 1, 10, burst(150, YELLOW))
    second.run("battle_buf5_", 1, 9, smoke_puff)
    second.run("battle_buf6_", 1, 10, ground_wind)
    second["prop4_icon_1"] = bubble_shield(SKY, 0.25)
    second["prop4_icon_2"] = bubble_shield(WHITE, 0.6)
    disguises(second)


def make(out):
    dungeon_effects(out.sheet("ui_game_effect"))
    battle_effects(out.sheet("battle_buff1"), out.sheet("battle_buff2"))
    out.sheet("effect_skill1").run("effect_skill1_", 0, 4, lambda t: rising(t, symbols.star))
    out.sheet("effect_skill2").run("effect_skill2_", 0, 5, burst(180, GOLD))
