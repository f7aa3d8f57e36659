"""The player's profile: its small signs, the grades of a match, and the medals of the trophy road."""


from studio import symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.palette import BLUE, CREAM, GOLD, GREEN, NAVY, ORANGE, PURPLE, RED, SILVER, SLATE, STEEL, TAN
from studio.palette import TEAL, YELLOW, dark, fade, light
from studio.shapes import box, circle, poly, star
from studio.widgets import lettering, panel, round_button, write

# The best grade first.
GRADES = {"S": GOLD, "A": ORANGE, "B": PURPLE, "C": BLUE, "D": GREEN, "E": STEEL}
# By kind of medal; 0 is for players without one.
MEDALS = [SLATE, TAN, SILVER, GOLD, TEAL, RED]


def grade(letter, colour):
    c = Canvas(92, 76, centred=True)
    c.solid(star(0, 0, 36, 0.82, 10, round_by=3), colour, 4)
    c.flat(circle(0, 0, 24), dark(colour, 1.6))
    return write(c, letter, 0, -1, 40, light(colour, 0.3))


def medal(colour):
    c = Canvas(130, centred=True)
    ribbon = poly(-34, -58, -6, -58, 6, -14, -16, -10, r=3)
    c.solid(ribbon, RED, 4).solid(ribbon.mirrored(0), BLUE, 4)
    c.solid(star(0, 10, 46, 0.86, 12, round_by=4), colour, 6)
    c.solid(circle(0, 10, 30), dark(colour, 1.2), 0, 2)
    return c.put(things.trophy, 0, 10, 42, colour=light(colour, 0.5))


def place_mark(c):
    c.solid(circle(0, -10, 22) + poly(-18, 2, 18, 2, 0, 36, r=3), RED, 4).flat(circle(0, -10, 9), CREAM)


def make(out):
    sheet = out.sheet("ui_profile")
    sheet["oneself_place"] = icon(place_mark, 34)
    sheet["oneself_bg"] = Canvas(80, 81).solid(box(3, 3, 74, 75, 14), light(SILVER, 0.35), 4)
    sheet["profile_star"] = icon(symbols.star, 36)
    sheet["profile_board"] = panel(90, 90, dark(NAVY, 0.8), light(NAVY, 0.15), r=16)
    sheet["profile_weapon_lv"] = Canvas(62, 30).solid(box(3, 3, 56, 24, 9), ORANGE, 3)
    sheet["profile_edit"] = sheet["oneself_change_name"] = round_button(46, BLUE, symbols.pencil)
    sheet["season_line"] = Canvas(254, 6).flat(box(0, 1, 254, 4, 2), gradient(0, 0, 254, 0, fade(GOLD, 0), GOLD))
    sheet["season_line_point"] = Canvas(22, centred=True).solid(poly(0, -8, 8, 0, 0, 8, -8, 0, r=1), GOLD, 2)
    for number, (letter, colour) in enumerate(GRADES.items(), 1):
        sheet[f"result_level_{number}"] = grade(letter, colour)
    for kind, colour in enumerate(MEDALS):
        sheet[f"honor_icon_{kind}"] = medal(colour)
    sheet["honor_icon_bg"] = Canvas(70, 34).solid(box(3, 3, 64, 28, 10), NAVY, 3)
    for level, numeral in enumerate(("I", "II", "III"), 1):
        sheet[f"honor_r_{level}"] = lettering(numeral, 22, YELLOW)
