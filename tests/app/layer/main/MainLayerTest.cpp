#include "app/layer/honor/module/HonorItemList.h"
#include "app/layer/main/FragmentPool.h"
#include "app/layer/main/MainHeadHonorButton.h"
#include "app/layer/main/MatchStart.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/GameMarks.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "tests/support/ClientTest.h"

namespace {

class MainLayerTest : public ClientTest {
protected:
    bool showsMedalOf(int cups) {
        return shown(fmt::format("#honor_icon_{}.png", HonorItemListInstance().GetRankLevel(cups).medal));
    }
};

TEST_F(MainLayerTest, TheMedalFollowsTheCupsToTheEndOfTheRoadAndBack) {
    const HonorItemList& road = HonorItemListInstance();
    const int last = road.List().at(road.Count())->Cups();
    scene().addChild(MainHeadHonorButton::Create(), Vec2{0, 700});
    for (const int cups : {last + 5, last / 2, 1}) {
        // The lobby asks twice.
        for (int answers = 0; answers < 2; ++answers) {
            deliver(GC_CUPS_INFO{.cups = cups, .maxCups = last + 5});
            wait(0.1f);
        }
        wait(3);
        EXPECT_TRUE(showsMedalOf(cups)) << cups;
        EXPECT_EQ(shown("progress"), cups < last) << cups;
    }
}

TEST_F(MainLayerTest, ThePoolGrowsByItselfUntilItIsFull) {
    DataManager::setBoxInfo({.boxFragmentPoolMax = 200, .boxFragmentPoolNum = 170, .boxFragmentPoolTime = 2000});
    const auto pool = scene().addChild(std::make_shared<FragmentPool>(), Vec2{300, 300});
    const auto stock = [] { return DataManager::getBoxInfo().boxFragmentPoolNum; };
    wait(3);
    EXPECT_EQ(stock(), 190);
    EXPECT_TRUE(shownPart("1h 59m"));
    Clock::advance(7200);
    wait(1);
    EXPECT_EQ(stock(), 200);
    Clock::advance(7200);
    wait(1);
    EXPECT_EQ(stock(), 200);
    EXPECT_FALSE(shownPart("+20"));
}

// The tutorial leads into a solo match, and a player who loses that match still has no cups.
TEST_F(MainLayerTest, TheTutorialComesOnceAndOnlyBeforeACompetitiveMatchAlone) {
    constexpr int Solo = 1, Duo = 2, Competitive = 1, Challenge = 2;
    UserInfo::setUserId(1001);
    UserInfo::setCups(0);
    scene().addChild(std::make_shared<MatchStart>(), Vec2{1200, 100});
    const auto startsMatch = [&](int mode, int model) {
        clearSent();
        DataManager::gameModeData().selectMode = mode;
        DataManager::setGameModelType(model);
        tap("开始游戏");
        return sent<CG_MATCH_MAKING>().size() == 1;
    };
    EXPECT_TRUE(startsMatch(Solo, Challenge));
    EXPECT_TRUE(startsMatch(Duo, Competitive));
    GameInfo::setTutorialDone();
    EXPECT_TRUE(startsMatch(Solo, Competitive));
    UserInfo::setUserId(1002);
    EXPECT_FALSE(startsMatch(Solo, Competitive));
}

} // namespace
