// Days and weeks as accounts remember them: numbers such as 20261231 and 202653. The computer's clock may have been
// wrong for a while, so a feature asks here whether a stored one is over. Moments are another matter: see WrongClock.h.
#pragma once

#include <functional>

#include "engine/Clock.h"
#include "server/rules/Accounts.h"

namespace server {

int dateOf(int64_t second = Clock::nowSeconds());
// One more with each date, whatever its length: those of summer time have 23 or 25 hours.
int dayNumber(int64_t second = Clock::nowSeconds());
int weekOf(int64_t second = Clock::nowSeconds());
// 1 is Monday.
int weekdayNow();
// For what is free once a day at the wheels and the shooting range: that day begins at five in the morning.
int dateFromFive(int64_t second = Clock::nowSeconds());
// Another number after each midnight and each five o'clock.
int daysBegun();
int64_t secondsToMidnight();
// At the same time of day.
int64_t daysLater(int64_t second, int days);

// What numbers the days, weeks or other periods: one of the above, or a feature's own.
using Numbering = std::function<int(int64_t second)>;
// The stored period as it counts now. One that lies in the future was noted while the clock was ahead, and is taken for
// the one in which that was put right.
int periodOf(const Account& account, int stored, const Numbering& numberOf);
bool isOver(const Account& account, int stored, const Numbering& numberOf);
// The same where the period before it is kept as well, which goes on if the clock was ahead.
bool isOver(const Account& account, int stored, int before, const Numbering& numberOf);
// If it is over, the present one takes its place.
bool beginsAnew(const Account& account, int& stored, const Numbering& numberOf);

} // namespace server
