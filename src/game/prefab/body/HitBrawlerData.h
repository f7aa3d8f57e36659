// The brawler behind a body that was hit.
#pragma once

#include <optional>

#include "game/esc/Entity.h"
#include "game/esc/components/Brawler.h"

class Body;

struct HitBrawlerData {
    int64_t id = 0;
    Ref<Entity> entity;
    Ref<component::Brawler> component;
};

namespace BodyDefined {

// Nothing for a wall, and for a body whose prefab is gone or is no brawler.
std::optional<HitBrawlerData> CreateHitBrawlerDataByBody(const Body& body);

} // namespace BodyDefined
