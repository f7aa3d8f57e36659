"""The limited offers: the five packages with their buttons, the weekly and monthly cards, and the season."""

from functools import partial

from cast.guns import gun_symbol
from cast.heroes import figure
from cast.parachutes import parachute_symbol
from studio import effects, symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.palette import BLUE, CREAM, GOLD, GREEN, INK, NAVY, NIGHT, ORANGE, PLUM, PURPLE, RED, SKY, TEAL
from studio.palette import WHITE, YELLOW, dark, fade, light
from studio.shapes import box, circle, oval, path, poly
from studio.widgets import button, ribbon, strip, write

WIDTH, HEIGHT = 920, 570
FLOOR = 300
PACKAGES = {
    1: (PURPLE, RED, "Champion's Pack"),
    2: (TEAL, ORANGE, "Sprint Pack"),
    3: (BLUE, PURPLE, "Grand Pack"),
    4: (RED, PURPLE, "Nova's Pack"),
    5: (GREEN, BLUE, "Gold Box Pack"),
}
# The fourth package has the fifth ground, and the fifth package the fourth.
GROUND_OF = {1: 1, 2: 2, 3: 3, 4: 5, 5: 4}
BOX_PIECES, GOLD_PIECES = (partial(things.puzzle, colour=colour) for colour in (SKY, GOLD))


def paste(c, picture, x, y):
    with c.at(x - picture.width / 2, y):
        c.ctx.set_source_surface(picture.surface)
        c.ctx.paint()


def stage(number):
    """The ground of a package's screen; its last 90 points belong to the price."""
    colour, banner, title = PACKAGES[number]
    c = Canvas(WIDTH, HEIGHT)
    frame = box(22, 50, WIDTH - 44, HEIGHT - 56, 34)
    c.solid(frame, GOLD, 6)
    inner = box(32, 60, WIDTH - 64, HEIGHT - 82, 26)
    with c.layer(within=inner):
        c.flat(inner, gradient(0, 60, 0, HEIGHT, light(colour, 0.15), dark(colour, 2.2)))
        with c.at(WIDTH / 2, FLOOR):
            effects.rays(c, 620, light(colour, 0.6), 18, alpha=0.4)
        c.flat(oval(WIDTH / 2, FLOOR + 150, 560, 90), fade(INK, 0.28))
        c.flat(box(0, HEIGHT - 112, WIDTH, 112), fade(INK, 0.45))
        with c.at(WIDTH / 2, 220):
            effects.twinkles(c, 0.3, 380, 120, WHITE, 16, size=12, seed=number)
    paste(c, ribbon(620, 108, banner, title), WIDTH / 2, 4)
    return c


def energy(c):
    c.solid(circle(0, 0, 41), PURPLE, 7).put(symbols.bolt, 0, -2, 68, colour=YELLOW)


def stand(c, x, y, r, colour):
    """A round stage for one thing."""
    c.solid(oval(x, y + 8, r, r * 0.3), dark(colour, 1.5), 0).flat(oval(x, y, r, r * 0.3), light(colour, 0.3))


def champion():
    c = stage(1)
    for x, r in ((190, 100), (460, 130), (730, 100)):
        stand(c, x, 380, r, PURPLE)
    return c


def sprint():
    c = stage(2)
    stand(c, 460, 400, 150, TEAL)
    stand(c, 190, 400, 90, TEAL)
    c.put(BOX_PIECES, 690, 220, 108).put(energy, 790, 310, 96)
    return c.put(things.coins, 670, 350, 116)


def grand():
    c = stage(3)
    c.put(figure, 190, 173, 128, hero=8).put(gun_symbol, 460, 173, 130, skin=10018)
    c.put(parachute_symbol, 730, 173, 130, parachute=6006).put(gun_symbol, 190, 336, 110, skin=10102)
    c.put(figure, 460, 346, 78, hero=3, animation="dance_9005", t=0.2)
    return c.put(things.coins, 730, 336, 96)


def drifter():
    c = stage(4)
    stand(c, 300, 410, 150, RED)
    c.put(gun_symbol, 600, 250, 190, skin=10008)
    return c.put(things.coins, 740, 350, 130)


def pieces():
    c = stage(5)
    stand(c, 310, 380, 130, GREEN)
    stand(c, 610, 380, 130, GREEN)
    for x, y, size in ((260, 290, 120), (360, 300, 110), (310, 215, 120)):
        c.put(GOLD_PIECES, x, y, size)
    return c.put(things.coins, 610, 285, 200)


BADGES = {
    1: partial(gun_symbol, skin=10019),
    2: partial(figure, hero=2),
    3: partial(figure, hero=8),
    4: GOLD_PIECES,
    5: partial(figure, hero=9),
}


def badge(number):
    """The round button of a package, 104 points wide."""
    colour = PACKAGES[GROUND_OF[number]][0]
    c = Canvas(112, centred=True)
    disc = circle(0, 0, 48)
    c.solid(disc, GOLD, 5)
    with c.layer(within=circle(0, -1, 41)):
        c.flat(circle(0, -1, 41), gradient(0, -44, 0, 44, light(colour, 0.4), dark(colour, 1.6)))
        effects.rays(c, 60, light(colour, 0.7), 10, alpha=0.5)
        c.put(BADGES[number], 0, 2, 76)
    return c


