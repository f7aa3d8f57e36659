#include "app/layer/weapon/view/WeaponLook.h"

#include "app/layer/weapon/WeaponModule.h"
#include "engine/NineSlice.h"
#include "engine/skeleton/Skeleton.h"
#include "game/tables/WeaponRows.h"

std::string WeaponPicture(int skinId) {
    const std::string sheet = WeaponModule::GetAtlasName(skinId);
    if (!Pictures::isSheetLoaded(sheet)) Pictures::loadSheet(sheet);
    return fmt::format("#weapon_spine_main_{}.png", skinId);
}

void GiveWeapon(Skeleton& hero, int skinId) {
    hero.setSlotFrame(WeaponModule::GetAtlasName(skinId), fmt::format("weapon_spine_main_{}.png", skinId));
}

LocalText WeaponUnlockHint(const WeaponRow& weapon) {
    const auto [cups, level] = std::pair(weapon.unlockCups, weapon.openLevel);
    if (cups > 0 && level > 0) return {"WeaponFromRoadOrLevel", {cups, level}};
    if (cups > 0) return {"总杯数到达%d杯后解锁", {cups}};
    if (level > 0) return {"WeaponFromLevelOrBoxes", {level}};
    return weapon.unlockType == WeaponRow::FromArena ? "从决斗场中获取" : "从宝箱中开出或商城购买";
}

std::shared_ptr<Node> CreateWeaponRow(const LocalText& caption, float captionWidth) {
    const auto ground = NineSlice::create("#weapon_strip.png", WeaponRowSize);
    ground->addChild(label(caption, {22, Palette::Silver, 1}, captionWidth),
                     {.at = Vec2{14, WeaponRowSize.height / 2}, .anchor = Anchor::Left});
    return ground;
}
