"""The first and the last picture of a battle: the island under the plane, and the wreath around the player's place."""

from cast.heroes import figure
from cast.landscape import cloud
from cast.parachutes import PARACHUTES, cords
from studio.canvas import Canvas, gradient
from studio.effects import rays
from studio.palette import BLUE, BROWN, CREAM, FOREST, GOLD, GREEN, ICE, INK, LIME, NAVY, NIGHT, ORANGE, PINK, PLUM
from studio.palette import RED, SAND, SILVER, SKY, STEEL, TEAL, WHITE, WOOD, YELLOW, dark, fade, light, mix
from studio.shapes import box, circle, line, oval, path, poly
from studio.symbols import crown

# As wide as the widest screen.
WIDTH, HEIGHT, HORIZON = 1668, 750, 455
MIDDLE = WIDTH / 2


def sky(c):
    c.flat(box(0, 0, WIDTH, HEIGHT), gradient(0, 0, 0, HORIZON, NIGHT, PLUM, mix(PINK, ORANGE, 0.4), YELLOW))
    with c.at(MIDDLE, HORIZON - 10):
        rays(c, 950, YELLOW, 18, alpha=0.16).glow(0, 0, 330, fade(CREAM, 0.9)).flat(circle(0, 0, 74), light(YELLOW))
    for x, y, scale in ((150, 250, 1.3), (420, 120, 0.8), (1215, 90, 0.9), (1530, 235, 1.4), (1010, 330, 0.5)):
        with c.layer(0.75):
            cloud(c, x, y, scale)


def sea(c):
    c.flat(box(0, HORIZON, WIDTH, HEIGHT - HORIZON), gradient(0, HORIZON, 0, HEIGHT, TEAL, BLUE, NAVY))
    for y in range(HORIZON + 8, HEIGHT, 22):
        nearness = (y - HORIZON) / (HEIGHT - HORIZON)
        for x in range(int(y * 37 % 90), WIDTH, 150):
            c.flat(line(x, y, x + 20 + 50 * nearness, y, width=2 + 3 * nearness), fade(ICE, 0.35))


def house(c, x, y, scale, roof):
    with c.at(MIDDLE + x, y, scale):
        c.solid(box(-24, -26, 48, 30, 3), CREAM, 4).solid(poly(-34, -24, -20, -50, 20, -50, 34, -24, r=3), roof, 5)
        c.flat(box(-7, -14, 14, 18, 3), BROWN)


def tree(c, x, y, scale):
    with c.at(MIDDLE + x, y, scale):
        c.solid(box(-4, -14, 8, 18, 2), WOOD, 0, 2).solid(circle(0, -30, 19) + circle(-13, -20, 13), FOREST, 7, 2)


def island(c):
    """With the gas closing in round the safe middle."""
    shore = oval(MIDDLE, 640, 600, 118)
    c.flat(shore.moved(0, 16), fade(INK, 0.3)).flat(shore.grown(12), fade(ICE, 0.6)).flat(shore, SAND)
    grass = oval(MIDDLE, 632, 560, 98)
    c.flat(grass, gradient(0, 530, 0, 730, LIME, GREEN))
    c.flat(path(f"M{MIDDLE - 330} 706 C{MIDDLE - 120} 600 {MIDDLE + 120} 700 {MIDDLE + 400} 570", 18), fade(SAND, 0.9))
    for tree_at in ((-430, 625, 1), (-370, 585, 0.8), (-150, 570, 0.7), (250, 560, 0.7), (390, 640, 1), (60, 705, 1.2)):
        tree(c, *tree_at)
    for house_at in ((-250, 640, 1.1, RED), (-30, 600, 0.9, BLUE), (150, 655, 1.2, ORANGE), (330, 600, 0.9, RED)):
        house(c, *house_at)
    wall = shore.grown(60) - oval(MIDDLE, 628, 480, 88)
    c.flat(wall, fade(LIME, 0.28)).flat(oval(MIDDLE, 628, 486, 92) - oval(MIDDLE, 628, 478, 86), fade(YELLOW, 0.8))


def backdrop():
    c = Canvas(WIDTH, HEIGHT)
    for part in (sky, sea, island):
        part(c)
    return c


def aeroplane():
    """From the side, flying right, with its door open."""
    c = Canvas(460, 210, outline=4)
    c.solid(poly(52, 92, 14, 22, 62, 22, 112, 84, r=8), RED, 6)
    hull = path("M30 96 Q60 70 170 66 L330 66 Q420 70 436 112 Q420 150 330 154 L190 154 Q90 150 30 96 Z")
    c.solid(hull, CREAM, 16).flat(hull & box(0, 112, 460, 14), RED)
    c.solid(path("M352 76 Q402 80 416 106 L352 106 Z"), SKY, 5, 3)
    for x in (286, 318):
        c.solid(circle(x, 92, 9), SKY, 3, 3)
    c.flat(box(196, 82, 46, 62, 6), INK).solid(box(240, 82, 18, 62, 4), dark(CREAM), 3, 3)
    c.solid(poly(160, 136, 300, 136, 246, 184, 126, 184, r=8), RED, 8)
    c.solid(circle(440, 112, 10), STEEL, 4, 3).flat(oval(452, 112, 6, 66), fade(WHITE, 0.55))
    return c


def jumper(hero, parachute):
    c = Canvas(210, 280, centred=True)
    c.outline = 3
    with c.at(0, -62, 1.75):
        cords(c)
        PARACHUTES[parachute](c)
    return c.put(figure, 0, 82, 104, hero=hero, animation="run", t=0.15)


def leaf(c, colour):
    c.solid(path("M0 0 Q-18 -20 0 -46 Q18 -20 0 0 Z"), colour, 4, 3)


def wreath(metal, topped):
    """The game writes the player's place into it."""
    c = Canvas(300, 320, centred=True)
    with c.at():
        c.solid(circle(0, 0, 82), NIGHT, 0, 5, metal)
        for step in range(7):
            for side in (-1, 1):
                with c.at(turn=side * (28 + 21 * step)), c.at(0, 100, 1.05 - 0.05 * step, side * 62):
                    leaf(c, metal)
        c.solid(poly(-10, 96, -34, 132, -18, 130, -10, 140, 8, 100, r=2).mirrored(), dark(RED), 0)
        c.solid(poly(0, 100, -30, 84, -30, 116, r=6).mirrored(), RED, 4).solid(circle(0, 100, 9), RED, 3)
    if topped:
        c.put(crown, 0, -106, 92)
    return c


def make(out):
    out.picture("bg/battle_load", backdrop())
    sheet = out.sheet("battle_royale")
    sheet["battle_load_plane"] = aeroplane()
    for number, (hero, parachute) in enumerate(((1, 6001), (6, 6007), (3, 6002)), 1):
        sheet[f"battle_load_jumper_{number}"] = jumper(hero, parachute)
    sheet["battle_over_first"] = wreath(GOLD, True)
    sheet["battle_over_place"] = wreath(SILVER, False)
