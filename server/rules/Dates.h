// Days and weeks as accounts remember them: numbers such as 20261231 and 202653. The computer's clock may have been
// wrong for a while, so features ask here whether a stored day or week is over. For moments see WrongClock.h.
#pragma once

#include <functional>

#include "engine/Clock.h"
#include "server/rules/Accounts.h"

namespace server {

int dateOf(int64_t second = Clock::nowSeconds());
// Counts dates, whatever their length: a day on which summer time begins or ends has 23 or 25 hours.
int dayNumber(int64_t second = Clock::nowSeconds());
int weekOf(int64_t second = Clock::nowSeconds());
// 1 is Monday.
int weekdayNow();
// For what is free once a day at the wheels and the shooting range: that day begins at five in the morning.
int dateFromFive(int64_t second = Clock::nowSeconds());
// A number that changes at each midnight and at each five o'clock.
int daysBegun();
int64_t secondsToMidnight();
// At the same time of day.
int64_t daysLater(int64_t second, int days);

// Gives the number of the day, week or other period of a moment: one of the functions above, or a feature's own.
using Numbering = std::function<int(int64_t second)>;
// The stored period as it counts now. A period in the future was stored while the clock was ahead, and counts as the
// one in which the clock was set right.
int periodOf(const Account& account, int stored, const Numbering& numberOf);
bool isOver(const Account& account, int stored, const Numbering& numberOf);
// The same for a feature that also keeps the period before, which goes on if the clock was ahead.
bool isOver(const Account& account, int stored, int before, const Numbering& numberOf);
// If the period is over, stores the present one and returns true.
bool beginsAnew(const Account& account, int& stored, const Numbering& numberOf);

} // namespace server
