"""The guns by id, pointing right, with the holder's middle at the origin. Each is drawn in a main and a trim color."""

from dataclasses import dataclass

from studio import symbols, things
from studio.palette import BLUE, BROWN, CREAM, FOREST, GOLD, ICE, INK, LIME, NIGHT, ORANGE, PINK, PLUM, PURPLE, RED
from studio.palette import SAND, SILVER, SKY, SLATE, STEEL, TEAL, WHITE, WOOD, YELLOW, dark, fade, light
from studio.shapes import box, circle, line, oval, path, poly, ring, union

# A skin's id is its gun's plus 100 for each step along this list.
SKIN_COLOURS = [None, (FOREST, SAND), (NIGHT, TEAL), (GOLD, CREAM)]


def grip(c, colour=BROWN, x=12):
    c.solid(line(x + 2, 2, x - 2, 15, width=9), colour, 2)


def barrel(c, start, end, width=8, colour=SLATE, y=0):
    c.solid(box(start, y - width / 2, end - start, width, 2), colour, 2)


def receiver(c, start, end, height, colour):
    c.solid(box(start, -height / 2, end - start, height, height * 0.35), colour, height * 0.25)
    c.flat(line(start + 6, 4 - height / 2, (start + end) / 2, 4 - height / 2, width=2.2), light(colour, 0.65))


def stock(c, colour):
    c.solid(poly(-13, -5, 8, -4, 8, 4, -13, 11, r=2), colour, 3)


def frying_pan(c, main, trim):
    c.solid(line(4, 0, 34, 0, width=8), trim, 2).solid(circle(50, 0, 20), main, 5).solid(circle(50, 0, 13), dark(main), 0, 2)
    c.flat(line(44, -8, 51, -9, width=3), light(main, 0.5))


def rifle(c, main, trim):
    stock(c, trim)
    grip(c)
    barrel(c, 50, 72, 6)
    c.solid(path("M28 4 Q29 14 35 19", 9), SLATE, 2).solid(poly(62, -3, 64, -10, 66, -3), SLATE, 0)
    receiver(c, 4, 44, 16, main)
    receiver(c, 40, 58, 12, trim)


def submachine_gun(c, main, trim):
    grip(c)
    barrel(c, 40, 58)
    c.solid(box(29, 4, 8, 20, 2), trim, 2).solid(box(12, -14, 20, 8, 3), trim, 2)
    receiver(c, 4, 48, 18, main)


def burst_rifle(c, main, trim):
    stock(c, trim)
    grip(c, x=30)
    barrel(c, 50, 76, 6)
    barrel(c, 68, 80, 10)
    c.solid(box(6, 4, 11, 19, 2), SLATE, 2).solid(line(14, -8, 19, -17, 38, -17, 43, -8, width=4), trim, 0)
    receiver(c, 0, 54, 17, main)
    c.flat(union(circle(x, 2, 2.6) for x in (34, 41, 48)), RED)


def shotgun(c, main, trim):
    stock(c, trim)
    barrel(c, 24, 66, 7, STEEL, 3)
    barrel(c, 24, 68, 7, STEEL, -4)
    receiver(c, 4, 30, 17, main)
    c.solid(box(35, 3, 21, 9, 4), trim, 2)


def sniper_rifle(c, main, trim):
    stock(c, main)
    grip(c)
    barrel(c, 44, 84, 5)
    barrel(c, 78, 88, 9)
    c.solid(box(14, -18, 28, 9, 3), trim, 2).solid(oval(43, -13.5, 3, 6), ICE, 0, 2)
    receiver(c, 4, 52, 13, main)


def minigun(c, main, trim):
    for y in (-7, 7, 0):
        barrel(c, 30, 74, 6, STEEL, y)
    c.solid(box(60, -12, 7, 24, 3), trim, 3).solid(line(8, -10, 10, -19, 26, -19, 28, -10, width=4), SLATE, 0)
    receiver(c, 0, 40, 25, main)
    c.solid(circle(17, 11, 10), trim, 3)


def crossbow(c, main, trim):
    grip(c)
    c.flat(line(40, -24, 20, 0, 40, 24, width=1.8), CREAM)
    receiver(c, 0, 54, 10, main)
    c.solid(path("M40 -24 Q64 0 40 24", 6), trim, 2).solid(
        line(24, 0, 62, 0, width=2.5) + poly(60, -4, 68, 0, 60, 4, r=0.5), SILVER, 0, 2
    )


def blaster(nozzle, tank=None):
    """A toy-like body with the drawing `nozzle` in front and a tank of some color on top."""

    def draw(c, main, trim):
        grip(c, dark(trim), 14)
        if tank:
            c.solid(box(19, -19, 26, 14, 7), tank, 4).flat(line(26, -15, 33, -15, width=2.5), WHITE)
        with c.at(44, 0):
            nozzle(c, trim)
        receiver(c, 2, 47, 20, main)
        c.solid(circle(17, 1, 4), trim, 0, 1.8)

    return draw


def plunger(c, trim):
    c.solid(line(0, 0, 14, 0, width=5), WOOD, 0).solid(path("M25 -13 C6 -13 6 13 25 13 Z"), trim, 3)


def bubble_ring(c, trim):
    c.solid(line(0, 0, 8, 0, width=6) + ring(16, 0, 9, 4), trim, 0).flat(circle(16, 0, 6), fade(ICE, 0.7))


def funnel(c, trim):
    c.solid(poly(0, -5, 20, -11, 20, 11, 0, 5), trim, 4).solid(oval(21, 0, 3.5, 11), dark(trim, 3), 0, 2)


