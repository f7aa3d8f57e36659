#include "game/esc/system/MainAutoPathSystem.h"

#include "game/ControllerMessages.h"
#include "game/GameDefined.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Movement.h"

namespace {
void pushStick(Vec2 offset) { controller::post(controller::MoveStickUpdate{offset, DirectionOf(offset)}); }
} // namespace

bool MainAutoPathSystem::CheckBrawler() {
    if (!_brawlerE || _brawlerE->IsRemoved()) _brawlerE = EntityManager::GetBrawlerEntity();
    return static_cast<bool>(_brawlerE);
}

void MainAutoPathSystem::OnUpdate(float, float) {
    if (!CheckBrawler()) return;
    const auto* pathC = _brawlerE->Get<component::AutoPath>();
    if (!pathC) return;
    if (!pathC->IsEnable()) {
        pushStick({});
        EntityManager::RemoveComponent<component::AutoPath>(*_brawlerE);
    } else if (pathC->target) {
        pushStick(*pathC->target - _brawlerE->Get<component::Point>()->Get());
    }
}
