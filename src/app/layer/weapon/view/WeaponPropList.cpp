#include "app/layer/weapon/view/WeaponPropList.h"

#include "app/layer/weapon/view/WeaponCartridgeClipBar.h"
#include "app/layer/weapon/view/WeaponPropBar.h"
#include "app/layer/weapon/vm/WeaponPropVM.h"
#include "varogame/LocalText.h"

namespace {
constexpr float FirstRowY = -20;
constexpr float RowPitch = 62;

struct PropRow {
    const char* title;
    int WeaponStats::*value;
};
constexpr PropRow PropRows[] = {{"伤害", &WeaponStats::damage},
                                {"上弹时间", &WeaponStats::reloadTime},
                                {"射程", &WeaponStats::range},
                                {"移速", &WeaponStats::moveSpeed}};
} // namespace

WeaponPropList::WeaponPropList(bool isUpgrade) {
    float y = FirstRowY;
    for (const PropRow& row : PropRows) {
        _bars.push_back(addChild(isUpgrade ? WeaponPropBar::CreateUpgrade() : WeaponPropBar::Create(), Vec2{0, y}));
        _bars.back()->SetTitle(row.title);
        y -= RowPitch;
    }
    _clip = addChild(WeaponCartridgeClipBar::Create(), Vec2{0, y});
}

void WeaponPropList::SetLevelInfo(const WeaponStats& level) {
    for (size_t i = 0; i < _bars.size(); ++i) _bars[i]->SetProgress(level.*PropRows[i].value);
    _clip->SetNumber(level.cartridgeClip);
}

void WeaponPropList::SetLevelUpgradeInfo(const WeaponStats& now, const WeaponStats& next) {
    for (size_t i = 0; i < _bars.size(); ++i)
        _bars[i]->SetProgressAndNext(now.*PropRows[i].value, next.*PropRows[i].value);
    _clip->SetNumber(now.cartridgeClip);
}
