// Every screen outside a dungeon run, filled with the longest that it may have to show, on each shape of screen.
// PICTURES=folder keeps them for a look.
#include "app/dialog/DisconnectDialog.h"
#include "app/dialog/ExitGameDialog.h"
#include "app/dialog/MaintainDialog.h"
#include "app/dialog/PublicDialog.h"
#include "app/layer/LoadingSign.h"
#include "app/layer/Toast.h"
#include "app/messages_cn/AccountRecords.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/scenes/LoadGameScene.h"
#include "app/scenes/LoginScene.h"
#include "app/ui/PersonLevelIcon.h"
#include "app/ui/TopBar.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "engine/ColorRect.h"
#include "engine/ui/ScrollView.h"
#include "game/ClientConfig.h"
#include "game/Enums.h"
#include "game/GameDefined.h"
#include "game/ui/EditProfileView.h"
#include "game/ui/GameCountinePopup.h"
#include "game/ui/LoginViewDeprecated.h"
#include "game/ui/dialog/BindAuccessDialog.h"
#include "game/ui/dialog/BindPhoneDialog.h"
#include "game/ui/dialog/BindXingHeGame.h"
#include "game/ui/dialog/BlueDialog.h"
#include "game/ui/dialog/HelpDialog.h"
#include "game/ui/dialog/HeroLvUpDialog.h"
#include "game/ui/dialog/NativeShareDialog.h"
#include "game/ui/dialog/PhoneLoginDialog.h"
#include "game/ui/dialog/RegisterGenderDialog.h"
#include "game/ui/dialog/RewardDialog.h"
#include "game/ui/dialog/real/RealNameDialog.h"
#include "game/ui/dialog/real/RealNameEditBox.h"
#include "game/ui/dialog/real/RealNameRewards.h"
#include "game/ui/dialog/real/RealNameWarnThree.h"
#include "game/ui/level/LevelViewModule.h"
#include "game/ui/main/MainOverView.h"
#include "tests/game/hub/HubTest.h"
#include "varogame/UIButton.h"

namespace {

using namespace ItemType;

constexpr int Largest = 2'000'000'000;
constexpr int LastDungeon = LevelViewModule::Tutorial + 10;
constexpr float SmallestFont = 13;
constexpr const char* LongName = "WWMMWWMMWWMMWWMM";
constexpr const char* ChineseName = "最强王者小霸王啊";

std::string repeated(std::string_view text, int times) {
    std::string all;
    while (times-- > 0) all += text;
    return all;
}
std::string longNotice() { return repeated("The servers are closed while we put in the new season. ", 8); }
std::string chineseNotice() { return repeated("亲爱的玩家，服务器正在停机维护，给您带来不便，敬请谅解。", 7); }

bool scrolls(const Node& node) {
    return node.parent() && (dynamic_cast<const ScrollView*>(node.parent()) || scrolls(*node.parent()));
}

bool isOnMap(const Node& node) {
    const auto& map = G_GameDefined::slots().PrefabRoot;
    return map && node.isBelow(*map);
}

class Gallery : public HubTest, public testing::WithParamInterface<Size> {
protected:
    using Screens = std::vector<std::pair<std::string, std::function<void()>>>;

    void walkThrough(const Screens& screens) {
        for (const auto& [name, open] : screens) {
            SCOPED_TRACE(name);
            useScreen(GetParam());
            show(ColorRect::create(Color::hex(0x45607a)), {.z = -1});
            open();
            wait(1.2f);
            picture(name + "_" + std::to_string(static_cast<int>(GetParam().width)));
            EXPECT_EQ(standIns(), Names{});
            for (const Node* node : nodes()) expectReadable(*node);
        }
    }

    void login(const char* server, Names modes) {
        G_ClientConfig::values().Server = server;
        GameInfo::setLoginModes(std::move(modes));
        show(LoginScene::create());
    }

