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

// Hands events out on the bus once every four frames, those that were pushed last first.
class SendMsgList {
public:
    // Until then, and after a `Reset`, events only gather.
    void Run() { _runing = true; }
    void Reset();

    template <class Event>
    void Push(Event event) {
        PushDelay(std::move(event), 0);
    }
    // Each round takes 3 off `frames`, and lets go what has none left.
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
