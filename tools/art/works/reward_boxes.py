"""The boxes that rewards come in, and the cards and cells that then present them."""

from functools import partial

from studio import effects, symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.palette import BLUE, GOLD, GREEN, ICE, INK, NAVY, PINK, PURPLE, RED, SILVER, SKY, STEEL, WHITE, YELLOW
from studio.palette import dark, fade, light, mix
from studio.rig import Move, Rig
from studio.shapes import box, circle, line, oval, path, poly, polar, ring, sparkle
from studio.widgets import panel

# The box, the big box and the super box, in the colors that `things.prize_box` gives them.
SKINS = {
    "xbox": (mix(BLUE, SKY, 0.2), SILVER, None),
    "dbox": (PURPLE, GOLD, symbols.star),
    "cjbox": (RED, YELLOW, symbols.crown),
}
# From the middle of the box's foot, in points.
WIDTH, RIM, TOP = 300, -142, -252
NARROW = 0.94


def base(c, colour, trim, emblem):
    half = WIDTH / 2
    body = path(f"M{-half} {RIM} L{half} {RIM} L{half * NARROW} -14 Q{half * NARROW} 0 {half * NARROW - 16} 0 "
                f"L{16 - half * NARROW} 0 Q{-half * NARROW} 0 {-half * NARROW} -14 Z")
    c.solid(body, dark(colour, 0.6), 14)
    c.flat(line(-half + 20, -74, half - 20, -74, width=4), dark(colour, 1.6))
    c.solid(poly(-half + 20, RIM, -half + 62, RIM, -half + 66, 0, -half + 28, 0, r=3).mirrored(), trim, 8)
    c.solid(box(-half - 8, RIM - 6, WIDTH + 16, 30, 9), trim, 6)
    for x in (-129, 129):
        c.flat(circle(x, -22, 5), dark(trim, 1.6))
    if emblem is symbols.crown:
        for x in (-64, 64):
            c.put(things.gem, x, -52, 34, colour=PINK)


def lid(c, colour, trim, emblem):
    half = WIDTH / 2 + 4
    shape = path(f"M{-half} {RIM} L{-half} {RIM - 34} Q{-half} {TOP} {-half + 80} {TOP} "
                 f"L{half - 80} {TOP} Q{half} {TOP} {half} {RIM - 34} L{half} {RIM} Z")
    c.solid(shape, colour, 12)
    c.flat(shape.grown(-10) & box(-half, TOP + 12, 2 * half, 18), fade(WHITE, 0.25))
    band = path(f"M{-half + 26} {RIM} L{-half + 26} {RIM - 40} Q{-half + 30} {TOP + 12} {-half + 72} {TOP - 3} "
                f"L{-half + 108} {TOP - 3} Q{-half + 70} {TOP + 16} {-half + 68} {RIM - 40} L{-half + 68} {RIM} Z")
    c.solid(band.mirrored(), trim, 8)
    c.solid(box(-34, RIM - 46, 68, 74, 14), trim, 8)
    if emblem:
        c.put(emblem, 0, RIM - 12, 50, colour=light(colour, 0.6))
    else:
        c.flat(circle(0, RIM - 18, 9) + line(0, RIM - 14, 0, RIM + 8, width=8), INK)


def beam(c):
    """Light out of the open box; it stands on the rim."""
    top = RIM - 330
    shape = poly(-130, RIM + 10, -250, top, 250, top, 130, RIM + 10, r=0)
    c.flat(shape, gradient(0, RIM, 0, top, fade(WHITE, 0.95), fade(YELLOW, 0.7), fade(GOLD, 0)))
    for x, width in ((-90, 26), (0, 44), (85, 30)):
        ray = poly(x * 0.8 - width / 3, RIM, x * 1.9 - width, top, x * 1.9 + width, top, x * 0.8 + width / 3, RIM, r=0)
        c.flat(ray, gradient(0, RIM, 0, top, fade(WHITE, 0.8), fade(WHITE, 0)))


def sparks(c):
    for i in range(14):
        x, y = polar(150 + 52 * (i % 3), 195 + i * 150 / 13)
        c.flat(sparkle(x, RIM + y * 0.9, 16 + 7 * (i % 2)), (WHITE, YELLOW, GOLD)[i % 3])


