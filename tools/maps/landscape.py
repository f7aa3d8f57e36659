"""A piece of land for a match: its ground, water and houses, and the things that are scattered between them.

A plan (battle_plan.py, classic_plans.py) describes it. Tiles are 100 units wide, and y is up. A rectangle is
(x, y, w, h). Random numbers are seeded, so a plan always gives the same land.
"""

import math
import random
import sys
from dataclasses import dataclass, field
from pathlib import Path

sys.path.insert(0, str(Path(__file__).resolve().parents[1] / "art"))
from works.maps.layouts import house_look  # noqa: E402

TILE = 100
# Low walls, 50 thick: the pieces of one shape, from its corner.
COVER = [[(0, 0, 150, 50)], [(0, 0, 250, 50)], [(0, 0, 250, 50)], [(0, 0, 50, 150)], [(0, 0, 50, 250)],
         [(0, 0, 250, 50), (0, 50, 50, 100)], [(0, 0, 250, 50), (200, 50, 50, 100)],
         [(0, 100, 150, 50), (0, 0, 50, 100)], [(0, 100, 250, 50), (200, 0, 50, 100)]]


@dataclass
class Plan:
    size: int
    seed: int = 1
    edge: int = 450  # the width of the thicket around the land
    places: dict = field(default_factory=dict)  # name -> the middle of a rich area
    rivers: tuple = ()  # the bends of each river
    lakes: tuple = ()  # x, y and both radii
    roads: tuple = ()  # two tiles wide, from the lower left point to the upper right one
    paving: tuple = ()
    fields: tuple = ()
    houses: tuple = ()  # x, y, width, rows of roof, style, front door's column, side door ("left" or "right")
    # Picture: its sizes with their numbers, and its foot as shares of the rectangle (left, bottom, width, height).
    objects: dict = field(default_factory=dict)
    landmarks: tuple = ()  # objects with a given place: picture and rectangle
    groves: dict = field(default_factory=dict)  # picture -> where its other objects stand: x, y, reach
    border: tuple = ()  # the walls around the land; without any, they follow its edge
    walls: tuple = None  # the walls under the objects; with None, each object has its own
    # The distance between patches of tall grass, and between low walls. A land without places has neither.
    grass_step: int = 590
    cover_step: int = 500


def grown(rect, by):
    return rect[0] - by, rect[1] - by, rect[2] + 2 * by, rect[3] + 2 * by


def overlap(a, b):
    return a[0] < b[0] + b[2] and b[0] < a[0] + a[2] and a[1] < b[1] + b[3] and b[1] < a[1] + a[3]


def clear(rect, *lists):
    return not any(overlap(rect, other) for others in lists for other in others)


def distance_to_segment(x, y, a, b):
    dx, dy = b[0] - a[0], b[1] - a[1]
    along = max(0, min(1, ((x - a[0]) * dx + (y - a[1]) * dy) / (dx * dx + dy * dy)))
    return math.hypot(x - a[0] - along * dx, y - a[1] - along * dy)


def road_rect(road):
    return road[0] - 50, road[1] - 50, road[2] - road[0] + 200, road[3] - road[1] + 200


