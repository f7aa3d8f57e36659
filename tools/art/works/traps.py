"""The traps of the first generation's fields, and other things that can hit a player there."""

import math
import random

import numpy as np

from studio.canvas import Canvas
from studio.palette import (BROWN, CREAM, GOLD, ICE, INK, LIME, ORANGE, PURPLE, RED, SILVER, SLATE, STEEL, WHITE, YELLOW,
                            dark, fade, light, mix)
from studio.shapes import box, circle, line, oval, path, polar, poly, union

SHADOW = fade(INK, 0.25)
EMBER = mix(ORANGE, YELLOW, 0.4)
VENOM = mix(LIME, PURPLE, 0.12)
ROCK = mix(SLATE, BROWN, 0.3)


def nozzle():
    c = Canvas(72, 84).flat(oval(30, 74, 30, 8), SHADOW)
    c.solid(box(4, 16, 34, 54, 8), SLATE, 8).solid(box(34, 26, 28, 34, 5), STEEL, 6).flat(oval(60, 43, 5, 13), INK)
    return c.flat(union(circle(12, y, 3) for y in (25, 61)), SILVER).flat(box(18, 34, 12, 18, 3), RED)


def flame(t):
    """A jet from the left that shoots out, licks and dies away."""
    c, chance = Canvas(460, 200), random.Random(3)
    reach, power = min(1, t * 4) ** 0.6, min(1, (1 - t) * 3)
    for colour, width, share in ((fade(RED, 0.55), 1, 1), (ORANGE, 0.76, 0.94), (EMBER, 0.52, 0.84), (CREAM, 0.26, 0.6)):
        blobs = []
        for i in range(16):
            along = i / 15
            lick = math.sin((t * 5 + chance.random()) * 2 * math.pi) * 9 * along
            r = (9 + 62 * along**0.8) * width * power
            blobs.append(circle(66 + 322 * along * reach * share, 100 + lick, max(0.5, r * (0.25 + 0.75 * reach))))
        c.flat(union(blobs), colour)
    for i in range(9):
        along = (t * 2 + i / 9) % 1
        c.flat(circle(80 + 360 * along * reach, 100 + 70 * math.sin(i * 2.4) * along, 5 * (1 - along) * power + 0.1), GOLD)
    return c


def vent():
    c = Canvas(200, 116).flat(oval(100, 66, 98, 46), SHADOW)
    c.solid(oval(100, 58, 90, 46), ROCK, 12)
    c.flat(oval(100, 54, 62, 29), dark(ROCK, 1.6)).flat(oval(100, 58, 54, 23), RED).flat(oval(100, 61, 42, 16), ORANGE)
    for x, y, r in ((22, 68, 13), (58, 92, 11), (140, 93, 13), (178, 64, 12), (150, 25, 10), (52, 24, 11)):
        c.solid(circle(x, y, r), light(ROCK, 0.12), 4, 2)
    return c.flat(oval(88, 58, 12, 5) + oval(118, 64, 8, 3), YELLOW)


def eruption(t):
    """A column of lava from the vent's middle, the picture's lower edge."""
    c, chance = Canvas(300, 300), random.Random(5)
    power = math.sin(math.pi * min(1, t * 1.08)) ** 0.7 if t else 0.02
    high = 210 * power
    for colour, width in ((fade(RED, 0.8), 48), (ORANGE, 35), (EMBER, 19)):
        w = width * (0.5 + 0.5 * power)
        c.flat(path(f"M{150 - w} 292 Q{150 - w * 0.5} {292 - high * 0.7} 150 {290 - high} "
                    f"Q{150 + w * 0.5} {292 - high * 0.7} {150 + w} 292 Z"), colour)
    for _ in range(13):
        angle, start, size = chance.uniform(-1, 1), chance.uniform(0, 0.35), chance.uniform(7, 15)
        life = (t - start) / 0.65
        if 0 < life < 1:
            x, y = 150 + 130 * angle * life, 290 - 780 * life * (0.95 - life)
            c.solid(circle(x, min(y, 290), size * (1 - 0.4 * life)), mix(ORANGE, RED, life), 4, 2, ink=dark(RED, 1.5))
    return c


