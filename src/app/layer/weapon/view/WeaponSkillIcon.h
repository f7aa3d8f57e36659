// A trait that a weapon's level brings, with that level. A tap explains it. Placed by its center.
#pragma once

#include "app/layer/weapon/WeaponDefined.h"
#include "engine/Node.h"

class Sprite;
class UIBMLabel;

class WeaponSkillIcon : public Node {
public:
    static std::shared_ptr<WeaponSkillIcon> Create(const WeaponBuffInfo& buff) {
        return std::make_shared<WeaponSkillIcon>(buff);
    }

    explicit WeaponSkillIcon(const WeaponBuffInfo& buff);

    void UpdateVM(const WeaponBuffInfo& buff);

private:
    void _OnClick();

    WeaponBuffInfo _buff;
    std::shared_ptr<Sprite> _icon;
    std::shared_ptr<UIBMLabel> _level;
};
