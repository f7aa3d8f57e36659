#include "server/rules/Dates.h"

#include <chrono>

namespace server {
namespace {

int numberOf(const char* format, int64_t second) { return std::stoi(Clock::format(format, second)); }

} // namespace

int dateOf(int64_t second) { return numberOf("%Y%m%d", second); }

int dayNumber(int64_t second) {
    const Clock::Calendar at = Clock::calendar(second);
    const std::chrono::sys_days date = std::chrono::year(at.year) / at.month / at.day;
    return static_cast<int>(date.time_since_epoch().count());
}

int weekOf(int64_t second) { return numberOf("%G%V", second); }

int weekdayNow() { return numberOf("%u", Clock::nowSeconds()); }

int dateFromFive(int64_t second) {
    const Clock::Calendar at = Clock::calendar(second);
    const int day = at.hour < 5 ? at.day - 1 : at.day;
    return dateOf(Clock::toSeconds({.year = at.year, .month = at.month, .day = day, .hour = 12}));
}

int daysBegun() { return dateOf() + dateFromFive(); }

int64_t secondsToMidnight() {
    const Clock::Calendar now = Clock::calendar(Clock::nowSeconds());
    return Clock::toSeconds({.year = now.year, .month = now.month, .day = now.day + 1}) - Clock::nowSeconds();
}

int64_t daysLater(int64_t second, int days) {
    Clock::Calendar at = Clock::calendar(second);
    at.day += days;
    return Clock::toSeconds(at);
}

int periodOf(const Account& account, int stored, const Numbering& numberOf) {
    return stored <= numberOf(Clock::nowSeconds()) ? stored : numberOf(account.clock.back);
}

bool isOver(const Account& account, int stored, const Numbering& numberOf) {
    return periodOf(account, stored, numberOf) != numberOf(Clock::nowSeconds());
}

bool isOver(const Account& account, int stored, int before, const Numbering& numberOf) {
    const int present = numberOf(Clock::nowSeconds());
    return stored != present && (before == present || isOver(account, stored, numberOf));
}

bool beginsAnew(const Account& account, int& stored, const Numbering& numberOf) {
    if (!isOver(account, stored, numberOf)) return false;
    stored = numberOf(Clock::nowSeconds());
    return true;
}

} // namespace server
