// Time the basic attack, and repeat it while the attack control is held.
#pragma once

#include "game/esc/system/BaseSystem.h"

// The dungeon's: an interval runs only after an attack. It also tells the server whether the own hero holds the
// control.
class AttackEveryTimeSystem : public BaseSystem {
public:
    // Updates between two reports.
    static constexpr int UPDATE_FRAME = 12;

    AttackEveryTimeSystem() : BaseSystem("AttackEveryTimeSystem") {}
    void OnUpdate(float tick, float dt) override;

private:
    int _sendDt = 0;
};

// The battle's: one interval follows the other, held or not.
class BattleAttackEveryTimeSys : public BaseSystem {
public:
    BattleAttackEveryTimeSys() : BaseSystem("BattleAttackEveryTimeSys") {}
    void OnUpdate(float tick, float dt) override;
};
