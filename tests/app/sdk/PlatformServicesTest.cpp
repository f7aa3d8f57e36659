#include "app/events/SocialEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/data/DataManager.h"
#include "app/mapinfo/Segments.h"
#include "app/sdk/DeepLinkManager.h"
#include "app/sdk/GVoiceManager.h"
#include "app/sdk/VideoManager.h"
#include "game/ClientConfig.h"
#include "game/buAdSDK/TopAdSDKAnd.h"
#include "tests/support/AccountTest.h"

namespace {

using enum Host::MediationEvent::EventCode;
using Kind = Platform::Kind;

class Videos : public AccountTest {
protected:
    // Returns the placement id.
    std::string request() {
        GetVideoManager().showRewardVideo(VideoSlot::pack);
        return GetVideoManager().GetSlot(VideoSlot::pack).value();
    }
    bool masked() const { return scene().childByName(VideoManager::MaskName); }
};

TEST_F(Videos, ADesktopGrantsAtOnceAndNeverKeepsAMask) {
    const auto& notices = heard<VIDEO_PACK>();
    GetVideoManager().showOrGrant(VideoSlot::pack);
    EXPECT_EQ(notices.at(0).video.result, std::nullopt);
    request();
    EXPECT_EQ(notices.at(1).video.result, false);
    EXPECT_FALSE(masked());
}

TEST_F(Videos, AndroidGivesOneNoticeForEachPlay) {
    FakePhone& phone = usePhone();
    const auto& notices = heard<VIDEO_PACK_TOPON>();
    const struct {
        std::vector<Host::MediationEvent::EventCode> events;
        bool result;
        int code;
    } plays[] = {
        {{Reward, Start, End, Closed}, true, 6}, {{Start, Closed}, false, 6},
        {{Start, End, End, Closed}, false, 6},   {{Start, Click, Click, End, Reward, Closed}, true, 7},
        {{Start, PlayFailed, Closed}, false, 5}, {{Loading, Loading, LoadFailed, LoadSucceed}, false, 3},
    };
    for (size_t count = 0; const auto& play : plays) {
        const std::string placement = request();
        phone.onMediation({Closed, "unknown"});
        EXPECT_TRUE(masked());
        for (const auto code : play.events) phone.onMediation({code, placement});
        ASSERT_EQ(notices.size(), ++count);
        EXPECT_EQ(notices.back().video.result, play.result) << count;
        EXPECT_EQ(notices.back().video.eventType, play.code) << count;
        EXPECT_FALSE(masked() || scene().childByName(TopAdSDKAnd::SpinnerName)) << count;
        EXPECT_EQ(phone.count("luaShowRewardVideo"), static_cast<int>(count));
    }
}

TEST_F(Videos, AndroidShowsAWaitingRequestOnceLoadedButNoRefusedOne) {
    FakePhone& phone = usePhone();
    const auto& notices = heard<VIDEO_PACK_TOPON>();
    phone.refused = {"luaShowRewardVideo"};
    const std::string placement = request();
    EXPECT_EQ(notices.at(0).video.result, false);
    EXPECT_FALSE(masked());

    phone.refused.clear();
    phone.calls.clear();
    phone.onMediation({LoadSucceed, placement});
    EXPECT_EQ(phone.count("luaShowRewardVideo"), 0);
    request();
    for (const auto code : {Loading, LoadSucceed, Start, LoadSucceed}) phone.onMediation({code, placement});
    EXPECT_EQ(phone.count("luaShowRewardVideo"), 2);
}

TEST_F(Videos, IosKeepsTheMaskUntilItsOneCloseNotice) {
    using enum BUAdEventCode;
    FakePhone& phone = usePhone(Kind::Ios);
    const auto& notices = heard<VIDEO_PACK>();
    const std::string placement = request();
    phone.onIosAdvert({AdDidDownLoadVideo, placement});
    VideoManager::callStaticMethod(placement + ",2");
    phone.onIosAdvert({AdDidPlayFinish, placement});
    ASSERT_EQ(notices.size(), 2u);
    EXPECT_TRUE(notices[0].video.isLoad);
    EXPECT_EQ(std::pair(notices[1].video.result, notices[1].video.isClose),
              std::pair(std::optional(true), std::optional(false)));
    EXPECT_TRUE(masked());

    phone.onIosAdvert({AdServerRewardDidFail, placement});
    phone.onIosAdvert({AdDidClose, placement});
    ASSERT_EQ(notices.size(), 3u);
    EXPECT_EQ(std::pair(notices[2].video.result, notices[2].video.isClose),
              std::pair(std::optional(false), std::optional(true)));
    EXPECT_FALSE(masked());

    request();
    phone.onIosAdvert({AdDidClose, placement});
    EXPECT_EQ(notices.at(3).video.result, true);
}

using Voice = AccountTest;

TEST_F(Voice, TheFirstJoinWaitsForTheMicrophoneAndThenAppliesTheSwitches) {
    FakePhone& phone = usePhone();
    GVoiceManager::setRoomId("team7", 2);
    GVoiceManager::setMicEnable(true);
    GVoiceManager::setSpeakerEnable(true);
    phone.onMicPermission(false);
    EXPECT_TRUE(toasted("语音功能需要麦克风权限，请前往设置中设置"));
    wait(0.5f);
    EXPECT_EQ(phone.count("JoinTeamRoom") + phone.count("SetMicEnable"), 0);
    wait(0.2f);
    EXPECT_TRUE(called("JoinTeamRoom(team7, 5000)"));

    phone.queueVoiceNotice(Host::VoiceNotice::Leave, "earlier");
    phone.queueVoiceNotice(Host::VoiceNotice::Join, "team7");
    GVoiceManager::poll();
    EXPECT_EQ(phone.count("SetSpeakerEnable") + phone.count("SetMicEnable"), 2);
    EXPECT_EQ(GameManager::adjustGameVolume(), 0.4f);

    GVoiceManager::leaveRoom();
    EXPECT_TRUE(called("QuitRoom(team7, 5000)"));
    EXPECT_EQ(DataManager::GetVolume(), 1);
    EXPECT_EQ(GVoiceManager::getRoomId(), "");
    EXPECT_EQ(GVoiceManager::getRoomType(), 0);
}

TEST_F(Voice, NothingIsJoinedAfterLeavingOrWithBothSwitchesOff) {
    FakePhone& phone = usePhone();
    GVoiceManager::joinRoom("team7");
    GVoiceManager::leaveRoom();
    GameInfo::setSpeakerEnable(false);
    GVoiceManager::joinRoom("team8");
    wait(1);
    EXPECT_EQ(phone.count("JoinTeamRoom"), 0);
    EXPECT_EQ(DataManager::GetVolume(), 0.2f);
}

TEST_F(Voice, IosTurnsARefusedMicrophoneOff) {
    FakePhone& phone = usePhone(Kind::Ios);
    const auto& icons = heard<UPDATE_MIC_ICON_STATE>();
    phone.micStatus = Host::MicStatus::NotAsked;
    GameInfo::setMicEnable(true);
    GVoiceManager::joinRoom("team7");
    EXPECT_EQ(phone.count("requestMic"), 1);
    phone.onMicAuthorization(false);
    EXPECT_TRUE(called("SetSpeakMode(2)"));
    EXPECT_FALSE(GameInfo::getMicEnable() || icons.at(0).enable);
    phone.onVolume(0.5f);
    wait(1);
    EXPECT_EQ(GameManager::adjustGameVolume(), 0.2f);
}

using Links = AccountTest;

TEST_F(Links, OnlyInvitationsOfASaneSizeWaitOldestFirst) {
    using Pairs = std::map<std::string, std::string>;
    FakePhone& phone = usePhone();
    DeepLinkManager& links = GetDeepLinkManager();
    phone.deepLinkUrl = "corvan://invitation?code=old&code=A%20B=x&bare&from=";
    links.checkCacheUrl();
    EXPECT_EQ(phone.count("cleanDeepLinkUrl"), 1);
    for (const std::string& link :
         Names{"corvan://invitation", "corvan://shop?code=1", "a?b://invitation", "",
               "corvan://invitation?code=" + std::string(5000, 'x'), "invitation://invitation?code=2"}) {
        links.setUrl(link);
    }
    EXPECT_EQ(links.getInvitationCode().value().pairs, (Pairs{{"code", "A%20B"}, {"from", ""}}));
    EXPECT_EQ(links.getInvitationCode().value().pairs, (Pairs{{"code", "2"}}));
    EXPECT_FALSE(links.getInvitationCode());

    UserInfo::setInvitationCode("C0DE");
    links.setSource({"S", "D"});
    EXPECT_EQ(links.createInvitation(), "S?url=D%3Fcode=C0DE");
}

TEST(Barriers, APathEndsAtTheNearestEdge) {
    const struct {
        Vec2 from, to;
        std::optional<Vec2> expected;
    } paths[] = {
        {{0, 15}, {99, 15}, Vec2{10, 15}},
        {{99, 15}, {0, 15}, Vec2{20, 15}},
        {{15, 15}, {15, 99}, Vec2{15, 20}},
        {{0, 0}, {30, 30}, Vec2{10, 10}},
        {{0, 10}, {15, 10}, Vec2{10, 10}},
        {{0, 12}, {10, 12}, Vec2{10, 12}},
        {{0.1f, 11}, {19.9f, 14}, Vec2{10, 12.5f}},
        {{12, 12}, {18, 18}, {}},
        {{10, 15}, {10, 15}, {}},
    };
    for (const auto& [from, to, expected] : paths) {
        const auto crossing = getPointByMinDistance(GameManager::getCollisionPoints(from, to, {10, 10, 10, 10}), from);
        ASSERT_EQ(crossing.has_value(), expected.has_value()) << from.x << " " << from.y;
        if (crossing) {
            EXPECT_TRUE(near(crossing->point, *expected));
        }
    }
}

} // namespace
