// The arrows around the local player, and the steps of enemies who run close by.
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Audio.h"
#include "game/battle/GunManager.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/StateSender.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "tests/support/BattleTest.h"

namespace {

constexpr std::string_view Steps = "#tips_sound_foot.png", Weapon = "#ui_tips_weapon_p.png",
                           SafeZone = "#ui_tips_safe_d.png";

class GuideIconTest : public BattleTest {
protected:
    GuideIconTest() { enter({player(Me), player(Enemy)}); }

    static BattleBrawlerPrefab& brawler(int64_t userId) { return *battle().Brawlers().Get(userId); }
    // The enemy runs on the spot, so the arrow points to him at once.
    static void run(bool isRunning, float distance) {
        brawler(Enemy).Point().Set(Middle + Vec2{distance, 0});
        brawler(Enemy).GetComponent<component::Move>()->speed = isRunning ? component::Move::RunningOnTheSpot : 0;
    }
    static bool isHeard() { return static_cast<bool>(brawler(Enemy).GetComponent<component::FoodSound>()->PlayId); }
};

TEST_F(GuideIconTest, StepsAreHeardCloseByAndShownFromFartherAway) {
    struct Case {
        float distance;
        bool isHeard, isShown;
    };
    for (const auto& [distance, heard, isShown] : {Case{700, true, false},
                                                   {701, false, false},
                                                   {999, false, false},
                                                   {1000, false, true},
                                                   {1500, false, true},
                                                   {1501, false, false}}) {
        run(true, distance);
        wait(0.6f);
        EXPECT_EQ(isHeard(), heard) << distance;
        EXPECT_EQ(shown(Steps), isShown) << distance;
    }
    run(true, 1200);
    frames(3);
    for (const auto state : {AllStateIndex::Invisibility, AllStateIndex::InGrass}) {
        auto& stateC = *brawler(Enemy).GetComponent<component::StateSender>();
        stateC.SetState(state, true);
        wait(0.6f);
        EXPECT_FALSE(shown(Steps));
        stateC.SetState(state, false);
        frames(3);
        EXPECT_TRUE(shown(Steps));
    }
    run(false, 1200);
    frames(20);
    EXPECT_TRUE(shown(Steps)) << "a short stop";
    run(true, 1200);
    frames(20);
    run(false, 1200);
    frames(20);
    EXPECT_TRUE(shown(Steps));
    picture("steps");
    brawler(Enemy).Destroy();
    frames(2);
    EXPECT_FALSE(shown(Steps));
}

TEST_F(GuideIconTest, StepsFallSilentWithTheListener) {
    run(true, 300);
    frames(3);
    EXPECT_TRUE(isHeard());
    brawler(Me).Destroy();
    frames(2);
    EXPECT_FALSE(isHeard());
}

TEST_F(GuideIconTest, TheSafeZoneIsShownFromItsEdgeOn) {
    deliver(GC_GAS_READY{.safeCenterX = Middle.x + 500,
                         .safeCenterY = Middle.y,
                         .safeRadius = 500,
                         .gasCenterX = Middle.x,
                         .gasCenterY = Middle.y + 600,
                         .gasRadius = 3000,
                         .countDown = 60});
    frames(3);
    EXPECT_TRUE(shown(SafeZone));
    const Vec2 arrow = find(SafeZone)->worldBox().center(), own = brawler(Me).toWorld(Vec2{});
    EXPECT_TRUE(near(arrow, own + Vec2{140, 40}, 1)) << "towards the next safe zone, not the middle of the gas's hole";
    picture("safe-zone");
    brawler(Me).Point().Set(Middle + Vec2{1, 0});
    frames(3);
    EXPECT_FALSE(shown(SafeZone));
}

TEST_F(GuideIconTest, WhoHasNoGunIsShownTheNearestOne) {
    constexpr int Pistol = 10002;
    auto& items = *EntityManager::GetComponent<component::MapItems>();
    const auto lay = [&](int key, float distance) {
        items.addArray.push_back({.id = Pistol,
                                  .key = key,
                                  .type = BattleGameDefined::ItemTypes::Gun,
                                  .x = Middle.x + distance,
                                  .y = Middle.y});
        frames(3);
    };
    const auto isLeft = [&] { return find(Weapon)->worldBox().center().x < brawler(Me).toWorld(Vec2{}).x; };
    EXPECT_FALSE(shown(Weapon));
    lay(1, 400);
    EXPECT_TRUE(shown(Weapon) && !isLeft());
    lay(2, -300);
    EXPECT_EQ(findAll(Weapon).size(), 1u);
    EXPECT_TRUE(isLeft());
    picture("weapon");
    items.removeArray.push_back(2);
    frames(3);
    EXPECT_TRUE(shown(Weapon) && !isLeft());
    lay(3, 140);
    EXPECT_FALSE(shown(Weapon)) << "he stands before it";
    items.removeArray.push_back(3);
    frames(3);
    EXPECT_TRUE(shown(Weapon));
    brawler(Me).GetComponent<GunManager>()->Pickup(Pistol);
    frames(3);
    EXPECT_FALSE(shown(Weapon));
}

} // namespace
