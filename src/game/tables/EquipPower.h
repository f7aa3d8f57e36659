// How properties turn into power: two maps are filled from any number of property lists, then summed. Client and server
// come to the same number.
#pragma once

#include <map>
#include <optional>
#include <string_view>
#include <vector>

#include "game/ui/equipment/data/EquipSource.h"

namespace EquipDefined {

namespace ValueTypes {
constexpr int Base = 1;
constexpr int Percentage = 2;
} // namespace ValueTypes

// By property type: sums of fixed values, or multipliers.
using PowerMap = std::map<int, double>;

bool IsFixedValue(int type);
// Whether the list of all properties shows this type among the base properties.
bool IsBaseProp(int type);
void AddPropsBasePower(const std::vector<PropertyRecord>& props, PowerMap& fixed);
void AddPropsPercentagePower(const std::vector<PropertyRecord>& props, PowerMap& multipliers);
void AddHeroPowerMap(const std::vector<PropertyRecord>& props, PowerMap& fixed, PowerMap& multipliers);
int SumAllProps(const PowerMap& fixed, const PowerMap& multipliers,
                const EquipSource& source = EquipSource::getInstance());

// Reads a re-rolled property, which the server sends as "id:offset". Any other text is logged and gives nothing.
std::optional<PropertyRecord> GetNewAddProp(std::string_view text,
                                            const EquipSource& source = EquipSource::getInstance());

} // namespace EquipDefined
