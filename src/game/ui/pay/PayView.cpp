#include "game/ui/pay/PayView.h"

#include "app/layer/Toast.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/userRecharge/UserRechargeMessages.h"
#include "app/utility/AskServer.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "engine/ui/ScrollView.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr Size OfferCard{290, 280};
constexpr size_t Columns = 3;
constexpr float OfferGap = 18;

std::shared_ptr<Node> createOffer(const record::RechargeInfo& offer, size_t place) {
    const auto card = NineSlice::create("#main_panel.png", OfferCard);
    const int bonus = offer.firstAddGems > 0 ? offer.firstAddGems : offer.addGems;
    const auto pile =
        fit(Sprite::create(place < Columns ? "#main_card_diamonds_2.png" : "#main_card_diamonds_1.png"), {170, 104});
    const auto price = ReadyText(fmt::format("￥ {}", offer.rmb));
    const auto pay = ButtonFactory::createNormalYellowLabelButton(Size{230, 62}, price, [] { Toast::show("notopen"); });
    pay->setName(fmt::format("offer_{}", offer.id));
    const LocalText extra = bonus > 0 ? LocalText(offer.firstAddGems > 0 ? "FirstPayBonus" : "PayBonus", {bonus}) : " ";
    card->addChild(column({pile, label(ReadyText(offer.gems), Style::Heading, 240),
                           label(extra, Style::Note.in(Palette::Gold), 250), pay},
                          7),
                   pinTo(*card, Anchor::Center));
    return card;
}
} // namespace

void PayView::OnEnterContext(const ViewArgs& args) {
    PageView::OnEnterContext(args);
    _offers = Add(Node::create());
    askServer<GC_GET_RECHARGE_LIST>(CG_GET_RECHARGE_LIST{}, [offers = _offers, this](const GC_GET_RECHARGE_LIST& list) {
        if (offers) ShowOffers(list);
    });
}

void PayView::ShowOffers(const GC_GET_RECHARGE_LIST& list) {
    const Rect body = PageFrame::body();
    if (list.rechargeInfos.empty()) {
        _offers->addChild(label("NothingOnOffer", Style::Heading, body.width), pinTo(body, Anchor::Center));
        return;
    }
    Nodes cards;
    for (const record::RechargeInfo& offer : list.rechargeInfos) cards.push_back(createOffer(offer, cards.size()));
    const auto view = _offers->addChild(ScrollView::create(body.size()), body.origin());
    view->setContent(grid(cards, Columns, OfferGap), OfferGap);
}
