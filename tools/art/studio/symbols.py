"""Signs for buttons and badges. Each fills -50..50 of a canvas: use `Canvas.put`, `icon` or a widget's `symbol`."""

from studio.palette import BLUE, CREAM, FOREST, GOLD, GREEN, ICE, INK, LIME, ORANGE, PINK, RED, SILVER, SKY, STEEL
from studio.palette import WHITE, WOOD, YELLOW, dark, light
from studio.shapes import arc, box, circle, line, oval, path, poly, ring, text, union
from studio.shapes import star as star_shape

HEART = path("M0 40 C-62 0 -44 -54 0 -22 C44 -54 62 0 0 40 Z").grown(2)
SHIELD = path("M0 -44 Q18 -32 36 -32 C38 10 24 32 0 44 C-24 32 -38 10 -36 -32 Q-18 -32 0 -44 Z").grown(1)
FLAME = path(
    "M2 -45 C8 -24 34 -14 34 14 C34 34 18 44 0 44 C-20 44 -34 32 -34 12 C-34 0 -28 -8 -22 -18 Q-18 -6 -12 -6 Q-14 -28 2 -45 Z"
)
DROP = path("M0 -44 C12 -20 31 -4 31 15 C31 52 -31 52 -31 15 C-31 -4 -12 -20 0 -44 Z")
BOLT = poly(12, -43, -27, 7, -4, 7, -12, 43, 27, -11, 4, -11, r=2.5)
ARROW = poly(0, -38, 34, 0, 14, 0, 14, 36, -14, 36, -14, 0, -34, 0, r=4)


def letter(c, words, colour=WHITE):
    c.solid(text(words, 0, 0, 96, 0.05, fit=88), colour, 4)


def question(c, colour=WHITE):
    letter(c, "?", colour)


def exclamation(c, colour=WHITE):
    letter(c, "!", colour)


def cross(c, colour=WHITE):
    c.solid(line(-26, -26, 26, 26, width=21).mirrored(), colour, 5)


def plus(c, colour=WHITE):
    c.solid(line(-30, 0, 30, 0, width=23).around(4), colour, 5)


def minus(c, colour=WHITE):
    c.solid(line(-30, 0, 30, 0, width=23), colour, 5)


def tick(c, colour=GREEN):
    c.solid(line(-32, 2, -10, 26, 33, -26, width=21), colour, 5)


def arrow(c, colour=WHITE, heading=0):
    """Points up, or `heading` degrees clockwise from there."""
    c.solid(ARROW.moved(turn=heading), colour, 6)


def chevron(c, colour=WHITE, heading=270):
    c.solid(line(-28, 14, 0, -16, 28, 14, width=21).moved(turn=heading), colour, 5)


def play(c, colour=WHITE):
    c.solid(poly(-22, -30, 30, 0, -22, 30, r=7), colour, 6)


def refresh(c, colour=WHITE):
    c.solid((arc(0, 0, 30, 195, 315, 14) + poly(12, -12, 38, -10, 34, -36, r=2)).around(2), colour, 4)


def gear(c, colour=SILVER):
    c.solid((circle(0, 0, 33) + box(-10, -44, 20, 20, 5).around(8)) - circle(0, 0, 15), colour, 5)


def lock(c, colour=GOLD):
    c.solid(path("M-19 0 L-19 -18 C-19 -45 19 -45 19 -18 L19 0", 11), SILVER, 3)
    c.solid(box(-33, -10, 66, 53, 12), colour, 7)
    c.flat(circle(0, 10, 7.5) + line(0, 10, 0, 25, width=7), INK)


def envelope(c, colour=CREAM):
    c.solid(box(-43, -31, 86, 62, 9), colour, 6)
    c.solid(poly(-37, -27, 37, -27, 0, 6, r=4), light(colour, 0.7), 0, 3)
    c.solid(circle(0, 7, 9), RED, 3, 3)


def megaphone(c, colour=RED):
    c.solid(line(-18, 10, -12, 34, width=13), STEEL, 3)
    c.solid(poly(-20, -13, 24, -35, 24, 31, -20, 11, r=2), CREAM, 7)
    c.solid(box(-43, -17, 26, 32, 9), colour).solid(oval(29, -2, 11, 37), colour, 5)


def speech(c, colour=WHITE):
    c.solid(box(-43, -36, 86, 60, 22) + poly(-22, 20, 2, 20, -26, 40, r=2), colour, 6)
    c.flat(union(circle(x, -7, 6) for x in (-20, 0, 20)), INK)


