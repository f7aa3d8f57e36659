"""The shop: its cards, the headings of its sections, and the goods in packs and boxes."""

from functools import partial

from studio import symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.palette import (
    BLUE,
    CREAM,
    GOLD,
    GREEN,
    INK,
    LIME,
    NAVY,
    NIGHT,
    ORANGE,
    PLUM,
    PURPLE,
    QUALITY,
    RED,
    SKY,
    TEAL,
    WHITE,
    dark,
    fade,
    light,
    mix,
)
from studio.shapes import box, circle, oval, poly
from studio.widgets import bar, panel, plate, well

HEADINGS = {"color": (ORANGE, mix(RED, PURPLE, 0.45)), "blue": (SKY, BLUE), "purple": (PURPLE, PLUM)}
HEADINGS |= {"yellow": (GOLD, ORANGE), "red": (light(RED, 0.2), dark(RED, 1.5))}


def heading(w, h, start, end):
    """A bar that runs into the dark at its right end. Its lettering stands 25 points above the picture's foot."""
    face = box(3, 9, w - 6, h - 14, 14)
    c = Canvas(w, h).solid(face, dark(end, 1.5), 0)
    c.flat(face & face.moved(0, -4), gradient(0, 0, w, 0, start, end))
    return c.flat(box(18, 15, w - 36, 5, 2.5), fade(WHITE, 0.35))


def card():
    """A raised cell with a price line at its foot."""
    c = panel(60, 60, mix(NAVY, BLUE, 0.75), light(BLUE, 0.25), r=17)
    return c.flat(box(10, 9, 40, 4, 2), fade(WHITE, 0.3))


def light_area():
    return Canvas(40, 40).flat(box(0, 0, 40, 40, 9), gradient(0, 0, 0, 40, light(SKY, 0.5), mix(SKY, BLUE, 0.6)))


def pile(count, thing, extra=None):
    """Several of a thing, more for a larger pack; the nearest is in front."""
    places = [(0, 22), (-31, 28), (31, 28), (-16, -4), (17, -6), (0, -32), (-46, 4), (46, 4), (-30, -28), (31, -30)]

    def draw(c):
        c.flat(oval(0, 44, 52, 9), fade(INK, 0.25))
        for x, y in sorted(places[:count], key=lambda place: place[1]):
            c.put(thing, x * 0.7, y * 0.78, 46 if count > 1 else 78)
        if extra:
            extra(c)

    return icon(draw, 160, 150)


def filled(container, thing, colour):
    """A container that runs over with the thing."""

    def draw(c):
        c.flat(oval(0, 44, 52, 9), fade(INK, 0.25))
        for x, y in ((-24, -22), (22, -24), (0, -32), (-10, -14), (13, -12)):
            c.put(thing, x, y, 40)
        c.put(container, 0, 14, 78, colour=colour)
        c.put(thing, -38, 34, 30).put(thing, 36, 36, 32)

    return icon(draw, 160, 150)


def packs(sheet):
    gold, gem = things.coin, things.gem
    sheet["shop_item_30302"] = pile(1, gold)
    sheet["shop_item_30303"] = pile(3, gold)
    sheet["shop_item_30304"] = pile(8, gold)
    sheet["shop_item_30305"] = filled(things.bag, gold, RED)
    sheet["shop_item_30306"] = filled(things.chest, gold, PURPLE)
    sheet["shop_item_30311"] = pile(1, gem)
    sheet["shop_item_30312"] = pile(3, gem)
    sheet["shop_item_30313"] = pile(6, gem)
    sheet["shop_item_30314"] = pile(10, gem)
    sheet["shop_item_30315"] = filled(things.bag, gem, TEAL)
    sheet["shop_item_30316"] = filled(things.chest, gem, BLUE)
    for number, count in enumerate((3, 6, 10), 1):
        sheet[f"shop_item_10001000{number}"] = pile(count, gem)


def box_picture(glow, size, stars=0):
    def draw(c):
        c.glow(0, 0, 50, fade(glow, 0.55)).flat(oval(0, 37, 44, 8), fade(INK, 0.3))
        things.prize_box(c, stars, size)

    return icon(draw, 240)


