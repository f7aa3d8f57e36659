"""The posters for the year's festivals: Halloween and its packages, the lucky cat, the first of April, and winter."""

from functools import partial
from random import Random

from cast import faces
from cast import wardrobe as wear
from cast.biped import Look
from cast.guns import gun_symbol
from cast.heroes import figure, hero_rig
from studio import symbols, things
from studio.canvas import Canvas, gradient
from studio.effects import rays
from studio.palette import (
    BLUE, BROWN, CREAM, FOREST, GOLD, ICE, INK, LIME, NAVY, NIGHT, ORANGE, PINK, PLUM, PURPLE, RED, SAND, SKY,
    STEEL, TEAL, WHITE, WOOD, YELLOW, dark, fade, light, mix,
)  # fmt: skip
from studio.shapes import arc, box, circle, line, oval, path, poly, star
from studio.widgets import button, close_button, ribbon, strip, write
from works.events import confetti, pumpkin


def paste(c, picture, x, y):
    c.ctx.set_source_surface(picture.surface, x - picture.width / 2, y)
    c.ctx.paint()


def stage(w, h, top, rim, draw, r=40):
    """A framed scene that leaves `top` points above it free for a title."""
    c = Canvas(w, h)
    frame = box(6, top, w - 12, h - top - 10, r)
    c.solid(frame, rim, 8, 4)
    with c.layer(within=frame.grown(-10)):
        draw(c, w, h)
    return c


def firs(c, places, tone, snow=None):
    for x, foot, size in places:
        for step in range(3):
            y, half = foot - size * (0.28 + 0.26 * step), size * (0.34 - 0.08 * step)
            c.flat(poly(x - half, y + size * 0.2, x, y - size * 0.26, x + half, y + size * 0.2, r=5), tone)
            if snow:
                c.flat(
                    poly(x - half * 0.45, y - size * 0.05, x, y - size * 0.27, x + half * 0.45, y - size * 0.05, r=4), snow
                )


# --- Halloween.

def halloween_night(c, w, h, moon):
    c.flat(box(0, 0, w, h), gradient(0, 0, 0, h, dark(PLUM, 2.4), PLUM, mix(PURPLE, ORANGE, 0.55)))
    chance = Random(31)
    for _ in range(90):
        c.flat(circle(chance.uniform(0, w), chance.uniform(0, h * 0.6), chance.uniform(0.8, 2.4)), fade(WHITE, 0.7))
    c.glow(*moon, 260, fade(YELLOW, 0.55)).flat(circle(*moon, 92), CREAM)
    for x, y, r in ((-30, -20, 17), (24, 26, 23), (36, -34, 10)):
        c.flat(circle(moon[0] + x, moon[1] + y, r), fade(SAND, 0.7))


def haunted_house(c, x, foot, scale=1.0):
    tone = dark(PLUM, 3)
    with c.at(x, foot, scale):
        c.flat(box(-80, -130, 160, 140), tone).flat(poly(-100, -126, 0, -210, 100, -126), tone)
        c.flat(box(40, -220, 44, 120), tone).flat(poly(30, -216, 62, -290, 94, -216), tone)
        for wx, wy in ((-54, -104), (-8, -104), (-54, -54), (50, -196)):
            c.glow(wx + 12, wy + 14, 34, fade(ORANGE, 0.7)).flat(box(wx, wy, 24, 30, 11), YELLOW)
        c.flat(box(-8, -50, 36, 60, 17), dark(ORANGE, 1.2))


def candy_night(c, w, h):
    halloween_night(c, w, h, (w - 240, 190))
    haunted_house(c, 170, 440, 1.05)
    firs(c, ((46, 450, 190), (310, 440, 130), (w - 60, 450, 210)), dark(PLUM, 2.8))
    c.flat(oval(w / 2, h + 60, w * 0.75, 230), dark(PLUM, 2.2)).flat(oval(w / 2, h + 90, w * 0.7, 220), dark(PLUM, 1.5))
    for x, y, size in ((w - 330, 150, 90), (w - 150, 250, 60), (350, 190, 70), (440, 130, 44)):
        c.put(things.bat, x, y, size, colour=dark(PLUM, 1.4))


