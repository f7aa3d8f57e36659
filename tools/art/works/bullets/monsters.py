"""The monsters' shots and missiles, and the puffs in which they end."""

from cast.shots import DANGER, flames, frames, hostile, lump, picture, puff, shine, streak, wake, wave
from studio.palette import (
    CREAM, GOLD, ICE, INK, LIME, NIGHT, ORANGE, PINK, PLUM, PURPLE, RED, SAND, SILVER, SKY, SLATE, STEEL, TAN, WHITE, WOOD, YELLOW,
    dark, fade, light,
)  # fmt: skip
from studio.shapes import arc, box, circle, line, oval, path, poly, ring, sparkle, star

FIRE = (DANGER, ORANGE, YELLOW)


def orb(c, colour, r=11):
    hostile(c, circle(0, 0, r), colour).flat(circle(0, 0, r * 0.55), light(colour, 0.75))


def slime(c):
    shine(hostile(c, streak(3, 11, 20), LIME), 12)


def shard(c):
    hostile(c, poly(19, 0, -4, -8, -16, 0, -4, 8), ICE, 0).flat(poly(18, 0, -15, 0, -4, 8, r=0.5), SKY)


def fireball(c):
    hostile(c, streak(3, 11, 24), ORANGE, 0).flat(streak(4, 6.5, 15), YELLOW)


def rock(c, r=13, seed=1, colour=TAN):
    hostile(c, lump(r, seed=seed), colour, r * 0.3)
    c.flat(line(-r * 0.4, -r * 0.2, 0, -r * 0.05, r * 0.2, -r * 0.45, width=r * 0.12), dark(colour, 2))


def arrow(c, length=22, flutter=0):
    tail = poly(-length, -6 - flutter, 9 - length, 0, -length, 6 + flutter)
    head = poly(length, 0, length - 13, -7, length - 13, 7)
    hostile(c, line(-length, 0, length - 6, 0, width=4) + tail + head, WOOD, 0).flat(tail, RED).flat(head, WHITE)


def bone(c):
    hostile(c, line(-12, 0, 12, 0, width=7) + (circle(13, -4, 5) + circle(13, 4, 5)).mirrored(), CREAM, 2)


def thorn(c):
    hostile(c, path("M19 0 Q0 -4 -12 -9 Q-18 0 -12 9 Q0 4 19 0 Z").grown(1), PINK).flat(line(-8, -2, 8, -1, width=2), WHITE)


def spark(c):
    hostile(c, star(0, 0, 14, 0.55, 6), YELLOW, 0).flat(circle(0, 0, 5), WHITE)


def seed(c):
    shine(hostile(c, path("M16 0 C6 -15 -14 -12 -14 0 C-14 12 6 15 16 0 Z"), GOLD), 11)


def feather(c):
    hostile(c, path("M20 0 Q2 -14 -16 -7 L-11 0 L-16 7 Q2 14 20 0 Z"), WHITE, 2).flat(line(-11, 0, 15, 0, width=2), PURPLE)


def bomb(c):
    shine(hostile(c, circle(0, 0, 13) + box(-18, -4, 8, 8, 2), SLATE), 13).flat(sparkle(-21, 0, 8), YELLOW)


def skull(c):
    with c.at(turn=-90):
        hostile(c, oval(0, -2, 12, 11) + box(-7, 2, 14, 11, 3), CREAM, 2)
        c.flat(circle(5, -1, 3.4).mirrored() + line(2.5, 8, 2.5, 12, width=1.4).mirrored(), PLUM)


def bubble(c):
    shine(hostile(c, circle(0, 0, 17), PURPLE, 0).flat(circle(0, 0, 13), light(PURPLE, 0.5)), 17)


def axe(c, r, turn=0):
    with c.at(scale=r / 40, turn=turn):
        blades = path("M4 -22 Q16 -22 24 -34 Q44 -14 24 8 Q16 -4 4 -4 Z").mirrored()
        handle = line(0, -28, 0, 36, width=9)
        c.flat((blades + handle).grown(200 / r), DANGER)
        c.solid(handle, WOOD, 0, 100 / r).solid(blades, SILVER, 5, 100 / r)


def whirling_axe(c, t):
    c.flat(ring(0, 0, 42, 8), fade(DANGER, 0.3))
    axe(c, 40, t * 360)


def sickle(c):
    blade = path("M0 -7 C10 -40 36 -36 45 -6 C32 -24 16 -20 7 4 Z").around(3)
    hostile(c, blade + circle(0, 0, 9), SILVER).solid(circle(0, 0, 7), PLUM, 0, 2)


def missile(c, t):
    flames(c, t, -26, 9, 30, FIRE)
    body = path("M-24 -9 L14 -9 Q28 -8 32 0 Q28 8 14 9 L-24 9 Z")
    hostile(c, body + poly(-28, -15, -10, 0, -28, 15), STEEL).flat(body & box(15, -12, 22, 24), RED)


