// The panel that re-rolls a piece's extra properties: the chosen piece in the furnace, its properties, and the button
// that opens the dialog. It stands in place of the equipment page's left panel, beside a bag grid in mode `Steel`. Its
// origin is the panel's center. The module's re-rolling list must have been built.
#pragma once

#include "app/events/InventoryEvents.h"
#include "engine/Node.h"

class Furnace;
class SteelOffer;
class UIButton;

class EquipSteelView : public Node {
public:
    static std::shared_ptr<EquipSteelView> Create() { return std::make_shared<EquipSteelView>(); }

    EquipSteelView();

private:
    void _SelectEquip(std::shared_ptr<EquipData> equip);
    void _Update();
    void _OnClickStart();
    void _AskToKeep();
    void _OnSaveSteelProps();

    std::shared_ptr<EquipData> _equip;
    Connection _saved;
    Connection _changed;
    std::shared_ptr<Furnace> _furnace;
    std::shared_ptr<Node> _props;
    std::shared_ptr<SteelOffer> _offer;
    std::shared_ptr<UIButton> _blocker;
};
