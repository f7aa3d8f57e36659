#include "app/layer/weapon/view/WeaponSkillList.h"

#include "app/layer/guide/GuideManager.h"
#include "app/layer/weapon/view/WeaponSkillIcon.h"

namespace {
constexpr float SkillWidth = 80;
constexpr float SkillGap = 27;
constexpr float SkillMargin = 12;
constexpr int SkillGuideStep = 3;
} // namespace

void WeaponSkillList::SetList(const std::vector<WeaponBuffInfo>& buffs) {
    for (const auto& icon : _icons) icon->removeFromParent();
    _icons.clear();
    float x = SkillMargin + SkillWidth / 2;
    for (const WeaponBuffInfo& buff : buffs) {
        _icons.push_back(container().addChild(WeaponSkillIcon::Create(buff), Vec2{x, 40}));
        x += SkillWidth + SkillGap;
    }
    const auto count = static_cast<float>(buffs.size());
    if (!buffs.empty()) setContainerSize({SkillWidth * count + SkillGap * (count - 1) + SkillMargin, SkillWidth});
}

void WeaponSkillList::Guide() const {
    if (!_icons.empty()) GuideManager::CacheWeaponNode(_icons.front().get(), SkillGuideStep);
}
