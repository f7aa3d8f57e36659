"""The war flags: twelve emblems in six colors each."""

from functools import partial
from itertools import product

from studio import symbols, things
from studio.canvas import icon
from studio.palette import BLUE, CREAM, GOLD, GREEN, ORANGE, PURPLE, RED, STEEL, WOOD, dark
from studio.rig import Move, Rig
from studio.shapes import circle, line, oval, path

FIRST_FLAG = 8001
COLOURS = [RED, ORANGE, GOLD, GREEN, BLUE, PURPLE]
EMBLEMS = [symbols.star, symbols.moon, symbols.sun, symbols.crown, symbols.shield, symbols.flame]
EMBLEMS += [symbols.bolt, symbols.heart, symbols.wave, symbols.leaf, symbols.skull, things.gem]


def staff(c):
    c.solid(oval(-26, -4, 16, 6), STEEL, 3).solid(line(-26, -6, -26, -106, width=5), WOOD, 0).solid(
        circle(-26, -110, 6), GOLD, 2
    )


def cloth(c, emblem, colour):
    shape = path("M-24 -100 Q-4 -108 14 -100 Q32 -92 50 -99 L40 -73 L50 -48 Q32 -41 14 -49 Q-4 -57 -24 -49 Z")
    c.solid(shape, colour, 4).flat(shape & line(-20, -110, -20, -40, width=7), dark(colour, 1.5)).put(
        emblem, 11, -75, 38, colour=CREAM
    )


def flag_rig(emblem, colour):
    rig = Rig((-50, -125, 60, 10))
    rig.bone("whole", "root", -26, 0)
    rig.limb("cloth", "whole", -26, -74, partial(cloth, emblem=emblem, colour=colour))
    rig.part("staff", "whole", staff)
    rig.animate("show", 0.5, whole=Move((0, 0, -6, 3, 0), lift=(70, 0, 0, 0, 0)), cloth=Move(size=(0.2, 0.2, 1.1, 1)))
    rig.animate("fly", 1.3, cloth=Move((0, 2.5, -1.5, 0), squash=(1, 1.05, 0.98, 1)))
    return rig


def flag_symbol(c, rig):
    with c.at(-3, 46, 0.78):
        rig.draw(c)


def make(out):
    for flag, (emblem, colour) in enumerate(product(EMBLEMS, COLOURS), FIRST_FLAG):
        rig = flag_rig(emblem, colour)
        rig.save(out, f"spine/mainFlag/{flag}", scale=2.4, density=1)
        out.picture(f"props/flag_icon_{flag}", icon(flag_symbol, 110, rig=rig))
