#include "app/layer/fight/info/ObserveBar.h"

#include "app/manager/GameManager.h"
#include "engine/Sprite.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace classic {
namespace {
constexpr Size BarSize{400, 70};
constexpr float SwitchWidth = 70;
} // namespace

ObserveBar::ObserveBar(std::function<void()> onSwitch)
    : _onSwitch(std::move(onSwitch)), _ground(addChild(Sprite::create("#observe_bg.png"))) {
    addSwitch("#observe_btn_left.png", SwitchWidth / 2, Key::Q, &GameManager::setPrevObserve);
    addSwitch("#observe_btn_right.png", BarSize.width - SwitchWidth / 2, Key::E, &GameManager::setNextObserve);
    _name = addChild(label({}, {30}));
}

void ObserveBar::addSwitch(std::string_view picture, float x, Key key, void (*change)()) {
    const auto turn = [this, change] {
        change();
        if (_onSwitch) _onSwitch();
    };
    const auto button = _ground->addChild(ButtonFactory::pictureButton(picture, turn), Vec2{x, BarSize.height / 2});
    button->setName(key == Key::Q ? "observePrev" : "observeNext");
    DesktopKeys::AddCap(*button, key, {button->width() / 2, button->height()});
    DesktopKeys::Bind(*button, {key}, [turn](bool pressed) {
        if (pressed) Control::answerTap(turn);
    });
}

void ObserveBar::setNickname(const std::string& nickname) {
    _name->setMyString(nickname);
    _name->shrinkToWidth(BarSize.width - 2 * SwitchWidth);
}

void ObserveBar::showSwitches(bool visible) { _ground->setVisible(visible); }

} // namespace classic
