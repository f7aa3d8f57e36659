#include "app/layer/spectate/SpectateMenu.h"

#include "app/layer/fight/info/ObserveBar.h"
#include "app/model/player/Player.h"
#include "engine/Director.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"

namespace classic {

SpectateMenu::SpectateMenu() : _bar(addChild(std::make_shared<ObserveBar>())) {
    constexpr Vec2 ExitFromCorner{160, 90};
    constexpr float MenuHeight = 160; // above the screen's lower edge
    const auto leave = [this] {
        if (_onExit) _onExit();
    };
    const auto exit = ButtonFactory::createNormalBlueLabelButton({214, 76}, "exitObserve", leave);
    DesktopKeys::AddCap(*exit, Key::Back, {exit->width() / 2, exit->height() + 4});
    onBackKey(*exit, leave);
    addChild(exit, {.at = Vec2{Director::size().width / 2 - ExitFromCorner.x, ExitFromCorner.y - MenuHeight},
                    .name = "exitObserve"});
}

void SpectateMenu::UpdateName(const Player& player) {
    if (player.data.nickname == _shownName) return;
    _shownName = player.data.nickname;
    _bar->setNickname(_shownName);
}

void SpectateMenu::HideChange() { _bar->showSwitches(false); }
void SpectateMenu::ShowChange() { _bar->showSwitches(true); }

} // namespace classic
