"""The leaderboards: the board, the plates of the places, the marks of the player's own entry, and heroes' fragments."""

from cast.heroes import portrait
from studio import symbols, things
from studio.canvas import Canvas
from studio.palette import BROWN, CREAM, GOLD, INK, NAVY, ORANGE, PURPLE, SLATE, STEEL, TAN, WOOD, YELLOW, dark, fade
from studio.palette import light
from studio.shapes import box, circle
from studio.widgets import button, panel, ribbon, round_button

HEROES = range(1, 12)


def board():
    """Wooden, with a darker field for tabs and lists."""
    c = Canvas(132).solid(box(3, 3, 126, 126, 28), WOOD, 7).flat(box(12, 11, 108, 106, 22), dark(BROWN, 1.4))
    return c.flat(box(15, 14, 102, 100, 19), dark(BROWN, 2.4))


def banner():
    c = ribbon(560, 84, ORANGE)
    for side in (-1, 1):
        c.put(things.trophy, 280 + side * 196, 32, 50)
    return c


def plate(colour):
    c = Canvas(78, 40).solid(box(3, 3, 72, 32, 12), colour, 4)
    return c.flat(box(10, 7, 58, 5, 2.5), fade(light(colour, 0.7), 0.7))


def own_mark(size):
    """A ring: the entry shows through."""
    rim = box(3, 3, size - 6, size - 6, 13)
    c = Canvas(size).flat(rim.grown(2) - rim.grown(-7), INK)
    return c.flat(rim - rim.grown(-5), YELLOW)


def fragment(hero):
    """A jigsaw piece with the hero's face."""
    c = Canvas(100).put(things.puzzle, 50, 50, 96, colour=PURPLE)
    face = circle(50, 52, 27)
    c.solid(face, CREAM, 0)
    with c.layer(within=face):
        c.put(portrait, 50, 54, 62, hero=hero)
    return c


def make(out):
    sheet = out.sheet("ui_rank")
    sheet["rank_board"] = board()
    sheet["rank_title"] = banner()
    sheet["rank_help"] = round_button(52, GOLD, symbols.question)
    for place, colour in enumerate((GOLD, STEEL, TAN), 1):
        sheet[f"rank_paiming{place}"] = plate(colour)
    sheet["rank_diimg"] = plate(dark(WOOD, 0.6))
    sheet["rank_selfInfo"] = own_mark(54)
    sheet["rank_img5"] = own_mark(66)
    sheet["rank_own"] = panel(72, 66, dark(ORANGE, 1.6), GOLD, 16)
    sheet["rank_info"] = panel(166, 170, NAVY, r=16, header=38)
    sheet["rank_button1"] = button(174, 50, GOLD)
    sheet["rank_button2"] = button(174, 50, SLATE)
    sheet["rank_button5"] = button(150, 55, dark(WOOD, 0.4))
    for hero in HEROES:
        sheet[f"skin_chip_10000{hero}"] = fragment(hero)
