#include "game/prefab/skills/IceStormSkillElement.h"

#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/prefab/bullet/anim/BulletAudioEffectFactory.h"
#include "game/prefab/bullet/model/WarnMarks.h"

namespace {

constexpr int IceStormSound = 28;
constexpr int IceBurstSound = 4;
constexpr float PullRadius = 10;
constexpr float CrackRadius = 100;

void showCrack(Vec2 at) {
    using namespace Actions;
    const auto crack = Sprite::create("#bullet_10058b_1.png");
    crack->setScale(2);
    crack->runAction(
        sequence({animate(Animation::numbered("bullet_10058b_%d.png", 1, 10, 0.04f)), fadeOut(0.1f), removeSelf()}));
    WarnMarks::AddToGround(crack, at);
}

} // namespace

bool IceStormSkillElement::_OnPlay() {
    if (!LastingSkillElement::_OnPlay()) return false;
    BulletAudioEffectFactory::PlayEffect(IceStormSound);
    return true;
}

void IceStormSkillElement::_OnLauncher() {
    LastingSkillElement::_OnLauncher();
    _Fire(_Launcher(), 0);
    // The splinters have already been fired, and fly even if the monster dies. So the mark stays as well.
    const auto warn = WarnMarks::Circle(CrackRadius, _Duration());
    warn->runAction(Actions::sequence({Actions::delay(_Duration()), Actions::removeSelf()}));
    WarnMarks::AddToGround(warn, _MonsterPoint());
}

void IceStormSkillElement::_OnCast() {
    _pull.Update(_Monster(), *Owner().Get<component::Point>(), PullRadius, _Skill().speed);
}

void IceStormSkillElement::_OnEnded() {
    _pull.End();
    BulletAudioEffectFactory::PlayEffect(IceBurstSound);
    showCrack(_MonsterPoint());
}
