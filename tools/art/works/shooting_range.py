"""The shooting range: its booth, the gun, the signs of a duel, tickets and shop doors, and the curtain."""

import random

from cast.landscape import cloud, tree
from studio import symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.effects import starburst
from studio.palette import (
    BLUE, BROWN, CREAM, FOREST, GOLD, GREEN, ICE, INK, LIME, NAVY, NIGHT, ORANGE, PLUM, PURPLE, RED,
    SILVER, SKY, SLATE, STEEL, TAN, TEAL, WHITE, WOOD, YELLOW, dark, fade, light, mix,
)  # fmt: skip
from studio.rig import Move, Rig
from studio.shapes import box, circle, line, path, polar, poly, star, text
from studio.widgets import plate, round_button, write

FIELD = (910, 700)
# How far the target's feet are below the top of the field.
TRACK = 304
CURTAIN = (1300, 704)


TICKETS = {1: things.ticket, 2: lambda c: things.ticket(c, SILVER), 3: symbols.star}


# --- The booth.


def hills(c):
    w = FIELD[0]
    c.flat(box(0, 0, w, TRACK), gradient(0, 0, 0, TRACK, BLUE, SKY, light(ICE, 0.4)))
    for x, y, size in ((150, 150, 0.8), (470, 120, 0.6), (770, 165, 0.9)):
        cloud(c, x, y, size)
    c.flat(path(f"M0 240 Q180 180 400 232 Q640 176 {w} 236 L{w} 320 L0 320 Z"), mix(GREEN, SKY, 0.4))
    chance = random.Random(3)
    for x in range(20, w, 58):
        tree(c, x + chance.uniform(-14, 14), 282 + chance.uniform(-8, 8), chance.uniform(0.6, 0.95), mix(FOREST, GREEN, chance.random()))
    c.flat(box(0, 276, w, 40), GREEN)


def awning(c):
    """Hangs from the upper edge."""
    width = FIELD[0] / 14
    for i in range(14):
        cloth = box(i * width, -30, width, 82, 0) + circle((i + 0.5) * width, 52, width / 2)
        c.solid(cloth, RED if i % 2 else CREAM, 6, 2)
    c.flat(box(0, 0, FIELD[0], 16), gradient(0, 0, 0, 16, fade(INK, 0.5), fade(INK, 0)))


def stage(c):
    """The planks on which the target runs, and the lawn before them."""
    w, h = FIELD
    c.flat(box(0, TRACK + 30, w, h), gradient(0, TRACK + 30, 0, h, LIME, GREEN, FOREST))
    for i in range(-6, 7):
        x = w / 2 + i * 74
        c.flat(poly(x - 22, TRACK + 40, x + 22, TRACK + 40, x + i * 46 + 44, h, x + i * 46 - 44, h, r=0), fade(WHITE, 0.08 if i % 2 else 0))
    c.flat(box(0, TRACK + 58, w, 16), fade(INK, 0.25))
    c.solid(box(-10, TRACK - 20, w + 20, 46), light(WOOD, 0.25), 0)
    c.solid(box(-10, TRACK + 22, w + 20, 38), WOOD, 8)
    for x in range(35, w, 105):
        c.flat(line(x, TRACK - 18, x - 8, TRACK + 22, width=2.5), dark(WOOD, 1.2))
        c.flat(line(x - 8, TRACK + 26, x - 8, TRACK + 54, width=2.5), dark(WOOD, 1.6))
    for x in range(60, w, 105):
        c.flat(circle(x, TRACK + 41, 8), dark(WOOD, 1.6)).flat(circle(x, TRACK + 40, 6), YELLOW)
        c.glow(x, TRACK + 40, 24, fade(YELLOW, 0.5))


def counter(c):
    """The counter behind which the player stands."""
    w, h = FIELD
    c.solid(box(-10, h - 46, w + 20, 70), BROWN, 0).flat(box(-10, h - 46, w + 20, 12), light(BROWN, 0.3))
    for x in range(70, w, 140):
        c.flat(line(x, h - 30, x, h, width=2.5), dark(BROWN, 1.5))


