#include "game/prefab/skills/RunSlimeSkillElement.h"

#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/brawler/model/BrawlerBaseModel.h"
#include "game/prefab/bullet/anim/BulletAudioEffectFactory.h"

namespace {
constexpr int SlimeSound = 34;
}

void RunSlimeSkillElement::AddElementCompoent(component::Element& elementC) {
    SkillElement::AddElementCompoent(elementC);
    _launcherC = &_AddLauncher();
}

bool RunSlimeSkillElement::_OnPlay() {
    _Play("attack_1", [this] { _Skin()->SetupPose(); });
    _WindUp();
    _EndRelease();
    return true;
}

void RunSlimeSkillElement::_OnLauncher() {
    const float rad = Owner().Get<component::Move>()->rad;
    const Vec2 offset = _Skill().offset;
    _launcherC->offset = std::cos(rad) > 0 ? offset : Vec2{-offset.x, offset.y};
    _launcherC->attackTargetId = _Monster().AttackTarget();
    _Fire(*_launcherC, rad);
    BulletAudioEffectFactory::PlayEffect(SlimeSound);
}
