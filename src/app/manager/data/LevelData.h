// The experience needed to pass each account level.
// Nothing that runs uses it: the server says how much each level takes.
#pragma once

#include <iterator>
#include <utility>

namespace LevelData {

// Level and experience; the levels between rise in even steps.
inline constexpr std::pair<int, int> Marks[] = {{1, 150},   {2, 250},   {3, 540},   {4, 780},   {5, 990},
                                                {10, 1840}, {20, 3180}, {30, 4300}, {40, 5300}, {50, 6230},
                                                {60, 7100}, {70, 7930}, {80, 8730}, {90, 9490}, {99, 10160}};

// 0 for level 100, which is the last, and for an invalid level.
constexpr int maxExp(int level) {
    for (size_t i = 1; level >= 1 && i < std::size(Marks); ++i) {
        const auto [lowLevel, lowExp] = Marks[i - 1];
        const auto [highLevel, highExp] = Marks[i];
        if (level <= highLevel) return lowExp + (highExp - lowExp) * (level - lowLevel) / (highLevel - lowLevel);
    }
    return 0;
}

} // namespace LevelData
