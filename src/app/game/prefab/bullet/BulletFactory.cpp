#include "app/game/prefab/bullet/BulletFactory.h"

#include <set>

#include "app/game/prefab/bullet/BulletPrefab.h"
#include "app/game/prefab/bullet/FireBulletPrefab.h"
#include "app/game/prefab/bullet/ThrowBulletPrefab.h"
#include "app/manager/data/SceneResources.h"
#include "engine/Log.h"
#include "engine/Modules.h"

namespace classic::BulletFactory {
namespace {

enum WeaponTypes {
    ChromaWhirl = 10002,
    ShockJock,
    Wurstfire,
    Cluckshot,
    SniperSoaker,
    DireExtinguisher,
    Plunger,
    Ballisticactus,
    HamCannon,
    Ownager,
    FluShot,
    CandyCrusher,
    ManekiMagnum,
    FluxMusket,
    Guardian,
    BloodyBat,
    FrozenAlpha,
    GatlingGun,
    C4,
};

constexpr Size Wide{80, 120};
constexpr BulletParams Params[] = {
    {.id = ChromaWhirl, .exposionFramesCount = 9, .outExplosion = true},
    {.id = ShockJock, .exposionFramesCount = 8, .outExplosion = true},
    {.id = Wurstfire, .exposionFramesCount = 7, .outExplosion = true},
    {.id = Cluckshot, .exposionFramesCount = 7, .outExplosion = true},
    {.id = SniperSoaker, .exposionFramesCount = 6, .outExplosion = true},
    {.id = DireExtinguisher,
     .exposionFramesCount = 10,
     .attackType = AttackType::Fire,
     .box = Wide,
     .throughAll = true},
    {.id = Plunger, .exposionFramesCount = 12, .outExplosion = true},
    {.id = Ballisticactus, .exposionFramesCount = 6, .outExplosion = true},
    {.id = HamCannon, .exposionFramesCount = 7, .outExplosion = true},
    {.id = Ownager, .exposionFramesCount = 8, .through = true},
    {.id = FluShot, .exposionFramesCount = 7, .outExplosion = true},
    {.id = CandyCrusher, .exposionFramesCount = 9, .outExplosion = true},
    {.id = ManekiMagnum, .exposionFramesCount = 5, .outExplosion = true, .bounce = 3},
    {.id = FluxMusket, .exposionFramesCount = 6, .outExplosion = true},
    {.id = Guardian, .exposionFramesCount = 6, .outExplosion = true},
    {.id = BloodyBat, .exposionFramesCount = 8, .outExplosion = true},
    {.id = FrozenAlpha, .exposionFramesCount = 6, .outExplosion = true},
    {.id = GatlingGun, .exposionFramesCount = 7, .outExplosion = true},
    {.id = C4, .exposionFramesCount = 10, .attackType = AttackType::Throw, .box = Wide, .throughAll = true},
};

struct State {
    std::set<int> plistArray; // weapons whose sprite sheets have been requested
};
State& state() { return Modules::get<State>(); }

} // namespace

std::shared_ptr<MatchBullet> Create(int id, int skin) {
    if (state().plistArray.insert(id).second) {
        DataManager::retainResource({fmt::format("shot_{}.plist", id), fmt::format("shot_{}.png", id)}, "GameScene");
    }
    const auto* params = std::ranges::find(Params, id, &BulletParams::id);
    if (params == std::end(Params)) {
        logError("创建子弹失败 CreateBullet id: {}", id);
        return nullptr;
    }
    std::shared_ptr<MatchBullet> bullet;
    switch (params->attackType) {
        case AttackType::Throw:
            return ThrowBulletPrefab::Create(*params, skin);
        case AttackType::Fire:
            bullet = FireBulletPrefab::Create(*params);
            break;
        case AttackType::Line:
            bullet = BulletPrefab::Create(*params);
            break;
    }
    bullet->PlayFlyAnimate();
    return bullet;
}

void CleanPlist() { state().plistArray.clear(); }

} // namespace classic::BulletFactory
