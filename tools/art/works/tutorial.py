"""The tutorial battle of the first generation: what lies on its field, and the pages that open its steps."""

from functools import partial

from cast.guns import gun_symbol
from cast.heroes import figure
from studio import symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.palette import (
    BLUE, CREAM, GOLD, GREEN, INK, LIME, NAVY, ORANGE, RED, SILVER, SKY, SLATE, STEEL, WHITE, YELLOW, dark, fade, light,
)  # fmt: skip
from studio.shapes import arc, box, circle, line, oval, poly, ring, text, text_width
from studio.widgets import button, panel
from works.controls import draw_mouse
from works.guides import hand

WIDTH, HEIGHT = 840, 440
NEWCOMER, TRAINER = 1, 3
GUN = partial(gun_symbol, skin=10002)
MOUSE = "mouse"


# --- The parts of the pages. The upper left of each page is reserved for the owl's words.


def page():
    return Canvas(WIDTH, HEIGHT)


def control(c, x, y, symbol, size=120, pressed=True, key=None, **options):
    """A button of the match, with the finger on it, or with its key."""
    c.flat(circle(x, y + 6, size / 2 + 6), fade(INK, 0.3)).solid(circle(x, y, size / 2), BLUE, 5)
    c.flat(ring(x, y, size / 2 - 8, 4), light(BLUE, 0.6)).put(symbol, x, y, size * 0.56, **options)
    if key:
        cap(c, x + size * 0.36, y + size * 0.44, key)
    elif pressed:
        finger(c, x + 44, y + 44)
    return c


def cap(c, x, y, word, width=58):
    """A key, wide enough for its word, or the mouse with its left button lit."""
    if word == MOUSE:
        with c.at(x, y, 1.7):
            draw_mouse(c, -1)
        return
    width = max(width, text_width(word, 32) + 28)
    c.solid(box(x - width / 2, y - 28, width, 56, 11), CREAM, 6).flat(text(word, x, y - 2, 32), INK)


def finger(c, x, y):
    c.ctx.save()
    c.ctx.translate(x - 52, y - 52)
    c.ctx.set_source_surface(hand(True).surface)
    c.ctx.paint()
    c.ctx.restore()


def stick(c, x, y, dx=0, dy=0, keys=False):
    """The stick, pulled by the finger, or at rest: then the page adds its keys, whose letters depend on the keyboard."""
    if keys:
        dx = dy = 0
    c.flat(circle(x, y, 76), fade(NAVY, 0.55)).flat(ring(x, y, 74, 5), SILVER)
    c.solid(circle(x + dx, y + dy, 34), BLUE, 5).flat(ring(x + dx, y + dy, 24, 4), light(BLUE, 0.6))
    if not keys:
        finger(c, x + dx + 40, y + dy + 40)


def ground(c, x, y, width=130):
    c.flat(oval(x, y, width / 2, width / 9), fade(INK, 0.25))


def newcomer(c, x, y, armed=True):
    ground(c, x, y + 82)
    c.put(figure, x, y, 170, hero=NEWCOMER)
    return c.put(GUN, x + 62, y + 22, 84) if armed else c


def trainer(c, x, y):
    ground(c, x, y + 82)
    with c.at(x, y):
        c.ctx.scale(-1, 1)
        c.put(figure, 0, 0, 170, hero=TRAINER)


def steps(c, x, y, count, gap=34):
    for i in range(count):
        c.solid(poly(x + i * gap, y - 12, x + i * gap + 14, y, x + i * gap, y + 12, x + i * gap + 6, y, r=2), GOLD, 0, 2.5)


def shots(c, x, y, count, gap=44):
    for i in range(count):
        c.solid(line(x + i * gap, y, x + i * gap + 20, y, width=9), YELLOW, 0, 3)


def health(c, x, y, share, gained=0.0, width=170):
    c.solid(box(x - width / 2, y - 11, width, 22, 8), NAVY, 0)
    c.flat(box(x - width / 2 + 4, y - 7, (width - 8) * share, 14, 5), GREEN)
    if gained:
        c.flat(box(x - width / 2 + 4 + (width - 8) * share, y - 7, (width - 8) * gained, 14, 5), light(LIME, 0.5))


def clip(c, x, y, full, size=6):
    """A magazine with its shots side by side."""
    c.solid(box(x - 96, y - 42, 192, 84, 16), STEEL, 5).flat(box(x - 84, y - 30, 168, 60, 9), dark(SLATE))
    for i in range(size):
        with c.at(x - 68 + i * 27, y):
            c.solid(box(-8, -18, 16, 40, 5) + circle(0, -17, 8), GOLD if i < full else fade(SILVER, 0.25), 2, 2.5)


def area(c, x, y, r, colour):
    c.flat(oval(x, y, r, r * 0.62), fade(colour, 0.25)).flat(oval(x, y, r, r * 0.62) - oval(x, y, r - 6, r * 0.62 - 6), colour)


# --- The pages.


def move_1(keys):
    c = page()
    stick(c, 180, 310, 42, -12, keys)
    steps(c, 360, 330, 3)
    return newcomer(c, 580, 260)


def move_2(keys):
    c = page()
    stick(c, 180, 310, 42, 0, keys)
    newcomer(c, 400, 290)
    steps(c, 500, 350, 4)
    area(c, 730, 350, 90, GOLD)
    return c.put(symbols.arrow, 730, 285, 70, heading=180, colour=GOLD)


def shoot_1(keys):
    c = newcomer(page(), 330, 290)
    shots(c, 450, 312, 3)
    trainer(c, 670, 280)
    c.put(symbols.burst, 626, 300, 70).put(symbols.target, 670, 160, 54)
    return control(c, 130, 340, GUN, key=keys and MOUSE)


