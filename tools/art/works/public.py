"""The sheet that every scene has: buttons, dialog frames, currencies, badges and the effects of dialogs."""

from studio import effects, symbols, things
from studio.canvas import Canvas, gradient, icon
from studio.palette import BLACK, BLUE, BROWN, CREAM, FOREST, GOLD, GREEN, INK, NAVY, NIGHT, ORANGE, PURPLE, RED, SAND
from studio.palette import SILVER, SKY, SLATE, STEEL, TAN, TEAL, WHITE, WOOD, YELLOW, dark, fade, light, mix
from studio.shapes import box, circle, line, path, polar, poly, star
from studio.widgets import bubble, button, close_button, dialog_bar, dialog_card, dialog_title, lettering, plate
from studio.widgets import ribbon, round_button, well

BUTTONS = {
    "pb_btn_01": BLUE,
    "pb_btn_02": SILVER,
    "pb_btn_03": GOLD,
    "pb_btn_04": RED,
    "pb_btn_05": GREEN,
    "main_btn_gray": STEEL,
}
METALS = [TAN, SILVER, GOLD, TEAL, SKY, PURPLE, RED]
WING = path("M-24 16 C-50 14 -56 -8 -55 -30 Q-42 -20 -24 -18 Z")


def buttons(sheet):
    for name, colour in BUTTONS.items():
        sheet[name] = button(120, 76, colour)
    for name in ("pb_close", "pb_close2", "main_close"):
        sheet[name] = close_button()
    sheet["ui_shop_add_btn"] = button(42, 44, GREEN, symbols.plus)
    sheet["luck_help"] = round_button(56, BLUE, symbols.question)
    sheet["view_back"] = Canvas(263, 73).solid(poly(-10, -10, 252, -10, 224, 62, -10, 62, r=7), BLUE, 7)
    sheet["back"] = icon(symbols.arrow, 56, heading=270)
    sheet["pb_tab_normal"] = button(120, 66, SLATE, r=14)
    sheet["pb_tab_selected"] = button(120, 66, GOLD, r=14)
    sheet["pb_video"] = icon(symbols.video, 58)


def surfaces(sheet):
    sheet["empty"] = Canvas(10)
    sheet["pb_rect_white"] = plate(10, 10, WHITE, r=0)
    sheet["pb_white_rounded"] = sheet["public_white_fillet"] = plate(39, 39, WHITE, r=12)
    sheet["guide_rounded"] = plate(96, 30, WHITE)
    sheet["pb_black_rounded"] = plate(33, 33, BLACK, 0.8)
    sheet["pb_w_bg1"] = plate(60, 28, WHITE, r=9)
    sheet["ui_layer_info_bg"] = Canvas(72, 70).solid(box(2, 2, 68, 66, 20), NIGHT, 0, 2, light(NAVY))
    sheet["main_ui_jbbk"] = plate(48, 36, INK, r=12)
    sheet["main_intro_bg"] = Canvas(66).solid(box(3, 3, 60, 60, 16), CREAM, 0)
    sheet["main_intro_arrow"] = Canvas(36, 24).solid(poly(6, -4, 30, -4, 18, 17), CREAM, 0)
    sheet["pb_dazhe_bg"] = Canvas(65, 34).solid(box(3, 3, 59, 28, 9), RED, 4)
    sheet["chatBubble"] = bubble(191, 81, WHITE)


def title_bar():
    """Stretches between x 69 and 97, y 33 and 46."""
    c = Canvas(166, 99)
    c.solid(poly(6, 30, 62, 30, 62, 92, 6, 92, 22, 61).mirrored(83), dark(RED), 5)
    c.solid(poly(44, 70, 62, 70, 62, 92, r=1).mirrored(83), dark(RED, 3), 0)
    return c.solid(box(42, 3, 82, 68, 10), RED, 7)


