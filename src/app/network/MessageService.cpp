#include "app/network/MessageService.h"

#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/network/SocketTransport.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/Modules.h"

namespace {
constexpr double BattleReopenDelay = 1;
// In every match the server answers a heartbeat more often than this.
constexpr double BattleSilence = 4.5;
} // namespace

MessageService::MessageService() : _transport(std::make_unique<SocketTransport>()) {}

void MessageService::InitTcpIp(std::string ip, int port) { _tcpAddress = {std::move(ip), port}; }

void MessageService::ConnectTcp() { openLogic(_tcpAddress); }

void MessageService::init() { openLogic(_configuredAddress.value_or(_tcpAddress)); }

void MessageService::reconnectInit() {
    openLogic(_lastLogicAddress.value_or(_configuredAddress.value_or(_tcpAddress)));
}

void MessageService::openLogic(const LinkAddress& address) {
    _lastLogicAddress = address;
    forgetReports(MessageChannel::Logic);
    _transport->open(MessageChannel::Logic, address);
}

void MessageService::closeSocket() {
    forgetReports(MessageChannel::Logic);
    _transport->close(MessageChannel::Logic);
}

void MessageService::InitBattleKey(std::string key, int port, std::string ip) {
    _battleAddress = {std::move(ip), port, std::move(key), _battleAddress.overTcp};
}

void MessageService::ConnectUdpBattle() {
    _battleAddress.overTcp = false;
    reconnectBattle();
}

void MessageService::ConnectTcpBattle() {
    _battleAddress.overTcp = true;
    reconnectBattle();
}

void MessageService::reconnectBattle() {
    _keepBattleUp = false;
    openBattle(true);
}

void MessageService::connectBattleIp(std::string ip, int port, std::string key, int64_t userId, int roomId) {
    const CG_WATCH_BATTLE request{.userId = userId, .roomId = roomId, .battleKey = key};
    InitBattleKey(std::move(key), port, std::move(ip));
    _keepBattleUp = false;
    // Without the success event: its listeners would send the key of the player's own last match.
    openBattle(false);
    sendMessage(*MessageType::find(request.MessageId), &request);
}

void MessageService::openBattle(bool announce) {
    _announceBattle = announce;
    _reopenBattleAt.reset();
    forgetReports(MessageChannel::Battle);
    _transport->open(MessageChannel::Battle, _battleAddress);
}

void MessageService::closeBattleConnect() {
    _keepBattleUp = false;
    _reopenBattleAt.reset();
    _battleHeardAt.reset();
    forgetReports(MessageChannel::Battle);
    _transport->close(MessageChannel::Battle);
}

void MessageService::sendMessage(const MessageType& type, const void* fields) {
    const bool isTaken = type.channel == MessageChannel::Battle && type.id != CG_CHECK_BATTLE_KEY::MessageId;
    if (isTaken && _battleStandIn.size() > 0) return _battleStandIn.emit(type, fields);
    if (auto frame = Codec::encode(type, fields)) _transport->send(type.channel, std::move(*frame), type.necessary);
}

Connection MessageService::standInForBattle(std::function<void(const MessageType&, const void*)> listener) {
    return _battleStandIn.connect(std::move(listener));
}

void MessageService::tick() {
    if (!_tickEnabled) return;
    if (_reopenBattleAt && Clock::now() >= *_reopenBattleAt) openBattle(false);
    for (LinkReport& report : _transport->poll()) _reports.push_back(std::move(report));

    // A handler may open or close a link, and thereby take reports out of the queue.
    while (!_reports.empty()) {
        const LinkReport report = std::move(_reports.front());
        _reports.pop_front();
        if (report.kind == LinkReport::Kind::Received) {
            if (report.channel == MessageChannel::Battle) hearBattle();
            for (const auto& observer : std::vector(_observers)) observer(report.frame);
        } else if (report.kind == LinkReport::Kind::Dropped) {
            raise(LinkEvent::SendError);
        } else if (report.channel == MessageChannel::Battle) {
            onBattleReport(report.kind);
        } else {
            onLogicReport(report.kind);
        }
    }
}

void MessageService::onLogicReport(LinkReport::Kind kind) {
    if (kind == LinkReport::Kind::Opened) {
        raise(LinkEvent::Connect);
        raise(LinkEvent::Logout);
        raise(LinkEvent::ConnectTcpSuccess);
    } else if (kind == LinkReport::Kind::Failed) {
        raise(LinkEvent::Nonet);
        raise(LinkEvent::ConnectTcpFail);
    } else {
        raise(LinkEvent::Disconnect);
    }
}

void MessageService::onBattleReport(LinkReport::Kind kind) {
    if (kind == LinkReport::Kind::Opened) {
        const bool isReopened = std::exchange(_keepBattleUp, true);
        if (_announceBattle) raise(LinkEvent::ConnectUdpSuccess);
        if (!isReopened) return;
        _battleHeardAt = Clock::now();
        raise(LinkEvent::BattleBack);
    } else if (_keepBattleUp) {
        _reopenBattleAt = Clock::now() + BattleReopenDelay;
    } else {
        raise(LinkEvent::ConnectUdpFail);
        raise(LinkEvent::ConnectTcpFail);
    }
}

void MessageService::hearBattle() {
    const double now = Clock::now();
    const double before = std::exchange(_battleHeardAt, now).value_or(now);
    if (now - before > BattleSilence) raise(LinkEvent::BattleBack);
}

void MessageService::raise(LinkEvent event) {
    const auto found = _actions.find(event);
    if (found == _actions.end()) return;
    // A copy, since the action may unregister itself.
    const auto action = found->second;
    action();
}

void MessageService::forgetReports(MessageChannel channel) {
    std::erase_if(_reports, [channel](const LinkReport& report) { return report.concernsStateOf(channel); });
}

void MessageService::registerScriptAction(std::function<void()> action, LinkEvent event) {
    _actions[event] = std::move(action);
}

void MessageService::unregisterScriptActionForEvent(LinkEvent event) { _actions.erase(event); }

void MessageService::addObserver(std::function<void(const WireFrame&)> observer) {
    _observers.push_back(std::move(observer));
}

void MessageService::clearEventAndObserver() {
    _actions.clear();
    _observers.clear();
}

void Config_setURL(std::string ip, int port) { Services::getHttpService()._configuredAddress = {std::move(ip), port}; }

MessageService& Services::getHttpService() { return Modules::lasting<MessageService>(); }

void Services::setEnableTick(bool enabled) { getHttpService()._tickEnabled = enabled; }

void Services::install(std::unique_ptr<Transport> transport) { getHttpService()._transport = std::move(transport); }

void sendDeclaredMessage(int id, const void* fields) {
    const MessageType* type = MessageType::find(id);
    if (!type) return logError("[MessageService] MessageType.cpp doesn't include the header of message {}", id);
    Services::getHttpService().sendMessage(*type, fields);
}
