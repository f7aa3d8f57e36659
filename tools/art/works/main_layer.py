"""The first generation's lobby: its stage at nightfall, the buttons round it, the player's head and the start button."""

from functools import partial

from cast.guns import gun_symbol
from cast.heroes import figure
from studio import effects, symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.palette import BLUE, CREAM, GOLD, GREEN, ICE, INK, LIME, NAVY, NIGHT, ORANGE, PINK, PLUM, PURPLE, RED, SILVER
from studio.palette import SKY, SLATE, STEEL, TEAL, WHITE, WOOD, YELLOW, dark, fade, light, mix
from studio.shapes import box, circle, line, oval, path, poly, ring, sparkle
from studio.widgets import button, panel, round_button, write

# Half of the widest screen; the lobby shows it twice as large, so that it lies behind the heroes like a blur.
WIDE, HIGH = 834, 375
HORIZON = 236


def pine(c, x, y, size, colour):
    for step in range(3):
        half, top = size * (0.24 + 0.1 * step), y - size * (1 - 0.24 * step)
        c.flat(poly(x - half, top + size * 0.42, x, top, x + half, top + size * 0.42, r=2), colour)


def tent(c, x, y, size, colour):
    c.flat(poly(x - size, y, x, y - size * 0.9, x + size, y, r=2), colour)
    c.flat(poly(x - size * 0.26, y, x, y - size * 0.62, x + size * 0.26, y, r=1), fade(YELLOW, 0.85))
    c.glow(x, y - size * 0.2, size * 1.3, fade(ORANGE, 0.35))


def camp():
    """Hills, woods and lit tents in the last light; the upper part lets the drifting pattern through."""
    c = Canvas(WIDE, HIGH)
    c.flat(box(0, 0, WIDE, HIGH), gradient(0, 0, 0, HORIZON, fade(NIGHT, 0.72), fade(PLUM, 0.35), fade(PINK, 0.5)))
    c.glow(WIDE / 2, HORIZON - 6, 330, fade(ORANGE, 0.5))
    far, near = mix(PLUM, NAVY, 0.45), mix(NIGHT, PLUM, 0.2)
    c.flat(path("M0 176 Q90 120 190 178 Q290 214 417 208 Q560 212 640 160 Q740 112 834 186 L834 375 L0 375 Z"), far)
    for x in (18, 44, 78, 108, 142, 690, 722, 752, 786, 816):
        pine(c, x, 212, 44 + x * 7 % 22, mix(far, near, 0.55))
    c.flat(path("M0 214 Q200 190 417 226 Q640 190 834 218 L834 375 L0 375 Z"), near)
    for x, size in ((226, 30), (286, 20), (566, 22), (622, 32)):
        tent(c, x, 222, size, mix(near, BLUE, 0.35))
    return c


def floor():
    """The ground that the heroes stand on, with the light of a lamp from above."""
    c = Canvas(WIDE, HIGH)
    ground = path(f"M0 {HORIZON + 4} Q417 {HORIZON - 24} {WIDE} {HORIZON + 4} L{WIDE} {HIGH} L0 {HIGH} Z")
    c.flat(ground, gradient(0, HORIZON - 12, 0, HIGH, mix(BLUE, PLUM, 0.45), dark(NAVY, 1.6)))
    with c.layer(within=ground):
        for x in range(-240, WIDE + 320, 80):
            c.flat(line(417 + (x - 417) * 0.5, HORIZON - 20, 417 + (x - 417) * 1.6, HIGH + 10, width=1.5), fade(SKY, 0.12))
        for y in (HORIZON + 12, HORIZON + 38, HORIZON + 78):
            c.flat(line(0, y, WIDE, y, width=1.5), fade(SKY, 0.12))
    for spread in range(0, 100, 10):
        beam = poly(310 + spread, -10, 524 - spread, -10, 624 - spread, 268, 210 + spread, 268, r=0)
        c.flat(beam, gradient(0, 0, 0, 268, fade(CREAM, 0.03), fade(CREAM, 0.003)))
    with c.at(417, 268, squash=3.4):
        c.glow(0, 0, 62, fade(CREAM, 0.55))
    return c


def clothes(c):
    c.put(partial(figure, hero=6), 0, 4, 104)


