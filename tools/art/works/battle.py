"""The displays of a battle: counters, banners, team heads, aiming aids, the minimap's signs, planes and bombs."""

import math

from cast.guns import gun_symbol
from cast.landscape import cloud
from cast.parachutes import parachute_symbol
from studio import effects, symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.palette import BLUE, CREAM, GOLD, GREEN, ICE, INK, LIME, NAVY, NIGHT, ORANGE, RED, SILVER, SKY, SLATE
from studio.palette import STEEL, WHITE, YELLOW, fade, light
from studio.shapes import arc, box, circle, line, oval, path, poly, ring, union
from studio.widgets import bar, bubble, button, lettering, plate, round_button, well, write

WARNINGS = {
    1: ("Air raid incoming!", ORANGE),
    2: ("The gas is spreading!", LIME),
    3: ("Run for the safe zone!", YELLOW),
    4: ("An air drop is on its way!", SKY),
}


def aeroplane(c, colour=CREAM):
    """From above, flying up."""
    c.solid(
        poly(0, -18, 45, -4, 45, 7, 0, 8, r=2).mirrored() + poly(0, 30, 18, 38, 18, 43, 0, 42).mirrored(), colour, 3
    )
    c.solid(box(16, -22, 9, 22, 4).mirrored(), RED, 2).solid(
        path("M0 -46 C16 -44 10 14 3 44 L-3 44 C-10 14 -16 -44 0 -46 Z"), colour, 3
    )
    c.flat(path("M-6 -28 Q0 -40 6 -28 Z").grown(1), SKY).flat(box(34, -5, 5, 12).mirrored(), RED)


def muted(symbol):
    return lambda c: c.put(symbol, colour=STEEL).solid(line(-32, 32, 32, -32, width=9), RED, 0)


def footprints(c):
    c.solid(union((oval(0, -8, 11, 17) + circle(0, 20, 8)).moved(x, y) for x, y in ((-17, 12), (17, -14))), WHITE, 3)


def fading(w, h, colour, alpha=0.8):
    """Strongest at its left end."""
    return Canvas(w, h).flat(
        box(0, 0, w, h), gradient(0, 0, w, 0, fade(colour, alpha), fade(colour, alpha * 0.8), fade(colour, 0))
    )


def banners(sheet, public):
    public["match_bg"] = fading(380, 64, INK, 0.7)
    sheet.localised("match_waiting", lettering("Waiting", 32, YELLOW))
    sheet.localised("match_start", lettering("Go!", 52, GOLD))
    sheet.localised("combo_10", lettering("Kill Streak!", 40, ORANGE))
    for digit in range(10):
        sheet[f"combo_{digit}"] = lettering(str(digit), 52, GOLD)
    for kills in range(1, 21):
        sheet.localised(f"battle_killnum_{kills}", lettering(f"{kills} Kills" if kills > 1 else "Kill!", 36, ORANGE))
    for number, (words, colour) in WARNINGS.items():
        sheet.localised(f"tipText_{number}", lettering(words, 32, colour))
    for name, symbol in {"ui_kill": symbols.skull, "ui_alive": symbols.person, "ui_eye": symbols.eye}.items():
        sheet[name] = icon(symbol, 42)
    sheet["gas_icon"] = icon(symbols.skull, 44, colour=LIME)


