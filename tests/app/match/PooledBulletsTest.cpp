// The first generation's bullets that need no bodies.
#include "app/events/ClassicMapEvents.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/match/BulletManager.h"
#include "app/model/player/PlayerEffects.h"
#include "tests/support/ClassicMatchTest.h"

namespace {

struct PooledBulletsTest : ClassicMatchTest {
    static constexpr int Rifle = 10002;

    PooledBulletsTest() { target(Me, {}); }

    Player& target(int64_t userId, Vec2 offset, int hero = 100001) {
        record::PlayerCombatInfo info = player(userId, Middle + offset);
        info.wearingEquipment = hero;
        Player& added = add(info);
        added.data.collisionWidth = 60;
        added.data.collisionHeight = 120;
        return added;
    }
    // By the local player, to the right.
    static classic::BulletRecord shot(int weaponId, float explosion = 0) {
        return {.id = weaponId,
                .range = 600,
                .userId = Me,
                .explosion = explosion,
                .speed = 900,
                .originPos = Middle + Vec2{60, 60},
                .weaponPos = Middle + Vec2{20, 60}};
    }
    std::shared_ptr<classic::BaseBullet> fire(int weaponId, float explosion = 0) {
        const auto bullet = classic::BulletManager::getBullet(shot(weaponId, explosion));
        if (!bullet->parent()) map().DynamicLayer().addChild(bullet);
        wait(1.5F);
        return bullet;
    }
    static std::vector<int64_t> victims() {
        std::vector<int64_t> found;
        for (const auto& hit : NetworkManager::hitMessages()) found.push_back(hit.hitUserId);
        NetworkManager::hitMessages().clear();
        std::ranges::sort(found);
        return found;
    }
};

using Victims = std::vector<int64_t>;

TEST_F(PooledBulletsTest, EndOnWhomTheyMeet) {
    target(Enemy, {300, 0});
    target(Enemy + 1, {450, 0});
    EXPECT_EQ(fire(Rifle)->parent(), nullptr);
    EXPECT_EQ(victims(), Victims{Enemy});
}

TEST_F(PooledBulletsTest, FlyAgainOutsideAMatch) {
    GameManager::setGameState(GAME_STATE_MAIN);
    const auto first = fire(Rifle);
    EXPECT_FALSE(first->isVisible());
    EXPECT_EQ(fire(Rifle).get(), first.get());
}

TEST_F(PooledBulletsTest, AnExplosionReachesTheNeighbours) {
    constexpr int Bazooka = 10013;
    const auto& explosions = heard<ADD_EXPLOSION>();
    target(Enemy, {300, 0});
    target(Enemy + 1, {400, 0});
    target(Enemy + 2, {300, 400});
    fire(Bazooka, 200);
    EXPECT_EQ(victims(), (Victims{Enemy, Enemy + 1}));
    EXPECT_EQ(explosions.size(), 1U);
}

TEST_F(PooledBulletsTest, AMirrorSendsThemBack) {
    constexpr int MirrorHero = 100004, Mirror = 7290;
    target(Enemy, {300, 0}, MirrorHero).Effects().addBuffEffect({.buffId = Mirror});
    fire(Rifle);
    EXPECT_EQ(victims(), Victims{Me});
}

TEST_F(PooledBulletsTest, ShrapnelBreaksIntoARing) {
    const auto shell = map().DynamicLayer().addChild(std::make_shared<classic::ShrapnelBullet>(Rifle));
    shell->reuse(shot(Rifle));
    const auto flying = [this] {
        return std::ranges::count_if(map().DynamicLayer().children(), [](const auto& node) {
            return node->isVisible() && dynamic_cast<const classic::LineBullet*>(node.get());
        });
    };
    EXPECT_EQ(flying(), 1);
    EXPECT_TRUE(waitUntil([&] { return flying() == 9; }, 2));
    wait(1);
    EXPECT_EQ(flying(), 0);
}

} // namespace
