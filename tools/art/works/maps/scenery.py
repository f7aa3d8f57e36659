"""The things on the battle maps: trees, rocks, tents and the like, each with its shadow, and the tall grass."""

import random

from studio.palette import (BLUE, BROWN, CREAM, FOREST, GOLD, GREEN, ICE, INK, LIME, NAVY, ORANGE, RED, SAND, SILVER,
                            SLATE, STEEL, TEAL, WHITE, WOOD, dark, light, mix)
from studio.shapes import box, circle, line, oval, path, polar, poly, star, union
from works.maps.details import SHADOW, STONE, WATER
from works.maps.surface import Canvas

LEAF = mix(GREEN, FOREST, 0.45)


def standing(w, h, spread=0.46):
    """A canvas with the shadow of the thing that stands on its lower edge."""
    return Canvas(w, h).flat(oval(w / 2, h * 0.88, w * spread, h * 0.11), SHADOW)


def crown(c, x, y, rx, ry, colour, bumps=9):
    r = min(rx, ry) * 3.2 / bumps
    edge = [polar(1, 360 * i / bumps + 12) for i in range(bumps)]
    shape = oval(x, y, rx - r, ry - r) + union(circle(x + dx * (rx - r), y + dy * (ry - r), r) for dx, dy in edge)
    c.solid(shape, colour, shade=ry * 0.32)
    for dx, dy, size in ((-0.35, -0.42, 0.26), (0.15, -0.58, 0.18), (0.42, -0.15, 0.15), (-0.08, 0.02, 0.12)):
        c.flat(oval(x + dx * rx, y + dy * ry, size * rx, size * ry * 0.7), light(colour, 0.2))


def tree(w, h, colour=LEAF, bumps=9, fruit=None):
    c, x, t = standing(w, h, 0.38), w / 2, w * 0.09
    c.solid(
        path(
            f"M{x - t} {h * 0.5} Q{x - t} {h * 0.82} {x - 2 * t} {h * 0.9} Q{x} {h * 0.95} {x + 2 * t} {h * 0.9} Q{x + t} {h * 0.82} {x + t} {h * 0.5} Z"
        ),
        BROWN,
        5,
    )
    crown(c, x, h * 0.39, w / 2 - 4, h * 0.39 - 4, colour, bumps)
    for dx, dy in ((0.25, 0.4), (0.6, 0.52), (0.72, 0.26), (0.44, 0.2)) if fruit else ():
        c.solid(circle(w * dx, h * dy, 5), fruit, shade=2, outline=1.5)
    return c


def pine(w=100, h=155, colour=FOREST):
    c, x = standing(w, h, 0.42), w / 2
    c.solid(box(x - w * 0.1, h * 0.7, w * 0.2, h * 0.21, 5), BROWN)
    for top, bottom, half in ((0.3, 0.74, 0.44), (0.16, 0.54, 0.35), (0.04, 0.34, 0.25)):
        tier = path(
            f"M{x} {h * top} L{x + w * half} {h * bottom} Q{x} {h * (bottom + 0.12)} {x - w * half} {h * bottom} Z"
        ).grown(2)
        c.solid(tier, light(colour, (0.3 - top) * 0.5), shade=9)
    return c


def poplar():
    c = standing(85, 161)
    c.solid(box(34, 110, 17, 38, 5), BROWN)
    c.solid(path("M42 5 C72 22 86 92 70 114 Q42 136 15 114 C0 92 13 22 42 5 Z"), mix(LIME, FOREST, 0.55), shade=16)
    return c.flat(oval(33, 42, 7, 14) + oval(50, 72, 5, 9) + oval(26, 80, 4, 7), mix(LIME, FOREST, 0.3))


def drum(c, x, y, colour):
    body = box(x - 21, y, 42, 52) + oval(x, y + 52, 21, 11) + oval(x, y, 21, 11)
    c.solid(body, colour, shade=6)
    c.flat(
        (
            path(f"M{x - 21} {y + 16} Q{x} {y + 34} {x + 21} {y + 16}", width=3)
            + path(f"M{x - 21} {y + 34} Q{x} {y + 52} {x + 21} {y + 34}", width=3)
        )
        & body,
        dark(colour, 1.6),
    )
    c.flat(oval(x, y, 21, 11), light(colour)).flat(oval(x, y, 16, 7.5), colour).flat(
        oval(x + 6, y - 1, 3.5, 2), dark(colour, 3)
    )


def drums():
    c = standing(99, 138, 0.49)
    for x, y, colour in ((26, 64, RED), (73, 66, BLUE), (50, 16, GOLD)):
        drum(c, x, y, colour)
    return c


