"""The signs of the hub's buildings, its two portals and their captions."""

from functools import partial

from cast.guns import gun_symbol
from cast.heroes import swing
from studio import effects, symbols, things
from studio.canvas import Canvas, icon
from studio.palette import BLUE, BROWN, CREAM, GOLD, GREEN, ORANGE, PURPLE, RED, SAND, SKY, TEAL, WHITE, WOOD, YELLOW
from studio.palette import dark, fade
from studio.rig import Move, Rig
from studio.shapes import box, circle, line, oval, ring
from studio.widgets import bar, lettering, ribbon, write

SIGNS = {
    "hero": ("Weapons", partial(gun_symbol, skin=10024), BLUE),
    "rank": ("Rankings", things.trophy, PURPLE),
    "shop": ("Shop", things.coins, GREEN),
    "equip": ("Forge", things.anvil, ORANGE),
    "battle": ("Camp", things.swords, RED),
}
DUNGEON, BATTLE = 12, 11


def sign_rig(caption, symbol, colour):
    def post(c):
        c.flat(oval(0, -2, 24, 7), fade(dark(BROWN, 3), 0.3)).solid(line(0, -6, 0, -70, width=11), BROWN, 0)

    def board(c):
        c.solid(circle(0, -98, 33), CREAM, 4).solid(circle(0, -98, 27), colour, 5, 0).solid(
            box(-48, -68, 96, 32, 8), WOOD, 4
        )
        write(c, caption, 0, -54, 20, fit=82)

    def tip(c):
        c.solid(circle(30, -124, 12), RED, 3).put(symbols.exclamation, 30, -124, 19)

    rig = Rig((-70, -150, 70, 12))
    rig.part("post", "root", post)
    rig.limb("board", "root", 0, -40, board)
    rig.limb("emblem", "board", 0, -98, lambda c: c.put(symbol, 0, -100, 46))
    rig.bone("tip", "board", 30, -124)
    rig.part("tip", "tip", tip, shown=False)
    rig.animate("normal", 2.4, board=Move(swing(1.5)), emblem=Move(lift=(0, 2, 0)))
    rig.animate("selected_1", 0.3, board=Move(size=(1, 1.22, 1.1)))
    for name in ("selected", "selected_2"):
        rig.animate(name, 0.7, board=Move(size=(1.1, 1.16, 1.1)), emblem=Move((0, -10, 0, 10, 0), lift=(0, 7, 0)))
    rig.animate("dengpai", 0.8, {"tip": [(0, "tip")]}, tip=Move(size=(0.9, 1.2, 0.9)))
    return rig


def portal_glow(t, size, colour):
    c = Canvas(size, centred=True).flat(
        ring(0, 0, size * (0.46 - 0.3 * t), 2), fade(colour, 0.7 * min(1, 3 * t) * (1 - t))
    )
    return effects.twinkles(c, t, size * 0.38, size * 0.38, colour, size=size * 0.06)


def portal_caption(words, colour):
    """The game centers it on the gate, where the menu would cover a ribbon. So the ribbon is at the picture's foot."""
    c, banner = Canvas(200, 430), ribbon(200, 50, colour, words)
    banner.surface.flush()
    c.ctx.set_source_surface(banner.surface, 0, 380)
    c.ctx.paint()
    return c


def make(out):
    for name, look in SIGNS.items():
        sign_rig(*look).save(out, f"spine/map/sign_{name}_en", density=1.5)
    sheet = out.sheet("ui_main_effect")
    # The portals are added to the ground's light, so they are drawn dark.
    for number, colour in ((1, dark(BLUE, 1.5)), (4, dark(RED, 1.5))):
        sheet[f"main_portal_{number}"] = effects.swirl(Canvas(148, centred=True), 0, 74, colour)
    sheet["main_portal_3"] = Canvas(120, centred=True).flat(circle(0, 0, 59), WHITE)
    sheet["main_portal_arrow"] = icon(symbols.arrow, 72, colour=GOLD, heading=180)
    sheet.run("main_portal_eff_", 1, 15, lambda t: portal_glow(t, 110, SKY))
    sheet.run("main_portal_eff_", 20, 39, lambda t: portal_glow(t, 76, ORANGE))
    for portal, caption, colour in ((DUNGEON, "Dungeons", BLUE), (BATTLE, "Battle", RED)):
        sheet.localised(f"main_map_mode_{portal}", portal_caption(caption, colour))
        sheet[f"map_progress_bar{portal}"] = bar(120, 12, colour)
    sheet.localised("autoTeam_1", lettering("Teaming Up", 20, YELLOW))
    sheet.localised("autoTeam_2", lettering("Team Up", 20, SAND))
    sheet["img_main_2_1"] = Canvas(200, 130).flat(oval(100, 65, 98, 62), dark(TEAL, 8))
    sheet["equip_promotion"] = (
        Canvas(72, centred=True).put(symbols.burst, size=72, colour=GOLD).put(things.gift, size=40)
    )
