// The message service against the server's end, over real sockets.
#include <enet/enet.h>
#include <gmock/gmock.h>
#include <openssl/pem.h>

#include <future>
#include <numeric>

#include "Settings.h"
#include "app/messages_cn/heartbeat/HeartbeatMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/network/BattleSession.h"
#include "app/network/MessageService.h"
#include "app/network/SocketTransport.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "server/LinkServer.h"
#include "tests/support/Sandbox.h"

using namespace std::chrono_literals;
using testing::ElementsAre;
using Kind = LinkServer::Event::Kind;

namespace {

constexpr const char* Key = "the battle key";

class LinkTest : public testing::Test {
protected:
    LinkTest() {
        Settings::current().serverCertificate = _options.certificate.certificateFile;
        Settings::current().serverName = "";
        Services::install(std::make_unique<SocketTransport>(SocketTransport::Pace::Polled));
        startServer();
        _client.addObserver([this](const WireFrame& frame) { _heard.push_back(Codec::decode(frame).value()); });
        for (int id = 1; id <= 10; ++id) {
            const auto event = static_cast<LinkEvent>(id);
            _client.registerScriptAction([this, event] { ++_raised[event]; }, event);
        }
        _client.InitTcpIp("127.0.0.1", _server->logicPort());
        _client.InitBattleKey(Key, _server->battlePort(), "127.0.0.1");
    }

    ~LinkTest() override { Settings::current() = Settings::defaults(); }

    // From the second call on, the server gets the same ports again.
    void startServer() {
        _server.reset();
        _server = LinkServer::listen(_options);
        _options.logicPort = _server->logicPort();
        _options.battlePort = _server->battlePort();
        _server->allowBattleKey(Key);
    }

    void turn() {
        _client.tick();
        if (_server) serve();
    }

    void serve() {
        for (LinkServer::Event& event : _server->poll(1ms)) {
            ++_serverEvents[event.kind];
            if (event.kind == Kind::Opened) _peer = event.peer;
            if (event.message) _asked.push_back(std::move(event));
        }
    }

    [[nodiscard]] bool until(const std::function<bool()>& condition) {
        const auto deadline = std::chrono::steady_clock::now() + 60s;
        while (!condition() && std::chrono::steady_clock::now() < deadline) turn();
        return condition();
    }

    void turnFor(std::chrono::milliseconds time) {
        for (const auto end = std::chrono::steady_clock::now() + time; std::chrono::steady_clock::now() < end;) turn();
    }

    [[nodiscard]] bool untilRaised(LinkEvent event) {
        return until([&] { return _raised[event] > 0; });
    }

    void connectLogic() {
        _raised.clear();
        _peer = 0;
        _client.ConnectTcp();
        ASSERT_TRUE(until([&] { return _raised[LinkEvent::ConnectTcpSuccess] && _peer; }));
    }

    void connectBattle(bool overTcp = false) {
        overTcp ? _client.ConnectTcpBattle() : _client.ConnectUdpBattle();
        ASSERT_TRUE(until([&] { return _raised[LinkEvent::ConnectUdpSuccess] && _peer; }));
    }

    // The battle link's time-outs run on ENet's clock.
    static void letPass(std::chrono::milliseconds time) { enet_time_set(enet_time_get() + time.count()); }

    std::vector<std::string_view> askedNames() const {
        std::vector<std::string_view> names;
        for (const auto& event : _asked) names.push_back(event.message->name());
        return names;
    }

