#include "app/events/SocialEvents.h"
#include "app/layer/SceneOrder.h"
#include "app/layer/mail/MailLayer.h"
#include "app/layer/mail/MailLayerDeprecated.h"
#include "app/layer/setting/CDKDialog.h"
#include "app/layer/setting/FeedbackPage.h"
#include "app/layer/setting/SettingLayer_en.h"
#include "app/layer/setting/ValidateLayer.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "engine/Director.h"
#include "engine/Platform.h"
#include "engine/Scene.h"
#include "game/ClientConfig.h"
#include "game/Enums.h"
#include "game/debug/Fixtures.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/main/ViewManager.h"

namespace DebugScreens {

namespace {
constexpr int ClaimedMail = 1, PlainMail = 2;

// One of every kind, and one that isn't known.
std::vector<record::MailItem> everyGift() {
    return {{ItemType::GEM, ItemType::GEM, 999},
            {ItemType::GOLD, ItemType::GOLD, 999'999'999},
            {ItemType::ORE, ItemType::ORE, 1},
            {3, ItemType::SKIN_PIECE, 20},
            {10017, ItemType::WEAPONS_PIECE, 99'999},
            {10011001, ItemType::EQUIP, 1},
            {5, ItemType::HERO, 1},
            {8001, ItemType::FLAG, 9999},
            {6002, ItemType::SKYDIVING, 1},
            {5019, ItemType::PVP_PROP, 5},
            {1, 99, 1}};
}

// The developers' lobby has no mailbox of its own.
void openMail() {
    if (EventManager::listenerCount(OPEN_MAIL_VIEW::Name) > 0) return EventManager::dispatchEvent(OPEN_MAIL_VIEW{});
    Director::runningScene()->addChild(MailLayer::Create(), {.z = SceneOrder::Dialog})->show();
}

void fillMailbox() {
    std::vector<record::Mail> mails;
    for (int id = 1; id <= 12; ++id)
        mails.push_back({.id = id,
                         .title = id % 3 ? "WelcomeMailTitle" : "Rewards of the Season for the Best Rangers",
                         .content = id == PlainMail ? chineseNotice() : "WelcomeMail",
                         .sendTime = Clock::nowMs(),
                         .readState = id == ClaimedMail,
                         .items = id == PlainMail ? std::vector<record::MailItem>{} : everyGift()});
    UserInfo::setMailList(mails);
}

// Shows the mail with that number.
void openMailbox(int chosen) {
    fillMailbox();
    openMail();
    EventManager::dispatchEvent(CHANGE_MAIL_STATE{.mailId = chosen});
}

void openFeedback(int64_t question) {
    ViewRoute::current().GoTo("FeedbackLayer");
    GC_FEEDBACK_LIST reply{.feedBackId = question};
    for (int id = 1; id <= 12; ++id) {
        const std::string name = id % 2 ? UserInfo::getUserName() : "Support";
        reply.feedBackList.push_back(
            {.id = id, .userName = name, .theme = std::string(20, 'W'), .content = chineseNotice(), .readed = id % 2});
    }
    EventManager::dispatchEvent(reply);
}

void openOverseasSettings(Platform::Kind kind) {
    const Platform::Kind real = Platform::kind();
    Platform::pretend(kind);
    GameManager::setLiveStream(kind != real);
    UserInfo::setFeedback(1);
    G_ViewManager::Push(std::make_shared<classic::SettingLayer>());
    Platform::pretend(real);
}

constexpr Row MailRows[] = {
    {"mail",
     [] {
         UserInfo::setMailList(Fixtures::list<record::Mail>("weapon/mail.json"));
         openMail();
     }},
    {"mail_gifts", [] { openMailbox(12); }},
    {"mail_claimed", [] { openMailbox(ClaimedMail); }},
    {"mail_plain", [] { openMailbox(PlainMail); }},
    {"mail_empty",
     [] {
         UserInfo::setMailList({});
         openMail();
     }},
    {"classic_mail",
     [] {
         fillMailbox();
         G_ViewManager::Push(std::make_shared<classic::MailLayer>());
     },
     Developers},
    {"classic_mail_gifts",
     [] {
         using namespace ItemType;
         UserInfo::setMailList({{.id = 1,
                                 .title = "WelcomeMailTitle",
                                 .content = "WelcomeMail",
                                 .sendTime = Clock::nowMs(),
                                 .items = {{GEM, GEM, 999'999},
                                           {3, SKIN_PIECE, 999},
                                           {3, SKIN, 1},
                                           {6002, SKYDIVING, 1},
                                           {500002, WEAPON_TRIAL, 1}}}});
         G_ViewManager::Push(std::make_shared<classic::MailLayer>());
     },
     Developers},
    {"classic_mail_empty",
     [] {
         UserInfo::setMailList({});
         G_ViewManager::Push(std::make_shared<classic::MailLayer>());
     },
     Developers},
    {"settings", [] { ViewRoute::current().GoTo("SettingLayer"); }},
    {"settings_full",
     [] {
         G_ClientConfig::values().BaseAPK = false;
         ViewRoute::current().GoTo("SettingLayer");
         G_ClientConfig::values().BaseAPK = true;
     }},
    {"settings_overseas", [] { openOverseasSettings(Platform::Kind::Android); }, OlderLobby},
    {"settings_desktop", [] { openOverseasSettings(Platform::kind()); }, OlderLobby},
    {"gift_code",
     [] {
         const auto dialog = std::make_shared<CDKDialog>();
         Popup::Enqueue(dialog);
         dialog->ShowError("超出限制，请重新输入");
     }},
    {"identity_check", [] { ValidateLayer::show(); }, Developers},
    {"feedback", [] { openFeedback(0); }, OlderLobby},
    {"feedback_form",
     [] {
         const auto page = FeedbackPage::CreateStacked();
         G_ViewManager::Push(page);
         static_cast<FeedbackPage&>(*page->children().front()).OpenForm();
     },
     OlderLobby},
    {"feedback_talk", [] { openFeedback(7); }, OlderLobby},
};
} // namespace

std::span<const Row> mailRows() { return MailRows; }

} // namespace DebugScreens
