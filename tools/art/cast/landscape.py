"""The title picture in its layers: the valley, the heroes, the monsters and the logo."""

import random

from cast.guns import draw_gun
from cast.heroes import HEROES, hero_rig
from cast.monster_moves import monster_rig
from cast.parachutes import parachute_symbol
from studio import effects, symbols
from studio.canvas import gradient
from studio.palette import BLUE, BROWN, CREAM, FOREST, GOLD, GREEN, ICE, INK, LIME, NAVY, ORANGE, PINK, PURPLE, RED
from studio.palette import SAND, SKY, WHITE, YELLOW, dark, fade, light, mix
from studio.shapes import box, circle, line, oval, path, poly, text, text_width, union

WIDTH, HEIGHT = 1624, 750
HAZE = mix(SKY, PURPLE, 0.3)


def cloud(c, x, y, scale):
    with c.at(x, y, scale):
        puffs = box(-90, -14, 180, 40, 20) + circle(-38, -14, 30) + circle(10, -26, 42) + circle(52, -6, 26)
        c.flat(puffs, light(ICE, 0.3)).flat(puffs & puffs.moved(-3, -9), WHITE)


def mountains(c):
    for x, top, half in ((90, 250, 300), (420, 320, 260), (1180, 300, 280), (1520, 230, 320), (800, 380, 300)):
        peak = poly(x - half, 560, x, top, x + half, 560, r=14)
        c.flat(peak, light(HAZE, 0.3)).flat(
            peak & poly(x + 6, top - 30, x + half + 60, 600, x + 50, 600), light(HAZE, 0.12)
        )
        c.flat(
            peak
            & poly(
                x - 99, top + 50, x - 34, top + 66, x - 10, top + 44, x + 20, top + 72, x + 99, top + 40, x, top - 90
            ),
            light(ICE, 0.7),
        )


def castle(c, x, y):
    stone = mix(HAZE, NAVY, 0.25)
    c.flat(box(x - 70, y - 60, 140, 90), dark(stone, 0.5))
    for dx, height in ((-70, 95), (70, 95), (0, 140)):
        c.flat(box(x + dx - 19, y - height, 38, height + 30, 3), stone).flat(
            box(x + dx - 5, y - height + 16, 10, 18, 5), YELLOW
        )
        c.flat(
            poly(x + dx - 24, y - height, x + dx, y - height - 42, x + dx + 24, y - height, r=3), mix(PURPLE, HAZE, 0.3)
        )
    c.flat(box(x - 14, y - 28, 28, 60, 14), dark(stone, 2))


def tree(c, x, y, scale, colour):
    with c.at(x, y, scale):
        crown = circle(-22, -52, 25) + circle(22, -52, 25) + circle(0, -78, 29)
        c.flat(line(0, 0, 0, -40, width=11), mix(BROWN, colour, 0.3)).solid(crown, colour, 10, 0)


def valley(c):
    chance = random.Random(4)
    c.flat(box(0, 0, WIDTH, HEIGHT), gradient(0, 0, 0, 520, BLUE, SKY, light(ICE, 0.4)))
    with c.at(WIDTH / 2, 230):
        effects.rays(c, 900, WHITE, 16, alpha=0.3).glow(0, 0, 380, fade(CREAM, 0.6))
    for placing in ((150, 130, 1.2), (470, 250, 0.7), (1200, 90, 0.8), (1460, 170, 1.25)):
        cloud(c, *placing)
    mountains(c)
    castle(c, 812, 452)
    far = mix(GREEN, SKY, 0.35)
    c.flat(
        path("M0 470 Q200 410 440 490 Q620 500 812 452 Q1000 500 1200 484 Q1420 410 1624 460 L1624 750 L0 750 Z"), far
    )
    for x in [*range(30, 680, 62), *range(960, 1624, 62)]:
        tree(
            c,
            x + chance.uniform(-16, 16),
            520 + chance.uniform(-18, 8),
            chance.uniform(0.5, 0.8),
            mix(FOREST, far, chance.uniform(0.2, 0.6)),
        )
    c.flat(path("M0 530 Q400 490 812 530 Q1220 490 1624 530 L1624 750 L0 750 Z"), gradient(0, 500, 0, 750, LIME, GREEN))
    c.flat(
        path("M802 470 Q780 500 800 530 Q700 600 560 750 L1070 750 Q880 610 856 530 Q816 500 822 470 Z"),
        gradient(0, 470, 0, 750, CREAM, SAND),
    )
    for _ in range(80):
        x, y = chance.uniform(0, WIDTH), chance.uniform(550, 745)
        if abs(x - 815) < (y - 480) * 1.05:
            c.flat(oval(x, y, 9, 4), dark(SAND, 0.4))
        elif chance.random() < 0.4:
            c.flat(circle(0, -5, 4).around(5).moved(x, y), chance.choice([WHITE, PINK, YELLOW])).flat(
                circle(x, y, 3), ORANGE
            )
        else:
            c.flat(line(-7, -8, -3, 0, 0, -12, 3, 0, 7, -8, width=3.5).moved(x, y), mix(GREEN, FOREST, 0.6))


