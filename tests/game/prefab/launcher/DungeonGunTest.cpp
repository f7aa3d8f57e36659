#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "game/catalogue/GameDebugData.h"
#include "game/esc/G_LauncherModule.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Timers.h"
#include "game/prefab/bullet/BaseBulletPrefab.h"
#include "game/prefab/bullet/anim/BulletAnim.h"
#include "game/prefab/launcher/BaseLauncherPrefab.h"
#include "game/prefab/launcher/GunSkin.h"
#include "game/prefab/launcher/MainGunPrefab.h"
#include "tests/game/prefab/launcher/GunnerTest.h"

namespace {

using DungeonGunTest = GunnerTest;
using Fighters::addHero;
using Fighters::addMonster;

constexpr int SmallestMonster = 3100011;
constexpr int TallestHero = 6;

BaseLauncherPrefab& gunOf(BrawlerPrefab& hero) {
    return *G_SlotUtility::GetElement<BaseLauncherPrefab>(hero.Slot(), G_ELEMENT_TYPES::Gun);
}

TEST_F(DungeonGunTest, EveryGunHitsTheSmallestMonsterAllRound) {
    for (const auto& [gunId, elements] : G_GameDebugData::PveGuns()) {
        for (int way = 0; way < 16; ++way) {
            SCOPED_TRACE(fmt::format("gun {} way {}", gunId, way));
            clearField();
            const auto hero = addHero(OwnUserId, Middle, gunId, way < 8 ? 1 : TallestHero);
            const float reach = gunOf(*hero).LauncherComponent()->range->number;
            addMonster(-1, Middle + Vec2::fromAngle(way * Pi / 4) * reach * 0.8f, SmallestMonster);
            frames(2);
            hero->Shoot();
            frames(10);
            if (way == 1) picture(fmt::format("gun_{}", gunId));
            wait(1.5f);
            EXPECT_GE(hitsOn(-1), 1);
            EXPECT_TRUE(bullets().empty());
            EXPECT_TRUE(sent<CG_PLAYER_SHOOT>().empty());
        }
    }
    EXPECT_EQ(loggedErrors(), std::vector<std::string>{});
}

TEST_F(DungeonGunTest, TheGunPointsAtAnEnemyInViewOrElseWhereTheHeroWalks) {
    const auto hero = addHero(OwnUserId, Middle);
    BaseLauncherPrefab& gun = gunOf(*hero);
    addMonster(-1, Middle + Vec2{668, 0});
    hero->GetComponent<component::Move>()->rad = Pi;
    frames();
    EXPECT_FLOAT_EQ(gun.Skin().rotation(), 180);
    EXPECT_LT(gun.Skin().skeletonScale().y, 0);
    EXPECT_FALSE(hero->Data().IsRight());

    // A shot freezes the aim.
    addMonster(-2, Middle + Vec2{300, -30});
    hero->Shoot();
    frames(2);
    EXPECT_FLOAT_EQ(gun.LauncherComponent()->rad, Pi);
    EXPECT_TRUE(heard("bullet_show_10006"));
    frames();
    EXPECT_FLOAT_EQ(gun.LauncherComponent()->rad, 0);
    EXPECT_GT(gun.Skin().skeletonScale().y, 0);
    EXPECT_TRUE(hero->Data().IsRight());
}

TEST_F(DungeonGunTest, AnAimByHandWinsOverTheNearestEnemyFromTheFirstShot) {
    for (const int gunId : {DungeonGun::Water, DungeonGun::Grenade}) {
        clearField();
        const auto hero = addHero(OwnUserId, Middle, gunId);
        addMonster(-1, Middle + Vec2{150, 0});
        addMonster(-2, Middle + Vec2{-300, -100});
        frames(2);
        auto& aimC = hero->AddComponent<component::AutoAim>();
        aimC.handTarget = Middle + Vec2{-300, -70};
        hero->Shoot();
        wait(1);
        EXPECT_EQ(std::pair(hitsOn(-1), hitsOn(-2)), std::pair(0, 1)) << gunId;
        EXPECT_FALSE(hero->Data().IsRight());

        aimC.handTarget.reset();
        frames();
        hero->Shoot();
        wait(1);
        EXPECT_EQ(std::pair(hitsOn(-1), hitsOn(-2)), std::pair(1, 1)) << gunId;
    }
}

TEST_F(DungeonGunTest, AGrenadeFliesToTheEnemyButNeverBeyondItsRange) {
    const float range = G_LauncherModule::Get(12)->data->range.number;
    const std::pair<Vec2, Vec2> cases[] = {{{0, -200}, {0, -200}}, {{-1300, 0}, {-range, 0}}, {{-1400, 0}, {range, 0}}};
    for (const auto& [enemy, landing] : cases) {
        clearField();
        const auto hero = addHero(OwnUserId, Middle, DungeonGun::Grenade);
        addMonster(-1, Middle + enemy);
        hero->Shoot();
        frames();
        ASSERT_EQ(bullets().size(), 1u);
        EXPECT_TRUE(near(bullets()[0]->GetComponent<component::Point>()->Get(), Middle + landing));
    }
}

TEST_F(DungeonGunTest, AHeldControlAttacksAtItsIntervalAndOnlyTheOwnHeroReportsIt) {
    const auto hero = addHero(OwnUserId, Middle);
    addHero(7, {});
    std::vector<int> shots;
    int update = 0;
    gunOf(*hero).LauncherComponent()->OnLauncheBulletCallBack = [&] { shots.push_back(update); };
    hero->Shoot();
    for (update = 1; update <= 24; ++update) {
        hero->GetComponent<component::AutoAttack>()->run = update < 18;
        step(0.125f);
    }
    EXPECT_EQ(shots, (std::vector{1, 5, 10, 15}));
    const auto reports = sent<CG_ATTACK_STATE>();
    ASSERT_EQ(reports.size(), 2u);
    EXPECT_EQ(std::tuple(reports[0].id, reports[0].state, reports[1].state), std::tuple(1, 2, 1));
}

TEST_F(DungeonGunTest, ADownedHeroShowsNoGunAndFiresNothingUntilRescued) {
    const auto hero = addHero(OwnUserId, Middle);
    const GunSkin& skin = gunOf(*hero).Skin();
    hero->PushTempState(AllStateIndex::Dying);
    hero->OnReceiveShoot();
    frames();
    EXPECT_FALSE(skin.isVisible());
    EXPECT_TRUE(bullets().empty());

    hero->CleanState(AllStateIndex::Dying);
    hero->OnReceiveShoot();
    hero->PushTempState(AllStateIndex::Injured);
    frames();
    EXPECT_TRUE(skin.isVisible());
    EXPECT_EQ(bullets().size(), 1u);
    wait(0.5f);
    EXPECT_EQ(skin.opacity(), 127);
    wait(0.6f);
    EXPECT_EQ(skin.opacity(), 255);
}

TEST_F(DungeonGunTest, EffectsComeOffTheGunByTheirIds) {
    BaseLauncherPrefab& gun = gunOf(*addHero(OwnUserId, Middle));
    const auto first = Node::create(), second = Node::create();
    const int id = gun.AddEffect(first);
    gun.AddEffect(second);
    gun.RemoveEffect(id);
    gun.RemoveEffect(id);
    EXPECT_FALSE(first->parent());
    EXPECT_EQ(second->parent(), &gun.Skin());
}

TEST_F(DungeonGunTest, AGunWithoutALauncherIsRefused) {
    const auto hero = addHero(OwnUserId, Middle);
    EXPECT_FALSE(G_SlotUtility::AddElement(element::Gun{.id = 10024, .launcherId = 999}, hero->Slot()));
    EXPECT_TRUE(logged("Get(999) fail !"));
}

TEST_F(DungeonGunTest, TheWitchGunDressesItsSectorWithAFan) {
    G_LauncherModule::SetData({*ReadLauncherData(*Json::parse(R"({"id": 900,
        "componentArray": [{"type": 76, "angle": 70, "number": 1}], "data": {"type": 35, "elementArray": [{"type": 35, "id": 0,
        "radius": 300, "angle": 70, "speed": 300, "scale": 0.5, "number": 3, "start": 80, "borderAngle": 10, "animId": 1}]}})"))});
    const auto hero = addHero(OwnUserId, Middle);
    G_SlotUtility::RemoveElementArray(hero->Slot(), G_ELEMENT_TYPES::Gun);
    G_SlotUtility::AddElement(element::Gun{.id = 10017, .gunType = element::Gun::Witch, .launcherId = 900},
                              hero->Slot());
    std::vector<std::shared_ptr<BulletAnim>> fan;
    game->flyBullet = [&, take = game->flyBullet](int id) { return id == 1 ? fan.emplace_back(take(id)) : take(id); };

    hero->Shoot();
    frames();
    EXPECT_EQ(bullets().size(), 1u);
    ASSERT_EQ(fan.size(), 3u);
    EXPECT_TRUE(near(fan[0]->position(), Vec2::fromAngle(toRadians(-25)) * 80));
    EXPECT_TRUE(near(fan[2]->position(), Vec2::fromAngle(toRadians(15)) * 80));
    wait(0.6f);
    EXPECT_TRUE(fan[0]->isOnStage());
    wait(0.2f);
    EXPECT_FALSE(fan[0]->isOnStage());
}

TEST_F(DungeonGunTest, TheHubGunTurnsWithTheWalkAndIsPutAwayForADance) {
    const auto hero = addHero(OwnUserId, Middle);
    G_SlotUtility::RemoveElementArray(hero->Slot(), G_ELEMENT_TYPES::Gun);
    const auto* elementC = G_SlotUtility::AddElement(element::MainGun{.id = 10024, .skin = 10024}, hero->Slot());
    ASSERT_TRUE(elementC);
    auto& gun = dynamic_cast<MainGunPrefab&>(*elementC->prefab);
    hero->GetComponent<component::Move>()->rad = Pi;
    hero->Data().SetState(AllStateIndex::Dance, true);
    gun.OnUpdate(0, 0);
    EXPECT_FALSE(gun.Skin().isVisible());
    EXPECT_FALSE(hero->Data().IsRight());

    hero->Data().SetState(AllStateIndex::Dance, false);
    hero->Data().SetState(AllStateIndex::Move, true);
    gun.OnUpdate(0, 0);
    EXPECT_TRUE(gun.Skin().isVisible());
}

} // namespace
