#include "app/layer/monthly/MonthlyCard.h"

#include "Settings.h"
#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/utility/UserInfo.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"
#include "varogame/RichLabel.h"
#include "varogame/TouchNode.h"

namespace {
constexpr Size CardSize{340, 440};
constexpr float RoomForText = 290;
} // namespace

MonthlyCard::MonthlyCard(Types type) : _type(type) {
    setSize(CardSize);
    const Vec2 top{CardSize.width / 2, CardSize.height};
    const int kind = static_cast<int>(type);
    const GemCards::Source source = GemCards::SourceOf(type);
    addChild(TouchNode::create(CardSize))->setSwallowTouches(true);
    addChild(NineSlice::create(fmt::format("#main_card_board_{}.png", kind), CardSize), CardSize.center());
    addChild(Sprite::create(fmt::format("#main_card_diamonds_{}.png", kind)), top - Vec2{0, 138});
    addChild(Sprite::create(fmt::format("#main_card_title_{}.png", kind)), top - Vec2{0, 30});
    addGift("card_buy_now_give", source.nowDiamonds, 172);
    addGift("card_buy_day_give", source.dayDiamonds, 138);
    _daysLabel = addChild(label(ReadyText(""), {20, Palette::Slate, 0}, RoomForText), Vec2{top.x, 106});
    updateDays();
    const std::string price = ReadyText(source.price).text;
    // There is no store to pay in.
    addChild(ButtonFactory::createNormalYellowLabelButton(
                 Size{280, 68}, LocalText("BuyFor", {IS_OVERSEAS() ? "$" + price : i18n::text("￥ {1}", {price})}),
                 [] { Toast::show("notopen"); }, 26),
             {.at = Vec2{top.x, 54}, .name = fmt::format("card_{}", kind)});
}

void MonthlyCard::addGift(const char* key, int gems, float y) {
    const auto line = addChild(RichLabel::create({.text = fmt::format("{}<div fontcolor=#000000>{}</div>",
                                                                      i18n::text(key, {gems}), i18n::text("gem")),
                                                  .fontSize = IS_OVERSEAS() ? 22.f : 26.f,
                                                  .fontColor = Color::hex(0xc8502a)}),
                               Vec2{CardSize.width / 2, y});
    line->setAnchor(Anchor::Center);
    if (line->width() > RoomForText) line->setScale(RoomForText / line->width());
}

void MonthlyCard::updateDays() {
    const int days = _type == Types::Monthly ? UserInfo::getMonthlyCardDays()
                     : _type == Types::Week  ? UserInfo::getWeekCardDays()
                                             : 0;
    _daysLabel->setMyString(
        ReadyText(fmt::format("{}: {} {}", i18n::text("remaining_of_days"), days, i18n::text("day"))));
}
