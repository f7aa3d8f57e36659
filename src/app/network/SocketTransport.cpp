#include "app/network/SocketTransport.h"

#include <asio/executor_work_guard.hpp>
#include <asio/io_context.hpp>
#include <asio/post.hpp>
#include <mutex>
#include <thread>

#include "Settings.h"
#include "app/network/TlsLink.h"
#include "app/network/UdpLink.h"
#include "engine/Files.h"
#include "engine/Log.h"

namespace {

TlsLink::Trust trustFor(const LinkAddress& address) {
    const Settings& settings = Settings::current();
    TlsLink::Trust trust{.serverName = settings.serverName.empty() ? address.host : settings.serverName};
    if (!settings.serverCertificate.empty()) trust.authority = Files::read(settings.serverCertificate).value_or("");
    return trust;
}

bool isUsable(MessageChannel channel, const LinkAddress& address) {
    const bool lacksKey = channel == MessageChannel::Battle && address.key.empty();
    return !address.host.empty() && address.port > 0 && address.port <= 0xFFFF && !lacksKey;
}

size_t indexOf(MessageChannel channel) { return static_cast<size_t>(channel); }

} // namespace

struct SocketTransport::Sockets {
    Pace pace;
    asio::io_context io;
    asio::executor_work_guard<asio::io_context::executor_type> keepRunning{io.get_executor()};
    std::thread thread;

    // Used only by the sockets' thread.
    struct Current {
        std::shared_ptr<Link> link;
        bool ended = true;
    };
    Current current[2];
    bool ending = false;

    // Shared. Every `open` and `close` begins a new generation of its channel; reports of older ones are ignored.
    std::mutex mutex;
    unsigned generations[2] = {};
    std::vector<LinkReport> reports;

    unsigned nextGeneration(MessageChannel channel) {
        const std::lock_guard lock(mutex);
        std::erase_if(reports, [channel](const LinkReport& report) { return report.concernsStateOf(channel); });
        return ++generations[indexOf(channel)];
    }

    void report(unsigned generation, LinkReport report) {
        const std::lock_guard lock(mutex);
        if (generation == generations[indexOf(report.channel)]) reports.push_back(std::move(report));
    }

    void close(MessageChannel channel) {
        const Current closed = std::exchange(current[indexOf(channel)], {});
        if (closed.link) closed.link->close();
    }

    void open(MessageChannel channel, unsigned generation, const LinkAddress& address, const TlsLink::Trust& trust) {
        close(channel);
        Current& opened = current[indexOf(channel)];
        opened.ended = false;
        const auto listener = [this, &opened, channel, generation](LinkReport::Kind kind, WireFrame frame) {
            opened.ended = kind == LinkReport::Kind::Failed || kind == LinkReport::Kind::Lost;
            report(generation, {channel, kind, std::move(frame)});
        };

        if (!isUsable(channel, address)) {
            logError("[SocketTransport] no address or key to open a link with");
            listener(LinkReport::Kind::Failed, {});
        } else if (channel == MessageChannel::Battle && !address.overTcp) {
            opened.link = UdpLink::connect(io, address, listener);
        } else {
            opened.link = TlsLink::connect(io, address, trust, listener);
            if (channel == MessageChannel::Battle)
                opened.link->send({.id = Framing::BattleKeyFrameId, .body = address.key}, true);
        }
    }

    template <class Job>
    void post(Job job) {
        asio::post(io, std::move(job));
        if (pace == Pace::OwnThread && !thread.joinable()) thread = std::thread([this] { run(); });
    }

    // Messages that the game sent while closing still go out, if the server takes them soon.
    void run() {
        while (!ending) io.run_one();
        close(MessageChannel::Logic);
        close(MessageChannel::Battle);
        keepRunning.reset();
        io.run_for(Link::Linger);
    }
};

SocketTransport::SocketTransport(Pace pace) : _sockets(std::make_unique<Sockets>()) { _sockets->pace = pace; }

SocketTransport::~SocketTransport() {
    if (!_sockets->thread.joinable()) return;
    asio::post(_sockets->io, [&sockets = *_sockets] { sockets.ending = true; });
    _sockets->thread.join();
}

void SocketTransport::open(MessageChannel channel, const LinkAddress& address) {
    _sockets->post([&sockets = *_sockets, channel, generation = _sockets->nextGeneration(channel), address,
                    trust = trustFor(address)] { sockets.open(channel, generation, address, trust); });
}

void SocketTransport::close(MessageChannel channel) {
    _sockets->nextGeneration(channel);
    asio::post(_sockets->io, [&sockets = *_sockets, channel] { sockets.close(channel); });
}

void SocketTransport::send(MessageChannel channel, WireFrame frame, bool necessary) {
    // Only this thread writes the generations.
    const unsigned generation = _sockets->generations[indexOf(channel)];
    _sockets->post([&sockets = *_sockets, channel, generation, frame = std::move(frame), necessary] {
        const Sockets::Current& current = sockets.current[indexOf(channel)];
        if (current.ended)
            sockets.report(generation, {channel, LinkReport::Kind::Dropped});
        else
            current.link->send(frame, necessary);
    });
}

std::vector<LinkReport> SocketTransport::poll() {
    if (_sockets->pace == Pace::Polled) _sockets->io.poll();
    const std::lock_guard lock(_sockets->mutex);
    return std::exchange(_sockets->reports, {});
}
