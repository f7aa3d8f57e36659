#include "app/layer/spectate/DebugSpectateRoom.h"

#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "app/network/MessageService.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/ui/EditBox.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace classic {

DebugSpectateRoom::DebugSpectateRoom() {
    const Vec2 middle = Director::center();
    _input = addChild(EditBox::create({.size = {144, 46},
                                       .color = Palette::Red,
                                       .placeholder = "input user id",
                                       .keyboard = EditBox::Keyboard::Number}),
                      {.at = middle, .name = "userId"});
    const auto ask = [this] {
        SendCG_GET_BATTLE_PLAYER({.userId = std::strtoll(_input->text().c_str(), nullptr, 10)});
    };
    addChild(ButtonFactory::createNormalBlueLabelButton({200, 75}, "Spectate", ask), middle - Vec2{0, 180});
    _report = addChild(label({}, {20, Palette::Red}), {.at = Vec2{150, 200}, .anchor = Anchor::TopLeft});
    listen<GC_GET_BATTLE_PLAYER>(this, &DebugSpectateRoom::receivePlayer);
    listen<GC_WATCH_BATTLE_KEY>(this, &DebugSpectateRoom::receiveKey);
}

void DebugSpectateRoom::receivePlayer(const GC_GET_BATTLE_PLAYER& reply) {
    const record::PlayingPlayerMessage& player = reply.battlePlayer;
    const std::string report =
        fmt::format("nickName: {},\nbattleIp: {},\nport: {},\nroomId: {},\ngameType: {}", player.nickName,
                    player.battleIp, player.port, player.roomId, player.gameType);
    _report->setMyString(report);
    logInfo("[DebugSpectateRoom] {}", report);
    if (player.battleIp.empty()) return;
    _userId = player.userId;
    _roomId = player.roomId;
    SendCG_CHECK_WATCH_BATTLE({.userId = _userId, .roomId = _roomId});
}

void DebugSpectateRoom::receiveKey(const GC_WATCH_BATTLE_KEY& reply) {
    _report->setMyString(_report->getString() + "\n收到秘钥");
    if (reply.key.empty() || _userId == 0) return;
    GameManager::SetSpectateUserId(_userId);
    GameManager::SetSpectateName({});
    NetworkManager::socket().connectBattleIp(reply.battleIp, reply.port, reply.key, _userId, _roomId);
}

} // namespace classic
