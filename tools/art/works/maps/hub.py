"""The hub: a clearing between the forest and the sea, its paved square, and the buildings that stand around it."""

import math
import random

from studio.canvas import Canvas, gradient
from studio.palette import (BLUE, BROWN, CREAM, FOREST, GOLD, ICE, INK, LIME, NAVY, NIGHT, ORANGE, PINK, PLUM, PURPLE,
                            RED, SAND, SILVER, SKY, SLATE, STEEL, TAN, TEAL, WHITE, WOOD, YELLOW, dark, fade, light,
                            mix)
from studio.shapes import arc, box, circle, line, oval, path, polar, poly, ring, star, text, union
from works.maps import layouts, scenery
from works.maps.details import DIRT, GRASS, MEADOW, MEADOW_DETAILS, SHADOW, STONE, WATER, flower, ripple, specks
from works.maps.scenery import LEAF, standing
from works.maps.tiles import Tileset, tmx

# The background reaches as far beyond the walkable ground as the widest screen shows.
BACKGROUND = (3400, 1900)
ENTRANCE = (928, 655)
SHORE = 200
# The scale of the square's drawing. Everything around the square must be visible from its middle.
SQUARE = 0.76
# Types of the map's triggers.
BATTLE, DUNGEON = 11, 12
WALLS = mix(STEEL, PLUM, 0.2)


def flag(c, x, y, colour, height=50):
    c.solid(line(x, y, x, y - height, width=4), BROWN, 0, 2)
    c.solid(
        path(
            f"M{x + 3} {y - height} Q{x + 22} {y - height - 2} {x + 40} {y - height + 12} Q{x + 20} {y - height + 16} {x + 3} {y - height + 24} Z"
        ),
        colour,
        3,
        2,
    )


def bricks(c, shape, colour, top, bottom, width):
    c.solid(shape, colour, 8)
    joints = [box(0, y, width, 2) for y in range(top, bottom, 24)]
    joints += [box(x, y, 2, 24) for y in range(top, bottom, 24) for x in range((y - top) % 48, width, 48)]
    c.flat(union(joints) & shape, dark(colour, 0.8))


def doorway(c, x, bottom, w, h, inside=NIGHT, frame=BROWN):
    def arch(grow):
        return box(x - w / 2 - grow, bottom - h - grow, w + 2 * grow, 2 * h, w / 2 + grow) & box(0, 0, 999, bottom)

    c.solid(arch(9), frame, 0).flat(arch(0), inside)


def camp():
    """The heroes' pavilion."""
    c = standing(380, 330, 0.5)
    walls = path("M34 170 L26 296 Q190 330 354 296 L346 170 Z")
    c.solid(walls, CREAM, 10)
    c.flat(union(box(x, 160, 36, 170) for x in range(28, 360, 72)) & walls, fade(RED, 0.9))
    c.flat(path("M190 200 Q176 280 128 311 L252 311 Q204 280 190 200 Z").grown(5), INK).glow(
        190, 292, 44, fade(GOLD, 0.8)
    )
    c.solid(path("M190 196 Q170 286 122 310 Q138 250 128 196 Z").mirrored(190), GOLD, 4, 2.5)
    flag(c, 190, 58, GOLD)
    roof = path("M190 48 Q130 128 14 172 Q190 224 366 172 Q250 128 190 48 Z")
    edge = [(14 + 352 * t, 172 + 104 * t * (1 - t)) for t in ((i + 0.5) / 11 for i in range(11))]
    c.solid(union(circle(x, y + 3, 16) for x, y in edge), GOLD, 5).solid(roof, CREAM, 8)
    c.flat(union(poly(190, 40, x, 220, x + 68, 220) for x in range(-116, 430, 136)) & roof, RED).flat(
        roof - roof.moved(-12, -6), fade(INK, 0.15)
    )
    return c.solid(circle(190, 160, 30), BLUE, 5).solid(star(190, 160, 19), GOLD, 3, 2)


