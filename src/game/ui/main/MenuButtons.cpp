#include "game/ui/main/MenuButtons.h"

#include "app/events/LobbyEvents.h"
#include "app/events/ShopEvents.h"
#include "app/events/SocialEvents.h"
#include "app/layer/chat/ChatDataManage.h"
#include "app/layer/friends/data/FriendsDataManager.h"
#include "app/layer/luckdraw/data/LuckDrawDataManager.h"
#include "app/layer/promotion/PromotionDataManager.h"
#include "app/layer/task/TaskDataManager.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/ui/Tips.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "game/guide/GuideLayerViewData.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/barrage/BarrageMenu.h"
#include "game/ui/dance/DanceView.h"
#include "game/ui/dialog/BindXingHeGame.h"
#include "game/ui/dialog/real/RealNameDialog.h"
#include "game/ui/fight/DesktopKeys.h"
#include "game/ui/main/MainViewModule.h"
#include "game/ui/main/NewcomerHint.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

// A line of buttons, one after the other. Places are relative to the lower right corner of the screen.
struct MenuLine {
    Vec2 first;
    Vec2 step;
};

// `open` is for a button that doesn't simply lead to a screen of the route table.
struct MenuEntry {
    std::string_view name; // the key of its screen, or a name of its own
    const char* text;
    std::string_view picture;
    const MenuLine& line;
    bool (*isLit)() = nullptr;
    void (*open)(MenuButtons& menu) = nullptr;
    bool (*isThere)() = nullptr; // without it: always
};

namespace {

constexpr float ButtonPitch = 84;
// Seven in a row leave the sign of the heroes' tent free, also on a narrow screen.
constexpr float RowPitch = 76;
constexpr MenuLine UnderPurse{{-46, 638}, {-RowPitch, 0}}, AtCorner{{-46, 56}, {0, ButtonPitch}},
    AtShop{{-86, 552}, {}};
// The guide lights up the wheel in the first place, or in the second while the player can still be verified.
constexpr MenuLine AtSide{{-86, 450}, {0, -105}};

constexpr Vec2 ChatCap{-22, 32};

constexpr std::string_view Wheel = "LuckyTurntableView";

bool isWheelFree() {
    return UserInfo::getLuckyFreeTimes() > 0 &&
           !MainViewModule::get().checkUnlockState(MainViewModule::LuckDrawmatchTimes, true);
}

void openWheel(MenuButtons&) {
    if (MainViewModule::get().checkUnlockState(MainViewModule::LuckDrawmatchTimes)) return;
    using Step = GuideLayerViewData::ViewStepID;
    GuideLayerViewData& guide = GuideLayerViewData::getInstance();
    if (guide.isNeedGuide() && guide.getGuideStep() == Step::LotteryStep1) guide.proceedNextStep();
    // The mark is for a free spin, which the dungeon wheel has.
    ViewRoute::current().GoTo(Wheel, isWheelFree() ? ViewArgs(LuckDrawDataManager::Wheel::Dungeon) : ViewArgs());
}

void openValidation(MenuButtons&) { RealNameDialog::Offer(); }

void openPartnerApp(MenuButtons&) { Popup::Enqueue(BindXingHeGame::Create()); }

// The row grows to the left, so its first entry here stands at the right end.
constexpr MenuEntry Entries[] = {
    {"partnerApp", "MenuPartnerApp", "#menu_partner_app.png", UnderPurse, nullptr, openPartnerApp,
     [] { return UserInfo::getBoundly() == 0; }},
    {"SettingLayer", "setting", "#menu_settings.png", UnderPurse},
    {"mail", "mail", "#menu_mail.png", UnderPurse, UserInfo::isNoReadMail,
     [](MenuButtons&) { EventManager::dispatchEvent(OPEN_MAIL_VIEW{}); },
     [] { return EventManager::listenerCount(OPEN_MAIL_VIEW::Name) > 0; }},
    {"FriendsLayer", "friends", "#menu_friends.png", UnderPurse,
     [] { return ChatDataManage::isUnread() || FriendsDataManager::hasNewRequest(); }},
    {"emotes", "MenuEmotes", "#menu_emotes.png", UnderPurse, nullptr,
     [](MenuButtons&) { G_ViewManager::Add(DanceView::Create()); }},
    {"PackageLayer", "package", "#menu_bag.png", UnderPurse},
    {"TaskLayer", "task", "#menu_tasks.png", UnderPurse,
     [] { return TaskDataManager::isDayClaimable() || TaskDataManager::isGrowthClaimable(); }},
    {"NewShopView", "shop", "#menu_shop.png", AtShop},
    {"RealName", "MenuVerify", "#menu_verify.png", AtSide, nullptr, openValidation,
     [] { return !MainViewModule::get().ValidateComplete(); }},
    {Wheel, "MenuWheel", "#menu_wheel.png", AtSide, isWheelFree, openWheel},
    {"comments", "MenuComments", "#menu_comments.png", AtCorner, nullptr,
     [](MenuButtons& menu) { menu.SwitchCommentBar(); }},
    {"PromotionLayer", "MenuEvents", "#menu_events.png", AtCorner, PromotionDataManager::isClaimable},
    {"ShootingView", "MenuRange", "#menu_range.png", AtCorner},
};

std::shared_ptr<Node> createButton(MenuButtons& menu, const MenuEntry& entry) {
    const auto button = ButtonFactory::pictureButton(entry.picture, [&] {
        if (entry.open) return entry.open(menu);
        ViewRoute::current().GoTo(entry.name);
    });
    Node& face = *button->getNormalNode();
    face.addChild(label(entry.text, {18, Colors::White, 3, Colors::Black}, RowPitch - 2),
                  face.size().center() - Vec2{0, 30});
    if (entry.name == "comments") DesktopKeys::AddShortcut(*button, Key::Enter, ChatCap, [&] { menu.typeComment(); });
    return button;
}

} // namespace

