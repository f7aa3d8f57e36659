#include "app/ui/RewardButton.h"

#include "app/ui/FrameRuns.h"
#include "engine/ui/ControlButton.h"

std::shared_ptr<RewardButton> RewardButton::create(std::string_view image, std::function<void()> callback) {
    return std::make_shared<RewardButton>(image, std::move(callback));
}

RewardButton::RewardButton(std::string_view image, std::function<void()> callback) {
    if (image.empty()) return;
    _button =
        ControlButton::create({.normal = std::string(image), .disabled = std::string(image)}, {}, std::move(callback));
    setSize(_button->size());
    addChild(_button, size().center());

    _halo = addChild(createRun("box_frame", 0.3f), {.at = size().center(), .z = -1, .name = "halo"});
    _received = addChild(Sprite::create("#box_received.png"), {.at = Vec2{10, height() - 60}, .anchor = Anchor::Left});
}

void RewardButton::setCallback(std::function<void()> callback) {
    if (_button) _button->setHandler(ControlButton::Event::TouchUpInside, std::move(callback));
}

void RewardButton::setState(STATE state) {
    if (!_button) return;
    _button->setEnabled(state == STATE::DONE);
    _halo->setVisible(state == STATE::DONE);
    _received->setVisible(state == STATE::RECEIVE);
}
