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

void letWatch(Player& player, const CG_CHECK_WATCH_BATTLE& request) {
    Matches& matches = player.world.matches();
    const std::vector<ClassicRoom*> shows = matches.classicShows();
    const auto room = std::ranges::find(shows, static_cast<int>(request.roomId), &ClassicRoom::id);
    const bool isFree = !matches.matchOf(player) && !matches.searchOf(player);
    if (room == shows.end() || !isFree || !(*room)->battle().contender(request.userId))
        return player.send(GC_CHECK_WATCH_BATTLE{"RoomEnded", request.roomId, request.userId});
    matches.watch(player, **room, request.userId);
    player.send(GC_CHECK_WATCH_BATTLE{"", request.roomId, request.userId});
    player.send(GC_WATCH_BATTLE_KEY{player.world.battlePort(), "127.0.0.1", player.battleKey});
}

} // namespace

void answerWatching(World& world) {
    world.on<CG_GET_PLAYING_PLAYER>(listMatches);
    world.on<CG_CHECK_WATCH_BATTLE>(letWatch);
}

} // namespace server
