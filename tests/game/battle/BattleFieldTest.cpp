// The battle's two maps with everything on them, the airplane over the field and the bombs that fall on it.
#include "app/events/BattleEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Pictures.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleResModule.h"
#include "game/battle/system/AirHeightSystem.h"
#include "game/battle/system/BattleBombAreaSys.h"
#include "game/battle/system/BattleGreenSystem.h"
#include "game/battle/system/BattleVisibleSys.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/system/MoveSystem.h"
#include "game/esc/system/PrefabSystem.h"
#include "game/esc/system/TimerSystems.h"
#include "game/prefab/map/battle/AirPrefab.h"
#include "game/prefab/map/battle/BattleMapPrefab.h"
#include "game/prefab/map/battle/CloudPrefab.h"
#include "game/prefab/map/battle/RoofMaskPrefab.h"
#include "game/prefab/map/battle/RoomPrefab.h"
#include "game/prefab/map/info/MapTables.h"
#include "game/utility/SceneRoots.h"
#include "server/battle/Bombing.h"
#include "tests/support/Fighters.h"
#include "tests/support/MatchTest.h"
#include "varogame/Globe.h"

namespace {

using G_GameDefined::BattleState;

class BattleFieldTest : public MatchTest {
protected:
    BattleFieldTest() {
        Globe::set<GameObject>(battle);
        systems.Add<MoveSystem>(5);
        systems.Add<AirHeightSystem>();
        systems.Add<PrefabSystem>();
        systems.Add<BattleVisibleSys>();
        systems.Add<BattleBombAreaSys>();
        for (const char* sheet : {"plist/battle_royale", "plist/battle_royale_dynamic", "plist/battle_bomb",
                                  "map/map_1001_img", "map/map_1001_grass"})
            Pictures::loadSheet(sheet);
    }
    ~BattleFieldTest() override { G_Utility::CleanPrefabRoot(); }

    std::shared_ptr<BattleMapPrefab> build(int id) {
        const auto map = BattleMapPrefab::Create();
        G_Utility::AddPrefabToRoot(map);
        map->UpdateMap(*MapTables::Layout(id));
        return map;
    }

    // Adds a player whom the camera follows.
    std::shared_ptr<TestPrefab> follow(Vec2 place) {
        auto player = spawn(place);
        player->AddComponent<component::Move>();
        battle->ChangeView(player->Entity(), false);
        frames(3);
        return player;
    }

    std::shared_ptr<BattleGameModule> battle = BattleGameModule::Create();
};

TEST_F(BattleFieldTest, BothMapsAreDrawnAndLeaveNothingBehind) {
    const auto bodies = [] { return G_GameDefined::slots().BodyRoot->children().size(); };
    const auto player = follow({1500, 1100});
    const size_t entities = EntityManager::EntityCount();
    for (const auto& [id, places] :
         {std::pair{MapTables::WaitingArea, std::vector<Vec2>{{1500, 1100}, {2000, 300}}},
          {MapTables::BattleField, {{2900, 4300}, {1000, 6700}, {460, 460}, {6000, 2400}}}}) {
        const auto map = build(id);
        for (const Vec2 place : places) {
            player->point().Set(place);
            frames(3);
            picture(fmt::format("map{}-{}-{}", id, place.x, place.y));
            EXPECT_TRUE(standIns().empty());
        }
        EXPECT_GT(bodies(), 15u);
        map->Destory();
        frames(2);
        EXPECT_EQ(bodies(), 0u);
        EXPECT_EQ(EntityManager::EntityCount(), entities);
    }
}

TEST_F(BattleFieldTest, TheViewWidensWithTheHeightInTheAirUntilThePlayerLands) {
    const auto map = build(MapTables::BattleField);
    const auto player = follow({4000, 4000});
    auto& heightC = player->AddComponent<component::AirHeight>(1500);
    heightC.speed = 0;
    for (const auto& [height, scale] : {std::pair{1500.f, 0.5f}, {750, 0.75f}, {30000, 0.25f}}) {
        heightC.height = height;
        frames();
        EXPECT_EQ(G_GameDefined::slots().Scale, scale);
    }
    EventManager::dispatchEvent(BattleStateChange{.state = BattleState::Down});
    frames();
    EXPECT_EQ(G_GameDefined::slots().Scale, 1);
}

TEST_F(BattleFieldTest, ARoofOpensForTheFirstFloorSeenIntoAndClosesAfterTheLast) {
    const auto map = build(MapTables::WaitingArea);
    const auto player = follow({1000, 1350});
    picture("house-outside");
    const auto& houses = map->GetComponent<component::MapRoom>()->map;
    const auto refresh = [&](const std::map<int, Rect>& boxes) {
        const RoofMask mask{houses, boxes};
        EventManager::dispatchEvent(ROOF_MASK_REFRESH{.data = &mask});
        wait(0.3f);
    };
    const RoomPrefab& house = *houses.at(1);
    const std::vector<int> keys = house.IncludeBox(1120, 1400);
    EXPECT_EQ(keys, (std::vector{1001, 1002}));
    const Color roof = colorAt({667, 375});
    refresh({{1001, house.GetBox(1001)}, {1002, house.GetBox(1002)}});
    picture("house-inside");
    EXPECT_NE(colorAt({667, 375}), roof);
    refresh({{1002, house.GetBox(1002)}});
    EXPECT_NE(colorAt({667, 375}), roof);
    refresh({});
    EXPECT_EQ(colorAt({667, 375}), roof);
}

class AirplaneTest : public BattleFieldTest {
protected:
    AirplaneTest() {
        G_Utility::AddToAir(plane, 1);
        plane->Load([this] { isLoaded = true; });
        wait(0.5f);
    }

