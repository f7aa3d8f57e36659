#include "app/scenes/LoadScene.h"

#include "MyApp.h"
#include "Settings.h"
#include "app/dialog/MaintainDialog.h"
#include "app/dialog/PublicDialog.h"
#include "app/dialog/RetryDialog.h"
#include "app/events/LinkEvents.h"
#include "app/init.h"
#include "app/layer/LoadingSign.h"
#include "app/manager/DialogManager.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/scenes/LoadingBar.h"
#include "app/scenes/LoginScene.h"
#include "app/scenes/StartDocuments.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/utility/CustomHttp.h"
#include "app/utility/GameInfo.h"
#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Audio.h"
#include "engine/Director.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Platform.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "game/ClientConfig.h"
#include "game/guide/GuideModule.h"
#include "game/prefab/map/MainMapPrefab.h"
#include "host/Device.h"
#include "varogame/Globe.h"
#include "varogame/Look.h"
#include "varogame/MVC.h"

namespace {
constexpr float AboveLoginButtons = 140;
constexpr float AdviseAfter = 5;
constexpr float DownloadAgainAfter = 1;
constexpr int AboveLoginLayer = 1;
} // namespace

std::shared_ptr<LoadScene> LoadScene::create() { return std::make_shared<LoadScene>(); }

std::vector<std::string> LoadScene::lobbySheets() {
    return {"ui_main", "ui_main_effect", "ui_main_effect2", "ui_rank",   "ui_title", "ui_mail",
            "ui_team", "ui_guide",       "ui_main_bg",      "ui_photos", "ui_skins"};
}

// The previous scene and its modules are still in use during the constructor, so all the work waits for the entry.
LoadScene::LoadScene() { setName("LoadScene"); }

void LoadScene::onEnterTransitionFinish() {
    Init::cleanPreload();
    Init::loadModules();
    Globe::set(GuideModule::Create());

    playMusic("music_cn/music_background_main.wav", true);
    _AddBackground();
    pushEventListener<BATTLE_CONNECT_SUCCESS>(this, &LoadScene::_OnReceiveConnectSuccess);
    pushEventListener<SOCKET_CONNECT>(this, &LoadScene::_OnSocketConnect);
    startUpdate();
    Pictures::loadSheet("plist/ui_public");
    Pictures::loadSheet("plist/ui_load_cn");
    _versionLabel = addChild(label({}, {16, Colors::White, 1}),
                             {.at = Vec2{10, height() - 20}, .anchor = Anchor::TopLeft, .z = AboveLoginLayer});
    _progress = addChild(LoadingBar::create(), AboveLoginLayer);
    _progress->setBarVisible(false);
    checkVersionInfo();
}

void LoadScene::onExit() {
    BaseScene::onExit();
    _loadMessages.clear();
    _task.reset();
    _updater.reset();
}

void LoadScene::_AddBackground() {
    auto picture = addChild(Sprite::create("bg/loading_bg.png"), Director::center());
    picture->setScale(std::max(1.f, width() / picture->width()));
    auto left =
        addChild(Sprite::create("bg/loading_bg2_1.png"), {.at = size().at(Anchor::Left), .anchor = Anchor::Right});
    left->runAction(Actions::moveBy(0.5f, {0.75f * left->width(), 0}));
    auto right =
        addChild(Sprite::create("bg/loading_bg2_2.png"), {.at = size().at(Anchor::Right), .anchor = Anchor::Left});
    right->runAction(Actions::moveBy(0.5f, {-0.75f * right->width(), 0}));
}

void LoadScene::_Fetch(const std::string& url, bool showSign, Reader reader, Step retry) {
    const Weak<LoadScene> scene = this;
    const auto onFailure = [=](const HttpResponse& response) {
        if (!scene) return;
        const LocalText refused("ServerAnswerRefused", {response.status});
        scene->_OfferRetry(response.completed ? refused : "UnableToAccessNetwork", retry);
    };
    sendCustomHttpRequest({.url = url, .isShowLoad = showSign, .onFailure = onFailure}, [=](const std::string& text) {
        if (scene && !(scene.get()->*reader)(text)) scene->_OfferRetry("ServerAnswerUnreadable", retry);
    });
}

