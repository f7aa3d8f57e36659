#include "app/layer/profile/ProfileFormats.h"

#include <cmath>

#include "app/i18n/i18n.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"

std::string formatNum(double x) { return ReadyText(std::floor(x * 100 + 0.5) / 100).text; }

std::string formatTime(int64_t seconds) {
    const std::string unit = i18n::text("second");
    if (seconds <= 0) return std::to_string(seconds) + unit;
    return fmt::format("{}{}{}{}", seconds / 60, i18n::text("minute"), seconds % 60, unit);
}

bool sortById(const record::BattleLogInfo& a, const record::BattleLogInfo& b) { return a.time > b.time; }

std::string getRatingFrameName(double value) {
    constexpr double Grades[] = {90, 80, 70, 60, 40};
    int grade = 1;
    for (const double least : Grades) grade += value < least;
    return fmt::format("#result_level_{}.png", grade);
}
