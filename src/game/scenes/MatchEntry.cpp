#include "game/scenes/MatchEntry.h"

#include "app/manager/NetworkManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "game/ClientConfig.h"
#include "game/GameDefined.h"
#include "game/scenes/BattleRoyaleGameScene.h"
#include "game/scenes/TempGameScene.h"

namespace {
template <class MatchScene>
void open(const std::shared_ptr<MatchScene>& scene, const GC_SWITCH_TO_BATTLE_GROUND& match) {
    scene->OnReceiveBattle(match);
    Director::replaceScene(scene);
}
} // namespace

void MatchEntry::ConnectBattleLink(const GC_BATTLE_KEY& message) {
    NetworkManager::InitBattleKey(message);
    if (G_ClientConfig::IsIosAudit()) {
        NetworkManager::ConnectTcpBattle();
    } else {
        NetworkManager::ConnectUdpBattle();
    }
}

bool MatchEntry::Enter(const GC_SWITCH_TO_BATTLE_GROUND& match) {
    using namespace G_GameDefined::GameTypes;
    if (G_GameDefined::IsDungeon(match.gameType)) {
        open(TempGameScene::Create(), match);
    } else if (match.gameType == S_Sports || match.gameType == M_Sports) {
        open(BattleRoyaleGameScene::Create(), match);
    } else {
        logError("[MatchEntry] no scene for game type {}", match.gameType);
        return false;
    }
    return true;
}
