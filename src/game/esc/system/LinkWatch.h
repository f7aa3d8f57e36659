// Tells both heartbeat systems when to restore the logic link: at once when it is known to be lost, else after a
// silence; then again and again until it is back.
#pragma once

class LinkWatch {
public:
    static constexpr double NORMAL_TCP_TIME = 10;
    static constexpr double AUTO_RECONNECT_TIME = 5;
    static constexpr double OFF_LINE_TIME = 120;

    enum class Verdict { Alive, Waiting, Reconnect, GiveUp };

    // When this returns Reconnect, the attempt counts as begun.
    Verdict Update(float tick) {
        if (_reConnectTimes > OFF_LINE_TIME / AUTO_RECONNECT_TIME) return Verdict::GiveUp;
        if (_isTcpOffLine) {
            _tcpOffLineTick += tick;
            return _tcpOffLineTick > AUTO_RECONNECT_TIME ? _BeginAttempt() : Verdict::Waiting;
        }
        _tcpTick += tick;
        return _isKnownLost || _tcpTick > NORMAL_TCP_TIME ? _BeginAttempt() : Verdict::Alive;
    }

    void HeardReply() { _tcpTick = 0; }
    void HeardLoss() { _isKnownLost = true; }
    void Restored() { *this = {}; }
    bool IsReconnecting() const { return _isTcpOffLine; }
    double Silence() const { return _tcpTick; }
    int Attempts() const { return _reConnectTimes; }

private:
    Verdict _BeginAttempt() {
        _tcpTick = _tcpOffLineTick = 0;
        _isKnownLost = false;
        _isTcpOffLine = true;
        ++_reConnectTimes;
        return Verdict::Reconnect;
    }

    bool _isTcpOffLine = false;
    bool _isKnownLost = false;
    double _tcpTick = 0;        // since the last reply
    double _tcpOffLineTick = 0; // since the last attempt
    int _reConnectTimes = 0;
};
