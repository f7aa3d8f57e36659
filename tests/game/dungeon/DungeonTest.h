// The fixture for a dungeon run in its real scene, whose server the test plays.
#pragma once

#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "game/dungeon/GameModule.h"
#include "tests/support/ClientTest.h"

class DungeonTest : public ClientTest {
protected:
    using Fighter = record::PvePlayerCombatInfo;

    static constexpr int64_t Me = 1001;
    static constexpr int64_t Partner = 1002;
    static constexpr int Forest = 6001001;
    static constexpr int Room = 10001;
    static constexpr int OtherRoom = 10002;
    static constexpr int FullHp = 1000;

    DungeonTest();

    static GameModule& game() { return *GameModule::Current(); }
    static Fighter hero(int64_t userId = Me);
    static Fighter monster(int64_t userId);
    static GC_NEXT_LEVEL nextLevel(int level);
    static GC_PVE_GAME_OVER result(int rank = 1);
    static bool isIn(std::string_view view);

    // Opens the scene with `start`; its loading view is then shown.
    void openScene();
    // Opens the scene and announces these fighters; the first room is then running.
    void enter(std::vector<Fighter> fighters = {hero()});
    // The room's only wave.
    void spawn(std::vector<Fighter> monsters);
    void setHp(int64_t userId, int hp);
    // Answers the request for the grow-up list, which comes once the room is clear.
    void offer(std::vector<record::Buff> offers, int exp = 0);
    // A monster comes and dies, and the dialog of these offers takes touches.
    void clearRoom(std::vector<record::Buff> offers, int exp = 0);
    void goToRoom(const GC_NEXT_LEVEL& next);

    // Answers the heartbeats.
    void beforeFrame() override;

    GC_SWITCH_TO_BATTLE_GROUND start;

private:
    int _frames = 0;
};
