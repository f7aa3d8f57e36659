"""The monsters' attacks on a spot or across the room, and the warnings that come first."""

import math
import random

from cast.shots import DANGER, blast, cloud, eased, flames, frames, hostile, lump, picture, puff, wave, zigzag
from studio.canvas import gradient
from studio.palette import (
    BROWN, FOREST, GOLD, ICE, INK, LIME, NIGHT, ORANGE, PINK, PLUM, PURPLE, SAND, SILVER, SKY, TAN, WHITE, YELLOW,
    dark, fade, light,
)  # fmt: skip
from studio.shapes import arc, box, circle, line, path, polar, poly, ring, star, union

FIRE = (DANGER, ORANGE, YELLOW)
DARK_ICE = dark(SKY)
POISON = (PURPLE, LIME, light(LIME, 0.6))


def warning_disc(c):
    """Tinted by the game."""
    c.flat(circle(0, 0, 99), fade(WHITE, 0.5)).flat(ring(0, 0, 97, 5), fade(WHITE, 0.6))


def warning_ring(c, t):
    c.flat(circle(0, 0, 99), fade(DANGER, 0.16)).flat(ring(0, 0, 97, 5), DANGER)
    c.flat(ring(0, 0, 92 - 14 * t, 3), fade(light(DANGER, 0.6), 0.8 * (1 - t)))


def cracks(c):
    c.glow(0, 0, 104, fade(BROWN, 0.5), 0.6)
    for i in range(9):
        corners = zigzag(*polar(14, i * 40), *polar(92 - i % 3 * 12, i * 40 + 6), 5, 7, i)
        c.flat(line(*corners[:8], width=3.5) + line(*corners, width=1.8), fade(INK, 0.8))


def dust(c, t):
    r = 40 + 48 * eased(t + 0.15)
    c.flat(ring(0, 0, r + 6, 5), fade(DANGER, 1 - t))
    c.solid(union(circle(*polar(r - 4, i * 18), (9 + i % 3 * 2) * (1 - t * 0.6)) for i in range(20)), SAND, 3, 1.2, TAN)
    for i in range(7):
        c.solid(lump(5, 5, i).moved(*polar(r * 0.7, i * 51, 0, -22 * math.sin(t * math.pi))), TAN, 2, 1.5)


def storm(c, t):
    """Turns in a loop; the game shows it three times as large."""
    c.flat(circle(0, 0, 60), fade(DANGER, 0.18))
    for r, colour in ((57, DANGER), (44, WHITE), (30, SILVER)):
        c.flat(arc(0, 0, r, 0, 75, 4).around(3, t * 720 + r * 3), colour)


def claw(c, t):
    """Swipes through the right half."""
    with c.layer(min(1, (1 - t) * 2.2), within=box(0, -130, 250, 260 * eased(t * 1.6 + 0.25))):
        for x, reach in ((40, 80), (85, 100), (130, 112)):
            hostile(c, path(f"M{x} {-reach} Q{x + 170} 0 {x} {reach} Q{x + 128} 0 {x} {-reach} Z"), WHITE, 0)


def poison_pool(c, t):
    with c.layer(0.85):
        c.flat(cloud(76, 9, 4).grown(3), DANGER).solid(cloud(76, 9, 4), PLUM, 0, 1).flat(cloud(62, 8, 6), PURPLE)
    chance = random.Random(2)
    for i in range(7):
        age = (t + i / 7) % 1
        c.solid(circle(*polar(chance.uniform(15, 50), i * 51), 2 + 7 * age), LIME, 2, 1.5, FOREST)


def beam(c, t, length, height, colour):
    for share, tone in ((1, fade(DANGER, 0.35)), (0.74, DANGER), (0.52, colour), (0.26, WHITE)):
        thick = height * share * (0.9 + 0.1 * wave(t + share))
        c.flat(box(-length / 2, -thick / 2, length, thick, thick / 3), tone)


def beam_tip(c, t, r, colour, turns=1):
    for share, tone in ((1, DANGER), (0.72, colour), (0.44, WHITE)):
        c.flat(star(0, 0, r * share * (0.9 + 0.1 * wave(t * turns + share)), 0.6, 8, t * 45 + share * 70), tone)


def lightning(c, t):
    with c.at(0, 140):
        puff(c, t, 60, YELLOW)
    with c.layer(max(0, min(1, (0.75 - t) * 4))):
        bolt = line(*zigzag(0, -190, 0, 140, 8, 26, int(t * 8)), width=9 * (1 - t) + 2)
        c.flat(bolt.grown(6), fade(DANGER, 0.7)).solid(bolt, WHITE, 0, 3, YELLOW)


