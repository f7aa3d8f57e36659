"""The forge: its furnace and fires, the marks of success, and the arrows from a thing to what it becomes."""

import math
import random

from studio import effects, symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.palette import (BLACK, BROWN, GOLD, INK, LIME, ORANGE, PLUM, RED, SLATE, STEEL, WHITE, WOOD,
                            YELLOW, dark, fade, light, mix)
from studio.shapes import arc, box, circle, line, oval, path, polar, ring, sparkle, union
from studio.widgets import lettering

WIDTH, HEIGHT = 478, 216
HEARTH_Y = 14  # of the hearth's middle, from the picture's
# The place of each tongue of fire, its height, and when in the loop it is tallest.
TONGUES = ((-0.62, 0.5, 0.1), (-0.3, 0.8, 0.6), (0.04, 1, 0.25), (0.36, 0.74, 0.85), (0.66, 0.46, 0.45))


def wave(t):
    return math.sin(t * math.tau)


def tongue(x, r, h, lean):
    return path(f"M{x - r} 0 Q{x - r * 1.2} {-h * 0.5} {x + lean} {-h} Q{x + r * 1.3} {-h * 0.45} {x + r} 0 Z")


def fire(c, t, width, height, tongues=TONGUES):
    """Burns upwards from the origin; loops."""
    for layer, colour in enumerate((RED, ORANGE, GOLD, YELLOW)):
        size = 1 - layer * 0.2
        shape = oval(0, 0, width * 0.5 * size, height * 0.1)
        for at, tall, phase in tongues:
            beat = wave(t + phase + layer * 0.07)
            shape += tongue(
                at * width * 0.42 * size,
                width * 0.17 * size,
                height * tall * size**1.3 * (0.86 + 0.14 * beat),
                width * 0.07 * beat,
            )
        c.flat(shape, fade(colour, 0.85 if layer == 0 else 1))
    for i in range(4):
        age = (t + i / 4) % 1
        x = width * (0.3 * (-1) ** i + 0.08 * wave(age + i * 0.3))
        c.flat(circle(x, -height * (0.45 + 0.5 * age), width * 0.035 * (1 - age) + 0.1), YELLOW)
    return c


def small_fire(t):
    c = Canvas(60, 74, centred=True)
    with c.at(0, 28):
        c.glow(0, -10, 30, fade(ORANGE, 0.5))
        fire(c, t, 38, 54, ((-0.45, 0.6, 0.1), (0.05, 1, 0.5), (0.5, 0.66, 0.8)))
    return c


def furnace_fire(t):
    c = Canvas(220, 150, centred=True)
    with c.at(0, 62):
        c.glow(0, -46, 90, fade(ORANGE, 0.45))
        fire(c, t, 150, 108)
    return c


def flash(t):
    c = Canvas(260, centred=True)
    left = 1 - t
    effects.rays(c, 128 * (0.5 + 0.5 * t), GOLD, 12, t * 20, left)
    return effects.starburst(c, t, 126, GOLD, 18)


def orbit(colour):
    """Sparks that chase each other round a framed icon; loops."""

    def draw(t):
        c = Canvas(112, centred=True)
        c.flat(ring(0, 0, 47, 10), fade(colour, 0.25)).flat(ring(0, 0, 47, 3), fade(light(colour, 0.4), 0.7))
        for comet in range(3):
            head = (comet + t) * 120
            for step in range(12):
                c.flat(arc(0, 0, 47, head - step * 5 - 6, head - step * 5, 7 * (1 - step / 12)), light(colour, 0.8))
            c.flat(sparkle(*polar(47, head), 9), WHITE)
        return c

    return draw


def bricks(c, area):
    chance = random.Random(5)
    with c.layer(within=area):
        c.flat(area, dark(PLUM, 2.6))
        for row in range(9):
            for column in range(-1, 9):
                x, y = column * 62 + row % 2 * 31, row * 27
                c.flat(box(x + 2, y + 2, 58, 23, 5), mix(dark(PLUM, 1.7), dark(BROWN, 1.3), chance.uniform(0.1, 0.6)))
        c.flat(area, gradient(0, 0, 0, HEIGHT, fade(BLACK, 0.35), fade(BLACK, 0)))


def rack(c, x, tools):
    """Tools that hang on the wall."""
    c.solid(line(x - 46, 44, x + 46, 44, width=7), WOOD, 3)
    for i, draw in enumerate(tools):
        draw(c, x - 26 + i * 52, 46)


def hammer(c, x, y):
    c.solid(line(x, y, x, y + 62, width=8), WOOD, 3).solid(box(x - 20, y + 50, 40, 22, 5), STEEL, 5)


def tongs(c, x, y):
    arms = path(f"M{x - 8} {y} L{x + 9} {y + 44} L{x + 4} {y + 70} M{x + 8} {y} L{x - 9} {y + 44} L{x - 4} {y + 70}", 6)
    c.solid(arms, SLATE, 2).flat(circle(x, y + 21, 3), light(SLATE))


def furnace():
    c = Canvas(WIDTH, HEIGHT)
    bricks(c, box(0, 0, WIDTH, HEIGHT, 14))
    middle, floor = WIDTH / 2, HEIGHT / 2 + HEARTH_Y
    c.glow(middle, floor, 200, fade(ORANGE, 0.55))
    rack(c, 62, (hammer, tongs))
    c.put(things.anvil, WIDTH - 62, HEIGHT - 46, 92)
    stones = box(middle - 112, floor - 104, 224, 240, 96)
    mouth = box(middle - 84, floor - 76, 168, 240, 74)
    c.solid(stones, SLATE, 8)
    joints = union(line(*polar(80, turn), *polar(130, turn), width=4) for turn in range(180, 361, 30))
    with c.layer(within=stones - mouth):
        c.flat(joints.moved(middle, floor + 2), dark(SLATE, 2))
    c.flat(mouth.grown(4), INK).flat(mouth, gradient(0, floor - 80, 0, HEIGHT, dark(RED, 4), dark(ORANGE, 0.6), GOLD))
    step = box(middle - 138, HEIGHT - 26, 276, 40, 8)
    c.solid(step, light(SLATE, 0.15), 6).flat(box(middle - 120, HEIGHT - 20, 240, 4, 2), fade(WHITE, 0.3))
    return c.erase(box(-40, -40, WIDTH + 80, HEIGHT + 80) - box(0, 0, WIDTH, HEIGHT, 14))


def make(out):
    out.picture("bg/equip_upgrade_bg", furnace())
    fires = out.sheet("ui_equipment_effect")
    fires.run("equip_strengthen_eff1_", 1, 10, small_fire)
    fires.run("equip_strengthen_eff2_", 1, 11, flash)
    fires.run("equip_strengthen_eff3_", 1, 11, furnace_fire)
    for quality, colour in ((4, ORANGE), (5, RED)):
        fires.run(f"equip_circle_eff{quality}_", 1, 11, orbit(colour))
    page = out.sheet("ui_equipment")
    page["equip_ic_8"] = icon(symbols.arrow, 26, colour=LIME, heading=90)
    page["equip_ic_9"] = icon(symbols.chevron, 44, colour=GOLD, heading=90)
    page.localised("equip_w1", lettering("Enhanced!", 56, GOLD))
    page.localised("equip_w2", lettering("Refined!", 56, LIME))
