// A steady clock for durations, the wall clock and the calendar for dates. Game code reads only these, so that tests
// can control the time.
#pragma once

#include <cstdint>
#include <string>

namespace Clock {
// Seconds, to measure how long something lasts. Nobody can set this clock, and it stands still while the computer
// sleeps. Its values mean nothing to another process.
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
// The reverse of `calendar`; fields out of their range carry over.
int64_t toSeconds(const Calendar& calendar);
// Local time in a pattern such as "%Y%m%d".
std::string format(const char* pattern, int64_t seconds);

// Sets both clocks to this moment and makes them manual. From then on `advance` and the director's steps move them, and
// each reading adds a microsecond, so that no two readings are equal.
void setManual(double seconds);
bool isManual();
// These two move manual clocks; the real ones can't be moved.
void advance(double seconds);
// Moves the wall clock alone, as when somebody sets it or the computer has slept.
void shiftWall(double seconds);
} // namespace Clock
