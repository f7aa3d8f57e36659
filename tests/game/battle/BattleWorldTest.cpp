// What the battle's map shows and hides: the view grid, the houses' mask, the gas and the ground beyond the edge.
#include "engine/Sprite.h"
#include "game/battle/system/BattleMoveVisibleSys.h"
#include "game/battle/system/BattleVisibleSys.h"
#include "game/battle/system/ScaleSystem.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/system/MoveSystem.h"
#include "game/esc/system/MoveToSystem.h"
#include "game/esc/system/PrefabSystem.h"
#include "game/prefab/map/battle/GasPrefab.h"
#include "game/utility/SceneRoots.h"
#include "tests/support/MatchTest.h"

namespace {

class BattleWorldTest : public MatchTest {
protected:
    BattleWorldTest() { follower->AddComponent<component::FollowTarget>(); }

    std::shared_ptr<TestPrefab> follower = spawn({500, 500});
};

class ViewGridTest : public BattleWorldTest {
protected:
    ViewGridTest() {
        systems.Add<BattleVisibleSys>();
        auto& grid = map->AddComponent<component::ViewGrid>();
        grid.width = grid.height = 1000;
        grid.array.resize(64);
        grid.show.resize(64);
    }

    // As wide and high as a tile; it is shown while its ViewHide is cleared.
    std::shared_ptr<TestPrefab> addThing(Vec2 at) {
        auto thing = spawn(at);
        thing->AddComponent<component::StateSender>().SetState(AllStateIndex::ViewHide, true);
        EntityManager::AddViewGrid(thing->Entity(), *EntityManager::Make<component::GridTarget>(100, 100));
        return thing;
    }

    bool isShownFrom(Vec2 place, const TestPrefab& thing) {
        follower->point().Set(place);
        frames();
        return !thing.GetComponent<component::StateSender>()->HasState(AllStateIndex::ViewHide);
    }

    std::shared_ptr<TestPrefab> map = spawn();
};

TEST_F(ViewGridTest, AThingOnTheEdgeOfTwoCellsShowsForAsLongAsItIsInView) {
    const auto thing = addThing({950, 500});
    EXPECT_TRUE(isShownFrom({500, 500}, *thing));
    EXPECT_TRUE(isShownFrom({1690, 500}, *thing)) << "its left cell has left the view";
    EXPECT_FALSE(isShownFrom({1800, 500}, *thing));
    EXPECT_TRUE(isShownFrom({1690, 500}, *thing));
    G_Utility::SetScale(0.5f);
    EXPECT_TRUE(isShownFrom({2300, 500}, *thing)) << "twice as much is in view";
    EXPECT_FALSE(isShownFrom({7000, 7000}, *thing));
}

TEST_F(ViewGridTest, ThingsOutsideTheViewAreNotLookedAtAndRemovedOnesAreForgotten) {
    const auto thing = addThing({500, 500});
    for (int i = 0; i < 500; ++i) addThing({5000 + i, 5000});
    frames();
    EXPECT_EQ(systems.Get("BattleVisibleSys")->EachCount(), 1);
    thing->Destroy();
    frames();
    EXPECT_EQ(systems.Get("BattleVisibleSys")->EachCount(), 0);
}

TEST_F(BattleWorldTest, FarPlayersAreHidden) {
    systems.Add<BattleMoveVisibleSys>();
    const auto enemy = spawn();
    enemy->AddComponent<component::MoveVisible>();
    const auto& states = enemy->AddComponent<component::StateSender>();
    for (const auto& [offset, isHidden] : {std::pair{Vec2{930, 0}, false}, {{935, 0}, true}, {{0, -530}, true}}) {
        enemy->point().Set(follower->point().Get() + offset);
        frames();
        EXPECT_EQ(states.HasState(AllStateIndex::Hide), isHidden) << offset.x;
    }
    // The sniper's wide view.
    enemy->point().Set(follower->point().Get() + Vec2{1300, 0});
    G_Utility::SetScale(0.5f);
    frames();
    EXPECT_FALSE(states.HasState(AllStateIndex::Hide));
}

class GasTest : public BattleWorldTest {
protected:
    GasTest() {
        systems.Add<MoveToSystem>();
        systems.Add<MoveSystem>(5);
        systems.Add<PrefabSystem>();
        systems.Add<ScaleSystem>();
        follower->AddComponent<component::Move>();
    }

    static std::shared_ptr<GasPrefab> started() {
        const auto gas = GasPrefab::Create();
        G_Utility::AddToRoof(gas, GasPrefab::Z);
        gas->Load([] {});
        gas->Start();
        return gas;
    }

    void shrink(Vec2 from, float radius, Vec2 to, float toRadius, float seconds) {
        gasC.radius = radius;
        gasC.toRadius = toRadius;
        gasC.speed = (toRadius - radius) / seconds;
        gasC.Enable();
        pointC.Set(from);
        auto& moveC = *gas->GetComponent<component::Move>();
        moveC.speed = from.distanceTo(to) / seconds;
        moveC.Enable();
        gas->GetComponent<component::MoveToLine>()->Append(from, to);
    }

    // Whether the drawn gas leaves this place of the map free.
    bool isSafe(Vec2 place) { return colorAt(gas->parent()->toWorld(place)).g == 0; }

    std::shared_ptr<GasPrefab> gas = started();
    component::GasCircle& gasC = *gas->GetComponent<component::GasCircle>();
    component::Point& pointC = *gas->GetComponent<component::Point>();
};

TEST_F(GasTest, TheStepEndsWithTheAnnouncedCircleWhateverTheFramesDid) {
    shrink({0, 0}, 500, {300, 0}, 200, 3);
    wait(1.5f);
    EXPECT_NEAR(gasC.radius, 350, 10);
    EXPECT_NEAR(pointC.x, 150, 10);
    gas->GetComponent<component::Move>()->speed = 1;
    wait(2);
    EXPECT_EQ(gasC.radius, 200);
    EXPECT_EQ(pointC.Get(), Vec2(300, 0));
    EXPECT_FALSE(gasC.IsEnable());

    shrink({300, 0}, 200, {300, 100}, 100, 1);
    wait(1.5f);
    EXPECT_EQ(pointC.Get(), Vec2(300, 100)) << "nothing of the former way is left";
}

TEST_F(GasTest, ThePicturesEdgeIsWhereTheCircleEndsAlsoInAWideView) {
    shrink({500, 500}, 200, {500, 500}, 199, 100);
    for (const float scale : {1.f, 0.5f}) {
        G_Utility::SetScale(scale);
        frames(3);
        for (const Vec2 heading : {Vec2{1, 0}, {0, 1}, {-0.6f, 0.8f}}) {
            EXPECT_TRUE(isSafe(Vec2{500, 500} + heading * 195)) << scale;
            EXPECT_FALSE(isSafe(Vec2{500, 500} + heading * 205)) << scale;
        }
        EXPECT_FALSE(isSafe({1100, 500}));
    }
}

} // namespace
