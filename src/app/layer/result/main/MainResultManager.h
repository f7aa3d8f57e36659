// Results of matches and gifts that the player hasn't been shown yet. Each is shown once, one after the other.
#pragma once

#include <deque>
#include <optional>

struct GC_GAME_OVER_GRADE;

class MainResultManager {
public:
    static MainResultManager& getInstance();

    // `skinId` is numbered like the head pictures: 100001 is the first hero.
    void addRoleSkin(int skinId);
    // Changes that arrive before the first one is shown are merged. If they cancel out, nothing is shown.
    void addLevelUp(int from, int to);
    void addSeasonLevelUp(int from, int to);
    void addRankData(const GC_GAME_OVER_GRADE& data);
    // Shows the next result, if there is one. The first generation's lobby calls this by itself.
    void checkResult();
    // Call when the player has been told of the new level in another way.
    void dropLevelUp() { _levelUp.reset(); }
    // The last level that the player has been told, if a newer one is waiting to be shown.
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
