"""Hair, hats and tools that bipeds share. Each function returns a drawing for a field of `Look`."""

from studio import symbols
from studio.palette import BROWN, CREAM, GOLD, ICE, INK, SILVER, WHITE, WOOD, dark, light
from studio.shapes import arc, box, circle, line, oval, path, poly, ring, union

SKULL_CAP = path("M-38 -10 C-40 -52 40 -52 38 -10 Z")
FACE_HOLE = box(-23, -16, 56, 44, 20)


def both(*drawings):
    def draw(c):
        for drawing in drawings:
            drawing(c)

    return draw


def badge(symbol, x, y, size, **options):
    return lambda c: c.put(symbol, x, y, size, **options)


def fringe(colour):
    shape = path("M-37 14 C-50 -52 48 -52 38 0 Q30 -6 26 -17 Q18 -8 6 -9 Q8 -14 6 -18 Q-4 -6 -22 -8 Q-22 6 -28 16 Z")
    return lambda c: c.solid(shape, colour, 4).flat(arc(0, 2, 31, 228, 262, 3.5), light(colour, 0.5))


def long_hair(colour):
    return lambda c: c.solid(
        path("M-34 -16 C-50 10 -46 30 -44 42 Q-20 48 0 36 Q26 46 40 38 C44 10 42 0 34 -16 Z"), dark(colour, 0.7), 5
    )


def cap(colour):
    def draw(c):
        c.solid(circle(-2, -42, 4), dark(colour), 0).solid(SKULL_CAP.moved(0, -2), colour, 4)
        c.solid(path("M-2 -13 Q24 -28 54 -14 Q56 -8 48 -8 Z"), light(colour, 0.2), 2).flat(circle(10, -29, 6), CREAM)

    return draw


def brimmed_hat(colour, band, crown=None):
    crown = crown or path("M-26 -20 L-22 -48 Q-10 -54 0 -47 Q10 -54 22 -48 L26 -20 Z")

    def draw(c):
        c.solid(crown, colour, 4).flat(crown & box(-40, -33, 80, 14), band)
        c.solid(path("M-54 -26 Q0 -16 54 -26 Q50 -8 0 -10 Q-50 -8 -54 -26 Z"), colour, 3)

    return draw


def pointed_hat(colour, band=GOLD):
    return brimmed_hat(colour, band, path("M-28 -20 Q-22 -42 -18 -48 Q-28 -50 -38 -44 Q-20 -76 6 -58 Q20 -44 28 -20 Z"))


def peaked_cap(colour):
    def draw(c):
        c.solid(path("M-34 -14 L-42 -34 Q0 -56 44 -38 L35 -14 Z"), colour, 4).solid(
            path("M-10 -16 L36 -18 Q50 -12 46 -7 Q14 -6 -10 -16 Z"), INK, 0, 2
        )
        c.put(symbols.star, 10, -32, 20)

    return draw


def hood(colour, trim=None):
    def draw(c):
        c.solid(oval(-1, -3, 42, 38) - FACE_HOLE, colour, 4)
        if trim:
            c.solid(FACE_HOLE.grown(7) - FACE_HOLE, trim, 2, 2.5)

    return draw


def shadowed(colour):
    """A head that is all hood, for a glowing face."""
    shape = path(
        "M-18 -46 C20 -46 42 -20 40 8 C38 38 -40 40 -40 8 Q-40 -16 -28 -30 Q-38 -32 -44 -28 Q-36 -46 -18 -46 Z"
    )
    return lambda c: c.solid(shape, colour, 5).flat(oval(6, 6, 27, 20), INK)


def knight_helm(colour, plume):
    def draw(c):
        c.solid(path("M4 -34 C4 -58 -30 -58 -44 -30 Q-26 -38 -12 -30 Z"), plume, 4)
        c.solid(box(-39, -38, 79, 70, 30) - box(-20, -9, 54, 25, 10), colour, 5).solid(
            box(-27, -21, 68, 11, 5), light(colour), 3
        )
        c.solid(circle(-29, 0, 7), GOLD, 2, 2.5).flat(union(line(x, 22, x, 26, width=2.5) for x in (-2, 7, 16)), INK)

    return draw


def pointed_ears(colour, inside):
    ear = path("M-33 -16 Q-40 -40 -32 -54 Q-14 -46 -8 -30 Z")
    return lambda c: c.solid(ear.mirrored(), colour, 0).flat(ear.grown(-5).mirrored(), inside)


