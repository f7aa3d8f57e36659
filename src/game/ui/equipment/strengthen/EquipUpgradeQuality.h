// Asks before a piece's quality is raised: the piece now and afterwards, side by side, and the price.
#pragma once

#include "game/ui/dialog/Dialog.h"

class EquipData;

class EquipUpgradeQuality : public Dialog {
public:
    // `onAgreed` sends the request; by then the price has been checked.
    static std::shared_ptr<EquipUpgradeQuality> Create(std::shared_ptr<EquipData> equip,
                                                       std::function<void()> onAgreed) {
        return std::make_shared<EquipUpgradeQuality>(std::move(equip), std::move(onAgreed));
    }

    EquipUpgradeQuality(std::shared_ptr<EquipData> equip, std::function<void()> onAgreed);

    void AddBg(const LocalText& title, Size size) override;

protected:
    void _OnClickAgree() override;

private:
    void _AddPanels();
    void _AddPrice();

    std::shared_ptr<EquipData> _equip;
    std::function<void()> _onAgreed;
};
