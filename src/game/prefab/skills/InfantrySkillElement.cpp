#include "game/prefab/skills/InfantrySkillElement.h"

#include "game/esc/G_ComponentFactory.h"
#include "game/esc/components/Launchers.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/brawler/data/HeroSkills.h"

namespace {
constexpr int MissileHit = 2;
}

void InfantrySkillElement::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    const InfantrySkill* skill = _Skill();
    if (!skill) return;
    elementC.stateUpdate = true;
    G_ComponentFactory::AddComponentArrayByData(skill->LauncherData()->componentArray, Entity());

    const BrawlerData& brawler = *Owner().Get<component::Brawler>()->data;
    auto& launcherC = AddComponent<component::Launcher>();
    launcherC.hitType = MissileHit;
    launcherC.buffType.id = InfantrySkill::ChargesBuffId;
    launcherC.brawlerId = brawler.Id();
    launcherC.contactInfo = brawler.BodyInfo();
    launcherC.launcherId = skill->LauncherId();
}

void InfantrySkillElement::OnUpdateState(AllStateIndex state, bool enable) {
    if (state != AllStateIndex::ReleaseSkill || !enable) return;
    auto& launcherC = *GetComponent<component::Launcher>();
    launcherC.data = _Skill()->LauncherData()->data;
    // A single strike lands at `world`, and is thrown from `targetPos`.
    launcherC.world = EntityManager::Make<component::Point>(_Skill()->Target());
    launcherC.targetPos = Owner().Get<component::Point>()->Get();
    launcherC.state = component::Launcher::Requested;
}

const InfantrySkill* InfantrySkillElement::_Skill() const {
    const auto* skill = dynamic_cast<const InfantrySkill*>(&Owner().Get<component::Brawler>()->data->GetSkill());
    return skill && skill->LauncherData() ? skill : nullptr;
}
