"""Every sheet that a scene or screen loads by name, so that it exists whichever works add frames to it."""

LOBBY = """ui_load_en ui_load_cn ui_public ui_main ui_main_effect ui_main_effect2 ui_rank ui_title ui_mail ui_team
    ui_guide ui_main_bg ui_photos ui_skins"""
DUNGEON = "ui_game ui_game_effect ui_game_grow effect_flash equip_effect1 equip_effect2"
BATTLE = """battle_royale battle_royale_dynamic battle_bullet bullet_10019 battle_equip ui_emoji battle_bomb
    battle_prop_1 battle_buff1 battle_buff2 effect_skill2"""
SCREENS = """ui_equipment ui_equip_icon ui_equipment_effect ui_BattleCampsite battleCaPlayer ui_skins_bg frameAni_10001
    ui_luck_draw ui_luck_draw_bg ui_luck_draw_eff effect_luck_draw ui_openbox ui_gold_egg ui_vip"""


def make(out):
    for name in " ".join([LOBBY, DUNGEON, BATTLE, SCREENS]).split():
        out.sheet(name)
