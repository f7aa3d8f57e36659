#include "game/ui/main/CCYBar.h"

#include "app/belongings/CounterHold.h"
#include "app/events/PlayerEvents.h"
#include "app/manager/EventManager.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/NineSlice.h"
#include "varogame/UINumbericalLabel.h"

namespace {
constexpr Size PlateSize{144, 40};
constexpr float PursePitch = 166;
constexpr float PurseIconHeight = 46;
constexpr float PageMargin = 16;
constexpr float RoomForMenuButtons = 92;
// Over the pages of `G_ViewManager`.
constexpr int AbovePages = 60;

struct Balance {
    std::string_view icon;
    int64_t (*amount)();
    // Has the label show the amount whenever it changes.
    void (*follow)(UINumbericalLabel& label, int64_t (*amount)());
};

template <class Change>
void follow(UINumbericalLabel& label, int64_t (*amount)()) {
    listen<Change>(&label, [&label, amount] {
        if (!CounterHold::isAny()) label.setNumber(amount());
    });
}

constexpr Balance Gold{"#main_gold.png", UserInfo::getUserGold, follow<CHANGE_GOLD>};
constexpr Balance Gems{"#main_gem.png", UserInfo::getUserGem, follow<CHANGE_GEM>};
constexpr Balance Ore{"#main_stone.png", UserInfo::getOre, follow<CHANGE_ORE>};
constexpr Balance Potions{"#main_medicine.png", [] { return int64_t{UserInfo::getMedicine()}; },
                          follow<CHANGE_MEDICINE>};
constexpr Balance Points{"#prop_icon_27.png", [] { return int64_t{UserInfo::IntegralTicket()}; }, follow<CCY_CHANGE>};
constexpr Balance GoldTickets{"#prop_icon_28.png", [] { return int64_t{UserInfo::GoldTicket()}; }, follow<CCY_CHANGE>};
constexpr Balance SilverTickets{"#prop_icon_29.png", [] { return int64_t{UserInfo::SilverTicket()}; },
                                follow<CCY_CHANGE>};

struct PurseLayout {
    std::string_view type;
    std::vector<Balance> balances; // from the right
    float margin = PageMargin;
    int z = 0;
};

const PurseLayout* findLayout(std::string_view type) {
    static const PurseLayout Layouts[] = {
        {"main", {Potions, Gems, Gold}, RoomForMenuButtons},
        {"luck_draw", {Potions, Gold}, RoomForMenuButtons},
        {"layer", {Gems, Gold}, PageMargin, AbovePages},
        {"shooting", {Points, SilverTickets, GoldTickets, Gems}, PageMargin, AbovePages},
        {"equip", {Gems, Ore, Gold}},
        {"skin", {Gems, Gold}},
        {"hide", {}},
    };
    const auto found = std::ranges::find(Layouts, type, &PurseLayout::type);
    return found == std::end(Layouts) ? nullptr : found;
}

std::shared_ptr<Node> createCounter(const Balance& balance) {
    const auto plate = NineSlice::create("#main_plate.png", PlateSize);
    const auto picture = plate->addChild(Sprite::create(balance.icon), Vec2{6, PlateSize.height / 2});
    picture->setScale(PurseIconHeight / picture->height());
    const auto label =
        plate->addChild(UINumbericalLabel::create({.size = 24, .number = balance.amount()}),
                        {.at = Vec2{PlateSize.width - 12, PlateSize.height / 2}, .anchor = Anchor::Right});
    label->shrinkToWidth(PlateSize.width - 44);
    balance.follow(*label, balance.amount);
    return plate;
}
} // namespace

void CCYBar::ShowType(std::string_view type) {
    const PurseLayout* layout = findLayout(type);
    if (!layout) return logError("[CCYBar] no layout {}", type);
    removeAllChildren();
    setZ(layout->z);
    setPosition({Director::safeArea().right() - layout->margin, Director::size().height - 44});
    float x = 0;
    for (const Balance& balance : layout->balances) {
        addChild(createCounter(balance), {.at = Vec2{x, 0}, .anchor = Anchor::Right});
        x -= PursePitch;
    }
}
