"""Reads those parts of res/data/map that pictures need. Rectangles are (x, y, w, h) with y upward."""

import json
import re
from pathlib import Path

INPUTS = ["res/data/map/*"]
FOLDER = Path(__file__).resolve().parents[4] / "res/data/map"

PIECE_SIZES = {
    21: (50, 88),
    25: (50, 100),
    27: (50, 100),
    28: (50, 78),
    29: (50, 87),
    30: (100, 80),
    31: (50, 74),
    33: (50, 50),
}
PLACE = re.compile(r"(@?)(-?\d+),(-?\d+)(?:>(\d+))?(?:\^(\d+))?")

# Rows of the roof and house textures. A thatched house has three rows of roof and no eaves beside its walls.
HOUSE_STYLES = {"red": (0, 1), "blue": (1, 0), "green": (5, 2), "slate": (6, 3)}


def _tile_row(row, edge, middles):
    return " ".join([f"{edge},{row}", *(f"{column},{row}" for column in middles), f"{edge},{row}m"])


def house_look(x, y, w, rows, style, door):
    """Which squares of the textures (houses.py) a house shows, from its lower left corner."""
    columns = w // 100
    front = [3 if i == door else 2 if (i - door) % 2 == 0 and 0 < i < columns - 1 else 1 for i in range(columns)]
    if style == "thatch":
        roof = [_tile_row(row, 0, [1] * (columns - 2)) for row in [2] + [3] * (rows - 2) + [4]]
        return {"corner": (x, y), "face": _tile_row(4, 0, front[1:-1]).replace("3,4", "3,5"), "roof": roof}
    roof_row, face_row = HOUSE_STYLES[style]
    roof = [
        _tile_row(roof_row, 2 * part, [10 if part == 1 and i % 3 == 1 else 2 * part + 1 for i in range(columns)])
        for part in [4] + [3] * (rows - 4) + [2, 1, 0]
    ]
    return {"corner": (x - 100, y), "face": _tile_row(face_row, 0, front), "roof": roof}


def layout(name):
    return json.loads((FOLDER / f"{name}.json").read_text())


def classic_layout(name):
    """A map of the first generation's match, like the newer ones: measured in tiles of 100 instead of 128."""
    table = layout(name)

    def rect(values):
        return tuple(round(value / 1.28) for value in values)

    def house(record):
        x, y, w, h = rect(record["box"][0])
        look = house_look(x, y, w, h // 100, record["style"], record["door"])
        return {"bodys": [(x, y, w, h)], "porches": [rect(porch) for porch in record["porches"]], **look}

    def thing(picture, x, y, w, h, _, __, turn):
        return (int(picture[7:9]), *rect((x - w, y - h, w, h) if turn else (x, y, w, h)))

    size = rect(table["size"])
    return {
        "size": size,
        "roomLayer": [house(record) for record in table["houseList"]],
        "objects": [thing(*row) for row in table["spriteList"]],
        "green": [(x * 100, size[1] - (y + h) * 100, w * 100, h * 100) for x, y, w, h, _ in table["grassList"]],
        "bridges": [rect(deck) for deck in table["bridges"]],
        "wall": [rect(wall) for wall in table["boxList"]],
        "throughA": [rect(river) for river in table["riverBoxList"]],
    }


def ground(name):
    """The marks at the corners of the tiles, by row from the top."""
    return (FOLDER / f"{name}.txt").read_text().split()


def _pieces(gid, places):
    w, h = PIECE_SIZES[gid]
    for exact, x, y, columns, rows in PLACE.findall(places):
        unit = 1 if exact else 50
        for row in range(int(rows or 1)):
            for column in range(int(columns or 1)):
                yield gid, (int(x) * unit + column * w, int(y) * unit + row * 50, w, h)


def rooms():
    """Id -> size, floor, door and pieces (gid, rectangle)."""
    found = {}
    for line in (FOLDER / "rooms.txt").read_text().splitlines():
        if not line.strip() or line.startswith("#"):
            continue
        name, _, clauses = line.partition(" ")
        room = dict(found.get("common", {"pieces": []}))
        for key, _, value in (clause.strip().partition(":") for clause in clauses.split(";")):
            if key == "bare":
                room["pieces"] = []
            elif key == "floor":
                room[key] = value.strip()
            elif key in ("size", "door"):
                room[key] = tuple(map(int, value.split()[0].split(",")))
            elif gid := re.match(r"N?(\d+)", key):
                room["pieces"] = room["pieces"] + list(_pieces(int(gid[1]), value))
        found[name] = room
    del found["common"]
    return found
