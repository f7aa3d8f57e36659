#include "app/layer/main/MainLayer.h"

#include "app/events/InventoryEvents.h"
#include "app/events/LobbyEvents.h"
#include "app/events/ShopEvents.h"
#include "app/events/SocialEvents.h"
#include "app/layer/box/BoxCupsButton.h"
#include "app/layer/box/BoxFragmentButton.h"
#include "app/layer/chat/ChatDataManage.h"
#include "app/layer/guide/GuideManager.h"
#include "app/layer/honor/module/HonorItemList.h"
#include "app/layer/main/MainButtons.h"
#include "app/layer/main/MainHeadHonorButton.h"
#include "app/layer/main/MatchStart.h"
#include "app/layer/main/SpectateTV.h"
#include "app/layer/main/TeamStage.h"
#include "app/layer/main/VoiceButtons.h"
#include "app/layer/main/addition/MainMultiAdditionLayer.h"
#include "app/layer/main/addition/MultiAdditionData.h"
#include "app/layer/main/sales/SalesPackagesButton.h"
#include "app/layer/promotion/PromotionDataManager.h"
#include "app/layer/promotion/PromotionLayer.h"
#include "app/layer/rank/RankLayer.h"
#include "app/layer/setting/SettingLayer_en.h"
#include "app/layer/share/InviteShareModule.h"
#include "app/layer/shop/ShopLayer.h"
#include "app/layer/shop/data/ShopDataManager.h"
#include "app/layer/spectate/ObserveLayer.h"
#include "app/layer/weapon/WeaponModule.h"
#include "app/layer/weapon/view/WeaponMainView.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/DataTables.h"
#include "app/manager/data/FriendRecords.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/messages_cn/box/BoxMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/sdk/Sharing.h"
#include "app/ui/Layout.h"
#include "app/ui/Tips.h"
#include "app/utility/UserInfo.h"
#include "config.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/main/ViewManager.h"

