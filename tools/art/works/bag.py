"""The backpack page, and the catalog of the items that are found in battles."""

from studio import symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.palette import BLUE, GOLD, INK, NAVY, NIGHT, PLUM, SKY, SLATE, STEEL, dark, fade, light
from studio.shapes import box, oval
from studio.widgets import panel, ribbon
from works.items import BATTLE_PARTS, BOXES, PART_LEVELS, PROPS


def ring(w, h, r=20):
    """A frame around what is chosen."""
    face = box(4, 4, w - 8, h - 8, r)
    hole = face.grown(-6)
    c = Canvas(w, h).flat(face.grown(3) - hole.grown(-3), INK)
    return c.flat(face - hole, GOLD)


def empty_ground():
    """A patch of light with dust on it, for an empty place."""
    c = Canvas(300, 190, centred=True).glow(0, 10, 130, fade(SKY, 0.35))
    c.flat(oval(0, 62, 118, 18), fade(INK, 0.5))
    for x, y, size in ((-110, -40, 26), (116, -18, 20), (86, -66, 16)):
        c.put(symbols.star, x, y, size, colour=STEEL)
    return c


def cell():
    face = box(3, 3, 124, 124, 20)
    c = Canvas(130).solid(face, light(NAVY, 0.35), 4)
    c.flat(face.grown(-6), gradient(0, 0, 0, 130, dark(BLUE, 2.4), dark(BLUE, 1.2)))
    return c.glow(65, 62, 52, fade(SKY, 0.4))


def catalogue(sheet):
    sheet["weapon_star"] = icon(symbols.star, 40)
    sheet["skin_normal"] = panel(134, 139, NAVY, light(BLUE, 0.1), 18)
    sheet["skin_bottom"] = Canvas(122, 36).flat(box(0, 0, 122, 36, 10), fade(NIGHT, 0.8))
    sheet["skin_selected"] = ring(142, 147)
    sheet["weapon_name_board"] = ribbon(300, 62, PLUM)
    pictures = dict(PROPS) | BOXES
    for item, symbol in pictures.items():
        sheet[f"weapon_{item}_img"] = icon(symbol, 120)
    for first, symbol in BATTLE_PARTS.items():
        for level, colour in enumerate(PART_LEVELS):
            sheet[f"weapon_{first + level}_img"] = icon(symbol, 120, colour=colour)


def make(out):
    sheet = out.sheet("ui_package")
    sheet["ui_item_bg"] = cell()
    sheet["package_select"] = ring(130, 130)
    sheet["package_kong_bg"] = empty_ground()
    sheet["package_kong_sp"] = icon(things.bag, 120, colour=SLATE)
    sheet["ui_shop_icon_prop"] = icon(things.ticket, 40)
    sheet["ui_shop_icon_box"] = icon(things.chest, 40)
    catalogue(out.sheet("ui_battle_items"))
