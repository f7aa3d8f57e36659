// Settlements of a ranked match, for trying a rank animation by hand.
// Nothing that runs uses them.
#pragma once

#include <string_view>

namespace testRankData {

struct Case {
    int danIndex;
    int stars;
    int starChange;
    int points;
    int gainedPoints;
    std::string_view title;
};

// The case to try, counted from 1.
constexpr int index = 4;

inline constexpr Case cases[] = {
    {12, 1, 1, 10, 20, "star gained"},
    {12, 1, 0, 10, 20, "no change"},
    {12, 2, -1, 10, 20, "star lost"},
    {12, 3, 1, 10, 20, "division up"},
    {22, 0, -1, 10, 20, "division down"},
    {15, 3, 1, 10, 20, "tier up"},
    {21, 0, -1, 10, 20, "tier down"},
    {12, 1, 1, 90, 20, "star gained, challenge points full"},
    {12, 1, 0, 90, 20, "no change, challenge points full"},
    {12, 2, -1, 90, 20, "star lost, challenge points full"},
    {12, 3, 1, 90, 20, "division up, challenge points full"},
    {22, 0, -1, 90, 20, "division down, challenge points full"},
    {15, 3, 1, 90, 20, "tier up, challenge points full"},
    {21, 0, -1, 90, 20, "tier down, challenge points full"},
    {25, 3, 1, 90, 120, "tier up, challenge points of the new tier full"},
    {31, 0, -1, 190, 20, "tier down, challenge points of the old tier full"},
    {22, 2, -1, 40, 5, "star lost, protection full before"},
    {22, 2, -1, 30, 15, "star lost, protection full after"},
    {22, 0, -1, 40, 5, "division down, protection full before"},
    {22, 0, -1, 30, 15, "division down, protection full after"},
    {21, 0, -1, 40, 5, "tier down, protection full before"},
    {21, 0, -1, 30, 15, "tier down, protection full after"},
    {25, 3, 1, 10, 20, "three-star tier to four-star tier"},
    {31, 0, -1, 10, 20, "four-star tier to three-star tier"},
    {71, 3, 1, 10, 20, "top tier, star gained"},
    {71, 3, -1, 10, 20, "top tier, star lost"},
    {71, 0, -1, 10, 20, "top tier, division lost"},
    {71, 3, 1, 390, 20, "top tier, challenge points full"},
    {61, 5, 1, 10, 20, "top tier reached"},
};

} // namespace testRankData
