"""The guns' skeletons and every picture of a gun."""

from functools import partial

from cast.guns import BATTLE_GUNS, GUNS, draw_gun, gun_symbol, skins_of
from studio import effects, symbols, things
from studio.canvas import Canvas, icon
from studio.palette import CREAM, GOLD, LIME, ORANGE, PINK, PURPLE, SKY, light
from studio.rig import Move, Rig
from studio.shapes import box, polar

PAN, GRENADE = 10001, 10023
# The dungeons' guns, and the things that fly in the light behind their heroes.
POSTERS = {
    10024: (SKY, symbols.drop),
    10021: (PINK, symbols.wind),
    10017: (PURPLE, things.bat),
    10022: (ORANGE, things.fist),
    10023: (LIME, things.grenade),
}
FIREARMS = {*BATTLE_GUNS, 10011, 10014, 10018, 10020} - {PAN}
FIRST_SHEET_GUNS = {*range(10002, 10011), 10020}
FIRST_SHEET_SKINS = {10102, 10103, *range(10105, 10112), 10116}


def sheet_number(skin):
    """Which of the menus' sheets holds the picture; `WeaponModule` applies the same rule."""
    series = skin // 100 % 100
    if series == 1:
        return 20 if skin in FIRST_SHEET_SKINS else 21
    return {0: 1, 2: 3, 3: 5}[series] + (skin - 100 * series not in FIRST_SHEET_GUNS)


def gun_rig(gun):
    muzzle = GUNS[gun].muzzle
    rig = Rig((-30, -50, 130, 50))
    rig.skins = ["level_1"] + [f"skin_{skin}" for skin in skins_of(gun)]
    rig.bone("gun", x=12)
    rig.bone("qianghuo", x=muzzle)
    rig.bone("qianghuo_1", x=muzzle)
    rig.bone("flash", "gun", muzzle)
    for skin in skins_of(gun):
        rig.part("gun", "gun", partial(draw_gun, skin=skin), skin="default" if skin == gun else f"skin_{skin}")
    if gun in FIREARMS:
        rig.part("flash", "flash", lambda c: c.put(symbols.burst, muzzle + 12, 0, 32, colour=GOLD), shown=False)
    for name in ("await", "normal"):
        rig.animate(name, 1.2, gun=Move((0, 2, 0), lift=(0, 1.2, 0)))
    recoil = Move((0, -70, 40, 0), size=(1, 1, 0.2, 1)) if gun in (PAN, GRENADE) else Move((0, -7, -2, 0), push=(0, -9, -3, 0))
    rig.animate("attack", 0.2, {"flash": [(0, "flash"), (0.4, None)]}, gun=recoil, flash=Move(size=(0.7, 1.2, 1, 1)))
    if gun == PAN:
        rig.animate("attack1", 0.25, gun=Move((0, 55), push=(0, -8)))  # swung back, until it strikes
    rig.animate("reload", 0.8, gun=Move((0, 35, 28, 38, -8, 0), lift=(0, -3, 0, -4, 2, 0)))
    return rig


def hit_rig(gun):
    rig = Rig((-40, -40, 40, 40))
    rig.bone("spark")
    rig.part("spark", "spark", lambda c: c.put(symbols.burst, size=60, colour=GUNS[gun].trim), shown=False)
    rig.animate("attack_", 0.2, {"spark": [(0, "spark"), (0.95, None)]}, spark=Move((0, 30), size=(0.3, 1.1, 0.4)))
    return rig


def fragment(c, gun):
    c.put(things.puzzle, colour=SKY).put(gun_symbol, -4, 4, 72, skin=gun)


def trial_card(c, gun):
    c.solid(box(-36, -44, 72, 88, 10), CREAM, 5).put(gun_symbol, 0, -6, 76, skin=gun).put(symbols.clock, 24, 30, 32)


def poster(gun):
    """The light behind a hero on the stage, in which things fly around that the hero is known for."""
    colour, symbol = POSTERS[gun]
    c = effects.rays(Canvas(500, centred=True).glow(0, 0, 240, colour, 0.2), 250, light(colour, 0.6))
    for i in range(9):
        x, y = polar(178 + 26 * (i % 2), 40 * i - 90)
        c.put(symbol, x, y, 70 - 22 * (i % 2), turn=(i - 4) * 9)
    return c


def make(out):
    skins, public = out.sheet("ui_skins"), out.sheet("ui_public")
    for gun in GUNS:
        gun_rig(gun).save(out, f"spine/weapon/{gun}", density=1.5)
        hit_rig(gun).save(out, f"spine/weapon/{gun}_hit")
        for skin in skins_of(gun):
            picture = Canvas(220, 190, centred=True).put(gun_symbol, size=210, skin=skin)
            out.sheet(f"spine/mainPlayer/weapon_spine_main_{sheet_number(skin)}")[f"weapon_spine_main_{skin}"] = picture
            if skin == 10018:
                out.sheet("spine/mainPlayer/weapon_spine_main_0")[f"weapon_spine_main_{skin}"] = picture
        public[f"slot_{gun}"] = icon(gun_symbol, 84, skin=gun)
        for name in ("weapons_piece", "gun_chip"):
            out.picture(f"props/{name}_{gun}", icon(fragment, 100, gun=gun))
        if gun < 10020:
            out.sheet("ui_item")[f"prop_icon_{490000 + gun}"] = icon(trial_card, 110, gun=gun)
    for gun in POSTERS:
        skins[f"skin_icon_{gun}"] = icon(gun_symbol, 130, skin=gun)
        skins[f"skin_chip_{gun}"] = skins[f"weapons_piece_{gun}"] = icon(fragment, 100, gun=gun)
        out.picture(f"bg/skin_gun_{gun}", poster(gun))
