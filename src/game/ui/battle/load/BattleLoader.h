// The work behind the battle's loading view: it passes on the server's messages until the game object listens itself.
// Meanwhile it loads the match's resources and has the airplane and the gas built.
#pragma once

#include <deque>
#include <functional>
#include <optional>

#include "engine/Node.h"
#include "game/battle/BattleSingleM.h"

class BattleGameModule;

class BattleLoader : public Node {
public:
    struct Params {
        float shortest = 0; // the least time that the view stays, in seconds
        std::function<void(float share)> onProgress;
        // The loader has stopped; the game object can be entered.
        std::function<void()> onLoaded;
    };

    BattleLoader(BattleGameModule& game, Params params);

    // The battle's start, if it came during the loading.
    const AirplaneStart* StartData() const { return _startData ? &*_startData : nullptr; }

private:
    void _Hear();
    void _OnReceiveStart(const GC_START_BATTLE& message);
    void _PlanWork();
    void _Step(float dt);

    BattleGameModule& _game;
    Params _params;
    std::optional<AirplaneStart> _startData;
    std::deque<std::function<void()>> _work; // a piece a frame
    size_t _pieces = 0;
    bool _isDisplayLoaded = false; // the airplane and the gas
    float _elapsed = 0;
};
