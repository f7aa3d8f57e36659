// The icons of the displayed player's buffs, each with a description while it is pressed.
#pragma once

#include "app/layer/fight/FightInfoPart.h"

namespace classic {

class FightInfoBuffs : public FightInfoPart {
public:
    FightInfoBuffs();
};

} // namespace classic
