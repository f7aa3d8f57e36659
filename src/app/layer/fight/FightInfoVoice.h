// The two switches of the team's voice chat.
#pragma once

#include "app/layer/fight/FightInfoPart.h"

namespace classic {

class FightInfoVoice : public FightInfoPart {
public:
    FightInfoVoice();
};

} // namespace classic
