// Asks the server for a room's monsters once the player's hero has walked in far enough, and asks again until it
// answers. Then it rests until the next room has loaded.
#pragma once

#include "engine/Signal.h"
#include "game/esc/components/Movement.h"
#include "game/esc/system/BaseSystem.h"

class ShowMonsterSystem : public BaseSystem {
public:
    static constexpr float TriggerY = 200;

    ShowMonsterSystem();

    void OnUpdate(float tick, float dt) override;
    void Destroy() override { _events.clear(); }

private:
    void Check(const component::TriggerShowMonster& triggerC);
    void Ask(float tick);
    void _OnAnswer();

    bool _isStart = false; // the line was crossed
    float _timer = 0;      // since the last request
    Connections _events;
};
