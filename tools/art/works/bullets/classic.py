"""The shots of the first generation's guns, and their ends. A shot's box is 50 x 30 around the middle.

The frames are called shot_<gun>: those called bullet_<look> belong to the newer matches.
"""

from dataclasses import dataclass
from functools import partial

from cast.guns import SKIN_COLOURS
from cast.shots import blast, flames, frames, friendly, lump, picture, puff, shine, wake, wave, zigzag
from studio import symbols, things
from studio.palette import BROWN, CREAM, GOLD, ICE, LIME, ORANGE, PINK, PURPLE, RED, SILVER, SKY, SLATE, STEEL
from studio.palette import TEAL, WHITE, WOOD, YELLOW, fade, light
from studio.shapes import arc, box, circle, line, oval, path, poly, ring
from works.bullets.heroes import bat, tracer, whirl


def rocket(c, t, colour, trim):
    flames(c, t, -14, 8, 40, (ORANGE, YELLOW, WHITE))
    friendly(c, path("M-18 -9 L10 -9 Q26 -6 30 0 Q26 6 10 9 L-18 9 Z"), colour, 2, 4)
    c.solid(poly(-20, -15, -6, -8, -6, 8, -20, 15, r=2), trim, 2, 1.5).flat(box(4, -9, 5, 18), WHITE)


def shells(c, t):
    """A whole hail of shells, which fills the box."""
    for i, (x, y) in enumerate(((18, -44), (30, -22), (8, -6), (34, 8), (14, 28), (28, 46), (-14, -28), (-10, 14))):
        with c.at(x + 5 * wave(t + i / 8), y):
            wake(c, 0, 6, 44, fade(ORANGE, 0.8))
            c.flat(oval(0, 0, 9, 5), YELLOW).flat(oval(2, 0, 5, 2.5), WHITE)


def bolt(c, t):
    wake(c, 0, 8, 52, fade(CREAM, 0.8))
    c.solid(line(-30, 0, 20, 0, width=5), WOOD, 1, 2, WHITE).solid(poly(16, -8, 34, 0, 16, 8, r=1), SILVER, 2, 2)
    c.flat(poly(-34, -8 - 2 * wave(t), -20, 0, -34, 8 + 2 * wave(t), -26, 0), RED)


def plunger(c, t):
    wake(c, 0, 8, 50, fade(CREAM, 0.7))
    c.solid(line(-32, 0, 8, 0, width=6), WOOD, 1.5, 2).solid(path("M30 -15 C6 -15 6 15 30 15 Z"), RED, 3, 2.5)
    c.flat(oval(30, 0, 3 + wave(t), 13), light(RED, 0.6))


def bubble(c, t):
    r = 17 + 1.5 * wave(t)
    c.flat(oval(0, 0, r, 35 - r), fade(ICE, 0.45)).flat(ring(0, 0, 17, 3), WHITE).flat(ring(0, 0, 14, 2), fade(PINK, 0.8))
    c.flat(arc(0, 0, 11, 200, 260, 4), WHITE)


def heat(c, t):
    c.glow(0, 0, 32, fade(ORANGE, 0.7))
    for r, colour in ((26, RED), (19, ORANGE), (12, YELLOW)):
        c.flat(arc(-12, 0, r + 2 * wave(t + r / 40), -60, 60, 9), colour)


def ray(c, t, colour):
    wake(c, 20, 9, 76, colour)
    friendly(c, line(*zigzag(-34, 0, 30, 0, 6, 9, round(t * 40)), width=4), colour, 2, 0).flat(circle(26, 0, 7), WHITE)


def boomerang(c, t):
    with c.at(turn=360 * t):
        friendly(c, path("M-14 -20 Q22 -2 -12 19", 11), WOOD, 2, 3)
        c.flat(circle(-14, -20, 5.5) + circle(-12, 19, 5.5), TEAL)


def spinning_whirl(c, t):
    with c.at(turn=120 * t):
        whirl(c, 1, TEAL)


def pebble(c, t):
    wake(c, 0, 11, 50, fade(CREAM, 0.7))
    with c.at(turn=360 * t):
        c.solid(lump(14, 7, 4), STEEL, 4, 2.5)


def sweet(c, t):
    with c.at(turn=360 * t):
        c.glow(0, 0, 32, fade(PINK, 0.7)).put(things.candy, size=54)


def bomb(c, colour, trim):
    c.solid(circle(0, 3, 19), colour, 6).solid(box(-7, -21, 14, 9, 2), trim, 2)
    c.solid(path("M2 -22 Q6 -32 15 -29", 3), BROWN, 0, 2).put(symbols.burst, 17, -29, 17, colour=GOLD)
    with c.at(-2, 0):
        shine(c, 17)


@dataclass
class Shot:
    """`ending` is the number of the explosion's frames, `reach` its radius."""

    draw: object
    size: tuple
    colour: tuple
    ending: int
    reach: float = 26


SHOTS = {
    10002: Shot(partial(tracer, r=5, length=44, colour=GOLD), (98, 24), GOLD, 9),
    10003: Shot(partial(tracer, r=4.5, length=34, colour=SKY), (80, 22), SKY, 8, 22),
    10004: Shot(partial(tracer, r=5, length=52, colour=YELLOW), (114, 24), YELLOW, 7),
    10005: Shot(partial(tracer, r=6, length=28, colour=ORANGE), (72, 26), ORANGE, 7, 22),
    10006: Shot(partial(tracer, r=5, length=74, colour=LIME), (158, 22), LIME, 6, 30),
    10007: Shot(shells, (110, 128), ORANGE, 10, 40),
    10008: Shot(bolt, (110, 30), CREAM, 12, 24),
    10009: Shot(plunger, (110, 44), RED, 6),
    10010: Shot(bubble, (50, 50), ICE, 7),
    10011: Shot(heat, (76, 76), ORANGE, 8, 30),
    10012: Shot(partial(ray, colour=ICE), (130, 44), SKY, 7),
    10013: Shot(boomerang, (64, 64), TEAL, 9, 42),
    10014: Shot(partial(rocket, colour=RED, trim=GOLD), (130, 44), PINK, 5, 54),
    10015: Shot(spinning_whirl, (86, 86), TEAL, 6, 40),
    10016: Shot(pebble, (100, 40), CREAM, 6),
    10017: Shot(bat, (54, 44), PURPLE, 8, 40),
    10018: Shot(sweet, (66, 66), PINK, 6, 60),
    10019: Shot(partial(tracer, r=6, length=80, colour=SKY), (170, 22), SKY, 7),
}
MORTAR = 10020


def ending(shot):
    """A blast is drawn as wide as it hurts."""
    side = 2 * shot.reach + 16
    if shot.reach < 50:
        return frames(side, side, puff, shot.reach, shot.colour)
    return frames(side, side, blast, shot.reach, (shot.colour, light(shot.colour, 0.5), YELLOW))


def make(out):
    for gun, shot in SHOTS.items():
        sheet = out.sheet(f"shot_{gun}")
        sheet.run(f"shot_{gun}_", 1, 6, frames(*shot.size, shot.draw))
        sheet.run(f"shot_{gun}_end_", 1, shot.ending, ending(shot))
    sheet = out.sheet(f"shot_{MORTAR}")
    for series, colours in enumerate(SKIN_COLOURS):
        sheet[f"shot_{MORTAR + 100 * series}_1"] = picture(60, 72, bomb, *(colours or (SLATE, GOLD)))
    sheet.run(f"shot_{MORTAR}_end_", 1, 10, frames(220, 220, blast, 98))
