"""Icons of equipment, of the things that players carry in battle, and of goods."""

from functools import partial

from studio import symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.palette import BLUE, BROWN, FOREST, GOLD, GREEN, ICE, ORANGE, PLUM, QUALITY, RED, SILVER, SKY
from studio.palette import STEEL, TEAL, WHITE, WOOD, dark, fade, light
from studio.shapes import box, oval, path

PLACES = [things.helmet, things.armour, things.glove, things.belt, things.trousers, things.boot]
# Head piece, color and trim of each suit; its six models follow each other by body place.
SUITS = [(things.hood, GREEN, WOOD), (things.helmet, STEEL, GOLD), (things.circlet, BLUE, ICE)]
# Parts come in three levels with consecutive ids.
BATTLE_PARTS = {
    5001: things.muzzle,
    5004: things.magazine,
    5007: things.sight,
    5010: things.army_helmet,
    5013: things.armour,
    5016: things.boot,
}
PART_LEVELS = [SILVER, SKY, GOLD]
PROPS = {
    4001: things.medkit,
    5019: things.grenade,
    5020: partial(things.potion, colour=ORANGE),
    5021: things.flash_grenade,
    5022: things.trap,
    5023: symbols.shield,
    5025: things.winged_boot,
    5026: things.cloak,
    5029: things.mine,
    5030: partial(things.mine, colour=PLUM),
    5033: partial(things.potion, colour=GREEN),
}
BOXES = {
    4002: lambda c: c.put(things.chest, colour=PLUM, trim=STEEL).put(symbols.skull, 0, 8, 46),
    4003: partial(things.crate, colour=FOREST),
    4004: partial(things.chest, colour=RED, trim=SILVER),
    4005: partial(things.chest, colour=GOLD, trim=WHITE),
}


def golden_egg(c):
    egg = path("M0 -46 C26 -46 38 -4 38 12 C38 34 20 46 0 46 C-20 46 -38 34 -38 12 C-38 -4 -26 -46 0 -46 Z")
    c.solid(egg, GOLD, 7).flat(oval(-14, -14, 7, 13), fade(WHITE, 0.8)).put(symbols.star, 6, 14, 34, colour=ORANGE)


GOODS = {
    1: things.gem,
    2: things.coin,
    6: symbols.heart,
    7: things.experience,
    8: things.token,
    27: symbols.star,
    28: things.ticket,
    29: partial(things.ticket, colour=SILVER),
    32: things.ore,
    30601: golden_egg,
    20001: lambda c: c.put(things.ticket, colour=TEAL).put(things.experience, 16, 18, 56),
    20002: lambda c: c.put(things.ticket, colour=TEAL).put(things.coin, 16, 18, 56),
    70002: things.candy,
    90001: things.prize_box,
    90002: partial(things.prize_box, stars=1),
    90003: partial(things.prize_box, stars=3),
    90005: partial(things.prize_box, stars=1),
}


def quality_frame(colour):
    face = box(-52, -52, 104, 104, 18)
    c = (
        Canvas(110, centred=True)
        .solid(face, light(colour, 0.35), 4)
        .flat(face.grown(-6), gradient(0, -50, 0, 50, dark(colour, 3), dark(colour, 0.6)))
    )
    return c.glow(0, 0, 46, fade(light(colour), 0.6))


def equipment(out):
    for suit, (head, colour, trim) in enumerate(SUITS):
        for place, symbol in enumerate([head, *PLACES[1:]], 1):
            out.picture(f"props/equip_{suit * 6 + place}", icon(symbol, 110, colour=colour, trim=trim))
    for quality, colour in enumerate(QUALITY):
        out.picture(f"props/equip_q{quality}", quality_frame(colour))
        out.picture(f"props/random_equip_{quality}", quality_frame(colour).put(symbols.question, size=70))
        for place, symbol in enumerate(PLACES, 1):
            out.picture(f"props/lv_equip_{quality}_{place}", icon(symbol, 110, colour=colour, trim=light(BROWN, 0.7)))


def make(out):
    equipment(out)
    field, goods, public = out.sheet("battle_equip"), out.sheet("ui_item"), out.sheet("ui_public")
    for item, symbol in PROPS.items():
        field[f"slot_{item}"] = icon(symbol, 76)
    field["slot_4000"] = icon(symbols.dash, 76)
    for first, symbol in BATTLE_PARTS.items():
        for level, colour in enumerate(PART_LEVELS):
            field[f"slot_{first + level}"] = icon(symbol, 52, colour=colour)
    for name, symbol in zip(["muzzle", "clip", "sight", "helmet", "vest", "shoes"], BATTLE_PARTS.values()):
        field[f"equip_{name}"] = icon(symbol, 44, colour=SILVER)
    for item, symbol in (GOODS | PROPS).items():
        out.picture(f"props/item_icon_{item}", icon(symbol, 110))
        (public if item < 100 else goods)[f"prop_icon_{item}"] = icon(symbol, 110)
