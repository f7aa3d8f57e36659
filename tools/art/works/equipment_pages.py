"""The forge: the page of worn equipment and bag, the pieces' marks and details, and the salvage machine."""

from random import Random

from studio import symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.palette import BLACK, BLUE, BROWN, CREAM, GOLD, GREEN, INK, LIME, NAVY, NIGHT, ORANGE, QUALITY, RED
from studio.palette import SILVER, SKY, SLATE, STEEL, WOOD, YELLOW, dark, fade, light, mix
from studio.shapes import box, circle, line, oval, poly
from studio.widgets import button, lettering, panel, round_button, well, write
from works.items import PLACES

SCENE = 489, 481
FLOOR = 352
DEEP = dark(NIGHT, 1.2)
MACHINE = 489, 262
BIT, BIT_HEIGHT = 248, 66
# Added to the steel, this color makes it glow red.
EMBERS = (0.6, 0.1, 0, 1)


def power_marks(sheet):
    """The marks that all screens with a power value share."""
    sheet.localised("main_force_w1", lettering("POWER", 26, SKY))
    weapon = Canvas(112, 46)
    for y, word in ((13, "WEAPON"), (33, "POWER")):
        write(weapon, word, 56, y, 19, SKY)
    sheet.localised("main_force_weapon", weapon)
    arrow = (-17, 2, 0, -18, 17, 2, 7, 2, 7, 18, -7, 18, -7, 2)
    sheet["main_force_up"] = Canvas(46, centred=True).solid(poly(*arrow), LIME, 4)
    down = tuple(-n if i % 2 else n for i, n in enumerate(arrow))
    sheet["main_force_down"] = Canvas(46, centred=True).solid(poly(*down), RED, 4)
    board = Canvas(300, 70).solid(box(4, 4, 292, 60, 22), dark(ORANGE, 1.4), 5)
    sheet["main_force_bg3"] = board.flat(box(11, 10, 278, 44, 16), dark(BROWN, 2.6))
    sheet["main_shadow"] = Canvas(190, 46, centred=True).flat(oval(0, 0, 94, 22), fade(INK, 0.4))
    sheet["main_btn1"] = button(70, 70, ORANGE)
    sheet["main_btn2"] = button(70, 70, BLUE)
    sheet["main_mode_check"] = icon(symbols.tick, 64)


def awning(width):
    """Its stripes end in scallops."""
    c, count = Canvas(width, 46), round(width / 42)
    step = (width - 8) / count
    for i in range(count):
        x, colour = 4 + i * step, (RED, CREAM)[i % 2]
        c.solid(box(x, 4, step, 20) + oval(x + step / 2, 24, step / 2, 13), colour, 4, 2)
    return c.solid(box(2, 2, width - 4, 10, 4), WOOD, 3, 2)


def smithy():
    """The room behind the hero: planks, a lamp's light and a round rug."""
    w, h = SCENE
    room = box(0, 0, w, h, 14)
    c = Canvas(w, h).flat(room, dark(BROWN, 2.2))
    with c.layer(within=room):
        for i in range(9):
            c.flat(box(i * 56 - 6, 0, 53, FLOOR), mix(dark(BROWN, 2.2), dark(WOOD, 2.4), 0.35 + 0.3 * (i % 2)))
        c.glow(w / 2, 190, 250, fade(YELLOW, 0.55), 0.05)
        c.flat(box(0, FLOOR, w, h - FLOOR), gradient(0, FLOOR, 0, h, dark(WOOD, 1.4), dark(BROWN, 2)))
        c.flat(box(0, FLOOR - 7, w, 9), dark(BROWN, 3.2))
        for x in (60, 150, 340, 430):
            c.flat(line(x, FLOOR + 2, w / 2 + (x - w / 2) * 1.5, h, width=3), dark(BROWN, 2.4))
        rug = oval(w / 2, FLOOR + 52, 150, 40)
        c.solid(rug, dark(RED, 1.2), 5, 3).flat(rug.grown(-9), GOLD).flat(rug.grown(-13), dark(RED, 0.6))
    return c


def ground():
    """Covers the whole screen."""
    w, h = 320, 180
    c = Canvas(w, h).flat(box(0, 0, w, h), gradient(0, 0, 0, h, dark(BROWN, 3.4), dark(BROWN, 2.2), dark(BROWN, 4)))
    return c.glow(w / 2, h * 0.6, 150, fade(ORANGE, 0.25))