def stall(c):
    c.solid(box(-30, -6, 60, 44, 4), CREAM, 5).solid(box(-13, 8, 26, 30, 4), WOOD, 0)
    for i, x in enumerate(range(-42, 42, 14)):
        c.solid(path(f"M{x} -36 L{x + 14} -36 L{x + 14} -6 Q{x + 7} 6 {x} -6 Z"), WHITE if i % 2 else RED, 0, 2)
    return c.put(things.coin, 26, 24, 42)


def board(c):
    for x, height, colour in ((-31, 34, SILVER), (0, 56, GOLD), (31, 24, ORANGE)):
        c.solid(box(x - 14, 40 - height, 28, height, 4), colour, 4)
    return c.put(things.trophy, 0, -34, 44)


def menu_buttons(sheet):
    face = panel(108, 108, NAVY, r=22)
    sheet["main_btn_bg2"] = face.flat(box(9, 72, 90, 26, 9), fade(NIGHT, 0.6))
    sheet["main_btn_bg2_1"] = panel(108, 108, ORANGE, YELLOW, r=22).flat(box(9, 72, 90, 26, 9), fade(dark(ORANGE, 3), 0.7))
    sheet["main_btn_weapons"] = icon(partial(gun_symbol, skin=10024), 84)
    sheet["main_btn_outfits"] = icon(clothes, 84)
    sheet["main_btn_shop"] = icon(stall, 84)
    sheet["main_btn_round"] = round_button(76, NAVY)
    sheet["main_btn_rank"] = icon(board, 56)
    sheet["main_btn_friends"] = icon(symbols.people, 56)
    sheet["main_btn_setting"] = icon(symbols.gear, 56)
    sheet["main_tipbg_red"] = round_button(36, RED)
    sheet["main_free"] = write(Canvas(76, 34).solid(box(3, 3, 70, 26, 9), GREEN, 4), "FREE", 38, 16, 19)


def stripes(face, colour):
    """A start button with slanted light running over its face."""
    c = button(368, 157, colour, r=34)
    with c.layer(within=box(8, 8, 352, 132, 30)):
        for x in (-20, 250, 312):
            c.flat(poly(x, 160, x + 70, -10, x + 108, -10, x + 38, 160, r=0), fade(WHITE, 0.16))
        face(c)
    return c


def start_button(sheet):
    def bright(c):
        for x in (30, 300):
            c.flat(poly(x, 52, x + 22, 74, x, 96, x + 14, 96, x + 38, 74, x + 14, 52, r=2), fade(WHITE, 0.5))

    sheet["main_start_bg"] = Canvas(392, 181).flat(box(0, 6, 392, 175, 46), fade(INK, 0.45)).flat(
        box(5, 4, 382, 168, 42), fade(NIGHT, 0.85)
    )
    sheet["main_start"] = stripes(bright, GOLD)
    sheet["main_gray"] = stripes(lambda c: c, STEEL)
    sheet["main_btn_bg1"] = button(107, 65, BLUE, r=18)


def invitation():
    """An empty place beside the hero."""
    c = Canvas(150, 210)
    c.flat(oval(75, 186, 70, 20), fade(SKY, 0.35)).flat(oval(75, 186, 54, 14), fade(ICE, 0.35))
    with c.layer(0.42):
        c.put(partial(figure, hero=1), 75, 104, 176)
        c.tinted(fade(ICE, 1))
    return c.put(lambda d: d.solid(circle(0, 0, 44), GREEN, 6).put(symbols.plus, size=62), 75, 104, 78)


def stage(sheet):
    disc = Canvas(230, 84)
    disc.flat(oval(115, 42, 113, 40), fade(WHITE, 0.28)).flat(oval(115, 42, 96, 33), fade(WHITE, 0.55))
    sheet["role_bottom"] = disc.flat(oval(115, 42, 96, 33) - oval(115, 42, 86, 28), WHITE)
    sheet["main_ui_captain"] = icon(symbols.crown, 46)
    sheet["main_role_state_bg"] = Canvas(120, 38).solid(box(3, 3, 114, 30, 12), CREAM, 3)
    sheet["main_btn_invite"] = invitation()
    sheet["main_btn_blue"] = button(120, 50, BLUE)
    sheet["main_btn_red"] = button(120, 50, RED)
    sheet["main_role_menu"] = panel(96, 85, NIGHT, light(NAVY))


