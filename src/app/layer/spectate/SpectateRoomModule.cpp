#include "app/layer/spectate/SpectateRoomModule.h"

#include "app/layer/Toast.h"
#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "app/network/MessageService.h"
#include "app/utility/AskServer.h"

namespace classic {

std::shared_ptr<SpectateRoomModule> SpectateRoomModule::Create() { return std::make_shared<SpectateRoomModule>(); }

void SpectateRoomModule::SendGetList() { SendCG_GET_PLAYING_PLAYER({.matchMode = 0}); }

void SpectateRoomModule::OnReceiveInFightBrawlerArray(const GC_GET_PLAYING_PLAYER& reply) {
    std::vector<record::PlayingPlayerMessage> players = reply.players;
    std::ranges::stable_sort(players, std::greater{}, &record::PlayingPlayerMessage::cups);
    _list.clear();
    for (const record::PlayingPlayerMessage& player : players) {
        if (player.cups <= CupsLimit) continue;
        SpectateRoomData room = SpectateRoomData::Create(player);
        room.RegisterComeInBack([module = weak_from_this()](const record::PlayingPlayerMessage& entry) {
            if (const auto self = module.lock()) self->comeIn(entry);
        });
        _list.push(std::move(room));
    }
}

void SpectateRoomModule::comeIn(const record::PlayingPlayerMessage& entry) {
    const auto onReply = [module = weak_from_this()](const GC_CHECK_WATCH_BATTLE& reply) {
        if (const auto self = module.lock()) self->OnReceiveCheckSpectate(reply);
    };
    if (askServer<GC_CHECK_WATCH_BATTLE>(CG_CHECK_WATCH_BATTLE{entry.userId, entry.roomId}, onReply)) _chosen = entry;
}

// After a success the server also sends the key, which `OnReceiveKey` handles.
void SpectateRoomModule::OnReceiveCheckSpectate(const GC_CHECK_WATCH_BATTLE& reply) {
    if (reply.errMsg.empty()) return;
    Toast::show("房间已结束, 请重试");
    SendGetList();
}

void SpectateRoomModule::OnReceiveKey(const GC_WATCH_BATTLE_KEY& reply) {
    if (reply.key.empty() || !_chosen) return;
    GameManager::SetSpectateUserId(_chosen->userId);
    GameManager::SetSpectateName(_chosen->nickName);
    NetworkManager::socket().connectBattleIp(reply.battleIp, reply.port, reply.key, _chosen->userId, _chosen->roomId);
}

} // namespace classic
