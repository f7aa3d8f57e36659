#include "game/debug/OfflineGame.h"

#include "app/utility/UserInfo.h"
#include "engine/Files.h"
#include "game/dungeon/GameModule.h"
#include "game/prefab/brawler/BrawlerManager.h"
#include "tests/support/ClientTest.h"

namespace {

class OfflineGameTest : public ClientTest {
protected:
    static constexpr int64_t Me = 77;

    OfflineGameTest() { UserInfo::setUserId(Me); }

    bool begins() {
        KestDebug::OnClickShowGame();
        frames(2);
        return waitUntil([] { return GameModule::Current() && GameModule::Current()->ControlledBrawler(); }, 15);
    }
};

TEST_F(OfflineGameTest, ThePlayerStandsAmongTheFixturesMonstersAndCanBeginAgain) {
    for (int round = 1; round <= 2; ++round) {
        ASSERT_TRUE(begins()) << round;
        EXPECT_TRUE(GameModule::Current()->HasBrawler(Me));
        EXPECT_TRUE(GameModule::Current()->HasBrawler(-1));
    }
}

TEST_F(OfflineGameTest, ABrokenFixtureIsNamedAndNothingBegins) {
    Files::write("fixtures/debug/game/AddAllRole.json", "{");
    Files::addSearchPath(Files::writableFolder() + "fixtures", true);
    EXPECT_FALSE(begins());
    EXPECT_TRUE(logged("debug/game/AddAllRole.json is missing or broken"));
    EXPECT_FALSE(GameModule::Current());
}

} // namespace
