"""Objects that the game hands out: currencies, loot, props and equipment. Symbols like those of `symbols`."""

from studio import symbols
from studio.palette import BLUE, BROWN, CREAM, FOREST, GOLD, GREEN, ICE, INK, LIME, ORANGE, PINK, PLUM, PURPLE, RED
from studio.palette import SILVER, SKY, SLATE, STEEL, TEAL, WHITE, WOOD, YELLOW, dark, light, mix
from studio.shapes import arc, box, circle, line, oval, path, poly, ring, sparkle, star, text, union


def coin(c, colour=GOLD):
    c.solid(circle(0, 0, 42), colour, 7).flat(circle(0, -2, 29), dark(colour, 0.8))
    c.flat(star(0, -1, 18, 0.5, round_by=3.5), light(colour, 0.55)).flat(arc(0, -1, 35, 200, 245, 4), WHITE)


def coins(c):
    for x, y in ((-22, 16), (22, 18), (0, -10)):
        c.put(coin, x, y, 56)


def token(c):
    coin(c, TEAL)


def gem(c, colour=SKY):
    c.solid(poly(-24, -32, 24, -32, 42, -9, 0, 39, -42, -9, r=2), colour, 0)
    c.flat(poly(16, -8, 42, -8, 0, 39, r=1), dark(colour)).flat(
        poly(-16, -9, 0, -32, 16, -9, r=0.5), light(colour, 0.7)
    )
    c.flat(poly(-41, -9, -24, -31, -16, -9, r=0.5), light(colour, 0.45)).flat(
        poly(-15, -7, 15, -7, 0, 36, r=0), light(colour, 0.25)
    )
    c.flat(sparkle(-22, -20, 13), WHITE)


def ore(c, colour=PURPLE):
    for x, y, turn, height in ((-15, 34, -26, 46), (15, 34, 28, 50), (0, 36, 0, 78)):
        with c.at(x, y, turn=turn):
            c.solid(poly(-9, 0, -14, 16 - height, 0, -height, 14, 16 - height, 9, 0), colour, 0)
            c.flat(poly(-8, -1, -13, 16 - height, 0, 1 - height, 0, -1, r=0.5), light(colour, 0.45))
    c.solid(box(-30, 28, 60, 15, 8), SLATE, 4)


def experience(c, colour=LIME):
    c.solid(star(0, 0, 41, 0.87, 3, round_by=4), colour, 7).solid(text("XP", 0, -2, 40), WHITE, 0, 3.5)


def trophy(c, colour=GOLD):
    c.solid(path("M-24 -28 L-40 -28 Q-42 -2 -18 2", 7).mirrored(), colour, 0)
    c.solid(path("M-27 -40 L27 -40 C28 0 16 8 6 12 L8 30 L-8 30 L-6 12 C-16 8 -28 0 -27 -40 Z").grown(1), colour, 6)
    c.solid(box(-23, 28, 46, 16, 5), BROWN, 4).flat(star(0, -19, 11), light(colour, 0.8))


def ticket(c, colour=GOLD):
    with c.at(turn=-16):
        c.solid(box(-42, -25, 84, 50, 7) - circle(-44, 0, 11).mirrored(), colour, 5)
        c.flat(star(-4, 0, 14, round_by=2), light(colour, 0.8)).flat(
            union(circle(21, y, 2) for y in range(-16, 17, 8)), dark(colour, 2)
        )


def chest(c, colour=WOOD, trim=GOLD):
    lid = path("M-42 -2 L-42 -14 Q-42 -36 -22 -36 L22 -36 Q42 -36 42 -14 L42 -2 Z")
    c.solid(box(-40, -4, 80, 42, 7), dark(colour, 0.5), 7).solid(lid, colour, 5)
    c.solid(box(-32, -37, 12, 76, 3).mirrored(), trim, 4, 2.5).solid(box(-10, -12, 20, 25, 6), trim, 4, 3)
    c.flat(line(0, -3, 0, 4, width=5), INK)


# The boxes that are bought have none, one or three stars above the lid.
def prize_box(c, stars=0, size=100):
    colour, trim = {0: (mix(BLUE, SKY, 0.2), SILVER), 1: (PURPLE, GOLD), 3: (RED, YELLOW)}[stars]
    c.put(chest, 0, 0, size, colour=colour, trim=trim)
    for index in range(stars):
        aside = index - (stars - 1) / 2
        c.put(symbols.star, aside * 24, -36 + abs(aside) * 5, 24)


def crate(c, colour=WOOD):
    c.solid(box(-39, -37, 78, 76, 7), colour, 5).solid(box(-27, -25, 54, 50, 2), dark(colour), 0, 2.5)
    c.solid(line(-25, 23, 25, -23, width=11), colour, 2, 2.5)


