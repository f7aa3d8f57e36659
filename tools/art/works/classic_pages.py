"""The older pages of the first generation: the frames and signs that they share."""

from functools import partial

from cast.guns import GUNS, gun_symbol, skins_of
from studio import symbols, things
from studio.canvas import Canvas, icon
from studio.palette import BLUE, FOREST, GOLD, GREEN, INK, NAVY, NIGHT, ORANGE, RED, SILVER, SKY, SLATE, STEEL, TAN
from studio.palette import WHITE, dark, fade, mix
from studio.shapes import box, circle, path, poly, star
from studio.widgets import bar, dialog_bar, dialog_card, panel, plate, round_button, well, write

PAGE = mix(NAVY, SKY, 0.42)  # black and white texts both stand out on it


def level_badge():
    c = Canvas(88, centred=True)
    c.solid(star(0, 0, 38, 0.88, 10, round_by=4), GOLD, 5).solid(circle(0, 0, 28), ORANGE, 0)
    return c.flat(circle(0, 0, 26), NIGHT)


def chosen():
    """Lies over a picture, which shows through."""
    rim = box(4, 4, 160, 136, 16)
    c = Canvas(168, 144).flat(rim.grown(3) - rim.grown(-7), INK)
    return c.flat(rim - rim.grown(-5), GOLD).flat(rim.grown(-5), fade(GOLD, 0.16))


def clip():
    """Holds a title bar at its left end."""
    c = Canvas(46, 60)
    return c.solid(path("M32 18 L32 42 Q32 50 23 50 Q14 50 14 42 L14 16 Q14 9 20 9 Q26 9 26 16 L26 38", 4), SILVER, 0, 3)


def weapons(out):
    sheet = out.sheet("ui_weapon_icons")
    sheet["weapon_selected"] = chosen()
    sheet["weapon_equiped"] = round_button(44, GREEN, partial(symbols.tick, colour=WHITE))
    sheet["weapon_block"] = icon(symbols.lock, 72, colour=SILVER)
    for gun in GUNS:
        for skin in skins_of(gun):
            sheet[f"weaponIcon_{skin}"] = icon(gun_symbol, 140, skin=skin)


def place(colour, number):
    """A medal for one of the first three."""
    c = Canvas(76, 70, centred=True)
    c.solid(poly(-22, -4, 22, -4, 14, 30, 0, 22, -14, 30, r=2), RED, 3)
    c.solid(star(0, -6, 27, 0.86, 12, round_by=3), colour, 5)
    return write(c, str(number), 0, -7, 32)


def winners_corner():
    return Canvas(64).solid(poly(8, 8, 54, 8, 8, 54, r=5), RED, 3).put(symbols.crown, 21, 21, 32)


# For matches: out early without a kill, won without a kill, won, won with many kills, many kills but not won.
HONOURS = [
    (STEEL, partial(symbols.skull, colour=SILVER)),
    (FOREST, symbols.leaf),
    (BLUE, symbols.crown),
    (GOLD, partial(symbols.flame, colour=RED)),
    (ORANGE, things.swords),
]


def profile(out):
    sheet = out.sheet("ui_profile")
    sheet["profile_exp_bg"] = well(410, 38, NIGHT, 14)
    sheet["profile_exp"] = bar(402, 28, FOREST, 10)
    sheet["profile_line"] = Canvas(420, 3).flat(box(0, 0, 420, 3), fade(SILVER, 0.25))
    sheet["profile_spread"] = icon(symbols.chevron, 28, heading=180)
    sheet["profile_selected"] = icon(symbols.tick, 26)
    for number, colour in enumerate((GOLD, SILVER, TAN), 1):
        sheet[f"rank_ui_ph_rank_0{number}"] = place(colour, number)
    sheet["rank_ui_ph_rank"] = Canvas(84, 42).solid(poly(14, 5, 78, 5, 70, 35, 6, 35, r=3), SLATE, 4)
    sheet["profile_win"] = winners_corner()
    for number, (colour, sign) in enumerate(HONOURS, 1):
        sheet[f"oneself_honor_icon_{number}"] = Canvas(72, centred=True).solid(circle(0, 0, 32), colour, 5).put(sign, 0, -1, 46)


def make(out):
    weapons(out)
    profile(out)
    sheet = out.sheet("ui_public")
    sheet["pb_bg_01"] = panel(120, 120, dark(PAGE, 1.4), SILVER, 20)
    sheet["pb_bg_02"] = dialog_card(PAGE)
    sheet["pb_bg_04"] = dialog_bar(78)
    sheet["pb_ui_clip"] = clip()
    sheet["pb_top_white_rounded"] = Canvas(39).flat(box(0, 0, 39, 39, 12) + box(0, 20, 39, 19), WHITE)
    sheet["pb_bg_03"] = plate(60, 29, NIGHT, r=9)
    sheet["pb_level_bg"] = level_badge()
