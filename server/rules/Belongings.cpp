// What the client asks for after the login.
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "server/rules/World.h"

namespace server {

void answerBelongings(World& world) {
    world.on<CG_GET_PLAYER_INFO>([](Player& player, auto&) {
        player.send(GC_PLAYER_INFO{player.account.info.gold, player.account.info.gems});
    });
}

} // namespace server
