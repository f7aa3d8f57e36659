#include "game/prefab/brawler/model/BrawlerDeadEffect.h"

#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/prefab/brawler/model/BrawlerBaseModel.h"

namespace {
constexpr int SilentBurst = 2; // the id of the one other effect
}

void BrawlerDeadEffect::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    elementC.stateUpdate = true;
}

void BrawlerDeadEffect::OnUpdateState(AllStateIndex state, bool enable) {
    if (state != AllStateIndex::Dead || !enable) return;
    const bool isSilent = Data<element::BrawlerDead>().id == SilentBurst;
    const Animation frames = isSilent ? Animation::numbered("bullet_10070_%d.png", 1, 9, 0.04f)
                                      : AnimationCache::get("dead_effect", "dead_effect_%d.png", 1, 10, 1.0f / 15);
    addChild(Sprite::create(frames.frames.front()), Vec2{0, 45})
        ->runAction(Actions::sequence({Actions::animate(frames), Actions::call([this] { _OnDeadCallBack(); })}));
    if (!isSilent) playEffect("music_cn/monster_dead.wav");
}

void BrawlerDeadEffect::_OnDeadCallBack() {
    if (BrawlerBaseModel* skin = BrawlerBaseModel::Of(Owner())) skin->PlayDeadCallBack();
}
