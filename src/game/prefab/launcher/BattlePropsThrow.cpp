#include "game/prefab/launcher/BattlePropsThrow.h"

#include "engine/Log.h"
#include "game/esc/G_ComponentFactory.h"
#include "game/esc/G_LauncherModule.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/Carried.h"
#include "game/esc/components/Launchers.h"
#include "game/tables/GameData.h"

void BattlePropsThrow::AddElementCompoent(component::Element& elementC) {
    elementC.stateUpdate = true;
    elementC.sleeping = true;
}

void BattlePropsThrow::OnUpdateState(AllStateIndex state, bool enable) {
    if (state != AllStateIndex::Throw || !enable) return;
    ForgetLastThrow();
    const auto* useC = Owner().Get<component::UseProp>();
    if (!useC || !useC->prop) return logInfo("[BattlePropsThrow] prop == nil");
    const BattlePropDefinition& prop = *useC->prop;
    if (prop.typeUse != BattlePropDefinition::Thrown)
        return logInfo("[BattlePropsThrow] prop {} is not thrown", prop.id);
    logInfo("[BattlePropsThrow] launcherId: {}", prop.launcherId);
    Throw(prop.launcherId, useC->targerPoint);
}

void BattlePropsThrow::ForgetLastThrow() {
    const std::vector<Ref<Component>> components = Entity().Map();
    for (const Ref<Component>& component : components) {
        if (component.get() != &ElementC()) EntityManager::RemoveComponent(Entity(), component->Type());
    }
}

void BattlePropsThrow::Throw(int launcherId, Vec2 target) {
    const LauncherData* entry = G_LauncherModule::Get(launcherId);
    if (!entry) return;
    G_ComponentFactory::AddComponentArrayByData(entry->componentArray, Entity());
    auto& launcherC = AddComponent<component::Launcher>();
    launcherC.brawlerId = Owner().Get<component::Brawler>()->userId;
    launcherC.world = Owner().Get<component::Point>();
    launcherC.data = entry->data;
    const Vec2 way = target - launcherC.world->Get();
    launcherC.rad = DirectionOf(way);
    launcherC.throwDistance = way.length();
    launcherC.state = component::Launcher::Requested;
}
