"""The dark surroundings outside a dungeon room's walls: one tile map for each floor and size, centered on the room."""

import random

from PIL import Image

from studio.canvas import Canvas
from studio.output import as_image
from studio.palette import (BLUE, BROWN, CREAM, FOREST, GOLD, ICE, NAVY, NIGHT, ORANGE, PLUM, RED, SKY, SLATE, STEEL, TEAL, WHITE, WOOD,
                            dark, fade, light, mix)
from studio.shapes import box, line, oval, path, union
from works.maps import layouts
from works.maps.details import tuft
from works.maps.scenery import LEAF, boulder, pillar, pine, poplar, standing, tree
from works.maps.tiles import Tileset, tmx

TILE = 100
# Enough for a screen three times as wide as high.
SIZE = (3600, 2200)
# Everything repeats after this distance, so that few tiles differ.
PERIOD = 600
DUSK = (27, 23, 48)
# The border's pieces reach this far below the room's lower edge.
FRONT = 50


def snowy_pine(w, h):
    c, x = pine(w, h, mix(FOREST, NAVY, 0.3)), w / 2
    for top, half in ((0.04, 0.15), (0.4, 0.26), (0.6, 0.34)):
        y = h * (top + 0.18 * (top < 0.1))
        cap = path(f"M{x} {h * top} L{x + w * half} {y} Q{x} {y + h * 0.08} {x - w * half} {y} Z")
        c.flat(cap if top < 0.1 else path(f"M{x - w * half} {y} Q{x} {y + h * 0.09} {x + w * half} {y}", width=8), WHITE)
    return c


def desk(book):
    c = standing(130, 120)
    c.solid(box(20, 62, 10, 44, 3).mirrored(65), dark(WOOD, 1.5)).solid(box(10, 26, 110, 52, 8), WOOD, shade=12)
    c.solid(box(28, 34, 38, 24, 3), book, outline=2).flat(line(47, 35, 47, 56, width=2), CREAM)
    return c.glow(94, 18, 18, fade(GOLD, 0.8)).solid(box(89, 24, 10, 24, 3), CREAM, outline=2).flat(oval(94, 16, 4, 7), ORANGE)


def bookcase():
    c, chance = standing(140, 170), random.Random(2)
    c.solid(box(10, 6, 120, 152, 6), BROWN, shade=8)
    for y in (18, 62, 106):
        c.flat(box(19, y, 102, 36, 2), dark(BROWN, 2.5))
        for x in range(22, 112, 13):
            height = chance.randrange(20, 33)
            c.flat(box(x, y + 36 - height, 11, height, 2), chance.choice((RED, BLUE, TEAL, GOLD, PLUM)))
    return c


def cage():
    c = standing(130, 160)
    c.solid(box(12, 30, 106, 112, 6), dark(SLATE, 2.5)).flat(oval(52, 96, 5, 3.5) + oval(74, 96, 5, 3.5), GOLD)
    c.solid(union(box(x, 30, 7, 110, 2) for x in range(15, 112, 19)), STEEL, shade=0, outline=1.5)
    return c.solid(box(7, 10, 116, 32, 7), SLATE, shade=8).solid(box(7, 132, 116, 16, 5), SLATE)


def brazier():
    c = standing(130, 130, 0.22)
    c.glow(65, 52, 52, fade(ORANGE, 0.7)).solid(box(58, 78, 14, 36, 3) + oval(65, 114, 20, 7), SLATE)
    c.flat(path("M65 22 Q88 52 80 68 L50 68 Q42 48 56 42 Q60 50 65 22 Z"), ORANGE).flat(oval(65, 60, 8, 12), GOLD)
    return c.solid(path("M40 66 L90 66 Q86 88 65 88 Q44 88 40 66 Z"), SLATE)


def strewn(colour, draw):
    def ground(c, chance):
        c.flat(box(0, 0, PERIOD, PERIOD), colour)
        for _ in range(50):
            with c.at(chance.uniform(30, PERIOD - 30), chance.uniform(30, PERIOD - 30)):
                draw(c)

    return ground


