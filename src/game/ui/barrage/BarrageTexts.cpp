#include "game/ui/barrage/BarrageTexts.h"

#include <algorithm>

#include "app/i18n/i18n.h"
#include "app/utility/TextTools.h"
#include "game/Enums.h"
#include "game/GameDefined.h"
#include "game/ui/barrage/BarragePieces.h"
#include "game/ui/equipment/data/EquipDefined.h"
#include "game/ui/level/LevelViewModule.h"

namespace {

constexpr const char* NewRole =
    "<div fontcolor=#cfac3f shadow=0,-2,1,#000000>恭喜<div fontcolor=#ffffff shadow=0,-2,1,#000000>%s</div>"
    "从宝箱中获得<div fontcolor=#f8ff34 shadow=0,-2,1,#000000>%s!</div></div>";
constexpr const char* NewWeapon =
    "<div fontcolor=#cfac3f shadow=0,-2,1,#000000>恭喜<div fontcolor=#ffffff shadow=0,-2,1,#000000>%s</div>"
    "从宝箱中获得<div fontcolor=%s shadow=0,-2,1,#000000>%s!</div></div>";
constexpr const char* WeaponLevel =
    "<div fontcolor=#cfac3f shadow=0,-2,1,#000000>恭喜<div fontcolor=#ffffff shadow=0,-2,1,#000000>%s</div>"
    "的%s达到%s级</div>";
constexpr const char* Wave =
    "<div fontcolor=#cfac3f shadow=0,-2,1,#000000>恭喜<div fontcolor=#ffffff shadow=0,-2,1,#000000>%s</div>"
    "在挑战模式中到达第%d波</div>";
constexpr const char* SilverTicket =
    "<div fontcolor=#cfac3f shadow=0,-2,1,#000000>恭喜<div fontcolor=#ffffff shadow=0,-2,1,#000000>%s</div>"
    "在决斗场中获得银奖券</div>";
constexpr const char* GoldTicket =
    "<div fontcolor=#cfac3f shadow=0,-2,1,#000000>恭喜<div fontcolor=#ffffff shadow=0,-2,1,#000000>%s</div>"
    "在决斗场中兑换了金奖券</div>";
constexpr const char* WeaponColor = "#ff9000";
constexpr const char* QualityColors[] = {"#FFFFFF", "#4EEC4A", "#D667FF", "#FF8C00", "#FF4949"};

int idOf(BarragePieces& pieces, size_t number) { return static_cast<int>(pieces.Number(number)); }

std::string pairVictory(BarragePieces& pieces) {
    if (pieces.size() == 1) return i18n::text("barrage_createboublesports_1", {pieces.Name(1)});
    return i18n::text("barrage_createboublesports_2", {pieces.Name(1), pieces.Name(2)});
}

std::string newRank(BarragePieces& pieces) {
    const std::string& board = pieces.Word(3);
    const char* name = board == "5" ? "杯数排行榜" : board == "6" ? "今日升杯榜" : board == "7" ? "本周挑战榜" : "";
    return i18n::text("barrage_createrank", {pieces.Name(1), i18n::text(name), pieces.Name(4)});
}

std::string killCount(BarragePieces& pieces) {
    using namespace G_GameDefined;
    const int64_t game = pieces.Number(2);
    const char* name = game == GameTypes::S_Sports   ? "singlecompetitive"
                       : game == GameTypes::M_Sports ? "doublecompetitive"
                                                     : "";
    return i18n::text("barrage_createkillnumber", {pieces.Name(1), i18n::text(name), pieces.Name(3)});
}

std::string dungeonLevel(BarragePieces& pieces) {
    const auto dungeon = [&](size_t number) {
        return replaceAll(replaceAll(BarrageTexts::DungeonName(pieces.Number(number)), "<", "("), ">", ")");
    };
    if (pieces.size() == 5) {
        return i18n::text("barrage_CreateCustomsClearance_1",
                          {pieces.Name(1), pieces.Name(2), dungeon(4), pieces.Name(5)});
    }
    if (pieces.size() == 4)
        return i18n::text("barrage_CreateCustomsClearance_2", {pieces.Name(1), dungeon(3), pieces.Name(4)});
    return pieces.All();
}

// Null if the tables lack the id; the comment is then marked as broken.
const EquipDefinition* findEquip(BarragePieces& pieces, size_t number) {
    const EquipDefinition* equip = EquipSource::getInstance().GetEquip(idOf(pieces, number));
    if (!equip) pieces.Break();
    return equip;
}

std::string describe(const EquipDefinition& equip) {
    return i18n::text("{1}{2}-{3}",
                      {EquipDefined::ConverStage(equip.stage), i18n::text(EquipDefined::ConverQuality(equip.quality)),
                       i18n::getEquip(equip.nameId)});
}

std::string sweptEquip(BarragePieces& pieces) {
    const EquipDefinition* equip = findEquip(pieces, 4);
    if (!equip) return {};
    const char* color = QualityColors[std::clamp(equip->quality, 1, 5) - 1];
    return i18n::text("barrage_CreateSweepGetEquip", {pieces.Name(1), color, describe(*equip)});
}

std::string rewardName(BarragePieces& pieces, int itemType) {
    const int id = idOf(pieces, 4);
    switch (itemType) {
        case ItemType::GEM:
            return id == 1 ? "30" : id == 2 ? "100" : "";
        case ItemType::WEAPON:
            return i18n::GunInfo(id).name;
        case ItemType::FLAG:
        case ItemType::SKYDIVING:
        case ItemType::HERO:
            return i18n::getItemName(itemType, id);
        case ItemType::PVP_PROP:
            return i18n::getBattleItemName(id);
        case ItemType::EQUIP: {
            const EquipDefinition* equip = findEquip(pieces, 4);
            return equip ? describe(*equip) : "";
        }
        default:
            return {};
    }
}

std::string rareReward(BarragePieces& pieces) {
    const std::string source = i18n::text(pieces.Word(2) == "2" ? "商店宝箱" : "LuckyWheel");
    const int itemType = idOf(pieces, 3);
    const std::string name = rewardName(pieces, itemType);
    if (itemType == ItemType::GEM)
        return i18n::text("barrage_CreateGetRareReward_2", {pieces.Name(1), source, name, i18n::text("gem")});
    const std::string kind = i18n::text(fmt::format("item_type_{}", itemType));
    return i18n::text("barrage_CreateGetRareReward_1", {pieces.Name(1), source, kind, name});
}

struct Kind {
    std::string_view type;
    std::string (*write)(BarragePieces& pieces);
};

constexpr Kind Kinds[] = {
    {"get_new_role",
     [](BarragePieces& pieces) {
         return i18n::text(NewRole, {pieces.Name(1), i18n::getRoleInfo(idOf(pieces, 2)).name});
     }},
    {"get_new_weapon",
     [](BarragePieces& pieces) {
         return i18n::text(NewWeapon, {pieces.Name(1), WeaponColor, i18n::getWeaponInfo(idOf(pieces, 2)).name});
     }},
    {"single_first", [](BarragePieces& pieces) { return i18n::text("barrage_createsinglesports", {pieces.All()}); }},
    {"double_first", pairVictory},
    {"get_new_rank", newRank},
    {"weap_up_level",
     [](BarragePieces& pieces) {
         return i18n::text(WeaponLevel, {pieces.Name(1), i18n::getWeaponInfo(idOf(pieces, 2)).name, pieces.Name(3)});
     }},
    {"battle_kill_num", killCount},
    {"battle_group_num",
     [](BarragePieces& pieces) {
         return i18n::text(Wave, {pieces.Name(1), pieces.Number(3)});
     }},
    {"rodeo_get_reward", [](BarragePieces& pieces) { return i18n::text(SilverTicket, {pieces.Name(1)}); }},
    {"rodeo_change_reward", [](BarragePieces& pieces) { return i18n::text(GoldTicket, {pieces.Name(1)}); }},
    {"battle_pve_level", dungeonLevel},
    {"get_rare_reward", rareReward},
    {"sweep_get_equip", sweptEquip},
    {"steel_equip", [](BarragePieces& pieces) { return i18n::text("barrage_CreateSteelEquip", {pieces.Name(1)}); }},
};

} // namespace

std::optional<std::string> BarrageTexts::Announcement(std::string_view type, BarragePieces& pieces) {
    const auto kind = std::ranges::find(Kinds, type, &Kind::type);
    if (kind == std::end(Kinds)) return std::nullopt;
    return kind->write(pieces);
}

std::string BarrageTexts::DungeonName(int64_t raidsId) {
    const int64_t number = raidsId - LevelViewModule::Tutorial;
    return number < 0 || number > 1000 ? "" : i18n::getLevelInfo(static_cast<int>(number)).name;
}
