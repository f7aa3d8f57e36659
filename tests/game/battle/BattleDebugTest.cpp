// The developers' panel over a battle.
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "game/battle/BattleStates.h"
#include "game/battle/debug/BattleDebugGameView.h"
#include "game/battle/items/BattleItemModule.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "tests/support/BattleTest.h"

namespace {

class BattleDebugTest : public BattleTest {
protected:
    void enterWithPanel(const std::vector<record::PlayerCombatInfo>& players = {player(Me)}) {
        enter(players);
        _panel->OnEnterContext({});
        show(_panel->Root()->shared_from_this());
        frames(2);
    }

    void run(std::string_view operation) {
        EXPECT_TRUE(_panel->Run(operation)) << operation;
        frames(2);
    }

private:
    std::shared_ptr<BattleDebugGameView> _panel = BattleDebugGameView::Create();
};

TEST_F(BattleDebugTest, HiddenButtonsStillBringThePanelBack) {
    enterWithPanel();
    const Vec2 hide = find("hide")->worldBox().center();
    const Vec2 face = hide + Vec2{-70, 0};
    const Color button = colorAt(face);
    tapAt(hide);
    EXPECT_FALSE(shownPart("GL verts") || shown("#mini_map.png"));
    EXPECT_NE(colorAt(face), button);
    tapAt(hide);
    EXPECT_TRUE(shownPart("GL verts") && shown("#mini_map.png"));
    EXPECT_EQ(colorAt(face), button);
}

TEST_F(BattleDebugTest, TheRichAreasAreReportedWithTheirLetters) {
    enterWithPanel();
    run("ReportAreas");
    deliver(
        GC_SYN_ITEMS{.curState = 1, .addedItems = {{.id = 10006, .key = 7, .x = 4000, .y = 2000}}, .highzone = {1, 9}});
    wait(0.5f);
    const size_t before = findAll("#battle_rect_white.png").size();
    run("ReportAreas");
    EXPECT_TRUE(logged("高资源区: 1(A),9(I)"));
    EXPECT_EQ(findAll("#battle_rect_white.png").size(), before + 1);
}

TEST_F(BattleDebugTest, WoundsEndInTheFallOfThePlayer) {
    enterWithPanel();
    const BattleBrawlerPrefab& own = *battle().Brawlers().Get(Me);
    run("_OnClickChangeHp");
    EXPECT_EQ(own.GetComponent<BattleHp>()->Hp(), 600);
}

// A sync creates the test player, with the ids that the panel's operations expect.
TEST_F(BattleDebugTest, TestPlayersComeAndObey) {
    enterWithPanel();
    run("_OnClickSynPlayers");
    deliver(GC_ASK_BATTLE_STATE{.sceneState = battle().SceneState(), .playerState = battle().Brawlers().SynState()});
    const BattleBrawlerPrefab* other = battle().Brawlers().Get(Me + 1);
    ASSERT_TRUE(other);
    const float x = other->Point().x;
    run("_OnClickMoveRight");
    wait(1);
    EXPECT_NEAR(other->Point().x, x + 50, 1);
    run("_OnClickPlayerLeave");
    EXPECT_FALSE(battle().Brawlers().Get(Me + 1));
}

TEST_F(BattleDebugTest, TheBattleBeginsFromAFixture) {
    start.sceneState = BattleGameDefined::SceneTypes::Waiting;
    enterWithPanel({player(Me, {1500, 1000})});
    run("_OnClickStartBattle");
    EXPECT_EQ(view(), "BattleGameStartView");
}

} // namespace
