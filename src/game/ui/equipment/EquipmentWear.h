// The equipment page's first left panel: the hero in use among the pieces that he wears, and their power together.
#pragma once

#include <map>

#include "engine/Node.h"
#include "game/ui/equipment/data/EquipModule.h"

class EquipmentIcon;
class UINumbericalLabel;

class EquipmentWear : public Node {
public:
    static constexpr Size PanelSize{515, 591};
    // Of the button that opens the list of all properties, and of the one that closes it.
    static constexpr Vec2 StatsPlace{70, 52};

    static std::shared_ptr<EquipmentWear> Create() { return std::make_shared<EquipmentWear>(); }

    EquipmentWear();

private:
    void _AddHero();
    void _AddPower();
    void _AddStatsButton();
    void _ShowAllProps();
    void _Add(const EquipModule::Equip& equip);
    void _Remove(const EquipModule::Equip& equip);

    std::map<int, std::shared_ptr<EquipmentIcon>> _wearMap; // by place
    std::shared_ptr<UINumbericalLabel> _powerLabel;
};
