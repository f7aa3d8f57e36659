"""Lights and sparks for frame animations. `t` runs from 0 to 1; all are drawn around the canvas's origin."""

import math
import random

import cairo

from studio.palette import WHITE, fade, light
from studio.shapes import circle, polar, poly, ring, sparkle


def rays(c, r, colour, count=12, turn=0, alpha=0.8):
    """A wheel of beams that fades outwards."""
    fading = cairo.RadialGradient(0, 0, 0, 0, 0, r)
    fading.add_color_stop_rgba(0, *fade(colour, alpha))
    fading.add_color_stop_rgba(1, *fade(colour, 0))
    half = 90 / count
    return c.flat(poly(0, 0, *polar(r, -half), *polar(r, half), r=0).around(count, turn), fading)


def twinkles(c, t, rx, ry, colour, count=7, rise=0, size=9, seed=1):
    """Sparkles that come and go, and drift up by `rise`; loops."""
    chance = random.Random(seed)
    for i in range(count):
        life = (t + i / count) % 1
        x, y = chance.uniform(-rx, rx), chance.uniform(-ry, ry) + rise * (0.5 - life)
        c.flat(sparkle(x, y, size * chance.uniform(0.6, 1) * math.sin(life * math.pi) + 0.1), light(colour, 0.6))
    return c


def starburst(c, t, r, colour, count=14):
    """A flash, a ring and flying sparks; plays once."""
    reach, left = 1 - (1 - t) ** 3, 1 - t
    c.glow(0, 0, r * (0.4 + 0.5 * reach), fade(light(colour), left**2))
    c.flat(ring(0, 0, r * 0.72 * reach + 1, r * 0.12 * left**2), fade(colour, left))
    for i in range(count):
        x, y = polar(r * reach * (0.88 if i % 2 else 0.62), i * 360 / count + 11)
        c.flat(sparkle(x, y, r * 0.12 * left + 0.1), WHITE if i % 2 else colour)
    return c


def swirl(c, t, r, colour, arms=3):
    """A whirlpool that turns by one arm; loops."""
    c.glow(0, 0, r, colour, core=0.55)
    for arm in range(arms):
        for step in range(40):
            along = step / 39
            x, y = polar(r * 0.72 * along, (arm + t) * 360 / arms - along * 250)
            c.flat(circle(x, y, r * 0.075 * math.sin(along * math.pi) + 0.3), light(colour, 0.85 - along * 0.35))
    return c.glow(0, 0, r * 0.35, WHITE)
