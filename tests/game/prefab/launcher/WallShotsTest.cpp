// Shots fired beside a wall, at a target behind a pillar and at one that touches the shooter, with every weapon whose
// shots are stopped by walls.
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/StateSender.h"
#include "game/prefab/launcher/BattleGunPrefab.h"
#include "tests/game/prefab/launcher/GunnerTest.h"

namespace {

constexpr Vec2 ChestHeight{0, 30};

struct Wall {
    const char* name;
    Rect area; // relative to a player whose feet touch the wall
    float inward;
};
const Wall Walls[] = {{"left", {-120, -1000, 100, 2000}, 0},
                      {"right", {20, -1000, 100, 2000}, 180},
                      {"above", {-1000, 30, 2000, 100}, 270},
                      {"below", {-1000, -100, 2000, 100}, 90}};

template <class Fixture>
class WallShotsTest : public Fixture {
protected:
    using Fixture::Middle;

    // Shoots in eleven directions away from the wall; lists the misses.
    std::string missesBeside(const Wall& wall, int gun, float distance) {
        std::string missed;
        for (int degrees = -90; degrees <= 90; degrees += 18) {
            this->clearField();
            this->addWall({Middle + wall.area.origin(), wall.area.size()});
            const Vec2 victim = Middle + Vec2::fromAngle(toRadians(wall.inward + degrees)) * distance;
            if (!hits(gun, victim)) missed += fmt::format("{} ", degrees);
        }
        return missed;
    }

    // Puts a pillar between shooter and target, in eight directions; lists those in which the target is hit.
    std::string hitsRoundAPillar(int gun, float distance) {
        constexpr Vec2 Feet{0, 15};
        std::string hit;
        for (int degrees = 0; degrees < 360; degrees += 45) {
            this->clearField();
            const Vec2 way = Vec2::fromAngle(toRadians(degrees));
            this->addWall(Rect::around(Middle + Feet + way * 40, {16, 16}));
            if (hits(gun, Middle + way * distance)) hit += fmt::format("{} ", degrees);
        }
        return hit;
    }

    virtual bool hits(int gun, Vec2 victim) = 0;
};

class DungeonWallShotsTest : public WallShotsTest<GunnerTest> {
protected:
    bool hits(int gun, Vec2 victim) override {
        const auto hero = Fighters::addHero(OwnUserId, Middle, gun);
        Fighters::addMonster(-1, victim);
        frames(2);
        hero->AddComponent<component::AutoAim>().handTarget = victim + ChestHeight;
        hero->Shoot();
        wait(0.8f);
        return hitsOn(-1) > 0;
    }
};

class BattleWallShotsTest : public WallShotsTest<BattleShootingTest> {
protected:
    static constexpr int Pan = 10001, Pistol = 10002, BurstRifle = 10004;

    bool hits(int gun, Vec2 victim) override {
        const auto own = Fighters::addBattlePlayer(OwnUserId, Middle, BodyCategoryTypes::Hero);
        Fighters::addBattlePlayer(8, victim, BodyCategoryTypes::Enemy);
        Fighters::arm(*own, gun);
        own->GetComponent<component::AutoAim>()->handTarget = victim + ChestHeight;
        frames(2);
        own->GetComponent<component::StateSender>()->Push(AllStateIndex::Attack);
        wait(0.8f);
        return !sent<CG_PLAYER_HIT>().empty();
    }
};

TEST_F(DungeonWallShotsTest, ReachEverybodyBeforeTheWall) {
    for (const Wall& wall : Walls) {
        for (const int gun : {DungeonGun::Water, DungeonGun::Glove, DungeonGun::HairDryer}) {
            EXPECT_EQ(missesBeside(wall, gun, 200), "") << wall.name << " " << gun;
        }
    }
}

TEST_F(DungeonWallShotsTest, FlyAlongTheWallSideBySide) {
    for (const Wall& wall : Walls) {
        clearField();
        addWall({Middle + wall.area.origin(), wall.area.size()});
        component::Launcher& launcherC = addLauncher(
            Middle, R"({"id": 7, "componentArray": [{"type": 72, "lineArray": [{"space": 25, "lineCount": 3}]}],
            "data": {"type": 4, "range": 600, "speed": 900, "elementArray": [{"type": 4, "id": 1, "r": 20, "offset": {"x": 0, "y": 0}}]}})");
        launcherC.offset = {0, 26};
        launcherC.muzzle = 50;
        launcherC.rad = toRadians(wall.inward + 90);
        fire(launcherC);
        wait(0.3f);
        EXPECT_EQ(bullets().size(), 3u) << wall.name;
    }
}

TEST_F(DungeonWallShotsTest, DontReachBehindAThinPillar) {
    for (const int gun : {DungeonGun::Water, DungeonGun::Glove}) EXPECT_EQ(hitsRoundAPillar(gun, 200), "") << gun;
}

TEST_F(BattleWallShotsTest, DontReachBehindAThinPillar) {
    EXPECT_EQ(hitsRoundAPillar(Pistol, 200), "");
    EXPECT_EQ(hitsRoundAPillar(Pan, 100), "");
}

TEST_F(BattleWallShotsTest, ReachEverybodyBeforeTheWall) {
    for (const Wall& wall : Walls) {
        EXPECT_EQ(missesBeside(wall, Pistol, 200), "") << wall.name;
        EXPECT_EQ(missesBeside(wall, Pan, 100), "") << wall.name;
    }
}

TEST_F(BattleWallShotsTest, HitWhoeverStandsBeforeTheMuzzle) {
    for (const int gun : {Pan, Pistol, BurstRifle}) {
        for (int x = -50; x <= 50; x += 20) {
            for (int y = -50; y <= 50; y += 20) {
                clearField();
                EXPECT_TRUE(hits(gun, Middle + Vec2{x, y})) << gun << " " << x << " " << y;
            }
        }
    }
}

} // namespace