    std::shared_ptr<BattleMapPrefab> map = build(MapTables::BattleField);
    std::shared_ptr<AirPrefab> plane = AirPrefab::Create();
    bool isLoaded = false;
};

TEST_F(AirplaneTest, PlayersMayJumpAfterAThousandAndThePlaneLeavesWithoutThem) {
    EXPECT_TRUE(isLoaded);
    plane->Start({.curPointX = 500, .curPointY = 1000, .targetPointX = 7500, .targetPointY = 6000, .planeSpeed = 500});
    wait(1.9f);
    EXPECT_FALSE(battle->HasFlowState(BattleState::ReadJump));
    picture("plane");
    wait(0.2f);
    EXPECT_TRUE(battle->HasFlowState(BattleState::ReadJump));
    wait(3);
    picture("plane-later");
    const Weak<AirPrefab> flying = std::exchange(plane, nullptr);
    battle->SetFlowState(BattleState::Jump);
    wait(1);
    EXPECT_TRUE(flying);
    wait(1.5f);
    EXPECT_FALSE(flying);
}

TEST_F(AirplaneTest, ARouteThatIsOverIsKnownButNotFlown) {
    plane->Start({.curPointX = 500, .curPointY = 1000, .targetPointX = 590, .targetPointY = 1000, .planeSpeed = 500});
    EXPECT_FALSE(plane->isVisible());
    EXPECT_EQ(plane->Data()->targetPointX, 590);
}

TEST_F(BattleFieldTest, FromHighAboveCloudsCoverTheView) {
    show(CloudPrefab::Create());
    picture("clouds");
    const auto isCloud = [](Color color) { return color.r > 60; };
    const Rect view{{}, Director::size()};
    int covered = 0;
    for (const Vec2 at : {Anchor::Center, Anchor::Left, Anchor::Right, Anchor::Top, Anchor::Bottom})
        covered += isCloud(colorAt(view.center() + (at - Anchor::Center) * 300));
    EXPECT_EQ(covered, 5);
}

TEST_F(BattleFieldTest, EveryClientDropsTheSameBombsAndReportsItsOwnHits) {
    const auto map = build(MapTables::BattleField);
    const auto player = follow({4000, 4000});
    player->AddComponent<component::SelfTag>();
    auto& area = *map->GetComponent<component::BombArea>();
    area.x = area.y = 4000;
    area.radius = 500;
    area.number = 4;
    area.countDown = 1;
    area.Enable();
    wait(1.9f);
    EXPECT_EQ(area.number, 4);
    // The generator's first two numbers put the first bomb at (4028, 4113), a little above where it bursts.
    player->point().Set({4028, 4040});
    frames(12);
    EXPECT_EQ(area.number, 3);
    wait(0.9f);
    picture("bomb");
    EXPECT_EQ(sent<CG_BOMB_HIT>().size(), 1u);
    player->point().Set({5000, 4000});
    wait(6);
    EXPECT_EQ(sent<CG_BOMB_HIT>().size(), 1u);
    EXPECT_FALSE(area.IsEnable());
    EXPECT_EQ(battle->Resource().BombSize(), 2u);
}

// For players without a client, the server itself works out whom its bombs hit.
TEST_F(BattleFieldTest, TheServersBombsHitWhomTheClientsHit) {
    const auto map = build(MapTables::BattleField);
    const auto player = follow({4000, 4000});
    player->AddComponent<component::SelfTag>();
    auto& area = *map->GetComponent<component::BombArea>();
    server::Bombing bombing({});
    std::vector<size_t> known, reported; // hits so far, after each bomb
    size_t hits = 0;
    for (const Vec2 center : {Vec2{4000, 4000}, Vec2{3900, 4100}}) {
        bombing.announce(center);
        area.x = center.x;
        area.y = center.y;
        area.radius = server::Bombing::Radius;
        area.number = server::Bombing::Bombs;
        area.countDown = server::Bombing::Countdown;
        area.Enable();
        wait(5.8f);
        for (int bomb = 0; bomb < server::Bombing::Bombs; ++bomb) {
            wait(0.2f);
            for (const Vec2 at : bombing.tick()) hits += bombing.hits(at, player->point().Get());
            known.push_back(hits);
            reported.push_back(sent<CG_BOMB_HIT>().size());
        }
    }
    EXPECT_GT(hits, 5u);
    EXPECT_EQ(reported, known);
}

TEST_F(BattleFieldTest, GrassHidesAllWhoStandInItFromWhoeverIsNotNextToThem) {
    systems.Add<BattleGreenSystem>();
    systems.Add<DelaySystem>();
    const auto map = build(MapTables::WaitingArea);
    const auto add = [](int64_t userId, Vec2 at, uint32_t side) {
        auto player = Fighters::addBattlePlayer(userId, at, side);
        player->AddComponent<component::GrassCheck>();
        return player;
    };
    const auto opacity = [](const BattleBrawlerPrefab& player) {
        return player.GetComponent<component::Slot>()->opacity;
    };
    constexpr Vec2 Grass{1250, 430}, Near{1250, 330}, Far{1250, 200};
    const auto own = add(OwnUserId, Far, BodyCategoryTypes::Hero);
    const auto partner = add(OwnUserId + 1, Far, BodyCategoryTypes::Hero);
    for (const auto& viewer : {own, partner}) viewer->AddComponent<component::InView>();
    const std::vector enemies{add(-1, Grass, BodyCategoryTypes::Enemy), add(-2, Grass, BodyCategoryTypes::Enemy)};
    const auto expectSeen = [&](bool isSeen) {
        wait(0.3f);
        for (const auto& enemy : enemies) EXPECT_EQ(opacity(*enemy), isSeen ? 255 : 0);
        const auto& green = *map->GetComponent<component::MapGreen>();
        EXPECT_EQ(green.open.empty(), !isSeen);
    };
    expectSeen(false);
    partner->Point().Set(Near);
    expectSeen(true);
    partner->Destroy();
    expectSeen(false);

    own->Point().Set(Grass);
    expectSeen(true);
    EXPECT_EQ(opacity(*own), 153);
    own->Point().Set(Far);
    expectSeen(false);
    EXPECT_EQ(opacity(*own), 255);

    enemies[0]->GetComponent<component::StateSender>()->Push(AllStateIndex::Attack, true);
    wait(0.3f);
    EXPECT_EQ(opacity(*enemies[0]), 255) << "who fights is seen";
    G_SlotUtility::RemoveElementArray(enemies[0]->Slot(), G_ELEMENT_TYPES::GrassEffect);
    expectSeen(false); // although the effect was taken away in between, as a change of camera does
}

} // namespace
