"""The squares that the houses of the battle maps are put together from; a layout names them as "column,row".

Roofs, rows 0, 1, 5 and 6, one color each: eaves, slope, ridge, back slope and back edge, each as an overhanging end and
a middle (columns 0 to 9), and a slope with a skylight (10). Rows 2 to 4 are a thatch from back to front: end, middle.
Fronts, one color a row: end, wall, window, door. The thatched house has its door in row 5.
"""

from studio.palette import (BLUE, BROWN, CREAM, FOREST, GOLD, ICE, INK, RED, SAND, SILVER, SLATE, STEEL, TAN, WHITE,
                            WOOD, dark, fade, light, mix)
from studio.shapes import box, circle, line, union
from works.maps.surface import Canvas
from works.maps.tiles import grid_texture

ROOFS = {0: mix(RED, TAN, 0.25), 1: mix(BLUE, STEEL, 0.3), 5: mix(FOREST, STEEL, 0.2), 6: mix(SLATE, STEEL, 0.3)}
FRONTS = {0: WHITE, 1: CREAM, 2: light(WOOD, 0.2), 3: SILVER, 4: light(SAND)}
STRAW = mix(GOLD, TAN, 0.5)
EAVES, SLOPE, RIDGE, BACK, TOP = range(5)
# Where a roof begins in its overhanging square.
OVERHANG = 78


def shingles(c, colour, top, bottom):
    with c.layer(within=box(0, top, 100, bottom - top)):
        c.flat(box(0, 0, 100, 100), colour)
        for row in range(4, -2, -1):
            course = union(box(x + 12.5 * (row % 2) + 0.8, 25 * row - 14, 23.4, 37, 9) for x in range(-25, 101, 25))
            c.flat(course.moved(0, 3).grown(1), dark(colour, 0.8)).flat(course, light(colour, 0.06 * (row % 2)))


def roof(colour, part, end=False, skylight=False):
    c, left, top = Canvas(100), OVERHANG if end else -10, 27 if part == TOP else -10
    extent = box(left, top, 200, (96 if part == EAVES else 200) - top)
    c.flat(extent.grown(4), INK)
    with c.layer(within=extent):
        shingles(c, dark(colour, 0.7) if part >= BACK else colour, 0, 100)
        if part == RIDGE:
            shingles(c, dark(colour, 0.7), 0, 40)
            c.flat(box(0, 50, 100, 9), fade(INK, 0.25)).flat(box(0, 28, 100, 24), dark(colour, 2))
            c.flat(box(1, 30, 48, 19, 4) + box(51, 30, 48, 19, 4), light(colour, 0.3))
        if part == EAVES:
            c.flat(box(0, 84, 100, 12), dark(colour, 2))
        if end:
            c.flat(box(left, 0, 15, 100), dark(colour, 2)).flat(box(left, 0, 12, 100), light(colour, 0.3))
    if skylight:
        c.solid(box(22, 20, 56, 56, 6), CREAM, 3).flat(box(29, 27, 42, 40, 3), ICE).flat(
            line(36, 58, 56, 34, width=5), WHITE
        )
    return c


def thatch(row, end=False):
    c, top = Canvas(100), 28 if row == 0 else -40
    extent = box(4 if end else -40, top, 300, (96 if row == 2 else 200) - top, 5)
    c.flat(extent.grown(4), INK)
    with c.layer(within=extent):
        c.flat(box(0, 0, 100, 100), STRAW)
        for y in (92, 42, -8):
            fringe = box(0, y - 30, 100, 26) + union(circle(x, y - 6, 11) for x in range(0, 101, 20))
            c.flat(fringe.moved(0, 6), dark(STRAW, 0.9)).flat(fringe, STRAW)
            c.flat(
                union(line(x, y - 26 + x % 3 * 4, x - 1, y - 10 + x % 3 * 3, width=2) for x in range(8, 100, 14)),
                light(STRAW, 0.4),
            )
        if row == 0:
            c.flat(box(0, 26, 100, 30), dark(STRAW, 1.2)).flat(
                union(line(x, 35, x + 12, 51, width=3) for x in range(4, 100, 25)), BROWN
            )
        if end:
            c.flat(box(0, 0, 20, 100), fade(BROWN, 0.22))
    return c


def front(colour, kind):
    c = Canvas(100)
    if kind == "overhang":
        return c.solid(box(92, -10, 20, 107, 2), BROWN, 0)
    c.flat(box(0, 0, 100, 100), INK).flat(box(0, 0, 100, 97), colour).flat(box(0, 74, 100, 23), dark(STEEL))
    c.flat(box(1, 77, 48, 18, 3) + box(51, 77, 48, 18, 3), STEEL)
    if kind == "corner":
        c.solid(box(3, -10, 14, 107), BROWN, 0)
    elif kind == "window":
        c.solid(box(12, 24, 76, 38, 3), WOOD, 0, 2).solid(box(28, 22, 44, 42, 4), ICE, 8, 2.5)
        c.flat(line(50, 22, 50, 64, width=3) + line(28, 42, 72, 42, width=3), BROWN)
    elif kind == "door":
        c.solid(box(2, 8, 96, 110, 14), BROWN, 0, 2).flat(box(10, 16, 80, 110, 10), mix(INK, BROWN, 0.15)).flat(
            box(10, 78, 80, 22), dark(WOOD, 2.2)
        )
    return c.flat(box(0, 0, 100, 12), fade(INK, 0.3))


def roof_squares():
    roofs = {
        (2 * part + middle, row): roof(colour, part, not middle)
        for row, colour in ROOFS.items()
        for part in range(5)
        for middle in (0, 1)
    }
    roofs |= {(10, row): roof(colour, SLOPE, skylight=True) for row, colour in ROOFS.items()}
    roofs |= {(middle, 2 + row): thatch(row, not middle) for row in range(3) for middle in (0, 1)}
    return roofs


def front_squares():
    fronts = {
        (column, row): front(colour, kind)
        for row, colour in FRONTS.items()
        for column, kind in enumerate(("overhang", "wall", "window", "door"))
    }
    fronts[0, 4], fronts[3, 5] = front(FRONTS[4], "corner"), fronts.pop((3, 4))
    return fronts


def make(out):
    out.picture("map/map_1001_roof", grid_texture(roof_squares(), 100))
    out.picture("map/map_1001_house", grid_texture(front_squares(), 100))
