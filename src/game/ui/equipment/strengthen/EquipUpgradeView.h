// The left panel of the equipment page's second tab: the chosen piece in the furnace, what the next step brings and
// costs, and the button for it. Its origin is the panel's center.
//
//     auto forge = _leftPanel->addChild(EquipUpgradeView::Create());
//     module->StrengthenSelect(piece);
//     if (piece) forge->SelectEquip({piece});
//
// From a request to the end of its animation it blocks touches on everything that is drawn below it, so the page's back
// button must be above.
#pragma once

#include "app/events/InventoryEvents.h"
#include "app/messages_cn/equip/EquipMessages.h"
#include "engine/Node.h"

class Furnace;
class UIButton;

class EquipUpgradeView : public Node {
public:
    static constexpr Size PanelSize{515, 591};

    static std::shared_ptr<EquipUpgradeView> Create() { return std::make_shared<EquipUpgradeView>(); }

    EquipUpgradeView();

    void SelectEquip(const EquipmentStrengthenSelect& event);

protected:
    // What the server has granted counts, whether or not the player stays to watch.
    void onExit() override {
        _level.disconnect();
        _HandOn();
    }

private:
    void _Update();
    void _OnClickUpgrade();
    void _OnClickUpgradeQuality();
    void _Send();
    void _SetWaiting(bool isWaiting);
    void _OnReceiveStreng(const GC_STRENG_EQUIP& reply);
    void _OnUpdateSuccess();
    void _OnSuccessFinish();
    void _OnUpdateQualitySuccess();
    void _HandOn();

    std::shared_ptr<EquipData> _equip;
    Connection _level;                     // to the piece's
    std::optional<GC_STRENG_EQUIP> _reply; // not yet handed on to the module
    std::shared_ptr<Furnace> _furnace;
    std::shared_ptr<Node> _blocks; // base and strengthening properties, and the price
    std::shared_ptr<UIButton> _upgradeButton;
    std::shared_ptr<UIButton> _qualityButton;
    std::shared_ptr<UIButton> _blocker;
};