def shock(c, t):
    r = 8 + 40 * eased(t + 0.1)
    c.flat(ring(0, 0, r, 5 - 3 * t), DANGER).flat(ring(0, 0, r - 1, 2.5 - t), light(ORANGE, 0.6))


def hole_core(c, t):
    c.solid(circle(0, 0, 4 + 22 * eased(t + 0.1)), INK, 0, 2, PINK)


def hole_ground(c):
    c.glow(0, 0, 100, fade(NIGHT, 0.6), 0.5).flat(ring(0, 0, 96, 2.5), fade(DANGER, 0.8))


def hole_wind(c, t):
    for arm in range(4):
        corners = [n for i in range(16) for n in polar(88 - i * 4, arm * 90 + i * 9 + t * 90)]
        c.flat(line(*corners, width=4), fade(PURPLE, 0.85))


def hole_sparks(c, t):
    for i in range(12):
        age = (t + i * 0.37) % 1
        c.flat(circle(*polar(90 - 62 * age, i * 30 + age * 50), 1 + 2 * age), PINK)


def ice_crack(c, t):
    """Bursts open, and glitters."""
    reach = eased(t * 1.4 + 0.15)
    c.glow(0, 0, 52, fade(SKY, 0.5 * (1 - t)), 0.5).flat(ring(0, 0, 48 * reach, 3 * (1 - t) + 0.5), fade(DANGER, 1 - t))
    for i in range(8):
        corners = zigzag(*polar(3, i * 45), *polar(46 * reach, i * 45 + 8), 4, 5, i)
        c.flat(line(*corners, width=4.5), DARK_ICE).flat(line(*corners, width=2), WHITE)
    for i in range(10):
        x, y = polar(44 * reach, i * 36 + 12, 0, -14 * math.sin(t * math.pi))
        c.solid(poly(x - 3, y, x, y - 7 * (1 - t) - 2, x + 3, y), ICE, 0, 1)


def frost_glare(c, t):
    """Rays behind a monster that vanishes: they open in the first half, and turn."""
    reach = eased(min(1, t * 2) + 0.1)
    c.glow(0, 0, 58 * reach, fade(SKY, 0.8), 0.4)
    c.flat(star(0, 0, 56 * reach, 0.35, 8, t * 45), fade(ICE, 0.8)).flat(star(0, 0, 40 * reach, 0.4, 8, 22 - t * 45), WHITE)


def frost_flakes(c, t):
    """In front of that monster; loops after six frames as well as after ten."""
    c.glow(0, 0, 50, fade(ICE, 0.55), 0.3)
    for i in range(9):
        turn, r = i * 40 + t * 40, 24 + i % 3 * 12
        x, y = polar(r, turn)
        c.flat(line(0, -5, 0, 5, width=1.8).around(3, turn).moved(x, y), WHITE)


def spike(c, t):
    top = -8 - 100 * t
    hostile(c, poly(-18, 50, 0, top, 18, 50) + poly(16, 50, 32, 34 + top * 0.5, 36, 50).mirrored(), SAND, 0)
    c.flat(poly(2, 50, 0, top, 18, 50, r=0.5), TAN)


def rubble(c, t):
    for i in range(7):
        c.solid(lump(8, 5, i).moved(-39 + i * 13, 5 + i % 2 * 5 - 2 * wave(t + i / 3)), TAN, 3, 2)


def charge(c):
    c.glow(0, 0, 64, DANGER, 0.45).flat(circle(0, 0, 32), PINK).glow(0, 0, 36, WHITE, 0.55)


def breath(c, t):
    """Drawn as light; blows to the right from its left edge."""
    for i in range(28):
        age = (t + i / 28) % 1
        x, y = -140 + 235 * age, wave(i * 0.382) * 34 * age
        c.glow(x, y, 12 + 42 * age, fade(DANGER if age > 0.6 else ORANGE if age > 0.25 else YELLOW, 1 - age**3), 0.4)


def meteor(c, t):
    """Reaches the ground, 23 points before the right edge, in its tenth frame."""
    if t > 0.8:
        return
    with c.at(-70 + 157 * t / 0.75):
        flames(c, t * 3, 0, 16, 70, FIRE)
        c.solid(lump(12), dark(BROWN), 3, 1.5)