class Landscape:
    def __init__(self, plan):
        self.plan, self.size, self.chance = plan, plan.size, random.Random(plan.seed)
        corners = range(0, self.size + 1, TILE)
        self.ground = {(x, y): self._ground_at(x, y) for x in corners for y in corners}
        self.decks = list(self._bridges())
        self.rivers = list(self._water())
        built = [self._house(number, *house) for number, house in enumerate(plan.houses, 1)]
        self.houses, house_walls, porches = zip(*built) if built else ((), (), ())
        floors = [house["bodys"][0] for house in self.houses]
        roofs = [(x - 30, y, w + 60, h + 50) for x, y, w, h in floors]
        doorways = [grown(porch, 60) for pair in porches for porch in pair]
        for index, roof in enumerate(roofs):
            on = clear(roof, self.rivers, roofs[:index], [o[1:] for o in plan.landmarks])
            assert on, f"house {index + 1} stands on something"
        assert all(clear(doorway, self.rivers) for doorway in doorways), "a door opens on the water"

        fields = [grown(field, 50) for field in plan.fields]
        blocked = self.rivers + roofs + doorways + fields + [road_rect(road) for road in plan.roads]
        self.objects = self._scatter_objects(blocked)
        standing = [o[1:] for o in self.objects]
        self.grass, self.cover = self._scatter_hiding_places(blocked + standing)
        self.walls = [
            *self._border(),
            *(wall for group in house_walls for wall in group),
            *(self._feet() if plan.walls is None else plan.walls),
            *self.cover,
        ]
        self.taken = blocked + standing + self.cover
        self.item_areas = self._item_areas(floors, self.walls + self.rivers, roofs + standing)

    def ground_rows(self):
        """The marks of the ground, row by row from the top."""
        corners = range(0, self.size + 1, TILE)
        return ["".join(self.ground[x, y] for x in corners) for y in reversed(corners)]

    def _ground_at(self, x, y):
        """The ground at a corner of the tiles; it reaches 50 to each side."""
        plan = self.plan
        if min(x, y) < plan.edge or max(x, y) > self.size - plan.edge:
            return "#"
        if not clear((x, y, 1, 1), [grown(wall, -TILE / 2) for wall in plan.border]):
            return "#"
        shore = min(
            [
                *(distance_to_segment(x, y, a, b) - 135 for river in plan.rivers for a, b in zip(river, river[1:])),
                *((math.hypot((x - cx) / rx, (y - cy) / ry) - 1) * ry for cx, cy, rx, ry in plan.lakes),
                self.size,
            ]
        )
        if shore < 0:
            return "~"
        for mark, rects in (
            ("=", [grown(r, 50) for r in plan.paving]),
            ("+", map(road_rect, plan.roads)),
            ('"', [grown(r, 50) for r in plan.fields]),
        ):
            if not clear((x, y, 1, 1), rects):
                return mark
        if shore < 105:
            return ":"
        return "," if math.sin(x / 410 + 2 * math.sin(y / 730)) + math.sin(y / 370 + 2 * math.cos(x / 610)) > 0.55 else "."

    def _bridges(self):
        for road in self.plan.roads:
            rect = road_rect(road)
            across = rect[2] > rect[3]
            wet = sorted(
                (point if across else point[::-1])
                for point, mark in self.ground.items()
                if mark == "~" and overlap((*point, 1, 1), rect)
            )
            # One bridge for each water that the road meets.
            while wet:
                start = end = wet[0][0]
                while any(point[0] == end + TILE for point in wet):
                    end += TILE
                wet = [point for point in wet if point[0] > end]
                along, length = start - 100, end - start + 200
                yield (along, rect[1], length, 200) if across else (rect[0], along, 200, length)

    def _water(self):
        """The wet corners that no bridge covers, joined into rectangles."""
        wet = {p for p, mark in self.ground.items() if mark == "~" and clear((*p, 1, 1), self.decks)}
        for x, y in sorted(wet, key=lambda point: point[::-1]):
            if (x, y) in wet:
                w = h = TILE
                while (x + w, y) in wet:
                    w += TILE
                while all((x + i, y + h) in wet for i in range(0, w, TILE)):
                    h += TILE
                wet -= {(x + i, y + j) for i in range(0, w, TILE) for j in range(0, h, TILE)}
                yield x - 50, y - 50, w, h

    def _house(self, number, x, y, w, rows, style, door, side):
        """Returns the house's record, its walls, and the ground outside its doors."""
        h, gap = 100 * rows + 52, x + 100 * door
        near, far = (x, x + w - 36) if side == "left" else (x + w - 36, x)
        walls = [
            (x, y, gap - x, 50),
            (gap + 100, y, x + w - gap - 100, 50),
            (x, y + h - 52, w, 52),
            (far, y + 50, 36, h - 102),
            (near, y + 50, 36, 100),
            (near, y + 300, 36, h - 352),
        ]
        if w >= 600:
            walls.append((x + (w - 300 if door < 3 else 200), y + 200, 36, h - 252))
        porches = [(gap, y - 60, 100, 60), (x - 60 if side == "left" else x + w, y + 150, 60, 150)]
        look = house_look(x, y, w, rows, style, door)
        return {"id": number, "bodys": [(x, y, w, h)], "porches": porches, **look}, walls, porches

    def _foot(self, picture, x, y, w, h):
        left, bottom, width, height = self.plan.objects[picture][1]
        return round(x + left * w), round(y + bottom * h), round(width * w), round(height * h)

    def _feet(self):
        """The walls under the objects. Objects in the thicket around the land need none."""
        feet = (self._foot(*o) for o in self.objects)
        land = (self.plan.edge, self.plan.edge, *[self.size - 2 * self.plan.edge] * 2)
        return [foot for foot in feet if overlap(foot, land)]

    def _border(self):
        if self.plan.border:
            return self.plan.border
        edge, far, long = self.plan.edge, self.size - self.plan.edge, self.size + 2 * self.plan.edge
        return [
            (-edge, far, long, 2 * edge),
            (-edge, -edge, 2 * edge, long),
            (-edge, -edge, long, 2 * edge),
            (far, -edge, 2 * edge, long),
        ]

    def _is_inland(self, rect):
        near, far = self.plan.edge + 100, self.size - self.plan.edge - 100
        return min(rect[:2]) >= near and max(rect[0] + rect[2], rect[1] + rect[3]) <= far

    def find_spot(self, size, around, fits, step=1):
        """A rectangle of that size near `around` (x, y, reach); further away if nothing else fits."""
        for attempt in range(3000):
            reach = around[2] * (1 + attempt / 1000)
            rect = (
                *(
                    round((c + self.chance.uniform(-reach, reach) - s / 2) / step) * step
                    for c, s in zip(around, size)
                ),
                *size,
            )
            if self._is_inland(rect) and fits(rect):
                return rect
        raise SystemExit(f"no room for {size} near {around}")

    def _scatter_objects(self, blocked):
        plan = self.plan
        objects = list(plan.landmarks)
        for picture in sorted(plan.groves, key=lambda picture: -plan.objects[picture][0][0][0]):
            for w, h, count in plan.objects[picture][0]:
                for index in range(count - sum(o[0] == picture and o[3:] == (w, h) for o in objects)):
                    grove = plan.groves[picture][index % len(plan.groves[picture])]
                    rect = self.find_spot(
                        (w, h),
                        grove,
                        lambda r: r[1] >= plan.edge + 124 and clear(grown(r, 40), blocked, [o[1:] for o in objects]),
                    )
                    # The last landmark stays the last.
                    objects.insert(-1, (picture, *rect))
        return objects

    def _spread(self, step):
        """The middles of the squares of a grid over the land, each with the reach that covers it."""
        middles = range(self.plan.edge + step // 2, self.size - self.plan.edge, step)
        return [(x, y, step / 2) for x in middles for y in middles]

    def _scatter_in_gaps(self, step, make, fits):
        """At most one thing in each square of a grid, so that the emptiest land gets its share."""
        for cx, cy, reach in self._spread(step):
            for _ in range(40):
                x, y = (round((c + self.chance.uniform(-reach, reach)) / TILE) * TILE for c in (cx, cy))
                rects = make(x, y)
                if all(self._is_inland(rect) and fits(rect) for rect in rects):
                    yield rects
                    break

    def _scatter_hiding_places(self, blocked):
        plan, grass, cover = self.plan, [], []

        def grass_at(x, y):
            return [(x, y, *self.chance.choice([(300, 200), (300, 200), (400, 200), (300, 300)]))]

        def room_for_grass(rect):
            return clear(grown(rect, 30), blocked, plan.paving) and clear(grown(rect, 230), grass)

        def cover_at(x, y):
            return [(x + 25 + dx, y + 25 + dy, w, h) for dx, dy, w, h in self.chance.choice(COVER)]

        def room_for_cover(rect):
            return clear(grown(rect, 70), blocked, grass) and clear(grown(rect, 180), cover)

        if not plan.places:
            return [], []
        for rects in self._scatter_in_gaps(plan.grass_step, grass_at, room_for_grass):
            grass += rects
        for rects in self._scatter_in_gaps(plan.cover_step, cover_at, room_for_cover):
            cover += rects
        return grass, cover

    def _item_areas(self, houses, walls, blocked):
        """Name of a place -> points. Points far from every place belong to the "wilds"."""
        places = self.plan.places
        if not places:
            return {}
        areas, taken = {name: [] for name in [*places, "wilds"]}, []

        def add(around, fits):
            x, y, _, _ = self.find_spot((1, 1), around, lambda r: clear(grown(r, 70), walls, taken) and fits(r), 10)
            name = min(places, key=lambda place: math.dist(places[place], (x, y)))
            areas[name if math.dist(places[name], (x, y)) < 1100 else "wilds"].append((x, y))
            taken.append(grown((x, y, 1, 1), 40))

        for x, y, w, h in houses:
            for _ in range(w // 200):
                add((x + w / 2, y + h / 2, w / 2), lambda r: overlap(r, (x, y, w, h - 100)))
        for around in [(*place, 350) for place in places.values()] * 4 + self._spread(1000):
            add(around, lambda r: clear(grown(r, 40), blocked))
        return areas
