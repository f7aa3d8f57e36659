"""The four emotes of a battle: their buttons and their animations."""

import math

from studio import symbols
from studio.canvas import Canvas, icon
from studio.palette import GOLD, INK, ORANGE, RED
from studio.shapes import circle, line, oval, path


def laughing(c):
    c.solid(circle(0, 0, 42), GOLD, 7).flat(
        path("M-25 -8 Q-16 -22 -7 -8", 5).mirrored() + path("M-22 4 L22 4 C20 36 -20 36 -22 4 Z"), INK
    )
    c.flat(oval(0, 21, 10, 5), RED)


def crying(c):
    c.solid(circle(0, 0, 42), GOLD, 7).flat(
        line(-26, -6, -9, -12, width=5).mirrored() + path("M-13 22 C-12 2 12 2 13 22 Z"), INK
    )
    c.put(symbols.drop, -28, 14, 28).put(symbols.drop, 28, 14, 28)


def angry(c):
    c.solid(circle(0, 0, 42), ORANGE, 7).flat(
        (line(-27, -20, -7, -10, width=6) + oval(-15, -3, 5, 7)).mirrored() + path("M-14 22 Q0 10 14 22", 5), INK
    )


def smitten(c):
    c.solid(circle(0, 0, 42), GOLD, 7).flat(path("M-15 14 Q0 30 15 14", 5), INK).put(symbols.heart, -17, -9, 32).put(
        symbols.heart, 17, -9, 32
    )


def make(out):
    sheet = out.sheet("ui_emoji")
    for number, face in enumerate([laughing, crying, angry, smitten], 1):
        sheet[f"emoji_{number}"] = icon(face, 62)
        sheet.run(
            f"emoji{number}_",
            0,
            3 if number == 1 else 4,
            lambda t: Canvas(116, centred=True).put(
                face, 0, 2 * math.cos(t * math.tau), 108, 3 * math.sin(t * math.tau)
            ),
        )
