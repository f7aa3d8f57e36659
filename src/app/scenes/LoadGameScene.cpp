#include "app/scenes/LoadGameScene.h"

#include "app/belongings/Belongings.h"
#include "app/dialog/DisconnectDialog.h"
#include "app/events/LinkEvents.h"
#include "app/i18n/i18n.h"
#include "app/manager/DialogManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/SceneResources.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/userRecharge/UserRechargeMessages.h"
#include "app/scenes/GameScene.h"
#include "app/scenes/LoadScene.h"
#include "app/scenes/LoadingBar.h"
#include "app/scenes/MainScene.h"
#include "app/scenes/SpectateScene.h"
#include "app/scenes/guide/GameGuideScene.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "engine/Audio.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "game/prefab/map/MainMapPrefab.h"
#include "game/scenes/GameSceneDeprecated.h"
#include "game/ui/main/LobbyReplies.h"
#include "game/utility/Requests.h"
#include "varogame/MVC.h"

namespace {
constexpr float CheckInterval = 0.2f;
} // namespace

std::shared_ptr<LoadGameScene> LoadGameScene::create(Target target) { return std::make_shared<LoadGameScene>(target); }

LoadGameScene::LoadGameScene(Target target) : _target(target), _ownSheet("plist/ui_load_" + i18n::getLangageFolder()) {
    setName("LoadGameScene");
    Pictures::loadSheet(_ownSheet);
    auto picture = addChild(Sprite::create("bg/loading_bg2.png"), Director::center());
    picture->setScale(std::max(1.f, width() / picture->width()));
    _progress = addChild(LoadingBar::create());
}

void LoadGameScene::onEnterTransitionFinish() {
    BaseScene::onEnterTransitionFinish();
    if (_target == Target::Hub) {
        keepLinkAlive();
        _ListenForReplies();
        _SendRequests();
    }
    every(CheckInterval, [this] { _Check(); });
    _StartLoadSheets();
}

void LoadGameScene::onExit() {
    BaseScene::onExit();
    _task.reset();
    Pictures::removeSheet(_ownSheet);
    Pictures::releaseTexture("bg/bg_login.png");
}

void LoadGameScene::_ListenForReplies() {
    pushEventListener<GC_ACCEPT_FRIEND_INFO>([this](const GC_ACCEPT_FRIEND_INFO& team) {
        DataManager::SetTeamCacheData(team);
        _teamReceived = true;
    });
    pushEventListener<GC_ADD_PLAYER_SCENE>([this](const GC_ADD_PLAYER_SCENE& players) {
        if (DataManager::SetPlayersCacheData(players)) _ownPlayerReceived = true;
    });
    pushEventListener<GC_SCENE_MOVE>(&DataManager::moveCachedPlayer);
    pushEventListener<GC_PLAYER_LEAVE_SCENE>(&DataManager::removeCachedPlayer);
    pushEventListener<GC_GET_FIRSTEXCHANGE_INFO>([this](const GC_GET_FIRSTEXCHANGE_INFO& offer) {
        DataManager::SetFirstPayViewInfo(offer);
        _firstPayReceived = true;
    });
    pushEventListener<GC_GET_FIRSTBLOOD_INFO>([this](const GC_GET_FIRSTBLOOD_INFO& offer) {
        GameInfo::setFirstPayOne(offer.isexchange);
        _firstPayOneReceived = true;
    });
    pushEventListener<GameReConnect>([this] {
        _checks = 0;
        _isLinkMended = true;
        _SendRequests();
    });
}

void LoadGameScene::_SendRequests() {
    SendCG_TEAM_STATE();
    G_Utility::EnterLobby();
    SendCG_GET_FIRSTEXCHANGE_INFO({.userId = UserInfo::getUserId()});
    SendCG_GET_FIRSTBLOOD_INFO();
    Belongings::askAnew(); // a match only shows its rewards, and doesn't add them to the belongings
}

