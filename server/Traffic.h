// Counts the messages that are on their way between a server and the clients in its own process, so that both ends can
// be worked until all has arrived. That makes a game over real sockets the same every time.
#pragma once

#include <functional>
#include <memory>

#include "app/network/Transport.h"

namespace server {

class Traffic : public std::enable_shared_from_this<Traffic> {
public:
    // A client's end of both links, on real sockets and without a thread.
    std::unique_ptr<Transport> newTransport();

    // The server's part of the count.
    void sent() { ++_onTheirWay; }
    void arrived() { --_onTheirWay; }
    // A link has ended: what was on it may never arrive.
    void disturb() { _disturbed = true; }
    // While datagrams are lost on purpose, or nobody listens, `settle` doesn't wait long for what may never arrive.
    void setLossy(bool lossy) { _lossy = lossy; }

    // What the clients of a process have done since the last report.
    struct Report {
        int64_t sent = 0; // less what has arrived
        bool opening = false;
        bool disturbed = false;
    };
    Report takeReport();
    // Sets the function that works the clients of other processes once, and returns their report.
    void setOthers(std::function<Report()> work) { _workOthers = std::move(work); }

    // Works the clients' sockets once.
    void workClients();
    void settle(const std::function<void()>& workServer);

private:
    class End;

    bool isOpening() const;
    bool isQuiet() const;

    std::vector<End*> _ends;
    std::function<Report()> _workOthers;
    bool _othersOpen = false;
    int64_t _onTheirWay = 0;
    bool _disturbed = false;
    bool _lossy = false;
    // A wait has run out since a link was last opened.
    bool _gaveUp = false;
};

} // namespace server
