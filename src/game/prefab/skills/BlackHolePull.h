// The pull of an attack on everybody of the other side, however far away. The movement system does the pulling.
#pragma once

#include <vector>

#include "game/esc/components/Movement.h"

class BrawlerData;

class BlackHolePull {
public:
    // Each update while it lasts. `speed` is that of those who are 1000 away or farther; the near are pulled harder.
    void Update(const BrawlerData& caster, component::Point& point, float radius, float speed);
    // Lets everybody go whom it has caught. Who was in another's pull before stays there.
    void End();

private:
    std::vector<Ref<::Entity>> _caught;
};
