#include "app/scenes/SpectateScene.h"

#include "app/dialog/DisconnectDialog.h"
#include "app/events/ClassicMapEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/events/LinkEvents.h"
#include "app/events/LobbyEvents.h"
#include "app/game/GameWorld.h"
#include "app/layer/fight/minimap/MiniMapLayer.h"
#include "app/layer/map/MapLayer.h"
#include "app/layer/spectate/SpectateFightLayer.h"
#include "app/manager/DialogManager.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerGear.h"
#include "app/model/player/PlayerMovement.h"
#include "app/model/player/PlayerSight.h"
#include "engine/Audio.h"
#include "engine/Clock.h"

namespace classic {
namespace {
constexpr int ItemDigestSeconds = 3;
constexpr float OverPause = 0.5F;

bool isWatched(int64_t userId) { return userId == GameManager::getObserveUserId(); }
} // namespace

SpectateScene::SpectateScene() {
    setName("SpectateScene");
    GameManager::setSpectateing(true); // the minimap reads this
    _fightLayer = addChild(SpectateFightLayer::Create());
    _mapLayer->setFight();
    AddCollision();
    addMiniMap();
}

SpectateScene::~SpectateScene() = default;

void SpectateScene::onEnterTransitionFinish() {
    MatchScene::onEnterTransitionFinish();
    pushEventListener<GC_PLAYER_JUMP>([this](const GC_PLAYER_JUMP& jump) { receiveJump(jump.player); });
    pushEventListener<GC_PLAYER_FALLING_DOWN>([this](const GC_PLAYER_FALLING_DOWN& landing) {
        zoomToFaller();
        const Player* player = receiveFallingDown(landing);
        // While the watched player is still in the plane, the view follows the plane.
        if (!player || player != GameManager::getDisplayPlayer()) return;
        EventManager::dispatchEvent(CHANGE_MAPSCALE{.scale = GameManager::getMapMaxScale()});
    });
    pushEventListener<GC_VISIT_OVER>([this](const GC_VISIT_OVER&) { receiveVisitOver(); });
    pushEventListener<GC_SYN_PLAYER>(this, &SpectateScene::receiveSynPlayer);
    pushEventListener<GC_SYN_EQUIP>(this, &SpectateScene::receiveSynEquip);
    pushEventListener<GC_RESPAWN>(this, &SpectateScene::watchRespawned);
    pushEventListener<GC_EQUIP_ITEM>([](const GC_EQUIP_ITEM& equip) {
        if (const Player* player = GameManager::getPlayer(equip.userId)) player->Gear().equipItem(equip.item, true);
    });
    pushEventListener<GC_VIEW_PLAYER>([](const GC_VIEW_PLAYER& view) { GameManager::setObserveUserId(view.userId); });
    pushEventListener<GC_KILL_PLAYER>([](const GC_KILL_PLAYER& kill) {
        const Player* dead = GameManager::getPlayer(kill.deadUserId);
        if (!GameManager::isSingleMode() && dead && dead->Sight().IsWatched()) GameManager::setNextObserve();
    });
    pushEventListener<EXIT_OBSERVE>([this] { showResultPage(); });
    pushEventListener<GAME_DISCONNECT>([this] {
        if (!isOver()) DialogManager::openDialog<DisconnectDialog>({.type = DisconnectType::gameover});
    });
    GameManager::setObserveUserId(GameManager::GetSpectateUserId());
    SendCG_PLANE_POSITION();
}

void SpectateScene::onExit() {
    MatchScene::onExit();
    GameManager::setSpectateing(false);
}

void SpectateScene::update(float dt) {
    GameManager::SpectateUpdate(dt);
    NetworkManager::update(dt);
    NetworkManager::sendHeartBeat();
    keepInStep();
    UpdateSyncItemState();
    _gameWorld->OnUpdate(dt);
    zoomToFaller();
    _fightLayer->OnUpdate(dt, GameManager::getDisplayPlayer());
}

void SpectateScene::UpdateSyncItemState() {
    if (GameManager::getSceneState() != 2) return;
    const double now = Clock::now();
    if (_syncItemTime == 0) _syncItemTime = now;
    if (now - _syncItemTime <= ItemDigestSeconds) return;
    _syncItemTime = now;
    SendCG_ITEM_STATE({.itemState = static_cast<int16_t>(GameManager::getItemState())});
}

void SpectateScene::zoomToFaller() {
    const Player* player = GameManager::getDisplayPlayer();
    if (!player || player->IsDown()) return;
    const float scale = GameManager::getMapMaxScale() / player->scale() - 0.02F;
    EventManager::dispatchEvent(CHANGE_MAPSCALE{.scale = std::max(scale, GameManager::getMapMinScale())});
}

// The server tells a watched player's equipment only on request.
void SpectateScene::askForEquipment() { SendCG_VISIT_BATTLE_STATE({.equipState = 0}); }

void SpectateScene::receiveJump(const record::PlayerCombatInfo& info) {
    const Player* player = receiveArrival(info);
    if (!player || !isWatched(info.userId)) return;
    player->Movement().addCloud();
    _mapLayer->removePlane();
    askForEquipment();
}

void SpectateScene::receiveSynPlayer(const GC_SYN_PLAYER& sync) {
    if (sync.curState == GameManager::getPlayerState()) return;
    synAboard(sync);
    bool needsOther = false;
    for (const record::PlayerCombatInfo& info : sync.playerInfos) {
        if (!isAboard(info) && !synWatched(info)) needsOther = true;
    }
    if (needsOther) {
        const auto other = std::ranges::find_if(sync.playerInfos, [](const record::PlayerCombatInfo& info) {
            return info.isAlive == 1 && (!GameManager::IsDungeon() || info.userId > 0);
        });
        if (other != sync.playerInfos.end()) GameManager::setObserveUserId(other->userId);
    }
    if (GameManager::getPlayerState() == 0) NetworkManager::sendGameStates();
    GameManager::changePlayerState(sync.curState);
}

bool SpectateScene::synWatched(const record::PlayerCombatInfo& info) {
    const Player* player = synPlayer(info);
    if (player && isWatched(info.userId) && player->IsAlive()) {
        _mapLayer->removePlane();
        askForEquipment();
    }
    if (info.isAlive == 1) return true;
    if (info.userId != GameManager::GetSpectateUserId()) return true;
    if (!GameManager::IsDungeonSolo()) return false;
    _fightLayer->_OnReceivePlayerDead({.deadUserId = info.userId});
    _mapLayer->UpdateDeadPoint({info.x, info.y});
    return true;
}

void SpectateScene::receiveSynEquip(const GC_SYN_EQUIP& sync) {
    GameManager::changeEquipState(sync.curState);
    const Player* player = GameManager::getDisplayPlayer();
    if (!player) return;
    const auto found = std::ranges::find(sync.playerEquips, player->UserId(), &record::PlayerEquipmentInfo::userId);
    if (found == sync.playerEquips.end()) return;
    for (const record::MapItem& item : found->items) player->Gear().equipItem(item);
}

void SpectateScene::watchRespawned(const GC_RESPAWN& respawn) {
    const Player* player = receiveRespawn(respawn);
    if (!player || !GameManager::IsDungeonSolo()) return;
    GameManager::setObserving(true);
    GameManager::setObserveUserId(player->UserId());
    player->Sight().setBeObserving();
}

void SpectateScene::receiveVisitOver() {
    _isVisitOver = true;
    NetworkManager::closeTcpHandler();
    NetworkManager::closeUdpHandler();
    Audio::stopAllEffects();
    after(OverPause, [] {
        DialogManager::openDialog<DisconnectDialog>({.type = DisconnectType::gameover, .sureCallback = [](BaseDialog&) {
                                                         SendCG_LEAVE_ROOM({.roomId = GameManager::getRoomId()});
                                                     }});
    });
}

} // namespace classic