def person(c, colour=WHITE):
    c.solid(path("M-35 40 C-35 -6 35 -6 35 40 Z").grown(2), colour, 5).solid(circle(0, -18, 23), colour, 5)


def people(c, colour=SKY):
    c.put(person, 17, -6, 68, colour=GOLD).put(person, -13, 6, 78, colour=colour)


def card(c, colour=CREAM):
    c.solid(box(-44, -31, 88, 62, 10), colour, 6).put(person, -20, -2, 36, colour=SKY)
    c.flat(line(8, -13, 32, -13, width=6) + line(8, 0, 32, 0, width=6) + line(8, 13, 22, 13, width=6), STEEL)


def phone(c, colour=WHITE):
    c.solid(box(-26, -43, 52, 86, 11), colour, 4).solid(box(-17, -33, 34, 54, 4), SKY, 0, 2.5).flat(
        circle(0, 31, 4), INK
    )


def video(c, colour=WHITE):
    c.solid(box(-43, -32, 86, 64, 15), colour, 7).flat(poly(-9, -16, 16, -2, -9, 12, r=4), BLUE)


def magnifier(c, colour=SILVER):
    c.solid(line(14, 14, 35, 35, width=15), WOOD).solid(circle(-10, -10, 32), colour).solid(
        circle(-10, -10, 20), ICE, 5, 3
    )


def pencil(c, colour=GOLD):
    with c.at(turn=45):
        c.solid(poly(-10, 26, 10, 26, 0, 49), CREAM, 0).solid(box(-12, -47, 24, 26, 8), PINK).solid(
            box(-12, -30, 24, 56, 2), colour
        )


def eye(c, colour=SKY):
    c.solid(path("M-44 0 Q0 -54 44 0 Q0 54 -44 0 Z").grown(1), WHITE, 5).solid(circle(0, 0, 17), colour, 4, 3)
    c.flat(circle(0, 0, 8), INK).flat(circle(-6, -7, 4.5), WHITE)


def clock(c, colour=SKY):
    c.solid(circle(0, 0, 42), colour, 5).solid(circle(0, 0, 30), WHITE, 0, 3).flat(
        line(0, -19, 0, 0, 14, 9, width=7), INK
    )


def signal(c, colour=GREEN, strength=3):
    for i in range(3):
        c.solid(box(-39 + 28 * i, 8 - 22 * i, 21, 30 + 22 * i, 6), colour if i < strength else STEEL)


def speaker(c, colour=WHITE):
    c.solid(poly(-38, -12, -20, -12, 2, -32, 2, 32, -20, 12, -38, 12, r=4), colour, 5)
    c.solid(arc(2, 0, 21, -35, 35, 7) + arc(2, 0, 38, -42, 42, 7), colour, 0)


def microphone(c, colour=WHITE):
    c.solid(arc(0, -2, 28, 0, 180, 7) + line(0, 28, 0, 40, width=7) + line(-15, 41, 15, 41, width=7), STEEL, 0)
    c.solid(box(-16, -44, 32, 58, 16), colour, 6)


def note(c, colour=PINK):
    c.solid(
        oval(-23, 28, 16, 13)
        + oval(21, 20, 16, 13)
        + line(-11, 26, -11, -28, 33, -37, 33, 18, width=9)
        + line(-9, -22, 30, -30, width=12),
        colour,
    )


def male(c, colour=SKY):
    c.solid(
        ring(-10, 10, 24, 13) + line(9, -9, 32, -32, width=12) + line(10, -35, 35, -35, 35, -10, width=12), colour, 3
    )


def female(c, colour=PINK):
    c.solid(ring(0, -15, 23, 13) + line(0, 10, 0, 39, width=12) + line(-16, 26, 16, 26, width=12), colour, 3)


def smile(c, colour=GOLD):
    c.solid(circle(0, 0, 42), colour, 7)
    c.flat(oval(-15, -10, 5, 8).mirrored() + path("M-20 8 L20 8 C18 32 -18 32 -20 8 Z"), INK)


def door(c, colour=WOOD, opened=0.0):
    frame = path("M-31 42 L-31 -12 C-31 -54 31 -54 31 -12 L31 42 Z")
    c.solid(frame, YELLOW, 0)
    with c.at(-31, 0, squash=1 - opened * 0.55):
        c.solid(frame.moved(31), colour, 6).flat(line(21, -34, 21, 36, width=2.5).mirrored(31), dark(colour)).solid(
            circle(50, 8, 5), GOLD, 0, 2.5
        )


