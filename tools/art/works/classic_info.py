"""The notices of the first generation's match, except those that it shares with the newer battle."""

from cast.heroes import figure
from studio import effects, symbols, things
from studio.canvas import Canvas, icon
from studio.palette import BLUE, CREAM, GOLD, INK, NIGHT, RED, SKY, WHITE, dark, fade
from studio.shapes import box, text
from studio.widgets import bar, bubble, panel, plate, round_button, well


def wave_plate():
    """Runs into the screen's right edge."""
    face = box(3, 3, 360, 48, 14)
    c = Canvas(334, 56).solid(face, dark(RED, 1.6), 4)
    return c.flat(box(9, 8, 66, 36, 10), fade(INK, 0.45))


def watching_bar():
    return plate(400, 70, NIGHT, 0.7, r=18)


def gem_sheet():
    c = panel(632, 345, BLUE, rim=GOLD, r=24)
    with c.layer(alpha=0.35, within=box(10, 10, 612, 322, 18)):
        with c.at(316, 150):
            effects.rays(c, 420, SKY, count=14)
    return c


def gem_pile(count):
    places = [(0, 14), (-24, 18), (25, 17), (-12, -8), (13, -10), (0, -26)]

    def draw(c):
        for x, y in sorted(places[:count], key=lambda place: place[1]):
            c.put(things.gem, x, y, 44 if count > 1 else 62)

    return icon(draw, 104)


def advice():
    c = bubble(190, 96, CREAM, tail=0.3)
    return c.flat(text("Back in a flash!", 95, 40, 22, weight=0, fit=164), INK)


def make(out):
    sheet = out.sheet("ui_fightInfo")
    sheet["pb_btn_back"] = round_button(76, BLUE, symbols.arrow, heading=270)
    sheet["pb_bg_08"] = plate(40, 40, WHITE, r=10)
    sheet["fight_dungeon_p1"] = well(254, 20, NIGHT, r=9)
    sheet["fight_dungeon_p2"] = bar(246, 12, RED)
    sheet["fight_dungeon_cd"] = wave_plate()
    sheet["observe_bg"] = watching_bar()
    for name, heading in {"left": 270, "right": 90}.items():
        sheet[f"observe_btn_{name}"] = round_button(62, GOLD, symbols.chevron, heading=heading)
    sheet["fight_buy_bg"] = gem_sheet()
    sheet["fight_buy_q"] = icon(figure, 210, hero=3)
    sheet.localised("fight_buy_tip1", advice())
    for number, count in enumerate((1, 3, 6), 10001):
        sheet[f"shop_item_{number}"] = gem_pile(count)
