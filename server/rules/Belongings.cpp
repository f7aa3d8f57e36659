// What the client asks for after the login. Nobody here has friends, chat or purchases.
#include "app/messages_cn/chat/ChatMessages.h"
#include "app/messages_cn/friends/FriendsMessages.h"
#include "app/messages_cn/hero/HeroMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/rodeo/RodeoMessages.h"
#include "app/messages_cn/userRecharge/UserRechargeMessages.h"
#include "engine/Clock.h"
#include "server/rules/World.h"

namespace server {
namespace {

// False when the player doesn't own it.
template <class Owned>
bool putInUse(std::vector<Owned>& list, int Owned::*id, int wanted) {
    if (std::none_of(list.begin(), list.end(), [&](const Owned& owned) { return owned.*id == wanted && owned.isOwn; }))
        return false;
    for (Owned& owned : list) owned.state = owned.*id == wanted;
    return true;
}

void chooseHero(Player& player, const CG_SET_USER_HERO& request) {
    record::UserInfo& info = player.account.info;
    if (!putInUse(info.ownedHeros, &record::UserOwnHero::heroId, request.heroId))
        return player.send(GC_SET_USER_HERO{"NotOwned", request.heroId, 0, info.force});
    player.send(GC_SET_USER_HERO{"", request.heroId, 1, info.force});
    player.world.showAnew(player);
}

} // namespace

void answerBelongings(World& world) {
    world.on<CG_SET_USER_HERO>(chooseHero);
    world.on<CG_GET_PLAYER_INFO>([](Player& player, auto&) {
        player.send(GC_PLAYER_INFO{player.account.info.gold, player.account.info.gems});
    });
    world.on<CG_SYN_CHAT_INDEX>(
        [](Player& player, auto& request) { player.send(GC_MAINMENU_CHAT_MESSAGE{.chatIndex = request.chatIndex}); });
    world.on<CG_GET_FIRSTEXCHANGE_INFO>([](Player& player, auto&) {
        const std::string now = std::to_string(Clock::nowSeconds());
        player.send(GC_GET_FIRSTEXCHANGE_INFO{.showtime = now, .servertime = now});
    });
    world.always<CG_GET_FIRSTBLOOD_INFO>(GC_GET_FIRSTBLOOD_INFO{});
    world.always<CG_FRIEND_LIST>(GC_FRIEND_LIST{});
    world.always<CG_GET_RODEO_INFO_MESSAGE>(GC_GET_RODEO_INFO_MESSAGE{});
}

} // namespace server
