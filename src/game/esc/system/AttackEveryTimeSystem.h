// The systems that time the basic attack, and repeat it while the attack control is held.
#pragma once

#include "game/esc/system/BaseSystem.h"

// For the dungeon: an interval runs only after an attack. This system also tells the server whether the local player
// holds the control.
class AttackEveryTimeSystem : public BaseSystem {
public:
    // Updates between two reports.
    static constexpr int UPDATE_FRAME = 12;

    AttackEveryTimeSystem() : BaseSystem("AttackEveryTimeSystem") {}
    void OnUpdate(float tick, float dt) override;

private:
    int _sendDt = 0;
};

// For the battle: the intervals follow each other, whether or not the control is held.
class BattleAttackEveryTimeSys : public BaseSystem {
public:
    BattleAttackEveryTimeSys() : BaseSystem("BattleAttackEveryTimeSys") {}
    void OnUpdate(float tick, float dt) override;
};
