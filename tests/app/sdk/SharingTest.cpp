#include "app/sdk/Sharing.h"

#include "app/events/PlayerEvents.h"
#include "app/layer/LoadingSign.h"
#include "app/sdk/SensorsData.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "tests/support/ClientTest.h"
#include "tests/support/host/FakePhone.h"

namespace {

using SharingTest = ClientTest;

TEST_F(SharingTest, SavedIsSaidOnlyWhenTheHostReportsIt) {
    for (const auto kind : {Platform::Kind::Android, Platform::Kind::Ios}) {
        for (const bool saved : {false, true}) {
            FakePhone phone(kind);
            saveShareScreenImage();
            wait(3);
            EXPECT_TRUE(LoadingSign::isShown());
            phone.onShareDone(saved);
            EXPECT_FALSE(LoadingSign::isShown());
            EXPECT_EQ(toasted("tip_save_photo"), saved);
        }
    }
}

TEST_F(SharingTest, CallThatCannotBeMadeLeavesNoBusySign) {
    saveShareScreenImage();
    EXPECT_FALSE(LoadingSign::isShown());
    EXPECT_TRUE(toasted("ShareUnavailable"));

    FakePhone phone;
    const auto& shared = heard<SHARE_SUCESS>();
    phone.refused = {"shareQRImage"};
    shareQRImage(SharePlatform::WeChat);
    wait(0.2);
    EXPECT_FALSE(LoadingSign::isShown());
    EXPECT_TRUE(shared.empty());
}

TEST_F(SharingTest, WebShareCarriesTheInvitationAndReportsOnlySuccess) {
    FakePhone phone;
    const auto& shared = heard<SHARE_SUCESS>();
    UserInfo::setInvitationCode("w2a0i1");
    for (const auto outcome : {Host::ShareStatus::Cancelled, Host::ShareStatus::Ok}) {
        shareWeb();
        EXPECT_NE(phone.calls.back().find("%3Fcode=w2a0i1"), std::string::npos) << phone.calls.back();
        phone.onShareStatus(umSharePlatform::WEIXIN, Host::ShareStatus::Started, "");
        phone.onShareStatus(umSharePlatform::WEIXIN, Host::ShareStatus::Started, "");
        EXPECT_TRUE(LoadingSign::isShown());
        phone.onShareStatus(umSharePlatform::WEIXIN, outcome, "");
        EXPECT_FALSE(LoadingSign::isShown());
    }
    EXPECT_EQ(shared.size(), 1u);
}

TEST_F(SharingTest, OnlyAndroidReportsEventsWithTheSessionTime) {
    GameInfo::setOpenAppTime(Clock::nowSeconds() - 12);
    {
        FakePhone iphone(Platform::Kind::Ios);
        SensorsDataAPI_Track("login");
        EXPECT_TRUE(iphone.calls.empty());
    }
    FakePhone phone;
    SensorsDataAPI_Track("login", Json::object({{"type", 2}}));
    EXPECT_EQ(phone.calls, Names{R"(track(login, {"type":2,"active":"","SessionTime":12}))"});
}

} // namespace
