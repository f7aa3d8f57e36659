#include "game/ui/pay/PayView.h"

#include "app/events/LinkEvents.h"
#include "app/layer/Toast.h"
#include "app/manager/EventManager.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/messages_cn/userRecharge/UserRechargeMessages.h"
#include "app/utility/AskServer.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "engine/ui/ScrollView.h"
#include "game/ui/dialog/RewardDialog.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr Size OfferCard{290, 280};
constexpr size_t Columns = 3;
constexpr float OfferGap = 18;
constexpr float GiftsHeight = 92;

enum GiftState { GiftLater, GiftWaits, GiftTaken }; // the `status` of a day
constexpr int StarterTaken = 2;

std::shared_ptr<Node> createOffer(const record::RechargeInfo& offer, size_t place) {
    const auto card = NineSlice::create("#main_panel.png", OfferCard);
    const int bonus = offer.firstAddGems > 0 ? offer.firstAddGems : offer.addGems;
    const auto pile =
        fit(Sprite::create(place < Columns ? "#main_card_diamonds_2.png" : "#main_card_diamonds_1.png"), {170, 104});
    const LocalText price("￥ {1}", {offer.rmb});
    const auto pay = ButtonFactory::createNormalYellowLabelButton(Size{230, 62}, price, [] { Toast::show("notopen"); });
    pay->setName(fmt::format("offer_{}", offer.id));
    const LocalText extra = bonus > 0 ? LocalText(offer.firstAddGems > 0 ? "FirstPayBonus" : "PayBonus", {bonus}) : " ";
    card->addChild(column({pile, label(ReadyText(offer.gems), Style::Heading, 240),
                           label(extra, Style::Note.in(Palette::Gold), 250), pay},
                          7),
                   pinTo(*card, Anchor::Center));
    return card;
}

void askForGifts() {
    SendCG_GET_FIRSTEXCHANGE_INFO({.userId = UserInfo::getUserId()});
    SendCG_GET_FIRSTBLOOD_INFO();
}

// Both kinds of gifts are claimed alike.
template <class Reply, class Request>
void claimGift(const Request& request, UIButton& button) {
    const auto onReply = [](const Reply& reply) {
        askForGifts();
        if (!reply.errMsg.empty()) return Toast::show(LocalText(reply.errMsg));
        std::vector<RewardEntry> paid;
        for (const record::Rewards& item : reply.getRewards)
            paid.push_back({.itemType = item.itemType, .id = item.itemId, .count = item.count});
        showRewards(std::move(paid));
    };
    askServer<Reply>(request, onReply, {.control = &button});
}

std::shared_ptr<Node> createGift(const LocalText& name, int state, TapHandler claim) {
    constexpr Size Face{172, 64};
    if (state == GiftWaits) return ButtonFactory::createNormalYellowLabelButton(Face, name, std::move(claim), 24);
    return ButtonFactory::createNormalGrayLabelButton(Face, state == GiftTaken ? "Received" : name, std::move(claim),
                                                      24);
}
} // namespace

void PayView::OnEnterContext(const ViewArgs& args) {
    PageView::OnEnterContext(args);
    Listen<ASK_ANEW>(&askForGifts);
    _offers = Add(Node::create());
    askServer<GC_GET_RECHARGE_LIST>(CG_GET_RECHARGE_LIST{}, [offers = _offers, this](const GC_GET_RECHARGE_LIST& list) {
        if (offers) ShowOffers(list);
    });
    Listen<GC_GET_FIRSTEXCHANGE_INFO>([this](const GC_GET_FIRSTEXCHANGE_INFO& info) {
        DataManager::SetFirstPayViewInfo(info);
        ShowGifts();
    });
    Listen<GC_GET_FIRSTBLOOD_INFO>([this](const GC_GET_FIRSTBLOOD_INFO& info) {
        GameInfo::setFirstPayOne(info.isexchange);
        ShowGifts();
    });
    ShowGifts();
    askForGifts();
}

void PayView::ShowGifts() {
    if (_gifts) _gifts->removeFromParent();
    const FirstPayInfo info = DataManager::GetFirstPayViewInfo() ? *DataManager::GetFirstPayViewInfo() : FirstPayInfo{};
    const bool hasStarter = GameInfo::getFirstPayOne() == StarterTaken;
    Nodes gifts{label("first_pay_name", Style::Body.in(Palette::Gold), 170)};
    gifts.push_back(
        createGift("StarterGift",
                   hasStarter        ? GiftTaken
                   : info.isexchange ? GiftWaits
                                     : GiftLater,
                   [](UIButton& button) { claimGift<GC_FIRSTBLOOD_REWARD>(CG_FIRSTBLOOD_REWARD{}, button); }));
    gifts.back()->setName("starterGift");
    for (const auto& [day, state] : info.fristexchangelist) {
        gifts.push_back(createGift({"num_day", {day}}, state, [day](UIButton& button) {
            claimGift<GC_RECEIVE_FIRSTEXCHANGE>(CG_RECEIVE_FIRSTEXCHANGE{day}, button);
        }));
        gifts.back()->setName(fmt::format("gift{}", day));
    }
    _gifts = Add(row(gifts, 8), pinTo(PageFrame::body(), Anchor::Top, {0, 14}));
}

void PayView::ShowOffers(const GC_GET_RECHARGE_LIST& list) {
    Rect body = PageFrame::body();
    body.height -= GiftsHeight;
    if (list.rechargeInfos.empty()) {
        _offers->addChild(label("NothingOnOffer", Style::Heading, body.width), pinTo(body, Anchor::Center));
        return;
    }
    Nodes cards;
    for (const record::RechargeInfo& offer : list.rechargeInfos) cards.push_back(createOffer(offer, cards.size()));
    const auto view = _offers->addChild(ScrollView::create(body.size()), body.origin());
    view->setContent(grid(cards, Columns, OfferGap), OfferGap);
}
