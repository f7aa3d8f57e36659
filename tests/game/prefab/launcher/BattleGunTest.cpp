#include "app/manager/EventManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Log.h"
#include "game/catalogue/GameDebugData.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Carried.h"
#include "game/esc/components/Timers.h"
#include "game/prefab/bullet/BaseBulletPrefab.h"
#include "game/prefab/launcher/BattleGunPrefab.h"
#include "game/prefab/launcher/GunSkin.h"
#include "tests/game/prefab/launcher/GunnerTest.h"

namespace {

using BodyCategoryTypes::Enemy;
using BodyCategoryTypes::Hero;
using Fighters::addBattlePlayer;
using Fighters::arm;
using enum AllStateIndex;

constexpr int Pan = 10001, Pistol = 10002, Rifle = 10004, Shotgun = 10005;

component::StateSender& states(BasePrefab& player) { return *player.GetComponent<component::StateSender>(); }

component::AutoAim& aimOf(BasePrefab& player) { return *player.GetComponent<component::AutoAim>(); }

class BattleGunTest : public BattleShootingTest {
protected:
    // Sets the states that the roster sets for another player's shot at a point.
    void shootAt(BasePrefab& player, Vec2 point) {
        aimOf(player).rad.reset();
        aimOf(player).recTarget = point;
        states(player).Push(Attack, true);
    }

    std::vector<int> triggerReports() const {
        std::vector<int> reported;
        for (const auto& report : sent<CG_ATTACK_STATE>()) reported.push_back(report.state);
        return reported;
    }

    std::shared_ptr<BattleBrawlerPrefab> own = addBattlePlayer(OwnUserId, Middle, Hero);
};

TEST_F(BattleGunTest, EveryGunReportsItsAimedShotAndItsHitsAsOneMessage) {
    for (const auto& [gunId, record] : G_GameDebugData::BattleGun()) {
        SCOPED_TRACE(gunId);
        clearField();
        own = addBattlePlayer(OwnUserId, Middle, Hero);
        const Vec2 enemy = Middle + Vec2{-110, 0};
        addBattlePlayer(8, enemy, Enemy);
        arm(*own, gunId);
        frames(2);
        states(*own).Push(Attack);
        wait(1.2f);

        const auto shots = sent<CG_PLAYER_SHOOT>();
        ASSERT_EQ(shots.size(), 1u);
        EXPECT_EQ(std::tuple(shots[0].radian, shots[0].id, shots[0].x, shots[0].y),
                  std::tuple(0, gunId, enemy.x, enemy.y + 20));
        const auto reports = sent<CG_PLAYER_HIT>();
        ASSERT_EQ(reports.size(), 1u);
        EXPECT_EQ(std::tuple(reports[0].attackUserId, reports[0].hitUserId, reports[0].id),
                  std::tuple(OwnUserId, 8, gunId));
        EXPECT_EQ(reports[0].bulletNumber, gunId == Rifle ? 3 : gunId == Shotgun ? 5 : 1);
        EXPECT_EQ(own->GetComponent<component::Move>()->direction, component::Move::Left);
        EXPECT_TRUE(heard(fmt::format("effect_attack_{}", gunId)));
        EXPECT_TRUE(bullets().empty());
    }
    EXPECT_EQ(loggedErrors(), std::vector<std::string>{});
}

TEST_F(BattleGunTest, HitsAreGatheredForThreeUpdatesAndForTheRifleLonger) {
    addBattlePlayer(8, Middle + Vec2{200, 0}, Enemy);
    for (const auto& [gunId, batches] : {std::pair(Pistol, std::vector{3, 3, 1}), std::pair(Rifle, std::vector{7})}) {
        link.clearSent();
        component::Launcher& launcherC =
            addLauncher(Middle + Vec2{0, 40}, R"({"id": 7, "componentArray": [{"type": 71, "number": 1}],
            "data": {"type": 4, "speed": 600, "elementArray": [{"type": 4, "id": 1, "r": 8, "offset": {"x": 0, "y": 0}}]}})");
        launcherC.gunId = gunId;
        for (int i = 0; i < 7; ++i) fire(launcherC);
        wait(1);
        std::vector<int> numbers;
        for (const auto& report : sent<CG_PLAYER_HIT>()) numbers.push_back(report.bulletNumber);
        EXPECT_EQ(numbers, batches);
    }
}

