// The timers by which both heartbeat systems notice that the logic link has gone silent, and pace their attempts to
// restore it.
#pragma once

class LinkWatch {
public:
    static constexpr double NORMAL_TCP_TIME = 10;
    static constexpr double AUTO_RECONNECT_TIME = 5;
    static constexpr double OFF_LINE_TIME = 120;

    enum class Verdict { Alive, Waiting, Reconnect, GiveUp };

    // After Reconnect the attempt counts as begun.
    Verdict Update(float tick) {
        if (_reConnectTimes > OFF_LINE_TIME / AUTO_RECONNECT_TIME) return Verdict::GiveUp;
        double& waited = _isTcpOffLine ? _tcpOffLineTick : _tcpTick;
        waited += tick;
        if (waited <= (_isTcpOffLine ? AUTO_RECONNECT_TIME : NORMAL_TCP_TIME)) {
            return _isTcpOffLine ? Verdict::Waiting : Verdict::Alive;
        }
        _tcpTick = _tcpOffLineTick = 0;
        _isTcpOffLine = true;
        ++_reConnectTimes;
        return Verdict::Reconnect;
    }

    void HeardReply() { _tcpTick = 0; }
    void Restored() { *this = {}; }
    bool IsReconnecting() const { return _isTcpOffLine; }
    int Attempts() const { return _reConnectTimes; }

private:
    bool _isTcpOffLine = false;
    double _tcpTick = 0;        // since the last reply
    double _tcpOffLineTick = 0; // since the last attempt
    int _reConnectTimes = 0;
};
