// The five pieces of equipment that the displayed player wears.
#pragma once

#include "app/layer/fight/FightInfoPart.h"

namespace classic {

class FightInfoEquips : public FightInfoPart {
public:
    FightInfoEquips();
};

} // namespace classic
