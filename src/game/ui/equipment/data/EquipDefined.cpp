#include "game/ui/equipment/data/EquipDefined.h"

#include <charconv>
#include <cmath>

#include "app/i18n/i18n.h"
#include "app/messages_cn/Plausible.h"
#include "engine/Log.h"
#include "game/GameDefined.h"
#include "game/ui/equipment/data/EquipData.h"
#include "game/utility/Numbers.h"

namespace {
namespace Prop = G_GameDefined::BasePropTypes;

constexpr double WholeShare = 10000;
// Keeps 1.15, stored as a little less, from being cut to 1.14.
constexpr double CutTolerance = 0.000001;

// The type that a multiplier scales, or `None`.
int scaledType(int type) {
    switch (type) {
        case Prop::Power_P:
            return Prop::Power;
        case Prop::HPMax_P:
            return Prop::HP;
        case Prop::Armor_P:
            return Prop::Armor;
        case Prop::AS_P:
            return Prop::AS;
        default:
            return Prop::None;
    }
}

double cut(double value, double scale) { return std::floor(value * scale + CutTolerance) / scale; }

template <class Number>
bool readNumber(std::string_view text, Number& number) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}
} // namespace

bool EquipDefined::IsFixedValue(int type) { return scaledType(type) == Prop::None; }

bool EquipDefined::IsBaseProp(int type) {
    return type == Prop::Power || type == Prop::AS || type == Prop::CT || type == Prop::HP || type == Prop::Armor ||
           type == Prop::MS;
}

void EquipDefined::AddPropsBasePower(const std::vector<PropertyRecord>& props, PowerMap& fixed) {
    for (const PropertyRecord& prop : props) {
        if (IsFixedValue(prop.type)) fixed[prop.type] += prop.realValue;
    }
}

void EquipDefined::AddPropsPercentagePower(const std::vector<PropertyRecord>& props, PowerMap& multipliers) {
    for (const PropertyRecord& prop : props) {
        if (IsFixedValue(prop.type)) continue;
        multipliers.try_emplace(scaledType(prop.type), 1).first->second += prop.realValue / WholeShare;
    }
}

void EquipDefined::AddHeroPowerMap(const std::vector<PropertyRecord>& props, PowerMap& fixed, PowerMap& multipliers) {
    AddPropsBasePower(props, fixed);
    AddPropsPercentagePower(props, multipliers);
}

int EquipDefined::SumAllProps(const PowerMap& fixed, const PowerMap& multipliers, const EquipSource& source) {
    double power = 0;
    for (const auto& [type, sum] : fixed) {
        const auto multiplier = multipliers.find(type);
        const double scaled = std::ceil(sum * (multiplier == multipliers.end() ? 1 : multiplier->second));
        power += std::ceil(scaled * source.GetPowerTypes(type));
    }
    return static_cast<int>(std::clamp<double>(power, -MostPlausible, MostPlausible));
}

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

std::optional<PropertyRecord> EquipDefined::GetNewAddProp(std::string_view text, const EquipSource& source) {
    const size_t colon = text.find(':');
    int id = 0;
    double offset = 0;
    const bool complete =
        colon != text.npos && readNumber(text.substr(0, colon), id) && readNumber(text.substr(colon + 1), offset);
    const PropertyRecord* row = complete && std::abs(offset) <= MostPlausible ? source.GetAddProp(id) : nullptr;
    if (!row) {
        logError("[EquipDefined] no property \"{}\"", text);
        return {};
    }
    PropertyRecord prop = *row;
    prop.realValue += offset;
    prop.value += prop.valueType == ValueTypes::Percentage ? G_Utility::ParseFloat(offset * 0.01) : offset;
    return prop;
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