def forge():
    """The equipment house."""
    c = standing(340, 300, 0.5)
    bricks(c, box(26, 140, 288, 142, 6), light(STEEL, 0.35), 140, 282, 340)
    doorway(c, 150, 282, 96, 98)
    c.glow(150, 262, 52, ORANGE).solid(
        path("M116 238 L186 238 Q180 256 160 258 L166 278 L134 278 L140 258 Q126 254 116 238 Z"), SLATE, 4, 2.5
    )
    c.solid(box(44, 196, 36, 42, 6), YELLOW, 6).flat(line(62, 196, 62, 238, width=3), BROWN)
    roof, colour = poly(44, 50, 296, 50, 332, 160, 8, 160, r=4), mix(TEAL, NAVY, 0.4)
    c.solid(roof, colour, 10)
    c.flat(
        union(arc(x + 15 * (y // 24 % 2), y, 15, 20, 160, 2.5) for y in range(60, 140, 24) for x in range(10, 340, 30))
        & roof,
        dark(colour, 1.2),
    )
    c.solid(box(38, 42, 264, 16, 6), light(colour))
    bricks(c, box(232, 30, 46, 72, 3), mix(RED, BROWN, 0.5), 30, 102, 340)
    c.solid(box(226, 24, 58, 14, 4), STEEL).flat(circle(266, 12, 10) + circle(284, 9, 7), fade(WHITE, 0.8))
    c.solid(path("M150 104 L182 114 Q182 156 150 170 Q118 156 118 114 Z"), GOLD, 5)
    return c.solid(line(141, 152, 155, 128, width=6), BROWN, 0, 2).solid(
        box(-15, -7, 30, 14, 3).moved(156, 127, 30), SILVER, 3, 2
    )


def barracks():
    """The battle camp."""
    c, colour = standing(340, 300, 0.5), mix(FOREST, SAND, 0.3)
    flag(c, 280, 110, ORANGE, 100)
    shell = path("M22 280 L22 170 C22 10 318 10 318 170 L318 280 Z")
    c.solid(shell, colour, 8)
    c.flat(
        (
            oval(90, 92, 42, 18)
            + oval(230, 76, 36, 14)
            + oval(286, 140, 26, 24)
            + oval(40, 150, 24, 16)
            + oval(164, 58, 26, 10)
        )
        & shell,
        dark(colour, 0.9),
    )
    c.solid(path("M34 280 L34 220 C34 90 306 90 306 220 L306 280 Z"), light(SAND, 0.1), 8)
    c.solid(box(132, 196, 116, 84, 8), SLATE, 0).flat(box(142, 206, 96, 74, 4), NIGHT).glow(
        190, 270, 44, fade(SKY, 0.7)
    )
    c.solid(path("M156 160 C156 112 224 112 224 160 Q207 150 190 160 Q173 150 156 160 Z"), ORANGE, 4, 2.5)
    c.flat(line(158, 161, 190, 184, 222, 161, width=2) + line(190, 160, 190, 184, width=2), INK).solid(
        box(182, 178, 16, 12, 3), WOOD, 2, 2
    )
    for x, y in ((272, 272), (310, 272), (291, 252), (36, 272), (74, 272)):
        c.solid(box(x - 20, y - 10, 40, 24, 11), mix(SAND, TAN, 0.5), 5, 2.5)
    return c


def podium():
    """The leaderboards."""
    c = standing(260, 230, 0.5)
    for x, top, colour, place in ((14, 128, SILVER, "2"), (168, 146, TAN, "3"), (90, 100, GOLD, "1")):
        c.solid(box(x, top, 78, 214 - top, 5), dark(colour, 0.5), 5).flat(box(x, top, 78, 26, 5), light(colour))
        c.solid(text(place, x + 39, (top + 236) / 2, 32), WHITE, 0, 2.5)
    c.solid(ring(98, 36, 14, 6).mirrored(129), GOLD, 0).solid(box(108, 96, 42, 16, 4), BROWN)
    c.solid(path("M98 12 L160 12 Q162 66 135 74 L135 86 L146 96 L112 96 L123 86 L123 74 Q96 66 98 12 Z"), GOLD, 7)
    return c.flat(star(129, 40, 13), CREAM)


def table():
    """The table at which players wait for a partner."""
    c = standing(200, 130, 0.48)
    c.solid(box(38, 70, 14, 46, 4).mirrored(100), dark(WOOD, 1.5)).solid(box(22, 22, 156, 68, 14), WOOD, 10)
    for x in (16, 184):
        c.solid(box(x - 9, 84, 18, 26, 4), BROWN).solid(oval(x, 82, 13, 10), RED, 4)
    c.solid(box(64, 32, 72, 40, 4), CREAM, 3, 2).flat(
        path("M74 62 Q90 36 104 54 Q114 64 124 44", width=2.5), BLUE
    ).flat(star(124, 43, 6), RED)
    for x, colour in ((44, SKY), (156, PINK)):
        c.solid(ring(x + 10, 44, 6, 3), colour, 0, 2).solid(box(x - 9, 32, 18, 24, 4), colour, 4, 2).flat(
            oval(x, 33, 9, 5), WHITE
        )
    return c


def gate(colour, gem):
    """The arch behind a portal."""
    c = Canvas(240, 230)
    c.flat(oval(40, 208, 38, 16).mirrored(120), SHADOW)
    opening = box(58, 62, 124, 300, 62)
    c.flat(opening & box(0, 0, 240, 200), gradient(0, 60, 0, 200, NIGHT, dark(colour, 2), fade(colour, 0.3)))
    bricks(c, (box(20, 24, 200, 400, 100) & box(0, 0, 240, 200)) - opening, light(WALLS, 0.25), 32, 200, 240)
    c.solid(box(10, 184, 58, 28, 5).mirrored(120), WALLS, 8).solid(
        poly(94, 8, 146, 8, 138, 66, 102, 66, r=3), light(WALLS, 0.5), 6
    )
    c.solid(poly(120, 16, 135, 36, 120, 58, 105, 36), gem, 5, 2.5)
    return c.solid(poly(26, 112, 52, 112, 52, 168, 39, 158, 26, 168).mirrored(120), colour, 3, 2)


def lamp():
    c = standing(50, 150, 0.4)
    c.glow(25, 32, 25, fade(YELLOW, 0.8)).solid(box(21, 44, 8, 90, 3) + box(13, 124, 24, 16, 5), SLATE, 3, 2.5)
    return c.solid(poly(12, 20, 38, 20, 34, 48, 16, 48), YELLOW, 5, 2.5).solid(
        poly(25, 5, 42, 19, 8, 19), SLATE, 2, 2.5
    )


def flower_bed():
    c, chance = standing(130, 70, 0.49), random.Random(2)
    c.solid(box(6, 30, 118, 34, 6), WOOD, 8).solid(
        union(circle(x, 26 + x % 3 * 2, 16) for x in range(22, 112, 17)), LEAF, 6
    )
    for index in range(9):
        with c.at(18 + 12 * index, 17 + index % 2 * 13 + chance.uniform(-2, 2), 1.15):
            flower(c, (PINK, WHITE, PURPLE)[index % 3])
    return c


def target():
    c = standing(80, 110)
    c.solid(line(32, 60, 18, 98, width=7).mirrored(40), WOOD, 0).solid(circle(40, 40, 35), CREAM, 5)
    return c.flat(ring(40, 39, 23, 8) + circle(40, 39, 8), RED)


def places(kind):
    """Name -> the middle of the ground on which a picture of the map or a portal stands."""
    plan = layouts.layout("main")
    names = dict(plan["textureMap"])
    if kind == "portal":
        found = {row["type"]: row["rect"] for row in plan["triggerAnimLayer"] if row["type"] in (BATTLE, DUNGEON)}
        return {key: (x + w / 2, y + h / 2) for key, (x, y, w, h) in found.items()}
    found = {names[row["gid"]].removeprefix("img_main_"): row["rect"] for row in plan["imgLayer"]}
    return {name: (x + w / 2, y) for name, (x, y, w, h) in found.items()}


def square(c, w, h):
    """The paving, drawn over the whole map: the square, a lane to each place, and a terrace round some."""
    x, y = ENTRANCE[0], h - ENTRANCE[1]
    houses, portals = places("house"), places("portal")
    lanes = [(x, SHORE, 124), (*houses["camp"], 150)]
    lanes += [(px, py + side * 60, 110) for px, py in portals.values() for side in (0, 1)]
    lanes += [(px, py - 30, 110) for px, py in (houses["forge"], houses["barracks"], houses["podium"])]
    terraces = [(*houses["table"], 150, 92), (*houses["podium"], 190, 112)]
    ground = union(
        path(f"M{x} {y} Q{(x + px) / 2} {(y + h - py) / 2 + 22} {px} {h - py}", width=width) for px, py, width in lanes
    )
    ground += union(oval(px, h - py - 40, *radii) for px, py, *radii in terraces)
    ground += oval(x, y + 6, 290 * SQUARE, 196 * SQUARE)
    with c.layer(within=box(0, 0, w, h - SHORE - 24)):
        c.flat(ground.grown(6), dark(MEADOW, 0.4)).flat(ground, dark(DIRT, 0.3))
        c.flat(ground.grown(-3).moved(0, 3), DIRT)
    with c.layer(within=ground.grown(-16)):
        chance = random.Random(3)
        for _ in range(260):
            with c.at(chance.uniform(200, 1700), chance.uniform(450, 1160)):
                specks(DIRT)(c)

    def disc(cx, cy, radii, emblem):
        with c.at(cx, cy, 0.68, squash=1 / 0.68):
            c.flat(circle(0, 9, radii[0] + 4), dark(STONE, 2)).flat(circle(0, 0, radii[0] + 3), dark(STONE, 0.9))
            for outer, inner in zip(radii, radii[1:]):
                count = round(math.tau * outer / 62)
                for index in range(count):
                    start, end = 360 * index / count + outer, 360 * (index + 1) / count + outer
                    stone = poly(
                        *polar(inner, start), *polar(outer, start), *polar(outer, end), *polar(inner, end), r=0
                    ).grown(-1.8)
                    c.flat(stone, light(STONE, chance.uniform(-0.2, 0.5)))
            c.flat(circle(0, 0, radii[-1] - 3), emblem)

    disc(x, y, [radius * SQUARE for radius in (255, 212, 168, 124)], mix(SKY, STEEL, 0.5))
    with c.at(x, y, 0.68 * SQUARE, squash=1 / 0.68):
        c.flat(ring(0, 0, 104, 5) + star(0, 0, 94, 0.28, 4, 45), light(SKY, 0.6)).flat(star(0, 0, 114, 0.26, 4), CREAM)
    for key, colour in ((DUNGEON, PLUM), (BATTLE, BROWN)):
        disc(portals[key][0], h - portals[key][1], (112, 84), mix(colour, NIGHT, 0.45))


def paving(tiles, size):
    c = Canvas(*size)
    square(c, *size)
    picture, step = c.image(), tiles.size
    return {(x // step, (size[1] - y) // step - 1): tiles.tile((x, y), lambda: picture.crop((x, y, x + step, y + step)))
            for x in range(0, size[0], step) for y in range(0, size[1], step)}


def sea(c, chance, left, right):
    """In map units with y negated."""
    water = box(left, -SHORE + 22, right - left, 700) + union(
        oval(x, -SHORE + 24, 110, 9 + x % 7) for x in range(left, right, 170)
    )
    for grow, colour in ((52, dark(MEADOW, 0.4)), (46, light(SAND, 0.25)), (9, dark(SAND, 0.3)), (0, WHITE)):
        c.flat(water.grown(grow), colour)
    c.flat(water.moved(0, 7), light(WATER, 0.35)).flat(
        water.moved(0, 34), gradient(0, -SHORE, 0, 300, WATER, mix(WATER, BLUE, 0.7))
    )
    for _ in range(130):
        with c.at(chance.uniform(left, right), chance.uniform(-SHORE + 80, 260), chance.uniform(0.8, 1.4)):
            ripple(c)
    with c.at(ENTRANCE[0], -SHORE - 24):
        c.flat(box(-56, 20, 128, 196, 8), SHADOW).solid(box(-62, 0, 124, 200, 4), dark(WOOD, 1.5), 0)
        for y in range(0, 200, 25):
            c.flat(box(-61, y + 1, 122, 23, 3), light(WOOD, 0.1 + y % 50 / 250))
        c.solid(union(box(54, y - 26, 18, 36, 7) for y in (26, 110, 196)).mirrored(), BROWN, 4, 2.5)
        c.solid(path("M-62 6 Q0 34 62 6", width=5), RED, 0, 2)
        hull = path("M90 110 L250 110 Q290 112 306 130 Q280 176 230 178 L120 178 Q92 160 90 110 Z")
        c.flat(hull.grown(10).moved(0, 6), light(WATER, 0.35)).solid(hull, WHITE, 12).solid(
            oval(192, 128, 90, 20), dark(WOOD), 0, 2
        )
        c.solid(line(190, 128, 190, 24, width=6), BROWN, 0, 2).solid(
            path("M197 26 Q256 60 270 104 L197 104 Z"), ORANGE, 5, 2.5
        )


def background(size):
    left, top = (size[0] - BACKGROUND[0]) // 2, (size[1] + BACKGROUND[1]) // 2
    right = left + BACKGROUND[0]
    c, chance = Canvas(*BACKGROUND), random.Random(5)
    with c.at(-left, top):
        c.flat(box(left, -top, *BACKGROUND), mix(MEADOW, FOREST, 0.45))
        # Its edge winds between the trees.
        edge = [(x, y) for x in range(100, 1800, 130) for y in (-1040, -160)]
        edge += [(x, y) for x in (120, 1736) for y in range(-1000, -150, 120)]
        bulges = union(oval(x, y, chance.uniform(90, 150), chance.uniform(70, 130)) for x, y in edge)
        clearing = box(110, -1030, 1636, 900, 100) + bulges
        c.flat(clearing.grown(46), MEADOW).flat(clearing, GRASS)
        for _ in range(16):
            x, y = chance.uniform(150, 1700), -chance.uniform(260, 980)
            c.flat(oval(x, y, chance.uniform(60, 120), 40) + oval(x + 50, y + 26, 70, 32), mix(GRASS, MEADOW, 0.6))
        for _ in range(330):
            with c.at(chance.uniform(-100, 1950), -chance.uniform(240, 1100), 1.15):
                chance.choice(MEADOW_DETAILS[:3] * 2 + MEADOW_DETAILS)(c)
        sea(c, chance, left, right)
    picture = c.image().copy()

    kinds = [
        scenery.tree(165, 167),
        scenery.tree(190, 196, mix(LIME, FOREST, 0.55)),
        scenery.tree(150, 156, FOREST),
        scenery.pine(120, 190),
        scenery.pine(104, 166, dark(FOREST, 0.4)),
        scenery.tree(166, 167, mix(ORANGE, GOLD, 0.3)),
        scenery.tree(160, 164, light(PINK, 0.2)),
    ]
    kinds = [kind.image() for kind in kinds]
    spots = [
        (x + 60 * (y // 80 % 2) + chance.uniform(-22, 22), y + chance.uniform(-16, 16))
        for y in range(SHORE + 76, top, 80)
        for x in range(left - 60, right + 60, 122)
    ]
    for x, y in sorted(spots, key=lambda spot: -spot[1]):
        if y > 980 or not 75 < x < 1781 or y > 860 and not 420 < x < 1436:
            kind = chance.choices(kinds, (6, 5, 5, 5, 4, 1, 1))[0]
            picture.paste(kind, (round(x - left - kind.width / 2), round(top - y - kind.height + 14)), kind)
    return picture.convert("RGB")


def make(out):
    size, tiles = layouts.layout("main")["size"], Tileset("map_tiled_main", 100)
    out.file("map/main.tmx", tmx(size, [tiles], {"paving": paving(tiles, size)}))
    out.picture(f"map/{tiles.name}", tiles.texture())
    out.picture("map/map_bg_en", background(size))

    sheet = out.sheet("map/map_img_main")
    pictures = {
        "camp": camp(),
        "forge": forge(),
        "barracks": barracks(),
        "podium": podium(),
        "table": table(),
        "gate_dungeon": gate(PURPLE, ICE),
        "gate_battle": gate(ORANGE, RED),
        "lamp": lamp(),
        "flowers": flower_bed(),
        "tree": scenery.tree(165, 167, fruit=RED),
        "target": target(),
    }
    for name, picture in pictures.items():
        sheet[f"img_main_{name}"] = picture
