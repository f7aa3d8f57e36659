#include "app/layer/vip/data/VipDefinition.h"

namespace VipDefinition {
namespace {

constexpr Privilege HeroRight{VipTypes::RoleBuyVip, "prop_icon_min_100007", "vip_role_purchase_right"};
constexpr Privilege exp(std::string_view icon) { return {VipTypes::ExpAddition, icon, "vip_exp_addition"}; }
constexpr Privilege gold(std::string_view icon) { return {VipTypes::GoldAddition, icon, "vip_gold_addition"}; }
constexpr Privilege expMax(std::string_view icon) { return {VipTypes::ExpMaxUp, icon, "vip_exp_max"}; }

constexpr Privilege Level1[] = {exp("vip_exp_15"), gold("vip_gold_15")};
constexpr Privilege Level2[] = {HeroRight, exp("vip_exp_25"), gold("vip_gold_25"), expMax("vip_exp_10")};
constexpr Privilege Level3[] = {HeroRight, exp("vip_exp_35"), gold("vip_gold_35"), expMax("vip_exp_20")};
constexpr Privilege Level4[] = {HeroRight, exp("vip_exp_45"), gold("vip_gold_45"), expMax("vip_exp_30")};
constexpr Privilege Level5[] = {HeroRight, exp("vip_exp_55"), gold("vip_gold_55"), expMax("vip_exp_40")};
constexpr Privilege Level6[] = {HeroRight, exp("vip_exp_65"), gold("vip_gold_65"), expMax("vip_exp_50")};
constexpr Privilege Level7[] = {HeroRight, exp("vip_exp_75"), gold("vip_gold_75"), expMax("vip_exp_60")};

constexpr std::span<const Privilege> VipDataList[TopLevel] = {Level1, Level2, Level3, Level4, Level5, Level6, Level7};

} // namespace

std::span<const Privilege> privilegesOf(int level) {
    if (level < 1 || level > TopLevel) return {};
    return VipDataList[level - 1];
}

} // namespace VipDefinition
