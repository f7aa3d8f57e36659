// Small searches and shorthands over numbers, lists and maps.
#pragma once

#include <algorithm>
#include <cstdint>
#include <optional>
#include <string>

#include "engine/Geometry.h"

// Rounded toward zero.
constexpr int64_t getIntPart(double x) { return static_cast<int64_t>(x); }

template <class T>
constexpr T CALC_3(bool exp, T result1, T result2) {
    return exp ? result1 : result2;
}

// Copies every entry of the second map into the first, overwriting.
template <class Map>
Map& EXTEND(Map& param1, const Map& param2) {
    for (const auto& [key, value] : param2) param1.insert_or_assign(key, value);
    return param1;
}

namespace table {

// The key of a map's first entry with that value, or its index in a list.
template <class Table, class Value>
auto containsValue(const Table& entries, const Value& value) {
    if constexpr (requires { typename Table::mapped_type; }) {
        const auto found =
            std::find_if(entries.begin(), entries.end(), [&](auto& entry) { return entry.second == value; });
        return found == entries.end() ? std::nullopt : std::optional(found->first);
    } else {
        const auto found = std::find(entries.begin(), entries.end(), value);
        return found == entries.end() ? std::nullopt : std::optional<size_t>(found - entries.begin());
    }
}

bool containsKey(const auto& map, const auto& key) { return map.find(key) != map.end(); }

bool containsPoint(const auto& points, Vec2 point) { return containsValue(points, point).has_value(); }

} // namespace table

// For a map whose keys are ids written as text.
bool skinDataContain(const auto& skins, int64_t content) { return table::containsKey(skins, std::to_string(content)); }

// By `delayTime`, the shortest first.
void sortBoomArray(auto& dressData) {
    std::stable_sort(dressData.begin(), dressData.end(), [](auto& a, auto& b) { return a.delayTime < b.delayTime; });
}