void LoadScene::_OfferRetry(const LocalText& cause, Step retry) {
    // The heartbeat may have brought the link up during the wait for the server list.
    if (NetworkManager::isConnecting()) return;
    logError("[LoadScene] the start-up stopped: {}", cause.key);
    stopAction(_slowLinkAdvice);
    _progress->setText({});
    LoadingSign::close();
    DialogManager::openDialog<RetryDialog>({.cause = cause.resolve(), .retry = [this, retry] { (this->*retry)(); }});
}

void LoadScene::checkVersionInfo() {
    logInfo("[LoadScene] configuration: {}", G_ClientConfig::values().Url);
    _progress->setText("ContactingServer");
    _Fetch(G_ClientConfig::values().Url, true, &LoadScene::_OnReceiveConfiguration, &LoadScene::checkVersionInfo);
}

bool LoadScene::_OnReceiveConfiguration(const std::string& text) {
    const Json document = Json::parse(text).value_or(Json());
    const Json& data = document["data"];
    if (!data.isObject()) return false;
    _downloadUrl = data["downloadUrl"].asString();
    _needCheckUpdate = data["needCheckUpdate"].isTruthy() && !G_ClientConfig::IsDebug() && !G_ClientConfig::IsBaseAPK();
    StartDocuments::applyConfiguration(data);
    checkServerIsClosing();
    return true;
}

// A retry starts with the configuration, because this address comes from there.
void LoadScene::checkServerIsClosing() {
    _Fetch(NetworkManager::getCheckURL(), true, &LoadScene::_OnReceiveServerState, &LoadScene::checkVersionInfo);
}

bool LoadScene::_OnReceiveServerState(const std::string& text) {
    const auto server = StartDocuments::readServerState(text);
    if (!server) return false;
    if (!server->isOpen) {
        _progress->setText({});
        DialogManager::openDialog<MaintainDialog>({.content = server->closeContent, .openTime = server->openTime});
        return true;
    }
    NetworkManager::setServerCloseData(std::nullopt);
    if (checkIsNeedForceUpdate()) {
        forceUpdate();
    } else {
        after(0.5f, [this] { checkHotUpdate(); });
    }
    return true;
}

bool LoadScene::checkIsNeedForceUpdate() const { return _needCheckUpdate && G_ClientConfig::CheckForceUpdate(); }

void LoadScene::forceUpdate() {
    _progress->setText({});
    DialogManager::openDialog<PublicDialog>(
        {.type = PublicDialogType::forceUpdate, .sureCallback = [url = _downloadUrl](BaseDialog&) {
             if (Platform::isIos()) Host::device().openAppStore(url);
             if (Platform::isAndroid()) Host::device().checkUpgrade();
         }});
}

void LoadScene::checkHotUpdate() {
    initProgressTimer();
    const Settings& settings = Settings::current();
    if (Platform::isDesktop() || !_needCheckUpdate || settings.updatePublicKey.empty()) return _StartLoadSheets();
    _updater =
        std::make_unique<AssetUpdater>(AssetUpdater::Params{.localManifest = std::string(MyApp::PackagedManifest),
                                                            .storageFolder = std::string(MyApp::UpdateFolder),
                                                            .manifestUrl = settings.updateUrl,
                                                            .publicKey = settings.updatePublicKey},
                                       [this](const AssetUpdater::Event& event) { _OnUpdaterEvent(event); });
    _versionLabel->setString(fmt::format("App v{}  Res v{}", appVersion(), _updater->version()));
    _updater->update();
}

void LoadScene::initProgressTimer() {
    _progress->setBarVisible(true);
    _progress->setPercent(0);
    _progress->setText("CheckForUpdates");
}

