#include "app/layer/fight/FightInfoObserve.h"

#include "app/events/ClassicPlayerEvents.h"
#include "app/i18n/i18n.h"
#include "app/manager/GameManager.h"
#include "app/model/player/Player.h"
#include "app/utility/GeneralButton.h"
#include "app/utility/Sound.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/Look.h"

namespace classic {
namespace {
constexpr Size ObserveBar{400, 70};
constexpr float BottomRow = 75, SwitchWidth = 70;
} // namespace

FightInfoObserve::FightInfoObserve(std::function<void()> onExit)
    : _observe_bg(addChild(Sprite::create("#observe_bg.png"), Vec2{Director::center().x, BottomRow})),
      _name(_observe_bg->addChild(label({}, {30}, ObserveBar.width - 2 * SwitchWidth), ObserveBar.center())) {
    addSwitch("#observe_btn_left.png", {SwitchWidth / 2, ObserveBar.height / 2}, Key::Q, &GameManager::setPrevObserve);
    addSwitch("#observe_btn_right.png", {ObserveBar.width - SwitchWidth / 2, ObserveBar.height / 2}, Key::E,
              &GameManager::setNextObserve);
    constexpr Size ExitSize{160, 70};
    const Vec2 exitPlace{Director::size().width - 27 - ExitSize.width / 2, BottomRow};
    _exit_btn = addChild(getGeneralButton({.text = "exitObserve",
                                           .buttonSize = ExitSize,
                                           .btnType = BUTTON_TYPE::CONTROL_BUTTON,
                                           .clickSelector = std::move(onExit)}),
                         {.at = exitPlace, .name = "exitObserve"});
    enterPhase(Phase::Prepare);
    listen<CHANGE_OBSERVE>(this, &FightInfoObserve::changeObserveInfo);
}

void FightInfoObserve::addSwitch(std::string_view picture, Vec2 at, Key key, void (*change)()) {
    const auto turn = [this, change] {
        playEffect(fmt::format("music_{}/effect_btn.wav", i18n::getLangageFolder()));
        change();
        changeObserveInfo();
    };
    const auto button = _observe_bg->addChild(UIButton::create(turn), at);
    button->initSprite(picture);
    DesktopKeys::Bind(*button, {key}, [turn](bool pressed) {
        if (pressed) turn();
    });
}

// Whoever is back in the fight watches nobody.
void FightInfoObserve::enterPhase(Phase /*phase*/) {
    _observe_bg->setVisible(false);
    _exit_btn->setVisible(false);
}

void FightInfoObserve::enterObserve() {
    _observe_bg->setVisible(true);
    _exit_btn->setVisible(true);
    changeObserveInfo();
}

void FightInfoObserve::changeObserveInfo() {
    GameManager::findDisplayPlayer();
    if (const Player* player = GameManager::getDisplayPlayer()) _name->setMyString(player->data.nickname);
}

} // namespace classic