def missile_smoke(c, t):
    head = -230 + 460 * min(1, 0.25 + t * 1.6)
    with c.layer(0.85 * (1 - t)):
        for x in range(-222, int(head) - 10, 14):
            r = min(19, 5 + (head - x) * 0.03 + t * 6) * (0.85 + 0.15 * wave(x / 47))
            c.flat(circle(x, 3 * wave(x / 61), r), SILVER)


def crawling_slime(c, t):
    """Faces left."""
    squash = 1 + 0.14 * wave(t)
    with c.at(0, 18, 1 / squash, squash=squash**2):
        hostile(c, path("M-24 0 C-30 -46 26 -46 26 0 Z").grown(1), LIME, 5)
        c.flat(oval(-14, -16, 3, 4.5) + oval(-2, -16, 3, 4.5), INK).flat(oval(9, -26, 5, 3), WHITE)


def dark_orb(c, t):
    hostile(c, circle(0, 0, 18), PLUM, 0).flat(circle(0, 0, 10), NIGHT)
    c.flat(arc(0, 0, 13, 0, 90, 4).around(2, t * 180), PINK).flat(circle(0, 0, 4 + wave(t)), WHITE)


def yoyo(c):
    hostile(c, circle(0, 0, 17), RED, 0).flat(poly(0, 0, 14, -5, 14, 5).around(3), WHITE).solid(circle(0, 0, 4), GOLD, 0, 2)


def yoyo_swirl(c, t):
    c.flat(arc(0, 0, 30, 0, 70, 4).around(3, t * 120), fade(PINK, 0.85))


def ice_orb(c, r):
    c.flat(circle(0, 0, r * 1.5), fade(DANGER, 0.3)).flat(circle(0, 0, r * 1.33), DANGER)
    c.solid(circle(0, 0, r), SKY, r * 0.2, r * 0.16).flat(line(0, 0, 0, r * 0.66, width=r * 0.17).around(6), WHITE)


def ice_comet(c, t):
    with c.at(43, 5):
        flames(c, t, 0, 19, 100, (fade(DANGER, 0.7), SKY, WHITE))
        ice_orb(c, 16)


PLAIN = {
    10002: (lambda c: orb(c, RED), RED, 9),
    10003: (lambda c: orb(c, PURPLE), PURPLE, 8),
    10004: (slime, LIME, 7),
    10005: (shard, ICE, 7),
    10007: (fireball, ORANGE, 10),
    10008: (rock, TAN, 12),
    10009: (arrow, SAND, 6),
    10010: (bone, CREAM, 7),
    10011: (thorn, PINK, 1),
    10012: (spark, YELLOW, 7),
    10013: (seed, None, 0),
    10014: (feather, None, 0),
    10016: (bomb, None, 0),
    10018: (skull, None, 0),
    10027: (bubble, None, 0),
}


def make(out):
    for number, (draw, colour, count) in PLAIN.items():
        sheet = out.sheet(f"bullet_{number}")
        sheet[f"bullet_{number}_1"] = picture(66, 54, draw)
        sheet.run(f"explosion_{number}_", 1, count, frames(64, 64, puff, 30, colour))

    def single(sheet, frame, size, draw, *arguments):
        out.sheet(f"bullet_{sheet}")[f"bullet_{frame}"] = picture(size, size, draw, *arguments)

    def run(sheet, frame, first, last, drawn):
        out.sheet(f"bullet_{sheet}").run(f"bullet_{frame}_", first, last, drawn)

    single(10020, "10020_1", 68, orb, RED, 24)
    single(10025, "10025_1", 72, rock, 25, 3, STEEL)
    single(10026, "10026_1", 60, axe, 22)
    single(10044, "10044_b_1", 68, axe, 26)
    for number in (1, 2, 3):
        single(10044, f"10044c_{number}", 44, rock, 11, number + 4, SAND)
    single(10062, "10062_ball", 54, orb, ORANGE, 15)
    single(10066, "10066_ball", 54, yoyo)
    single(10077, "10077_1", 112, sickle)
    run(10070, 10070, 1, 9, frames(170, 170, puff, 82, ICE))
    single(10074, "10074b", 76, ice_orb, 23)
    run(10044, 10044, 1, 6, frames(112, 112, whirling_axe))
    run(10046, 10046, 1, 5, frames(116, 52, missile))
    run(10046, "10046s", 0, 11, frames(480, 48, missile_smoke))
    run(10049, 10049, 1, 10, frames(84, 68, crawling_slime))
    run(10059, "10059d", 1, 7, frames(56, 56, dark_orb))
    run(10061, "10061a", 1, 2, frames(80, 40, lambda c, t: arrow(c, 28, t * 3)))
    run(10061, "10061b", 1, 10, frames(160, 24, lambda c, t: wake(c, 24, 9 - 4 * t, 40 + 60 * t, DANGER)))
    run(10062, 10062, 1, 9, frames(130, 56, flames, 22, 22, 84, FIRE))
    run(10066, 10066, 1, 5, frames(68, 68, yoyo_swirl))
    run(10075, 10075, 1, 5, frames(140, 62, ice_comet))
