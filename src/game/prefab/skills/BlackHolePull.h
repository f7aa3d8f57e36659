// The pull of an attack on everybody of the other side, however far away. The movement system does the pulling.
#pragma once

#include <vector>

#include "game/esc/components/Movement.h"

class BrawlerData;

class BlackHolePull {
public:
    // Call it in each update while the pull lasts. `speed` applies from a distance of 1000; the pull is strongest
    // nearby.
    void Update(const BrawlerData& caster, component::Point& point, float radius, float speed);
    // Releases every brawler that this pull has caught. Brawlers that were already in another pull stay there.
    void End();

private:
    std::vector<Ref<::Entity>> _caught;
};
