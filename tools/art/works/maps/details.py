"""Small things that lie on the ground, each drawn around the origin, and the ground's own colors."""

from studio.palette import (CREAM, FOREST, GOLD, GREEN, INK, LIME, PINK, RED, SAND, SILVER, SKY, STEEL, TAN, WHITE,
                            dark, fade, light, mix)
from studio.shapes import box, circle, line, oval, path

GRASS = mix(mix(LIME, GREEN, 0.5), SAND, 0.12)
MEADOW = mix(GRASS, FOREST, 0.17)
DIRT = mix(SAND, TAN, 0.35)
STONE = mix(SILVER, SAND, 0.4)
WATER = mix(SKY, (0.2, 0.6, 0.9, 1), 0.55)
SHADOW = fade(INK, 0.2)


def tuft(c, colour=mix(GRASS, FOREST, 0.4)):
    c.flat(line(-4, 4, -7, -3, width=2.6) + line(0, 4, 0, -6, width=2.6) + line(4, 4, 7, -2, width=2.6), colour)


def flower(c, colour=WHITE):
    c.flat(line(0, 2, 1, 9, width=2), FOREST)
    c.flat(circle(0, -3.6, 2.8).around(5), colour).flat(circle(0, 0, 2.3), GOLD)


def flowers(colour):
    def draw(c):
        for x, y, scale in ((-8, 4, 1), (7, -5, 0.8), (9, 9, 0.6)):
            with c.at(x, y, scale):
                flower(c, colour)

    return draw


def pebbles(c, colour=STEEL):
    for x, y, r in ((-4, 0, 7), (8, 5, 4)):
        c.flat(oval(x + 1, y + 2, r + 1, r * 0.7), SHADOW).solid(
            oval(x, y, r, r * 0.7), light(colour), shade=2, outline=0
        )


def mushroom(c):
    c.flat(oval(1, 8, 7, 2.5), SHADOW).flat(box(-2.5, -1, 5, 9, 2), CREAM)
    c.flat(path("M-8 1 C-8 -10 8 -10 8 1 Z").grown(1), RED).flat(circle(-3, -3, 1.6) + circle(3.5, -1.5, 1.3), WHITE)


def ripple(c):
    c.flat(path("M-16 0 Q-8 6 0 0 Q8 6 16 0", width=3), light(WATER, 0.35))


def specks(colour):
    return lambda c: c.flat(oval(-7, -4, 4, 2.5) + oval(6, 4, 2.6, 1.8) + oval(9, -7, 1.8, 1.3), dark(colour, 0.45))


MEADOW_DETAILS = [tuft, tuft, tuft, flowers(WHITE), flowers(PINK), flowers(CREAM), pebbles, mushroom]
