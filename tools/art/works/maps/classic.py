"""The maps of the first generation's match: tiles, minimaps and scenery."""

import random
import re

from PIL import ImageOps

from studio.output import as_image
from studio.palette import GOLD, ORANGE, RED, mix
from works.maps import houses, layouts, scenery
from works.maps.ground import TILE, built_layer, flower_layer, ground_layer, lawn_of, minimap
from works.maps.surface import enlarged
from works.maps.tiles import Tileset, tmx

FIELDS = ("fight_1001", "fight_1002")
OTHERS = ("prepare_1001", "prepare_1002", "guide_1001")
SCALE = 1.28
SCENERY = {
    0: lambda: scenery.tree(350, 350, bumps=13),
    1: lambda: scenery.truck(400, 200),
    2: scenery.pine,
    3: scenery.tent,
    4: scenery.boulder,
    5: scenery.container,
    6: scenery.crates,
    7: lambda: scenery.tree(166, 167, mix(ORANGE, GOLD, 0.3)),
    30: scenery.pillar,
    31: scenery.poplar,
    32: scenery.drums,
    33: lambda: scenery.tree(61, 131, fruit=RED),
}


def roof_layer(tiles, layout):
    """The outside of the houses, which the game hides while the player is inside."""
    squares, layer = {"face": houses.front_squares(), "roof": houses.roof_squares()}, {}
    for house in layout["roomLayer"]:
        column, line = (place // TILE for place in house["corner"])
        rows = [("face", house["face"]), *(("roof", row) for row in reversed(house["roof"]))]
        for height, (kind, row) in enumerate(rows):
            for index, (x, y, mirrored) in enumerate(re.findall(r"(\d+),(\d+)(m?)", row)):
                picture = squares[kind][int(x), int(y)]
                layer[column + index, line + height] = tiles.tile(
                    (kind, x, y, mirrored),
                    lambda: ImageOps.mirror(as_image(picture)) if mirrored else picture,
                )
    return layer


def groups(table):
    """The places of the tables, as objects of the map."""

    def thing(x, y, w=0, h=0, **more):
        return {"x": x, "y": y, "w": w, "h": h, **more}

    return [
        {"name": "trigger", "objects": [thing(*rect, name=name) for name, *rect in table["traps"]]},
        {"name": "item", "objects": [thing(x, y, type=i["id"]) for i in table["items"] for x, y in i["points"]]},
        {"name": "guid", "objects": [thing(*rect, type=1, properties={"prop": i}) for i, *rect in table["boards"]]},
        {
            "name": "active",
            "objects": [
                thing(*rect, rotation=turn, properties={"ID": number, "Rotation": turn})
                for number, *rect, turn in table["lesson"]
            ],
        },
    ]


def draw_map(name, tilesets):
    """Returns a function that makes the map's file, and the floor and layout for the minimap."""
    table, layout, marks = layouts.layout(name), layouts.classic_layout(name), layouts.ground(name)
    floor, decoration, roof = tilesets
    chance = random.Random(name)
    layers = {
        "floor": ground_layer(floor, marks, chance),
        "decorate": flower_layer(decoration, lawn_of(marks), chance) | built_layer(decoration, layout),
        "roof": roof_layer(roof, layout),
    }
    layers["decorate"] = {cell: tile for cell, tile in layers["decorate"].items() if tile}
    return lambda: tmx(table["size"], tilesets, layers, groups(table)), layers["floor"], layout


def make_maps(out, names, suffix):
    """Maps that share their tiles."""
    with enlarged(SCALE):
        tilesets = [Tileset(f"{kind}_{suffix}", TILE) for kind in ("floor", "decorate", "roof")]
        drawn = {name: draw_map(name, tilesets) for name in names}
        for name, (file, _, _) in drawn.items():
            out.file(f"map_d/{name}.tmx", file())
        for tileset in tilesets:
            if tileset.images:
                out.picture(f"map_d/{tileset.name}", tileset.texture())
    return drawn


def make(out):
    make_maps(out, OTHERS, "prepare")
    for name in FIELDS:
        _, floor, layout = make_maps(out, [name], name[-4:])[name]
        out.picture(f"map_d/littleMap_{name[-4:]}", minimap(layout, floor))
    with enlarged(SCALE):
        sheet = out.sheet("map_d/single")
        for number, draw in SCENERY.items():
            sheet[f"single_{number:02}"] = draw()
