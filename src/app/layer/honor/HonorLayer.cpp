#include "app/layer/honor/HonorLayer.h"

#include "app/events/LobbyEvents.h"
#include "app/events/ShopEvents.h"
#include "app/layer/Toast.h"
#include "app/layer/box/layer/CurrencyCards.h"
#include "app/layer/box/layer/GetPowerPoints.h"
#include "app/layer/box/layer/ItemCards.h"
#include "app/layer/box/layer/OpenBoxLayer.h"
#include "app/layer/guide/GuideManager.h"
#include "app/layer/honor/HonorItemListView.h"
#include "app/layer/honor/OwnRewardDialog.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/utility/AskServer.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/Pictures.h"
#include "engine/Sprite.h"
#include "game/ui/PageFrame.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/Look.h"

namespace {
constexpr const char* HonorSheets[] = {"plist/ui_honor", "plist/ui_profile", "plist/ui_openbox",
                                       "plist/ui_shop",  "plist/ui_skins",   "plist/ui_item"};

// The card that presents the reward. Null for a kind without one.
std::shared_ptr<BaseOpenBox> createRewardCard(const HonorItem& item) {
    const auto type = item.Info() ? item.Info()->type : HonorDefine::Types::None;
    switch (type) {
        using enum HonorDefine::Types;
        case Gold:
            return GetCoins::Create(item.Count());
        case Diamonds:
            return GetGems::Create(item.Count());
        case Doubles:
            return GetDoubles::Create(item.Count());
        case Power:
            return GetPowerPoints::Create(item.Id(), item.Count());
        case Role:
            return GetNewBrawlers::Create(item.Id());
        case Weapon:
            return GetNewWeapons::Create(item.Id());
        case Painting:
            return GetNewWeaponPaint::Create(item.Id());
        case Flag:
            return GetNewFlag::Create(item.Id());
        case Parachute:
            return GetNewParachute::Create(item.Id());
        case PublicDance:
        case Dance:
            return GetNewDance::Create(item.Id());
        default:
            logError("HonorLayer CreateLayer(data) fail ! type: {}, id: {}", static_cast<int>(type), item.Id());
            return nullptr;
    }
}
} // namespace

void HonorLayer::Popup() {
    const auto layer = std::make_shared<HonorLayer>();
    G_ViewManager::Push(layer);
    layer->MoveToCenter();
}

void HonorLayer::PopupByItem(const HonorItemList::Item& item) {
    const auto layer = std::make_shared<HonorLayer>();
    G_ViewManager::Push(layer);
    layer->MoveToItem(item);
}

HonorLayer::HonorLayer() {
    for (const char* sheet : HonorSheets) Pictures::loadSheet(sheet);
    const auto frame = addChild(PageFrame::create("荣誉", [] { G_ViewManager::Pop(); }));
    frame->setBackdrop("bg/honor_bg.png");
    const auto glow = frame->ground().addChild(Sprite::create("#honor_effect_2.png"), Director::center());
    glow->setScale(3.6f, 1.6f);
    glow->setOpacity(102);
    const Rect body = PageFrame::body();
    addChild(column({label("荣誉之路", {48, Palette::Gold, 3}),
                     label("赢取杯数，解锁奖励，勇攀更高联赛段位！", {30, Palette::Cream}, body.width - 40)}),
             pinTo(body, Anchor::Top, {0, 6}));
    _itemList =
        addChild(std::make_shared<HonorItemListView>([this](const HonorItemList::Item& item) { _Claim(item); }));
    EventDataStatistics::event("clickHonor");
    listen<GC_GET_BOX_REWARD>(this, &HonorLayer::_OnReceiveOpenBox);
    listen<HONOR_PULL_SUCCESS>(this, [this] { _itemList->Refresh(); });
}

void HonorLayer::MoveToCenter() { _itemList->OnClickMoveToCenter(); }
void HonorLayer::MoveToItem(const HonorItemList::Item& item) { _itemList->MoveToItem(item); }

void HonorLayer::onEnterTransitionFinish() {
    StackView::onEnterTransitionFinish();
    _GuideFirstCard();
}

void HonorLayer::onExit() {
    StackView::onExit();
    EventManager::dispatchEvent(CHECK_GUIDE{});
}

void HonorLayer::_Claim(const HonorItemList::Item& item) {
    const auto onReply = [layer = Weak(this)](const GC_RECEIVE_CUPS_REWARD& reply) {
        ReceiveGetReward(reply, layer.get());
    };
    askServer<GC_RECEIVE_CUPS_REWARD>(CG_RECEIVE_CUPS_REWARD{item->Cups()}, onReply);
}

void HonorLayer::ReceiveGetReward(const GC_RECEIVE_CUPS_REWARD& reply, HonorLayer* layer) {
    if (reply.success == 0) {
        Toast::show(LocalText(reply.msg));
        return HonorItemListInstance().PullDataList();
    }
    const auto item = HonorItemListInstance().ReceiveGetItem(reply);
    if (!item) return logError("item == nil");
    if (reply.rewards.empty()) return;
    const record::Reward& given = reply.rewards.front();
    const bool isNew = given.changeGold <= 0 && given.changeGems <= 0;
    const auto card = isNew ? createRewardCard(*item) : nullptr;
    if (layer && (card || !isNew)) layer->_ShowReward(*item, reply, card);
}

void HonorLayer::_ShowReward(const HonorItem& item, const GC_RECEIVE_CUPS_REWARD& reply,
                             std::shared_ptr<BaseOpenBox> card) {
    constexpr int OnTop = 10;
    if (card) {
        card->SetCloseCallBack([](BaseOpenBox& shown) { shown.Close(); });
        addChild(card, Director::center(), OnTop);
        return;
    }
    using Type = OwnRewardDialog::Type;
    const record::Reward& given = reply.rewards.front();
    const bool isGold = given.changeGold > 0;
    const auto dialog = OwnRewardDialog::Create(
        {isGold ? Type::Gold : Type::Gems, isGold ? given.changeGold : given.changeGems, item.Id()});
    addChild(dialog, Director::center(), OnTop);
}

void HonorLayer::_OnReceiveOpenBox(const GC_GET_BOX_REWARD& reply) {
    constexpr int RoadBox = 5;
    if (!reply.msg.empty() || reply.boxType != RoadBox) return;
    const auto box = OpenBoxLayer::Create(OpenBoxLayer::TypeOf(reply.boxId), reply);
    box->SetClickCallFunc([layer = Weak(this)](const OpenBoxDefined::RewardItem* item) {
        if (!layer || !GuideManager::IsGuideHonor()) return;
        if (item) return layer->_GuideNext();
        GuideManager::NextStep();
        GuideManager::Play();
    });
    G_ViewManager::Push(box);
    if (GuideManager::IsGuideHonor()) _GuideNext();
}

void HonorLayer::_GuideFirstCard() {
    if (!GuideManager::IsGuideHonor()) return;
    GuideManager::CacheHonor(_itemList->ItemAtIndex(1));
    GuideManager::NextStep();
    GuideManager::Play();
}

// The guide points at the middle of the screen.
void HonorLayer::_GuideNext() {
    GuideManager::CacheHonor(addChild(Node::create(), Director::center()).get());
    GuideManager::NextStep();
    GuideManager::Play();
}
