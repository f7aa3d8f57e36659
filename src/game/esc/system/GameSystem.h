// The dungeon's system list.
#pragma once

#include "game/esc/system/SystemList.h"

class GameSystem : public SystemList {
public:
    static std::unique_ptr<GameSystem> Create() { return std::make_unique<GameSystem>(); }
    GameSystem();
};