def shoot_2(keys):
    c = newcomer(page(), 240, 290)
    shots(c, 360, 312, 1)
    clip(c, 620, 220, 5)
    c.put(symbols.arrow, 620, 300, 54, heading=180, colour=RED)
    c.solid(box(600, 336, 40, 70, 12) + circle(620, 338, 20), GOLD, 4)
    return c


def shoot_3(keys):
    c = newcomer(page(), 420, 290)
    c.flat(poly(530, 300, 800, 180, 812, 206, 536, 322), fade(RED, 0.35))
    trainer(c, 750, 200)
    if keys:
        c.put(symbols.target, 690, 230, 54)
        return control(c, 170, 330, GUN, key=MOUSE)
    stick(c, 170, 330, 40, -22)
    return c.put(symbols.clock, 268, 250, 58)


def reload_1(keys):
    c = newcomer(page(), 620, 290)
    clip(c, 620, 130, 6)
    c.put(symbols.refresh, 470, 270, 76, colour=GOLD)
    return control(c, 300, 310, things.magazine, 150, key=keys and "R")


def heal_1(keys):
    c = newcomer(page(), 620, 300, armed=False)
    health(c, 620, 190, 0.45, 0.4)
    c.put(symbols.plus, 510, 240, 52, colour=LIME).put(symbols.plus, 735, 270, 38, colour=LIME)
    c.put(symbols.heart, 620, 120, 76)
    return control(c, 300, 310, things.medkit, 150, key=keys and "F")


def prop_1(keys):
    c = newcomer(page(), 260, 290)
    steps(c, 370, 350, 3)
    ground(c, 530, 372, 90)
    c.put(things.grenade, 530, 330, 86)
    steps(c, 610, 330, 1)
    return control(c, 730, 320, things.grenade, pressed=False, key=keys and "1")


def prop_2(keys):
    c = newcomer(page(), 330, 290, armed=False)
    c.flat(arc(510, 330, 190, 200, 335, 6), fade(WHITE, 0.7)).put(things.grenade, 510, 142, 62)
    area(c, 690, 350, 104, RED)
    trainer(c, 690, 270)
    return control(c, 130, 330, things.grenade, key=keys and "1")


def prop_3(keys):
    c = page()
    area(c, 580, 320, 180, SKY)
    newcomer(c, 540, 250, armed=False)
    area(c, 700, 330, 74, RED)
    c.put(things.grenade, 700, 318, 58)
    if keys:
        return control(c, 180, 320, things.grenade, key="1")
    stick(c, 180, 320, 44, 8)
    return c


def flash_1(keys):
    c = page()
    with c.layer(alpha=0.35):
        newcomer(c, 350, 290)
    c.flat(box(420, 250, 220, 14, 7) + box(450, 290, 190, 14, 7) + box(420, 330, 220, 14, 7), fade(SKY, 0.8))
    newcomer(c, 690, 290)
    return control(c, 140, 330, symbols.dash, key=keys and "Space")


def flash_2(keys):
    c = page()
    with c.layer(alpha=0.35):
        newcomer(c, 250, 290)
    for i, row in enumerate((190, 238, 286, 334)):
        for x in (400, 470) if i % 2 else (435,):
            width = 68 if i % 2 else 136
            c.solid(box(x - (0 if i % 2 else 35), row, width, 46, 6), ORANGE, 5)
    c.flat(line(330, 300, 390, 300, width=12) + line(560, 300, 620, 300, width=12), fade(SKY, 0.9))
    return newcomer(c, 690, 290)


PAGES = (
    (move_1, move_2),
    (shoot_1, shoot_2, shoot_3),
    (reload_1,),
    (heal_1,),
    (prop_1, prop_2, prop_3),
    (flash_1, flash_2),
)


# --- The frame of the pages, and the field.


def light_from_below():
    c = Canvas(878, 506)
    return c.flat(box(0, 0, 878, 506, 16), gradient(0, 0, 0, 506, fade(WHITE, 0), fade(SKY, 0.45)))


def title_plate():
    c = Canvas(280, 78)
    return c.solid(poly(6, 8, 274, 8, 256, 38, 274, 68, 6, 68, 24, 38, r=4), ORANGE, 6)


def target_area():
    c = Canvas(192, centred=True).flat(box(-90, -90, 180, 180, 26), fade(GOLD, 0.22))
    corner = box(-92, -92, 184, 184, 28) - box(-82, -82, 164, 164, 20) - box(-44, -96, 88, 192) - box(-96, -44, 192, 88)
    return c.flat(corner, YELLOW).put(symbols.arrow, 0, 0, 72, heading=180, colour=GOLD)


def way_arrow():
    return Canvas(40, centred=True).solid(poly(-13, -15, 15, 0, -13, 15, -5, 0, r=2), YELLOW, 3)


def make(out):
    for step, pages in enumerate(PAGES, 1):
        for number, draw in enumerate(pages, 1):
            out.picture(f"bg_guide/ggs_bg_{step}_{number}", draw(keys=False))
            out.picture(f"bg_guide/ggs_bg_{step}_{number}_keys", draw(keys=True))
    sheet = out.sheet("ui_guide")
    sheet["pb_explain_bg"] = panel(120, 120, light(SKY, 0.55), CREAM, 26)
    sheet["ui_layer_info_bg_light"] = light_from_below()
    sheet["ggs_titile_bg"] = title_plate()
    sheet["ggs_btn_1"] = button(190, 78, BLUE)
    sheet["ggs_area"] = target_area()
    sheet["ggs_way"] = way_arrow()
    sheet["emoji_9001"] = icon(partial(figure, hero=NEWCOMER), 84)
