#include "tests/support/BattleTest.h"

#include "game/battle/BattleResModule.h"
#include "game/battle/BattleSingleM.h"
#include "game/prefab/map/info/MapTables.h"
#include "game/ui/ViewRoute.h"
#include "varogame/Globe.h"

namespace {

using BattleGameDefined::SceneTypes::Fighting;

constexpr std::string_view BattleViews[] = {"BattleLoadView", "BattleWaitingRoom", "BattleGameStartView",
                                            "BattleGameLookView", "BattleGameOverView"};

// The game object moves between blank screens; a test itself opens the screens that it checks.
RouteTable blankViews() {
    RouteTable table;
    for (const std::string_view key : BattleViews) table.rows.push_back({key, RouteTable::RootKey, routeGroup});
    return table;
}

} // namespace

BattleTest::BattleTest()
    : start{.mapId = MapTables::BattleField,
            .roomId = 77,
            .teamKey = "TeamSecret",
            .sceneState = Fighting,
            .gameType = G_GameDefined::GameTypes::S_Sports,
            .battleKey = "LinkSecret",
            .partnerInfos = {{.userId = Me, .nickname = "Robin", .x = 1, .y = 1}},
            .leaderId = Me},
      _battle(BattleGameModule::Create()) {
    Globe::set<GameObject>(_battle);
    ViewRoute::Create()->Run(scene(), blankViews());
    scene().scheduleUpdate([this](float dt) { _battle->OnUpdate(dt); });
}

BattleTest::~BattleTest() {
    scene().unscheduleUpdate();
    _battle->OnExit();
}

record::PlayerCombatInfo BattleTest::player(int64_t userId, Vec2 at, int height) {
    return {.userId = userId,
            .nickname = userId == Me ? "Robin" : fmt::format("Player {}", userId),
            .x = at.x,
            .y = at.y,
            .speed = 240,
            .height = height,
            .hp = 1000,
            .maxHp = 1000,
            .isAlive = 1,
            .heroId = 1};
}

GC_SYN_PVP_PLAYER BattleTest::everybody(const std::vector<record::PlayerCombatInfo>& players) {
    GC_SYN_PVP_PLAYER list{.curState = ++_playerState};
    for (const auto& info : players) list.playerInfos.push_back({.playerCombatInfo = info});
    return list;
}

void BattleTest::load() {
    battle().Start(start);
    battle().SetSceneState(start.sceneState);
    for (const auto& resource : battle().Resource().LoadTextureDict()) {
        if (resource.path.starts_with("map/")) battle().Resource().Load(resource);
    }
    bool isLoaded = false;
    battle().Single().Load([&] { isLoaded = true; });
    ASSERT_TRUE(waitUntil([&] { return isLoaded; }));
}

void BattleTest::enter(const std::vector<record::PlayerCombatInfo>& players) {
    load();
    battle().Brawlers().OnLoadSynPlayers(everybody(players));
    battle().OnEnter();
    frames();
}

std::string BattleTest::view() const {
    for (const std::string_view key : BattleViews) {
        if (ViewRoute::current().IsActive(key)) return std::string(key);
    }
    return {};
}