def paved(colour, other):
    def ground(c, _):
        c.flat(box(0, 0, PERIOD, PERIOD), dark(colour))
        for column in range(PERIOD // 75):
            for row in range(PERIOD // 75):
                c.flat(box(75 * column + 1.5, 75 * row + 1.5, 72, 72, 6), other if (column + row) % 2 else colour)

    return ground


def themes():
    """The ground, the things on it (None leaves a gap), how many stand across a period, and how far each may stray."""
    return {
        "forest": (strewn(dark(FOREST, 0.5), lambda c: tuft(c, FOREST)),
                   [tree(150, 180), tree(135, 165, mix(LEAF, TEAL, 0.3), 8), tree(140, 170, FOREST, fruit=RED), pine(115, 180), poplar()], 6, 18),
        "classroom": (paved(mix(PLUM, SLATE, 0.5), mix(PLUM, STEEL, 0.55)), [desk(RED), desk(TEAL), desk(BLUE), bookcase(), bookcase(), None], 4, 0),
        "jail": (paved(mix(SLATE, NIGHT, 0.2), SLATE), [cage(), cage(), brazier(), pillar(), boulder(), None], 4, 6),
        "snowfield": (strewn(mix(ICE, BLUE, 0.35), lambda c: c.flat(oval(0, 0, 22, 6), light(mix(ICE, SKY, 0.4), 0.2))),
                      [snowy_pine(120, 185), snowy_pine(100, 150), snowy_pine(110, 170), snowy_pine(85, 125), boulder(90, 100), None], 5, 22),
    }


def scene(theme, room_size):
    ground, things, across, stray = theme
    chance, patch = random.Random(3), Canvas(PERIOD)
    ground(patch, chance)
    patch, things = as_image(patch), [thing and as_image(thing) for thing in things]
    picture, step = Image.new("RGBA", SIZE), PERIOD // across
    for x in range(0, SIZE[0], PERIOD):
        for y in range(0, SIZE[1], PERIOD):
            picture.paste(patch, (x, y))

    left, top = (SIZE[0] - room_size[0]) // 2, (SIZE[1] - room_size[1]) // 2
    right, bottom = left + room_size[0], top + room_size[1] + FRONT
    picks = {(column, row): (chance.choice(things), chance.randint(-stray, stray), chance.randint(-stray, stray))
             for column in range(across) for row in range(across)}
    for row in range(SIZE[1] // step + 2):
        for column in range(-1, SIZE[0] // step + 1):
            thing, dx, dy = picks[column % across, row % across]
            if not thing:
                continue
            x, y = column * step + (row % across % 2) * step // 2 * bool(stray) + dx, row * step + dy - thing.height
            # The far wall may hide a thing's foot; no other wall may cut into one.
            if x + thing.width < left or x > right or y + thing.height < top + 30 or y > bottom - 10:
                picture.paste(thing, (x, y), thing)

    picture = Image.blend(picture.convert("RGB"), Image.new("RGB", SIZE, DUSK), 0.5)
    for reach in (30, 20, 10):
        area = (left - reach, top - reach, right + reach, bottom + reach)
        picture.paste(Image.blend(picture.crop(area), Image.new("RGB", picture.crop(area).size, DUSK), 0.2), area)
    picture.paste(DUSK, (left, top, right, bottom - FRONT))
    return picture.convert("RGBA")


def make(out):
    all_themes = themes()
    for floor, size in sorted({(room["floor"], room["size"]) for room in layouts.rooms().values()}):
        picture, tiles = scene(all_themes[floor], size), Tileset(f"around_{floor}_{size[0]}x{size[1]}", TILE)
        layer = {(x // TILE, (SIZE[1] - y) // TILE - 1): tiles.tile((x, y), lambda: picture.crop((x, y, x + TILE, y + TILE)))
                 for x in range(0, SIZE[0], TILE) for y in range(0, SIZE[1], TILE)}
        out.file(f"map/{tiles.name}.tmx", tmx(SIZE, [tiles], {"surroundings": layer}))
        out.picture(f"map/{tiles.name}", tiles.texture())
