"""The buffs of the first generation's match: their effects on a player, who is about 100 tall, and their icons."""

import math
import random

from cast.landscape import tree
from cast.shots import lump
from studio import effects, symbols, things
from studio.canvas import Canvas, icon
from studio.palette import BLUE, FOREST, GOLD, GREEN, ICE, LIME, NIGHT, ORANGE, PINK, PLUM, PURPLE, RED
from studio.palette import SKY, STEEL, TEAL, WHITE, WOOD, YELLOW, dark, fade, light
from studio.shapes import arc, box, circle, line, oval, path, poly, ring
from works.controls import ABILITIES, tile
from works.dungeon import smoke_puff
from works.status_effects import cobweb, jagged
from works.weapons import TRAITS

# The trait of each group of ten buff ids, from 7500 on.
GUN_TRAITS = [1, 2, 3, 4, 5, 26, 6, 7, 8, 9, 2, 10, 11, 3, 12, 13, 14, 15, 16, 17, 18, 19, 20, 2, 21, 22, 23, 24, 25]
SERVER_BUFFS = {
    30: (BLUE, things.winged_boot),
    31: (PLUM, symbols.web),
    32: (NIGHT, symbols.eye),
    33: (RED, things.trap),
    34: (PURPLE, symbols.refresh),
    35: (TEAL, symbols.shield),
    36: (PLUM, things.cloak),
    37: (FOREST, symbols.leaf),
    38: (FOREST, symbols.skull),
    39: (BLUE, symbols.snowflake),
    60: (BLUE, symbols.shield),
    61: (WOOD, things.coins),
    62: (PURPLE, symbols.dash),
    63: (RED, symbols.bolt),
    64: (GREEN, things.medkit),
    65: (STEEL, things.armour),
    66: (PINK, symbols.minus),
    67: (ORANGE, symbols.flame),
}
FIRST_SKILL = 7099


def rushing(t):
    """Behind a runner; streaks that blow back to the left."""
    c = Canvas(90, 60, centred=True)
    for i, y in enumerate((-20, -6, 8, 20)):
        back = 60 * ((t + i * 0.3) % 1)
        c.flat(line(34 - back, y, 8 - back, y, width=5), fade(WHITE, 1 - back / 64))
        c.flat(line(30 - back, y + 4, 14 - back, y + 4, width=2.5), fade(SKY, 1 - back / 64))
    return c


def sticky(t):
    c = Canvas(110, 56, centred=True).flat(oval(0, 6, 48, 17), fade(PLUM, 0.55)).flat(oval(0, 4, 38, 12), fade(PURPLE, 0.6))
    for i, x in enumerate((-26, 4, 28)):
        life = (t + i / 3) % 1
        c.solid(circle(x, 4 - 12 * life, 2 + 6 * math.sin(life * math.pi)), light(PURPLE, 0.4), 1, 1.5)
    return c


def circling(t, symbol, count, colour):
    """A ring of symbols round the head, the nearer ones larger."""
    c = Canvas(110, 54, centred=True)
    for angle in sorted((360 * (t / count + i / count) for i in range(count)), key=lambda a: math.sin(math.radians(a))):
        x, y = 40 * math.cos(math.radians(angle)), 12 * math.sin(math.radians(angle))
        c.put(symbol, x, y, 22 + y * 0.5, colour=colour)
    return c


def vines(t):
    """Grown from the ground round both legs."""
    c = Canvas(110, 80, centred=True)
    for x, side in ((-24, 1), (22, -1), (0, 1)):
        sway = 3 * math.sin(t * math.tau + x)
        c.solid(path(f"M{x} 34 C{x - 20 * side} 14 {x + 22 * side} 4 {x + 4 * side + sway} -24", 7), FOREST, 2, 2.5)
        c.put(symbols.leaf, x + 5 * side + sway, -24, 20, colour=LIME).put(symbols.leaf, x - 7 * side, 12, 16)
    return c


def guard():
    c = Canvas(150, centred=True).flat(circle(0, 0, 68), fade(TEAL, 0.22)).flat(ring(0, 0, 68, 4), fade(TEAL, 0.9))
    for angle in range(0, 360, 60):
        x, y = 52 * math.cos(math.radians(angle)), 52 * math.sin(math.radians(angle))
        c.flat(ring(x * 0.9, y * 0.9, 15, 2), fade(WHITE, 0.35))
    return c.flat(arc(0, 0, 56, 200, 250, 6), WHITE)


