// The five pieces of equipment that the displayed player wears.
#pragma once

#include "app/layer/fight/info/FightInfoPart.h"

namespace classic {

class EquipBar;

class FightInfoEquips : public FightInfoPart {
public:
    FightInfoEquips();

    void enterPhase(Phase phase) override { setVisible(phase != Phase::Jump); }
    void enterObserve() override { setVisible(false); }

private:
    void receiveChangeEquipDisplay();

    std::shared_ptr<EquipBar> _equips;
};

} // namespace classic
