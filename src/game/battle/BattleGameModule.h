// What the battle scene asks of the game object of a last-one-standing match, beyond what every match answers.
#pragma once

#include "game/GameObject.h"

struct GC_SWITCH_TO_BATTLE_GROUND;

class BattleGameModule : public GameObject {
public:
    // The scene's roots and views exist by now.
    virtual void Start(const GC_SWITCH_TO_BATTLE_GROUND& data) = 0;
    // The last call; never made from inside `OnUpdate`.
    virtual void OnExit() = 0;
};