    void lobbyOfAVeteran() {
        UserInfo::setUserName(LongName);
        UserInfo::setLevel(126);
        UserInfo::setMaxExp(900);
        UserInfo::setExp(400);
        UserInfo::setUserGold(Largest);
        UserInfo::setUserGem(999'999);
        UserInfo::setMedicine(9999);
        LevelViewModule::get().SetData({.userInfo = {.maxRaidsId = LastDungeon - 1, .maxRaidsLv = 3}});
        enterLobby();
        GC_ACCEPT_FRIEND_INFO team = teamWithHazel();
        team.partnerInfos.front().nickname = LongName;
        deliver(team);
        record::PlayerSceneInfo partner = player(Hazel, {1080, 600});
        partner.nickname = LongName;
        deliver(GC_ADD_PLAYER_SCENE{.players = {partner}});
    }

    void openDungeonList() {
        stepInto(G_GameDefined::TriggerTypes::Dungeon);
        wait(0.6f);
    }

private:
    // What scrolls or stands on the map may be partly out of view, and a shield may be larger than the screen.
    void expectReadable(const Node& node) const {
        const auto* label = dynamic_cast<const Label*>(&node);
        const bool counts = label ? !label->getString().empty() : dynamic_cast<const UIButton*>(&node) != nullptr;
        if (!counts || !node.isVisibleAll()) return;
        const std::string what = label ? label->getString() : node.name();
        if (label) {
            EXPECT_GE(label->shownFontSize(), SmallestFont) << what;
        }
        const Rect box = node.worldBox();
        const Size screen = Director::size();
        if (scrolls(node) || isOnMap(node) || box.width >= screen.width) return;
        EXPECT_TRUE(box.x >= 0 && box.y >= 0 && box.right() <= screen.width && box.top() <= screen.height) << what;
    }
};

TEST_P(Gallery, Loading) {
    const auto start = [&](const char* state, int status) {
        startApp();
        web().serve(ServerStateUrl, state, status);
        wait(1);
    };
    const Json closed = Json::object({{"isClose", 1}, {"closeContent", chineseNotice()}});
    walkThrough({
        {"load_lobby", [&] { Director::replaceScene(LoadGameScene::create()); }},
        {"load_refused", [&] { start("", 503); }},
        {"load_closed", [&] { start(closed.dump().c_str(), 200); }},
        {"load_slow",
         [&] {
             link().answerToOpen.reset();
             startApp();
             ASSERT_TRUE(waitUntil([&] { return shown("ConnectingSlowly"); }, 30));
             EXPECT_GT(find("ConnectingSlowly")->worldBox().y, find("visitor")->worldBox().top());
         }},
    });
}

TEST_P(Gallery, Login) {
    const Names all{"visitor", "sdk_jg", "wechat"};
    walkThrough({
        {"login_one", [&] { login("prod", {"visitor"}); }},
        {"login_three", [&] { login("prod", all); }},
        {"login_consent", [&] { login("audit", all); }},
        {"login_phone", [&] { popUp(PhoneLoginDialog::Create()); }},
        {"login_role",
         [&] {
             show(LoginViewDeprecated::Create({{LongName}}), Placement{Director::center()})->ShowError("NameLength");
         }},
        {"login_gender", [&] { show(RegisterGenderDialog::Create()); }},
        {"login_continue", [&] { show(GameCountinePopup::Create(LastDungeon, 1234)); }},
    });
}

TEST_P(Gallery, Account) {
    const MainOverView::Player loot{{10011001, 10011012, 10011001, 10011012}, {{10024, 99'999}, {10017, 3}}, Largest};
    walkThrough({
        {"account_phone", [&] { popUp(BindPhoneDialog::Create()); }},
        {"account_partner", [&] { popUp(BindXingHeGame::Create()); }},
        {"account_bound", [&] { popUp(BindAuccessDialog::Create()); }},
        {"account_invitation", [&] { popUp(RealNameDialog::Create())->AddClose(); }},
        {"account_form", [&] { popUp(RealNameEditBox::Create())->AddClose(); }},
        {"account_notice", [&] { popUp(RealNameWarnThree::Create())->AddAgreeButton(); }},
        {"account_reward", [&] { popUp(RealNameRewards::Create({})); }},
        {"account_profile", [&] { popUp(EditProfileView::Create({.nickName = ChineseName})); }},
        {"account_settlement",
         [&] {
             popUp(MainOverView::Create({{loot}, 1234, LastDungeon}));
         }},
    });
}

TEST_P(Gallery, Notices) {
    const auto ask = [&](const std::string& text) {
        const auto dialog = popUp(Dialog::Create("LoginFailed", text));
        dialog->AddBackButton();
        dialog->AddAgreeButton();
        dialog->AddClose();
    };
    const int64_t inTwoDays = (Clock::nowSeconds() + 190'000) * 1000;
    walkThrough({
        {"notice_lost", [&] { open<DisconnectDialog>({.type = DisconnectType::reLoginFailed}); }},
        {"notice_exit", [&] { open<ExitGameDialog>(); }},
        {"notice_microphone", [&] { open<PublicDialog>({.type = PublicDialogType::micAccredit}); }},
        {"notice_frozen", [&] { open<PublicDialog>({.type = PublicDialogType::sealup, .content = longNotice()}); }},
        {"notice_closed",
         [&] {
             open<MaintainDialog>({repeated(chineseNotice() + "@@\n", 2), inTwoDays});
         }},
        {"notice_question", [&] { ask("ExitGameTips"); }},
        {"notice_long_question", [&] { ask(longNotice()); }},
        {"notice_toast", [&] { Toast::show(chineseNotice()); }},
        {"notice_busy", [&] { LoadingSign::show(nullptr, true); }},
    });
}

TEST_P(Gallery, Common) {
    const std::vector<RewardEntry> few{{GOLD, 0, Largest}, {ORE, 0, 999'999}, {WEAPONS_PIECE, 10017, 9999}};
    std::vector<RewardEntry> many{
        {EQUIP, 10011012, 1}, {FLAG, 8001, 2}, {SKIN_PIECE, 1, 30}, {HERO, 2, 1}, {GEM, 0, 5}};
    many.insert(many.begin(), few.begin(), few.end());
    const RewardDialogData offers{.showMulti = true, .rewards = {few.back()}, .renewChip = [](int, int) {}};
    walkThrough({
        {"common_gems", [&] { popUp(BlueDialog::Create()); }},
        {"common_help", [&] { popUp(HelpDialog::Create()); }},
        {"common_markup", [&] { popUp(HelpDialog::Create(HelpDialog::Body::Markup)); }},
        {"common_level", [&] { popUp(HeroLvUpDialog::Create({.weaponId = 10017, .level = 100})); }},
        {"common_share", [&] { popUp(NativeShareDialog::Create()); }},
        {"common_few", [&] { popUp(RewardDialog::Create({.rewards = few})); }},
        {"common_many", [&] { popUp(RewardDialog::Create({.rewards = many})); }},
        {"common_offers", [&] { popUp(RewardDialog::Create(offers)); }},
        {"common_bar",
         [&] {
             show(TopBar::create({}), {.at = Director::size().at(Anchor::TopRight) - Vec2{20, 40}});
             show(PersonLevelIcon::create(126), {.at = Director::center()});
         }},
    });
}

TEST_P(Gallery, Lobby) {
    walkThrough({
        {"hub_newcomer",
         [&] {
             enterLobby();
             frames();
             ASSERT_TRUE(shown("(0/2)"));
             EXPECT_GT(find("(0/2)")->worldBox().y, 0);
             EXPECT_FALSE(
                 find("#img_main_table.png")->worldBox().intersects(find("#joystick_bg_left2.png")->worldBox()));
         }},
        {"hub_first_list",
         [&] {
             enterLobby();
             openDungeonList();
         }},
        {"hub_solo_or_duo",
         [&] {
             enterLobby();
             openDungeonList();
             tap("dungeon1");
         }},
        {"hub_search",
         [&] {
             lobbyOfAVeteran();
             deliver(GC_YOU_ARE_MATCHING{8});
         }},
        {"hub_forge",
         [&] {
             lobbyOfAVeteran();
             stepInto(G_GameDefined::TriggerTypes::Equip);
         }},
        {"hub_list",
         [&] {
             lobbyOfAVeteran();
             openDungeonList();
         }},
        {"hub_locked",
         [&] {
             lobbyOfAVeteran();
             openDungeonList();
             tap("dungeon10");
         }},
    });
}

INSTANTIATE_TEST_SUITE_P(Shapes, Gallery, testing::Values(Size{1024, 768}, Size{1334, 750}, Size{1600, 720}),
                         [](const auto& shape) { return std::to_string(static_cast<int>(shape.param.width)); });

} // namespace
