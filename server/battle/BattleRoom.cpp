#include "server/battle/BattleRoom.h"

#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "engine/Clock.h"
#include "engine/Find.h"

namespace server {
namespace {

Battle::Options optionsOf(World& world, int mode) {
    const Rules& rules = world.rules;
    return {.seed = world.chance.next(),
            .inPairs = mode == PairBattle,
            .size = static_cast<int>(mode == PairBattle ? rules.pairedRivals : rules.rivals),
            .waitingTime = rules.waitingTime,
            .aim = rules.rivalAim,
            .gasPace = rules.gasPace};
}

} // namespace

BattleRoom::BattleRoom(World& world, int roomId, int mode, const std::vector<Player*>& players)
    : BattleHost(world, roomId, mode, battleRules(), optionsOf(world, mode)) {
    seatTeam(players);
}

bool BattleRoom::join(const std::vector<Player*>& players) {
    if (!_battle.makeRoom(players.size())) return false;
    seatTeam(players);
    return true;
}

void BattleRoom::seatTeam(const std::vector<Player*>& players) {
    const int team = _battle.freeTeam();
    for (Player* player : players) {
        ++player->account.matchTimes;
        Entrant entrant = introduce(*player);
        for (const record::UserOwnBagItem& prop : player->account.camp.props) {
            if (_battle.rules().prop(prop.id)) entrant.props.push_back(prop.id);
        }
        Contender& self = _battle.enter(entrant, team);
        _seats.push_back({player, &self, self.id()});
    }
}

void BattleRoom::answerRequests(World& world, std::function<BattleRoom*(Player&)> roomOf) {
    const auto route = [&]<class Request>(void (BattleRoom::*answer)(Seat&, const Request&)) {
        world.on<Request>([roomOf, answer](Player& player, const Request& request) {
            if (BattleRoom* room = roomOf(player)) (room->*answer)(*room->seatOf(player), request);
        });
    };
    const auto routeAlike = [&]<class Request>(void (BattleHost::*answer)(Contender&, const Request&)) {
        world.on<Request>([roomOf, answer](Player& player, const Request& request) {
            if (BattleRoom* room = roomOf(player)) (room->*answer)(*room->seatOf(player)->self, request);
        });
    };
    route(&BattleRoom::arrive);
    route(&BattleRoom::move);
    route(&BattleRoom::jump);
    route(&BattleRoom::follow);
    routeAlike(&BattleRoom::passOnShot);
    routeAlike(&BattleRoom::showAttack);
    route(&BattleRoom::reload);
    route(&BattleRoom::showAiming);
    routeAlike(&BattleRoom::reportHit);
    routeAlike(&BattleRoom::reportBomb);
    route(&BattleRoom::blink);
    routeAlike(&BattleRoom::useProp);
    route(&BattleRoom::startHealing);
    route(&BattleRoom::support);
    routeAlike(&BattleRoom::pickUp);
    routeAlike(&BattleRoom::beginOpening);
    routeAlike(&BattleRoom::openBox);
    route(&BattleRoom::chat);
    route(&BattleRoom::watch);
    route(&BattleRoom::compare);
    route(&BattleRoom::tellCounts);
    // A client whose room has ended still needs an answer.
    world.on<CG_PVP_CHECK_GAME_OVER>([roomOf](Player& player, auto&) {
        BattleRoom* room = roomOf(player);
        if (!room) return player.send(GC_PVP_CHECK_GAME_OVER{.ErrMessage = "RoomEnded"});
        const GC_PVP_GAME_OVER result = room->settle(*room->seatOf(player), true);
        player.send(GC_PVP_CHECK_GAME_OVER{result.raidsId, result.rank, result.gameId, result.alive, result.total,
                                           result.overType, result.pickUpItemNumber, "", result.players});
    });
}

void BattleRoom::tick() {
    _battle.tick();
    showLinks();
}

void BattleRoom::showLinks() {
    for (Seat& seat : _seats) {
        const bool isOnline =
            (seat.player->battle && seat.player->isHeard()) || Clock::now() - seat.calledAt < LoadingPatience;
        // Who has died may be reading the result, for which no link is needed.
        if (isBot(seat.player->account) || (!isOnline && !seat.self->isAlive())) continue;
        if (std::exchange(seat.isOnline, isOnline) == isOnline) continue;
        tellTeam(*seat.self, linkOf(seat));
    }
}

AnyMessage BattleRoom::linkOf(const Seat& seat) {
    const int64_t id = seat.self->id();
    return seat.isOnline ? AnyMessage(GC_TEAMMATE_RECONNECT{id}) : GC_TEAMMATE_OUTLINE{id};
}

bool BattleRoom::has(const Player& player) const {
    return std::any_of(_seats.begin(), _seats.end(), [&](const Seat& seat) { return seat.player == &player; });
}

BattleRoom::Seat* BattleRoom::seatOf(const Player& player) { return findIn(_seats, &player, &Seat::player); }

BattleRoom::Seat* BattleRoom::seatOf(const Contender& who) { return findIn(_seats, &who, &Seat::self); }

void BattleRoom::tellAll(const AnyMessage& message, const Contender* except) const {
    for (const Seat& seat : _seats) {
        if (seat.self != except) seat.player->send(message);
    }
}

void BattleRoom::tellTeam(const Contender& who, const AnyMessage& message) const {
    for (const Seat& seat : _seats) {
        if (seat.self->team == who.team) seat.player->send(message);
    }
}

void BattleRoom::leave(Player& player) {
    Contender& self = *seatOf(player)->self;
    if (!self.isAlive()) self.paid = settle(*seatOf(player), true).players.front().gold;
    const int64_t followed = seatOf(player)->followedId;
    _seats.remove_if([&](const Seat& seat) { return seat.player == &player; });
    tellWatched(followed);
    _battle.leave(self);
    // A battle without people doesn't go on.
    if (std::all_of(_seats.begin(), _seats.end(), [](const Seat& seat) { return isBot(seat.player->account); })) {
        tell(GC_PVP_GAME_OVER{.overType = 1});
        _seats.clear();
    }
}

void BattleRoom::arrive(Seat& seat, const CG_REAL_ADD_TO_BATTLE&) {
    tellWatched(std::exchange(seat.followedId, seat.self->id()));
    _battle.follow(*seat.self, true); // as the client shows it at first
    if (_battle.phase() != Battle::Phase::Waiting) return;
    // Not left to `compare`: the count that a newcomer reports was right a moment ago, and would pass.
    syncPlayers(seat);
    if (_battle.startsAt() == 0) return _battle.beginCountdown();
    seat.player->send(countdown());
}

void BattleRoom::move(Seat& seat, const CG_MOVE_POSITION& request) {
    _battle.stepTo(*seat.self, {request.x, request.y});
}

void BattleRoom::jump(Seat& seat, const CG_PLAYER_JUMP&) {
    if (_battle.leads(*seat.self) || !seat.self->followsLeader) _battle.jump(*seat.self);
}

void BattleRoom::follow(Seat& seat, const CG_AUTO_FOLLOW_JUMP& request) {
    const bool follows = request.FollowJump == 1;
    // The client has missed the answer.
    if (seat.self->followsLeader == follows) seat.player->send(GC_AUTO_FOLLOW_JUMP{"", follows, seat.self->id()});
    _battle.follow(*seat.self, follows);
}

void BattleRoom::reload(Seat& seat, const CG_CHANGE_GUN_BULLUTE&) { _battle.reload(*seat.self); }

void BattleRoom::showAiming(Seat& seat, const CG_SHOOT_GUN_EVA&) {
    tell(GC_SHOOT_GUN_EVA{seat.self->id(), seat.self->weapon()}, seat.self);
}

void BattleRoom::blink(Seat& seat, const CG_FLASH& request) {
    _battle.blink(*seat.self, {request.x, request.y}, request.isload == 1);
}

void BattleRoom::startHealing(Seat& seat, const CG_START_HEAL&) {
    const int before = seat.self->bandages;
    _battle.useBandage(*seat.self);
    if (seat.self->bandages == before) seat.player->send(GC_START_HEAL{"CannotHeal", before});
}

void BattleRoom::support(Seat& seat, const CG_PVP_SUPPORT_PARTNER& request) {
    Contender* who = _battle.contender(request.partnerId);
    if (who && _battle.treat(*seat.self, *who, request.cure == 1)) return;
    seat.player->send(GC_PVP_SUPPORT_PARTNER{.errMsg = "CannotHelp", .playerId = request.partnerId});
}

void BattleRoom::chat(Seat& seat, const CG_CHAT_MESSAGE& request) {
    constexpr int ToTeam = 2;
    const GC_CHAT_MESSAGE message{seat.self->id(), request.msgType, request.content};
    request.channel == ToTeam ? tellTeam(*seat.self, message) : tell(message);
}

void BattleRoom::watch(Seat& seat, const CG_WATCH_BATTLE_PLAYER& request) {
    const Contender* watched = _battle.contender(request.userId);
    if (!watched || seat.self->isAlive()) return;
    const int64_t former = std::exchange(seat.followedId, request.iswatch ? watched->id() : seat.self->id());
    tellWatched(former);
    tellWatched(seat.followedId);
}

void BattleRoom::tellWatched(int64_t userId) {
    const Contender* who = _battle.contender(userId);
    const Seat* seat = who ? seatOf(*who) : nullptr;
    if (!seat) return;
    const auto watches = [&](const Seat& other) { return &other != seat && other.followedId == userId; };
    const auto watcher = std::ranges::find_if(_seats, watches);
    const bool isWatched = watcher != _seats.end();
    seat->player->send(GC_WATCH_BATTLE_PLAYER{isWatched ? watcher->self->id() : 0, isWatched});
}

} // namespace server