def star(c, colour=GOLD):
    c.solid(star_shape(0, 3, 40, 0.52, round_by=6), colour, 7).flat(line(-5, -14, 0, -25, width=5), light(colour, 0.8))


def heart(c, colour=RED):
    c.solid(HEART, colour, 8).flat(arc(-19, -11, 11, 180, 265, 6), light(colour, 0.75))


def shield(c, colour=BLUE, rim=SILVER):
    c.solid(SHIELD, rim, 5).flat(SHIELD.grown(-9), colour).flat(SHIELD.grown(-9) & box(0, -50, 50, 100), dark(colour))


def flame(c, colour=ORANGE):
    c.solid(FLAME, colour, 6).flat(path("M2 0 C8 12 17 16 17 26 C17 42 -17 42 -17 26 C-17 16 -4 12 2 0 Z"), YELLOW)


def drop(c, colour=SKY):
    c.solid(DROP, colour, 8).flat(arc(0, 14, 19, 140, 195, 6), light(colour, 0.8))


def bolt(c, colour=YELLOW):
    c.solid(BOLT, colour, 5)


def snowflake(c, colour=ICE):
    c.solid((line(0, 0, 0, -41, width=9) + line(-11, -33, 0, -22, 11, -33, width=7)).around(6), colour, 2)


def wind(c, colour=WHITE):
    gusts = path(
        "M-40 -12 L4 -12 C28 -12 26 -42 6 -36 M-34 7 L26 7 C48 7 46 -18 33 -15 M-40 25 L4 25 C22 25 20 45 7 40", 9
    )
    c.solid(gusts, colour, 2)


def leaf(c, colour=LIME):
    c.solid(path("M-30 30 C-46 -16 -4 -40 39 -39 C42 6 16 46 -30 30 Z"), colour, 8).flat(
        path("M-39 40 Q-14 6 16 -16", 5), FOREST
    )


def moon(c, colour=YELLOW):
    c.solid(circle(0, 0, 40) - circle(20, -13, 32), colour, 5)


def sun(c, colour=GOLD):
    c.solid(star_shape(0, 0, 43, 0.68, 10, round_by=2), dark(colour, 0.5), 0).solid(
        circle(0, 0, 24), light(colour), 5, 3
    )


def wave(c, colour=SKY):
    c.solid(path("M-42 34 C-40 -30 20 -54 38 -12 C16 -26 0 6 18 16 Q30 22 42 14 L42 34 Z").grown(2), colour, 8)


def crown(c, colour=GOLD):
    tips = union(circle(x, y, 7) for x, y in ((-38, -20), (0, -34), (38, -20)))
    c.solid(poly(-31, 30, -38, -18, -16, 2, 0, -30, 16, 2, 38, -18, 31, 30, r=3) + tips, colour, 8).solid(
        circle(0, 13, 7), RED, 0, 2.5
    )


def skull(c, colour=CREAM):
    c.solid(oval(0, -8, 39, 34) + box(-22, 10, 44, 31, 9), colour, 6)
    c.flat((oval(-16, -4, 10, 11) + line(-8, 30, -8, 40, width=4)).mirrored() + poly(0, 10, -4, 17, 4, 17), INK)


def target(c, colour=RED):
    c.solid(ring(0, 0, 30, 9) + line(0, -22, 0, -41, width=9).around(4) + circle(0, 0, 7), colour, 2)


def burst(c, colour=ORANGE):
    c.solid(star_shape(0, 0, 44, 0.62, 9, round_by=2), colour, 5).flat(star_shape(0, 0, 24, 0.6, 9, 20), YELLOW)


def paw(c, colour=CREAM):
    toes = (oval(-32, -6, 9, 12) + oval(-13, -27, 10, 14)).mirrored()
    c.solid(path("M0 -2 C16 -2 36 30 22 37 Q12 41 0 36 Q-12 41 -22 37 C-36 30 -16 -2 0 -2 Z") + toes, colour, 4)


def web(c, colour=WHITE):
    c.solid(
        line(0, 0, 0, -43, width=4).around(8)
        + (path("M0 -34 Q10 -24 24 -24", 4) + path("M0 -18 Q5 -12 13 -13", 4)).around(8),
        colour,
        0,
        2.5,
    )


def dash(c, colour=SKY):
    for x, tone in ((-20, light(colour, 0.6)), (14, colour)):
        c.solid(line(x - 13, -28, x + 15, 0, x - 13, 28, width=18), tone, 4)
