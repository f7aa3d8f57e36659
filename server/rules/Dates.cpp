#include "server/rules/Dates.h"

#include "engine/Clock.h"

namespace server {
namespace {

int numberOf(const char* format, int64_t second) { return std::stoi(Clock::format(format, second)); }

} // namespace

int dateToday() { return numberOf("%Y%m%d", Clock::nowSeconds()); }

int weekNow() { return numberOf("%G%V", Clock::nowSeconds()); }

int weekdayNow() { return numberOf("%u", Clock::nowSeconds()); }

int dateFromFive() {
    constexpr int Five = 5 * 3600;
    return numberOf("%Y%m%d", Clock::nowSeconds() - Five);
}

} // namespace server
