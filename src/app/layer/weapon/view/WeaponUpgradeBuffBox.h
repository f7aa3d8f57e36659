// The traits that change with a weapon's next level, before and after, one below the other.
#pragma once

#include "varogame/UIScrollView.h"

class UILanguageLabel;
struct WeaponBuffInfo;
struct WeaponUpgradeInfo;

class WeaponUpgradeBuffBox : public UIScrollView {
public:
    static constexpr Size BoxSize{369, 287};

    static std::shared_ptr<WeaponUpgradeBuffBox> Create() { return std::make_shared<WeaponUpgradeBuffBox>(); }

    WeaponUpgradeBuffBox();

    void SetInfo(const WeaponUpgradeInfo& info);

private:
    static std::shared_ptr<Node> _CreateRow(const WeaponBuffInfo& now, const WeaponBuffInfo& next);

    std::shared_ptr<UILanguageLabel> _unchanged;
};
