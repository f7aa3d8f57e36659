// The local player's kills, the players alive, and the delay of the battle link.
#pragma once

#include "app/layer/fight/info/FightInfoPart.h"

class BattleCounter;

namespace classic {

class FightInfoCounters : public FightInfoPart {
public:
    FightInfoCounters();

    void enterPhase(Phase phase) override;

private:
    // Null in a dungeon, which counts waves.
    std::shared_ptr<BattleCounter> _killBar;
    std::shared_ptr<BattleCounter> _aliveBar;
};

} // namespace classic
