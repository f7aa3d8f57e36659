"""The task pages: activity boxes, the daily tasks' signs, and the map of levels."""

from functools import partial
from random import Random

from studio import symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.palette import (
    BLUE, CREAM, FOREST, GOLD, GREEN, ICE, INK, LIME, NAVY, NIGHT, ORANGE, PLUM, PURPLE, RED, SAND, SILVER,
    SKY, SLATE, STEEL, TEAL, WHITE, WOOD, YELLOW, dark, fade, light, mix,
)  # fmt: skip
from studio.shapes import box, circle, line, oval, path, poly
from studio.widgets import bar, bubble, panel, round_button, well, write

# Wood and trim of the seven boxes, from the day's first to the week's last.
BOXES = [(WOOD, STEEL), (GREEN, GOLD), (BLUE, SILVER), (RED, GOLD), (PURPLE, GOLD), (ICE, SKY), (GOLD, WHITE)]
PAGE_WIDTH, PAGE_HEIGHT = 953, 400
# The places of a page's four levels, which the road joins.
PLACES = [[(200, 320), (365, 205), (585, 285), (810, 205)], [(140, 300), (365, 205), (585, 285), (810, 205)]]


def opened(c, colour, trim):
    """The lid thrown back, and light where the treasure was."""
    c.solid(box(-40, -46, 80, 26, 10), dark(colour), 4).solid(box(-42, -22, 84, 12, 5), trim, 3)
    c.flat(oval(0, -4, 34, 9), dark(colour, 3)).glow(0, -8, 40, fade(YELLOW, 0.7))
    c.solid(box(-42, -4, 84, 42, 8), colour, 6).solid(box(-9, -6, 18, 22, 4), trim, 3)


def map_with_cross(c):
    c.solid(poly(-40, -28, -13, -36, 13, -28, 40, -36, 40, 28, 13, 36, -13, 28, -40, 36), SAND, 5)
    c.flat(path("M-28 18 Q-8 -12 6 8", 5), dark(WOOD)).put(symbols.cross, 22, -12, 30, colour=RED)


def brush(c):
    with c.at(turn=35):
        c.solid(box(-7, -46, 14, 46, 6), WOOD, 4).solid(box(-15, -4, 30, 14, 3), STEEL, 3)
        c.solid(poly(-15, 10, 15, 10, 10, 34, 0, 46, -10, 34), SKY, 4)


def wrench(c):
    with c.at(turn=40):
        c.solid(box(-8, -20, 16, 66, 7) + (circle(0, -28, 20) - box(-7, -52, 14, 26)), SILVER, 6)


SIGNS = {
    5: symbols.skull,
    6: map_with_cross,
    7: things.grenade,
    8: things.anvil,
    9: symbols.target,
    10: things.chest,
    11: symbols.sun,
    12: things.coins,
    22: wrench,
    23: things.swords,
    24: symbols.crown,
    28: brush,
}


def received():
    """A stamp."""
    c = Canvas(130, 74)
    with c.at(65, 37, turn=-8):
        frame = box(-56, -20, 112, 40, 10)
        c.solid(frame, GREEN, 0, 3).flat(frame.grown(-4), dark(GREEN, 1.6))
        write(c, "CLAIMED", 0, 0, 26, LIME, fit=98)
    return c


def tree(c, x, y, size, colour):
    c.flat(oval(x, y + 2, size * 0.5, size * 0.14), fade(INK, 0.3))
    c.solid(box(x - size * 0.08, y - size * 0.35, size * 0.16, size * 0.36), WOOD, 2, 2)
    c.solid(poly(x - size * 0.42, y - size * 0.22, x, y - size, x + size * 0.42, y - size * 0.22, r=5), colour, 5, 2.5)


def rock(c, x, y, size, colour):
    c.solid(poly(x - size * 0.5, y, x - size * 0.25, y - size * 0.5, x + size * 0.2, y - size * 0.6, x + size * 0.5, y), colour, 5, 2.5)


def soil(ground):
    return gradient(0, 0, 0, PAGE_HEIGHT, light(ground, 0.15), ground, dark(ground, 0.7))


def fringe(side, inwards, random):
    """The part of the neighboring page that reaches over, with a winding edge."""
    bends = [(side + inwards * random.uniform(16, 60), y) for y in range(-20, PAGE_HEIGHT + 21, 40)]
    beyond = side - inwards * 40
    return poly(beyond, -20, *[value for bend in bends for value in bend], beyond, PAGE_HEIGHT + 20, r=18)


