"""The guides: an owl who shows the way, her speech bubble, the pointing hand, and the announcement of a new feature."""

from cast import wardrobe as wear
from cast.biped import HEAD, HEAD_SLOTS, HEAD_Y, Look, biped
from studio import symbols, things
from studio.canvas import Canvas, icon
from studio.effects import rays
from studio.palette import (
    BLUE, CREAM, FOREST, GOLD, INK, NAVY, NIGHT, ORANGE, PURPLE, RED, SAND, TEAL, WHITE, WOOD, YELLOW,
    dark, fade, light,
)  # fmt: skip
from studio.shapes import arc, box, circle, line, oval, path, poly, ring, sparkle, union
from studio.widgets import lettering, panel

GLOVE = path("M-9 -2 L-9 -40 Q-9 -50 0 -50 Q9 -50 9 -40 L9 -16 Q30 -18 30 0 L30 14 Q28 34 6 34 Q-14 34 -22 16 L-32 0 "
             "Q-34 -10 -24 -8 Z")  # fmt: skip


def owl_eyes(c, _mood):
    for x in (-15, 15):
        c.solid(circle(x, -1, 14), CREAM, 0, 2).flat(circle(x + 1.5, 0, 8), INK)
        c.flat(circle(x + 4, -3.5, 3) + circle(x - 1, 4, 1.4), WHITE)
    c.solid(path("M-6 8 Q0 4 6 8 Q4 20 0 22 Q-4 20 -6 8 Z"), ORANGE, 2, 2)


def owl_head(c):
    c.solid(HEAD, WOOD, 4).flat(HEAD.grown(-2) & (oval(-9, 8, 20, 25) + oval(21, 8, 20, 25)), light(WOOD, 0.45))


def feathers(c):
    c.flat(oval(2, -28, 14, 14), SAND)
    for x, y in ((-6, -30), (4, -30), (-1, -22), (9, -22)):
        c.flat(arc(x, y, 4, 20, 160, 2), WOOD)
    c.solid(path("M-15 -46 Q2 -36 19 -46 L17 -38 Q2 -30 -13 -38 Z"), RED, 2, 2)


def treasure_map(c):
    c.put(things.scroll, 5, -3, 40, 14)


OWL = Look(
    WOOD,
    wear.brimmed_hat(FOREST, CREAM),
    WOOD,
    WOOD,
    ORANGE,
    owl_eyes,
    wear.pointed_ears(WOOD, SAND),
    owl_head,
    feathers,
    held=treasure_map,
    girth=22,
    hands=WOOD,
)


def owl():
    c = Canvas(150, 196, outline=2.8)
    with c.at(75, 186, 1.26):
        biped(OWL).draw(c)
    return c


def owls_head():
    c = Canvas(92, 88, outline=2.8)
    with c.at(46, 54 - HEAD_Y * 0.76, 0.76):
        biped(OWL).draw(c, only=HEAD_SLOTS)
    return c


def speech_bubble():
    """Stretches between x 45 and 60, y 105 and 120, so below the tail on its left."""
    shape = box(25, 3, 77, 134, 18) + poly(27, 56, 27, 82, 6, 69, r=2)
    return Canvas(105, 140).solid(shape, CREAM, 3)


def hand(pressed):
    """Its finger points to the upper left."""
    c = Canvas(104, centred=True)
    if pressed:
        c.solid(union(line(0, -15, 0, -25, width=5).moved(turn=a) for a in (-90, -45, 0, 45)).moved(-22, -20, -45),
                YELLOW, 0, 2)  # fmt: skip
    with c.at(5 if pressed else 9, 7 if pressed else 11, 0.8 if pressed else 0.86, -40):
        c.solid(GLOVE, WHITE, 5).flat(line(12, -4, 12, 8, width=2.6) + line(21, -2, 21, 8, width=2.6), INK)
        c.solid(box(-18, 30, 42, 15, 6), RED, 3)
    return c


def down_arrow(size, colour):
    return icon(symbols.arrow, size, colour=colour, heading=180)


def badge():
    c = Canvas(50, 76)
    return c.solid(path("M6 4 L44 4 L44 70 L25 60 L6 70 Z").grown(1), ORANGE, 4)


