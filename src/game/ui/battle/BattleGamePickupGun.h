// Offers the gun on which the local player stands. A player who has only the pan picks it up without being asked.
#pragma once

#include "engine/Node.h"

class Sprite;
class UILanguageLabel;
struct BattleGunArea;

class BattleGamePickupGun : public Node {
public:
    static std::shared_ptr<BattleGamePickupGun> Create() { return std::make_shared<BattleGamePickupGun>(); }

    BattleGamePickupGun();

private:
    void _OnGunArea(const BattleGunArea& event);
    void _PickUp() const;

    int _key = 0; // the gun's item key
    std::shared_ptr<UILanguageLabel> _name;
    std::shared_ptr<Sprite> _icon;
};
