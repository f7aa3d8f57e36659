#include "app/layer/box/layer/BaseOpenBox.h"

#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr float TimeToLook = 0.5f;
// The width of a card with its panel; narrower screens scale it down.
constexpr float CardWidth = 1200;
constexpr Size PanelSize{690, 341};
constexpr float PanelTextWidth = 600;

constexpr float Landing = 14.f / 60;

// Shines behind the content of the card.
void addLight(Node& root) {
    using namespace Actions;
    const auto light = root.addChild(Sprite::create("#open_box_light.png"), {.scale = 0.5f, .z = -1, .name = "light"});
    light->setOpacity(0);
    light->runAction(sequence({delay(Landing), parallel({ease(Ease::BackOut, scaleTo(0.4f, 2)), fadeIn(0.2f)})}));
    light->runAction(forever(rotateBy(12, 180)));
}

// Sparks and a wave that fly outwards when the content has landed.
void addShock(Node& root) {
    using namespace Actions;
    constexpr int Sparks = 18;
    for (int i = 0; i < Sparks; ++i) {
        const float angle = 6.2832f * (static_cast<float>(i) + 0.4f * static_cast<float>(i % 3)) / Sparks;
        const float reach = 300 + 70 * static_cast<float>(i % 4);
        const auto spark = root.addChild(Sprite::create("#main_star.png"), {.scale = 0, .z = -1});
        spark->runAction(
            sequence({delay(Landing), scaleTo(0, 0.35f + 0.15f * static_cast<float>(i % 3)),
                      parallel({ease(Ease::CubicOut, moveBy(0.8f, Vec2{std::cos(angle), std::sin(angle)} * reach)),
                                ease(Ease::QuadraticIn, scaleTo(0.8f, 0)), rotateBy(0.8f, 200)}),
                      removeSelf()}));
    }
    const auto shock = root.addChild(Sprite::create("#open_box_shock.png"), {.scale = 0.4f, .z = -1});
    shock->setOpacity(0);
    shock->runAction(sequence({delay(Landing), callWith([](Node& node) { node.setOpacity(220); }),
                               parallel({ease(Ease::CubicOut, scaleTo(0.45f, 3.4f)), fadeOut(0.45f)}), removeSelf()}));
}
} // namespace

BaseOpenBox::BaseOpenBox() : touchMask(addChild(ButtonFactory::touchFullScreenButton([this] { _OnClickClose(); }))) {
    keep(G_ViewManager::HoldController()); // a card that comes late lies over the village, where the player could walk
    Pictures::loadSheet("plist/ui_openbox");
    onBackKey(*this, [this] { _OnClickClose(); });
    OnCloseSwitch(TimeToLook);
}

void BaseOpenBox::OnCloseSwitch(float delay) {
    stopAction(_closeSwitch);
    _enable = delay <= 0;
    if (!_enable) _closeSwitch = after(delay, [this] { _enable = true; });
}

void BaseOpenBox::_OnClickClose() {
    if (!_enable) return;
    if (const CloseCallBack callBack = _callBack) return callBack(*this);
    Close();
}

void BaseOpenBox::_Present(std::shared_ptr<Node> ground, std::shared_ptr<Node> content, std::shared_ptr<Node> panel,
                           float aside) {
    using namespace Actions;
    addChild(std::move(ground));
    const auto root = addChild(Node::create(), {.scale = 0.2f, .name = "root"});
    root->runAction(scaleTo(8 * Frame, std::min(1.f, Director::size().width / CardWidth)));
    addLight(*content);
    addShock(*root);

    content->setScaleX(0.2f);
    Action entrance = sequence({delay(8 * Frame), scaleTo(6 * Frame, 1.4f, 0.8f), scaleTo(6 * Frame, 1)});
    if (panel) {
        entrance = sequence({entrance, delay(8 * Frame), moveBy(10 * Frame, {aside, 0})});
        root->addChild(panel, Vec2{1200, 0}, 1);
        panel->runAction(sequence({delay(28 * Frame), moveTo(10 * Frame, {206, 0}), moveTo(6 * Frame, {226, 0})}));
    }
    root->addChild(std::move(content))->runAction(entrance);
}

std::shared_ptr<Node> BaseOpenBox::_CreatePanel() {
    const auto panel = Node::create();
    panel->addChild(NineSlice::create("#open_desc_bg1.png", PanelSize));
    return panel;
}

std::shared_ptr<Node> BaseOpenBox::_CreatePanel(const Description& description) {
    const auto panel = _CreatePanel();
    const bool noted = !description.note.empty();
    panel->addChild(label(description.title, {60, Colors::White, 3}, PanelTextWidth), Vec2{0, noted ? 110.f : 92.f});
    if (noted) panel->addChild(label(description.note, {30, description.noteColor}, PanelTextWidth), Vec2{0, 52});
    panel->addChild(paragraph(description.text, {30, Colors::White}, {PanelTextWidth, 150}, Align::Center),
                    {.at = Vec2{0, 10}, .anchor = Anchor::Top});
    return panel;
}