def booth():
    c = Canvas(*FIELD)
    for part in (hills, stage, awning, counter):
        part(c)
    return c


# --- The gun: the muzzle is 85 right of the middle.


def gun():
    c = Canvas(330, 230, centred=True, outline=4)
    x = 85
    c.solid(path("M-150 118 L-86 118 L44 48 L26 6 L-40 16 Q-120 40 -150 86 Z"), BLUE, 8)
    c.flat(path("M-62 24 L-44 17 L-14 66 L-34 80 Z"), light(BLUE, 0.5))
    c.solid(box(x - 26, 8, 52, 96, 12), dark(BROWN, 0.6), 8)
    c.solid(box(x - 31, -44, 62, 66, 14), SLATE, 8)
    c.solid(box(x - 19, -104, 38, 68, 7), STEEL, 8).flat(box(x - 12, -98, 7, 54, 3), fade(WHITE, 0.6))
    c.solid(box(x - 23, -108, 46, 15, 6), GOLD, 4).solid(box(x - 4, -113, 8, 14, 3), RED, 2)
    c.flat(circle(x, -12, 15), INK).flat(circle(x, -12, 11), TEAL).flat(circle(x - 3, -16, 4), WHITE)
    c.solid(path("M20 10 Q18 -6 40 -4 L104 18 Q120 26 112 40 L104 84 Q98 100 76 98 L40 88 Q18 78 20 50 Z"), TAN, 8)
    for y in (30, 50, 70):
        c.flat(line(78, y, 108, y + 5, width=3), dark(TAN, 1.6))
    return c


# --- Signs.


def shout(words, colour, ground):
    """A word that bursts onto the field."""
    c = Canvas(640, 270, centred=True)
    with c.at(squash=640 / 270):
        c.glow(0, 0, 134, fade(ground, 0.75), 0.6)
    points = []
    for i in range(24):
        x, y = polar(1 if i % 2 else 0.8, i * 15)
        points += [250 * x, 100 * y]
    c.solid(poly(*points, r=4), ground, 7, 5)
    return write(c, words, 0, -4, 88, colour, fit=370)


def countdown():
    c = Canvas(170, 58).solid(box(4, 4, 162, 48, 24), NIGHT, 0).flat(box(8, 8, 154, 20, 10), fade(WHITE, 0.1))
    return c.put(symbols.clock, 34, 28, 50)


def frame():
    """The gilded rim of the booth; its middle is open."""
    rim = box(4, 4, 172, 172, 26)
    c = Canvas(180).solid(rim - box(40, 40, 100, 100, 6), ORANGE, 0)
    c.flat(rim - box(12, 12, 156, 156, 20), light(GOLD, 0.3))
    c.flat(box(12, 12, 156, 156, 20) - box(32, 32, 116, 116, 10), GOLD)
    c.flat(box(32, 32, 116, 116, 10) - box(37, 37, 106, 106, 8), dark(ORANGE, 1.4))
    for x in (22, 158):
        for y in (22, 158):
            c.solid(circle(x, y, 8), RED, 2, 2).flat(circle(x - 2, y - 3, 2.5), fade(WHITE, 0.8))
    return c.erase(box(40, 40, 100, 100, 6))


def shade():
    c = Canvas(910, 462)
    return c.flat(box(0, 0, 910, 462), gradient(0, 0, 0, 462, fade(INK, 0), fade(INK, 0.25), fade(INK, 0.85)))


def door():
    """A shop's sign; the ticket hangs at its left."""
    c = Canvas(323, 123).solid(box(4, 4, 315, 112, 22), dark(WOOD, 1.2), 0)
    c.flat(box(4, 4, 315, 104, 22), WOOD).flat(box(12, 11, 299, 90, 16), BLUE)
    c.flat(box(12, 11, 299, 42, 16), light(BLUE, 0.25))
    return c.flat(box(12, 11, 84, 90, 16), fade(NIGHT, 0.45))


