// The fixture for the battle mode: a real game object, whose server the test plays. There is no scene and no loading
// view: `enter` stands for them.
//
//     enter({player(Me), player(Enemy, {4100, 4000})});
//     deliver(GC_KILL_PLAYER{.userId = Me, .deadUserId = Enemy});
//     EXPECT_EQ(battle().Brawlers().Left(), 1);
#pragma once

#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleGameModule.h"
#include "tests/support/MatchTest.h"

class BattleTest : public MatchTest {
protected:
    static constexpr int64_t Me = OwnUserId;
    static constexpr int64_t Partner = 1002;
    static constexpr int64_t Enemy = -1;
    // Free ground of the field.
    static constexpr Vec2 Middle{4000, 4000};

    BattleTest();
    ~BattleTest() override;

    static BattleGameModule& battle() { return *BattleGameModule::Current(); }

    // On the ground, or with a height on the parachute.
    static record::PlayerCombatInfo player(int64_t userId, Vec2 at = Middle, int height = 0);
    GC_SYN_PVP_PLAYER everybody(const std::vector<record::PlayerCombatInfo>& players);

    // Starts the game object with `start`, but doesn't enter it.
    void load();
    // Enters the field (or, with sceneState 1 in `start`, the waiting area) with these players.
    void enter(const std::vector<record::PlayerCombatInfo>& players = {player(Me)});
    // The name of the view that the game object asked for last.
    std::string view() const;

    GC_SWITCH_TO_BATTLE_GROUND start;

private:
    std::shared_ptr<BattleGameModule> _battle;
    int _playerState = 0;
};