def buttons(sheet):
    sheet["btn_blue_bg"] = button(120, 69, BLUE)
    sheet.localised("btn_jump", round_button(170, ORANGE).put(parachute_symbol, 0, -2, 116, parachute=6001))
    sheet["battle_help_1"] = round_button(160, GREEN)
    icons = {
        "btn_emoji": symbols.smile,
        "battle_chat1": symbols.speech,
        "btn_reload": symbols.refresh,
        "battle_look1": symbols.door,
        "battle_look2": symbols.people,
    }
    for name, symbol in icons.items():
        sheet[name] = icon(symbol, 54)
    for name, symbol in {"earphone": symbols.speaker, "micphone": symbols.microphone}.items():
        sheet[f"btn_{name}_true"], sheet[f"btn_{name}_false"] = icon(symbol, 48), icon(muted(symbol), 48)
    sheet["prop_change"] = round_button(44, BLUE, symbols.refresh)
    sheet["battle_chat2"] = button(150, 47, NAVY)
    sheet["battle_chat3"] = round_button(44, RED, symbols.cross)
    sheet["battle_chat4"] = plate(39, 39, WHITE, r=12)
    sheet["battle_follow2"] = plate(60, 47, INK, 0.65, 16)
    sheet["battle_follow1"] = plate(240, 56, INK, 0.65, 18)
    sheet["battle_btn_tip1"] = write(bubble(170, 80), "Heal up!", 85, 32, 30, LIME)
    sheet.localised("pickup_tip", plate(190, 64, INK, 0.65, 18))
    sheet["pickup_bg"] = round_button(90, NAVY)
    sheet["pickup_sign"] = Canvas(104, centred=True).flat(arc(0, 0, 48, 0, 60, 5).around(4), YELLOW)


def team_heads(sheet):
    sheet["round_head_bg"] = Canvas(90, centred=True).solid(circle(0, 0, 42), NIGHT, 0)
    sheet["round_hp_bar"] = Canvas(90, centred=True).flat(ring(0, 0, 39, 6), WHITE)
    sheet["teammate_dead"] = Canvas(74, centred=True).flat(circle(0, 0, 36), fade(INK, 0.7)).put(symbols.skull, size=48)
    sheet["teammate_off"] = icon(symbols.signal, 30, colour=RED, strength=1)
    sheet["battle_leader"] = icon(symbols.crown, 30)
    sheet.localised("teammate_leave", lettering("Left", 22, SILVER))
    sheet.localised("battle_help_2", lettering("Help!", 24, RED))


def gauges(sheet):
    sheet["progress_open_bg"] = well(220, 26)
    sheet["progress_open"] = bar(212, 18, GOLD)
    sheet.run(
        "progress_percent_",
        1,
        15,
        lambda t: effects.twinkles(Canvas(44, centred=True).glow(0, 0, 16, YELLOW), t, 12, 12, WHITE, 4),
    )
    sheet["progress_clipBarBg"] = plate(95, 9, INK, r=4)
    sheet["progress_clipBar"] = bar(91, 5, ORANGE)
    sheet["ui_clip_empty"] = plate(95, 9, RED, r=4)
    sheet["progress_bg_reload"] = Canvas(40, centred=True).flat(ring(0, 0, 14, 10), INK)
    sheet["progress_reload"] = Canvas(40, centred=True).flat(ring(0, 0, 14, 6), GOLD)
    for name in ("huan", "dan", "zhong_black"):
        sheet[f"ui_text_{name}"] = Canvas(16, 30, centred=True).solid(
            path("M-4 11 L-4 -3 Q-4 -9 0 -12 Q4 -9 4 -3 L4 11 Z"), GOLD, 3, 2
        )


def pointers(sheet):
    sheet["ui_directionLineA"] = fading(400, 6, WHITE)
    sheet["ui_directionLineB"] = fading(400, 10, WHITE, 0.5)
    sheet["battle_flash1"] = Canvas(400, 70).flat(
        poly(4, 25, 350, 22, 350, 4, 396, 35, 350, 66, 350, 48, 4, 45),
        gradient(0, 0, 400, 0, fade(SKY, 0.1), fade(ICE, 0.8)),
    )
    sheet["tips_sound_foot"] = sheet["ui_sound_foot"] = icon(footprints, 36)
    sheet.run(
        "ui_sound_sign_",
        1,
        3,
        lambda t: Canvas(40, 56).solid(
            union(arc(0, 28, 12 + 11 * i, -42, 42, 4) for i in range(round(t * 3) + 1)), WHITE, 0, 2
        ),
    )
    sheet["ui_tips_safe_d"] = icon(symbols.chevron, 40, colour=LIME, heading=90)
    sheet["ui_tips_weapon_d"] = icon(symbols.chevron, 40, colour=GOLD, heading=90)
    sheet.localised("ui_tips_safe_p", lettering("Safe", 18, LIME))
    sheet["ui_tips_weapon_p"] = icon(gun_symbol, 48, skin=10006)
    sheet["pick_up"] = Canvas(90, 40, centred=True).flat(oval(0, 0, 43, 17) - oval(0, -2, 37, 12), light(GOLD))


