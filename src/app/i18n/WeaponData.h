// The first generation's built-in names of weapons and weapon skins.
// Nothing that runs uses them: texts come from `i18n`.
#pragma once

#include <string_view>

namespace WeaponData {

// The same in both languages.
struct Weapon {
    int id;
    std::string_view name;
    std::string_view description;
};

struct Skin {
    int id;
    std::string_view en; // a localization key
    std::string_view cn = "默认皮肤";
};

inline constexpr Weapon weaponData[] = {
    {10000, "手枪", "轻便可靠，弹药无限"},   {10100, "步枪", "远近皆宜，火力稳定"},
    {10200, "冲锋枪", "射速极快，适合近战"}, {10300, "霰弹枪", "一次射出多发弹丸"},
    {10400, "狙击枪", "射程极远，一击致命"}, {10500, "火箭筒", "爆炸造成范围伤害"},
    {10600, "机枪", "预热后持续扫射"},       {20100, "弩", "弩箭可以穿透敌人"},
    {20200, "皮搋子", "专治各种不通"},       {20300, "泡泡枪", "子弹碰到墙壁会反弹"},
    {20400, "喷火器", "灼烧面前的敌人"},     {20500, "冰冻枪", "让敌人寸步难行"},
    {20600, "回旋镖", "飞出飞回都能命中"},
};

inline constexpr Skin weaponSkinData[] = {
    {10101, "10101_skin_name"}, {10201, "10201_skin_name"}, {10301, "10301_skin_name"}, {10401, "10401_skin_name"},
    {10501, "10501_skin_name"}, {10601, "10601_skin_name"}, {10701, "10701_skin_name"}, {10801, "10801_skin_name"},
    {10901, "10901_skin_name"}, {11000, "11001_skin_name"}, {11101, "11101_skin_name"}, {11201, "11201_skin_name"},
};

} // namespace WeaponData
