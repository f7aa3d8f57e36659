"""The ground of a field and the buildings on it, as layers of tiles, and its minimap."""

import random
from functools import cache

import numpy as np
from PIL import Image

from studio import canvas
from studio.palette import (BROWN, CREAM, FOREST, GREEN, INK, LIME, RED, SAND, STEEL, TAN, WHITE, WOOD, dark, fade,
                            light, mix)
from studio.shapes import box, circle, oval, union
from works.maps import houses
from works.maps.details import DIRT, GRASS, MEADOW, MEADOW_DETAILS, SHADOW, STONE, WATER, ripple, specks, tuft
from works.maps import surface
from works.maps.surface import Canvas

TILE = 100
SOIL = mix(BROWN, TAN, 0.4)
CANOPY = dark(FOREST, 0.9)
BEACH = light(SAND, 0.25)
WALL_HEIGHT = 22


def strewn(colour, detail, count):
    def draw(c, chance):
        c.flat(box(0, 0, TILE, TILE), colour)
        for x, y in chance.sample([(25, 25), (75, 25), (25, 75), (75, 75)], chance.randint(0, count)):
            with c.at(x + chance.uniform(-7, 7), y + chance.uniform(-12, 12)):
                detail(c)

    return draw


def furrows(c, chance):
    c.flat(box(0, 0, TILE, TILE), SOIL)
    for y in (0, 50):
        c.flat(box(0, y + 34, TILE, 14), dark(SOIL, 0.7))
        for x in (17, 50, 83):
            c.solid(
                oval(x - 5, y + 16, 7, 5) + oval(x + 5, y + 16, 7, 5) + oval(x, y + 11, 5, 7),
                mix(GREEN, LIME, chance.random()),
                3,
                0,
            )


def paving(c, chance):
    c.flat(box(0, 0, TILE, TILE), dark(STONE, 0.6))
    for x, y in ((0, 0), (50, 0), (-25, 50), (25, 50), (75, 50)):
        c.flat(box(x + 1.5, y + 1.5, 47, 47, 7), STONE if x % 100 == 75 else light(STONE, chance.uniform(-0.15, 0.25)))


def canopy(c, _):
    c.flat(box(0, 0, TILE, TILE), dark(CANOPY, 1.5))
    for x, y in ((0, 0), (100, 0), (50, 50), (0, 100), (100, 100)):
        c.solid(circle(0, -26, 18).around(7).moved(x, y) + circle(x, y, 30), CANOPY, 12, 2, dark(CANOPY, 2)).flat(
            oval(x - 10, y - 16, 14, 9), light(CANOPY, 0.1)
        )


MATERIALS = {
    ".": strewn(GRASS, tuft, 2),
    ",": strewn(MEADOW, tuft, 3),
    ":": strewn(BEACH, specks(BEACH), 2),
    "+": strewn(DIRT, specks(DIRT), 2),
    '"': furrows,
    "=": paving,
    "~": strewn(WATER, ripple, 1),
    "#": canopy,
}
# From the bottom up: the marks that a ground lies under, how much its edge wavers, and its rims from the outside in.
GROUNDS = [
    (",", ",", 0.06, [], 0.5),
    (":", ":~", 0.04, [(0.42, dark(MEADOW, 0.4))], 0.5),
    ("+", "+=", 0.035, [(0.41, dark(MEADOW, 0.4)), (0.48, dark(DIRT, 0.3))], 0.56),
    ('"', '"', 0, [(0.42, dark(SOIL))], 0.52),
    ("=", "=", 0, [(0.5, dark(STONE, 1.5)), (0.55, light(STONE, 0.5)), (0.68, dark(STONE, 0.6))], 0.72),
    ("~", "~", 0.025, [(0.33, dark(BEACH, 0.45)), (0.47, WHITE), (0.56, light(WATER, 0.35))], 0.88),
    ("#", "#", 0.1, [(0.25, fade(INK, 0.22)), (0.46, INK)], 0.51),
]


