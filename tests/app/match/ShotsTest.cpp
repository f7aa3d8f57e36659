#include "app/events/ClassicPlayerEvents.h"
#include "app/game/EntityFactory.h"
#include "app/game/prefab/bullet/types/BulletLogic.h"
#include "app/game/prefab/map/WallPrefab.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataTables.h"
#include "app/model/player/PlayerAttack.h"
#include "app/model/player/PlayerEffects.h"
#include "app/model/player/PlayerMovement.h"
#include "app/model/player/Weapon.h"
#include "tests/support/ClassicMatchTest.h"

namespace {

using classic::Weapon;

// Hits wait in a list until they are sent.
class ShotsTest : public ClassicMatchTest {
protected:
    static constexpr float Right = 0;
    static constexpr int Rocket = 10014;

    Weapon& arm(Player& player, int weaponId) {
        player.Attack().AddWeapon(std::make_shared<Weapon>(*DataManager::getItemData(weaponId), player));
        player.Attack().setWeapon(weaponId);
        Director::step();
        return *player.Attack().getWeapon(weaponId);
    }

    // "attacker>victim", in the order of the first hits.
    static Names hits() {
        Names found;
        for (const auto& hit : NetworkManager::hitMessages()) {
            found.push_back(fmt::format("{}>{}", hit.attackUserId, hit.hitUserId));
        }
        NetworkManager::hitMessages().clear();
        return found;
    }
};

TEST_F(ShotsTest, TheShootersClientReportsAHitAndForComputerPlayersTheVictims) {
    struct Case {
        int64_t attacker, victim;
        bool reported;
    };
    for (const Case& hit : {Case{Me, Enemy, true},
                            {Me, -3, true},
                            {Enemy, Me, false},
                            {Enemy, -3, false},
                            {-3, Me, true},
                            {-3, Enemy, false},
                            {-3, -4, true},
                            {Me, Me, false},
                            {-3, -3, false}}) {
        EXPECT_EQ(classic::BulletLogic::CanAttack(hit.victim, hit.attacker), hit.reported)
            << hit.attacker << " " << hit.victim;
    }
}

TEST_F(ShotsTest, WallsStopABulletAndRiversDont) {
    Player& me = add(player(Me));
    add(player(Enemy, Middle + Vec2{500, 0}));
    Weapon& sniper = arm(me, 10006);
    const Rect between{Middle + Vec2{250, -100}, {128, 300}};

    sniper.attack(Right);
    wait(1);
    EXPECT_EQ(hits(), Names{"1001>2002"});

    bodies().addChild(classic::RiverPrefab::Create(between.size()), between.center());
    sniper.attack(Right);
    wait(1);
    EXPECT_EQ(hits(), Names{"1001>2002"});

    addWall(between);
    sniper.attack(Right);
    wait(1);
    EXPECT_EQ(hits(), Names{});
    EXPECT_TRUE(classic::EntityFactory::GetBulletEntity().empty());
}

TEST_F(ShotsTest, WhoStandsAtAWallHitsEverybodyBeforeItAndNobodyBehindAPillar) {
    Player& me = add(player(Me));
    Player& enemy = add(player(Enemy));
    Weapon& sniper = arm(me, 10006);
    const auto hits = [&](const Rect& wall, int degrees) {
        const auto built = bodies().addChild(classic::WallPrefab::Create(wall.size()), Middle + wall.center());
        enemy.Movement().Place(Middle + Vec2::fromAngle(toRadians(degrees)) * 300);
        frames();
        sniper.attack(toRadians(degrees));
        wait(1);
        built->removeFromParent();
        return !this->hits().empty();
    };
    const std::pair<Rect, int> walls[]{{{-125, -1000, 100, 2000}, 0},
                                       {{25, -1000, 100, 2000}, 180},
                                       {{-1000, 30, 2000, 100}, 270},
                                       {{-1000, -100, 2000, 100}, 90}};
    for (const auto& [wall, inward] : walls) {
        for (int degrees = inward - 90; degrees <= inward + 90; degrees += 30) {
            EXPECT_TRUE(hits(wall, degrees)) << inward << " " << degrees;
        }
    }
    for (int degrees = 0; degrees < 360; degrees += 45) {
        const Vec2 pillar = Vec2{0, 15} + Vec2::fromAngle(toRadians(degrees)) * 45;
        EXPECT_FALSE(hits(Rect::around(pillar, {20, 20}), degrees)) << degrees;
    }
}

TEST_F(ShotsTest, WhoStandsUponAnEnemyHitsHim) {
    Player& me = add(player(Me));
    Player& enemy = add(player(Enemy));
    for (const int gun : {10002, 10006}) {
        Weapon& weapon = arm(me, gun);
        for (int x = -60; x <= 60; x += 15) {
            for (int y = -60; y <= 60; y += 15) {
                enemy.Movement().Place(Middle + Vec2{x, y});
                frames();
                weapon.attack(Vec2{x, y}.angle());
                wait(1);
                EXPECT_FALSE(hits().empty()) << gun << " " << x << " " << y;
            }
        }
    }
}

TEST_F(ShotsTest, ABlastHurtsWhoeverIsNearAndNobodyInTheAir) {
    Player& me = add(player(Me));
    add(player(3, Middle + Vec2{400, 0}));
    add(player(4, Middle + Vec2{440, 20}));
    add(player(5, Middle + Vec2{700, 0}));
    add(player(6, Middle + Vec2{420, 0}, 600));
    arm(me, 10018).attack(Right);
    wait(1);
    EXPECT_EQ(hits(), (Names{"1001>3", "1001>4"}));
}

TEST_F(ShotsTest, AThrownBombFliesOverWallsAndExplodesWhereItIsAimed) {
    Player& me = add(player(Me));
    add(player(3, Middle + Vec2{200, 0}));
    add(player(4, Middle + Vec2{500, 0}));
    addWall({Middle + Vec2{300, -100}, {100, 300}});
    arm(me, 10020).throwAttack(Middle + Vec2{500, 10}, Right);
    wait(2);
    EXPECT_EQ(hits(), Names{"1001>4"});
}

TEST_F(ShotsTest, AHeroTurnsABulletBackOntoItsShooter) {
    auto mirror = player(Me);
    mirror.wearingEquipment = 100004;
    const Player& me = add(mirror);
    me.Effects().addBuffEffect({.buffId = 7465});
    Player& enemy = add(player(Enemy, Middle + Vec2{-400, 0}));
    arm(enemy, 10006).attack(Right);
    wait(2);
    // The hit is reported as the victim's own.
    EXPECT_EQ(hits(), Names{"2002>2002"});
}

TEST_F(ShotsTest, ABurstFiresItsBulletsOneByOneAndAFanAllAtOnce) {
    Player& me = add(player(Me));
    const auto& bullets = classic::EntityFactory::GetBulletEntity();
    const auto& clip = heard<REFRESH_WEAPON_POWER>();
    Weapon& burst = arm(me, 10004);
    burst.attack(Right);
    EXPECT_EQ(bullets.size(), 1u);
    wait(0.2F);
    EXPECT_EQ(bullets.size(), 3u);
    EXPECT_TRUE(burst.IsAttacking());
    wait(0.1F);
    EXPECT_FALSE(burst.IsAttacking());
    EXPECT_EQ(bullets.size(), 3u);
    EXPECT_FLOAT_EQ(clip.back().power, 5);
    EXPECT_FLOAT_EQ(clip.back().max, 6);
    wait(2);

    arm(me, 10005).attack(Right);
    Names directions;
    for (const classic::Entity* bullet : bullets) {
        const auto* move = bullet->GetComponent<classic::ActiveComponents::Move>();
        directions.push_back(fmt::format("{:.0f}", toDegrees(move->rad)));
    }
    EXPECT_EQ(directions, (Names{"-20", "-10", "0", "10", "20"}));
}

TEST_F(ShotsTest, ARocketBouncesOffThreeWallsAndHitsWhoeverIsBehindItsShooter) {
    Player& me = add(player(Me));
    addWall({Middle + Vec2{60, -300}, {100, 600}});
    addWall({Middle + Vec2{-160, -300}, {100, 600}});
    arm(me, Rocket).attack(Right);
    const auto& bullets = classic::EntityFactory::GetBulletEntity();
    const auto isRightwards = [&] {
        return std::cos(bullets[1]->GetComponent<classic::ActiveComponents::Move>()->rad) > 0;
    };
    int turns = 0;
    for (bool was = true; bullets.size() == 3 && bullets[1]->ExistComponent(classic::ComponentType::LAUNCH); frames()) {
        turns += std::exchange(was, isRightwards()) != isRightwards();
    }
    EXPECT_EQ(turns, 3);
    wait(1);

    me.Movement().Place(Middle + Vec2{-300, 0});
    add(player(Enemy, Middle + Vec2{-500, 0}));
    frames();
    me.Attack().getWeapon(Rocket)->attack(Right);
    wait(1);
    EXPECT_EQ(hits(), Names{"1001>2002"});
}

// Checks the fire mode and the ammunition that each weapon's page names.
TEST_F(ShotsTest, EveryGunFiresAsItsPageSays) {
    enum Mode { Automatic = 1, SemiAuto, Scatter };
    enum Ammo { Explosive = 1, Piercing, Bouncing, Standard };
    constexpr Vec2 Target{150, 0};
    Player& me = add(player(Me));
    add(player(3, Middle + Target));
    add(player(4, Middle + Target + Vec2{60, 0}));
    add(player(5, Middle + Target + Vec2{170, 0}));
    for (const auto& [id, row] : DataManager::weaponTable()) {
        if (row->weaponLevels.front().itemType == "knife") continue;
        Weapon& gun = arm(me, id);
        const bool isThrown = gun.GetShootType() == ShootType::throw_;
        isThrown ? gun.throwAttack(Middle + Target, Right) : gun.attack(Right);
        const auto& bullets = classic::EntityFactory::GetBulletEntity();
        const size_t atOnce = bullets.size();
        const bool firesOn = gun.GetShootType() == ShootType::touchDown || gun.Shot().perShootNum > 1;
        EXPECT_EQ(row->shootType, atOnce > 1 ? Scatter : firesOn ? Automatic : SemiAuto) << id;
        wait(2);
        const size_t struck = hits().size();
        const Ammo seen = struck == 3 ? Piercing : struck == 2 ? Explosive : Standard;
        EXPECT_EQ(row->bulletType, id == Rocket ? Bouncing : seen) << id;
        gun.endAttack();
        me.Attack().RemoveWeapon(id);
    }
}

TEST_F(ShotsTest, TheKnifeHurtsWhoeverStandsInFrontWithinReach) {
    Player& me = add(player(Me));
    add(player(3, Middle + Vec2{-100, -20}));
    add(player(4, Middle + Vec2{100, 0}));
    add(player(5, Middle + Vec2{-170, 0}));
    add(player(6, Middle + Vec2{-60, 0}, 600));
    arm(me, 10001).attack(Pi);
    wait(0.5F);
    EXPECT_EQ(hits(), Names{"1001>3"});
}

} // namespace