def reward_box():
    rig = Rig((-330, -520, 330, 260))
    rig.skins = [*SKINS]
    middle = RIM + 10
    rig.limb("light", "root", 0, middle, lambda c: shine(c, middle))
    rig.limb("shadow", "root", 0, 4, lambda c: c.flat(oval(0, 4, 170, 20), fade(INK, 0.35)))
    rig.bone("box")
    rig.bone("lid", "box", 0, RIM)
    rig.bone("beam", "box", 0, RIM)
    rig.bone("sparks", "root", 0, RIM)
    for slot, draw in (("lid", lid), ("beam", None), ("base", base)):
        if not draw:
            rig.part("beam", "beam", beam)
            continue
        for skin, look in SKINS.items():
            rig.part(slot, "lid" if slot == "lid" else "box", partial(paint, draw=draw, look=look), skin=skin)
    rig.part("sparks", "sparks", sparks)
    none = Move(size=(0.001, 0.001))
    rig.animate(
        "start",
        0.8,
        box=Move((6, 3, 0, 0, 0, 0, 0, 0), lift=(620, 330, 0, 46, 0, 12, 0, 0), squash=(1.25, 1.25, 0.68, 1.12, 0.9, 1.03, 1, 1)),
        lid=Move((0, 0, 0, -7, 0, -2, 0, 0), lift=(0, 0, 0, 22, 0, 6, 0, 0)),
        shadow=Move(size=(0.2, 0.6, 1.1, 0.9, 1, 1, 1, 1)),
        light=Move(size=(0.001, 0.001, 0.001, 0.5, 0.9, 1, 1, 1)),
        beam=none,
        sparks=none,
    )
    # The box rests, and then something inside shakes it.
    rig.animate(
        "load",
        1.5,
        box=Move(
            (0, 0, 0, 0, 0, -3, 4, -4, 4, -3, 2, 0, 0),
            lift=(0, 0, 0, 0, 0, 10, 3, 14, 3, 8, 0, 0, 0),
            squash=(1, 1.015, 1.03, 1.015, 0.93, 1.05, 1, 1.06, 0.99, 1.04, 0.96, 1.01, 1),
        ),
        lid=Move((0, 0, 0, 0, 0, -4, 3, -6, 4, -3, 0, 0, 0), lift=(0, 0, 0, 0, 0, 12, 2, 18, 4, 10, 0, 0, 0)),
        beam=Move(size=(0.001,) * 5 + (0.12, 0.05, 0.2, 0.06, 0.14) + (0.001,) * 3),
        light=Move((0, 30), size=(1, 1), smooth=False),
        sparks=none,
    )
    rig.animate(
        "end",
        1.1,
        box=Move(
            (0, -3, 4, -5, 5, -4, 0, 0, 0, 0, 0, 0),
            lift=(0, 2, 6, 4, 8, 2, 0, 60, 40, 0, 0, 0),
            squash=(1, 0.86, 0.8, 0.77, 0.74, 0.7, 0.68, 1.3, 1.1, 0.92, 1.02, 1),
        ),
        lid=Move(
            (0, 0, 2, -2, 3, -3, 0, -50, -130, -210, -280, -330),
            push=(0, 0, 0, 0, 0, 0, 0, 40, 120, 200, 270, 330),
            lift=(0, 0, 6, 2, 10, 4, 0, 190, 380, 500, 560, 580),
        ),
        beam=Move(size=(0.001, 0.02, 0.08, 0.05, 0.12, 0.1, 0.2, 1, 1.25, 1.5, 1.8, 2.2)),
        sparks=Move(size=(0.001,) * 6 + (0.1, 0.7, 1.1, 1.4, 1.6, 1.8), lift=(0,) * 7 + (20, 50, 70, 70, 60)),
        light=Move((0, 100), size=(1, 1, 1.05, 1.1, 1.15, 1.2, 1.3, 2, 2.5, 3, 3.6, 4.2), smooth=False),
    )
    return rig


def paint(c, draw, look):
    draw(c, *look)


def shine(c, y):
    with c.at(0, y):
        effects.rays(c, 325, YELLOW, 14, alpha=0.55).glow(0, 0, 260, fade(WHITE, 0.5))


