// Celebrates a piece whose quality has just risen, and tells what its suit brings.
#pragma once

#include "game/ui/dialog/Dialog.h"

class EquipData;

class EquipQualitySuccess : public Dialog {
public:
    static std::shared_ptr<EquipQualitySuccess> Create(const EquipData& data) {
        return std::make_shared<EquipQualitySuccess>(data);
    }

    explicit EquipQualitySuccess(const EquipData& data);

    // Narrower for a piece without a suit.
    void AddBg(int suitId);
    using Dialog::AddBg;

private:
    void _AddItem(const EquipData& data, float x);
    void _AddSuit(const EquipData& data, float x);
};
