#include "game/battle/system/BattleBombAreaSys.h"

#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleResModule.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Battle.h"
#include "game/prefab/map/battle/MapBombPrefab.h"
#include "game/utility/SceneRoots.h"

namespace {
constexpr float UpdatesPerSecond = 60;
} // namespace

void BattleBombAreaSys::OnUpdate(float, float dt) {
    auto* area = EntityManager::GetComponent<component::BombArea>();
    if (!area || !area->IsEnable()) return;
    if (!area->start) {
        area->countDown -= dt;
        _bombsOfArea = area->number;
        if (area->countDown > 0) return;
        area->countDown = 0;
        area->start = true;
    }
    if (static_cast<float>(++_updates * _bombsOfArea) < area->continueTime * UpdatesPerSecond) return;
    _updates = 0;
    if (--area->number >= 0) return _AddBomb(*area);
    area->start = false;
    area->Disable();
}

void BattleBombAreaSys::_AddBomb(const component::BombArea& area) {
    const Vec2 at = _bombs.next({area.x, area.y}, area.radius);
    const auto bomb = BattleGameModule::Current()->Resource().GetBomb();
    bomb->Start(at.x, at.y);
    G_Utility::AddPrefabToRoot(bomb);
}
