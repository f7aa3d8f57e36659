#include "game/prefab/skills/StrikesSkillElement.h"

#include "engine/Actions.h"
#include "game/esc/G_ComponentFactory.h"
#include "game/esc/G_LauncherModule.h"

namespace {
constexpr int StrikesTag = 1;
}

void StrikesSkillElement::_BeginStrikes(float delay, int times, float spaceTime) {
    _StopStrikes();
    _RemoveLaunchers();
    const Action strike = Actions::sequence({Actions::call([this] { _Launch(); }), Actions::delay(spaceTime)});
    runAction(Actions::sequence({Actions::delay(delay), Actions::repeat(strike, times)}), StrikesTag);
}

void StrikesSkillElement::_StopStrikes() { stopActionByTag(StrikesTag); }

component::Launcher& StrikesSkillElement::_AddLauncher(Vec2 point) {
    ::Entity& entity = EntityManager::CreateEntity();
    _launcherEArray.emplace_back(&entity);
    auto& launcherC = EntityManager::AddComponent<component::Launcher>(entity);
    _FillLauncher(launcherC);
    launcherC.offset = {};
    G_ComponentFactory::AddComponentArrayByData(G_LauncherModule::Require(_Skill().launcherId).componentArray, entity);
    launcherC.world = EntityManager::Make<component::Point>(point);
    launcherC.state = component::Launcher::Requested;
    return launcherC;
}

void StrikesSkillElement::_RemoveLaunchers() {
    for (const Ref<::Entity>& entity : std::exchange(_launcherEArray, {})) EntityManager::Remove(*entity);
}
