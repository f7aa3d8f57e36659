// Asks whether to salvage one piece of equipment, and tells what it yields.
#pragma once

#include "game/ui/dialog/Dialog.h"

class EquipData;

class EquipmentResolveDialog : public Dialog {
public:
    static std::shared_ptr<EquipmentResolveDialog> Create(const std::shared_ptr<EquipData>& equip) {
        return std::make_shared<EquipmentResolveDialog>(equip);
    }

    explicit EquipmentResolveDialog(const std::shared_ptr<EquipData>& equip);
};
