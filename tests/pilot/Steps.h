// What the files with a road's steps share.
#pragma once

#include "tests/pilot/Pilot.h"

namespace steps {

using Words = Pilot::Words;

constexpr float Patience = 20;

// Those that begin with "server".
const std::vector<Pilot::Step>& ofTheServer();
// Those that play dungeons one after the other.
const std::vector<Pilot::Step>& ofTheCareer();

// The first card of the free offer, unless every ability is taken; an extra offer is declined.
void chooseCard(Pilot& pilot);

inline float numberOr(Pilot& pilot, const Words& words, size_t index, float fallback) {
    return index < words.size() ? pilot.number(words[index]) : fallback;
}

inline void require(Pilot& pilot, bool met, const std::string& reason) {
    if (!met) pilot.fail(reason);
}

template <class Value>
std::optional<Value> lookUp(Pilot& pilot, const std::map<std::string, Value>& table, const std::string& name) {
    if (table.contains(name)) return table.at(name);
    std::string names;
    for (const auto& [known, value] : table) names += " " + known;
    pilot.fail(fmt::format("\"{}\" is none of:{}", name, names));
    return std::nullopt;
}

} // namespace steps
