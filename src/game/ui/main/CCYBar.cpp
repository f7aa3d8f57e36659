#include "game/ui/main/CCYBar.h"

#include "app/events/PlayerEvents.h"
#include "app/manager/EventManager.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "varogame/UINumbericalLabel.h"

namespace {
constexpr Size PlateSize{124, 40};
constexpr float Pitch = 148;
constexpr float IconHeight = 46;
constexpr float RoomForMenuButton = 92;
} // namespace

template <class Change>
void CCYBar::_AddCounter(int place, std::string_view icon, std::function<int64_t()> amount) {
    const auto plate = addChild(NineSlice::create("#main_plate.png", PlateSize),
                                {.at = Vec2{-Pitch * static_cast<float>(place), 0}, .anchor = Anchor::Right});
    const auto picture = plate->addChild(Sprite::create(icon), Vec2{6, PlateSize.height / 2});
    picture->setScale(IconHeight / picture->height());
    const auto label =
        plate->addChild(UINumbericalLabel::create({.size = 24, .number = amount()}),
                        {.at = Vec2{PlateSize.width - 12, PlateSize.height / 2}, .anchor = Anchor::Right});
    label->shrinkToWidth(PlateSize.width - 44);
    listen<Change>(label.get(), [label = label.get(), amount] { label->setNumber(amount()); });
}

CCYBar::CCYBar() {
    const Rect area = Director::safeArea();
    setPosition({area.right() - RoomForMenuButton, Director::size().height - 44});
    _AddCounter<CHANGE_MEDICINE>(0, "#main_medicine.png", UserInfo::getMedicine);
    _AddCounter<CHANGE_GEM>(1, "#main_gem.png", UserInfo::getUserGem);
    _AddCounter<CHANGE_GOLD>(2, "#main_gold.png", UserInfo::getUserGold);
}
