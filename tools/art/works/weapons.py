"""The weapons page: traits, ranks, bars and the stage on which guns and their skins stand."""

from functools import partial

from studio import effects, symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.palette import BLUE, CREAM, FOREST, GOLD, GREEN, ICE, INK, LIME, NAVY, NIGHT, ORANGE, PINK, PLUM, PURPLE
from studio.palette import RED, SILVER, SKY, SLATE, STEEL, TAN, TEAL, WHITE, WOOD, YELLOW, dark, fade, light
from studio.shapes import arc, box, circle, line, oval, path, poly, ring
from studio.widgets import button, panel, plate, well

# By type of buff: ground and symbol.
TRAITS = {
    0: (SLATE, symbols.question),
    1: (RED, symbols.flame),
    2: (PLUM, symbols.web),
    3: (TEAL, symbols.wind),
    4: (NAVY, symbols.target),
    5: (PLUM, symbols.heart),
    6: (BLUE, symbols.dash),
    7: (FOREST, symbols.refresh),
    8: (NAVY, symbols.burst),
    9: (SLATE, things.magazine),
    10: (BLUE, symbols.snowflake),
    11: (PURPLE, symbols.bolt),
    12: (RED, symbols.shield),
    13: (FOREST, partial(symbols.skull, colour=LIME)),
    14: (PURPLE, partial(things.winged_boot, colour=ORANGE)),
    15: (FOREST, things.sight),
    16: (WOOD, things.bullets),
    17: (PLUM, symbols.star),
    18: (TEAL, partial(things.bomb, colour=RED)),
    19: (WOOD, symbols.leaf),
    20: (TEAL, symbols.shield),
    21: (GREEN, things.medkit),
    22: (SLATE, things.swords),
    23: (PINK, symbols.eye),
    24: (GOLD, things.bat),
    25: (ORANGE, things.mine),
    26: (TEAL, partial(symbols.arrow, heading=90)),
}
# A new emblem every five ranks.
EMBLEMS = [TAN, SILVER, GOLD, TEAL, SKY, PURPLE, RED]
SHIELD = path("M-30 -31 Q-14 -28 0 -36 Q14 -28 30 -31 L30 2 Q28 24 0 36 Q-28 24 -30 2 Z")


def trait(colour, symbol):
    c = Canvas(82, centred=True).solid(box(-37, -37, 74, 74, 17), colour, 5)
    return c.flat(box(-33, -33, 66, 24, 13), fade(WHITE, 0.14)).put(symbol, 0, -2, 54)


def emblem(colour):
    c = Canvas(96, 84, centred=True)
    c.solid((poly(24, -22, 40, -30, 38, -8, 30, 4, r=3)).mirrored(), dark(colour, 1.5), 2)
    c.solid(SHIELD, colour, 5).flat(box(-27, -27, 54, 19, 5), light(CREAM, 0.5))
    return c.flat(box(-25, -4, 50, 20, 7), fade(INK, 0.3))


def ranks(sheet):
    sheet["main_cup"] = emblem(STEEL)
    sheet["main_honor_icon_0"] = emblem(STEEL).tinted(WHITE)
    for number, colour in enumerate(EMBLEMS, 1):
        sheet[f"main_honor_icon_{number}"] = emblem(colour)


def filling(w, h, colour, inset=5):
    """The bar inside a well of the same height. Its ends are transparent, so that it never covers the rim."""
    shape = box(inset, inset, w - 2 * inset, h - 2 * inset, (h - 2 * inset) * 0.3)
    c = Canvas(w, h).flat(shape, dark(colour)).flat(shape & shape.moved(0, -h * 0.14), colour)
    return c.flat(shape & box(0, inset + 3, w, h * 0.12, 2), light(colour, 0.6))


