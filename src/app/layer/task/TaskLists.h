// How the server's lists of promotions carry the tasks. The local server reads it too.
#pragma once

namespace TaskLists {

// The two promotions whose rows are the tasks.
inline constexpr int Daily = 1001;
inline constexpr int Growth = 1002;

// A row's `promotionType`.
inline constexpr int DayTask = 11;
inline constexpr int LevelTask = 12;
inline constexpr int LevelReward = 13;

// Boxes that need this many points or more count the week's activity, not the day's.
inline constexpr int WeeklyPoints = 300;

} // namespace TaskLists
