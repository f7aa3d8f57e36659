// The right panel of a weapon's details: what the weapon can do, its energy, and the way to its next level. Placed by
// its center.
#pragma once

#include "engine/Node.h"

class UILanguageLabel;
class WeaponPowerBar;
class WeaponPropList;
class WeaponPropVM;
class WeaponSkillList;
struct WeaponPropInfo;

class WeaponPropBox : public Node {
public:
    static constexpr Size BoxSize{663, 586};

    static std::shared_ptr<WeaponPropBox> Create() { return std::make_shared<WeaponPropBox>(); }

    WeaponPropBox();

    void SetVM(std::shared_ptr<WeaponPropVM> vm);

protected:
    void onExit() override { _links.clear(); }

private:
    void _AddTraits();
    void _AddEnergy();
    void SetInfo(const WeaponPropInfo& info);
    void _ShowLock(const WeaponPropInfo& info);
    void _ShowMenu(const WeaponPropInfo& info);
    void OnUpgrade();

    std::shared_ptr<WeaponPropVM> _vm;
    Connections _links;
    std::shared_ptr<UILanguageLabel> _desc;
    std::shared_ptr<WeaponPropList> _props;
    std::shared_ptr<UILanguageLabel> _shootType;
    std::shared_ptr<UILanguageLabel> _bulletType;
    std::shared_ptr<WeaponSkillList> _skills;
    std::shared_ptr<WeaponPowerBar> _power;
    std::shared_ptr<Node> _topLevel;
    std::shared_ptr<Node> _lock;
    std::shared_ptr<UILanguageLabel> _lockText;
    std::shared_ptr<Node> _lockIcon;
    std::shared_ptr<Node> _menu;
    std::shared_ptr<Node> _upgrade;
};