def carnival():
    """The exchange's poster; its middle below belongs to the button."""
    w, h = 900, 600
    c = stage(w, h, 44, ORANGE, candy_night)
    for x, y, size in ((150, 470, 150), (w - 130, 480, 170), (254, 508, 92)):
        c.glow(x, y, size * 0.8, fade(ORANGE, 0.55)).put(pumpkin, x, y, size)
    c.put(figure, 470, 345, 300, hero=17).put(figure, 650, 385, 210, hero=7)
    for x, y, size, turn in (
        (360, 300, 74, 20), (570, 240, 66, -20), (330, 400, 58, -34), (745, 330, 60, 14), (410, 210, 50, 8),
    ):  # fmt: skip
        c.put(things.candy, x, y, size, turn, colour=(PINK, SKY, LIME, YELLOW)[int(size + x) % 4])
    paste(c, ribbon(640, 116, PURPLE, "Candy Carnival"), w / 2, 4)
    return c


def shelf(c, x, colour, title):
    """One of the two packages; the items stand where the dialog stamps what is owned."""
    card = box(x - 206, 136, 412, 376, 30)
    c.solid(card, light(colour, 0.25), 6)
    with c.layer(within=card.grown(-8)):
        c.flat(box(x - 210, 130, 420, 420), gradient(0, 130, 0, 550, light(colour, 0.1), dark(colour, 2.2)))
        with c.at(x, 320):
            rays(c, 380, light(colour, 0.5), 16, alpha=0.32)
        c.flat(box(x - 210, 432, 420, 120), fade(INK, 0.4))
    write(c, title, x, 464, 34, YELLOW, fit=360)


def package_shop():
    w, h = 940, 640
    c = stage(w, h, 44, ORANGE, lambda c, w, h: halloween_night(c, w, h, (w / 2, 130)))
    middle_x, middle_y = w / 2, h / 2
    shelf(c, middle_x - 213, PURPLE, "Witch's Pack")
    shelf(c, middle_x + 213, mix(ORANGE, RED, 0.45), "Lantern Pack")
    items = (
        (partial(gun_symbol, skin=10017), -300, 44, 230), (partial(figure, hero=3), -118, 34, 250),
        (partial(gun_symbol, skin=10103), 124, 12, 176), (partial(gun_symbol, skin=10110), 290, -28, 176),
        (partial(gun_symbol, skin=10113), 240, 118, 176),
    )  # fmt: skip
    for draw, x, y, size in items:
        c.put(draw, middle_x + x, middle_y - y, size)
    for x, y, size in ((60, 100, 104), (w - 46, 120, 84)):
        c.glow(x, y, size * 0.7, fade(ORANGE, 0.6)).put(pumpkin, x, y, size)
    paste(c, ribbon(600, 112, PURPLE, "Halloween Packs"), w / 2, 4)
    return c


def sale():
    c = Canvas(96, centred=True)
    with c.at(turn=12):
        c.solid(star(0, 0, 42, 0.8, 12), RED, 4)
        write(c, "SALE", 0, -1, 25, YELLOW, fit=58)
    return c


def owned():
    c = Canvas(116, 52, centred=True)
    with c.at(turn=-8):
        c.solid(box(-50, -16, 100, 32, 10), FOREST, 3)
        write(c, "OWNED", 0, -1, 21, WHITE, fit=84)
    return c


def countdown():
    c = strip(150, 46, NIGHT, 0.9)
    return c.put(partial(symbols.clock, colour=GOLD), 26, 23, 32)


# --- The lucky cat.

