#include "game/ui/dialog/RewardDialog.h"

#include "app/i18n/i18n.h"
#include "app/manager/EventManager.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/sdk/VideoManager.h"
#include "engine/NineSlice.h"
#include "game/Enums.h"
#include "game/guide/GuideLayerViewData.h"
#include "game/ui/Announcements.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/DialogParts.h"
#include "game/ui/main/MainViewModule.h"
#include "varogame/BindTableView.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr size_t CellsInRow = 4;
constexpr float CellGap = 38;
constexpr Size GridSize{691, 185};
constexpr float SecondRow = 166;
constexpr float FieldY = -13;
constexpr float OffersHeight = 120;
constexpr Size OfferSize{253, 79};
constexpr float OfferY = -110;
constexpr float OfferX = 132;
constexpr std::string_view FreeTriple = "isFreeThreeDouble";

// Disables an offer after the first tap.
TapHandler once(std::function<void()> accept) {
    return [accept = std::move(accept)](UIButton& offer) {
        offer.setEnabled(false);
        accept();
    };
}

void triple(bool isFree) {
    if (isFree) {
        Json guide = MainViewModule::get().getNewGuide().value_or(Json::object());
        GuideLayerViewData::sendUpdateNewGuide(guide.set(FreeTriple, 0));
    }
    if (isFree || GetVideoManager().VIDEO_OFF) return EventManager::dispatchEvent(VIDEO_MULTI_REWARD{});
    EventDataStatistics::eventWithPlayerType("luckdraw_view_treble");
    GetVideoManager().showRewardVideo(VideoSlot::lotteryTriple);
}

// The second ad network reports a watched video only as `Twin`, an event for which the wheel doesn't listen.
template <class Twin, class Event>
Connection passOn() {
    return EventManager::addEventListener<Twin>([](const Twin& twin) {
        if (twin.video.result == true) EventManager::dispatchEvent(Event{{.result = true, .isClose = true}});
    });
}
} // namespace

std::shared_ptr<RewardDialog> RewardDialog::Create(RewardDialogData data) {
    return std::make_shared<RewardDialog>(std::move(data));
}

void showRewards(std::vector<RewardEntry> rewards) {
    if (rewards.empty()) return;
    Announcements::showInLobby(
        [rewards = std::move(rewards)] { Popup::Enqueue(RewardDialog::Create({.rewards = rewards})); });
}

RewardDialog::RewardDialog(RewardDialogData data) : _data(std::move(data)) {
    SetName(_data.name);
    InitRoot();
    AddPanel();
    AddRewardArray();
    if (_data.showMulti) AddOffers();
}

void RewardDialog::AddPanel() {
    AddCompactBg({}, {698, 364 + (_data.showMulti ? OffersHeight : 0) + MoreHeight()});
    AddTitlePicture(i18n::getSpriteName("#title_welfare.png"));
    if (!_data.showMulti) DialogParts::AddTapToCloseHint(*_root, _bgSize);
}

// Room for a second row: nobody would look for it below the edge.
float RewardDialog::MoreHeight() const { return _data.rewards.size() > CellsInRow && !_data.showMulti ? SecondRow : 0; }

void RewardDialog::AddRewardArray() {
    _data.rewards.size() > CellsInRow ? _AddTableView() : _AddItems();
    DialogParts::AddBurst(*_root, 0.2f);
}

void RewardDialog::_AddItems() {
    constexpr float Pitch = RewardItem::Side + CellGap;
    Vec2 place{-Pitch * (static_cast<float>(_data.rewards.size()) - 1) / 2, FieldY + (_data.showMulti ? 55 : 0)};
    for (const RewardEntry& entry : _data.rewards) {
        _root->addChild(RewardItem::Create(), place)->SetData(entry);
        place.x += Pitch;
    }
}

void RewardDialog::_AddTableView() {
    const Vec2 place{0, FieldY + (_data.showMulti ? 48 : 0)};
    const Size size{GridSize.width, GridSize.height + MoreHeight()};
    _root->addChild(ButtonFactory::touchButton(size), place);
    const auto grid = BindTableView<RewardEntry, RewardItem>::create({.viewSize = size,
                                                                      .cellSize = {RewardItem::Side, 156},
                                                                      .count = CellsInRow,
                                                                      .space = CellGap,
                                                                      .lineSpace = 10,
                                                                      .top = 15});
    AddToRoot(grid, {.at = place, .anchor = Anchor::Center});
    grid->init(BindArray(_data.rewards), RewardItem::Create,
               [](RewardItem& cell, const RewardEntry& entry, CellPlace) { cell.SetData(entry); });
}

void RewardDialog::AddOffers() {
    AddTripleButton();
    if (const RewardEntry* prize = ExchangeablePrize()) AddExchangeChipButton(*prize);
    setButtonPos();
    AddClose();
    keep(passOn<VIDEO_MULTI_REWARD_TOPON, VIDEO_MULTI_REWARD>());
    keep(passOn<VIDEO_RENEW_CHIP_TOPON, VIDEO_RENEW_CHIP>());
}

void RewardDialog::AddTripleButton() {
    const auto& guide = MainViewModule::get().getNewGuide();
    const bool isFree = guide && (*guide)[FreeTriple].asInt() == 1;
    const auto onTap = once([isFree] { triple(isFree); });
    _tripleButton = _root->addChild(isFree ? ButtonFactory::createNormalYellowLabelButton(OfferSize, "三倍奖励", onTap)
                                           : ButtonFactory::createVideoButton(OfferSize, "三倍奖励", onTap));
}

void RewardDialog::AddExchangeChipButton(const RewardEntry& prize) {
    const auto button = ButtonFactory::createVideoButton(OfferSize, "换一种枪械碎片",
                                                         once([=, this] { _data.renewChip(prize.id, prize.count); }));
    const Vec2 caption{OfferSize.width / 2, OfferSize.height + 16};
    button->addChild(NineSlice::create("#pb_w_bg1.png", {OfferSize.width, 28}), caption)->setColor({112, 90, 70});
    button->addChild(label("每次更换与之前不会重复", {18}, OfferSize.width - 12), caption);
    _exchangeChipButton = _root->addChild(button);
}

void RewardDialog::setButtonPos() {
    _tripleButton->setPosition({_exchangeChipButton ? OfferX : 0, OfferY});
    if (_exchangeChipButton) _exchangeChipButton->setPosition({-OfferX, OfferY});
}

// The server exchanges only weapon fragments, so a prize of hero fragments gets no such offer.
const RewardEntry* RewardDialog::ExchangeablePrize() const {
    const auto& guide = GuideLayerViewData::getInstance();
    if (guide.isNeedGuide() && guide.getGuideStep() == GuideLayerViewData::ViewStepID::CampsiteStep1) return nullptr;
    const bool onePiecePrize = _data.rewards.size() == 1 && _data.rewards[0].itemType == ItemType::WEAPONS_PIECE;
    return onePiecePrize && _data.renewChip ? &_data.rewards[0] : nullptr;
}

void RewardDialog::_OnClickSpace() {
    if (!_data.showMulti) OnClose();
}
