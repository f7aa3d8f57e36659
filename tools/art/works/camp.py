"""The battle camp: a tent to dress up in, with a stage on the left and a shelf of things to choose from on the right."""

from cast.heroes import figure
from studio import symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.palette import BROWN, CREAM, GOLD, GREEN, INK, NIGHT, ORANGE, PURPLE, QUALITY, RED, WHITE, WOOD, YELLOW
from studio.palette import dark, fade, light, mix
from studio.shapes import box, circle, line, oval, path, poly, sparkle
from studio.widgets import lettering, ribbon, write

BOARD = (618, 694)


def tent():
    """The wall of the tent, with a lantern's light in its middle."""
    c = Canvas(667, 375).flat(box(0, 0, 667, 375), gradient(0, 0, 0, 375, dark(BROWN, 1.8), dark(BROWN, 3.2)))
    for x in range(-20, 667, 96):
        c.flat(poly(x, 0, x + 48, 0, x + 62, 375, x - 4, 375, r=0), fade(dark(RED, 2.4), 0.45))
    return c.glow(333, 120, 330, fade(ORANGE, 0.4))


def curtain():
    """The left flap; the right one is its mirror image."""
    c = Canvas(150, 750)
    cloth = path("M0 -10 L120 -10 Q118 250 46 430 Q70 600 60 760 L0 760 Z")
    c.solid(cloth, RED, 8)
    with c.layer(within=cloth):
        for fold in (26, 60, 94):
            c.flat(path(f"M{fold} -10 Q{fold} 260 {fold * 0.36} 430 Q{fold * 0.5} 600 {fold * 0.45} 760", 9), dark(RED))
    c.solid(line(0, 428, 48, 434, width=16), GOLD, 4)
    return c.solid(circle(50, 434, 11), GOLD, 4)


def lantern():
    c = Canvas(120, 130)
    c.glow(60, 70, 58, fade(YELLOW, 0.8))
    c.solid(line(60, 0, 60, 26, width=4), BROWN, 0)
    c.solid(box(38, 34, 44, 56, 14), YELLOW, 5).solid(box(32, 26, 56, 12, 5), WOOD, 3).solid(box(34, 86, 52, 12, 5), WOOD, 3)
    return c.flat(line(60, 40, 60, 86, width=3), dark(YELLOW, 1.6))


def plank():
    """The tilted board behind each half."""
    w, h = BOARD
    c = Canvas(w, h).solid(box(8, 8, w - 16, h - 16, 30), dark(WOOD, 1.4), 8)
    for y in range(60, h - 40, 92):
        c.flat(line(24, y, w - 24, y, width=3), dark(WOOD, 2.2))
    return c


def sheet_of_canvas():
    """The straight sheet on the board."""
    w, h = BOARD[0], BOARD[1] + 1
    c = Canvas(w, h).solid(box(16, 16, w - 32, h - 32, 24), light(BROWN, 0.1), 7)
    c.flat(box(28, 28, w - 56, h - 60, 16), gradient(0, 28, 0, h, dark(BROWN, 2.0), dark(BROWN, 1.2)))
    for x, y in ((34, 34), (w - 34, 34), (34, h - 38), (w - 34, h - 38)):
        c.solid(circle(x, y, 6), GOLD, 2, 2)
    return c


def stage():
    """The round rug on which the chosen hero stands, in a beam of light."""
    c = Canvas(480, 420)
    beam = poly(170, 0, 310, 0, 450, 350, 30, 350, r=20)
    with c.layer(within=beam):
        c.flat(box(0, 0, 480, 420), gradient(0, 0, 0, 360, fade(YELLOW, 0.02), fade(YELLOW, 0.22)))
    c.solid(oval(240, 346, 214, 58), dark(RED, 1.4), 6)
    c.flat(oval(240, 342, 190, 48), GOLD).flat(oval(240, 342, 180, 44), RED)
    return c.flat(oval(240, 342, 120, 27), dark(RED))


def frame(w, h, colour, foot):
    """A cell's face, with a band `foot` high for the name."""
    c = Canvas(w, h).solid(box(3, 3, w - 6, h - 6, 16), colour, 5)
    inner = box(10, 10, w - 20, h - 22, 10)
    c.flat(inner, gradient(0, 10, 0, h, light(colour, 0.55), mix(colour, NIGHT, 0.35)))
    with c.layer(within=inner):
        c.glow(w / 2, h * 0.4, w * 0.55, fade(WHITE, 0.5))
        return c.flat(box(0, h - 12 - foot, w, foot + 4), fade(NIGHT, 0.75))


def shade():
    c = Canvas(150, 40)
    return c.flat(oval(75, 20, 72, 17), fade(INK, 0.2)).flat(oval(75, 20, 56, 12), fade(INK, 0.25))


def in_use():
    c = Canvas(86, 34).solid(box(3, 3, 80, 26, 11), GREEN, 4)
    return write(c, "IN USE", 43, 15, 17, fit=70)


def soon():
    """A hero that is still to come: a dark figure with a question mark."""
    c = icon(figure, 180, 200, hero=4).tinted(NIGHT)
    return c.put(symbols.question, -2, -6, 84, colour=GOLD)


def divider():
    c = Canvas(120, 12)
    return c.flat(poly(0, 6, 96, 2, 96, 10, r=1), GOLD).solid(circle(104, 6, 4), GOLD, 0, 1)


def in_the_making():
    c = Canvas(300, 84, centred=True)
    c.put(symbols.gear, -104, 0, 62).put(things.anvil, 104, 0, 62)
    return write(c, "In the making", 0, 0, 26, CREAM, fit=130)


def make(out):
    out.picture("bg/battleCa_bg4", tent())
    sheet = out.sheet("ui_BattleCampsite")
    sheet["battleCa_bg6"], sheet["battleCa_bg7"] = curtain(), lantern()
    sheet["battleCa_bg2"], sheet["battleCa_bg3"] = plank(), sheet_of_canvas()
    sheet["battleCa_bg5"] = stage()
    sheet["battleCa_bg8"], sheet["battleCa_bg9"] = ribbon(340, 64, ORANGE), ribbon(340, 64, PURPLE)
    sheet.localised("battleCa_bg1", lettering("Your Outfit", 30, CREAM))
    for level in range(1, 6):
        sheet[f"battleCa_cell{level}"] = frame(207, 274, QUALITY[level], 46)
        sheet[f"battleCa_cell_s_{level}"] = frame(142, 146, QUALITY[level], 22)
    sheet["battleCa_shade"] = shade()
    sheet["battleCa_lock"] = icon(symbols.lock, 64)
    sheet.localised("battleCa_using", in_use())
    sheet["battleCa_line"] = divider()
    sheet["battleCa_star"] = Canvas(40, centred=True).glow(0, 0, 19, fade(YELLOW, 0.7)).flat(sparkle(0, 0, 17), WHITE)
    sheet["battleCa_kaifazhong"] = in_the_making()
    out.sheet("battleCaPlayer")["battleCa_Skin_99999"] = soon()
