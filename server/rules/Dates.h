// Days and weeks as accounts remember them: numbers such as 20261231 and 202653.
#pragma once

#include <cstdint>

namespace server {

int dateToday();
// One more with each date, whatever its length: those of summer time have 23 or 25 hours.
int dayNumber();
int64_t secondsToMidnight();
int weekNow();
// 1 is Monday.
int weekdayNow();
// For what is free once a day at the wheels and the shooting range: that day begins at five in the morning.
int dateFromFive();
// Another number after each midnight and each five o'clock.
int daysBegun();

} // namespace server