namespace classic {
namespace {

constexpr float HeroHeight = 232;
constexpr float LeftColumn = 89;
constexpr float BottomRow = 45, BottomSpace = 100;
constexpr float UnderPurse = 118;

TapHandler opener(std::string_view statistics, std::string key) {
    return [statistics, key = std::move(key)] {
        EventDataStatistics::event(statistics);
        ViewRoute::current().GoTo(key);
    };
}

} // namespace

MainLayer::MainLayer() : StackView("main") {
    _AddBackdrop();
    _headButton = addChild(MainHeadHonorButton::Create(), Vec2{safeMargin().left, height()}, 1);
    initBtns();
    _topRow = addChild(Node::create(), 1);
    // During the search for a match, a banner takes the row's place.
    listen<REFRESH_MAIN_BIG_BUTTON>(
        _topRow.get(), [row = _topRow.get()] { row->setVisible(!DataManager::gameModeData().isMatching); });
    _AddEvents();
    _AddShare();
    addChild(std::make_shared<MainMultiAdditionLayer>());
    _AddMatch();
    _AddBoxes();
}

void MainLayer::_AddBackdrop() {
    for (const char* picture : {"#main_bg_effect1.png", "#main_bg_effect2.png"}) {
        addChild(Sprite::create(picture), {.at = Director::center(), .scale = 2});
    }
    addChild(ColorRect::create(Colors::Black.withAlpha(110), {width(), 35}));
}

void MainLayer::initBtns() {
    const float left = safeMargin().left + LeftColumn;
    const auto addMain = [&](const char* name, float y, TapHandler open) {
        return addChild(getMainBtn(name, BtnType::normal, std::move(open)), Vec2{left, y});
    };
    _weaponsBtn = addMain("weapons", 520, [] {
        EventDataStatistics::event("clickWeapon");
        WeaponMainView::Create();
        GuideManager::AutoCallBack("weapon");
    });
    // The outfits for this lobby's matches.
    addMain("outfits", 407, opener("clickSkin", "BattleCampsiteView"));
    _shopBtn = addMain("shop", 294, [] {
        EventDataStatistics::event("clickShop");
        G_ViewManager::Push(std::make_shared<ShopLayer>());
    });

    // The corner is for the developers' menu.
    float x = width() - safeMargin().right - (DEBUG ? 175.f : 87.f);
    const auto addSmall = [&](const char* name, TapHandler open) {
        const auto button = addChild(getMainBtn(name, BtnType::small, std::move(open)), Vec2{x, BottomRow});
        x -= BottomSpace;
        return button;
    };
    addSmall("setting", [] { G_ViewManager::Push(std::make_shared<classic::SettingLayer>()); });
    _mailBtn = addSmall("mail", [] { EventManager::dispatchEvent(OPEN_MAIL_VIEW{}); });
    _friendsBtn = addSmall("friends", opener("clickFriends", "FriendsLayer"));
    _rankBtn = addSmall("rank", opener("clickRank", std::string(RankLayer::RouteKey)));
}

void MainLayer::_AddEvents() {
    const auto events = getMainBtn("events", BtnType::small, [] {
        EventDataStatistics::event("clickEvents");
        G_ViewManager::Push(std::make_shared<PromotionLayer>());
    });
    events->setY(height() - UnderPurse);
    const auto mark = [button = events.get()] {
        showRedTip(button, PromotionDataManager::isClaimable(), 0.82f, 0.82f);
    };
    listen<PROMOTION_RED_TIP>(events.get(), mark);
    mark();
    addTopButton(events, TopButtonIds::Event);
}

// Between the player's card and the purse.
void MainLayer::_AddShare() {
    if (!canShare()) return;
    _shareBtn = addChild(getMainBtn("share", BtnType::small, [] { GetInviteShareInstance().open(); }),
                         Vec2{safeMargin().left + 480, height() - 44});
}

void MainLayer::_ShowPackages() {
    while (std::ranges::find(_topButtons, TopButtonIds::Package, &TopButton::id) != _topButtons.end())
        removeTopButton(TopButtonIds::Package);
    for (const auto& package : GetSalesPackagesInstance().getPackages()) {
        const auto button = SalesPackagesButton::create(package);
        button->setScale(0.7f);
        button->setY(height() - UnderPurse);
        button->addRemoveCallFunc([this](int) { after(0, [this] { _LayOutTopButtons(); }); });
        addTopButton(button, TopButtonIds::Package);
    }
}

void MainLayer::_AddMatch() {
    const auto match = addChild(std::make_shared<MatchStart>(), Vec2{width() - safeMargin().right - 12, 84});

    // On a narrow screen the heroes are smaller, and the voice buttons are above them.
    const float left = safeMargin().left + LeftColumn + 54, right = match->position().x - match->width();
    const float scale = std::min(1.f, (right - left) / (TeamStage::LeftReach + TeamStage::RightReach));
    const bool isNarrow = scale < 1;
    const float middle = std::min(width() / 2, right - TeamStage::RightReach * scale);
    addChild(std::make_shared<TeamStage>(), {.at = Vec2{middle, HeroHeight}, .scale = scale});
    addChild(std::make_shared<VoiceButtons>(isNarrow ? Direction::Horizontal : Direction::Vertical),
             isNarrow ? Vec2{left + 34, 594} : Vec2{getRealCorrdX(192), getRealCorrdY(560)}, 1);
}

// The television is placed between the boxes and the small buttons.
void MainLayer::_AddBoxes() {
    constexpr float BoxHeight = 92, BoxReach = 90, SmallButton = 38;
    const float left = safeMargin().left + 104;
    _fragmentBox = addChild(BoxFragmentButton::Create(), Vec2{left, BoxHeight}, 1);
    _fragmentBox->SetOpenCallFunc(&MainLayer::_OnClickFragmentBox);
    const auto cupsBox = addChild(BoxCupsButton::Create(), Vec2{left + 2 * BoxReach + 8, BoxHeight}, 1);

    const float from = cupsBox->position().x + BoxReach, to = _rankBtn->position().x - SmallButton;
    addChild(
        std::make_shared<SpectateTV>(),
        Vec2{std::clamp(width() / 2, from + SpectateTV::SetSize.width / 2, to - SpectateTV::SetSize.width / 2), 62});
}

// The guide to the fragment box starts later, when there are enough fragments.
void MainLayer::CheckGuide() {
    if (GuideManager::NextGuideType() != GuideManager::Types::FragmentBox) GuideManager::CheckMain();
    GuideManager::CacheWeaponNode(_weaponsBtn.get());
    GuideManager::CacheHonor(&_headButton->HonorButton());
    GuideManager::Play();
}

void MainLayer::_OnClickFragmentBox() {
    GuideManager::NextStep();
    GuideManager::Play();
}

void MainLayer::Show() {
    StackView::Show();
    EventManager::dispatchEvent(TOPBAR_SHOW_LAYOUT{.LayoutType = 1});
    EventManager::dispatchEvent(SHOW_MAIN_RED{.type = "friends"});
    PromotionDataManager::ask(); // a purchase on another page may have finished an event
}

void MainLayer::onEnterTransitionFinish() {
    StackView::onEnterTransitionFinish();
    CheckGuide();
    CheckWeaponRedTips();
    checkShopRedTips();
    CheckShowShop();
    HonorItemListInstance().PullDataList();
    GetInviteShareInstance().sendPlullItems();
    GetSalesPackagesInstance().updatePackages();
    pushEventListener<CHECK_WEAPON_RED>(this, &MainLayer::CheckWeaponRedTips);
    pushEventListener<CHECK_SHOP_RED>(this, &MainLayer::checkShopRedTips);
    pushEventListener<SHOW_MAIN_RED>(this, &MainLayer::updateMainLayerRed);
    pushEventListener<ADD_SALES_PACKAGES_BUTTON>(this, &MainLayer::_ShowPackages);
    pushEventListener<NO_READ_MAIL>(this, &MainLayer::receiveNoReadMail);
    pushEventListener<UPDATA_MAIL_LIST>(this, &MainLayer::receiveNoReadMail);
    pushEventListener<CHANGE_MAIL_STATE>([this] { receiveNoReadMail(); });
    pushEventListener<HONOR_PULL_SUCCESS>(this, &MainLayer::CheckShowShop);
    pushEventListener<GC_GET_BOX_INFO_MESSAGE>(this, &MainLayer::_OnReceiveBoxInfo);
    pushEventListener<GC_USER_ADDITION>(
        [](const GC_USER_ADDITION& boosts) { MultiAdditionData::getInstance().updateAdditionData(boosts); });
    receiveNoReadMail();
    EventManager::dispatchEvent(SHOW_MAIN_RED{.type = "friends"});
}

void MainLayer::_OnReceiveBoxInfo(const GC_GET_BOX_INFO_MESSAGE& reply) {
    BoxInfo info = DataManager::getBoxInfo(); // it also has the fragment pool, which the reply lacks
    info.boxFragmentNum = reply.boxFragmentNum;
    info.boxFragmentLimit = reply.boxFragmentLimit;
    info.cupboxFragmentNum = reply.cupboxFragmentNum;
    info.cupboxFragmentLimit = reply.cupboxFragmentLimit;
    info.doublePatchNum = reply.doublePatchNum;
    DataManager::setBoxInfo(info);

    constexpr int GuidedFragments = 100;
    if (reply.boxFragmentNum < GuidedFragments) return;
    if (GuideManager::NextGuideType() == GuideManager::Types::FragmentBox) GuideManager::CheckMain();
    GuideManager::CacheFragmentBoxNode(_fragmentBox.get());
    GuideManager::Play();
}

// Shows the number of new weapons, or else of those that can be upgraded.
void MainLayer::CheckWeaponRedTips() {
    const WeaponModule& weapons = GetWeaponModuleInstance();
    const int added = weapons.NewWeaponCount();
    showCount(*_weaponsBtn, added > 0 ? added : weapons.UpgradeWeaponCount());
}

void MainLayer::checkShopRedTips() {
    constexpr std::string_view TagName = "free";
    const auto isFree = [](const ShopItemRow& offer) { return offer.price == 0 && offer.bought == 0; };
    const auto columns = ShopDataManager::formatData(DataManager::getShopDataTable());
    const bool hasFree = std::ranges::any_of(columns.rightData, [&](const ShopMassiveRow& section) {
        return section.title->number == ShopDefinition::Titles::Deals && std::ranges::any_of(section.list, isFree);
    });
    _shopBtn->setSpriteFrame(hasFree ? "#main_btn_bg2_1.png" : "#main_btn_bg2.png");
    Node& face = *_shopBtn->getNormalNode();
    face.removeChildByName(TagName);
    if (!hasFree) return;
    face.addChild(Sprite::create("#main_free.png"), {.at = face.size().at({0.84f, 0.95f}), .name = TagName});
}

void MainLayer::CheckShowShop() {
    constexpr int ShopCups = 10;
    _shopBtn->setVisible(UserInfo::getCups() >= ShopCups);
}

void MainLayer::receiveNoReadMail() { showRedTip(_mailBtn.get(), UserInfo::isNoReadMail(), 0.82f, 0.82f); }

void MainLayer::updateMainLayerRed(const SHOW_MAIN_RED& event) {
    if (event.type == "invite" && _shareBtn) {
        return showRedTip(_shareBtn.get(), GetInviteShareInstance().getShareCount() == 0, 0.72f, 0.9f);
    }
    if (event.type != "friends") return;
    const bool isNew = DataManager::addFriendsData().hasNew || ChatDataManage::isUnread();
    showRedTip(_friendsBtn.get(), isNew, 0.72f, 0.72f);
}

void MainLayer::addTopButton(std::shared_ptr<Node> button, TopButtonIds id) {
    _topButtons.push_back({id, button.get()});
    _topRow->addChild(std::move(button));
    _LayOutTopButtons();
}

void MainLayer::removeTopButton(TopButtonIds id) {
    const auto found = std::ranges::find(_topButtons, id, &TopButton::id);
    if (found == _topButtons.end()) return;
    if (found->button) found->button->removeFromParent();
    _topButtons.erase(found);
    _LayOutTopButtons();
}

void MainLayer::hideTopButton(TopButtonIds id) {
    const auto found = std::ranges::find(_topButtons, id, &TopButton::id);
    if (found != _topButtons.end() && found->button) found->button->setVisible(false);
    _LayOutTopButtons();
}

void MainLayer::addObserveLayer() { addChild(std::make_shared<ObserveLayer>(), 1); }

void MainLayer::_LayOutTopButtons() {
    constexpr float FirstX = 1280, ButtonSpace = 90;
    int slot = 0;
    for (const TopButton& entry : _topButtons) {
        if (!entry.button) continue;
        entry.button->setX(getRealCorrdX(FirstX - ButtonSpace * static_cast<float>(slot)));
        slot += entry.button->isVisible();
    }
}

} // namespace classic
