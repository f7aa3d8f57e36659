#include "app/layer/result/battle/BattleResultData.h"

#include <algorithm>

#include <fmt/format.h>

#include "app/events/ClassicPlayerEvents.h"
#include "app/i18n/i18n.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/utility/UserInfo.h"
#include "varogame/RichLabel.h"

namespace classic {
namespace {

constexpr int GasCircle = 6001, BombingZone = 6002;
constexpr int Venom = 7293, Lightning = 7297;
constexpr int FirstVenomous = 7225, LastVenomous = 7229; // the lizard's weapons
constexpr int TeamIsOut = 1;                             // a value of `overType`
constexpr int ShareAddition = 100;                       // percent

std::string itemName(int id) {
    const std::string weapon = i18n::getWeaponInfo(id).name;
    return weapon.empty() ? i18n::getBattleItemInfo(id).name : weapon;
}

std::vector<BattleResultData::Detail> detailsOf(const record::PlayerFinishInfo& own) {
    const auto value = [](int number, std::string_view unit = {}) {
        return fmt::format("{}{}", number, unit.empty() ? "" : i18n::text(unit));
    };
    return {{"detail_open_airdrop", value(own.openAirBox, "detail_times")},
            {"detail_move_distance", value(own.moveDistance, "detail_meter")},
            {"detail_pickup_item_num", value(own.pickupItemNum)},
            {"detail_total_hurt", value(own.totalHurt)},
            {"detail_live_second", value(own.time, "second")},
            {"detail_hide_second", value(own.hideSecond, "second")},
            {"detail_heal_value", value(own.healValue)},
            {"detail_total_damage", value(own.totalDamage)}};
}

} // namespace

BattleResultData::BattleResultData() {
    if (const GC_KILL_PLAYER* kill = DataManager::getDeadData()) _deadData = deathOf(*kill);
    if (const GC_GAME_OVER* result = DataManager::getResultData()) {
        // A player who died before the partner won still wins.
        if (result->rank <= 1) _deadData.victory = true;
        const auto own = std::ranges::find(result->players, UserInfo::getUserId(), &record::PlayerFinishInfo::userId);
        if (own != result->players.end()) _playerData = *own;
    }
    if (_playerData) {
        _isDoubleUp = _playerData->shareCount == 0;
        _grade = gradeOf(_playerData->score);
        _detailStatistical = detailsOf(*_playerData);
    }
    if (!_deadData.victory) {
        const std::string weapon = itemName(_deadData.item);
        _title = i18n::text(weapon.empty() ? "over_tip_last_damage" : "over_tip_be_hurt",
                            {DataManager::getDeadDamage(), weapon});
        _desc = cause();
    }
    _events += EventManager::addEventListener<GC_FIGHT_SHARE>(this, &BattleResultData::receiveShareGold);
}

int BattleResultData::gradeOf(double score) {
    constexpr double Limits[] = {90, 80, 70, 50, 30};
    return 1 + static_cast<int>(std::ranges::count_if(Limits, [&](double limit) { return score < limit; }));
}

BattleResultData::Death BattleResultData::deathOf(const GC_KILL_PLAYER& kill) {
    Death death{.victory = false, .item = static_cast<int>(kill.killWeaponId)};
    if (kill.userId == 0) {
        death.type = death.item == GasCircle     ? DamageTypes::Poison
                     : death.item == BombingZone ? DamageTypes::DangerArea
                                                 : DamageTypes::Trap;
    } else if (kill.userId == UserInfo::getUserId()) {
        death.type = DamageTypes::Self;
    } else if (GameManager::isPartner(kill.userId)) {
        death.type = DamageTypes::Teammate;
    } else {
        death.type = DamageTypes::Player;
    }
    if (death.item >= FirstVenomous && death.item <= LastVenomous) death.item = Venom;
    return death;
}

std::string BattleResultData::cause() const {
    switch (_deadData.type) {
        case DamageTypes::Player: {
            const std::string& killer = DataManager::getKillerName();
            if (killer.empty()) return i18n::text("defeat_tip_nameless");
            const std::string_view key = _deadData.item == Venom       ? "7293_defeat_tip"
                                         : _deadData.item == Lightning ? "7297_defeat_tip"
                                                                       : "defeat_tip";
            return i18n::text(key, {RichLabel::escape(killer)});
        }
        case DamageTypes::Poison:
            return i18n::text("over_tip_poison");
        case DamageTypes::Self:
            return i18n::text("over_tip_self");
        case DamageTypes::Teammate:
            return i18n::text("over_tip_teammate");
        case DamageTypes::DangerArea:
            return i18n::text("over_tip_danger_area");
        case DamageTypes::Trap:
            return i18n::text("over_tip_trap", {i18n::getBattleItemInfo(_deadData.item).name});
        case DamageTypes::None:
            break;
    }
    return {};
}

void BattleResultData::sendShareGoldDoubleUp() {
    if (std::exchange(_isDoubleUp, false)) SendCG_FIGHT_SHARE({.gold = static_cast<int16_t>(_playerData->gold)});
}

void BattleResultData::sendObserveMsg() const {
    if (isVictory()) return;
    if (GameManager::getGameMode() == "solo") {
        if (GameManager::getAliveNumber() > 1) EventManager::dispatchEvent(SHOW_OBSERVE{});
        return;
    }
    const GC_GAME_OVER* result = DataManager::getResultData();
    if (!result || result->overType == TeamIsOut) return;
    EventDataStatistics::event("btn_observe", Json::object({{"gameType", GameManager::getGameMode()}}));
    EventManager::dispatchEvent(SHOW_OBSERVE{});
}

void BattleResultData::receiveShareGold(const GC_FIGHT_SHARE& share) {
    const GC_GAME_OVER* kept = DataManager::getResultData();
    if (!kept) return;
    GC_GAME_OVER result = *kept;
    for (record::PlayerFinishInfo& row : result.players) {
        if (row.userId != UserInfo::getUserId()) continue;
        row.goldAddition = ShareAddition;
        row.gold += share.gold;
    }
    DataManager::setResultData(result);
}

} // namespace classic
