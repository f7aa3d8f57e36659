#include "app/ui/TopBar.h"

#include "app/dialog/GuideDialog.h"
#include "app/dialog/SystemNoticeDialog.h"
#include "app/events/LobbyEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/events/SocialEvents.h"
#include "app/layer/setting/SettingLayer_en.h"
#include "app/manager/DialogManager.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/ui/Tips.h"
#include "app/utility/GameInfo.h"
#include "app/utility/GameMarks.h"
#include "app/utility/UserInfo.h"
#include "engine/NineSlice.h"
#include "game/ui/main/ViewManager.h"
#include "game/ui/shop/ShopUtility.h"
#include "varogame/ButtonFactory.h"

namespace {
constexpr Size CounterBoard{173, 36};
constexpr float CounterDistance = 222;

void addBoard(Node& group, Size size) {
    group.addChild(NineSlice::create("#main_ui_jbbk.png", size), {.anchor = Anchor::Right})->setOpacity(153);
}
} // namespace

TopBar::Screens TopBar::lobbyScreens() {
    return {.openShop =
                [](ShopPage page) {
                    page == ShopPage::Gems ? G_ShopUtility::GoToGemsTag() : G_ShopUtility::GoToCoinsTag();
                },
            .openSettings = [] { G_ViewManager::Push(std::make_shared<classic::SettingLayer>()); },
            .openSystemNotice = [] { DialogManager::openDialog<SystemNoticeDialog>(); },
            .openGuide = [](Node& parent) { DialogManager::openDialog<classic::GuideDialog>({}, &parent); }};
}

std::shared_ptr<TopBar> TopBar::create(Screens screens) { return std::make_shared<TopBar>(std::move(screens)); }

TopBar::TopBar(Screens screens) : _screens(std::move(screens)) {
    _gold = addCounter("#pb_gold.png", -165);
    addShopButtons(*_gold.group, ShopPage::Gold);
    _gem = addCounter("#pb_gem.png", -165);
    addShopButtons(*_gem.group, ShopPage::Gems);
    initButtons();

    setGemStr();
    setGoldStr();
    receiveSystemNotice();
    feedbackState();
    receiveNoReadMail();
    updateLayout({.LayoutType = ShowAll});
}

void TopBar::onEnterTransitionFinish() {
    BaseLayer::onEnterTransitionFinish();
    pushEventListener<CHANGE_GOLD>(this, &TopBar::setGoldStr);
    pushEventListener<CHANGE_GEM>(this, &TopBar::setGemStr);
    pushEventListener<NO_READ_MAIL>(this, &TopBar::receiveNoReadMail);
    pushEventListener<SYSTEM_NOTICE>(this, &TopBar::receiveSystemNotice);
    pushEventListener<FEEDBACK_STATE>(this, &TopBar::feedbackState);
    pushEventListener<TOPBAR_SHOW_LAYOUT>(this, &TopBar::updateLayout);
}

TopBar::Counter TopBar::addCounter(std::string_view icon, float iconX) {
    const auto group = addChild(Node::create());
    addBoard(*group, CounterBoard);
    group->addChild(Sprite::create(icon), Vec2{iconX, 0});
    const auto amount =
        group->addChild(Label::create({.text = "0", .size = 25}), {.at = Vec2{-30, 0}, .anchor = Anchor::Right});
    amount->shrinkToWidth(110);
    return {group, amount};
}

void TopBar::addShopButtons(Node& group, ShopPage page) {
    const bool gems = page == ShopPage::Gems;
    const auto openShop = [=, this] {
        Control::muteClick();
        if (_screens.openShop && (!gems || GameInfo::getEnableIAP())) _screens.openShop(page);
    };
    group.addChild(ButtonFactory::touchButton(CounterBoard, openShop),
                   {.anchor = Anchor::Right, .name = gems ? "gems" : "gold"});
    const auto plus = group.addChild(ButtonFactory::pictureButton("#ui_shop_add_btn.png", openShop));
    plus->setVisible(!gems || GameInfo::getEnableIAP());
}

std::shared_ptr<Node> TopBar::initFungible() { return addCounter("#pb_fungible.png", -173).group; }

void TopBar::initButtons() {
    _buttons = addChild(Node::create());
    addBoard(*_buttons, {246, 36});
    _buttons->addChild(Sprite::create("#main_ui_1_good.png"), Vec2{-40, 0});
    _settings = addIconButton("#main_btn_set.png", -95, "settings", _screens.openSettings);
    _notice = addIconButton("#main_btn_gonggao.png", -150, "notice", [this] {
        showRedTip(_notice.get(), false);
        if (_screens.openSystemNotice) _screens.openSystemNotice();
    });
    _mail = addIconButton("#main_btn_mail.png", -205, "mail", NetworkManager::sendMailList);
}

std::shared_ptr<Node> TopBar::addIconButton(std::string_view icon, float x, std::string_view name,
                                            std::function<void()> action) {
    _buttons->addChild(Sprite::create(icon), Vec2{x, 0});
    return _buttons->addChild(ButtonFactory::touchButton({60, 60}, std::move(action)),
                              {.at = Vec2{x, 0}, .name = name});
}

void TopBar::updateLayout(const TOPBAR_SHOW_LAYOUT& event) {
    const int type = event.LayoutType;
    const float gemX = type == OnlyMoney ? -30 : -275;
    _gem.group->setX(gemX);
    _gold.group->setX(gemX - CounterDistance);
    _buttons->setVisible(type == ShowAll);
    if (type < ShowAll || type > NO) return;
    _gem.group->setVisible(type != NO);
    _gold.group->setVisible(type != NO);
}

void TopBar::setGoldStr() { _gold.amount->setString(std::to_string(UserInfo::getUserGold())); }

void TopBar::setGemStr() { _gem.amount->setString(std::to_string(UserInfo::getUserGem())); }

void TopBar::receiveNoReadMail() { showRedTip(_mail.get(), UserInfo::isNoReadMail(), 0.82f, 0.82f); }

void TopBar::receiveSystemNotice() {
    if (judgeIsShowSystemNotice()) showRedTip(_notice.get(), true, 0.72f, 0.72f);
}

bool TopBar::judgeIsShowSystemNotice() {
    const GC_SYSTEM_ANNOUNCE* notice = NetworkManager::getSystemNotice();
    return notice && !GameInfo::getSystemNotice(notice->announceId);
}

void TopBar::feedbackState() { showRedTip(_settings.get(), UserInfo::getFeedback(), 0.72f, 0.72f); }

void TopBar::showGuideDialog() {
    if (GameInfo::isFirstLogin() && _screens.openGuide) _screens.openGuide(*this);
}
