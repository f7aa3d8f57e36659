"""The lucky wheels: the turning disc and its hub, the ice, the gift boxes and the buttons. The large parts of the wheel
are drawn finer than they are shown, because the page enlarges them."""

import math
import random

from cast.heroes import HEROES, figure, portrait
from studio import symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.effects import rays, twinkles
from studio.palette import (
    BLUE, BROWN, CREAM, GOLD, GREEN, ICE, INK, NAVY, NIGHT, ORANGE, PLUM, PURPLE, RED, SILVER, SKY,
    STEEL, WHITE, WOOD, YELLOW, dark, fade, mix,
)  # fmt: skip
from studio.shapes import box, circle, line, oval, path, polar, poly, ring
from studio.widgets import bar, button, panel, plate, ribbon, well
from works.roster import stage, valance

FINE = 1.3
SLOTS, SLOT_RADIUS = 10, 137
DISC, RIM, HUB = 196, 222, 70
SECTOR = (126, 144)


def fine(size, height=None):
    """A centered canvas, drawn on in points."""
    c = Canvas(size * FINE, (height or size) * FINE, centred=True)
    c.ctx.scale(FINE, FINE)
    return c


def sector(inner, outer, half):
    """Opens upwards from the origin."""
    steps = [i / 8 for i in range(-8, 9)]
    corners = [polar(outer, -90 + half * s) for s in steps] + [polar(inner, -90 + half * s) for s in reversed(steps)]
    return poly(*(number for corner in corners for number in corner), r=2)


def backdrop():
    """A night at the fair, with beams that spread from the wheel."""
    c = Canvas(1100, 420, centred=True).flat(box(-550, -210, 1100, 420), mix(PLUM, NIGHT, 0.6))
    rays(c, 900, mix(PURPLE, PLUM, 0.3), 16, 6, 0.75)
    c.glow(0, 0, 360, fade(ORANGE, 0.35))
    chance = random.Random(8)
    for _ in range(90):
        x, y = chance.uniform(-540, 540), chance.uniform(-200, 200)
        c.flat(circle(x, y, chance.uniform(0.5, 1.6)), fade(chance.choice((CREAM, YELLOW, SKY)), 0.5))
    return c


def beams():
    c = Canvas(640, centred=True)
    rays(c, 318, YELLOW, 12, 0, 0.42)
    return rays(c, 300, WHITE, 12, 15, 0.18)


def rim():
    c = fine(460)
    c.glow(0, 0, 230, fade(GOLD, 0.6), core=0.8)
    band = circle(0, 0, RIM) - circle(0, 0, DISC)
    c.solid(circle(0, 0, RIM), dark(ORANGE), 6).flat(band & band.moved(0, -5), GOLD)
    c.flat(ring(0, 0, RIM - 4, 3), fade(WHITE, 0.55)).flat(ring(0, 0, DISC + 3, 5), dark(ORANGE, 1.6))
    return c.flat(circle(0, 0, DISC), INK)


def bulb(colour, lit):
    c = Canvas(40, centred=True)
    if lit:
        c.glow(0, 0, 20, YELLOW)
    return c.solid(circle(0, 0, 6.5), colour, 2, 2).flat(circle(-2, -2.5, 2), fade(WHITE, 0.9))


def disc():
    c = fine(400).flat(circle(0, 0, DISC), NIGHT)
    for slot in range(SLOTS):
        c.flat(sector(60, DISC - 4, 17).moved(turn=slot * 36), mix(NAVY, PLUM, 0.3 + 0.3 * (slot % 2)))
    for slot in range(SLOTS):
        x, y = polar(DISC - 3, -72 + slot * 36)
        c.flat(line(0, 0, x, y, width=5), dark(GOLD)).solid(circle(x, y, 6), GOLD, 2, 2)
    return c


def rarity():
    """White, so that it takes the color of the prize's rarity."""
    c = fine(*SECTOR)
    y = SLOT_RADIUS - 8
    shape = sector(HUB - 4, DISC - 5, 16.6).moved(0, y)
    c.flat(shape, gradient(0, -66, 0, 66, (1, 1, 1, 1), (0.66, 0.66, 0.66, 1)))
    c.flat(shape & ring(0, y, DISC - 9, 4), (1, 1, 1, 0.9))
    return c.flat(shape & circle(0, 4, 33), (0.35, 0.35, 0.42, 0.5))


def pointer():
    c = fine(66, 92)
    c.solid(path("M-27 -22 Q-27 -42 0 -42 Q27 -42 27 -22 Q24 2 0 40 Q-24 2 -27 -22 Z"), RED, 5)
    c.flat(path("M-17 -24 Q-16 -33 -6 -35 L-9 -8 Q-16 -16 -17 -24 Z"), fade(WHITE, 0.45))
    return c.solid(circle(0, -21, 11), GOLD, 3, 2.5)


