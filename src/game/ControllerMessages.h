// The messages on the queue G_GameDefined::MsgHead::Controller, by which sticks, systems, the hub and the guides reach
// the control layers: `controller::post(controller::Enable{false});`
#pragma once

#include <string>

#include "game/GameDefined.h"
#include "varogame/Joystick.h"
#include "varogame/MVC.h"

namespace controller {

struct MoveStickUpdate {
    Vec2 point;    // the stick's offset; (0, 0) when it is let go
    float rad = 0; // in [0, 2π)
};

struct Attack {
    enum Type { Press = 1, Aim, Release };

    Type touchType = Press;
    float touchRadian = 0; // with `Aim`
};

// Every change of the attack stick's touch, before its `Attack`.
struct TouchChange {
    Joystick::State touchType = Joystick::State::None;
    float radian = 0; // of the latest reading
    Touch touch;
};

// Switches the player's controls on or off.
struct Enable {
    bool enable = true;
};

// The move stick alone: in battle, and on the hub.
struct EnableMove {
    bool enable = true;
};
struct moveJoystickEnable {
    bool enable = true;
};

// The local brawler enters or leaves an area of the hub. `type` is one of G_GameDefined::TriggerTypes; the older
// areas have none, and give their building's `name`.
struct TrggerIn {
    int type = 0;
    std::string name;
};
struct TrggerOut {
    int type = 0;
    std::string name;
};

// The hub's trigger button as a whole.
struct TrggerHide {};
struct TrggerShow {};

// Enters the building, if its area is the latest that the brawler entered.
struct OnClick {
    int type = 0;
};

template <class Message>
void post(Message message) {
    MVC::SendMsg(G_GameDefined::MsgHead::Controller, std::move(message));
}

template <class Message>
[[nodiscard]] Connection receive(std::function<void(const Message&)> receiver) {
    return MVC::receive<Message>(G_GameDefined::MsgHead::Controller, std::move(receiver));
}

} // namespace controller
