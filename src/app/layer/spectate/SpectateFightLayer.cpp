#include "app/layer/spectate/SpectateFightLayer.h"

#include "app/events/ClassicPlayerEvents.h"
#include "app/events/LobbyEvents.h"
#include "app/layer/fight/info/EquipBar.h"
#include "app/layer/spectate/SpectateBuffBar.h"
#include "app/layer/spectate/SpectateDungeonInfo.h"
#include "app/layer/spectate/SpectateMenu.h"
#include "app/layer/spectate/SpectateRespawnDialog.h"
#include "app/layer/spectate/SpectateSportInfo.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/model/player/Player.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"

namespace classic {
namespace {
constexpr float EquipPitch = 70;
constexpr int16_t AllEquipment = -1;
constexpr float AnswerTime = 5;
} // namespace

SpectateFightLayer::SpectateFightLayer() {
    const float middle = width() / 2;
    _equips = addChild(std::make_shared<EquipBar>(EquipPitch), Vec2{middle, 80});
    addChild(SpectateBuffBar::Create());
    if (GameManager::IsDungeon()) {
        addChild(SpectateDungeonInfo::Create(), Vec2{width() - 150, height() - 40});
    } else {
        _sportInfo = addChild(SpectateSportInfo::Create(), Vec2{width(), height() - 40});
    }
    _menu = addChild(SpectateMenu::Create(), Vec2{middle, 160});
    _menu->RegisterExitHandler([this] { exit(); });

    listen<GC_EQUIP_ITEM>(this, &SpectateFightLayer::receiveEquipItem);
    listen<GC_SYN_EQUIP>(this, &SpectateFightLayer::receiveSynEquip);
    listen<GC_VIEW_PLAYER>(this, &SpectateFightLayer::receiveViewPlayer);
    listen<GC_KILL_PLAYER>(this, &SpectateFightLayer::_OnReceivePlayerDead);
}

SpectateFightLayer::~SpectateFightLayer() = default;

void SpectateFightLayer::OnUpdate(float /*dt*/, const Player* player) {
    if (!player) return _menu->HideChange();
    _menu->ShowChange();
    _menu->UpdateName(*player);
}

std::optional<int> SpectateFightLayer::LeftNumber() const {
    return _sportInfo ? std::optional(_sportInfo->LeftNumber()) : std::nullopt;
}

void SpectateFightLayer::receiveViewPlayer() {
    SendCG_VISIT_BATTLE_STATE({.equipState = AllEquipment});
    EventManager::dispatchEvent(VIEW_PLAYER_CHANGE{});
    if (const Player* player = GameManager::getDisplayPlayer()) _menu->UpdateName(*player);
}

void SpectateFightLayer::receiveEquipItem(const GC_EQUIP_ITEM& equip) {
    const Player* player = GameManager::getDisplayPlayer();
    if (player && player->UserId() == equip.userId) _equips->show(equip.item.id);
}

void SpectateFightLayer::receiveSynEquip(const GC_SYN_EQUIP& sync) {
    const Player* player = GameManager::getDisplayPlayer();
    if (!player) return;
    const auto found = std::ranges::find(sync.playerEquips, player->UserId(), &record::PlayerEquipmentInfo::userId);
    if (found == sync.playerEquips.end()) return;
    _equips->clean();
    for (const record::MapItem& item : found->items) _equips->show(item.id);
}

// Two messages may report the same death.
void SpectateFightLayer::_OnReceivePlayerDead(const GC_KILL_PLAYER& death) {
    if (!GameManager::IsDungeonSolo() || death.deadUserId != GameManager::GetSpectateUserId() || _respawnDialog) return;
    _respawnDialog = addChild(SpectateRespawnDialog::Create(), {.at = Director::center(), .name = "respawn"});
}

void SpectateFightLayer::exit() {
    if (GameManager::getPlayers().contains(UserInfo::getUserId())) {
        setVisible(false);
        EventManager::dispatchEvent(EXIT_OBSERVE{});
    } else {
        SendCG_LEAVE_ROOM({.roomId = GameManager::getRoomId()});
        // If the link is down, no answer comes to change the scene.
        after(AnswerTime, [] { EventManager::dispatchEvent(REPLACE_TO_MAINSCENE{}); });
    }
    GameManager::exitObserve();
}

} // namespace classic
