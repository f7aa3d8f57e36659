// The answers of the tutorial battle's stand-in server: a queue that lets them take their time, and the templates that
// they are made from.
#pragma once

#include <functional>
#include <vector>

#include "app/manager/EventManager.h"

struct GC_CREATE_GRENADE_ZONE;
namespace record {
struct PlayerCombatInfo;
}

namespace classic {

// Dispatches the queued events on the bus every four frames, the last pushed first.
class SendMsgList {
public:
    // Events only gather before this call and after a `Reset`.
    void Run() { _runing = true; }
    void Reset();

    template <class Event>
    void Push(Event event) {
        PushDelay(std::move(event), 0);
    }
    // Each round takes 3 off `frames`, and dispatches the event when none are left.
    template <class Event>
    void PushDelay(Event event, int frames) {
        _list.push_back({frames, [event = std::move(event)] { EventManager::dispatchEvent(event); }});
    }

    // Once a frame.
    void Update();

private:
    struct Message {
        int delayTime = 0;
        std::function<void()> dispatch;
    };
    void release();

    std::vector<Message> _list;
    bool _runing = false;
    int _frameCounter = 0;
};

namespace GameGuideMsg {
record::PlayerCombatInfo CreatePlayerInfo();
GC_CREATE_GRENADE_ZONE CreateThrowGrenade();
} // namespace GameGuideMsg

} // namespace classic