def hub_ground():
    c = fine(160).glow(0, 0, 80, fade(INK, 0.8), core=0.82)
    return c.solid(circle(0, 0, HUB), dark(NAVY, 1.4), 0).flat(circle(0, 0, HUB - 12), NIGHT)


def hub_rim():
    c = fine(160).glow(0, -5, 46, fade(INK, 0.75))
    band = circle(0, 0, HUB) - circle(0, 0, HUB - 12)
    c.flat(band, dark(GOLD, 1.3)).flat(band & band.moved(0, -3), GOLD)
    c.flat(ring(0, 0, HUB - 3, 2), fade(WHITE, 0.6)).flat(ring(0, 0, HUB - 12, 3), INK)
    return c.flat(oval(-14, -32, 28, 13), fade(WHITE, 0.22))


def luck(t=None):
    """The filling of the luck gauge; with `t`, a frame of its animation when the gauge is full."""
    c = fine(HUB * 2 - 26)
    liquid = circle(0, 0, HUB - 13)
    with c.layer(within=liquid):
        c.flat(liquid, gradient(0, -56, 0, 56, YELLOW, ORANGE, RED))
        for i in range(5):
            rise = (i / 5 + (t or 0)) % 1
            c.flat(circle(-36 + 18 * i, 56 - 112 * rise, 4 + i % 3 * 2), fade(WHITE, 0.4 * math.sin(rise * math.pi)))
        if t is not None:
            rays(c, 60, WHITE, 6, t * 60, 0.7)
            twinkles(c, t, 42, 42, YELLOW, 8, 12, 13, seed=3)
    return c


def ice_disc():
    """A frozen disc with cracks and frost."""
    c = Canvas(444, centred=True)
    whole = circle(0, 0, 206)
    with c.layer(0.66, whole.grown(8)):
        c.flat(whole.grown(6), WHITE).flat(whole, gradient(-150, -200, 150, 200, WHITE, ICE, SKY, ICE))
        chance = random.Random(4)
        for turn in range(0, 360, 24):
            spread = chance.uniform(-9, 9)
            points = [polar(r, turn + spread + chance.uniform(-7, 7)) for r in (30, 80, 130, 210)]
            c.flat(line(*(n for point in points for n in point), width=3), fade(WHITE, 0.9))
        c.flat(path("M-170 -40 Q-130 -150 -20 -172 L-10 -140 Q-100 -118 -138 -30 Z"), fade(WHITE, 0.75))
    for turn, size in ((200, 74), (330, 62), (80, 84), (140, 50), (20, 46)):
        x, y = polar(132, turn)
        c.put(symbols.snowflake, x, y, size, colour=WHITE)
    return c


def ice_shards(t):
    """The disc bursts; plays once."""
    c = Canvas(444, centred=True)
    chance = random.Random(11)
    left = (1 - t) ** 1.3
    for band, (inner, outer) in enumerate(((0, 70), (70, 135), (135, 204))):
        for piece in range(6 + 5 * band):
            half = 180 / (6 + 5 * band)
            turn = 2 * half * piece + chance.uniform(-6, 6)
            fling, spin = chance.uniform(20, 90) * t * (1 + t), chance.uniform(-160, 160) * t
            x, y = polar((inner + outer) / 2 + fling, turn)
            shard = sector(inner, outer, half * 0.96).moved(0, (inner + outer) / 2)
            with c.at(x, y + 130 * t * t, 1 - 0.45 * t, turn + 90 + spin):
                c.flat(shard.grown(1.5), fade(WHITE, 0.9 * left)).flat(shard, fade(mix(ICE, SKY, piece % 3 / 4), 0.8 * left))
    return c


def sports_hub():
    c = fine(160).glow(0, 0, 80, fade(INK, 0.8), core=0.82)
    c.solid(circle(0, 0, HUB), GOLD, 6).flat(ring(0, 0, HUB - 4, 3), fade(WHITE, 0.6))
    c.solid(circle(0, 0, HUB - 14), BLUE, 0, 2)
    return c.put(things.trophy, 0, 0, 92)


def host():
    """The host of the sports wheel, with the prizes."""
    c = Canvas(460, 340, centred=True)
    rays(c, 168, GOLD, 12, 0, 0.35)
    c.image()
    c.ctx.set_source_surface(stage().surface, -210, 14)
    c.ctx.paint()
    c.put(figure, 0, -20, 250, hero=3, animation="dance_9003", t=0.3)
    for x, y, thing, size, turn in (
        (-160, -60, things.gift, 92, -10),
        (164, -66, things.trophy, 92, 10),
        (-122, 54, things.coins, 66, 0),
        (128, 50, things.candy, 60, 12),
    ):
        c.put(thing, x, y, size, turn)
    return twinkles(c, 0.3, 200, 120, YELLOW, 9, 0, 12, seed=5)


