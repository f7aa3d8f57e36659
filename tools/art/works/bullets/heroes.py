"""The heroes' shots and blasts: the dungeon's guns, plain and heated, and the battle's guns and thrown props."""

import math

from cast.shots import blast, eased, frames, friendly, picture, puff, streak, wake, wave
from studio import things
from studio.canvas import gradient, icon
from studio.effects import starburst
from studio.palette import GOLD, ICE, LIME, ORANGE, PLUM, PURPLE, RED, SILVER, SKY, TEAL, WHITE, YELLOW, dark, fade, light
from studio.shapes import box, circle, line, oval, path, sparkle, union


def water(c, t, r, colour):
    """Shown at twice its size."""
    wake(c, 0, r * 0.8, r * 3.6, fade(light(colour), 0.9))
    friendly(c, streak(r * 0.3, r * (1 + 0.06 * wave(t)), r * 2.3), colour, 1.2, 1.5)
    c.flat(oval(r * 0.45, -r * 0.3, r * 0.42, r * 0.25), WHITE)
    for i in range(2):
        age = (t + i / 2) % 1
        c.flat(circle(-r * (1.8 + 1.5 * age), r * 0.6 * (-1) ** i, r * 0.3 * (1 - age) + 0.2), light(colour, 0.7))


def bat(c, t):
    lift = 9 * wave(t)
    wing = path(f"M3 -3 Q12 {-12 + lift} 22 {-7 + lift} L20 {4 + lift} Q16 {lift * 0.6} 13 {7 + lift * 0.5} Q9 2 3 7 Z")
    c.solid((wing + path("M1 -5 L5 -13 L7 -3 Z")).mirrored() + oval(0, 1, 7, 8), PLUM, 2, 1.5, light(PURPLE, 0.8))
    c.flat(circle(3, -1, 1.8).mirrored(), YELLOW)


def whirl(c, t, colour):
    r = 35 * (0.45 + 0.55 * min(1, t / 0.8))
    c.glow(0, 0, r * 1.2, fade(colour, 0.6), 0.4)
    gust = path(f"M0 0 C{r * 0.1} {-r * 0.9} {r * 0.9} {-r * 0.75} {r} {r * 0.1} C{r * 0.7} {-r * 0.45} {r * 0.3} {-r * 0.4} 0 0 Z")
    friendly(c, gust.around(3), colour, 2, 0).flat(circle(0, 0, r * 0.15), WHITE)


def fist(c, colour):
    wake(c, 28, 25, 100, fade(light(colour), 0.85))
    for y in (-20, 0, 20):
        c.flat(line(-48 + abs(y), y, 0, y, width=3), gradient(-50, 0, 0, 0, fade(WHITE, 0), WHITE))
    fingers = union(line(30, y, 54, y, width=14) for y in (-18, -6, 6, 18))
    friendly(c, box(12, -25, 38, 50, 14) + fingers + box(0, -17, 20, 34, 5), colour, 3, 5)
    c.flat(union(line(44, y, 59, y, width=2) for y in (-12, 0, 12)) + path("M20 -8 Q38 -12 37 14", 2.5), dark(colour, 2.5))
    c.flat(box(0, -17, 10, 34, 4), WHITE).flat(line(23, -19, 36, -19, width=4), light(colour, 0.8))


def guard(c, t, colour):
    """One orb of the protective ring, with a tail that bends along its circle."""
    c.flat(path("M58 -22 Q-5 4 -84 -22 Q-10 34 68 6 Z"), gradient(-84, 0, 50, 0, fade(colour, 0), fade(colour, 0.9)))
    for i in range(3):
        age = (t + i / 3) % 1
        c.flat(sparkle(40 - 100 * age, 6 * (-1) ** i + 2, 8 * (1 - age) + 1), WHITE)
    c.glow(62, -8, 26, colour, 0.5)
    friendly(c, circle(62, -8, 15 + wave(t)), colour).flat(circle(65, -10, 7), light(colour, 0.8))


def tracer(c, t, r, length, colour):
    wake(c, 10, r * 1.2, length * (0.6 + 0.6 * t), colour)
    friendly(c, streak(10, r, length * 0.42), colour, 1.5, 0).flat(oval(9, 0, r, r * 0.45), WHITE)


def sword_cut(c):
    """Shown mirrored."""
    c.flat(path("M40 -70 Q-50 0 40 70 Q60 0 40 -70 Z"), gradient(-5, 0, 50, 0, fade(ICE, 0.8), fade(ICE, 0)))
    friendly(c, path("M40 -70 Q-50 0 40 70 Q-16 0 40 -70 Z"), ICE, 2, 0)


