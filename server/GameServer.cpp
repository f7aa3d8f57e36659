#include "server/GameServer.h"

#include "engine/Find.h"

namespace server {

GameServer::GameServer(Options options) : _options(std::move(options)) {
    _options.rules.accountsFile = _options.folder + "/accounts.json";
    _ports.logicPort = _options.logicPort;
}

GameServer::~GameServer() = default;

std::unique_ptr<GameServer> GameServer::open(Options options) {
    options.folder = std::filesystem::absolute(options.folder);
    const auto certificate = Certificate::makeIn(options.folder);
    if (!certificate) return nullptr;
    std::unique_ptr<GameServer> server(new GameServer(std::move(options)));
    server->_ports.certificate = *certificate;
    server->_web = WebServer::listen(server->_options.webPort, [&self = *server](const WebServer::Request& request) {
        return self._documents.answer(request, self._world ? &self._world->accounts : nullptr);
    });
    if (!server->_web || !server->start()) return nullptr;
    server->_documents.describe(server->webAddress(), server->_ports.logicPort);
    return server;
}

bool GameServer::start() {
    if (isRunning()) return true;
    _links = LinkServer::listen(_ports);
    if (!_links) return false;
    _ports.logicPort = _links->logicPort();
    _ports.battlePort = _links->battlePort();
    _world = std::make_unique<World>(static_cast<Wire&>(*this), _options.rules);
    if (!_world->accounts.areRead()) {
        stop();
        return false;
    }
    _traffic->setLossy(false);
    return true;
}

void GameServer::stop() {
    if (_world) _options.rules = _world->rules;
    _company.reset();
    _bots.clear();
    _world.reset();
    _links.reset();
    _traffic->disturb();
    _traffic->setLossy(true);
}

void GameServer::poll(std::chrono::milliseconds patience) {
    _web->poll();
    if (!isRunning()) return;
    hear(patience);
    tick();
    _links->flush();
    _traffic->workClients();
}

void GameServer::settle() {
    _web->poll();
    if (isRunning()) tick();
    _traffic->settle([this] {
        if (isRunning()) hear({});
    });
}

void GameServer::tick() {
    _world->tick();
    if (_company) _company->tick();
    for (Bot& bot : _bots) {
        // A bot's session ends if the computer sleeps; a new bot then takes its place.
        if (bot.userId() && !_world->player(bot.userId())) bot = Bot(newTransport(), logicAddress(), bot.character);
        bot.work();
    }
}

Bot& GameServer::addBot(Bot::Character character) {
    return _bots.emplace_back(newTransport(), logicAddress(), std::move(character));
}

Bot* GameServer::botNamed(std::string_view name) {
    return findIf(_bots, [&](const Bot& bot) { return bot.character.name == name; });
}

void GameServer::offerCompany() {
    if (!_company)
        _company.emplace(*_world, [this](Bot::Character character) -> Bot& { return addBot(std::move(character)); });
}

void GameServer::hear(std::chrono::milliseconds patience) {
    for (const LinkServer::Event& event : _links->poll(patience)) {
        if (event.kind == LinkServer::Event::Kind::Opened) {
            _world->opened(event.peer, event.channel, event.battleKey);
        } else if (event.kind == LinkServer::Event::Kind::Lost) {
            _traffic->disturb();
            _world->lost(event.peer);
        } else {
            _traffic->arrived();
            _world->received(event.peer, *event.message);
        }
    }
    _links->flush();
}

std::string GameServer::webAddress() const { return fmt::format("http://127.0.0.1:{}", _web->port()); }

std::vector<std::pair<std::string, std::string>> GameServer::clientSettings() const {
    const std::string web = webAddress();
    return {{"server", "prod"},
            {"configUrl", web + "/config"},
            {"reviewConfigUrl", web + "/config"},
            {"iosReviewConfigUrl", web + "/config"},
            {"locationUrl", web + "/location/"},
            {"partnerDebugUrl", web + "/partner/"},
            {"partnerReleaseUrl", web + "/partner/"},
            {"serverCertificate", _ports.certificate.certificateFile},
            {"serverName", "localhost"}};
}

LinkAddress GameServer::logicAddress() const { return {"127.0.0.1", _ports.logicPort}; }

void GameServer::send(Peer peer, const AnyMessage& message) {
    _traffic->sent();
    _links->send(peer, message);
}

void GameServer::close(Peer peer) {
    _traffic->disturb();
    _links->close(peer);
}

void GameServer::allowBattleKey(const std::string& key, bool allowed) {
    allowed ? _links->allowBattleKey(key) : _links->revokeBattleKey(key);
}

} // namespace server
