#include "server/rules/Matches.h"

#include "app/messages_cn/barrage/BarrageMessages.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "engine/Clock.h"
#include "engine/Find.h"
#include "server/dungeon/Loot.h"
#include "server/rules/Guns.h"
#include "server/rules/Hub.h"
#include "server/rules/Teams.h"

namespace server {
namespace {

constexpr double SearchTimeout = 60;
// Seconds after which a computer player joins a player who wants a partner for a battle.
constexpr double PartnerPatience = 3;
// The start data end the scene in which the client sends its key, so they wait for the key, but at most this long.
constexpr double KeyCheckTime = 1.5;
// Gives the client time to change its scene.
constexpr double RosterDelay = 0.1;

bool isForTwo(int mode) { return mode == PairBattle || mode == PairSiege || mode == PairDungeon; }

// A player without a link may not come back, and gets none.
bool wantsPartner(const Matches::Search& search) { return search.needsPartner && search.players.front()->logic; }

int pairedMode(int mode) {
    if (mode == SoloBattle) return PairBattle;
    if (mode == SoloSiege) return PairSiege;
    return mode == SoloDungeon ? PairDungeon : mode;
}

void settleUnfinishedRun(Player& player, const CG_GIVEUP_LAST_RAIDS& request) {
    if (request.giveUp != 1 || player.world.matches().runOf(player)) return player.send(GC_GIVEUP_LAST_RAIDS{});
    const record::StoredLoot paid = payLoot(player);
    player.send(GC_GIVEUP_LAST_RAIDS{1, paid.gold, paid.equipIds, paid.raidsId, paid.levelId, paid.pieces});
}

} // namespace

Matches::Matches(World& world) : _world(world) {
    answerResults();
    Run::answerRequests(world, [this](Player& player) { return runOf(player); });
    BattleRoom::answerRequests(world, [this](Player& player) { return battleOf(player); });
    ClassicRoom::answerRequests(world, [this](Player& player) { return classicOf(player); });
    noteLobbies();
    answerSearches();
    answerEntries();
}

void Matches::answerSearches() {
    _world.on<CG_MATCH_MAKING>([this](Player& player, auto& request) { search(player, request); });
    _world.on<CG_CHANGE_MATCH_MODLE>([this](Player& player, auto& request) { changeMode(player, request); });
    _world.on<CG_CANCEL_MATCH_MAKING>([this](Player& player, auto&) {
        if (!searchOf(player)) player.send(GC_CANCEL_MATCH_MAKING{!matchOf(player)});
        cancelSearch(player);
    });
    // A client that has just started doesn't show a search.
    _world.on<CG_REQUEST_LOGIN>([this](Player& player, auto&) { cancelSearch(player); });
}

void Matches::answerEntries() {
    _world.on<CG_MATCHING_STATE>([this](Player& player, auto&) { leadBack(player); });
    // After a lost link, the first generation's lobby asks for the key, and then for its match: only that brings a key.
    _world.ignore<CG_ASK_BATTLE_KEY>();
    // The link itself has proved the key already.
    _world.on<CG_CHECK_BATTLE_KEY>([this](Player& player, auto&) {
        Seat* seat = seatOf(player);
        if (seat && seat->startAt) seat->startAt = Clock::now();
    });
    _world.on<CG_WATCH_BATTLE>([this](Player& player, auto& request) { admit(player, request); });
    _world.on<CG_RECONNECT_CHECK_BATTLE_KEY>([this](Player& player, auto& request) {
        const Seat* seat = seatOf(player);
        // A client of the first generation asks when it hears nothing more from the match.
        const ClassicRoom* room = classicOf(player);
        player.send(GC_CHECK_BATTLE_RESULT{seat && (!room || room->isRunning()) &&
                                           (request.key.empty() || request.key == seat->secondKey)});
    });
}

void Matches::answerResults() {
    // A client that is still playing has missed the result.
    const auto repeat = [this](Player& player, const auto&) {
        const Seat* seat = seatOf(player);
        if (seat && seat->result) player.send(*seat->result);
    };
    _world.on<CG_BATTLE_STATE>(repeat);
    _world.on<CG_FINISH_NOW>(repeat);
    _world.on<CG_LEAVE_ROOM>([this](Player& player, auto& request) {
        // The partner may have begun the next match while this player still read the last one's result.
        const Match* match = matchOf(player);
        if (match && request.roomId != 0 && request.roomId != match->id()) return player.send(GC_LEAVE_ROOM{1});
        leaveRoom(player);
    });
    _world.on<CG_WATCH_ADV_BATTLE_REWARD>([this](Player& player, auto& request) { multiplyReward(player, request); });
    _world.on<CG_GIVEUP_LAST_RAIDS>(settleUnfinishedRun);
}

void Matches::leadBack(Player& player) {
    endWatching(player);
    Match* match = matchOf(player);
    // A player who has logged in since the match ended may not know the result.
    const bool isOpen = match && (match->isRunning() || _seats.at(player.id()).token != player.token);
    // Such a match can only go on in its own lobby, which asks again.
    if (isOpen && isLost(player)) return player.send(GC_HAS_NO_MATCHING{});
    if (isOpen) return callIn(player);
    // A search outlives a link.
    if (const Search* going = searchOf(player)) return player.send(GC_YOU_ARE_MATCHING{going->mode});
    if (match) match->leave(player);
    _seats.erase(player.id());
    _world.revokeBattleKey(player);
    player.send(GC_HAS_NO_MATCHING{});
}

void Matches::tick() {
    joinSearches();
    std::erase_if(_searches, [this](Search& search) {
        const double waited = Clock::now() - search.since;
        if ((search.mode == PairBattle || search.mode == PairSiege) && waited >= PartnerPatience)
            search.needsPartner = false;
        const bool isAtPortal = search.raidsId == 0 && !search.isClassic;
        const double least = isAtPortal ? _world.rules.portalSearchTime : _world.rules.searchTime;
        const bool ready = !search.needsPartner && waited >= least;
        if (ready) begin(search);
        if (ready || waited < SearchTimeout) return ready;
        search.players.front()->send(GC_MATCH_TIME_OUT{});
        return true;
    });
    dropDeserted();
    for (auto& [userId, seat] : _seats) usher(*_world.player(userId), seat);
    for (const auto& match : _matches) match->tick();
    std::erase_if(_matches, [](const auto& match) { return match->isEmpty(); });
}

void Matches::noteLobbies() {
    _world.on<CG_GET_USER_ADDITION>([this](Player& player, auto&) {
        // The two lobbies show different guns.
        if (_classicPlayers.insert(player.id()).second) _world.teams().showAnew(player);
        Guns::showInHand(player);
        // A client that has just started doesn't know what the leader has chosen.
        const Teams::Team* team = _world.teams().of(player);
        if (team && team->mode != 0 && team->members.front() != &player)
            player.send(GC_CHANGE_MATCH_MODLE{.matchMode = team->mode, .userId = team->members.front()->id()});
    });
    _world.on<CG_SCENE_MOVE>([this](Player& player, const CG_SCENE_MOVE& request) {
        if (request.isFirst == 1) {
            if (_classicPlayers.erase(player.id())) _world.teams().showAnew(player);
        } else if (isLost(player)) {
            // A player who walks about the hub won't go back to that match, and couldn't get a partner while in it.
            matchOf(player)->leave(player);
        }
        // A player who is back home has read the result.
        if (!matchOf(player)) _seats.erase(player.id());
    });
}

bool Matches::isClassicPlayer(const Player& player) const {
    const auto isThere = [this](const Player* who) { return _classicPlayers.contains(who->id()); };
    const Teams::Team* team = isBot(player.account) ? _world.teams().of(player) : nullptr;
    return team ? std::ranges::any_of(team->members, isThere) : isThere(&player);
}

bool Matches::isHome(const Player& player) {
    const bool readsResult = _seats.contains(player.id()) && !isBot(player.account);
    return !matchOf(player) && !readsResult;
}

bool Matches::isLost(Player& player) {
    return matchOf(player) && (classicOf(player) != nullptr) != isClassicPlayer(player);
}

// A player who searches after being told the start has left the match, even if the message about it was lost. But right
// after the start, the search may have been sent before it.
bool Matches::hasGone(const Player& player) const {
    constexpr double Crossing = 2;
    const Seat& seat = _seats.at(player.id());
    return !seat.startAt && (!seat.begunAt || Clock::now() - *seat.begunAt > Crossing);
}

void Matches::search(Player& player, const CG_MATCH_MAKING& request) {
    endWatching(player);
    if (isLost(player) || (classicOf(player) && hasGone(player))) matchOf(player)->leave(player);
    if (matchOf(player)) return;
    const int mode = request.matchMode;
    const bool isClassic = isClassicPlayer(player);
    const bool isSiege = isClassic && (mode == SoloSiege || mode == PairSiege);
    const bool isBattle = mode == SoloBattle || mode == PairBattle || isSiege;
    const int raidsId = isBattle ? 0 : request.raidsId == 0 ? FirstDungeon : request.raidsId;
    if (!isBattle && ((mode != SoloDungeon && mode != PairDungeon) || !tables().dungeons.contains(raidsId)))
        return player.send(GC_MATCH_OVER_TIME{"InvalidRequest"});

    if (!searchOf(player)) {
        Search wish{{&player}, mode, raidsId, isClassic && isBattle, false, Clock::now()};
        const Teams::Team* team = _world.teams().of(player);
        if (team && raidsId != TutorialDungeon) wish.players = team->members;
        const std::string refusal = refusalOf(wish, player);
        if (!refusal.empty()) return player.send(GC_MATCH_OVER_TIME{refusal});
        if (wish.players.size() > 1) wish.mode = pairedMode(mode);
        if (raidsId == TutorialDungeon) wish.mode = SoloDungeon;
        wish.needsPartner = !team && isForTwo(wish.mode);
        _searches.push_back(wish);
    }
    const Search& going = *searchOf(player);
    for (Player* member : going.players) member->send(GC_YOU_ARE_MATCHING{going.mode});
}

std::string Matches::refusalOf(const Search& wish, const Player& seeker) {
    const bool isBattle = wish.raidsId == 0;
    for (const Player* member : wish.players) {
        if (!member->logic) return "PlayerAway";
        // The two lobbies have no match in common.
        if (isClassicPlayer(*member) != isClassicPlayer(seeker)) return "PartnerNotReady";
        if (matchOf(*member) || searchOf(*member)) return "PlayerInMatch";
        // A battle doesn't wait for a player who still reads a result, as a dungeon's monsters do.
        if (isBattle && member != &seeker && !isHome(*member)) return "PartnerNotReady";
    }
    return {};
}

void Matches::changeMode(Player& player, const CG_CHANGE_MATCH_MODLE& request) {
    const GC_CHANGE_MATCH_MODLE change{request.matchMode, player.id(), request.raidsId};
    Teams::Team* team = _world.teams().of(player);
    if (team) team->mode = request.matchMode;
    team ? team->tell(change) : player.send(change);
    // At the portal a pair sends only this. The place known here lags behind.
    const auto place = _world.hub().placeOf(player);
    if (request.matchMode == PairBattle && place && Hub::areaOf(Hub::BattlePortal).grown(120).contains(*place))
        search(player, {.matchMode = PairBattle});
}

void Matches::cancelSearch(Player& player) {
    const Search* cancelled = searchOf(player);
    if (!cancelled) return;
    for (Player* member : cancelled->players) member->send(GC_CANCEL_MATCH_MAKING{1});
    _searches.remove_if([&](const Search& other) { return &other == cancelled; });
}

Matches::Search* Matches::searchOf(const Player& player) {
    for (Search& search : _searches) {
        if (std::count(search.players.begin(), search.players.end(), &player)) return &search;
    }
    return nullptr;
}

const Matches::Search* Matches::waitingForPartner() const {
    for (const Search& search : _searches) {
        if (wantsPartner(search) && search.mode == PairDungeon) return &search;
    }
    return nullptr;
}

void Matches::joinSearches() {
    for (auto first = _searches.begin(); first != _searches.end(); ++first) {
        const auto second = std::find_if(std::next(first), _searches.end(), [&](const Search& other) {
            return wantsPartner(*first) && wantsPartner(other) && other.mode == first->mode &&
                   other.raidsId == first->raidsId && other.isClassic == first->isClassic;
        });
        if (second == _searches.end()) continue;
        first->players.push_back(second->players.front());
        first->needsPartner = false;
        _searches.erase(second);
    }
}

void Matches::begin(const Search& search) {
    if (!joinBattle(search)) openRoom(search);
    for (Player* player : search.players) {
        _world.teams().endReadiness(*player);
        _seats[player->id()] = {newSecret()};
        callIn(*player);
    }
}

// Players who come to the portal while others still wait for their battle join them.
bool Matches::joinBattle(const Search& search) {
    if (search.isClassic || search.raidsId != 0) return false;
    return std::any_of(_matches.begin(), _matches.end(), [&](const auto& match) {
        auto* room = dynamic_cast<BattleRoom*>(match.get());
        return room && room->mode() == search.mode && room->join(search.players);
    });
}

void Matches::openRoom(const Search& search) {
    const int roomId = ++_lastRoomId;
    if (search.isClassic)
        _matches.push_back(std::make_unique<ClassicRoom>(_world, roomId, search.mode, search.players));
    else if (search.raidsId == 0)
        _matches.push_back(std::make_unique<BattleRoom>(_world, roomId, search.mode, search.players));
    else
        _matches.push_back(std::make_unique<Run>(_world, roomId, search.raidsId, search.players,
                                                 [this](Player& player, const GC_PVE_GAME_OVER& result) {
                                                     _seats.at(player.id()).result = result;
                                                     player.send(result);
                                                 }));
}

void Matches::callIn(Player& player) {
    _invitations.erase(player.id());
    _world.hub().leave(player);
    _world.issueBattleKey(player);
    Seat& seat = _seats.at(player.id());
    seat.token = player.token;
    seat.startAt = Clock::now() + KeyCheckTime;
    player.send(GC_BATTLE_KEY{_world.battlePort(), "127.0.0.1", player.battleKey, matchOf(player)->mode()});
}

// Removes players whose partner has left the run before they got into it themselves. They may not even know of it.
void Matches::dropDeserted() {
    std::erase_if(_seats, [this](const auto& entry) {
        Player& player = *_world.player(entry.first);
        Run* run = runOf(player);
        if (entry.second.begunAt || !run || run->mode() != PairDungeon || !run->isAlone()) return false;
        run->drop(player);
        payLoot(player);
        player.send(GC_HAS_NO_MATCHING{});
        return true;
    });
}

void Matches::usher(Player& player, Seat& seat) {
    Match* match = matchOf(player);
    if (!match) return;
    if (seat.startAt && Clock::now() >= *seat.startAt) {
        // The key was lost, and without a link the player could neither play nor leave.
        if (!player.battle) return callIn(player);
        GC_SWITCH_TO_BATTLE_GROUND start = match->startData(player);
        start.battleKey = seat.secondKey;
        if (const Teams::Team* team = _world.teams().of(player)) start.teamKey = team->key;
        player.send(start);
        seat.startAt.reset();
        seat.begunAt = Clock::now();
        seat.rosterAt = Clock::now() + RosterDelay;
    }
    if (seat.rosterAt && Clock::now() >= *seat.rosterAt && player.battle) {
        match->announceRoster(player);
        seat.rosterAt.reset();
    }
}

void Matches::leaveRoom(Player& player) {
    if (Match* match = matchOf(player)) match->leave(player);
    _seats.erase(player.id());
    _world.revokeBattleKey(player);
    player.send(GC_LEAVE_ROOM{1});
}

void Matches::multiplyReward(Player& player, const CG_WATCH_ADV_BATTLE_REWARD& request) {
    constexpr int Doubled = 2;
    Seat* seat = seatOf(player);
    const bool due =
        seat && seat->result && seat->result->gameId == request.gameId && !std::exchange(seat->multiplied, true);
    const int more = due ? seat->result->players.front().gold : 0;
    int64_t& gold = player.account.info.gold;
    gold += more;
    player.send(GC_WATCH_ADV_BATTLE_REWARD{request.advId, due ? Doubled : 0, more, toInt(gold)});
}

void Matches::forget(Player& player) {
    cancelSearch(player);
    if (Match* match = matchOf(player)) match->drop(player);
    _seats.erase(player.id());
    _invitations.erase(player.id());
    _world.revokeBattleKey(player);
}

Matches::Seat* Matches::seatOf(const Player& player) { return findIn(_seats, player.id()); }

Match* Matches::matchOf(const Player& player) {
    for (const auto& match : _matches) {
        if (match->has(player)) return match.get();
    }
    return nullptr;
}

} // namespace server
