#include "app/layer/skin/data/SkinItemData.h"

#include "app/i18n/i18n.h"
#include "app/layer/skin/data/SkinDefinition.h"

const HeroLevel* HeroCampRow::Level(int level) const {
    return level >= 1 && level <= static_cast<int>(levelData.size()) ? &levelData[level - 1] : nullptr;
}

std::shared_ptr<SkinItemData> SkinItemData::createAdd() {
    const auto plus = std::make_shared<SkinItemData>(HeroCampRow{.weaponId = SkinDefinition::Add}, i18n::text("more"));
    plus->owned.set(true);
    return plus;
}

bool SkinItemData::isAdd() const { return RoleId() == SkinDefinition::Add; }
