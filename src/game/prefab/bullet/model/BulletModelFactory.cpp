#include "game/prefab/bullet/model/BulletModelFactory.h"

#include "engine/Log.h"
#include "game/prefab/bullet/model/BulletModelA.h"
#include "game/prefab/bullet/model/ChopModel.h"

std::shared_ptr<BulletModel> BulletModelFactory::Create(G_ELEMENT_TYPES type, int id) {
    if (type == G_ELEMENT_TYPES::Bullet) return BulletModelA::Create();
    if (type == G_ELEMENT_TYPES::Chop) return ChopModel::Create();
    logInfo("BulletModelFactory.Create(id) fail ! id: {}", id);
    return nullptr;
}
