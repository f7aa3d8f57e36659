"""Things that the first generation's players carry and throw: icons for the buttons, and the signs around a player."""

from cast.guns import GUNS, gun_symbol, skins_of
from studio import symbols
from studio.canvas import Canvas, icon
from studio.palette import LIME, RED, WHITE, YELLOW, fade
from studio.shapes import circle, oval, ring
from studio.widgets import round_button
from works.items import PROPS


def make(out):
    sheet = out.sheet("ui_fight")
    for prop, symbol in PROPS.items():
        sheet[f"item_icon_{prop}"] = icon(symbol, 84)
    sheet["item_icon_5030_s"] = round_button(90, RED).put(symbols.burst, 0, -2, 54, colour=YELLOW)
    for gun in GUNS:
        for skin in skins_of(gun)[1:]:
            sheet[f"slot_{skin}"] = icon(gun_symbol, 84, skin=skin)
    sheet["grenade_throw_range"] = (
        Canvas(323, centred=True).flat(circle(0, 0, 160), fade(WHITE, 0.12)).flat(ring(0, 0, 158, 2.5), fade(WHITE, 0.8))
    )
    sheet["pick_down"] = Canvas(110, 56, centred=True).flat(oval(0, 0, 52, 24), fade(LIME, 0.3))