@cache
def material(mark, variant, size):
    """`size` is the width in pixels; it must be the one that the canvas is set to."""
    c = Canvas(TILE)
    MATERIALS[mark](c, random.Random(variant))
    return c.image()


def ground_tile(corners, variant):
    """Corners: upper left, upper right, lower left, lower right. Each ground reaches half way to its neighbors."""
    size = surface.pixels(TILE)
    along = (np.arange(size) + 0.5) / size
    u, v = np.meshgrid(along, along)
    waver = np.sin(2 * np.pi * (2 * u + v)) * 0.5 + np.sin(2 * np.pi * (u - 2 * v) + 1) * 0.5
    u, v = (t * t * (3 - 2 * t) for t in (u, v))
    weights = ((1 - u) * (1 - v), u * (1 - v), (1 - u) * v, u * v)
    pixels = np.asarray(material(".", variant, size), float)[..., :3]
    for mark, under, wavers, rims, inside in GROUNDS:
        depth = sum(weight * (corner in under) for weight, corner in zip(weights, corners)) + waver * wavers
        for start, colour in [*rims, (inside, None)]:
            paint = np.array(colour[:3]) * 255 if colour else np.asarray(material(mark, variant, size), float)[..., :3]
            pixels = pixels + (paint - pixels) * np.clip((depth - start) * 55 + 0.5, 0, 1)[..., None] * (
                colour[3] if colour else 1
            )
    return Image.fromarray(pixels.round().astype(np.uint8))


def ground_layer(tiles, marks, chance):
    layer = {}
    for row, (upper, lower) in enumerate(reversed(list(zip(marks, marks[1:])))):
        for column in range(len(upper) - 1):
            corners = upper[column : column + 2] + lower[column : column + 2]
            variant = chance.randrange(10) if len(set(corners)) == 1 else 0
            layer[column, row] = tiles.tile((corners, variant), lambda: ground_tile(corners, variant))
    return layer


def lawn_of(marks):
    """The tiles that are all grass."""
    across = range(len(marks) - 1)
    return [
        (x, len(across) - 1 - row)
        for x in across
        for row in reversed(across)
        if set(marks[row + 1][x : x + 2] + marks[row][x : x + 2]) <= set(".,")
    ]


def flower_layer(tiles, cells, chance):
    def draw(detail, x, y):
        c = Canvas(TILE)
        with c.at(x, y, 1.25):
            detail(c)
        return c

    keys = {
        cell: (chance.choice(MEADOW_DETAILS[3:]), *chance.choice([(30, 34), (68, 46), (44, 70)]))
        for cell in cells
        if chance.random() < 0.16
    }
    return {cell: tiles.tile(key, lambda: draw(*key)) for cell, key in keys.items()}


def house_shadow(c, w, h):
    c.flat(box(-8, 0, w + 36, h + 14, 10), SHADOW)


def house_floor(c, w, h):
    boards = light(WOOD, 0.3)
    c.flat(box(0, 0, w, h), boards)
    seams = [box(0, y, w, 2) for y in range(h - 25, 0, -25)] + [
        box(x, y, 2, 25) for y in range(h - 25, 0, -25) for x in range((h - y) % 50 * 2 + 25, w, 100)
    ]
    c.flat(union(seams), dark(boards, 0.6))


def porch(c, w, h):
    c.solid(box(4, 4, w - 8, h - 8, 8), mix(RED, TAN, 0.5), 3, 2).flat(
        box(13, 13, w - 26, h - 28, 4) - box(16, 16, w - 32, h - 34, 3), light(TAN, 0.5)
    )


def bridge(c, w, h):
    if h > w:
        with c.at(w, 0, turn=90):
            return bridge(c, h, w)
    c.flat(box(30, 0, w - 60, h + 22), SHADOW).solid(box(0, 0, w, h, 4), dark(WOOD, 1.5), 0)
    for index, x in enumerate(range(0, w, 25)):
        c.flat(box(x + 1, 1, 23, h - 2, 3), light(WOOD, 0.1 + 0.1 * (index % 2)))
    for y in (0, h - 4):
        c.solid(box(0, y - 6, w, 12, 4), BROWN, 3, 2.5).solid(
            union(circle(x, y, 10) for x in range(0, w + 1, 100)), WOOD, 4, 2.5
        )


