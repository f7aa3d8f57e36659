#include "app/layer/spectate/SpectateRespawnDialog.h"

#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/model/player/Player.h"
#include "engine/Sprite.h"
#include "varogame/Look.h"

namespace classic {
namespace {

// No name is stored if the spectator entered only a player's id.
std::string watchedName() {
    const Player* player = GameManager::getPlayer(GameManager::GetSpectateUserId());
    return GameManager::GetSpectateName().empty() && player ? player->data.nickname : GameManager::GetSpectateName();
}

} // namespace

SpectateRespawnDialog::SpectateRespawnDialog() {
    addChild(Sprite::create("bg_cn/respawn_dialog.png"));
    const LocalText waiting{"等待%s选择是否复活...", {ReadyText(watchedName())}};
    _text = addChild(paragraph(waiting, {26}, {480, 100}, Align::Center), Vec2{0, 90});
    _number = addChild(label(_left, {100}), Vec2{0, -40});
    every(1, [this] { countDown(); });
    listen<GC_RESPAWN>(this, [this] { removeFromParent(); });
}

void SpectateRespawnDialog::countDown() {
    if (_left < 0) return;
    if (--_left >= 0) _number->setMyString(_left);
    if (_left == 0) _text->setStringByKey("玩家可能已经离开游戏，即将退出观战");
    if (_left < 0) SendCG_LEAVE_ROOM({.roomId = GameManager::getRoomId()});
}

} // namespace classic
