#include "game/prefab/bullet/PrefabFactory.h"

#include "engine/Log.h"
#include "game/prefab/bullet/BulletPrefab.h"
#include "game/prefab/bullet/ChopPrefab.h"
#include "game/prefab/bullet/FixedBulletPrefab.h"

std::shared_ptr<BaseBulletPrefab> PrefabFactory::CreateBulletPrefab(G_COMPONENT_TYPES type) {
    if (type == G_COMPONENT_TYPES::BULLET) return BulletPrefab::Create();
    if (type == G_COMPONENT_TYPES::FIXED_BULLET) return FixedBulletPrefab::Create();
    if (type == G_COMPONENT_TYPES::CHOP) return ChopPrefab::Create();
    logInfo("PrefabFactory.CreateBulletPrefab(type) fail! type: {}", static_cast<int>(type));
    return nullptr;
}
