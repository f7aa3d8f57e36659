"""The parachutes by id. Each is a symbol whose cords would meet below it, at (0, 70)."""

from studio import symbols, things
from studio.palette import BLUE, BROWN, CREAM, FOREST, GOLD, GREEN, ICE, LIME, NAVY, ORANGE, PINK, PLUM, PURPLE, RED
from studio.palette import SILVER, SKY, TEAL, WHITE, YELLOW, dark, light
from studio.shapes import arc, box, circle, line, oval, path, polar, poly, union

DOME = path("M-46 20 C-48 -44 48 -44 46 20 Q36 11 27 20 Q18 11 9 20 Q0 11 -9 20 Q-18 11 -27 20 Q-36 11 -46 20 Z")


def canopy(*stripes, emblem=None):
    """Five gores, colored from the outside in."""

    def draw(c):
        c.solid(DOME, stripes[0], 0)
        for colour, half in zip((stripes * 3)[1:], (28, 9.5)):
            c.flat(DOME & oval(0, 20, half, 50), colour)
        c.flat(arc(0, 14, 36, 215, 245, 3), light(stripes[0], 0.8))
        if emblem:
            c.put(emblem, 0, -5, 28)

    return draw


def rainbow(c):
    c.solid(DOME, RED, 0)
    for colour, r in ((ORANGE, 43), (YELLOW, 35), (GREEN, 27), (SKY, 19)):
        c.flat(DOME & circle(0, 22, r), colour)


def paper_glider(c):
    c.solid(poly(-18, 4, -8, 22, 46, -14), SILVER, 0).solid(poly(-46, -14, 46, -14, -18, 4), WHITE, 0).solid(
        poly(-2, 6, 46, -14, 24, 20), WHITE, 0
    )


def balloons(c):
    for x, y, colour in ((-14, -22, GREEN), (14, -24, SKY), (-28, 2, RED), (28, 2, PURPLE), (0, 2, GOLD)):
        c.solid(oval(x, y, 16, 19), colour, 4).flat(arc(x, y, 10, 200, 250, 3), WHITE)


def round_lantern(colour, cap):
    def draw(c):
        c.solid(box(-12, -42, 24, 66, 4), cap, 2).solid(oval(0, -9, 38, 28), colour, 5)
        c.flat(path("M-8 -36 Q-36 -9 -8 18 M0 -36 L0 18", 2).mirrored(), dark(colour, 2))

    return draw


def jellyfish(c):
    c.solid(union(path("M0 14 Q-6 24 0 30 Q5 36 0 42", 4).moved(x) for x in (-32, -18, 18, 32)), light(PINK), 0).solid(
        DOME, PINK, 5
    )
    c.flat(oval(-12, 0, 3, 4.5).mirrored() + path("M-4 5 Q0 9 4 5", 2), PLUM).flat(
        circle(-22, -12, 4) + circle(8, -19, 5), light(PINK, 0.7)
    )


def rocket(c):
    c.put(symbols.flame, -36, 2, 28, -90).solid(poly(-26, -14, -8, 2, -26, 18), RED, 0)
    c.solid(path("M-24 -8 Q14 -22 46 2 Q14 26 -24 12 Z"), SILVER, 5).solid(circle(12, 1, 7), SKY, 2, 2)


def carpet(c):
    cloth = path("M-34 -14 Q-12 -26 6 -14 Q24 -4 46 -14 L36 18 Q14 26 -4 16 Q-22 6 -46 18 Z")
    c.solid(cloth, GOLD, 2).flat(cloth.grown(-4), PURPLE).put(symbols.star, 0, 0, 20)


def kite(c):
    c.solid(poly(0, -40, 44, -4, 0, 22, -44, -4), TEAL, 0).flat(
        poly(0, -40, 44, -4, 0, -4, r=0.5) + poly(0, 22, -44, -4, 0, -4, r=0.5), YELLOW
    )


def dandelion(c):
    c.solid(
        union(
            line(0, 16, *polar(40, a, 0, 12), width=1) + circle(*polar(40, a, 0, 12), 6) for a in range(180, 361, 20)
        ),
        WHITE,
        0,
        1.5,
    )
    c.solid(oval(0, 16, 7, 6), BROWN, 0, 2)


PARACHUTES = {
    6001: canopy(RED, WHITE),
    6002: canopy(SKY, light(SKY), emblem=symbols.sun),
    6003: canopy(GREEN, RED, RED, emblem=lambda c: c.flat(oval(0, -26, 7, 12).around(5), BROWN)),
    6004: canopy(FOREST, LIME, BROWN),
    6005: canopy(NAVY, dark(BLUE), emblem=symbols.moon),
    6006: canopy(PINK, CREAM, emblem=things.candy),
    6007: rainbow,
    6008: paper_glider,
    6009: balloons,
    6010: round_lantern(ORANGE, FOREST),
    6011: canopy(ICE, SKY, SKY, emblem=symbols.snowflake),
    6012: round_lantern(RED, GOLD),
    6013: things.bat,
    6014: jellyfish,
    6015: rocket,
    6016: carpet,
    6017: kite,
    6018: dandelion,
}


def cords(c, colour=CREAM):
    c.flat(union(line(x, 14, x * 0.2, 70, width=1.2) for x in (-30, -12, 12, 30)), colour)


def parachute_symbol(c, parachute, load=things.crate):
    with c.at(0, -14, 0.72):
        cords(c)
        PARACHUTES[parachute](c)
        c.put(load, 0, 70, 30)