def start_button():
    c = Canvas(330, 126)
    face = box(5, 5, 320, 108, 34)
    c.solid(face.moved(0, 6), dark(ORANGE, 1.6), 0).flat(face, light(YELLOW, 0.5))
    c.flat(face & face.moved(0, 5), gradient(0, 0, 0, 118, YELLOW, GOLD, ORANGE))
    c.put(symbols.target, 66, 58, 82)
    return write(c, "Start", 198, 58, 58, fit=200)


def top_button():
    c = round_button(62, GOLD)
    return write(c, "MAX", 0, -1, 20)


# --- The level list.


def slope():
    """White, so that it takes any color."""
    return Canvas(112, 93).flat(poly(0, 0, 112, 0, 84, 93, 0, 93, r=0), WHITE)


def glowing_box():
    c = Canvas(90)
    for inset, alpha in ((2, 0.2), (5, 0.35), (8, 0.5)):
        c.flat(box(inset, inset, 90 - 2 * inset, 90 - 2 * inset, 14 - inset), fade(YELLOW, alpha))
    c.flat(box(9, 9, 72, 72, 7), GOLD)
    return c.erase(box(14, 14, 62, 62, 4))


def badge(words, colour, width):
    c = Canvas(width, 34).solid(box(3, 3, width - 6, 26, 8), colour, 4, 2.5)
    return write(c, words, width / 2, 15, 20, fit=width - 12)


# --- Further pictures.


def contact(symbol, colour, **options):
    return round_button(52, colour, symbol, **options)


def wrapped(colour, band):
    return icon(things.gift, 150, colour=colour, band=band)


RULES = (
    ("Wait", "The target runs past. Your gun sways."),
    ("Shoot", "One shot for each level, and ten seconds."),
    ("Go on", "A hit leads to the next level and its prize."),
    ("Missed?", "A life lets you try the same level again."),
)


