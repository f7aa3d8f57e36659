"""Sticks and fight buttons, and the icons of skills, buffs and grow-up abilities."""

from PIL import ImageEnhance

from studio import effects, symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.palette import BLUE, CREAM, FOREST, GOLD, GREEN, INK, LIME, NAVY, NIGHT, ORANGE, PINK, PLUM, PURPLE, RED
from studio.palette import SKY, SLATE, TEAL, WHITE, YELLOW, dark, fade, light
from studio.shapes import box, circle, line, poly, ring
from studio.widgets import lettering, round_button


def shots(*lines):
    """A symbol of arrows, each (x, heading, size)."""

    def draw(c):
        for x, heading, size in lines:
            c.put(symbols.arrow, x, 0, size, heading)

    return draw


def marked(symbol, mark, **options):
    """A symbol with a small second one in its corner."""
    return lambda c: c.put(symbol, -5, -5, 88).put(mark, 27, 27, 46, **options)


def orb(element):
    return (
        lambda c: c.solid(ring(0, 0, 40, 5), WHITE, 0, 3).put(element, 0, 0, 62).solid(circle(29, -29, 11), YELLOW, 3)
    )


def piercing(c):
    c.solid(ring(0, 4, 24, 10), RED, 2).put(symbols.arrow, 0, 0, 100, 45, colour=WHITE)


def bouncing(c):
    c.solid(box(-42, 30, 84, 12, 4), SLATE, 3).solid(
        line(-34, -26, -4, 20, 22, -18, width=12) + poly(8, -26, 36, -38, 34, -8), WHITE, 3
    )


def wider(c):
    c.put(symbols.arrow, -22, 0, 58, 270).put(symbols.arrow, 22, 0, 58, 90)


GROW_UPS = {
    2: (ORANGE, symbols.dash),
    101: (BLUE, shots((-22, 0, 62), (22, 0, 62))),
    102: (BLUE, shots((-27, -35, 52), (27, 35, 52), (0, 0, 66))),
    105: (BLUE, piercing),
    107: (BLUE, bouncing),
    108: (RED, orb(symbols.flame)),
    109: (BLUE, orb(symbols.snowflake)),
    110: (PURPLE, orb(symbols.bolt)),
    111: (TEAL, orb(symbols.wind)),
    112: (ORANGE, marked(things.fist, symbols.burst)),
    113: (PURPLE, marked(things.bat, symbols.target)),
    114: (GREEN, wider),
    115: (GREEN, marked(symbols.target, symbols.arrow, colour=LIME)),
    116: (PINK, marked(things.bat, symbols.burst)),
    117: (ORANGE, marked(things.fist, symbols.shield)),
    118: (ORANGE, marked(things.fist, symbols.arrow, colour=LIME)),
    119: (RED, marked(symbols.wind, symbols.flame)),
    120: (BLUE, marked(symbols.wind, symbols.snowflake)),
    121: (PURPLE, marked(symbols.wind, symbols.bolt)),
    122: (ORANGE, marked(things.fist, symbols.plus)),
    123: (RED, marked(things.grenade, symbols.flame)),
    124: (GOLD, marked(things.grenade, things.grenade)),
    125: (BLUE, symbols.burst),
    126: (GOLD, marked(things.grenade, symbols.burst)),
    205: (FOREST, lambda c: symbols.skull(c, LIME)),
}
# Buff id -> look, and the number of the same skill in the heroes' tent.
SKILLS = {
    700026: (BLUE, symbols.paw, 1001),
    1000201: (TEAL, marked(symbols.shield, symbols.wind), 1002),
    700027: (PINK, things.bat, 1003),
    1000401: (GOLD, things.fist, 1004),
    1000601: (ORANGE, things.grenade, 1005),
    700028: (ORANGE, things.grenade, None),
    700029: (ORANGE, things.grenade, None),
}
BUFFS = {
    700009: (TEAL, symbols.wind),
    700010: (RED, symbols.flame),
    700011: (BLUE, symbols.snowflake),
    700012: (PURPLE, symbols.bolt),
    700016: (SLATE, symbols.web),
    700021: (GOLD, lambda c: symbols.star(c, WHITE)),
    700025: (SLATE, symbols.skull),
    700100: (RED, things.trap),
    700101: (SLATE, symbols.eye),
    700102: (SKY, symbols.shield),
    700103: (PLUM, lambda c: symbols.drop(c, RED)),
    700104: (GREEN, symbols.heart),
    700105: (FOREST, symbols.leaf),
    700106: (RED, things.bullets),
    700107: (PURPLE, symbols.moon),
    700108: (BLUE, things.armour),
    700109: (GOLD, things.fist),
    700110: (NAVY, symbols.paw),
    700113: (GREEN, things.winged_boot),
    700114: (PINK, things.cloak),
} | {buff: look[:2] for buff, look in SKILLS.items()}
# The battle heroes' abilities, by the server's ids.
ABILITIES = {
    7099: (BLUE, symbols.dash),
    7111: (PURPLE, symbols.bolt),
    7112: (TEAL, symbols.wind),
} | {ability: BUFFS[700103 + i] for i, ability in enumerate([7100, 7101, 7104, 7106, 7107, 7108, 7109, 7110])}