def gift(c, colour=RED, band=GOLD):
    c.solid(oval(-16, -31, 15, 10).mirrored(), band, 4).solid(box(-33, -8, 66, 50, 6), colour, 7).solid(
        box(-40, -23, 80, 22, 6), light(colour, 0.15), 4
    )
    c.solid(box(-8, -25, 16, 67, 2), band, 3, 2.5)


def bag(c, colour=WOOD):
    c.solid(arc(0, -28, 13, 180, 360, 6), BROWN, 0).solid(box(-36, -29, 72, 72, 20), colour, 7)
    c.solid(
        path("M-36 -10 Q-36 -29 -16 -29 L16 -29 Q36 -29 36 -10 Q36 10 0 10 Q-36 10 -36 -10 Z"), light(colour, 0.2), 4, 3
    )
    c.solid(box(-8, 0, 16, 19, 5), GOLD, 3, 3)


def scroll(c, colour=CREAM):
    c.solid(box(-33, -38, 66, 81, 9), WOOD, 4).solid(box(-24, -28, 48, 61, 4), colour, 0, 2.5).solid(
        box(-14, -44, 28, 16, 6), SILVER, 3, 3
    )
    for y in (-13, 3, 19):
        c.flat(line(-17, y, -13, y + 4, -7, y - 4, width=4), GREEN).flat(line(1, y, 17, y, width=4), STEEL)


def candy(c, colour=PINK):
    with c.at(turn=-30):
        c.solid(poly(-18, 0, -43, -16, -39, 0, -43, 16, r=3).mirrored(), light(colour), 4).solid(
            circle(0, 0, 24), colour, 5
        )
        c.flat(path("M0 0 Q14 -6 10 -19", 6).around(4), WHITE)


def potion(c, colour=RED):
    glass = circle(0, 13, 31) + box(-11, -32, 22, 26, 3)
    c.solid(box(-9, -45, 18, 16, 4), WOOD, 0).solid(glass, ICE, 0).solid(
        circle(0, 13, 26) & box(-40, 2, 80, 50), colour, 6, 0
    )
    c.solid(box(-16, -34, 32, 10, 5), WHITE, 2, 3).flat(arc(0, 13, 20, 185, 235, 5), WHITE)


def medkit(c, colour=WHITE):
    c.solid(line(-13, -24, -13, -35, 13, -35, 13, -24, width=7), STEEL, 0).solid(box(-42, -25, 84, 63, 13), colour, 7)
    c.flat(line(-14, 0, 14, 0, width=13).around(4).moved(0, 3), GREEN)


def puzzle(c, colour=PURPLE):
    c.solid((box(-40, -26, 66, 66, 9) + circle(-7, -32, 12) + circle(32, 7, 12)) - circle(-7, 36, 11), colour, 6)


def sword(c, colour=SILVER):
    with c.at(turn=45):
        c.solid(poly(-9, 20, -9, -40, 0, -54, 9, -40, 9, 20), colour, 0).flat(
            poly(0, 20, 0, -53, 9, -40, 9, 20, r=0.5), dark(colour)
        )
        c.solid(line(0, 24, 0, 44, width=9), BROWN, 0).solid(
            line(-18, 22, 18, 22, width=10) + circle(0, 48, 7), GOLD, 3
        )


def swords(c):
    c.put(sword, size=92, turn=-90).put(sword, size=92)


def anvil(c, colour=STEEL):
    c.solid(
        path(
            "M-45 -26 L42 -26 L42 -8 Q18 -6 16 8 Q16 18 30 22 L30 34 L-24 34 L-24 22 Q-10 18 -10 6 Q-38 0 -45 -26 Z"
        ).grown(1),
        colour,
        6,
    )
    c.flat(line(-30, -19, 34, -19, width=5), light(colour, 0.6))


def grenade(c, colour=FOREST):
    body = oval(-2, 12, 29, 31)
    c.solid(ring(-20, -31, 9, 4), GOLD, 0, 3).solid(box(-13, -35, 22, 20, 4), STEEL, 3).solid(body, colour, 8)
    c.flat(
        body & (path("M-32 0 Q-2 10 28 0 M-32 20 Q-2 30 28 20 M-10 -20 Q-20 12 -10 44 M6 -20 Q16 12 6 44", 3)),
        dark(colour, 2.5),
    )
    c.solid(path("M0 -35 Q30 -36 35 4", 7), SILVER, 0, 3)


