// One line that explains the prop being aimed.
#pragma once

#include "app/layer/fight/FightInfoPart.h"

namespace classic {

class FightInfoExplain : public FightInfoPart {
public:
    FightInfoExplain();
};

} // namespace classic
