#include "game/ui/battle/info/BattleBanners.h"

#include "app/i18n/i18n.h"
#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "varogame/Look.h"
#include "varogame/UIBMLabel.h"

using namespace Actions;

namespace {
constexpr float GrowTime = 0.3f, StayTime = 1.5f, FadeTime = 1;
} // namespace

BattleBanners::BattleBanners() : _background(BattleWidgets::banner()) { addChild(_background.root)->setVisible(false); }

void BattleBanners::showSystemMessage(std::shared_ptr<Node> message, std::string effect) {
    _messages.push_back({std::move(message), std::move(effect)});
    _PlayNext();
}

void BattleBanners::_PlayNext() {
    if (_isPlaySystemMessage || _messages.empty()) return;
    _isPlaySystemMessage = true;
    const Message message = std::move(_messages.front());
    _messages.pop_front();

    _background.root->setVisible(true);
    for (const auto& half : {_background.left, _background.right}) {
        half->setOpacity(255);
        half->runAction(sequence({delay(GrowTime + StayTime - 0.1f), fadeOut(FadeTime)}));
    }
    const auto node = addChild(message.node, {.scale = 2});
    for (const auto& child : node->children())
        child->runAction(sequence({delay(GrowTime + StayTime), fadeOut(FadeTime)}));
    node->runAction(sequence({ease(Ease::SineOut, scaleTo(GrowTime, 1)), delay(StayTime + FadeTime), call([this] {
                                  _background.root->setVisible(false);
                                  _isPlaySystemMessage = false;
                                  _PlayNext();
                              }),
                              removeSelf()}));
    if (!message.effect.empty()) playEffect(message.effect);
}

// The order is name, number, picture; with a translated picture it is number, picture, name.
void BattleBanners::ShowCombo(const std::string& userName, int comboNumber, std::string_view soundFolder) {
    const auto banner = Node::create();
    const std::string picture = i18n::getSpriteName("#combo_10.png");
    const bool isLocalised = picture != "#combo_10.png";
    const auto add = [&](std::shared_ptr<Node> node, Vec2 at, Vec2 anchor) {
        return banner->addChild(std::move(node), {.at = at, .anchor = anchor});
    };
    const auto name = label(ReadyText(userName), {22}, 195);
    const auto number = UIBMLabel::Create({.text = comboNumber, .font = "battle_combo_num"});
    const auto words = Sprite::create(picture);
    if (isLocalised) {
        add(number, {-165, 3}, Anchor::Right);
        add(words, {-165, 0}, Anchor::Left);
        add(name, {-165 + words->width(), 0}, Anchor::Left);
    } else {
        add(name, {-45, 0}, Anchor::Right);
        add(number, {-45, 3}, Anchor::Left);
        add(words, {-45 + number->width(), 0}, Anchor::Left);
    }
    const int sound = comboNumber <= 5 ? comboNumber : comboNumber % 2 == 0 ? 6 : 7;
    showSystemMessage(banner, fmt::format("{}/effect_kill_{}.wav", soundFolder, sound));
}
