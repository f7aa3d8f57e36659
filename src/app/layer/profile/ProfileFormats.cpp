#include "app/layer/profile/ProfileFormats.h"

#include <cmath>

#include "app/i18n/i18n.h"
#include "app/layer/weapon/view/WeaponLook.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"

std::string formatNum(double x) { return ReadyText(std::floor(x * 100 + 0.5) / 100).text; }

std::string formatTime(int64_t seconds) {
    const std::string unit = i18n::text("second");
    if (seconds <= 0) return std::to_string(seconds) + unit;
    return fmt::format("{}{}{}{}", seconds / 60, i18n::text("minute"), seconds % 60, unit);
}

bool sortById(const record::BattleLogInfo& a, const record::BattleLogInfo& b) { return a.time > b.time; }

bool isDungeonRun(const record::BattleLogInfo& log) { return log.cups == -1; }

std::string getWeaponOf(const record::BattleLogInfo& log) {
    constexpr int DungeonGun = 10010;
    return WeaponPicture(isDungeonRun(log) ? DungeonGun : log.weaponId);
}

std::string getRatingFrameName(double value) {
    constexpr double Grades[] = {90, 80, 70, 60, 40};
    int grade = 1;
    for (const double least : Grades) grade += value < least;
    return fmt::format("#result_level_{}.png", grade);
}
