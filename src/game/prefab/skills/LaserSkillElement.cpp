#include "game/prefab/skills/LaserSkillElement.h"

#include "engine/Actions.h"
#include "game/esc/components/Timers.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/bullet/anim/BulletAnim.h"
#include "game/prefab/bullet/anim/BulletAudioEffectFactory.h"
#include "game/prefab/bullet/model/BulletModel.h"
#include "game/prefab/bullet/model/WarnMarks.h"

const element::Laser* LaserSkillElement::_Data() const {
    return _Launcher().data ? FindElement<element::Laser>(_Launcher().data->elementArray) : nullptr;
}

bool LaserSkillElement::_OnPlay() {
    const element::Laser* beam = _Data();
    if (!beam || _beam || !LastingSkillElement::_OnPlay()) return false;
    _offset = _Face(_AimRad(_Skill().offset), _Skill().offset);
    _rad = _AimRad(_offset);
    const auto* windUpC = GetComponent<component::DelayArray>();
    if (!windUpC) return true; // the beam is out already
    const Size whole = Size{beam->w, beam->h} * beam->scaleTo.scale;
    _warn = WarnMarks::Line({whole.width + beam->tipRadius, whole.height}, windUpC->delay);
    _warn->setRotation(RotationOf(_rad));
    addChild(_warn, _offset);
    return true;
}

void LaserSkillElement::_OnLauncher() {
    LastingSkillElement::_OnLauncher();
    if (_warn) _warn->removeFromParent();
    const element::Laser& beam = *_Data();
    _beam = TakeFlyBullet(beam.id);
    if (!_beam) return;
    _beam->Play();
    addChild(_beam);
    BulletAudioEffectFactory::PlayEffect(beam.id);
    _line = &_area.AddBox(_Monster(), {beam.w, beam.h});
    _line->runAction(Actions::scaleTo(beam.scaleTo.duration, beam.scaleTo.scale));
    _tip = &_area.AddCircle(_Monster(), beam.tipRadius);
    _UpdateMove();
}

void LaserSkillElement::_OnCast() {
    if (!_beam) return;
    _UpdateRad(toRadians(_Data()->speedRad));
    _UpdateMove();
    _area.Update(_Monster(), _Skill().launcherId);
}

void LaserSkillElement::_UpdateRad(float step) {
    const float target = _AimRad(_offset);
    const float way = std::remainder(target - _rad, 2 * Pi);
    _rad = std::abs(way) <= step ? target : _rad + std::copysign(step, way);
}

void LaserSkillElement::_UpdateMove() {
    _beam->setPosition(_offset);
    _beam->setRotation(RotationOf(_rad));
    const Vec2 muzzle = _MonsterPoint() + _offset;
    const Vec2 beam = Vec2::fromAngle(_rad) * (_Data()->w * _line->scaleX());
    _line->setPosition(muzzle + beam / 2);
    _line->setRotation(RotationOf(_rad));
    _tip->setPosition(muzzle + beam);
}

void LaserSkillElement::_RemoveEffect() {
    if (_warn) _warn->removeFromParent();
    if (_beam) std::exchange(_beam, nullptr)->Destory();
    _area.Clear();
}
