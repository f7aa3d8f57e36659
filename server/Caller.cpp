#include "server/Caller.h"

#include "app/messages_cn/heartbeat/HeartbeatMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "engine/Clock.h"

namespace server {

Caller::Caller(std::unique_ptr<Transport> transport, LinkAddress address)
    : _transport(std::move(transport)), _address(std::move(address)) {}

void Caller::connect() {
    _transport->open(MessageChannel::Logic, _address);
    _connected = true;
}

void Caller::logIn(std::string deviceId, std::string name) {
    _deviceId = std::move(deviceId);
    _name = std::move(name);
    connect();
    send(CG_REQUEST_LOGIN{.deviceId = _deviceId, .channel = "visitor"});
}

void Caller::hangUp() {
    _transport->close(MessageChannel::Logic);
    _transport->close(MessageChannel::Battle);
    _connected = false;
}

void Caller::send(const AnyMessage& message) {
    if (auto frame = Codec::encode(message))
        _transport->send(message.type().channel, std::move(*frame), message.type().necessary);
}

void Caller::work() {
    constexpr double HeartbeatInterval = 3;
    for (const LinkReport& report : _transport->poll()) {
        if (report.kind != LinkReport::Kind::Received) continue;
        if (const auto message = Codec::decode(report.frame)) take(*message);
    }
    if (_connected && Clock::now() >= _nextHeartbeat) {
        _nextHeartbeat = Clock::now() + HeartbeatInterval;
        send(CG_HEARTBEAT_TCP{});
    }
}

void Caller::take(const AnyMessage& message) {
    if (message.as<GC_HEARTBEAT_TCP>()) return;
    inbox.push_back(message);
    if (message.as<GC_NEED_REGISTER>() && !_deviceId.empty()) {
        signUp();
    } else if (message.as<GC_REGISTER_ERR>() && !_name.empty()) {
        _name.clear();
        signUp();
    } else if (const auto* login = message.as<GC_REQUEST_LOGIN>()) {
        _userId = login->userInfo.userId;
        _token = login->token;
    } else if (const auto* key = message.as<GC_BATTLE_KEY>()) {
        _transport->open(MessageChannel::Battle, {key->battleIp, key->port & 0xFFFF, key->key});
        send(CG_CHECK_BATTLE_KEY{key->key, key->mode});
    } else if (const auto* watchKey = message.as<GC_WATCH_BATTLE_KEY>()) {
        _transport->open(MessageChannel::Battle, {watchKey->battleIp, watchKey->port & 0xFFFF, watchKey->key});
        send(CG_WATCH_BATTLE{.battleKey = watchKey->key});
    }
}

void Caller::signUp() { send(CG_REGISTER{.deviceId = _deviceId, .nickname = _name, .sex = 1, .channel = "visitor"}); }

} // namespace server