    Sandbox _sandbox;
    LinkServer::Options _options{.certificate = Certificate::makeIn(_sandbox.folder() + "server").value()};
    std::unique_ptr<LinkServer> _server;
    MessageService& _client = Services::getHttpService();
    LinkServer::Peer _peer = 0;
    std::map<LinkEvent, int> _raised;
    std::map<Kind, int> _serverEvents;
    std::vector<AnyMessage> _heard;
    std::vector<LinkServer::Event> _asked;
};

TEST_F(LinkTest, OnItsOwnThreadTheServiceWorksBetweenTicksAndDeliversOnlyInsideThem) {
    Services::install(std::make_unique<SocketTransport>());
    Services::setEnableTick(false);
    _client.InitTcpIp("localhost", _server->logicPort());
    _client.ConnectTcp();
    SendCG_RECONNECT({.token = "sent while connecting"});
    ASSERT_TRUE(until([&] { return !_asked.empty(); }));
    EXPECT_EQ(_asked[0].message->as<CG_RECONNECT>()->token, "sent while connecting");

    const std::vector<std::string> large(15, std::string(60'000, 'x'));
    _server->send(_peer, GC_NEED_REGISTER{.nameList = large, .orderId = 41});
    _server->send(_peer, GC_OTHER_SIDE_LOGIN{.orderId = 42});
    _server->close(_peer);
    turnFor(50ms);
    EXPECT_TRUE(_heard.empty() && _raised.empty());

    Services::setEnableTick(true);
    ASSERT_TRUE(untilRaised(LinkEvent::Disconnect));
    ASSERT_EQ(_heard.size(), 2u);
    EXPECT_TRUE(_heard[0].as<GC_NEED_REGISTER>()->nameList == large);
    EXPECT_EQ(_heard[1].orderId(), 42);
}

TEST_F(LinkTest, WhatIsSentLastArrivesThoughTheGameEnds) {
    Services::install(std::make_unique<SocketTransport>());
    connectLogic();
    const std::string large(60'000, 'x');
    for (int i = 0; i < 20; ++i) SendCG_RECONNECT({.token = large});
    const auto serving = std::async(std::launch::async, [this] {
        while (_serverEvents[Kind::Lost] == 0) serve();
    });
    Services::install(std::make_unique<SocketTransport>(SocketTransport::Pace::Polled));
    serving.wait();
    EXPECT_EQ(_asked.size(), 20u);
}

TEST_F(LinkTest, NothingIsSentToAServerThatIsNotTheTrustedOne) {
    const std::string own = _options.certificate.certificateFile;
    const std::pair<std::string, std::string> settings[] = {
        {Certificate::makeIn(_sandbox.folder() + "other")->certificateFile, ""},
        {own, "game.example"},
        {own, "127.0.0.2"},
        {_sandbox.folder() + "missing.crt", ""},
        {"", ""},
    };
    for (const auto& [certificate, name] : settings) {
        Settings::current().serverCertificate = certificate;
        Settings::current().serverName = name;
        _raised.clear();
        _client.ConnectTcp();
        SendCG_RECONNECT({.token = "secret"});
        ASSERT_TRUE(until([&] { return !_raised.empty(); }));
        EXPECT_TRUE(_raised[LinkEvent::ConnectTcpFail]) << certificate << ' ' << name;
    }
    EXPECT_TRUE(_asked.empty());
}

TEST_F(LinkTest, AServersCertificateHoldsAtAnyDateAndReplacesHalfOfOne) {
    const std::string folder = _sandbox.folder() + "half";
    ASSERT_TRUE(Files::write(folder + "/server.crt", "") && Files::write(folder + "/server.key", ""));
    const std::string text = Files::read(Certificate::makeIn(folder).value().certificateFile).value();
    const std::unique_ptr<BIO, decltype(&BIO_free_all)> bytes(BIO_new_mem_buf(text.data(), text.size()), BIO_free_all);
    const std::unique_ptr<X509, decltype(&X509_free)> certificate(
        PEM_read_bio_X509(bytes.get(), nullptr, nullptr, nullptr), X509_free);
    ASSERT_TRUE(certificate);
    for (time_t date : {time_t{946684800}, time_t{4102444800}}) { // the years 2000 and 2100
        EXPECT_LT(X509_cmp_time(X509_get0_notBefore(certificate.get()), &date), 0);
        EXPECT_GT(X509_cmp_time(X509_get0_notAfter(certificate.get()), &date), 0);
    }
}

TEST_F(LinkTest, TheLogicLinkComesBackAfterAServerRestart) {
    connectLogic();
    _server.reset();
    ASSERT_TRUE(untilRaised(LinkEvent::Disconnect));
    SendCG_LOGOUT();
    ASSERT_TRUE(untilRaised(LinkEvent::SendError));
    _client.reconnectInit();
    ASSERT_TRUE(untilRaised(LinkEvent::ConnectTcpFail));

    startServer();
    _client.reconnectInit();
    SendCG_HEARTBEAT_TCP();
    ASSERT_TRUE(until([&] { return !_asked.empty(); }));
    EXPECT_THAT(askedNames(), ElementsAre("CG_HEARTBEAT_TCP"));
}

TEST_F(LinkTest, AHalfOpenLinkIsReplacedWithoutAWordFromTheOldOne) {
    connectLogic();
    const LinkServer::Peer old = _peer;
    _server->setSilent(old, true);
    SendCG_HEARTBEAT_TCP();
    connectLogic();
    _server->setSilent(old, false);
    _server->send(old, GC_RECONNECT{.success = 0});
    _server->close(old);
    _server->send(_peer, GC_RECONNECT{.success = 1});
    ASSERT_TRUE(until([&] { return !_heard.empty(); }));
    turnFor(30ms);
    ASSERT_EQ(_heard.size(), 1u);
    EXPECT_EQ(_heard[0].as<GC_RECONNECT>()->success, 1);
    EXPECT_EQ(_raised[LinkEvent::Disconnect], 0);
}

TEST_F(LinkTest, AnOversizedFrameEndsTheLink) {
    connectLogic();
    _server->sendFrame(_peer, {.id = GC_LOGOUT::MessageId, .body = std::string(Codec::MaxBodyBytes + 1, 'x')}, true);
    ASSERT_TRUE(untilRaised(LinkEvent::Disconnect));
    EXPECT_TRUE(_heard.empty());
}

TEST_F(LinkTest, InBadWeatherNecessaryMessagesAllArriveAndNoOtherIsStale) {
    constexpr int Rounds = 150;
    _server->setWeather({.loss = 0.2, .duplication = 0.2, .reordering = 0.3, .delay = 5ms});
    connectBattle();
    int64_t orderId = 0;
    for (int i = 0; i < Rounds; ++i) {
        _server->send(_peer, GC_MOVE_POSITION{.orderId = ++orderId});
        // Some take several datagrams.
        _server->send(_peer, GC_CHAT_MESSAGE{
                                 .senderId = i, .content = std::string(i % 10 ? 5 : 5000, 'x'), .orderId = ++orderId});
        SendCG_CHAT_MESSAGE({.msgType = i});
        turn();
    }
    ASSERT_TRUE(
        until([&] { return _asked.size() == Rounds && !_heard.empty() && _heard.back().orderId() == orderId; }));

    std::vector<int> expected(Rounds), heard, asked;
    std::iota(expected.begin(), expected.end(), 0);
    int64_t lastOrderId = 0;
    for (const AnyMessage& message : _heard) {
        EXPECT_GT(message.orderId(), std::exchange(lastOrderId, message.orderId()));
        if (const auto* chat = message.as<GC_CHAT_MESSAGE>()) heard.push_back(chat->senderId);
    }
    for (const auto& event : _asked) asked.push_back(event.message->as<CG_CHAT_MESSAGE>()->msgType);
    EXPECT_EQ(heard, expected);
    EXPECT_EQ(asked, expected);
    EXPECT_LT(_heard.size(), 2u * Rounds) << "moves are not resent";
}

TEST_F(LinkTest, InFairWeatherNoMoveIsLost) {
    connectBattle();
    for (int frame = 0; frame < 100; ++frame) {
        for (int player = 0; player < 20; ++player) _server->send(_peer, GC_MOVE_POSITION{.userId = player});
        turn();
    }
    EXPECT_TRUE(until([&] { return _heard.size() == 2000; })) << _heard.size();
}

TEST_F(LinkTest, AfterAnOutageTheSameConnectionGoesOnAtOnce) {
    connectBattle();
    _server->setWeather({.loss = 1});
    SendCG_RESPAWN();
    for (int i = 0; i < 40; ++i) {
        letPass(500ms);
        turnFor(2 * BattleSession::ServiceInterval);
    }
    _server->setWeather({});
    const enet_uint32 fairSince = enet_time_get();
    ASSERT_TRUE(until([&] { return !_asked.empty(); }));
    EXPECT_LT(enet_time_get() - fairSince, 3000u);
    EXPECT_EQ(_serverEvents[Kind::Opened], 1);
}

class BattleLinkTest : public LinkTest, public testing::WithParamInterface<bool> {
protected:
    bool overTcp() const { return GetParam(); }
};

TEST_P(BattleLinkTest, WhatIsSentJustBeforeClosingStillArrives) {
    connectBattle(overTcp());
    SendCG_FINISH_NOW();
    _client.closeBattleConnect();
    ASSERT_TRUE(until([&] { return _serverEvents[Kind::Lost] == 1; }));
    ASSERT_THAT(askedNames(), ElementsAre("CG_FINISH_NOW"));
    EXPECT_EQ(_asked[0].battleKey, Key);
}

TEST_P(BattleLinkTest, AWrongKeyIsNeverHeard) {
    _client.InitBattleKey("a guess", _server->battlePort(), "127.0.0.1");
    overTcp() ? _client.ConnectTcpBattle() : _client.ConnectUdpBattle();
    SendCG_RESPAWN();
    turnFor(200ms);
    if (!overTcp()) {
        letPass(Link::OpenTimeout);
        ASSERT_TRUE(untilRaised(LinkEvent::ConnectTcpFail));
        EXPECT_EQ(_raised[LinkEvent::ConnectUdpSuccess], 0);
    }
    EXPECT_TRUE(_serverEvents.empty());
}

TEST_P(BattleLinkTest, ItReopensByItselfAfterAServerRestart) {
    connectBattle(overTcp());
    startServer();
    _peer = 0;
    ASSERT_TRUE(until([&] {
        SendCG_HEARTBEAT_UDP({.id = 1});
        Clock::advance(0.1);
        letPass(100ms);
        return !_asked.empty();
    }));
    EXPECT_EQ(_asked[0].battleKey, Key);
    EXPECT_EQ(_raised[LinkEvent::ConnectUdpSuccess], 1);
    EXPECT_EQ(_raised[LinkEvent::ConnectTcpFail], 0);
    EXPECT_EQ(_raised[LinkEvent::BattleBack], 1);
}

TEST_P(BattleLinkTest, TheFirstWordAfterASilenceIsToldOnce) {
    connectBattle(overTcp());
    for (const double pause : {1, 6, 1}) {
        Clock::advance(pause);
        const size_t heard = _heard.size();
        _server->send(_peer, GC_MOVE_POSITION{});
        ASSERT_TRUE(until([&] { return _heard.size() > heard; }));
    }
    EXPECT_EQ(_raised[LinkEvent::BattleBack], 1);
}

INSTANTIATE_TEST_SUITE_P(UdpAndTcp, BattleLinkTest, testing::Bool());

TEST_F(LinkTest, ASpectatorShowsTheWatchKeyAndRaisesNoEvent) {
    _server->allowBattleKey("watch key");
    _client.connectBattleIp("localhost", _server->battlePort(), "watch key", 77, 5);
    ASSERT_TRUE(until([&] { return !_asked.empty(); }));
    const auto* request = _asked[0].message->as<CG_WATCH_BATTLE>();
    EXPECT_EQ(std::tie(request->userId, request->roomId, request->battleKey), std::tuple(77, 5, "watch key"));
    EXPECT_TRUE(_raised.empty());
}

} // namespace
