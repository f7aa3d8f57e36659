"""The things that lie or explode on the maps of the first generation's match."""

import math
import random
from functools import partial

from cast.shots import blast, cloud, frames
from studio import effects, symbols, things
from studio.canvas import Canvas, icon
from studio.palette import (BROWN, CREAM, FOREST, GOLD, GREEN, ICE, INK, LIME, ORANGE, PINK, PLUM, PURPLE, RED, SILVER,
                            SKY, STEEL, WHITE, WOOD, YELLOW, dark, fade, light, mix)
from studio.shapes import box, circle, line, oval, path, ring, sparkle, union
from works.items import BATTLE_PARTS, PART_LEVELS
from works.loot import token

TALL_GRASS = {"": (FOREST, LIME), "_yellow": (mix(GOLD, BROWN, 0.4), mix(YELLOW, CREAM, 0.4))}
HIGH_GEAR = [things.winged_boot, things.muzzle, things.army_helmet, things.armour, things.sight]
CANDIES = [RED, ORANGE, GOLD, GREEN, SKY, PURPLE, PINK]


def grass_row(low, high):
    """One of the three rows of a tile; its neighbors overlap it."""
    c, chance = Canvas(150, 96, outline=1.6), random.Random(7)
    ink = dark(low, 1.6)
    c.flat(box(6, 62, 138, 30, 14), dark(low, 0.7))
    for row, base in enumerate((74, 92)):
        for x in range(14 + 6 * row, 142, 12):
            lean, tall = chance.uniform(-10, 10), chance.uniform(42, 60) + 8 * row
            blade = path(
                f"M{x - 8} {base} Q{x - 8} {base - tall * 0.6} {x + lean} {base - tall} "
                f"Q{x + 8} {base - tall * 0.5} {x + 8} {base} Q{x} {base + 3} {x - 8} {base} Z"
            )
            c.solid(blade, mix(low, high, chance.uniform(0.1, 0.5)), shade=9, ink=ink)
    return c


def target_ring(r, colour, fill, width=6):
    c = Canvas(2 * r, centred=True).flat(circle(0, 0, r - 1), fade(colour, fill))
    return c.flat(ring(0, 0, r - width / 2 - 1, width), colour)


def dashed_ring(r, colour):
    c = Canvas(2 * r, centred=True).flat(circle(0, 0, r - 1), fade(colour, 0.12))
    dash = box(-8, -r + 1, 16, 6, 2)
    return c.flat(dash.around(20), colour)


def flash(c, t):
    c.glow(0, 0, 90 * min(1, 0.4 + t * 2), fade(WHITE, 1 - t), 0.6)
    effects.starburst(c, t, 90, ICE)


def burning(t):
    """Oil that burns on the ground."""
    c, chance = Canvas(280, 240), random.Random(4)
    c.flat(oval(140, 160, 138, 76), fade(RED, 0.3)).flat(oval(140, 160, 112, 60), fade(ORANGE, 0.45))
    places = sorted((chance.uniform(-1, 1), chance.uniform(-1, 1)) for _ in range(26))
    for y, x in places:
        if x * x + y * y > 1:
            continue
        beat = math.sin((t + chance.random()) * math.tau)
        high, wide, lean = 46 + 14 * beat, 13 - 2 * beat, 5 * beat
        for colour, size in ((RED, 1), (ORANGE, 0.72), (YELLOW, 0.4)):
            w, h, px, py = wide * size, high * size, 140 + 112 * x, 168 + 58 * y
            c.flat(path(f"M{px - w} {py} Q{px - w} {py - h * 0.5} {px + lean} {py - h} "
                        f"Q{px + w} {py - h * 0.5} {px + w} {py} Q{px} {py + w * 0.8} {px - w} {py} Z"), colour)
    return c


def jaws(t):
    """A clamp trap, seen from above: shut as it flies, open at the end."""
    c = Canvas(96, 70, centred=True)
    half = 4 + 22 * t
    teeth = union(path(f"M{x - 6} {-half} L{x} {-half + 11} L{x + 6} {-half} Z") for x in range(-27, 28, 13))
    rim = path(f"M-40 0 Q-36 {-half - 6} 0 {-half - 6} Q36 {-half - 6} 40 0", width=8)
    for turn in (0, 180):
        c.solid((rim + teeth).moved(turn=turn), STEEL, 2, 2)
    return c.solid(oval(0, 0, 12, 7), RED, 2, 2).solid(circle(0, 0, 5).moved(-40) + circle(40, 0, 5), SILVER, 1, 2)


def puddle(t):
    c = Canvas(220, 138, centred=True)
    with c.at(squash=1 / 0.6, scale=0.6):
        pool = cloud(88, 9, 5)
        c.flat(pool.grown(5), fade(dark(PLUM), 0.8)).flat(pool, mix(LIME, GREEN, 0.4))
        c.flat(cloud(66, 8, 3), light(LIME, 0.15))
        for i, (x, y) in enumerate(((-40, 10), (22, -34), (48, 26), (-8, 44), (-30, -36))):
            age = (t + i / 5) % 1
            c.solid(circle(x, y, 3 + 10 * age), light(LIME, 0.5 * (1 - age)), 2, 2 * (1 - age), dark(GREEN))
    return c


