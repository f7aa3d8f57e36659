#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "engine/Clock.h"
#include "game/esc/components/Timers.h"
#include "game/esc/system/GameSystem.h"
#include "game/esc/system/ShowMonsterSystem.h"
#include "game/esc/system/TimerSystems.h"
#include "tests/support/MatchTest.h"

namespace {

using SystemListTest = MatchTest;
using namespace component;

struct ListProbe : BaseSystem {
    ListProbe() : BaseSystem("ListProbe") {}
    void OnUpdate(float tick, float) override {
        ticks.push_back(tick);
        RunCallback(then);
    }
    std::vector<float> ticks;
    std::function<void()> then;
};

TEST_F(SystemListTest, TicksAreTheSteadyClocks) {
    SystemList list;
    ListProbe& probe = list.Add<ListProbe>();
    list.OnUpdate(1);
    Clock::advance(100);
    list.Start();
    Clock::advance(2);
    list.OnUpdate(1);
    Clock::shiftWall(-50);
    list.OnUpdate(1);

    ASSERT_EQ(probe.ticks.size(), 2u);
    EXPECT_NEAR(probe.ticks[0], 2, 1e-3);
    EXPECT_NEAR(probe.ticks[1], 0, 1e-3);
    EXPECT_EQ(list.Get("ListProbe"), &probe);
}

TEST_F(SystemListTest, NothingRunsAfterDestroyEvenInTheSameUpdate) {
    ListProbe& first = systems.Add<ListProbe>();
    ListProbe& second = systems.Add<ListProbe>();
    first.then = [&] { systems.Destroy(); };
    frames(3);
    EXPECT_EQ(first.ticks.size(), 1u);
    EXPECT_TRUE(second.ticks.empty());
}

TEST_F(SystemListTest, TheDungeonSendsItsDigestEvery200UpdatesSinceStart) {
    GameSystem list;
    game->level = 7;
    const auto digestsAfter = [&](int updates) {
        for (int i = 0; i < updates; ++i) list.OnUpdate(0);
        return sent<CG_BATTLE_STATE>().size();
    };
    list.Start();
    EXPECT_EQ(digestsAfter(199), 0u);
    ASSERT_EQ(digestsAfter(1), 1u);
    EXPECT_EQ(sent<CG_BATTLE_STATE>()[0].raidsLevel, 7);
    EXPECT_EQ(digestsAfter(150), 1u);
    list.Stop();
    list.Start();
    EXPECT_EQ(digestsAfter(199), 1u);
    EXPECT_EQ(digestsAfter(1), 2u);
}

TEST_F(SystemListTest, CountedLoopsCountTheVisitThatStopsThem) {
    ListProbe probe;
    std::vector<int> values{10, 20, 30, 40, 50}, met;
    const auto untilThird = [&](int value, int place) {
        met.push_back(value);
        return place != 3;
    };
    probe.ForArray(values, untilThird);
    probe.ForReverseArray(values, untilThird);
    probe.For(0, [](int) { ADD_FAILURE(); });

    EXPECT_EQ(met, (std::vector{10, 20, 30, 50, 40, 30}));
    EXPECT_EQ(probe.ForMap(values, [](int) {}), 5);
    EXPECT_EQ(probe.EachCount(), 11);
}

TEST_F(SystemListTest, MonstersAreAskedForUntilTheServerAnswers) {
    systems.Add<ShowMonsterSystem>();
    const auto hero = spawn({0, 199.9f});
    hero->AddComponent<TriggerShowMonster>();
    const auto requestsAfter = [&](int quarters) {
        step(0.25f, quarters);
        return sent<CG_MOVE_TO_GIVEN_AREA>().size();
    };
    EXPECT_EQ(requestsAfter(4), 0u);
    hero->point().y = 200;
    game->maxGroup = 0;
    EXPECT_EQ(requestsAfter(4), 0u);
    game->maxGroup = 2;
    EXPECT_EQ(requestsAfter(1), 0u);
    EXPECT_EQ(requestsAfter(1), 1u);
    EXPECT_EQ(requestsAfter(4), 3u);

    deliver(GC_MOVE_TO_GIVEN_AREA{.errCode = 1});
    EXPECT_EQ(requestsAfter(8), 3u);
    EventManager::dispatchEvent(GameLoadNextFinish{});
    EXPECT_EQ(requestsAfter(2), 4u);
}

class TimerTest : public MatchTest {
protected:
    TimerTest() {
        systems.Add<DurationDestorySystem>();
        systems.Add<DelaySystem>();
        systems.Add<DelayArraySystem>();
    }

    // Passes of a quarter of a second; `note` records in which of them it was called.
    void passes(int count) {
        while (count-- > 0) {
            ++pass;
            step(0.25f);
        }
    }

    std::shared_ptr<TestPrefab> owner = spawn();
    int pass = 0;
    std::vector<int> fired;
    const std::function<void()> note = [this] { fired.push_back(pass); };
};

TEST_F(TimerTest, ADelayPausesWhileDisabledAndStartsOverAfterFiring) {
    auto& delay = owner->AddComponent<Delay>(0.9f, note);
    passes(2);
    delay.Disable();
    passes(10);
    delay.Enable();
    passes(8);
    delay.Enable();
    passes(8);
    EXPECT_EQ(fired, (std::vector{14, 24}));
}

TEST_F(TimerTest, LateStartersComeOnInTurn) {
    auto& late = owner->AddComponent<EnableDelay>();
    late.array = {{Move::TypeId, 0.1f}, {Point::TypeId, 0.5f}, {Chaser::TypeId, 0.2f}};
    owner->AddComponent<Move>().Disable();
    owner->point().Disable();
    passes(1);
    EXPECT_TRUE(owner->GetComponent<Move>()->IsEnable());
    EXPECT_FALSE(owner->point().IsEnable());
    passes(1);
    EXPECT_TRUE(owner->point().IsEnable());
    EXPECT_FALSE(late.IsEnable());
}

TEST_F(TimerTest, SplitsDropTheirOvershoot) {
    auto& fission = owner->AddComponent<TimFission>();
    fission.id = 13;
    fission.temp = 0.2f;
    fission.space = 0.6f;
    fission.callFunc = [&](int id) { fired.push_back(id * 100 + pass); };
    passes(8);
    EXPECT_EQ(fired, (std::vector{1301, 1304, 1307}));
}

TEST_F(TimerTest, QueuedDelaysWaitForACallbackWhichMayEmptyTheQueue) {
    auto& queue = owner->AddComponent<DelayArray>();
    queue.delay = 0.5f;
    queue.PushDelay();
    passes(4);
    queue.callFunc = note;
    queue.PushDelay();
    passes(3);
    EXPECT_EQ(fired, (std::vector{5, 6}));

    for (int i = 0; i < 3; ++i) queue.PushDelay();
    queue.callFunc = [&] {
        note();
        queue.array.clear();
    };
    passes(4);
    EXPECT_EQ(fired, (std::vector{5, 6, 9}));
}

TEST_F(TimerTest, ALifetimeEndsOneUpdateLateAndSparesWhatItsCallbackRemoved) {
    const auto other = spawn();
    auto& life = owner->AddComponent<DurationDestory>();
    auto& otherLife = other->AddComponent<DurationDestory>();
    life.duration = otherLife.duration = 3;
    otherLife.callFunc = note;
    life.callFunc = [&] {
        other->Destroy();
        note();
    };
    spawn()->AddComponent<DurationDestory>();
    passes(10);
    EXPECT_EQ(fired, std::vector{4});
    EXPECT_TRUE(logged("Timer() fail! (callFunc == nil)"));
}

} // namespace
