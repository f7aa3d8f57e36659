#include "game/prefab/brawler/overhead/BrawlerMessage.h"

#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "game/esc/components/StateSender.h"
#include "varogame/UILanguageLabel.h"

namespace {
constexpr float ShowTime = 2;
constexpr float AboveTheName = 70;

Action wobble() {
    using namespace Actions;
    constexpr float Step = 1.f / 15;
    std::vector<Action> steps{delay(0.3f)};
    for (const float tilt : {0, 6, 0, -6, 0, 6, 0, -6, 0}) {
        steps.push_back(parallel({scaleTo(Step, tilt == 0 ? 1 : 1.1f), rotateTo(Step, tilt)}));
    }
    steps.push_back(delay(0.3f));
    return forever(sequence(std::move(steps)));
}
} // namespace

void BrawlerMessage::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    elementC.stateUpdate = true;
    setScale(0.7f);
    setY(AboveTheName);
}

void BrawlerMessage::OnUpdateState(AllStateIndex state, bool enable) {
    if (state == AllStateIndex::Dying && enable && !_root) build();
    if (state == AllStateIndex::Dying && !enable) removeAllChildren();
    if (state == AllStateIndex::Help && enable && _root) play();
}

void BrawlerMessage::build() {
    using namespace Actions;
    constexpr Vec2 Low{0, 95}, High{0, 111};
    _root = addChild(Node::create(), Low);
    _root->setVisible(false);
    _root->runAction(forever(sequence({moveTo(0.6f, High), moveTo(0.6f, Low)})));
    _bubble = _root->addChild(Sprite::create(), Vec2{0, 64});
    _label = _root->addChild(UILanguageLabel::create({.size = 38}), Vec2{5, 66});
    _label->runAction(wobble());
    Owner().Get<component::StateSender>()->CleanState(AllStateIndex::Help);
}

void BrawlerMessage::play() {
    const bool thanks = Owner().Get<component::StateSender>()->HasState(AllStateIndex::InTreatment);
    _bubble->setPicture(thanks ? "#game_help_4.png" : "#game_help_3.png");
    _label->setStringByKey(thanks ? "thanks" : "help");
    _label->setColor(thanks ? Color{254, 114, 1} : Color{211, 43, 16});
    _label->shrinkToWidth(_bubble->width() * 0.8f);
    _root->setVisible(true);
    _root->after(ShowTime, [this] { _OnAnimationComplete(); });
}

void BrawlerMessage::_OnAnimationComplete() {
    _root->setVisible(false);
    Owner().Get<component::StateSender>()->CleanState(AllStateIndex::Help);
}