def glitter(t):
    c = Canvas(110, 104, centred=True)
    c.glow(0, 4, 52, fade(GOLD, 0.7 + 0.3 * math.sin(t * math.tau)), 0.2)
    c.put(things.chest, 0, 4, 84, colour=GOLD, trim=WHITE)
    return effects.twinkles(c, t, 46, 38, WHITE, 5)


def opening(colour, trim, t):
    """It bursts in light."""
    c = Canvas(150, 150, centred=True)
    with c.layer(min(1, 3 * (1 - t))):
        c.put(things.chest, 0, 22 - 4 * math.sin(t * math.pi), 96 * (1 + 0.12 * math.sin(t * math.pi * 3)), colour=colour, trim=trim)
    if t > 0.15:
        effects.starburst(c, min(1, t), 70, YELLOW)
        c.flat(union(sparkle(40 * math.cos(i * 1.3), -60 * t + 9 * i - 12, 10 * (1 - t) + 1) for i in range(6)), GOLD)
    return c


def board(c):
    """A sign on a post, whose face begins 24 above the middle."""
    c.solid(box(-7, 20, 14, 56, 3), BROWN, 3)
    c.solid(box(-58, -60, 116, 84, 10), WOOD, 6)
    return c.flat(box(-49, -51, 98, 64, 7), dark(WOOD, 0.9))


def item_board():
    c = board(Canvas(140, 160, centred=True, outline=3))
    c.flat(box(-46, -48, 52, 58, 6), CREAM)
    return c.put(symbols.exclamation, 28, -19, 40, colour=GOLD)


def hint_board():
    c = Canvas(270, 170, centred=True)
    c.solid(box(-96, 30, 14, 50, 3).mirrored(), BROWN, 3).solid(box(-128, -70, 256, 116, 12), WOOD, 6)
    return c.flat(box(-117, -60, 234, 94, 8), CREAM)


def item_pictures(sheet):
    for number, symbol in enumerate(HIGH_GEAR, 1):
        sheet[f"item_h_{number}"] = token(symbol, PURPLE, 3, colour=GOLD if number != 1 else SKY)
    for number, colour in enumerate(CANDIES, 1):
        sheet[f"item_70002{number}"] = icon(things.candy, 60, colour=colour)
    sheet["game_result_fragment_ag"] = icon(things.puzzle, 90, colour=SILVER)
    sheet.run("item_4005_effect_", 1, 8, glitter)
    sheet.run("item_4005_", 1, 8, partial(opening, GOLD, WHITE))
    sheet.run("item_4004_", 1, 8, partial(opening, RED, SILVER))


def make(out):
    for first, symbol in BATTLE_PARTS.items():
        for level, colour in enumerate(PART_LEVELS):
            out.picture(f"props/item_icon_{first + level}", icon(symbol, 110, colour=colour))
    sheet = out.sheet("ui_fight")
    for name, colours in TALL_GRASS.items():
        sheet[f"fight_grass{name}"] = grass_row(*colours)
    sheet["grenade_bomb_radius"] = target_ring(128, WHITE, 0.22)
    sheet["mine_tip_1"] = dashed_ring(90, GOLD)
    sheet["mine_tip_2"] = target_ring(120, RED, 0.25)
    drop = Canvas(200, 120, centred=True).flat(oval(0, 0, 98, 58), fade(RED, 0.25))
    drop.flat(oval(0, 0, 98, 58) - oval(0, 0, 91, 53), RED)
    sheet["airdrop_area"] = drop.flat(line(-26, 0, 26, 0, width=6) + line(0, -17, 0, 17, width=6), fade(WHITE, 0.9))
    item_pictures(sheet)

    sheet = out.sheet("ui_fight_effects")
    sheet.run("effect_grenade_", 1, 10, frames(190, 200, blast, 86))
    sheet.run("effect_flashbang_", 1, 9, frames(184, 184, flash))
    sheet.run("effect_mine_", 1, 9, frames(150, 280, blast, 66, ground=70))
    sheet.run("effect_firebomb_", 1, 10, burning)
    sheet["firebomb_icon"] = icon(things.potion, 44, colour=ORANGE)
    sheet.run("effect_trap_", 1, 6, jaws)
    out.sheet("venom").run("venom_", 1, 16, puddle)

    sheet = out.sheet("ui_prepare")
    sheet["fight_guide_board"] = item_board()
    sheet["fight_guide_board_2"] = hint_board()
    # The band begins at the card's edge, a little right of the picture's own left edge.
    title = Canvas(206, 44, centred=True).flat(box(-92, -20, 195, 40, 8), fade(INK, 0.55))
    sheet["fight_guide_title_bg"] = title.flat(box(-92, 17, 195, 3, 1), fade(LIME, 0.8))
