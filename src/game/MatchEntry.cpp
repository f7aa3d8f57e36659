#include "game/MatchEntry.h"

#include "app/manager/NetworkManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "game/ClientConfig.h"
#include "game/GameDefined.h"
#include "game/TempGameScene.h"

void MatchEntry::ConnectBattleLink(const GC_BATTLE_KEY& message) {
    NetworkManager::InitBattleKey(message);
    if (G_ClientConfig::IsIosAudit()) {
        NetworkManager::ConnectTcpBattle();
    } else {
        NetworkManager::ConnectUdpBattle();
    }
}

bool MatchEntry::Enter(const GC_SWITCH_TO_BATTLE_GROUND& match) {
    if (!G_GameDefined::IsDungeon(match.gameType)) {
        logError("[MatchEntry] no scene for game type {}", match.gameType);
        return false;
    }
    const auto scene = TempGameScene::Create();
    scene->OnReceiveBattle(match);
    Director::replaceScene(scene);
    return true;
}