void LoadGameScene::_StartLoadSheets() {
    using Task = LoadTextureTask;
    keep(MVC::receive<Task::Progress>(Task::Queue, [this](auto& message) { OnFMessage_Progress(message); }));
    keep(MVC::receive<Task::Complete>(Task::Queue, [this](auto&) { OnFMessage_Complete(); }));
    _task = Task::Create(_Sheets());
    _task->Start();
    _ReadMapAhead();
    for (const auto& sound : DataManager::resources("music_" + i18n::getLangageFolder()))
        Audio::preload(sound.filePath);
}

void LoadGameScene::_ReadMapAhead() {
    switch (_target) {
        case Target::Hub:
            return MainMapPrefab::ReadAhead(*this);
        case Target::MainScene:
            return;
        case Target::GameGuideScene:
            return GameManager::readGuideMapAhead(*this);
        case Target::GameScene:
        case Target::SpectateScene:
            return GameManager::readMapAhead(*this);
    }
}

void LoadGameScene::OnFMessage_Progress(const LoadTextureTask::Progress& message) {
    logInfo("[LoadGameScene] loaded {}%", static_cast<int>(message.progress * 100));
    _progress->showLoaded(message.progress);
}

void LoadGameScene::OnFMessage_Complete() {
    _task.reset();
    _atlasesLoaded = true;
    if (!_HasAllReplies()) _progress->setText("WaitingForServer");
}

std::vector<std::string> LoadGameScene::_Sheets() const {
    const bool isLobby = _target == Target::Hub || _target == Target::MainScene;
    std::vector<std::string> sheets = isLobby ? LoadScene::lobbySheets() : classic::MatchScene::sheets();
    sheets.emplace_back("ui_public");
    if (_target == Target::MainScene)
        sheets.insert(sheets.end(), {"ui_main_layer", "ui_profile", "ui_sales", "ui_gifts"});
    if (_target == Target::GameGuideScene) sheets.insert(sheets.end(), {"ui_guide", "ui_main"});
    return sheets;
}

// The other lobby and the matches request their data themselves.
bool LoadGameScene::_HasAllReplies() const {
    if (_target != Target::Hub) return true;
    return _teamReceived && _ownPlayerReceived && _firstPayReceived && _firstPayOneReceived;
}

void LoadGameScene::_Check() {
    if (Director::isReplacingScene()) return;
    if (!_HasAllReplies()) return _CountWait();
    if (_atlasesLoaded) _GoOn();
}

void LoadGameScene::_CountWait() {
    constexpr int AskAgain = static_cast<int>(AskAgainAfter / CheckInterval);
    constexpr int GiveUp = static_cast<int>(ReplyTimeout / CheckInterval);
    if (NetworkManager::isSessionLost()) return; // the link is being mended, or a dialog tells that it can't be
    if (++_checks == GiveUp) {
        logError("[LoadGameScene] the server has not answered");
        DialogManager::openDialog<DisconnectDialog>({.type = DisconnectType::reLogin});
    } else if (_checks < GiveUp && _checks % AskAgain == 0) {
        _SendRequests();
    }
}

void LoadGameScene::_GoOn() {
    switch (_target) {
        // If the link was lost, the server may not know that the player has left the match, and would start no other.
        case Target::Hub: {
            const auto lobby = GameSceneDeprecated::Create();
            if (_isLinkMended) lobby->after(0, &LobbyReplies::catchUp);
            return Director::replaceScene(lobby);
        }
        case Target::MainScene:
            if (_isLinkMended) classic::MainScene::AskForMatch();
            return classic::MainScene::Open();
        case Target::GameGuideScene:
            if (!GameManager::preloadGuideMap()) return classic::MainScene::Open();
            return Director::replaceScene(classic::GameGuideScene::Create());
        case Target::GameScene:
        case Target::SpectateScene:
            break;
    }
    if (!GameManager::preloadMap()) return classic::MainScene::Open();
    if (_target == Target::GameScene) {
        Director::replaceScene(classic::GameScene::Create());
    } else {
        Director::replaceScene(classic::SpectateScene::Create());
    }
}
