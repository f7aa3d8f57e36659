// A frame of a full first-generation match with its screens. It has as many players and flying shots as the newer
// battle (BattleUpdateAndDraw) and may cost at most twice as much. QuadTreeQuery measures the search for objects on the
// map: with a hundred times as many elsewhere it may take a few steps more, not a hundred times as long.
#include <benchmark/benchmark.h>

#include "app/game/EntityFactory.h"
#include "app/mapinfo/QuadTree.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Random.h"
#include "game/debug/screens/ClassicMatches.h"
#include "tests/support/ClientTest.h"

namespace {

constexpr int64_t MatchPlayers = 100;
constexpr size_t MatchBullets = 300;
constexpr int Near = 5; // every fifth player is near enough for the view to show his shots
constexpr int Sniper = 10006;

class FullMatch : public ClientTest {
public:
    FullMatch() {
        Random::seed(1);
        UserInfo::setUserId(1001);
        bool hasBegun = false;
        DebugScreens::openClassicMatch(DebugScreens::ClassicSolo, DebugScreens::OnField, [&] { hasBegun = true; });
        waitUntil([&] { return hasBegun; });

        GC_SYN_PLAYER all{.curState = 9, .playerInfos = {DebugScreens::classicFigure(1001, "Robin", Middle)}};
        GC_SYN_EQUIP guns{.curState = 9};
        for (int64_t id = -1; id > -MatchPlayers; --id) {
            const float reach = id % Near == 0 ? 500.F : 3500.F;
            const Vec2 at = Middle + Vec2{Random::real(-reach, reach), Random::real(-reach, reach)};
            all.playerInfos.push_back(DebugScreens::classicFigure(id, fmt::format("Player {}", id), at));
            guns.playerEquips.push_back({.userId = id, .items = {{.id = Sniper, .number = 1, .level = 1}}});
        }
        deliver(all);
        deliver(guns);
        for (int i = 0; i < 120; ++i) update();
    }

    void update() {
        for (int shots = 0; shots < 20 && bullets() < MatchBullets; ++shots) {
            _next = _next % (MatchPlayers - Near) + Near;
            deliver(GC_PLAYER_SHOOT{.userId = -_next, .radian = Random::real(0, 2 * Pi), .id = Sniper});
        }
        frames();
        clearSent();
    }

    static size_t bullets() { return classic::EntityFactory::GetBulletEntity().size(); }

private:
    static constexpr Vec2 Middle{4000, 4000};

    void TestBody() override {}

    int64_t _next = 0;
};

void ClassicUpdateAndDraw(benchmark::State& state) {
    FullMatch match;
    Director::resize({133, 75});
    Director::draw(); // the device prepares itself at its first frame
    for ([[maybe_unused]] auto round : state) {
        match.update();
        Director::draw();
    }
    state.counters["bullets"] = static_cast<double>(FullMatch::bullets());
}
BENCHMARK(ClassicUpdateAndDraw)->Unit(benchmark::kMicrosecond);

void QuadTreeQuery(benchmark::State& state) {
    constexpr float Side = 100000;
    constexpr Rect View{{0, 0}, {1200, 800}};
    Random::seed(1);
    classic::QuadTree<Rect> tree({{}, Size{Side, Side}});
    for (int i = 0; i < 30; ++i) tree.insert({{Random::real(0, 1100), Random::real(0, 700)}, {50, 50}});
    for (int i = 0; i < state.range(0); ++i) {
        tree.insert({{Random::real(2000, Side - 50), Random::real(2000, Side - 50)}, {50, 50}});
    }
    for ([[maybe_unused]] auto round : state) benchmark::DoNotOptimize(tree.retrieve(View));
}
BENCHMARK(QuadTreeQuery)->Arg(100)->Arg(10000);

} // namespace
