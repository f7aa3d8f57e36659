#include "app/layer/profile/ProfileLayer.h"

#include "app/events/PlayerEvents.h"
#include "app/layer/honor/HonorRankMedal.h"
#include "app/layer/profile/ProfileFormats.h"
#include "app/messages_cn/friends/FriendsMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "game/Enums.h"
#include "game/ui/main/ViewManager.h"
#include "tests/support/ClientTest.h"

namespace {

class ProfileLayerTest : public ClientTest {
protected:
    static constexpr int64_t Ann = 8;

    void openProfile(int identity) {
        ProfileLayer::Open({.userId = Ann,
                            .nickName = "gold",
                            .signature = "SignatureDefault",
                            .identity = identity,
                            .sex = 1,
                            .ownedWeapons = {{10021, 1, 3}, {10022, 0, 1}},
                            .ownedHeros = {{7, 1, 1}}});
        frames(2);
    }
};

TEST_F(ProfileLayerTest, WhoseProfileItIsDecidesWhatCanBeDone) {
    const std::pair<int, Names> cases[] = {
        {0, {"changeName", "changeSignature"}}, {1, {"chat"}}, {2, {"addFriend"}}, {3, {}}};
    for (const auto& [identity, buttons] : cases) {
        openProfile(identity);
        for (const std::string name : {"changeName", "changeSignature", "chat", "addFriend"})
            EXPECT_EQ(shown(name), std::count(buttons.begin(), buttons.end(), name) == 1) << identity << name;
        EXPECT_TRUE(shown("gold")) << "a name is no text key";
        EXPECT_TRUE(shown("lv 3"));
        EXPECT_FALSE(shown("lv 1")) << "only what is owned";
        tap("sex");
        EXPECT_EQ(shown("male"), identity == 0);
        press(Key::Back);
        EXPECT_EQ(G_ViewManager::ViewName(), "");
    }
    openProfile(2);
    tap("addFriend");
    EXPECT_EQ(sent<CG_ADD_FRIEND>().at(0).friendId, Ann);
}

TEST_F(ProfileLayerTest, FollowsWhatTheOwnerChanges) {
    openProfile(0);
    UserInfo::setUserName("Robin");
    EventManager::dispatchEvent(CHANGE_SIGNATURE_SUCCESS{"Here I am"});
    EXPECT_TRUE(shown("Robin"));
    EXPECT_TRUE(shown("Here I am"));

    tap("sex");
    tap("sex");
    EXPECT_FALSE(shown("female"));
    tap("sex");
    tap("female");
    EXPECT_EQ(sent<CG_RESET_SEX>().at(0).sex, 2);
    deliver(GC_RESET_SEX{.success = 0, .errMsg = "SexChangedBefore"});
    EXPECT_TRUE(toasted("SexChangedBefore"));
    EXPECT_TRUE(shown("#oneself_boy_icon.png"));
    tap("sex");
    tap("female");
    deliver(GC_RESET_SEX{1, 2});
    EXPECT_TRUE(shown("#oneself_girl_icon.png"));
}

TEST_F(ProfileLayerTest, TheSeasonShowsOneModeAtATime) {
    openProfile(1);
    tap("profile_history");
    tap("profile_history");
    tap("duo");
    EXPECT_EQ(sent<CG_SEASON_DETAIL>().size(), 1u);
    deliver(
        GC_SEASON_DETAIL{0,
                         {{.winTimes = 1, .gameTimes = 3, .totalKills = 7, .totalAliveTime = 376, .maxAliveTime = 125},
                          {.maxKills = 42}}});
    for (const char* text : {"3.5", "2.33", "33.33%", "2m5s"}) EXPECT_TRUE(shown(text)) << text;
    tap("duo");
    EXPECT_TRUE(shown("42"));
    EXPECT_TRUE(shown("0%"));
    deliver(GC_SEASON_DETAIL{});
    EXPECT_FALSE(shown("42"));
    tap("base_profile");
    tap("profile_history");
    EXPECT_EQ(sent<CG_SEASON_DETAIL>().size(), 2u);
}

TEST_F(ProfileLayerTest, TheMatchesComeNewestFirst) {
    openProfile(1);
    tap("record");
    EXPECT_EQ(sent<CG_BATTLE_LOGS>().at(0).userId, Ann);
    deliver(GC_BATTLE_LOGS{});
    EXPECT_TRUE(shown("NoStats"));
    deliver(
        GC_BATTLE_LOGS{{{.mode = GameType::SOLO, .rank = 5, .cups = 9, .addCups = 6, .weaponId = 10002, .time = 1000},
                        {.mode = GameType::DUO, .rank = 4, .cups = -1, .time = 2000}}});
    EXPECT_FALSE(shown("NoStats"));
    EXPECT_TRUE(shown("+6"));
    EXPECT_GT(find("Room 4")->worldBox().y, find("Place 5")->worldBox().y);
    EXPECT_TRUE(shown("duo"));
}

TEST_F(ClientTest, ProfileNumbersAreShort) {
    const std::pair<double, std::string> numbers[] = {{1.5, "1.5"}, {2, "2"}, {1 / 3., "0.33"}, {0.005, "0.01"}};
    for (const auto& [number, text] : numbers) EXPECT_EQ(formatNum(number), text);
    const std::pair<int64_t, std::string> times[] = {{0, "0s"}, {30, "0m30s"}, {125, "2m5s"}};
    for (const auto& [seconds, text] : times) EXPECT_EQ(formatTime(seconds), text);
    const std::pair<double, int> ratings[] = {{39.99, 6}, {40, 5}, {89.9, 2}, {90, 1}};
    for (const auto& [value, grade] : ratings)
        EXPECT_EQ(getRatingFrameName(value), fmt::format("#result_level_{}.png", grade));
}

TEST_F(ClientTest, AMedalFollowsTheCups) {
    EXPECT_EQ(HonorRankMedal::CreateByCups(4), nullptr);
    const std::pair<int, Names> medals[] = {{5, {"#honor_icon_0.png", "#honor_r_1.png"}},
                                            {59, {"#honor_icon_0.png", "#honor_r_1.png"}},
                                            {145, {"#honor_icon_1.png", "#honor_r_2.png"}}};
    for (const auto& [cups, pictures] : medals) {
        const auto medal = show(HonorRankMedal::CreateByCups(cups), {.at = Director::center()});
        for (const std::string& picture : pictures) EXPECT_TRUE(shown(picture)) << cups;
        medal->removeFromParent();
    }
    const auto medal = show(HonorRankMedal::Create(515), {.scale = 0.5f});
    medal->RankUp(3, 1);
    wait(1);
    EXPECT_TRUE(shown("#honor_icon_3.png"));
    EXPECT_FLOAT_EQ(medal->scaleX(), 0.5f);
}

} // namespace