def cogs(side):
    """Large wheels half outside the screen's edge; `side` is -1 for the left one."""
    c = Canvas(210, 560)
    for y, size, turn in ((170, 330, 8), (430, 220, 20)):
        with c.layer(0.3):
            c.put(symbols.gear, 105 + side * 105, y, size, turn, colour=WOOD)
    return c


def frames(sheet, public):
    public["equip_bg12"] = ground()
    public["friend_bg4"], public["friend_bg6"] = cogs(-1), cogs(1)
    sheet["equip_bg4"] = smithy()
    sheet["equip_bg3"] = panel(72, 72, NIGHT, light(NAVY, 0.2), 15)
    board = Canvas(120).solid(box(3, 3, 114, 114, 26), WOOD, 7).flat(box(13, 13, 94, 90, 18), dark(BROWN, 1.6))
    sheet["equip_bg6"] = board.solid((circle(22, 97, 4) + circle(22, 20, 4)).mirrored(60), STEEL, 1.5, 2)
    post = Canvas(42, 120).solid(box(4, 4, 34, 110, 10), dark(WOOD, 0.7), 5)
    sheet["equip_bg5"] = post.flat(line(14, 26, 14, 92, width=3) + line(27, 40, 27, 80, width=3), dark(BROWN))
    hinge = Canvas(64, 34).solid(box(4, 5, 56, 22, 8), STEEL, 4)
    sheet["equip_bg7"] = hinge.solid(circle(13, 15, 4).mirrored(32), SILVER, 1, 2)
    sheet["equip_bg11"] = well(150, 20, dark(NIGHT, 0.6), 8)
    sheet["equip_top1"], sheet["equip_top2"] = awning(503), awning(582)
    for place, symbol in enumerate(PLACES, 1):
        sheet[f"equip_pos_{place}"] = icon(symbol, 70).tinted(fade(SLATE, 0.9))


def tag(words, colour, size=19):
    c = Canvas(18 + 0.78 * size * len(words), size + 13)
    c.solid(box(3, 3, c.width - 6, c.height - 8, 8), colour, 3)
    return write(c, words, c.width / 2, c.height / 2 - 1, size, fit=c.width - 14)


def padlock(opened):
    def draw(c):
        if not opened:
            return c.put(symbols.lock, size=100)
        c.solid(line(-20, -2, -20, -22, -8, -38, 12, -38, 22, -28, width=11), SILVER, 2)
        return c.solid(box(-30, -8, 60, 48, 10), STEEL, 6)

    return draw


def marks(sheet):
    """The marks on a piece's icon and in its details."""
    sheet.localised("equip_ic_1", tag("WORN", GREEN))
    sheet.localised("equip_ic_2", tag("NEW", RED, 22))
    sheet["equip_ic_3"] = Canvas(34, 26).solid(box(2, 2, 30, 20, 7), dark(BLUE, 1.5), 3, 2)
    sheet["equip_ic_4"] = icon(symbols.lock, 30)
    sheet.localised("equip_ic_5", tag("WORN", GREEN, 22))
    sheet["equip_ic_6"] = icon(symbols.lock, 22, colour=STEEL)
    # A ring: the icon shows through.
    rim = box(4, 4, 88, 88, 18)
    chosen = Canvas(96).flat(rim.grown(3) - rim.grown(-8), INK)
    sheet["equip_s1"] = chosen.flat(rim - rim.grown(-5), GOLD)
    sheet["equip_start"] = icon(symbols.star, 22)
    fading = gradient(0, 0, 200, 0, light(NAVY, 0.15), light(NAVY, 0.05), fade(NAVY, 0))
    sheet["equip_bar1"] = Canvas(200, 30).flat(box(0, 0, 200, 30), fading)
    for quality, colour in enumerate(QUALITY):
        sheet[f"equip_color{quality}"] = Canvas(26, centred=True).solid(poly(0, -8, 8, 0, 0, 8, -8, 0), colour, 3)
    sheet["equip_lock1"] = round_button(58, ORANGE, padlock(False))
    sheet["equip_lock2"] = round_button(58, SLATE, padlock(True))
    sheet["equip_plus"] = button(46, 46, GREEN, symbols.plus)


def hammer(c):
    with c.at(0, 0, turn=38):
        c.solid(box(-6, -20, 13, 66, 5), WOOD, 4).solid(box(-32, -44, 62, 30, 7), STEEL, 7)
        c.flat(box(-26, -39, 22, 6, 3), light(STEEL, 0.7))