def shine(t):
    """A spark that runs round a button, with its trail."""
    c = Canvas(124, centred=True)
    for step in range(14):
        with c.at(turn=360 * t - step * 7):
            c.glow(0, -48, 15 - step * 0.7, fade(YELLOW, 0.9 * (1 - step / 14)))
    return c


def halo(t):
    c = Canvas(190, centred=True)
    c.flat(circle(0, 0, 84) - circle(0, 0, 78), fade(YELLOW, 0.55))
    for turn in range(0, 360, 60):
        with c.at(turn=turn + 60 * t):
            c.glow(0, -81, 14, fade(WHITE, 0.95))
    return c


def light_wheel():
    c = Canvas(260, centred=True)
    c.glow(0, 0, 110, fade(YELLOW, 0.5))
    effects.rays(c, 128, YELLOW, 9, alpha=0.7)
    return c


def hourglass(c):
    glass = path("M-20 -34 L20 -34 Q20 -10 4 0 Q20 10 20 34 L-20 34 Q-20 10 -4 0 Q-20 -10 -20 -34 Z")
    c.solid(glass, light(SKY, 0.6), 0)
    c.flat(glass & box(-22, -16, 44, 14), GOLD).flat(glass & box(-22, 16, 44, 20), GOLD)
    for y in (-40, 34):
        c.solid(box(-28, y, 56, 9, 4), ORANGE, 2)


def tag():
    """Hangs over a price for as long as the offer lasts."""
    c = Canvas(120, 44)
    c.solid(poly(4, 4, 114, 4, 104, 21, 114, 36, 4, 36, r=4), RED, 3)
    return write(c, "Limited!", 54, 20, 20, YELLOW, fit=84)


def card_board(colour):
    c = Canvas(340, 440).solid(box(4, 4, 332, 430, 30), GOLD, 5)
    inner = box(13, 13, 314, 408, 22)
    with c.layer(within=inner):
        c.flat(inner, gradient(0, 0, 0, 430, light(colour, 0.3), dark(colour)))
        with c.at(170, 150):
            effects.rays(c, 330, light(colour, 0.6), 14, alpha=0.45)
        c.flat(box(0, 236, 340, 200), fade(CREAM, 0.94))
    return c


def treasure(gems):
    c = Canvas(230, 140, centred=True)
    places = ((-62, 26, 64, -14), (62, 26, 64, 14), (0, 22, 84, 0), (-34, -22, 56, -8), (36, -22, 56, 8), (0, -40, 50, 4))
    for x, y, size, turn in places[:gems]:
        c.put(things.gem, x, y, size, turn)
    return c


def season():
    """The whole screen; the hero dances on the left of its middle."""
    c = Canvas(1600, 768)
    c.flat(box(0, 0, 1600, 768), gradient(0, 0, 0, 768, PLUM, dark(NIGHT)))
    with c.at(800, 400):
        effects.rays(c, 1000, light(PURPLE, 0.4), 22, alpha=0.4)
    c.flat(oval(800, 800, 1100, 210), dark(PLUM, 1.6)).flat(oval(800, 822, 1060, 200), light(PLUM, 0.12))
    for x, hero in ((380, 5), (1220, 6)):
        c.put(figure, x, 540, 210, hero=hero)
    with c.at(800, 300):
        effects.twinkles(c, 0.3, 680, 240, YELLOW, 40, size=14, seed=9)
    write(c, "A NEW SEASON", 800, 110, 84, GOLD)
    write(c, "Climb its levels, and take every reward", 800, 190, 34, WHITE)
    for x, thing in ((960, things.chest), (1060, things.gem), (1010, things.trophy)):
        c.put(thing, x, 520 if thing is not things.trophy else 420, 110)
    return c


def make(out):
    for number, draw in enumerate((champion, sprint, grand, drifter, pieces), 1):
        out.picture(f"bg_en/bg_scale_packages_{number}", draw())
    sheet = out.sheet("ui_sales")
    for number in PACKAGES:
        sheet[f"scale_packages_btn_{number}"] = badge(number)
    sheet.run("scale_packages_btn_eff_", 1, 15, shine)
    sheet.run("scale_packages_eff3_", 1, 10, halo)
    sheet["sale_packages_btn_hourglass"] = icon(hourglass, 40)
    sheet["scale_packages_tag"] = tag()
    sheet["scale_packages_light"] = light_wheel()
    sheet["scale_packages_name"] = strip(230, 40)
    sheet["scale_packages_tips"] = strip(760, 40, NAVY, 0.9)
    for kind, (colour, title, gems) in enumerate(((PURPLE, "Monthly Card", 6), (SKY, "Weekly Card", 3)), 1):
        sheet[f"main_card_board_{kind}"] = card_board(colour)
        sheet[f"main_card_diamonds_{kind}"] = treasure(gems)
        sheet[f"main_card_title_{kind}"] = ribbon(300, 76, RED if kind == 1 else BLUE, title)
    out.picture("bg_season_sale", season())
    sheet["btn_season_sale"] = button(300, 96, GOLD, symbols.play, "To the Season")
    for number, thing in enumerate((BOX_PIECES, energy, GOLD_PIECES), 80001):
        sheet[f"prop_icon_{number}"] = icon(thing, 110)
