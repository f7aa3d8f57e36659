#include "game/battle/BattleGameDefined.h"

#include <algorithm>
#include <array>

#include "engine/Log.h"

namespace {

struct BattleBuffName {
    int serverId; // 0: the server never grants it
    int id;
    std::string_view name;
};

constexpr std::array<BattleBuffName, 15> BattleBuffNames{{
    {7030, 700100, "夹子"},
    {7029, 700101, "闪光"},
    {7031, 700102, "护盾"},
    {7100, 700103, "嗜血"},
    {7101, 700104, "生机勃勃"},
    {7104, 700105, "光合作用"},
    {7106, 700106, "火力压制"},
    {7107, 700107, "百变魔女"},
    {7108, 700108, "重甲防护"},
    {7109, 700109, "认真模式"},
    {7110, 700110, "群狼无双"},
    {0, 700111, "闪电纵横"},
    {0, 700112, "来去自如"},
    {7032, 700113, ""},
    {7034, 700114, ""},
}};

} // namespace

namespace BattleGameDefined {

int ConverBuffId(int buffId) {
    const auto row = std::ranges::find(BattleBuffNames, buffId, &BattleBuffName::serverId);
    if (buffId != 0 && row != BattleBuffNames.end()) return row->id;
    logInfo("[BattleGameDefined] ConverBuffId({}) fail!", buffId);
    return 0;
}

std::string ConverBuffString(int id) {
    const auto row = std::ranges::find(BattleBuffNames, id, &BattleBuffName::id);
    if (row != BattleBuffNames.end() && !row->name.empty()) return std::string(row->name);
    return fmt::format("not find buffId: {}", id);
}

std::optional<std::string_view> ConverItemTypeString(int type) {
    switch (type) {
        case ItemTypes::Muzzle:
            return "枪口";
        case ItemTypes::Sight:
            return "瞄准镜";
        case ItemTypes::Helmet:
            return "头盔";
        case ItemTypes::Vest:
            return "防弹衣";
        case ItemTypes::Shoes:
            return "鞋";
        case ItemTypes::Clip:
            return "弹夹";
        case ItemTypes::Gun:
            return "枪";
        case ItemTypes::Bandage:
            return "绷带";
        case ItemTypes::Box:
            return "遗物";
        case ItemTypes::AirBox:
            return "空投";
        case ItemTypes::Supplybox:
            return "补给箱";
        case ItemTypes::Prop:
            return "道具";
        case ItemTypes::AirTip:
            return "空投的提示标";
        default:
            return std::nullopt;
    }
}

std::string_view ConverSceneTypeToStr(int type) {
    if (type == SceneTypes::Waiting) return "等待区";
    return type == SceneTypes::Fighting ? "战斗中" : "未知状态";
}

} // namespace BattleGameDefined
