#include "game/prefab/brawler/model/BrawlerTouch.h"

#include <algorithm>

#include "engine/Director.h"
#include "game/esc/components/Brawler.h"
#include "game/ui/Popup.h"
#include "game/ui/main/TouchBrawlerMenu.h"
#include "varogame/UIButton.h"

namespace {
constexpr Size TapArea{60, 100};
constexpr float MenuRise = 74;
constexpr float MenuDistance = 147;
constexpr float MenuLowest = 300, MenuBelowTop = 50;
} // namespace

void BrawlerTouch::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    const auto area = addChild(UIButton::create([this] { _OpenMenu(); }), {.at = Vec2{0, 40}, .name = "brawlerTouch"});
    area->setSize(TapArea);
    // The player may also steer with a thumb here, which must not count as a tap.
    area->setSwallowTouches(false);
    area->setEnableScroll(true);
}

void BrawlerTouch::_OpenMenu() const {
    const Size screen = Director::size();
    const Vec2 feet = toWorld(Vec2{});
    const bool hasRoom = feet.x + MenuDistance + TouchBrawlerMenu::PlateSize.width / 2 <= screen.width;
    const auto menu = TouchBrawlerMenu::Create(*Owner().Get<component::Brawler>()->data);
    menu->SetPoint(feet.x + (hasRoom ? MenuDistance : -MenuDistance),
                   std::clamp(feet.y + MenuRise, MenuLowest, screen.height - MenuBelowTop));
    Popup::Enqueue(menu);
}
