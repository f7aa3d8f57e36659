// The badge with a weapon's level. It hides for a weapon that the player lacks. Placed by its center.
#pragma once

#include "engine/Node.h"

class UIBMLabel;

class WeaponLevel : public Node {
public:
    static constexpr Size BadgeSize{138, 36};

    static std::shared_ptr<WeaponLevel> Create() { return std::make_shared<WeaponLevel>(); }

    WeaponLevel();

    void SetLevel(int level);
    // Shows or hides a jumping arrow beside the badge.
    void SetUp(bool up);

private:
    std::shared_ptr<UIBMLabel> _number;
    std::shared_ptr<Node> _arrow;
};
