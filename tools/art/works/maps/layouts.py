"""Reads res/data/map as far as pictures need it. Rectangles are (x, y, w, h) with y upward."""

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


def layout(name):
    return json.loads((FOLDER / f"{name}.json").read_text())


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
