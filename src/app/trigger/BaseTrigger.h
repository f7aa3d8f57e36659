// A trap that stands on the map of the first generation's match. The server decides when it works; the map layer tells
// the server who stands in it.
#pragma once

#include <cstdint>
#include <functional>
#include <map>

#include "engine/Node.h"

class Sprite;

namespace classic {

class Player;

class BaseTrigger : public Node {
public:
    // A player who steps on a switch sets it off; no trap is a switch so far.
    bool isSwitch() const { return _isSwitch; }
    // Whether the trap now hurts everybody who stands in it.
    bool isActivate() const { return _isActivate; }
    // The ground that it covers, in map points.
    virtual Rect getTriggerBox() const { return Rect::around(position(), _triggerSize); }

    virtual void activate() = 0;
    virtual void inactivation() { _isActivate = false; }

    // False while the player has been reported less than 2 seconds ago.
    bool addSkipPlayer(const Player& player);
    void updateIntervalTime(float dt);

protected:
    // Runs the frames `name`_1, `name`_2 ... on the sprite, from their beginning.
    static void playOnce(Sprite& effect, std::string_view name, float interval, std::function<void()> done);

    bool _isSwitch = false;
    bool _isActivate = false;
    Size _triggerSize;

private:
    std::map<int64_t, float> _skipPlayers; // seconds left, by user
};

} // namespace classic
