// The cool-down over a slot of the props menu.
#pragma once

#include "engine/Node.h"
#include "game/battle/items/BattlePropsModule.h"

class JoystickCDTimer;

class BattlePropsCD : public Node {
public:
    static std::shared_ptr<BattlePropsCD> Create();

    BattlePropsCD();

    // Null for an empty slot.
    void SetData(const BattlePropsModule::Prop& prop);

private:
    std::shared_ptr<JoystickCDTimer> _timer;
    Connection _watch;
};
