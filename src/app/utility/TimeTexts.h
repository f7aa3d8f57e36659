// Durations and countdowns as texts. All times are seconds.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// In at most `count` adjacent units, beginning with the largest that isn't 0: "2d 3h", but "2d" for two days and five
// minutes. "" for no time.
std::string timeInUnits(int64_t seconds, int count, std::string_view gap = " ");
// In its largest unit only, such as "2d"; "" for none.
std::string getTimeBySecond(double secondTime);
// "01:01:01"; "" for 0 and less.
std::string getFormatTime(int64_t totalTime);
// "12:05", for what takes minutes.
std::string minutesAndSeconds(int seconds);

struct TimeDifference {
    int sec = 0;
    int min = 0;
    int hour = 0;
    int day = 0;
    int month = 0;
    int year = 0; // negative when the end has passed
};
// From the current time `short_time` to the end `long_time`, by the local calendar.
TimeDifference timediff(int64_t long_time, int64_t short_time);
// The time left until `endTime`, if less than a month: days, or hours and minutes, or minutes.
std::string CountDownTime(int64_t endTime);
