// Where screens count what the player does. No service stands behind it in this build, so the counts go only to the
// log; the analytics that are sent go through SensorsData.h.
#pragma once

#include <cstdint>
#include <string_view>

#include "engine/Json.h"

namespace EventDataStatistics {

enum class BonusSource { System = 1, Leaderboard = 2, ClosedTest = 3 };

// The properties are not logged: some hold what players wrote.
void event(std::string_view id, const Json& properties = {});
// On phones only, with "_new" or "_old" after the id.
void eventWithPlayerType(std::string_view id, const Json& properties = {});
// A purchase with game currency.
void buy(std::string_view item, int amount, double price);
void bonus(int64_t currency, BonusSource source);
void bonus(std::string_view item, int amount, double price, BonusSource source);
void setAccountId(int64_t id);

} // namespace EventDataStatistics