def bars(sheet):
    sheet["weapon_cup_bar_1"] = filling(60, 46, ORANGE, 7)
    sheet["weapon_cup_bar_2"] = well(60, 46, NIGHT, 14)
    sheet["weapon_energy_bar_1"] = well(60, 48, NIGHT, 15)
    sheet["weapon_flash"] = filling(60, 40, WHITE, 3)
    sheet["weapon_energy"] = (
        Canvas(56, centred=True).solid(circle(0, 0, 23), PURPLE, 4).put(symbols.bolt, 0, -1, 38, colour=YELLOW)
    )
    for number, reach in enumerate((20, 13), 1):
        spark = Canvas(48, 44, centred=True).glow(0, 0, 22, PINK)
        sheet[f"weapon_energy_e{number}"] = spark.flat(
            poly(-reach, 0, 0, -4, reach, 0, 0, 4) + poly(0, -reach, 4, 0, 0, reach, -4, 0), WHITE
        )
    sheet["weapon_gauge"] = filling(60, 40, WHITE, 4)
    rim = box(2, 2, 56, 36, 11)
    sheet["base_rect"] = Canvas(60, 40).flat(rim - rim.grown(-3), INK)
    sheet["weapon_strip"] = plate(60, 40, light(NAVY, 0.12), 0.75, 11)


def badges(sheet):
    shape = poly(22, 2, 136, 2, 136, 34, 4, 34, r=6)
    sheet["weapon_level_bg"] = Canvas(138, 36).flat(shape, gradient(0, 0, 138, 0, fade(WHITE, 0.35), fade(WHITE, 0.9), WHITE))
    sheet["pb_lock"] = icon(symbols.lock, 46)
    sheet["weapon_new"] = Canvas(77, 73).solid(poly(8, 4, 69, 4, 69, 66, 38, 52, 8, 66, r=5), RED, 4)
    sheet["weapon_up"] = icon(partial(symbols.arrow, heading=0), 40, colour=LIME)
    sheet["weapon_up_arrow"] = icon(partial(symbols.arrow, heading=90), 64, colour=LIME)
    sheet["weapon_bullet"] = icon(things.bullets, 36)
    fading = gradient(0, 0, 74, 0, fade(GOLD, 0), GOLD)
    sheet["weapon_skill_bar"] = Canvas(78, 16).flat(line(2, 8, 62, 8, width=3), fading).flat(
        poly(62, 8, 69, 2, 76, 8, 69, 14), GOLD
    )
    sheet["weapon_rarity_bg"] = Canvas(60, 46).flat(
        box(0, 0, 60, 46, 12), gradient(0, 0, 0, 46, WHITE, light(SILVER, 0.3), dark(SILVER, 1.5))
    )


def stage(sheet):
    sheet["weapon_cell"] = panel(96, 96, dark(NAVY, 1.2), light(NAVY, 0.2))
    sheet["weapon_panel"] = Canvas(96).solid(box(3, 3, 90, 90, 18), fade(NIGHT, 0.94), 0, 3, light(NAVY, 0.15))
    sheet["weapon_glow"] = Canvas(320, 220, centred=True).glow(0, 0, 150, fade(WHITE, 0.5))
    sheet["weapon_rays"] = effects.rays(Canvas(460, centred=True), 226, WHITE, 12, 0, 0.28).glow(0, 0, 190, fade(WHITE, 0.35))
    sheet["weapon_arrow"] = button(66, 66, BLUE, partial(symbols.chevron, heading=90))
    # Drawn in a light color, because the stage tints it.
    stand = Canvas(300, 96, centred=True).flat(oval(0, 8, 146, 38), dark(SILVER, 1.5)).flat(oval(0, -2, 146, 38), SILVER)
    stand.flat(oval(0, -2, 124, 30), WHITE).flat(oval(0, -2, 112, 26), light(SILVER, 0.4))
    sheet["weapon_booth"] = stand


def level_up(t):
    c = Canvas(300, centred=True)
    effects.starburst(c, t, 145, GOLD)
    left = 1 - t
    c.flat(ring(0, 0, 60 + 80 * t, 10 * left + 0.1), fade(ICE, left))
    return c.flat(arc(0, 0, 40 + 60 * t, 200, 340, 8 * left + 0.1), fade(LIME, left))


def make(out):
    sheet = out.sheet("ui_weapon")
    for number, look in TRAITS.items():
        sheet[f"weapon_buff_{number}"] = trait(*look)
    ranks(sheet)
    bars(sheet)
    badges(sheet)
    stage(sheet)
    out.sheet("ui_weapon_effect").run("big_effect_", 1, 9, level_up)
