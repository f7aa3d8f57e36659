#include "game/debug/OfflineGame.h"

#include "app/manager/EventManager.h"
#include "app/messages_cn/MessageJson.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/utility/Muting.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "game/debug/Fixtures.h"
#include "game/dungeon/GameModule.h"
#include "game/scenes/TempGameScene.h"

namespace {
class OfflineGameScene : public TempGameScene {
public:
    OfflineGameScene(const GC_SWITCH_TO_BATTLE_GROUND& start, GC_ADD_PVE_ROLE roles) : _roles(std::move(roles)) {
        OnReceiveBattle(start);
    }

protected:
    void onEnterTransitionFinish() override {
        TempGameScene::onEnterTransitionFinish();
        EventManager::dispatchEvent(_roles);
        EventManager::dispatchEvent(GC_PVE_BATTLE_BUFF{.levelId = 1, .curState = 1});
        // Without a server, a run that is given up gets no result.
        every(0.3F, [hasRun = false]() mutable {
            GameModule* game = GameModule::Current();
            if (!game) return;
            if (hasRun && !game->IsRuning()) return game->SendLeaveRoom();
            hasRun = game->IsRuning();
        });
    }

private:
    GC_ADD_PVE_ROLE _roles;
};

// Makes the first player the local one.
void takePart(GC_ADD_PVE_ROLE& roles) {
    for (record::PvePlayerCombatInfo& role : roles.playerInfos) {
        if (role.playerCombatInfo.userId <= 0) continue;
        role.playerCombatInfo.userId = UserInfo::getUserId();
        return;
    }
}
} // namespace

void KestDebug::OnClickShowGame() {
    logInfo("KestDebug.OnClickShowGame(self) 游戏测试");
    GameInfo::mute();
    const auto start = Fixtures::get<GC_SWITCH_TO_BATTLE_GROUND>("debug/game/StartGame.json");
    auto roles = Fixtures::get<GC_ADD_PVE_ROLE>("debug/game/AddAllRole.json");
    if (!start || !roles) return;
    takePart(*roles);
    Director::replaceScene(std::make_shared<OfflineGameScene>(*start, std::move(*roles)));
}
