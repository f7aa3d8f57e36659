#include "game/GameDefined.h"

#include "engine/Modules.h"

namespace G_GameDefined {
namespace {
constexpr ResRef sheet(std::string_view name) { return {.name = name}; }
} // namespace

Slots& slots() { return Modules::get<Slots>(); }

std::optional<std::string_view> BattleStateToString(BattleState state) {
    switch (state) {
        case BattleState::None:
            return "等待区";
        case BattleState::CountDown:
            return "倒计时";
        case BattleState::Fly:
            return "在飞机中";
        case BattleState::ReadJump:
            return "允许跳伞";
        case BattleState::Jump:
            return "跳伞中";
        case BattleState::Down:
            return "角色落地";
        case BattleState::Look:
            return "旁观";
    }
    return std::nullopt;
}

std::span<const ResRef> InitBattleTextureArray() {
    static constexpr ResRef Sheets[] = {sheet("ui_public"),
                                        sheet("ui_photos"),
                                        sheet("effect_flash"),
                                        sheet("battle_royale"),
                                        sheet("battle_royale_dynamic"),
                                        sheet("battle_bullet"),
                                        sheet("bullet_10019"),
                                        sheet("battle_equip"),
                                        sheet("ui_emoji"),
                                        sheet("battle_bomb"),
                                        sheet("battle_prop_1"),
                                        sheet("battle_buff1"),
                                        sheet("battle_buff2"),
                                        sheet("effect_skill2")};
    return Sheets;
}

std::span<const ResRef> InitTextureArray() {
    static constexpr ResRef Sheets[] = {sheet("ui_game"),      sheet("ui_game_effect"), sheet("ui_game_grow"),
                                        sheet("ui_photos"),    sheet("ui_public"),      sheet("ui_skins"),
                                        sheet("pb_effect_1"),  sheet("pb_effect_2"),    sheet("pb_effect_3"),
                                        sheet("effect_flash"), sheet("ui_equip_icon"),  sheet("equip_effect1"),
                                        sheet("equip_effect2")};
    return Sheets;
}

std::span<const ResRef> MainTextureArray() {
    static constexpr ResRef Sheets[] = {{.name = "map_img_main", .root = "map/"},
                                        sheet("ui_main_effect"),
                                        sheet("ui_main_effect2"),
                                        sheet("ui_equipment"),
                                        sheet("ui_main"),
                                        sheet("ui_level"),
                                        sheet("ui_equipment_effect")};
    return Sheets;
}

std::span<const ResRef> LoadPBTexture() {
    static constexpr ResRef Sheets[] = {sheet("ui_main"),       sheet("ui_public"),    sheet("ui_photos"),
                                        sheet("ui_equip_icon"), sheet("ui_equipment"), sheet("ui_equipment_effect")};
    return Sheets;
}

} // namespace G_GameDefined