def bear_trap(t):
    """Open at 0, shut at 1, seen from above; the jaws meet in the middle."""
    c, open_by = Canvas(111, 83), (1 - min(1, t * 2.5)) * 27 + 3
    c.flat(oval(55, 48, 52, 32), SHADOW).solid(oval(55, 42, 17, 11), STEEL, 4).flat(oval(55, 41, 9, 5), RED)
    for side in (-1, 1):
        y = 41 + side * open_by
        teeth = union(poly(x - 6, y, x + 6, y, x, y - side * 14, r=0.5) for x in range(19, 96, 12))
        c.solid(teeth, light(SILVER), 0, 1.5).solid(
            path(f"M8 41 Q14 {y + side * 4} 55 {y + side * 4} Q97 {y + side * 4} 103 41", width=8), SLATE, 0, 2.5
        )
    return c.solid(circle(8, 41, 6) + circle(103, 41, 6), STEEL, 3, 2)


def spikes(t):
    """A plate that thrusts its spikes up; at 0 only their tips show."""
    c, high = Canvas(100, 80), 6 + 46 * math.sin(math.pi * min(1, t * 1.1)) ** 0.5 if t else 6
    c.solid(box(3, 52, 94, 24, 5), ROCK, 6)
    for y, xs in ((60, range(16, 96, 17)), (69, range(25, 90, 17))):
        c.flat(union(oval(x, y, 6, 3) for x in xs), INK)
        c.solid(union(poly(x - 5, y, x + 5, y, x, y - high, r=0.5) for x in xs), light(SILVER), 0, 1.8)
    return c


def venom(t):
    c, chance = Canvas(220, 138), random.Random(8)
    sway = math.sin(2 * math.pi * t) * 2
    pool = oval(110, 70, 96 + sway, 54 - sway) + oval(48, 88, 40, 30) + oval(170, 50, 42, 32) + oval(160, 96, 34, 24)
    c.flat(pool.grown(5), dark(VENOM, 1.6)).flat(pool, dark(VENOM, 0.5)).flat(pool.grown(-10).moved(0, -3), VENOM)
    for i in range(9):
        life, x, y = (t + i / 9) % 1, chance.uniform(40, 180), chance.uniform(44, 96)
        r = 11 * math.sin(life * math.pi) * chance.uniform(0.6, 1) + 0.3
        c.solid(circle(x, y, r), light(VENOM, 0.35), 2, 1.5, ink=dark(VENOM, 1.6)).flat(
            circle(x - r * 0.3, y - r * 0.35, r * 0.22), WHITE
        )
    return c


def blade(c, x, y, r, t):
    """A saw's disc; it turns by one tooth."""
    teeth = poly(r - 4, -6, r + 7, 3, r - 4, 6, r=0.5).around(12, 30 * t).moved(x, y) + circle(x, y, r - 3)
    c.solid(teeth, SILVER, 6, 2.5).flat(circle(x, y, r * 0.62), light(SILVER, 0.5)).solid(circle(x, y, r * 0.24), RED, 3, 2)
    return c.flat(circle(r * 0.45, 0, 3).around(4, 30 * t).moved(x, y), SLATE)


def saw_across(t):
    """Half of the disc stands out of the rail, the picture's lower edge."""
    return blade(Canvas(92, 50), 46, 49, 37, t)


def saw_along(t):
    return blade(Canvas(92, 92), 46, 46, 37, t)


def rail(w, h):
    return Canvas(w, h).flat(box(0, 0, w, h, 3), INK).flat(box(2, 2, w - 4, h - 4, 2), STEEL).flat(
        box(3, h / 2 - 1, w - 6, 2) if w > h else box(w / 2 - 1, 3, 2, h - 6), dark(STEEL, 2)
    )