def heap(draw, places, **options):
    c = Canvas(340, 300, centred=True)
    for x, y, size, turn in places:
        c.put(draw, x, y, size, turn, **options)
    return c


def pattern(draw, **options):
    return icon(draw, 110, **options)


def rays(count):
    """The upper left quarter of a wheel whose hub is the lower right corner; it is mirrored into the others."""
    size, pitch = 470, 90 / count
    c = Canvas(size)
    with c.at(size, size):
        for i in range(count + 1):
            middle = 180 + i * pitch
            c.flat(poly(0, 0, *polar(size * 1.5, middle - pitch / 4), *polar(size * 1.5, middle + pitch / 4), r=0), WHITE)
    return c


def shock():
    c = Canvas(300, centred=True)
    c.glow(0, 0, 148, fade(WHITE, 0.4), core=0.3)
    return c.flat(ring(0, 0, 118, 13), fade(WHITE, 0.9)).flat(ring(0, 0, 136, 4), fade(WHITE, 0.6))


def tile(colour):
    face = box(-57, -57, 114, 114, 12)
    c = Canvas(120, centred=True).solid(face, dark(colour), 0)
    with c.layer(within=face):
        effects.rays(c, 100, light(colour, 0.5), 10, alpha=0.8)
    return c


def factor(c):
    """Fragments of a box that count double."""
    c.put(things.puzzle, -12, 8, 74, -12, colour=PURPLE).put(things.puzzle, 14, -8, 74, 10, colour=GOLD)


def make(out):
    reward_box().save(out, "spine/mainUI/box_animation")

    sheet = out.sheet("ui_openbox")
    coins = [(-92, 62, 110, -8), (92, 64, 110, 8), (0, 78, 120, 0), (-50, 6, 118, -10), (56, 4, 118, 10), (2, -54, 138, 0)]
    gems = [(-84, 46, 112, -18), (86, 48, 112, 18), (0, 62, 128, 0), (-40, -26, 116, -12), (50, -34, 110, 14)]
    sheet["icon_coins"] = heap(things.coin, coins)
    sheet["icon_gems"] = heap(things.gem, gems, colour=SKY)
    sheet["icon_bg_coins"] = pattern(things.coin)
    sheet["icon_bg_gems"] = pattern(things.gem)
    sheet["icon_bg_box"] = pattern(things.chest, colour=STEEL, trim=SILVER)
    sheet["main_effect_bg_1"] = rays(3)
    sheet["main_effect_bg_2"] = rays(5)
    sheet["open_desc_bg1"] = panel(120, 120, NAVY, light(NAVY, 0.4), 26)
    sheet["open_box_shock"] = shock()
    sheet["open_box_light"] = effects.rays(Canvas(400, centred=True), 198, WHITE, 12, alpha=0.4).glow(0, 0, 170, fade(WHITE, 0.5))
    for number, colour in ((1, GREEN), (2, PURPLE), (4, SKY)):
        sheet[f"open_box_bg_{number}"] = tile(colour)
    sheet["open_box_bg_3"] = Canvas(132, 148).flat(box(0, 0, 132, 148, 12), WHITE).flat(box(5, 5, 122, 138, 9), INK)
    sheet["open_box_power_bg_1"] = Canvas(150, 44).solid(box(3, 3, 144, 38, 12), PURPLE, 4)
    strip = Canvas(340, 72)
    strip.flat(box(0, 0, 340, 72), gradient(0, 0, 340, 0, fade(INK, 0), fade(INK, 0.8), fade(INK, 0.8), fade(INK, 0)))
    sheet["open_box_power_bg_2"] = strip

    lobby = out.sheet("ui_main")
    lobby["main_star"] = Canvas(110, centred=True).glow(0, 0, 54, fade(YELLOW, 0.6)).flat(sparkle(0, 0, 50), WHITE)
    lobby["main_doubleler"] = icon(factor, 128)
    lobby["main_white_fillet_1"] = Canvas(56).flat(box(0, 0, 56, 56, 15), WHITE)
    lobby["icon_fragment_ag"] = icon(things.puzzle, 46, colour=ICE)
    lobby["icon_fragment_gold"] = icon(things.puzzle, 46, colour=GOLD)
