// The lobby's systems. The lobby scene runs them itself, without a game object.
#pragma once

#include "game/esc/system/SystemList.h"

class GameSystemDeprecated : public SystemList {
public:
    // Call it after the scene has set its roots: players that are already known appear at once.
    static std::unique_ptr<GameSystemDeprecated> Create() { return std::make_unique<GameSystemDeprecated>(); }
    GameSystemDeprecated();
};