def falling_rock(t):
    """Whole at first; it breaks as it lands."""
    c, burst = Canvas(150, 150), max(0, t * 1.2 - 0.2)
    for i in range(6):
        x, y = polar(58 * burst, i * 60 + 20, 75, 90 + 20 * burst)
        c.solid(circle(x, y, 34 * (1 - 0.7 * burst)), ROCK, 7, 3)
    if burst < 0.3:
        c.solid(poly(18, 100, 22, 48, 58, 16, 104, 22, 132, 66, 126, 112, 84, 136, 40, 132, r=5), ROCK, 14).flat(
            poly(34, 54, 62, 26, 98, 30, 88, 58, r=4), light(ROCK, 0.25)
        )
    return c


def cyclone(t):
    c = Canvas(160, 200).flat(oval(80, 190, 34, 8), SHADOW)
    for i in range(9):
        y, r = 186 - 21 * i, 12 + 7.4 * i
        x = 80 + 8 * math.sin(2 * math.pi * (t + i / 9))
        c.flat(oval(x, y, r, r * 0.26), fade(mix(ICE, SLATE, 0.25), 0.75)).flat(
            oval(x + r * 0.3 * math.cos(2 * math.pi * (t + i / 5)), y - 2, r * 0.5, r * 0.12), fade(WHITE, 0.9)
        )
    return c


def net(t):
    """It opens in the air, and falls over the player below."""
    c, r = Canvas(200, 160), 20 + 74 * min(1, t * 1.6) ** 0.7
    ropes = [oval(100, 84, r * k, r * 0.72 * k) - oval(100, 84, r * k - 4, r * 0.72 * k - 4) for k in (0.4, 0.7, 1)]
    spokes = [line(100, 84, 100 + r * math.cos(a), 84 + r * 0.72 * math.sin(a), width=3) for a in np.arange(12) * math.pi / 6]
    weights = [circle(100 + r * math.cos(a), 84 + r * 0.72 * math.sin(a), 6) for a in np.arange(12) * math.pi / 6]
    return c.solid(union(ropes + spokes), CREAM, 0, 1.5).solid(union(weights), SLATE, 2, 2)


def snowball():
    c = Canvas(110).solid(circle(55, 55, 50), WHITE, 14, ink=dark(ICE, 1.6))
    return c.flat(oval(38, 34, 12, 8) + oval(70, 62, 9, 6) + circle(40, 74, 6), light(ICE, 0.2))


def snow_trail(t):
    c, chance = Canvas(130, 60), random.Random(2)
    for i in range(12):
        life = (t + i / 12) % 1
        x, y = chance.uniform(10, 120), 50 - 34 * math.sin(life * math.pi) * chance.uniform(0.4, 1)
        c.flat(circle(x, y, 8 * (1 - life) + 0.2), mix(WHITE, ICE, life))
    return c


def make(out):
    sheet = out.sheet("map_d/traps")
    sheet["trigger_flame_base"], sheet["trigger_lava_base"] = nozzle(), vent()
    sheet["trigger_maptrap_base"], sheet["trigger_spikeweed_base"] = bear_trap(0), spikes(0)
    sheet["trigger_saw_h_base"], sheet["trigger_saw_v_base"] = rail(40, 10), rail(10, 40)
    for name, frames, draw in (
        ("trigger_flame", 18, flame),
        ("trigger_lava", 16, eruption),
        ("trigger_maptrap", 10, bear_trap),
        ("trigger_spikeweed", 14, spikes),
        ("trigger_venom", 16, venom),
        ("trigger_saw_h", 4, saw_across),
        ("trigger_saw_v", 4, saw_along),
        ("rockfall", 8, falling_rock),
        ("cyclone", 12, cyclone),
        ("net", 14, net),
        ("snowball", 12, snow_trail),
    ):
        sheet.run(f"{name}_", 1, frames, draw)
    sheet["rockfall_shadow"] = Canvas(150, 60).flat(oval(75, 30, 72, 27), SHADOW)
    sheet["snowball_shadow"] = Canvas(110, 36).flat(oval(55, 18, 52, 16), SHADOW)
    sheet["snowball"], sheet["snowball_0"] = snowball(), snow_trail(0)
