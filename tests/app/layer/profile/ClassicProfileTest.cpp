#include "app/events/PlayerEvents.h"
#include "app/layer/profile/ProfileLayerDeprecated.h"
#include "app/layer/profile/ProfileMatchesPage.h"
#include "app/utility/UserInfo.h"
#include "game/ui/main/ViewManager.h"
#include "tests/support/ClientTest.h"

namespace {

class ClassicProfileTest : public ClientTest {
protected:
    static constexpr int64_t Ann = 8;

    void openProfile(int identity) {
        G_ViewManager::Push(std::make_shared<classic::ProfileLayer>(
            ProfileInfo{.user = {.userId = Ann, .nickName = "Ann", .signature = "Hello", .identity = identity},
                        .solo = {45, 1234}}));
        wait(0.3f);
    }
};

TEST_F(ClassicProfileTest, OnlyTheOwnProfileTakesTheOwnChanges) {
    for (const int identity : {0, 1}) {
        const bool isOwn = identity == 0;
        openProfile(identity);
        EXPECT_TRUE(shown("1234"));
        EXPECT_EQ(shown("changeName"), isOwn);
        EXPECT_EQ(shown("changeSignature"), isOwn);
        UserInfo::setUserName("Robin");
        EventManager::dispatchEvent(CHANGE_SIGNATURE_SUCCESS{"Here I am"});
        EXPECT_EQ(shown("Robin"), isOwn);
        EXPECT_EQ(shown("Hello"), !isOwn);
        tap("back");
        EXPECT_EQ(G_ViewManager::ViewName(), "");
    }
}

TEST_F(ClassicProfileTest, ASeasonIsShownOnceItsRecordIsThere) {
    UserInfo::setCurrSeason(3);
    openProfile(1);
    tap("profile_history");
    tap("season");
    tap("Season 1");
    ASSERT_EQ(sent<CG_SEASON_DETAIL>().size(), 2u);
    EXPECT_EQ(sent<CG_SEASON_DETAIL>().back().userId, Ann);
    EXPECT_TRUE(shown("Season 3"));
    deliver(GC_SEASON_DETAIL{0, {{.seasonId = 1, .maxKills = 42}, {.seasonId = 2}}});
    EXPECT_TRUE(shown("Season 1"));
    EXPECT_TRUE(shown("42"));
    tap("duo");
    EXPECT_TRUE(shown("Season 2"));
}

TEST_F(ClassicProfileTest, PartnersShareARowOfTheMatches) {
    const auto page = show(std::make_shared<ProfileMatchesPage>());
    page->showBattleLog({{{.id = 1, .mode = 2, .rank = 7, .addCups = -4, .time = 1000}, 2},
                         {{.id = 3, .mode = 2, .rank = 3, .time = 2000}},
                         {{.id = 2, .mode = 2, .rank = 8, .addCups = 5, .time = 1000}, 1}});
    EXPECT_FALSE(shown("(-4)"));
    EXPECT_TRUE(shown("(+5)"));
    EXPECT_GT(find("#rank_ui_ph_rank_03.png")->worldBox().y, find("#rank_ui_ph_rank.png")->worldBox().y);
    deliver(GC_BATTLE_LOGS{});
    EXPECT_FALSE(shown("(+5)"));
    EXPECT_TRUE(shown("NoStats"));
}

TEST_F(ClassicProfileTest, AMatchEarnsAtMostOneMedal) {
    struct Case {
        int kills, rank, medal;
    };
    for (const auto& [kills, rank, medal] :
         {Case{0, 16, 1}, {0, 15, 0}, {0, 1, 2}, {3, 1, 3}, {5, 1, 0}, {6, 1, 4}, {6, 2, 5}}) {
        EXPECT_EQ(classic::ProfileLayer::getArchievementByData(kills, rank),
                  medal ? fmt::format("#oneself_honor_icon_{}.png", medal) : "")
            << kills << " " << rank;
    }
}

} // namespace
