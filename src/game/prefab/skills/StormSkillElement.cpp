#include "game/prefab/skills/StormSkillElement.h"

#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "game/esc/G_LauncherModule.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/brawler/model/BrawlerBaseModel.h"
#include "game/prefab/bullet/anim/BulletAudioEffectFactory.h"
#include "game/prefab/bullet/model/WarnMarks.h"

namespace {
constexpr float StormGrowth = 0.5f;
constexpr int StormSound = 28;
} // namespace

void StormSkillElement::OnUpdate(float tick, float dt) {
    SkillElement::OnUpdate(tick, dt);
    if (!_running) return;
    if (_Monster().IsDead()) return _OnFinish();
    if (!_body) return;
    _body->setPosition(_MonsterPoint());
    _area.Update(_Monster(), _Skill().launcherId);
}

bool StormSkillElement::_OnPlay() {
    if (_running) {
        logInfo("StormSkillElement:_OnPlay() fail!");
        return false;
    }
    _running = true;
    BulletAudioEffectFactory::PlayEffect(StormSound);
    _PlayLoop("attack_2");
    _ScaleSkin(1.2f);
    _AddEffect();
    after(StormGrowth, [this] { _AddBody(); });
    after(_Skill().duration, [this] { _OnFinish(); });
    return true;
}

void StormSkillElement::_OnFinish() {
    if (!std::exchange(_running, false)) return;
    _ScaleSkin(1);
    _RemoveEffect();
    _EndRelease();
}

void StormSkillElement::_AddEffect() {
    const auto storm = addChild(Sprite::create("#bullet_10043_1.png"), {.at = Vec2{0, 130}, .scale = 0});
    storm->runAction(Actions::forever(Actions::animate(Animation::numbered("bullet_10043_%d.png", 1, 14, 0.04f))));
    storm->runAction(Actions::scaleTo(StormGrowth, 3));
    _effect = storm;

    const LauncherData* definition = G_LauncherModule::Get(_Skill().launcherId);
    if (!definition) return;
    const auto mark = parent()->addChild(WarnMarks::Disc(definition->data->size),
                                         definition->data->offset - WarnMarks::FromFeetToBody, -1);
    mark->setOpacity(0);
    mark->runAction(Actions::fadeTo(StormGrowth, WarnMarks::DiscOpacity));
    _mark = mark;
}

void StormSkillElement::_AddBody() {
    const LauncherData* definition = G_LauncherModule::Get(_Skill().launcherId);
    if (!_running || !definition) return;
    _body = &_area.AddDisc(_Monster(), definition->data->size);
    _body->SetPositionOffset(definition->data->offset);
    _body->setPosition(_MonsterPoint());
}

void StormSkillElement::_RemoveEffect() {
    if (_effect) _effect->removeFromParent();
    if (_mark) _mark->removeFromParent();
    _area.Clear();
}

void StormSkillElement::_ScaleSkin(float scale) const {
    if (BrawlerBaseModel* skin = _Skin()) skin->runAction(Actions::scaleTo(StormGrowth, scale));
}