def rules():
    c = Canvas(980, 480)
    pictures = (symbols.eye, symbols.target, things.trophy, symbols.heart)
    for i, ((title, words), picture) in enumerate(zip(RULES, pictures)):
        x, y = 12 + i % 2 * 484, 8 + i // 2 * 196
        c.solid(box(x, y, 472, 180, 20), mix(NAVY, BLUE, 0.45), 5)
        c.flat(circle(x + 84, y + 88, 66), fade(WHITE, 0.14)).put(picture, x + 84, y + 88, 104)
        write(c, title, x + 308, y + 46, 38, YELLOW, fit=290)
        half = words.find(" ", len(words) // 2)
        for line_number, piece in enumerate((words[:half], words[half + 1 :])):
            c.flat(text(piece, x + 308, y + 98 + 34 * line_number, 25, fit=300), WHITE)
    for i, ticket in enumerate((3, 2, 1)):
        c.put(TICKETS[ticket], 250 + 64 * i, 444, 60)
    c.flat(text("Spend your tickets in the three shops.", 660, 444, 26, fit=470), CREAM)
    return c


def curtain_half(side):
    """It hangs from the rail at its outer edge."""
    w, h = CURTAIN

    def draw(c):
        folds, width = 9, w / 2 / 9
        for i in range(folds):
            x = side * (w / 2 - i * width)
            left = min(x, x - side * (width + 1))
            c.flat(box(left, -h / 2, width + 1, h), gradient(left, 0, left + width, 0, dark(RED, 2), RED, light(RED, 0.12), dark(RED, 1.2)))
        left = -w / 2 if side < 0 else 0
        c.flat(box(left, h / 2 - 46, w / 2, 46), gradient(0, h / 2 - 46, 0, h / 2, GOLD, ORANGE))
        c.flat(box(left, -h / 2, w / 2, 60), gradient(0, -h / 2, 0, -h / 2 + 60, fade(INK, 0.6), fade(INK, 0)))
        inner = -16 if side < 0 else 0
        c.flat(box(inner, -h / 2, 16, h), gradient(inner, 0, inner + 16, 0, ORANGE, YELLOW, ORANGE))

    return draw


def emblem(c):
    c.solid(circle(0, 0, 96), GOLD, 10, 5).flat(circle(0, 0, 80), NIGHT)
    c.put(symbols.target, 0, 0, 136)


def curtain():
    w, h = CURTAIN
    rig = Rig((-w / 2, -h / 2, w / 2, h / 2))
    rig.limb("left", "root", -w / 2, 0, curtain_half(-1))
    rig.limb("right", "root", w / 2, 0, curtain_half(1))
    rig.limb("emblem", "root", 0, 0, emblem)
    # `size` scales both ways alike; squashing keeps the volume: together they scale the width alone.
    drawn = [0.001, 0.5, 0.93, 1.02, 1]
    closing = Move(size=tuple(v**0.5 for v in drawn), squash=tuple(v**-0.5 for v in drawn))
    opening = Move(size=tuple(v**0.5 for v in drawn[::-1]), squash=tuple(v**-0.5 for v in drawn[::-1]))
    rig.animate("close", 0.6, left=closing, right=closing, emblem=Move(size=(0.001, 0.001, 0.001, 1.25, 1)))
    rig.animate("open", 0.6, left=opening, right=opening, emblem=Move(size=(1, 1.2, 0.001, 0.001, 0.001)))
    return rig


def burst(t):
    c = Canvas(170, centred=True)
    left = (1 - t) ** 0.7
    c.solid(star(0, 0, 30 + 40 * t, 0.55, 9, 40 * t), fade(ORANGE, left), 0, 3 * left)
    c.flat(star(0, 0, 18 + 30 * t, 0.6, 9, 60 * t), fade(YELLOW, left))
    return starburst(c, t, 80, YELLOW)


def make(out):
    out.picture("ccb/bg_cn/bg_shooting", booth())
    out.picture("ccb/bg_cn/bg_shooting_rule", rules())
    curtain().save(out, "spine/mainUI/shooting_start", density=1)
    out.sheet("bullet_10019").run("explosion_10019_", 1, 7, burst)

    sheet = out.sheet("ui_shooting")
    sheet["shooting_gun"] = gun()
    sheet["shooting_game_box"] = frame()
    sheet["shooting_mask"] = shade()
    sheet["shooting_countdown"] = countdown()
    sheet["joystick_attack"] = round_button(160, RED)
    sheet["shooting_attack"] = icon(symbols.target, 92)
    sheet["shooting_start"] = shout("Ready?", WHITE, BLUE)
    sheet["shooting_level_success"] = shout("Hit!", YELLOW, GREEN)
    sheet["shooting_level_fail"] = shout("Missed!", WHITE, PURPLE)
    for number, ticket in TICKETS.items():
        sheet[f"shooting_tickets_{number}"] = icon(ticket, 96)
    sheet["shooting_main_btn"] = door()
    sheet["shooting_start_btn"] = start_button()
    sheet["shooting_add"] = round_button(56, GREEN, symbols.plus)
    sheet["shooting_sub"] = round_button(56, RED, symbols.minus)
    sheet["shooting_buy_top"] = top_button()
    sheet["shooting_rule"] = icon(symbols.question, 44)

    sheet["shooting_title_bg"] = plate(60, 43, BLUE, r=12)
    sheet["shooting_cell_bg"] = slope()
    sheet["shooting_cell_bg2"] = plate(40, 26, NIGHT, 0.7, r=8)
    sheet["shooting_cell_double"] = badge("x2", RED, 44)
    sheet["shooting_cell_light_box"] = glowing_box()
    sheet["shooting_target"] = icon(symbols.target, 46)
    sheet["shooting_cell_beat"] = badge("Beaten", GREEN, 84)

    sheet["shooting_phone_icon"] = contact(symbols.phone, GREEN)
    sheet["shooting_qq_icon"] = contact(symbols.person, SKY)
    sheet["shooting_wechat_icon"] = contact(symbols.speech, LIME)
    for number, colours in enumerate(((RED, GOLD), (BLUE, YELLOW), (PLUM, TEAL)), 1):
        sheet[f"shooting_item_{number}"] = wrapped(*colours)
