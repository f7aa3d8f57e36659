#include "game/prefab/brawler/overhead/BrawlerMessage.h"

#include "app/i18n/i18n.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "game/esc/components/StateSender.h"
#include "varogame/UILanguageLabel.h"

namespace {
constexpr float ShowTime = 2;
constexpr float AboveTheName = 70, BubbleScale = 0.7f;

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

std::shared_ptr<Node> addBobbingRoot(BaseElement& element) {
    using namespace Actions;
    constexpr Vec2 Low{0, 95}, High{0, 111};
    element.setScale(BubbleScale);
    element.setY(AboveTheName);
    const auto root = element.addChild(Node::create(), Low);
    root->setVisible(false);
    root->runAction(forever(sequence({moveTo(0.6f, High), moveTo(0.6f, Low)})));
    return root;
}
} // namespace

void BrawlerMessage::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    elementC.stateUpdate = true;
}

void BrawlerMessage::OnUpdateState(AllStateIndex state, bool enable) {
    if (state == AllStateIndex::Dying && enable && !_root) build();
    if (state == AllStateIndex::Dying && !enable) removeAllChildren();
    if (state == AllStateIndex::Help && enable && _root) play();
}

void BrawlerMessage::build() {
    _root = addBobbingRoot(*this);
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

void BattleBrawlerMsg::_Build() {
    _help = addBobbingRoot(*this);
    _bg = _help->addChild(Sprite::create("#battle_help_3.png"), Vec2{0, 64});
    _msg = _help->addChild(Sprite::create(i18n::getSpriteName("#battle_help_5.png")), Vec2{5, 69});
    _msg->runAction(wobble());
}

void BattleBrawlerMsg::OnUpdateState(AllStateIndex state, bool enable) {
    OverheadElement::OnUpdateState(state, enable);
    if (state == AllStateIndex::Dying && !enable) _help->setVisible(false);
    if (state != AllStateIndex::Help || !enable) return;
    const bool isThanks = Owner().Get<component::StateSender>()->HasState(AllStateIndex::InTreatment);
    _bg->setPicture(isThanks ? "#battle_help_4.png" : "#battle_help_3.png");
    _msg->setPicture(i18n::getSpriteName(isThanks ? "#battle_help_6.png" : "#battle_help_5.png"));
    _help->setVisible(true);
    _help->after(ShowTime, [this] { _OnAnimationComplete(); });
}

void BattleBrawlerMsg::_OnAnimationComplete() {
    _help->setVisible(false);
    Owner().Get<component::StateSender>()->CleanState(AllStateIndex::Help);
}
