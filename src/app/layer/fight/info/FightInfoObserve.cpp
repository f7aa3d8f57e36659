#include "app/layer/fight/info/FightInfoObserve.h"

#include "app/events/ClassicPlayerEvents.h"
#include "app/layer/fight/info/ObserveBar.h"
#include "app/manager/GameManager.h"
#include "app/model/player/Player.h"
#include "app/ui/GeneralButton.h"
#include "engine/Director.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/BackKey.h"

namespace classic {
namespace {
constexpr float BottomRow = 75;
} // namespace

FightInfoObserve::FightInfoObserve(std::function<void()> onExit)
    : _observe_bg(addChild(std::make_shared<ObserveBar>([this] { changeObserveInfo(); }),
                           Vec2{Director::center().x, BottomRow})) {
    constexpr Size ExitSize{160, 70};
    const Vec2 exitPlace{Director::size().width - 27 - ExitSize.width / 2, BottomRow};
    _exit_btn = addChild(getGeneralButton({.text = "exitObserve",
                                           .buttonSize = ExitSize,
                                           .btnType = BUTTON_TYPE::CONTROL_BUTTON,
                                           .clickSelector = onExit}),
                         {.at = exitPlace, .name = "exitObserve"});
    DesktopKeys::AddCap(*_exit_btn, Key::Back, {ExitSize.width / 2, ExitSize.height + 18});
    onBackKey(*_exit_btn, std::move(onExit));
    enterPhase(Phase::Prepare);
    listen<CHANGE_OBSERVE>(this, &FightInfoObserve::changeObserveInfo);
}

// A player who is back in the fight watches nobody.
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
    if (const Player* player = GameManager::getDisplayPlayer()) _observe_bg->setNickname(player->data.nickname);
}

} // namespace classic