def tile(size, colour, symbol):
    face = box(-size / 2 + 3, -size / 2 + 3, size - 6, size - 6, size * 0.2)
    c = Canvas(size, centred=True).solid(face, light(colour, 0.45), size * 0.04, min(3, size / 20))
    c.flat(face.grown(-size * 0.055), gradient(0, -size / 2, 0, size / 2, dark(colour, 1.6), colour))
    return c.put(symbol, size=size * 0.7)


def dimmed(canvas):
    return ImageEnhance.Brightness(ImageEnhance.Color(canvas.image()).enhance(0.15)).enhance(0.6)


def pad(size, arrows=False):
    """The see-through ground of a stick or button."""
    r = size / 2 - 4
    c = Canvas(size, centred=True).flat(circle(0, 0, r), fade(NIGHT, 0.4)).flat(ring(0, 0, r, 4), fade(WHITE, 0.6))
    return c.flat(poly(0, 13 - r, 11, 26 - r, -11, 26 - r, r=3).around(4), fade(WHITE, 0.6)) if arrows else c


def disc(size, colour):
    return Canvas(size, centred=True).flat(circle(0, 0, size / 2 - 1), colour)


def knob(size, colour):
    return round_button(size, colour).flat(ring(0, -size * 0.02, size * 0.24, size * 0.05), light(colour, 0.5))


def sticks(sheet):
    sheet["joystick_bg_left"] = pad(240, arrows=True)
    sheet["joystick_bg_left2"] = sheet["pb_joystick_bg"] = pad(200, arrows=True)
    sheet["pb_joystick_knob"] = sheet["joystick_grenade_btn1"] = knob(96, SKY)
    sheet["joystick_grenade_btn3"] = knob(84, GOLD)
    sheet["joystick_grenade_btn2"] = aim_knob()
    sheet["joystick_attack1"] = pad(165)
    sheet["game_help_1"] = round_button(165, GREEN).put(symbols.heart, 0, -20, 78)
    sheet["main_medicine"] = icon(things.potion, 120)
    sheet["skill_btn"] = Canvas(116, centred=True).solid(circle(0, 0, 54), NAVY, 5)
    sheet["skill_press"] = sheet["prop_press"] = pad(220)
    sheet["skill_pointer"] = Canvas(112, 8).flat(
        line(56, 4, 108, 4, width=5), gradient(56, 0, 112, 0, fade(SKY, 0.2), WHITE)
    )
    sheet["game_circular"] = disc(108, WHITE)
    sheet["battle_circular"] = disc(88, WHITE)
    sheet["ui_flash2"] = sheet["slot_shadow_small"] = disc(90, fade(INK, 0.55))
    sheet["slot_shadow_big"] = disc(150, fade(INK, 0.55))
    sheet["slot_bg_small"] = pad(90)
    sheet["slot_bg_big"] = pad(120)
    sheet.run("game_cd_e", 0, 11, lambda t: effects.starburst(Canvas(150, centred=True), t, 75, SKY, 10))
    sheet["main_trigger_box_bg"] = sheet["game_trigger_box_bg"] = Canvas(140, centred=True).flat(
        ring(0, 0, 64, 8), fade(YELLOW, 0.75)
    )
    sheet["main_trigger_bg"] = round_button(118, GOLD)
    sheet.run("main_trigger_door_", 1, 2, lambda t: icon(symbols.door, 72, opened=t * 2))


def key_cap(width):
    return Canvas(width + 8, 42, centred=True).solid(box(-width / 2, -17, width, 34, 7), CREAM, 4, outline=2)


def draw_mouse(c, side):
    """A mouse whose left (-1) or right (1) button is lit."""
    body = box(-14, -20, 28, 40, 14)
    c.solid(body, CREAM, 3, outline=2)
    c.flat(body & box(min(side, 0) * 14, -20, 14, 19), RED)
    return c.flat(line(0, -20, 0, -1, width=2) + line(-13, -1, 13, -1, width=2), INK)


def mouse(side):
    return draw_mouse(Canvas(36, 48, centred=True), side)


def keys(sheet):
    sheet["key_cap"], sheet["key_cap_wide"] = key_cap(34), key_cap(70)
    sheet["key_mouse_left"], sheet["key_mouse_right"] = mouse(-1), mouse(1)


def aim_knob():
    return round_button(96, RED).put(symbols.target, 0, -2, 62, colour=WHITE)


def make(out):
    public, grow, game = out.sheet("ui_public"), out.sheet("ui_game_grow"), out.sheet("ui_game")
    sticks(public)
    keys(public)
    for kind, look in GROW_UPS.items():
        grow[f"game_grow_ic{kind}"] = tile(128, *look)
    for buff, (colour, symbol, roster_id) in SKILLS.items():
        lit = round_button(98, colour, symbol)
        game[f"skill_{buff}_1"], game[f"skill_{buff}_2"] = lit, dimmed(lit)
        if roster_id:
            out.sheet("ui_skins")[f"skin_skill_{roster_id}"] = tile(92, colour, symbol)
    for buff, look in BUFFS.items():
        lit = tile(40, *look)
        public[f"buff_{buff}_1"], public[f"buff_{buff}_2"], public[f"ui_buff_{buff}"] = dimmed(lit), lit, tile(28, *look)
    for ability, look in ABILITIES.items():
        out.sheet("ui_BattleCampsite")[f"battleCa_skill_{ability}"] = tile(84, *look)
    for second in range(10):
        game[f"game_countdown_{second}"] = lettering(str(second), 96, CREAM)
