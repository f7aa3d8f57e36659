// The buffs of the displayed player. A spectator has another display for them.
#pragma once

#include "app/layer/fight/info/FightInfoPart.h"

namespace classic {

class BuffStrip;

class FightInfoBuffs : public FightInfoPart {
public:
    FightInfoBuffs();

    void enterPhase(Phase phase) override;

private:
    std::shared_ptr<BuffStrip> _strip;
};

} // namespace classic
