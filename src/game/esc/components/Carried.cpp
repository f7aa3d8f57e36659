#include "game/esc/components/Carried.h"

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Find.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/StateSender.h"
#include "game/tables/GameData.h"

namespace component {

EquipItems* EquipItems::Followed() {
    const auto* followC = EntityManager::GetComponent<FollowTarget>();
    return followC && followC->Entity() ? followC->Entity()->Get<EquipItems>() : nullptr;
}

CarriedItem* EquipItems::GetItem(int type) { return findIn(map, type); }

CarriedItem* EquipItems::GetProp(int id) { return findIn(props, id); }

void EquipItems::OnUpdateLv(int level) {
    if (std::exchange(lv, level) != level) RunCallback(callFunc, level);
}

void UseProp::Throw(const GC_CREATE_GRENADE_ZONE& data) {
    prop = G_Utility::BattleProps(data.id);
    targerPoint = {data.zoneX, data.zoneY};
    if (auto* states = Entity() ? Entity()->Get<StateSender>() : nullptr) states->Push(AllStateIndex::Throw, true);
}

} // namespace component
