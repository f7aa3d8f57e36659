#include "server/Traffic.h"

#include <thread>
#include <utility>

#include "app/network/SocketTransport.h"

using namespace std::chrono_literals;

namespace server {

class Traffic::End final : public Transport {
public:
    explicit End(std::shared_ptr<Traffic> traffic) : _traffic(std::move(traffic)) { _traffic->_ends.push_back(this); }

    ~End() override {
        std::erase(_traffic->_ends, this);
        _traffic->disturb();
    }

    void open(MessageChannel channel, const LinkAddress& address) override {
        close(channel);
        opening.insert(channel);
        _traffic->_gaveUp = false;
        _sockets.open(channel, address);
    }

    void close(MessageChannel channel) override {
        opening.erase(channel);
        std::erase_if(_reports, [channel](const LinkReport& report) { return report.concernsStateOf(channel); });
        _traffic->disturb();
        _sockets.close(channel);
    }

    void send(MessageChannel channel, WireFrame frame, bool necessary) override {
        _traffic->sent();
        _sockets.send(channel, std::move(frame), necessary);
    }

    std::vector<LinkReport> poll() override { return std::exchange(_reports, {}); }

    void work() {
        using Kind = LinkReport::Kind;
        for (LinkReport& report : _sockets.poll()) {
            if (report.kind == Kind::Received || report.kind == Kind::Dropped) _traffic->arrived();
            if (report.kind == Kind::Opened || report.kind == Kind::Failed) opening.erase(report.channel);
            if (report.kind == Kind::Lost || report.kind == Kind::Failed) _traffic->disturb();
            _reports.push_back(std::move(report));
        }
    }

    std::set<MessageChannel> opening;

private:
    std::shared_ptr<Traffic> _traffic;
    SocketTransport _sockets{SocketTransport::Pace::Polled};
    std::vector<LinkReport> _reports;
};

std::unique_ptr<Transport> Traffic::newTransport() { return std::make_unique<End>(shared_from_this()); }

void Traffic::workClients() {
    for (End* end : _ends) end->work();
    if (!_workOthers) return;
    const Report report = _workOthers();
    _onTheirWay += report.sent;
    _othersOpen = report.opening;
    _disturbed |= report.disturbed;
    _gaveUp &= !report.opening;
}

Traffic::Report Traffic::takeReport() {
    return {std::exchange(_onTheirWay, 0), isOpening(), std::exchange(_disturbed, false)};
}

bool Traffic::isOpening() const {
    return _othersOpen || std::any_of(_ends.begin(), _ends.end(), [](End* end) { return !end->opening.empty(); });
}

bool Traffic::isQuiet() const { return _onTheirWay <= 0 && !isOpening(); }

void Traffic::settle(const std::function<void()>& workServer) {
    // Rounds, not a deadline: on a loaded machine the whole process may stand still for longer than any deadline.
    constexpr auto Pause = 200us;
    constexpr int PatientRounds = 5000;
    constexpr int RoundsAfterAnEnding = 25;
    constexpr int HastyRounds = 4;

    for (int round = 0;; ++round) {
        workClients();
        workServer();
        workClients();
        if (isQuiet() && (!_disturbed || round >= RoundsAfterAnEnding)) break;

        const bool patient = !_lossy && !_gaveUp && (isOpening() || !_disturbed);
        if (round >= (patient ? PatientRounds : _disturbed ? RoundsAfterAnEnding : HastyRounds)) {
            _gaveUp |= patient;
            break;
        }
        std::this_thread::sleep_for(Pause);
    }
    _onTheirWay = 0;
    _disturbed = false;
}

} // namespace server
