#include "game/battle/items/BattleMapPropsModule.h"

#include "app/manager/EventManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleTeamModule.h"
#include "game/battle/items/BattleFlagPrefab.h"
#include "game/battle/items/BattleTrapPrefab.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "game/utility/SceneRoots.h"

namespace {
constexpr int TrapPropId = 5022;
constexpr int TrapZone = 3;
constexpr int PlainFlag = 10021; // stands for none
} // namespace

void BattleMapPropsModule::OnEnter() {
    _events +=
        EventManager::addEventListener<GC_CREATE_GRENADE_ZONE>(this, &BattleMapPropsModule::_OnReceiveCreateZone);
    _events +=
        EventManager::addEventListener<GC_REMOVE_GRENADE_ZONE>(this, &BattleMapPropsModule::_OnReceiveRemoveZone);
    _events += EventManager::addEventListener<GC_KILL_PLAYER>(this, &BattleMapPropsModule::_OnReceiveKill);
}

void BattleMapPropsModule::_OnReceiveCreateZone(const GC_CREATE_GRENADE_ZONE& data) {
    const BattleGameModule* game = BattleGameModule::Current();
    if (data.id != TrapPropId || !game || _trapMap[data.zoneId]) return;
    const auto trap = std::make_shared<BattleTrapPrefab>(data);
    if (!game->Team().InTeam(data.userId)) trap->SetOther();
    G_Utility::AddPrefabToRoot(trap);
    _trapMap[data.zoneId] = trap;
}

void BattleMapPropsModule::_OnReceiveRemoveZone(const GC_REMOVE_GRENADE_ZONE& data) {
    if (data.zoneType != TrapZone) return;
    const auto found = _trapMap.extract(data.zoneID);
    if (found && found.mapped()) found.mapped()->Trigger();
}

void BattleMapPropsModule::_OnReceiveKill(const GC_KILL_PLAYER& data) {
    const BattleGameModule* game = BattleGameModule::Current();
    if (data.useFlag == 0 || data.useFlag == PlainFlag || !game) return;
    const auto* killer = game->Brawlers().GetData(data.userId);
    const auto* dead = game->Brawlers().GetData(data.deadUserId);
    const BattleBrawlerPrefab* fallen = game->Brawlers().Get(data.deadUserId);
    if (!killer || !dead || !fallen) return;
    G_Utility::AddPrefabToRoot(std::make_shared<BattleFlagPrefab>(
        BattleFlagPrefab::Data{.flagId = data.useFlag,
                               .killNumber = data.killNumber,
                               .killerId = data.userId,
                               .deadId = data.deadUserId,
                               .killerName = killer->nickname,
                               .deadName = dead->nickname,
                               .point = fallen->GetComponent<component::Point>()->Get()}));
}
