"""Tile sets and tile maps. A drawing is cut into tiles along the grid, and equal tiles are stored once."""

import math
from collections import defaultdict

import numpy as np
from PIL import Image

from studio.output import as_image
from works.maps.surface import Canvas, pixels

# How far a drawing may reach beyond its rectangle.
REACH = 32


def grid_texture(squares, size):
    """(column, row) -> picture, each with a border of one repeated pixel: square k begins at 1 + (size + 2) k."""
    columns, rows = (1 + max(place[axis] for place in squares) for axis in (0, 1))
    texture = Image.new("RGBA", (columns * (size + 2), rows * (size + 2)))
    for (column, row), picture in squares.items():
        padded = np.pad(np.asarray(as_image(picture)), ((1, 1), (1, 1), (0, 0)), "edge")
        texture.paste(Image.fromarray(padded), (column * (size + 2), row * (size + 2)))
    return texture


class Tileset:
    def __init__(self, name, size):
        self.name, self.size, self.images = name, size, []
        self.pixels = pixels(size)
        self._by_pixels, self._by_key = {}, {}

    def tile(self, key, draw):
        """The tile that `draw()` gives, drawn once for each key; None when it is blank."""
        if key not in self._by_key:
            image = as_image(draw())
            pixels = image.tobytes()
            if pixels not in self._by_pixels and image.getchannel("A").getbbox():
                self._by_pixels[pixels] = (self, len(self.images))
                self.images.append(image)
            self._by_key[key] = self._by_pixels.get(pixels)
        return self._by_key[key]

    def bake(self, things):
        """A layer that shows (draw, rectangle) in order; `draw(canvas, w, h)` has the rectangle's upper left as origin."""
        cells, size = defaultdict(list), self.size
        for draw, (x, y, w, h) in things:
            for column in range((x - REACH) // size, (x + w + REACH) // size + 1):
                for row in range((y - REACH) // size, (y + h + REACH) // size + 1):
                    cells[column, row].append((draw, x - column * size, (row + 1) * size - y - h, w, h))

        def paint(parts):
            canvas = Canvas(size)
            for draw, x, y, w, h in parts:
                with canvas.at(x, y):
                    draw(canvas, w, h)
            return canvas

        return {cell: self.tile(tuple(parts), lambda: paint(parts)) for cell, parts in cells.items()}

    @property
    def columns(self):
        return math.ceil(math.sqrt(len(self.images)))

    def texture(self):
        return grid_texture(
            {(i % self.columns, i // self.columns): image for i, image in enumerate(self.images)}, self.pixels
        )


def _object(height, x, y, w=0, h=0, properties=(), **attributes):
    named = "".join(f' {key}="{value}"' for key, value in attributes.items())
    place = f'<object{named} x="{x}" y="{height - y - h}"' + (f' width="{w}" height="{h}"' if w else "")
    if not properties:
        return place + "/>"
    listed = "".join(f'<property name="{key}" value="{value}"/>' for key, value in properties.items())
    return f"{place}><properties>{listed}</properties></object>"


def tmx(size, tilesets, layers, groups=()):
    """The file of a map `size` points large; fill the tile sets first.

    A layer maps (column, row from the bottom) to a tile. A group names the objects' records, or just points.
    """
    tile = tilesets[0].pixels
    columns, rows = size[0] // tile, size[1] // tile
    lines = [
        '<?xml version="1.0" encoding="UTF-8"?>',
        f'<map version="1.0" orientation="orthogonal" width="{columns}" height="{rows}" tilewidth="{tile}" tileheight="{tile}">',
    ]
    first, gid = {}, 1
    for tileset in filter(lambda tileset: tileset.images, tilesets):
        count, across = len(tileset.images), tileset.columns
        first[tileset], gid = gid, gid + across * math.ceil(count / across)
        lines += [
            f'<tileset firstgid="{first[tileset]}" name="{tileset.name}" tilewidth="{tile}" tileheight="{tile}" margin="1" spacing="2" '
            f'tilecount="{count}" columns="{across}">',
            f'<image source="{tileset.name}.png" width="{across * (tile + 2)}" height="{math.ceil(count / across) * (tile + 2)}"/>',
            "</tileset>",
        ]
    for name, layer in layers.items():
        gids = {cell: first[found[0]] + found[1] for cell, found in layer.items() if found}
        data = ",\n".join(
            ",".join(str(gids.get((column, row), 0)) for column in range(columns)) for row in reversed(range(rows))
        )
        lines += [
            f'<layer name="{name}" width="{columns}" height="{rows}">',
            f'<data encoding="csv">\n{data}\n</data>',
            "</layer>",
        ]
    for group in groups:
        objects = [_object(size[1], x, y) for x, y in group.get("points", ())]
        objects += [_object(size[1], **thing) for thing in group.get("objects", ())]
        lines += [f'<objectgroup name="{group["name"]}">', *objects, "</objectgroup>"]
    return "\n".join([*lines, "</map>\n"])
