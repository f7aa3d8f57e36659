// How the first generation's match ends for the player: the result, watching on, and the last page.
#include "app/events/ClassicMapEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/events/LobbyEvents.h"
#include "app/layer/fight/controls/RockerLayer.h"
#include "app/layer/fight/info/FightInfoLayer.h"
#include "app/layer/result/battle/BattleResultLayer.h"
#include "app/layer/spectate/SpectateFightLayer.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerBoxes.h"
#include "app/model/player/PlayerGear.h"
#include "app/scenes/GameScene.h"
#include "app/sdk/EventDataStatistics.h"
#include "engine/Audio.h"

namespace classic {
namespace {
constexpr int BattleResultZ = 2010;
constexpr int TeamIsOut = 1; // an `overType`
constexpr float AnswerTime = 5;
} // namespace

void GameScene::receiveGameOver(const GC_GAME_OVER& result) {
    // The last page has already credited the gold, and another message must not do so again.
    if (_isResultShown) return;
    DataManager::setResultData(result);
    EventManager::dispatchEvent(CHANGE_GLASS_NORMAL{});
    NetworkManager::closeTcpHandler();
    NetworkManager::closeUdpHandler();
    Audio::stopAllEffects();
    EventManager::dispatchEvent(SHOW_RESULT{});
    _rockerLayer->Stop();
    _rockerLayer->setVisible(false);
    if (const Player* player = GameManager::getDisplayPlayer()) {
        player->Gear().ClearGrenadeAim();
        player->Boxes().cancelOpenBox();
    }
    checkShowBattleResult(result);
}

void GameScene::checkShowBattleResult(const GC_GAME_OVER& result) {
    if (GameManager::isSingleMode()) return showBattleResult();
    if (result.rank == 1) {
        if (_battleLayer) _battleLayer->giveWay();
        showBattleResult();
        _fightInfoLayer->setVisible(false);
    } else if (result.overType != TeamIsOut) {
        showBattleResult(); // a partner fights on
    } else if (_isClosedBattleLayer) {
        _fightInfoLayer->exitObserveCallback();
    } else {
        if (!_hasOpenedBattleLayer) showBattleResult();
        _fightInfoLayer->setVisible(false);
    }
}

void GameScene::showBattleResult() {
    NetworkManager::closeUdpHandler();
    GameManager::setHeartMode(HeartMode::tcp);
    const GC_GAME_OVER* result = DataManager::getResultData();
    if (!result) return;
    EventManager::dispatchEvent(REMOVE_RESPAWN_TIPS{});
    if (!DataManager::getDeadData() && result->rank != 1) {
        // A player who reconnected while dead has no message of the death: watch a partner, or go on to the end.
        const bool isTeamOut = GameManager::isSingleMode() || result->overType == TeamIsOut;
        return isTeamOut ? exitObserveCallback() : EventManager::dispatchEvent(SHOW_OBSERVE{});
    }
    const auto layer = addChild(BattleResultLayer::create(), BattleResultZ);
    layer->registerRemoveEvent([this] { _isClosedBattleLayer = true; });
    _battleLayer = layer;
    _hasOpenedBattleLayer = true;
}

void GameScene::exitObserveCallback() {
    if (!showResultPage()) return awaitResult();
    _isResultShown = true;
    _fightInfoLayer->setVisible(false);
    // The match may end while the player still reads the result or watches somebody else.
    if (_battleLayer) _battleLayer->giveWay();
    if (_watchLayer) _watchLayer->removeFromParent();
    EventDataStatistics::event("wavenumber", Json::object({{"number", _fightInfoLayer->GetMonsterTimes()}}));
}

// The result comes at any moment, or is lost. Its rewards are then already in the lobby's purse.
void GameScene::awaitResult() {
    if (_isResultShown) return;
    after(AnswerTime, [this] {
        if (_isResultShown || DataManager::isGameOver()) return;
        NetworkManager::sendAsyncMessage(CG_LEAVE_ROOM{.roomId = GameManager::getRoomId()});
        after(AnswerTime, [] { EventManager::dispatchEvent(REPLACE_TO_MAINSCENE{}); });
    });
}

} // namespace classic