def flash_grenade(c, colour=SILVER):
    c.solid(ring(-18, -33, 8, 4), GOLD, 0, 3).solid(box(-10, -39, 20, 18, 4), SLATE, 3).solid(
        box(-23, -23, 46, 66, 10), colour, 6
    )
    c.solid(box(-23, -6, 46, 30), BLUE, 0, 2.5).flat(sparkle(0, 9, 14), YELLOW).solid(
        path("M2 -38 Q30 -38 32 0", 6), STEEL, 0, 3
    )


def bomb(c, colour=SLATE):
    c.solid(path("M16 -20 Q22 -40 34 -33", 5), CREAM, 0, 3).solid(box(-11, -9, 22, 18, 4).moved(13, -18, 35), STEEL, 3)
    c.solid(circle(-6, 11, 33), colour, 8).flat(arc(-6, 11, 22, 190, 245, 6), light(colour, 0.6)).put(
        symbols.burst, 35, -34, 28
    )


def trap(c, colour=STEEL):
    c.solid(oval(0, 14, 42, 24) - oval(0, 11, 31, 13), colour, 4).solid(oval(0, 12, 13, 7), RED, 2, 3)
    for x, y in ((-30, -3), (-11, -8), (11, -8), (30, -3), (-22, 29), (0, 33), (22, 29)):
        c.solid(poly(x - 6, y, x + 6, y, x, y - 17, r=1), SILVER, 0, 3)


def mine(c, colour=FOREST):
    c.solid(box(-42, -4, 84, 34, 16), dark(colour), 5).solid(oval(0, -2, 38, 18), colour, 0).solid(
        box(-13, -22, 26, 22, 9), RED, 4
    )


def cloak(c, colour=PLUM):
    c.solid(
        path(
            "M0 -44 C26 -40 28 -16 24 -6 Q38 16 41 38 Q28 32 18 42 Q0 32 -18 42 Q-28 32 -41 38 Q-38 16 -24 -6 C-28 -16 -26 -40 0 -44 Z"
        ),
        colour,
        7,
    )
    c.flat(oval(0, -15, 16, 14), INK).flat(oval(-6, -15, 3, 4.5).mirrored(), YELLOW).solid(
        circle(0, 7, 5), GOLD, 0, 2.5
    )


def bat(c, colour=PLUM):
    wing = path("M-8 -6 Q-24 -32 -47 -14 Q-42 -2 -44 12 Q-34 2 -28 16 Q-18 6 -8 16 Z")
    c.solid(wing.mirrored(), dark(colour), 0).solid(
        circle(0, 2, 18) + poly(-15, -6, -14, -26, -3, -14).mirrored(), colour, 5
    )
    c.flat(oval(-7, 0, 3.5, 5).mirrored(), YELLOW).flat(poly(-6, 9, -2, 9, -4, 14, r=0.5).mirrored(), WHITE)


def fist(c, colour=RED):
    c.solid(box(-44, -20, 26, 42, 6), WHITE, 5).solid(box(-26, -33, 70, 62, 28), colour, 8)
    c.solid(box(-16, 10, 38, 24, 12), colour, 5, 3).flat(arc(14, -6, 19, 255, 330, 6), light(colour, 0.7))


def bullets(c, colour=GOLD):
    for x in (-26, 0, 26):
        c.solid(path("M-9 -8 Q-9 -28 0 -38 Q9 -28 9 -8 Z").moved(x), ORANGE, 0).solid(
            box(x - 10, -10, 20, 46, 3), colour, 7
        )


def muzzle(c, colour=STEEL):
    with c.at(turn=-30):
        c.solid(box(-45, -10, 22, 20, 3), SLATE).solid(box(-28, -18, 72, 36, 9), colour, 7)
        c.flat(union(line(x, -8, x, 3, width=6) for x in (-10, 7, 24)), INK)


def sight(c, colour=STEEL):
    c.solid(box(-17, 8, 32, 22, 4), SLATE).solid(box(-8, -27, 16, 14, 3), SLATE, 0)
    c.solid(box(-44, -17, 22, 30, 5) + box(-30, -13, 50, 22) + poly(12, -11, 36, -22, 36, 18, 12, 7), colour, 6).solid(
        oval(36, -2, 8, 21), ICE, 4, 3
    )


def magazine(c, colour=STEEL):
    c.solid(box(-22, -44, 32, 14, 7), GOLD, 3).solid(
        path("M-26 -32 L12 -32 Q12 6 34 26 L4 44 Q-26 14 -26 -32 Z").grown(1), colour, 6
    )
    c.flat(path("M-14 -20 Q-12 8 6 28 M0 -20 Q2 2 16 20", 4), dark(colour, 2))


