// Compares a weapon's level with the next one, and sells the next level for energy and gold. It lies over the details
// view, and closes itself once the weapon has the new level. Placed by its center.
#pragma once

#include "engine/Node.h"

class IconButton;
class UIBMLabel;
class WeaponPowerBar;
class WeaponPropList;
class WeaponUpgradeBuffBox;
class WeaponUpgradeVM;

class WeaponUpgradeViwe : public Node {
public:
    static std::shared_ptr<WeaponUpgradeViwe> Create() { return std::make_shared<WeaponUpgradeViwe>(); }

    WeaponUpgradeViwe();

    void SetVM(std::shared_ptr<WeaponUpgradeVM> vm);

protected:
    void onExit() override;

private:
    void _AddLevels();
    void _Fill();
    void OnUpgrade();
    void _OnClickBuy();
    void _Close();

    std::shared_ptr<WeaponUpgradeVM> _vm;
    Connection _link;
    std::shared_ptr<UIBMLabel> _nowLevel;
    std::shared_ptr<UIBMLabel> _nextLevel;
    std::shared_ptr<WeaponPropList> _props;
    std::shared_ptr<WeaponUpgradeBuffBox> _buffs;
    std::shared_ptr<WeaponPowerBar> _power;
    std::shared_ptr<IconButton> _buy;
};
