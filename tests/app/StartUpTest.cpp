#include "MyApp.h"
#include "app/dialog/ExitGameDialog.h"
#include "app/events/LinkEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/layer/LoadingSign.h"
#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/scenes/LoadScene.h"
#include "app/scenes/LoginScene.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "engine/Audio.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Modules.h"
#include "engine/Pictures.h"
#include "engine/Platform.h"
#include "engine/Scheduler.h"
#include "engine/Texture.h"
#include "game/ClientConfig.h"
#include "game/scenes/GameSceneDeprecated.h"
#include "game/scenes/Launchpad.h"
#include "tests/support/ClientTest.h"
#include "varogame/LocalText.h"

namespace {
constexpr const char* ListUrl = "https://start.test/servers";

class StartUp : public ClientTest {
protected:
    std::string lastServer() const {
        const LinkAddress& address = link().opened(MessageChannel::Logic).back();
        return address.host + ":" + std::to_string(address.port);
    }

    void waitFor(std::string_view what) {
        EXPECT_TRUE(waitUntil([&] { return shown(what); })) << what << " not among " << screenTexts();
    }
};

TEST_F(StartUp, AppliesTheConfigurationLoadsTheSheetsAndConnects) {
    link().answerToOpen.reset();
    startApp(configuration()
                 .set("reNameMoney", 250)
                 .set("needValidate", 0)
                 .set("pvpOpenTime", "18:00_24:00")
                 .set("loginMode", "qq"));
    EXPECT_TRUE(shown("ContactingServer"));

    std::vector<int> percents;
    waitUntil([&] {
        for (int percent = 0; percent < 100; ++percent) {
            if (!shown(LocalText("LoadingPercent", {percent}).resolve())) continue;
            if (percents.empty() || percents.back() != percent) percents.push_back(percent);
            if (percent == 54) picture("loading_sheets");
        }
        return findOfType<LoginScene>();
    });
    EXPECT_EQ(percents, (std::vector{0, 9, 18, 27, 36, 45, 54, 63, 72, 81, 90}));
    EXPECT_TRUE(Pictures::isSheetLoaded("plist/ui_skins"));
    EXPECT_EQ(GameInfo::getChangeNameMoney(), 250);
    EXPECT_TRUE(GameInfo::getNeedValidate());
    EXPECT_EQ(GameInfo::getLoginModes(), Names{"visitor"});
    EXPECT_EQ(G_ClientConfig::values().BattleOpenTime, "18:00");
    EXPECT_EQ(G_ClientConfig::values().BattleEndTime, "24:00");
    EXPECT_EQ(lastServer(), "game.test:7100");

    EXPECT_TRUE(LoadingSign::isShown());
    EXPECT_TRUE(shown("ConnectingToServer"));
    waitFor("ConnectingSlowly");
    picture("loading_slow_link");
    raise(MessageChannel::Logic, LinkReport::Kind::Opened);
    EXPECT_FALSE(LoadingSign::isShown());
    EXPECT_FALSE(shown("ConnectingSlowly"));

    EventManager::dispatchEvent(BATTLE_CONNECT_SUCCESS{});
    const Names names = sentNames();
    EXPECT_EQ(std::count(names.begin(), names.end(), "CG_LOOKING_CLIENT"), 1);
}

TEST_F(StartUp, WeChatIsOfferedOnlyOnItsChannels) {
    const std::pair<Json, Names> cases[] = {
        {nullptr, {"visitor", "wechat", "wechat"}},
        {"ios,," + GameManager::getChannelId(), {"visitor", "wechat", "wechat"}},
        {"ios", {"visitor", "wechat"}},
        {"", {"visitor", "wechat"}},
    };
    for (const auto& [channels, modes] : cases) {
        startApp(configuration().set("loginMode", "visitor,,wechat,wechat").set("wechatChannel", channels));
        G_ClientConfig::values().BaseAPK = false;
        frames(3);
        EXPECT_EQ(GameInfo::getLoginModes(), modes) << channels.dump();
    }
}

TEST_F(StartUp, OnlyAZeroOpensTheServer) {
    const std::pair<const char*, bool> cases[] = {
        {R"({"isClose": "0"})", true},
        {R"({"isClose": 2, "closeContent": "Back soon", "openTime": 1e300})", false},
        {R"({"isClose": "no", "closeContent": "Back soon"})", false},
        {R"({"closeContent": "Back soon"})", false},
    };
    for (const auto& [document, isOpen] : cases) {
        startApp();
        web().serve(ServerStateUrl, document);
        wait(1.5f);
        EXPECT_EQ(findOfType<LoginScene>() != nullptr, isOpen) << document;
        EXPECT_EQ(shown("Back soon"), !isOpen) << document;
    }
    web().serve(ServerStateUrl, R"({"isClose": 0})");
    tap("sure");
    waitForLogin();
}

TEST_F(StartUp, EveryDeadEndSaysWhyAndOffersAnotherTry) {
    struct Case {
        const char* url;
        int status; // 0: no reply
        const char* body;
        LocalText cause;
    };
    const Case cases[] = {
        {"/V/", 0, "", "UnableToAccessNetwork"},
        {"/V/", 200, R"({"data": 3})", "ServerAnswerUnreadable"},
        {ServerStateUrl, 503, "", {"ServerAnswerRefused", {503}}},
        {ServerStateUrl, 200, "<html>", "ServerAnswerUnreadable"},
        {ListUrl, 0, "", "UnableToAccessNetwork"},
        {ListUrl, 200, R"({"addrsArr": ["nowhere", "a:b", ":1", "a:70000", 5]})", "ServerAnswerUnreadable"},
    };
    const Json data = configuration().set("clientListUrl", ListUrl);
    for (const Case& trouble : cases) {
        SCOPED_TRACE(trouble.url + std::string(trouble.body));
        serveStart(data);
        trouble.status == 0 ? web().refuse(trouble.url) : web().serve(trouble.url, trouble.body, trouble.status);
        MyApp::start();
        frames();
        waitFor(trouble.cause.resolve());
        picture("loading_retry");

        serveStart(data);
        web().serve(ListUrl, R"({"addrsArr": ["broken", "second.test:7300"]})");
        tap("TryAgain");
        waitForLogin();
        EXPECT_EQ(lastServer(), "second.test:7300");
        EXPECT_FALSE(LoadingSign::isShown());
    }
}

TEST_F(StartUp, ALateServerListLeavesAWorkingLinkAlone) {
    web().serve(ListUrl, R"({"addrsArr": ["second.test:7300"]})");
    web().stall(ListUrl);
    startApp(configuration().set("clientListUrl", ListUrl));
    waitUntil([this] { return findOfType<LoginScene>(); });
    NetworkManager::ConnectTcp();
    waitForLogin();
    web().release();
    frames(3);
    EXPECT_EQ(lastServer(), "game.test:7100");
}

TEST_F(StartUp, AReplyToAFormerLoadingSceneIsDropped) {
    startApp();
    web().stall(ServerStateUrl);
    frames(3);
    startApp();
    waitForLogin();
    web().serve(ServerStateUrl, R"({"isClose": 1, "closeContent": "Back soon"})");
    web().release();
    frames(3);
    EXPECT_FALSE(shown("Back soon"));
}

TEST_F(StartUp, AHundredLogoutsLeaveNothingBehind) {
    const auto counts = [] {
        return std::vector<size_t>{static_cast<size_t>(Node::liveCount()), static_cast<size_t>(Texture::liveCount()),
                                   EventManager::listenerCount(), Scheduler::timerCount()};
    };
    startApp();
    waitForLogin();
    std::vector<size_t> first;
    for (int round = 0; round <= 100; ++round) {
        UserInfo::setUserGold(5);
        Director::replaceScene(GameSceneDeprecated::Create());
        frames(2);
        open<ExitGameDialog>();
        Modules::keep(EventManager::addEventListener<CHANGE_GEM>([] { GameManager::logout(0); }));
        Modules::keep(Scheduler::every(1, [] {}));
        EventManager::dispatchEvent(CHANGE_GEM{});
        frames();
        waitForLogin();
        ASSERT_EQ(UserInfo::getUserGold(), 0);
        if (round == 0) first = counts();
        ASSERT_EQ(counts(), first) << "round " << round;
    }
}

TEST_F(StartUp, OnlyALogoutByThePlayerForgetsTheLogin) {
    for (const int isActive : {0, 1}) {
        GameInfo::setChannel("sdk_jg");
        GameInfo::setAutoLogin(true);
        GameInfo::setLocalLoginToken("token");
        GameManager::logout(isActive);
        frames();
        EXPECT_NE(findOfType<LoadScene>(), nullptr);
        EXPECT_EQ(GameInfo::isAutoLogin(), isActive == 0);
        EXPECT_EQ(GameInfo::getLocalLoginToken().empty(), isActive == 1);
    }
}

TEST_F(StartUp, TheLaunchpadKeepsThePlayersSettings) {
    GameInfo::setLocalLoginToken("token");
    restart();
    Launchpad::Create().Run();
    frames();
    EXPECT_NE(findOfType<LoadScene>(), nullptr);
    EXPECT_EQ(GameInfo::getLocalLoginToken(), "token");
}

TEST_F(StartUp, UpdatedFilesHidePackagedOnes) {
    Files::write("new_version/res/plist/ui_public.plist", "updated");
    MyApp::start();
    EXPECT_EQ(Files::read("ui_public.plist"), "updated");
    EXPECT_EQ(Files::read("plist/ui_public.plist"), "updated");
}

TEST_F(StartUp, ADownloadThatThePackageHasCaughtUpWithGoesWithoutAnUpdateCheck) {
    for (const auto& [version, stays] : {std::pair("1.0.1", true), {"1.0.0", false}}) {
        Files::write("new_version/res/note.json", "updated");
        Files::write("new_version/project.manifest",
                     Json::object({{"version", version}, {"assets", Json::object()}}).dump());
        MyApp::start();
        EXPECT_EQ(Files::exists("note.json"), stays) << version;
    }
}

TEST_F(StartUp, AWrongRowOfATableIsNamedBeforeTheLogin) {
    const std::pair<std::string, std::string> tables[] = {
        {"prod/equip/list", R"([{"id": 7}])"},
        {"prod/equip/cost", R"([{"group": 11, "array": [{"ore": 4}]}])"},
        {"prod/pvpHero", R"([{"goodsId": "one"}])"},
        {"prod/pvpHeroSkillId", R"([{"hero": 1}])"},
        {"prod/pveCamp", R"([{"weaponId": 10024, "itemId": 1}])"},
        {"Vip", R"({"data": [{"level": 0, "totalPay": 0}, {"level": 1, "totalPay": 6, "freeItemList": [{}]}]})"},
        {"Honor", R"({"data": {"257": [{"id": 4}]}})"}};
    for (const auto& [name, rows] : tables) Files::write("new_version/res/data/" + name + ".json", rows);
    startApp();
    for (const char* row : {"equip/list, row 1 (id 7)", "equip/cost, row 1 (group 11)", "pvpHero, row 1 (goodsId one)",
                            "pvpHeroSkillId, row 1", "pveCamp, row 1 (weaponId 10024)", "Vip, row 2 (level 1)",
                            "Honor 257, row 1 (id 4)"}) {
        EXPECT_TRUE(logged(row)) << row;
    }
}

TEST_F(StartUp, TheBackKeyLeavesAndroidAtASecondPressWithinTwoSeconds) {
    const auto release = [] { Input::keyChanged({.key = Key::Back, .pressed = false}); };
    startApp();
    release();
    release();
    EXPECT_FALSE(toasted("exitTips"));

    Platform::pretend(Platform::Kind::Android);
    // The earlier application object must not count the key presses too.
    startApp();
    frames(3);
    release();
    EXPECT_TRUE(toasted("exitTips"));
    Clock::advance(2.001);
    release();
    EXPECT_FALSE(Director::hasEnded());
    Clock::advance(1.998);
    NetworkManager::InitMsg();
    raise(MessageChannel::Logic, LinkReport::Kind::Opened);
    release();
    EXPECT_TRUE(Director::hasEnded());
    ASSERT_FALSE(sentNames().empty());
    EXPECT_EQ(sentNames().back(), "CG_LEAVE_SCENE");
    EXPECT_GE(GameInfo::BackgroundTime(), 3);
}

TEST_F(StartUp, TheBackgroundSilencesTheGame) {
    startApp();
    Director::setInBackground(true);
    EXPECT_TRUE(Audio::isPaused());
    Director::setInBackground(false);
    EXPECT_FALSE(Audio::isPaused());
}
} // namespace
