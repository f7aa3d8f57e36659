#include "game/ui/battle/controls/BattleAimStick.h"

#include "engine/Sprite.h"
#include "game/ui/battle/controls/SlotParts.h"

// A thumb that only rests on the stick trembles, and mustn't spoil the automatic aim.
BattleAimStick::BattleAimStick(std::initializer_list<Key> keys)
    : AimStick({.radius = 60,
                .press = Sprite::create("#prop_press.png"),
                .cancel = SlotParts::cancelMark(),
                .trembleReach = 6},
               keys) {}

bool BattleAimStick::IsOnCancel(Vec2 offset) const { return offset.length() <= SlotParts::CancelReach; }
