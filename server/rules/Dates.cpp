#include "server/rules/Dates.h"

#include <chrono>

#include "engine/Clock.h"

namespace server {
namespace {

int numberOf(const char* format, int64_t second) { return std::stoi(Clock::format(format, second)); }

Clock::Calendar calendarNow() { return Clock::calendar(Clock::nowSeconds()); }

} // namespace

int dateToday() { return numberOf("%Y%m%d", Clock::nowSeconds()); }

int dayNumber() {
    const Clock::Calendar now = calendarNow();
    const std::chrono::sys_days date = std::chrono::year(now.year) / now.month / now.day;
    return static_cast<int>(date.time_since_epoch().count());
}

int64_t secondsToMidnight() {
    const Clock::Calendar now = calendarNow();
    return Clock::toSeconds({.year = now.year, .month = now.month, .day = now.day + 1}) - Clock::nowSeconds();
}

int weekNow() { return numberOf("%G%V", Clock::nowSeconds()); }

int weekdayNow() { return numberOf("%u", Clock::nowSeconds()); }

int dateFromFive() {
    const Clock::Calendar now = calendarNow();
    const int day = now.hour < 5 ? now.day - 1 : now.day;
    return numberOf("%Y%m%d", Clock::toSeconds({.year = now.year, .month = now.month, .day = day, .hour = 12}));
}

int daysBegun() { return dateToday() + dateFromFive(); }

} // namespace server
