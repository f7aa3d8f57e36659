#include "game/prefab/skills/LastingSkillElement.h"

#include "game/esc/components/Timers.h"
#include "game/prefab/brawler/data/BrawlerData.h"

void LastingSkillElement::AddElementCompoent(component::Element& elementC) {
    SkillElement::AddElementCompoent(elementC);
    _launcherC = &_AddLauncher();
    _endC = GetComponent<component::Delay>();
    if (!_endC) _endC = &AddComponent<component::Delay>(_BulletDelay(*_launcherC).value_or(0));
    _endC->callFunc = [this] { _OnFinish(); };
    _endC->Disable();
}

float LastingSkillElement::_Duration() const { return _endC->delay; }

void LastingSkillElement::OnUpdate(float tick, float dt) {
    SkillElement::OnUpdate(tick, dt);
    if (!_Monster().IsDead()) {
        if (_running) _OnCast();
        return;
    }
    _running = false;
    _endC->Disable();
    _RemoveEffect();
}

bool LastingSkillElement::_OnPlay() {
    if (_running) return false;
    _running = true;
    _Play(_Skill().anim.start, [this] {
        if (_running && !_Skill().anim.loop.empty()) _PlayLoop(_Skill().anim.loop);
    });
    _WindUp();
    return true;
}

void LastingSkillElement::_OnLauncher() {
    _endC->runing = false;
    _endC->Enable();
}

void LastingSkillElement::_OnFinish() {
    if (!std::exchange(_running, false)) return;
    _endC->Disable();
    _OnEnded();
    const auto relaxed = [this] {
        _RemoveEffect();
        _EndRelease();
    };
    if (_Skill().anim.finish.empty()) return relaxed();
    _Play(_Skill().anim.finish, relaxed);
}
