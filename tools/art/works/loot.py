"""The things that lie on the battle map. Each rests on a dark token, which makes it stand out on any ground; the
token's rim and studs show how good it is."""

from cast.guns import gun_symbol
from studio import effects
from studio.canvas import Canvas, icon
from studio.palette import GOLD, INK, LIME, NIGHT, PURPLE, RED, WHITE, fade, light
from studio.shapes import circle, oval
from works.items import BATTLE_PARTS, BOXES, PART_LEVELS, PROPS

BANDAGE = 4001
GUN_LEVELS = {10001: 0, 10002: 0, 10003: 0, 10004: 1, 10005: 1, 10006: 2, 10007: 2}


def token(symbol, rim, studs=0, size=60, radius=34, **options):
    c = Canvas(2 * radius + 14, 2 * radius + 18, centred=True)
    c.flat(circle(0, 0, radius + 3), INK).flat(circle(0, 0, radius), rim).flat(circle(0, 0, radius - 5), NIGHT)
    c.glow(0, -radius / 3, radius * 0.8, fade(light(rim, 0.5), 0.55)).put(symbol, size=size, **options)
    for i in range(studs):
        x = 15 * (i - (studs - 1) / 2)
        c.flat(circle(x, radius, 7.5), INK).flat(circle(x, radius, 5), light(rim, 0.6))
    return c


def make(out):
    sheet = out.sheet("battle_equip")
    for first, symbol in BATTLE_PARTS.items():
        for level, colour in enumerate(PART_LEVELS):
            sheet[f"item_{first + level}"] = token(symbol, colour, level + 1, colour=colour)
    for gun, level in GUN_LEVELS.items():
        sheet[f"item_{gun}"] = token(gun_symbol, PART_LEVELS[level], level + 1, 88, 40, skin=gun)
    for item, symbol in PROPS.items():
        sheet[f"item_{item}"] = token(symbol, LIME if item == BANDAGE else PURPLE)
    for item, symbol in BOXES.items():
        sheet[f"item_{item}"] = icon(symbol, 96)
    for item in (4002, 4003):
        sheet.run(f"item_{item}_", 1, 5, lambda t: effects.starburst(Canvas(110, centred=True), 0.1 + t * 0.9, 55, GOLD))
    sheet["item_shadow"] = Canvas(64, 22, centred=True).flat(oval(0, 0, 31, 10), fade(INK, 0.28))
    sheet["item_light"] = Canvas(124, centred=True).glow(0, 0, 62, fade(WHITE, 0.9), 0.5)
    target = Canvas(200, 120, centred=True).flat(oval(0, 0, 98, 58), fade(RED, 0.25))
    sheet["map_airdrop_area"] = target.flat(oval(0, 0, 98, 58) - oval(0, 0, 92, 53), RED)
