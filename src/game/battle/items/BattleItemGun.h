// A gun on the ground. Who stands on it is offered it by the pick-up button.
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

    bool _in = false; // the own player stands on it
    std::shared_ptr<Sprite> _heighLight;
};
