"""The dungeon rooms: four kinds of floor, the tile map of each room, and the walls and obstacles that stand on it."""

import random

from studio.canvas import Canvas, gradient
from studio.palette import (BLUE, BROWN, CLEAR, CREAM, FOREST, GOLD, GREEN, ICE, INK, PINK, PLUM, RED, SAND, SILVER, SKY, SLATE, STEEL,
                            TAN, TEAL, WHITE, WOOD, dark, fade, light, mix)
from studio.shapes import box, circle, line, oval, path, poly, ring, sparkle, star, union
from works.maps import layouts
from works.maps.details import DIRT, GRASS, MEADOW_DETAILS, SHADOW, pebbles, specks
from works.maps.tiles import Tileset, tmx

TILE = 50
# Shady, so that green names and green monsters stand out.
GLADE = mix(mix(GRASS, FOREST, 0.7), SLATE, 0.34)
BOARDS = mix(SAND, CREAM, 0.3)
FLAGS = mix(STEEL, SLATE, 0.15)
SNOW = mix(WHITE, ICE, 0.4)
WALL = mix(SLATE, PLUM, 0.25)


def chequer(colour, other):
    return lambda c, column, row, _: c.flat(box(0, 0, TILE, TILE), other if (column + row) % 2 else colour)


def boards(c, column, row, variant):
    for half in (0, 1):
        start = (column + 2 * row + 3 * half) % 4
        tone = mix(BOARDS, TAN, (0.0, 0.13, 0.06)[((column + 2 * row + 3 * half) // 4 + row + half) % 3])
        c.flat(box(0, 25 * half, TILE, 25), mix(BOARDS, BROWN, 0.28))
        c.flat(box(2 * (start == 0), 25 * half + 1.5, TILE, 23.5), tone)
        if variant == half:
            c.flat(line(12, 25 * half + 11, 34, 25 * half + 11, width=1.5), mix(tone, BROWN, 0.14))


def flagstones(c, column, row, variant):
    tone = mix(FLAGS, (SILVER, SLATE)[(column + row) % 2], 0.05 + 0.03 * variant)
    c.flat(box(0, 0, TILE, TILE), dark(FLAGS, 0.6)).flat(box(1.5, 1.5, 47, 47, 6), light(tone, 0.1)).flat(box(1.5, 4, 47, 44.5, 6), tone)


def trail(c, w, h):
    shape = path(f"M{w / 2} 0 C{w / 2} {h * 0.15} {w / 2 - 50} {h * 0.25} {w / 2} {h / 2} C{w / 2 + 50} {h * 0.75} {w / 2} {h * 0.85} {w / 2} {h}", width=120)
    shape += oval(w / 2, h / 2, w / 2 - 20, h * 0.17)
    c.flat(shape.grown(7), dark(GLADE, 0.4)).flat(shape, dark(DIRT, 0.3)).flat(shape.grown(-3).moved(0, 3), DIRT)
    chance = random.Random(1)
    for step in range(22):
        with c.at(w / 2 + chance.uniform(-1, 1) * (130 if 9 <= step <= 12 else 28), h * (step + 0.5) / 22):
            specks(DIRT)(c)


def rug(c, w, h):
    cloth, (x, y) = mix(TEAL, STEEL, 0.5), (w / 2, h / 2)
    c.flat(union(line(-10, top, w + 10, top, width=4) for top in range(14, h - 8, 12)), CREAM)
    c.flat(box(0, 4, w, h, 10), SHADOW).flat(box(0, 0, w, h, 10), dark(cloth, 0.7)).flat(box(22, 22, w - 44, h - 44, 6), light(cloth, 0.5))
    c.flat(box(28, 28, w - 56, h - 56, 4), cloth)
    for size, colour in ((0.36, light(cloth, 0.25)), (0.31, cloth), (0.2, dark(cloth, 0.4))):
        c.flat(poly(x - w * size, y, x, y - h * size, x + w * size, y, x, y + h * size, r=4), colour)
    c.flat(star(x, y, h * 0.1, round_by=3), light(cloth, 0.5))


def drain(c, w, h):
    with c.at(w / 2, h / 2):
        r = min(w, h) / 2
        c.flat(circle(0, 0, r), dark(FLAGS, 0.6)).flat(circle(0, 0, r - 4), light(FLAGS, 0.14))
        c.flat(line(0, r * 0.68, 0, r, width=3).around(18) + line(0, r * 0.3, 0, r * 0.68, width=3).around(10, 9) + ring(0, 0, r * 0.68, 3), dark(FLAGS, 0.6))
        c.flat(circle(0, 0, r * 0.33), dark(FLAGS, 1.1))
        c.flat(union(box(x - 5, -r, 10, 2 * r) for x in range(-60, 61, 20)) & circle(0, 0, r * 0.27), dark(SLATE, 1.3))


def frozen_pond(c, w, h):
    pond = oval(w * 0.45, h * 0.45, w * 0.45, h * 0.4) + oval(w * 0.66, h * 0.62, w * 0.34, h * 0.36)
    c.flat(pond.grown(10), WHITE).flat(pond, mix(ICE, SKY, 0.3))
    with c.layer(within=pond):
        c.flat(pond.moved(3, 9), ICE)
        c.flat(line(w * 0.2, h, w * 0.55, 0, width=34) + line(w * 0.31, h, w * 0.66, 0, width=10), fade(WHITE, 0.3))
        c.flat(line(w * 0.7, h * 0.5, w * 0.76, h * 0.6, w * 0.73, h * 0.7, w * 0.81, h * 0.78, width=2), fade(WHITE, 0.8))


def paper(c):
    with c.at(turn=18):
        c.flat(box(-9, -11, 20, 26, 2), SHADOW).flat(box(-10, -13, 20, 26, 2), WHITE)
        c.flat(union(line(-5, y, 5, y, width=1.4) for y in (-6, -1, 4)), STEEL)


def pencil(colour):
    def draw(c):
        with c.at(turn=-30):
            c.flat(box(-14, -1, 28, 5, 2), SHADOW).flat(box(-14, -2.5, 22, 5, 1), colour).flat(poly(8, -2, 15, 0, 8, 2, r=0.5), TAN)

    return draw


def crack(c):
    c.flat(line(-14, -12, -4, -4, -6, 5, 5, 14, width=2) + line(-4, -4, 9, -6, width=2), dark(FLAGS, 0.7))


def bone(c):
    shape = (line(-8, 0, 8, 0, width=4) + (circle(9, -2.5, 3) + circle(9, 2.5, 3)).mirrored()).moved(turn=-25)
    c.flat(shape.moved(1, 2), SHADOW).flat(shape, mix(CREAM, FLAGS, 0.25))


def moss(c):
    c.flat(oval(-6, 6, 12, 7) + oval(7, 10, 9, 6) + oval(10, -4, 4, 3), mix(FLAGS, FOREST, 0.4))


def drift(c):
    c.flat(oval(0, 4, 18, 7), mix(SNOW, SKY, 0.22)).flat(oval(-3, 1, 14, 6) + oval(8, 3, 9, 4), WHITE)


def glint(c):
    c.flat(sparkle(-4, -3, 7) + sparkle(9, 8, 4), mix(SNOW, SKY, 0.45))


# The tile at a cell, the drawing in the room's middle and its share of the room, and the small things strewn around.
FLOORS = {
    "forest": (chequer(GLADE, dark(GLADE, 0.12)), trail, (0.34, 1), MEADOW_DETAILS * 9),
    "classroom": (boards, rug, (0.44, 0.36), [paper, pencil(RED), pencil(BLUE), paper, pencil(GOLD)] * 3),
    "jail": (flagstones, drain, (0.3, 0.35), [crack, crack, moss, moss, bone, pebbles] * 7),
    "snowfield": (chequer(SNOW, mix(SNOW, SKY, 0.08)), frozen_pond, (0.44, 0.34), [drift, drift, glint, glint, pebbles] * 10),
}


def shadow_of_piece(c, w, h):
    c.flat(box(-2, h - 44, w + 10, 51, 12), SHADOW)


def shade_of_walls(c, w, h):
    c.flat(box(0, 0, w, 34), gradient(0, 0, 0, 34, fade(INK, 0.38), CLEAR)).flat(box(0, 0, 24, h), gradient(0, 0, 24, 0, fade(INK, 0.3), CLEAR))
    c.flat(box(w - 10, 0, 10, h), gradient(w, 0, w - 10, 0, fade(INK, 0.2), CLEAR))


def tile_layers(tiles, name, room):
    ground, middle, share, details = FLOORS[room["floor"]]
    (w, h), chance = room["size"], random.Random(name)

    def ground_tile(column, row):
        key = (ground, column % 12, row % 6, chance.randrange(4))

        def draw():
            canvas = Canvas(TILE)
            ground(canvas, *key[1:])
            return canvas

        return tiles.tile(key, draw)

    def detail_tile(detail):
        def draw():
            canvas = Canvas(TILE, centred=True)
            detail(canvas)
            return canvas

        return tiles.tile(detail, draw)

    floor = {(column, row): ground_tile(column, row) for column in range(w // TILE) for row in range(h // TILE)}
    across, up = round(w * share[0]), round(h * share[1])
    door = room["door"][0] + room["door"][2] // 2
    decoration = tiles.bake([(middle, (door // 25 * 25 - across // 2, (h - up) // 2, across, up))])
    bare = [cell for cell in floor if not decoration.get(cell)]
    decoration.update(zip(chance.sample(bare, len(details)), map(detail_tile, details)))
    obstacles = [(shadow_of_piece, rect) for gid, rect in room["pieces"] if gid not in (25, 27, 33)]
    return {"floor": floor, "decoration": decoration, "shadow": tiles.bake([(shade_of_walls, (TILE, TILE, w - 2 * TILE, h - 3 * TILE)), *obstacles])}


def wall(ornament=None):
    """Seen from above, then from the front. In a column of them only the tops show."""
    c, top = Canvas(50, 100), light(WALL, 0.3)
    c.flat(box(0, 0, 50, 100), mix(WALL, INK, 0.7))
    c.flat(box(1.5, 1.5, 47, 47, 7), dark(top, 0.7)).flat(box(1.5, 1.5, 47, 42, 7), light(top, 0.2)).flat(box(4, 5, 44.5, 38.5, 6), top)
    c.flat(oval(16, 16, 4, 2.5) + oval(34, 31, 3, 2), dark(top, 0.35))
    for row, xs in enumerate(((-25, 25), (0,), (-25, 25))):
        for x in xs:
            c.flat(box(x + 1, 51 + 16 * row, 48, 14, 3), dark(WALL, 0.35 * row))
    if ornament == "banner":
        c.solid(poly(11, 54, 39, 54, 39, 92, 25, 83, 11, 92), RED, shade=3, outline=2).flat(star(25, 68, 7), GOLD)
    elif ornament == "ivy":
        leaves = [(14, 34, 9), (28, 40, 10), (38, 31, 7), (16, 50, 8), (33, 55, 7), (15, 64, 6), (34, 68, 5), (17, 76, 4)]
        c.solid(union(circle(*leaf) for leaf in leaves), mix(GREEN, FOREST, 0.7), shade=3, outline=1.5).flat(oval(13, 32, 4, 3) + oval(29, 38, 4, 3), GREEN)
    return c


def block(gid, colour, top=40):
    """A box that fills a piece's frame: its top, and its front below."""
    w, h = layouts.PIECE_SIZES[gid]
    c = Canvas(w, h, outline=2.5)
    c.solid(box(2.5, 2.5, w - 5, h - 5, 6), dark(colour), shade=4).flat(box(2.5, 2.5, w - 5, top, 6), light(colour, 0.25))
    return c, w, h


def crate(gid, colour):
    c, w, h = block(gid, colour)
    c.flat(union(line(x, 7, x, 38, width=1.6) for x in range(17, w - 10, 16)), dark(colour, 0.6))
    panel = box(9, 49, w - 18, h - 60, 2)
    c.flat(panel, dark(colour, 2.2))
    with c.layer(within=panel):
        c.flat(line(9, 49, w - 9, h - 11, width=6) + line(9, h - 11, w - 9, 49, width=6), dark(colour, 0.7))
    if w > 50:
        c.flat(box(14, 2.5, 9, 40).mirrored(50), SILVER).flat(box(14, 42.5, 9, h - 45).mirrored(50), STEEL)
    return c


def stone(colour):
    c, w, h = block(28, colour)
    c.flat(box(9, 9, w - 18, 27, 4), colour).flat(poly(25, 15, 33, 23, 25, 31, 17, 23), light(colour, 0.45))
    return c.flat(line(3, 58, 47, 58, width=1.6) + line(20, 43, 20, 58, width=1.6) + line(32, 58, 32, 73, width=1.6), dark(colour, 2.2))


def barrel(colour):
    c = Canvas(50, 87, outline=2.5)
    body = path("M5 20 Q0 46 6 70 C10 88 40 88 44 70 Q50 46 45 20 Z") + oval(25, 20, 20, 17)
    c.solid(body, colour, shade=5)
    with c.layer(within=body):
        c.flat(line(17, 30, 16, 84, width=1.4) + line(33, 30, 34, 84, width=1.4), dark(colour, 1.5))
        c.flat(path("M0 34 Q25 58 50 34", width=5) + path("M0 58 Q25 82 50 58", width=5), SILVER)
    return c.flat(oval(25, 20, 20, 17), light(colour, 0.3)).flat(oval(25, 20, 15, 12), dark(colour, 0.8)).flat(oval(30, 17, 3.5, 3), dark(colour, 3))


def planter(blossom):
    c = Canvas(50, 74, outline=2.5)
    c.solid(box(4, 38, 42, 33, 6), mix(TAN, RED, 0.3), shade=4).flat(box(4, 44, 42, 9), light(mix(TAN, RED, 0.3), 0.3))
    c.solid(circle(15, 30, 12) + circle(35, 30, 12) + circle(25, 35, 12) + circle(17, 17, 12) + circle(32, 15, 12), mix(GREEN, FOREST, 0.65), shade=7)
    c.flat(oval(16, 14, 6, 4) + oval(31, 10, 5, 3), GREEN)
    return c.flat(circle(14, 28, 2.8) + circle(34, 22, 2.8) + circle(26, 33, 2.8), blossom)


def scree(colour):
    c = Canvas(50, centred=True)
    with c.at(scale=1.6):
        pebbles(c, colour)
    return c


def make(out):
    tiles, rooms = Tileset("map_tiled_unit2_a", TILE), layouts.rooms()
    layers = {name: tile_layers(tiles, name, room) for name, room in rooms.items()}
    for name, room in rooms.items():
        out.file(f"map/{name}.tmx", tmx(room["size"], [tiles], layers[name]))
    out.picture(f"map/{tiles.name}", tiles.texture())

    sheet = out.sheet("map/map_img_unit2_1")
    pieces = {21: crate(21, WOOD), 22: crate(21, STEEL), 23: stone(ICE), 24: barrel(BLUE), 25: wall("ivy"), 26: wall("banner"), 27: wall(),
              28: stone(mix(STEEL, BLUE, 0.25)), 29: barrel(mix(BROWN, RED, 0.35)), 30: crate(30, mix(WOOD, BROWN, 0.4)), 31: planter(PINK),
              32: planter(GOLD), 33: scree(STEEL), 35: scree(TAN)}
    for gid, picture in pieces.items():
        sheet[f"img_unit2_{gid - 20}"] = picture
    out.sheet("map/map_img_unit2_effect")
