#include "game/ClientConfig.h"

#include "Settings.h"
#include "engine/Json.h"
#include "engine/Modules.h"
#include "game/GameConfig.h"
#include "tests/support/StageTest.h"
#include "tests/support/host/FakePhone.h"

namespace {

using namespace G_ClientConfig;
using Platform::Kind;

class ClientConfigTest : public StageTest {
protected:
    ~ClientConfigTest() override { Settings::current() = Settings::defaults(); }

    void useServer(const std::string& server) {
        Settings& settings = Settings::current();
        settings.server = server;
        settings.configUrl = "main";
        settings.reviewConfigUrl = "review";
        settings.iosReviewConfigUrl = "ios-review";
        Modules::reset();
    }
};

TEST_F(ClientConfigTest, TheDocumentsAddressFollowsServerAndPlatform) {
    const struct {
        Kind platform;
        std::string server;
        std::string url;
        bool debug;
    } cases[] = {
        {Kind::Linux, "test", "main/V/test/linux-1.0.0.html", true},
        {Kind::Mac, "prod", "main/V/prod/mac-1.0.0.html", true},
        {Kind::Android, "prod", "main/V/prod/android-3.0.5.html", false},
        {Kind::Android, "audit", "review/V/audit/store-3.0.5.html", false},
        {Kind::Ios, "audit", "ios-review/V/audit/ios-3.0.5.html", false},
    };
    for (const auto& [platform, server, url, debug] : cases) {
        FakePhone phone(platform);
        useServer(server);
        EXPECT_EQ(values().Url, url);
        EXPECT_EQ(IsDebug(), debug) << url;
        EXPECT_EQ(IsIosAudit(), platform == Kind::Ios) << url;
        EXPECT_EQ(G_GAME_CONFIG::OFFSET(), platform == Kind::Mac ? 0 : 0.5f);
    }
}

TEST_F(ClientConfigTest, OnlyAndroidAppendsItsPackageToTheDownloadAddress) {
    const std::tuple<Kind, std::string, std::string> cases[] = {{Kind::Android, "official", "at/brisko.apk"},
                                                                {Kind::Android, "other", "at/other.apk"},
                                                                {Kind::Ios, "official", "at/"}};
    for (const auto& [platform, channel, url] : cases) {
        FakePhone phone(platform);
        phone.channelId = channel;
        useServer("prod");
        Init(Json::object({{"downloadUrl", "at/"}}));
        EXPECT_EQ(values().DownloadUrl, url);
    }
}

TEST_F(ClientConfigTest, InitTakesTheDocumentTheDataFileAndTheScreen) {
    useScreen({1920, 1080});
    Init(Json::object());
    EXPECT_TRUE(values().IsRealVerify);
    EXPECT_EQ(values().VerifyFailCount, 3);
    EXPECT_GT(values().TherapyTime, 0);
    EXPECT_GT(values().Hero.MaxAttackSpeed, 0);
    EXPECT_FALSE(values().improperScreen);

    useScreen({1950, 900});
    for (const Json& lenient : {Json(false), Json(0), Json("false")}) {
        Init(Json::object({{"idVerifyReal", lenient}}));
        EXPECT_EQ(values().VerifyFailCount, 100) << lenient.dump();
    }
    EXPECT_TRUE(values().improperScreen);
}

TEST_F(ClientConfigTest, ANewerVersionForcesAnUpdateOnPhones) {
    Init(Json::object({{"version", "9"}}));
    EXPECT_FALSE(CheckForceUpdate());
    FakePhone phone(Kind::Ios);
    useServer("prod");
    const std::map<std::string, bool> cases{{"3.0.10", true},  {"3.0.5", false}, {"3.0", false},
                                            {"3.0.5.1", true}, {"2.9.9", false}, {"", false}};
    for (const auto& [version, forced] : cases) {
        Init(Json::object({{"version", version}}));
        EXPECT_EQ(CheckForceUpdate(), forced) << version;
    }
}

} // namespace
