// What a match or a gift has brought and the player hasn't been shown yet. Each is shown once, one after the other.
#pragma once

#include <deque>
#include <functional>
#include <optional>

struct GC_GAME_OVER_GRADE;

class MainResultManager {
public:
    static MainResultManager& getInstance();

    // `skinId` as in the head pictures: 100001 is the first hero's.
    void addRoleSkin(int skinId);
    // Rises that come before the first is shown are shown as one.
    void addLevelUp(int from, int to);
    void addSeasonLevelUp(int from, int to);
    // Nothing is shown where the rank stays the same.
    void addRankData(const GC_GAME_OVER_GRADE& data);
    // Shows the next one; without any it does nothing. The first generation's lobby does so by itself.
    void checkResult();
    // The player has been told the level in another way.
    void dropLevelUp() { _levelUp.reset(); }

private:
    struct Rise {
        int from = 0;
        int to = 0;
    };
    static void add(std::optional<Rise>& rise, int from, int to);

    std::optional<Rise> _levelUp, _seasonLevelUp;
    std::deque<std::function<void()>> _results;
};
