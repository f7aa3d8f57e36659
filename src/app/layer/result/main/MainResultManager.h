// What a match or a gift has brought and the player hasn't been shown yet. Each is shown once, one after the other.
#pragma once

#include <deque>
#include <optional>

struct GC_GAME_OVER_GRADE;

class MainResultManager {
public:
    static MainResultManager& getInstance();

    // `skinId` as in the head pictures: 100001 is the first hero's.
    void addRoleSkin(int skinId);
    // Changes that come before the first is shown are shown as one; where all stays as it was, nothing is.
    void addLevelUp(int from, int to);
    void addSeasonLevelUp(int from, int to);
    void addRankData(const GC_GAME_OVER_GRADE& data);
    // Shows the next one; without any it does nothing. The first generation's lobby does so by itself.
    void checkResult();
    // The player has been told the level in another way.
    void dropLevelUp() { _levelUp.reset(); }
    // The last level that the player has been told, if a new one waits to be shown.
    std::optional<int> levelBefore() const { return _levelUp ? std::optional(_levelUp->from) : std::nullopt; }

private:
    struct Change {
        int from = 0;
        int to = 0;
    };
    static void add(std::optional<Change>& change, int from, int to);

    std::optional<Change> _levelUp, _seasonLevelUp, _rank;
    std::deque<int> _skins;
};