def minimap_signs(sheet):
    for name, colour in {"my": YELLOW, "parter": SKY}.items():
        sheet[f"ui_map_{name}_sign"] = Canvas(20, centred=True).solid(
            poly(6, 0, -6, 5, -3, 0, -6, -5, r=1), colour, 0, 1.5
        )
    sheet["ui_map_dead_sign"] = icon(symbols.cross, 18, colour=RED)
    sheet["mini_safe_2"] = Canvas(164, centred=True).flat(ring(0, 0, 80, 3), WHITE)
    sheet["mini_white_circle"] = Canvas(80, centred=True).flat(circle(0, 0, 40), WHITE)
    sheet["mini_map_tips_02"] = Canvas(72, centred=True).flat(ring(0, 0, 34, 3), WHITE)
    sheet["mini_fj"] = icon(aeroplane, 30)
    sheet["mini_airdrop_plane"] = icon(aeroplane, 26, colour=GOLD)
    sheet["mini_airdrop_line"] = plate(3, 9, WHITE, r=1)
    sheet["mini_airdrop_sign"] = icon(symbols.target, 20)
    sheet["mini_box_tip_4004"] = icon(things.chest, 20, colour=RED)


def explosion(t):
    """In the lower half of its picture, where the ground is."""
    c, left = Canvas(170, 270, centred=True), 1 - t
    reach = 50 * (1 - left**3)
    with c.layer(min(1, left * 2.5)), c.at(0, 50):
        for scale, colour in ((1, SLATE if t > 0.5 else RED), (0.75 * left, ORANGE), (0.5 * left, YELLOW)):
            puffs = circle(0, -reach * scale, 30 * scale * math.sin(math.pi * (0.25 + 0.7 * t))).around(8, scale * 40)
            c.solid(puffs + circle(0, 0, 44 * scale * left), colour, 5 * scale, 3 if scale == 1 else 0)
    return c


def parachute_shadow():
    """The shadow of an air drop, flying right."""
    c = Canvas(300, centred=True)
    with c.layer(0.3):
        c.put(parachute_symbol, size=290, turn=90, parachute=6001).tinted(INK)
    return c


def field(sheet, bombs):
    sheet["battle_rect_white"] = plate(10, 10, WHITE, r=0)
    plane = Canvas(300, centred=True, outline=1.1)
    with plane.at(scale=3):
        aeroplane(plane)
    sheet["airplane"] = plane
    sheet["map_airdrop_umbrella"] = parachute_shadow()
    for number in (1, 2, 3):
        c = Canvas(200, 110)
        with c.at(100, 76, squash=-1 if number == 2 else 1):
            cloud(c, 0, 0, 1.15 - 0.12 * number)
        sheet[f"cloud_jump_{number}"] = c
    bombs["bomb"] = (
        Canvas(56, 110).solid(poly(10, 6, 28, 18, 46, 6, 40, 40, 16, 40), RED, 0).solid(oval(28, 66, 21, 39), SLATE, 8)
    )
    blast = oval(160, 50, 157, 47)
    bombs["bomb_mark"] = Canvas(320, 100).flat(blast, fade(RED, 0.3)).flat(blast - oval(160, 50, 152, 42), fade(RED, 0.9))
    bombs.run("bomb_effect_", 1, 12, explosion)


def make(out):
    sheet = out.sheet("battle_royale")
    banners(sheet, out.sheet("ui_public"))
    for group in (buttons, team_heads, gauges, pointers, minimap_signs):
        group(sheet)
    field(out.sheet("battle_royale_dynamic"), out.sheet("battle_bomb"))
    out.picture("bg/flashbang_bg", plate(667, 375, WHITE, r=0))
    out.picture("bg/flashbang_center", Canvas(375, centred=True).glow(0, 0, 187, WHITE, 0.4))
