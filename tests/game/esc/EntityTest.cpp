#include "game/esc/FollowCamera.h"
#include "game/esc/G_ComponentFactory.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Bullets.h"
#include "game/esc/components/Timers.h"
#include "game/esc/system/PrefabSystem.h"
#include "game/utility/SceneRoots.h"

#include "engine/Modules.h"
#include "tests/support/MatchTest.h"

namespace {

using EntityTest = MatchTest;
using component::Move;
using EntityManager::GetComponentArray;

TEST_F(EntityTest, ASecondComponentOfATypeIsRefusedButUsesUpAnId) {
    Entity& entity = EntityManager::CreateEntity();
    Move& first = EntityManager::AddComponent<Move>(entity);
    const Ref<Move> second = EntityManager::Make<Move>();

    EXPECT_FALSE(EntityManager::AddComponent(entity, *second));

    EXPECT_EQ(entity.Id(), 1);
    EXPECT_EQ(entity.Get<Move>(), &first);
    EXPECT_EQ(GetComponentArray<Move>().size(), 1u);
    EXPECT_EQ(second->Entity(), nullptr);
    EXPECT_EQ(EntityManager::AddComponent<component::Point>(entity).Id(), first.Id() + 2);
    EXPECT_TRUE(logged("Entity:Add(c) is exist! t: 2"));
}

TEST_F(EntityTest, RemovingOneComponentLeavesTheOthersInPlace) {
    const auto prefab = spawn({3, 4});
    Move& moveC = prefab->AddComponent<Move>();
    auto& clipC = prefab->AddComponent<component::Clip>();

    prefab->RemoveComponent<component::Point>();
    prefab->RemoveComponent<component::Point>();

    EXPECT_EQ(prefab->GetComponent<component::Point>(), nullptr);
    EXPECT_EQ(prefab->GetComponent<Move>(), &moveC);
    EXPECT_EQ(prefab->GetComponent<component::Clip>(), &clipC);

    EntityManager::RemoveAllComponent(prefab->Entity());
    EXPECT_FALSE(moveC.IsEnable());
    EXPECT_TRUE(GetComponentArray<Move>().empty());
    Move& again = prefab->AddComponent<Move>();
    frames();
    EXPECT_EQ(EntityManager::GetComponent<Move>(), &again);
    EXPECT_EQ(again.Entity(), &prefab->Entity());
}

TEST_F(EntityTest, AWalkSkipsWhatIsRemovedAndWhatIsAddedMeanwhile) {
    std::vector<std::shared_ptr<TestPrefab>> prefabs;
    for (int i = 0; i < 4; ++i) prefabs.emplace_back(spawn())->AddComponent<Move>().direction = i;

    std::vector<int> met;
    for (Move& moveC : GetComponentArray<Move>()) {
        if (moveC.direction == 0) {
            for (int gone : {0, 1, 2}) prefabs[gone]->Destroy();
            for (int i = 0; i < 200; ++i) spawn()->AddComponent<Move>().direction = -1;
            EXPECT_EQ(GetComponentArray<Move>().size(), 201u);
        }
        met.push_back(moveC.direction);
    }

    EXPECT_EQ(met, (std::vector{0, 3}));
}

TEST_F(EntityTest, WhatIsKeptOfAFreedPrefabGoesStaleSafely) {
    auto prefab = spawn({5, 6});
    const Ref<Entity> entity = &prefab->Entity();
    const Ref<component::Launcher> launcherC = &prefab->AddComponent<component::Launcher>();
    launcherC->world = &prefab->point();
    launcherC->contactCallFunc = [](const ContactRecord&) {};

    std::exchange(prefab, nullptr)->Destroy();
    EXPECT_EQ(EntityManager::EntityCount(), 0u);
    EXPECT_EQ(entity->Get<component::Launcher>(), launcherC.get());
    EXPECT_FALSE(launcherC->IsEnable());

    frames(2);
    spawn({9, 9});
    EXPECT_EQ(entity->Prefab(), nullptr);
    EXPECT_EQ(entity->Get<component::Launcher>(), nullptr);
    EXPECT_EQ(launcherC->Entity(), nullptr);
    EXPECT_FALSE(launcherC->contactCallFunc);
    EXPECT_EQ(launcherC->world->Get(), Vec2(5, 6));
}

TEST_F(EntityTest, NothingOutlivesItsPrefab) {
    const auto captured = std::make_shared<int>();
    const auto callback = [captured] {};
    const long before = captured.use_count();

    std::make_shared<TestPrefab>()->AddComponent<component::Delay>(1.f, callback); // never placed
    auto late = spawn();
    late->Destroy();
    EXPECT_FALSE(late->AddComponent<component::Delay>(1.f, callback).IsEnable());
    EXPECT_TRUE(GetComponentArray<component::Delay>().empty());
    late.reset();
    frames(2);

    EXPECT_EQ(EntityManager::EntityCount(), 0u);
    EXPECT_EQ(captured.use_count(), before);
}

TEST_F(EntityTest, APrefabMayOutliveTheResetOfTheModules) {
    auto old = spawn();
    Modules::reset();

    EXPECT_FALSE(old->point().IsEnable());
    EXPECT_EQ(EntityManager::CreateEntity().Id(), 1);
    std::exchange(old, nullptr)->Destroy();
    frames(2);
    EXPECT_EQ(EntityManager::EntityCount(), 1u);
}

TEST_F(EntityTest, BrawlersAreFoundByIdAndTheOwnWithout) {
    const auto unfilled = spawn(), monster = spawn(), own = spawn();
    unfilled->AddComponent<component::Brawler>();
    monster->AddComponent<component::Brawler>().userId = -4;
    own->AddComponent<component::Brawler>().userId = OwnUserId;

    EXPECT_EQ(EntityManager::GetBrawlerEntity(), &own->Entity());
    EXPECT_EQ(EntityManager::GetBrawlerEntity(-4), &monster->Entity());
    EXPECT_EQ(EntityManager::GetBrawlerEntity(0), nullptr);
    EXPECT_EQ(EntityManager::GetBrawlerEntity(77), nullptr);
}

TEST_F(EntityTest, AGridTargetIsFiledInEveryCellThatItMeets) {
    const auto file = [&](Vec2 at) {
        EntityManager::AddViewGrid(spawn(at)->Entity(), *EntityManager::Make<component::GridTarget>(100.f, 100.f));
    };
    file({10, 10}); // before there is a grid
    auto& grid = spawn()->AddComponent<component::ViewGrid>();
    grid.width = grid.height = 1000;
    grid.array.resize(64);

    file({1950, 950});

    std::vector<size_t> filled;
    for (size_t cell = 0; cell < 64; ++cell) {
        if (!grid.array[cell].empty()) filled.push_back(cell);
    }
    EXPECT_EQ(filled, (std::vector<size_t>{1, 2, 9, 10}));
    EXPECT_EQ(GetComponentArray<component::GridTarget>().size(), 2u);
}

TEST_F(EntityTest, TheFollowCameraMovesAtItsUpdateAndGivesTheView) {
    systems.Add<PrefabSystem>().EnablePrint();
    const auto camera = show(::FollowCamera::Create());
    G_Utility::SetScale(0.5f);
    camera->Point(1000, 2000);
    EXPECT_EQ(camera->position(), Vec2());

    frames();

    EXPECT_EQ(camera->position(), Vec2(1000, 2000));
    const float offset = G_GAME_CONFIG::OFFSET();
    EXPECT_EQ(G_Utility::FollowCameraRect(), Rect(2000 - 2668 * offset, 4000 - 1500 * offset, 2668, 1500));
    EXPECT_TRUE(logged("[PrefabSystem] debugCount: 0, prefabCount: 1, nilCount: 1"));
}

TEST_F(EntityTest, ADumpNamesEveryField) {
    auto& delayC = spawn()->AddComponent<component::Delay>(0.5f, [] {});
    G_ComponentFactory::Dump(delayC);
    EXPECT_TRUE(logged("Dump(17) : \n    delay: 0.5\n    callFunc: function\n    runing: false\n    temp: 0 \nend"));
    EXPECT_EQ(getComponentByType(G_COMPONENT_TYPES::BULLET), "子弹");
    EXPECT_EQ(getComponentByType(G_COMPONENT_TYPES::GAS_CIRCLE), std::nullopt);
}

} // namespace
