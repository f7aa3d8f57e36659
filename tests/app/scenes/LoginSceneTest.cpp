// The buttons of the login, the consent, and the ways to log in.
#include "app/manager/GameManager.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "game/ClientConfig.h"
#include "tests/app/scenes/LoginTest.h"

namespace {

constexpr auto NeedsConsent = "请确认及勾选同意用户隐私协议，即可登录游戏";
constexpr auto AuthorisationFailed = "授权失败，请重新登陆";
const Host::Authorization Fresh{.openid = "open-1", .accessToken = "new", .access_token = "old", .refresh_token = "re"};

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
