#include "game/prefab/skills/SickleRoundElement.h"

#include "app/manager/EventManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Sprite.h"
#include "engine/ui/StencilClip.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/bullet/anim/BulletAudioEffectFactory.h"
#include "game/prefab/bullet/model/WarnMarks.h"

namespace {

constexpr int SickleSound = 74;

std::shared_ptr<Sprite> warningDisc(float radius) { return WarnMarks::Disc(Size{2, 2} * radius); }

} // namespace

void SickleRoundElement::AddElementCompoent(component::Element& elementC) {
    SkillElement::AddElementCompoent(elementC);
    _launcherC = &_AddLauncher();
}

bool SickleRoundElement::_OnPlay() {
    _WindUp();
    _AddWarn();
    if (_Skill().nextSkill) after(_Skill().nextDelay, [this] { _NextSkill(); });
    _EndRelease();
    return true;
}

void SickleRoundElement::_OnLauncher() {
    // The rings of earlier releases have flown off.
    if (auto* ringC = GetComponent<component::AnnularLauncher>()) ringC->bulletArray.clear();
    _Fire(*_launcherC, 0);
    BulletAudioEffectFactory::PlayEffect(SickleSound);
    if (_warn) _warn->removeFromParent();
}

void SickleRoundElement::_AddWarn() {
    if (_warn) _warn->removeFromParent();
    const auto* ringC = GetComponent<component::AnnularLauncher>();
    const auto* sickle = _launcherC->data ? FindElement<element::Bullet>(_launcherC->data->elementArray) : nullptr;
    const float sickleRadius = sickle ? sickle->r.value_or(0) : 0;
    const float radius = ringC ? ringC->r : 0;

    const auto band =
        StencilClip::create({.stencil = warningDisc(radius - sickleRadius), .inverted = true, .alphaThreshold = 0.05f});
    band->addChild(warningDisc(radius + sickleRadius));
    _warn = addChild(band, 1);
}

void SickleRoundElement::_NextSkill() {
    if (_Monster().IsDead()) return;
    EventManager::dispatchEvent(GC_PLAYER_SHOOT{.userId = _Monster().Id(), .id = *_Skill().nextSkill});
}
