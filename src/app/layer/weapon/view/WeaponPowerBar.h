// The energy that a weapon holds, against what its next level needs. Placed by its center.
#pragma once

#include "engine/Node.h"

class NineSlice;
class UINumbericalLabel;

class WeaponPowerBar : public Node {
public:
    static std::shared_ptr<WeaponPowerBar> Create() { return std::make_shared<WeaponPowerBar>(267, 1); }
    static std::shared_ptr<WeaponPowerBar> CreateBySize(float width = 224, float iconScale = 1.36f) {
        return std::make_shared<WeaponPowerBar>(width, iconScale);
    }

    WeaponPowerBar(float width, float iconScale);

    // A `max` of 0 or less means that the weapon is at its top level: the bar is full and shows no number.

    // Shows the upgrade sign when there is enough energy.
    void SetPower(int now, int max);
    // Always shows the numbers.
    void SetValues(int now, int max);
    // Animates the bar from the present energy to `add` more.
    void AddPower(int add);
    void Reset();

private:
    bool _IsFull() const { return _now >= _max; }
    float _FillWidth() const;
    void _SetFill(float width);
    void _Keep(int now, int max);
    void _ShowNumbers();
    void _ShowUpgrade();
    void _ShowTopLevel();
    void _RunSparks(float from, float to);
    void _Shake();

    float _width;
    int _now = 0;
    int _max = 0;
    std::shared_ptr<Node> _body; // the part that shakes
    std::shared_ptr<NineSlice> _fill;
    std::shared_ptr<UINumbericalLabel> _number;
    std::shared_ptr<Node> _upgrade; // the sign that the weapon can level up
};