def wear(c):
    c.put(things.armour, 0, 0, 100, colour=SKY)


def break_up(c):
    c.put(things.ore, 0, 8, 82)
    c.put(hammer, 14, -14, 66)


def actions(sheet):
    """The buttons beside a piece's details."""
    for number, symbol in ((2, hammer), (3, break_up), (4, wear), (6, symbols.refresh)):
        sheet[f"equip_btn_{number}"] = icon(symbol, 58)
    sheet["equip_btn_bg3"] = panel(100, 76, NAVY, light(BLUE, 0.1), 16)


def salvage_buttons(sheet):
    for quality, colour in list(enumerate(QUALITY))[1:5]:
        sheet[f"equip_btn_q{quality}_1"] = button(104, 58, colour)
        sheet[f"equip_btn_q{quality}_2"] = button(104, 58, dark(colour, 0.7))
        glow = Canvas(118, 76).solid(box(4, 4, 110, 68, 20), light(colour, 0.7), 0)
        sheet[f"equip_btn_bg_q{quality}"] = glow.flat(box(9, 9, 100, 58, 16), light(colour, 0.3))
    outer = poly(16, 6, 112, 6, 112, 70, 6, 70, 6, 16, r=2)
    sheet["equip_btn_bg5"] = Canvas(118, 76).solid(outer, SLATE, 4).flat(outer.grown(-7), DEEP)
    inner = box(4, 4, 110, 68, 4)
    sheet["equip_btn_bg6"] = Canvas(118, 76).solid(inner, SLATE, 4).flat(inner.grown(-7), DEEP)
    sheet["equip_btn_5_1"] = button(264, 88, GOLD)
    sheet["equip_btn_5_2"] = button(264, 88, dark(GOLD, 0.5))


def bit():
    """A roller's teeth; the strip repeats without a seam."""
    c, pitch = Canvas(BIT, BIT_HEIGHT), BIT / 8
    c.flat(box(0, 0, BIT, BIT_HEIGHT), gradient(0, 0, 0, BIT_HEIGHT, dark(SLATE, 2), SLATE, dark(SLATE, 3)))
    for i in range(-1, 9):
        x = i * pitch
        c.solid(poly(x + 4, 6, x + 18, 6, x + 33, 60, x + 19, 60, r=2), STEEL, 4, 2.5)
    return c


def heat():
    c, pitch = Canvas(BIT, BIT_HEIGHT), BIT / 8
    for i in range(-1, 9):
        c.flat(line(i * pitch + 11, 8, i * pitch + 26, 58, width=9), EMBERS)
    return c


def machine():
    """The mill with a window for its roller, hopper above and tray below."""
    w, h = MACHINE
    middle, random = w / 2, Random(4)
    c = Canvas(w, h).glow(middle, 130, 240, fade(ORANGE, 0.35))
    c.solid(poly(middle - 150, 34, middle + 150, 34, middle + 112, 84, middle - 112, 84), dark(WOOD, 0.4), 6)
    for i in range(11):
        x, y = middle - 110 + i * 22, 26 + random.randrange(12)
        c.put((things.helmet, things.boot, things.belt, things.glove)[i % 4], x, y, 44, random.randrange(-50, 50))
    c.solid(box(middle - 152, 40, 304, 18, 7), WOOD, 5)
    c.put(symbols.gear, middle - 172, 132, 92, 10, colour=GOLD).put(symbols.gear, middle + 172, 132, 92, 24, colour=GOLD)
    c.solid(box(middle - 156, 78, 312, 110, 18), dark(RED, 0.5), 9)
    c.solid(box(middle - 130, 90, 260, BIT_HEIGHT + 18, 12), SLATE, 5).flat(box(middle - 120, 99, 240, BIT_HEIGHT, 6), BLACK)
    c.solid((circle(middle - 143, 94, 4) + circle(middle - 143, 172, 4)).mirrored(middle), GOLD, 1, 2)
    c.solid(box(middle - 118, 186, 236, 66, 18), WOOD, 6).flat(box(middle - 108, 194, 216, 46, 12), dark(BROWN, 3))
    return c


def make(out):
    public, page, pieces = out.sheet("ui_public"), out.sheet("ui_equipment"), out.sheet("ui_equip_icon")
    power_marks(public)
    frames(page, public)
    marks(pieces)
    actions(pieces)
    salvage_buttons(page)
    page["equip_bit"], page["equip_bit_light"] = bit(), heat()
    out.picture("bg/equip_resolve_bg", machine())
