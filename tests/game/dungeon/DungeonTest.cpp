#include "tests/game/dungeon/DungeonTest.h"

#include "app/messages_cn/heartbeat/HeartbeatMessages.h"
#include "app/utility/UserInfo.h"
#include "game/ClientConfig.h"
#include "game/scenes/MatchEntry.h"
#include "game/ui/ViewRoute.h"

namespace {
constexpr int MonsterModel = 3100001;
} // namespace

DungeonTest::DungeonTest()
    : start{.mapId = Room,
            .roomId = 77,
            .sceneState = 2,
            .gameType = G_GameDefined::GameTypes::S_Dungeon,
            .battleKey = "key",
            .raidsId = Forest,
            .levelId = 1,
            .maxGroup = 1,
            .monsters = {MonsterModel},
            .playerInfo = hero().playerCombatInfo} {
    G_ClientConfig::Init(configuration());
}

DungeonTest::Fighter DungeonTest::hero(int64_t userId) {
    return {.playerCombatInfo = {.userId = userId,
                                 .nickname = userId == Me ? "Robin" : "Marian",
                                 .x = userId == Me ? 675.f : 760.f,
                                 .y = 120,
                                 .gunId = 10024,
                                 .hp = FullHp,
                                 .attribute = {{2, 20000}, {9, FullHp}, {15, 300}},
                                 .heroId = userId == Me ? 1 : 2}};
}

DungeonTest::Fighter DungeonTest::monster(int64_t userId) {
    return {.playerCombatInfo = {.userId = userId,
                                 .nickname = std::to_string(MonsterModel),
                                 .x = 675,
                                 .y = 380,
                                 .hp = FullHp,
                                 .attribute = {{9, FullHp}},
                                 .deathAddExp = 14},
            .modelId = MonsterModel};
}

GC_NEXT_LEVEL DungeonTest::nextLevel(int level) {
    return {.levelId = level, .mapId = OtherRoom, .maxGroup = 1, .monsters = {MonsterModel}, .pvePlayerInfo = hero()};
}

GC_PVE_GAME_OVER DungeonTest::result(int rank) {
    const record::PvePlayerFinishInfo own{.userId = Me,
                                          .nickname = "Robin",
                                          .kills = 42,
                                          .gold = 350,
                                          .time = 125,
                                          .totalDamage = 18650,
                                          .equipIds = {10011001, 10043022},
                                          .weaponpieceIds = {{10024, 3}}};
    return {.raidsId = Forest, .rank = rank, .players = {own}};
}

bool DungeonTest::isIn(std::string_view view) { return ViewRoute::current().IsActive(view); }

void DungeonTest::openScene() {
    UserInfo::setUserId(Me);
    ASSERT_TRUE(MatchEntry::Enter(start));
    frames();
    ASSERT_TRUE(isIn("GameLoadView"));
}

void DungeonTest::enter(std::vector<Fighter> fighters) {
    openScene();
    deliver(GC_ADD_PVE_ROLE{
        .level = start.levelId, .group = start.group, .maxGroup = start.maxGroup, .playerInfos = std::move(fighters)});
    ASSERT_TRUE(waitUntil([] { return game().IsRuning(); }));
    wait(0.5f);
}

void DungeonTest::spawn(std::vector<Fighter> monsters) {
    deliver(GC_ADD_PVE_ROLE{.level = game().Level(), .group = 1, .maxGroup = 1, .playerInfos = std::move(monsters)});
    wait(0.5f);
}

void DungeonTest::setHp(int64_t userId, int hp) {
    deliver(GC_CHANGE_HP{.userId = userId, .curHp = hp, .maxHp = FullHp, .offsetHp = -100, .attackUserId = Me});
}

void DungeonTest::offer(std::vector<record::Buff> offers, int exp) {
    const size_t before = sent<CG_PVE_BATTLE_BUFF>().size();
    ASSERT_TRUE(waitUntil([&] { return sent<CG_PVE_BATTLE_BUFF>().size() > before; }));
    deliver(GC_PVE_BATTLE_BUFF{.levelId = game().Level(), .curState = 1, .choiseExp = exp, .buffArr = offers});
}

void DungeonTest::clearRoom(std::vector<record::Buff> offers, int exp) {
    spawn({monster(-1)});
    setHp(-1, 0);
    offer(std::move(offers), exp);
    ASSERT_TRUE(waitUntil([this] { return shown("card0"); }));
    wait(0.8f);
}

void DungeonTest::goToRoom(const GC_NEXT_LEVEL& next) {
    deliver(next);
    ASSERT_TRUE(waitUntil([] { return game().IsRuning(); }));
}

void DungeonTest::beforeFrame() {
    if (++_frames % 120 == 0) link().deliver(GC_HEARTBEAT_TCP{});
}
