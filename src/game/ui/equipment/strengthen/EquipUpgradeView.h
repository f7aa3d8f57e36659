// The left panel of the equipment page's second tab: the chosen piece over the furnace, what the next step brings and
// costs, and the button for it. Its origin is the panel's centre.
//     auto forge = _leftPanel->addChild(EquipUpgradeView::Create());
//     module->StrengthenSelect(piece);
//     if (piece) forge->SelectEquip({piece});
#pragma once

#include "app/events/InventoryEvents.h"
#include "engine/Node.h"

class EquipUpgradeView : public Node {
public:
    static constexpr Size PanelSize{515, 591};

    static std::shared_ptr<EquipUpgradeView> Create() { return std::make_shared<EquipUpgradeView>(); }

    EquipUpgradeView();

    void SelectEquip(const EquipmentStrengthenSelect& event);
};