def lucky_cat(c):
    """Sits, and beckons with one paw."""
    tail = path("M34 34 Q62 30 56 4", 13)
    c.solid(tail, WHITE, 3)
    c.solid(path("M-34 46 C-46 0 -30 -14 0 -14 C30 -14 46 0 34 46 Z"), WHITE, 6)
    c.solid(oval(-20, 44, 15, 8) + oval(20, 44, 15, 8), WHITE, 2)
    for side in (-1, 1):
        with c.at(squash=side):
            c.solid(poly(12, -46, 36, -64, 40, -28, r=3), ORANGE if side > 0 else WHITE, 2)
            c.flat(poly(20, -46, 33, -55, 35, -36, r=2), PINK)
    c.solid(oval(0, -26, 42, 31), WHITE, 5).flat(oval(0, -26, 42, 31) & oval(30, -50, 26, 20), ORANGE)
    for x in (-17, 17):
        c.flat(arc(x, -24, 7, 200, 340, 3.6), INK).flat(oval(x * 1.6, -15, 6, 4), fade(PINK, 0.8))
        for y in (-20, -14):
            c.flat(line(x * 1.9, y, x * 2.7, y + (y + 17) * 0.8, width=1.6), INK)
    c.flat(oval(0, -18, 4, 3), RED).flat(path("M-8 -12 Q-4 -6 0 -12 Q4 -6 8 -12", 2.4), INK)
    c.solid(path("M-30 3 Q0 16 30 3", 8), RED, 2).solid(circle(0, 13, 7), GOLD, 2).flat(circle(0, 15, 2), INK)
    c.solid(path("M34 18 Q56 6 50 -32", 17), WHITE, 3).solid(oval(49, -38, 13, 12), WHITE, 2)
    for x in (44, 50, 56):
        c.flat(line(x, -46, x, -40, width=1.8), INK)


def lantern(c):
    c.solid(line(0, -50, 0, 48, width=3), GOLD, 0, 2).solid(oval(0, -4, 34, 29), RED, 6)
    for rx in (12, 24):
        c.flat(oval(0, -4, rx, 29) - oval(0, -4, rx - 2, 28), fade(GOLD, 0.8))
    return c.solid(box(-14, -36, 28, 7, 2) + box(-14, 22, 28, 7, 2), GOLD, 2).flat(box(-6, 30, 12, 18, 2), GOLD)


def red_hall(c, w, h):
    c.flat(box(0, 0, w, h), gradient(0, 0, 0, h, light(RED, 0.1), dark(RED, 2.2)))
    with c.at(300, 330):
        rays(c, 900, GOLD, 22, alpha=0.28)
    c.glow(300, 330, 330, fade(YELLOW, 0.6))
    c.flat(oval(w / 2, h + 40, w * 0.7, 150), dark(RED, 2.6))
    for x, y, size in ((70, 130, 110), (w - 70, 150, 120), (w - 180, 96, 80), (180, 86, 70)):
        c.put(lantern, x, y, size)
    confetti(c, w, h, 12, (GOLD, YELLOW, PINK, WHITE))


def fortune_cat():
    w, h = 810, 590
    c = stage(w, h, 44, GOLD, red_hall)
    c.put(lucky_cat, 244, 350, 350)
    for x, y, size in ((110, 520, 104), (430, 528, 110), (w - 90, 520, 96)):
        c.put(things.coins, x, y, size)
    c.put(gun_symbol, 600, 280, 310, skin=10014)
    for x, y, colour in ((700, 180, YELLOW), (744, 236, SKY), (650, 150, PINK), (752, 150, LIME)):
        c.put(partial(symbols.star, colour=colour), x, y, 34)
    write(c, "Firework Tube", 606, 412, 44, YELLOW, fit=350)
    write(c, "Every shot is a celebration", 606, 458, 23, WHITE, fit=360)
    paste(c, ribbon(560, 112, dark(RED, 0.7), "The Lucky Cat's Gift"), w / 2, 4)
    return c


# --- The first of April.

