#include "game/prefab/brawler/overhead/BrawlerPersonalBarrage.h"

#include "engine/Actions.h"
#include "engine/NineSlice.h"
#include "game/GameConfig.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "varogame/RichLabel.h"

namespace {
constexpr Size BubbleSize{191, 81};
constexpr float BubbleLine = 19;
constexpr float BubbleFade = 0.15f, BubbleTime = 10;
} // namespace

void BrawlerPersonalBarrage::_Build() {
    _label = addChild(Node::create());
    _bubble = _label->addChild(NineSlice::create("#chatBubble.png", BubbleSize),
                               {.at = Vec2{0, -10}, .anchor = Anchor::Bottom});
    _text = _bubble->addChild(RichLabel::create({.fontSize = 17, .fontColor = Colors::Black, .maxWidth = 160}),
                              {.at = Vec2{95.5f, 32.4f}, .anchor = Anchor::Bottom});
    _label->setVisible(false);
}

void BrawlerPersonalBarrage::SetDescLabel(std::string_view text) {
    _label->stopAllActions();
    resetUI();
    setUI(text);
    RunShowAni();
}

void BrawlerPersonalBarrage::resetUI() {
    _label->setOpacity(0);
    _label->setPosition({0, 100 * G_GAME_CONFIG::BRAWLER_SCALE});
    _bubble->setSize(BubbleSize);
}

void BrawlerPersonalBarrage::setUI(std::string_view text) {
    _text->setString(RichLabel::escape(text));
    const float more = std::max(0.f, _text->getSize().height - BubbleLine);
    _bubble->setSize({BubbleSize.width, BubbleSize.height + more});
    _label->cascadeOpacityThroughout();
    _label->setVisible(true);
}

void BrawlerPersonalBarrage::RunShowAni() {
    using namespace Actions;
    // A title stands over the name.
    const bool hasTitle = Owner().Get<component::Brawler>()->data->GetTitle() != 0;
    const Vec2 rise{0, (hasTitle ? 120 : 60) * G_GAME_CONFIG::BRAWLER_SCALE};
    _label->runAction(sequence({parallel({fadeTo(BubbleFade, 255), moveBy(BubbleFade, rise)}), delay(BubbleTime),
                                fadeTo(BubbleFade, 0), hide()}));
}
