// Counts whole seconds down while the whole team is down, and removes itself when the time is up or a player lives.
// Nothing that runs shows it.
#pragma once

#include "engine/Sprite.h"

class ACECountDown : public Sprite {
public:
    static std::shared_ptr<ACECountDown> Create(int time) { return std::make_shared<ACECountDown>(time); }

    explicit ACECountDown(int time);

private:
    void _Tick();
    void _Show();

    int _secondsLeft;
};
