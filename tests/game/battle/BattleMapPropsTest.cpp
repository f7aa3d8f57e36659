// Traps and flags on a battle map.
#include "engine/Sprite.h"
#include "game/battle/items/BattleFlagPrefab.h"
#include "game/battle/items/BattleTrapPrefab.h"
#include "game/esc/components/StateSender.h"
#include "tests/support/BattleTest.h"

namespace {

class BattleMapPropsTest : public BattleTest {
protected:
    static constexpr Vec2 EnemysPlace = Middle + Vec2{100, 0};

    BattleMapPropsTest() { enter({player(Me), player(Enemy, EnemysPlace)}); }

    template <class Prefab>
    std::vector<Prefab*> all() const {
        std::vector<Prefab*> found;
        for (auto& pointC : EntityManager::GetComponentArray<component::Point>()) {
            if (auto* prefab = dynamic_cast<Prefab*>(pointC.Entity()->Prefab())) found.push_back(prefab);
        }
        return found;
    }
    BattleTrapPrefab* throwTrap(int64_t userId, int64_t zoneId) {
        deliver(GC_CREATE_GRENADE_ZONE{.userId = userId, .id = 5022, .zoneId = zoneId, .zoneX = 4000, .zoneY = 3900});
        auto* trap = all<BattleTrapPrefab>().back();
        auto& states = *trap->GetComponent<component::StateSender>();
        states.CleanState(AllStateIndex::ViewHide);
        states.Push(AllStateIndex::ViewShow);
        wait(0.3f);
        return trap;
    }
    static bool isSeen(const BattleTrapPrefab& trap) {
        return std::ranges::any_of(trap.children(), [](const auto& part) {
            return std::dynamic_pointer_cast<Sprite>(part) && part->isVisibleAll();
        });
    }
};

TEST_F(BattleMapPropsTest, AnEnemysTrapIsUnseenUntilItSnaps) {
    EXPECT_TRUE(isSeen(*throwTrap(Me, 1)));
    const Weak<BattleTrapPrefab> trap = throwTrap(Enemy, 2);
    EXPECT_FALSE(isSeen(*trap));
    deliver(GC_REMOVE_GRENADE_ZONE{.zoneID = 2, .zoneType = 10});
    deliver(GC_REMOVE_GRENADE_ZONE{.zoneID = 4711, .zoneType = 3});
    EXPECT_FALSE(isSeen(*trap));
    deliver(GC_REMOVE_GRENADE_ZONE{.zoneID = 2, .zoneType = 3});
    EXPECT_TRUE(isSeen(*trap));
    wait(0.5f);
    EXPECT_FALSE(trap);
}

TEST_F(BattleMapPropsTest, AKillersFlagStandsWhereTheVictimFell) {
    for (const int flag : {0, 10021}) deliver(GC_KILL_PLAYER{.userId = Me, .deadUserId = Enemy, .useFlag = flag});
    deliver(GC_KILL_PLAYER{.userId = Me, .deadUserId = 4711, .useFlag = 8001});
    EXPECT_TRUE(all<BattleFlagPrefab>().empty());
    deliver(GC_KILL_PLAYER{.userId = Me, .deadUserId = Enemy, .useFlag = 8001, .killNumber = 3});
    wait(1);
    ASSERT_EQ(all<BattleFlagPrefab>().size(), 1u);
    EXPECT_TRUE(near(all<BattleFlagPrefab>()[0]->Point(), EnemysPlace));
}

} // namespace
