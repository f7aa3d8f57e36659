// Passes the server's bullet comments on to the nodes that show them. Each registration ends with its connection.
#pragma once

#include <functional>

#include "engine/Signal.h"

struct GC_SEND_BARRAGE;

class BarrageFeed {
public:
    using Listener = std::function<void(const GC_SEND_BARRAGE&)>;

    // A comment goes to one of these two, by its kind.
    Connection RegisterNewBarrageCallFunc(Listener show) { return _comments.connect(std::move(show)); }
    Connection RegisterAwardBarrageCallFunc(Listener show) { return _awards.connect(std::move(show)); }
    // Texts that players have typed, even while comments are off.
    Connection RegisterNewChatCallFunc(Listener show) { return _chat.connect(std::move(show)); }
    Connection RegisterSwitchCallFunc(std::function<void(bool isOn)> listener) {
        return _switch.connect(std::move(listener));
    }

    void On() { _Switch(true); }
    // Awards, and the texts over the players' heads, still show.
    void Off() { _Switch(false); }
    bool IsOn() const { return _isOn; }
    void Push(const GC_SEND_BARRAGE& comment);

private:
    void _Switch(bool isOn);

    Signal<const GC_SEND_BARRAGE&> _comments, _awards, _chat;
    Signal<bool> _switch;
    bool _isOn = true;
};
