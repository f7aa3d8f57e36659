#include "Settings.h"
#include "app/i18n/i18n.h"
#include "app/layer/LoadingSign.h"
#include "app/utility/AccountWeb.h"
#include "app/utility/GameInfo.h"
#include "engine/Digest.h"
#include "tests/support/ClientTest.h"
#include "tests/support/host/FakePhone.h"

namespace {

class WebCallsTest : public ClientTest {
protected:
    BodyCallback collect() {
        return [this](const std::string& body) { _bodies.push_back(body); };
    }
    void get(const std::string& path) {
        sendCustomHttpRequest({.url = "https://web.test/" + path, .isShowLoad = true}, collect());
    }
    const std::string& lastUrl() { return web().requests().back().url; }

    Names _bodies;
};

TEST_F(WebCallsTest, EachRequestHasItsOwnRetry) {
    web().serve("/quick", "quick");
    get("late");
    get("never");
    wait(1);
    get("quick");
    web().serve("/late", "late");
    wait(0.3);
    EXPECT_EQ(_bodies, Names{"quick"});
    EXPECT_TRUE(LoadingSign::isShown());
    wait(5);
    EXPECT_EQ(_bodies, (Names{"quick", "late"}));
    EXPECT_EQ(web().count("/late"), 2);
    EXPECT_EQ(web().count("/never"), 2);
    EXPECT_FALSE(LoadingSign::isShown());
}

TEST_F(WebCallsTest, OtherStatusIsShownAndNotRetried) {
    web().serve("/empty", "", 204);
    get("empty");
    wait(0.5);
    EXPECT_TRUE(toasted(ReadyText(i18n::text("ErrCode") + "204")));
    EXPECT_FALSE(LoadingSign::isShown());
    wait(4);
    EXPECT_EQ(web().count("/empty"), 1);
    EXPECT_TRUE(_bodies.empty());
}

TEST_F(WebCallsTest, CallerMayHearFailuresItself) {
    std::vector<int> statuses;
    const auto onFailure = [&](const HttpResponse& response) { statuses.push_back(response.status); };
    web().serve("/gone", "", 404);
    for (const char* url : {"https://web.test/never", "https://web.test/gone"})
        sendCustomHttpRequest({.url = url, .onFailure = onFailure}, collect());
    wait(0.5);
    EXPECT_FALSE(toasted(ReadyText(i18n::text("ErrCode") + "404")));
    wait(4);
    EXPECT_EQ(statuses, (std::vector{404, 0}));
}

TEST_F(WebCallsTest, LateReplyLeavesTheNextScenesBusySignAlone) {
    web().stall("/slow");
    get("slow");
    useScreen({1334, 750});
    LoadingSign::show();
    web().serve("/slow", "slow");
    web().release();
    frames(2);
    EXPECT_EQ(_bodies, Names{"slow"});
    EXPECT_TRUE(LoadingSign::isShown());
}

TEST_F(WebCallsTest, TypedValuesCannotChangeTheQuery) {
    GameInfo::setCheckJVLoginUrl("https://login.test/");
    JVAuthorizationSendWebVerify(
        {.iphone = "1&x=2", .token = "a+b", .externs = "d 1", .messageId = "#", .platform = "ios"}, collect());
    EXPECT_EQ(lastUrl(),
              "https://login.test/jgloginVerfy?iphone=1%26x%3D2&token=a%2Bb&externs=d%201&messageId=%23&platform=ios");

    Settings::current().partnerDebugUrl = Settings::current().partnerReleaseUrl = "https://partner.test/";
    Settings::current().partnerSignKey = "key";
    GetXingHeGamePlayerInfo(" 7&", collect());
    EXPECT_EQ(lastUrl(), "https://partner.test/mirand/users?user_id=%207%26&sign=" + Digest::md5("user_id= 7&key"));
}

TEST_F(WebCallsTest, AndroidHostEncodesTheTokenAndNothingIsLogged) {
    FakePhone phone;
    GameInfo::setCheckJVLoginUrl("https://login.test/");
    JVAuthorizationSendWeb({.token = "to/ken"}, collect());
    EXPECT_EQ(phone.count("EncodeToken"), 1);
    EXPECT_EQ(lastUrl().find("%25"), std::string::npos);

    SendJVHttpGet("https://login.test/", {.token = "t"});
    phone.onWebOk(R"({"Token": "issued-token"})");
    wait(4);
    EXPECT_FALSE(logged("issued-token"));
    EXPECT_FALSE(logged("login.test"));
}

} // namespace
