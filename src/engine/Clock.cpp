#include "engine/Clock.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cmath>
#include <ctime>

namespace {
constexpr int64_t RealTime = -1;
// Not in a module registry: worker threads read the clock too, and it runs on when the game starts over.
std::atomic<int64_t> manualMicroseconds = RealTime;
std::atomic<int64_t> manualWallShift = 0;
// A real clock never stands still, so each reading of a manual one is a microsecond later than the one before. The next
// step subtracts these microseconds, so that frames keep their length. Each thread counts its own readings, or worker
// threads would change the times that the game reads.
thread_local int64_t readingsAhead = 0;

template <class System>
int64_t readMicroseconds() {
    using namespace std::chrono;
    return duration_cast<microseconds>(System::now().time_since_epoch()).count();
}

int64_t readManual() { return manualMicroseconds + ++readingsAhead; }

int64_t wallMicroseconds() {
    if (Clock::isManual()) return readManual() + manualWallShift;
    return readMicroseconds<std::chrono::system_clock>();
}

// The steady clock starts at the wall clock's time, so that a moment of 0 is long past.
int64_t steadyMicroseconds() {
    using std::chrono::steady_clock;
    static const int64_t start = readMicroseconds<std::chrono::system_clock>() - readMicroseconds<steady_clock>();
    return Clock::isManual() ? readManual() : start + readMicroseconds<steady_clock>();
}

std::tm localFields(int64_t seconds) {
    const std::time_t time = seconds;
    std::tm fields{};
    if (!localtime_r(&time, &fields)) return std::tm{.tm_mday = 1, .tm_year = 70};
    return fields;
}
} // namespace

int64_t Clock::nowMs() { return wallMicroseconds() / 1000; }

int64_t Clock::nowSeconds() { return nowMs() / 1000; }

double Clock::now() { return static_cast<double>(steadyMicroseconds()) / 1e6; }

double Clock::processorTime() { return static_cast<double>(std::clock()) / CLOCKS_PER_SEC; }

Clock::Calendar Clock::calendar(int64_t seconds) {
    const std::tm fields = localFields(seconds);
    return {.year = fields.tm_year + 1900,
            .month = fields.tm_mon + 1,
            .day = fields.tm_mday,
            .hour = fields.tm_hour,
            .minute = fields.tm_min,
            .second = fields.tm_sec,
            .weekday = fields.tm_wday,
            .daylightSaving = fields.tm_isdst > 0};
}

int64_t Clock::toSeconds(const Calendar& calendar) {
    std::tm fields{.tm_sec = calendar.second,
                   .tm_min = calendar.minute,
                   .tm_hour = calendar.hour,
                   .tm_mday = calendar.day,
                   .tm_mon = calendar.month - 1,
                   .tm_year = calendar.year - 1900,
                   .tm_isdst = -1};
    return std::mktime(&fields);
}

std::string Clock::format(const char* pattern, int64_t seconds) {
    const std::tm fields = localFields(seconds);
    char text[128];
    return {text, std::strftime(text, sizeof text, pattern, &fields)};
}

void Clock::setManual(double seconds) {
    manualMicroseconds = std::llround(seconds * 1e6);
    manualWallShift = 0;
    readingsAhead = 0;
}

bool Clock::isManual() { return manualMicroseconds != RealTime; }

void Clock::advance(double seconds) {
    if (!isManual()) return;
    const int64_t step = std::llround(seconds * 1e6);
    manualMicroseconds += step;
    readingsAhead = std::max<int64_t>(0, readingsAhead - step);
}

void Clock::shiftWall(double seconds) {
    if (isManual()) manualWallShift += std::llround(seconds * 1e6);
}
