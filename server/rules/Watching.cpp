// The first generation's matches, as its lobby offers them to who wants to watch.
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "server/rules/Friends.h"
#include "server/rules/Matches.h"
#include "server/rules/World.h"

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

// Both are answered for anybody; a client reads "0" as no battle, and the id 0 as nobody.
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

void answerWatching(World& world) {
    world.on<CG_GET_PLAYING_PLAYER>(listMatches);
    world.on<CG_GET_BATTLE_PLAYER>(findPlayer);
    world.on<CG_CHECK_WATCH_BATTLE>(letWatch);
}

} // namespace server
