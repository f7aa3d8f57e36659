// What a match or a gift has brought and the player hasn't been shown yet. Each is shown once, one after the other.
#pragma once

#include <deque>
#include <functional>

class MainResultManager {
public:
    static MainResultManager& getInstance();

    // `skinId` as in the head pictures: 100001 is the first hero's.
    void addRoleSkin(int skinId);
    void addLevelUp(int from, int to);
    void addSeasonLevelUp(int from, int to);
    // Shows the next one; without any it does nothing.
    void checkResult();

private:
    std::deque<std::function<void()>> _results;
};
