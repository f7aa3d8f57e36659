"""The greeting to a new season: the best of the last one on their stand."""

from random import Random

from cast.heroes import figure
from studio import effects, symbols, things
from studio.canvas import Canvas, gradient
from studio.palette import BLUE, GOLD, GREEN, NAVY, ORANGE, PINK, PLUM, PURPLE, SILVER, SKY, TAN, YELLOW, dark, fade, light
from studio.shapes import box, oval
from studio.widgets import button, ribbon, write

WIDTH, HEIGHT = 1624, 750


def confetti(c):
    chance = Random(7)
    for _ in range(120):
        x, y = chance.uniform(0, WIDTH), chance.uniform(0, HEIGHT)
        with c.at(x, y, turn=chance.uniform(0, 180)):
            c.flat(box(-7, -4, 14, 8, 2), fade(chance.choice((GOLD, SKY, PINK, GREEN, ORANGE)), 0.8))


def stand(c, x, top, colour, place):
    c.solid(box(x - 110, top, 220, HEIGHT - top + 20, 14), colour, 8)
    write(c, place, x, top + 70, 76, GOLD)


def greeting():
    c = Canvas(WIDTH, HEIGHT).flat(box(0, 0, WIDTH, HEIGHT), gradient(0, 0, 0, HEIGHT, dark(NAVY, 2), PLUM))
    with c.at(WIDTH / 2, 420):
        effects.rays(c, 1100, light(PURPLE), 20, alpha=0.28)
    c.glow(WIDTH / 2, 420, 420, fade(YELLOW, 0.35))
    confetti(c)
    c.flat(oval(WIDTH / 2, HEIGHT + 40, 700, 130), dark(PLUM, 2))
    for x, top, colour, place, hero in ((572, 540, SILVER, "2", 4), (1052, 570, TAN, "3", 6), (812, 490, BLUE, "1", 1)):
        stand(c, x, top, colour, place)
        c.put(figure, x, top - 92, 210, hero=hero)
    c.put(symbols.crown, 812, 268, 78).put(things.trophy, 330, 560, 190, -8).put(things.chest, 1296, 590, 200)
    title = ribbon(760, 132, ORANGE, "A New Season!")
    c.ctx.set_source_surface(title.surface, WIDTH / 2 - 380, 54)
    c.ctx.paint()
    return c


def make(out):
    out.picture("bg_newSeason", greeting())
    out.sheet("ui_main")["pb_btn_go_main"] = button(250, 88, GOLD, words="Let's Go!")
