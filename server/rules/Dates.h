// Days and weeks as accounts remember them: numbers such as 20261231 and 202653. The computer's clock may have been
// wrong for a while. So a feature asks here whether a stored one is over, and stores a moment as `Seconds`,
// `Milliseconds` or `Until`, which are set right with the clock.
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
// If it is over, the present one takes its place.
bool beginsAnew(const Account& account, int& stored, const Numbering& numberOf);

// All purchases of what lasts for a time, the oldest first. Each lengthens what still ran then, by the clock that is
// right in the end: one that was ahead may have shown it as over.
using Terms = std::vector<record::StoredTerm>;
int64_t endOf(const Terms& terms);
// From when a purchase counts that is made now.
int64_t nextStart(const Terms& terms);
// Adds the one that will end then.
void prolong(Terms& terms, int64_t end);

// The clock has gone on from `before` to `now`, or back. What is stored in the future moves to the present, and what
// lasts for a while keeps the time that was left. Once the clock is put forward again, both return.
void followClock(Account& account, int64_t before, int64_t now);

} // namespace server
