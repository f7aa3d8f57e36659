#include "game/ui/battle/info/BattleBanners.h"

#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "game/battle/BattleGameModule.h"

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
    if (!message.effect.empty()) BattleGameModule::Current()->PlayAudio(message.effect);
}
