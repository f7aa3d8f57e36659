// The button that takes a weapon lying nearby.
#pragma once

#include "app/layer/fight/FightInfoPart.h"

namespace classic {

class FightInfoPickup : public FightInfoPart {
public:
    FightInfoPickup();
};

} // namespace classic
