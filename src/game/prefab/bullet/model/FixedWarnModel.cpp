#include "game/prefab/bullet/model/FixedWarnModel.h"

#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/esc/elements/BulletRecords.h"

namespace {
constexpr float PictureRadius = 100;
constexpr float RingFrameTime = 0.05f;
} // namespace

void FixedWarnModel::OnJoin() {
    RunAfter(Data<element::Warn>().showDelay, [this] { DelayFinish(); });
}

// A flying bullet gets its point only after its elements have joined.
void FixedWarnModel::Start() {
    BulletOrnament::Start();
    MoveEffectToBullet();
}

void FixedWarnModel::DelayFinish() {
    const auto& data = Data<element::Warn>();
    const float scale = data.r / PictureRadius;
    const float seconds = static_cast<float>(data.duration) / UpdatesPerSecond;
    const auto effect = Node::create();
    effect->setName("FixedWarn");

    const auto ring = effect->addChild(Sprite::create("#warn_effect_0.png"), {.scale = scale});
    const Animation& pulse = AnimationCache::get("warn_effect", "warn_effect_%d.png", 0, 4, RingFrameTime);
    ring->runAction(Actions::forever(Actions::animate(pulse)));

    const auto disc = effect->addChild(Sprite::create("#warn_effect.png"), {.scale = 0});
    disc->setColor(WarnRed);
    disc->setOpacity(0);
    disc->runAction(Actions::parallel({Actions::scaleTo(seconds, scale), Actions::fadeIn(seconds)}));

    SetGroundEffect(effect);
    LeaveAfter(data.duration);
}
