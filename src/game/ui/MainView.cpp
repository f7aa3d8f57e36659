#include "game/ui/MainView.h"

#include "app/events/LinkEvents.h"
#include "app/events/VideoEvents.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/Particles.h"
#include "engine/Sprite.h"
#include "game/debug/MainDebugView.h"
#include "game/scenes/MatchEntry.h"
#include "game/ui/barrage/BarrageArea.h"
#include "game/ui/main/MainViewModule.h"
#include "game/ui/main/ViewManager.h"

MainView::MainView() : ViewContext("MainView", {MainDebugView::Create()}) {}

void MainView::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    G_ViewManager::SetMainView(*Root());
    DebugPanel::Current()->Run("_AddMenu");
    MainViewModule::get().OnEnter();
    Add(BarrageArea::Create());
    Add(BarrageAreaAward::Create());
    Listen<GC_SWITCH_TO_BATTLE_GROUND>([](const GC_SWITCH_TO_BATTLE_GROUND& match) { MatchEntry::Enter(match); });
    Listen<GC_BATTLE_KEY>(this, &MainView::_OnBattleKey);
    Listen<BATTLE_CONNECT_FAIL>([] { logInfo("MainView: 战斗服连接失败"); });
    Listen<BATTLE_CONNECT_SUCCESS>([] {
        logInfo("MainView: 连接战斗服成功");
        NetworkManager::SendCheckBattleKey();
    });
    Listen<VIDEO_MULTIREWARD>(this, &MainView::_PlayReward);
    Listen<VIDEO_GROWUPREWARD>(this, &MainView::_PlayReward);
}

void MainView::OnExitContext() {
    ViewContext::OnExitContext();
    MainViewModule::get().OnExit();
}

void MainView::_OnBattleKey(const GC_BATTLE_KEY& message) {
    if (message.key.empty()) return;
    logInfo("[MainView] 收到战斗服标识 {}:{}, mode {}", message.battleIp, message.port, message.mode);
    MatchEntry::ConnectBattleLink(message);
}

void MainView::_PlayReward() {
    using namespace Actions;
    auto reward = Add(Node::create(), {.at = Director::center(), .name = "reward"});
    reward->addChild(Sprite::create("#game_grow_title3.png"), {.scale = 0.2f})
        ->runAction(sequence(
            {scaleTo(0.1f, 1.1f), scaleTo(0.1f, 0.9f), scaleTo(0.1f, 1), delay(0.4f), scaleTo(0.1f, 1.25f, 0)}));
    reward->addChild(Particles::create("particle/reward.plist"))->start();
    reward->runAction(sequence({delay(1), removeSelf()}));
}
