"""The parts of shots and blasts. All are drawn around the origin, flying to the right; `t` runs from 0 to 1.

The two sides must be told apart at a glance: a hero's shot has a white rim and no outline, a monster's a dark outline
inside a red halo.
"""

import math
import random

from studio.canvas import Canvas, gradient
from studio.palette import GOLD, INK, ORANGE, SLATE, WHITE, YELLOW, fade, light, mix, rgb
from studio.shapes import circle, oval, path, polar, poly, ring, sparkle, star, union

DANGER = rgb("ff2450")


def picture(width, height, draw, *arguments, **options):
    c = Canvas(width, height, centred=True)
    draw(c, *arguments, **options)
    return c


def frames(width, height, draw, *arguments, **options):
    """For `sheet.run`; `draw` gets the canvas, t and the other arguments."""
    return lambda t: picture(width, height, draw, t, *arguments, **options)


def wave(t, turns=1):
    return math.sin(t * turns * math.tau)


def eased(t):
    return 1 - (1 - min(1, max(0, t))) ** 3


def halo(c, shape):
    return c.flat(shape.grown(8), fade(DANGER, 0.3)).flat(shape.grown(5), DANGER)


def hostile(c, shape, colour, shade=3):
    return halo(c, shape).solid(shape, colour, shade, 2.5)


def friendly(c, shape, colour, rim=2.5, shade=3):
    return c.flat(shape.grown(rim * 1.6), fade(colour, 0.55)).solid(shape, colour, shade, rim, WHITE)


def streak(x, r, length):
    """A drop whose round head is at x."""
    return circle(x, 0, r) + path(f"M{x} {-r} Q{x - length * 0.5} {-r * 0.8} {x - length} 0 Q{x - length * 0.5} {r * 0.8} {x} {r} Z")


def wake(c, x, r, length, colour):
    return c.flat(streak(x, r, length), gradient(x - length, 0, x, 0, fade(colour, 0), colour))


def cloud(r, lumps=7, seed=1):
    chance = random.Random(seed)
    return circle(0, 0, r * 0.62) + union(
        circle(*polar(r * 0.58, i * 360 / lumps + chance.uniform(-12, 12)), r * chance.uniform(0.32, 0.42)) for i in range(lumps)
    )


def lump(r, corners=7, seed=1):
    chance = random.Random(seed)
    return poly(*(n for i in range(corners) for n in polar(r * chance.uniform(0.8, 1), i * 360 / corners + chance.uniform(-10, 10))))


def puff(c, t, r, colour, bits=7):
    """The end of a small shot."""
    reach, left = eased(t + 0.2), 1 - t
    c.flat(ring(0, 0, r * 0.68 * reach, r * 0.22 * left**2), fade(colour, left))
    if t < 0.45:
        c.solid(star(0, 0, r * (0.62 - t), 0.5, 6, t * 90), WHITE, 0, r * 0.06, colour)
    for i in range(bits):
        x, y = polar(r * reach * (0.84 if i % 2 else 0.66), i * 360 / bits + 20)
        c.flat(circle(x, y, r * 0.14 * left), light(colour, 0.5) if i % 2 else colour)


def blast(c, t, r, colours=(ORANGE, GOLD, YELLOW), ground=0):
    """A ring as wide as the hurt area, and a ball that burns out from within; `ground` is the y of its center."""
    reach, left = eased(t * 1.5 + 0.25), 1 - t
    with c.at(0, ground):
        c.flat(circle(0, 0, r * reach * 0.97), fade(colours[0], 0.3 * left))
        c.flat(ring(0, 0, r * reach * 0.94, r * 0.1 * left), fade(light(colours[1]), left**0.5))
        hollow = cloud(r * max(0.01, t * 1.9 - 0.75), 6, 9)
        with c.layer(min(1, left * 3.5)), c.at(0, -r * 0.22 * t):
            rim = mix(colours[0], SLATE, max(0, t * 1.6 - 0.6))
            c.solid(cloud(r * 0.8 * reach) - hollow, rim, r * 0.07, r * 0.025, mix(rim, INK, 0.5))
            for index, colour in enumerate([*colours[1:], WHITE]):
                size = r * reach * (0.62 - index * 0.15) * min(1, (left - index * 0.17) * 1.6)
                if size > 1:
                    c.flat(cloud(size, 6, index + 2) - hollow, colour)
        for i in range(9):
            c.flat(sparkle(*polar(r * reach * (0.9 if i % 2 else 0.78), i * 40 + 7), r * 0.1 * left + 0.1), colours[2])


def flames(c, t, x, r, length, colours):
    """Fire that streams back from a head at x; loops."""
    for layer, colour in enumerate(colours):
        size = 1 - layer * 0.27
        shape = streak(x, r * size, length * size * (0.85 + 0.08 * wave(t + layer * 0.3)))
        for i in range(4):
            age = (t + i / 4) % 1
            shape += circle(x - length * size * (0.2 + 0.75 * age), r * size * 0.55 * (-1) ** i, r * size * 0.5 * (1 - age))
        c.flat(shape, colour)


def zigzag(x0, y0, x1, y1, steps, sway, seed):
    """The corners of a bolt."""
    chance = random.Random(seed)
    across = polar(1, math.degrees(math.atan2(y1 - y0, x1 - x0)) + 90)
    corners = []
    for i in range(steps + 1):
        off = (-1) ** i * chance.uniform(0.3, 1) * sway * (0 < i < steps)
        corners += [x0 + (x1 - x0) * i / steps + across[0] * off, y0 + (y1 - y0) * i / steps + across[1] * off]
    return corners


def shine(c, r):
    return c.flat(oval(-r * 0.25, -r * 0.38, r * 0.36, r * 0.26), fade(WHITE, 0.85))
