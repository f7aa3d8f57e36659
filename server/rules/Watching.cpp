// The first generation's matches, as its lobby offers them for watching, and the watcher's way into one.
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "engine/Clock.h"
#include "server/rules/Hub.h"
#include "server/rules/Matches.h"

namespace server {
namespace {

void listMatches(Player& player, const CG_GET_PLAYING_PLAYER& request) {
    GC_GET_PLAYING_PLAYER reply;
    for (const ClassicRoom* room : player.world.matches().classicShows()) {
        // 0 asks for all kinds of match.
        if (request.matchMode != 0 && request.matchMode != room->mode()) continue;
        for (record::PlayingPlayerMessage star : room->stars()) {
            star.isFriend = std::ranges::count(player.account.friends, star.userId) > 0;
            reply.players.push_back(star);
        }
    }
    player.send(reply);
}

// Every id gets an answer: the client reads a `battleIp` of "0" as no battle, and the id 0 as nobody.
void findPlayer(Player& player, const CG_GET_BATTLE_PLAYER& request) {
    Matches& matches = player.world.matches();
    if (const ClassicRoom* room = matches.showOf(request.userId))
        return player.send(GC_GET_BATTLE_PLAYER{*room->star(request.userId)});
    const Account* account = player.world.accounts.find(request.userId);
    record::PlayingPlayerMessage idle{.battleIp = "0"};
    if (account) idle = {.userId = request.userId, .nickName = account->info.nickName, .battleIp = "0"};
    player.send(GC_GET_BATTLE_PLAYER{idle});
}

void letWatch(Player& player, const CG_CHECK_WATCH_BATTLE& request) {
    if (!player.world.matches().invite(player, request.roomId, request.userId))
        return player.send(GC_CHECK_WATCH_BATTLE{"RoomEnded", request.roomId, request.userId});
    player.send(GC_CHECK_WATCH_BATTLE{"", request.roomId, request.userId});
    player.send(GC_WATCH_BATTLE_KEY{player.world.battlePort(), "127.0.0.1", player.battleKey});
}

} // namespace

std::vector<ClassicRoom*> Matches::classicShows() {
    std::vector<ClassicRoom*> shows;
    for (const auto& match : _matches) {
        auto* room = dynamic_cast<ClassicRoom*>(match.get());
        if (room && room->canBeWatched()) shows.push_back(room);
    }
    if (!shows.empty()) return shows;
    auto show = std::make_unique<ClassicRoom>(_world, ++_lastRoomId, SoloBattle, std::vector<Player*>{});
    shows.push_back(show.get());
    _matches.push_back(std::move(show));
    return shows;
}

ClassicRoom* Matches::showOf(int64_t userId) {
    for (ClassicRoom* room : classicShows()) {
        if (room->star(userId)) return room;
    }
    return nullptr;
}

bool Matches::invite(Player& watcher, int roomId, int64_t watchedId) {
    endWatching(watcher);
    const ClassicRoom* room = showOf(watchedId);
    if (!room || room->id() != roomId || matchOf(watcher) || searchOf(watcher)) return false;
    _world.issueBattleKey(watcher);
    _invitations[watcher.id()] = {roomId, watchedId};
    return true;
}

void Matches::admit(Player& watcher, const CG_WATCH_BATTLE& request) {
    const auto invitation = _invitations.extract(watcher.id());
    ClassicRoom* room = invitation ? showOf(invitation.mapped().watchedId) : nullptr;
    if (!room || matchOf(watcher)) return watcher.send(GC_WATCH_BATTLE{"RoomEnded", 0, request.roomId, request.userId});
    _world.hub().leave(watcher);
    room->admit(watcher, invitation.mapped().watchedId);
    _seats[watcher.id()] = {.secondKey = newSecret(), .startAt = Clock::now()};
    watcher.send(GC_WATCH_BATTLE{"", room->mapId(), room->id(), invitation.mapped().watchedId});
}

void Matches::endWatching(Player& player) {
    ClassicRoom* room = classicOf(player);
    if (!room || !room->isWatchedBy(player)) return;
    room->leave(player);
    _seats.erase(player.id());
}

void answerWatching(World& world) {
    world.on<CG_GET_PLAYING_PLAYER>(listMatches);
    world.on<CG_GET_BATTLE_PLAYER>(findPlayer);
    world.on<CG_CHECK_WATCH_BATTLE>(letWatch);
}

} // namespace server
