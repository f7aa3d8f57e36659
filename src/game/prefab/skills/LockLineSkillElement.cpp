#include "game/prefab/skills/LockLineSkillElement.h"

#include "engine/Log.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/bullet/anim/BulletAnim.h"
#include "game/prefab/bullet/anim/BulletAudioEffectFactory.h"
#include "game/prefab/bullet/model/BulletModel.h"
#include "game/prefab/skills/HitArea.h"

void LockLineSkillElement::_OnLauncher() {
    LastingSkillElement::_OnLauncher();
    const auto* beam = _Launcher().data ? FindElement<element::Laser>(_Launcher().data->elementArray) : nullptr;
    if (beam) _beam = TakeFlyBullet(beam->id);
    if (!_beam) return;
    _beam->Play();
    addChild(_beam);
    BulletAudioEffectFactory::PlayEffect(beam->id);
    _updates = 0;
    _OnCast();
}

void LockLineSkillElement::_OnCast() {
    if (!_beam) return;
    const BulletData& data = *_Launcher().data;
    const int64_t targetId = _Monster().AttackTarget();
    if (!targetId) return _Break("没有目标");
    const ::Entity* target = EntityManager::GetBrawlerEntity(targetId);
    if (!target) return _Break("目标死亡丢失");
    const float distance = _MonsterPoint().distanceTo(target->Get<component::Point>()->Get());
    if (distance > data.range.number) return _Break("超出最大施法范围");
    const std::optional<float> way = _TargetRad();
    if (!way) return _Break("目标死亡丢失中断施法");

    const Vec2 offset = _Face(*way, _Skill().offset);
    _beam->setPosition(offset);
    _beam->setRotation(RotationOf(_AimRad(offset)));
    _beam->setScaleX(distance / data.width);
    if (++_updates < static_cast<int>(data.speed.number)) return;
    _updates = 0;
    HitArea::ReportHit(_Monster(), _Skill().launcherId, targetId);
}

void LockLineSkillElement::_Break(std::string_view why) {
    logInfo("[LockLineSkillElement] 中断施法({})", why);
    _OnFinish();
}

void LockLineSkillElement::_RemoveEffect() {
    if (_beam) std::exchange(_beam, nullptr)->Destory();
}
