#include "engine/Files.h"
#include "tests/support/StageTest.h"
#include "tests/support/host/FakePhone.h"

using HostTest = StageTest;

TEST_F(HostTest, ADesktopKeepsItsIdInTheWritableFolder) {
    const std::string id = Host::device().getDeviceId();
    EXPECT_EQ(id.size(), 32u);
    _sandbox.reopen();
    EXPECT_EQ(Host::device().getDeviceId(), id);

    Files::write("device_id", "cut off");
    const std::string fresh = Host::device().getDeviceId();
    EXPECT_EQ(fresh.size(), 32u);
    EXPECT_NE(fresh, id);

    // An id that can't be kept would make a new account at every start.
    Files::remove("device_id");
    Files::createFolder("device_id");
    EXPECT_EQ(Host::device().getDeviceId(), Host::NothingKept);
}

TEST_F(HostTest, APhoneTakesTheDesktopsPlaceWhileItLives) {
    std::string answer;
    const auto signIn = [&] { return Host::accounts().signInSilently([&](const std::string& id) { answer = id; }); };
    {
        FakePhone phone(Platform::Kind::Android);
        EXPECT_TRUE(signIn());
        EXPECT_EQ(answer, "");
        phone.onSignIn("open-id");
        EXPECT_EQ(answer, "open-id");
        phone.refused = {"signInSilently", "isWXAppInstalled"};
        EXPECT_FALSE(signIn());
        EXPECT_EQ(Host::accounts().isWXAppInstalled(), std::nullopt);
        EXPECT_EQ(phone.count("signInSilently"), 2);
    }
    EXPECT_FALSE(signIn());
    EXPECT_FALSE(Host::adverts().isAvailable());
    EXPECT_EQ(Host::device().getChannelId(), "linux");
}

TEST_F(HostTest, VoiceNoticesComeOnlyInsidePoll) {
    FakePhone phone;
    std::string joined;
    Host::voice().RegisterFunc([&](int, const std::string& room, int) { joined += room; }, Host::VoiceNotice::Join);
    Host::voice().JoinTeamRoom("room7", 5000);
    EXPECT_EQ(phone.calls.back(), "JoinTeamRoom(room7, 5000)");
    phone.queueVoiceNotice(Host::VoiceNotice::Join, "room7");
    phone.queueVoiceNotice(Host::VoiceNotice::Leave, "room6");
    frames();
    EXPECT_EQ(joined, "");
    Host::voice().Poll();
    Host::voice().Poll();
    EXPECT_EQ(joined, "room7");
}