TEST_F(BattleGunTest, AClientReportsRobotsOnItselfAndOnEachOtherButNoOtherPlayer) {
    struct Case {
        int64_t attacker, target;
        size_t reports;
    };
    constexpr int64_t Partner = 7;
    for (const Case& c : {Case{-1, OwnUserId, 1}, {-1, -2, 1}, {-1, Partner, 0}, {8, OwnUserId, 0}, {8, -2, 0}}) {
        clearField();
        const auto attacker = addBattlePlayer(c.attacker, Middle, Enemy);
        addBattlePlayer(c.target, Middle + Vec2{0, 250}, c.target > 0 ? Hero : Enemy);
        // The shot begins in the shooter's own body, which must not stop it.
        arm(*attacker, Pistol).LauncherComponent()->muzzle = 0;
        shootAt(*attacker, Middle + Vec2{0, 270});
        wait(0.3f);
        EXPECT_EQ(sent<CG_PLAYER_HIT>().size(), c.reports) << c.attacker << " on " << c.target;
        EXPECT_TRUE(sent<CG_PLAYER_SHOOT>().empty());
    }
}

TEST_F(BattleGunTest, AHeldTriggerEmptiesTheClipAndTheReloadIsReported) {
    BattleGunPrefab& gun = arm(*own, Rifle);
    gun.GetComponent<component::Clip>()->now = 5;
    std::string events;
    const Connection listeners[] = {EventManager::addEventListener<BattleClipSub>(
                                        [&](const BattleClipSub& left) { events += fmt::format("{} ", left.number); }),
                                    EventManager::addEventListener<LoadBulletClip>([&] { events += "load "; }),
                                    EventManager::addEventListener<NoBulletAni>([&] { events += "empty"; })};
    gun.GetComponent<component::AutoAttack>()->run = true;
    step(0.125f, 5);
    EXPECT_EQ(events, "2 ");
    step(0.125f, 6);
    EXPECT_EQ(events, "2 -1 load empty");
    EXPECT_EQ(link.sentNames(), (std::vector<std::string>{"CG_PLAYER_SHOOT", "CG_PLAYER_SHOOT", "CG_ATTACK_STATE",
                                                          "CG_CHANGE_GUN_BULLUTE"}));

    states(*own).Push(Reloading);
    EXPECT_EQ(gun.Skin().currentAnimation(), "reload");
    EXPECT_TRUE(heard("effect_reload"));
}

TEST_F(BattleGunTest, OnlyAGunWithAClipReportsTheRelease) {
    for (const auto& [gunId, reports] : {std::pair(Pan, std::vector<int>{}), std::pair(Pistol, std::vector{1})}) {
        BattleGunPrefab& gun = arm(*own, gunId);
        states(*own).Push(Attack, true);
        states(*own).Push(AttackFinish, true);
        states(*own).Push(AttackFinish, true);
        wait(0.2f);
        EXPECT_EQ(triggerReports(), reports);
        gun.Disable();
    }
}

TEST_F(BattleGunTest, ALoopGunSpinsUpBeforeItsFirstShot) {
    element::Gun record = *G_GameDebugData::GetBattleGun(10007);
    record.loopAttack = true;
    record.attackAnim = {.start = "reload", .loop = "attack"};
    BattleGunPrefab& gun = arm(*own, record);
    gun.GetComponent<component::AutoAttack>()->run = true;
    wait(gun.Skin().animationDuration("reload") - 0.05f);
    EXPECT_EQ(triggerReports(), std::vector{2});
    EXPECT_TRUE(sent<CG_PLAYER_SHOOT>().empty());
    wait(0.3f);
    EXPECT_GE(sent<CG_PLAYER_SHOOT>().size(), 2u);
    EXPECT_EQ(gun.Skin().currentAnimation(), "attack");
}

