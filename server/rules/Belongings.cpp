// What the client asks for after the login. Nobody here has purchases.
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/userRecharge/UserRechargeMessages.h"
#include "engine/Clock.h"
#include "server/rules/World.h"

namespace server {

void answerBelongings(World& world) {
    world.on<CG_GET_PLAYER_INFO>([](Player& player, auto&) {
        player.send(GC_PLAYER_INFO{player.account.info.gold, player.account.info.gems});
    });
    world.on<CG_GET_FIRSTEXCHANGE_INFO>([](Player& player, auto&) {
        const std::string now = std::to_string(Clock::nowSeconds());
        player.send(GC_GET_FIRSTEXCHANGE_INFO{.showtime = now, .servertime = now});
    });
    world.always<CG_GET_FIRSTBLOOD_INFO>(GC_GET_FIRSTBLOOD_INFO{});
}

} // namespace server
