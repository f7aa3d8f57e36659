#include "game/prefab/skills/IceFlashSkillElement.h"

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/brawler/model/BrawlerBaseModel.h"

namespace {

constexpr Vec2 FlashHeight{0, 80};
constexpr float FlashScale = 2;
constexpr int FrostZ = 2;
constexpr float SqueezeTime = 0.2f;
// The skin is stretched by this factor while it vanishes.
constexpr float Stretch = 1.5f;

Action play(std::string_view frames, int count) {
    return Actions::animate(Animation::numbered(frames, 1, count, 0.04f));
}
constexpr std::string_view BaseFrames = "bullet_10075a_%d.png", FrostFrames = "bullet_10075b_%d.png";

} // namespace

bool IceFlashSkillElement::_OnPlay() {
    if (_base) return false;
    _targetPoint = {_Monster().ReleaseData()->x, _Monster().ReleaseData()->y};
    _frost = parent()->addChild(Sprite::create("#bullet_10075b_1.png"),
                                {.at = FlashHeight, .scale = FlashScale, .z = FrostZ});
    _frost->setVisible(false);
    _base = addChild(Sprite::create("#bullet_10075a_1.png"), {.at = FlashHeight, .scale = FlashScale});
    _base->runAction(Actions::sequence({play(BaseFrames, 6), Actions::call([this] { _OnFlash(); })}));
    return true;
}

void IceFlashSkillElement::_OnFlash() {
    _frost->setVisible(true);
    _frost->runAction(Actions::forever(play(FrostFrames, 6)));
    after(_Skill().duration, [this] { _OnFlashing(); });
}

void IceFlashSkillElement::_OnFlashing() {
    playEffect("music/battle/effect_flash.wav");
    for (const auto& sprite : {_frost, _base}) {
        sprite->stopAllActions();
        sprite->runAction(Actions::scaleTo(SqueezeTime, 0, 2.5f));
    }
    if (BrawlerBaseModel* skin = _Skin()) skin->runAction(Actions::scaleTo(SqueezeTime, 0, Stretch));
    // Once the monster has vanished, nobody can hit it.
    after(SqueezeTime, [this] { _Monster().PushTempState(AllStateIndex::Hide); });
    after(0.5f, [this] { _OnFlashEnd(); });
}

void IceFlashSkillElement::_OnFlashEnd() {
    using namespace Actions;
    Owner().Get<component::Point>()->Set(_targetPoint);
    _Monster().CleanState(AllStateIndex::Hide);
    _frost->setScale(FlashScale);
    _frost->runAction(forever(play(FrostFrames, 10)));
    _frost->runAction(sequence({delay(0.2f), fadeOut(0.2f)}));
    _base->setScale(FlashScale);
    _base->runAction(sequence({play(BaseFrames, 10), delay(0.2f), fadeOut(0.2f), call([this] { _OnFinish(); })}));
    if (BrawlerBaseModel* skin = _Skin()) skin->runAction(sequence({delay(0.2f), scaleTo(SqueezeTime, 1)}));
}

void IceFlashSkillElement::_OnFinish() {
    _RemoveEffect();
    _EndRelease();
}

void IceFlashSkillElement::OnUpdateState(AllStateIndex state, bool enable) {
    SkillElement::OnUpdateState(state, enable);
    if (state != AllStateIndex::Dead || !enable || !_base) return;
    stopAllActions();
    _RemoveEffect();
    _Monster().CleanState(AllStateIndex::Hide);
    if (BrawlerBaseModel* skin = _Skin()) {
        skin->stopAllActions();
        skin->setScale(1);
    }
}

void IceFlashSkillElement::_RemoveEffect() {
    for (auto* sprite : {&_frost, &_base}) {
        if (*sprite) std::exchange(*sprite, nullptr)->removeFromParent();
    }
}