def gold_burst(t):
    c = effects.starburst(Canvas(170, centred=True), 0.05 + 0.95 * t, 74, GOLD, 10)
    for angle in range(0, 360, 45):
        out, drop = 70 * (1 - (1 - t) ** 2), 40 * t * t
        x, y = out * math.cos(math.radians(angle)), out * math.sin(math.radians(angle)) + drop
        c.put(things.coin, x, y - 10, 1 + 26 * (1 - t))
    return c


def poison(t):
    c = Canvas(110, 130, centred=True)
    for i, x in enumerate((-32, 26, -8, 12, -24)):
        life = (t + i / 5) % 1
        c.solid(circle(x, 52 - 100 * life, 2 + 9 * math.sin(life * math.pi)), fade(LIME, 0.85), 2, 1.5, dark(GREEN, 2))
    return c


def ablaze(t):
    c = Canvas(110, 130, centred=True)
    for i, x in enumerate((-32, 26, -10, 10, -22)):
        life = (t + i / 5) % 1
        size = 4 + 13 * math.sin(life * math.pi)
        flame = path(f"M0 {-1.5 * size} Q{size} {-0.2 * size} {0.7 * size} {0.5 * size} Q0 {1.2 * size} {-0.7 * size} {0.5 * size} Q{-size} {-0.2 * size} 0 {-1.5 * size} Z")
        c.solid(flame.moved(x, 46 - 84 * life), ORANGE, 2, 1.5, RED).flat(circle(x, 48 - 84 * life, 0.4 * size), YELLOW)
    return c


def ball(t, forming):
    """The shield: whole at t 0, in pieces at t 1. Played backwards, it forms."""
    c, left = Canvas(190, centred=True), 1 - t
    shell = ring(0, 0, 66, 6 * left + 0.5)
    if t < 0.35:
        c.flat(circle(0, 0, 66), fade(SKY, 0.3 * left)).flat(shell, fade(light(SKY), left)).flat(arc(0, 0, 52, 200, 250, 6), WHITE)
    else:
        for i in range(10):
            angle, away = math.radians(36 * i + (0 if forming else 14)), 62 + (10 if forming else 42) * (t - 0.35)
            size = (13 if i % 2 else 9) * left * 1.3
            x, y = away * math.cos(angle), away * math.sin(angle)
            c.solid(lump(size + 0.5, 4, i + 2).moved(x, y), light(SKY, 0.4), 1, 1.5, BLUE)
    return c


def whole_ball(t):
    c = Canvas(190, centred=True).flat(circle(0, 0, 66), fade(SKY, 0.24)).flat(ring(0, 0, 66, 6), light(SKY))
    c.flat(arc(0, 0, 52, 200, 250, 6), WHITE)
    return c.flat(arc(0, 0, 66, 360 * t, 360 * t + 50, 7), WHITE)


def ice_block(t):
    """Whole at t 0, then it shatters."""
    c = Canvas(170, 180, centred=True)
    if t < 0.1:
        block = poly(-46, 78, -54, -20, -34, -66, 14, -78, 48, -50, 54, 20, 44, 78, r=5)
        with c.layer(0.72):
            c.solid(block, ICE, 9, 3, BLUE)
        c.flat(line(-34, -24, -22, -50, width=7) + line(-32, -4, -30, -10, width=7), WHITE)
        return c.flat(poly(14, 20, 40, 4, 30, 40), fade(WHITE, 0.5))
    chance = random.Random(5)
    for _ in range(13):
        x, y, size = chance.uniform(-40, 40), chance.uniform(-54, 44), chance.uniform(11, 20)
        spread = 1 + 0.7 * t
        with c.layer(min(1, 2 * (1 - t))):
            c.solid(lump(size * (1 - 0.5 * t), 5, int(size * 9)).moved(x * spread, y * spread + 30 * t * t), ICE, 3, 2, BLUE)
    return c


def frost_gauge(colour, rim):
    return Canvas(52, centred=True).solid(circle(0, 0, 22), colour, 3, rim).put(symbols.snowflake, size=36, colour=WHITE)


def strike(t):
    c = Canvas(120, 300, centred=True)
    chance = random.Random(round(t * 90))
    with c.layer(min(1, 2.5 * (1 - t))):
        c.solid(jagged(chance, 12, -140, -6, 128, 9), WHITE, 0, 5, fade(YELLOW, 0.85))
        c.flat(jagged(chance, 2, -30, 44, 60, 3) + jagged(chance, -4, 10, -46, 90, 3), YELLOW)
    with c.at(-4, 126, squash=2.3):
        return c.glow(0, 0, 23 * (1 - t) + 1, fade(YELLOW, 0.9))


