// Points the local player's battle gun at the mouse or, while the player uses fingers, at the nearest enemy in sight,
// unless the player aims by hand or is blinded.
#pragma once

#include <optional>

#include "engine/Geometry.h"
#include "game/esc/system/BaseSystem.h"

namespace component {
struct AutoAim;
struct Brawler;
} // namespace component

class BattleAutoAimSystem : public BaseSystem {
public:
    BattleAutoAimSystem() : BaseSystem("BattleAutoAimSystem") {}
    void OnUpdate(float tick, float dt) override;

    static void Aim(component::AutoAim& aimC);
    // The position of the nearest enemy that the player of `searcher` can see. The default range is half a screen.
    static std::optional<Vec2> NearestEnemy(const component::Brawler& searcher, Vec2 from,
                                            std::optional<float> range = std::nullopt);
};