def basin(c, x, y, rx, ry, depth, inside):
    body = oval(x, y, rx, ry) + box(x - rx, y, 2 * rx, depth) + oval(x, y + depth, rx, ry)
    c.solid(body, dark(STONE, 0.7), shade=7)
    c.flat(
        union(line(x + rx * k, y, x + rx * k, y + depth + ry, width=2) for k in (-0.7, -0.25, 0.25, 0.7)) & body,
        dark(STONE, 2),
    )
    c.flat(oval(x, y, rx, ry), light(STONE)).flat(oval(x, y, rx - 12, ry - 9), dark(inside, 1.2))
    c.flat(oval(x, y + 5, rx - 14, ry - 11) & oval(x, y, rx - 12, ry - 9), inside)


def well():
    c = standing(145, 171, 0.48)
    basin(c, 72, 108, 52, 26, 26, NAVY)
    c.solid(box(22, 40, 10, 72, 3).mirrored(72.5), WOOD, 0).flat(line(72, 50, 72, 84, width=2), INK).solid(
        poly(62, 82, 82, 82, 79, 98, 65, 98), WOOD, 3, 2
    )
    c.solid(poly(26, 6, 119, 6, 139, 54, 6, 54), RED, shade=7)
    return c.flat(line(20, 22, 125, 22, width=2) + line(14, 37, 131, 37, width=2), dark(RED))


def tent(w=238, h=213, colour=mix(FOREST, SAND, 0.35)):
    c, x = standing(w, h, 0.49), w / 2
    c.solid(poly(x, h * 0.04, w * 0.86, h * 0.5, w * 0.93, h * 0.88, w * 0.07, h * 0.88, w * 0.14, h * 0.5), colour, 0)
    c.flat(poly(x, h * 0.04, w * 0.86, h * 0.5, w * 0.93, h * 0.88, x, h * 0.88), dark(colour, 0.8))
    c.solid(poly(x, h * 0.33, w * 0.92, h * 0.88, w * 0.08, h * 0.88), light(colour, 0.25), shade=6, outline=2)
    c.flat(poly(x, h * 0.45, w * 0.64, h * 0.88, w * 0.36, h * 0.88), mix(INK, colour, 0.15))
    return c.solid(poly(x, h * 0.45, w * 0.37, h * 0.88, w * 0.3, h * 0.74).mirrored(x), CREAM, 3, 2)


def truck(w=343, h=181):
    c = standing(w, h, 0.49)
    with c.at(scale=h / 181, squash=w / 343 * 181 / h):
        paint_truck(c)
    return c


def paint_truck(c):
    c.solid(box(24, 122, 296, 24, 6), SLATE)
    c.solid(box(20, 8, 200, 120, 16), SAND, shade=0).flat(box(20, 62, 200, 66, 10), dark(SAND, 0.7))
    c.flat(union(line(x, 10, x, 100, width=3) for x in (70, 120, 170)), dark(SAND, 1.5)).solid(
        box(18, 100, 204, 32, 5), FOREST
    )
    c.solid(box(228, 30, 68, 106, 14) + box(250, 78, 80, 58, 14), FOREST, shade=8).flat(
        box(228, 30, 68, 34, 14), light(FOREST, 0.22)
    )
    c.solid(box(240, 68, 46, 28, 6), ICE, 5, 2).solid(box(321, 100, 9, 14, 3), GOLD, 0, 2)
    for x in (66, 122, 276):
        c.solid(circle(x, 143, 22), mix(INK, SLATE, 0.4), 0).flat(circle(x, 143, 10), SILVER)


def boulder(w=122, h=145):
    c = standing(w, h, 0.49)
    with c.at(scale=w / 122):
        rock = poly(12, 116, 14, 62, 38, 18, 76, 12, 104, 50, 111, 114, 86, 128, 36, 128, r=5)
        c.solid(rock, STEEL, shade=14).flat(poly(22, 60, 41, 21, 74, 16, 94, 48, 60, 66, r=3), light(STEEL, 0.3))
        c.flat(line(60, 70, 66, 92, 56, 108, width=2.5), dark(STEEL, 1.6)).flat(
            (oval(24, 122, 26, 16) + oval(48, 132, 18, 12)) & rock, LEAF
        )
    return c