def level_map(number):
    """A stretch of country; the road leaves at the right where the next page's begins."""
    meadow, desert = mix(LIME, dark(FOREST, 1), 0.45), mix(SAND, WOOD, 0.45)
    ground, growth, thing = ((meadow, FOREST, tree), (desert, mix(WOOD, SLATE, 0.5), rock))[number]
    c, random = Canvas(PAGE_WIDTH, PAGE_HEIGHT), Random(7 + number)
    c.flat(box(0, 0, PAGE_WIDTH, PAGE_HEIGHT), soil(ground))
    for _ in range(26):
        x, y, r = random.uniform(0, PAGE_WIDTH), random.uniform(20, PAGE_HEIGHT), random.uniform(18, 60)
        c.flat(oval(x, y, r, r * 0.4), fade(light(ground, 0.4), 0.35))
    if ground == desert:
        for side, inwards in ((0, 1), (PAGE_WIDTH, -1)):
            c.flat(fringe(side, inwards, random), soil(meadow))
    places = [(x, PAGE_HEIGHT - y) for x, y in PLACES[number]]
    road = [(0, 130), *places, (PAGE_WIDTH, 130)]
    points = [value for point in road for value in point]
    c.flat(line(*points, width=36), fade(INK, 0.4)).flat(line(*points, width=28), CREAM)
    for (x0, y0), (x1, y1) in zip(road, road[1:]):
        for k in range(1, 6):
            c.flat(circle(x0 + (x1 - x0) * k / 6, y0 + (y1 - y0) * k / 6, 4), fade(dark(SAND, 1.5), 0.8))
    margin = 34 if ground == meadow else 96
    spots = sorted((random.uniform(60, PAGE_HEIGHT - 6), random.uniform(margin, PAGE_WIDTH - margin)) for _ in range(44))
    for y, x in spots:
        if min((x - px) ** 2 + (y - 26 - py) ** 2 for px, py in places) < 95**2 or near_road(x, y, road):
            continue
        thing(c, x, y, random.uniform(38, 62), growth)
    return c


def near_road(x, y, road):
    for (x0, y0), (x1, y1) in zip(road, road[1:]):
        if x0 <= x <= x1 and abs(y0 + (y1 - y0) * (x - x0) / max(1, x1 - x0) - y + 16) < 58:
            return True
    return False


def node(colour, rim):
    c = Canvas(104, centred=True)
    c.solid(oval(0, 8, 48, 40), dark(rim, 1.5), 0).solid(oval(0, 0, 48, 40), rim, 6)
    return c.flat(oval(0, -3, 38, 30), colour)


def prize(c):
    c.put(things.gift, -12, 4, 84).put(things.coin, 28, 22, 46)


def make(out):
    sheet = out.sheet("ui_task")
    for number, (colour, trim) in enumerate(BOXES, 1):
        sheet[f"ui_task_day_box_{number}"] = icon(things.chest, 92, colour=colour, trim=trim)
        sheet[f"ui_task_day_box_{number}_open"] = icon(opened, 92, colour=colour, trim=trim)
    for task, symbol in SIGNS.items():
        sheet[f"ui_task_logo_{task}"] = panel(84, 84, NAVY, light(BLUE, 0.15), 16).put(symbol, 42, 41, 58)
    sheet["ui_task_received"] = received()
    sheet["ui_task_unreceived"] = round_button(38, RED, symbols.exclamation)
    sheet["ui_task_bar_bg"] = well(640, 30, NIGHT, 14)
    sheet["ui_task_bar"] = bar(628, 20, LIME)
    sheet["ui_task_row"] = panel(120, 96, dark(NAVY, 0.6), NAVY, 16)
    sheet["ui_task_level_item_n"] = node(ORANGE, GOLD)
    sheet["ui_task_level_item_d"] = node(SLATE, STEEL)
    sheet["ui_task_level_item_s"] = node(TEAL, WHITE)
    sheet["ui_task_level_item_box"] = icon(things.gift, 46)
    sheet["main_btn_ready"] = round_button(40, GREEN, partial(symbols.tick, colour=WHITE))
    sheet["ui_task_weapon_bg"] = bubble(118, 86, CREAM)
    sheet["ui_task_level_prize"] = icon(prize, 96)
    sheet["ui_task_level_tip"] = icon(things.gift, 48)
    sheet["ui_task_level_go"] = Canvas(170, 62).solid(box(4, 4, 162, 52, 22), PLUM, 5)
    for number in (0, 1):
        sheet[f"ui_task_level_map_{number}"] = level_map(number)
