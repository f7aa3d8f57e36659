// A row with a gauge for one property, in percent. An upgrade bar also shows the gain of the next level behind it.
// Placed by its center.
#pragma once

#include "engine/Node.h"

class NineSlice;
struct LocalText;

class WeaponPropBar : public Node {
public:
    static std::shared_ptr<WeaponPropBar> Create() { return std::make_shared<WeaponPropBar>(false); }
    static std::shared_ptr<WeaponPropBar> CreateUpgrade() { return std::make_shared<WeaponPropBar>(true); }

    explicit WeaponPropBar(bool isUpgrade);

    void SetTitle(const LocalText& title);
    void SetProgress(float value);
    // Only for an upgrade bar.
    void SetProgressAndNext(float current, float next);

private:
    std::shared_ptr<Node> _row;
    std::shared_ptr<NineSlice> _fill;
    std::shared_ptr<NineSlice> _nextFill;
};