def pillar():
    c = standing(61, 131, 0.49)
    c.solid(box(5, 100, 51, 22, 4), STONE, 6).solid(box(13, 26, 35, 80, 4), STONE, 3)
    c.flat(union(line(x, 38, x, 98, width=3) for x in (22, 31, 40)), dark(STONE)).solid(
        box(5, 4, 51, 28, 5), light(STONE), 10
    )
    return c.flat(oval(16, 104, 10, 5) + oval(44, 10, 8, 4), LEAF)


def container(colour=mix(RED, BROWN, 0.25)):
    c = standing(237, 154, 0.5)
    c.solid(box(8, 5, 221, 137, 6), dark(colour, 0.7), 6).flat(box(8, 5, 221, 60, 6), light(colour, 0.18))
    c.flat(union(line(x, 14, x, 56, width=4) for x in range(28, 220, 20)), colour)
    c.flat(union(line(x, 76, x, 127, width=5) for x in range(28, 220, 20)), dark(colour, 1.7))
    return c.solid(box(94, 86, 50, 30, 4), CREAM, 0, 0).flat(star(119, 101, 10), colour)


def crates():
    c = standing(187, 145, 0.5)
    for x, y, w in ((8, 46, 84), (96, 52, 82), (52, 5, 72)):
        h = w + (2 if y > 10 else -4)
        c.solid(box(x, y, w, h, 5), dark(WOOD, 0.5), 4).flat(box(x, y, w, h * 0.34, 5), light(WOOD, 0.28))
        panel = (x + 8, y + h * 0.34 + 7, w - 16, h * 0.66 - 16)
        c.flat(box(*panel, 2), dark(WOOD, 2)).flat(
            line(panel[0], panel[1] + panel[3], panel[0] + panel[2], panel[1], width=8) & box(*panel), dark(WOOD, 0.5)
        )
    return c


def fountain():
    c = standing(273, 272, 0.49)
    basin(c, 136, 170, 120, 58, 28, WATER)
    c.flat(oval(136, 176, 48, 20) - oval(136, 176, 43, 16), light(WATER, 0.5)).solid(box(120, 96, 32, 84, 10), STONE, 6)
    basin(c, 136, 88, 56, 24, 10, WATER)
    c.flat(
        path("M136 86 L136 30", width=12) + path("M136 36 C150 -6 214 20 208 168", width=7).mirrored(136),
        mix(WATER, WHITE, 0.65),
    )
    return c.flat((circle(208, 172, 9) + circle(196, 178, 5)).mirrored(136) + circle(136, 26, 11), WHITE)


def water_tower():
    c = standing(205, 245)
    c.solid(line(50, 150, 160, 214, width=7) + line(155, 150, 45, 214, width=7), dark(WOOD), 0, 2.5)
    c.solid(line(54, 120, 42, 220, width=14).mirrored(102.5), WOOD, 0).solid(box(26, 132, 153, 18, 5), WOOD)
    tank = box(40, 52, 125, 66) + oval(102.5, 118, 62.5, 22)
    c.solid(tank, mix(TEAL, STEEL, 0.45), 10).flat(path("M36 92 Q102 128 169 92", width=6) & tank, SILVER)
    return c.solid(path("M102 6 L176 58 Q102 96 29 58 Z").grown(2), ORANGE, 9)


def tall_grass():
    c, chance = Canvas(94, 104, outline=1.6), random.Random(4)
    c.flat(box(12, 40, 70, 54, 16), dark(FOREST, 0.6))
    for row, edge in enumerate((45, 63, 81, 98)):
        for x in range(17 - 6 * (row % 2), 85, 12):
            base, lean, tall = edge + chance.uniform(-3, 2), chance.uniform(-6, 6), chance.uniform(34, 42)
            blade = path(
                f"M{x - 8} {base} Q{x - 8} {base - tall * 0.6} {x + lean} {base - tall} Q{x + 8} {base - tall * 0.5} {x + 8} {base} Q{x} {base + 3} {x - 8} {base} Z"
            )
            c.solid(blade, mix(FOREST, LIME, chance.uniform(0.1, 0.5)), shade=9, ink=dark(FOREST, 1.6))
    return c


def make(out):
    pictures = [pine(), drums(), well(), tent(), truck(), boulder(), tree(348, 350, bumps=13)]
    pictures += [tree(165, 167, fruit=RED), pillar(), container(), crates(), tree(166, 167, mix(ORANGE, GOLD, 0.3))]
    pictures += [fountain(), poplar(), water_tower()]
    sheet = out.sheet("map/map_1001_img")
    for number, picture in enumerate(pictures, 1):
        sheet[f"map_1001_img_{number:05}"] = picture
    out.sheet("map/map_1001_grass")["grass_00010"] = tall_grass()
