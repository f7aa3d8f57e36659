// A steady clock for durations, the wall clock and the calendar for dates. Game code asks here, never the system, so
// that tests can turn time by hand.
#pragma once

#include <cstdint>
#include <string>

namespace Clock {
// Seconds, for how long something lasts: nobody can set this clock, and it rests while the computer sleeps. It means
// nothing to another process.
double now();
// The wall clock, since the Unix epoch, for dates and for moments that are stored or sent. It may jump either way.
int64_t nowMs();
int64_t nowSeconds();
// Seconds of processor time that the process has used.
double processorTime();

// Local time.
struct Calendar {
    int year = 1970;
    int month = 1; // 1 to 12
    int day = 1;
    int hour = 0;
    int minute = 0;
    int second = 0;
    int weekday = 0; // 0 is Sunday
    bool daylightSaving = false;
};

Calendar calendar(int64_t seconds);
// The other way round; fields out of their range carry over.
int64_t toSeconds(const Calendar& calendar);
// Local time in a pattern such as "%Y%m%d".
std::string format(const char* pattern, int64_t seconds);

// Takes both clocks in hand at this moment; from then on `advance` and the director's steps move them, and each reading
// by a microsecond, so that no two are equal.
void setManual(double seconds);
bool isManual();
// These two move manual clocks; the real ones can't be moved.
void advance(double seconds);
// The wall clock alone: somebody sets it, or the computer has slept.
void shiftWall(double seconds);
} // namespace Clock
