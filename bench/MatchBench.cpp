// One frame, without drawing, of a crowded dungeon room and of a crowded battle, with the share of each system in
// percent. "steady": the bullets circle and hit nothing, and only a frame that sends a message may allocate. "fight":
// they fly, hit, explode and are replaced. "cast": a fight in which three bosses also cast and everybody has a buff; it
// may cost at most twice as much.
#include <benchmark/benchmark.h>

#include <chrono>
#include <cstdlib>

#include "engine/Random.h"
#include "game/catalogue/GameDebugData.h"
#include "game/esc/components/Bullets.h"
#include "game/esc/components/Timers.h"
#include "game/esc/system/AttackEveryTimeSystem.h"
#include "game/esc/system/BattleAutoAimSystem.h"
#include "game/esc/system/BattleBulletContactSystem.h"
#include "game/esc/system/ContactSystem.h"
#include "game/esc/system/GameSystem.h"
#include "game/esc/system/LauncherSystem.h"
#include "game/esc/system/MoveSystem.h"
#include "game/esc/system/MoveToSystem.h"
#include "game/esc/system/PrefabSystem.h"
#include "game/esc/system/TimerSystems.h"
#include "game/prefab/brawler/data/BrawlerBuffArray.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/bullet/anim/BulletAnimPool.h"
#include "game/tables/GameData.h"
#include "tests/support/Fighters.h"
#include "tests/support/MatchTest.h"

namespace {
thread_local size_t allocations = 0;
}

// These three mustn't be inlined, or the compiler takes `malloc` and `free` for a mismatch.
[[gnu::noinline]] void* operator new(size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size ? size : 1)) return memory;
    throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, size_t) noexcept { std::free(memory); }

