// One place of the wheel: a sector in the color of the prize's rarity, with its icon, name and count. The node's origin
// lies on the circle of the places, and its top points outwards.
#pragma once

#include "engine/Node.h"
#include "game/tables/LuckDrawEntry.h"

class BitmapLabel;
class Particles;
class Sprite;

class LuckDrawItem : public Node {
public:
    LuckDrawItem();

    void reloadData(const LuckDrawEntry& entry);
    // These highlight the prize's name, and the whole prize.
    void multiData();
    void flash();

private:
    std::shared_ptr<Sprite> _backdrop, _light;
    std::shared_ptr<Node> _icon;
    std::shared_ptr<BitmapLabel> _name;
    std::shared_ptr<Particles> _star;
};