MenuButtons::MenuButtons() {
    _bar = addChild(BarrageMenu::Create(), {.name = "commentBar"});
    _bar->setVisible(false);
    onBackKey(*_bar, [this] { SwitchCommentBar(); });
    if (NewcomerHint::IsNeeded()) _hint = addChild(std::make_shared<NewcomerHint>());
    _row = addChild(Node::create());
    _Show();
    listen<GC_IDCARD_VALIDATE>(this, [this] { after(0, [this] { _Show(); }); });
    listen<MainMenuSideLayout>(this, [this] { _Show(); });

    const auto refresh = [this] { _ShowTips(); };
    listen<NO_READ_MAIL>(this, refresh);
    listen<UPDATA_MAIL_LIST>(this, refresh);
    listen<CHANGE_MAIL_STATE>(this, refresh);
    listen<UPDATE_UNREAD_NUMBER>(this, refresh);
    listen<UPDATE_FRIEND_LAYER_RED>(this, refresh);
    listen<SHOW_MAIN_RED>(this, refresh);
    listen<OPEN_DAY_BOX>(this, refresh);
    listen<UPDATE_DAY_ACTIVE>(this, refresh);
    listen<UPDATE_DAY_LIST>(this, refresh);
    listen<UPDATE_LEVEL_DATA>(this, refresh);
    listen<PROMOTION_RED_TIP>(this, refresh);
    every(0.5f, [this] { askOnReturn(); });
}

// What was bought, opened or upgraded on a page may have finished a task.
void MenuButtons::askOnReturn() {
    const bool isCovered = !G_ViewManager::IsControllerEnabled();
    if (!std::exchange(_isCovered, isCovered) || isCovered) return;
    TaskDataManager::ask();
    PromotionDataManager::ask();
}

void MenuButtons::_Show() {
    _row->removeAllChildren();
    _buttons.clear();
    const Vec2 corner{Director::safeArea().right(), 0};
    std::map<const MenuLine*, float> taken;
    for (const MenuEntry& entry : Entries) {
        if (entry.isThere && !entry.isThere()) continue;
        const Vec2 place = entry.line.first + entry.line.step * taken[&entry.line]++;
        _buttons[&entry] = _row->addChild(createButton(*this, entry), {.at = corner + place, .name = entry.name}).get();
    }
    _ShowTips();
}

void MenuButtons::SwitchCommentBar() {
    _bar->setVisible(!_bar->isVisible());
    if (_hint) _hint->setVisible(!_bar->isVisible());
    if (_bar->isVisible()) _bar->beginTyping();
}

void MenuButtons::typeComment() { _bar->isVisible() ? _bar->beginTyping() : SwitchCommentBar(); }

void MenuButtons::_ShowTips() {
    for (const auto& [entry, button] : _buttons) showRedTip(&*button, entry->isLit && entry->isLit());
}
