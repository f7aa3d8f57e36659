#include "game/ui/equipment/data/EquipDefined.h"

#include <cmath>

#include "app/i18n/i18n.h"
#include "game/tables/Numbers.h"
#include "game/ui/equipment/data/EquipData.h"

namespace {
// Keeps 1.15, stored as a little less, from being cut to 1.14.
constexpr double CutTolerance = 0.000001;

double cut(double value, double scale) { return std::floor(value * scale + CutTolerance) / scale; }
} // namespace

int EquipDefined::SuitPower(const std::vector<std::shared_ptr<EquipData>>& worn, std::optional<int> skipped,
                            const EquipData* extra) {
    std::map<int, int> counts;
    if (extra) ++counts[extra->SuitId()];
    for (const auto& equip : worn) {
        if (equip->Location() != skipped) ++counts[equip->SuitId()];
    }
    int power = 0;
    for (const auto& [suit, count] : counts) power += EquipSource::getInstance().GetSuitPower(suit, count);
    return power;
}

std::string EquipDefined::ConverQuality(int quality) {
    constexpr const char* Names[]{"Common", "Rare", "Epic", "Mythic", "Legendary"};
    return quality >= QualityTypes::None && quality <= QualityTypes::Red ? Names[quality - 1] : "";
}

std::string EquipDefined::ConverStage(int stage) { return i18n::text(fmt::format("R{}", stage)); }

std::string EquipDefined::ShownNumber::Text() const { return fmt::format("{:.{}f}", value, decimals); }

EquipDefined::ShownNumber EquipDefined::NewValue(double value) {
    value = std::stod(fmt::format("{:.14g}", value));
    if (G_Utility::IsInt(value)) return {std::trunc(value), 0};
    const double tenths = cut(value, 10);
    const double hundredths = cut(value, 100);
    return tenths >= hundredths ? ShownNumber{tenths, 1} : ShownNumber{hundredths, 2};
}

std::string EquipDefined::ValueConverString(double value, int valueType) {
    if (valueType != ValueTypes::Percentage) return NewValue(value).Text();
    return NewValue(value * 100).Text() + "%";
}
