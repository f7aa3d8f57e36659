// A gun on the ground. The pick-up button offers it to a player who stands on it.
#pragma once

#include "game/battle/items/BattleBaseItem.h"

class BattleItemGun : public BattleBaseItem {
public:
    explicit BattleItemGun(const GroundItem& data);

    void Destroy() override { _ShrinkAway(); }

private:
    void _Show() override;
    void _Hide() override;
    void _OnContact(BodyDefined::CollisionTypes type, Body& other) override;
    void _OnExit() override;
    void _Offer(bool isOffered);

    bool _in = false; // the local player stands on it
    std::shared_ptr<Sprite> _heighLight;
};
