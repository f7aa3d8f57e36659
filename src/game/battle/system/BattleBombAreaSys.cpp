#include "game/battle/system/BattleBombAreaSys.h"

#include <numbers>

#include "game/GameConfig.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleResModule.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Battle.h"
#include "game/prefab/map/battle/MapBombPrefab.h"
#include "game/utility/SceneRoots.h"

namespace {
constexpr float UpdatesPerSecond = 60;
// The bombs keep the diagonal of a blast from the area's edge. In an area smaller than that they fall on the other
// side of its centre, for all players alike.
const double BombMargin = std::hypot(MapBombPrefab::BlastSize.width, MapBombPrefab::BlastSize.height);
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

// The same in every client, and exact in a double.
double BattleBombAreaSys::_Uniform(double min, double max) {
    constexpr int64_t Factor = 9301, Summand = 49297, Modulus = 233280;
    if (_state == 0) _state = G_GAME_CONFIG::RANDOM_SEED;
    _state = (_state * Factor + Summand) % Modulus;
    return min + static_cast<double>(_state) / Modulus * (max - min);
}

void BattleBombAreaSys::_AddBomb(const component::BombArea& area) {
    const double angle = _Uniform(0, 2 * std::numbers::pi);
    const double distance = _Uniform(0, area.radius - BombMargin);
    const auto bomb = BattleGameModule::Current()->Resource().GetBomb();
    bomb->Start(static_cast<float>(std::floor(area.x + std::cos(angle) * distance)),
                static_cast<float>(std::floor(area.y + std::sin(angle) * distance)));
    G_Utility::AddPrefabToRoot(bomb);
}