def helmet(c, colour=STEEL, trim=GOLD):
    c.solid(path("M-6 -28 Q-12 -46 6 -46 Q26 -46 30 -30 Z"), RED, 3)
    c.solid(path("M-37 30 L-37 0 C-37 -44 37 -44 37 0 L37 30 L13 42 L13 14 L-13 14 L-13 42 Z").grown(1), colour, 6)
    c.flat(box(-27, 0, 54, 15, 7) + box(-11, 8, 22, 30), INK).solid(
        poly(-5, -32, 5, -32, 5, 12, 0, 19, -5, 12), trim, 2, 2.5
    )


def army_helmet(c, colour=FOREST):
    c.solid(path("M-26 14 Q0 58 26 14", 6), BROWN, 0, 3).solid(
        path("M-37 10 C-40 -50 40 -50 37 10 Z") + box(-45, 4, 90, 14, 7), colour, 6
    )
    c.flat(star(0, -12, 12), CREAM)


def hood(c, colour=GREEN, trim=GOLD):
    c.solid(path("M8 -45 C30 -30 42 -4 36 20 L42 38 Q0 50 -42 38 L-36 20 C-44 -10 -24 -36 8 -45 Z"), colour, 6)
    c.solid(path("M0 -18 C28 -8 28 22 0 28 C-28 22 -28 -8 0 -18 Z"), dark(colour, 4), 0, 3).solid(
        circle(0, 35, 6), trim, 0, 2.5
    )


def circlet(c, colour=BLUE, trim=GOLD):
    c.solid(oval(0, 12, 42, 22) - oval(0, 5, 33, 11), trim, 5).solid(
        poly(-18, 24, -26, -6, -10, 4, 0, -32, 10, 4, 26, -6, 18, 24, 0, 32), trim, 4
    )
    c.solid(oval(0, 12, 8, 11), light(colour), 3, 2.5)


def armour(c, colour=STEEL, trim=GOLD):
    c.solid(path("M-14 -38 Q0 -24 14 -38 L30 -32 L28 12 L33 40 Q0 48 -33 40 L-28 12 L-30 -32 Z"), colour, 7)
    c.solid(path("M-22 -37 C-42 -40 -48 -20 -45 -6 L-27 -8 Z").mirrored(), light(colour, 0.25), 4)
    c.solid(box(-29, 16, 58, 10, 2), trim, 2, 2.5).solid(poly(0, -17, 9, -5, 0, 7, -9, -5), trim, 2, 2.5)


def glove(c, colour=STEEL, trim=GOLD):
    fingers = union(line(x, 0, x * 1.25, top, width=13) for x, top in ((-9, -33), (5, -37), (19, -29)))
    c.solid(fingers + box(-18, -14, 45, 42, 12) + line(-14, 12, -32, -6, width=14), colour, 5).solid(
        box(-23, 22, 54, 21, 6), trim, 5
    )
    c.flat(line(-2, -28, -2, -13, width=2.5) + line(15, -26, 13, -12, width=2.5), INK)


def belt(c, colour=BROWN, trim=GOLD):
    c.solid(oval(0, -8, 42, 15), dark(colour, 2), 0).solid(path("M-43 -8 Q0 14 43 -8 L43 14 Q0 38 -43 14 Z"), colour, 5)
    c.solid(box(-17, -4, 34, 36, 8), trim, 4).solid(box(-7, 6, 14, 15, 3), colour, 0, 2.5)


def trousers(c, colour=BLUE, trim=GOLD):
    c.solid(poly(-27, -34, 27, -34, 34, 38, 9, 38, 0, -4, -9, 38, -34, 38), colour, 6)
    c.solid(box(-30, -42, 60, 14, 4) + box(-37, 31, 31, 12, 4).mirrored(), trim, 3, 3).solid(
        oval(-19, 8, 8, 9).mirrored(), light(colour), 2, 2
    )


def boot(c, colour=BROWN, trim=GOLD):
    c.solid(path("M-30 -30 L8 -30 L8 0 C34 2 42 14 41 32 L-32 32 Z").grown(1), colour, 5)
    c.solid(box(-35, 29, 79, 12, 5), CREAM, 3).solid(box(-36, -41, 50, 18, 6), trim, 4).flat(
        line(-4, -10, 6, -10, width=4) + line(-2, 1, 8, 1, width=4), INK
    )


def winged_boot(c, colour=SKY):
    c.put(boot, 6, 2, 90, colour=colour, trim=WHITE)
    c.solid(path("M-6 14 Q-14 -16 -46 -22 Q-46 -8 -36 -4 Q-42 6 -28 8 Q-28 20 -6 14 Z"), WHITE, 4)