def wall_passes(top, side):
    """Walls that touch look like one when every wall gets each pass before any gets the next."""

    def outline(c, w, h):
        c.flat(box(0, 0, w + 9, h + 8, 8), SHADOW).flat(box(0, -WALL_HEIGHT, w, h + WALL_HEIGHT, 2).grown(3), INK)

    def front(c, w, h):
        c.flat(box(0, 0, w, h, 2), side).flat(
            union(box(x, h - WALL_HEIGHT, 2, WALL_HEIGHT) for x in range(25, w - 5, 50)), dark(side, 1.2)
        )

    def cap(c, w, h):
        joints = [box(x - 1, 0, 2, h) for x in range(50, w - 10, 50)] + [
            box(0, y - 1, w, 2) for y in range(h - 50, 10, -50)
        ]
        c.flat(box(0, -WALL_HEIGHT, w, h, 2), top).flat(union(joints).moved(0, -WALL_HEIGHT), dark(top, 0.6))

    return outline, front, cap


LOW_WALL, HOUSE_WALL = wall_passes(light(STEEL, 0.45), dark(STEEL, 0.5)), wall_passes(
    mix(BROWN, STEEL, 0.25), dark(CREAM, 0.6)
)


def overlap(a, b):
    return a[0] < b[0] + b[2] and b[0] < a[0] + a[2] and a[1] < b[1] + b[3] and b[1] < a[1] + a[3]


def walls_of(layout):
    """The walls of the houses, and the low walls outside. All others are hidden by objects or frame the map."""
    floors = [body for house in layout["roomLayer"] for body in house["bodys"]]
    indoors = [wall for wall in layout["wall"] if any(overlap(wall, floor) for floor in floors)]
    hidden = [thing[1:] for thing in layout["objects"]]
    return indoors, [
        wall
        for wall in layout["wall"]
        if wall not in indoors and min(wall) > 0 and not any(overlap(wall, rect) for rect in hidden)
    ]


def bounds(rects):
    x, y = min(r[0] for r in rects), min(r[1] for r in rects)
    return x, y, max(r[0] + r[2] for r in rects) - x, max(r[1] + r[3] for r in rects) - y


def built_layer(tiles, layout):
    things = [(bridge, deck) for deck in layout.get("bridges", ())]
    for house in layout["roomLayer"]:
        things += [
            (house_shadow, bounds(house["bodys"])),
            (house_floor, bounds(house["bodys"])),
            *((porch, rect) for rect in house["porches"]),
        ]
    for passes, walls in zip((HOUSE_WALL, LOW_WALL), walls_of(layout)):
        things += [(draw, wall) for draw in passes for wall in walls]
    return tiles.bake(things)


def minimap(layout, floor):
    """200 wide; the land is square."""
    small, wide = cache(lambda tile: tile[0].images[tile[1]].resize((10, 10), Image.BOX)), layout["size"][0] // 10
    picture, c = Image.new("RGBA", (wide, wide)), canvas.Canvas(wide)
    for (column, row), tile in floor.items():
        picture.paste(small(tile), (10 * column, wide - 10 - 10 * row))

    def shape(x, y, w, h, r=0):
        return box(x / 10, wide - (y + h) / 10, w / 10, h / 10, r)

    for rects, colour, r in (
        (layout["bridges"], WOOD, 0),
        (layout["green"], mix(FOREST, GRASS, 0.35), 6),
        ([o[1:] for o in layout["objects"]], fade(CANOPY, 0.5), 9),
    ):
        c.flat(union(shape(*rect, r) for rect in rects), colour)
    for house in layout["roomLayer"]:
        c.solid(
            shape(*house["bodys"][0], 3),
            houses.ROOFS.get(int(house["roof"][0].split()[0].split(",")[1]), houses.STRAW),
            0,
            3,
        )
    return Image.alpha_composite(picture, c.image()).resize((200, 200), Image.LANCZOS)