def dialog_frames(sheet):
    # The first generation's dialogs set black text on this.
    sheet["dialog_bg"] = dialog_card()
    sheet["dialog_title_bg"] = dialog_bar()
    sheet["dialog_bg1"] = Canvas(120).solid(box(3, 3, 114, 114, 26), BROWN, 6)
    frame = Canvas(120).solid(box(3, 3, 114, 114, 26), WOOD, 7)
    frame.solid(box(14, 14, 92, 88, 17), SAND, 0, 2, dark(WOOD, 1.6))
    sheet["dialog_bg2"] = frame.solid((circle(25, 91, 3.5) + circle(25, 25, 3.5)).mirrored(60), WOOD, 1.5, 0)
    sheet["dialog_bg3"] = plate(66, 66, mix(BROWN, SLATE, 0.25), r=20)
    sheet["dialog_title_bg1"] = title_bar()
    sheet["dialog_title_bg3"] = Canvas(34, 63).solid(box(2, 2, 30, 59, 8), BLUE, 6)
    sheet["dialog_title_bg2"] = Canvas(150, 43).flat(
        box(0, 0, 150, 43, 12), gradient(0, 0, 0, 43, fade(ORANGE, 0.55), fade(ORANGE, 0))
    )
    sheet.localised("title_welfare", lettering("Rewards", 42, YELLOW))
    sheet["game_grow_title3"] = ribbon(480, 104, BLUE, "Level Up!")
    sheet["skin_bg1"] = (
        Canvas(170, 150, centred=True)
        .solid(star(0, 0, 66, 0.84, 12, round_by=4), GOLD, 6)
        .solid(circle(0, 0, 46), BLUE, 6)
    )
    sheet["skin_lv"] = ribbon(130, 40, RED, "LEVEL")
    sheet["main_ui_Invite"] = dialog_title("Invite Friends")
    sheet["main_ui_Invitebtn"] = button(120, 99, GREEN)
    sheet["main_ui_wx"] = icon(symbols.speech, 54)
    sheet["main_setting_cdkicon1"] = icon(things.gift, 72)
    sheet["main_setting_cdkicon2"] = icon(things.coins, 52)


def account_pictures(sheet):
    sheet["dialog_login_text"] = dialog_title("Log In")
    sheet["dialog_bind_text"] = dialog_title("Link Your Phone")
    sheet["pb_bindsuccess_text"] = dialog_title("Linked!")
    sheet["pb_photos_default"] = plate(100, 100, NAVY, r=14).put(symbols.person, 50, 54, 78, colour=SILVER)
    for number, symbol in enumerate([symbols.person, symbols.phone, symbols.card], 1):
        sheet[f"main_realname_{number}"] = icon(symbol, 40)
    sheet["privacy_bg"] = well(36, 36, CREAM, 8)
    sheet["privacy_cross"] = icon(symbols.tick, 36)


def small_icons(sheet):
    for name, symbol in {"main_gold": things.coin, "main_gem": things.gem, "main_stone": things.ore}.items():
        sheet[name] = icon(symbol, 64)
    for name, symbol in {"pb_gold": things.coin, "pb_gem": things.gem, "pb_fungible": things.token}.items():
        sheet[name] = icon(symbol, 48)
    for name, symbol in {"set": symbols.gear, "gonggao": symbols.megaphone, "mail": symbols.envelope}.items():
        sheet[f"main_btn_{name}"] = icon(symbol, 48)
    sheet["main_ui_1_good"] = icon(symbols.signal, 32)
    sheet["main_honor_trophy"] = icon(things.trophy, 160)
    sheet["main_lock"] = icon(symbols.lock, 48)
    sheet["pb_chat_quick_arrow"] = Canvas(18, 11).flat(poly(0, 0, 18, 0, 9, 11), WHITE)
    sheet["pb_gender_m"] = icon(symbols.male, 34)
    sheet["pb_gender_w"] = icon(symbols.female, 34)
    sheet["pb_red_dot"] = round_button(24, RED)
    sheet["main_ui_new"] = round_button(30, RED, symbols.exclamation)
    sheet["box_received"] = icon(symbols.tick, 56)
    sheet.run("box_frame_", 1, 4, lambda t: effects.rays(Canvas(140, centred=True), 70, YELLOW, 10, t * 36, 1))


