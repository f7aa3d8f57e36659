// The look of the sticks for blinks and props.
#pragma once

#include "game/ui/fight/AimStick.h"

class BattleAimStick : public AimStick {
protected:
    explicit BattleAimStick(std::initializer_list<Key> keys);

private:
    bool IsOnCancel(Vec2 offset) const override;
};
