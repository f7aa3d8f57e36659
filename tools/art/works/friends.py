"""Friends and private chat: rows, panels, speech bubbles and the room behind them."""

from studio import symbols
from studio.canvas import Canvas, gradient, icon
from studio.palette import BLUE, CREAM, GOLD, GREEN, INK, LIME, NAVY, NIGHT, PLUM, PURPLE, RED, SILVER, SKY, SLATE, WHITE
from studio.palette import YELLOW, dark, fade, light
from studio.shapes import box, circle, oval, poly, polar
from studio.widgets import button, dialog_bar, dialog_card, plate


def bin_sign(c):
    c.solid(poly(-17, -12, 17, -12, 13, 26, -13, 26, r=4), WHITE, 0)
    c.solid(box(-21, -21, 42, 8, 3), WHITE, 0).solid(box(-7, -28, 14, 8, 3), WHITE, 0)
    for x in (-6, 6):
        c.flat(box(x - 2, -4, 4, 22, 2), dark(RED))


def speech_box(colour, tail):
    """Its tail points at the head beside it, at the left or right edge."""
    root, tip = (26, 4) if tail == "left" else (64, 86)
    c = Canvas(90, 80)
    return c.solid(box(20 if tail == "left" else 4, 3, 66, 74, 11) + poly(root, 18, tip, 27, root, 42, r=2), colour, 4)


def waiting():
    c = Canvas(90, centred=True)
    for i in range(8):
        c.solid(circle(*polar(30, i * 45), 4 + i * 0.6), light(SKY, i / 8), 0, 2)
    return c


def evening():
    """Covers the whole screen: the village at dusk, where friends sit together."""
    w, h = 667, 375
    c = Canvas(w, h).flat(box(0, 0, w, h), gradient(0, 0, 0, h, dark(NIGHT), PLUM, dark(PURPLE, 2)))
    for x, y, size in ((60, 80, 2), (150, 130, 1.5), (230, 60, 1.5), (350, 90, 2), (455, 58, 1.5), (610, 105, 2)):
        c.flat(circle(x, y, size), fade(CREAM, 0.8))
    for x, top, width in ((20, 210, 190), (250, 240, 150), (480, 222, 170), (640, 200, 190)):
        c.flat(oval(x, 330, width, 330 - top), dark(PLUM, 1.6))
    for x, y in ((30, 270), (612, 262)):
        c.flat(box(x - 26, y, 52, 44), dark(NIGHT, 1.4)).flat(poly(x - 36, y + 4, x, y - 30, x + 36, y + 4), INK)
        c.glow(x, y + 22, 46, fade(YELLOW, 0.5)).flat(box(x - 8, y + 12, 16, 18, 2), YELLOW)
    return c.flat(oval(w / 2, h + 20, w * 0.7, 78), dark(NIGHT, 1.5))


def make(out):
    sheet = out.sheet("ui_main")
    sheet["friend_bg1"] = Canvas(72, 92).solid(box(3, 3, 66, 86, 16), NAVY, 5, 3)
    sheet["friend_bg2"] = dialog_bar(70)
    sheet["friend_bg3"] = dialog_card(dark(BLUE, 1.7))
    sheet["friends_board"] = Canvas(120).solid(box(3, 3, 114, 114, 22), SLATE, 5).flat(box(12, 11, 96, 96, 14), NIGHT)
    sheet["friends_strip"] = plate(60, 60, SKY, 0.25, 14)
    sheet["fl_btnsp_delete2"] = button(76, 72, RED).put(bin_sign, 38, 34, 46)
    sheet["friends_chat"] = button(76, 72, GREEN).put(symbols.speech, 38, 34, 48)
    sheet["fl_search"] = button(76, 64, BLUE, symbols.magnifier)
    sheet["tab_normal"] = button(175, 80, SLATE)
    sheet["tab_selected"] = button(175, 80, GOLD)
    sheet["pb_load"] = waiting()
    sheet["friends_chat_white_box"] = speech_box(WHITE, "left")
    sheet["friends_chat_green_box"] = speech_box(LIME, "right")
    sheet["friends_chat_time_bg"] = plate(70, 38, INK, 0.45, 18)
    sheet["main_bg_sprite"] = icon(symbols.star, 110, colour=SILVER)
    out.picture("bg/friends_bg", evening())
