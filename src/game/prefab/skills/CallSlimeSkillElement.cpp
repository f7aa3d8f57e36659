#include "game/prefab/skills/CallSlimeSkillElement.h"

#include "app/utility/Sound.h"
#include "game/GameObject.h"
#include "game/prefab/bullet/anim/BulletAnim.h"

namespace {
constexpr int CallingLook = 35;
constexpr float CallingSide = 270;
} // namespace

bool CallSlimeSkillElement::_OnPlay() {
    if (_running) return false;
    _running = true;
    _Play("attack");
    after(_Skill().delay, [this] { _Launch(); });
    return true;
}

void CallSlimeSkillElement::_OnLauncher() {
    GameObject* game = GameObject::Current();
    if (const auto anim = game ? game->GetFlyBullet(CallingLook) : nullptr) {
        const float scale = 2 * _Skill().callRadius / CallingSide;
        anim->SetScale(scale, scale);
        anim->AutoRemove();
        anim->Play();
        addChild(anim, Vec2{0, 50});
    }
    playEffect("music/skill/skill_show_13.wav");
    after(0.7f, [this] { _OnFinish(); });
}

void CallSlimeSkillElement::_OnFinish() {
    _running = false;
    _EndRelease();
}
