// A cool-down that drains clockwise, for a round button of the battle.
#pragma once

#include <functional>

#include "engine/Node.h"

class ProgressRing;

class BattleWaitCD : public Node {
public:
    static std::shared_ptr<BattleWaitCD> Create() { return std::make_shared<BattleWaitCD>(); }

    BattleWaitCD();

    // For the next run.
    void SetCD(float seconds) { _seconds = seconds; }
    void RegisterFinishCallBack(std::function<void()> callback) { _onFinish = std::move(callback); }
    bool Runing() const { return _isRunning; }
    void Run();
    // Ends a run without the callback.
    void Reset();

private:
    float _seconds = 0;
    bool _isRunning = false;
    std::function<void()> _onFinish;
    std::shared_ptr<ProgressRing> _ring;
};
