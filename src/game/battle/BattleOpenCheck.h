// Tells the lobby with every heartbeat whether the battle mode is open. There are no opening hours: it always is.
#pragma once

#include <cstdint>

#include "engine/Signal.h"

class BattleOpenCheck {
public:
    enum class OpenType { Opnging, BeforeTime, PassedTime };

    static BattleOpenCheck& getInstance();
    BattleOpenCheck();

    // Both take the server's time in milliseconds and dispatch BATTLE_OPEN_CHECK.
    void InitData(int64_t time);
    void UpdateData(int64_t time);
    void Start() { _enabled = true; }
    void Stop() { _enabled = false; }
    OpenType GetOpenType() const { return _openType; }

private:
    int64_t _currentTime = 0; // the server's, in seconds, at the last refresh
    bool _enabled = true;
    OpenType _openType = OpenType::Opnging;
    Connection _heartbeats;
};
