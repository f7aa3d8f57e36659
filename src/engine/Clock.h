// The wall clock and the calendar. Game code asks here, never the system, so that tests can turn time by hand.
#pragma once

#include <cstdint>
#include <string>

namespace Clock {
// Since the Unix epoch.
int64_t nowMs();
int64_t nowSeconds();
double now();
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

// Stops the clock at this moment; from then on only `advance` and the director's steps move it.
void setManual(double seconds);
bool isManual();
// Moves a manual clock; the real one can't be moved.
void advance(double seconds);
} // namespace Clock
