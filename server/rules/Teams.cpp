#include "server/rules/Teams.h"

#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "engine/Clock.h"
#include "server/rules/Guns.h"
#include "server/rules/Hub.h"
#include "server/rules/Matches.h"

namespace server {
namespace {

enum Reason { Left = 0, Kicked = 1 };
enum State { Offline = 0, InMatch = 1, Idle = 3 };

State stateOf(const Player& player) {
    return !player.logic ? Offline : player.world.matches().matchOf(player) ? InMatch : Idle;
}

} // namespace

void Teams::Team::tell(const AnyMessage& message) const {
    for (Player* member : members) member->send(message);
}

Teams::Teams(World& world) : _world(world) {
    answerInvitations();
    answerUpkeep();
    world.on<CG_MATCH_TEAM>([this](Player& player, auto&) {
        if (std::count(_atTable.begin(), _atTable.end(), &player) == 0) _atTable.push_back(&player);
        if (!of(player)) player.send(GC_MATCH_TEAM{});
    });
    world.on<CG_CANCEL_MATCH_TEAM>([this](Player& player, auto&) {
        std::erase(_atTable, &player);
        if (!of(player)) player.send(GC_CANCEL_MATCH_TEAM{});
    });
    // A client that has just started begins away from the table.
    world.on<CG_REQUEST_LOGIN>([this](Player& player, auto&) { std::erase(_atTable, &player); });
}

void Teams::answerInvitations() {
    _world.on<CG_INVITE_PLAYER_MATCH>([this](Player& host, auto& request) {
        if (!_world.hub().isStrolling(request.userId)) return invite(host, request.userId, request.gameType);
        _calls.push_back({host.id(), request.userId, request.gameType, Clock::now()});
    });
    _world.on<CG_ACCEPT_INVITED_MATCH>([this](Player& guest, auto& request) { accept(guest, request.userId); });
    _world.on<CG_REFUSE_INVITED_MATCH>([this](Player& guest, auto& request) {
        Player* host = _world.player(request.userId);
        if (_invitations.erase({request.userId, guest.id()}) && host)
            host->send(GC_REFUSE_INVITED_MESSAGE{guest.account.info.nickName, "InvitationDeclined"});
    });
}

void Teams::invite(Player& host, int64_t guestId, int gameType) {
    Player* guest = _world.player(guestId);
    // A client that invites its partner again must have missed the answer.
    if (const Team* team = of(host); team && guest && team->states.contains(guestId)) return describe(host);
    if (const std::string refusal = refusalOfPair(host, guest); !refusal.empty())
        return host.send(GC_ACCEPT_FRIEND_FAIL{refusal});
    _invitations.insert({host.id(), guestId});
    const record::UserInfo& info = host.account.info;
    guest->send(
        GC_RECEIVE_INVITE_FRIEND_MATCH{info.userId, info.nickName, 0, info.sex, info.force, info.rewardsId, gameType});
}

std::vector<int64_t> Teams::called() const {
    std::vector<int64_t> guests;
    for (const Call& call : _calls) guests.push_back(call.guestId);
    return guests;
}

void Teams::hearCalls() {
    constexpr double Patience = 6;
    std::erase_if(_calls, [this](const Call& call) {
        Player* host = _world.player(call.hostId);
        const Player* guest = _world.player(call.guestId);
        const bool isThere = guest && _world.hub().placeOf(*guest);
        if (host && !isThere && Clock::now() - call.since < Patience) return false;
        if (host) invite(*host, call.guestId, call.gameType);
        return true;
    });
}

void Teams::answerUpkeep() {
    _world.on<CG_TEAM_STATE>([this](Player& player, auto&) { describe(player); });
    _world.on<CG_LEAVE_TEAM_STATE>([this](Player& player, auto&) { part(player, Left); });
    _world.on<CG_KICKING_PLAYER>([this](Player& player, auto& request) {
        if (Team* team = ledBy(player, request.userId)) part(*team->members.back(), Kicked);
    });
    _world.on<CG_GIVE_LEADER>([this](Player& player, auto& request) {
        Team* team = ledBy(player, request.userId);
        if (!team) return;
        std::swap(team->members.front(), team->members.back());
        team->tell(GC_LEADER_CHANGE{request.userId});
    });
    _world.on<CG_MATCH_READY_STATE>([this](Player& player, auto& request) {
        Team* team = of(player);
        if (!team) return;
        team->ready.erase(player.id());
        if (request.state == 1) team->ready.insert(player.id());
        team->tell(GC_MATCH_READY_STATE{request.state, player.id()});
    });
}

void Teams::tick() {
    hearCalls();
    for (Team& team : _teams) {
        for (const Player* member : team.members) {
            const int state = stateOf(*member);
            if (std::exchange(team.states[member->id()], state) != state)
                team.tell(GC_PARTNER_STATE_CHANGE{member->id(), state});
        }
    }

    // A player who has a partner leaves the table without a message.
    std::erase_if(_atTable, [this](const Player* player) {
        const auto place = _world.hub().placeOf(*player);
        return !place || (of(*player) && !Hub::areaOf(Hub::TeamTable).grown(40).contains(*place));
    });
    Player* first = waitingAtTable();
    for (Player* second : _atTable) {
        if (!first || !refusalOfPair(*first, second).empty()) continue;
        const Team& team = form(*first, *second);
        team.tell(GC_MATCH_TEAM_SUCCESS{first->id(), team.key, infosOf(team)});
    }
}

void Teams::forget(Player& player) {
    std::erase(_atTable, &player);
    part(player, Left);
}

void Teams::endReadiness(const Player& player) {
    Team* team = of(player);
    if (team && !isBot(player.account)) team->ready.erase(player.id());
}

void Teams::showAnew(const Player& player) {
    if (const Team* team = of(player)) team->tell(GC_PARTNER_CHANGE{infoOf(player)});
}

Teams::Team* Teams::of(const Player& player) {
    for (Team& team : _teams) {
        if (team.states.contains(player.id())) return &team;
    }
    return nullptr;
}

Player* Teams::waitingAtTable() {
    for (Player* player : _atTable) {
        if (!of(*player) && stateOf(*player) == Idle) return player;
    }
    return nullptr;
}

void Teams::describe(Player& player) {
    if (const Team* team = of(player))
        return player.send(GC_ACCEPT_FRIEND_INFO{team->members.front()->id(), team->key, infosOf(*team)});
    player.send(GC_ACCEPT_FRIEND_INFO{.leaderId = player.id(), .partnerInfos = {infoOf(player)}});
}

void Teams::accept(Player& guest, int64_t hostId) {
    Player* host = _world.player(hostId);
    // When two players invite each other, both accept.
    if (const Team* team = of(guest); team && host && team->states.contains(hostId)) return describe(guest);
    const std::string refusal = _invitations.erase({hostId, guest.id()}) ? refusalOfPair(guest, host) : "NotInvited";
    if (!refusal.empty()) return guest.send(GC_ACCEPT_FRIEND_FAIL{refusal});
    for (Player* member : form(*host, guest).members) describe(*member);
}

std::string Teams::refusalOfPair(const Player& one, const Player* other) {
    if (&one == other) return "InvalidRequest";
    if (!other || stateOf(*other) == Offline) return "PlayerAway";
    Matches& matches = _world.matches();
    if (!matches.isHome(one) || !matches.isHome(*other)) return "PlayerInMatch";
    // The two lobbies have no match in common.
    if (matches.isClassicPlayer(one) != matches.isClassicPlayer(*other) && !isBot(one.account) &&
        !isBot(other->account))
        return "PlayerAway";
    return of(one) || of(*other) ? "TeamFull" : "";
}

Teams::Team& Teams::form(Player& leader, Player& second) {
    for (Player* member : {&leader, &second}) _world.matches().cancelSearch(*member);
    // The team exists now, so nobody can decline any more.
    _invitations.erase({leader.id(), second.id()});
    _invitations.erase({second.id(), leader.id()});
    return _teams.emplace_back(Team{newSecret(), {&leader, &second}, {}, {{leader.id(), Idle}, {second.id(), Idle}}});
}

void Teams::part(Player& leaver, int reason) {
    const Team* team = of(leaver);
    if (!team) return;
    _world.matches().cancelSearch(leaver);
    team->tell(GC_LEAVE_TEAM_STATE{leaver.id(), reason, leaver.account.info.nickName});
    const std::vector<Player*> members = team->members;
    std::erase_if(_teams, [&](const Team& other) { return other.states.contains(leaver.id()); });
    // Players at the table wait for the next partner again. Their clients didn't ask for one while in a pair, so they
    // are added here. A bot comes back only if nobody else does.
    for (Player* member : members) {
        const auto place = _world.hub().placeOf(*member);
        if (isBot(member->account)) {
            std::erase(_atTable, member);
        } else if (place && Hub::areaOf(Hub::TeamTable).contains(*place) && std::ranges::count(_atTable, member) == 0) {
            _atTable.push_back(member);
        }
    }
    // Otherwise the table would join the same two players again.
    if (std::erase(_atTable, &leaver)) leaver.send(GC_CANCEL_MATCH_TEAM{});
}

Teams::Team* Teams::ledBy(const Player& player, int64_t partnerId) {
    Team* team = of(player);
    return team && team->members.front() == &player && team->members.back()->id() == partnerId ? team : nullptr;
}

record::PartnerInfo Teams::infoOf(const Player& player) {
    const record::UserInfo& info = player.account.info;
    const Team* team = of(player);
    record::PartnerInfo described{.userId = info.userId,
                                  .nickname = info.nickName,
                                  .photo = info.photo,
                                  .equipment = heroOf(player.account).heroId,
                                  .cups = info.cups,
                                  .weaponId = weaponOf(player.account).weaponId,
                                  .weaponLevel = weaponOf(player.account).level,
                                  .isReady = team && team->ready.contains(player.id()),
                                  .state = stateOf(player),
                                  .relivePot = info.relivePot,
                                  .aimRaidsId = info.aimRaidsId,
                                  .aimRewardId = info.rewardsId};
    // The first generation's lobby shows the gun that goes into its matches.
    if (_world.matches().isClassicPlayer(player)) Guns::describeInHand(player.account, described);
    return described;
}

std::vector<record::PartnerInfo> Teams::infosOf(const Team& team) {
    return {infoOf(*team.members.front()), infoOf(*team.members.back())};
}

} // namespace server
