"""What the first generation's players find, carry and throw: gear of the highest grades, boxes that open, icons for the
buttons, and the signs round a player."""

from functools import partial

from cast.guns import GUNS, gun_symbol, skins_of
from studio import effects, symbols, things
from studio.canvas import Canvas, icon
from studio.palette import BLUE, GOLD, GREEN, INK, LIME, ORANGE, PINK, PURPLE, RED, SKY, WHITE, YELLOW, fade, light
from studio.shapes import circle, oval, poly, ring
from studio.widgets import round_button
from works.items import BOXES, PROPS
from works.loot import token

TOP_GRADE = {
    1: things.winged_boot,
    2: things.muzzle,
    3: things.helmet,
    4: things.armour,
    5: things.sight,
}
CANDIES = [PINK, RED, ORANGE, YELLOW, GREEN, SKY, PURPLE]


def treasure(t):
    """The gold box as it lies there: sparkles rise from it."""
    return effects.twinkles(Canvas(120, 130, centred=True).put(BOXES[4005], 0, 12, 96), t, 44, 36, GOLD, rise=30)


def opening(box, colour, t):
    """It swells, bursts, and is gone."""
    c = Canvas(190, 170, centred=True)
    if t < 0.5:
        c.put(box, 0, 20, 96 + 30 * t)
    return effects.starburst(c, max(0, t - 0.25) / 0.75, 84, colour)


def throw_range():
    c = Canvas(323, centred=True).flat(circle(0, 0, 160), fade(WHITE, 0.12))
    return c.flat(ring(0, 0, 157, 5), fade(WHITE, 0.8))


def pointer():
    """Points to the right."""
    return Canvas(52, 44, centred=True).solid(poly(-18, -16, 20, 0, -18, 16, -9, 0), GOLD, 3)


def make(out):
    sheet = out.sheet("ui_fight")
    for grade, symbol in TOP_GRADE.items():
        sheet[f"item_h_{grade}"] = token(symbol, PURPLE, 3, 64, colour=light(PURPLE))
    for number, colour in enumerate(CANDIES, 1):
        sheet[f"item_70002_{number}"] = icon(partial(things.candy, colour=colour), 60)
    sheet.run("item_4005_effect_", 1, 8, treasure)
    sheet.run("item_4004_", 1, 8, partial(opening, BOXES[4004], RED))
    sheet.run("item_4005_", 1, 8, partial(opening, BOXES[4005], GOLD))
    sheet.run("item_effect_pickup_", 1, 8, lambda t: effects.starburst(Canvas(110, centred=True), t, 54, LIME, 8))

    for prop, symbol in PROPS.items():
        sheet[f"item_icon_{prop}"] = icon(symbol, 84)
    sheet["item_icon_5030_s"] = round_button(90, RED).put(symbols.burst, 0, -2, 54, colour=YELLOW)
    for gun in GUNS:
        for skin in skins_of(gun)[1:]:
            sheet[f"slot_{skin}"] = icon(gun_symbol, 84, skin=skin)

    sheet["grenade_throw_range"] = throw_range()
    sheet["pick_down"] = Canvas(110, 56, centred=True).flat(oval(0, 0, 52, 24), fade(LIME, 0.5))
    sheet["ui_tips_box_d"] = pointer()
    badge = Canvas(56, centred=True).flat(circle(0, 0, 26), INK).flat(circle(0, 0, 23), BLUE)
    sheet["ui_tips_box_p"] = badge.put(BOXES[4004], 0, 0, 36)
