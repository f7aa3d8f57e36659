#include "game/tables/EquipPower.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "app/messages_cn/Plausible.h"
#include "engine/Log.h"
#include "game/GameDefined.h"
#include "game/tables/Numbers.h"

namespace EquipDefined {
namespace {
namespace Prop = G_GameDefined::BasePropTypes;

constexpr double WholeShare = 10000;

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

template <class Number>
bool readNumber(std::string_view text, Number& number) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}
} // namespace

bool IsFixedValue(int type) { return scaledType(type) == Prop::None; }

bool IsBaseProp(int type) {
    return type == Prop::Power || type == Prop::AS || type == Prop::CT || type == Prop::HP || type == Prop::Armor ||
           type == Prop::MS;
}

void AddPropsBasePower(const std::vector<PropertyRecord>& props, PowerMap& fixed) {
    for (const PropertyRecord& prop : props) {
        if (IsFixedValue(prop.type)) fixed[prop.type] += prop.realValue;
    }
}

void AddPropsPercentagePower(const std::vector<PropertyRecord>& props, PowerMap& multipliers) {
    for (const PropertyRecord& prop : props) {
        if (IsFixedValue(prop.type)) continue;
        multipliers.try_emplace(scaledType(prop.type), 1).first->second += prop.realValue / WholeShare;
    }
}

void AddHeroPowerMap(const std::vector<PropertyRecord>& props, PowerMap& fixed, PowerMap& multipliers) {
    AddPropsBasePower(props, fixed);
    AddPropsPercentagePower(props, multipliers);
}

int SumAllProps(const PowerMap& fixed, const PowerMap& multipliers, const EquipSource& source) {
    double power = 0;
    for (const auto& [type, sum] : fixed) {
        const auto multiplier = multipliers.find(type);
        const double scaled = std::ceil(sum * (multiplier == multipliers.end() ? 1 : multiplier->second));
        power += std::ceil(scaled * source.GetPowerTypes(type));
    }
    return static_cast<int>(std::clamp<double>(power, -MostPlausible, MostPlausible));
}

std::optional<PropertyRecord> GetNewAddProp(std::string_view text, const EquipSource& source) {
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

} // namespace EquipDefined
