#include "app/utility/GameInfo.h"

#include "Settings.h"
#include "app/manager/data/FriendRecords.h"
#include "app/utility/GameMarks.h"
#include "app/utility/Sound.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "framework/GameState.h"
#include "tests/support/ClientTest.h"
#include "tests/support/host/FakePhone.h"

namespace {

class GameInfoTest : public ClientTest {
protected:
    static Json file() {
        GameInfo::saveLocalData();
        return GameState::load().value_or(Json());
    }

    static void startWith(const Json& values) {
        GameInfo::saveLocalData();
        GameState::save(values);
        GameInfo::initLocalData();
    }
};

TEST_F(GameInfoTest, RememberedValuesSurviveARestartAndTheOthersDont) {
    EXPECT_TRUE(GameInfo::isFirstLogin());
    GameInfo::setSoundState(false);
    GameInfo::setLocalLoginToken("token-17");
    GameInfo::setPhoneNumber("13800000000");
    GameInfo::setPlatformId("open-1");
    GameInfo::setLockRankInfo({9, 6001001});
    for (const int notice : {7, 9}) GameInfo::setSystemNotice(notice);
    GameInfo::setLocalAddFriendsData({.hasNew = true, .data = {{.friendId = 1LL << 60, .friendName = "小明"}}});
    EXPECT_EQ(GameInfo::getBoundId(), "open-1");

    restart();
    EXPECT_FALSE(GameInfo::isFirstLogin());
    EXPECT_FALSE(GameInfo::getSoundState());
    EXPECT_TRUE(GameInfo::getMusicState());
    EXPECT_EQ(GameInfo::getLocalLoginToken(), "token-17");
    EXPECT_EQ(GameInfo::getLockRankInfo(), (std::vector{9, 6001001}));
    EXPECT_TRUE(GameInfo::getSystemNotice(7) && GameInfo::getSystemNotice(9));
    EXPECT_FALSE(GameInfo::getSystemNotice(8));
    const FriendRequests requests = GameInfo::getLocalAddFriendsData();
    ASSERT_EQ(requests.data.size(), 1u);
    EXPECT_EQ(requests.data[0].friendId, 1LL << 60);
    EXPECT_EQ(GameInfo::getPhoneNumber(), "");
    EXPECT_EQ(GameInfo::getPlatformId(), "");
    EXPECT_FALSE(logged("token-17"));

    Settings::current().overseas = "1";
    EXPECT_EQ(GameInfo::getPlatformId(), "open-1");
    Settings::current().overseas = "";
}

TEST_F(GameInfoTest, ValuesOfAWrongTypeReadAsTheDefault) {
    startWith(Json::object({{"soundState", "no"}, {"guide", 3}, {"chatIndex", Json::array()}, {"equipArray", "x"}}));
    EXPECT_TRUE(GameInfo::getSoundState());
    EXPECT_FALSE(GameInfo::getGuide());
    EXPECT_EQ(GameInfo::getChatIndex(), 1);
    GameInfo::SetEquipNew("1-4", true);
    EXPECT_TRUE(GameInfo::EquipIsNew("1-4"));
}

TEST_F(GameInfoTest, ChannelDecidesBindingAndAutomaticLogin) {
    for (const auto& [channel, binding, automatic] : {std::tuple{"visitor", 0, false},
                                                      {"wechat", 1, true},
                                                      {"qq", 2, true},
                                                      {"game_center", 3, false},
                                                      {"google", 4, false},
                                                      {"sdk_jg", 5, true}}) {
        GameInfo::setAutoLogin(false);
        GameInfo::setChannel(channel);
        EXPECT_EQ(UserInfo::tempBoundState(), binding) << channel;
        EXPECT_EQ(file()["isAutoLogin"].asBool(), automatic) << channel;
    }
}

TEST_F(GameInfoTest, RefusedDeviceIdIsAskedForAgain) {
    FakePhone phone;
    phone.deviceId = "PERMISSION_DENIED";
    EXPECT_EQ(GameInfo::getDeviceId(), "");
    EXPECT_FALSE(file().has("deviceId"));
    phone.deviceId = "first";
    EXPECT_EQ(GameInfo::getDeviceId(), "first");
    phone.deviceId = "second";
    EXPECT_EQ(GameInfo::getDeviceId(), "first");
}

TEST_F(GameInfoTest, RefusedMicrophoneIsSwitchedOffOnIos) {
    FakePhone phone(Platform::Kind::Ios);
    GameInfo::setMicEnable(true);
    GameInfo::initMicState();
    EXPECT_TRUE(GameInfo::getMicEnable());
    phone.micStatus = Host::MicStatus::Refused;
    GameInfo::initMicState();
    EXPECT_FALSE(GameInfo::getMicEnable());
}

TEST_F(GameInfoTest, BackgroundTimeNeedsTheOpenAppTime) {
    GameInfo::SaveBackgroundTime();
    EXPECT_FALSE(file().has("backgroundTime"));
    GameInfo::setOpenAppTime(Clock::nowSeconds() - 90);
    GameInfo::SaveBackgroundTime();
    EXPECT_EQ(file()["backgroundTime"].asInt(), 90);
}

TEST_F(GameInfoTest, MarksBelongToOnePlayer) {
    EXPECT_EQ(GameInfo::getGuideIndex(), 100);
    EXPECT_FALSE(file().has("guideIndex"));
    UserInfo::setUserId(1);
    UserInfo::setLevel(1);
    EXPECT_EQ(GameInfo::getGuideIndex(), 0);
    GameInfo::setGuide({.shop = true});
    GameInfo::SetEquipNew("1-45", true);

    UserInfo::setUserId(2);
    UserInfo::setLevel(2);
    EXPECT_EQ(GameInfo::getGuideIndex(), 100);
    EXPECT_FALSE(GameInfo::getGuide());
    EXPECT_FALSE(GameInfo::EquipIsNew("1-45"));

    UserInfo::setUserId(1);
    EXPECT_EQ(GameInfo::getGuideIndex(), 0);
    EXPECT_TRUE(GameInfo::getGuide()->shop);
    EXPECT_TRUE(GameInfo::EquipIsNew("1-45"));
}

TEST_F(GameInfoTest, TheChangesOfAFrameAreSavedTogetherAtItsEnd) {
    GameInfo::setSoundState(false);
    GameInfo::SetEquipNew("1-4", true);
    const auto isSaved = [](std::string_view key) { return GameState::load().value_or(Json()).has(key); };
    EXPECT_FALSE(isSaved("soundState") || isSaved("equipArray"));
    frames(1);
    EXPECT_TRUE(isSaved("soundState") && isSaved("equipArray"));
    GameInfo::setMusicState(false);
    restart();
    EXPECT_FALSE(GameInfo::getMusicState()) << "the end of the game came before the end of the frame";
}

TEST_F(GameInfoTest, MarksOfPiecesThatAreGoneAreForgotten) {
    UserInfo::setUserId(2);
    GameInfo::SetEquipNew("2-1", true);
    UserInfo::setUserId(1);
    for (const char* piece : {"1-1", "1-2", "1-3"}) GameInfo::SetEquipNew(piece, true);
    GameInfo::SetEquipNew("1-1", false);
    GameInfo::KeepEquipNew({"1-1", "1-2"});
    EXPECT_EQ(file()["equipArray"], Json::object({{"22-1", true}, {"11-2", true}}));
}

TEST_F(GameInfoTest, WhatOnePlayerLeftIsNotShownToTheNext) {
    const FriendRequests asked{.hasNew = true, .data = {{.friendId = 7, .friendName = "Wren"}}};
    UserInfo::setUserId(1);
    GameInfo::setLocalAddFriendsData(asked);
    GameInfo::setLockRankInfo({9});
    UserInfo::setUserId(2);
    EXPECT_TRUE(GameInfo::getLocalAddFriendsData().data.empty());
    EXPECT_TRUE(GameInfo::getLockRankInfo().empty());
    UserInfo::setUserId(1);
    EXPECT_EQ(GameInfo::getLocalAddFriendsData().data.size(), 1u);

    // An older state file doesn't say whose value it holds.
    startWith(Json::object({{"RankInfo", Json::array({9, 5})}}));
    EXPECT_EQ(GameInfo::getLockRankInfo(), (std::vector{9, 5}));
    UserInfo::setUserId(2);
    EXPECT_TRUE(GameInfo::getLockRankInfo().empty());
}

TEST_F(GameInfoTest, OlderChatIndexCountsOnlyUntilOneIsKeptForAPlayer) {
    startWith(Json::object({{"chatIndex", 40}}));
    UserInfo::setUserId(1);
    EXPECT_EQ(GameInfo::getChatIndex(), 40);
    GameInfo::setChatIndex(41);
    EXPECT_EQ(file()["chatIndex"].asInt(), 41);
    UserInfo::setUserId(2);
    EXPECT_EQ(GameInfo::getChatIndex(), 1);
}

TEST_F(GameInfoTest, OlderSeasonSaleMarkMovesToThePlayerWithTheTicket) {
    startWith(Json::object({{"isShowSeasonSale", false}}));
    EXPECT_TRUE(GameInfo::isShowSeasonSale(false));
    EXPECT_FALSE(GameInfo::isShowSeasonSale(true));
    UserInfo::setUserId(2);
    EXPECT_TRUE(GameInfo::isShowSeasonSale(true));
}

TEST_F(GameInfoTest, PromotionShowsAgainAfterLocalMidnight) {
    Clock::setManual(Clock::toSeconds({.year = 2026, .month = 3, .day = 4, .hour = 23, .minute = 59}));
    EXPECT_TRUE(GameInfo::isPromotionWinter());
    GameInfo::closePromotionWinter();
    Clock::advance(59);
    EXPECT_FALSE(GameInfo::isPromotionWinter());
    Clock::advance(1);
    EXPECT_TRUE(GameInfo::isPromotionWinter());
}

TEST_F(GameInfoTest, SwitchesDecideWhatIsHeard) {
    GameInfo::setMusicState(false);
    playMusic("music_cn/music_background_main.wav", true);
    EXPECT_EQ(Audio::currentMusic(), "");
    GameInfo::setMusicState(true);
    playMusic(GameInfo::getMusicSrc(), true);
    EXPECT_EQ(Audio::currentMusic(), "music_cn/music_background_main.ogg");

    const SoundHandle run = playEffect("music/battle/effect_run.wav", true);
    EXPECT_TRUE(Audio::isPlaying(run));
    stopEffect(run);
    EXPECT_FALSE(Audio::isPlaying(run));

    GameInfo::setSoundState(false);
    Audio::clearHistory();
    EXPECT_FALSE(playEffect("music/battle/effect_run.wav", true));
    EXPECT_TRUE(Audio::history().empty());
}

TEST_F(GameInfoTest, WhatBeginsTogetherIsHeardOnceAndATuneGoesOn) {
    Clock::setManual(100);
    Audio::clearHistory();
    for (int i = 0; i < 40; ++i) playEffect("music/goldgather.mp3");
    playEffect("music/goldfly.mp3");
    EXPECT_EQ(Audio::history().size(), 2u);
    Clock::advance(0.1);
    playEffect("music/goldgather.mp3");
    EXPECT_EQ(Audio::history().size(), 3u);

    for (int scene = 0; scene < 2; ++scene) playMusic("music_cn/music_background_main.wav", true);
    EXPECT_EQ(Audio::history().size(), 4u);
}

} // namespace
