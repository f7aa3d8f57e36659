#include "app/scenes/LoginScene.h"

#include "app/dialog/MaintainDialog.h"
#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/equip/EquipMessages.h"
#include "app/messages_cn/friends/FriendsMessages.h"
#include "app/messages_cn/heartbeat/HeartbeatMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/userRecharge/UserRechargeMessages.h"
#include "app/sdk/DeviceIds.h"
#include "game/ClientConfig.h"
#include "game/scenes/GameSceneDeprecated.h"
#include "game/ui/BattleCampsite/data/BattleCaDataManager.h"
#include "game/ui/main/MainViewModule.h"
#include "tests/support/AccountTest.h"

namespace {

constexpr int64_t Me = 4711;
constexpr auto NeedsConsent = "请确认及勾选同意用户隐私协议，即可登录游戏";
constexpr auto AuthorisationFailed = "授权失败，请重新登陆";
const Host::Authorization Fresh{.openid = "open-1", .accessToken = "new", .access_token = "old", .refresh_token = "re"};

class Login : public AccountTest {
protected:
    void openLogin(const Names& modes = {"visitor", "sdk_jg", "wechat"}) {
        GameInfo::setLoginModes(modes);
        GameInfo::setCheckJVLoginUrl("https://check.test/");
        show(LoginScene::create());
        frames(2);
    }

    static GC_REQUEST_LOGIN reply(int raidsId = 0, int levelId = 0) {
        return {.token = "session", .raidsId = raidsId, .levelId = levelId, .userInfo = {.userId = Me, .gold = 100}};
    }

    static std::vector<AnyMessage> answers() {
        return {GC_ACCEPT_FRIEND_INFO{},  GC_ADD_PLAYER_SCENE{.players = {{.userId = Me}}},
                GC_GET_USER_EQUIP_LIST{}, GC_FRIEND_LIST{},
                GC_GET_FIRSTBLOOD_INFO{}, GC_GET_FIRSTEXCHANGE_INFO{}};
    }

    // Up to the request for the matching state.
    void logIn(const GC_REQUEST_LOGIN& message = reply()) {
        openLogin();
        tap("visitor");
        deliver(message);
        for (const AnyMessage& answer : answers()) deliver(answer);
        frames(2);
    }

    void waitOnALivingLink(int seconds) {
        for (int second = 0; second < seconds; ++second) {
            deliver(GC_HEARTBEAT_TCP{});
            wait(1);
        }
    }

    Names buttons() const {
        Names names;
        for (const char* name : {"visitor", "phone", "wechat"}) {
            if (shown(name)) names.push_back(name);
        }
        return names;
    }

