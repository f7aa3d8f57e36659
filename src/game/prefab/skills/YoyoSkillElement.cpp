#include "game/prefab/skills/YoyoSkillElement.h"

#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "game/esc/components/Timers.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/bullet/BaseBulletPrefab.h"
#include "game/prefab/bullet/anim/BulletAudioEffectFactory.h"

namespace {
constexpr int YoyoSound = 70;
constexpr float RopeSpeed = 600;
constexpr float RopePicture = 10; // its side
constexpr float RopeThickness = 0.3f;
} // namespace

void YoyoSkillElement::AddElementCompoent(component::Element& elementC) {
    SkillElement::AddElementCompoent(elementC);
    _launcherC = &_AddLauncher();
    _launcherC->createBulletCallFunc = [this](BaseBulletPrefab& bullet) { _OnCreateBullet(bullet); };
    _launcherC->contactCallFunc = [this](const ContactRecord& record) { _OnContact(record); };
    _launcherC->removeBulletCallFunc = [this](BaseBulletPrefab&) { _OnDestroyBullet(); };
    if (auto* windUpC = GetComponent<component::DelayArray>()) windUpC->delay = _Skill().delayTime;
}

bool YoyoSkillElement::_OnPlay() {
    const std::optional<float> way = _TargetRad(_Skill().offset);
    if (_running || !way) return false;
    _running = true;
    _launcherC->offset = _Face(*way, _Skill().offset);
    _launcherC->rad = _AimRad(_launcherC->offset);
    _Play("attack1_1");
    _WindUp();
    return true;
}

void YoyoSkillElement::_OnLauncher() {
    _PlayLoop("attack1_2");
    _Fire(*_launcherC, _launcherC->rad);
    BulletAudioEffectFactory::PlayEffect(YoyoSound);
}

void YoyoSkillElement::_OnCreateBullet(BaseBulletPrefab& bullet) {
    _revertC = bullet.GetComponent<component::RevertLine>();
    if (!_revertC) return;
    // The yoyo may outlive its monster.
    _revertC->revertCallFunc = [self = Weak(this)] {
        if (self) self->_ShrinkRope();
    };
    _GrowRope(_revertC->distance);
}

void YoyoSkillElement::_OnContact(const ContactRecord& record) {
    const bool turns = record.bodyCategory == BodyCategoryTypes::Wall || record.bodyCategory == BodyCategoryTypes::Hero;
    if (!turns || !_revertC || _revertC->tempRange > _revertC->distance) return;
    // The way back is as long as the way so far.
    _revertC->tempRange = 2 * _revertC->distance - _revertC->tempDis;
    _revertC->tempDis = _revertC->distance;
    _revertC->delay = 0;
}

void YoyoSkillElement::_OnDestroyBullet() {
    _revertC = nullptr;
    // A shield may have stopped it on its way out.
    if (_rope) _rope->removeFromParent();
    if (_Monster().IsDead()) return;
    _Play("attack1_3", [this] {
        _running = false;
        _EndRelease();
    });
}

void YoyoSkillElement::_GrowRope(float distance) {
    const auto rope =
        addChild(Sprite::create("#pb_rect_white.png"), {.at = _launcherC->offset, .anchor = Anchor::Left});
    rope->setColor({36, 62, 114});
    rope->setRotation(-toDegrees(_launcherC->rad));
    rope->setScale(0, RopeThickness);
    rope->runAction(Actions::scaleTo(distance / RopeSpeed, distance / RopePicture, RopeThickness));
    _rope = rope;
}

void YoyoSkillElement::_ShrinkRope() {
    if (!_rope) return;
    _rope->stopAllActions();
    _rope->runAction(Actions::scaleTo(_rope->scaleX() * RopePicture / RopeSpeed, 0, RopeThickness));
}
