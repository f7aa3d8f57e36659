#include "server/rules/World.h"

#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/heartbeat/HeartbeatMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "engine/Clock.h"
#include "engine/Digest.h"
#include "engine/Log.h"
#include "server/rules/Backpack.h"
#include "server/rules/Boards.h"
#include "server/rules/Friends.h"
#include "server/rules/Hub.h"
#include "server/rules/Mail.h"
#include "server/rules/Matches.h"
#include "server/rules/NewDay.h"
#include "server/rules/Range.h"
#include "server/rules/Teams.h"
#include "server/rules/WrongClock.h"

namespace server {
namespace {

constexpr double SaveInterval = 1;
constexpr size_t RequestsKept = 4000;

} // namespace

MessageChannel linkOf(const AnyMessage& message) {
    if (message.as<GC_BATTLE_KEY>() || message.as<GC_LEAVE_ROOM>()) return MessageChannel::Logic;
    return message.as<GC_HEARTBEAT>() ? MessageChannel::Battle : message.type().channel;
}

std::string newSecret() { return Digest::toHex(Digest::randomBytes(16)); }

bool Player::isHeard() const {
    constexpr double SilenceTimeout = 8;
    return Clock::now() - lastHeard < SilenceTimeout;
}

bool Player::isGone() const {
    constexpr double Patience = 30;
    return !logic && Clock::now() - lastHeard > Patience;
}

void Player::send(const AnyMessage& message) {
    world.send(linkOf(message) == MessageChannel::Battle ? battle : logic, message);
}

World::World(Wire& wire, Rules given)
    : rules(std::move(given)),
      accounts(rules.accountsFile),
      chance(rules.seed),
      _wire(wire),
      _wallClock(Clock::nowSeconds()) {
    answerLogin(*this);
    answerCamp(*this);
    answerProfile(*this);
    answerCareer(*this);
    answerEquipment(*this);
    answerGuns(*this);
    answerHeroes(*this);
    answerTreasureBox(*this);
    answerShop(*this);
    answerMail(*this);
    answerFeedback(*this);
    answerBackpack(*this);
    answerTasks(*this);
    answerPromotions(*this);
    answerMissions(*this);
    answerBoxes(*this);
    answerTrophyRoad(*this);
    answerSharing(*this);
    answerWheels(*this);
    answerGemWheel(*this);
    answerRange(*this);
    answerBoards(*this);
    answerPackages(*this);
    answerPayments(*this);
    answerSeason(*this);
    answerWatching(*this);
    _hub = std::make_unique<Hub>(*this);
    _teams = std::make_unique<Teams>(*this);
    _matches = std::make_unique<Matches>(*this);
    _friends = std::make_unique<Friends>(*this);
    // After the matches, which learn the player's lobby from the same request.
    answerSignIns(*this);
}

World::~World() {
    for (Player* player : players()) player->account.clock.seen = Clock::nowSeconds();
}

void World::opened(Peer peer, MessageChannel channel, const std::string& battleKey) {
    _links[peer] = {channel};
    if (channel == MessageChannel::Logic) return;
    for (Player* holder : players()) {
        if (holder->battleKey != battleKey) continue;
        close(holder->battle);
        holder->battle = peer;
        _links[peer].player = holder;
    }
}

void World::received(Peer peer, const AnyMessage& message) {
    if (!_links.contains(peer) || isSilent(peer)) return;
    watchClock();
    if (Player* player = playerAt(peer)) {
        player->lastHeard = Clock::now();
        player->requests.push_back(message);
        if (player->requests.size() > RequestsKept) player->requests.pop_front();
    }
    const Switches::Mishap mishap = isSpared(peer) ? Switches::Mishap{} : switches.take(message.name());
    if (mishap.instead) return send(peer, *mishap.instead);
    const auto answer = _answers.find(message.type().id);
    if (answer == _answers.end()) return logInfo("[World] nothing answers {}", message.name());
    for (int copy = 0; copy < mishap.copies; ++copy) {
        for (const auto& each : answer->second) each(peer, message);
    }
}

void World::lost(Peer peer) {
    if (Player* player = playerAt(peer)) (player->logic == peer ? player->logic : player->battle) = 0;
    _links.erase(peer);
}

void World::tick() {
    const double now = Clock::now();
    watchClock();
    while (!_late.empty() && _late.begin()->first <= now) {
        const Late late = _late.extract(_late.begin()).mapped();
        transmit(late.peer, late.message);
    }
    for (Player* player : players()) {
        if (now - player->lastHeard > SessionLife) endSession(*player);
    }
    settleBoards(*this);
    beginNewDays(*this);
    endTrials(*this);
    _hub->tick();
    _teams->tick();
    _matches->tick();
    _friends->tick();
    if (now - _savedAt >= SaveInterval) {
        _savedAt = now;
        save();
    }
}

// Somebody may set the clock while players are online. Also notes when they were last there, for the next start.
void World::watchClock() {
    constexpr int64_t Jump = 60, NoteInterval = 600;
    const int64_t now = Clock::nowSeconds(), before = std::exchange(_wallClock, now);
    if (now == before) return;
    const bool isSet = now < before || now - before > Jump;
    for (Player* player : players()) {
        int64_t& seen = player->account.clock.seen;
        if (isSet) followClock(player->account, before, now);
        if (now - seen > NoteInterval) seen = now;
    }
}

// If this fails, players who are online get a mail about it, and can go on.
void World::save() {
    const bool isSaved = accounts.save();
    for (Player* player : players()) {
        if (!player->logic) continue;
        if (!isSaved && !player->isWarned)
            writeMail(*player, {.title = "CannotSaveMailTitle", .content = "CannotSaveMail"});
        player->isWarned = !isSaved;
    }
}

void World::send(Peer peer, const AnyMessage& message) {
    if (!_links.contains(peer)) return;
    const Switches::Mishap mishap = isSpared(peer) ? Switches::Mishap{} : switches.take(message.name());
    for (int copy = 0; copy < mishap.copies; ++copy) {
        if (mishap.delay > 0)
            _late.insert({Clock::now() + mishap.delay, {peer, message}});
        else
            transmit(peer, message);
    }
}

bool World::isSilent(Peer peer) {
    const bool isBattle = _links.at(peer).channel == MessageChannel::Battle;
    return (switches.silent || (switches.battleSilent && isBattle)) && !isSpared(peer);
}

bool World::isSpared(Peer peer) {
    const Player* player = playerAt(peer);
    if (!player) return false;
    return (switches.sparesBots && isBot(player->account)) || (switches.victim && switches.victim != player->id());
}

void World::transmit(Peer peer, const AnyMessage& message) {
    if (!_links.contains(peer) || isSilent(peer)) return;
    Player* player = playerAt(peer);
    AnyMessage numbered = player && switches.distort && !isSpared(peer) ? switches.distort(message) : message;
    numbered.setOrderId(player ? ++player->lastOrderId : 1);
    _wire.send(peer, numbered);
}

Player& World::logIn(Peer peer, Account& account) {
    Player& player = _players.try_emplace(account.info.userId, Player{*this, account}).first->second;
    if (player.logic != peer) player.send(GC_OTHER_SIDE_LOGIN{});
    // The other client closes its link itself, after showing the notice.
    if (player.logic) _links.at(std::exchange(player.logic, 0)).player = nullptr;
    close(player.battle);
    player.token = newSecret();
    resume(peer, player);
    return player;
}

void World::resume(Peer peer, Player& player) {
    if (player.logic != peer) close(player.logic);
    if (Player* before = playerAt(peer)) before->logic = 0;
    _links.at(peer).player = &player;
    player.logic = peer;
    player.lastHeard = Clock::now();
}

void World::endSession(Player& player) {
    player.account.clock.seen = Clock::nowSeconds();
    _matches->forget(player);
    _teams->forget(player);
    _hub->leave(player);
    player.token.clear();
    close(player.battle);
    close(player.logic);
}

void World::showAnew(Player& player) {
    _hub->showAnew(player);
    _friends->showAnew(player.account);
    _teams->showAnew(player);
}

void World::close(Peer peer) {
    if (!_links.contains(peer)) return;
    _wire.close(peer);
    lost(peer);
}

void World::cut(MessageChannel channel, const Player* player) {
    for (const auto& [peer, link] : std::map(_links)) {
        if (link.channel == channel && (!player || link.player == player)) close(peer);
    }
}

void World::issueBattleKey(Player& player) {
    revokeBattleKey(player);
    player.battleKey = newSecret();
    _wire.allowBattleKey(player.battleKey, true);
}

void World::revokeBattleKey(Player& player) {
    if (!player.battleKey.empty()) _wire.allowBattleKey(std::exchange(player.battleKey, {}), false);
}

std::vector<Player*> World::players() {
    std::vector<Player*> living;
    for (auto& [userId, player] : _players) {
        if (!player.token.empty()) living.push_back(&player);
    }
    return living;
}

Player* World::player(int64_t userId) {
    const auto found = _players.find(userId);
    return found == _players.end() || found->second.token.empty() ? nullptr : &found->second;
}

Player* World::playerAt(Peer peer) {
    const auto found = _links.find(peer);
    return found == _links.end() ? nullptr : found->second.player;
}

} // namespace server