def _stand(c, x, y, scale, draw, facing=1):
    c.flat(oval(x, y, 36 * scale, 8 * scale), fade(INK, 0.22))
    c.outline = 4.4 / scale
    with c.at(x, y, scale, squash=facing):
        draw()


def heroes(c):
    """460 wide, with the foot of the group at the origin."""
    for hero, gun, x, y, scale in (
        (6, 10022, -10, -110, 2.0),
        (7, 10017, -150, -40, 1.9),
        (1, 10024, 110, -10, 2.1),
        (2, 10021, -55, 36, 1.6),
    ):

        def armed():
            hero_rig(HEROES[hero]).draw(c, "run", 0.1)
            with c.at(4, -32, turn=-6):
                draw_gun(c, gun)

        _stand(c, x, y, scale, armed)


def monsters(c):
    for monster, x, y, scale in (
        (3300008, 70, -90, 2.7),
        (3100002, -120, -30, 1.6),
        (3100011, 130, 20, 1.6),
        (3100001, -10, 36, 1.4),
    ):
        _stand(c, x, y, scale, lambda: monster_rig(monster)[0].draw(c, "await", 0.2), -1)


def raven(c):
    feathers = path("M-14 10 Q-40 16 -54 0 Q-42 -2 -34 -8 Q-24 -8 -14 -10 Z")
    c.solid(line(-4, 28, -4, 42, width=4) + line(10, 28, 10, 42, width=4), GOLD, 0).solid(
        feathers + oval(0, 8, 27, 24), NAVY, 6
    )
    c.solid(circle(12, -18, 23) + path("M0 -36 Q-6 -50 6 -40 Q8 -54 16 -38 Z"), NAVY, 0).solid(
        path("M8 2 Q0 26 -26 14 Q-10 -6 8 2 Z"), dark(BLUE), 3, 2
    )
    c.solid(path("M28 -26 Q46 -26 54 -12 Q40 -8 29 -10 Z"), GOLD, 3).solid(circle(15, -20, 8), WHITE, 0, 2).flat(
        circle(17, -20, 4.5), INK
    )


def logo(c):
    """640 by 330, centered on the origin."""
    size, name, pen, letters = 144, "CORVAN", 0, []
    for character in name:
        width = text_width(character, size, 0.045)
        x = pen + width / 2 - text_width(name, size, 0.045) / 2
        letters.append(text(character, 0, 0, size, 0.032).moved(x, x * x / 3000, x / 38))
        pen += width
    word = union(letters)
    backing = word.grown(14) + word.grown(14).moved(0, 12) + path("M-270 30 Q0 -20 270 30", 80)
    c.flat(backing.grown(8), WHITE).flat(backing, INK).flat(word.moved(0, 8), dark(RED, 0.4)).flat(
        word, gradient(0, -60, 0, 80, light(YELLOW), GOLD, ORANGE)
    )
    c.put(raven, 20, -110, 110).put(symbols.star, -336, -30, 50, -20).put(symbols.star, 340, -28, 38, 15)


def skydivers(c):
    c.put(parachute_symbol, 330, 140, 150, -8, parachute=6001).put(parachute_symbol, 1290, 150, 110, 8, parachute=6007)