def round_ears(colour, inside, r=13):
    return lambda c: c.solid(circle(-27, -29, r).mirrored(), colour, 0).flat(
        circle(-27, -29, r * 0.55).mirrored(), inside
    )


def elf_ears(colour):
    return lambda c: c.solid(path("M-30 -8 Q-46 -16 -58 -14 Q-52 10 -30 14 Z").mirrored(), colour, 4)


def horns(colour=CREAM):
    return lambda c: c.solid(path("M-30 -16 C-52 -20 -50 -44 -40 -54 Q-38 -34 -18 -30 Z").mirrored(), colour, 4)


def antlers(colour):
    branches = path("M-16 -28 Q-22 -50 -44 -60 M-26 -46 L-20 -64 M-32 -52 L-48 -44", 7)
    return lambda c: c.solid(branches.mirrored(), colour, 2)


def moustache(colour):
    return lambda c: c.solid(path("M0 15 Q-8 9 -19 19 Q-8 26 0 19 Z").mirrored().moved(6), colour, 0, 1.8)


def beard(colour):
    return lambda c: c.solid(
        path("M-26 12 Q-10 24 6 16 Q22 24 35 12 C36 36 20 46 6 56 C-10 46 -28 36 -26 12 Z"), colour, 5
    )


def spectacles(c):
    c.flat(ring(-7, 6, 11.5, 2.6).mirrored(6), GOLD)


def goggles(colour, y=-20):
    def draw(c):
        c.solid(line(-35, y + 3, 35, y + 1, width=7), BROWN, 0).solid(circle(-6, y, 11).mirrored(7), colour, 2)
        c.solid(circle(-6, y, 6.5).mirrored(7), ICE, 2, 1.5)

    return draw


def bobble_hat(colour):
    def draw(c):
        c.solid(path("M-34 -18 Q-34 -34 -30 -40 L-46 -28 Q-40 -58 -6 -54 Q30 -48 35 -18 Z"), colour, 4)
        c.solid(circle(-47, -24, 9), WHITE, 3).solid(box(-40, -25, 80, 15, 7), WHITE, 3)

    return draw


def scarf(colour):
    return lambda c: c.solid(poly(-8, -44, 14, -44, 4, -31, r=2), colour, 2, 2.2)


def belly(colour, width=11):
    return lambda c: c.flat(oval(3, -28, width, 12), colour)


def stripes(colour, width=17):
    return lambda c: c.flat(
        line(2 - width, -36, width - 2, -36, width=4) + line(-width, -28, width, -28, width=4), colour
    )


def buckle(width=19):
    return lambda c: c.flat(box(-width, -26, 2 * width, 6), BROWN).solid(box(0, -27, 9, 8, 2), GOLD, 0, 1.5)


def cape(colour):
    return lambda c: c.solid(path("M-14 -50 Q-38 -36 -44 -8 Q-30 -2 -22 -8 Q0 0 30 -8 L16 -50 Z"), colour, 5)


def bushy_tail(colour, tip=WHITE):
    shape = path("M-12 -22 C-40 -8 -58 -28 -54 -54 C-36 -52 -34 -34 -12 -32 Z")
    return lambda c: c.solid(shape, colour, 4).flat(shape & circle(-56, -56, 17), tip)


def pole(top, colour=WOOD):
    """A staff with the drawing `top` at its end."""

    def draw(c):
        with c.at(turn=29):
            c.solid(line(0, 20, 0, -58, width=5.5), colour, 0)
            with c.at(0, -62):
                top(c)

    return draw


def bow(colour=WOOD):
    return (
        lambda c: c.flat(line(4, -30, 4, 24, width=1.5), CREAM)
        .solid(path("M4 -30 Q34 -3 4 24", 5), colour, 0)
        .solid(line(-4, -3, 28, -3, width=2.5) + poly(27, -7, 35, -3, 27, 1, r=0.5), SILVER, 0, 2)
    )


def club(colour=WOOD):
    return lambda c: c.solid(path("M-5 4 L14 -36 C24 -54 48 -38 36 -22 L2 8 Z"), colour, 5).flat(
        circle(26, -33, 2.5) + circle(19, -20, 2), dark(colour, 2)
    )
