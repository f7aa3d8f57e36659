"""The chick that keeps the shop."""

from studio import things
from studio.canvas import Canvas
from studio.palette import BLUE, GOLD, INK, ORANGE, RED, WHITE, YELLOW, light
from studio.shapes import box, circle, line, oval, poly


def make(out):
    c = Canvas(150, 160, centred=True)
    c.solid(line(-16, 52, -16, 68, -26, 70, width=5) + line(16, 52, 16, 68, 26, 70, width=5), ORANGE, 0)
    c.solid(oval(0, 14, 48, 46), YELLOW, 8).flat(oval(0, 30, 28, 24), light(YELLOW, 0.6))
    c.solid(poly(-46, 4, -62, 26, -42, 34, r=6), GOLD, 3)
    for x in (-16, 16):
        c.flat(oval(x, -6, 5.5, 7.5), INK).flat(circle(x + 2, -9, 2), WHITE)
    c.solid(poly(-9, 4, 9, 4, 0, 15, r=3), ORANGE, 2)
    c.solid(box(-34, -44, 68, 16, 6) + box(-22, -66, 44, 26, 9), BLUE, 4).flat(box(-22, -46, 44, 6), RED)
    out.sheet("ui_shop")["ui_shop_ji"] = c.put(things.coins, 44, 40, 52)