def ground_fire(c, t):
    sway, height = 7 * wave(t, 2), 44 + 7 * wave(t + 0.2, 3)
    c.glow(0, 8, 34, fade(ORANGE, 0.5))
    for size, colour in ((1, RED), (0.78, ORANGE), (0.48, YELLOW)):
        with c.at(0, 20, size):
            c.flat(path(f"M0 0 C-30 0 -22 -26 -13 -36 L-8 -27 Q-8 -42 {sway} {-height - 12} C10 -36 38 0 0 0 Z"), colour)
    age = t * 2 % 1
    c.flat(circle(sway, -26 - 18 * age, 3.5 * (1 - age) + 0.1), GOLD)


def flash(c, t):
    c.glow(0, 0, 90 * eased(t + 0.4), fade(WHITE, 1 - t), 0.6)
    starburst(c, t, 90, ICE)


def setting_trap(c, t):
    with c.layer(1 - t * 0.6):
        c.put(things.trap, size=64 * (1 + 0.12 * math.sin(t * math.pi)))


def dungeon(out):
    sheet = out.sheet("bullet_10006")
    for plain, big, colour in (("a", "b", SKY), ("c", "d", ORANGE)):
        sheet.run(f"bullet_10006{plain}_", 1, 6, frames(44, 20, water, 5.5, colour))
        sheet[f"bullet_10006{big}_1"] = picture(68, 28, water, 0.2, 9, colour)
        sheet.run(f"explosion_10006{plain}_", 1, 7, frames(44, 44, puff, 21, colour))

    sheet = out.sheet("bullet_10017b")
    sheet.run("bullet_10017a_", 1, 7, frames(54, 44, bat))
    sheet.run("explosion_10017_", 1, 7, frames(84, 84, puff, 40, PURPLE))

    sheet = out.sheet("bullet_10015")
    for letter, colour in (("a", TEAL), ("b", ORANGE)):
        sheet.run(f"bullet_10015{letter}_", 1, 8, frames(86, 86, whirl, colour))
        sheet.run(f"explosion_10015{letter}_", 1, 7, frames(84, 84, puff, 40, colour))
    out.sheet("bullet_10015b")["bullet_10015_1"] = picture(86, 86, whirl, 1, TEAL)

    sheet = out.sheet("bullet_10022")
    for letter, colour in (("a", SKY), ("b", GOLD), ("c", ORANGE)):
        sheet[f"bullet_10022{letter}"] = picture(150, 66, fist, colour)
    sheet.run("explosion_10022_", 1, 7, frames(104, 104, puff, 50, GOLD))

    sheet = out.sheet("bullet_10076")
    sheet["attack_grenade"] = icon(things.grenade, 40, colour=LIME)
    sheet["skill_grenade"] = icon(things.grenade, 56, colour=GOLD)
    sheet.run("fire_10076c_", 1, 18, frames(72, 96, ground_fire))
    plain, heated = (GOLD, YELLOW, light(YELLOW, 0.7)), (ORANGE, GOLD, YELLOW)
    for small, big, colours in (("a", "c", plain), ("b", "d", heated)):
        sheet.run(f"explosion_10076{small}_", 1, 9, frames(200, 280, blast, 95, colours, 40))
        out.sheet("bullet_10076a").run(f"explosion_10076{big}_", 1, 10, frames(190, 230, blast, 90, colours, 20))

    for letter, colour in (("", ORANGE), ("b", ICE), ("c", YELLOW), ("d", TEAL)):
        out.sheet("bullet_10040").run(f"bullet_10040{letter}_", 1, 6, frames(180, 72, guard, colour))


def battle(out):
    sheet = out.sheet("battle_bullet")
    guns = ((5, 44, GOLD), (5, 52, YELLOW), (6, 58, ORANGE), (5, 30, GOLD), (6, 80, SKY))
    for number, (r, length, colour) in enumerate(guns, 10002):
        sheet.run(f"bb_{number}_", 1, 3, frames(2 * length + 10, 22, tracer, r, length, colour))
    sheet.run("bb_explosion_", 1, 10, frames(60, 60, puff, 28, GOLD))
    out.sheet("bullet_10019")["bullet_10019_1"] = picture(170, 22, tracer, 0.6, 6, 80, SKY)

    sheet = out.sheet("battle_prop_1")
    sheet["prop1_icon"] = icon(things.grenade, 44)
    sheet["prop2_icon"] = icon(things.flash_grenade, 44, colour=SILVER)
    sheet.run("prop1_explosion_", 1, 10, frames(190, 200, blast, 86))
    sheet.run("prop2_explosion_", 1, 9, frames(184, 184, flash))
    sheet.run("prop3_explosion_", 1, 6, frames(80, 80, setting_trap))
    out.sheet("attack_effect")["attack_sword_eff_1"] = picture(110, 154, sword_cut)


def make(out):
    dungeon(out)
    battle(out)
