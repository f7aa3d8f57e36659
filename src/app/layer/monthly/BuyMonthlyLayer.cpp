#include "app/layer/monthly/BuyMonthlyLayer.h"

#include "app/events/PlayerEvents.h"
#include "app/layer/monthly/MonthlyCard.h"
#include "app/manager/EventManager.h"
#include "engine/Director.h"
#include "engine/ui/Arrange.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"

BuyMonthlyLayer::BuyMonthlyLayer() {
    constexpr float CardGap = 30;
    setSize(Director::size());
    addChild(ButtonFactory::shade(0.8f, [this] { removeFromParent(); }), Director::center());
    onBackKey(*this, [this] { removeFromParent(); });
    const auto week = std::make_shared<MonthlyCard>(MonthlyCard::Types::Week);
    const auto month = std::make_shared<MonthlyCard>(MonthlyCard::Types::Monthly);
    addChild(row({week, month}, CardGap), pinTo(*this, Anchor::Center));
    listen<UPDATE_WEEK_DAYS>(this, [card = week.get()] { card->updateDays(); });
    listen<UPDATE_MONTHLY_DAYS>(this, [card = month.get()] { card->updateDays(); });
}
