"""The pictures of the create-role panel and the gender dialog."""

from cast.heroes import figure
from studio.canvas import Canvas
from studio.palette import CREAM, GOLD, INK, NAVY, SKY
from studio.shapes import box, circle

SIDE = 220


def card(hero, selected):
    c = Canvas(SIDE, SIDE)
    c.solid(box(6, 6, SIDE - 12, SIDE - 12, 24), GOLD if selected else NAVY)
    if selected:
        c.flat(box(16, 16, SIDE - 32, SIDE - 34, 16), SKY)
    c.put(figure, SIDE / 2, SIDE / 2, 180, hero=hero)
    return c


def dice():
    c = Canvas(62, 62)
    c.solid(box(5, 5, 52, 52, 12), CREAM)
    for x, y in ((19, 18), (43, 18), (31, 29), (19, 40), (43, 40)):
        c.flat(circle(x, y, 4.5), INK)
    return c


def make(out):
    sheet = out.sheet("ui_register")
    sheet["login_dice"] = dice()
    for name, hero in (("boy", 1), ("girl", 3)):
        sheet[f"login_{name}"] = card(hero, False)
        sheet[f"login_{name}_selected"] = card(hero, True)
