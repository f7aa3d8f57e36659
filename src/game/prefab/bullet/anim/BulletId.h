// Which element of a bullet names its look and its sounds.
#pragma once

#include "game/esc/ElementData.h"

enum class LockingElements { Skipped, Counted };

// The id of the first element that is a bullet model; warnings, trails and explosions aren't.
inline std::optional<int> FirstBulletId(const ElementArray& elements, LockingElements locking) {
    using enum G_ELEMENT_TYPES;
    for (const ElementData& element : elements) {
        const G_ELEMENT_TYPES type = element.Type();
        const bool isModel = type == Bullet || type == BulletB || type == SectorBullet || type == Chop ||
                             type == FixedBullet || type == Laser;
        if (isModel || (type == Locking && locking == LockingElements::Counted)) return element.Id();
    }
    return std::nullopt;
}
