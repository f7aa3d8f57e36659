// A head for each member of the own team: name, health and state, and in the duo dungeon the kills.
#pragma once

#include "app/layer/fight/FightInfoPart.h"

namespace classic {

class FightInfoPartners : public FightInfoPart {
public:
    FightInfoPartners();
};

} // namespace classic
