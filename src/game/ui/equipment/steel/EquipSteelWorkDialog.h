// Shows a piece's extra properties beside those that a re-roll offers, each with its power. The player keeps the new
// ones or pays for another re-roll.
#pragma once

#include "game/ui/dialog/Dialog.h"

class EquipData;
class SteelOffer;

class EquipSteelWorkDialog : public Dialog {
public:
    static std::shared_ptr<EquipSteelWorkDialog> Create(std::shared_ptr<EquipData> equip) {
        return std::make_shared<EquipSteelWorkDialog>(std::move(equip));
    }

    explicit EquipSteelWorkDialog(std::shared_ptr<EquipData> equip);

private:
    std::shared_ptr<Node> _AddColumn(float x);
    void _ShowOffered();
    void _OnSteel();
    void _OnClickSteel();
    void _OnClickSave();
    void _SendSteel();

    std::shared_ptr<EquipData> _equip;
    std::shared_ptr<Node> _offered; // the right column
    std::shared_ptr<SteelOffer> _offer;
    std::shared_ptr<UIButton> _saveButton;
};