def level_badge():
    c = Canvas(56, centred=True)
    return c.solid(poly(0, -24, 23, -8, 14, 20, -14, 20, -23, -8, r=4), PURPLE, 5)


def pedestal():
    c = Canvas(104, 112)
    c.flat(oval(52, 102, 46, 8), fade(INK, 0.4))
    return c.solid(box(6, 6, 92, 92, 20), NAVY, 6).flat(box(14, 14, 76, 72, 14), dark(NAVY, 1.6))


def box_glow(t):
    c = Canvas(150, centred=True).glow(0, 0, 74, fade(GOLD, 0.75 + 0.25 * math.sin(t * math.tau)))
    return rays(c, 74, YELLOW, 8, t * 45, 0.9)


def box_sparkle(t):
    return twinkles(Canvas(120, centred=True), t, 44, 40, YELLOW, 7, 16, 13, seed=2)


def claimed():
    c = Canvas(76, centred=True).solid(circle(0, 0, 28), GREEN, 5)
    return c.put(symbols.tick, 0, 0, 40, colour=WHITE)


def note(width, height, colour):
    return Canvas(width, height).solid(box(4, 4, width - 8, height - 8, height / 2), colour, 3)


def boxes(sheet):
    sheet["luck_cumulative_bg1"] = plate(86, 56, INK, 0.7, 12)
    sheet["luck_cumulative_bg"] = well(392, 30, NIGHT, 14)
    sheet["luck_cumulative_front"] = bar(380, 20, GOLD)
    sheet["luck_cumulative_box_bg"] = pedestal()
    sheet["luck_cumulative_arrow"] = Canvas(40, 22, centred=True).solid(poly(-11, -6, 11, -6, 0, 6), GOLD, 2)
    sheet["luck_drawed"] = claimed()
    sheet["luck_box_desc_bg"] = panel(96, 96, r=16)
    sheet["luck_box_desc"] = well(56, 56)
    for number, colour in enumerate((WOOD, STEEL, GOLD), 1):
        sheet[f"luck_box_{number}"] = icon(things.chest, 80, colour=colour, trim=(BROWN, SILVER, RED)[number - 1])


def make(out):
    behind = out.sheet("ui_luck_draw_bg")
    behind["luck_bg"] = backdrop()
    behind["luck_top"] = valance()

    sheet = out.sheet("ui_luck_draw")
    sheet["luck_rays"] = beams()
    sheet["luck_rim"] = rim()
    sheet["luck_bulb"] = bulb(dark(CREAM, 1.5), False)
    sheet["luck_bulb_lit"] = bulb(YELLOW, True)
    sheet["luck_draw_board"] = disc()
    sheet["luck_rarity"] = rarity()
    sheet["luck_mark"] = pointer()
    sheet["luck_equip_ic_3"] = Canvas(44, 28).solid(box(3, 3, 38, 20, 8), BLUE, 2, 2)
    for hero in HEROES:
        sheet[f"luck_hero_{hero}"] = icon(portrait, 100, hero=hero)

    sheet["luck_center_bg"] = hub_ground()
    sheet["luck_center_front"] = luck()
    sheet["luck_center_up"] = hub_rim()
    sheet["luck_rate_bottom"] = ribbon(140, 46, RED)
    sheet["luck_lv"] = level_badge()
    sheet["luck_bg3"] = sports_hub()
    sheet["luck_host"] = host()

    for name, colour in {"yellow": GOLD, "green": GREEN, "gray": STEEL}.items():
        sheet[f"luck_btn_{name}"] = button(253, 79, colour)
    sheet["luck_panel"] = panel(96, 96)
    sheet["luck_lv_bg"] = note(470, 44, mix(PLUM, NIGHT, 0.4))
    sheet["luck_bg1"] = note(392, 56, mix(NAVY, NIGHT, 0.3))
    sheet["luck_revive"] = icon(things.potion, 52)
    boxes(sheet)

    lights = out.sheet("ui_luck_draw_eff")
    lights.run("luck_ratio_", 1, 20, luck)
    lights.run("luck_box_bg_", 1, 10, box_glow)
    lights.run("luck_box_particle_", 1, 10, box_sparkle)
    ice = out.sheet("effect_luck_draw")
    ice["draw_eff_ice"] = ice_disc()
    ice.run("draw_eff_", 0, 14, ice_shards)
