#include "game/prefab/brawler/overhead/BrawlerExpression.h"

#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/GameObject.h"
#include "game/battle/BattleStates.h"
#include "game/esc/components/Movement.h"

namespace {
constexpr float EmoteTime = 1.5f;
constexpr float EmoteHearing = 700;
} // namespace

void BrawlerExpression::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    _holder = addChild(Node::create(), Vec2{0, 150});
    cascadeOpacityThroughout();
    keep(Owner().Get<BattleEmoji>()->emoji.bind([this](int emojiId) { _OnPlay(emojiId); }));
}

void BrawlerExpression::_OnPlay(int emojiId) {
    using namespace Actions;
    _holder->removeAllChildren();
    if (!Pictures::find(fmt::format("#emoji{}_0.png", emojiId))) return;
    GameObject::Current()->PlayNearlyAudio(fmt::format("music/battle/effect_chat_2_{}.wav", emojiId),
                                           Owner().Get<component::Point>()->Get(), EmoteHearing);
    const int last = emojiId == 1 ? 3 : 4;
    const Animation face = Animation::numbered(fmt::format("emoji{}_%d.png", emojiId), 0, last, 0.04f);
    const auto sprite = _holder->addChild(Sprite::create(face.frames.front()), {.scale = 0.6f});
    sprite->runAction(forever(Actions::animate(face)));
    sprite->runAction(sequence({delay(EmoteTime), removeSelf()}));
}