def hint_frame(width, height, glow):
    c = Canvas(width, height)
    outer = box(4, 4, width - 8, height - 8, 20)
    if glow:
        for i in range(4):
            c.flat(outer.grown(3 - i * 2) - outer.grown(-6 + i), fade(YELLOW, 0.2))
        return c
    c.flat(outer.grown(-3) - outer.grown(-8), GOLD)
    with c.at(width - 24, height - 24, 0.4, -40):
        c.solid(GLOVE, WHITE, 5, 6)
    return c


def banner():
    """A band across the screen, stretched in both directions."""
    c = Canvas(90, 90).flat(box(0, 0, 90, 90), NIGHT)
    return c.flat(box(0, 4, 90, 5) + box(0, 81, 90, 5), GOLD)


def light_behind(width, height, colour):
    c = Canvas(width, height, centred=True)
    with c.at(squash=width / height):
        c.glow(0, 0, height / 2, colour)
    return c


def title():
    words = lettering("NEW!", 76, GOLD)
    c = Canvas(330, 124)
    c.solid(poly(4, 40, 66, 40, 66, 112, 4, 112, 24, 76).mirrored(165), dark(RED), 5)
    c.solid(box(40, 10, 250, 92, 18), RED, 7)
    c.ctx.translate(165 - words.width / 2, 55 - words.height * 0.43)
    c.ctx.set_source_surface(words.surface)
    c.ctx.paint()
    return c


def feature(colour, draw, size=112):
    c = Canvas(170, centred=True)
    c.solid(circle(0, 0, 74), GOLD, 6).solid(circle(0, -1, 62), colour, 0, 2)
    with c.layer(within=circle(0, -1, 61)):
        rays(c, 80, light(colour, 0.3), 10, alpha=0.4)
    return c.put(draw, 0, -1, size)


def wheel(c):
    for i, colour in enumerate((RED, GOLD, TEAL, PURPLE) * 2):
        start = path("M0 0 L-17.2 -41.5 Q0 -48 17.2 -41.5 Z")
        c.flat(start.moved(turn=i * 45), colour)
    c.flat(ring(0, 0, 44, 7), INK).flat(ring(0, 0, 44, 3.5), CREAM).solid(circle(0, 0, 10), CREAM, 2)
    c.solid(poly(-8, -52, 8, -52, 0, -34, r=2), WHITE, 0)


def name_plate():
    c = Canvas(216, 52)
    return c.solid(poly(5, 5, 211, 5, 200, 25, 211, 45, 5, 45, 16, 25, r=2), ORANGE, 4)


def make(out):
    out.picture("miniGasStencil", Canvas(184, centred=True).flat(circle(0, 0, 92), WHITE))
    sheet = out.sheet("ui_guide")
    sheet["ggs_npc"] = owl()
    sheet["ggs_bubble"] = speech_bubble()
    sheet["guide_icon1"] = owls_head()
    sheet["ui_guide_card"] = panel(90, 90, NAVY, GOLD, r=22)
    sheet["guide_hand_01"] = hand(False)
    sheet["guide_hand_02"] = hand(True)
    sheet["guide_arrow"] = down_arrow(64, GOLD)
    sheet["pb_arrow"] = down_arrow(72, WHITE)

    sheet["ui_guide_bg3"] = badge()
    sheet["ui_guide_light"] = light_behind(110, 44, fade(GOLD, 0.45))
    sheet["ui_guide_tipdown"] = hint_frame(204, 102, glow=True)
    sheet["ui_guide_tipup"] = hint_frame(204, 102, glow=False)

    sheet["ui_guide_unlock_bg"] = banner()
    sheet["ui_guide_unlock_light"] = light_behind(620, 200, fade(YELLOW, 0.8))
    sheet["ui_guide_unlock_bglight"] = light_behind(300, 300, fade(YELLOW, 0.8))
    sheet["ui_guide_unlock_title"] = title()
    sheet["ui_guide_star"] = Canvas(64, centred=True).put(symbols.star, -4, 4, 46, -14).flat(sparkle(20, -20, 9), WHITE)
    sheet["ui_guide_ unlock_namebg"] = name_plate()
    sheet["ui_guide_icon_eq"] = feature(BLUE, things.armour)
    sheet["ui_guide_icon_lk"] = feature(NAVY, wheel)
    sheet["ui_guide_icon_tm"] = feature(TEAL, symbols.people, 100)
    sheet["ui_guide_icon_qh"] = feature(PURPLE, things.anvil)
