// Where screens count what the player does. No service stands behind it in this build, so nothing is recorded; the
// analytics that are sent go through SensorsData.h.
#pragma once

#include <string_view>

namespace EventDataStatistics {
inline void event(std::string_view /*id*/) {}
} // namespace EventDataStatistics
