#include "tests/game/prefab/launcher/GunnerTest.h"

#include "app/manager/EventManager.h"
#include "engine/Audio.h"
#include "engine/Json.h"
#include "engine/Random.h"
#include "game/esc/G_ComponentFactory.h"
#include "game/esc/system/AttackEveryTimeSystem.h"
#include "game/esc/system/BattleAutoAimSystem.h"
#include "game/esc/system/BattleBulletContactSystem.h"
#include "game/esc/system/BulletContactSystem.h"
#include "game/esc/system/ChaserSystem.h"
#include "game/esc/system/ContactSystem.h"
#include "game/esc/system/LauncherSystem.h"
#include "game/esc/system/MoveSystem.h"
#include "game/esc/system/PrefabSystem.h"
#include "game/esc/system/TimerSystems.h"
#include "game/prefab/bullet/BaseBulletPrefab.h"

GunnerTest::GunnerTest(Mode mode) {
    Random::seed(1);
    game->flyBullet = [this](int id) { return _pool.GetFlyBullet(id); };
    game->exposionBullet = [this](int id) { return _pool.GetExposionBullet(id); };
    scene().keep(EventManager::addEventListener<Debug_Hit>([this](const Debug_Hit& hit) { hits.push_back(hit); }));

    const bool dungeon = mode == Mode::Dungeon;
    systems.Add<ContactSystem>();
    if (dungeon) systems.Add<ChaserSystem>();
    systems.Add<MoveSystem>(20);
    systems.Add<PrefabSystem>();
    if (dungeon) systems.Add<AttackEveryTimeSystem>();
    if (!dungeon) systems.Add<BattleAttackEveryTimeSys>();
    systems.Add<LauncherSystem>();
    systems.Add<DurationDestorySystem>();
    systems.Add<DelaySystem>();
    if (dungeon) systems.Add<BulletContactSystem>();
    if (!dungeon) systems.Add<BattleBulletContactSystem>();
    systems.Add<DelayArraySystem>();
    if (!dungeon) systems.Add<BattleAutoAimSystem>();
}

component::Launcher& GunnerTest::addLauncher(Vec2 at, std::string_view row) {
    const LauncherData entry = ReadLauncherData(Json::parse(row).value()).value();
    const auto owner = spawn(at);
    auto& launcherC = owner->AddComponent<component::Launcher>();
    launcherC.world = &owner->point();
    launcherC.data = entry.data;
    launcherC.launcherId = entry.id;
    launcherC.brawlerId = OwnUserId;
    launcherC.contactInfo = BodyDefined::GetBodyInfo(BodyCategoryTypes::Hero);
    G_ComponentFactory::AddComponentArrayByData(entry.componentArray, owner->Entity());
    return launcherC;
}

void GunnerTest::fire(component::Launcher& launcherC) {
    launcherC.state = component::Launcher::Requested;
    frames();
}

std::vector<BaseBulletPrefab*> GunnerTest::bullets() const {
    std::vector<BaseBulletPrefab*> found;
    for (const auto& bulletC : EntityManager::GetComponentArray<component::Bullet>()) {
        found.push_back(bulletC.Entity()->Prefab<BaseBulletPrefab>());
    }
    return found;
}

int GunnerTest::hitsOn(int64_t brawlerId) const {
    return static_cast<int>(std::ranges::count(hits, brawlerId, &Debug_Hit::hitBrawler));
}

bool GunnerTest::heard(std::string_view sound) const {
    return std::ranges::any_of(Audio::history(),
                               [&](const auto& played) { return played.file.find(sound) != std::string::npos; });
}

void GunnerTest::clearField() {
    G_GameDefined::slots().PrefabRoot->removeAllChildren();
    G_GameDefined::slots().BodyRoot->removeAllChildren();
    frames();
    hits.clear();
    link.clearSent();
}
