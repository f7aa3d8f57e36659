#include "app/layer/season/SeasonMainLayer.h"
#include "app/utility/UserInfo.h"
#include "game/ui/main/ViewManager.h"
#include "tests/support/PlayedGame.h"

namespace {

// The levels of the season before are settled when the player next looks at the pass.
TEST_F(PlayedGame, ThePastSeasonIsSummedUpAndPaidOnce) {
    constexpr int SevenLevels = 1050, FirstOfTheNewSeason = 120; // in gold
    start();
    logIn();
    record::StoredSeason& season = player()->account.season;
    season.level = 7;
    --season.number;
    start();
    logIn();

    const int64_t gold = UserInfo::getUserGold();
    G_ViewManager::Push(std::make_shared<SeasonMainLayer>());
    for (const char* summary : {"SeasonOver", "SeasonRewards", "SeasonBegins"}) {
        await(summary);
        wait(0.5f);
        tap("TapToContinue");
    }
    wait(1);
    EXPECT_EQ(UserInfo::getUserGold(), gold + SevenLevels + FirstOfTheNewSeason);
    EXPECT_EQ(UserInfo::getUserGold(), player()->account.info.gold);

    G_ViewManager::Pop();
    G_ViewManager::Push(std::make_shared<SeasonMainLayer>());
    wait(2);
    EXPECT_FALSE(shown("SeasonOver"));
    EXPECT_EQ(UserInfo::getUserGold(), player()->account.info.gold);
}

} // namespace
