// The details of another player's piece of equipment, to look at only. A touch beside the panel closes it.
#pragma once

#include "game/ui/dialog/Dialog.h"

class EquipData;

class EquipmentDetailPopup : public Dialog {
public:
    // `x` is the panel's distance from the middle of the screen; it stays on the screen.
    static std::shared_ptr<EquipmentDetailPopup> Create(std::shared_ptr<EquipData> equip, float x) {
        return std::make_shared<EquipmentDetailPopup>(std::move(equip), x);
    }

    EquipmentDetailPopup(std::shared_ptr<EquipData> equip, float x);
};
