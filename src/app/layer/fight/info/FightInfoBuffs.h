// The buffs of the displayed player. While the spectator's display is up, that one has them.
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
