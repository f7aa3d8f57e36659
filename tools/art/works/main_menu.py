"""The lobby's main menu, and the dungeon list with a picture for each dungeon."""

from cast.landscape import cloud
from cast.monster_moves import monster_rig
from studio import symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.palette import BLUE, CREAM, FOREST, GOLD, GREEN, ICE, INK, LIME, NAVY, NIGHT, ORANGE, PLUM, PURPLE, RED
from studio.palette import SAND, SKY, SLATE, STEEL, TEAL, WHITE, WOOD, YELLOW, dark, fade, light
from studio.shapes import arc, box, circle, line, oval, polar, poly, ring
from studio.widgets import bar, panel, plate, ribbon, round_button, well

WIDTH, HEIGHT, HORIZON = 206, 190, 132


def power(c):
    c.solid(arc(0, 4, 32, -50, 230, 13), WHITE, 0).solid(line(0, -40, 0, -2, width=13), WHITE, 0)


def wheel(c, _=None):
    for i, tone in enumerate((GOLD, RED, SKY, LIME) * 2):
        c.flat(poly(0, 0, *polar(40, i * 45), *polar(40, i * 45 + 45)), tone)
    c.solid(ring(0, 0, 38, 10), WOOD, 3).solid(circle(0, 0, 10), CREAM, 3).solid(poly(-9, -48, 9, -48, 0, -26), WHITE, 0)


def meadow(c, _):
    cloud(c, 40, 44, 0.4)
    cloud(c, 170, 70, 0.3)


def woods(c, tone):
    for x, top in ((8, 30), (52, 56), (104, 40), (156, 52), (198, 22)):
        c.flat(poly(x - 34, HORIZON + 8, x, top, x + 34, HORIZON + 8, r=4), tone)


def windows(c, _):
    for x in (14, 142):
        c.flat(box(x, 22, 50, 76, 6) - box(x + 23, 22, 4, 76) - box(x, 56, 50, 4), fade(YELLOW, 0.55))


def bars(c, tone):
    for x in range(12, WIDTH, 29):
        c.flat(box(x, 0, 8, HORIZON + 8), tone)
    c.flat(box(0, 36, WIDTH, 8), tone)


def peaks(c, _):
    for x, top in ((24, 44), (182, 30), (104, 62)):
        c.flat(poly(x - 70, HORIZON + 8, x, top, x + 70, HORIZON + 8, r=4), fade(WHITE, 0.55))


# By dungeon number: its boss, scenery, sky and ground.
DUNGEONS = (
    (3300009, meadow, SKY, LIME),
    (3300001, woods, GREEN, LIME),
    (3300002, woods, FOREST, GREEN),
    (3300003, windows, PURPLE, WOOD),
    (3300004, windows, PLUM, dark(WOOD)),
    (3300008, bars, dark(ORANGE), dark(SAND)),
    (3300012, bars, STEEL, SLATE),
    (3300010, bars, SLATE, dark(SLATE)),
    (3300013, peaks, SKY, WHITE),
    (3300011, peaks, BLUE, ICE),
    (3300015, peaks, NAVY, ICE),
)


def dungeon_picture(boss, scenery, sky, ground):
    window = box(0, 0, WIDTH, HEIGHT, 12)
    c = Canvas(WIDTH, HEIGHT).flat(window, gradient(0, 0, 0, HORIZON, dark(sky), light(sky)))
    with c.layer(within=window):
        scenery(c, dark(sky, 1.6))
        c.flat(oval(WIDTH / 2, HEIGHT + 10, WIDTH, HEIGHT + 10 - HORIZON), ground)
        c.flat(oval(WIDTH / 2, HEIGHT - 18, 50, 10), fade(INK, 0.25))
        rig = monster_rig(boss)[0]
        scale = 148 / rig.height()
        c.outline = 3.2 / scale
        with c.at(WIDTH / 2, HEIGHT - 18, scale):
            rig.draw(c, "await", 0.2)
    return c


# The pages and places to which the main menu's buttons lead.
MENU = {
    "settings": (symbols.gear, SLATE),
    "mail": (symbols.envelope, BLUE),
    "friends": (symbols.people, GREEN),
    "emotes": (symbols.smile, PURPLE),
    "comments": (symbols.speech, TEAL),
    "bag": (things.bag, SAND),
    "tasks": (things.scroll, ORANGE),
    "shop": (things.coins, RED),
    "verify": (symbols.card, BLUE),
    "partner_app": (symbols.star, NAVY),
    "wheel": (wheel, PURPLE),
    "events": (things.gift, PLUM),
    "range": (symbols.target, CREAM),
}


def make(out):
    menu = out.sheet("ui_main")
    for name, (symbol, colour) in MENU.items():
        menu[f"menu_{name}"] = round_button(72, colour, symbol)
    menu["main_plate"] = plate(48, 48, NIGHT, 0.94, 15)
    menu["main_panel"] = panel(96, 96)
    menu["main_exp_bar"] = bar(122, 12, LIME)
    menu["main_exp_track"] = well(130, 20, SLATE, 8)
    menu["main_logout"] = round_button(68, BLUE, power)
    menu["main_search"] = icon(symbols.magnifier, 60)

    levels = out.sheet("ui_level")
    levels["level_card_chosen"] = panel(96, 96, rim=GOLD)
    levels["level_cleared"] = (
        Canvas(52, centred=True).solid(circle(0, 0, 22), GREEN, 3).put(symbols.tick, size=30, colour=WHITE)
    )
    levels["level_tag"] = ribbon(190, 42, ORANGE)
    levels["level_lock"] = icon(symbols.lock, 72)
    for number, look in enumerate(DUNGEONS):
        levels[f"level_picture_{number}"] = dungeon_picture(*look)
