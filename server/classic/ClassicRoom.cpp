#include "server/classic/ClassicRoom.h"

#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/heartbeat/HeartbeatMessages.h"
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "engine/Clock.h"
#include "engine/Find.h"
#include "server/rules/Guns.h"

namespace server {
namespace {

// Clients take a hit for a player's only if the id is above 0 or below -999.
constexpr int64_t FirstRival = -1001;
// A player chooses whom to watch among the players of all rooms, so each room has its own ids for its rivals.
constexpr int64_t RivalIdsOfARoom = 1000;

// In a siege, clients take everybody with an id above 0 for a partner.
constexpr int64_t FirstHelper = 999;

bool isSiege(int mode) { return mode == SoloSiege || mode == PairSiege; }

const Battlefield& fieldOf(int mode) {
    return Battlefield::of(isSiege(mode) ? Battlefield::Arena : Battlefield::Island);
}

Battle::Options classicOptions(World& world, int roomId, int mode, const Battlefield& field, bool isShow) {
    const Rules& rules = world.rules;
    const double waitingTime = isShow ? 0 : rules.waitingTime;
    if (isSiege(mode))
        return {.seed = world.chance.next(),
                .inPairs = mode == PairSiege,
                .size = mode == PairSiege ? 2 : 1,
                .waitingTime = waitingTime,
                .aim = rules.rivalAim,
                .firstRivalId = FirstHelper,
                .placed = field.placedItems(roomId),
                .isSiege = true};
    return {.seed = world.chance.next(),
            .inPairs = mode == PairBattle,
            .size = static_cast<int>(mode == PairBattle ? rules.pairedRivals : rules.rivals),
            .waitingTime = waitingTime,
            .aim = rules.rivalAim,
            .gasPace = rules.gasPace,
            .firstRivalId = FirstRival - RivalIdsOfARoom * roomId,
            .placed = field.placedItems(roomId),
            .roomOfBombs = roomId};
}

} // namespace

ClassicRoom::ClassicRoom(World& world, int roomId, int mode, const std::vector<Player*>& players)
    : BattleHost(world, roomId, mode, fieldOf(mode).rules,
                 classicOptions(world, roomId, mode, fieldOf(mode), players.empty())),
      _field(fieldOf(mode)),
      _traps(_field.traps),
      _isShow(players.empty()) {
    if (isSiege(mode)) _siege.emplace(_battle, static_cast<SiegeObserver&>(*this));
    if (_isShow) {
        // No client has to load anything first.
        _battle.beginCountdown();
        _battle.tick();
    }
    for (Player* player : players) {
        const record::StoredGun& gun = Guns::inHand(player->account);
        ++player->account.matchTimes;
        Entrant entrant = introduce(*player);
        if (gun.id != Pan) entrant.gun = Battlefield::gunAt(gun.id, gun.level);
        Contender& self = _battle.enter(entrant, 0);
        _seats.push_back({.player = player, .self = &self, .followedId = self.id()});
    }
}

void ClassicRoom::answerRequests(World& world, std::function<ClassicRoom*(Player&)> roomOf) {
    const auto routeAll = [&]<class Request>(void (ClassicRoom::*answer)(Seat&, const Request&)) {
        world.on<Request>([roomOf, answer](Player& player, const Request& request) {
            if (ClassicRoom* room = roomOf(player)) (room->*answer)(*room->seatOf(player), request);
        });
    };
    // For requests of players, not of the audience.
    const auto route = [&]<class Request>(void (ClassicRoom::*answer)(Seat&, const Request&)) {
        world.on<Request>([roomOf, answer](Player& player, const Request& request) {
            ClassicRoom* room = roomOf(player);
            Seat* seat = room ? room->seatOf(player) : nullptr;
            if (seat && room->isPlaying(*seat)) (room->*answer)(*seat, request);
        });
    };
    const auto routeAlike = [&]<class Request>(void (BattleHost::*answer)(Contender&, const Request&)) {
        world.on<Request>([roomOf, answer](Player& player, const Request& request) {
            ClassicRoom* room = roomOf(player);
            Seat* seat = room ? room->seatOf(player) : nullptr;
            if (seat && room->isPlaying(*seat)) (room->*answer)(*seat->self, request);
        });
    };
    world.ignore<CG_MOVE_IN_GRASS>();
    routeAll(&ClassicRoom::arrive);
    routeAll(&ClassicRoom::tellPlane);
    routeAll(&ClassicRoom::compare);
    routeAll(&ClassicRoom::compareItems);
    routeAll(&ClassicRoom::view);
    route(&ClassicRoom::tellResultAgain);
    routeAll(&ClassicRoom::tellGearOfWatched);
    route(&ClassicRoom::move);
    route(&ClassicRoom::jump);
    route(&ClassicRoom::shoot);
    routeAlike(&ClassicRoom::showAttack);
    routeAlike(&ClassicRoom::reportHit);
    routeAlike(&ClassicRoom::reportBomb);
    route(&ClassicRoom::blink);
    routeAlike(&ClassicRoom::useProp);
    route(&ClassicRoom::startHealing);
    route(&ClassicRoom::useGlass);
    routeAlike(&ClassicRoom::pickUp);
    routeAlike(&ClassicRoom::beginOpening);
    routeAlike(&ClassicRoom::openBox);
    route(&ClassicRoom::chat);
    route(&ClassicRoom::touchTrap);
    route(&ClassicRoom::buyRevival);
    route(&ClassicRoom::giveUp);
    route(&ClassicRoom::grantTestValues);
}

void ClassicRoom::tick() {
    _battle.tick();
    if (_siege) _siege->tick();
    if (!isRunning()) return sendAudienceHome();
    showLinks();
    springTraps();
    showSteps();
    showSpeeds();
    answer();
}

bool ClassicRoom::has(const Player& player) const {
    return std::ranges::find(_seats, &player, &Seat::player) != _seats.end();
}

ClassicRoom::Seat* ClassicRoom::seatOf(const Player& player) { return findIn(_seats, &player, &Seat::player); }

ClassicRoom::Seat* ClassicRoom::seatOf(const Contender& who) { return findIn(_seats, &who, &Seat::self); }

void ClassicRoom::tellAll(const AnyMessage& message, const Contender* except) const {
    for (const Seat& seat : _seats) {
        if (seat.isThere && (!except || seat.self != except)) seat.player->send(message);
    }
}

void ClassicRoom::tellCounted(const AnyMessage& message, Tally Counts::*counter, int steps, const Contender* except) {
    for (Seat& seat : _seats) {
        if (seat.isThere && (!except || seat.self != except)) (seat.counts.*counter).grow(steps);
    }
    tell(message, except);
}

void ClassicRoom::leave(Player& player) {
    Seat& seat = *seatOf(player);
    Contender* self = seat.self;
    if (self && !self->isAlive()) {
        // The player is paid the result that it has read, even if the partner fights on.
        GC_GAME_OVER result = seat.result ? *seat.result : settle(seat, true);
        result.overType = 1;
        award(seat, result);
        if (_siege) _siege->giveUp(*self);
    }
    _seats.remove_if([&](const Seat& seat) { return seat.player == &player; });
    self ? _battle.leave(*self) : tellAudienceSize();
    // A match without people needs no bots either.
    const auto isPerson = [&](const Seat& seat) { return isPlaying(seat) && !isBot(seat.player->account); };
    if (std::ranges::none_of(_seats, isPerson)) dismissBots();
}

// Only their seats are removed: the audience still sees what becomes of their players.
void ClassicRoom::dismissBots() {
    _seats.remove_if([&](const Seat& seat) {
        if (isPlaying(seat)) seat.player->send(GC_GAME_OVER{.overType = 1});
        return isPlaying(seat);
    });
}

int ClassicRoom::playersLeft() const {
    return static_cast<int>(std::ranges::count_if(
        _battle.contenders(), [](const Contender& who) { return who.isAlive() && !who.who.isMonster; }));
}

void ClassicRoom::arrive(Seat& seat, const CG_REAL_ADD_TO_BATTLE&) {
    const bool isNew = !std::exchange(seat.isThere, true);
    // The client's scene already shows its own player, unless that one sits in the plane.
    const bool isShown = isPlaying(seat) && (seat.calledToWait || seat.self->place != Contender::Place::Plane);
    seat.counts = {.players = Tally{isShown}};
    if (_battle.phase() == Battle::Phase::Waiting) {
        GC_ADD_ROLE others;
        for (const Contender& who : _battle.contenders()) {
            if (&who != seat.self) others.playerInfos.push_back(describe(who));
        }
        seat.counts.players.grow(others.playerInfos.size());
        seat.player->send(others);
        if (isPlaying(seat) && seat.self->who.gun.level > 1) {
            seat.counts.gear.grow();
            syncGear(seat);
        }
        if (_battle.startsAt() == 0) return _battle.beginCountdown();
        return tellCountdown(seat);
    }
    if (seat.calledToWait && isNew) seat.player->send(start());
    catchUp(seat);
    if (isNew) {
        syncBuffs(seat, {});
        warnOfMines(seat);
        tellPause(seat);
    }
    // The match may be over for the whole team, and booked, while others fight on.
    if (isPlaying(seat) && (!isRunning() || (!_siege && !seat.self->isAlive())))
        tellResult(seat, !isRunning() || seat.booked);
}

// Sends everything that has happened on the field. The counts grow first, as a client ignores one equal to its own.
void ClassicRoom::catchUp(Seat& seat) {
    seat.counts.players.grow();
    syncPlayers(seat);
    seat.counts.items.grow();
    syncItems(seat);
    seat.counts.gear.grow();
    syncGear(seat);
    seat.counts.zones.grow();
    syncZones(seat);
    if (_battle.gas().step() < 0) return;
    seat.counts.gas.grow();
    syncGas(seat);
}

void ClassicRoom::tellPlane(Seat& seat, const CG_PLANE_POSITION&) {
    const Contender* followed = _battle.contender(seat.followedId);
    if (followed && followed->place == Contender::Place::Plane) seat.player->send(flight());
}

// A client sends (0, 0) when its player stops.
void ClassicRoom::move(Seat& seat, const CG_MOVE_POSITION& request) {
    const Vec2 to{request.x, request.y};
    if (to != Vec2{}) _battle.stepTo(*seat.self, to);
}

void ClassicRoom::jump(Seat& seat, const CG_PLAYER_JUMP&) { _battle.jump(*seat.self); }

void ClassicRoom::shoot(Seat& seat, const CG_PLAYER_SHOOT& request) {
    if (seat.self->stands()) passOnShot(*seat.self, request);
}

void ClassicRoom::blink(Seat& seat, const CG_FLASH& request) {
    _battle.blink(*seat.self, {request.x, request.y}, seat.self->canReturn());
}

void ClassicRoom::startHealing(Seat& seat, const CG_START_HEAL&) { _battle.useBandage(*seat.self); }

void ClassicRoom::useGlass(Seat& seat, const CG_USE_GLASS& request) {
    tell(GC_USE_GLASS{request.state, seat.self->id()});
}

void ClassicRoom::touchTrap(Seat& seat, const CG_TRIGGER_HIT& report) {
    if (!seat.self->stands()) return;
    const Traps::Kind* trap = _traps.touch(report.tiggerName, seat.self->id(), seat.self->at());
    if (!trap) return;
    if (trap->holds) {
        tell(GC_TRIGGER{report.tiggerName});
        _battle.snare(*seat.self);
    }
    _battle.hurt(*seat.self, trap->damage, {.weapon = PropIds::Trap});
}

void ClassicRoom::springTraps() {
    std::vector<Vec2> players;
    for (const Seat& seat : _seats) {
        const Contender* shown = _battle.contender(seat.followedId);
        if (seat.isThere && shown && shown->stands()) players.push_back(shown->at());
    }
    for (const std::string& name : _traps.tick(players)) tell(GC_TRIGGER{name});
}

// Clients show one place of another player every tenth of a second, and fill the way between two.
void ClassicRoom::showSteps() {
    constexpr double Interval = 0.1;
    if (Clock::now() < _nextSteps) return;
    _nextSteps = Clock::now() + Interval;
    for (const Contender& who : _battle.contenders()) {
        if (!who.who.isRival || !who.isAlive() || who.place == Contender::Place::Plane) continue;
        const Vec2 at = who.at();
        if (std::exchange(_shown[who.id()], at) != at) tell(GC_MOVE_POSITION{who.id(), at.x, at.y});
    }
}

// Who has died for good may be reading the result, for which no link is needed.
bool ClassicRoom::isMissed(const Seat& seat) const {
    return !(seat.player->battle && seat.player->isHeard()) && (_siege || seat.self->isAlive());
}

void ClassicRoom::showLinks() {
    for (Seat& seat : _seats) {
        if (!isPlaying(seat)) continue;
        const bool isOnline = !isMissed(seat);
        if (std::exchange(seat.isOnline, isOnline) == isOnline) continue;
        const int64_t id = seat.self->id();
        tell(isOnline ? AnyMessage(GC_TEAMMATE_RECONNECT{id}) : GC_TEAMMATE_OUTLINE{id}, seat.self);
    }
}

void ClassicRoom::showSpeeds() {
    for (Seat& seat : _seats) {
        if (!isPlaying(seat) || seat.self->place != Contender::Place::Ground || !seat.self->isAlive()) continue;
        const float speed = seat.self->speed();
        if (std::exchange(seat.speedTold, speed) != speed) tell(GC_CHANGE_SPEED{seat.self->id(), speed});
    }
}

} // namespace server