def boxes(sheet):
    sheet["main_box"] = box_picture(SKY, 78)
    sheet["main_big_box"] = box_picture(PURPLE, 84, 1)
    sheet["main_super_box"] = box_picture(GOLD, 88, 3)


def awning(c, left, top, width, count=8):
    """The striped cloth over a market stall."""
    step = width / count
    for index in range(count):
        x = left + index * step
        cloth = box(x, top, step, 44, 1) + circle(x + step / 2, top + 44, step / 2 - 1)
        c.solid(cloth, CREAM if index % 2 else RED, 5)
    c.solid(box(left - 6, top - 6, width + 12, 16, 7), GOLD, 4)


def welcome():
    """The keeper's stall, laden with goods."""
    c = Canvas(380, 250)
    c.glow(190, 130, 180, fade(GOLD, 0.35))
    c.solid(box(54, 60, 12, 170, 3) + box(314, 60, 12, 170, 3), dark(ORANGE, 2), 3)
    for thing, x, y, size in (
        (partial(things.chest, colour=PURPLE), 128, 148, 84),
        (things.gem, 194, 138, 66),
        (partial(things.gift, colour=TEAL), 254, 146, 76),
        (things.coins, 190, 166, 60),
    ):
        c.put(thing, x, y, size)
    c.solid(box(34, 182, 312, 52, 10), mix(ORANGE, INK, 0.25), 8).flat(box(46, 192, 288, 8, 4), fade(WHITE, 0.2))
    awning(c, 26, 14, 328)
    return c


def tag():
    return Canvas(86, 44, centred=True).solid(poly(-40, -17, 40, -17, 30, 0, 40, 17, -40, 17, r=3), LIME, 4)


def floor_light():
    return Canvas(220, 60, centred=True).flat(oval(0, 0, 104, 22), fade(INK, 0.35)).flat(oval(0, 0, 80, 15), fade(INK, 0.3))


def furniture(sheet):
    sheet["item_bg"] = card()
    sheet["shop_light"] = light_area()
    for name, colours in HEADINGS.items():
        sheet[f"shop_title_{name}"] = heading(120, 60, *colours)
    sheet["shop_tag"] = tag()
    sheet["shop_time"] = icon(symbols.clock, 44)
    sheet["shop_time_bg"] = plate(60, 40, NIGHT, 0.75, 18)
    sheet["shop_promotion_title1"] = welcome()
    for rarity in range(7):
        colour = QUALITY[min(rarity, len(QUALITY) - 1)]
        sheet[f"shop_rarity_{rarity}"] = panel(70, 70, mix(colour, NIGHT, 0.25), light(colour, 0.3), r=14)
    sheet["shop_power_bg"] = plate(190, 62, NIGHT, 0.7, 12)
    sheet["shop_progress_bg"] = well(60, 22, NIGHT, 9)
    sheet["shop_progress"] = bar(60, 20, WHITE, 8)
    for rarity in range(3, 7):
        badge = Canvas(56, centred=True).solid(circle(0, 0, 22), QUALITY[min(rarity, len(QUALITY)) - 1], 4)
        sheet[f"shop_weapon_rar_{rarity}"] = badge.put(symbols.star, 0, 0, 32, colour=WHITE)
    sheet["shop_dance_tag"] = Canvas(40, 32).flat(box(0, 0, 40, 32, 9), WHITE)
    sheet["shop_shadow"] = floor_light()
    sheet["shop_bought"] = Canvas(70, centred=True).solid(circle(0, 0, 29), GREEN, 5).put(symbols.tick, 0, 0, 44, colour=WHITE)
    sheet["main_tipbg_warning"] = Canvas(44, centred=True).solid(circle(0, 0, 18), SKY, 3).put(symbols.exclamation, 0, 0, 28)


def make(out):
    sheet = out.sheet("ui_shop")
    furniture(sheet)
    packs(sheet)
    boxes(sheet)
