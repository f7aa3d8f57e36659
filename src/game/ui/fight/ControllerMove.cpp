#include "game/ui/fight/ControllerMove.h"

#include "game/esc/EntityManager.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/Movement.h"
#include "game/prefab/brawler/data/BrawlerData.h"

void ControllerMove::UpdateFollow(float rad, Vec2 point) {
    const BrawlerData* data = ControlledData();
    auto* moveC = Controlled<component::Move>();
    if (!data || !moveC) return;
    if (point == Vec2{}) {
        moveC->speed = 0;
        return;
    }
    moveC->rad = rad;
    moveC->speed = data->MoveSpeed();
}

Entity* ControllerMove::ControlledEntity() {
    Entity* entity = EntityManager::GetBrawlerEntity();
    return entity && entity->Get<component::ControlTarget>() ? entity : nullptr;
}

BrawlerData* ControllerMove::ControlledData() {
    const auto* brawlerC = Controlled<component::Brawler>();
    return brawlerC ? brawlerC->data.get() : nullptr;
}
