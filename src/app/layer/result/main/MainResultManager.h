// What a match or a gift has brought and the player hasn't been shown yet. Each is shown once, one after the other.
#pragma once

#include <deque>

class MainResultManager {
public:
    static MainResultManager& getInstance();

    // `skinId` as in the head pictures: 100001 is the first hero's.
    void addRoleSkin(int skinId);
    // Shows the next one; without any it does nothing.
    void checkResult();

private:
    std::deque<int> _roleSkins;
};
