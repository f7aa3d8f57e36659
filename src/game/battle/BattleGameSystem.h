// The battle's system list.
#pragma once

#include "game/esc/system/SystemList.h"

class BattleGameSystem : public SystemList {
public:
    BattleGameSystem();
};
