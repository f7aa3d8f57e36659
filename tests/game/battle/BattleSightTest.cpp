// Which players and items the walls of houses hide from the local player.
#include "game/battle/items/BattleGroundPrefab.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/StateSender.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "tests/support/BattleTest.h"

namespace {

// The waiting area has two houses; the first has two floors, which overlap.
constexpr Vec2 Left{900, 1350}, Right{1250, 1350}, Doorway{1120, 1350}, OtherHouse{2050, 1350};
constexpr Vec2 Outside{1000, 900}, OnTheWall{1405, 1350};

class BattleSightTest : public BattleTest {
protected:
    BattleSightTest() {
        start.sceneState = BattleGameDefined::SceneTypes::Waiting;
        start.gameType = G_GameDefined::GameTypes::M_Sports;
        start.partnerInfos.push_back({.userId = Partner, .nickname = "Marian", .x = 1, .y = 1});
        enter({player(Me, Outside), player(Partner, Outside), player(Enemy, Outside)});
    }

    static BattleBrawlerPrefab& brawler(int64_t userId) { return *battle().Brawlers().Get(userId); }
    void place(Vec2 own, Vec2 partner, Vec2 enemy) {
        brawler(Me).Point().Set(own);
        brawler(Partner).Point().Set(partner);
        brawler(Enemy).Point().Set(enemy);
        wait(0.5f);
    }
    static bool isSeen(int64_t userId) {
        const auto* skin = G_SlotUtility::GetElement(brawler(userId).Slot(), G_ELEMENT_TYPES::Brawler);
        const int opacity = skin->children().front()->opacity();
        EXPECT_TRUE(opacity == 0 || opacity == 255) << opacity;
        return opacity == 255;
    }
};

TEST_F(BattleSightTest, HousesHideWhoIsInsideFromOutsideAndTheOtherWayRound) {
    struct Case {
        const char* who;
        Vec2 own, partner, enemy;
        bool seesPartner, seesEnemy;
    };
    for (const Case& c : {Case{"all outside", Outside, Outside, Outside, true, true},
                          {"others indoors", Outside, Left, OtherHouse, false, false},
                          {"an enemy in a wall counts as outside", Outside, Left, OnTheWall, false, true},
                          {"alone indoors", Left, Outside, Outside, false, false},
                          {"an enemy on the same floor", Left, Outside, Left, false, true},
                          {"an enemy on the next floor", Left, Outside, Right, false, false},
                          {"an enemy in the doorway between them", Left, Outside, Doorway, false, true},
                          {"the partner sees the next floor", Left, Right, Right, true, true},
                          {"the partner in another house shares nothing", Left, OtherHouse, OtherHouse, false, false},
                          {"out again", Outside, Outside, Outside, true, true}}) {
        place(c.own, c.partner, c.enemy);
        picture(c.who);
        EXPECT_EQ(isSeen(Partner), c.seesPartner) << c.who;
        EXPECT_EQ(isSeen(Enemy), c.seesEnemy) << c.who;
        EXPECT_TRUE(isSeen(Me)) << c.who;
    }
}

TEST_F(BattleSightTest, AHitDoesNotBetrayWhoIsHidden) {
    place(Outside, Outside, Left);
    for (const auto state : {AllStateIndex::Injured, AllStateIndex::FadeIn}) {
        brawler(Enemy).GetComponent<component::StateSender>()->Push(state, true);
        wait(0.5f);
        EXPECT_FALSE(isSeen(Enemy));
    }
}

TEST_F(BattleSightTest, ThingsAreShownWhereThePlayerSees) {
    constexpr int Bandage = 4001, In = 1, Out = 2;
    auto& items = *EntityManager::GetComponent<component::MapItems>();
    items.addArray = {
        {.id = Bandage, .key = In, .type = BattleGameDefined::ItemTypes::Bandage, .x = Left.x, .y = Left.y},
        {.id = Bandage, .key = Out, .type = BattleGameDefined::ItemTypes::Bandage, .x = Outside.x, .y = Outside.y}};
    const auto isShown = [&](int64_t key) {
        return static_cast<BattleGroundPrefab*>(items.prefabMap.at(key).get())->IsShow();
    };
    place(Outside, Outside, Outside);
    EXPECT_TRUE(isShown(Out) && !isShown(In));
    place(Left, Outside, Outside);
    EXPECT_TRUE(isShown(In) && !isShown(Out));
    place({7000, 7000}, Outside, Outside);
    EXPECT_FALSE(isShown(Out)) << "out of view";
}

TEST_F(BattleSightTest, ASpectatorSeesWithTheWatchedPlayersEyes) {
    place(Left, Left, Outside);
    battle().LookView(&brawler(Enemy).Entity());
    wait(0.5f);
    EXPECT_TRUE(isSeen(Enemy));
    EXPECT_FALSE(isSeen(Me));
    EXPECT_FALSE(isSeen(Partner));
    battle().LookView(&brawler(Partner).Entity());
    wait(0.5f);
    EXPECT_TRUE(isSeen(Partner) && isSeen(Me));
    EXPECT_FALSE(isSeen(Enemy));
}

} // namespace