void LoadScene::_OnUpdaterEvent(const AssetUpdater::Event& event) {
    using Code = AssetUpdater::EventCode;
    switch (event.code) {
        case Code::AlreadyUpToDate:
            _updater.reset();
            _StartLoadSheets();
            break;
        case Code::NewVersionFound:
            GameInfo::setHotPatching(true);
            EventDataStatistics::event("hotPatchBegin");
            break;
        case Code::Progress:
            if (const int percent = static_cast<int>(event.percent); percent > 0) {
                _progress->setPercent(static_cast<float>(percent));
                _progress->setText({"update", {percent}});
            }
            break;
        case Code::UpdateFinished:
            _progress->fill(1, [this] { _OnUpdateFinished(); });
            break;
        case Code::NoLocalManifest:
        case Code::ManifestDownloadFailed:
        case Code::ManifestParseFailed:
            logError("[LoadScene] update manifest: {}", event.message);
            _OfferRetry("UpdateCheckFailed", &LoadScene::checkHotUpdate);
            break;
        case Code::FileFailed:
            logError("[LoadScene] update of {}: {}", event.file, event.message);
            break;
        case Code::UpdateFailed:
            logError("[LoadScene] update failed: {}", event.message);
            _progress->setText("UpdateInterrupted");
            after(DownloadAgainAfter, [this] { _updater->downloadFailedAssets(); });
            break;
    }
}

void LoadScene::_OnUpdateFinished() {
    GameInfo::setHotPatching(false);
    EventDataStatistics::event("hotPatchEnd");
    MyApp::start();
}

void LoadScene::_StartLoadSheets() {
    using Task = LoadTextureTask;
    _progress->showLoaded(0);
    _loadMessages += MVC::receive<Task::Progress>(Task::Queue, [this](auto& message) { OnFMessage_Progress(message); });
    _loadMessages += MVC::receive<Task::Complete>(Task::Queue, [this](auto&) { OnFMessage_Complete(); });
    _task = Task::Create(lobbySheets());
    _task->Start();
    MainMapPrefab::ReadAhead(*this);
    // Otherwise the shop and the boxes would open with a pause.
    for (const char* sheet : {"plist/ui_shop", "plist/ui_weapon", "plist/ui_openbox"})
        keep(Pictures::loadSheetAsync(sheet, {}));
    Audio::preload("music_cn/effect_btn.ogg");
    Audio::preload("music/battle/effect_run.ogg");
}

void LoadScene::OnFMessage_Progress(const LoadTextureTask::Progress& message) {
    _progress->showLoaded(message.progress);
}

void LoadScene::OnFMessage_Complete() {
    _task.reset();
    _loadMessages.clear();
    _progress->setBarVisible(false);
    _progress->setY(AboveLoginButtons);
    _StartConnectSever();
    addChild(LoginScene::create());
}

void LoadScene::_StartConnectSever() {
    NetworkManager::InitMsg();
    _ChooseServer();
}

void LoadScene::_ChooseServer() {
    LoadingSign::show();
    _progress->setText("ConnectingToServer");
    _slowLinkAdvice = after(AdviseAfter, [this] { _progress->setText("ConnectingSlowly"); });
    if (const auto& url = NetworkManager::BalancingUrl()) {
        _Fetch(*url, false, &LoadScene::_OnReceiveBalancing, &LoadScene::_ChooseServer);
    } else {
        NetworkManager::ConnectTcp();
    }
}

bool LoadScene::_OnReceiveBalancing(const std::string& text) {
    if (NetworkManager::isConnecting()) return true;
    const auto servers = StartDocuments::readServerList(text);
    if (servers.empty()) return false;
    const int index = Random::between(0, static_cast<int>(servers.size()) - 1);
    const auto& [host, port] = servers[index];
    logInfo("[LoadScene] server {}: {}:{}", index + 1, host, port);
    NetworkManager::InitTcpIp(host, port);
    NetworkManager::ConnectTcp();
    return true;
}

void LoadScene::_OnSocketConnect() {
    stopAction(_slowLinkAdvice);
    _progress->setVisible(false);
    DialogManager::closeDialogByName(className(typeid(RetryDialog)));
    LoadingSign::hide();
}

void LoadScene::_OnReceiveConnectSuccess() { SendCG_LOOKING_CLIENT(); }

void LoadScene::requestLocation() {
    sendCustomHttpRequest({.url = Settings::current().locationUrl, .isShowLoad = true}, {});
}