namespace {

constexpr float Dt = 1 / 60.f;
constexpr int WarmUpFrames = 120;

constexpr int Burning = 700010;
constexpr int Bosses[] = {3300007, 3300008, 3300010};

enum class Action { Steady, Fight, Cast };

double timed(auto work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

class Arena : public MatchTest {
public:
    Arena(Action action, size_t bullets) : _action(action), _bullets(bullets) {
        Random::seed(1);
        game->flyBullet = [this](int id) { return _pool.GetFlyBullet(id); };
        game->exposionBullet = [this](int id) { return _pool.GetExposionBullet(id); };
    }

    void fillDungeon() {
        for (const Rect& wall : {Rect{0, 0, 1350, 50}, {0, 1100, 1350, 50}, {0, 0, 50, 1150}, {1300, 0, 50, 1150}})
            addWall(wall);
        for (const int64_t id : {OwnUserId, OwnUserId + 1}) {
            const auto hero = Fighters::addHero(id, {600 + 150 * (id - OwnUserId), 100});
            hero->GetComponent<component::AutoAttack>()->run = _action != Action::Steady;
        }
        for (int i = 0; i < 40; ++i) {
            const auto monster = Fighters::addMonster(-1 - i, {200 + i % 8 * 135, 380 + i / 8 * 140});
            addGunner(*monster, BodyCategoryTypes::Enemy, 15);
            if (_action == Action::Cast) monster->Data().BuffArray().Push(G_Utility::GetBuff(Burning));
        }
        if (_action == Action::Cast) addBosses();
    }

    void fillBattle() {
        for (int i = 0; i < 200; ++i) addWall({i % 20 * 150, 150 + i / 20 * 300, 100, 30});
        for (int i = 0; i < 100; ++i) {
            const uint32_t side = i == 0 ? BodyCategoryTypes::Hero : BodyCategoryTypes::Enemy;
            const auto player = Fighters::addBattlePlayer(i == 0 ? OwnUserId : -i, {i % 10 * 300, i / 10 * 300}, side);
            Fighters::arm(*player, 10002);
            addGunner(*player, side, 3).contactInfo = BodyDefined::GetBattleBodyInfo(side);
        }
    }

    void measure(benchmark::State& state, SystemList& list) {
        _seconds.resize(list.Systems().size());
        list.Start();
        scene().scheduleUpdate([&](float) { update(list); });
        for (int i = 0; i < WarmUpFrames; ++i) frame();
        std::ranges::fill(_seconds, 0);

        double total = 0, allocated = 0, cleanFrames = 0;
        for ([[maybe_unused]] auto round : state) {
            const size_t before = allocations;
            total += timed([&] { frame(); });
            allocated += allocations - before;
            cleanFrames += allocations == before;
        }

        double rest = total;
        for (size_t i = 0; i < _seconds.size(); ++i) {
            state.counters["%" + std::string(list.Systems()[i]->Key())] = 100 * _seconds[i] / total;
            rest -= _seconds[i];
        }
        state.counters["%physics+animations"] = 100 * rest / total;
        state.counters["allocations"] = {allocated, benchmark::Counter::kAvgIterations};
        state.counters["framesWithoutAny"] = {cleanFrames, benchmark::Counter::kAvgIterations};
        state.counters["bullets"] = static_cast<double>(inFlight());
        scene().unscheduleUpdate();
        list.Destroy();
    }

private:
    void TestBody() override {}

    static size_t inFlight() { return EntityManager::GetComponentArray<component::Bullet>().size(); }

    component::Launcher& addGunner(BaseBrawlerPrefab& brawler, uint32_t side, int ringSize) {
        component::Launcher& launcherC = Fighters::addLauncher(brawler, side);
        if (_action == Action::Steady) {
            auto& ringC = brawler.AddComponent<component::AnnularLauncher>();
            ringC.number = ringSize;
            ringC.rad = 1 - 1.f / ringSize;
            ringC.r = 80;
            launcherC.range = 0;
            launcherC.state = component::Launcher::Requested;
        } else {
            brawler.AddComponent<component::SpreadLauncher>().number = 1;
        }
        return *_gunners.emplace_back(&launcherC);
    }

    void addBosses() {
        for (const int modelId : Bosses) {
            const float x = 300 + 300 * static_cast<float>(_bosses.size());
            Boss boss{Fighters::addMonster(-100 - static_cast<int>(_bosses.size()), {x, 250}, modelId)};
            for (const ElementData& data : G_GameDebugData::GetBrawler(modelId)->elementArray) {
                if (const auto* skill = data.As<element::Skills>()) boss.attacks.push_back(skill->launcherId);
            }
            _bosses.push_back(std::move(boss));
        }
    }

    void castAnew() {
        for (Boss& boss : _bosses) {
            if (boss.prefab->Data().HasState(AllStateIndex::ReleaseAbilities)) continue;
            Fighters::release(*boss.prefab, boss.attacks[boss.next++ % boss.attacks.size()], OwnUserId);
        }
    }

    void frame() {
        castAnew();
        const size_t missing = _action != Action::Steady ? _bullets - std::min(_bullets, inFlight()) : 0;
        for (size_t i = 0; i < std::min(missing, _gunners.size()); ++i) {
            component::Launcher& launcherC = *_gunners[_nextGunner++ % _gunners.size()];
            launcherC.rad = Random::real(0, 2 * Pi);
            launcherC.state = component::Launcher::Requested;
        }
        step(Dt);
        link.clearSent();
    }

    // Updates the systems as the list does, but without the heartbeat, which nobody here would answer.
    void update(const SystemList& list) {
        EntityManager::Sweep();
        for (size_t i = 0; i < _seconds.size(); ++i) {
            BaseSystem& system = *list.Systems()[i];
            if (system.Key() != "HeartBeatSystem") _seconds[i] += timed([&] { system.OnUpdate(Dt, Dt); });
        }
    }

    struct Boss {
        std::shared_ptr<BrawlerPrefab> prefab;
        std::vector<int> attacks = {}; // launchers
        size_t next = 0;
    };

    Action _action;
    size_t _bullets;
    std::vector<Boss> _bosses;
    BulletAnimPool _pool;
    std::vector<Ref<component::Launcher>> _gunners;
    size_t _nextGunner = 0;
    std::vector<double> _seconds; // by system
};

// 2 heroes, 40 monsters and 600 bullets may take a tenth of a frame: 1.7 ms.
void DungeonFrame(benchmark::State& state, Action action) {
    Arena arena(action, 600);
    arena.fillDungeon();
    GameSystem list;
    arena.measure(state, list);
}
BENCHMARK_CAPTURE(DungeonFrame, steady, Action::Steady)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(DungeonFrame, fight, Action::Fight)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(DungeonFrame, cast, Action::Cast)->Unit(benchmark::kMicrosecond);

// 100 players and 300 bullets, under the systems of moving and shooting, may take a fifth of a frame: 3.3 ms.
void BattleFrame(benchmark::State& state, Action action) {
    Arena arena(action, 300);
    arena.fillBattle();
    SystemList list;
    list.Add<ContactSystem>();
    list.Add<MoveToSystem>();
    list.Add<MoveSystem>(5);
    list.Add<PrefabSystem>();
    list.Add<BattleAttackEveryTimeSys>();
    list.Add<LauncherSystem>();
    list.Add<DurationDestorySystem>();
    list.Add<DelaySystem>();
    list.Add<BattleBulletContactSystem>();
    list.Add<DelayArraySystem>();
    list.Add<BattleAutoAimSystem>();
    arena.measure(state, list);
}
BENCHMARK_CAPTURE(BattleFrame, steady, Action::Steady)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(BattleFrame, fight, Action::Fight)->Unit(benchmark::kMicrosecond);

} // namespace