def fools_cap(c):
    for points, colour, bell in (
        ("M-32 -18 C-40 -50 -66 -48 -68 -18 C-56 -34 -44 -24 -8 -14 Z", PURPLE, (-68, -14)),
        ("M32 -18 C40 -50 66 -48 68 -18 C56 -34 44 -24 8 -14 Z", TEAL, (68, -14)),
        ("M-34 -15 C-30 -54 -10 -62 4 -74 C4 -58 30 -48 34 -15 Z", YELLOW, (4, -76)),
    ):
        c.solid(path(points), colour, 3).solid(circle(*bell, 6), GOLD, 2)
    c.solid(box(-38, -20, 76, 12, 6), RED, 3)


JOKER = Look(
    PURPLE, fools_cap, trousers=TEAL, shoes=RED, face=faces.sweet, chest=wear.scarf(YELLOW), tail=wear.cape(RED)
)


def joker(c):
    c.outline = 2.8
    with c.at(0, 47, 0.68):
        hero_rig(JOKER).draw(c, "dance_9005", 0.2)


def party(c, w, h):
    c.flat(box(0, 0, w, h), gradient(0, 140, w, h, PINK, mix(PINK, YELLOW, 0.6), TEAL))
    for x in range(-h, w, 96):
        c.flat(poly(x, h, x + 44, h, x + 44 + h, 0, x + h, 0), fade(WHITE, 0.16))
    confetti(c, w, h, 4, (PURPLE, YELLOW, WHITE, RED, SKY))
    confetti(c, w, h, 44, (PURPLE, YELLOW, WHITE, RED, SKY))


def fools_day():
    """The close button lies on the right edge, three quarters up. The drawn button at the lower right leads on."""
    w, h = 920, 640
    c = stage(w, h, 120, PURPLE, party)
    c.flat(oval(230, 586, 170, 26), fade(INK, 0.3)).put(joker, 222, 400, 410)
    write(c, "April Fools!", 655, 236, 84, YELLOW, fit=400)
    write(c, "Nobody takes a joker seriously.", 655, 318, 28, WHITE, fit=400)
    write(c, "That is the trick.", 655, 358, 28, WHITE, fit=420)
    for draw, x, y, size, turn in (
        (things.bomb, 470, 454, 90, -14), (things.gift, 580, 448, 84, 10), (things.candy, 690, 452, 82, 20),
        (symbols.smile, 800, 446, 80, 180),
    ):  # fmt: skip
        c.put(draw, x, y, size, turn)
    paste(c, button(450, 80, GOLD, words="Who Is It?"), 0.7 * w, 0.85 * h - 40)
    return c


# --- Winter.

def snowman(c):
    c.solid(circle(0, 24, 27), WHITE, 6).solid(circle(0, -14, 20), WHITE, 5)
    c.solid(line(24, 12, 44, -8, width=4) + line(-24, 12, -44, -2, width=4), BROWN, 0, 2)
    c.solid(box(-16, -1, 32, 8, 4) + box(6, 0, 9, 22, 3), RED, 2, 2.5)
    c.solid(poly(0, -16, 22, -11, 0, -8, r=1), ORANGE, 1, 2).flat(circle(-7, -20, 2.6).mirrored(0), INK)
    c.solid(box(-14, -50, 28, 20, 3), NIGHT, 2).solid(box(-22, -34, 44, 6, 3), NIGHT, 0).flat(box(-14, -39, 28, 5), RED)


def cabin(c):
    c.solid(box(-36, -8, 72, 50, 3), WOOD, 4)
    for y in (4, 16, 28):
        c.flat(box(-36, y, 72, 2.5), dark(WOOD, 1.2))
    c.solid(box(14, -46, 12, 26, 2), STEEL, 2).solid(poly(-50, -4, 0, -44, 50, -4, r=4), WHITE, 5)
    for x in (-26, 8):
        c.glow(x + 9, 16, 26, fade(YELLOW, 0.7)).solid(box(x, 6, 18, 18, 3), YELLOW, 0, 2.4)
        c.flat(box(x + 8, 6, 2, 18) + box(x, 14, 18, 2), BROWN)


