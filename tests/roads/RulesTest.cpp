#include "tests/roads/RulesTest.h"

#include "engine/Clock.h"
#include "engine/Log.h"

using namespace server;

namespace {
constexpr double Step = 0.05;
}

class RulesTest::End final : public Transport {
public:
    explicit End(RulesTest& test) : _test(test) {}

    void open(MessageChannel channel, const LinkAddress& address) override {
        close(channel);
        if (channel == MessageChannel::Battle && !_test._battleKeys.contains(address.key)) return;
        const Peer peer = _peers[channel] = ++_test._lastPeer;
        _test._ends[peer] = this;
        _test._world->opened(peer, channel, address.key);
    }
    void close(MessageChannel channel) override {
        if (_test._ends.erase(_peers[channel])) _test._world->lost(_peers[channel]);
    }
    void send(MessageChannel channel, WireFrame frame, bool) override {
        _test._world->received(_peers[channel], *Codec::decode(frame));
    }
    std::vector<LinkReport> poll() override { return std::exchange(reports, {}); }

    std::vector<LinkReport> reports;

private:
    RulesTest& _test;
    std::map<MessageChannel, Peer> _peers;
};

RulesTest::RulesTest() {
    Log::setLevel(Log::Level::Error);
    restartServer();
}

void RulesTest::restartServer() {
    _bots.clear();
    _callers.clear();
    _ends.clear();
    _world.emplace(static_cast<Wire&>(*this), Rules{.accountsFile = _sandbox.folder() + "accounts.json"});
}

Caller& RulesTest::stranger() {
    Caller& caller = _callers.emplace_back(std::make_unique<End>(*this), LinkAddress{});
    caller.connect();
    return caller;
}

Caller& RulesTest::visitor(const std::string& device) {
    Caller& caller = stranger();
    caller.logIn(device);
    wait();
    caller.inbox.clear();
    return caller;
}

Bot& RulesTest::bot(Bot::Character character) {
    Bot& bot = _bots.emplace_back(std::make_unique<End>(*this), LinkAddress{}, std::move(character));
    wait();
    return bot;
}

void RulesTest::wait(double seconds) {
    waitUntil([] { return false; }, seconds);
}

bool RulesTest::waitUntil(const std::function<bool()>& condition, double seconds) {
    for (long left = std::lround(seconds / Step); left > 0 && !condition(); --left) {
        Clock::advance(Step);
        _world->tick();
        for (Caller& caller : _callers) caller.work();
        for (Bot& bot : _bots) bot.work();
    }
    return condition();
}

void RulesTest::send(Peer peer, const AnyMessage& message) {
    _ends.at(peer)->reports.push_back({message.type().channel, LinkReport::Kind::Received, *Codec::encode(message)});
}

void RulesTest::close(Peer peer) { _ends.erase(peer); }

void RulesTest::allowBattleKey(const std::string& key, bool allowed) {
    _battleKeys.erase(key);
    if (allowed) _battleKeys.insert(key);
}
