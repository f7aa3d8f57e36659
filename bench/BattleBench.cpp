// One update of a whole battle on its real field, with all its systems: 100 brawlers and 300 bullets, at most 1 ms.
// With ten times as many items and tiles of grass out of the player's sight, it may cost a fifth more. `batches` counts
// the batches of a drawn frame, at most 100.
#include <benchmark/benchmark.h>

#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "engine/Random.h"
#include "engine/Renderer.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Bullets.h"
#include "game/esc/components/Launchers.h"
#include "game/prefab/map/battle/BattleMapPrefab.h"
#include "game/prefab/map/battle/MapGreenPrefab.h"
#include "game/utility/SceneRoots.h"
#include "tests/support/BattleTest.h"
#include "tests/support/Fighters.h"

namespace {

constexpr int BattleBrawlers = 100;
constexpr size_t BattleBullets = 300;
constexpr int ItemsInSight = 20;
constexpr int FieldSide = 8000;
// Farther from the player than the view reaches.
constexpr float OutOfSight = 1500;

class BusyField : public BattleTest {
public:
    void fill(int items, int grass) {
        Random::seed(1);
        std::vector<record::PlayerCombatInfo> players{player(Me)};
        for (int i = 1; i < BattleBrawlers; ++i) players.push_back(player(-i, i % 5 == 0 ? nearby() : somewhere()));
        enter(players);
        for (const auto& info : players) arm(*battle().Brawlers().Get(info.userId), info.userId == Me);
        addItems(items);
        addGrass(grass);
    }

    void update() {
        const size_t flying = EntityManager::GetComponentArray<component::Bullet>().size();
        for (size_t i = flying; i < BattleBullets && i < flying + 20; ++i) {
            component::Launcher& launcherC = *_launchers[_next++ % _launchers.size()];
            launcherC.rad = Random::real(0, 2 * Pi);
            launcherC.state = component::Launcher::Requested;
        }
        frames();
        link.clearSent();
    }

private:
    void TestBody() override {}

    void arm(BaseBrawlerPrefab& brawler, bool isOwn) {
        _launchers.emplace_back(
            &Fighters::addLauncher(brawler, isOwn ? BodyCategoryTypes::Hero : BodyCategoryTypes::Enemy));
        brawler.AddComponent<component::SpreadLauncher>().number = 1;
    }

    static Vec2 nearby() { return Middle + Vec2(Random::real(-600, 600), Random::real(-350, 350)); }
    static Vec2 somewhere() {
        for (;;) {
            const Vec2 place(Random::real(200, FieldSide - 200), Random::real(200, FieldSide - 200));
            if (place.distanceTo(Middle) > OutOfSight) return place;
        }
    }

    void addItems(int count) {
        constexpr int Kinds[] = {5010, 5004, 5001, 5019, 10002, 10005, 4001};
        GC_ADD_ITEMS items;
        for (int i = 0; i < count; ++i) {
            const Vec2 at = i < ItemsInSight ? nearby() : somewhere();
            items.item.push_back({.id = Kinds[i % std::size(Kinds)],
                                  .key = 1000 + i,
                                  .x = static_cast<int16_t>(at.x),
                                  .y = static_cast<int16_t>(at.y),
                                  .number = 1});
        }
        deliver(items);
        constexpr int PlacedInAnUpdate = 3;
        for (int i = 0; i < count / PlacedInAnUpdate + 60; ++i) update();
    }

    void addGrass(int count) {
        auto& tiles = battle().GetRuningMap()->GetComponent<component::MapGreen>()->kv;
        for (int i = 0; i < count; ++i) {
            const Vec2 at = somewhere();
            const int key = MapGreenPrefab::Key(at);
            if (tiles.contains(key)) continue;
            const auto tile = MapGreenPrefab::Create();
            tile->Start(at.x, at.y, key);
            tiles[key] = tile;
            G_Utility::AddPrefabToRoot(tile);
        }
    }

    std::vector<Ref<component::Launcher>> _launchers;
    size_t _next = 0;
};

void BattleUpdate(benchmark::State& state) {
    BusyField field;
    field.fill(static_cast<int>(state.range(0)), static_cast<int>(state.range(1)));
    for ([[maybe_unused]] auto round : state) field.update();
    Director::draw();
    state.counters["batches"] = Renderer::drawCalls();
    state.counters["bullets"] = static_cast<double>(EntityManager::GetComponentArray<component::Bullet>().size());
}
BENCHMARK(BattleUpdate)->Args({600, 0})->Args({6000, 3000})->Unit(benchmark::kMicrosecond);

// The window is tiny, so this measures the work of drawing before the device gets it.
void BattleUpdateAndDraw(benchmark::State& state) {
    BusyField field;
    field.fill(600, 0);
    Director::resize({133, 75});
    Director::draw(); // the device prepares itself at its first frame
    for ([[maybe_unused]] auto round : state) {
        field.update();
        Director::draw();
    }
}
BENCHMARK(BattleUpdateAndDraw)->Unit(benchmark::kMicrosecond);

} // namespace