def icicle(c, t):
    """Four frames of rising, then two of glinting."""
    frame = round(t * 6)
    with c.at(0, 33, min(1, (frame + 1) / 4)):
        for x, turn, height in ((-16, -24, 48), (16, 22, 54), (0, 0, 84)):
            with c.at(x, 0, turn=turn):
                crystal = poly(-7, 0, -10, -height * 0.6, 0, -height, 10, -height * 0.6, 7, 0)
                c.flat(crystal.grown(3.5), DANGER).solid(crystal, WHITE if frame == 5 else ICE, 0, 1.7)
                c.flat(crystal & box(0, -100, 20, 110), SKY)


def aiming_line(c):
    c.flat(box(-100, -14, 200, 28), gradient(0, -14, 0, 14, fade(DANGER, 0), fade(DANGER, 0.7), fade(DANGER, 0)))
    c.flat(box(-100, -1.5, 200, 3), light(DANGER, 0.7))


def missile_blast(c, t):
    """The blast is over in the first third; a scorch mark stays."""
    c.glow(0, 60, 62, fade(INK, 0.5 * min(1, (1 - t) * 2)), 0.4)
    if t < 1 / 3:
        blast(c, t * 3, 70, FIRE, 60)


def make(out):
    def sheet(number):
        return out.sheet(f"bullet_{number}")

    warnings = out.sheet("ui_game_effect")
    warnings["warn_effect"] = picture(200, 200, warning_disc)
    warnings.run("warn_effect_", 0, 4, frames(200, 200, warning_ring))

    sheet(10024)["explosion_10024"] = picture(210, 210, cracks)
    sheet(10024).run("explosion_10024_", 1, 5, frames(210, 210, dust))
    sheet(10043).run("bullet_10043_", 1, 14, frames(126, 126, storm))
    sheet("10046_e").run("bullet_10046b_", 31, 72, frames(150, 264, missile_blast))
    sheet(10047).run("bullet_10047_", 1, 6, frames(210, 220, blast, 100, FIRE))
    sheet(10048).run("bullet_10048_", 1, 7, frames(470, 250, claw))
    sheet(10050).run("bullet_10050_", 1, 9, frames(270, 280, blast, 124, (FOREST, LIME, YELLOW)))
    sheet(10051).run("explosion_10051_", 1, 8, frames(210, 220, blast, 100, POISON))
    sheet(10051).run("explosion_10052_", 1, 8, frames(168, 168, poison_pool))
    sheet(10055).run("bullet_10055_", 1, 7, frames(213, 28, beam, 213, 28, PINK))
    sheet(10055).run("explosion_10055_", 1, 7, frames(72, 72, beam_tip, 32, PINK))
    sheet(10056).run("bullet_10056_", 1, 15, frames(130, 410, lightning))
    sheet(10057).run("bullet_10057_", 1, 5, frames(450, 40, beam, 450, 40, GOLD))
    sheet(10057).run("explosion_10057_", 1, 9, frames(110, 110, lambda c, t: beam_tip(c, t, 50 * eased(t + 0.2), GOLD)))
    sheet(10057).run("explosion_10057_", 10, 14, frames(110, 110, beam_tip, 50, GOLD))
    sheet(10058)["bullet_10058_bg"] = picture(104, 104, lambda c: c.glow(0, 0, 52, fade(DANGER, 0.35), 0.7))
    sheet(10058).run("bullet_10058a_", 1, 10, frames(104, 104, shock))
    sheet("10058b").run("bullet_10058b_", 1, 10, frames(104, 104, ice_crack))
    sheet("10075a").run("bullet_10075a_", 1, 10, frames(116, 116, frost_glare))
    sheet("10075a").run("bullet_10075b_", 1, 10, frames(116, 116, frost_flakes))
    sheet(10059)["bullet_10059a3_1"] = picture(200, 200, hole_ground)
    sheet(10059).run("bullet_10059a4_", 1, 8, frames(60, 60, hole_core))
    sheet(10059).run("bullet_10059a1_", 1, 6, frames(184, 184, hole_wind))
    sheet(10059).run("bullet_10059a2_", 1, 6, frames(184, 184, hole_sparks))
    sheet(10065).run("bullet_10065_", 1, 2, frames(96, 140, spike))
    sheet(10065).run("bullet_10065_", 3, 7, frames(104, 48, rubble))
    sheet(10067)["bullet_10067"] = picture(128, 128, charge)
    sheet(10068).run("bullet_10068_", 1, 14, frames(300, 180, breath))
    sheet(10073).run("bullet_10073a_", 1, 12, frames(220, 44, meteor))
    sheet(10073).run("bullet_10073b_", 1, 8, frames(150, 160, blast, 70, FIRE))
    sheet(10073)["bullet_10073c"] = picture(200, 28, aiming_line)
    sheet(10074).run("bullet_10074a_", 1, 6, frames(96, 120, icicle))