def voice(sheet):
    def switch(symbol, enabled):
        c = Canvas(51, 53).solid(box(3, 3, 45, 45, 13), BLUE if enabled else SLATE, 4)
        c.put(partial(symbol, colour=WHITE if enabled else SILVER), 25, 25, 34)
        return c if enabled else c.solid(line(12, 39, 39, 12, width=4), RED, 0, 2)

    for name, symbol in {"speaker": symbols.speaker, "mic": symbols.microphone}.items():
        sheet[f"main_btn_{name}_enable"] = switch(symbol, True)
        sheet[f"main_btn_{name}_disable"] = switch(symbol, False)


def television(sheet):
    c = Canvas(186, 112)
    c.solid(box(44, 92, 14, 14, 3) + box(128, 92, 14, 14, 3), dark(WOOD, 2), 0)
    c.solid(box(5, 5, 176, 92, 20), WOOD, 7).solid(box(16, 14, 154, 70, 14), dark(NAVY, 1.4), 0, 2)
    c.flat(poly(40, 18, 74, 18, 38, 80, 20, 80, 20, 50, r=3), fade(WHITE, 0.07))
    sheet["main_spectate_tv_bg"] = c
    aerial = Canvas(96, 44).solid(line(48, 38, 16, 8, width=4) + line(48, 38, 80, 8, width=4), SILVER, 0, 2)
    sheet["main_spectate_tv"] = aerial.solid(circle(16, 8, 5) + circle(80, 8, 5), RED, 2, 2)


def prize(c):
    c.put(things.chest, 0, 2, 96)


def head(sheet):
    c = Canvas(291, 88).solid(box(-30, 3, 318, 78, 22), NAVY, 5)
    sheet["main_honor_bg"] = c.flat(box(-20, 10, 300, 28, 14), fade(WHITE, 0.07))
    sheet["main_honor_prize_icon"] = icon(prize, 52)
    sheet["main_head_bg1"] = panel(60, 60, NIGHT, GOLD, r=18)
    sheet["main_head_bg2"] = Canvas(330, 30).flat(box(0, 0, 330, 30, 12), gradient(0, 0, 330, 0, NIGHT, fade(NIGHT, 0)))


def fragments(sheet):
    sheet["icon_fragment"] = icon(partial(things.puzzle, colour=SKY), 60)
    sheet["main_pool_bg"] = Canvas(60, 56).solid(box(3, 3, 54, 47, 16), dark(NAVY, 1.1), 4)


def bonuses(sheet):
    def badge(symbol, colour, words):
        c = Canvas(60).solid(circle(30, 28, 25), colour, 4).put(symbol, 30, 26, 40)
        return write(c, words, 42, 48, 18, YELLOW)

    sheet["main_exp_icon"] = badge(things.experience, PURPLE, "+")
    sheet["main_gold_icon"] = badge(things.coin, TEAL, "+")

    def halo(t):
        c = Canvas(92, centred=True)
        c.flat(ring(0, 0, 33, 3), fade(YELLOW, 0.45))
        return effects.twinkles(c, t, 34, 34, YELLOW, 6, 16, 10, 3)

    sheet.run("main_addition_effect_", 1, 13, halo)


def firework(colour, t):
    """A rocket's burst: it opens, its sparks fall and go out one after another."""
    c = Canvas(230, centred=True)
    reach, left = 104 * (1 - (1 - t) ** 3), 1 - t
    c.glow(0, 0, 40 + 60 * t, fade(light(colour), 0.8 * left**2))
    for circle_of, (share, count) in enumerate(((1, 16), (0.62, 10), (0.3, 6))):
        tone = (colour, light(colour, 0.6), WHITE)[circle_of]
        drop = 26 * t * t
        spark = sparkle(reach * share, 0, (11 - 2 * circle_of) * left**0.7 + 0.2)
        trail = line(reach * share * 0.7, 0, reach * share * 0.95, 0, width=2.5 * left + 0.2)
        with c.at(0, drop):
            c.flat(trail.around(count, circle_of * 11), fade(tone, 0.6 * left)).flat(spark.around(count, circle_of * 11), tone)
    return c


def make(out):
    backdrop = out.sheet("ui_main_bg")
    backdrop["main_bg_effect1"], backdrop["main_bg_effect2"] = camp(), floor()
    sheet = out.sheet("ui_main_layer")
    for group in (menu_buttons, start_button, stage, voice, television, head, fragments, bonuses):
        group(sheet)
    rockets = out.sheet("ui_newyear")
    for number, colour in enumerate((RED, GOLD, LIME, SKY, PINK), 1):
        rockets.run(f"new_year_{number}e_", 1, 12, partial(firework, colour))
