// The traits of a weapon's level, side by side. Placed by its lower-left corner.
#pragma once

#include <vector>

#include "engine/ui/ScrollView.h"

class WeaponSkillIcon;
struct WeaponBuffInfo;

class WeaponSkillList : public ScrollView {
public:
    static constexpr Size ListSize{332, 83};

    static std::shared_ptr<WeaponSkillList> Create() { return std::make_shared<WeaponSkillList>(); }

    WeaponSkillList() : ScrollView(ListSize, Direction::Horizontal) {}

    void SetList(const std::vector<WeaponBuffInfo>& buffs);
    // Has the weapons guide point at the first trait.
    void Guide() const;

private:
    std::vector<std::shared_ptr<WeaponSkillIcon>> _icons;
};
