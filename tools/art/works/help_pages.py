"""The six pictures that explain the game, and the controls for leafing through them."""

from functools import partial

from cast.guns import gun_symbol
from cast.heroes import figure
from studio import effects, symbols, things
from studio.canvas import Canvas, gradient
from studio.palette import BLUE, FOREST, GOLD, GREEN, INK, NAVY, ORANGE, PLUM, PURPLE, RED, SILVER, SKY, SLATE
from studio.palette import STEEL, TEAL, WHITE, dark, fade, light
from studio.shapes import box, circle, line, poly, ring
from studio.widgets import write

WIDTH, HEIGHT = 648, 432
GROUND = 318


def page(words, sky, ground):
    c = Canvas(WIDTH, HEIGHT)
    frame = box(6, 6, WIDTH - 12, HEIGHT - 12, 26)
    c.solid(frame, NAVY, 6)
    with c.layer(within=frame.grown(-5)):
        c.flat(box(0, 0, WIDTH, HEIGHT), gradient(0, 0, 0, HEIGHT, sky, light(sky)))
        c.flat(box(0, GROUND - 40, WIDTH, HEIGHT), ground)
        c.flat(box(0, GROUND - 40, WIDTH, 10), light(ground))
        c.flat(box(0, HEIGHT - 78, WIDTH, 78), fade(INK, 0.82))
    return write(c, words, WIDTH / 2, HEIGHT - 44, 30, fit=WIDTH - 60)


def walk():
    c = page("Left stick: walk.  Right stick: aim and fire.", SKY, GREEN)
    c.put(figure, 324, 215, 190, hero=1).put(partial(gun_symbol, skin=10021), 400, 235, 90)
    for x, symbol in ((112, symbols.dash), (536, symbols.target)):
        c.solid(circle(x, 236, 66), fade(NAVY, 0.75), 0).flat(ring(x, 236, 56, 4), SILVER)
        c.solid(circle(x + 16, 222, 31), BLUE, 5).put(symbol, x + 16, 222, 38)
    return c


def fight():
    c = page("Clear every room, and the door opens.", PLUM, SLATE)
    c.put(figure, 130, 225, 180, hero=2)
    for x, size in ((236, 12), (280, 14), (326, 16)):
        c.solid(circle(x, 240, size), GOLD, 3, 2)
    c.put(symbols.burst, 410, 226, 120).put(symbols.skull, 410, 226, 66)
    return c.put(partial(symbols.door, opened=0.7), 550, 206, 170)


def grow():
    c = page("After each room, choose how you grow.", NAVY, PLUM)
    choices = ((BLUE, symbols.snowflake), (GOLD, symbols.bolt), (RED, symbols.flame))
    for i, (colour, symbol) in enumerate(choices):
        lift = 24 if i == 1 else 0
        with c.at(150 + 174 * i, 190 - lift):
            c.solid(box(-70, -96, 140, 192, 20), dark(colour), 6).solid(box(-56, -82, 112, 122, 14), light(NAVY, 0.2), 0, 2)
            c.put(symbol, 0, -21, 88)
            c.flat(line(-36, 62, 36, 62, width=8) + line(-22, 78, 22, 78, width=6), light(colour, 0.5))
    return c.put(symbols.tick, 386, 80, 60)


def team():
    c = page("Fallen? Your partner can help you up.", TEAL, FOREST)
    c.put(figure, 220, 220, 190, hero=3).put(figure, 440, 282, 170, turn=86, hero=4)
    c.put(things.medkit, 322, 238, 76).put(symbols.heart, 412, 150, 54, -8).put(symbols.heart, 460, 122, 36, 12)
    return c


def battle():
    c = page("Battle: stay inside the circle and be the last.", SKY, GREEN)
    with c.layer(within=box(11, 11, WIDTH - 22, HEIGHT - 90, 20)):
        c.flat(box(0, 0, WIDTH, HEIGHT) - circle(324, 220, 190), fade(PURPLE, 0.55))
    c.flat(ring(324, 220, 190, 6), WHITE)
    c.put(figure, 324, 222, 180, hero=5).put(symbols.crown, 324, 104, 70)
    return c.put(things.crate, 214, 282, 74).put(partial(gun_symbol, skin=10003), 442, 284, 96)


def forge():
    c = page("Wear what you find, and forge it stronger.", ORANGE, STEEL)
    c.put(figure, 324, 210, 190, hero=6)
    pieces = (things.helmet, things.armour, things.glove, things.belt, things.trousers, things.boot)
    for i, piece in enumerate(pieces):
        x, y = (96, 196, 452, 552)[i % 2 + (2 if i >= 3 else 0)], 100 + 106 * (i % 3 % 2)
        c.solid(box(x - 42, y - 42, 84, 84, 16), NAVY, 4).put(piece, x, y, 66)
    return c.put(things.anvil, 324, 314, 90)


def dot(colour):
    return Canvas(34, centred=True).solid(circle(0, 0, 13), colour, 3)


def make(out):
    for number, draw in enumerate((walk, fight, grow, team, battle, forge), 1):
        out.picture(f"guide_{number}", draw())
    sheet = out.sheet("ui_gifts")
    sheet["main_ui_sign_help"] = Canvas(32, 49).solid(poly(22, 3, 3, 24, 22, 45, 29, 38, 17, 24, 29, 10, r=2), ORANGE, 3)
    sheet["main_ui_page_n"] = dot(STEEL)
    sheet["main_ui_page_s"] = dot(GOLD)
    out.picture("bg_layer", season_ground())


def season_ground():
    """Stretched over the whole screen."""
    c = Canvas(1600, 900, centred=True).flat(box(-800, -450, 1600, 900), gradient(0, -450, 0, 450, dark(NAVY, 2), PLUM))
    effects.rays(c, 1000, light(PURPLE), 18, alpha=0.22)
    return c
