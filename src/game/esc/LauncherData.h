// One way of firing, as the data file "launcherData" describes it: the launch pattern and what each bullet is made
// from.
#pragma once

#include <memory>
#include <optional>

#include "game/esc/ComponentData.h"
#include "game/esc/elements/BulletRecords.h"
#include "game/utility/RandomSpec.h"

class Json;

struct BulletData {
    G_ELEMENT_TYPES type = G_ELEMENT_TYPES::None; // the kind of shot
    RandomSpec range;
    RandomSpec speed;
    ElementArray elementArray;
    ComponentArray componentArray;
    std::optional<ExplodeData> explode;
    int hitType = 0; // 0 bullet, 1 buff, 2 missile
    std::optional<int> buffId;
    int dirType = 1; // 1 any direction, 2 left or right
    // For the skills that check an area themselves.
    Vec2 offset{};
    Size size{};
    float width = 0;
};

struct LauncherData {
    int id = 0;
    // Shared with every launcher and bullet made from the entry. Never null in an entry that was read.
    std::shared_ptr<const BulletData> data;
    ComponentArray componentArray;
};

// Nothing, and a log line, for an entry without `id` or `data`. A faulty element is logged and left out.
std::optional<LauncherData> ReadLauncherData(const Json& entry);
// Nothing, and a log line, when the type is not a bullet's or a required field is missing.
std::optional<ElementData> ReadElementData(const Json& entry);
ComponentData ReadComponentData(const Json& entry);