def charged(t):
    return effects.starburst(Canvas(170, centred=True).glow(0, 0, 80, fade(YELLOW, 0.6 * (1 - t))), 0.1 + 0.9 * t, 78, YELLOW)


def disguises(sheet):
    bush, pine = Canvas(120, 112), Canvas(120, 140)
    tree(bush, 60, 128, 1.15, GREEN)
    tree(pine, 60, 132, 1.2, FOREST)
    rock = Canvas(116, 92).solid(poly(10, 82, 16, 34, 46, 12, 88, 20, 106, 82, r=5), STEEL, 12)
    for number, picture in enumerate([bush, icon(things.crate, 104), rock, pine], 1):
        sheet[f"pretend_0{number}"] = picture


def aims(sheet):
    """A strip along the shot; its first 50 and last 48 points keep their shape."""
    for name, colour in (("ui_directionLine", SKY), ("ui_directionLine_red", RED)):
        c = Canvas(100, 38, centred=True).flat(box(-48, -11, 96, 22, 11), fade(colour, 0.28))
        c.flat(box(-48, -11, 96, 22, 11) - box(-46, -9, 92, 18, 9), fade(light(colour), 0.75))
        sheet[name] = c.flat(poly(26, -7, 40, 0, 26, 7, r=1), fade(WHITE, 0.85))
    reach = Canvas(150, 300).flat(circle(0, 150, 148), fade(SKY, 0.24))
    sheet["ui_knifeRange"] = reach.flat(ring(0, 150, 146, 4), fade(light(SKY), 0.8))


def marks(sheet):
    """By type and effect of the buff."""
    sheet.run("buff_effect_6_1_", 1, 6, rushing)
    sheet.run("buff_effect_6_2_", 1, 8, sticky)
    for effect, (symbol, colour) in enumerate(((symbols.star, GOLD), (symbols.drop, LIME)), 1):
        sheet.run(f"buff_effect_7_{effect}_", 1, 8, lambda t, s=symbol, col=colour: circling(t, s, 4, col))
    sheet.run("buff_effect_8_1_", 1, 8, vines)
    sheet.run("buff_effect_8_2_", 1, 8, cobweb)
    sheet.run("buff_effect_9_1_", 1, 8, lambda t: circling(t, symbols.question, 3, PINK))
    sheet["buff_effect_10_1_1"] = guard()
    sheet.run("buff_effect_16_1_", 1, 9, gold_burst)
    sheet.run("buff_effect_19_1_", 1, 8, poison)
    sheet.run("buff_effect_19_2_", 1, 8, ablaze)
    sheet.run("buff_effect_23_1_", 1, 10, lambda t: ball(t, True))
    sheet.run("buff_effect_23_2_", 1, 10, lambda t: ball(t, False))
    sheet.run("buff_effect_23_3_", 1, 10, whole_ball)
    sheet["buff_effect_24_1"], sheet["buff_effect_24_2"] = frost_gauge(NIGHT, 3), frost_gauge(SKY, 0)
    sheet.run("buff_effect_25_1_", 1, 10, ice_block)
    sheet.run("buff_effect_33_1_", 1, 8, strike)
    sheet["buff_effect_33_2_1"] = Canvas(190, 90, centred=True).flat(oval(0, 0, 92, 42), fade(YELLOW, 0.4))
    sheet.run("buff_effect_34_1_", 1, 9, charged)
    sheet.run("effect_smoke_", 1, 10, smoke_puff)
    sheet["mine_warning"] = Canvas(76, centred=True).solid(poly(0, -30, 32, 26, -32, 26, r=5), YELLOW, 4).put(
        things.mine, 0, 8, 36, colour=RED
    )


def icons(sheet):
    looks = {number: TRAITS[trait] for number, trait in enumerate(GUN_TRAITS, 1)} | SERVER_BUFFS
    looks |= {40 + skill - FIRST_SKILL: look for skill, look in ABILITIES.items()}
    for number in range(40, 60):
        looks.setdefault(number, (GOLD, symbols.star))
    for number, look in looks.items():
        sheet[f"buff_icon_{number}"] = tile(44, *look)


def make(out):
    effects_sheet = out.sheet("ui_fight_buffs")
    marks(effects_sheet)
    disguises(effects_sheet)
    aims(effects_sheet)
    icons(out.sheet("buff_icon"))
