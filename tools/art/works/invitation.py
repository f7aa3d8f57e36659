"""The page from which players invite their friends."""

from studio import symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.effects import rays, twinkles
from studio.palette import BLUE, CREAM, GOLD, GREEN, INK, NAVY, NIGHT, ORANGE, PINK, PURPLE, RED, SKY, WHITE, YELLOW
from studio.palette import dark, fade, light, mix
from studio.shapes import box, circle, oval, poly
from studio.widgets import panel, plate, ribbon, write

WIDTH, HEIGHT = 1120, 600


def confetti(c, left, right):
    for index in range(34):
        x = left + (index * 173) % (right - left)
        y = 24 + (index * 97) % 330
        colour = (RED, YELLOW, GREEN, SKY, PINK)[index % 5]
        with c.at(x, y):
            c.flat(poly(-5, -3, 5, -5, 4, 4, -4, 5, r=1), fade(colour, 0.8))


def stage(c):
    """Where the host stands, on the left."""
    shape = box(22, 22, 400, 556, 20)
    c.flat(shape, gradient(0, 22, 0, 578, mix(PURPLE, NAVY, 0.2), mix(PINK, PURPLE, 0.45)))
    with c.at(215, 330):
        rays(c, 210, YELLOW, 14, 6, 0.2)
    confetti(c, 40, 400)
    c.flat(oval(215, 498, 150, 30), dark(PURPLE, 1.2)).flat(oval(215, 490, 150, 30), light(PURPLE, 0.25))


def page(title):
    c = panel(WIDTH, HEIGHT, NAVY, mix(BLUE, SKY, 0.3), r=26)
    if title:
        stage(c)
        c.flat(box(440, 40, 656, 66, 16), fade(INK, 0.35))
    for y in (118, 280) if title else (128, 290):
        left, width = (440, 656) if title else (120, 880)
        c.flat(box(left, y, width, 150, 18), fade(NIGHT, 0.45))
    return c


def flare(t):
    c = Canvas(300, centred=True).glow(0, 0, 130, fade(YELLOW, 0.35))
    return twinkles(c, t, 130, 130, CREAM, 9, seed=5) or c


def sent(c):
    c.solid(circle(0, 0, 42), GREEN, 7).put(symbols.tick, 0, 0, 60, colour=WHITE)


def first_share():
    c = Canvas(190, 120, centred=True)
    c.solid(box(-88, -44, 176, 84, 20) + poly(-88, -8, -88, 14, -94, 3, r=1), mix(ORANGE, GOLD, 0.4), 5)
    c.put(things.coins, -50, -3, 62)
    write(c, "1st", 28, -17, 28)
    write(c, "share", 30, 12, 26)
    return c


def make(out):
    for language in ("en", "cn"):
        out.picture(f"bg_{language}/bg_main_invite", page(True))
    out.picture("bg_main_invite", page(False))
    sheet = out.sheet("ui_share")
    sheet["main_invite_title"] = ribbon(480, 100, RED, "Invite Friends")
    sheet["main_invite_send"] = icon(sent, 40)
    sheet["main_invite_progress"] = plate(36, 28, INK, 0.85)
    sheet["main_invite_tips_3"] = first_share()
    sheet.run("main_invite_effect", 1, 10, flare)
