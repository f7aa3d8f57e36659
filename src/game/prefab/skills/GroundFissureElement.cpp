#include "game/prefab/skills/GroundFissureElement.h"

#include "game/esc/components/Bullets.h"
#include "game/esc/components/Timers.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/bullet/anim/BulletAudioEffectFactory.h"

namespace {
constexpr int SpikeSound = 69;
}

void GroundFissureElement::AddElementCompoent(component::Element& elementC) {
    SkillElement::AddElementCompoent(elementC);
    _launcherC = &_AddLauncher();
    _launcherC->contactCallFunc = [this](const ContactRecord& record) { _OnContact(record); };
    if (_launcherC->data) {
        _launcherC->hitType = _launcherC->data->hitType;
        _launcherC->buffType.id = _launcherC->data->buffId;
    }
    if (auto* spaceC = GetComponent<component::DelayArray>()) spaceC->delay = _Skill().spaceTime;
    if (auto* windUpC = GetComponent<component::Delay>()) {
        windUpC->Disable();
        windUpC->callFunc = [this] {
            _point = _MonsterPoint() + _launcherC->offset;
            _times = _Skill().times;
            _Launch();
        };
    }
}

bool GroundFissureElement::_OnPlay() {
    const std::optional<float> way = _TargetRad(_Skill().offset);
    auto* windUpC = GetComponent<component::Delay>();
    if (!way || !windUpC || !_PlayAttack("attack")) return false;
    _launcherC->offset = _Face(*way, _Skill().offset);
    _launcherC->rad = _AimRad(_launcherC->offset);
    _Stop();
    windUpC->runing = false;
    windUpC->Enable();
    return true;
}

void GroundFissureElement::_OnLauncher() {
    if (--_times < 0) return;
    _point += Vec2::fromAngle(_launcherC->rad) * _Skill().spaceDistance;
    _launcherC->world = EntityManager::Make<component::Point>(_point);
    _launcherC->state = component::Launcher::Requested;
    BulletAudioEffectFactory::PlayEffect(SpikeSound);
    _WindUp();
}

void GroundFissureElement::_OnContact(const ContactRecord& record) {
    if (record.bodyCategory == BodyCategoryTypes::Wall) _Stop();
}

void GroundFissureElement::_Stop() {
    if (auto* spaceC = GetComponent<component::DelayArray>()) spaceC->array.clear();
}