TEST_F(BattleGunTest, AGunShowsOnlyInTheHandOfABrawlerInViewAndInItsOwnShape) {
    BattleGunPrefab& gun = arm(*own, Pistol);
    EXPECT_TRUE(gun.Skin().isVisible());
    states(*own).Push(Transform);
    EXPECT_FALSE(gun.Skin().isVisible());
    states(*own).CleanState(Transform);
    EXPECT_TRUE(gun.Skin().isVisible());
    states(*own).CleanState(ViewShow);
    EXPECT_FALSE(gun.Skin().isVisible() || gun.LauncherComponent()->visible);

    gun.GetComponent<component::AutoAttack>()->run = true;
    gun.Disable();
    states(*own).Push(ViewShow);
    states(*own).Push(Attack);
    frames(2);
    EXPECT_FALSE(gun.Skin().isVisible() || gun.GetComponent<component::AutoAttack>()->run);
    EXPECT_TRUE(bullets().empty());
    gun.Enable();
    EXPECT_TRUE(gun.Skin().isVisible() && gun.LauncherComponent()->visible);
}

TEST_F(BattleGunTest, ShotsAreHeardOnlyFromNearBy) {
    for (const auto& [distance, audible] : {std::pair(701, false), std::pair(700, true)}) {
        const auto other = addBattlePlayer(distance, Middle + Vec2{distance, 0}, Enemy);
        arm(*other, Pistol);
        shootAt(*other, {});
        frames();
        EXPECT_EQ(heard("effect_attack_10002"), audible);
    }
}

TEST_F(BattleGunTest, TheAutoAimTakesTheNearestEnemyThatCanBeSeen) {
    addBattlePlayer(7, Middle + Vec2{10, 0}, Hero);
    const auto distant = addBattlePlayer(8, Middle + Vec2{-667, 0}, Enemy);
    auto& nearStates = states(*addBattlePlayer(9, Middle + Vec2{100, 0}, Enemy));
    const std::pair<std::vector<AllStateIndex>, bool> cases[] = {{{ViewShow}, true},
                                                                 {{ViewShow, InGrass, GrassAction}, true},
                                                                 {{ViewShow, InGrass, InView}, true},
                                                                 {{ViewShow, InGrass}, false},
                                                                 {{ViewShow, Dead}, false},
                                                                 {{ViewShow, Invisibility}, false},
                                                                 {{ViewShow, Transform}, false},
                                                                 {{}, false}};
    for (const auto& [held, seen] : cases) {
        nearStates.CleanAllState();
        for (const AllStateIndex state : held) nearStates.SetState(state, true);
        frames();
        const Vec2 way{seen ? 100 : -667, 20};
        EXPECT_EQ(aimOf(*own).sendTarget, Middle + way);
        EXPECT_EQ(aimOf(*own).rad, way.angle());
    }

    distant->Point().x -= 1;
    aimOf(*own).isCanAuto = false;
    frames();
    EXPECT_TRUE(aimOf(*own).rad);
    aimOf(*own).isCanAuto = true;
    frames();
    EXPECT_FALSE(aimOf(*own).rad || aimOf(*own).sendTarget);
}

TEST_F(BattleGunTest, EachThrownPropFliesToItsZoneAndOneUsedOnTheSpotDoesNot) {
    G_SlotUtility::AddElement(G_ELEMENT_TYPES::PropsThrow, own->Slot());
    for (const int propId : {5019, 5023, 5021, 999, 5022}) {
        own->GetComponent<component::UseProp>()->Throw({.id = propId, .zoneX = 100, .zoneY = propId - 5000.f});
        frames();
    }
    std::vector<int> landings;
    for (const BaseBulletPrefab* prop : bullets())
        landings.push_back(std::lround(prop->GetComponent<component::Point>()->y));
    EXPECT_EQ(landings, (std::vector{19, 21, 22}));
    wait(1.5f);
    EXPECT_TRUE(bullets().empty());
    EXPECT_TRUE(sent<CG_PLAYER_SHOOT>().empty());
}

} // namespace
