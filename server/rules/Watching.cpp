// Who can be watched: the players in running battles.

#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "server/rules/Matches.h"
#include "server/rules/World.h"

namespace server {

void answerWatching(World& world) {
    // `matchMode` 0 asks for all kinds of battle.
    world.on<CG_GET_PLAYING_PLAYER>([&world](Player& player, const CG_GET_PLAYING_PLAYER& request) {
        GC_GET_PLAYING_PLAYER reply;
        for (Player* other : world.players()) {
            BattleRoom* battle = world.matches().battleOf(*other);
            if (!battle || !battle->isRunning()) continue;
            if (request.matchMode != 0 && request.matchMode != battle->mode()) continue;
            const record::UserInfo& info = other->account.info;
            reply.players.push_back({.userId = info.userId,
                                     .nickName = info.nickName,
                                     .headImage = info.photo,
                                     .cups = info.cups,
                                     .weaponId = info.equipWeaponId,
                                     .gameType = battle->mode()});
        }
        player.send(reply);
    });
}

} // namespace server