    bool inLobby() const { return findOfType<GameSceneDeprecated>(); }
    CG_REQUEST_LOGIN lastLogin() const { return sent<CG_REQUEST_LOGIN>().at(sent<CG_REQUEST_LOGIN>().size() - 1); }
};

TEST_F(Login, TheModesAndTheStoredChannelChooseTheButtons) {
    const struct {
        Names modes;
        std::string channel;
        Names expected;
    } cases[] = {
        {{"visitor", "sdk_jg", "wechat"}, "", {"visitor", "phone", "wechat"}},
        {{"visitor", "wechat"}, "visitor", {"visitor", "wechat"}},
        {{"visitor", "wechat"}, "google", {"wechat"}},
        {{"visitor"}, "wechat", {"visitor"}},
        {{"visitor", "qq"}, "google", {"visitor"}},
    };
    for (const auto& each : cases) {
        restart();
        GameInfo::setChannel(each.channel);
        openLogin(each.modes);
        EXPECT_EQ(buttons(), each.expected) << each.channel;
        EXPECT_TRUE(sent<CG_REQUEST_LOGIN>().empty());
        if (each.expected.size() == 2) continue;
        picture(fmt::format("login_{}", each.modes.size()));
        const float offset = find(each.expected.back())->position().x - Director::center().x;
        EXPECT_EQ(offset, each.expected.size() == 3 ? 368 : 0);
    }
}

TEST_F(Login, TheReviewBuildAsksForConsentUntilALoginHasStoredIt) {
    const auto startReviewBuild = [&] {
        restart();
        G_ClientConfig::values().Server = "audit";
        openLogin();
        wait(1);
    };
    startReviewBuild();
    tap("同意");
    startReviewBuild();
    tap("不同意");
    for (const char* button : {"开始游戏", "wechat", "phone"}) expectRefusal(button, NeedsConsent);
    EXPECT_TRUE(sent<CG_REQUEST_LOGIN>().empty());

    tap("consent");
    tap("开始游戏");
    EXPECT_EQ(lastLogin().channel, "visitor");
    startReviewBuild();
    EXPECT_FALSE(shown("不同意"));
}

TEST_F(Login, EnterStartsAsWell) {
    openLogin({"visitor"});
    press(Key::Enter);
    EXPECT_EQ(lastLogin().channel, "visitor");
}

TEST_F(Login, AVisitorNeedsNoConsentOutsideTheReviewButADeviceId) {
    FakePhone& phone = usePhone();
    phone.deviceId = Host::PermissionDenied;
    openLogin();
    tap("consent");
    tap("visitor");
    EXPECT_TRUE(sent<CG_REQUEST_LOGIN>().empty());
    phone.deviceId = Host::NothingKept;
    tap("visitor");
    EXPECT_TRUE(toasted("NothingCanBeSaved"));

    phone.deviceId = "phone-2";
    tap("visitor");
    EXPECT_EQ(lastLogin().deviceId, "phone-2");
    EXPECT_FALSE(GameInfo::IsHidePrivacy());

    clearSent();
    deliver(GC_NEED_REGISTER{{"Ann"}});
    const CG_REGISTER request = sent<CG_REGISTER>().at(0);
    EXPECT_EQ(std::tie(request.deviceId, request.nickname, request.sex, request.platform, request.pkgChannel),
              std::tuple("phone-2", "", 1, "android", "store"));
    EXPECT_TRUE(buttons().empty());
}

TEST_F(Login, ABoundWeChatAccountSkipsTheButtonsUntilItsAuthorisationFails) {
    FakePhone& phone = usePhone();
    GameInfo::setWeChatBoundID("open-0");
    openLogin();
    EXPECT_TRUE(buttons().empty());
    phone.onAuthorized(umSharePlatform::WEIXIN, Host::ShareStatus::Cancelled, {});
    EXPECT_EQ(buttons().size(), 3u);
    EXPECT_FALSE(LoadingSign::isShown());

    tap("wechat");
    phone.onAuthorized(umSharePlatform::WEIXIN, Host::ShareStatus::Ok, Fresh);
    phone.onAuthorized(umSharePlatform::WEIXIN, Host::ShareStatus::Ok, Fresh);
    ASSERT_EQ(sent<CG_REQUEST_LOGIN>().size(), 1u);
    const CG_REQUEST_LOGIN request = lastLogin();
    EXPECT_EQ(std::tie(request.channel, request.boundId, request.accessToken, request.sdklogintype),
              std::tuple("wechat", "open-1", "new", 1));
    EXPECT_EQ(GameInfo::getWXRefresh_token(), "re");
    EXPECT_EQ(sent<CG_MAIN_SCENE_BUTTON_CLICK>().at(0).clickMsg, R"({"type":3})");
}

TEST_F(Login, WhoComesBackFromWeChatWithoutAnAnswerMayChooseAgainAfterAWhile) {
    FakePhone& phone = usePhone();
    openLogin();
    const auto leaveForWeChat = [this] {
        tap("wechat");
        Director::setInBackground(true);
        Director::setInBackground(false);
    };
    leaveForWeChat();
    waitOnALivingLink(19);
    EXPECT_TRUE(LoadingSign::isShown());
    phone.onAuthorized(umSharePlatform::WEIXIN, Host::ShareStatus::Cancelled, {});
    leaveForWeChat();
    waitOnALivingLink(19);
    EXPECT_TRUE(LoadingSign::isShown());
    EXPECT_FALSE(toasted("授权未知错误，请重试"));
    waitOnALivingLink(2);
    EXPECT_TRUE(toasted("授权未知错误，请重试"));
    EXPECT_FALSE(LoadingSign::isShown());
    EXPECT_EQ(buttons().size(), 3u);
}

TEST_F(Login, ARegistrationsIdIsKeptWhereTheAccountsChannelLooksForIt) {
    usePhone();
    GameInfo::setDeviceId("phone-1");
    openLogin();
    const struct {
        std::string channel, reply, deviceId, platformId;
    } cases[] = {{"visitor", "phone-2", "phone-2", ""},
                 {"visitor", "", "phone-2", ""},
                 {"sdk_jg", "phone-3", "phone-2", ""},
                 {"wechat", "open-1", "phone-2", "open-1"}};
    for (const auto& each : cases) {
        GameInfo::setChannel(each.channel);
        deliver(GC_REGISTER_SUCCESS{each.reply});
        EXPECT_EQ(GameInfo::getDeviceId(), each.deviceId) << each.channel;
        EXPECT_EQ(GameInfo::getPlatformId(), each.platformId) << each.channel;
    }
}

TEST_F(Login, AMissingWeChatIsSaidAndTheScreenStaysFree) {
    openLogin();
    expectRefusal("wechat", "LoginWayUnavailable");
    EXPECT_FALSE(LoadingSign::isShown());

    FakePhone& phone = usePhone();
    openLogin();
    tap("wechat");
    phone.hasWeChat = false;
    phone.onAuthorized(umSharePlatform::WechatSession, Host::ShareStatus::Ok, Fresh);
    EXPECT_TRUE(toasted("登录失败, 未安装微信"));
    expectRefusal("wechat", "未在您的设备上检测到微信");
    EXPECT_EQ(phone.count("authorize"), 1);
    EXPECT_FALSE(LoadingSign::isShown());
    EXPECT_TRUE(sent<CG_REQUEST_LOGIN>().empty());
}

TEST_F(Login, ASavedTokenLogsInByItselfUntilTheServerRefusesIt) {
    GameInfo::setChannel("sdk_jg");
    GameInfo::setLocalLoginToken("saved");
    GameInfo::setPlatformJVAccess_token("stale");
    openLogin();
    const CG_REQUEST_LOGIN request = lastLogin();
    EXPECT_EQ(std::tie(request.sdkLocalToken, request.sdkToken, request.sdklogintype), std::tuple("saved", "", 2));

    deliver(GC_SDKLOGIN_FAIL{"2"});
    EXPECT_TRUE(toasted(AuthorisationFailed));
    tap("phone");
    wait(1);
    EXPECT_TRUE(shown("获取验证码"));

    restart();
    openLogin();
    EXPECT_TRUE(sent<CG_REQUEST_LOGIN>().empty());
    EXPECT_TRUE(toasted(AuthorisationFailed));
    EXPECT_FALSE(GameInfo::isAutoLogin());
}

TEST_F(Login, OneClickLogsInOnceTheServiceConfirmsTheToken) {
    using Code = Host::PhoneLoginCode;
    FakePhone& phone = usePhone();
    phone.phoneLogin.init(Code::Initialised, "");
    phone.phoneLogin.token(Code::TokenAgain, "");
    wait(1.1f);
    phone.phoneLogin.token(Code::Token, "");
    EXPECT_EQ(phone.count("getToken"), 2);
    openLogin();
    tap("phone");
    tap("phone");
    EXPECT_EQ(phone.count("loginAuth"), 1);

    web().serve("jgloginTokenVerify", "<html>");
    phone.phoneLogin.login(Code::Login, "click-1");
    frames(3);
    EXPECT_TRUE(toasted("登录错误，请重试"));

    tap("phone");
    web().serve("jgloginTokenVerify", R"({"code": "1"})");
    phone.phoneLogin.login(Code::Login, "click-2");
    frames(3);
    ASSERT_EQ(sent<CG_REQUEST_LOGIN>().size(), 1u);
    EXPECT_EQ(lastLogin().sdkToken, "click-2");
    EXPECT_EQ(lastLogin().channel, "sdk_jg");

    web().serve("jgloginGetlocalToken", R"({"code": "1", "Token": "for-next-time"})");
    deliver(reply());
    frames(3);
    EXPECT_EQ(GameInfo::getLocalLoginToken(), "for-next-time");
    EXPECT_FALSE(logged("click-") || logged("for-next-time"));
}

TEST_F(Login, AnSmsCodeLogsInWithTheNumberAlone) {
    FakePhone& phone = usePhone(Platform::Kind::Ios);
    GameInfo::setPlatformJVAccess_token("stale");
    openLogin();
    tap("phone");
    wait(1);
    tap("close");
    tap("phone");
    expectRefusal("getCode", "手机号不能为空");
    expectRefusal("登录", "手机号或验证码不能为空");
    fill("phoneBox", "19912345678");
    expectRefusal("getCode", "请输入正确的手机号");
    fill("phoneBox", "13812345678");
    fill("codeBox", "2468");
    expectRefusal("登录", "登录错误，请重试");
    EXPECT_EQ(web().count("jgloginVerfy"), 0);

    tap("getCode");
    EXPECT_TRUE(isCountingFrom(29));
    wait(27);
    tap("getCode");
    EXPECT_EQ(phone.count("getSmsCode"), 1);
    wait(2);
    EXPECT_TRUE(shown("获取验证码"));

    phone.phoneLogin.sms(Host::PhoneLoginCode::SmsSent, "sms-7");
    web().serve("jgloginVerfy", R"({"code": "3"})");
    expectRefusal("登录", "登录错误，请重试");
    web().serve("iphone=13812345678&token=2468&externs=phone-1&messageId=sms-7", R"({"code": "2"})");
    tap("登录");
    frames(3);
    EXPECT_EQ(lastLogin().sdkdata, "13812345678");
    EXPECT_EQ(lastLogin().sdkToken, "");
    EXPECT_FALSE(shown("getCode"));
}

TEST_F(Login, ABindingDemandIsAnsweredOnceAndAnIgnoredRegistrationFreesTheScreen) {
    FakePhone& phone = usePhone();
    phone.deviceId = Host::PermissionDenied;
    openLogin();
    const auto authorise = [&] {
        tap("wechat");
        phone.onAuthorized(umSharePlatform::WechatSession, Host::ShareStatus::Ok, Fresh);
    };
    authorise();
    deliver(GC_NEED_BOUND{});
    EXPECT_EQ(lastLogin().isBound, 1);
    deliver(GC_NEED_BOUND{});
    EXPECT_EQ(sent<CG_REQUEST_LOGIN>().size(), 2u);
    EXPECT_TRUE(toasted(AuthorisationFailed));

    authorise();
    EXPECT_EQ(sent<CG_REQUEST_LOGIN>().size(), 3u);
    deliver(GC_NEED_REGISTER{});
    EXPECT_TRUE(sent<CG_REGISTER>().empty());
    EXPECT_FALSE(LoadingSign::isShown());
}

TEST_F(Login, TheReplyFillsTheProfileAndStartsTheFollowUps) {
    openLogin();
    tap("visitor");
    clearSent();
    GC_REQUEST_LOGIN message = reply();
    message.newGuide = "5";
    message.userInfo = {.userId = Me, .nickName = "Ann", .gold = 7, .gems = 8, .fungible = 9, .level = 3};
    message.userInfo.ownedHeros = {{.heroId = 1, .isOwn = 1}, {.heroId = 3, .isOwn = 1, .state = 1}};
    deliver(message);
    EXPECT_EQ(sentNames(), (Names{"CG_TEAM_STATE", "CG_SCENE_MOVE", "CG_GET_RODEO_INFO_MESSAGE", "CG_SYN_CHAT_INDEX",
                                  "CG_GET_USER_EQUIP_LIST", "CG_GET_USER_PACKAGE", "CG_GET_ROLE_LIST", "CG_FRIEND_LIST",
                                  "CG_GET_FIRSTEXCHANGE_INFO", "CG_GET_FIRSTBLOOD_INFO"}));
    using namespace UserInfo;
    EXPECT_EQ(std::tuple(getUserName(), getUserGold(), getUserGem(), getUserFungible(), getLevel(), getUserToken()),
              std::tuple("Ann", 7, 8, 9, 3, "session"));
    EXPECT_EQ(BattleCaDataManager::getInstance().getUsingHeroId(), 3);
    EXPECT_EQ(MainViewModule::get().getNewGuide().value()["isTipRevivePotion"].asInt(), 1);
}

TEST_F(Login, EveryAnswerIsWaitedFor) {
    for (size_t last = 0; last < answers().size(); ++last) {
        restart();
        openLogin();
        tap("visitor");
        deliver(reply());
        deliver(GC_ADD_PLAYER_SCENE{.players = {{.userId = Me + 1}}});
        deliver(GC_GET_USER_EQUIP_LIST{.totlePage = 2});
        EXPECT_EQ(sent<CG_GET_USER_EQUIP_LIST>().back().page, 1);
        for (size_t i = 0; i < answers().size(); ++i) {
            if (i != last) deliver(answers()[i]);
        }
        wait(3);
        EXPECT_TRUE(sent<CG_MATCHING_STATE>().empty()) << last;
        deliver(answers()[last]);
        frames(5);
        EXPECT_EQ(sent<CG_MATCHING_STATE>().size(), 1u) << last;
    }
}

TEST_F(Login, TheLobbyComesWithTheNoMatchAnswerOrAfterTwoSeconds) {
    logIn();
    deliver(GC_SWITCH_TO_BATTLE_GROUND{.gameType = 5});
    wait(1.8f);
    EXPECT_FALSE(inLobby());
    wait(0.3f);
    EXPECT_TRUE(inLobby());

    restart();
    GC_REQUEST_LOGIN halfGuided = reply();
    halfGuided.newGuide = R"({"mainGuideStep": 30001, "own": 2})";
    logIn(halfGuided);
    deliver(GC_HAS_NO_MATCHING{});
    frames(2);
    EXPECT_TRUE(inLobby());
    EXPECT_EQ(sent<CG_UPDATE_NEW_GUIDE>().at(0).newGuide, R"({"mainGuideStep":99999,"own":2})");
}

TEST_F(Login, AnUnfinishedRunIsSettledOnceAndClosingLeadsToTheLobby) {
    logIn(reply(6001002, 3));
    deliver(GC_HAS_NO_MATCHING{});
    EXPECT_EQ(sent<CG_GIVEUP_LAST_RAIDS>().size(), 1u);
    for (int i = 0; i < 2; ++i) deliver(GC_GIVEUP_LAST_RAIDS{.giveUp = 1, .addGold = 40, .pickUpEquips = {-1}});
    wait(3);
    EXPECT_GT(sent<CG_GET_PLAYER_INFO>().size(), 0u) << "the gold is in the purse";
    EXPECT_EQ(findAll("x40").size(), 1u);
    tap("agree");
    frames(2);
    EXPECT_TRUE(inLobby());
}

TEST_F(Login, TheGuideDungeonAndTheReviewServerSettleNothing) {
    for (const bool review : {false, true}) {
        restart();
        server_name() = review ? "apple" : "";
        logIn(reply(review ? 6001002 : 6001000, 3));
        EXPECT_TRUE(inLobby());
        EXPECT_TRUE(sent<CG_GIVEUP_LAST_RAIDS>().empty());
    }
}

TEST_F(Login, ARunningDungeonIsRejoinedInPlaceOfTheLobby) {
    logIn();
    deliver(GC_BATTLE_KEY{.port = 7200, .battleIp = "battle.test", .key = "key"});
    frames(3);
    EXPECT_EQ(sent<CG_CHECK_BATTLE_KEY>().at(0).key, "key");
    deliver(GC_SWITCH_TO_BATTLE_GROUND{.mapId = 10001, .gameType = 7, .battleKey = "match", .raidsId = 6001001});
    deliver(GC_HAS_NO_MATCHING{});
    frames(2);
    EXPECT_FALSE(inLobby() || findOfType<LoginScene>());
    EXPECT_EQ(NetworkManager::UdpKey(), "match");
}

TEST_F(Login, AServerThatOwesAnAnswerGivesTheButtonsBack) {
    const auto expectButtons = [&] {
        waitOnALivingLink(28);
        EXPECT_TRUE(LoadingSign::isShown());
        waitOnALivingLink(3);
        EXPECT_TRUE(toasted("ServerNoAnswer") && shown("visitor"));
        EXPECT_FALSE(LoadingSign::isShown());
    };
    openLogin();
    tap("visitor");
    expectButtons();
    tap("visitor");
    waitOnALivingLink(10);
    EXPECT_TRUE(LoadingSign::isShown());
    deliver(reply());
    expectButtons();

    tap("visitor");
    deliver(reply(6001002, 3));
    for (const AnyMessage& answer : answers()) deliver(answer);
    waitOnALivingLink(32);
    EXPECT_EQ(sent<CG_GIVEUP_LAST_RAIDS>().size(), 1u);
    EXPECT_TRUE(toasted("ServerNoAnswer") && shown("visitor"));
    EXPECT_FALSE(LoadingSign::isShown());
}

TEST_F(Login, AClosingServerShowsItsNoticeInPlaceOfTheLobby) {
    NetworkManager::setServerCloseData({{.content = "Back soon"}});
    logIn();
    deliver(GC_HAS_NO_MATCHING{});
    wait(3);
    EXPECT_TRUE(findOfType<MaintainDialog>());
    EXPECT_FALSE(LoadingSign::isShown() || inLobby());
}

TEST_F(Login, IosMovesTheAccountToTheKeychainsId) {
    FakePhone& phone = usePhone(Platform::Kind::Ios);
    GameInfo::setDeviceId("former");
    logIn();
    EXPECT_EQ(sent<CG_SET_USER_DEVICEID>().at(0).newDeviceID, phone.deviceId);
    deliver(GC_SET_USER_DEVICEID{"Taken"});
    EXPECT_EQ(GameInfo::getDeviceId(), "former");
    deliver(GC_SET_USER_DEVICEID{});
    EXPECT_EQ(GameInfo::getDeviceId(), phone.deviceId);

    restart();
    logIn();
    EXPECT_TRUE(sent<CG_SET_USER_DEVICEID>().empty());
}

TEST_F(Login, EachOtherWaySendsItsOwnCredentials) {
    FakePhone& phone = usePhone();
    const auto credentials = [&] {
        const CG_REQUEST_LOGIN request = lastLogin();
        return std::tuple(request.channel, request.boundId, request.accessToken, request.isBound);
    };
    GameManager::oauthLogin({.openid = "q-1", .access_token = "only"}, umSharePlatform::QQ);
    EXPECT_EQ(credentials(), std::tuple("qq", "q-1", "only", 0));
    GameManager::gameCenterLogin("G:1");
    EXPECT_EQ(credentials(), std::tuple("game_center", "G:1", "", 3));
    GameManager::autoQQLogin();
    EXPECT_EQ(credentials(), std::tuple("qq", "q-1", "", 0));
    EXPECT_FALSE(GameManager::oauthLogin({}, umSharePlatform::QQ));

    openLogin({"visitor"});
    findOfType<LoginScene>()->receiveNeedGoogleLogin();
    phone.onSignIn("google-1");
    EXPECT_EQ(lastLogin().boundId, "google-1");
    phone.onSignIn("-1");
    EXPECT_EQ(credentials(), std::tuple("visitor", "", "", 0));
}

} // namespace
