"""The ground of the battle field and of the waiting area, and the minimap."""

import random

from studio.palette import WHITE, dark, light
from studio.shapes import box, circle, line, union
from works.maps import layouts
from works.maps.details import DIRT, GRASS, MEADOW, STONE, WATER, tuft
from works.maps.ground import BEACH, TILE, built_layer, flower_layer, ground_layer, lawn_of, minimap
from works.maps.tiles import Tileset, tmx


def island(c, w, h):
    """The waiting area's land, with the bay at its lower left and the path along its houses."""
    land = box(0, 0, w, h, 30) - box(-100, h - 289, 371, 400, 30)
    shore = [(30, light(WATER, 0.35)), (13, WHITE), (7, dark(BEACH, 0.45)), (0, BEACH)]
    for grow, colour in [*shore, (-38, dark(MEADOW, 0.4)), (-43, GRASS)]:
        c.flat(land.grown(grow), colour)
    chance = random.Random(1)
    for _ in range(110):
        with c.at(chance.uniform(340, w - 70), chance.uniform(480, h - 70)):
            tuft(c)
    lane = (
        line(470, 520, 470, 640, 1580, 640, 1580, 520, width=110)
        + line(1270, 520, 1270, 640, width=110)
        + circle(900, 760, 190)
    )
    c.flat(lane.grown(6), dark(MEADOW, 0.4)).flat(lane, DIRT).flat(circle(900, 760, 130), dark(STONE, 0.8)).flat(
        circle(900, 760, 124), STONE
    )
    c.flat(
        union([box(850, 700, 20, 120, 4), box(930, 700, 20, 120, 4), box(850, 750, 100, 20)])
        + (circle(900, 760, 108) - circle(900, 760, 98)),
        WHITE,
    )


def make(out):
    floor, decoration, wall, shore = tilesets = [
        Tileset(name, TILE) for name in ("map_1001_floor", "map_1001_decoration", "map_1001_wall", "img")
    ]
    field, waiting, marks, chance = layouts.layout(1001), layouts.layout(1000), layouts.ground(1001), random.Random(1)

    field_layers = {
        "floor": ground_layer(floor, marks, chance),
        "decoration": flower_layer(decoration, lawn_of(marks), chance),
        "wall": built_layer(wall, field),
    }
    lawn = [
        (x, y) for x in range(9, 24) for y in range(5, 12) if (y < 7 and x > 11 or 7 <= y < 9) and not 14 <= x <= 18
    ] * 4
    waiting_layers = {
        "floor": ground_layer(floor, ["~" * 49] * 21, chance),
        "island": shore.bake([(island, (781, 377, 1760, 1320))]),
        "decoration": flower_layer(decoration, lawn, chance),
        "wall": built_layer(wall, waiting),
    }

    out.file("map/1001.tmx", tmx(field["size"], tilesets[:3], field_layers, field["itemAreas"]))
    out.file("map/1000.tmx", tmx(waiting["size"], tilesets, waiting_layers))
    for tileset in tilesets:
        out.picture(f"map/{tileset.name}", tileset.texture())
    out.sheet("battle_royale")["mini_map"] = minimap(field, field_layers["floor"])
