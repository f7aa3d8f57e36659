#include "app/scenes/BaseScene.h"

#include "app/dialog/ExitGameDialog.h"
#include "app/events/LobbyEvents.h"
#include "app/layer/SceneOrder.h"
#include "app/layer/debug/DebugLayer.h"
#include "app/manager/DialogManager.h"
#include "app/manager/NetworkManager.h"
#include "app/scenes/LoadGameScene.h"
#include "app/sdk/GVoiceManager.h"
#include "app/ui/Layout.h"
#include "config.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "framework/AppBase.h"
#include "game/esc/system/HeartBeatSystem.h"

namespace {
constexpr float SecondPressWithin = 1;

void leaveGame() {
    if (AppBase* app = AppBase::current()) {
        app->exit();
    } else {
        Director::end();
    }
}
} // namespace

BaseScene::BaseScene() = default;

BaseScene::~BaseScene() = default;

BaseScene::BaseScene(GAME_STATE gameState) { GameManager::setGameState(gameState); }

void BaseScene::onEnterTransitionFinish() {
    pushEventListener<REPLACE_TO_MAINSCENE>(this, &BaseScene::replaceMainScene);
    addReturnKeyListener();
    startUpdate();
    addDebugLayer();
    if (DEBUG >= 1 && isIphoneX()) {
        addChild(Sprite::create("display-x.png"),
                 {.at = Director::center(), .scale = 1 / 1.5f, .z = SceneOrder::DebugOverlay});
    }
}

void BaseScene::onExit() {
    unscheduleUpdate();
    if (_heartSystem) _heartSystem->Destroy();
    _events.clear();
}

void BaseScene::update(float dt) {
    GameManager::frameBegan(dt);
    if (_heartSystem) _heartSystem->OnUpdate(dt, dt);
    NetworkManager::update(dt);
    GVoiceManager::poll();
}

void BaseScene::keepLinkAlive() { _heartSystem = HeartBeatSystem::Create(); }

void BaseScene::addDebugLayer() {
    if (DEBUG != 0 && DEBUG_FPS) addChild(std::make_shared<DebugLayer>(), SceneOrder::DebugOverlay);
}

void BaseScene::startUpdate() {
    scheduleUpdate([this](float dt) { update(dt); });
}

// The key is consumed, or the application would count the same two presses and quit under the dialog.
void BaseScene::addReturnKeyListener() {
    setKeyHandler([this](const KeyEvent& event) {
        if (event.key != Key::Back) return false;
        if (!event.pressed) _OnReturnKey();
        return true;
    });
}

void BaseScene::removeRuturnKeyListener() { setKeyHandler({}); }

void BaseScene::_OnReturnKey() {
    stopAction(_returnBoardTimer);
    _showReturnBoard = !_showReturnBoard;
    if (_showReturnBoard) {
        _returnBoardTimer = after(SecondPressWithin, [this] { _showReturnBoard = false; });
    } else {
        DialogManager::openDialog<ExitGameDialog>({.sureCallback = [](BaseDialog&) { leaveGame(); }});
    }
}

void BaseScene::replaceMainScene() {
    unscheduleUpdate();
    NetworkManager::setSendUdpHeartBeat(false);
    NetworkManager::closeUdpHandler();
    Director::replaceScene(LoadGameScene::create());
}
