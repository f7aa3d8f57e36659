#include "game/battle/system/BattleBuffSys.h"

#include "game/battle/BattleBuffManager.h"
#include "game/esc/EntityManager.h"

void BattleBuffSys::OnUpdate(float tick, float) {
    for (auto& buffs : EntityManager::GetComponentArray<BattleBuffManager>()) buffs.OnUpdate(tick);
}
