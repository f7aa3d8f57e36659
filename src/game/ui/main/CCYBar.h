// The player's gold, gems and revive potions, in the upper right corner of a full-screen parent.
#pragma once

#include "engine/Node.h"

class CCYBar : public Node {
public:
    static std::shared_ptr<CCYBar> Create() { return std::make_shared<CCYBar>(); }

    CCYBar();

private:
    // `place` counts from the right, from 0.
    template <class Change>
    void _AddCounter(int place, std::string_view icon, std::function<int64_t()> amount);
};