def waiting_signs(sheet):
    spinner = Canvas(116, centred=True).flat(circle(0, 0, 57), fade(INK, 0.75))
    for i in range(10):
        spinner.solid(circle(*polar(36, i * 36), 3.5 + i * 0.55), light(SKY, i / 10), 0, 2)
    sheet["pb_reconnect_circle"] = spinner

    def dots(t):
        c = Canvas(54, 30)
        for i in range(3):
            c.flat(circle(10 + i * 16, 22 - 10 * max(0, 1 - abs(t * 5 - i - 1)), 4), WHITE)
        return c

    sheet.run("progress_point_", 1, 20, dots)


def level_badge(sheet):
    def layer():
        return Canvas(124, centred=True)

    hexagon = star(0, -4, 42, 1, 3, round_by=5)
    sheet["pb_lv_icon_bg"] = layer().solid(hexagon, SILVER, 5)
    sheet["pb_lv_icon_c"] = layer().put(symbols.star, 0, -9, 46)
    for number, colour in enumerate([FOREST, BLUE, PURPLE, ORANGE, RED], 1):
        sheet[f"pb_lv_icon_texture_{number}"] = layer().solid(hexagon.grown(-10), colour, 6, 2)
        sheet[f"pb_lv_icon_frame_{number}"] = layer().solid(WING.mirrored() + hexagon, METALS[number - 1], 5)
        sheet[f"pb_lv_icon_lv_{number}"] = layer().solid(box(-30, 20, 62, 26, 9), dark(colour, 2), 3)
        sheet[f"pb_lv_icon_num_{number}"] = lettering(["I", "II", "III", "IV", "V"][number - 1], 20)


def rank_emblem(tier):
    metal = METALS[tier - 1]
    c = Canvas(120, centred=True)
    if tier >= 3:
        c.solid(WING.moved(0, 6).mirrored(), light(metal), 6).flat(
            line(-46, -4, -34, 2, width=2.5).mirrored(), dark(metal, 2)
        )
    c.put(symbols.shield, 0, 8, 96, colour=dark(metal, 1.5), rim=metal)
    c.put(things.gem if tier in (4, 5) else symbols.star, 0, 6, 46, colour=light(metal, 0.6))
    return c.put(symbols.crown, 0, -38, 44) if tier >= 6 else c


def dialog_effects(sheet):
    sheet.run("main_reward_eff_", 1, 20, lambda t: effects.starburst(Canvas(160, centred=True), t, 80, GOLD))
    sheet.run(
        "skin_up_eff1_",
        1,
        10,
        lambda t: effects.twinkles(Canvas(110, centred=True), t, 44, 34, YELLOW, rise=20, size=7),
    )
    sheet.run("skin_up_eff2_", 1, 10, lambda t: effects.rays(Canvas(140, centred=True), 70, YELLOW, 12, t * 30))


def notched_screen():
    """What a notched phone hides of the screen. Developers see it over every scene, at two thirds of this size."""
    screen = box(0, 0, 2436, 1125, 120) - box(-60, 250, 150, 625, 60)
    return Canvas(2436, 1125).flat(box(0, 0, 2436, 1125) - screen, BLACK)


def make(out):
    out.picture("display-x", notched_screen())
    sheet = out.sheet("ui_public")
    for group in (
        buttons,
        surfaces,
        dialog_frames,
        account_pictures,
        small_icons,
        waiting_signs,
        level_badge,
        dialog_effects,
    ):
        group(sheet)
    for tier in range(1, 8):
        sheet[f"rank_tier_{tier}"] = rank_emblem(tier)
    for digit in range(10):
        sheet[f"vip_{digit}"] = lettering(str(digit), 28, GOLD)
