#include "app/utility/TimeTexts.h"

#include "app/i18n/i18n.h"
#include "engine/Clock.h"

namespace {

constexpr std::pair<int64_t, std::string_view> Units[] = {
    {86400, "day"}, {3600, "hour"}, {60, "minute"}, {1, "second"}};

int daysInMonth(const Clock::Calendar& date) {
    using namespace std::chrono;
    return static_cast<int>(static_cast<unsigned>((year(date.year) / date.month / last).day()));
}

} // namespace

std::string timeInUnits(int64_t seconds, int count, std::string_view gap) {
    std::string text;
    for (const auto& [length, key] : Units) {
        const int64_t number = seconds / length;
        seconds %= length;
        if (number > 0) text += fmt::format("{}{}{}", text.empty() ? "" : gap, number, i18n::text(key));
        if (!text.empty() && --count == 0) break;
    }
    return text;
}

std::string getTimeBySecond(double secondTime) { return timeInUnits(static_cast<int64_t>(std::ceil(secondTime)), 1); }

std::string getFormatTime(int64_t totalTime) {
    if (totalTime <= 0) return {};
    return fmt::format("{:02}:{:02}:{:02}", totalTime / 3600, totalTime % 3600 / 60, totalTime % 60);
}

std::string minutesAndSeconds(int seconds) { return fmt::format("{}:{:02}", seconds / 60, seconds % 60); }

TimeDifference timediff(int64_t long_time, int64_t short_time) {
    const Clock::Calendar now = Clock::calendar(short_time);
    Clock::Calendar end = Clock::calendar(long_time);
    end.hour += now.daylightSaving - end.daylightSaving;

    bool borrowed = false;
    const auto column = [&borrowed](int to, int from, int limit) {
        const int difference = to - from - borrowed;
        borrowed = difference < 0;
        return borrowed ? difference + limit : difference;
    };
    return {column(end.second, now.second, 60), column(end.minute, now.minute, 60),
            column(end.hour, now.hour, 24),     column(end.day, now.day, daysInMonth(now)),
            column(end.month, now.month, 12),   column(end.year, now.year, 0)};
}

std::string CountDownTime(int64_t endTime) {
    const TimeDifference left = timediff(endTime, Clock::nowSeconds());
    const std::string minute = i18n::text("minute");
    if (left.day > 0) return std::to_string(left.day) + i18n::text("day");
    if (left.hour > 0) return fmt::format("{}{} {}{}", left.hour, i18n::text("hour"), left.min, minute);
    return std::to_string(left.min + (left.sec > 0)) + minute;
}
