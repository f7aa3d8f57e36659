"""The controls of the first generation's match, except those that it shares with the newer battle."""

from studio import effects, symbols, things
from studio.canvas import Canvas, icon
from studio.palette import CREAM, GOLD, INK, NIGHT, RED, SKY, WHITE, YELLOW, fade, light
from studio.shapes import box, circle, line, ring
from studio.widgets import round_button


def umbrella():
    c = Canvas(120, centred=True).solid(circle(0, -8, 44) & box(-60, -60, 120, 56), RED, 5)
    c.flat((circle(0, -8, 44) & box(-14, -60, 28, 56)), WHITE)
    c.flat(line(-40, -6, 0, 34, width=3) + line(40, -6, 0, 34, width=3), INK)
    return c.put(things.crate, 0, 38, 34)


def make(out):
    sheet = out.sheet("ui_fight")
    sheet["ui_view"] = round_button(84, SKY, symbols.eye)
    sheet["airDrop_umbrella"] = umbrella()
    sheet["joystick_btn"] = Canvas(44, centred=True).solid(circle(0, 0, 19), GOLD, 3).put(
        symbols.chevron, 0, 0, 24, heading=0
    )
    sheet["joystick_grenade_bg"] = (
        Canvas(150, centred=True).flat(circle(0, 0, 72), fade(NIGHT, 0.35)).flat(ring(0, 0, 72, 4), fade(WHITE, 0.6))
    )
    sheet["cd_finish"] = effects.twinkles(
        Canvas(130, centred=True).flat(ring(0, 0, 56, 7), fade(YELLOW, 0.9)), 0.4, 50, 50, YELLOW, 8
    )
    sheet["slot_disabled"] = icon(symbols.cross, 60, colour=RED)
    sheet["flashback_2"] = Canvas(100, centred=True).flat(circle(0, 0, 46), fade(NIGHT, 0.4))
    sheet["flashback_1"] = Canvas(100, centred=True).flat(ring(0, 0, 46, 8), light(SKY))
    sheet["flashback_3"] = icon(symbols.dash, 54, colour=CREAM)