def snowfall(c, w, h):
    chance = Random(12)
    for _ in range(260):
        x, y, r = chance.uniform(0, w), chance.uniform(0, h), chance.choice((1.6, 2.2, 3, 4.5, 6))
        c.flat(circle(x, y, r), fade(WHITE, 0.9 if r < 4 else 0.5))


def winter():
    """Shown whole as a greeting, and as a page of the events, which cuts a little off at its edges."""
    w, h = 1440, 720
    c = Canvas(w, h)
    ground = box(0, 0, w, h, 44)
    with c.layer(within=ground):
        c.flat(ground, gradient(0, 0, 0, h, dark(NIGHT, 0.6), NAVY, mix(BLUE, SKY, 0.4), ICE))
        for y, colour, bend in ((150, TEAL, 90), (210, LIME, -70), (120, PURPLE, 60)):
            for width, alpha in ((90, 0.08), (56, 0.1), (26, 0.14)):
                c.flat(path(f"M-60 {y} Q360 {y - bend} 720 {y + 20} Q1080 {y + bend} 1500 {y - 30}", width), fade(colour, alpha))
        c.flat(poly(-60, 520, 180, 260, 420, 520, r=6) + poly(980, 520, 1240, 240, 1520, 520, r=6), mix(NAVY, SKY, 0.35))
        c.flat(poly(120, 325, 180, 260, 240, 325, 205, 315, 180, 335, 150, 316, r=3), WHITE)
        c.flat(poly(1176, 310, 1240, 240, 1304, 308, 1268, 300, 1240, 322, 1206, 302, r=3), WHITE)
        c.flat(oval(330, 650, 640, 190), mix(ICE, SKY, 0.35)).flat(oval(1180, 660, 620, 200), mix(ICE, SKY, 0.25))
        trees = ((90, 560, 230), (220, 530, 170), (1350, 560, 240), (1010, 510, 130), (420, 500, 120))
        firs(c, trees, dark(FOREST, 1.2), WHITE)
        c.put(cabin, 1190, 440, 250)
        c.flat(oval(720, 800, 980, 240), WHITE)
        for x in (400, 580, 760, 960):
            c.flat(oval(x, 664, 84, 14), fade(NAVY, 0.22))
        c.put(snowman, 250, 545, 210)
        c.put(figure, 400, 545, 250, hero=8).put(figure, 580, 530, 280, hero=18).put(figure, 760, 540, 260, hero=3)
        c.put(figure, 960, 545, 250, hero=5)
        for x, y, size, colour in ((1085, 620, 84, RED), (1160, 634, 66, TEAL), (1126, 566, 56, PURPLE)):
            c.put(partial(things.gift, colour=colour), x, y, size)
        snowfall(c, w, h)
    for x, y, size in ((330, 150, 84), (1110, 150, 84), (250, 236, 46), (1190, 240, 46)):
        c.put(symbols.snowflake, x, y, size)
    write(c, "Winter Festival", w / 2, 160, 104, ICE, fit=660)
    write(c, "Warm wishes from the whole town", w / 2, 258, 36, CREAM, fit=620)
    return c


def make(out):
    sheet = out.sheet("ui_seasons")
    sheet["all_saints_day_Bg"] = carnival()
    sheet["all_saints_day_package_bg"] = package_shop()
    sheet["all_saints_day_countdown"] = countdown()
    sheet["saints_btn_normal"] = button(290, 88, ORANGE)
    sheet["saints_btn_disable"] = button(290, 88, STEEL)
    sheet["saints_btn_own"] = owned()
    sheet["saints_discount"] = sale()
    sheet["fortune_cat"] = fortune_cat()
    sheet["pb_ui_tc_gb1"] = close_button()
    out.picture("bg_foolsday", fools_day())
    out.picture("bg_en/bg_winter_promotion", winter())