def coils(c, trim):
    c.solid(line(0, 0, 22, 0, width=4), STEEL, 0).solid(oval(7, 0, 2.5, 11) + oval(15, 0, 2.5, 8), trim, 0, 2.2).solid(
        circle(25, 0, 5), light(trim), 2
    )


def spout(c, trim):
    c.solid(box(0, -4, 18, 8, 2), WHITE, 2).solid(box(14, -7, 8, 14, 3), trim, 3)


def tube(c, main, trim):
    grip(c, x=18)
    shape = poly(0, -9, 58, -13, 58, 13, 0, 9, r=2)
    c.solid(shape, main, 5).flat(shape & union(line(x, -16, x - 9, 16, width=6) for x in (14, 30, 46)), trim)
    c.solid(box(55, -16, 10, 32, 5), trim, 4)


def mortar(c, main, trim):
    c.solid(circle(20, 0, 17) + poly(20, -15, 52, -14, 52, 14, 20, 15), main, 6).solid(
        box(48, -18, 11, 36, 5), trim, 4
    ).put(symbols.star, 24, 0, 18)


def boomerang(c, main, trim):
    shape = path("M24 -20 Q62 -2 26 17", 12)
    c.solid(shape, main, 3).flat(shape & (box(10, -16, 50, 4) + box(10, 8, 50, 4)), trim)


def slingshot(c, main, trim):
    c.solid(line(36, 18, 38, 2, width=7) + path("M28 -18 Q28 2 38 2 Q50 2 50 -18", 7), main, 2).solid(
        line(28, -15, 14, -4, 50, -15, width=2.5), trim, 0, 1.5
    )


def bat_staff(c, main, trim):
    c.solid(line(-8, 5, 46, 0, width=6), main, 2).solid(circle(-9, 5, 5) + box(34, -5, 6, 12, 2), trim, 2)
    with c.at(54, -2, 0.6):
        things.bat(c, PURPLE)


def hair_dryer(c, main, trim):
    c.solid(line(20, 6, 15, 23, width=10), trim, 2).solid(poly(46, -7, 62, -11, 62, 11, 46, 7), trim, 4)
    c.solid(circle(19, -1, 15) + poly(19, -14, 48, -8, 48, 8, 19, 12), main, 5).solid(circle(18, -1, 8), trim, 0, 2)
    c.flat(line(-4, 0, 4, 0, width=1.8).around(3).moved(18, -1), INK)


def boxing_glove(c, main, trim):
    grip(c, trim, 8)
    c.solid(line(10, 0, 15, -6, 20, 6, 25, -6, 30, 3, width=3), SILVER, 0, 2).solid(box(0, -8, 13, 16, 4), trim, 3).put(
        things.fist, 48, 0, 48, colour=main
    )


def hand_grenade(c, main, trim):
    c.put(things.grenade, 28, -4, 46, 15, colour=main)


@dataclass
class Gun:
    draw: object
    main: tuple
    trim: tuple
    muzzle: float
    rear: float = 0


GUNS = {
    10001: Gun(frying_pan, SLATE, BROWN, 70),
    10002: Gun(rifle, STEEL, WOOD, 72, -15),
    10003: Gun(submachine_gun, BLUE, GOLD, 58, 4),
    10004: Gun(burst_rifle, SAND, SLATE, 80, -15),
    10005: Gun(shotgun, RED, WOOD, 68, -15),
    10006: Gun(sniper_rifle, FOREST, SLATE, 88, -15),
    10007: Gun(minigun, ORANGE, SLATE, 74),
    10008: Gun(crossbow, WOOD, RED, 68),
    10009: Gun(blaster(plunger), GOLD, RED, 69),
    10010: Gun(blaster(bubble_ring, ICE), PINK, SKY, 71),
    10011: Gun(blaster(funnel, ORANGE), RED, STEEL, 68),
    10012: Gun(blaster(coils, ICE), WHITE, SKY, 74),
    10013: Gun(boomerang, WOOD, TEAL, 52, 14),
    10014: Gun(tube, RED, GOLD, 65),
    10015: Gun(blaster(coils), SLATE, YELLOW, 74),
    10016: Gun(slingshot, WOOD, RED, 56, 10),
    10017: Gun(bat_staff, PLUM, GOLD, 76, -14),
    10018: Gun(tube, WHITE, PINK, 65),
    10019: Gun(blaster(spout), PURPLE, LIME, 66),
    10020: Gun(mortar, SLATE, GOLD, 59),
    10021: Gun(hair_dryer, PINK, WHITE, 63, 3),
    10022: Gun(boxing_glove, RED, GOLD, 69),
    10023: Gun(hand_grenade, FOREST, STEEL, 48, 8),
    10024: Gun(blaster(spout, SKY), GOLD, ORANGE, 66),
}
BATTLE_GUNS = range(10001, 10008)


def skins_of(gun):
    return [gun + 100 * series for series in range(len(SKIN_COLOURS))]


def draw_gun(c, skin):
    """Draws a gun, or one of its skins, by id."""
    gun = GUNS[10000 + skin % 100]
    gun.draw(c, *(SKIN_COLOURS[skin // 100 % 100] or (gun.main, gun.trim)))


def gun_symbol(c, skin):
    gun = GUNS[10000 + skin % 100]
    c.outline = min(c.outline, 3)
    with c.at(scale=min(1.45, 88 / (gun.muzzle - gun.rear + 6)), turn=-20), c.at(-(gun.muzzle + gun.rear) / 2, 0):
        draw_gun(c, skin)
